/*
 * Stores an installed box in a stream and reads it back, behind a magic number and a format
 * number. `m_caja` is not stored.
 */
#include "core/store/ZCInstancia.h"

#include "core/values/Flujo.h"

namespace {

constexpr qint16 magicInstancia = 12753;
constexpr qint16 versionInstancia = 1;

} // namespace

bool ZCInstancia::LoadBinary(QDataStream& s)
{
    qint16 magic = 0, formato = 0;
    s >> magic >> formato;
    if (magic != magicInstancia || formato != versionInstancia)
        return false;
    s >> m_numero >> m_idCaja >> m_nombre >> m_solucion;
    if (!m_logo.LoadBinary(s))
        return false;
    m_herencias.clear();
    // An entry takes at least eight bytes, four for the length of its text and four for the
    // number. The loop also ends at the first stream error.
    for (qint32 n = LeeCuenta<qint32>(s, 2 * sizeof(quint32)); n > 0 && s.status() == QDataStream::Ok; --n) {
        QString caja;
        quint32 numero = 0;
        s >> caja >> numero;
        m_herencias.insert(caja, numero);
    }
    return s.status() == QDataStream::Ok;
}

void ZCInstancia::SaveBinary(QDataStream& s) const
{
    s << magicInstancia << versionInstancia << m_numero << m_idCaja << m_nombre << m_solucion;
    m_logo.SaveBinary(s);
    s << qint32(m_herencias.size());
    for (auto h = m_herencias.begin(); h != m_herencias.end(); ++h)
        s << h.key() << h.value();
}
