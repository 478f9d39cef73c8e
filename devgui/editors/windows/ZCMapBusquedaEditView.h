/*
 * Declares the window that shows a search's components in a tree, with one model and two actions
 * behind it.
 */
#pragma once

#include "devgui/editors/ZCMapObjetoEditView.h"

class ZCAction;
class ZCMapBusquedaModel;
class ZCTreeView;

/// Edits the components of a search in a table.
class ZCMapBusquedaEditView : public ZCMapObjetoEditView
{
    Q_OBJECT
public:
    explicit ZCMapBusquedaEditView(ZCMapObjeto* busqueda, QWidget* parent = nullptr,
                                   Qt::WindowFlags flags = Qt::WindowFlags());

    void SelectMapObjeto(ZCMapObjeto*) override;
    ZCMapObjeto* GetMapObjetoElegido() const override;
    void OnViewCreated() override;
    void Reset() override;

public slots:
    void onChangeSelection(const QModelIndex&);
    void onNuevoItem();
    void onDeleteObjetoSelect();

protected:
    void focusInEvent(QFocusEvent*) override;

private:
    void createActionsAndToolbar();
    // Refills the model from m_objeto and keeps the user's place in the tree.
    void reInitModelo();
    void select(const QModelIndex&);

    ZCTreeView* m_arbol;
    ZCMapBusquedaModel* m_model;
    // Null until createActionsAndToolbar has run, so that call must come before the tree is given
    // the actions.
    ZCAction* m_nuevo = nullptr;
    ZCAction* m_borrar = nullptr;
    bool m_reponiendo = false; ///< the row is put back: nobody has chosen it
};
