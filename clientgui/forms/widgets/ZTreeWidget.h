#pragma once

#include <QAbstractItemView>
#include <QTreeWidget>

class QActionGroup;
class QMenu;
class ZCZintraRegisterListObjectForScript;
class ZItemRegisterPattern;
class ZRegister;
class ZTreeItem;
class ZTreeItemRegister;

/// A tree that scripts fill, with free items or with records. Its menu offers to add, delete and edit records; the form
/// that holds the tree does that.
class ZTreeWidget : public QTreeWidget
{
    Q_OBJECT
    // Of Qt's class scripts see a property of this name, which could not be called.
    Q_PROPERTY(int topLevelItemCount READ topLevelItemCount SCRIPTABLE false)
public:
    explicit ZTreeWidget(QWidget* padre = nullptr);

    using QTreeWidget::addTopLevelItem;
    using QTreeWidget::setCurrentItem;
    using QTreeWidget::setIconSize;

signals:
    /// Without a pattern, another record like the item's.
    void signalFormularioAlta(QTreeWidgetItem* pItem, int nCol, ZItemRegisterPattern* pZItemPattern);
    void signalFormularioBaja(QTreeWidgetItem* pItem, int nCol);
    void signalFormularioModificacion(QTreeWidgetItem* pItem, int nCol);

public slots:
    void setIconSize(int nWidth, int nHeight) { setIconSize(QSize(nWidth, nHeight)); }
    void setHeaderLabels(QStringList aszLabels) { QTreeWidget::setHeaderLabels(aszLabels); }
    void setHeaderLabel(QString szLabel) { QTreeWidget::setHeaderLabel(szLabel); }
    void setHeaderLabel(int nCol, QString szLabel) { headerItem()->setText(nCol, szLabel); }
    int sortColumn() { return QTreeWidget::sortColumn(); }
    void sortItems(int nCol, Qt::SortOrder order) { QTreeWidget::sortItems(nCol, order); }
    int currentColumn() { return QTreeWidget::currentColumn(); }

    int topLevelItemCount() { return QTreeWidget::topLevelItemCount(); }
    ZTreeItem* addTopLevelItem() { return insertTopLevelItem(topLevelItemCount()); }
    ZTreeItem* insertTopLevelItem(int nIndex);
    ZTreeItem* topLevelItem(int nIndex);
    void deleteTopLevelItem(int nIndex) { delete takeTopLevelItem(nIndex); }
    /// Null without a record and a pattern.
    ZTreeItemRegister* addTopLevelItemRegister(ZRegister* pZReg, ZItemRegisterPattern* pPattern);
    /// How many items there were before.
    int addTopLevelItemRegisterList(ZCZintraRegisterListObjectForScript* pZRegList, ZItemRegisterPattern* pPattern);

    ZTreeItem* currentItem();
    void setCurrentItem(ZTreeItem* pZItem, int nCol);
    void collapseItem(ZTreeItem* pZItem);
    void expandItem(ZTreeItem* pZItem);
    void scrollToItem(ZTreeItem* pZItem, QAbstractItemView::ScrollHint hint = QAbstractItemView::EnsureVisible);
    void editItem(ZTreeItem* pZItem, int nCol = 0);
    int columnWidth(int nCol) { return QTreeWidget::columnWidth(nCol); }
    void setColumnWidth(int nCol, int nWidth) { QTreeWidget::setColumnWidth(nCol, nWidth); }

    /// It belongs to the tree, which offers its table for new items at the top.
    ZItemRegisterPattern* createItemRegPattern();

protected slots:
    void onFormularioAlta();
    void onFormularioBaja();
    void onFormularioModificacion();
    void onFormularioAltaChild(QAction* pAction);

protected:
    void contextMenuEvent(QContextMenuEvent*) override;

private:
    QList<ZItemRegisterPattern*> m_patrones;
    QMenu* m_menu;
    QMenu* m_menuNuevo;
    QAction* m_alta;
    QAction* m_baja;
    QAction* m_edicion;
    QActionGroup* m_altas;
};
