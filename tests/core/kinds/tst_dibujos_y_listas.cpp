/*
 * Checks what the helper functions for drawings, static tables, SVG images, SVG controls, folders
 * and drops return, and which choices their properties offer. For each test, init makes a data box
 * and an application box that inherits from it, and cleanup closes them through the shared
 * GetEstibador(). The tests create objects in these boxes, set properties or ask GetItemsPropiedad
 * for the offered values, and compare. Expected texts and ids such as "DIBUJO@" and "3" hold only
 * in boxes that start empty, so no test may lean on objects of another.
 */
#include "core/kinds/Dibujo.h"
#include "core/kinds/Drop.h"
#include "core/kinds/Enumeraciones.h"
#include "core/kinds/Svg.h"
#include "core/kinds/Svgcontrol.h"
#include "core/kinds/TablaEstatica.h"
#include "core/kinds/TablaEstaticaItem.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"

#include <QIcon>
#include <QTest>

using Id = ZCIdentificadorPrimario;

/// Pictures, static tables and how things are aligned.
class TestDibujosYListas : public QObject
{
    Q_OBJECT

private slots:
    void init();
    // Qt Test calls this after a failed test too, so the next init starts with no box left open.
    void cleanup() { GetEstibador()->CerrarAllCajas(); }

    void alignments();
    void itemsOfAStaticTable();
    void iconsOfTheColumnsOfItems();
    void folders();
    void iconOfADrawing();
    void textOfAnSvgImage();
    void propertiesOfAnSvgControl_data();
    void propertiesOfAnSvgControl();
    void choicesOfAnSvgControl();
    void choicesOfADrop();

private:
    // Both pointers are set anew by init and are not to be used once cleanup has closed the boxes.
    ZCMapCaja* datos = nullptr;
    ZCMapCaja* aplicacion = nullptr;
};

void TestDibujosYListas::init()
{
    datos = GetEstibador()->NewCajaDatos();
    // References start with this identifier: "datos.zcd@CLIENTES" is an object CLIENTES in this
    // box.
    datos->SetIdentificador(QStringLiteral("datos.zcd"));
    aplicacion = GetEstibador()->NewCajaAplicacion();
    aplicacion->SetIdentificador(QStringLiteral("ventas.zca"));
    aplicacion->SetAlias(QStringLiteral("ventas"));
    // The drop of choicesOfADrop lives in the application box and is offered a table of the data
    // box through this inheritance.
    aplicacion->AddCajaHeredada(datos);
}

void TestDibujosYListas::alignments()
{
    // Qt adds the two directions as flags: AlignHCenter 0x04 with AlignVCenter 0x80 gives 0x84,
    // and AlignLeft 0x01 with AlignTop 0x20 gives 0x21.
    QCOMPARE(int(AlineacionGenericToQt(ahCentrado, avCentrado)), 0x84);
    QCOMPARE(int(AlineacionGenericToQt(ahIzquierda, avArriba)), 0x21);
    // The horizontal value 4 yields no flag, so only AlignBottom 0x40 is left.
    QCOMPARE(int(AlineacionGenericToQt(EMIAlineacionHorizontalGeneric(4), avAbajo)), 0x40);
}

