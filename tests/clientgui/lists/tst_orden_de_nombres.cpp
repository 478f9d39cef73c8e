#include "basegui/grid/GridModelController.h"
#include "clientgui/grids/ZCPVControlTitanGrid.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/formula/TextosFormula.h"
#include "examples/ribera/Sesion.h"
#include "tests/clientgui/BancoRibera.h"

#include <QtTest>

#include <algorithm>

/// Many customers of the sample solution: wherever they are sorted by their names, they stand in one order.
class tst_orden_de_nombres : public QObject, private BancoRibera
{
    Q_OBJECT
private slots:
    void initTestCase();
    void todosOrdenanIgual_data();
    void todosOrdenanIgual();
    void cleanupTestCase() { Termina(); }

private:
    /// Names that differ in capitals and accents alone may stand in any order.
    static QStringList Plegados(const QStringList& nombres)
    {
        QStringList plegados;
        for (const QString& nombre : nombres)
            plegados << Plegado(nombre);
        return plegados;
    }

    QStringList m_nombres; ///< in their order
};

void tst_orden_de_nombres::initTestCase()
{
    const QString motivo = ArrancaRibera();
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    Sesion otra(m_ribera->GetAcceso());
    const QStringList comienzos{"Comunidad de propietarios ",
                                "COMUNIDAD DE PROPIETARIOS ",
                                "Bar ",
                                "BAR ",
                                "Álvarez ",
                                "Alvarez ",
                                "Azcona ",
                                "Ñandú ",
                                "Nadal ",
                                "Núñez ",
                                "Çelik ",
                                "3 "};
    const QStringList finales{"Zurita", "Arana", "Ángel", "Ñoño", "nogal", "Olmo", "10", "2"};
    for (int i = 0; i < 400; ++i) {
        Ficha cliente = otra.Nueva("CLIENTES");
        cliente.Pon("NAME", comienzos.at(i * 7 % comienzos.size()) + finales.at(i * 5 % finales.size()) +
                                (i % 3 ? QString() : ' ' + QString::number(i)));
        otra.Agrega(cliente);
    }
    otra.Confirma();
    for (const Ficha& ficha : otra.Lee("CLIENTES", "ID"))
        m_nombres << ficha.Texto("NAME");
    QVERIFY(m_nombres.size() > 400);
    std::stable_sort(m_nombres.begin(), m_nombres.end(), MenorEnOrden);
}

void tst_orden_de_nombres::todosOrdenanIgual_data()
{
    QTest::addColumn<QLocale>("idioma");
    QTest::newRow("es") << QLocale("es_ES");
    QTest::newRow("en") << QLocale("en_US");
}

void tst_orden_de_nombres::todosOrdenanIgual()
{
    QFETCH(QLocale, idioma);
    QLocale::setDefault(idioma);
    const std::unique_ptr<ZCProcesadorListaClient> lista(
        new ZCProcesadorListaClient(m_cliente->NuevaFicha("CLIENTES").release()));
    const auto nombres = [&] {
        QStringList textos;
        for (const quint32 n : lista->GetTabladir().GetDirs()) {
            ZCDato nombre;
            lista->LeerFicha(n);
            lista->GetCampo(QStringLiteral("NAME"), nombre);
            textos << nombre.GetTexto();
        }
        return textos;
    };
    ZCTabladir todos;
    ZCClientFicha* ficha = lista->GetClientFicha();
    QVERIFY(ficha->GetSucursal()->BusTdParte(ficha->GetIDTabla(), ZCIdentificadorPrimario("NAME"), {}, todos));
    lista->SetTabladir(todos);
    QCOMPARE(Plegados(nombres()), Plegados(m_nombres)); // as the list opens

    QVERIFY(ficha->GetSucursal()->BusTdParte(ficha->GetIDTabla(), ZCIdentificadorPrimario("ID"), {}, todos));
    lista->SetTabladir(todos);
    QVERIFY(lista->Ordenar(QStringLiteral("NAME"), false, nullptr));
    QCOMPARE(nombres(), m_nombres);

    const ZCPVControlTitanGrid avanzada(nullptr);
    QStringList deRejilla = m_nombres;
    std::reverse(deRejilla.begin(), deRejilla.end());
    std::stable_sort(deRejilla.begin(), deRejilla.end(),
                     [](const QString& a, const QString& b) { return Qtitan::GridModelController::Compara(a, b) < 0; });
    QCOMPARE(Plegados(deRejilla), Plegados(m_nombres));
}

QTEST_MAIN(tst_orden_de_nombres)
#include "tst_orden_de_nombres.moc"
