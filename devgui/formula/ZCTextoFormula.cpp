#include "devgui/formula/ZCTextoFormula.h"

#include "core/model/CajasFormula.h"

ZCTextoFormula::ZCTextoFormula(const ZCFormula& formula)
    : m_guardada(formula), m_lenguaje(formula.AnalizaTipoLenguaje())
{
    if (m_lenguaje)
        m_mostrado = formula.GetFormulaJavaScript();
    else
        ZCFormula::CambiaIdCajaPorNombreCaja(formula.GetTexto(), m_mostrado);
    if (!m_lenguaje)
        m_conocidas = formula.GetTexto();
}

ZCFormula ZCTextoFormula::GetGuardada(int lenguaje, const QString& mostrado) const
{
    if (lenguaje == m_lenguaje && mostrado == m_mostrado)
        return m_guardada;
    ZCFormula formula;
    if (lenguaje) {
        formula.SetFormulaJavaScript(mostrado);
        return formula;
    }
    QString guardado;
    CambiaNombreCajaPorIdCaja(mostrado, guardado, m_conocidas);
    formula.SetFormula(guardado);
    return formula;
}

void ZCTextoFormula::Inserta(const QString& mostrado, int posicion, const QString& referencia)
{
    // A sign that no formula has, between commas, so that no name takes it in.
    static const QString marca = QLatin1Char(',') + QString(QChar(0xE000)) + QLatin1Char(',');
    QString conocidas;
    CambiaNombreCajaPorIdCaja(QString(mostrado).insert(posicion, marca), conocidas, m_conocidas);
    if (!conocidas.contains(marca))
        conocidas += marca;
    m_conocidas = conocidas.replace(marca, QLatin1Char(',') + referencia + QLatin1Char(','));
}

QString ZCTextoFormula::EnUnaLinea(const ZCFormula& formula)
{
    QString texto;
    ZCFormula::CambiaIdCajaPorNombreCaja(formula.GetTexto(), texto);
    return texto.remove(QLatin1Char('\n'));
}

QString ZCTextoFormula::Resumen(const QStringList& nombres, const QList<ZCFormula>& formulas)
{
    QStringList partes = nombres;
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
