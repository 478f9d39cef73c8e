/*
 * Tests the common widgets of the designer one by one, mostly through what a user would do: keys,
 * clicks, the clipboard and buttons found by their texts. The solution made in initTestCase serves
 * the grid test, while the other tests build their own widgets. Modal dialogs are driven by a
 * timer set before they open, since the call that opens them returns after they close. The web
 * tests depend on their order, because the first of them needs a process in which the engine has
 * not been loaded.
 */
#include "basegui/display/ZImageWidget.h"
#include "basegui/drawing/ZCDocumento.h"
#include "basegui/editors/ZCPaletaWidget.h"
#include "basegui/editors/ZLineEditBrowser.h"
#include "core/kinds/Columna.h"
#include "core/kinds/Rejilla.h"
#include "core/model/ZCImagen.h"
#include "devgui/editors/values/ZCComboPropiedad.h"
#include "devgui/formula/ZFormulaEditBrowser.h"
#include "devgui/image/ZCImageEditor.h"
#include "devgui/image/ZCImageEditorDlg.h"
#include "devgui/image/ZImageEdit.h"
#include "devgui/shell/CajaDeMensaje.h"
#include "devgui/web/ZCWebView.h"
#include "devgui/widgets/SelectAllText.h"
#include "devgui/widgets/ZCCalculadoraWidget.h"
#include "devgui/widgets/ZCGestorRecursos.h"
#include "devgui/widgets/ZCMapRejillaModel.h"
#include "devgui/widgets/ZCMapRejillaTableView.h"
#include "devgui/widgets/colores/ZCBotonColor.h"
#include "devgui/widgets/colores/ZCDlgColor.h"
#include "devgui/widgets/colores/ZCDlgColorPopup.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"

#include <QAction>
#include <QClipboard>
#include <QFile>
#include <QHeaderView>
#include <QLabel>
#include <QMessageBox>
#include <QMetaEnum>
#include <QPushButton>
#include <QTemporaryDir>
#include <QTimer>
#include <QToolButton>
#include <QtTest>

#include <sys/resource.h>

#include <memory>

/// Icons, pictures, formulas, colours, grids and the calculator.
class TestWidgetsComunes : public QObject
{
    Q_OBJECT

private slots:
    /// Their texts come from records, and from whoever wrote them.
    void unMensajeNoLeeFicherosYCabeEnLaPantalla()
    {
        // Gives the format that PreparaMensaje leaves in the box, which decides whether Qt shows
        // the tags as they are or follows them.
        const auto formato = [](const QString& texto) {
            QMessageBox caja(QMessageBox::Information, "t", texto);
            PreparaMensaje(caja);
            return caja.textFormat();
        };
        // Each of these would make rich text fetch something from outside the program, so they
        // must be shown as plain text. Capitals, blanks around the equals sign and a blank before
        // the path must not hide the reference.
        for (const char* texto : {"Está ocupada <img src=/dev/zero>", "<IMG alt='' SRC = \" /dev/zero\">",
                                  "<p style='background-image:url(x)'>", "<link rel=stylesheet href=x>"})
            QCOMPARE(formato(texto), Qt::PlainText);
        // A picture from the program's own resources (":/") may stay. In the last text the tag
        // comes after a line break, and Qt looks for tags in the first line alone when it guesses
        // the format, so AutoText shows it plain anyway.
        for (const char* texto : {"<b>Hecho</b>", "<img src=\":/icono.png\"> Hecho", "a\n<img src=x>"})
            QCOMPARE(formato(texto), Qt::AutoText);
        // One text is long by its 200 lines, the other has about 24000 characters and no line
        // break at all. Counting line breaks says nothing about the second, which is why the
        // height is checked too.
        for (const QString& largo :
             {QString("línea\n").repeated(200), QString("un fichero que no es texto ").repeated(900)}) {
            QMessageBox caja(QMessageBox::Information, "t", largo);
            PreparaMensaje(caja);
            QVERIFY(caja.text().count('\n') < 30 && caja.sizeHint().height() < 700);
            // What is cut from the message is still there to read: the details hold the text
            // whole.
            QCOMPARE(caja.detailedText(), largo);
        }
    }

