#pragma once

#include "core/records/ZCBuscadorIndice.h"
#include "core/records/ZCRegistro.h"

class ZCKeyArray;

/// The searches in the records of one table, over its indexes and whatever stores the records. Each is what one search
/// command of the protocol asks for.
///
/// Indexes and fields go by identifier; an unknown one finds nothing and answers false. Lists are emptied first and
/// filled in the order of the search. A key that is shorter than those of its index is filled up with zeros, and one
/// that is longer finds nothing.
class ZCBuscador
{
public:
    explicit ZCBuscador(const ZCMapObjeto* tabla) : m_tabla(tabla) {}
    virtual ~ZCBuscador() = default;

    const ZCMapObjeto* GetTabla() const { return m_tabla; }
    ZCDisenoTabla::Puntero GetDiseno() const { return ZCDisenoTabla::De(m_tabla); }

    // What the store provides.
    /// The entries of the index at a position of the table's list; null when it has none.
    virtual ZCIndiceOrdenado* GetEntradas(int k) const = 0;
    /// The stored record with that number and, where they are stored with it, its object values; false when there is
    /// none.
    virtual bool LeeAlmacenado(zdir n, ZCRegistro&) const = 0;
    /// Calls `f` for the bytes of all records, by ascending numbers.
    virtual void RecorreAlmacenados(const std::function<void(zdir n, const QByteArray& bytes)>& f) const = 0;

    // The searches in one index, which has more of them (ZCBuscadorIndice).
    ZCBuscadorIndice Indice(const ZCIdentificadorPrimario& indice) const;
    ZCBuscadorIndice Indice(int k) const;
    zdir BusKeyCual(EPosicionClave posicion, const ZCIdentificadorPrimario& indice, const QByteArray& clave,
                    QByteArray* hallada = nullptr) const
    {
        return Indice(indice).BusKeyCual(posicion, clave, hallada);
    }
    bool BusTdLimites(const ZCIdentificadorPrimario& indice, const QByteArray& desde, const QByteArray& hasta,
                      ZCTabladir& lista) const
    {
        return Indice(indice).BusTdLimites(desde, hasta, lista);
    }
    bool BusTdParte(const ZCIdentificadorPrimario& indice, const QByteArray& parte, ZCTabladir& lista) const
    {
        return Indice(indice).BusTdParte(parte, lista);
    }
    bool BusTkLimites(const ZCIdentificadorPrimario& indice, const QByteArray& desde, const QByteArray& hasta,
                      ZCKeydirArray& claves) const
    {
        return Indice(indice).BusTkLimites(desde, hasta, claves);
    }
    bool BusTdPalabras(const ZCIdentificadorPrimario& indice, const QString& texto, bool todas, ZCTabladir& lista) const
    {
        return Indice(indice).BusTdPalabras(texto, todas, lista);
    }
    bool BusTdTrozosPalabras(const ZCIdentificadorPrimario& indice, const QString& texto, ZCTabladir& lista) const
    {
        return Indice(indice).BusTdPalabras(texto, true, lista);
    }

    /// Reads the record that BusKeyCual finds; its error code is 22 when there is none.
    bool BusLeeCual(EPosicionClave posicion, const ZCIdentificadorPrimario& indice, const QByteArray& clave,
                    ZCRegistro&) const;
    /// Reads the record whose number the given one carries. It counts as unmodified then.
    bool LeerRegistro(ZCRegistro&) const;

    /// True when all keys were found; the others are added to `faltan`.
    bool BusKeyMulti(const ZCIdentificadorPrimario& indice, const ZCKeyArray& claves, ZCTabladir&,
                     ZCKeyArray* faltan = nullptr) const;

    bool BusAll(ZCTabladir&) const;
    // By the stored bytes of a field. These look at every record.
    bool BusCampoIgual(const ZCIdentificadorPrimario& campo, const QByteArray& valor, ZCTabladir&) const;
    bool BusCampoLimites(const ZCIdentificadorPrimario& campo, const QByteArray& desde, const QByteArray& hasta,
                         ZCTabladir&) const;

protected:
    /// A record that has been read may have changes that are not stored yet.
    virtual void PonEnCurso(ZCRegistro&) const {}

private:
    bool Lee(zdir n, ZCRegistro&) const;

    const ZCMapObjeto* m_tabla;
};
