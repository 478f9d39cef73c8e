/*
 * Has the form wizard generate forms for tables of the sample solution and checks the place, order
 * and properties of the controls in them. Campo describes one field, blocks gather such fields,
 * and Genera passes the blocks to mapwizard_CreateFormulario with a template that arranges them.
 * The tests then find controls by identifier: NF_ for labels, ED_ for edits, LAYOUT for containers
 * and BTN for buttons. The expected coordinates are built on a margin and a gap of 9 each. The
 * sample is shared, so a field that one test adds to it is there for those that follow unless it
 * is removed.
 */
#include "basegui/app/ZCApplication.h"
#include "core/kinds/Actualizacion.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/Control.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapErrorInfo.h"
#include "devgui/wizards/form/ZCNuevoFormularioWizard.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"

#include <QFontMetrics>
#include <QRegularExpression>
#include <QScopeGuard>
#include <QTest>

using Generador = ZCNuevoFormularioWizard;

/// Where the generator of forms puts things. How forms look and work in the client is tested there.
class tst_generar_formulario : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void theCatalogue();
    void labelAboveItsEdit();
    void labelsBesideAreEquallyWide();
    void pathsThroughLinks_data();
    void pathsThroughLinks();
    void emptyBlocks_data();
    void emptyBlocks();
    void threeBlocksAreEvened();
    void buttonsStandAside_data();
    void buttonsStandAside();
    void containersComeFirst();
    void anExtensionOpensItsRecord();
    void totalsCannotBeTyped();
    void aStockCanBeTyped_data();
    void aStockCanBeTyped();
    void whatNobodyKeepsCannotBeChosen();

private:
    // Without a path the field is reached by its own identifier, and with a negative template it
    // gets the one the wizard would propose.
    Generador::tagInfoBloqueCampoControl Campo(const char* tabla, const char* campo, const char* camino = nullptr,
                                               int plantilla = -1) const;
    ZCMapObjeto* Genera(int plantilla, const QList<Generador::tagInfoBloque>&, int botones = -1, bool layouts = false,
                        const char* tabla = "FACTURAS", int h = 0, int v = 0) const;
    // Containers and the controls inside them are both measured from the corner of the form, so
    // their rectangles can be compared directly.
    static QRect Lugar(const ZCMapObjeto* formulario, const char* control)
    {
        return GetRectControl(formulario->GetObjeto(moControl, QLatin1String(control)));
    }

    // Declared ahead of the solution, so that it is destroyed after it.
    std::unique_ptr<ZCApplication> m_aplicacion;
    Solucion m_solucion{};
};

void tst_generar_formulario::initTestCase()
{
    QLocale::setDefault(QLocale(QLocale::Spanish, QLocale::Spain));
    m_aplicacion = std::make_unique<ZCApplication>(QStringLiteral("prueba"));
    m_solucion = CreaSolucion();
}

Generador::tagInfoBloqueCampoControl tst_generar_formulario::Campo(const char* tabla, const char* campo,
                                                                   const char* camino, int plantilla) const
{
    const ZCMapObjeto* objeto = Busca(m_solucion.datos, moTabla, tabla)->GetObjeto(moCampo, QLatin1String(campo));
    // The field is looked up in the table that owns it, but the path starts from the table of the
    // form: TIPO of CLIENTES with the path CLIENTE.TIPO gives #CLIENTE.TIPO.
    const QByteArray id = '#' + QByteArray(camino ? camino : campo);
    return {objeto, id, plantilla < 0 ? Generador::GetDefaultPlantillaCampo(objeto, id) : plantilla};
}

/// `botones` is where they stand; -1 for none.
ZCMapObjeto* tst_generar_formulario::Genera(int plantilla, const QList<Generador::tagInfoBloque>& bloques, int botones,
                                            bool layouts, const char* tabla, int h, int v) const
{
    QList<Generador::tagInfoBotones> lista;
    // The third button has no command, only a text. Without a position the list stays empty.
    if (botones >= 0)
        lista = {{cmdAceptar, "Aceptar"}, {cmdCancelar, "Cancelar"}, {-1, "Otra cosa"}};
    return Generador::mapwizard_CreateFormulario(ZCIdentificadorPrimario("GENERADO"), m_solucion.aplicacion,
                                                 Textos("Generado"), Ref(m_solucion.datos, moTabla, tabla), plantilla,
                                                 layouts, botones, bloques, h, v, lista);
}

