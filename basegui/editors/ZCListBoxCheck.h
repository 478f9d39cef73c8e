#pragma once

#include <QListWidget>

/// A list whose entries can be ticked, with the mouse or with Space. An entry's value is its `Qt::UserRole`.
class ZCListBoxCheck : public QListWidget
{
    Q_OBJECT
public:
    explicit ZCListBoxCheck(QWidget* parent = nullptr) : QListWidget(parent) {}

    using QListWidget::addItem;
    QListWidgetItem* addItem(const QIcon& icono, const QString& texto, bool marcado, const QVariant& valor);
    bool isChecked(int row) const;
};
