#include "examples/widgets/Paginas.h"

#include "basegui/drawing/ZCIconos.h"
#include "basegui/models/ZCDragTableView.h"
#include "basegui/models/ZCFootView.h"
#include "basegui/models/ZCTreeModel.h"
#include "basegui/models/ZCTreeView.h"

#include <QHBoxLayout>
#include <QHeaderView>
#include <QLineEdit>
#include <QScrollBar>

namespace {
/// 100 folders with 1000 files each.
class Archivo : public ZCTreeModel
{
public:
    explicit Archivo(QObject* pParent) : ZCTreeModel(pParent)
    {
        m_aszTitulos << QStringLiteral("Nombre") << QStringLiteral("Número");
    }

    QVariant data(const QModelIndex& index, int nRole) const override
    {
        const ZCTreeItem* pItem = GetItem(index);
        const int nNumero = int(quintptr(pItem->GetData()));
        if (nRole == Qt::DisplayRole && index.column() == 0)
            return (pItem->GetTipo() == 0 ? QStringLiteral("Carpeta %1") : QStringLiteral("Documento %1")).arg(nNumero);
        if (nRole == Qt::DisplayRole)
            return nNumero;
        if (nRole == Qt::DecorationRole && index.column() == 0)
            return ZCIconos::Get(pItem->GetTipo() == 0 ? ZCIconos::Carpeta : ZCIconos::Fichero);
        return QVariant();
    }

protected:
    void CargarNodo(ZCTreeItem* pItem) const override
    {
        const bool bRaiz = pItem->GetTipo() == ZCTreeItem::TipoRaiz;
        const int nPrimero = bRaiz ? 1 : pItem->GetRow() * 1000 + 1;
        for (int i = 0; pItem->GetTipo() != 1 && i < (bRaiz ? 100 : 1000); ++i)
            pItem->AddChild(reinterpret_cast<void*>(quintptr(nPrimero + i)), bRaiz ? 0 : 1);
    }
};

class Ventas : public ZCModel
{
public:
    explicit Ventas(QObject* pParent) : ZCModel(pParent)
    {
        m_aszTitulos << QStringLiteral("Artículo") << QStringLiteral("Unidades") << QStringLiteral("Importe");
    }

    int rowCount(const QModelIndex& parent = QModelIndex()) const override { return parent.isValid() ? 0 : 40; }

    QVariant headerData(int nSeccion, Qt::Orientation eOrientacion, int nRole) const override
    {
        if (nRole == Qt::TextAlignmentRole && eOrientacion == Qt::Horizontal && nSeccion > 0)
            return int(Qt::AlignRight | Qt::AlignVCenter);
        return ZCModel::headerData(nSeccion, eOrientacion, nRole);
    }

    QVariant data(const QModelIndex& index, int nRole) const override
    {
        if (nRole == Qt::TextAlignmentRole && index.column() > 0)
            return int(Qt::AlignRight | Qt::AlignVCenter);
        if (nRole != Qt::DisplayRole)
            return QVariant();
        return index.column() == 0 ? QVariant(QStringLiteral("Artículo %1").arg(index.row() + 1))
                                   : QVariant(Valor(index.row(), index.column()));
    }

    QVariant GetPieData(int nColumna, int nRole) const override
    {
        if (nRole == Qt::TextAlignmentRole && nColumna > 0)
            return int(Qt::AlignRight | Qt::AlignVCenter);
        if (nRole == Qt::FontRole) {
            QFont fuente;
            fuente.setBold(true);
            return fuente;
        }
        if (nRole != Qt::DisplayRole)
            return QVariant();
        int nSuma = 0;
        for (int i = 0; i < rowCount(); ++i)
            nSuma += Valor(i, nColumna);
        return nColumna == 0 ? QVariant(QStringLiteral("Total")) : QVariant(QLocale().toString(nSuma));
    }

private:
    static int Valor(int nRow, int nColumna) { return (nRow * 37 + 11) % 90 * (nColumna == 2 ? 12 : 1); }
};

/// What a footer shows is the header data of a model of its own.
class Pie : public QAbstractTableModel
{
public:
    Pie(const ZCModel* pModel, QObject* pParent) : QAbstractTableModel(pParent), m_pModel(pModel) {}
    int rowCount(const QModelIndex&) const override { return 0; }
    int columnCount(const QModelIndex&) const override { return m_pModel->columnCount(); }
    QVariant data(const QModelIndex&, int) const override { return QVariant(); }
    QVariant headerData(int n, Qt::Orientation, int nRole) const override { return m_pModel->GetPieData(n, nRole); }

private:
    const ZCModel* m_pModel;
};
} // namespace

