/*
 * Works on an external SQL database through a handle that the process knows by name. The steps
 * build on each other: the handle is created and configured, connecting opens it for the length of
 * a block, a statement runs inside that block, and the loop and column instructions read its rows.
 * Each handler finds the handle anew by the name in parameter 1, so the shared state is the
 * ZCSqlDataBaseRun behind it, with its connection and its current row.
 */
#include "core/connectors/ZCSqlDataBaseRun.h"
#include "core/process/Ejecutores.h"
#include "core/process/PerdidasDeRun.h"

#include <memory>

// Databases outside the platform. A handle belongs to the run; its connection lives as long as the block of
// "BD: Conectar". What fails shows in the result variables alone.

namespace {

using BaseExterna = std::shared_ptr<ZCSqlDataBaseRun>;

// The shared pointer is returned by value, so the object outlives the handler's work even if the
// handle is dropped meanwhile.
BaseExterna BaseDe(const ZCPaso& paso) { return paso.procesador.GetBaseDatosExterna(paso.texto(1)); }

/// Null unless a statement is at work.
BaseExterna BaseActivaDe(const ZCPaso& paso)
{
    const BaseExterna base = BaseDe(paso);
    return base && base->isActive() ? base : nullptr;
}

QString TextoSiHay(const ZCPaso& paso, int n) { return paso.vacio(n) ? QString() : paso.valor(n).GetTexto(); }

void BDCrearManejador(ZCPaso& paso)
{
    const QString nombre = paso.valor(3).GetTexto();
    const QString opciones = TextoSiHay(paso, 4), servidor = TextoSiHay(paso, 5);
    // A port left empty is passed on as -1.
    const int puerto = paso.vacio(6) ? -1 : paso.entero(6);
    BaseExterna base = BaseDe(paso);
    if (!base) {
        // Only an unknown name gets a new object. Creating the same handle twice configures the
        // first one again.
        base = std::make_shared<ZCSqlDataBaseRun>();
        const ZCProcesador* principal = &paso.principal(); // it owns the handle
        // The function is kept in the object and called later, so it must not capture paso, which
        // need not outlast this call.
        base->m_puedeAbrir = [principal](const QString& ruta) { return principal->PuedeSalir(ruta); };
        paso.procesador.AddBaseDatosExterna(paso.texto(1), base);
    }
    base->configure(paso.texto(2), nombre, opciones, servidor, puerto);
}

void BDConectar(ZCPaso& paso)
{
    const BaseExterna base = BaseDe(paso);
    const QString usuario = TextoSiHay(paso, 2), password = TextoSiHay(paso, 3);
    QString mensaje;
    const bool conectada = base && base->open(usuario, password);
    if (!base) {
        mensaje = ZCProcesador::tr("El manejador de base de datos '%1' no ha sido inicializado").arg(paso.texto(1));
    } else if (!conectada) {
        mensaje = base->getLastError();
    } else {
        mensaje = ZCProcesador::tr("Conectado correctamente");
        // Also when an exception ends the block.
        const std::unique_ptr<ZCSqlDataBaseRun, void (*)(ZCSqlDataBaseRun*)> cierre(
            base.get(), [](ZCSqlDataBaseRun* b) { b->close(); });
        // The result variables are written after the block, so inside it they still hold their
        // earlier values. By the time they are written the connection is closed again, and the 1
        // or 0 tells whether it had been opened.
        paso.ejecutaBloque();
    }
    paso.escribe(4, conectada);
    paso.escribe(5, mensaje);
}

void BDSql(ZCPaso& paso)
{
    const QString sql = paso.valor(2).GetTexto();
    const bool soloAvanza = !paso.vacio(4) && paso.valor(4).GetValor() > 0;
    const BaseExterna base = BaseDe(paso);
    const bool hecho = base && base->executeSQL(sql, soloAvanza);
    // Written before the block, which can therefore use the row count. -1 stands for a missing
    // handle or a failed statement, and then the block does not run.
    paso.escribe(3, hecho ? base->numRows() : -1);
    if (hecho)
        paso.ejecutaBloque();
}

void BDRecorrerLista(ZCPaso& paso)
{
    const BaseExterna base = BaseActivaDe(paso);
    if (!base)
        return;
    // Lives until the handler returns, so it covers every round of the loop.
    const PerdidasDeRun::DeFuera deFuera;
    base->goBeforeFirstRecord(); // a statement that only advances goes on from where it is
    while (!paso.hayQueFinalizar() && base->nextRegister())
        paso.ejecutaBloque();
}

void BDFinalizarRecorrerLista(ZCPaso& paso)
{
    // Only the cursor moves. A loop over the same handle then finds no next row when it asks for
    // one.
    if (const BaseExterna base = BaseActivaDe(paso))
        base->goAfterLastRecord();
}

void BDGetColumnaPorNombre(ZCPaso& paso)
{
    const QString columna = paso.valor(2).GetTexto();
    const BaseExterna base = BaseDe(paso);
    paso.escribe(3, base ? ZCDato(base->getColumn(columna)) : ZCDato());
}

void BDGetColumnaPorNum(ZCPaso& paso)
{
    const int columna = paso.entero(2);
    const BaseExterna base = BaseDe(paso);
    // The only case handled here is a missing handle, which gives an empty value. The column
    // number goes to getColumn unchecked.
    paso.escribe(3, base ? ZCDato(base->getColumn(columna)) : ZCDato());
}

void BDGetNombreColumnaPorNum(ZCPaso& paso)
{
    const int columna = paso.entero(2);
    const BaseExterna base = BaseDe(paso);
    paso.escribe(3, base ? base->getColumnName(columna) : QString());
}

void BDGetNumColumnas(ZCPaso& paso)
{
    const BaseExterna base = BaseDe(paso);
    paso.escribe(2, base ? base->getColumnCount() : 0);
}

} // namespace

QVector<FilaEjecutor> EjecutoresBasesDatos()
{
    return {{ejBasico, ciBDCrearManejador, BDCrearManejador, true},
            {ejBasico, ciBDConectar, BDConectar, true},
            {ejBasico, ciBDSql, BDSql, true},
            {ejBasico, ciBDRecorrerLista, BDRecorrerLista, true},
            {ejBasico, ciBDFinalizarRecorrerLista, BDFinalizarRecorrerLista, true},
            {ejBasico, ciBDGetColumnaPorNombre, BDGetColumnaPorNombre, true},
            {ejBasico, ciBDGetColumnaPorNum, BDGetColumnaPorNum, true},
            {ejBasico, ciBDGetNombreColumnaPorNum, BDGetNombreColumnaPorNum, true},
            {ejBasico, ciBDGetNumColumnas, BDGetNumColumnas, true}};
}