    /// They are decoded by whoever minds the memory.
    void losDibujosDeUnTextoPasanPorElPrograma()
    {
        // Static, so that the lambda can write to it without a capture.
        static QByteArray leido;
        // Stands in for the program's decoder. It keeps the bytes it was given and knows one
        // picture, 7 pixels wide; for other bytes it returns a null image.
        ZCDocumento::lee = [](const QByteArray& bytes) {
            leido = bytes;
            QImage nota(7, 7, QImage::Format_RGB32);
            nota.fill(Qt::white);
            return bytes == "+/a" ? nota : QImage();
        };
        // The two forms of a data address: Base64, and percent signs, where "x%20y" has to reach
        // the decoder as "x y".
        const QUrl bueno("data:image/png;base64," + QByteArray("+/a").toBase64()), malo("data:,x%20y");
        ZCDocumento documento;
        QCOMPARE(documento.resource(QTextDocument::ImageResource, bueno).value<QImage>().width(), 7);
        // A picture that the decoder refuses is replaced by one a single pixel wide, not by a null
        // image.
        QCOMPARE(documento.resource(QTextDocument::ImageResource, malo).value<QImage>().width(), 1);
        // The hook is static and outlives this document, so it is taken away again before other
        // tests make theirs.
        ZCDocumento::lee = nullptr;
        QCOMPARE(leido, QByteArray("x y"));
    }

    void initTestCase();
    void everyIconHasItsPictures();
    void textToReplaceIsSelected();
    void pictureField();
    void photographsStandUpright();
    void pictureEditor();
    void formulasAreStoredByIdentifier();
    void aListIsSearchedByWholeNames();
    void calculator_data();
    void calculator();
    void calculatorMemory();
    void coloursOfTheUser();
    void popupWaitsForTheChoice();
    void colourOfAPalette();
    void gridLooksLikeItsObject();
    void gridClicks();
    void addresses();
    void theEngineComesWithTheFirstPage();
    void pagesThatAreNotThere();

private:
    // Made once for all tests: what gridLooksLikeItsObject writes into the grid CLIENTES stays
    // there for those that run later.
    Solucion m_solucion;
};

void TestWidgetsComunes::initTestCase()
{
    // Comes before any widget is made, since a QLocale created without arguments takes the default
    // of that moment. Results such as "12,75" are expected with the Spanish comma.
    QLocale::setDefault(QLocale(QLocale::Spanish, QLocale::Spain));
    m_solucion = CreaSolucion();
}

void TestWidgetsComunes::everyIconHasItsPictures()
{
    // The values must run from 0 to 255 without gaps, because the loop uses the index as the
    // identifier. Whoever adds an icon has to raise the count here and supply six pictures: three
    // sizes, each also at double resolution.
    const auto ids = QMetaEnum::fromType<ZCGestorRecursos::EIdIcono>();
    QCOMPARE(ids.keyCount(), 256);
    for (int i = 0; i < 256; ++i) {
        QCOMPARE(ids.value(i), i);
        for (int tamano = 0; tamano < 3; ++tamano) {
            QString ruta = GetGestorRecursos()->GetPathResource(ZCGestorRecursos::EIdIcono(i), tamano);
            // Sizes 0, 1 and 2 are 16, 24 and 32 pixels; their "@2x" pictures measure 32, 48 and
            // 64.
            const int lado = 16 + 8 * tamano;
            QVERIFY2(QImage(ruta).size() == QSize(lado, lado), qPrintable(ruta));
            // The replacement changes ruta itself, so the path has to be asked for again for each
            // size.
            QVERIFY2(QImage(ruta.replace(".png", "@2x.png")).width() == 2 * lado, qPrintable(ruta));
        }
    }
    // 3 lies beyond the three sizes and gives the path of the picture without a size.
    QCOMPARE(GetGestorRecursos()->GetPathResource(ZCGestorRecursos::tg_add, 3),
             QStringLiteral(":/Resources/tg_add.png"));
    QVERIFY(!GetGestorRecursos()->GetIcono(ZCGestorRecursos::mi_datos_base).isNull());
}

void TestWidgetsComunes::textToReplaceIsSelected()
{
    ZLineEditBrowser editor;
    editor.setText(QStringLiteral("texto"));
    selectAllText(&editor);
    QCOMPARE(editor.lineEdit()->selectedText(), QStringLiteral("texto"));
    // A widget without text to select, or none at all, is passed over; the test is that these
    // calls return.
    QPushButton boton;
    selectAllText(&boton);
    selectAllText(nullptr);
}

