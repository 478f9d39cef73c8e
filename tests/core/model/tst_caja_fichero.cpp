/*
 * Checks that boxes survive being written to a QDataStream and read back, and that older, cut or
 * foreign streams get the expected answer. The bytes come from two sources: Guarda writes a box
 * that a test has filled, while EscritaAMano lays down the fields of a given format one by one, so
 * reader and writer are not merely compared with each other. Carga tells whether a box could be
 * read. Where whole streams of boxes are compared, SinRellenos first takes out the fillers around
 * the password digest.
 */
#include "CajasDePrueba.h"

#include "core/model/ZCMapCajaAplicacion.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/model/ZCMapObjeto.h"
#include "core/values/Flujo.h"

#include <QRandomGenerator>
#include <QtTest>

namespace {

std::unique_ptr<ZCMapCaja> Nueva(ZCMapCaja::ECajaTipo tipo)
{
    if (tipo == ZCMapCaja::cajaDatos)
        return std::make_unique<ZCMapCajaDatos>();
    return std::make_unique<ZCMapCajaAplicacion>();
}

/// An application box with one constant, field by field, as a format wrote it.
QByteArray EscritaAMano(int formato, const QByteArray& digest)
{
    QByteArray datos;
    QDataStream s(&datos, QIODevice::WriteOnly);
    s.setVersion(VersionFlujo);
    // With the stream's big-endian order the magic takes bytes 0 and 1, the stream version 2 to 5
    // and the format byte 6. The test ajena patches bytes by these positions, so a change here
    // must be followed there.
    s << quint16(0xCA1A) << qint32(16) << quint8(formato) << QString("ab12.zca");
    if (formato >= 7)
        s << QString("ventas");
    if (formato >= 2)
        s << quint32(9);
    if (formato >= 3)
        s << QDateTime(QDate(2024, 2, 29), QTime(12, 30));
    s << QString("Ventas") << QString("1.2") << qint32(0) << QString("Comentario");
    if (formato >= 4)
        s << QImage() << QImage();
    // Three lists with a count of 1 and one name each; formatosAnteriores expects the name among
    // the inherited boxes.
    for (int i = 0; i < 3; ++i)
        s << qint32(1) << QString("base.zca");
    s << qint32(0) << qint32(0) << qint32(0); // palettes, fonts, languages
    // The digest stands between two fillers of different lengths, so a reader that mixes up their
    // order does not find the password.
    if (formato >= 5)
        s << QByteArray("abc") << digest << QByteArray("defg");
    // One kind with one object: its magic, version, no sub-objects, identifier, names, styles and comments.
    s << quint16(1) << quint16(51) << quint16(1);
    s << quint16(0x0FBA) << quint16(0) << quint16(0) << QByteArray("IVA") << qint32(0) << qint32(1) << QString("21");
    // The project: its root folder with a count of 1, then a marker byte 0 for an item that is no
    // folder. The item repeats kind 51 and "IVA" and so refers to the object written above.
    if (formato >= 1) {
        s << quint16(0xFFFF) << QByteArray() << QColor(0, 0, 0) << QString() << quint16(0) << qint32(1);
        s << qint8(0) << quint16(51) << QByteArray("IVA") << QColor(Qt::red);
    }
    // The bank: its root directory, again with a count of 1, then one file whose content is stored
    // compressed.
    if (formato >= 6) {
        s << qint8(0) << QString("ab12.zca") << QDateTime(QDate(2024, 1, 1), QTime(0, 0)) << qint32(0) << qint8(0)
          << qint32(1);
        // Formats 6 and 7 hold 0 here, which must be read as a file for the client's disc; the 6
        // of format 8 must not.
        s << qint8(0) << qint8(0) << QString("a.js") << QDateTime(QDate(2024, 1, 1), QTime(0, 0))
          << qint32(formato >= 8 ? 6 : 0);
        s << qint8(0) << qCompress(QByteArray("var a;"));
    }
    return datos;
}

} // namespace

