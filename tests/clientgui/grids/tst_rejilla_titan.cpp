/*
 * Opens the advanced grid VENTAS over the lines of a running server and works in it as people
 * would, then compares what the view, its model controller and the server hold. init() opens a new
 * grid through AbreVentas() before each test, and cleanup() destroys it and fails the test over a
 * message that it did not expect. m_otro reads and writes the same records apart from the grid, so
 * it tells what has really been stored. Dialogs block the order that opens them, which is why
 * timers answer them from inside. What is stored outlasts a test: the price of the two lines in
 * m_pendientes goes from 10.5 to 11.25 and 13.5, and later tests count on it, so the order of the
 * slots matters.
 */
#include "basegui/grid/Grid.h"
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/grids/ZCPVControlTitanGrid.h"
#include "clientgui/lists/ListaComandos.h"
#include "clientgui/runner/ZCThreadLectorClientLista.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCCacheRegistrosTabla.h"
#include "core/kinds/TitanCol.h"
#include "core/kinds/TitanGrid.h"
#include "core/model/ZCMapCaja.h"
#include "core/values/Espera.h"
#include "devgui/formula/ZCEditorFormulasDlg.h"
#include "devgui/pickers/ZCDlgSubObjetos.h"
#include "devgui/widgets/RetiraVista.h"
#include "tests/clientgui/grids/BancoRejillas.h"
#include "tests/core/values/Semillas.h"

#include <QAccessible>
#include <QClipboard>
#include <QDir>
#include <QFileDialog>
#include <QInputDialog>
#include <QLineEdit>
#include <QMessageBox>
#include <QPainter>
#include <QProgressDialog>
#include <QPushButton>
#include <QScrollBar>
#include <QStandardItemModel>
#include <QTemporaryDir>
#include <QTreeView>

#include <csignal>
#include <sys/resource.h>

using namespace Qtitan;

/// The advanced grid of the sample solution over all lines sold, with a real server.
class tst_rejilla_titan : public QObject, private BancoRejillas
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase();
    void init();
    // The window goes first, so that no open grid works with a column while its editor is taken
    // away. Only the editor is put back here; a test that changes a formula, a view or a name of
    // the solution has to restore that itself.
    void cleanup()
    {
        m_ventana.reset();
        for (ZCMapObjeto* columna : qAsConst(m_editables))
            SetEditorTitanCol(columna, edtNinguno);
        m_editables.clear();
        // A message nobody took is a failure. Tests that provoke messages check them and then
        // empty m_mensajes.
        QCOMPARE(m_mensajes, QStringList());
    }
    void agrupaPorFamilias();
    void lasSumasSonLasDeLasLineas();
    void loMarcadoEsLoQueSeQuita();
    void loQueNadieVeNoEsActual();
    void loQueSeEligeVaALaCesta();
    void lasOrdenesTrabajanEnLoQueSeVe();
    void loOcupadoQueNoSePideNoEstorba();
    void elContenidoNoEsCondicion();
    void sinContenidoSePregunta();
    void loQueNoSePuedeCambiarSeCuenta();
    void unaCondicionQueFallaNoCambiaNada();
    void sinCondicionNadaCambia();
    void unaSumaNoSeCambiaPorSuCuenta();
    void loQueContieneSeBuscaSinAcentos();
    void loMarcadoSeCopia();
    void elFicheroDeAntesQueda_data();
    void elFicheroDeAntesQueda();
    void unDiaCalculadoEsUnDia();
    void unImporteCalculadoSeLeeComoLosDemas();
    void unaCifraQueNoCabeNoEsOtra();
    void loQueOtroCambiaSeSuma();
    void unaCeldaSeEscribeYSeGuardaAlDejarSuFila();
    void unaLineaNuevaSeEscribeConElTeclado();
    void unaNuevaEstaEnElGrupoDeLaActual();
    void salirDeLaVistaGuardaLaFila();
    void unaVistaSeAbreEnSuCelda_data();
    void unaVistaSeAbreEnSuCelda();
    void loEscritoEnLaVistaDeUnaCeldaQueda();
    void quienTrabajaEnSuCeldaSigue();
    void quienCierraDesdeOtroCampoEspera();
    void loQueSeImprimeSigue();
    void loLargoSeVeYSeDeja();
    void loQueNadieVeEspera();
    void cadaEditorMuestraSuFicha_data();
    void cadaEditorMuestraSuFicha();
    void unEnlaceSeTecleaComoSeVe();
    void seAbreYSeCierraSinDejarNada();
    void laDisposicionSeGuardaYVuelve();
    void imprimeLoQueSeVe();
    void unLectorLeeLoMismoQueEnLaSencilla();
    void elMenuSeAbreJuntoALaFila();

    // The text is kept before the hook runs, so the hook sees the state of the windows at the very
    // moment of the message.
    void onMensaje(const QString& texto, int)
    {
        m_mensajes << texto;
        if (m_alMensaje)
            m_alMensaje();
    }

private:
    // Indexes of the columns in the grid of the solution, from 0 for Articulo to 7 for Importe.
    // They serve for the model, the controller and GetColumnaTitanGrid() alike, so they must keep
    // the order of the solution.
    enum { Articulo, Familia, Numero, Fecha, Cliente, Cantidad, Precio, Importe };
    void AbreVentas(const char* rejilla = "VENTAS");
    /// The column as the solution would have it, for this test.
    ZCMapObjeto* Editable(int columna, EMIEditorTitalCol editor)
    {
        ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
        caja->SetBloqueada(true);
        ZCMapObjeto* objeto =
            GetColumnaTitanGrid(caja->GetObjeto(moTitanGrid, ZCIdentificadorPrimario("VENTAS")), columna);
        // This changes the column of the solution, not the grid that init() has opened. Tests call
        // AbreVentas() again afterwards to get a grid with the editor.
        SetEditorTitanCol(objeto, editor);
        // Noted at once, so that cleanup() takes the editor away even if the test fails halfway.
        m_editables << objeto;
        return objeto;
    }
    // Null while the current cell has no open editor. It is looked up anew each time, because
    // moving to another cell brings another widget.
    QWidget* Editor() const { return Vista()->indexWidget(Vista()->currentIndex()); }
    void Teclea(const char* texto)
    {
        // All is selected first, so that the text replaces the content: over a 2, typing 3 gives 3
        // and not 23.
        QTest::keyClick(Editor(), Qt::Key_A, Qt::ControlModifier);
        QTest::keyClicks(Editor(), texto);
    }
    GridTableView* Vista() const { return m_ventas->findChild<Grid*>()->rootView(); }
    // The row is one of the model, not one on the screen, where sorting and headings move it. A
    // text of "..." stands for a record that has not arrived yet, so tests wait for it to go.
    QString TextoDe(int fila, int columna) const
    {
        return GridModelController::TextoDe(Vista()->model()->index(fila, columna).data());
    }

    // Reads from the server at every call, so it gives what is stored and not what the grid shows.
    // If the line is gone an empty new record comes back, and the comparison of the caller fails
    // on it.
    Ficha Pendiente(int n) const
    {
        for (Ficha& linea : m_otro->Lee("LINEAS", "ID"))
            if (linea.GetRegistro().GetDir() == m_pendientes.at(n))
                return linea;
        return m_otro->Nueva("LINEAS");
    }

    // Runs at each message when set. It may refer to locals of a test, which therefore has to
    // empty it before it ends.
    std::function<void()> m_alMensaje;
    // Columns that were given an editor in this test; cleanup() goes through them.
    QList<ZCMapObjeto*> m_editables;
    QList<zdir> m_pendientes; ///< lines of an invoice that has not been issued
    // The window owns the grid. The pointer becomes null by itself when the window is destroyed.
    QPointer<ZCPVControlTitanGrid> m_ventas;
    // All lines by ID, as they were when the grid was opened. In a fresh grid the index here is
    // the row of the model; once lines are taken out of the grid the two no longer match.
    ZCTabladir m_lineas;
    // Sum of IMPORTE on the server when the grid was opened, to compare with the sum of the grid.
    double m_total = 0;
};

void tst_rejilla_titan::initTestCase()
{
    // Gives the reason why the tests cannot start, or an empty text.
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    // An invoice that can still be changed.
    Ficha factura = m_otro->Nueva("FACTURAS");
    factura.Pon("CLIENTE", "00001").Pon("FECHA", QDate::currentDate()).Pon("ESTADO", "P");
    m_otro->Agrega(factura);
    // The order is used later: m_pendientes 0 is the line of GRA001 and 1 that of TES004, and
    // conditions on the article pick one of them.
    for (const char* articulo : {"GRA001", "TES004"}) {
        Ficha linea = m_otro->Nueva("LINEAS");
        linea.Pon("FACTURA", factura.Texto("ID")).Pon("ARTICULO", articulo).Pon("CANTIDAD", 2);
        linea.Pon("PRECIO", ZCDecimal("10.5"));
        m_otro->Agrega(linea);
        m_pendientes << linea.GetRegistro().GetDir();
    }
    m_otro->Confirma();
}

void tst_rejilla_titan::cleanupTestCase() { Termina(); }

void tst_rejilla_titan::init()
{
    // Emptied before the grid is opened, so that a message from the opening itself still counts
    // against the test, but one left by an earlier test does not.
    m_mensajes.clear();
    AbreVentas();
}

