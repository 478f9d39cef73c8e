#pragma once

#include "core/model/ZCMapObjeto.h"

#include <QPointer>
#include <QVector>
#include <QWidget>

/// The marks of a layout control, and the sheet with these marks that lies over the other controls that can hold a
/// layout.
class ZCCtrlEdicionLayout : public QWidget
{
    Q_OBJECT
public:
    ZCCtrlEdicionLayout(const ZCMapObjeto* control, QWidget* padre);

    /// Lays a sheet over a widget.
    static void Cubre(const ZCMapObjeto* control, QWidget* widget);
    /// Where the marks of a placeholder are painted: itself, or its sheet. Null for widgets without.
    static ZCCtrlEdicionLayout* De(QWidget* widget);
    /// The far edges of the rows and columns of a grid, in coordinates of this widget.
    void SetGrid(const QVector<int>& filas, const QVector<int>& columnas);

protected:
    void paintEvent(QPaintEvent*) override;

private:
    QPointer<const ZCMapObjeto> m_control;
    QVector<int> m_filas;
    QVector<int> m_columnas;
};
