/*
 * Drives the card view of the articles against a running server: which table cell a card stands
 * in, how pictures are made and refreshed, how a form opens in a cell, and how a tap runs a
 * process. init() opens a view before each test, and tests call it again after changing a map
 * object, so that the view is built with the change. m_otro reads and writes records beside the
 * view, as another user would. Map objects changed by one test stay so for the following ones, and
 * QTest runs the slots in the order of declaration, so that order matters.
 */
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/lists/pictures/FotoFormulario.h"
#include "clientgui/lists/pictures/ZCPVControlCasillero.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "core/kinds/Casillero.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/Proceso.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/lists/BancoListas.h"

#include <QAbstractButton>
#include <QLineEdit>
#include <QMessageBox>
#include <QTableView>

/// Articles as cards, with a real server.
class tst_casillero : public QObject, private BancoListas
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void init();
    // Fails a test in which a message arrived. init() empties the list, so a test that calls it
    // halfway is judged on what came after that call.
    void cleanup() { QCOMPARE(m_mensajes, QStringList()); }
    void cadaFichaTieneSuSitio();
    void caenTantasComoCaben();
    void conColumnasFijasSeVeEntera();
    void pintarNoEspera();
    void suListaSeVeEntera();
    void seEditaEnLaCelda();
    void laCeldaSeVaConUnDialogoEncima();
    void deUnaCeldaCambiadaSePasaAOtra();
    void lasTeclasDeLaCeldaNoSonDeLaTabla(); // with the form of the test before
    void laFichaEliminadaEnSuCeldaSeVa();
    void cadaToqueCuenta();
    void bajoUnBloqueoCorreSuProceso();

    // QTest takes only private slots without parameters for tests, so this one is not run as a
    // test.
    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    /// With a form in each cell. Null when it does not open.
    ZCPVControlFormulario* AbreCelda(int posicion)
    {
        // The current card decides which cell F2 opens, so it is set before the key is sent.
        m_vista->setCurrentSelect(posicion);
        QTest::keyClick(m_tabla, Qt::Key_F2);
        // Takes the first form found under the view. While an earlier cell is still closing that
        // may be the old form, so a test that goes from cell to cell waits for the old one to go
        // and looks again.
        return m_vista->findChild<ZCPVControlFormulario*>();
    }
    /// A tap on a card adds one to its article.
    void SumaAlTocar();
    // Takes row and column of the table, not the position in the list: with three columns,
    // position 5 is Celda(1, 2).
    QModelIndex Celda(int fila, int columna) const { return m_tabla->model()->index(fila, columna); }

    // Becomes null when the view is destroyed. m_tabla is a plain pointer to a child of the view,
    // good just as long as the view lives; init() sets both together.
    QPointer<ZCPVControlCasillero> m_vista;
    QTableView* m_tabla = nullptr;
};

void tst_casillero::initTestCase()
{
    // An empty text means that the start went well; otherwise it is the reason, shown by the
    // failed check.
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    GetEstibador()->GetCaja("ribera.zca")->SetBloqueada(true); // a test changes the view
}

void tst_casillero::init()
{
    m_mensajes.clear();
    m_vista = Muestra<ZCPVControlCasillero>(moCasillero, "FICHAS", "ARTICULOS", "ID");
    QVERIFY(m_vista);
    m_tabla = m_vista->findChild<QTableView*>();
}

