/*
 * Runs short scripts inside a client of the sample solution and compares the text they return.
 * initTestCase signs the client in, makes a box that inherits the solution's, registers a view
 * whose user is a function, and collects error messages. For a row of hace_data, hace wraps the
 * script in a new process over CLIENTES, runs it on customer 1 and checks messages and value.
 * Client, box and message list are shared by the rows.
 */
#include "tests/clientgui/runner/VistaDePrueba.h"

#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Proceso.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "examples/ribera/Piezas.h"
#include "tests/clientgui/ClienteRibera.h"

#include <QtTest>

/// Scripts in a client of the sample solution, with a record of a customer: each is run as a process, and its value is
/// what is looked at.
class tst_guion_client : public QObject
{
    Q_OBJECT
public slots:
    void dicho(const QString& texto, int) { m_dicho += texto; }

private slots:
    void initTestCase();
    void hace_data();
    void hace();

private:
    const ZCMapObjeto* Guion(const QString& texto);

    std::unique_ptr<ClienteRibera> m_ribera;
    std::unique_ptr<ClienteRun> m_cliente;
    ZCMapCaja* m_caja = nullptr;
    ZCBankDir* m_guiones = nullptr;
    QStringList m_dicho;
};

void tst_guion_client::initTestCase()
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
    // By inheritance a search that starts in m_caja also reaches the tables of ribera.zca, such as
    // CLIENTES.
    m_caja->AddCajaHeredada(GetEstibador()->GetCaja("ribera.zca"));
    m_guiones = m_caja->GetBank().NewItemDir(QStringLiteral("scripts"));
    RegistraVista({moFormulario, moRejilla}, [](const ZCMapObjeto* objeto, QWidget* padre) -> ZCPVControl* {
        return new VistaDePrueba(padre, objeto->GetTipo() != moFormulario);
    });
    // Plays the user: the NAME written here is what the row with the accepted dialog reads back.
    VistaDePrueba::usuario = [](ZCProcesador& p) {
        if (p.GetFicha())
            p.GetFicha()->SetCampo(p.GetFicha()->GetRegistro()->GetDiseno().PosicionCampo(Id("NAME")),
                                   ZCDato(QString("Otro")));
        return p.GetTitulo() != QString("no");
    };
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(dicho(const QString&, int)));
}

const ZCMapObjeto* tst_guion_client::Guion(const QString& texto)
{
    // The counter names the scripts G1, G2 and so on, because the rows share one box and one
    // directory.
    static int n = 0;
    const QString id = QStringLiteral("G%1").arg(++n);
    m_guiones->NewItemFile(id + ".js")->SetContenido(texto.toUtf8());
    ZCMapObjeto* proceso = Nuevo(m_caja, moProceso, qPrintable(id), "Prueba", Busca(m_caja, moTabla, "CLIENTES"));
    SetTipoOrigenProceso(proceso, odFicha);
    SetLenguajeProceso(proceso, 1);
    SetPathFileScriptProceso(proceso, QStringLiteral("prueba.zca/scripts/%1.js").arg(id));
    return proceso;
}

void tst_guion_client::hace_data()
{
    QTest::addColumn<bool>("vista");
    QTest::addColumn<QString>("guion");
    QTest::addColumn<QString>("valor");
    const auto caso = [](const char* nombre, const char* guion, const char* valor, bool vista = false) {
        QTest::newRow(nombre) << vista << QString::fromUtf8(guion) << QString::fromUtf8(valor);
    };
    caso("búsqueda",
         "importClass('ZQuery'); var b = new ZQuery(theRoot); b.setQuery('ribera.zca/VENCIDAS');"
         "[b.exec(), b.result().size() > 0].join()",
         "true,true");
    caso("clases",
         "[ZAbstractDataView.DataViewQmlForm, ZMdiView.TypeForm, typeof ZLineEdit, typeof theRoot.viewType].join()",
         "15,1,function,undefined");
    // d has a parent but no view, n has a view but the number 5 as parent; both must refuse to run
    // and to take a record.
    caso("diálogo sin vista",
         "var d = new ZDataViewDialog(theRoot), n = new ZDataViewDialog(5); n.setDataView(18, 'ribera.zca/CLIENTE');"
         "[d.exec(), d.setRegister(theRegisterIn), n.exec(), n.setRegister(null)].join()",
         "false,false,false,false");
    // The array is evaluated from left to right: a list and a null are refused, the record is
    // taken, NAME is not yet Otro, and once exec has been accepted the script's own record holds
    // Otro.
    caso("diálogo aceptado",
         "var d = new ZDataViewDialog(theRoot); d.setDataView(18, 'ribera.zca/CLIENTE');"
         "[d.setRegisterList(new ZRegisterList(theRoot)), d.setRegister(null), d.setRegister(theRegisterIn),"
         " theRegisterIn.fieldToString('NAME') == 'Otro', d.exec(), theRegisterIn.fieldToString('NAME')].join()",
         "false,false,true,false,true,Otro");
    caso("vista del proceso",
         "theRoot.LoadAuxModel('m'); theRoot.acceptNoClose();"
         "[theRoot.viewType(), theRoot.GetAuxModelFromArray('m', 0), theRoot.dataView().viewType()].join()",
         "1,,1", true);
}

void tst_guion_client::hace()
{
    QFETCH(bool, vista);
    QFETCH(QString, guion);
    m_dicho.clear();
    const ZCMapObjeto* proceso = Guion(guion);
    // Declared before the processor and so destroyed after it, which lets m_pPlano point here for
    // the whole run.
    VistaDePrueba formulario(nullptr, false);
    ZCProcesadorFichaClient procesador(m_cliente->NuevaFicha("CLIENTES"));
    QVERIFY(procesador.GetFicha()->Leer(1));
    procesador.InitObjetoMain(proceso);
    if (vista)
        procesador.m_pPlano = &formulario;
    const bool bien = procesador.EjecutarProceso(proceso, nullptr, nullptr);
    // Messages are compared before the result, so a script that fails shows its error text and not
    // a bare false.
    QCOMPARE(m_dicho, QStringList());
    QVERIFY(bien);
    QTEST(procesador.m_datoRetorno.GetTexto(), "valor");
}

QTEST_MAIN(tst_guion_client)
#include "tst_guion_client.moc"
