/*
 * Opens the model diagram of the sample solution over a list of records and follows the ways from
 * their table to the one that is clicked. One test checks in turn that mouse and keys leave the
 * drawing alone, that a way can be chosen among several, that a single way is taken at once, and
 * that running a way gives the records at its end. These steps share one dialog, shown again after
 * it was accepted, and one list of customers, whose position decides from how many of them a run
 * starts.
 */
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/dialogs/ZCEsquemaRunControl.h"
#include "clientgui/runner/dialogs/ZCEsquemaRunDlg.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/datamodel/schema/ZCEsquemaScene.h"
#include "devgui/datamodel/schema/ZCEsquemaTablaNode.h"
#include "examples/ribera/Piezas.h"
#include "tests/clientgui/BancoRibera.h"

#include <QGraphicsView>
#include <QListWidget>
#include <QtTest>

/// The diagram of the sample solution in a client: from a list to the records of another table.
class tst_esquema_cliente : public QObject, private BancoRibera
{
    Q_OBJECT
private slots:
    void initTestCase()
    {
        // An empty text means that the start succeeded; otherwise it is the reason and is shown as
        // the failure.
        const QString motivo = ArrancaRibera();
        QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
        m_caja = GetEstibador()->GetCaja(QStringLiteral("ribera.zca"));
        QVERIFY(m_caja);
    }
    void cleanupTestCase() { Termina(); }
    void fromCustomersToTheLinesOfTheirInvoices();

private:
    const ZCMapObjeto* Tabla(const char* id) const { return Busca(m_caja, moTabla, id); }
    // A list with every record of the table. It serves as the start of a diagram and also as the
    // full count with which a result is compared.
    std::unique_ptr<ZCProcesadorLista> Todos(const char* tabla) const
    {
        const std::unique_ptr<ZCClientFicha> ficha = m_cliente->NuevaFicha(tabla);
        auto lista = std::make_unique<ZCProcesadorListaClient>(ficha->GetSucursal(), ficha->GetIDTabla());
        ZCTabladir todos;
        ficha->GetSucursal()->BusAll(ficha->GetIDTabla(), todos);
        lista->SetTabladir(todos);
        return lista;
    }
    // Mouse events go to the viewport, so the item's position is turned from scene to viewport
    // coordinates. The item has to be in sight and its origin has to lie within it, or the click
    // meets something else.
    static void Pulsa(const ZCEsquemaRunDlg& dialogo, const QGraphicsItem* item)
    {
        const QGraphicsView* vista = dialogo.GetControl()->GetView();
        const QPoint donde = vista->mapFromScene(item->pos());
        QTest::mouseClick(vista->viewport(), Qt::LeftButton, {}, donde);
        QTest::mouseDClick(vista->viewport(), Qt::LeftButton, {}, donde);
    }

    ZCMapCaja* m_caja = nullptr;
};

// The bytes that the object would be saved as. Comparing them finds a change in anything that is
// saved, without naming the properties one by one.
static QByteArray Flujo(const ZCMapObjeto* objeto)
{
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    objeto->SaveBinary(s);
    return bytes;
}

