/*
 * Works through a list of record numbers, reading into the single record m_ficha, on which the
 * calculator also works. It changes one field in all the records, reads ahead in blocks and builds
 * new lists from masters and plural links. Lists are made in two steps: a processor around a
 * record of the right table, then SetTabladir with the numbers found. Changes go through
 * ModificaTodas, which uses a second record and so leaves m_ficha as it was.
 */
#include "server/ZCProcesadorListaServer.h"

#include "core/kinds/Campo.h"
#include "core/model/ZCFormula.h"
#include "core/process/ZCTransaccionException.h"
#include "server/ZCAccesoDatos.h"
#include "server/ZCServerCalculador.h"
#include "server/ZCServerTabla.h"

#include <QCoreApplication>

// The base takes its data from the record before the member takes the record over; bases are
// initialised first.
ZCProcesadorListaServer::ZCProcesadorListaServer(std::unique_ptr<ZCServerFicha> ficha)
    : ZCProcesadorServer(ficha->GetDatos()), m_ficha(std::move(ficha))
{
    m_pCalculador = new ZCServerCalculador(m_ficha.get());
}

ZCProcesadorListaServer* ZCProcesadorListaServer::DeHistorico(ZCFicha& ficha, const ZCIdentificadorPrimario& plural,
                                                              bool progreso)
{
    // CargarHistorico fills these numbers and returns a record for the list to read into. Without
    // that record there can be no list.
    ZCTabladir dirs;
    std::unique_ptr<ZCServerFicha> suya(static_cast<ZCServerFicha*>(ficha.CargarHistorico(plural, dirs, progreso)));
    if (!suya)
        return nullptr;
    auto lista = std::make_unique<ZCProcesadorListaServer>(std::move(suya));
    lista->SetTabladir(dirs);
    return lista.release();
}

ZCDato ZCProcesadorListaServer::CalcularFormula(const ZCFormula& formula)
{
    enum { sysListSize = 0, sysListPos = 1 };
    m_pCalculador->SetVariableSistema(sysListSize, GetTabladir().count());
    // Formulas count from 1: on the first of 5 records GetPosicion() is 0, and the formula sees
    // size 5 and position 1.
    m_pCalculador->SetVariableSistema(sysListPos, unsigned(GetPosicion() + 1));
    return m_pCalculador->Calcular(formula);
}

ZCProcesador* ZCProcesadorListaServer::DuplicarProcesador()
{
    // The copy has the same numbers and position, but its record is new: nothing has been read
    // into it yet.
    auto otro = std::make_unique<ZCProcesadorListaServer>(std::make_unique<ZCServerFicha>(GetDatos(), GetTabla()));
    otro->SetTabladir(GetTabladir());
    otro->SetPosicion(GetPosicion());
    return otro.release();
}

// One field of all records

void ZCProcesadorListaServer::AllFichasModificarCampo(const ZCIdentificadorPrimario& campo, const ZCDato& valor)
{
    ModificaTodas(nullptr, campo, valor);
}

void ZCProcesadorListaServer::AllFichasModificarCampoSi(const ZCFormula& condicion,
                                                        const ZCIdentificadorPrimario& campo, const ZCDato& valor)
{
    ModificaTodas(&condicion, campo, valor);
}

void ZCProcesadorListaServer::ModificaTodas(const ZCFormula* condicion, const ZCIdentificadorPrimario& campo,
                                            const ZCDato& valor)
{
    // Negative when the table has no such field; then not even a transaction is started.
    const int i = m_ficha->GetRegistro()->GetDiseno().PosicionCampo(campo);
    const ZCTabladir dirs = GetTabladir();
    if (i < 0 || !dirs.count())
        return;
    // Has to be asked before IniciarTransaccion, which sets this number. A transaction that was
    // already open is left open at the end for whoever began it.
    const bool propia = !GetProcesadorPrincipal()->m_nTransaccion;
    if (!IniciarTransaccion(QCoreApplication::translate("ZCProcesadorListaClient", "Modificar campo en %1 %2")
                                .arg(dirs.count())
                                .arg(GetTabla()->GetNombre())))
        return;
    const unsigned int trn = GetProcesadorPrincipal()->m_nTransaccion;
    ZCServerFicha ficha(GetDatos(), GetTabla());
    // A record that can't be locked is skipped and the rest go on. If the whole transaction has
    // been undone, the earlier changes are gone too, so the exception goes up and ends the loop.
    const auto lee = [&](zdir n) {
        try {
            return ficha.LockLeer(n, trn);
        } catch (const ZCTransaccionException& excepcion) {
            if (excepcion.EstaDeshecha())
                throw;
            return false;
        }
    };
    for (unsigned int pos = 0; pos < dirs.count() && !HayQueFinalizar(); ++pos) {
        // The condition is calculated after the locked read, so it judges the contents that are
        // about to be changed. A result of zero leaves the record alone.
        if (!lee(dirs.at(pos)) || (condicion && ficha.GetCalculador()->Calcular(*condicion).GetValor().IsZero()))
            continue;
        ficha.SetCampo(i, valor);
        ficha.Modificar(trn);
    }
    if (propia)
        FinalizarTransaccion();
}

