/*
 * Drives the client's window as a person would, with clicks and keys, while a second session on
 * the same server reads, locks, changes and deletes behind its back. The test functions run in the
 * order of their declaration and hand things on: the order form that diceLoQueFalta leaves open
 * gets its line in otroLoTiene and loses its record in otroHaSidoMasRapido. From
 * unGuionEliminaEnVano on, the invoice button runs another script and the second session is gone,
 * so what needs either of them has to come earlier.
 */
#include "core/kinds/Campo.h"
#include "core/kinds/EventoSlot.h"
#include "examples/ribera/Jornada.h"
#include "examples/ribera/Sesion.h"
#include "tests/programs/zclient/BancoCliente.h"

#include <QTableView>

/// Somebody takes an order by telephone, which others see, too, until it has become an invoice.
class tst_pedido_cliente : public QObject, private BancoCliente
{
    Q_OBJECT
private slots:
    void initTestCase()
    {
        m_aplicacion = std::make_unique<ZCClientApplication>();
        // The Spanish locale matters to loQueNoCabeNoSeFactura, which types its quantity with a
        // decimal comma.
        m_aplicacion->SetCurrentLocale(QLocale(QStringLiteral("es_ES")), false);
        // Its maker sells hours, and has forgotten the invoices.
        m_ribera = std::make_unique<ClienteRibera>(QStringList(), [](const Solucion& solucion) {
            // Two decimals go to the lines of orders alone, the lines of invoices stay as they
            // are. So an order can hold 1.50, which then finds no room in an invoice.
            const ZCMapObjeto* lineas = solucion.datos->GetObjeto(moTabla, ZCIdentificadorPrimario("LINEAS_PEDIDO"));
            SetDecimalesCampo(lineas->GetObjeto(moCampo, ZCIdentificadorPrimario("CANTIDAD")), 2);
        });
        const QString motivo = Entra();
        QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
        // A session of its own, beside that of the window: what it reads is what the server holds,
        // not what a form shows.
        m_otro = std::make_unique<Sesion>(m_ribera->GetAcceso());
        m_yo.PonFotos(qEnvironmentVariable("FOTOS"), "pedido");
    }
    void seFactura();
    void diceLoQueFalta();
    void otroLoTiene();
    void otroHaSidoMasRapido();
    void loQueNoCabeNoSeFactura();
    void unGuionEliminaEnVano();
    void cincoLineasSinRaton();
    void cleanupTestCase()
    {
        // Already null when unGuionEliminaEnVano has run; a reset does no harm then.
        m_otro.reset();
        Termina();
    }

private:
    // Looks in the view in front, so it finds the list of orders only while no form covers it. Who
    // needs the list later has to keep the pointer.
    QTableView* Lista() const { return m_ventana->GetCurrentView()->findChild<QTableView*>(); }
    // The form with the lines has to be in front, for the control is used without a check. That is
    // why callers wait for LINEAS first.
    QTableView* Lineas() const { return m_yo.Control("LINEAS")->findChild<QTableView*>(); }
    /// An order in front, from the list of all.
    void Nuevo()
    {
        QVERIFY(m_yo.Menu("Ventas", "Pedidos"));
        QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Pedidos por teléfono"), Persona::mucho);
        // The click gives the list the keyboard, or else Insert would go elsewhere.
        Persona::Clic(Lista()->viewport());
        m_yo.Tecla(Qt::Key_Insert);
        QTRY_VERIFY_WITH_TIMEOUT(m_yo.Control("CLIENTE_NAME"), Persona::mucho);
    }
    void PonCliente()
    {
        m_yo.Escribe(m_yo.Control("CLIENTE_NAME"), "Hotel");
        m_yo.Tecla(Qt::Key_Tab);
    }
    // For an order without lines, as it waits for exactly one row at the end. The quantity is
    // text, as a person types it, with the comma of the locale.
    void PonLinea(const QString& cantidad = QStringLiteral("1"))
    {
        Persona::Clic(Lineas()->viewport());
        m_yo.Tecla(Qt::Key_Insert);
        QTRY_VERIFY_WITH_TIMEOUT(m_yo.Control("ARTICULO_NAME"), Persona::mucho);
        m_yo.Escribe(m_yo.Control("ARTICULO_NAME"), "Café Kenia AA");
        m_yo.Tecla(Qt::Key_Tab);
        m_yo.Escribe(m_yo.Control("CANTIDAD"), cantidad);
        QVERIFY(m_yo.Pulsa("Aceptar"));
        // The line has a form of its own, and Lineas() can be used again only when that of the
        // order is back.
        QTRY_VERIFY_WITH_TIMEOUT(m_yo.Control("LINEAS"), Persona::mucho);
        QTRY_COMPARE_WITH_TIMEOUT(Lineas()->model()->rowCount(), 1, Persona::mucho);
    }

