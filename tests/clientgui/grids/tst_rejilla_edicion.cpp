/*
 * Writes invoice lines in the cells of a ZCPVControlRejilla with simulated keys and clicks, and
 * checks both what the cells show and what the server has stored. init() creates an invoice with
 * two lines for each test and opens them; Edita(), Teclea() and Editor() then act on the current
 * cell, and Lineas() reads the result through m_otro, a second connection that also plays the
 * other user. Typed text changes the row under edit at once, but it is stored when the row is
 * left, accepted or about to be moved by a change of the list. Some tests alter the shared map of
 * forms and grids, and reopen the grid to see the change.
 */
#include "basegui/editors/ZAbstractBrowser.h"
#include "basegui/editors/ZNumberSpinBox.h"
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/forms/lookup/ZBoundFieldEdit.h"
#include "clientgui/grids/ZCRejillaModel.h"
#include "clientgui/runner/RespuestasAlCerrar.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/dialogs/ZCFormularioDlg.h"
#include "core/kinds/Columna.h"
#include "core/kinds/IndiceLocalizador.h"
#include "core/kinds/Localizador.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/OtroDia.h"
#include "tests/clientgui/grids/BancoRejillas.h"

#include <QLabel>
#include <QLineEdit>
#include <QMenu>

/// The lines of an invoice, written where they stand, with real keys and a real server.
class tst_rejilla_edicion : public QObject, private BancoRejillas
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void init();
    void seEscribeDondeEsta();
    void loQueNoCabeEnLaCeldaSigueEscrito();
    void escapeLoDejaComoEstaba();
    void unaLineaNuevaTrasOtra();
    void unaLineaNuevaVaciaDesaparece();
    void loRechazadoSigueEscrito();
    void quienSabeLoDelOtroPuedeInsistir();
    void cambiarLaListaGuardaAntesLaFila();
    void mirarNoEscribeNada();
    void elArticuloSeBuscaEnSuCelda();
    void elCodigoEscritoSustituyeAlQueHay_data();
    void elCodigoEscritoSustituyeAlQueHay();
    void unDobleClicMarcaSuCelda_data();
    void unDobleClicMarcaSuCelda();
    void unDobleClicNoEscribeEnOtraCelda();
    void quienMarcaFilasNoEscribe_data();
    void quienMarcaFilasNoEscribe();
    void elMenuDeLaCeldaCambiaSuArticulo();
    void elArticuloBuscadoCuentaComoTecleado();
    void loQueNoExisteNoEligeOtroArticulo();
    void unaColumnaEscribeElCampoQueNombra();
    void unEnlaceObligadoSeElige();
    void unaFacturaConElTeclado();
    void laFilaSinEmpezarEsDeHoy();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    // Column numbers of the LINEAS grid when it is opened alone. The grid inside the invoice form
    // has one more column in front, so there the quantity is at Cantidad + 1.
    enum { Codigo, Articulo, Concepto, Cantidad, Precio, Descuento, Iva, Importe };

    // Opens a cell the way a user does. The check does not wait, so F2 has to bring up the editor
    // before keyClick() returns.
    void Edita(int fila, int columna)
    {
        m_tabla->setCurrentIndex(m_tabla->model()->index(fila, columna));
        QTest::keyClick(m_tabla, Qt::Key_F2);
        QVERIFY(Editor());
    }
    // Looks the editor up by the current cell, so the result changes after a Tab and is null while
    // no editor is visible. Callers ask again after each move instead of keeping the pointer.
    QWidget* Editor() const
    {
        QWidget* editor = m_tabla->indexWidget(m_tabla->currentIndex());
        return editor && editor->isVisible() ? editor : nullptr;
    }
    // Gives the centre in window coordinates, for tests that send the mouse to the window.
    // visualRect() alone is relative to the viewport.
    QPoint Centro(int fila, int columna) const
    {
        return m_tabla->viewport()->mapTo(m_ventana.get(),
                                          m_tabla->visualRect(m_tabla->model()->index(fila, columna)).center());
    }
    // Replaces the whole content, because Ctrl+A selects it first. An editor must be open, and
    // typing does not store anything yet.
    void Teclea(const QString& texto)
    {
        QTest::keyClick(Editor(), Qt::Key_A, Qt::ControlModifier);
        QTest::keyClicks(Editor(), texto);
    }
    // Reads through m_otro, so it shows what is stored and not what is being typed in the grid.
    QList<Ficha> Lineas() const { return m_otro->Lee("LINEAS", "ID", m_factura); }

    QString m_factura; ///< its code
};

void tst_rejilla_edicion::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
}

// NuevaFactura() returns the code of the invoice and fills the list with its lines. The tests
// count on the first line having quantity 2 and price 10.5, and on the second having the text
// "Como siempre".
void tst_rejilla_edicion::init()
{
    ZCTabladir lineas;
    m_factura = NuevaFactura({"GRA001", "TES004"}, lineas);
    Abre("LINEAS", "LINEAS", lineas);
    QTRY_VERIFY(EstaCompleta());
    m_mensajes.clear();
}