void tst_esquema_cliente::fromCustomersToTheLinesOfTheirInvoices()
{
    const ZCMapObjeto* esquema = m_caja->GetObjeto(moEsquema, Id("MODELO"));
    // Copied before the dialog opens, so that the comparison at the end covers everything done in
    // it.
    const std::unique_ptr<ZCMapObjeto> antes(esquema->Copia());
    const std::unique_ptr<ZCProcesadorLista> clientes = Todos("CLIENTES");
    QVERIFY(clientes->GetTabladir().count() > 1);

    ZCEsquemaRunDlg dialogo(esquema, clientes.get(), nullptr);
    dialogo.resize(1100, 800);
    dialogo.show();
    QVERIFY(QTest::qWaitForWindowActive(&dialogo));
    const ZCEsquemaScene* escena = dialogo.GetControl()->GetScene();
    QVERIFY(escena->GetNodoTabla(Tabla("CLIENTES"))->m_bTablaInicio);

    // Nothing can be moved or written.
    const QGraphicsItem* texto = escena->GetItem(esquema->GetObjeto(moEsquemaItem, Id("AYUDA")));
    QWidget* lienzo = dialogo.GetControl()->GetView()->viewport();
    const QPoint donde = dialogo.GetControl()->GetView()->mapFromScene(texto->sceneBoundingRect().center());
    // A double click on a text and some keys after it are what would write into the diagram.
    // Whether anything was written shows only at the end, when the bytes are compared.
    QTest::mouseDClick(lienzo, Qt::LeftButton, {}, donde);
    QTest::mouseRelease(lienzo, Qt::LeftButton, {}, donde);
    QTest::keyClicks(lienzo, QStringLiteral("abc"));
    const QGraphicsItem* avisos = escena->GetNodoTabla(Tabla("AVISOS"));
    const QPointF lugar = avisos->pos();
    QTest::mousePress(lienzo, Qt::LeftButton, {}, dialogo.GetControl()->GetView()->mapFromScene(lugar));
    QTest::mouseMove(lienzo, {400, 300});
    QTest::mouseRelease(lienzo, Qt::LeftButton, {}, {400, 300});
    QCOMPARE(avisos->pos(), lugar);

    // Several ways lead there: the shortest is offered first.
    Pulsa(dialogo, escena->GetNodoTabla(Tabla("FORMAS_PAGO")));
    auto* lista = dialogo.findChild<QListWidget*>();
    QVERIFY(lista->isVisible());
    QCOMPARE(lista->count(), 4);
    QCOMPARE(lista->item(0)->text(), QString(R"("Formas de pago" de los "Clientes")"));
    QCOMPARE(lista->item(1)->text(), QString(R"("Formas de pago" de los "Facturas" de los "Clientes")"));
    if (qEnvironmentVariableIsSet("IMAGEN"))
        dialogo.grab().save(qEnvironmentVariable("IMAGEN"));
    // Not the first row: this way goes over Facturas to Formas de pago and has two steps, so the
    // size of 2 below shows that the chosen row was taken.
    lista->setCurrentRow(1);
    lista->setFocus();
    QTest::keyClick(lista, Qt::Key_Return);
    QCOMPARE(dialogo.result(), int(QDialog::Accepted));
    QCOMPARE(dialogo.GetSenda().size(), 2);

    // One way alone is taken at once.
    const std::unique_ptr<ZCProcesadorLista> familias = Todos("FAMILIAS");
    ZCEsquemaRunDlg deFamilias(esquema, familias.get(), nullptr);
    deFamilias.resize(dialogo.size());
    deFamilias.show();
    QVERIFY(QTest::qWaitForWindowActive(&deFamilias));
    Pulsa(deFamilias, deFamilias.GetControl()->GetScene()->GetNodoTabla(Tabla("ARTICULOS")));
    // The double click alone has closed the dialog; no list had to be answered. From Familias to
    // Artículos it is one step.
    QVERIFY(!deFamilias.isVisible());
    QCOMPARE(deFamilias.GetSenda().size(), 1);

    // Accepting has only hidden the dialog, so it can be shown again and asked for another way.
    dialogo.show();
    QVERIFY(QTest::qWaitForWindowActive(&dialogo));
    Pulsa(dialogo, escena->GetNodoTabla(Tabla("LINEAS")));
    lista->setCurrentRow(0);
    lista->setFocus();
    QTest::keyClick(lista, Qt::Key_Return);
    QCOMPARE(dialogo.CalculaNombreSenda(dialogo.GetSenda()), QString("Clientes -> Facturas -> Líneas de factura"));
    const std::unique_ptr<ZCProcesadorLista> lineas(dialogo.RunSenda());
    QVERIFY(lineas);
    QCOMPARE(lineas->GetTabla(), Tabla("LINEAS"));
    // With no customer singled out the run starts from all of them, and so reaches every line
    // there is.
    QCOMPARE(lineas->GetTabladir().count(), Todos("LINEAS")->GetTabladir().count());
    QCOMPARE(lineas->m_pMOMain, Busca(m_caja, moRejilla, "LINEAS_VENDIDAS"));

    // Those of one customer are fewer.
    clientes->SetPosicion(0);
    // The same way is run again without choosing it anew; only the position in the list that the
    // dialog was given has changed.
    const std::unique_ptr<ZCProcesadorLista> suyas(dialogo.RunSenda());
    QVERIFY(suyas && suyas->GetTabladir().count() < lineas->GetTabladir().count());
    QCOMPARE(Flujo(esquema), Flujo(antes.get()));
    QVERIFY(!m_caja->IsModified());
}

QTEST_MAIN(tst_esquema_cliente)
#include "tst_esquema_cliente.moc"
