/*
 * Paints with synthetic mouse and key events on the real editor widgets and compares the resulting
 * pictures with ones worked out separately. Many tests hand a ZCImagen to an editor, fetch the
 * canvas from its scroll area, choose a tool by its action's text, draw, and go back through the
 * canvas's history. The editor works on the very picture it is given, so the tests read results
 * from their own object. The random test keeps a second history as plain copies and compares both
 * after each step. Others cover the dialog, picture files and the camera field.
 */
#include "core/values/Imagenes.h"
#include "devgui/image/ZCImageEditor.h"
#include "devgui/image/ZCImageEditorDeshacer.h"
#include "devgui/image/ZCImageEditorDlg.h"
#include "devgui/image/ZImageEdit.h"
#include "tests/core/values/Plazos.h"
#include "tests/core/values/Semillas.h"

#include <QAction>
#include <QApplication>
#include <QPainter>
#include <QRandomGenerator>
#include <QTemporaryDir>
#include <QTemporaryFile>
#include <QToolBar>
#include <QtTest>

/// Pictures are drawn by hand, and every stroke can be had back.
class TestEditorImagenes : public QObject
{
    Q_OBJECT

private slots:
    void anIconByHand();
    void strokesAtRandom_data();
    void strokesAtRandom();
    void aStrokeBelongsToItsButton();
    void escapeGivesUpAStroke();
    void fillsToTheEdge();
    void theHistoryHasItsLimits();
    void storedAsItWas();
    void anotherPictureHasNoHistory();
    void theRightButtonDrawsAndOpensNoMenu();
    void whatCannotBeSeenThroughBecomesWhite();
    void whatIsNoPictureIsRefused_data();
    void whatIsNoPictureIsRefused();
    void theEditorsKeysWin();
    void aCameraThatIsNotThere();
};

// Triggers the actions below the editor whose text is exactly this one. A text that fits none
// changes nothing and reports nothing, so a renamed action would leave the previous tool in use.
static void PonTool(ZCImageEditor& editor, const char* texto)
{
    for (QAction* accion : editor.findChildren<QAction*>())
        if (accion->text() == QString::fromUtf8(texto))
            accion->trigger();
}

/// From the middle of one pixel to that of another.
static void Dibuja(ZCImageEditorCanvas* lienzo, const QPoint& desde, const QPoint& hasta,
                   Qt::MouseButton boton = Qt::LeftButton)
{
    const int zoom = lienzo->getZoomFactor();
    // Adding half a zoom aims at the middle: at zoom 16, pixel (3, 3) is hit at 3 * 16 + 8 = 56.
    // At zoom 1 the half is 0.
    const auto sitio = [&](const QPoint& p) { return p * zoom + QPoint(zoom / 2, zoom / 2); };
    QTest::mousePress(lienzo, boton, {}, sitio(desde));
    if (hasta != desde) {
        QMouseEvent mueve(QEvent::MouseMove, sitio(hasta), Qt::NoButton, boton, Qt::NoModifier);
        QApplication::sendEvent(lienzo, &mueve);
    }
    QTest::mouseRelease(lienzo, boton, {}, sitio(hasta));
}