// Changes two cells of one row. With quantity 5 and price 10.5 the amount shows 52,50 while the
// server still has quantity 2; Tab moves on within the row, and Return stores both fields.
void tst_rejilla_edicion::seEscribeDondeEsta()
{
    Edita(0, Cantidad);
    Teclea("5");
    // What is computed from it follows while typing; others see it when the row is left.
    QCOMPARE(Texto(0, Importe), QString("52,50"));
    QCOMPARE(Lineas().at(0).Numero("CANTIDAD"), ZCDecimal(2));
    QTest::keyClick(Editor(), Qt::Key_Tab);
    QTRY_VERIFY(Editor());
    QCOMPARE(m_tabla->currentIndex().column(), int(Precio));
    Teclea("12,25");
    Foto(m_ventana.get(), "editando");
    QTest::keyClick(Editor(), Qt::Key_Return);
    QTRY_VERIFY(!m_rejilla->EstaEditando());
    QCOMPARE(Lineas().at(0).Numero("CANTIDAD"), ZCDecimal(5));
    QCOMPARE(Lineas().at(0).Numero("PRECIO"), ZCDecimal("12.25"));
    QCOMPARE(m_mensajes, QStringList());
    QVERIFY(!Editor());
}

// The price takes two decimals, so 1,2345 keeps the editor open against Tab, Return and
// AceptaEdicion() alike, and the stored price stays as it was.
void tst_rejilla_edicion::loQueNoCabeEnLaCeldaSigueEscrito()
{
    const QString antes = Lineas().at(0).Texto("PRECIO");
    Edita(0, Precio);
    Teclea("1,2345");
    // Remembers the widget itself, so the loop proves that the same editor stayed, not that
    // another one was opened with the same text.
    const QPointer<QWidget> editor(Editor());
    for (const Qt::Key tecla : {Qt::Key_Tab, Qt::Key_Return}) {
        QTest::keyClick(Editor(), tecla);
        QCOMPARE(Editor(), editor.data());
        QCOMPARE(editor->property("text").toString(), QString("1,2345"));
    }
    // The reason stands beside it.
    const auto motivo = [this] {
        // The reason is a label laid over the table, so it is found as a visible QLabel below the
        // viewport.
        const auto textos = m_tabla->viewport()->findChildren<QLabel*>();
        return std::any_of(textos.begin(), textos.end(), [](const QLabel* texto) { return texto->isVisible(); });
    };
    QVERIFY(motivo());
    Foto(m_ventana.get(), "por_corregir");
    QVERIFY(!m_rejilla->AceptaEdicion());
    QCOMPARE(Lineas().at(0).Texto("PRECIO"), antes);
    QTRY_VERIFY(Editor() && Editor()->hasFocus());
    QTest::keyClick(Editor(), Qt::Key_End);
    // Two Backspaces turn 1,2345 into 1,23, which fits. The label then goes away and Return stores
    // the price.
    QTest::keyClick(Editor(), Qt::Key_Backspace);
    QTest::keyClick(Editor(), Qt::Key_Backspace);
    QTRY_VERIFY(!motivo());
    QTest::keyClick(Editor(), Qt::Key_Return);
    QTRY_VERIFY(!m_rejilla->EstaEditando());
    QCOMPARE(Lineas().at(0).Numero("PRECIO"), ZCDecimal("1.23"));
}

// The cell already shows the typed text before it is stored, so Escape has to bring the old text
// back on the screen, not just close the editor.
void tst_rejilla_edicion::escapeLoDejaComoEstaba()
{
    Edita(1, Concepto);
    Teclea("Otra cosa");
    QCOMPARE(Texto(1, Concepto), QString("Otra cosa"));
    QTest::keyClick(Editor(), Qt::Key_Escape);
    QTRY_VERIFY(!m_rejilla->EstaEditando());
    QCOMPARE(Texto(1, Concepto), QString("Como siempre"));
    QCOMPARE(Lineas().at(1).Texto("CONCEPTO"), QString("Como siempre"));
}

// Fills a new line from the keyboard alone. The part of a name is enough to find the article,
// which then brings its own text and price.
void tst_rejilla_edicion::unaLineaNuevaTrasOtra()
{
    m_rejilla->OnEnLineaAlta();
    QTRY_VERIFY(Editor());
    QCOMPARE(m_tabla->model()->rowCount(), 3);
    QCOMPARE(m_tabla->currentIndex(), m_tabla->model()->index(2, Codigo));
    // It belongs to the invoice of the form around it; here there is none.
    static_cast<ZCClientFicha*>(m_rejilla->GetFichaEnEdicion())
        ->SetCampo(m_otro->Nueva("LINEAS").GetRegistro().GetDiseno().PosicionCampo(ZCIdentificadorPrimario("FACTURA")),
                   m_factura);
    QTest::keyClick(Editor(), Qt::Key_Tab); // by its name
    QTRY_COMPARE(m_tabla->currentIndex().column(), int(Articulo));
    QTest::keyClicks(Editor(), "Poleo");
    QTest::keyClick(Editor(), Qt::Key_Tab);
    QTRY_COMPARE(m_tabla->currentIndex().column(), int(Concepto));
    QCOMPARE(Texto(2, Concepto), QString("Poleo menta, lata 50 g"));
    QCOMPARE(Texto(2, Precio), QString("4,20"));
    // Tab visits quantity, price and discount in turn. The VAT and the amount are passed over,
    // which makes the discount the last cell of the row.
    for (int columna : {int(Cantidad), int(Precio), int(Descuento)}) {
        QTest::keyClick(Editor(), Qt::Key_Tab);
        QTRY_VERIFY(Editor());
        QCOMPARE(m_tabla->currentIndex().column(), columna);
        if (columna == Cantidad)
            Teclea("7");
    }
    // Tab in the last cell stores the line and begins another one.
    QTest::keyClick(Editor(), Qt::Key_Tab);
    QTRY_COMPARE(m_tabla->model()->rowCount(), 4);
    QTRY_VERIFY(Editor());
    QCOMPARE(m_tabla->currentIndex(), m_tabla->model()->index(3, Codigo));
    // The table has four rows but the server has three lines: the fourth was just begun, and
    // Escape below removes it without a trace.
    QCOMPARE(Lineas().size(), 3);
    QCOMPARE(Lineas().at(2).Texto("ARTICULO"), QString("TES006"));
    QCOMPARE(Lineas().at(2).Numero("CANTIDAD"), ZCDecimal(7));
    QTest::keyClick(Editor(), Qt::Key_Escape);
    QTRY_COMPARE(m_tabla->model()->rowCount(), 3);
    QCOMPARE(m_mensajes, QStringList());
}

