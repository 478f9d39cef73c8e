/*
 * Drives the main window of the development environment as a person does, with menu commands,
 * keys, clicks and dialogs, and checks what becomes of solutions on a local server and on the
 * disk. One server, one application and one window are made at the start and shared by the tests,
 * and error messages are gathered in a list that is emptied before each test. The tests depend on
 * their order: the server row of fromNothing leaves a data project in the solution club, and
 * whoMayNotDeleteReadsSo connects to it at the end.
 */
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoRun.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCSitio.h"
#include "core/protocol/ZUser.h"
#include "core/protocol/ZUserGroup.h"
#include "core/store/CreaSitioConCajas.h"
#include "core/store/ZCInstanciaApp.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/Edicion.h"
#include "devgui/editors/ZCMapObjetoEditView.h"
#include "devgui/editors/inspector/ZCMapObjetoPropertyTreeView.h"
#include "devgui/explorer/diagram/ZCSolucionProyectoNode.h"
#include "devgui/explorer/diagram/ZCSolucionScene.h"
#include "devgui/explorer/diagram/ZCSolucionView.h"
#include "devgui/explorer/objects/ZCPanelProyecto.h"
#include "devgui/explorer/solutions/ZCCajaGeneralTab.h"
#include "devgui/pickers/ZCDlgGaleriaObjetos.h"
#include "devgui/pickers/ZCGaleriaObjetos.h"
#include "examples/ribera/ServidorLocal.h"
#include "programs/zdevelop/PanelMensajes.h"
#include "programs/zdevelop/ZCDevelopApplication.h"
#include "programs/zdevelop/ZCMainWindowDevelop.h"
#include "tests/devgui/editors/InspectorAMano.h"

#include <QCheckBox>
#include <QComboBox>
#include <QDialog>
#include <QDockWidget>
#include <QGraphicsView>
#include <QInputDialog>
#include <QLabel>
#include <QLineEdit>
#include <QListView>
#include <QMenuBar>
#include <QMessageBox>
#include <QRandomGenerator>
#include <QTemporaryDir>
#include <QTextEdit>
#include <QToolButton>
#include <QTreeView>
#include <QUrl>

#include <csignal>
#include <sys/resource.h>

/// Solutions that begin with nothing, on a server and on the own disk, and those of which the disk has made something
/// else.
class TestSolucionNueva : public QObject
{
    Q_OBJECT
public slots:
    // Keeps the error messages in the order in which they are told. Several tests compare the
    // exact number, so one message too many fails as well as one too few.
    void Anota(const QString& mensaje, int) { m_mensajes.append(mensaje); }

private slots:
    void initTestCase();
    void cleanupTestCase();
    // Qt Test calls this before each test and each data row, so what was told while connecting or
    // in an earlier row does not count.
    void init() { m_mensajes.clear(); }
    void fromNothing_data();
    void fromNothing();
    void badFiles_data();
    void badFiles();
    void aFullDisk();
    void eachServerKeepsItsOwnProjects();
    void aPasswordGuardsAProject();
    void whoMayNotDeleteReadsSo();

private:
    /// The command of a menu, as its user sees it.
    void Ordena(const char* texto)
    {
        // Looks at the menus of the bar and their direct entries, not into submenus, and takes the
        // first entry with exactly this text.
        for (QAction* menu : m_ventana->menuBar()->actions())
            for (QAction* accion : menu->menu() ? menu->menu()->actions() : QList<QAction*>())
                if (accion->text() == QString::fromUtf8(texto)) {
                    // An action that is disabled ignores trigger(), so the command is given up to
                    // a minute to become available. A dialog that the command runs keeps trigger()
                    // from returning, which is why whoever answers it must be set up before Ordena
                    // is called.
                    QTRY_VERIFY_WITH_TIMEOUT(accion->isEnabled(), 60000);
                    accion->trigger();
                    return;
                }
        QFAIL(texto);
    }
    // Sends a key to the main window itself, for its shortcuts. Shortcuts work in the active
    // window, so that is waited for first.
    void Teclea(int tecla, Qt::KeyboardModifiers modificadores = {})
    {
        m_ventana->activateWindow();
        QVERIFY(QTest::qWaitForWindowActive(m_ventana.get()));
        QTest::keyClick(m_ventana.get(), Qt::Key(tecla), modificadores);
    }
    ZCMapCaja* NuevaCaja(const char* orden, const QString& nombre);
    // Opens the object and clicks in its window, so that it is the one in front and the current
    // object of the main window. Commands given afterwards start from there.
    void TrabajaEnVentana(ZCMapObjeto* objeto)
    {
        m_ventana->Abre(objeto);
        QTest::mouseClick(m_ventana->GetCurrentVistaMDI(), Qt::LeftButton);
        QCoreApplication::processEvents();
        QCOMPARE(m_ventana->GetObjeto(), objeto);
        QCOMPARE(m_ventana->GetCurrentVistaMDI(), ZCMapObjetoEditView::GetVentana(objeto));
    }
    void DibujaHerencia(const ZCMapCaja* cual, const ZCMapCaja* sobre);
    QStringList GetEnElCliente() const;
    void Elimina(const ZCSitio* sitio);
    void CreaTabla();

