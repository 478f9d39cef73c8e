/*
 * Drives the report designer through real mouse and key events and checks that what it shows, the
 * stored report objects and the undo stack agree. One sample solution is shared by the tests: each
 * opens a report with Abre, acts through Arrastra, Clic and Tecla, then compares widget geometry
 * with the objects through EstaEnSuSitio or compares byte images of the report. Because the
 * reports outlive each window, cleanup undoes what the stack holds before the next test starts.
 * The last test mixes seeded random actions and then walks the whole undo history back and forth.
 */
#include "core/kinds/ControlInforme.h"
#include "core/kinds/Informe.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/designers/canvas/ZCControlFantasma.h"
#include "devgui/designers/canvas/ZCTrackerContenedor.h"
#include "devgui/designers/canvas/ZCWidgetTracker.h"
#include "devgui/designers/canvas/ZCWidgetTrackerGestor.h"
#include "devgui/designers/reports/ZCMapInformeEditView.h"
#include "devgui/designers/reports/ZCSeccionInforme.h"
#include "devgui/designers/reports/ZCSplitterInforme.h"
#include "devgui/designers/reports/ZCWidgetSeccionInforme.h"
#include "devgui/editors/Editores.h"
#include "devgui/pickers/ZCPortaPapelesMap.h"
#include "examples/ribera/Solucion.h"
#include "tests/core/values/Semillas.h"

#include <QActionGroup>
#include <QRandomGenerator>
#include <QScrollArea>
#include <QtTest>

/// The reports of the sample solution in their designer. Mouse and keys are sent to its window.
class TestDisenadorInformes : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase();
    void cleanup();

    void eachControlLiesInItsSection();
    void lookingChangesNothing();
    void aHandleSizesASection();
    void undoFindsTheSelectionAgain();
    void aControlIsDrawnCopiedAndCut();
    void othersSeeAndAreSeen();
    void randomActions_data();
    void randomActions();

    // Has to be a slot because it is connected by its SLOT signature, and the unused int keeps
    // that signature equal to the one connected. Qt Test does not run it as a test, since it takes
    // arguments.
    void Anota(const QString& mensaje, int) { m_mensajes.append(mensaje); }

private:
    ZCMapObjeto* Informe(const char* id) const
    {
        return m_solucion.aplicacion->GetObjeto(moInforme, ZCIdentificadorPrimario(QLatin1String(id)));
    }
    void Abre(ZCMapObjeto* informe);
    ZCSplitterInforme* Splitter() const { return m_ventana->GetSplitter(); }
    // Looked up anew on each call, because the splitter may replace its section widgets; a result
    // should not be kept across a change that inserts or removes sections.
    ZCWidgetSeccionInforme* Seccion(int i) const { return Splitter()->GetSecciones().at(i); }
    /// Whether each section and control is shown where its object says.
    bool EstaEnSuSitio() const;
    // Gives window coordinates, which Arrastra and the QTest calls expect since their events go to
    // the window and Qt itself finds the widget under the point.
    QPoint EnVentana(const QWidget* de, const QPoint& punto) const { return de->mapTo(m_ventana.get(), punto); }
    // Both points are in window coordinates. The pointer passes through the middle, so a drag sees
    // two moves before the release; teclas go with press and release only, as QTest::mouseMove
    // takes none.
    void Arrastra(const QPoint& desde, const QPoint& hasta, Qt::KeyboardModifiers teclas = {})
    {
        QWindow* ventana = m_ventana->windowHandle();
        QTest::mousePress(ventana, Qt::LeftButton, teclas, desde);
        QTest::mouseMove(ventana, (desde + hasta) / 2);
        QTest::mouseMove(ventana, hasta);
        QTest::mouseRelease(ventana, Qt::LeftButton, teclas, hasta);
    }
    void Clic(const QWidget* de, const QPoint& punto, Qt::KeyboardModifiers teclas = {})
    {
        QTest::mouseClick(m_ventana->windowHandle(), Qt::LeftButton, teclas, EnVentana(de, punto));
    }
    // The key is an int so that a caller can compute it, as randomActions does with Qt::Key_Left +
    // n. The widget with the focus gets it, so something must have been clicked or focused before.
    void Tecla(int tecla, Qt::KeyboardModifiers teclas = {})
    {
        QTest::keyClick(m_ventana->windowHandle(), Qt::Key(tecla), teclas);
    }

    // Declared before m_ventana so that it is destroyed after it: the window points into the
    // objects of this solution.
    Solucion m_solucion;
    std::unique_ptr<ZCMapInformeEditView> m_ventana;
    QStringList m_mensajes;
};

