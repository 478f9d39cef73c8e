#pragma once

#include "core/kinds/Action.h"
#include "core/kinds/EventoConnect.h"
#include "core/model/ZCIdentificadorTotal.h"
#include "core/records/ZCRegistro.h"
#include "core/records/ZCTabladir.h"
#include "core/values/ZCDato.h"
#include "core/values/ZCIdentificadorRef.h"

#include <QEvent>
#include <QFrame>
#include <QMap>
#include <QModelIndex>
#include <QPointer>
#include <QVariant>

#include <functional>
#include <memory>
#include <utility>
#include <vector>

class QAbstractItemModel;
class QAction;
class QActionGroup;
class QMenu;
class QTimer;
class QToolBar;
class RespuestasAlCerrar;
class ZCFicha;
class ZCMapObjeto;
class ZCProcesador;
class ZNetReply;

/// Base of every view of the client: it shows what a processor holds, a record, a list or nothing. The processor's main
/// object is the view object and decides the class; each class registers itself in its source (Vistas.h). Views nest:
/// the one at the top of the chain asks for what views cannot do, through signals that the program's window hears
/// wherever the view stands.
///
/// Who looks for something here: a host makes a view by CrearPVC, asks PuedeCerrarse before it lets go of it, and hears
/// the signals at the end:
///
///     std::unique_ptr<ZCProcesador> suyo(procesador->DuplicarProcesador());
///     suyo->InitObjetoMain(rejilla);
///     if (ZCPVControl* vista = ZCPVControl::CrearPVC(suyo.get(), false, this, this)) {
///         suyo.release(); // it is the view's
///         colocado->addWidget(vista);
///     }
///
/// A child finds its surroundings by GetParentPVC and GetPVControlPrincipal, and raises events
/// by the emitSignal slots. A handler of the solution sees the slots "For scripts", and those that resources/scripts
/// names.
///
/// Handlers of the solution may close a view while it is at work: it is there until that has ended, maybe hidden. What
/// a view opens, locks or writes once events are at rest, it does by `ZCEsperaServidor::Despues`: whoever has asked for
/// it may still wait for the server.
///
/// So a view that has been shown is taken away by `RetiraVista`, never by `delete`; and a function of a view does not
/// ask whether that view is still there, but whether others are that it holds.
class ZCPVControl : public QFrame
{
    Q_OBJECT
public:
    enum DataViewType {
        DataViewGrid = 0,
        DataViewForm,
        DataViewSlot,
        DataViewTree,
        DataViewMultiView,
        DataViewMultiViewTree,
        DataViewFormBlock,
        DataViewPrintPreview,
        DataViewMultiPanel,
        DataViewViewFlow,
        DataViewListAlternator,
        DataViewComboView,
        DataViewListView,
        DataViewQmlList,
        DataViewAdvancedGrid,
        DataViewQmlForm,
        DataViewsCount
    };
    Q_ENUM(DataViewType)
    using Tipo = DataViewType;

    ZCPVControl(Tipo tipo, QWidget* padre);
    ~ZCPVControl() override;

    /// The view owns the processor. Null for an object that no view shows, and when the view could not begin or a
    /// handler has refused it: the processor is the caller's then. `selector`: to choose a record rather than to work
    /// on it.
    static ZCPVControl* CrearPVC(ZCProcesador*, bool selector, ZCPVControl* padre, QWidget* widgetPadre);
    ZCPVControl* CrearPVCHijo(ZCProcesador*, bool selector);

    /// Takes the processor over and shows what it holds; false when the view cannot begin.
    virtual bool InitProcesador(ZCProcesador*) = 0;

    Tipo GetTipo() const { return m_tipo; }
    ZCPVControl* GetParentPVC() const { return m_padre; }
    void SetParentPVC(ZCPVControl* padre) { m_padre = padre; }
    ZCPVControl* GetPVControlPrincipal();
    const ZCMapObjeto* GetObjetoMain();
    void initObjectName();
    /// In a dialog or a pop-up.
    bool EstaEnCuadroDialogo() const;
    /// The nearest dialog or ZCView around it; null for none.
    QWidget* GetParentFrame() const;
    /// The window around it while that keeps the others from being used; null for none.
    QWidget* GetVentanaModal();

