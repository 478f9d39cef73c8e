/*
 * Drives the development window with keys, clicks and edits in several views, and checks what undo
 * and redo give back. A typical test records the projects with GetEstado(), does its work, presses
 * the keys and compares through GetCambiados(), where an empty string stands for no difference.
 * Which history Ctrl+Z reaches depends on the view or panel that is in use, so the calls to
 * Senala(), Abre(), PulsaPestana(), VeAInicio() and setFocus() before a key are part of what is
 * tested. Questions are modal, so whoever answers them has to be set up before the key that raises
 * them.
 */
#include "basegui/editors/ZCComboTree.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Control.h"
#include "core/kinds/EventoSlot.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/Instruccion.h"
#include "core/model/Marcas.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/designers/canvas/ZCFormulario.h"
#include "devgui/editors/ZCMapObjetoEditView.h"
#include "devgui/image/ZCImageEditorCanvas.h"
#include "devgui/pickers/ZCCamposTreeModel.h"
#include "devgui/process/ZCInstruccionesTreeView.h"
#include "devgui/process/ZCOrdenFisicoTabView.h"
#include "devgui/script/ZCEditScript.h"
#include "programs/zdevelop/PanelMensajes.h"
#include "tests/core/values/Plazos.h"
#include "tests/devgui/editors/EstadoCajas.h"
#include "tests/programs/zdevelop/Taller.h"

#include <Qsci/qsciscintilla.h>

#include <QAction>
#include <QApplication>
#include <QMessageBox>
#include <QPushButton>
#include <QTabBar>
#include <QTest>
#include <QTimer>

/// "Deshacer" and "Rehacer" with several windows open: what was done in one is undone in none of the others.
class tst_deshacer_entre_ventanas : public QObject
{
    Q_OBJECT
private slots:
    // Qt Test runs this before each test function and each data row, so edits and undo histories
    // of one never reach the next. Tests may therefore end with a table deleted or a name changed.
    void init() { taller = std::make_unique<Taller>(); }
    // Runs after a failed test too, so the windows of one test are gone before the next Taller is
    // made.
    void cleanup() { taller.reset(); }

    void aScriptSurvivesTheFormsUndo_data();
    void aScriptSurvivesTheFormsUndo();
    void aLineNamesAFieldThatWasMadeAnew();
    void aDeletedTableComesBackWhole();
    void whatIsDerivedGoesWithItsTable();
    void theTreeFollowsRenames();
    void aNewTableThatWasRenamedGoesAndComes();
    void aDeletionIsWhatComesBack();
    void aRefusedNameIsNoStep();
    void aFormPaintsTheFieldsAsTheyAreCalled();
    void aTableGivesItsLinksTheirNamesBack();
    void aNameUsedAgainMeansTwoThings();
    void aFormCalledLikeADeletedOne();
    void newObjectsAreNotTakenForEachOther();
    void aNameThatPassesThroughTwoForms();
    void aTableCalledLikeTheDeletedOneThatItNames();
    void scriptsThatKeepAnOldNameAreTold();
    void whatWasMovedIntoAnInheritedProjectComesBack();
    void aPartThatOpensItsWindowGoesAgain();
    void oneKeyTooManyTakesNothingElsewhere_data();
    void oneKeyTooManyTakesNothingElsewhere();
    void aHandlerWithItsScriptIsAskedFor();
    void textsAndDrawingsKeepTheirKeys();

private:
    // Covers both projects in one map, because work on a table of the data project can also change
    // forms and processes of the application.
    QMap<QString, QByteArray> GetEstado() const
    {
        return GetEstadoCajas({taller->GetDatos(), taller->GetAplicacion()});
    }
    // The folder tree as bytes in memory, so that two moments can be compared with one QCOMPARE.
    // The cast is there to call GetProyecto() on a caja that the callers hand over as const, and
    // the tree is only written out.
    QByteArray GetCarpetas(const ZCMapCaja* caja) const
    {
        QByteArray datos;
        QDataStream s(&datos, QIODevice::WriteOnly);
        const_cast<ZCMapCaja*>(caja)->GetProyecto().SaveBinary(s);
        return datos;
    }
    QStringList GetErrores() const { return ErroresSolucion({taller->GetDatos(), taller->GetAplicacion()}); }
    /// Says yes to the question that comes.
    static void Acepta()
    {
        // Call it before the key that raises the question: the timer fires once events are handled
        // again, which is inside the loop of the modal box. It answers one question. When another
        // widget or none is modal at that moment the cast gives null and the test is marked as
        // failed, though the QVERIFY leaves only the lambda.
        QTimer::singleShot(0, [] {
            auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
            QVERIFY(pregunta);
            QTest::mouseClick(pregunta->button(QMessageBox::Yes), Qt::LeftButton);
        });
    }
    /// Presses a key, and answers the question that follows. False when there is none.
    static bool Tecla(int tecla, QMessageBox::StandardButton respuesta)
    {
        bool contestada = false;
        // Unlike Acepta(), this repeats, because the question may come late or not at all: a tick
        // that finds no message box does nothing. The timer is declared after contestada and so
        // destroyed before it, which keeps the captured reference valid and leaves no later
        // question answered.
        QTimer persona;
        connect(&persona, &QTimer::timeout, [&] {
            if (auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget())) {
                contestada = true;
                QTest::mouseClick(pregunta->button(respuesta), Qt::LeftButton);
            }
        });
        persona.start(1);
        // The modal box holds this call until it is closed, so contestada is settled when the key
        // press returns.
        Taller::Tecla(tecla);
        return contestada;
    }
    void PulsaPestana(QWidget* vista)
    {
        // The window does not hand out its tab bar, so the click goes to each bar that has enough
        // tabs: with index 2, a bar of two tabs is passed over. The comparison afterwards tells
        // whether the right view came to the front. A failure there returns from this helper, and
        // the test itself runs on.
        for (QTabBar* pestanas : taller->GetVentana().centralWidget()->findChildren<QTabBar*>())
            if (const int cual = taller->GetVentana().GetIndexOfVistaMDI(vista); cual < pestanas->count())
                QTest::mouseClick(pestanas, Qt::LeftButton, {}, pestanas->tabRect(cual).center());
        QCOMPARE(taller->GetVentana().GetCurrentVistaMDI(), vista);
    }

    std::unique_ptr<Taller> taller;
};

