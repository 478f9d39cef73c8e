#pragma once

#include "basegui/app/ZCView.h"
#include "core/model/ZCMapObjeto.h"
#include "devgui/editors/Edicion.h"

#include <QItemSelection>
#include <QMainWindow>
#include <QMap>
#include <QPointer>

class QActionGroup;
class QTabWidget;
class ZCAction;
class ZCOrdenFisicoModel;
class ZCOrdenFisicoView;

/// The parts of one object, a tab for each kind: they are added, put in order and deleted here. What is itself a part
/// is shown among its neighbours. Each command is one undo step.
class ZCOrdenFisicoTabView : public QMainWindow, public ZCView
{
    Q_OBJECT
public:
    explicit ZCOrdenFisicoTabView(QWidget* parent = nullptr, Qt::WindowFlags flags = Qt::WindowFlags());

    ZCMapObjeto* GetMapObjeto() const { return m_objeto; }

    int AddTab(ZCMapObjeto* dueno, EMITipoMapObjeto kind);
    /// Whether the tabs are those of another object, or one is missing or too many.
    bool NecesitaBorrarTabs() const;
    void BorrarTabs();
    void ActivarAccionesNuevoSubObjeto(ZCMapObjeto*);
    QAction* GetActionNuevoSubObjeto(int kind) const;
    /// Brings forward the tab of the object's kind, with the object as its current row.
    bool PosicionaObjetoEnVista(ZCMapObjeto*);
    /// The same for several, which are selected. Where one of them is missing, nothing is: commands act on the
    /// selection.
    void PosicionaObjetosEnVista(const QList<QPointer<ZCMapObjeto>>&);
    /// What the commands act on: the part in the current row, or the object shown when no row is selected.
    ZCMapObjeto* GetMapObjetoElegido() const;

    bool HayMapObjetosSeleccionados() const;
    bool GetMapObjetosSeleccionados(QList<ZCMapObjeto*>&) const;
    bool EsSubObjetoSeleccionadoBorrable() const;

    // Clipboard. What is pasted comes beside the shown object when that is itself a part, else into it.
    void Copiar() const;
    /// Deletes without a question.
    virtual void Cortar();
    void Pegar(bool adaptar);
    bool IsCopiarEnabled() const { return HayMapObjetosSeleccionados(); }
    bool IsCortarEnabled() const;
    bool IsPegarEnabled() const;

    void OnUpdateView(ZCView* sender, int code, void* a1, void* a2, void* a3, void* a4, void* a5, void* a6) override;

    static bool m_bVerTexto; ///< tabs show their texts

signals:
    void Activated(ZCMapObjeto* pMapObjeto);
    void SelectionChanged(const QItemSelection&, const QItemSelection&);

public slots:
    void SetMapObjeto(ZCMapObjeto* pMapObjeto);
    void UpdateUserInterface();
    void OnSubirSubobjetosSelect();
    void OnBajarSubobjetosSelect();
    void OnSubobjetoNuevo(QAction* pAction);
    void OnAnyadirSubobjeto();
    void OnBorrarSubobjeto(bool bPedirConfirmacion = true);
    void OnPadreSubobjeto();
    void emitActivated(const QModelIndex& index);
    void onVerTabText(bool bVer);

private:
    void CreaAcciones();
    void CreaAccionesNuevo();
    ZCOrdenFisicoView* GetVista(int tab) const;
    ZCOrdenFisicoView* GetVistaActual() const;
    ZCOrdenFisicoModel* GetModelo(int tab) const;
    /// The part in the current row.
    ZCMapObjeto* GetMapObjetoActual() const;
    /// The kinds of parts that the object has and that are shown. A line of instructions stands among its neighbours,
    /// not above its block: there is one tab for each kind.
    QList<EMITipoMapObjeto> GetKindsMostrados() const;
    void Mueve(int desplazamiento);
    void AbreAntes(ZCMapObjeto* dueno);
    void QuitaSeleccion();
    ZCMapObjeto* GetDestinoPegar() const { return m_dueno ? m_dueno : m_objeto; }

    QTabWidget* m_pestanas;
    QPointer<ZCMapObjeto> m_objeto;
    QPointer<ZCMapObjeto> m_dueno; ///< of an object that is itself a part
    CaminoObjeto m_camino;         ///< of the object, which an undo makes anew
    CaminoObjeto m_actual;         ///< the current part, while others change the lists
    QMenu* m_menu;
    bool m_ocupada = false;
    ZCAction* m_padre = nullptr;
    ZCAction* m_subir = nullptr;
    ZCAction* m_bajar = nullptr;
    ZCAction* m_anadir = nullptr;
    ZCAction* m_borrar = nullptr;
    ZCAction* m_textos = nullptr;
    QActionGroup* m_nuevos;
    QMap<int, int> m_tabs; ///< by kind
};
