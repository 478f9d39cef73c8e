/*
 * Turns a field type and a requested length into a length that the type can store, and derives
 * from it the characters that fit, a display width and the range of a number. Stored lengths count
 * bytes, and alphabetic types are converted to characters through their block size. The tables are
 * indexed by the number of the type, so their rows follow the order of the enumeration. Limits are
 * first fitted to what the bytes can hold and only then to each other.
 */
#include "core/kinds/Campo.h"
#include "core/kinds/Enumeraciones.h"

#include <algorithm>
#include <limits>

namespace {

/// By type: the length of a new field, and whether it can have no other.
constexpr unsigned int _anDefaultLongitudCampo[] = {40, 35, 30, 20, 40, 40, 3, 3, 3, 4, 1, 8, 0, 0, 0, 0, 0, 0, 0};
constexpr bool _abEsLongitudCampoFija[] = {false, false, false, false, false, false, false, true, true, true,
                                           true,  true,  true,  true,  true,  true,  true,  true, true};
// A type added at the end without a row in both tables stops the build here.
static_assert(std::size(_anDefaultLongitudCampo) == tcPunteroVirtual + 1);
static_assert(std::size(_abEsLongitudCampoFija) == tcPunteroVirtual + 1);

/// The alphabets pack so many characters into so many bytes.
struct Bloque
{
    int bytes;
    int caracteres;
};
// Indexed without a range check, so EsCampoAlfabetico has to be asked first. With {3, 4}, 30 bytes
// hold 40 characters; with {2, 1}, 40 bytes hold 20.
constexpr Bloque bloques[] = {{1, 1}, {7, 8}, {3, 4}, {2, 3}, {1, 1}, {2, 1}};

constexpr int maximoBytesNumero = 10;
constexpr int longitudMaxima = std::numeric_limits<quint16>::max();

/// A damaged box may hold any number.
bool EsTipoCampo(EMITipoCampo tipo) { return tipo >= tcAlfa256 && tipo <= tcPunteroVirtual; }

} // namespace

// Lengths

unsigned int GetDefaultLongitudCampo(EMITipoCampo tipo)
{
    return EsTipoCampo(tipo) ? _anDefaultLongitudCampo[tipo] : 0;
}

bool EsLongitudCampoFija(EMITipoCampo tipo) { return EsTipoCampo(tipo) && _abEsLongitudCampoFija[tipo]; }

unsigned short CalculaLongitudCampoAjustada(EMITipoCampo tipo, unsigned short n)
{
    if (EsLongitudCampoFija(tipo))
        return GetDefaultLongitudCampo(tipo);
    if (tipo == tcNumerico)
        return qBound(1, int(n), maximoBytesNumero);
    if (!EsCampoAlfabetico(tipo))
        return n;
    const int bytes = bloques[tipo].bytes;
    if (bytes == 1)
        return std::max(int(n), 1);
    // Rounds to the nearest whole block: with 7 bytes, 10 becomes 7 and 11 becomes 14. The cap is
    // the last whole block that fits in 16 bits, 65534 for 7. Small lengths can give 0, as 3 does
    // here.
    return std::min((n + bytes / 2) / bytes, longitudMaxima / bytes) * bytes;
}

int GetLongitudMinimaCampo(EMITipoCampo tipo)
{
    if (EsCampoAlfabetico(tipo))
        return bloques[tipo].bytes;
    return tipo == tcNumerico ? 1 : GetDefaultLongitudCampo(tipo);
}

void AjustaLongitudCampo(ZCMapObjeto* campo)
{
    const EMITipoCampo tipo = GetTipoCampo(campo);
    const int ajustada = CalculaLongitudCampoAjustada(tipo, GetLongitudCampo(campo));
    // The rounding may have given 0, so at least one block is kept.
    SetLongitudCampo(campo, std::max(ajustada, GetLongitudMinimaCampo(tipo)));
}

