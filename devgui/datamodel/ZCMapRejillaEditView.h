#pragma once

#include "devgui/datamodel/EditorDeColumnas.h"

#include <memory>
#include <optional>

class QAction;
class QHeaderView;
class ZCMapRejillaEdicionModel;
class ZCMapRejillaEdicionTableView;
class ZCUndoCommandMO;

/// The editor of a grid: its columns as people will see them, added, put in order and sized by hand or by command. A
/// drag of an edge is one undo step.
class ZCMapRejillaEditView : public EditorDeColumnas
{
    Q_OBJECT
public:
    explicit ZCMapRejillaEditView(ZCMapObjeto* rejilla, QWidget* parent = nullptr,
                                  Qt::WindowFlags flags = Qt::WindowFlags());
    ~ZCMapRejillaEditView() override;

    void SelectMapObjeto(ZCMapObjeto*) override;
    ZCMapObjeto* GetMapObjetoElegido() const override;
    void OnViewCreated() override;
    void Reset() override;
    void OnUpdateView(ZCView* sender, int code, void* a1, void* a2, void* a3, void* a4, void* a5, void* a6) override;
    /// What the title of a column needs.
    int CalculaAnchoTituloColumna(const ZCMapObjeto*) const;

public slots:
    void OnChangeSelection(const QModelIndex& index);
    /// A column, or the grid itself.
    void OnChangeSelection(ZCMapObjeto* pMOSel);
    void OnPropiedadesRejilla() override;
    void OnProcesos() {}
    void OnNuevaColumna(int nNumNewCol = -1) override;
    void OnDeleteObjetoSelect() override;
    void ShowVerticalHeader(bool bVisible);
    void OnAltoTituloSegunFonts();
    void OnAnchoTitulo();
    void OnAnchoContenido();
    void OnVerticalSectionResized(int nLogicalIndex, int nOldSize, int nNewSize);
    void OnHorizontalSectionResized(int nLogicalIndex, int nOldSize, int nNewSize);
    void OnHorizontalSectionHandleDoubleClicked(int nLogicalIndex);
    void OnColumnMoved(int nColumn, int nOldIndex, int nNewIndex);

protected:
    void focusInEvent(QFocusEvent*) override;
    bool eventFilter(QObject*, QEvent*) override;

private:
    void CreateActionsAndToolbar();
    void ReInitModelo();
    void Select(int columna);
    ZCMapObjeto* GetColumnaActual() const;
    /// The column that was chosen last, also when an undo has made it anew; null for the grid.
    ZCMapObjeto* GetElegida() const;
    /// Which commands the selection admits.
    void ActualizaAcciones(const ZCMapObjeto* elegido);
    int GetNumeroActual() const override;
    void CambiaColumnas(int una, int otra, const QString& texto) override;
    void PonAncho(ZCMapObjeto* columna, int ancho, const QString& texto);

    /// False when the box is not locked; that is told when the mouse is released.
    bool EmpiezaArrastre(ZCMapObjeto*, const QString& texto);
    void TerminaArrastre();

    ZCMapRejillaEdicionTableView* m_vista;
    ZCMapRejillaEdicionModel* m_modelo;
    QAction* m_verAltos = nullptr;
    QAction* m_anchoTitulo = nullptr;
    QAction* m_anchoContenido = nullptr;
    std::optional<bool> m_altosElegido; ///< what people want to see, whatever the grid says
    bool m_reatando = false;            ///< the preview is made anew: what its headers say is no wish of anybody
    bool m_eligiendo = false;
    std::unique_ptr<ZCUndoCommandMO> m_arrastre; ///< from the first change to the release of the mouse
    bool m_rechazado = false;
};
