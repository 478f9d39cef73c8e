#include "SolucionDePrueba.h"

#include "core/kinds/Funcion.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/Variable.h"
#include "core/model/ZCMapCajaAplicacion.h"
#include "core/process/ZCInstruInfo.h"
#include "core/protocol/ErroresZatp.h"
#include "core/protocol/RemotoRun.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/store/ZCMapEstibador.h"

#include <QTest>

using namespace ErrorZatp;

namespace {

struct Paso
{
    EMIComandoInstruccion comando;
    QStringList parametros;
    std::vector<Paso> bloque;
};

void PonInstrucciones(ZCMapObjeto* objeto, const std::vector<Paso>& pasos)
{
    for (const Paso& paso : pasos) {
        ZCMapObjeto* instruccion = objeto->NewObjeto(moInstruccion);
        PonPropiedad(instruccion, Instruccion_Comando, qint16(paso.comando));
        for (int n = 0; n < paso.parametros.size(); ++n)
            PonPropiedad(instruccion, Instruccion_Parametro1 + n, paso.parametros.at(n));
        PonInstrucciones(instruccion, paso.bloque);
    }
}

/// With the variables N, a number, and T, a text.
ZCMapObjeto* Nuevo(ZCMapCaja* caja, EMITipoMapObjeto kind, const char* id, const std::vector<Paso>& pasos)
{
    ZCMapObjeto* objeto = caja->NewObjeto(kind);
    objeto->SetIdentificadorOnly(Id(id), true);
    const struct
    {
        const char* id;
        EMITipoVariable tipo;
    } variables[] = {{"N", tvNumerico}, {"T", tvAlfabetico}};
    for (const auto& v : variables) {
        ZCMapObjeto* variable = objeto->NewObjeto(moVariable);
        variable->SetIdentificadorOnly(Id(v.id), true);
        PonPropiedad(variable, Variable_Tipo, qint8(v.tipo));
    }
    PonInstrucciones(objeto, pasos);
    return objeto;
}

} // namespace

/// What a solution defines and the server runs, through the functions of the client.
class tst_procesos_servidor : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { QVERIFY(servidor.Para()); }
    void funcionesDesdeFuera_data();
    void funcionesDesdeFuera();

private:
    ZCMapObjeto* Funcion(const char* id, const std::vector<Paso>& pasos, bool remota = true);

    SolucionDePrueba s;
    ServidorReal servidor;
    ZCMapCajaAplicacion* tienda = nullptr;
    QString url, a;
};

ZCMapObjeto* tst_procesos_servidor::Funcion(const char* id, const std::vector<Paso>& pasos, bool remota)
{
    ZCMapObjeto* funcion = Nuevo(tienda, moFuncion, id, pasos);
    SetIdVariablesFuncion(funcion, {Id("N"), Id("T")});
    if (remota)
        funcion->SetEstilos(eoEjecutableEnRemoto);
    return funcion;
}

void tst_procesos_servidor::initTestCase()
{
    const QString clientes = s.clientes->GetFullID().GetTexto();
    tienda = GetEstibador()->NewCajaAplicacion();
    tienda->SetNombre("Tienda");
    tienda->SetAlias("Mi tienda");
    tienda->AddCajaHeredada(s.GetCajaDatos());
    s.aplicaciones.append(tienda);
    Funcion("DOBLE", {{ciSetDatoRetornoProceso, {"N*2"}, {}}});
    Funcion("SECRETA", {{ciSetDatoRetornoProceso, {"N"}, {}}}, false);
    Funcion("NIEGA", {{ciSetRetornoProcesoNo, {}, {}}});
    // Adds N customers with that name and gives the balance of those there are then.
    Funcion("ALTAS", {{ciFor,
                       {"N", "N", "N>0", "0-1"},
                       {{ciCrearNuevaFichaMemoria, {"F", clientes}, {{ciModificarCampo, {"NAME", "T"}, {}},
                                                                     {ciModificarCampo, {"SALDO", "N*10"}, {}}}},
                        {ciAltaFicha, {"F"}, {}}}},
                      {ciCargarLista,
                       {clientes, "NAME", "T"},
                       {{ciRecorrerListaSoloLectura, {}, {{ciSetVariableLocal, {"N", "N+#SALDO"}, {}}}}}},
                      {ciSetDatoRetornoProceso, {"N"}, {}}});

    QVERIFY(servidor.Arranca());
    url = servidor.GetUrl();
    const quint32 instancia = s.Instala(url);
    QVERIFY(instancia);
    a = s.Conecta(url, instancia);
    QVERIFY(!a.isEmpty());
}

void tst_procesos_servidor::funcionesDesdeFuera_data()
{
    QTest::addColumn<QString>("caja");
    QTest::addColumn<QString>("funcion");
    QTest::addColumn<QString>("password");
    QTest::addColumn<int>("error");
    QTest::addColumn<QString>("valor");
    QTest::newRow("runs") << "mi tienda" << "DOBLE" << "secreto" << int(OK) << "42";
    QTest::newRow("works on records") << "mi tienda" << "ALTAS" << "secreto" << int(OK) << "2310";
    QTest::newRow("not from outside") << "mi tienda" << "SECRETA" << "secreto" << int(errorNoExiste) << "";
    QTest::newRow("no such function") << "mi tienda" << "OTRA" << "secreto" << int(errorNoExiste) << "";
    QTest::newRow("no such box") << "tienda" << "DOBLE" << "secreto" << int(errorInstanciaDesconocida) << "";
    QTest::newRow("password") << "mi tienda" << "DOBLE" << "otro" << int(errorUsuarioPassword) << "";
    QTest::newRow("says no") << "mi tienda" << "NIEGA" << "secreto" << int(errorProceso) << "";
}

void tst_procesos_servidor::funcionesDesdeFuera()
{
    QFETCH(QString, caja);
    QFETCH(QString, funcion);
    QFETCH(QString, password);
    QFETCH(int, error);
    ZCDato valor{QString()};
    unsigned short codigo = 0;
    QCOMPARE(RemotoRunFuncionRemota(url, ZCIdentificadorPrimario(caja), ZCIdentificadorPrimario(funcion), "admin",
                                    password, {ZCDato(21), ZCDato(QString("Ana"))}, valor, codigo),
             error == OK);
    QCOMPARE(int(codigo), error);
    QTEST(valor.GetTexto(), "valor");
}

QTEST_GUILESS_MAIN(tst_procesos_servidor)
#include "tst_procesos_servidor.moc"
