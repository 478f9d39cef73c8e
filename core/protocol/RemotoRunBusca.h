#pragma once

#include "core/records/ZCTabladir.h"

#include <QByteArray>
#include <QString>

#include <functional>

class ZCIdentificadorPrimario;
class ZCKeyArray;
class ZCKeydirArray;
class ZCRegistro;

// Searches in the tables of a data session, on its server. All are repeated after a lost link; codes as in
// RemotoRunSesion.h, where 22 says that nothing was found.
//
// Keys have the length of their index. `posicion` is an EPosicionClave seen from the key; without one the record of
// that very key is wanted. Lists are replaced by what is found.

constexpr int SinPosicion = -1;

/// The record's number. `hallada`, if given, receives the key that was found, unless the server does not tell it.
unsigned short RemotoRunKeyBusca(const QString& servidor, const QString& enganche, const ZCIdentificadorPrimario& tabla,
                                 const ZCIdentificadorPrimario& indice, const QByteArray& clave, int posicion, zdir& n,
                                 QByteArray* hallada = nullptr);
/// Reads the record. The table is that of the record here and in the next two.
unsigned short RemotoRunKeyBuscaLeeFicha(const QString& servidor, const QString& enganche,
                                         const ZCIdentificadorPrimario& indice, const QByteArray& clave, int posicion,
                                         ZCRegistro&);
unsigned short RemotoRunKeyBuscaLockLeeFicha(const QString& servidor, const QString& enganche, unsigned int transaccion,
                                             const ZCIdentificadorPrimario& indice, const QByteArray& clave,
                                             ZCRegistro&);
/// Reads the records of several keys, each into `registro`, and calls `leida` for it; after a lost link it may be
/// called for the same ones again. Their numbers are added to the list.
unsigned short RemotoRunKeyBuscaMultiLeeFicha(const QString& servidor, const QString& enganche,
                                              const ZCIdentificadorPrimario& indice, const ZCKeyArray& claves,
                                              ZCRegistro& registro, const std::function<void()>& leida, ZCTabladir&,
                                              ZCKeyArray& noHalladas);
unsigned short RemotoRunKeyBuscaMultiFicha(const QString& servidor, const QString& enganche,
                                           const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& indice,
                                           const ZCKeyArray& claves, ZCTabladir&);

unsigned short RemotoRunKeyBuscaEntreLimites(const QString& servidor, const QString& enganche,
                                             const ZCIdentificadorPrimario& tabla,
                                             const ZCIdentificadorPrimario& indice, const QByteArray& desde,
                                             const QByteArray& hasta, ZCTabladir&);
unsigned short RemotoRunKeyBuscaTkEntreLimites(const QString& servidor, const QString& enganche,
                                               const ZCIdentificadorPrimario& tabla,
                                               const ZCIdentificadorPrimario& indice, const QByteArray& desde,
                                               const QByteArray& hasta, ZCKeydirArray&);
/// Records that hold all the words of a text, or any of them.
unsigned short RemotoRunKeyBuscaPorPalabras(const QString& servidor, const QString& enganche,
                                            const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& indice,
                                            const QString& texto, bool todas, ZCTabladir&);
unsigned short RemotoRunKeyBuscaPorTrozos(const QString& servidor, const QString& enganche,
                                          const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& indice,
                                          const QString& texto, ZCTabladir&);

unsigned short RemotoRunBuscaAll(const QString& servidor, const QString& enganche, const ZCIdentificadorPrimario& tabla,
                                 ZCTabladir&);
// By the stored bytes of a field
unsigned short RemotoRunBuscaCampoIgual(const QString& servidor, const QString& enganche,
                                        const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& campo,
                                        const QByteArray& valor, ZCTabladir&);
unsigned short RemotoRunBuscaCampoLimites(const QString& servidor, const QString& enganche,
                                          const ZCIdentificadorPrimario& tabla, const ZCIdentificadorPrimario& campo,
                                          const QByteArray& desde, const QByteArray& hasta, ZCTabladir&);

// The same in a complex index, which finds records of its search table
unsigned short RemotoRunKeyBuscaIC(const QString& servidor, const QString& enganche,
                                   const ZCIdentificadorPrimario& indice, const QByteArray& clave, int posicion,
                                   zdir& n, QByteArray* hallada = nullptr);
unsigned short RemotoRunKeyBuscaLeeFichaIC(const QString& servidor, const QString& enganche,
                                           const ZCIdentificadorPrimario& indice, const QByteArray& clave, int posicion,
                                           ZCRegistro&);
unsigned short RemotoRunKeyBuscaLockLeeFichaIC(const QString& servidor, const QString& enganche,
                                               unsigned int transaccion, const ZCIdentificadorPrimario& indice,
                                               const QByteArray& clave, ZCRegistro&);
unsigned short RemotoRunKeyBuscaEntreLimitesIC(const QString& servidor, const QString& enganche,
                                               const ZCIdentificadorPrimario& indice, const QByteArray& desde,
                                               const QByteArray& hasta, ZCTabladir&);
unsigned short RemotoRunKeyBuscaPorPalabrasIC(const QString& servidor, const QString& enganche,
                                              const ZCIdentificadorPrimario& indice, const QString& texto, bool todas,
                                              ZCTabladir&);
unsigned short RemotoRunKeyBuscaPorTrozosIC(const QString& servidor, const QString& enganche,
                                            const ZCIdentificadorPrimario& indice, const QString& texto, ZCTabladir&);
