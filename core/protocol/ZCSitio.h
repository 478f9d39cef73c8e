#pragma once

#include "core/values/ZCObjeto.h"

#include <QDateTime>
#include <QString>

#include <atomic>

class ZCInfoSolutionForScript;

/// A solution: one installed on a server, or one kept on the local disk.
class ZCSitio : public ZCObjeto
{
    Q_OBJECT
public:
    enum EEstilo { esLocal = 1, esCompartido = 2, esImportado = 4 };

    ZCSitio() = default;
    /// Copies what is streamed, not the marks of this run.
    ZCSitio(const ZCSitio&);
    ~ZCSitio() override;
    using ZCObjeto::operator=;
    ZCSitio& operator=(const ZCSitio&);

    bool EsLocal() const { return estilo & esLocal; }
    void GetNombreAndVersion(QString&) const;
    QString GetDescripcionShared() const;
    QString GetDescripcionImportada() const;
    /// The folder of its boxes, with "/" at its end. False, and the path unchanged, for a name that is no folder's.
    bool GetPathLocal(QString&) const;
    QString GetNombreCompleto() const;

    /// The locator: "server///name", with "local" as the server of a local solution.
    void GetZRL(QString&) const;
    /// Leaves the texts alone when the locator has no "///"; the server is empty for a local solution.
    static void PartirZRL(const QString& zrl, QString& servidor, QString& nombre);
    static void GetMimeSourceIcos(uchar estilo, QString&);
    static QString GetServerMimeSourceIcos();

    /// What scripts see of it, made on first use and kept until the site is read again.
    ZCInfoSolutionForScript* GetSolutionInfo() const;

    bool LoadBinary(QDataStream&) override;
    void SaveBinary(QDataStream&) const override;

    QString nombre;
    quint8 estilo = esLocal;
    QString servidor;
    QString version;
    quint32 build = 0;
    QDateTime fechaBuild;
    QString importadoDe;

    // Marks of this run, set by the box store
    bool cargado = false;
    bool visible = false;
    bool puedeCrearCajas = false;

private:
    mutable std::atomic<QObject*> m_info{nullptr}; ///< a ZCInfoSolutionForScript
};

QDataStream& operator<<(QDataStream&, const ZCSitio&);
QDataStream& operator>>(QDataStream&, ZCSitio&);

/// The folder of all local solutions, with "/" at its end, and the file that lists them. Nothing is created.
void GetPathDirSitios(QString&);
void GetPathFileSitios(QString&);