// Builds window, list and grid from nothing. Tests call it again after changing the solution,
// since a grid takes its columns when it is made. Lines and total are read anew too, because
// earlier tests may have added or changed some.
void tst_rejilla_titan::AbreVentas(const char* rejilla)
{
    m_lineas = ZCTabladir();
    m_total = 0;
    for (Ficha& linea : m_otro->Lee("LINEAS", "ID")) {
        m_lineas.Add(linea.GetRegistro().GetDir());
        m_total += linea.Numero("IMPORTE").toDouble();
    }
    // The assignment destroys the previous window with its grid, so pointers into the old view are
    // invalid from here on.
    m_ventana = std::make_unique<QWidget>();
    ZCIdentificadorRef id;
    id.Componer("ribera.zca", ZCIdentificadorPrimario(rejilla));
    // The processor takes over the record that release() lets go, and it ends with the grid in
    // turn; seAbreYSeCierraSinDejarNada checks that.
    auto* procesador = new ZCProcesadorListaClient(m_cliente->NuevaFicha("LINEAS").release());
    procesador->InitObjetoMain(GetEstibador()->GetObjeto(moTitanGrid, id));
    procesador->SetTabladir(m_lineas);
    m_ventas = new ZCPVControlTitanGrid(m_ventana.get());
    QVERIFY(m_ventas->InitProcesador(procesador));
    (new QVBoxLayout(m_ventana.get()))->addWidget(m_ventas);
    m_ventana->resize(1000, 560);
    m_ventana->show();
    // Keyboard focus needs an active window, and many tests type.
    QVERIFY(QTest::qWaitForWindowActive(m_ventana.get()));
    QCoreApplication::processEvents();
}

void tst_rejilla_titan::agrupaPorFamilias()
{
    QHash<QString, int> familias;
    for (const Ficha& linea : m_otro->Lee("LINEAS", "ID")) {
        const Ficha articulo = m_otro->LeeUna("ARTICULOS", "ID", linea.Texto("ARTICULO"));
        ++familias[m_otro->LeeUna("FAMILIAS", "ID", articulo.Texto("FAMILIA")).Texto("NAME")];
        // Each line costs two more reads on the server. Four different families are enough to
        // compare, so the rest is left out.
        if (familias.size() > 3)
            break;
    }
    const GridModelController& control = *Vista()->modelController();
    QStringList grupos;
    // getRow() counts headings and lines as they are shown and gives null past the last one. In a
    // heading, n is the number of its group.
    for (int i = 0; const GridRow* fila = Vista()->getRow(i); ++i)
        if (fila->tipo == GridRow::Grupo)
            grupos << control.GetGrupo(fila->n).valor.toString();
    // The day begins at the first line.
    QCOMPARE(Vista()->verticalScrollBar()->value(), 0);
    for (auto familia = familias.cbegin(); familia != familias.cend(); ++familia)
        QVERIFY2(grupos.contains(familia.key()), qPrintable(familia.key()));
    // A set drops duplicates, so equal sizes mean that no family has two headings.
    QCOMPARE(grupos.toSet().size(), grupos.size());
    // Row 0 is the heading of the first group and row 1 its first line. The picture is taken only
    // when its texts have arrived.
    QTRY_VERIFY(TextoDe(Vista()->getRow(1)->modelRowIndex(), Cliente) != "...");
    Vista()->grab();
    Foto(m_ventana.get(), "ventas");
    // The palette belongs to the whole application; without putting it back all later tests would
    // run in the dark one.
    const QPalette clara = QApplication::palette();
    QApplication::setPalette(QPalette(QColor(53, 55, 60)));
    QCoreApplication::processEvents();
    Foto(m_ventana.get(), "ventas_oscura");
    QApplication::setPalette(clara);
}

void tst_rejilla_titan::lasSumasSonLasDeLasLineas()
{
    // Half a cent of tolerance, because adding doubles in another order may differ in the last
    // digits.
    QVERIFY(qAbs(Vista()->modelController()->GetSuma(Importe, SummarySum).toDouble() - m_total) < 0.005);
    QString pie;
    // The view offers the text of the footer for change just before painting it. That is the only
    // place where the painted text can be read, so grab() below has to force a painting.
    connect(Vista(), &GridTableView::summaryFooterTextChanging, this, [&](SummaryTextEventArgs* args) {
        if (args->column() == Importe)
            pie = args->text();
    });
    m_ventana->grab();
    QCOMPARE(pie, "SUM=" + QLocale().toString(m_total, 'f', 2));
}

void tst_rejilla_titan::loMarcadoEsLoQueSeQuita()
{
    // Sorted by amount, the row on the screen and the row of the model differ, so that taking one
    // for the other would remove the wrong line.
    GridSortColumnRules reglas;
    reglas.Pon({Importe, Qt::DescendingOrder});
    Vista()->modelController()->setSortRules(reglas);
    Vista()->setFocusedRowIndex(5, {}, 0);
    const int fila = Vista()->focusedRow()->modelRowIndex();
    const int vecina = Vista()->getRow(6)->modelRowIndex();
    // The records are kept before the removal, since every row of the model behind the removed one
    // moves up by one.
    const zdir marcada = m_lineas.at(unsigned(fila)), siguiente = m_lineas.at(unsigned(vecina));
    QCOMPARE(m_ventas->GetDirActual(), marcada);
    m_ventas->onQuitar();
    QVERIFY(!m_ventas->GetLista()->GetTabladir().Contiene(marcada));
    QCOMPARE(m_ventas->GetNumeroFichas(), m_lineas.count() - 1);
    // The neighbour from row 6 moves up to row 5 and becomes the current one, so that people can
    // go on removing from the same place.
    QCOMPARE(m_ventas->GetDirActual(), siguiente);
    QCOMPARE(Vista()->focusedRowIndex(), 5);
    m_ventas->SelectDir(m_lineas.at(3));
    // The list is now one shorter than m_lineas, so the row has to be looked up in the list of the
    // grid itself.
    QCOMPARE(m_ventas->GetLista()->GetTabladir().at(unsigned(Vista()->focusedRow()->modelRowIndex())), m_lineas.at(3));
    ZCTabladir dos;
    dos.Add(m_lineas.at(3));
    dos.Add(m_lineas.at(9));
    m_ventas->SetMultiSeleccion(dos);
    m_ventas->onQuitar();
    // One line went before and two go now, which makes three.
    QCOMPARE(m_ventas->GetNumeroFichas(), m_lineas.count() - 3);
}

/// A form beside the grid shows the current record, and people write over it.
void tst_rejilla_titan::loQueNadieVeNoEsActual()
{
    // No article has this name, so the filter hides every line. A current record of 0 means that
    // there is none.
    Vista()->filter()->Pon({Articulo, GridFilterValueCondition::Igual, QStringLiteral("ninguno")});
    QTRY_COMPARE(m_ventas->GetDirActual(), 0U);
    m_ventas->onFichaAgregada(m_lineas.at(3)); // it has just been written
    QCOMPARE(m_ventas->GetDirActual(), m_lineas.at(3));
    // The line just written is shown although the filter does not let it through. The next refresh
    // applies the filter again and hides it.
    QCOMPARE(m_ventas->GetMostradas(), QVector<int>{3});
    m_ventas->Refrescar();
    QCOMPARE(m_ventas->GetDirActual(), 0U);
    QCOMPARE(m_ventas->GetMostradas(), QVector<int>());
}

void tst_rejilla_titan::loQueSeEligeVaALaCesta()
{
    ZCTabladir dos, elegidas;
    dos.Add(m_lineas.at(2));
    dos.Add(m_lineas.at(7));
    m_ventas->SetMultiSeleccion(dos);
    // After the call the choice must still be the two marked lines and not all the others. Their
    // order does not matter here.
    m_ventas->invert();
    QVERIFY(m_ventas->GetMultiSeleccion(elegidas));
    QCOMPARE(elegidas.count(), 2U);
    QVERIFY(elegidas.Contiene(dos.at(0)) && elegidas.Contiene(dos.at(1)));
}

/// Answers the dialogs of a bulk change: the field, a condition, the new content. Hears what the last one asks.
class CambioDeCampo : public QTimer
{
public:
    // A dialog runs its own event loop inside the order of the grid, so only a timer can reach it.
    // Every 20 ms the active modal window is answered according to its class. The timer starts
    // with the object, and tests stop it so that it does not answer the dialogs of somebody else.
    CambioDeCampo(const QString& campo, const QString& contenido, const QString& condicion = {})
    {
        connect(this, &QTimer::timeout, this, [=] {
            QWidget* modal = QApplication::activeModalWidget();
            if (auto* campos = qobject_cast<ZCDlgSubObjetos*>(modal)) {
                auto* arbol = campos->findChild<QTreeView*>();
                // The field is looked for by its title at all depths of the tree. An unknown title
                // gives an invalid index.
                const QModelIndex suyo =
                    arbol->model()
                        ->match(arbol->currentIndex(), Qt::DisplayRole, campo, 1, Qt::MatchRecursive)
                        .value(0);
                arbol->setCurrentIndex(suyo);
                campos->accept();
            } else if (auto* formula = qobject_cast<ZCEditorFormulasDlg*>(modal)) {
                QString escrita;
                formula->GetFormulaEditable(escrita);
                // The dialog already holds the condition, so it has been refused and is being
                // asked for again. Rejecting it ends the order, which would otherwise ask without
                // end. An empty condition equals an empty dialog and is rejected at first sight.
                if (escrita == condicion) { // it is asked for again, with what was written
                    // The focus was put on a button before accepting. If it is elsewhere now, the
                    // dialog has given it back to the text and people can write on.
                    m_seguido += !qobject_cast<QPushButton*>(formula->focusWidget());
                    return formula->reject();
                }
                formula->SetFormulaEditable(condicion.startsWith("throw"), condicion, 0);
                formula->findChild<QPushButton*>()->setFocus(); // as a click does
                formula->accept();
            } else if (auto* pregunta = qobject_cast<QMessageBox*>(modal)) {
                m_aviso = pregunta->text();
                // Return presses the default button, so this also tests which answer people get
                // without thinking.
                QTest::keyClick(pregunta, Qt::Key_Return);
            } else if (!m_aviso.isEmpty() && qobject_cast<QInputDialog*>(modal)) {
                // After a warning the content is asked for again. This branch must stand before
                // the next one, which would enter the same content and get the same warning for
                // ever.
                static_cast<QDialog*>(modal)->reject();
            } else if (auto* texto = qobject_cast<QInputDialog*>(modal)) {
                m_pregunta = texto->labelText();
                if (!qEnvironmentVariableIsEmpty("FOTOS"))
                    texto->grab().save(qEnvironmentVariable("FOTOS") + "/modifica_campo.png");
                texto->setTextValue(contenido);
                texto->accept();
            }
        });
        start(20);
    }
    // Stays empty if the content was never asked for, by which tests know that the order stopped
    // before changing anything.
    QString m_pregunta;
    // Text of the last message box. Once it is set, a further question for the content is
    // rejected.
    QString m_aviso;
    int m_seguido = 0; ///< times that people could write on in a condition
};

