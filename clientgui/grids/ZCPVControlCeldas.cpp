#include "clientgui/grids/ZCPVControlCeldas.h"

#include "basegui/editors/ZAbstractBrowser.h"
#include "basegui/editors/ZCTecleado.h"
#include "clientgui/forms/lookup/ZEditorMaestro.h"
#include "clientgui/lists/EdicionFicha.h"
#include "clientgui/lists/EditorCampo.h"
#include "clientgui/runner/PreguntaSobreFicha.h"
#include "clientgui/runner/RespuestasAlCerrar.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/values/Espera.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/shell/AplicacionEnOrden.h"
#include "devgui/shell/ZCEsperaServidor.h"
#include "devgui/widgets/SelectAllText.h"

#include <QAbstractItemView>
#include <QApplication>
#include <QKeyEvent>
#include <QLineEdit>
#include <QMenuBar>
#include <QScopedValueRollback>
#include <QTableView>
#include <QTimer>

#include <algorithm>

ZCPVControlCeldas::ZCPVControlCeldas(Tipo tipo, QWidget* padre)
    : ZCPVControlLista(tipo, padre), m_edicion(new EdicionFicha(*this))
{
}

ZCPVControlCeldas::~ZCPVControlCeldas()
{
    // The table gives back the keyboard when it goes, and that comes after this.
    disconnect(qApp, nullptr, this, nullptr);
    if (m_celdas)
        m_celdas->viewport()->removeEventFilter(this);
    if (m_editor)
        m_editor->removeEventFilter(this);
}

void ZCPVControlCeldas::VigilaCeldas(QAbstractItemView* celdas)
{
    m_celdas = celdas;
    celdas->viewport()->installEventFilter(this);
    connect(qApp, &QApplication::focusChanged, this, &ZCPVControlCeldas::FocoCambiado);
}

ZCFicha* ZCPVControlCeldas::GetFichaEnEdicion() { return m_edicion->GetFicha(); }
bool ZCPVControlCeldas::EstaEditando() const { return m_edicion->GetFicha(); }
bool ZCPVControlCeldas::HaCambiadoFila() const { return m_edicion->HaCambiado(); }

bool ZCPVControlCeldas::SeEscribe() const { return EstaEditando() || ZCPVControlLista::SeEscribe(); }

void ZCPVControlCeldas::Refrescar()
{
    // What is being typed does not have to be stored for that.
    if (EstaEditando() && m_celdas)
        m_celdas->viewport()->update();
    else
        ZCPVControlLista::Refrescar();
}

bool ZCPVControlCeldas::EmpiezaHoy()
{
    if (!m_edicion->EsNueva())
        return true;
    // A date gets into the record when its cell is left.
    const auto lineas = GetEditor() ? GetEditor()->findChildren<QLineEdit*>() : QList<QLineEdit*>();
    const bool seTeclea = std::any_of(lineas.cbegin(), lineas.cend(), [](QLineEdit* l) { return l->isModified(); });
    if (m_cerrando || EstaEnManejador() || HaCambiadoFila() || seTeclea)
        return false;
    const bool todo = m_edicion->EmpiezaHoy();
    if (m_escrita && m_escrita == GetFichaEnEdicion())
        *m_alEntrar = *m_escrita->GetRegistro();
    FichaEnEdicionCambiada();
    return todo;
}

// The way out of a cell