// Pictures

void TestWidgetsComunes::pictureField()
{
    QImage roja(20, 10, QImage::Format_RGB32);
    roja.fill(Qt::red);
    ZImageEdit campo(nullptr, true, Qt::AlignRight);
    QSignalSpy cambios(&campo, &ZImageEdit::imageChanged);
    // Emptying a field that is already empty is no change and must not be announced.
    campo.setImage(nullptr);
    QVERIFY(cambios.isEmpty());

    QGuiApplication::clipboard()->setImage(roja);
    QVERIFY(campo.canPaste());
    campo.paste();
    QCOMPARE(campo.m_imagen, roja);
    QVERIFY(campo.m_bModificada);
    QCOMPARE(cambios.size(), 1);

    // Read-only still copies.
    campo.setReadOnly(true);
    // Emptied first, so that the picture found afterwards can only have come from cut(). The field
    // keeps its own, as the count of changes stays at 1.
    QGuiApplication::clipboard()->clear();
    campo.cut();
    QCOMPARE(QGuiApplication::clipboard()->image(), roja);
    // The clipboard holds a picture again by now, so it is the read-only state that forbids
    // pasting.
    QVERIFY(!campo.canPaste());
    QTest::keyClick(campo.m_pImageWidget, Qt::Key_F4); // would wait for ever
    QCOMPARE(cambios.size(), 1);
    campo.setReadOnly(false);
    campo.setImage(nullptr);
    QVERIFY(campo.m_imagen.isNull());
    QCOMPARE(cambios.size(), 2);

    // Text of the first ticked action in the picture's menu, or an empty one if none is ticked.
    const auto marcado = [&] {
        for (const QAction* accion : campo.m_pImageWidget->actions())
            if (accion->isChecked())
                return accion->text();
        return QString();
    };
    campo.setViewMode(5);
    QCOMPARE(marcado(), QStringLiteral("Tamaño original centrado"));
    // Mode 9 reaches the widget but has no tick of its own here: the one of mode 5 stays where it
    // was.
    campo.setViewMode(9);
    QCOMPARE(marcado(), QStringLiteral("Tamaño original centrado"));
    QCOMPARE(campo.m_pImageWidget->GetAspecto(), 9);
}

void TestWidgetsComunes::photographsStandUpright()
{
    // A camera held upright writes the picture lying and says so.
    QTemporaryDir carpeta;
    // The contents are JPEG under a PNG name, so the reader has to go by the bytes and not by the
    // ending.
    const QString ruta = carpeta.filePath(QStringLiteral("foto.png")); // a wrong name
    QImage(40, 20, QImage::Format_RGB32).save(ruta, "JPG");
    QFile fichero(ruta);
    QVERIFY(fichero.open(QIODevice::ReadWrite));
    QByteArray datos = fichero.readAll();
    const QByteArray exif = QByteArray::fromHex("ffe1002245786966000049492a00080000000100120103000100000006000000"
                                                "00000000");
    // The segment goes in right behind the two bytes that open every JPEG file, where readers look
    // for it.
    datos.insert(2, exif);
    // Reading left the position at the end. From the start, the longer data cover all of the old
    // file.
    fichero.seek(0);
    fichero.write(datos);
    fichero.close();
    // The stored 40 by 20 comes out as 20 by 40, already turned.
    QCOMPARE(ZCImageEditor::LeeFichero(ruta).size(), QSize(20, 40));
}

void TestWidgetsComunes::pictureEditor()
{
    QImage imagen(20, 10, QImage::Format_RGB32);
    imagen.fill(Qt::blue);
    ZImageEdit campo(nullptr, true, Qt::AlignRight);
    campo.SetImagen(imagen);
    QSignalSpy cambios(&campo, &ZImageEdit::imageChanged);
    // Opens the editor and works it from inside. editDialog does not return until the dialog
    // closes, so the timer is set first and fires in the dialog's own event loop. There it
    // triggers the action with the given text and closes the dialog, where true counts as accepted
    // and false as rejected.
    const auto edita = [&](const QString& orden, bool acepta) {
        QTimer::singleShot(0, [=] {
            auto* dialogo = qobject_cast<ZCImageEditorDlg*>(QApplication::activeModalWidget());
            for (QAction* accion : dialogo->findChildren<QAction*>())
                if (accion->text() == orden)
                    accion->trigger();
            dialogo->done(acepta);
        });
        campo.editDialog();
    };
    // Neither accepting without a change nor turning and then cancelling may touch the picture or
    // send the signal.
    edita(QString(), true);
    edita(QStringLiteral("Girar 90 izquierda"), false);
    QVERIFY(cambios.isEmpty());
    QCOMPARE(campo.m_imagen.size(), QSize(20, 10));
    edita(QStringLiteral("Girar 90 izquierda"), true);
    QCOMPARE(cambios.size(), 1);
    QCOMPARE(campo.m_imagen.size(), QSize(10, 20));
}

