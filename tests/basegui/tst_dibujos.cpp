/*
 * Checks drawing routines and display widgets by what they leave in a picture and by the signals
 * they send. The drawing tests paint into a QImage, end the painter and then read single pixels
 * back; the widget tests send keys and mouse events and look at spies, values or a grabbed
 * picture. A slot whose name ends in _data fills the table from which the slot of the same name
 * without that ending fetches one row at a time. Expected places and sizes are worked out by hand
 * from the geometry set in the same test, so changing a size there means working them out again.
 */
#include "basegui/display/ZCCalendar.h"
#include "basegui/display/ZCCoverFlow.h"
#include "basegui/display/ZCPaginadorToolbar.h"
#include "basegui/display/ZCSplitter.h"
#include "basegui/display/ZCSvgButton.h"
#include "basegui/display/ZCSvgSlideSwitch.h"
#include "basegui/display/ZCSvgToggleSwitch.h"
#include "basegui/display/ZGaugeWidget.h"
#include "basegui/display/ZThumbWheel.h"
#include "basegui/drawing/ZCDrawer.h"
#include "basegui/drawing/ZCEstilo.h"
#include "basegui/drawing/ZCTonos.h"
#include "basegui/editors/ZCTextEdit.h"
#include "tests/core/values/Plazos.h"

#include <QAbstractSpinBox>
#include <QLabel>
#include <QLineEdit>
#include <QPainter>
#include <QTextEdit>
#include <QtTest>

namespace {
/// Runs of dark and light dots across a picture, the light margins left out.
QVector<int> Barras(const QImage& imagen, int y)
{
    // The first change to dark finds an empty list and stores nothing, which drops the left
    // margin; the last light run is dropped because a run is stored only when the next one begins.
    // So the list starts and ends with a dark run: 3 light, 2 dark, 1 light, 4 dark and 5 light
    // dots give {2, 1, 4}. A bar that touched the right edge would be lost in the same way.
    QVector<int> barras;
    bool oscuro = false;
    int largo = 0;
    for (int x = 0; x < imagen.width(); ++x) {
        const int gris = qGray(imagen.pixel(x, y));
        // One grey dot means a blurred edge, and the whole row counts as unreadable. Callers see
        // that as an empty list and fail on its size.
        if (gris != 0 && gris != 255)
            return {};
        if ((gris == 0) != oscuro) {
            if (oscuro || !barras.isEmpty())
                barras.append(largo);
            oscuro = !oscuro;
            largo = 0;
        }
        ++largo;
    }
    return barras;
}

// The rectangle covers the whole view box, so a pixel in the middle of a widget tells by its
// colour which of the drawings was painted.
QByteArray Svg(const char* relleno)
{
    return QByteArray(
               "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 40 40'><rect width='40' height='40' fill='") +
           relleno + "'/></svg>";
}
} // namespace

class tst_dibujos : public QObject
{
    Q_OBJECT

private slots:
    // Qt Test runs this once before the other slots, so that the language of the computer has no
    // say in the results.
    void initTestCase() { QLocale::setDefault(QLocale(QLocale::Spanish, QLocale::Spain)); }

    // The last digit of an EAN-13 follows from the others: for 978842531453 the weights 1 and 3 in
    // turn give 113, and 7 is missing to the next ten. Hence ...537 is drawn and ...538 refused.
    void codigosDeBarras_data()
    {
        QTest::addColumn<int>("tipo");
        QTest::addColumn<QString>("texto");
        QTest::addColumn<bool>("vale");
        QTest::newRow("EAN-13") << int(ZCDrawer::Ean13) << "9788425314537" << true;
        QTest::newRow("EAN-13, wrong check digit") << int(ZCDrawer::Ean13) << "9788425314538" << false;
        QTest::newRow("EAN-13, letters") << int(ZCDrawer::Ean13) << "97884253145AB" << false;
        QTest::newRow("EAN-8") << int(ZCDrawer::Ean8) << "84160652" << true;
        QTest::newRow("UPC") << int(ZCDrawer::Upc) << "042284694728" << true;
        QTest::newRow("Code 39") << int(ZCDrawer::Code39) << "EJEMPLO 39" << true;
        QTest::newRow("Code 39 extended") << int(ZCDrawer::Code39Ext) << "Ejemplo 39" << true;
        QTest::newRow("Interleaved 2 of 5") << int(ZCDrawer::Interleaved25) << "26325347" << true;
        QTest::newRow("Codabar") << int(ZCDrawer::Codabar) << "31117013206375" << true;
        QTest::newRow("Code 128") << int(ZCDrawer::Code128) << "AEJEMPLO DE CODE 128" << true;
        QTest::newRow("Code 11") << int(ZCDrawer::Code11) << "12-123413" << true;
        QTest::newRow("nothing") << int(ZCDrawer::Code128) << "" << false;
        // The type goes in as a plain int, so a number outside the enumeration can reach the
        // function, which has to answer false.
        QTest::newRow("no such symbology") << 9 << "123" << false;
    }

