/*
 * Runs a form whose face is a QML page, from opening its record to closing it. Both Init methods
 * end in InitBasico, which makes the page, hands it the lists and the record as context properties
 * and only then loads it. A copy of the record, taken after the page has reacted to it, is what
 * later tells typed changes from those of the page. Writes go through a transaction begun by the
 * page or through the one of the lock, and closing settles both. Members are shared by nearly all
 * steps, so their order matters.
 */
#include "clientgui/forms/qml/ZCPVControlFormularioQML.h"

#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/forms/qml/PaginaQml.h"
#include "clientgui/forms/qml/ZCQmlView.h"
#include "clientgui/forms/qml/ZQmlListModel.h"
#include "clientgui/runner/PreguntaSobreFicha.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/RespuestasAlCerrar.h"
#include "clientgui/runner/TransaccionVista.h"
#include "clientgui/runner/script/ClasesVista.h"
#include "clientgui/session/MotivoRechazo.h"
#include "clientgui/session/ZCMainSucursalRun.h"
#include "core/kinds/AuxModel.h"
#include "core/kinds/FormularioQML.h"
#include "core/kinds/Tabla.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/records/ZCFicha.h"
#include "core/script/ScriptDeObjeto.h"
#include "core/script/ZRegister.h"
#include "core/values/ErroresZatp.h"
#include "core/values/Lectura.h"

#include <QVBoxLayout>

// A static object, so the view is registered while the program starts, with no call from
// elsewhere.
static const RegistraVista registraFormularioQml({moFormularioQML},
                                                 [](const ZCMapObjeto*, QWidget* padre) -> ZCPVControl* {
                                                     return new ZCPVControlFormularioQML(padre);
                                                 });
static const RegistraClaseVista<ZCPVControlFormularioQML> claseFormularioQml("ZQmlFormDataView");

ZCPVControlFormularioQML::ZCPVControlFormularioQML(QWidget* padre) : ZCPVControl(DataViewQmlForm, padre)
{
    setBackgroundRole(QPalette::Window);
    setAutoFillBackground(true);
    setCursor(Qt::ArrowCursor);
    setFrameShape(QFrame::StyledPanel);
    setFocusPolicy(Qt::NoFocus);
    // The layout has no margins or spacing, so the page fills the whole frame.
    auto* layout = new QVBoxLayout(this);
    layout->setContentsMargins(0, 0, 0, 0);
    layout->setSpacing(0);
}

ZCPVControlFormularioQML::~ZCPVControlFormularioQML()
{
    // The page's transaction and the lock go while the record and its processor are still there.
    // The processor is let go last, since the register was made on it and the record is reached
    // through it.
    m_dePagina.reset();
    CloseBloqueoDuro();
    // The page first: it looks at all the others.
    m_pagina.reset();
    qDeleteAll(m_modelos);
    m_registro.reset();
    m_escrita.reset();
    SueltaRaiz();
    LiberaProcesador(m_procesador);
}

// Start

bool ZCPVControlFormularioQML::InitProcesador(ZCProcesador* procesador)
{
    m_procesador = procesador;
    // A form shows one record or none, so a list as origin is refused.
    if (procesador->m_eOrigen == odLista)
        return false;
    // Only a processor of a record gives a register. With any other the page gets no
    // theRegisterIn, and m_alAbrir stays null.
    if (auto* deFicha = qobject_cast<ZCProcesadorFicha*>(procesador)) {
        m_registro = std::make_unique<ZRegister>(deFicha);
        m_escrita = std::make_unique<DiarioTransaccion::DeFormulario>(*deFicha->GetFicha());
        if (!OpenBloqueoDuro())
            return false;
    }
    return InitBasico();
}

