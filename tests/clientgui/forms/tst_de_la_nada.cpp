/*
 * Builds a solution by sending keys and clicks to the wizards, installs it on a local server and
 * then adds, changes and deletes records of its tables in the client. theWizardsMakeIt has to come
 * first, as it sets m_caja and m_cliente, on which the rows of peopleWorkWithIt depend; Qt Test
 * runs the slots in the order of their declaration. Modal windows are worked by a Manos object
 * that holds a callback while the blocking call runs. Error messages gather in m_mensajes, which
 * both tests expect to be empty.
 */
#include "basegui/app/ZCApplication.h"
#include "basegui/app/ZCMainWindow.h"
#include "basegui/app/ZCWizardPage.h"
#include "basegui/editors/ZCListBoxCheck.h"
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/forms/lookup/ZEditorMaestro.h"
#include "clientgui/grids/ZCPVControlRejilla.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/dialogs/ZCFormularioDlg.h"
#include "clientgui/session/ClienteRun.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Control.h"
#include "core/kinds/Rejilla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapCajaAplicacion.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCSitio.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/wizards/Asistentes.h"
#include "devgui/wizards/form/ZCNuevoFormularioWizardBloqueBotones.h"
#include "devgui/wizards/table/DatosTabla.h"
#include "examples/ribera/ServidorLocal.h"
#include "examples/ribera/Solucion.h"
#include "tests/devgui/wizards/Manos.h"

#include <QAction>
#include <QCheckBox>
#include <QComboBox>
#include <QLineEdit>
#include <QListWidget>
#include <QMenu>
#include <QMessageBox>
#include <QTableView>
#include <QTemporaryDir>
#include <QToolButton>
#include <QTreeWidget>
#include <QVBoxLayout>

/// Somebody who has nothing but the wizards makes a solution with a table of each kind, its form and its grid. Others
/// work with it in the client.
class tst_de_la_nada : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    // The client goes here, while the server, its folder and the application still exist.
    void cleanupTestCase() { m_cliente.reset(); }
    void theWizardsMakeIt();
    void peopleWorkWithIt_data();
    void peopleWorkWithIt();

public slots:
    // Keeps the texts so that a failed check can print them and a passed one can demand that there
    // were none.
    void Anota(const QString& mensaje, int) { m_mensajes += mensaje; }

private:
    /// Goes through a wizard: types what is missing, ticks and adds all there is.
    static void Rellena(QWidget* wizard, const QString& nombre, int tipo);
    static ZCMapObjeto* Hace(EMITipoMapObjeto, ZCMapCaja*, const QString& nombre, int tipo = 0,
                             const ZCMapObjeto* tabla = nullptr);

    ZCApplication m_aplicacion{QStringLiteral("prueba")};
    // Declared before the server, so it is destroyed after it and the server's files outlive the
    // server.
    QTemporaryDir m_carpeta;
    std::unique_ptr<ServidorLocal> m_servidor;
    // Stays null if theWizardsMakeIt stops early; the first check of peopleWorkWithIt then fails
    // in each row.
    std::unique_ptr<ClienteRun> m_cliente;
    QStringList m_mensajes;
    QString m_caja;
};

// The position is also the kind chosen in the table wizard: Socios is entry 0, Directivos entry 4.
// The initial counts too, since names with S are later looked up by NAME and the others by
// TELEFONO. A new order or name has to respect both.
static const char* const tablasDeLaNada[] = {"Socios", "Sedes", "Secciones", "Pagos", "Directivos"};

void tst_de_la_nada::initTestCase()
{
    QLocale::setDefault(QLocale(QLocale::Spanish, QLocale::Spain));
    GetGestorMensajes()->Init(ZCGestorMensajes::SalidaErrores, "prueba");
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(Anota(QString, int)));
    try {
        // An Aviso thrown here is turned into a failure with its text; after a failed initTestCase
        // Qt Test runs none of the tests.
        m_servidor = std::make_unique<ServidorLocal>(m_carpeta.filePath("servidor"), "0");
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
}

