/*
 * Answers what scripts ask of the client program: user and session, global variables, regeneration
 * of indexes, reports, mail and desktop. The session in m_sucursal, given at construction, serves
 * most requests, and shared managers serve the rest. Several calls go through Calla, which turns
 * an exception into an empty result, so that a script sees false or 0 and no error. Scripts may
 * also run outside the GUI thread, hence the tests of isGuiThread() wherever a window or the style
 * is involved.
 */
#include "clientgui/runner/script/ZCZintraAppClientObjectForScript.h"

#include "basegui/app/ZCApplication.h"
#include "basegui/app/ZCMainWindow.h"
#include "basegui/reports/ZCTrabajoImpresion.h"
#include "clientgui/runner/LanzarObjeto.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/session/ZCMainSucursalRunApp.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "core/process/VariablesDeRun.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCGestorZMailClient.h"
#include "core/protocol/ZCSslInfo.h"
#include "core/script/ZCInfoProjectForScript.h"
#include "core/script/ZCZintraRegisterListObjectForScript.h"
#include "core/script/ZRegister.h"
#include "core/script/ZScreen.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Hilos.h"
#include "core/values/NombrePath.h"

#include <QGuiApplication>
#include <QStyleFactory>

/// Nothing that a script asks of the program ends it: what cannot be done is empty.
template<class F>
static auto Calla(F f) -> decltype(f())
{
    try {
        return f();
    } catch (...) {
        // Gives the empty value of whatever f returns: false for a bool, 0 for an int. For a
        // lambda without result the expression is void(), so the same template serves both kinds.
        return decltype(f())();
    }
}

ZCZintraAppClientObjectForScript::ZCZintraAppClientObjectForScript(ZCMainSucursalRun& sucursal, QObject* padre)
    : ZCZintraApplicationObjectForScript(padre), m_sucursal(sucursal)
{
}

ZCZintraAppClientObjectForScript::~ZCZintraAppClientObjectForScript() = default;

ZCProcesador* ZCZintraAppClientObjectForScript::CrearProcesadorSinOrigen()
{
    return new ZCProcesadorSinOrigenClient(&m_sucursal, nullptr);
}

ZCProcesador* ZCZintraAppClientObjectForScript::EjecutarObjeto(const ZCMapObjeto* objeto, ZCProcesador* procesador,
                                                               bool& aceptado)
{
    // The leading :: picks the free function; without it the name would be looked up as this
    // method. Outside the GUI thread there is no parent window, since widgets belong to that
    // thread.
    return ::EjecutarObjeto(objeto, procesador, aceptado, isGuiThread() ? GetMainWindow() : nullptr);
}

QObject* ZCZintraAppClientObjectForScript::mainProjectInfo()
{
    return m_sucursal.GetInstancia()->m_caja->GetProjectInfo();
}

QString ZCZintraAppClientObjectForScript::userName() const { return m_sucursal.GetNombreUsuario(); }
bool ZCZintraAppClientObjectForScript::isAdministrator() const { return m_sucursal.EsAdministrador(); }

QString ZCZintraAppClientObjectForScript::clientCachePath() const
{
    QString carpeta;
    GetPathDirCacheCajasServer(m_sucursal.GetServidor(), carpeta);
    return carpeta;
}

// Global variables

bool ZCZintraAppClientObjectForScript::LeeGlobal(const ZCIdentificadorRef& variable, int indice, ZCDato& valor)
{
    // An exception reads as false, the same as a variable that could not be read.
    return Calla([&] { return m_sucursal.LeeVariableGlobal(variable, indice, valor); });
}

void ZCZintraAppClientObjectForScript::EscribeGlobal(const ZCIdentificadorRef& variable, int indice,
                                                     const ZCDato& valor)
{
    // Anota has to come before the write: its lambda reads the value still in place, and
    // afterwards it would find the new one. If noting throws, the variable is left unchanged.
    Calla([&] {
        // As the instructions do: the run that has called the script may be undone.
        VariablesDeRun::Anota(m_sucursal.GetDatosProceso(), variable, indice, valor, [&] {
            ZCDato antes;
            LeeGlobal(variable, indice, antes);
            return antes;
        });
        // A negative index stands for the variable as a whole: -1 sets all of it, 0 sets only the
        // element at 0.
        if (indice < 0)
            m_sucursal.SetVariableGlobal(variable, valor);
        else
            m_sucursal.SetVariableGlobal(variable, indice, valor);
    });
}

