#pragma once

#include "clientgui/forms/BloqueoFicha.h"
#include "clientgui/forms/ExtensionesFicha.h"
#include "clientgui/forms/LoCalculado.h"
#include "clientgui/forms/TiposControl.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/VistaDelDia.h"
#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCPVControl.h"
#include "core/records/DiaDelComienzo.h"

#include <QMessageBox>
#include <QSet>
#include <QTime>

#include <functional>
#include <memory>
#include <vector>

class FichasAntes;
class QActionGroup;
class QMenu;
class QTreeWidgetItem;
class ZAbstractBrowser;
class ZCCampoObjeto;
class ZCImagen;
class ZCProcesadorFicha;
class ZCRegistro;
class ZEditorMaestro;
class ZItemRegisterPattern;
class ZRegister;
class ZTreeItemRegister;

/// The form in which people work: one record, or none, through the controls of a form object. The record holds the
/// data, the widgets show it: `FichaToControles` goes down, the widgets' signals and `ControlesToFicha` go up.
///
/// The pages of tabs and boxes are forms, too. Those on the same record share it with the form around them, which
/// fills, locks and saves for them.
class ZCPVControlFormulario : public ZCPVControl, public VistaDeFicha, public VistaContenedora, public VistaDelDia
{
    Q_OBJECT
public:
    explicit ZCPVControlFormulario(QWidget* padre = nullptr);
    ~ZCPVControlFormulario() override;

    // Start
    /// It is only drawn, for pictures of records: it locks nothing, asks nobody and says nothing.
    void SetSoloFoto() { m_soloFoto = true; }
    bool InitProcesador(ZCProcesador*) override;
    /// A page or embedded form; `padre` is the processor of the form around it, or one on the record to be shown.
    bool InitSubFormulario(const ZCMapObjeto* formulario, ZCProcesador* padre);

    // Record. Null and 0 without one.
    ZCFicha* GetFicha() const;
    zdir GetDir() const;
    QString GetNombreSingularTablaFicha() const;
    /// Since it was read or stored, or, of a new one, since the form was opened.
    bool HaCambiadoFicha() const override;
    /// The user would lose something if the form closed now.
    bool SeHaTecleado();
    void SetDir(zdir dir) override;
    /// The form's own or one that extends it.
    bool TienesLaFicha(ZCFicha*) const;
    ZCFicha* GetFichaDelControl(int n) const;
    /// The same record, as the form has it once more in hand: the owner of a car may be its driver, too.
    QList<ZCFicha*> GetRepetidas(const ZCFicha&);
    /// What is typed in one of them is typed in all.
    void EscribeEnRepetidas(ZCFicha&, const std::function<void(ZCFicha&)>&);
    /// It shares the record of the form around it, which saves.
    bool EsSubformulario() const;
    /// The one that fills, locks and saves.
    ZCPVControlFormulario* GetFormularioPrincipal();
    /// Stores the rows under edit in its grids, and asks about what was typed into other records in the form; false
    /// when something has to be corrected. With `alCerrar` the user may drop that.
    bool GuardaFilas(RespuestasAlCerrar* alCerrar = nullptr);
    /// Something would be lost if it were left now: what was typed, or written in the transaction of its lock.
    bool HayPorGuardar();
    bool SeEscribe() const override;
    /// What is to become of it, once all have answered: it is stored, or the form goes back to what was stored. False
    /// when it cannot be stored as it is; the user knows why. `cierra`: the form does not go on to another record.
    bool Deja(RespuestasAlCerrar&, bool guarda, bool cierra = false);
    /// Puts the stored values back, in its pages, too, and undoes what was written under the lock, which ends.
    void DescartaCambios();
    /// Of the record alone.
    static void VuelveALoGuardado(ZCRegistro&);
    /// The same, and the form goes on with its record.
    void VuelveAEmpezar();

