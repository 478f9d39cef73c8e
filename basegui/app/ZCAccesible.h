#pragma once

#include <QAccessible>

class QGridLayout;
class QWidget;

/// A widget that paints itself derives from this as well, so that screen readers, and tests, can read its value. Its
/// name is its accessible name, or the label whose buddy it is.
class ZCAccesible
{
public:
    ZCAccesible();
    virtual ~ZCAccesible() = default;

    virtual QAccessible::Role RolAccesible() const = 0;
    /// As it would be read out.
    virtual QString ValorAccesible() const = 0;

protected:
    /// The value is another one now.
    void AvisaValorAccesible();
};

/// From now on screen readers are told of no text that cannot be seen yet, after which they would not say what it
/// belongs to, nor of what is typed as a password.
void CallaTextosOcultos();
/// Calls the widget that has the keyboard inside a composed one as people call the whole. For when it is shown, and
/// when the keyboard comes to it.
void NombraPorSuMarco(const QWidget* marco, QWidget* dentro);
/// For a button or field that shows no text: a name, which is also its tool tip, there with the key that does the same.
void NombraSinTexto(QWidget* widget, const QString& nombre, const QString& tecla = QString());
/// A row of a dialog: a label, and the field that is called so.
void PonCampo(QGridLayout* campos, int fila, const QString& rotulo, QWidget* campo);
