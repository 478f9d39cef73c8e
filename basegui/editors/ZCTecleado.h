#pragma once

class QFocusEvent;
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

protected:
    /// The keyboard has come: whether what is typed replaces what is there, as in a cell that opens. Not where
    /// something has to be corrected, nor where somebody was before he looked at another window.
    bool SeMarcaAlEntrar(const QFocusEvent&) const;
    void AnotaSalida(const QFocusEvent&);

private:
    bool m_vuelve = false; ///< with its window
};
