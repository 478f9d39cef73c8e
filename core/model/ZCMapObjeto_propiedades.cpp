/*
 * Reads and writes the values in m_valores by index and data type, and asks the kind's hooks how a
 * property stands. A read of a computed property first runs Calcula, so that the value handed out
 * is current. The typed setters all meet in SetDato, which checks the type, lets PreSet alter or
 * refuse the value, and stores it. SetDataPropiedad then goes on to PostSet and SetModified, while
 * SetDataPropiedadOnly leaves those out. Every hook is optional, and its absence means the
 * permissive or plain answer.
 */
#include "core/model/ZCMapObjeto.h"

#include "core/kinds/Comun.h"
#include "core/kinds/ZCNombresEnum.h"
#include "core/model/ZCColor.h"
#include "core/model/ZCFont.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCImagen.h"
#include "core/values/ZCEnumList.h"

#include <mutex>

namespace {

/// Computed values are stored while others read: a reader always computes first, and so passes this lock. Afterwards
/// nobody writes, since only a different value is stored.
std::mutex& CierreCalculadas(const ZCMapObjeto* objeto)
{
    static std::mutex cierres[64];
    // The objects share 64 locks instead of carrying one each. The shift drops the low bits of the
    // address, so nearby addresses fall on the same lock: address 4736 divided by 128 is 37, and
    // so takes lock 37. Two objects that meet on one lock merely wait for each other.
    return cierres[(quintptr(objeto) >> 7) % 64];
}

ZCMapObjeto* Mutable(const ZCMapObjeto* objeto) { return const_cast<ZCMapObjeto*>(objeto); } // hooks take it so

} // namespace

// Reading

void ZCMapObjeto::Calcula(int i) const
{
    // Nothing here remembers that the value was computed before: the hook runs at each call, which
    // keeps the value in step with what it depends on.
    if (EsCalculada(i) && m_info->AutoCalcula)
        m_info->AutoCalcula(i, Mutable(this));
}

const void* ZCMapObjeto::GetDataPropiedad(int i) const
{
    Calcula(i);
    return m_valores.Dato(i);
}

// Gives DatoPropio, which may be written to, where the const form gives Dato. What is written
// through this pointer passes neither PreSet nor PostSet, does not forget what was derived and
// does not mark the object as modified.
void* ZCMapObjeto::GetDataPropiedad(int i)
{
    Calcula(i);
    return m_valores.DatoPropio(i);
}

bool ZCMapObjeto::SeGuardaComo(int i, EMITipoDeDato tipo) const
{
    const EMITipoDeDato suyo = GetTipoDeDatoPropiedad(i);
    // Four data types are held as a QString, so a request for tdTexto also fits a parameter, a
    // control or a script. It does not work the other way round: a tdTexto property is not
    // accepted as tdParametro.
    return suyo == tipo || (tipo == tdTexto && (suyo == tdParametro || suyo == tdControl || suyo == tdScript));
}

// Data is handed out as an untyped pointer, and reading it as another C++ type would be undefined
// behaviour; qFatal ends the program at the spot instead of letting it go on.
void ZCMapObjeto::CompruebaTipo(int i, EMITipoDeDato tipo) const
{
    if (!SeGuardaComo(i, tipo))
        qFatal("%s: property %d has data type %d and is read as %d", m_info->singular, i, GetTipoDeDatoPropiedad(i),
               tipo);
}

// The pointer must lead to a value of the property's own C++ type, since nothing here can check
// it. A computed property is brought up to date before the comparison.
bool ZCMapObjeto::EsIgualDataPropiedad(int i, const void* valor) const
{
    if (!EsPropiedad(i))
        return false;
    Calcula(i);
    return m_valores.EsIgual(i, valor);
}

// Finds the text that goes with a number by searching the property's items. It is empty if the
// property is neither an integer nor a parameter, or if no item has that value.
QString ZCMapObjeto::GetDataPropiedadTextoEnum(int i) const
{
    switch (GetTipoDeDatoPropiedad(i)) {
    case tdInt8:
    case tdUInt8:
    case tdInt16:
    case tdUInt16:
    case tdInt32:
    case tdUInt32:
    case tdParametro: break;
    default: return {};
    }
    // Parameters are let in because their text may hold a number, which toLongLong extracts; text
    // that is no number converts to 0.
    const int numero = int(variantDataPropiedad(i).toLongLong());
    ZCEnumList items;
    GetItemsPropiedad(i, items);
    // The two lists of items run in parallel: position j of textos belongs to position j of
    // valores.
    for (int j = 0; j < items.valores.size(); ++j)
        if (items.valores.at(j).toInt() == numero)
            return items.textos.at(j);
    return {};
}

