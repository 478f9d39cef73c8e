/*
 * Holds the display names of enumerations that several kinds share and turns some of their values
 * into what Qt expects. Each name array is indexed by the numbers of its enumeration and wrapped
 * in a ZCNombresEnum, through which the inline description functions of the header find a text.
 * The functions after the tables work on plain values: they fill the list of keys, build a key
 * code with modifiers, convert orientation and alignment, and compute the range of a stored
 * number. None of them keeps state between calls.
 */
#include "core/kinds/Enumeraciones.h"

#include "core/values/ZCEnumList.h"

#include <cmath>

// The names stand in the order of EMIOrigenDeDatos. QT_TRANSLATE_NOOP leaves the text as it is and
// only marks it for the translation tools, so the translation has to be looked up later.
static constexpr const char* nombresGenericOrigenDeDatos[] = {
    QT_TRANSLATE_NOOP("MapGenericOrigenDeDatos", "Ninguno"),
    QT_TRANSLATE_NOOP("MapGenericOrigenDeDatos", "Ficha"),
    QT_TRANSLATE_NOOP("MapGenericOrigenDeDatos", "Lista"),
};
// The context given here has to equal the one in the array above, or a lookup finds no translation
// for these texts. The extern declaration in the header gives the constant external linkage, which
// constexpr alone would not.
constexpr ZCNombresEnum _apszMOGenericOrigenDeDatos("MapGenericOrigenDeDatos", nombresGenericOrigenDeDatos);

static constexpr const char* nombresGrupoIndice[] = {
    QT_TRANSLATE_NOOP("MapGrupoIndice", "Normal"),
    QT_TRANSLATE_NOOP("MapGrupoIndice", "Complejo"),
};
constexpr ZCNombresEnum _apszMOGrupoIndice("MapGrupoIndice", nombresGrupoIndice);

// In the order of EMITeclaAceleradoraGeneric, 57 names numbered 0 to 56. Enter, Insertar and
// Suprimir follow Z, at 54 to 56; CargaEnumConTeclasAceleradoras moves Enter beside Return in its
// list without changing these numbers.
static constexpr const char* nombresGenericTeclasAceleradoras[] = {
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "Ninguna"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "Retroceso"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "Tabulador"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "Return"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "Escape"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "Espacio"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "F1"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "F2"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "F3"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "F4"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "F5"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "F6"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "F7"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "F8"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "F9"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "F10"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "F11"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "F12"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "0"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "1"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "2"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "3"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "4"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "5"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "6"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "7"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "8"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "9"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "A"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "B"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "C"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "D"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "E"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "F"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "G"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "H"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "I"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "J"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "K"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "L"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "M"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "N"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "O"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "P"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "Q"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "R"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "S"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "T"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "U"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "V"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "W"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "X"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "Y"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "Z"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "Enter"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "Insertar"),
    QT_TRANSLATE_NOOP("MapGenericTeclasAceleradoras", "Suprimir"),
};
// Its numero bounds the loop in CargaEnumConTeclasAceleradoras, so a name added to the array is
// offered there too.
constexpr ZCNombresEnum _apszMOGenericTeclasAceleradoras("MapGenericTeclasAceleradoras",
                                                         nombresGenericTeclasAceleradoras);

// The key itself is named by the table above; these four say which modifiers go with it, and
// CalculaTeclaQt turns the pair into one code.
static constexpr const char* nombresGenericCombinacionesTeclasAceleradoras[] = {
    QT_TRANSLATE_NOOP("MapGenericCombinacionesTeclasAceleradoras", "Tecla"),
    QT_TRANSLATE_NOOP("MapGenericCombinacionesTeclasAceleradoras", "Shift + Tecla"),
    QT_TRANSLATE_NOOP("MapGenericCombinacionesTeclasAceleradoras", "Control + Tecla"),
    QT_TRANSLATE_NOOP("MapGenericCombinacionesTeclasAceleradoras", "Control + Shift + Tecla"),
};
constexpr ZCNombresEnum _apszMOGenericCombinacionesTeclasAceleradoras("MapGenericCombinacionesTeclasAceleradoras",
                                                                      nombresGenericCombinacionesTeclasAceleradoras);