    // Data and widgets
    const ZCMapObjeto* GetFormulario() const;
    const ZCMapObjeto* GetMapCampoControl(const ZCMapObjeto* control) const;
    /// The field or variable into which it writes; null for none.
    const ZCMapObjeto* GetMapEscritoControl(const ZCMapObjeto* control) const;
    /// What people call that of a control.
    QString GetNombreDeCampo(const ZCMapObjeto* control) const;
    bool isControlCampoPunteroMaestro(const ZCMapObjeto* control) const;
    bool isControlCampoPunteroTablaEstatica(const ZCMapObjeto* control) const;
    bool isControlCampoIconoTablaEstatica(const ZCMapObjeto* control) const;
    bool EsCampoDeLaTablaDelFormulario(const ZCMapObjeto* control) const;
    bool HayContenidoControl(const ZCMapObjeto* control) const;
    ZCDato GetResultContenidoControl(const ZCMapObjeto* control);
    /// The content, or the control's name when it has none.
    QString GetTextoControl(const ZCMapObjeto* control);
    /// The loaded object value that the control shows; null for none.
    ZCCampoObjeto* GetCampoObjetoControl(const ZCMapObjeto* control);
    const ZCImagen* GetCampoIconoTablaEstaticaControl(const ZCMapObjeto* control);
    /// Of the static table whose items the control offers.
    ZCSublista GetItemsEstaticosControl(const ZCMapObjeto* control) const;
    ZCDato CalculaFormula(const ZCFormula&);

    void ControlesToFicha();
    void ClearControles();
    void ControlToFicha(const ZCMapObjeto* control, const QString&);
    void ControlToFicha(const ZCMapObjeto* control, const ZCDato&);
    void ControlToFicha(const ZCMapObjeto* control, Qt::CheckState);
    void ControlToFicha(const ZCMapObjeto* control, double);
    void ControlToFicha(const ZCMapObjeto* control, const QImage&);
    void ControlEditMaestroToFicha(const ZCMapObjeto* control);
    void ControlComboListBoxToFicha(const ZCMapObjeto* control, int indice);

    // Controls, by number, which is their place, by identifier, or by a path through pages and embedded views
    int GetControlNumber(const QWidget*) const;
    int GetNumeroDeControl(const ZCMapObjeto*) const;
    int GetNumeroDeControl(const ZCIdentificadorPrimario&) const;
    QWidget* GetControl(const ZCIdentificadorPrimario&) const;
    QWidget* GetControl(const QString& senda) const override;
    ZCPVControl* GetControlPVC(int n) const;
    ZCPVControl* GetControlPVC(const ZCIdentificadorPrimario&) const;
    ZCPVControl* GetControlPVC(const QString& senda) const override;
    /// The view that holds the last element of the path. What lies inside a view that is no form goes to `resto`.
    ZCPVControl* ResolverIdCompuestoControl(const QString& senda, ZCIdentificadorPrimario& ultimo,
                                            QString& resto) const;
    QWidget* GetFirstBotonCancelarActivo() const;
    /// The same of one that undoes the transaction, which a form may have instead.
    QWidget* GetFirstBotonDeshacerActivo() const;
    const std::vector<ControlDeFormulario>& GetControles() const { return m_controles; }
    /// Also those of the forms inside.
    void RecorreControles(const std::function<void(const ControlDeFormulario&)>&) const;

    // Pages
    /// Of a page that the record has.
    ZCPVControlFormulario* CreaSubFormulario(QWidget* padre, const ZCMapObjeto* subcontrol);
    bool HayPagina(const ZCMapObjeto* subcontrol) const;
    /// For a form of its own, on the record of this one or on one that extends it; null after an error that is told.
    ZCProcesador* CreaProcesadorSubFormulario(const ZCMapObjeto* formulario, ZCProcesador* padre,
                                              bool* deExtension = nullptr);
    /// A further form on the same record; null when it cannot begin.
    ZCPVControlFormulario* CreaFormularioHijo(QWidget* padre, const ZCMapObjeto* formulario);
    int LocalizaSubFormulario(int n, const ZCIdentificadorPrimario& sub) const;
    QWidget* GetSubFormulario(int n, int pagina) const;
    void ActivateSubFormulario(int n, int pagina);
    void ActivateSubFormulario(const ZCIdentificadorPrimario& control, const ZCIdentificadorPrimario& sub) override;
    bool IsActivatedSubFormulario(const ZCIdentificadorPrimario& control,
                                  const ZCIdentificadorPrimario& sub) const override;
    void SetEnabledSubFormulario(const ZCIdentificadorPrimario& control, const ZCIdentificadorPrimario& sub,
                                 bool activo) override;
    bool IsEnabledSubFormulario(const ZCIdentificadorPrimario& control,
                                const ZCIdentificadorPrimario& sub) const override;
    /// The view that a control embeds; null when its objects lead to none.
    ZCPVControl* CreaControlPVC(const ZCMapObjeto* control);
    /// Has an embedded view show what belongs to the record of now.
    void RecalculaControlPVC(int n);
    void RecalculaHijo(ZCPVControl*) override;
    bool EsDelHijo(ZCPVControl*, ZCFicha&) override;
    QList<ZCIdentificadorTotal> GetCadenaDelHijo(ZCPVControl*) const override;
    ZCPVControl* GetPVCHijoActivo() const;
    /// The pages that are forms, embedded forms, and those behind its buttons.
    void RecorreFormularios(const std::function<void(ZCPVControlFormulario*)>&) const;