    void codigosDeBarras()
    {
        QFETCH(int, tipo);
        QFETCH(QString, texto);
        QFETCH(bool, vale);
        QImage imagen(600, 200, QImage::Format_RGB32);
        imagen.fill(Qt::white);
        QPainter painter(&imagen);
        QRect ocupado;
        QCOMPARE(ZCDrawer::DrawBarCode(&painter, tipo, 0, texto, QRect(20, 10, 560, 180), &ocupado), vale);
        // The painter must be finished before the pixels of its image are read.
        painter.end();
        if (!vale)
            return;
        // QRect::contains() is false for a null rectangle, so this also demands that the occupied
        // area has been reported at all.
        QVERIFY(QRect(20, 10, 560, 180).contains(ocupado));
        // Sharp bars in whole dots, all multiples of the narrowest.
        const QVector<int> barras = Barras(imagen, 60);
        // This also catches the empty list that Barras() returns for grey dots, and keeps the
        // minimum below from being taken of nothing.
        QVERIFY(barras.size() > 20);
        // The narrowest run serves as the unit. With a unit of 2, runs of 4 and 6 dots pass and
        // one of 3 fails, as a scanner would no longer tell the widths apart.
        const int modulo = *std::min_element(barras.begin(), barras.end());
        for (const int n : barras)
            QCOMPARE(n % modulo, 0);
    }

    // Reads the number back from the widths of the bars, as a scanner does, instead of comparing
    // with a stored picture.
    void unEan13SePuedeLeer()
    {
        QImage imagen(400, 120, QImage::Format_RGB32);
        imagen.fill(Qt::white);
        QPainter painter(&imagen);
        QVERIFY(ZCDrawer::DrawBarCode(&painter, ZCDrawer::Ean13, 0, QStringLiteral("9788425314537"), imagen.rect()));
        painter.end();
        QVector<int> barras = Barras(imagen, 30);
        QCOMPARE(barras.size(), 59); // 3 + 6 * 4 + 5 + 6 * 4 + 3
        // An EAN-13 begins with a guard whose bars are one module wide, so the first run gives the
        // unit for the others.
        const int modulo = barras.first();
        // Widths of the four bars of each digit.
        const QStringList digitos{"3211", "2221", "2122", "1411", "1132", "1231", "1114", "1312", "1213", "3112"};
        QString leido;
        // Twelve digits only: the first of the thirteen has no bars of its own, it lies in the
        // choice of patterns for the left half. The index skips 3 runs of the left guard, 4 for
        // each digit and, from the seventh digit on, 5 of the middle guard: for i = 6 and j = 0 it
        // is 3 + 24 + 5 = 32.
        for (int i = 0; i < 12; ++i) {
            QString anchos;
            for (int j = 0; j < 4; ++j)
                anchos += QString::number(barras.at(3 + i * 4 + (i >= 6 ? 5 : 0) + j) / modulo);
            int digito = digitos.indexOf(anchos);
            if (digito < 0) {
                // Some digits of the left half are written mirrored, 0 as 1123 instead of 3211. A
                // pattern found in neither direction leaves -1, which spoils the text compared at
                // the end.
                std::reverse(anchos.begin(), anchos.end());
                digito = digitos.indexOf(anchos);
            }
            leido += QString::number(digito);
        }
        QCOMPARE(leido, QStringLiteral("788425314537"));
    }