// Formulas

void TestWidgetsComunes::formulasAreStoredByIdentifier()
{
    ZFormulaEditBrowser editor;
    // The stored form puts the identifier first and the name behind it; the line shows the name
    // first. getFormula has to lead back to exactly what was stored.
    const QString guardada = QStringLiteral("~ribera.zcd@EMPRESA");
    editor.setFormula(guardada);
    const QString mostrada = editor.m_pLineEdit->text();
    QVERIFY2(mostrada.startsWith(QLatin1String("~EMPRESA@")), qPrintable(mostrada));
    QCOMPARE(editor.getFormula(), guardada);

    QSignalSpy escrito(&editor, &ZLineEditBrowser::textEdited);
    // Puts the cursor at the end without selecting, so that the plus sign is added and does not
    // replace the text.
    editor.m_pLineEdit->end(false);
    QTest::keyClicks(editor.m_pLineEdit, QStringLiteral("+"));
    QCOMPARE(escrito.size(), 1);
    // The signal carries the stored form, not the text that is seen in the line.
    QCOMPARE(escrito.first().first().toString(), guardada + QLatin1Char('+'));

    // The mark in front is hidden from the user but comes back with getFormula; without it the
    // formula would be stored as one of the other kind.
    editor.setFormula(QStringLiteral("/*JAVASCRIPT*/x+1"));
    QCOMPARE(editor.m_pLineEdit->text(), QStringLiteral("x+1"));
    QCOMPARE(editor.getFormula(), QStringLiteral("/*JAVASCRIPT*/x+1"));
    editor.setFormula(QStringLiteral("  #NAME"));
    QCOMPARE(editor.m_pLineEdit->text(), QStringLiteral("#NAME"));
    // A QLineEdit holds 32767 characters unless told otherwise. The formula is far longer and must
    // still come back whole, though nobody has edited it.
    const QString larga = QStringLiteral("/*JAVASCRIPT*/") + QString(200000, QLatin1Char('1'));
    editor.setFormula(larga);
    QVERIFY(editor.getFormula() == larga);
}

// Lists in cells

void TestWidgetsComunes::aListIsSearchedByWholeNames()
{
    ZCComboPropiedad lista;
    ZCEnumList comandos;
    for (const char* texto : {"Borrar", "Cargar datos", "Cargar lista"}) {
        comandos.textos << texto;
        comandos.valores << texto;
    }
    // Says no to each value it is asked about.
    const auto ninguno = [](const QVariant&) { return false; };
    lista.SetItems(comandos, ninguno, QStringLiteral("Otro"));
    // The items are put off: the combo shows the given text, and the function that fills it is
    // handed over for later.
    lista.SetItemsLuego(1, QStringLiteral("CLIENTES"), [&] { lista.SetItems(comandos, ninguno, QString()); });
    QCOMPARE(lista.currentText(), QStringLiteral("CLIENTES"));

    lista.show();
    QVERIFY(QTest::qWaitForWindowExposed(&lista));
    // Both "Cargar" entries match until the "l", so the blank has to count as part of the search.
    // If it opened the list, as a blank alone does further down, the last letter would go
    // elsewhere.
    QTest::keyClicks(&lista, QStringLiteral("cargar l"));
    QCOMPARE(lista.currentText(), QStringLiteral("Cargar lista"));
    QVERIFY(!lista.view()->isVisible());
    QTest::qWait(QApplication::keyboardInputInterval() + 50); // so long a blank belongs to the word
    QTest::keyClick(&lista, Qt::Key_Space);
    QVERIFY(lista.view()->isVisible());
    lista.hidePopup();
}

// Calculator

