/*
 * Drives the editor of instruction lists as a person would, with keys, mouse, wheel and toolbar,
 * and compares the objects, undo stacks and messages afterwards. A sample solution and a main
 * window are made once and shared by the tests. Many tests add a process of their own and leave it
 * in the solution, so the lists that later tests gather from it can depend on those that ran
 * before. A window is opened with Abre, which also gives the keyboard to its tree; the keys that
 * follow go to whatever has the focus.
 */
#include "basegui/app/ZCMainWindow.h"
#include "basegui/drawing/ZCEstilo.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/Variable.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Flujo.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/Edicion.h"
#include "devgui/editors/GuardaLoTecleado.h"
#include "devgui/formula/ZCEditorFormulasDlg.h"
#include "devgui/formula/ZFormulaEditBrowser.h"
#include "devgui/process/ListadoProceso.h"
#include "devgui/process/ZCMapInstruccionEditor.h"
#include "devgui/process/ZCMapInstruccionesModel.h"
#include "devgui/process/ZCOrdenFisicoTabView.h"
#include "tests/core/values/Semillas.h"
#include "tests/devgui/process/ListasDeInstrucciones.h"

#include <QAbstractButton>
#include <QAbstractItemModelTester>
#include <QAction>
#include <QApplication>
#include <QClipboard>
#include <QComboBox>
#include <QFileDialog>
#include <QLineEdit>
#include <QMimeData>
#include <QRandomGenerator>
#include <QScrollArea>
#include <QSpinBox>
#include <QTabBar>
#include <QTabWidget>
#include <QtTest>

#include <functional>

using HaceEnVentana = std::function<void(ZCMapInstruccionesEditView*)>;
// Lets a function be a column of test data, which addColumn and QFETCH need.
Q_DECLARE_METATYPE(HaceEnVentana)

/// Somebody edits the lists of instructions of the sample solution.
class TestEditorInstrucciones : public QObject
{
    Q_OBJECT

public slots:
    // It is kept out of the private slots because Qt Test would run it as a test there.
    void Anota(const QString& texto, int) { m_mensajes.append(texto); }

private slots:
    // Qt Test calls this one first, then the others in the order of their declaration. A slot
    // ending in _data supplies the rows for the test of the same name.
    void initTestCase();
    void lookingChangesNothing_data();
    void lookingChangesNothing();
    void nothingTypedIsLost_data();
    void nothingTypedIsLost();
    void whatIsChosenInTheOpenListCounts_data();
    void whatIsChosenInTheOpenListCounts();
    void nothingIsChosenByItself();
    void commandsFollowTheProcess();
    void whatIsWrongIsMarked();
    void escapeTakesBackWhatIsTyped();
    void aLineIsEditedInItsRow();
    void whatHasTheKeyboardIsInSight();
    void aFormulaHasItsDialog();
    void commandsAtRandom();
    void inABoxOfSomebodyElse();
    void severalLinesGoOffAndOnTogether();
    void breakpointsBelongToNoStep();
    void variablesStayWithTheirLines();
    void aNewArrayIsOne();
    void theListing();

private:
    Solucion m_solucion{};
    // Made in initTestCase. Its undo stack is not the one of an instruction window, and some tests
    // look at both.
    ZCMainWindow* m_ventana = nullptr;
    // Grows with each error message; a test that counts them has to clear it first.
    QStringList m_mensajes;
};

/// Who chooses a command of the toolbar that is not offered does nothing.
static void Ordena(const QWidget& ventana, const char* texto)
{
    // The text is compared whole and read as UTF-8, for the sake of the accents. The search does
    // not stop at the first match. A text that no action has does nothing either, so the test
    // itself must check that something happened.
    for (QAction* accion : ventana.findChildren<QAction*>())
        if (accion->text() == QString::fromUtf8(texto) && accion->isEnabled())
            accion->trigger();
}

// A picture of an object as it would be saved, for comparison byte by byte.
static QByteArray FlujoDe(const ZCMapObjeto* objeto)
{
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    // Set before anything is written, since the layout of Qt types in a stream depends on the
    // version.
    s.setVersion(VersionFlujo);
    objeto->SaveBinary(s);
    return bytes;
}

// The style is set before the first window is made. Errors are connected last, so m_mensajes
// gathers only what comes after the setup.
void TestEditorInstrucciones::initTestCase()
{
    qApp->setStyle(new ZCEstilo);
    m_solucion = CreaSolucion();
    GetEstibador()->SetModoEdicion(true);
    m_ventana = new ZCMainWindow(QStringLiteral("tst_editor_instrucciones"));
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(Anota(QString, int)));
}

/// All rows of a tree, as people see them.
static QList<QPersistentModelIndex> FilasEnOrden(const QTreeView& arbol)
{
    // Going by indexBelow leaves out the rows of closed branches. The indexes are persistent
    // because the callers click and edit between one row and the next.
    QList<QPersistentModelIndex> filas;
    for (QModelIndex fila = arbol.model()->index(0, 0); fila.isValid(); fila = arbol.indexBelow(fila))
        filas.append(fila);
    return filas;
}

/// Somebody turns the wheel over a widget, whoever has the keyboard.
static void GiraRueda(QWidget* donde)
{
    // One notch up and two down end one notch away from the start. A field on choice 3 that
    // answered would go to 2, 3 and 4, and the change would show.
    for (const int vuelta : {120, -120, -120}) {
        const QPointF punto = donde->rect().center();
        QWheelEvent rueda(punto, donde->mapToGlobal(punto.toPoint()), {}, {0, vuelta}, Qt::NoButton, Qt::NoModifier,
                          Qt::NoScrollPhase, false);
        // Sent straight to the widget, so the focus plays no part in who receives it.
        QApplication::sendEvent(donde, &rueda);
    }
}

