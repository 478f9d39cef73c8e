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
        : ZAbstractBrowser(parent), m_pEditor(new ZNumberSpinBox)
    {
        SetWidget(m_pEditor, espacioPulsa);
        connect(m_pEditor, &ZNumberSpinBox::valueChanged, this, &ZNumberSpinBoxBrowser::valueChanged);
        connect(m_pEditor, &QAbstractSpinBox::editingFinished, this, &ZNumberSpinBoxBrowser::editingFinished);
    }

    double value() const { return m_pEditor->value(); }
    void setValue(double valor) { m_pEditor->setValue(valor); }

    ZNumberSpinBox* m_pEditor;

signals:
    void valueChanged(double valor);
    void editingFinished();
};