void ZCPVControlCeldas::EditorAbierto(QWidget* editor, const QModelIndex& celda)
{
    if (!EstaEditando() || !editor || editor == m_editor)
        return;
    m_editor = editor;
    m_celda = celda;
    m_escrita = GetFichaEnEdicion();
    m_alEntrar = std::make_unique<ZCRegistro>(*m_escrita->GetRegistro());
    m_columna = celda.column();
    m_idColumna = ZCIdentificadorPrimario(editor->objectName());
    m_dejada = m_retorno = false;
    m_elegida = !m_edicion->EsNueva();
    m_anade = m_anade || m_edicion->EsNueva();
    VigilaEditor();
    auto* enlace = qobject_cast<ZEditorMaestro*>(SinMarcoEditorCampo(editor));
    // A code is for a list whose rows begin with what it stands for, and elsewhere for the cell.
    if (m_edicion->EsNueva() && enlace && EsCeldaParaCodigo())
        AplicacionEnOrden::SeAnadeEn(this);
    // Back in a cell whose name several have, people can go on to the others.
    if (m_aviso && m_aviso->geometry().intersects(editor->geometry())) {
        delete m_aviso;
        if (enlace)
            enlace->BuscaTocayas();
    }
    // Screen readers call the editor, or what has the keyboard in it, like its column.
    const QString titulo = celda.model()->headerData(celda.column(), Qt::Horizontal).toString();
    for (QWidget* dentro = editor; dentro; dentro = dentro->focusProxy())
        if (dentro->accessibleName().isEmpty())
            dentro->setAccessibleName(titulo);
    // It was shown and got the keyboard before that.
    const QPointer<QWidget> sigue(editor);
    QShowEvent visible;
    QFocusEvent entra(QEvent::FocusIn, Qt::OtherFocusReason);
    AvisaEventoDeEditor(editor, &visible);
    if (sigue && editor->isAncestorOf(QApplication::focusWidget()))
        AvisaEventoDeEditor(editor, &entra);
}

void ZCPVControlCeldas::VigilaEditor()
{
    if (m_editor)
        m_editor->installEventFilter(this);
}

QWidget* ZCPVControlCeldas::GetEditor() const
{
    // The table forgets an editor before it hides it.
    return m_editor && m_celdas && m_celdas->indexWidget(m_celda) == m_editor ? m_editor.data() : nullptr;
}

bool ZCPVControlCeldas::SeEscribeNueva() const
{
    return m_edicion->EsNueva() && (GetEditor() || m_escrita != m_edicion->GetFicha());
}

bool ZCPVControlCeldas::AvisaEventoDeEditor(QWidget* editor, QEvent* evento)
{
    const int signal = SignalDeEvento(evento->type());
    bool acepta = true;
    if (signal >= 0)
        emit signalPVC(EMISignalEventoConnect(signal), editor, ZCIdentificadorPrimario(editor->objectName()), evento,
                       &acepta);
    return acepta;
}

void ZCPVControlCeldas::AvisaValorDeEditor(QWidget* editor)
{
    m_edicion->Avisa(sgValueChanged, ZCIdentificadorPrimario(editor->objectName()));
}

bool ZCPVControlCeldas::DejaCelda(Qt::FocusReason razon)
{
    if (m_rechazada)
        return false;
    if (!EstaEditando() || m_escrita != GetFichaEnEdicion() || m_dejada)
        return true;
    const QPointer<QWidget> editor(m_editor);
    const bool antes = std::exchange(m_cerrando, true);
    bool valido = true;
    // One that the table has closed by itself has been written.
    if (GetEditor()) {
        m_celdas->itemDelegate(m_celda)->setModelData(editor, m_celdas->model(), m_celda);
        valido = !editor || EsValidoEditorCampo(editor);
        if (!valido)
            RechazaEditorCampo(editor);
    }
    if (valido && EstaEditando() && *m_alEntrar != *m_escrita->GetRegistro())
        FilaCambiada(*m_alEntrar);
    QFocusEvent sale(QEvent::FocusOut, razon);
    bool deja = valido;
    if (valido && EstaEditando())
        deja = m_edicion->Avisa(sgPierdeFoco, m_idColumna, &sale);
    m_cerrando = antes;
    if (!EstaEditando())
        return false;
    // Two that call the keyboard back would do so for ever.
    const bool fuera = editor && GetEditor() && !editor->isAncestorOf(QApplication::focusWidget());
    if (!deja && fuera && !DevuelveFoco(editor))
        deja = valido;
    m_dejada = deja;
    if (deja && editor && GetEditor())
        if (QWidget* aviso = ZCTecleado::DejaAviso(editor, m_escrita)) {
            delete m_aviso;
            m_aviso = aviso;
        }
    if (!deja) {
        deselectText(editor);
        Rechaza(GetEditor() ? -1 : m_columna);
    }
    return deja;
}