    // Declared first so that it is destroyed last: the server is given a path inside this folder,
    // and members go in reverse order.
    QTemporaryDir m_carpeta;
    std::unique_ptr<ServidorLocal> m_servidor;
    std::unique_ptr<ZCDevelopApplication> m_aplicacion;
    std::unique_ptr<ZCMainWindowDevelop> m_ventana;
    QStringList m_mensajes;
};

void TestSolucionNueva::initTestCase()
{
    m_servidor = std::make_unique<ServidorLocal>(m_carpeta.filePath(QStringLiteral("muestra")), QStringLiteral("0"));
    m_aplicacion = std::make_unique<ZCDevelopApplication>();
    m_ventana = std::make_unique<ZCMainWindowDevelop>();
    // The connection is made by name, so the signature written here has to agree with that of the
    // slot Anota.
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(Anota(QString, int)));
    m_ventana->show();
    const Acceso& acceso = m_servidor->GetAcceso();
    QUrl direccion(acceso.url);
    direccion.setUserName(acceso.usuario);
    // The password is taken as it stands, so a percent sign in it is not read as the beginning of
    // an escape.
    direccion.setPassword(acceso.password, QUrl::DecodedMode);
    QVERIFY(m_ventana->Conecta(direccion));
}

void TestSolucionNueva::cleanupTestCase()
{
    for (const ZCMapCaja* una : ZCMainWindowDevelop::GetCajasModificadas())
        una->SetUnModified(); // a failed test left it
    m_ventana->close();
    m_ventana.reset();
    // Objects given to deleteLater() go when an event loop handles that event, and no loop runs
    // here. They are deleted by hand while the server still exists.
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    m_servidor.reset();
}

/// Does something in the dialog that comes next.
static void EnElDialogo(const std::function<void(QDialog*)>& haz)
{
    // The timer fires in the event loop of the dialog, while the command that opened it is still
    // waiting. So this has to be called right before that command, with no events handled in
    // between: otherwise the timer fires with no dialog there and the check fails. The function is
    // copied because EnElDialogo has long returned by then.
    QTimer::singleShot(0, [haz] {
        auto* dialogo = qobject_cast<QDialog*>(QApplication::activeModalWidget());
        QVERIFY(dialogo && QTest::qWaitForWindowActive(dialogo));
        haz(dialogo);
    });
}

// Gives the command of a menu that makes a project, types the name in the general tab and accepts
// with Return. The result is whatever project the window has as its current one afterwards, so
// callers check that it is there and that it is the one they mean.
ZCMapCaja* TestSolucionNueva::NuevaCaja(const char* orden, const QString& nombre)
{
    EnElDialogo([nombre](QDialog* dialogo) {
        QTest::keyClicks(dialogo->findChild<ZCCajaGeneralTab*>()->m_nombre, nombre);
        QTest::keyClick(dialogo, Qt::Key_Return);
    });
    Ordena(orden);
    return m_ventana->GetCaja();
}

/// Each inherits in the diagram what is dragged onto it.
void TestSolucionNueva::DibujaHerencia(const ZCMapCaja* cual, const ZCMapCaja* sobre)
{
    Ordena("Esquema de la solución");
    auto* diagrama = qobject_cast<ZCSolucionView*>(m_ventana->GetCurrentVistaMDI());
    QVERIFY(diagrama);
    // The diagram draws an inheritance when dragged in only after this mode is chosen. The button
    // has no other mark here than its tip.
    for (QToolButton* boton : diagrama->findChildren<QToolButton*>())
        if (boton->toolTip() == QStringLiteral("Modo: Crear herencia"))
            QTest::mouseClick(boton, Qt::LeftButton);
    auto* lienzo = diagrama->findChild<QGraphicsView*>();
    // Items have their places in the scene, but the mouse works in the viewport, so positions are
    // converted with mapFromScene.
    const auto lugar = [&](const ZCMapCaja* caja) {
        return lienzo->mapFromScene(diagrama->GetScene()->GetItemProyecto(caja)->pos());
    };
    const QPoint desde = lugar(cual), hasta = lugar(sobre);
    QTest::mousePress(lienzo->viewport(), Qt::LeftButton, {}, desde);
    // The drag goes through a point halfway before it arrives, so that the view sees movement with
    // the button held and not just a jump to the end.
    QTest::mouseMove(lienzo->viewport(), (desde + hasta) / 2);
    QTest::mouseMove(lienzo->viewport(), hasta);
    QTest::mouseRelease(lienzo->viewport(), Qt::LeftButton, {}, hasta);
}