    /// To choose a record.
    bool EsSelector() const { return m_selector; }
    void SetSelector(bool selector) { m_selector = selector; }
    /// Page of a multi-view, which shows the records itself: the view opens no forms.
    bool EsHijoMultiVista() const { return m_hijoMultiVista; }
    void SetHijoMultiVista(bool hijo) { m_hijoMultiVista = hijo; }
    /// Its form dialogs belong to the main window.
    void SetDialogosEnMainWindow(bool enMainWindow) { m_dialogosEnMainWindow = enMainWindow; }
    QWidget* GetParentWidgetFormularios();

    // The transaction of a chain of views. Who begins one ends it; whoever comes inside joins.
    // What people write through them goes through a TransaccionVista.
    /// Of this view or the nearest one above; 0 for none.
    unsigned int GetTransaccionEnCurso() const;
    /// The server has undone it: nobody ends it any more.
    void OlvidaTransaccion();
    /// Works in a transaction that somebody else began and will end.
    void SetTransaccionPrestada(unsigned int trn) { m_transaccion = trn; }
    /// The records in which people write here: that of the view, and those of its rows under edit, its children.
    virtual QList<ZCFicha*> GetFichasEnMano();
    /// What a new record that is made in a child of this view has from the start.
    virtual void PreparaNueva(ZCFicha&, const ZCPVControl* /*hija*/) {}
    /// A new record has been accepted here: the forms around it hear of it.
    virtual void AnotaAnadida(const ZCMapObjeto* tabla, zdir n);

    // Menus: of other views for the same list, of baskets, and of a menu object. Null for none.
    QMenu* CreateMenuAlternador();
    void AddOpcionesAlternadorToMenu(QMenu*);
    void AddOpcionesAlternadorToToolbar(QToolBar*);
    QMenu* CreateMenuCestas();
    QMenu* CreateMenu(const ZCMapObjeto* menu);
    /// Fills a toolbar from its object, with the view's own menus.
    void PueblaToolbar(QToolBar*, const ZCMapObjeto* toolbar);

    /// Repeats every so many milliseconds; nothing for 0.
    void InitTimer(int ms);

    // Actions
    /// Makes the actions of the menus work, once they are made.
    void ConnectActions();
    /// Runs an action object; false only when its handler says no.
    bool RunAction(const ZCMapObjeto* accion);
    /// A command that needs no more than its number. All commands that are given in a view come here.
    void EjecutaComando(EMIComandoAction);
    /// On which a command for lists works: the one that the user is on, or else the nearest around this view. Null for
    /// none.
    ZCPVControl* GetListaDeOrdenes();
    /// On a record, instead of the one that the view is on.
    bool RunAction(ZCFicha*, const ZCMapObjeto* accion);
    /// Links a new record to those that the views around it are on. False when one of them had to be stored first and
    /// could not be.
    bool InducirMaestrosTo(ZCFicha*, bool desdeEsta);
    /// The same for one in which nobody has written yet: nothing is stored for it.
    void EnlazaConAlrededor(ZCFicha&, bool desdeEsta);
    /// The form around a list whose own record is not stored yet, and to which a new one of the list could point; null
    /// without one.
    ZCPVControl* GetDuenaNueva(const ZCFicha& nueva, bool desdeEsta);

    void EmitSignalDispararObjetos(QList<ZCIdentificadorTotal>& objetos, ZCProcesador* origen);
    void EmitActionRun(const ZCMapObjeto* accion, ZCPVControl* origen = nullptr);
    void EmitSignalComandoRun(EMIComandoAction, ZCPVControl* origen = nullptr);

