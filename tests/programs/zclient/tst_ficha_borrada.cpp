/*
 * Checks that a record deleted in another session leaves an open list when the user asks for it,
 * and not while that deletion is still uncommitted. Each data row opens one list from the menu and
 * names the key that asks for the record. A second session adds the record before the list opens
 * and deletes it afterwards. The client and its window are shared by the rows, so a run closes its
 * view at the end.
 */
#include "clientgui/lists/ZCPVControlLista.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "examples/ribera/Sesion.h"
#include "tests/programs/zclient/BancoCliente.h"

/// Somebody deletes a record that another one has in an open list.
class tst_ficha_borrada : public QObject, private BancoCliente
{
    Q_OBJECT
private slots:
    void initTestCase()
    {
        const QString motivo = ArrancaYEntra();
        QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
        Atiende();
    }
    void saleDeLaListaAlPedirla_data();
    void saleDeLaListaAlPedirla();
    void cleanupTestCase() { Termina(); }
};

void tst_ficha_borrada::saleDeLaListaAlPedirla_data()
{
    QTest::addColumn<QString>("menu");
    QTest::addColumn<QString>("orden");
    QTest::addColumn<QByteArray>("tabla");
    QTest::addColumn<int>("tecla");
    QTest::newRow("grid") << "Ventas"
                          << "Clientes" << QByteArray("CLIENTES") << int(Qt::Key_Return);
    QTest::newRow("grid, to delete it") << "Ventas"
                                        << "Clientes" << QByteArray("CLIENTES") << int(Qt::Key_Delete);
    QTest::newRow("cards") << "Almacén"
                           << "Tarjetas" << QByteArray("ARTICULOS") << int(Qt::Key_Return);
    QTest::newRow("pictures") << "Almacén"
                              << "Catálogo" << QByteArray("ARTICULOS") << int(Qt::Key_Return);
}

void tst_ficha_borrada::saleDeLaListaAlPedirla()
{
    QFETCH(QString, menu);
    QFETCH(QString, orden);
    QFETCH(QByteArray, tabla);
    QFETCH(int, tecla);
    auto otro = std::make_unique<Sesion>(m_ribera->GetAcceso());
    Ficha ficha = otro->Nueva(tabla.constData());
    ficha.Pon("NAME", "0 Borrada");
    // Articles are given a code by hand here, while a customer's is left unset.
    if (tabla == "ARTICULOS")
        ficha.Pon("ID", "ZZZ000");
    otro->Agrega(ficha);
    otro->Confirma();
    QVERIFY(m_yo.Menu(menu, orden));
    QTRY_VERIFY_WITH_TIMEOUT(m_ventana->GetCurrentView()->findChild<ZCPVControlLista*>(), Persona::mucho);
    auto* lista = m_ventana->GetCurrentView()->findChild<ZCPVControlLista*>();
    lista->SelectDir(ficha.GetRegistro().GetDir());
    const unsigned int todas = lista->GetNumeroFichas();

    // As long as it may come back it keeps its place.
    otro->Elimina(ficha);
    // The client is made to look again while the deletion is still uncommitted, and the wait
    // leaves time for a wrong removal to show in the count.
    GetGestorSucursalesRun()->RunControlRefrescoSucursalesDatos(true);
    emit m_cliente->refrescoCache();
    QTest::qWait(200);
    QCOMPARE(lista->GetNumeroFichas(), todas);

    otro->Confirma();
    // Emptied so that the text checked below can only come from this key press.
    m_mensajes.clear();
    m_yo.Tecla(tecla);
    // Exactly one row goes: with 12 records listed, 11 must remain.
    QTRY_COMPARE_WITH_TIMEOUT(lista->GetNumeroFichas(), todas - 1, Persona::mucho);
    QVERIFY2(m_mensajes.join('|').contains("ya no existe"), qPrintable(m_mensajes.join('|')));
    m_ventana->closeView();
}

QTEST_MAIN(tst_ficha_borrada)
#include "tst_ficha_borrada.moc"
