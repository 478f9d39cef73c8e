/*
 * Holds what a group may do and carries it through a stream. Additions look for an equal entry
 * first or go into a map by code, so that a repeated one does not pile up. LoadBinary takes the
 * formats 0 to 4, each adding a section to the one before, while SaveBinary writes format 4; both
 * have to keep the same order of sections.
 */
#include "core/protocol/ZUserGroup.h"

#include "core/script/RegistraClaseScript.h"
#include "core/values/Flujo.h"

#include <QSet>

namespace {

/// Codes, of which a repeated one counts once.
void LeeCodigos(QDataStream& s, QList<unsigned int>& codigos)
{
    codigos.clear();
    QSet<quint32> vistos;
    for (qint32 n = LeeCuenta<qint32>(s, sizeof(quint32)); n > 0 && s.status() == QDataStream::Ok; --n) {
        quint32 codigo = 0;
        s >> codigo;
        // The set only answers what has been seen; the list keeps the order of first appearance,
        // so 5, 3, 5 gives 5, 3.
        if (!vistos.contains(codigo))
            codigos << codigo;
        vistos << codigo;
    }
}

} // namespace

ZCPermisoRunApp* ZUserGroup::AppendPermisoRunApp(const ZCPermisoRunApp& permiso)
{
    // For a code that is there already, insert replaces the value. The pointer leads into the map
    // itself.
    return &*m_permisosApp.insert(permiso.m_codigo, permiso);
}

ZCPermisoRunApp* ZUserGroup::AppendPermisoRunApp(unsigned int codigo)
{
    ZCPermisoRunApp permiso;
    permiso.m_codigo = codigo;
    return AppendPermisoRunApp(permiso);
}

void ZUserGroup::AddCarpetaPermitida(const QString& nombre)
{
    if (!m_carpetas.contains(nombre))
        m_carpetas << nombre;
}

void ZUserGroup::setName(const QString& szName)
{
    if (m_codigo == 0)
        m_nombre = szName;
}

void ZUserGroup::addDataPermission(unsigned int nDataInstanceCode)
{
    if (!hasDataPermission(nDataInstanceCode))
        m_permisosDatos << nDataInstanceCode;
}

void ZUserGroup::addAppPermission(unsigned int nAppInstanceCode)
{
    if (!hasAppPermission(nAppInstanceCode))
        AppendPermisoRunApp(nAppInstanceCode);
}

bool ZUserGroup::LoadBinary(QDataStream& s)
{
    constexpr quint8 conPermisosApp = 1, conCarpetas = 2, conPermisosDatos = 3, conPermisosRed = 4;
    quint8 formato = 0;
    s >> formato;
    if (formato > conPermisosRed)
        return false;
    s >> m_codigo >> m_nombre >> m_marcas;
    m_permisosEdicion.clear();
    // An entry takes at least five bytes: four for the length of the name and one for the flags.
    // Of a repeated name the last flags stay.
    for (qint32 n = LeeCuenta<qint32>(s, sizeof(quint32) + 1); n > 0 && s.status() == QDataStream::Ok; --n) {
        QString solucion;
        quint8 marcas = 0;
        s >> solucion >> marcas;
        m_permisosEdicion.insert(solucion, marcas);
    }
    // This section has a higher format number than the application permissions, yet stands before
    // them in the stream. A section that the format lacks leaves its member as it was.
    if (formato >= conPermisosDatos)
        LeeCodigos(s, m_permisosDatos);
    if (formato >= conPermisosApp) {
        m_permisosApp.clear();
        for (qint32 n = LeeCuenta<qint32>(s); n > 0; --n) {
            ZCPermisoRunApp permiso;
            if (!permiso.LoadBinary(s))
                return false;
            AppendPermisoRunApp(permiso);
        }
    }
    if (formato >= conCarpetas)
        LeeLista(s, m_carpetas);
    if (formato >= conPermisosRed)
        LeeCodigos(s, m_permisosRed);
    return s.status() == QDataStream::Ok;
}

void ZUserGroup::SaveBinary(QDataStream& s) const
{
    s << quint8(4) << m_codigo << m_nombre << m_marcas << qint32(m_permisosEdicion.size());
    for (auto p = m_permisosEdicion.begin(); p != m_permisosEdicion.end(); ++p)
        s << p.key() << p.value();
    s << m_permisosDatos << qint32(m_permisosApp.size());
    for (const ZCPermisoRunApp& permiso : m_permisosApp)
        permiso.SaveBinary(s);
    s << m_carpetas << m_permisosRed;
}

void registerZUserGroupClass(QScriptEngine* motor)
{
    // Lets scripts get and give these lists as arrays.
    qScriptRegisterSequenceMetaType<QList<uint>>(motor); // the lists of codes
    RegistraClaseScript<ZUserGroup>(motor, "ZUserGroup");
}
