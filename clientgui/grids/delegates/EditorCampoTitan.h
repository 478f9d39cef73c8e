#pragma once

#include <QStyledItemDelegate>

class ZCClientFicha;
class ZCMapObjeto;

/// Edits the fields of an advanced grid in the editors that other grids have for them: what is typed goes into the
/// record under edit at once. Classes for links choose an editor of their own.
class EditorCampoTitan : public QStyledItemDelegate
{
    Q_OBJECT
public:
    explicit EditorCampoTitan(QWidget* padre = nullptr) : QStyledItemDelegate(padre) {}

    void paint(QPainter*, const QStyleOptionViewItem&, const QModelIndex&) const override;
    QString displayText(const QVariant& valor, const QLocale&) const override;
    QWidget* createEditor(QWidget* padre, const QStyleOptionViewItem&, const QModelIndex&) const override;
    void setEditorData(QWidget* editor, const QModelIndex&) const override;
    void setModelData(QWidget* editor, QAbstractItemModel*, const QModelIndex&) const override;
    void updateEditorGeometry(QWidget* editor, const QStyleOptionViewItem&, const QModelIndex&) const override;

protected:
    /// For the field of the row's own record that the column writes.
    virtual QWidget* CreaEditor(const ZCMapObjeto* columna, const ZCMapObjeto* campo, QWidget* padre) const;
    bool eventFilter(QObject*, QEvent*) override;

private:
    void Escribe(QWidget* editor, const QModelIndex&, bool termina) const;
};