void tst_rejilla_titan::lasOrdenesTrabajanEnLoQueSeVe()
{
    // The two draft lines still have the price of 10.5 that initTestCase() gave them.
    Vista()->modelController()->filter()->Pon({Precio, GridFilterValueCondition::Igual, 10.5});
    GridSortColumnRules alReves;
    alReves.Pon({Articulo, Qt::DescendingOrder});
    Vista()->modelController()->setSortRules(alReves);
    Vista()->modelController()->AbreGrupos(false); // they are shown nevertheless
    QVector<quint32> vistas;
    // GetMostradas() gives rows of the model in the order of the screen. They are turned into
    // records here, before anything changes.
    for (const int fila : m_ventas->GetMostradas())
        vistas << m_lineas.at(unsigned(fila));
    QVERIFY(vistas.contains(m_pendientes.at(0)) && vistas.contains(m_pendientes.at(1)));
    QVERIFY(vistas.size() < int(m_lineas.count()));

    // What is launched from the view gets these; the view itself keeps them all.
    const std::unique_ptr<ZCProcesador> copia = CopiaMostrada(*m_ventas->GetLista());
    // The order is compared as well, so the copy has to follow the reversed sorting and not only
    // the filter.
    QCOMPARE(static_cast<ZCProcesadorLista&>(*copia).GetTabladir().GetDirs(), vistas);
    QCOMPARE(m_ventas->GetNumeroFichas(), m_lineas.count());

    QTemporaryDir carpeta;
    const QString xml = carpeta.filePath("ventas.xml");
    QTimer usuario;
    connect(&usuario, &QTimer::timeout, [&] {
        QWidget* modal = QApplication::activeModalWidget();
        if (auto* ficheros = qobject_cast<QFileDialog*>(modal)) {
            ficheros->findChild<QLineEdit*>()->setText(carpeta.filePath("ventas")); // the ending is added
            // accept() is protected in QFileDialog, but as a slot it can be invoked by name.
            QMetaObject::invokeMethod(ficheros, "accept");
        } else if (auto* caja = qobject_cast<QMessageBox*>(modal)) {
            caja->accept();
        }
    });
    usuario.start(20);
    m_ventas->onExportarXml();
    usuario.stop();
    QFile fichero(xml);
    QVERIFY(fichero.open(QIODevice::ReadOnly));
    // One element per line on view: neither the hidden ones nor the headings are exported.
    QCOMPARE(fichero.readAll().count("<row>"), vistas.size());

    // Created only when the other timer has stopped, because both would answer message boxes.
    CambioDeCampo cambio("Precio", "11,25");
    m_ventas->onModificarCampo();
    cambio.stop();
    QCOMPARE(cambio.m_pregunta, QString("Nuevo contenido de «Precio» en %1 Líneas de factura:").arg(vistas.size()));
    for (Ficha& linea : m_otro->Lee("LINEAS", "ID")) {
        const bool deBorrador = m_pendientes.contains(linea.GetRegistro().GetDir());
        // Entered as "11,25" and stored as 11.25, in the two draft lines and in no other. The
        // number is exact in binary, so it can be compared with ==.
        QCOMPARE(linea.Numero("PRECIO").toDouble() == 11.25, deBorrador);
    }
    QCOMPARE(m_mensajes, QStringList());

    // Of several marked ones those alone.
    ZCTabladir marcadas;
    for (const zdir dir : {m_pendientes.at(1), m_pendientes.at(0)})
        marcadas.Add(dir);
    // With the filter gone all lines are on view again. The 2 in the next question can then come
    // only from the marks.
    Vista()->modelController()->filter()->clear();
    Vista()->modelController()->AbreGrupos(true);
    m_ventas->SetMultiSeleccion(marcadas);
    cambio.start();
    m_ventas->onModificarCampo();
    cambio.stop();
    QCOMPARE(cambio.m_pregunta, QString("Nuevo contenido de «Precio» en 2 Líneas de factura:"));
    QCOMPARE(m_mensajes, QStringList()); // all others have been issued

    // What is hidden stays in the list when that is divided.
    Vista()->modelController()->filter()->Pon({Precio, GridFilterValueCondition::Igual, 11.25});
    // Two lines are on view. Dividing at 1 gives one to the new list and leaves one here, and the
    // whole list loses just one, as the hidden lines stay where they were.
    const std::unique_ptr<ZCProcesadorLista> resto(m_ventas->CreateProcesador_Partir(1));
    QCOMPARE(resto->GetTabladir().count(), 1U);
    QCOMPARE(m_ventas->GetMostradas().size(), 1);
    QCOMPARE(m_ventas->GetNumeroFichas(), m_lineas.count() - 1);
}

void tst_rejilla_titan::loOcupadoQueNoSePideNoEstorba()
{
    // Finds the draft lines by the price that lasOrdenesTrabajanEnLoQueSeVe has stored.
    Vista()->modelController()->filter()->Pon({Precio, GridFilterValueCondition::Igual, 11.25});
    Ficha ocupada = Pendiente(1);
    // The line of TES004 is held by another session while the grid changes lines. The condition
    // asks for GRA001 only, so the held line must neither stop the order nor cause a message.
    m_otro->Bloquea(ocupada);
    CambioDeCampo cambio("Precio", "13,5", "#ARTICULO=\"GRA001\"");
    m_ventas->onModificarCampoSi();
    cambio.stop();
    // Nothing was changed through m_otro; this ends what Bloquea() began, so that later tests can
    // change the line.
    m_otro->Confirma();
    QCOMPARE(Pendiente(0).Numero("PRECIO").toDouble(), 13.5);
    QCOMPARE(Pendiente(1).Numero("PRECIO").toDouble(), 11.25);
}

/// A value alone would keep or change all records: people read what is missing, and go on with what they have written.
void tst_rejilla_titan::elContenidoNoEsCondicion()
{
    for (const auto& [escrito, falta] : {std::pair("14", "como en #ARTICULO.NAME=14"),
                                         std::pair("\"Molinillo\"", "como en #ARTICULO.NAME=\"Molinillo\"")}) {
        // One helper serves both orders. Each refuses the condition once, with a message, and asks
        // again; the helper then gives up. That makes two messages and two chances to write on.
        CambioDeCampo cambio("Precio", "14", escrito);
        m_ventas->onModificarCampoSi();
        m_ventas->onFiltrar();
        cambio.stop();
        QCOMPARE(cambio.m_pregunta, QString());
        QCOMPARE(cambio.m_seguido, 2);
        QCOMPARE(m_mensajes.size(), 2);
        for (const QString& mensaje : qAsConst(m_mensajes))
            QVERIFY2(mensaje.contains(falta), qPrintable(mensaje));
        // Emptied for the next condition, and in the end for cleanup().
        m_mensajes.clear();
    }
    // 13.5 is what loOcupadoQueNoSePideNoEstorba has left.
    QCOMPARE(Pendiente(0).Numero("PRECIO").toDouble(), 13.5);
    QCOMPARE(m_ventas->GetNumeroFichas(), m_lineas.count());
}

/// Eight coffees would be sold for 0,00.
void tst_rejilla_titan::sinContenidoSePregunta()
{
    // The empty content is accepted, which brings up the warning. Its default button must be the
    // one that changes nothing, as the helper answers with Return. The content is then asked for
    // again and given up, and the price remains.
    CambioDeCampo cambio("Precio", "", "#ARTICULO=\"GRA001\"");
    m_ventas->onModificarCampoSi();
    cambio.stop();
    QVERIFY2(cambio.m_pregunta.contains(QRegularExpression("en \\d+ Líneas")), qPrintable(cambio.m_pregunta));
    QVERIFY2(cambio.m_aviso.contains("¿Borrar «Precio»"), qPrintable(cambio.m_aviso));
    QCOMPARE(Pendiente(0).Numero("PRECIO").toDouble(), 13.5);
}