void TestEditorImagenes::anIconByHand()
{
    ZCImageEditor editor;
    ZCImagen imagen(QImage(8, 8, QImage::Format_ARGB32));
    imagen.GetImage().fill(Qt::transparent);
    editor.SetImagenExterna(&imagen);
    editor.resize(600, 400);
    editor.show();
    ZCImageEditorCanvas* lienzo = editor.GetScrollArea()->GetCanvas();
    lienzo->setZoomFactor(16);

    PonTool(editor, "Rectangulo");
    Dibuja(lienzo, {1, 1}, {6, 6});
    PonTool(editor, "Rellenar con color");
    // The colour changes after the rectangle is drawn, so the frame stays black and the red goes
    // to the fill alone, which covers the 4 x 4 pixels inside.
    lienzo->setColorDraw1(Qt::red);
    Dibuja(lienzo, {3, 3}, {3, 3});
    PonTool(editor, "Lapiz");
    lienzo->setColorDraw2(QColor(0, 0, 255, 128));
    Dibuja(lienzo, {0, 0}, {0, 0}, Qt::RightButton);

    QImage esperada(8, 8, QImage::Format_ARGB32);
    esperada.fill(Qt::transparent);
    for (int i = 1; i <= 6; ++i)
        for (int j = 1; j <= 6; ++j)
            esperada.setPixelColor(i, j, i == 1 || i == 6 || j == 1 || j == 6 ? Qt::black : Qt::red);
    // The half-transparent corner may be off by one through rounding, so it is checked with a
    // tolerance and then copied into the expected picture, which lets everything else be compared
    // exactly.
    const QColor esquina = imagen.GetImage().pixelColor(0, 0);
    QVERIFY(qAbs(esquina.alpha() - 128) <= 1 && esquina.blue() > 250);
    esperada.setPixelColor(0, 0, esquina);
    QCOMPARE(imagen.GetImage(), esperada);
    QVERIFY(editor.IsImagenModified());

    for (int i = 0; i < 3; ++i)
        lienzo->GetDeshacer()->Deshacer();
    esperada.fill(Qt::transparent);
    QCOMPARE(imagen.GetImage(), esperada);
    QVERIFY(!editor.IsImagenModified());
}

void TestEditorImagenes::strokesAtRandom_data()
{
    QTest::addColumn<QImage>("original");
    QImage foto(40, 30, QImage::Format_ARGB32);
    // The fixed seed gives the same picture in every run, and random 32-bit values make the alpha
    // vary as well.
    QRandomGenerator azar(3);
    for (int y = 0; y < foto.height(); ++y)
        for (int x = 0; x < foto.width(); ++x)
            foto.setPixel(x, y, azar.generate());
    QTest::newRow("see-through") << foto;
    QTest::newRow("opaque") << foto.convertToFormat(QImage::Format_RGB32);
    QTest::newRow("grey") << foto.convertToFormat(QImage::Format_Grayscale8);
    QTest::newRow("with a palette") << foto.convertToFormat(QImage::Format_Indexed8);
    QTest::newRow("two colours") << foto.convertToFormat(QImage::Format_Mono);
}

/// What has changed lies around what was drawn; what was filled had one colour.
static bool CambiaSoloLoTocado(const QImage& antes, const QImage& despues, const QRect& trazo, bool relleno)
{
    constexpr int PlumaMayor = 16;
    // Pens are wide, so the touched area grows by 16 on each side: a dot at (10, 10) may change
    // pixels from -6 to 26 in both directions.
    const QRect tocado = trazo.adjusted(-PlumaMayor, -PlumaMayor, PlumaMayor, PlumaMayor);
    QSet<QRgb> rellenados;
    for (int y = 0; y < antes.height(); ++y)
        for (int x = 0; x < antes.width(); ++x) {
            if (antes.pixel(x, y) == despues.pixel(x, y))
                continue;
            // A fill may spread far from the click, so place says nothing about it. The old
            // colours of the changed pixels are gathered instead, and more than one means that it
            // went over a border. If nothing changed the set is empty, which passes.
            if (relleno)
                rellenados.insert(antes.pixel(x, y));
            else if (!tocado.contains(x, y))
                return false;
        }
    return rellenados.size() <= 1;
}

