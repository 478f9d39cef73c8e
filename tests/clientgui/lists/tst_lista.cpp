/*
 * Runs Qt Test cases that show list controls in a real window, drive them with keys, clicks and
 * calls, and compare what they show with records read from the server. Muestra puts a control in
 * the window for a view type, an object name and a table; the tests then look inside it for the Qt
 * view it wraps and check that both agree on the current row. Records arrive later than rows, so
 * texts are awaited with the QTRY macros, while row counts and positions are compared at once.
 * Window, client and server handle come from BancoListas and outlive a single test, so a test that
 * stops the server or replaces the client must leave both working for the next one.
 */
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/lists/ZCPVControlComboBox.h"
#include "clientgui/lists/ZCPVControlListView.h"
#include "clientgui/runner/ContenidoDeFichas.h"
#include "clientgui/runner/ZCThreadLectorClientLista.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCCacheRegistrosTabla.h"
#include "tests/clientgui/lists/BancoListas.h"

#include <QComboBox>
#include <QListView>

#include <algorithm>
#include <ctime>
#include <limits>
#include <numeric>

/// Articles as cards and families in a combo box, with a real server.
class tst_lista : public QObject, private BancoListas
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void init() { m_mensajes.clear(); }
    // Runs after each test and each data row, so one message collected by onMensaje is enough to
    // fail a test whose own checks all passed.
    void cleanup() { QCOMPARE(m_mensajes, QStringList()); }
    void lasTarjetasSonLosArticulos();
    void losNumerosSeLeenEnSuIdioma();
    void loSenaladoEsLaFichaActual();
    void returnAbreLaFilaDelMarco();
    void trasLetrasSinFilaNoSeAbreNada_data();
    void trasLetrasSinFilaNoSeAbreNada();
    void muchasMarcadasNoPesan();
    void laListaCambiaBajoLaVista();
    void pintarNoPreguntaAlServidor();
    void unaPaginaSePideDeUnaVez();
    void elComboBoxSiempreMuestraUna();
    void enUnComboBoxSeElige();

    // Qt Test runs only slots without arguments as tests, so this one is not taken for a test.
    void onMensaje(const QString& texto, int) { m_mensajes << texto; }
};

void tst_lista::initTestCase()
{
    // An empty string means that everything started; otherwise the text is the reason, and a
    // failure here keeps the tests from running.
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
}

void tst_lista::lasTarjetasSonLosArticulos()
{
    auto* vista = Muestra<ZCPVControlListView>(moListView, "TARJETAS", "ARTICULOS", "ID");
    QVERIFY(vista);
    const auto* lista = vista->findChild<QListView*>();
    // The expected records come through m_otro and not through the control, so that the view is
    // not compared with itself.
    const QList<Ficha> articulos = m_otro->Lee("ARTICULOS", "ID");
    QCOMPARE(lista->model()->rowCount(), articulos.size());
    const QModelIndex primera = lista->model()->index(0, 0);
    QTRY_COMPARE(Texto(primera), articulos.first().Texto("NAME"));
    // The photo takes the place of the empty one.
    const auto foto = [&](int fila) {
        return lista->model()->index(fila, 0).data(Qt::DecorationRole).value<QIcon>().pixmap(96).toImage();
    };
    // The pixel lies at half the width and somewhat below the middle of the 96 by 96 picture. It
    // must be fully opaque, which is how the photo is told from the empty picture.
    QTRY_VERIFY(foto(0).size() == QSize(96, 96) && foto(0).pixelColor(48, 60).alpha() == 255);
    Foto(m_ventana.get(), "tarjetas");
}

/// A price below a picture, and what is computed of it.
void tst_lista::losNumerosSeLeenEnSuIdioma()
{
    auto* vista = Muestra<ZCPVControlListView>(moListView, "TARJETAS", "ARTICULOS", "ID");
    ContenidoDeFichas contenido(vista);
    // The position in this list is the number later given to Get: 0 is the plain price, 1 the
    // price plus 0.25.
    contenido.Init(vista->GetLista(), {ZCFormula("#PRECIO"), ZCFormula("#PRECIO+0.25")});
    // Digits, one comma, digits: "12,50" matches, "12.50" does not, and neither would a number
    // with a thousands separator.
    const QRegularExpression conComa("^\\d+,\\d+$");
    for (const int formula : {0, 1})
        QTRY_VERIFY(conComa.match(contenido.Get(0, formula).toString()).hasMatch());
}

