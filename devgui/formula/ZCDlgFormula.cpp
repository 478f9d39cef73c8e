/*
 * Puts the formula editor into a dialog with buttons to accept and cancel. Accepting, also by
 * Ctrl+Return in the text, passes through the formula check, which can keep the dialog open.
 */
#include "devgui/formula/ZCDlgFormula.h"

#include "devgui/formula/ZCEditFormula.h"

#include <QKeyEvent>
#include <QPushButton>
#include <QTextEdit>
#include <QVBoxLayout>

ZCDlgFormula::ZCDlgFormula(QWidget* parent)
    : ZCDialog(tr("Asistente para la edición de fórmulas"), parent, QStringLiteral("DlgFormula"),
               Qt::Dialog | Qt::WindowTitleHint),
      m_editor(new ZCEditFormula)
{
    m_editor->setWindowFlags(Qt::Widget); // a main window would stand alone
    m_editor->GetEditor()->installEventFilter(this);
    // The layout gives the editor, created without a parent, its owner.
    AseguraMainLayout()->addWidget(m_editor);
    AddBotonesAceptarCancelar();
    // Return in a catalogue inserts, and does nothing else.
    for (QPushButton* boton : {m_pBotonAceptar, m_botonCancelar})
        boton->setAutoDefault(false);
    m_pBotonAceptar->setDefault(false);
    resize(900, 560);
    LoadSettings();
    setFocusProxy(m_editor);
    m_editor->GetEditor()->setFocus(Qt::OtherFocusReason);
}

bool ZCDlgFormula::eventFilter(QObject* objeto, QEvent* evento)
{
    if (evento->type() == QEvent::KeyPress) {
        const auto* tecla = static_cast<QKeyEvent*>(evento);
        if ((tecla->key() == Qt::Key_Return || tecla->key() == Qt::Key_Enter) &&
            tecla->modifiers() & Qt::ControlModifier) {
            accept();
            // The key is consumed, so the text edit does not act on it as well.
            return true;
        }
    }
    return ZCDialog::eventFilter(objeto, evento);
}

// Loading with setPlainText leaves the document unmodified, so only later edits count as work.
bool ZCDlgFormula::HayTrabajo() const { return m_editor->GetEditor()->document()->isModified(); }

void ZCDlgFormula::accept()
{
    // With false, an error is asked about in a box, and the user may still accept the formula as
    // it is.
    if (m_editor->VerificaFormula(false))
        ZCDialog::accept();
}

#include "moc_ZCDlgFormula.cpp"