static constexpr const char* nombresGenericAspectosDibujo[] = {
    QT_TRANSLATE_NOOP("MapGenericAspectosDibujo", "Original centrado"),
    QT_TRANSLATE_NOOP("MapGenericAspectosDibujo", "Estirar / Encoger"),
    QT_TRANSLATE_NOOP("MapGenericAspectosDibujo", "Proporcionar sin ampliar"),
    QT_TRANSLATE_NOOP("MapGenericAspectosDibujo", "Proporcionar"),
    QT_TRANSLATE_NOOP("MapGenericAspectosDibujo", "Mosaico"),
    QT_TRANSLATE_NOOP("MapGenericAspectosDibujo", "Original"),
};
constexpr ZCNombresEnum _apszMOGenericAspectosDibujo("MapGenericAspectosDibujo", nombresGenericAspectosDibujo);

static constexpr const char* nombresGenericSizeIcono[] = {
    QT_TRANSLATE_NOOP("MapGenericSizeIcono", "Pequeño"),
    QT_TRANSLATE_NOOP("MapGenericSizeIcono", "Grande"),
    QT_TRANSLATE_NOOP("MapGenericSizeIcono", "Original"),
};
constexpr ZCNombresEnum _apszMOGenericSizeIcono("MapGenericSizeIcono", nombresGenericSizeIcono);

static constexpr const char* nombresGenericOrientaciones[] = {
    QT_TRANSLATE_NOOP("MapGenericOrientaciones", "Horizontal"),
    QT_TRANSLATE_NOOP("MapGenericOrientaciones", "Vertical"),
};
constexpr ZCNombresEnum _apszMOGenericOrientaciones("MapGenericOrientaciones", nombresGenericOrientaciones);

// Shares its translation context with the vertical names. Centrado occurs in both tables and so
// has a single translation for the two directions.
static constexpr const char* nombresGenericAlineacionesHorizontales[] = {
    QT_TRANSLATE_NOOP("MapGenericAlineaciones", "Izquierda"),
    QT_TRANSLATE_NOOP("MapGenericAlineaciones", "Derecha"),
    QT_TRANSLATE_NOOP("MapGenericAlineaciones", "Centrado"),
    QT_TRANSLATE_NOOP("MapGenericAlineaciones", "Justificado"),
};
constexpr ZCNombresEnum _apszMOGenericAlineacionesHorizontales("MapGenericAlineaciones",
                                                               nombresGenericAlineacionesHorizontales);

static constexpr const char* nombresGenericAlineacionesVerticales[] = {
    QT_TRANSLATE_NOOP("MapGenericAlineaciones", "Arriba"),
    QT_TRANSLATE_NOOP("MapGenericAlineaciones", "Abajo"),
    QT_TRANSLATE_NOOP("MapGenericAlineaciones", "Centrado"),
};
constexpr ZCNombresEnum _apszMOGenericAlineacionesVerticales("MapGenericAlineaciones",
                                                             nombresGenericAlineacionesVerticales);

// Indexed by Qt's own values rather than by an enumeration of this program: ElideLeft is 0,
// ElideRight 1, ElideMiddle 2 and ElideNone 3.
static constexpr const char* nombresGenericTextElideModes[] = {
    QT_TRANSLATE_NOOP("QtTextElideMode", "Izquierda"),
    QT_TRANSLATE_NOOP("QtTextElideMode", "Derecha"),
    QT_TRANSLATE_NOOP("QtTextElideMode", "Centro"),
    QT_TRANSLATE_NOOP("QtTextElideMode", "Ninguno"),
};
constexpr ZCNombresEnum _apszMOGenericTextElideModes("QtTextElideMode", nombresGenericTextElideModes);

// The first three agree in number and text with nombresTiposMenuContexto; the extended default, 3,
// exists only in this list.
static constexpr const char* nombresGenericTiposDeMenupopup[] = {
    QT_TRANSLATE_NOOP("MapGenericTiposDeMenupopup", "Ninguno"),
    QT_TRANSLATE_NOOP("MapGenericTiposDeMenupopup", "Por defecto"),
    QT_TRANSLATE_NOOP("MapGenericTiposDeMenupopup", "Personalizado"),
    QT_TRANSLATE_NOOP("MapGenericTiposDeMenupopup", "Por defecto extendido"),
};
constexpr ZCNombresEnum _apszMOGenericTiposDeMenupopup("MapGenericTiposDeMenupopup", nombresGenericTiposDeMenupopup);

