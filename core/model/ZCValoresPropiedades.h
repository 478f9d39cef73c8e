#pragma once

#include "core/model/emi.h"

#include <QtGlobal>

class QDataStream;
struct ZCMapPropiedad;

/// A row of typed values: what an object keeps for the properties of its kind, and what a migration reads of an older
/// version. Numbers lie in the row itself; any other value is made on its first write, until then all rows share one
/// empty value of the type. The row does not know its types: whoever asks gives them.
class ZCValoresPropiedades
{
public:
    ZCValoresPropiedades() = default;
    /// `tipos` must outlive the row.
    ZCValoresPropiedades(const EMITipoDeDato* tipos, int n);
    ZCValoresPropiedades(const ZCMapPropiedad* propiedades, int n);
    /// Computed properties are left to be computed again.
    ZCValoresPropiedades(const ZCValoresPropiedades&);
    ZCValoresPropiedades(ZCValoresPropiedades&&) noexcept;
    ZCValoresPropiedades& operator=(ZCValoresPropiedades) noexcept;
    ~ZCValoresPropiedades();

    int count() const { return m_n; }
    EMITipoDeDato Tipo(int i) const;

    /// Never null but for a type that stores nothing. Reading never makes a value.
    const void* Dato(int i) const;
    /// False while the value is the shared empty one, or the number 0.
    bool TieneValor(int i) const;
    /// The row's own value, made when there was none.
    void* DatoPropio(int i);
    template<class T>
    const T& Valor(int i) const
    {
        return *static_cast<const T*>(Dato(i));
    }
    template<class T>
    T& ValorPropio(int i)
    {
        return *static_cast<T*>(DatoPropio(i));
    }

    /// Copies one value; both have the same type.
    void Copia(int i, const ZCValoresPropiedades& otros, int j);
    void Vacia(int i);
    bool EsIgual(int i, const void* valor) const;
    void Save(int i, QDataStream&) const;
    void Load(int i, QDataStream&);

private:
    union Ranura;

    const EMITipoDeDato* m_tipos = nullptr;
    const ZCMapPropiedad* m_propiedades = nullptr;
    Ranura* m_ranuras = nullptr;
    int m_n = 0;
};
