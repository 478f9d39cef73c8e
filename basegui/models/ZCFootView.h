#pragma once

#include <QHeaderView>

/// A footer below a table: a header view that shows what its model's `headerData` says of each section (text, font,
/// alignment, colour).
class ZCFootView : public QHeaderView
{
    Q_OBJECT
public:
    explicit ZCFootView(Qt::Orientation orientacion, QWidget* parent = nullptr);

protected:
    void paintSection(QPainter* painter, const QRect& rect, int seccion) const override;
    void paintEvent(QPaintEvent* event) override;
};
