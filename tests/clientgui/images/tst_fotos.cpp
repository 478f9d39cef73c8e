/*
 * Follows a picture from camera, clipboard or drawing canvas into a form, through the editor into
 * a stored record, and on to lists, catalogue, buttons and processes. The inherited bench supplies
 * the server and two sessions: m_cliente works the forms, while m_otro finds the records and plays
 * the other user who locks one. Dialogs are answered by handlers that must be registered before
 * the step that opens them. The tests run in the order of their declaration on the same data, and
 * init() resets no more than the messages, the scene and the failure flag, which is why most of
 * them take an article of their own.
 */
#include "basegui/display/ZImageWidget.h"
#include "clientgui/grids/ZCPVControlRejilla.h"
#include "clientgui/lists/pictures/ZCPVControlCoverFlow.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "core/kinds/Dibujo.h"
#include "core/kinds/Proceso.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoRun.h"
#include "core/protocol/ZCSitio.h"
#include "core/protocol/ZUser.h"
#include "core/protocol/ZUserGroup.h"
#include "core/values/Imagenes.h"
#include "devgui/editors/windows/ZCMapDibujoEditView.h"
#include "devgui/image/ZCImageEditor.h"
#include "devgui/image/ZCImageEditorDlg.h"
#include "devgui/image/ZImageEdit.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/forms/BancoFormularios.h"
#include "tests/clientgui/images/CamarasDePrueba.h"

#include <QClipboard>
#include <QMenu>
#include <QSlider>
#include <QTableView>
#include <QTemporaryFile>
#include <QToolBar>
#include <QToolButton>
#include <QVBoxLayout>
#include <QtMultimedia/QCameraExposure>

/// An article gets its photograph from a camera, and everybody sees it.
class tst_fotos : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void init();
    void laCamaraTieneSusModos();
    void loQueFallaDejaLoQueHabia();
    void laFotoLlegaATodos();
    void loDibujadoSeVeEnUnBoton();
    void loDibujadoNoSePierde();
    void unEscaneoGrandeSigueEntero();
    void unProcesoRetocaLaFoto();

    // The list is inherited. Tests that expect silence compare it with an empty one, those that
    // expect a complaint wait until it has an entry.
    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    // Goes by the visible text without its shortcut mark, so "Hacer &foto" is found as "Hacer
    // foto". The first match among all descendants wins, and null means there is none.
    static QAction* Accion(const QObject* en, const char* texto)
    {
        for (QAction* accion : en->findChildren<QAction*>())
            if (accion->text().remove(QLatin1Char('&')) == QString::fromUtf8(texto))
                return accion;
        return nullptr;
    }
    // Clicks the button itself instead of triggering the action, so that the way through the
    // toolbar is tested too. A QVERIFY that fails here leaves this helper alone; the test calling
    // it goes on.
    static void PulsaEnBarra(const ZImageEdit& campo, const char* texto)
    {
        const auto* barra = campo.findChild<QToolBar*>();
        QVERIFY(barra);
        QTest::mouseClick(barra->widgetForAction(Accion(barra, texto)), Qt::LeftButton);
    }
    /// Turns the picture to the left in the editor that comes, and paints its first pixel green.
    void Retoca();
    static void Acepta(const QWidget* dialogo)
    {
        for (auto* boton : dialogo->findChildren<QAbstractButton*>())
            if (boton->text().contains(QLatin1String("Aceptar")))
                return QTest::mouseClick(boton, Qt::LeftButton);
        QFAIL("nothing to accept with");
    }
    /// All articles, as somebody sees them who has just come in.
    ZCPVControl* Muestra(EMITipoMapObjeto tipo, const char* objeto, QWidget* ventana);

    // Not square, so that a quarter turn shows in the size.
    QImage m_escena{320, 240, QImage::Format_RGB32};
};

// The limits leave room for what compression changes: 210, 50, 50 still counts as red, but an even
// mixture of both halves such as 128, 0, 127 is neither red nor blue.
static bool EsRojo(const QColor& c) { return c.red() > 200 && c.green() < 60 && c.blue() < 60; }
static bool EsAzul(const QColor& c) { return c.blue() > 200 && c.green() < 60 && c.red() < 60; }

/// In the corner, where it was drawn; what is stored has lost a little.
static bool EsVerde(const QImage& foto)
{
    const QColor c = foto.pixelColor(2, 2);
    return c.green() > 200 && c.red() < 60 && c.blue() < 60;
}