    // The expected rectangles are relative to a target of 100 by 100. Centring 20 x 10 leaves (100
    // - 20) / 2 = 40 at the side and 45 above.
    void aspectosDeUnaImagen_data()
    {
        QTest::addColumn<int>("aspecto");
        QTest::addColumn<QSize>("size");
        QTest::addColumn<QRect>("cubierto");
        const QSize pequena(20, 10), grande(400, 100);
        QTest::newRow("as it is, centred") << int(ZCDrawer::OriginalCentrado) << pequena << QRect(40, 45, 20, 10);
        QTest::newRow("stretched") << int(ZCDrawer::Estirar) << pequena << QRect(0, 0, 100, 100);
        QTest::newRow("small, not enlarged")
            << int(ZCDrawer::ProporcionarSinAmpliar) << pequena << QRect(40, 45, 20, 10);
        // 400 x 100 has to shrink to a quarter, 100 x 25; the 37.5 left above it are rounded to
        // 38.
        QTest::newRow("large, made to fit") << int(ZCDrawer::ProporcionarSinAmpliar) << grande << QRect(0, 38, 100, 25);
        // The width is what limits the picture: 20 x 10 grows five times to 100 x 50, with 25 left
        // above and below.
        QTest::newRow("small, enlarged") << int(ZCDrawer::Proporcionar) << pequena << QRect(0, 25, 100, 50);
        QTest::newRow("tiles") << int(ZCDrawer::Mosaico) << pequena << QRect(0, 0, 100, 100);
        QTest::newRow("as it is") << int(ZCDrawer::Original) << pequena << QRect(0, 0, 20, 10);
    }

    void aspectosDeUnaImagen()
    {
        QFETCH(int, aspecto);
        QFETCH(QSize, size);
        QImage foto(size, QImage::Format_RGB32);
        foto.fill(Qt::black);
        // The canvas is 20 wider than the target on each side, so whatever is painted outside the
        // target enlarges the measured rectangle and is noticed.
        QImage lienzo(140, 140, QImage::Format_RGB32);
        lienzo.fill(Qt::white);
        QPainter painter(&lienzo);
        ZCDrawer::DrawImage(&painter, QRect(20, 20, 100, 100), aspecto, foto);
        painter.end();
        // Starts out null and grows by each dot that is not white. The 20 are taken off to get
        // back to the coordinates of the table.
        QRect cubierto;
        for (int y = 0; y < lienzo.height(); ++y) {
            for (int x = 0; x < lienzo.width(); ++x) {
                if (lienzo.pixel(x, y) != qRgb(255, 255, 255))
                    cubierto |= QRect(x - 20, y - 20, 1, 1);
            }
        }
        QTEST(cubierto, "cubierto");
    }