void TestEditorImagenes::strokesAtRandom()
{
    QFETCH(const QImage, original);
    QRandomGenerator azar(11);
    const auto uno = [&](int hasta) { return int(azar.bounded(quint32(hasta))); };
    // Coordinates run from -2 to 42 on a picture of 40 by 30, so strokes also begin or end outside
    // it.
    const auto punto = [&] { return QPoint(uno(45) - 2, uno(45) - 2); };
    ZCImageEditor editor;
    auto imagen = std::make_unique<ZCImagen>(original);
    editor.SetImagenExterna(imagen.get());
    editor.resize(500, 400);
    editor.show();
    ZCImageEditorCanvas* lienzo = editor.GetScrollArea()->GetCanvas();
    ZCImageEditorDeshacer* historia = lienzo->GetDeshacer();
    const auto pixeles = [&] { return imagen->GetImage().convertToFormat(QImage::Format_ARGB32); };
    QSignalSpy cambios(historia, &ZCImageEditorDeshacer::Changed);
    QList<QImage> estados{pixeles()}; // as far back as the history goes, and forward
    int actual = 0;
    // Records the state after a step, given the undo depth from before it. States ahead of the
    // current one fall away: with A, B, C and the position at B, a new D leaves A, B, D. At a
    // depth of 64 the oldest state is dropped instead of moving on, so 65 states stay and the
    // position remains 64.
    const auto anota = [&](int deshacer) {
        estados = estados.mid(0, actual + 1) << pixeles();
        if (deshacer == 64)
            estados.removeFirst();
        else
            ++actual;
    };
    const char* const tools[] = {"Lapiz", "Pincel", "Rellenar con color", "Goma", "Rectangulo"};
    const int pasos = EsPruebaLarga() ? 4000 : 400;
    for (int paso = 0; paso < pasos; ++paso) {
        // Depths are read before the step, because the model has to stop where the history does:
        // three levels back with two left moves it by two.
        const int deshacer = int(historia->GetPila(true).size()), rehacer = int(historia->GetPila(false).size());
        const int niveles = 1 + uno(3);
        cambios.clear();
        switch (uno(12)) {
        case 0:
            historia->Deshacer(niveles);
            actual -= qMin(niveles, deshacer);
            break;
        case 1:
            historia->Rehacer(niveles);
            actual += qMin(niveles, rehacer);
            break;
        case 2: lienzo->setZoomFactor(1 + uno(4)); break;
        case 3:
            if (uno(2))
                lienzo->rotar(uno(2) ? 90 : -90, true);
            else
                lienzo->mirrorHorizontal(true);
            anota(deshacer);
            break;
        case 4: { // a key in the middle of a stroke takes it back, and it can be had again
            PonTool(editor, tools[uno(int(std::size(tools)))]);
            QTest::mousePress(lienzo, Qt::LeftButton, {}, punto() * lienzo->getZoomFactor());
            if (!lienzo->HayTrazo())
                break;
            if (uno(2)) {
                lienzo->AbandonaTrazo();
                break;
            }
            // The undo ends the stroke and takes it back, and the redo restores it. In sum the
            // history is one step longer, which is what gets recorded.
            historia->Deshacer();
            QVERIFY(!lienzo->HayTrazo());
            historia->Rehacer();
            anota(deshacer);
            break;
        }
        case 5:
            if (paso % 10)
                break;
            {
                // Stored and loaded it is the same picture, without a history.
                const QImage antes = pixeles();
                QByteArray datos;
                QDataStream escribe(&datos, QIODevice::WriteOnly);
                escribe << *imagen;
                QDataStream lee(datos);
                auto leida = std::make_unique<ZCImagen>();
                lee >> *leida;
                // The editor gets the new picture while the old one still exists. The move below
                // destroys the old one, and by then the editor must no longer point to it.
                editor.SetImagenExterna(leida.get());
                imagen = std::move(leida);
                QCOMPARE(pixeles(), antes);
                estados = {antes};
                actual = 0;
            }
            break;
        default: {
            const QImage antes = pixeles();
            const int tool = uno(int(std::size(tools)));
            PonTool(editor, tools[tool]);
            const Qt::MouseButton boton = uno(2) ? Qt::LeftButton : Qt::RightButton;
            const QPoint desde = punto(), hasta = punto();
            if (uno(3) == 0) { // the other one lies on it meanwhile
                const int zoom = lienzo->getZoomFactor();
                const Qt::MouseButton otro = boton == Qt::LeftButton ? Qt::RightButton : Qt::LeftButton;
                QTest::mousePress(lienzo, boton, {}, desde * zoom);
                QTest::mousePress(lienzo, otro, {}, hasta * zoom);
                QTest::mouseRelease(lienzo, otro, {}, hasta * zoom);
                QTest::mouseRelease(lienzo, boton, {}, desde * zoom);
            } else {
                Dibuja(lienzo, desde, hasta, boton);
            }
            // Index 2 in tools is the fill. For the others both end points, each as a rectangle of
            // one pixel, are united into the area that may change.
            QVERIFY2(
                CambiaSoloLoTocado(antes, pixeles(), QRect(desde, QSize(1, 1)) | QRect(hasta, QSize(1, 1)), tool == 2),
                tools[tool]);
            // Without a signal no step was added, as with a stroke beside the picture, and the
            // comparison below then demands the old pixels. Otherwise the whole stroke must count
            // as a single step.
            if (cambios.isEmpty())
                break;
            QCOMPARE(cambios.size(), 1);
            anota(deshacer);
        }
        }
        if (pixeles() != estados.at(actual))
            QFAIL(qPrintable(QStringLiteral("another picture after step %1").arg(paso)));
    }
    // The model allows for 64 steps at most, so this reaches the bottom of the history, and the
    // redo its top, wherever the last step has left it.
    historia->Deshacer(64);
    QCOMPARE(pixeles(), estados.first());
    historia->Rehacer(64);
    QCOMPARE(pixeles(), estados.last());
}