// The saved bytes stand for the state of a report, so two states can be compared with one
// QCOMPARE. The stream version is fixed, which keeps the format independent of the Qt in use.
static QByteArray DatosDelInforme(const ZCMapObjeto* objeto)
{
    QByteArray datos;
    QDataStream s(&datos, QIODevice::WriteOnly);
    s.setVersion(QDataStream::Qt_5_4);
    objeto->SaveBinary(s);
    return datos;
}

void TestDisenadorInformes::initTestCase()
{
    m_solucion = CreaSolucion();
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(Anota(QString, int)));
}

// Runs after each test function and each data row, also after a failed one. The undo must come
// while the window still lives, because the stack is reached through it; then objects waiting in
// deleteLater go, and the window last.
void TestDisenadorInformes::cleanup()
{
    while (m_ventana && m_ventana->GetUndoStack()->canUndo())
        m_ventana->GetUndoStack()->undo();
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    m_ventana.reset();
    m_mensajes.clear();
}

// The new editor is made before reset deletes the previous one. The cast gives null for any other
// kind of editor, which the check catches. Showing and waiting come last because windowHandle() is
// null until the window has been created natively, and the mouse and key helpers need it.
void TestDisenadorInformes::Abre(ZCMapObjeto* informe)
{
    m_ventana.reset(qobject_cast<ZCMapInformeEditView*>(CreaEditor(informe, nullptr)));
    QVERIFY(m_ventana);
    m_ventana->resize(1100, 1300);
    m_ventana->OnViewCreated();
    m_ventana->show();
    QVERIFY(QTest::qWaitForWindowExposed(m_ventana.get()));
}

bool TestDisenadorInformes::EstaEnSuSitio() const
{
    // Prints what is shown and what is stored, and returns false so that a check can report and
    // leave in one statement.
    const auto falla = [](const char* que, const ZCMapObjeto* objeto, const QVariant& visto, const QVariant& guardado) {
        qWarning() << que << objeto->GetIdentificador().GetTexto() << visto << guardado;
        return false;
    };
    const ZCSublista secciones = GetSubObjetos(m_ventana->GetMapObjeto(), moSeccionInforme);
    // Has to precede the loop, which uses the same index for the stored sections and for the
    // widgets.
    if (secciones.size() != Splitter()->GetSecciones().size())
        return false;
    for (int i = 0; i < secciones.size(); ++i) {
        const ZCSeccionInforme* lienzo = Seccion(i)->GetLienzo();
        const QSize size(GetAnchoPixelsSeccionInforme(secciones.at(i), 96),
                         GetAltoPixelsSeccionInforme(secciones.at(i), 96));
        if (lienzo->GetMapObjeto() != secciones.at(i) || lienzo->size() != size)
            return falla("section", secciones.at(i), lienzo->size(), size);
        const ZCSublista controles = GetSubObjetos(secciones.at(i), moControlInforme);
        if (controles.size() != lienzo->GetControles().size())
            return falla("controls", secciones.at(i), lienzo->GetControles().size(), controles.size());
        for (ZCMapObjeto* control : controles) {
            // Found by the address of its object, so a control that still shows a replaced object
            // counts as missing. Both the fantasma and the widget it covers must have exactly the
            // stored rectangle.
            const ZCControlFantasma* fantasma = Seccion(i)->GetTracker()->BuscaFantasma(control);
            const QRect rect = GetRectPixelsControlInforme(control, 96);
            if (!fantasma || fantasma->geometry() != rect || fantasma->GetControl()->GetWidget()->geometry() != rect)
                return falla("control", control, fantasma ? fantasma->geometry() : QRect(), rect);
        }
    }
    return true;
}