bool ZCPVControlFormularioQML::InitSubFormulario(const ZCMapObjeto* formulario, ZCProcesador* padre)
{
    // Works only inside a ZCPVControlFormulario, because that one makes the processor. A list as
    // origin fails here, too.
    auto* fuera = qobject_cast<ZCPVControlFormulario*>(GetParentPVC());
    if (padre->m_eOrigen == odLista || !fuera)
        return false;
    m_procesador = fuera->CreaProcesadorSubFormulario(formulario, padre);
    // A shared record is neither locked nor read here: OpenBloqueoDuro and SetDir leave that to
    // the form around it.
    m_compartida = m_procesador && m_procesador->m_eOrigen == odFicha;
    return m_procesador && InitBasico();
}

bool ZCPVControlFormularioQML::InitBasico()
{
    m_procesador->GetProcesadorPrincipal()->m_pPlano = this;
    // Kept for SeHaEliminado: a record that was stored at the start and has dir 0 later has been
    // deleted.
    m_teniaFicha = GetDir();
    const ZCMapObjeto* formulario = GetObjetoMain();
    // The old page is gone before the new one is built; the assignment alone would build the new
    // one first.
    m_pagina.reset();
    m_pagina = std::make_unique<PaginaQml>(*this, *m_procesador, *GetSucursal(),
                                           SendaSinMacro(formulario, GetPathFileScriptFormularioQML(formulario)),
                                           [this] { return EstaAMedias(); });
    FiltraEventos(m_pagina->GetHost().GetWidget());
    initObjectName();
    if (!runPreInitPVC())
        return false;
    // Lists, objects and register must be known to the host before Carga, which loads the page
    // that uses them by name.
    InitAuxModels();
    m_pagina->PonObjetos();
    PonRegistro();
    m_pagina->Carga(GetResizeModeFormularioQML(formulario));

    ConnectActions();
    InitEventoConnect();
    emitSignalInitPVC();
    if (GetFicha())
        m_dia.Anota(*GetFicha());
    AvisaDeFicha();
    InitTimer(int(GetTimerFormularioQML(formulario)));
    return true;
}

void ZCPVControlFormularioQML::PonRegistro()
{
    if (m_pagina && m_registro)
        m_pagina->GetHost().setRootContextProperty(QStringLiteral("theRegisterIn"), m_registro.get());
}

// Lists

void ZCPVControlFormularioQML::InitAuxModels()
{
    m_dirDeListas = GetDir();
    for (const ZCMapObjeto* objeto : GetSubObjetos(GetObjetoMain(), moAuxModel)) {
        ZQmlListModel* modelo = ZQmlListModel::CreaAuxiliar(objeto, GetSucursal(), this);
        if (!modelo)
            continue;
        const QString nombre = GetModelNameAuxModel(objeto);
        // If two models bear the same name the later one wins. For a new name value() gives null,
        // and deleting that does nothing.
        delete m_modelos.value(nombre);
        m_modelos.insert(nombre, modelo);
        m_pagina->GetHost().setRootContextProperty(nombre, modelo);
        if (GetModoSincroAuxModel(objeto) == sincAlInicio)
            Carga(*modelo);
    }
}

// Loads a list only if its process needs no input, or needs a record of the very table that the
// form shows. In all other cases the list is left as it is, without a message.
void ZCPVControlFormularioQML::Carga(ZQmlListModel& modelo)
{
    ZCIdentificadorRef tabla;
    const EMIOrigenDeDatos origen = GetProcesoAuxModel(modelo.GetObjeto())->GetOrigen(tabla);
    if (origen == odNinguno || (origen == odFicha && GetFicha() && m_procesador->EsTuTablaOrigen(tabla)))
        modelo.Carga(*m_procesador);
}

void ZCPVControlFormularioQML::LoadAuxModel(QString szNameModel)
{
    if (ZQmlListModel* modelo = m_modelos.value(szNameModel))
        Carga(*modelo);
}

bool ZCPVControlFormularioQML::SetTabladirModeloAuxiliar(const ZCIdentificadorPrimario& modelo, const ZCTabladir& lista)
{
    // Goes by the identifier of the model, not by its name in QML as LoadAuxModel does.
    for (ZQmlListModel* uno : qAsConst(m_modelos)) {
        if (uno->GetObjeto()->GetIdentificador() == modelo) {
            uno->SetTabladir(lista);
            return true;
        }
    }
    return false;
}