void TestEditorImagenes::aStrokeBelongsToItsButton()
{
    ZCImageEditor editor;
    ZCImagen imagen(QImage(20, 20, QImage::Format_ARGB32));
    imagen.GetImage().fill(Qt::white);
    editor.SetImagenExterna(&imagen);
    editor.show();
    ZCImageEditorCanvas* lienzo = editor.GetScrollArea()->GetCanvas();
    const QImage antes = imagen.GetImage().copy();
    QTest::mousePress(lienzo, Qt::LeftButton, {}, {3, 3});
    QTest::mousePress(lienzo, Qt::RightButton, {}, {9, 9});
    QTest::mouseRelease(lienzo, Qt::RightButton, {}, {9, 9});
    QVERIFY(lienzo->HayTrazo());
    lienzo->mirrorHorizontal(true); // ends it first
    QVERIFY(!lienzo->HayTrazo());
    // This release comes after its stroke has ended and must add nothing: the two steps counted
    // are the stroke and the mirroring.
    QTest::mouseRelease(lienzo, Qt::LeftButton, {}, {5, 5});
    QCOMPARE(int(lienzo->GetDeshacer()->GetPila(true).size()), 2);
    lienzo->GetDeshacer()->Deshacer(2);
    QCOMPARE(imagen.GetImage(), antes);
}

void TestEditorImagenes::escapeGivesUpAStroke()
{
    ZCImageEditorDlg dialogo;
    QImage blanca(50, 50, QImage::Format_ARGB32);
    blanca.fill(Qt::white);
    dialogo.SetImage(blanca);
    dialogo.show();
    QApplication::setActiveWindow(&dialogo);
    auto* editor = dialogo.findChild<ZCImageEditor*>();
    ZCImageEditorCanvas* lienzo = editor->GetScrollArea()->GetCanvas();
    editor->GetScrollArea()->setFocus();
    QTest::mousePress(lienzo, Qt::LeftButton, {}, {10, 10});
    // The first Escape finds a stroke in progress and gives up just that, leaving the picture
    // unmodified. The second one finds a finished stroke.
    QTest::keyClick(QApplication::focusWidget(), Qt::Key_Escape);
    QVERIFY(dialogo.isVisible());
    QCOMPARE(dialogo.GetImage(), blanca);
    QVERIFY(!dialogo.IsImagenModified());
    QTest::mouseClick(lienzo, Qt::LeftButton, {}, {10, 10});
    QTest::keyClick(QApplication::focusWidget(), Qt::Key_Escape);
    QVERIFY(dialogo.isVisible()); // half an hour of drawing does not go by one key
    dialogo.reject();
}

