/*
 * Describes the table field kind to the object model as constant data. The first part holds the
 * visible names, and for some enums the icons, as arrays indexed by the enums of the header. The
 * property array then fixes the stored layout and points to some of those names for its lists.
 * _MapinfoCampo ties that array to the functions that run when a property is shown, changed,
 * resolved or checked. Enum, names, icons and property rows are matched by position alone, so they
 * have to change together.
 */
#include "core/kinds/Campo.h"

// Indexed by EMITipoCampo, 19 entries from tcAlfa256 (0) to tcPunteroVirtual (18). The header
// tests types by range, as EsCampoAlfabetico does with 0 to 5, so a type put in the middle shifts
// names, icons and those ranges alike.
static constexpr const char* nombresCampoTipos[] = {
    QT_TRANSLATE_NOOP("MapCampoTipos", "Alfa 256"),
    QT_TRANSLATE_NOOP("MapCampoTipos", "Alfa 128"),
    QT_TRANSLATE_NOOP("MapCampoTipos", "Alfa 64"),
    QT_TRANSLATE_NOOP("MapCampoTipos", "Alfa 40"),
    QT_TRANSLATE_NOOP("MapCampoTipos", "Alfa Latin1"),
    QT_TRANSLATE_NOOP("MapCampoTipos", "Alfa UTF-16"),
    QT_TRANSLATE_NOOP("MapCampoTipos", "Numérico"),
    QT_TRANSLATE_NOOP("MapCampoTipos", "Fecha"),
    QT_TRANSLATE_NOOP("MapCampoTipos", "Hora"),
    QT_TRANSLATE_NOOP("MapCampoTipos", "Tiempo"),
    QT_TRANSLATE_NOOP("MapCampoTipos", "Booleano"),
    QT_TRANSLATE_NOOP("MapCampoTipos", "Objeto"),
    QT_TRANSLATE_NOOP("MapCampoTipos", "Fórmula numérica"),
    QT_TRANSLATE_NOOP("MapCampoTipos", "Fórmula alfabética"),
    QT_TRANSLATE_NOOP("MapCampoTipos", "Fórmula fecha"),
    QT_TRANSLATE_NOOP("MapCampoTipos", "Fórmula tiempo"),
    QT_TRANSLATE_NOOP("MapCampoTipos", "Fórmula plural"),
    QT_TRANSLATE_NOOP("MapCampoTipos", "Fórmula dinámica"),
    QT_TRANSLATE_NOOP("MapCampoTipos", "Puntero virtual"),
};
// Runs parallel to the names, which is why icons repeat: positions 8 and 9, hour and time, share
// one, and so do 14 and 15, the date and time formulas. Dropping a repeated entry would give every
// later type its neighbour's icon.
static constexpr const char* iconosCampoTipos[] = {
    "mtc_alfabetico",      "mtc_alfabetico",  "mtc_alfabetico", "mtc_alfabetico", "mtc_alfabetico", "mtc_alfabetico",
    "mtc_numerico",        "mtc_fecha",       "mtc_hora",       "mtc_hora",       "mtc_booleano",   "mto_binario",
    "mtc_fnumerica",       "mtc_falfabetica", "mtc_ffecha",     "mtc_ffecha",     "mtc_fhistorico", "mtc_fdinamica",
    "mte_indirectovirtual"};
// The first argument is the translation context and has to equal the one in the QT_TRANSLATE_NOOP
// entries, or the names would not be found in the translations.
constexpr ZCNombresEnum _apszMOCampoTipos("MapCampoTipos", nombresCampoTipos, iconosCampoTipos);

