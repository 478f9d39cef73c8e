#pragma once

#include "core/records/ZCDisenoTabla.h"
#include "core/records/ZCIndiceOrdenado.h"
#include "core/records/ZCKeydirArray.h"

/// The searches in one index, be it one of a table or a complex one. A default object is an index that nobody knows: it
/// finds nothing and answers false.
///
/// Lists are emptied first and filled in the order of the keys. A key that is shorter than those of the index is filled
/// up, with zeros or where it ends a range of beginnings with the highest bytes; one that is longer finds nothing.
/// Signed numbers that nobody has filled in have keys of their own, before all others; between two limits they count
/// as 0.
class ZCBuscadorIndice
{
public:
    using Diseno = std::shared_ptr<const ZCDisenoIndice>;

    ZCBuscadorIndice() = default;
    ZCBuscadorIndice(const Diseno& diseno, const ZCIndiceOrdenado* entradas) : m_diseno(diseno), m_entradas(entradas) {}

    bool IsValid() const { return m_diseno && m_entradas; }

    zdir BusKeyCual(EPosicionClave posicion, const QByteArray& clave, QByteArray* hallada = nullptr) const;
    /// Each record comes once, however many of its keys lie there.
    bool BusTdLimites(const QByteArray& desde, const QByteArray& hasta, ZCTabladir&) const;
    bool BusTdParte(const QByteArray& parte, ZCTabladir&) const;
    bool BusTkLimites(const QByteArray& desde, const QByteArray& hasta, ZCKeydirArray&) const;
    bool BusTkParte(const QByteArray& parte, ZCKeydirArray&) const;
    bool HayParte(const QByteArray& parte) const;
    /// Of an index of words or of their pieces: the records that hold all that the text does, or any of it. False when
    /// an index with entries has none for it. Words of one or two letters are pieces as any other.
    bool BusTdPalabras(const QString& texto, bool todas, ZCTabladir&) const;

private:
    bool Recorre(QByteArray desde, QByteArray hasta, const std::function<bool(const char* clave, zdir n)>& f) const;
    /// From the p-th part on, which begins at `pos`. False when `f` has ended it.
    bool RecorreValores(const QByteArray& desde, const QByteArray& hasta, int p, int pos,
                        const std::function<bool(const char* clave, zdir n)>& f) const;
    QByteArray FinDeParte(const QByteArray& parte) const;
    /// The records that have one or two letters anywhere in a word, by an index of pieces.
    void BusTdLetras(quint16 trozo, ZCTabladir&) const;

    Diseno m_diseno;
    const ZCIndiceOrdenado* m_entradas = nullptr;
};
