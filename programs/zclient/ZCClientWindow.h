#pragma once

#include "devgui/shell/ZCMainWindowMapVision.h"

#include "core/kinds/Action.h"
#include "core/kinds/EventoConnect.h"
#include "devgui/widgets/ZCMenuListas.h"

#include <QSet>

#include <memory>

class ClienteRun;
class ZCProcesadorLista;
class ZCProcesadorSinOrigenClient;

/// The main window of the end-user client: the frame object of the solution with its menus, toolbars and docks, and in
/// it the views that the user opens.
class ZCClientWindow : public ZCMainWindowMapVision
{
    Q_OBJECT
public:
    explicit ZCClientWindow(ClienteRun* cliente);
    ~ZCClientWindow() override;

    QString GetUrlServidor() override;
    QString GetNombreUsuario() override;
    QString GetIdEnganche() override;

    QMenu* createMenu(const ZCMapObjeto* pMenu, QWidget* pParent, QList<const ZCMapObjeto*>& aMenusPadre) override;
    QMenu* getStockMenuForMenuBar(EMIMenuStockLanzadorAction nMenu) override;
    void RunAction(const ZCMapObjeto* pAction) override;
    QAction* GetAction(const ZCIdentificadorRef& idAction) const override { return m_acciones.value(idAction); }
    const QMap<ZCIdentificadorRef, QAction*>* GetActions() const override { return &m_acciones; }
    ZCViewMapVision* addNewViewPVC(ZCProcesador* pProcesador, const QString* pszTitulo) override;
    ZCViewMapVision* addNewViewWeb(const QUrl& url) override;
    ZCViewMapVision* addNewViewWebInspector(const QUrl& url) override;
    void dialogChangeUserPassword() override;
    void showDockBackgroundProcesses() override;
    void hideDockBackgroundProcesses() override;
    void toggleDockBackgroundProcesses() override;

    void OnCurrentViewChanged(ZCViewMapVision* pView) override;
    void OnViewAdded(ZCViewMapVision* pView) override;
    bool CanCloseView(ZCViewMapVision* pView) override;
    void OnViewClosed() override;
    void addNewViewFichaAlta(ZCProcesadorFichaClient* pProcesador, ZCPVControl* pOrigen) override;
    void addNewViewFichaBaja(ZCProcesadorFichaClient* pProcesador, ZCPVControl* pOrigen) override;
    void addNewViewFichaModificacion(ZCProcesadorFichaClient* pProcesador, ZCPVControl* pOrigen) override;

protected:
    void closeEvent(QCloseEvent* pEvent) override;

private:
    /// Runs what the frame object has for an event. It can refuse nothing, and no event comes out of a handler.
    void LanzaSuceso(EMISignalEventoConnect);
    /// Whether the user gives up what runs or waits in the background. Nobody is asked twice for the same.
    bool DejaProcesos(QSet<unsigned int>& dejados);
    void MontaMarco();
    void MontaMenu(const ZCMapObjeto* menu);
    /// Of the records and lists on which the current view works.
    QMenu* CreaMenuDeView(ZCMenuListas::ETipoMenu tipo);
    void ActualizaMenusDeView();
    void MontaDocks(const ZCMapObjeto* marco);
    /// Null when the object cannot be shown.
    QWidget* CreaAparcado(const ZCMapObjeto* objeto);
    void ConectaAcciones();
    void EjecutaComando(EMIComandoAction nComando);
    /// Processes and queues: in a panel, which over a dialog is a dialog.
    void MuestraMultitarea();
    QDockWidget* GetDockMultitarea();
    void EjecutaComandoDeLista(EMIComandoAction nComando);
    /// One command for each diagram in which people can set out from the current list.
    void PonEsquemas(ZCMenuListas* menu);
    void NavegaPorEsquema(const ZCIdentificadorRef& esquema);
    /// A view for a list, which is this function's. Without a viewer it gets the grid of its table.
    void AbreLista(ZCProcesadorLista* lista, const ZCMapObjeto* visor, const QString& titulo);
    void Dispara(const QList<ZCIdentificadorTotal>& objetos, ZCProcesador* origen);
    /// Closes a view that has said that it is done: nobody is asked.
    void TerminaView(ZCViewMapVision* vista);
    /// Does what a view asks of the window.
    void Atiende(ZCPVControl* pvc);
    void AbreFicha(ZCProcesadorFichaClient* procesador, ZCPVControl* origen);
    ZCPVControl* GetPVCActual() const;
    /// Those of the window and its docks, from the top.
    template<class F>
    void RecorreVistas(F refresca);
    void RefrescaViews();
    void RefrescaVariable(const ZCIdentificadorPrimario&);
    /// The server does not know the session any more: the user signs in again and goes on.
    void RenuevaSesion();
    void MuestraAusencia();
    ZCViewMapVision* AbreWeb(const QUrl& url, bool inspector);

    ClienteRun* m_cliente;
    QMap<ZCIdentificadorRef, QAction*> m_acciones;
    QList<QMenu*> m_menusDeView;
    QDockWidget* m_dockMultitarea = nullptr;
    ZCViewMapVision* m_terminada = nullptr;
    std::unique_ptr<ZCProcesadorSinOrigenClient> m_procesadorMarco; ///< keeps the variables of the frame
    bool m_enManejador = false;
    bool m_cerrando = false;
    QPointer<ZCViewMapVision> m_activada; ///< of which the frame knows
};
