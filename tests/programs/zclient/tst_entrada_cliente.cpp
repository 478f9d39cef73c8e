/*
 * Checks how a client gets from an address with a user in it to an application: whether it asks
 * which one to use, and how it has a password changed. initTestCase() starts a server, installs
 * two applications on it and makes three users whose names end in the number of applications they
 * may use. Dialogs block the call that opens them, so a timer started beforehand looks for the
 * modal window and answers it. Error messages come to Anota(), and init() empties their list
 * before each row. The users are shared: the last test changes the password of de1.
 */
#include "clientgui/session/ClienteRun.h"
#include "core/model/ZCMapCajaAplicacion.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoRun.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZUser.h"
#include "core/protocol/ZUserGroup.h"
#include "core/store/InstaladorSolucion.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/shell/ZCCambiarPasswordDlg.h"
#include "devgui/wizards/instances/ZCInstanciasSelectDlg.h"
#include "examples/ribera/ServidorLocal.h"
#include "examples/ribera/Solucion.h"
#include "programs/zclient/ZCClientApplication.h"

#include <QApplication>
#include <QLineEdit>
#include <QMessageBox>
#include <QPushButton>
#include <QTimer>
#include <QtTest>

/// Somebody signs in without saying to which application: who may use one only is never asked.
class tst_entrada_cliente : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void init() { m_mensajes.clear(); }
    void whichApplication_data();
    void whichApplication();
    void aPasswordOfTheAdministratorsIsChanged();

public slots:
    void Anota(const QString& mensaje, int) { m_mensajes += mensaje; }

private:
    QTemporaryDir m_carpeta;
    std::unique_ptr<ZCClientApplication> m_aplicacion;
    std::unique_ptr<ServidorLocal> m_servidor;
    QStringList m_mensajes;
};

void tst_entrada_cliente::initTestCase()
{
    m_aplicacion = std::make_unique<ZCClientApplication>();
    GetGestorMensajes()->Init(ZCGestorMensajes::SalidaErrores, "prueba");
    // SLOT() finds Anota by its name and parameters at run time, so a change of either is noticed
    // only then.
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(Anota(QString, int)));
    try {
        m_servidor = std::make_unique<ServidorLocal>(m_carpeta.filePath("servidor"), "0");
        const Acceso& acceso = m_servidor->GetAcceso();
        const QString enganche = EntraADesarrollar(acceso, "entrar");
        SitioImportado dos;
        dos.sitio.nombre = "dos";
        for (const char* nombre : {"Almacen", "Ventas"}) {
            ZCMapCajaAplicacion caja;
            caja.SetBloqueada(true);
            caja.SetIdentificador(QString(nombre) + ".zca");
            caja.SetNombre(nombre);
            caja.SetBuild(1, QDateTime::currentDateTime());
            dos.cajas.append({caja.GetIdentificador(), qCompress(DatosDeCaja(&caja))});
        }
        InstaladorSolucion instalador(acceso.url, enganche, dos);
        QString motivo;
        QVERIFY2(instalador.Instala(&motivo), qPrintable(motivo));
        QCOMPARE(instalador.GetNuevas().size(), 2);
        // User de0 gets no application, de1 the first and de2 both, since mid(0, cuantas) takes
        // that many from the start. The group is added before its user, who is given its id().
        for (int cuantas = 0; cuantas <= 2; ++cuantas) {
            unsigned short error = 0;
            ZUserGroup grupo;
            grupo.setName(QString::number(cuantas));
            for (const ZCInstanciaApp& app : instalador.GetNuevas().mid(0, cuantas))
                grupo.addAppPermission(app.m_numero);
            QVERIFY(RemotoAdminAddGrupoUsuarios(acceso.url, enganche, grupo, &error));
            ZUser usuario;
            usuario.setName("de" + QString::number(cuantas));
            usuario.SetPassword("suya");
            usuario.addGroup(grupo.id());
            QVERIFY(RemotoAdminAddUsuario(acceso.url, enganche, usuario, &error));
        }
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
}

void tst_entrada_cliente::whichApplication_data()
{
    QTest::addColumn<QString>("usuario");
    QTest::addColumn<int>("tecla"); // in the chooser; 0 when it must not be seen
    QTest::addColumn<QString>("aplicacion");
    QTest::newRow("none") << "de0" << 0 << "";
    QTest::newRow("one") << "de1" << 0 << "Almacen";
    QTest::newRow("two, the second is chosen") << "de2" << int(Qt::Key_Return) << "Ventas";
    QTest::newRow("two, none is chosen") << "de2" << int(Qt::Key_Escape) << "";
}

