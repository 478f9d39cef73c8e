#include "basegui/app/ZCApplication.h"
#include "basegui/app/ZCView.h"
#include "basegui/models/ZCFootView.h"
#include "basegui/models/ZCModelIndexSource.h"
#include "basegui/models/ZCTableView.h"
#include "basegui/models/ZCTreeModel.h"
#include "basegui/models/ZCTreeView.h"

#include <QAbstractItemModelTester>
#include <QHeaderView>
#include <QScrollBar>
#include <QSortFilterProxyModel>
#include <QStandardItemModel>
#include <QtTest>

#include <ctime>

namespace {
void* Dato(int n) { return reinterpret_cast<void*>(quintptr(n)); }

/// Folders with files; a node's data is its number.
class Arbol : public ZCTreeModel
{
public:
    Arbol(int nCarpetas, int nFicheros) : m_nCarpetas(nCarpetas), m_nFicheros(nFicheros)
    {
        m_aszTitulos << QStringLiteral("Nombre") << QStringLiteral("Tipo");
    }

    QVariant data(const QModelIndex& index, int nRole) const override
    {
        if (nRole != Qt::DisplayRole)
            return QVariant();
        return index.column() == 0 ? QString::number(quintptr(GetItem(index)->GetData()))
                                   : QString::number(GetItem(index)->GetTipo());
    }

    mutable int m_nCargas = 0;

protected:
    void CargarNodo(ZCTreeItem* pItem) const override
    {
        ++m_nCargas;
        if (pItem->GetTipo() == ZCTreeItem::TipoRaiz) {
            for (int i = 0; i < m_nCarpetas; ++i)
                pItem->AddChild(Dato(1000000 + i), 0);
        } else if (pItem->GetTipo() == 0) {
            for (int i = 0; i < m_nFicheros; ++i)
                pItem->AddChild(Dato(pItem->GetRow() * m_nFicheros + i + 1), 1);
        }
    }

private:
    int m_nCarpetas;
    int m_nFicheros;
};

/// The first column in which something dark is drawn.
int PrimeraTinta(QWidget* pWidget)
{
    const QImage imagen = pWidget->grab().toImage();
    for (int x = 0; x < imagen.width(); ++x) {
        for (int y = 0; y < imagen.height(); ++y) {
            if (qGray(imagen.pixel(x, y)) < 110)
                return x;
        }
    }
    return -1;
}

class Vista : public ZCView
{
public:
    void OnUpdateView(ZCView* pSender, int nCode, void*, void*, void*, void*, void*, void*) override
    {
        m_anCodigos.append(nCode);
        m_pSender = pSender;
        if (m_pVictima)
            delete std::exchange(m_pVictima, nullptr);
        if (m_bCria)
            m_pCria = std::make_unique<Vista>();
    }

    QList<int> m_anCodigos;
    ZCView* m_pSender = nullptr;
    ZCView* m_pVictima = nullptr;
    bool m_bCria = false;
    std::unique_ptr<Vista> m_pCria;
};
} // namespace

class tst_modelos : public QObject
{
    Q_OBJECT

private slots:
    void unArbolCumpleLasReglasDeQt()
    {
        Arbol arbol(3, 4);
        QAbstractItemModelTester probador(&arbol, QAbstractItemModelTester::FailureReportingMode::QtTest);
        const QModelIndex fichero = arbol.index(2, 1, arbol.index(1, 0));
        QCOMPARE(fichero.data().toString(), QStringLiteral("1"));
        QCOMPARE(arbol.parent(fichero), arbol.index(1, 0));
        QCOMPARE(arbol.headerData(1, Qt::Horizontal).toString(), QStringLiteral("Tipo"));
    }

