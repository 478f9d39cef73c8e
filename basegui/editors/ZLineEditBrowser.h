#pragma once

#include "basegui/editors/ZAbstractBrowser.h"
#include "basegui/editors/ZLineEdit.h"

/// A line of text with a button to choose it from elsewhere.
class ZLineEditBrowser : public ZAbstractBrowser
{
    Q_OBJECT
    Q_PROPERTY(QString text READ text WRITE setText NOTIFY textChanged USER true)
public:
    /// With `bSoloElegir` the text is not typed, only chosen.
    explicit ZLineEditBrowser(QWidget* pParent = nullptr, bool bSoloElegir = false);

    QString text() const { return m_pLineEdit->text(); }
    ZLineEdit* lineEdit() const { return m_pLineEdit; }

    ZLineEdit* m_pLineEdit;

public slots:
    void setText(const QString& szTexto);
    void setReadOnly(bool bReadOnly) override;

signals:
    void textChanged(const QString& szTexto);
    void textEdited(const QString& szTexto);
    void editingFinished();

protected:
    /// Shows a chosen text as if it had been typed: marked as modified, with all signals.
    void PonTextoElegido(const QString& szTexto);

private:
    bool m_bSoloElegir;
};