// Indexed by EMITipoCampoPuntero, 0 to 8. EsPunteroATabla takes 1 and the range 3 to 8 as links to
// records; position 2, the static table, is the exception in between.
static constexpr const char* nombresCampoTiposPunteros[] = {
    QT_TRANSLATE_NOOP("MapCampoPunteros", "Ninguno"),
    QT_TRANSLATE_NOOP("MapCampoPunteros", "Maestro"),
    QT_TRANSLATE_NOOP("MapCampoPunteros", "Estática"),
    QT_TRANSLATE_NOOP("MapCampoPunteros", "Indirecto real"),
    QT_TRANSLATE_NOOP("MapCampoPunteros", "Indirecto virtual"),
    QT_TRANSLATE_NOOP("MapCampoPunteros", "Singular de plural por posición"),
    QT_TRANSLATE_NOOP("MapCampoPunteros", "Singular de plural por índice"),
    QT_TRANSLATE_NOOP("MapCampoPunteros", "Hermano contiguo"),
    QT_TRANSLATE_NOOP("MapCampoPunteros", "Maestro extensión"),
};
// The first two entries are equal because position 0, no link, needs an icon too; without it the
// static table would no longer be at 2.
static constexpr const char* iconosCampoTiposPunteros[] = {
    "mte_maestro",          "mte_maestro",        "mte_estatica", "mte_indirectoreal",   "mte_indirectovirtual",
    "mte_singularposicion", "mte_singularindice", "mte_hermano",  "mte_maestroextension"};
constexpr ZCNombresEnum _apszMOCampoTiposPunteros("MapCampoPunteros", nombresCampoTiposPunteros,
                                                  iconosCampoTiposPunteros);

// Starts at coDibujo, 0. coNinguno is -1 and has no entry, so it is not a valid index into this
// array.
static constexpr const char* nombresCampoTiposObjetos[] = {
    QT_TRANSLATE_NOOP("MapCampoObjetos", "Dibujo"),
    QT_TRANSLATE_NOOP("MapCampoObjetos", "Texto"),
    QT_TRANSLATE_NOOP("MapCampoObjetos", "Texto enriquecido"),
    QT_TRANSLATE_NOOP("MapCampoObjetos", "Binario"),
    QT_TRANSLATE_NOOP("MapCampoObjetos", "Fórmula"),
};
// Same five positions as the names above.
static constexpr const char* iconosCampoTiposObjetos[] = {"mto_imagen", "mto_texto", "mto_rtf", "mto_binario",
                                                          "mto_formula"};
constexpr ZCNombresEnum _apszMOCampoTiposObjetos("MapCampoObjetos", nombresCampoTiposObjetos, iconosCampoTiposObjetos);

// Indexed by EMIModoGenerarClaves: 0 generates no key, 1 follows the last one, 2 counts in a
// variable. The property row Variable contador names the variable for the last case.
static constexpr const char* nombresCampoModosGenerarClave[] = {
    QT_TRANSLATE_NOOP("MapCampoClaveAuto", "No"),
    QT_TRANSLATE_NOOP("MapCampoClaveAuto", "Siguiente al último"),
    QT_TRANSLATE_NOOP("MapCampoClaveAuto", "Contador en variable"),
};
constexpr ZCNombresEnum _apszMOCampoModosGenerarClave("MapCampoClaveAuto", nombresCampoModosGenerarClave);

// Indexed by EMIDireccionHermanoCampo: 0 is the previous sibling, 1 the next.
static constexpr const char* nombresCampoDireccionesHermano[] = {
    QT_TRANSLATE_NOOP("MapCampoDireccionesHermano", "Anterior"),
    QT_TRANSLATE_NOOP("MapCampoDireccionesHermano", "Siguiente"),
};
constexpr ZCNombresEnum _apszMOCampoDireccionesHermano("MapCampoDireccionesHermano", nombresCampoDireccionesHermano);

// Indexed by EMIModoBuscarCampo, 0 to 6. The mode is stored as this number, so a reordering would
// change the meaning of saved fields.
static constexpr const char* nombresCampoModosBuscar[] = {
    QT_TRANSLATE_NOOP("MapCampoModosBuscar", "Igual"),
    QT_TRANSLATE_NOOP("MapCampoModosBuscar", "Igual o mayor"),
    QT_TRANSLATE_NOOP("MapCampoModosBuscar", "Igual o menor"),
    QT_TRANSLATE_NOOP("MapCampoModosBuscar", "Mayor"),
    QT_TRANSLATE_NOOP("MapCampoModosBuscar", "Menor"),
    QT_TRANSLATE_NOOP("MapCampoModosBuscar", "Primero"),
    QT_TRANSLATE_NOOP("MapCampoModosBuscar", "Ultimo"),
};
constexpr ZCNombresEnum _apszMOCampoModosBuscar("MapCampoModosBuscar", nombresCampoModosBuscar);

