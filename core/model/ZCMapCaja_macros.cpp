#include "core/kinds/EventoSlot.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"

// "(CurrentProject)" stands for the identifier of the box: at the beginning of a path, and in script texts between a
// double quote and "/".

namespace {

const QString macro = QStringLiteral("(CurrentProject)");

QByteArray EnScript(const QString& caja) { return (QLatin1Char('"') + caja + QLatin1Char('/')).toUtf8(); }

} // namespace

QByteArray ZCMapCaja::ResolverMacrosJavaScript_Text(const QByteArray& texto) const
{
    static const QByteArray buscado = EnScript(macro);
    return texto.contains(buscado) ? QByteArray(texto).replace(buscado, EnScript(m_id)) : QByteArray();
}

bool ZCMapCaja::ResolverMacrosJavaScript_Formula(const ZCFormula& origen, ZCFormula& destino) const
{
    if (!origen.AnalizaTipoLenguaje())
        return false;
    const QByteArray cuerpo = ResolverMacrosJavaScript_Text(origen.GetFormulaJavaScript().toUtf8());
    if (cuerpo.isEmpty())
        return false;
    destino.SetFormulaJavaScript(QString::fromUtf8(cuerpo));
    return true;
}

bool ZCMapCaja::ResolverMacrosJavaScript_Path(QString& senda) const
{
    if (!senda.startsWith(macro))
        return false;
    senda.replace(0, macro.size(), m_id);
    return true;
}

bool ZCMapCaja::PonerMacrosJavaScript_Path(QString& senda) const
{
    if (!senda.startsWith(m_id))
        return false;
    senda.replace(0, m_id.size(), macro);
    return true;
}

void ZCMapCaja::ResolverMacrosJavaScript()
{
    ResolverMacrosJavaScript_BankDir(&m_bank);
    CadaObjeto([this](ZCMapObjeto* objeto) { ResolverMacrosJavaScript_Objeto(objeto); });
}

void ZCMapCaja::ResolverMacrosJavaScript_BankDir(ZCBankDir* carpeta)
{
    for (ZCBankItem* item : carpeta->GetItems()) {
        if (item->EsCarpeta()) {
            ResolverMacrosJavaScript_BankDir(static_cast<ZCBankDir*>(item));
            continue;
        }
        auto* fichero = static_cast<ZCBankFile*>(item);
        const QByteArray resuelto = ResolverMacrosJavaScript_Text(fichero->GetContenido());
        if (!resuelto.isEmpty())
            fichero->CambiaContenido(resuelto);
    }
}

void ZCMapCaja::ResolverMacrosJavaScript_Objeto(ZCMapObjeto* objeto)
{
    if (objeto->GetTipo() == moEventoSlot) {
        const QByteArray script = ResolverMacrosJavaScript_Text(GetFileScriptEventoSlot(objeto).toUtf8());
        if (!script.isEmpty())
            SetFileScriptEventoSlot(objeto, QString::fromUtf8(script));
    }
    for (int i = 0; i < objeto->GetNumeroPropiedades(); ++i) {
        ZCFormula formula;
        switch (objeto->GetTipoDeDatoPropiedad(i)) {
        case tdFormula:
            if (ResolverMacrosJavaScript_Formula(objeto->Propiedad<ZCFormula>(i), formula))
                objeto->SetDataPropiedad(i, formula);
            break;
        case tdParametro:
            if (objeto->ResuelveTipoDeDatoPropiedad(i) == tdFormula &&
                ResolverMacrosJavaScript_Formula(ZCFormula(objeto->Propiedad<QString>(i)), formula))
                objeto->SetDataPropiedad(i, formula.GetTexto());
            break;
        case tdListaFormulas: {
            auto formulas = objeto->Propiedad<QList<ZCFormula>>(i);
            bool cambiada = false;
            for (ZCFormula& f : formulas)
                cambiada |= ResolverMacrosJavaScript_Formula(f, f);
            if (cambiada)
                objeto->SetDataPropiedadOnly(i, formulas);
            break;
        }
        case tdListaCampoFormula: {
            auto pares = objeto->Propiedad<ZCListaCampoFormula>(i);
            bool cambiada = false;
            for (auto& par : pares)
                cambiada |= ResolverMacrosJavaScript_Formula(par.second, par.second);
            if (cambiada)
                objeto->SetDataPropiedadOnly(i, pares);
            break;
        }
        case tdScript: {
            QString senda = objeto->Propiedad<QString>(i);
            if (ResolverMacrosJavaScript_Path(senda))
                objeto->SetDataPropiedadOnly(i, senda);
            break;
        }
        default: break;
        }
    }
    CadaObjeto(*objeto, [this](ZCMapObjeto* subobjeto) { ResolverMacrosJavaScript_Objeto(subobjeto); });
}