void TestDisenadorInformes::eachControlLiesInItsSection()
{
    const ZCSubcaja informes = *m_solucion.aplicacion->GetSubcaja(moInforme);
    QVERIFY(informes.size() > 3);
    for (ZCMapObjeto* informe : informes) {
        Abre(informe);
        QVERIFY(EstaEnSuSitio());
    }
}

void TestDisenadorInformes::lookingChangesNothing()
{
    const ZCSubcaja informes = *m_solucion.aplicacion->GetSubcaja(moInforme);
    for (ZCMapObjeto* informe : informes) {
        const QByteArray antes = DatosDelInforme(informe);
        Abre(informe);
        // Counts the clicks after which copying was enabled. The check for more than three below
        // keeps the test from passing when the clicks hit nothing.
        int elegidos = 0;
        for (const ZCWidgetSeccionInforme* seccion : Splitter()->GetSecciones()) {
            for (const ZCControlFantasma* fantasma : seccion->GetTracker()->GetFantasmas()) {
                // The scrolling has to come before the mapping: a point outside the visible part
                // of the scroll area would reach another widget or none.
                m_ventana->findChild<QScrollArea*>()->ensureWidgetVisible(const_cast<ZCControlFantasma*>(fantasma));
                const QPoint punto = EnVentana(fantasma, fantasma->rect().center());
                // The slip is 0 or 1 pixel across and 1 to 5 down; with elegidos at 7 it is (1,
                // 3). Such a small drag must select without moving, or the undo count below would
                // not be 0.
                Arrastra(punto, punto + QPoint(elegidos % 2, 1 + elegidos % 5)); // as a hand slips
                elegidos += m_ventana->IsCopiarEnabled();
            }
            // One Tab more than there are controls, so the selection also steps past the last one.
            for (int i = 0; i <= seccion->GetTracker()->GetFantasmas().size(); ++i)
                Tecla(Qt::Key_Tab);
        }
        QVERIFY(elegidos > 3);
        m_ventana->Reset();
        QCOMPARE(m_ventana->GetUndoStack()->count(), 0);
        m_ventana.reset();
        QCOMPARE(DatosDelInforme(informe), antes);
    }
}

void TestDisenadorInformes::aHandleSizesASection()
{
    Abre(Informe("FACTURA"));
    const auto alto = [this](int i) { return GetAltoPixelsSeccionInforme(Seccion(i)->GetSeccion(), 96); };
    QList<int> altos;
    for (int i = 0; i < Splitter()->GetSecciones().size(); ++i)
        altos.append(alto(i));
    const auto arrastra = [this](QSplitterHandle* barra, const QPoint& cambio) {
        const QPoint desde = EnVentana(barra, {2, 2});
        Arrastra(desde, desde + cambio);
    };

    // Handle i of a QSplitter lies before widget i, so handle 2 is the lower edge of section 1.
    // Only that section may grow; the others keep their height instead of giving up room as in a
    // plain splitter.
    arrastra(Splitter()->handle(2), {0, 30});
    altos[1] += 30;
    for (int i = 0; i < altos.size(); ++i)
        QCOMPARE(alto(i), altos.at(i));
    QVERIFY(EstaEnSuSitio());
    QCOMPARE(m_ventana->GetUndoStack()->count(), 1);
    QCOMPARE(m_ventana->GetUndoStack()->text(0), QStringLiteral("Redimensionar Sección"));
    QCOMPARE(Splitter()->GetSeccionActual(), Seccion(1));

    arrastra(Splitter()->handle(1), {0, -300}); // not below its controls
    QVERIFY(alto(0) >= Seccion(0)->GetLienzo()->CalculaSizeMin().height());
    QVERIFY(EstaEnSuSitio());

    const int ancho = GetAnchoPixelsSeccionInforme(Seccion(0)->GetSeccion(), 96);
    // The handle inside one section changes the width of all of them, since the sections of a
    // report share it.
    arrastra(Seccion(1)->handle(1), {40, 0});
    for (const ZCWidgetSeccionInforme* seccion : Splitter()->GetSecciones())
        QCOMPARE(GetAnchoPixelsSeccionInforme(seccion->GetSeccion(), 96), ancho + 40);
    QVERIFY(EstaEnSuSitio());
}

