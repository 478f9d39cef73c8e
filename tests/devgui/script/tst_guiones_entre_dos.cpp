/*
 * Tests script windows, the formula dialog and the models of the files against a real server,
 * which DosPersonas provides together with a second person who changes the same boxes. One test
 * makes random changes with several windows open and compares their text with what is stored, one
 * renames a file while the other person holds the box that names it, and the last works on while
 * the server is stopped. The error messages of the program are gathered in m_mensajes, where the
 * tests check that none came, or just the expected one. Boxes pass to and fro between the two
 * persons, so each test has to save or give up a box before the other can take it.
 */
#include "basegui/app/ZCApplication.h"
#include "basegui/app/ZCMainWindow.h"
#include "core/kinds/EventoSlot.h"
#include "core/model/TextoBanco.h"
#include "core/values/Espera.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/Edicion.h"
#include "devgui/editors/undo/ZCUndoCommandMO.h"
#include "devgui/formula/ZCEditorFormulasDlg.h"
#include "devgui/script/EditorCodigo.h"
#include "devgui/script/ZCBankDirModel.h"
#include "devgui/script/ZCEditScript.h"
#include "devgui/script/ZCFoundInFilesModel.h"
#include "devgui/shell/ZCEsperaServidor.h"
#include "examples/ribera/Piezas.h"
#include "tests/core/values/Semillas.h"
#include "tests/devgui/editors/DosPersonas.h"

#include <Qsci/qsciscintilla.h>

#include <QAbstractButton>
#include <QRandomGenerator>
#include <QTabWidget>
#include <QUndoStack>
#include <QWebFrame>
#include <QWebView>
#include <QtTest>

#include <memory>

/// Scripts and formulas on a real server, with somebody else who writes in the same files, and without an answer of the
/// server.
class TestGuionesEntreDos : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase();
    void cleanupTestCase();
    // Qt Test calls this before each test and each row of data, so the messages belong to the
    // current one alone.
    void init() { m_mensajes.clear(); }

    void aDayOfTyping_data();
    void aDayOfTyping();
    void aRenameWaitsForTheBoxThatNamesTheFile_data();
    void aRenameWaitsForTheBoxThatNamesTheFile();
    void withoutAnAnswerEverythingWorksOn();

    // It stands among the slots to be connected by its signature. Qt Test does not run it as a
    // test, because it takes arguments.
    void Anota(const QString& mensaje, int) { m_mensajes.append(mensaje); }

private:
    // Declared first and so destroyed last, after the window and the two persons.
    ZCApplication m_programa{QStringLiteral("prueba")};
    std::unique_ptr<DosPersonas> m_dos;
    std::unique_ptr<ZCMainWindow> m_ventana;
    QStringList m_mensajes;
};

void TestGuionesEntreDos::initTestCase()
{
    ZCEsperaServidor::Instala();
    try {
        m_dos = std::make_unique<DosPersonas>();
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
    m_ventana = std::make_unique<ZCMainWindow>(QStringLiteral("tst_guiones_entre_dos"));
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(Anota(QString, int)));
    // As the windows of the programs do it.
    const auto avisa = [](int code) {
        return [code](ZCMapCaja* caja) {
            ZCView::NotificaVistas(nullptr, code, caja, nullptr, nullptr, nullptr, nullptr, nullptr);
        };
    };
    // The objects of a box may be others after it has been read again. The views therefore hear of
    // it twice: beforehand, while the old ones are still there, and afterwards, when they can take
    // the new ones.
    connect(GetEstibador(), &ZCMapEstibador::signalCajaPorReleer, this, avisa(NotificacionPreRecargaProyecto));
    connect(GetEstibador(), &ZCMapEstibador::signalCajaReleida, this, avisa(NotificacionRecargaProyecto));
}

void TestGuionesEntreDos::cleanupTestCase()
{
    // The window goes before the persons and their server, the reverse of the order in which they
    // were made.
    m_ventana.reset();
    m_dos.reset();
}

