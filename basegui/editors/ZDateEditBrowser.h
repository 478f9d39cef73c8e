#pragma once

#include "basegui/editors/ZAbstractBrowser.h"
#include "basegui/editors/ZDateEdit.h"

/// A `ZDateEdit` with buttons beside it.
class ZDateEditBrowser : public ZAbstractBrowser
{
    Q_OBJECT
    Q_PROPERTY(QDate date READ date WRITE setDate NOTIFY dateChanged USER true)
public:
    explicit ZDateEditBrowser(QWidget* parent = nullptr, bool espacioPulsa = false)
        : ZAbstractBrowser(parent), m_pEditor(new ZDateEdit)
    {
        SetWidget(m_pEditor, espacioPulsa);
        connect(m_pEditor, &ZDateEdit::dateChanged, this, &ZDateEditBrowser::dateChanged);
        connect(m_pEditor, &QAbstractSpinBox::editingFinished, this, &ZDateEditBrowser::editingFinished);
    }

    QDate date() const { return m_pEditor->date(); }
    void setDate(const QDate& fecha) { m_pEditor->setDate(fecha); }

    ZDateEdit* m_pEditor;

signals:
    void dateChanged(const QDate& fecha);
    void editingFinished();
};
