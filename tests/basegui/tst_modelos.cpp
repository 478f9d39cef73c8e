/*
 * Tests the tree model, its items and their search, the views that show them, the way from a proxy
 * index back to its source, and the notices between views. Arbol fills a node when the model asks
 * for its children and counts those loads; its items carry plain numbers where a program would
 * keep pointers, and the tests read these back to tell nodes apart. Vista records the notices that
 * reach it and can destroy or create other views in the middle of one. Each test builds its own
 * models and views.
 */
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
// The number itself becomes the pointer value; nothing here dereferences it, and readers cast it
// back through quintptr. Dato(0) is a null pointer, so the tests that search by data use numbers
// from 1 up.
void* Dato(int n) { return reinterpret_cast<void*>(quintptr(n)); }

/// Folders with files; a node's data is its number.
class Arbol : public ZCTreeModel
{
public:
    Arbol(int carpetas, int ficheros) : m_carpetas(carpetas), m_ficheros(ficheros)
    {
        m_titulosColumnas << QStringLiteral("Nombre") << QStringLiteral("Tipo");
    }

    QVariant data(const QModelIndex& index, int role) const override
    {
        if (role != Qt::DisplayRole)
            return QVariant();
        return index.column() == 0 ? QString::number(quintptr(GetItem(index)->GetData()))
                                   : QString::number(GetItem(index)->GetTipo());
    }

    // Mutable because CargarNodo is const and still has to count.
    mutable int m_cargas = 0;

protected:
    void CargarNodo(ZCTreeItem* nodo) const override
    {
        ++m_cargas;
        if (nodo->GetTipo() == ZCTreeItem::TipoRaiz) {
            // Folder numbers start above the largest file number used here, 100 * 1000 = 100000,
            // so no folder shares its number with a file.
            for (int i = 0; i < m_carpetas; ++i)
                nodo->AddChild(Dato(1000000 + i), 0);
        } else if (nodo->GetTipo() == 0) {
            // The numbers run on from one folder to the next: with 4 files in each, the third file
            // of folder 1 gets 1 * 4 + 2 + 1 = 7. A file matches neither branch and stays without
            // children.
            for (int i = 0; i < m_ficheros; ++i)
                nodo->AddChild(Dato(nodo->GetRow() * m_ficheros + i + 1), 1);
        }
    }

private:
    int m_carpetas;
    int m_ficheros;
};