/// Presses keys by their texts, separated by blanks.
static void PulsaTeclas(ZCCalculadoraWidget& calculadora, const QString& teclas)
{
    // The texts must match exactly. A key that no button bears is skipped without a word, so a
    // slip in a row shows up as a wrong result and not as an unknown key.
    for (const QString& tecla : teclas.split(QLatin1Char(' ')))
        for (QToolButton* boton : calculadora.findChildren<QToolButton*>())
            if (boton->text() == tecla)
                boton->click();
}

void TestWidgetsComunes::calculator_data()
{
    QTest::addColumn<QString>("teclas");
    QTest::addColumn<QString>("visor");
    // Products go before sums: 2 × 3 + 4 × 5 - 6 is 6 + 20 - 6 = 20. The percent key closes the
    // sum first, so 50 + 10 gives 60 and then 0,6. A second comma in a number is ignored, and
    // decimals are kept, as in 1,5 + 1,5 = 3,0. After an error a new number starts afresh.
    const struct
    {
        const char* teclas;
        const char* visor;
    } casos[] = {
        {"2 + 3 × 4 =", "14"}, {"7 ÷ 0 =", "####"},      {"7 ÷ 0 = 5", "5"},
        {"9 Raíz", "3"},       {"4 - 8 = Raíz", "####"}, {"1 ÷ 3 =", "0,3333333333333333333333333333333333"},
        {"0 0 7 <--", "0"},    {"5 0 + 1 0 %", "0,6"},   {"1 , 5 + 1 , , 5 =", "3,0"},
        {", 5 × 2 =", "1,0"},  {"8 - 2 - 1 =", "5"},     {"2 × 3 + 4 × 5 - 6 =", "20"},
        {"0 1/x", "####"},     {"1 2 Borrar 3", "3"},    {"1 , 2 ± x² + 1 =", "2,44"},
        {"0 ±", "0"},          {"5 ± ± - 8 = ±", "3"},
    };
    // The keys are also the name of the row, so a failure says what was pressed.
    for (const auto& caso : casos)
        QTest::newRow(caso.teclas) << QString::fromUtf8(caso.teclas) << QString::fromUtf8(caso.visor);
}

void TestWidgetsComunes::calculator()
{
    QFETCH(QString, teclas);
    QFETCH(QString, visor);
    ZCCalculadoraWidget calculadora;
    PulsaTeclas(calculadora, teclas);
    QCOMPARE(calculadora.GetTexto(), visor);
}

void TestWidgetsComunes::calculatorMemory()
{
    ZCCalculadoraWidget calculadora;
    calculadora.LayoutEstandar(true);
    // MS closes the sum and stores 4, and M+ adds 1, which makes 5. The last MS meets an error and
    // must leave the memory as it was, which MR then proves.
    PulsaTeclas(calculadora, QStringLiteral("2 + 2 MS 1 M+ 1 ÷ 0 MS"));
    QCOMPARE(calculadora.GetTexto(), QStringLiteral("####"));
    PulsaTeclas(calculadora, QStringLiteral("MR"));
    QCOMPARE(calculadora.GetTexto(), QStringLiteral("5"));
    // Goes on from the 5 recalled above, now from the keyboard: 5 × 2,55 = 12,75.
    for (char tecla : QByteArray("*2,55\r")) // also the same one twice, however fast it is typed
        QTest::keyClick(&calculadora, tecla);
    QCOMPARE(calculadora.GetTexto(), QStringLiteral("12,75"));
}

// Colours

void TestWidgetsComunes::coloursOfTheUser()
{
    // Opens the colour dialog, adds the colour and closes it with the chosen button, in that
    // order, since nothing can be added once it is closed. The timer does the pressing, because
    // getColor waits for the dialog. A null list stands for the user's own colours.
    const auto elige = [](QList<QColor>* propios, bool acepta) {
        QTimer::singleShot(0, [=] {
            // Buttons are found by what they say.
            for (const QString& texto :
                 {QStringLiteral("Añadir color"), acepta ? QStringLiteral("Aceptar") : QStringLiteral("Cancelar")})
                for (QPushButton* boton : QApplication::activeModalWidget()->findChildren<QPushButton*>())
                    if (boton->text() == texto)
                        boton->click();
        });
        ZCColor color{QColor(1, 2, 3)};
        ZCDlgColor::getColor(color, nullptr, nullptr, propios);
        return color;
    };
    // A colour added in a dialog that is then cancelled is not kept. The list is shared by all
    // dialogs and has to be empty when this test begins.
    elige(nullptr, false);
    QVERIFY(ZCDlgColor::getCustomColorList().isEmpty());
    QCOMPARE(elige(nullptr, true), ZCColor(QColor(1, 2, 3)));
    QCOMPARE(ZCDlgColor::getCustomColorList(), QList<QColor>{QColor(1, 2, 3)});

    // Those of a caller leave the user's alone.
    QList<QColor> propios{Qt::green};
    elige(&propios, true);
    QCOMPARE(propios.size(), 2);
    QCOMPARE(ZCDlgColor::getCustomColorList(), QList<QColor>{QColor(1, 2, 3)});
}

