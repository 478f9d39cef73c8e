/*
 * Shows a list of records as lines or as icons in a Qt list widget. CreaVista sets up the look
 * from the object, gives the model its formula and icon field, and joins the two before it follows
 * the selection. Rows of the model are positions in the list. The current record comes in through
 * MuestraActual, and choices made in the widget go out through the base class. The rest of the
 * methods hand the layout settings of the widget to scripts.
 */
#include "clientgui/lists/ZCPVControlListView.h"

#include "basegui/models/ZCDragListView.h"
#include "clientgui/lists/ModeloDeFichas.h"
#include "clientgui/lists/PaletaDeTexto.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/script/ClasesVista.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/ListView.h"

static const RegistraVista registraListView({moListView}, [](const ZCMapObjeto*, QWidget* padre) -> ZCPVControl* {
    return new ZCPVControlListView(padre);
});
static const RegistraClaseVista<ZCPVControlListView> claseListView("ZListDataView");

ZCPVControlListView::ZCPVControlListView(QWidget* padre)
    : ZCPVControlLista(DataViewListView, padre), m_lista(new ZCDragListView(this)),
      m_modelo(new ModeloDeFichas(m_lista))
{
    SetMainWidget(m_lista, 1);
}

bool ZCPVControlListView::CreaVista()
{
    const ZCMapObjeto* objeto = GetObjetoMain();
    m_lista->setFont(GetFuenteListView(objeto).getFont());
    m_lista->setPalette(PaletaDeTexto(m_lista->palette(), GetColorTextListView(objeto)));
    m_lista->setIconSize(GetQtSizeIconoListView(objeto));
    // The mode resets the others.
    m_lista->setViewMode(GetViewModeListView(objeto) == visLista ? QListView::ListMode : QListView::IconMode);
    m_lista->setMovement(QListView::Static);
    m_lista->setResizeMode(QListView::Adjust);
    m_lista->setWrapping(GetWrappingListView(objeto));
    m_lista->setSpacing(GetEspaciadoListView(objeto));
    m_lista->setUniformItemSizes(true);
    // It measures with the font, the icon size, the mode and the wrapping, so all of these have to
    // be set above.
    PonTamano();
    m_modelo->Init(GetLista(), GetFormulaContenidoListView(objeto), GetCampoIconoListView(objeto),
                   GetMapDibujoIconoVacioListView(objeto), m_lista->iconSize());
    m_lista->setModel(m_modelo);

    // It follows the selection model, which the widget gets with setModel, so it has to come after
    // that.
    SigueManos(m_lista, objeto->TieneEstilo(eoSimpleClickDispara));
    connect(m_lista, &ZCDragListView::iniciarDrag, this, &ZCPVControl::startDrag);
    return true;
}

void ZCPVControlListView::PonTamano()
{
    // All items are as large as the first, which may have no text yet.
    constexpr int letras = 16, letrasDeLista = 32, margen = 8, margenAlto = 16;
    const QFontMetrics letra = m_lista->fontMetrics();
    const QSize icono = m_lista->iconSize();
    if (m_lista->viewMode() == QListView::IconMode) {
        m_lista->setWordWrap(true);
        m_modelo->SetTamanoItem({qMax(icono.width(), letra.averageCharWidth() * letras) + margen,
                                 icono.height() + 2 * letra.lineSpacing() + margenAlto});
    } else if (m_lista->isWrapping()) {
        // With the same numbers, 32 + 7 * 32 + 8 = 264 by max(32, 15) + 8 = 40. Lines that do not
        // wrap get no size from here.
        m_modelo->SetTamanoItem({icono.width() + letra.averageCharWidth() * letrasDeLista + margen,
                                 qMax(icono.height(), letra.lineSpacing()) + margen});
    }
}

void ZCPVControlListView::ResetModel() { m_modelo->Recarga(); }

QModelIndex ZCPVControlListView::GetIndice(int posicion) const { return m_modelo->index(posicion); }

void ZCPVControlListView::MuestraActual(int posicion)
{
    // A negative position means no current record: clear() takes away the marks and the current
    // index as well. The base class calls this with m_mostrando up, so the signals of the widget
    // are not taken for a choice.
    if (posicion < 0)
        m_lista->selectionModel()->clear();
    else
        m_lista->selectionModel()->setCurrentIndex(GetIndice(posicion), QItemSelectionModel::ClearAndSelect);
}

// For scripts

void ZCPVControlListView::selectAll() { m_lista->selectAll(); }
void ZCPVControlListView::scrollToBottom() { m_lista->scrollToBottom(); }
void ZCPVControlListView::scrollToTop() { m_lista->scrollToTop(); }
void ZCPVControlListView::scrollToItem(int nIndex) { m_lista->scrollTo(GetIndice(nIndex)); }
void ZCPVControlListView::setGridSize(int nWidth, int nHeight) { m_lista->setGridSize({nWidth, nHeight}); }

int ZCPVControlListView::flow() const { return m_lista->flow(); }
// Scripts hand over the number of the Qt value: 0 is LeftToRight and 1 is TopToBottom. The other
// enum properties work the same way.
void ZCPVControlListView::setFlow(int flujo) { m_lista->setFlow(QListView::Flow(flujo)); }
bool ZCPVControlListView::isWrapping() const { return m_lista->isWrapping(); }
void ZCPVControlListView::setWrapping(bool parte) { m_lista->setWrapping(parte); }
int ZCPVControlListView::layoutMode() const { return m_lista->layoutMode(); }
void ZCPVControlListView::setLayoutMode(int modo) { m_lista->setLayoutMode(QListView::LayoutMode(modo)); }
int ZCPVControlListView::movement() const { return m_lista->movement(); }
void ZCPVControlListView::setMovement(int movimiento) { m_lista->setMovement(QListView::Movement(movimiento)); }
int ZCPVControlListView::resizeMode() const { return m_lista->resizeMode(); }
void ZCPVControlListView::setResizeMode(int modo) { m_lista->setResizeMode(QListView::ResizeMode(modo)); }
int ZCPVControlListView::spacing() const { return m_lista->spacing(); }
void ZCPVControlListView::setSpacing(int espacio) { m_lista->setSpacing(espacio); }
bool ZCPVControlListView::uniformItemSizes() const { return m_lista->uniformItemSizes(); }
void ZCPVControlListView::setUniformItemSizes(bool iguales) { m_lista->setUniformItemSizes(iguales); }
int ZCPVControlListView::viewMode() const { return m_lista->viewMode(); }
// Qt adapts to the mode just those properties that have not been set. After CreaVista movement,
// resizing, wrapping and spacing keep their values, while the flow goes with the mode until
// setFlow is called.
void ZCPVControlListView::setViewMode(int modo) { m_lista->setViewMode(QListView::ViewMode(modo)); }
bool ZCPVControlListView::wordWrap() const { return m_lista->wordWrap(); }
void ZCPVControlListView::setWordWrap(bool parte) { m_lista->setWordWrap(parte); }
int ZCPVControlListView::gridWidth() const { return m_lista->gridSize().width(); }
// Qt keeps the grid as one size, so each half is set together with the other as it stands. Without
// a grid both are -1; a width of 100 alone gives 100 x -1, and the grid works once the height has
// come too.
void ZCPVControlListView::setGridWidth(int ancho) { m_lista->setGridSize({ancho, gridHeight()}); }
int ZCPVControlListView::gridHeight() const { return m_lista->gridSize().height(); }
void ZCPVControlListView::setGridHeight(int alto) { m_lista->setGridSize({gridWidth(), alto}); }

#include "moc_ZCPVControlListView.cpp"