void TestDisenadorInformes::undoFindsTheSelectionAgain()
{
    Abre(Informe("FACTURA"));
    const ZCTrackerContenedor* tracker = Seccion(0)->GetTracker();
    // Kept by value and compared by identifier, so the check does not depend on the object having
    // the same address after undo and redo.
    const ZCIdentificadorPrimario id = tracker->GetFantasmas().at(1)->GetMapObjeto()->GetIdentificador();
    QSignalSpy elegido(m_ventana.get(), &ZCMapObjetoEditView::onMapObjetoSelectChange);
    Clic(tracker, tracker->GetFantasmas().at(1)->geometry().center());
    Tecla(Qt::Key_Right);
    // One step only: the click that selected the control must not have added its own.
    QCOMPARE(m_ventana->GetUndoStack()->count(), 1);
    for (const bool deshace : {true, false}) {
        deshace ? m_ventana->GetUndoStack()->undo() : m_ventana->GetUndoStack()->redo();
        QCOMPARE(tracker->GetGestor()->GetTrackers().size(), 1);
        const auto* objeto = elegido.last().first().value<ZCMapObjeto*>();
        QCOMPARE(objeto, tracker->GetGestor()->GetTrackerLider()->GetFantasma()->GetMapObjeto());
        QCOMPARE(objeto->GetIdentificador(), id);
        QVERIFY(EstaEnSuSitio());
    }
    Tecla(Qt::Key_Right); // and it has the keyboard
    QCOMPARE(m_ventana->GetUndoStack()->count(), 2);

    const QWidget* fondo = m_ventana->centralWidget();
    Clic(fondo, {fondo->width() / 2, fondo->height() - 40}); // beside all sections
    QCOMPARE(elegido.last().first().value<ZCMapObjeto*>(), m_ventana->GetMapObjeto());
    QVERIFY(!Splitter()->GetSeccionActual());
}

void TestDisenadorInformes::aControlIsDrawnCopiedAndCut()
{
    Abre(Informe("FACTURA"));
    ZCMapObjeto* seccion = Seccion(1)->GetSeccion();
    const int controles = seccion->GetNumeroObjetos(moControlInforme);
    auto* palanca = m_ventana->findChild<QActionGroup*>(QStringLiteral("NuevosControles"));
    QVERIFY(palanca);
    palanca->actions().at(1)->trigger();
    const QPoint desde = EnVentana(Seccion(1)->GetTracker(), {10, 10});
    // A QRect counts both end pixels, so a drag from 10 to 109 gives a width of 100, and one from
    // 10 to 29 a height of 20.
    Arrastra(desde, desde + QPoint(99, 19));
    // Drawing one control uses the tool up: the first action is checked again.
    QVERIFY(palanca->actions().first()->isChecked());
    QCOMPARE(seccion->GetNumeroObjetos(moControlInforme), controles + 1);
    ZCMapObjeto* nuevo = seccion->GetSublista(moControlInforme)->last();
    QCOMPARE(GetRectPixelsControlInforme(nuevo, 96), QRect(10, 10, 100, 20));
    QCOMPARE(nuevo->GetNombre(), QStringLiteral("Texto"));
    QVERIFY(EstaEnSuSitio());

    m_ventana->Copiar();
    if (m_ventana->IsPegarEnabled()) {
        m_ventana->Pegar(true);
        const ZCMapObjeto* copia = seccion->GetSublista(moControlInforme)->last();
        QCOMPARE(GetXControlInforme(copia), GetXControlInforme(nuevo) + 10);
        QCOMPARE(GetYControlInforme(copia), GetYControlInforme(nuevo) + 10);
        QVERIFY(EstaEnSuSitio());
        m_ventana->Cortar();

        SetYControlInforme(nuevo, 2000); // as in a higher section
        ZCPortaPapelesMap().CopiarFrom(nuevo);
        m_ventana->Pegar(true);
        // At y 2000 the control would lie below the section, so pasting moves it up until its
        // lower edge meets the section's. Its x stays as copied, without the shift of 10 seen
        // above.
        const QRect pegado = GetRectControlInforme(seccion->GetSublista(moControlInforme)->last());
        QCOMPARE(pegado.y() + pegado.height(), GetAltoSeccionInforme(seccion));
        QCOMPARE(pegado.x(), GetXControlInforme(nuevo));
    } else {
        m_ventana->Cortar();
        QCOMPARE(seccion->GetNumeroObjetos(moControlInforme), controles);
    }
    QVERIFY(EstaEnSuSitio());
}

