/*
 * Writes scripts through key events sent to the real editor windows, then opens the form in a
 * client to see the script at work. seEscribe makes a bank file with a function and a slot that
 * includes it, checks the syntax of both, saves the application and installs the solution.
 * seEjecuta needs that installation, so it must stay declared after seEscribe: Qt Test runs the
 * slots in that order. The syntax verdicts and the complaints of the running client are both read
 * from m_mensajes, which onMensaje fills.
 */
#include "core/kinds/EventoConnect.h"
#include "core/kinds/EventoSlot.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/store/ZCInstanciaApp.h"
#include "core/store/ZCInstanciaDatos.h"
#include "devgui/script/ZCBankDirSelectFileDialog.h"
#include "devgui/script/ZCEditScript.h"
#include "devgui/script/ZCPanelBanco.h"
#include "devgui/web/ZCWebView.h"
#include "examples/ribera/Piezas.h"
#include "tests/clientgui/forms/BancoFormularios.h"
#include "tests/devgui/editors/DosPersonas.h"

#include <QAction>
#include <QListWidget>
#include <QMenu>

/// Somebody writes a script from nothing, with the help of the editor, and saves it; a client runs it.
class tst_guion_nuevo : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void seEscribe();
    void seEjecuta();

    // Qt Test does not run this as a test, because it takes parameters; initTestCase connects it
    // by its signature.
    void onMensaje(const QString& texto, int) { m_mensajes.append(texto); }

private:
    /// As people do: what the list of words offers is not meant unless it is chosen.
    static void Escribe(QWidget* editor, const QString& texto)
    {
        // Escape closes the list of words before Return, which would otherwise take a word from
        // the list instead of breaking the line.
        for (const QChar c : texto) {
            if (c == QLatin1Char('\n')) {
                QTest::keyClick(editor, Qt::Key_Escape);
                QTest::keyClick(editor, Qt::Key_Return);
            } else {
                // The text has to be Latin-1: toLatin1 gives 0 for other characters.
                QTest::keyClick(editor, c.toLatin1());
            }
        }
        // The last word may have opened the list again, and the next key must reach the text.
        QTest::keyClick(editor, Qt::Key_Escape);
    }
    /// Types the beginning of a word until the list is there, and takes what it offers first.
    static bool Completa(QWidget* editor, const QString& principio)
    {
        // The list is a window of its own, so it is sought among the top-level widgets and not
        // under the editor.
        const auto hayLista = [] {
            const QWidgetList ventanas = QApplication::topLevelWidgets();
            return std::any_of(ventanas.begin(), ventanas.end(),
                               [](const QWidget* w) { return qobject_cast<const QListWidget*>(w) && w->isVisible(); });
        };
        // Up to 600 tries with 100 ms between them, so a full minute at least before giving up.
        for (int i = 0; i < 600; ++i) { // the words are being read
            QTest::keyClicks(editor, principio);
            if (hayLista()) {
                QTest::keyClick(editor, Qt::Key_Return);
                return true;
            }
            // Takes back what was typed, so that each try starts from the same text: seven
            // Backspaces for "setFiel".
            for (int j = 0; j < principio.size(); ++j)
                QTest::keyClick(editor, Qt::Key_Backspace);
            QTest::qWait(100);
        }
        return false;
    }
    // Triggers the first action with exactly this text. QFAIL leaves only this function: the test
    // counts as failed, but the caller goes on.
    static void Pulsa(const ZCEditScript& ventana, const QString& texto)
    {
        for (QAction* accion : ventana.findChildren<QAction*>())
            if (accion->text() == texto) {
                accion->trigger();
                return;
            }
        QFAIL(qPrintable(texto));
    }
};