// Walks down the tree from the top, goes into the panel with Return, round its fields with Tab and
// back with Return. Leaving a field is when a value would be stored, so each is left without
// typing.
static void MiraConTeclas(ZCInstruccionesTreeView* arbol)
{
    Pulsa(Qt::Key_Home);
    // Ends when Down no longer moves, which is the last row; the limit is for a tree where that
    // never happens.
    for (int i = 0; i < 200; ++i) {
        const QModelIndex fila = arbol->currentIndex();
        Pulsa(Qt::Key_Return);
        for (int n = 0; n < 7; ++n)
            Pulsa(Qt::Key_Tab);
        Pulsa(Qt::Key_Return);
        // A failure here returns from this function only, and the test that called it goes on.
        QCOMPARE(QApplication::focusWidget(), arbol);
        Pulsa(Qt::Key_Down);
        if (arbol->currentIndex() == fila)
            break;
    }
}

/// Clicks each line, and in the panel each editor once for each command; turns the wheel over all of them.
static void MiraConRaton(ZCInstruccionesTreeView* arbol, QSet<int>& pulsados)
{
    // The caller keeps the set of commands from one list to the next, so a command met in an
    // earlier list is not clicked through again. The wheel is turned over the editors of each line
    // all the same.
    const auto* panel = arbol->window()->findChild<ZCMapInstruccionEditor*>();
    for (const QPersistentModelIndex& fila : FilasEnOrden(*arbol)) {
        // A row out of sight has no place in the viewport to be clicked, so it is brought there
        // first.
        arbol->scrollTo(fila);
        QTest::mouseClick(arbol->viewport(), Qt::LeftButton, Qt::NoModifier, arbol->visualRect(fila).center());
        QCOMPARE(arbol->currentIndex(), QModelIndex(fila));
        GiraRueda(arbol->viewport());
        const int comando = GetComandoInstruccion(panel->GetInstruccionActual());
        const bool pulsa = !pulsados.contains(comando);
        pulsados.insert(comando);
        // Asked for after the click on the row, so that the editors found are those of this line.
        // The search goes through all levels, and the field inside an editable list counts as an
        // editor too.
        for (QWidget* editor : panel->findChildren<QWidget*>()) {
            const bool seEscribe = qobject_cast<QComboBox*>(editor) || qobject_cast<QAbstractSpinBox*>(editor) ||
                                   qobject_cast<QLineEdit*>(editor);
            if (!seEscribe || !editor->isVisible())
                continue;
            GiraRueda(editor);
            if (!pulsa)
                continue;
            QTest::mouseClick(editor, Qt::LeftButton);
            // A click may have opened a list. Escape closes it without a choice, and the next
            // clicks would not reach the panel while it was open.
            while (QWidget* lista = QApplication::activePopupWidget())
                QTest::keyClick(lista, Qt::Key_Escape);
            // Once more, as the editor may now have the keyboard, and a widget can treat the wheel
            // differently then.
            GiraRueda(editor);
        }
    }
}

/// The same in the lists of parts of each line, and of what has them.
static void MiraOrden(ZCMapObjeto* dueno, bool conRaton)
{
    ZCOrdenFisicoTabView orden;
    orden.resize(400, 300);
    orden.show();
    QApplication::setActiveWindow(&orden);
    auto* pestanas = orden.findChild<QTabWidget*>();
    // A std::function and not a plain lambda, because it calls itself for the lines inside each
    // line.
    const std::function<void(ZCMapObjeto*)> mira = [&](ZCMapObjeto* objeto) {
        orden.SetMapObjeto(objeto);
        for (int i = 0; i < pestanas->count(); ++i) {
            pestanas->setCurrentIndex(i);
            auto* partes = qobject_cast<QTreeView*>(pestanas->widget(i));
            // Each page gets the focus anew, since the Tab that ends the keys for the page before
            // may have taken it elsewhere.
            partes->setFocus();
            if (conRaton) {
                for (int fila = 0; fila < partes->model()->rowCount(); ++fila) {
                    const QModelIndex parte = partes->model()->index(fila, 0);
                    partes->scrollTo(parte);
                    QTest::mouseClick(partes->viewport(), Qt::LeftButton, {}, partes->visualRect(parte).center());
                }
                GiraRueda(partes->viewport());
                // Over the tabs the wheel can turn to another page. The next round sets the page
                // by its number, so none is skipped.
                GiraRueda(pestanas->findChild<QTabBar*>());
                continue;
            }
            for (const int tecla : {Qt::Key_Home, Qt::Key_Down, Qt::Key_Return, Qt::Key_End, Qt::Key_Up, Qt::Key_Tab})
                Pulsa(tecla);
        }
        const ZCSublista* lineas = objeto->GetSublista(moInstruccion);
        for (int i = 0; lineas && i < lineas->size(); ++i)
            mira(lineas->at(i));
    };
    mira(dueno);
}

void TestEditorInstrucciones::lookingChangesNothing_data()
{
    QTest::addColumn<bool>("conRaton");
    QTest::newRow("keys") << false;
    QTest::newRow("mouse and wheel") << true;
}