void tst_lista::loSenaladoEsLaFichaActual()
{
    auto* vista = Muestra<ZCPVControlListView>(moListView, "TARJETAS", "ARTICULOS", "ID");
    auto* lista = vista->findChild<QListView*>();
    // The keyboard has come: the first one is current, and can be seen to be.
    QCOMPARE(vista->currentSelect(), 0);
    QVERIFY(lista->selectionModel()->isSelected(lista->model()->index(0, 0)));
    QSignalSpy avisos(vista, &ZCPVControl::currentChanged);
    QTest::mouseClick(lista->viewport(), Qt::LeftButton, {}, lista->visualRect(lista->model()->index(2, 0)).center());
    QCOMPARE(vista->currentSelect(), 2);
    QCOMPARE(avisos.count(), 1);
    // A change made by code is announced just like one made with the mouse: the count goes from 1
    // to 2.
    vista->setCurrentSelect(4);
    QCOMPARE(lista->currentIndex().row(), 4);
    QCOMPARE(avisos.count(), 2);
    QVERIFY(lista->selectionModel()->isSelected(lista->currentIndex()));
}

/// Ctrl and an arrow lead to a record without marking it. Commands take the marked one, Return the one with the frame.
void tst_lista::returnAbreLaFilaDelMarco()
{
    auto* vista = Muestra<ZCPVControlRejilla>(moRejilla, "ARTICULOS", "ARTICULOS", "ID");
    QVERIFY(vista);
    auto* tabla = vista->findChild<ZCMapRejillaTableView*>();
    tabla->setSelectionMode(QAbstractItemView::ExtendedSelection);
    // The click marks row 1 and makes it current. Two presses of Ctrl and Down then take the frame
    // to row 3, while currentSelect must still say 1, even after Refrescar.
    QTest::mouseClick(tabla->viewport(), Qt::LeftButton, {}, tabla->visualRect(tabla->model()->index(1, 1)).center());
    QTest::keyClick(tabla, Qt::Key_Down, Qt::ControlModifier);
    QTest::keyClick(tabla, Qt::Key_Down, Qt::ControlModifier);
    vista->Refrescar(); // as happens at any time
    QCOMPARE(vista->currentSelect(), 1);
    zdir abierta = 0;
    QTimer cierra;
    // The timer has to run before Return is pressed, because a modal dialog can hold that call
    // until it is closed. Each tick notes the record of the open form, if there is one, and closes
    // the dialog whatever it is, so the test cannot hang on it. If no form appears, abierta stays
    // 0 and the comparison fails.
    connect(&cierra, &QTimer::timeout, this, [&] {
        if (QWidget* dialogo = QApplication::activeModalWidget()) {
            if (auto* formulario = dialogo->findChild<ZCPVControlFormulario*>())
                abierta = formulario->GetProcesadorInterno()->GetFicha()->GetRegistro()->GetDir();
            dialogo->close();
        }
    });
    cierra.start(20);
    QTest::keyClick(tabla, Qt::Key_Return);
    QCOMPARE(abierta, vista->GetLista()->GetTabladir().at(3));
}

void tst_lista::trasLetrasSinFilaNoSeAbreNada_data()
{
    QTest::addColumn<int>("tipo");
    QTest::addColumn<QByteArray>("objeto");
    QTest::addColumn<QByteArray>("tabla");
    QTest::addColumn<QString>("nombre"); // none where letters search nothing
    const auto lista = [](EMITipoMapObjeto tipo, const char* objeto, const char* tabla, const char* nombre) {
        // The object name also names the data row, so it has to be different in each call. The
        // type travels as an int and is cast back by the test.
        QTest::newRow(objeto) << int(tipo) << QByteArray(objeto) << QByteArray(tabla) << QString(nombre);
    };
    lista(moRejilla, "CLIENTES", "CLIENTES", "rest");
    lista(moTitanGrid, "VENTAS", "LINEAS", "");
    lista(moArbol, "FAMILIAS", "FAMILIAS", "a");
    lista(moMultiVista, "ARBOL_COMPRAS", "CLIENTES", "rest");
    lista(moMultiVista, "COMPRAS", "CLIENTES", "rest");
    lista(moListView, "TARJETAS", "ARTICULOS", "molinillo");
    lista(moAlternadorLista, "ARTICULOS", "ARTICULOS", "molinillo");
    lista(moCasillero, "FICHAS", "ARTICULOS", "");
}

