/*
 * Checks how ZCMapFormularioControles turns the controls of a form into widgets and layouts. Each
 * test draws controls with Control on the new form that init provides, has their widgets created
 * and compares these with what the controls say. The layout tests go through Monta, which rebuilds
 * all widgets under m_padre and keeps them in the order of the controls. The solution is shared by
 * all tests, so those that alter its own tables or forms undo it before they end.
 */
#include "basegui/display/ZThumbWheel.h"
#include "basegui/editors/ZAbstractBrowser.h"
#include "basegui/editors/ZNumberSpinBox.h"
#include "basegui/editors/ZTextEdit.h"
#include "core/model/ZCImagen.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/formula/ZFormulaEditBrowser.h"
#include "devgui/widgets/formularios/ZCMapFormularioControles.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"

#include <QGridLayout>
#include <QGroupBox>
#include <QLabel>
#include <QLineEdit>
#include <QMovie>
#include <QProgressBar>
#include <QPushButton>
#include <QStyle>
#include <QtTest>

namespace {
using Controles = ZCMapFormularioControles;

// Adds a control to the form, which keeps it. The tests count on the order of these calls: the
// first control made is number 0 in the form and in the list of widgets.
ZCMapObjeto* Control(ZCMapObjeto* formulario, EMITipoControl tipo, const QRect& lugar = QRect(0, 0, 50, 20))
{
    ZCMapObjeto* control = formulario->NewObjeto(moControl);
    SetTipoControl(control, tipo);
    SetRectControl(control, lugar);
    return control;
}
} // namespace

/// Widgets and layouts of a form's controls.
class TestWidgetsControles : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase();
    // Runs before each test, so that controls drawn by one do not turn up in the layouts of the
    // next.
    void init() { m_formulario = m_caja->NewObjeto(moFormulario); }
    void everyTypeGetsItsWidget();
    void attributes();
    void coloursOfEachMode();
    void aMenuButtonWrapsTheWidget();
    void numbersFollowTheirField();
    void formulasKnowTheLinkedTable();
    void childrenStandInTheOrderOfTheirPlaces();
    void gridCells();
    void layoutsInsideGroupBoxes();
    void marginsSpacersAndSizes();

private:
    QLayout* Monta(QList<QWidget*>& widgets);

    ZCMapCaja* m_caja = nullptr;
    const ZCMapCaja* m_datos = nullptr;
    ZCMapObjeto* m_formulario = nullptr;
    // Parent of all widgets made here, and the one that carries the layout under test.
    QWidget m_padre;
};

void TestWidgetsControles::initTestCase()
{
    const Solucion solucion = CreaSolucion();
    m_caja = solucion.aplicacion;
    m_datos = solucion.datos;
}

