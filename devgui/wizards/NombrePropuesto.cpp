#include "devgui/wizards/NombrePropuesto.h"

#include "devgui/editors/values/ZCEditBrowserIdiomas.h"

#include <QLineEdit>
#include <QTimer>

void ProponNombre(ZCEditBrowserIdiomas* campo, const QString& nombre)
{
    campo->setText(nombre);
    QLineEdit* linea = campo->lineEdit();
    linea->selectAll();
    // The click itself comes after the keyboard, and puts the cursor somewhere.
    QTimer::singleShot(0, linea, [linea, nombre] {
        if (linea->text() == nombre)
            linea->selectAll();
    });
}