void tst_deshacer_entre_ventanas::aScriptSurvivesTheFormsUndo_data()
{
    // The script has to survive in both cases: while an editor still holds it, and when it is
    // found in the project alone.
    QTest::addColumn<bool>("abierta");
    QTest::newRow("its window is open") << true;
    QTest::newRow("its window was closed") << false;
}

void tst_deshacer_entre_ventanas::aScriptSurvivesTheFormsUndo()
{
    QFETCH(bool, abierta);
    ZCMainWindowDevelop& ventana = taller->GetVentana();
    ZCMapObjeto* cliente = Taller::Busca(taller->GetAplicacion(), {{moFormulario, "CLIENTE"}});
    // Looks the handler up again at each call, so the check does not depend on the same object
    // outliving the undo and redo of its form.
    const auto guion = [&] {
        return GetFileScriptEventoSlot(
            Taller::Busca(taller->GetAplicacion(), {{moFormulario, "CLIENTE"}, {moEventoSlot, "AJUSTA_NIF"}}));
    };
    taller->Abre(cliente);
    const QString antes = cliente->GetNombre();
    QVERIFY(taller->Escribe(pcNombre, QStringLiteral("Otro nombre")));
    QCOMPARE(cliente->GetNombre(), QStringLiteral("Otro nombre"));

    QWidget* editorFormulario = ventana.GetCurrentVistaMDI();
    ventana.Abre(Taller::Busca(taller->GetAplicacion(), {{moFormulario, "CLIENTE"}, {moEventoSlot, "AJUSTA_NIF"}}));
    QVERIFY(qobject_cast<ZCEditScript*>(ventana.GetCurrentVistaMDI()));
    Taller::Teclea(QStringLiteral("// una nota"));
    // Ends the comment, so that the first line of the script that was there does not become part
    // of it.
    Taller::Tecla(Qt::Key_Return);
    if (!abierta)
        Taller::Tecla(Qt::CTRL + Qt::Key_F4);
    const QString escrito = guion();
    QVERIFY(escrito.startsWith(QLatin1String("// una nota")));

    // Without this the key would go to the script editor and take back the typed text, which is
    // not what is tested. The form's own history holds just the change of name.
    ventana.SetCurrentVistaMDI(editorFormulario);
    editorFormulario->setFocus();
    Taller::Tecla(Qt::CTRL + Qt::Key_Z);
    QCOMPARE(cliente->GetNombre(), antes);
    QCOMPARE(guion(), escrito);
    // Redo has to bring the name back and still leave the script alone, as a form restored from an
    // older copy of itself would not.
    Taller::Tecla(Qt::CTRL + Qt::Key_Y);
    QCOMPARE(cliente->GetNombre(), QStringLiteral("Otro nombre"));
    QCOMPARE(guion(), escrito);
}

void tst_deshacer_entre_ventanas::aLineNamesAFieldThatWasMadeAnew()
{
    ZCMapObjeto* proceso = Taller::Busca(taller->GetAplicacion(), {{moProceso, "SIN_EXISTENCIAS"}});
    taller->Abre(proceso);
    QWidget* ventana = taller->GetVentana().GetCurrentVistaMDI();
    auto* lineas = ventana->findChild<ZCInstruccionesTreeView*>();
    // The second visible row of the tree. The check below makes sure that it is the line that
    // names the field, before the editor of that line is opened with the click.
    const QModelIndex ordena = lineas->indexBelow(lineas->model()->index(0, 0));
    QVERIFY(ordena.data().toString().contains(QStringLiteral("#ARTICULO")));
    Taller::Pulsa(lineas, ordena);
    const auto antes = GetEstado();
    // The new field goes into the table that the process works on, in a second window, while the
    // line is still being edited in the first one.
    taller->Abre(GetEstibador()->GetObjeto(moTabla, GetIdTablaAsociada(proceso)));
    for (QAction* orden : taller->GetVentana().GetCurrentVistaMDI()->findChildren<QAction*>())
        if (orden->text() == QStringLiteral("Nuevo campo"))
            orden->trigger();
    // Guards the test itself: if no action had that text, nothing would have been added and the
    // comparison after the undo would hold for no reason.
    QVERIFY(!GetCambiados(antes, GetEstado()).isEmpty());
    Taller::Tecla(Qt::CTRL + Qt::Key_Z);
    PulsaPestana(ventana);
    QCOMPARE(GetCambiados(antes, GetEstado()), QString());

    // Describes the field chooser as its value and the number of its top rows, such as "#ARTICULO
    // 12". Both matter: the name may still be shown while the list behind it is empty or stale. An
    // empty string means that no visible combo lists fields. The grab() renders the window first,
    // so the answer is taken from a window that is up to date.
    const auto ofrece = [ventana] {
        ventana->grab();
        for (const auto* campo : ventana->findChildren<ZCComboTree*>())
            if (campo->isVisible() && qobject_cast<const ZCCamposTreeModel*>(campo->model()))
                return QStringLiteral("%1 %2").arg(campo->ValorAccesible()).arg(campo->model()->rowCount());
        return QString();
    };
    const QString ofrecido = ofrece();
    QVERIFY2(ofrecido.contains(QStringLiteral("ARTICULO")), qPrintable(ofrecido));
    // What was offered after the undo is the expected value here, so the value and the number of
    // rows have to be the same after Relee().
    Taller::Relee(taller->GetDatos());
    QCOMPARE(ofrece(), ofrecido);
}

