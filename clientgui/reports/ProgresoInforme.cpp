/*
 * Limits how often a running report checks for cancellation and redraws its progress. The dialog
 * is created by the first call to Sigue that passes the limit after one second, and the destructor
 * deletes it.
 */
#include "clientgui/reports/ProgresoInforme.h"

#include "core/process/ZCProcesador.h"
#include "core/protocol/ZCProgressModalDialog.h"

#include <QCoreApplication>

ProgresoInforme::ProgresoInforme(ZCProcesador& procesador, const QString& titulo)
    : m_procesador(procesador), m_titulo(titulo), m_hayVentana(procesador.HayInterfaz())
{
    m_reloj.start();
}

ProgresoInforme::~ProgresoInforme() { delete m_dialogo; }

bool ProgresoInforme::Sigue(const QString& paso, int hecho, int total)
{
    constexpr qint64 cada = 100;
    constexpr qint64 paciencia = 1000;
    const qint64 ahora = m_reloj.elapsed();
    // With calls at 120, 180 and 230 ms, the one at 180 returns at once, since only 60 ms have
    // passed.
    if (ahora - m_ultima < cada)
        return true;
    m_ultima = ahora;
    if (m_procesador.HayQueFinalizar())
        return false;
    if (!m_hayVentana || ahora < paciencia)
        return true;
    if (!m_dialogo) {
        QWidget* padre = m_procesador.GetProcesadorPrincipal()->m_pParentWidget;
        m_dialogo = new ZCProgressModalDialog(QString(), QCoreApplication::translate("ZCImpresorInformes", "Cancelar"),
                                              total, padre);
        m_dialogo->setWindowTitle(m_titulo);
        m_dialogo->setAutoClose(false);
        m_dialogo->presentar();
    }
    m_dialogo->setLabelText(paso);
    m_dialogo->setMaximum(total);
    m_dialogo->setValue(hecho); // runs events
    // Events run by setValue may delete the dialog; the QPointer is then null and the report
    // stops.
    return m_dialogo && !m_dialogo->wasCanceled();
}
