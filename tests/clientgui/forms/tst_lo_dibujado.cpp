/*
 * Shows each form that has a table both on the designer's canvas and in the client, and compares
 * the places of its controls to the pixel. The rows come from the forms in m_caja, among them one
 * that ConLayouts adds so that layouts are covered. Controls of the two sides are paired by the
 * address of their map object, so both must work on the same objects in memory. Forms without a
 * layout of their own also go through EstaComoSeDibujo, which holds the client's widgets against
 * the stored rectangles.
 */
#include "core/model/ZCMapObjDeTabla.h"
#include "devgui/designers/ZCMapFormularioEditView.h"
#include "devgui/designers/canvas/ZCFormulario.h"
#include "devgui/designers/controls/ZCCtrlBase.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/forms/BancoFormularios.h"

#include <QGroupBox>
#include <QLabel>
#include <QPushButton>

/// People see a form as it was drawn: each control has the same place on the canvas and in the client.
class tst_lo_dibujado : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void drawnIsShown_data();
    void drawnIsShown();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    ZCMapObjeto* ConLayouts();
    /// Where nothing arranges them, controls stand where the solution says, inside the form, apart from each other, and
    /// with room for their texts.
    static void EstaComoSeDibujo(const std::vector<ControlDeFormulario>&, const QSize& formulario);

    // Obtained from GetEstibador() in initTestCase and not deleted here.
    ZCMapCaja* m_caja = nullptr;
};

void tst_lo_dibujado::initTestCase()
{
    // Arranca gives back an empty text when all went well, and otherwise the reason.
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_caja = GetEstibador()->GetCaja("ribera.zca");
    m_caja->SetBloqueada(true);
}

/// Fields in a grid, a box with a row of its own, and buttons at the right: a layout in each.
ZCMapObjeto* tst_lo_dibujado::ConLayouts()
{
    // It gets a table because drawnIsShown_data leaves out forms without one. Nothing in this
    // class saves it.
    ZCMapObjeto* formulario =
        Nuevo(m_caja, moFormulario, "DISPUESTO", "Dispuesto", Busca(m_caja, moTabla, "ARTICULOS"));
    SetAnchoFormulario(formulario, 500);
    SetAltoFormulario(formulario, 360);
    SetTipoLayoutFormulario(formulario, tlVertical);
    // Hands the control back so that the caller can set what only some of them need, such as a
    // proportional width.
    const auto pon = [formulario](EMITipoControl tipo, const QRect& rect, EMITipoLayout layout = tlNinguno) {
        ZCMapObjeto* control = formulario->NewObjeto(moControl);
        SetTipoControl(control, tipo);
        control->SetNombres(Textos("Nombre"));
        SetRectControl(control, rect);
        SetTipoLayoutControl(control, layout);
        return control;
    };
    // No control is told which layout it belongs to: all are children of the form, and only their
    // rectangles place them inside one. The grid covers y from 5 to 104, so the fields at y 10 and
    // 50, 24 high, fall in it. Coordinates are those of the form, also inside the box.
    pon(ctLayout, {5, 5, 480, 100}, tlGrid);
    pon(ctCajaDeGrupo, {5, 120, 480, 100}, tlHorizontal);
    pon(ctLayout, {5, 240, 480, 50}, tlHorizontal);
    pon(ctTextoEstatico, {10, 10, 100, 24});
    pon(ctEdicionAlfabetica, {150, 10, 200, 24});
    pon(ctTextoEstatico, {10, 50, 100, 24});
    pon(ctEdicionAlfabetica, {150, 50, 200, 24});
    pon(ctEdicionNumerica, {20, 140, 100, 24});
    SetAnchoEnLayoutControl(pon(ctCajaDeTexto, {150, 140, 200, 60}), layProporcional);
    // The expandable spacer takes the spare width of the row and so keeps the two buttons at the
    // right.
    SetTipoEspaciadorControl(pon(ctEspaciador, {10, 250, 100, 20}), espExpandible);
    pon(ctBoton, {150, 250, 80, 24});
    pon(ctBoton, {250, 250, 80, 24});
    return formulario;
}