void tst_deshacer_entre_ventanas::aDeletedTableComesBackWhole()
{
    // Three things are recorded, since a table can come back with its contents and still leave
    // broken references or lose its place in the folders.
    const QStringList errores = GetErrores();
    const auto estado = GetEstado();
    const QByteArray carpetas = GetCarpetas(taller->GetDatos());
    taller->Senala(Taller::Busca(taller->GetDatos(), {{moTabla, "FACTURAS"}}));
    Acepta();
    Taller::Tecla(Qt::Key_Delete);
    QVERIFY(!Taller::Busca(taller->GetDatos(), {{moTabla, "FACTURAS"}}));
    const QStringList sinTabla = GetErrores();
    // The deletion has to show among the errors. Otherwise the later comparisons of errors could
    // not tell a restored table from a missing one.
    QVERIFY(sinTabla != errores);
    // The second round undoes what a redo did, not what the Delete key did, so a redo that forgets
    // to keep what it removes is caught.
    for (int vez = 0; vez < 2; ++vez) {
        Taller::Tecla(Qt::CTRL + Qt::Key_Z);
        QCOMPARE(GetErrores(), errores);
        QCOMPARE(GetCambiados(estado, GetEstado()), QString());
        QCOMPARE(GetCarpetas(taller->GetDatos()), carpetas);
        Taller::Tecla(Qt::CTRL + Qt::Key_Y);
        // Lets queued work of the repeated deletion run before the errors are gathered.
        QCoreApplication::processEvents();
        QCOMPARE(GetErrores(), sinTabla);
    }
}

/// The extension of a table has its plural links, and loses them with it, also when that table links to no other one.
void tst_deshacer_entre_ventanas::whatIsDerivedGoesWithItsTable()
{
    // Stays for the whole test and ignores the ticks without a question, since there are two
    // deletions to confirm. Acepta() would need one call for each.
    QTimer persona; // says yes
    connect(&persona, &QTimer::timeout, [] {
        if (auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget()))
            pregunta->button(QMessageBox::Yes)->click();
    });
    persona.start(1);
    const auto estado = GetEstado();
    for (const char* tabla : {"FORMAS_PAGO", "CLIENTES"}) {
        taller->Senala(Taller::Busca(taller->GetDatos(), {{moTabla, tabla}}));
        Taller::Tecla(Qt::Key_Delete);
        QCoreApplication::processEvents();
        QVERIFY(!Taller::Busca(taller->GetDatos(), {{moTabla, tabla}}));
        // Taken anew in each pass: the second one already lacks FORMAS_PAGO, and redoing the
        // deletion of CLIENTES must give exactly that state.
        const auto borrado = GetEstado();
        Taller::Tecla(Qt::CTRL + Qt::Key_Z);
        Taller::Tecla(Qt::CTRL + Qt::Key_Y);
        QCOMPARE(GetCambiados(borrado, GetEstado()), QString());
    }
    // With both tables gone nothing derived from them may remain in REPARTOS.
    QCOMPARE(Taller::Busca(taller->GetDatos(), {{moTabla, "REPARTOS"}})->GetNumeroObjetos(moHistorico), 0);
    // One undo for each table, last one first: CLIENTES returns, then FORMAS_PAGO, which has to
    // give the state from before the loop.
    for (int i = 0; i < 2; ++i)
        Taller::Tecla(Qt::CTRL + Qt::Key_Z);
    QCOMPARE(GetCambiados(estado, GetEstado()), QString());
}

/// The order of a folder is changed, then an object gets another name in its own window.
void tst_deshacer_entre_ventanas::theTreeFollowsRenames()
{
    ZCMapObjeto* cliente = Taller::Busca(taller->GetAplicacion(), {{moFormulario, "CLIENTE"}});
    ZCProyectoCarpeta& carpetas = taller->GetAplicacion()->GetProyecto();
    const int antes = carpetas.count();
    taller->Senala(cliente);
    // The sorting comes before the rename on purpose, so the step that is undone later was
    // recorded while the form was still called CLIENTE.
    taller->PulsaOrden("Objetos", "Ordenar carpeta");
    const QByteArray ordenada = GetCarpetas(taller->GetAplicacion());
    taller->Abre(cliente);
    QVERIFY(taller->Escribe(pcIdentificador, QStringLiteral("COMPRADOR")));
    QCOMPARE(cliente->GetIdentificador().GetTexto(), QStringLiteral("COMPRADOR"));
    // A rename or an undo must neither add nor lose items, must keep the form inside a folder and
    // not at the root, and must leave no item under the old name. The last condition also fails if
    // the undo takes back the rename, because the form would be CLIENTE again.
    const auto estaBien = [&] {
        const ZCProyectoItem* item = carpetas.GetItem(moFormulario, cliente->GetIdentificador());
        return carpetas.count() == antes && item && item->GetPadre() != &carpetas &&
               !carpetas.GetItem(moFormulario, ZCIdentificadorPrimario("CLIENTE"));
    };
    QVERIFY(estaBien());
    // Leaves the form's window, so the key reaches the sorting although the rename is the more
    // recent of the two.
    taller->VeAInicio();
    Taller::Tecla(Qt::CTRL + Qt::Key_Z); // the order of the folder
    QVERIFY(GetCarpetas(taller->GetAplicacion()) != ordenada);
    QVERIFY(estaBien());
    // Redoing the sorting must not bring CLIENTE back into the tree either, though that was the
    // name when it was first done.
    Taller::Tecla(Qt::CTRL + Qt::Key_Y);
    QVERIFY(estaBien());
}

void tst_deshacer_entre_ventanas::aNewTableThatWasRenamedGoesAndComes()
{
    const auto antes = GetEstado();
    const ZCMapObjeto* tabla = taller->Crea(taller->GetDatos(), moTabla);
    QVERIFY(tabla);
    taller->Abre(tabla);
    QVERIFY(taller->Escribe(pcIdentificador, QStringLiteral("SOCIOS")));
    // The rename was done in the table's window, which is closed here, and the making of the table
    // is undone from outside it.
    Taller::Tecla(Qt::CTRL + Qt::Key_F4);
    const auto despues = GetEstado();
    taller->VeAInicio();
    QVERIFY(Tecla(Qt::CTRL + Qt::Key_Z, QMessageBox::Yes)); // it is not as it was made
    QCOMPARE(GetCambiados(antes, GetEstado()), QString());
    // Redo has to give the table as it was when it was undone, with the name SOCIOS, and not as it
    // was first made.
    Taller::Tecla(Qt::CTRL + Qt::Key_Y);
    QCOMPARE(GetCambiados(despues, GetEstado()), QString());
}