static constexpr const char* nombresGenericPosiciones[] = {
    QT_TRANSLATE_NOOP("MapGenericPosiciones", "Arriba"),
    QT_TRANSLATE_NOOP("MapGenericPosiciones", "Abajo"),
};
constexpr ZCNombresEnum _apszMOGenericPosiciones("MapGenericPosiciones", nombresGenericPosiciones);

static constexpr const char* nombresQMLResizeModes[] = {
    QT_TRANSLATE_NOOP("MapQMLResizeModes", "Original QML"),
    QT_TRANSLATE_NOOP("MapQMLResizeModes", "Expandir/Contraer"),
};
constexpr ZCNombresEnum _apszMOQMLResizeModes("MapQMLResizeModes", nombresQMLResizeModes);

static constexpr const char* nombresModoValidarEnlazado[] = {
    QT_TRANSLATE_NOOP("MapModoValidarEnlazado", "No validar"),
    QT_TRANSLATE_NOOP("MapModoValidarEnlazado", "Validar permitiendo vacío"),
    QT_TRANSLATE_NOOP("MapModoValidarEnlazado", "Validar no permitiendo vacío"),
};
constexpr ZCNombresEnum _apszMOModoValidarEnlazado("MapModoValidarEnlazado", nombresModoValidarEnlazado);

static constexpr const char* nombresTipoBotonesSpinBox[] = {
    QT_TRANSLATE_NOOP("MapTipoBotonesSpinBox", "Arriba/abajo"),
    QT_TRANSLATE_NOOP("MapTipoBotonesSpinBox", "Según estilo"),
    QT_TRANSLATE_NOOP("MapTipoBotonesSpinBox", "Ocultos"),
};
constexpr ZCNombresEnum _apszMOTipoBotonesSpinBox("MapTipoBotonesSpinBox", nombresTipoBotonesSpinBox);

static constexpr const char* nombresTiposMenuContexto[] = {
    QT_TRANSLATE_NOOP("MapTiposMenuContexto", "Ninguno"),
    QT_TRANSLATE_NOOP("MapTiposMenuContexto", "Por defecto"),
    QT_TRANSLATE_NOOP("MapTiposMenuContexto", "Personalizado"),
};
constexpr ZCNombresEnum _apszMOTiposMenuContexto("MapTiposMenuContexto", nombresTiposMenuContexto);

static constexpr const char* nombresTiposFormatoNumerico[] = {
    QT_TRANSLATE_NOOP("MapTiposFormatoNumerico", "Ninguno"),
    QT_TRANSLATE_NOOP("MapTiposFormatoNumerico", "Local"),
    QT_TRANSLATE_NOOP("MapTiposFormatoNumerico", "Moneda"),
};
constexpr ZCNombresEnum _apszMOTiposFormatoNumerico("MapTiposFormatoNumerico", nombresTiposFormatoNumerico);

// Walks the keys by number, leaves taEnter out at its own place and adds it right after taReturn
// instead. The items are added as Ninguna, Retroceso, Tabulador, Return, Enter, Escape and so on,
// ending with Z, Insertar, Suprimir.
void CargaEnumConTeclasAceleradoras(ZCEnumList& items)
{
    for (int tecla = 0; tecla < _apszMOGenericTeclasAceleradoras.numero; ++tecla) {
        // Without this test Enter would be added twice, beside Return and again after Z.
        if (tecla != taEnter)
            _apszMOGenericTeclasAceleradoras.AddItem(tecla, items);
        if (tecla == taReturn)
            _apszMOGenericTeclasAceleradoras.AddItem(taEnter, items);
    }
}

