/*
 * Drives the real client windows against a live server, with two copies of this program running at
 * once. The first copy starts the server, creates two users and launches the second copy, which
 * learns its part from an environment variable; both then run the same slots, each with a customer
 * and an invoice of their own. Keys and clicks go through Persona, and answers to modal windows
 * are laid down with Despues() before the action that opens them. The copies keep in step through
 * small files in a shared folder, and Sesion reads the server's records past the windows. The
 * slots build on one another, so their order counts.
 */
#include "clientgui/runner/ZCPVControl.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCSitio.h"
#include "core/protocol/ZUser.h"
#include "core/protocol/ZUserGroup.h"
#include "devgui/shell/ZCDlgServerConnect.h"
#include "examples/ribera/Sesion.h"
#include "examples/widgets/PaletaOscura.h"
#include "programs/zclient/ZCClientApplication.h"
#include "tests/clientgui/ClienteRibera.h"
#include "tests/programs/zclient/Persona.h"

#include <QComboBox>
#include <QDir>
#include <QProcess>
#include <QSaveFile>

#include <cstdio>

/// A day at the counter of the sample company, from the login to the last window, by mouse and keyboard alone. A second
/// person does the same at the same time, in a process of her own, on a dark desktop. Afterwards the server's records
/// are compared with sums worked out by hand. All windows leave their pictures in "mostrador", beside the programs.
class tst_dia_mostrador : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    /// What comes after a failure would only wait.
    void init()
    {
        // The flag is per process: the other person goes on until she waits for something that
        // never comes.
        if (m_fallo)
            QSKIP("the day has ended");
    }
    // Once set it stays set, since it is only ever or-ed, so each later slot is skipped by init().
    void cleanup() { m_fallo |= QTest::currentTestFailed(); }
    // Qt Test runs the slots in the order of declaration. This one makes m_cliente and m_ventana,
    // which all later ones use; factura() fills m_factura for the three after it; and
    // elServidorVuelve() needs the second person to be through.
    void entra();
    void buscaUnCliente();
    void clienteNuevo();
    void factura();
    void cuentas();
    void seArrepiente();
    void laMismaFactura();
    void elServidorVuelve();
    void cierraConTrabajoSinGuardar();
    void cleanupTestCase();

private:
    // Only the first process has a server object. This holds until cleanupTestCase() lets m_ribera
    // go, so nothing may ask after that.
    bool EsSegunda() const { return !m_ribera; }
    void DaDeAltaUsuarios();
    /// Each person knows by files in a folder what the other has done, and with which invoice.
    void Avisa(const char* que, const QString& factura) const
    {
        // QSaveFile writes aside and renames on commit, so the reader finds either no file or the
        // whole text, never half a number. An empty text fails here, because to the reader empty
        // means "not yet".
        QSaveFile fichero(m_carpeta + '/' + que);
        QVERIFY(fichero.open(QIODevice::WriteOnly) && fichero.write(factura.toUtf8()) > 0 && fichero.commit());
    }
    QString HaPasado(const char* que) const
    {
        // A missing file and an empty one give the same empty string. The output of the second
        // process is read this way, too, in cleanupTestCase().
        QFile fichero(m_carpeta + '/' + que);
        return fichero.open(QIODevice::ReadOnly) ? QString::fromUtf8(fichero.readAll()) : QString();
    }
    /// Empty when the other one will never do it.
    QString Espera(const char* que) const
    {
        // The event loop runs on while it waits, so the windows stay alive and m_otra notices the
        // end of its process. Only the first person can see that the other has stopped; the second
        // has nothing but the time limit.
        QTest::qWaitFor([&] { return !HaPasado(que).isEmpty() || (m_ribera && m_otra.state() != QProcess::Running); },
                        3 * Persona::mucho);
        // Read once more after the wait: a note left just before the other process ended still
        // counts.
        return HaPasado(que);
    }
    // Empty when no view is open, so it can be compared at any moment while views come and go.
    QString Titulo() const { return m_ventana->GetCurrentView() ? m_ventana->GetCurrentView()->m_szTitulo : QString(); }
    /// Of the current view, when its rows have come.
    QTableView* Lista() const;
    /// Begins a new record of the list in front.
    bool Inserta(const char* foto = nullptr)
    {
        QTableView* tabla = Lista();
        if (!tabla)
            return false;
        // The click gives the list the keyboard, without which Insert would go elsewhere. It needs
        // a row to land on, and Lista() returns null for a list without rows.
        Persona::ClicEnFila(tabla, 0, 1);
        if (foto)
            m_yo.Foto(foto);
        m_yo.Tecla(Qt::Key_Insert);
        return true;
    }
    /// Where the first column says that; -1 for nowhere.
    static int Fila(QTableView* tabla, const QString& texto);
    /// Clicks on that row until it is the current one: the list may be read anew meanwhile.
    static bool Elige(QTableView* tabla, const QString& texto)
    {
        // The row is looked up again in each round, because a new reading of the list can move the
        // record or drop the selection. It clicks only while another row is current, and gives
        // false when the time is up.
        return QTest::qWaitFor(
            [=] {
                const int fila = Fila(tabla, texto);
                if (fila >= 0 && tabla->currentIndex().row() != fila)
                    Persona::ClicEnFila(tabla, fila, 0);
                return fila >= 0 && tabla->currentIndex().row() == fila;
            },
            Persona::mucho);
    }
    void EscribeLinea(const QString& codigo, const QString& nombre, int cantidad);

    Persona m_yo;
    // Made in both processes, but only the first one's is used: the second gets that path in the
    // variable. Declared before m_otra, so the folder is removed after the process object is gone.
    QTemporaryDir m_comun;
    QString m_carpeta;
    Acceso m_acceso;
    Acceso m_jefe; ///< who may look at the records themselves
    std::unique_ptr<ZCClientApplication> m_aplicacion;
    std::unique_ptr<ClienteRibera> m_ribera; ///< of the first person alone
    // The window is built on this client by plain pointer, so it is declared after it and goes
    // first.
    std::unique_ptr<ClienteRun> m_cliente;
    std::unique_ptr<ZCClientWindow> m_ventana;
    QProcess m_otra;
    bool m_fallo = false;
    QString m_nuevo;   ///< name of the new customer
    // Given by the server when the invoice is issued in factura(); empty until then.
    QString m_factura; ///< its number
};