void tst_fotos::initTestCase()
{
    // Gives the reason why the bench could not start, empty when it did.
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    // Red at the left, blue at the right.
    m_escena.fill(Qt::red);
    // Columns 0 to 159 stay red, 160 to 319 become blue.
    for (int y = 0; y < m_escena.height(); ++y)
        for (int x = m_escena.width() / 2; x < m_escena.width(); ++x)
            m_escena.setPixelColor(x, y, Qt::blue);
}

void tst_fotos::init()
{
    // A message left by the test before would spoil the comparisons with an empty list.
    m_mensajes.clear();
    CamarasDePrueba::m_escena = m_escena;
    CamarasDePrueba::m_falla = false;
}

void tst_fotos::laCamaraTieneSusModos()
{
    // Has to be set before the camera starts, for the slider takes its first position from it.
    CamarasDePrueba::m_compensacion = 1;
    ZImageEdit campo(nullptr, true, Qt::AlignRight);
    campo.resize(500, 400);
    campo.show();
    // Watches from before the camera starts, so the count of 1 further down also says that neither
    // starting it nor changing its exposure passed for a new picture.
    QSignalSpy cambios(&campo, &ZImageEdit::imageChanged);
    QAction* activar = Accion(&campo, "Activar cámara");
    QVERIFY(activar && activar->menu());
    QCOMPARE(activar->menu()->actions().size(), 2);
    Accion(activar->menu(), "Cámara de delante")->trigger();
    QVERIFY(campo.isCameraActive());
    QCoreApplication::processEvents(); // what is new in a layout is shown by them
    Foto(&campo, "camara");

    auto* compensa = campo.findChild<QSlider*>();
    // The slider counts in half steps: a compensation of 1 stands at 2, and moving it to -3 gives
    // -1.5.
    QCOMPARE(compensa->value(), 2);
    compensa->setValue(-3);
    QCOMPARE(CamarasDePrueba::m_compensacion, -1.5);
    QStringList exposiciones;
    // The star marks the mode in force, at first the automatic one. Triggering the last entry must
    // then reach the camera as the night mode.
    for (auto* boton : campo.findChildren<QToolButton*>())
        if (boton->text() == "Exposición" && boton->menu()) {
            for (QAction* modo : boton->menu()->actions())
                exposiciones << modo->text() + (modo->isChecked() ? "*" : "");
            boton->menu()->actions().last()->trigger();
        }
    QCOMPARE(exposiciones, QStringList({"Auto*", "Noche"}));
    QCOMPARE(CamarasDePrueba::m_exposicion, int(QCameraExposure::ExposureNight));

    campo.startDefaultCamera(); // once more changes nothing
    PulsaEnBarra(campo, "Hacer foto");
    QTRY_COMPARE_WITH_TIMEOUT(cambios.size(), 1, 60000);
    QCOMPARE(campo.m_imagen, m_escena);
    // "delante" goes on after a picture, so leaving the camera takes a click of its own.
    QVERIFY(campo.isCameraActive());
    PulsaEnBarra(campo, "Salir del modo cámara");
    QVERIFY(!campo.isCameraActive());
    QVERIFY(campo.isModified());
}

void tst_fotos::loQueFallaDejaLoQueHabia()
{
    ZImageEdit campo(nullptr, true, Qt::AlignRight);
    campo.show();
    // Its size and colour differ from the scene, so the comparison below tells whether the old
    // picture survived.
    QImage verde(5, 5, QImage::Format_RGB32);
    verde.fill(Qt::green);
    campo.SetImagen(verde);
    CamarasDePrueba::m_falla = true;
    campo.startCamera("detras");
    // Prepared before the picture is asked for, because the message comes up while the test is
    // waiting.
    Responde(QMessageBox::Ok);
    campo.takePicture();
    // Both are needed: the user has been told, and the camera has closed by itself.
    QTRY_VERIFY_WITH_TIMEOUT(!m_preguntas.isEmpty() && !campo.isCameraActive(), 60000);
    QCOMPARE(m_preguntas.takeFirst(), QString("Foto no guardada"));
    QCOMPARE(campo.m_imagen, verde);

    // This one also keeps a file, which goes. No other does, whatever a script says.
    CamarasDePrueba::m_falla = false;
    campo.startCamera("detras");
    campo.takePicture();
    QTRY_VERIFY_WITH_TIMEOUT(!campo.isCameraActive(), 60000);
    QCOMPARE(campo.m_imagen, m_escena);
    // Makes sure that a file was written at all; otherwise its absence in the next line would
    // prove nothing.
    QVERIFY(!CamarasDePrueba::m_ultimoFichero.isEmpty());
    QVERIFY(!QFile::exists(CamarasDePrueba::m_ultimoFichero));
    QTemporaryFile ajeno;
    QVERIFY(ajeno.open());
    campo.startCamera("detras");
    // Calls the slot directly with a file the camera did not write, though no picture is being
    // taken. The file must still be there afterwards.
    campo.onFotoGuardada(1, ajeno.fileName());
    QVERIFY(ajeno.exists());
}