void tst_casillero::cadaFichaTieneSuSitio()
{
    // Three columns, filled row by row, so position = row * 3 + column: Celda(1, 2) is 5 and
    // position 3 is Celda(1, 0). The link is tried both ways, from table to view and from view to
    // table.
    QCOMPARE(m_vista->getRowsOrCols(), 3);
    const int fichas = m_vista->listSize();
    // Rounds up, so that a last row that is not full counts too: 7 cards give (7 + 2) / 3 = 3
    // rows.
    QCOMPARE(m_tabla->model()->rowCount(), (fichas + 2) / 3);
    m_tabla->setCurrentIndex(Celda(1, 2));
    QCOMPARE(m_vista->currentSelect(), 5);
    m_vista->setCurrentSelect(3);
    QCOMPARE(m_tabla->currentIndex(), Celda(1, 0));
    // Across the view: from top to bottom.
    m_vista->setHorizontalScroll();
    // Now there are two rows and position = column * 2 + row. Card 3 is still the current one and
    // has moved to Celda(1, 1); Celda(0, 2) is 4.
    m_vista->setRowsOrCols(2);
    QCOMPARE(m_tabla->currentIndex(), Celda(1, 1));
    m_tabla->setCurrentIndex(Celda(0, 2));
    QCOMPARE(m_vista->currentSelect(), 4);
    // Taken before the removal, to tell afterwards that the same place holds another record.
    const zdir quitada = m_vista->GetDirActual();
    // The list gets one shorter and the next record moves up into position 4, so the current cell
    // stays where it was.
    m_vista->onQuitar();
    QCOMPARE(m_vista->listSize(), fichas - 1);
    QVERIFY(m_vista->GetDirActual() != quitada);
    QCOMPARE(m_tabla->currentIndex(), Celda(0, 2));
}

void tst_casillero::caenTantasComoCaben()
{
    // Card 4 must stay current when the columns change: with two of them it is at row 4 / 2 = 2,
    // column 0.
    m_vista->setCurrentSelect(4);
    m_ventana->resize(620, 460);
    // The columns are counted again some time after the resize, hence the wait.
    QTRY_COMPARE(m_vista->getRowsOrCols(), 2);
    QCOMPARE(m_tabla->currentIndex(), Celda(2, 0));
    // A number set by hand ends the automatic count, so the wider window below must leave it at 5.
    m_vista->setRowsOrCols(5);
    m_ventana->resize(900, 460);
    // Gives pending work its turn first; without it, a recount that comes late would go unseen.
    HazLoAplazado();
    QCOMPARE(m_vista->getRowsOrCols(), 5);
    QVERIFY(!m_vista->isAutoRowsOrCols());
}

/// From the start, whatever the size of the window.
void tst_casillero::conColumnasFijasSeVeEntera()
{
    // The view hands out its map object as const, but the formula has to be set on that very
    // object for the next view to read it.
    auto* objeto = const_cast<ZCMapObjeto*>(m_vista->GetObjetoMain());
    SetFormulaColumnasCasillero(objeto, Formula("2"));
    init();
    auto* fotos = m_vista->findChild<FotoFormulario*>();
    // The picture comes after the view. With two columns card 1 is in Celda(0, 1), and its picture
    // must have the size of that cell exactly.
    QTRY_VERIFY(!fotos->Get(1).isNull());
    QCOMPARE(fotos->Get(1).size(), m_tabla->visualRect(Celda(0, 1)).size());
    // Gives the following tests the automatic columns back, since the object outlives this view.
    SetFormulaColumnasCasillero(objeto, {});
}

void tst_casillero::pintarNoEspera()
{
    auto* fotos = m_vista->findChild<FotoFormulario*>();
    QVERIFY(fotos);
    // Get() gives a null picture until one has been made, so painting does not wait for it, but
    // the test has to.
    QTRY_VERIFY(!fotos->Get(0).isNull());
    QTRY_VERIFY(!fotos->Get(5).isNull());
    Foto(m_ventana.get(), "casillero");
    // A record that somebody changes gets a new picture.
    const QImage antes = fotos->Get(0).toImage();
    Ficha suya = m_otro->LeeUna("ARTICULOS", "ID", Codigo(m_vista, 0));
    // The record is locked before it is modified, and Confirma() closes the transaction.
    m_otro->Bloquea(suya);
    suya.Pon("NAME", "Otro nombre para la ficha");
    m_otro->Modifica(suya);
    m_otro->Confirma();
    // A minute instead of the five seconds that QTRY_VERIFY waits by default, as the change was
    // made elsewhere and has to reach this view first.
    QTRY_VERIFY_WITH_TIMEOUT(fotos->Get(0).toImage() != antes, 60000);
    m_vista->clear();
    QCOMPARE(m_tabla->model()->rowCount(), 0);
}

