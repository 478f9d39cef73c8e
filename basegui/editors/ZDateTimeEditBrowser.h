#pragma once

#include "basegui/editors/ZAbstractBrowser.h"
#include "basegui/editors/ZDateTimeEdit.h"

/// A `ZDateTimeEdit` with buttons beside it.
class ZDateTimeEditBrowser : public ZAbstractBrowser
{
    Q_OBJECT
    Q_PROPERTY(QDateTime dateTime READ dateTime WRITE setDateTime NOTIFY dateTimeChanged USER true)
public:
    explicit ZDateTimeEditBrowser(QWidget* parent = nullptr, bool espacioPulsa = false)
        : ZAbstractBrowser(parent), m_pEditor(new ZDateTimeEdit)
    {
        SetWidget(m_pEditor, espacioPulsa);
        connect(m_pEditor, &ZDateTimeEdit::dateTimeChanged, this, &ZDateTimeEditBrowser::dateTimeChanged);
        connect(m_pEditor, &QAbstractSpinBox::editingFinished, this, &ZDateTimeEditBrowser::editingFinished);
    }

    QDateTime dateTime() const { return m_pEditor->dateTime(); }
    void setDateTime(const QDateTime& valor) { m_pEditor->setDateTime(valor); }

    ZDateTimeEdit* m_pEditor;

signals:
    void dateTimeChanged(const QDateTime& valor);
    void editingFinished();
};
