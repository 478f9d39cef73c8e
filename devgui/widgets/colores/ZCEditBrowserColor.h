#pragma once

#include "basegui/editors/ZLineEditBrowser.h"
#include "core/model/ZCColor.h"
#include "core/model/ZCGestorPaletas.h"

/// A colour by its name, with a button to choose another.
class ZCEditBrowserColor : public ZLineEditBrowser
{
    Q_OBJECT
public:
    explicit ZCEditBrowserColor(QWidget* padre = nullptr, const QColor& color = Qt::black);

    void SetColor(const ZCColor& color);
    const ZCColor& GetColor() const { return m_color; }

    ZCGestorPaletas m_paletas; ///< the project's, to choose from

signals:
    /// After every choice, also one that was given up.
    void colorSelected(ZCColor clrSelected);

protected:
    void onPressBrowser() override;

private:
    ZCColor m_color;
};