/// From the gallery, with a name that is typed in the inspector.
void TestSolucionNueva::CreaTabla()
{
    // Prepared before the button «Nuevo objeto» is clicked below, since that click opens the
    // gallery and returns when it is closed.
    EnElDialogo([](QDialog* dialogo) {
        auto* galeria = dialogo->findChild<ZCGaleriaObjetos*>();
        galeria->onModoLista();
        auto* lista = dialogo->findChild<QListView*>();
        // The entry is found by the text it shows, so its place in the list does not matter.
        for (int i = 0; i < lista->model()->rowCount(); ++i)
            if (lista->model()->index(i, 0).data().toString() == QStringLiteral("Tabla")) {
                // visualRect() can lie outside the visible part for a row further down, where a
                // click would hit nothing; scrolling brings the row into view first.
                lista->scrollTo(lista->model()->index(i, 0));
                QTest::mouseClick(lista->viewport(), Qt::LeftButton, {},
                                  lista->visualRect(lista->model()->index(i, 0)).center());
            }
        QTest::mouseClick(galeria->m_botonCrear, Qt::LeftButton);
    });
    auto* panel = m_ventana->findChild<ZCPanelProyecto*>();
    for (QToolButton* boton : panel->findChildren<QToolButton*>())
        if (boton->text() == QStringLiteral("Nuevo objeto"))
            QTest::mouseClick(boton, Qt::LeftButton);
    // The new object is expected to be the current one of the window. The pointer turns null if
    // the object is deleted meanwhile, which the check below then notices.
    const QPointer<ZCMapObjeto> tabla = m_ventana->GetObjeto();
    QVERIFY(tabla && tabla->GetTipo() == moTabla);
    auto* inspector = m_ventana->findChild<ZCMapObjetoPropertyTreeView*>();
    // The inspector shows a proxy, while the row of a property is found in the model behind it.
    // The index has to be mapped to the proxy before the view can edit there.
    const auto* visibles = qobject_cast<ZCMapObjetoPropertyProxyModel*>(inspector->model());
    const auto* modelo = qobject_cast<ZCMapObjetoPropertyModel*>(visibles->sourceModel());
    QVERIFY(InspectorAMano::EditaEn(inspector, visibles->mapFromSource(modelo->GetIndex(pcIdentificador, 1)),
                                    InspectorAMano::Teclea(QStringLiteral("SOCIOS"))));
    QCOMPARE(tabla->GetIdentificador().GetTexto(), QStringLiteral("SOCIOS"));
}

void TestSolucionNueva::fromNothing_data()
{
    QTest::addColumn<bool>("enServidor");
    // This row has to stay: its data project remains on the server in the solution club, because
    // Elimina cannot delete it there, and the last test needs it.
    QTest::newRow("on a server, up to the client") << true;
    QTest::newRow("on the own disk") << false;
}