void TestWidgetsControles::everyTypeGetsItsWidget()
{
    // The position is the value of the type, so a new type needs its entry at exactly that place.
    // A null entry is a type for which no widget is made.
    const char* const clases[] = {"ZImageWidget",
                                  "QGroupBox",
                                  "QLabel",
                                  "QLabel",
                                  "QLineEdit",
                                  "QPushButton",
                                  "QRadioButton",
                                  "QCheckBox",
                                  "ZNumberSpinBox",
                                  "ZCCalendar",
                                  "QProgressBar",
                                  "QSlider",
                                  "QDial",
                                  "QTabWidget",
                                  "QComboBox",
                                  "QListWidget",
                                  nullptr,
                                  "QToolBox",
                                  "ZTextEdit",
                                  "QLabel",
                                  "QLabel",
                                  "ZImageEdit",
                                  nullptr,
                                  nullptr,
                                  "ZDateTimeEdit",
                                  "ZDateEdit",
                                  "QTimeEdit",
                                  "ZTextEdit",
                                  "QStackedWidget",
                                  "ZClockWidget",
                                  "ZGaugeWidget",
                                  "ZThermometerWidget",
                                  "ZThumbWheel",
                                  "QSvgWidget",
                                  "ZCSvgButton",
                                  "ZCSvgToggleSwitch",
                                  "ZCSvgSlideSwitch",
                                  "ZCSvgDialGauge",
                                  "ZTreeMenu",
                                  "ZFormulaEditBrowser",
                                  "ZFilePathEditBrowser",
                                  "ZFilePathEditBrowser",
                                  nullptr,
                                  "QLineEdit",
                                  nullptr,
                                  nullptr};
    for (int tipo = 0; tipo < int(std::size(clases)); ++tipo) {
        const ZCMapObjeto* control = Control(m_formulario, EMITipoControl(tipo), QRect(3, 4, 70, 30));
        // Deleted at the end of each turn; a widget that goes takes itself off its parent's list,
        // so m_padre does not delete it again.
        const QScopedPointer<QWidget> widget(Controles().CreaControl(&m_padre, control, true));
        // A null name gives an empty QByteArray, so a type without a widget compares equal on both
        // sides.
        QCOMPARE(widget ? QByteArray(widget->metaObject()->className()) : QByteArray(), QByteArray(clases[tipo]));
        if (widget)
            QCOMPARE(widget->geometry(), QRect(3, 4, 70, 30));
    }
    // Here the last argument is false, and the button comes with autoDefault on, which Qt by
    // itself does only for buttons inside a dialog.
    const QScopedPointer<QWidget> boton(Controles().CreaControl(&m_padre, Control(m_formulario, ctBoton), false));
    QVERIFY(qobject_cast<QPushButton*>(boton.data())->autoDefault());
    const QScopedPointer<QWidget> texto(Controles().CreaControl(&m_padre, Control(m_formulario, ctCajaDeTexto), true));
    QVERIFY(!qobject_cast<ZTextEdit*>(texto.data())->GetAceptaTextoEnriquecido());
    const QScopedPointer<QWidget> cine(Controles().CreaControl(&m_padre, Control(m_formulario, ctPelicula), true));
    // The film belongs to its label and goes with it, as nobody else deletes it.
    QCOMPARE(qobject_cast<QLabel*>(cine.data())->movie()->parent(), cine.data());
}

void TestWidgetsControles::attributes()
{
    ZCMapObjeto* barra = Control(m_formulario, ctBarraDeProgreso);
    // The minimum lies above the maximum, and as whole numbers both would be 0. Such limits are
    // not taken over: the bar keeps the 100 that Qt gives it.
    SetMinimoControl(barra, 0.9);
    SetMaximoControl(barra, 0.5);
    const QScopedPointer<QWidget> progreso(Controles().CreaControl(&m_padre, barra, true));
    QCOMPARE(progreso->property("maximum").toInt(), 100);

    ZCMapObjeto* rueda = Control(m_formulario, ctRueda);
    // Again the wrong way round, 50 to 10. The expected maximum is read from an untouched wheel,
    // so the test does not depend on its number.
    SetMinimoControl(rueda, 50);
    SetMaximoControl(rueda, 10);
    const QScopedPointer<QWidget> giro(Controles().CreaControl(&m_padre, rueda, true));
    QCOMPARE(giro->property("maximum").toInt(), ZThumbWheel().maximum());

    ZCMapObjeto* boton = Control(m_formulario, ctBoton);
    // A flat button has no frame to show that it can be pressed, and gets the pointing hand
    // instead.
    boton->SetDataPropiedad(Control_Plano, true);
    SetIconoControl(boton, Ref(m_caja, moDibujo, "CLIENTE"));
    const QScopedPointer<QWidget> plano(Controles().CreaControl(&m_padre, boton, true));
    QCOMPARE(plano->cursor().shape(), Qt::PointingHandCursor);
    QVERIFY(!qobject_cast<QPushButton*>(plano.data())->icon().isNull());

    ZCMapObjeto* rotulo = Control(m_formulario, ctTextoEstatico);
    // Border 5 stands for a sunken panel, shape and shadow together.
    rotulo->SetDataPropiedad(Control_Borde, qint8(5));
    rotulo->SetDataPropiedad(Control_ToolTip, Textos("Ayuda"));
    const QScopedPointer<QWidget> texto(Controles().CreaControl(&m_padre, rotulo, true));
    QCOMPARE(qobject_cast<QFrame*>(texto.data())->frameStyle(), int(QFrame::Panel) | int(QFrame::Sunken));
    QCOMPARE(texto->toolTip(), QStringLiteral("Ayuda"));

    QSize size;
    const QImage imagen(20, 10, QImage::Format_RGB32);
    Controles().CalculaSizeIconoControl(plano.data(), &imagen, siOriginal, size);
    QCOMPARE(size, QSize(20, 10));
    // Without a widget the size is set to 0 by 0; it does not keep the 20 by 10 of the call
    // before.
    Controles().CalculaSizeIconoControl(nullptr, &imagen, siOriginal, size);
    QCOMPARE(size, QSize(0, 0));
}