// Gives the Qt key code without modifiers, or 0 for taNinguna and for a number outside the
// enumeration. Function keys, digits and letters are computed by their distance from the first of
// their run, which works because the enumeration and Qt both number each run without gaps.
static int TeclaQt(EMITeclaAceleradoraGeneric tecla)
{
    // taF5 is 10 and taF1 is 6, so the distance 4 leads from Key_F1 to Key_F5.
    if (tecla >= taF1 && tecla <= taF12)
        return Qt::Key_F1 + (tecla - taF1);
    if (tecla >= ta0 && tecla <= ta9)
        return Qt::Key_0 + (tecla - ta0);
    if (tecla >= taA && tecla <= taZ)
        return Qt::Key_A + (tecla - taA);
    // The remaining keys have no common order in the two numberings, so they are mapped one by
    // one.
    switch (tecla) {
    case taRetroceso: return Qt::Key_Backspace;
    case taTabulador: return Qt::Key_Tab;
    case taReturn: return Qt::Key_Return;
    case taEscape: return Qt::Key_Escape;
    case taEspacio: return Qt::Key_Space;
    // Qt keeps the Enter of the numeric keypad apart from the main Return key, so the two need
    // separate entries.
    case taEnter: return Qt::Key_Enter;
    case taInsertar: return Qt::Key_Insert;
    case taSuprimir: return Qt::Key_Delete;
    default: return 0;
    }
}

// Adds the modifier bits to the code from TeclaQt. They lie above the bits of the key codes, so
// adding is the same as combining: taF5 with caControlShift is 0x01000034 + 0x02000000 +
// 0x04000000 = 0x07000034. taNinguna contributes 0, so with caTecla the result is 0.
int CalculaTeclaQt(EMITeclaAceleradoraGeneric tecla, EMICombinacionTeclasAceleradorasGeneric combinacion)
{
    // caControlShift is a value of its own, so the tests for Shift and for Control must both name
    // it.
    const int shift = combinacion == caShift || combinacion == caControlShift ? int(Qt::SHIFT) : 0;
    const int control = combinacion == caControl || combinacion == caControlShift ? int(Qt::CTRL) : 0;
    return TeclaQt(tecla) + shift + control;
}

// Qt numbers its orientations 1 and 2 while this enumeration starts at 0, so a cast would not do.
// Any value but ogVertical gives Qt::Horizontal.
Qt::Orientation OrientacionGenericToQt(EMIOrientacionGeneric v)
{
    return v == ogVertical ? Qt::Vertical : Qt::Horizontal;
}

// Builds one set of flags from a value per direction, as Qt keeps both directions in the same
// bits. For example, ahDerecha with avCentrado gives AlignRight | AlignVCenter.
Qt::Alignment AlineacionGenericToQt(EMIAlineacionHorizontalGeneric horizontal, EMIAlineacionVerticalGeneric vertical)
{
    Qt::Alignment alineacion;
    switch (horizontal) {
    case ahIzquierda: alineacion |= Qt::AlignLeft; break;
    case ahDerecha: alineacion |= Qt::AlignRight; break;
    case ahCentrado: alineacion |= Qt::AlignHCenter; break;
    case ahJustificado: alineacion |= Qt::AlignJustify; break;
    }
    switch (vertical) {
    case avArriba: alineacion |= Qt::AlignTop; break;
    case avAbajo: alineacion |= Qt::AlignBottom; break;
    case avCentrado: alineacion |= Qt::AlignVCenter; break;
    }
    return alineacion;
}

// Works out the limits as whole numbers first and then moves the decimal point. Two signed bytes
// with two decimals: 65536 / 2 - 1 = 32767, the minimum is -32767, and two divisions by 10 give
// -327.67 to 327.67. One unsigned byte without decimals gives 0 to 255.
void CalculaRangosMinimoMaximo(int bytes, bool signo, int decimales, double& minimo, double& maximo)
{
    const double valores = std::pow(256.0, bytes);
    maximo = (signo ? valores / 2 : valores) - 1;
    // Mirrors the maximum, so the lowest two's complement value, -32768 for two bytes, stays out
    // of the range.
    minimo = signo ? -maximo : 0;
    // Each decimal place takes one digit from the whole part, so both limits shrink tenfold; with
    // zero decimals they stay as they are.
    for (int i = 0; i < decimales; ++i) {
        minimo /= 10;
        maximo /= 10;
    }
}
