/*
 * Holds the text of a formula and, beside it, a counted pointer to the compiled form that answers
 * the questions about it. GetCompilada makes that form on the first question; copies take another
 * count on it with Toma, and ClearParse gives one back with Suelta. A change of the text has to
 * drop the pointer, or the getters would answer for the old text.
 */
#include "core/model/ZCFormula.h"

#include "core/formula/FormulaCompilada.h"
#include "core/kinds/Campo.h"

#include <QCoreApplication>
#include <QDataStream>

#include <algorithm>
#include <utility>

namespace {

const QLatin1String MarcaJavaScript("/*JAVASCRIPT*/");

/// People paste texts with blanks around them; a text that merely ends with one is left alone.
QString SinBlancosAlPrincipio(const QString& texto)
{
    return !texto.isEmpty() && texto.at(0).isSpace() ? texto.trimmed() : texto;
}

} // namespace

ZCFormula::ZCFormula(const ZCFormula& otra)
    : m_texto(otra.m_texto), m_compilada(otra.m_compilada.load(std::memory_order_acquire))
{
    if (const FormulaCompilada* compilada = m_compilada.load(std::memory_order_relaxed))
        compilada->Toma();
}

ZCFormula::ZCFormula(ZCFormula&& otra) noexcept
    : m_texto(std::move(otra.m_texto)), m_compilada(otra.m_compilada.exchange(nullptr, std::memory_order_acquire))
{
}

// The temporary takes its count first and then carries away the old text and form, so
// self-assignment works too.
ZCFormula& ZCFormula::operator=(const ZCFormula& otra) { return *this = ZCFormula(otra); }

ZCFormula& ZCFormula::operator=(ZCFormula&& otra) noexcept
{
    // Text and pointer are swapped together, so each formula keeps the form of its own text, and
    // the old count is given back when otra is destroyed or changed.
    m_texto.swap(otra.m_texto);
    otra.m_compilada.store(
        m_compilada.exchange(otra.m_compilada.load(std::memory_order_acquire), std::memory_order_acq_rel),
        std::memory_order_release);
    return *this;
}

void ZCFormula::SetFormula(const QString& texto)
{
    m_texto = SinBlancosAlPrincipio(texto);
    ClearParse();
}

void ZCFormula::SetFormulaJavaScript(const QString& cuerpo)
{
    const QString limpio = SinBlancosAlPrincipio(cuerpo);
    m_texto = limpio.isEmpty() ? limpio : MarcaJavaScript + limpio;
    ClearParse();
}

QString ZCFormula::GetFormulaJavaScript() const { return m_texto.mid(MarcaJavaScript.size()); }

QString ZCFormula::GetDescripcionLenguaje(int lenguaje)
{
    switch (lenguaje) {
    case 0: return QCoreApplication::translate("ZCFormula", "Zintra");
    case 1: return QCoreApplication::translate("ZCFormula", "JavaScript");
    default: return QString();
    }
}

void ZCFormula::ClearParse()
{
    if (const FormulaCompilada* compilada = m_compilada.exchange(nullptr, std::memory_order_acq_rel))
        compilada->Suelta();
}

const FormulaCompilada& ZCFormula::GetCompilada() const
{
    if (const FormulaCompilada* compilada = m_compilada.load(std::memory_order_acquire))
        return *compilada;
    const FormulaCompilada* nueva = FormulaCompilada::De(m_texto);
    const FormulaCompilada* publicada = nullptr;
    // Two threads may compile at once. The first publishes its result; for the other the exchange
    // fails and puts the winner in publicada, so it releases its own and both use one object.
    if (m_compilada.compare_exchange_strong(publicada, nueva, std::memory_order_acq_rel))
        return *nueva;
    nueva->Suelta();
    return *publicada;
}

ZCFormula::ETipo ZCFormula::GetTipo() const { return GetCompilada().tipo; }
QString ZCFormula::GetTextoCompacto() const { return GetCompilada().compacto; }
QList<ZCIdentificadorPrimario> ZCFormula::GetCampos() const { return GetCompilada().campos; }
QList<ZCIdentificadorRef> ZCFormula::GetReferencias() const { return GetCompilada().variablesGlobales; }

bool ZCFormula::EsEditable() const
{
    // Relies on the order of ETipo: 1 to 4 name something that can be written to, while otra (0)
    // and javaScript (5) fall outside.
    const ETipo tipo = GetTipo();
    return tipo >= campo && tipo <= variableLocal;
}

bool ZCFormula::DependeDelCampo(const ZCIdentificadorPrimario& id) const { return GetCompilada().campos.contains(id); }

bool ZCFormula::IntervienenCamposDistintosDe(const ZCIdentificadorPrimario& id) const
{
    const QList<ZCIdentificadorPrimario>& campos = GetCompilada().campos;
    return std::any_of(campos.begin(), campos.end(), [&id](const ZCIdentificadorPrimario& otro) { return otro != id; });
}

int ZCFormula::GetLenResultado(const ZCMapObjeto* tabla) const
{
    constexpr int LongitudNormal = 15;
    const FormulaCompilada& compilada = GetCompilada();
    // first() needs a list that is not empty, so it is evaluated only for a formula that is one
    // field. Without a table, or when the field is not found, the width is 15.
    const ZCMapObjeto* objeto =
        compilada.tipo == campo && tabla ? tabla->GetObjeto(moCampo, compilada.campos.first()) : nullptr;
    return objeto ? GetLongitudVisualIdealCampo(objeto) : LongitudNormal;
}

QDataStream& operator<<(QDataStream& s, const ZCFormula& formula) { return s << formula.GetTexto(); }

QDataStream& operator>>(QDataStream& s, ZCFormula& formula)
{
    formula.ClearParse();
    return s >> formula.m_texto;
}
