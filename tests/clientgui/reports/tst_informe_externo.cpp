/*
 * Opens external report definitions in the designer dialog, changes them as a user would, and
 * checks the XML left on disk and the PDF printed from it. Escribe puts a definition into
 * m_definicion, Ejecuta runs a process that works with that file and closes the dialog if one is
 * expected, and Lee gives back what was saved. Izquierda exports the same file and looks for a
 * word in the PDF. The runs share the invoice made in initTestCase, and the last test points
 * m_definicion at another file.
 */
#include "basegui/reports/designer/ZCNCReportAtributos.h"
#include "basegui/reports/designer/ZCNCReportDesigner.h"
#include "basegui/reports/designer/ZCNCReportDialogo.h"
#include "basegui/reports/designer/ZCNCReportFieldEditControl.h"
#include "basegui/reports/designer/ZCNCReportLienzo.h"
#include "core/kinds/Proceso.h"
#include "devgui/designers/reports/ZCNCReportDatasourceControlTablaProceso.h"
#include "devgui/formula/ZFormulaEditBrowser.h"
#include "tests/clientgui/reports/BancoInformes.h"

#include <QComboBox>
#include <QPlainTextEdit>
#include <QToolButton>
#include <QWindow>
#include <QXmlStreamReader>

// Tests rely on details of this text. The #CONCEPTO element has no x, so dragging it has to add
// one, and cobros is the second data source, found by its id or as datos.at(1). The bare > in the
// condition of the last detail may be written back as an entity, which is why one test compares
// through Leido.
static const char facturaExterna[] =
    R"(<report version="1" title="Factura" size="A4" orientation="portrait" margins="20 15 15 15" font="Liberation Sans" points="9">
  <data id="lineas" model="ribera.zcd@LINEAS|"/>
  <data id="cobros" model="ribera.zcd@COBROS|ribera.zca@COBROS_DE_LINEA" parent="lineas"/>
  <total name="SUMA" of="#IMPORTE" group="factura" decimals="2"/>
  <pageHeader height="20">
    <text x="20" w="100" h="7" points="14" bold="yes">Tostadero La Ribera, S.L.</text>
  </pageHeader>
  <group id="factura" by="#FACTURA" newPage="yes">
    <header height="8"><text w="80" h="5">Factura {{#FACTURA.NUMERO}} para {{@PARA}}</text></header>
    <footer height="8"><text x="120" w="55" h="5" align="right">{{@SUMA}} €</text></footer>
  </group>
  <detail height="5">
    <text w="90" h="5" grow="yes">{{#CONCEPTO}}</text>
    <text x="120" w="55" h="5" align="right">{{formatNumber(#IMPORTE,2)}}</text>
  </detail>
  <detail data="cobros" height="5" if="#IMPORTE>0"><text x="10" w="80" h="5">Cobrado: {{#IMPORTE}}</text></detail>
  <pageFooter height="8"><text w="175" h="5" align="right">Página {{@page}} de {{@pages}}</text></pageFooter>
</report>
)";

/// A company changes a report of its own in the client, and prints it.
class tst_informe_externo : public QObject, private BancoInformes
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void seCambiaConElRatonYAsiSeImprime();
    void loQueCambiaOtroSeImprime();
    void lasFormulasSeEscribenConSuTabla();
    void loQueLasListasNoOfrecenSeQueda();
    void laMuestraTraeUno();

    // It has parameters, so Qt Test does not run it as a test although it is a private slot. A
    // test that compares m_mensajes with an empty list fails on any message gathered here.
    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    using Camino = ZCNCReportDocumento::Camino;

    /// Runs one instruction over the lines of the invoice; `usuario` works in the window that it opens.
    void Ejecuta(const Paso& paso, const std::function<void(ZCNCReportDialogo&)>& usuario = {})
    {
        // Static, so that the names P1, P2 and so on go on across tests: the processes stay in
        // m_caja and must not share an identifier.
        static int n = 0;
        ZCMapObjeto* proceso =
            Nuevo(m_caja, moProceso, qPrintable(QString("P%1").arg(++n)), "Prueba", Busca(m_caja, moTabla, "LINEAS"));
        SetTipoOrigenProceso(proceso, odLista);
        PonPasos(proceso, {paso});
        Ejecuta(proceso, usuario);
    }
    void Ejecuta(const ZCMapObjeto* proceso, const std::function<void(ZCNCReportDialogo&)>& usuario)
    {
        // Limits the list to the lines of the invoice made in initTestCase, whatever else the
        // table holds.
        const auto lista = Lista("LINEAS", "ID", [this](Ficha& ficha) { return ficha.Texto("FACTURA") == m_factura; });
        lista->InitObjetoMain(proceso);
        // Without a user there is no window to wait for, so the check at the end holds from the
        // start.
        bool visto = !usuario;
        // The timer has to be set before the process runs, because a modal dialog keeps
        // EjecutarProceso from returning; it fires in the event loop of the dialog. The lambda
        // holds references to locals of this call, which live on while the process runs.
        if (usuario)
            QTimer::singleShot(0, this, [&] {
                auto* dialogo = qobject_cast<ZCNCReportDialogo*>(QApplication::activeModalWidget());
                QVERIFY(dialogo);
                dialogo->resize(1300, 1000);
                dialogo->activateWindow();
                // Stays false if the dialog is missing or never becomes active. A failed QVERIFY
                // in here leaves just the lambda, so it is the check of visto below that stops
                // Ejecuta.
                visto = QTest::qWaitForWindowActive(dialogo);
                usuario(*dialogo);
                // Ends the modal loop, so that EjecutarProceso can return. A failed check inside
                // usuario returns from usuario alone, and this line is still reached.
                dialogo->close();
            });
        QVERIFY(lista->EjecutarProceso(proceso, nullptr, nullptr));
        QVERIFY(visto);
        // The designer must be gone once the process has ended, or the next run would meet the old
        // one.
        QVERIFY(!GetNCReportDesigner());
    }
    // Parameters of a step are formulas, so a literal text goes in double quotes. Nothing is
    // escaped: the text must not hold a quote itself.
    static QByteArray Entre(const QString& texto) { return '"' + texto.toUtf8() + '"'; }
    /// Where a word begins on the page, in points.
    double Izquierda(const QString& palabra)
    {
        const QString pdf = Ruta("externo.pdf");
        // The pointers from constData() belong to temporaries that last until this whole call is
        // over, and the process runs within it. The last parameter supplies the PARA that the
        // group header prints.
        Ejecuta({ciInformeExternoExportarAFichero,
                 {"1", Entre(m_definicion).constData(), "0", Entre(pdf).constData(), "\"PARA:Ana\""},
                 {}});
        for (const Palabra& una : Palabras(pdf))
            if (una.texto == palabra)
                return una.sitio.left();
        // No place on a page is negative, so callers test for a result above 0 to know that the
        // word was printed.
        return -1;
    }
    void Escribe(const QByteArray& texto)
    {
        // WriteOnly empties the file first, and the destructor of QFile closes it, so the process
        // that follows reads the complete text. Without text mode the bytes stay as they are,
        // which the exact comparisons with Lee need.
        QFile fichero(m_definicion);
        QVERIFY(fichero.open(QIODevice::WriteOnly));
        fichero.write(texto);
    }
    QByteArray Lee() const
    {
        QFile fichero(m_definicion);
        // A file that cannot be opened gives an empty array, which differs from any definition
        // compared with it.
        return fichero.open(QIODevice::ReadOnly) ? fichero.readAll() : QByteArray();
    }
    /// What a reader of XML finds: it does not mind how a character is written.
    static QStringList Leido(const QByteArray& texto)
    {
        QStringList todo;
        QXmlStreamReader xml(texto);
        while (!xml.atEnd()) {
            xml.readNext();
            // Tokens and attributes become entries in the order of the file. Thus > and &gt; give
            // the same entry, but an attribute that has moved to another position gives a
            // different list.
            todo << xml.tokenString() + ' ' + xml.name() + xml.text();
            for (const QXmlStreamAttribute& atributo : xml.attributes())
                todo << atributo.name() + '=' + atributo.value();
        }
        // The error goes last, so a document that breaks off does not equal a sound one.
        return todo << xml.errorString();
    }
    static Camino Item(ZCNCReportDocumento* documento, int banda, int item)
    {
        const Camino camino = documento->GetBandas().at(banda).camino;
        const NodoNCReport* nodo = documento->GetNodo(camino);
        // The item number counts elements alone, while the path needs the index among all
        // children. If child 0 is no element and child 1 is, item 0 gives index 1; item-- runs
        // just for elements because && stops before it. With too few elements the path is empty.
        for (int i = 0; i < nodo->hijos.size(); ++i)
            if (nodo->hijos.at(i).tipo == NodoNCReport::Elemento && item-- == 0)
                return camino + Camino{i};
        return {};
    }

    ZCMapCaja* m_caja = nullptr;
    QString m_factura;
    // Read, written and printed by the helpers. laMuestraTraeUno changes it for good, so a test
    // declared after that one would overwrite the other file with Escribe.
    QString m_definicion;
};

void tst_informe_externo::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_caja = GetEstibador()->NewCajaAplicacion();
    m_caja->SetIdentificador("prueba.zca");
    // Through the inherited caja the tables and processes of ribera.zca are found from m_caja,
    // while new processes go into prueba.zca.
    m_caja->AddCajaHeredada(GetEstibador()->GetCaja("ribera.zca"));
    m_factura = NuevaFactura("F-EXT", {{"Arábica", 2, 10, 0, 10}, {"Robusta", 1, 5, 0, 10}}).Texto("ID");
    m_definicion = Ruta("externo.xml");
}

void tst_informe_externo::seCambiaConElRatonYAsiSeImprime()
{
    Escribe(facturaExterna);
    // Printed before the edit, as the later check is on the distance moved and not on an absolute
    // place.
    const double antes = Izquierda("Arábica");
    QVERIFY2(antes > 0, qPrintable(m_mensajes.join('\n')));
    Ejecuta({ciInformeExternoEditar, {Entre(m_definicion).constData()}, {}}, [](ZCNCReportDialogo& dialogo) {
        auto* lienzo = dialogo.findChild<ZCNCReportLienzo*>();
        // The mouse events go to the window, so the centre of the item is mapped from the viewport
        // to the dialog. Band 2 is the first detail, although the group footer comes before it in
        // the XML: bands are not counted in file order.
        const QPoint medio =
            lienzo->viewport()->mapTo(&dialogo, lienzo->GetLugar(Item(dialogo.GetDocumento(), 2, 0)).center());
        // At 96 pixels per inch, 10 mm are 37.8 pixels, rounded to 38. The saved x has to be a
        // plain 10 all the same.
        const QPoint diezMilimetros(qRound(10 * 96 / 25.4), 0);
        QWindow* ventana = dialogo.windowHandle();
        QTest::mousePress(ventana, Qt::LeftButton, {}, medio);
        // Two moves, to 19 and then 38 pixels, make a drag with a point in between rather than a
        // jump.
        QTest::mouseMove(ventana, medio + diezMilimetros / 2);
        QTest::mouseMove(ventana, medio + diezMilimetros);
        QTest::mouseRelease(ventana, Qt::LeftButton, {}, medio + diezMilimetros);
        Foto(&dialogo, "externo_276");
        // Saving must come before Ejecuta closes the dialog, since the file is what is compared
        // and printed next.
        QTest::keyClick(ventana, Qt::Key_S, Qt::ControlModifier);
    });
    QByteArray esperado(facturaExterna);
    // The new attribute is expected after the existing ones, and nothing else may differ.
    esperado.replace("<text w=\"90\" h=\"5\" grow=\"yes\">", "<text w=\"90\" h=\"5\" grow=\"yes\" x=\"10\">");
    QCOMPARE(Leido(Lee()), Leido(esperado));
    // 10 mm are 28.35 points on paper; the tolerance of 0.2 points is less than a tenth of a
    // millimetre.
    QVERIFY(qAbs(Izquierda("Arábica") - antes - 10 * 72 / 25.4) < 0.2);
    QCOMPARE(m_mensajes, QStringList());
}

void tst_informe_externo::loQueCambiaOtroSeImprime()
{
    Escribe(QByteArray(facturaExterna).replace("{{#CONCEPTO}}", "{{#FACTURA.CLIENTE.TELEFONO}}"));
    // The second number shows that a later print reads the record again: a value kept from the
    // first would leave 600222 unfound, and Izquierda would return -1.
    for (const char* telefono : {"600111", "600222"}) {
        Ficha cliente = m_otro->LeeUna("CLIENTES", "ID", "1");
        m_otro->Bloquea(cliente);
        cliente.Pon("TELEFONO", telefono);
        m_otro->Modifica(cliente);
        m_otro->Confirma();
        QVERIFY2(Izquierda(telefono) > 0, telefono);
    }
}

void tst_informe_externo::lasFormulasSeEscribenConSuTabla()
{
    Escribe(facturaExterna);
    Ejecuta({ciInformeExternoEditar, {Entre(m_definicion).constData()}, {}}, [](ZCNCReportDialogo& dialogo) {
        ZCNCReportDocumento* documento = dialogo.GetDocumento();
        documento->SetSeleccion({Item(documento, 2, 0)});
        auto* texto = dialogo.findChild<QPlainTextEdit*>("contenido");
        auto* ayuda = texto->parentWidget()->findChild<ZCNCReportFieldEditControl*>();
        auto* formula = ayuda->findChild<ZFormulaEditBrowser*>();
        QVERIFY(formula->m_boton->isVisible());
        QCOMPARE(formula->m_pMapTabla->GetIdentificador().GetTexto(), QString("LINEAS"));
        // Within the braces: the formula there, and in its place the one that the dialog gives.
        QTextCursor cursor = texto->textCursor();
        // In {{#CONCEPTO}} position 4 lies between the C and the O, inside the formula.
        // textCursor() gives a copy, so the cursor has to be set back to take effect.
        cursor.setPosition(4);
        texto->setTextCursor(cursor);
        QCOMPARE(formula->getFormula(), QString("#CONCEPTO"));
        formula->lineEdit()->setText("#ARTICULO");
        // setText does not emit textEdited, the signal of typing, so it is sent by hand.
        emit formula->lineEdit()->textEdited("#ARTICULO");
        QTRY_COMPARE(documento->GetDef().detalles.first().items.first().contenido.piezas.first().texto,
                     QString("#ARTICULO"));
        // The whole replacement must be one step to undo; undoing it leaves the document as it was
        // loaded.
        QCOMPARE(documento->GetPila()->count(), 1);
        documento->GetPila()->undo();
    });
    QCOMPARE(Lee(), QByteArray(facturaExterna));
}

void tst_informe_externo::loQueLasListasNoOfrecenSeQueda()
{
    Escribe(facturaExterna);
    Ejecuta({ciInformeExternoEditar, {Entre(m_definicion).constData()}, {}}, [](ZCNCReportDialogo& dialogo) {
        ZCNCReportDocumento* documento = dialogo.GetDocumento();
        const QByteArray antes = documento->GetXml();
        const Camino informe = documento->GetInforme();
        const QVector<NodoNCReport>& hijos = documento->GetNodo(informe)->hijos;
        for (int i = 0; i < hijos.size(); ++i)
            if (hijos.at(i).GetAtributo("id") == "cobros")
                documento->SetSeleccion({informe + Camino{i}});
        auto* control = dialogo.findChild<ZCNCReportDatasourceControlTablaProceso*>();
        QVERIFY(control);
        Foto(&dialogo, "externo_datos");
        const QList<QComboBox*> listas = control->findChildren<QComboBox*>();
        QCOMPARE(listas.size(), 3);
        // There is no such process; its name is offered all the same, and stays.
        QComboBox* procesos = nullptr;
        // The three lists are told apart by what they show, here the process named after the | in
        // the model.
        for (QComboBox* lista : listas)
            if (lista->currentText().contains("COBROS_DE_LINEA"))
                procesos = lista;
        QVERIFY(procesos);
        // Lets pending events run, so that a control which rewrote the model merely by showing it
        // would be caught by the next comparison.
        QCoreApplication::processEvents();
        QCOMPARE(documento->GetXml(), antes);
        // The first entry stands for no process: the part after the | goes, while the table and
        // the parent data source stay.
        procesos->setCurrentIndex(0);
        QTRY_COMPARE(documento->GetDef().datos.at(1).modelo, QString("ribera.zcd@COBROS|"));
        QCOMPARE(documento->GetDef().datos.at(1).padre, QString("lineas"));
        QCOMPARE(documento->GetPila()->count(), 1);
        documento->GetPila()->undo();
    });
    QCOMPARE(Lee(), QByteArray(facturaExterna));
}

/// The company's own report of sales, which its menu offers to change.
void tst_informe_externo::laMuestraTraeUno()
{
    const QString carpeta = QStandardPaths::writableLocation(QStandardPaths::DocumentsLocation);
    // Takes the overload for a process that already exists, found in the inherited caja, instead
    // of building one from a step.
    Ejecuta(Busca(m_caja, moProceso, "DIBUJAR_VENTAS"), [](ZCNCReportDialogo& dialogo) {
        QVERIFY(dialogo.GetDocumento());
        QCOMPARE(dialogo.GetDocumento()->GetDef().titulo, QString("Ventas por artículo"));
        Foto(&dialogo, "externo_ventas");
    });
    // From here on Izquierda prints the file in the documents folder, which nothing in this test
    // writes directly.
    m_definicion = carpeta + "/Ventas por artículo.xml";
    QVERIFY(Izquierda("Ventas") > 0);
    QVERIFY(Izquierda("Hoja") > 0);
    QCOMPARE(m_mensajes, QStringList());
}

QTEST_MAIN(tst_informe_externo)
#include "tst_informe_externo.moc"
