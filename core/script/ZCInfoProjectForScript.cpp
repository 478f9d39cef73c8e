#include "core/script/ZCInfoProjectForScript.h"

#include "core/model/ZCMapCajaAplicacion.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/model/ZCMapObjeto.h"
#include "core/script/RegistraClaseScript.h"
#include "core/script/ZCInfoObjectForScript.h"
#include "core/script/ZCInfoTableObjectForScript.h"

#include <QDataStream>

using Vista = ZCInfoProjectForScript;

Vista::ZCInfoProjectForScript(const ZCMapCaja* caja) : m_caja(caja) {}
Vista::~ZCInfoProjectForScript() = default;

Vista* Vista::Nulo()
{
    static Vista nulo(nullptr);
    return &nulo;
}

Vista* Vista::De(const ZCMapCaja* caja) { return caja ? caja->GetProjectInfo() : Nulo(); }

bool Vista::isNull() const { return this == Nulo(); }
QString Vista::id() const { return m_caja ? m_caja->GetIdentificador() : QString(); }
QString Vista::alias() const { return m_caja ? m_caja->GetAlias() : QString(); }
QString Vista::name() const { return m_caja ? m_caja->GetNombre() : QString(); }
int Vista::type() const { return m_caja ? m_caja->GetTipo() : 0; }
QString Vista::version() const { return m_caja ? m_caja->GetVersion() : QString(); }
QDateTime Vista::saved() const { return m_caja ? m_caja->GetFechaBuild() : QDateTime(); }
quint32 Vista::history() const { return m_caja ? m_caja->GetBuild() : 0; }

void Vista::setHistory(int nHistory)
{
    if (m_caja)
        const_cast<ZCMapCaja*>(m_caja)->SetBuild(quint32(nHistory), m_caja->GetFechaBuild());
}

// Objects

const ZCMapObjeto* Vista::Objeto(int kind, int i) const
{
    const auto tipo = EMITipoMapObjeto(kind);
    if (!m_caja)
        return nullptr;
    if (ZCMapObjeto::EsOrdenFisico(tipo))
        return m_caja->GetObjetoEn(tipo, i); // in place
    return Objetos(kind, false).value(i);
}

QList<const ZCMapObjeto*> Vista::Objetos(int kind, bool heredados) const
{
    if (!m_caja || !EsTipoMapObjeto(kind))
        return {};
    const std::lock_guard<std::mutex> cierre(m_mutex);
    const quint64 version = ZCMapCaja::GetVersionObjetos();
    if (version != m_version) {
        m_listas.clear();
        m_version = version;
    }
    const auto it = m_listas.constFind({kind, heredados});
    if (it != m_listas.constEnd())
        return *it;
    QList<const ZCMapObjeto*> objetos;
    const auto tipo = EMITipoMapObjeto(kind);
    heredados ? m_caja->GetAllObjetos(tipo, objetos) : m_caja->GetObjetos(tipo, objetos);
    return *m_listas.insert({kind, heredados}, objetos);
}

int Vista::objectCount(int nObjectType) const
{
    return m_caja ? m_caja->GetNumeroObjetos(EMITipoMapObjeto(nObjectType)) : 0;
}

ZCInfoObjectForScript* Vista::objectInfo(int nObjectType, const QString& szIdPrimarioObject) const
{
    const ZCIdentificadorPrimario id(szIdPrimarioObject);
    return ZCInfoObjectForScript::De(m_caja ? m_caja->GetObjeto(EMITipoMapObjeto(nObjectType), id) : nullptr);
}

ZCInfoObjectForScript* Vista::objectInfo(int nObjectType, int nIndexObject) const
{
    return ZCInfoObjectForScript::De(Objeto(nObjectType, nIndexObject));
}

int Vista::allObjectCount(int nObjectType) const { return Objetos(nObjectType, true).size(); }

ZCInfoObjectForScript* Vista::allObjectInfo(int nObjectType, int nIndexObject) const
{
    return ZCInfoObjectForScript::De(Objetos(nObjectType, true).value(nIndexObject));
}

int Vista::tableCount() const { return objectCount(moTabla); }

ZCInfoTableObjectForScript* Vista::tableInfo(int nIndex) const
{
    return ZCInfoTableObjectForScript::De(Objeto(moTabla, nIndex));
}

ZCInfoTableObjectForScript* Vista::tableInfo(const QString& szIdPrimario) const
{
    const ZCIdentificadorPrimario id(szIdPrimario);
    return ZCInfoTableObjectForScript::De(m_caja ? m_caja->GetObjeto(moTabla, id) : nullptr);
}

int Vista::allTableCount() const { return allObjectCount(moTabla); }

ZCInfoTableObjectForScript* Vista::allTableInfo(int nIndex) const
{
    return ZCInfoTableObjectForScript::De(Objetos(moTabla, true).value(nIndex));
}

// Inherited boxes

int Vista::legacyProjectCount() const { return m_caja ? m_caja->GetIDCajasHeredadas().size() : 0; }

Vista* Vista::legacyProjectInfo(int nIndex) const
{
    return De(m_caja && nIndex < legacyProjectCount() ? m_caja->GetCajasHeredadas().value(nIndex) : nullptr);
}

// Box files

bool Vista::loadFromData(const QByteArray& baBuffer, int nProjectType)
{
    if (m_caja || isNull())
        return false;
    std::unique_ptr<ZCMapCaja> caja;
    if (nProjectType == TypeApp)
        caja = std::make_unique<ZCMapCajaAplicacion>();
    else if (nProjectType == TypeDat)
        caja = std::make_unique<ZCMapCajaDatos>();
    QDataStream s(baBuffer);
    if (!caja || !caja->LoadBinary(s))
        return false;
    m_propia = std::move(caja);
    m_caja = m_propia.get();
    return true;
}

QByteArray Vista::saveToData() const
{
    QByteArray bytes;
    if (m_caja) {
        QDataStream s(&bytes, QIODevice::WriteOnly);
        m_caja->SaveBinary(s);
    }
    return bytes;
}

void registerZProjectInfoClass(QScriptEngine* motor)
{
    RegistraObjetoAjenoScript<Vista>(motor);
    const QScriptValue constructor = motor->newFunction([](QScriptContext*, QScriptEngine* m) {
        return m->newQObject(new Vista(nullptr), QScriptEngine::ScriptOwnership);
    });
    motor->globalObject().setProperty(QStringLiteral("ZProjectInfo"),
                                      motor->newQMetaObject(&Vista::staticMetaObject, constructor));
}
