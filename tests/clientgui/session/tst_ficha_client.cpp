/*
 * Reads, locks, changes and saves records through a signed-in client while a second session writes
 * to the same tables. The client and the other session live through the whole run, and the data
 * written by one test stays for the next. A typical test lets m_otro change or lock something,
 * acts through a ZCClientFicha inside a transaction, and then checks both what the client shows
 * and what m_otro reads back. Several also look at the server's request list, to show that cached
 * records cost nothing.
 */
#include "clientgui/session/MotivoRechazo.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/process/ZCTransaccionException.h"
#include "core/values/ErroresZatp.h"
#include "core/values/FraseErrorZatp.h"
#include "tests/clientgui/ClienteRibera.h"

#include <QSignalSpy>
#include <QtTest>

/// The client's record at work against a real server, beside somebody else who writes there.
class tst_ficha_client : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void leeBloqueaCambiaYGuarda();
    void enlaces();
    void cambiosDeDos();
    void ocupadaYDeshecha();
    void elClienteDeLaFacturaOcupado();
    void elElegidoQueSeAcabaDeIr();

private:
    // The path may go through links: from a line, FACTURA.CLIENTE.NAME passes the invoice and ends
    // at its customer.
    static QString Texto(ZCFicha& ficha, const char* ruta)
    {
        ZCDato valor;
        ficha.GetCampo(QString(ruta), valor);
        return valor.GetTexto();
    }
    // SetCampo and HaCambiado are called with a position in the record, so the name is looked up
    // in the layout of that very record.
    static int Campo(const ZCFicha& ficha, const char* id)
    {
        return ficha.GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario(id));
    }
    // 0 stands for a transaction that could not be started, whatever the call may have left in
    // trn.
    unsigned int Transaccion() const
    {
        unsigned int trn = 0;
        return m_cliente->GetRaiz()->IniciarTransaccion("Prueba", &trn) ? trn : 0;
    }
    bool Confirma(unsigned int trn) const { return m_cliente->GetRaiz()->FinalizarTransaccion(trn); }
    /// As somebody else does it.
    void Otro(const char* campo, const QString& valor) const;

    // The order matters at the end: members are destroyed in reverse, so the other session and the
    // client go while the server object still exists.
    std::unique_ptr<ClienteRibera> m_ribera;
    std::unique_ptr<ClienteRun> m_cliente;
    std::unique_ptr<Sesion> m_otro;
    QString m_codigo;
};

