/*
 * Tests of the colour, font, palette and image values, covering how they resolve against the
 * desktop or a box, compare, describe themselves and stream. The template helpers write a value to
 * bytes and read it back, so a case can check the exact layout as well as the round trip. Image
 * cases compare against one small generated picture. Some cases change the application palette,
 * the application font or the shared box store, and the first two changes outlast the case that
 * makes them.
 */
#include "core/model/ZCColor.h"
#include "core/model/ZCFont.h"
#include "core/model/ZCGestorPaletas.h"
#include "core/model/ZCImagen.h"
#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"

#include <QApplication>
#include <QImageWriter>
#include <QScriptEngine>
#include <QtTest>

namespace {

template<class T>
QByteArray Flujo(const T& valor)
{
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    // Fixes the encoding of Qt's own types, so the expected hex below does not depend on the Qt
    // version in use. The reading helper must set the same version.
    s.setVersion(QDataStream::Qt_5_4);
    s << valor;
    return bytes;
}

// Needs a default-constructible T. Pass the expected status to test damaged input.
template<class T>
T Leido(const QByteArray& bytes, QDataStream::Status estado = QDataStream::Ok)
{
    QDataStream s(bytes);
    s.setVersion(QDataStream::Qt_5_4);
    T valor;
    s >> valor;
    // QVERIFY cannot be used in a function that returns a value, so a wrong status aborts the
    // whole run through qFatal.
    if (s.status() != estado)
        qFatal("stream status %d", s.status());
    return valor;
}

// Red, 20 wide and 30 high, with one blue pixel at (10, 20). Unequal sides expose swapped
// dimensions, and the single pixel exposes a wrong offset or flip. It is painted as RGB32 and
// converted last, because setPixelColor does not work on indexed formats.
QImage Cuadro(QImage::Format formato = QImage::Format_RGB32)
{
    QImage imagen(20, 30, QImage::Format_RGB32);
    imagen.fill(Qt::red);
    imagen.setPixelColor(10, 20, Qt::blue);
    return imagen.convertToFormat(formato);
}

} // namespace

// Qt Test runs each private slot as a case, in the order of declaration.
class TestApariencia : public QObject
{
    Q_OBJECT
private slots:
    void coloursFollowWhatTheyName()
    {
        QPalette paleta = QApplication::palette();
        // Only the disabled group turns green, so a green result proves which group was read.
        paleta.setColor(QPalette::Disabled, QPalette::Text, Qt::green);
        QApplication::setPalette(paleta);

        QCOMPARE(ZCColor().getColor(), QColor(Qt::black));
        QCOMPARE(ZCColor().GetDescripcion(), QString("#000000"));
        const ZCColor texto(QPalette::Text, QPalette::Disabled);
        // The group stored in the colour wins over the one passed in: Active is asked for,
        // Disabled answers.
        QCOMPARE(texto.getColor(QPalette::Active), QColor(Qt::green));
        QCOMPARE(texto.GetDescripcion(), QString("Texto"));
        // A name that cannot be resolved gives white, not the role's colour from the application
        // palette.
        QCOMPARE(ZCColor("no define", QPalette::Text).getColor(), QColor(Qt::white));

        ZCColor roto(QPalette::Text);
        // 200 is outside the palette roles and must give an invalid colour and no description. A
        // group out of range, below, still yields a valid colour.
        roto.rol = 200;
        QVERIFY(!roto.getColor().isValid());
        QVERIFY(roto.GetDescripcion().isEmpty());
        roto.rol = QPalette::Text;
        roto.grupo = 200;
        QVERIFY(roto.getColor().isValid());
    }

    void coloursAreComparedByWhatCounts()
    {
        QCOMPARE(ZCColor(Qt::red), ZCColor(QColor(255, 0, 0)));
        QVERIFY(ZCColor(Qt::red) != ZCColor(Qt::blue));
        QVERIFY(ZCColor(QPalette::Text, QPalette::Active) != ZCColor(QPalette::Text, QPalette::Disabled));
        ZCColor define("B:P", QPalette::Text), otro = define;
        // For a named colour the group does not count in comparison, but the role does.
        otro.grupo = QPalette::Disabled;
        QCOMPARE(define, otro);
        QVERIFY(define != ZCColor("B:P", QPalette::Base));
        // With an unknown mode in both, the pair that was equal a moment ago is equal no longer.
        otro.modo = define.modo = 9;
        QVERIFY(define != otro);
    }