    std::unique_ptr<Sesion> m_otro;
};

void tst_pedido_cliente::seFactura()
{
    Nuevo();
    PonCliente();
    m_yo.Escribe(m_yo.Control("NOTA"), "Por la tarde");
    PonLinea();
    QVERIFY(m_yo.Pulsa("Aceptar"));
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Pedidos por teléfono"), Persona::mucho);
    // Others see it, and an article gets dearer.
    const QList<Ficha> suyas = m_otro->Lee("LINEAS_PEDIDO", "ID", m_otro->Lee("PEDIDOS", "ID").last().Texto("ID"));
    QCOMPARE(suyas.size(), 1);
    // The price at the time of the order. The article goes up by 1 below, and the invoice must
    // still have the old one: ordered at 10, the line says 10 although the article costs 11 by
    // then.
    const ZCDecimal precio = suyas.first().Numero("PRECIO");
    Ficha articulo = m_otro->LeeUna("ARTICULOS", "ID", suyas.first().Texto("ARTICULO"));
    m_otro->Bloquea(articulo);
    m_otro->Modifica(articulo.Pon("PRECIO", precio + ZCDecimal(1)));
    m_otro->Confirma();

    // Taken while the list is in front, since Lista() would look into the form later. The list
    // lives on beneath the form, and its rows are counted once more when the order has become an
    // invoice.
    const QPointer<QTableView> lista(Lista());
    QTRY_COMPARE_WITH_TIMEOUT(lista->model()->rowCount(), 1, Persona::mucho);
    Persona::ClicEnFila(lista, 0, 1);
    m_yo.Tecla(Qt::Key_Return);
    QTRY_VERIFY_WITH_TIMEOUT(m_yo.Control("LINEAS"), Persona::mucho);
    // Not without what somebody has still to say in fewer words.
    QString dicho;
    // Twelve characters more than the 48 that the message allows.
    m_yo.Escribe(m_yo.Control("NOTA"), QString(60, 'x'));
    // The answer is arranged before the click, because the message comes up while the click is
    // still at work. An empty Pendiente() afterwards tells that the answer has been used.
    m_yo.Despues({m_yo.Responde(QMessageBox::Ok, &dicho)});
    QVERIFY(m_yo.Pulsa("Pasar a factura"));
    QCOMPARE(m_yo.Pendiente(), QString());
    QVERIFY2(dicho.contains("Caben 48"), qPrintable(dicho));
    // The refusal leaves the form open, so that the note can be shortened and the same button
    // pressed again.
    QVERIFY(m_yo.Control("NOTA"));
    m_yo.Escribe(m_yo.Control("NOTA"), "Por la mañana");
    QVERIFY(m_yo.Pulsa("Pasar a factura"));
    QTRY_VERIFY_WITH_TIMEOUT(Titulo().startsWith("Factura por emitir"), Persona::mucho);
    QTRY_COMPARE_WITH_TIMEOUT(Lineas()->model()->rowCount(), 1, Persona::mucho);
    m_yo.Foto("factura");
    QCOMPARE(lista->model()->rowCount(), 0);
    QCOMPARE(m_ventana->GetNumeroViews(), 3); // the start page, the list and the invoice
    // Order and lines have to go together; a line left behind would belong to nothing.
    QVERIFY(m_otro->Lee("PEDIDOS", "ID").isEmpty() && m_otro->Lee("LINEAS_PEDIDO", "ID").isEmpty());
    // The second session finds the invoice before anybody has accepted it in the window.
    const Ficha linea = m_otro->Lee("LINEAS", "ID", m_otro->Lee("FACTURAS", "ID").last().Texto("ID")).first();
    QCOMPARE(linea.Numero("PRECIO"), precio);
    // Who thinks better of it sends no invoice.
    m_yo.Despues({m_yo.Responde(QMessageBox::Yes)});
    QVERIFY(m_yo.Pulsa("Cancelar"));
    QCOMPARE(m_yo.Pendiente(), QString());
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Pedidos por teléfono"), Persona::mucho);
    // Nothing is left to be issued, although the invoice was on the server a moment ago.
    QCOMPARE(Ejecuta(m_ribera->GetAcceso(), "EMITIR_FACTURAS", {ZCDato(QDate::currentDate())}).GetTexto(),
             QString("0"));
}