void TestEditorInstrucciones::lookingChangesNothing()
{
    QFETCH(const bool, conRaton);
    QSet<int> pulsados;
    // Taken before the loop, as no list may add a step to the main window.
    const int antesEnTotal = m_ventana->GetUndoStack()->count();
    for (ZCMapObjeto* lista : GetListas(m_solucion)) {
        // Commands that do not fit their place, and an object that is not there.
        QList<ZCMapObjeto*> raras;
        for (const EMIComandoInstruccion comando : {ciCargarLista, ciTCPEnviarLinea}) {
            raras.append(lista->NewObjeto(moInstruccion));
            raras.last()->SetDataPropiedadOnly(Instruccion_Comando, qint16(comando));
            raras.last()->SetDataPropiedadOnly(Instruccion_Parametro1, QStringLiteral("NO_ESTA@OTRA"));
        }
        // Taken after the odd lines are added and before the window opens, so that opening counts
        // as looking too. It is the main object that is saved, and a change beside the list shows
        // as well.
        const QByteArray antes = FlujoDe(lista->GetObjetoPrincipal());
        const auto ventana = Abre(lista);
        if (conRaton)
            MiraConRaton(GetArbol(*ventana), pulsados);
        else
            MiraConTeclas(GetArbol(*ventana));
        MiraOrden(lista, conRaton);
        QCOMPARE(ventana->GetUndoStack()->count(), 0);
        QCOMPARE(m_ventana->GetUndoStack()->count(), antesEnTotal);
        QVERIFY(FlujoDe(lista->GetObjetoPrincipal()) == antes);
        // The lists are left as they were found, for the other row of data and for the later
        // tests.
        for (ZCMapObjeto* rara : qAsConst(raras))
            lista->DeleteObjeto(rara);
    }
}

// Each row is a way to go on while a text is still in its field. The test does it right after the
// last letter, and the text must have reached the line.
void TestEditorInstrucciones::nothingTypedIsLost_data()
{
    QTest::addColumn<HaceEnVentana>("hace");
    // Wraps a command of the toolbar. It keeps only the pointer to the text, which is enough for a
    // literal.
    const auto accion = [](const char* texto) {
        return HaceEnVentana([texto](ZCMapInstruccionesEditView* ventana) { Ordena(*ventana, texto); });
    };
    QTest::newRow("another line") << HaceEnVentana(
        [](auto* ventana) { GetArbol(*ventana)->setCurrentIndex(GetArbol(*ventana)->model()->index(0, 0)); });
    QTest::newRow("a new line") << accion("Añadir línea");
    QTest::newRow("a breakpoint") << accion("Conmutar punto de interrupción");
    QTest::newRow("save") << HaceEnVentana([](auto* ventana) { GuardaLoTecleado(ventana); });
    QTest::newRow("Return") << HaceEnVentana([](auto*) { Pulsa(Qt::Key_Return); });
    QTest::newRow("the end of the window") << HaceEnVentana([](auto* ventana) { ventana->close(); });
    QTest::newRow("Tab") << HaceEnVentana([](auto*) { Pulsa(Qt::Key_Tab); });
    // The text is stored first, so that there is a step to undo; redo must then bring the same
    // text back.
    QTest::newRow("undo and redo") << HaceEnVentana([](auto* ventana) {
        GuardaLoTecleado(ventana);
        ventana->GetUndoStack()->undo();
        ventana->GetUndoStack()->redo();
    });
    QTest::newRow("a change elsewhere") << HaceEnVentana([](auto* ventana) {
        ZCMapObjeto* objeto = ventana->GetMapObjeto();
        {
            // The announcement lives only as long as the change. It is over before the events are
            // handled, while the field still holds what was typed.
            const Anuncio anuncio = Anuncio::Modificacion(objeto, pcComentarios);
            objeto->SetComentarios(QStringLiteral("otro"));
        }
        QCoreApplication::processEvents();
        GuardaLoTecleado(ventana);
    });
}

void TestEditorInstrucciones::nothingTypedIsLost()
{
    QFETCH(const HaceEnVentana, hace);
    ZCMapObjeto* proceso = m_solucion.aplicacion->NewObjeto(moProceso);
    // An empty line above gives the first row of data another line to go to. The one that is
    // edited is at place 1.
    proceso->NewObjeto(moInstruccion);
    SetComandoInstruccion(proceso->NewObjeto(moInstruccion), ciMensaje);
    const auto ventana = Abre(proceso);
    GetArbol(*ventana)->setCurrentIndex(GetArbol(*ventana)->model()->index(1, 0));
    Pulsa(Qt::Key_Return);
    Pulsa(Qt::Key_Tab);
    Escribe(QStringLiteral("\"hola\""));
    hace(ventana.get());
    // The line is looked up again by its place and not by a pointer kept from before, because undo
    // and redo lie in between. A new line has to go below it for place 1 to hold.
    QCOMPARE(GetParamInstruccion(proceso->GetObjetoEn(moInstruccion, 1), 1), QStringLiteral("\"hola\""));
}

void TestEditorInstrucciones::whatIsChosenInTheOpenListCounts_data()
{
    QTest::addColumn<bool>("conRaton");
    QTest::newRow("Return") << false;
    QTest::newRow("click") << true;
}

void TestEditorInstrucciones::whatIsChosenInTheOpenListCounts()
{
    QFETCH(const bool, conRaton);
    ZCMapObjeto* proceso = m_solucion.aplicacion->NewObjeto(moProceso);
    ZCMapObjeto* linea = proceso->NewObjeto(moInstruccion);
    const auto ventana = Abre(proceso);
    GetArbol(*ventana)->setCurrentIndex(GetArbol(*ventana)->model()->index(0, 0));
    // The same line takes one command after the other, so each choice starts from the command
    // chosen before.
    for (const EMIComandoInstruccion comando : {ciSetVariableLocal, ciIf, ciMensaje, ciLibre}) {
        // Back to the tree, because Return leads into the list of commands only from there.
        GetArbol(*ventana)->setFocus();
        Pulsa(Qt::Key_Return);
        auto* comandos = qobject_cast<QComboBox*>(QApplication::focusWidget());
        QVERIFY(comandos);
        comandos->showPopup();
        QAbstractItemView* lista = comandos->view();
        const QModelIndex fila = lista->model()->index(comandos->findData(int(comando)), 0);
        lista->setCurrentIndex(fila);
        if (!conRaton)
            QTest::keyClick(lista, Qt::Key_Return);
        // Tells whether the list has closed, and clicks the row if it has not. After Return it is
        // closed already, and nothing is clicked.
        const auto seHaTomado = [&] { // a click right after the opening still belongs to that
            if (lista->isVisible())
                QTest::mouseClick(lista->viewport(), Qt::LeftButton, {}, lista->visualRect(fila).center());
            return !lista->isVisible();
        };
        // The check is repeated until it holds, and each time it clicks again; so a click that
        // came too early does no harm.
        QTRY_VERIFY_WITH_TIMEOUT(seHaTomado(), 60000);
        // Descriptions and not numbers, so that a failure can be read.
        QCOMPARE(GetDescripcionComandoInstruccion(linea), GetDescripcionComandoInstruccion(comando));
    }
}

