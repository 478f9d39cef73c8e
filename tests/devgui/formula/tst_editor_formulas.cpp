/*
 * Drives the formula editors with simulated keys and clicks and reads back what they hold. Most
 * tests open a ZCEditorFormulasDlg through Abre, put a text in with SetFormulaEditable, send keys
 * to the editor or to the completion list, and compare the result with a written text, a catalogue
 * or the formula given. ZCEditFormula and ZCDlgFormula are tried as well, and the highlighter also
 * on its own. The solution made in initTestCase is shared by all tests, while windows are made
 * anew in each. Message boxes block their caller, so the answer to one must be prepared before the
 * key that opens it.
 */
#include "basegui/app/ZCApplication.h"
#include "core/formula/ZCCalculador.h"
#include "core/model/ZCFormula.h"
#include "devgui/formula/ZCDlgFormula.h"
#include "devgui/formula/ZCEditFormula.h"
#include "devgui/formula/ZCEditFormulaZ7.h"
#include "devgui/formula/ZCEditorFormulasDlg.h"
#include "devgui/formula/ZCFormulaHighlighter.h"
#include "devgui/script/ZCBankDirSelectFileDialog.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"

#include <QAbstractItemView>
#include <QAction>
#include <QComboBox>
#include <QCompleter>
#include <QDockWidget>
#include <QMessageBox>
#include <QPushButton>
#include <QScrollBar>
#include <QSignalSpy>
#include <QStatusBar>
#include <QTest>
#include <QTextBlock>
#include <QTextLayout>
#include <QTimer>
#include <QTreeView>

#include <memory>

/// Writing formulas by keys and mouse: completion, colours, the dialog and the window.
class tst_editor_formulas : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();

    void completion_data();
    void completion();
    void everyRowCanBeCompleted();
    void whenTheListIsOffered_data();
    void whenTheListIsOffered();
    void colours_data();
    void colours();

    void aLongTextIsColouredWhereItIsSeen();

    void lookingChangesNothing_data();
    void lookingChangesNothing();
    void everyFormulaOfTheSample();
    void eachLanguageKeepsItsText();
    void everyRowOfTheLists_data();
    void everyRowOfTheLists();
    void whereAFormulaIsWrong_data();
    void whereAFormulaIsWrong();
    void aLongErrorIsShownToItsEnd();
    void includesAScript();
    void acceptingVerifies();
    void aClickBesideTheListCounts();
    void theWindow();
    void escapeSparesWhatIsWritten();

private:
    // Opens the dialog ready for typing. The origin is set before it is shown, and the last wait
    // is needed because the tests send their keys to the widget with the focus.
    void Abre(ZCEditorFormulasDlg& dialogo) const
    {
        dialogo.SetOrigen(origen, tabla);
        dialogo.show();
        QVERIFY(QTest::qWaitForWindowExposed(&dialogo, 60000));
        dialogo.activateWindow();
        QTRY_VERIFY_WITH_TIMEOUT(dialogo.focusWidget(), 60000);
    }
    // The completion list is the popup of the dialog's completer. It is a widget of its own and
    // takes the keys while it is visible.
    static QAbstractItemView* Lista(const ZCEditorFormulasDlg& dialogo)
    {
        return dialogo.findChild<QCompleter*>()->popup();
    }
    /// The text of the next message box. Return goes on editing.
    static void Responde(QString& texto)
    {
        // To be called before the action that opens the box. The box runs its own event loop, and
        // the timer fires inside it while the caller waits. The string is captured by reference,
        // so it must outlive the box.
        QTimer::singleShot(0, [&texto] {
            auto* caja = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
            QVERIFY(caja);
            texto = caja->text();
            QTest::keyClick(caja, Qt::Key_Return);
        });
    }

    std::unique_ptr<ZCApplication> aplicacion;
    Solucion sol;
    ZCMapObjeto* origen = nullptr;
    ZCMapObjeto* tabla = nullptr;
};

void tst_editor_formulas::initTestCase()
{
    aplicacion = std::make_unique<ZCApplication>(QStringLiteral("prueba"));
    sol = CreaSolucion();
    tabla = sol.datos->GetObjeto(moTabla, QLatin1String("FACTURAS"));
    origen = sol.aplicacion->GetObjeto(moFormulario, QLatin1String("FACTURA"));
    // The local variable that the completion, the colours and the F7 list expect.
    PonVariable(origen, "TOTAL", tvNumerico, 2);
    // A library with one function of one parameter, which gives "dll:MATES.SUMA@La Ribera:
    // gestión.app(Primero)".
    ZCMapObjeto* suma = Nuevo(Nuevo(sol.aplicacion, moDll, "MATES", ""), moDllFuncion, "SUMA", "");
    Nuevo(suma, moDllFuncionParam, "A", "Primero");
}