/// Its window goes with it, and another one comes to the front.
void tst_deshacer_entre_ventanas::aDeletionIsWhatComesBack()
{
    ZCMapObjeto* avisos = Taller::Busca(taller->GetDatos(), {{moTabla, "AVISOS"}});
    // This leaves a step in the history of AVISOS that a misdirected Ctrl+Z would take back. The
    // comment checked after the undo shows that it did not.
    taller->Abre(avisos);
    QVERIFY(taller->Escribe(pcComentarios, QStringLiteral("hace horas")));
    taller->Abre(Taller::Busca(taller->GetDatos(), {{moTabla, "FACTURAS"}}));
    QVERIFY(taller->Escribe(pcComentarios, QStringLiteral("de las facturas")));
    Acepta();
    taller->Senala(Taller::Busca(taller->GetDatos(), {{moTabla, "FACTURAS"}}));
    Taller::Tecla(Qt::Key_Delete);
    // Widgets let go with deleteLater() are destroyed here and now, so the front view is compared
    // after the window of the deleted table has gone.
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    QCOMPARE(taller->GetVentana().GetCurrentVistaMDI(), ZCMapObjetoEditView::GetVentana(avisos));
    // AVISOS is in front and has a step of its own, yet the deletion is the latest thing done and
    // has to be the one undone.
    Taller::Tecla(Qt::CTRL + Qt::Key_Z);
    QCOMPARE(avisos->GetComentarios(), QStringLiteral("hace horas"));
    // Looked up again, because a pointer from before the deletion need not be the object that came
    // back.
    const ZCMapObjeto* facturas = Taller::Busca(taller->GetDatos(), {{moTabla, "FACTURAS"}});
    QVERIFY(facturas);
    // With what was done in its window, which can be undone there.
    taller->Abre(facturas);
    Taller::Tecla(Qt::CTRL + Qt::Key_Z);
    QCOMPARE(facturas->GetComentarios(), QString());
}

void tst_deshacer_entre_ventanas::aRefusedNameIsNoStep()
{
    ZCMapObjeto* avisos = Taller::Busca(taller->GetDatos(), {{moTabla, "AVISOS"}});
    taller->Abre(avisos);
    QVERIFY(taller->Escribe(pcComentarios, QStringLiteral("nuevo")));
    // Found by its text once and then kept as a pointer, since the text names the step and changes
    // with it. The same action is asked twice below whether there is anything to undo.
    QAction* deshacer = taller->GetOrden("Deshacer Modificar comentarios de Tabla AVISOS");
    QVERIFY(deshacer);
    Taller::Tecla(Qt::CTRL + Qt::Key_Z);
    QVERIFY(!deshacer->isEnabled());
    // AVISOS cannot take the name of a table that exists. The true result says only that the text
    // was entered; the next lines show that the name stayed and that the panel tells why.
    QVERIFY(taller->Escribe(pcIdentificador, QStringLiteral("FACTURAS")));
    QCOMPARE(avisos->GetIdentificador().GetTexto(), QStringLiteral("AVISOS"));
    QVERIFY(taller->GetVentana().findChild<PanelMensajes*>()->toPlainText().contains(QLatin1String("FACTURAS")));
    QVERIFY(!deshacer->isEnabled());
    // A step recorded for the refused name would have thrown away what could be redone, so the
    // comment coming back shows that none was.
    Taller::Tecla(Qt::CTRL + Qt::Key_Y);
    QCOMPARE(avisos->GetComentarios(), QStringLiteral("nuevo"));
}

void tst_deshacer_entre_ventanas::aFormPaintsTheFieldsAsTheyAreCalled()
{
    ZCMainWindowDevelop& ventana = taller->GetVentana();
    taller->Abre(Taller::Busca(taller->GetAplicacion(), {{moFormulario, "CLIENTE"}}));
    QWidget* formulario = ventana.GetCurrentVistaMDI();
    // Brings the form to the front and lets put-off work finish before taking the picture,
    // otherwise an old painting could be compared. It leaves the form in front, so a caller that
    // wants to press keys elsewhere has to go back there.
    const auto pintado = [&] {
        ventana.SetCurrentVistaMDI(formulario);
        HazLoAplazado();
        return formulario->findChild<ZCFormulario*>()->grab().toImage();
    };
    const QImage antes = pintado();
    ZCMapObjeto* clientes = Taller::Busca(taller->GetDatos(), {{moTabla, "CLIENTES"}});
    taller->Abre(clientes);
    QWidget* tabla = ventana.GetCurrentVistaMDI();
    ventana.EligeEnArbol(clientes->GetObjeto(moCampo, QLatin1String("NIF")));
    QVERIFY(taller->Escribe(pcIdentificador, QStringLiteral("DOCUMENTO")));
    QVERIFY(clientes->GetObjeto(moCampo, QLatin1String("DOCUMENTO")));
    const QImage con = pintado();
    // If the form did not show the name of the field, the pictures would be equal throughout and
    // the last comparison would prove nothing.
    QVERIFY(con != antes);
    // The rename belongs to the table's window, and pintado() has just put the form in front.
    ventana.SetCurrentVistaMDI(tabla);
    Taller::Tecla(Qt::CTRL + Qt::Key_Z);
    QVERIFY(clientes->GetObjeto(moCampo, QLatin1String("NIF")));
    QCOMPARE(pintado(), antes);
}

/// What names the plural links that are called after it follows, too.
void tst_deshacer_entre_ventanas::aTableGivesItsLinksTheirNamesBack()
{
    const auto estado = GetEstado();
    taller->Senala(Taller::Busca(taller->GetDatos(), {{moTabla, "FACTURAS"}}));
    QVERIFY(taller->Escribe(pcIdentificador, QStringLiteral("VENTAS")));
    // The state with the new name includes what followed it in both projects, so a redo that
    // renames the table and forgets a link fails.
    const auto conOtro = GetEstado();
    for (int vez = 0; vez < 2; ++vez) {
        Taller::Tecla(Qt::CTRL + Qt::Key_Z);
        QCOMPARE(GetCambiados(estado, GetEstado()), QString());
        Taller::Tecla(Qt::CTRL + Qt::Key_Y);
        QCOMPARE(GetCambiados(conOtro, GetEstado()), QString());
    }
}