/// What is not among the choices is shown, and gives way to nothing when it is taken back.
void TestEditorInstrucciones::nothingIsChosenByItself()
{
    // The second parameter starts with a value that the list does not have. It is emptied through
    // the model and not in the panel, and both the line and the field shown must then be empty.
    ZCMapObjeto* proceso = m_solucion.aplicacion->NewObjeto(moProceso);
    ZCMapObjeto* linea = proceso->NewObjeto(moInstruccion);
    SetComandoInstruccion(linea, ciCargarLista);
    SetParamInstruccion(linea, 1, QStringLiteral("ribera.zcd@ARTICULOS"));
    SetParamInstruccion(linea, 2, QStringLiteral("NO_ESTA"));
    const auto ventana = Abre(proceso);
    auto* modelo = GetArbol(*ventana)->model();
    // The visible lists come in order: the command, the first parameter, the second. Place 2 is
    // therefore the parameter that was emptied.
    const auto indice = [&] {
        QStringList textos;
        for (const auto* lista : ventana->findChild<ZCMapInstruccionEditor*>()->findChildren<QComboBox*>())
            if (lista->isVisible())
                textos += lista->currentText();
        return textos.value(2);
    };
    modelo->setData(modelo->index(0, ZCMapInstruccionesModel::colParametro1 + 1), QString());
    QCOMPARE(GetParamInstruccion(linea, 2), QString());
    QCOMPARE(indice(), QString());
}

/// The list of commands belongs to the line that is shown all the while.
void TestEditorInstrucciones::commandsFollowTheProcess()
{
    // The line chosen lies in the block of a loaded list, and is never chosen again. The command
    // for the output list must be missing at first and turn up once the process has an output of
    // that kind.
    ZCMapObjeto* proceso = m_solucion.aplicacion->NewObjeto(moProceso);
    ZCMapObjeto* carga = proceso->NewObjeto(moInstruccion);
    SetComandoInstruccion(carga, ciCargarLista);
    SetParamInstruccion(carga, 1, QStringLiteral("ribera.zcd@CLIENTES"));
    carga->NewObjeto(moInstruccion);
    const auto ventana = Abre(proceso);
    GetArbol(*ventana)->expandAll();
    const QAbstractItemModel* modelo = GetArbol(*ventana)->model();
    GetArbol(*ventana)->setCurrentIndex(modelo->index(0, 0, modelo->index(0, 0)));
    // The first list found in the panel is taken for that of the commands.
    const auto seOfrece = [&] {
        const auto* comandos = ventana->findChild<ZCMapInstruccionEditor*>()->findChild<QComboBox*>();
        return comandos->findData(int(ciAddListaSalida)) >= 0;
    };
    QVERIFY(!seOfrece());
    {
        // Both properties change under one announcement, and the panel may catch up later. That is
        // why the check after it is repeated for a while.
        const Anuncio anuncio = Anuncio::Modificacion(proceso, Proceso_TablaDestino);
        SetTablaDestinoProceso(proceso, m_solucion.datos->GetObjeto(moTabla, QLatin1String("CLIENTES"))->GetFullID());
        SetTipoDestinoProceso(proceso, odLista);
    }
    QTRY_VERIFY(seOfrece());
}

void TestEditorInstrucciones::whatIsWrongIsMarked()
{
    ZCMapObjeto* proceso = m_solucion.aplicacion->NewObjeto(moProceso);
    SetComandoInstruccion(proceso->NewObjeto(moInstruccion), ciMensaje);
    const auto ventana = Abre(proceso);
    const QModelIndex linea = GetArbol(*ventana)->model()->index(0, 0);
    // Goes from the tree to the parameter, replaces the whole text and returns to the tree. It
    // ends where it began, so it can be called again.
    const auto escribe = [&](const char* formula) {
        GetArbol(*ventana)->setCurrentIndex(linea);
        Pulsa(Qt::Key_Return);
        Pulsa(Qt::Key_Tab);
        Pulsa(Qt::Key_A, Qt::ControlModifier);
        Escribe(QString::fromLatin1(formula));
        Pulsa(Qt::Key_Return);
    };
    // A sum without its second term. The mark is a tooltip on the row, which may come some time
    // after the text is stored, hence the waiting.
    escribe("1 +");
    QTRY_VERIFY(!linea.data(Qt::ToolTipRole).toString().isEmpty());
    // Without this variable no picture is made; with it, its value is the folder.
    const QString fotos = qEnvironmentVariable("IMAGENES");
    if (!fotos.isEmpty())
        ventana->grab().save(fotos + "/linea_mala.png");
    escribe("1 + 2");
    QTRY_COMPARE(linea.data(Qt::ToolTipRole).toString(), QString());
}