void tst_editor_formulas::completion_data()
{
    // The text already there, the keys typed behind it, and the whole text after a name is taken
    // from the list.
    QTest::addColumn<QString>("antes");
    QTest::addColumn<QString>("teclas");
    QTest::addColumn<QString>("despues");
    QTest::newRow("field") << ""
                           << "#fec"
                           << "#FECHA";
    // Behind the dot the list offers the fields of the linked table, and the text before the name
    // stays.
    QTest::newRow("through a link") << "1+"
                                    << "#cliente.pob"
                                    << "1+#CLIENTE.POBLACION";
    QTest::newRow("constant") << ""
                              << "~nif"
                              << "~NIF@La Ribera: datos.dat";
    QTest::newRow("function of the solution") << ""
                                              << "fun:vend"
                                              << "fun:VENDER@La Ribera: gestión.app(CLIENTE, ARTICULO, CANTIDAD)";
    // The expected text is asked of the engine, so it follows the syntax the engine gives for the
    // function.
    QTest::newRow("built-in function") << ""
                                       << "ifer"
                                       << ZCCalculador::GetSintaxFunc(
                                              ZCCalculador::AveriguaFuncion(QStringLiteral("ifError(").constData()));
    QTest::newRow("local variable") << "2*"
                                    << "tot"
                                    << "2*TOTAL";
    QTest::newRow("system variable") << ""
                                     << "sysus"
                                     << "sysUserName";
    // Behind a field and a colon the list offers the functions of fields; the field in front is
    // kept.
    QTest::newRow("function of a field") << ""
                                         << "#FECHA:isem"
                                         << "#FECHA:isEmpty()";
}

void tst_editor_formulas::completion()
{
    QFETCH(QString, antes);
    QFETCH(QString, teclas);
    QFETCH(QString, despues);
    ZCEditorFormulasDlg dialogo;
    Abre(dialogo);
    // The last argument is the place of the cursor, here the end of the text.
    dialogo.SetFormulaEditable(0, antes, antes.size());
    auto* editor = dialogo.findChild<ZCEditFormulaZ7*>();
    // Once the list is open it has the keyboard, so further letters go to it and must still reach
    // the text, or the list would not narrow down.
    for (const QChar c : teclas)
        QTest::keyClick(Lista(dialogo)->isVisible() ? Lista(dialogo) : static_cast<QWidget*>(editor), c.toLatin1());
    QVERIFY(Lista(dialogo)->isVisible());
    // Both accepting keys get their turn: "tot" has three letters and is taken by Return, "~nif"
    // has four and is taken by Tab.
    QTest::keyClick(Lista(dialogo), teclas.size() % 2 ? Qt::Key_Return : Qt::Key_Tab);
    QCOMPARE(QApplication::focusWidget(), editor);
    QString texto;
    dialogo.GetFormulaEditable(texto);
    QCOMPARE(texto, despues);
    QVERIFY(!Lista(dialogo)->isVisible());
    editor->undo(); // in one step
    dialogo.GetFormulaEditable(texto);
    // Undoing the completion brings back the letters as typed, for example "1+#cliente.pob".
    QCOMPARE(texto, antes + teclas);
}

/// What one gets is what the catalogue's button would have inserted.
void tst_editor_formulas::everyRowCanBeCompleted()
{
    ZCEditorFormulasDlg dialogo;
    Abre(dialogo);
    auto* editor = dialogo.findChild<ZCEditFormulaZ7*>();
    // A second catalogue with the same origin as the dialog tells which rows there are and what
    // text each should give.
    CatalogosFormula catalogos(nullptr);
    catalogos.SetOrigen(origen, tabla, true);
    const struct
    {
        CatalogosFormula::ECatalogo catalogo;
        const char* apertura;
        bool conRaiz = false; ///< what can be written stands below its first row
    } casos[] = {
        {CatalogosFormula::Campos, "#", true},
        {CatalogosFormula::Constantes, "~"},
        {CatalogosFormula::VariablesGlobales, "$"},
        {CatalogosFormula::FuncionesProceso, "fun:"},
        {CatalogosFormula::FuncionesDll, "dll:MATES.", true},
        {CatalogosFormula::VariablesLocales, ""},
        {CatalogosFormula::VariablesSistema, ""},
        {CatalogosFormula::FuncionesLineal, ""},
        {CatalogosFormula::FuncionesCampo, "#FECHA:"},
    };
    for (const auto& caso : casos) {
        const QAbstractItemModel* modelo = catalogos.GetModelo(caso.catalogo);
        // For fields this is the table, for libraries MATES, whose name is already part of the
        // opening.
        const QModelIndex padre = caso.conRaiz ? modelo->index(0, 0) : QModelIndex();
        QVERIFY(modelo->rowCount(padre) > 0);
        for (int fila = 0; fila < modelo->rowCount(padre); ++fila) {
            const QModelIndex indice = modelo->index(fila, 0, padre);
            const QString visto = indice.data().toString();
            // Keeps what stands before "@" and "(": the row "NIF@La Ribera: datos.dat" is typed as
            // "~NIF".
            const QString escrito = caso.apertura + visto.section('@', 0, 0).section('(', 0, 0);
            // All but the last character is set directly and the last one is typed, because it is
            // a key that brings up the list.
            dialogo.SetFormulaEditable(0, escrito.chopped(1), escrito.size());
            QTest::keyClick(editor, escrito.back().toLatin1());
            QAbstractItemView* lista = Lista(dialogo);
            QVERIFY2(lista->isVisible(), qPrintable(escrito));
            // Several names can begin alike, so the arrow goes down to the wanted one. If the row
            // number no longer grows, the name is missing, and the test fails instead of looping
            // for ever.
            while (lista->currentIndex().data().toString() != visto) {
                const int antes = lista->currentIndex().row();
                QTest::keyClick(lista, Qt::Key_Down);
                QVERIFY2(lista->currentIndex().row() > antes, qPrintable(escrito));
            }
            QTest::keyClick(lista, Qt::Key_Return);
            QString texto;
            dialogo.GetFormulaEditable(texto);
            const bool deCampo = caso.catalogo == CatalogosFormula::FuncionesCampo;
            // The texts of field functions do not include the field, so the opening "#FECHA:" is
            // put before them. Other texts bring their own prefix.
            QCOMPARE(texto, (deCampo ? caso.apertura : QString()) + catalogos.GetTexto(caso.catalogo, indice, 0));
        }
    }
}

