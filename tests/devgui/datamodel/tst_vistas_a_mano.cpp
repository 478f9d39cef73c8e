/*
 * Drives the grid and diagram designers with simulated input until an empty copy matches an object
 * of the sample solution. Each test makes the copy, opens its window through the shared
 * HechoAMano, sets the copy's own properties in the inspector, then adds one part for each part of
 * the original and evens it out before going on. HechoAMano::Difieren compares the whole tree at
 * the end, and undoing everything must leave the copy without those parts.
 */
#include "core/kinds/EsquemaItem.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/datamodel/schema/ZCEsquemaScene.h"
#include "devgui/datamodel/schema/ZCEsquemaTablaNode.h"
#include "devgui/datamodel/schema/ZCMapEsquemaEditView.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"
#include "tests/devgui/datamodel/EsquemaALaVista.h"
#include "tests/devgui/designers/HechoAMano.h"
#include "tests/devgui/editors/UnIdioma.h"

#include <QColorDialog>
#include <QComboBox>
#include <QFontComboBox>
#include <QLineEdit>
#include <QToolBar>
#include <QToolButton>
#include <QUndoStack>

/// A grid, an advanced grid and the diagram of the sample solution, made anew by mouse and keyboard.
class TestVistasAMano : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase();
    void aGridIsMadeByHand_data();
    void aGridIsMadeByHand();
    void aDiagramIsMadeByHand();

private:
    void PonColor(const ZCMapEsquemaEditView&, const QString& boton, const QColor&) const;
    static void PonFuente(const ZCMapEsquemaEditView&, const QFont&);

    Solucion m_solucion{};
    // Built at the end of initTestCase, so its windows come up after the language and the edit
    // mode are set. Both tests share it and its inspector.
    std::unique_ptr<HechoAMano> m_mano;
};

void TestVistasAMano::initTestCase()
{
    ZCStringsMapIdiomas::m_localeCurrent = QLocale(QLocale::Spanish, QLocale::Spain); // names are typed in it
    m_solucion = CreaSolucion();
    GetEstibador()->SetModoEdicion(true);
    DejaUnIdioma(m_solucion.aplicacion);
    m_mano = std::make_unique<HechoAMano>();
}

// Clicks the real toolbar button whose action has exactly this text; the first match ends the
// search. A disabled action or a missing one fails the test, but the macros return from this
// function only, so the caller still runs its next line.
static void PulsaEnBarra(const QWidget* ventana, const QString& texto)
{
    for (QToolBar* barra : ventana->findChildren<QToolBar*>())
        for (QAction* accion : barra->actions())
            if (accion->text() == texto) {
                QVERIFY2(accion->isEnabled(), qPrintable(texto));
                QTest::mouseClick(barra->widgetForAction(accion), Qt::LeftButton);
                return;
            }
    QFAIL(qPrintable(texto));
}

// The kinds travel as int, which needs no registered type, and are cast back where they are used.
// Each row names the kind of the grid, the kind of its columns and the identifier of the sample
// object.
void TestVistasAMano::aGridIsMadeByHand_data()
{
    QTest::addColumn<int>("kind");
    QTest::addColumn<int>("partes");
    QTest::addColumn<QByteArray>("cual");
    QTest::newRow("grid") << int(moRejilla) << int(moColumna) << QByteArray("LINEAS");
    QTest::newRow("advanced grid") << int(moTitanGrid) << int(moTitanCol) << QByteArray("VENTAS");
}