// One call fills the one visible page and presses one button, so a wizard of several pages needs a
// call for each. The order matters: lists and trees come before texts, ticks and buttons, and
// moving on comes last.
void tst_de_la_nada::Rellena(QWidget* wizard, const QString& nombre, int tipo)
{
    QWidget* pagina = nullptr;
    for (auto* una : wizard->findChildren<ZCWizardPage*>())
        if (una->isVisible())
            pagina = una;
    // Without a visible page there is nothing to fill, and no button is pressed either.
    if (!pagina)
        return;
    for (auto* lista : pagina->findChildren<QListWidget*>()) {
        if (!lista->isVisible() || !lista->isEnabled())
            continue;
        // Starting from the first entry makes tipo a plain count of steps: with tipo 2, two key
        // presses reach the third entry. Entries shown as icons stand side by side, so there the
        // step is Right instead of Down.
        QTest::keyClick(lista, Qt::Key_Home);
        if (qobject_cast<ZCListBoxCheck*>(lista))
            for (int i = 0; i < lista->count(); ++i) {
                // Space goes to the current row before Down moves on, so the first row is not
                // skipped.
                QTest::keyClick(lista, Qt::Key_Space);
                QTest::keyClick(lista, Qt::Key_Down);
            }
        else
            for (int i = 0; i < tipo; ++i)
                QTest::keyClick(lista, lista->viewMode() == QListView::IconMode ? Qt::Key_Right : Qt::Key_Down);
    }
    for (auto* arbol : pagina->findChildren<QTreeWidget*>()) // of a solution with both boxes
        if (arbol->isVisible())
            QTest::keyClick(arbol, Qt::Key_End);
    if (pagina->inherits("ZCNuevaRejillaInicioPage")) // its forms; the first entry is none
        for (auto* elige : pagina->findChildren<QComboBox*>())
            if (elige->isEnabled())
                QTest::keyClick(elige, Qt::Key_End);
    // Only empty fields get the name, so whatever the wizard proposes is kept. The text is looked
    // at when its turn comes, which also spares a field that an earlier one has filled.
    for (auto* texto : pagina->findChildren<QLineEdit*>())
        if (texto->isVisible() && texto->isEnabled() && texto->text().isEmpty())
            QTest::keyClicks(texto, nombre);
    // A box that gets enabled by a later one is missed in the first round and caught in the
    // second. Without the look at isChecked the second round would untick what the first had
    // ticked.
    for (int vez = 0; vez < 2; ++vez) // some wait for others
        for (auto* casilla : pagina->findChildren<QCheckBox*>())
            if (casilla->isVisible() && casilla->isEnabled() && !casilla->isChecked())
                QTest::keyClick(casilla, Qt::Key_Space);
    for (auto* botones : pagina->findChildren<ZCNuevoFormularioWizardBloqueBotones*>()) {
        // The menu has to be built before its actions can be searched. Actions without a submenu
        // give an empty list and are passed over.
        botones->OnCreaMenuBotones();
        for (const QAction* anade : botones->findChildren<QAction*>())
            for (QAction* accion : anade->menu() ? anade->menu()->actions() : QList<QAction*>())
                if (accion->text().startsWith("Eliminar")) {
                    // This gives the form the Eliminar button that peopleWorkWithIt presses later
                    // to delete its record. The break leaves just this submenu, so others are
                    // still searched.
                    accion->trigger();
                    break;
                }
    }
    for (auto* boton : pagina->findChildren<QToolButton*>())
        if (boton->isVisible() &&
            (boton->accessibleName() == "Añadir todos" || boton->text() == "Añadir toda la tabla"))
            QTest::mouseClick(boton, Qt::LeftButton);
    // Siguiente is tried first; where it cannot be pressed, as on a last page, Finalizar ends the
    // wizard.
    if (!Manos::Pulsa(wizard, "Siguiente"))
        Manos::Pulsa(wizard, "Finalizar");
}

// Runs one wizard from start to end and returns what it made; callers check for null. Without a
// table an empty identifier is passed.
ZCMapObjeto* tst_de_la_nada::Hace(EMITipoMapObjeto kind, ZCMapCaja* caja, const QString& nombre, int tipo,
                                  const ZCMapObjeto* tabla)
{
    // Has to exist before the wizard opens, because the next call returns only when the wizard is
    // done. The callback refers to the arguments of this call and ends with it.
    const Manos manos([&](QWidget* ventana) { Rellena(ventana, nombre, tipo); });
    return NuevoConAsistente(kind, caja, GetMainWindow(), tabla ? tabla->GetFullID() : ZCIdentificadorRef(), tabla);
}