void TestEditorImagenes::fillsToTheEdge()
{
    // Large, and as winding as can be.
    ZCImageEditor editor;
    ZCImagen imagen(QImage(1001, 1001, QImage::Format_ARGB32));
    imagen.GetImage().fill(Qt::white);
    QPainter pintor(&imagen.GetImage());
    // Every odd column becomes a wall with one gap, at the bottom for 1, 5, 9 and at the top for
    // 3, 7, 11. The white thus forms a single path, down one column and up the next, of 501 * 1001
    // + 500 = 502001 pixels, ending at (1000, 1000). A fill that called itself for each pixel
    // could exhaust the stack here.
    for (int x = 1; x < 1000; x += 2)
        pintor.drawLine(x, x % 4 == 1 ? 0 : 1, x, x % 4 == 1 ? 999 : 1000);
    pintor.end();
    editor.SetImagenExterna(&imagen);
    editor.show();
    ZCImageEditorCanvas* lienzo = editor.GetScrollArea()->GetCanvas();
    lienzo->setColorDraw1(QColor(10, 200, 30, 77));
    PonTool(editor, "Rellenar con color");
    Dibuja(lienzo, {0, 0}, {0, 0});
    const QRgb lleno = imagen.GetImage().pixel(0, 0);
    QCOMPARE(imagen.GetImage().pixel(1000, 1000), lleno);
    QCOMPARE(imagen.GetImage().pixel(1, 500), QColor(Qt::black).rgba());
    // A dot of the same colour leaves the same value, so a fill beside it has no seam.
    PonTool(editor, "Lapiz");
    // The dot lands on black and the fill had white under it, so equal values mean that the
    // translucent colour replaces what was there and is not mixed with it.
    Dibuja(lienzo, {1, 500}, {1, 500});
    QCOMPARE(imagen.GetImage().pixel(1, 500), lleno);
}

/// Of whole photographs it keeps only some, and the newest in any case.
void TestEditorImagenes::theHistoryHasItsLimits()
{
    ZCImageEditor editor;
    ZCImagen imagen(QImage(500, 500, QImage::Format_ARGB32));
    editor.SetImagenExterna(&imagen);
    ZCImageEditorDeshacer* historia = editor.GetScrollArea()->GetCanvas()->GetDeshacer();
    // One picture takes 500 * 500 * 4 = 1000000 bytes, so the limit has room for four, and of six
    // steps four remain.
    historia->m_bytesMaximos = 4 * 1000000;
    for (int i = 0; i < 6; ++i)
        historia->AddOperacionDeshacer(ZCImageEditorOperacion::opFormato);
    QCOMPARE(int(historia->GetPila(true).size()), 4);
    historia->Deshacer(4);
    QVERIFY(editor.IsImagenModified()); // the first state is lost
    historia->m_bytesMaximos = 0;
    historia->AddOperacionDeshacer(ZCImageEditorOperacion::opFormato);
    QCOMPARE(int(historia->GetPila(true).size()), 1);
}

void TestEditorImagenes::storedAsItWas()
{
    QImage deDos(10, 10, QImage::Format_Mono);
    // The colour drawn with below is the second entry of this table, so the way back to one bit
    // per pixel has nothing to approximate.
    deDos.setColorTable({qRgb(200, 50, 10), qRgb(20, 120, 60)});
    deDos.fill(0);
    ZCImagen imagen(deDos);
    ZCImageEditor editor;
    editor.SetImagenExterna(&imagen);
    editor.show();
    ZCImageEditorCanvas* lienzo = editor.GetScrollArea()->GetCanvas();
    lienzo->setColorDraw1(QColor(20, 120, 60));
    Dibuja(lienzo, {4, 4}, {4, 4});
    const QImage guardada = imagen.EnSuFormato();
    QCOMPARE(guardada.format(), QImage::Format_Mono);
    QCOMPARE(guardada.pixel(4, 4), qRgb(20, 120, 60));
    QCOMPARE(guardada.pixel(0, 0), qRgb(200, 50, 10));
}

