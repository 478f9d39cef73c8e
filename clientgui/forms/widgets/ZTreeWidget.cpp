/*
 * Gives scripts a tree whose items they handle through wrapper objects, and turns the user's
 * commands over it into signals. Methods that take or return a wrapper change between it and the
 * Qt item and leave the work to QTreeWidget. The actions touch no record themselves: they emit the
 * current item and column, and whoever is connected does the rest. The context menu is rebuilt at
 * each opening, from the pattern of the current item or, failing that, from the patterns created
 * by the tree.
 */
#include "clientgui/forms/widgets/ZTreeWidget.h"

#include "clientgui/forms/widgets/ZItemRegisterPattern.h"
#include "clientgui/forms/widgets/ZTreeItem.h"
#include "core/kinds/Tabla.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QActionGroup>
#include <QContextMenuEvent>
#include <QMenu>

ZTreeWidget::ZTreeWidget(QWidget* padre)
    : QTreeWidget(padre), m_menu(new QMenu(this)), m_menuNuevo(new QMenu(this)), m_altas(new QActionGroup(this))
{
    const auto accion = [this](ZCGestorRecursos::EIdIcono icono, const QString& texto, const QString& ayuda,
                               const QKeySequence& tecla, void (ZTreeWidget::*orden)()) {
        auto* nueva = new QAction(GetGestorRecursos()->GetIcono(icono), texto, this);
        nueva->setStatusTip(ayuda);
        nueva->setShortcut(tecla);
        // Works only while the tree itself has the focus, so Delete pressed in a cell's open
        // editor, which is another widget, does not ask to delete the record.
        nueva->setShortcutContext(Qt::WidgetShortcut);
        connect(nueva, &QAction::triggered, this, orden);
        // A widget's shortcut needs the action in that widget's own list; being in the menu would
        // not be enough for the keys to work.
        addAction(nueva);
        return nueva;
    };
    // Has no text yet: contextMenuEvent writes it with the name of the table before adding it to
    // the menu.
    m_alta = accion(ZCGestorRecursos::tg_add, QString(), tr("Permite dar de alta una ficha de la tabla seleccionada"),
                    QKeySequence::New, &ZTreeWidget::onFormularioAlta);
    m_baja = accion(ZCGestorRecursos::tg_delete, tr("&Baja de ficha"),
                    tr("Permite dar de baja las fichas seleccionadas de la tabla seleccionada"), QKeySequence::Delete,
                    &ZTreeWidget::onFormularioBaja);
    m_edicion = accion(ZCGestorRecursos::tg_edit, tr("&Modificación de ficha"),
                       tr("Permite modificar una ficha de la tabla seleccionada"), QKeySequence(),
                       &ZTreeWidget::onFormularioModificacion);
    connect(m_altas, &QActionGroup::triggered, this, &ZTreeWidget::onFormularioAltaChild);
}

ZTreeItem* ZTreeWidget::insertTopLevelItem(int nIndex)
{
    auto* item = new ZTreeWidgetItem_Private;
    // Qt ignores an index out of range, which would leave the item outside the tree with no owner.
    // With 3 items, -1 inserts at 0 and 9 inserts at 3.
    QTreeWidget::insertTopLevelItem(qBound(0, nIndex, topLevelItemCount()), item);
    return item->GetScript();
}

ZTreeItem* ZTreeWidget::topLevelItem(int nIndex)
{
    return ZTreeWidgetItem_Private::De(QTreeWidget::topLevelItem(nIndex));
}

ZTreeItemRegister* ZTreeWidget::addTopLevelItemRegister(ZRegister* pZReg, ZItemRegisterPattern* pPattern)
{
    ZTreeWidgetItem_Private* item = ZTreeWidgetItem_Private::Nuevo(pZReg, pPattern);
    if (item)
        QTreeWidget::addTopLevelItem(item);
    // Null passes through: without an item, De gives null and so does the cast.
    return ZTreeWidgetItem_Private::DeFicha(item);
}

int ZTreeWidget::addTopLevelItemRegisterList(ZCZintraRegisterListObjectForScript* pZRegList,
                                             ZItemRegisterPattern* pPattern)
{
    // Counted before adding, so it is also the index of the first new item while the tree does not
    // sort itself: with 4 items and 3 more, it returns 4 and the new ones are 4 to 6.
    const int antes = topLevelItemCount();
    addTopLevelItems(ZTreeWidgetItem_Private::Nuevos(pZRegList, pPattern));
    return antes;
}

ZTreeItem* ZTreeWidget::currentItem() { return ZTreeWidgetItem_Private::De(QTreeWidget::currentItem()); }

