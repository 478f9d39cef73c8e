#include "basegui/editors/ZCEditBrowserTexto.h"

#include "basegui/drawing/ZCIconos.h"
#include "basegui/editors/ZCEditorPopup.h"
#include "basegui/editors/ZTextEdit.h"

#include <QCoreApplication>
#include <QKeyEvent>

ZCEditBrowserTexto::ZCEditBrowserTexto(QWidget* parent, bool enriquecido, Qt::Alignment alineacionBoton)
    : ZAbstractBrowser(parent), m_pTextEdit(new ZCTextEdit), m_enriquecido(enriquecido)
{
    m_pTextEdit->setAcceptRichText(enriquecido);
    m_pTextEdit->setTabChangesFocus(true);
    m_pTextEdit->setVerticalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
    m_pTextEdit->setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
    m_pTextEdit->document()->setDocumentMargin(4);
    m_pTextEdit->SetLineas(3);
    m_pTextEdit->setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Preferred);
    SetWidget(m_pTextEdit, false);
    SetAlignBoton(alineacionBoton);
    SetIcono(ZCIconos::Get(ZCIconos::Texto));
    connect(m_pTextEdit, &QTextEdit::textChanged, this, &ZCEditBrowserTexto::textChanged);
}

QString ZCEditBrowserTexto::GetTexto() const
{
    if (document()->isEmpty())
        return QString();
    return m_enriquecido ? m_pTextEdit->toHtml() : m_pTextEdit->toPlainText();
}

void ZCEditBrowserTexto::SetTexto(const QString& texto)
{
    if (m_enriquecido && Qt::mightBeRichText(texto))
        m_pTextEdit->setHtml(texto);
    else
        m_pTextEdit->setPlainText(texto);
    document()->setModified(false);
}

void ZCEditBrowserTexto::onPressBrowser()
{
    auto* popup = new ZCEditorPopup(this);
    auto* editor = new ZTextEdit;
    editor->SetAceptaTextoEnriquecido(m_enriquecido);
    editor->SetText(GetTexto());
    editor->GetTextEdit()->setTabChangesFocus(true);
    editor->SetReadOnly(m_pTextEdit->isReadOnly());
    popup->setEditor(editor);
    popup->SetSizeGripEnabled(true);
    popup->resize(qMax(width(), fontMetrics().averageCharWidth() * 70), fontMetrics().height() * 14);
    connect(popup, &ZCEditorPopup::accepted, this, [this, editor] {
        if (editor->document()->isModified()) {
            SetTexto(editor->GetText());
            document()->setModified(true);
            emit textChanged();
        }
    });
    connect(popup, &ZCEditorPopup::accepted, popup, &QObject::deleteLater);
    connect(popup, &ZCEditorPopup::rejected, popup, &QObject::deleteLater);
    popup->show();
    editor->GetTextEdit()->moveCursor(QTextCursor::End);
}

bool ZCEditBrowserTexto::eventFilter(QObject* object, QEvent* event)
{
    if (m_bEnterAcepta && event->type() == QEvent::KeyPress) {
        const auto* pKey = static_cast<QKeyEvent*>(event);
        if (pKey->key() == Qt::Key_Return || pKey->key() == Qt::Key_Enter) {
            if (pKey->modifiers() & Qt::ControlModifier) {
                if (!m_pTextEdit->isReadOnly())
                    m_pTextEdit->textCursor().insertBlock();
            } else {
                QKeyEvent copia(*pKey);
                QCoreApplication::sendEvent(this, &copia);
            }
            return true;
        }
    }
    return ZAbstractBrowser::eventFilter(object, event);
}