/// The first column in which something dark is drawn.
int PrimeraTinta(QWidget* widget)
{
    const QImage imagen = widget->grab().toImage();
    // Goes column by column from the left, so the first dark pixel met gives the left edge of the
    // text, whatever its height. It needs dark text on a light ground; -1 means that nothing was
    // dark enough.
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
    void OnUpdateView(ZCView* sender, int code, void*, void*, void*, void*, void*, void*) override
    {
        m_codigos.append(code);
        m_sender = sender;
        // The pointer is cleared before the delete, so a second notice does not delete the same
        // view again.
        if (m_victima)
            delete std::exchange(m_victima, nullptr);
        if (m_conCria)
            m_cria = std::make_unique<Vista>();
    }

    QList<int> m_codigos;
    ZCView* m_sender = nullptr;
    ZCView* m_victima = nullptr;
    bool m_conCria = false;
    std::unique_ptr<Vista> m_cria;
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
        // Column 1 shows the type, which is 1 for a file. The parent must come back in column 0,
        // although the index asked is in column 1.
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
        // One load for the root, when index() needed its rows, and one for the folder; the second
        // rowCount must find the children already there.
        QCOMPARE(arbol.m_cargas, 2);
        arbol.GetItem(carpeta)->DeleteAllChilds();
        QCOMPARE(arbol.rowCount(carpeta), 2);
        QCOMPARE(arbol.m_cargas, 3);
    }

    void elAsteriscoAbreTambienUnArbolSinFin()
    {
        // Each node gets three children whatever its type, so a key that opened the tree down to
        // its leaves would never return. The asterisk has to stop by itself, yet open the children
        // of the current node and leave its sibling closed.
        struct ArbolSinFin : Arbol
        {
            ArbolSinFin() : Arbol(2, 0) {}
            void CargarNodo(ZCTreeItem* nodo) const override
            {
                for (int i = 0; i < 3; ++i)
                    nodo->AddChild(Dato(i), 0);
            }
        } arbol;
        ZCTreeView vista;
        vista.setModel(&arbol);
        vista.setCurrentIndex(arbol.index(1, 0));
        QTest::keyClick(&vista, Qt::Key_Asterisk);
        QVERIFY(vista.isExpanded(arbol.index(2, 0, arbol.index(1, 0))));
        QVERIFY(!vista.isExpanded(arbol.index(0, 0)));
    }

    void lasFilasSiguenALosCambios()
    {
        ZCTreeItem raiz;
        for (int i = 0; i < 5; ++i)
            raiz.AddChild(Dato(i + 1), 1);
        // Gives the numbers in child order, or an empty list as soon as a child's GetRow differs
        // from its position. Each comparison below thus checks the stored rows as well as the
        // order.
        const auto orden = [&raiz] {
            QList<int> numeros;
            for (int i = 0; i < raiz.GetNumChilds(); ++i) {
                if (raiz.GetChildAt(i)->GetRow() != i)
                    return QList<int>();
                numeros << int(quintptr(raiz.GetChildAt(i)->GetData()));
            }
            return numeros;
        };
        QCOMPARE(orden(), (QList<int>{1, 2, 3, 4, 5}));
        raiz.InsertChild(1, Dato(9), 1);
        QCOMPARE(orden(), (QList<int>{1, 9, 2, 3, 4, 5}));
        raiz.swapChilds(0, 5);
        QCOMPARE(orden(), (QList<int>{5, 9, 2, 3, 4, 1}));
        // Position 2 holds the 2. Deleting the item directly, without asking its parent, must
        // still take it out of the list and move the rows behind it up.
        delete raiz.GetChildAt(2);
        QCOMPARE(orden(), (QList<int>{5, 9, 3, 4, 1}));
        raiz.InvertirOrdenChilds();
        QCOMPARE(orden(), (QList<int>{1, 4, 3, 9, 5}));
    }

    void laBusquedaSigueALosCambios()
    {
        ZCTreeItem raiz;
        ZCTreeItem* uno = raiz.AddChild(Dato(1), 0);
        ZCTreeItem* otro = raiz.AddChild(Dato(2), 0);
        ZCTreeItem* enB = otro->AddChild(Dato(7), 1);
        QCOMPARE(raiz.FindData(Dato(7)), enB);
        ZCTreeItem* enA = uno->AddChild(Dato(7), 1);
        // The same data now stands twice. The one under the first branch wins by its place in the
        // tree, although it was added later, so an answer found before must not be kept blindly.
        QCOMPARE(raiz.FindData(Dato(7)), enA);
        // A search that starts at a node stays within its branch, and the second argument asks for
        // a type: 5 finds nothing.
        QCOMPARE(otro->FindData(Dato(7), 1), enB);
        QVERIFY(!raiz.FindData(Dato(7), 5));
        // Takes enA along with it, so the search must fall back to the other 7 and not return a
        // dead item.
        delete uno;
        QCOMPARE(raiz.FindData(Dato(7)), enB);
        enB->SetData(Dato(8));
        QVERIFY(!raiz.FindData(Dato(7)));
        QCOMPARE(raiz.FindData(Dato(8)), enB);
        QVERIFY(enB->EsDescendienteDe(&raiz));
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
        // Steps of 7 make 14286 searches spread over all the folders. File 50000, sought below, is
        // the last row of folder 49: 49999 % 1000 = 999.
        for (int i = 1; i <= 100000; i += 7) {
            ZCTreeItem* nodo = arbol.GetRoot()->FindData(Dato(i), 1);
            QVERIFY(nodo);
            QCOMPARE(arbol.GetIndex(nodo).row(), (i - 1) % 1000);
        }
        vista.scrollTo(arbol.GetIndex(arbol.GetRoot()->FindData(Dato(50000), 1)));
        QVERIFY(vista.indexAt(QPoint(80, 5)).isValid());
        // The limit covers opening, showing, scrolling and searching together; a search that
        // walked the whole tree each time would use it up quickly.
        QVERIFY((std::clock() - empieza) / CLOCKS_PER_SEC < 10);
    }

    void elIndiceFuenteAtraviesaLosProxys()
    {
        Arbol arbol(3, 0);
        QSortFilterProxyModel a, b;
        a.setSourceModel(&arbol);
        b.setSourceModel(&a);
        // Descending order puts folder 1000002 first, so row 0 of b is row 2 of the tree. The
        // numbers have equal length and sort alike as text.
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
        // A dark grid line could otherwise be taken for the start of the text.
        tabla.setShowGrid(false);
        ZCFootView pie(Qt::Horizontal);
        pie.setModel(&modelo);
        // Equal widths make right-aligned texts end at the same place in title, cell and foot. The
        // cast gives both pointers one type, which the braced list needs.
        for (QHeaderView* header : {tabla.horizontalHeader(), static_cast<QHeaderView*>(&pie)})
            header->resizeSection(0, 120);
        tabla.resize(200, 120);
        pie.resize(200, 30);
        const int celda = PrimeraTinta(tabla.viewport());
        // Rules out -1, with which the comparisons below could agree on three empty pictures.
        QVERIFY(celda > 0);
        QCOMPARE(PrimeraTinta(tabla.horizontalHeader()->viewport()), celda);
        QCOMPARE(PrimeraTinta(pie.viewport()), celda);
    }

    void unAvisoLlegaATodasMenosAQuienLoManda()
    {
        Vista a, b;
        a.NotificaUpdate(&a, NotificacionModificado);
        QVERIFY(a.m_codigos.isEmpty());
        QCOMPARE(b.m_codigos, QList<int>{NotificacionModificado});
        QCOMPARE(b.m_sender, &a);
        // Without a sender nobody is left out on that account; the next test relies on this, since
        // there the view that calls must get its own notice.
        b.NotificaUpdate(nullptr, NotificacionBorrado);
        QCOMPARE(a.m_codigos, QList<int>{NotificacionBorrado});
    }

    void lasVistasPuedenMorirYNacerDuranteUnAviso()
    {
        Vista a;
        auto* otro = new Vista;
        Vista c;
        // On its notice, a deletes otro while the round is still going on, and then makes a new
        // view. The round must pass over the dead one, reach c once and leave out the newborn.
        a.m_victima = otro;
        a.m_conCria = true;
        a.NotificaUpdate(nullptr, NotificacionInsertado);
        QCOMPARE(c.m_codigos.size(), 1);
        QVERIFY(a.m_cria->m_codigos.isEmpty());
    }

    void unaVistaNuevaEnElSitioDeOtraNoRecibeElAviso()
    {
        struct ZCRelevo : Vista
        {
            void OnUpdateView(ZCView*, int, void*, void*, void*, void*, void*, void*) override
            {
                // The new view takes the very address of the old one, so a round that knew its
                // views by address alone would take it for one still to be told.
                m_otra->~Vista();
                m_otra = new (m_otra) Vista;
            }
            Vista* m_otra = nullptr;
        };
        ZCRelevo a;
        std::aligned_storage_t<sizeof(Vista), alignof(Vista)> sitio;
        a.m_otra = new (&sitio) Vista;
        ZCView::NotificaVistas(nullptr, NotificacionInsertado, nullptr, nullptr, nullptr, nullptr, nullptr, nullptr);
        QVERIFY(a.m_otra->m_codigos.isEmpty());
        // The storage is raw bytes, so nothing else ends the life of the view in it.
        a.m_otra->~Vista();
    }
};

// The moc output is included below because the Q_OBJECT class is declared in a .cpp and not in a
// header.
QTEST_MAIN(tst_modelos)
#include "tst_modelos.moc"
