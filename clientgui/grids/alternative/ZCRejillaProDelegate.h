#pragma once

#include <QPointer>
#include <QStyledItemDelegate>

class ZCPVControlRejilla;

/// The cells of a grid with the alternative model: their editors follow the type of the field, and what is typed goes
/// into the record under edit at once.
class ZCRejillaProDelegate : public QStyledItemDelegate
{
    Q_OBJECT
public:
    /// With a grid view as parent the editors have its menus and raise its events.
    explicit ZCRejillaProDelegate(QObject* padre);

    void paint(QPainter*, const QStyleOptionViewItem&, const QModelIndex&) const override;
    QWidget* createEditor(QWidget* padre, const QStyleOptionViewItem&, const QModelIndex&) const override;
    void setEditorData(QWidget* editor, const QModelIndex&) const override;
    void setModelData(QWidget* editor, QAbstractItemModel*, const QModelIndex&) const override;
    void updateEditorGeometry(QWidget* editor, const QStyleOptionViewItem&, const QModelIndex&) const override;
    bool EsDatoValido(QWidget* editor) const;

    /// Off, pictures are painted as those of any other table.
    bool m_pintaImagenes = true;

public slots:
    /// Writes what the open editor holds.
    void SetModelDataCurrentEditor();
    void OnCloseEditor(QWidget* pWidget, QAbstractItemDelegate::EndEditHint nEndEditHint);

protected:
    bool eventFilter(QObject*, QEvent*) override;

private:
    void Escribe(QWidget* editor, const QModelIndex&, bool termina) const;
    /// In the last cell of a new row: stores it and begins another one. False elsewhere.
    bool EmpiezaOtra();

    QPointer<ZCPVControlRejilla> m_vista;
    mutable QPointer<QWidget> m_editor;
    mutable QPersistentModelIndex m_celda;
};