    // Records that extend the form's. Null without one.
    ExtensionesFicha& GetExtensiones() { return m_extensiones; }
    ZCFicha* GetFichaExtension(const ZCMapObjeto* extension) const { return m_extensiones.GetFicha(extension); }
    ZCFicha* GetFichaExtensionParaTablaExtension(const ZCIdentificadorRef& tabla)
    {
        return m_extensiones.GetFichaDeTabla(tabla);
    }
    /// Creates and deletes the record of an extension table.
    ZCFicha* AltaFichaExtensionParaTablaExtension(const ZCIdentificadorRef& tabla);
    bool BajaFichaExtensionParaTablaExtension(const ZCIdentificadorRef& tabla);
    void RefrescarFichasExtensionPendientes();
    /// Creates them, `controlada` after a question.
    QMenu* GetMenuExtension(bool controlada);

    // Saving
    bool doAltaModificacion() override;
    bool GuardaParaOtras() override;
    void SetSoloEdicion(bool solo) override { m_soloEdicion = solo; }
    bool EsSoloEdicion() const override { return m_soloEdicion; }
    void SetSoloSuFicha() override { m_soloSuFicha = true; }
    bool EsSoloSuFicha() const { return m_soloSuFicha; }
    bool EraNueva() const override { return m_nueva; }
    bool SeHaEliminado() const override { return m_eliminada; }
    bool SeHaModificado() const override { return m_modificada; }
    bool TomaAceptadoSinCerrar() override { return std::exchange(m_sinCerrar, false); }
    bool PreguntaSiCierra(RespuestasAlCerrar&) override;
    bool CancelaConBoton() override;
    bool EsSalida(QWidget*) const override;

    // Buttons, and the menus of controls
    void ConectaBotonPulsado(const ZCMapObjeto* control, QAbstractButton*);
    void CreaMenuBoton(const ZCMapObjeto* control, ZAbstractBrowser*);

    // Lock
    /// Locks the record when the form asks for it, or when there is a transaction; false when somebody else has it.
    bool OpenBloqueoDuro();
    void CloseBloqueoDuro();
    /// The view around it has begun the transaction, and ends it.
    bool TrabajaEnLaDeFuera() const;
    /// What has not been committed is undone. A lock in the transaction of the view around it stays as long as that.
    void TerminaBloqueo();
    QList<QPointer<ZCFicha>> GetBloqueadas() override;
    void BloqueaOtraVez(const QList<QPointer<ZCFicha>>&) override;
    /// What its own transaction has written in the locked record, through others, is told by nobody.
    void ReleeBloqueada();

    ZCProcesador* GetProcesadorInterno() override { return m_procesador; }
    ZCProcesador* GetProcesadorActivo() override;
    /// That in which the user works, also while he presses a button of the form; or the only one.
    ZCPVControl* GetListaActiva() override;
    void ResetModel() override;
    void Refrescar() override;
    bool EmpiezaHoy() override;
    void RefrescarVariableGlobal(const ZCIdentificadorPrimario&) override;
    void Envejece(bool listas) override;
    bool EstaAlDia() override;
    ZCFicha* GetFichaAtPoint(const QPoint&) override { return GetFicha(); }
    QList<ZCFicha*> GetFichasEnMano() override;
    void AnotaAnadida(const ZCMapObjeto* tabla, zdir n) override;
    ZCPVControl* BuscarPVCListaHijo(const ZCMapObjeto* tabla) override;
    QWidget* GetWidgetMain() override { return this; }
    QSize sizeHint() const override;

signals:
    /// For scripts: the record has been deleted.
    void eliminado();
    /// For scripts: the record has been stored, and has this number.
    void signalAceptado(zdir dir);
    /// What was typed has been stored, and the form goes on to another record. Nobody closes it.
    void signalGuardadaAlPasar(zdir dir, bool nueva);

public slots:
    void EnDisableControles();
    /// Fills all widgets.
    void FichaToControles() { LlenaControles(Llenado::Todo); }
    /// All but that one, and but the text boxes in which somebody may be typing; for -1 all, for -2 none but these.
    void FichaToControles(int nControlExcluir);
    void acceptNoClose() override;
    bool onFormularioAlta() override;
    bool onFormularioBaja() override;
    bool onFormularioModificacion() override;
    void onInvertirOrden() override;
    void onFiltrar() override;
    void onOrdenar() override;
    void onQuitar() override;
    void onModificarCampo() override;
    void onModificarCampoSi() override;