void TestVistasAMano::aGridIsMadeByHand()
{
    QFETCH(int, kind);
    QFETCH(int, partes);
    QFETCH(QByteArray, cual);
    ZCMapObjeto* original = m_solucion.aplicacion->GetObjeto(EMITipoMapObjeto(kind), Id(cual.constData()));
    ZCIdentificadorRef tabla;
    original->GetOrigen(tabla);
    ZCMapObjeto* copia = Nuevo(m_solucion.aplicacion, EMITipoMapObjeto(kind), "COPIA", "Copia",
                               GetEstibador()->GetObjeto(moTabla, tabla));
    auto* ventana = m_mano->Abre<ZCMapObjetoEditView>(copia);
    QVERIFY(ventana);
    // Iguala and Partes return what went wrong as text, so comparing with an empty string puts
    // that text into the failure message.
    QCOMPARE(m_mano->Iguala(copia, original), QString());
    // Bands, and what a column holds, come from the list of parts.
    QCOMPARE(m_mano->Partes(copia, original, moTitanBand), QString());
    for (ZCMapObjeto* columna : GetSubObjetos(original, EMITipoMapObjeto(partes))) {
        QApplication::setActiveWindow(ventana); // without a window manager a list leaves none active
        PulsaEnBarra(ventana, QStringLiteral("Añadir columna"));
        for (int i = 0; i < 3; ++i) // the window shows it, and tells the inspector
            QCoreApplication::processEvents();
        // Each pass adds one column at the end, so the last one is the new one, and both lists
        // stay in the same order.
        ZCMapObjeto* nueva = GetSubObjetos(copia, EMITipoMapObjeto(partes)).last();
        QCOMPARE(m_mano->Iguala(nueva, columna), QString());
        for (EMITipoMapObjeto suyas : columna->GetTiposSubcajas())
            QCOMPARE(m_mano->Partes(nueva, columna, suyas), QString());
    }
    QCOMPARE(HechoAMano::Difieren(copia, original, true), QString());
    // Undoing step by step down to the bottom of the stack must take away each column made above.
    while (ventana->GetUndoStack()->canUndo())
        ventana->GetUndoStack()->undo();
    QCOMPARE(copia->GetNumeroObjetos(EMITipoMapObjeto(partes)), 0);
}

/// The dialog of the system's colours, by its keys.
void TestVistasAMano::PonColor(const ZCMapEsquemaEditView& ventana, const QString& texto, const QColor& color) const
{
    for (QToolButton* boton : ventana.findChildren<QToolButton*>()) {
        if (boton->toolTip() != texto)
            continue;
        // The keys are queued before the click, because the click does not return while the modal
        // dialog is open. The timer fires in the dialog's event loop, where the dialog is the
        // active modal widget.
        QTimer::singleShot(0, [color] {
            auto* dialogo = qobject_cast<QColorDialog*>(QApplication::activeModalWidget());
            QVERIFY(dialogo);
            // The field for the colour code is known by its text, which begins with '#'. Selecting
            // everything first makes the typed name replace it; pure red is typed as #ff0000.
            for (QLineEdit* html : dialogo->findChildren<QLineEdit*>())
                if (html->text().startsWith(QLatin1Char('#'))) {
                    html->setFocus();
                    html->selectAll();
                    QTest::keyClicks(html, color.name());
                }
            QTest::keyClick(dialogo, Qt::Key_Return);
        });
        QTest::mouseClick(boton, Qt::LeftButton);
        return;
    }
    QFAIL(qPrintable(texto));
}

void TestVistasAMano::PonFuente(const ZCMapEsquemaEditView& ventana, const QFont& fuente)
{
    auto* familia = ventana.findChild<QFontComboBox*>();
    // QFontComboBox is a QComboBox too, so this search finds both kinds. The font box gets the
    // family, another editable box gets the point size, and lists that cannot be edited are passed
    // over.
    for (QComboBox* lista : ventana.findChildren<QComboBox*>())
        if (lista->isEditable()) {
            lista->setFocus();
            lista->lineEdit()->selectAll();
            QTest::keyClicks(lista->lineEdit(),
                             lista == familia ? fuente.family() : QString::number(fuente.pointSize()));
            QTest::keyClick(lista->lineEdit(), Qt::Key_Return);
        }
}

