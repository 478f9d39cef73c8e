/*
 * Drives the client as a user would and leaves or accepts records whose stored state differs from
 * what the screen suggests, while a second session locks, deletes or recodes what they depend on.
 * The answers to message boxes are queued with Despues before the action that raises them, and
 * Pendiente must be empty afterwards. The results are judged by counting the records of a table
 * before and after, through the data branch that initTestCase stores in m_datos. The tests share
 * one window and one set of data, so they compare with counts taken at their own start.
 */
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/model/ZCMapCajaDatos.h"
#include "examples/ribera/Sesion.h"
#include "tests/programs/zclient/BancoCliente.h"

/// Somebody leaves a record that is not as he believes: a new one that its first line has stored, or one whose customer
/// is gone.
class tst_ficha_cancelada : public QObject, private BancoCliente
{
    Q_OBJECT
private slots:
    void initTestCase();
    void laNuevaNoSeQuedaSinPreguntar_data();
    void laNuevaNoSeQuedaSinPreguntar();
    void laQueUsaOtroSeQueda();
    void elElegidoQueYaNoEsta();
    void elElegidoConOtroCodigo();
    void cleanupTestCase() { Termina(); }

private:
    // Counts the records of a table by fetching all their addresses. A failed search gives -1,
    // which cannot be taken for an empty table.
    int Cuantas(const char* tabla) const
    {
        ZCTabladir todas;
        return m_datos->BusAll(ZCIdentificadorPrimario(tabla), todas) ? int(todas.count()) : -1;
    }

    // Set in initTestCase, which Qt Test runs before the other slots; Cuantas cannot be called
    // earlier.
    ZCMainSucursalRunData* m_datos = nullptr;
};

void tst_ficha_cancelada::initTestCase()
{
    const QString motivo = ArrancaYEntra();
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    // The cast is unchecked, so the child named here has to be a data branch.
    m_datos = static_cast<ZCMainSucursalRunData*>(m_cliente->GetRaiz()->GetSucursalHija("ribera.zcd"));
    m_yo.PonFotos(qEnvironmentVariable("FOTOS"), "cancelada");
}

void tst_ficha_cancelada::laNuevaNoSeQuedaSinPreguntar_data()
{
    // The columns are the button for the question, how many orders and lines remain from the new
    // one (0 or 1), and the way out of the form.
    QTest::addColumn<int>("respuesta");
    QTest::addColumn<int>("quedan");
    QTest::addColumn<QString>("sale");
    QTest::newRow("se elimina con su línea") << int(QMessageBox::Yes) << 0 << "Cancelar";
    QTest::newRow("se elimina al cerrar el programa") << int(QMessageBox::Yes) << 0 << "Cerrar";
    QTest::newRow("se queda") << int(QMessageBox::No) << 1 << "Cancelar";
    QTest::newRow("se queda, con Escape") << int(QMessageBox::No) << 1 << "Escape";
    // The only row that answers Yes and still expects 1: this pair of values is what makes the
    // test lock the line.
    QTest::newRow("se queda con la línea que tiene otro") << int(QMessageBox::Yes) << 1 << "Cancelar";
}

