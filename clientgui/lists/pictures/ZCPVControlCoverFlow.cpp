/*
 * Shows a list as a row of pictures that is filled on demand. m_fila asks for an item with
 * needImage, and Pinta gives it the title from m_modelo and a picture, from m_fotos if the object
 * shows a form and otherwise from the model. m_vistas remembers which items have been asked for,
 * so that pictures or data that come later repaint only those. Item numbers, model rows and list
 * positions are the same, and ResetModel renews them together.
 */
#include "clientgui/lists/pictures/ZCPVControlCoverFlow.h"

#include "basegui/display/ZCCoverFlow.h"
#include "basegui/drawing/ZCTonos.h"
#include "clientgui/lists/ModeloDeFichas.h"
#include "clientgui/lists/pictures/FotoFormulario.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/script/ClasesVista.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/CoverFlow.h"
#include "core/store/ZCMapEstibador.h"

static const RegistraVista registraCoverFlow({moCoverFlow}, [](const ZCMapObjeto*, QWidget* padre) -> ZCPVControl* {
    return new ZCPVControlCoverFlow(padre);
});
static const RegistraClaseVista<ZCPVControlCoverFlow> claseCoverFlow("ZCoverFlowListDataView");

ZCPVControlCoverFlow::ZCPVControlCoverFlow(QWidget* padre)
    : ZCPVControlLista(DataViewViewFlow, padre), m_fila(new ZCCoverFlow(this)), m_modelo(new ModeloDeFichas(m_fila))
{
    SetMainWidget(m_fila, 1);
}

bool ZCPVControlCoverFlow::CreaVista()
{
    const ZCMapObjeto* objeto = GetObjetoMain();
    m_fila->InitSizes(GetAnchoCoverFlow(objeto), GetAltoCoverFlow(objeto));
    // White is what nobody has chosen.
    const ZCColor& color = GetColorTextCoverFlow(objeto);
    // On a light palette white counts as not chosen, and the row gets an invalid colour instead.
    // On a dark one white is taken as it is.
    const bool elegido = color != ZCColor(QColor(Qt::white)) || ZCTonos::EsOscura(m_fila->palette());
    m_fila->InitFont(GetFuenteCoverFlow(objeto).getFont(), elegido ? color.getColor() : QColor());
    const ZCIdentificadorPrimario& dibujo = GetIDCampoObjetoDibujoCoverFlow(objeto);
    const bool conDibujo = GetModoCoverFlow(objeto) == flowCampoObjetoDibujo && !dibujo.IsEmpty();
    // The picture comes from a formula that names the field: for a field LOGO it would be #LOGO.
    // In the other modes the formula is empty.
    m_modelo->Init(GetLista(), GetFormulaTituloCoverFlow(objeto),
                   conDibujo ? ZCFormula('#' + dibujo.GetTexto()) : ZCFormula(), nullptr,
                   {GetAnchoCoverFlow(objeto), GetAltoCoverFlow(objeto)});
    const ZCMapObjeto* formulario = GetModoCoverFlow(objeto) == flowFormulario
                                        ? GetEstibador()->GetObjeto(moFormulario, GetFormularioCoverFlow(objeto))
                                        : nullptr;
    if (formulario) {
        // Made for this mode only. Pinta and ResetModel tell by the null pointer that the pictures
        // come from the model.
        m_fotos = new FotoFormulario(m_fila);
        m_fotos->Init(GetLista(), formulario);
        connect(m_fotos, &FotoFormulario::hecha, this, [this](int posicion) {
            if (m_vistas.value(posicion))
                Pinta(posicion);
        });
    }
    // Gives m_vistas its size before the row is connected, since Pinta ignores positions outside
    // it.
    ResetModel();

    connect(m_fila, &ZCCoverFlow::needImage, this, &ZCPVControlCoverFlow::Pinta);
    // Rows beyond the end of m_vistas read as false, so a change there paints nothing.
    connect(m_modelo, &QAbstractItemModel::dataChanged, this,
            [this](const QModelIndex& primera, const QModelIndex& ultima) {
                for (int i = primera.row(); i <= ultima.row(); ++i)
                    if (m_vistas.value(i))
                        Pinta(i);
            });
    connect(m_fila, &ZCCoverFlow::currentSelChanged, this, [this](int actual) { Elegida(actual); });
    connect(m_fila, &ZCCoverFlow::activated, this, [this](int i) { Activada(GetIndice(i)); });
    connect(m_fila, &ZCCoverFlow::clicked, this, [this](int i) { Pulsada(GetIndice(i)); });
    connect(m_fila, &ZCCoverFlow::doubleClicked, this, [this](int i) { DoblePulsada(GetIndice(i)); });
    connect(m_fila, &ZCCoverFlow::insertPressed, this, [this] { onFormularioAlta(); });
    connect(m_fila, &ZCCoverFlow::deletePressed, this, [this] { onFormularioBaja(); });
    connect(m_fila, &ZCCoverFlow::iniciarDrag, this, &ZCPVControl::startDrag);
    if (objeto->TieneEstilo(eoSimpleClickDispara)) {
        SetDisparaAlPulsar(!EsSelector());
        connect(m_fila, &ZCCoverFlow::pressed, this, [this](int i) { PulsadaDispara(GetIndice(i)); });
    }
    return true;
}

void ZCPVControlCoverFlow::Pinta(int posicion)
{
    if (posicion < 0 || posicion >= m_vistas.size())
        return;
    // Marked before the picture is fetched, so that one which is not ready yet is painted when
    // hecha or dataChanged announces it.
    m_vistas[posicion] = true;
    const QModelIndex indice = GetIndice(posicion);
    m_fila->SetTituloItem(posicion, indice.data().toString());
    m_fila->SetImageItem(posicion, m_fotos ? m_fotos->Get(posicion).toImage()
                                           : indice.data(ModeloDeFichas::RolImagen).value<QImage>());
}

void ZCPVControlCoverFlow::ResetModel()
{
    m_modelo->Recarga();
    if (m_fotos)
        m_fotos->Recarga();
    // fill also sets the length. It comes before AddItems, so that a request made while the items
    // are being added is already within range.
    m_vistas.fill(false, int(GetNumeroFichas()));
    m_fila->RemoveAllItems();
    m_fila->AddItems(m_vistas.size());
}

void ZCPVControlCoverFlow::MuestraActual(int posicion) { m_fila->SelectAtIndex(posicion); }
QModelIndex ZCPVControlCoverFlow::GetIndice(int posicion) const { return m_modelo->index(posicion); }

unsigned int ZCPVControlCoverFlow::GetPundirEn(const QPoint& punto) const
{
    // The point is in this control's coordinates and ItemEn takes those of the row. A negative
    // answer would turn into a number beyond any position.
    return unsigned(m_fila->ItemEn(m_fila->mapFrom(this, punto)));
}

bool ZCPVControlCoverFlow::isTitleVisible() { return m_fila->IsTituloVisible(); }
void ZCPVControlCoverFlow::setTitleVisible(bool bVisible) { m_fila->SetTituloVisible(bVisible); }

#include "moc_ZCPVControlCoverFlow.cpp"
