#pragma once

#include "devgui/datamodel/EditorDeColumnas.h"

class ZCTitanGridEditViewModel;

namespace Qtitan {
class Grid;
}

/// The editor of an advanced grid, shown as it will look. Widths and groups that people set in the grid itself are
/// stored; all else is set by the commands and the inspector.
class ZCMapTitanGridEditView : public EditorDeColumnas
{
    Q_OBJECT
public:
    explicit ZCMapTitanGridEditView(ZCMapObjeto* rejilla, QWidget* parent = nullptr,
                                    Qt::WindowFlags flags = Qt::WindowFlags());

    void SelectMapObjeto(ZCMapObjeto*) override;
    ZCMapObjeto* GetMapObjetoElegido() const override;
    void Reset() override;

public slots:
    void onFocusColumnChanged(int nOldColumnIndex, int nColumnIndex);
    void onFocusRowChanged(int nOldRowIndex, int nRowIndex);
    void onColumnsUpdated();
    void onStartGrouping();
    void OnPropiedadesRejilla() override;
    void OnNuevaColumna(int nNumNewCol = -1) override;
    void OnDeleteObjetoSelect() override;
    void OnAjustarSize();

protected:
    void focusInEvent(QFocusEvent*) override;

private:
    void CreateActionsAndToolbar();
    void ConectaVista();
    /// `avisa`: the inspector follows.
    void Select(ZCMapObjeto*, bool avisa);
    void Select(int columna, bool avisa);
    void CambiaColumnas(int una, int otra, const QString& texto) override;
    /// Widths and groups of the grid into its object, one step.
    void GuardaAspecto();
    int GetNumeroActual() const override;

    Qtitan::Grid* m_rejilla;
    ZCTitanGridEditViewModel* m_modelo;
    bool m_reponiendo = false;
    bool m_porGuardar = false;
};