/// Somebody writes on whose form has closed: he does not mean the row that is current behind it.
void tst_lista::trasLetrasSinFilaNoSeAbreNada()
{
    QFETCH(int, tipo);
    QFETCH(QByteArray, objeto);
    QFETCH(QByteArray, tabla);
    QFETCH(QString, nombre);
    auto* vista = Muestra<ZCPVControlLista>(EMITipoMapObjeto(tipo), objeto.constData(), tabla.constData(), "ID", true);
    QVERIFY(vista);
    auto* filas = qobject_cast<QAbstractItemView*>(QApplication::focusWidget());
    QVERIFY(filas);
    // In a grouped list nothing may be current at first; up to five presses of Down look for a
    // row.
    for (int i = 0; i < 5 && !filas->currentIndex().isValid(); ++i) // groups
        QTest::keyClick(filas, Qt::Key_Down);
    QTRY_VERIFY(!Texto(filas->currentIndex()).startsWith("..."));
    QSignalSpy elegidas(vista, &ZCPVControl::activated);
    // Empties the spy first, so that only this Return counts. It is not a mere question: after
    // letters that found no row, the Return it sends is the one that gets swallowed, and the next
    // call opens again.
    const auto abre = [&] {
        elegidas.clear();
        QTest::keyClick(filas, Qt::Key_Return);
        return elegidas.count() == 1;
    };
    const QModelIndex actual = filas->currentIndex();
    // Taken before anything is typed, so that the later click lands on the place of the row that
    // was current at the start.
    const QPoint suSitio = filas->visualRect(actual).center();
    QVERIFY(abre());
    QTest::keyClicks(filas, "+"); // opens a branch
    QVERIFY(abre());
    QTest::keyClicks(filas, "12345678Z");
    // These letters match no row, so the first Return must open nothing; the second is meant for
    // the current row and opens it.
    QVERIFY(!abre());
    QVERIFY(abre());
    QTest::keyClicks(filas, "12345678Z");
    // A click, and further down an arrow key, also ends the effect of the letters: somebody has
    // pointed at a row again, so the very next Return opens.
    QTest::mouseClick(filas->viewport(), Qt::LeftButton, {}, suSitio);
    QVERIFY(abre());
    QTest::keyClicks(filas, "12345678Z");
    QTest::keyClick(filas, Qt::Key_Down);
    QVERIFY(abre());
    if (nombre.isEmpty())
        return;
    QTest::qWait(QApplication::keyboardInputInterval() + 50); // or it belongs to what was typed before
    QTest::keyClicks(filas, nombre);
    // Letters that do find a row move to it, and then Return opens at once, without a first one
    // being lost.
    QVERIFY(Texto(filas->currentIndex()).startsWith(nombre, Qt::CaseInsensitive));
    QVERIFY(abre());
}

/// Somebody has marked all, and the list is read anew: four times as many take about four times as long.
void tst_lista::muchasMarcadasNoPesan()
{
    auto* vista = Muestra<ZCPVControlLista>(moRejilla, "ARTICULOS", "ARTICULOS", "ID");
    QVERIFY(vista);
    // Gives the control that many record numbers in descending order (for 4: 4, 3, 2, 1), marks
    // them all and times Refrescar. The least of three runs is kept, since other work on the
    // machine can only add time.
    const auto mide = [vista](int cuantas) {
        QVector<quint32> dirs(cuantas);
        std::iota(dirs.rbegin(), dirs.rend(), 1);
        ZCTabladir lista;
        lista.SetDirs(dirs);
        vista->SetTabladir(lista);
        vista->selectAll();
        auto menos = std::numeric_limits<std::clock_t>::max();
        for (int i = 0; i < 3; ++i) {
            const std::clock_t antes = std::clock();
            vista->Refrescar();
            menos = std::min(menos, std::clock() - antes);
        }
        return double(menos);
    };
    const double pocas = mide(30000), muchas = mide(120000);
    // With four times the rows, linear work gives a ratio near 4 and quadratic work one near 16.
    // The limit of 6 leaves room for noise and still tells them apart.
    QVERIFY2(muchas < 6 * pocas, qPrintable(QString::number(muchas / pocas)));
}

