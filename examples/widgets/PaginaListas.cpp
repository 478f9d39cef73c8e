/*
 * Builds the page with a large tree and a table that has a totals row. Archivo creates its nodes
 * per parent, as CargarNodo is asked for them, and the search box uses the numbering scheme to go
 * straight to the right folder. Ventas computes its cells from row and column, and Pie presents
 * its totals as header data for a ZCFootView under the table. Signals from the table header and
 * scroll bar keep that footer aligned with the columns.
 */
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
    explicit Archivo(QObject* padre) : ZCTreeModel(padre)
    {
        m_titulosColumnas << QStringLiteral("Nombre") << QStringLiteral("Número");
    }

    QVariant data(const QModelIndex& index, int role) const override
    {
        const ZCTreeItem* nodo = GetItem(index);
        // The node's data pointer carries a plain number, not an address, so it must never be
        // dereferenced or freed.
        const int cuanto = int(quintptr(nodo->GetData()));
        if (role == Qt::DisplayRole && index.column() == 0)
            return (nodo->GetTipo() == 0 ? QStringLiteral("Carpeta %1") : QStringLiteral("Documento %1")).arg(cuanto);
        if (role == Qt::DisplayRole)
            return cuanto;
        if (role == Qt::DecorationRole && index.column() == 0)
            return ZCIconos::Get(nodo->GetTipo() == 0 ? ZCIconos::Carpeta : ZCIconos::Fichero);
        return QVariant();
    }

protected:
    // Fills one level: the root gets folders 1 to 100 of type 0, and a folder gets 1000 documents
    // of type 1. The folder in row 2 holds documents 2001 to 3000. The search in PaginaListas
    // relies on this numbering, so both have to change together.
    void CargarNodo(ZCTreeItem* nodo) const override
    {
        const bool raiz = nodo->GetTipo() == ZCTreeItem::TipoRaiz;
        const int primero = raiz ? 1 : nodo->GetRow() * 1000 + 1;
        // The type test makes the loop end at once for a document, which therefore gets no
        // children.
        for (int i = 0; nodo->GetTipo() != 1 && i < (raiz ? 100 : 1000); ++i)
            nodo->AddChild(reinterpret_cast<void*>(quintptr(primero + i)), raiz ? 0 : 1);
    }
};

class Ventas : public ZCModel
{
public:
    explicit Ventas(QObject* padre) : ZCModel(padre)
    {
        m_titulosColumnas << QStringLiteral("Artículo") << QStringLiteral("Unidades") << QStringLiteral("Importe");
    }

    // A valid parent has no rows, as a table model must not report children below its cells.
    int rowCount(const QModelIndex& parent = QModelIndex()) const override { return parent.isValid() ? 0 : 40; }

    QVariant headerData(int seccion, Qt::Orientation orientacion, int role) const override
    {
        // Number columns have their titles aligned to the right like their cells; other roles and
        // sections go to the base class.
        if (role == Qt::TextAlignmentRole && orientacion == Qt::Horizontal && seccion > 0)
            return int(Qt::AlignRight | Qt::AlignVCenter);
        return ZCModel::headerData(seccion, orientacion, role);
    }

    QVariant data(const QModelIndex& index, int role) const override
    {
        if (role == Qt::TextAlignmentRole && index.column() > 0)
            return int(Qt::AlignRight | Qt::AlignVCenter);
        if (role != Qt::DisplayRole)
            return QVariant();
        return index.column() == 0 ? QVariant(QStringLiteral("Artículo %1").arg(index.row() + 1))
                                   : QVariant(Valor(index.row(), index.column()));
    }

    // Gives the footer its text, font and alignment per column. The total is summed again on each
    // display request from the same Valor that feeds the cells, so the two cannot drift apart.
    QVariant GetPieData(int numeroColumna, int role) const override
    {
        if (role == Qt::TextAlignmentRole && numeroColumna > 0)
            return int(Qt::AlignRight | Qt::AlignVCenter);
        if (role == Qt::FontRole) {
            QFont fuente;
            fuente.setBold(true);
            return fuente;
        }
        if (role != Qt::DisplayRole)
            return QVariant();
        int suma = 0;
        for (int i = 0; i < rowCount(); ++i)
            suma += Valor(i, numeroColumna);
        return numeroColumna == 0 ? QVariant(QStringLiteral("Total")) : QVariant(QLocale().toString(suma));
    }

private:
    // Makes up repeatable figures from 0 to 89, times 12 in column 2. Row 3 gives (111 + 11) % 90
    // = 32 units and an amount of 384.
    static int Valor(int numeroFila, int numeroColumna)
    {
        return (numeroFila * 37 + 11) % 90 * (numeroColumna == 2 ? 12 : 1);
    }
};