/// A field gets the name of a deleted one, which a control still shows. Undone, the control shows the deleted one
/// again.
void tst_deshacer_entre_ventanas::aNameUsedAgainMeansTwoThings()
{
    ZCMainWindowDevelop& ventana = taller->GetVentana();
    const auto estado = GetEstado();
    const auto contenido = [&] {
        return GetContenidoControl(
                   Taller::Busca(taller->GetAplicacion(), {{moFormulario, "CLIENTE"}, {moControl, "MOVIL"}}))
            .GetTexto();
    };
    QCOMPARE(contenido(), QStringLiteral("#MOVIL"));
    taller->Abre(Taller::Busca(taller->GetDatos(), {{moTabla, "CLIENTES"}}));
    ventana.EligeEnArbol(Taller::Busca(taller->GetDatos(), {{moTabla, "CLIENTES"}, {moCampo, "MOVIL"}}));
    // Delete has to reach the field chosen in the table's window, so that the deletion and the
    // rename after it are steps of one history.
    ventana.GetCurrentVistaMDI()->setFocus();
    Acepta();
    Taller::Tecla(Qt::Key_Delete);
    QCoreApplication::processEvents();
    ventana.EligeEnArbol(Taller::Busca(taller->GetDatos(), {{moTabla, "CLIENTES"}, {moCampo, "TELEFONO"}}));
    QVERIFY(taller->Escribe(pcIdentificador, QStringLiteral("MOVIL")));
    // Shows that the name was taken: a refused one would have left TELEFONO in place.
    QVERIFY(!Taller::Busca(taller->GetDatos(), {{moTabla, "CLIENTES"}, {moCampo, "TELEFONO"}}));
    const auto conUno = GetEstado();
    for (int vez = 0; vez < 2; ++vez) {
        // The first undo gives TELEFONO its name back, so no field is called MOVIL, but the
        // control must keep saying #MOVIL. The second one brings the deleted field back under that
        // name. Had the control followed the rename, it would now say #TELEFONO.
        Taller::Tecla(Qt::CTRL + Qt::Key_Z);
        QCOMPARE(contenido(), QStringLiteral("#MOVIL"));
        Taller::Tecla(Qt::CTRL + Qt::Key_Z);
        QCOMPARE(GetCambiados(estado, GetEstado()), QString());
        Taller::Tecla(Qt::CTRL + Qt::Key_Y);
        Taller::Tecla(Qt::CTRL + Qt::Key_Y);
        QCOMPARE(GetCambiados(conUno, GetEstado()), QString());
    }
}

void tst_deshacer_entre_ventanas::aFormCalledLikeADeletedOne()
{
    const auto existe = [&](const char* id) { return Taller::Busca(taller->GetAplicacion(), {{moFormulario, id}}); };
    // Compared as well as the names, since two forms that used one name in turn could come back in
    // each other's place in the tree.
    const QByteArray carpetas = GetCarpetas(taller->GetAplicacion());
    taller->Senala(existe("CLIENTE"));
    Acepta();
    Taller::Tecla(Qt::Key_Delete);
    taller->Senala(existe("ARTICULO"));
    QVERIFY(taller->Escribe(pcIdentificador, QStringLiteral("CLIENTE")));
    // CLIENTE is now the form that was ARTICULO. Pointing at it puts the keys back in the tree
    // after the edit.
    taller->Senala(existe("CLIENTE"));
    // The order matters: the rename goes first and frees the name, then the deleted form returns
    // to it. The other way round two forms would be called CLIENTE.
    Taller::Tecla(Qt::CTRL + Qt::Key_Z);
    Taller::Tecla(Qt::CTRL + Qt::Key_Z);
    QVERIFY(existe("CLIENTE") && existe("ARTICULO"));
    QCOMPARE(GetCarpetas(taller->GetAplicacion()), carpetas);
    // One redo repeats only the deletion, so CLIENTE goes and ARTICULO still has its own name. A
    // redo that looked for the wrong object would remove the other form.
    Taller::Tecla(Qt::CTRL + Qt::Key_Y);
    QVERIFY(!existe("CLIENTE") && existe("ARTICULO"));
}

/// New actions take the same name for a while.
void tst_deshacer_entre_ventanas::newObjectsAreNotTakenForEachOther()
{
    const auto antes = GetEstado();
    // UNO has its final name before the second process is made, so the second can start with the
    // name that the first one had.
    for (const char* id : {"UNO", "DOS"}) {
        taller->Senala(taller->Crea(taller->GetAplicacion(), moProceso));
        QVERIFY(taller->Escribe(pcIdentificador, QLatin1String(id)));
    }
    // Comes before the snapshot, so whatever it sets belongs to the state that the redo has to
    // reach.
    AseguraMarcas(*taller->GetAplicacion()); // as it is saved, which is no work on them
    const auto despues = GetEstado();
    for (int vez = 0; vez < 2; ++vez) {
        // Two objects, each made and then renamed, are four steps: 2 x 2.
        for (int i = 0; i < 4; ++i)
            Taller::Tecla(Qt::CTRL + Qt::Key_Z);
        QCOMPARE(GetCambiados(antes, GetEstado()), QString());
        for (int i = 0; i < 4; ++i)
            Taller::Tecla(Qt::CTRL + Qt::Key_Y);
        QCOMPARE(GetCambiados(despues, GetEstado()), QString());
    }
}