void tst_ficha_cancelada::laNuevaNoSeQuedaSinPreguntar()
{
    QFETCH(int, respuesta);
    QFETCH(int, quedan);
    QFETCH(QString, sale);
    // Earlier rows may have left orders behind, so the checks below are differences from these
    // counts.
    const int antes = Cuantas("PEDIDOS"), lineas = Cuantas("LINEAS_PEDIDO");
    QVERIFY(m_yo.Menu("Ventas", "Pedidos"));
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Pedidos por teléfono"), Persona::mucho);
    const auto* lista = m_ventana->GetCurrentView()->findChild<QTableView*>();
    const int filas = lista->model()->rowCount();
    Persona::Clic(lista->viewport());
    m_yo.Tecla(Qt::Key_Insert);
    QTRY_VERIFY_WITH_TIMEOUT(m_yo.Control("CLIENTE_NAME"), Persona::mucho);
    m_yo.Escribe(m_yo.Control("CLIENTE_NAME"), "Cafetería El");
    m_yo.Tecla(Qt::Key_Tab);
    Persona::Clic(m_yo.Control("LINEAS")->findChild<QTableView*>()->viewport());
    m_yo.Tecla(Qt::Key_Insert);
    QTRY_VERIFY_WITH_TIMEOUT(m_yo.Control("ARTICULO_NAME"), Persona::mucho);
    m_yo.Escribe(m_yo.Control("ARTICULO_NAME"), "Café Kenia AA");
    m_yo.Tecla(Qt::Key_Tab);
    QVERIFY(m_yo.Pulsa("Aceptar"));
    // Accepting the line stores it, and the order with it, although the order itself has not been
    // accepted yet.
    QTRY_COMPARE_WITH_TIMEOUT(Cuantas("LINEAS_PEDIDO"), lineas + 1, Persona::mucho);
    QTRY_VERIFY_WITH_TIMEOUT(m_yo.Control("LINEAS"), Persona::mucho);
    // True just for the last data row: the deleting rows have quedan 0, and the other staying rows
    // answer No.
    const bool ocupada = quedan && respuesta == QMessageBox::Yes;
    // Declared outside the block below so that the session that holds the lock lives on while the
    // form is left.
    Sesion otra(m_ribera->GetAcceso());
    if (ocupada) {
        Ficha linea = otra.Lee("LINEAS_PEDIDO", "ID").last();
        otra.Bloquea(linea);
    }
    QString pregunta, fin;
    // Queued before leaving the form, because the question is modal and the call that raises it
    // would wait for an answer.
    QList<Persona::Paso> pasos = {m_yo.Responde(QMessageBox::StandardButton(respuesta), &pregunta, "pregunta")};
    if (ocupada)
        pasos << m_yo.Responde(QMessageBox::Ok, &fin);
    m_yo.Despues(pasos);
    if (sale == "Escape")
        m_yo.Tecla(Qt::Key_Escape);
    else if (sale == "Cerrar")
        m_ventana->close();
    else
        QVERIFY(m_yo.Pulsa(sale));
    QCOMPARE(m_yo.Pendiente(), QString());
    QVERIFY2(pregunta.contains("Eliminarla"), qPrintable(pregunta));
    // Without a lock no second box is expected, so fin stays empty and both sides are false.
    QVERIFY2(fin.contains("ocupada") == ocupada, qPrintable(fin));
    if (sale == "Cerrar") {
        QVERIFY(!m_ventana->isVisible());
        QCOMPARE(Cuantas("PEDIDOS"), antes);
        // The list seen above belonged to this window, so its pointer is of no use from here on. A
        // new window is opened for the rows that follow, and the function returns before the
        // checks that use the list.
        m_ventana.reset();
        QCOMPARE(AbreVentana(), QString());
        return;
    }
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Pedidos por teléfono"), Persona::mucho);
    QCOMPARE(Cuantas("PEDIDOS"), antes + quedan);
    QCOMPARE(Cuantas("LINEAS_PEDIDO"), lineas + quedan);
    // Rows count from 0, so with 5 orders before, a sixth that stays makes 6 rows and is the
    // current one at index 5, which is the old count.
    QCOMPARE(lista->model()->rowCount(), filas + quedan);
    if (quedan)
        QCOMPARE(lista->currentIndex().row(), filas);
    m_yo.Foto("en_su_lista");
    m_ventana->closeView();
}