/// Each customer with his invoices and what they come to, as in a form that has been open for a while.
void tst_casillero::suListaSeVeEntera()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    // A card form with a list in it: the process finds the invoices of the customer and the grid
    // shows them. The card's picture is then compared with the same form opened directly.
    Formulario ficha(caja, "CON_LISTA", "Cliente", "CLIENTES", "LOGO", 420, 220);
    ficha.Vista("FACTURAS", {0, 0, 420, 200},
                {Total(caja, moProceso, "VER_FACTURAS_DEL_CLIENTE"), Total(caja, moRejilla, "FACTURAS_DEL_CLIENTE")});
    ZCMapObjeto* cartas = Nuevo(caja, moCasillero, "CON_LISTA", "Clientes", Busca(caja, moTabla, "CLIENTES"));
    SetFormularioCasillero(cartas, ficha.Objeto()->GetFullID());
    auto* vista = Muestra<ZCPVControlCasillero>(moCasillero, "CON_LISTA", "CLIENTES", "ID");
    QVERIFY(vista);
    auto* fotos = vista->findChild<FotoFormulario*>();
    QTRY_VERIFY(!fotos->Get(0).isNull());

    // The first record of the view's own list is that of card 0, so both sides show the same
    // customer.
    const zdir cliente = vista->GetLista()->GetTabladir().at(0);
    auto* procesador = new ZCProcesadorFichaClient(m_cliente->NuevaFicha("CLIENTES"));
    QVERIFY(procesador->GetClientFicha()->Leer(cliente));
    procesador->InitObjetoMain(ficha.Objeto());
    ZCPVControlFormulario abierta;
    // Set before InitProcesador(). Without a frame and at the size of the card's picture, the form
    // can be compared with it pixel by pixel.
    abierta.SetSoloFoto();
    abierta.setFrameShape(QFrame::NoFrame);
    QVERIFY(abierta.InitProcesador(procesador));
    abierta.resize(fotos->Get(0).size());
    // Twenty rounds of 50 ms, about a second, in which the event loop runs and the list inside can
    // load; each grab() makes the form lay itself out and paint.
    for (int i = 0; i < 20; ++i) {
        abierta.grab();
        QTest::qWait(50);
    }
    Foto(vista, "con_lista");
    const QImage entera = abierta.grab().toImage();
    // The picture may first be made with the list unfinished, so the comparison is tried until a
    // complete one has taken its place.
    QTRY_COMPARE(fotos->Get(0).toImage(), entera);
}

void tst_casillero::seEditaEnLaCelda()
{
    auto* objeto = const_cast<ZCMapObjeto*>(m_vista->GetObjetoMain());
    // Names the form by its box and its own identifier. The cards keep it, and the editing
    // command, when this test is over.
    ZCIdentificadorRef familia;
    familia.Componer("ribera.zca", ZCIdentificadorPrimario("ARTICULO"));
    SetFormularioCasillero(objeto, familia); // from here on
    SetComandoCasillero(objeto, casEditar);
    init();
    m_ventana->resize(900, 640);
    auto* formulario = AbreCelda(0);
    QVERIFY(formulario);
    auto* nombre = formulario->GetControl(ZCIdentificadorPrimario("NAME"))->findChild<QLineEdit*>();
    // The control of a field may hold the line edit as a child or be one itself, so both are
    // tried.
    if (!nombre)
        nombre = qobject_cast<QLineEdit*>(formulario->GetControl(ZCIdentificadorPrimario("NAME")));
    QVERIFY(nombre);
    nombre->setFocus();
    nombre->selectAll();
    QTest::keyClicks(nombre, "Escrito en la celda");
    m_ventana->resize(1500, 640); // room for two, but what is typed stays
    QVERIFY(formulario->HaCambiadoFicha());
    // Control and Return accept the form in the cell, which then closes; the form goes a little
    // later, hence the wait.
    QTest::keyClick(nombre, Qt::Key_Return, Qt::ControlModifier);
    QTRY_VERIFY(!m_vista->findChild<ZCPVControlFormulario*>());
    // Read through m_otro, which proves that the text was stored and not just shown.
    QCOMPARE(m_otro->LeeUna("ARTICULOS", "ID", Codigo(m_vista, 0)).Texto("NAME"), QString("Escrito en la celda"));
}

