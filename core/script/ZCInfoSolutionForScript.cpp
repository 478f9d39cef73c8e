#include "core/script/ZCInfoSolutionForScript.h"

#include "core/protocol/ZCSitio.h"
#include "core/script/RegistraClaseScript.h"

using Vista = ZCInfoSolutionForScript;

Vista::ZCInfoSolutionForScript(const ZCSitio* sitio) : m_sitio(sitio) {}

Vista* Vista::Nulo()
{
    static Vista nulo(nullptr);
    return &nulo;
}

bool Vista::isNull() const { return this == Nulo(); }
QString Vista::name() const { return m_sitio ? m_sitio->nombre : QString(); }
QString Vista::version() const { return m_sitio ? m_sitio->version : QString(); }
quint8 Vista::style() const { return m_sitio ? m_sitio->estilo : 0; }
bool Vista::isLocal() const { return style() & ZCSitio::esLocal; }
bool Vista::isShared() const { return style() & ZCSitio::esCompartido; }
QString Vista::descriptionShared() const { return m_sitio ? m_sitio->GetDescripcionShared() : QString(); }
bool Vista::isImported() const { return style() & ZCSitio::esImportado; }
QString Vista::descriptionImported() const { return m_sitio ? m_sitio->GetDescripcionImportada() : QString(); }
QString Vista::server() const { return m_sitio ? m_sitio->servidor : QString(); }

QString Vista::pathLocal() const
{
    QString ruta;
    if (m_sitio)
        m_sitio->GetPathLocal(ruta);
    return ruta;
}

QString Vista::fullName() const { return m_sitio ? m_sitio->GetNombreCompleto() : QString(); }

QString Vista::zrl() const
{
    QString zrl;
    if (m_sitio)
        m_sitio->GetZRL(zrl);
    return zrl;
}

quint32 Vista::buildNumber() const { return m_sitio ? m_sitio->build : 0; }
QDateTime Vista::buildDateTime() const { return m_sitio ? m_sitio->fechaBuild : QDateTime(); }
QString Vista::serverImported() const { return m_sitio ? m_sitio->importadoDe : QString(); }
bool Vista::isLoaded() const { return m_sitio && m_sitio->cargado; }
bool Vista::isVisible() const { return m_sitio && m_sitio->visible; }
bool Vista::isAbleToCreateProjects() const { return m_sitio && m_sitio->puedeCrearCajas; }

void registerZSolutionInfoClass(QScriptEngine* motor)
{
    RegistraObjetoAjenoScript<Vista>(motor);
    const QScriptValue constructor = motor->newFunction([](QScriptContext*, QScriptEngine* m) {
        return m->newQObject(new Vista(nullptr), QScriptEngine::ScriptOwnership);
    });
    motor->globalObject().setProperty(QStringLiteral("ZSolutionInfo"),
                                      motor->newQMetaObject(&Vista::staticMetaObject, constructor));
}
