#pragma once

#include "devgui/shell/ZCMainWindowMapVision.h"

#include "core/kinds/Action.h"
#include "core/kinds/EventoConnect.h"
#include "devgui/widgets/ZCMenuListas.h"

#include <QSet>
#include <QTimer>

#include <memory>

class ClienteRun;
class VistaDatos;
class ZCPVControlLista;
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
    void RunAction(const ZCMapObjeto* pAction, ZCPVControl* pOrigen = nullptr) override;
    void EjecutaComando(EMIComandoAction nComando, ZCPVControl* pOrigen = nullptr) override;
    void DisparaObjetos(const QList<ZCIdentificadorTotal>& objetos, ZCProcesador* pProcesadorOrigen) override;
    QAction* GetAction(const ZCIdentificadorRef& idAction) const override { return m_acciones.value(idAction); }
    const QMap<ZCIdentificadorRef, QAction*>* GetActions() const override { return &m_acciones; }
    ZCViewMapVision* addNewViewPVC(ZCProcesador* pProcesador, const QString* pszTitulo) override;
    ZCViewMapVision* addNewViewWeb(const QUrl& url) override;
    ZCViewMapVision* addNewViewWebInspector(const QUrl& url) override;
    void dialogChangeUserPassword() override;
    void showDockBackgroundProcesses() override;
    void hideDockBackgroundProcesses() override;
    void toggleDockBackgroundProcesses() override;

    void setVisible(bool visible) override;
    void OnCurrentViewChanged(ZCViewMapVision* pView) override;
    void OnViewAdded(ZCViewMapVision* pView) override;
    bool CanCloseView(ZCViewMapVision* pView) override;
    void OnViewClosed() override;
    /// All or none: whoever cancels a question finds everything as it was.
    void closeAllViews() override;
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
    /// Asks each view about what was typed there, before any of them closes.
    static bool PuedenCerrarse(const QList<QPointer<ZCPVControl>>& pvcs);
    void MontaMarco();
    void CreaMenusEnStock();
    /// To the view menu: what every solution needs and this one offers nowhere.
    void PonOrdenesQueFaltan();
    /// Of the records and lists on which the current view works.
    QMenu* CreaMenuDeView(ZCMenuListas::ETipoMenu tipo, int opciones = 0);
    void ActualizaMenusDeView();
    void MontaDocks(const ZCMapObjeto* marco);
    /// Null when the object cannot be shown.
    QWidget* CreaAparcado(const ZCMapObjeto* objeto);
    /// Those that have been made since the last time.
    void ConectaAcciones();
    void OnAccion();
    /// The keys of the window's menus that belong to whoever has the keyboard: a list that gets it gets them.
    void PonTeclasDeLista(QWidget* conTeclado);
    /// The dialog that keeps all others from being used, or this window.
    QWidget* Encima();
    /// In a dialog; the widget becomes its own.
    void MuestraEncima(QWidget* widget);
    /// Processes and queues: in a panel, which over a dialog is a dialog.
    void MuestraMultitarea();
    QDockWidget* GetDockMultitarea();
    void EjecutaComandoDeLista(EMIComandoAction nComando, ZCPVControl* origen);
    /// A new record in its form, when there is no view from which it could begin.
    void AbreAlta(const ZCIdentificadorRef& formulario);
    /// The view in which the user works, in the middle or at the edges; null for none.
    ZCPVControl* GetVistaEnUso() const;
    /// That on which a command works: near the view that gives it or, unless this is a dialog, where the user is.
    ZCPVControlLista* GetListaPara(ZCPVControl* origen) const;
    static void DiQueFaltaLista(EMIComandoAction nComando);
    void Navega(EMIComandoAction nComando, ZCPVControlLista& vista, ZCProcesadorLista& lista);
    /// One command for each diagram in which people can set out from the current list.
    void PonEsquemas(ZCMenuListas* menu);
    void NavegaPorEsquema(const ZCIdentificadorRef& esquema);
    /// Shows a list, which is this function's, in a view of the window or above the dialog from which it comes.
    void AbreLista(ZCProcesadorLista* lista, const ZCMapObjeto* visor, const QString& titulo, ZCPVControl& origen);
    /// Closes a view that has said that it is done: nobody is asked.
    void TerminaView(ZCViewMapVision* vista);
    /// Unless it is the one that it had: scripts may have given it another.
    void PonTitulo(VistaDatos&);
    /// Null when it cannot be shown.
    ZCPVControl* AbreFicha(ZCProcesadorFichaClient* procesador, ZCPVControl* origen);
    ZCPVControl* GetPVCActual() const;
    /// Those of the window and its docks, from the top. A handler may close some of them.
    QList<QPointer<ZCPVControl>> GetPVCs(bool conPaneles = true) const;
    template<class F>
    void RecorreVistas(F refresca);
    void RefrescaViews();
    void RefrescaVariable(const ZCIdentificadorPrimario&);
    /// The server does not know the session any more: the user signs in again and goes on.
    void AtiendeFaltaDeSesion();
    /// Asks once for a login, however many have found that there is no session.
    void RenuevaSesion();
    bool PideEntrada(QString& servidor, QString& usuario, QString& enganche);
    void MuestraAusencia();
    void MuestraFinDeSesion();
    class SinSesion;
    ZCViewMapVision* AbreWeb(const QUrl& url, bool inspector);

    ClienteRun* m_cliente;
    QMap<ZCIdentificadorRef, QAction*> m_acciones;
    QMap<EMIMenuStockLanzadorAction, QMenu*> m_menusEnStock; ///< for whatever is built from objects
    QList<QMenu*> m_menusDeView;
    QDockWidget* m_dockMultitarea = nullptr;
    ZCViewMapVision* m_terminada = nullptr;
    std::unique_ptr<ZCProcesadorSinOrigenClient> m_procesadorMarco; ///< keeps the variables of the frame
    bool m_enManejador = false;
    bool m_cerrando = false;
    bool m_hayCambios = false;              ///< that the views do not show yet
    QPointer<ZCViewMapVision> m_activada;   ///< of which the frame knows
    std::unique_ptr<SinSesion> m_sinSesion; ///< while the user works on without a session
    QTimer m_renovar;
    bool m_pideEntrada = false; ///< a sign-in is open
};