/// Its link to the deleted one then seems to lead to itself.
void tst_deshacer_entre_ventanas::aTableCalledLikeTheDeletedOneThatItNames()
{
    const auto antes = GetEstado();
    const auto tabla = [&](const char* id) { return Taller::Busca(taller->GetDatos(), {{moTabla, id}}); };
    // ARTICULOS links to FAMILIAS. Once that is deleted, ARTICULOS takes its name, and undo has to
    // tell the link to the old table from a link to the table itself.
    taller->Senala(tabla("FAMILIAS"));
    Acepta();
    Taller::Tecla(Qt::Key_Delete);
    taller->Senala(tabla("ARTICULOS"));
    QVERIFY(taller->Escribe(pcIdentificador, QStringLiteral("FAMILIAS")));
    const auto despues = GetEstado();
    for (int vez = 0; vez < 2; ++vez) {
        Taller::Tecla(Qt::CTRL + Qt::Key_Z);
        Taller::Tecla(Qt::CTRL + Qt::Key_Z);
        QCOMPARE(GetCambiados(antes, GetEstado()), QString());
        // The first redo has to delete the real FAMILIAS, and the second one rename ARTICULOS. Its
        // link must end as it was in the first run, which the comparison of both projects checks.
        Taller::Tecla(Qt::CTRL + Qt::Key_Y);
        Taller::Tecla(Qt::CTRL + Qt::Key_Y);
        QCOMPARE(GetCambiados(despues, GetEstado()), QString());
    }
}

void tst_deshacer_entre_ventanas::aNameThatPassesThroughTwoForms()
{
    const auto antes = GetEstado();
    const auto forma = [&](const char* id) { return Taller::Busca(taller->GetAplicacion(), {{moFormulario, id}}); };
    taller->Senala(forma("CLIENTE"));
    QVERIFY(taller->Escribe(pcComentarios, QStringLiteral("nota")));
    Acepta();
    // Pointed at again after the edit, so that Delete acts on the form and not on wherever the
    // edit left the keyboard.
    taller->Senala(forma("CLIENTE"));
    Taller::Tecla(Qt::Key_Delete);
    taller->Senala(forma("AVISO"));
    // AVISO is called CLIENTE for one step and then CLIENTES. With the comment and the deletion
    // that makes four steps, undone as CLIENTES to CLIENTE, CLIENTE to AVISO, the deleted form
    // back, and its comment gone.
    for (const char* id : {"CLIENTE", "CLIENTES"})
        QVERIFY(taller->Escribe(pcIdentificador, QLatin1String(id)));
    const auto despues = GetEstado();
    for (int i = 0; i < 4; ++i)
        Taller::Tecla(Qt::CTRL + Qt::Key_Z);
    QCOMPARE(GetCambiados(antes, GetEstado()), QString());
    for (int i = 0; i < 4; ++i)
        Taller::Tecla(Qt::CTRL + Qt::Key_Y);
    QCOMPARE(GetCambiados(despues, GetEstado()), QString());
}

void tst_deshacer_entre_ventanas::scriptsThatKeepAnOldNameAreTold()
{
    ZCMapObjeto* manejador =
        Taller::Busca(taller->GetAplicacion(), {{moFormulario, "CLIENTE"}, {moEventoSlot, "AJUSTA_NIF"}});
    // The script mentions MOVIL inside a string, which is the old name that the rename below
    // leaves behind.
    SetFileScriptEventoSlot(manejador, QStringLiteral("theRegister.fieldValue('MOVIL');"));
    const auto mensajes = [&] { return taller->GetVentana().findChild<PanelMensajes*>()->toPlainText(); };
    taller->Abre(Taller::Busca(taller->GetDatos(), {{moTabla, "CLIENTES"}}));
    // The check at the top of the second pass falls after EMAIL was renamed and before MOVIL is.
    // So a field that the script does not mention gives no warning, and the one after the loop
    // comes from MOVIL.
    for (const char* id : {"EMAIL", "MOVIL"}) {
        QVERIFY(!mensajes().contains(QLatin1String("AJUSTA_NIF")));
        taller->GetVentana().EligeEnArbol(Taller::Busca(taller->GetDatos(), {{moTabla, "CLIENTES"}, {moCampo, id}}));
        QVERIFY(taller->Escribe(pcIdentificador, QStringLiteral("OTRO_") + QLatin1String(id)));
    }
    QVERIFY(mensajes().contains(QLatin1String("AJUSTA_NIF")));
}

/// The only project that there is to choose is chosen already.
void tst_deshacer_entre_ventanas::whatWasMovedIntoAnInheritedProjectComesBack()
{
    const auto en = [](const ZCMapCaja* caja) { return Taller::Busca(caja, {{moConstante, "TELEFONO"}}); };
    const auto estado = GetEstado();
    const QByteArray carpetas = GetCarpetas(taller->GetAplicacion());
    const QStringList errores = GetErrores();
    const auto mueve = [&] {
        taller->Senala(en(taller->GetAplicacion()));
        // Set up before the action is triggered, because the dialog holds trigger() until it is
        // closed.
        QTimer::singleShot(0, [] {
            auto* dialogo = qobject_cast<QDialog*>(QApplication::activeModalWidget());
            QVERIFY(dialogo);
            QTest::mouseClick(dialogo->findChild<QPushButton*>(), Qt::LeftButton); // "Aceptar"
            // If the click did not close the dialog, it is dismissed here so that trigger()
            // returns. The check of where the constant is then fails, and the test does not hang.
            if (dialogo->isVisible())
                dialogo->reject();
        });
        taller->GetOrden("Mover a un proyecto heredado...")->trigger();
        QCoreApplication::processEvents();
        QVERIFY(!en(taller->GetAplicacion()) && en(taller->GetDatos()));
    };
    mueve();
    // The selection and what is shown have to follow the constant to its new owner, since the
    // object in the old project is gone.
    QCOMPARE(taller->GetVentana().GetObjeto(), en(taller->GetDatos()));
    QCOMPARE(taller->GetMostrado(), en(taller->GetDatos()));
    QCOMPARE(GetErrores(), errores);
    const auto movida = GetEstado();
    for (int vez = 0; vez < 2; ++vez) {
        Taller::Tecla(Qt::CTRL + Qt::Key_Z);
        QCoreApplication::processEvents();
        QCOMPARE(GetCambiados(estado, GetEstado()), QString());
        QCOMPARE(GetCarpetas(taller->GetAplicacion()), carpetas);
        Taller::Tecla(Qt::CTRL + Qt::Key_Y);
        QCoreApplication::processEvents();
        QCOMPARE(GetCambiados(movida, GetEstado()), QString());
    }
    // Not while somebody has come to need it there.
    ZCMapObjeto* campo = Taller::Busca(taller->GetDatos(), {{moTabla, "CLIENTES"}, {moCampo, "TELEFONO"}});
    // The last redo left the constant in the data project. In the first pass a field there names
    // it, so the undo is refused and the constant stays. In the second the formula is empty and
    // the undo goes through, so its presence equals enUso both times.
    for (const bool enUso : {true, false}) {
        SetContenidoInicialCampo(campo, ZCFormula(enUso ? "~ribera.zcd@TELEFONO" : ""));
        Taller::Tecla(Qt::CTRL + Qt::Key_Z);
        QCoreApplication::processEvents();
        QCOMPARE(en(taller->GetDatos()) != nullptr, enUso);
        QVERIFY(taller->GetVentana().findChild<PanelMensajes*>()->toPlainText().contains(QLatin1String("CLIENTES")));
    }
    // Who named it before, in vain, does so again.
    SetContenidoInicialCampo(campo, ZCFormula("~ribera.zca@TELEFONO"));
    // This formula was there before the move and names the constant in the application, so it does
    // not need it in the data project, and the undo must not be refused for it.
    mueve();
    Taller::Tecla(Qt::CTRL + Qt::Key_Z);
    QVERIFY(en(taller->GetAplicacion()));
}