void tst_generar_formulario::theCatalogue()
{
    QCOMPARE(Generador::GetDescripcionPlantillaControles(22), QStringLiteral("Nombre campo+Id+Nombre maestro"));
    QCOMPARE(Generador::GetDescripcionPlantillaControles(0), GetDescripcionTipoControl(ctNombreDeCampo));
    // A combined template is described by its control types in order, joined with a plus sign.
    QCOMPARE(Generador::GetDescripcionPlantillaControles(2),
             GetDescripcionTipoControl(ctNombreDeCampo) + '+' + GetDescripcionTipoControl(ctEdicionAlfabetica));
    // The name is added to what the string holds already, which the x in front makes visible.
    QString icono = "x";
    Generador::GetNombreIconoPlantillaBloques(4, icono);
    QCOMPARE(icono, QStringLiteral("xplb_2h_1"));
    // Each picture must exist twice, the @2x one with double the width and height. A file that
    // cannot be read gives a null image of size 0 x 0 and so fails too.
    const auto esDibujo = [](const QString& ruta, const QSize& size) {
        return QImage(ruta).size() == size && QImage(QString(ruta).replace(".png", "@2x.png")).size() == size * 2;
    };
    for (int i = 0; i < Generador::GetNumPlantillasBloques(); ++i) {
        QString ruta;
        Generador::GetMimeSourceIcosPlantillaBloques(i, ruta);
        // 0 is the picture of the whole template, the others are those of its blocks. The
        // replacement changes ruta itself, so the pattern also takes the number of the round
        // before: a.png becomes a-1.png, then a-2.png.
        for (int b = 0; b <= Generador::GetNumBloquesPlantillaBloques(i); ++b)
            QVERIFY2(esDibujo(b ? ruta.replace(QRegularExpression("(-\\d)?\\.png"), QString("-%1.png").arg(b)) : ruta,
                              {64, 64}),
                     qPrintable(ruta));
    }
    // One string serves all these calls, so here the path has to replace what was in it, unlike
    // the icon name above.
    QString ruta;
    for (int i = 0; i < 3; ++i) {
        Generador::GetMimeSourceDistribucion(i, ruta);
        QVERIFY2(esDibujo(ruta, {32, 16}), qPrintable(ruta));
    }
    for (int i = 0; i < 4; ++i) {
        Generador::GetMimeSourcePosicionBotones(i, ruta);
        QVERIFY2(esDibujo(ruta, {64, 64}), qPrintable(ruta));
    }
    for (const char* solucion : {"vacia", "datos", "app", "datosapp"})
        QVERIFY(esDibujo(QStringLiteral(":/Resources/pls_%1.png").arg(solucion), {96, 96}));

    // The template proposed for a field when none is given.
    const struct
    {
        const char *tabla, *campo;
        int plantilla;
    } campos[] = {{"FACTURAS", "CLIENTE", 21}, {"FACTURAS", "ESTADO", 23}, {"FACTURAS", "FECHA", 8},
                  {"FACTURAS", "TOTAL", 4},    {"ARTICULOS", "FOTO", 12},  {"REPARTOS", "AVISAR", 17}};
    for (const auto& campo : campos)
        QCOMPARE(Campo(campo.tabla, campo.campo).nPlantillaControles, campo.plantilla);
    // The static table itself is passed here, the same both times, so it is the end of the path
    // that decides between 24 and 25.
    const ZCMapObjeto* estatica = Busca(m_solucion.datos, moTablaEstatica, "ESTADOS_FACTURA");
    QCOMPARE(Generador::GetDefaultPlantillaCampo(estatica, "#ESTADO.NAME"), 24);
    QCOMPARE(Generador::GetDefaultPlantillaCampo(estatica, "#ESTADO.ICON"), 25);
}

