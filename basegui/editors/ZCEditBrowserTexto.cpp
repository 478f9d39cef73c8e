#include "basegui/editors/ZCEditBrowserTexto.h"

#include "basegui/drawing/ZCIconos.h"
#include "basegui/editors/ZCEditorPopup.h"
#include "basegui/editors/ZTextEdit.h"

#include <QCoreApplication>
#include <QKeyEvent>

ZCEditBrowserTexto::ZCEditBrowserTexto(QWidget* pParent, bool bEnriquecido, Qt::Alignment alineacionBoton)
    : ZAbstractBrowser(pParent), m_pTextEdit(new ZCTextEdit), m_bEnriquecido(bEnriquecido)
{
    m_pTextEdit->setAcceptRichText(bEnriquecido);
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
    return m_bEnriquecido ? m_pTextEdit->toHtml() : m_pTextEdit->toPlainText();
}

void ZCEditBrowserTexto::SetTexto(const QString& szTexto)
{
    if (m_bEnriquecido && Qt::mightBeRichText(szTexto))
        m_pTextEdit->setHtml(szTexto);
    else
        m_pTextEdit->setPlainText(szTexto);
    document()->setModified(false);
}

void ZCEditBrowserTexto::onPressBrowser()
{
    auto* pPopup = new ZCEditorPopup(this);
    auto* pEditor = new ZTextEdit;
    pEditor->SetAceptaTextoEnriquecido(m_bEnriquecido);
    pEditor->SetText(GetTexto());
    pEditor->GetTextEdit()->setTabChangesFocus(true);
    pEditor->SetReadOnly(m_pTextEdit->isReadOnly());
    pPopup->setEditor(pEditor);
    pPopup->SetSizeGripEnabled(true);
    pPopup->resize(qMax(width(), fontMetrics().averageCharWidth() * 70), fontMetrics().height() * 14);
    connect(pPopup, &ZCEditorPopup::accepted, this, [this, pEditor] {
        if (pEditor->document()->isModified()) {
            SetTexto(pEditor->GetText());
            document()->setModified(true);
            emit textChanged();
        }
    });
    connect(pPopup, &ZCEditorPopup::accepted, pPopup, &QObject::deleteLater);
    connect(pPopup, &ZCEditorPopup::rejected, pPopup, &QObject::deleteLater);
    pPopup->show();
    pEditor->GetTextEdit()->moveCursor(QTextCursor::End);
}

bool ZCEditBrowserTexto::eventFilter(QObject* pObject, QEvent* pEvent)
{
    if (m_bEnterAcepta && pEvent->type() == QEvent::KeyPress) {
        const auto* pKey = static_cast<QKeyEvent*>(pEvent);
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
    return ZAbstractBrowser::eventFilter(pObject, pEvent);
}
