#pragma once

#include "core/values/ZCIdentificadorPrimario.h"

#include <QByteArray>
#include <QList>
#include <QPair>
#include <QString>

class ZCDato;
class ZCInstanciaApp;
class ZCInstanciaDatos;
class ZCMultiTabladir;
class ZCProgressModalDialog;
class ZCRegistro;
class ZCTabladir;

// What the client's sessions with running instances ask of the server, apart from their records: connection, refresh,
// transactions, variables and processes. `enganche` is the session's identifier. Records, searches and these report
// nothing of their own; they answer a code of the protocol: 0 done, 31 no link, which the connection has told the user,
// 1 a link that was lost, anything else the server's refusal.
//
// What only asks, or does no harm twice, is repeated once after a lost link.

/// What comes with the description of an instance.
struct ConexionInstancia
{
    QString enganche; ///< the session's own, if one was asked for
    /// The stream of the box. One without identifier says that the copy here is current, if it is of the same date.
    QByteArray caja;
    QString ipRemota;
    QString ipLocal;
};

/// Connects to an instance. `build` is that of the copy of its box that is here, 0 for none; attached files go into the
/// folder, which is made when there are any.
unsigned short RemotoRunReConectarDatos(const QString& servidor, const QString& enganche, unsigned int instancia,
                                        bool nuevoEnganche, unsigned int build, const QString& carpetaAdjuntos,
                                        ZCInstanciaDatos&, ConexionInstancia&, ZCProgressModalDialog* = nullptr);
unsigned short RemotoRunReConectarApp(const QString& servidor, const QString& enganche, unsigned int instancia,
                                      bool nuevoEnganche, unsigned int build, const QString& carpetaAdjuntos,
                                      ZCInstanciaApp&, ConexionInstancia&, ZCProgressModalDialog* = nullptr);
unsigned short RemotoRunIsEngancheActivo(const QString& servidor, const QString& enganche);

// The refresh brings the internal mail, and takes that of the user along in the session at the root of the tree. Never
// repeated.
/// `cambios` receives the records that have changed since the last time.
unsigned short RemotoRunControlRefrescoDatos(const QString& servidor, const QString& enganche, bool esRaiz,
                                             ZCMultiTabladir& cambios);
unsigned short RemotoRunControlRefrescoApp(const QString& servidor, const QString& enganche, bool esRaiz);

/// The locks of a transaction that go over to the next one of the same login when it ends, so that nobody else gets
/// these records in between. The tables are those of the session that asks; what has no room in a request stays behind.
struct RelevoTrn
{
    unsigned int siguiente = 0;
    QList<QPair<ZCIdentificadorPrimario, unsigned int>> fichas;
};

// Transactions. A commit is never repeated.
unsigned short RemotoRunTrnIni(const QString& servidor, const QString& enganche, const QString& nombre,
                               unsigned int& transaccion);
unsigned short RemotoRunTrnFin(const QString& servidor, const QString& enganche, unsigned int transaccion,
                               const RelevoTrn& = {});
unsigned short RemotoRunTrnAbort(const QString& servidor, const QString& enganche, unsigned int transaccion,
                                 const RelevoTrn& = {});
unsigned short RemotoRunTrnNumeroOperaciones(const QString& servidor, const QString& enganche, unsigned int transaccion,
                                             unsigned int& operaciones);
/// Takes back what has been written in it since it had so many operations. It stays open, with its locks.
unsigned short RemotoRunTrnVuelve(const QString& servidor, const QString& enganche, unsigned int transaccion,
                                  unsigned int operaciones);

// Variables that the server keeps; an element of an array variable by its index, any other with -1. With `esperado` it
// is only written while it holds that value; else errorOperacion.
unsigned short RemotoRunVariableGet(const QString& servidor, const QString& enganche,
                                    const ZCIdentificadorPrimario& variable, int indice, ZCDato& valor);
unsigned short RemotoRunVariableSet(const QString& servidor, const QString& enganche,
                                    const ZCIdentificadorPrimario& variable, int indice, const ZCDato& valor,
                                    const ZCDato* esperado = nullptr);
/// Tells one value from another.
QByteArray ResumenDato(const ZCDato&);

// Processes, with no origin, a record or a list. Never repeated. `variables` is the block of modified variables, which
// may be null; the process gives it back changed. What a process returns is read into the object for it, or dropped
// without one.
unsigned short RemotoRunProcesoSinOrigen(const QString& servidor, const QString& enganche, unsigned int transaccion,
                                         const ZCIdentificadorPrimario& proceso, QByteArray* variables,
                                         ZCDato& resultado, ZCRegistro* ficha, ZCTabladir* lista);
unsigned short RemotoRunProcesoFicha(const QString& servidor, const QString& enganche, unsigned int transaccion,
                                     const ZCIdentificadorPrimario& proceso, const ZCRegistro& origen,
                                     QByteArray* variables, ZCDato& resultado, ZCRegistro* ficha, ZCTabladir* lista);
unsigned short RemotoRunProcesoLista(const QString& servidor, const QString& enganche, unsigned int transaccion,
                                     const ZCIdentificadorPrimario& proceso, const ZCTabladir& origen,
                                     QByteArray* variables, ZCDato& resultado, ZCRegistro* ficha, ZCTabladir* lista);
// Queued on the server, for the session at the root of the tree.
unsigned short RemotoRunProcesoSinOrigenAsincrono(const QString& servidor, const QString& enganche,
                                                  const QString& engancheRaiz, const ZCIdentificadorPrimario& proceso,
                                                  const QByteArray* variables);
unsigned short RemotoRunProcesoFichaAsincrono(const QString& servidor, const QString& enganche,
                                              const QString& engancheRaiz, const ZCIdentificadorPrimario& proceso,
                                              const ZCRegistro& origen, const QByteArray* variables);
unsigned short RemotoRunProcesoListaAsincrono(const QString& servidor, const QString& enganche,
                                              const QString& engancheRaiz, const ZCIdentificadorPrimario& proceso,
                                              const ZCTabladir& origen, const QByteArray* variables);