void tst_generar_formulario::labelAboveItsEdit()
{
    // A block holds the arrangement, whether its controls are stretched, and its fields. 0 puts
    // the label above the edit, 1 beside it.
    const ZCMapObjeto* formulario = Genera(1, {{0, false, {Campo("FACTURAS", "SITUACION")}}});
    const QRect etiqueta = Lugar(formulario, "NF_SITUACION"), edicion = Lugar(formulario, "ED_SITUACION");
    QCOMPARE(etiqueta.topLeft(), QPoint(9, 9));
    // There is no gap between a label and its own edit. The 18 in the size of the form is the
    // margin of 9 on both sides.
    QCOMPARE(edicion.topLeft(), QPoint(9, 9 + etiqueta.height()));
    QCOMPARE(GetAltoFormulario(formulario), 18 + etiqueta.height() + edicion.height());
    QCOMPARE(GetAnchoFormulario(formulario), 18 + qMax(etiqueta.width(), edicion.width()));
    QCOMPARE(int(GetTipoLayoutFormulario(formulario)), int(tlNinguno));
}

void tst_generar_formulario::labelsBesideAreEquallyWide()
{
    const QList<Generador::tagInfoBloqueCampoControl> campos{Campo("FACTURAS", "FECHA"), Campo("FACTURAS", "SITUACION"),
                                                             Campo("FACTURAS", "OBSERVACIONES")};
    // The widest label sets the width of them all. Each is measured by the longest of the field's
    // names, in the default font, so the expected value follows the fonts of the machine.
    int ancho = 0;
    for (const auto& campo : campos)
        ancho = qMax(
            ancho,
            QFontMetrics(QFont()).size(Qt::TextSingleLine, campo.pMapCampo->GetNombres().GetLongestString()).width());
    const ZCMapObjeto* formulario = Genera(1, {{1, true, campos}});
    for (const char* id : {"FECHA", "SITUACION", "OBSERVACIONES"}) {
        const ZCMapObjeto* etiqueta = formulario->GetObjeto(moControl, ZCIdentificadorPrimario(QByteArray("NF_") + id));
        QCOMPARE(GetAnchoControl(etiqueta), ancho);
        QCOMPARE(int(GetAlineamientoHorizontalControl(etiqueta)), int(ahDerecha));
        const QRect edicion = Lugar(formulario, (QByteArray("ED_") + id).constData());
        // Margin, column of labels, gap: with labels 80 wide the edits begin at 9 + 80 + 9 = 98.
        QCOMPARE(edicion.x(), 9 + ancho + 9);
        QCOMPARE(edicion.x() + edicion.width(), GetAnchoFormulario(formulario) - 9); // stretched
    }
}

void tst_generar_formulario::pathsThroughLinks_data()
{
    QTest::addColumn<QByteArray>("tabla");
    QTest::addColumn<QByteArray>("campo");
    QTest::addColumn<QByteArray>("camino");
    QTest::addColumn<int>("plantilla");
    QTest::addColumn<QStringList>("contenidos");
    // The template is part of the row's name because the same path occurs with more than one
    // template.
    const auto fila = [](const char* tabla, const char* campo, const char* camino, int plantilla,
                         const QStringList& contenidos) {
        QTest::addRow("%d %s", plantilla, camino)
            << QByteArray(tabla) << QByteArray(campo) << QByteArray(camino) << plantilla << contenidos;
    };
    fila("FACTURAS", "CLIENTE", "CLIENTE", 21, {"#CLIENTE.NAME"});
    fila("CLIENTES", "FORMA_PAGO", "CLIENTE.FORMA_PAGO", 21, {"#CLIENTE.FORMA_PAGO.NAME"});
    // The same link with template 22 gives two controls, one with the code and one with the name.
    fila("CLIENTES", "FORMA_PAGO", "CLIENTE.FORMA_PAGO", 22, {"#CLIENTE.FORMA_PAGO", "#CLIENTE.FORMA_PAGO.NAME"});
    fila("FACTURAS", "ESTADO", "ESTADO", 23, {"#ESTADO"});
    // A state of the form's own table stays bound to the field itself, even when the path asks for
    // its name. Reached through CLIENTE, the name is what gets shown, and a path that ends in NAME
    // already is not given a second one.
    fila("FACTURAS", "ESTADO", "ESTADO.NAME", 24, {"#ESTADO"});
    fila("CLIENTES", "TIPO", "CLIENTE.TIPO", 23, {"#CLIENTE.TIPO.NAME"});
    fila("CLIENTES", "TIPO", "CLIENTE.TIPO", 24, {"#CLIENTE.TIPO.NAME"});
    fila("CLIENTES", "TIPO", "CLIENTE.TIPO.NAME", 24, {"#CLIENTE.TIPO.NAME"});
    fila("CLIENTES", "TIPO", "CLIENTE.TIPO.ICON", 25, {"#CLIENTE.TIPO.ICON"});
}