    // Connected events
    /// Ties the view to its handlers, once its widgets are there.
    void InitEventoConnect();
    /// Of widgets that go before the view, here and in the views around.
    void OlvidaEventosDe(const QWidget& pagina);
    ZCMapObjeto* BuscaMapEventoSlot(EMISignalEventoConnect, const QString& control);
    ZCMapObjeto* BuscaMapEventoSlotAction(const ZCIdentificadorRef& accion);
    /// Runs a handler and shows what it changed; its answer. True without running while another one is at work.
    bool EjecutarEventoSlot(ZCMapObjeto* manejador, QWidget* emisor, bool conWidget);
    /// The same by its identifier, for a download. False without such a handler.
    bool EjecutarEventoSlot_Net(const ZCIdentificadorPrimario& manejador, ZNetReply*);
    /// What a handler learns of its event: in `EVENT_PARAMS` its number and values, besides them the control and column
    /// that raise it.
    static void PonParametrosEvento(const ZCProcesador*, EMISignalEventoConnect, const QList<ZCDato>& valores,
                                    const QString& control = {}, const QString& columna = {});
    /// The handler that may refuse the view.
    bool runPreInitPVC();
    bool emitSignalInitPVC();
    /// Whether a handler of this view is at work.
    bool EstaEnManejador() const { return m_enManejador; }
    /// Which fields of the record handlers of any view read or write while `f` runs; null when none has run.
    static std::shared_ptr<const ZCRegistro::Usados> GetUsados(ZCFicha*, const std::function<void()>& f);
    /// Handlers of this view and those around it run for what happens in `f` also while another one waits for it.
    void ConManejadores(const std::function<void()>& f);

    // What nobody has ordered, such as a clock or a colleague's change, waits for people.
    /// Somebody works here, in a view inside, or in one that shows the current record of this list: he writes, has
    /// something to store or a menu open, or a handler runs. The question changes nothing.
    bool SeTrabaja() const;
    /// The same of this view and those inside alone.
    bool SeTrabajaDentro() const;
    /// Does it at once, or as soon as nobody works here. What waits already goes first; of the same name, the last.
    /// `sinPrisa`: not before the next look, as it asks the server, for which people would wait.
    void CuandoNadieTrabaje(const QByteArray& nombre, const std::function<void()>& haz, bool sinPrisa = false);
    /// The same of this view alone: somebody writes in it, or has something to store.
    virtual bool SeEscribe() const { return false; }
    /// Before its processor goes.
    void SueltaRaiz() { m_raiz.reset(); }

    // What views answer. Numbers of records are 0xFFFFFFFF where there is none.
    virtual bool EsTipoLista() const { return false; }
    /// The one that it was given.
    virtual ZCProcesador* GetProcesadorInterno() = 0;
    /// Of the record or list that the user is on, maybe a child's.
    virtual ZCProcesador* GetProcesadorActivo() = 0;
    /// This view or one inside it; null for none.
    virtual ZCPVControl* GetListaActiva() { return EsTipoLista() ? this : nullptr; }
    /// Shows anew what the processor holds.
    virtual void ResetModel() = 0;
    /// Reads anew.
    virtual void Refrescar() = 0;
    virtual void RefrescarVariableGlobal(const ZCIdentificadorPrimario&) { Refrescar(); }
    /// Its records are no longer as it shows them: the next refresh shows them whole. `listas`: nor are the records
    /// that its lists have got or lost by processes.
    virtual void Envejece(bool /*listas*/) {}
    /// Before the user goes on with what he sees. False when that was old: he has to look at it first, or no server has
    /// said yet what has become of it.
    virtual bool EstaAlDia() { return !m_padre || m_padre->EstaAlDia(); }
    virtual void ResetInterfaz() {}
    virtual ZCFicha* GetFichaAtPoint(const QPoint&) { return nullptr; }
    virtual ZCPVControl* BuscarPVCListaHijo(const ZCMapObjeto* /*tabla*/) { return nullptr; }
    virtual QWidget* GetWidgetMain() = 0;
    virtual QWidget* GetParentWidgetForDialogs() { return this; }
    virtual unsigned int GetPundir(const QModelIndex&) const { return sinPundir; }
    virtual unsigned int GetCurrentPundir() const { return sinPundir; }
    virtual void SetCurrentPundir(unsigned int) {}
    virtual bool HayCestas() const { return false; }
    /// What can be written as XML: the cells of a grid. Null for other views.
    virtual QAbstractItemModel* GetModeloExportable() { return nullptr; }
    /// False for a column of that model which is hidden from this user, and perhaps not from others.
    virtual bool EsColumnaExportable(int) { return true; }
    /// Asked before the view closes or leaves its record: what was typed is saved, dropped or kept by staying.
    bool PuedeCerrarse();
    /// The questions alone, for whoever closes several views: nothing is done before `respuestas` is carried out. False
    /// when the view stays.
    virtual bool PreguntaSiCierra(RespuestasAlCerrar&) { return true; }
    /// Escape leaves as the view's own cancel button does; false without one.
    virtual bool CancelaConBoton() { return false; }

