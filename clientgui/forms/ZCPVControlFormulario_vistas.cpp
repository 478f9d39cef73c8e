/*
 * Builds the views inside a form and brings their contents up to date. CreaControlPVC and
 * CalculaVista run the same objects of a control from the same starting record, but the first
 * yields a widget and the second only a processor with the result. RecalculaControlPVC puts that
 * result straight into the widget. RenuevaListas chooses the lists concerned and has RenuevaLista
 * pass the result on together with the earlier one, which each control keeps in `calculada`.
 * Embedded forms are reached by recursion.
 */
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/forms/qml/ZCPVControlFormularioQML.h"
#include "clientgui/runner/ListaHallada.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/ZCMetralleta.h"
#include "core/kinds/Comun.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/records/ZCFicha.h"
#include "core/values/Lectura.h"
#include "core/values/SinPedir.h"
#include "devgui/shell/ZCEsperaServidor.h"

#include <algorithm>

// Views of other records inside a form: what the objects of a control lead to, beginning with the form's record.

/// The form of another record stays when its own buttons have done their work.
static void AtiendeOtraFicha(ZCPVControlFormulario& f, ZCPVControlFormulario* otra)
{
    QObject::connect(otra, &ZCPVControl::cancelado, otra, &ZCPVControlFormulario::VuelveAEmpezar);
    // Who accepts once more would add what he has deleted. The form is still at work when it says so.
    QObject::connect(otra, &ZCPVControl::signalEliminado, otra, [&f, otra] {
        ZCEsperaServidor::Despues(otra, [&f, otra] {
            otra->SetDir(0);
            f.RecalculaHijo(otra);
        });
    });
}