void tst_casillero::laCeldaSeVaConUnDialogoEncima()
{
    const QPointer<ZCPVControlFormulario> formulario(AbreCelda(0));
    QVERIFY(formulario);
    // Qt ties deferred deletion to the depth of the event loop. The test therefore runs in a loop
    // of its own, with the dialog's loop nested in it, as in a running program.
    QEventLoop programa;
    QTimer::singleShot(0, &programa, [&] {
        bool sigue = false;
        {
            // The dialog is on the stack but has the form as its parent. Were the form deleted
            // while exec() runs, it would delete the dialog with it; so the form has to outlive
            // this block and may go only afterwards.
            QDialog dialogo(formulario);
            QTimer::singleShot(0, &dialogo, [&] {
                m_vista->ResetModel();
                QTest::qWait(100);
                // Noted while the dialog is still open, 100 ms after the reset: the form must be
                // there yet.
                sigue = formulario;
                dialogo.accept();
            });
            dialogo.exec();
        }
        // A failed QVERIFY returns from the function it stands in. In a lambda of its own it
        // cannot skip quit() below, without which the outer loop would not end.
        [&] {
            QVERIFY(sigue);
            QTRY_VERIFY(!formulario);
        }();
        programa.quit();
    });
    programa.exec();
}

void tst_casillero::deUnaCeldaCambiadaSePasaAOtra()
{
    // One that is there at once, before anything else has its turn.
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    // A form with a single text field, 280 by 40. The cards keep it, and the next test relies on
    // that.
    ZCMapObjeto* sencillo = Nuevo(caja, moFormulario, "SENCILLO", "Nombre", Busca(caja, moTabla, "ARTICULOS"));
    SetAnchoFormulario(sencillo, 280);
    SetAltoFormulario(sencillo, 40);
    ZCMapObjeto* control = sencillo->NewObjeto(moControl);
    SetTipoControl(control, ctEdicionAlfabetica);
    SetContenidoControl(control, Formula("#NAME"));
    SetRectControl(control, {4, 4, 270, 28});
    SetFormularioCasillero(const_cast<ZCMapObjeto*>(m_vista->GetObjetoMain()), sencillo->GetFullID());
    init();
    const QPointer<ZCPVControlFormulario> primera(AbreCelda(0));
    QVERIFY(primera);
    auto* nombre = primera->findChild<QLineEdit*>();
    QVERIFY(nombre);
    nombre->setFocus();
    nombre->selectAll();
    QTest::keyClicks(nombre, "Cambiada y dejada");
    bool preguntado = false;
    QTimer contesta;
    // The question is modal and holds up the code that caused it, so a timer that fires every 5 ms
    // looks for it and answers Yes.
    connect(&contesta, &QTimer::timeout, this, [&preguntado] {
        if (auto* pregunta = qobject_cast<QMessageBox*>(qApp->activeModalWidget())) {
            preguntado = true;
            pregunta->button(QMessageBox::Yes)->click();
        }
    });
    contesta.start(5);
    m_tabla->setFocus();
    // Leaves card 0 with its text not yet stored, which brings up the question. The result is not
    // used, since the form found here may still be the first one.
    AbreCelda(1);
    QTRY_VERIFY(!primera);
    QVERIFY(preguntado);
    QTRY_VERIFY(m_vista->findChild<ZCPVControlFormulario*>());
    // Yes must have stored the text in the card that was left, not in the one that was entered.
    QCOMPARE(m_otro->LeeUna("ARTICULOS", "ID", Codigo(m_vista, 0)).Texto("NAME"), QString("Cambiada y dejada"));
}

