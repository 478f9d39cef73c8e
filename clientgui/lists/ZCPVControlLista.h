#pragma once

#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCPVControl.h"
#include "core/kinds/Enumeraciones.h"

#include <QElapsedTimer>
#include <QItemSelectionModel>

#include <functional>
#include <utility>

class QAbstractItemView;
class QVBoxLayout;
class ZCMenuListas;
class ZCProcesadorFichaClient;
class ZCProcesadorLista;
class ZCProcesadorListaClient;
class ZCZintraRegisterListObjectForScript;
class ZRegister;

/// What the object of a list view says about everything around its widget.
struct RasgosVista
{
    ZCIdentificadorTotal formularioAlta;
    ZCIdentificadorTotal formularioModificacion;
    ZCIdentificadorTotal formularioBaja;
    EMITipoDeMenupopupGeneric tipoMenu = mpNinguno;
    ZCIdentificadorRef menu;
    ZCIdentificadorRef toolbar;
    EMIPosicionGeneric posicionToolbar = pgArriba;
    int timer = 0; ///< ms
};

/// Base of every view of a list of records: its commands, baskets, menus, record forms and what scripts call stand here
/// once. The list processor holds list and position; a class brings a widget and a model that show them, and puts the
/// widget's own selection through Elegida().
class ZCPVControlLista : public ZCPVControl, public VistaDeLista
{
    Q_OBJECT
public:
    ZCPVControlLista(Tipo tipo, QWidget* padre);
    ~ZCPVControlLista() override;

    /// PreparaVista, the handler that may refuse, CreaVista, menu and toolbar, and the handlers of the start.
    bool InitProcesador(ZCProcesador*) override;

    bool EsTipoLista() const override { return true; }
    /// Clicked: the other half of a double click is to meet the same row.
    bool SeEscribe() const override { return SeHaPulsado(); }
    ZCProcesador* GetProcesadorInterno() override;
    ZCProcesador* GetProcesadorActivo() override;
    ZCPVControl* GetListaActiva() override;
    ZCProcesadorListaClient* GetLista() const { return m_procesador; }
    QWidget* GetWidgetMain() override { return m_main; }
    /// Keeps the current record and what is selected.
    void Refrescar() override;
    ZCFicha* GetFichaAtPoint(const QPoint&) override;
    unsigned int GetPundir(const QModelIndex&) const override;
    unsigned int GetCurrentPundir() const override;
    void SetCurrentPundir(unsigned int posicion) override;
    /// 0 for none.
    zdir GetDirActual() const;
    unsigned int GetNumeroFichas() const;

    // What was asked for is current afterwards, or else the record that was, or the one in its place.
    void SetTabladir(const ZCTabladir&) override;
    void Renueva(const ZCTabladir&) override;
    ZCTabladir EnSuOrden(const ZCTabladir&) override;
    void AddTabladir(const ZCTabladir&);
    void RemoveTabladir(const ZCTabladir&) override;
    void cruzarTabladir(const ZCTabladir&);
    void AddDir(unsigned int n) override;
    void RemoveDir(unsigned int n);
    void RemoveAt(unsigned int posicion);
    void SelectDir(unsigned int n) override;
    void SelectPundir(unsigned int posicion) { SetCurrentPundir(posicion); }
    QVector<int> GetMostradas() override;
    bool EstaApartando() const override { return m_apartando; }
    /// It stands in the form of a record.
    bool EsDeUnaFicha() const;
    /// What a form beside the list has stored or deleted comes there as soon as the form is at rest; for who cannot
    /// wait, now.
    void TomaLoDelFormulario();

    /// Whether several records can be selected.
    virtual bool EsMultiSeleccion() const { return false; }
    // Those of a view without such a selection: its current record.
    bool GetMultiSeleccion(ZCTabladir&) override;
    /// These and no others. Without any of them in the list, what is selected stays.
    virtual void SetMultiSeleccion(const ZCTabladir&) {}
    void ClearMultiSeleccion() override;
    void AddToMultiSeleccion(unsigned int n) override;
    void RemoveFromMultiSeleccion(unsigned int n) override;

    bool HayCestas() const override;
    void GetCestas(QList<const ZCMapObjeto*>&) const;
    const ZCMapObjeto* GetCestaDefault() const;