// Holds six parts joined by '|': the address, the person's name and password, the name and
// password for m_jefe, and the shared folder. None of them may contain that sign, or the count of
// parts would no longer be six.
static const char* const variableSegunda = "SEGUNDA_PERSONA";

void tst_dia_mostrador::initTestCase()
{
    m_aplicacion = std::make_unique<ZCClientApplication>();
    // The amounts are compared as the windows show them, with a decimal comma, as in "77,55".
    m_aplicacion->SetCurrentLocale(QLocale("es_ES"), false);
    // As desktops have them; the display that is none says nothing.
    QApplication::setFont(QFont("Sans Serif", 10));
    const QStringList segunda = qEnvironmentVariable(variableSegunda).split('|');
    // Without the variable, split() gives one empty part, not six, and the process takes the role
    // of the first person.
    if (segunda.size() == 6) {
        m_acceso = {segunda.at(0), segunda.at(1), segunda.at(2)};
        m_jefe = {segunda.at(0), segunda.at(3), segunda.at(4)};
        m_carpeta = segunda.at(5);
        QApplication::setPalette(PaletaOscura());
    } else {
        try {
            // If this throws, QFAIL ends the whole run: no slot is played, and cleanupTestCase()
            // finds m_ribera empty and has no second process to wait for.
            m_ribera = std::make_unique<ClienteRibera>();
        } catch (const Aviso& aviso) {
            QFAIL(qPrintable(aviso.texto));
        }
        m_carpeta = m_comun.path();
        m_jefe = m_ribera->GetAcceso();
        m_acceso = {m_jefe.url, "marta", "cafe con leche"};
        // Uses m_jefe, so that must be filled before; and the second process logs in as one of
        // these users, so it starts only afterwards.
        DaDeAltaUsuarios();
        QProcessEnvironment entorno = QProcessEnvironment::systemEnvironment();
        // Set in a copy of the environment that goes to the child alone. Were it set in this
        // process, nothing here would change any more, but every other child would inherit it.
        entorno.insert(
            variableSegunda,
            QStringList{m_jefe.url, "luis", "te verde", m_jefe.usuario, m_jefe.password, m_carpeta}.join('|'));
        m_otra.setProcessEnvironment(entorno);
        m_otra.setProcessChannelMode(QProcess::MergedChannels);
        // Errors and normal output go into one file, in the folder of the notes. Its name must
        // differ from the names given to Avisa(), and cleanupTestCase() looks for it under this
        // one.
        m_otra.setStandardOutputFile(m_carpeta + "/segunda");
        // The same program without arguments: she plays all slots, even when this process was
        // asked to run only some.
        m_otra.start(QCoreApplication::applicationFilePath(), QStringList());
        QVERIFY(m_otra.waitForStarted());
    }
    // Made with the user's name, so that the two customers of the day can be told apart on the one
    // server.
    m_nuevo = "Cafe de " + m_acceso.usuario;
    m_yo.PonFotos(QCoreApplication::applicationDirPath() + "/../mostrador", EsSegunda() ? "oscuro" : "claro");
}

void tst_dia_mostrador::DaDeAltaUsuarios()
{
    QString motivo;
    // This client is opened just to learn the number of the application, which the group below is
    // allowed to use.
    const std::unique_ptr<ClienteRun> cliente = m_ribera->Entra(&motivo);
    QVERIFY2(cliente, qPrintable(motivo));
    QString enganche;
    QList<ZCSitio*> sitios;
    QCOMPARE(
        GetGestorEnganchesClient()->RemotoDevConectar(m_jefe.url, m_jefe.usuario, m_jefe.password, enganche, sitios),
        quint16(0));
    // The list of sites comes as a by-product of connecting; its objects belong to the caller.
    qDeleteAll(sitios);
    unsigned short error = 0;
    ZUserGroup grupo;
    grupo.setName("mostrador");
    grupo.addAppPermission(cliente->GetRaiz()->GetInstancia()->m_numero);
    // The group goes to the server before the users, who refer to it by its id.
    QVERIFY(RemotoAdminAddGrupoUsuarios(m_jefe.url, enganche, grupo, &error));
    for (const auto& [nombre, clave] : {std::pair{"marta", "cafe con leche"}, std::pair{"luis", "te verde"}}) {
        ZUser usuario;
        usuario.setName(nombre);
        usuario.SetPassword(clave);
        usuario.addGroup(grupo.id());
        QVERIFY(RemotoAdminAddUsuario(m_jefe.url, enganche, usuario, &error));
    }
    GetGestorEnganchesClient()->RemotoDevDesconectar(m_jefe.url, enganche, true);
}

