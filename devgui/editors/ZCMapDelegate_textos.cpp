/*
 * Compares two property values held in QVariants and converts typed values to and from plain text.
 * The comparisons, by common property or by data type, let the delegate tell an edit from an
 * untouched value. The conversions serve cells declared as tdParametro: their stored text is
 * parsed into the cell's effective type before an editor shows it, and the edited value becomes
 * text again before it is stored.
 */
#include "devgui/editors/ZCMapDelegate.h"

#include "core/formula/ZCCalculador.h"
#include "core/model/TipoGuardado.h"

// Values compared, and as texts.

template<class T>
static bool MismoDato(const QVariant& a, const QVariant& b)
{
    // A variant that cannot be converted to T yields a default-constructed T, so two such variants
    // compare as equal.
    return a.value<T>() == b.value<T>();
}

bool ZCMapDelegate::SonDatosIguales(const QVariant& guardado, const QVariant& editado, EPropiedadComun comun) const
{
    switch (comun) {
    case pcIdentificador: return MismoDato<ZCIdentificadorPrimario>(guardado, editado);
    case pcNombre: return MismoDato<ZCStringsMapIdiomas>(guardado, editado);
    case pcEstilos: return guardado.toUInt() == editado.toUInt();
    case pcComentarios: return guardado.toString() == editado.toString();
    case pcTablaAsociada: return MismoDato<ZCIdentificadorRef>(guardado, editado);
    }
    // A value outside the five cases, such as EPropiedadComun(-1), counts as different.
    return false;
}

bool ZCMapDelegate::SonDatosIguales(const QVariant& guardado, const QVariant& editado, EMITipoDeDato tipo) const
{
    // This result stands whenever the callback assigns nothing, as for QRegion: a region therefore
    // counts as changed.
    bool iguales = tipo == tdNinguno && guardado.toString() == editado.toString();
    // Images are compared by cache key, which costs no pixel comparison, but equal pictures loaded
    // separately differ. Integers are widened first, so a variant holding an int 5 equals one
    // holding a uint 5; bool is left out and compared as a truth value.
    ConTipoGuardado(tipo, [&](auto t) {
        using T = typename decltype(t)::tipo;
        if constexpr (std::is_same_v<T, ZCImagen>)
            iguales = guardado.value<T>().GetImage().cacheKey() == editado.value<T>().GetImage().cacheKey();
        else if constexpr (std::is_integral_v<T> && !std::is_same_v<T, bool>)
            iguales = guardado.toLongLong() == editado.toLongLong();
        else if constexpr (!std::is_same_v<T, QRegion>)
            iguales = MismoDato<T>(guardado, editado);
    });
    return iguales;
}

QVariant ZCMapDelegate::StringVariableToVariant(const QString& texto, EMITipoDeDato tipo)
{
    switch (tipo) {
    case tdIdentificador: return QVariant::fromValue(ZCIdentificadorPrimario(texto));
    case tdReferencia: {
        ZCIdentificadorRef ref;
        ref.SetID(texto);
        return QVariant::fromValue(ref);
    }
    case tdReferenciaTotal: {
        ZCIdentificadorTotal total;
        total.SetIDCompuesto(texto);
        return QVariant::fromValue(total);
    }
    case tdNinguno:
    case tdTexto:
    case tdControl:
    case tdScript: return texto;
    // "a,b" gives two items, and an empty text gives a list with one empty item, not an empty
    // list.
    case tdListaTextos: return texto.split(QLatin1Char(','));
    case tdFormula: return QVariant::fromValue(ZCFormula(texto));
    case tdListaFormulas: {
        QList<ZCFormula> formulas;
        // A formula can itself contain commas between arguments, so a plain split would cut it
        // apart.
        ZCCalculador::SplitParametrosFormula(texto, formulas);
        return QVariant::fromValue(formulas);
    }
    case tdBool: return texto.toInt() != 0;
    case tdDouble: return texto.toDouble();
    case tdInt8:
    case tdInt16:
    case tdInt32: return texto.toInt();
    case tdUInt8:
    case tdUInt16:
    case tdUInt32: return texto.toUInt();
    default: return {};
    }
}

QString ZCMapDelegate::VariantToStringVariable(const QVariant& valor, EMITipoDeDato tipo)
{
    switch (tipo) {
    case tdIdentificador: return valor.value<ZCIdentificadorPrimario>().GetTexto();
    case tdReferencia: return valor.value<ZCIdentificadorRef>().GetTexto();
    case tdReferenciaTotal: {
        QString texto;
        valor.value<ZCIdentificadorTotal>().GetIDCompuesto(texto);
        return texto;
    }
    case tdListaTextos: return valor.toStringList().join(QLatin1Char(','));
    case tdFormula: return valor.value<ZCFormula>().GetTexto();
    case tdListaFormulas: {
        QStringList textos;
        for (const ZCFormula& formula : valor.value<QList<ZCFormula>>())
            textos.append(formula.GetTexto());
        return textos.join(QLatin1Char(','));
    }
    case tdTexto:
    case tdControl:
    case tdScript:
    case tdBool:
    case tdDouble:
    case tdInt8:
    case tdUInt8:
    case tdInt16:
    case tdUInt16:
    case tdInt32:
    case tdUInt32:
    case tdColor:
    case tdFont: return valor.toString();
    default: return {};
    }
}