    /// The selected records; the caller's, null without a selection.
    ZCProcesadorLista* CreateProcesadorMultiseleccion();
    /// The records behind the first `n` that the view shows, which leave it; the caller's.
    ZCProcesadorLista* CreateProcesador_Partir(unsigned int n);

public slots:
    // A form that the view has opened in the main window has done its work.
    void onFichaAgregada(unsigned int n) override;
    virtual void onFichaBorrada(unsigned int n);
    virtual void onFichaModificada(unsigned int n);
    void selectAll() override {}

    bool onFormularioAlta() override;
    bool onFormularioModificacion() override;
    bool onFormularioBaja() override;
    void onInvertirOrden() override;
    void onFiltrar() override;
    void onOrdenar() override;
    void onQuitar() override;
    void onModificarCampo() override;
    void onModificarCampoSi() override;
    void selectedToBasket();
    void allToBasket();
    void openBasket();

    // For scripts. A record or list of another table changes nothing.
    int listSize() { return m_procesador ? int(GetListaDelTurno().count()) : 0; }
    bool getList(ZCZintraRegisterListObjectForScript* pZRL);
    void setList(ZCZintraRegisterListObjectForScript* pZRL);
    void append(ZRegister* pZR);
    void append(ZCZintraRegisterListObjectForScript* pZRL);
    void cross(ZCZintraRegisterListObjectForScript* pZRL);
    void remove(ZRegister* pZR);
    void remove(ZCZintraRegisterListObjectForScript* pZRL);
    void removeAt(int nIndex) { RemoveAt(unsigned(nIndex)); }
    void clear() { SetTabladir(ZCTabladir()); }
    void invert() { onInvertirOrden(); }
    void filter() { onFiltrar(); }
    void order() { onOrdenar(); }
    void modifyField() { onModificarCampo(); }
    void modifyFieldIf() { onModificarCampoSi(); }
    void removeSelItem() { onQuitar(); }
    int currentSelect() { return int(GetCurrentPundir()); }
    void setCurrentSelect(int nIndex) { SelectPundir(unsigned(nIndex)); }
    void setCurrentSelect(QObject* pZR);
    void nextCurrentSelect() { Mueve(1); }
    void prevCurrentSelect() { Mueve(-1); }
    void nextPageCurrentSelect() { Mueve(fichasPorPagina); }
    void prevPageCurrentSelect() { Mueve(-fichasPorPagina); }
    bool getMultiSelection(ZCZintraRegisterListObjectForScript* pZRL);
    void clearMultiSelection() { ClearMultiSeleccion(); }
    void addToMultiSelection(ZRegister* pZR);
    void addToMultiSelection(ZCZintraRegisterListObjectForScript* pZRL);
    void removeFromMultiSelection(ZRegister* pZR);
    void removeFromMultiSelection(ZCZintraRegisterListObjectForScript* pZRL);
    /// As it is stored: true bars the baskets.
    bool isBasketEnabled() { return m_cestasBloqueadas; }
    void setBasketEnabled(bool bloqueadas) override { m_cestasBloqueadas = bloqueadas; }
    int basketCount();
    QObject* basketObjectInfo(int nIndex);
    QObject* defaultBasketObjectInfo();
    void setDefaultBasket(int nIndex);
    bool execNewRecordForm() { return onFormularioAlta(); }
    bool execDeleteForm() { return onFormularioBaja(); }
    bool execEditForm() { return onFormularioModificacion(); }

protected:
    /// What is current after a change: the record that was, or else the nearest of those still marked, or what lies in
    /// its place; or none.
    enum EQueda { Ficha, Ninguna };
    /// Every change of the list goes through here. An edit under way is stored first; `cambio` works while the widget
    /// is at rest; then the view is told once, the current row is shown, and tabladirChanged() goes out. False when the
    /// edit was refused or the change cancelled, or nobody has ordered it and somebody works here.
    bool Cambia(EQueda, const std::function<bool(ZCProcesadorLista&)>& cambio);
    /// Nobody has ordered what is about to change here, and somebody works here.
    bool EsperaAPersonas() const;