void tst_generar_formulario::pathsThroughLinks()
{
    QFETCH(QByteArray, tabla);
    QFETCH(QByteArray, campo);
    QFETCH(QByteArray, camino);
    QFETCH(int, plantilla);
    QFETCH(QStringList, contenidos);
    const ZCMapObjeto* formulario =
        Genera(1, {{1, false, {Campo(tabla.constData(), campo.constData(), camino.constData(), plantilla)}}}, -1, true);
    QStringList hallados;
    // The form without its margin. No control, containers included, may reach beyond it.
    const QRect dentro(9, 9, GetAnchoFormulario(formulario) - 18, GetAltoFormulario(formulario) - 18);
    for (const ZCMapObjeto* control : *formulario->GetSublista(moControl)) {
        QVERIFY(dentro.contains(GetRectControl(control)));
        // A drawing keeps its path in a property of its own, not in the content. Controls with
        // neither, such as containers, are passed over.
        if (GetTipoControl(control) == ctObjetoDibujo) {
            hallados << GetCampoObjetoControl(control).GetTextoCompacto();
            QCOMPARE(GetAspectoDibujoControl(control), adProporcionarSinAmpliar); // a photo is seen whole
        } else if (!GetContenidoControl(control).isEmpty())
            hallados << GetContenidoControl(control).GetTextoCompacto();
    }
    QCOMPARE(hallados, contenidos);
}

void tst_generar_formulario::emptyBlocks_data()
{
    // A lone empty block counts as 500 x 300 and one of several as 300 x 200. With margins and
    // gaps of 9, one gives 500 + 18 = 518 by 318, and two side by side give 9 + 300 + 9 + 300 + 9
    // = 627 by 218. Template 0 has no blocks and therefore no margin.
    QTest::addColumn<int>("plantilla");
    QTest::addColumn<QSize>("tamano");
    QTest::newRow("none") << 0 << QSize(500, 300);
    QTest::newRow("one") << 1 << QSize(518, 318);
    QTest::newRow("side by side") << 2 << QSize(627, 218);
    QTest::newRow("one above the other") << 3 << QSize(318, 427);
    QTest::newRow("two above one") << 4 << QSize(627, 427);
}

void tst_generar_formulario::emptyBlocks()
{
    QFETCH(int, plantilla);
    QFETCH(QSize, tamano);
    QList<Generador::tagInfoBloque> bloques;
    // The wizard gets exactly as many blocks as the template has places.
    for (int i = 0; i < Generador::GetNumBloquesPlantillaBloques(plantilla); ++i)
        bloques.append(Generador::tagInfoBloque());
    const ZCMapObjeto* formulario = Genera(plantilla, bloques);
    QCOMPARE(QSize(GetAnchoFormulario(formulario), GetAltoFormulario(formulario)), tamano);
    QCOMPARE(formulario->GetNumeroObjetos(moControl), 0);
}

