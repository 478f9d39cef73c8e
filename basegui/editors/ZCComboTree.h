#pragma once

#include "basegui/app/ZCAccesible.h"

#include <QComboBox>
#include <QPersistentModelIndex>

#include <functional>

class ZCTreeView;

/// A combo box whose list is a tree. It shows the current node of the model, at whatever depth. A letter opens the list
/// and looks for what begins with it; a "#", as formulas write it before a field, only opens it.
class ZCComboTree : public QComboBox, public ZCAccesible
{
    Q_OBJECT
public:
    explicit ZCComboTree(QWidget* parent = nullptr);

    void SetModel(QAbstractItemModel* model);
    ZCTreeView* GetTreeView() const { return m_pTreeView; }
    QModelIndex GetCurrentModelIndex() const { return m_indexActual; }
    /// Does not emit `modelIndexSelected`.
    void SetCurrentModelIndex(const QModelIndex& index);

    /// Shows a node with the nodes above it: "Cliente / Nombre".
    bool m_bMuestraCamino = false;
    /// Nodes with children open and close, but cannot be chosen.
    bool m_bSoloHojas = false;
    /// Those at the top that have children are headings: they open and close, but cannot be chosen.
    bool m_bRaicesTitulos = false;
    /// Called once, before the list opens: brings a long model when it is needed.
    std::function<void()> m_alAbrir;

    void showPopup() override;
    QAccessible::Role RolAccesible() const override { return QAccessible::ComboBox; }
    QString ValorAccesible() const override { return Texto(); }

signals:
    void modelIndexSelected(const QModelIndex& index);

protected:
    bool eventFilter(QObject* object, QEvent* event) override;
    void keyPressEvent(QKeyEvent* event) override;
    void paintEvent(QPaintEvent* event) override;

private:
    bool SePuedeElegir(const QModelIndex& index) const;
    void Elige(const QModelIndex& index);
    QString Texto() const;
    /// The open list is as wide as its names, within the screen; the box may be as narrow as a cell.
    void EnsanchaLista();

    ZCTreeView* m_pTreeView;
    QPersistentModelIndex m_indexActual;
    bool m_enFlecha = false; ///< the last press was on the arrow of a branch
};