bool ZCPVControlCeldas::Emite(EMISignalEventoConnect signal)
{
    bool acepta = true;
    emit signalPVC(signal, GetWidgetMain(), &acepta);
    return acepta;
}

void ZCPVControlCeldas::Rechaza(int columna)
{
    m_dejada = false;
    m_rechazada = true;
    QTimer::singleShot(0, this, [this] { m_rechazada = false; });
    VuelveAEditar(columna);
}

bool ZCPVControlCeldas::AceptaEdicion()
{
    if (!EstaEditando())
        return true;
    // A handler that closes or replaces the list meanwhile does not store what is being dropped.
    if (m_soltando) {
        SueltaEdicion();
        return true;
    }
    // One answer counts for the whole turn: a click on another row asks twice.
    if (m_cerrando || m_rechazada)
        return false;
    if (!DejaCelda(Qt::OtherFocusReason))
        return false;
    m_cerrando = true;
    const bool guardada = GuardaFila();
    m_cerrando = false;
    // A handler of the stored row wants another one, for who is still writing here.
    m_pideOtra = m_pideOtra && guardada;
    if (m_pideOtra)
        ZCEsperaServidor::Despues(this, [this] {
            // After a wait the window may not have the keyboard back yet.
            const QWidget* foco = window()->focusWidget();
            const QWidget* pregunta = QApplication::activeModalWidget();
            if (std::exchange(m_pideOtra, false) && !EstaEditando() && foco && isAncestorOf(foco) &&
                (!pregunta || pregunta->isAncestorOf(this) || pregunta->property(propiedadEspera).toBool()))
                AltaEnLinea();
        });
    return guardada;
}

void ZCPVControlCeldas::DiQueFaltaEnFila()
{
    const int sinElegir = EstaEditando() ? GetSinElegir() : -1;
    if (GetEditor() && !EsValidoEditorCampo(GetEditor()))
        DiIlegible(GetEditor());
    else if (sinElegir >= 0)
        GetGestorMensajes()->Send(
            QCoreApplication::translate("ZCPVControlFormulario", "\"%1\" no puede quedar vacío: elija uno.")
                .arg(m_celdas->model()->headerData(sinElegir, Qt::Horizontal).toString()),
            ZCGestorMensajes::Aviso);
}

bool ZCPVControlCeldas::TerminaFilas()
{
    const bool bien = m_ordenDeCelda || AceptaEdicion();
    if (!bien)
        DiQueFaltaEnFila();
    return bien;
}

void ZCPVControlCeldas::RefrescaForma()
{
    if (ZCPVControl* forma = dynamic_cast<VistaDeFicha*>(GetParentPVC()) ? GetParentPVC() : nullptr)
        ZCEsperaServidor::Despues(forma, [forma] { forma->Refrescar(); });
}

bool ZCPVControlCeldas::PreguntaSiCierra(RespuestasAlCerrar& respuestas)
{
    if (ZCPVControlCeldas::AceptaEdicion())
        return true;
    if (!EstaEditando() || m_cerrando)
        return false;
    const auto respuesta =
        PreguntaSobreFicha(*this, GetFichaEnEdicion(), tr("Lo escrito en la fila no se ha guardado. ¿Descartarlo?"),
                           QMessageBox::Yes | QMessageBox::No, QMessageBox::No);
    if (respuesta != QMessageBox::Yes) {
        VuelveAEditar(-1);
        return false;
    }
    // Until then the keyboard comes and goes without a word about it.
    respuestas.Suelta(
        [this, quieta = std::make_shared<QScopedValueRollback<bool>>(m_cerrando, true)] { SueltaEdicion(); });
    return true;
}

bool ZCPVControlCeldas::EsSalidaDeAlguien(QWidget* widget) const
{
    for (const QWidget* w = parentWidget(); widget && w; w = w->parentWidget()) {
        const auto* vista = qobject_cast<const ZCPVControl*>(w);
        if (vista && vista->EsSalida(widget))
            return true;
    }
    return false;
}