void tst_editor_formulas::whenTheListIsOffered_data()
{
    QTest::addColumn<QString>("texto");
    // Holds either a character or a Qt key code; whenTheListIsOffered tells them apart by the
    // value.
    QTest::addColumn<int>("tecla");
    QTest::addColumn<bool>("ofrece");
    QTest::newRow("behind #") << "" << int('#') << true;
    // Behind an open quote "#" is plain text, so nothing is offered; once the quote is closed it
    // begins a field again.
    QTest::newRow("in a text") << "\"" << int('#') << false;
    QTest::newRow("behind a closed text") << "\"a\"+" << int('#') << true;
    QTest::newRow("behind the end of a word") << "abs" << int('(') << false;
    QTest::newRow("arrows") << "abs" << int(Qt::Key_Left) << false;
}

void tst_editor_formulas::whenTheListIsOffered()
{
    QFETCH(QString, texto);
    QFETCH(int, tecla);
    QFETCH(bool, ofrece);
    ZCEditorFormulasDlg dialogo;
    Abre(dialogo);
    dialogo.SetFormulaEditable(0, texto, texto.size());
    auto* editor = dialogo.findChild<ZCEditFormulaZ7*>();
    // Characters here are below 128. Codes of keys such as the left arrow are far above and need
    // the other overload.
    if (tecla < 128)
        QTest::keyClick(editor, char(tecla));
    else
        QTest::keyClick(editor, Qt::Key(tecla));
    QCOMPARE(Lista(dialogo)->isVisible(), ofrece);
    if (!ofrece)
        return;
    // Escape closes the list and leaves the dialog open.
    QTest::keyClick(Lista(dialogo), Qt::Key_Escape);
    QVERIFY(!Lista(dialogo)->isVisible());
    QVERIFY(dialogo.isVisible());
    // Ctrl+E calls the list without a letter being typed. After Ctrl+Shift+E a typed letter no
    // longer brings it up.
    QTest::keyClick(editor, Qt::Key_E, Qt::ControlModifier);
    QVERIFY(Lista(dialogo)->isVisible());
    QTest::keyClick(editor, Qt::Key_E, Qt::ControlModifier | Qt::ShiftModifier);
    QTest::keyClick(editor, 'f');
    QVERIFY(!Lista(dialogo)->isVisible());
}

void tst_editor_formulas::colours_data()
{
    // The letters in the second column are places in the list solos of the test: a for the first
    // entry "#A", b for "$A", and so on to k for "rfc:A". Changing that order changes every
    // expectation here.
    QTest::addColumn<QString>("texto");
    QTest::addColumn<QString>("clases"); // one letter a character, "." for none, "|" between lines
    QTest::newRow("field") << "#A.B+1"
                           << "aaaa..";
    // The colon between field and function has no colour, nor do the brackets.
    QTest::newRow("field function") << "#A:isEmpty()"
                                    << "aa.ggggggg..";
    QTest::newRow("built-in") << "abs (x)"
                              << "fff....";
    // The name of a built-in function inside a longer word is not coloured.
    QTest::newRow("only whole names") << "miabs(x)"
                                      << "........";
    // The quote behind the backslash does not end the text, so six characters belong to it and the
    // field after the plus is recognised.
    QTest::newRow("escaped quote") << "\"a\\\"b\"+#C"
                                   << "eeeeee.aa";
    // The text goes on in the second line, so the highlighter must carry its state from one line
    // to the next.
    QTest::newRow("text over lines") << "\"a\nb\"+1"
                                     << "ee|ee..";
    // The "$" belongs to the name begun by "~" and does not start a variable.
    QTest::newRow("prefixes") << "~A$B"
                              << "jjjj";
    QTest::newRow("functions") << "fun:A(dll:B.C(1))"
                               << "iiiii.hhhhhhh....";
    // Blanks, colon and dot are part of the name of the box; the colour ends at the plus sign.
    QTest::newRow("signs in the name of a box") << "~A@La Ribera: datos.dat+1"
                                                << "jjjjjjjjjjjjjjjjjjjjjjj..";
    // TOTAL is coloured as a variable of the form and sysUserName as one of the system; x is
    // neither.
    QTest::newRow("words") << "TOTAL+sysUserName+x"
                           << "ccccc.ddddddddddd..";
}