void tst_fotos::Retoca()
{
    // Nothing happens yet: this runs when the editor opens, so Retoca() has to be called before
    // the key or process that opens it. A check failing inside ends this handler, not the test.
    CuandoPregunte([](QWidget* modal) {
        auto* editor = modal->findChild<ZCImageEditor*>();
        QVERIFY(editor);
        ZCImageEditorCanvas* lienzo = editor->GetScrollArea()->GetCanvas();
        // Turned before painting. The other way round, the green spot would leave the corner where
        // EsVerde() looks for it.
        Accion(editor, "Girar 90 izquierda")->trigger();
        lienzo->setColorDraw1(Qt::green);
        // At this zoom the click at 2, 2 falls on the first pixel of the picture (2 / 4 = 0). The
        // pen is wide enough to cover pixel 2, 2 as well, which is the one examined later.
        lienzo->setZoomFactor(4);
        lienzo->changeToTool(ZCImageEditorCanvas::toolPincel);
        lienzo->SetPen(QPen(Qt::black, 30));
        QTest::mouseClick(lienzo, Qt::LeftButton, {}, {2, 2});
        Foto(modal, "retoque");
        Acepta(modal);
    });
}

ZCPVControl* tst_fotos::Muestra(EMITipoMapObjeto tipo, const char* objeto, QWidget* ventana)
{
    ZCIdentificadorRef id;
    id.Componer("ribera.zca", ZCIdentificadorPrimario(objeto));
    const std::unique_ptr<ZCClientFicha> ficha = m_cliente->NuevaFicha("ARTICULOS");
    auto* lista = new ZCProcesadorListaClient(ficha->GetSucursal(), ficha->GetIDTabla());
    lista->InitObjetoMain(GetEstibador()->GetObjeto(tipo, id));
    ZCTabladir todos;
    // The other session supplies just the record numbers; the list has to get the contents through
    // its own client.
    for (Ficha& articulo : m_otro->Lee("ARTICULOS", "ID"))
        todos.Add(articulo.GetRegistro().GetDir());
    lista->SetTabladir(todos);
    ZCPVControl* vista = ZCPVControl::CrearPVC(lista, false, nullptr, ventana);
    // Null when the view cannot be created; the callers check for it. Otherwise the window given
    // owns the view through its layout.
    if (vista) {
        (new QVBoxLayout(ventana))->addWidget(vista);
        ventana->resize(900, 460);
        ventana->show();
    }
    return vista;
}