// Adds the files below a folder to the list, those of inner folders included, and leaves out the
// folders themselves. The list is not cleared first.
static void JuntaFicheros(ZCBankDir* carpeta, QList<ZCBankFile*>& todos)
{
    for (ZCBankItem* item : carpeta->GetItems())
        if (item->EsCarpeta())
            JuntaFicheros(static_cast<ZCBankDir*>(item), todos);
        else
            todos.append(static_cast<ZCBankFile*>(item));
}

void TestGuionesEntreDos::aDayOfTyping_data() { PonSemillas(2); }

/// The sample's own handlers are processes.
static ZCMapObjeto* HandlerConGuion(const ZCMapObjeto* formulario)
{
    // Finds the first handler whose language is 1, which is how aDayOfTyping marks the one it
    // gives a script. Returns null when the form has none, for example after an undo, so callers
    // have to ask.
    for (int i = 0; i < formulario->GetNumeroObjetos(moEventoSlot); ++i)
        if (GetLenguajeEventoSlot(formulario->GetObjetoEn(moEventoSlot, i)) == 1)
            return formulario->GetObjetoEn(moEventoSlot, i);
    return nullptr;
}

/// Several windows are open while files and a form are changed all around them, also from another computer. After each
/// step they show what is stored.
void TestGuionesEntreDos::aDayOfTyping()
{
    QFETCH(uint, semilla);
    QRandomGenerator azar{quint32(semilla)};
    // A number from 0 to hasta - 1. The bound is at least 1, so an empty list gives index 0, and
    // value(0) then yields null instead of a file.
    const auto al = [&](int hasta) { return int(azar.bounded(quint32(qMax(1, hasta)))); };
    ZCMapCaja* caja = m_dos->aplicacion;
    QVERIFY(DosPersonas::Edita(caja));
    // Both seeds work in the same box, so each has a folder named after it.
    const QString raiz = QStringLiteral("azar%1").arg(semilla);
    caja->GetBank().NewItemDir(raiz)->NewItemDir(QStringLiteral("dentro"));
    // This and the two lambdas below look their objects up at every call, since the box may have
    // been read again and pointers kept from an earlier step would be stale.
    const auto carpeta = [&] { return static_cast<ZCBankDir*>(caja->GetBank().GetItem(raiz)); };
    const auto ficheros = [&] {
        QList<ZCBankFile*> todos;
        JuntaFicheros(carpeta(), todos);
        return todos;
    };
    const auto formulario = [&] { return caja->GetObjeto(moFormulario, Id("ARTICULO")); };
    {
        ZCMapObjeto* evento = formulario()->NewObjeto(moEventoSlot);
        SetLenguajeEventoSlot(evento, 1);
        SetFileScriptEventoSlot(evento, QStringLiteral("var inicio;\n"));
    }
    ZCBankDirModel banco;
    ZCFoundInFilesModel busca;
    // Called once more after the box has been changed by the other person, as both models would
    // otherwise still refer to what was there before.
    const auto abreBanco = [&] {
        banco.setBankDir(&caja->GetBank(), false);
        busca.SetCaja(caja);
    };
    abreBanco();
    QUndoStack* pila = m_ventana->GetUndoStack();
    std::vector<std::unique_ptr<ZCEditScript>> ventanas;

    const int cuantos = EsPruebaLarga() ? 500 : 120;
    for (int paso = 0; paso < cuantos; ++paso) {
        const QList<ZCBankFile*> hay = ficheros();
        ZCBankFile* uno = hay.value(al(hay.size()));
        // Null while no window is open, so each action on a window asks first.
        ZCEditScript* ventana = ventanas.empty() ? nullptr : ventanas.at(size_t(al(int(ventanas.size())))).get();
        // Gives 0 to 17. The numbers 14 to 17 have no case of their own and go to the default, so
        // typing comes up in four of 18 steps on average.
        const int que = al(18);
        switch (que) {
        case 0:
            // Files, like windows further down, are kept to six, so the steps keep meeting the
            // same ones.
            if (hay.size() < 6)
                carpeta()
                    ->NewItemFile(al(2) ? QStringLiteral("n.js") : QStringLiteral("p.html"))
                    ->CambiaContenido("<p>ñ</p>\r\n");
            break;
        case 1:
            if (uno && ventanas.size() < 6)
                ventanas.push_back(std::make_unique<ZCEditScript>(caja, uno, nullptr));
            break;
        case 2:
            if (ZCMapObjeto* evento = HandlerConGuion(formulario()); evento && ventanas.size() < 6)
                ventanas.push_back(std::make_unique<ZCEditScript>(evento, nullptr));
            break;
        case 3:
            if (ventana)
                ventanas.erase(
                    std::find_if(ventanas.begin(), ventanas.end(), [&](const auto& v) { return v.get() == ventana; }));
            ventana = nullptr;
            break;
        case 4:
            // The number of the step makes the name a new one, and the ending is kept: in step 17
            // a script becomes "r17.js".
            if (uno)
                banco.setData(banco.GetIndexItem(uno), QStringLiteral("r%1.%2").arg(paso).arg(uno->GetExtension()));
            break;
        case 5:
            if (uno && al(3) == 0)
                banco.EliminarItemAt(banco.GetIndexItem(uno));
            break;
        case 6: busca.ReemplazarEnContenidoFiles(QStringLiteral("ab"), Qt::CaseSensitive, QStringLiteral("ñ")); break;
        // The braces limit the life of edicion to this change, so the step is over before anything
        // else happens.
        case 7: {
            const PasoEdicion edicion(pila, formulario(), ZCUndoCommandMO::cambioModificar);
            formulario()->SetComentarios(QString::number(paso));
            break;
        }
        // Two times out of three it is undo, since al(3) is 0 only once in three.
        case 8: al(3) ? pila->undo() : pila->redo(); break;
        case 9:
            // A move to the folder where the file already is, or with an index that is no longer
            // good for it, may be refused. Only what the windows show afterwards matters here.
            if (uno)
                banco.MoverItem(banco.GetIndexItem(uno), banco.GetIndexByPath(al(2) ? raiz : raiz + "/dentro"));
            break;
        case 10:
            if (ventana && ventana->GetEditor())
                al(2) ? ventana->GetEditor()->undo() : ventana->GetEditor()->redo();
            break;
        case 11:
        case 12:
            // Only a window that has a web page in it takes part. The typing goes into the page
            // itself, not into the text editor, and must still reach the stored file.
            if (auto* pagina = ventana ? ventana->findChild<QWebView*>() : nullptr) {
                ventana->findChild<QTabWidget*>()->setCurrentIndex(0);
                ventana->show();
                QCoreApplication::processEvents();
                pagina->page()->triggerAction(QWebPage::MoveToEndOfDocument);
                QTest::mouseClick(pagina, Qt::LeftButton, Qt::NoModifier, QPoint(12, 24));
                QTest::keyClicks(pagina, QStringLiteral("ab"));
            }
            break;
        case 13:
            if (al(3) == 0) {
                // Home for lunch, while somebody else goes on with the same files.
                QVERIFY(GetEstibador()->SaveCajaAplicacion(static_cast<ZCMapCajaAplicacion*>(caja), true));
                QVERIFY(m_dos->LaCambia(caja, [&](ZCMapCaja& suya) {
                    QList<ZCBankFile*> suyos;
                    JuntaFicheros(static_cast<ZCBankDir*>(suya.GetBank().GetItem(raiz)), suyos);
                    // The files were gathered before the loop, so deleting one does not disturb
                    // the walk. On average a third are deleted, a third are overwritten and a
                    // third stay as they are.
                    for (ZCBankFile* fichero : qAsConst(suyos))
                        if (al(3) == 0)
                            static_cast<ZCBankDir*>(fichero->GetPadre())
                                ->DeleteItem(
                                    unsigned(static_cast<ZCBankDir*>(fichero->GetPadre())->GetIndexItem(fichero)));
                        else if (al(2))
                            fichero->CambiaContenido("de otro\nab\n");
                    ZCMapObjeto* suyo = suya.GetObjeto(moFormulario, Id("ARTICULO"));
                    if (ZCMapObjeto* evento = HandlerConGuion(suyo); evento && al(2))
                        SetFileScriptEventoSlot(evento, QStringLiteral("de otro;"));
                }));
                // Saving gave the box up so that the other person could take it. Now it is taken
                // back, with his changes, before the next step writes to it.
                QVERIFY(DosPersonas::Edita(caja));
                abreBanco();
            }
            break;
        default:
            if (ventana && ventana->GetEditor() && !ventana->GetEditor()->isReadOnly()) {
                QsciScintilla* editor = ventana->GetEditor();
                // Any line, and one of the first four columns.
                editor->setCursorPosition(al(editor->lines()), al(4));
                const QByteArray antes = GetTextoEditor(editor);
                QTest::keyClicks(editor, "ab");
                QTest::keyClick(editor, al(3) ? Qt::Key_Return : Qt::Key_Backspace);
                // Something must remain in either case: "ab" and Return add a line end, while "ab"
                // and Backspace still leave the "a".
                QVERIFY(GetTextoEditor(editor) != antes);
                const QByteArray tecleado = GetTextoEditor(editor);
                if (al(3) == 0) {
                    // An older change of the form is taken back: what was just typed stays.
                    pila->undo();
                    QCoreApplication::processEvents();
                    // Asked only of windows on a handler. In those on a file the undo is not held
                    // to this check.
                    if (ventana->GetEvento())
                        QCOMPARE(GetTextoEditor(editor), tecleado);
                }
            }
        }
        if (ventana && que >= 10) { // somebody leaves it for the next step
            QFocusEvent sale(QEvent::FocusOut);
            QCoreApplication::sendEvent(ventana->GetEditor(), &sale);
        }
        QCoreApplication::processEvents();
        // Each window is compared with its source, whichever window the step was about: the bytes
        // of the file, or the script of the handler as UTF-8. A window that has lost both has
        // nothing to be compared with and is passed over.
        for (const auto& v : ventanas) {
            QByteArray guardado;
            if (v->GetFichero())
                QVERIFY(LeeTexto(*v->GetFichero(), guardado));
            else if (v->GetEvento())
                guardado = GetFileScriptEventoSlot(v->GetEvento()).toUtf8();
            else
                continue;
            // The message gives the step and the action, the name, whether it was the window of
            // this step, and then the shown and the stored text.
            if (GetTextoEditor(v->GetEditor()) != guardado)
                QFAIL(qPrintable(
                    QStringLiteral("%1: %2, %3 %4\n%5\n---\n%6")
                        .arg(paso)
                        .arg(que)
                        .arg(v->GetFichero() ? v->GetFichero()->GetNombre() : QStringLiteral("handler"))
                        .arg(v.get() == ventana)
                        .arg(QString::fromUtf8(GetTextoEditor(v->GetEditor())), QString::fromUtf8(guardado))));
        }
    }
    QVERIFY2(m_mensajes.isEmpty(), qPrintable(m_mensajes.join(QLatin1Char('|')).left(2000)));
}

