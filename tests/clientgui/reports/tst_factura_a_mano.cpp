/*
 * Rebuilds the invoice report in the designer with the gestures of HechoAMano and checks the copy
 * in four ways: by its definition, word by word against a PDF of the original, by where the drawn
 * controls land on paper, and by undoing everything. The invoice and the PDF of the original are
 * made before the drawing starts. DibujaSecciones and EstaDondeSeDibujo both work on the window
 * that the test has opened. The copy lives in the same box as the original, so EnPdf finds both.
 */
#include "core/kinds/ControlInforme.h"
#include "core/kinds/Informe.h"
#include "devgui/designers/canvas/ZCControlFantasma.h"
#include "devgui/designers/canvas/ZCTrackerContenedor.h"
#include "devgui/designers/reports/ZCMapInformeEditView.h"
#include "devgui/designers/reports/ZCSeccionInforme.h"
#include "devgui/designers/reports/ZCSplitterInforme.h"
#include "devgui/designers/reports/ZCWidgetSeccionInforme.h"
#include "tests/clientgui/reports/BancoInformes.h"
#include "tests/devgui/designers/HechoAMano.h"
#include "tests/devgui/editors/UnIdioma.h"

/// The invoice of the sample solution, drawn anew from an empty report, and printed.
class tst_factura_a_mano : public QObject, private BancoInformes
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void theInvoiceIsDrawnAndPrinted();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    void DibujaSecciones(HechoAMano& manos, ZCMapObjeto* copia, const ZCMapObjeto* factura);
    /// What stands at the head of the page begins where its control is drawn.
    void EstaDondeSeDibujo(const ZCMapInformeEditView* ventana, const QString& pdf);

    ZCMapCaja* m_caja = nullptr;
};

void tst_factura_a_mano::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    // Fixed to Spanish, so the result does not hang on the language of the machine.
    ZCStringsMapIdiomas::m_localeCurrent = QLocale(QLocale::Spanish, QLocale::Spain);
    m_caja = GetEstibador()->GetCaja("ribera.zca");
    m_caja->SetBloqueada(true);
    DejaUnIdioma(m_caja);
    GetEstibador()->SetModoEdicion(true);
}

void tst_factura_a_mano::DibujaSecciones(HechoAMano& manos, ZCMapObjeto* copia, const ZCMapObjeto* factura)
{
    // The window must already be open on the copy, since the panes are looked up in it.
    auto* ventana = qobject_cast<ZCMapInformeEditView*>(manos.GetVentana());
    // Each gets the next number, so they come in the order in which those of the original were made.
    QMap<int, ZCMapObjeto*> originales;
    // Sorted by the number after SECCION and not by text, which would put SECCION10 before
    // SECCION2.
    for (ZCMapObjeto* original : GetSubObjetos(factura, moSeccionInforme))
        originales.insert(original->GetIdentificador().GetTexto().mid(int(qstrlen("SECCION"))).toInt(), original);
    for (ZCMapObjeto* original : qAsConst(originales)) {
        // A report is born with a detail.
        QList<ZCMapObjeto*> detalles;
        // The detail that the copy already has is used for that of the original; any other section
        // is added as a new part.
        ZCMapObjeto* seccion =
            GetTipoSeccionInforme(original) == secDetalle && BuscaSeccionesInforme(copia, secDetalle, detalles, {})
                ? detalles.first()
                : manos.Parte(copia, moSeccionInforme);
        QVERIFY(seccion);
        QCOMPARE(manos.Iguala(seccion, original), QString());
        // Lets the window take in the changed section before controls are drawn on its pane.
        QCoreApplication::processEvents();
        for (ZCMapObjeto* control : GetSubObjetos(original, moControlInforme)) {
            // Looked up for each control, so no pointer to a pane is kept from one drawing to the
            // next.
            const ZCWidgetSeccionInforme* pane = ventana->GetSplitter()->BuscaWidgetSeccionInforme(seccion);
            QVERIFY(pane);
            // The rectangle is in pixels at 96 to the inch, the same scale that EstaDondeSeDibujo
            // uses to go back to points.
            ZCMapObjeto* nuevo = manos.Dibuja(GetDescripcionTipoControlInforme(GetTipoControlInforme(control)),
                                              pane->GetLienzo(), GetRectPixelsControlInforme(control, 96));
            // A control drawn over the edge of its pane could end up in another section.
            QVERIFY(nuevo && nuevo->GetObjetoPadre() == seccion);
            const QString falla = manos.Iguala(nuevo, control);
            QVERIFY2(falla.isEmpty(), qPrintable(control->GetIdentificador().GetTexto() + ": " + falla));
        }
    }
}