    void accept() override;
    void cancel() override;
    void eliminate();
    void undo();
    // These ask first.
    bool acceptConfirm();
    bool cancelConfirm();
    bool eliminateConfirm();
    void undoConfirm();

    void onMaestroAlta(const ZCIdentificadorPrimario&, const ZCIdentificadorTotal&) override;
    void onMaestroEdicion(const ZCIdentificadorPrimario&, const ZCIdentificadorTotal&) override;
    void onMaestroLocalizar(const ZCIdentificadorPrimario&, const ZCIdentificadorTotal&) override;
    void onMaestroAlta(ZCFicha*, const ZCIdentificadorPrimario&, const ZCIdentificadorTotal&) override;
    void onMaestroEdicion(ZCFicha*, const ZCIdentificadorPrimario&, const ZCIdentificadorTotal&) override;
    void onMaestroLocalizar(ZCFicha*, const ZCIdentificadorPrimario&, const ZCIdentificadorTotal&) override;
    void onButtonMaestroAlta();
    void onButtonMaestroEdicion();
    void onButtonMaestroLocalizar();
    void onButtonAction();
    void onButtonEjecutarProceso();
    void onButtonEjecutarEvento();
    void onButtonMoverseHermano();
    void onButtonSubFormularioModal();
    void onButtonSubFormularioPopup();
    void setFocusToNext();
    void setFocusToPrev();
    void onTreeMenuActivated(ZCMapObjeto* pMO);
    void onTreeMenuActionStockActivated(int nStockActionCode);

    // For scripts
    bool getRegister(ZRegister* pRegister);
    bool setRegister(ZRegister* pRegister);
    bool isRegisterModified() { return HaCambiadoFicha() || GetIlegible(); }
    bool isSubForm() { return EsSubformulario(); }
    bool isHardLocked();
    QObject* control(QString szId);
    QObject* control(int nCtrl);
    int controlCount() { return int(m_controles.size()); }
    QObject* mainForm();
    QObject* dataViewActive() { return GetPVCHijoActivo(); }
    bool saveRegister();
    void updateRegister() { ControlesToFicha(); }
    void updateControls() { FichaToControles(); }
    void closeForm() { emit aceptado(); }
    /// These open a form or a locator, as "box/identifier", for a link of the record.
    void execNewMaster(QString szIdCampoMaes, QString szIdRefForm);
    void execEditMaster(QString szIdCampoMaes, QString szIdRefForm);
    void execFindMaster(QString szIdCampoMaes, QString szIdRefLocalizador);

public:
    Q_INVOKABLE bool setFocusToFirst();

protected:
    void focusInEvent(QFocusEvent*) override;
    void showEvent(QShowEvent*) override;
    void paintEvent(QPaintEvent*) override;
    void keyPressEvent(QKeyEvent*) override;
    void mousePressEvent(QMouseEvent*) override;
    bool eventFilter(QObject*, QEvent*) override;
    void AntesDelEvento(QWidget*, QEvent*) override;
    void EmiteEvento(EMISignalEventoConnect, QWidget*, QEvent*, bool* acepta) override;
    bool TerminaFilas() override { return GuardaFilas(); }
    void AntesDelManejador() override;

protected slots:
    void onDirChangedFichaExtension();
    void onAltaTablaExtension(QAction* pAction);
    void onAltaTablaExtensionControlada(QAction* pAction);
    void onEliminarTablaExtensionControlada(QAction* pAction);

