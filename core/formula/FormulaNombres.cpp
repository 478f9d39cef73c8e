#include "core/formula/FormulaNombres.h"

#include "core/formula/FormulaCompilada.h"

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

ZCIdentificadorPrimario FormulaNombres::GetFuncionLibreria() const
{
    const QString nombre = GetNombre();
    return LeeIdentificadorFormula(nombre.mid(nombre.lastIndexOf(QLatin1Char('.')) + 1));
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

/// What is left of each Latin-1 letter and digit in an identifier; 0 for all that only stands between them.
static std::array<char, 256> Letras()
{
    std::array<char, 256> letras{};
    for (int c = 1; c < 256; ++c) {
        const QByteArray id = ZCIdentificadorPrimario(QByteArray(1, char(c))).GetID();
        letras[size_t(c)] = id.isEmpty() || id == "_" ? '\0' : id.at(0);
    }
    return letras;
}

bool FormulaNombres::PuedeNombrar(const QString& texto, const QByteArray& id)
{
    // Blanks may stand inside names, and letters with an accent or small ones for those of the identifier.
    static const std::array<char, 256> letras = Letras();
    const auto letra = [](ushort c) { return c < 256 ? letras[c] : '\0'; };
    const ushort* const fin = texto.utf16() + texto.size();
    const char* const finId = id.constData() + id.size();
    const char* primera = id.constData();
    while (primera != finId && !letra(uchar(*primera)))
        ++primera;
    if (primera == finId)
        return true;
    const char inicial = letra(uchar(*primera));
    for (const ushort* desde = texto.utf16(); desde != fin; ++desde) {
        if (*desde >= 0x80 && !letra(*desde))
            return true; // in capitals it may be one
        if (letra(*desde) != inicial)
            continue;
        const ushort* t = desde + 1;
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