/// With a wrong password first.
void tst_dia_mostrador::entra()
{
    QString error;
    // Looked for anew at each use and never kept: the steps run later, when the dialog may have
    // come, changed or gone.
    const auto dialogo = [] { return Persona::EnDialogo<ZCDlgServerConnect>(); };
    const auto campos = [=] {
        QList<QLineEdit*> campos = dialogo()->findChildren<QLineEdit*>();
        return campos;
    };
    // Pairs of a condition and what to do once it holds. They are laid down before Entra(),
    // because that call returns only when the login is over, and everything in between happens
    // inside it.
    m_yo.Despues({{[=] { return dialogo() != nullptr; },
                   [=] {
                       m_yo.Foto("entrada");
                       m_yo.Escribe(dialogo()->findChild<QComboBox*>(), m_acceso.url);
                       m_yo.Tecla(Qt::Key_Tab);
                       m_yo.Teclea(m_acceso.usuario);
                       m_yo.Tecla(Qt::Key_Tab);
                       m_yo.Teclea("equivocada");
                       m_yo.Tecla(Qt::Key_Return);
                   }},
                  {[=] {
                       // The first attempt is still under way while the fields are disabled; what
                       // is typed then would be lost.
                       if (!dialogo() || !campos().last()->isEnabled())
                           return false;
                       for (const QLabel* texto : dialogo()->findChildren<QLabel*>())
                           if (texto->text().contains("Error:"))
                               return true;
                       return false;
                   },
                   [&, dialogo] {
                       // "error" is taken by reference, for it is checked after Entra() has
                       // returned; it lives in this function, as does the call that runs the step.
                       m_yo.Foto("entrada_equivocada");
                       for (const QLabel* texto : dialogo()->findChildren<QLabel*>())
                           if (texto->text().contains("Error:"))
                               error = texto->text();
                       // The wrong one is selected.
                       m_yo.Teclea(m_acceso.password);
                       m_yo.Tecla(Qt::Key_Return);
                   }}});
    ZCClientApplication::Entrada entrada;
    QVERIFY(m_aplicacion->Entra(entrada));
    // Empty only when each step has had its turn. A login that succeeded without showing the error
    // would leave the second one waiting and be found here.
    QCOMPARE(m_yo.Pendiente(), QString());
    QVERIFY2(error.contains("contraseña"), qPrintable(error));
    QCOMPARE(entrada.usuario, m_acceso.usuario);

    QString motivo;
    // Takes over the connection that the login has opened instead of making another, with the
    // server, user and application it reported.
    m_cliente =
        ClienteRun::Continua(entrada.servidor, entrada.usuario, entrada.enganche, entrada.aplicacion, nullptr, &motivo);
    QVERIFY2(m_cliente, qPrintable(motivo));
    m_ventana = std::make_unique<ZCClientWindow>(m_cliente.get());
    m_yo.PonVentana(m_ventana.get());
    m_ventana->show();
    // Keys go to the active window, so nothing is typed before it is that.
    QVERIFY(QTest::qWaitForWindowActive(m_ventana.get(), Persona::mucho));
    QCOMPARE(Titulo(), QString("Inicio"));
    m_yo.Foto("inicio");
}

QTableView* tst_dia_mostrador::Lista() const
{
    QTableView* tabla = m_ventana->GetCurrentView() ? m_ventana->GetCurrentView()->findChild<QTableView*>() : nullptr;
    // A row still on its way shows "..." in its cells. Only the first row is looked at here;
    // Fila() waits for each of the others as it reaches them.
    const auto leida = [tabla] {
        return tabla->model()->rowCount() && tabla->model()->index(0, 1).data() != QVariant("...");
    };
    // The order matters: "leida" uses the table without asking whether there is one. A list that
    // stays without rows also ends as null, after the full wait.
    return tabla && QTest::qWaitFor(leida, Persona::mucho) ? tabla : nullptr;
}

/// By a part of the name.
void tst_dia_mostrador::buscaUnCliente()
{
    // The menu opens a modal window, so the answer must be ready before it is chosen.
    m_yo.Despues({{[this] { return QApplication::activeModalWidget() && m_yo.Control("NAME"); },
                   [this] {
                       m_yo.Escribe(m_yo.Control("NAME"), "molino");
                       m_yo.Foto("buscar");
                       m_yo.Tecla(Qt::Key_Return);
                   }}});
    QVERIFY(m_yo.Menu("Ventas", "Buscar clientes"));
    QCOMPARE(m_yo.Pendiente(), QString());
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Clientes"), Persona::mucho);
    QTableView* tabla = Lista();
    QVERIFY(tabla);
    // "molino" finds "Cafetería El Molino": a part in the middle is enough, and capitals do not
    // count. Exactly one row shows that the others were left out.
    QCOMPARE(tabla->model()->rowCount(), 1);
    QCOMPARE(tabla->model()->index(0, 1).data().toString(), QString("Cafetería El Molino"));
    m_yo.Foto("encontrados");

    // What is typed first takes the place of the name.
    m_yo.ClicEnFila(tabla, 0, 1);
    m_yo.Tecla(Qt::Key_Return);
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Cafetería El Molino"), Persona::mucho);
    const auto* nombre = qobject_cast<QLineEdit*>(m_yo.Control("NAME"));
    QVERIFY(nombre && nombre->hasFocus());
    QCOMPARE(nombre->selectedText(), nombre->text());
    // Once for the customer and once for the list, so the next slot does not begin on top of them.
    m_ventana->closeView();
    m_ventana->closeView();
}