    // What the widgets report. Each writes the value of the widget that sends it.
    void onControlEdit_TextEdited(const QString& szNewText);
    void onControlEditMaestro_ValueChanged();
    void onControlEditDataCatcher_ValueChanged();
    void onControlTextBox_TextChanged();
    void onControlRadio_Clicked(bool bChecked);
    void onControlCheck_StateChanged(int nState);
    void onControlSwitch_Clicked(bool bChecked);
    void onControlObjetoDibujo_ImageChanged();
    void onControlCalendario_DateChanged(const QDate& date);
    void onControlComboBox_CurrentIndexChanged(int nIndex);
    void onControlListBox_CurrentRowChanged(int nRow);
    void onControlSlider_ValueChanged(int nValue);
    void onControlDoubleSpinBox_ValueChanged(double dValue);
    void onDateTimeChanged(const QDateTime& datetime);
    void onDateChanged(const QDate& date);
    void onTimeChanged(const QTime& time);
    void onTimerEdicionRetardada();
    void onTreeWidgetCurrentItemChanged(QTreeWidgetItem* pCurItem, QTreeWidgetItem* pPrevItem);
    void onTreeWidgetItemActivated(QTreeWidgetItem* pItem, int nCol);
    void onTreeWidgetItemAlta(QTreeWidgetItem* pItem, int nCol, ZItemRegisterPattern* pZItemPattern);
    void onTreeWidgetItemBaja(QTreeWidgetItem* pItem, int nCol);
    void onTreeWidgetItemClicked(QTreeWidgetItem* pItem, int nCol);
    void onTreeWidgetItemDoubleClicked(QTreeWidgetItem* pItem, int nCol);

private:
    bool InitBasico();
    bool isOKIncluirFormulario();
    void CrearControles();
    /// Whether a view that it embeds, or one of its pages, could not be made.
    bool LeFaltanVistas() const;
    void CreaControl(ControlDeFormulario&);
    void CreaMenuContexto(const ControlDeFormulario&);
    std::unique_ptr<ZCProcesador> CreaProcesadorDeVista(int n) const;
    /// What the objects of a control lead to now; null for nothing.
    std::unique_ptr<ZCProcesador> CalculaVista(int n);
    /// Looks anew for the records of these tables that belong to that of the form, or for all, also on its pages. Lists
    /// whose processes might ask or write something stay as they are.
    /// `viejas`: what they show by now is nobody's choice.
    void RenuevaListas(const QSet<QString>& tablas, bool todas, bool viejas);
    void RenuevaLista(int n);
    QString GetNombreTablaFicha() const;
    void OrdenaAlHijo(void (ZCPVControl::*orden)());
    /// What lies there, on top; null for the ground.
    const ControlDeFormulario* GetControlEn(const QPoint&) const;
    /// The next field or label in a direction, so many pixels away at most.
    const ControlDeFormulario* GetVecino(const ControlDeFormulario& de, const QPoint& desde, const QPoint& paso,
                                         int hasta) const;
    const ControlDeFormulario* GetCampoDelRotulo(const ControlDeFormulario&) const;
    /// The one that is meant by a click on its label or close beside it; null for none.
    const ControlDeFormulario* GetCampoPulsado(const QPoint&);
    /// Another record, or what has been stored in it, may have other pages. Those that scripts have added or taken away
    /// stay as they are. True when there are new ones.
    bool RenuevaPaginas();
    bool RenuevaPaginas(ControlDeFormulario&);
    /// The pages of this form and the views in it.
    void RecorreVistas(const std::function<void(ZCPVControl*)>&) const;

    void Llena(ControlDeFormulario&);
    enum class Llenado { Todo, MenosTextosEnUso, MenosLoTecleado, MenosDondeSeTeclea };
    /// The forms within in the same way. `menos`: the number of a control that is left out of the second.
    void LlenaControles(Llenado, int menos = -1);
    bool EsEditable(const ControlDeFormulario&) const;
    /// In the record of the form around it, since that was read or begun.
    bool HayCambiosSinGuardar();
    /// What belongs to the last record alone, also in its pages.
    void OlvidaLoDeOtra();
    /// "Aceptar" would store what people write there, or it is not of a record.
    bool PuedeTeclearse(const ControlDeFormulario&);
    void Escribe(ControlDeFormulario&, const QVariant& valor);
    /// What stands there is no value: it stays, whatever the record has made of it.
    bool DejaPorCorregir(ControlDeFormulario&);
    static bool EsDeTexto(const ControlDeFormulario&);
    bool EsDemasiadoLargo(const ControlDeFormulario&) const;
    template<class F>
    void EscribeContenido(const ZCMapObjeto* control, const ZCDato& valor, F enCampo);
    void AvisaCambio();
    void MuestraLoDelGuion() override { GetFormularioPrincipal()->LlenaControles(Llenado::MenosDondeSeTeclea); }

