#pragma once

class QEvent;
class QKeyEvent;
class QObject;
class QString;
class QWidget;

/// An editor in which whatever people type stays until it is a value. While it is none, it is marked as wrong and the
/// editor has its former value.
class ZCTecleado
{
public:
    virtual ~ZCTecleado() = default;
    /// Why what stands there is no value, as a sentence; empty when it is one.
    virtual QString GetMotivo() const = 0;
    /// What people should know of the value that stands there; empty most often.
    virtual QString GetAviso() const;

    /// The same of any widget, also of an editor in a frame with buttons.
    static QString MotivoDe(const QWidget*);
    static QString AvisoDe(const QWidget*);
    /// Shows the reason or the note beside the editor, until there is none or the editor is gone. A note goes also when
    /// people have written in another field.
    static void MuestraMotivo(QWidget*);
    /// A cell is left, whose editor closes: its note stands there as long as `mientras` lives. Null when it has none.
    static QWidget* DejaAviso(QWidget* editor, const QObject* mientras);
};

/// Whether people write there: it has the keyboard, or has it again with its window, over which there is a message, a
/// wait or another program now.
bool SeEscribeEn(const QWidget*);
/// Whether who has left a widget, as this event tells, goes on somewhere else: not in a menu, a list that drops down or
/// another window, from which he comes back. True of any other event.
bool HaSalido(const QEvent*);
/// Whether a key writes something, and is no command.
bool EscribeAlgo(const QKeyEvent*);
/// Up, Down or a page.
bool RecorreFilas(int tecla);
/// With Home and End: the keys with which a table goes to another row.
bool VaAOtraFila(int tecla);
/// Up, Down or a page without Ctrl: with these people go on to something else, and no value changes.
bool PasaDeLargo(const QKeyEvent*);
/// With Ctrl they step, by one where Qt takes ten.
void PasoAPaso(QKeyEvent*);
/// Somebody types digits on a keypad without Num Lock, which sends arrows and commands in their place: they beep, and
/// do nothing else. False for any other event.
bool RechazaSinNumeros(QEvent*);
