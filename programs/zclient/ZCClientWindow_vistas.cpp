#include "programs/zclient/ZCClientWindow.h"

#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/lists/ListaFormularios.h"
#include "clientgui/lists/ZCPVControlLista.h"
#include "clientgui/runner/CampoEnUso.h"
#include "clientgui/runner/LanzarObjeto.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/RespuestasAlCerrar.h"
#include "clientgui/runner/TurnoDeReloj.h"
#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCMetralleta.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/dialogs/ZCPVCDlg.h"
#include "clientgui/runner/script/ZCViewMapVisionGenerico.h"
#include "clientgui/session/ClienteRun.h"
#include "clientgui/session/LecturasRechazadas.h"
#include "clientgui/session/records/TextoVisible.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Formulario.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/shell/ZCEsperaServidor.h"
#include "devgui/web/ZCWebView.h"
#include "devgui/widgets/SelectAllText.h"
#include "devgui/widgets/ZCGestorRecursos.h"
#include "programs/zclient/VistaDatos.h"

#include <QApplication>
#include <QTimer>

// The views that the window opens.

namespace {

/// Views become views of the window, unless they always want to be dialogs.
class LanzaEnVentana : public ZCMetralleta
{
public:
    LanzaEnVentana(ZCClientWindow* ventana, ZCMainSucursalRun* sucursal, const QList<ZCIdentificadorTotal>& objetos)
        : ZCMetralleta(ventana, sucursal), m_ventana(ventana), m_objetos(objetos)
    {
    }

protected:
    bool LanzarPVC(ZCProcesador& procesador) override
    {
        const ZCMapObjeto* objeto = procesador.m_pMOMain;
        if (EsWizard(objeto) || (objeto->GetTipo() == moFormulario && GetSiempreCuadroDeDialogo(objeto)))
            return LanzarObjetoPVC(&procesador, m_ventana) || !EsWizard(objeto);
        ZCProcesador* suyo = procesador.DuplicarProcesador();
        suyo->InitObjetoMain(objeto);
        suyo->SetDatosVariablesFrom(&procesador);
        auto* vista = qobject_cast<VistaDatos*>(m_ventana->addNewViewPVC(suyo, nullptr));
        if (!vista)
            delete suyo;
        else if (const auto* lista = qobject_cast<const ZCProcesadorLista*>(&procesador);
                 lista && m_objetos.constLast().GetMapObjeto() == objeto)
            vista->SigueLoGuardado(m_objetos, lista->GetTabladir());
        return true;
    }

private:
    ZCClientWindow* m_ventana;
    const QList<ZCIdentificadorTotal>& m_objetos;
};

QString TituloDe(ZCPVControl* pvc)
{
    const ZCMapObjeto* objeto = pvc->GetObjetoMain();
    if (objeto->GetTipo() == moFormulario && !GetTituloOpcionalFormulario(objeto).isEmpty())
        return TextoLeido(pvc->GetProcesadorInterno()->CalcularFormula(GetTituloOpcionalFormulario(objeto)));
    return objeto->GetNombre();
}

} // namespace

void ZCClientWindow::DisparaObjetos(const QList<ZCIdentificadorTotal>& objetos, ZCProcesador* pProcesadorOrigen)
{
    LanzaEnVentana(this, m_cliente->GetRaiz(), objetos).DispararObjetos(objetos, pProcesadorOrigen);
}

ZCViewMapVision* ZCClientWindow::addNewViewPVC(ZCProcesador* pProcesador, const QString* pszTitulo)
{
    ZCPVControl* pvc = ZCPVControl::CrearPVC(pProcesador, false, nullptr, this);
    if (!pvc)
        return nullptr;
    auto* vista = new VistaDatos(pvc, this);
    const ZCMapObjeto* objeto = pvc->GetObjetoMain();
    vista->m_tituloPropio = TituloDe(pvc);
    vista->m_szTitulo =
        pszTitulo ? QStringLiteral("%1: %2").arg(objeto->GetNombre(), *pszTitulo) : vista->m_tituloPropio;
    vista->m_icono = GetGestorRecursos()->GetIcono(objeto->GetTipo());
    if (objeto->GetTipo() == moFormulario)
        GetIconoFormulario(objeto, vista->m_icono);

    // The view is still at work when it says that it has ended.
    const auto termina = [this, vista] { TerminaView(vista); };
    connect(pvc, &ZCPVControl::aceptado, vista, [this, termina, pvc, vista] {
        // Asked now: it may be accepted once more before this one's turn comes.
        auto* deFicha = dynamic_cast<VistaDeFicha*>(pvc);
        const bool sigue = deFicha && deFicha->TomaAceptadoSinCerrar();
        const auto acaba = [this, termina, vista, sigue] { sigue ? PonTitulo(*vista) : termina(); };
        QMetaObject::invokeMethod(vista, acaba, Qt::QueuedConnection);
    });
    connect(pvc, &ZCPVControl::cancelado, vista, termina, Qt::QueuedConnection);
    AddView(vista);
    selectAllText(vista->focusWidget()); // what is typed first takes the place of the value, as after Tab
    LanzaSuceso(sgVistaAnadida);
    return vista;
}

