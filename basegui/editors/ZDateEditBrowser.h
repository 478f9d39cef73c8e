/*
 * Puts a ZDateEdit in a ZAbstractBrowser and passes its date and signals on, so that forms can use
 * the whole like the bare editor.
 */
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
        : ZAbstractBrowser(parent), m_editor(new ZDateEdit)
    {
        SetWidget(m_editor, espacioPulsa);
        // The setter emits nothing itself: the editor reports each change, also one made directly
        // through `m_editor`.
        connect(m_editor, &ZDateEdit::dateChanged, this, &ZDateEditBrowser::dateChanged);
        connect(m_editor, &QAbstractSpinBox::editingFinished, this, &ZDateEditBrowser::editingFinished);
    }

    QDate date() const { return m_editor->date(); }
    void setDate(const QDate& fecha) { m_editor->setDate(fecha); }

    ZDateEdit* m_editor;

signals:
    void dateChanged(const QDate& fecha);
    void editingFinished();
};