void tst_editor_formulas::colours()
{
    QFETCH(QString, texto);
    QFETCH(QString, clases);
    QTextEdit editor;
    ZCFormulaHighlighter colores(editor.document());
    // Without the form the highlighter could not know TOTAL as a local variable.
    colores.SetOrigen(origen);
    editor.setPlainText(texto);
    // What each format looks like, from formulas that have nothing else in them
    static const char* const solos[] = {"#A", "$A",    "TOTAL", "sysUserName", "\"a\"", "abs(",
                                        "",   "dll:A", "fun:A", "~A",          "rfc:A"};
    QList<QTextCharFormat> formatos;
    // A field function cannot stand without a field, so the empty entry is replaced by
    // "#A:isEmpty()". There the last range is that of the function, which is why the last format
    // is taken.
    for (const char* solo : solos) {
        QTextEdit otro;
        ZCFormulaHighlighter suyos(otro.document());
        suyos.SetOrigen(origen);
        otro.setPlainText(*solo ? solo : "#A:isEmpty()");
        formatos += otro.document()->firstBlock().layout()->formats().last().format;
    }
    QStringList vistas;
    for (QTextBlock bloque = editor.document()->firstBlock(); bloque.isValid(); bloque = bloque.next()) {
        QString vista(bloque.text().size(), '.');
        // Paints the letter of each format over the dots. A format that is not in the list gives
        // index -1 and so the character before "a", which matches no expectation.
        for (const QTextLayout::FormatRange& tramo : bloque.layout()->formats())
            for (int i = tramo.start; i < tramo.start + tramo.length; ++i)
                vista[i] = QChar('a' + formatos.indexOf(tramo.format));
        vistas += vista;
    }
    QCOMPARE(vistas.join('|'), clases);
}

/// Nobody sees a place without its colours, however he gets there.
void tst_editor_formulas::aLongTextIsColouredWhereItIsSeen()
{
    ZCEditorFormulasDlg dialogo;
    Abre(dialogo);
    auto* editor = dialogo.findChild<ZCEditFormulaZ7*>();
    // Ranges count from the start of their line, so the position of the block is added before
    // comparing. The end of a range is exclusive.
    const auto tieneColor = [editor](int posicion) {
        const QTextBlock bloque = editor->document()->findBlock(posicion);
        const auto tramos = bloque.layout()->formats();
        return std::any_of(tramos.begin(), tramos.end(), [&](const QTextLayout::FormatRange& tramo) {
            return tramo.start + bloque.position() <= posicion &&
                   tramo.start + bloque.position() + tramo.length > posicion;
        });
    };
    // Looks at two corners of the visible part, top left and bottom right. The texts below are
    // coloured throughout, so a place without colour there has not been reached yet.
    const auto seVeBien = [&] {
        const QRect visto = editor->viewport()->rect();
        // Between two lines the cursor is at the end of the upper one.
        return tieneColor(editor->cursorForPosition(visto.topLeft()).position() + 1) &&
               tieneColor(editor->cursorForPosition(visto.bottomRight()).position() - 1);
    };
    // In one line, and in many
    for (const QString& texto :
         {QStringLiteral("#FECHA\"a\"").repeated(3000), QStringLiteral("#FECHA\"a\"\n").repeated(3000).chopped(1)}) {
        dialogo.SetFormulaEditable(0, texto, 0);
        // Colouring may come a little after the text is shown, hence the repeated tries.
        QTRY_VERIFY_WITH_TIMEOUT(seVeBien(), 60000);
        // With Ctrl these keys change the place seen, to the end of the text for one; the middle
        // is not visited.
        for (const int tecla : {Qt::Key_PageDown, Qt::Key_End, Qt::Key_PageUp}) {
            QTest::keyClick(editor, Qt::Key(tecla), Qt::ControlModifier);
            QTRY_VERIFY_WITH_TIMEOUT(seVeBien(), 60000);
        }
        QVERIFY(!tieneColor(texto.size() / 2)); // each would cost time with every key
        // Scrolls without moving the cursor, so the colours must follow the view and not only the
        // cursor.
        editor->verticalScrollBar()->setValue(editor->verticalScrollBar()->maximum() / 2);
        QTRY_VERIFY_WITH_TIMEOUT(seVeBien(), 60000);
        // A larger window uncovers text that was outside before. Afterwards the window is made
        // small again for the second text.
        dialogo.resize(1200, 900);
        QTRY_VERIFY_WITH_TIMEOUT(seVeBien(), 60000);
        dialogo.resize(700, 300);
    }
}

void tst_editor_formulas::lookingChangesNothing_data()
{
    QTest::addColumn<QString>("formula");
    // QTextDocument gives a no-break space back as a plain one, so a formula merely shown could
    // come back altered.
    QTest::newRow("no-break space") << QString::fromUtf8("\"a\u00a0b\"");
    // A text document holds lines and not their "\r\n", so the ends of line must be kept
    // elsewhere.
    QTest::newRow("ends of line") << "1+\r\n2";
    // The box cannot be found, yet its name has to survive.
    QTest::newRow("a box that is not there") << "~NADIE@TASA+1";
    QTest::newRow("script") << "/*JAVASCRIPT*/var a = 1;\r\na\u00a0+ 1";
    // An incomplete formula is also given back as it was, without being verified.
    QTest::newRow("wrong") << "1+";
}

