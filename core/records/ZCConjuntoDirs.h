#pragma once

#include <QtGlobal>

#include <vector>

/// A set of record numbers for quick questions. Numbers that lie close together, as those of records do, share a slot:
/// a million of them fit into a processor's cache.
class ZCConjuntoDirs
{
public:
    /// Room for that many numbers at least.
    explicit ZCConjuntoDirs(int cuantos = 0) { Reserva(cuantos / 32 + 8); }
    template<class Lista>
    static ZCConjuntoDirs De(const Lista& dirs)
    {
        ZCConjuntoDirs conjunto(dirs.size());
        for (quint32 n : dirs)
            conjunto.Pon(n);
        return conjunto;
    }

    bool Contiene(quint32 n) const { return m_grupos[Busca(n / 32 + 1)].bits & Bit(n); }
    /// False when it was there.
    bool Pon(quint32 n)
    {
        Grupo* grupo = &m_grupos[Busca(n / 32 + 1)];
        if (!grupo->clave) {
            if (++m_usados * 2 > m_grupos.size()) {
                Crece();
                grupo = &m_grupos[Busca(n / 32 + 1)];
            }
            grupo->clave = n / 32 + 1;
        }
        const bool nuevo = !(grupo->bits & Bit(n));
        grupo->bits |= Bit(n);
        return nuevo;
    }
    void Quita(quint32 n) { m_grupos[Busca(n / 32 + 1)].bits &= ~Bit(n); }

private:
    /// 32 numbers in a row. A free slot has the key 0 and no bits.
    struct Grupo
    {
        quint32 clave = 0;
        quint32 bits = 0;
    };

    static quint32 Bit(quint32 n) { return 1u << (n % 32); }
    size_t Busca(quint32 clave) const
    {
        size_t i = (clave * 0x9E3779B1u) >> m_desplaza;
        while (m_grupos[i].clave != clave && m_grupos[i].clave)
            i = (i + 1) & (m_grupos.size() - 1);
        return i;
    }
    void Reserva(size_t grupos)
    {
        m_desplaza = 32;
        size_t n = 1;
        while (n < grupos * 2) {
            n *= 2;
            --m_desplaza;
        }
        m_grupos.assign(n, Grupo());
    }
    void Crece()
    {
        std::vector<Grupo> viejos;
        viejos.swap(m_grupos);
        Reserva(viejos.size());
        for (const Grupo& grupo : viejos)
            if (grupo.clave)
                m_grupos[Busca(grupo.clave)] = grupo;
    }

    std::vector<Grupo> m_grupos; ///< a power of two, at most half of them used
    size_t m_usados = 0;
    int m_desplaza = 32;
};