    static constexpr unsigned int sinPundir = 0xFFFFFFFF;

    /// Shows a window with views in it. What their handlers do when a view is shown, moved or resized comes after that:
    /// a message would run events while Qt walks through the layouts of the window, and destroy what it holds.
    static void AbreVentana(const std::function<void()>& abre);
    /// An EMISignalEventoConnect; -1 for an event that no handler hears of.
    static int SignalDeEvento(QEvent::Type);
    /// What is to be added would point to a record that nobody has stored.
    static void DiSinGuardar();
    /// A field refuses to give the keyboard up: it comes back when events are at rest. False while another one waits
    /// for it, as two would send each other back for ever.
    static bool DevuelveFoco(QWidget*);
    static bool SeDevuelveFoco();
    /// The same. A button that people press meanwhile does nothing, and says what stands there.
    static bool ImpidePulsar();
    /// Nothing for what is a value.
    static void DiIlegible(QWidget* editor);
    /// Who writes there has the keyboard again, as if he had never left: his text is not marked anew, and no field in
    /// between is left.
    static void SigueDondeEstaba(QWidget*);
    /// A widget that may take the keyboard from a control that would keep it: a cancel button.
    virtual bool EsSalida(QWidget*) const { return false; }

public slots:
    virtual void accept() {}
    virtual void acceptNoClose() {}
    virtual void cancel() {}
    virtual bool onFormularioAlta() { return false; }
    virtual bool onFormularioBaja() { return false; }
    virtual bool onFormularioModificacion() { return false; }
    virtual void onActionRun(QAction*);
    virtual void onInvertirOrden() = 0;
    virtual void onFiltrar() = 0;
    virtual void onOrdenar() = 0;
    virtual void onQuitar() = 0;
    virtual void onModificarCampo() = 0;
    virtual void onModificarCampoSi() = 0;
    virtual void onExportarXml();
    // The link field, and the form or locator to use.
    virtual void onMaestroAlta(const ZCIdentificadorPrimario&, const ZCIdentificadorTotal&) {}
    virtual void onMaestroEdicion(const ZCIdentificadorPrimario&, const ZCIdentificadorTotal&) {}
    virtual void onMaestroLocalizar(const ZCIdentificadorPrimario&, const ZCIdentificadorTotal&) {}
    virtual void onMaestroAlta(ZCFicha*, const ZCIdentificadorPrimario&, const ZCIdentificadorTotal&) {}
    virtual void onMaestroEdicion(ZCFicha*, const ZCIdentificadorPrimario&, const ZCIdentificadorTotal&) {}
    virtual void onMaestroLocalizar(ZCFicha*, const ZCIdentificadorPrimario&, const ZCIdentificadorTotal&) {}

    // For scripts
    QObject* objectInfo();
    bool isListType() const { return EsTipoLista(); }
    int viewType() const { return m_tipo; }
    bool isInDialog() const { return EstaEnCuadroDialogo(); }
    QObject* relativeControl(QString szIDCompuesto);
    bool isTimerActive() const;
    void startTimer(int nMsecs);
    void stopTimer();
    /// The run of the view, made when somebody asks for it.
    QObject* root();
    QObject* parentDataView() const { return m_padre; }
    /// A new target for a download, which tells the handlers of the view.
    QObject* createNetReceiver();
    void setFocusBack();
    void startDrag(QWidget* pWidgetSource);