    /// The view that shows the list, where this one only holds it. Changes and moves go to it; null: to this view.
    virtual ZCPVControlLista* GetVistaDeLaLista() const { return nullptr; }
    /// That in which people mark records, where this one only holds it.
    virtual ZCPVControlLista* GetVistaDeMarcas() const { return GetVistaDeLaLista(); }
    /// The view inside this one in which people are; null for none.
    virtual ZCPVControl* GetVistaActiva() const { return nullptr; }
    /// Has that one do what they order for a list. False: this one does.
    virtual bool Manda(void (ZCPVControl::*orden)()) const;

    RasgosVista GetRasgos() const;

    // What a class gives
    /// Before the solution may refuse the view; false ends the start.
    virtual bool PreparaVista() { return true; }
    /// Makes widget and model, over GetLista().
    virtual bool CreaVista() = 0;
    /// Puts the widget on a row; -1: on none.
    virtual void MuestraActual(int posicion) = 0;
    virtual QModelIndex GetIndice(int /*posicion*/) const { return {}; }
    /// Where the record is that stands at a point of the view.
    virtual unsigned int GetPundirEn(const QPoint&) const;
    // For views that need no reset.
    virtual void FilaPuesta(int /*posicion*/) { ResetModel(); }
    virtual void FilaQuitada(int /*posicion*/) { ResetModel(); }
    /// List or records are others, and the widget does not know it yet: for views that keep an order of their own.
    virtual void ListaCambiada() {}
    /// Which position is current instead of a record that has left the list, with nothing else marked; the widget still
    /// shows that.
    virtual int GetSustituta(zdir ficha, int posicion) const;
    // Of views with a multiple selection
    virtual bool EstaMarcada(int /*posicion*/) const { return false; }
    /// Where a record stands among those that are shown.
    virtual int GetLugar(int posicion) const { return posicion; }
    /// Stores what is being edited in a row, or refuses.
    virtual bool AceptaEdicion() { return true; }
    /// A form in this view stays when its buttons have done their work: cancelled, it shows what is stored, and a
    /// record that it has deleted leaves the list from which it came.
    static void AtiendeFormulario(ZCPVControl* formulario, ZCPVControlLista* lista);
    /// Where a list begins on which nothing is current: -1, or 0 for views that always show a record.
    virtual int GetPosicionInicial() const { return -1; }
    /// The context menu "Por defecto".
    virtual ZCMenuListas* CreaMenuPorDefecto(bool extendido);
    /// What activating a record does: it opens its form.
    virtual void Dispara(unsigned int posicion);
    virtual bool DisparaFormulario() const { return true; }
    /// Raises the event for a new current record.
    virtual void AvisaActual(int posicion, int anterior);

    // What the widget tells
    /// Its current row is another one. Nothing while the view itself is setting it.
    void Elegida(int posicion);
    /// People have gone to a record, or marked others. Where several can be marked, commands take one of them: that
    /// one, the one that was current, or the nearest.
    void MarcadasCambiadas(int enMarco);
    /// Programs may leave none marked, people may not.
    void Desmarca(const std::function<void()>&);
    /// Has that told by a widget of Qt's; `fila` says how a record is marked in it.
    void SigueFilas(QItemSelectionModel*,
                    QItemSelectionModel::SelectionFlags fila = QItemSelectionModel::Select | QItemSelectionModel::Rows);
    /// The same, and what people click on; `dispara`: one click opens the form.
    void SigueManos(QAbstractItemView*, bool dispara,
                    QItemSelectionModel::SelectionFlags fila = QItemSelectionModel::Select | QItemSelectionModel::Rows);
    bool eventFilter(QObject*, QEvent*) override;
    void showEvent(QShowEvent*) override;
    bool SeHaPulsado() const;
    void Activada(const QModelIndex&);
    void Pulsada(const QModelIndex&);
    void DoblePulsada(const QModelIndex&);
    /// The mouse button went down, in a view that opens forms with one click.
    void PulsadaDispara(const QModelIndex&);
    void SetDisparaAlPulsar(bool dispara) { m_disparaAlPulsar = dispara; }
    /// For views whose standard menu brings Ins and Del, when they have another one.
    void PonTeclasDeMenu(QWidget* donde);

    // Layout
    void SetMainWidget(QWidget*, int estira = 0, Qt::Alignment = {});
    /// One of the view's own, to which the buttons of others are added.
    void SetToolBar(QToolBar*, bool arriba);
    QToolBar* CreateToolBar(bool arriba);
    QToolBar* CreateToolBar(const ZCMapObjeto* toolbar, bool arriba);

