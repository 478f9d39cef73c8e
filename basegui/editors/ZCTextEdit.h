#pragma once

#include <QTextEdit>

/// Editor of many lines, in which Tab can move the focus (`setTabChangesFocus`).
class ZCTextEdit : public QTextEdit
{
    Q_OBJECT
public:
    explicit ZCTextEdit(QWidget* parent = nullptr) : QTextEdit(parent) {}

    /// So many lines are its usual height; 0 for that of Qt.
    void SetLineas(int lineas);
    QSize sizeHint() const override;
    QSize minimumSizeHint() const override;
    /// Its text comes from records: see ZCDocumento.
    QVariant loadResource(int tipo, const QUrl&) override;

private:
    int AltoLineas(int lineas) const;

    int m_lineas = 0;
};