/// The lines of invoices that have been issued cannot be changed, which is said once, when nothing lies over it.
void tst_rejilla_titan::loQueNoSePuedeCambiarSeCuenta()
{
    Vista()->modelController()->filter()->clear();
    CambioDeCampo cambio("Precio", "12");
    // Begins as true, so that the test also fails if no message ever comes.
    bool tapado = true;
    // Looks at the moment of the message whether a progress dialog still exists, which would cover
    // it. Afterwards it would be too late to tell.
    m_alMensaje = [&] {
        const QWidgetList ventanas = QApplication::topLevelWidgets();
        tapado = std::any_of(ventanas.begin(), ventanas.end(),
                             [](const QWidget* ventana) { return qobject_cast<const QProgressDialog*>(ventana); });
    };
    m_ventas->onModificarCampo();
    cambio.stop();
    // The hook refers to tapado, which ends with this method.
    m_alMensaje = {};
    QCOMPARE(m_mensajes.size(), 1);
    m_mensajes.clear();
    QVERIFY(!tapado);
}

/// Not even in the records that come before the one with which it fails.
void tst_rejilla_titan::unaCondicionQueFallaNoCambiaNada()
{
    const QString antes = Pendiente(0).Texto("PRECIO");
    // The condition throws when it is evaluated. The order must find that out before it asks for
    // the content, so the question stays empty and 99 is stored nowhere.
    CambioDeCampo cambio("Precio", "99", "throw 'no se sabe'");
    m_ventas->onModificarCampoSi();
    cambio.stop();
    QCOMPARE(cambio.m_pregunta, QString());
    QCOMPARE(m_mensajes.size(), 1);
    QVERIFY2(m_mensajes.constFirst().contains("no se sabe"), qPrintable(m_mensajes.constFirst()));
    m_mensajes.clear();
    QCOMPARE(Pendiente(0).Texto("PRECIO"), antes);

    // Filtering asks for nothing but the condition, so field and content are left empty. The first
    // helper has been stopped, or both would answer the same dialog.
    CambioDeCampo filtro({}, {}, "throw 'no se sabe'");
    m_ventas->onFiltrar();
    QCOMPARE(m_mensajes.size(), 1);
    m_mensajes.clear();
    QCOMPARE(m_ventas->GetNumeroFichas(), m_lineas.count());
}

void tst_rejilla_titan::sinCondicionNadaCambia()
{
    // The helper rejects a dialog that holds exactly its condition. With an empty one it gives up
    // at once, and neither the filter nor the change may do anything after that.
    CambioDeCampo cambio("Precio", "99", "");
    m_ventas->onFiltrar();
    QCOMPARE(m_ventas->GetNumeroFichas(), m_lineas.count());
    m_ventas->onModificarCampoSi();
    cambio.stop();
    QCOMPARE(cambio.m_pregunta, QString());
}

/// Ctrl+C takes the marked rows as a spreadsheet wants them, and of a single one the current cell.
void tst_rejilla_titan::unaSumaNoSeCambiaPorSuCuenta()
{
    const auto cobrados = [this] {
        QStringList todos;
        for (Ficha& cliente : m_otro->Lee("CLIENTES", "ID"))
            todos << cliente.Texto("COBRADO");
        return todos;
    };
    const QStringList antes = cobrados();
    // The order is tested on a list without a grid, by calling the function directly.
    ZCProcesadorListaClient lista(m_cliente->NuevaFicha("CLIENTES").release());
    ZCTabladir todos;
    for (Ficha& cliente : m_otro->Lee("CLIENTES", "ID"))
        todos.Add(cliente.GetRegistro().GetDir());
    lista.SetTabladir(todos);
    CambioDeCampo cambio("Cobrado", "0");
    // The amount collected is added up from the invoices, so it cannot be typed over. The call
    // returns false and says where the sum comes from.
    QVERIFY(!PideYModificaCampo(lista, m_ventana.get(), false));
    cambio.stop();
    QCOMPARE(m_mensajes.size(), 1);
    // takeFirst() also removes the message, which cleanup() would report otherwise.
    QVERIFY2(m_mensajes.takeFirst().contains("es la suma de Facturas"), "what adds up there");
    QCOMPARE(cobrados(), antes);
}

void tst_rejilla_titan::loQueContieneSeBuscaSinAcentos()
{
    // Each call replaces the filter on the family and gives the number of lines that are left.
    const auto cuantas = [this](const char* texto) {
        Vista()->modelController()->filter()->Pon({Familia, GridFilterValueCondition::Contiene, QString(texto)});
        return m_ventas->GetMostradas().size();
    };
    const int todas = cuantas("Té");
    QVERIFY(todas > 0 && todas < m_ventas->GetMostradas().size() + int(m_ventas->GetNumeroFichas()));
    // The same word without its accent, and with the accent as a separate combining character
    // after the e. Both must find as many lines as "Té" in one character and with a capital.
    for (const char* otro : {"te", "te\u0301"})
        QCOMPARE(cuantas(otro), todas);
    Vista()->modelController()->filter()->clear();
}

void tst_rejilla_titan::loMarcadoSeCopia()
{
    Vista()->setFocus();
    Vista()->setFocusedRowIndex(1, {}, 0);
    Vista()->setFocusedColumnIndex(Cantidad, {}, 0);
    const int primera = Vista()->focusedRow()->modelRowIndex();
    // The key goes to the window and from there to the widget with the focus, which is why the
    // view takes the focus first.
    QTest::keyClick(m_ventana->windowHandle(), Qt::Key_C, Qt::ControlModifier);
    QCOMPARE(QApplication::clipboard()->text(), TextoDe(primera, Cantidad));
    QTest::keyClick(m_ventana->windowHandle(), Qt::Key_Down, Qt::ShiftModifier);
    QTest::keyClick(m_ventana->windowHandle(), Qt::Key_C, Qt::ControlModifier);
    const QStringList filas = QApplication::clipboard()->text().split('\n');
    // Two marked lines, each with a line break behind it, give three parts when split.
    QCOMPARE(filas.size(), 3); // the last one is empty
    const QStringList celdas = filas.first().split('\t');
    // The column by which the rows are grouped is not among those shown. It is added at the end,
    // which makes one more.
    QCOMPARE(celdas.size(), Vista()->GetColumnasMostradas().size() + 1);
    QCOMPARE(celdas.last(), TextoDe(primera, Familia)); // by which the rows are grouped
    QVERIFY(celdas.contains(TextoDe(primera, Fecha)) && celdas.contains(TextoDe(primera, Cliente)));
    // Lines whose record had not arrived are waited for, as a placeholder in a spreadsheet would
    // be of no use.
    QVERIFY2(!QApplication::clipboard()->text().contains("..."), qPrintable(QApplication::clipboard()->text()));
    // A single one copies a cell that is in sight, also where the keyboard was in what the rows are grouped by now.
    Vista()->setFocusedRowIndex(1, {}, 0);
    Vista()->setFocusedColumnIndex(Familia, {}, 0);
    QTest::keyClick(m_ventana->windowHandle(), Qt::Key_C, Qt::ControlModifier);
    QCOMPARE(QApplication::clipboard()->text(), TextoDe(primera, Vista()->GetColumnasMostradas().first()));
}

void tst_rejilla_titan::elFicheroDeAntesQueda_data()
{
    QTest::addColumn<bool>("xml");
    QTest::addColumn<bool>("cancela");
    QTest::newRow("pdf, disk full") << false << false;
    QTest::newRow("pdf, cancelled") << false << true;
    QTest::newRow("xml, disk full") << true << false;
    QTest::newRow("xml, cancelled") << true << true;
}

void tst_rejilla_titan::elFicheroDeAntesQueda()
{
    QFETCH(bool, xml);
    QFETCH(bool, cancela);
    QTemporaryDir carpeta;
    // A file from earlier, without an ending. Whatever goes wrong later, its content must be the
    // same.
    QFile pdf(carpeta.filePath("ventas"));
    QVERIFY(pdf.open(QIODevice::WriteOnly) && pdf.write("de antes") > 0);
    pdf.close();
    // Asked for while the last page is painted.
    connect(Vista(), &GridTableView::summaryFooterTextChanging, this, [=] {
        for (auto* progreso : m_ventana->findChildren<QProgressDialog*>())
            if (cancela)
                progreso->cancel();
    });
    // A limit of 4096 bytes per file stands in for a full disk: the first write beyond it fails.
    rlimit limite{};
    getrlimit(RLIMIT_FSIZE, &limite);
    const rlimit poco{4096, limite.rlim_max};
    // By default this signal ends the process when the limit is passed. Ignored, the write just
    // reports an error, as on a full disk.
    const auto senal = signal(SIGXFSZ, SIG_IGN);
    if (!cancela)
        setrlimit(RLIMIT_FSIZE, &poco);
    QString dicho;
    QTimer usuario;
    connect(&usuario, &QTimer::timeout, this, [&] {
        QWidget* modal = QApplication::activeModalWidget();
        if (auto* ficheros = qobject_cast<QFileDialog*>(modal)) {
            // Without a default ending the dialog returns exactly the name of the existing file
            // and so asks whether to replace it.
            ficheros->setDefaultSuffix({});
            ficheros->findChild<QLineEdit*>()->setText(pdf.fileName());
            // Accepting opens the question about replacing in a loop of its own. It is put off, so
            // that this handler returns first: a timer does not fire again while its own handler
            // runs, and nobody would answer.
            QTimer::singleShot(0, ficheros, [ficheros] { QMetaObject::invokeMethod(ficheros, "accept"); });
        } else if (auto* caja = qobject_cast<QMessageBox*>(modal)) {
            // Only the last text is kept. A failure is told after the question about replacing, so
            // it overwrites that.
            dicho = caja->text();
            // May the file be replaced?
            caja->button(QMessageBox::Yes) ? caja->button(QMessageBox::Yes)->click() : caja->accept();
        } else if (auto* progreso = qobject_cast<QProgressDialog*>(modal)) {
            if (cancela)
                progreso->cancel();
        }
    });
    if (xml) {
        usuario.start(0);
        m_ventas->onExportarXml();
        usuario.stop();
    } else {
        m_ventas->printToFile(pdf.fileName());
    }
    // Limit and signal are restored before the first check, because a failed check leaves the
    // method and the other tests would go on with 4096 bytes.
    setrlimit(RLIMIT_FSIZE, &limite);
    signal(SIGXFSZ, senal);
    QVERIFY(pdf.open(QIODevice::ReadOnly));
    QCOMPARE(pdf.readAll(), QByteArray("de antes"));
    // Hidden files are counted too, so no temporary file may stay beside the old one.
    QCOMPARE(QDir(carpeta.path()).entryList(QDir::Files | QDir::Hidden).size(), 1);
    if (xml)
        QCOMPARE(dicho.startsWith("No se ha podido guardar"), !cancela);
    else
        QCOMPARE(m_mensajes.size(), cancela ? 0 : 1);
    m_mensajes.clear();
}