void ZCClientWindow::PonTitulo(VistaDatos& vista)
{
    const QString titulo = TituloDe(vista.GetPVControl());
    if (std::exchange(vista.m_tituloPropio, titulo) != titulo)
        SetTituloView(&vista, titulo);
}

void ZCClientWindow::TerminaView(ZCViewMapVision* vista)
{
    m_terminada = vista;
    closeView(vista);
    m_terminada = nullptr;
}

bool ZCClientWindow::PuedenCerrarse(const QList<QPointer<ZCPVControl>>& pvcs)
{
    RespuestasAlCerrar respuestas;
    for (const QPointer<ZCPVControl>& pvc : pvcs)
        if (pvc && !pvc->PreguntaSiCierra(respuestas))
            return false;
    return respuestas.Cumple();
}

void ZCClientWindow::closeAllViews()
{
    if (PuedenCerrarse(GetPVCs(false)))
        ZCMainWindowMapVision::closeAllViews();
}

bool ZCClientWindow::CanCloseView(ZCViewMapVision* pView)
{
    auto* vista = qobject_cast<ZCViewPVC*>(pView);
    const bool terminada = pView == m_terminada;
    // A handler closes it while the server is waited for, maybe with what it writes, or while a message of its own is
    // read: it goes when that is done.
    const ZCProcesador* suyo =
        terminada && vista && vista->GetPVControl() ? vista->GetPVControl()->GetProcesadorInterno() : nullptr;
    if (ZCEsperaServidor::EstaEsperando() || (suyo && suyo->EstaEnMarcha())) {
        constexpr int ms = 100;
        QTimer::singleShot(ms, pView, [=] { terminada ? TerminaView(pView) : closeView(pView); });
        return false;
    }
    if (!terminada && vista && vista->GetPVControl() && !vista->GetPVControl()->PuedeCerrarse())
        return false;
    LanzaSuceso(sgPreVistaCerrada);
    return true;
}

// Records, for the list from which they were opened

ZCPVControl* ZCClientWindow::AbreFicha(ZCProcesadorFichaClient* procesador, ZCPVControl* origen)
{
    auto* vista = qobject_cast<VistaDatos*>(addNewViewPVC(procesador, nullptr));
    if (!vista) {
        delete procesador;
        return nullptr;
    }
    ZCPVControl* pvc = vista->GetPVControl();
    const QPointer<ZCPVControlLista> lista(qobject_cast<ZCPVControlLista*>(origen));
    const auto* formulario = dynamic_cast<VistaDeFicha*>(pvc);
    if (!lista || !formulario)
        return pvc;
    AvisaAlPasar(pvc, lista);
    connect(pvc, &ZCPVControl::signalEliminado, lista, &ZCPVControlLista::onFichaBorrada);
    connect(pvc, &ZCPVControl::aceptado, lista,
            [lista, formulario, procesador = QPointer<ZCProcesadorFichaClient>(procesador)] {
                const zdir dir = procesador ? procesador->GetFicha()->GetRegistro()->GetDir() : 0;
                if (dir && formulario->EraNueva())
                    lista->onFichaAgregada(dir);
                else if (dir)
                    lista->onFichaModificada(dir);
            });
    return pvc;
}

void ZCClientWindow::addNewViewFichaAlta(ZCProcesadorFichaClient* pProcesador, ZCPVControl* pOrigen)
{
    AbreFicha(pProcesador, pOrigen);
}

void ZCClientWindow::addNewViewFichaBaja(ZCProcesadorFichaClient* pProcesador, ZCPVControl* pOrigen)
{
    VeAEliminar(AbreFicha(pProcesador, pOrigen));
}