void ZCPVControlCeldas::FocoCambiado(QWidget* antes, QWidget* ahora)
{
    // Other windows, menus and lists that drop down are left again.
    if (!ahora || ahora->window() != window() || isAncestorOf(ahora) || qobject_cast<QMenuBar*>(ahora))
        return;
    m_elegida = m_retorno = false;
    if (!EstaEditando() || m_cerrando || !antes || EsSalidaDeAlguien(ahora) ||
        !(isAncestorOf(antes) || EsSalidaDeAlguien(antes) || qobject_cast<QMenuBar*>(antes)))
        return;
    if (AceptaEdicion())
        TrasDejarla(antes);
}

bool ZCPVControlCeldas::eventFilter(QObject* objeto, QEvent* evento)
{
    if (m_celdas && objeto == m_celdas->viewport())
        return FiltraTabla(evento);
    if (m_editor && objeto == m_editor)
        return GetEditor() && FiltraEditor(evento);
    return ZCPVControlLista::eventFilter(objeto, evento) ||
           (objeto == m_celdas && evento->type() == QEvent::KeyPress && FiltraLetra(static_cast<QKeyEvent*>(evento)));
}

bool ZCPVControlCeldas::FiltraLetra(QKeyEvent* tecla)
{
    const int cual = tecla->key();
    m_elegida = m_elegida || VaAOtraFila(cual) || cual == Qt::Key_Left || cual == Qt::Key_Right;
    // It has been in the editor before. A capital letter begins with Shift.
    if (GetEditor() || cual == Qt::Key_Shift)
        return false;
    m_pulsada.invalidate();
    const bool segundo = std::exchange(m_retorno, false) && (cual == Qt::Key_Return || cual == Qt::Key_Enter);
    if (segundo || (m_anade && !m_elegida && EscribeAlgo(tecla) && tecla->text().at(0).isLetterOrNumber() &&
                    EmpiezaFilaCon(*tecla)))
        return true;
    // The advanced grid writes letters. In a row under edit the first one would open the row that it finds here, and
    // the others be written there.
    return qobject_cast<QTableView*>(m_celdas) && EstaEditando() && EscribeAlgo(tecla) && !AceptaEdicion();
}

bool ZCPVControlCeldas::EmpiezaFilaCon(const QKeyEvent& letra)
{
    const int olvidos = AplicacionEnOrden::GetOlvidos();
    AltaEnLinea();
    if (!EstaEditando())
        return false;
    const auto escribe = [this, olvidos, letra = QKeyEvent(letra)] {
        if (olvidos != AplicacionEnOrden::GetOlvidos())
            return QApplication::beep(); // a message has opened, and the rest is gone
        QKeyEvent copia(letra);
        if (QWidget* editor = GetEditor())
            QCoreApplication::sendEvent(editor->focusProxy() ? editor->focusProxy() : editor, &copia);
    };
    // The advanced grid opens it a moment later.
    if (GetEditor())
        escribe();
    else
        ZCEsperaServidor::Despues(this, escribe);
    return true;
}

void ZCPVControlCeldas::PreparaCodigo()
{
    const auto vacio = [this] {
        return !HaCambiadoFila() && SinMarcoEditorCampo(m_editor)->property("text").toString().isEmpty();
    };
    bool dejada = !(EsCeldaParaCodigo() && (m_pulsada.isValid() || vacio())) && AceptaEdicion();
    if (!dejada && !EsCeldaParaCodigo() && GetEditor() && !EsValidoEditorCampo(GetEditor())) {
        DiQueFaltaEnFila();
        DeshaceCelda(); // the goods count for more
        dejada = AceptaEdicion();
    }
    if (dejada)
        AltaEnLinea();
    else if (GetEditor()) {
        GetEditor()->setFocus();
        selectAllText(GetEditor());
    }
}

bool ZCPVControlCeldas::EsperaCodigo() const
{
    return EsCeldaParaCodigo() && GetEditor()->isAncestorOf(QApplication::focusWidget());
}

bool ZCPVControlCeldas::EsCeldaParaCodigo() const
{
    return GetEditor() && m_celda.column() == GetPrimeraEditable(m_celda.row()) &&
           (m_edicion->EsNueva() || m_pulsada.isValid());
}