// Return, Escape and Up all leave a new row in which nothing was typed. It has to vanish each time
// without being stored and without a message.
void tst_rejilla_edicion::unaLineaNuevaVaciaDesaparece()
{
    for (Qt::Key tecla : {Qt::Key_Return, Qt::Key_Escape, Qt::Key_Up}) {
        m_rejilla->OnEnLineaAlta();
        QTRY_VERIFY(Editor());
        QTest::keyClick(Editor(), tecla);
        QTRY_COMPARE(m_tabla->model()->rowCount(), 2);
        // The current row must fall back on one of the two real lines, 0 or 1, once the new row at
        // 2 is gone.
        QTRY_VERIFY(m_rejilla->GetCurrentPundir() < 2);
        // Closes whatever edit the key may have opened elsewhere, so the next key starts from the
        // same state.
        m_rejilla->CancelaEdicion();
    }
    QCOMPARE(Lineas().size(), 2);
    QCOMPARE(m_mensajes, QStringList());
}

// The server refuses the line because its invoice has been issued in the meantime. Each attempt to
// leave the row or change the list must fail with the 9 still in its cell, until the edit is
// cancelled.
void tst_rejilla_edicion::loRechazadoSigueEscrito()
{
    // Meanwhile somebody issues the invoice.
    Ficha factura = m_otro->LeeUna("FACTURAS", "ID", m_factura);
    m_otro->Bloquea(factura);
    factura.Pon("ESTADO", "E").Pon("NUMERO", "P-" + m_factura);
    m_otro->Modifica(factura);
    m_otro->Confirma();
    Edita(0, Cantidad);
    Teclea("9");
    // By leaving the row, and by everything that changes the list.
    QTest::keyClick(Editor(), Qt::Key_Down);
    QTRY_COMPARE(m_mensajes.size(), 1);
    QVERIFY2(m_mensajes.first().contains("Sus líneas ya no cambian"), qPrintable(m_mensajes.first()));
    // The move to row 1 is undone: the editor opens again in row 0, still with the rejected value.
    QTRY_VERIFY(Editor());
    QCOMPARE(m_tabla->currentIndex().row(), 0);
    QCOMPARE(Texto(0, Cantidad), QString("9"));
    // Inverting the list would move the row, so it has to be stored first. That is refused again,
    // which gives the second message.
    m_rejilla->invert();
    QCOMPARE(m_mensajes.size(), 2);
    QCOMPARE(Texto(0, Cantidad), QString("9"));
    QCoreApplication::processEvents();
    // The answer is prepared before the question is asked, because the call that asks does not
    // return until it has one.
    RespondeNo();
    QVERIFY(!m_rejilla->PuedeCerrarse());
    QCoreApplication::processEvents();
    // Who drops it stays for another view after all, and has it still.
    m_pregunta.reset();
    {
        // The timer is started before the call for the same reason: it fires inside the event loop
        // of the message box and presses Yes there.
        QTimer::singleShot(50, this, [] {
            if (auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget()))
                pregunta->button(QMessageBox::Yes)->click();
        });
        // The Yes is just noted in this object. It goes out of scope without being carried out, so
        // the edit and its 9 are still there after the block.
        RespuestasAlCerrar respuestas;
        QVERIFY(m_rejilla->PreguntaSiCierra(respuestas));
    }
    QCoreApplication::processEvents();
    QVERIFY(m_rejilla->EstaEditando());
    QCOMPARE(Texto(0, Cantidad), QString("9"));
    // Cancelling is what really drops the 9, and the cell shows the stored 2 again.
    m_rejilla->CancelaEdicion();
    QCOMPARE(Texto(0, Cantidad), QString("2"));
}

// Two users change the same line. The first Return is refused with a message that quotes the
// other's text; a second Return, given after reading it, overwrites that text.
void tst_rejilla_edicion::quienSabeLoDelOtroPuedeInsistir()
{
    // The edit must begin before the other user writes, so that the row in the grid is older than
    // the stored one.
    Edita(0, Concepto);
    Ficha suya = Lineas().at(0);
    m_otro->Bloquea(suya);
    suya.Pon("CONCEPTO", "Del otro").Pon("CANTIDAD", 7);
    m_otro->Modifica(suya);
    m_otro->Confirma();
    Teclea("Lo propio");
    QTest::keyClick(Editor(), Qt::Key_Return);
    QTRY_COMPARE(m_mensajes.size(), 1);
    QVERIFY2(m_mensajes.first().contains("ha escrito: Del otro"), qPrintable(m_mensajes.first()));
    QTRY_VERIFY(Editor());
    QTest::keyClick(Editor(), Qt::Key_Return);
    QTRY_VERIFY(!m_rejilla->EstaEditando());
    QCOMPARE(Lineas().at(0).Texto("CONCEPTO"), QString("Lo propio"));
    // The other user's 7 survives, because the quantity was not touched here. Insisting replaces
    // the field that was typed, not the whole record.
    QCOMPARE(Lineas().at(0).Numero("CANTIDAD"), ZCDecimal(7));
}

