/*
 * Maps the enum's values to Alt combinations and lists the keys for redo, the platform's own
 * bindings first.
 */
#include "basegui/app/ZCKeySequence.h"

namespace {
int Tecla(ZCKeySequence::EKeyPreDef key)
{
    switch (key) {
    case ZCKeySequence::Propiedades: return Qt::ALT + Qt::Key_Return;
    case ZCKeySequence::Subir: return Qt::ALT + Qt::Key_Up;
    case ZCKeySequence::Bajar: return Qt::ALT + Qt::Key_Down;
    }
    // A value outside the enum ends here and makes an empty sequence.
    return 0;
}
} // namespace

ZCKeySequence::ZCKeySequence(EKeyPreDef key) : QKeySequence(Tecla(key)) {}

QList<QKeySequence> ZCKeySequence::Rehacer()
{
    QList<QKeySequence> teclas = keyBindings(Redo);
    for (const QKeySequence& otra :
         {QKeySequence(Qt::CTRL + Qt::SHIFT + Qt::Key_Z), QKeySequence(Qt::CTRL + Qt::Key_Y)})
        if (!teclas.contains(otra))
            teclas.append(otra);
    return teclas;
}
