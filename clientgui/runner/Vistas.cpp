/*
 * Keeps the register from which the view for a kind of object is created, and helps with views and
 * records without knowing any view class. What a view can do is found out by dynamic_cast, and a
 * view that cannot do it gets a plain fallback. The linking functions find out from the
 * instructions that load a list which field of a new record should point to its master.
 */
#include "clientgui/runner/Vistas.h"

#include "clientgui/runner/ZCPVControl.h"
#include "core/kinds/Historico.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/records/ZCFicha.h"

#include <QHash>
#include <QSet>

namespace {

// Created on first use, because RegistraVista objects in other sources are constructed during
// static initialisation, whose order between sources is not fixed.
QHash<int, CreadorVista>& Creadores()
{
    static QHash<int, CreadorVista> creadores;
    return creadores;
}

} // namespace

RegistraVista::RegistraVista(std::initializer_list<EMITipoMapObjeto> tipos, CreadorVista crea)
{
    for (const EMITipoMapObjeto tipo : tipos)
        Creadores().insert(tipo, crea);
}

CreadorVista GetCreadorVista(EMITipoMapObjeto tipo) { return Creadores().value(tipo); }

QList<ZCMapObjeto*> GetObjetosPorID(const ZCMapObjeto* objeto, EMITipoMapObjeto tipo)
{
    const ZCSubcaja* objetos = objeto->GetSubcaja(tipo);
    return objetos ? objetos->values() : QList<ZCMapObjeto*>();
}

// False in two cases: one of the links already leads to `maestro`, or no field links to its table
// at all. With two such links, one that points there is enough.
bool ApuntaAOtra(ZCFicha& ficha, const ZCFicha& maestro)
{
    const ZCDisenoTabla::Puntero diseno = ficha.GetRegistro()->GetPunteroDiseno();
    const ZCIdentificadorRef tabla = maestro.GetTabla()->GetFullID();
    bool podria = false;
    for (int i = 0; i < diseno->NumeroCampos(); ++i) {
        const ZCDisenoTabla::Campo& campo = diseno->GetCampo(i);
        if (campo.enlace != cpMaestro || campo.tablaEnlazada != tabla)
            continue;
        podria = true;
        const ZCFicha* suyo = ficha.TicarMaestro(campo.id);
        if (suyo && suyo->GetRegistro()->GetDir() == maestro.GetRegistro()->GetDir())
            return false;
    }
    return podria;
}

/// The links to the records of a table by which some instructions load those of another one.
static void AnadeEnlacesCargados(const ZCMapObjeto* dueno, const ZCMapObjeto* maestra, const ZCMapObjeto* detalle,
                                 QSet<const ZCMapObjeto*>& enlaces)
{
    BuscaLinea(dueno, [&](const ZCMapObjeto* linea) {
        ZCIdentificadorRef tabla;
        ZCIdentificadorPrimario indice;
        if (GetComandoInstruccion(linea) == ciCargarLista) {
            tabla.SetID(GetParamInstruccion(linea, 1));
            indice = ZCIdentificadorPrimario(GetParamInstruccion(linea, 2));
        } else if (GetComandoInstruccion(linea) == ciCargarHistorico) {
            const ZCIdentificadorPrimario id(GetParamInstruccion(linea, 1));
            if (const ZCMapObjeto* plural = maestra->GetObjeto(moHistorico, id)) {
                tabla = GetIDTablaHistorico(plural);
                indice = GetIndiceHistorico(plural);
            }
        }
        const ZCMapObjeto* suyo = tabla == detalle->GetFullID() ? detalle->GetObjeto(moIndice, indice) : nullptr;
        for (const ZCMapObjeto* enlace : suyo ? GetEnlacesDelIndice(suyo, maestra) : QList<const ZCMapObjeto*>())
            enlaces.insert(enlace);
        // No line counts as found, so the search goes on through all of them and collects every
        // link.
        return false;
    });
}

bool EnlazaPorLista(ZCFicha& nueva, ZCFicha& maestro, const QList<ZCIdentificadorTotal>& cadena)
{
    QSet<const ZCMapObjeto*> enlaces;
    for (const ZCIdentificadorTotal& id : cadena)
        if (const ZCMapObjeto* objeto = id.GetMapObjeto())
            AnadeEnlacesCargados(objeto, maestro.GetTabla(), nueva.GetTabla(), enlaces);
    // The set counts a link once, however many instructions lead to it. With two different links
    // the new record is left as it is, but the answer is still true.
    if (enlaces.size() == 1)
        nueva.SetMaestro(nueva.GetRegistro()->GetDiseno().PosicionCampo((*enlaces.cbegin())->GetIdentificador()),
                         &maestro);
    return !enlaces.isEmpty();
}

ZCPVControl* GetVistaDelProcesador(ZCProcesador* procesador)
{
    return qobject_cast<ZCPVControl*>(procesador->GetProcesadorPrincipal()->m_pPlano);
}

std::unique_ptr<ZCProcesador> CopiaMostrada(ZCProcesador& origen)
{
    std::unique_ptr<ZCProcesador> copia(origen.DuplicarProcesador());
    auto* lista = qobject_cast<ZCProcesadorLista*>(copia.get());
    auto* vista = qobject_cast<ZCPVControl*>(origen.m_pPlano);
    // The positions shown mean something only for the processor that the view itself works on; any
    // other is copied whole.
    auto* deLista = vista && vista->GetProcesadorInterno() == &origen ? dynamic_cast<VistaDeLista*>(vista) : nullptr;
    if (!lista || !deLista)
        return copia;
    // Read before the list is replaced, because it is a position in the old one. If the list holds
    // 11, 12, 13 and the view shows positions 2 and 0, the copy holds 13, 11, and current position
    // 0 becomes 1. A current record that is hidden gives -1.
    const int actual = lista->GetPosicion();
    const QVector<int> mostradas = deLista->GetMostradas();
    QVector<quint32> dirs;
    dirs.reserve(mostradas.size());
    for (const int posicion : mostradas)
        dirs.append(lista->GetTabladir().at(unsigned(posicion)));
    if (dirs == lista->GetTabladir().GetDirs())
        return copia;
    ZCTabladir suyas;
    suyas.SetDirs(dirs);
    lista->SetTabladir(suyas);
    lista->SetPosicion(mostradas.indexOf(actual));
    return copia;
}

QWidget* BuscaWidget(ZCPVControl* vista, const QString& senda)
{
    if (senda.isEmpty())
        return vista ? vista->GetWidgetMain() : nullptr;
    const auto* contenedora = dynamic_cast<const VistaContenedora*>(vista);
    return contenedora ? contenedora->GetControl(senda) : nullptr;
}

ZCPVControl* BuscaPVC(ZCPVControl* vista, const QString& senda)
{
    if (senda.isEmpty())
        return vista;
    // A null view also gives a null cast, so the result is null in that case too.
    const auto* contenedora = dynamic_cast<const VistaContenedora*>(vista);
    return contenedora ? contenedora->GetControlPVC(senda) : vista;
}
