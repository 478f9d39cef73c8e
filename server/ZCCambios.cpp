/*
 * Keeps a log of changed records, numbered in rising order, from which a session learns what
 * others have changed since it was last told. Anota appends, GetDesde reads from the session's
 * `refresco` on, and Recorta shortens the log. One mutex guards it, and the searches rely on the
 * order of its numbers.
 */
#include "server/ZCCambios.h"

#include <algorithm>

void ZCCambios::Anota(quint32 tabla, zdir n, const ZCSesion* autor)
{
    const std::lock_guard<std::mutex> cierre(m_mutex);
    m_cambios.push_back({++m_ultimo, autor, tabla, n});
}

quint64 ZCCambios::GetUltimo() const
{
    const std::lock_guard<std::mutex> cierre(m_mutex);
    return m_ultimo;
}

QMap<quint32, ZCTabladir> ZCCambios::GetDesde(const ZCSesion& sesion, const QSet<quint32>& tablas, quint64& hasta) const
{
    const std::lock_guard<std::mutex> cierre(m_mutex);
    // The first entry above `refresco`: with 5, 7 and 9 in the log and `refresco` 7, reading
    // starts at 9.
    const auto desde = std::upper_bound(m_cambios.begin(), m_cambios.end(), quint64(sesion.refresco),
                                        [](quint64 orden, const Cambio& cambio) { return orden < cambio.orden; });
    QMap<quint32, QSet<quint32>> numeros;
    for (auto it = desde; it != m_cambios.end(); ++it)
        if (it->autor != &sesion && tablas.contains(it->tabla))
            numeros[it->tabla].insert(it->n);
    // Read under the same lock as the entries, so a change noted later has a higher number and is
    // found next time.
    hasta = m_ultimo;
    QMap<quint32, ZCTabladir> cambiados;
    for (auto it = numeros.begin(); it != numeros.end(); ++it) {
        QVector<quint32> lista = QVector<quint32>::fromList(it->values());
        std::sort(lista.begin(), lista.end());
        cambiados[it.key()].SetDirs(lista);
    }
    return cambiados;
}

void ZCCambios::Recorta(const QList<Sesion>& sesiones)
{
    constexpr size_t muchos = 100000;
    const std::lock_guard<std::mutex> cierre(m_mutex);
    // Without a session that has `deDatos` everything is forgotten. With `refresco` 12 and 17,
    // entries up to and including 12 go.
    quint64 sabido = m_ultimo;
    for (const Sesion& sesion : sesiones)
        if (sesion->deDatos)
            sabido = std::min<quint64>(sabido, sesion->refresco);
    m_cambios.erase(m_cambios.begin(),
                    std::upper_bound(m_cambios.begin(), m_cambios.end(), sabido,
                                     [](quint64 orden, const Cambio& cambio) { return orden < cambio.orden; }));
    if (m_cambios.size() < muchos)
        return;
    QSet<QPair<quint32, quint32>> vistos;
    std::vector<Cambio> ultimos;
    // Backwards, so that the first entry met for a record is its last change. If B changed it at
    // 30 and A at 31, 31 stays without author, and A still learns of it.
    for (auto it = m_cambios.rbegin(); it != m_cambios.rend(); ++it)
        if (!vistos.contains({it->tabla, it->n})) {
            vistos.insert({it->tabla, it->n});
            ultimos.push_back({it->orden, nullptr, it->tabla, it->n}); // others may have changed it before
        }
    // Turned round again, because the searches need rising numbers.
    m_cambios.assign(ultimos.rbegin(), ultimos.rend());
}