/// Her tax number is that of somebody else: the solution refuses it, and all else stays.
void tst_dia_mostrador::clienteNuevo()
{
    const Sesion sesion(m_jefe);
    const QString ajeno = sesion.LeeUna("CLIENTES", "ID", "00001").Texto("NIF");
    // Both persons do this at the same time on one server. With a common number, the second to
    // arrive would be refused for a reason the slot does not expect.
    const QString propio = EsSegunda() ? "B26999992" : "B26999991";
    QVERIFY(m_yo.Pulsa("Clientes"));
    QTableView* tabla = Lista();
    QVERIFY(tabla);
    const int antes = tabla->model()->rowCount();
    QVERIFY(Inserta("clientes"));
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Cliente nuevo"), Persona::mucho);
    m_yo.Escribe(m_yo.Control("NAME"), m_nuevo);
    m_yo.Escribe(m_yo.Control("NIF"), ajeno);
    m_yo.Escribe(m_yo.Control("POBLACION"), "Haro");
    QString rechazo;
    // Presses Ok when the message comes and keeps its text in "rechazo".
    m_yo.Despues({m_yo.Responde(QMessageBox::Ok, &rechazo, "rechazo")});
    QVERIFY(m_yo.Pulsa("Aceptar"));
    QCOMPARE(m_yo.Pendiente(), QString());
    QVERIFY2(rechazo.contains("NIF"), qPrintable(rechazo));
    // After the refusal the form is still open with what was typed, the wrong number included, so
    // only that has to be corrected.
    QCOMPARE(m_yo.Muestra("NAME"), m_nuevo);
    QCOMPARE(m_yo.Muestra("NIF"), ajeno);

    m_yo.Escribe(m_yo.Control("NIF"), propio);
    // A change that is taken back.
    m_yo.Escribe(m_yo.Control("POBLACION"), "Calahorra");
    QCOMPARE(m_yo.Muestra("POBLACION"), QString("Calahorra"));
    // How much one Ctrl+Z takes back is left open: it is pressed until the old town is there
    // again, twenty times at most. Stopping at "Haro" matters, because one more would begin to
    // undo that, too.
    for (int i = 0; i < 20 && m_yo.Muestra("POBLACION") != "Haro"; ++i)
        m_yo.Tecla(Qt::Key_Z, Qt::ControlModifier);
    QCOMPARE(m_yo.Muestra("POBLACION"), QString("Haro"));
    m_yo.Foto("cliente");
    QVERIFY(m_yo.Pulsa("Aceptar"));
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Clientes"), Persona::mucho);
    // Not "one more": the other person may have added her customer meanwhile. The list stayed open
    // beneath the form, so the table is still the same one.
    QVERIFY(tabla->model()->rowCount() > antes);
    // Read by the number, which is unique to this person, and not through the list just seen.
    const Ficha cliente = sesion.LeeUna("CLIENTES", "NIF", propio);
    QCOMPARE(cliente.Texto("NAME"), m_nuevo);
    QCOMPARE(cliente.Texto("POBLACION"), QString("Haro"));
    m_ventana->closeView();
}

/// The article by its code or by the beginning of its name. The amount follows the quantity as it is typed.
void tst_dia_mostrador::EscribeLinea(const QString& codigo, const QString& nombre, int cantidad)
{
    auto* tabla = m_yo.Control("LINEAS")->findChild<QTableView*>();
    QVERIFY(tabla);
    // The count before the new line is also the row that line will have; the lambdas below rely on
    // it.
    const int fila = tabla->model()->rowCount();
    QVERIFY(m_yo.Pulsa("Añadir línea"));
    QTRY_COMPARE_WITH_TIMEOUT(tabla->model()->rowCount(), fila + 1, Persona::mucho);
    const auto celda = [&](int columna) { return tabla->model()->index(fila, columna).data().toString(); };
    // Positions of the columns in the table of lines. Those between are jumped over by the Tab key
    // or are of no interest here.
    enum { Barras, Codigo, Articulo, Cantidad = 4, Importe = 8 };
    const auto esta = [&](int columna) {
        // The cursor moves only when the previous cell has been dealt with, so the column is
        // waited for before each piece of typing; otherwise the text could land in the wrong cell.
        return QTest::qWaitFor([&] { return tabla->currentIndex().column() == columna; }, Persona::mucho);
    };
    QVERIFY(esta(Barras));
    m_yo.Tecla(Qt::Key_Tab);
    // Without a code, one more Tab leads past that cell to the article, where the name is typed.
    if (codigo.isEmpty())
        m_yo.Tecla(Qt::Key_Tab);
    QVERIFY(esta(codigo.isEmpty() ? Articulo : Codigo));
    m_yo.Teclea(codigo.isEmpty() ? nombre : codigo);
    if (fila == 1)
        m_yo.Foto("articulos");
    m_yo.Tecla(Qt::Key_Tab);
    QVERIFY(esta(Cantidad));
    QVERIFY2(celda(Articulo).startsWith(nombre), qPrintable(celda(Articulo)));
    // The amount before the quantity is typed. The check below waits for it to change while the
    // cell is still being edited, so a quantity that gives the same amount would fail.
    const QString deUno = celda(Importe);
    m_yo.Teclea(QString::number(cantidad));
    QTRY_VERIFY_WITH_TIMEOUT(celda(Importe) != deUno, Persona::mucho);
    if (fila == 1)
        m_yo.Foto("linea");
    m_yo.Tecla(Qt::Key_Return);
    // The next one begins by itself.
    QTRY_COMPARE_WITH_TIMEOUT(tabla->model()->rowCount(), fila + 2, Persona::mucho);
    QVERIFY(esta(Barras));
    // Gives up the line that began by itself. On return the table has exactly one line more than
    // at the start: with two lines before, the count goes 2, 3, 4 and back to 3.
    m_yo.Tecla(Qt::Key_Escape);
    QTRY_COMPARE_WITH_TIMEOUT(tabla->model()->rowCount(), fila + 1, Persona::mucho);
}

