/*
 * Describes the instruction kind: a command number, six parameters and a switch that turns the
 * line off. The first part lists the texts for values that parameters can take, each list wrapped
 * with the translation context under which its texts are looked up. The last part ties the
 * property table to the functions that the object calls back. Since an instruction may hold
 * further instructions, a list of them is a tree of blocks.
 */
#include "core/kinds/Instruccion.h"

// In this and the following lists the position of a text, counted from 0, is the value it stands
// for. Reordering a list changes the meaning of values already in use; new texts belong at the
// end.
static constexpr const char* nombresInstruccionOrdenes[] = {
    QT_TRANSLATE_NOOP("MapInstruccionOrdenes", "Ascendente"),
    QT_TRANSLATE_NOOP("MapInstruccionOrdenes", "Descendente"),
};
// The extern declaration in the header gives this constexpr object external linkage. Without that
// include it would be private to this file and other users would not link.
constexpr ZCNombresEnum _apszMOInstruccionOrdenes("MapInstruccionOrdenes", nombresInstruccionOrdenes);

static constexpr const char* nombresInstruccionIconosMensaje[] = {
    QT_TRANSLATE_NOOP("MapInstruccionTiposDato", "Información"),
    QT_TRANSLATE_NOOP("MapInstruccionTiposDato", "Exclamación"),
    QT_TRANSLATE_NOOP("MapInstruccionTiposDato", "Stop"),
};
// The icons share their translation context with the data types below. The context here has to
// equal the one in the marked texts, or the translations are not found.
constexpr ZCNombresEnum _apszMOInstruccionIconosMensaje("MapInstruccionTiposDato", nombresInstruccionIconosMensaje);

static constexpr const char* nombresInstruccionTiposDato[] = {
    QT_TRANSLATE_NOOP("MapInstruccionTiposDato", "Número"),
    QT_TRANSLATE_NOOP("MapInstruccionTiposDato", "Texto"),
    QT_TRANSLATE_NOOP("MapInstruccionTiposDato", "Fecha"),
    QT_TRANSLATE_NOOP("MapInstruccionTiposDato", "Hora"),
};
constexpr ZCNombresEnum _apszMOInstruccionTiposDato("MapInstruccionTiposDato", nombresInstruccionTiposDato);

// No is 0 and Sí is 1 here, so the value reads like a bool. That does not hold for every yes/no
// list in this file.
static constexpr const char* nombresInstruccionRecursivo[] = {
    QT_TRANSLATE_NOOP("MapInstruccionRecursivo", "No"),
    QT_TRANSLATE_NOOP("MapInstruccionRecursivo", "Sí"),
};
constexpr ZCNombresEnum _apszMOInstruccionRecursivo("MapInstruccionRecursivo", nombresInstruccionRecursivo);

static constexpr const char* nombresInstruccionSendaCompleta[] = {
    QT_TRANSLATE_NOOP("MapInstruccionSendaCompleta", "No"),
    QT_TRANSLATE_NOOP("MapInstruccionSendaCompleta", "Sí"),
};
constexpr ZCNombresEnum _apszMOInstruccionSendaCompleta("MapInstruccionSendaCompleta", nombresInstruccionSendaCompleta);

// The two last modes both create the file; they differ in whether existing content is cleared or
// added to.
static constexpr const char* nombresInstruccionModosAperturaFichero[] = {
    QT_TRANSLATE_NOOP("MapInstruccionModosAperturaFichero", "Sólo lectura"),
    QT_TRANSLATE_NOOP("MapInstruccionModosAperturaFichero", "Lectura/escritura"),
    QT_TRANSLATE_NOOP("MapInstruccionModosAperturaFichero", "Lectura/escritura (Crea o limpia)"),
    QT_TRANSLATE_NOOP("MapInstruccionModosAperturaFichero", "Lectura/escritura (Crea o agrega)"),
};
constexpr ZCNombresEnum _apszMOInstruccionModosAperturaFichero("MapInstruccionModosAperturaFichero",
                                                               nombresInstruccionModosAperturaFichero);