/// Two blocks above a wider one share what it has more.
void tst_generar_formulario::threeBlocksAreEvened()
{
    const Generador::tagInfoBloque corto{0, true, {Campo("FACTURAS", "FECHA")}};
    const Generador::tagInfoBloque largo{0, true, {Campo("FACTURAS", "SITUACION", nullptr, 14)}};
    Generador::tagInfoBloque ancho{1, true, {Campo("FACTURAS", "SITUACION", nullptr, 14)}};
    const ZCMapObjeto* formulario = Genera(4, {corto, corto, ancho}, -1, true);
    // The identifier of a container is made of the template and the index of the block, so
    // LAYOUT4_2 is the third block of template 4.
    const QRect uno = Lugar(formulario, "LAYOUT4_0"), dos = Lugar(formulario, "LAYOUT4_1"),
                tres = Lugar(formulario, "LAYOUT4_2");
    QCOMPARE(uno.topLeft(), QPoint(9, 9));
    QCOMPARE(dos.topLeft(), QPoint(uno.width() + 18, 9));
    QCOMPARE(tres.topLeft(), QPoint(9, uno.height() + 18));
    // The two upper blocks and the gap between them must cover the lower one. One pixel is
    // allowed, since an odd remainder cannot be halved.
    QVERIFY(qAbs(uno.width() + 9 + dos.width() - tres.width()) <= 1);
    QCOMPARE(int(GetTipoLayoutFormulario(formulario)), int(tlVertical));
    // Blocks in the same row get the same height, though their fields differ.
    QCOMPARE(Lugar(Genera(4, {largo, corto, corto}, -1, true), "LAYOUT4_1").height(),
             Lugar(Genera(4, {largo, corto, corto}, -1, true), "LAYOUT4_0").height());
}

void tst_generar_formulario::buttonsStandAside_data()
{
    QTest::addColumn<int>("posicion");
    QTest::addColumn<int>("tipoLayout");
    // The layout of the form runs in the direction in which the block and the buttons follow each
    // other.
    QTest::newRow("below") << 0 << int(tlVertical);
    QTest::newRow("right") << 1 << int(tlHorizontal);
    QTest::newRow("left") << 2 << int(tlHorizontal);
    QTest::newRow("above") << 3 << int(tlVertical);
}

void tst_generar_formulario::buttonsStandAside()
{
    QFETCH(int, posicion);
    QFETCH(int, tipoLayout);
    const Generador::tagInfoBloque vacio;
    const ZCMapObjeto* formulario = Genera(1, {vacio}, posicion, true, "FACTURAS", ahCentrado, avCentrado);
    const QRect bloque = Lugar(formulario, "LAYOUT1_0"), botones = Lugar(formulario, "LAYOUT_BTNS");
    const QRect aceptar = Lugar(formulario, "BTN"), ultimo = Lugar(formulario, "BTN2");
    const QSize boton = aceptar.size();
    // Beside the block the buttons form a column, above or below it a row.
    const bool columna = posicion == 1 || posicion == 2;
    QVERIFY(boton.width() >= 34 && boton.height() >= 25);
    QCOMPARE(botones.size(),
             columna ? QSize(boton.width(), 3 * boton.height() + 18) : QSize(3 * boton.width() + 18, boton.height()));
    // The first and the last button together span the whole container, so it has no margin of its
    // own.
    QCOMPARE(botones, aceptar | ultimo);
    QCOMPARE(bloque.size(), QSize(500, 300));
    // 318 is 9 + 300 + 9 and 518 is 9 + 500 + 9, just past the block. The other coordinate is half
    // of what the buttons leave of 509 or 309, rounded down: a row 258 wide begins at (509 - 258)
    // / 2 = 125.
    const QPoint lugares[] = {{(509 - botones.width()) / 2, 318},
                              {518, (309 - botones.height()) / 2},
                              {9, (309 - botones.height()) / 2},
                              {(509 - botones.width()) / 2, 9}};
    QCOMPARE(botones.topLeft(), lugares[posicion]);
    // The block moves away from the corner only when the buttons come before it, on the left or
    // above.
    QCOMPARE(bloque.topLeft(), posicion == 2   ? QPoint(botones.width() + 18, 9)
                               : posicion == 3 ? QPoint(9, botones.height() + 18)
                                               : QPoint(9, 9));
    QCOMPARE(int(GetTipoLayoutFormulario(formulario)), tipoLayout);
    // The first button is BTN without a number, so BTN1 is the second and BTN2 the one without a
    // command.
    QCOMPARE(int(GetComandoControl(formulario->GetObjeto(moControl, QLatin1String("BTN1")))), int(cmdCancelar));
    QCOMPARE(int(GetComandoControl(formulario->GetObjeto(moControl, QLatin1String("BTN2")))), -1);
}