    // Ties the menu's commands to the view's.
    void ConectSignalsMenuFicha(const ZCMenuListas*);
    void ConectSignalsMenuLista(const ZCMenuListas*);
    void ConectSignalsMenuArbol(const ZCMenuListas*);
    void ConectSignalsMenuModCampo(const ZCMenuListas*);
    void ConectSignalCestas(const ZCMenuListas*);

    /// On a row; false also when the form stays open in the main window.
    bool onFormularioModificacionAtIndex(unsigned int posicion);

    QElapsedTimer m_pulsada; ///< since the mouse was pressed here, and no cell was left by a key

private:
    /// Behind letters that have led to no row. Somebody writes on whose form has closed, or has mistyped a name: he
    /// does not mean the current one.
    bool EsRetornoEnVano(const QObject* donde, const QEvent&);
    /// Whether an accepted record is one of those that the views around show here.
    bool EsDeAqui(zdir n);
    /// In a wizard no form opens; who hears the signal does something of his own.
    void DiSiSoloSeElige(const QMetaMethod& senal) const;

    enum { fichasPorPagina = 8 };
    bool m_tocada = false;      ///< people have gone to a row since the view came into sight
    bool m_sinMarcas = false;   ///< a program takes marks away
    bool m_soloPulsada = false; ///< nobody has asked for a form: who only clicks is not told that there is none
    void PonMenu(const RasgosVista&);
    /// A change of one row or of all, as `muestra` tells the widget.
    bool Aplica(EQueda, const std::function<bool(ZCProcesadorLista&)>& cambio, const std::function<void()>& muestra,
                bool cambiada = true);
    /// The records in sight, the current one first, and how high on the screen each is.
    QVector<std::pair<zdir, int>> GetALaVista(const QAbstractItemView&) const;
    /// Nobody has asked for it: the current record stays, and what is in sight.
    bool AplicaEnSuSitio(const std::function<bool(ZCProcesadorLista&)>& cambio, bool cambiada);
    /// Single records come and go: of those that nobody has ordered, once nobody works here, and in their order.
    void CambiaSueltas(const std::function<void(ZCTabladir&)>& cambio);
    bool EsperanSueltas() const;
    void PonSueltas();
    /// The list as a run finds it: with what it has changed in this turn, though that waits.
    const ZCTabladir& GetListaDelTurno();
    void PonListaDelTurno(const ZCTabladir&);
    void PonActual(int posicion);
    /// From the current record on.
    QVector<quint32> PorCercania(const ZCTabladir& marcadas) const;
    void Mueve(int filas);
    void ModificaCampo(bool conCondicion);
    void EnviaACesta(const ZCTabladir&);
    const ZCMapObjeto* GetTabla() const;
    ZCProcesadorLista* CreaProcesador(const ZCTabladir&);
    /// Whether a script's list is of this table; one without a table gets it.
    bool PreparaLista(ZCZintraRegisterListObjectForScript*);
    bool EsDeLaTabla(ZCZintraRegisterListObjectForScript*) const;
    bool EsDeLaTabla(ZRegister*) const;

    ZCProcesadorListaClient* m_procesador = nullptr;
    QVBoxLayout* m_layout;
    QPointer<QWidget> m_main;
    QToolBar* m_toolbar = nullptr;
    bool m_toolbarArriba = false;
    bool m_cestasBloqueadas = false;
    bool m_apartando = false;
    bool m_mostrando = false;                                ///< the view itself sets the widget's row
    std::vector<std::function<void(ZCTabladir&)>> m_sueltas; ///< which wait until nobody works here
    std::vector<std::function<void()>> m_delFormulario;
    ZCTabladir m_delTurno;       ///< the list, if they had not to wait
    unsigned int m_turno = 0;    ///< for whose run
    unsigned int m_sinLista = 0; ///< the turn of a clock whose list has had to wait
    // A clock may empty the list, and put its records there one by one.
    unsigned int m_rellenando = 0; ///< its turn
    zdir m_marcada = 0;            ///< until then
    bool m_disparaAlPulsar = false;
    int m_trasLetra = -1; ///< the last key was a letter: how many rows such had found before it
};