/// 2 November comes before 10 November.
void tst_rejilla_titan::unDiaCalculadoEsUnDia()
{
    // Called without an editor, just to get at the column and its formula.
    ZCMapObjeto* vence = Editable(Fecha, edtNinguno);
    const ZCFormula antes = GetContenidoCuerpoTitanCol(vence);
    SetContenidoCuerpoTitanCol(vence, Formula("#FACTURA.FECHA+1"));
    AbreVentas();
    // The different days of the column in ascending order. As texts, 10 November would stand
    // before 2 November, so strictly rising dates show that the formula keeps its type.
    const QVector<QVariant> dias = Vista()->modelController()->GetDistintos(Fecha);
    // Put back before the checks, so that a failure does not leave the formula to the next tests.
    SetContenidoCuerpoTitanCol(vence, antes);
    QVERIFY(dias.size() > 10);
    for (int i = 1; i < dias.size(); ++i)
        QVERIFY2(dias.at(i - 1).toDate() < dias.at(i).toDate(), qPrintable(dias.at(i).toString()));
}

void tst_rejilla_titan::unImporteCalculadoSeLeeComoLosDemas()
{
    ZCMapObjeto* importe = Editable(Importe, edtNinguno);
    const ZCFormula antes = GetContenidoCuerpoTitanCol(importe);
    // The factor gives more decimals than a price has: 10.5 becomes 10.5105. What the cell shows,
    // read back as a number, must be the value that the grid calculates with.
    SetContenidoCuerpoTitanCol(importe, Formula("#PRECIO*1.001"));
    AbreVentas();
    SetContenidoCuerpoTitanCol(importe, antes);
    const int fila = int(m_lineas.LocalizarDir(m_pendientes.at(0)));
    // Brought into view so that its record is read; until then the cell shows a placeholder.
    Vista()->scrollTo(Vista()->model()->index(fila, Importe));
    QTRY_COMPARE(QLocale().toDouble(TextoDe(fila, Importe)), Vista()->GetValor(fila, Importe).toDouble());
}

void tst_rejilla_titan::unaCifraQueNoCabeNoEsOtra()
{
    GridTableColumn* columna = Vista()->getColumn(Precio);
    const auto pinta = [&](double cifra) {
        QStandardItemModel modelo(1, 1);
        modelo.setData(modelo.index(0, 0), cifra);
        // Wide enough for "17,50" but not for a hundred more. If the first digit were simply cut
        // off, 117,50 and 217,50 would look the same, so the two pictures have to differ.
        QImage celda(QFontMetrics(QFont()).horizontalAdvance("17,50") + 10, 20, QImage::Format_RGB32);
        celda.fill(Qt::white);
        QPainter pintor(&celda);
        QStyleOptionViewItem opcion;
        opcion.rect = celda.rect();
        // The alignment of the column decides on which side a number that is too long would be
        // cut.
        opcion.displayAlignment = columna->textAlignment();
        columna->editorRepository()->delegate()->paint(&pintor, opcion, modelo.index(0, 0));
        return celda;
    };
    QVERIFY(pinta(117.5) != pinta(217.5));
}

void tst_rejilla_titan::loQueOtroCambiaSeSuma()
{
    Ficha linea = Pendiente(0);
    const double antes = linea.Numero("IMPORTE").toDouble();
    m_otro->Bloquea(linea);
    linea.Pon("CANTIDAD", "77");
    m_otro->Modifica(linea);
    m_otro->Confirma();
    // The old amount of the line is taken out of the total and the one the server has now is put
    // in.
    const double total = m_total - antes + Pendiente(0).Numero("IMPORTE").toDouble();
    // Nobody refreshes the grid here. It has to learn of the change by itself, for which it gets
    // up to a minute.
    QTRY_VERIFY_WITH_TIMEOUT(qAbs(Vista()->modelController()->GetSuma(Importe, SummarySum).toDouble() - total) < 0.005,
                             60000);
}

void tst_rejilla_titan::unaCeldaSeEscribeYSeGuardaAlDejarSuFila()
{
    Editable(Cantidad, edtAuto);
    AbreVentas();

    m_ventas->SelectDir(m_pendientes.at(1));
    const int fila = Vista()->focusedRow()->modelRowIndex();
    Vista()->setFocus();
    Vista()->setFocusedColumnIndex(Cantidad, {}, 0);
    QTest::keyClick(Vista(), Qt::Key_Return);
    QWidget* editor = Vista()->indexWidget(Vista()->currentIndex());
    QVERIFY(editor);
    // What is no value stays in its editor.
    QTest::keyClick(editor, Qt::Key_A, Qt::ControlModifier);
    QTest::keyClicks(editor, "7x");
    QTest::keyClick(editor, Qt::Key_Return);
    // The text is no number, so Return must leave the same editor open with what was typed, and
    // nothing gets lost.
    QCOMPARE(Vista()->indexWidget(Vista()->currentIndex()), editor);
    QCOMPARE(editor->property("text").toString(), QString("7x"));
    QTest::keyClick(editor, Qt::Key_A, Qt::ControlModifier);
    QTest::keyClicks(editor, "7");
    QTest::keyClick(editor, Qt::Key_Return);
    QTRY_COMPARE(TextoDe(fila, Cantidad), QString("7"));
    QVERIFY(m_ventas->EstaEditando());
    // The grid already shows 7 but the server still has 2: a cell is only taken over into the row,
    // and leaving the row stores it.
    QCOMPARE(Pendiente(1).Numero("CANTIDAD"), ZCDecimal(2));
    QTest::keyClick(Vista(), Qt::Key_Up);
    QVERIFY(!m_ventas->EstaEditando());
    QCOMPARE(Pendiente(1).Numero("CANTIDAD"), ZCDecimal(7));
}

void tst_rejilla_titan::unaLineaNuevaSeEscribeConElTeclado()
{
    for (int columna : {int(Articulo), int(Cantidad), int(Precio)})
        Editable(columna, edtAuto);
    AbreVentas();
    GridSortColumnRules reglas;
    reglas.Pon({Importe, Qt::DescendingOrder});
    Vista()->modelController()->setSortRules(reglas);
    Vista()->setFocus();
    // The number of rows is also the row that the new line will get in the model, behind all
    // others.
    const int antes = Vista()->model()->rowCount();
    QVERIFY(!m_ventas->onFormularioAlta());
    QTRY_VERIFY(Editor());
    QCOMPARE(Vista()->currentIndex().column(), int(Articulo));
    // Here the view of the invoice is missing, which would give it.
    m_ventas->GetFichaEnEdicion()->SetCampo(
        m_otro->Nueva("LINEAS").GetRegistro().GetDiseno().PosicionCampo(ZCIdentificadorPrimario("FACTURA")),
        Pendiente(0).Texto("FACTURA"));
    // The beginning of the name is enough; on leaving the cell it is completed to the article that
    // it finds.
    Teclea("Poleo");
    QTest::keyClick(Editor(), Qt::Key_Tab);
    // Tab passes over the columns without an editor: from Articulo to Cantidad and then to Precio.
    QTRY_COMPARE(Vista()->currentIndex().column(), int(Cantidad));
    QCOMPARE(TextoDe(antes, Articulo), QString("Poleo menta, lata 50 g"));
    Teclea("3");
    QTest::keyClick(Editor(), Qt::Key_Tab);
    QTRY_COMPARE(Vista()->currentIndex().column(), int(Precio));
    Teclea("1234,5");
    Foto(m_ventana.get(), "ventas_nueva");
    // Past the last cell it is stored, and another one begins.
    QTest::keyClick(Editor(), Qt::Key_Tab);
    // One row for the line just stored and one for the line that begins. The list counts only what
    // is stored, hence one less below.
    QTRY_COMPARE(Vista()->model()->rowCount(), antes + 2);
    QCOMPARE(m_ventas->GetNumeroFichas(), unsigned(antes + 1));
    QTRY_VERIFY(Editor());
    // The first Escape closes the editor and the second drops the row that was begun, which leaves
    // the stored one.
    QTest::keyClick(Editor(), Qt::Key_Escape);
    QTest::keyClick(Vista(), Qt::Key_Escape);
    QCOMPARE(Vista()->model()->rowCount(), antes + 1);
    QVERIFY(!m_ventas->EstaEditando());

    const zdir nueva = m_ventas->GetLista()->GetTabladir().at(unsigned(antes));
    for (Ficha& linea : m_otro->Lee("LINEAS", "ID"))
        if (linea.GetRegistro().GetDir() == nueva) {
            QCOMPARE(linea.Numero("CANTIDAD"), ZCDecimal(3));
            QCOMPARE(linea.Numero("PRECIO"), ZCDecimal("1234.5"));
            QCOMPARE(m_otro->LeeUna("ARTICULOS", "ID", linea.Texto("ARTICULO")).Texto("NAME"),
                     QString("Poleo menta, lata 50 g"));
            return;
        }
    QFAIL("not stored");
}