void tst_generar_formulario::containersComeFirst()
{
    const Generador::tagInfoBloque uno{1, false, {Campo("FACTURAS", "FECHA"), Campo("FACTURAS", "CLIENTE")}};
    const Generador::tagInfoBloque dos{0, false, {Campo("FACTURAS", "TOTAL"), Campo("FACTURAS", "OBSERVACIONES")}};
    for (int plantilla = 1; plantilla < Generador::GetNumPlantillasBloques(); ++plantilla) {
        for (int posicion = -1; posicion < 4; ++posicion) {
            // The third block repeats the second, and a repeated field gets a number behind its
            // identifier: ED_TOTAL, then ED_TOTAL1. The list is cut to the blocks that the
            // template takes.
            const auto bloques = QList<Generador::tagInfoBloque>{uno, dos, dos}.mid(
                0, Generador::GetNumBloquesPlantillaBloques(plantilla));
            const ZCSublista controles = *Genera(plantilla, bloques, posicion, true)->GetSublista(moControl);
            QStringList ediciones;
            for (int i = 0; i < controles.size(); ++i) {
                // No container may come after a control that lies inside it. This holds for
                // containers within containers as well.
                for (int j = i + 1; j < controles.size(); ++j)
                    QVERIFY(GetTipoControl(controles.at(j)) != ctLayout ||
                            !GetRectControl(controles.at(j)).contains(GetRectControl(controles.at(i))));
                if (controles.at(i)->GetIdentificador().GetID().startsWith("ED_"))
                    ediciones << controles.at(i)->GetIdentificador().GetTexto();
            }
            // Two edits for each block, in the order of the blocks. The link CLIENTE appears as
            // ED_NAME, since its edit shows the name of the customer. Template and position of the
            // buttons must not change this order.
            QCOMPARE(ediciones, QStringList({"ED_FECHA", "ED_NAME", "ED_TOTAL", "ED_OBSERVACIONES", "ED_TOTAL1",
                                             "ED_OBSERVACIONES1"})
                                    .mid(0, 2 * bloques.size()));
        }
    }
}

void tst_generar_formulario::anExtensionOpensItsRecord()
{
    // Even a form without blocks gets the extension record when its table is an extension;
    // CLIENTES is none and gets nothing.
    QCOMPARE(Genera(0, {}, -1, false, "REPARTOS")->GetNumeroObjetos(moFichaExtension), 1);
    QCOMPARE(Genera(0, {}, -1, false, "CLIENTES")->GetNumeroObjetos(moFichaExtension), 0);
}

void tst_generar_formulario::totalsCannotBeTyped()
{
    const ZCMapObjeto* formulario =
        Genera(1, {{0, false, {Campo("FACTURAS", "BASE"), Campo("FACTURAS", "TOTAL"), Campo("FACTURAS", "FECHA")}}});
    // The read-only property is a formula: 1 means always, and an empty one leaves the edit open.
    const auto soloLectura = [&](const char* id) {
        return GetSoloLecturaControl(formulario->GetObjeto(moControl, QLatin1String(id))).GetTexto();
    };
    QCOMPARE(soloLectura("ED_BASE"), QStringLiteral("1")); // the sum of its lines
    QCOMPARE(soloLectura("ED_TOTAL"), QStringLiteral("1"));
    QCOMPARE(soloLectura("ED_FECHA"), QString());
}

void tst_generar_formulario::aStockCanBeTyped_data()
{
    QTest::addColumn<bool>("seEscribe");
    // In these the quantity can only lower the stock: by its sign, by being taken from 0, in one
    // branch while the other gives 0, or by a negative factor. The row is named after the formula,
    // and the test reads it from there.
    for (const char* quita : {"-#CANTIDAD", "0-#CANTIDAD*#PRECIO", "if(#SERVIDA,-#CANTIDAD,0)", "#CANTIDAD*-1/10"})
        QTest::newRow(quita) << true;
    // Each of these can raise the stock: plainly, in one of the branches, by a positive first
    // term, or because two minus signs cancel out.
    for (const char* suma : {"#CANTIDAD", "if(#SERVIDA,-#CANTIDAD,#CANTIDAD)", "#PRECIO-#CANTIDAD", "-#CANTIDAD*-1"})
        QTest::newRow(suma) << false;
}

