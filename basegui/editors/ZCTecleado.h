#pragma once

class QKeyEvent;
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

    /// The same of any widget, also of an editor in a frame with buttons.
    static QString MotivoDe(const QWidget*);
    /// Shows the reason beside the editor, until there is none or the editor is gone.
    static void MuestraMotivo(QWidget*);
};

/// Whether a key writes something, and is no command.
bool EscribeAlgo(const QKeyEvent*);