int ZCZintraAppClientObjectForScript::globalVarArraySize(const QString& szIdRefVar)
{
    ZCIdentificadorRef variable;
    // A reference that cannot be converted gives 0, as does an exception in the call below.
    if (!GetEstibador()->ConvertStringToIdRef(szIdRefVar, variable))
        return 0;
    return Calla([&] { return m_sucursal.GetVariableGlobal_ArraySize(variable); });
}

// Indexes and data

bool ZCZintraAppClientObjectForScript::Regenerar(const QString& ref, bool progreso, Regenera regenera)
{
    // Shared by the three public methods, which differ only in the member function they pass as
    // regenera. The text becomes a reference, the reference leads to the data branch, and
    // GetSucursalDatos supplies the id that regenera works on.
    ZCIdentificadorRef objeto;
    ZCIdentificadorPrimario id;
    ZCMainSucursalRunData* datos =
        GetEstibador()->ConvertStringToIdRef(ref, objeto) ? m_sucursal.GetSucursalDatos(objeto, id) : nullptr;
    // False covers a bad reference, a branch not found and an exception alike. The progress dialog
    // is dropped outside the GUI thread even if the script asked for it.
    return datos && Calla([&] { return (datos->*regenera)(id, progreso && isGuiThread(), GetMainWindow()); });
}

bool ZCZintraAppClientObjectForScript::regenIndexes(const QString& szIdRefTabla, bool bProgressDialog)
{
    return Regenerar(szIdRefTabla, bProgressDialog, &ZCMainSucursalRunData::RegenerarIndicesTabla);
}

bool ZCZintraAppClientObjectForScript::regenDataArea(const QString& szIdRefTabla, bool bProgressDialog)
{
    return Regenerar(szIdRefTabla, bProgressDialog, &ZCMainSucursalRunData::RegenerarDatosTabla);
}

bool ZCZintraAppClientObjectForScript::regenComplexIndex(const QString& szIdRefIdxComplejo, bool bProgressDialog)
{
    return Regenerar(szIdRefIdxComplejo, bProgressDialog, &ZCMainSucursalRunData::RegenerarIndiceComplejo);
}

bool ZCZintraAppClientObjectForScript::ConDatos(const std::function<bool(ZCDatosProceso&)>& f)
{
    // f works directly on the data of the session's process, and an exception in it counts as
    // false.
    return Calla([&] { return f(m_sucursal.GetDatosProceso()); });
}

// Reports

static void Imprime(ZCZintraRegisterListObjectForScript* lista, const QString& informe, const DestinoInforme& destino)
{
    // Prints only if the report exists, the list runs on a ZCProcesadorListaClient and a function
    // has been set in ImprimeInforme. In any other case it returns without a word to the script.
    const ZCMapObjeto* objeto = GetEstibador()->GetObjeto(moInforme, informe);
    auto* procesador = lista ? qobject_cast<ZCProcesadorListaClient*>(lista->GetProcesador()) : nullptr;
    if (objeto && procesador && ImprimeInforme)
        Calla([&] {
            ImprimeInforme(procesador, objeto, destino, procesador->GetProcesadorPrincipal()->m_pParentWidget);
        });
}

void ZCZintraAppClientObjectForScript::printReport(ZCZintraRegisterListObjectForScript* pRegList,
                                                   const QString& szIdRefReport, const QString& szIdRefLogicPrinter)
{
    // Only the logical printer is filled in; the other fields keep their defaults.
    DestinoInforme destino;
    destino.impresoraLogica = GetEstibador()->GetObjeto(moImpresoraLogica, szIdRefLogicPrinter);
    Imprime(pRegList, szIdRefReport, destino);
}

