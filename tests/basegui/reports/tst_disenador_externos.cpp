/*
 * Drives the report designer's dialog with window events and then checks the document's XML, its
 * undo stack and the definition that the engine reads from it. init() writes a known definition
 * into a temporary folder, Abre() opens a file and fills m_documento and m_lienzo, and the helpers
 * turn paths and millimetres into clicks, drags and keys. Places on the canvas are asked for again
 * after an edit, because an edit can move them. A test that meets a modal window sets a timer
 * first, since the call that opens the window returns only when it is closed.
 */
#include "basegui/reports/NCReport.h"
#include "basegui/reports/designer/HuecoNCReport.h"
#include "basegui/reports/designer/ZCNCReportDesigner.h"
#include "basegui/reports/designer/ZCNCReportDialogo.h"
#include "basegui/reports/designer/ZCNCReportLienzo.h"
#include "basegui/reports/designer/ZCNCReportPestana.h"
#include "tests/core/values/Semillas.h"

#include <QAbstractButton>
#include <QAction>
#include <QComboBox>
#include <QDoubleSpinBox>
#include <QLabel>
#include <QLineEdit>
#include <QMessageBox>
#include <QPlainTextEdit>
#include <QPrintPreviewWidget>
#include <QTreeWidget>
#include <QWindow>
#include <QtTest>

#include <csignal>
#include <random>
#include <sys/resource.h>