void tst_rejilla_titan::unaNuevaEstaEnElGrupoDeLaActual()
{
    for (int columna : {int(Articulo), int(Cantidad)})
        Editable(columna, edtAuto);
    AbreVentas();
    GridModelController& control = *Vista()->modelController();
    Vista()->getColumn(Articulo)->setGroupIndex(1); // inside that of its family, which cannot be typed here
    control.Asegura();
    const QString articulo = Pendiente(1).Texto("ARTICULO");
    // Begins a new line, reads the article it has been given, and ends the editing again. As
    // nothing was typed nothing may be stored, so the number of rows stays the same. The text is
    // empty if no article was given.
    const auto nueva = [&] {
        m_ventas->onFormularioAlta();
        ZCDato valor;
        if (m_ventas->GetFichaEnEdicion())
            m_ventas->GetFichaEnEdicion()->GetCampo(QString("ARTICULO"), valor);
        // Nobody has typed anything.
        m_ventas->AceptaEdicion();
        return valor.GetTexto();
    };
    m_ventas->SelectDir(m_pendientes.at(1));
    const int antes = Vista()->model()->rowCount(), fila = Vista()->focusedRowIndex();
    QCOMPARE(nueva(), articulo);
    QCOMPARE(Vista()->model()->rowCount(), antes);
    int grupo = fila;
    // Goes up to the nearest heading, which is that of the article, the inner group. The search
    // ends at row 0 at the latest, as that is a heading.
    while (Vista()->getRow(grupo)->tipo != GridRow::Grupo)
        --grupo;
    Vista()->setFocusedRowIndex(grupo, {}, 0);
    QCOMPARE(nueva(), articulo);
    // Row 0 heads a family. Its lines have different articles, so none can be given to the new
    // line.
    Vista()->setFocusedRowIndex(0, {}, 0); // a family has several
    QCOMPARE(nueva(), QString());
}

void tst_rejilla_titan::salirDeLaVistaGuardaLaFila()
{
    Editable(Cantidad, edtAuto);
    AbreVentas();
    // A field outside the grid that can take the focus. It ends with this method, before cleanup()
    // destroys the window, so the window does not delete it as its child.
    QLineEdit fuera(m_ventana.get());
    m_ventana->layout()->addWidget(&fuera);
    fuera.show();
    m_ventas->SelectDir(m_pendientes.at(0));
    Vista()->setFocus();
    Vista()->setFocusedColumnIndex(Cantidad, {}, F2Key | EnterKey);
    QTRY_VERIFY(Editor());
    Teclea("19");
    // The cell shows what is being typed before anything is stored.
    QCOMPARE(TextoDe(Vista()->currentIndex().row(), Cantidad), QString("19"));
    fuera.setFocus();
    QTRY_VERIFY(!m_ventas->EstaEditando());
    QCOMPARE(Pendiente(0).Numero("CANTIDAD"), ZCDecimal(19));
}

void tst_rejilla_titan::unaVistaSeAbreEnSuCelda_data()
{
    QTest::addColumn<bool>("siempre");
    QTest::newRow("to edit") << false;
    QTest::newRow("always") << true;
}

/// The form of a line, in a cell of the line.
void tst_rejilla_titan::unaVistaSeAbreEnSuCelda()
{
    QFETCH(bool, siempre);
    ZCMapObjeto* columna = Editable(Cliente, edtVistaDeDatos);
    ZCIdentificadorRef id;
    id.Componer("ribera.zca", ZCIdentificadorPrimario("LINEA"));
    SetIdObjetoTitanCol(columna, 0, {moFormulario, id});
    // Either the form stands in the current row all the time, or it appears only when the cell is
    // edited.
    SetEditorAlwaysShowTitanCol(columna, siempre);
    AbreVentas();
    m_ventas->SelectDir(m_pendientes.at(0));
    Vista()->setFocus();
    if (!siempre)
        QVERIFY(Vista()->EditaCelda(Cliente));
    // Looks for a visible form only, as one that is on its way out may still be a child of the
    // grid.
    const auto formulario = [this]() -> ZCPVControlFormulario* {
        for (auto* uno : m_ventas->findChildren<ZCPVControlFormulario*>())
            if (uno->isVisible())
                return uno;
        return nullptr;
    };
    QTRY_VERIFY(formulario());
    const QPointer<ZCPVControlFormulario> abierto(formulario());
    const auto dir = [](const ZCPVControlFormulario* uno) {
        return const_cast<ZCPVControlFormulario*>(uno)->GetProcesadorInterno()->GetFicha()->GetRegistro()->GetDir();
    };
    QCOMPARE(dir(abierto), m_pendientes.at(0));
    QCoreApplication::processEvents();
    Foto(m_ventana.get(), siempre ? "vista_siempre" : "vista_en_celda");
    // With another record it is another one, or none.
    m_ventas->SelectDir(m_pendientes.at(1));
    // The pointer becomes null when the first form is destroyed; comparing addresses could mistake
    // a new form for the old one.
    QTRY_VERIFY(!abierto);
    QCOMPARE(bool(formulario()), siempre);
    if (siempre)
        QCOMPARE(dir(formulario()), m_pendientes.at(1));
    // The grid goes before its column changes. The view and the flag are put back here because
    // cleanup() resets the editor only.
    m_ventana.reset();
    SetIdObjetoTitanCol(columna, 0, {});
    SetEditorAlwaysShowTitanCol(columna, false);
}

/// A click on another row, the end of the window, another order: whoever wants to stay there has his text still.
void tst_rejilla_titan::loEscritoEnLaVistaDeUnaCeldaQueda()
{
    ZCMapObjeto* columna = Editable(Cliente, edtVistaDeDatos);
    SetIdObjetoTitanCol(columna, 0, Total(GetEstibador()->GetCaja("ribera.zca"), moFormulario, "LINEA"));
    AbreVentas();
    m_ventas->SelectDir(m_pendientes.at(0));
    QVERIFY(Vista()->EditaCelda(Cliente));
    const QPointer<ZCPVControlFormulario> formulario(m_ventas->findChild<ZCPVControlFormulario*>());
    QVERIFY(formulario);
    // The control of the field either contains the line edit or is one itself.
    auto* concepto = formulario->GetControl("CONCEPTO")->findChild<QLineEdit*>();
    if (!concepto)
        concepto = qobject_cast<QLineEdit*>(formulario->GetControl("CONCEPTO"));
    QVERIFY(concepto);
    concepto->setFocus();
    concepto->selectAll();
    QTest::keyClicks(concepto, "En su celda");
    int preguntas = 0;
    // The timer refers to this variable, so changing it later changes the answer given from then
    // on.
    QMessageBox::StandardButton respuesta = QMessageBox::Cancel;
    QTimer contesta;
    connect(&contesta, &QTimer::timeout, this, [&] {
        if (auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget())) {
            ++preguntas;
            pregunta->button(respuesta)->click();
        }
    });
    contesta.start(5);
    // A cell of the same row in another column: the click leaves the form without leaving the
    // line.
    const QPoint otra = Vista()->visualRect(Vista()->model()->index(Vista()->currentIndex().row(), Numero)).center();
    const auto pulsa = [&] { QTest::mouseClick(Vista()->viewport(), Qt::LeftButton, {}, otra); };
    for (const std::function<void()>& sale :
         {std::function<void()>(pulsa), std::function<void()>([this] { QVERIFY(!m_ventas->PuedeCerrarse()); })}) {
        sale();
        // Exactly one question for each way of leaving. The counter goes back to 0 for the next
        // one.
        QCOMPARE(std::exchange(preguntas, 0), 1);
        QVERIFY(formulario && formulario->isVisible());
        QCOMPARE(concepto->text(), QString("En su celda"));
    }
    // Now the change is accepted: the same click stores the text and closes the form.
    respuesta = QMessageBox::Yes;
    pulsa();
    QCOMPARE(preguntas, 1);
    QTRY_VERIFY(!formulario || !formulario->isVisible());
    QCOMPARE(Pendiente(0).Texto("CONCEPTO"), QString("En su celda"));
    m_ventana.reset();
    SetIdObjetoTitanCol(columna, 0, {});
}

/// The list is read anew while a handler of the form in a cell shows a message.
void tst_rejilla_titan::quienTrabajaEnSuCeldaSigue()
{
    ZCMapObjeto* columna = Editable(Cliente, edtVistaDeDatos);
    SetIdObjetoTitanCol(columna, 0, Total(GetEstibador()->GetCaja("ribera.zca"), moFormulario, "LINEA"));
    AbreVentas();
    m_ventas->SelectDir(m_pendientes.at(0));
    QVERIFY(Vista()->EditaCelda(Cliente));
    const QPointer<ZCPVControlFormulario> formulario(m_ventas->findChild<ZCPVControlFormulario*>());
    QVERIFY(formulario);
    bool sigue = false;
    // The handler keeps a message open while the list is read again, which wants to replace the
    // form. When it returns, the form that called it must still exist, or its code would go on in
    // a destroyed object.
    connect(formulario, QOverload<EMISignalEventoConnect, QWidget*, bool*>::of(&ZCPVControl::signalPVC), this, [&] {
        QMessageBox mensaje;
        // Both timers have the message as their context, so neither fires when it is gone. The
        // refresh comes at once and the message ends after 300 ms.
        QTimer::singleShot(0, &mensaje, [&] { m_ventas->Refrescar(); });
        QTimer::singleShot(300, &mensaje, &QDialog::accept);
        mensaje.exec();
        sigue = formulario;
    });
    EnElPrograma([&] { formulario->SetDir(m_pendientes.at(1)); });
    QVERIFY(sigue);
    // The form is not kept for good; it goes when the handler is done.
    QTRY_VERIFY(!formulario);
    m_ventana.reset();
    SetIdObjetoTitanCol(columna, 0, {});
}

