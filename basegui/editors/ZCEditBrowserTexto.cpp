/*
 * Edits a text in a three-line field and, from the button, in a larger pop-up. SetTexto and
 * GetTexto carry the text in and out as HTML or plain text, by the flag given at construction, and
 * the document's modified flag marks changes made since the last load. The pop-up works on its own
 * copy, which comes back only when it was changed and accepted.
 */
#include "basegui/editors/ZCEditBrowserTexto.h"

#include "basegui/drawing/ZCIconos.h"
#include "basegui/editors/ZCEditorPopup.h"
#include "basegui/editors/ZTextEdit.h"

#include <QCoreApplication>
#include <QKeyEvent>

ZCEditBrowserTexto::ZCEditBrowserTexto(QWidget* parent, bool enriquecido, Qt::Alignment alineacionBoton)
    : ZAbstractBrowser(parent), m_textEdit(new ZCTextEdit), m_enriquecido(enriquecido)
{
    m_textEdit->setAcceptRichText(enriquecido);
    m_textEdit->setTabChangesFocus(true);
    m_textEdit->setVerticalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
    m_textEdit->setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
    m_textEdit->document()->setDocumentMargin(4);
    m_textEdit->SetLineas(3);
    m_textEdit->setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Preferred);
    SetWidget(m_textEdit, false);
    SetAlignBoton(alineacionBoton);
    SetIcono(ZCIconos::Get(ZCIconos::Texto));
    connect(m_textEdit, &QTextEdit::textChanged, this, &ZCEditBrowserTexto::textChanged);
}

QString ZCEditBrowserTexto::GetTexto() const
{
    // toHtml gives a whole page even for an empty document, so emptiness is asked first.
    if (document()->isEmpty())
        return QString();
    return m_enriquecido ? m_textEdit->toHtml() : m_textEdit->toPlainText();
}

void ZCEditBrowserTexto::SetTexto(const QString& texto)
{
    // Text without tags goes in as plain also here, as HTML would run its line breaks together.
    if (m_enriquecido && Qt::mightBeRichText(texto))
        m_textEdit->setHtml(texto);
    else
        m_textEdit->setPlainText(texto);
    document()->setModified(false);
}

void ZCEditBrowserTexto::onPressBrowser()
{
    auto* popup = new ZCEditorPopup(this);
    auto* editor = new ZTextEdit;
    editor->SetAceptaTextoEnriquecido(m_enriquecido);
    editor->SetText(GetTexto());
    editor->GetTextEdit()->setTabChangesFocus(true);
    editor->SetReadOnly(m_textEdit->isReadOnly());
    popup->setEditor(editor);
    popup->SetSizeGripEnabled(true);
    popup->resize(qMax(width(), fontMetrics().averageCharWidth() * 70), fontMetrics().height() * 14);
    connect(popup, &ZCEditorPopup::accepted, this, [this, editor] {
        if (editor->document()->isModified()) {
            SetTexto(editor->GetText());
            // SetTexto has just cleared this flag, but what was accepted is a change. The signal
            // below then finds text and flag both in place.
            document()->setModified(true);
            emit textChanged();
        }
    });
    // The pop-up goes on working after it emits this signal, so its deletion waits for the event
    // loop.
    connect(popup, &ZCEditorPopup::accepted, popup, &QObject::deleteLater);
    connect(popup, &ZCEditorPopup::rejected, popup, &QObject::deleteLater);
    popup->show();
    editor->GetTextEdit()->moveCursor(QTextCursor::End);
}

bool ZCEditBrowserTexto::eventFilter(QObject* object, QEvent* event)
{
    if (m_bEnterAcepta && event->type() == QEvent::KeyPress) {
        const auto* pulsacion = static_cast<QKeyEvent*>(event);
        if (pulsacion->key() == Qt::Key_Return || pulsacion->key() == Qt::Key_Enter) {
            if (pulsacion->modifiers() & Qt::ControlModifier) {
                if (!m_textEdit->isReadOnly())
                    m_textEdit->textCursor().insertBlock();
            } else {
                // Sent to this widget and not to the text: a key that it ignores travels on to its
                // parents.
                QKeyEvent copia(*pulsacion);
                QCoreApplication::sendEvent(this, &copia);
            }
            return true;
        }
    }
    return ZAbstractBrowser::eventFilter(object, event);
}