void TestWidgetsComunes::popupWaitsForTheChoice()
{
    ZCDlgColorPopup popup(nullptr, ZCColor(QColor(0, 0, 0)));
    QSignalSpy elegidos(&popup, &ZCDlgColorPopup::colorSelected);
    popup.show();
    ZCPaletaWidget* muestras = popup.findChildren<ZCPaletaWidget*>().last();
    // The arrow only moves the mark, from black to the grey beside it. The space bar chooses: it
    // sends the colour and closes the popup.
    QTest::keyClick(muestras, Qt::Key_Right);
    QVERIFY(popup.isVisible() && elegidos.isEmpty());
    QTest::keyClick(muestras, Qt::Key_Space);
    QVERIFY(!popup.isVisible());
    QCOMPARE(elegidos.first().first().value<ZCColor>(), ZCColor(QColor(128, 128, 128)));
}

void TestWidgetsComunes::colourOfAPalette()
{
    ZCGestorPaletas paletas;
    paletas.paletas.insert(QStringLiteral("caja:verano"), QPalette(Qt::yellow));
    // A fixed colour, a role of the system palette and two roles of named palettes. The last name
    // is not among the palettes given to the dialog, and the reference must come back unchanged
    // all the same.
    const ZCColor casos[] = {ZCColor(QColor(255, 0, 0)), ZCColor(QPalette::Highlight, QPalette::Inactive),
                             ZCColor(QStringLiteral("caja:verano"), QPalette::Button),
                             ZCColor(QStringLiteral("lejos:verano"), QPalette::Button)};
    for (const ZCColor& caso : casos) {
        // A new dialog for each colour, so that nothing selected before can pass for the result.
        ZCDlgColor dialogo;
        dialogo.setPaletas(&paletas);
        dialogo.seleccionaColor(caso);
        ZCColor leido;
        dialogo.getColorSelected(leido);
        QCOMPARE(leido, caso);
    }
}

// Grids

void TestWidgetsComunes::gridLooksLikeItsObject()
{
    // Busca hands out a const object, and the test has to change the grid to see the table follow
    // it.
    ZCMapObjeto* rejilla = const_cast<ZCMapObjeto*>(Busca(m_solucion.aplicacion, moRejilla, "CLIENTES"));
    ZCMapRejillaModel modelo;
    QCOMPARE(modelo.columnCount(), 0);
    modelo.SetMapRejilla(rejilla);
    QCOMPARE(modelo.columnCount(), 8);
    QCOMPARE(modelo.headerData(2, Qt::Vertical).toString(), QStringLiteral("2"));
    QCOMPARE(modelo.headerData(0, Qt::Horizontal, Qt::TextAlignmentRole).toInt(),
             int(Qt::AlignRight | Qt::AlignVCenter));

    ZCMapRejillaTableView tabla;
    tabla.horizontalHeader()->setMinimumSectionSize(1); // else narrow columns depend on the font
    tabla.setModel(&modelo);
    // Set before Init, so that the table finds them when it reads the grid. Even rows get the same
    // background as the others, which is why no alternating colours are expected.
    SetAltoCabeceraRejilla(rejilla, 40);
    SetColorFondoParCuerpoRejilla(rejilla, GetColorFondoCuerpoRejilla(rejilla));
    tabla.Init(rejilla);
    tabla.RedimensionaColumnas(false);
    QCOMPARE(tabla.horizontalHeader()->sizeHint().height(), 40);
    QVERIFY(!tabla.alternatingRowColors());
    QVERIFY(tabla.verticalHeader()->isHidden());
    QCOMPARE(tabla.columnWidth(1), GetAnchoColumna(rejilla->GetObjetoEn(moColumna, 1)));
    // The width worked out from the grid has to equal the sum of the columns as they now stand.
    QCOMPARE(tabla.CalculaAnchoOriginalMap(), tabla.horizontalHeader()->length());
}