void TestDisenadorInformes::othersSeeAndAreSeen()
{
    Abre(Informe("FACTURA"));
    const ZCTrackerContenedor* tracker = Seccion(0)->GetTracker();
    ZCMapObjeto* uno = tracker->GetFantasmas().at(1)->GetMapObjeto();
    ZCMapObjeto* otro = tracker->GetFantasmas().at(2)->GetMapObjeto();
    Splitter()->SelectMapObjeto(uno);
    Seccion(0)->GetTracker()->SeleccionaMapControl(otro, false, false);
    {
        // What the inspector does, with one of two that are selected.
        const PasoEdicion paso(ZCMapObjetoEditView::GetPila(uno), uno, QStringLiteral("Alto"));
        // Locals end in reverse order, so anuncio ends while paso is still open. The other
        // selected control takes the same height, and the undo count of 1 shows that both changes
        // share one step.
        const Anuncio anuncio = Anuncio::Modificacion(uno, ControlInforme_Alto);
        SetAltoControlInforme(uno, 33);
    }
    QCOMPARE(GetAltoControlInforme(otro), 33);
    QVERIFY(EstaEnSuSitio());
    QCOMPARE(m_ventana->GetUndoStack()->count(), 1);

    // A new section makes all of them anew; what was selected stays so.
    ZCMapObjeto* informe = m_ventana->GetMapObjeto();
    {
        const PasoEdicion paso(ZCMapObjetoEditView::GetPila(informe), informe, QStringLiteral("Sección"));
        Anuncio anuncio = Anuncio::Insercion(informe, moSeccionInforme);
        anuncio.SetNuevo(CreaSeccionInforme(informe, secCabeceraDeInforme, {}));
    }
    // Polls while events run, because the widgets are rebuilt later and not within the insertion.
    // The tracker taken at the start is not used from here on.
    QTRY_COMPARE(Splitter()->GetSecciones().size(), informe->GetNumeroObjetos(moSeccionInforme));
    QVERIFY(EstaEnSuSitio());
    // The new section went in ahead of the others, so the one that was at index 0 is now at 1.
    QCOMPARE(Splitter()->GetSeccionActual(), Seccion(1));
    QCOMPARE(Splitter()->GetTrackerActual()->GetGestor()->GetTrackers().size(), 2);

    // In this state edits are refused: the key and the handle drag each give one error message and
    // leave the bytes as they were. The state is set back at the end because later tests share the
    // solution.
    m_solucion.aplicacion->SetBloqueada(false);
    const QByteArray antes = DatosDelInforme(m_ventana->GetMapObjeto());
    Tecla(Qt::Key_Right);
    const QPoint barra = EnVentana(Splitter()->handle(1), {5, 2});
    Arrastra(barra, barra + QPoint(0, 20));
    QCOMPARE(m_mensajes.size(), 2);
    QCOMPARE(DatosDelInforme(m_ventana->GetMapObjeto()), antes);
    QVERIFY(EstaEnSuSitio());
    m_solucion.aplicacion->SetBloqueada(true);
}

void TestDisenadorInformes::randomActions_data() { PonSemillas(2); }