void TestSolucionNueva::fromNothing()
{
    QFETCH(bool, enServidor);
    const QString nombre = enServidor ? QStringLiteral("club") : QStringLiteral("casa");
    // On the disk a name and Return are enough. For the server the box for a local solution,
    // ticked at first, is cleared with the space bar, and the next entry is taken in the list. The
    // check on EsLocal() further down shows whether that had its effect.
    EnElDialogo([=](QDialog* dialogo) {
        QTest::keyClicks(dialogo->findChild<QLineEdit*>(), nombre);
        if (enServidor) {
            auto* local = dialogo->findChild<QCheckBox*>();
            QTest::keyClick(local, Qt::Key_Space);
            QVERIFY(!local->isChecked());
            QTest::keyClick(dialogo->findChild<QComboBox*>(), Qt::Key_Down);
        }
        QTest::keyClick(dialogo, Qt::Key_Return);
    });
    Ordena("Nueva solución en este ordenador...");
    // Whether a visible label in the current window points to the menu «Proyecto». It is expected
    // while the solution has no project and must be gone as soon as it has the first one.
    const auto dicePorDondeSeguir = [this] {
        const auto rotulos = m_ventana->GetCurrentVistaMDI()->findChildren<QLabel*>();
        return std::any_of(rotulos.begin(), rotulos.end(), [](const QLabel* uno) {
            return uno->isVisible() && uno->text().contains(QStringLiteral("menú «Proyecto»"));
        });
    };
    QVERIFY(dicePorDondeSeguir());
    ZCMapCaja* datos = NuevaCaja("Nuevo proyecto de datos...", QStringLiteral("Datos del club"));
    QVERIFY(!dicePorDondeSeguir());
    // EsLocal() and enServidor must be opposites: for club on the server it is false against true,
    // for casa on the disk true against false.
    QVERIFY(datos && datos->GetSitio()->nombre == nombre && datos->GetSitio()->EsLocal() != enServidor);
    CreaTabla();
    // A window of the data project is used on purpose before the next project is made. Otherwise
    // the check that the application becomes the current project would say little.
    TrabajaEnVentana(datos->GetObjetoEn(moTabla, 0));
    ZCMapCaja* aplicacion = NuevaCaja("Nuevo proyecto de aplicación...", QStringLiteral("El club"));
    QVERIFY(aplicacion && aplicacion != datos);
    QCoreApplication::processEvents();
    QCOMPARE(m_ventana->GetCaja(), aplicacion); // where people go on, whatever they did before
    // The client opens it with the frame of this name, which it is born with. Where there is none, the next one gets
    // it.
    {
        ZCMapObjeto* marco = aplicacion->GetObjeto(moMarco, QLatin1String("AUTOEXEC"));
        QVERIFY(marco);
        // It lives until the end of the block and so spans the deletion.
        const Anuncio anuncio = Anuncio::Borrado(marco);
        QVERIFY(aplicacion->DeleteObjeto(marco));
    }
    // With the first frame deleted its name is free: the first new frame is called AUTOEXEC, and
    // the second, finding that taken, MARCO.
    for (const char* id : {"AUTOEXEC", "MARCO"})
        QCOMPARE(m_ventana->findChild<ZCPanelProyecto*>()->NuevoObjeto(moMarco)->GetIdentificador().GetTexto(),
                 QString(id));
    // The menu is the object from whose window the installing is started further down.
    ZCMapObjeto* menu = m_ventana->findChild<ZCPanelProyecto*>()->NuevoObjeto(moMenu);
    // The data project is dragged onto the application, and it is the application that then
    // inherits.
    DibujaHerencia(datos, aplicacion);
    QVERIFY(aplicacion->HeredasDeLaCaja(datos->GetIdentificador()));
    // The modified projects are not known at once, and the command for saving depends on them, so
    // both are awaited before the key is pressed.
    QTRY_VERIFY_WITH_TIMEOUT(!ZCMainWindowDevelop::GetCajasModificadas().isEmpty(), 60000);
    QCoreApplication::processEvents(); // the commands follow
    Teclea(Qt::Key_S, Qt::ControlModifier | Qt::ShiftModifier);
    QVERIFY(ZCMainWindowDevelop::GetCajasModificadas().isEmpty());
    QCOMPARE(m_mensajes, QStringList());

    if (enServidor) {
        // The table has no fields yet, which is told first.
        QString respuesta = QStringLiteral("Ver los errores");
        // Answers for the person while the key below is still being handled: every 50 ms it looks
        // for a message box and clicks the button whose text is in respuesta. The text is captured
        // by reference, so assigning another one changes the answer to later questions.
        QTimer persona;
        connect(&persona, &QTimer::timeout, this, [&respuesta] {
            if (auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget()))
                for (QAbstractButton* boton : pregunta->buttons())
                    if (boton->text() == respuesta)
                        QTest::mouseClick(boton, Qt::LeftButton);
        });
        persona.start(50);
        TrabajaEnVentana(menu);
        // The first time the answer is to see the errors, and the first row of the panel has to
        // name the table without fields. The second time the answer is to install in spite of
        // them.
        Teclea(Qt::Key_F9, Qt::ControlModifier);
        QCoreApplication::processEvents();
        // The model is fetched once and read again after the later installs, so it has to remain
        // the model of the panel.
        const QAbstractItemModel* errores =
            m_ventana->findChild<QDockWidget*>(QStringLiteral("Errores"))->findChild<QTreeView*>()->model();
        QCOMPARE(errores->index(0, 0).data().toString(), QStringLiteral("SOCIOS"));
        respuesta = QStringLiteral("Instalar de todos modos");
        Teclea(Qt::Key_F9, Qt::ControlModifier);
        QCOMPARE(m_mensajes, QStringList());
        // Once it has some, the panel names it no longer.
        datos->GetObjeto(moTabla, QLatin1String("SOCIOS"))->NewObjeto(moCampo);
        // The table has got a field in the line above, so after this third time the first row of
        // errors has to be something else than SOCIOS.
        Teclea(Qt::Key_F9, Qt::ControlModifier);
        QCOMPARE(m_mensajes, QStringList());
        QVERIFY(errores->index(0, 0).data().toString() != QLatin1String("SOCIOS"));
        // People are offered the application alone; the data project that it inherits is not in
        // the list.
        QCOMPARE(GetEnElCliente(), QStringList(aplicacion->GetIdentificador()));
    }
    const ZCSitio* sitio = datos->GetSitio();
    // Closing and opening again makes the projects be read anew, so the name of the table found
    // below comes from what was saved and not from memory.
    QVERIFY(m_ventana->CierraSolucion(sitio));
    QVERIFY(m_ventana->AbreSolucion(const_cast<ZCSitio*>(sitio)));
    QCOMPARE(GetEstibador()->GetCajasDatos().first()->GetObjetoEn(moTabla, 0)->GetIdentificador().GetTexto(),
             QStringLiteral("SOCIOS"));
    Elimina(sitio);
}

/// What people can choose there.
QStringList TestSolucionNueva::GetEnElCliente() const
{
    const Acceso& acceso = m_servidor->GetAcceso();
    ZCGestorEnganchesClient cliente; // of somebody else
    QString sesion;
    QList<ZCInstanciaApp> aplicaciones;
    // A failure gives a list with a text of its own. An empty list would look like a server
    // without applications, which is just what Elimina expects after deleting.
    if (cliente.RemotoRunConectar(acceso.url, acceso.usuario, acceso.password, sesion) != ErrorZatp::OK ||
        !RemotoRunGetInstanciasApp(acceso.url, sesion, aplicaciones))
        return {QStringLiteral("no answer")};
    cliente.RemotoRunDesconectar(acceso.url, sesion, false);
    QStringList ids;
    for (const ZCInstanciaApp& aplicacion : qAsConst(aplicaciones))
        ids.append(aplicacion.m_idCaja);
    return ids;
}

