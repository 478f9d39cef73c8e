#pragma once

#include <QHash>
#include <QString>

#include <array>
#include <atomic>

class ZCMapCaja;

/// Loaded boxes by a text. Any thread looks up at any time without a lock; whoever changes the index holds one. A text
/// stays in the index for good, with or without its box: there are few, and a reader may be at it.
class IndiceCajas
{
public:
    template<class T> // QString, or QLatin1String for the bytes of a reference
    ZCMapCaja* Busca(const T& texto) const
    {
        const Entrada* entrada = m_listas[Lista(texto)].load(std::memory_order_acquire);
        while (entrada && entrada->texto != texto)
            entrada = entrada->siguiente;
        return entrada ? entrada->caja.load(std::memory_order_acquire) : nullptr;
    }

    /// From now on these boxes and no others.
    void Pon(QHash<QString, ZCMapCaja*> cajas)
    {
        for (const auto& lista : m_listas)
            for (Entrada* entrada = lista; entrada; entrada = entrada->siguiente)
                entrada->caja.store(cajas.take(entrada->texto), std::memory_order_release);
        for (auto it = cajas.cbegin(); it != cajas.cend(); ++it) {
            std::atomic<Entrada*>& lista = m_listas[Lista(it.key())];
            lista.store(new Entrada{it.key(), lista, {it.value()}}, std::memory_order_release);
        }
    }

private:
    struct Entrada
    {
        const QString texto;
        Entrada* const siguiente;
        std::atomic<ZCMapCaja*> caja;
    };

    static uint Codigo(char c) { return uchar(c); }
    static uint Codigo(QChar c) { return c.unicode(); }

    template<class T>
    static size_t Lista(const T& texto)
    {
        uint h = 0;
        uint factor = 1;
        for (const auto c : texto)
            h += Codigo(c) * (factor += 0x9E3779B8);
        return h % NumeroListas;
    }

    static constexpr size_t NumeroListas = 1021;
    std::array<std::atomic<Entrada*>, NumeroListas> m_listas{};
};