// Escape is tried first on the command and then on a parameter. The field must fall back to its
// old value but keep the keyboard, and the Return that follows must store nothing new.
void TestEditorInstrucciones::escapeTakesBackWhatIsTyped()
{
    ZCMapObjeto* proceso = m_solucion.aplicacion->NewObjeto(moProceso);
    ZCMapObjeto* linea = proceso->NewObjeto(moInstruccion);
    SetComandoInstruccion(linea, ciIf);
    const auto ventana = Abre(proceso);
    GetArbol(*ventana)->setCurrentIndex(GetArbol(*ventana)->model()->index(0, 0));
    Pulsa(Qt::Key_Return);
    auto* comandos = qobject_cast<QComboBox*>(QApplication::focusWidget());
    QVERIFY(comandos);
    Pulsa(Qt::Key_Up, Qt::ControlModifier); // a command without a block
    QVERIFY(comandos->currentData().toInt() != ciIf);
    Pulsa(Qt::Key_Escape);
    QCOMPARE(comandos->currentData().toInt(), int(ciIf));
    Pulsa(Qt::Key_Tab);
    const QWidget* parametro = QApplication::focusWidget();
    Escribe(QStringLiteral("\"no\""));
    Pulsa(Qt::Key_Escape);
    // A change of focus may still be waiting among the events, and would otherwise be missed by
    // the next check.
    QCoreApplication::processEvents();
    QCOMPARE(QApplication::focusWidget(), parametro);
    Pulsa(Qt::Key_Return);
    QCOMPARE(GetParamInstruccion(linea, 1), QString());
    // Both changes were taken back before they were stored, so not even an empty step may be left.
    QCOMPARE(ventana->GetUndoStack()->count(), 0);
}

void TestEditorInstrucciones::aLineIsEditedInItsRow()
{
    ZCMapObjeto* proceso = m_solucion.aplicacion->NewObjeto(moProceso);
    ZCMapObjeto* linea = proceso->NewObjeto(moInstruccion);
    const auto ventana = Abre(proceso);
    ZCInstruccionesTreeView* arbol = GetArbol(*ventana);
    // The command is edited in its own column, which has to be shown for that. The description is
    // made narrow to leave room for the other cells.
    arbol->setColumnHidden(ZCMapInstruccionesModel::colComando, false);
    arbol->setColumnWidth(ZCMapInstruccionesModel::colDescripcion, 100);
    const QModelIndex celda = arbol->model()->index(0, ZCMapInstruccionesModel::colComando);
    arbol->setCurrentIndex(celda);
    arbol->edit(celda);
    auto* comandos = qobject_cast<QComboBox*>(QApplication::focusWidget());
    // The tree as ancestor tells that this is an editor in the row and not the one in the panel.
    QVERIFY(comandos && arbol->isAncestorOf(comandos));
    QVERIFY(EligeEnLista(comandos, comandos->findData(int(ciMensaje))));
    // Tab stores the command and must open the editor of the next cell, still inside the tree.
    Pulsa(Qt::Key_Tab);
    QVERIFY(arbol->isAncestorOf(QApplication::focusWidget()));
    Escribe(QStringLiteral("\"hola\""));
    Pulsa(Qt::Key_Return);
    QCoreApplication::processEvents();
    QCOMPARE(GetComandoInstruccion(linea), ciMensaje);
    QCOMPARE(GetParamInstruccion(linea, 1), QStringLiteral("\"hola\""));
    QCOMPARE(QApplication::focusWidget(), arbol);
}

void TestEditorInstrucciones::whatHasTheKeyboardIsInSight()
{
    ZCMapObjeto* proceso = m_solucion.aplicacion->NewObjeto(moProceso);
    SetComandoInstruccion(proceso->NewObjeto(moInstruccion), ciMensaje);
    const auto ventana = Abre(proceso);
    // A lower window leaves less room for the panel, so that some fields have to be scrolled to.
    ventana->resize(700, 500);
    GetArbol(*ventana)->setCurrentIndex(GetArbol(*ventana)->model()->index(0, 0));
    Pulsa(Qt::Key_Return);
    QWidget* zona = ventana->findChild<QScrollArea*>()->viewport();
    for (int i = 0; i < 5; ++i) { // round, and back to the command
        Pulsa(Qt::Key_Tab);
        QCoreApplication::processEvents();
        const QWidget* donde = QApplication::focusWidget();
        // The point lies below the middle by a third of the height. In a field 24 high that is 11
        // + 8 = 19, near the lower edge, so a field cut in half does not pass. Scrolling may take
        // a moment, hence the waiting.
        QTRY_VERIFY_WITH_TIMEOUT(
            zona->rect().contains(donde->mapTo(zona, donde->rect().center() + QPoint(0, donde->height() / 3))), 500);
    }
}

/// What it gives counts at once: who saves then has no field to leave.
void TestEditorInstrucciones::aFormulaHasItsDialog()
{
    ZCMapObjeto* proceso = m_solucion.aplicacion->NewObjeto(moProceso);
    ZCMapObjeto* linea = proceso->NewObjeto(moInstruccion);
    SetComandoInstruccion(linea, ciMensaje);
    const auto ventana = Abre(proceso);
    QAbstractButton* boton = nullptr;
    // Keeps the first visible button found in the formula editors; the later ones do not replace
    // it.
    for (const auto* editor : ventana->findChildren<ZFormulaEditBrowser*>())
        for (auto* suyo : editor->findChildren<QAbstractButton*>())
            boton = !boton && suyo->isVisible() ? suyo : boton;
    QVERIFY(boton);
    // The click below does not return while the dialog is open, so the answer has to come from a
    // timer, which the events of the dialog keep running. It asks every 10 ms until the dialog is
    // there, and stops before answering, so as to answer once.
    QTimer alguien;
    connect(&alguien, &QTimer::timeout, this, [&] {
        if (auto* dialogo = qobject_cast<ZCEditorFormulasDlg*>(QApplication::activeModalWidget())) {
            alguien.stop();
            dialogo->SetFormulaEditable(0, QStringLiteral("\"hola\""), 0);
            dialogo->accept();
        }
    });
    alguien.start(10);
    boton->click();
    // Checked with no key or change of focus after the dialog.
    QCOMPARE(GetParamInstruccion(linea, 1), QStringLiteral("\"hola\""));
}