void TestVistasAMano::aDiagramIsMadeByHand()
{
    ZCMapObjeto* original = m_solucion.aplicacion->GetObjeto(moEsquema, Id("MODELO"));
    ZCMapObjeto* copia = Nuevo(m_solucion.aplicacion, moEsquema, "COPIA", "Copia");
    auto* ventana = m_mano->Abre<ZCMapEsquemaEditView>(copia);
    QVERIFY(ventana);
    QCOMPARE(m_mano->Iguala(copia, original), QString());
    QGraphicsView* vista = ventana->GetView();
    for (ZCMapObjeto* como : GetSubObjetos(original, moEsquemaItem)) {
        QApplication::setActiveWindow(ventana); // without a window manager a dialog leaves none active
        if (GetTipoEsquemaItem(como) == esqTexto) {
            PulsaEnBarra(ventana, QStringLiteral("Añadir texto"));
            QVERIFY(ventana->GetScene()->SeEscribe());
            for (const QChar c : como->GetNombre()) {
                // The letter travels in the text of the event and the key code stays unknown, so
                // accented letters go in like the others.
                QKeyEvent pulsa(QEvent::KeyPress, Qt::Key_unknown, Qt::NoModifier, QString(c));
                QCoreApplication::sendEvent(vista, &pulsa);
            }
            // A click 5 pixels from the top right corner ends the typing, which the next line
            // confirms.
            QTest::mouseClick(vista->viewport(), Qt::LeftButton, {}, {vista->viewport()->width() - 5, 5});
            QVERIFY(!ventana->GetScene()->SeEscribe());
        } else {
            ventana->onUpdateMenuAddItemTabla(); // the menu opens
            QAction* elegida = nullptr;
            // The action for a table is known by the identifier it carries as data, not by its
            // text; actions with other data are passed over.
            for (QAction* accion : ventana->findChildren<QAction*>())
                if (accion->data().canConvert<ZCIdentificadorRef>() &&
                    accion->data().value<ZCIdentificadorRef>() == GetTablaEsquemaItem(como))
                    elegida = accion;
            QVERIFY(elegida);
            elegida->trigger();
        }
        ZCMapObjeto* nuevo = GetSubObjetos(copia, moEsquemaItem).last();
        const bool texto = GetTipoEsquemaItem(como) == esqTexto;
        QGraphicsItem* item = ventana->GetScene()->GetItem(nuevo);
        // The item has to be in view first, since the mouse can only take hold of a point inside
        // the viewport.
        vista->ensureVisible(item);
        const QPoint cogido = vista->mapFromScene(texto ? item->sceneBoundingRect().center() : item->pos());
        // The drag is as long as the way from the present position to the wanted one, so it does
        // not matter where the item is held. Scene units are used as pixels here, which holds
        // while the view is not scaled.
        ArrastraEnEsquema(vista, cogido, cogido + (GetPointEsquemaItem(como) - item->pos()).toPoint());
        QCOMPARE(GetPointEsquemaItem(nuevo), GetPointEsquemaItem(como));
        PonFuente(*ventana, GetFuenteEsquemaItem(como).getFont());
        if (texto)
            PonColor(*ventana, QStringLiteral("Color fuente"), GetColorFuenteEsquemaItem(como).getColor());
        else
            PonColor(*ventana, QStringLiteral("Color fondo"), GetColorFondoEsquemaItem(como).getColor());
        // What has no button: identifiers, the colour of lines, the grid in which records are shown.
        QCOMPARE(m_mano->Iguala(nuevo, como), QString());
        // A check that fails inside PonFuente or PonColor leaves only that helper, so the failure
        // is noticed here, before the next item.
        if (QTest::currentTestFailed())
            return;
    }
    QCOMPARE(HechoAMano::Difieren(copia, original, true), QString());
    // The same links follow from it.
    ZCEsquemaScene otra(nullptr);
    otra.Init(original);
    otra.m_bEditable = false;
    const auto enlaces = [](const ZCEsquemaScene* escena) {
        QStringList todos;
        for (const QGraphicsItem* item : escena->items())
            if (item->type() == ZCEsquemaEnlace::Type)
                todos.append(item->toolTip());
        // Items come in stacking order, which may differ between the two scenes, so the tooltips
        // are sorted. Equal ones are kept, and so their number counts too.
        todos.sort();
        return todos;
    };
    QCOMPARE(enlaces(ventana->GetScene()), enlaces(&otra));
    // With IMAGEN set to a file name, a picture of the finished diagram is saved there.
    if (qEnvironmentVariableIsSet("IMAGEN"))
        ventana->grab().save(qEnvironmentVariable("IMAGEN"));
    ventana->GetUndoStack()->setIndex(0);
    QCOMPARE(copia->GetNumeroObjetos(moEsquemaItem), 0);
}

QTEST_MAIN(TestVistasAMano)
#include "tst_vistas_a_mano.moc"
