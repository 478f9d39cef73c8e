#pragma once

#include "basegui/editors/ZAbstractBrowser.h"
#include "basegui/editors/ZLineEdit.h"

/// A line of text with a button to choose it from elsewhere.
class ZLineEditBrowser : public ZAbstractBrowser
{
    Q_OBJECT
    Q_PROPERTY(QString text READ text WRITE setText NOTIFY textChanged USER true)
public:
    /// With `soloElegir` the text is not typed, only chosen.
    explicit ZLineEditBrowser(QWidget* parent = nullptr, bool soloElegir = false);

    QString text() const { return m_pLineEdit->text(); }
    ZLineEdit* lineEdit() const { return m_pLineEdit; }

    ZLineEdit* m_pLineEdit;

public slots:
    void setText(const QString& texto);
    void setReadOnly(bool readOnly) override;

signals:
    void textChanged(const QString& texto);
    void textEdited(const QString& texto);
    void editingFinished();
    /// Chosen with the button, not typed.
    void textoElegido();

protected:
    /// Shows a chosen text as if it had been typed: marked as modified, with all signals.
    void PonTextoElegido(const QString& texto);

private:
    bool m_soloElegir;
};