void TestWidgetsControles::coloursOfEachMode()
{
    QPalette paleta;
    // Kept from before the changes, to show further down which entries were left alone.
    const QPalette antes = paleta;
    // A fixed colour goes to all modes, but the disabled one gets it darkened: a factor of 200
    // halves the brightness.
    Controles().SetColorPalControl(paleta, nullptr, QPalette::Window, ZCColor(QColor(Qt::red)));
    QCOMPARE(paleta.color(QPalette::Inactive, QPalette::Window), QColor(Qt::red));
    QCOMPARE(paleta.color(QPalette::Disabled, QPalette::Window), QColor(Qt::red).darker(200));

    // A colour given as a role is looked up in the palette of the application. Here the disabled
    // mode is not derived from it and stays as it was.
    Controles().SetColorPalControl(paleta, nullptr, QPalette::Base, ZCColor(QPalette::Highlight));
    QCOMPARE(paleta.color(QPalette::Active, QPalette::Base), QApplication::palette().color(QPalette::Highlight));
    QCOMPARE(paleta.color(QPalette::Disabled, QPalette::Base), antes.color(QPalette::Disabled, QPalette::Base));
}

void TestWidgetsControles::aMenuButtonWrapsTheWidget()
{
    // With a menu button the result is a ZAbstractBrowser around the line edit. Place and size go
    // to the wrapper, while alignment and focus have to reach the widget inside.
    ZCMapObjeto* control = Control(m_formulario, ctEdicionAlfabetica, QRect(5, 6, 90, 24));
    SetTipoMenuBotonControl(control, btnDerecha);
    SetAlineamientoHorizontalControl(control, ahDerecha);
    control->SetDataPropiedad(Control_SeleccionableConTab, false);
    const QScopedPointer<QWidget> widget(Controles().CreaControl(&m_padre, control, true));
    auto* envoltura = qobject_cast<ZAbstractBrowser*>(widget.data());
    QVERIFY(envoltura);
    auto* linea = qobject_cast<QLineEdit*>(envoltura->GetWidget());
    QVERIFY(linea);
    QCOMPARE(linea->alignment() & Qt::AlignHorizontal_Mask, Qt::AlignRight);
    QCOMPARE(envoltura->geometry(), QRect(5, 6, 90, 24));
    // Tab passes it by; a click still gets in.
    QCOMPARE(int(linea->focusPolicy() & Qt::TabFocus), 0);
    QVERIFY(linea->focusPolicy() & Qt::ClickFocus);
}

void TestWidgetsControles::numbersFollowTheirField()
{
    // The control itself says nothing about decimals: the 2 comes from the field PRECIO to which
    // it is linked.
    const ZCMapObjeto* articulo = Busca(m_caja, moFormulario, "ARTICULO");
    const ZCMapObjeto* precio = articulo->GetObjeto(moControl, QLatin1String("PRECIO"));
    const QScopedPointer<QWidget> deCampo(Controles().CreaControl(&m_padre, precio, true));
    QCOMPARE(qobject_cast<ZNumberSpinBox*>(deCampo.data())->decimals(), 2);

    // All that it holds can be written.
    ZCMapObjeto* campo =
        const_cast<ZCMapObjeto*>(Busca(m_caja, moTabla, "ARTICULOS")->GetObjeto(moCampo, Id("PRECIO")));
    // The field belongs to the shared solution. It goes back to 2 before the comparison, which
    // leaves the test if it fails; the widget keeps the 8 that it read when it was created.
    SetDecimalesCampo(campo, 8);
    const QScopedPointer<QWidget> fino(Controles().CreaControl(&m_padre, precio, true));
    SetDecimalesCampo(campo, 2);
    QCOMPARE(qobject_cast<ZNumberSpinBox*>(fino.data())->decimals(), 8);

    // Without a field there are 6 decimals, and the limit is 2 to the power of 63, the first
    // number beyond a signed 64-bit integer.
    const QScopedPointer<QWidget> suelto(
        Controles().CreaControl(&m_padre, Control(m_formulario, ctEdicionNumerica), true));
    QCOMPARE(qobject_cast<ZNumberSpinBox*>(suelto.data())->decimals(), 6);
    QCOMPARE(qobject_cast<ZNumberSpinBox*>(suelto.data())->maximum(), 9223372036854775808.0);
}

