#include "clientgui/forms/qml/ZCQmlView.h"

#include "clientgui/forms/qml/ZCQmlViewDeclarative.h"

#include <QFile>
#include <QQmlError>

ZCQmlView::~ZCQmlView() = default;

std::unique_ptr<ZCQmlView> ZCQmlView::Crea(const QString& fichero, QWidget* padre)
{
    QFile pagina(fichero);
    if (pagina.open(QIODevice::ReadOnly) && pagina.readAll().contains("import QtQuick 2."))
        return std::make_unique<ZCQmlViewQuickWidget>(padre);
    return std::make_unique<ZCQmlViewDeclarative>(padre);
}

QString ZCQmlView::TextoDeErrores(const QList<QQmlError>& errores)
{
    QStringList lineas;
    for (const QQmlError& error : errores)
        lineas << error.toString();
    return lineas.join('\n');
}

#include "moc_ZCQmlView.cpp"