void tst_editor_formulas::lookingChangesNothing()
{
    QFETCH(QString, formula);
    ZCFormula dada(formula), devuelta;
    ZCEditorFormulasDlg dialogo;
    Abre(dialogo);
    dialogo.SetFormula(dada);
    // Moves the cursor without writing, which must not count as a change.
    QTest::keyClick(dialogo.focusWidget(), Qt::Key_End, Qt::ControlModifier);
    dialogo.GetFormula(devuelta);
    QCOMPARE(devuelta.GetTexto(), dada.GetTexto());

    ZCEditFormula ventana;
    // Scripts are tried in the dialog alone; the window below gets the formula language.
    if (dada.AnalizaTipoLenguaje())
        return;
    ventana.SetOrigen(origen, tabla);
    ventana.SetFormula(dada);
    ventana.GetFormula(devuelta);
    QCOMPARE(devuelta.GetTexto(), dada.GetTexto());
}

// Collects the formulas of a container and of what it contains, at any depth. For each object it
// goes through the properties its kind has and reads those of formula type. Being a set, it keeps
// equal formulas once.
static void PonFormulas(const ZCContenedorMapObjetos* en, QSet<QString>& formulas)
{
    for (const EMITipoMapObjeto kind : en->GetTiposSubcajas())
        for (const ZCMapObjeto* o : *en->GetSubcaja(kind)) {
            for (int i = 0; i < ZCMapObjeto::GetNumeroPropiedades(kind); ++i)
                if (ZCMapObjeto::GetTipoDeDatoPropiedad(kind, i) == tdFormula)
                    formulas += o->Propiedad<ZCFormula>(i).GetTexto();
            PonFormulas(o, formulas);
        }
}

void tst_editor_formulas::everyFormulaOfTheSample()
{
    QSet<QString> formulas;
    PonFormulas(sol.datos, formulas);
    PonFormulas(sol.aplicacion, formulas);
    // Makes sure that the walk has found a real amount of formulas before they are tried.
    QVERIFY(formulas.size() > 100);
    ZCEditorFormulasDlg dialogo;
    Abre(dialogo);
    for (const QString& texto : qAsConst(formulas)) {
        ZCFormula formula(texto), devuelta;
        dialogo.SetFormula(formula);
        // Ctrl with End, A and Home moves and selects without writing, so the formula must come
        // back the same to the letter.
        for (const int tecla : {Qt::Key_End, Qt::Key_A, Qt::Key_Home})
            QTest::keyClick(dialogo.focusWidget(), Qt::Key(tecla), Qt::ControlModifier);
        dialogo.GetFormula(devuelta);
        QCOMPARE(devuelta.GetTexto(), formula.GetTexto());
        // What it names stays the same when something else in it changes.
        QString mostrado;
        const int lenguaje = dialogo.GetFormulaEditable(mostrado);
        // Appending "+1" to the shown text must append it to the stored one and change nothing
        // else. The names keep their boxes because the converter was made from the same formula.
        QCOMPARE(ZCTextoFormula(formula).GetGuardada(lenguaje, mostrado + "+1").GetTexto(), texto + "+1");
    }
}

void tst_editor_formulas::eachLanguageKeepsItsText()
{
    ZCEditorFormulasDlg dialogo;
    Abre(dialogo);
    // Index 0 of the box is the formula language, index 1 JavaScript.
    auto* lenguajes = dialogo.findChild<QComboBox*>();
    QTest::keyClicks(dialogo.focusWidget(), "1+1 ");
    lenguajes->setCurrentIndex(1);
    // Typed into whatever has the focus after the change, so the focus must have passed to the
    // text of the new language.
    QTest::keyClicks(dialogo.focusWidget(), "2");
    ZCFormula formula;
    dialogo.GetFormula(formula);
    // The stored script begins with the marker and holds nothing of the formula written before.
    QCOMPARE(formula.GetTexto(), QStringLiteral("/*JAVASCRIPT*/2"));
    lenguajes->setCurrentIndex(0);
    dialogo.GetFormula(formula);
    // Going back brings the formula again, its blank at the end included.
    QCOMPARE(formula.GetTexto(), QStringLiteral("1+1 "));
}