void tst_guion_nuevo::initTestCase()
{
    QLocale::setDefault(QLocale(QLocale::Spanish, QLocale::Spain));
    try {
        m_ribera = std::make_unique<ClienteRibera>();
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
    // The error output is connected too, so that an empty m_mensajes in seEjecuta also means that
    // no error was reported.
    GetGestorMensajes()->Init(ZCGestorMensajes::Salida1, QString());
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::Salida1 | ZCGestorMensajes::Salida2 |
                                           ZCGestorMensajes::SalidaErrores,
                                       this, SLOT(onMensaje(QString, int)));
}

void tst_guion_nuevo::seEscribe()
{
    ZCMapCajaAplicacion* caja = nullptr;
    try {
        caja = AbreRibera(m_ribera->GetAcceso());
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
    QVERIFY(DosPersonas::Edita(caja));

    // A file with a function
    ZCPanelBanco banco;
    banco.SetCaja(caja);
    for (QMenu* menu : banco.findChildren<QMenu*>())
        for (QAction* accion : menu->actions())
            if (accion->text() == QLatin1String("js"))
                accion->trigger();
    // The panel hands nothing back, so the new file is looked up by name; a null here means that
    // no "js" action made it.
    auto* fichero = static_cast<ZCBankFile*>(caja->GetBank().GetItem(QStringLiteral("Nuevo.js")));
    QVERIFY(fichero);
    ZCEditScript comun(caja, fichero, nullptr);
    comun.show();
    Escribe(comun.focusProxy(), QStringLiteral("function enMayusculas(texto) {\nreturn texto.toUpperCase();\n}\n"));
    comun.onCheckSyntaxJS();
    // takeLast also removes the verdict, so that a later check cannot mistake it for its own.
    QCOMPARE(m_mensajes.takeLast(), QStringLiteral("Script correcto"));

    // A handler that includes it
    ZCMapObjeto* cliente = caja->GetObjeto(moFormulario, Id("CLIENTE"));
    ZCMapObjeto* manejador = Nuevo(cliente, moEventoSlot, "MAYUSCULAS", "Escribe el nombre en mayúsculas");
    SetLenguajeEventoSlot(manejador, 1);
    // Ties the loss of focus in NAME to the slot MAYUSCULAS; seEjecuta sets it off by moving the
    // focus to NIF.
    ZCMapObjeto* conexion = cliente->NewObjeto(moEventoConnect);
    SetIDCompuestoControlEventoConnect(conexion, QStringLiteral("NAME"));
    SetSignalEventoConnect(conexion, sgPierdeFoco);
    SetIDSlotEventoConnect(conexion, Id("MAYUSCULAS"));
    {
        ZCEditScript ventana(manejador, nullptr);
        ventana.resize(1100, 700);
        ventana.show();
        QVERIFY(QTest::qWaitForWindowActive(&ventana, 60000));
        QWidget* editor = ventana.focusProxy();
        editor->setFocus();
        // The answer is prepared before the action is triggered, because the dialog comes up
        // during that call.
        CuandoPregunte([](QWidget* modal) {
            auto* selector = qobject_cast<ZCBankDirSelectFileDialog*>(modal);
            QVERIFY(selector);
            selector->SelectItemByPath(QStringLiteral("(CurrentProject)/Nuevo.js"));
            selector->accept();
        });
        Pulsa(ventana, QStringLiteral("Asistente: #include otro JavaScript"));
        QVERIFY2(GetFileScriptEventoSlot(manejador).startsWith("#include \"(CurrentProject)/Nuevo.js\""),
                 qPrintable(GetFileScriptEventoSlot(manejador)));
        // The include was put at the start of the script; what is typed next must come after it.
        QTest::keyClick(editor, Qt::Key_End, Qt::ControlModifier);

        // Completed, and wrong by a parenthesis
        Escribe(editor, QStringLiteral("theSender.text = enMayusculas(theSender.text;\ntheRegisterIn."));
        QVERIFY(Completa(editor, QStringLiteral("setFiel")));
        QVERIFY2(GetFileScriptEventoSlot(manejador).contains("theRegisterIn.setField"),
                 qPrintable(GetFileScriptEventoSlot(manejador)));
        // Its help, where the cursor stands. The list has left no window active.
        ventana.activateWindow();
        QVERIFY(QTest::qWaitForWindowActive(&ventana, 60000));
        editor->setFocus();
        QTest::keyClick(editor, Qt::Key_F1, Qt::ShiftModifier);
        auto* ayuda = ventana.findChild<ZCWebView*>();
        QVERIFY(ayuda);
        // The help must open at the method just completed, not merely at the page of its class.
        // The page loads on its own time, hence the wait.
        QTRY_VERIFY2_WITH_TIMEOUT(ayuda->url().endsWith("/ZRegister.html#setField"), qPrintable(ayuda->url()), 60000);
        // The completion may have written the parenthesis already; either way the line ends up as
        // theRegisterIn.setField("NAME", theSender.text);
        if (!GetFileScriptEventoSlot(manejador).endsWith('('))
            Escribe(editor, QStringLiteral("("));
        Escribe(editor, QStringLiteral("\"NAME\", theSender.text);"));
        Pulsa(ventana, QStringLiteral("Verificar sintaxis JavaScript"));
        QVERIFY2(m_mensajes.last().startsWith("Error en script 2,"), qPrintable(m_mensajes.last()));
        Foto(&ventana, QStringLiteral("guion_con_error"));

        // The cursor stands at the mark.
        QTest::keyClick(editor, Qt::Key_End);
        // End goes behind the semicolon of the faulty line and Left before it, so the parenthesis
        // turns enMayusculas(theSender.text; into enMayusculas(theSender.text);
        QTest::keyClick(editor, Qt::Key_Left);
        Escribe(editor, QStringLiteral(")"));
        Pulsa(ventana, QStringLiteral("Verificar sintaxis JavaScript"));
        QVERIFY2(m_mensajes.last() == "Script correcto",
                 qPrintable(m_mensajes.last() + GetFileScriptEventoSlot(manejador)));
    }

    const Acceso& acceso = m_ribera->GetAcceso();
    // The installation is given the name of the solution and not the caja, so the changes have to
    // be saved first.
    QVERIFY(GetEstibador()->SaveCajaAplicacion(caja, true));
    QList<ZCInstanciaDatos> datos;
    QList<ZCInstanciaApp> aplicaciones;
    unsigned short error = 0;
    QVERIFY(RemotoAdminInstalarSolucion(acceso.url, GetGestorEnganchesClient()->GetEnganche(acceso.url).m_sEnganche,
                                        QStringLiteral("ribera"), datos, aplicaciones, &error));
    // The panel lives until the end of the function, so it lets go of the caja before all of them
    // are closed.
    banco.SetCaja(nullptr);
    GetEstibador()->CerrarAllCajas();
    GetEstibador()->SetModoEdicion(false);
}

void tst_guion_nuevo::seEjecuta()
{
    QString motivo;
    m_cliente = m_ribera->Entra(&motivo);
    QVERIFY2(m_cliente, qPrintable(motivo));
    // Emptied here so that the check at the end speaks only of the form and its script.
    m_mensajes.clear();
    const std::unique_ptr<ZCFormularioDlg> dialogo = Abre("CLIENTE", "CLIENTES", 1);
    QVERIFY(dialogo);
    Teclea("NAME", QStringLiteral("Bar Central"));
    Control<QLineEdit>("NIF")->setFocus();
    // The handler's result may come later than the change of focus, so the text is polled. If it
    // never changes, the messages collected so far are shown with it.
    QTRY_VERIFY2_WITH_TIMEOUT(Control<QLineEdit>("NAME")->text() == QLatin1String("BAR CENTRAL"),
                              qPrintable(Control<QLineEdit>("NAME")->text() + m_mensajes.join('\n')), 60000);
    QVERIFY2(m_mensajes.isEmpty(), qPrintable(m_mensajes.join('\n')));
    m_formulario->DescartaCambios();
}

QTEST_MAIN(tst_guion_nuevo)
#include "tst_guion_nuevo.moc"
