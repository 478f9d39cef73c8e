#pragma once

#include "core/protocol/ZCPermisoRunApp.h"
#include "core/values/ZCObjeto.h"

#include <QMap>
#include <QMapIterator>
#include <QStringList>

class QScriptEngine;

/// A group of users and what its members may do on a server. Scripts know the class by this name, and its slots are
/// theirs.
class ZUserGroup : public ZCObjeto
{
    Q_OBJECT
public:
    /// What the members may do with a solution.
    enum SolutionFlag {
        SolutionFlagView = 1,
        SolutionFlagEdit = 2,
        SolutionFlagTranslate = 4,
        SolutionFlagCreate = 8,
        SolutionFlagDelete = 16,
        SolutionFlagExport = 32,
        SolutionFlagInstall = 64,
        SolutionFlagAll = 127
    };
    Q_ENUM(SolutionFlag)
    Q_DECLARE_FLAGS(SolutionFlags, SolutionFlag)
    Q_FLAG(SolutionFlags)

    enum EMarca : quint32 { CreaSoluciones = 1, BorraSoluciones = 2, EjecutaClienteDatos = 16 };

    ZUserGroup() = default;
    explicit ZUserGroup(unsigned int codigo) : m_codigo(codigo) {}

    /// Takes the place of another one with that code. The result is valid until the group changes.
    ZCPermisoRunApp* AppendPermisoRunApp(const ZCPermisoRunApp&);
    ZCPermisoRunApp* AppendPermisoRunApp(unsigned int codigo);
    void RemoveAllPermisosRunApp() { m_permisosApp.clear(); }
    void RemovePermisoRunDatos(unsigned int codigo) { m_permisosDatos.removeOne(codigo); }
    void RemovePermisoRed(unsigned int codigo) { m_permisosRed.removeOne(codigo); }
    void AddCarpetaPermitida(const QString& nombre);
    void RemoveCarpetaPermitida(const QString& nombre) { m_carpetas.removeOne(nombre); }
    QMapIterator<QString, quint8> GetIteratorPermisosEdicion() const { return {m_permisosEdicion}; }
    QMapIterator<unsigned int, ZCPermisoRunApp> GetIteratorPermisosRunApp() const { return {m_permisosApp}; }

    bool LoadBinary(QDataStream&) override;
    void SaveBinary(QDataStream&) const override;

    /// 0 until the server has it.
    quint32 m_codigo = 0;
    QString m_nombre;
    quint32 m_marcas = 0;
    /// SolutionFlags by the name of the solution.
    QMap<QString, quint8> m_permisosEdicion;
    /// Numbers of data instances, each once.
    QList<unsigned int> m_permisosDatos;
    QMap<unsigned int, ZCPermisoRunApp> m_permisosApp;
    /// Shared folders, each once.
    QStringList m_carpetas;
    /// Codes of subnets, each once.
    QList<unsigned int> m_permisosRed;

public slots:
    unsigned int id() const { return m_codigo; }
    QString name() const { return m_nombre; }
    /// Nothing for a group that the server has.
    void setName(const QString& szName);
    bool canCreateSolutions() const { return m_marcas & CreaSoluciones; }
    bool canDeleteSolutions() const { return m_marcas & BorraSoluciones; }
    bool canRunDataClient() const { return m_marcas & EjecutaClienteDatos; }
    void setCanCreateSolutions(bool bSet) { SetMarca(CreaSoluciones, bSet); }
    void setCanDeleteSolutions(bool bSet) { SetMarca(BorraSoluciones, bSet); }
    void setCanRunDataClient(bool bSet) { SetMarca(EjecutaClienteDatos, bSet); }

    QStringList editPermissionList() const { return m_permisosEdicion.keys(); }
    bool hasEditPermission(const QString& szSolutionName) const { return m_permisosEdicion.contains(szSolutionName); }
    uchar editPermission(const QString& szSolutionName) const { return m_permisosEdicion.value(szSolutionName); }
    void setEditPermission(const QString& szSolutionName, uchar nFlags) { m_permisosEdicion[szSolutionName] = nFlags; }
    void removeEditPermission(const QString& szSolutionName) { m_permisosEdicion.remove(szSolutionName); }
    void removeAllEditPermission() { m_permisosEdicion.clear(); }

    QList<uint> dataPermissionList() const { return m_permisosDatos; }
    bool hasDataPermission(unsigned int nDataInstanceCode) const { return m_permisosDatos.contains(nDataInstanceCode); }
    void addDataPermission(unsigned int nDataInstanceCode);
    void removeDataPermission(unsigned int nDataInstanceCode) { RemovePermisoRunDatos(nDataInstanceCode); }
    void removeAllDataPermission() { m_permisosDatos.clear(); }

    QList<uint> appPermissionList() const { return m_permisosApp.keys(); }
    bool hasAppPermission(unsigned int nAppInstanceCode) const { return m_permisosApp.contains(nAppInstanceCode); }
    /// A permission that is there stays as it is.
    void addAppPermission(unsigned int nAppInstanceCode);
    void removeAppPermission(unsigned int nAppInstanceCode) { m_permisosApp.remove(nAppInstanceCode); }
    void removeAllAppPermission() { RemoveAllPermisosRunApp(); }

    bool isAuthorizedSharedFolder(const QString& szFolderName) const { return m_carpetas.contains(szFolderName); }
    QStringList authorizedSharedFolders() const { return m_carpetas; }
    void addAuthorizedSharedFolder(const QString& szFolderName) { AddCarpetaPermitida(szFolderName); }
    void removeAuthorizedSharedFolder(const QString& szFolderName) { RemoveCarpetaPermitida(szFolderName); }

private:
    void SetMarca(EMarca marca, bool si) { m_marcas = si ? m_marcas | marca : m_marcas & ~marca; }
};

/// Offers the class to the scripts of an engine.
void registerZUserGroupClass(QScriptEngine*);
