/*
 * Chooses the host for a page by looking into its text, and offers the hosts a way to put work off
 * until the page's handlers are done.
 */
#include "clientgui/forms/qml/ZCQmlView.h"

#include "clientgui/forms/qml/ZCQmlViewDeclarative.h"
#include "devgui/shell/ZCEsperaServidor.h"

#include <QFile>
#include <QQmlError>
#include <QTimer>

ZCQmlView::~ZCQmlView() = default;

std::unique_ptr<ZCQmlView> ZCQmlView::Crea(const QString& fichero, QWidget* padre)
{
    // A page with "import QtQuick 2.15" gets the first host, one with "import QtQuick 1.1" or an
    // unreadable file the second.
    QFile pagina(fichero);
    if (pagina.open(QIODevice::ReadOnly) && pagina.readAll().contains("import QtQuick 2."))
        return std::make_unique<ZCQmlViewQuickWidget>(padre);
    return std::make_unique<ZCQmlViewDeclarative>(padre);
}

void ZCQmlView::TrasManejador(const std::function<void()>& haz, int ms)
{
    // Tied to this host, so nothing runs once it is deleted. While busy it tries again every 50
    // ms.
    QTimer::singleShot(ms, this, [this, haz] {
        // Events also come in while a handler waits for the server, or for an answer of the user.
        constexpr int luego = 50;
        if (EstaAtendiendo() || ZCEsperaServidor::EstaEsperando())
            TrasManejador(haz, luego);
        else
            haz();
    });
}

QString ZCQmlView::TextoDeErrores(const QList<QQmlError>& errores)
{
    QStringList lineas;
    for (const QQmlError& error : errores)
        lineas << error.toString();
    return lineas.join('\n');
}

#include "moc_ZCQmlView.cpp"
