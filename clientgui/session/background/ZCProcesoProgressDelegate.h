#pragma once

#include <QStyledItemDelegate>

/// Draws the per cent of one column as a progress bar; in a tree only below the top.
class ZCProcesoProgressDelegate : public QStyledItemDelegate
{
    Q_OBJECT
public:
    ZCProcesoProgressDelegate(int columna, bool enArbol, QObject* padre)
        : QStyledItemDelegate(padre), m_columna(columna), m_enArbol(enArbol)
    {
    }

    void paint(QPainter*, const QStyleOptionViewItem&, const QModelIndex&) const override;

private:
    const int m_columna;
    const bool m_enArbol;
};
