#pragma once

#include "core/formula/Funciones.h"

#include <QStringList>
#include <QVector>

/// What the body of a built-in function is called with. The getters answer to the letters of its row: the arguments are
/// of those types already. What a getter cannot take is thrown as ErrorParametro.
class Argumentos
{
public:
    Argumentos(ZCCalculador& c, const ZCDato* datos, int n) : calculador(c), m_datos(datos), m_n(n) {}

    ZCCalculador& calculador;

    int size() const { return m_n; }
    /// Not left out.
    bool Hay(int i) const { return i < m_n; }
    const ZCDato& operator[](int i) const { return m_datos[i]; }
    /// One of them is an empty date, time or date-time.
    bool HayVacios() const;

    const ZCDecimal& Numero(int i) const { return *m_datos[i].GetNumero(); }
    ZCDecimal Numero(int i, const ZCDecimal& siFalta) const { return Hay(i) ? Numero(i) : siFalta; }
    /// A count or a position: the fraction is dropped, and what is beyond 10^9 is that.
    int Cuenta(int i, int siFalta = 0) const;
    /// A whole number within the limits.
    int Entero(int i, int minimo, int maximo) const;
    int Entero(int i, int minimo, int maximo, int siFalta) const
    {
        return Hay(i) ? Entero(i, minimo, maximo) : siFalta;
    }
    /// No when left out.
    bool Condicion(int i) const { return Hay(i) && !Numero(i).IsZero(); }
    QString Texto(int i) const { return m_datos[i].GetTexto(); }
    /// With each accent in its letter, so that texts of all origins are found, counted and cut alike.
    QString Compuesto(int i) const { return Texto(i).normalized(QString::NormalizationForm_C); }
    QString Texto(int i, const char* siFalta) const { return Hay(i) ? Texto(i) : QString::fromLatin1(siFalta); }
    QDate Fecha(int i) const { return m_datos[i].GetFecha(); }
    QTime Hora(int i) const { return m_datos[i].GetHora(); }
    QDateTime Tiempo(int i) const { return m_datos[i].GetTiempo(); }

    // Lists; one that is left out has no items.
    QList<ZCDato> Lista(int i) const;
    /// The items as they are written.
    QStringList Elementos(int i) const;
    /// A list of numbers. Blank items are passed over.
    QVector<ZCDecimal> Numeros(int i) const;
    /// The same with 0 for a blank item, where each has its place.
    QVector<ZCDecimal> NumerosEnOrden(int i) const;

private:
    const ZCDato* m_datos;
    int m_n;
};

/// Makes a row's body of a function that gives the result.
template<ZCDato (*funcion)(const Argumentos&)>
void Cuerpo(ZCCalculador& calculador, const ZCDato* argumentos, int n, ZCDato& resultado)
{
    resultado = funcion(Argumentos(calculador, argumentos, n));
}

/// A date that can be written; any other is thrown as SinResultado.
ZCDato FechaResultado(const QDate&);
ZCDato TiempoResultado(const QDateTime&);

// Where values are compared the first one's type decides.
/// A text with each accent in its letter; any other value as it is.
ZCDato Compone(const ZCDato&);
/// False when the other is no value of that type.
bool ConvierteComo(const ZCDato& primero, ZCDato& otro);
bool SonIguales(const ZCDato& primero, const ZCDato& otro);
/// From 1; 0 without. A blank is only found as a blank.
int PosicionEnLista(const QList<ZCDato>& lista, const ZCDato& valor);
/// An item with nothing in it.
inline bool EsBlanco(const ZCDato& elemento) { return elemento.GetTipo() == ZCDato::Texto && elemento.IsEmpty(); }
