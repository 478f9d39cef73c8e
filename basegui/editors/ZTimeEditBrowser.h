#pragma once

#include "basegui/editors/ZAbstractBrowser.h"
#include "basegui/editors/ZTimeEdit.h"

/// A `ZTimeEdit` with buttons beside it.
class ZTimeEditBrowser : public ZAbstractBrowser
{
    Q_OBJECT
    Q_PROPERTY(QTime time READ time WRITE setTime NOTIFY timeChanged USER true)
public:
    explicit ZTimeEditBrowser(QWidget* parent = nullptr, bool espacioPulsa = false)
        : ZAbstractBrowser(parent), m_pEditor(new ZTimeEdit)
    {
        SetWidget(m_pEditor, espacioPulsa);
        connect(m_pEditor, &ZTimeEdit::timeChanged, this, &ZTimeEditBrowser::timeChanged);
        connect(m_pEditor, &QAbstractSpinBox::editingFinished, this, &ZTimeEditBrowser::editingFinished);
    }

    QTime time() const { return m_pEditor->time(); }
    void setTime(const QTime& hora) { m_pEditor->setTime(hora); }

    ZTimeEdit* m_pEditor;

signals:
    void timeChanged(const QTime& hora);
    void editingFinished();
};