void tst_lo_dibujado::EstaComoSeDibujo(const std::vector<ControlDeFormulario>& controles, const QSize& formulario)
{
    for (const ControlDeFormulario& control : controles) {
        if (!control.widget)
            continue;
        const QByteArray id = control.objeto->GetIdentificador().GetID();
        const QRect lugar = control.widget->geometry();
        // geometry() counts from the parent widget, so the comparison holds for controls placed
        // directly on the form.
        QCOMPARE(lugar, GetRectControl(control.objeto));
        QVERIFY2(QRect(QPoint(), formulario).contains(lugar), id.constData());
        // Group boxes are left out on both sides of the comparison, since they are meant to have
        // other controls within them.
        for (const ControlDeFormulario& otro : controles)
            if (otro.widget && otro.widget != control.widget && !qobject_cast<QGroupBox*>(otro.widget) &&
                !qobject_cast<QGroupBox*>(control.widget))
                QVERIFY2(otro.widget->isHidden() || control.widget->isHidden() || // two may take turns in one place
                             !otro.widget->geometry().intersects(lugar),
                         qPrintable(id + " and " + otro.objeto->GetIdentificador().GetID()));
        const auto* etiqueta = qobject_cast<QLabel*>(control.widget);
        const auto* boton = qobject_cast<QPushButton*>(control.widget);
        // A label that wraps can break its text, so no single width is asked of it. Controls that
        // are neither labels nor buttons stay at 0 and pass.
        int ancho = etiqueta && !etiqueta->wordWrap() ? etiqueta->sizeHint().width() : 0;
        // TextShowMnemonic keeps the & of a shortcut out of the width. A text 60 wide with an icon
        // of 16 needs 60 + 16 + 4 + 8 = 88; without the icon, 68.
        if (boton) // a style wants more around the text than it needs
            ancho = boton->fontMetrics().size(Qt::TextShowMnemonic, boton->text()).width() +
                    (boton->icon().isNull() ? 0 : boton->iconSize().width() + 4) + 8;
        QVERIFY2(
            ancho <= lugar.width(),
            qPrintable(QString("%1 needs %2 and has %3").arg(QString(id), QString::number(ancho)).arg(lugar.width())));
    }
}

void tst_lo_dibujado::drawnIsShown_data()
{
    QTest::addColumn<ZCMapObjeto*>("formulario");
    // Must come before GetObjetos, or the form with layouts would get no row.
    ConLayouts();
    QList<const ZCMapObjeto*> formularios;
    m_caja->GetObjetos(moFormulario, formularios);
    for (const ZCMapObjeto* formulario : qAsConst(formularios))
        if (GetTablaAsociada(formulario))
            QTest::newRow(formulario->GetIdentificador().GetID().constData()) << const_cast<ZCMapObjeto*>(formulario);
}

void tst_lo_dibujado::drawnIsShown()
{
    QFETCH(ZCMapObjeto*, formulario);
    ZCMapFormularioEditView disenador(formulario);
    disenador.resize(1200, 900);
    disenador.show();
    QVERIFY(QTest::qWaitForWindowExposed(&disenador));
    // The canvas is arranged before anything is measured; otherwise its controls could still be
    // where the rectangles put them, while the client's have been moved by their layouts.
    disenador.OnAplicarLayouts();
    const auto& dibujados = disenador.GetFormulario()->GetControles();

    const QByteArray id = formulario->GetIdentificador().GetID();
    const QByteArray tabla = GetTablaAsociada(formulario)->GetIdentificador().GetID();
    auto dialogo = Abre(id.constData(), tabla.constData(), 1);
    // A form that does not open with 1 gets a second try with 0; the test fails only if neither
    // opens.
    if (!dialogo)
        dialogo = Abre(id.constData(), tabla.constData(), 0);
    QVERIFY(dialogo);
    Foto(dialogo.get(), formulario->GetIdentificador().GetTexto());
    // A layout moves and stretches the controls, so the stored rectangles are binding only where
    // the form has none.
    if (GetTipoLayoutFormulario(formulario) == tlNinguno)
        EstaComoSeDibujo(m_formulario->GetControles(), m_formulario->size());
    Foto(disenador.GetFormulario(), formulario->GetIdentificador().GetTexto() + "_dibujado");
    for (const ControlDeFormulario& control : m_formulario->GetControles()) {
        const ZCCtrlBase* dibujado = nullptr;
        for (const ZCCtrlBase* otro : dibujados)
            if (otro->GetMapObjeto() == control.objeto)
                dibujado = otro;
        // Asked before the widget is looked at: a control that shows nothing in the client must
        // still be on the canvas.
        QVERIFY(dibujado);
        if (!control.widget)
            continue;
        // In the client a widget may sit inside another one, so its corner is translated to the
        // form: at 15,20 within a box at 5,120 it counts as 20,140. The canvas side is taken as
        // its geometry stands.
        const QRect lugar(control.widget->mapTo(m_formulario, QPoint()), control.widget->size());
        const QRect suyo = dibujado->GetWidget()->geometry();
        QVERIFY2(lugar == suyo, qPrintable(QStringLiteral("%1: drawn at %2,%3 %4x%5, shown at %6,%7 %8x%9")
                                               .arg(control.objeto->GetIdentificador().GetTexto())
                                               .arg(suyo.x())
                                               .arg(suyo.y())
                                               .arg(suyo.width())
                                               .arg(suyo.height())
                                               .arg(lugar.x())
                                               .arg(lugar.y())
                                               .arg(lugar.width())
                                               .arg(lugar.height())));
    }
}

QTEST_MAIN(tst_lo_dibujado)
#include "tst_lo_dibujado.moc"