/// A handler of a key goes to another field, whose handler closes the view. Then it waits for the server.
void tst_rejilla_titan::quienCierraDesdeOtroCampoEspera()
{
    QLineEdit otro(m_ventana.get());
    m_ventana->layout()->addWidget(&otro);
    otro.show();
    Vista()->setFocus();
    const QPointer<QWidget> vista(m_ventas);
    bool sigue = false;
    struct Cierra : QObject
    {
        QWidget* vista;
        // Takes the view away as soon as the other field gets the focus, which happens while the
        // key handler of the view is still running.
        bool eventFilter(QObject*, QEvent* e) override
        {
            if (e->type() == QEvent::FocusIn)
                RetiraVista(vista);
            return false;
        }
    } cierra;
    cierra.vista = m_ventas;
    otro.installEventFilter(&cierra);
    connect(m_ventas, QOverload<EMISignalEventoConnect, QWidget*, QEvent*, bool*>::of(&ZCPVControl::signalPVC), this,
            [&](EMISignalEventoConnect signal) {
                if (signal != sgTeclaPulsada)
                    return;
                otro.setFocus();
                // Lets pending events through, among them any that would delete the view. It must
                // outlive this, because its own handler is waiting here.
                DejaPasarSucesos();
                sigue = vista;
            });
    EnElPrograma([&] { QTest::keyClick(Vista(), Qt::Key_F9); });
    QVERIFY(sigue);
    // Once the key has been dealt with the view does go.
    QTRY_VERIFY(!vista);
}

/// Another view closes this one while its progress is shown.
void tst_rejilla_titan::loQueSeImprimeSigue()
{
    const QPointer<QWidget> vista(m_ventas);
    bool retirada = false, sigue = false;
    QTimer reloj;
    connect(&reloj, &QTimer::timeout, this, [&] {
        const auto* progreso = vista ? vista->findChild<QProgressDialog*>() : nullptr;
        // The view is taken away once only, at the first moment its progress is visible. The
        // exchange keeps later ticks from doing it again.
        if (progreso && progreso->isVisible() && !std::exchange(retirada, true))
            RetiraVista(vista);
    });
    // Slows down each footer and group text, so that printing lasts long enough for the progress
    // to appear.
    const auto tarda = [] { QTest::qSleep(600); };
    connect(Vista(), &GridTableView::summaryFooterTextChanging, this, tarda);
    connect(Vista(), &GridTableView::summaryGroupTextChanging, this, tarda);
    reloj.start(1);
    const QTemporaryDir carpeta;
    EnElPrograma([&] {
        m_ventas->printToFile(carpeta.filePath("ventas.pdf"));
        // Read right after printing returns: the view must still exist then, although it was taken
        // away halfway.
        sigue = vista;
    });
    QVERIFY(retirada);
    QVERIFY(sigue);
}

/// Sorting takes long when the server does: people see that, and can give it up. A refresh that is given up leaves what
/// was there.
void tst_rejilla_titan::loLargoSeVeYSeDeja()
{
    GridModelController& control = *Vista()->modelController();
    // Without groups the rows are the lines alone and their order can be compared directly.
    Vista()->getColumn(Familia)->setGroupIndex(-1);
    control.Asegura();
    // What a reader of the background still had in hand would be there without a wait.
    const auto enReposo = [this](const ZCClientFicha& ficha) {
        const auto sueltos = ficha.GetSucursal()->findChildren<HiloCliente*>();
        return !m_ventas->GetLista()->GetLector()->EstaEnMarcha() &&
               std::none_of(sueltos.begin(), sueltos.end(), [](const HiloCliente* h) { return h->EstaEnMarcha(); });
    };
    // Static, because the function given to SetFuncionEspera() captures nothing and can still
    // reach it.
    static ClienteRibera* parado;
    parado = m_ribera.get();
    const auto filas = [this] {
        QVector<int> orden;
        for (int i = 0; const GridRow* fila = Vista()->getRow(i); ++i)
            orden << fila->modelRowIndex();
        return orden;
    };
    struct
    {
        bool refresca, deja;
    } const pasos[] = {{false, true}, {false, false}, {true, true}};
    for (const auto& paso : pasos) {
        const bool refresca = paso.refresca, deja = paso.deja;
        const std::unique_ptr<ZCClientFicha> ficha = m_cliente->NuevaFicha("LINEAS");
        const QVariant suma = control.GetSuma(Importe, SummarySum);
        QStringList textos;
        QTimer persona;
        connect(&persona, &QTimer::timeout, this, [&] {
            auto* progreso = qobject_cast<QProgressDialog*>(QApplication::activeModalWidget());
            if (!progreso)
                return;
            if (!textos.contains(progreso->labelText()))
                textos << progreso->labelText();
            // The button of the progress dialog, by which people give up.
            if (deja)
                progreso->findChild<QPushButton*>()->click();
        });
        persona.start(1);
        QTRY_VERIFY_WITH_TIMEOUT(enReposo(*ficha), 60000);
        m_ribera->Detiene(); // first, or the background reads them again meanwhile
        // With an empty cache and a stopped server, sorting cannot go on without a wait.
        ficha->GetSucursal()->GetCacheRegistros(ficha->GetIDTabla())->RemoveAllRegistros();
        SetFuncionEspera([](const QString&, int ms) {
            constexpr int msLargo = 2000;
            // After more than two seconds of waiting the server goes on. By then the progress has
            // had time to show, and an order that nobody gives up can finish.
            if (ms > msLargo)
                parado->Sigue();
            return true;
        });
        GridSortColumnRules reglas;
        reglas.Pon({Precio, Qt::DescendingOrder}); // nobody has read it yet
        if (refresca)
            m_ventas->Refrescar();
        else
            control.setSortRules(reglas);
        control.Asegura();
        SetFuncionEspera(nullptr);
        // Also needed where the wait was given up before the two seconds were over and the server
        // is still stopped.
        m_ribera->Sigue();
        QVERIFY2(textos.value(0).startsWith("Preparando ordenar"), qPrintable(textos.join('/')));
        // A sorting that was given up leaves no rule behind. A given-up refresh keeps the rule of
        // the pass before, so there is one.
        QCOMPARE(control.sortRules().count(), deja && !refresca ? 0 : 1);
        QCOMPARE(control.GetSuma(Importe, SummarySum), suma);
        QCOMPARE(m_mensajes.filter("son los de antes").size(), int(refresca));
        m_mensajes.clear();
        QVERIFY(!QApplication::activeModalWidget());
        QVector<int> orden = filas();
        orden.removeAll(-1);
        QCOMPARE(orden.size(), int(m_lineas.count()));
        const auto precio = [&](int fila) { return Vista()->GetValor(orden.at(fila), Precio).toDouble(); };
        // After a sorting that was given up the lines stand in the order of the model; in the
        // other passes the prices never rise from one row to the next.
        for (int i = 1; i < orden.size(); ++i)
            QVERIFY(deja && !refresca ? orden.at(i) > orden.at(i - 1) : precio(i) <= precio(i - 1));
    }
}

void tst_rejilla_titan::loQueNadieVeEspera()
{
    QSignalSpy lee(Vista()->modelController(), &GridModelController::aboutToBeChanged);
    m_ventana->hide();
    // A hidden grid only notes that it has to read again. It does so once when it is shown, so the
    // count goes from 0 to 1.
    m_ventas->Refrescar();
    QTest::qWait(100);
    QCOMPARE(lee.count(), 0);
    m_ventana->show();
    QTRY_COMPARE(lee.count(), 1);
}

void tst_rejilla_titan::cadaEditorMuestraSuFicha_data()
{
    QTest::addColumn<int>("columna");
    QTest::addColumn<int>("editor");
    QTest::addColumn<QByteArray>("clase");
    const auto fila = [](const char* nombre, int columna, int editor, const char* clase) {
        QTest::newRow(nombre) << columna << editor << QByteArray(clase);
    };
    // With edtAuto the column decides: a master gets a field that searches, a number gets a spin
    // box. The last text is the class name of the widget that must appear.
    fila("master", Articulo, edtAuto, "ZBoundFieldEdit");
    fila("masters", Articulo, edtComboBox, "ZBoundFieldComboBox");
    fila("number", Cantidad, edtAuto, "ZNumberSpinBox");
    fila("slider", Cantidad, edtSlider, "ZSlider");
    fila("bar", Cantidad, edtBarraDeProgreso, "ZProgressBar");
    fila("gauge", Cantidad, edtManometro, "ZGaugeWidget");
    fila("clock", Cantidad, edtReloj, "ZClockWidget");
    fila("choice", Cantidad, edtComboBox, "QComboBox");
}