    void unNodoSeCargaUnaVezHastaQueSeVacia()
    {
        Arbol arbol(2, 2);
        const QModelIndex carpeta = arbol.index(0, 0);
        QCOMPARE(arbol.rowCount(carpeta), 2);
        QCOMPARE(arbol.rowCount(carpeta), 2);
        QCOMPARE(arbol.m_nCargas, 2);
        arbol.GetItem(carpeta)->DeleteAllChilds();
        QCOMPARE(arbol.rowCount(carpeta), 2);
        QCOMPARE(arbol.m_nCargas, 3);
    }

    void lasFilasSiguenALosCambios()
    {
        ZCTreeItem raiz;
        for (int i = 0; i < 5; ++i)
            raiz.AddChild(Dato(i + 1), 1);
        const auto orden = [&raiz] {
            QList<int> anOrden;
            for (int i = 0; i < raiz.GetNumChilds(); ++i) {
                if (raiz.GetChildAt(i)->GetRow() != i)
                    return QList<int>();
                anOrden << int(quintptr(raiz.GetChildAt(i)->GetData()));
            }
            return anOrden;
        };
        QCOMPARE(orden(), (QList<int>{1, 2, 3, 4, 5}));
        raiz.InsertChild(1, Dato(9), 1);
        QCOMPARE(orden(), (QList<int>{1, 9, 2, 3, 4, 5}));
        raiz.swapChilds(0, 5);
        QCOMPARE(orden(), (QList<int>{5, 9, 2, 3, 4, 1}));
        delete raiz.GetChildAt(2);
        QCOMPARE(orden(), (QList<int>{5, 9, 3, 4, 1}));
        raiz.InvertirOrdenChilds();
        QCOMPARE(orden(), (QList<int>{1, 4, 3, 9, 5}));
    }

    void laBusquedaSigueALosCambios()
    {
        ZCTreeItem raiz;
        ZCTreeItem* pA = raiz.AddChild(Dato(1), 0);
        ZCTreeItem* pB = raiz.AddChild(Dato(2), 0);
        ZCTreeItem* pEnB = pB->AddChild(Dato(7), 1);
        QCOMPARE(raiz.FindData(Dato(7)), pEnB);
        ZCTreeItem* pEnA = pA->AddChild(Dato(7), 1);
        QCOMPARE(raiz.FindData(Dato(7)), pEnA);
        QCOMPARE(pB->FindData(Dato(7), 1), pEnB);
        QVERIFY(!raiz.FindData(Dato(7), 5));
        delete pA;
        QCOMPARE(raiz.FindData(Dato(7)), pEnB);
        pEnB->SetData(Dato(8));
        QVERIFY(!raiz.FindData(Dato(7)));
        QCOMPARE(raiz.FindData(Dato(8)), pEnB);
        QVERIFY(pEnB->EsDescendienteDe(&raiz));
        raiz.ReinitRoot(Dato(3));
        QVERIFY(!raiz.FindData(Dato(8)));
    }

    void cienMilNodosRespondenEnseguida()
    {
        Arbol arbol(100, 1000);
        ZCTreeView vista;
        vista.setModel(&arbol);
        vista.resize(400, 400);
        const std::clock_t empieza = std::clock();
        vista.expandAll();
        vista.show();
        QVERIFY(QTest::qWaitForWindowExposed(&vista));
        vista.verticalScrollBar()->setValue(vista.verticalScrollBar()->maximum());
        for (int i = 1; i <= 100000; i += 7) {
            ZCTreeItem* pItem = arbol.GetRoot()->FindData(Dato(i), 1);
            QVERIFY(pItem);
            QCOMPARE(arbol.GetIndex(pItem).row(), (i - 1) % 1000);
        }
        vista.scrollTo(arbol.GetIndex(arbol.GetRoot()->FindData(Dato(50000), 1)));
        QVERIFY(vista.indexAt(QPoint(80, 5)).isValid());
        QVERIFY((std::clock() - empieza) / CLOCKS_PER_SEC < 10);
    }

