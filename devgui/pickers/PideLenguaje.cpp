#include "devgui/pickers/PideLenguaje.h"

#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"

#include <QCoreApplication>
#include <QInputDialog>

int PideLenguaje(EMITipoMapObjeto kind, QWidget* parent)
{
    if (kind != moProceso && kind != moEventoSlot)
        return 0;
    const QString titulo = kind == moProceso ? QCoreApplication::translate("PideLenguaje", "Nuevo proceso")
                                             : QCoreApplication::translate("PideLenguaje", "Nuevo manejador de evento");
    const QStringList lenguajes{ZCFormula::GetDescripcionLenguaje(0), ZCFormula::GetDescripcionLenguaje(1)};
    bool aceptado = false;
    const QString elegido = QInputDialog::getItem(
        parent, titulo, QCoreApplication::translate("PideLenguaje", "Lenguaje"), lenguajes, 0, false, &aceptado);
    return aceptado ? lenguajes.indexOf(elegido) : -1;
}