bool ZCPVControlCeldas::FiltraEditor(QEvent* evento)
{
    const bool deMarco = evento->type() == QEvent::Type(ZAbstractBrowser::EventoFocoSale);
    if (deMarco)
        return FiltraSalida(QFocusEvent(QEvent::FocusOut, Qt::OtherFocusReason), true);
    if (evento->type() == QEvent::FocusOut)
        return FiltraSalida(*static_cast<QFocusEvent*>(evento), false);
    if (evento->type() == QEvent::KeyPress)
        return FiltraTecla(static_cast<QKeyEvent*>(evento));
    const QPointer<QWidget> editor(m_editor);
    return !AvisaEventoDeEditor(editor, evento) || !editor;
}

bool ZCPVControlCeldas::FiltraSalida(const QFocusEvent& evento, bool deMarco)
{
    const QPointer<QWidget> editor(m_editor);
    QWidget* ahora = QApplication::focusWidget();
    QFocusEvent sale(evento.type(), evento.reason());
    // A frame tells later of the keyboard, and not where it has gone.
    const bool vuelve =
        deMarco && (!editor->isActiveWindow() || QApplication::activePopupWidget() || editor->isAncestorOf(ahora));
    const bool cancela = EsSalidaDeAlguien(ahora);
    if (vuelve || cancela || VuelveAlEditorCampo(editor, &sale)) {
        AvisaEventoDeEditor(editor, &sale); // whatever the answer: everybody may go there
        return deMarco || cancela || !editor;
    }
    return !DejaCelda(evento.reason()) || !editor;
}

bool ZCPVControlCeldas::FiltraTecla(QKeyEvent* tecla)
{
    const QPointer<QWidget> editor(m_editor);
    const bool tab = tecla->key() == Qt::Key_Tab || tecla->key() == Qt::Key_Backtab;
    m_dejada = false;
    // For handlers, Tab is the way out and no key.
    if ((!tab && !AvisaEventoDeEditor(editor, tecla)) || !editor)
        return true;
    if (tecla->key() == Qt::Key_Escape && !EsValidoEditorCampo(editor) &&
        TeclaEnEditorCampo(editor, tecla) == TeclaParaQt) {
        DeshaceCelda();
        VuelveAEditar(m_columna); // the row goes with the next one
        return true;
    }
    if (!tab && tecla->key() != Qt::Key_Return && tecla->key() != Qt::Key_Enter)
        return false;
    m_pulsada.invalidate();
    const ETeclaEditor destino = TeclaEnEditorCampo(editor, tecla);
    if (destino != TeclaParaQt || !editor)
        return destino == TeclaHecha || !editor;
    const Qt::FocusReason razon = !tab                              ? Qt::OtherFocusReason
                                  : tecla->key() == Qt::Key_Backtab ? Qt::BacktabFocusReason
                                                                    : Qt::TabFocusReason;
    const bool deja = DejaCelda(razon);
    if (!deja && !tab)
        selectAllText(editor); // a scanner sends the next code, and does not look
    else if (!tab) {
        m_retorno = m_anade && m_edicion->HaCambiado();
        m_elegida = false;
    }
    return !deja || !editor;
}

void ZCPVControlCeldas::DeshaceCelda()
{
    m_dejada = true;
    if (m_escrita && m_escrita == GetFichaEnEdicion()) {
        *m_escrita->GetRegistro() = *m_alEntrar;
        m_escrita->CheckAllFichasMaestros();
        FichaEnEdicionCambiada();
    }
    emit m_celdas->itemDelegate(m_celda)->closeEditor(m_editor, QAbstractItemDelegate::NoHint);
}

