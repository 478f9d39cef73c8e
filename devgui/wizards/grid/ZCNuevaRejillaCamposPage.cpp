/*
 * Lets the user pick fields from a tree and order them in a list, and turns that list into the
 * columns of the new grid. Each list item carries all that a column needs: the field, the formula
 * and the object whose names become the title. The tree has no copy of the choice; its model looks
 * into the list whenever it is asked for flags, so every change of what the list holds is followed
 * by a new layout of the tree. The grid itself is touched only in ModificaMapInfo.
 */
#include "devgui/wizards/grid/ZCNuevaRejillaCamposPage.h"

#include "basegui/models/ZCTreeView.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Columna.h"
#include "core/kinds/Rejilla.h"
#include "core/kinds/TablaEstatica.h"
#include "core/kinds/TablaEstructura.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/widgets/ZCGestorRecursos.h"
#include "devgui/wizards/grid/ZCCamposTreeModelPrivate.h"

#include <QFontMetrics>
#include <QHeaderView>
#include <QLabel>
#include <QListWidget>
#include <QStyle>
#include <QToolButton>
#include <QVBoxLayout>

ZCNuevaRejillaCamposPage::ZCNuevaRejillaCamposPage(ZCNuevaRejillaWizard* wizard) : ZCNuevaRejillaWizardPage(wizard)
{
    m_elegidos = new QListWidget;
    m_elegidos->setSelectionMode(QAbstractItemView::ExtendedSelection);
    m_elegidos->setAccessibleName(tr("Columnas"));
    // The list has to exist by now, as the model keeps the pointer and searches it for what is to
    // be grey.
    m_campos = new ZCCamposTreeModelPrivate(m_elegidos, this);
    m_arbol = new ZCTreeView;
    m_arbol->setModel(m_campos);
    m_arbol->setHeaderHidden(true);
    m_arbol->header()->setSectionResizeMode(0, QHeaderView::ResizeToContents);
    m_arbol->setSelectionMode(QAbstractItemView::ExtendedSelection);
    m_arbol->setExpandsOnDoubleClick(false); // it adds
    connect(m_arbol, &QTreeView::doubleClicked, this, &ZCNuevaRejillaCamposPage::AddSelectedItem);
    auto* etiqueta = new QLabel(tr("Campos disponibles:"));
    etiqueta->setBuddy(m_arbol);

    const auto boton = [this](ZCGestorRecursos::EIdIcono icono, const QString& texto,
                              void (ZCNuevaRejillaCamposPage::*haz)()) {
        auto* nuevo = new QToolButton;
        nuevo->setIcon(GetGestorRecursos()->GetIcono(icono, 0));
        nuevo->setToolTip(texto);
        nuevo->setAccessibleName(texto);
        // A click leaves the focus where it was; the buttons can still be reached with the tab
        // key.
        nuevo->setFocusPolicy(Qt::TabFocus);
        connect(nuevo, &QToolButton::clicked, this, haz);
        return nuevo;
    };
    auto* botones = new QHBoxLayout;
    botones->addStretch();
    botones->addWidget(
        boton(ZCGestorRecursos::tg_moverabajo, tr("Añadir"), &ZCNuevaRejillaCamposPage::AddSelectedItem));
    botones->addWidget(
        boton(ZCGestorRecursos::tg_moverarriba, tr("Quitar"), &ZCNuevaRejillaCamposPage::DelSelectedItem));
    botones->addWidget(
        boton(ZCGestorRecursos::tg_moverabajotodos, tr("Añadir todos"), &ZCNuevaRejillaCamposPage::AddAllItems));
    botones->addWidget(
        boton(ZCGestorRecursos::tg_moverarribatodos, tr("Quitar todos"), &ZCNuevaRejillaCamposPage::DelAllItems));
    botones->addStretch();

    auto* columna = new QVBoxLayout;
    for (QToolButton* orden :
         {boton(ZCGestorRecursos::tg_arrow_up, tr("Subir"), &ZCNuevaRejillaCamposPage::SubirCampo),
          boton(ZCGestorRecursos::tg_arrow_down, tr("Bajar"), &ZCNuevaRejillaCamposPage::BajarCampo)}) {
        // Just wide enough for the icon with its frame, while the height may grow, so that both
        // buttons together fill the side of the list.
        const int marco =
            style()->pixelMetric(QStyle::PM_DefaultFrameWidth) + style()->pixelMetric(QStyle::PM_ButtonMargin);
        orden->setFixedWidth(orden->iconSize().width() + 2 * marco);
        orden->setSizePolicy(QSizePolicy::Preferred, QSizePolicy::Expanding);
        columna->addWidget(orden);
    }
    auto* abajo = new QHBoxLayout;
    abajo->addLayout(columna);
    abajo->addWidget(m_elegidos);
    auto* layout = new QVBoxLayout(this);
    layout->addWidget(etiqueta);
    layout->addWidget(m_arbol);
    layout->addLayout(botones);
    layout->addLayout(abajo);

    // Comes last because it needs both the model and the view; the index that setMapTabla returns
    // is the one to open.
    m_arbol->expand(m_campos->setMapTabla(GetEstibador()->GetObjeto(moTabla, wizard->GetIdTablaRejilla()), true, false,
                                          0, 0, 0, 0));
}

