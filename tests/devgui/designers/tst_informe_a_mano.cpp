/*
 * Builds a copy of the sample invoice report through the editors alone and checks that it ends up
 * equal to the original. The order editor adds the sections, the mouse draws the controls in the
 * report window, and the inspector sets the properties by keyboard. The report window's selection
 * signal feeds the inspector's model, so a freshly drawn control is the object the inspector shows
 * next. Equality is judged property by property on the binary form of the objects. At the end the
 * window's whole undo stack is unwound, which must leave the report with a single section.
 */
#include "basegui/app/ZCMainWindow.h"
#include "core/kinds/ControlInforme.h"
#include "core/kinds/Informe.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/designers/canvas/ZCTrackerContenedor.h"
#include "devgui/designers/reports/ZCMapInformeEditView.h"
#include "devgui/designers/reports/ZCSeccionInforme.h"
#include "devgui/designers/reports/ZCSplitterInforme.h"
#include "devgui/designers/reports/ZCWidgetSeccionInforme.h"
#include "devgui/editors/Editores.h"
#include "devgui/process/ZCOrdenFisicoTabView.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"
#include "tests/devgui/editors/InspectorAMano.h"

#include <QActionGroup>
#include <QScrollArea>

/// The invoice of the sample solution, drawn anew from an empty report.
class TestInformeAMano : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase();
    void theInvoiceIsMadeByHand();

private:
    void Iguala(ZCMapObjeto* objeto, ZCMapObjeto* como);
    void Dibuja(ZCMapObjeto* seccion, ZCMapObjeto* como);

    Solucion m_solucion{};
    ZCMainWindow* m_principal = nullptr;
    // Belongs to m_principal once it is set as its central widget.
    InspectorAMano* m_inspector = nullptr;
    ZCMapInformeEditView* m_ventana = nullptr;
};

static QByteArray FlujoDe(const ZCMapObjeto* objeto)
{
    // The stream version is fixed, so both sides of a comparison are written in the same format.
    QByteArray datos;
    QDataStream s(&datos, QIODevice::WriteOnly);
    s.setVersion(QDataStream::Qt_5_4);
    objeto->SaveBinary(s);
    return datos;
}

/// The properties in which two objects differ.
static QString EnQueDifieren(const ZCMapObjeto* uno, const ZCMapObjeto* otro)
{
    QStringList distintas;
    // Works on a copy of the first object and overwrites its properties one at a time with those
    // of the other. A property differs when the overwrite changes the copy's bytes. The copy keeps
    // what earlier rounds wrote, so the bytes before are taken anew in each round and a change is
    // put down to property i alone. Neither object passed in is altered.
    const std::unique_ptr<ZCMapObjeto> copia(uno->Copia());
    for (int i = 0; i < uno->GetNumeroPropiedades(); ++i) {
        const QByteArray antes = FlujoDe(copia.get());
        copia->SetDataPropiedadFrom(i, otro);
        QString nombre;
        uno->GetNombrePropiedad(i, nombre);
        if (FlujoDe(copia.get()) != antes)
            distintas.append(nombre);
    }
    return distintas.join(QStringLiteral(", "));
}

void TestInformeAMano::initTestCase()
{
    // Set before the solution and the windows exist, so everything is built under one locale,
    // whatever the machine uses.
    ZCStringsMapIdiomas::m_localeCurrent = QLocale(QLocale::Spanish, QLocale::Spain);
    m_solucion = CreaSolucion();
    GetEstibador()->SetModoEdicion(true);
    m_principal = new ZCMainWindow(QStringLiteral("tst_informe_a_mano"));
    m_inspector = new InspectorAMano;
    m_principal->setCentralWidget(m_inspector);
    m_principal->resize(600, 800);
    m_principal->show();
}

// Has the inspector bring objeto to the values of como, then checks with EnQueDifieren that no
// property is left different. A failed check returns from this method only, so callers that must
// stop have to ask QTest::currentTestFailed().
void TestInformeAMano::Iguala(ZCMapObjeto* objeto, ZCMapObjeto* como)
{
    QMap<QString, QFont> fuentes;
    como->GetCaja()->CargaAllDefinesFontUid(fuentes);
    const auto teclas = [&](int propiedad, const ZCMapObjeto* de) {
        QStringList pulsa;
        if (de->GetTipoDeDatoPropiedad(propiedad) != tdFont)
            return pulsa;
        // After the system's font and one of one's own, the menu has those of the solution.
        const int cual = fuentes.keys().indexOf(de->Propiedad<ZCFont>(propiedad).getDefine());
        // Keys that pick a font from the menu. The map's keys are sorted, and cual is the place of
        // the define among them: place 0 takes three Downs, place 2 takes five. A define that is
        // not in the map gives -1 and so two Downs, the entry just before the solution's first
        // font.
        pulsa.append(QStringLiteral("F4"));
        for (int i = 0; i < cual + 3; ++i)
            pulsa.append(QStringLiteral("Down"));
        pulsa.append(QStringLiteral("Return"));
        return pulsa;
    };
    const QString falla = m_inspector->Iguala(objeto, como, teclas);
    QVERIFY2(falla.isEmpty(), qPrintable(falla));
    QCOMPARE(EnQueDifieren(objeto, como), QString());
}

