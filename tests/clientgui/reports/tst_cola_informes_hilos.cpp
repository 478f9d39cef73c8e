/*
 * Runs processes in a background queue while the main thread refreshes a preview and prints
 * another report, then reads the files that the queue wrote. The processes are built step by step
 * in a box of the test's own, which inherits the sample solution. Messages gather in m_mensajes
 * over the whole run: the first test needs it empty and the second leaves one there, so their
 * order matters.
 */
#include "clientgui/reports/ZCPVControlPrintPreview.h"
#include "clientgui/runner/dialogs/ZCPVCDlg.h"
#include "clientgui/session/background/ZCGestorMultitareaClient.h"
#include "core/kinds/Proceso.h"
#include "core/model/ZCMapCaja.h"
#include "tests/clientgui/reports/BancoInformes.h"
#include "tests/core/values/Semillas.h"

/// A queue writes invoices while somebody looks at one and prints another.
class tst_cola_informes_hilos : public QObject, private BancoInformes
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void laColaEscribeMientrasSeTrabaja();
    void sinImpresoraNoPreguntaANadie();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    // Walks a list of invoices, puts the path of each into RUTA, loads its lines and runs the
    // given steps on them. RUTA is a formula: with the folder /tmp/x, invoice A-7 gives
    // /tmp/x/A-7.pdf.
    const ZCMapObjeto* Proceso(const char* id, const std::vector<Paso>& deCadaFactura)
    {
        ZCMapObjeto* proceso = Nuevo(m_caja, moProceso, id, id, Busca(m_caja, moTabla, "FACTURAS"));
        SetTipoOrigenProceso(proceso, odLista);
        // Held in a variable because the step takes a bare pointer to its bytes.
        const QByteArray ruta = ("\"" + m_carpeta.path() + "/\"+#NUMERO+\".pdf\"").toUtf8();
        PonPasos(proceso, {{ciRecorrerListaSoloLectura,
                            {},
                            {{ciSetVariableLocal, {"RUTA", ruta.constData()}, {}},
                             {ciCargarHistorico, {"LINEAS_ID"}, deCadaFactura}}}});
        return proceso;
    }
    bool Trabaja() const { return GetGestorMultitarea()->HayThreadsEjecutandose(); }

    ZCMapCaja* m_caja = nullptr;
    ZCIdentificadorRef m_noche;
};

void tst_cola_informes_hilos::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    // Inheriting ribera.zca lets the new processes refer to its tables and reports.
    m_caja = GetEstibador()->NewCajaAplicacion();
    m_caja->SetIdentificador("prueba.zca");
    m_caja->AddCajaHeredada(GetEstibador()->GetCaja("ribera.zca"));
    m_noche.Componer("ribera.zca", ZCIdentificadorPrimario("NOCHE"));
}

void tst_cola_informes_hilos::laColaEscribeMientrasSeTrabaja()
{
    const ZCMapObjeto* escribe = Proceso("ESCRIBE", {{ciExportarInformeAFichero, {"FACTURA", "RUTA"}, {}}});
    const QList<Ficha> facturas = m_otro->Lee("FACTURAS", "NUMERO");
    // Makes sure that there is a twentieth invoice to compare with, and that the list is not
    // empty, which would keep the loop below from ending.
    QVERIFY(facturas.size() > 20);
    const auto lista = Lista("FACTURAS", "NUMERO", [&](Ficha& factura) {
        return EsPruebaLarga() || factura.Texto("NUMERO") <= facturas.at(19).Texto("NUMERO");
    });
    const int una = int(lista->GetTabladir().count());
    const int cuantas = EsPruebaLarga() ? 1000 : una;
    // A short run queues the list once. A long one repeats it until 1000 are reached: with 300
    // invoices, four times.
    for (int hechas = 0; hechas < cuantas; hechas += una)
        QVERIFY(lista->EjecutarProcesoPlano2(escribe, m_noche));

    const auto lineas = Lista("LINEAS", "ID");
    lineas->InitObjetoMain(Informe("FACTURA"));
    const PrestaProcesador prestada(*lineas);
    // Declared after the list it points to, so it is destroyed before it.
    ZCPVCDlg dialogo(nullptr, false);
    QVERIFY(dialogo.InitProcesador(lineas.get()));
    auto* vista = qobject_cast<ZCPVControlPrintPreview*>(dialogo.GetPVC());
    dialogo.show();
    const auto clientes = Lista("CLIENTES", "NAME");
    int impresos = 0;
    // At least one round is made, even if the queue has already finished. The wait lets the window
    // handle its events, and the pages shown go 1, 2, 3 and 1 again.
    do {
        vista->Refrescar();
        QTest::qWait(20);
        vista->setCurrentPage(impresos % 3 + 1);
        QVERIFY(EnPdf("SALDOS", *clientes, Ruta("saldos.pdf")));
        ++impresos;
    } while (Trabaja());
    qInfo("%d invoices in the queue, %d reports beside it", cuantas, impresos);
    QTRY_VERIFY(vista->pageCount() > 3);
    QCOMPARE(m_mensajes, QStringList());
    m_otro = std::make_unique<Sesion>(m_ribera->GetAcceso()); // the server closes those that are silent for long
    // Every seventh file is enough: of twenty, those at 0, 7 and 14.
    for (unsigned int i = 0; i < lista->GetTabladir().count(); i += 7) {
        QVERIFY(lista->LeerFicha(lista->GetTabladir().at(i)));
        const QString codigo = lista->CalcularFormula(ZCFormula("#ID")).GetTexto();
        const QString numero = lista->CalcularFormula(ZCFormula("#NUMERO")).GetTexto();
        // Read from m_carpeta and not through Ruta, since the process writes there even when FOTOS
        // is set.
        const QString texto = Texto(m_carpeta.filePath(numero + ".pdf"));
        QVERIFY2(texto.contains(numero), qPrintable(codigo));
        // Just the first 20 characters are sought, so a concept that is wrapped or cut further on
        // still counts.
        for (const Ficha& linea : m_otro->Lee("LINEAS", "ID", codigo))
            QVERIFY2(texto.contains(linea.Texto("CONCEPTO").left(20)), qPrintable(linea.Texto("CONCEPTO")));
    }
}

void tst_cola_informes_hilos::sinImpresoraNoPreguntaANadie()
{
    const ZCMapObjeto* imprime = Proceso("IMPRIME", {{ciImprimirInforme, {"FACTURA", "FACTURAS"}, {}}});
    const QString primera = m_otro->Lee("FACTURAS", "NUMERO").first().Texto("NUMERO");
    const auto lista = Lista("FACTURAS", "NUMERO", [&](Ficha& factura) { return factura.Texto("NUMERO") == primera; });
    QVERIFY(lista->EjecutarProcesoPlano2(imprime, m_noche));
    // Events must go on being handled here, or a dialog asked for by the queue could not show up
    // and be noticed.
    while (Trabaja()) {
        QTest::qWait(10);
        QVERIFY(!QApplication::activeModalWidget());
    }
    // The message may come in after the work has ended, hence the wait.
    QTRY_COMPARE(m_mensajes.size(), 1);
    QVERIFY2(m_mensajes.first().contains(QString::fromUtf8("no está conectada")), qPrintable(m_mensajes.first()));
}

QTEST_MAIN(tst_cola_informes_hilos)
#include "tst_cola_informes_hilos.moc"
