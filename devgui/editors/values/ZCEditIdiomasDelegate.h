#pragma once

#include <QItemDelegate>

/// Edits the texts of the languages. Return and Escape are for the pop-up around them, once the text is stored.
class ZCEditIdiomasDelegate : public QItemDelegate
{
    Q_OBJECT
public:
    using QItemDelegate::QItemDelegate;

signals:
    void returnPressed();
    void escapePressed();

protected:
    bool eventFilter(QObject*, QEvent*) override;
};