void tst_dia_mostrador::factura()
{
    QVERIFY(m_yo.Pulsa("Facturas"));
    QVERIFY(Inserta("facturas"));
    QTRY_VERIFY_WITH_TIMEOUT(Titulo().startsWith("Factura por emitir"), Persona::mucho);
    m_yo.Clic(m_yo.Control("CLIENTE_NAME"));
    m_yo.Teclea(m_nuevo);
    m_yo.Tecla(Qt::Key_Return);
    // The terms of payment come with the customer, so they show that the choice has arrived. Lines
    // are not accepted before that, as seArrepiente() checks.
    QTRY_COMPARE_WITH_TIMEOUT(m_yo.Muestra("FORMA_PAGO_NAME"), QString("Transferencia a 30 días"), Persona::mucho);

    // 3 x 23.50, 10 x 7.80 and 2 x 38.50
    EscribeLinea("gra005", "Café Kenia AA", 3);
    // With tax: 70.50 + 7.05 = 77.55. The tea then adds 78.00 + 7.80 = 85.80, which makes 163.35,
    // and the grinder 77.00 + 16.17 = 93.17, which makes 256.52.
    QTRY_COMPARE_WITH_TIMEOUT(m_yo.Muestra("TOTAL"), QString("77,55"), Persona::mucho);
    EscribeLinea({}, "Té verde", 10);
    QTRY_COMPARE_WITH_TIMEOUT(m_yo.Muestra("TOTAL"), QString("163,35"), Persona::mucho);
    EscribeLinea("acc003", "Molinillo manual", 2);
    QTRY_COMPARE_WITH_TIMEOUT(m_yo.Muestra("TOTAL"), QString("256,52"), Persona::mucho);
    // One too many.
    EscribeLinea("lib001", "El libro del café", 5);
    // The five books add 97.50, and removing them must bring back exactly the 256.52 of before.
    QTRY_COMPARE_WITH_TIMEOUT(m_yo.Muestra("TOTAL"), QString("354,02"), Persona::mucho);
    QString dicho;
    m_yo.Despues({m_yo.Responde(QMessageBox::Yes, &dicho, "quitar")});
    QVERIFY(m_yo.Pulsa("Quitar línea"));
    QCOMPARE(m_yo.Pendiente(), QString());
    // The question names the article, which proves that the line about to go is the one just
    // written.
    QVERIFY2(dicho.contains("El libro del café"), qPrintable(dicho));
    QTRY_COMPARE_WITH_TIMEOUT(m_yo.Muestra("TOTAL"), QString("256,52"), Persona::mucho);
    m_yo.Foto("factura");

    QVERIFY(m_yo.Pulsa("Emitir"));
    // The number stays empty until the server has issued the invoice. If that fails, the text of
    // what was left pending goes into the report.
    QVERIFY2(QTest::qWaitFor([&] { return !m_yo.Muestra("NUMERO").isEmpty(); }, Persona::mucho),
             qPrintable(m_yo.Pendiente())); // somebody else may have the article
    m_factura = m_yo.Muestra("NUMERO");

    m_yo.Despues({m_yo.Responde(QMessageBox::Ok, &dicho, "pdf")});
    QVERIFY(m_yo.Pulsa("PDF"));
    QCOMPARE(m_yo.Pendiente(), QString());
    // The message ends with the full path of the file, so all from the first slash on is taken.
    const QString ruta = dicho.mid(dicho.indexOf('/'));
    QVERIFY2(QFile::exists(ruta), qPrintable(dicho));
    QProcess lector;
    // Needs the pdftotext program on the machine. The "-" sends the text to its standard output,
    // and "-layout" keeps the words of a line together.
    lector.start("pdftotext", {"-layout", ruta, "-"});
    QVERIFY(lector.waitForFinished(Persona::mucho));
    const QString texto = QString::fromUtf8(lector.readAllStandardOutput());
    for (const QString& parte :
         {m_factura, m_nuevo, QString("Café Kenia AA"), QString("Té verde"), QString("Molinillo"), QString("256,52")})
        QVERIFY2(texto.contains(parte), qPrintable(parte + "\n" + texto));

    // Three steps in one chain: 2000 is more than the 256.52 owed and is refused, the message is
    // closed, and the payment window, still open behind it, then takes 200.
    m_yo.Despues({{[this] { return QApplication::activeModalWidget() && m_yo.Control("IMPORTE"); },
                   [this] {
                       m_yo.Foto("cobro");
                       m_yo.Teclea("2000");
                       m_yo.Pulsa("Aceptar");
                   }},
                  m_yo.Responde(QMessageBox::Ok, &dicho, "cobro_de_mas"),
                  {[this] { return Persona::EnDialogo<QDialog>() && m_yo.Control("IMPORTE"); },
                   [this] {
                       m_yo.Escribe(m_yo.Control("IMPORTE"), "200");
                       m_yo.Pulsa("Aceptar");
                   }}});
    QVERIFY(m_yo.Pulsa("Cobrar"));
    QCOMPARE(m_yo.Pendiente(), QString());
    QVERIFY2(dicho.contains("256,52"), qPrintable(dicho));
    // 256.52 less the 200 paid.
    QTRY_COMPARE_WITH_TIMEOUT(m_yo.Muestra("PENDIENTE"), QString("56,52"), Persona::mucho);
    QCOMPARE(Titulo(), "Factura " + m_factura);
    m_yo.Foto("factura_emitida");
    QVERIFY(m_yo.Pulsa("Aceptar"));
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Facturas"), Persona::mucho);
    m_ventana->closeView();
}

