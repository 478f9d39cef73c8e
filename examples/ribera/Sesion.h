#pragma once

#include "core/records/ZCRegistro.h"
#include "core/values/ErroresZatp.h"
#include "core/values/ZCDecimal.h"

#include <QString>

class ZCMapCaja;

/// What went wrong, and what can be done about it. Thrown wherever it happens, told by the program.
struct Aviso
{
    QString texto;
    unsigned short error = 0; ///< the server's answer, if it was that
};

/// Throws an Aviso for any answer of the server but 0. `que` says what was being done.
void Exige(unsigned short error, const QString& que);

/// A server, and whom it knows us as.
struct Acceso
{
    QString url;
    QString usuario;
    QString password;
};

/// Begins the session of somebody who edits and installs boxes. Throws an Aviso as `Exige` does.
QString EntraADesarrollar(const Acceso&, const QString& que);

/// A record of a table, by the identifiers of its fields.
class Ficha
{
public:
    explicit Ficha(const ZCMapObjeto* tabla) : m_registro(tabla) {}

    template<class T>
    Ficha& Pon(const char* campo, const T& valor)
    {
        m_registro.SetCampo(Posicion(campo), ZCDato(valor));
        return *this;
    }
    Ficha& Pon(const char* campo, const char* texto) { return Pon(campo, QString::fromUtf8(texto)); }
    void PonImagen(const char* campo, const QImage&);
    void PonTexto(const char* campo, const QString&);

    QString Texto(const char* campo) const;
    ZCDecimal Numero(const char* campo) const;
    QDate Fecha(const char* campo) const;
    ZCRegistro& GetRegistro() { return m_registro; }

private:
    int Posicion(const char* campo) const;

    ZCRegistro m_registro;
};

/// A session with the records of the installed solution, as a program of one's own would have it. What it writes
/// belongs to a transaction: all of it counts, or nothing.
class Sesion
{
public:
    explicit Sesion(const Acceso&);
    ~Sesion();
    Sesion(const Sesion&) = delete;
    Sesion& operator=(const Sesion&) = delete;

    const ZCMapCaja* GetCaja() const { return m_caja; }
    Ficha Nueva(const char* tabla) const { return Ficha(GetTabla(tabla)); }
    /// The record comes back with what the server gave it: its number, its code.
    void Agrega(Ficha&);
    /// Locks the record and reads it as it is now.
    void Bloquea(Ficha&);
    void Modifica(Ficha&);
    void Elimina(Ficha&);
    void Confirma();

    /// The records of an index, in its order: all, or those whose key begins with a value. An index of words is asked
    /// for words.
    QList<Ficha> Lee(const char* tabla, const char* indice, const QString& valor = {}) const;
    /// The first of them; there must be one.
    Ficha LeeUna(const char* tabla, const char* indice, const QString& valor) const;
    void PonVariable(const char* variable, int valor);

private:
    const ZCMapObjeto* GetTabla(const char* tabla) const;
    unsigned int Transaccion();

    QString m_url;
    QString m_raiz;     ///< the session of the login
    QString m_enganche; ///< the one with the records, below it
    const ZCMapCaja* m_caja = nullptr;
    unsigned int m_transaccion = 0;
};