void TestWidgetsControles::formulasKnowTheLinkedTable()
{
    ZCMapObjeto* factura = const_cast<ZCMapObjeto*>(Busca(m_caja, moFormulario, "FACTURA"));
    // Drawn on FACTURA and not on the empty form, because the names in the formulas have to be
    // fields of the form's table.
    ZCMapObjeto* control = Control(factura, ctEdicionFormula);
    const ZCMapObjeto* clientes = Busca(m_caja, moTabla, "CLIENTES");
    // Only a formula that is just one linked field leads to a table. FECHA links to none, a sum is
    // no longer a field, and an empty formula names nothing.
    const struct
    {
        const char* contenido;
        const ZCMapObjeto* tabla;
    } casos[] = {{"#CLIENTE", clientes}, {"#FECHA", nullptr}, {"#CLIENTE+#FECHA", nullptr}, {"", nullptr}};
    for (const auto& caso : casos) {
        SetContenidoControl(control, Formula(caso.contenido));
        const QScopedPointer<QWidget> widget(Controles().CreaControl(&m_padre, control, true));
        QCOMPARE(qobject_cast<ZFormulaEditBrowser*>(widget.data())->m_pMapTabla.data(), caso.tabla);
    }
    // The form is part of the solution that all tests share, so the control must not stay in it.
    factura->DeleteObjeto(control);
}

// Layouts

QLayout* TestWidgetsControles::Monta(QList<QWidget*>& widgets)
{
    // Direct children are enough, since those inside a group box go with it.
    qDeleteAll(m_padre.findChildren<QWidget*>(QString(), Qt::FindDirectChildrenOnly));
    // setLayout refuses a second layout while the widget still has one, so the old one has to go
    // first.
    delete m_padre.layout();
    widgets.clear();
    // Each widget stands at the index of its control, and null ones are kept too; the builder of
    // the layout gets only the form and this list to match them.
    for (int i = 0; i < NumeroControles(m_formulario); ++i)
        widgets << Controles().CreaControl(&m_padre, GetControl(m_formulario, i), true);
    QMap<ZCIdentificadorPrimario, QLayout*> layouts;
    QLayout* layout = Controles().CreaLayoutMOFormulario(m_formulario, widgets, layouts);
    if (layout)
        m_padre.setLayout(layout);
    return layout;
}

void TestWidgetsControles::childrenStandInTheOrderOfTheirPlaces()
{
    QList<QWidget*> widgets;
    for (int y : {40, 10, 70})
        Control(m_formulario, ctEdicionAlfabetica, QRect(0, y, 50, 20));
    // A new form has no layout of its own, and so far only its type is missing.
    QVERIFY(!Monta(widgets));
    SetTipoLayoutFormulario(m_formulario, tlVertical);
    const QLayout* layout = Monta(widgets);
    QCOMPARE(layout->count(), 3);
    // Sorted by height, 10, 40 and 70 are the controls 1, 0 and 2: the place counts, not the order
    // in which they were drawn.
    for (int i = 0; i < 3; ++i)
        QCOMPARE(layout->itemAt(i)->widget(), widgets.at(QList<int>{1, 0, 2}.at(i)));
}

void TestWidgetsControles::gridCells()
{
    SetTipoLayoutFormulario(m_formulario, tlGrid);
    // Two columns, at 0 and 110, and three rows. The last control starts at 20, not in line with
    // the others, but lies within the width of the first column and belongs there.
    const QPoint lugares[] = {{0, 0}, {110, 0}, {0, 30}, {110, 30}, {20, 60}};
    for (const QPoint& lugar : lugares)
        SetAnchoEnLayoutControl(Control(m_formulario, ctEdicionAlfabetica, QRect(lugar, QSize(100, 20))),
                                layProporcional);
    // Makes the controls of the first column 100, 105 and 80 wide, so that the stretch checked at
    // the end can only come from the widest.
    SetAnchoControl(GetControl(m_formulario, 2), 105);
    SetAnchoControl(GetControl(m_formulario, 4), 80);
    QList<QWidget*> widgets;
    auto* rejilla = qobject_cast<QGridLayout*>(Monta(widgets));
    QVERIFY(rejilla);
    // Written as column and row, which is why the two values are swapped when they are compared.
    const QPoint celdas[] = {{0, 0}, {1, 0}, {0, 1}, {1, 1}, {0, 2}};
    for (int i = 0; i < 5; ++i) {
        int fila, columna, filas, columnas;
        rejilla->getItemPosition(rejilla->indexOf(widgets.at(i)), &fila, &columna, &filas, &columnas);
        QCOMPARE(QPoint(columna, fila), celdas[i]);
    }
    QCOMPARE(rejilla->columnStretch(0), 105);
}

