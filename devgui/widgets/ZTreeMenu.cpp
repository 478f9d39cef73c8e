#include "devgui/widgets/ZTreeMenu.h"

#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/widgets/ZCTreeMenuModel.h"

#include <QGuiApplication>
#include <QPointer>

ZTreeMenu::ZTreeMenu(QWidget* padre) : ZCTreeView(padre), m_modelo(new ZCTreeMenuModel(this))
{
    qRegisterMetaType<ZCMapObjeto*>(); // for the scripts that listen
    setHeaderHidden(true);
    setModel(m_modelo);
    connect(this, &QTreeView::activated, this, &ZTreeMenu::onActivatedItem);
    connect(this, &QTreeView::pressed, this, &ZTreeMenu::onItemPressed);
    connect(this, &QTreeView::expanded, this, &ZTreeMenu::onItemExpanded);
    connect(m_modelo, &QAbstractItemModel::modelReset, this, &ZTreeMenu::onResetModel);
}

void ZTreeMenu::SetActivarOnClick(bool activar)
{
    m_activarOnClick = activar;
    setExpandsOnDoubleClick(!activar);                       // the first press has done it
    setFocusPolicy(activar ? Qt::TabFocus : Qt::WheelFocus); // the second leaves the keyboard where that has led
}

void ZTreeMenu::SetMenu(ZCMapObjeto* menu) { m_modelo->setMapMenu(menu, false); }

bool ZTreeMenu::setMenu(QString szIdRefMenu)
{
    ZCIdentificadorRef ref;
    ZCMapObjeto* menu =
        GetEstibador()->ConvertStringToIdRef(szIdRefMenu, ref) ? GetEstibador()->GetObjeto(moMenu, ref) : nullptr;
    if (menu)
        SetMenu(menu);
    return menu;
}

void ZTreeMenu::onResetModel()
{
    if (!m_onlyOneExpanded)
        expandToDepth(0);
    else if (m_modelo->GetFirstNodo().isValid())
        expand(m_modelo->GetFirstNodo());
}

void ZTreeMenu::keyPressEvent(QKeyEvent* evento)
{
    const QPointer<ZTreeMenu> yo(this);
    m_conTecla = true;
    ZCTreeView::keyPressEvent(evento);
    if (yo)
        m_conTecla = false;
}

void ZTreeMenu::onItemPressed(QModelIndex index)
{
    if (m_activarOnClick && QGuiApplication::mouseButtons() == Qt::LeftButton)
        Activa(index);
}

void ZTreeMenu::onActivatedItem(QModelIndex index)
{
    // When a press activates, the click that ends it and a double click do not do so again.
    if (!m_activarOnClick || m_conTecla)
        Activa(index);
}

/// What is launched does not stay selected, as if its window were in front for ever; the cursor stays for the keyboard.
void ZTreeMenu::Activa(const QModelIndex& indice)
{
    switch (m_modelo->getTipoNodo(indice)) {
    case ZCTreeMenuModel::NodoMenu:
    case ZCTreeMenuModel::NodoMenuEnStock:
        if (m_activarOnClick)
            setExpanded(indice, !isExpanded(indice));
        break;
    case ZCTreeMenuModel::NodoAccion:
        clearSelection();
        emit objetoActivated(m_modelo->getMapObjeto(indice));
        break;
    case ZCTreeMenuModel::NodoAccionEnStock:
        clearSelection();
        emit actionStockActivated(m_modelo->getStockActionCode(indice));
        break;
    default: break;
    }
}

void ZTreeMenu::onItemExpanded(QModelIndex index)
{
    if (!m_onlyOneExpanded)
        return;
    const QModelIndex padre = index.parent();
    for (int i = 0; i < m_modelo->rowCount(padre); ++i)
        if (i != index.row())
            collapse(m_modelo->index(i, 0, padre));
}

#include "moc_ZTreeMenu.cpp"
