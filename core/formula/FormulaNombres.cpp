#include "core/formula/FormulaNombres.h"

#include "core/formula/FormulaCompilada.h"
#include "core/values/Textos.h"

#include <array>

FormulaNombres::FormulaNombres(const QString& texto)
    : m_texto(texto), m_lexico(ZCFormula::EsJavaScript(texto) ? QString() : texto, true)
{
}

bool FormulaNombres::Siguiente()
{
    do {
        m_pieza = m_lexico.Siguiente();
        if (m_pieza.clase == LexicoFormula::fin)
            return false;
    } while (m_pieza.clase < LexicoFormula::campo || m_pieza.largo == 0);
    return true;
}

ZCIdentificadorRef FormulaNombres::GetReferencia() const { return LeeReferenciaFormula(GetNombre()); }

ZCIdentificadorRef FormulaNombres::GetLibreria() const
{
    const QString nombre = GetNombre();
    return LeeReferenciaFormula(nombre.left(qMax(0, nombre.lastIndexOf(QLatin1Char('.')))));
}

ZCIdentificadorPrimario FormulaNombres::GetVariable() const
{
    const QString nombre = GetNombre();
    ZCDecimal numero;
    if (LeeNumeroFormula(nombre, numero))
        return ZCIdentificadorPrimario();
    return LeeIdentificadorFormula(nombre.startsWith(QLatin1Char('@')) ? nombre.mid(1) : nombre);
}

void FormulaNombres::Cambia(int desde, int largo, const QString& nuevo)
{
    const int inicio = m_lexico.PosicionOriginal(m_pieza.inicio + desde);
    m_salida += m_texto.midRef(m_copiado, inicio - m_copiado);
    m_salida += nuevo;
    m_copiado = m_lexico.PosicionOriginal(m_pieza.inicio + desde + largo - 1) + 1;
}

using Letras = std::array<char, 256>;

/// What is left of each Latin-1 letter and digit in an identifier; 0 for all that only stands between them. Whether an
/// A or O with a tilde or ring counts as one depends on who has read the name.
static Letras GetLetras(bool conTilde)
{
    Letras letras{};
    for (int c = 1; c < 256; ++c) {
        const char suya = conTilde ? QuitarAcentos(QChar(c)).toLatin1() : char(c);
        const QByteArray id = ZCIdentificadorPrimario(QByteArray(1, suya)).GetID();
        letras[size_t(c)] = id.isEmpty() || id == "_" ? '\0' : id.at(0);
    }
    return letras;
}
static const Letras letrasDeNombre = GetLetras(false), letrasConTilde = GetLetras(true);

/// `dudosa` is asked about what is no letter of an identifier: in capitals it may be one.
template<class Letra, class F>
static bool PuedeEstar(const Letra* desde, const Letra* fin, const QByteArray& id, const Letras& letras, F dudosa)
{
    // Blanks may stand inside names, and letters with an accent or small ones for those of the identifier.
    const auto letra = [&letras](ushort c) { return c < 256 ? letras[c] : '\0'; };
    const char* const finId = id.constData() + id.size();
    const char* primera = id.constData();
    while (primera != finId && !letra(uchar(*primera)))
        ++primera;
    if (primera == finId)
        return true;
    const char inicial = letra(uchar(*primera));
    for (; desde != fin; ++desde) {
        if (!letra(*desde) && dudosa(*desde))
            return true;
        if (letra(*desde) != inicial)
            continue;
        const Letra* t = desde + 1;
        const char* i = primera + 1;
        for (; i != finId; ++i) {
            const char buscada = letra(uchar(*i));
            if (!buscada)
                continue;
            while (t != fin && !letra(*t))
                ++t;
            if (t == fin || letra(*t) != buscada)
                break;
            ++t;
        }
        if (i == finId)
            return true;
    }
    return false;
}

bool FormulaNombres::PuedeNombrar(const QString& texto, const QByteArray& id)
{
    return PuedeEstar(texto.utf16(), texto.utf16() + texto.size(), id, letrasDeNombre,
                      [](ushort c) { return c >= 0x80; });
}

bool FormulaNombres::PuedeNombrar(const QByteArray& flujo, const QByteArray& id)
{
    // What is no letter belongs to numbers, colours and texts that were never set.
    const auto* datos = reinterpret_cast<const uchar*>(flujo.constData());
    const auto nunca = [](uchar) { return false; };
    return PuedeEstar(datos, datos + flujo.size(), id, letrasDeNombre, nunca) ||
           PuedeEstar(datos, datos + flujo.size(), id, letrasConTilde, nunca);
}
