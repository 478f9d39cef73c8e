#include "core/process/Ejecutores.h"

#include "core/process/MensajesAlFinal.h"
#include "core/values/Hilos.h"
#include "core/values/ZCGestorMensajes.h"

#include <QCoreApplication>
#include <QElapsedTimer>

#include <algorithm>

// Loops, waits and the end of a run, messages, and what is only for those who look for errors. Loops ask after each
// pass whether the run has been told to finish, and tell who waits for it that it goes on.

namespace {

void For(ZCPaso& paso)
{
    const ZCDato inicio = paso.valor(2);
    const ZCDato incremento = paso.valor(4);
    ZCRunVariables* variables = paso.procesador.m_pRunVariables;
    paso.escribe(1, inicio);
    while (!paso.valor(3).GetValor().IsZero()) {
        paso.ejecutaBloque();
        paso.procesador.EntretenerZatpSocket();
        if (paso.hayQueFinalizar())
            return;
        MensajesAlFinal::MuestraAntesDe(paso.formula(3));
        ZCDato valor;
        if (variables && variables->LeeDato(paso.id(1), valor))
            variables->SetDato(paso.id(1), valor += incremento);
    }
}

void RecorrerBuffer(ZCPaso& paso)
{
    const QString texto = paso.valor(1).GetTexto();
    for (const QChar c : texto) {
        paso.escribe(2, QString(c));
        paso.ejecutaBloque();
        paso.procesador.EntretenerZatpSocket();
        if (paso.hayQueFinalizar())
            return;
    }
}

void EsperaMilisegundos(ZCPaso& paso)
{
    constexpr qint64 deUnaVez = 50;
    const int ms = paso.entero(1);
    QElapsedTimer reloj;
    reloj.start();
    const auto pasado = [&] {
        const qint64 quedan = ms - reloj.elapsed();
        if (quedan > 0)
            Esperar(static_cast<unsigned long>(std::min(quedan, deUnaVez)));
        return quedan <= deUnaVez;
    };
    if (ms > 0)
        ZCProcesador::EsperaHasta(pasado, QCoreApplication::translate("ZCProcesador", "que pase el tiempo pedido"));
}

void FinalizarProceso(ZCPaso& paso) { paso.principal().m_bFinalizar = true; }

/// Tells something to whoever has started the run.
void Mensaje(ZCPaso& paso)
{
    const QString texto = paso.valor(1).GetTexto();
    const auto icono = ZCGestorMensajes::ETipoMensaje(paso.eleccion(2));
    const auto segundos = unsigned(paso.vacio(3) ? 0 : std::max(0, paso.entero(3)));
    const QString titulo = paso.vacio(4) ? QString() : paso.valor(4).GetTexto();
    ZCProcesador& principal = paso.principal();
    // A run behind the windows does not open one of its own.
    const bool aparte = !principal.m_bServidor && !isGuiThread();
    MensajesAlFinal::Di(principal, [=, conTitulo = !paso.vacio(4)] {
        ZCGestorMensajes* mensajes = GetGestorMensajes();
        if (aparte && !conTitulo)
            mensajes->Send(ZCGestorMensajes::SalidaErrores, texto, icono, segundos);
        else if (aparte)
            mensajes->Send(ZCGestorMensajes::SalidaErrores, texto, titulo, icono, segundos);
        else if (!conTitulo)
            mensajes->Send(texto, icono, segundos);
        else
            mensajes->Send(texto, titulo, icono, segundos);
    });
}

void MensajeToDebugOutput(ZCPaso& paso)
{
    if (ZCProcesador::m_bDebugMode)
        GetGestorMensajes()->Send(ZCGestorMensajes::SalidaDebug, paso.valor(1).GetTexto());
}

/// Checked before the instruction, where the debugger can stop.
void DebugAssert(ZCPaso&) {}

} // namespace

QVector<FilaEjecutor> EjecutoresFlujo()
{
    return {{ejBasico, ciFor, For},
            {ejBasico, ciRecorrerBuffer, RecorrerBuffer},
            {ejBasico, ciEsperar, EsperaMilisegundos},
            {ejBasico, ciFinalizarProceso, FinalizarProceso},
            {ejBasico, ciMensaje, Mensaje},
            {ejBasico, ciMensajeToDebugOutput, MensajeToDebugOutput},
            {ejBasico, ciDebugAssert, DebugAssert}};
}