/// In words about the order, and the keyboard stands where it is missing.
void tst_pedido_cliente::diceLoQueFalta()
{
    // Compared at the end: neither of the two refusals may leave an invoice behind.
    const int facturas = m_otro->Lee("FACTURAS", "ID").size();
    Nuevo();
    QString dicho;
    m_yo.Despues({m_yo.Responde(QMessageBox::Ok, &dicho, "sin_cliente")});
    QVERIFY(m_yo.Pulsa("Pasar a factura"));
    QCOMPARE(m_yo.Pendiente(), QString());
    QVERIFY2(dicho.contains("De quién es el pedido"), qPrintable(dicho));
    const QWidget* cliente = m_yo.Control("CLIENTE_NAME");
    // The control may consist of several widgets, and then the keyboard is in one inside it.
    QVERIFY(m_ventana->focusWidget() == cliente || cliente->isAncestorOf(m_ventana->focusWidget()));
    PonCliente();
    m_yo.Despues({m_yo.Responde(QMessageBox::Ok, &dicho)});
    QVERIFY(m_yo.Pulsa("Pasar a factura"));
    QCOMPARE(m_yo.Pendiente(), QString());
    QVERIFY2(dicho.contains("El pedido no tiene líneas"), qPrintable(dicho));
    // The form stays open with its customer and without lines, and otroLoTiene goes on from there.
    QCOMPARE(m_otro->Lee("FACTURAS", "ID").size(), facturas);
}

/// While somebody else is at work on the order it stays as it is.
void tst_pedido_cliente::otroLoTiene()
{
    // Goes into the form that diceLoQueFalta has left open. The order can be read from the server
    // after that, though nobody has accepted its form.
    PonLinea();
    const int facturas = m_otro->Lee("FACTURAS", "ID").size();
    Ficha pedido = m_otro->Lee("PEDIDOS", "ID").last();
    QVERIFY(pedido.Texto("ID") != "1"); // that of one that has gone
    // The lock lasts until Confirma() below, which changes nothing and merely lets go. The click
    // has to fall in between.
    m_otro->Bloquea(pedido);
    QString dicho;
    m_yo.Despues({m_yo.Responde(QMessageBox::Ok, &dicho, "lo_tiene_otro")});
    QVERIFY(m_yo.Pulsa("Pasar a factura"));
    QCOMPARE(m_yo.Pendiente(), QString());
    QVERIFY2(dicho.contains("Alguien trabaja"), qPrintable(dicho));
    m_otro->Confirma();
    QCOMPARE(m_otro->Lee("FACTURAS", "ID").size(), facturas);
    // The form has kept its line and stays open for otroHaSidoMasRapido.
    QCOMPARE(Lineas()->model()->rowCount(), 1);
}

/// Form and row go with it.
void tst_pedido_cliente::otroHaSidoMasRapido()
{
    // Still the order whose form is open in the window. An open form does not keep others from
    // deleting it.
    Ficha pedido = m_otro->Lee("PEDIDOS", "ID").last();
    m_otro->Elimina(pedido);
    m_otro->Confirma();
    QString dicho;
    m_yo.Despues({m_yo.Responde(QMessageBox::Ok, &dicho, "ya_no_esta")});
    QVERIFY(m_yo.Pulsa("Pasar a factura"));
    QCOMPARE(m_yo.Pendiente(), QString());
    QVERIFY2(dicho.contains("ya no está"), qPrintable(dicho));
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Pedidos por teléfono"), Persona::mucho);
    QCOMPARE(Lista()->model()->rowCount(), 0);
}

