#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/forms/qml/ZCPVControlFormularioQML.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/ZCMetralleta.h"
#include "core/kinds/Busqueda.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/records/ZCFicha.h"
#include "core/values/Lectura.h"

#include <QTimer>

#include <algorithm>

// Views of other records inside a form: what the objects of a control lead to, beginning with the form's record.

/// The form of another record stays when its own buttons have done their work.
static void AtiendeOtraFicha(ZCPVControlFormulario& f, ZCPVControlFormulario* otra)
{
    QObject::connect(otra, &ZCPVControl::cancelado, otra, &ZCPVControlFormulario::VuelveAEmpezar);
    // Who accepts once more would add what he has deleted. The form is still at work when it says so.
    QObject::connect(otra, &ZCPVControl::signalEliminado, otra, [&f, otra] {
        QTimer::singleShot(0, otra, [&f, sigue = QPointer<ZCPVControlFormulario>(otra)] {
            sigue->SetDir(0);
            if (sigue)
                f.RecalculaHijo(sigue);
        });
    });
}

static const ZCProcesadorLista* GetLista(ZCPVControl* vista)
{
    return vista && dynamic_cast<VistaDeLista*>(vista)
               ? dynamic_cast<const ZCProcesadorLista*>(vista->GetProcesadorInterno())
               : nullptr;
}

const TipoDeControl tipoVistaDeDatos = {[](ZCPVControlFormulario& f, ControlDeFormulario& c) -> QWidget* {
                                            ZCPVControl* vista = f.CreaControlPVC(c.objeto);
                                            if (vista)
                                                QObject::connect(vista, &ZCPVControl::contenidoChanged, &f,
                                                                 &ZCPVControlFormulario::ReleeBloqueada);
                                            auto* otra = qobject_cast<ZCPVControlFormulario*>(vista);
                                            if (otra && otra->GetFicha() && !f.TienesLaFicha(otra->GetFicha()))
                                                AtiendeOtraFicha(f, otra);
                                            if (const auto* lista = GetLista(vista))
                                                c.calculada = lista->GetTabladir();
                                            return vista;
                                        },
                                        nullptr,
                                        nullptr,
                                        nullptr,
                                        nullptr,
                                        nullptr,
                                        nullptr};

/// On the record that the control shows, if that is not the form's own.
std::unique_ptr<ZCProcesador> ZCPVControlFormulario::CreaProcesadorDeVista(int n) const
{
    ZCFicha* ficha = GetFichaDelControl(n);
    if (!ficha || ficha == GetFicha())
        return nullptr;
    std::unique_ptr<ZCProcesadorFicha> otro(m_procesador->CrearProcesadorFicha(ficha));
    otro->SetFichaDeTrabajo(ficha);
    return otro;
}

ZCPVControl* ZCPVControlFormulario::CreaControlPVC(const ZCMapObjeto* control)
{
    QList<ZCIdentificadorTotal> objetos;
    GetIdObjetosControl(control, objetos);
    const int n = GetNumeroDeControl(control);
    const std::unique_ptr<ZCProcesador> otro = CreaProcesadorDeVista(n);
    ZCProcesador* procesador = otro ? otro.get() : m_procesador;
    const ZCMapObjeto* unico = objetos.size() == 1 ? objetos.constFirst().GetMapObjeto() : nullptr;
    if (GetFichaDelControl(n) && unico && unico->GetTipo() == moFormulario) {
        auto* formulario = new ZCPVControlFormulario(this);
        formulario->SetParentPVC(this);
        formulario->InitSubFormulario(unico, procesador);
        return formulario;
    }
    if (GetFichaDelControl(n) && unico && unico->GetTipo() == moFormularioQML) {
        auto* formulario = new ZCPVControlFormularioQML(this);
        formulario->SetParentPVC(this);
        formulario->InitSubFormulario(unico, procesador);
        return formulario;
    }
    ZCMetralletaPegaControles metralleta(this, ProcesadorClient_GetSucursal(m_procesador));
    metralleta.DispararObjetos(objetos, procesador);
    return metralleta.CapturarControl();
}

bool ZCPVControlFormulario::LeFaltanVistas() const
{
    bool faltan = std::any_of(m_controles.begin(), m_controles.end(),
                              [](const ControlDeFormulario& c) { return c.tipo == &tipoVistaDeDatos && !c.widget; });
    RecorreFormularios([&](const ZCPVControlFormulario* hijo) { faltan = faltan || hijo->LeFaltanVistas(); });
    return faltan;
}

std::unique_ptr<ZCProcesador> ZCPVControlFormulario::CalculaVista(int n)
{
    QList<ZCIdentificadorTotal> objetos;
    GetIdObjetosControl(m_controles[size_t(n)].objeto, objetos);
    const std::unique_ptr<ZCProcesador> otro = CreaProcesadorDeVista(n);
    ZCMetralletaPegaControles metralleta(this, ProcesadorClient_GetSucursal(m_procesador));
    return std::unique_ptr<ZCProcesador>(
        metralleta.DispararObjetosSinWidgets(objetos, otro ? otro.get() : m_procesador));
}

QList<ZCIdentificadorTotal> ZCPVControlFormulario::GetCadenaDelHijo(ZCPVControl* hijo) const
{
    QList<ZCIdentificadorTotal> objetos;
    const int n = GetControlNumber(hijo);
    if (n >= 0 && GetFichaDelControl(n) == GetFicha())
        GetIdObjetosControl(m_controles[size_t(n)].objeto, objetos);
    return objetos;
}

