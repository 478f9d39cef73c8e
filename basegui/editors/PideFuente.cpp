/*
 * Carries over to a font only what the user has changed, by comparing what the dialog showed at
 * first with what it shows at the end. So a family or size that the dialog cannot show survives
 * when only something else is changed.
 */
#include "basegui/editors/PideFuente.h"

#include <QFontDialog>
#include <QPointer>

QFont FuenteConCambios(QFont fuente, const QFont& mostrada, const QFont& elegida)
{
    // Compared with `mostrada`, not with `fuente`: if 10.5 is shown as 10 and stays so, the font
    // keeps 10.5.
    if (elegida.family() != mostrada.family())
        fuente.setFamily(elegida.family());
    if (elegida.weight() != mostrada.weight() || elegida.style() != mostrada.style() ||
        elegida.styleName() != mostrada.styleName()) {
        // A name that stays says the old weight.
        fuente.setStyleName(elegida.styleName() == mostrada.styleName() ? QString() : elegida.styleName());
        fuente.setWeight(elegida.weight());
        fuente.setStyle(elegida.style());
    }
    // A font measured in pixels has a point size of -1, which must not be set.
    if (elegida.pointSizeF() != mostrada.pointSizeF() && elegida.pointSizeF() > 0)
        fuente.setPointSizeF(elegida.pointSizeF());
    if (elegida.underline() != mostrada.underline())
        fuente.setUnderline(elegida.underline());
    if (elegida.strikeOut() != mostrada.strikeOut())
        fuente.setStrikeOut(elegida.strikeOut());
    return fuente;
}

bool PideFuente(QFont& fuente, QWidget* padre, const QString& titulo)
{
    const QPointer<QFontDialog> dialogo(new QFontDialog(padre));
    dialogo->setOption(QFontDialog::DontUseNativeDialog); // those of some desktops know no lines through letters
    if (!titulo.isEmpty())
        dialogo->setWindowTitle(titulo);
    dialogo->setCurrentFont(fuente);
    // Read back from the dialog, as it may show something other than what it was given.
    const QFont mostrada = dialogo->currentFont();
    // Who goes to another family and back has chosen the one that was shown.
    bool otra = false;
    QObject::connect(dialogo.data(), &QFontDialog::currentFontChanged, dialogo.data(),
                     [&](const QFont& elegida) { otra |= elegida.family() != mostrada.family(); });
    // The dialog may be deleted with its parent while it runs; then `fuente` stays untouched.
    const bool aceptada = dialogo->exec() == QDialog::Accepted && dialogo;
    if (aceptada) {
        const QFont elegida = dialogo->selectedFont();
        fuente = FuenteConCambios(fuente, mostrada, elegida);
        // After going away and back both families are equal, and `FuenteConCambios` has seen no
        // change.
        if (otra)
            fuente.setFamily(elegida.family());
    }
    delete dialogo;
    return aceptada;
}