void TestWidgetsComunes::gridClicks()
{
    // Without a model no place in the table has an index, so each click falls on empty ground.
    ZCMapRejillaTableView tabla;
    tabla.show();
    QSignalSpy simples(&tabla, &ZCMapRejillaTableView::signalSimpleClickNoIndex);
    QSignalSpy dobles(&tabla, &ZCMapRejillaTableView::signalDoubleClickNoIndex);
    QTest::mouseClick(tabla.viewport(), Qt::LeftButton);
    QTest::mouseDClick(tabla.viewport(), Qt::LeftButton);
    QCOMPARE(dobles.size(), 1);
    // A double click also sends ordinary presses, so the number of simple clicks has only a lower
    // bound.
    QVERIFY(simples.size() >= 1);
}

// Web

void TestWidgetsComunes::addresses()
{
    const char* const casos[][2] = {{"ejemplo.test/pagina", "http://ejemplo.test/pagina"},
                                    {"https://ejemplo.test/?a=1", "https://ejemplo.test/?a=1"},
                                    {"ejemplo.test", "http://ejemplo.test"}};
    for (const auto& caso : casos)
        QCOMPARE(ZCWebView::GeneraUrlOk(QLatin1String(caso[0])).toString(), QLatin1String(caso[1]));
}

/// It takes long to load. A page without it says why, and whoever uses it notices nothing.
void TestWidgetsComunes::theEngineComesWithTheFirstPage()
{
    // Looks for the library among the files mapped into this process, as Linux lists them. It has
    // to open a file itself, so it would answer no while the limit below is in force.
    const auto cargado = [] {
        QFile mapas(QStringLiteral("/proc/self/maps"));
        return mapas.open(QIODevice::ReadOnly) && mapas.readAll().contains("libQt5WebKit");
    };
    QVERIFY(!cargado());
    rlimit ficheros;
    getrlimit(RLIMIT_NOFILE, &ficheros);
    // With a limit of 0 no new file can be opened, so the library cannot be loaded. The hard limit
    // stays as it was; otherwise the old value could not be set again afterwards.
    const rlimit ninguno{0, ficheros.rlim_max};
    setrlimit(RLIMIT_NOFILE, &ninguno);
    const std::unique_ptr<ZCWebView> vacia(ZCWebView::Crea(true, true, nullptr));
    setrlimit(RLIMIT_NOFILE, &ficheros);
    QVERIFY(!cargado());
    QVERIFY(vacia->findChild<QLabel*>()->text().contains(QLatin1String("cannot open shared object file")));
    // The page without an engine takes the same calls: it drops the text, returns an empty one and
    // still has a widget to show.
    vacia->setSourceCode(QStringLiteral("<p>Hola</p>"));
    QCOMPARE(vacia->sourceCode(), QString());
    QVERIFY(vacia->GetWebView());

    // The failure is not remembered: the next page tries again and gets the engine.
    const std::unique_ptr<ZCWebView> vista(ZCWebView::Crea(true, true, nullptr));
    QVERIFY(cargado());
    QCOMPARE(vista->metaObject()->className(), "ZCWebView");
}

void TestWidgetsComunes::pagesThatAreNotThere()
{
    const std::unique_ptr<ZCWebView> vista(ZCWebView::Crea(true, false, nullptr));
    QSignalSpy cargas(vista.get(), &ZCWebView::loadFinished);
    vista->setSourceCode(QStringLiteral("<p>Hola</p>"));
    // Loading ends later, in the event loop, so the test waits for the signal before it reads the
    // page.
    QTRY_VERIFY(!cargas.isEmpty());
    QVERIFY(vista->sourceCode().contains(QLatin1String("Hola")));
    // Without this the signal of the first page would end the next wait at once.
    cargas.clear();
    vista->load(QUrl(QStringLiteral("http://127.0.0.1:1/<b>no</b>")));
    QTRY_VERIFY(!cargas.isEmpty());
    // A page that cannot be reached also finishes, with false as the argument of the signal.
    QVERIFY(!cargas.first().first().toBool());
}

QTEST_MAIN(TestWidgetsComunes)
#include "tst_widgets_comunes.moc"