// The typed text must be stored before the order changes. Otherwise it could end up in the record
// that takes over row 0.
void tst_rejilla_edicion::cambiarLaListaGuardaAntesLaFila()
{
    const zdir primera = m_rejilla->GetLista()->GetTabladir().at(0);
    Edita(0, Concepto);
    Teclea("Molido fino");
    m_rejilla->invert();
    QVERIFY(!m_rejilla->EstaEditando());
    // With two rows, inverting takes the record from position 0 to position 1. The lines read
    // below show that the text stayed with its own record.
    QCOMPARE(m_rejilla->GetLista()->GetTabladir().at(1), primera);
    QCOMPARE(Lineas().at(0).Texto("CONCEPTO"), QString("Molido fino"));
    QCOMPARE(Lineas().at(1).Texto("CONCEPTO"), QString("Como siempre"));
}

// Walking through a row without typing must not write it. The requests are compared by how their
// text begins, and none of the two listed kinds may appear.
void tst_rejilla_edicion::mirarNoEscribeNada()
{
    m_ribera->Peticiones();
    Edita(0, Articulo);
    // Four Tabs go from the article over text, quantity and price to the discount. A fifth would
    // leave the row.
    for (int i = 0; i < 4; ++i) {
        QTest::keyClick(Editor(), Qt::Key_Tab);
        QTRY_VERIFY(Editor());
    }
    QTest::keyClick(Editor(), Qt::Key_Return);
    QTRY_VERIFY(!m_rejilla->EstaEditando());
    QCOMPARE(m_ribera->Peticiones().filter(QRegularExpression("^R(0d|10)")), QStringList());
}

// Looks an article up by part of its name inside the cell. The first Return takes the record from
// the list, and the second one stores the row.
void tst_rejilla_edicion::elArticuloSeBuscaEnSuCelda()
{
    Edita(0, Articulo);
    auto* enlace = qobject_cast<ZBoundFieldEdit*>(Editor());
    QVERIFY(enlace);
    QCOMPARE(enlace->text(), Texto(0, Articulo));
    QTest::keyClick(enlace, Qt::Key_A, Qt::ControlModifier);
    QTest::keyClicks(enlace, "Recetas");
    QTest::keyClick(Editor(), Qt::Key_F4);
    // The list may appear as a popup or as a child control of the editor, so either one counts as
    // open.
    QTRY_VERIFY(qApp->activePopupWidget() || !enlace->findChildren<ZCPVControl*>().isEmpty());
    QTest::keyClick(enlace, Qt::Key_Return); // takes the record of the list
    QTest::keyClick(enlace, Qt::Key_Return);
    QTRY_VERIFY(!m_rejilla->EstaEditando());
    QCOMPARE(Lineas().at(0).Texto("ARTICULO"), QString("LIB002"));
    QCOMPARE(m_mensajes, QStringList());
}

// Each row is a way into the code cell. The number is the key that is pressed, and 0 stands for
// the mouse.
void tst_rejilla_edicion::elCodigoEscritoSustituyeAlQueHay_data()
{
    QTest::addColumn<int>("tecla");
    QTest::newRow("F2") << int(Qt::Key_F2);
    QTest::newRow("Backtab") << int(Qt::Key_Backtab);
    QTest::newRow("double click") << 0;
}

// The code is typed without selecting the old one first, so the test passes just if the editor
// opens with its content marked, whichever way it was opened. Small letters find the article too:
// acc003 gives ACC003.
void tst_rejilla_edicion::elCodigoEscritoSustituyeAlQueHay()
{
    QFETCH(int, tecla);
    if (tecla == Qt::Key_F2) {
        Edita(0, Codigo);
    } else if (tecla) {
        // Backtab has to arrive from the next cell, so the edit begins in the article and goes one
        // column back.
        Edita(0, Articulo);
        QTest::keyClick(Editor(), Qt::Key(tecla));
    } else {
        const QPoint lugar = m_tabla->visualRect(m_tabla->model()->index(0, Codigo)).center();
        QTest::mouseClick(m_tabla->viewport(), Qt::LeftButton, {}, lugar);
        QTest::mouseDClick(m_tabla->viewport(), Qt::LeftButton, {}, lugar);
    }
    QTRY_VERIFY(Editor() && m_tabla->currentIndex().column() == Codigo);
    QTest::keyClicks(Editor(), "acc003");
    for (int i = 0; i < 2; ++i) // the first one closes the list
        QTest::keyClick(Editor(), Qt::Key_Return);
    QTRY_VERIFY(!m_rejilla->EstaEditando());
    QCOMPARE(Lineas().at(0).Texto("ARTICULO"), QString("ACC003"));
}

// Negative values mean that no row is being written. -1 leaves the current cell alone, -2 makes
// the target cell current beforehand, and 0 or 1 is the row under edit.
void tst_rejilla_edicion::unDobleClicMarcaSuCelda_data()
{
    QTest::addColumn<int>("antes"); ///< the row that is being written
    QTest::newRow("none") << -1;
    QTest::newRow("none, on the current cell") << -2; // a click opens that one, too
    QTest::newRow("another row") << 0;                // the first half opens the cell already
    QTest::newRow("the same row") << 1;
}