void tst_de_la_nada::theWizardsMakeIt()
{
    ZCMainWindow ventana(QStringLiteral("prueba"));
    const Acceso& acceso = m_servidor->GetAcceso();
    // Filled by the connection; installing and disconnecting further down both need it.
    QString enganche;
    QList<ZCSitio*> sitios;
    QCOMPARE(
        GetGestorEnganchesClient()->RemotoDevConectar(acceso.url, acceso.usuario, acceso.password, enganche, sitios),
        ushort(0));
    GetEstibador()->SetSitiosDelServidor(acceso.url, sitios);
    // The sites received belong to this test. From here on it works with the one that
    // NuevaSolucion returns.
    qDeleteAll(sitios);

    ZCSitio* sitio = nullptr;
    {
        // The inner block ends these hands before Hace makes its own, so two callbacks never fill
        // the same wizard.
        const Manos manos([&](QWidget* wizard) { Rellena(wizard, "Club", 0); });
        sitio = NuevaSolucion(&ventana, acceso.url, [](const QString&) { return true; });
    }
    QVERIFY2(sitio, qPrintable(m_mensajes.join('|')));
    QList<ZCMapCaja*> cajas;
    QVERIFY(GetEstibador()->LoadDirSitio(sitio, cajas));
    QCOMPARE(cajas.size(), 2);
    // One of the two boxes is the application; its identifier is kept before the list is deleted,
    // and the box itself is then loaded by that identifier.
    for (const ZCMapCaja* caja : qAsConst(cajas))
        if (caja->GetTipo() == ZCMapCaja::cajaAplicacion)
            m_caja = caja->GetIdentificador();
    qDeleteAll(cajas);
    ZCMapCajaAplicacion* aplicacion = GetEstibador()->LoadCajaAplicacion(sitio, m_caja, {}, nullptr);
    // The cast below relies on this: the application inherits exactly one box, taken to be the
    // data box.
    QVERIFY(aplicacion && aplicacion->GetCajasHeredadas().size() == 1);
    auto* datos = static_cast<ZCMapCajaDatos*>(aplicacion->GetCajasHeredadas().first());
    // Both boxes are locked before a wizard adds anything to them. The casts give the list one
    // common pointer type, which the language needs to deduce it.
    for (ZCMapCaja* caja : {static_cast<ZCMapCaja*>(datos), static_cast<ZCMapCaja*>(aplicacion)}) {
        bool releida = false;
        QVERIFY(GetEstibador()->BloquearCaja(caja, false, releida));
    }

    QList<const ZCMapObjeto*> tablas;
    for (int tipo = 0; tipo < 5; ++tipo) {
        // The same index picks the name and the kind, so tipo 0 makes Socios as the first kind the
        // wizard offers.
        const ZCMapObjeto* tabla = Hace(moTabla, datos, tablasDeLaNada[tipo], tipo);
        QVERIFY2(tabla, qPrintable(m_mensajes.join('|')));
        QCoreApplication::processEvents(); // what links back to it
        tablas += tabla;
        if (tipo == DatosTabla::claseSubmaestro) // its parent is not offered as one more master
            QVERIFY(!tabla->GetObjeto(moCampo, QLatin1String("SOCIOS1")));
    }
    // Forms and grids wait until the five tables exist. For each table the form comes before the
    // grid, since the grid wizard chooses among the forms, and the check makes sure that the new
    // grid got one for adding records.
    for (const ZCMapObjeto* tabla : qAsConst(tablas)) {
        const QString nombre = tabla->GetNombre();
        QVERIFY2(Hace(moFormulario, aplicacion, nombre, 1, tabla), qPrintable(nombre));
        const ZCMapObjeto* rejilla = Hace(moRejilla, aplicacion, nombre, 0, tabla);
        QVERIFY2(rejilla && GetFormularioAltaRejilla(rejilla).GetMapObjeto(), qPrintable(nombre));
    }
    // Only the way from the menu to the lists is still to be made.
    const QStringList errores = ErroresSolucion({datos, aplicacion});
    // Exactly one error may be left, and it has to be that of the menu; a second one fails the
    // test with the whole list.
    QVERIFY2(errores.size() == 1 && errores.first().startsWith("Marco/AUTOEXEC"), qPrintable(errores.join('\n')));

    // The data box is saved first, and if that fails the application is not saved. Both have to be
    // stored before the installation, which is given only the name of the solution.
    QVERIFY(GetEstibador()->SaveCajaDatos(datos, true) && GetEstibador()->SaveCajaAplicacion(aplicacion, true));
    QList<ZCInstanciaDatos> instanciasDatos;
    QList<ZCInstanciaApp> instanciasApp;
    ushort error = 0;
    QVERIFY(RemotoAdminInstalarSolucion(acceso.url, enganche, sitio->nombre, instanciasDatos, instanciasApp, &error));
    QCOMPARE(m_mensajes, QStringList());
    // The wizards' side is closed before the client enters. The pointers to boxes and tables are
    // not used after this.
    GetEstibador()->CerrarAllCajas();
    GetGestorEnganchesClient()->RemotoDevDesconectar(acceso.url, enganche, false);
    QString motivo;
    m_cliente = ClienteRun::Entra(acceso.url, acceso.usuario, acceso.password, m_caja, &motivo);
    QVERIFY2(m_cliente, qPrintable(motivo));
}