void tst_editor_formulas::everyRowOfTheLists_data()
{
    using C = CatalogosFormula;
    // The key that opens the list. F9 is missing here because it verifies the formula, as
    // whereAFormulaIsWrong shows.
    QTest::addColumn<int>("tecla");
    QTest::addColumn<int>("catalogo");
    QTest::addColumn<int>("niveles"); // fields lead to fields without end
    // How many languages have the list: 1 means formulas only, as for functions, 2 also scripts.
    QTest::addColumn<int>("lenguajes");
    QTest::addColumn<QString>("formula"); // one of them
    QTest::addColumn<QString>("script");
    QTest::newRow("constants") << int(Qt::Key_F2) << int(C::Constantes) << 1 << 2 << "~NIF@La Ribera: datos.dat"
                               << "theApp.constant(\"RIBERA_DATOS/NIF\")";
    QTest::newRow("operators") << int(Qt::Key_F3) << int(C::Operadores) << 1 << 2 << "+"
                               << "+";
    QTest::newRow("functions") << int(Qt::Key_F4) << int(C::Funciones) << 2 << 1 << "matches(texto, patrón)"
                               << "";
    QTest::newRow("fields") << int(Qt::Key_F5) << int(C::Campos) << 3 << 2 << "#CLIENTE.NIF"
                            << "theRegister.fieldToString(\"CLIENTE.NIF\")";
    QTest::newRow("global variables") << int(Qt::Key_F6) << int(C::VariablesGlobales) << 1 << 2
                                      << "$ULTIMO_COBRO@La Ribera: datos.dat"
                                      << "theApp.globalVarToInt(\"RIBERA_DATOS/ULTIMO_COBRO\")";
    QTest::newRow("local variables") << int(Qt::Key_F7) << int(C::VariablesLocales) << 1 << 2 << "TOTAL"
                                     << "theRegister.varToDouble(\"TOTAL\")";
    QTest::newRow("system variables") << int(Qt::Key_F8) << int(C::VariablesSistema) << 1 << 2 << "sysListPos"
                                      << "theRegister.listPos()";
    QTest::newRow("functions of the solution") << int(Qt::Key_F10) << int(C::FuncionesProceso) << 1 << 1
                                               << "fun:VENDER@La Ribera: gestión.app(CLIENTE, ARTICULO, CANTIDAD)"
                                               << "";
    QTest::newRow("functions of libraries")
        << int(Qt::Key_F11) << int(C::FuncionesDll) << 2 << 1 << "dll:MATES.SUMA@La Ribera: gestión.app(Primero)"
        << "";
}

/// From the first row to the last by the arrow keys. The formula gets what the catalogue has for the row.
void tst_editor_formulas::everyRowOfTheLists()
{
    QFETCH(int, tecla);
    QFETCH(int, catalogo);
    QFETCH(int, niveles);
    QFETCH(int, lenguajes);
    QFETCH(QString, formula);
    QFETCH(QString, script);
    // A new dialog for each language, so the walk starts at the first row again.
    for (int lenguaje = 0; lenguaje < lenguajes; ++lenguaje) {
        ZCEditorFormulasDlg dialogo;
        Abre(dialogo);
        // The dialog's own catalogue is needed, since the indexes taken from its views are passed
        // to it.
        const auto* catalogos = dialogo.findChild<CatalogosFormula*>();
        // In a script the same key F3 shows the operators of JavaScript; the other lists are
        // shared by both languages.
        const auto cual = lenguaje && catalogo == CatalogosFormula::Operadores ? CatalogosFormula::OperadoresJavaScript
                                                                               : CatalogosFormula::ECatalogo(catalogo);
        QStringList escritos;
        // Persistent, so that it still means the same row when rows are expanded or fetched
        // between two rounds.
        QPersistentModelIndex ultima;
        // Each round empties the editor, opens the list, takes one row and closes it. The list
        // must open again on the row taken last, from where the arrow goes one further.
        for (;;) {
            dialogo.SetFormulaEditable(lenguaje, QString(), 0);
            QTest::keyClick(dialogo.focusWidget(), Qt::Key(tecla));
            QWidget* lista = QApplication::activePopupWidget();
            QVERIFY(lista);
            auto* vista = lista->findChild<QTreeView*>();
            if (ultima.isValid())
                QTest::keyClick(vista, Qt::Key_Down);
            const QPersistentModelIndex fila = vista->currentIndex();
            QVERIFY(fila.isValid());
            // On the last row the arrow moves nowhere, so the same row comes up twice and the walk
            // is over.
            if (fila == ultima) { // the last one
                QTest::keyClick(vista, Qt::Key_Escape);
                break;
            }
            ultima = fila;
            // Depth of the row, counted from 1. With niveles 3 the table and its links are opened,
            // but the links found on the third level stay closed, or the walk would have no end.
            int nivel = 1;
            for (QModelIndex padre = fila.parent(); padre.isValid(); padre = padre.parent())
                ++nivel;
            // The right arrow is sent to closed rows only, as on an open one it could step to a
            // child and leave a row out.
            if (nivel < niveles && !vista->isExpanded(fila))
                QTest::keyClick(vista, Qt::Key_Right);
            QCOMPARE(vista->currentIndex(), QModelIndex(fila));
            QTest::keyClick(vista, Qt::Key_Return);
            QVERIFY(!lista->isVisible());
            QString texto;
            QCOMPARE(dialogo.GetFormulaEditable(texto), lenguaje);
            // A row without text, such as a table, must leave the editor empty.
            QCOMPARE(texto, catalogos->GetTexto(cual, fila, lenguaje));
            escritos += texto;
        }
        const QString uno = lenguaje ? script : formula;
        // The comparison above takes catalogue and editor from the same source; one text written
        // out by hand shows that the walk passed a known row.
        QVERIFY2(escritos.contains(uno), qPrintable(escritos.join('\n')));
    }
}