void tst_fotos::laFotoLlegaATodos()
{
    const zdir n = m_otro->Lee("ARTICULOS", "ID").first().GetRegistro().GetDir();
    {
        const auto dialogo = Abre("ARTICULO", "ARTICULOS", n);
        QVERIFY(dialogo);
        auto* campo = m_formulario->findChild<ZImageEdit*>();
        QVERIFY(campo);
        Accion(Accion(campo, "Activar cámara")->menu(), "Cámara de delante")->trigger();
        QCoreApplication::processEvents();
        Foto(dialogo.get(), "articulo_camara");
        PulsaEnBarra(*campo, "Hacer foto");
        // Compared without waiting, unlike in the other tests: in a form the click may not return
        // before the picture is there.
        QCOMPARE(campo->m_imagen, m_escena); // before anybody can store the record or leave it
        PulsaEnBarra(*campo, "Salir del modo cámara");
        Retoca();
        QTest::keyClick(campo->m_pImageWidget, Qt::Key_F4);
        // 320 x 240 has become 240 x 320.
        QCOMPARE(campo->m_imagen.size(), m_escena.size().transposed());
        QVERIFY(EsVerde(campo->m_imagen));
        Pulsa("ACEPTAR");
        QTRY_VERIFY_WITH_TIMEOUT(!dialogo->isVisible(), 60000);
        QCOMPARE(m_mensajes, QStringList());
    }

    // Somebody else comes in, who may use the application and nothing more.
    const Acceso& acceso = m_ribera->GetAcceso();
    QString enganche;
    QCOMPARE(GetGestorEnganchesClient()->RemotoRunConectar(acceso.url, acceso.usuario, acceso.password, enganche),
             ushort(0));
    QList<ZCInstanciaApp> aplicaciones;
    QVERIFY(RemotoRunGetInstanciasApp(acceso.url, enganche, aplicaciones));
    QList<ZCSitio*> sitios;
    ushort error =
        GetGestorEnganchesClient()->RemotoDevConectar(acceso.url, acceso.usuario, acceso.password, enganche, sitios);
    // The sites come as bare pointers. They are freed before the check, since a failing QCOMPARE
    // returns at once.
    qDeleteAll(sitios);
    QCOMPARE(error, ushort(0));

    ZUserGroup grupo;
    grupo.setName("tienda");
    // The group may use each application the server lists, and is given no other permission here.
    for (const ZCInstanciaApp& aplicacion : aplicaciones)
        grupo.addAppPermission(aplicacion.m_numero);
    QVERIFY(RemotoAdminAddGrupoUsuarios(acceso.url, enganche, grupo, &error));
    ZUser eva;
    eva.setName("eva");
    eva.SetPassword("suya");
    // The group is stored first, as the user refers to it by its id.
    eva.addGroup(grupo.id());
    QVERIFY(RemotoAdminAddUsuario(acceso.url, enganche, eva, &error));
    // The views below are then fed by a session that had no part in storing the photograph. This
    // class does not bring the former one back, so the tests that follow also work as eva.
    m_cliente.reset();
    QString motivo;
    m_cliente = ClienteRun::Entra(acceso.url, "eva", "suya", {}, &motivo);
    QVERIFY2(m_cliente, qPrintable(motivo));

    // Turned to the left, blue is above.
    QWidget conLista;
    QVERIFY(Muestra(moRejilla, "ARTICULOS", &conLista));
    auto* tabla = conLista.findChild<QTableView*>();
    QVERIFY(tabla);
    const QRect celda = tabla->visualRect(tabla->model()->index(0, 0));
    // Grabs the view anew at each call, because the picture may arrive after the cell has first
    // been painted.
    const auto enCelda = [&](int y) { return tabla->viewport()->grab().toImage().pixelColor(celda.center().x(), y); };
    QTRY_VERIFY_WITH_TIMEOUT(EsAzul(enCelda(celda.center().y() - 8)) && EsRojo(enCelda(celda.center().y() + 8)), 60000);
    Foto(&conLista, "lista");
    QWidget conCatalogo;
    auto* catalogo = qobject_cast<ZCPVControlCoverFlow*>(Muestra(moCoverFlow, "CATALOGO", &conCatalogo));
    QVERIFY(catalogo);
    catalogo->setCurrentSelect(0);
    // Measured from the middle of the window, above it for blue and below it for red, and grabbed
    // anew each time as in the list.
    const auto enMedio = [&](int y) {
        return conCatalogo.grab().toImage().pixelColor(conCatalogo.width() / 2, conCatalogo.height() / 2 + y);
    };
    QTRY_VERIFY_WITH_TIMEOUT(EsAzul(enMedio(-60)) && EsRojo(enMedio(40)), 60000);
    Foto(&conCatalogo, "catalogo");
}

