#pragma once

#include "devgui/pickers/SelectorArbol.h"

class ZCControlesTreeModel;
class ZCMapObjeto;

/// Chooses an element that a view shows (a control, a column, a dock) and gives the dotted text that names it: empty
/// for the view itself.
class ZCControlesTreeDlg : public SelectorArbol
{
    Q_OBJECT
public:
    ZCControlesTreeDlg(const ZCMapObjeto* objeto, bool soloContenedores, bool columnas, QWidget* parent);

    QString GetControlSelect() const;
    /// Nothing is selected when the text names nothing.
    void SetControlSelect(const QString& control);

protected:
    bool SePuedeElegir(const QModelIndex&) const override { return true; }

private:
    ZCControlesTreeModel* m_modelo;
};