    // The marks @datos@ and @ruta@ are filled in by the test, because the picture and its
    // temporary directory do not exist yet when the table is built.
    void unTextoSoloMuestraLasImagenesQueTrae_data()
    {
        QTest::addColumn<QString>("origen");
        QTest::addColumn<bool>("seVe");
        QTest::newRow("embedded") << "data:image/png;base64,@datos@" << true;
        QTest::newRow("a file's address") << "file://@ruta@" << false;
        QTest::newRow("a file's name") << "@ruta@" << false;
        QTest::newRow("beside the program") << "roja.png" << false;
        QTest::newRow("of the program") << ":/qt-project.org/styles/commonstyle/images/file-16.png" << false;
    }
    void unTextoSoloMuestraLasImagenesQueTrae()
    {
        QFETCH(QString, origen);
        const QTemporaryDir carpeta;
        const QString ruta = carpeta.filePath("roja.png");
        QImage roja(8, 8, QImage::Format_RGB32);
        roja.fill(Qt::red);
        // If the file could not be written, the rows that expect nothing would pass for the wrong
        // reason.
        QVERIFY(roja.save(ruta));
        const QString antes = QDir::currentPath();
        // Makes the bare name roja.png lead to a picture that exists, so that this row tests the
        // refusal and not a missing file.
        QDir::setCurrent(carpeta.path());
        QFile fichero(ruta);
        QVERIFY(fichero.open(QIODevice::ReadOnly));
        const QString html = QStringLiteral("<img src='%1' width='40' height='40'>")
                                 .arg(origen.replace("@ruta@", ruta).replace("@datos@", fichero.readAll().toBase64()));
        // Where nothing may be seen, the painted sheet must equal the blank one dot by dot; even a
        // mark in place of the picture would count as a difference.
        QImage papel(60, 60, QImage::Format_RGB32), vacio = papel;
        papel.fill(Qt::white);
        vacio.fill(Qt::white);
        QPainter pintor(&papel);
        ZCDrawer::DrawTextDocument(&pintor, html, papel.rect());
        pintor.end();
        QTEST(papel != vacio, "seVe");

        ZCTextEdit editor;
        editor.setFrameShape(QFrame::NoFrame);
        editor.resize(60, 60);
        // The editor is compared with itself when empty, so its own background and cursor settings
        // do not matter.
        const QImage sinTexto = editor.grab().toImage();
        editor.setHtml(html);
        QTEST(editor.grab().toImage() != sinTexto, "seVe");
        // Back to the former directory before the temporary one is removed at the end of the test.
        QDir::setCurrent(antes);
    }

    // SetColores() hands the former pen, brush and mode out through its pointers, and a second
    // call with them puts everything back. Null pointers are allowed for whoever does not want the
    // old values.
    void losColoresSeDevuelven()
    {
        QImage imagen(20, 20, QImage::Format_RGB32);
        QPainter painter(&imagen);
        painter.setPen(Qt::green);
        QPen pen;
        QBrush brush;
        Qt::BGMode modo;
        ZCDrawer::SetColores(&painter, QPen(Qt::red), QBrush(Qt::blue), Qt::OpaqueMode, &pen, &brush, &modo);
        // Even an empty text fills its rectangle when the background is opaque; the blue dot read
        // at the end comes from here.
        ZCDrawer::DrawText(&painter, QString(), QRect(0, 0, 10, 20), Qt::AlignLeft);
        QCOMPARE(painter.pen().color(), QColor(Qt::red));
        ZCDrawer::SetColores(&painter, pen, brush, modo, nullptr, nullptr, nullptr);
        QCOMPARE(painter.pen().color(), QColor(Qt::green));
        QCOMPARE(painter.backgroundMode(), Qt::TransparentMode);
        painter.end();
        QCOMPARE(imagen.pixelColor(5, 5), QColor(Qt::blue));
    }

    // The row asks for pictures through needImage instead of holding them, so a thousand items
    // must lead to a few requests only, and a repaint to no new ones.
    void laFilaDeImagenesPideLasQueSeVen()
    {
        ZCCoverFlow fila(120, 100, nullptr);
        QSignalSpy pedidas(&fila, &ZCCoverFlow::needImage);
        QSignalSpy actual(&fila, &ZCCoverFlow::currentSelChanged);
        QSignalSpy activada(&fila, &ZCCoverFlow::activated);
        QSignalSpy insertar(&fila, &ZCCoverFlow::insertPressed);
        fila.resize(600, 200);
        fila.show();
        QVERIFY(QTest::qWaitForWindowExposed(&fila));
        QTest::keyClick(&fila, Qt::Key_Insert);
        // With no items there is no current one, and the place for inserting is given as -1.
        QCOMPARE(insertar.takeFirst().first().toInt(), -1);
        fila.AddItems(1000);
        QTRY_VERIFY(!pedidas.isEmpty());
        QVERIFY(pedidas.size() < 40);
        fila.SetImageItem(0, QImage(10, 10, QImage::Format_RGB32));
        // Counted after the picture has been supplied, so that requests made on that occasion are
        // not blamed on the repaint.
        const int cuantas = pedidas.size();
        fila.repaint();
        HazLoAplazado();
        QCOMPARE(pedidas.size(), cuantas);

        QTest::keyClick(&fila, Qt::Key_Right);
        QTest::keyClick(&fila, Qt::Key_End);
        QCOMPARE(fila.GetCurrentIndex(), 999);
        QCOMPARE(actual.last(), (QVariantList{999, 1}));
        QTest::keyClick(&fila, Qt::Key_Return);
        QCOMPARE(activada.last().first().toInt(), 999);
        // The first press moves the row, and the second one finds another picture there.
        for (const int x : {60, 150, 220, 300, 380, 450, 540}) {
            // Each place starts from the same row, because the double click of the round before
            // has moved it.
            fila.RemoveAllItems();
            fila.AddItems(1000);
            fila.SelectAtIndex(500);
            // Asked before the click: what counts is the picture that lay under the mouse at the
            // first press.
            const int pulsada = fila.ItemEn({x, 90});
            QVERIFY(pulsada >= 0);
            QTest::mouseDClick(fila.windowHandle(), Qt::LeftButton, {}, {x, 90});
            QCOMPARE(activada.last().first().toInt(), pulsada);
        }
        // Removing the last item while it is selected passes the selection to the one before it.
        fila.SelectAtIndex(999);
        fila.RemoveItemAt(999);
        QCOMPARE(fila.GetCurrentIndex(), 998);
        fila.RemoveAllItems();
        QCOMPARE(fila.GetCurrentIndex(), -1);
    }

