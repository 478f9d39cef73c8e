#pragma once

#include "core/model/ZCMapCaja.h"
#include "core/protocol/ZCSitio.h"
#include "server/AlmacenPorCodigo.h"
#include "server/ZCSesiones.h"

#include <QMap>

#include <optional>

/// The solutions of the server and their boxes, as people edit them. What runs are copies of them (ZCInstancias). A box
/// changes only under the edit lock of a session, and its identifier is there once on the server. Any thread.
class ZCAlmacenCajas
{
public:
    /// What is known of a box without reading it.
    struct Caja
    {
        QString id;
        QString sitio;
        quint32 build = 0;
        QByteArray cabecera; ///< its header, as a stream
    };

    /// `carpeta` holds the attached files, below the name of their solution.
    ZCAlmacenCajas(ZCBaseDatos& base, const QString& carpeta) : m_base(base), m_carpeta(carpeta) {}

    void Carga();

    // Solutions. Each call refuses with a code of the protocol what cannot be done.
    QList<ZCSitio> GetSitios() const;
    ZCSitio GetSitio(const QString& nombre) const;
    ZCSitio CreaSitio(const ZCSitio&);
    /// A whole one from elsewhere: boxes by identifier, compressed; files by name, from their present places.
    ZCSitio CreaSitio(const ZCSitio&, const QMap<QString, QByteArray>& cajas, const QMap<QString, QString>& ficheros);
    ZCSitio ModificaSitio(const ZCSitio&);
    void BorraSitio(const QString& nombre);

    // Boxes
    QList<Caja> GetCajas(const QString& sitio) const;
    Caja GetCaja(const QString& sitio, const QString& id) const;
    std::optional<Caja> BuscaCaja(const QString& id) const;
    /// The compressed stream.
    QByteArray Lee(const QString& id) const;
    /// From such a stream; null when that is none of this box.
    static std::unique_ptr<ZCMapCaja> Abre(const QString& id, const QByteArray& comprimida);
    /// A box that the server does not know yet is created, and locked.
    void Guarda(const QString& sitio, const QString& id, const QByteArray& comprimida, const Sesion&);
    void Borra(const QString& sitio, const QString& id);

    // Edit locks
    void Bloquea(const QString& id, const Sesion&);
    void Desbloquea(const QString& id, const Sesion&);
    void DesbloqueaTodas(const Sesion&);
    /// Those whose holder must not have them any more.
    void DesbloqueaSi(const std::function<bool(const QString& sitio, const ZCSesion&)>& sobra);
    /// Null when nobody does.
    Sesion QuienBloquea(const QString& id) const;

    // Attached files
    /// Moves the file to its place.
    void Adjunta(const QString& sitio, const QString& nombre, const QString& origen);
    QStringList GetAdjuntos(const QString& sitio) const;
    QString GetPathAdjunto(const QString& sitio, const QString& nombre) const;
    /// Below it lie all of them, each in the folder of its solution. A file is replaced, and never written again.
    const QString& GetCarpetaAdjuntos() const { return m_carpeta; }

    /// Nobody changes a box or a file while the lock lives.
    std::unique_lock<std::recursive_mutex> Detiene() const { return std::unique_lock<std::recursive_mutex>(m_mutex); }

private:
    /// The header of a box that reads well; refuses any other.
    static Caja Comprueba(const QString& sitio, const QString& id, const QByteArray& comprimida);
    void GuardaSitio(ZCConexion&, const ZCSitio&);
    void GuardaCaja(ZCConexion&, const Caja&, const QByteArray& comprimida);
    QString GetCarpeta(const QString& sitio) const;

    ZCBaseDatos& m_base;
    const QString m_carpeta;
    mutable std::recursive_mutex m_mutex; ///< for all that follows; never held while a box is read
    QMap<QString, ZCSitio> m_sitios;
    QMap<QString, Caja> m_cajas;
    QHash<QString, Sesion> m_bloqueos;
};