bool ZCPVControlCeldas::FiltraTabla(QEvent* evento)
{
    switch (evento->type()) {
    case QEvent::MouseButtonPress:
    case QEvent::MouseButtonDblClick: {
        // The editor may have refused to give the keyboard up, or tell of it later.
        m_pulsada.start();
        const auto& clic = *static_cast<QMouseEvent*>(evento);
        m_retorno = false;
        m_elegida = m_celdas->indexAt(clic.pos()).flags() & Qt::ItemIsEditable;
        const bool enOtra = m_celdas->indexAt(clic.pos()) != m_celda;
        const bool perdido = m_rechazada || (enOtra && GetEditor() && !DejaCelda(Qt::MouseFocusReason)) ||
                             !PuedeIrseVistaAbierta() || !DejaFilaPor(clic);
        m_ratonPerdido = perdido;
        return perdido;
    }
    case QEvent::MouseMove: return m_ratonPerdido;
    case QEvent::MouseButtonRelease: return std::exchange(m_ratonPerdido, false);
    case QEvent::KeyPress: {
        // An editor has no use for it.
        if (!VaAOtraFila(static_cast<QKeyEvent*>(evento)->key()) || !GetEditor())
            return false;
        m_pulsada.invalidate();
        const bool sigue = !DejaCelda(Qt::OtherFocusReason);
        if (sigue)
            evento->accept();
        return sigue;
    }
    default: return false;
    }
}

bool ZCPVControlCeldas::DejaFilaPor(const QMouseEvent& clic)
{
    const QPersistentModelIndex celda(m_celdas->indexAt(clic.pos()));
    if (!EstaEditando() || !celda.isValid())
        return true;
    const zdir ficha = GetLista()->GetTabladir().at(GetPundir(celda));
    if (ficha == m_edicion->GetDir()) // an editor need not be open there: a click ticks without one
        return true;
    const bool seAbre = m_celdas->editTriggers() & QAbstractItemView::CurrentChanged &&
                        celda.flags() & Qt::ItemIsEditable &&
                        !(clic.modifiers() & (Qt::ControlModifier | Qt::ShiftModifier));
    // The table stores the row as it opens the other one. An empty new one goes, and the list moves below the mouse.
    if (seAbre && (!m_edicion->EsNueva() || m_edicion->HaCambiado()))
        return true;
    if (!AceptaEdicion())
        return false;
    m_pideOtra = false;
    // Another row may lie below the mouse now.
    if (!seAbre && m_celdas->indexAt(clic.pos()) == celda)
        return true;
    SelectDir(ficha);
    if (celda.isValid())
        m_celdas->setCurrentIndex(celda);
    if (seAbre && celda.isValid())
        m_celdas->edit(celda);
    return seAbre && celda.isValid() && m_celdas->indexAt(clic.pos()) == celda;
}

void ZCPVControlCeldas::keyPressEvent(QKeyEvent* tecla)
{
    if (tecla->key() == Qt::Key_Escape && EstaEditando())
        CancelaEdicion();
    else
        ZCPVControlLista::keyPressEvent(tecla);
}

// Commands

bool ZCPVControlCeldas::onFormularioAlta()
{
    const bool enLinea = SeEscribeEnLinea() && !GetRasgos().formularioAlta.GetMapObjeto();
    // Wanted by a handler of the row that is being stored, it comes afterwards.
    const bool despues = enLinea && m_cerrando;
    if (enLinea && !despues && SeEscribeNueva())
        return false;
    if (!despues && !AceptaEdicion())
        return false;
    if (!enLinea)
        return ZCPVControlLista::onFormularioAlta();
    emit doInsert();
    AltaEnLinea();
    return false;
}

bool ZCPVControlCeldas::onFormularioModificacion()
{
    if (GetRasgos().formularioModificacion.GetMapObjeto() || !SeEscribeEnLinea())
        return AceptaEdicion() && ZCPVControlLista::onFormularioModificacion();
    ModificaEnLinea();
    return false;
}

bool ZCPVControlCeldas::onFormularioBaja()
{
    const bool nueva = m_edicion->EsNueva();
    const unsigned int fichas = GetNumeroFichas();
    // Who gives up an empty new row does not mean the one above it.
    const bool hayFila = AceptaEdicion() && (!nueva || GetNumeroFichas() > fichas);
    m_elegida = false; // what is typed behind it is not for the next one
    return hayFila && ZCPVControlLista::onFormularioBaja();
}

void ZCPVControlCeldas::onActionRun(QAction* accion)
{
    m_ordenDeCelda = EsDeMenuDeCelda(accion);
    ZCPVControlLista::onActionRun(accion);
    m_ordenDeCelda = false;
}

#include "moc_ZCPVControlCeldas.cpp"
