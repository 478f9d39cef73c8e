#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/background/ZCThreadLectorClient.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "tests/clientgui/ClienteRibera.h"

#include <QtTest>

namespace {

class LectorLista : public ZCThreadLectorClient
{
public:
    ~LectorLista() override { Acaba(); }

protected:
    void Trabaja() override { ProcesarColas(true); }
};

} // namespace

/// What a list costs over a slow line: its search, one request for each batch of records, and one for all masters.
class tst_peticiones : public QObject
{
    Q_OBJECT
private slots:
    void lista();
};

void tst_peticiones::lista()
{
    constexpr int registros = 1000, maestros = 40;
    std::unique_ptr<ClienteRibera> ribera;
    try {
        ribera = std::make_unique<ClienteRibera>();
        Sesion otro(ribera->GetAcceso());
        for (int i = 0; i < maestros; ++i) {
            Ficha articulo = otro.Nueva("ARTICULOS");
            articulo.Pon("ID", QString("X%1").arg(i)).Pon("NAME", QString("Artículo %1").arg(i));
            otro.Agrega(articulo);
        }
        for (int i = 0; i < registros; ++i) {
            Ficha aviso = otro.Nueva("AVISOS");
            aviso.Pon("ARTICULO", QString("X%1").arg(i % maestros));
            otro.Agrega(aviso);
        }
        otro.Confirma();
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
    const std::unique_ptr<ClienteRun> cliente = ribera->Entra();
    QVERIFY(cliente);
    auto* datos = static_cast<ZCMainSucursalRunData*>(cliente->GetRaiz()->GetSucursalHija("ribera.zcd"));
    ribera->Peticiones();

    const ZCIdentificadorPrimario avisos("AVISOS"), enlace("ARTICULO");
    ZCProcesadorListaClient lista(datos, avisos);
    ZCTabladir todos;
    QVERIFY(datos->BusTdParte(avisos, ZCIdentificadorPrimario("ID"), {}, todos));
    QVERIFY(todos.count() >= registros);
    lista.SetTabladir(todos);
    int lotes = 0;
    for (unsigned int pos = 0; pos < todos.count(); ++lotes)
        pos = lista.OptimizaLecturas(pos);

    const std::unique_ptr<ZCClientFicha> articulo = cliente->NuevaFicha("ARTICULOS");
    const auto pinta = [&](LectorLista* lector) {
        int nombres = 0;
        const std::unique_ptr<ZCClientFicha> fila = cliente->NuevaFicha("AVISOS");
        for (int i = 0; i < int(todos.count()); ++i) {
            QByteArray clave;
            bool hallada = false;
            if (fila->LeerFromCache(todos.at(unsigned(i))) && fila->TicarMaestroFromCache(enlace, clave, hallada) &&
                hallada)
                ++nombres;
            else if (lector)
                lector->AddColaThreadLectorFichasMaestras(articulo.get(), clave, i, 1);
        }
        return nombres;
    };
    LectorLista lector;
    QCOMPARE(pinta(&lector), 0);
    lector.start();
    QTRY_COMPARE(pinta(nullptr), int(todos.count()));
    QTRY_VERIFY(!lector.EstaEnMarcha());
    const QStringList peticiones = ribera->Peticiones().filter(QRegularExpression("^R"));
    QVERIFY2(peticiones.size() == 1 + lotes + 1, qPrintable(peticiones.join('\n')));
    QVERIFY2(lotes <= 5, qPrintable(QString::number(lotes)));
}

QTEST_MAIN(tst_peticiones)
#include "tst_peticiones.moc"