// A double click must open the cell with its text marked, whatever was going on before. Typing
// follows without Ctrl+A, so unmarked text would leave a mixture instead of "Otra cosa".
void tst_rejilla_edicion::unDobleClicMarcaSuCelda()
{
    QFETCH(int, antes);
    if (antes >= 0)
        Edita(antes, Cantidad);
    else if (antes == -2)
        m_tabla->setCurrentIndex(m_tabla->model()->index(1, Concepto));
    if (antes == -2)
        m_tabla->clearFocus();
    // The place is worked out after the preparation above, since opening an editor may scroll the
    // table.
    const QPoint lugar = m_tabla->visualRect(m_tabla->model()->index(1, Concepto)).center();
    // The event goes to the window and not to the viewport, so Qt picks the widget under the
    // point, which may be an editor that the first half has just opened.
    QTest::mouseDClick(m_ventana->windowHandle(), Qt::LeftButton, {},
                       m_tabla->viewport()->mapTo(m_ventana.get(), lugar));
    QTRY_VERIFY(Editor() && m_tabla->currentIndex() == m_tabla->model()->index(1, Concepto));
    QTest::keyClicks(Editor(), "Otra cosa");
    QTest::keyClick(Editor(), Qt::Key_Return);
    QTRY_VERIFY(!m_rejilla->EstaEditando());
    QCOMPARE(Lineas().at(1).Texto("CONCEPTO"), QString("Otra cosa"));
}

/// What is computed cannot be written, and what is typed there is not meant for the quantity.
void tst_rejilla_edicion::unDobleClicNoEscribeEnOtraCelda()
{
    // The whole row is remembered, because the digits typed below must not turn up in any of its
    // cells, not just in the amount.
    const QStringList antes = Textos(0);
    QWindow* ventana = m_ventana->windowHandle();
    QTest::mouseDClick(ventana, Qt::LeftButton, {}, Centro(0, Importe));
    // The keys also go to the window and reach whatever has the focus, as they would for a user.
    for (const char cifra : {'5', '0', '0'})
        QTest::keyClick(ventana, cifra);
    QVERIFY(!m_rejilla->EstaEditando());
    QCOMPARE(Textos(0), antes);
    QTest::keyClick(ventana, Qt::Key_Return); // by the keyboard the row opens where it can be written
    QTRY_VERIFY(Editor());
    m_rejilla->CancelaEdicion();
}

void tst_rejilla_edicion::quienMarcaFilasNoEscribe_data()
{
    QTest::addColumn<int>("tecla");
    QTest::newRow("Ctrl") << int(Qt::ControlModifier);
    QTest::newRow("Shift") << int(Qt::ShiftModifier);
}

// A click with Ctrl or Shift marks rows and does not open a cell. It still leaves the row under
// edit, so the 7 is stored and the editor closes.
void tst_rejilla_edicion::quienMarcaFilasNoEscribe()
{
    QFETCH(int, tecla);
    // With extended selection the modified click adds to the marked rows, so row 0 and row 1 are
    // both counted at the end.
    m_tabla->setSelectionMode(QAbstractItemView::ExtendedSelection);
    QWindow* ventana = m_ventana->windowHandle();
    Edita(0, Cantidad);
    Teclea("7");
    QTest::mouseClick(ventana, Qt::LeftButton, Qt::KeyboardModifier(tecla), Centro(1, Cantidad));
    QCoreApplication::processEvents();
    QVERIFY(!Editor() && !m_rejilla->EstaEditando());
    QCOMPARE(Lineas().at(0).Texto("CANTIDAD"), QString("7"));
    ZCTabladir marcadas;
    QVERIFY(m_rejilla->GetMultiSeleccion(marcadas));
    QCOMPARE(marcadas.count(), 2U);
}

// Adds a menu to the article column whose action opens the article itself in a form, changes its
// name there, and expects the cell to follow while the line stays under edit.
void tst_rejilla_edicion::elMenuDeLaCeldaCambiaSuArticulo()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    ZCMapObjeto* accion = Nuevo(caja, moAction, "VER_ARTICULO", "Ver el artículo",
                                GetEstibador()->GetCaja("ribera.zcd")->GetObjeto(moTabla, Id("LINEAS")));
    // The action starts from the record of the line, follows its ARTICULO field and opens what it
    // finds there with the ARTICULO form.
    SetOrigenAction(accion, odFicha);
    SetComandoAction(accion, accEdicionDeMaestro);
    SetIDCampoComandoAction(accion, Id("ARTICULO"));
    SetIDObjetoComandoAction(accion, Total(caja, moFormulario, "ARTICULO"));
    ZCMapObjeto* menu = Nuevo(caja, moMenu, "DEL_ARTICULO", "Artículo");
    Lanzador(menu, "VER_ARTICULO");
    ZCMapObjeto* columna = caja->GetObjeto(moRejilla, Id("LINEAS"))->GetObjeto(moColumna, Id("ARTICULO_NAME"));
    SetTipoMenuEdicionCuerpoColumna(columna, mecDerecha);
    SetMenuEdicionCuerpoColumna(columna, menu->GetFullID());

    // The same lines are opened again, because the grid on the screen was set up before the column
    // had its menu.
    Abre("LINEAS", "LINEAS", ZCTabladir(m_rejilla->GetLista()->GetTabladir()));
    QTRY_VERIFY(EstaCompleta());
    Edita(0, Articulo);
    auto* marco = qobject_cast<ZAbstractBrowser*>(Editor());
    // The map is shared with the tests that follow, so the column loses its menu at once. The
    // editor that is already open keeps the one it was given, as the next check shows.
    SetMenuEdicionCuerpoColumna(columna, {});
    QVERIFY(marco && marco->GetMenu());
    Foto(m_ventana.get(), "celda_con_menu");
    QTimer espera;
    // Triggering the action can block in the dialog, so the dialog is served from a timer that
    // tries every 5 ms until its form is visible.
    connect(&espera, &QTimer::timeout, this, [&espera] {
        auto* modal = qobject_cast<ZCFormularioDlg*>(qApp->activeModalWidget());
        auto* ficha = modal && modal->isVisible() ? qobject_cast<ZCPVControlFormulario*>(modal->GetPVC()) : nullptr;
        if (!ficha)
            return;
        // Stops before typing, since the timer could otherwise fire again while the keys or the
        // closing dialog process events.
        espera.stop();
        QTest::keyClick(ficha->GetControl("NAME"), Qt::Key_End);
        QTest::keyClicks(ficha->GetControl("NAME"), " bis");
        ficha->accept();
    });
    espera.start(5);
    marco->GetMenu()->actions().first()->trigger();
    QTRY_VERIFY(Texto(0, Articulo).contains(" bis"));
    QCOMPARE(m_otro->LeeUna("ARTICULOS", "ID", "GRA001").Texto("NAME"), Texto(0, Articulo));
    // The line itself has not changed, and is still being written.
    QVERIFY(m_rejilla->EstaEditando());
    QTest::keyClick(Editor(), Qt::Key_Tab);
    QTRY_COMPARE(m_tabla->currentIndex().column(), int(Concepto));
    QTest::keyClick(Editor(), Qt::Key_Return);
    QTRY_VERIFY(!m_rejilla->EstaEditando());
    // Renaming the article leaves the reference alone: the line still points to GRA001.
    QCOMPARE(Lineas().at(0).Texto("ARTICULO"), QString("GRA001"));
    QCOMPARE(m_mensajes, QStringList());
}