/// The order keeps its hour and a half.
void tst_pedido_cliente::loQueNoCabeNoSeFactura()
{
    Nuevo();
    PonCliente();
    PonLinea("1,5");
    QString dicho;
    m_yo.Despues({m_yo.Responde(QMessageBox::Ok, &dicho)});
    QVERIFY(m_yo.Pulsa("Pasar a factura"));
    QCOMPARE(m_yo.Pendiente(), QString());
    QVERIFY2(dicho.contains("El pedido sigue como estaba"), qPrintable(dicho));
    Ficha pedido = m_otro->Lee("PEDIDOS", "ID").last();
    // Neither rounded nor lost: 1,5 was typed, and 1.50 is still there after the refusal.
    QCOMPARE(m_otro->Lee("LINEAS_PEDIDO", "ID", pedido.Texto("ID")).first().Texto("CANTIDAD"), QString("1.50"));
    // The next test counts the orders at its end and expects a single one, so this one may not
    // remain.
    m_otro->Elimina(pedido);
    m_otro->Confirma();
    CierraVistas();
}

/// A script deletes what its form shows, and the server refuses the commit: the form goes when the script has ended,
/// not while the message is read.
void tst_pedido_cliente::unGuionEliminaEnVano()
{
    ZCMapCaja* caja = m_cliente->GetRaiz()->GetInstancia()->m_caja;
    caja->SetBloqueada(true);
    // Changes the solution in the client's memory, before the form is opened. Nothing puts the old
    // script back, so the button makes no invoices from here on.
    SetFileScriptEventoSlot(caja->GetObjeto(moFormulario, ZCIdentificadorPrimario("PEDIDO"))
                                ->GetObjeto(moEventoSlot, ZCIdentificadorPrimario("FACTURAR")),
                            "theRoot.beginTrans('Elimina'); theRoot.dataView().eliminate(); theRoot.commitTrans();");
    Nuevo();
    PonCliente();
    PonLinea();
    // Its server is about to be started anew. The last check opens a fresh session instead.
    m_otro.reset();
    // The order and its line have been entered by now, so the refusal meets the script and not the
    // typing.
    m_ribera->Reinicia({"--fail", "R1a=24*1"});
    Atiende();
    QVERIFY(m_yo.Pulsa("Pasar a factura")); // he signs in again
    // The second click must wait until he is signed in and no dialog is in front, which would keep
    // it from the form.
    QTRY_VERIFY_WITH_TIMEOUT(m_entradas && !QApplication::activeModalWidget(), Persona::mucho);
    QVERIFY(m_yo.Pulsa("Pasar a factura"));
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Pedidos por teléfono"), Persona::mucho);
    // The form has gone but the order has not, as the commit was refused.
    QCOMPARE(Sesion(m_ribera->GetAcceso()).Lee("PEDIDOS", "ID").size(), 1);
}

/// After each line the keyboard is in the list again.
void tst_pedido_cliente::cincoLineasSinRaton()
{
    // Down to the start page, which counts as a view, too.
    while (m_ventana->GetNumeroViews() > 1)
        m_ventana->closeView();
    Nuevo();
    // Teclea() names no control: the keys go to wherever the keyboard is, so this works only if a
    // new form puts it into the customer.
    m_yo.Teclea("Hotel");
    m_yo.Tecla(Qt::Key_Tab);
    m_yo.Tecla(Qt::Key_Tab);
    // Kept to see at the end that no key meant for a line has ended up in the customer.
    const QString cliente = m_yo.Muestra("CLIENTE_NAME");
    // No click in here: Insert opens the next line only if the keyboard has come back to the list.
    // The number is quantity and expected row count at once, so the third round types 3 and waits
    // for three rows.
    for (int i = 1; i <= 5; ++i) {
        m_yo.Tecla(Qt::Key_Insert);
        QTRY_VERIFY_WITH_TIMEOUT(m_yo.Control("ARTICULO_NAME"), Persona::mucho);
        m_yo.Teclea("Café Kenia AA");
        m_yo.Tecla(Qt::Key_Tab);
        m_yo.Teclea(QString::number(i));
        m_yo.Tecla(Qt::Key_Return);
        QTRY_VERIFY_WITH_TIMEOUT(m_yo.Control("LINEAS"), Persona::mucho);
        QTRY_COMPARE_WITH_TIMEOUT(Lineas()->model()->rowCount(), i, Persona::mucho);
    }
    QCOMPARE(m_yo.Muestra("CLIENTE_NAME"), cliente);
}

QTEST_MAIN(tst_pedido_cliente)
#include "tst_pedido_cliente.moc"
