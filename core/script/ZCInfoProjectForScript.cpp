/*
 * Answers a script's questions about one box by passing them to the ZCMapCaja behind m_caja, with
 * an empty value or zero when there is none. Objects asked for by position go through Objeto,
 * which reads some kinds straight from the box and takes the others from lists that Objetos keeps
 * under m_mutex. What is found is wrapped by De of the matching view class, which also takes null.
 * A view made by a script starts empty and can be filled once by loadFromData, after which it owns
 * its box.
 */
#include "core/script/ZCInfoProjectForScript.h"

#include "core/model/ZCMapCajaAplicacion.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/model/ZCMapObjeto.h"
#include "core/process/ZCDatosProceso.h"
#include "core/script/ParaQml.h"
#include "core/script/RegistraClaseScript.h"
#include "core/script/ZCInfoObjectForScript.h"
#include "core/script/ZCInfoTableObjectForScript.h"

#include <QDataStream>

using VistaProyecto = ZCInfoProjectForScript;

VistaProyecto::ZCInfoProjectForScript(const ZCMapCaja* caja) : m_caja(caja) { EsDeCpp(this); }
// Defined here because the header only forward-declares ZCMapCaja, and unique_ptr needs the
// complete type to delete m_propia.
VistaProyecto::~ZCInfoProjectForScript() = default;

VistaProyecto* VistaProyecto::Nulo()
{
    static VistaProyecto nulo(nullptr);
    return &nulo;
}

VistaProyecto* VistaProyecto::De(const ZCMapCaja* caja) { return caja ? caja->GetProjectInfo() : Nulo(); }

// Compares addresses and not m_caja, so that loadFromData can tell the shared view from an empty
// one that may be filled.
bool VistaProyecto::isNull() const { return this == Nulo(); }
QString VistaProyecto::id() const { return m_caja ? m_caja->GetIdentificador() : QString(); }
QString VistaProyecto::alias() const { return m_caja ? m_caja->GetAlias() : QString(); }
QString VistaProyecto::name() const { return m_caja ? m_caja->GetNombre() : QString(); }
int VistaProyecto::type() const { return m_caja ? m_caja->GetTipo() : 0; }
QString VistaProyecto::version() const { return m_caja ? m_caja->GetVersion() : QString(); }
QDateTime VistaProyecto::saved() const { return m_caja ? m_caja->GetFechaBuild() : QDateTime(); }
quint32 VistaProyecto::history() const { return m_caja ? m_caja->GetBuild() : 0; }

// Ignored without a word when the box is not the view's own and DelHilo() gives something. The
// build date is handed back unchanged, and a negative number wraps: -1 is stored as 4294967295.
void VistaProyecto::setHistory(int nHistory)
{
    // A box that a server has loaded belongs to everybody.
    if (m_caja && (m_propia || !ZCDatosProceso::DelHilo()))
        const_cast<ZCMapCaja*>(m_caja)->SetBuild(quint32(nHistory), m_caja->GetFechaBuild());
}

// Objects

const ZCMapObjeto* VistaProyecto::Objeto(int kind, int i) const
{
    const auto tipo = EMITipoMapObjeto(kind);
    if (!m_caja)
        return nullptr;
    if (ZCMapObjeto::EsOrdenFisico(tipo))
        return m_caja->GetObjetoEn(tipo, i); // in place
    // A position outside the list, negative ones included, gives null.
    return Objetos(kind, false).value(i);
}

QList<const ZCMapObjeto*> VistaProyecto::Objetos(int kind, bool heredados) const
{
    if (!m_caja || !EsTipoMapObjeto(kind))
        return {};
    // Held while a list is being made too, so a second thread that wants the same list waits and
    // then finds it ready.
    const std::lock_guard<std::mutex> cierre(m_mutex);
    // Read before the list is made: if the number rises meanwhile, the list stays filed under the
    // old one and the next call drops it.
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
    // The caller gets a copy that shares its data, so a later clear() by another thread does not
    // empty it. The objects themselves are not owned by the list.
    return *m_listas.insert({kind, heredados}, objetos);
}

int VistaProyecto::objectCount(int nObjectType) const
{
    return m_caja ? m_caja->GetNumeroObjetos(EMITipoMapObjeto(nObjectType)) : 0;
}

ZCInfoObjectForScript* VistaProyecto::objectInfo(int nObjectType, const QString& szIdPrimarioObject) const
{
    const ZCIdentificadorPrimario id(szIdPrimarioObject);
    return ZCInfoObjectForScript::De(m_caja ? m_caja->GetObjeto(EMITipoMapObjeto(nObjectType), id) : nullptr);
}

ZCInfoObjectForScript* VistaProyecto::objectInfo(int nObjectType, int nIndexObject) const
{
    return ZCInfoObjectForScript::De(Objeto(nObjectType, nIndexObject));
}

// Makes and keeps the same list that allObjectInfo reads, so a script's loop over the positions
// builds it once as long as the objects' version stands still.
int VistaProyecto::allObjectCount(int nObjectType) const { return Objetos(nObjectType, true).size(); }

ZCInfoObjectForScript* VistaProyecto::allObjectInfo(int nObjectType, int nIndexObject) const
{
    return ZCInfoObjectForScript::De(Objetos(nObjectType, true).value(nIndexObject));
}

int VistaProyecto::tableCount() const { return objectCount(moTabla); }

ZCInfoTableObjectForScript* VistaProyecto::tableInfo(int nIndex) const
{
    return ZCInfoTableObjectForScript::De(Objeto(moTabla, nIndex));
}

ZCInfoTableObjectForScript* VistaProyecto::tableInfo(const QString& szIdPrimario) const
{
    const ZCIdentificadorPrimario id(szIdPrimario);
    return ZCInfoTableObjectForScript::De(m_caja ? m_caja->GetObjeto(moTabla, id) : nullptr);
}

int VistaProyecto::allTableCount() const { return allObjectCount(moTabla); }

ZCInfoTableObjectForScript* VistaProyecto::allTableInfo(int nIndex) const
{
    return ZCInfoTableObjectForScript::De(Objetos(moTabla, true).value(nIndex));
}

// Inherited boxes

int VistaProyecto::legacyProjectCount() const { return m_caja ? m_caja->GetIDCajasHeredadas().size() : 0; }

VistaProyecto* VistaProyecto::legacyProjectInfo(int nIndex) const
{
    // With two inherited boxes, index 2 fails the test and gives the null view without asking for
    // the boxes.
    return De(m_caja && nIndex < legacyProjectCount() ? m_caja->GetCajasHeredadas().value(nIndex) : nullptr);
}

// Box files

bool VistaProyecto::loadFromData(const QByteArray& baBuffer, int nProjectType)
{
    // The null view has no box either, but it is shared, so filling it would show the loaded box
    // wherever there should be none.
    if (m_caja || isNull())
        return false;
    // Read into a local first: after an unknown type or a failed load the view is still empty and
    // can be tried again.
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

QByteArray VistaProyecto::saveToData() const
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
    RegistraObjetoAjenoScript<VistaProyecto>(motor);
    const QScriptValue constructor = motor->newFunction([](QScriptContext*, QScriptEngine* m) {
        // ScriptOwnership leaves the view to the engine's garbage collector, and a box that it has
        // loaded goes with it.
        return m->newQObject(new VistaProyecto(nullptr), QScriptEngine::ScriptOwnership);
    });
    motor->globalObject().setProperty(QStringLiteral("ZProjectInfo"),
                                      motor->newQMetaObject(&VistaProyecto::staticMetaObject, constructor));
}
