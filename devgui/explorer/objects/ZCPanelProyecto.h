#pragma once

#include "basegui/app/ZCView.h"
#include "core/model/emi.h"

#include <QPointer>
#include <QWidget>

class LugarArbol;
class QAction;
class QTabWidget;
class QTreeView;
class ZCDragTreeView;
class ZCMapCaja;
class ZCMapCajaModel;
class ZCMapObjeto;
class ZCProyectoCarpeta;
class ZCProyectoModel;

/// The objects of one box, by folder and by kind, with the commands on them. Each command is announced to all views and
/// is one undo step of the main window. Nothing changes in a box that is not locked for editing.
class ZCPanelProyecto : public QWidget, public ZCView
{
    Q_OBJECT
public:
    explicit ZCPanelProyecto(QWidget* parent = nullptr);

    void SetCaja(ZCMapCaja*);
    ZCMapCaja* GetCaja() const { return m_caja; }
    /// The current one, if it is marked; null for a folder.
    ZCMapObjeto* GetObjeto() const;
    /// Where new objects are filed; null for the top.
    ZCProyectoCarpeta* GetCarpetaActual() const;
    /// Makes it the current one in both trees.
    void Muestra(const ZCMapObjeto*);

    // Clipboard
    void Copiar();
    /// Deletes without a question.
    void Cortar();
    /// Into the folder of the current row; beside it while it is still the one that was copied or pasted last. What
    /// came is selected.
    void Pegar(bool adaptar);
    bool IsCopiarEnabled() const;
    bool IsCortarEnabled() const;
    bool IsPegarEnabled() const;
    /// Moves what is selected to where it has been dragged.
    void Suelta(const QPoint& donde);

    void OnUpdateView(ZCView* sender, int code, void* a1, void* a2, void* a3, void* a4, void* a5, void* a6) override;

public slots:
    /// Of a kind that is chosen in the gallery.
    void CreaObjeto();
    /// Null after a refusal, which was told. `lenguaje`: of a process.
    ZCMapObjeto* NuevoObjeto(EMITipoMapObjeto kind, int lenguaje = 0);
    /// What is selected. Asks first, and tells how many others use it.
    void Borra();
    void Renombra();
    void NuevaCarpeta();
    void PropiedadesCarpeta();
    void Ordena();

    /// Main objects and folders, without a question. The undo step is called after a ZCUndoCommandProyecto::ECambio.
    void BorraObjetos(const QList<ZCMapObjeto*>&, const QList<ZCProyectoCarpeta*>&, int cambio = 1);

signals:
    /// All that are marked; none when a folder is among them.
    void objetosElegidos(const QList<ZCMapObjeto*>& objetos);
    /// By a double click or with Return.
    void objetoActivado(ZCMapObjeto* pObjeto);

protected:
    bool eventFilter(QObject*, QEvent*) override;

private:
    void CreaAcciones();
    /// `haz` may be null, when somebody else connects it.
    QAction* Accion(int icono, const QString& texto, const QKeySequence&, void (ZCPanelProyecto::*haz)());
    void ActualizaAcciones();
    void CuentaElegidos();
    void Llena(ZCMapCaja*);
    /// While all or many objects of the box go or come.
    void SueltaArboles();
    void ReponArboles();
    /// Without what lies in a selected folder, and goes with it.
    void GetSeleccion(QList<ZCMapObjeto*>&, QList<ZCProyectoCarpeta*>&) const;
    /// With all that lies in the selected folders, but without parts of objects: those belong to the windows of their
    /// owners.
    void GetSeleccionEntera(QList<ZCMapObjeto*>&, QList<ZCProyectoCarpeta*>&) const;
    void Selecciona(const QList<ZCMapObjeto*>&, const QList<ZCProyectoCarpeta*>&);
    bool EsPorCarpetas() const;
    void Arrastra();
    void Mueve(const QList<ZCMapObjeto*>&, const QList<ZCProyectoCarpeta*>&, ZCProyectoCarpeta* destino, int row);

    QPointer<ZCMapCaja> m_caja;
    ZCProyectoModel* m_porCarpetas;
    ZCMapCajaModel* m_porClases;
    ZCDragTreeView* m_arbolCarpetas;
    QTreeView* m_arbolClases;
    LugarArbol* m_lugarCarpetas;
    LugarArbol* m_lugarClases;
    QTabWidget* m_pestanas;
    bool m_quitando = false;       ///< rows go, and with them marks that nobody takes away
    bool m_enPapeles = false;      ///< what is selected by folders was copied or pasted last
    bool m_enPapelesAntes = false; ///< the same, while the trees are empty
    QAction* m_avisoBloqueado = nullptr;
    QAction* m_accionNuevo = nullptr;
    QAction* m_accionBorrar = nullptr;
    QAction* m_accionRenombrar = nullptr;
    QAction* m_accionCortar = nullptr;
    QAction* m_accionCopiar = nullptr;
    QAction* m_accionPegar = nullptr;
    QAction* m_accionAdaptar = nullptr;
    QAction* m_accionCarpeta = nullptr;
    QAction* m_accionPropiedades = nullptr;
    QAction* m_accionOrdenar = nullptr;
};