/// What a footer shows is the header data of a model of its own.
class Pie : public QAbstractTableModel
{
public:
    Pie(const ZCModel* model, QObject* padre) : QAbstractTableModel(padre), m_pModel(model) {}
    int rowCount(const QModelIndex&) const override { return 0; }
    // The column count comes from the source model, so the footer has a section for each column of
    // the table.
    int columnCount(const QModelIndex&) const override { return m_pModel->columnCount(); }
    QVariant data(const QModelIndex&, int) const override { return QVariant(); }
    // The orientation is ignored because the view built on this model is horizontal.
    QVariant headerData(int n, Qt::Orientation, int role) const override { return m_pModel->GetPieData(n, role); }

private:
    // Not owned: Ventas belongs to the table, and this pointer must not be used after the table is
    // gone.
    const ZCModel* m_pModel;
};
} // namespace

QWidget* PaginaListas()
{
    auto* pagina = new QWidget;
    auto* exterior = new QVBoxLayout(pagina);
    exterior->setContentsMargins(24, 20, 24, 20);
    exterior->addWidget(Titulo(QStringLiteral("Árboles y tablas")));
    exterior->addSpacing(8);
    auto* fila = new QHBoxLayout;
    fila->setSpacing(24);

    auto* izquierda = new QVBoxLayout;
    izquierda->setSpacing(6);
    izquierda->addWidget(Leyenda(QStringLiteral("Árbol de 100.000 documentos: escriba un número")));
    auto* busca = new QLineEdit;
    busca->setPlaceholderText(QStringLiteral("Número del documento"));
    auto* arbol = new ZCTreeView;
    auto* archivo = new Archivo(arbol);
    arbol->setModel(archivo);
    arbol->header()->setSectionResizeMode(0, QHeaderView::Stretch);
    arbol->header()->setStretchLastSection(false);
    arbol->expand(archivo->index(0, 0));
    // Row 2 of the first folder is document 3.
    arbol->setCurrentIndex(archivo->index(2, 0, archivo->index(0, 0)));
    QObject::connect(busca, &QLineEdit::textEdited, arbol, [arbol, archivo](const QString& cifras) {
        // Its folder has to be filled before a document can be found.
        const int cuanto = cifras.toInt();
        // Called for its effect, with the result dropped. Subtracting 1 keeps the last document of
        // a folder in its own row: 3000 gives row 2, while 3001 gives row 3. Text that is not a
        // number becomes 0, which lands on row 0 and matches no document.
        archivo->rowCount(archivo->index((cuanto - 1) / 1000, 0));
        // The type 1 is needed because folders and documents share numbers: 5 is both a folder and
        // a document.
        if (const ZCTreeItem* nodo = archivo->GetRoot()->FindData(reinterpret_cast<void*>(quintptr(cuanto)), 1)) {
            arbol->setCurrentIndex(archivo->GetIndex(nodo));
            arbol->scrollTo(archivo->GetIndex(nodo), QAbstractItemView::PositionAtCenter);
        }
    });
    izquierda->addWidget(busca);
    izquierda->addWidget(arbol);
    fila->addLayout(izquierda);

    auto* derecha = new QVBoxLayout;
    derecha->setSpacing(0);
    derecha->addWidget(Leyenda(QStringLiteral("Tabla con pie")));
    derecha->addSpacing(6);
    auto* tabla = new ZCDragTableView;
    auto* ventas = new Ventas(tabla);
    tabla->setModel(ventas);
    tabla->verticalHeader()->hide();
    tabla->setSelectionBehavior(QAbstractItemView::SelectRows);
    tabla->setAlternatingRowColors(true);
    tabla->setShowGrid(false);
    tabla->selectRow(3);
    auto* pie = new ZCFootView(Qt::Horizontal);
    // The footer view is the parent of its model, so both are deleted together.
    pie->setModel(new Pie(ventas, pie));
    pie->setFixedHeight(pie->fontMetrics().height() + 10);
    // Copies the column widths first and then the scroll offset, so each total stays under its
    // column. It runs when a column is resized, when the header geometry changes and when the
    // table scrolls sideways.
    const auto ajusta = [pie, tabla] {
        for (int i = 0; i < pie->count(); ++i)
            pie->resizeSection(i, tabla->columnWidth(i));
        pie->setOffset(tabla->horizontalHeader()->offset());
    };
    QObject::connect(tabla->horizontalHeader(), &QHeaderView::sectionResized, pie, ajusta);
    QObject::connect(tabla->horizontalHeader(), &QHeaderView::geometriesChanged, pie, ajusta);
    QObject::connect(tabla->horizontalScrollBar(), &QScrollBar::valueChanged, pie, ajusta);
    // Set after the connections, so that the resizing it causes already reaches the footer.
    tabla->horizontalHeader()->setSectionResizeMode(QHeaderView::Stretch);
    derecha->addWidget(tabla);
    derecha->addWidget(pie);
    fila->addLayout(derecha);
    exterior->addLayout(fila);
    return pagina;
}
