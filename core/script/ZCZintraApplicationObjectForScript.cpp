#include "core/script/ZCZintraApplicationObjectForScript.h"

#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "core/script/LlamadaScript.h"
#include "core/script/ZCInfoProjectForScript.h"
#include "core/script/ZSysInfo.h"
#include "core/script/files/ZFileInfo.h"
#include "core/store/ZCMapEstibador.h"

ZCZintraApplicationObjectForScript::ZCZintraApplicationObjectForScript(QObject* padre)
    : QObject(padre), m_sistema(std::make_unique<ZSysInfo>())
{
    m_sistema->InitBasica();
}

ZCZintraApplicationObjectForScript::~ZCZintraApplicationObjectForScript() = default;

QObject* ZCZintraApplicationObjectForScript::projectInfo(const QString& szAlias)
{
    const ZCMapCaja* caja = GetEstibador()->GetCajaByAlias(szAlias);
    return caja ? caja->GetProjectInfo() : ZCInfoProjectForScript::Nulo();
}

ZCDato ZCZintraApplicationObjectForScript::Lee(const QString& ref, int indice)
{
    ZCIdentificadorRef variable;
    ZCDato valor{QString()};
    if (!GetEstibador()->ConvertStringToIdRef(ref, variable) || !LeeGlobal(variable, indice, valor))
        return ZCDato(QString());
    return valor;
}

void ZCZintraApplicationObjectForScript::setGlobalVar(const QString& szIdRefVar, const QVariant& var)
{
    ZCIdentificadorRef variable;
    if (GetEstibador()->ConvertStringToIdRef(szIdRefVar, variable))
        EscribeGlobal(variable, -1, DatoDeScript(var));
}

void ZCZintraApplicationObjectForScript::setGlobalVarArray(const QString& szIdRefVar, int nSubindex,
                                                           const QVariant& var)
{
    ZCIdentificadorRef variable;
    if (nSubindex >= 0 && GetEstibador()->ConvertStringToIdRef(szIdRefVar, variable))
        EscribeGlobal(variable, nSubindex, DatoDeScript(var));
}

QString ZCZintraApplicationObjectForScript::constant(const QString& szIdRef)
{
    const ZCMapObjeto* constante = GetEstibador()->GetObjeto(moConstante, szIdRef);
    return constante ? constante->GetNombres().GetCurrentString(true) : QString();
}

QString ZCZintraApplicationObjectForScript::constant(const QString& szIdRef, int nLenguaje, int nPais)
{
    const ZCMapObjeto* constante = GetEstibador()->GetObjeto(moConstante, szIdRef);
    return constante ? constante->GetNombres().GetString(nLenguaje, nPais) : QString();
}

#include "moc_ZCZintraApplicationObjectForScript.cpp"
