/*
 * Puts a ZDateTimeEdit in a ZAbstractBrowser and passes its value and signals on, so that the
 * frame can stand where the bare editor would.
 */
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
        : ZAbstractBrowser(parent), m_editor(new ZDateTimeEdit)
    {
        SetWidget(m_editor, espacioPulsa);
        // Typing, setDateTime and calls through the public `m_editor` all arrive here, so the
        // setter needs no signal of its own.
        connect(m_editor, &ZDateTimeEdit::dateTimeChanged, this, &ZDateTimeEditBrowser::dateTimeChanged);
        connect(m_editor, &QAbstractSpinBox::editingFinished, this, &ZDateTimeEditBrowser::editingFinished);
    }

    QDateTime dateTime() const { return m_editor->dateTime(); }
    void setDateTime(const QDateTime& valor) { m_editor->setDateTime(valor); }

    ZDateTimeEdit* m_editor;

signals:
    void dateTimeChanged(const QDateTime& valor);
    void editingFinished();
};
