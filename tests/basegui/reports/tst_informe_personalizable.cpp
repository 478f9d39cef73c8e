/*
 * Runs one definition of a report through PDF, SVG, image, HTML, text template and preview, and
 * checks what comes out, mostly by reading the PDF back as text. init() builds two models in
 * memory, the rows and their child records, and the report asks for the child records of a row by
 * a signal that the test answers. Further tests check that a failed or cancelled run leaves the
 * earlier files as they were, and that damaged definitions end in a message which says where the
 * fault is.
 */
#include "basegui/reports/NCReport.h"
#include "basegui/reports/NCReportTextOutput.h"
#include "basegui/reports/ZCTrabajoImpresion.h"
#include "tests/core/values/Semillas.h"

#include <QAbstractTableModel>
#include <QAction>
#include <QComboBox>
#include <QLineEdit>
#include <QPainter>
#include <QPrintDialog>
#include <QPrintPreviewDialog>
#include <QPrinter>
#include <QPrinterInfo>
#include <QProcess>
#include <QRadioButton>
#include <QSpinBox>
#include <QStandardPaths>
#include <QtTest>

#include <algorithm>
#include <csignal>
#include <random>
#include <sys/resource.h>

/// Rows by name of column, as a report asks for them.
class ModeloDeInforme : public QAbstractTableModel
{
public:
    // Tests put the rows in here directly, and no model signal is sent. Keys are the column names
    // as the report writes them, with or without #.
    QVector<QVariantMap> filas;

    int rowCount(const QModelIndex& = {}) const override { return filas.size(); }
    // Just the columns that somebody has named through setHeaderData(), so none at first.
    int columnCount(const QModelIndex& = {}) const override { return m_columnas.size(); }
    QVariant data(const QModelIndex& i, int papel) const override
    {
        // Values are given for EditRole only. A row without that key gives an invalid QVariant,
        // and not an error.
        return papel == Qt::EditRole ? filas.at(i.row()).value(m_columnas.at(i.column())) : QVariant();
    }
    QVariant headerData(int n, Qt::Orientation, int) const override { return m_columnas.at(n); }
    // This is how a column comes into being: a name not yet known is added at the end, and the
    // section number is ignored. As names are only appended, the number of a column does not
    // change later.
    bool setHeaderData(int, Qt::Orientation, const QVariant& valor, int) override
    {
        if (!m_columnas.contains(valor.toString()))
            m_columnas << valor.toString();
        return true;
    }

private:
    QStringList m_columnas;
};