void tst_lista::laListaCambiaBajoLaVista()
{
    auto* vista = Muestra<ZCPVControlListView>(moListView, "TARJETAS", "ARTICULOS", "ID");
    const auto* lista = vista->findChild<QListView*>();
    const int todos = vista->listSize();
    vista->setCurrentSelect(3);
    const zdir actual = vista->GetDirActual();
    vista->invert();
    QCOMPARE(vista->GetDirActual(), actual);
    // Row 3 counted from the other end: with 40 records it becomes row 36. The current record
    // stays the same, only its row changes.
    QCOMPARE(lista->currentIndex().row(), todos - 4);
    vista->RemoveDir(actual);
    QCOMPARE(lista->model()->rowCount(), todos - 1);
    QCOMPARE(lista->currentIndex().row(), vista->currentSelect());
    // The record comes back at the end, not at its old place, and becomes current again.
    vista->AddDir(actual);
    QCOMPARE(vista->GetDirActual(), actual);
    QCOMPARE(lista->currentIndex().row(), todos - 1);
    vista->clear();
    QCOMPARE(lista->model()->rowCount(), 0);
    QVERIFY(!lista->currentIndex().isValid());
}

void tst_lista::pintarNoPreguntaAlServidor()
{
    // The window is dropped before the client it was showing, and the new one is built on the new
    // client, so no record is at hand from earlier tests.
    m_ventana.reset();
    m_cliente.reset(); // with its caches
    m_cliente = m_ribera->Entra();
    auto* vista = Muestra<ZCPVControlListView>(moListView, "TARJETAS", "ARTICULOS", "ID");
    // From here the server answers nothing, so a paint that waited for a reply would show in the
    // measured time. Each grab forces a paint, at every fifth row.
    m_ribera->Detiene();
    QElapsedTimer reloj;
    reloj.start();
    for (int fila = 0; fila < vista->listSize(); fila += 5) {
        vista->scrollToItem(fila);
        m_ventana->grab();
        QCoreApplication::processEvents();
    }
    const qint64 pintado = reloj.elapsed();
    // Must come before the check: a failed QVERIFY2 leaves the function, and the server would stay
    // stopped for the tests that follow.
    m_ribera->Sigue();
    QVERIFY2(pintado < msSinEsperar, qPrintable(QString::number(pintado)));
    const auto* lista = vista->findChild<QListView*>();
    const QModelIndex ultima = lista->model()->index(vista->listSize() - 1, 0);
    QTRY_VERIFY(!Texto(ultima).isEmpty() && Texto(ultima) != "...");
}