/// A new drawing becomes an icon by mouse and keys alone.
void tst_fotos::loDibujadoSeVeEnUnBoton()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    // The box is locked for editing before anything is added to it.
    caja->SetBloqueada(true);
    ZCMapObjeto* dibujo = Nuevo(caja, moDibujo, "BANDERA", "Bandera");
    {
        ZCMapDibujoEditView ventana(dibujo);
        ventana.resize(700, 500);
        ventana.show();
        // The next key goes to whatever has the focus, and there is none to count on until the
        // window is active.
        QVERIFY(QTest::qWaitForWindowActive(&ventana));
        auto* editor = ventana.findChild<ZCImageEditor*>();
        ZCImageEditorCanvas* lienzo = editor->GetScrollArea()->GetCanvas();
        editor->GetScrollArea()->setFocus();
        QTest::keyClick(qApp->focusWidget(), Qt::Key_Plus, Qt::ControlModifier);
        QCOMPARE(lienzo->getZoomFactor(), 2);
        // Takes points of the picture and doubles them, as the canvas is now zoomed to 2: pixel
        // 10, 10 is pressed at 20, 20.
        const auto arrastra = [lienzo](const QPoint& desde, const QPoint& hasta) {
            QTest::mousePress(lienzo, Qt::LeftButton, {}, desde * 2);
            // Built by hand so that it says the left button is still held; without that the canvas
            // would see a plain move and no drag.
            QMouseEvent mueve(QEvent::MouseMove, hasta * 2, Qt::NoButton, Qt::LeftButton, Qt::NoModifier);
            QApplication::sendEvent(lienzo, &mueve);
            QTest::mouseRelease(lienzo, Qt::LeftButton, {}, hasta * 2);
        };
        const auto elige = [editor](const char* herramienta) {
            const auto* barra = editor->findChild<QToolBar*>("TbarTools");
            QTest::mouseClick(barra->widgetForAction(Accion(editor, herramienta)), Qt::LeftButton);
        };
        // A frame with a mast, its upper part white and the lower one black.
        elige("Rectangulo");
        arrastra({10, 10}, {89, 89});
        elige("Pincel");
        arrastra({10, 50}, {89, 50});
        elige("Rellenar con color");
        // The button chooses the colour: the right one fills the part above the line at row 50
        // with white, the left one the part below with black.
        QTest::mouseClick(lienzo, Qt::RightButton, {}, QPoint(40, 30) * 2);
        QTest::mouseClick(lienzo, Qt::LeftButton, {}, QPoint(40, 70) * 2);
        Foto(&ventana, "bandera");
    }
    QImage esperada(100, 100, QImage::Format_ARGB32);
    esperada.fill(Qt::transparent);
    // White is left in columns 11 to 88 and rows 11 to 49. So 40, 30 is white, while 10, 30 on the
    // frame, 40, 50 on the line and 40, 70 below it are black. Outside 10 to 89 all stays
    // transparent.
    for (int y = 10; y < 90; ++y)
        for (int x = 10; x < 90; ++x)
            esperada.setPixelColor(x, y, x > 10 && x < 89 && y > 10 && y < 50 ? Qt::white : Qt::black);
    // The window is gone by now, so this is what the drawing itself has kept.
    QCOMPARE(GetImagenDibujo(dibujo)->GetImage(), esperada);

    Formulario formulario(caja, "CON_BANDERA", "Con bandera", "ARTICULOS", "ARTICULO", 300, 200);
    formulario.Boton("IZAR", "", {20, 20, 120, 120}, cmdAceptar, {}, "BANDERA");
    const auto dialogo =
        Abre("CON_BANDERA", "ARTICULOS", m_otro->Lee("ARTICULOS", "ID").first().GetRegistro().GetDir());
    QVERIFY(dialogo);
    const auto* boton = Control<QAbstractButton>("IZAR");
    QVERIFY(boton);
    // Asked for in the size it was drawn in, so that no scaling blurs it. Images in different
    // formats do not compare equal, hence the conversion.
    QCOMPARE(boton->icon().pixmap(100).toImage().convertToFormat(QImage::Format_ARGB32), esperada);
    Foto(dialogo.get(), "con_bandera");
}

