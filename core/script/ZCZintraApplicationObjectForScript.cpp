/*
 * Carries out what scripts ask of theApp about projects, global variables, constants, baskets and
 * mail. Textual references are first turned into identifiers or objects by the global
 * GetEstibador(); one that leads nowhere ends the call with an empty result or no effect. The
 * access itself goes through virtual methods that the derived class supplies: LeeGlobal and
 * EscribeGlobal for variables, ConDatos for baskets, Manda and GetSinLeer for mail. Basket changes
 * share one path, which compares tables before it touches anything.
 */
#include "core/script/ZCZintraApplicationObjectForScript.h"

#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "core/process/VariablesDeRun.h"
#include "core/process/ZCDatosProceso.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/protocol/ZCZatpMail.h"
#include "core/script/LlamadaScript.h"
#include "core/script/ZCInfoProjectForScript.h"
#include "core/script/ZCZintraRegisterListObjectForScript.h"
#include "core/script/ZRegister.h"
#include "core/store/ZCMapEstibador.h"

QObject* ZCZintraApplicationObjectForScript::projectInfo(const QString& szAlias)
{
    const ZCMapCaja* caja = GetEstibador()->GetCajaByAlias(szAlias);
    // For an unknown alias the script gets what Nulo() hands out instead of a null pointer.
    return caja ? caja->GetProjectInfo() : ZCInfoProjectForScript::Nulo();
}

// The typed getters of the header end here, with -1 as the index of a variable that is no array
// element.
ZCDato ZCZintraApplicationObjectForScript::Lee(const QString& ref, int indice)
{
    ZCIdentificadorRef variable;
    ZCDato valor{QString()};
    // A fresh empty value is returned on failure, so that nothing a failed read may have left in
    // `valor` gets out.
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
    // A negative index must not get through: -1 stands for a plain variable, so element -1 would
    // be written as the variable itself.
    if (nSubindex >= 0 && GetEstibador()->ConvertStringToIdRef(szIdRefVar, variable))
        EscribeGlobal(variable, nSubindex, DatoDeScript(var));
}

QString ZCZintraApplicationObjectForScript::constant(const QString& szIdRef)
{
    const ZCMapObjeto* constante = GetEstibador()->GetObjeto(moConstante, szIdRef);
    // The value of a constant is kept as its names, one per language, which is why it is read like
    // a translated text.
    return constante ? constante->GetNombres().GetCurrentString(true) : QString();
}

QString ZCZintraApplicationObjectForScript::constant(const QString& szIdRef, int nLenguaje, int nPais)
{
    const ZCMapObjeto* constante = GetEstibador()->GetObjeto(moConstante, szIdRef);
    return constante ? constante->GetNombres().GetString(nLenguaje, nPais) : QString();
}

// Baskets

/// Of a record or list in the hands of a script; null without one.
template<class T>
static const ZCMapObjeto* TablaDeGuion(const T* objeto)
{
    // A result other than null also proves that the object and its processor exist; the basket
    // methods below rely on that.
    return objeto && objeto->GetProcesador() ? objeto->GetProcesador()->GetTabla() : nullptr;
}

/// Null when there is no such basket.
static const ZCMapObjeto* TablaDeCesta(const QString& ref, ZCIdentificadorRef& cesta)
{
    // Also fills `cesta`, which callers use afterwards. The object must be a basket whose
    // destination is a list; its table is then looked up.
    const ZCMapObjeto* objeto =
        GetEstibador()->ConvertStringToIdRef(ref, cesta) ? GetEstibador()->GetObjeto(moCesta, cesta) : nullptr;
    ZCIdentificadorRef tabla;
    return objeto && objeto->GetDestino(tabla) == odLista ? GetEstibador()->GetObjeto(moTabla, tabla) : nullptr;
}

bool ZCZintraApplicationObjectForScript::getBasket(const QString& szIdRefCesta,
                                                   ZCZintraRegisterListObjectForScript* pZRL)
{
    return ConDatos([&](ZCDatosProceso& datos) {
        ZCIdentificadorRef cesta;
        const ZCMapObjeto* tabla = TablaDeCesta(szIdRefCesta, cesta);
        // A list without a table takes that of the basket. One that already has a table keeps it,
        // and the comparison refuses it when it is a different one.
        if (!pZRL || !tabla || !(TablaDeGuion(pZRL) || pZRL->setTable(tabla->GetFullID())) ||
            TablaDeGuion(pZRL) != tabla)
            return false;
        ZCTabladir lista;
        // The content is copied inside the callback and handed to the list after it, so the list
        // keeps no reference to the basket's own data.
        const bool hay = datos.UsaCesta(cesta, [&lista](ZCTabladir& suya) { lista = suya; });
        if (hay)
            pZRL->GetProcesador()->SetTabladir(lista);
        return hay;
    });
}

