/*
 * Puts a ZNumberSpinBox into the frame of ZAbstractBrowser and passes on its value and two of its
 * signals; the rest of the editor is reached through m_editor.
 */
#pragma once

#include "basegui/editors/ZAbstractBrowser.h"
#include "basegui/editors/ZNumberSpinBox.h"

/// A `ZNumberSpinBox` with buttons beside it.
class ZNumberSpinBoxBrowser : public ZAbstractBrowser
{
    Q_OBJECT
    Q_PROPERTY(double value READ value WRITE setValue NOTIFY valueChanged USER true)
public:
    explicit ZNumberSpinBoxBrowser(QWidget* parent = nullptr, bool espacioPulsa = false)
        : ZAbstractBrowser(parent), m_editor(new ZNumberSpinBox)
    {
        SetWidget(m_editor, espacioPulsa);
        connect(m_editor, &ZNumberSpinBox::valueChanged, this, &ZNumberSpinBoxBrowser::valueChanged);
        connect(m_editor, &QAbstractSpinBox::editingFinished, this, &ZNumberSpinBoxBrowser::editingFinished);
    }

    // An empty editor gives 0 here too; m_editor->isEmpty() tells the two apart.
    double value() const { return m_editor->value(); }
    void setValue(double valor) { m_editor->setValue(valor); }

    ZNumberSpinBox* m_editor;

signals:
    void valueChanged(double valor);
    void editingFinished();
};