class TestCajaFichero : public QObject
{
    Q_OBJECT
private slots:
    void todoTipo_data()
    {
        QTest::addColumn<int>("tipo");
        QTest::newRow("data") << int(ZCMapCaja::cajaDatos);
        QTest::newRow("application") << int(ZCMapCaja::cajaAplicacion);
    }
    void todoTipo()
    {
        QFETCH(int, tipo);
        // A fixed seed for each type of box, so a failure can be repeated.
        QRandomGenerator azar(tipo + 1);
        const auto caja = Nueva(ZCMapCaja::ECajaTipo(tipo));
        Llena(*caja, azar);
        Llena(*caja, azar);
        const QByteArray primera = Guarda(*caja);
        // The magic 0xCA1A, stream version 16 (0x10) and format 8. The length is given because the
        // literal holds zero bytes, at which it would otherwise end.
        QVERIFY(primera.startsWith(QByteArray("\xCA\x1A\0\0\0\x10\x08", 7)));

        const auto leida = Nueva(ZCMapCaja::ECajaTipo(tipo));
        QVERIFY(Carga(*leida, primera));
        QVERIFY(!leida->EstaBloqueada());
        QVERIFY(SinRellenos(Guarda(*leida), *leida) == SinRellenos(primera, *caja));

        // The same again into a box that holds another one, and from a copy.
        QVERIFY(Carga(*leida, primera));
        QVERIFY(SinRellenos(Guarda(*leida), *leida) == SinRellenos(primera, *caja));
    }

    // Reads the current format from the hand-written bytes and writes it again: the writer must
    // produce the same fields in the same order. The digest is the box's own.
    void formatoActual()
    {
        ZCMapCajaAplicacion caja;
        const QByteArray aMano = EscritaAMano(8, caja.GetPassword().toLatin1());
        QVERIFY(Carga(caja, aMano));
        QCOMPARE(SinRellenos(Guarda(caja), caja), SinRellenos(aMano, caja));
    }

    void formatosAnteriores_data()
    {
        QTest::addColumn<int>("formato");
        for (int formato = 0; formato <= 8; ++formato)
            QTest::newRow(qPrintable(QString::number(formato))) << formato;
    }
    // A field that a format did not have yet must come out with its default, for example build 0
    // before format 2 and an invalid date before format 3.
    void formatosAnteriores()
    {
        QFETCH(int, formato);
        ZCMapCajaAplicacion caja;
        // Taken before loading, which replaces the box's identifier.
        const QString idNuevo = caja.GetIdentificador();
        QVERIFY(Carga(caja, EscritaAMano(formato, ZCMapCaja::EncriptaPassword("x"))));
        QCOMPARE(caja.GetIdentificador(), QString("ab12.zca"));
        QCOMPARE(caja.GetNombre(), QString("Ventas"));
        QCOMPARE(caja.GetIDCajasHeredadas(), QStringList("base.zca"));
        QCOMPARE(caja.GetAlias(), QString(formato >= 7 ? "ventas" : ""));
        QCOMPARE(caja.GetBuild(), quint32(formato >= 2 ? 9 : 0));
        QCOMPARE(caja.GetFechaBuild().isValid(), formato >= 3);
        QCOMPARE(caja.TienePassword(), formato >= 5);
        const ZCMapObjeto* iva = caja.GetObjeto(moConstante, ZCIdentificadorPrimario("IVA"));
        QVERIFY(iva);
        QCOMPARE(iva->GetComentarios(), QString("21"));
        QCOMPARE(caja.GetProyecto().TienesObjetos(), formato >= 1);
        // The bank itself is stored from format 6 on, yet from format 1 it must already bear the
        // loaded identifier. After format 0 it keeps the name that the new box gave it.
        QCOMPARE(caja.GetBank().GetNombre(), formato >= 1 ? QString("ab12.zca") : idNuevo);
        const ZCBankItem* fichero = caja.GetBank().GetItem("a.js");
        QCOMPARE(bool(fichero), formato >= 6);
        if (fichero)
            QCOMPARE(fichero->EsParaDiscoCliente(), formato < 8);
    }

    void cortada_data() { todoTipo_data(); }
    // Every proper beginning of a valid stream must be refused, from no bytes at all to all but
    // the last. The box is kept small because the whole stream is read about as many times as it
    // has bytes.
    void cortada()
    {
        QFETCH(int, tipo);
        const auto caja = Nueva(ZCMapCaja::ECajaTipo(tipo));
        caja->SetBloqueada(true);
        caja->NewObjeto(moVariable);
        caja->NewObjeto(moDibujo);
        caja->addDefineFont("Título", QFont("Sans", 18));
        caja->GetBank().NewItemDir("lib")->NewItemFile("a.js")->SetContenido("var a;");
        const QByteArray entera = Guarda(*caja);
        for (int n = 0; n < entera.size(); ++n)
            QVERIFY2(!Carga(*Nueva(ZCMapCaja::ECajaTipo(tipo)), entera.left(n)), qPrintable(QString::number(n)));
        // The uncut stream loads, so the refusals above come from the cut and not from the
        // content.
        QVERIFY(Carga(*Nueva(ZCMapCaja::ECajaTipo(tipo)), entera));
    }

