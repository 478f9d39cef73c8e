#pragma once

#include "devgui/wizards/grid/ZCNuevaRejillaWizard.h"

class QListWidget;
class ZCCamposTreeModelPrivate;
class ZCTreeView;

/// The fields that become columns, in their order.
class ZCNuevaRejillaCamposPage : public ZCNuevaRejillaWizardPage
{
    Q_OBJECT
public:
    explicit ZCNuevaRejillaCamposPage(ZCNuevaRejillaWizard*);

    /// For the name of an item of a fixed list that list.
    const ZCMapObjeto* GetMapObjetoCampo(int row) const;
    /// Makes the columns anew.
    void ModificaMapInfo() override;

public slots:
    void AddSelectedItem();
    void DelSelectedItem();
    /// All fields of the table itself, and only these; for a link the name of what it leads to.
    void AddAllItems();
    void DelAllItems();
    void SubirCampo();
    void BajarCampo();

private:
    void AddCampo(const QModelIndex&);
    void MueveCampo(int filas);

    ZCTreeView* m_arbol;
    ZCCamposTreeModelPrivate* m_campos;
    QListWidget* m_elegidos; ///< the path of each field; its formula is the tool tip, the field the user role
};
