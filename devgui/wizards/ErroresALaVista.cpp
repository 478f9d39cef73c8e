/*
 * Runs a task while a temporary listener collects the error messages sent meanwhile, then shows
 * them together in one warning box. The result is the task's own, whether or not there were
 * messages.
 */
#include "devgui/wizards/ErroresALaVista.h"

#include "core/values/ZCGestorMensajes.h"

#include <QMessageBox>

OyenteDeErrores::OyenteDeErrores()
{
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(Anota(QString, int)));
}

OyenteDeErrores::~OyenteDeErrores()
{
    GetGestorMensajes()->DisconnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(Anota(QString, int)));
}

bool ConErroresALaVista(QWidget* ventana, const std::function<bool()>& haz)
{
    QStringList mensajes;
    bool hecho = false;
    {
        // The listener is disconnected at the end of this block, before the box opens and runs its
        // own event loop.
        const OyenteDeErrores oyente;
        hecho = haz();
        mensajes = oyente.m_mensajes;
    }
    if (!mensajes.isEmpty()) {
        QMessageBox caja(QMessageBox::Warning, ventana ? ventana->windowTitle() : QString(),
                         mensajes.join(QStringLiteral("\n\n")), QMessageBox::Ok, ventana);
        caja.setTextFormat(Qt::PlainText);
        caja.exec();
    }
    return hecho;
}

#include "moc_ErroresALaVista.cpp"
