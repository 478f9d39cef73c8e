#pragma once

#include <QStyledItemDelegate>

/// Base of the delegates for a number in an advanced grid: the cell shows it as a text, its editor in another way.
class DelegadoValorTitan : public QStyledItemDelegate
{
    Q_OBJECT
public:
    void paint(QPainter*, const QStyleOptionViewItem&, const QModelIndex&) const override;
    QString displayText(const QVariant& valor, const QLocale&) const override;
    void updateEditorGeometry(QWidget* editor, const QStyleOptionViewItem&, const QModelIndex&) const override;
    /// Only to look at: writes nothing.
    void setModelData(QWidget*, QAbstractItemModel*, const QModelIndex&) const override {}

protected:
    DelegadoValorTitan(QWidget* padre, Qt::Alignment alineamiento, const QFont& fuente)
        : QStyledItemDelegate(padre), m_alineamiento(alineamiento), m_fuente(fuente)
    {
    }
    /// Over the cells around its own: at least as big as it takes to be read, and inside the grid.
    static void PonGrande(QWidget* editor, const QRect& celda, const QSize& minimo);
    void initStyleOption(QStyleOptionViewItem*, const QModelIndex&) const override;

    Qt::Alignment m_alineamiento;
    QFont m_fuente;

protected slots:
    void commitDataEditor() { emit commitData(qobject_cast<QWidget*>(sender())); }
};
