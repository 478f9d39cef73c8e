#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/store/ZCMapEstibador.h"
#include "examples/ribera/Jornada.h"
#include "tests/clientgui/ClienteRibera.h"

#include <QtTest>

/// Processes of the sample solution, run by a client against a real server.
class tst_procesadores_client : public QObject
{
    Q_OBJECT
private slots:
    void mismaJornada();
    void enElServidor();
    void listas();

private:
    static QStringList Fichas(const Acceso&);
    std::unique_ptr<ClienteRibera> m_ribera;
    std::unique_ptr<ClienteRun> m_cliente;
};

/// Every stored field of every record, but for the keys under which contents lie.
QStringList tst_procesadores_client::Fichas(const Acceso& acceso)
{
    QStringList todas;
    const Sesion sesion(acceso);
    for (const char* tabla : {"CLIENTES", "ARTICULOS", "FACTURAS", "LINEAS", "COBROS", "MOVIMIENTOS", "AVISOS"}) {
        for (Ficha ficha : sesion.Lee(tabla, "ID")) {
            const ZCRegistro& registro = ficha.GetRegistro();
            QStringList campos(QString(tabla) + ' ' + QString::number(registro.GetDir()));
            for (int i = 0; i < registro.GetDiseno().NumeroCampos(); ++i) {
                const ZCDisenoTabla::Campo& campo = registro.GetDiseno().GetCampo(i);
                if (campo.longitud && !campo.EsObjeto())
                    campos += QString::fromLatin1(registro.GetBuffer().mid(campo.posicion, campo.longitud).toHex());
            }
            todas += campos.join('|');
        }
    }
    return todas;
}

void tst_procesadores_client::mismaJornada()
{
    QStringList enServidor;
    QString dichoEnServidor, dicho;
    try {
        const ClienteRibera otra;
        QTextStream salida(&dichoEnServidor);
        Trabaja(otra.GetAcceso(), salida);
        enServidor = Fichas(otra.GetAcceso());
        GetEstibador()->CerrarAllCajas();
        m_ribera = std::make_unique<ClienteRibera>();
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
    QString motivo;
    m_cliente = m_ribera->Entra(&motivo);
    QVERIFY2(m_cliente, qPrintable(motivo));
    const auto ejecuta = [this](const char* id, const QList<ZCDato>& parametros) {
        ZCIdentificadorRef ref;
        ref.Componer("ribera.zca", ZCIdentificadorPrimario(id));
        const ZCMapObjeto* funcion = GetEstibador()->GetObjeto(moFuncion, ref);
        ZCDato valor;
        ZCProcesadorSinOrigenClient(m_cliente->GetRaiz(), funcion).EjecutaFuncion(parametros, valor);
        return valor;
    };
    try {
        QTextStream salida(&dicho);
        Trabaja(m_ribera->GetAcceso(), salida, ejecuta);
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
    QCOMPARE(dicho, dichoEnServidor);
    const QStringList enCliente = Fichas(m_ribera->GetAcceso());
    QCOMPARE(enCliente.size(), enServidor.size());
    for (int i = 0; i < enCliente.size(); ++i)
        QCOMPARE(enCliente.at(i), enServidor.at(i));
}

void tst_procesadores_client::enElServidor()
{
    QVERIFY(m_cliente);
    ZCIdentificadorRef proceso, clientes;
    proceso.Componer("ribera.zca", ZCIdentificadorPrimario("CLASIFICAR_CLIENTES"));
    clientes.Componer("ribera.zcd", ZCIdentificadorPrimario("CLIENTES"));
    const ZCMapObjeto* clasificar = GetEstibador()->GetObjeto(moProceso, proceso);
    QVERIFY(clasificar);
    const std::unique_ptr<ZCProcesadorLista> lista(
        ZCProcesadorSinOrigenClient(m_cliente->GetRaiz(), clasificar)
            .CargarLista(clientes, ZCIdentificadorPrimario("ID"), QList<ZCDato>()));
    QVERIFY(lista && lista->GetTabladir().count());

    // All lose their class; the client has read them, and the server classifies them anew.
    const QStringList antes = Fichas(m_ribera->GetAcceso());
    lista->AllFichasModificarCampo(ZCIdentificadorPrimario("CLASE"), ZCDato(QString("X")));
    QVERIFY(lista->LeerFicha(lista->GetTabladir().at(0)));
    QVERIFY(Fichas(m_ribera->GetAcceso()) != antes);
    lista->InitObjetoMain(clasificar);
    QVERIFY(lista->EjecutarProcesoPlano3(clasificar, false));
    QCOMPARE(Fichas(m_ribera->GetAcceso()), antes);
    QVERIFY(lista->LeerFicha(lista->GetTabladir().at(0)));
    ZCDato clase;
    lista->GetCampo(QString("CLASE"), clase);
    QVERIFY(clase.GetTexto() != "X");

    // A process of a list has nothing to work on here.
    m_ribera->Peticiones();
    ZCProcesadorSinOrigenClient nada(m_cliente->GetRaiz(), clasificar);
    QVERIFY(!nada.EjecutarProcesoPlano3(clasificar, false));
    QCOMPARE(m_ribera->Peticiones(), QStringList());
}

void tst_procesadores_client::listas()
{
    QVERIFY(m_cliente);
    const std::unique_ptr<ZCClientFicha> cliente = m_cliente->NuevaFicha("CLIENTES");
    ZCProcesadorListaClient lista(cliente->GetSucursal(), cliente->GetIDTabla());
    QVERIFY(lista.EresTu(cliente->GetSucursal()->GetInstancia()->m_numero, cliente->GetIDTabla()));
    ZCTabladir todos;
    QVERIFY(cliente->GetSucursal()->BusAll(cliente->GetIDTabla(), todos));
    lista.SetTabladir(todos);
    cliente->GetSucursal()->VaciaCaches();

    // Reading all of them costs a request for each batch.
    m_ribera->Peticiones();
    QVERIFY(lista.Filtrar(ZCFormula("#SALDO>0"), false, nullptr));
    const int lotes = m_ribera->Peticiones().size();
    QVERIFY2(lotes <= int(todos.count() / 48 + 1), qPrintable(QString::number(lotes)));
    for (const quint32 n : lista.GetTabladir().GetDirs()) {
        QVERIFY(cliente->Leer(n));
        ZCDato saldo;
        cliente->GetCampo(QString("SALDO"), saldo);
        QVERIFY(saldo.GetValor() > ZCDecimal(0));
    }
    QCOMPARE(m_ribera->Peticiones(), QStringList());

    const std::unique_ptr<ZCProcesadorLista> facturas(
        lista.CargarHistoricoTodos(ZCIdentificadorPrimario("FACTURAS_CLIENTE"), false, false));
    QVERIFY(facturas && facturas->GetTabladir().count());
    const std::unique_ptr<ZCProcesadorLista> maestros(
        facturas->CargarMaestros(ZCIdentificadorPrimario("CLIENTE"), false));
    QVERIFY(maestros);
    QCOMPARE(maestros->GetTabladir().count(), lista.GetTabladir().count());
}

QTEST_MAIN(tst_procesadores_client)
#include "tst_procesadores_client.moc"