    void coloursAreStreamed()
    {
        // Comparing exact bytes catches a change of layout that a round trip would miss, since
        // writer and reader could change together.
        QCOMPARE(Flujo(ZCColor()), QByteArray::fromHex("00000a"
                                                       "0000004300"
                                                       "01ffff000000000000"
                                                       "0000"));
        QCOMPARE(Flujo(ZCColor("B:P", QPalette::Highlight)), QByteArray::fromHex("02000c"
                                                                                 "0000000a00"
                                                                                 "000000060042003a0050"));
        for (const ZCColor& color :
             {ZCColor(), ZCColor(QColor(1, 2, 3, 4)), ZCColor(QPalette::Text), ZCColor("B:P", QPalette::Text)})
            QCOMPARE(Leido<ZCColor>(Flujo(color)), color);
        // A value of another type is not even read.
        Leido<ZCColor>(QByteArray::fromHex("000000") + Flujo(QVariant(QVariantList{1, 2})),
                       QDataStream::ReadCorruptData);
        // Nine of the nineteen bytes, so the stream ends in the middle of the value.
        Leido<ZCColor>(Flujo(ZCColor()).left(9), QDataStream::ReadPastEnd);
    }

    void fontsFollowTheDesktop()
    {
        QFont sistema("Sans");
        // A known base of 10 points makes the relative sizes below predictable.
        sistema.setPointSize(10);
        QApplication::setFont(sistema);

        ZCFont font;
        QCOMPARE(font.getFont(), sistema);
        QCOMPARE(font.getDescripcion(), QString("Sistema"));
        font.setSistemaFont(true, false, false, false, 2);
        QCOMPARE(font.valor.toString(), QString("1,0,0,0,2"));
        QVERIFY(font.getFont().bold() && !font.getFont().italic());
        QCOMPARE(font.getFont().pointSize(), 12);
        QCOMPARE(font.getDescripcion(), QString("Sistema,+2, negrita"));
        // 10 - 1.5 is 8.5 and comes out as 8 points, while the description keeps the exact change.
        // The earlier bold is replaced, not added to.
        font.setSistemaFont(false, true, true, true, -1.5);
        QCOMPARE(font.getFont().pointSize(), 8);
        QCOMPARE(font.getDescripcion(), QString("Sistema,-1.5, cursiva, tachado, subrayado"));
        // A size change that is not a number leaves the base size of 10.
        font.valor = "1,0,0,0,nan";
        QCOMPARE(font.getFont().pointSize(), 10);

        font.setDefineFont("no define");
        QCOMPARE(font.getFont(), sistema);
        QCOMPARE(font.getDescripcion(), QString("no define"));
        font.setFont(QFont("Serif", 14, QFont::Bold));
        QCOMPARE(font.getDescripcion(), QString("Serif,14, negrita"));
        // The font is now a concrete one, so getSistemaFont must leave its arguments alone. These
        // starting values would reveal defaults being written.
        bool a = true, b = true, c = true, d = true;
        double cambio = 7;
        font.getSistemaFont(a, b, c, d, cambio);
        QVERIFY(a && b && c && d && cambio == 7);
        font.setSistemaFont();
        QCOMPARE(font.getFont(), sistema);
    }

    void fontsAreStreamed()
    {
        QCOMPARE(Flujo(ZCFont()), QByteArray::fromHex("02"
                                                      "0000000001"));
        ZCFont define, sistema;
        define.setDefineFont("B:F");
        sistema.setSistemaFont(true, false, true, false, 0.5);
        for (const ZCFont& font : {ZCFont(), define, sistema, ZCFont(QFont("Serif", 14))})
            QCOMPARE(Leido<ZCFont>(Flujo(font)), font);
        // Data with this other first byte must still read as the default font.
        QCOMPARE(Leido<ZCFont>(QByteArray::fromHex("00"
                                                   "0000000001")),
                 ZCFont());
    }

    void palettesAreKeptByName()
    {
        ZCGestorPaletas gestor;
        gestor.paletas.insert("Azul", QPalette(Qt::blue));
        gestor.paletas.insert("Rojo", QPalette(Qt::red));
        const ZCGestorPaletas leido = Leido<ZCGestorPaletas>(Flujo(gestor));
        QCOMPARE(leido.paletas, gestor.paletas);
        // Palette names are case sensitive.
        QVERIFY(leido.getPaleta("Rojo") && !leido.getPaleta("rojo"));
        QVERIFY(gestor.delPaleta("Rojo") && !gestor.delPaleta("Rojo"));
        QCOMPARE(gestor.paletas.size(), 1);
        QCOMPARE(ZCGestorPaletas::getDescripcionColorRole(QPalette::ToolTipText), QString("Texto tooltip"));
    }