void TestDisenadorInformes::randomActions()
{
    QFETCH(uint, semilla);
    QRandomGenerator azar(semilla);
    Abre(Informe("FACTURA"));
    QUndoStack* pila = m_ventana->GetUndoStack();
    ZCMapObjeto* informe = m_ventana->GetMapObjeto();
    const QByteArray primera = DatosDelInforme(informe);
    const auto punto = [&](const QWidget* widget) {
        // At least 1 is passed because bounded() needs a positive limit, and a widget may have no
        // width or height.
        return EnVentana(widget, {azar.bounded(qMax(1, widget->width())), azar.bounded(qMax(1, widget->height()))});
    };
    const int acciones = EsPruebaLarga() ? 1000 : 80;
    for (int i = 0; i < acciones; ++i) {
        const auto& secciones = Splitter()->GetSecciones();
        ZCWidgetSeccionInforme* seccion = secciones.at(azar.bounded(secciones.size()));
        const auto& fantasmas = seccion->GetTracker()->GetFantasmas();
        // A quarter of the time, or when the section has no controls, the action starts on the
        // canvas; otherwise on a random control. The test for empty comes first so that bounded()
        // never gets 0.
        const QWidget* donde = fantasmas.isEmpty() || azar.bounded(4) == 0
                                   ? static_cast<QWidget*>(seccion->GetLienzo())
                                   : fantasmas.at(azar.bounded(fantasmas.size()));
        const int antes = pila->index();
        const int accion = azar.bounded(14);
        switch (accion) {
        case 0:
        case 1:
        case 2: Arrastra(punto(donde), punto(seccion)); break;
        case 3: Arrastra(punto(donde), punto(donde), Qt::ShiftModifier); break;
        // The four arrow keys have consecutive values from Key_Left on. Shifting 0 to 3 by 25 bits
        // gives no modifier, Shift, Control or both.
        case 4: Tecla(Qt::Key_Left + azar.bounded(4), Qt::KeyboardModifiers(azar.bounded(4) << 25)); break;
        case 5:
            Splitter()->SetOperacionNewControl(azar.bounded(5));
            Arrastra(punto(seccion->GetLienzo()), punto(seccion->GetLienzo()));
            break;
        case 6: azar.bounded(3) ? Tecla(Qt::Key_Tab) : Tecla(Qt::Key_Delete); break;
        // Breaks into a drag: the button is still down when Escape or an undo arrives, and the
        // release comes afterwards.
        case 7:
            QTest::mousePress(m_ventana->windowHandle(), Qt::LeftButton, {}, punto(donde));
            QTest::mouseMove(m_ventana->windowHandle(), punto(seccion));
            azar.bounded(2) ? Tecla(Qt::Key_Escape) : pila->undo();
            QTest::mouseRelease(m_ventana->windowHandle(), Qt::LeftButton, {}, punto(seccion));
            break;
        case 8: {
            // Handle 0 of a QSplitter is never shown, so counting starts at 1 and runs up to the
            // handle below the last section. The offsets reach from -30 to 29, as the upper limit
            // is excluded.
            QSplitterHandle* barra =
                azar.bounded(3) ? Splitter()->handle(1 + azar.bounded(secciones.size())) : seccion->handle(1);
            const QPoint desde = EnVentana(barra, {3, 3});
            Arrastra(desde, desde + QPoint(azar.bounded(-30, 30), azar.bounded(-30, 30)));
            break;
        }
        case 9: m_ventana->Cortar(); break;
        case 10:
            // They would double each time.
            if (Splitter()->GetTrackerActual() && Splitter()->GetTrackerActual()->GetFantasmas().size() < 30)
                m_ventana->Pegar(true);
            break;
        case 11:
            for (ZCTrackerContenedor* tracker : Splitter()->GetTrackers())
                tracker->SetGridEnabled(i % 2);
            break;
        case 12:
            if (azar.bounded(3))
                QTest::keyPress(m_ventana->windowHandle(), Qt::Key_Down); // held while something else is done
            pila->undo();
            QTest::keyRelease(m_ventana->windowHandle(), Qt::Key_Down);
            break;
        case 13: pila->redo(); break;
        }
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete); // no loop runs here
        QVERIFY2(EstaEnSuSitio(), qPrintable(QStringLiteral("action %1 of kind %2").arg(i).arg(accion)));
        // One action may add at most one undo step, however many controls it touches; undoing
        // makes the index smaller, which is allowed.
        QVERIFY2(pila->index() <= antes + 1, qPrintable(QStringLiteral("action %1 of kind %2").arg(i).arg(accion)));
    }
    const QByteArray ultima = DatosDelInforme(informe);
    // The index and not the count: with 12 steps of which 2 are undone, ultima belongs to step 10,
    // and the redo below must stop there.
    const int hechas = pila->index();
    while (pila->canUndo())
        pila->undo();
    QCOMPARE(DatosDelInforme(informe), primera);
    while (pila->index() < hechas)
        pila->redo();
    QCOMPARE(DatosDelInforme(informe), ultima);
}

QTEST_MAIN(TestDisenadorInformes)
#include "tst_disenador_informes.moc"