/// Its column hears of another one once, and not of the same.
void tst_rejilla_edicion::elArticuloBuscadoCuentaComoTecleado()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    // Creates a locator that searches the articles by ID and lists them in their own grid;
    // onMaestroLocalizar() is given it below.
    ZCMapObjeto* localizador =
        Nuevo(caja, moLocalizador, "ARTICULOS", "Busca un artículo", Busca(caja, moTabla, "ARTICULOS"));
    SetRejillaLocalizador(localizador, Ref(caja, moRejilla, "ARTICULOS"));
    SetIndiceIndiceLocalizador(Nuevo(localizador, moIndiceLocalizador, "ID", ""), Id("ID"));
    QStringList avisadas;
    connect(m_rejilla,
            QOverload<EMISignalEventoConnect, QWidget*, const ZCIdentificadorPrimario&, QEvent*, bool*>::of(
                &ZCPVControl::signalPVC),
            this, [&](EMISignalEventoConnect signal, QWidget*, const ZCIdentificadorPrimario& columna) {
                // Other signals pass through the same connection, so just the changes of value are
                // noted, by the name of their column.
                if (signal == sgValueChanged)
                    avisadas << columna.GetTexto();
            });
    Edita(0, Articulo);
    // The editor carries the name of its column, which is the name that the signal is expected to
    // report.
    const QString columna = Editor()->objectName();
    // The same article is chosen twice. The first time GRA001 becomes LIB002 and one change is
    // reported; the second time nothing changes, so the list still has that single entry.
    for (int vez = 0; vez < 2; ++vez) {
        QTimer espera;
        // The search runs in a modal window, so its field is filled from a timer started
        // beforehand.
        connect(&espera, &QTimer::timeout, this, [&espera] {
            auto* linea = qApp->activeModalWidget() ? qApp->activeModalWidget()->findChild<QLineEdit*>() : nullptr;
            if (!linea || !linea->isVisible())
                return;
            espera.stop();
            QTest::keyClicks(linea, "LIB002");
            QTest::keyClick(linea, Qt::Key_Return);
        });
        espera.start(5);
        m_rejilla->onMaestroLocalizar(Id("ARTICULO"), Total(localizador));
        QCOMPARE(avisadas, QStringList{columna});
    }
    QTest::keyClick(Editor(), Qt::Key_Return);
    QTRY_VERIFY(!m_rejilla->EstaEditando());
    QCOMPARE(Lineas().at(0).Texto("ARTICULO"), QString("LIB002"));
}

// An unknown name must neither pick a similar article nor get lost. The text stays in the editor
// for correction, while the field behind it keeps the article it had.
void tst_rejilla_edicion::loQueNoExisteNoEligeOtroArticulo()
{
    Edita(0, Articulo);
    auto* enlace = qobject_cast<ZBoundFieldEdit*>(Editor());
    QVERIFY(enlace);
    const QString antes = enlace->text();
    // Taken apart from the text, because the two differ while the text is not valid.
    const QString articulo = enlace->GetDatoCampoFicha().GetTexto();
    QTest::keyClick(enlace, Qt::Key_F4); // the list stands on the article of the line
    QTest::keyClick(enlace, Qt::Key_A, Qt::ControlModifier);
    // What is typed after a text that nobody knows takes its place.
    for (const char* texto : {"Oboe", "Violin"}) {
        QTest::keyClicks(enlace, texto);
        QTest::keyClick(enlace, Qt::Key_Return);
    }
    // The first unknown text was replaced by the second one, so this is not "OboeViolin".
    QCOMPARE(enlace->text(), QString("Violin"));
    QVERIFY(!enlace->hasAcceptableInput());
    QCOMPARE(enlace->GetDatoCampoFicha().GetTexto(), articulo);
    // Nobody leaves the cell with it either.
    QTest::keyClick(enlace, Qt::Key_Tab);
    QCOMPARE(Editor(), static_cast<QWidget*>(enlace));
    QCOMPARE(enlace->text(), QString("Violin"));
    // The first Escape gives the cell its old text back, and the second one leaves the row. The
    // editor may be gone for a moment in between, so the comparison allows for null.
    QTest::keyClick(enlace, Qt::Key_Escape);
    QTRY_COMPARE(Editor() ? Editor()->property("text").toString() : QString(), antes);
    QTest::keyClick(Editor(), Qt::Key_Escape);
    QTRY_VERIFY(!m_rejilla->EstaEditando());
    QCOMPARE(Texto(0, Articulo), antes);
}

