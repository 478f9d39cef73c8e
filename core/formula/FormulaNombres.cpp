#include "core/formula/FormulaNombres.h"

#include "core/formula/FormulaCompilada.h"

#include <algorithm>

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

bool FormulaNombres::PuedeNombrar(const QString& texto, const QByteArray& id)
{
    // Blanks may stand inside names, and letters with an accent for those without one.
    return texto.contains(QString::fromLatin1(id), Qt::CaseInsensitive) ||
           std::any_of(texto.begin(), texto.end(),
                       [](QChar c) { return c <= QLatin1Char(' ') || c.unicode() >= 0x80; });
}
