/*
 * Reads fields, old values, variables and session data from an evaluator on behalf of a script.
 * These reads go through Lee, which runs them inside LlamadaScript with the place that Aparcada
 * gives for an exception, and which falls back on a neutral value. Current fields asked for by
 * position are turned into identifiers first, while old values are read by their number.
 */
#include "core/script/ZCZintraObjectForScript.h"

#include "core/formula/MotorJavaScript.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/TablaEstructura.h"
#include "core/script/LlamadaScript.h"
#include "core/script/ZCInfoTableObjectForScript.h"

namespace {

bool TieneCampo(const ZCCalculador& calculador, int campo)
{
    // The table is tested first because the count needs it. With 5 fields, 0 to 4 are accepted.
    return calculador.m_pMOTabla && campo >= 0 && campo < NumeroCampos(calculador.m_pMOTabla);
}

QVariant Variante(const ZCDato& dato)
{
    QVariant valor;
    dato.GetVariant(valor);
    return valor;
}

} // namespace

/// The neutral value without an evaluator, and when it does not know what is asked.
template<class T, class F>
T ZCZintraObjectForScript::Lee(const T& neutro, F f)
{
    // Starts as the neutral value and is assigned only when f returns, so a read that throws
    // leaves it neutral.
    T valor = neutro;
    if (ZCCalculador* calculador = GetCalculador())
        LlamadaScript(*this, Aparcada(), [&] { valor = f(*calculador); });
    return valor;
}

ZCDato ZCZintraObjectForScript::Campo(const QString& ruta)
{
    // Identificador gives an empty path for a position that does not exist, so this test is what
    // makes fieldToString(99) an empty text in a table of 5 fields.
    return Lee(ZCDato(QString()),
               [&](ZCCalculador& c) { return ruta.isEmpty() ? ZCDato(QString()) : c.GetCampo(ruta); });
}

ZCDato ZCZintraObjectForScript::Viejo(const QString& campo)
{
    return Lee(ZCDato(QString()), [&](ZCCalculador& c) { return c.GetOldCampo(campo); });
}

ZCDato ZCZintraObjectForScript::Viejo(int campo)
{
    return Lee(ZCDato(QString()),
               [&](ZCCalculador& c) { return TieneCampo(c, campo) ? c.GetOldCampo(campo) : ZCDato(QString()); });
}

ZCDato ZCZintraObjectForScript::Variable(const QString& id)
{
    return Lee(ZCDato(QString()), [&](ZCCalculador& c) {
        // A variable that does not exist comes as null; one that does is copied, so the caller
        // holds no pointer into the evaluator.
        const ZCDato* dato = c.GetVariableLocal(ZCIdentificadorPrimario(id));
        return dato ? *dato : ZCDato(QString());
    });
}

ZCDato ZCZintraObjectForScript::Sistema(int n)
{
    return Lee(ZCDato(QString()), [&](ZCCalculador& c) { return c.GetVariableSistema(n); });
}

QString ZCZintraObjectForScript::Identificador(int campo) const
{
    const ZCCalculador* calculador = GetCalculador();
    return calculador && TieneCampo(*calculador, campo)
               ? ::GetCampo(calculador->m_pMOTabla, campo)->GetIdentificador().GetTexto()
               : QString();
}

bool ZCZintraObjectForScript::isFieldEmpty(const QString& szIDCompuestoCampo)
{
    return Lee(true, [&](ZCCalculador& c) { return c.IsEmptyCampo(szIDCompuestoCampo); });
}

bool ZCZintraObjectForScript::isFieldModified(const QString& szIDCompuestoCampo)
{
    return Lee(false, [&](ZCCalculador& c) { return c.HaCambiadoCampo(szIDCompuestoCampo); });
}

ZCInfoTableObjectForScript* ZCZintraObjectForScript::tableInfo()
{
    const ZCMapObjeto* tabla = GetCalculador() ? GetCalculador()->m_pMOTabla : nullptr;
    return tabla ? tabla->GetTableInfo() : ZCInfoTableObjectForScript::Nulo();
}

QVariant ZCZintraObjectForScript::calcDynamicFormula(const QString& szIDCompuestoCampo)
{
    return Lee(QVariant(), [&](ZCCalculador& c) {
        int especial = 0;
        const ZCMapObjeto* campo =
            c.m_pMOTabla ? GetCampoByIDCompuesto(c.m_pMOTabla, szIDCompuestoCampo, especial) : nullptr;
        // The field must be linked to the evaluator's own table, since its text is computed
        // against this same evaluator.
        if (!campo || GetIDTablaEnlazada(campo) != c.m_pMOTabla->GetFullID())
            return QVariant();
        return Variante(MotorJavaScript::CalculaDeRegistro(c, c.GetCampo(szIDCompuestoCampo).GetTexto()));
    });
}

// Follows the numbers 0 to 6 that the header's session methods pass to Sistema.
QVariant ZCZintraObjectForScript::interchangeDat() { return Variante(Sistema(7)); }