static const char definicion[] = R"(<report version="1" title="Ventas" size="A4" margins="20 15 15 15" points="9">
  <data id="lineas" model="LINEAS|"/>
  <data id="cobros" model="COBROS|P" parent="lineas"/>
  <total name="SUMA" of="#IMPORTE" group="cliente" decimals="2"/>
  <total name="TODO" of="#IMPORTE" decimals="2"/>
  <total name="CUANTOS" of="#IMPORTE" count="yes"/>
  <pageHeader height="12"><text w="100" h="7" points="14" bold="yes">{{@TITULO}}</text></pageHeader>
  <group id="cliente" by="#CLIENTE" newPage="yes">
    <header height="8"><text w="100" h="5">Cliente {{#CLIENTE}}</text></header>
    <footer height="8"><text x="100" w="75" h="5" align="right">Suma {{@SUMA}} de {{#CLIENTE}}</text></footer>
  </group>
  <detail height="5">
    <text w="110" h="5" grow="yes">{{#CONCEPTO}}</text>
    <text x="120" w="55" h="5" align="right">{{#IMPORTE}}</text>
  </detail>
  <detail data="cobros" height="5" if="#IMPORTE"><text x="10" w="80" h="5">Cobrado: {{#IMPORTE}}</text></detail>
  <footer height="20">
    <text w="100" h="5">En total {{@TODO}} en {{@CUANTOS}}</text>
    <barcode kind="Code128" y="6" w="60" h="12">ABC-123</barcode>
    <shape kind="round" x="100" y="6" w="20" h="10" color="#204080" fill="#c0d0e0"/>
  </footer>
  <pageFooter height="8"><text w="175" h="5" align="right">Hoja {{@page}} de {{@pages}}</text></pageFooter>
</report>)";

/// A report that a company has defined for itself, through all its outputs.
class tst_informe_personalizable : public QObject
{
    Q_OBJECT
private slots:
    void init();
    void dicenLoMismoTodasLasSalidas();
    void unaPlantillaSeLlena();
    void cadaGrupoSaleUnaVez();
    void lasPaginasSumanLoQueTienen_data();
    void lasPaginasSumanLoQueTienen();
    void loQueNoSaleTambienCuenta();
    void sinFichasHayUnaPaginaVacia();
    void sinLeerloTodoNoSeEscribeNada();
    void losErroresDicenDonde_data();
    void losErroresDicenDonde();
    void losErroresDeUnaPlantillaDicenDonde_data();
    void losErroresDeUnaPlantillaDicenDonde();
    void unFicheroQueNoSePuedeEscribirDejaElAnterior();
    void lasPaginasLleganTodasONinguna_data();
    void lasPaginasLleganTodasONinguna();
    void sinImpresorasSePropone();
    void laVistaPreviaImprimeLoQueSePide();
    void loEstropeadoNoRompeNada();
    void loQueNadieCambiaQuedaComoEstaba();

private:
    // With FOTOS set the outputs go to that folder and stay there to be looked at; otherwise they
    // go with the temporary one.
    QString Ruta(const QString& nombre) const { return qEnvironmentVariable("FOTOS", m_carpeta.path()) + '/' + nombre; }
    // Needs the program pdftotext. If it cannot be started or does not finish in time the text is
    // empty, and the comparisons fail. It ends each page with a form feed, which the tests use to
    // count pages.
    static QString Texto(const QString& pdf)
    {
        QProcess lector;
        lector.start("pdftotext", {"-layout", pdf, "-"});
        return lector.waitForFinished() ? QString::fromUtf8(lector.readAllStandardOutput()) : QString();
    }

    QTemporaryDir m_carpeta;
    // The models are owned by the test, and the report is given bare pointers to them.
    std::unique_ptr<NCReport> m_informe;
    std::unique_ptr<ModeloDeInforme> m_lineas;
    std::unique_ptr<ModeloDeInforme> m_cobros;
};

void tst_informe_personalizable::init()
{
    m_lineas = std::make_unique<ModeloDeInforme>();
    m_cobros = std::make_unique<ModeloDeInforme>();
    // Rows 1 to 100 are of Sol and 101 to 130 of Luna, with amounts of 0.1 to 13. The sums are
    // 5050 * 0.1 = 505.00 and 3465 * 0.1 = 346.50, together 851.50. Row 60 has a text of 900 words
    // and "fin", for an item that may grow.
    for (int i = 1; i <= 130; ++i)
        m_lineas->filas.append(
            {{"#CLIENTE", i <= 100 ? "Sol" : "Luna"},
             {"#CONCEPTO", i == 60 ? QString("larguísimo ").repeated(900) + "fin" : QString("Concepto %1;").arg(i)},
             {"#IMPORTE", i * 0.1},
             {"dwDir", i}});
    m_informe = std::make_unique<NCReport>();
    m_informe->setReportDef(definicion);
    m_informe->setCurrentLanguage("es");
    m_informe->addItemModel(m_lineas.get(), "LINEAS|");
    m_informe->addItemModel(m_cobros.get(), "COBROS|P");
    m_informe->addParameter("TITULO", "Ventas del año");
    // Answers the request for the child records of one row, where dir is the dwDir of that row.
    // The list is cleared first, so the records of row 7 do not appear again under the rows after
    // it. One of its two amounts is 0, which the condition of the detail has to leave out.
    connect(m_informe.get(), &NCReport::dataSourceUpdateRequest, this, [this](const QString& id, const QString& dir) {
        m_cobros->filas.clear();
        if (id == "cobros" && dir == "7")
            m_cobros->filas << QVariantMap{{"#IMPORTE", 0.25}} << QVariantMap{{"#IMPORTE", 0}};
    });
}

void tst_informe_personalizable::dicenLoMismoTodasLasSalidas()
{
    QVERIFY2(m_informe->runReportToPDF(Ruta("ventas.pdf")), qPrintable(m_informe->lastErrorMsg()));
    const QString texto = Texto(Ruta("ventas.pdf"));
    for (int i = 1; i <= 130; ++i) {
        // The semicolon ends the number, so "Concepto 1;" is not found within "Concepto 10;". Row
        // 60 has its own text and is counted below.
        if (i != 60)
            QCOMPARE(texto.count(QString("Concepto %1;").arg(i)), 1);
    }
    // A text that runs over many lines must lose none and repeat none of them where a page ends.
    QCOMPARE(texto.count("larguísimo"), 900);
    QCOMPARE(texto.count("Cobrado: 0,25"), 1);
    // The record with amount 0 has not been printed, because the detail has if="#IMPORTE".
    QCOMPARE(texto.count("Cobrado"), 1);
    QCOMPARE(texto.count("Suma 505,00 de Sol"), 1);
    QCOMPARE(texto.count("Suma 346,50 de Luna"), 1);
    QCOMPARE(texto.count("En total 851,50 en 130"), 1);
    const int paginas = texto.count('\f');
    QVERIFY(paginas > 3);
    // The total number of pages stands on the first page already, so it has to be known before
    // that page is written.
    for (int i = 1; i <= paginas; ++i)
        QCOMPARE(texto.count(QString("Hoja %1 de %2\n").arg(i).arg(paginas)), 1);

    QVERIFY(m_informe->runReportToSVG(Ruta("ventas.svg")));
    // The first page keeps the plain name and the others get their number, so the last file tells
    // that as many pages came out as in the PDF.
    QVERIFY(QFile::exists(Ruta(QString("ventas-%1.svg").arg(paginas))));
    QVERIFY(m_informe->runReportToImage(Ruta("ventas.png")));
    // The size fits A4 in whole points, 595 by 842, at 300 dots per inch: 595 * 300 / 72 = 2479.2
    // and 842 * 300 / 72 = 3508.3.
    QCOMPARE(QImage(Ruta("ventas.png")).size(), QSize(2479, 3508));
    QVERIFY(m_informe->runReportToHTML(Ruta("ventas.html")));
    QFile html(Ruta("ventas.html"));
    QVERIFY(html.open(QIODevice::ReadOnly));
    const QString pagina = QString::fromUtf8(html.readAll());
    // HTML is a single file with one drawing for each page.
    QCOMPARE(pagina.count("<svg"), paginas);
    QCOMPARE(pagina.count("Concepto 130;"), 1);

    // When it has become shorter its other pages go, and no picture that only has such a name.
    const QString ajena = QString("ventas-%1.png").arg(paginas + 1);
    QVERIFY(QImage(9, 9, QImage::Format_RGB32).save(Ruta(ajena)));
    m_lineas->filas.resize(1);
    QVERIFY(m_informe->runReportToSVG(Ruta("ventas.svg")) && m_informe->runReportToImage(Ruta("ventas.png")));
    QCOMPARE(QFileInfo(Ruta("ventas.svg")).dir().entryList({"ventas-*"}), QStringList(ajena));
}

void tst_informe_personalizable::unaPlantillaSeLlena()
{
    QFile plantilla(Ruta("plantilla.txt"));
    QVERIFY(plantilla.open(QIODevice::WriteOnly));
    plantilla.write(
        "%header\r\nRemesa {{@TITULO}} {{dwDir}} {{@TODO}}\r\n%detail\r\n{{dwDir}};{{#IMPORTE}};{{@SUMA}}\r\n"
        "%detail cobros\r\n"
        "  cobro {{#IMPORTE}}\r\n%footer\r\nTotal {{@TODO}}\r\n");
    plantilla.close();
    // Leaves rows 6 and 7. With the second one given to Luna they are two groups, so SUMA starts
    // again: 0,60 and then 0,70, not 1,30.
    m_lineas->filas = m_lineas->filas.mid(5, 2);
    m_lineas->filas[1]["#CLIENTE"] = "Luna";
    QVERIFY2(m_informe->runReportToText(Ruta("remesa.txt"), plantilla.fileName()),
             qPrintable(m_informe->lastErrorMsg()));
    QFile remesa(Ruta("remesa.txt"));
    QVERIFY(remesa.open(QIODevice::ReadOnly));
    // The header shows the dwDir of the first row and a total that is complete before any row has
    // been written. Fields come as they are, 0,6, while totals have their two decimals, 0,60. The
    // detail of cobros has no condition here, so the amount 0 is written, and the line ends of the
    // template are kept.
    QCOMPARE(
        QString::fromUtf8(remesa.readAll()),
        QString::fromUtf8("Remesa Ventas del año 6 1,30\r\n6;0,6;0,60\r\n7;0,7;0,70\r\n  cobro 0,25\r\n  cobro 0\r\n"
                          "Total 1,30\r\n"));
}

/// Sorted by something else, under a header that knows its sum. Records and groups keep their order otherwise, and the
/// list its own.
void tst_informe_personalizable::cadaGrupoSaleUnaVez()
{
    // Gives the text of the PDF with runs of white space made into one blank, so that the order of
    // the bands can be compared as one line. It is empty if the report fails.
    const auto informe = [this] {
        m_informe->setReportDef(R"(<report title="Grupos"><data id="l" model="LINEAS|"/>
  <total name="S" of="#N" group="pais" decimals="0"/>
  <total name="T" of="#N" group="ciudad" decimals="0"/><total name="C" of="#N" count="yes"/>
  <header height="5"><text w="90" h="5">{{@C}}</text></header>
  <group id="pais" by="#PAIS"><header height="5"><text w="90" h="5">{{@S}}=</text></header><footer height="5"><text w="90" h="5">{{#PAIS}}={{@S}}</text></footer></group>
  <group id="ciudad" by="#CIUDAD"><footer height="5"><text w="90" h="5">{{#CIUDAD}}={{@T}}</text></footer></group>
  <detail height="5"><text w="90" h="5">{{@row}}:{{#N}}</text></detail></report>)");
        const QString pdf = m_informe->runReportToPDF(Ruta("grupos.pdf")) ? Texto(Ruta("grupos.pdf")) : QString();
        return pdf.simplified();
    };
    const auto fila = [](const char* pais, const char* ciudad, int n) {
        return QVariantMap{{"#PAIS", pais}, {"#CIUDAD", ciudad}, {"#N", n}};
    };
    m_lineas->filas = {fila("Z", "a", 1), fila("B", "a", 2), fila("Z", "c", 4), fila("Z", "a", 8), fila("B", "a", 16)};
    // Z comes first because it appears first, not by the alphabet. Its rows 1 and 8 are brought
    // together under city a, 1 + 8 = 9, before c with 4, and the header already knows 13. City a
    // of B is a group of its own with 2 + 16 = 18. The row number follows the printed order.
    QCOMPARE(informe(), QString("5 13= 1:1 2:8 a=9 3:4 c=4 Z=13 18= 4:2 5:16 a=18 B=18"));
    // Here c stays before a, again by first appearance. The last two rows have the same city in
    // different countries, and the inner group has to close when the outer one changes.
    m_lineas->filas = {fila("Z", "c", 1), fila("Z", "a", 2), fila("B", "a", 4)};
    QCOMPARE(informe(), QString("3 3= 1:1 c=1 2:2 a=2 Z=3 4= 3:4 a=4 B=4"));
}

void tst_informe_personalizable::lasPaginasSumanLoQueTienen_data()
{
    QTest::addColumn<QString>("grupo");
    // Says whether the totals belong to group g and so begin again with it, or run through the
    // whole report.
    QTest::addColumn<bool>("deGrupo");
    QTest::newRow("without groups") << "" << false;
    QTest::newRow("a total of all, by groups") << "<group id='g' by='#G'/>" << false;
    QTest::newRow("each group on new pages") << "<group id='g' by='#G' newPage='yes'/>" << true;
    QTest::newRow("of a group within one on new pages")
        << "<group id='f' by='#G' newPage='yes'/><group id='g' by='#G'/>" << true;
    QTest::newRow("of a group") << "<group id='g' by='#G'><header height='5'/></group>" << true;
}

/// What is carried over is the sum of the rows above it, and the next page begins with it.
void tst_informe_personalizable::lasPaginasSumanLoQueTienen()
{
    QFETCH(QString, grupo);
    QFETCH(bool, deGrupo);
    m_lineas->filas.clear();
    // #G is i / 70 in whole numbers: 0 for rows 1 to 69, 1 for 70 to 139 and 2 for 140 to 200. The
    // first group is therefore 0, which is also where grupoActual starts.
    for (int i = 1; i <= 200; ++i)
        m_lineas->filas.append({{"#G", i / 70}, {"#N", i}, {"dwDir", i}});
    m_informe->setReportDef(QString(R"(<report title="Sigue"><data id="l" model="LINEAS|"/>
  <data id="c" model="COBROS|P" parent="l"/><total name="S" of="#N" decimals="0" %1/>
  <total name="C" of="#M" data="c" decimals="0" %1/>
  <pageHeader height="5"><text w="90" h="5">viene|{{@S}}|{{@C}}|</text></pageHeader>%2
  <header height="5"><text w="90" h="5">Lista|{{@S}}</text></header>
  <detail height="5"><text w="90" h="5">n|{{#N}}|{{#G}}</text></detail>
  <detail data="c" height="5"><text w="90" h="5">m|{{#M}}</text></detail>
  <pageFooter height="5"><text w="90" h="5">sigue|{{@S}}|{{@C}}|{{@row}}</text></pageFooter></report>)")
                                .arg(deGrupo ? "group='g'" : "", grupo));
    // Takes away the handler from init(), so that only the one below fills the child records: two
    // of amount 1 for rows whose number divides by 3.
    disconnect(m_informe.get(), &NCReport::dataSourceUpdateRequest, this, nullptr);
    connect(m_informe.get(), &NCReport::dataSourceUpdateRequest, this, [this](const QString&, const QString& dir) {
        m_cobros->filas.clear();
        if (dir.toInt() % 3 == 0)
            m_cobros->filas << QVariantMap{{"#M", 1}} << QVariantMap{{"#M", 1}};
    });
    QVERIFY2(m_informe->runReportToPDF(Ruta("sigue.pdf")), qPrintable(m_informe->lastErrorMsg()));
    // The printed text is read line by line and added up again: suma and cobros are what the rows
    // so far come to, and ultima is the last row seen. The lines of the page bands are compared
    // with these.
    int suma = 0, cobros = 0, ultima = 0, grupoActual = 0, paginas = 0, enCabecera = 0;
    for (const QString& linea : Texto(Ruta("sigue.pdf")).split('\n', Qt::SkipEmptyParts)) {
        const QStringList partes = linea.simplified().split('|');
        const int n = partes.value(1).toInt();
        if (partes.first() == "n") {
            // std::exchange stores the group of this row and gives back the one before. If they
            // differ a new group has begun, and the sums must be cleared before this row is added.
            if (deGrupo && std::exchange(grupoActual, partes.at(2).toInt()) != partes.at(2).toInt())
                suma = cobros = 0;
            suma += n;
            ultima = n;
        } else if (partes.first() == "m") {
            cobros += n;
        } else if (partes.first() == "sigue") {
            QCOMPARE(n, suma);
            // A page that ends before any row has been printed already speaks of row 1.
            QCOMPARE(partes.at(3).toInt(), qMax(1, ultima));
            if (deGrupo)
                QCOMPARE(partes.at(2).toInt(), cobros);
            ++paginas;
        } else if (partes.first().endsWith("viene")) {
            // At the head of a page the next row counts, not the last one. If a page ends after
            // row 69, then 70 / 70 = 1 differs from group 0, and a group total must start from 0
            // there. On the first page ultima is 0, and 1 / 70 = 0 is no change.
            const bool empieza = deGrupo && (ultima + 1) / 70 != grupoActual;
            QCOMPARE(n, empieza ? 0 : suma);
        } else if (partes.first() == "Lista") {
            enCabecera = n;
        }
    }
    // The header stands above the rows but must show what the sum comes to at the end: 20100 for a
    // total of everything, and 10370, which is rows 140 to 200, for a total of the group.
    QCOMPARE(enCabecera, suma);
    // Without several pages nothing would have been carried over, and the checks above would prove
    // little.
    QVERIFY(paginas >= 4);
}

/// A summary that prints no rows, and has its totals at the bottom of the page.
void tst_informe_personalizable::loQueNoSaleTambienCuenta()
{
    // There is no detail band, so no row is drawn, and still the 130 rows have to be read for the
    // total.
    m_informe->setReportDef(R"(<report title="Resumen"><data id="l" model="LINEAS|"/>
  <total name="S" of="#IMPORTE" decimals="2"/><header height="5"><text w="90" h="5">Resumen</text></header>
  <pageFooter height="5"><text w="90" h="5">{{@S}}</text></pageFooter></report>)");
    QVERIFY(m_informe->runReportToPDF(Ruta("resumen.pdf")));
    QCOMPARE(Texto(Ruta("resumen.pdf")).simplified(), QString("Resumen 851,50"));
}

void tst_informe_personalizable::sinFichasHayUnaPaginaVacia()
{
    m_lineas->filas.clear();
    // Older files are in the way under the same names, and each output must replace its own even
    // when there is nothing to print.
    for (const char* nombre : {"vacio.pdf", "vacio.svg", "vacio.png", "vacio.html"}) {
        QFile viejo(Ruta(nombre));
        QVERIFY(viejo.open(QIODevice::WriteOnly) && viejo.write("vieja") == 5);
    }
    QVERIFY(m_informe->runReportToPDF(Ruta("vacio.pdf")));
    // One form feed and nothing before it: a single page on which not even the header is printed.
    QCOMPARE(Texto(Ruta("vacio.pdf")), QString("\f"));
    QVERIFY(m_informe->runReportToSVG(Ruta("vacio.svg")));
    QVERIFY(m_informe->runReportToImage(Ruta("vacio.png")));
    QCOMPARE(QImage(Ruta("vacio.png")).size(), QSize(2479, 3508));
    QVERIFY(m_informe->runReportToHTML(Ruta("vacio.html")));
    for (const char* nombre : {"vacio.svg", "vacio.html"}) {
        QFile nuevo(Ruta(nombre));
        QVERIFY(nuevo.open(QIODevice::ReadOnly));
        QCOMPARE(nuevo.readAll().count("<svg"), 1);
    }
}

void tst_informe_personalizable::sinLeerloTodoNoSeEscribeNada()
{
    // The function tells the report whether its data could be read to the end. With false, an
    // output that looks complete but has gaps must not be written.
    m_informe->setEntera([] { return false; });
    QFile plantilla(Ruta("con_huecos.txt"));
    QVERIFY(plantilla.open(QIODevice::WriteOnly) && plantilla.write("{{#CONCEPTO}}") > 0);
    plantilla.close();
    QVERIFY(!m_informe->runReportToPDF(Ruta("huecos.pdf")));
    QVERIFY(m_informe->lastErrorMsg().contains("no se han podido leer"));
    QVERIFY(!m_informe->runReportToHTML(Ruta("huecos.html")));
    QVERIFY(!m_informe->runReportToText(Ruta("huecos.txt"), plantilla.fileName()));
    QVERIFY(m_informe->lastErrorMsg().contains("no se han podido leer"));
    // The pattern has to match the whole name, so the template con_huecos.txt is not found by it.
    QCOMPARE(QDir(QFileInfo(Ruta("x")).path()).entryList({"huecos.*"}), QStringList());
}

void tst_informe_personalizable::losErroresDicenDonde_data()
{
    QTest::addColumn<QString>("antes");
    QTest::addColumn<QString>("despues");
    QTest::addColumn<QString>("error");
    QTest::newRow("raíz") << "<report version=\"1\""
                          << "<otro version=\"1\""
                          << "<otro>";
    QTest::newRow("elemento") << "<shape"
                              << "<forma"
                              << "Línea 20";
    QTest::newRow("atributo") << "points=\"14\""
                              << "puntos=\"14\""
                              << "Línea 7";
    // 1e99 can be read as a number, so this needs a check of the range and not only of the form.
    QTest::newRow("número") << "height=\"20\""
                            << "height=\"1e99\""
                            << "Línea 17";
    QTest::newRow("datos") << "data=\"cobros\""
                           << "data=\"pagos\""
                           << "pagos";
    QTest::newRow("nombre") << "{{@TODO}}"
                            << "{{@TODOS}}"
                            << "Línea 18";
    QTest::newRow("grupo") << "of=\"#IMPORTE\" group=\"cliente\""
                           << "of=\"#IMPORTE\" group=\"otro\""
                           << "Línea 4";
    QTest::newRow("hija sin proceso") << "COBROS|P"
                                      << "COBROS|"
                                      << "Línea 3";
    // The entity is declared correctly and not even used; it is the DOCTYPE as such that is
    // refused.
    QTest::newRow("DOCTYPE") << "<report version"
                             << "<!DOCTYPE report [<!ENTITY a 'b'>]><report version"
                             << "DOCTYPE";
    QTest::newRow("sí o no") << "bold=\"yes\""
                             << "bold=\"1\""
                             << "Línea 7";
    QTest::newRow("papel") << "size=\"A4\""
                           << "size=\"A99\""
                           << "A99";
    // The definition is complete here, and what follows it is still an error.
    QTest::newRow("detrás") << "</report>"
                            << "</report><report/>"
                            << "Línea 23";
}

void tst_informe_personalizable::losErroresDicenDonde()
{
    QFETCH(QString, antes);
    QFETCH(QString, despues);
    QFETCH(QString, error);
    QString mala = QString::fromUtf8(definicion);
    // If a row looked for text that is no longer in the definition, replace() would do nothing and
    // the definition would stay valid. This tells such a row apart from a real failure.
    QVERIFY(mala.contains(antes));
    m_informe->setReportDef(mala.replace(antes, despues));
    QSignalSpy fin(m_informe.get(), &NCReport::reportEnds);
    QVERIFY(!m_informe->runReportToPDF(Ruta("malo.pdf")));
    QVERIFY2(m_informe->lastErrorMsg().contains(error), qPrintable(m_informe->lastErrorMsg()));
    QVERIFY(!QFile::exists(Ruta("malo.pdf")));
    // The end is announced once for a failed run, too, so whoever waits for the signal is not left
    // waiting.
    QCOMPARE(fin.size(), 1);
}

void tst_informe_personalizable::losErroresDeUnaPlantillaDicenDonde_data()
{
    QTest::addColumn<QString>("plantilla");
    QTest::addColumn<QString>("error");
    // The column points at the braces: in "x {{@NADA}}" they open at the third character.
    QTest::newRow("nombre") << "%header\nHola\n%detail\n{{#IMPORTE}}\nx {{@NADA}}\n"
                            << "Línea 5, columna 3 de la plantilla: No se sabe qué es @NADA";
    QTest::newRow("datos") << "%detail\n%detail pagos\n"
                           << "Línea 2, columna 1 de la plantilla: pagos no está entre los datos del informe";
    QTest::newRow("delante") << "Hola\n%detail\n"
                             << "Línea 2, columna 1 de la plantilla: Hay texto delante de la primera marca";
}

void tst_informe_personalizable::losErroresDeUnaPlantillaDicenDonde()
{
    QFETCH(QString, plantilla);
    NCReportTextOutput salida;
    salida.setFileName(Ruta("malo.txt"));
    salida.setTemplate(plantilla);
    // The output is a local object of this function, so the report must not be the one to delete
    // it.
    m_informe->setOutput(&salida, false);
    QVERIFY(!m_informe->runReport());
    QTEST(m_informe->lastErrorMsg(), "error");
    QVERIFY(!QFile::exists(Ruta("malo.txt")));
}

/// Among the user's documents, by the name of what is printed.
void tst_informe_personalizable::sinImpresorasSePropone()
{
    QPrinter impresora;
    ZCTrabajoImpresion::Propon(impresora, QStringLiteral("Ventas 2026/12"));
    // A slash would make "Ventas 2026" a folder, so it has to become a hyphen in the document's
    // name and in that of the file.
    QCOMPARE(impresora.docName(), QStringLiteral("Ventas 2026-12"));
    // The proposal of a PDF file can be checked only on a machine that has no printers.
    if (QPrinterInfo::availablePrinterNames().isEmpty()) {
        QCOMPARE(impresora.outputFileName(), QStandardPaths::writableLocation(QStandardPaths::DocumentsLocation) +
                                                 QStringLiteral("/Ventas 2026-12.pdf"));
        QVERIFY(QFileInfo(impresora.outputFileName()).dir().exists()); // or the first print of a new user is refused
    }
}

void tst_informe_personalizable::unFicheroQueNoSePuedeEscribirDejaElAnterior()
{
    QVERIFY(!m_informe->runReportToPDF(Ruta("no/hay/carpeta.pdf")));
    QVERIFY(m_informe->lastErrorMsg().contains("carpeta.pdf"));
    // Somebody gives up in the middle.
    QVERIFY(m_informe->runReportToPDF(Ruta("bueno.pdf")));
    const qint64 bytes = QFileInfo(Ruta("bueno.pdf")).size();
    // Cancels at the first row that is announced, while the output is under way.
    connect(m_informe.get(), &NCReport::dataRowProgress, m_informe.get(), &NCReport::cancel);
    QVERIFY(!m_informe->runReportToPDF(Ruta("bueno.pdf")));
    // Giving up is no error: the run returns false, but there is no message to show.
    QCOMPARE(m_informe->lastErrorMsg(), QString());
    QCOMPARE(QFileInfo(Ruta("bueno.pdf")).size(), bytes);
}

void tst_informe_personalizable::lasPaginasLleganTodasONinguna_data()
{
    QTest::addColumn<QString>("estorbo");
    for (const char* estorbo : {"disk full", "cancelled", "a folder in the way"})
        QTest::newRow(estorbo) << estorbo;
}

/// A file for each page: the older ones stay, and no others come, until the last one has found room.
void tst_informe_personalizable::lasPaginasLleganTodasONinguna()
{
    QFETCH(QString, estorbo);
    // A folder of its own, because the test compares everything in it before and after.
    const QTemporaryDir carpeta;
    // Takes hidden files in as well, so that temporary files left behind by a failed run are
    // noticed. A folder cannot be opened as a file and gets the text "no file".
    const auto contenido = [&] {
        QMap<QString, QByteArray> ficheros;
        for (const QFileInfo& info :
             QDir(carpeta.path()).entryInfoList(QDir::AllEntries | QDir::Hidden | QDir::NoDotAndDotDot)) {
            QFile fichero(info.filePath());
            ficheros[info.fileName()] = fichero.open(QIODevice::ReadOnly) ? fichero.readAll() : "no file";
        }
        return ficheros;
    };
    const QString ruta = carpeta.filePath("ventas.svg");
    m_lineas->filas[0]["#CLIENTE"] = "Uno"; // alone on the first page, which has room before the others
    QVERIFY(m_informe->runReportToSVG(ruta));
    const QMap<QString, QByteArray> enteras = contenido();
    QVERIFY(enteras.size() > 3 && enteras.contains("ventas-3.svg"));
    // Each file gets a short old content, except that page 2 is removed. After the failure the
    // others must still say "vieja", and page 2 must not have appeared.
    for (const QString& nombre : enteras.keys()) {
        QFile vieja(carpeta.filePath(nombre));
        QVERIFY(nombre == "ventas-2.svg"
                    ? vieja.remove()
                    : vieja.open(QIODevice::WriteOnly | QIODevice::Truncate) && vieja.write("vieja"));
    }
    rlimit limite{};
    getrlimit(RLIMIT_FSIZE, &limite);
    if (estorbo == "disk full") {
        // The limit is one byte less than the largest page, so that page fails. It is checked not
        // to be the first one, so at least one page has been written before the room runs out.
        const auto grande = std::max_element(enteras.cbegin(), enteras.cend(),
                                             [](const auto& a, const auto& b) { return a.size() < b.size(); });
        QVERIFY(grande.key() != "ventas.svg");
        signal(SIGXFSZ, SIG_IGN);
        const rlimit poco{rlim_t(grande->size() - 1), limite.rlim_max};
        setrlimit(RLIMIT_FSIZE, &poco);
    } else if (estorbo == "cancelled") {
        // Stops when the progress text speaks of page 3, so with pages before it already done.
        connect(m_informe.get(), &NCReport::pageProgress, m_informe.get(), [this](const QString& pagina) {
            if (pagina.contains(" 3 "))
                m_informe->cancel();
        });
    } else {
        // A folder with the name of page 3 cannot be replaced by a file, which is found out only
        // when the pages are put in their places.
        QVERIFY(QFile::remove(carpeta.filePath("ventas-3.svg")));
        QVERIFY(QDir(carpeta.path()).mkdir("ventas-3.svg"));
    }
    const QMap<QString, QByteArray> antes = contenido();
    const bool escritas = m_informe->runReportToSVG(ruta);
    // Restored before the first check that could leave the function, or the tests after this one
    // could not write large files.
    setrlimit(RLIMIT_FSIZE, &limite);
    QVERIFY(!escritas);
    // An obstacle has to be reported with the name of a page file, while a cancelled run names
    // none.
    QCOMPARE(m_informe->lastErrorMsg().contains("ventas-"), estorbo != "cancelled");
    QCOMPARE(contenido(), antes);
}

void tst_informe_personalizable::loQueNadieCambiaQuedaComoEstaba()
{
    QByteArray texto(definicion);
    texto.replace("  <detail height", "  <!-- una línea por artículo -->\n  <detail height");
    NCReportDef def;
    QString error;
    QVERIFY2(def.Lee(texto, error), qPrintable(error));
    // A copy: changes to it do not reach def until the text is read again.
    NodoNCReport documento = def.GetDocumento();
    // Byte for byte, including the comment put in above, so reading must keep what the engine
    // itself has no use for.
    QCOMPARE(documento.GetXml(), texto);

    NodoNCReport* informe = documento.GetInforme();
    informe->SetAtributo("size", "A5");
    // A null string takes the attribute away. One that exists is changed in its place, like size,
    // and a new one goes to the end, like font.
    informe->SetAtributo("points", QString());
    informe->SetAtributo("font", "Serif");
    texto.replace("size=\"A4\" margins=\"20 15 15 15\" points=\"9\"",
                  "size=\"A5\" margins=\"20 15 15 15\" font=\"Serif\"");
    QCOMPARE(documento.GetXml(), texto);
    QVERIFY(def.Lee(texto, error));
    QCOMPARE(def.papel.id(), QPageSize::A5);
}

/// Bytes of any kind where others were, pieces lost, doubled and cut off.
static QByteArray Estropea(const QByteArray& entero, std::mt19937& azar)
{
    // Does one to three kinds of damage, all drawn from azar, so a seed gives the same damage
    // again. The loop stops when nothing is left, because elige() needs a number above 0 to divide
    // by.
    QByteArray malo = entero;
    const auto elige = [&](int n) { return int(azar() % unsigned(n)); };
    for (int n = 1 + elige(3); n > 0 && !malo.isEmpty(); --n) {
        const int donde = elige(malo.size());
        switch (elige(6)) {
        case 0: malo.remove(donde, 1 + elige(40)); break;
        case 1: malo[donde] = char('!' + elige(90)); break;
        // Any byte at all, so the result need not be valid UTF-8.
        case 2: malo[donde] = char(elige(256)); break;
        // A piece of up to 60 bytes from the undamaged text, which can double elements or put them
        // inside others.
        case 3: malo.insert(donde, entero.mid(elige(entero.size()), 60)); break;
        case 4: {
            // Another number keeps it well formed.
            const int cifra = malo.indexOf(char('0' + elige(10)), donde);
            // The new number is between -5 and 2994. Without such a digit behind this point the
            // text stays as it is.
            if (cifra >= 0)
                malo.replace(cifra, 1, QByteArray::number(elige(3000) - 5));
            break;
        }
        // At least one byte stays, so this step does not leave the text empty.
        default: malo.truncate(qMax(1, donde)); break;
        }
    }
    return malo;
}

/// Page 2, into a file whose name has a dot.
void tst_informe_personalizable::laVistaPreviaImprimeLoQueSePide()
{
    // Plays the person in front of the screen: every 50 ms it looks which modal window is open and
    // does what that window needs, first in the preview and then in the print dialog.
    QTimer persona;
    connect(&persona, &QTimer::timeout, this, [&] {
        QWidget* ventana = QApplication::activeModalWidget();
        if (auto* dialogo = qobject_cast<QPrintDialog*>(ventana)) {
            auto* impresoras = dialogo->findChild<QComboBox*>("printers");
            // The last entry of the list is taken to be the one that prints to a file, where the
            // name can be set.
            impresoras->setCurrentIndex(impresoras->count() - 1);
            dialogo->findChild<QLineEdit*>("filename")->setText(Ruta("Ventas a 3.1.27"));
            dialogo->findChild<QRadioButton*>("printRange")->click();
            dialogo->findChild<QSpinBox*>("from")->setValue(2);
            dialogo->findChild<QSpinBox*>("to")->setValue(2);
            QTest::keyClick(dialogo, Qt::Key_Return);
        } else if (auto* vista = qobject_cast<QPrintPreviewDialog*>(ventana)) {
            for (QAction* accion : vista->findChildren<QAction*>())
                if (accion->text() == "Print") // not from here: a timer does not run in what it has opened itself
                    QTimer::singleShot(0, accion, &QAction::trigger);
        }
    });
    persona.start(50);
    QVERIFY(m_informe->runReportToQtPreview());
    // A single "Hoja" means that one page was printed, not the whole report. The name gets its
    // .pdf although it seems to end in .27.
    QCOMPARE(Texto(Ruta("Ventas a 3.1.27.pdf")).count("Hoja"), 1);
    QVERIFY(Texto(Ruta("Ventas a 3.1.27.pdf")).contains("Hoja 2 de"));
}

void tst_informe_personalizable::loEstropeadoNoRompeNada()
{
    const QByteArray plantilla = "%header\r\nRemesa {{@TITULO}}\r\n%detail\r\n{{dwDir}};{{#IMPORTE}}\r\n"
                                 "%detail cobros\r\n  cobro {{#IMPORTE}}\r\n%footer\r\nTotal {{@TODO}}\r\n";
    m_lineas->filas.resize(3);
    QImage hoja(300, 420, QImage::Format_RGB32);
    // A run with fewer seeds than this is not held to the share of failures asked for at the end.
    constexpr int normales = 400;
    const QVector<uint> semillas = Semillas(normales);
    int dichos = 0;
    for (const uint i : semillas) {
        std::mt19937 azar{i};
        const QByteArray cual = "Semilla " + QByteArray::number(i);
        bool hecho = false;
        // One seed in four damages the template and keeps the definition whole; the others damage
        // the definition.
        if (i % 4 == 0) {
            NCReportTextOutput salida;
            salida.setFileName(Ruta("estropeada.txt"));
            salida.setTemplate(QString::fromUtf8(Estropea(plantilla, azar)));
            m_informe->setReportDef(definicion);
            m_informe->setOutput(&salida, false);
            hecho = m_informe->runReport();
        } else {
            m_informe->setReportDef(QString::fromUtf8(Estropea(definicion, azar)));
            hecho = m_informe->runReportToPreview();
            const ZCNCReportPaginas* paginas = hecho ? m_informe->GetPaginas() : nullptr;
            // A damaged definition can still be valid. Then up to two of its pages are painted as
            // well, since drawing odd sizes and texts is a test of its own. With a null pointer
            // the loop does not start.
            for (int p = 0; paginas && p < qMin(2, paginas->GetNumeroPaginas()); ++p) {
                QPainter pintor(&hoja);
                pintor.scale(0.03, 0.03);
                paginas->Pinta(&pintor, p);
            }
        }
        // Success and error must agree, so no run may fail without saying so or succeed with an
        // error left over. The text names the seed that led here.
        QVERIFY2(m_informe->hasError() == !hecho, cual.constData());
        const QString error = m_informe->lastErrorMsg();
        // Whatever the damage, the message either says the line or speaks of too many pages, which
        // a changed number can bring about.
        QVERIFY2(hecho || error.startsWith("Línea ") || error.contains("demasiadas páginas"),
                 (cual + ": " + error.toUtf8()).constData());
        dichos += !hecho;
    }
    // More than a quarter of the seeds must have led to an error; otherwise the damage would be
    // too mild to prove anything.
    QVERIFY(dichos > semillas.size() / 4 || semillas.size() < normales);
}

QTEST_MAIN(tst_informe_personalizable)
#include "tst_informe_personalizable.moc"