void tst_casillero::lasTeclasDeLaCeldaNoSonDeLaTabla()
{
    const QPointer<ZCPVControlFormulario> celda(AbreCelda(0));
    QVERIFY(celda);
    auto* nombre = celda->findChild<QLineEdit*>();
    // A line edit has no use for these keys and Qt passes them on to the parent. If they reached
    // the table, the current card would change.
    for (const Qt::Key tecla : {Qt::Key_Down, Qt::Key_PageDown}) {
        QTest::keyClick(nombre, tecla);
        QCOMPARE(m_vista->currentSelect(), 0);
    }
    QVERIFY(celda);
    QTest::keyClick(nombre, Qt::Key_Return);
    QTRY_VERIFY(!celda);
    // The Return that closes the cell must not open it again when it gets to the table; the short
    // wait lets a late opening show.
    QTest::qWait(20);
    QVERIFY2(!m_vista->findChild<ZCPVControlFormulario*>(), "it is not opened again");
}

void tst_casillero::laFichaEliminadaEnSuCeldaSeVa()
{
    Ficha nueva = m_otro->Nueva("ARTICULOS");
    // The list is ordered by ID and "0000" is meant to come first, which puts the new record in
    // card 0; the check after init() makes sure.
    nueva.Pon("ID", "0000").Pon("NAME", "De más");
    m_otro->Agrega(nueva);
    m_otro->Confirma();
    // Opens the view again, with the new record in its list.
    init();
    const int fichas = m_vista->listSize();
    QCOMPARE(Codigo(m_vista, 0), nueva.Texto("ID"));
    auto* formulario = AbreCelda(0);
    QVERIFY(formulario);
    formulario->eliminate();
    QTRY_VERIFY(!m_vista->findChild<ZCPVControlFormulario*>());
    QCOMPARE(m_vista->listSize(), fichas - 1);
    // Card 0 must now be the record that followed, not an empty place or the deleted one.
    QVERIFY(Codigo(m_vista, 0) != nueva.Texto("ID"));
}

void tst_casillero::SumaAlTocar()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    ZCMapObjeto* casillero = caja->GetObjeto(moCasillero, QLatin1String("FICHAS"));
    // The process is made once; the second test that calls this finds it and sets just the command
    // and the style again.
    if (!caja->GetObjeto(moProceso, Id("SUMA"))) {
        ZCMapObjeto* suma = Nuevo(caja, moProceso, "SUMA", "Suma", Busca(caja, moTabla, "ARTICULOS"));
        // The process starts from one record, the card that was tapped. It loads the article with
        // that ID for writing and raises its MINIMO by one, so the stored value counts the taps.
        SetTipoOrigenProceso(suma, odFicha);
        PonPasos(suma, {{ciCargarLista,
                         {"ARTICULOS", "ID", "#ID"},
                         {{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"MINIMO", "#MINIMO+1"}, {}}}}}}});
        SetProcesoCasillero(casillero, suma->GetFullID());
    }
    // Replaces the editing command left by the earlier tests. The style is added to those already
    // there, and makes a single click enough.
    SetComandoCasillero(casillero, casEjecutarProceso);
    casillero->SetEstilos(casillero->GetEstilos() | eoSimpleClickDispara);
}

/// As on a till.
void tst_casillero::cadaToqueCuenta()
{
    SumaAlTocar();
    init();
    const QString codigo = Codigo(m_vista, 1);
    // Reads the stored value anew at each call, so that QTRY_COMPARE can follow it.
    const auto minimo = [&] { return m_otro->LeeUna("ARTICULOS", "ID", codigo).Numero("MINIMO"); };
    const ZCDecimal antes = minimo();
    // The click goes to the native window, so the middle of the card is turned from table
    // coordinates into those of the window.
    const QPoint carta = m_tabla->viewport()->mapTo(m_ventana.get(), m_tabla->visualRect(Celda(0, 1)).center());
    for (int i = 0; i < 2; ++i)
        QTest::mouseDClick(m_ventana->windowHandle(), Qt::LeftButton, {}, carta);
    QTRY_COMPARE(minimo(), antes + ZCDecimal(4));
    // Waits a little more, so that a fifth addition would be noticed.
    QTest::qWait(50);
    QCOMPARE(minimo(), antes + ZCDecimal(4));
}

