#pragma once

#include "core/protocol/ZCUsuariosEntry.h"

#include <QMap>
#include <QMapIterator>

/// A server's directory of users. It owns its entries.
class ZCUsuariosDir
{
public:
    ZCUsuariosDir() = default;
    ~ZCUsuariosDir() { clear(); }
    ZCUsuariosDir(const ZCUsuariosDir&) = delete;
    ZCUsuariosDir& operator=(const ZCUsuariosDir&) = delete;

    /// Adds a copy.
    ZCUsuariosEntry* AddUsuario(const ZCUsuariosEntry&);
    /// Takes the entry over. From then on it is the one found by its code and its name.
    void appendUsuario(ZCUsuariosEntry*);
    void clear();

    /// In the order in which they came.
    const QList<ZCUsuariosEntry*>& GetUsuarios() const { return m_usuarios; }
    // Null when there is none.
    ZCUsuariosEntry* GetUsuario(unsigned int codigo) const { return m_porCodigo.value(codigo); }
    ZCUsuariosEntry* GetUsuario(const QString& nombre) const { return m_porNombre.value(nombre); }
    QMapIterator<QString, ZCUsuariosEntry*> GetIteratorNombre() const { return {m_porNombre}; }

    /// Adds to what is here.
    bool LoadBinary(QDataStream&);
    void SaveBinary(QDataStream&) const;

private:
    QList<ZCUsuariosEntry*> m_usuarios;
    QMap<unsigned int, ZCUsuariosEntry*> m_porCodigo;
    QMap<QString, ZCUsuariosEntry*> m_porNombre;
};