void tst_de_la_nada::peopleWorkWithIt_data()
{
    QTest::addColumn<QByteArray>("tabla");
    QTest::addColumn<QByteArray>("campo"); // by which it is found
    // Socios becomes SOCIOS with NAME; Pagos becomes PAGOS with TELEFONO. The rows keep the order
    // in which the tables were made, so tables that others link to are filled first.
    for (const char* tabla : tablasDeLaNada)
        QTest::newRow(tabla) << QByteArray(tabla).toUpper()
                             << QByteArray(tabla[0] == 'S' ? "NAME" : "TELEFONO"); // masters have names
}

// Adds a record with 1, changes it to 2, deletes it and adds one again, which stays for the tables
// of later rows.
void tst_de_la_nada::peopleWorkWithIt()
{
    QVERIFY(m_cliente);
    QFETCH(const QByteArray, tabla);
    QFETCH(const QByteArray, campo);
    // Declared before the window, so the view is destroyed first and the record with its branch
    // last.
    const std::unique_ptr<ZCClientFicha> ficha = m_cliente->NuevaFicha(tabla.constData());
    QVERIFY(ficha);
    ZCIdentificadorRef rejilla;
    // The grid is found under the identifier of its table, since the wizards were given the same
    // name for both.
    rejilla.Componer(m_caja, ZCIdentificadorPrimario(tabla));
    auto* lista = new ZCProcesadorListaClient(ficha->GetSucursal(), ficha->GetIDTabla());
    lista->InitObjetoMain(GetEstibador()->GetObjeto(moRejilla, rejilla));
    QWidget ventana;
    auto* vista = qobject_cast<ZCPVControlLista*>(ZCPVControl::CrearPVC(lista, false, nullptr, &ventana));
    QVERIFY(vista);
    (new QVBoxLayout(&ventana))->addWidget(vista);
    ventana.resize(900, 400);
    ventana.show();

    // What is typed goes into every field of a new record; where one of another table is asked for, that is its code.
    int preguntas = 0;
    // Opens a form with abre and answers it. The text 1 goes into each field that can be edited,
    // another text only into the one searched by, and an empty text presses Eliminar.
    const auto conFormulario = [&](const QString& texto, const std::function<bool()>& abre) {
        int veces = 0;
        preguntas = 0;
        const Manos manos([&](QWidget* modal) {
            if (auto* pregunta = qobject_cast<QMessageBox*>(modal)) { // whether to delete, or to leave what is typed
                ++preguntas;
                // Yes confirms the deletion; No keeps what has been typed. A box without that
                // button is rejected, so it cannot block the test.
                QAbstractButton* boton = pregunta->button(texto.isEmpty() ? QMessageBox::Yes : QMessageBox::No);
                boton ? boton->click() : pregunta->reject();
                return;
            }
            // Only forms raise the counter. The fourth one is rejected, which ends a form that
            // keeps refusing Aceptar instead of pressing it for ever.
            if (!qobject_cast<ZCFormularioDlg*>(modal) || ++veces > 3) {
                static_cast<QDialog*>(modal)->reject();
                return;
            }
            auto* formulario = qobject_cast<ZCPVControlFormulario*>(static_cast<ZCFormularioDlg*>(modal)->GetPVC());
            const QWidget* suyo = nullptr;
            // Finds the control by its content, such as #NAME, not by its identifier. The line
            // edit may be a child of that control, hence isAncestorOf below.
            for (const ZCMapObjeto* control : GetSubObjetos(formulario->GetObjetoMain(), moControl))
                if (GetContenidoControl(control) == ZCFormula(QString::fromLatin1('#' + campo)))
                    suyo = formulario->GetControl(control->GetIdentificador());
            for (auto* editor : modal->findChildren<QLineEdit*>())
                if (!texto.isEmpty() && editor->isVisible() && editor->isEnabled() && !editor->isReadOnly() &&
                    (texto == "1" || editor == suyo || (suyo && suyo->isAncestorOf(editor)))) {
                    editor->setFocus();
                    // Selecting the old text makes 2 replace 1; otherwise the field would hold
                    // both.
                    QTest::keyClick(editor, Qt::Key_A, Qt::ControlModifier);
                    QTest::keyClicks(editor, texto);
                }
            // Where the other table is still empty, nobody can be named.
            for (auto* enlace : modal->findChildren<ZEditorMaestro*>()) {
                // Makes the link check its code now, so that its reason can be read. A link with a
                // reason is emptied, because Aceptar would stumble over it.
                enlace->onEditingFinished();
                if (enlace->GetMotivo().isEmpty())
                    continue;
                enlace->setFocus();
                QTest::keyClick(enlace, Qt::Key_A, Qt::ControlModifier);
                QTest::keyClick(enlace, Qt::Key_Delete);
            }
            // With FOTOS set to a folder, each form is saved as a picture before its button is
            // pressed, such as SOCIOS1.png on adding and SOCIOS.png on deleting.
            if (!qEnvironmentVariableIsEmpty("FOTOS"))
                modal->grab().save(qEnvironmentVariable("FOTOS") + '/' + tabla + texto + ".png");
            Manos::Pulsa(modal, texto.isEmpty() ? "Eliminar" : "Aceptar");
        });
        return abre();
    };
    // True only if the index holds exactly one record and its field shows this text. A leftover or
    // doubled record makes it false as well.
    const auto encuentra = [&](const QString& valor) {
        ZCTabladir todos;
        ficha->GetSucursal()->BusTdParte(ficha->GetIDTabla(), ZCIdentificadorPrimario(campo), {}, todos);
        ZCDato dato;
        return todos.count() == 1 && ficha->Leer(todos.at(0)) && ficha->GetCampo(QString::fromLatin1(campo), dato) &&
               dato.GetTexto() == valor;
    };
    QVERIFY2(conFormulario("1", [vista] { return vista->onFormularioAlta(); }), qPrintable(m_mensajes.join('|')));
    QCOMPARE(vista->listSize(), 1);
    QVERIFY(encuentra("1"));
    // Changing and deleting work on the selected row, so the only one is selected first.
    vista->setCurrentSelect(0);
    QVERIFY2(conFormulario("2", [vista] { return vista->onFormularioModificacion(); }),
             qPrintable(m_mensajes.join('|')));
    QVERIFY(encuentra("2"));
    QVERIFY2(conFormulario("", [vista] { return vista->onFormularioBaja(); }), qPrintable(m_mensajes.join('|')));
    // The deletion has to ask once; conFormulario sets the count back to zero at each call.
    QCOMPARE(preguntas, 1);
    QCOMPARE(vista->listSize(), 0);
    QVERIFY(!encuentra("2"));
    QCOMPARE(m_mensajes, QStringList());
    // The next ones ask for it.
    QVERIFY(conFormulario("1", [vista] { return vista->onFormularioAlta(); }));
}

QTEST_MAIN(tst_de_la_nada)
#include "tst_de_la_nada.moc"
