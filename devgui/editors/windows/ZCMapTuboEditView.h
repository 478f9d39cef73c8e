#pragma once

#include "core/model/ZCFormula.h"
#include "devgui/editors/ZCMapObjetoEditView.h"

class LugarArbol;
class ZCAction;
class ZCEditFormulaIdentificadorListTubos;

/// Edits the capillaries of a pipe: which field of the destination table gets which formula of the source record.
class ZCMapTuboEditView : public ZCMapObjetoEditView
{
    Q_OBJECT
public:
    /// In what the two kinds of pipes differ.
    struct Clase
    {
        int capilares; ///< the property
        const ZCListaCampoFormula& (*GetCapilares)(const ZCMapObjeto*);
        bool (*SetCapilares)(ZCMapObjeto*, const ZCListaCampoFormula&);
        const ZCIdentificadorRef& (*GetTablaDestino)(const ZCMapObjeto*);
        const char* nombreBarra;
        const char* titulo;
        const char* automaticos;
    };

    void Reset() override;

public slots:
    void onItemModificado();
    void onChangeSelection();
    void onNuevoItem();
    void onDeleteItem();
    void onCapilaresAutomaticos();
    void onSubirItem();
    void onBajarItem();

protected:
    ZCMapTuboEditView(const Clase&, ZCMapObjeto* tubo, QWidget* parent, Qt::WindowFlags flags);

    void focusInEvent(QFocusEvent*) override;

private:
    void createActionsAndToolbar();
    void reInit();
    /// With the fields that an older list, which has none, means by its order.
    ZCListaCampoFormula GetCapilares() const;
    const ZCMapObjeto* GetTablaOrigen() const;
    const ZCMapObjeto* GetTablaDestino() const;
    void Guarda(const ZCListaCampoFormula&);
    void CambiaLista(const QAction*, void (ZCEditFormulaIdentificadorListTubos::*que)(int));

    const Clase& m_clase;
    ZCEditFormulaIdentificadorListTubos* m_lista;
    LugarArbol* m_lugar;
    ZCAction* m_nuevo = nullptr;
    ZCAction* m_borrar = nullptr;
    ZCAction* m_automaticos = nullptr;
    ZCAction* m_subir = nullptr;
    ZCAction* m_bajar = nullptr;
};