    void unDiaSeEligeConElRaton()
    {
        ZCCalendar calendario(nullptr, QDate(2024, 3, 15), false);
        calendario.resize(calendario.sizeHint());
        QSignalSpy elegida(&calendario, &ZCCalendar::fechaSelected);
        // March 2024 begins on a Friday: the fifth place of the first week.
        const QRect area = calendario.contentsRect().adjusted(4, 4, -4, -4);
        // The middle of the fifth of seven columns is (4 + 0.5) / 7 = 9/14 of the width; 5/18 of
        // the height is the middle of the third of nine rows, where the first week lies.
        const QPoint uno(area.left() + area.width() * 9 / 14, area.top() + area.height() * 5 / 18);
        QTest::mouseClick(&calendario, Qt::LeftButton, Qt::NoModifier, uno);
        QCOMPARE(elegida.takeFirst().first().toDate(), QDate(2024, 3, 1));
        // With Sunday first, the 1st moves to the sixth column, and the same point now shows the
        // Thursday before it, 29 February.
        calendario.setDomingoFirst(true);
        QTest::mouseClick(&calendario, Qt::LeftButton, Qt::NoModifier, uno);
        QCOMPARE(elegida.takeFirst().first().toDate(), QDate(2024, 2, 29));
        // A month on from 29 February would be 29 March, after the end of the range. The calendar
        // stays where it was rather than going to the last day allowed.
        calendario.setRango(QDate(2024, 2, 20), QDate(2024, 3, 3));
        QTest::keyClick(&calendario, Qt::Key_PageDown);
        QCOMPARE(calendario.getFecha(), QDate(2024, 2, 29));
        // Without a date Enter means today, which lies outside.
        calendario.setFecha(QDate());
        QTest::keyClick(&calendario, Qt::Key_Return);
        // takeFirst() has emptied the spy above, so this covers the page key as well as Enter:
        // neither has chosen a date.
        QVERIFY(elegida.isEmpty());
    }

    void losInterruptoresSeMuevenConElTeclado()
    {
        ZCSvgToggleSwitch interruptor;
        interruptor.SetSvg(Svg("#ff0000"), Svg("#00ff00"));
        interruptor.resize(44, 44);
        const auto color = [&interruptor] { return interruptor.grab().toImage().pixelColor(22, 22); };
        QCOMPARE(color(), QColor(255, 0, 0));
        QSignalSpy pulsado(&interruptor, &QAbstractButton::clicked);
        QTest::keyClick(&interruptor, Qt::Key_Space);
        QCOMPARE(pulsado.takeFirst().first().toBool(), true);
        // Waits for the colour, which may follow the click with some delay.
        QTRY_COMPARE(color(), QColor(0, 255, 0));
        // Right means on and Left means off, unlike Space, which changes over. Since it is on
        // already, Right must not send clicked.
        QTest::keyClick(&interruptor, Qt::Key_Right);
        QVERIFY(pulsado.isEmpty());
        QTest::keyClick(&interruptor, Qt::Key_Left);
        QVERIFY(!interruptor.isChecked());
    }

