/*
 * Edits a list of texts in a pop-up, one on each line, and shows them joined by commas. The list
 * itself is kept in m_textosElegidos, as a text may contain a comma and the line could not be
 * split again.
 */
#include "basegui/editors/ZCEditBrowserStringList.h"

#include "basegui/drawing/ZCIconos.h"
#include "basegui/editors/ZCEditorPopup.h"
#include "basegui/editors/ZCTextEdit.h"

ZCEditBrowserStringList::ZCEditBrowserStringList(QWidget* parent) : ZLineEditBrowser(parent, true)
{
    SetIcono(ZCIconos::Get(ZCIconos::Lista));
}

void ZCEditBrowserStringList::setLista(const QStringList& lista)
{
    m_textosElegidos = lista;
    m_pLineEdit->setText(lista.join(QStringLiteral(", ")));
    m_pLineEdit->setCursorPosition(0);
}

void ZCEditBrowserStringList::onPressBrowser()
{
    auto* popup = new ZCEditorPopup(this);
    auto* editor = new ZCTextEdit;
    editor->setFrameShape(QFrame::NoFrame);
    editor->setAcceptRichText(false);
    editor->setTabChangesFocus(true);
    editor->setLineWrapMode(QTextEdit::NoWrap);
    editor->setPlaceholderText(tr("Un texto en cada línea"));
    editor->setPlainText(m_textosElegidos.join(QLatin1Char('\n')));
    // Read back from the editor, so that the comparison on accepting sees only what people have
    // changed, and not what the editor does to the text.
    const QString mostrada = editor->toPlainText();
    popup->setEditor(editor);
    popup->SetSizeGripEnabled(true);
    popup->resize(qMax(width(), fontMetrics().averageCharWidth() * 40), fontMetrics().height() * 12);
    connect(popup, &ZCEditorPopup::accepted, this, [this, editor, mostrada] {
        if (editor->toPlainText() == mostrada)
            return; // texts of several lines, and empty ones at the end, stay
        QStringList lista = editor->toPlainText().split(QLatin1Char('\n'));
        // Empty lines between texts stay: "a", "", "b", "" becomes "a", "", "b". An emptied editor
        // splits into one empty text, and so gives an empty list.
        while (!lista.isEmpty() && lista.last().isEmpty())
            lista.removeLast();
        if (lista != m_textosElegidos) {
            m_textosElegidos = lista;
            PonTextoElegido(lista.join(QStringLiteral(", ")));
        }
    });
    connect(popup, &ZCEditorPopup::accepted, popup, &QObject::deleteLater);
    connect(popup, &ZCEditorPopup::rejected, popup, &QObject::deleteLater);
    popup->show();
    editor->moveCursor(QTextCursor::End);
}