    void ajena_data()
    {
        QTest::addColumn<int>("posicion");
        QTest::addColumn<int>("byte");
        QTest::newRow("magic") << 0 << 0xCB;
        // Byte 5 is the lowest of the stream version, so 16 becomes 6 here and 99 in the next row.
        // In the row after them, 0xFF in byte 2 sets the sign bit.
        QTest::newRow("stream version too old") << 5 << 6;
        QTest::newRow("stream version unknown") << 5 << 99;
        QTest::newRow("negative stream version") << 2 << 0xFF;
        QTest::newRow("format unknown") << 6 << 9;
    }
    void ajena()
    {
        QFETCH(int, posicion);
        QFETCH(int, byte);
        QByteArray datos = EscritaAMano(8, {});
        datos[posicion] = char(byte);
        ZCMapCajaAplicacion caja;
        const QString id = caja.GetIdentificador();
        QVERIFY(!Carga(caja, datos));
        // A refused header must leave the box's identifier as it was.
        QCOMPARE(caja.GetIdentificador(), id);
    }

    // The lock belongs to the box in memory: loading leaves it as it found it, open after a
    // success and closed after a failure, and the name of the one who locks stays too.
    void cerrojoDuranteLaCarga()
    {
        ZCMapCajaAplicacion caja;
        caja.SetQuienBloquea("ana");
        QVERIFY(Carga(caja, EscritaAMano(5, {})));
        QVERIFY(!caja.EstaBloqueada());
        QCOMPARE(caja.GetQuienBloquea(), QString("ana"));
        caja.SetBloqueada(true);
        QVERIFY(!Carga(caja, {}));
        QVERIFY(caja.EstaBloqueada());
    }

    // The number of objects of a kind is stored as quint16. 65535 still fits; 65536 would wrap
    // round to 0, so saving must give no bytes rather than a stream that lacks the objects.
    void demasiadosObjetos()
    {
        ZCMapCajaAplicacion caja;
        caja.SetBloqueada(true);
        for (int i = 0; i < 65535; ++i)
            caja.NewObjeto(moConstante);
        QVERIFY(!Guarda(caja).isEmpty());
        caja.NewObjeto(moConstante);
        QVERIFY(Guarda(caja).isEmpty());
    }

    void tanHondoComoSeLee_data()
    {
        QTest::addColumn<int>("que");
        QTest::newRow("instructions") << 0;
        QTest::newRow("folders of the project") << 1;
        QTest::newRow("folders of the bank") << 2;
    }
    // Writer and reader must agree on how deep things may nest: at each depth either saving gives
    // nothing or what was saved can be loaded.
    void tanHondoComoSeLee()
    {
        QFETCH(int, que);
        int guardadas = 0;
        for (int niveles = 250; niveles <= 260; ++niveles) {
            ZCMapCajaAplicacion caja;
            caja.SetBloqueada(true);
            ZCMapObjeto* objeto = caja.NewObjeto(moProceso);
            ZCProyectoCarpeta* carpeta = &caja.GetProyecto();
            ZCBankDir* bank = &caja.GetBank();
            // Each new element becomes the parent of the next, which gives a chain of this depth
            // and not siblings.
            for (int i = 0; i < niveles; ++i)
                switch (que) {
                case 0: objeto = objeto->NewObjeto(moInstruccion); break;
                case 1: carpeta = carpeta->NewCarpeta(); break;
                case 2: bank = bank->NewItemDir(QStringLiteral("d")); break;
                }
            const QByteArray datos = Guarda(caja);
            ZCMapCajaAplicacion leida;
            QVERIFY2(datos.isEmpty() || Carga(leida, datos), qPrintable(QString::number(niveles)));
            guardadas += !datos.isEmpty();
        }
        // Of the 11 depths some must be saved and some refused, which proves that the limit lies
        // between 250 and 260. If the limit is moved, the range has to move with it.
        QVERIFY(guardadas > 0 && guardadas < 11);
    }