const TipoDeControl tipoVistaDeDatos = {[](ZCPVControlFormulario& f, ControlDeFormulario& c) -> QWidget* {
                                            ZCPVControl* vista = f.CreaControlPVC(c.objeto);
                                            // CreaControlPVC may come back without a view, so each
                                            // step from here on has to bear a null.
                                            if (vista)
                                                QObject::connect(vista, &ZCPVControl::contenidoChanged, &f,
                                                                 &ZCPVControlFormulario::ReleeBloqueada);
                                            auto* otra = qobject_cast<ZCPVControlFormulario*>(vista);
                                            // A form over a record that this form already has
                                            // keeps out of this: emptying it after a deletion is
                                            // meant for a record of its own.
                                            if (otra && otra->GetFicha() && !f.TienesLaFicha(otra->GetFicha()))
                                                AtiendeOtraFicha(f, otra);
                                            // The first result is kept at once, since RenuevaLista
                                            // needs an earlier one beside the new one.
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
    // Null is no failure here: it tells the callers to start from m_procesador, because the
    // control has no record or has the form's own.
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
    // Only borrowed from `otro`, which therefore has to live until the objects have been run.
    ZCProcesador* procesador = otro ? otro.get() : m_procesador;
    // Two or more objects are a chain that must be run to find out what it shows, so only a single
    // one can be taken for a form as it stands.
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
    // The objects put their widget into the metralleta, and CapturarControl then takes it out, so
    // the order of the two calls matters.
    metralleta.DispararObjetos(objetos, procesador);
    return metralleta.CapturarControl();
}

bool ZCPVControlFormulario::LeFaltanVistas() const
{
    // One missing widget is enough, at whatever depth: once `faltan` is true, the forms below are
    // no longer asked.
    bool faltan = std::any_of(m_controles.begin(), m_controles.end(),
                              [](const ControlDeFormulario& c) { return c.tipo == &tipoVistaDeDatos && !c.widget; });
    RecorreFormularios([&](const ZCPVControlFormulario* hijo) { faltan = faltan || hijo->LeFaltanVistas(); });
    return faltan;
}

// The caller owns the result and must expect null. `n` has to be a valid index, as it is not
// checked.
std::unique_ptr<ZCProcesador> ZCPVControlFormulario::CalculaVista(int n)
{
    QList<ZCIdentificadorTotal> objetos;
    GetIdObjetosControl(m_controles[size_t(n)].objeto, objetos);
    const std::unique_ptr<ZCProcesador> otro = CreaProcesadorDeVista(n);
    ZCMetralletaPegaControles metralleta(this, ProcesadorClient_GetSucursal(m_procesador));
    return std::unique_ptr<ZCProcesador>(
        metralleta.DispararObjetosSinWidgets(objetos, otro ? otro.get() : m_procesador));
}

// Empty for a child that is not among the controls, and also for one that starts from another
// record, since its objects would lead elsewhere from the form's record.
QList<ZCIdentificadorTotal> ZCPVControlFormulario::GetCadenaDelHijo(ZCPVControl* hijo) const
{
    QList<ZCIdentificadorTotal> objetos;
    const int n = GetControlNumber(hijo);
    if (n >= 0 && GetFichaDelControl(n) == GetFicha())
        GetIdObjetosControl(m_controles[size_t(n)].objeto, objetos);
    return objetos;
}

// In doubt the answer is yes. It is no only when the search was read completely and gave a list of
// the same table in which the record is missing.
bool ZCPVControlFormulario::EsDelHijo(ZCPVControl* hijo, ZCFicha& ficha)
{
    const int n = GetControlNumber(hijo);
    const ZCFicha* suya = n < 0 ? nullptr : GetFichaDelControl(n);
    if (!suya || !ApuntaAOtra(ficha, *suya))
        return true;
    // Has to exist before the search, because Completa is asked afterwards about what was read in
    // between.
    const Lectura lectura;
    const std::unique_ptr<ZCProcesador> salida = CalculaVista(n);
    const auto* lista = qobject_cast<ZCProcesadorLista*>(salida.get());
    return !lista || !lectura.Completa() || lista->GetTabla() != ficha.GetTabla() ||
           lista->GetTabladir().LocalizarDir(ficha.GetRegistro()->GetDir()) >= 0;
}

void ZCPVControlFormulario::RecalculaControlPVC(int n)
{
    // Calculating can run code that destroys the widget, so the pointer is guarded and looked at
    // again after CalculaVista and before ResetInterfaz.
    const QPointer<ZCPVControl> vista = GetControlPVC(n);
    if (!vista)
        return;
    // A view in use is not changed under the user's hands here. The call is put off with the
    // number of the control, so the widget is looked up afresh when it runs.
    if (SinPedir::EnEsteHilo() && vista->SeTrabaja())
        return vista->CuandoNadieTrabaje("recalcula", [this, n] { RecalculaControlPVC(n); });
    Puerta([&] {
        const std::unique_ptr<ZCProcesador> salida = CalculaVista(n);
        if (!salida || !vista)
            return;
        auto* lista = qobject_cast<ZCProcesadorLista*>(salida.get());
        auto* vistaDeLista = dynamic_cast<VistaDeLista*>(vista.data());
        auto* formulario = dynamic_cast<VistaDeFicha*>(vista.data());
        // A list only goes to a view of lists and a record only to a view of records; when the
        // kinds do not match, the view keeps what it has. A result without a record sets dir 0,
        // which empties the view.
        if (lista && vistaDeLista)
            vistaDeLista->SetTabladir(m_controles[size_t(n)].calculada = lista->GetTabladir());
        else if (!lista && formulario)
            formulario->SetDir(salida->GetFicha() ? salida->GetFicha()->GetRegistro()->GetDir() : 0);
    });
    // Also done when the calculation gave nothing, as long as the view still exists.
    if (vista)
        vista->ResetInterfaz();
}

void ZCPVControlFormulario::RenuevaLista(int n)
{
    const QPointer<ZCPVControl> vista = GetControlPVC(n);
    Puerta([&] {
        const Lectura lectura;
        const std::unique_ptr<ZCProcesador> salida = CalculaVista(n);
        const auto* lista = qobject_cast<ZCProcesadorLista*>(salida.get());
        if (vista && !lectura.Completa()) // it looks again with the next refresh
            GetFormularioPrincipal()->m_cambiadas.insert(GetLista(vista)->GetTabla()->GetIdentificador().GetTexto());
        // An incomplete list would look as if records had gone, so neither the view nor
        // `calculada` is touched.
        if (!vista || !lista || !lectura.Completa())
            return;
        // Gets the earlier result as well as the new one, so that what the search has changed can
        // be told from what the view holds for other reasons.
        RenuevaHallada(*vista, m_controles[size_t(n)].calculada, lista->GetTabladir());
    });
}

void ZCPVControlFormulario::RenuevaListas(const QSet<QString>& tablas, bool todas, bool viejas)
{
    for (size_t n = 0; n < m_controles.size(); ++n) {
        ZCPVControl* vista = GetControlPVC(int(n));
        const ZCProcesadorLista* suya = GetLista(vista);
        const ZCMapObjeto* tabla = suya ? suya->GetTabla() : nullptr;
        QList<ZCIdentificadorTotal> objetos;
        GetIdObjetosControl(m_controles[n].objeto, objetos);
        // With `tablas` holding only A, a list over A goes on and one over B is passed over; with
        // `todas` both go on. SeBuscaSinPreguntar has to agree in either case.
        if (!tabla || !(todas || tablas.contains(tabla->GetIdentificador().GetTexto())) ||
            !SeBuscaSinPreguntar(objetos))
            continue;
        // From now on the comparison starts from what the view holds, not from what its objects
        // last gave.
        if (viejas)
            m_controles[n].calculada = suya->GetTabladir();
        // A hidden form reads nothing and only notes that there is work left. The flag gathers
        // over all lists and is not cleared here.
        m_porRenovar |= !isVisible();
        if (isVisible())
            vista->CuandoNadieTrabaje(
                "renueva", [this, n] { RenuevaLista(int(n)); }, !todas);
    }
    // Each page goes by its own visibility, so a hidden one only notes the work while the page in
    // sight renews its lists.
    RecorreFormularios([&](ZCPVControlFormulario* pagina) { pagina->RenuevaListas(tablas, todas, viejas); });
}