// Gives random orders to three windows and checks them in two ways. While it runs, the tree of
// each window must equal one built afresh from its list. At the end, undoing all the steps must
// bring back the text that each list had.
void TestEditorInstrucciones::commandsAtRandom()
{
    // The fixed seed makes a run repeatable, as long as the solution holds the same lists when the
    // test starts.
    QRandomGenerator azar(7);
    // A number from 0 to hasta - 1, and 0 when there is nothing to choose from: uno(6) gives 0 to
    // 5, uno(0) gives 0.
    const auto uno = [&](int hasta) { return int(azar.bounded(quint32(qMax(1, hasta)))); };
    QList<ZCMapObjeto*> listas = GetListas(m_solucion);
    std::vector<std::unique_ptr<ZCMapInstruccionesEditView>> ventanas;
    QHash<const ZCMapObjeto*, QString> antes;
    for (int i = 0; i < 3; ++i) {
        // Taken out of the list, so that no two windows show the same one.
        ZCMapObjeto* lista = listas.takeAt(uno(listas.size()));
        antes.insert(lista, TextoDe(lista));
        ventanas.push_back(Abre(lista));
    }
    const char* const ordenes[] = {"Añadir línea", "Insertar línea", "Borrar línea", "Activar/Desactivar línea",
                                   "Conmutar punto de interrupción"};
    const int pasos = EsPruebaLarga() ? 10000 : 600;
    for (int paso = 0; paso < pasos; ++paso) {
        ZCMapInstruccionesEditView* ventana = ventanas[std::size_t(uno(3))].get();
        ZCInstruccionesTreeView* arbol = GetArbol(*ventana);
        auto* modelo = qobject_cast<ZCMapInstruccionesModel*>(arbol->model());
        // Goes down one to three levels, each time to a random row, and stops earlier at a line
        // without a block. In an empty list the index stays invalid, and the orders must bear that
        // too.
        QModelIndex fila;
        for (int nivel = uno(3); nivel >= 0 && modelo->rowCount(fila) > 0; --nivel)
            fila = modelo->index(uno(modelo->rowCount(fila)), 0, fila);
        const int hechos = ventana->GetUndoStack()->index();
        // Of six numbers four have a case of their own. The other two press a button, so a third
        // of the steps go to the toolbar.
        switch (uno(6)) {
        case 0: ventana->GetUndoStack()->undo(); break;
        case 1: ventana->GetUndoStack()->redo(); break;
        // Any command number is tried here, whether or not the panel would offer it at that place.
        case 2: modelo->setData(fila.siblingAtColumn(1), uno(ciNumeroDeComandos)); break;
        case 3: modelo->setData(fila.siblingAtColumn(2 + uno(6)), QStringLiteral("V%1").arg(uno(20))); break;
        default: {
            ventana->Select(fila);
            Ordena(*ventana, ordenes[uno(std::size(ordenes))]);
        }
        }
        // One order may add one step at most, or undo would need several turns to take it back.
        // Undo itself makes the index smaller.
        QVERIFY(ventana->GetUndoStack()->index() <= hechos + 1);
        // The trees are compared at steps 0, 50, 100 and so on, which makes 12 times in a run of
        // 600.
        if (paso % 50)
            continue;
        QCoreApplication::processEvents();
        for (const auto& otra : ventanas) {
            // This model has only read the list as it is now, while the one in the window has
            // followed each change. A difference means that a change was missed.
            ZCMapInstruccionesModel nuevo;
            nuevo.SetMapObjeto(otra->GetMapObjeto());
            QCOMPARE(printModelProceso(GetArbol(*otra)->model(), {}), printModelProceso(&nuevo, {}));
        }
    }
    for (const auto& ventana : ventanas) {
        while (ventana->GetUndoStack()->canUndo())
            ventana->GetUndoStack()->undo();
        // The text holds commands, parameters and nesting. Breakpoints and lines switched off are
        // not part of it, so this comparison says nothing about them.
        QCOMPARE(TextoDe(ventana->GetMapObjeto()), antes.value(ventana->GetMapObjeto()));
    }
}

/// Another developer holds both boxes while it lives.
struct CajasDeOtro
{
    // The boxes are taken here and given back in the destructor, which also runs when a failed
    // check leaves the test early. Without that the later tests could not edit.
    explicit CajasDeOtro(const Solucion& solucion) : m_solucion(solucion) { Pon(false, QStringLiteral("Luisa")); }
    ~CajasDeOtro() { Pon(true, {}); }
    void Pon(bool nuestra, const QString& quien) const
    {
        for (ZCMapCaja* caja : {m_solucion.datos, m_solucion.aplicacion}) {
            // False together with a name stands for a box that somebody else holds, true with no
            // name for one of our own.
            caja->SetBloqueada(nuestra);
            caja->SetQuienBloquea(quien);
        }
    }
    // Only a reference, so the solution has to outlive this object.
    const Solucion& m_solucion;
};