    /// Raises "Value changed".
    void AvisaValor(QWidget* editor);
    /// `emite` raises an event of an editor. What its handlers calculate is remembered.
    void AvisaYAnota(EMISignalEventoConnect, QWidget* editor, const std::function<void()>& emite);
    /// `mezcla` takes what others have stored into the record. With that the handlers calculate once more.
    void AlMezclar(const std::function<void()>& mezcla);
    /// The same with the record as it is stored, which nobody else changes before this one is.
    bool CalculaConLoGuardado(const QString& error);

    /// Takes what the widget that sends the signal shows. `avisa`: handlers hear of it, or `retarda`, if the control
    /// asks for that, when typing pauses.
    void Edita(QWidget* widget, bool avisa, bool retarda);
    void Edita(bool avisa, bool retarda) { Edita(qobject_cast<QWidget*>(sender()), avisa, retarda); }
    /// Links below others, as a town below its province: before any of those changes, and once people have left the
    /// field or store the record. What no longer belongs there is emptied.
    void RecuerdaLoDeDebajo();
    void VaciaLoDeDebajo();
    /// Long texts get into the record when typing pauses, or when somebody wants to know.
    void TomaTextoPendiente();
    void InitTimerEdicionRetardada(QWidget* editor);
    /// Also in its pages: handlers that wait for a pause hear of what was typed before it goes elsewhere.
    void AvisaEdicionPendiente();
    /// What was typed last is given up.
    void OlvidaPendiente();
    /// Up and Down lead to the field before and behind, and not out of the form. False when the key means something
    /// else.
    bool PasaConFlecha(const QKeyEvent*);
    /// By Return or by the button's letter.
    void PulsaConTeclado(QAbstractButton*);
    /// What has the keyboard when somebody presses a button, and gets it back.
    static void AnotaAntesDePulsar(QWidget*);
    /// The one whose button sends the signal.
    const ControlDeFormulario* GetControlPulsado() const;
    using OrdenMaestro = void (ZCPVControl::*)(ZCFicha*, const ZCIdentificadorPrimario&, const ZCIdentificadorTotal&);
    void OrdenaMaestro(OrdenMaestro);
    /// What people choose by a command counts as typed into the link's editor.
    using EleccionMaestro = bool (*)(ZCPVControl&, ZCProcesador&, ZCFicha&, const ZCIdentificadorPrimario&,
                                     const ZCIdentificadorTotal&);
    void EligeMaestro(EleccionMaestro, ZCFicha*, const ZCIdentificadorPrimario& campo, const ZCIdentificadorTotal&);
    /// A form behind a button begins to write in the records that this one has in hand.
    void AbreDetras(ZCPVControlFormulario&);
    /// It has been cancelled.
    void DejaDetras(ZCPVControlFormulario&);
    /// For the form that the button names; null without one.
    ZCProcesador* CreaProcesadorDelBoton(const ControlDeFormulario&);
    void AvisaArbol(EMISignalEventoConnect);
    /// For a record of the pattern's table, which `prepara` reads or fills.
    void AbreFichaDelArbol(ZItemRegisterPattern&, const ZCMapObjeto* formulario,
                           const std::function<bool(ZCFicha&)>& prepara,
                           const std::function<void(ZRegister&, bool eliminada)>& acepta);
    void AbreItemDelArbol(QPointer<ZTreeItemRegister>, const ZCMapObjeto* formulario);

