/*
 * Stays quiet until five seconds after construction, then sends the log one message that names the
 * table; the calls to Sigue() are its only clock.
 */
#include "server/AvisoDeEspera.h"

#include "core/values/ZCGestorMensajes.h"
#include "server/CambiosDeRegistros.h"

#include <QCoreApplication>

void AvisoDeEspera::Sigue()
{
    if (m_dicho || std::chrono::steady_clock::now() < m_fin)
        return;
    // Set first, so later calls return at once.
    m_dicho = true;
    const QString texto =
        m_que == Indices
            ? QCoreApplication::translate("zserver", "Se rehacen los índices de %1. Con %2 fichas puede tardar")
            : QCoreApplication::translate("zserver", "Se calcula lo que suman las fichas de %1. Con %2 puede tardar");
    GetGestorMensajes()->Send(texto.arg(NombreVisible(m_tabla.tabla)).arg(m_tabla.ultimo));
}