    void unBotonSinElDibujoDePulsadoMuestraElAnterior()
    {
        ZCSvgButton boton;
        boton.SetSvg(Svg("#0000ff"), QByteArray(), QByteArray());
        boton.resize(44, 44);
        // The button is not released, so the picture is taken while it is held down. The two empty
        // drawings must then fall back on the first one.
        QTest::mousePress(&boton, Qt::LeftButton);
        QCOMPARE(boton.grab().toImage().pixelColor(22, 22), QColor(0, 0, 255));
    }

    void laRuedaGiraConElRaton()
    {
        ZThumbWheel rueda;
        rueda.setOrientation(Qt::Horizontal);
        rueda.resize(100, 20);
        rueda.show();
        QSignalSpy espia(&rueda, &ZThumbWheel::valueChanged);
        QTest::mousePress(&rueda, Qt::LeftButton, Qt::NoModifier, QPoint(10, 10));
        // The event has to name the left button as held, or it would not be a drag. From 10 to 70
        // are 60 dots, which make 20 steps of 3 dots each.
        QMouseEvent mueve(QEvent::MouseMove, QPointF(70, 10), Qt::LeftButton, Qt::LeftButton, Qt::NoModifier);
        QApplication::sendEvent(&rueda, &mueve);
        QTest::mouseRelease(&rueda, Qt::LeftButton, Qt::NoModifier, QPoint(70, 10));
        QCOMPARE(rueda.value(), 20);
        // The release happens where the move ended and must not report the value a second time.
        QCOMPARE(espia.count(), 1);
        QTest::keyClick(&rueda, Qt::Key_Left);
        QCOMPARE(rueda.value(), 19);
    }

    // An empty, a reversed, a huge and a tiny range, each with an infinite value. How the picture
    // looks is not checked, only that painting comes to an end and yields one.
    void losMedidoresAguantanCualquierRango()
    {
        ZGaugeWidget medidor;
        medidor.resize(150, 150);
        for (const auto& [minimo, maximo] :
             {std::pair(0.0, 0.0), std::pair(5.0, -5.0), std::pair(-1e300, 1e300), std::pair(0.0, 1e-12)}) {
            medidor.setMinimum(minimo);
            medidor.setMaximum(maximo);
            medidor.setValue(qInf());
            QVERIFY(!medidor.grab().isNull());
        }
    }

    void elPaginadorVaALaPaginaEscrita()
    {
        ZCPaginadorToolbar paginador(20, nullptr, 1, 255);
        paginador.show();
        QSignalSpy espia(&paginador, &ZCPaginadorToolbar::numPaginaChanged);
        auto* numero = paginador.findChild<QAbstractSpinBox*>();
        numero->selectAll();
        QTest::keyClicks(numero, QStringLiteral("12"));
        // Typing alone goes nowhere; only Return sends the page, or 12 would first lead to page 1.
        QVERIFY(espia.isEmpty());
        QTest::keyClick(numero, Qt::Key_Return);
        QCOMPARE(espia.takeFirst().first().toUInt(), 12u);
        // With 5 pages left, page 12 becomes page 5 without a signal: if there were one, the next
        // takeFirst() would find 5 instead of 1.
        paginador.SetTotalPaginas(5);
        QCOMPARE(paginador.GetPaginaActual(), 5u);
        paginador.actions().first()->trigger();
        QCOMPARE(espia.takeFirst().first().toUInt(), 1u);
    }