// Prepares the next block of records and returns where the following one begins. With 450 records,
// calls from 0, 200 and 400 return 200, 400 and 450; from 450 the block is empty and 450 comes
// back again.
unsigned int ZCProcesadorListaServer::OptimizaLecturas(unsigned int desde)
{
    constexpr unsigned int deUnaVez = 200;
    const ZCTabladir& dirs = GetTabladir();
    const unsigned int hasta = std::min(dirs.count(), desde + deUnaVez);
    QVector<quint32> numeros;
    for (unsigned int pos = desde; pos < hasta; ++pos)
        numeros.append(dirs.at(pos));
    GetDatos().Prepara(GetTabla(), numeros);
    return hasta;
}

// Other processors

ZCProcesadorFicha* ZCProcesadorListaServer::CrearProcesadorFichaMismaTabla()
{
    // Only the table of m_ficha is used; the new processor starts without its contents.
    return CrearProcesadorFicha(m_ficha.get());
}

ZCProcesadorFicha* ZCProcesadorListaServer::CrearSubProcesadorFichaMismaTabla()
{
    return Hijo(CrearProcesadorFichaMismaTabla());
}

ZCProcesadorLista* ZCProcesadorListaServer::CrearSubProcesadorListaMismaTabla()
{
    return Hijo(new ZCProcesadorListaServer(std::make_unique<ZCServerFicha>(GetDatos(), GetTabla())));
}

// Masters and plural records

ZCProcesadorLista* ZCProcesadorListaServer::CargarHistoricoTodos(const ZCIdentificadorPrimario& plural, bool,
                                                                 bool progreso)
{
    std::unique_ptr<ZCProcesadorListaServer> todos;
    ZCTabladir dirs;
    const ZCTabladir propias = GetTabladir();
    for (unsigned int pos = 0; pos < propias.count() && !HayQueFinalizar(); ++pos) {
        // Reads into m_ficha, since DeHistorico follows the link from there. Afterwards the record
        // holds the last one read, not the one at the current position.
        if (!LeerFicha(propias.at(pos)))
            continue;
        std::unique_ptr<ZCProcesadorListaServer> suyos(DeHistorico(*m_ficha, plural, progreso));
        if (!suyos)
            continue;
        dirs.Anadir(suyos->GetTabladir(), false);
        // The first list obtained becomes the result, because it already has a record of the right
        // table; the later ones give only their numbers.
        if (!todos)
            todos = std::move(suyos);
    }
    // Until now it held just the numbers of its own first record. If no record gave a list, the
    // result is null.
    if (todos)
        todos->SetTabladir(dirs);
    return todos.release();
}

ZCProcesadorLista* ZCProcesadorListaServer::CargarMaestrosPrivada(const ZCIdentificadorPrimario& campo,
                                                                  const ZCKeyArray& claves)
{
    const ZCMapObjeto* enlace = GetTabla()->GetObjeto(moCampo, campo);
    const ZCMapObjeto* maestra = enlace ? GetMapTablaEnlazada(enlace) : nullptr;
    // Null if the field is missing, links to no table or that table gives no record. Each step
    // guards the next.
    std::unique_ptr<ZCServerFicha> ficha(maestra ? GetDatos().NuevaFicha(maestra->GetFullID()) : nullptr);
    if (!ficha)
        return nullptr;
    ZCTabladir dirs;
    GetDatos().Lee([&](ZCAccesoDatos& acceso) {
        const ZCServerTabla& tabla = acceso.Tabla(maestra);
        const ZCDisenoIndice* codigo = tabla.GetDiseno()->BuscaIndice(tabla.GetDiseno()->GetIndiceCodigo());
        // Without an index for the code nothing is searched, and the caller gets an empty list,
        // not null.
        if (codigo)
            tabla.BusKeyMulti(codigo->id, claves, dirs);
    });
    auto lista = std::make_unique<ZCProcesadorListaServer>(std::move(ficha));
    lista->SetTabladir(dirs);
    return lista.release();
}

ZCProcesadorLista* ZCProcesadorListaServer::CargarHistoricoFichaActual(const ZCIdentificadorPrimario& plural,
                                                                       bool progreso)
{
    return DeHistorico(*m_ficha, plural, progreso);
}

std::unique_ptr<ZCTabladir>
ZCProcesadorListaServer::CargarHistoricoFichaActualTabladirOnly(const ZCIdentificadorPrimario& plural, bool progreso)
{
    auto dirs = std::make_unique<ZCTabladir>();
    // Loaded only to learn whether the link can be followed, and freed on return. Null means that
    // it can't; an empty list means that it found no records.
    const std::unique_ptr<ZCFicha> suya(m_ficha->CargarHistorico(plural, *dirs, progreso));
    return suya ? std::move(dirs) : nullptr;
}
