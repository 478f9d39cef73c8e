/*
 * Keeps users in a list that owns them and in two maps that point to the same entries. Each way in
 * ends in appendUsuario, which keeps the three together.
 */
#include "core/protocol/ZCUsuariosDir.h"

#include "core/values/Flujo.h"

#include <memory>

ZCUsuariosEntry* ZCUsuariosDir::AddUsuario(const ZCUsuariosEntry& usuario)
{
    appendUsuario(new ZCUsuariosEntry(usuario));
    return m_usuarios.last();
}

void ZCUsuariosDir::appendUsuario(ZCUsuariosEntry* usuario)
{
    m_usuarios << usuario;
    // A repeated code or name now leads to the newer entry; the older one stays in the list until
    // clear deletes it.
    m_porCodigo[usuario->m_codigo] = usuario;
    m_porNombre[usuario->m_nombre] = usuario;
}

void ZCUsuariosDir::clear()
{
    m_porCodigo.clear();
    m_porNombre.clear();
    qDeleteAll(m_usuarios);
    m_usuarios.clear();
}

bool ZCUsuariosDir::LoadBinary(QDataStream& s)
{
    quint8 formato = 0;
    s >> formato;
    if (formato != 0)
        return false;
    for (qint32 n = LeeCuenta<qint32>(s); n > 0; --n) {
        // Held here until it has loaded, so that a failure frees it; the users read before it stay
        // in the directory.
        auto usuario = std::make_unique<ZCUsuariosEntry>();
        if (!usuario->LoadBinary(s))
            return false;
        appendUsuario(usuario.release());
    }
    return s.status() == QDataStream::Ok;
}

void ZCUsuariosDir::SaveBinary(QDataStream& s) const
{
    s << quint8(0) << qint32(m_usuarios.size());
    for (const ZCUsuariosEntry* usuario : m_usuarios)
        usuario->SaveBinary(s);
}
