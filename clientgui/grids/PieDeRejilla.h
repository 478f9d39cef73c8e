#pragma once

#include "basegui/app/ZCAccesible.h"
#include "basegui/models/ZCFootView.h"

#include <QTimer>

class QTableView;
class ZCModel;
class ZCMapObjeto;

/// The footer below the table of a grid: its sections are as wide as the columns and scroll with them.
class PieDeRejilla : public ZCFootView, public ZCAccesible
{
    Q_OBJECT
public:
    PieDeRejilla(QTableView* tabla, ZCModel* modelo, const ZCMapObjeto* rejilla, QWidget* padre);

    /// Shows its sums anew, not more often than somebody can read them.
    void Actualiza();
    QSize sizeHint() const override;
    QSize minimumSizeHint() const override { return {0, sizeHint().height()}; }
    QAccessible::Role RolAccesible() const override { return QAccessible::StaticText; }
    /// Each with the title of its column.
    QString ValorAccesible() const override;

protected:
    bool eventFilter(QObject*, QEvent*) override;

private:
    void Alinea();

    QTableView* m_tabla;
    const ZCMapObjeto* m_rejilla;
    bool m_conCabeceraVertical;
    QTimer m_actualiza;
};
