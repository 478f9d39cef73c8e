#include "core/process/Ejecutores.h"

#include <QApplication>

#include <algorithm>

// A sound, and the end of the program.

namespace {

void EmitirSonido(ZCPaso&)
{
    if (auto* programa = qobject_cast<QApplication*>(QCoreApplication::instance()))
        QMetaObject::invokeMethod(programa, [] { QApplication::beep(); });
}

/// The windows are asked to close first. One that keeps what its user has not saved keeps the program.
void TerminaPrograma(int codigo)
{
    if (qobject_cast<QApplication*>(QCoreApplication::instance())) {
        // The last one would end the program with a code of its own.
        const bool acababa = QApplication::quitOnLastWindowClosed();
        QApplication::setQuitOnLastWindowClosed(false);
        QApplication::closeAllWindows();
        QApplication::setQuitOnLastWindowClosed(acababa);
        const QWidgetList ventanas = QApplication::topLevelWidgets();
        if (std::any_of(ventanas.begin(), ventanas.end(), [](const QWidget* ventana) { return ventana->isVisible(); }))
            return;
    }
    QCoreApplication::exit(codigo);
}

void AplicacionSalir(ZCPaso& paso)
{
    const ZCDato valor = paso.valor(1);
    ZCProcesador& principal = paso.principal();
    principal.m_bRetorno = false;
    principal.m_datoRetorno = valor;
    principal.m_bFinalizar = true;
    if (QCoreApplication* programa = QCoreApplication::instance()) {
        const int codigo = valor.GetValor().toInt32();
        QMetaObject::invokeMethod(
            programa, [codigo] { TerminaPrograma(codigo); }, Qt::QueuedConnection);
    }
}

} // namespace

QVector<FilaEjecutor> EjecutoresDialogos()
{
    return {{ejSoloCliente, ciEmitirSonido, EmitirSonido}, {ejSoloCliente, ciAplicacionSalir, AplicacionSalir}};
}