/// What the server has, against sums worked out by hand.
void tst_dia_mostrador::cuentas()
{
    const Sesion sesion(m_jefe);
    const Ficha factura = sesion.LeeUna("FACTURAS", "NUMERO", m_factura);
    // Compares as decimal numbers and not as text, so "200" and "200.00" count as equal.
    const auto es = [](const Ficha& ficha, const char* campo, const char* valor) {
        return ficha.Numero(campo) == ZCDecimal(valor);
    };
    QVERIFY(es(factura, "BASE", "225.50")); // 70.50 + 78.00 + 77.00
    QVERIFY(es(factura, "CUOTA", "31.02")); // 7.05 + 7.80 + 16.17
    QVERIFY(es(factura, "COBRADO", "200"));
    // An issued invoice has "E"; the drafts that seArrepiente() looks for have "P".
    QCOMPARE(factura.Texto("ESTADO"), QString("E"));
    QStringList lineas;
    for (const Ficha& linea : sesion.Lee("LINEAS", "ID", factura.Texto("ID")))
        lineas << linea.Texto("ARTICULO") + ' ' + linea.Texto("CANTIDAD") + ' ' + linea.Numero("IMPORTE").toString();
    // In the order of writing, and without the book that was removed. The amounts are as
    // toString() gives them: 70.50 reads 70.5 and 78.00 reads 78.0.
    QCOMPARE(lineas.join(", "), QString("GRA005 3 70.5, TES002 10 78.0, ACC003 2 77.0"));
    const Ficha cliente = sesion.LeeUna("CLIENTES", "ID", factura.Texto("CLIENTE"));
    QCOMPARE(cliente.Texto("NAME"), m_nuevo);
    QVERIFY(es(cliente, "FACTURADO", "256.52"));
    QVERIFY(es(cliente, "SALDO", "56.52"));
    // The payment of 2000 that was refused has left no record.
    QCOMPARE(sesion.Lee("COBROS", "FACTURA", factura.Texto("ID")).size(), 1);
}

/// Nothing is left of a new invoice that is given up, nor of changes; and a draft can be deleted as a whole.
void tst_dia_mostrador::seArrepiente()
{
    const Sesion sesion(m_jefe);
    const QString cliente = sesion.LeeUna("FACTURAS", "NUMERO", m_factura).Texto("CLIENTE");
    // The lines of all drafts of this customer as the server has them, "TES002 3" for one with
    // three teas. A draft without lines would not show here; the count at the end of the slot
    // finds that.
    const auto borradores = [&] {
        QStringList lineas;
        for (const Ficha& factura : sesion.Lee("FACTURAS", "CLIENTE", cliente))
            if (factura.Texto("ESTADO") == "P")
                for (const Ficha& linea : sesion.Lee("LINEAS", "ID", factura.Texto("ID")))
                    lineas << linea.Texto("ARTICULO") + ' ' + linea.Texto("CANTIDAD");
        return lineas.join(", ");
    };
    // For buttons that ask something: the answer is laid down first, and true means that the
    // button was found and the question did come.
    const auto responde = [this](const char* boton, QMessageBox::StandardButton respuesta) {
        m_yo.Despues({m_yo.Responde(respuesta)});
        return m_yo.Pulsa(boton) && m_yo.Pendiente().isEmpty();
    };
    const auto vuelve = [this] { return QTest::qWaitFor([this] { return Titulo() == "Facturas"; }, Persona::mucho); };

    QVERIFY(m_yo.Pulsa("Facturas"));
    // The same invoice twice: first given up, which must leave nothing on the server, then
    // accepted, which must leave one draft for the rest of the slot.
    for (const bool guarda : {false, true}) {
        QVERIFY(Inserta());
        QTRY_VERIFY_WITH_TIMEOUT(Titulo().startsWith("Factura por emitir"), Persona::mucho);
        QVERIFY(responde("Añadir línea", QMessageBox::Ok)); // whose is it?
        m_yo.Escribe(m_yo.Control("CLIENTE_NAME"), m_nuevo);
        m_yo.Tecla(Qt::Key_Tab);
        QTRY_COMPARE_WITH_TIMEOUT(m_yo.Muestra("FORMA_PAGO_NAME"), QString("Transferencia a 30 días"), Persona::mucho);
        EscribeLinea({}, "Té verde", 3);
        // 3 x 7.80 = 23.40, and 2.34 of tax.
        QTRY_COMPARE_WITH_TIMEOUT(m_yo.Muestra("TOTAL"), QString("25,74"), Persona::mucho);
        QVERIFY(guarda ? m_yo.Pulsa("Aceptar") : responde("Cancelar", QMessageBox::Yes));
        QVERIFY(vuelve());
        QCOMPARE(borradores(), QString(guarda ? "TES002 3" : ""));
    }

    m_yo.Tecla(Qt::Key_Return); // the list is on it
    QTRY_VERIFY_WITH_TIMEOUT(Titulo().startsWith("Factura por emitir"), Persona::mucho);
    EscribeLinea({}, "Molinillo manual", 2);
    // The 25.74 of the saved draft and 93.17 for the two grinders. Cancelling must bring the
    // server's copy back to the tea alone.
    QTRY_COMPARE_WITH_TIMEOUT(m_yo.Muestra("TOTAL"), QString("118,91"), Persona::mucho);
    QVERIFY(responde("Cancelar", QMessageBox::Yes));
    QVERIFY(vuelve());
    QCOMPARE(borradores(), QString("TES002 3"));

    m_yo.Tecla(Qt::Key_Return);
    QTRY_VERIFY_WITH_TIMEOUT(Titulo().startsWith("Factura por emitir"), Persona::mucho);
    QVERIFY(responde("Eliminar", QMessageBox::Yes));
    QVERIFY(vuelve());
    // Only the issued invoice is left. Counting invoices and not lines also rules out an empty
    // draft.
    QCOMPARE(sesion.Lee("FACTURAS", "CLIENTE", cliente).size(), 1);
    m_ventana->closeView();
}

