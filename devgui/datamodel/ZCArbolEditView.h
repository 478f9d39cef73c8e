#pragma once

#include "devgui/editors/ZCMapObjetoEditView.h"

#include <functional>

class BarraEditor;
class LugarArbol;
class QAction;
class ZCMapObjetoModel;
class ZCTreeView;

/// Base of the editors in whose middle stands a tree of what their object consists of. The tree shows the truth after
/// each change, wherever it was made, and keeps its place. New parts and deletions are one step each, and announced.
class ZCArbolEditView : public ZCMapObjetoEditView
{
    Q_OBJECT
public:
    void SelectMapObjeto(ZCMapObjeto*) override;
    ZCMapObjeto* GetMapObjetoElegido() const override;
    QList<ZCMapObjeto*> GetMapObjetosElegidos() const override;
    void OnViewCreated() override;
    void Reset() override;
    void OnUpdateView(ZCView* sender, int code, void* a1, void* a2, void* a3, void* a4, void* a5, void* a6) override;

public slots:
    void onChangeSelection(const QModelIndex& index);
    void onDeleteObjetoSelect();

protected:
    /// Takes the model over. `ajustadas` are the columns that are as wide as their texts.
    ZCArbolEditView(ZCMapObjeto*, ZCMapObjetoModel*, const QVector<int>& ajustadas, QWidget* parent,
                    Qt::WindowFlags flags);

    /// What can be done with the part that is current now; null for none.
    virtual void SetActual(ZCMapObjeto* parte) = 0;
    void focusInEvent(QFocusEvent*) override;

    void reInitModelo();
    void select(const QModelIndex&);
    /// The part in the current row; null for a folder and without one.
    ZCMapObjeto* GetParteActual() const;
    QList<ZCMapObjeto*> GetPartesSeleccionadas() const;
    /// The new part is selected.
    void Crea(const QString& texto, EMITipoMapObjeto, const std::function<ZCMapObjeto*()>& crea);
    void DeleteObjetos(const QList<ZCMapObjeto*>&);

    ZCTreeView* m_arbol;
    ZCMapObjetoModel* m_modelo;
    BarraEditor* m_barra;
    QAction* m_borrar = nullptr;

private:
    void ActualizaActual();
    void AjustaColumnas();

    LugarArbol* m_lugar;
    QVector<int> m_ajustadas;
    bool m_reponiendo = false; ///< rows come and go: nobody has chosen the current one
    bool m_recargando = false; ///< an undo replaces the parts, and the place has been kept
};
