#pragma once

#include <QList>

#include <mutex>

class ZCMapObjeto;

/// While it lives, what is written into tables in memory belongs together: unless it is confirmed, none of it stays.
/// Other threads wait with theirs. Without such a table among those given it does nothing.
class TodoEnMemoria
{
public:
    explicit TodoEnMemoria(const QList<const ZCMapObjeto*>& tablas);
    TodoEnMemoria(const TodoEnMemoria&) = delete;
    TodoEnMemoria& operator=(const TodoEnMemoria&) = delete;
    ~TodoEnMemoria();
    void Confirma() { m_confirmado = true; }

private:
    std::unique_lock<std::recursive_mutex> m_escrituras;
    std::size_t m_desde = 0;
    bool m_confirmado = false;
};