// The counterpart of the search above for values that are texts, so items are compared as strings.
// Controls and scripts are held as text too but give an empty answer.
QString ZCMapObjeto::GetDataPropiedadDescripcionString(int i) const
{
    const EMITipoDeDato tipo = GetTipoDeDatoPropiedad(i);
    if (tipo != tdTexto && tipo != tdParametro)
        return {};
    const QString texto = Propiedad<QString>(i);
    ZCEnumList items;
    GetItemsPropiedad(i, items);
    for (int j = 0; j < items.valores.size(); ++j)
        if (items.valores.at(j).toString() == texto)
            return items.textos.at(j);
    return {};
}

QVariant ZCMapObjeto::variantDataPropiedad(int i) const
{
    switch (GetTipoDeDatoPropiedad(i)) {
    case tdIdentificador: return Propiedad<ZCIdentificadorPrimario>(i).GetTexto();
    case tdReferencia: return Propiedad<ZCIdentificadorRef>(i).GetTexto();
    case tdReferenciaTotal: {
        QString texto;
        Propiedad<ZCIdentificadorTotal>(i).GetIDCompuesto(texto);
        return texto;
    }
    case tdTextosIdiomas: return Propiedad<ZCStringsMapIdiomas>(i).GetCurrentString(true);
    case tdTexto:
    case tdParametro:
    case tdControl:
    case tdScript: return Propiedad<QString>(i);
    case tdListaTextos: return Propiedad<QStringList>(i);
    case tdFormula: return Propiedad<ZCFormula>(i).GetTexto();
    case tdBool: return Propiedad<bool>(i);
    case tdDouble: return Propiedad<double>(i);
    // The small integers are widened so that the variant holds an int whatever the width of the
    // property.
    case tdInt8: return int(Propiedad<qint8>(i));
    case tdUInt8: return int(Propiedad<quint8>(i));
    case tdInt16: return int(Propiedad<qint16>(i));
    case tdUInt16: return int(Propiedad<quint16>(i));
    case tdInt32: return Propiedad<qint32>(i);
    case tdUInt32: return Propiedad<quint32>(i);
    case tdColor: return Propiedad<ZCColor>(i).getColor();
    case tdFont: return Propiedad<ZCFont>(i).getFont();
    case tdRegion: return Propiedad<QRegion>(i);
    // Types without a form of their own here, such as images and lists of formulas, give an
    // invalid variant.
    default: return {};
    }
}

// Writing

bool ZCMapObjeto::EsDatoApropiado(int i, EMITipoDeDato tipo, void* valor)
{
    // The type must match exactly, which is stricter than SeGuardaComo on reading; that is why the
    // setters for QString ask TipoTexto first.
    if (!EsPropiedad(i) || GetTipoDeDatoPropiedad(i) != tipo)
        return false;
    // A computed value goes in without asking PreSet, and its comparison with the stored one is
    // left to SetDato, which makes it under the lock.
    if (EsCalculada(i))
        return true;
    // An equal value is refused before PreSet is asked, so the hook deals with real changes only.
    // It receives the pointer to the copy and may alter what will be stored.
    return !m_valores.EsIgual(i, valor) && (!m_info->PreSet || m_info->PreSet(i, this, valor));
}

// The common path of the typed setters. For a plain property that holds 5, setting 5 gives false
// and does nothing more; setting 7 asks PreSet, stores the result, forgets what was derived and,
// with consecuencias, runs PostSet and marks the object as modified. For a computed property an
// equal value gives true, but nothing is written and PostSet does not run.
template<class T>
bool ZCMapObjeto::SetDato(int i, EMITipoDeDato tipo, const T& valor, bool consecuencias)
{
    T nuevo = valor; // the kind may change it
    if (!EsDatoApropiado(i, tipo, &nuevo))
        return false;
    const bool calculada = EsCalculada(i);
    if (calculada) {
        // The comparison and the write share one lock, so when two threads compute the same value
        // the second finds it stored and leaves it alone. The lock ends with this block, before
        // PostSet, whose hook may store another computed value of this object without locking the
        // same mutex twice.
        const std::lock_guard<std::mutex> cierre(CierreCalculadas(this));
        if (m_valores.EsIgual(i, &nuevo))
            return true;
        m_valores.ValorPropio<T>(i) = nuevo;
    } else {
        // Must come before the write, so that the object is made editable before its value
        // changes.
        if (consecuencias)
            AseguraEditable();
        m_valores.ValorPropio<T>(i) = nuevo;
        // Done even without consecuencias, since what was derived from the old value is stale
        // however the new one arrived.
        OlvidaDerivado();
    }
    if (consecuencias) {
        if (m_info->PostSet)
            m_info->PostSet(i, this);
        // Storing a computed value is not an edit, so a mere read, which may store one, does not
        // mark the object as modified.
        if (!calculada)
            SetModified();
    }
    return true;
}