    // Raise an event. Those without a sender take who called the slot.
    void emitSignalDropFinalizado(QWidget*);
    void emitSignalTimerEvent();
    void emitSignalPreCurrentChanged(bool* acepta);
    void emitSignalPreCurrentChanged(QObject*, bool* acepta);
    void emitSignalCurrentChanged(int);
    void emitSignalCurrentChanged(QObject*, int);
    void emitSignalCurrentChanged(const QModelIndex&, const QModelIndex&);
    void emitSignalCurrentChanged(QObject*, const QModelIndex&, const QModelIndex&);
    void emitSignalItemActivated(int);
    void emitSignalItemActivated(QObject*, int);
    void emitSignalItemActivated(const QModelIndex&);
    void emitSignalItemActivated(QObject*, const QModelIndex&);
    void emitSignalItemClicked(int);
    void emitSignalItemClicked(QObject*, int);
    void emitSignalItemClicked(const QModelIndex&);
    void emitSignalItemClicked(QObject*, const QModelIndex&);
    void emitSignalItemDoubleClicked(int);
    void emitSignalItemDoubleClicked(QObject*, int);
    void emitSignalItemDoubleClicked(const QModelIndex&);
    void emitSignalItemDoubleClicked(QObject*, const QModelIndex&);
    void emitSignalButtonClicked();
    void emitSignalEdicionIniciada(QWidget*, bool* acepta);
    void emitSignalEdicionAceptada(QWidget*, bool* acepta);
    void emitSignalEdicionCancelada(QWidget*, bool* acepta);
    void emitSignalFocusIn(QWidget*);

    void onEventoSignalEmited(EMISignalEventoConnect, QWidget*);
    void onEventoSignalEmited(EMISignalEventoConnect, QWidget*, bool* acepta);
    void onEventoSignalEmited(EMISignalEventoConnect, QWidget*, QEvent*, bool* acepta);
    void onEventoSignalEmited(EMISignalEventoConnect, QWidget*, const ZCIdentificadorPrimario& columna, QEvent*,
                              bool* acepta);
    void onEventoSignalEmited(EMISignalEventoConnect, QWidget*, const QVariant&);

signals:
    // An event for the handlers of this view and of those around it. A handler that says no clears the flag.
    void signalPVC(EMISignalEventoConnect nSignal, QWidget* pWidgetSender);
    void signalPVC(EMISignalEventoConnect nSignal, QWidget* pWidgetSender, bool* pbAccept);
    void signalPVC(EMISignalEventoConnect nSignal, QWidget* pWidgetSender, QEvent* pEvent, bool* pbAccept);
    void signalPVC(EMISignalEventoConnect nSignal, QWidget* pWidgetSender, const ZCIdentificadorPrimario& idColumna,
                   QEvent* pEvent, bool* pbAccept);
    void signalPVC(EMISignalEventoConnect nSignal, QWidget* pWidgetSender, const QVariant& valor);

    // Of a view at the top, for the program's window; with the view that asks
    void signalDispararObjetos(QList<ZCIdentificadorTotal>& aIdTotalObjetos, ZCProcesador* pProcesadorOrigen);
    void signalActionRun(const ZCMapObjeto* pMOAction, ZCPVControl* pOrigen = nullptr);
    void signalComandoRun(EMIComandoAction nComandoAction, ZCPVControl* pOrigen = nullptr);

    // Of lists
    void currentChanged(QModelIndex indexCurrent, QModelIndex indexPrevious);
    void activated(QModelIndex indexCurrent);
    void itemClicked(QModelIndex index);
    void itemDoubleClicked(QModelIndex index);
    void tabladirChanged();
    /// For scripts: a record is to be added.
    void doInsert();
    /// For scripts: this one is to be deleted.
    void doDelete(QModelIndex indexCurrent);

    // Of forms
    void aceptado();
    void cancelado();
    void contenidoChanged();
    void signalEliminado(zdir dir);

protected:
    bool eventFilter(QObject*, QEvent*) override;
    void focusInEvent(QFocusEvent*) override;
    void moveEvent(QMoveEvent*) override;
    void resizeEvent(QResizeEvent*) override;
    void dragEnterEvent(QDragEnterEvent*) override;
    void dragMoveEvent(QDragMoveEvent*) override;
    void dropEvent(QDropEvent*) override;
    void showEvent(QShowEvent*) override;
    void hideEvent(QHideEvent*) override;

