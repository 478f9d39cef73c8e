/*
 * Stores the property values of an object in a row of 8-byte slots, each typed by a type array or
 * by the property descriptions. Public methods take an index, and ConTipoGuardado turns its type
 * into a C++ type for the helpers: Guardado reads, Propio makes a value on first need, Suelta
 * destroys it. A slot of zero bits costs no further memory and reads as the type's default. The
 * slots know nothing of their type, so the index and the type source must stay in step for the
 * life of the object.
 */
#include "core/model/ZCValoresPropiedades.h"

#include "core/model/MapInfo.h"
#include "core/model/TipoGuardado.h"
#include "core/model/ZCMapObjeto.h"
#include "core/values/Flujo.h"

#include <cstdlib>
#include <new>
#include <type_traits>
#include <utility>

/// One value. Numbers, and types that are one pointer themselves, lie in it; of the others it holds a pointer to the
/// heap. All bits zero is the number 0 and, for the rest, a value that was never made.
union ZCValoresPropiedades::Ranura {
    quint64 palabra;
    void* puntero;
    unsigned char bytes[8];
};

namespace {

template<class T>
constexpr bool EsNumero = std::is_arithmetic_v<T>;
/// Such a type is never all zero bits once it is made: even empty it points to its type's shared data.
template<class T>
constexpr bool CabeEnRanura = sizeof(T) == 8 && std::is_nothrow_default_constructible_v<T> && !EsNumero<T>;
// Should one of these stop fitting, it would move to the heap without a word; this stops the build
// instead.
static_assert(CabeEnRanura<QString> && CabeEnRanura<ZCIdentificadorPrimario> && CabeEnRanura<ZCStringsMapIdiomas>);

template<class T>
const T& Defecto()
{
    // One shared default per type serves all the slots without a value, so it must never be
    // written through.
    static const T valor{};
    return valor;
}

template<class T, class R>
const T& Guardado(const R& r)
{
    // Reading never allocates. A number needs no test, as zero bits already are its value.
    if constexpr (EsNumero<T>)
        return *reinterpret_cast<const T*>(r.bytes);
    else if (!r.palabra)
        return Defecto<T>();
    else if constexpr (CabeEnRanura<T>)
        return *reinterpret_cast<const T*>(r.bytes);
    else
        return *static_cast<const T*>(r.puntero);
}

template<class T, class R>
T& Propio(R& r)
{
    // A slot without a value gets a default one built in it or on the heap, so the caller can
    // always write to the result.
    if constexpr (EsNumero<T> || CabeEnRanura<T>) {
        if (!EsNumero<T> && !r.palabra)
            new (r.bytes) T();
        return *reinterpret_cast<T*>(r.bytes);
    } else {
        if (!r.palabra)
            r.puntero = new T();
        return *static_cast<T*>(r.puntero);
    }
}

template<class T, class R>
void Suelta(R& r)
{
    if constexpr (!EsNumero<T>) {
        if (!r.palabra)
            return;
        if constexpr (CabeEnRanura<T>) {
            reinterpret_cast<T*>(r.bytes)->~T();
        } else {
            T* valor = static_cast<T*>(r.puntero);
            valor->T::~T(); // it is of exactly that type
            ::operator delete(valor);
        }
    }
    // A zero word marks the slot as empty again, so a second call does nothing.
    r.palabra = 0;
}

// Stream forms: those of the types, but for lists, whose counts are tested before anything is sized by them.

template<class T>
void Escribe(QDataStream& s, const T& v)
{
    s << v;
}
void Escribe(QDataStream& s, const ZCStringsMapIdiomas& v) { s << v.textos; }

template<class T>
void LeeValorPropiedad(QDataStream& s, T& v)
{
    s >> v;
}
void LeeValorPropiedad(QDataStream& s, ZCStringsMapIdiomas& v) { s >> v.textos; }

// These overloads must stand before Load. If declared after it, they would not be found there, and
// the general template would be taken without any error.
void LeeValorPropiedad(QDataStream& s, QStringList& v) { LeeLista(s, v); }
void LeeValorPropiedad(QDataStream& s, QList<ZCFormula>& v) { LeeLista(s, v); }
void LeeValorPropiedad(QDataStream& s, ZCListaCampoFormula& v) { LeeLista(s, v); }

// Whether a value read would be written as the type's default is: then no value need be kept.

template<class T>
bool EsDefecto(const QList<T>& v)
{
    return v.isEmpty();
}
// Null, not empty: a QDataStream writes a null string and an empty one differently, so an empty
// string that is not null has to be kept.
bool EsDefecto(const QString& v) { return v.isNull(); }
bool EsDefecto(const ZCIdentificadorPrimario& v) { return v.GetID().isNull(); }
bool EsDefecto(const ZCIdentificadorRef& v) { return v.GetID().isNull(); }
bool EsDefecto(const ZCIdentificadorTotal& v) { return v.GetID().isNull() && qint16(v.GetTipo()) == moNinguno; }
bool EsDefecto(const ZCStringsMapIdiomas& v) { return v.textos.isEmpty(); }
bool EsDefecto(const ZCFormula& v) { return v.GetTexto().isNull(); }
bool EsDefecto(const ZCColor& v)
{
    const ZCColor& d = Defecto<ZCColor>();
    return v.modo == d.modo && v.grupo == d.grupo && v.rol == d.rol && v.valor == d.valor;
}
bool EsDefecto(const ZCFont& v) { return v.modo == Defecto<ZCFont>().modo && !v.valor.isValid(); }
// A picture that was read is kept, whatever it holds.
bool EsDefecto(const ZCImagen&) { return false; }
bool EsDefecto(const QRegion& v) { return v.isNull(); }

} // namespace