void tst_ficha_client::initTestCase()
{
    // The helpers report failure by throwing Aviso, but Entra returns null and gives its reason in
    // motivo, so it is checked apart.
    try {
        m_ribera = std::make_unique<ClienteRibera>();
        m_otro = std::make_unique<Sesion>(m_ribera->GetAcceso());
        m_codigo = m_otro->Lee("CLIENTES", "ID").first().Texto("ID");
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
    QString motivo;
    m_cliente = m_ribera->Entra(&motivo);
    QVERIFY2(m_cliente, qPrintable(motivo));
}

void tst_ficha_client::Otro(const char* campo, const QString& valor) const
{
    Ficha ficha = m_otro->LeeUna("CLIENTES", "ID", m_codigo);
    m_otro->Bloquea(ficha);
    ficha.Pon(campo, valor);
    m_otro->Modifica(ficha);
    // Ends the transaction and with it the lock; until then the client would find the record
    // occupied.
    m_otro->Confirma();
}

void tst_ficha_client::leeBloqueaCambiaYGuarda()
{
    const std::unique_ptr<ZCClientFicha> ficha = m_cliente->NuevaFicha("CLIENTES");
    QVERIFY(ficha);
    QVERIFY(!m_cliente->NuevaFicha("NO_HAY"));
    QSignalSpy cambia(ficha.get(), &ZCClientFicha::dirChanged);
    QVERIFY(ficha->BuscaLeeCodigo(m_codigo.toLatin1().constData(), clIgual));
    const zdir n = ficha->GetDir();
    QVERIFY(n);
    QCOMPARE(Texto(*ficha, "ID"), m_codigo);
    QCOMPARE(cambia.count(), 1);

    m_ribera->Peticiones();
    const unsigned int trn = Transaccion();
    QVERIFY(trn);
    QVERIFY(ficha->LockLeer(n, trn));
    ficha->SetCampo(Campo(*ficha, "NAME"), QString("Bar Los Álamos"));
    QVERIFY(ficha->HaCambiado(Campo(*ficha, "NAME")));
    QVERIFY(ficha->Modificar(trn));
    // The field counts as unchanged once it has been written, even before the transaction is
    // confirmed.
    QVERIFY(!ficha->HaCambiado(Campo(*ficha, "NAME")));
    QVERIFY(Confirma(trn));
    // Another thread asks what has changed.
    const QRegularExpression suyas("^(?!R25|S00)");
    const QStringList peticiones = m_ribera->Peticiones().filter(suyas);
    // Starting, locking with a read, writing and confirming are four steps, and each may cost one
    // request at most.
    QVERIFY2(peticiones.size() <= 4, qPrintable(peticiones.join('\n')));
    QCOMPARE(cambia.count(), 1);
    QCOMPARE(m_otro->LeeUna("CLIENTES", "ID", m_codigo).Texto("NAME"), QString("Bar Los Álamos"));

    // What is here already costs no request.
    m_ribera->Peticiones();
    const std::unique_ptr<ZCClientFicha> otra = m_cliente->NuevaFicha("CLIENTES");
    QVERIFY(otra->Leer(n));
    QCOMPARE(Texto(*otra, "NAME"), QString("Bar Los Álamos"));
    QVERIFY(!otra->Refresh());
    QCOMPARE(m_ribera->Peticiones().filter(suyas), QStringList());

    // Reading record 0 fails and leaves the object on no record at all. That is a move away from
    // n, hence the second dirChanged.
    QVERIFY(!ficha->Leer(0));
    QCOMPARE(ficha->GetDir(), 0u);
    QCOMPARE(cambia.count(), 2);
}

void tst_ficha_client::enlaces()
{
    const Ficha guardada = m_otro->Lee("FACTURAS", "ID").first();
    const std::unique_ptr<ZCClientFicha> factura = m_cliente->NuevaFicha("FACTURAS");
    QVERIFY(factura->BuscaLeeCodigo(guardada.Texto("ID").toLatin1().constData(), clIgual));
    const Ficha cliente = m_otro->LeeUna("CLIENTES", "ID", guardada.Texto("CLIENTE"));
    QCOMPARE(Texto(*factura, "CLIENTE.NAME"), cliente.Texto("NAME"));
    // With a BASE of 100.00 and a CUOTA of 21.00 the client must show 121.00.
    QCOMPARE(Texto(*factura, "TOTAL"), (guardada.Numero("BASE") + guardada.Numero("CUOTA")).toString());

    // The master is in the cache now, and so it is for who only paints.
    m_ribera->Peticiones();
    const std::unique_ptr<ZCClientFicha> pintada = m_cliente->NuevaFicha("FACTURAS");
    QVERIFY(pintada->LeerFromCache(factura->GetDir()));
    QByteArray clave;
    bool hallada = false;
    // A master missing from the cache would show in hallada, since this call may not ask the
    // server; the empty request list below proves that it does not.
    ZCFicha* maestro = pintada->TicarMaestroFromCache(ZCIdentificadorPrimario("CLIENTE"), clave, hallada);
    QVERIFY(maestro && hallada);
    QCOMPARE(Texto(*maestro, "NAME"), cliente.Texto("NAME"));
    QCOMPARE(m_ribera->Peticiones(), QStringList());

    ZCTabladir lineas;
    // Fills lineas with the positions of the invoice's lines and returns an object to read them
    // with, which the caller has to delete.
    const std::unique_ptr<ZCFicha> linea(factura->CargarHistorico(ZCIdentificadorPrimario("LINEAS_ID"), lineas, false));
    QVERIFY(linea);
    QCOMPARE(int(lineas.count()), m_otro->Lee("LINEAS", "ID", guardada.Texto("ID")).size());
    QVERIFY(linea->Leer(lineas.at(0)));
    QCOMPARE(Texto(*linea, "FACTURA.CLIENTE.NAME"), cliente.Texto("NAME"));

    // By the master's own name, after which the field has its code.
    const QString nombre = m_otro->Lee("CLIENTES", "ID").last().Texto("NAME");
    QVERIFY(factura->TicarMaestroOC("CLIENTE.NAME", &nombre, clIgualOMayor, nullptr));
    QCOMPARE(Texto(*factura, "CLIENTE.NAME"), nombre);
    // The index holds the beginning that both names have.
    for (const char* suyo : {"Hermanos Echeverría de Haro", "Hermanos Echeverría"})
        m_otro->Agrega(m_otro->Nueva("CLIENTES").Pon("NAME", suyo));
    m_otro->Confirma();
    const QString corto = QStringLiteral("Hermanos Echeverría");
    QVERIFY(factura->TicarMaestroOC("CLIENTE.NAME", &corto, clIgualOMayor, nullptr));
    QCOMPARE(Texto(*factura, "CLIENTE.NAME"), corto);
}

void tst_ficha_client::cambiosDeDos()
{
    const std::unique_ptr<ZCClientFicha> ficha = m_cliente->NuevaFicha("CLIENTES");
    QVERIFY(ficha->BuscaLeeCodigo(m_codigo.toLatin1().constData(), clIgual));
    Otro("POBLACION", "Haro");
    ficha->SetCampo(Campo(*ficha, "NAME"), QString("Bar Haro"));
    unsigned int trn = Transaccion();
    // The other session changed POBLACION after this record was read, and here NAME was changed.
    // Different fields do not collide: both changes are kept, and the object takes over the
    // other's value as well.
    QVERIFY(ficha->Modificar(trn)); // without a lock before
    QVERIFY(Confirma(trn));
    Ficha guardada = m_otro->LeeUna("CLIENTES", "ID", m_codigo);
    QCOMPARE(guardada.Texto("NAME"), QString("Bar Haro"));
    QCOMPARE(guardada.Texto("POBLACION"), QString("Haro"));
    QCOMPARE(Texto(*ficha, "POBLACION"), QString("Haro"));

    Otro("NAME", "Bar del Puente");
    ficha->SetCampo(Campo(*ficha, "NAME"), QString("Bar Nuevo"));
    trn = Transaccion();
    QVERIFY(!ficha->Modificar(trn));
    // Now both sides have changed NAME since it was last read here, and neither value may silently
    // win. The write is refused and the transaction undone by hand.
    QCOMPARE(ficha->GetRegistro()->GetError(), quint16(ErrorZatp::errorFichaColisionCampo));
    QCOMPARE(Texto(*ficha, "NAME"), QString("Bar Nuevo")); // nothing typed is lost
    QVERIFY(m_cliente->GetRaiz()->AbortarTransaccion(trn));
    QCOMPARE(m_otro->LeeUna("CLIENTES", "ID", m_codigo).Texto("NAME"), QString("Bar del Puente"));

    // Under one's own lock: the line changes the invoice on the server.
    const std::unique_ptr<ZCClientFicha> factura = m_cliente->NuevaFicha("FACTURAS");
    trn = Transaccion();
    factura->InitContenidos();
    factura->SetCampo(Campo(*factura, "CLIENTE"), m_codigo);
    QVERIFY(factura->Agregar(trn));
    const std::unique_ptr<ZCClientFicha> linea = m_cliente->NuevaFicha("LINEAS");
    linea->InitContenidos();
    linea->SetCampo(Campo(*linea, "FACTURA"), Texto(*factura, "ID"));
    linea->SetCampo(Campo(*linea, "ARTICULO"), m_otro->Lee("ARTICULOS", "ID").first().Texto("ID"));
    linea->SetCampo(Campo(*linea, "CANTIDAD"), 3);
    QVERIFY(linea->Agregar(trn));
    // Adding the line has made the server change BASE, so the invoice held here is out of date
    // within its own transaction. Changing FECHA must still work and bring the new BASE along.
    factura->SetCampo(Campo(*factura, "FECHA"), ZCDato(QDate(2026, 1, 2)));
    QVERIFY(factura->Modificar(trn));
    QVERIFY(Texto(*factura, "BASE") != QString("0.00"));
    QVERIFY(Confirma(trn));
    // The invoice's ID is enough to find the line, as there is just this one. At a price of 12.50
    // its quantity of 3 must give a BASE of 37.50.
    const Ficha suya = m_otro->LeeUna("LINEAS", "ID", Texto(*factura, "ID"));
    const ZCDecimal base = m_otro->LeeUna("FACTURAS", "ID", Texto(*factura, "ID")).Numero("BASE");
    QVERIFY(!base.IsZero());
    QCOMPARE(base.toString(), (suya.Numero("PRECIO") * ZCDecimal(3)).toString());
}

void tst_ficha_client::ocupadaYDeshecha()
{
    Ficha suya = m_otro->LeeUna("CLIENTES", "ID", m_codigo);
    m_otro->Bloquea(suya);
    const std::unique_ptr<ZCClientFicha> ficha = m_cliente->NuevaFicha("CLIENTES");
    const zdir n = suya.GetRegistro().GetDir();
    unsigned int trn = Transaccion();
    QVERIFY(!ficha->LockLeer(0, trn));
    // Record 0 is merely answered with false, but a record held by somebody else throws, so
    // callers have to handle both.
    QVERIFY_EXCEPTION_THROWN(ficha->LockLeer(n, trn), ZCTransaccionException);
    // Who has met it knows which one it was. The same code of somebody else may be about any other.
    QVERIFY(GetFraseRechazo(ErrorZatp::errorFichaOcupada).contains("Clientes"));
    QVERIFY(!GetFraseErrorZatp(ErrorZatp::errorFichaOcupada).contains("Clientes"));
    m_otro->Confirma();

    // A transaction that is gone is an undone one, and what was typed is still there.
    trn = Transaccion();
    QVERIFY(ficha->LockLeer(n, trn));
    ficha->SetCampo(Campo(*ficha, "NAME"), QString("Bar Perdido"));
    QVERIFY(m_cliente->GetRaiz()->AbortarTransaccion(trn));
    try {
        // trn still holds the number of the aborted transaction. Writing with it must throw and
        // not open another one unasked.
        ficha->Modificar(trn);
        QFAIL("it was written in no transaction");
    } catch (const ZCTransaccionException& excepcion) {
        QVERIFY(excepcion.EstaDeshecha());
    }
    QCOMPARE(Texto(*ficha, "NAME"), QString("Bar Perdido"));
}

/// A payment changes its invoice, and that one the customer.
void tst_ficha_client::elClienteDeLaFacturaOcupado()
{
    Ficha pendiente = m_otro->Lee("FACTURAS", "PENDIENTES").first();
    Ficha cliente = m_otro->LeeUna("CLIENTES", "ID", pendiente.Texto("CLIENTE"));
    m_otro->Bloquea(cliente);
    const auto factura = m_cliente->NuevaFicha("FACTURAS"), cobro = m_cliente->NuevaFicha("COBROS");
    const unsigned int trn = Transaccion();
    // The invoice itself is free, so this lock succeeds. The obstacle is the customer, which the
    // server reaches while it adds the payment.
    QVERIFY(factura->LockLeer(pendiente.GetRegistro().GetDir(), trn));
    cobro->SetCampo(Campo(*cobro, "FACTURA"), pendiente.Texto("ID"));
    cobro->SetCampo(Campo(*cobro, "IMPORTE"), 1);
    QVERIFY_EXCEPTION_THROWN(cobro->Agregar(trn), ZCTransaccionException);
    // Asked for while the other session still has the lock, as the sentence also tells who holds
    // the record.
    const QString frase = GetFraseRechazo(ErrorZatp::errorFichaOcupada);
    m_otro->Confirma();
    // The sentence must name the customer, not the invoice or payment at hand. The leading space
    // makes the code match whole: 12 is not found in 112.
    QVERIFY2(frase.contains(' ' + cliente.Texto("ID") + " de Clientes está ocupada: la tiene "), qPrintable(frase));
}

/// The client has not asked yet for what others have changed.
void tst_ficha_client::elElegidoQueSeAcabaDeIr()
{
    Ficha nuevo = m_otro->Nueva("CLIENTES").Pon("NAME", "De paso");
    m_otro->Agrega(nuevo);
    m_otro->Confirma();
    const auto factura = m_cliente->NuevaFicha("FACTURAS");
    factura->SetCampo(Campo(*factura, "CLIENTE"), nuevo.Texto("ID"));
    // Showing the name reads the customer, so the client knows the record before the other session
    // deletes it.
    QCOMPARE(Texto(*factura, "CLIENTE.NAME"), QString("De paso"));
    QCOMPARE(EnlazaConMostrados(*factura).frase, QString());
    m_otro->Bloquea(nuevo);
    m_otro->Elimina(nuevo);
    m_otro->Confirma();
    // What was read before is not enough here: the link has to be checked against the server's
    // present state.
    QVERIFY(EnlazaConMostrados(*factura).frase.contains("ya no existe"));
}

QTEST_MAIN(tst_ficha_client)
#include "tst_ficha_client.moc"