void ZTreeWidget::setCurrentItem(ZTreeItem* pZItem, int nCol)
{
    if (pZItem)
        QTreeWidget::setCurrentItem(pZItem->GetItem(), nCol);
}
void ZTreeWidget::collapseItem(ZTreeItem* pZItem)
{
    if (pZItem)
        QTreeWidget::collapseItem(pZItem->GetItem());
}
void ZTreeWidget::expandItem(ZTreeItem* pZItem)
{
    if (pZItem)
        QTreeWidget::expandItem(pZItem->GetItem());
}
void ZTreeWidget::scrollToItem(ZTreeItem* pZItem, QAbstractItemView::ScrollHint hint)
{
    if (pZItem)
        QTreeWidget::scrollToItem(pZItem->GetItem(), hint);
}
void ZTreeWidget::editItem(ZTreeItem* pZItem, int nCol)
{
    if (pZItem)
        QTreeWidget::editItem(pZItem->GetItem(), nCol);
}

ZItemRegisterPattern* ZTreeWidget::createItemRegPattern()
{
    // Kept in order of creation, which is the order in which the menu offers their tables.
    m_patrones.append(new ZItemRegisterPattern(this));
    return m_patrones.last();
}

void ZTreeWidget::onFormularioAlta()
{
    // Nothing is emitted without a current item, so a signal with a null pattern does carry an
    // item to copy the kind from.
    if (QTreeWidgetItem* item = QTreeWidget::currentItem())
        emit signalFormularioAlta(item, currentColumn(), nullptr);
}
void ZTreeWidget::onFormularioBaja()
{
    if (QTreeWidgetItem* item = QTreeWidget::currentItem())
        emit signalFormularioBaja(item, currentColumn());
}
void ZTreeWidget::onFormularioModificacion()
{
    if (QTreeWidgetItem* item = QTreeWidget::currentItem())
        emit signalFormularioModificacion(item, currentColumn());
}
void ZTreeWidget::onFormularioAltaChild(QAction* pAction)
{
    // Here the item may be null, as in an empty tree: the pattern alone then says what to add, at
    // the top.
    emit signalFormularioAlta(QTreeWidget::currentItem(), currentColumn(),
                              pAction->data().value<ZItemRegisterPattern*>());
}

void ZTreeWidget::contextMenuEvent(QContextMenuEvent* evento)
{
    QTreeWidgetItem* actual = QTreeWidget::currentItem();
    const ZTreeItemRegister* deFicha = ZTreeWidgetItem_Private::DeFicha(actual);
    // Null for a free item, for no item and for a record whose pattern is gone; the three cases
    // fall back on the tree's own patterns.
    ZItemRegisterPattern* suyo = deFicha ? deFicha->GetPatron() : nullptr;
    const auto nombre = [](const ZCMapObjeto* tabla) { return GetNombreSingularTabla(tabla).GetCurrentString(true); };

    // These belong to the group, so clearing the menu would not delete them and they would pile
    // up, still pointing to their old patterns.
    qDeleteAll(m_altas->actions());
    m_menuNuevo->clear();
    for (int i = 0, n = suyo ? suyo->childPatternCount() : m_patrones.size(); i < n; ++i) {
        ZItemRegisterPattern* patron = suyo ? suyo->childPattern(i) : m_patrones.at(i);
        if (!patron->GetTabla())
            continue;
        // Having the group as parent puts the action in it, and the group's signal is what reaches
        // onFormularioAltaChild.
        auto* alta = new QAction(m_alta->icon(), nombre(patron->GetTabla()), m_altas);
        alta->setStatusTip(m_alta->statusTip());
        alta->setData(QVariant::fromValue(patron));
        m_menuNuevo->addAction(alta);
    }

    // The fixed actions survive this, since their parent is the tree and not the menu.
    m_menu->clear();
    if (suyo && suyo->GetTabla()) {
        m_alta->setText(tr("&Alta de %1").arg(nombre(suyo->GetTabla())));
        m_menu->addAction(m_alta);
    }
    if (!m_menuNuevo->isEmpty()) {
        m_menuNuevo->setTitle(actual ? tr("Nuevo subítem") : tr("Nuevo ítem"));
        m_menu->addMenu(m_menuNuevo);
    }
    m_menu->addAction(m_baja);
    m_menu->addAction(m_edicion);
    // Returns without waiting for a choice, so the menus and their actions must outlive this call;
    // that is why they are cleared on the next opening and not here.
    m_menu->popup(evento->globalPos());
}

#include "moc_ZTreeWidget.cpp"