// The zeros from calloc are what makes the slots start out empty. The type array is not copied and
// must outlive this object and its copies.
ZCValoresPropiedades::ZCValoresPropiedades(const EMITipoDeDato* tipos, int n)
    : m_tipos(tipos), m_ranuras(static_cast<Ranura*>(std::calloc(size_t(n), sizeof(Ranura)))), m_n(n)
{
    Q_CHECK_PTR(m_ranuras || !n);
}

ZCValoresPropiedades::ZCValoresPropiedades(const ZCMapPropiedad* propiedades, int n)
    : ZCValoresPropiedades(static_cast<const EMITipoDeDato*>(nullptr), n)
{
    m_propiedades = propiedades;
}

ZCValoresPropiedades::ZCValoresPropiedades(const ZCValoresPropiedades& otros)
    : ZCValoresPropiedades(otros.m_tipos, otros.m_n)
{
    // Calculated properties are not copied and start empty in the copy. If a copy throws midway,
    // the destructor still frees the slots, because the delegated constructor has finished by
    // then.
    m_propiedades = otros.m_propiedades;
    for (int i = 0; i < m_n; ++i)
        if (!m_propiedades || m_propiedades[i].editor != teCalculada)
            Copia(i, otros, i);
}

// The source is left with no slots, so its destructor has nothing to free.
ZCValoresPropiedades::ZCValoresPropiedades(ZCValoresPropiedades&& otros) noexcept
    : m_tipos(otros.m_tipos), m_propiedades(otros.m_propiedades), m_ranuras(std::exchange(otros.m_ranuras, nullptr)),
      m_n(std::exchange(otros.m_n, 0))
{
}

// The parameter is already a copy or a moved value; after the swap it carries the old slots away.
// Assigning by copy therefore also drops calculated values.
ZCValoresPropiedades& ZCValoresPropiedades::operator=(ZCValoresPropiedades otros) noexcept
{
    std::swap(m_tipos, otros.m_tipos);
    std::swap(m_propiedades, otros.m_propiedades);
    std::swap(m_ranuras, otros.m_ranuras);
    std::swap(m_n, otros.m_n);
    return *this;
}

ZCValoresPropiedades::~ZCValoresPropiedades()
{
    for (int i = 0; i < m_n; ++i)
        if (m_ranuras[i].palabra)
            Vacia(i);
    std::free(m_ranuras);
}

EMITipoDeDato ZCValoresPropiedades::Tipo(int i) const
{
    Q_ASSERT(i >= 0 && i < m_n);
    return m_tipos ? m_tipos[i] : m_propiedades[i].tipo;
}

const void* ZCValoresPropiedades::Dato(int i) const
{
    // For an empty slot this is the address of the shared default, so a pointer taken here goes
    // stale once DatoPropio makes a value.
    const void* dato = nullptr;
    ConTipoGuardado(Tipo(i), [&](auto t) { dato = &Guardado<typename decltype(t)::tipo>(m_ranuras[i]); });
    return dato;
}

// An integer 0 counts as no value.
bool ZCValoresPropiedades::TieneValor(int i) const { return m_ranuras[i].palabra; }

void* ZCValoresPropiedades::DatoPropio(int i)
{
    void* dato = nullptr;
    ConTipoGuardado(Tipo(i), [&](auto t) { dato = &Propio<typename decltype(t)::tipo>(m_ranuras[i]); });
    return dato;
}

void ZCValoresPropiedades::Copia(int i, const ZCValoresPropiedades& otros, int j)
{
    // An empty source empties the target instead of storing a default in it. Both slots must be of
    // the same type, as the source is read with the type of the target.
    if (!otros.m_ranuras[j].palabra)
        return Vacia(i);
    ConTipoGuardado(Tipo(i), [&](auto t) {
        using T = typename decltype(t)::tipo;
        Propio<T>(m_ranuras[i]) = Guardado<T>(otros.m_ranuras[j]);
    });
}

void ZCValoresPropiedades::Vacia(int i)
{
    ConTipoGuardado(Tipo(i), [&](auto t) { Suelta<typename decltype(t)::tipo>(m_ranuras[i]); });
}

// `valor` must point to a value of the type stored at `i`.
bool ZCValoresPropiedades::EsIgual(int i, const void* valor) const
{
    bool igual = false;
    ConTipoGuardado(Tipo(i), [&](auto t) {
        using T = typename decltype(t)::tipo;
        const T& propio = Guardado<T>(m_ranuras[i]);
        // Pictures are equal when they are the same object; two empty slots pass, since both read
        // as the shared default.
        if constexpr (std::is_same_v<T, ZCImagen>)
            igual = &propio == valor; // pictures are not compared
        else
            igual = propio == *static_cast<const T*>(valor);
    });
    return igual;
}

void ZCValoresPropiedades::Save(int i, QDataStream& s) const
{
    // An empty slot is written as its type's default, so the stream does not show the difference.
    ConTipoGuardado(Tipo(i), [&](auto t) { Escribe(s, Guardado<typename decltype(t)::tipo>(m_ranuras[i])); });
}

void ZCValoresPropiedades::Load(int i, QDataStream& s)
{
    ConTipoGuardado(Tipo(i), [&](auto t) {
        using T = typename decltype(t)::tipo;
        if constexpr (EsNumero<T>) {
            LeeValorPropiedad(s, Propio<T>(m_ranuras[i]));
        } else {
            // Read into a temporary first: a default value then frees the slot instead of filling
            // it.
            T valor;
            LeeValorPropiedad(s, valor);
            if (EsDefecto(valor))
                Suelta<T>(m_ranuras[i]);
            else
                Propio<T>(m_ranuras[i]) = std::move(valor);
        }
    });
}