    void imageFormats()
    {
        ZCImagen imagen;
        QVERIFY(imagen.isNull() && !imagen.TienePaleta());
        QCOMPARE(imagen.getFormato(), ZCImagen::formatoNinguno);
        QCOMPARE(imagen.GetNumeroColores(), 16777216);
        QVERIFY(ZCImagen::getNombreFormato(imagen.getFormato()).isEmpty());

        imagen.SetImage(Cuadro());
        QCOMPARE(imagen.getFormato(), ZCImagen::formatoRgb);
        imagen.setFormato(ZCImagen::formatoPaleta);
        QVERIFY(imagen.TienePaleta());
        QCOMPARE(imagen.getFormato(), ZCImagen::formatoPaleta);
        QCOMPARE(ZCImagen::getNombreFormato(imagen.getFormato()), QString("Paleta personalizada (8bpp)"));
        // Asking for no format is ignored: the image keeps its pixels, and the copy below still
        // reports the palette format.
        imagen.setFormato(ZCImagen::formatoNinguno);
        QCOMPARE(imagen.width(), 20);

        // Painting changes the image, not what it is.
        QCOMPARE(imagen.GetImageForPainter().format(), QImage::Format_ARGB32_Premultiplied);
        const ZCImagen copia(imagen);
        QCOMPARE(copia.getFormato(), ZCImagen::formatoPaleta);
        const ZCImagen leida = Leido<ZCImagen>(Flujo(copia));
        QCOMPARE(leida.GetImage().format(), QImage::Format_Indexed8);
        // The picture has only two colours, so going through a palette loses nothing.
        QCOMPARE(leida.GetImage().convertToFormat(QImage::Format_RGB32), Cuadro());
    }

    void imagesAreStreamed()
    {
        ZCImagen imagen;
        // GetImage gives a modifiable reference, so this replaces the picture without SetImage.
        imagen.GetImage() = Cuadro(QImage::Format_ARGB32);
        imagen.setText("Author", "somebody");
        ZCImagen leida = Leido<ZCImagen>(Flujo(imagen));
        QCOMPARE(leida.GetImage().convertToFormat(QImage::Format_RGB32), Cuadro());
        QVERIFY(leida.text("Author").isEmpty());
        QVERIFY(Leido<ZCImagen>(Flujo(ZCImagen())).isNull());

        // A truncated stream must be reported through the return value of LoadBinary.
        const QByteArray roto = Flujo(imagen).left(40);
        QDataStream s(roto);
        QVERIFY(!leida.LoadBinary(s));
    }

    void imageFilesAndBytes()
    {
        QTemporaryDir carpeta;
        ZCImagen imagen(Cuadro()), otra;
        QVERIFY(imagen.save(carpeta.filePath("a.png")) && otra.load(carpeta.filePath("a.png")));
        // QImage equality also compares formats, so both sides are brought to RGB32.
        QCOMPARE(otra.GetImage().convertToFormat(QImage::Format_RGB32), Cuadro());
        const QByteArray bytes = imagen.saveToData("bmp");
        QVERIFY(bytes.startsWith("BM"));
        QVERIFY(otra.loadFromData(bytes, "") && otra.loadFromData(bytes, "BMP"));
        QVERIFY(!otra.loadFromData("nothing", ""));
        // A failed loadFromData clears the image that was loaded before, unlike loadResource in
        // the last case.
        QVERIFY(otra.isNull());
        QCOMPARE(otra.getFormato(), ZCImagen::formatoNinguno);
        QVERIFY(imagen.saveToData("no format").isEmpty());
        QVERIFY(GetFilterStringForImageFiles().startsWith("Imágenes ( *."));
        QVERIFY(GetFilterStringForImageFiles().contains("*.png "));
    }