void TestDibujosYListas::itemsOfAStaticTable()
{
    ZCMapObjeto* dibujo = datos->NewObjeto(moDibujo);
    dibujo->SetDataPropiedad(Dibujo_Imagen, ZCImagen(QImage(4, 4, QImage::Format_RGB32)));
    ZCMapObjeto* estados = datos->NewObjeto(moTablaEstatica);
    for (int i = 0; i < 3; ++i)
        estados->NewObjeto(moTablaEstaticaItem);
    // No id is set here: new items number themselves, so the third answers to "3" while "9" names
    // none.
    ZCMapObjeto* item = estados->GetObjeto(moTablaEstaticaItem, Id("3"));
    QVERIFY(item);
    item->SetNombres(ZCStringsMapIdiomas(QStringLiteral("Pagado")));
    QCOMPARE(GetNombreItemTablaEstatica(estados, Id("3")), QStringLiteral("Pagado"));
    QCOMPARE(GetNombreItemTablaEstatica(estados, Id("9")), QString());

    // An item without a drawing and an item that does not exist both give no image.
    QVERIFY(!GetImagenItemTablaEstatica(estados, Id("3")) && !GetImagenItemTablaEstatica(estados, Id("9")));
    ZCEnumList items;
    item->GetItemsPropiedad(TablaEstaticaItem_Dibujo, items);
    // The entry for no drawing comes first, so the only drawing of the box is at place 1, which
    // the next step takes.
    QCOMPARE(items.textos, (QStringList{".Ninguno", "DIBUJO@"}));
    SetIDDibujoTablaEstaticaItem(item, items.valores.at(1).value<ZCIdentificadorRef>());
    QCOMPARE(GetImagenItemTablaEstatica(estados, Id("3")), GetImagenDibujo(dibujo));
    ZCIdentificadorRef ausente;
    // No box called otra.zcd is open, so the reference leads nowhere and the picture set before
    // must not linger.
    ausente.SetID("otra.zcd@DIBUJO");
    SetIDDibujoTablaEstaticaItem(item, ausente);
    QVERIFY(!GetImagenItemTablaEstatica(estados, Id("3")));
}

void TestDibujosYListas::iconsOfTheColumnsOfItems()
{
    QString ruta;
    GetMimeSourceIcosItemTablaEstatica(GetIdentificadorCampoNombreTablaEstatica().GetTexto(), ruta);
    QCOMPARE(ruta, QStringLiteral(":/Resources/mtc_alfabetico.png"));
    GetMimeSourceIcosItemTablaEstatica("ID", ruta);
    QCOMPARE(ruta, QStringLiteral(":/Resources/mtc_codigo.png"));
    // An identifier that is neither the name field nor "ID" leaves the file name empty between
    // folder and extension.
    GetMimeSourceIcosItemTablaEstatica("name", ruta);
    QCOMPARE(ruta, QStringLiteral(":/Resources/.png"));
    QCOMPARE(GetNombreCampoNombreTablaEstatica(), QStringLiteral("Nombre"));
    QCOMPARE(GetNombreCampoIconoTablaEstatica(), QStringLiteral("Icono"));
}

void TestDibujosYListas::folders()
{
    auto carpeta = static_cast<ZCMapObjDeTabla*>(aplicacion->NewObjeto(moEncarpetado));
    ZCIdentificadorRef tabla, extremo;
    // No table CLIENTES is created, so the origin is reported from the stored reference alone.
    tabla.SetID("datos.zcd@CLIENTES");
    carpeta->SetIdTabla(tabla);
    QCOMPARE(carpeta->GetOrigen(extremo), odLista);
    QCOMPARE(extremo, tabla);
    QCOMPARE(carpeta->GetDestino(extremo), odLista);
}

void TestDibujosYListas::iconOfADrawing()
{
    ZCMapObjeto* dibujo = datos->NewObjeto(moDibujo);
    QIcon icono;
    GetIconoDibujo(dibujo, icono);
    QVERIFY(icono.isNull());
    dibujo->SetDataPropiedad(Dibujo_Imagen, ZCImagen(QImage(24, 16, QImage::Format_RGB32)));
    GetIconoDibujo(dibujo, icono);
    // The one available size is that of the image, so the icon is made without scaling.
    QCOMPARE(icono.availableSizes(), QList<QSize>{QSize(24, 16)});
}

void TestDibujosYListas::textOfAnSvgImage()
{
    ZCMapObjeto* svg = aplicacion->NewObjeto(moSvg);
    QCOMPARE(GetImagenSvg(svg), QByteArray());
    // The length is given because a plain literal would end at the zero byte: 6 + 1 + 4 makes 11.
    // What comes back stops at that zero, leaving the first 6 bytes.
    SetImagenSvg(svg, QByteArray("<svg/>\0<b/>", 11));
    QCOMPARE(GetImagenSvg(svg), QByteArray("<svg/>"));
    QVERIFY(!svg->IsVisiblePropiedad(Svg_Imagen));
}