/// With the palette and the mouse.
void TestInformeAMano::Dibuja(ZCMapObjeto* seccion, ZCMapObjeto* como)
{
    const ZCSplitterInforme* splitter = m_ventana->GetSplitter();
    const QString tipo = GetDescripcionTipoControlInforme(GetTipoControlInforme(como));
    // The tool is found by its text, which has to equal the description of the control's type.
    for (QAction* accion : m_ventana->findChild<QActionGroup*>(QStringLiteral("NuevosControles"))->actions())
        if (accion->text() == tipo)
            accion->trigger();
    const ZCWidgetSeccionInforme* pane = splitter->BuscaWidgetSeccionInforme(seccion);
    QVERIFY(pane);
    // Scrolling comes before mapTo, because it shifts the canvas within the window and with it the
    // origin of the mouse positions.
    m_ventana->findChild<QScrollArea*>()->ensureWidgetVisible(pane->GetLienzo(), 0, 0);
    // The rectangle is the original's, in pixels at 96 dpi, relative to the section's canvas.
    // Drawing it from corner to corner gives the new control its place and size before Iguala goes
    // through the properties.
    const QRect rect = GetRectPixelsControlInforme(como, 96);
    const QPoint origen = pane->GetLienzo()->mapTo(m_ventana, QPoint());
    QWindow* ventana = m_ventana->windowHandle();
    QTest::mousePress(ventana, Qt::LeftButton, {}, origen + rect.topLeft());
    QTest::mouseMove(ventana, origen + rect.center());
    QTest::mouseMove(ventana, origen + rect.bottomRight());
    QTest::mouseRelease(ventana, Qt::LeftButton, {}, origen + rect.bottomRight());
}

void TestInformeAMano::theInvoiceIsMadeByHand()
{
    ZCMapObjeto* factura = m_solucion.aplicacion->GetObjeto(moInforme, Id("FACTURA"));
    ZCMapObjeto* copia =
        Nuevo(m_solucion.aplicacion, moInforme, "COPIA", "Factura", m_solucion.datos->GetObjeto(moTabla, Id("LINEAS")));
    m_ventana = qobject_cast<ZCMapInformeEditView*>(CreaEditor(copia, nullptr));
    // Without this connection the inspector would not follow the selection, and the loop below
    // could not get at the control just drawn.
    connect(m_ventana, &ZCMapObjetoEditView::onMapObjetoSelectChange, m_inspector->GetModelo(),
            &ZCMapObjetoPropertyModel::setMapObjeto);
    m_ventana->resize(1300, 1300);
    m_ventana->OnViewCreated();
    m_ventana->show();
    QVERIFY(QTest::qWaitForWindowExposed(m_ventana));
    Iguala(copia, factura);

    // Sections come from the order editor; a report is born with a detail.
    ZCOrdenFisicoTabView partes;
    for (ZCMapObjeto* original : GetSubObjetos(factura, moSeccionInforme)) {
        ZCMapObjeto* seccion = nullptr;
        if (GetTipoSeccionInforme(original) == secDetalle) {
            QList<ZCMapObjeto*> detalles;
            QVERIFY(BuscaSeccionesInforme(copia, secDetalle, detalles, {}));
            seccion = detalles.first();
        } else {
            // The order view is pointed at the report again for each section, since the section
            // added before is what it has selected by then.
            partes.SetMapObjeto(copia);
            partes.GetActionNuevoSubObjeto(moSeccionInforme)->trigger();
            QList<ZCMapObjeto*> nuevas;
            QVERIFY(partes.GetMapObjetosSeleccionados(nuevas) && nuevas.size() == 1);
            seccion = nuevas.first();
        }
        Iguala(seccion, original);
        // Lets pending events, layout among them, be handled before Dibuja works out where the
        // section lies.
        QCoreApplication::processEvents();
        for (ZCMapObjeto* control : GetSubObjetos(original, moControlInforme)) {
            Dibuja(seccion, control);
            ZCMapObjeto* nuevo = m_inspector->GetModelo()->GetMapObjetoMostrado();
            // Shows that the drawing did make a control, and in this section: otherwise the
            // inspector would still show something else.
            QVERIFY(nuevo && nuevo->GetObjetoPadre() == seccion);
            if (GetTipoControlInforme(nuevo) == tciTexto)
                QVERIFY(m_inspector->Edita(m_inspector->GetModelo()->GetIndex(pcNombre, 1),
                                           InspectorAMano::Teclea(control->GetNombre())));
            Iguala(nuevo, control);
            // Ends the test at the first control that fails, since the checks in Dibuja and Iguala
            // do not leave this loop.
            if (QTest::currentTestFailed())
                return;
        }
    }

    // All in the same order, and the same in each.
    const ZCSublista unas = GetSubObjetos(copia, moSeccionInforme), otras = GetSubObjetos(factura, moSeccionInforme);
    // Sizes are compared first because the loops index both lists by the same number.
    QCOMPARE(unas.size(), otras.size());
    for (int i = 0; i < unas.size(); ++i) {
        QCOMPARE(EnQueDifieren(unas.at(i), otras.at(i)), QString());
        const ZCSublista unos = GetSubObjetos(unas.at(i), moControlInforme);
        const ZCSublista otros = GetSubObjetos(otras.at(i), moControlInforme);
        QCOMPARE(unos.size(), otros.size());
        for (int c = 0; c < unos.size(); ++c) {
            QCOMPARE(EnQueDifieren(unos.at(c), otros.at(c)), QString());
            QCOMPARE(unos.at(c)->GetNombre(), otros.at(c)->GetNombre());
        }
    }
    // The test expects the sections added through the order view to be undone from this stack too,
    // until just the detail is left.
    QUndoStack* pila = m_ventana->GetUndoStack();
    while (pila->canUndo())
        pila->undo();
    QCOMPARE(copia->GetNumeroObjetos(moSeccionInforme), 1);
}

QTEST_MAIN(TestInformeAMano)
#include "tst_informe_a_mano.moc"
