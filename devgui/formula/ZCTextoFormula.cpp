/*
 * Turns stored formulas into text with box names, and edited text back into stored formulas. The
 * constructor keeps the stored formula beside its language and shown text; GetGuardada() compares
 * against these to tell an edit from an untouched formula. The static functions make short one-way
 * texts for display.
 */
#include "devgui/formula/ZCTextoFormula.h"

#include "core/model/CajasFormula.h"
#include "core/model/ZCMapObjeto.h"
#include "core/store/DesdeCaja.h"

ZCTextoFormula::ZCTextoFormula(const ZCFormula& formula)
    : m_guardada(formula), m_lenguaje(formula.AnalizaTipoLenguaje())
{
    if (m_lenguaje)
        m_mostrado = formula.GetFormulaJavaScript();
    else
        ZCFormula::CambiaIdCajaPorNombreCaja(formula.GetTexto(), m_mostrado);
}

ZCFormula ZCTextoFormula::GetGuardada(int lenguaje, const QString& mostrado, const QMap<int, QString>& elegidas,
                                      const ZCMapObjeto* origen) const
{
    // An untouched text skips the way back from names to identifiers, which might find another box
    // of the same name.
    if (lenguaje == m_lenguaje && mostrado == m_mostrado && elegidas.isEmpty())
        return m_guardada;
    ZCFormula formula;
    if (lenguaje) {
        formula.SetFormulaJavaScript(mostrado);
        return formula;
    }
    QString guardado;
    // Nothing reads `desde`: it works by being alive during the conversion below, so it must be
    // declared before it.
    const DesdeCaja desde(origen ? origen->GetCaja() : nullptr);
    // A formula that was JavaScript says nothing about box names, so an empty text stands in for
    // it.
    CambiaNombreCajaPorIdCaja(mostrado, guardado, m_lenguaje ? QString() : m_guardada.GetTexto(), elegidas);
    formula.SetFormula(guardado);
    return formula;
}

QString ZCTextoFormula::EnUnaLinea(const ZCFormula& formula)
{
    QString texto;
    ZCFormula::CambiaIdCajaPorNombreCaja(formula.GetTexto(), texto);
    // No space replaces the line break: "a +\nb" becomes "a +b".
    return texto.remove(QLatin1Char('\n'));
}

QString ZCTextoFormula::Resumen(const QStringList& nombres, const QList<ZCFormula>& formulas)
{
    QStringList partes = nombres;
    // Names A, B and formulas x, y, z give "A(x), B(y), (z)"; a name without a formula stays bare.
    for (int i = 0; i < formulas.size(); ++i) {
        if (i == partes.size())
            partes.append(QString()); // more formulas than there are things now: they are still stored
        partes[i] += tr("(%1)").arg(EnUnaLinea(formulas.at(i)));
    }
    return partes.join(tr(", "));
}

QString ZCTextoFormula::Resumen(const QList<QPair<ZCIdentificadorPrimario, ZCFormula>>& pares)
{
    QStringList partes;
    for (const auto& par : pares)
        partes.append(tr("%1(%2)").arg(par.first.GetTexto(), EnUnaLinea(par.second)));
    return partes.join(tr(", "));
}