// For the same record the models stay and are read again; for another one they are replaced.
// Setting the same pointers once more makes the bindings of the page run again.
void ZCPVControlFormularioQML::ResetModel()
{
    if (!m_pagina || GetDir() != m_dirDeListas)
        return RehaceListas();
    m_listasViejas = true;
    Refrescar();
    // What the page works out from them, it works out anew.
    for (auto modelo = m_modelos.cbegin(); modelo != m_modelos.cend(); ++modelo)
        m_pagina->GetHost().setRootContextProperty(modelo.key(), *modelo);
}

// Emptying m_modelos first keeps InitAuxModels from deleting the old models under the same names.
// They go with deleteLater, so that code still running on one of them can finish.
void ZCPVControlFormularioQML::RehaceListas()
{
    if (!m_pagina)
        return;
    // The page goes over to the new ones before the old ones go.
    const QMap<QString, ZQmlListModel*> anteriores = std::exchange(m_modelos, {});
    InitAuxModels();
    for (ZQmlListModel* modelo : anteriores)
        modelo->deleteLater();
}

void ZCPVControlFormularioQML::Refrescar()
{
    // The mark is read and cleared at once, so one call of Envejece or ResetModel leads to one
    // full reading. Without it, or for lists not filled at the start, the model is just told that
    // it has to be read.
    const bool viejas = std::exchange(m_listasViejas, false);
    for (ZQmlListModel* modelo : qAsConst(m_modelos)) {
        if (viejas && GetModoSincroAuxModel(modelo->GetObjeto()) == sincAlInicio)
            Carga(*modelo);
        else
            modelo->AnotaPorLeer();
    }
    if (QWidget* widget = GetWidgetMain())
        widget->update();
}

// Brings a record not yet stored to the new day. True also means that there was nothing to do: no
// record, a stored one or a shared one. False leaves it as it was while a handler runs or
// something has been typed or written.
bool ZCPVControlFormularioQML::EmpiezaHoy()
{
    ZCFicha* ficha = GetFicha();
    if (!ficha || GetDir() || m_compartida)
        return true;
    if (EstaEnManejador() || SeEscribe() || EsOtraQueAlAbrir())
        return false;
    const ZCRegistro antes(*ficha->GetRegistro());
    const Lectura lectura;
    Puerta([&] { m_dia.EmpiezaHoy(*ficha); });
    // The page hears of it only if a value has really changed. AvisaDeFicha then takes a new copy,
    // so the new values do not count as typed.
    if (*ficha->GetRegistro() != antes) {
        PonRegistro();
        AvisaDeFicha();
    }
    return lectura.Completa();
}

// Record

ZCFicha* ZCPVControlFormularioQML::GetFicha() const { return m_procesador ? m_procesador->GetFicha() : nullptr; }
ZCMainSucursalRun* ZCPVControlFormularioQML::GetSucursal() const { return ProcesadorClient_GetSucursal(m_procesador); }
const ZCMapObjeto* ZCPVControlFormularioQML::GetMapTabla() const
{
    return GetFicha() ? GetFicha()->GetTabla() : nullptr;
}
// 0 stands for no record as well as for one that is not stored yet.
zdir ZCPVControlFormularioQML::GetDir() const { return GetFicha() ? GetFicha()->GetRegistro()->GetDir() : 0; }

QString ZCPVControlFormularioQML::GetNombreSingularTablaFicha() const
{
    return GetMapTabla() ? GetNombreSingularTabla(GetMapTabla()).GetCurrentString(true) : QString();
}

bool ZCPVControlFormularioQML::HaCambiadoFicha() const
{
    return GetFicha() && GetFicha()->GetRegistro() && GetFicha()->GetRegistro()->HaCambiado();
}