    void unPanelCreceSinQuitarNadaALosDemas()
    {
        ZCSplitter divisor(Qt::Vertical, ZCSplitter::RedimensionaPanel);
        divisor.setOpaqueResize(false);
        divisor.setChildrenCollapsible(false);
        for (int i = 0; i < 3; ++i)
            divisor.addWidget(new QLabel);
        // Leaves exactly 80 for each panel besides the two handles, so that the sizes set next
        // need no adjusting.
        divisor.resize(100, 3 * 80 + 2 * divisor.handleWidth());
        divisor.setSizes({80, 80, 80});
        divisor.SetSizesRegistrados({80, 80, 80});
        divisor.show();
        QVERIFY(!divisor.NecesitaResizearSecciones());
        // Handle 1 lies between the first and the second panel. It is dragged from 2 to 32, so the
        // first panel grows by 30 to 110 while the others keep 80, and the sum of the sizes grows
        // with it.
        QWidget* mando = divisor.handle(1);
        QTest::mousePress(mando, Qt::LeftButton, Qt::NoModifier, QPoint(50, 2));
        QTest::mouseRelease(mando, Qt::LeftButton, Qt::NoModifier, QPoint(50, 32));
        QCOMPARE(divisor.sizes(), (QList<int>{110, 80, 80}));
        QVERIFY(!divisor.NecesitaResizearSecciones());
    }

    void textoSobreColores()
    {
        // The accents of light and dark desktops, and what is far from the middle.
        for (const QColor& fondo :
             {QColor(42, 120, 190), QColor(61, 142, 214), QColor(Qt::yellow), QColor(Qt::darkBlue)})
            QVERIFY2(ZCTonos::Contraste(fondo, ZCTonos::TextoSobre(fondo)) >= 4.5, qPrintable(fondo.name()));
        QCOMPARE(qRound(ZCTonos::Contraste(Qt::white, Qt::black)), 21);
    }

    void marcosEnterosEnCualquierEscala_data()
    {
        QTest::addColumn<qreal>("escala");
        for (const qreal escala : {1., 1.25, 1.5, 2.})
            QTest::addRow("%g", escala) << escala;
    }
    /// Content begins one point of the layout inside: the line around it must not lie there.
    void marcosEnterosEnCualquierEscala()
    {
        QFETCH(qreal, escala);
        // setStyle() does not take ownership, so the style is declared before the widgets in order
        // to outlive them.
        ZCEstilo estilo;
        QWidget ventana;
        ventana.resize(140, 80);
        QTextEdit texto(&ventana);
        texto.setStyle(&estilo);
        for (const int resto : {0, 1}) { // the edges fall on whole dots, or between them
            const QRect lugar(10, 10, 100 + resto, 50 + resto);
            texto.setGeometry(lugar);
            // The picture has the size in real dots, 175 x 100 at a scale of 1.25, while the
            // points below are given in units of the layout and multiplied when read.
            QImage foto((QSizeF(ventana.size()) * escala).toSize(), QImage::Format_RGB32);
            foto.setDevicePixelRatio(escala);
            ventana.render(&foto);
            const auto gris = [&](const QPointF& punto) { return qGray(foto.pixel((punto * escala).toPoint())); };
            // From the window into the text there is something darker than both.
            const auto hayLinea = [&](const QPointF& borde, const QPointF& haciaDentro) {
                // Taken 6 units away on either side, clear of the line. The line must be more than
                // 20 darker than the darker of the two.
                const int claro = qMin(gris(borde - 6 * haciaDentro), gris(borde + 6 * haciaDentro));
                // Steps of 0.1 are at most 0.2 dots at the largest scale, so a line of one dot
                // cannot be stepped over.
                for (qreal t = -2; t < 2; t += 0.1)
                    if (gris(borde + t * haciaDentro) < claro - 20)
                        return true;
                return false;
            };
            QVERIFY(hayLinea({10, 35}, {1, 0}));
            QVERIFY(hayLinea({60, 10}, {0, 1}));
            QVERIFY(hayLinea({110. + resto, 35}, {-1, 0}));
            QVERIFY(hayLinea({60, 60. + resto}, {0, -1}));
        }
    }
};

// Creates the application and runs the slots. The include after it is needed because the class
// with Q_OBJECT is defined in this source and not in a header.
QTEST_MAIN(tst_dibujos)
#include "tst_dibujos.moc"
