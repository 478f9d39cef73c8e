#pragma once

#include <QHeaderView>

class ZCMapObjeto;

/// A header as high as its Rejilla object says.
class ZCMapRejillaHeader : public QHeaderView
{
    Q_OBJECT
public:
    explicit ZCMapRejillaHeader(Qt::Orientation orientacion, QWidget* padre = nullptr) : QHeaderView(orientacion, padre)
    {
    }

    QSize sizeHint() const override;
    /// What the highest title takes.
    int CalculaAltoSegunFonts() const;

    const ZCMapObjeto* m_mapaRejilla = nullptr;
};
