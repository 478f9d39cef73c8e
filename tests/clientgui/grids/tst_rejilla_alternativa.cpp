/*
 * Drives ZCRejillaProModel without the usual grid control doing the editing: by direct model
 * calls, and by keys typed into the editor that ZCRejillaProDelegate opens. QtTest calls init()
 * before each test, which stores a fresh invoice with three lines through m_otro, opens them in a
 * grid and sets the model on its table. The tests change rows through m_modelo and read the result
 * back through m_otro, so they compare what the model holds with what was really stored. Messages
 * collect in m_mensajes, and cleanup() fails a test that leaves one there.
 */
#include "clientgui/grids/alternative/ZCRejillaPieModel.h"
#include "clientgui/grids/alternative/ZCRejillaProDelegate.h"
#include "tests/clientgui/grids/BancoRejillas.h"

/// A program that drives the editing of a grid itself.
class tst_rejilla_alternativa : public QObject, private BancoRejillas
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void init();
    // A test that provokes a message on purpose has to clear m_mensajes before it ends, as
    // loRechazadoSigueEscrito() does.
    void cleanup() { QCOMPARE(m_mensajes, QStringList()); }
    void seEscribePorLlamadas();
    void loRechazadoSigueEscrito();
    void seEscribeEnLasCeldas();
    void seBorraYSeParte();
    void lasImagenesSonAdornos();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    // The values serve as column numbers in Celda(), so their order must match the columns of the
    // LINEAS grid.
    enum { Linea, Articulo, Concepto, Cantidad, Precio, Descuento, Iva, Importe };
    QModelIndex Celda(int fila, int columna) const { return m_modelo->index(fila, columna); }
    // Goes through m_otro, not through the model, so a value that is still being edited does not
    // appear here.
    QList<Ficha> Lineas() const { return m_otro->Lee("LINEAS", "ID", m_factura); }
    // SetCampo() takes a position instead of a name, so the position is looked up in the layout of
    // a fresh LINEAS record.
    int PosicionFactura() const
    {
        return m_otro->Nueva("LINEAS").GetRegistro().GetDiseno().PosicionCampo(ZCIdentificadorPrimario("FACTURA"));
    }

    QString m_factura;
    QPointer<ZCRejillaProModel> m_modelo;
};

void tst_rejilla_alternativa::initTestCase()
{
    // An empty text means that the start succeeded; otherwise the text is the reason, and a
    // failure here makes QtTest skip the tests.
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
}

void tst_rejilla_alternativa::init()
{
    Ficha factura = m_otro->Nueva("FACTURAS");
    factura.Pon("CLIENTE", "00001").Pon("FECHA", QDate::currentDate()).Pon("ESTADO", "P");
    m_otro->Agrega(factura);
    m_factura = factura.Texto("ID");
    ZCTabladir lineas;
    // Quantity 2 and price 10.5 are the figures that the expected amounts below are worked out
    // from.
    for (const char* articulo : {"GRA001", "TES004", "TES006"}) {
        Ficha linea = m_otro->Nueva("LINEAS");
        linea.Pon("FACTURA", m_factura).Pon("ARTICULO", articulo).Pon("CANTIDAD", 2).Pon("PRECIO", ZCDecimal("10.5"));
        m_otro->Agrega(linea);
        lineas.Add(linea.GetRegistro().GetDir());
    }
    m_otro->Confirma();
    Abre("LINEAS", "LINEAS", lineas);
    m_modelo = new ZCRejillaProModel(m_rejilla);
    QVERIFY(m_modelo->Init(m_rejilla->GetLista(), m_rejilla));
    m_tabla->setModel(m_modelo);
    m_tabla->setItemDelegate(new ZCRejillaProDelegate(m_rejilla));
    // The rows arrive while events are processed, so the test waits for them and then drops
    // whatever messages the opening produced.
    QTRY_VERIFY(EstaCompleta());
    m_mensajes.clear();
}

void tst_rejilla_alternativa::seEscribePorLlamadas()
{
    QCOMPARE(m_modelo->GetEstadoEdicion(), ZCRejillaProModel::SinEdicion);
    QVERIFY(m_modelo->setData(Celda(1, Cantidad), 5));
    QCOMPARE(m_modelo->GetEstadoEdicion(), ZCRejillaProModel::Modificando);
    // The amount is computed before anything is stored: 5 x 10.5 = 52.50, shown with a decimal
    // comma.
    QCOMPARE(Celda(1, Importe).data().toString(), QString("52,50"));
    QCOMPARE(Celda(1, Cantidad).data(Qt::EditRole).toInt(), 5);
    // A row that is not being edited has no record under edit, so the result is null.
    QVERIFY(!m_modelo->GetFichaEdicion(Celda(0, 0)));
    // Another row stores this one.
    QVERIFY(m_modelo->setData(Celda(0, Cantidad), 6));
    QCOMPARE(Lineas().at(1).Numero("CANTIDAD"), ZCDecimal(5));
    // Drops the 6 typed in row 0, whose stored quantity is still 2.
    m_modelo->revert();
    QCOMPARE(Lineas().at(0).Numero("CANTIDAD"), ZCDecimal(2));

    QVERIFY(m_modelo->AddNuevaFicha());
    // A second new row is refused while the first is pending, so the count goes from 3 to 4 and no
    // further.
    QVERIFY(!m_modelo->AddNuevaFicha());
    QCOMPARE(m_modelo->rowCount(), 4);
    QVERIFY(!m_modelo->submit()); // nothing written: it goes
    QCOMPARE(m_modelo->rowCount(), 3);
    QVERIFY(m_modelo->AddNuevaFicha());
    // No form around the grid supplies the invoice. Without this field Lineas() would not find the
    // new line, because it selects by FACTURA.
    m_modelo->GetFichaEdicion(Celda(3, 0))->SetCampo(PosicionFactura(), m_factura);
    QVERIFY(m_modelo->setData(Celda(3, Cantidad), 8));
    QVERIFY(m_modelo->submit());
    QCOMPARE(m_modelo->rowCount(), 4);
    QCOMPARE(Lineas().at(3).Numero("CANTIDAD"), ZCDecimal(8));
}