/// Everything, but for what a server has records of.
void TestSolucionNueva::Elimina(const ZCSitio* sitio)
{
    // Needs exactly two projects open, the data project and the application that inherits it. It
    // first tries to delete the inherited one, which must fail in both places, then the
    // application, and then the solution. A local solution is gone at the end; one on the server
    // is closed and keeps its data project.
    QStringList preguntas;
    auto respuesta = QMessageBox::No;
    QTimer persona;
    // Notes the text of each question and clicks the button that respuesta holds at that moment:
    // No in the first attempt, Yes from the second one on.
    connect(&persona, &QTimer::timeout, this, [&] {
        if (auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget())) {
            preguntas.append(pregunta->text());
            QTest::mouseClick(pregunta->button(respuesta), Qt::LeftButton);
        }
    });
    persona.start(50);
    const auto cajas = [] {
        return GetEstibador()->GetCajasDatos().size() + GetEstibador()->GetCajasAplicacion().size();
    };
    // Read once here, since a local site is no longer among those of GetEstibador() at the end,
    // and nothing asks it then.
    const bool enServidor = !sitio->EsLocal();
    QCOMPARE(cajas(), 2);
    m_ventana->EligeCaja(GetEstibador()->GetCajasDatos().first());
    Ordena("Eliminar proyecto...");
    QCOMPARE(cajas(), 2);
    // Either it tells why not, or who inherits it.
    QCOMPARE(m_mensajes.join('|').contains(QLatin1String("registros")), enServidor);
    // On the disk the question names the heir «El club» and is answered with No, so the project
    // stays. On the server it does not get as far as that question.
    QCOMPARE(preguntas.join('|').contains(QLatin1String("El club")), !enServidor);

    m_mensajes.clear();
    respuesta = QMessageBox::Yes;
    m_ventana->EligeCaja(GetEstibador()->GetCajasAplicacion().first());
    Ordena("Eliminar proyecto...");
    // This time the project to be deleted is «El club» itself, and the question has to name it.
    QVERIFY(preguntas.last().contains(QLatin1String("El club")));
    QCOMPARE(cajas(), 1);
    QCOMPARE(m_mensajes, QStringList());
    if (enServidor)
        QCOMPARE(GetEnElCliente(), QStringList());
    QString carpeta;
    // A site on the server is expected to have no local folder. One on the disk still has its
    // folder, as its data project remains, and carpeta keeps the path for the last check.
    QCOMPARE(sitio->GetPathLocal(carpeta) && QDir(carpeta).exists(), !enServidor);
    Ordena("Eliminar solución...");
    // The site is compared as an address and not read, since the local one has just been deleted.
    // On the server it stays in the list, and the message tells which program can remove it.
    QCOMPARE(GetEstibador()->GetSitios().contains(const_cast<ZCSitio*>(sitio)), enServidor);
    QCOMPARE(m_mensajes.join('|').contains(QLatin1String("zadmin desinstala")), enServidor);
    if (enServidor)
        QVERIFY(m_ventana->CierraSolucion(sitio));
    else
        QVERIFY(!QDir(carpeta).exists());
}

// What the disk has made of it

using Ficheros = QMap<QString, QByteArray>;
// The alias is needed here too: a macro would take the comma between the two types of the map as
// the end of its argument. The declaration lets the data table carry the type.
Q_DECLARE_METATYPE(Ficheros)

static QByteArray CajaEnDisco(const QString& id, const QString& nombre, const QStringList& heredadas = {})
{
    ZCMapCajaAplicacion caja;
    caja.SetBloqueada(true);
    caja.SetIdentificador(id);
    caja.SetNombre(nombre);
    // If a view took this for rich text, it would try to load an image from a device that has no
    // end. Shown as plain text it does no harm.
    caja.SetComentarios(QStringLiteral("<img src=\"file:///dev/zero\"><b>negrita"));
    caja.SetHerencia(heredadas, heredadas, heredadas);
    caja.SetBuild(1, QDateTime::currentDateTime());
    QByteArray datos;
    QDataStream s(&datos, QIODevice::WriteOnly);
    caja.SaveBinary(s);
    return datos;
}

void TestSolucionNueva::badFiles_data()
{
    QTest::addColumn<Ficheros>("ficheros");
    // The exact number of messages that opening these files may cause, zero included.
    QTest::addColumn<int>("mensajes");
    const QByteArray buena = CajaEnDisco("uno.zca", "Uno");
    QByteArray danada = buena;
    // A fixed seed, so that the damage is the same in each run.
    QRandomGenerator azar(7);
    // The first third stays whole, so reading can start well and go wrong later. Of 300 bytes,
    // those from 100 to 299 would be replaced.
    for (int i = danada.size() / 3; i < danada.size(); ++i)
        danada[i] = char(azar.bounded(256));
    QTest::newRow("a good one") << Ficheros{{"uno.zca", buena}} << 0;
    QTest::newRow("empty") << Ficheros{{"uno.zca", {}}} << 1;
    QTest::newRow("cut") << Ficheros{{"uno.zca", buena.left(buena.size() / 2)}} << 1;
    QTest::newRow("damaged") << Ficheros{{"uno.zca", danada}} << 1;
    // The file is called dos.zca, but the project in it says that it is uno.zca.
    QTest::newRow("under another name") << Ficheros{{"dos.zca", buena}} << 1;
    QTest::newRow("inherits what nobody has")
        << Ficheros{{"uno.zca", CajaEnDisco("uno.zca", "Uno", {"nadie.zca"})}} << 1;
    // The two inherit each other. It is told to nobody, but opening and working with them must
    // come to an end, as with the one that inherits itself.
    QTest::newRow("a circle") << Ficheros{{"uno.zca", CajaEnDisco("uno.zca", "Uno", {"dos.zca"})},
                                          {"dos.zca", CajaEnDisco("dos.zca", "Dos", {"uno.zca"})}}
                              << 0;
    QTest::newRow("inherits itself") << Ficheros{{"uno.zca", CajaEnDisco("uno.zca", "Uno", {"uno.zca"})}} << 0;
    // The tags are in the name and also in the identifier that nobody has, so that the message
    // about it contains some and badFiles can see whether they are shown or interpreted.
    QTest::newRow("markup") << Ficheros{{"uno.zca", CajaEnDisco("uno.zca", "<h1>Uno</h1>", {"<b>nadie</b>.zca"})}} << 1;
}