// Listeners can refuse to leave a stored record by clearing acepta; leaving an empty one is not
// asked about. A dir that cannot be read ends like 0, with a fresh record and its initial
// contents.
void ZCPVControlFormularioQML::SetDir(zdir dir)
{
    bool acepta = true;
    if (GetDir())
        emitSignalPreCurrentChanged(this, &acepta);
    if (!acepta)
        return;
    ZCFicha* ficha = GetFicha();
    // A shared one has been read by the form around it.
    if (ficha && !m_compartida) {
        Puerta([&] {
            if (dir && ficha->Leer(dir)) {
                OpenBloqueoDuro();
            } else {
                ficha->Init();
                ficha->InitContenidos();
            }
        });
    }
    if (ficha)
        m_dia.Anota(*ficha);
    PonRegistro();
    RehaceListas();
    AvisaDeFicha();
}

void ZCPVControlFormularioQML::AvisaDeFicha()
{
    emitSignalCurrentChanged(this, -1);
    emit currentChanged(QModelIndex(), QModelIndex());
    if (!m_registro)
        return;
    // The copy comes after the signals. If a handler of the page puts 5 into a field on
    // currentChanged, the copy holds 5 and the record counts as untouched; when somebody types 6,
    // EsOtraQueAlAbrir says true.
    m_alAbrir = std::make_unique<ZCRegistro>(*GetFicha()->GetRegistro());
    m_ilegiblesAlAbrir = m_registro->GetIlegibles();
}

// Lets go of the lock held so far before taking another. A record that is not stored, or is
// shared, needs none, and that counts as success.
bool ZCPVControlFormularioQML::OpenBloqueoDuro()
{
    CloseBloqueoDuro();
    return !GetDir() || m_compartida || m_bloqueo.Toma(*GetFicha());
}

void ZCPVControlFormularioQML::CloseBloqueoDuro() { m_bloqueo.Suelta(); }

QList<QPointer<ZCFicha>> ZCPVControlFormularioQML::GetBloqueadas()
{
    return m_bloqueo ? QList<QPointer<ZCFicha>>{GetFicha()} : QList<QPointer<ZCFicha>>();
}

bool ZCPVControlFormularioQML::Confirma(TransaccionVista& transaccion)
{
    if (transaccion.Confirma() == Confirmacion::Hecha)
        return true;
    const QString frase = MotivoRechazo(transaccion.GetFallo(), *GetFicha()).frase;
    if (!frase.isEmpty())
        GetGestorMensajes()->Send(frase, ZCGestorMensajes::Aviso);
    return false;
}

bool ZCPVControlFormularioQML::ConfirmaEntera(TransaccionVista& transaccion)
{
    // What it has written by way of its lists went with the server, and nobody has written it again.
    if (!transaccion.TomaFaltaAjeno())
        return Confirma(transaccion);
    // Nothing is committed here. The failure is built by hand so that the user gets the usual
    // sentence for a transaction that has been undone.
    const Fallo perdida({}, ErrorZatp::errorTransaccionDeshechaPorOrdenExpresa);
    GetGestorMensajes()->Send(MotivoRechazo(perdida, *GetFicha()).frase, ZCGestorMensajes::Aviso);
    return false;
}

bool ZCPVControlFormularioQML::SeHaTecleado() const
{
    // That of a form around it, or of who has opened this one, is theirs to store.
    return !m_soloEdicion && EsOtraQueAlAbrir();
}

