#include "clientgui/runner/CampoEnUso.h"

#include "devgui/widgets/ZTreeMenu.h"

#include <QAbstractButton>
#include <QApplication>
#include <QHash>
#include <QPointer>

namespace {

/// By window.
QHash<const QObject*, QPointer<QWidget>> g_camposEnUso;

void AnotaFoco(QWidget* campo)
{
    if (!campo || qobject_cast<QAbstractButton*>(campo) || qobject_cast<ZTreeMenu*>(campo))
        return;
    const QObject* ventana = campo->window();
    if (!g_camposEnUso.contains(ventana))
        QObject::connect(ventana, &QObject::destroyed, qApp, [ventana] { g_camposEnUso.remove(ventana); });
    g_camposEnUso.insert(ventana, campo);
}

} // namespace

QWidget* GetCampoEnUso(const QWidget* enVentanaDe) { return g_camposEnUso.value(enVentanaDe->window()); }

void VigilaCampoEnUso()
{
    static QPointer<QObject> vigia;
    if (vigia || !qApp)
        return;
    vigia = new QObject(qApp);
    AnotaFoco(QApplication::focusWidget());
    QObject::connect(qApp, &QApplication::focusChanged, vigia, [](QWidget*, QWidget* ahora) { AnotaFoco(ahora); });
}