/// It shows the price, and what is chosen there goes into another field.
void tst_rejilla_edicion::unaColumnaEscribeElCampoQueNombra()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    ZCMapObjeto* columna = caja->GetObjeto(moRejilla, Id("LINEAS"))->GetObjeto(moColumna, Id("PRECIO"));
    // The price column gets an editor that searches ARTICULOS by NAME and returns the name found,
    // and CONCEPTO is set as the field that it writes.
    SetTipoEditorCuerpoColumna(columna, edcDataCatcherEdit);
    SetTablaApuntadaColumna(columna,
                            GetEstibador()->GetCaja("ribera.zcd")->GetObjeto(moTabla, Id("ARTICULOS"))->GetFullID());
    SetIDCampoDeLaTablaApuntadaColumna(columna, Id("NAME"));
    SetFormulaResultTablaApuntadaColumna(columna, Formula("#NAME"));
    SetIDCampoModificableColumna(columna, Id("CONCEPTO"));
    Abre("LINEAS", "LINEAS", ZCTabladir(m_rejilla->GetLista()->GetTabladir()));
    QTRY_VERIFY(EstaCompleta());
    Edita(0, Precio);
    Teclea("Poleo");
    QTest::keyClick(Editor(), Qt::Key_Return);
    // Puts the default editor back for the tests that follow, since the column belongs to the
    // shared map.
    SetTipoEditorCuerpoColumna(columna, edcPorDefecto);
    QTRY_VERIFY(!m_rejilla->EstaEditando());
    QCOMPARE(Lineas().at(0).Texto("CONCEPTO"), QString("Poleo menta, lata 50 g"));
    // The price is still the original one although the edit took place in its column.
    QCOMPARE(Lineas().at(0).Numero("PRECIO"), ZCDecimal("10.5"));
    QCOMPARE(m_mensajes, QStringList());
}

/// Also when nobody has passed through its cell. One that is out of sight is not asked for, and hides no other.
void tst_rejilla_edicion::unEnlaceObligadoSeElige()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    ZCMapObjeto* columna = caja->GetObjeto(moRejilla, Id("LINEAS"))->GetObjeto(moColumna, Id("ARTICULO_NAME"));
    ZCMapObjeto* oculta = caja->GetObjeto(moRejilla, Id("LINEAS"))->GetObjeto(moColumna, Id("ARTICULO_ID"));
    // Both columns show the link to the article, and both now refuse to be empty. One of them is
    // hidden below to see which one is asked for.
    for (ZCMapObjeto* una : {columna, oculta}) {
        SetTipoEditorCuerpoColumna(una, edcBoundFieldEdit);
        SetModoValidarEnlazadoColumna(una, veNoPermitiendoVacio);
    }
    // Articulo - 1 is column 0, the one with the code.
    m_rejilla->setColumnVisible(Articulo - 1, false);
    m_rejilla->OnEnLineaAlta();
    QTRY_VERIFY(Editor());
    auto* linea = static_cast<ZCClientFicha*>(m_rejilla->GetFichaEnEdicion());
    const ZCDisenoTabla& diseno = linea->GetRegistro()->GetDiseno();
    // The fields are set directly, so the row is not empty and would not simply vanish, yet nobody
    // has been in the article cell.
    linea->SetCampo(diseno.PosicionCampo(ZCIdentificadorPrimario("FACTURA")), m_factura);
    linea->SetCampo(diseno.PosicionCampo(ZCIdentificadorPrimario("CONCEPTO")), QString("Sin artículo"));
    QVERIFY(!m_rejilla->AceptaEdicion());
    // The cursor goes to the visible article column of the new row. The hidden one comes first but
    // is passed over, and nothing is stored.
    QTRY_COMPARE(m_tabla->currentIndex(), m_tabla->model()->index(2, Articulo));
    QTRY_VERIFY(Editor());
    QCOMPARE(Lineas().size(), 2);
    // Both columns are set back for the other tests, which also lets the edit end with Escape
    // below.
    for (ZCMapObjeto* una : {columna, oculta}) {
        SetModoValidarEnlazadoColumna(una, veNoValidar);
        SetTipoEditorCuerpoColumna(una, edcPorDefecto);
    }
    m_rejilla->resetColumnVisibility(Articulo - 1);
    QTest::keyClick(Editor(), Qt::Key_Escape);
    QTRY_VERIFY(!m_rejilla->EstaEditando());
}