// Copies the value at the same index without asking PreSet and without comparing, so PostSet and
// SetModified follow even if both values were equal.
void ZCMapObjeto::SetDataPropiedadFrom(int i, const ZCMapObjeto* otro)
{
    // The copy goes from slot to slot, so both objects must give the index the same data type. A
    // property computed here is left alone, as the next read would compute it again.
    if (EsCalculada(i) || GetTipoDeDatoPropiedad(i) != otro->GetTipoDeDatoPropiedad(i) || !EsPropiedad(i))
        return;
    AseguraEditable();
    // The same index may be computed in the other object though it is not in this one, so its
    // value is brought up to date before it is copied.
    otro->Calcula(i);
    m_valores.Copia(i, otro->m_valores, i);
    if (m_info->PostSet)
        m_info->PostSet(i, this);
    SetModified();
}

// Empties a value quietly: neither the PreSet nor the PostSet hook is asked and the object is not
// marked as modified here.
void ZCMapObjeto::ClearDataPropiedad(int i)
{
    if (!EsPropiedad(i) || EsCalculada(i))
        return;
    // A total reference carries the kind of its object along with the ID. The kind is kept aside
    // and put back after emptying, so that the property still knows what it may refer to.
    const EMITipoMapObjeto kind =
        m_valores.Tipo(i) == tdReferenciaTotal ? Propiedad<ZCIdentificadorTotal>(i).GetTipo() : moNinguno;
    m_valores.Vacia(i);
    if (kind != moNinguno)
        m_valores.ValorPropio<ZCIdentificadorTotal>(i).SetTipo(kind);
    OlvidaDerivado();
}

namespace {

/// A QString serves four data types.
EMITipoDeDato TipoTexto(const ZCMapObjeto* objeto, int i)
{
    const EMITipoDeDato tipo = objeto->GetTipoDeDatoPropiedad(i);
    // Any other type gives tdTexto, even that of a property which holds no text; EsDatoApropiado
    // then finds that the types differ and the setter returns false.
    return tipo == tdParametro || tipo == tdControl || tipo == tdScript ? tipo : tdTexto;
}

} // namespace