void tst_entrada_cliente::whichApplication()
{
    QFETCH(QString, usuario);
    QFETCH(int, tecla);
    QFETCH(QString, aplicacion);
    bool preguntado = false;
    QTimer reloj;
    // It goes on firing while the dialog is waited for and answered, as that handles events too;
    // preguntado keeps a second round out.
    connect(&reloj, &QTimer::timeout, [&] {
        auto* dialogo = qobject_cast<ZCInstanciasSelectDlg*>(QApplication::activeModalWidget());
        if (!dialogo || preguntado)
            return;
        preguntado = true;
        QVERIFY(QTest::qWaitForWindowActive(dialogo));
        QTest::keyClick(dialogo->focusWidget(), Qt::Key_Down);
        QTest::keyClick(dialogo->focusWidget(), Qt::Key_Down);
        // When no chooser should be seen, Escape still closes one that is, so the test fails at
        // preguntado instead of hanging in Entra().
        QTest::keyClick(dialogo->focusWidget(), Qt::Key(tecla ? tecla : int(Qt::Key_Escape)));
    });
    reloj.start(20);
    QString direccion = m_servidor->GetAcceso().url;
    // User and password go into the address after its slashes: //host becomes //de1:suya@host.
    qputenv("ZCLIENT_DIRECCION", direccion.replace("//", "//" + usuario + ":suya@").toUtf8());
    ZCClientApplication::Entrada entrada;
    QCOMPARE(m_aplicacion->Entra(entrada), !aplicacion.isEmpty());
    QCOMPARE(preguntado, tecla != 0);
    QCOMPARE(entrada.aplicacion.m_nombre, aplicacion);
    // Having no application is an error and is told once; choosing none is no error.
    QCOMPARE(m_mensajes.size(), usuario == "de0" ? 1 : 0);
}

void tst_entrada_cliente::aPasswordOfTheAdministratorsIsChanged()
{
    const Acceso& acceso = m_servidor->GetAcceso();
    unsigned short error = 0;
    QString admin, suyo;
    ZUser usuario;
    QCOMPARE(GetGestorEnganchesClient()->RemotoAdminConectar(acceso.url, acceso.usuario, acceso.password, admin),
             ErrorZatp::OK);
    QVERIFY(RemotoAdminGetUsuario(acceso.url, admin, "de1", true, usuario, &error));
    usuario.setChangePasswordNextConnect(true);
    QVERIFY(RemotoAdminModUsuario(acceso.url, admin, usuario, &error));

    QString nueva; // without one he gives up
    int preguntas = 0;
    QTimer responde;
    connect(&responde, &QTimer::timeout, [&] {
        // Message boxes are answered with No where they have it and otherwise with Ok, so that
        // none of them blocks the test.
        if (auto* caja = qobject_cast<QMessageBox*>(QApplication::activeModalWidget())) {
            caja->button(caja->button(QMessageBox::No) ? QMessageBox::No : QMessageBox::Ok)->click();
        } else if (auto* dialogo = qobject_cast<ZCCambiarPasswordDlg*>(QApplication::activeModalWidget())) {
            ++preguntas;
            // The present password goes into the first field, the new one into the two others.
            const QList<QLineEdit*> campos = dialogo->findChildren<QLineEdit*>();
            campos.at(0)->setText("suya");
            campos.at(1)->setText(nueva);
            campos.at(2)->setText(nueva);
            nueva.isEmpty() ? dialogo->reject() : dialogo->accept();
        }
    });
    responde.start(20);
    // He gives up in the first round, so his password is still the old one in the second, which
    // signs in with "suya" again. Entra() succeeds both times; giving up shows in Continua(),
    // which then returns no client.
    for (const char* elegida : {"", "otra"}) {
        nueva = elegida;
        qputenv("ZCLIENT_DIRECCION", QString(acceso.url).replace("//", "//de1:suya@").toUtf8());
        ZCClientApplication::Entrada entrada;
        QVERIFY(m_aplicacion->Entra(entrada));
        const auto cliente =
            ClienteRun::Continua(entrada.servidor, entrada.usuario, entrada.enganche, entrada.aplicacion, nullptr);
        QCOMPARE(cliente != nullptr, !nueva.isEmpty());
    }
    QCOMPARE(preguntas, 2);
    // The new password is tried on the server itself, and the user read again must have lost the
    // flag.
    QCOMPARE(GetGestorEnganchesClient()->RemotoRunConectar(acceso.url, "de1", "otra", suyo), ErrorZatp::OK);
    QVERIFY(RemotoRunGetCurrentUser(acceso.url, suyo, usuario) && !usuario.changePasswordNextConnect());
}

QTEST_MAIN(tst_entrada_cliente)
#include "tst_entrada_cliente.moc"