/// Added or pasted in "Partes" while the window of the whole was closed.
void tst_deshacer_entre_ventanas::aPartThatOpensItsWindowGoesAgain()
{
    const auto estado = GetEstado();
    // Two ways to add a field from the panel: the action for a new one, and copying the first
    // field and pasting it. Each case has its own table, so the window of the second has not been
    // opened by the first.
    const std::pair<const char*, std::function<void(ZCOrdenFisicoTabView*)>> casos[] = {
        {"FAMILIAS", [](ZCOrdenFisicoTabView* partes) { partes->GetActionNuevoSubObjeto(moCampo)->trigger(); }},
        {"FORMAS_PAGO", [](ZCOrdenFisicoTabView* partes) {
             partes->PosicionaObjetoEnVista(partes->GetMapObjeto()->GetObjetoEn(moCampo, 0));
             partes->Copiar();
             partes->Pegar(false);
         }}};
    for (const auto& caso : casos) {
        ZCMapObjeto* tabla = Taller::Busca(taller->GetDatos(), {{moTabla, caso.first}});
        // Only points at the table. Opening it would spoil the test, which is about the window
        // that appears by itself.
        taller->Senala(tabla);
        const int antes = tabla->GetNumeroObjetos(moCampo);
        caso.second(taller->EnPanel<ZCOrdenFisicoTabView>("Partes"));
        QCoreApplication::processEvents();
        QCOMPARE(tabla->GetNumeroObjetos(moCampo), antes + 1);
        QCOMPARE(taller->GetVentana().GetCurrentVistaMDI(), ZCMapObjetoEditView::GetVentana(tabla));
        // The new field comes last: with five fields at 0 to 4, it is the one at index 5, which is
        // the old count.
        QCOMPARE(taller->GetMostrado(), tabla->GetObjetoEn(moCampo, antes));
        // Pressed in the window that has just opened: the addition has to be known there, although
        // it began in the panel. The state is the one from before the loop, so anything left by
        // the first case would fail the second.
        Taller::Tecla(Qt::CTRL + Qt::Key_Z);
        QCoreApplication::processEvents();
        QCOMPARE(GetCambiados(estado, GetEstado()), QString());
    }
}

void tst_deshacer_entre_ventanas::oneKeyTooManyTakesNothingElsewhere_data()
{
    // The two columns vary how the object is made and which project the second window belongs to.
    QTest::addColumn<bool>("copiado");
    QTest::addColumn<bool>("otroProyecto");
    QTest::newRow("a copied form, and a window beside") << true << false;
    QTest::newRow("a new process, and one of another project") << false << true;
}

/// An object is made in a panel, opened and worked on.
void tst_deshacer_entre_ventanas::oneKeyTooManyTakesNothingElsewhere()
{
    QFETCH(bool, copiado);
    QFETCH(bool, otroProyecto);
    ZCMapCaja* caja = taller->GetAplicacion();
    // The name that the copy gets is not assumed: the new form is the one that was not in this
    // list.
    const auto formularios = caja->GetSubcaja(moFormulario)->values();
    // Kept as a path and resolved at each use, so that it can be asked after the object is gone,
    // when it gives null. A plain pointer could not be tested at the end.
    CaminoObjeto nuevo;
    if (copiado) {
        taller->Senala(Taller::Busca(caja, {{moFormulario, "CLIENTE"}}));
        Taller::Tecla(Qt::CTRL + Qt::Key_C);
        Taller::Tecla(Qt::CTRL + Qt::Key_V);
        for (const ZCMapObjeto* uno : caja->GetSubcaja(moFormulario)->values())
            if (!formularios.contains(const_cast<ZCMapObjeto*>(uno)))
                nuevo = CaminoObjeto(uno);
    } else {
        nuevo = CaminoObjeto(taller->Crea(caja, moProceso));
    }
    QVERIFY(nuevo.GetObjeto());
    taller->Abre(nuevo.GetObjeto());
    QWidget* suya = taller->GetVentana().GetCurrentVistaMDI();
    QVERIFY(taller->Escribe(pcComentarios, QStringLiteral("una hora")));
    caja->SetUnModified(); // as if saved
    const auto hecho = GetEstado();
    // Twenty presses are far more than the steps made here, so anything within reach of the key
    // would be undone. The result names what differs from hecho, and is empty when nothing was
    // touched.
    const auto deMas = [&] {
        for (int i = 0; i < 20; ++i)
            Taller::Tecla(Qt::CTRL + Qt::Key_Z);
        return GetCambiados(hecho, GetEstado());
    };
    // Nothing was done in this window, so Ctrl+Z there has nothing to undo and must not fall
    // through to the object made before.
    taller->Abre(otroProyecto ? Taller::Busca(taller->GetDatos(), {{moTabla, "AVISOS"}})
                              : Taller::Busca(caja, {{moFormulario, "ARTICULO"}}));
    QCOMPARE(deMas(), QString());
    QWidget* otra = taller->GetVentana().GetCurrentVistaMDI();
    PulsaPestana(suya);
    taller->Senala(nuevo.GetObjeto());
    PulsaPestana(otra); // the keyboard stays in the panel
    QCOMPARE(deMas(), QString());

    taller->Senala(nuevo.GetObjeto());
    // The object was worked on after it was made, so removing it has to be asked, even though the
    // project counts as saved. "No" leaves everything, and the step is still there for the next
    // press.
    QVERIFY(Tecla(Qt::CTRL + Qt::Key_Z, QMessageBox::No));
    QCOMPARE(GetCambiados(hecho, GetEstado()), QString());
    QVERIFY(Tecla(Qt::CTRL + Qt::Key_Z, QMessageBox::Yes));
    QVERIFY(!nuevo.GetObjeto());
}

