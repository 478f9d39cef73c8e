#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/Funcion.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/forms/BancoFormularios.h"

/// Who meets a busy record reads which one it is and who has it, and reads it once.
class tst_ficha_ocupada : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void init() { m_mensajes.clear(); }
    void laQueTieneOtro();
    void laQueTieneUnoMismo();
    void laQueDependeDeUnaSinConfirmar();
    void quienHaDichoQueNoYaLoSabe();
    void deMuchasALaVezSeNombranLasPrimeras();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    /// Its name and nothing else, with the record to itself.
    void CreaFormulario(const char* id, const char* tabla, const char* campo);
    QString Dicho() const { return m_mensajes.join('|'); }

    ZCMapCaja* m_caja = nullptr;
};

void tst_ficha_ocupada::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_caja = GetEstibador()->GetCaja("ribera.zca");
    m_caja->SetBloqueada(true);
    CreaFormulario("UN_CLIENTE", "CLIENTES", "#NAME");
    CreaFormulario("UNA_FACTURA", "FACTURAS", "#CLIENTE");
}

void tst_ficha_ocupada::CreaFormulario(const char* id, const char* tabla, const char* campo)
{
    ZCMapObjeto* formulario = Nuevo(m_caja, moFormulario, id, "Título", Busca(m_caja, moTabla, tabla));
    SetAnchoFormulario(formulario, 300);
    SetAltoFormulario(formulario, 40);
    SetTituloOpcionalFormulario(formulario, Formula("\"Es \"+#ID"));
    formulario->SetEstilos(eoBloqueoDuro);
    ZCMapObjeto* control = formulario->NewObjeto(moControl);
    control->SetIdentificadorOnly(Id("CAMPO"), true);
    SetTipoControl(control, ctEdicionAlfabetica);
    SetContenidoControl(control, Formula(campo));
    SetRectControl(control, {4, 4, 280, 28});
}

void tst_ficha_ocupada::laQueTieneOtro()
{
    Ficha cliente = m_otro->Lee("CLIENTES", "ID").first();
    m_otro->Bloquea(cliente);
    QVERIFY(!Abre("UN_CLIENTE", "CLIENTES", cliente.GetRegistro().GetDir()));
    m_otro->Confirma();
    QCOMPARE(Dicho(), QString("No se ha podido bloquear la ficha de Clientes\n\nLa ficha %1 de Clientes está ocupada: "
                              "otro usuario la está modificando o acaba de añadirla. Pruebe otra vez dentro de un "
                              "momento.")
                          .arg(cliente.Texto("ID")));
}

void tst_ficha_ocupada::laQueTieneUnoMismo()
{
    const Ficha cliente = m_otro->Lee("CLIENTES", "ID").first();
    const zdir dir = Ficha(cliente).GetRegistro().GetDir();
    const auto primera = Abre("UN_CLIENTE", "CLIENTES", dir);
    QVERIFY(primera);
    const QPointer<ZCPVControlFormulario> suya(m_formulario);
    QVERIFY(!Abre("UN_CLIENTE", "CLIENTES", dir));
    QVERIFY2(Dicho().endsWith(QString("La ficha %1 de Clientes está ocupada: la tiene abierta usted en \"Es %1\". "
                                      "Termine allí y pruebe otra vez.")
                                  .arg(cliente.Texto("ID"))),
             qPrintable(Dicho()));
    suya->DescartaCambios();
    m_formulario = suya;

    // A process of this program has no title.
    unsigned int trn = 0;
    QVERIFY(m_cliente->GetRaiz()->IniciarTransaccion("Proceso", &trn));
    QVERIFY(m_cliente->NuevaFicha("CLIENTES")->LockLeer(dir, trn));
    m_mensajes.clear();
    QVERIFY(!Abre("UN_CLIENTE", "CLIENTES", dir));
    QVERIFY2(Dicho().contains("la tiene este mismo programa"), qPrintable(Dicho()));
    QVERIFY(m_cliente->GetRaiz()->FinalizarTransaccion(trn));
    QVERIFY(Abre("UN_CLIENTE", "CLIENTES", dir));
}