/// One sentence at most, and a window that can be used.
void TestSolucionNueva::badFiles()
{
    QFETCH(Ficheros, ficheros);
    QFETCH(int, mensajes);
    // Each row gets a site of its own, disco1, disco2 and so on, so files of an earlier row are
    // not found again.
    static int n = 0;
    auto* sitio = new ZCSitio;
    sitio->nombre = QStringLiteral("disco%1").arg(++n);
    sitio->estilo = ZCSitio::esLocal;
    QVERIFY(GetEstibador()->CrearSitio(sitio));
    QString carpeta;
    // The path is there once the site has been created. File names are appended to it directly, so
    // it has to end in a separator.
    QVERIFY(sitio->GetPathLocal(carpeta));
    for (auto i = ficheros.cbegin(); i != ficheros.cend(); ++i) {
        QFile fichero(carpeta + i.key());
        QVERIFY(fichero.open(QIODevice::WriteOnly) && fichero.write(i.value()) == i.value().size());
    }
    // The result is not checked, because the rows differ in it; what counts is the number of
    // messages and that the window goes on working.
    m_ventana->AbreSolucion(sitio);
    // Work that is put off by one event can put off more, hence several rounds before the messages
    // are counted.
    for (int vueltas = 0; vueltas < 3; ++vueltas)
        QCoreApplication::processEvents();
    QVERIFY2(m_mensajes.size() == mensajes, qPrintable(m_mensajes.join("|")));
    // What is told is shown as it stands.
    const auto* panel = m_ventana->findChild<PanelMensajes*>();
    // Differences in blanks and line breaks do not matter, but tags do: if the panel interpreted
    // them, they would be absent from its plain text and the message would not be found.
    for (const QString& mensaje : qAsConst(m_mensajes))
        QVERIFY2(panel->toPlainText().simplified().contains(mensaje.simplified()), qPrintable(panel->toPlainText()));
    // Some rows leave no project open. Where there is one, it has to stand the diagram, editing, a
    // new object and saving.
    if (ZCMapCaja* caja = m_ventana->GetCaja()) {
        Ordena("Esquema de la solución");
        QVERIFY(m_ventana->Edita(caja));
        QVERIFY(m_ventana->findChild<ZCPanelProyecto*>()->NuevoObjeto(moMenu));
        QVERIFY(m_ventana->Guarda(caja));
    }
    QVERIFY(m_ventana->CierraSolucion(sitio));
}

// A save that fails for lack of room must say so once and leave the project modified, so that the
// same save succeeds when there is room. The lack of room is made with a limit on the size of
// files.
void TestSolucionNueva::aFullDisk()
{
    auto* sitio = new ZCSitio;
    sitio->nombre = QStringLiteral("llena");
    sitio->estilo = ZCSitio::esLocal;
    QVERIFY(GetEstibador()->CrearSitio(sitio));
    QVERIFY(m_ventana->AbreSolucion(sitio));
    ZCMapCaja* caja = NuevaCaja("Nuevo proyecto de aplicación...", QStringLiteral("Grande"));
    QVERIFY(caja);
    // Random bytes hardly shrink when compressed, so 3000000 of them exceed the limit of 2000000
    // in any case. The size is a multiple of four, as the generator fills whole 32-bit numbers,
    // 750000 here.
    QByteArray mucho(3000000, Qt::Uninitialized);
    QRandomGenerator(1).generate(reinterpret_cast<quint32*>(mucho.data()),
                                 reinterpret_cast<quint32*>(mucho.data() + mucho.size()));
    caja->GetBank().NewItemFile(QStringLiteral("mucho.js"))->SetContenido(mucho);
    QVERIFY(caja->IsModified());

    rlimit antes{};
    getrlimit(RLIMIT_FSIZE, &antes);
    rlimit poco = antes;
    // The soft limit alone is lowered. The hard one stays, so the process may raise the soft one
    // again afterwards.
    poco.rlim_cur = 2000000;
    // Writing beyond the limit raises SIGXFSZ, which ends the process by default. With the signal
    // ignored, the write fails with an error that the program can handle.
    const auto aviso = std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &poco);
    // The result is just kept for now: a check that fails returns at once and would leave the
    // limit and the ignored signal to the tests that follow.
    const bool guardada = m_ventana->Guarda(caja);
    setrlimit(RLIMIT_FSIZE, &antes);
    std::signal(SIGXFSZ, aviso);
    QVERIFY(!guardada);
    QVERIFY2(m_mensajes.size() == 1, qPrintable(m_mensajes.join("|")));
    QVERIFY(caja->IsModified());
    QVERIFY(m_ventana->Guarda(caja));
    QVERIFY(m_ventana->CierraSolucion(sitio));
}

