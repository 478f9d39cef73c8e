/*
 * Answers a script's questions about one solution by reading the ZCSitio behind m_sitio at each
 * call, so nothing is cached here. Without a solution the answers are empty strings, zero, false
 * or an invalid date. The pointer is set only by the constructor and is not owned, so the ZCSitio
 * must outlive its view.
 */
#include "core/script/ZCInfoSolutionForScript.h"

#include "core/protocol/ZCSitio.h"
#include "core/script/ParaQml.h"
#include "core/script/RegistraClaseScript.h"

using VistaSolucion = ZCInfoSolutionForScript;

VistaSolucion::ZCInfoSolutionForScript(const ZCSitio* sitio) : m_sitio(sitio) { EsDeCpp(this); }

VistaSolucion* VistaSolucion::Nulo()
{
    // Made on the first call and shared by all callers; isNull recognises it by its address.
    static VistaSolucion nulo(nullptr);
    return &nulo;
}

bool VistaSolucion::isNull() const { return this == Nulo(); }
QString VistaSolucion::name() const { return m_sitio ? m_sitio->nombre : QString(); }
QString VistaSolucion::version() const { return m_sitio ? m_sitio->version : QString(); }
quint8 VistaSolucion::style() const { return m_sitio ? m_sitio->estilo : 0; }
// The flags are bits of style(), which is 0 without a solution, so this and the other two tests on
// it then give false.
bool VistaSolucion::isLocal() const { return style() & ZCSitio::esLocal; }
bool VistaSolucion::isShared() const { return style() & ZCSitio::esCompartido; }
QString VistaSolucion::descriptionShared() const { return m_sitio ? m_sitio->GetDescripcionShared() : QString(); }
bool VistaSolucion::isImported() const { return style() & ZCSitio::esImportado; }
QString VistaSolucion::descriptionImported() const { return m_sitio ? m_sitio->GetDescripcionImportada() : QString(); }
QString VistaSolucion::server() const { return m_sitio ? m_sitio->servidor : QString(); }

QString VistaSolucion::pathLocal() const
{
    QString ruta;
    // GetPathLocal writes into its argument; without a solution the string stays empty.
    if (m_sitio)
        m_sitio->GetPathLocal(ruta);
    return ruta;
}

QString VistaSolucion::fullName() const { return m_sitio ? m_sitio->GetNombreCompleto() : QString(); }

QString VistaSolucion::zrl() const
{
    QString zrl;
    if (m_sitio)
        m_sitio->GetZRL(zrl);
    return zrl;
}

quint32 VistaSolucion::buildNumber() const { return m_sitio ? m_sitio->build : 0; }
QDateTime VistaSolucion::buildDateTime() const { return m_sitio ? m_sitio->fechaBuild : QDateTime(); }
QString VistaSolucion::serverImported() const { return m_sitio ? m_sitio->importadoDe : QString(); }
bool VistaSolucion::isLoaded() const { return m_sitio && m_sitio->cargado; }
bool VistaSolucion::isVisible() const { return m_sitio && m_sitio->visible; }
bool VistaSolucion::isAbleToCreateProjects() const { return m_sitio && m_sitio->puedeCrearCajas; }

void registerZSolutionInfoClass(QScriptEngine* motor)
{
    RegistraObjetoAjenoScript<VistaSolucion>(motor);
    const QScriptValue constructor = motor->newFunction([](QScriptContext*, QScriptEngine* m) {
        // Each call makes a new view with a null m_sitio, which stays empty for life and is
        // deleted by the engine's garbage collector.
        return m->newQObject(new VistaSolucion(nullptr), QScriptEngine::ScriptOwnership);
    });
    motor->globalObject().setProperty(QStringLiteral("ZSolutionInfo"),
                                      motor->newQMetaObject(&VistaSolucion::staticMetaObject, constructor));
}
