#pragma once

#include "devgui/editors/ZCMapObjetoEditView.h"

#include <QItemSelection>

class BarraEditor;
class LugarArbol;
class ZCAction;
class ZCInstruccionesTreeView;
class ZCMapInstruccionEditor;
class ZCMapInstruccionesModel;

/// Edits the instructions of a process, a function, a trigger, an event handler or whatever else has some: the tree of
/// its lines, and below it the panel for the current one. Return leads from one to the other.
class ZCMapInstruccionesEditView : public ZCMapObjetoEditView
{
    Q_OBJECT
public:
    explicit ZCMapInstruccionesEditView(ZCMapObjeto* objeto, QWidget* parent = nullptr,
                                        Qt::WindowFlags flags = Qt::WindowFlags());
    ~ZCMapInstruccionesEditView() override;

    void SelectMapObjeto(ZCMapObjeto*) override;
    ZCMapObjeto* GetMapObjetoElegido() const override;
    QList<ZCMapObjeto*> GetMapObjetosElegidos() const override;
    void Reset() override;
    void Cortar() override;
    void Copiar() const override;
    void Pegar(bool adaptar) override;
    bool IsCopiarEnabled() const override;
    bool IsPegarEnabled() const override;
    void OnUpdateView(ZCView* sender, int code, void* a1, void* a2, void* a3, void* a4, void* a5, void* a6) override;

    void ReInitModelo();
    void Select(const QModelIndex&);
    void Select(const ZCMapObjeto*);
    void Select(const QList<ZCMapObjeto*>&);
    void ExpandeIndexyDescendencia(const QModelIndex&);

public slots:
    void OnChangeSelection(const QModelIndex& index);
    void OnNuevaInstruccion();
    void OnInsertaInstruccion();
    void OnDeleteObjetoSelect();
    void OnActivaDesactivaInstruccion();
    void OnExpandeRama();
    void OnContraeRama();
    void OnModelDataChanged(const QModelIndex& topLeft, const QModelIndex& bottomRight);
    void onPrint();
    void onExportToPDF();
    void onClickedInstruccion(const QModelIndex& index);
    void onBreakPointToggle();
    void onBreakPointRemoveAll();

protected:
    bool eventFilter(QObject*, QEvent*) override;
    void focusInEvent(QFocusEvent*) override;

private:
    void CreateActions();
    QList<ZCMapObjeto*> GetSeleccionadas() const;
    void NuevaLinea(const QAction*, const QModelIndex& hermana, int posicion);
    /// Which commands the selection admits.
    void ActualizaOrdenes();
    void ActualizaPuntos();
    void PreparaRecarga();
    void TrasRecarga();
    /// What the listing is called, and its file.
    QString GetTituloListado(QString& documento) const;
    void Imprime(bool pdf);

    ZCInstruccionesTreeView* m_arbol;
    ZCMapInstruccionesModel* m_modelo;
    ZCMapInstruccionEditor* m_panel;
    QDockWidget* m_dock;
    LugarArbol* m_lugar;
    std::unique_ptr<QList<CaminoObjeto>> m_puntos; ///< lines with a breakpoint, while an undo brings them back
    ZCAction* m_nueva = nullptr;
    ZCAction* m_insertar = nullptr;
    ZCAction* m_borrar = nullptr;
    ZCAction* m_activar = nullptr;
    ZCAction* m_expandirRama = nullptr;
    ZCAction* m_contraerRama = nullptr;
    ZCAction* m_punto = nullptr;
    ZCAction* m_quitarPuntos = nullptr;
};