void TestWidgetsControles::layoutsInsideGroupBoxes()
{
    // The second box has a layout of its own; in the first one a Layout control was drawn.
    SetTipoLayoutFormulario(m_formulario, tlVertical);
    // Nesting comes from the rectangles alone: the line edit lies inside the Layout control, and
    // that one inside the box. In the order drawn, 0 is the first box, 1 the Layout control, 2 its
    // line edit, 3 the second box and 4 the line edit in it.
    Control(m_formulario, ctCajaDeGrupo, QRect(0, 0, 200, 100));
    SetTipoLayoutControl(Control(m_formulario, ctLayout, QRect(10, 10, 180, 80)), tlVertical);
    Control(m_formulario, ctEdicionAlfabetica, QRect(20, 20, 100, 20));
    SetTipoLayoutControl(Control(m_formulario, ctCajaDeGrupo, QRect(0, 120, 200, 100)), tlHorizontal);
    Control(m_formulario, ctEdicionAlfabetica, QRect(20, 140, 100, 20));
    QList<QWidget*> widgets;
    const QLayout* layout = Monta(widgets);
    // Only the boxes are left on the form itself; what lies in them has moved into their own
    // layouts.
    QCOMPARE(layout->count(), 2);
    QCOMPARE(layout->itemAt(0)->widget(), widgets.at(0));
    QCOMPARE(layout->itemAt(1)->widget(), widgets.at(3));
    QCOMPARE(widgets.at(2)->parentWidget(), widgets.at(0));
    // The box has no type of layout itself and takes the vertical one of the Layout control drawn
    // in it.
    QVERIFY(qobject_cast<QVBoxLayout*>(widgets.at(0)->layout()));
    QCOMPARE(widgets.at(4)->parentWidget(), widgets.at(3));
    QVERIFY(qobject_cast<QHBoxLayout*>(widgets.at(3)->layout()));
}

void TestWidgetsControles::marginsSpacersAndSizes()
{
    SetTipoLayoutFormulario(m_formulario, tlVertical);
    SetMargenIzquierdoFormulario(m_formulario, 5);
    // A margin of -1 leaves the value to the style, as the top margin shows below; the 5 on the
    // left is taken as it is.
    for (auto pon : {SetMargenDerechoFormulario, SetMargenSuperiorFormulario, SetMargenInferiorFormulario})
        pon(m_formulario, -1);
    ZCMapObjeto* fijo = Control(m_formulario, ctEdicionAlfabetica, QRect(0, 0, 77, 31));
    // A fixed width becomes the minimum width, 77. A proportional height makes the widget expand,
    // with its drawn height, 31, as the stretch.
    SetAnchoEnLayoutControl(fijo, layFijo);
    SetAltoEnLayoutControl(fijo, layProporcional);
    // A plain spacer keeps its drawn height of 20 as its size. The expandable one uses the same 20
    // as its stretch, so it shares free space with the line edit at 20 to 31.
    Control(m_formulario, ctEspaciador, QRect(0, 40, 50, 20));
    SetTipoEspaciadorControl(Control(m_formulario, ctEspaciador, QRect(0, 80, 50, 20)), espExpandible);
    QList<QWidget*> widgets;
    auto* caja = qobject_cast<QVBoxLayout*>(Monta(widgets));
    QVERIFY(caja);
    QCOMPARE(caja->contentsMargins().left(), 5);
    QCOMPARE(caja->contentsMargins().top(), QApplication::style()->pixelMetric(QStyle::PM_LayoutTopMargin));
    QCOMPARE(widgets.at(0)->minimumWidth(), 77);
    QCOMPARE(widgets.at(0)->sizePolicy().verticalPolicy(), QSizePolicy::Expanding);
    QCOMPARE(caja->stretch(0), 31);
    QCOMPARE(caja->itemAt(1)->sizeHint().height(), 20);
    QCOMPARE(caja->stretch(2), 20);
}

QTEST_MAIN(TestWidgetsControles)
#include "tst_widgets_controles.moc"