void tst_rejilla_titan::cadaEditorMuestraSuFicha()
{
    QFETCH(int, columna);
    QFETCH(int, editor);
    QFETCH(QByteArray, clase);
    Editable(columna, EMIEditorTitalCol(editor));
    AbreVentas();
    m_ventas->SelectDir(m_pendientes.at(0));
    const QString antes = Pendiente(0).Texto("CANTIDAD");
    Vista()->setFocus();
    QVERIFY(Vista()->EditaCelda(columna));
    QVERIFY(Editor());
    QCOMPARE(QByteArray(Editor()->metaObject()->className()), clase);
    QCoreApplication::processEvents();
    Foto(m_ventana.get(), QString("editor_") + QTest::currentDataTag());
    // To look at a value changes nothing.
    QVERIFY(m_ventas->PuedeCerrarse());
    QCOMPARE(Pendiente(0).Texto("CANTIDAD"), antes);
}

void tst_rejilla_titan::unEnlaceSeTecleaComoSeVe()
{
    // The cell shows the key of the article here instead of its name, so the editor has to show
    // and accept the key too.
    ZCMapObjeto* columna = Editable(Articulo, edtAuto);
    const ZCFormula antes = GetContenidoCuerpoTitanCol(columna);
    SetContenidoCuerpoTitanCol(columna, ZCFormula(QStringLiteral("#ARTICULO")));
    AbreVentas();
    m_ventas->SelectDir(m_pendientes.at(0));
    Vista()->setFocus();
    QVERIFY(Vista()->EditaCelda(Articulo));
    QCOMPARE(TextoDe(Vista()->currentIndex().row(), Articulo), Editor()->property("text").toString());
    Teclea("TES004");
    QTest::keyClick(Editor(), Qt::Key_Return);
    // Asking whether the grid may close stores the row that is being edited. From here on the
    // first draft line has TES004 instead of GRA001, which tests added later have to consider.
    QVERIFY(m_ventas->PuedeCerrarse());
    QCOMPARE(Pendiente(0).Texto("ARTICULO"), QString("TES004"));
    SetContenidoCuerpoTitanCol(columna, antes);
}

void tst_rejilla_titan::seAbreYSeCierraSinDejarNada()
{
    const int veces = EsPruebaLarga() ? 1000 : 20;
    // On Linux this folder has one entry per thread of the process.
    const auto hilos = [] { return QDir("/proc/self/task").entryList(QDir::Dirs | QDir::NoDotAndDotDot).size(); };
    Editable(Cantidad, edtAuto);
    ZCIdentificadorRef id;
    id.Componer("ribera.zca", ZCIdentificadorPrimario("VENTAS"));
    ZCTabladir lineas;
    // Only the two draft lines, so that many rounds stay short.
    for (zdir linea : qAsConst(m_pendientes))
        lineas.Add(linea);
    int antes = 0;
    for (int i = 0; i < veces; ++i) {
        m_ventana = std::make_unique<QWidget>();
        auto* procesador = new ZCProcesadorListaClient(m_cliente->NuevaFicha("LINEAS").release());
        const QPointer<ZCProcesador> sigue(procesador);
        procesador->InitObjetoMain(GetEstibador()->GetObjeto(moTitanGrid, id));
        procesador->SetTabladir(lineas);
        m_ventas = new ZCPVControlTitanGrid(m_ventana.get());
        QVERIFY(m_ventas->InitProcesador(procesador));
        m_ventana->show();
        m_ventas->SelectDir(m_pendientes.at(0));
        QVERIFY(Vista()->EditaCelda(Cantidad));
        // The window is destroyed while an editor is open, the case in which a lock or an object
        // is most easily left behind.
        m_ventana.reset();
        // Objects deleted later wait for the event loop, which does not run in this loop; they are
        // deleted here so that the next check means something.
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
        QVERIFY(!sigue);
        // The number is taken in the third round, when threads that are started once and kept are
        // already there. Later rounds may not add any.
        if (i == 2)
            antes = hilos();
    }
    QTRY_VERIFY(hilos() <= antes);
    // Nobody holds the record.
    Ficha linea = Pendiente(0);
    // Another session can take the line only if the editors have let go of it.
    m_otro->Bloquea(linea);
    m_otro->Confirma();
}

void tst_rejilla_titan::laDisposicionSeGuardaYVuelve()
{
    Vista()->getColumn(Cliente)->setWidth(333);
    m_ventas->saveLayoutToFile();
    AbreVentas();
    QCOMPARE(Vista()->getColumn(Cliente)->width(), 333);
    // The next version of the solution calls grid and column otherwise.
    m_ventana.reset();
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    ZCMapObjeto* rejilla = caja->GetObjeto(moTitanGrid, ZCIdentificadorPrimario("VENTAS"));
    ZCMapObjeto* columna = GetColumnaTitanGrid(rejilla, Cliente);
    const ZCIdentificadorPrimario antes = columna->GetIdentificador();
    // Grid and column get other names, yet the stored width must be found again, so the layout may
    // not depend on either name.
    QVERIFY(rejilla->SetIdentificadorOnly(ZCIdentificadorPrimario("VENDIDO"), true));
    QVERIFY(columna->SetIdentificadorOnly(ZCIdentificadorPrimario("COMPRADOR"), true));
    AbreVentas("VENDIDO");
    QCOMPARE(Vista()->getColumn(Cliente)->width(), 333);
    m_ventana.reset();
    // The old names come back before the defaults are tested, as all other tests open VENTAS.
    QVERIFY(rejilla->SetIdentificadorOnly(ZCIdentificadorPrimario("VENTAS"), true));
    QVERIFY(columna->SetIdentificadorOnly(antes, true));
    AbreVentas();
    m_ventas->resetLayoutToDefault();
    QCOMPARE(Vista()->getColumn(Cliente)->width(), 220);
    // Opened once more to see that the stored layout is gone too, and not just the width on the
    // screen.
    AbreVentas();
    QCOMPARE(Vista()->getColumn(Cliente)->width(), 220);
}

void tst_rejilla_titan::imprimeLoQueSeVe()
{
    const QTemporaryDir carpeta;
    m_ventas->printToFile(carpeta.filePath("ventas.pdf"));
    QVERIFY(QFile(carpeta.filePath("ventas.pdf")).size() > 10000);
    // The folder does not exist. Printing must say so once instead of failing silently.
    m_ventas->printToFile(carpeta.filePath("no/hay/ventas.pdf"));
    QCOMPARE(m_mensajes.size(), 1);
    m_mensajes.clear();
}

/// Screen readers are told of the same lines as in a plain grid, for which Qt does it.
void tst_rejilla_titan::unLectorLeeLoMismoQueEnLaSencilla()
{
    /// Titles and texts of a line, as a reader finds them.
    const auto lee = [](QAccessibleInterface* lector, int fila) {
        QMap<QString, QString> linea;
        QAccessibleTableInterface& tabla = *lector->tableInterface();
        for (int i = 0; i < tabla.columnCount(); ++i)
            linea.insert(tabla.columnDescription(i), tabla.cellAt(fila, i)->text(QAccessible::Name));
        return linea;
    };
    QHash<zdir, QMap<QString, QString>> avanzadas;
    QAccessibleInterface* avanzada = QAccessible::queryAccessibleInterface(Vista());
    for (int fila = 0; fila < int(m_lineas.count()); ++fila) {
        // Headings and sorting move a line on the screen, so its row has to be looked up.
        const int mostrada = Vista()->FilaDeModelo(fila);
        // Reading a cell is what makes its record come, so it is repeated until no placeholder is
        // left.
        QTRY_VERIFY(!lee(avanzada, mostrada).values().contains("..."));
        avanzadas.insert(m_lineas.at(unsigned(fila)), lee(avanzada, mostrada));
    }
    // Kept before the plain grid is opened, for the comparison below.
    const QAccessible::Role rol = avanzada->role();
    // The same lines in the same order, so in the plain grid the row is the index in m_lineas.
    Abre("LINEAS", "LINEAS", m_lineas);
    QAccessibleInterface* sencilla = QAccessible::queryAccessibleInterface(m_tabla);
    QCOMPARE(sencilla->role(), rol);
    for (int fila = 0; fila < int(m_lineas.count()); ++fila) {
        QTRY_VERIFY(!lee(sencilla, fila).values().contains("..."));
        const QMap<QString, QString> linea = lee(sencilla, fila);
        // Only the columns that both grids have under the same title are compared.
        for (const char* titulo : {"Artículo", "Cantidad", "Precio", "Importe"}) {
            QVERIFY(linea.contains(titulo));
            QCOMPARE(avanzadas.value(m_lineas.at(unsigned(fila))).value(titulo), linea.value(titulo));
        }
    }
}

/// By the keyboard, wherever the pointer is.
void tst_rejilla_titan::elMenuSeAbreJuntoALaFila()
{
    // The pointer is put far from the left edge, so a menu that opened at the pointer would fail
    // the check on x.
    QCursor::setPos(m_ventana->mapToGlobal(QPoint(400, 500)));
    Vista()->setFocusedRowIndex(3, {}, 0);
    QPoint menu;
    // The menu blocks the event below until it closes. This runs inside its loop, notes the
    // position and closes it.
    QTimer::singleShot(0, [&] {
        menu = QApplication::activePopupWidget()->pos();
        QApplication::activePopupWidget()->close();
    });
    QContextMenuEvent tecla(QContextMenuEvent::Keyboard, QPoint(), QPoint());
    QCoreApplication::sendEvent(Vista()->viewport(), &tecla);
    // How far down, depends on the height of the screen.
    QVERIFY2(qAbs(menu.x() - Vista()->mapToGlobal({}).x()) < 60, qPrintable(QString::number(menu.x())));
}

QTEST_MAIN(tst_rejilla_titan)
#include "tst_rejilla_titan.moc"