void ZCClientWindow::addNewViewFichaModificacion(ZCProcesadorFichaClient* pProcesador, ZCPVControl* pOrigen)
{
    AbreFicha(pProcesador, pOrigen);
}

// Web pages

ZCViewMapVision* ZCClientWindow::AbreWeb(const QUrl& url, bool inspector)
{
    ZCWebView* web = ZCWebView::Crea(true, inspector, nullptr);
    if (QApplication::activeModalWidget()) {
        web->setWindowTitle(url.host());
        web->load(url);
        MuestraEncima(web);
        return nullptr;
    }
    auto* vista = new ZCViewMapVisionGenerico(this);
    vista->m_szTitulo = url.host().isEmpty() ? tr("Página web") : url.host();
    vista->m_icono =
        GetGestorRecursos()->GetIconoDeRuta(GetGestorRecursos()->GetPathResource(QStringLiteral("tc_visorhtml"), 0));
    vista->InitWidget(web);
    AddView(vista);
    web->load(url);
    LanzaSuceso(sgVistaAnadida);
    return vista;
}

ZCViewMapVision* ZCClientWindow::addNewViewWeb(const QUrl& url) { return AbreWeb(url, false); }
ZCViewMapVision* ZCClientWindow::addNewViewWebInspector(const QUrl& url) { return AbreWeb(url, true); }

ZCPVControl* ZCClientWindow::GetPVCActual() const
{
    auto* vista = qobject_cast<ZCViewPVC*>(GetCurrentView());
    return vista ? vista->GetPVControl() : nullptr;
}

ZCPVControl* ZCClientWindow::GetVistaEnUso() const
{
    const QWidget* campo = GetCampoEnUso(this);
    for (QWidget* aparcada : qAsConst(m_mpVistasDocks)) {
        auto* pvc = qobject_cast<ZCPVControl*>(aparcada);
        if (!pvc) // around a basket
            pvc = aparcada->findChild<ZCPVControl*>();
        // A panel that only leads elsewhere means what is in the middle.
        if (pvc && campo && aparcada->isAncestorOf(campo) && pvc->GetListaActiva())
            return pvc;
    }
    return GetPVCActual();
}

// What others change

QList<QPointer<ZCPVControl>> ZCClientWindow::GetPVCs(bool conPaneles) const
{
    QList<QPointer<ZCPVControl>> pvcs;
    QList<ZCViewMapVision*> vistas;
    GetAllViews(vistas);
    for (ZCViewMapVision* vista : qAsConst(vistas))
        if (auto* deDatos = qobject_cast<ZCViewPVC*>(vista))
            pvcs.append(deDatos->GetPVControl());
    if (!conPaneles)
        return pvcs;
    for (QWidget* aparcada : qAsConst(m_mpVistasDocks)) {
        auto* pvc = qobject_cast<ZCPVControl*>(aparcada);
        pvcs.append(pvc ? pvc : aparcada->findChild<ZCPVControl*>()); // that of a basket
    }
    return pvcs;
}

template<class F>
void ZCClientWindow::RecorreVistas(F refresca)
{
    for (const QPointer<ZCPVControl>& pvc : GetPVCs())
        if (pvc)
            refresca(pvc.data());
}

void ZCClientWindow::RefrescaViews()
{
    if (!std::exchange(m_hayCambios, false))
        return; // one look shows all that has been written until then
    const LecturasRechazadas::Refresco refresco;
    const TurnoDeReloj turno;
    RecorreVistas([](ZCPVControl* pvc) { pvc->Refrescar(); });
    for (VistaDatos* vista : findChildren<VistaDatos*>()) {
        const auto* deFicha = dynamic_cast<const VistaDeFicha*>(vista->GetPVControl());
        // What somebody is typing is no title yet.
        if (vista->GetPVControl() && !(deFicha && (deFicha->EraNueva() || deFicha->HaCambiadoFicha())))
            PonTitulo(*vista);
    }
    GetGestorPVCDlg()->RefrescarAll();
}

void ZCClientWindow::RefrescaVariable(const ZCIdentificadorPrimario& variable)
{
    const LecturasRechazadas::Refresco refresco;
    const TurnoDeReloj turno;
    RecorreVistas([&variable](ZCPVControl* pvc) { pvc->RefrescarVariableGlobal(variable); });
    GetGestorPVCDlg()->RefrescarVariableGlobal(variable);
}