// Types a whole invoice with five lines into its form, corrects one of them and compares the
// stored lines and the sum with the screen.
void tst_rejilla_edicion::unaFacturaConElTeclado()
{
    // The window from init() is not used here. m_rejilla and m_tabla are set anew further down, so
    // that the helpers work on the grid inside the form.
    m_ventana.reset();
    auto ficha = m_cliente->NuevaFicha("FACTURAS");
    ficha->InitContenidos();
    // The record is moved into the processor, so ficha is empty from here on.
    auto* procesador = new ZCProcesadorFichaClient(std::move(ficha));
    procesador->InitObjetoMain(Busca(GetEstibador()->GetCaja("ribera.zca"), moFormulario, "FACTURA"));
    ZCFormularioDlg dialogo(nullptr);
    QVERIFY(dialogo.InitProcesador(procesador));
    dialogo.show();
    QVERIFY(QTest::qWaitForWindowActive(&dialogo));
    auto* forma = qobject_cast<ZCPVControlFormulario*>(dialogo.GetPVC());
    m_rejilla = qobject_cast<ZCPVControlRejilla*>(forma->GetControlPVC("LINEAS"));
    QVERIFY(m_rejilla);
    m_tabla = m_rejilla->findChild<ZCMapRejillaTableView*>();

    // Without a window system the focus does not come back from a list that drops down.
    const auto donde = [this] { return Editor() ? Editor() : qApp->focusWidget(); };
    const auto teclea = [&](const char* texto) { QTest::keyClicks(donde(), texto); };
    // Focus and editors move while events are processed, so they are handled after each key,
    // before the next one looks for its target.
    const auto pulsa = [&](Qt::Key tecla) {
        QTest::keyClick(donde(), tecla);
        QCoreApplication::processEvents();
    };
    qobject_cast<QWidget*>(forma->GetControl("CLIENTE_NAME"))->setFocus();
    teclea("Bar La");
    pulsa(Qt::Key_Tab);
    m_tabla->setFocus();
    pulsa(Qt::Key_Insert);
    // Each pair has the beginning of an article name and a quantity.
    const QList<QPair<const char*, const char*>> lineas = {
        {"Pol", "3"}, {"Roo", "5"}, {"Rec", "1"}, {"Man", "12"}, {"Tet", "2"}};
    for (const auto& linea : lineas) {
        QTRY_VERIFY(Editor());
        pulsa(Qt::Key_Tab); // past the bar code and the code
        pulsa(Qt::Key_Tab);
        teclea(linea.first);
        pulsa(Qt::Key_Tab);
        Teclea(linea.second);
        // From the quantity, three Tabs pass the price and the discount and then begin the next
        // line. After the fifth line this leaves a sixth, empty one.
        for (int i = 0; i < 3; ++i)
            pulsa(Qt::Key_Tab);
    }
    QTRY_COMPARE(m_tabla->model()->rowCount(), 6);
    pulsa(Qt::Key_Escape); // the sixth is not needed
    QTRY_COMPARE(m_tabla->model()->rowCount(), 5);
    // One is corrected.
    m_rejilla->SelectPundir(1);
    m_tabla->setCurrentIndex(m_tabla->model()->index(1, Cantidad + 1));
    QTest::keyClick(m_tabla, Qt::Key_F2);
    QTRY_VERIFY(Editor());
    Teclea("4");
    pulsa(Qt::Key_Return);
    QTRY_VERIFY(!m_rejilla->EstaEditando());

    // If the form's record has no address, it was never stored. The code then stays empty and the
    // count of lines below fails, instead of another invoice being read.
    m_factura = static_cast<ZCProcesadorFicha*>(forma->GetProcesadorInterno())->GetFicha()->GetRegistro()->GetDir()
                    ? m_otro->Lee("FACTURAS", "ID").last().Texto("ID")
                    : QString();
    const QList<Ficha> guardadas = Lineas();
    QCOMPARE(guardadas.size(), 5);
    QStringList cantidades;
    for (const Ficha& linea : guardadas)
        cantidades << linea.Texto("CANTIDAD").trimmed();
    QCOMPARE(cantidades, QStringList({"3", "4", "1", "12", "2"}));
    // The sums of the invoice follow.
    const ZCDecimal base = m_otro->LeeUna("FACTURAS", "ID", m_factura).Numero("BASE");
    // The form must show the sum that the server has. The text is turned into a decimal first, so
    // the way it is written does not matter.
    const auto* suma = qobject_cast<ZNumberSpinBox*>(forma->GetControl("BASE"));
    QTRY_COMPARE(ZCDecimal(suma->valueText().toLatin1().constData()), base);
    Foto(&dialogo, "factura");
    QCOMPARE(m_mensajes, QStringList());
}

// A new row that nobody has begun takes the date of the new day when midnight passes, but once
// something is typed it keeps what it has.
void tst_rejilla_edicion::laFilaSinEmpezarEsDeHoy()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    // Makes the date and the amount of the COBROS grid writable, so that a new row can be opened
    // in it.
    HazEditable(caja->GetObjeto(moRejilla, ZCIdentificadorPrimario("COBROS")), {"#FECHA", "#IMPORTE"});
    OtroDia dia;
    // Taken before the day changes below, so the expected dates are worked out from a fixed one.
    const QDate hoy = QDate::currentDate();
    Abre("COBROS", "COBROS", ZCTabladir());
    m_rejilla->OnEnLineaAlta();
    QTRY_VERIFY(Editor());
    // Reads the date from the record under edit, which can differ from what the editor shows. Both
    // are checked.
    const auto fecha = [this] {
        QDate valor;
        ZCFicha* ficha = m_rejilla->GetFichaEnEdicion();
        ficha->GetCampo(ficha->GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario("FECHA")), valor);
        return valor;
    };
    QCOMPARE(fecha(), hoy);
    dia.Amanece();
    // The result says whether the row was moved to the new day. That move does not count as a
    // change made by the user, as HaCambiadoFila() confirms.
    QVERIFY(m_rejilla->EmpiezaHoy());
    QCOMPARE(fecha(), hoy.addDays(1));
    QVERIFY(!m_rejilla->HaCambiadoFila());
    const QString mostrada = Editor()->property("text").toString();
    // The open editor must follow as well, so its text has to begin with the two digits of the
    // next day.
    QVERIFY2(mostrada.startsWith(hoy.addDays(1).toString("dd")), qPrintable(mostrada));
    // Typing a date begins the row, so from here on EmpiezaHoy() declines to touch it.
    Teclea("31122020");
    QVERIFY(!m_rejilla->EmpiezaHoy());
    m_rejilla->CancelaEdicion();
}

QTEST_MAIN(tst_rejilla_edicion)
#include "tst_rejilla_edicion.moc"
