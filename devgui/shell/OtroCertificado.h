#pragma once

class QString;
class QWidget;

/// A server has shown another certificate than the accepted one, and nothing was sent to it: asks whether the new one
/// is to be accepted. False when the user says no, and when there is nothing to ask.
bool AceptaOtroCertificado(const QString& servidor, QWidget* padre);

/// After a failed attempt: that this computer does not know the server's certificate, which nobody has accepted either.
/// Empty when that is not the reason.
QString AvisoCertificadoDesconocido(const QString& servidor);
