#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/script/ZCViewPVC.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Proceso.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "examples/ribera/Piezas.h"
#include "programs/zclient/ZCClientApplication.h"
#include "programs/zclient/ZCClientWindow.h"
#include "tests/clientgui/ClienteRibera.h"

#include <QDockWidget>
#include <QtTest>

/// The instructions on widgets, views and the main window, run for the form of a customer that stands in the client's
/// window: each as meant, and with what it names missing.
class tst_instrucciones_client : public QObject
{
    Q_OBJECT
public slots:
    void dicho(const QString& texto, int) { m_dicho += texto; }

private slots:
    void initTestCase();
    void init();
    void cleanup() { m_ventana->closeAllViews(); }
    void comoDebe_data();
    void comoDebe();
    void sinLoQueNombran();
    void acciones();
    void terminan();

private:
    /// Runs instructions for the form, on its record; what they answer.
    QString Corre(const std::vector<Paso>& pasos);

    ZCClientApplication m_aplicacion;
    std::unique_ptr<ClienteRibera> m_ribera;
    std::unique_ptr<ClienteRun> m_cliente;
    std::unique_ptr<ZCClientWindow> m_ventana;
    ZCMapCaja* m_caja = nullptr;
    QPointer<ZCPVControl> m_formulario;
    QStringList m_dicho;
};

void tst_instrucciones_client::initTestCase()
{
    try {
        m_ribera = std::make_unique<ClienteRibera>();
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
    QString motivo;
    m_cliente = m_ribera->Entra(&motivo);
    QVERIFY2(m_cliente, qPrintable(motivo));
    m_caja = GetEstibador()->NewCajaAplicacion();
    m_caja->SetIdentificador("prueba.zca");
    m_caja->AddCajaHeredada(GetEstibador()->GetCaja("ribera.zca"));
    m_ventana = std::make_unique<ZCClientWindow>(m_cliente.get());
    m_ventana->show();
    GetGestorMensajes()->Init(ZCGestorMensajes::SalidaErrores, QString());
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(dicho(const QString&, int)));
}

void tst_instrucciones_client::init()
{
    auto* ficha = new ZCProcesadorFichaClient(m_cliente->NuevaFicha("CLIENTES"));
    QVERIFY(ficha->GetFicha()->Leer(1));
    ficha->InitObjetoMain(Busca(m_caja, moFormulario, "CLIENTE"));
    auto* vista = qobject_cast<ZCViewPVC*>(m_ventana->addNewViewPVC(ficha, nullptr));
    QVERIFY(vista);
    m_formulario = vista->GetPVControl();
    m_ventana->activateWindow();
    QVERIFY(QTest::qWaitForWindowActive(m_ventana.get()));
}

QString tst_instrucciones_client::Corre(const std::vector<Paso>& pasos)
{
    static int n = 0;
    ZCMapObjeto* proceso =
        Nuevo(m_caja, moProceso, qPrintable(QString("P%1").arg(++n)), "Prueba", Busca(m_caja, moTabla, "CLIENTES"));
    SetTipoOrigenProceso(proceso, odFicha);
    PonPasos(proceso, pasos);
    ZCProcesadorFichaClient procesador(m_cliente->NuevaFicha("CLIENTES"));
    procesador.GetFicha()->Leer(1);
    procesador.InitObjetoMain(proceso);
    procesador.m_pPlano = m_formulario;
    procesador.EjecutarProceso(proceso, m_formulario, nullptr);
    return procesador.m_datoRetorno.GetTexto();
}

Q_DECLARE_METATYPE(std::vector<Paso>)

