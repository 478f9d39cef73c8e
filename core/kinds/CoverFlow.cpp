#include "core/kinds/CoverFlow.h"
#include "core/model/ZCMapObjDeTabla.h"

static constexpr const char* nombresCoverFlowModos[] = {
    QT_TRANSLATE_NOOP("MapCoverFlowModos", "Campo objeto dibujo"),
    QT_TRANSLATE_NOOP("MapCoverFlowModos", "Formulario"),
};
constexpr ZCNombresEnum _apszMOCoverFlowModos("MapCoverFlowModos", nombresCoverFlowModos);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesCoverFlow[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Modo"), tdInt8, moNinguno, teLista, &_apszMOCoverFlowModos},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario"), tdReferencia, moFormulario},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo objeto dibujo"), tdIdentificador, moCampo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Ancho"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Alto"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Título"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fuente"), tdFont},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Color de texto"), tdColor},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario de alta"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario de modificación"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formulario de baja"), tdReferenciaTotal},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de menú de contexto"), tdInt8, moNinguno, teLista,
     &_apszMOGenericTiposDeMenupopup},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Menú de contexto"), tdReferencia, moMenu},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Toolbar"), tdReferencia, moToolbar},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Posición de la toolbar"), tdInt8, moNinguno, teLista, &_apszMOGenericPosiciones},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Timer (Milisegundos)"), tdUInt32},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Estilos avanzados"), tdUInt32},
};

static constexpr EMITipoMapObjeto _aTiposSubObjCoverFlow[] = {moEventoConnect, moEventoSlot, moVariable, moDrop};

constexpr ZCMapInfo _MapinfoCoverFlow = [] {
    ZCMapInfo i;
    i.kind = moCoverFlow;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "ViewFlow");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "ViewFlows");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "FLOW");
    i.icono = "mo_coverflow";
    i.magic = 0xB77C;
    i.estilo = etMainObjeto | etAsociadoTabla | etCajaDeObjetos | etDisparable | etAparcable;
    i.estiloMask = eoPrivado | eoArrastrableCopiar | eoArrastrableMover | eoSimpleClickDispara | eoVentana;
    i.PonPropiedades<CoverFlow_NumeroPropiedades>(_aMapPropiedadesCoverFlow);
    i.PonSubobjetos(_aTiposSubObjCoverFlow);
    i.OnInit = OnInitCoverFlow;
    i.IsVisible = IsVisiblePropiedadCoverFlow;
    i.PostSet = PostSetPropiedadLista;
    i.GetTabla = GetTablaPropiedadCoverFlow;
    i.GetItems = GetItemsPropiedadCoverFlow;
    i.GetOrigen = GetOrigenLista;
    i.GetDestino = GetDestinoLista;
    i.PonVersiones(versionesCoverFlow);
    i.GetObjeto = GetObjetoPropiedadCoverFlow;
    i.GetErrores = GetErroresLista;
    return i;
}();