bool ZCPVControlFormulario::EsDelHijo(ZCPVControl* hijo, ZCFicha& ficha)
{
    const int n = GetControlNumber(hijo);
    const ZCFicha* suya = n < 0 ? nullptr : GetFichaDelControl(n);
    if (!suya || !ApuntaAOtra(ficha, *suya))
        return true;
    const Lectura lectura;
    const std::unique_ptr<ZCProcesador> salida = CalculaVista(n);
    const auto* lista = qobject_cast<ZCProcesadorLista*>(salida.get());
    return !lista || !lectura.Completa() || lista->GetTabla() != ficha.GetTabla() ||
           lista->GetTabladir().LocalizarDir(ficha.GetRegistro()->GetDir()) >= 0;
}

void ZCPVControlFormulario::RecalculaControlPVC(int n)
{
    const QPointer<ZCPVControl> vista = GetControlPVC(n);
    if (!vista)
        return;
    Puerta([&] {
        const std::unique_ptr<ZCProcesador> salida = CalculaVista(n);
        if (!salida || !vista)
            return;
        auto* lista = qobject_cast<ZCProcesadorLista*>(salida.get());
        auto* vistaDeLista = dynamic_cast<VistaDeLista*>(vista.data());
        auto* formulario = dynamic_cast<VistaDeFicha*>(vista.data());
        if (lista && vistaDeLista)
            vistaDeLista->SetTabladir(m_controles[size_t(n)].calculada = lista->GetTabladir());
        else if (!lista && formulario)
            formulario->SetDir(salida->GetFicha() ? salida->GetFicha()->GetRegistro()->GetDir() : 0);
    });
    if (vista)
        vista->ResetInterfaz();
}

/// Others might ask or write something.
static bool SoloCarga(const ZCMapObjeto* instrucciones)
{
    for (const ZCMapObjeto* instruccion : GetSubObjetos(instrucciones, moInstruccion)) {
        if (GetDesactivadaInstruccion(instruccion))
            continue;
        switch (GetComandoInstruccion(instruccion)) {
        case ciLibre:
        case ciRem:
        case ciIf:
        case ciElseIf:
        case ciElse:
        case ciSetVariableLocal:
        case ciCargarLista:
        case ciCargarListaIndiceComplejo:
        case ciCargarMaestros:
        case ciCargarHistorico:
        case ciFiltrarLista:
        case ciOrdenarLista:
        case ciInvertirLista:
        case ciCortarLista:
        case ciAddFichaSalida:
        case ciAddListaSalida: break;
        default: return false;
        }
        for (int n = 1; n <= GetNumeroParametrosComandoInstruccion(GetComandoInstruccion(instruccion)); ++n)
            if (GetParamInstruccion(instruccion, n).contains(QLatin1String("fun:"), Qt::CaseInsensitive))
                return false;
        if (!SoloCarga(instruccion))
            return false;
    }
    return true;
}

static bool SeBuscaSinPreguntar(const ZCMapObjeto* control)
{
    QList<ZCIdentificadorTotal> objetos;
    GetIdObjetosControl(control, objetos);
    return std::all_of(objetos.cbegin(), objetos.cend(), [](const ZCIdentificadorTotal& id) {
        const ZCMapObjeto* objeto = id.GetMapObjeto();
        if (!objeto || GetCreadorVista(objeto->GetTipo()))
            return objeto != nullptr;
        return objeto->GetTipo() == moProceso
                   ? GetLenguajeScript(objeto) == 0 && SoloCarga(objeto)
                   : objeto->GetTipo() == moBusqueda && GetFormularioBusqueda(objeto).IsEmpty();
    });
}

/// It shows all of its records, in their order.
static bool EsComoSeHallo(VistaDeLista& vista, const ZCTabladir& lista)
{
    const QVector<int> mostradas = vista.GetMostradas();
    return mostradas.size() == int(lista.count()) && std::is_sorted(mostradas.cbegin(), mostradas.cend());
}

void ZCPVControlFormulario::RenuevaListas()
{
    const QPointer<ZCPVControlFormulario> vive(this);
    for (size_t n = 0; vive && n < m_controles.size(); ++n) {
        const QPointer<ZCPVControl> vista = GetControlPVC(int(n));
        const ZCProcesadorLista* suya = GetLista(vista);
        const auto* rejilla = dynamic_cast<VistaDeRejilla*>(vista.data());
        if (!suya || suya->GetTabladir() != m_controles[n].calculada || (rejilla && rejilla->EstaEditando()) ||
            !EsComoSeHallo(*dynamic_cast<VistaDeLista*>(vista.data()), suya->GetTabladir()) ||
            !SeBuscaSinPreguntar(m_controles[n].objeto))
            continue;
        const Lectura lectura;
        const std::unique_ptr<ZCProcesador> salida = CalculaVista(int(n));
        const auto* lista = qobject_cast<ZCProcesadorLista*>(salida.get());
        if (!vive || !vista || !lista || !lectura.Completa() || lista->GetTabladir() == m_controles[n].calculada)
            continue;
        m_controles[n].calculada = lista->GetTabladir();
        dynamic_cast<VistaDeLista*>(vista.data())->Renueva(m_controles[n].calculada);
    }
    if (vive)
        RecorreFormularios([](ZCPVControlFormulario* pagina) { pagina->RenuevaListas(); });
}
