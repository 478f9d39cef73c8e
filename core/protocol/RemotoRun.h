#pragma once

#include <QList>
#include <QString>

class QProgressBar;
class ZCDato;
class ZCIdentificadorPrimario;
class ZCInstanciaApp;
class ZCInstanciaDatos;
class ZUser;

// What any run session may ask of its server: once, and without a report of its own. True when the server has answered;
// a code of the protocol tells why not.

/// Runs a function of an application box that may be run from outside, and waits for its end. Needs no session;
/// connects behind the bar, if there is one. `error` is a code of the protocol, 0 without a link.
bool RemotoRunFuncionRemota(const QString& servidor, const ZCIdentificadorPrimario& aliasCaja,
                            const ZCIdentificadorPrimario& funcion, const QString& usuario, const QString& password,
                            const QList<ZCDato>& parametros, ZCDato& resultado, unsigned short& error,
                            QProgressBar* barra = nullptr);

// The instances that the server has installed are appended. Flag and text go to the server as they are.
bool RemotoRunGetInstanciasDatos(const QString& servidor, const QString& enganche, QList<ZCInstanciaDatos>&,
                                 bool indicador);
bool RemotoRunGetInstanciasDatos(const QString& servidor, const QString& enganche, const QString& texto,
                                 QList<ZCInstanciaDatos>&, bool indicador);
bool RemotoRunGetInstanciasApp(const QString& servidor, const QString& enganche, QList<ZCInstanciaApp>&,
                               unsigned short* error = nullptr);
bool RemotoRunGetInstanciasApp(const QString& servidor, const QString& enganche, const QString& texto,
                               QList<ZCInstanciaApp>&);

bool RemotoRunGetCurrentUser(const QString& servidor, const QString& enganche, ZUser&, unsigned short* error = nullptr);