// A field counts when it is marked as changed and the copy did not already have the same change.
// Texts that could not be read as values are compared as well, since they are not in the record.
bool ZCPVControlFormularioQML::EsOtraQueAlAbrir() const
{
    if (!m_alAbrir)
        return false;
    const ZCRegistro& registro = *GetFicha()->GetRegistro();
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    for (int i = 0; i < diseno.NumeroCampos(); ++i) {
        const ZCDisenoTabla::Campo& campo = diseno.GetCampo(i);
        const ZCCampoObjeto* contenido = campo.EsObjeto() ? registro.GetCampoObjeto(campo.id) : nullptr;
        const ZCCampoObjeto* suyo = contenido ? m_alAbrir->GetCampoObjeto(campo.id) : nullptr;
        // Cuts one field out of the record's buffer: with posicion 12 and longitud 4 it gives
        // bytes 12 to 15.
        const auto bytes = [&campo](const QByteArray& buffer) { return buffer.mid(campo.posicion, campo.longitud); };
        if (campo.EsObjeto()
                ? contenido && contenido->IsModified() &&
                      !(suyo && suyo->GetContenido().GetBytes() == contenido->GetContenido().GetBytes())
                : registro.HaCambiado(i) &&
                      !(m_alAbrir->HaCambiado(i) && bytes(registro.GetBuffer()) == bytes(m_alAbrir->GetBuffer())))
            return true;
    }
    return m_registro->GetIlegibles() != m_ilegiblesAlAbrir;
}

bool ZCPVControlFormularioQML::SeEscribe() const
{
    return SeHaTecleado() || (m_dePagina && m_dePagina->HayEscrito()) || (m_bloqueo && m_bloqueo->GetEscritas());
}

// The second half is for a transaction begun directly on the processor, which has no
// TransaccionVista.
bool ZCPVControlFormularioQML::EstaAMedias() { return m_dePagina || (existTrans() && !GetTransaccionEnCurso()); }

bool ZCPVControlFormularioQML::HayAMedias()
{
    if (m_dePagina)
        return m_dePagina->HayEscrito();
    // With number 0 nobody is asked and the answer is false. With a number, one operation is
    // enough for true, and so is a missing server: then it is unknown what was written, and the
    // user is asked rather than losing it unnoticed.
    const unsigned int trn = EstaAMedias() ? m_procesador->GetProcesadorPrincipal()->m_nTransaccion : 0;
    const Lectura lectura;
    return trn && (GetSucursal()->GetNumeroDataOperacionesTransaccion(trn) || lectura.FaltaServidor());
}

bool ZCPVControlFormularioQML::PreguntaSiCancela()
{
    // With a record the %1 is left for PreguntaSobreFicha; without one the name of the form goes
    // there.
    const QString pregunta = ZCPVControlFormulario::tr("La ficha de %1 ha cambiado. ¿Está seguro de cancelarla?");
    return PreguntaSobreFicha(*this, GetFicha(), GetFicha() ? pregunta : pregunta.arg(GetObjetoMain()->GetNombre()),
                              QMessageBox::Yes | QMessageBox::No, QMessageBox::No) == QMessageBox::Yes;
}

// The transaction is undone first, then the record: a stored one goes back to what is stored, a
// new one to the copy from its opening. AvisaDeFicha takes a new copy at the end, so nothing
// counts as typed any more.
void ZCPVControlFormularioQML::DescartaCambios()
{
    if (m_dePagina)
        m_dePagina->Devuelve();
    else if (EstaAMedias())
        m_procesador->AbortarTransaccion();
    m_dePagina.reset();
    ZCFicha* ficha = GetFicha();
    if (!ficha || !m_registro)
        return;
    if (GetDir())
        ZCPVControlFormulario::VuelveALoGuardado(*ficha->GetRegistro());
    else if (m_alAbrir)
        *ficha->GetRegistro() = *m_alAbrir;
    ficha->CheckAllFichasMaestros();
    m_registro->OlvidaIlegibles();
    AvisaDeFicha();
}

bool ZCPVControlFormularioQML::PreguntaSiCierra(RespuestasAlCerrar& respuestas)
{
    if (SeHaTecleado() || HayAMedias()) {
        if (!PreguntaSiCancela())
            return false;
        // Nothing is dropped yet; the answer is only handed over to be carried out later.
        respuestas.Suelta([this] { DescartaCambios(); });
    }
    respuestas.Guarda([this] {
        if (!m_bloqueo || !m_bloqueo->GetEscritas())
            return true;
        // If the commit fails the user may still close and lose it. A no keeps the lock and its
        // writes.
        if (!Confirma(*m_bloqueo) && !PreguntaSiCancela())
            return false;
        m_bloqueo.Termina();
        return true;
    });
    return true;
}