static const char ventas[] = R"(<?xml version="1.0" encoding="UTF-8"?>
<!-- De la gestoría --><report version="1" title="Ventas" size="A4" margins="20 15 15 15" points="9">
  <data id="lineas" model="LINEAS|"/>
  <data id="cobros" model="COBROS|P" parent="lineas"/>
  <total name="SUMA" of="#IMPORTE" group="cliente" decimals="2"/>
  <pageHeader height="14"><text w="100" h="7" points="14" bold="yes">{{@TITULO}}</text></pageHeader>
  <group id="cliente" by="#CLIENTE" newPage="yes">
    <header height="8"><text w="100" h="5">Cliente {{#CLIENTE}}</text></header>
    <footer height="8"><text x="100" w="75" h="5" align="right">Suma {{@SUMA}}</text></footer>
  </group>
  <!-- una línea por artículo -->
  <detail height="5">
    <text w="110" h="5" grow="yes">{{#CONCEPTO}}</text>
    <text x="120" w="55" h="5" align="right">{{#IMPORTE}}</text>
  </detail>
  <detail data="cobros" height="5"><text x="10" w="80" h="5">Cobrado: {{#IMPORTE}}</text></detail>
  <footer height="20">
    <barcode kind="Code128" y="2" w="60" h="12">ABC-123</barcode>
    <shape kind="round" x="100" y="2" w="20" h="10" color="#204080" fill="#c0d0e0"/>
  </footer>
  <pageFooter height="8"><text w="175" h="5" align="right">Hoja {{@page}} de {{@pages}}</text></pageFooter>
</report>
)";

/// The definitions that a company draws for itself, with mouse and keys as people have them.
class tst_disenador_externos : public QObject
{
    Q_OBJECT
private slots:
    void init();
    void cleanup();
    void cambiaSoloLoQueSeCambia();
    void mirarNoCambiaNada();
    void unaTeclaPulsadaEsUnPaso();
    void seDibujaDesdeUnaPaginaVacia();
    void losAtributosSeEscriben();
    void loQueElMotorRechazaNoSeCambia();
    void seCopiaYSePega();
    void unItemVaAOtraBanda();
    void lasBandasSeOrdenan();
    void seAlineaYSeReparte();
    void unaEstropeadaSeQuedaComoEsta();
    void enUnDiscoLlenoQuedaElAnterior();
    void cerrarPreguntaUnaVez();
    void milAccionesSeDeshacen();
    void laVistaPreviaImprimeFormulas();
    void laFormulaDelCursorSeCambia_data();
    void laFormulaDelCursorSeCambia();

private:
    using Camino = ZCNCReportDocumento::Camino;

    QString Ruta(const char* nombre) const { return m_carpeta.path() + '/' + nombre; }
    // Gives empty bytes when the file cannot be opened, so a missing file shows up as a failed
    // comparison.
    static QByteArray Lee(const QString& ruta)
    {
        QFile fichero(ruta);
        return fichero.open(QIODevice::ReadOnly) ? fichero.readAll() : QByteArray();
    }
    // A failed QVERIFY leaves only this function: the test is marked as failed, but its caller
    // goes on. The destructor of fichero closes the file, so the bytes are written out before the
    // caller opens it.
    static void Escribe(const QString& ruta, const QByteArray& texto)
    {
        QFile fichero(ruta);
        QVERIFY(fichero.open(QIODevice::WriteOnly));
        fichero.write(texto);
    }
    // Replaces the dialog of an earlier call and waits until the window is exposed and active,
    // because key events sent to a window go to its focus widget. For a definition that cannot be
    // read GetDocumento() gives null, and m_lienzo is then null as well; Busca() and the canvas
    // helpers need both.
    void Abre(const QStringList& ficheros)
    {
        m_dialogo = std::make_unique<ZCNCReportDialogo>();
        m_dialogo->Abre(ficheros);
        m_dialogo->resize(1300, 1100);
        m_dialogo->show();
        QVERIFY(QTest::qWaitForWindowExposed(m_dialogo.get()));
        m_dialogo->activateWindow();
        QVERIFY(QTest::qWaitForWindowActive(m_dialogo.get()));
        m_documento = m_dialogo->GetDocumento();
        m_lienzo = m_documento ? m_dialogo->findChild<ZCNCReportLienzo*>() : nullptr;
    }
    /// The first element whose text or attribute is this one.
    Camino Busca(const QString& que, const Camino& desde = {}) const
    {
        // Walks depth first in document order: the attributes of a node, then its children. The
        // result is a path of indexes into hijos, counted from the root, and a text has to match
        // whole: "{{#IMPORTE}}" finds the item of the first detail and not "Cobrado:
        // {{#IMPORTE}}". When nothing is found the path is empty.
        const NodoNCReport* nodo = &m_documento->GetDef().GetDocumento();
        for (const int i : desde)
            nodo = &nodo->hijos.at(i);
        for (const auto& atributo : nodo->atributos)
            if (atributo.second == que)
                return desde;
        for (int i = 0; i < nodo->hijos.size(); ++i) {
            // Gives the path of the element that holds the text, not of the text node, since it is
            // elements that are selected and placed.
            if (nodo->hijos.at(i).tipo == NodoNCReport::Texto && nodo->hijos.at(i).texto == que)
                return desde;
            const Camino camino = Busca(que, desde + Camino{i});
            if (!camino.isEmpty())
                return camino;
        }
        return {};
    }
    // Mouse events are sent to the QWindow, and Qt looks for the widget under the point as it does
    // for a real mouse. That needs coordinates of the dialog, not of the canvas.
    QPoint EnVentana(const QPoint& punto) const { return m_lienzo->viewport()->mapTo(m_dialogo.get(), punto); }
    // Both points are in pixels of the viewport. The button is held over two moves, one halfway
    // and one at the end, so the canvas sees a drag under way before the last position arrives.
    void Arrastra(const QPoint& desde, const QPoint& hasta)
    {
        QWindow* ventana = m_dialogo->windowHandle();
        QTest::mousePress(ventana, Qt::LeftButton, {}, EnVentana(desde));
        QTest::mouseMove(ventana, EnVentana((desde + hasta) / 2));
        QTest::mouseMove(ventana, EnVentana(hasta));
        QTest::mouseRelease(ventana, Qt::LeftButton, {}, EnVentana(hasta));
    }
    void Pulsa(const QPoint& punto, Qt::KeyboardModifiers con = {})
    {
        QTest::mouseClick(m_dialogo->windowHandle(), Qt::LeftButton, con, EnVentana(punto));
    }
    void Tecla(Qt::Key tecla, Qt::KeyboardModifiers con = {})
    {
        QTest::keyClick(m_dialogo->windowHandle(), tecla, con);
    }
    // Counts on a canvas at 96 pixels per inch. The result is a whole pixel: 20 mm are 75.6, so 76
    // pixels, which are 20.1 mm again. Tests that expect exactly 100 after moving from 120 rely on
    // the designer rounding the place, too.
    static int Pixeles(double mm) { return qRound(mm * 96 / 25.4); }
    // Saves a picture only if the environment variable FOTOS names a folder; the outcome of a test
    // does not depend on it.
    void Foto(const char* nombre)
    {
        if (qEnvironmentVariableIsSet("FOTOS"))
            m_dialogo->grab().save(qEnvironmentVariable("FOTOS") + '/' + nombre);
    }

    QTemporaryDir m_carpeta;
    std::unique_ptr<ZCNCReportDialogo> m_dialogo;
    // This pointer and the next are got from m_dialogo and must not be used once it has been
    // reset; Abre() sets them anew.
    ZCNCReportDocumento* m_documento = nullptr;
    ZCNCReportLienzo* m_lienzo = nullptr;
};

// Runs before each test function and each data row, so a test may overwrite ventas.xml without
// harm to the next one. Test mode sends the writable QStandardPaths folders elsewhere, away from
// the user's own settings.
void tst_disenador_externos::init()
{
    QStandardPaths::setTestModeEnabled(true);
    Escribe(Ruta("ventas.xml"), ventas);
}

void tst_disenador_externos::cleanup() { m_dialogo.reset(); }

void tst_disenador_externos::cambiaSoloLoQueSeCambia()
{
    Abre({Ruta("ventas.xml")});
    Foto("externos.png");
    // Stays valid for the second drag as well, because the first one has to leave the item where
    // it is.
    const QPoint medio = m_lienzo->GetLugar(Busca("{{#IMPORTE}}")).center();
    Arrastra(medio, medio - QPoint(5, 5)); // a click that slips
    QCOMPARE(m_documento->GetPila()->count(), 0);
    Arrastra(medio, medio - QPoint(Pixeles(20), 0));
    Foto("externos_movido.png");
    QCOMPARE(m_documento->GetPila()->count(), 1);
    Tecla(Qt::Key_S, Qt::ControlModifier);
    QByteArray esperado(ventas);
    // The expected file is the original with one attribute exchanged. Anything else that saving
    // rewrites, such as spacing, quotes or comments, makes the comparison fail.
    esperado.replace("x=\"120\" w=\"55\"", "x=\"100\" w=\"55\"");
    esperado.replace("?>\n<!--", "?>\n<!--");
    QCOMPARE(Lee(Ruta("ventas.xml")), esperado);
    QVERIFY(m_documento->GetPila()->isClean());

    // The right side, and back.
    const QRect lugar = m_lienzo->GetLugar(Busca("{{#IMPORTE}}"));
    // QRect::right() is the last column inside the rectangle, so the press still falls on the
    // item. Pulling this side changes the width alone: 55 - 5 = 50, while x stays at 100.
    const QPoint asa(lugar.right(), lugar.center().y());
    Arrastra(asa, asa - QPoint(Pixeles(5), 0));
    QCOMPARE(m_documento->GetNodo(Busca("{{#IMPORTE}}"))->GetAtributo("w"), QString("50"));
    QCOMPARE(m_documento->GetNodo(Busca("{{#IMPORTE}}"))->GetAtributo("x"), QString("100"));
    // One undo has to lead back to the saved state, so the resize must have been a single step.
    Tecla(Qt::Key_Z, Qt::ControlModifier);
    QVERIFY(m_documento->GetPila()->isClean());
}

void tst_disenador_externos::mirarNoCambiaNada()
{
    Abre({Ruta("ventas.xml")});
    const QByteArray antes = m_documento->GetXml();
    Tecla(Qt::Key_A, Qt::ControlModifier);
    // One item in the page header, one in each band of the group, two in the first detail, one in
    // that of cobros, two in the footer and one in the page footer.
    QCOMPARE(m_documento->GetSeleccion().size(), 9);
    for (int i = 0; i < 9; ++i) {
        Tecla(Qt::Key_Tab);
        QCOMPARE(m_documento->GetSeleccion().size(), 1);
        // Press and release at the same point select, and must not count as a move.
        Pulsa(m_lienzo->GetLugar(m_documento->GetLider()).center());
    }
    auto* arbol = m_dialogo->findChild<QTreeWidget*>();
    for (int i = 0; i < arbol->topLevelItemCount(); ++i)
        arbol->setCurrentItem(arbol->topLevelItem(i));
    for (const ZCNCReportDocumento::Banda& banda : m_documento->GetBandas())
        m_documento->SetSeleccion({banda.camino});
    // Confirming a page of properties in which nobody has typed must not push a step either.
    m_dialogo->findChild<ZCNCReportPestana*>()->Confirma();
    // Escape in the middle of a drag.
    const QPoint medio = m_lienzo->GetLugar(Busca("{{#CONCEPTO}}")).center();
    QTest::mousePress(m_dialogo->windowHandle(), Qt::LeftButton, {}, EnVentana(medio));
    QTest::mouseMove(m_dialogo->windowHandle(), EnVentana(medio + QPoint(60, 0)));
    // A QDialog closes on Escape. Here the key has to end the drag and nothing more, and the
    // release that follows must not put the item down at the new place.
    Tecla(Qt::Key_Escape);
    QTest::mouseRelease(m_dialogo->windowHandle(), Qt::LeftButton, {}, EnVentana(medio + QPoint(60, 0)));
    QCOMPARE(m_documento->GetXml(), antes);
    QCOMPARE(m_documento->GetPila()->count(), 0);
    QVERIFY(m_dialogo->isVisible());
}

void tst_disenador_externos::unaTeclaPulsadaEsUnPaso()
{
    Abre({Ruta("ventas.xml")});
    const Camino texto = Busca("Cobrado: {{#IMPORTE}}");
    Pulsa(m_lienzo->GetLugar(texto).center());
    for (int i = 0; i < 5; ++i) {
        // A key held down sends one press and then repeats with the auto-repeat flag, which
        // keyClick() cannot set, so the events are built by hand: the flag is false for i = 0 and
        // true for 1 to 4. Five presses of 1 mm bring x from 10 to 15, in one step of the undo
        // stack.
        QKeyEvent pulsada(QEvent::KeyPress, Qt::Key_Right, {}, QString(), i > 0);
        QCoreApplication::sendEvent(m_lienzo, &pulsada);
    }
    // With the release the series is over, and the next key makes a step of its own.
    QTest::keyRelease(m_lienzo, Qt::Key_Right);
    QCOMPARE(m_documento->GetNodo(texto)->GetAtributo("x"), QString("15"));
    QCOMPARE(m_documento->GetPila()->count(), 1);
    // With Shift the arrow changes the size and not the place: w goes from 80 to 81.
    Tecla(Qt::Key_Right, Qt::ShiftModifier);
    QCOMPARE(m_documento->GetNodo(texto)->GetAtributo("w"), QString("81"));
    QCOMPARE(m_documento->GetPila()->count(), 2);
    // At the edge of its band there is nowhere to go.
    Tecla(Qt::Key_Up);
    QCOMPARE(m_documento->GetPila()->count(), 2);
}

void tst_disenador_externos::seDibujaDesdeUnaPaginaVacia()
{
    // A path without a file gives a definition that can be drawn on at once. The file itself comes
    // only with saving.
    Abre({Ruta("nuevo.xml")});
    QVERIFY(!QFile::exists(Ruta("nuevo.xml")));
    // The actions are found by object name, which for these tools is the name of the element that
    // they draw.
    const auto herramienta = [this](const char* elemento) { m_dialogo->findChild<QAction*>(elemento)->trigger(); };
    const QRect cabecera = m_lienzo->GetLugar(m_documento->GetBandas().first().camino);
    herramienta("text");
    Arrastra(cabecera.topLeft() + QPoint(Pixeles(10), Pixeles(5)),
             cabecera.topLeft() + QPoint(Pixeles(60), Pixeles(12)));
    const NodoNCReport* nodo = m_documento->GetNodo(m_documento->GetLider());
    // In an Elemento node texto holds the name of the element, in a Texto node its characters.
    // This checks what kind of item was drawn, not what it prints.
    QCOMPARE(nodo->texto, QString("text"));
    // From (10, 5) to (60, 12) mm, so the width is 60 - 10 = 50 and the height 12 - 5 = 7.
    QCOMPARE(nodo->GetAtributo("x") + ' ' + nodo->GetAtributo("y") + ' ' + nodo->GetAtributo("w") + ' ' +
                 nodo->GetAtributo("h"),
             QString("10 5 50 7"));
    auto* contenido = m_dialogo->findChild<QPlainTextEdit*>("contenido");
    contenido->setFocus();
    contenido->selectAll();
    QTest::keyClicks(contenido, "Ventas {{@date}}");
    // What is being typed is saved, too; Delete and arrows there are the text's.
    Tecla(Qt::Key_Left);
    QTest::keyClick(contenido, Qt::Key_Delete);
    QTest::keyClicks(contenido, "}");
    for (const char* elemento : {"picture", "barcode", "shape"}) {
        herramienta(elemento);
        const QRect detalle = m_lienzo->GetLugar(m_documento->GetBandas().at(1).camino);
        // A click without a drag is enough to place an item. The offset is 7 * 15 - 60 = 45 mm for
        // picture and barcode, and 5 * 15 - 60 = 15 mm for shape.
        Pulsa(detalle.topLeft() + QPoint(Pixeles(qstrlen(elemento) * 15 - 60), Pixeles(2)));
        QCOMPARE(m_documento->GetNodo(m_documento->GetLider())->texto, QString(elemento));
    }
    // The lower edge of a band.
    const QRect detalle = m_lienzo->GetLugar(m_documento->GetBandas().at(1).camino);
    const QPoint borde(detalle.right() - 20, detalle.bottom());
    Arrastra(borde, borde + QPoint(0, Pixeles(12)));
    // The drag is of 45 pixels, which are 11.9 mm, and the height must still come out as exactly
    // 22.
    QCOMPARE(m_documento->GetDef().detalles.first().alto, 22.0);
    Foto("externos_nuevo.png");
    Tecla(Qt::Key_S, Qt::ControlModifier);

    // The saved file is read by the engine that prints reports, so it is judged apart from the
    // designer's own view of it.
    NCReport informe;
    informe.setReportSource(NCReport::Fichero);
    informe.setReportFile(Ruta("nuevo.xml"));
    QVERIFY2(informe.LeeDefinicion(), qPrintable(informe.lastErrorMsg()));
    QCOMPARE(informe.reportDef()->detalles.first().items.size(), 3);
    QVERIFY(Lee(Ruta("nuevo.xml")).contains(">Ventas {{@date}}</text>"));
    QVERIFY(Lee(Ruta("nuevo.xml")).contains("\n    <shape"));

    // Goes back beyond the point where the file was saved. Each Ctrl+Z has to reach the undo
    // stack, or the loop would not end.
    while (m_documento->GetPila()->canUndo())
        Tecla(Qt::Key_Z, Qt::ControlModifier);
    QVERIFY(m_documento->GetDef().detalles.first().items.isEmpty());
}

void tst_disenador_externos::losAtributosSeEscriben()
{
    Abre({Ruta("ventas.xml")});
    Pulsa(m_lienzo->GetLugar(Busca("{{#IMPORTE}}")).center());
    auto* x = m_dialogo->findChild<QDoubleSpinBox*>("x");
    QCOMPARE(x->value(), 120.0);
    x->setFocus();
    x->selectAll();
    QTest::keyClicks(x, "118");
    // Leaving the field is what writes the number into the document.
    QTest::keyClick(x, Qt::Key_Tab);
    QCOMPARE(m_documento->GetNodo(Busca("{{#IMPORTE}}"))->GetAtributo("x"), QString("118"));
    QVERIFY(m_dialogo->isVisible());
    // Of several: what they have in common.
    Pulsa(m_lienzo->GetLugar(Busca("{{#CONCEPTO}}")).center(), Qt::ControlModifier);
    QCOMPARE(m_documento->GetSeleccion().size(), 2);
    auto* color = m_dialogo->findChild<QLineEdit*>("color");
    color->setFocus();
    QTest::keyClicks(color, "#cc0000");
    // The click takes the focus away while the colour is still only typed. It has to go to the two
    // items that were selected then, in one step, and not to the barcode that is selected now.
    Pulsa(m_lienzo->GetLugar(Busca("ABC-123")).center());
    QCOMPARE(m_documento->GetXml().count("color=\"#cc0000\""), 2);
    QCOMPARE(m_documento->GetPila()->count(), 2);
    // Whatever names a data source follows its new name.
    m_documento->SetSeleccion({Busca("cobros")});
    // Lets pending events run, so that the properties of the data source are on show before one of
    // them is looked up.
    QTest::qWait(0);
    auto* id = m_dialogo->findChild<QLineEdit*>("id");
    id->setFocus();
    id->selectAll();
    QTest::keyClicks(id, "pagos");
    QTest::keyClick(id, Qt::Key_Tab);
    QCOMPARE(m_documento->GetDef().detalles.at(1).datos, QString("pagos"));
    // The comparison heeds case: the model COBROS|P keeps its name, while the id and the data
    // attribute of the second detail must both have changed.
    QCOMPARE(m_documento->GetXml().count("cobros"), 0);
}

void tst_disenador_externos::loQueElMotorRechazaNoSeCambia()
{
    Abre({Ruta("ventas.xml")});
    QSignalSpy rechazado(m_documento, &ZCNCReportDocumento::rechazado);
    // The source cobros names lineas as its parent, so the definition would not hold without it.
    // The deletion is refused as a whole: one signal, both sources still there and nothing to
    // undo.
    m_documento->SetSeleccion({Busca("lineas")});
    m_dialogo->findChild<QTreeWidget*>()->setFocus();
    Tecla(Qt::Key_Delete);
    QCOMPARE(rechazado.size(), 1);
    QCOMPARE(m_documento->GetDef().datos.size(), 2);
    QCOMPARE(m_documento->GetPila()->count(), 0);
}

void tst_disenador_externos::seCopiaYSePega()
{
    Abre({Ruta("ventas.xml")});
    Pulsa(m_lienzo->GetLugar(Busca("ABC-123")).center());
    Tecla(Qt::Key_C, Qt::ControlModifier);
    Tecla(Qt::Key_V, Qt::ControlModifier);
    QCOMPARE(m_documento->GetDef().pies.first().items.size(), 3);
    // The copy lies 2 mm to the right of the original and 2 mm below it, so (0, 2) becomes (2, 4),
    // and it keeps its size.
    QCOMPARE(m_documento->GetDef().pies.first().items.last().lugar, QRectF(2, 4, 60, 12));
    // Pasting leaves the copy selected, so Delete takes away the copy and not the original. The
    // two undos below bring it back and then take back the paste.
    Tecla(Qt::Key_Delete);
    QCOMPARE(m_documento->GetDef().pies.first().items.size(), 2);
    Tecla(Qt::Key_Z, Qt::ControlModifier);
    Tecla(Qt::Key_Z, Qt::ControlModifier);
    QVERIFY(m_documento->GetPila()->isClean());
}

void tst_disenador_externos::unItemVaAOtraBanda()
{
    Abre({Ruta("ventas.xml")});
    const QByteArray antes = m_documento->GetXml();
    const int items = m_documento->GetDef().pies.first().items.size();
    const QPoint desde = m_lienzo->GetLugar(Busca("{{#IMPORTE}}")).center();
    const QRect pie = m_lienzo->GetLugar(m_documento->GetBandas().at(5).camino);
    // The item is held by its centre, 2.5 mm below its top, so letting go 8.5 mm into the footer
    // gives y = 8.5 - 2.5 = 6. To the side it moves from 120 to 110.
    Arrastra(desde, QPoint(desde.x() - Pixeles(10), pie.top() + Pixeles(8.5)));
    QCOMPARE(m_documento->GetDef().pies.first().items.size(), items + 1);
    QCOMPARE(m_documento->GetDef().pies.first().items.last().lugar, QRectF(110, 6, 55, 5));
    // The path of the item changes with its parent, and the selection has to follow. Taking it out
    // of one band and putting it into the other is one step.
    QCOMPARE(m_documento->GetLider(), Busca("{{#IMPORTE}}"));
    QCOMPARE(m_documento->GetPila()->count(), 1);
    // A low band grows for what is brought.
    const QPoint codigo = m_lienzo->GetLugar(Busca("ABC-123")).center();
    // The barcode is 12 mm high and the band 5. Held by its centre over the middle of the band it
    // would begin at 2.5 - 6 = -3.5 mm; it has to fit in from the top, so the band grows to 12.
    Arrastra(codigo, m_lienzo->GetLugar(m_documento->GetBandas().at(2).camino).center());
    QCOMPARE(m_documento->GetDef().detalles.first().alto, 12.0);
    m_documento->GetPila()->setIndex(0);
    QCOMPARE(m_documento->GetXml(), antes);
}

void tst_disenador_externos::lasBandasSeOrdenan()
{
    QByteArray dos(ventas);
    // The second group stands behind cliente and has a header only, so it adds one band to the
    // list.
    dos.replace("  <!-- una", "  <group id=\"articulo\" by=\"#ARTICULO\"><header height=\"6\"/></group>\n  <!-- una");
    Escribe(Ruta("dos.xml"), dos);
    Abre({Ruta("dos.xml")});
    // Writes each band as its name, the id of the element around it and its data source. The
    // parent is found by cutting the last index off the path. The first detail names no source, so
    // it is just "detail".
    const auto nombres = [this] {
        QStringList todos;
        for (const auto& banda : m_documento->GetBandas()) {
            const NodoNCReport* padre = m_documento->GetNodo(banda.camino.mid(0, banda.camino.size() - 1));
            todos << banda.nombre + padre->GetAtributo("id") + banda.def->datos;
        }
        return todos.join(' ');
    };
    // Takes a band by the strip 2 mm above its upper edge and lets go at the same spot of another
    // one. The indexes are those of the order before the drag.
    const auto lleva = [this](int desde, int hasta) {
        const QPoint mango(40, -Pixeles(2)); // the strip above
        Arrastra(m_lienzo->GetLugar(m_documento->GetBandas().at(desde).camino).topLeft() + mango,
                 m_lienzo->GetLugar(m_documento->GetBandas().at(hasta).camino).topLeft() + mango);
    };
    const QString primero = nombres();
    QCOMPARE(primero,
             QString("pageHeader headercliente headerarticulo detail detailcobros footercliente footer pageFooter"));
    lleva(4, 3);
    QCOMPARE(nombres(), QString(primero).replace("detail detailcobros", "detailcobros detail"));
    QCOMPARE(m_documento->GetLider(), m_documento->GetBandas().at(3).camino);
    // A group goes with its header.
    lleva(1, 2);
    QCOMPARE(m_documento->GetDef().grupos.first().id, QString("articulo"));
    // Others have their place.
    lleva(0, 6);
    // Still the two steps of the drags before: a page header dropped at the footer changes
    // nothing.
    QCOMPARE(m_documento->GetPila()->count(), 2);
    m_documento->GetPila()->setIndex(0);
    QCOMPARE(nombres(), primero);
    m_documento->SetSeleccion({m_documento->GetBandas().at(4).camino});
    // With a whole band selected the arrow moves it among its like, with the same result as the
    // first drag.
    Tecla(Qt::Key_Up);
    QCOMPARE(nombres(), QString(primero).replace("detail detailcobros", "detailcobros detail"));
    // A band is copied with all that it has.
    Tecla(Qt::Key_C, Qt::ControlModifier);
    Tecla(Qt::Key_V, Qt::ControlModifier);
    QCOMPARE(m_documento->GetDef().detalles.size(), 3);
    // One item shows that it is the detail of cobros that was copied, for the other detail has
    // two.
    QCOMPARE(m_documento->GetDef().detalles.last().items.size(), 1);
}

void tst_disenador_externos::seAlineaYSeReparte()
{
    Abre({Ruta("alineado.xml")});
    const Camino detalle = m_documento->GetBandas().at(1).camino;
    // The band must hold the results as well as the starting places: centring brings the last item
    // down to between 30 and 40 mm.
    QVERIFY(m_documento->CambiaAtributos({detalle}, {"height"}, {"50"}));
    const QRectF lugares[] = {{0, 0, 20, 5}, {30, 7, 30, 5}, {100, 20, 40, 10}};
    for (const QRectF& r : lugares)
        m_documento->Anade(detalle, {NodoNCReport::Elemento,
                                     "text",
                                     {{"x", QString::number(r.x())},
                                      {"y", QString::number(r.y())},
                                      {"w", QString::number(r.width())},
                                      {"h", QString::number(r.height())}},
                                     {}});
    const QByteArray antes = m_documento->GetXml();
    // The last item, 40 by 10 at (100, 20), is the one that others are aligned to. Its right edge
    // is at 140, so the first goes to 140 - 20 = 120. Spreading sideways has 100 - 20 - 30 = 50 mm
    // free, 25 for each gap, so the middle one begins at 45. Centring moves the three as a block,
    // 30 high in a band of 50, so by 10.
    const struct
    {
        const char* accion;
        QList<QRectF> lugares;
    } casos[] = {
        {"Alinea izquierda", {{100, 0, 20, 5}, {100, 7, 30, 5}, {100, 20, 40, 10}}},
        {"Alinea derecha", {{120, 0, 20, 5}, {110, 7, 30, 5}, {100, 20, 40, 10}}},
        {"Alinea arriba", {{0, 20, 20, 5}, {30, 20, 30, 5}, {100, 20, 40, 10}}},
        {"Alinea abajo", {{0, 25, 20, 5}, {30, 25, 30, 5}, {100, 20, 40, 10}}},
        {"Reparto horizontal", {{0, 0, 20, 5}, {45, 7, 30, 5}, {100, 20, 40, 10}}},
        {"Reparto vertical", {{0, 0, 20, 5}, {30, 10, 30, 5}, {100, 20, 40, 10}}},
        {"Adjuntar horizontal", {{0, 20, 20, 5}, {20, 20, 30, 5}, {50, 20, 40, 10}}},
        {"Adjuntar vertical", {{100, 0, 20, 5}, {100, 5, 30, 5}, {100, 10, 40, 10}}},
        {"Centrar vertical", {{0, 10, 20, 5}, {30, 17, 30, 5}, {100, 30, 40, 10}}},
        {"Mismo ancho", {{0, 0, 40, 5}, {30, 7, 40, 5}, {100, 20, 40, 10}}},
        {"Mismo alto", {{0, 0, 20, 10}, {30, 7, 30, 10}, {100, 20, 40, 10}}},
    };
    for (const auto& caso : casos) {
        Tecla(Qt::Key_A, Qt::ControlModifier);
        // Actions are looked up by their visible text. If none has it the items stay as they were,
        // and the comparison below fails.
        for (QAction* accion : m_dialogo->findChildren<QAction*>())
            if (accion->text() == QString::fromUtf8(caso.accion))
                accion->trigger();
        QList<QRectF> ahora;
        for (const NCReportDef::Item& item : m_documento->GetDef().detalles.first().items)
            ahora << item.lugar;
        QCOMPARE(ahora, caso.lugares);
        // One undo has to be enough although several items have moved, and it gives the next case
        // the same start.
        m_documento->GetPila()->undo();
        QCOMPARE(m_documento->GetXml(), antes);
    }
}

void tst_disenador_externos::unaEstropeadaSeQuedaComoEsta()
{
    QByteArray mala(ventas);
    // The XML is still well formed; it just has an element that the format does not know.
    mala.replace("<shape", "<forma");
    Escribe(Ruta("mala.xml"), mala);
    Abre({Ruta("mala.xml")});
    QVERIFY(!m_documento);
    const QString aviso = m_dialogo->findChild<QLabel*>("error")->text();
    QVERIFY2(aviso.contains("Línea 19, columna ") && aviso.contains("<forma>"), qPrintable(aviso));
    Foto("externos_mala.png");
    // Without a document there is nothing to write, and saving counts as done. The dialog then
    // closes without a question and the file keeps its bytes.
    QVERIFY(m_dialogo->Guarda());
    m_dialogo->reject();
    QVERIFY(!m_dialogo->isVisible());
    QCOMPARE(Lee(Ruta("mala.xml")), mala);
}

void tst_disenador_externos::enUnDiscoLlenoQuedaElAnterior()
{
    Abre({Ruta("ventas.xml")});
    Pulsa(m_lienzo->GetLugar(Busca("ABC-123")).center());
    Tecla(Qt::Key_Right);
    QString aviso;
    // Fires in the event loop of the message box that Guarda() opens, so it has to be set before
    // that call, which would otherwise wait for a person.
    QTimer::singleShot(0, this, [&] {
        if (auto* dialogo = qobject_cast<QMessageBox*>(QApplication::activeModalWidget())) {
            aviso = dialogo->text();
            dialogo->accept();
        }
    });
    // No file may grow beyond this, as on a full disk.
    rlimit antes{};
    getrlimit(RLIMIT_FSIZE, &antes);
    // A write beyond the limit raises SIGXFSZ, which by default ends the process. With the signal
    // ignored the write fails with an error instead, as it does on a full disk.
    const auto senal = std::signal(SIGXFSZ, SIG_IGN);
    // Only the soft limit goes down, to 100 bytes. The hard one stays, so the old value can be set
    // again without privileges.
    const rlimit lleno{100, antes.rlim_max};
    setrlimit(RLIMIT_FSIZE, &lleno);
    const bool guardado = m_dialogo->Guarda();
    // Put back before the checks, because a failed QVERIFY returns at once and would leave later
    // tests unable to write their files.
    setrlimit(RLIMIT_FSIZE, &antes);
    std::signal(SIGXFSZ, senal);
    QVERIFY(!guardado);
    QVERIFY2(aviso.contains("ventas.xml"), qPrintable(aviso));
    QCOMPARE(Lee(Ruta("ventas.xml")), QByteArray(ventas));
    // The change has to stay pending after the failure, so that saving again with room on the disk
    // can still write it.
    QVERIFY(!m_documento->GetPila()->isClean());
    QVERIFY(m_dialogo->Guarda());
}

void tst_disenador_externos::cerrarPreguntaUnaVez()
{
    Abre({Ruta("ventas.xml")});
    Pulsa(m_lienzo->GetLugar(Busca("ABC-123")).center());
    Tecla(Qt::Key_Right);
    int preguntas = 0;
    // The answer is queued first, since close() comes back only when the question has been
    // answered.
    const auto responde = [&](QMessageBox::StandardButton boton) {
        QTimer::singleShot(0, this, [&preguntas, boton] {
            auto* dialogo = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
            ++preguntas;
            dialogo->button(boton)->click();
        });
        m_dialogo->close();
    };
    responde(QMessageBox::Cancel);
    QVERIFY(m_dialogo->isVisible());
    responde(QMessageBox::Save);
    QVERIFY(!m_dialogo->isVisible());
    QCOMPARE(preguntas, 2);
    // The barcode had no x, which counts as 0, and one arrow key makes it 1. The new attribute
    // goes behind the others, whose order stays.
    QVERIFY(Lee(Ruta("ventas.xml")).contains("<barcode kind=\"Code128\" y=\"2\" w=\"60\" h=\"12\" x=\"1\">"));
}

void tst_disenador_externos::milAccionesSeDeshacen()
{
    // A seed fixes the numbers drawn, so a failure can be looked at again with its seed. Nothing
    // in the loop saves, so the next seed starts from the same file.
    for (const uint semilla : Semillas(1)) {
        Abre({Ruta("ventas.xml")});
        std::mt19937 azar{semilla};
        // Both ends are included: entre(0, 9) has ten outcomes.
        const auto entre = [&](int desde, int hasta) { return desde + int(azar() % unsigned(hasta - desde + 1)); };
        // A point on some band or up to 5 pixels outside it, so that edges and strips are hit as
        // well as items. When the last band has been deleted, it is any point of a square of 700
        // pixels.
        const auto punto = [&] {
            const QVector<ZCNCReportDocumento::Banda> bandas = m_documento->GetBandas();
            if (bandas.isEmpty())
                return QPoint(entre(0, 700), entre(0, 700));
            const QRect lugar = m_lienzo->GetLugar(bandas.at(entre(0, bandas.size() - 1)).camino);
            return QPoint(entre(lugar.left() - 5, lugar.right() + 5), entre(lugar.top() - 5, lugar.bottom() + 5));
        };
        static const char* const herramientas[] = {"text", "picture", "barcode", "shape"};
        static const Qt::Key flechas[] = {Qt::Key_Left, Qt::Key_Right, Qt::Key_Up, Qt::Key_Down};
        static const Qt::Key conControl[] = {Qt::Key_A, Qt::Key_C, Qt::Key_X, Qt::Key_V, Qt::Key_Z, Qt::Key_Y};
        static const char* const elementos[] = {"data", "total", "group", "detail", "header", "footer"};
        const QByteArray primero = m_documento->GetXml();
        const int acciones = EsPruebaLarga() ? 2000 : 150;
        for (int i = 0; i < acciones; ++i) {
            // The action before may have left the focus in another widget, which would then take
            // the keys.
            m_lienzo->setFocus();
            const int antes = m_documento->GetPila()->index();
            // Of ten outcomes three are drags, two are arrow keys and one is the default, which
            // adds an element only one time in six.
            switch (entre(0, 9)) {
            case 0:
            case 1:
            case 2: Arrastra(punto(), punto()); break;
            case 3: Pulsa(punto(), entre(0, 1) ? Qt::ControlModifier : Qt::NoModifier); break;
            case 4:
            case 5: Tecla(flechas[entre(0, 3)], entre(0, 2) ? Qt::NoModifier : Qt::ShiftModifier); break;
            case 6:
                m_dialogo->findChild<QAction*>(herramientas[entre(0, 3)])->trigger();
                Arrastra(punto(), punto());
                break;
            case 7: Tecla(conControl[entre(0, 5)], Qt::ControlModifier); break;
            case 8:
                if (entre(0, 3))
                    Tecla(Qt::Key_Tab);
                else
                    Tecla(Qt::Key_Delete);
                break;
            default:
                if (!entre(0, 5))
                    m_documento->AnadeElemento(elementos[entre(0, 5)]);
            }
            // One action may add one step at most. An undo lowers the index and passes, too.
            QVERIFY(m_documento->GetPila()->index() <= antes + 1);
            NCReportDef def;
            QString error;
            // The states in between have to be readable by the engine as well, not just the last
            // one.
            QVERIFY2(def.Lee(m_documento->GetXml(), error), qPrintable(error));
        }
        const QByteArray ultimo = m_documento->GetXml();
        // The index and not count(): after Ctrl+Z the stack can still hold steps that are not part
        // of the present document.
        const int pasos = m_documento->GetPila()->index();
        // Keeps a run in which the events led nowhere from passing as a success.
        QVERIFY(pasos > 10);
        m_documento->GetPila()->setIndex(0);
        QCOMPARE(m_documento->GetXml(), primero);
        m_documento->GetPila()->setIndex(pasos);
        QCOMPARE(m_documento->GetXml(), ultimo);
        m_documento->GetPila()->setClean(); // nothing to ask about
    }
}

void tst_disenador_externos::laVistaPreviaImprimeFormulas()
{
    Abre({Ruta("ventas.xml")});
    bool vista = false;
    // Runs while the preview is open. If another modal window has come instead, it is closed and
    // vista stays false, so the test fails and does not hang.
    QTimer::singleShot(0, this, [&] {
        QWidget* ventana = QApplication::activeModalWidget();
        auto* paginas = ventana->findChild<QPrintPreviewWidget*>();
        if (paginas) {
            vista = QTest::qWaitFor([paginas] { return paginas->pageCount() == 1; });
            if (qEnvironmentVariableIsSet("FOTOS"))
                ventana->grab().save(qEnvironmentVariable("FOTOS") + "/externos_previa.png");
        }
        ventana->close();
    });
    m_dialogo->Previsualiza();
    QVERIFY(vista);
}

// The cursor is the number of characters before it. In "Suma {{#A}} de {{#B}}" the first formula
// opens at 5, so 8 is between # and A, 18 between # and B, and 13 between d and e. Outside a
// closed pair of braces no formula is found and the new one goes in at the cursor; braces that are
// not closed count as outside.
void tst_disenador_externos::laFormulaDelCursorSeCambia_data()
{
    QTest::addColumn<QString>("texto");
    QTest::addColumn<int>("cursor");
    QTest::addColumn<QString>("formula");
    QTest::addColumn<QString>("despues");
    QTest::newRow("dentro") << "Suma {{#A}} de {{#B}}" << 8 << "#A"
                            << "Suma {{#X}} de {{#B}}";
    QTest::newRow("la segunda") << "Suma {{#A}} de {{#B}}" << 18 << "#B"
                                << "Suma {{#A}} de {{#X}}";
    QTest::newRow("entre dos") << "Suma {{#A}} de {{#B}}" << 13 << ""
                               << "Suma {{#A}} d{{#X}}e {{#B}}";
    QTest::newRow("sin cerrar") << "Suma {{#A" << 9 << ""
                                << "Suma {{#A{{#X}}";
    QTest::newRow("vacío") << "" << 0 << ""
                           << "{{#X}}";
}

void tst_disenador_externos::laFormulaDelCursorSeCambia()
{
    QFETCH(QString, texto);
    QFETCH(int, cursor);
    QFETCH(QString, formula);
    QFETCH(QString, despues);
    QCOMPARE(HuecoNCReport::En(texto, cursor).formula, formula);
    QCOMPARE(HuecoNCReport::Cambia(texto, cursor, "#X"), despues);
}

QTEST_MAIN(tst_disenador_externos)
#include "tst_disenador_externos.moc"
