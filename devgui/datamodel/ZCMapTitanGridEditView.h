#pragma once

#include "devgui/editors/ZCMapObjetoEditView.h"

class BarraEditor;
class QAction;
class ZCTitanGridEditViewModel;

namespace Qtitan {
class Grid;
}

/// The editor of an advanced grid, shown as it will look. Widths and groups that people set in the grid itself are
/// stored; all else is set by the commands and the inspector.
class ZCMapTitanGridEditView : public ZCMapObjetoEditView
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
    void OnPropiedadesRejilla();
    /// -1 is the end.
    void OnNuevaColumna(int nNumNewCol = -1);
    void OnInsertarColumna();
    void OnDeleteObjetoSelect();
    void OnAjustarSize();
    void OnMoverIzquierda();
    void OnMoverDerecha();

protected:
    void focusInEvent(QFocusEvent*) override;

private:
    void CreateActionsAndToolbar();
    void ConectaVista();
    /// `avisa`: the inspector follows.
    void Select(ZCMapObjeto*, bool avisa);
    void Select(int columna, bool avisa);
    /// The two change places.
    void MueveColumna(int una, int otra, const QString& texto);
    /// Widths and groups of the grid into its object, one step.
    void GuardaAspecto();
    int GetColumnaActual() const;

    Qtitan::Grid* m_rejilla;
    ZCTitanGridEditViewModel* m_modelo;
    BarraEditor* m_barra;
    QAction* m_insertar = nullptr;
    QAction* m_borrar = nullptr;
    QAction* m_izquierda = nullptr;
    QAction* m_derecha = nullptr;
    QPointer<ZCMapObjeto> m_elegida; ///< the column that was chosen last
    ZCIdentificadorPrimario m_idElegida;
    bool m_reponiendo = false;
    bool m_porGuardar = false;
};
