#pragma once

#include <QList>
#include <QSslError>

class QAuthenticator;
class QUrl;

// What a network manager has to ask people. While a question is open no other request of the manager moves.

/// Asks for user and password over the main window. False, and nothing changed, when the user declines.
bool PreguntaCredenciales(const QString& mensaje, QAuthenticator*);
/// Whether the request may go on in spite of these errors.
bool PreguntaErroresTls(const QUrl&, const QList<QSslError>&);