    void elIndiceFuenteAtraviesaLosProxys()
    {
        Arbol arbol(3, 0);
        QSortFilterProxyModel a, b;
        a.setSourceModel(&arbol);
        b.setSourceModel(&a);
        b.sort(0, Qt::DescendingOrder);
        const ZCModelIndexSource fuente(b.index(0, 0));
        QCOMPARE(fuente.model(), &arbol);
        QCOMPARE(fuente.row(), 2);
    }

    void tituloYPieSeAlineanConLasCeldas_data()
    {
        QTest::addColumn<int>("alineacion");
        QTest::newRow("left") << int(Qt::AlignLeft | Qt::AlignVCenter);
        QTest::newRow("right") << int(Qt::AlignRight | Qt::AlignVCenter);
    }

    void tituloYPieSeAlineanConLasCeldas()
    {
        QFETCH(int, alineacion);
        const ZCApplication app(QStringLiteral("tst_modelos"));
        QStandardItemModel modelo(1, 1);
        modelo.setHorizontalHeaderItem(0, new QStandardItem(QStringLiteral("HH")));
        modelo.setItem(0, 0, new QStandardItem(QStringLiteral("HH")));
        modelo.horizontalHeaderItem(0)->setTextAlignment(Qt::Alignment(alineacion));
        modelo.item(0, 0)->setTextAlignment(Qt::Alignment(alineacion));
        ZCTableView tabla;
        tabla.setModel(&modelo);
        tabla.setShowGrid(false);
        ZCFootView pie(Qt::Horizontal);
        pie.setModel(&modelo);
        for (QHeaderView* pHeader : {tabla.horizontalHeader(), static_cast<QHeaderView*>(&pie)})
            pHeader->resizeSection(0, 120);
        tabla.resize(200, 120);
        pie.resize(200, 30);
        const int nCelda = PrimeraTinta(tabla.viewport());
        QVERIFY(nCelda > 0);
        QCOMPARE(PrimeraTinta(tabla.horizontalHeader()->viewport()), nCelda);
        QCOMPARE(PrimeraTinta(pie.viewport()), nCelda);
    }

    void unAvisoLlegaATodasMenosAQuienLoManda()
    {
        Vista a, b;
        a.NotificaUpdate(&a, NotificacionModificado);
        QVERIFY(a.m_anCodigos.isEmpty());
        QCOMPARE(b.m_anCodigos, QList<int>{NotificacionModificado});
        QCOMPARE(b.m_pSender, &a);
        b.NotificaUpdate(nullptr, NotificacionBorrado);
        QCOMPARE(a.m_anCodigos, QList<int>{NotificacionBorrado});
    }

    void lasVistasPuedenMorirYNacerDuranteUnAviso()
    {
        Vista a;
        auto* pB = new Vista;
        Vista c;
        a.m_pVictima = pB;
        a.m_bCria = true;
        a.NotificaUpdate(nullptr, NotificacionInsertado);
        QCOMPARE(c.m_anCodigos.size(), 1);
        QVERIFY(a.m_pCria->m_anCodigos.isEmpty());
    }

    void unaVistaNuevaEnElSitioDeOtraNoRecibeElAviso()
    {
        struct ZCRelevo : Vista
        {
            void OnUpdateView(ZCView*, int, void*, void*, void*, void*, void*, void*) override
            {
                m_pOtra->~Vista();
                m_pOtra = new (m_pOtra) Vista;
            }
            Vista* m_pOtra = nullptr;
        };
        ZCRelevo a;
        std::aligned_storage_t<sizeof(Vista), alignof(Vista)> sitio;
        a.m_pOtra = new (&sitio) Vista;
        ZCView::NotificaVistas(nullptr, NotificacionInsertado, nullptr, nullptr, nullptr, nullptr, nullptr, nullptr);
        QVERIFY(a.m_pOtra->m_anCodigos.isEmpty());
        a.m_pOtra->~Vista();
    }
};

QTEST_MAIN(tst_modelos)
#include "tst_modelos.moc"