    /// What could not be written.
    struct SinEscribir
    {
        QString titulo;
        Fallo motivo;
        ZCFicha* ficha = nullptr;
        bool sinBloqueo = false; ///< the lock has gone with the transaction
    };
    /// Writes or locks a record. False with the reason in `m_sinEscribir`.
    using EnTransaccion = std::function<bool(unsigned int trn)>;
    bool Opera(ZCFicha&, const QString& titulo, const EnTransaccion&);
    /// Writes or deletes one of the records that go with the main one: what was typed in those that follow stays.
    ExtensionesFicha::Escritor GetEscritor(ExtensionesFicha::Operacion);
    /// All of it in a transaction, or nothing; a refusal has been told. `una`: it writes one record at most.
    bool OperaTodo(const QString& transaccion, const std::function<bool()>& pasos, bool una = false);
    /// With new ones that people were filling in behind its links.
    void ReponFichas(const FichasAntes&);
    /// The record and those that go with it. `error` is the title of what is told when the first is refused.
    bool EscribeConExtensiones(ExtensionesFicha::Operacion, const QString& error);
    /// Fills the form, its pages and the views in them, and tells that the record has changed. `otra`: it is not the
    /// one that was there before.
    void MuestraFicha(bool otra);
    /// Under the keyboard: what is typed replaces it, as after Tab.
    void MarcaValor();
    /// Stores all that was typed. The pages are not read again, nor are the controls filled when `muestra` is given: it
    /// says whether they have to be.
    bool Guarda(bool* muestra = nullptr);
    /// After saving, for a form that stays.
    void ReleePaginas();
    bool DaDeAlta();
    /// Once others need not wait for what has been written.
    void DiOtroCodigo();
    /// Before a new record in a list is stored: if the one around that list is new, too, it comes first, or nothing
    /// could point to it. What people have typed stays.
    bool GuardaDuena();
    /// The record around the list is new, and has been given up: what would belong to it goes, too.
    bool SeHaDejadoLaDuena();
    bool Modifica();
    /// The form around a page, when that shows a record of an extension table of its own; else null.
    ZCPVControlFormulario* GetExtendido() const;
    /// Whether "Eliminar" would delete anything.
    bool PuedeEliminar();
    /// With other records, before it.
    bool Elimina(const QList<QPair<const ZCMapObjeto*, zdir>>& antes = {});
    /// A new record that was stored for others to point to it, and never accepted: whether to delete it, with what has
    /// been added in it. False when the form is not to be left. `queda`: it would outlive the lock.
    bool DejaNueva(RespuestasAlCerrar&, bool queda);
    /// Its list hears of one that stays.
    void SueltaNueva(bool elimina, bool queda);
    bool EliminaNueva();
    void EmpiezaNueva(ZCFicha&);
    bool DejaLoEscrito();
    bool Acepta(bool cierra);
    /// Stores the record and ends the lock, which a form that goes on with it takes anew. Tells nobody.
    bool GuardaYSuelta(bool cierra);
    /// The second half of it: commits what was written under the lock.
    bool Suelta(bool cierra);
    /// What was written under the lock is stored later when no server answers. It says so.
    /// `otraVez`: now it may be; what has been typed since waits for its user.
    bool AceptaSinCerrar(bool otraVez);
    bool DiAceptado(bool cierra);
    /// Stores all of it and ends the lock, for another record to come. False when it could not be.
    bool GuardaAlPasar();
    /// What "Aceptar" refuses is refused here, too: the default button has to be enabled, and where its handler does
    /// nothing but check and accept, it runs, and only tells what it thinks.
    bool Comprueba();
    /// Whether a handler lets people leave the field in which they are, as if they went on to another one.
    bool DejaElCampo();
    /// Asks about what was typed: whether the form may close, or go to another record.
    bool PreguntaSiDeja(RespuestasAlCerrar&, bool cierra);
    /// A control with a text that makes no value, such as a 31st of February; null for none.
    const ControlDeFormulario* GetIlegible() const;
    /// A link that may not be left empty, and is; only where somebody can choose, in what is going to be stored.
    const ControlDeFormulario* GetSinElegir() const;
    bool DiSinElegir();
    /// False when there is one, which has been told.
    bool DiIlegible();
    /// False, and told beside the link, when somebody accepts the form who cannot know yet that others are called like
    /// the one he has typed.
    bool DiTocayas();
    /// Also those of the forms inside.
    QList<QPointer<ZEditorMaestro>> GetEnlaces() const;
    void DiRechazo();
    /// False, and told, when a colleague has deleted the record: whatever extends it must not stay behind.
    bool SigueEstando();
    bool PonFocoEnCampo(const ZCIdentificadorPrimario&);
    /// Whether to save, which can also be put off, or else whether to lose something: a key too much loses nothing.
    QMessageBox::StandardButton Pregunta(const QString& texto, bool guarda);
    /// What is stored now takes the place of what nobody has typed, in its record and those that it shows with it.
    void RefrescaFicha();
    /// After its record has been read anew.
    void MuestraLoNuevo();
    /// Reads what could not be read when it should have been.
    void PonAlDia();
    /// That the transaction in course holds.
    unsigned int GetOperaciones();
    QString GetPreguntaGuardar() const;
    bool PreguntaSiCancela();