/// The order is the layout of stored objects.
static constexpr ZCMapPropiedad _aMapPropiedadesCampo[] = {
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo de enlace"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tabla estática enlazada"), tdReferencia, moTablaEstatica},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tabla enlazada"), tdReferencia, moTabla},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo padre"), tdIdentificador, moCampo},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Dar alta si no existe"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Pedir confirmación alta"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tubo ficha para alta"), tdReferencia, moTuboFicha},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Tipo"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Objeto"), tdInt8, moNinguno, teLista, &_apszMOCampoTiposObjetos},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Formula"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Contenido inicial"), tdFormula},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Longitud"), tdUInt16},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Decimales"), tdUInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Signo"), tdBool},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Mínimo"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Máximo"), tdDouble},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Genera clave"), tdInt8, moNinguno, teLista},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Índice"), tdIdentificador, moIndice},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Partes comunes"), tdUInt8},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Dirección"), tdInt8, moNinguno, teLista, &_apszMOCampoDireccionesHermano},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Índice"), tdIdentificador, moIndice},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Plural"), tdIdentificador, moHistorico},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Modo de buscar"), tdInt8, moNinguno, teLista, &_apszMOCampoModosBuscar},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Resolución"), tdListaFormulas},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Variable contador"), tdReferencia, moVariable},
    {QT_TRANSLATE_NOOP("ZCMapObjeto", "Información"), tdTexto, moNinguno, teCalculada},
};

// Built by a lambda that is called on the spot, so the whole description is a compile-time
// constant and needs no start-up code.
constexpr ZCMapInfo _MapinfoCampo = [] {
    ZCMapInfo i;
    i.kind = moCampo;
    i.singular = QT_TRANSLATE_NOOP("ZCMapObjeto", "Campo");
    i.plural = QT_TRANSLATE_NOOP("ZCMapObjeto", "Campos");
    i.idDefecto = QT_TRANSLATE_NOOP("ZCMapObjeto", "CAMPO");
    i.icono = "mo_campo";
    i.magic = 0x139C;
    i.estilo = etSubObjeto | etCajaDeDatos | etOrdenFisico;
    // The enum in the header and the array both have 26 entries. Two rows bear the name Índice: 17
    // serves the sibling link and 20 the indirect pointer, so only the position tells them apart.
    i.PonPropiedades<Campo_NumeroPropiedades>(_aMapPropiedadesCampo);
    i.OnDelete = OnDeleteCampo;
    i.IsEnable = IsEnablePropiedadCampo;
    i.IsVisible = IsVisiblePropiedadCampo;
    // PreSet gets the new value as an untyped pointer, which has to be read in the stored type of
    // that property, and it returns a bool. PostSet gets no value and returns nothing.
    i.PreSet = PreSetPropiedadCampo;
    i.PostSet = PostSetPropiedadCampo;
    i.GetTabla = GetTablaPropiedadCampo;
    // Tipo de enlace, Tipo and Genera clave are lists whose rows give no table of names, unlike
    // Objeto, Dirección and Modo de buscar, so their choices cannot come from the row itself.
    i.GetItems = GetItemsPropiedadCampo;
    i.AutoCalcula = AutoCalculaPropiedadCampo;
    // Rows of type tdIdentificador, such as Campo padre or Plural, store a bare name without
    // saying which table holds it; finding the object takes knowledge of the field's links.
    i.GetObjeto = GetObjetoPropiedadCampo;
    i.GetErrores = GetErroresCampo;
    // PuedeFaltar is not set, unlike in the report calculation, and keeps the default of
    // ZCMapInfo.
    return i;
}();