void ZCPVControlFormularioQML::closeForm()
{
    // Nobody stores it after the page but who has asked for the record.
    if (m_soloEdicion && m_registro && m_registro->DiIlegible())
        return;
    if (m_bloqueo && !Confirma(*m_bloqueo))
        return;
    m_bloqueo.Termina();
    // The page may commit what it has written after this call.
    m_sinConfirmar = false;
    if (EstaAMedias() || m_pagina->HayPorDecir())
        m_pagina->GetHost().TrasManejador([this] { AcabaDeCerrar(); });
    else
        emit aceptado();
}

// Runs once the handler is over, when the page has had its chance to commit. If the user does not
// want to cancel, no signal goes out and the form stays open.
void ZCPVControlFormularioQML::AcabaDeCerrar()
{
    if (m_sinConfirmar) // and why has been told
        return;
    if (!HayAMedias()) {
        emit aceptado();
    } else if (PreguntaSiCancela()) {
        DescartaCambios();
        emit cancelado();
    }
}

// Transactions of the page

bool ZCPVControlFormularioQML::existTrans()
{
    return m_procesador && m_procesador->GetProcesadorPrincipal()->m_nTransaccion;
}

bool ZCPVControlFormularioQML::beginTrans(QString szTitulo)
{
    // One that the server has lost has another number now. The page has been told, and begins again.
    if (m_dePagina && GetTransaccionEnCurso() != m_empezada)
        rollbackTrans();
    if (!m_procesador || existTrans())
        return false;
    // Without a record, or when a view already has a transaction, the processor begins it directly
    // and m_dePagina stays null.
    if (!GetFicha() || GetTransaccionEnCurso())
        return m_procesador->IniciarTransaccion(szTitulo);
    if (!TransaccionVista::Aclara(*this))
        return false;
    auto dePagina = std::make_unique<TransaccionVista>(*this);
    if (dePagina->Empieza(szTitulo))
        m_dePagina = std::move(dePagina);
    m_empezada = GetTransaccionEnCurso();
    // The number as a truth value: 0 means that none was begun.
    return m_empezada;
}

bool ZCPVControlFormularioQML::commitTrans()
{
    if (!existTrans())
        return false;
    // Without a transaction of its own the page has written under the lock, so that is committed
    // first. It may have ended the transaction by then, which the next step takes as success.
    if (!m_dePagina && m_bloqueo && !ConfirmaEntera(*m_bloqueo))
        return false;
    if (!m_dePagina) // one that somebody else has begun, too
        return !existTrans() || m_procesador->FinalizarTransaccion();
    const bool bien = ConfirmaEntera(*m_dePagina);
    if (!bien) {
        // A failed commit gives back what was written and tells the lists, so that the page can
        // store the same again.
        m_dePagina->Devuelve();
        for (ZQmlListModel* modelo : qAsConst(m_modelos))
            modelo->AnotaDeshecha();
    }
    m_sinConfirmar = !bien;
    m_dePagina.reset();
    return bien;
}

bool ZCPVControlFormularioQML::rollbackTrans()
{
    if (!existTrans())
        return false;
    // Both give back their writes while they still exist; only after the abort are they dropped.
    if (m_dePagina)
        m_dePagina->Devuelve();
    if (m_bloqueo)
        m_bloqueo->Devuelve();
    const bool bien = m_procesador->AbortarTransaccion();
    m_dePagina.reset();
    m_bloqueo.Termina();
    return bien;
}

// Widget

QWidget* ZCPVControlFormularioQML::GetWidgetMain() { return m_pagina ? m_pagina->GetHost().GetWidget() : nullptr; }

QSize ZCPVControlFormularioQML::sizeHint() const
{
    // Before there is a page the frame's own hint has to do.
    return m_pagina ? m_pagina->GetHost().GetWidget()->sizeHint() : QFrame::sizeHint();
}

#include "moc_ZCPVControlFormularioQML.cpp"
