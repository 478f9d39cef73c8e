#pragma once

#include "devgui/editors/ZCMapObjetoEditView.h"

#include <QItemSelection>

#include <vector>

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
    /// What an undo must not take back.
    struct EntreRecargas
    {
        QList<CaminoObjeto> puntos; ///< lines with a breakpoint
        std::vector<std::unique_ptr<ZCMapObjeto>> variables;
    };

    void CreateActions();
    QList<ZCMapObjeto*> GetSeleccionadas() const;
    void NuevaLinea(const QAction*, const QModelIndex& hermana, int posicion);
    void ActualizaPuntos();
    void PreparaRecarga(const ZCMapObjeto* recargado);
    void TrasRecarga();
    /// What the listing is called, and its file.
    QString GetTituloListado(QString& documento) const;
    void Imprime(bool pdf);

    ZCInstruccionesTreeView* m_arbol;
    ZCMapInstruccionesModel* m_modelo;
    ZCMapInstruccionEditor* m_panel;
    QDockWidget* m_dock;
    LugarArbol* m_lugar;
    std::unique_ptr<EntreRecargas> m_recarga; ///< while an undo brings the lines back
    ZCAction* m_nueva = nullptr;
    ZCAction* m_insertar = nullptr;
    ZCAction* m_borrar = nullptr;
    ZCAction* m_activar = nullptr;
    ZCAction* m_expandirRama = nullptr;
    ZCAction* m_contraerRama = nullptr;
    ZCAction* m_punto = nullptr;
    ZCAction* m_quitarPuntos = nullptr;
};
