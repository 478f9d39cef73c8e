#pragma once

#include "core/records/ZCTabladir.h"

#include <QByteArray>

#include <functional>
#include <vector>

/// Which entry of an index is wanted, seen from a key. The numbers travel on the wire.
enum EPosicionClave : int {
    clIgual = 0,
    clMayor = 1,       ///< the first greater one
    clMenor = 2,       ///< the last smaller one
    clIgualOMayor = 3, ///< the first that is not smaller
    clIgualOMenor = 4, ///< the equal one, else the last smaller one
    clPrimera = 5,     ///< of the index; the key does not matter
    clUltima = 6
};

/// The keys of one index in their order, each with the number of its record. All have the key length of the index.
class ZCIndiceOrdenado
{
public:
    virtual ~ZCIndiceOrdenado() = default;

    /// 0 when there is no such entry; else `hallada`, if given, receives its key.
    virtual zdir Busca(EPosicionClave posicion, const QByteArray& clave, QByteArray* hallada = nullptr) const = 0;
    /// Calls `f` for the entries from one key to another, both included, in order, until it answers false.
    virtual void Recorre(const QByteArray& desde, const QByteArray& hasta,
                         const std::function<bool(const char* clave, zdir n)>& f) const = 0;
    /// A key that is there keeps its number; false then.
    virtual bool Inserta(const QByteArray& clave, zdir n) = 0;
    /// Only the pair of that key and that number.
    virtual bool Quita(const QByteArray& clave, zdir n) = 0;
    virtual void Vacia() = 0;
};

/// An index kept in memory. Its entries lie one behind the other in blocks: a node for each would take most of the time
/// and the memory.
class ZCIndiceMemoria : public ZCIndiceOrdenado
{
public:
    zdir Busca(EPosicionClave posicion, const QByteArray& clave, QByteArray* hallada = nullptr) const override;
    void Recorre(const QByteArray& desde, const QByteArray& hasta,
                 const std::function<bool(const char* clave, zdir n)>& f) const override;
    bool Inserta(const QByteArray& clave, zdir n) override;
    bool Quita(const QByteArray& clave, zdir n) override;
    void Vacia() override { m_bloques.clear(); }

private:
    /// Keys, each with its number in four bytes. None is empty.
    using Bloque = std::vector<char>;
    struct Lugar
    {
        size_t bloque;
        size_t entrada;
    };

    size_t LongitudEntrada() const { return size_t(m_longitud) + sizeof(zdir); }
    const char* Entrada(const Lugar& l) const { return &m_bloques[l.bloque][l.entrada * LongitudEntrada()]; }
    zdir Numero(const Lugar&) const;
    int Compara(const char* entrada, const QByteArray& clave) const;
    /// Of the first entry that is not smaller than the key, or with `mayor` of the first greater one. It may lie at the
    /// end of a block, where it would have to be inserted.
    Lugar Localiza(const QByteArray& clave, bool mayor) const;
    bool Existe(const Lugar& l) const { return l.bloque < m_bloques.size(); }
    /// From the end of a block to the beginning of the next.
    Lugar Normal(Lugar) const;

    int m_longitud = 0; ///< of a key
    std::vector<Bloque> m_bloques;
};