/// Nobody else may write the record that the form around the cards keeps locked.
void tst_casillero::bajoUnBloqueoCorreSuProceso()
{
    SumaAlTocar();
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    const ZCMapObjeto* articulos = Busca(caja, moTabla, "ARTICULOS");
    // Gives a list with just the record it starts from, so the cards in the form show the very
    // article that the form has locked.
    ZCMapObjeto* este = Nuevo(caja, moProceso, "ESTE", "Este", articulos);
    SetTipoOrigenProceso(este, odFicha);
    SetTablaDestinoProceso(este, articulos->GetFullID());
    SetTipoDestinoProceso(este, odLista);
    PonPasos(este, {{ciCargarLista, {"ARTICULOS", "ID", "#ID"}, {{ciAddListaSalida, {}, {}}}}});
    Formulario fuera(caja, "CERRADO", "Cerrado", "ARTICULOS", "LOGO", 500, 400);
    fuera.Columna(8, 8, 80, 200);
    fuera.Campo("#MINIMO");
    fuera.Vista("CARTAS", {8, 60, 480, 300}, {Total(este), Total(caja, moCasillero, "FICHAS")});
    fuera.Botones();
    fuera.Objeto()->SetEstilos(eoBloqueoDuro);

    auto* procesador = new ZCProcesadorFichaClient(m_cliente->NuevaFicha("ARTICULOS"));
    // This record and its code are read while the first window is there; it is replaced a few
    // lines below.
    const zdir ficha = m_vista->GetLista()->GetTabladir().at(0);
    const QString codigo = Codigo(m_vista, 0);
    QVERIFY(procesador->GetClientFicha()->Leer(ficha));
    procesador->InitObjetoMain(fuera.Objeto());
    m_ventana = std::make_unique<QWidget>();
    auto* formulario =
        static_cast<ZCPVControlFormulario*>(ZCPVControl::CrearPVC(procesador, false, nullptr, m_ventana.get()));
    QVERIFY(formulario);
    (new QVBoxLayout(m_ventana.get()))->addWidget(formulario);
    m_ventana->show();
    QVERIFY(QTest::qWaitForWindowActive(m_ventana.get()));
    auto* cartas = qobject_cast<ZCPVControlCasillero*>(formulario->GetControlPVC(QString("CARTAS")));
    QVERIFY(cartas);
    auto* tabla = cartas->findChild<QTableView*>();
    const ZCDecimal antes = m_otro->LeeUna("ARTICULOS", "ID", codigo).Numero("MINIMO");
    QTest::mouseClick(tabla->viewport(), Qt::LeftButton, {}, tabla->visualRect(tabla->model()->index(0, 0)).center());
    // Asks the form for its own copy of the record, which must follow what the process has added
    // under the form's lock.
    const auto mostrado = [&] {
        ZCDato valor;
        formulario->GetFicha()->GetCampo(QString("MINIMO"), valor);
        return valor.GetValor();
    };
    QTRY_COMPARE(mostrado(), antes + ZCDecimal(1));
    // Accepting stores the record. The sum must be there once: neither overwritten by the form's
    // older value nor added again.
    formulario->accept();
    QCOMPARE(m_otro->LeeUna("ARTICULOS", "ID", codigo).Numero("MINIMO"), antes + ZCDecimal(1));
}

// The class is declared in a .cpp, so its moc output has to be included here for Q_OBJECT to link.
QTEST_MAIN(tst_casillero)
#include "tst_casillero.moc"