    /// Reads the records that extend the form's anew.
    void LeeExtensiones();
    // By itself
    bool CreaExtension(ZCFicha&);
    bool EliminaExtension(ZCFicha&);
    void FichaExtensionCambiada(ZCFicha*);
    void onDirChangedFichaExtension_Aux(ZCFicha*);
    void populateMenuTablasExtension();
    void EnDisabledSubFormulariosTablasExtension();
    /// The record of an extension table that a page or view works on; null for any other.
    const ZCFicha* GetDeTablaExtension(QWidget* pagina) const;
    bool PreguntaExtension(const QString& titulo, const QString& texto, const ZCMapObjeto* tabla,
                           QMessageBox::StandardButton defecto);

    ZCProcesador* m_procesador = nullptr;
    bool m_soloEdicion = false;
    bool m_soloSuFicha = false;
    bool m_soloFoto = false;
    ZCIdentificadorPrimario m_subcontrol; ///< whose page this form is
    std::vector<ControlDeFormulario> m_controles;
    QList<QPointer<ZCPVControlFormulario>> m_detras; ///< its buttons have opened them, on its records
    std::unique_ptr<FichasAntes> m_antesDeAbrir;     ///< the last one of them
    std::unique_ptr<ZCRegistro> m_alAbrir;           ///< the record as the form found it
    DiaDelComienzo m_dia;                            ///< of that
    bool m_activo = false; ///< by its own condition; it stays so until what has changed that is stored
    bool m_llenando = false;
    bool m_escribiendoLote = false;
    bool m_loteCambiado = false;
    bool m_modificada = false;
    bool m_eliminada = false;
    bool m_nueva = false;
    bool m_dejada = false;                             ///< it has been given up, and views are still being left
    bool m_guardaDuena = false;                        ///< the record around it is being stored for it
    bool m_sinAceptar = false;                         ///< it was new, and has been stored for others to point to it
    QList<QPair<const ZCMapObjeto*, zdir>> m_anadidas; ///< in it, since then
    QString m_otroCodigo;                              ///< to be told: a new record has got another one than was typed
    bool m_vieja = false;                              ///< the record may have been written since it was shown
    bool m_listasViejas = false;                       ///< so may those of its lists, by processes
    bool m_haPuesto = false;                           ///< a field has got another value
    bool m_sinMirar = false; ///< it shows something new since a moment ago, which nobody expects
    bool m_sinCerrar = false;
    bool m_seCierra = false;    ///< it has been accepted or cancelled
    bool m_comprobando = false; ///< who accepts it now stores nothing
    bool m_aceptaria = false;   ///< somebody has, meanwhile
    BloqueoFicha m_bloqueo{*this};
    LoCalculado m_calculado;
    bool m_avisando = false;    ///< handlers run that may calculate something
    bool m_preguntando = false; ///< whether to store the record, before it is left
    SinEscribir m_sinEscribir;
    bool m_deTablaExtension = false; ///< a page on the record of an extension table
    ExtensionesFicha m_extensiones{*this};
    QList<QPointer<ZCFicha>> m_extensionesPendientes; ///< whose views still show another record
    QActionGroup* m_gruposExtension[3] = {};          ///< create, create after a question, delete
    QMenu* m_menusExtension[2] = {};
    QTimer* m_porRefrescar = nullptr; ///< runs when records have changed that it may show
    QSet<QString> m_cambiadas;        ///< their tables
    bool m_porRenovar = false;        ///< its lists, once they are in sight
    QTimer* m_timerEdicion = nullptr;
    QPointer<QWidget> m_edicionPendiente;
    QTimer* m_timerTexto = nullptr;
    QPointer<QWidget> m_textoPendiente;
    QPointer<QWidget> m_conTeclado; ///< the control that had it last
};
