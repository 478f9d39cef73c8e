#pragma once

#include "core/model/emi.h"

#include <QHash>
#include <QItemDelegate>

class QStandardItemModel;
class ZCResolucionIdsModel;

/// A list of objects for each choice of a ZCResolucionIdsModel. Only what is taken from the list is stored: the keys
/// and the wheel that walk through the tree go on doing so while a list stands in its row.
class ZCResolucionIdsDelegate : public QItemDelegate
{
    Q_OBJECT
public:
    explicit ZCResolucionIdsDelegate(QObject* parent = nullptr) : QItemDelegate(parent) {}

    QWidget* createEditor(QWidget* parent, const QStyleOptionViewItem&, const QModelIndex&) const override;
    void setEditorData(QWidget* editor, const QModelIndex&) const override;
    void setModelData(QWidget* editor, QAbstractItemModel*, const QModelIndex&) const override;
    bool eventFilter(QObject* editor, QEvent*) override;
    /// Room for a list in each row.
    QSize sizeHint(const QStyleOptionViewItem&, const QModelIndex&) const override;

public slots:
    /// Without an editor that of the sender.
    void emitCommitData(QWidget* editor = nullptr);

private:
    QStandardItemModel* GetLista(const ZCResolucionIdsModel*, EMITipoMapObjeto) const;

    mutable QHash<int, QStandardItemModel*> m_listas; ///< by kind; one serves all rows
    QWidget* m_elegido = nullptr;                     ///< whose choice is being stored
};