void tst_fotos::loDibujadoNoSePierde()
{
    Ficha articulo = m_otro->Lee("ARTICULOS", "ID").at(1);
    const auto dialogo = Abre("ARTICULO", "ARTICULOS", articulo.GetRegistro().GetDir());
    QVERIFY(dialogo);
    auto* campo = m_formulario->findChild<ZImageEdit*>();
    Retoca();
    QTest::keyClick(campo->m_pImageWidget, Qt::Key_F4);
    QVERIFY(EsVerde(campo->m_imagen));

    // Somebody else has the record.
    m_otro->Bloquea(articulo);
    Pulsa("ACEPTAR");
    QTRY_VERIFY_WITH_TIMEOUT(!m_mensajes.isEmpty(), 60000);
    QVERIFY(dialogo->isVisible());
    Foto(dialogo.get(), "ocupada");
    const auto sigueDibujada = [&] { return EsVerde(campo->m_imagen); };
    QVERIFY(sigueDibujada());
    // Ends the other session's hold on the record, which would otherwise also stop the last
    // attempt.
    m_otro->Confirma();

    // The second obstacle: with no server at all the form has to stay open and keep the drawing.
    m_ribera->Mata();
    Pulsa("ACEPTAR");
    QVERIFY(dialogo->isVisible());
    QVERIFY(sigueDibujada());
    m_ribera->Reinicia();
    const Acceso& acceso = m_ribera->GetAcceso();
    QString enganche;
    QCOMPARE(GetGestorEnganchesClient()->RemotoRunConectar(acceso.url, acceso.usuario, acceso.password, enganche),
             ushort(0));
    // The client and its open form live on and merely get a new connection, so the same dialog can
    // be accepted once more. The other session is simply replaced.
    QVERIFY(m_cliente->Renueva(enganche));
    m_otro = std::make_unique<Sesion>(acceso);
    Pulsa("ACEPTAR");
    QTRY_VERIFY_WITH_TIMEOUT(!dialogo->isVisible(), 60000);
    // A fresh record, so the green corner comes from the server and not from the form. The picture
    // is loaded separately from the rest of the record.
    const std::unique_ptr<ZCClientFicha> guardada = m_cliente->NuevaFicha("ARTICULOS");
    QVERIFY(guardada->Leer(articulo.GetRegistro().GetDir()) && guardada->LoadCampoObjeto(Id("FOTO")));
    QVERIFY(EsVerde(guardada->GetRegistro()->GetCampoObjeto(Id("FOTO"))->GetImage()));
}

/// It is shown smaller, and that is never taken for the scan itself.
void tst_fotos::unEscaneoGrandeSigueEntero()
{
    const zdir n = Ficha(m_otro->Lee("ARTICULOS", "ID").at(4)).GetRegistro().GetDir();
    QImage escaneo(7016, 9921, QImage::Format_Grayscale8);
    escaneo.fill(Qt::gray);
    // Takes the size from the stored bytes, not from the reduced picture a form shows. When the
    // record or its picture cannot be read the size is invalid, which equals none of the expected
    // ones.
    const auto tamano = [this](zdir cual) {
        const std::unique_ptr<ZCClientFicha> ficha = m_cliente->NuevaFicha("ARTICULOS");
        if (!ficha->Leer(cual) || !ficha->LoadCampoObjeto(Id("FOTO")))
            return QSize();
        QSize grande;
        ImagenComprimida(ficha->GetRegistro()->GetCampoObjeto(Id("FOTO"))->GetContenido().GetBytes(), &grande);
        return grande;
    };
    QClipboard* portapapeles = QGuiApplication::clipboard();
    // Looks the field up at each call, because each opened dialog brings a new form.
    const auto tecla = [this](Qt::Key cual) {
        QWidget* foto = m_formulario->findChild<ZImageEdit*>()->m_pImageWidget;
        foto->setFocus();
        QTest::keyClick(foto, cual, Qt::ControlModifier);
    };
    {
        const auto dialogo = Abre("ARTICULO", "ARTICULOS", n);
        QVERIFY(dialogo);
        portapapeles->setImage(escaneo);
        tecla(Qt::Key_V);
        Pulsa("ACEPTAR");
        QTRY_VERIFY_WITH_TIMEOUT(!dialogo->isVisible(), 60000);
        QCOMPARE(tamano(n), escaneo.size());
    }
    {
        const auto dialogo = Abre("ARTICULO", "ARTICULOS", n);
        QVERIFY(dialogo);
        auto* campo = m_formulario->findChild<ZImageEdit*>();
        // Half of each side, rounded down: 7016 / 2 = 3508 and 9921 / 2 = 4960.
        QCOMPARE(campo->m_imagen.size(), QSize(3508, 4960));
        Foto(dialogo.get(), "escaneo");
        // The field offers no picture when it has just the reduced one, so nobody can store that
        // in place of the scan.
        QVERIFY(!campo->image());
        // A mark to recognise the clipboard by: if copying put the reduced picture there, this
        // text would be gone.
        portapapeles->setText("antes");
        tecla(Qt::Key_C);
        QCOMPARE(portapapeles->text(), QString("antes"));
        // The editor is there for another one.
        CuandoPregunte([](QWidget* modal) {
            // The editor starts with an empty sheet of 100 x 100 and not with the reduced scan.
            // Accepting it untouched must leave the stored scan alone.
            QCOMPARE(modal->findChild<ZCImageEditor*>()->GetImagen()->GetImage().size(), QSize(100, 100));
            Foto(modal, "otro_escaneo");
            Acepta(modal);
        });
        QTest::keyClick(campo->m_pImageWidget, Qt::Key_F4);
        // Changes another field, so that the record is really saved with the scan in it.
        Teclea("NAME", "Con escaneo");
        Pulsa("ACEPTAR");
        QTRY_VERIFY_WITH_TIMEOUT(!dialogo->isVisible(), 60000);
        QCOMPARE(tamano(n), escaneo.size());
    }
    const auto dialogo = Abre("ARTICULO", "ARTICULOS", n);
    QVERIFY(dialogo);
    tecla(Qt::Key_X); // nobody could paste it
    QCOMPARE(portapapeles->text(), QString("antes"));
    Pulsa("ACEPTAR");
    QTRY_VERIFY_WITH_TIMEOUT(!dialogo->isVisible(), 60000);
    QCOMPARE(tamano(n), escaneo.size());
    QCOMPARE(m_mensajes, QStringList());
}