// The C++ type of the argument selects the data type, and the property must have exactly that one.
// A plain 3 is an int and stands for tdInt32, so on a tdUInt8 property it is refused with false;
// there the caller must pass an unsigned char.
bool ZCMapObjeto::SetDataPropiedad(int i, const ZCIdentificadorPrimario& v)
{
    return SetDato(i, tdIdentificador, v, true);
}
bool ZCMapObjeto::SetDataPropiedad(int i, const ZCIdentificadorRef& v) { return SetDato(i, tdReferencia, v, true); }
bool ZCMapObjeto::SetDataPropiedad(int i, const ZCIdentificadorTotal& v)
{
    return SetDato(i, tdReferenciaTotal, v, true);
}
bool ZCMapObjeto::SetDataPropiedad(int i, const ZCStringsMapIdiomas& v) { return SetDato(i, tdTextosIdiomas, v, true); }
bool ZCMapObjeto::SetDataPropiedad(int i, const QString& v) { return SetDato(i, TipoTexto(this, i), v, true); }
bool ZCMapObjeto::SetDataPropiedad(int i, const QStringList& v) { return SetDato(i, tdListaTextos, v, true); }
bool ZCMapObjeto::SetDataPropiedad(int i, const ZCFormula& v) { return SetDato(i, tdFormula, v, true); }
bool ZCMapObjeto::SetDataPropiedad(int i, const QList<ZCFormula>& v) { return SetDato(i, tdListaFormulas, v, true); }
bool ZCMapObjeto::SetDataPropiedad(int i, const ZCListaCampoFormula& v)
{
    return SetDato(i, tdListaCampoFormula, v, true);
}
bool ZCMapObjeto::SetDataPropiedad(int i, bool v) { return SetDato(i, tdBool, v, true); }
bool ZCMapObjeto::SetDataPropiedad(int i, double v) { return SetDato(i, tdDouble, v, true); }
bool ZCMapObjeto::SetDataPropiedad(int i, signed char v) { return SetDato(i, tdInt8, v, true); }
bool ZCMapObjeto::SetDataPropiedad(int i, unsigned char v) { return SetDato(i, tdUInt8, v, true); }
bool ZCMapObjeto::SetDataPropiedad(int i, short v) { return SetDato(i, tdInt16, v, true); }
bool ZCMapObjeto::SetDataPropiedad(int i, unsigned short v) { return SetDato(i, tdUInt16, v, true); }
bool ZCMapObjeto::SetDataPropiedad(int i, int v) { return SetDato(i, tdInt32, v, true); }
bool ZCMapObjeto::SetDataPropiedad(int i, unsigned int v) { return SetDato(i, tdUInt32, v, true); }
bool ZCMapObjeto::SetDataPropiedad(int i, const ZCColor& v) { return SetDato(i, tdColor, v, true); }
bool ZCMapObjeto::SetDataPropiedad(int i, const ZCFont& v) { return SetDato(i, tdFont, v, true); }
bool ZCMapObjeto::SetDataPropiedad(int i, const ZCImagen& v) { return SetDato(i, tdImagen, v, true); }
bool ZCMapObjeto::SetDataPropiedad(int i, const QRegion& v) { return SetDato(i, tdRegion, v, true); }

// These check the type, ask PreSet and forget what was derived just as the setters above do. They
// leave out AseguraEditable, PostSet and SetModified, so a caller that needs those effects must
// see to them.
bool ZCMapObjeto::SetDataPropiedadOnly(int i, const ZCIdentificadorPrimario& v)
{
    return SetDato(i, tdIdentificador, v, false);
}
bool ZCMapObjeto::SetDataPropiedadOnly(int i, const ZCIdentificadorRef& v)
{
    return SetDato(i, tdReferencia, v, false);
}
bool ZCMapObjeto::SetDataPropiedadOnly(int i, const ZCIdentificadorTotal& v)
{
    return SetDato(i, tdReferenciaTotal, v, false);
}
bool ZCMapObjeto::SetDataPropiedadOnly(int i, const ZCStringsMapIdiomas& v)
{
    return SetDato(i, tdTextosIdiomas, v, false);
}
bool ZCMapObjeto::SetDataPropiedadOnly(int i, const QString& v) { return SetDato(i, TipoTexto(this, i), v, false); }
bool ZCMapObjeto::SetDataPropiedadOnly(int i, const QStringList& v) { return SetDato(i, tdListaTextos, v, false); }
bool ZCMapObjeto::SetDataPropiedadOnly(int i, const ZCFormula& v) { return SetDato(i, tdFormula, v, false); }
bool ZCMapObjeto::SetDataPropiedadOnly(int i, const QList<ZCFormula>& v)
{
    return SetDato(i, tdListaFormulas, v, false);
}
bool ZCMapObjeto::SetDataPropiedadOnly(int i, const ZCListaCampoFormula& v)
{
    return SetDato(i, tdListaCampoFormula, v, false);
}
bool ZCMapObjeto::SetDataPropiedadOnly(int i, bool v) { return SetDato(i, tdBool, v, false); }
bool ZCMapObjeto::SetDataPropiedadOnly(int i, double v) { return SetDato(i, tdDouble, v, false); }
bool ZCMapObjeto::SetDataPropiedadOnly(int i, signed char v) { return SetDato(i, tdInt8, v, false); }
bool ZCMapObjeto::SetDataPropiedadOnly(int i, unsigned char v) { return SetDato(i, tdUInt8, v, false); }
bool ZCMapObjeto::SetDataPropiedadOnly(int i, short v) { return SetDato(i, tdInt16, v, false); }
bool ZCMapObjeto::SetDataPropiedadOnly(int i, unsigned short v) { return SetDato(i, tdUInt16, v, false); }
bool ZCMapObjeto::SetDataPropiedadOnly(int i, int v) { return SetDato(i, tdInt32, v, false); }
bool ZCMapObjeto::SetDataPropiedadOnly(int i, unsigned int v) { return SetDato(i, tdUInt32, v, false); }
bool ZCMapObjeto::SetDataPropiedadOnly(int i, const ZCColor& v) { return SetDato(i, tdColor, v, false); }
bool ZCMapObjeto::SetDataPropiedadOnly(int i, const ZCFont& v) { return SetDato(i, tdFont, v, false); }
bool ZCMapObjeto::SetDataPropiedadOnly(int i, const ZCImagen& v) { return SetDato(i, tdImagen, v, false); }
bool ZCMapObjeto::SetDataPropiedadOnly(int i, const QRegion& v) { return SetDato(i, tdRegion, v, false); }