/// As the instructions do: the run that has called the script may be undone. False for a basket of another table.
bool ZCZintraApplicationObjectForScript::CambiaCesta(const QString& ref, const ZCMapObjeto* tabla,
                                                     const std::function<void(ZCTabladir&)>& cambia)
{
    return ConDatos([&](ZCDatosProceso& datos) {
        ZCIdentificadorRef cesta;
        // The order matters: without a table nothing is called, and TablaDeCesta() has to fill
        // `cesta` before it is used. Since `cambia` runs only with a table, the functions passed
        // in can use their record or list without checking for null.
        return tabla && TablaDeCesta(ref, cesta) == tabla && VariablesDeRun::CambiaCesta(datos, cesta, cambia);
    });
}

bool ZCZintraApplicationObjectForScript::setBasket(const QString& szIdRefCesta,
                                                   ZCZintraRegisterListObjectForScript* pZRL)
{
    // Replaces the whole content of the basket; an empty list therefore empties it.
    return CambiaCesta(szIdRefCesta, TablaDeGuion(pZRL),
                       [&](ZCTabladir& cesta) { cesta = pZRL->GetProcesador()->GetTabladir(); });
}

void ZCZintraApplicationObjectForScript::appendToBasket(const QString& szIdRefCesta, ZRegister* pZR)
{
    CambiaCesta(szIdRefCesta, TablaDeGuion(pZR), [&](ZCTabladir& cesta) {
        // A record whose GetDir() is 0 is not added, nor is one that the basket already contains.
        if (pZR->GetDir() && !cesta.Contiene(pZR->GetDir()))
            cesta.Add(pZR->GetDir());
    });
}

void ZCZintraApplicationObjectForScript::appendToBasket(const QString& szIdRefCesta,
                                                        ZCZintraRegisterListObjectForScript* pZRL)
{
    CambiaCesta(szIdRefCesta, TablaDeGuion(pZRL),
                [&](ZCTabladir& cesta) { cesta.Anadir(pZRL->GetProcesador()->GetTabladir(), false); });
}

void ZCZintraApplicationObjectForScript::removeFromBasket(const QString& szIdRefCesta, ZRegister* pZR)
{
    CambiaCesta(szIdRefCesta, TablaDeGuion(pZR), [&](ZCTabladir& cesta) {
        // Quitar() takes a list, so the single record is wrapped in one.
        ZCTabladir una;
        una.Add(pZR->GetDir());
        cesta.Quitar(una);
    });
}

void ZCZintraApplicationObjectForScript::removeFromBasket(const QString& szIdRefCesta,
                                                          ZCZintraRegisterListObjectForScript* pZRL)
{
    CambiaCesta(szIdRefCesta, TablaDeGuion(pZRL),
                [&](ZCTabladir& cesta) { cesta.Quitar(pZRL->GetProcesador()->GetTabladir()); });
}

// Internal mail

void ZCZintraApplicationObjectForScript::Escribe(quint8 tipo, const QString& usuario, const QString& asunto,
                                                 const QString& texto)
{
    // The sender is not filled in here; that is left to Manda(). The three public methods differ
    // only in the type they pass.
    ZCZatpMail mensaje;
    mensaje.m_destinatario.m_usuario = usuario;
    mensaje.m_tipo = tipo;
    mensaje.m_asunto = asunto;
    mensaje.m_texto = texto;
    Manda(mensaje);
}

void ZCZintraApplicationObjectForScript::sendUserMessage(const QString& szUser, const QString& szAsunto,
                                                         const QString& szMsg)
{
    Escribe(ZCZatpMail::Normal, szUser, szAsunto, szMsg);
}

void ZCZintraApplicationObjectForScript::sendUserWarning(const QString& szUser, const QString& szAsunto,
                                                         const QString& szMsg)
{
    Escribe(ZCZatpMail::Atencion, szUser, szAsunto, szMsg);
}

void ZCZintraApplicationObjectForScript::sendUserAlert(const QString& szUser, const QString& szAsunto,
                                                       const QString& szMsg)
{
    Escribe(ZCZatpMail::Alerta, szUser, szAsunto, szMsg);
}

QString ZCZintraApplicationObjectForScript::getUserMessages()
{
    QStringList textos;
    // Each message becomes one entry of three parts: sender, subject and text.
    for (const ZCZatpMail& mensaje : GetSinLeer())
        textos += mensaje.m_remitente.m_usuario + '\n' + mensaje.m_asunto + '\n' + mensaje.m_texto;
    // The line of 50 dashes stands only between messages: two have one, a single message has none,
    // and without messages the result is empty.
    return textos.join('\n' + QString(50, '-') + '\n');
}

#include "moc_ZCZintraApplicationObjectForScript.cpp"