    void scriptsMakeImages()
    {
        QScriptEngine motor;
        registerZCImagenClass(&motor);
        ZCImagen imagen(Cuadro());
        // newQObject leaves ownership with C++ by default, so the engine does not delete this
        // stack object.
        motor.globalObject().setProperty("origen", motor.newQObject(&imagen));
        // Script errors are logged, as the failed comparison alone would not show their cause.
        const auto valor = [&](const char* script) {
            const QScriptValue v = motor.evaluate(script);
            if (v.isError())
                qWarning("%s", qPrintable(v.toString()));
            return v.toVariant();
        };
        QCOMPARE(valor("new ZImage().isNull()"), QVariant(true));
        // The global variable survives between evaluations and is reused below. The copy starts at
        // the blue pixel, which becomes its (0, 0).
        QCOMPARE(valor("var trozo = origen.copy(10, 20, 5, 5); trozo.width()").toInt(), 5);
        QCOMPARE(valor("trozo.pixel(0, 0)").toUInt(), qRgb(0, 0, 255));
        // The flip is vertical only: row 20 of 30 becomes 29 - 20 = 9 and column 10 stays.
        QCOMPARE(valor("origen.mirrored().pixel(10, 9)").toUInt(), qRgb(0, 0, 255));
        QCOMPARE(valor("origen.scaled(40, 40, 1).height()").toInt(), 40);
        // Proportions are kept: 30 * 10 / 20 = 15 here, and 20 * 60 / 30 = 40 below.
        QCOMPARE(valor("origen.scaledToWidth(10).height()").toInt(), 15);
        QCOMPARE(valor("origen.scaledToHeight(60).copy().width()").toInt(), 40);
        QCOMPARE(valor("trozo.invertPixels(); trozo.pixel(0, 0)").toUInt(), qRgb(255, 255, 0));
        QCOMPARE(valor("trozo.invertPixels(0); trozo.pixel(0, 0)").toUInt(), qRgb(0, 0, 255));

        // What a script makes is its own: it goes with the script, not with the image that it was made from.
        QPointer<QObject> trozo = motor.evaluate("trozo").toQObject();
        QVERIFY(trozo && !trozo->parent());
        // Drops the script's reference so that the collector can take the object. The check then
        // waits, as deletion need not be immediate.
        motor.evaluate("trozo = null");
        motor.collectGarbage();
        QTRY_VERIFY(!trozo);
    }

    void boxesDefineWhatTheProjectNames()
    {
        ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
        caja->SetNombre("Ventas");
        caja->SetAlias("ventas");
        QPalette paleta;
        paleta.setColor(QPalette::Active, QPalette::Text, Qt::red);
        paleta.setColor(QPalette::Disabled, QPalette::Text, Qt::gray);
        caja->GetPaletas().paletas.insert("Claro", paleta);
        caja->addDefineFont("Titular", QFont("Serif", 20));

        // A defined name is the box identifier, a colon and the name inside the box.
        const ZCColor color(caja->GetIdentificador() + ":Claro", QPalette::Text);
        QCOMPARE(color.getColor(), QColor(Qt::red));
        // A named colour follows the group asked for, unlike the fixed-group colour in the first
        // case.
        QCOMPARE(color.getColor(QPalette::Disabled), QColor(Qt::gray));
        QCOMPARE(color.GetDescripcion(), QString("Claro@Ventas: Texto"));
        // The box exists but the palette does not, which gives an invalid colour. Once the box
        // itself is gone, the same kind of lookup gives white.
        QVERIFY(!ZCColor(caja->GetIdentificador() + ":Oscuro", QPalette::Text).getColor().isValid());

        ZCFont font;
        font.setDefineFont(caja->GetIdentificador() + ":Titular");
        QCOMPARE(font.getFont(), QFont("Serif", 20));
        QCOMPARE(font.getDescripcion(), QString("Ventas:Titular(Serif,20)"));

        ZCMapObjeto* dibujo = caja->NewObjeto(moDibujo);
        dibujo->SetDataPropiedad(0, ZCImagen(Cuadro()));
        ZCImagen imagen;
        // The resource path is the box alias, a slash and the object's identifier.
        QVERIFY(imagen.loadResource("ventas/" + dibujo->GetIdentificador().GetTexto()));
        QCOMPARE(imagen.width(), 20);

        // Closing the boxes leaves the colour and font with names that no longer resolve, so they
        // fall back and describe themselves by the raw name.
        GetEstibador()->CerrarAllCajas();
        QVERIFY(!imagen.loadResource("ventas/DIBUJO"));
        // The failed load keeps the earlier picture.
        QCOMPARE(imagen.width(), 20);
        QCOMPARE(color.getColor(), QColor(Qt::white));
        QCOMPARE(color.GetDescripcion(), color.getDefine() + ": Texto");
        QCOMPARE(font.getFont(), QFont());
        QCOMPARE(font.getDescripcion(), font.getDefine());
    }
};

// The palette and font calls need the QApplication that this macro creates. The moc output is
// included after it because the Q_OBJECT class lives in a source file.
QTEST_MAIN(TestApariencia)
#include "tst_apariencia.moc"
