#pragma once

#include "basegui/models/ZCTreeView.h"

class ZCMapObjeto;
class ZCTreeMenuModel;

/// A menu of the solution as a tree in a form. It runs nothing: it says what was chosen.
class ZTreeMenu : public ZCTreeView
{
    Q_OBJECT
    Q_PROPERTY(bool onlyOneExpanded READ GetOnlyOneExpanded WRITE SetOnlyOneExpanded)
    Q_PROPERTY(bool singleClickActivate READ GetActivarOnClick WRITE SetActivarOnClick)
public:
    explicit ZTreeMenu(QWidget* padre = nullptr);

    /// A click is enough to choose an action and to open or close a menu.
    bool GetActivarOnClick() const { return m_activarOnClick; }
    void SetActivarOnClick(bool activar);
    /// Of the branches of one menu at most one is open.
    bool GetOnlyOneExpanded() const { return m_onlyOneExpanded; }
    void SetOnlyOneExpanded(bool unoSolo) { m_onlyOneExpanded = unoSolo; }

    void SetMenu(ZCMapObjeto* menu);

public slots:
    /// The menu "box/identifier", with the box by alias or identifier. False, with nothing changed, when it is not
    /// loaded.
    bool setMenu(QString szIdRefMenu);

signals:
    void objetoActivated(ZCMapObjeto* pMapObjeto);
    void actionStockActivated(int nStockActionCode);

protected slots:
    void onResetModel();
    void onItemPressed(QModelIndex index);
    void onActivatedItem(QModelIndex index);
    void onItemExpanded(QModelIndex index);

protected:
    void keyPressEvent(QKeyEvent* evento) override;

private:
    void Activa(const QModelIndex& indice);

    ZCTreeMenuModel* m_modelo;
    bool m_onlyOneExpanded = false;
    bool m_activarOnClick = false;
    bool m_conTecla = false; ///< a key is at work
};