/// A library that is on the server and on this disk, and what inherits it in each place.
void TestSolucionNueva::eachServerKeepsItsOwnProjects()
{
    // Makes a solution with a single project and gives its site, or null if a step fails. The name
    // is the part before the point, so comunes.zca lies in comunes. For the server the bytes are
    // loaded into a project and handed over; on the disk they are written as a file into the
    // folder of the new site.
    const auto crea = [this](const QString& id, const QStringList& heredadas, bool enServidor) -> ZCSitio* {
        ZCSitio sitio;
        sitio.nombre = id.section(QLatin1Char('.'), 0, 0);
        sitio.estilo = ZCSitio::esCompartido | (enServidor ? 0 : ZCSitio::esLocal);
        const QByteArray datos = CajaEnDisco(id, sitio.nombre, heredadas);
        if (enServidor) {
            sitio.servidor = m_servidor->GetAcceso().url;
            ZCMapCajaAplicacion caja;
            QDataStream s(datos);
            return caja.LoadBinary(s) ? CreaSitioConCajas(sitio, {&caja}) : nullptr;
        }
        auto* local = new ZCSitio(sitio);
        QString carpeta;
        if (!GetEstibador()->CrearSitio(local) || !local->GetPathLocal(carpeta))
            return nullptr;
        QFile fichero(carpeta + id);
        return fichero.open(QIODevice::WriteOnly) && fichero.write(datos) == datos.size() ? local : nullptr;
    };
    const QString comunes = QStringLiteral("comunes.zca");
    QVERIFY(crea(QStringLiteral("base.zca"), {}, true));
    ZCSitio* remota = crea(comunes, {QStringLiteral("base.zca")}, true);
    ZCSitio* tienda = crea(QStringLiteral("tienda.zca"), {comunes}, true);
    // The same identifier as remota, but on the disk and inheriting nothing. The rest of the test
    // is about which of the two each solution gets.
    ZCSitio* local = crea(comunes, {}, false);
    ZCSitio* horno = crea(QStringLiteral("horno.zca"), {comunes}, false);
    QVERIFY(remota && tienda && local && horno);

    QVERIFY(m_ventana->AbreSolucion(horno));
    QCOMPARE(GetEstibador()->GetCaja(comunes)->GetSitio(), local);
    // The refusal opens a dialog, which is accepted here; without that the next line would not
    // return.
    EnElDialogo([](QDialog* aviso) { aviso->accept(); });
    // The local comunes is open because horno inherits it, so the one of the server cannot be
    // opened to be worked on. The message has to name horno as the reason.
    QVERIFY(!m_ventana->AbreSolucion(remota));
    QVERIFY2(m_mensajes.size() == 1 && m_mensajes.first().contains("que horno:"), qPrintable(m_mensajes.join('|')));
    m_mensajes.clear();
    QVERIFY(m_ventana->AbreSolucion(tienda)); // which only inherits it
    QVERIFY(m_ventana->CierraSolucion(tienda) && m_ventana->CierraSolucion(horno));

    QVERIFY(m_ventana->AbreSolucion(tienda));
    // With horno closed, the identifier now has to lead to the project of the server. The pointer
    // turns null when that project is deleted, which tells below whether it is still open.
    const QPointer<ZCMapCaja> suya = GetEstibador()->GetCaja(comunes);
    QVERIFY(suya && suya->GetSitio() == remota && m_ventana->Edita(suya));
    suya->SetComentarios(QStringLiteral("sin guardar"));
    // Closing the heir must not throw away unsaved changes: the inherited project stays open and
    // modified, and what it inherits itself stays with it.
    QVERIFY(m_ventana->CierraSolucion(tienda) && suya && suya->IsModified());
    QVERIFY(!suya->GetCajasHeredadas().isEmpty() && !suya->GetCajasHeredadas().contains(nullptr));
    // The order matters: once it is saved, opening and closing the heir again takes the inherited
    // project along, and suya turns null.
    QVERIFY(m_ventana->Guarda(suya) && m_ventana->AbreSolucion(tienda) && m_ventana->CierraSolucion(tienda) && !suya);
    QVERIFY(m_ventana->AbreSolucion(local) && m_ventana->CierraSolucion(local));
    QCOMPARE(m_mensajes, QStringList());
}