QWidget* PaginaListas()
{
    auto* pPagina = new QWidget;
    auto* pExterior = new QVBoxLayout(pPagina);
    pExterior->setContentsMargins(24, 20, 24, 20);
    pExterior->addWidget(Titulo(QStringLiteral("Árboles y tablas")));
    pExterior->addSpacing(8);
    auto* pFila = new QHBoxLayout;
    pFila->setSpacing(24);

    auto* pIzquierda = new QVBoxLayout;
    pIzquierda->setSpacing(6);
    pIzquierda->addWidget(Leyenda(QStringLiteral("Árbol de 100.000 documentos: escriba un número")));
    auto* pBusca = new QLineEdit;
    pBusca->setPlaceholderText(QStringLiteral("Número del documento"));
    auto* pArbol = new ZCTreeView;
    auto* pArchivo = new Archivo(pArbol);
    pArbol->setModel(pArchivo);
    pArbol->header()->setSectionResizeMode(0, QHeaderView::Stretch);
    pArbol->header()->setStretchLastSection(false);
    pArbol->expand(pArchivo->index(0, 0));
    pArbol->setCurrentIndex(pArchivo->index(2, 0, pArchivo->index(0, 0)));
    QObject::connect(pBusca, &QLineEdit::textEdited, pArbol, [pArbol, pArchivo](const QString& szNumero) {
        // Its folder has to be filled before a document can be found.
        const int nNumero = szNumero.toInt();
        pArchivo->rowCount(pArchivo->index((nNumero - 1) / 1000, 0));
        if (const ZCTreeItem* pItem = pArchivo->GetRoot()->FindData(reinterpret_cast<void*>(quintptr(nNumero)), 1)) {
            pArbol->setCurrentIndex(pArchivo->GetIndex(pItem));
            pArbol->scrollTo(pArchivo->GetIndex(pItem), QAbstractItemView::PositionAtCenter);
        }
    });
    pIzquierda->addWidget(pBusca);
    pIzquierda->addWidget(pArbol);
    pFila->addLayout(pIzquierda);

    auto* pDerecha = new QVBoxLayout;
    pDerecha->setSpacing(0);
    pDerecha->addWidget(Leyenda(QStringLiteral("Tabla con pie")));
    pDerecha->addSpacing(6);
    auto* pTabla = new ZCDragTableView;
    auto* pVentas = new Ventas(pTabla);
    pTabla->setModel(pVentas);
    pTabla->verticalHeader()->hide();
    pTabla->setSelectionBehavior(QAbstractItemView::SelectRows);
    pTabla->setAlternatingRowColors(true);
    pTabla->setShowGrid(false);
    pTabla->selectRow(3);
    auto* pPie = new ZCFootView(Qt::Horizontal);
    pPie->setModel(new Pie(pVentas, pPie));
    pPie->setFixedHeight(pPie->fontMetrics().height() + 10);
    const auto ajusta = [pPie, pTabla] {
        for (int i = 0; i < pPie->count(); ++i)
            pPie->resizeSection(i, pTabla->columnWidth(i));
        pPie->setOffset(pTabla->horizontalHeader()->offset());
    };
    QObject::connect(pTabla->horizontalHeader(), &QHeaderView::sectionResized, pPie, ajusta);
    QObject::connect(pTabla->horizontalHeader(), &QHeaderView::geometriesChanged, pPie, ajusta);
    QObject::connect(pTabla->horizontalScrollBar(), &QScrollBar::valueChanged, pPie, ajusta);
    pTabla->horizontalHeader()->setSectionResizeMode(QHeaderView::Stretch);
    pDerecha->addWidget(pTabla);
    pDerecha->addWidget(pPie);
    pFila->addLayout(pDerecha);
    pExterior->addLayout(pFila);
    return pPagina;
}