// The number in the text is one more than the value: "1º plano" is 0 and "4º plano" is 3.
static constexpr const char* nombresInstruccionModosEjecucion[] = {
    QT_TRANSLATE_NOOP("MapInstruccionModosEjecucion", "1º plano: Local (síncrono)"),
    QT_TRANSLATE_NOOP("MapInstruccionModosEjecucion", "2º plano: Local multitarea (asíncrono)"),
    QT_TRANSLATE_NOOP("MapInstruccionModosEjecucion", "3º plano: Servidor (síncrono)"),
    QT_TRANSLATE_NOOP("MapInstruccionModosEjecucion", "4º plano: Servidor (asíncrono)"),
};
constexpr ZCNombresEnum _apszMOInstruccionModosEjecucion("MapInstruccionModosEjecucion",
                                                         nombresInstruccionModosEjecucion);

// The order is the reverse of the other yes/no lists: Sí is 0 and No is 1. Reading the value as a
// bool would turn the answer round.
static constexpr const char* nombresInstruccionEsperarRespuesta[] = {
    QT_TRANSLATE_NOOP("MapInstruccionEsperarRespuesta", "Sí"),
    QT_TRANSLATE_NOOP("MapInstruccionEsperarRespuesta", "No"),
};
constexpr ZCNombresEnum _apszMOInstruccionEsperarRespuesta("MapInstruccionEsperarRespuesta",
                                                           nombresInstruccionEsperarRespuesta);

// Waiting is value 0 here as well, in line with the list above.
static constexpr const char* nombresInstruccionModosLanzarAplicacion[] = {
    QT_TRANSLATE_NOOP("MapInstruccionModosLanzarAplicacion", "Esperar"),
    QT_TRANSLATE_NOOP("MapInstruccionModosLanzarAplicacion", "No esperar"),
};
constexpr ZCNombresEnum _apszMOInstruccionModosLanzarAplicacion("MapInstruccionModosLanzarAplicacion",
                                                                nombresInstruccionModosLanzarAplicacion);

static constexpr const char* nombresInstruccionFichasProcesar[] = {
    QT_TRANSLATE_NOOP("MapInstruccionFichasProcesar", "Todas"),
    QT_TRANSLATE_NOOP("MapInstruccionFichasProcesar", "Seleccionadas"),
};
constexpr ZCNombresEnum _apszMOInstruccionFichasProcesar("MapInstruccionFichasProcesar",
                                                         nombresInstruccionFichasProcesar);

// Same order as QDataStream::ByteOrder, where BigEndian is 0 and LittleEndian is 1.
static constexpr const char* nombresInstruccionOrdenBytes[] = {
    QT_TRANSLATE_NOOP("MapInstruccionOrdenBytes", "BigEndian"),
    QT_TRANSLATE_NOOP("MapInstruccionOrdenBytes", "LittleEndian"),
};
constexpr ZCNombresEnum _apszMOInstruccionOrdenBytes("MapInstruccionOrdenBytes", nombresInstruccionOrdenBytes);

static constexpr const char* nombresInstruccionTiposCarpetasSDZ[] = {
    QT_TRANSLATE_NOOP("MapInstruccionTiposCarpetasSDZ", "Normales"),
    QT_TRANSLATE_NOOP("MapInstruccionTiposCarpetasSDZ", "Datos Instancias"),
    QT_TRANSLATE_NOOP("MapInstruccionTiposCarpetasSDZ", "Todas"),
};
constexpr ZCNombresEnum _apszMOInstruccionTiposCarpetasSDZ("MapInstruccionTiposCarpetasSDZ",
                                                           nombresInstruccionTiposCarpetasSDZ);

// The order follows the feature bits of QDockWidget: closable 1, movable 2, floatable 4 and
// vertical title bar 8, so position n corresponds to 1 << n.
static constexpr const char* nombresInstruccionDockFeatures[] = {
    QT_TRANSLATE_NOOP("MapInstruccionDockFeatures", "Cerrable"),
    QT_TRANSLATE_NOOP("MapInstruccionDockFeatures", "Movible"),
    QT_TRANSLATE_NOOP("MapInstruccionDockFeatures", "Flotable"),
    QT_TRANSLATE_NOOP("MapInstruccionDockFeatures", "Barra de título vertical"),
};
constexpr ZCNombresEnum _apszMOInstruccionDockFeatures("MapInstruccionDockFeatures", nombresInstruccionDockFeatures);