void tst_factura_a_mano::EstaDondeSeDibujo(const ZCMapInformeEditView* ventana, const QString& pdf)
{
    // Points to a pixel: 0.75. Margins and heights are turned into points with 0.72, a hundredth
    // of an inch. With a left margin of 50, a control drawn at pixel 96 begins at 36 + 72 = 108
    // points.
    constexpr double pixel = 72.0 / 96;
    const ZCMapObjeto* informe = ventana->GetMapObjeto();
    const QVector<Palabra> palabras = Palabras(pdf);
    // Top of the current page header on paper; it moves down by the height of each header that has
    // been gone through.
    double y = GetMargenSuperiorInforme(informe) * 0.72;
    int vistos = 0;
    for (const ZCWidgetSeccionInforme* pane : ventana->GetSplitter()->GetSecciones()) {
        if (GetTipoSeccionInforme(pane->GetSeccion()) != secCabeceraDePagina)
            continue;
        for (const ZCControlFantasma* fantasma : pane->GetTracker()->GetFantasmas()) {
            const QRect lugar = fantasma->geometry();
            const QRectF enPapel(GetMargenIzquierdoInforme(informe) * 0.72 + lugar.x() * pixel, y + lugar.y() * pixel,
                                 lugar.width() * pixel, lugar.height() * pixel);
            // The right edge stands for no word found. Words belong to a control when their centre
            // lies within it, and the leftmost one counts.
            double desde = enPapel.right();
            for (const Palabra& palabra : palabras)
                if (palabra.pagina == 1 && enPapel.contains(palabra.sitio.center()))
                    desde = qMin(desde, palabra.sitio.left());
            const ZCMapObjeto* control = fantasma->GetMapObjeto();
            // Empty controls have nothing to measure, and text that is centred or set to the right
            // need not begin at the left edge.
            if (desde == enPapel.right() || GetAlineamientoHorizontalControlInforme(control) != ahIzquierda)
                continue;
            // One pixel, 0.75 points, is as near as a drawing with the mouse can be.
            QVERIFY2(qAbs(desde - enPapel.left()) <= pixel, control->GetIdentificador().GetID().constData());
            ++vistos;
        }
        y += GetAltoSeccionInforme(pane->GetSeccion()) * 0.72;
    }
    // Without this the test would also pass if every control had been skipped.
    QVERIFY(vistos > 8);
}

void tst_factura_a_mano::theInvoiceIsDrawnAndPrinted()
{
    // First, since the server ends the sessions of who is not heard of while he draws.
    const QString id = NuevaFactura("F-MANO", {{"Arábica", 2, 10, 0, 10}, {"Taza", 1, 5, 10, 21}}).Texto("ID");
    const auto lineas = Lista("LINEAS", "ID", [&](Ficha& f) { return f.Texto("FACTURA") == id; });
    QVERIFY(EnPdf("FACTURA", *lineas, Ruta("original.pdf")));

    const ZCMapObjeto* factura = Busca(m_caja, moInforme, "FACTURA");
    ZCMapObjeto* copia = Nuevo(m_caja, moInforme, "COPIA", "Factura", Busca(m_caja, moTabla, "LINEAS"));
    HechoAMano manos;
    QVERIFY(manos.Abre<ZCMapInformeEditView>(copia));
    QCOMPARE(manos.Iguala(copia, const_cast<ZCMapObjeto*>(factura)), QString());
    // Variables and calculations go before the sections, whose controls may refer to them.
    QCOMPARE(manos.Partes(copia, factura, moVariable), QString());
    QCOMPARE(manos.Partes(copia, factura, moCalculoInforme), QString());
    DibujaSecciones(manos, copia, factura);
    // A failed check inside DibujaSecciones returns from that method alone, so the test has to
    // stop here by itself.
    if (QTest::currentTestFailed())
        return;
    // Compares the definitions first: a difference found here is easier to trace than a word out
    // of place in the PDF.
    QCOMPARE(HechoAMano::Difieren(copia, factura, true), QString());

    QVERIFY(EnPdf("COPIA", *lineas, Ruta("copia.pdf")));
    // Shows that the copy prints this very invoice, before the two files are compared.
    QVERIFY(Texto(Ruta("copia.pdf")).contains("F-MANO"));
    QCOMPARE(Difieren(Ruta("copia.pdf"), Ruta("original.pdf")), QString());

    // Done while the window still stands as drawn, because the undoing below takes the controls
    // away.
    EstaDondeSeDibujo(qobject_cast<ZCMapInformeEditView*>(manos.GetVentana()), Ruta("copia.pdf"));

    manos.GetVentana()->hide(); // it need not show each step
    QUndoStack* pila = manos.GetVentana()->GetUndoStack();
    // Goes back through every step on the stack, the changes of properties as well as the
    // drawings.
    while (pila->canUndo())
        pila->undo();
    // The section left is the detail that a new report is born with.
    QCOMPARE(copia->GetNumeroObjetos(moSeccionInforme), 1);
    QCOMPARE(copia->GetNumeroObjetos(moCalculoInforme), 0);
}

QTEST_MAIN(tst_factura_a_mano)
#include "tst_factura_a_mano.moc"