/// Also when the solution has been opened without it. What the project inherits stays with it meanwhile.
void TestSolucionNueva::aPasswordGuardsAProject()
{
    auto* comun = new ZCSitio;
    comun->nombre = QStringLiteral("comun");
    comun->estilo |= ZCSitio::esCompartido;
    QVERIFY(GetEstibador()->CrearSitio(comun));
    ZCMapCajaAplicacion* heredada = GetEstibador()->NewCajaAplicacion(comun);
    auto* sitio = new ZCSitio;
    sitio->nombre = QStringLiteral("protegida");
    QVERIFY(GetEstibador()->CrearSitio(sitio));
    ZCMapCajaAplicacion* nueva = GetEstibador()->NewCajaAplicacion(sitio);
    const QString id = nueva->GetIdentificador();
    nueva->SetPassword(QStringLiteral("secreta"));
    nueva->AddCajaHeredada(heredada);
    // Both are saved and closed, so that they are read again through the window below.
    for (ZCMapCajaAplicacion* una : {nueva, heredada})
        QVERIFY(GetEstibador()->SaveCajaAplicacion(una, true) && GetEstibador()->CerrarCaja(una));

    QString clave;
    int preguntas = 0;
    QTimer persona;
    // Counts each question for a password. While clave is empty it cancels; afterwards it types
    // the password and accepts.
    connect(&persona, &QTimer::timeout, this, [&] {
        auto* pregunta = qobject_cast<QInputDialog*>(QApplication::activeModalWidget());
        if (!pregunta)
            return;
        ++preguntas;
        pregunta->setTextValue(clave);
        pregunta->done(clave.isEmpty() ? QDialog::Rejected : QDialog::Accepted);
    });
    persona.start(50);
    // The solution of the inherited project is closed while its heir is open. The heir must still
    // have it, which the check on the inherited projects below looks at.
    QVERIFY(m_ventana->AbreSolucion(comun) && m_ventana->AbreSolucion(sitio) && m_ventana->CierraSolucion(comun));
    ZCMapCaja* caja = GetEstibador()->GetCaja(id);
    QVERIFY(caja && caja->GetCajasHeredadas().value(0) && !m_ventana->Edita(caja));
    EnElDialogo([](QDialog* dialogo) {
        QTest::keyClicks(dialogo->findChild<ZCCajaGeneralTab*>()->m_nombre, QStringLiteral("Mia"));
        QTest::keyClick(dialogo, Qt::Key_Return);
    });
    m_ventana->PropiedadesProyecto(caja);
    // The name typed in the properties is not taken without the password, and the project is not
    // left locked.
    QVERIFY(!caja->EstaBloqueada() && caja->GetNombre().isEmpty());
    // Three questions so far, and each was cancelled.
    QCOMPARE(preguntas, 3);

    clave = QStringLiteral("secreta");
    // The project is edited, left and edited again, with one more question in all: once the
    // password has been given, it is not asked for again while the project is open.
    QVERIFY(m_ventana->Edita(caja) && m_ventana->DejaDeEditar(caja) && m_ventana->Edita(caja));
    QCOMPARE(preguntas, 4);
    QVERIFY(m_ventana->DejaDeEditar(caja) && m_ventana->CierraSolucion(sitio));
}

/// He may see and change the solution, and nothing else.
void TestSolucionNueva::whoMayNotDeleteReadsSo()
{
    const Acceso& acceso = m_servidor->GetAcceso();
    // A client of its own for the administration, so that the group and the user are made without
    // the session of the window.
    ZCGestorEnganchesClient jefe;
    QString sesion;
    unsigned short error = 0;
    QCOMPARE(jefe.RemotoAdminConectar(acceso.url, acceso.usuario, acceso.password, sesion), ErrorZatp::OK);
    ZUserGroup grupo;
    grupo.setName(QStringLiteral("ayudantes"));
    grupo.setEditPermission(QStringLiteral("club"), ZUserGroup::SolutionFlagView | ZUserGroup::SolutionFlagEdit);
    QVERIFY(RemotoAdminAddGrupoUsuarios(acceso.url, sesion, grupo, &error));
    ZUser luis;
    luis.setName(QStringLiteral("luis"));
    luis.SetPassword(QStringLiteral("suya"));
    luis.addGroup(grupo.id());
    QVERIFY(RemotoAdminAddUsuario(acceso.url, sesion, luis, &error));
    QUrl direccion(acceso.url);
    direccion.setUserName(QStringLiteral("luis"));
    direccion.setPassword(QStringLiteral("suya"));
    // The path names the solution. Nothing below opens it, so connecting has to do that before the
    // commands are given.
    direccion.setPath(QStringLiteral("/club"));
    // The session opened in initTestCase, of another user to the same address, is ended first so
    // that the window connects as luis.
    const QString mia = GetGestorEnganchesClient()->GetEnganche(acceso.url).m_sEnganche;
    QCOMPARE(GetGestorEnganchesClient()->RemotoDevDesconectar(acceso.url, mia, false), ErrorZatp::OK);
    QVERIFY(m_ventana->Conecta(direccion));
    QTimer persona; // says yes
    connect(&persona, &QTimer::timeout, this, [] {
        if (auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget()))
            QTest::mouseClick(pregunta->button(QMessageBox::Yes), Qt::LeftButton);
    });
    persona.start(50);
    // The questions are answered with Yes, so if the project is still there, it is for the lack of
    // permission and not for the answer.
    for (const char* orden : {"Eliminar proyecto...", "Eliminar solución..."}) {
        m_mensajes.clear();
        Ordena(orden);
        QVERIFY2(m_mensajes.join('|').contains(QLatin1String("No tiene permiso")), qPrintable(m_mensajes.join('|')));
        QCOMPARE(GetEstibador()->GetCajasDatos().size(), 1);
    }
    QVERIFY(m_ventana->CierraSolucion(GetEstibador()->GetCajasDatos().first()->GetSitio()));
}

QTEST_MAIN(TestSolucionNueva)
#include "tst_solucion_nueva.moc"
