/*
 * Wraps a time editor and passes its value and signals on, so that whoever uses the widget with
 * its buttons sees one `time` property, as with the bare editor.
 */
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
        : ZAbstractBrowser(parent), m_editor(new ZTimeEdit)
    {
        SetWidget(m_editor, espacioPulsa);
        connect(m_editor, &ZTimeEdit::timeChanged, this, &ZTimeEditBrowser::timeChanged);
        connect(m_editor, &QAbstractSpinBox::editingFinished, this, &ZTimeEditBrowser::editingFinished);
    }

    // The time is kept in the editor alone; no copy here could differ from it.
    QTime time() const { return m_editor->time(); }
    void setTime(const QTime& hora) { m_editor->setTime(hora); }

    ZTimeEdit* m_editor;

signals:
    void timeChanged(const QTime& hora);
    void editingFinished();
};
