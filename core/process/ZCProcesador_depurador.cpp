#include "core/process/DepuraScript.h"
#include "core/process/ParadaPedida.h"
#include "core/process/ZCProcesador.h"
#include "core/script/ZCScriptEngineDebugger.h"

#include <QAction>
#include <QApplication>
#include <QCryptographicHash>
#include <QMainWindow>
#include <QUuid>

#include <algorithm>
#include <vector>

int ZCProcesador::SinParadas::m_vivas = 0;

namespace {

/// One for each depth of scripts inside each other, made when it is first needed and then kept.
std::vector<std::unique_ptr<ZCScriptEngineDebugger>> depuradoresDeScripts;
int scriptsDepurados = 0;

ZCScriptEngineDebugger& DepuradorDeNivel(int nivel)
{
    while (int(depuradoresDeScripts.size()) <= nivel)
        depuradoresDeScripts.push_back(std::make_unique<ZCScriptEngineDebugger>());
    return *depuradoresDeScripts[std::size_t(nivel)];
}

/// Another one in its place, with its expressions.
ZCScriptEngineDebugger& RenuevaDepurador(int nivel)
{
    std::unique_ptr<ZCScriptEngineDebugger>& depurador = depuradoresDeScripts[std::size_t(nivel)];
    const QString senda = depurador->GetPathSettings();
    const QStringList expresiones = depurador->GetExpresiones();
    depurador->SetPathSettings(QString());
    depurador = std::make_unique<ZCScriptEngineDebugger>();
    depurador->SetPathSettings(senda);
    depurador->SetExpresiones(expresiones);
    return *depurador;
}

} // namespace

void ZCProcesador::setDebugMode()
{
    m_bDebugMode = true;
    constructDebugger();
}

void ZCProcesador::constructDebugger() { DepuradorDeNivel(0); }

void ZCProcesador::destroyDebugger()
{
    if (scriptsDepurados == 0)
        depuradoresDeScripts.clear();
}

ZCScriptEngineDebugger* ZCProcesador::getDebugger()
{
    if (depuradoresDeScripts.empty())
        return nullptr;
    return depuradoresDeScripts[std::size_t(qMax(0, scriptsDepurados - 1))].get();
}

void ZCProcesador::hideDebugger()
{
    if (ZCScriptEngineDebugger* depurador = getDebugger())
        depurador->standardWindow()->hide();
}

QAction* ZCProcesador::actionDebugger(int accion)
{
    ZCScriptEngineDebugger* depurador = getDebugger();
    return depurador ? depurador->action(QScriptEngineDebugger::DebuggerAction(accion)) : nullptr;
}

bool ZCProcesador::PuedeDetenerse()
{
    if (SinParadas::m_vivas > 0)
        return false;
    const QWidgetList widgets = QApplication::allWidgets();
    return std::none_of(widgets.begin(), widgets.end(),
                        [](const QWidget* w) { return w->testAttribute(Qt::WA_WState_InPaintEvent); });
}

QString ZCProcesador::CalculaKeyCajasAbiertasDebugger(const QString& caja)
{
    // Whoever reads this source could make keys from a salt that stood in it.
    static const QByteArray sal = QUuid::createUuid().toRfc4122();
    const QByteArray resumen = QCryptographicHash::hash(sal + caja.toLatin1(), QCryptographicHash::Sha1);
    return QString::fromLatin1(resumen.toHex().toUpper());
}

bool ZCProcesador::CompruebaKeyCajasAbiertasDebugger(const QString& caja, const QString& key)
{
    return key == CalculaKeyCajasAbiertasDebugger(caja);
}

// Scripts

DepuraScript::DepuraScript(QScriptEngine& motor, bool para, bool interfaz)
{
    if (!ZCProcesador::m_bDebugMode || !interfaz || !ZCProcesador::PuedeDetenerse())
        return;
    m_nivel = scriptsDepurados++;
    ZCScriptEngineDebugger* depurador = &DepuradorDeNivel(m_nivel);
    // Qt forgets breakpoints with the engine, but goes on listing them: they are set anew in a new window.
    // One that the end of the program has left standing is of no use, either.
    const QStringList puntos = depurador->GetPuntos();
    if (!puntos.isEmpty() || depurador->EstaParado())
        depurador = &RenuevaDepurador(m_nivel);
    if (m_nivel > 0)
        depurador->SetExpresiones(depuradoresDeScripts.front()->GetExpresiones());
    depurador->attachTo(&motor);
    depurador->action(QScriptEngineDebugger::ClearConsoleAction)->trigger();
    depurador->PonPuntos(puntos);
    if (para || ParadaPedida::Una().Hay())
        depurador->Interrumpe();
    ParadaPedida::Una().Pon(false);
}

DepuraScript::~DepuraScript()
{
    if (m_nivel < 0)
        return;
    scriptsDepurados = m_nivel;
    ZCScriptEngineDebugger& depurador = *depuradoresDeScripts[std::size_t(m_nivel)];
    depurador.standardWindow()->hide();
    depurador.Suelta();
}
