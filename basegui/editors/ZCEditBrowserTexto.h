#pragma once

#include "basegui/editors/ZAbstractBrowser.h"
#include "basegui/editors/ZCTextEdit.h"

class QTextDocument;

/// Editor of a text of many lines in little room, such as a cell: what fits is edited in place, the button opens a
/// large editor.
class ZCEditBrowserTexto : public ZAbstractBrowser
{
    Q_OBJECT
    Q_PROPERTY(QString texto READ GetTexto WRITE SetTexto NOTIFY textChanged USER true)
public:
    ZCEditBrowserTexto(QWidget* parent, bool enriquecido, Qt::Alignment alineacionBoton);

    /// HTML for rich text; empty when nothing is written.
    QString GetTexto() const;
    /// The document then counts as not modified.
    void SetTexto(const QString& texto);
    QTextDocument* document() const { return m_textEdit->document(); }

    ZCTextEdit* m_textEdit;
    /// Enter belongs to the cell (it accepts) and Ctrl+Enter makes a new line.
    bool m_bEnterAcepta = false;

signals:
    void textChanged();

protected:
    void onPressBrowser() override;
    bool eventFilter(QObject* object, QEvent* event) override;

private:
    bool m_enriquecido;
};