    /// The view raises the events of a widget.
    void FiltraEventos(QWidget*);
    /// Before an event of a widget is raised: what the view itself has to do for it.
    virtual void AntesDelEvento(QWidget*, QEvent*) {}
    /// Raises it; `acepta` becomes false when a handler says no.
    virtual void EmiteEvento(EMISignalEventoConnect signal, QWidget* widget, QEvent* evento, bool* acepta)
    {
        emit signalPVC(signal, widget, evento, acepta);
    }
    /// Before a command: stores the rows under edit. False: it does not begin.
    virtual bool TerminaFilas() { return true; }
    /// Before a handler runs: what was typed last is in the record.
    virtual void AntesDelManejador() {}
    /// A script has changed the record of the view.
    virtual void MuestraLoDelGuion() {}
    /// What waits until nobody works here has been done in another way. False, with all that still waits, when one of
    /// them does it.
    bool OlvidaLoQueEspera();

private:
    friend class TransaccionVista;

    ZCPVControl* GetAlternador();
    void AltaConFormulario(const ZCMapObjeto* accion);
    /// In dialogs or in the program's window.
    void DisparaObjetos(const ZCMapObjeto* accion, ZCProcesador* origen);
    /// This view, the list in it, or the nearest around it that meets a condition; null for none.
    ZCPVControl* BuscaCercana(const std::function<bool(ZCPVControl&)>& cumple);
    /// What an object works on that is launched here: the record or list of a view nearby, or the selected record of
    /// such a list, which is read into `leida`. Null, and the user knows why, when nothing fits.
    ZCProcesador* GetOrigenPara(const ZCMapObjeto* objeto, std::unique_ptr<ZCProcesador>& leida);
    const ZCMapObjeto* BuscaDrop(const ZCIdentificadorRef& tabla);
    bool Despacha(EMISignalEventoConnect, QWidget* emisor, const QList<ZCDato>& valores, const QString& columna,
                  bool conWidget);
    bool EjecutaManejador(const ZCMapObjeto* manejador, QObject* emisor, QWidget* widget);
    bool CorreManejador(const ZCMapObjeto* manejador, QObject* emisor, QWidget* widget);
    void EmiteEventoPropio(EMISignalEventoConnect, QEvent*);
    void EmiteItem(EMISignalEventoConnect, QObject* emisor, const QVariant& valor);
    /// Not by what goes on in this turn.
    bool LoTieneUnManejador() const;
    void HazLoQueEspera();

    const Tipo m_tipo;
    QPointer<ZCPVControl> m_padre;
    bool m_mostrada = false;
    bool m_selector = false;
    bool m_hijoMultiVista = false;
    bool m_dialogosEnMainWindow = false;
    QTimer* m_timer = nullptr;
    QMap<ZCIdentificadorRef, QAction*> m_acciones;
    QActionGroup* m_grupoAcciones = nullptr;
    QMenu* m_menuAlternador = nullptr;
    QMenu* m_menuCestas = nullptr;
    bool m_enManejador = false;
    unsigned int m_turnoDelManejador = 0; ///< in which it has begun; 0 when people have ordered it
    std::vector<std::pair<QByteArray, std::function<void()>>> m_espera; ///< until nobody works here
    QTimer* m_mira = nullptr;                                           ///< whether somebody still does
    bool m_haciendo = false;                                            ///< what has waited
    unsigned int m_transaccion = 0;
    QList<QPointer<ZCPVControl>> m_emisoras; ///< whose events come here
    QMap<QWidget*, QString> m_conectados;    ///< the path of the control of each widget with handlers
    QWidget* m_filtrando = nullptr;          ///< whose event is being raised
    QPointer<QWidget> m_principal;           ///< what stands for the view, when it is not the view itself
    std::unique_ptr<QObject> m_raiz;
};