int tst_dia_mostrador::Fila(QTableView* tabla, const QString& texto)
{
    // From the end upwards, so the last of several equal rows is found. A row that does not arrive
    // in time gives -1, as if the text were nowhere.
    for (int fila = tabla->model()->rowCount() - 1; fila >= 0; --fila) {
        const QModelIndex celda = tabla->model()->index(fila, 0);
        if (!QTest::qWaitFor([&] { return celda.data() != QVariant("..."); }, Persona::mucho))
            return -1;
        if (celda.data().toString() == texto)
            return fila;
    }
    return -1;
}

/// The first person has an invoice open. The second wants it, too, and then to write down a payment of it.
void tst_dia_mostrador::laMismaFactura()
{
    QVERIFY(m_yo.Pulsa("Facturas"));
    QTableView* tabla = Lista();
    QVERIFY(tabla);
    if (!EsSegunda()) {
        QVERIFY(Elige(tabla, m_factura));
        m_yo.Tecla(Qt::Key_Return);
        QTRY_COMPARE_WITH_TIMEOUT(Titulo(), "Factura " + m_factura, Persona::mucho);
        // Only now, with the invoice open on the screen, is it held. The notes then go in turn:
        // "abierta" from the first person, "rechazada" from the second, "cerrada" from the first
        // again.
        Avisa("abierta", m_factura);
        // It must stay open until the other has been refused twice, once for the invoice and once
        // for the payment.
        QVERIFY(!Espera("rechazada").isEmpty());
        m_yo.Escribe(m_yo.Control("OBSERVACIONES"), "Paga a plazos");
        QVERIFY(m_yo.Pulsa("Aceptar"));
        QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Facturas"), Persona::mucho);
        Avisa("cerrada", m_factura);
        m_ventana->closeView();
        return;
    }

    QVERIFY(!Espera("abierta").isEmpty());
    // She works with the first person's invoice, not with her own m_factura.
    const QString numero = HaPasado("abierta");
    // The list is opened afresh, since the one read before the wait may lack that invoice.
    m_ventana->closeView();
    QVERIFY(m_yo.Pulsa("Facturas"));
    tabla = Lista();
    QVERIFY(tabla);
    QString dicho;
    QVERIFY(Elige(tabla, numero));
    m_yo.Despues({m_yo.Responde(QMessageBox::Ok, &dicho, "ocupada")});
    m_yo.Tecla(Qt::Key_Return);
    QCOMPARE(m_yo.Pendiente(), QString());
    const QString ocupada = "La ficha " + numero + " de Facturas está ocupada: la tiene marta";
    // The message must name the record, the list and who holds it.
    QVERIFY2(dicho.contains(ocupada), qPrintable(dicho));
    QCOMPARE(Titulo(), QString("Facturas"));
    m_ventana->closeView();

    QVERIFY(m_yo.Pulsa("Cobros"));
    QVERIFY(Inserta("cobros"));
    QTRY_VERIFY_WITH_TIMEOUT(m_yo.Control("FACTURA_NUMERO"), Persona::mucho);
    m_yo.Escribe(m_yo.Control("FACTURA_NUMERO"), numero);
    m_yo.Tecla(Qt::Key_Tab);
    // Choosing the invoice proposes what is still owed on it: 256.52 - 200.
    QTRY_COMPARE_WITH_TIMEOUT(m_yo.Muestra("IMPORTE"), QString("56,52"), Persona::mucho);
    m_yo.Escribe(m_yo.Control("IMPORTE"), "10");
    m_yo.Despues({m_yo.Responde(QMessageBox::Ok, &dicho, "cobro_rechazado")});
    QVERIFY(m_yo.Pulsa("Aceptar"));
    QCOMPARE(m_yo.Pendiente(), QString());
    QVERIFY2(dicho.contains(ocupada), qPrintable(dicho));
    // Sent after both refusals, for it lets the first person save and close the invoice.
    Avisa("rechazada", numero);
    QVERIFY(!Espera("cerrada").isEmpty());
    // The refused form has kept its entries, so the same button succeeds once the invoice is free.
    QCOMPARE(m_yo.Muestra("FACTURA_NUMERO"), numero);
    QCOMPARE(m_yo.Muestra("IMPORTE"), QString("10,00"));
    QVERIFY(m_yo.Pulsa("Aceptar"));
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Cobros"), Persona::mucho);
    m_ventana->closeView();
    const Sesion sesion(m_jefe);
    // The 200 of the first person and these 10. Her own cuentas() expects 200 and was over before
    // she announced the invoice.
    QVERIFY(sesion.LeeUna("FACTURAS", "NUMERO", numero).Numero("COBRADO") == ZCDecimal(210));
}