void tst_instrucciones_client::comoDebe_data()
{
    QTest::addColumn<std::vector<Paso>>("pasos");
    QTest::addColumn<QString>("valor");
    const auto caso = [](const char* nombre, std::vector<Paso> pasos, const char* responde, const char* valor) {
        pasos.push_back({ciSetDatoRetornoProceso, {responde}, {}});
        QTest::newRow(nombre) << pasos << QString(valor);
    };
    caso("esconder", {{ciInterfazHide, {"NAME"}, {}}, {ciInterfazIsVisible, {"NAME", "OK"}, {}}}, "OK", "0");
    caso("mostrar",
         {{ciInterfazHide, {"NAME"}, {}}, {ciInterfazShow, {"NAME"}, {}}, {ciInterfazIsVisible, {"NAME", "OK"}, {}}},
         "OK", "1");
    caso("desactivar", {{ciInterfazDisable, {"NAME"}, {}}, {ciInterfazIsEnabled, {"NAME", "OK"}, {}}}, "OK", "0");
    caso("activar",
         {{ciInterfazDisable, {"NAME"}, {}},
          {ciInterfazEnable, {"NAME"}, {}},
          {ciInterfazIsEnabled, {"NAME", "OK"}, {}}},
         "OK", "1");
    caso("foco", {{ciInterfazSetFocus, {"MOVIL"}, {}}, {ciInterfazHasFocus, {"MOVIL", "OK"}, {}}}, "OK", "1");
    caso("sin foco",
         {{ciInterfazSetFocus, {"MOVIL"}, {}},
          {ciInterfazClearFocus, {"MOVIL"}, {}},
          {ciInterfazHasFocus, {"MOVIL", "OK"}, {}}},
         "OK", "0");
    caso("variable de una vista",
         {{ciInterfazSetVariableLocal, {"MAS.CLIENTE_FACTURAS.LISTA", "NADA", "5"}, {}},
          {ciInterfazGetVariableLocal, {"MAS.CLIENTE_FACTURAS.LISTA", "NADA", "T"}, {}}},
         "T", "0");
    caso("procesar una vista",
         {{ciInterfazProcesarPVC,
           {"MAS.CLIENTE_FACTURAS.LISTA", "0"},
           {{ciSetVariableLocal, {"OK", "sysListSize>0"}, {}}}}},
         "OK", "1");
    caso("página",
         {{ciInterfazActivateSubcontrol, {"MAS", "CLIENTE_NOTAS"}, {}},
          {ciInterfazIsActivatedSubcontrol, {"MAS", "CLIENTE_NOTAS", "OK"}, {}}},
         "OK", "1");
    caso("página que no se ve", {{ciInterfazIsActivatedSubcontrol, {"MAS", "CLIENTE_NOTAS", "OK"}, {}}}, "OK", "0");
    caso("página desactivada",
         {{ciInterfazSetEnabledSubcontrol, {"MAS", "CLIENTE_NOTAS", "0"}, {}},
          {ciInterfazIsEnabledSubcontrol, {"MAS", "CLIENTE_NOTAS", "OK"}, {}}},
         "OK", "0");
    caso("recalcular", {{ciInterfazRecalculaPVC, {"MAS.CLIENTE_FACTURAS.LISTA"}, {}}}, "1", "1");
    caso("acción", {{ciInterfazActionIsEnabled, {"CLIENTES", "OK"}, {}}}, "OK", "1");
    caso("acción desactivada",
         {{ciInterfazActionDisabled, {"CLIENTES"}, {}}, {ciInterfazActionIsEnabled, {"CLIENTES", "OK"}, {}}}, "OK",
         "0");
    caso("acción activada",
         {{ciInterfazActionEnabled, {"CLIENTES"}, {}}, {ciInterfazActionIsEnabled, {"CLIENTES", "OK"}, {}}}, "OK", "1");
    caso("acción invisible",
         {{ciInterfazActionInvisible, {"CLIENTES"}, {}}, {ciInterfazActionIsVisible, {"CLIENTES", "OK"}, {}}}, "OK",
         "0");
    caso("acción visible",
         {{ciInterfazActionVisible, {"CLIENTES"}, {}}, {ciInterfazActionIsVisible, {"CLIENTES", "OK"}, {}}}, "OK", "1");
    caso("barra escondida",
         {{ciInterfazMainWindowDockHide, {"PRINCIPAL"}, {}},
          {ciInterfazMainWindowDockIsVisible, {"PRINCIPAL", "OK"}, {}}},
         "OK", "0");
    caso("barra",
         {{ciInterfazMainWindowDockShow, {"PRINCIPAL"}, {}},
          {ciInterfazMainWindowDockIsVisible, {"PRINCIPAL", "OK"}, {}}},
         "OK", "1");
}

void tst_instrucciones_client::comoDebe()
{
    QFETCH(std::vector<Paso>, pasos);
    m_dicho.clear();
    const QString valor = Corre(pasos);
    QCOMPARE(m_dicho, QStringList());
    QTEST(valor, "valor");
}

void tst_instrucciones_client::sinLoQueNombran()
{
    QList<EMIComandoInstruccion> instrucciones;
    for (const EINGruposInstrucciones grupo :
         {giAcciones, giFormularios, giVistasDeDatos, giControles, giVentanaPrincipal}) {
        QList<EMIComandoInstruccion> suyas;
        GetInstruccionesDelGrupo(grupo, suyas);
        instrucciones += suyas;
    }
    QVERIFY(instrucciones.size() > 40);
    for (const EMIComandoInstruccion instruccion : qAsConst(instrucciones)) {
        for (const char* primero : {"", "NADA", "NAME"}) {
            if (!m_formulario)
                init();
            std::vector<const char*> parametros{primero, "NADA", "0", "0"};
            for (int n = 1; n <= 4; ++n) {
                if (GetTipoDeDatoParamInstruccion(instruccion, n) == tdReferencia)
                    parametros[size_t(n - 1)] = "";
            }
            Corre({{instruccion, parametros, {}}});
        }
    }
}

void tst_instrucciones_client::acciones()
{
    const int antes = m_ventana->GetNumeroViews();
    Corre({{ciInterfazActionRun, {"FACTURAS"}, {}}});
    QCOMPARE(m_ventana->GetNumeroViews(), antes + 1);
}

void tst_instrucciones_client::terminan()
{
    Corre({{ciInterfazDoAltaModificacion, {}, {}}});
    QVERIFY(m_formulario);
    // What comes afterwards does not run.
    QCOMPARE(Corre({{ciInterfazCancelar, {}, {}}, {ciSetDatoRetornoProceso, {"5"}, {}}}), QString());
    QTRY_VERIFY(!m_formulario);
}

QTEST_MAIN(tst_instrucciones_client)
#include "tst_instrucciones_client.moc"