void tst_editor_formulas::whereAFormulaIsWrong_data()
{
    QTest::addColumn<int>("lenguaje");
    QTest::addColumn<QString>("texto");
    QTest::addColumn<int>("desde");
    QTest::addColumn<QString>("marcado");
    // The mark begins behind the sign "#": that stands at 13 and the name at 14, counted from 0.
    QTest::newRow("field") << 0 << "1 + #FECHA + #NO_HAY * 2" << 14 << "NO_HAY";
    // Written without blanks, because the test takes them out of the selected text.
    QTest::newRow("constant") << 0 << "~NO_HAY@La Ribera: datos.dat" << 1 << "NO_HAY@LaRibera:datos.dat";
    // The operand is missing behind the end of the text, so the operator at 5 is marked.
    QTest::newRow("operand") << 0 << "(1+2)*" << 5 << "*";
    QTest::newRow("word") << 0 << "1+nada" << 2 << "nada";
}

void tst_editor_formulas::whereAFormulaIsWrong()
{
    QFETCH(int, lenguaje);
    QFETCH(QString, texto);
    QFETCH(int, desde);
    QFETCH(QString, marcado);
    ZCEditorFormulasDlg dialogo;
    Abre(dialogo);
    dialogo.SetFormulaEditable(lenguaje, texto, 0);
    // F9 verifies. The cursor was put at 0, so a selection elsewhere comes from the error.
    QTest::keyClick(dialogo.focusWidget(), Qt::Key_F9);
    const QTextCursor cursor = dialogo.findChild<ZCEditFormulaZ7*>()->textCursor();
    const QString dicho = dialogo.findChild<QStatusBar*>()->currentMessage();
    QVERIFY2(dicho.startsWith("Error"), qPrintable(dicho));
    // The advice to use quotes belongs to an unknown word and must not appear with the other
    // errors.
    QCOMPARE(dicho.contains("entre comillas"), marcado == "nada"); // he may mean a text
    QCOMPARE(cursor.selectionStart(), desde);
    QCOMPARE(cursor.selectedText().remove(' '), marcado);
}

void tst_editor_formulas::aLongErrorIsShownToItsEnd()
{
    ZCEditorFormulasDlg dialogo;
    Abre(dialogo);
    ZCEditFormula ventana;
    ventana.show();
    // Takes a picture of the status bar with a long message. Both messages are alike but for their
    // last words, so the pictures differ only if the end can be seen.
    const auto foto = [](auto& editor, const char* final) {
        editor.OnErrorMsg(QStringLiteral("Escriba la fecha entre comillas. ").repeated(9) + final, 2);
        // Lets the status bar arrange itself for the new text before it is drawn.
        QCoreApplication::processEvents();
        return editor.template findChild<QStatusBar*>()->grab().toImage();
    };
    QVERIFY(foto(dialogo, "Así") != foto(dialogo, "O no"));
    QVERIFY(foto(ventana, "Así") != foto(ventana, "O no"));
}

void tst_editor_formulas::includesAScript()
{
    ZCEditorFormulasDlg dialogo;
    Abre(dialogo);
    dialogo.SetFormulaEditable(1, QStringLiteral("1;"), 0);
    QString elegido;
    // Prepared in advance as in Responde, since onImportJS opens a dialog that blocks until it is
    // closed.
    QTimer::singleShot(0, [&elegido] {
        auto* selector = qobject_cast<ZCBankDirSelectFileDialog*>(QApplication::activeModalWidget());
        QVERIFY(selector);
        selector->SelectItemByPath(QStringLiteral("(CurrentProject)/scripts/clasifica.js"));
        selector->accept();
        elegido = selector->GetPathItemSelect();
        selector->close(); // if it is still there
    });
    dialogo.onImportJS();
    QVERIFY2(elegido.endsWith("clasifica.js"), qPrintable(elegido));
    QString texto;
    dialogo.GetFormulaEditable(texto);
    // The include line goes in at the cursor, which was at 0, and the script follows on a line of
    // its own.
    QCOMPARE(texto, "#include \"" + elegido + "\"\n1;");
}

void tst_editor_formulas::acceptingVerifies()
{
    ZCEditorFormulasDlg dialogo;
    Abre(dialogo);
    // Counts how often the dialog ends, over all the attempts below.
    QSignalSpy cerrado(&dialogo, &QDialog::finished);
    // Each text with a word its message must contain: the unknown word itself, or the advice on
    // quotes for a date written without them.
    const QPair<QString, QString> malas[] = {{"1+nada", "nada"}, {"#FECHA>=01/02/2027", "entre comillas"}};
    for (const auto& mala : malas) {
        dialogo.SetFormulaEditable(0, mala.first, 0);
        QString dicho;
        // Comes before the key, because the message box holds up keyClick until it is answered.
        Responde(dicho);
        QTest::keyClick(dialogo.focusWidget(), Qt::Key_Enter, Qt::ControlModifier | Qt::KeypadModifier);
        QVERIFY2(dicho.contains(mala.second), qPrintable(dicho));
        QVERIFY(dialogo.isVisible());
    }
    dialogo.SetFormulaEditable(0, QStringLiteral("1+1"), 0);
    QTest::keyClick(dialogo.focusWidget(), Qt::Key_Enter, Qt::ControlModifier | Qt::KeypadModifier);
    // Exactly one end: the two refused formulas must not have sent the signal.
    QCOMPARE(cerrado.size(), 1);
    QCOMPARE(dialogo.result(), int(QDialog::Accepted));
}