/// Her delivery has stored a new customer, and somebody has sold her something before she was accepted.
void tst_ficha_cancelada::laQueUsaOtroSeQueda()
{
    // The flag is also added to the counts as 0 or 1: the first pass must leave nothing behind,
    // the second the customer and her delivery. Both counts are taken anew in each pass.
    for (const bool deOtro : {false, true}) {
        const int clientes = Cuantas("CLIENTES"), repartos = Cuantas("REPARTOS");
        QVERIFY(m_yo.Pulsa("Clientes"));
        auto* tabla = m_ventana->GetCurrentView()->findChild<QTableView*>();
        // The cell shows dots at first; the click has to wait for its real content.
        QTRY_VERIFY_WITH_TIMEOUT(tabla->model()->index(0, 1).data() != QVariant("..."), Persona::mucho);
        Persona::ClicEnFila(tabla, 0, 1);
        m_yo.Tecla(Qt::Key_Insert);
        QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Cliente nuevo"), Persona::mucho);
        m_yo.Escribe(m_yo.Control("NAME"), "Casa sin aceptar");
        const ZCMapObjeto* reparto = m_datos->GetCaja()->GetObjeto(moTabla, ZCIdentificadorPrimario("REPARTOS"));
        // Adding a delivery from the form stores the unaccepted customer first, as the count in
        // the next line confirms.
        QVERIFY(m_yo.Formulario()->AltaFichaExtensionParaTablaExtension(reparto->GetFullID()));
        QCOMPARE(Cuantas("CLIENTES"), clientes + 1);
        QString codigo;
        m_yo.Formulario()->GetFicha()->GetRegistro()->GetCampoCodigo(codigo);
        // The invoice is committed by another session, so that a stored record refers to the
        // customer when the deletion is tried.
        if (deOtro) {
            Sesion otra(m_ribera->GetAcceso());
            Ficha factura = otra.Nueva("FACTURAS").Pon("CLIENTE", codigo);
            otra.Agrega(factura);
            otra.Confirma();
        }
        QString pregunta, fin;
        QList<Persona::Paso> pasos = {m_yo.Responde(QMessageBox::Yes, &pregunta)};
        if (deOtro)
            pasos << m_yo.Responde(QMessageBox::Ok, &fin, "se_queda");
        m_yo.Despues(pasos);
        QVERIFY(m_yo.Pulsa("Cancelar"));
        QCOMPARE(m_yo.Pendiente(), QString());
        // The second message is only required when somebody else uses the customer; in the first
        // pass just one answer is queued.
        QVERIFY2(!deOtro || fin.contains("dependen"), qPrintable(fin));
        QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Clientes"), Persona::mucho);
        QCOMPARE(Cuantas("CLIENTES"), clientes + deOtro);
        QCOMPARE(Cuantas("REPARTOS"), repartos + deOtro);
        m_ventana->closeView();
    }
}

void tst_ficha_cancelada::elElegidoQueYaNoEsta()
{
    // Nobody has bought anything yet.
    QString codigo;
    {
        // The inner block ends this session before the client starts; only the code is kept, to
        // find the customer again later.
        Sesion otra(m_ribera->GetAcceso());
        Ficha nuevo = otra.Nueva("CLIENTES").Pon("NAME", "Zumos del Este");
        otra.Agrega(nuevo);
        otra.Confirma();
        codigo = nuevo.Texto("ID");
    }
    QVERIFY(m_yo.Pulsa("Nueva factura"));
    QTRY_VERIFY_WITH_TIMEOUT(Titulo().startsWith("Factura por emitir"), Persona::mucho);
    m_yo.Escribe(m_yo.Control("CLIENTE_NAME"), "Zumos del");
    m_yo.Tecla(Qt::Key_Tab);
    QTRY_COMPARE_WITH_TIMEOUT(m_yo.Muestra("CLIENTE_NAME"), QString("Zumos del Este"), Persona::mucho);
    {
        Sesion otra(m_ribera->GetAcceso());
        Ficha suyo = otra.LeeUna("CLIENTES", "ID", codigo);
        otra.Bloquea(suyo);
        otra.Elimina(suyo);
        otra.Confirma();
    }
    m_datos->Refresca(); // as it does by itself, every half a minute
    const int antes = Cuantas("FACTURAS");
    // A refused acceptance must leave the form as it was, so the second attempt has to give the
    // same message.
    for (int i = 0; i < 2; ++i) { // he may insist
        QString dicho;
        m_yo.Despues({m_yo.Responde(QMessageBox::Ok, &dicho, "ya_no_esta")});
        QVERIFY(m_yo.Pulsa("Aceptar"));
        QCOMPARE(m_yo.Pendiente(), QString());
        QVERIFY2(dicho.contains("Cliente") && dicho.contains("ya no existe"), qPrintable(dicho));
    }
    QCOMPARE(Cuantas("FACTURAS"), antes);
    // Choosing a customer that exists is enough to free the same form, and exactly one invoice is
    // stored in spite of the two refusals.
    m_yo.Escribe(m_yo.Control("CLIENTE_NAME"), "Cafetería El");
    m_yo.Tecla(Qt::Key_Tab);
    QVERIFY(m_yo.Pulsa("Aceptar"));
    QTRY_VERIFY_WITH_TIMEOUT(!Titulo().startsWith("Factura por emitir"), Persona::mucho);
    QCOMPARE(Cuantas("FACTURAS"), antes + 1);
}