static constexpr const char* nombresInstruccionTipoOrigenDefinicionInfExt[] = {
    QT_TRANSLATE_NOOP("MapInstruccionTipoOrigenDefinicionInfExt", "Fórmula"),
    QT_TRANSLATE_NOOP("MapInstruccionTipoOrigenDefinicionInfExt", "Fichero"),
};
constexpr ZCNombresEnum _apszMOInstruccionTipoOrigenDefinicionInfExt("MapInstruccionTipoOrigenDefinicionInfExt",
                                                                     nombresInstruccionTipoOrigenDefinicionInfExt);

static constexpr const char* nombresInstruccionTipoFicheroExportarInfExt[] = {
    QT_TRANSLATE_NOOP("MapInstruccionTipoFicheroExportarInfExt", "PDF"),
    QT_TRANSLATE_NOOP("MapInstruccionTipoFicheroExportarInfExt", "SVG"),
    QT_TRANSLATE_NOOP("MapInstruccionTipoFicheroExportarInfExt", "Imagen"),
    QT_TRANSLATE_NOOP("MapInstruccionTipoFicheroExportarInfExt", "HTML"),
};
constexpr ZCNombresEnum _apszMOInstruccionTipoFicheroExportarInfExt("MapInstruccionTipoFicheroExportarInfExt",
                                                                    nombresInstruccionTipoFicheroExportarInfExt);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesInstruccion[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Comando"), tdInt16, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Parámetro 1"), tdParametro},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Parámetro 2"), tdParametro},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Parámetro 3"), tdParametro},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Parámetro 4"), tdParametro},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Parámetro 5"), tdParametro},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Parámetro 6"), tdParametro},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Desactivada"), tdBool},
};

// The kind lists itself as its only sub-object, which is what lets blocks nest to any depth. Code
// that walks the lines has to recurse, as BuscaLinea does in the header.
static constexpr EMITipoMapObjeto _aTiposSubObjInstruccion[] = {moInstruccion};

// The lambda runs at compile time, so the description is a ready constant and does not depend on
// the order in which files are initialised.
constexpr ZCMapInfo _MapinfoInstruccion = [] {
    ZCMapInfo i;
    i.kind = moInstruccion;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Instrucción");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Instrucciones");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "1");
    i.icono = "mo_generico";
    i.magic = 0x940C;
    i.estilo = etSubObjeto | etCajaDeObjetos | etIdentificadorDisabled | etOrdenFisico | etImpedirAltaManual |
               etOcultarEnPropertyTree;
    i.estiloMask = eoPrivado | eoPuntoInterrupcion;
    // The count comes from the index enum of the header and is 8: the command, six parameters and
    // the switch. A property added to the table needs its index there too.
    i.PonPropiedades<Instruccion_NumeroPropiedades>(_aMapPropiedadesInstruccion);
    i.PonSubobjetos(_aTiposSubObjInstruccion);
    i.OnInit = OnInitInstruccion;
    i.OnDelete = OnDeleteInstruccion;
    i.IsEnable = IsEnablePropiedadInstruccion;
    i.PreSet = PreSetPropiedadInstruccion;
    i.PostSet = PostSetPropiedadInstruccion;
    i.GetTabla = GetTablaPropiedadInstruccion;
    i.GetItems = GetItemsPropiedadInstruccion;
    // The parameters are declared as tdParametro in the table, which says nothing about their
    // content. This function answers with a data type for a property of one given instruction, and
    // can also name an object kind and an editor.
    i.Resuelve = ResuelvePropiedadVariable_Instruccion;
    // The functions take a const object while these two slots pass a non-const one. Function
    // pointers do not convert between the two, so a lambda without captures stands between them.
    i.GetOrigen = [](ZCMapObjeto* o, ZCIdentificadorRef& tabla) { return GetOrigenInstruccion(o, tabla); };
    i.GetDestino = [](ZCMapObjeto* o, ZCIdentificadorRef& tabla) { return GetDestinoInstruccion(o, tabla); };
    i.GetObjeto = GetObjetoPropiedadInstruccion;
    i.GetErrores = GetErroresInstruccion;
    i.PuedeFaltar = PuedeFaltarInstruccion;
    return i;
}();