namespace {

/// The field whose names head the column.
constexpr int RolTitulo = Qt::UserRole + 1;

/// Whether the row has the name of a record, or of an item of a fixed list.
bool EsNombre(const ZCCamposTreeModel& campos, const QModelIndex& indice)
{
    const ZCMapObjeto* objeto = campos.getMapObjeto(indice);
    // The rows below a static table share the table as their object, so only the text of the row
    // can tell the name from the rest.
    if (objeto && objeto->GetTipo() == moTablaEstatica)
        return indice.data() == GetIdentificadorCampoNombreTablaEstatica().GetTexto(); // it has pictures, too
    // A field is a name when its own table says so, whichever link the row was reached by.
    return objeto && objeto->GetTipo() == moCampo && objeto == GetCampoNombre(GetTablaDelSubObjeto(objeto));
}

} // namespace

// Null when there is no such row.
const ZCMapObjeto* ZCNuevaRejillaCamposPage::GetMapObjetoCampo(int row) const
{
    const QListWidgetItem* elegido = m_elegidos->item(row);
    return elegido ? elegido->data(Qt::UserRole).value<const ZCMapObjeto*>() : nullptr;
}

// Appends one row of the tree to the list. Rows that are neither a field nor a name, such as a
// table, are passed over, so callers may hand in whatever is selected. Whether the field is there
// already is not looked at here.
void ZCNuevaRejillaCamposPage::AddCampo(const QModelIndex& indice)
{
    const ZCMapObjeto* campo = m_campos->getMapObjeto(indice);
    const bool esNombre = EsNombre(*m_campos, indice);
    if (!campo || (campo->GetTipo() != moCampo && !esNombre))
        return;
    QVariant icono = indice.data(Qt::DecorationRole);
    if (!icono.isValid()) // the name of an item of a fixed list has none
        icono = indice.parent().data(Qt::DecorationRole);
    // Given the list as its parent, the item is appended at once and belongs to it.
    auto* elegido =
        new QListWidgetItem(icono.value<QIcon>(), QString::fromLatin1(m_campos->getIdCampo(indice, false)), m_elegidos);
    // More than a hint: ModificaMapInfo reads this text back as the formula of the column.
    elegido->setToolTip(QString::fromLatin1(m_campos->getIdCampo(indice, true)));
    elegido->setData(Qt::UserRole, QVariant::fromValue(campo));
    // The name of what a link leads to goes by the name of the link.
    const ZCMapObjeto* enlace = m_campos->getMapObjeto(indice.parent());
    // A column with the name of a customer is thus headed by the link to the customer, and not
    // just by "Name".
    const bool enlazado = enlace && enlace->GetTipo() == moCampo && esNombre;
    elegido->setData(RolTitulo, QVariant::fromValue(enlazado ? enlace : campo));
}

void ZCNuevaRejillaCamposPage::AddSelectedItem()
{
    // The selection has an index for each column, hence the test for the first. The flags are
    // asked for anew each time, so a field that is selected in two places is added once.
    for (const QModelIndex& indice : m_arbol->selectionModel()->selectedIndexes())
        if (indice.column() == 0 && m_campos->flags(indice) != Qt::NoItemFlags)
            AddCampo(indice);
    // The flags depend on the list, of whose changes the tree gets no signal.
    m_arbol->doItemsLayout();
}

void ZCNuevaRejillaCamposPage::DelSelectedItem()
{
    // An item takes itself out of its list when it is deleted.
    qDeleteAll(m_elegidos->selectedItems());
    m_arbol->doItemsLayout();
}