/// Where records only take away, as the formula says, somebody has to write what there is on the first day.
void tst_generar_formulario::aStockCanBeTyped()
{
    QFETCH(bool, seEscribe);
    // A numeric field made for this test, which the lines of invoices update through their link
    // ARTICULO.
    ZCMapObjeto* fusibles =
        Nuevo(m_solucion.datos->GetObjeto(moTabla, QLatin1String("ARTICULOS")), moCampo, "FUSIBLES", "Fusibles");
    SetTipoCampo(fusibles, tcNumerico);
    ZCMapObjeto* actualizacion =
        m_solucion.datos->GetObjeto(moTabla, QLatin1String("LINEAS"))->NewObjeto(moActualizacion);
    // Runs even if a check ends the test early, so that the next row and the later tests find the
    // sample without these two. The update goes first, as it refers to the field.
    const auto borra = qScopeGuard([&] {
        delete actualizacion;
        delete fusibles;
    });
    SetCampoEnlazadoActualizacion(actualizacion, Id("ARTICULO"));
    ZCMapObjeto* componente = actualizacion->NewObjeto(moComponenteActualizacion);
    // The component names the field to be changed in the linked article and the formula,
    // calculated in the line, that changes it.
    SetIDCampoComponenteActualizacion(componente, fusibles->GetIdentificador());
    SetFormulaValorComponenteActualizacion(componente, ZCFormula(QTest::currentDataTag()));
    const ZCMapObjeto* formulario = Genera(1, {{0, false, {Campo("ARTICULOS", "FUSIBLES")}}}, -1, false, "ARTICULOS");
    QCOMPARE(GetSoloLecturaControl(formulario->GetObjeto(moControl, QLatin1String("ED_FUSIBLES"))).isEmpty(),
             seEscribe);
}

/// What belongs to the customer of an invoice, in one of its lines. The labels stay as they are.
void tst_generar_formulario::whatNobodyKeepsCannotBeChosen()
{
    // The sample is not restored here, this being the last test.
    SetTipoCampo(Nuevo(m_solucion.datos->GetObjeto(moTabla, QLatin1String("CLIENTES")), moCampo, "MOROSO", "Moroso"),
                 tcBooleano);
    const ZCMapObjeto* formulario =
        Genera(1,
               {{0,
                 false,
                 {Campo("CLIENTES", "MOROSO", "FACTURA.CLIENTE.MOROSO"),
                  Campo("CLIENTES", "TIPO", "FACTURA.CLIENTE.TIPO"), Campo("LINEAS", "SERVIDA")}}},
               -1, false, "LINEAS");
    QStringList inactivos;
    for (const ZCMapObjeto* control : *formulario->GetSublista(moControl))
        if (!GetCondicionActivoControl(control).isEmpty())
            inactivos << control->GetIdentificador().GetTexto();
    // A yes or no from another table is made inactive. The labels, SERVIDA and the type of
    // customer have no such condition.
    QCOMPARE(inactivos, QStringList({"ED_MOROSO"}));
    const ZCMapObjeto* tipo = formulario->GetObjeto(moControl, QLatin1String("ED_TIPO"));
    // The type becomes a plain edit that is always read-only instead of something to choose from.
    QCOMPARE(int(GetTipoControl(tipo)), int(ctEdicionAlfabetica));
    QCOMPARE(GetSoloLecturaControl(tipo).GetTexto(), QStringLiteral("1"));
    ZCMapErrorInfo errores(moFormulario, formulario->GetIdentificador(), nullptr);
    // The form as a whole must also pass the check of the model, with the long paths in it.
    QVERIFY(!formulario->GetErrores(&errores));
}

// The class with Q_OBJECT stands in this source and not in a header, so what moc makes of it has
// to be included after it.
QTEST_MAIN(tst_generar_formulario)
#include "tst_generar_formulario.moc"
