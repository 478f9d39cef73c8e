#include "clientgui/session/background/ZCGestorMultitareaClientWidget.h"
#include "core/model/ZCMapCaja.h"
#include "programs/zclient/ZCClientApplication.h"
#include "programs/zclient/ZCClientWindow.h"
#include "tests/clientgui/ClienteRibera.h"

#include <QtTest>

/// What the commands of a solution's menus open in the client.
class tst_ordenes_cliente : public QObject
{
    Q_OBJECT
private slots:
    void multitarea();
};

void tst_ordenes_cliente::multitarea()
{
    ZCClientApplication aplicacion;
    ClienteRibera ribera;
    const std::unique_ptr<ClienteRun> cliente = ribera.Entra();
    QVERIFY(cliente);
    ZCClientWindow ventana(cliente.get());
    ventana.show();
    const ZCMapObjeto* accion =
        cliente->GetRaiz()->GetInstancia()->m_caja->GetObjeto(moAction, QLatin1String("MULTITAREA"));
    ventana.RunAction(accion);
    ventana.RunAction(accion); // the same window again
    const auto monitores = ventana.findChildren<ZCGestorMultitareaClientWidget*>();
    QCOMPARE(monitores.size(), 1);
    QVERIFY(monitores.first()->isVisible() && monitores.first()->isWindow());
    monitores.first()->close();
    QTRY_VERIFY(!ventana.findChild<ZCGestorMultitareaClientWidget*>());
}

QTEST_MAIN(tst_ordenes_cliente)
#include "tst_ordenes_cliente.moc"