void tst_editor_formulas::aClickBesideTheListCounts()
{
    ZCEditorFormulasDlg dialogo;
    Abre(dialogo);
    dialogo.SetFormulaEditable(0, QString(), 0);
    // "#" brings up the list, so the letters after it are sent to the list.
    for (const char c : {'#', 'f', 'e'})
        QTest::keyClick(Lista(dialogo)->isVisible() ? Lista(dialogo) : dialogo.focusWidget(), c);
    QVERIFY(Lista(dialogo)->isVisible());
    QPoint aceptar;
    for (const QPushButton* boton : dialogo.findChildren<QPushButton*>())
        if (boton->text().remove('&') == QLatin1String("Aceptar"))
            aceptar = boton->mapTo(&dialogo, boton->rect().center());
    // The mouse is sent to the window and not to the button, so that Qt itself decides between
    // popup and button as with a real click. The press closes the list and must also count for the
    // button.
    QTest::mousePress(dialogo.windowHandle(), Qt::LeftButton, {}, aceptar);
    QVERIFY(!Lista(dialogo)->isVisible());
    QString dicho;
    // Placed between press and release, because the button acts on the release and the message box
    // opens then.
    Responde(dicho);
    QTest::mouseRelease(dialogo.windowHandle(), Qt::LeftButton, {}, aceptar);
    QVERIFY(!dicho.isEmpty()); // "#fe" is no field
}

void tst_editor_formulas::theWindow()
{
    ZCDlgFormula dialogo;
    ZCEditFormula& ventana = *dialogo.GetEditor();
    auto* campos = ventana.findChild<QDockWidget*>(QStringLiteral("DockCampos"));
    dialogo.show();
    QVERIFY(QTest::qWaitForWindowExposed(&dialogo, 60000));
    dialogo.activateWindow();
    QTRY_VERIFY_WITH_TIMEOUT(dialogo.focusWidget(), 60000);
    // Without an origin there are no fields to show, so F5 must leave the panel closed.
    QTest::keyClick(dialogo.focusWidget(), Qt::Key_F5);
    QVERIFY(!campos->isVisible());
    ventana.SetOrigen(origen, tabla);
    QCOMPARE(campos->windowTitle(), QStringLiteral("Campos (F5)"));
    QTest::keyClick(dialogo.focusWidget(), Qt::Key_F5);
    QVERIFY(campos->isVisible());
    auto* vista = static_cast<QTreeView*>(campos->widget());
    QTRY_VERIFY_WITH_TIMEOUT(vista->hasFocus(), 60000);
    // The first field below the table; the table itself has no text to insert.
    vista->setCurrentIndex(vista->model()->index(0, 0, vista->model()->index(0, 0)));
    QTest::keyClick(vista, Qt::Key_Return);
    // After a row is taken the focus returns to the editor, where writing goes on.
    QTRY_VERIFY_WITH_TIMEOUT(ventana.GetEditor()->hasFocus(), 60000);
    ZCFormula formula;
    ventana.GetFormula(formula);
    QCOMPARE(formula.GetTexto(), QStringLiteral("#ID"));
    // Ctrl+Return in the editor accepts the dialog around it, with the formula "#ID", which is a
    // valid field.
    QTest::keyClick(ventana.GetEditor(), Qt::Key_Return, Qt::ControlModifier);
    QCOMPARE(dialogo.result(), int(QDialog::Accepted));
    QVERIFY(!dialogo.isVisible());
}

/// The first one closes the list of names.
void tst_editor_formulas::escapeSparesWhatIsWritten()
{
    ZCEditorFormulasDlg dialogo;
    Abre(dialogo);
    dialogo.SetFormulaEditable(0, QStringLiteral("1+"), 2);
    auto* editor = dialogo.findChild<ZCEditFormulaZ7*>();
    QTest::keyClick(editor, '#');
    QVERIFY(Lista(dialogo)->isVisible());
    QTest::keyClick(Lista(dialogo), Qt::Key_Escape);
    // The text is now "1+#" instead of "1+", so this second Escape must not close the dialog.
    QTest::keyClick(editor, Qt::Key_Escape);
    QVERIFY(dialogo.isVisible());
    // Restores "1+". The next Escape goes to the list in case it is open, so that the one after it
    // is meant for the dialog.
    QTest::keyClick(editor, Qt::Key_Backspace);
    QTest::keyClick(Lista(dialogo), Qt::Key_Escape);
    QTest::keyClick(editor, Qt::Key_Escape);
    QVERIFY(!dialogo.isVisible()); // it is as it was
}

QTEST_MAIN(tst_editor_formulas)
#include "tst_editor_formulas.moc"