    void brochasDePaletas()
    {
        // An image and not a pixmap, since QPixmap needs a QGuiApplication, which
        // QTEST_GUILESS_MAIN does not create.
        QImage imagen(2, 2, QImage::Format_RGB32);
        imagen.fill(Qt::red);
        QBrush textura;
        textura.setTextureImage(imagen);
        QLinearGradient lineal(0, 0, 1, 1);
        lineal.setColorAt(0.5, Qt::green);
        QPalette paleta;
        paleta.setBrush(QPalette::Active, QPalette::Window, textura);
        paleta.setBrush(QPalette::Active, QPalette::Base, lineal);
        paleta.setBrush(QPalette::Disabled, QPalette::Text, QRadialGradient(1, 2, 3));
        paleta.setBrush(QPalette::Disabled, QPalette::Base, QBrush(Qt::blue, Qt::Dense4Pattern));
        ZCMapCajaAplicacion caja;
        caja.GetPaletas().paletas = {{"Fría", paleta}, {"Lisa", QPalette(Qt::blue)}};
        ZCMapCajaAplicacion leida;
        QVERIFY(Carga(leida, Guarda(caja)));
        QCOMPARE(SinRellenos(Guarda(leida), leida), SinRellenos(Guarda(caja), caja));
        // The comparison above would also hold if both streams had lost the gradient, so the brush
        // itself is looked at. Without a group, brush() takes the palette's current one, by
        // default Active, where the linear gradient was set.
        QVERIFY(leida.GetPaletas().getPaleta("Fría")->brush(QPalette::Base).gradient());
    }

    // The header alone must be the exact beginning of the full stream, and a plain ZCMapCaja must
    // be able to read it, learning the type of the box from the bytes.
    void cabecera()
    {
        ZCMapCajaDatos caja;
        QRandomGenerator azar(5);
        Llena(caja, azar);
        QByteArray datos;
        QDataStream escribe(&datos, QIODevice::WriteOnly);
        caja.SaveBinaryInfoDir(escribe);
        QVERIFY(Guarda(caja).startsWith(datos));
        ZCMapCaja leida;
        QDataStream lee(datos);
        QVERIFY(leida.LoadBinaryInfoDir(lee));
        QVERIFY(lee.atEnd());
        QCOMPARE(leida.GetTipo(), ZCMapCaja::cajaDatos);
        QCOMPARE(leida.GetAlias(), caja.GetAlias());
        QCOMPARE(leida.GetFechaBuild(), caja.GetFechaBuild());
        QVERIFY(leida.GetMainIco(32));
        QVERIFY(!leida.GetMainIco(64));
    }

    // Of the four objects the variable and the private table are left out. The table comes before
    // the process in the result although it was made after it.
    void objetosParaTareas()
    {
        ZCMapCajaDatos caja;
        caja.SetBloqueada(true);
        caja.NewObjeto(moVariable);
        caja.NewObjeto(moProceso);
        ZCStringsMapIdiomas nombres;
        nombres.textos = {{7, "Clientes"}};
        caja.NewObjeto(moTabla)->SetNombres(nombres);
        caja.NewObjeto(moTabla)->SetEstilos(eoPrivado);
        QByteArray datos;
        QDataStream escribe(&datos, QIODevice::WriteOnly);
        caja.SaveBinaryInfoDir_AndMapObjetosParaTareas(escribe);

        ZCMapCaja leida;
        QDataStream lee(datos);
        QVERIFY(leida.LoadBinaryInfoDir_AndMapObjetosParaTareas(lee));
        QVERIFY(lee.atEnd());
        QCOMPARE(leida.GetTiposSubcajas(), QList<EMITipoMapObjeto>({moTabla, moProceso}));
        QCOMPARE(leida.GetNumeroObjetos(moTabla), 1);
        QCOMPARE(leida.GetObjeto(moTabla, ZCIdentificadorPrimario("TABLA"))->GetNombres(), nombres);
        for (int n = 0; n < datos.size(); ++n) {
            QDataStream cortado(datos.left(n));
            QVERIFY(!ZCMapCaja().LoadBinaryInfoDir_AndMapObjetosParaTareas(cortado));
        }
    }
};

QTEST_GUILESS_MAIN(TestCajaFichero)
#include "tst_caja_fichero.moc"