/// It is killed and started again while a new customer and an invoice are being written.
void tst_dia_mostrador::elServidorVuelve()
{
    // The second person goes on to her last slot and ends. The first waits for that, because the
    // server about to be killed is hers, too.
    if (EsSegunda())
        return;
    QVERIFY(QTest::qWaitFor([this] { return m_otra.state() == QProcess::NotRunning; }, 3 * Persona::mucho));
    QVERIFY(m_yo.Pulsa("Clientes"));
    QVERIFY(Inserta());
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Cliente nuevo"), Persona::mucho);
    // Kept to come back to this view later, while the invoice is opened in front of it.
    ZCViewMapVision* cliente = m_ventana->GetCurrentView();
    m_yo.Escribe(m_yo.Control("NAME"), "Sigue aqui");
    QVERIFY(m_yo.Pulsa("Facturas"));
    QVERIFY(Inserta());
    QTRY_VERIFY_WITH_TIMEOUT(Titulo().startsWith("Factura por emitir"), Persona::mucho);
    m_yo.Clic(m_yo.Control("CLIENTE_NAME"));
    m_yo.Teclea("Hotel Los");
    m_yo.Tecla(Qt::Key_Return);
    EscribeLinea("gra005", "Café Kenia AA", 3);
    QTRY_COMPARE_WITH_TIMEOUT(m_yo.Muestra("TOTAL"), QString("77,55"), Persona::mucho);
    m_yo.Escribe(m_yo.Control("OBSERVACIONES"), "Para el lunes");

    // Both forms hold work that is not saved, and the connection they were opened with dies here.
    m_ribera->Mata();
    m_ribera->Reinicia();
    QStringList mensajes;
    int entradas = 0;
    QTimer mira;
    // A timer and not Despues(), because how many windows come, and when, is not fixed beforehand.
    // It captures locals by reference and is declared after them, so it stops before they go.
    connect(&mira, &QTimer::timeout, this, [&] {
        if (Persona::EnDialogo<QMessageBox>())
            m_yo.Foto("sin_servidor");
        const QString mensaje = Persona::CierraMensaje();
        if (!mensaje.isEmpty()) {
            // Only the password is typed, and only once: a second request to log in would stay
            // open and end in the time limit below.
            mensajes << mensaje;
        } else if (Persona::EnDialogo<ZCDlgServerConnect>() && !entradas) {
            ++entradas;
            m_yo.Foto("otra_vez");
            m_yo.Teclea(m_acceso.password);
            m_yo.Tecla(Qt::Key_Return);
        }
    });
    mira.start(200);
    QVERIFY(m_yo.Pulsa("Aceptar"));
    // While Pulsa() is at work, the timer deals with the message and the login. This waits until
    // both are through and no modal window is left.
    QTRY_VERIFY_WITH_TIMEOUT(entradas == 1 && !QApplication::activeModalWidget(), 3 * Persona::mucho);
    QVERIFY2(mensajes.size() == 1, qPrintable(mensajes.join(" | ")));
    // The line that was begun and left belonged to what the server has undone: he looks, and accepts again.
    for (int i = 0; i < 2 && Titulo() != "Facturas"; ++i) {
        QCOMPARE(m_yo.Muestra("CLIENTE_NAME"), QString("Hotel Los Viñedos"));
        QCOMPARE(m_yo.Muestra("TOTAL"), QString("77,55"));
        QVERIFY(m_yo.Pulsa("Aceptar"));
        QTRY_VERIFY_WITH_TIMEOUT(!QApplication::activeModalWidget(), Persona::mucho);
    }
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Facturas"), Persona::mucho);
    // The other form was not touched while the connection was made anew; its text must still be
    // there, and be accepted.
    m_ventana->setCurrentView(cliente);
    QCOMPARE(m_yo.Muestra("NAME"), QString("Sigue aqui"));
    QVERIFY(m_yo.Pulsa("Aceptar"));
    QTRY_VERIFY_WITH_TIMEOUT(Titulo() != "Cliente nuevo", Persona::mucho);
    // The timer is still running: saving the customer may bring one more message, but no second
    // login.
    QVERIFY2(mensajes.size() <= 2 && entradas == 1, qPrintable(mensajes.join(" | ")));

    const Sesion sesion(m_jefe);
    // Exactly one: repeating after the break must not store the customer twice.
    QCOMPARE(sesion.Lee("CLIENTES", "NAME", "Sigue aqui").size(), 1);
    Ficha factura = sesion.Lee("FACTURAS", "POR_EMITIR").last();
    QVERIFY(factura.Numero("TOTAL") == ZCDecimal("77.55"));
}

void tst_dia_mostrador::cierraConTrabajoSinGuardar()
{
    // The two persons arrive here with different views open, so both start from none.
    m_ventana->closeAllViews();
    QVERIFY(m_yo.Pulsa("Clientes"));
    QVERIFY(Inserta());
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Cliente nuevo"), Persona::mucho);
    m_yo.Escribe(m_yo.Control("NAME"), "A medias");
    QString pregunta;
    // Cancel must keep the window and the text; the second close() answers No, which gives the
    // text up and lets the window go.
    m_yo.Despues({m_yo.Responde(QMessageBox::Cancel, &pregunta, "sin_guardar")});
    m_ventana->close();
    QCOMPARE(m_yo.Pendiente(), QString());
    QVERIFY(!pregunta.isEmpty());
    QVERIFY(m_ventana->isVisible());
    QCOMPARE(m_yo.Muestra("NAME"), QString("A medias"));
    m_yo.Despues({m_yo.Responde(QMessageBox::No)});
    m_ventana->close();
    QCOMPARE(m_yo.Pendiente(), QString());
    QVERIFY(!m_ventana->isVisible());
}

void tst_dia_mostrador::cleanupTestCase()
{
    // The window works on the client and the client on the server, so they go in that order.
    m_ventana.reset();
    m_cliente.reset();
    if (m_ribera) {
        // After a failure here, the second person may still be at work. The state is asked first,
        // because waitForFinished() gives false for a process that has already ended.
        const bool acaba = m_otra.state() == QProcess::NotRunning || m_otra.waitForFinished(Persona::mucho);
        if (!acaba)
            m_otra.kill();
        // After a kill this collects the process, so the exit status below is final.
        m_otra.waitForFinished();
        // A Qt Test program returns the number of failures, so zero means that her whole day went
        // well.
        const bool bien = acaba && m_otra.exitStatus() == QProcess::NormalExit && !m_otra.exitCode();
        // Her output went to the file, so it is printed before the check below ends the slot.
        if (!bien)
            std::fputs(qPrintable(HaPasado("segunda")), stdout); // what it says
        QVERIFY2(bien, "the second person has not come to the end of the day");
    }
    m_ribera.reset();
}

// Makes the main() of both processes. The moc file is included because the class with Q_OBJECT is
// declared in this source and not in a header.
QTEST_MAIN(tst_dia_mostrador)
#include "tst_dia_mostrador.moc"