void TestDibujosYListas::propertiesOfAnSvgControl_data()
{
    QTest::addColumn<int>("tipo");
    QTest::addColumn<int>("imagenes");
    QTest::addColumn<int>("visibles");
    // In the first four rows one property is visible besides the images, as in 3 and 4 for the
    // button; the gauge shows seven besides its 4.
    QTest::newRow("none yet") << 0 << 0 << 1;
    QTest::newRow("button") << int(ctBotonSvg) << 3 << 4;
    QTest::newRow("toggle") << int(ctInterruptorSvg) << 2 << 3;
    QTest::newRow("switch") << int(ctSwitchSvg) << 4 << 5;
    QTest::newRow("gauge") << int(ctRelojIndicadorSvg) << 4 << 11;
}

void TestDibujosYListas::propertiesOfAnSvgControl()
{
    QFETCH(int, tipo);
    ZCMapObjeto* control = aplicacion->NewObjeto(moSvgcontrol);
    SetTipoControlSvgcontrol(control, EMITipoControl(tipo));
    // QTEST compares with the column of that name in the current row, so only tipo has to be
    // fetched.
    QTEST(GetNumeroImagenesSvgcontrol(control), "imagenes");
    int visibles = 0;
    for (int i = 0; i < control->GetNumeroPropiedades(); ++i)
        visibles += control->IsVisiblePropiedad(i);
    QTEST(visibles, "visibles");
}

void TestDibujosYListas::choicesOfAnSvgControl()
{
    const ZCMapObjeto* svg = aplicacion->NewObjeto(moSvg);
    ZCMapObjeto* control = aplicacion->NewObjeto(moSvgcontrol);
    ZCEnumList tipos, imagenes;
    control->GetItemsPropiedad(Svgcontrol_TipoControl, tipos);
    // The values are compared as plain numbers and in order, so renumbering or reordering these
    // control types shows up here.
    QCOMPARE(tipos.valores, (QVariantList{34, 35, 36, 37}));
    QCOMPARE(tipos.textos.constFirst(), GetDescripcionTipoControl(ctBotonSvg));
    control->GetItemsPropiedad(Svgcontrol_SVG16, imagenes);
    // Unlike the drawing of a static table item, this list has no entry for none; its first value
    // is already the image.
    QCOMPARE(imagenes.textos, QStringList{"SVG@"});
    QVERIFY(!GetMapObjetoSvgSvgcontrol(control, 16));
    SetSvgSvgcontrol(control, 16, imagenes.valores.constFirst().value<ZCIdentificadorRef>());
    QCOMPARE(GetMapObjetoSvgSvgcontrol(control, 16), svg);
    // Setting image 16 must leave its neighbour 17 empty.
    QVERIFY(!GetMapObjetoSvgSvgcontrol(control, 17));
}

void TestDibujosYListas::choicesOfADrop()
{
    const ZCIdentificadorRef tabla = datos->NewObjeto(moTabla)->GetFullID();
    ZCMapObjeto* drop = aplicacion->NewObjeto(moRejilla)->NewObjeto(moDrop);
    ZCEnumList tablas, procesos;
    drop->GetItemsPropiedad(Drop_TablaOrigen, tablas);
    QCOMPARE(tablas.valores.size(), 1);
    QCOMPARE(tablas.valores.constFirst().value<ZCIdentificadorRef>(), tabla);
    // A process now exists in the drop's own box and still is not offered, so being there is not
    // enough.
    aplicacion->NewObjeto(moProceso);
    drop->GetItemsPropiedad(Drop_Proceso, procesos);
    QVERIFY(procesos.textos.isEmpty());
}

QTEST_MAIN(TestDibujosYListas)
#include "tst_dibujos_y_listas.moc"