/// It belongs to a form, and has a window of its own.
void tst_deshacer_entre_ventanas::aHandlerWithItsScriptIsAskedFor()
{
    ZCMapObjeto* cliente = Taller::Busca(taller->GetAplicacion(), {{moFormulario, "CLIENTE"}});
    taller->Abre(cliente);
    auto* ventana = qobject_cast<ZCMapObjetoEditView*>(taller->GetVentana().GetCurrentVistaMDI());
    CaminoObjeto manejador;
    {
        // Making the handler and setting its language both happen while paso lives, so a single
        // Ctrl+Z takes them back together. The inner block ends it before the first key is
        // pressed.
        const PasoEdicion paso(ventana->GetUndoStack(), cliente, QStringLiteral("un manejador"));
        manejador = CaminoObjeto(cliente->NewObjeto(moEventoSlot));
        SetLenguajeEventoSlot(manejador.GetObjeto(), 1);
    }
    // With an empty text no question comes and the handler goes at once, so *texto != 0 is false
    // twice. With a text the question comes, "No" is answered, and the handler stays.
    for (const char* texto : {"", "// una hora"}) {
        taller->GetVentana().Abre(manejador.GetObjeto());
        Taller::Teclea(QLatin1String(texto));
        PulsaPestana(ventana);
        // The tab click alone need not take the keyboard to the form's window, and the key has to
        // arrive there and not in the script.
        ventana->setFocus();
        QCOMPARE(Tecla(Qt::CTRL + Qt::Key_Z, QMessageBox::No), *texto != 0);
        QCOMPARE(manejador.GetObjeto() != nullptr, *texto != 0);
        // Brings the handler back, since the second pass needs it to type into.
        if (!*texto)
            Taller::Tecla(Qt::CTRL + Qt::Key_Y);
    }
    QCOMPARE(GetFileScriptEventoSlot(manejador.GetObjeto()), QStringLiteral("// una hora"));
}

/// Also when there is nothing left to undo or redo.
void tst_deshacer_entre_ventanas::textsAndDrawingsKeepTheirKeys()
{
    ZCMapObjeto* logo = Taller::Busca(taller->GetAplicacion(), {{moDibujo, "SIN_FOTO"}});
    ZCMapObjeto* manejador =
        Taller::Busca(taller->GetAplicacion(), {{moFormulario, "CLIENTE"}, {moEventoSlot, "AJUSTA_NIF"}});
    // Three presses of each key are more than the one thing done needs. The surplus ones meet an
    // empty history, and must end there and not pass on to the history of the window around.
    const auto teclas = [](std::initializer_list<int> cuales) {
        for (const int tecla : cuales)
            for (int i = 0; i < 3; ++i)
                Taller::Tecla(tecla);
    };
    taller->Abre(logo);
    const auto estado = GetEstado();
    auto* lienzo = taller->GetVentana().GetCurrentVistaMDI()->findChild<ZCImageEditorCanvas*>();
    QTest::mouseClick(lienzo, Qt::LeftButton, {}, {5, 5});
    // A deep copy, so that later drawing on the canvas cannot change the expected picture with it.
    const QImage dibujado = lienzo->GetImagen()->GetImage().copy();
    // Three undos and three redos of one click have to end with the drawing as it was after that
    // click.
    teclas({Qt::CTRL + Qt::Key_Z, Qt::CTRL + Qt::SHIFT + Qt::Key_Z});
    QCOMPARE(lienzo->GetImagen()->GetImage(), dibujado);
    // First there is nothing to redo, then the drawing is taken back. The project is compared
    // after it has been stored, so the whole detour must leave it unchanged.
    teclas({Qt::CTRL + Qt::Key_Y, Qt::CTRL + Qt::Key_Z});
    taller->VeAInicio(); // stores what is drawn
    QCOMPARE(GetCambiados(estado, GetEstado()), QString());

    taller->GetVentana().Abre(manejador);
    const QString antes = GetFileScriptEventoSlot(manejador);
    // Typed at the start of the script, which is why the redo below expects "ab" before the old
    // text.
    Taller::Teclea(QStringLiteral("ab"));
    teclas({Qt::CTRL + Qt::Key_Z});
    QCOMPARE(GetFileScriptEventoSlot(manejador), antes);
    teclas({Qt::CTRL + Qt::SHIFT + Qt::Key_Z});
    QCOMPARE(GetFileScriptEventoSlot(manejador), QStringLiteral("ab") + antes);
    teclas({Qt::CTRL + Qt::Key_Z});
    // Measured against the state from before the drawing was touched, so this covers the picture
    // and the script together.
    QCOMPARE(GetCambiados(estado, GetEstado()), QString());
}

// Supplies a main() with a QApplication, which the widgets need. The moc file is included after it
// because the class with Q_OBJECT is declared in this source file and not in a header.
QTEST_MAIN(tst_deshacer_entre_ventanas)
#include "tst_deshacer_entre_ventanas.moc"