// Each attempt to change a list held by Luisa must give one message and leave the list as it was.
// Copying and printing stay possible, and give no message.
void TestEditorInstrucciones::inABoxOfSomebodyElse()
{
    ZCMapObjeto* lista = GetListas(m_solucion).first();
    ZCMapObjeto* primera = lista->GetObjetoEn(moInstruccion, 0);
    // Gives the command that removes all breakpoints something to remove. It is set before the
    // bytes are taken, so it is part of what must not change.
    primera->SetEstilos(eoPuntoInterrupcion);
    const auto ventana = Abre(lista);
    const QByteArray antes = FlujoDe(lista);
    const CajasDeOtro deOtro(m_solucion);
    // One message, which names who has it.
    const auto seNiega = [&](const char* que, const std::function<void()>& hace) {
        // An empty result means it was refused as it should be. Otherwise the name of the attempt
        // and the messages come back, and the comparison with an empty text prints them.
        m_mensajes.clear();
        hace();
        const bool bien = m_mensajes.size() == 1 && m_mensajes.first().contains(QLatin1String("Luisa"));
        return bien ? QString() : QString::fromUtf8(que) + QLatin1String(": ") + m_mensajes.join(QLatin1Char('|'));
    };
    ventana->Select(primera);
    ZCInstruccionesTreeView* arbol = GetArbol(*ventana);
    // The order counts. The attempt on the command ends with a Tab that leaves the keyboard in the
    // first parameter, and the next attempt types there without looking for it.
    const struct
    {
        const char* que;
        std::function<void()> hace;
    } intentos[] = {
        {"paste", [&] { ventana->Pegar(false); }},
        {"cut", [&] { ventana->Cortar(); }},
        {"click beside a line",
         [&] {
             const QModelIndex punto = arbol->currentIndex().siblingAtColumn(ZCMapInstruccionesModel::colPunto);
             QTest::mouseClick(arbol->viewport(), Qt::LeftButton, {}, arbol->visualRect(punto).center());
         }},
        {"another command",
         [&] {
             arbol->setFocus();
             Pulsa(Qt::Key_Return);
             Pulsa(Qt::Key_Down, Qt::ControlModifier);
             Pulsa(Qt::Key_Tab);
         }},
        {"another parameter",
         [&] {
             Escribe(QStringLiteral("n"));
             Pulsa(Qt::Key_Return);
         }},
    };
    m_mensajes.clear();
    // Emptied first, so that whatever is found there comes from this copy. The attempt to paste
    // needs it too, to have something to be refused.
    QGuiApplication::clipboard()->clear();
    ventana->Copiar();
    QVERIFY(m_mensajes.isEmpty() && !QGuiApplication::clipboard()->mimeData()->formats().isEmpty());
    for (const auto& intento : intentos)
        QCOMPARE(seNiega(intento.que, intento.hace), QString());
    // The Return of the last attempt has to lead back to the tree although nothing was stored.
    QCOMPARE(QApplication::focusWidget(), arbol);
    for (const char* orden : {"Añadir línea", "Insertar línea", "Borrar línea", "Activar/Desactivar línea",
                              "Conmutar punto de interrupción", "Eliminar todos los puntos de interrupción"})
        QCOMPARE(seNiega(orden, [&] { Ordena(*ventana, orden); }), QString());

    // The parts of an object: their commands are not offered.
    ZCOrdenFisicoTabView orden;
    orden.SetMapObjeto(lista);
    // The second line has one above it, so its place is no reason for moving up to be disabled.
    orden.PosicionaObjetoEnVista(lista->GetObjetoEn(moInstruccion, 1));
    QVERIFY(orden.IsCopiarEnabled() && !orden.IsCortarEnabled());
    for (const char* texto : {"Subir en la lista", "Bajar en la lista", "Añadir subobjeto", "Borrar subobjeto"})
        for (const QAction* accion : orden.findChildren<QAction*>())
            QVERIFY2(accion->text() != QString::fromUtf8(texto) || !accion->isEnabled(), texto);

    // Who may only read may also print.
    const QTemporaryDir carpeta;
    const QString pdf = carpeta.filePath(QStringLiteral("listado.pdf"));
    // The file dialog holds up the command until it is closed, so a timer fills in the name and
    // accepts.
    QTimer alguien;
    connect(&alguien, &QTimer::timeout, this, [&] {
        if (auto* dialogo = qobject_cast<QFileDialog*>(QApplication::activeModalWidget())) {
            alguien.stop();
            dialogo->findChild<QLineEdit*>()->setText(pdf);
            // QFileDialog keeps accept protected, and it can be called through the base class. As
            // it is virtual, the version of the file dialog still runs.
            static_cast<QDialog*>(dialogo)->accept();
        }
    });
    alguien.start(10);
    m_mensajes.clear();
    Ordena(*ventana, "Imprimir a fichero pdf");
    QCOMPARE(m_mensajes, QStringList());
    // Tells a listing with contents from an empty file.
    QVERIFY(QFileInfo(pdf).size() > 1000);
    // The folder of the file goes away at the end of the test, so whoever wants to look at it
    // needs a copy.
    if (qEnvironmentVariableIsSet("FOTOS")) // for people
        QFile::copy(pdf, qEnvironmentVariable("FOTOS") + QLatin1String("/proceso.pdf"));
    // Covers all the attempts above at once, printing included.
    QVERIFY(FlujoDe(lista) == antes);
    QGuiApplication::clipboard()->clear();
}

void TestEditorInstrucciones::severalLinesGoOffAndOnTogether()
{
    ZCMapObjeto* proceso = m_solucion.aplicacion->NewObjeto(moProceso);
    QList<ZCMapObjeto*> lineas;
    for (int i = 0; i < 3; ++i)
        lineas.append(proceso->NewObjeto(moInstruccion));
    // The lines start as on, off, on. The first order must turn them all off and the second all
    // on; turning each one round by itself would give off, on, off.
    SetDesactivadaInstruccion(lineas.at(1), true);
    const auto ventana = Abre(proceso);
    ventana->Select(lineas);
    for (const bool desactivadas : {true, false}) {
        Ordena(*ventana, "Activar/Desactivar línea");
        for (const ZCMapObjeto* linea : qAsConst(lineas))
            QCOMPARE(GetDesactivadaInstruccion(linea), desactivadas);
    }
}

void TestEditorInstrucciones::breakpointsBelongToNoStep()
{
    ZCMapObjeto* proceso = m_solucion.aplicacion->NewObjeto(moProceso);
    for (int i = 0; i < 3; ++i)
        proceso->NewObjeto(moInstruccion);
    const auto ventana = Abre(proceso);
    auto* modelo = qobject_cast<ZCMapInstruccionesModel*>(GetArbol(*ventana)->model());
    // This is the step that undo takes back. The breakpoint comes after it on another line, and
    // must neither be taken back in its place nor vanish along with it.
    modelo->setData(modelo->index(0, 1), int(ciRem));
    modelo->toggleBreakPoint(modelo->index(2, ZCMapInstruccionesModel::colPunto));
    ventana->GetUndoStack()->undo();
    QCOMPARE(GetComandoInstruccion(proceso->GetObjetoEn(moInstruccion, 0)), ciLibre);
    QVERIFY(proceso->GetObjetoEn(moInstruccion, 2)->TieneEstilo(eoPuntoInterrupcion));
    QVERIFY(modelo->hasBreakPoints());
}