void ZCZintraAppClientObjectForScript::printReportToPrinter(ZCZintraRegisterListObjectForScript* pRegList,
                                                            const QString& szIdRefReport, const QString& szPrinterName,
                                                            bool bHighRes)
{
    // The third value is the printer's name here and the path in printReportToFile; the first one
    // says which of the two it is.
    Imprime(pRegList, szIdRefReport, {DestinoInforme::Impresora, nullptr, szPrinterName, bHighRes});
}

void ZCZintraAppClientObjectForScript::printReportToFile(ZCZintraRegisterListObjectForScript* pRegList,
                                                         const QString& szIdRefReport, const QString& szPath)
{
    Imprime(pRegList, szIdRefReport, {DestinoInforme::Fichero, nullptr, szPath, false});
}

void ZCZintraAppClientObjectForScript::BuscaServidorImpresion() const { ZCTrabajoImpresion::BuscaServidor(); }

// Internal mail

void ZCZintraAppClientObjectForScript::Manda(const ZCZatpMail& mensaje)
{
    // Works on a copy so that sender and servers can be set whatever the script wrote: the sender
    // is the session's user, and the message stays on the session's server. Only the recipient's
    // name is left as given.
    ZCZatpMail suyo(mensaje);
    suyo.m_remitente = {m_sucursal.GetNombreUsuario(), m_sucursal.GetServidor()};
    suyo.m_destinatario.m_servidor = m_sucursal.GetServidor();
    GetGestorZMailClient()->EnviarZMail(suyo);
    // Reached only once the message has been handed over; if EnviarZMail throws, nothing is noted.
    ZCProcesador::AnotaHecho();
}

QList<ZCZatpMail> ZCZintraAppClientObjectForScript::GetSinLeer()
{
    QList<ZCZatpMail*> recibidos;
    GetGestorZMailClient()->GetZMailsRecibidos(recibidos);
    QList<ZCZatpMail> mensajes;
    // Returned by value, so that the caller does not depend on how long the manager keeps its
    // messages.
    for (const ZCZatpMail* mensaje : qAsConst(recibidos))
        mensajes.append(*mensaje);
    return mensajes;
}

// The desktop

QObject* ZCZintraAppClientObjectForScript::screen()
{
    // The ZScreen is kept between calls and made anew only when another screen has become the
    // primary one; the former object is destroyed then. Outside the GUI thread, or without a
    // screen, the answer is null.
    QScreen* principal = isGuiThread() ? QGuiApplication::primaryScreen() : nullptr;
    if (principal && (!m_pantalla || m_pantalla->GetPantalla() != principal))
        m_pantalla = std::make_unique<ZScreen>(principal);
    return principal ? m_pantalla.get() : nullptr;
}

bool ZCZintraAppClientObjectForScript::setStyle(const QString& szStyleName)
{
    ZCApplication* aplicacion = isGuiThread() ? GetApplication() : nullptr;
    if (!aplicacion)
        return false;
    // As when the user chooses one in the menu: the next start uses it too.
    const bool recuerda = GetMainWindow();
    // An empty name goes back to the style of the system. Without a main window recuerda is false,
    // and the choice is not remembered.
    return szStyleName.isEmpty() ? aplicacion->SetCurrentEstiloSistema(recuerda)
                                 : aplicacion->SetCurrentEstilo(szStyleName, recuerda);
}

QString ZCZintraAppClientObjectForScript::style() const
{
    // Stays empty outside the GUI thread and when there is no application object.
    QString nombre;
    if (isGuiThread() && GetApplication())
        GetApplication()->GetNombreCurrentEstilo(nombre);
    return nombre;
}

QStringList ZCZintraAppClientObjectForScript::styles() const { return QStyleFactory::keys(); }

QObject* ZCZintraAppClientObjectForScript::sslInfo() const
{
    return GetGestorEnganchesClient()->GetSslInfo(m_sucursal.GetServidor());
}

#include "moc_ZCZintraAppClientObjectForScript.cpp"