void TestGuionesEntreDos::aRenameWaitsForTheBoxThatNamesTheFile_data()
{
    QTest::addColumn<bool>("seVa");
    QTest::newRow("until he leaves it") << true;
    QTest::newRow("until it is given up") << false;
}

// A file of the data box is renamed while the other person holds the application box, where a
// script includes that file. The rename has to wait for him. When he leaves the box the include is
// rewritten, and when the wait is given up the file has its new name all the same, but the include
// keeps the old path and one message says so.
void TestGuionesEntreDos::aRenameWaitsForTheBoxThatNamesTheFile()
{
    QFETCH(bool, seVa);
    ZCMapCaja* datos = m_dos->datos;
    ZCMapCaja* aplicacion = m_dos->aplicacion;
    // An earlier test may have left the box locked here, and then the other person could not take
    // it.
    if (aplicacion->EstaBloqueada())
        QVERIFY(GetEstibador()->SaveCajaAplicacion(static_cast<ZCMapCajaAplicacion*>(aplicacion), true));
    // The rows share the two boxes, so each uses its own file: "uno" becomes "otrouno.js" and
    // "dos" becomes "otrodos.js".
    const QString nombre = seVa ? QStringLiteral("uno") : QStringLiteral("dos");
    const QString vieja = datos->GetIdentificador() + '/' + nombre + ".js",
                  nueva = datos->GetIdentificador() + "/otro" + nombre + ".js";
    const auto incluye = [](const QString& senda) { return "#include \"" + senda.toUtf8() + "\"\n"; };
    QVERIFY(m_dos->LaCambia(aplicacion, [&](ZCMapCaja& suya) {
        suya.GetBank().NewItemFile("usa" + nombre + ".js")->CambiaContenido(incluye(vieja));
    }));
    // The other person stored the script on the server. It has to be fetched before it can be
    // found here.
    QVERIFY(GetEstibador()->Actualiza(aplicacion));
    const auto* usa = static_cast<const ZCBankFile*>(aplicacion->GetBank().GetItem("usa" + nombre + ".js"));
    QVERIFY(usa);
    QVERIFY(DosPersonas::Edita(datos));
    datos->GetBank().NewItemFile(nombre + ".js");
    ZCBankDirModel banco;
    banco.setBankDir(&datos->GetBank(), false);
    QVERIFY(m_dos->LaToma(aplicacion));

    int vista = 0;
    // The rename below does not return while it waits, so what happens meanwhile is left to a
    // timer that runs in the event loop of the wait.
    QTimer mira;
    connect(&mira, &QTimer::timeout, this, [&] {
        for (QWidget* ventana : QApplication::topLevelWidgets()) {
            // The counter is reached only for a visible window of the wait. It is 0 the first
            // time, so that window is dealt with, and later ticks pass it by: the box is left, or
            // the button pressed, just once.
            if (!qobject_cast<ZCEsperaServidor*>(ventana) || !ventana->isVisible() || vista++)
                continue;
            // Set this variable to a file name to get a picture of the waiting window.
            if (qEnvironmentVariableIsSet("IMAGEN"))
                ventana->grab().save(qEnvironmentVariable("IMAGEN"));
            if (seVa)
                QVERIFY(m_dos->LaDeja(aplicacion));
            else
                ventana->findChild<QAbstractButton*>()->click();
        }
    });
    mira.start(20);
    // True in both rows: giving up the wait does not prevent the new name.
    QVERIFY(banco.setData(banco.GetIndexByPath(nombre + ".js"), "otro" + nombre + ".js"));
    mira.stop();
    QVERIFY(vista > 0);
    // To rewrite the include the box had to be locked here, and it stays so. When the wait was
    // given up it was never obtained.
    QCOMPARE(aplicacion->EstaBloqueada(), seVa);
    QCOMPARE(usa->GetContenido(), incluye(seVa ? nueva : vieja));
    QCOMPARE(m_mensajes.size(), seVa ? 0 : 1);
    if (!seVa) {
        QVERIFY2(m_mensajes.first().contains(aplicacion->GetNombre()) && m_mensajes.first().contains("dos.js"),
                 qPrintable(m_mensajes.first()));
        // In this row he still holds the box, and the next test wants to edit it.
        QVERIFY(m_dos->LaDeja(aplicacion));
    }
}

