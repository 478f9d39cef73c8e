#include "programs/zdevelop/PanelMensajes.h"

#include "basegui/app/ZCMainWindow.h"
#include "core/values/ZCGestorMensajes.h"

#include <QDockWidget>
#include <QStatusBar>
#include <QTextDocument>
#include <QTime>

PanelMensajes::PanelMensajes(QWidget* parent) : QPlainTextEdit(parent)
{
    setReadOnly(true);
    setMaximumBlockCount(10000);
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::Salida1 | ZCGestorMensajes::SalidaErrores, this,
                                       SLOT(onMensaje(QString, int)));
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::Salida2, this, SLOT(onMensajeDePaso(QString, int)));
}

void PanelMensajes::onMensaje(const QString& mensaje, int tipo)
{
    // As it stands: a project may be called "<h1>Ventas</h1>".
    appendPlainText(QTime::currentTime().toString(QStringLiteral("HH:mm:ss  ")) + mensaje);
    if (tipo != ZCGestorMensajes::Aviso && tipo != ZCGestorMensajes::Critico)
        return;
    for (QWidget* padre = parentWidget(); padre; padre = padre->parentWidget())
        if (auto* marco = qobject_cast<QDockWidget*>(padre)) {
            marco->show();
            marco->raise();
            break;
        }
}

void PanelMensajes::onMensajeDePaso(const QString& mensaje, int tipo)
{
    if (tipo == ZCGestorMensajes::Informacion && GetMainWindow())
        GetMainWindow()->statusBar()->showMessage(mensaje, 10000);
    else
        onMensaje(mensaje, tipo);
}

#include "moc_PanelMensajes.cpp"
