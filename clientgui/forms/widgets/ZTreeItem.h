#pragma once

#include "core/records/ZCTabladir.h"

#include <QColor>
#include <QFont>
#include <QObject>
#include <QPointer>
#include <QTreeWidgetItem>

class ZCImagen;
class ZCZintraRegisterListObjectForScript;
class ZItemRegisterPattern;
class ZRegister;
class ZTreeItemRegister;

/// An item of a tree in the hands of a script. It goes with the item.
class ZTreeItem : public QObject
{
    Q_OBJECT
public:
    explicit ZTreeItem(QTreeWidgetItem* item) : m_item(item) {}

    QTreeWidgetItem* GetItem() const { return m_item; }

public slots:
    virtual bool isRegisterType() { return false; }
    ZTreeItem* parentItem();
    int columnCount() { return m_item->columnCount(); }
    int flags() { return m_item->flags(); }
    void setFlags(int flags) { m_item->setFlags(Qt::ItemFlags(flags)); }
    bool isExpanded() { return m_item->isExpanded(); }
    void setExpanded(bool bExpanded) { m_item->setExpanded(bExpanded); }
    bool isSelected() { return m_item->isSelected(); }
    void setSelected(bool bSelected) { m_item->setSelected(bSelected); }
    bool isHidden() { return m_item->isHidden(); }
    void setHidden(bool bHidden) { m_item->setHidden(bHidden); }

    void setIcon(int nCol, ZCImagen* pImage);
    QString text(int nCol) { return m_item->text(nCol); }
    void setText(int nCol, QString szText) { m_item->setText(nCol, szText); }
    QString toolTip(int nCol) { return m_item->toolTip(nCol); }
    void setToolTip(int nCol, QString szText) { m_item->setToolTip(nCol, szText); }
    QString statusTip(int nCol) { return m_item->statusTip(nCol); }
    void setStatusTip(int nCol, QString szText) { m_item->setStatusTip(nCol, szText); }
    QString whatsThis(int nCol) { return m_item->whatsThis(nCol); }
    void setWhatsThis(int nCol, QString szText) { m_item->setWhatsThis(nCol, szText); }
    Qt::CheckState checkState(int nCol) { return m_item->checkState(nCol); }
    void setCheckState(int nCol, Qt::CheckState state) { m_item->setCheckState(nCol, state); }
    int textAlignment(int nCol) { return m_item->textAlignment(nCol); }
    void setTextAlignment(int nCol, int nAlignment) { m_item->setTextAlignment(nCol, nAlignment); }
    QFont font(int nCol) { return m_item->font(nCol); }
    void setFont(int nCol, QFont font) { m_item->setFont(nCol, font); }
    QRgb backgroundColor(int nCol) { return m_item->background(nCol).color().rgba(); }
    QRgb foregroundColor(int nCol) { return m_item->foreground(nCol).color().rgba(); }
    void setBackgroundColor(int nCol, QRgb rgba) { m_item->setBackground(nCol, QColor::fromRgba(rgba)); }
    void setForegroundColor(int nCol, QRgb rgba) { m_item->setForeground(nCol, QColor::fromRgba(rgba)); }
    void setBackgroundColor(int nCol, int r, int g, int b, int a = 255) { setBackgroundColor(nCol, qRgba(r, g, b, a)); }
    void setForegroundColor(int nCol, int r, int g, int b, int a = 255) { setForegroundColor(nCol, qRgba(r, g, b, a)); }

    ZTreeItem* addChild();
    int childCount() { return m_item->childCount(); }
    ZTreeItem* child(int nIndex);
    void deleteChild(int nIndex) { delete m_item->takeChild(nIndex); }
    /// Null without a record and a pattern.
    ZTreeItemRegister* addChildRegister(ZRegister* pZReg, ZItemRegisterPattern* pPattern);
    /// How many children there were before.
    int addChildRegisterList(ZCZintraRegisterListObjectForScript* pZRegList, ZItemRegisterPattern* pPattern);

private:
    QTreeWidgetItem* m_item;
};

/// Shows a record as its pattern says.
class ZTreeItemRegister : public ZTreeItem
{
    Q_OBJECT
public:
    ZTreeItemRegister(QTreeWidgetItem* item, ZItemRegisterPattern* patron);

    /// Null when it is gone.
    ZItemRegisterPattern* GetPatron() const { return m_patron; }
    zdir GetDir() const { return m_dir; }
    /// Shows the record that the script's one holds now.
    void populate(ZRegister&);

public slots:
    bool isRegisterType() override { return true; }
    // False when the record is of another table.
    bool getRegister(ZRegister* pRegister);
    bool setRegister(ZRegister* pRegister);

private:
    QPointer<ZItemRegisterPattern> m_patron;
    zdir m_dir = 0;
};

/// The item, which owns what scripts see of it.
class ZTreeWidgetItem_Private : public QTreeWidgetItem
{
public:
    explicit ZTreeWidgetItem_Private(ZItemRegisterPattern* patron = nullptr);
    ~ZTreeWidgetItem_Private() override { delete m_script; }

    ZTreeItem* GetScript() const { return m_script; }
    /// What scripts see of an item of such a tree; null for null.
    static ZTreeItem* De(QTreeWidgetItem* item);
    /// The same when it shows a record.
    static ZTreeItemRegister* DeFicha(QTreeWidgetItem* item) { return qobject_cast<ZTreeItemRegister*>(De(item)); }
    /// A new item for a record, not yet in a tree; null without a record and a pattern.
    static ZTreeWidgetItem_Private* Nuevo(ZRegister*, ZItemRegisterPattern*);
    /// One for each record of a list that can be read.
    static QList<QTreeWidgetItem*> Nuevos(ZCZintraRegisterListObjectForScript*, ZItemRegisterPattern*);

private:
    QPointer<ZTreeItem> m_script;
};