/// Nobody is asked whether he wants to wait, since nothing does but a rename.
void TestGuionesEntreDos::withoutAnAnswerEverythingWorksOn()
{
    // Static, so the lambda below can count without capturing anything.
    static int esperas;
    esperas = 0;
    ZCMapCaja* caja = m_dos->aplicacion;
    // Taking the box needs the server, so it comes before the server is stopped.
    QVERIFY(DosPersonas::Edita(caja));
    m_dos->Detiene();
    // Answers every offer to wait with no and counts how often it was asked. It takes the place of
    // what initTestCase installed.
    SetFuncionEspera([](const QString&, int) {
        ++esperas;
        return false;
    });

    ZCEditorFormulasDlg dialogo;
    dialogo.SetOrigen(caja->GetObjeto(moFormulario, Id("FACTURA")), m_dos->datos->GetObjeto(moTabla, Id("FACTURAS")));
    dialogo.show();
    QVERIFY(QTest::qWaitForWindowActive(&dialogo, 60000));
    QTest::keyClicks(dialogo.focusWidget(), QStringLiteral("#CLIENTE."));
    QWidget* lista = QApplication::activePopupWidget();
    QVERIFY(lista); // the fields of another table
    QTest::keyClicks(lista, QStringLiteral("NIF"));
    // The popup is asked for again, as typing may have put another one in the place of the first.
    QTest::keyClick(QApplication::activePopupWidget(), Qt::Key_Return);
    // These keys may open a list over the dialog. Escape closes it without a choice, so the
    // formula stays as it was typed, which is checked after F9.
    for (int tecla : {Qt::Key_F3, Qt::Key_F5, Qt::Key_F7, Qt::Key_F8}) {
        QTest::keyClick(dialogo.focusWidget(), Qt::Key(tecla));
        if (QWidget* catalogo = QApplication::activePopupWidget())
            QTest::keyClick(catalogo, Qt::Key_Escape);
    }
    QTest::keyClick(dialogo.focusWidget(), Qt::Key_F9);
    ZCFormula formula;
    dialogo.GetFormula(formula);
    QCOMPARE(formula.GetTexto(), QStringLiteral("#CLIENTE.NIF"));
    QTest::keyClick(dialogo.focusWidget(), Qt::Key_Return, Qt::ControlModifier);
    QCOMPARE(dialogo.result(), int(QDialog::Accepted));

    // From here on the same is tried with a script: typing, checking and help must do without the
    // server.
    auto* fichero = static_cast<ZCBankFile*>(caja->GetBank().GetItemFromPath(QStringLiteral("comun/clientes.js")));
    QVERIFY(fichero);
    ZCEditScript ventana(caja, fichero, nullptr);
    ventana.show();
    QTest::keyClicks(ventana.GetEditor(), QStringLiteral("//"));
    ventana.onCheckSyntaxJS();
    ventana.onAyudaContext();
    // The file begins with a comment, so the two slashes typed before it make four. They have to
    // be in the file already, not just in the editor.
    QVERIFY(fichero->GetContenido().startsWith("////"));
    // Up to here nothing may have offered to wait. Only the rename below is allowed to.
    QCOMPARE(esperas, 0);
    ZCFoundInFilesModel busca;
    busca.SetCaja(caja);
    QVERIFY(busca.BuscarEnContenidoFiles(QStringLiteral("comoNif"), Qt::CaseSensitive, true));
    ZCBankDirModel banco;
    banco.setBankDir(&caja->GetBank(), false);
    QVERIFY(banco.setData(banco.GetIndexItem(fichero), QStringLiteral("personas.js")));
    const ZCMapObjeto* evento = caja->GetObjeto(moFormulario, Id("CLIENTE"))->GetObjeto(moEventoSlot, Id("AJUSTA_NIF"));
    // The handler names the file by its path and has to follow the rename, although the server
    // gives no answer.
    QVERIFY(GetFileScriptEventoSlot(evento).contains(QLatin1String("comun/personas.js")));
    QCoreApplication::processEvents();

    QVERIFY(esperas <= 1); // a new name asks once who uses the old one by now
    QVERIFY2(m_mensajes.isEmpty(), qPrintable(m_mensajes.join(QLatin1Char('|')).left(2000)));
    // The usual way of waiting is put back and the server goes on, so nothing that comes after
    // meets the counter or the silence.
    ZCEsperaServidor::Instala();
    m_dos->Sigue();
}

QTEST_MAIN(TestGuionesEntreDos)
#include "tst_guiones_entre_dos.moc"