void tst_fotos::unProcesoRetocaLaFoto()
{
    ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
    caja->SetIdentificador("prueba.zca");
    caja->AddCajaHeredada(GetEstibador()->GetCaja("ribera.zca"));
    ZCMapObjeto* proceso = Nuevo(caja, moProceso, "RETOCA", "Retoca la foto", Busca(caja, moTabla, "ARTICULOS"));
    SetTipoOrigenProceso(proceso, odFicha);
    PonPasos(proceso, {{ciEditorDibujo, {"FOTO", "\"Foto de \"+#NAME"}, {}}});
    const Ficha articulo = m_otro->Lee("ARTICULOS", "ID").at(2);
    const zdir n = Ficha(articulo).GetRegistro().GetDir();
    ZCProcesadorFichaClient procesador(m_cliente->NuevaFicha("ARTICULOS"));
    ZCFicha& ficha = *procesador.GetFicha();
    QVERIFY(ficha.Leer(n) && ficha.LoadCampoObjeto(Id("FOTO")));
    QVERIFY(!EsVerde(ficha.GetRegistro()->GetCampoObjeto(Id("FOTO"))->GetImage()));
    QVERIFY(procesador.IniciarTransaccion("prueba"));
    // Read again under the lock, inside the transaction, so that the change starts from what is
    // stored now.
    QVERIFY(ficha.LockLeer(n, procesador.ControlTransaccion()));
    procesador.InitObjetoMain(proceso);
    // Registered before the process runs, because its only step opens the editor.
    Retoca();
    QVERIFY(procesador.EjecutarProceso(proceso, nullptr, nullptr));
    QVERIFY(ficha.Modificar(procesador.ControlTransaccion()));
    QVERIFY(procesador.FinalizarTransaccion());
    QCOMPARE(m_mensajes, QStringList());
    QVERIFY(ficha.Leer(n) && ficha.LoadCampoObjeto(Id("FOTO")));
    QVERIFY(EsVerde(ficha.GetRegistro()->GetCampoObjeto(Id("FOTO"))->GetImage()));

    // What cannot be had is not taken for an empty picture, which would replace it.
    ZCProcesadorFichaClient otra(m_cliente->NuevaFicha("ARTICULOS"));
    // The photograph is deliberately not loaded here: the step has to fetch it itself, and by then
    // the server is gone.
    QVERIFY(otra.GetFicha()->Leer(Ficha(m_otro->Lee("ARTICULOS", "ID").at(3)).GetRegistro().GetDir()));
    otra.InitObjetoMain(proceso);
    // The server is not started again here, so a test added after this one would have to do that
    // first.
    m_ribera->Mata();
    bool abierto = false;
    QTimer vigila;
    // An editor opened by mistake would hold up EjecutarProceso() until somebody closed it. The
    // timer also fires while a dialog is open, so it notes the editor and rejects it, and the test
    // fails instead of hanging.
    connect(&vigila, &QTimer::timeout, [&] {
        if (auto* editor = qobject_cast<ZCImageEditorDlg*>(qApp->activeModalWidget())) {
            abierto = true;
            editor->reject();
        }
    });
    vigila.start(5);
    otra.EjecutarProceso(proceso, nullptr, nullptr);
    QVERIFY(!abierto);
    // Whichever thread has missed the server first says so.
    QTRY_COMPARE(m_mensajes.size(), 1);
}

QTEST_MAIN(tst_fotos)
#include "tst_fotos.moc"
