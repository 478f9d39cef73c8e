#pragma once

#include <QList>
#include <QSet>

#include <algorithm>

/// What the lists that scripts get from a server have in common: they own their elements, and each code that the server
/// has given stands in them once. `T` has `m_codigo` and `m_nombre`.
template<class T>
class ListaPorCodigo
{
public:
    ListaPorCodigo() = default;
    ~ListaPorCodigo() { Vacia(); }
    ListaPorCodigo(const ListaPorCodigo&) = delete;
    ListaPorCodigo& operator=(const ListaPorCodigo&) = delete;

    const QList<T*>& GetLista() const { return m_lista; }

protected:
    T* Nuevo()
    {
        m_lista << new T;
        return m_lista.last();
    }
    /// Copies of those that have a code which is not here yet.
    void Copia(const QList<T*>& otros)
    {
        QSet<unsigned int> codigos;
        for (const T* elemento : m_lista)
            codigos << elemento->m_codigo;
        for (const T* otro : QList<T*>(otros)) // it may be this list
            if (otro && otro->m_codigo != 0 && !codigos.contains(otro->m_codigo)) {
                codigos << otro->m_codigo;
                m_lista << new T(*otro);
            }
    }
    void Quita(int i)
    {
        if (i >= 0 && i < m_lista.size())
            delete m_lista.takeAt(i);
    }
    void Vacia()
    {
        qDeleteAll(m_lista);
        m_lista.clear();
    }
    template<class Clave>
    void Ordena(Clave clave)
    {
        std::sort(m_lista.begin(), m_lista.end(), [&](const T* a, const T* b) { return clave(*a) < clave(*b); });
    }
    void OrdenaPorCodigo()
    {
        Ordena([](const T& t) { return t.m_codigo; });
    }
    void OrdenaPorNombre()
    {
        Ordena([](const T& t) { return t.m_nombre.toUpper(); });
    }

private:
    QList<T*> m_lista;
};
