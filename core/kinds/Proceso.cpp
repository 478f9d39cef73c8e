/*
 * Builds at compile time the descriptor of a process: its five properties, the instructions and
 * variables it may contain, and its hooks. GetOrigen and GetDestino let general code ask what the
 * process works on and what it delivers without knowing its kind.
 */
#include "core/kinds/Proceso.h"
#include "core/kinds/SinEfecto.h"

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesProceso[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Origen"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tabla destino"), tdReferencia, moTabla},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Destino"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Lenguaje"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Fichero script"), tdScript},
};

// The only kinds of objects that a process declares as its children.
static constexpr EMITipoMapObjeto _aTiposSubObjProceso[] = {moInstruccion, moVariable};

static constexpr ZCVersionAnterior versionesProceso[] = {{3}};

constexpr ZCMapInfo _MapinfoProceso = [] {
    ZCMapInfo i;
    i.kind = moProceso;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Proceso");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Procesos");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "PROCESO");
    i.icono = "mo_proceso";
    i.magic = 0x0FFA;
    // A process may belong to a table or to none (etPermiteTablaVacia), which is why its origin
    // depends on whether there is one.
    i.estilo = etMainObjeto | etAsociadoTabla | etCajaDeDatos | etCajaDeObjetos | etPermiteTablaVacia | etDisparable;
    i.estiloMask = eoPrivado | eoAccesibleWeb;
    // The count comes from the enum in the header, so a new property needs both a row above and an
    // enumerator in the same place.
    i.PonPropiedades<Proceso_NumeroPropiedades>(_aMapPropiedadesProceso);
    i.PonSubobjetos(_aTiposSubObjProceso);
    i.IsEnable = IsEnablePropiedadProceso;
    i.IsVisible = IsVisiblePropiedadProceso;
    i.PostSet = PostSetPropiedadProceso;
    i.GetItems = GetItemsPropiedadProceso;
    i.GetOrigen = GetOrigenProceso;
    i.GetDestino = GetDestinoProceso;
    i.GetErrores = GetErroresProceso;
    i.PonVersiones(versionesProceso);
    return i;
}();
