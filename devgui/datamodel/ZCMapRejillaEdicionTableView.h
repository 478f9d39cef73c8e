#pragma once

#include "devgui/widgets/ZCMapRejillaTableView.h"

/// The grid of a `ZCMapRejillaEdicionModel`: columns are selected one by one, and their widths stay readable in the
/// first row in sight.
class ZCMapRejillaEdicionTableView : public ZCMapRejillaTableView
{
    Q_OBJECT
public:
    explicit ZCMapRejillaEdicionTableView(QWidget* parent = nullptr);

    void reset() override;

protected:
    void scrollContentsBy(int dx, int dy) override;
};