int GetLongitudCampoEnMemoria(const ZCMapObjeto* campo)
{
    const EMITipoCampo tipo = GetTipoCampo(campo);
    // Multiplying before dividing keeps the extra characters of the blocks: 14 bytes in blocks {7,
    // 8} give 14 * 8 / 7 = 16.
    if (EsCampoAlfabetico(tipo))
        return GetLongitudCampo(campo) * bloques[tipo].caracteres / bloques[tipo].bytes;
    return tipo == tcNumerico ? 0 : GetDefaultLongitudCampo(tipo);
}

int GetLongitudMaximaCampo(const ZCMapObjeto* campo)
{
    return EsCampoAlfabetico(GetTipoCampo(campo)) ? GetLongitudCampoEnMemoria(campo) : 15;
}

int GetLongitudVisualIdealCampo(const ZCMapObjeto* campo)
{
    const int texto = GetDefaultLongitudCampo(tcAlfa64);
    switch (GetTipoCampo(campo)) {
    case tcNumerico:
        // Three positions for each byte, one more with decimals and one more with sign: 2 bytes
        // with both give 8.
        return 3 * GetLongitudCampo(campo) + (GetDecimalesCampo(campo) ? 1 : 0) + (GetSignoCampo(campo) ? 1 : 0);
    case tcBooleano: return 4;
    case tcFormulaAlfabetica: return texto;
    case tcObjeto:
        switch (GetTipoCampoObjeto(campo)) {
        case coDibujo: return 24;
        case coBinario: return 12;
        case coTexto:
        case coTextoEnriquecido:
        case coFormula: return texto;
        default: return 0;
        }
    default: break;
    }
    const int ancho = GetTipoCampoPuntero(campo) == cpEstatica ? 24 : GetLongitudMaximaCampo(campo);
    // Past the usual text width only a third of the excess counts: if texto is 30, a width of 90
    // gives 30 + 60 / 3 = 50.
    return ancho > texto ? texto + (ancho - texto) / 3 : ancho;
}

// Range of a number

void CalculaRangosMinimoMaximoCampo(const ZCMapObjeto* campo, double& minimo, double& maximo)
{
    CalculaRangosMinimoMaximo(GetLongitudCampo(campo), GetSignoCampo(campo), GetDecimalesCampo(campo), minimo, maximo);
}

void AjustaMinimoMaximoCampo(ZCMapObjeto* campo)
{
    if (GetLongitudCampo(campo)) {
        double desde, hasta;
        CalculaRangosMinimoMaximoCampo(campo, desde, hasta);
        SetMinimoCampo(campo, qBound(desde, GetMinimoCampo(campo), hasta));
        SetMaximoCampo(campo, qBound(desde, GetMaximoCampo(campo), hasta));
    }
    // When the limits cross, the maximum wins and the minimum comes down to it. That is why
    // SigueElMaximo raises the maximum before this runs on a new minimum.
    if (GetMinimoCampo(campo) > GetMaximoCampo(campo))
        SetMinimoCampo(campo, GetMaximoCampo(campo));
}

// A field that is not numeric and has no range leaves both arguments as they came, so the caller
// must give them values first.
void GetRangosMinimoMaximoCampo(const ZCMapObjeto* campo, double& minimo, double& maximo)
{
    // Equal limits, such as 0 and 0, count as no range.
    const bool hayRango = GetMaximoCampo(campo) > GetMinimoCampo(campo);
    double menor = -std::numeric_limits<double>::infinity(), mayor = -menor;
    if (GetTipoCampo(campo) == tcNumerico)
        CalculaRangosMinimoMaximoCampo(campo, menor, mayor); // may have shrunk since the range was set
    else if (!hayRango)
        return;
    minimo = hayRango ? qBound(menor, GetMinimoCampo(campo), mayor) : menor;
    maximo = hayRango ? qBound(menor, GetMaximoCampo(campo), mayor) : mayor;
}

bool EstaDentroDelRangoDelCampo(const ZCMapObjeto* campo, double v)
{
    return GetMinimoCampo(campo) <= v && v <= GetMaximoCampo(campo);
}