void TestEditorImagenes::anotherPictureHasNoHistory()
{
    ZCImageEditorDlg dialogo;
    QImage blanca(20, 20, QImage::Format_ARGB32);
    blanca.fill(Qt::white);
    dialogo.SetImage(blanca);
    dialogo.show();
    ZCImageEditorCanvas* lienzo = dialogo.findChild<ZCImageEditor*>()->GetScrollArea()->GetCanvas();
    QTest::mouseClick(lienzo, Qt::LeftButton, {}, {10, 10});
    QVERIFY(dialogo.IsImagenModified());
    blanca.fill(Qt::red);
    dialogo.SetImage(blanca); // into the same place
    QVERIFY(lienzo->GetDeshacer()->GetPila(true).empty());
    // Undoing with an empty history must do nothing; a step left over from the first picture would
    // bring white back here.
    lienzo->GetDeshacer()->Deshacer();
    QCOMPARE(dialogo.GetImage(), blanca);
}

void TestEditorImagenes::theRightButtonDrawsAndOpensNoMenu()
{
    ZCImageEditor editor;
    ZCImagen imagen(QImage(40, 40, QImage::Format_ARGB32));
    imagen.GetImage().fill(Qt::black);
    editor.SetImagenExterna(&imagen);
    editor.show();
    QVERIFY(QTest::qWaitForWindowExposed(&editor));
    bool menu = false;
    QTimer mira; // the click would last as long as the menu
    // A menu with its own event loop holds up the click, but timers still fire in that loop. This
    // one closes the menu and remembers it, so the test fails instead of hanging.
    connect(&mira, &QTimer::timeout, this, [&menu] {
        if (QWidget* abierto = QApplication::activePopupWidget()) {
            menu = true;
            abierto->close();
        }
    });
    mira.start(5);
    ZCImageEditorCanvas* lienzo = editor.GetScrollArea()->GetCanvas();
    // As the window system sends it, so that it brings the menu along.
    QTest::mouseClick(editor.windowHandle(), Qt::RightButton, {}, lienzo->mapTo(&editor, QPoint(7, 7)));
    HazLoAplazado();
    QVERIFY(!menu && !QApplication::activePopupWidget());
    QCOMPARE(imagen.GetImage().pixelColor(7, 7), QColor(Qt::white));
}

void TestEditorImagenes::whatCannotBeSeenThroughBecomesWhite()
{
    const QTemporaryDir carpeta;
    QImage vacia(6, 6, QImage::Format_ARGB32);
    vacia.fill(Qt::transparent);
    QImage leida;
    QVERIFY(EscribeImagen(carpeta.filePath(QStringLiteral("a.jpg")), vacia));
    QVERIFY(LeeImagen(carpeta.filePath(QStringLiteral("a.jpg")), leida));
    // JPEG has no alpha, so the transparent pixels have to be laid on white, and as it is lossy,
    // nearly white is enough. PNG keeps the alpha, so there the zero must come back.
    QVERIFY(qGray(leida.pixel(3, 3)) > 250);
    QVERIFY(EscribeImagen(carpeta.filePath(QStringLiteral("a.png")), vacia));
    QVERIFY(LeeImagen(carpeta.filePath(QStringLiteral("a.png")), leida));
    QCOMPARE(qAlpha(leida.pixel(3, 3)), 0);
    // A failure leaves what was there.
    QVERIFY(!EscribeImagen(carpeta.filePath(QStringLiteral("a.png")), QImage()));
    QVERIFY(LeeImagen(carpeta.filePath(QStringLiteral("a.png")), leida));
    QVERIFY(!LeeImagen(carpeta.filePath(QStringLiteral("no.png")), leida));
}