void tst_lista::unaPaginaSePideDeUnaVez()
{
    auto* vista = Muestra<ZCPVControlRejilla>(moRejilla, "ARTICULOS", "ARTICULOS", "ID");
    QVERIFY(vista);
    auto* tabla = vista->findChild<ZCMapRejillaTableView*>();
    // True once the reader is idle and the eight rows from the top of the view have no cell left
    // at "...". The page is painted before its cells are looked at, so rows asked for only by
    // painting are still found waiting.
    const auto completa = [&] {
        if (vista->GetLista()->GetLector()->EstaEnMarcha()) // it may have asked already for what comes next
            return false;
        m_ventana->grab();
        const int primera = tabla->rowAt(0);
        for (int fila = primera; fila < primera + 8; ++fila)
            for (int columna = 0; columna < tabla->model()->columnCount(); ++columna)
                if (Texto(tabla->model()->index(fila, columna)) == "...")
                    return false;
        return true;
    };
    QTRY_VERIFY(completa());
    const auto cuentaPeticiones = [&](int fila) {
        for (const char* una : {"ARTICULOS", "FAMILIAS"}) {
            // Both tables are emptied from the cache, or rows seen before would need no request
            // and the count would be too low.
            const std::unique_ptr<ZCClientFicha> ficha = m_cliente->NuevaFicha(una);
            ficha->GetSucursal()->GetCacheRegistros(ficha->GetIDTabla())->RemoveAllRegistros();
        }
        // The result is dropped on purpose: this call clears what was noted so far, so that the
        // one at the end returns only the requests of this page.
        m_ribera->Peticiones();
        tabla->scrollTo(tabla->model()->index(fila, 0), QAbstractItemView::PositionAtTop);
        vista->Refrescar();
        // On failure QTRY_VERIFY does a plain return, which does not compile in a lambda that
        // returns a list; hence the inner one. A timeout leaves only that inner lambda, and the
        // requests are still returned.
        [&] { QTRY_VERIFY(completa()); }();
        return m_ribera->Peticiones();
    };
    // Wherever somebody scrolls to, and back. On a busy machine one of the page before may still be on its way.
    for (const int fila : {0, 20, 9, vista->listSize() - 1, 30, 0}) {
        QStringList peticiones;
        // One clean try in three is enough. If none is, the requests of the last try are what the
        // checks below judge and print.
        for (int vez = 0; vez < 3; ++vez) {
            peticiones = cuentaPeticiones(fila);
            if (peticiones.filter("ARTICULOS").size() == 1 && peticiones.filter("FAMILIAS").size() == 1)
                break;
        }
        QVERIFY2(peticiones.filter("ARTICULOS").size() == 1, qPrintable(peticiones.join('\n')));
        QVERIFY2(peticiones.filter("FAMILIAS").size() == 1, qPrintable(peticiones.join('\n')));
    }
}

void tst_lista::elComboBoxSiempreMuestraUna()
{
    auto* vista = Muestra<ZCPVControlComboBox>(moComboBox, "FAMILIAS", "FAMILIAS", "ID");
    QVERIFY(vista);
    const auto* combo = vista->findChild<QComboBox*>();
    QCOMPARE(vista->currentSelect(), 0);
    QCOMPARE(combo->currentIndex(), 0);
    const Ficha primera = m_otro->Lee("FAMILIAS", "ID").first();
    QTRY_COMPARE(combo->currentText(), primera.Texto("ID") + QString::fromUtf8(" · ") + primera.Texto("NAME"));
    Foto(m_ventana.get(), "combo");
    vista->setCurrentSelect(2);
    QCOMPARE(combo->currentIndex(), 2);
    vista->invert();
    // Row 2 counted from the other end: with 10 families it becomes row 7.
    QCOMPARE(combo->currentIndex(), vista->listSize() - 3);
    vista->removeSelItem();
    QCOMPARE(combo->currentIndex(), vista->currentSelect());
    vista->clear();
    QCOMPARE(combo->currentIndex(), -1);
}

void tst_lista::enUnComboBoxSeElige()
{
    // The last argument is true here and in trasLetrasSinFilaNoSeAbreNada, the two tests that
    // expect activated.
    auto* vista = Muestra<ZCPVControlComboBox>(moComboBox, "FAMILIAS", "FAMILIAS", "ID", true);
    auto* combo = vista->findChild<QComboBox*>();
    QSignalSpy elegida(vista, &ZCPVControl::activated);
    QTest::keyClick(combo, Qt::Key_Down, Qt::ControlModifier);
    QCOMPARE(vista->currentSelect(), 1);
    QCOMPARE(elegida.count(), 0); // only looking
    QTest::keyClick(combo, Qt::Key_Return);
    QCOMPARE(elegida.count(), 1);
    vista->showPopup();
    // The open popup starts at the current row 1, so Down goes to row 2. Return in the popup both
    // makes it current and announces it, which brings the count to 2.
    QTest::keyClick(combo->view(), Qt::Key_Down);
    QTest::keyClick(combo->view(), Qt::Key_Return);
    QCOMPARE(vista->currentSelect(), 2);
    QCOMPARE(elegida.count(), 2);
}

QTEST_MAIN(tst_lista)
#include "tst_lista.moc"
