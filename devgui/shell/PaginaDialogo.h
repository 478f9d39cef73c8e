#pragma once

#include <QString>

#include <functional>

class QDialog;
class QUrl;
class ZCQuickWidget;

// A QML page that takes the place of what a dialog of the login shows.

/// The page sees the dialog under a name, and draws its own window until it sets a title. `prepara` gets the widget
/// before the page is read. Null when the page is no good; the dialog is then as it was.
ZCQuickWidget* AbrePaginaDialogo(QDialog*, const QString& nombre, const QUrl& pagina,
                                 const std::function<void(ZCQuickWidget*)>& prepara);

/// Changing the flags of a window that is shown would hide it, and so end the dialog: this does not.
void PonBarraTitulo(QDialog*, bool visible);