/// Somebody gives the customer of a new invoice another code, and the article of its line, before they are accepted.
void tst_ficha_cancelada::elElegidoConOtroCodigo()
{
    Sesion otra(m_ribera->GetAcceso());
    Ficha cliente = otra.Nueva("CLIENTES").Pon("NAME", "Mudanzas Soto");
    otra.Agrega(cliente);
    Ficha articulo = otra.Nueva("ARTICULOS").Pon("ID", "ZANTES").Pon("NAME", "Molde").Pon("PRECIO", 2);
    otra.Agrega(articulo);
    otra.Confirma();
    // Commits a new code for a record and then makes the client refresh, so that the change
    // reaches it while the invoice is still open.
    const auto cambia = [&](Ficha& ficha, const char* codigo) {
        otra.Bloquea(ficha);
        otra.Modifica(ficha.Pon("ID", codigo));
        otra.Confirma();
        m_datos->Refresca(); // as it does by itself, every half a minute
    };
    QVERIFY(m_yo.Pulsa("Nueva factura"));
    QTRY_VERIFY_WITH_TIMEOUT(Titulo().startsWith("Factura por emitir"), Persona::mucho);
    m_yo.Escribe(m_yo.Control("CLIENTE_NAME"), "Mudanzas");
    m_yo.Tecla(Qt::Key_Tab);
    QTRY_COMPARE_WITH_TIMEOUT(m_yo.Muestra("CLIENTE_NAME"), QString("Mudanzas Soto"), Persona::mucho);
    // The customer has already been chosen in the form under the old code.
    cambia(cliente, "900001");
    QVERIFY(m_yo.Pulsa("Añadir línea"));
    auto* lineas = m_yo.Control("LINEAS")->findChild<QTableView*>();
    QTRY_COMPARE_WITH_TIMEOUT(lineas->model()->rowCount(), 1, Persona::mucho);
    m_yo.Tecla(Qt::Key_Tab);
    m_yo.Teclea("ZANTES");
    m_yo.Tecla(Qt::Key_Tab);
    // Leaving the article moves the cursor to column 4, where the 3 typed next ends up as
    // CANTIDAD.
    QTRY_COMPARE_WITH_TIMEOUT(lineas->currentIndex().column(), 4, Persona::mucho);
    m_yo.Teclea("3");
    // The code changes while the line is still being edited, so Return has to store the new one
    // and not the text that was typed.
    cambia(articulo, "ZAHORA");
    m_yo.Tecla(Qt::Key_Return);
    // Return stores the line and opens an empty second one. Escape drops that one, which is why a
    // single line is found in the end.
    QTRY_COMPARE_WITH_TIMEOUT(lineas->model()->rowCount(), 2, Persona::mucho);
    m_yo.Tecla(Qt::Key_Escape);
    QVERIFY(m_yo.Pulsa("Aceptar"));
    QTRY_VERIFY_WITH_TIMEOUT(!Titulo().startsWith("Factura por emitir"), Persona::mucho);
    const Ficha factura = otra.Lee("FACTURAS", "ID").last();
    QCOMPARE(factura.Texto("CLIENTE"), QString("900001"));
    const QList<Ficha> suyas = otra.Lee("LINEAS", "ID", factura.Texto("ID"));
    QCOMPARE(suyas.size(), 1);
    QCOMPARE(suyas.first().Texto("ARTICULO"), QString("ZAHORA"));
    QCOMPARE(suyas.first().Texto("CANTIDAD"), QString("3"));
    QCOMPARE(m_yo.Pendiente(), QString());
}

QTEST_MAIN(tst_ficha_cancelada)
#include "tst_ficha_cancelada.moc"
