#include "basegui/editors/ZCEditBrowserStringList.h"

#include "basegui/drawing/ZCIconos.h"
#include "basegui/editors/ZCEditorPopup.h"
#include "basegui/editors/ZCTextEdit.h"

ZCEditBrowserStringList::ZCEditBrowserStringList(QWidget* pParent) : ZLineEditBrowser(pParent, true)
{
    SetIcono(ZCIconos::Get(ZCIconos::Lista));
}

void ZCEditBrowserStringList::setLista(const QStringList& aszLista)
{
    m_aszLista = aszLista;
    m_pLineEdit->setText(aszLista.join(QStringLiteral(", ")));
    m_pLineEdit->setCursorPosition(0);
}

void ZCEditBrowserStringList::onPressBrowser()
{
    auto* pPopup = new ZCEditorPopup(this);
    auto* pEditor = new ZCTextEdit;
    pEditor->setFrameShape(QFrame::NoFrame);
    pEditor->setAcceptRichText(false);
    pEditor->setTabChangesFocus(true);
    pEditor->setLineWrapMode(QTextEdit::NoWrap);
    pEditor->setPlaceholderText(tr("Un texto en cada línea"));
    pEditor->setPlainText(m_aszLista.join(QLatin1Char('\n')));
    pPopup->setEditor(pEditor);
    pPopup->SetSizeGripEnabled(true);
    pPopup->resize(qMax(width(), fontMetrics().averageCharWidth() * 40), fontMetrics().height() * 12);
    connect(pPopup, &ZCEditorPopup::accepted, this, [this, pEditor] {
        QStringList aszLista = pEditor->toPlainText().split(QLatin1Char('\n'));
        while (!aszLista.isEmpty() && aszLista.last().isEmpty())
            aszLista.removeLast();
        if (aszLista != m_aszLista) {
            m_aszLista = aszLista;
            PonTextoElegido(aszLista.join(QStringLiteral(", ")));
        }
    });
    connect(pPopup, &ZCEditorPopup::accepted, pPopup, &QObject::deleteLater);
    connect(pPopup, &ZCEditorPopup::rejected, pPopup, &QObject::deleteLater);
    pPopup->show();
    pEditor->moveCursor(QTextCursor::End);
}