// What the kind says of a property

bool ZCMapObjeto::IsVisiblePropiedad(int i) const
{
    // An object that is an insertion point shows none of its properties, and the kind is not even
    // asked. A kind without the hook shows them all.
    return EsPropiedad(i) && !TieneEstilo(eoPuntoDeInsercion) &&
           (!m_info->IsVisible || m_info->IsVisible(i, Mutable(this)));
}

bool ZCMapObjeto::IsEnablePropiedad(int i) const
{
    // A computed property cannot be enabled, as what is written to it would be replaced, and
    // neither can one that is not visible.
    return EsPropiedad(i) && !EsCalculada(i) && (!m_info->IsEnable || m_info->IsEnable(i, Mutable(this))) &&
           IsVisiblePropiedad(i);
}

// The table is emptied when the property does not exist or the kind has no hook, so the caller
// does not go on with an older reference.
void ZCMapObjeto::GetTablaPropiedad(int i, ZCIdentificadorRef& tabla) const
{
    if (EsPropiedad(i) && m_info->GetTabla)
        m_info->GetTabla(i, Mutable(this), tabla);
    else
        tabla.SetID(QByteArray());
}

// A fixed list of names in the property's row wins over the kind's GetItems hook. Of the three
// branches only the last resets items here, so the callers in this class pass a new list.
void ZCMapObjeto::GetItemsPropiedad(int i, ZCEnumList& items) const
{
    if (EsPropiedad(i) && m_info->propiedades[i].nombres)
        m_info->propiedades[i].nombres->AddItems(items);
    else if (EsPropiedad(i) && m_info->GetItems)
        m_info->GetItems(i, Mutable(this), items);
    else
        items = {};
}

ZCMapObjeto* ZCMapObjeto::GetObjetoPropiedad(int i) const
{
    if (!EsPropiedad(i))
        return nullptr;
    // The leading :: picks the free function of the same name, which serves kinds without a hook;
    // without it the name would stand for this member.
    return m_info->GetObjeto ? m_info->GetObjeto(i, this) : ::GetObjetoPropiedad(i, this);
}

// Resuelve answers three things at once: the data type as its result, and the kind and the editor
// through pointers. This function and the next two each keep one and drop the others. Only
// parameters are resolved; without the hook a parameter stays tdParametro.
EMITipoDeDato ZCMapObjeto::ResuelveTipoDeDatoPropiedad(int i) const
{
    EMITipoMapObjeto kind = moNinguno;
    EMITipoEditor editor = teNormal;
    const EMITipoDeDato tipo = GetTipoDeDatoPropiedad(i);
    return tipo == tdParametro && m_info->Resuelve ? m_info->Resuelve(i, this, &kind, &editor) : tipo;
}

EMITipoMapObjeto ZCMapObjeto::ResuelveTipoMapObjetoPropiedad(int i) const
{
    // Starts from the kind in the property's row, so that is what remains if the property is no
    // parameter or the hook leaves it unchanged.
    EMITipoMapObjeto kind = GetTipoMapObjetoPropiedad(i);
    EMITipoEditor editor = teNormal;
    if (GetTipoDeDatoPropiedad(i) == tdParametro && m_info->Resuelve)
        m_info->Resuelve(i, this, &kind, &editor);
    return kind;
}

EMITipoEditor ZCMapObjeto::ResuelveTipoEditorPropiedad(int i) const
{
    EMITipoMapObjeto kind = moNinguno;
    // As with the kind, the editor in the row is the starting value and the hook may replace it
    // for a parameter.
    EMITipoEditor editor = GetTipoEditorPropiedad(i);
    if (GetTipoDeDatoPropiedad(i) == tdParametro && m_info->Resuelve)
        m_info->Resuelve(i, this, &kind, &editor);
    return editor;
}
