/*
 * Builds small sets of boxes in the store, lays them out in a ZCSolucionScene or ZCSolucionView
 * and checks where the cards stand, how many arrows join them and what mouse and keys do. The
 * boxes are made under the one site kept in the class, and the scene finds them through that
 * site's address. Messages put out by the program are gathered in a list, which is how a refused
 * drag is recognised. After each test the store is emptied, when the scenes and views, being
 * locals, are already gone.
 */
#include "basegui/app/ZCApplication.h"
#include "core/model/ZCMapCaja.h"
#include "core/protocol/ZCSitio.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/explorer/diagram/ZCSolucionHerenciaArrow.h"
#include "devgui/explorer/diagram/ZCSolucionProyectoNode.h"
#include "devgui/explorer/diagram/ZCSolucionScene.h"
#include "devgui/explorer/diagram/ZCSolucionView.h"
#include "tests/core/values/Plazos.h"

#include <QComboBox>
#include <QElapsedTimer>
#include <QGraphicsView>
#include <QTest>
#include <QToolButton>

/// The solution diagram, over boxes of the store.
class tst_esquema_solucion : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase()
    {
        aplicacion = std::make_unique<ZCApplication>(QStringLiteral("prueba"));
        // Without this output the reasons for a refusal would never reach mensajes. The connection
        // is by text, so the signature in SLOT has to match that of Anota to the letter.
        GetGestorMensajes()->Init(ZCGestorMensajes::Salida1, QString());
        GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::Salida1, this, SLOT(Anota(QString, int)));
        sitio.nombre = "prueba";
    }
    void cleanup()
    {
        GetEstibador()->CerrarAllCajas();
        mensajes.clear();
    }

    void heirsStandAboveWhatTheyInherit()
    {
        ZCMapCaja* a = Nueva("A");
        ZCMapCaja* b = Nueva("B", {a});
        ZCMapCaja* c = Nueva("C", {b, a});
        ZCMapCaja* sola = Nueva("D");
        ZCSolucionScene escena(nullptr);
        escena.InitFromSitioEnMemoria(&sitio, 0);
        // C inherits B and A, but A also comes through B, so C to A is not drawn: C to B and B to
        // A remain.
        QCOMPARE(CuentaFlechas(escena), 2);
        const auto lugar = [&](const ZCMapCaja* caja) { return escena.GetItemProyecto(caja)->pos(); };
        QVERIFY(lugar(c).y() < lugar(b).y() && lugar(b).y() < lugar(a).y());
        // A box without any inheritance stands in the top row, level with the last heir, and to
        // the right of the others.
        QCOMPARE(lugar(sola).y(), lugar(c).y());
        QVERIFY(lugar(sola).x() > lugar(a).x());
        QVERIFY(escena.GetItemProyecto(c)->GetHerenciaArrow(escena.GetItemProyecto(b)));

        escena.SetFiltrarHerenciaRedundante(false);
        QCOMPARE(CuentaFlechas(escena), 3);
        // Index 0 is B, as Nueva adds the inherited boxes in the order given. With B gone, A is
        // the only way C has to reach A, so the clean-up has to leave it.
        c->RemoveCajaHeredada(0);
        escena.EliminarHerenciaRedundante();
        QCOMPARE(c->GetIDCajasHeredadas(), QStringList(a->GetIdentificador())); // redundant no more
        QCOMPARE(CuentaFlechas(escena), 2);

        GetEstibador()->CerrarCaja(sola);
        escena.ReinitOnCajaDeleted(sola);
        QCOMPARE(escena.GetCajas().size(), 3);
    }

    // A and B inherit each other and A also itself, so a walk up the inheritance that did not
    // remember where it had been would not end. The number of arrows is only bounded from below,
    // as which of them count as redundant in a circle is left open.
    void aCircleEnds()
    {
        ZCMapCaja* a = Nueva("A");
        ZCMapCaja* b = Nueva("B", {a});
        ZCMapCaja* c = Nueva("C", {a, b});
        a->AddCajaHeredada(b); // as a damaged file may have it
        a->AddCajaHeredada(a);
        ZCSolucionScene escena(nullptr);
        escena.InitFromSitioEnMemoria(&sitio, 0);
        QVERIFY(CuentaFlechas(escena) >= 3);
        escena.EliminarHerenciaRedundante();
        QCOMPARE(c->GetIDCajasHeredadas().size(), 1); // one of the two brings the other along
    }

    void anEmptyDiagram()
    {
        ZCSolucionScene escena(nullptr);
        escena.InitFromSitioEnMemoria(&sitio, 0);
        // An empty area at the origin with 8 added on each side: from -8 to 8, hence 16 wide and
        // high.
        QCOMPARE(escena.sceneRect(), QRectF(-8, -8, 16, 16));
        ZCSolucionView vista(nullptr, nullptr, nullptr, nullptr);
        vista.InitFromSitioEnMemoria(&sitio, 0);
        for (const QToolButton* boton : vista.findChildren<QToolButton*>())
            if (boton->toolTip().startsWith("Modo:"))
                QVERIFY(!boton->isEnabled());
    }

    void inheritanceIsDrawn()
    {
        ZCMapCaja* a = Nueva("A");
        ZCMapCaja* b = Nueva("B", {a});
        ZCMapCaja* datos = Nueva("datos", {}, ZCMapCaja::cajaDatos);
        ZCSolucionView vista(nullptr, nullptr, nullptr, nullptr);
        vista.resize(900, 700);
        vista.InitFromSitioEnMemoria(&sitio, 0);
        vista.show();
        ZCSolucionScene* escena = vista.GetScene();
        escena->SetModo(ZCSolucionScene::CrearHerencia);
        auto* lienzo = vista.findChild<QGraphicsView*>();
        // The drag goes from the box to be inherited to its heir: arrastra(datos, b) makes B
        // inherit datos. Places are asked for again at each event, because an accepted drag may
        // lay the scene out anew.
        const auto arrastra = [&](const ZCMapCaja* cual, const ZCMapCaja* sobre) {
            const auto lugar = [&](const ZCMapCaja* caja) {
                return lienzo->mapFromScene(escena->GetItemProyecto(caja)->pos());
            };
            QTest::mousePress(lienzo->viewport(), Qt::LeftButton, {}, lugar(cual));
            QTest::mouseMove(lienzo->viewport(), (lugar(cual) + lugar(sobre)) / 2);
            QTest::mouseMove(lienzo->viewport(), lugar(sobre));
            QTest::mouseRelease(lienzo->viewport(), Qt::LeftButton, {}, lugar(sobre));
        };
        // Nueva has already changed B, so the mark is taken off to make sure that the drag alone
        // sets it again.
        b->SetUnModified();
        arrastra(datos, b);
        QVERIFY(b->HeredasDeLaCaja(datos->GetIdentificador()) && b->IsModified());
        QCOMPARE(CuentaFlechas(*escena), 2);

        // Each pair is the inherited box and the would-be heir. The first would have a data box
        // inherit an application, the second repeats B from A, and the third would close the
        // circle, since B already inherits A.
        const struct
        {
            const ZCMapCaja *cual, *sobre;
            QString motivo;
        } negadas[] = {{a, datos, "Los proyectos de datos no puede heredar de los de aplicación"},
                       {a, b, "El proyecto B ya hereda de A"},
                       {b, a, "El proyecto B hereda de A\nNo se aceptan redundancias cíclicas"}};
        for (const auto& negada : negadas) {
            // Emptied before each drag, so that the comparison also proves that there was exactly
            // one message.
            mensajes.clear();
            arrastra(negada.cual, negada.sobre);
            QCOMPARE(mensajes, QStringList(negada.motivo));
        }
        QCOMPARE(CuentaFlechas(*escena), 2);
        arrastra(a, a);
        QVERIFY(!a->HeredasDeLaCaja(a->GetIdentificador()));
    }

    void keysGoFromCardToCard()
    {
        ZCMapCaja* a = Nueva("A");
        ZCMapCaja* b = Nueva("B", {a});
        ZCSolucionView vista(nullptr, nullptr, nullptr, nullptr);
        vista.InitFromSitioEnMemoria(&sitio, 0);
        vista.show();
        auto* lienzo = vista.findChild<QGraphicsView*>();
        const ZCMapCaja* activada = nullptr;
        connect(&vista, &ZCSolucionView::signalProyectoActivado, this, [&](const ZCMapCaja* c) { activada = c; });
        // Null unless exactly one card is selected, so a key that leaves none or two selected
        // fails the comparison as well.
        const auto elegida = [&] {
            const auto elegidas = vista.GetScene()->selectedItems();
            return elegidas.size() == 1 ? qgraphicsitem_cast<ZCSolucionProyectoNode*>(elegidas.first())->GetCaja()
                                        : nullptr;
        };
        // B, the heir, stands above A. Each step starts from the card that the one before has
        // left, so their order matters; Right finds nothing beside A and stays there.
        const struct
        {
            Qt::Key tecla;
            const ZCMapCaja* queda;
        } pasos[] = {{Qt::Key_Home, b}, {Qt::Key_Down, a}, {Qt::Key_Right, a}, {Qt::Key_Up, b}, {Qt::Key_End, a}};
        for (const auto& paso : pasos) {
            QTest::keyClick(lienzo, paso.tecla);
            QCOMPARE(elegida(), paso.queda);
        }
        QTest::keyClick(lienzo, Qt::Key_Return);
        QCOMPARE(activada, a);
    }

    // Sixty boxes, each with three below it, give 19 * 9 = 171 arrows, none of them redundant.
    // From one box at the top there are 3 to the 19th, over a thousand million, ways down to the
    // bottom row, so following every path instead of every box once would never meet the time
    // limit.
    void manyBoxesInDiamonds()
    {
        // Each row inherits the whole row below.
        QList<ZCMapCaja*> abajo;
        for (int fila = 0; fila < 20; ++fila) {
            QList<ZCMapCaja*> nuevas;
            for (int i = 0; i < 3; ++i)
                nuevas += Nueva(QString::number(fila * 3 + i), abajo);
            abajo = nuevas;
        }
        QElapsedTimer reloj;
        // Started after the boxes are made, so that only laying out and counting are timed.
        reloj.start();
        ZCSolucionScene escena(nullptr);
        escena.InitFromSitioEnMemoria(&sitio, 0);
        QCOMPARE(CuentaFlechas(escena), 19 * 9);
        QVERIFY2(reloj.elapsed() < msSinEsperar, qPrintable(QString::number(reloj.elapsed())));
    }

    // A slot for the sake of SLOT(); as it takes arguments, QTest does not run it as a test.
    void Anota(const QString& mensaje, int) { mensajes.append(mensaje); }

private:
    // The box belongs to the store and is closed by cleanup; callers do not delete it.
    ZCMapCaja* Nueva(const QString& nombre, const QList<ZCMapCaja*>& heredadas = {},
                     ZCMapCaja::ECajaTipo tipo = ZCMapCaja::cajaAplicacion)
    {
        ZCMapCaja* caja = nullptr;
        if (tipo == ZCMapCaja::cajaDatos)
            caja = GetEstibador()->NewCajaDatos(&sitio);
        else
            caja = GetEstibador()->NewCajaAplicacion(&sitio);
        caja->SetNombre(nombre);
        for (ZCMapCaja* heredada : heredadas)
            caja->AddCajaHeredada(heredada);
        return caja;
    }
    // Arrows are told from cards by the type of a plain line item, so a line drawn as part of a
    // card would be counted too.
    static int CuentaFlechas(const QGraphicsScene& escena)
    {
        int n = 0;
        for (const QGraphicsItem* item : escena.items())
            n += item->type() == QGraphicsLineItem::Type;
        return n;
    }

    std::unique_ptr<ZCApplication> aplicacion;
    ZCSitio sitio;
    QStringList mensajes;
};

QTEST_MAIN(tst_esquema_solucion)
#include "tst_esquema_solucion.moc"