// Undoes an older change of the form after a line in one of its handlers was edited in a window
// with a stack of its own. Only the comment of the form may go back; the line, its breakpoint and
// the variable it made have to stay.
void TestEditorInstrucciones::variablesStayWithTheirLines()
{
    ZCMapObjeto* formulario = m_solucion.aplicacion->NewObjeto(moFormulario);
    ZCMapObjeto* manejador = formulario->NewObjeto(moEventoSlot);
    // Kept to find the handler after the undo, when a pointer from before might no longer be the
    // object in the form.
    const ZCIdentificadorPrimario id = manejador->GetIdentificador();
    manejador->NewObjeto(moInstruccion);
    const auto ventana = Abre(manejador);
    {
        // The step ends with the braces, so what is done to the line afterwards is not part of it.
        const PasoEdicion paso(m_ventana->GetUndoStack(), formulario, QStringLiteral("comentarios"));
        formulario->SetComentarios(QStringLiteral("otro"));
    }
    auto* modelo = qobject_cast<ZCMapInstruccionesModel*>(GetArbol(*ventana)->model());
    modelo->setData(modelo->index(0, 1), int(ciSetVariableLocal));
    // Naming a variable in this parameter creates it in the form, as the check below shows.
    modelo->setData(modelo->index(0, 2), QStringLiteral("TOTAL"));
    modelo->toggleBreakPoint(modelo->index(0, ZCMapInstruccionesModel::colPunto));
    QVERIFY(formulario->GetObjeto(moVariable, QLatin1String("TOTAL")));
    m_ventana->GetUndoStack()->undo(); // of the form, as it was before the line
    QCOMPARE(formulario->GetComentarios(), QString());
    QVERIFY(formulario->GetObjeto(moVariable, QLatin1String("TOTAL")));
    const ZCMapObjeto* linea = formulario->GetObjeto(moEventoSlot, id)->GetObjetoEn(moInstruccion, 0);
    QCOMPARE(GetParamInstruccion(linea, 1), QStringLiteral("TOTAL"));
    QVERIFY(linea->TieneEstilo(eoPuntoInterrupcion));
    // The window must show the object that is in the form now, and not one from before the undo.
    QCOMPARE(modelo->GetInstruccion(modelo->index(0, 0)), linea);
    m_solucion.aplicacion->DeleteObjeto(formulario);
}

void TestEditorInstrucciones::aNewArrayIsOne()
{
    ZCMapObjeto* proceso = m_solucion.aplicacion->NewObjeto(moProceso);
    ZCMapObjeto* linea = proceso->NewObjeto(moInstruccion);
    // Setting the parameters is enough to create the variables in the process, with no window
    // open. The first parameter names the array and so makes one; the fourth names a plain
    // variable.
    SetComandoInstruccion(linea, ciArrayInsertarItem);
    SetParamInstruccion(linea, 1, QStringLiteral("LISTA"));
    SetParamInstruccion(linea, 4, QStringLiteral("BIEN"));
    QVERIFY(GetArrayVariable(proceso->GetObjeto(moVariable, QLatin1String("LISTA"))));
    QVERIFY(!GetArrayVariable(proceso->GetObjeto(moVariable, QLatin1String("BIEN"))));
}

void TestEditorInstrucciones::theListing()
{
    ZCMapObjeto* proceso = m_solucion.aplicacion->NewObjeto(moProceso);
    ZCMapInstruccionesModel modelo;
    // Checks the rules of Qt for models whenever this one changes, and reports a breach as a
    // failure of the test.
    const QAbstractItemModelTester tester(&modelo, QAbstractItemModelTester::FailureReportingMode::QtTest);
    modelo.SetMapObjeto(proceso);
    // The title is passed as "<b>" and stands in the listing as it is, while the text of a line is
    // escaped. A process without lines gives just the head and the foot.
    const QString cabeza = QStringLiteral(
        "<html><body><h2><img src=\"icono\" width=\"16\" height=\"16\"> <b></h2><table border=\"0\"><tr></tr>");
    const QString pie = QStringLiteral("</table></body></html>");
    QCOMPARE(printModelProceso(&modelo, QStringLiteral("<b>")), cabeza + pie);
    SetComandoInstruccion(proceso->NewObjeto(moInstruccion), ciIf);
    // The block of the condition already has a first line, which came with the command and is not
    // added here.
    ZCMapObjeto* dentro = proceso->GetObjetoEn(moInstruccion, 0)->GetObjetoEn(moInstruccion, 0);
    SetComandoInstruccion(dentro, ciRem);
    SetParamInstruccion(dentro, 1, QStringLiteral("a < b"));
    SetDesactivadaInstruccion(dentro, true);
    // Set again, so that the model reads the lines made since the first time.
    modelo.SetMapObjeto(proceso);
    const QString listado = printModelProceso(&modelo, QStringLiteral("<b>"));
    // A remark one level down that is switched off: green, six spaces in, and with the slashes
    // before its text.
    QVERIFY2(listado.contains(QStringLiteral("<tr><td style=\"color:Green\">") + QStringLiteral("&nbsp;").repeated(6) +
                              QStringLiteral("<i>// ")),
             qPrintable(listado));
    QVERIFY(listado.contains(QStringLiteral("a &lt; b")));
}

// Creates the application and runs the tests. The moc file is included below because the class
// with Q_OBJECT is declared in this source and not in a header.
QTEST_MAIN(TestEditorInstrucciones)
#include "tst_editor_instrucciones.moc"