void tst_ficha_ocupada::laQueDependeDeUnaSinConfirmar()
{
    Ficha cliente = m_otro->Nueva("CLIENTES");
    cliente.Pon("NAME", "Todavía no");
    m_otro->Agrega(cliente);
    const auto factura = Abre("UNA_FACTURA", "FACTURAS", 0);
    QVERIFY(factura);
    m_formulario->GetFicha()->SetCampo(
        m_formulario->GetFicha()->GetRegistro()->GetDiseno().PosicionCampo(Id("CLIENTE")), cliente.Texto("ID"));
    m_formulario->FichaToControles(-1);
    QVERIFY(!m_formulario->doAltaModificacion());
    QVERIFY2(Dicho().contains(QString("La ficha %1 de Clientes").arg(cliente.Texto("ID"))), qPrintable(Dicho()));
    QVERIFY2(Dicho().contains("acaba de añadirla"), qPrintable(Dicho()));
    QCOMPARE(m_mensajes.size(), 1);
    m_otro->Confirma();
    QVERIFY(m_formulario->doAltaModificacion());
    QCOMPARE(m_mensajes.size(), 1);
}

void tst_ficha_ocupada::quienHaDichoQueNoYaLoSabe()
{
    ZCMapObjeto* funcion = Nuevo(m_caja, moFuncion, "CAMBIA_TODOS", "Cambia todos");
    PonPasos(funcion, {{ciCargarLista,
                        {"CLIENTES", "ID"},
                        {{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"NAME", "#NAME+\"!\""}, {}}}}}}});
    ZCMapObjeto* proceso = Nuevo(m_caja, moProceso, "LLAMA", "Llama");
    PonVariable(proceso, "CUANTAS", tvNumerico);
    PonPasos(proceso, {{ciSetVariableLocal, {"CUANTAS", "fun:ribera.zca@CAMBIA_TODOS()"}, {}}});
    Ficha cliente = m_otro->Lee("CLIENTES", "ID").at(2);
    m_otro->Bloquea(cliente);
    m_preguntas.clear();
    Responde(QMessageBox::No);
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), proceso);
    QVERIFY(!procesador.EjecutarProceso(proceso, nullptr, nullptr));
    m_otro->Confirma();
    QCOMPARE(m_preguntas.size(), 1);
    QVERIFY2(m_preguntas.first().contains(QString("La ficha %1 de Clientes está ocupada").arg(cliente.Texto("ID"))),
             qPrintable(m_preguntas.first()));
    QCOMPARE(Dicho(), QString());
}

/// One field of all customers, or of none: the user reads which of them are busy and who has them.
void tst_ficha_ocupada::deMuchasALaVezSeNombranLasPrimeras()
{
    QList<Ficha> clientes = m_otro->Lee("CLIENTES", "ID");
    QVERIFY(clientes.size() > 10);
    ZCTabladir dirs;
    for (Ficha& cliente : clientes)
        dirs.Add(cliente.GetRegistro().GetDir());
    const auto mia = Abre("UN_CLIENTE", "CLIENTES", dirs.at(1));
    QVERIFY(mia);
    constexpr int suyas = 6;
    for (int i = 3; i < 3 + suyas; ++i)
        m_otro->Bloquea(clientes[i]);
    ZCProcesadorListaClient lista(m_cliente->NuevaFicha("CLIENTES").release());
    lista.SetTabladir(dirs);
    lista.AllFichasModificarCampo(Id("POBLACION"), ZCDato(QString("Soria")));
    m_otro->Confirma();

    QCOMPARE(m_mensajes.size(), 1);
    const QStringList lineas = m_mensajes.first().split('\n');
    QCOMPARE(lineas.size(), 7);
    QVERIFY2(lineas.first().contains(QString("ninguna de las %1").arg(clientes.size())), qPrintable(Dicho()));
    QVERIFY2(lineas.at(1).contains(QString("La ficha %1 de Clientes está ocupada: la tiene abierta usted en \"Es")
                                       .arg(clientes.at(1).Texto("ID"))),
             qPrintable(Dicho()));
    for (int i = 3; i < 7; ++i)
        QVERIFY2(lineas.at(i - 1).contains(
                     QString("La ficha %1 de Clientes está ocupada: otro usuario").arg(clientes.at(i).Texto("ID"))),
                 qPrintable(Dicho()));
    QVERIFY2(lineas.last().contains(" 2 más"), qPrintable(Dicho()));
    for (const Ficha& cliente : m_otro->Lee("CLIENTES", "ID"))
        QVERIFY(cliente.Texto("POBLACION") != "Soria");

    // Now they are free, and nothing of the first attempt holds them.
    m_mensajes.clear();
    m_formulario->DescartaCambios();
    lista.AllFichasModificarCampo(Id("POBLACION"), ZCDato(QString("Soria")));
    QCOMPARE(Dicho(), QString());
    for (const Ficha& cliente : m_otro->Lee("CLIENTES", "ID"))
        QCOMPARE(cliente.Texto("POBLACION"), QString("Soria"));
}

QTEST_MAIN(tst_ficha_ocupada)
#include "tst_ficha_ocupada.moc"