void ZCNuevaRejillaCamposPage::AddAllItems()
{
    // Starts over, so an order made by hand is lost.
    m_elegidos->clear();
    const QModelIndex tabla = m_campos->index(0, 0);
    for (int i = 0; i < m_campos->rowCount(tabla); ++i) {
        QModelIndex campo = m_campos->index(i, 0, tabla);
        const EMITipoCampoPuntero enlace = GetTipoCampoPuntero(m_campos->getMapObjeto(campo));
        // Only these two kinds of links are searched for a name; without one the link itself is
        // added.
        if (enlace == cpMaestro || enlace == cpEstatica)
            for (int j = 0; j < m_campos->rowCount(campo); ++j)
                if (EsNombre(*m_campos, m_campos->index(j, 0, campo))) {
                    campo = m_campos->index(j, 0, campo); // people know a name, not a number
                    break;
                }
        // No look at the flags here: two links to the same table each get their column, though
        // they show the same name field.
        AddCampo(campo);
    }
    m_arbol->doItemsLayout();
}

void ZCNuevaRejillaCamposPage::DelAllItems()
{
    m_elegidos->clear();
    m_arbol->doItemsLayout();
}

void ZCNuevaRejillaCamposPage::SubirCampo() { MueveCampo(-1); }
void ZCNuevaRejillaCamposPage::BajarCampo() { MueveCampo(1); }

// Moves the current item by that many rows; without a current item, or past either end, nothing
// happens.
void ZCNuevaRejillaCamposPage::MueveCampo(int filas)
{
    const int fila = m_elegidos->currentRow();
    const int destino = fila + filas;
    if (fila < 0 || destino < 0 || destino >= m_elegidos->count())
        return;
    // The item is taken out before it is put in, so destino counts in the shortened list: from row
    // 2 to 3, the item after it slips to 2 and this one lands at 3.
    m_elegidos->insertItem(destino, m_elegidos->takeItem(fila));
    // The selection goes along, so that the button can be pressed again for the same field.
    m_elegidos->setCurrentRow(destino);
}

/// In whatever language it needs most.
static int AnchoTitulo(const ZCMapObjeto* columna)
{
    constexpr int Margenes = 12;
    const QFontMetrics letra(GetFuenteCabeceraColumna(columna).getFont());
    int ancho = 0;
    // The margin is added to each title, so a column without titles gives 0.
    for (const QString& titulo : columna->GetNombres().textos)
        ancho = qMax(ancho, letra.horizontalAdvance(titulo) + Margenes);
    return ancho;
}

void ZCNuevaRejillaCamposPage::ModificaMapInfo()
{
    ZCMapObjeto* rejilla = m_wizard->GetNewRejilla();
    SetAltoCabeceraRejilla(rejilla, 0);
    SetAltoCuerpoRejilla(rejilla, 0);
    SetModoVerCabecerasRejilla(rejilla, cabHorizontal);
    // The old columns go first, so that coming here again does not double them.
    rejilla->DeleteAllObjetos();
    for (int i = 0; i < m_elegidos->count(); ++i) {
        const ZCMapObjeto* campo = GetMapObjetoCampo(i);
        ZCMapObjeto* columna = rejilla->NewObjeto(moColumna);
        columna->SetNombres(m_elegidos->item(i)->data(RolTitulo).value<const ZCMapObjeto*>()->GetNombres());
        // Names and contents have to be set before the width, which is worked out from the column
        // itself.
        SetContenidoCuerpoColumna(columna, ZCFormula(m_elegidos->item(i)->toolTip()));
        const unsigned int ancho = qMax(CalculaAnchoContenidoColumna(columna), unsigned(AnchoTitulo(columna)));
        // The wider of contents and title, but no more than 65535.
        SetAnchoColumna(columna, int(qMin(ancho, 0xffffu)));
        // The name from a static table comes with the table and not with a field, so there is no
        // type to ask for; it counts as text.
        const EMITipoCampo tipo = campo->GetTipo() == moCampo ? GetTipoCampo(campo) : tcAlfa256;
        const bool esNumero = tipo == tcNumerico || tipo == tcFormulaNumerica;
        if (esNumero && GetDecimalesCampo(campo) > 0)
            SetFormatoNumericoCuerpoColumna(columna, fnLocal); // as forms show it
        if (esNumero) {
            SetAlineamientoHorizontalTextoCabecera(columna, ahCentrado);
            SetAlineamientoHorizontalTextoCuerpo(columna, ahDerecha);
        }
        SetAlineamientoVerticalTextoCabecera(columna, avCentrado);
        SetAlineamientoVerticalTextoCuerpo(columna, avCentrado);
    }
}

#include "moc_ZCNuevaRejillaCamposPage.cpp"
