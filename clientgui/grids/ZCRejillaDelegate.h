#pragma once

#include "core/kinds/EventoConnect.h"

#include <QStyledItemDelegate>

class ZCPVControlRejilla;

/// A text with formats, from the top of a cell.
void PintaEnriquecido(QPainter*, const QStyleOptionViewItem&, const QString& html);

/// The cells of a grid: what is more than a text is painted here, and their editors are made here.
class ZCRejillaDelegate : public QStyledItemDelegate
{
    Q_OBJECT
public:
    explicit ZCRejillaDelegate(ZCPVControlRejilla* vista);

    void paint(QPainter*, const QStyleOptionViewItem&, const QModelIndex&) const override;
    QWidget* createEditor(QWidget* padre, const QStyleOptionViewItem&, const QModelIndex&) const override;
    void setEditorData(QWidget* editor, const QModelIndex&) const override;
    void setModelData(QWidget* editor, QAbstractItemModel*, const QModelIndex&) const override;
    void updateEditorGeometry(QWidget* editor, const QStyleOptionViewItem&, const QModelIndex&) const override;

protected:
    void initStyleOption(QStyleOptionViewItem*, const QModelIndex&) const override;
    bool eventFilter(QObject*, QEvent*) override;

private:
    void Tecleado(QWidget* editor) const;

    ZCPVControlRejilla* m_vista;
};
