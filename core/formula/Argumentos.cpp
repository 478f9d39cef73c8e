/*
 * Turns the arguments of a built-in function into counts, whole numbers and lists, and compares
 * values for such functions. The list getters build on `ParteLista` and `ParteTextos`, and an item
 * that is no number where one is needed throws ErrorParametro with the argument's index.
 * Comparisons first compose the accents and then convert the second value to the first one's type.
 */
#include "core/formula/Argumentos.h"

#include "core/formula/ArgumentosFormula.h"

#include <algorithm>

bool Argumentos::HayVacios() const
{
    return std::any_of(m_datos, m_datos + m_n, [](const ZCDato& dato) {
        return dato.GetTipo() != ZCDato::Numero && dato.GetTipo() != ZCDato::Texto && dato.IsEmpty();
    });
}

int Argumentos::Cuenta(int i, int siFalta) const
{
    constexpr int Maxima = 1000000000;
    if (!Hay(i))
        return siFalta;
    const ZCDecimal& numero = Numero(i);
    // The bounds are tested before `toInt32`, so that it only gets what fits an int: 5000000000
    // gives 1000000000.
    return numero > Maxima ? Maxima : numero < -Maxima ? -Maxima : numero.toInt32();
}

int Argumentos::Entero(int i, int minimo, int maximo) const
{
    const int n = Numero(i).toInt32();
    // The way back to a decimal shows a lost fraction or an overflow: 2.5 differs from any int and
    // throws.
    if (Numero(i) != ZCDecimal(n) || n < minimo || n > maximo)
        throw ErrorParametro{i};
    return n;
}

QList<ZCDato> Argumentos::Lista(int i) const
{
    if (!Hay(i))
        return {};
    const ZCDato& dato = m_datos[i];
    if (dato.GetTipo() == ZCDato::Texto)
        return ParteLista(dato.GetTexto());
    // An empty date is a list without items, but a number is one item even when it is 0.
    return dato.GetTipo() != ZCDato::Numero && dato.IsEmpty() ? QList<ZCDato>() : QList<ZCDato>{dato};
}

QStringList Argumentos::Elementos(int i) const { return Hay(i) ? ParteTextos(TextoPlano(m_datos[i])) : QStringList(); }

QVector<ZCDecimal> Argumentos::Numeros(int i) const
{
    QVector<ZCDecimal> numeros;
    if (Hay(i) && m_datos[i].GetNumero())
        return {Numero(i)};
    const QList<ZCDato> lista = Lista(i);
    numeros.reserve(lista.size());
    for (const ZCDato& elemento : lista) {
        if (EsBlanco(elemento))
            continue;
        if (!elemento.GetNumero())
            throw ErrorParametro{i};
        numeros.append(*elemento.GetNumero());
    }
    return numeros;
}

QVector<ZCDecimal> Argumentos::NumerosEnOrden(int i) const
{
    QVector<ZCDecimal> numeros;
    const QList<ZCDato> lista = Lista(i);
    numeros.reserve(lista.size());
    for (const ZCDato& elemento : lista) {
        if (!elemento.GetNumero() && !EsBlanco(elemento))
            throw ErrorParametro{i};
        // A blank keeps its place: "1;;3" gives 1, 0, 3 here and 1, 3 in `Numeros`.
        numeros.append(elemento.GetNumero() ? *elemento.GetNumero() : ZCDecimal());
    }
    return numeros;
}

ZCDato FechaResultado(const QDate& fecha)
{
    if (!fecha.isValid() || fecha.year() < 1 || fecha.year() > 9999)
        throw SinResultado();
    return fecha;
}

ZCDato TiempoResultado(const QDateTime& tiempo)
{
    if (!tiempo.isValid() || tiempo.date().year() < 1 || tiempo.date().year() > 9999)
        throw SinResultado();
    return tiempo;
}

bool ConvierteComo(const ZCDato& primero, ZCDato& otro)
{
    const int tipo = primero.GetTipo();
    // The type is the index into the letters, so their order must be that of the ZCDato types up
    // to `Tiempo`.
    return tipo <= ZCDato::Tiempo && ConvierteArgumento("ntdhm"[tipo], otro);
}

ZCDato Compone(const ZCDato& dato)
{
    return dato.GetTipo() == ZCDato::Texto ? ZCDato(dato.GetTexto().normalized(QString::NormalizationForm_C)) : dato;
}

static bool IgualesCompuestos(const ZCDato& primero, ZCDato otro)
{
    return ConvierteComo(primero, otro) && primero == otro;
}

bool SonIguales(const ZCDato& primero, const ZCDato& otro)
{
    return IgualesCompuestos(Compone(primero), Compone(otro));
}

int PosicionEnLista(const QList<ZCDato>& lista, const ZCDato& valor)
{
    const bool blanco = EsBlanco(valor);
    const ZCDato buscado = Compone(valor);
    const auto hallado = std::find_if(lista.begin(), lista.end(), [&](const ZCDato& elemento) {
        // Without the test for blanks an empty text would be converted to 0 and found at an item
        // that is 0.
        return EsBlanco(elemento) == blanco && (blanco || IgualesCompuestos(Compone(elemento), buscado));
    });
    return hallado == lista.end() ? 0 : int(hallado - lista.begin()) + 1;
}