void tst_rejilla_alternativa::loRechazadoSigueEscrito()
{
    QVERIFY(m_modelo->setData(Celda(0, Cantidad), 7));
    Ficha linea = Lineas().at(0);
    // The lock held by m_otro makes submit() fail with one message, while the row keeps its 7 and
    // stays under edit.
    m_otro->Bloquea(linea);
    QVERIFY(!m_modelo->submit());
    QCOMPARE(m_mensajes.size(), 1);
    // Writing in row 1 would first have to store row 0, which is still locked, so the 9 is refused
    // and never reaches the record.
    QVERIFY(!m_modelo->setData(Celda(1, Cantidad), 9));
    QCOMPARE(Celda(0, Cantidad).data().toString(), QString("7"));
    // Ends the work of m_otro and with it the lock, so the same submit() now goes through without
    // typing the 7 again.
    m_otro->Confirma();
    QVERIFY(m_modelo->submit());
    QCOMPARE(Lineas().at(0).Numero("CANTIDAD"), ZCDecimal(7));
    QCOMPARE(Lineas().at(1).Numero("CANTIDAD"), ZCDecimal(2));
    m_mensajes.clear();
}

void tst_rejilla_alternativa::seEscribeEnLasCeldas()
{
    m_tabla->setCurrentIndex(Celda(0, Cantidad));
    m_tabla->edit(Celda(0, Cantidad));
    QWidget* editor = m_tabla->indexWidget(Celda(0, Cantidad));
    QVERIFY(editor);
    // Selects the old quantity so that the 4 replaces it. The amount follows before Return is
    // pressed: 4 x 10.5 = 42.00.
    QTest::keyClick(editor, Qt::Key_A, Qt::ControlModifier);
    QTest::keyClicks(editor, "4");
    QCOMPARE(Celda(0, Importe).data().toString(), QString("42,00"));
    QTest::keyClick(editor, Qt::Key_Return);
    QTRY_COMPARE(m_modelo->GetEstadoEdicion(), ZCRejillaProModel::SinEdicion);
    QCOMPARE(Lineas().at(0).Numero("CANTIDAD"), ZCDecimal(4));
}

void tst_rejilla_alternativa::seBorraYSeParte()
{
    QVERIFY(m_modelo->EliminaFicha(Celda(0, 0)));
    QCOMPARE(m_modelo->rowCount(), 2);
    QCOMPARE(Lineas().size(), 2);
    // The caller owns the list that is returned. Two rows are left at this point, and splitting at
    // row 1 puts one in the new list and leaves one in the model.
    const std::unique_ptr<ZCProcesadorListaClient> resto(m_modelo->onPartir(Celda(1, 0)));
    QVERIFY(resto);
    QCOMPARE(resto->GetTabladir().count(), 1U);
    QCOMPARE(m_modelo->rowCount(), 1);
    ZCRejillaPieModel pie(m_modelo, nullptr, true);
    QCOMPARE(pie.columnCount(), m_modelo->columnCount() + 1);
}

void tst_rejilla_alternativa::lasImagenesSonAdornos()
{
    Abre("ARTICULOS", "ARTICULOS", "ID");
    ZCRejillaProModel modelo(nullptr);
    QVERIFY(modelo.Init(m_rejilla->GetLista(), m_rejilla));
    // Lives outside the lambda, so the count adds up over the repeated calls that QTRY_VERIFY
    // makes while the pictures arrive.
    int dibujos = 0;
    const auto cuenta = [&] {
        for (int fila = 0; fila < 5; ++fila)
            for (int i = 0; i < modelo.columnCount(); ++i) {
                const QModelIndex celda = modelo.index(fila, i);
                // A picture must come as decoration. One found as the display value yields -1,
                // which can never satisfy the check below.
                if (celda.data().type() == QVariant::Image || celda.data().type() == QVariant::Icon)
                    return -1;
                dibujos += celda.data(Qt::DecorationRole).type() == QVariant::Image;
            }
        return dibujos;
    };
    QTRY_VERIFY(cuenta() > 0);
}

QTEST_MAIN(tst_rejilla_alternativa)
#include "tst_rejilla_alternativa.moc"