void TestEditorImagenes::whatIsNoPictureIsRefused_data()
{
    // A bitmap that says how large it is, and has no pixels.
    const auto cabecera = [](qint32 ancho, qint32 alto) {
        QByteArray datos;
        QDataStream s(&datos, QIODevice::WriteOnly);
        // QDataStream writes big-endian unless told otherwise, and a bitmap header is
        // little-endian. The fields add up to 54 bytes, so the data end where the pixels would
        // begin.
        s.setByteOrder(QDataStream::LittleEndian);
        s << quint16(0x4d42) << quint32(54) << quint32(0) << quint32(54) << quint32(40) << ancho << alto << quint16(1)
          << quint16(32) << quint32(0) << quint32(0) << qint32(0) << qint32(0) << quint32(0) << quint32(0);
        return datos;
    };
    QTest::addColumn<QByteArray>("contenido");
    QTest::newRow("nothing") << QByteArray();
    QTest::newRow("a text") << QByteArray("<svg>no</sv");
    // At 32 bits a pixel this size would need 4000000000000 bytes, so it has to be refused rather
    // than allocated.
    QTest::newRow("a million rows") << cabecera(1000000, 1000000);
    QTest::newRow("less than none") << cabecera(-5, 0);
}

void TestEditorImagenes::whatIsNoPictureIsRefused()
{
    QFETCH(const QByteArray, contenido);
    QTemporaryFile fichero;
    QVERIFY(fichero.open());
    fichero.write(contenido);
    // Closing writes out what is buffered. The file stays on disk under its name until the object
    // is destroyed, so the editor can open it.
    fichero.close();
    ZCImageEditor editor;
    ZCImagen imagen;
    editor.SetImagenExterna(&imagen);
    const QImage antes = imagen.GetImage();
    QVERIFY(!editor.GetScrollArea()->importarImage(fichero.fileName()));
    QCOMPARE(imagen.GetImage(), antes);
    QVERIFY(!editor.IsImagenModified());
}

/// A script may ask for it all the same.
void TestEditorImagenes::aCameraThatIsNotThere()
{
    ZImageEdit campo(nullptr, true, Qt::AlignRight);
    QImage azul(8, 8, QImage::Format_RGB32);
    azul.fill(Qt::blue);
    campo.SetImagen(azul);
    campo.show();
    campo.takePicture();
    QVERIFY(!campo.isCameraActive());
    for (int vez = 0; vez < 2; ++vez)
        campo.startDefaultCamera();
    QVERIFY(campo.isCameraActive());
    QCOMPARE(campo.findChildren<QToolBar*>().size(), 1);
    campo.stopCamera();
    QVERIFY(!campo.isCameraActive());
    campo.startDefaultCamera();
    campo.setReadOnly(true);
    QVERIFY(!campo.isCameraActive());
    QCOMPARE(campo.m_imagen, azul);
    // Widgets given to deleteLater stay until an event loop deletes them, and none runs here.
    // Sending the posted deletions by hand makes the toolbars go before they are counted.
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    QVERIFY(campo.findChildren<QToolBar*>().isEmpty());
}

void TestEditorImagenes::theEditorsKeysWin()
{
    QMainWindow programa;
    auto* editor = new ZCImageEditor(&programa);
    programa.setCentralWidget(editor);
    int delPrograma = 0;
    auto* deshacer = new QAction(&programa);
    deshacer->setShortcut(QKeySequence::Undo);
    programa.addAction(deshacer);
    // This action of the window has the same key as the editor's undo. The counter shows whether
    // it acted, and must stay at 0 while the picture goes back.
    connect(deshacer, &QAction::triggered, this, [&] { ++delPrograma; });
    ZCImagen imagen;
    editor->SetImagenExterna(&imagen);
    const QImage antes = imagen.GetImage().copy();
    programa.show();
    QApplication::setActiveWindow(&programa);
    editor->GetScrollArea()->setFocus();
    Dibuja(editor->GetScrollArea()->GetCanvas(), {4, 4}, {4, 4});
    QVERIFY(imagen.GetImage() != antes);
    QTest::keySequence(QApplication::focusWidget(), QKeySequence::Undo);
    QCOMPARE(imagen.GetImage(), antes);
    QCOMPARE(delPrograma, 0);
}

QTEST_MAIN(TestEditorImagenes)
#include "tst_editor_imagenes.moc"
