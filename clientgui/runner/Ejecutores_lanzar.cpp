/*
 * Starts searches, locators, tubes and objects held in memory from a running process, and runs the
 * instruction's block on the processor that comes out. Lanza serves the kinds named in the
 * solution, through the launcher of their type, while DispararObjeto can also send a process to
 * the server. Output processors are held by a unique_ptr and released to ejecutaBloqueEnHijo.
 * Documents take a separate path to the desktop and have no block.
 */
#include "clientgui/runner/LanzarObjeto.h"
#include "core/model/ZCMapObjeto.h"
#include "core/process/CursorNormal.h"
#include "core/process/Ejecutores.h"
#include "core/process/LlamadaProceso.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/store/ZCMapEstibador.h"

#include <QDesktopServices>
#include <QFileInfo>
#include <QUrl>

// Instructions that launch an object of the solution, or a document.

namespace {

/// Launches the object that parameter 1 names on what the instruction works on, and runs the block on what comes out. A
/// formula of the object that fails ends the run, as one of the instruction does.
void Lanza(ZCPaso& paso, EMITipoMapObjeto tipo, bool transacciona)
{
    const ZCMapObjeto* objeto = GetEstibador()->GetObjeto(tipo, paso.ref(1));
    if (!objeto)
        return;
    // True for the two tubes, false for searches and locators. It has to come before the launch,
    // so that the object runs with the transaction already seen to.
    if (transacciona)
        paso.procesador.ControlTransaccion();
    bool bien = false;
    std::unique_ptr<ZCProcesador> salida;
    {
        // The inner scope gives the cursor back before the block runs. The output is declared
        // outside it in order to survive.
        const CursorNormal cursor(paso.procesador);
        salida.reset(GetLanzador(tipo)(objeto, &paso.procesador, bien, paso.principal().m_pParentWidget));
    }
    // If the launch did not go well the block is skipped, and whatever came out is freed with the
    // unique_ptr.
    if (bien)
        paso.ejecutaBloqueEnHijo(salida.release());
}

void Busqueda(ZCPaso& paso) { Lanza(paso, moBusqueda, false); }
void Localizador(ZCPaso& paso) { Lanza(paso, moLocalizador, false); }
void PasaPorTuboFicha(ZCPaso& paso) { Lanza(paso, moTuboFicha, true); }
void PasaPorTuboLista(ZCPaso& paso) { Lanza(paso, moTuboLista, true); }

void TuboListaInducido(ZCPaso& paso)
{
    const ZCMapObjeto* tubo = GetEstibador()->GetObjeto(moTuboLista, paso.ref(1));
    // The master is a record in memory, named by parameter 2. Both it and the tube are checked
    // before the transaction is touched.
    ZCFicha* maestro = paso.procesador.GetFichaMemoria(paso.texto(2));
    if (!tubo || !maestro)
        return;
    paso.procesador.ControlTransaccion();
    paso.ejecutaBloqueEnHijo(EjecutarObjetoTuboListaInducido(tubo, &paso.procesador, maestro));
}

void DispararObjeto(ZCPaso& paso)
{
    ZCProcesador* disparado = paso.procesador.GetObjetoMemoria(paso.texto(1));
    const ZCMapObjeto* objeto = disparado ? disparado->m_pMOMain : nullptr;
    // Nothing in memory under that name, or no main object set on it: the instruction ends, and
    // parameter 3 keeps its old value.
    if (!objeto)
        return;
    const auto modo = EMIModoEjecucionInstruccion(paso.entero(2));
    const bool esProceso = objeto->GetTipo() == moProceso;
    bool bien = false;
    std::unique_ptr<ZCProcesador> salida;
    {
        const CursorNormal cursor(paso.procesador);
        LlamadaProceso llamada(paso.procesador, *disparado);
        // The mode counts for processes only; a search with meServidor still runs in the last
        // branch. An asynchronous process leaves no output here, whereas the synchronous one hands
        // it over through TomaSalida.
        if (esProceso && modo == meServidorAsincrono) {
            bien = disparado->EjecutarProcesoPlano4(objeto, true);
        } else if (esProceso && modo == meServidor) {
            bien = disparado->EjecutarProcesoPlano3(objeto, true);
            salida = disparado->TomaSalida();
        } else {
            salida = llamada.Ejecuta([&] {
                return std::unique_ptr<ZCProcesador>(
                    EjecutarObjeto(objeto, disparado, bien, paso.principal().m_pParentWidget));
            });
        }
    }
    // Written before the block, which can already read it. Unlike in Lanza, the block call is
    // reached after a failure too, possibly with a null processor.
    paso.escribe(3, bien);
    paso.ejecutaBloqueEnHijo(salida.release());
}

/// A file that is there, or an address. Empty for all else: the desktop would take it, and open nothing.
QUrl Documento(const QString& escrito)
{
    if (escrito.isEmpty() || QFileInfo::exists(escrito))
        return escrito.isEmpty() ? QUrl() : QUrl::fromLocalFile(escrito);
    const QUrl direccion(
        escrito.startsWith(QLatin1String("www."), Qt::CaseInsensitive) ? QLatin1String("http://") + escrito : escrito);
    // Turns down a file address whose file is missing. Plain text such as a single word has no
    // scheme and gives an empty address as well.
    const bool existe = !direccion.isLocalFile() || QFileInfo::exists(direccion.toLocalFile());
    return existe && !direccion.scheme().isEmpty() ? direccion : QUrl();
}

void EjecutarDocumento(ZCPaso& paso)
{
    const QUrl documento = Documento(paso.valor(1).GetTexto());
    // The order matters: the desktop is called last, and only with a document and a user
    // interface. Its yes means that the address was passed on, not that a program managed to show
    // it.
    const bool abierto = !documento.isEmpty() && paso.procesador.HayInterfaz() && QDesktopServices::openUrl(documento);
    if (abierto)
        ZCProcesador::AnotaHecho();
    paso.escribe(2, abierto);
}

const RegistraEjecutores lanzadores({{ejSoloCliente, ciBusqueda, Busqueda},
                                     {ejSoloCliente, ciLocalizador, Localizador},
                                     {ejSoloCliente, ciDispararObjeto, DispararObjeto},
                                     {ejSoloCliente, ciEjecutarDocumento, EjecutarDocumento},
                                     {ejFicha, ciTuboFicha, PasaPorTuboFicha},
                                     {ejLista, ciTuboLista, PasaPorTuboLista},
                                     {ejLista, ciTuboListaInducido, TuboListaInducido}});

} // namespace
