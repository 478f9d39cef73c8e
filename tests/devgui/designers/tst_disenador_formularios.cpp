/*
 * Checks that the form designer keeps the stored rectangles, the live widgets, the ghosts above
 * them and the frames of the selection in step. A test opens a form in a Mesa, acts on it with
 * mouse, keys or calls, and then looks at Mesa::Desviado, the undo stack and the bytes from
 * Contenido. Equal bytes are the proof that something was undone, refused or never changed. The
 * tests share one sample application, so each form they make has an identifier of its own. The
 * last test mixes such actions at random and checks the same rules after each step.
 */
#include "core/kinds/Control.h"
#include "core/kinds/Subcontrol.h"
#include "core/model/ZCMapCaja.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/designers/ZCMapFormularioEditView.h"
#include "devgui/designers/canvas/ZCControlFantasma.h"
#include "devgui/designers/canvas/ZCFormulario.h"
#include "devgui/designers/canvas/ZCTrackerContenedor.h"
#include "devgui/designers/canvas/ZCWidgetTracker.h"
#include "devgui/designers/canvas/ZCWidgetTrackerGestor.h"
#include "devgui/editors/Editores.h"
#include "devgui/pickers/ZCPortaPapelesMap.h"
#include "devgui/widgets/formularios/ZCMapFormularioControles.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"
#include "tests/core/values/Semillas.h"

#include <QAction>
#include <QDialog>
#include <QLabel>
#include <QLineEdit>
#include <QPushButton>
#include <QRandomGenerator>
#include <QVBoxLayout>
#include <QtTest>

/// Forms are drawn by mouse and keyboard. Events go to the window, so that ghosts, frames and focus take part.
class TestDisenadorFormularios : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase();
    void lookingChangesNothing_data();
    void lookingChangesNothing();
    void everyTypeOfControl();
    void aControlIsDrawnMovedAndUndone();
    void aGroupBoxGoesBelowItsContents();
    void layoutMarks();
    void copies();
    void keysStayWhereTheyAreTyped();
    void changesByOthers();
    void formsWithinForms();
    void inABoxOfSomebodyElse();
    void appliedLayouts();
    void randomActions_data();
    void randomActions();

    // Collects what goes to the error output, by which inABoxOfSomebodyElse knows that an action
    // was refused. It has parameters, so Qt Test does not run it as a test, although it stands
    // among the private slots.
    void Anota(const QString& mensaje, int) { m_mensajes.append(mensaje); }

private:
    Solucion m_solucion;
    QStringList m_mensajes;
};

// The object as SaveBinary writes it. Two equal results mean that nothing which is stored has
// changed between them.
static QByteArray Contenido(const ZCMapObjeto* objeto)
{
    QByteArray datos;
    QDataStream s(&datos, QIODevice::WriteOnly);
    s.setVersion(QDataStream::Qt_5_4);
    objeto->SaveBinary(s);
    return datos;
}

namespace {
/// A designer in the window of a program, beside a field of another panel.
struct Mesa
{
    explicit Mesa(ZCMapObjeto* formulario_) : formulario(formulario_)
    {
        // The cast is not checked, so the object has to be a form.
        vista = static_cast<ZCMapFormularioEditView*>(CreaEditor(formulario, &programa));
        // As a plain child widget the designer shares the native window of programa, to which all
        // events are sent.
        vista->setWindowFlags(Qt::Widget);
        auto* caja = new QVBoxLayout(&programa);
        caja->addWidget(fuera = new QLineEdit);
        caja->addWidget(vista);
        vista->OnViewCreated();
        programa.resize(1400, 1100);
        programa.show();
        // A constructor cannot end the running test, and without an active window the keys would
        // go nowhere, so the program stops.
        if (!QTest::qWaitForWindowActive(&programa))
            qFatal("no window");
        vista->GetTracker()->setFocus();
    }

    // Points in the tests are given in canvas coordinates, while events go to the window, so each
    // point passes through here.
    QPoint EnVentana(const QPoint& lienzo) const { return vista->GetFormulario()->mapTo(&programa, lienzo); }
    void Pulsa(const QPoint& p, Qt::KeyboardModifiers mods = Qt::NoModifier) const
    {
        QTest::mousePress(programa.windowHandle(), Qt::LeftButton, mods, EnVentana(p));
    }
    void Mueve(const QPoint& p) const { QTest::mouseMove(programa.windowHandle(), EnVentana(p)); }
    void Suelta(const QPoint& p) const
    {
        QTest::mouseRelease(programa.windowHandle(), Qt::LeftButton, Qt::NoModifier, EnVentana(p));
    }
    void Clic(const QPoint& p, Qt::KeyboardModifiers mods = Qt::NoModifier) const
    {
        Pulsa(p, mods);
        Suelta(p);
    }
    void Arrastra(const QPoint& desde, const QPoint& hasta) const
    {
        Pulsa(desde);
        // The stop halfway gives the designer a move in the middle of the drag: from 50,30 to
        // 80,70 it passes 65,50.
        Mueve((desde + hasta) / 2);
        Mueve(hasta);
        Suelta(hasta);
    }
    void Tecla(int tecla, Qt::KeyboardModifiers mods = Qt::NoModifier) const
    {
        QTest::keyClick(programa.windowHandle(), Qt::Key(tecla), mods);
    }
    // Null when no action has this text. Callers use the result at once, so the text has to match
    // exactly.
    QAction* Accion(const QString& texto) const
    {
        for (QAction* accion : vista->findChildren<QAction*>())
            if (accion->text() == texto)
                return accion;
        return nullptr;
    }
    QList<ZCMapObjeto*> Elegidos() const
    {
        QList<ZCMapObjeto*> objetos;
        vista->GetTracker()->GetMapObjetosSeleccionados(objetos);
        return objetos;
    }
    /// Empty when each widget, its ghost and its frame lie where the object says.
    QString Desviado() const
    {
        const auto& fantasmas = vista->GetTracker()->GetFantasmas();
        if (fantasmas.size() != formulario->GetNumeroObjetos(moControl))
            return QStringLiteral("%1 ghosts for %2 controls")
                .arg(fantasmas.size())
                .arg(formulario->GetNumeroObjetos(moControl));
        for (const ZCControlFantasma* fantasma : fantasmas) {
            const ZCMapObjeto* control = fantasma->GetMapObjeto();
            if (!control)
                return QStringLiteral("a ghost without object");
            const QRect rect = GetRectControl(control);
            // Only the corner of the widget is compared, not its size. A frame, where there is
            // one, reaches 6 pixels beyond the control on each side: for a control of 100 by 24 at
            // 50,60 it lies at 44,54 and measures 112 by 36.
            const QRect widget = fantasma->GetControl()->GetWidget()->geometry();
            const ZCWidgetTracker* marco = vista->GetTracker()->GetGestor()->GetTracker(fantasma);
            if (fantasma->geometry() != rect || widget.topLeft() != rect.topLeft() ||
                (marco && marco->geometry() != rect.adjusted(-6, -6, 6, 6)))
                return QStringLiteral("%1: object %2,%3 %4x%5, ghost %6,%7 %8x%9")
                    .arg(control->GetIdentificador().GetTexto())
                    .arg(rect.x())
                    .arg(rect.y())
                    .arg(rect.width())
                    .arg(rect.height())
                    .arg(fantasma->x())
                    .arg(fantasma->y())
                    .arg(fantasma->width())
                    .arg(fantasma->height());
        }
        return {};
    }

    ZCMapObjeto* formulario;
    // Parent of fuera and vista, which it deletes with itself, so the designer lives exactly as
    // long as the Mesa.
    QWidget programa;
    QLineEdit* fuera;
    ZCMapFormularioEditView* vista;
};
} // namespace

void TestDisenadorFormularios::initTestCase()
{
    m_solucion = CreaSolucion();
    // The connection is made by name, so the signature written here has to agree with that of
    // Anota.
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(Anota(QString, int)));
}

void TestDisenadorFormularios::lookingChangesNothing_data()
{
    QTest::addColumn<ZCMapObjeto*>("formulario");
    QList<const ZCMapObjeto*> formularios;
    m_solucion.aplicacion->GetObjetos(moFormulario, formularios);
    // One row for each form, named by its identifier. GetObjetos gives pointers to const, but the
    // column holds plain ones, hence the cast.
    for (const ZCMapObjeto* formulario : qAsConst(formularios))
        QTest::newRow(formulario->GetIdentificador().GetID().constData()) << const_cast<ZCMapObjeto*>(formulario);
}

void TestDisenadorFormularios::lookingChangesNothing()
{
    QFETCH(ZCMapObjeto*, formulario);
    const QByteArray antes = Contenido(formulario);
    const Mesa mesa(formulario);
    QCOMPARE(mesa.Desviado(), QString());
    const QSize lienzo = mesa.vista->GetFormulario()->size();
    QCOMPARE(lienzo, QSize(GetAnchoFormulario(formulario), GetAltoFormulario(formulario)));
    const int cuantos = formulario->GetNumeroObjetos(moControl);
    for (int i = 0; i < cuantos; ++i) {
        // Each control is pressed 2 pixels inside its corner and moved by 0 or 1 across and 1 to 5
        // down; the one at index 7 gets 1 and 3. Such a short way may select but must not move,
        // which the empty undo stack shows at the end.
        const QRect rect = GetRectControl(GetControl(formulario, i));
        const QPoint punto = rect.topLeft() + QPoint(2, 2);
        mesa.Arrastra(punto, punto + QPoint(i % 2, 1 + i % 5)); // as a hand slips
        QVERIFY(!mesa.Elegidos().isEmpty());
    }
    // One Tab more than there are controls, so the selection also has to go past the last one.
    // Exactly one control is then chosen, or none in an empty form.
    for (int i = 0; i <= cuantos; ++i)
        mesa.Tecla(Qt::Key_Tab);
    QCOMPARE(mesa.Elegidos().size(), cuantos ? 1 : 0);
    // Drawn is shown.
    bool visto = false;
    // Queued before the call, because OnPrevisualizar does not return while its dialog is open.
    // The dialog is examined from within its own event loop and then closed.
    QTimer::singleShot(0, [&] {
        auto* dialogo = qobject_cast<QDialog*>(QApplication::activeModalWidget());
        QVERIFY(dialogo);
        const auto* previo = dialogo->findChild<ZCFormulario*>();
        // Only forms without a layout have their geometry compared, and a control that has no
        // widget in the preview is passed over.
        for (int i = 0; i < cuantos && GetTipoLayoutFormulario(formulario) == tlNinguno; ++i)
            if (const QWidget* widget = previo->GetControles().at(i)->GetWidget())
                QCOMPARE(widget->geometry(),
                         mesa.vista->GetFormulario()->GetControles().at(i)->GetWidget()->geometry());
        // Set after the comparisons, so it proves both that the dialog appeared and that the
        // checks ran to their end.
        visto = true;
        dialogo->reject();
    });
    mesa.vista->OnPrevisualizar();
    QVERIFY(visto);
    QCOMPARE(mesa.vista->GetUndoStack()->count(), 0);
    QCOMPARE(Contenido(formulario), antes);
}

/// A form with an edit field, a button and room.
static ZCMapObjeto* NuevoFormulario(ZCMapCaja* caja, const char* id)
{
    ZCMapObjeto* formulario = Nuevo(caja, moFormulario, id, id);
    SetAnchoFormulario(formulario, 400);
    SetAltoFormulario(formulario, 300);
    const auto pon = [formulario](EMITipoControl tipo, const QRect& rect) {
        ZCMapObjeto* control = formulario->NewObjeto(moControl);
        SetTipoControl(control, tipo);
        SetRectControl(control, rect);
    };
    // Many tests count on these places. Index 0 is the field, which 50,30 hits; index 1 is the
    // button, which 50,70 and 40,70 hit; 300,250 is empty canvas.
    pon(ctEdicionAlfabetica, {20, 20, 100, 24});
    pon(ctBoton, {20, 60, 80, 30});
    return formulario;
}

void TestDisenadorFormularios::everyTypeOfControl()
{
    ZCMapObjeto* formulario = Nuevo(m_solucion.aplicacion, moFormulario, "TIPOS", "Tipos");
    SetAnchoFormulario(formulario, 1100);
    SetAltoFormulario(formulario, 850);
    // Runs over all the values between these two, so a type added after ctTreeWidget needs a new
    // upper bound.
    for (int tipo = ctDibujo; tipo <= ctTreeWidget; ++tipo) {
        ZCMapObjeto* control = formulario->NewObjeto(moControl);
        SetTipoControl(control, EMITipoControl(tipo));
        // Seven columns, 155 apart, and rows 118 apart, with gaps of 10 between the controls. Type
        // 9 falls in column 2 of row 1, at 320,128. The form has height for seven rows, that is
        // for types up to 48.
        SetRectControl(control, 10 + tipo % 7 * 155, 10 + tipo / 7 * 118, 145, 108);
    }
    const QByteArray antes = Contenido(formulario);
    const Mesa mesa(formulario);
    QCOMPARE(mesa.Desviado(), QString());
    for (const ZCCtrlBase* control : mesa.vista->GetFormulario()->GetControles()) {
        QVERIFY(control->GetWidget()->isVisible());
        QCOMPARE(control->GetWidget()->geometry(), GetRectControl(control->GetMapObjeto()));
    }
    // The same form in preview mode, without a designer. Here a control may have no widget, while
    // in the designer above each one must have a visible widget.
    ZCFormulario previo(nullptr, ZCContenedorControles::modoPrevio);
    previo.SetMapObjetoContenedor(formulario);
    previo.show();
    for (const ZCCtrlBase* control : previo.GetControles())
        if (control->GetWidget())
            QCOMPARE(control->GetWidget()->geometry(), GetRectControl(control->GetMapObjeto()));
    QCOMPARE(Contenido(formulario), antes);
}

void TestDisenadorFormularios::aControlIsDrawnMovedAndUndone()
{
    ZCMapObjeto* formulario = NuevoFormulario(m_solucion.aplicacion, "DIBUJADO");
    const QByteArray antes = Contenido(formulario);
    const Mesa mesa(formulario);
    QUndoStack* pila = mesa.vista->GetUndoStack();

    mesa.Clic({50, 30}); // the first one only selects
    mesa.Arrastra({50, 30}, {80, 70});
    // The drag goes 30 across and 40 down, so the field moves from 20,20 to 50,60 and keeps its
    // size.
    QCOMPARE(GetRectControl(GetControl(formulario, 0)), QRect(50, 60, 100, 24));
    QCOMPARE(pila->count(), 1);
    QCOMPARE(mesa.Desviado(), QString());
    pila->undo();
    QCOMPARE(Contenido(formulario), antes);
    QCOMPARE(mesa.Desviado(), QString());
    QCOMPARE(mesa.Elegidos(), QList<ZCMapObjeto*>{GetControl(formulario, 0)}); // still chosen
    // Redone so that the steps counted below add to this one; a new change after an undo would
    // have replaced it.
    pila->redo();

    mesa.Accion(GetDescripcionTipoControl(ctTextoEstatico))->trigger();
    mesa.Arrastra({200, 100}, {299, 129});
    QCOMPARE(formulario->GetNumeroObjetos(moControl), 3);
    const ZCMapObjeto* texto = GetControl(formulario, 2);
    // Both ends of the drag belong to the control: from 200 to 299 is a width of 100, and from 100
    // to 129 a height of 30.
    QCOMPARE(GetRectControl(texto), QRect(200, 100, 100, 30));
    QCOMPARE(texto->GetNombre(), QStringLiteral("Texto"));
    QCOMPARE(pila->count(), 2);
    // The palette falls back to no tool after one drawing, so the next drag does not draw again.
    QVERIFY(mesa.Accion(QStringLiteral("Ninguno"))->isChecked());

    // A held key is one step.
    QTest::keyPress(mesa.programa.windowHandle(), Qt::Key_Right);
    QTest::keyRelease(mesa.programa.windowHandle(), Qt::Key_Right);
    QCOMPARE(GetXControl(texto), 201);
    mesa.Tecla(Qt::Key_Delete);
    QCOMPARE(formulario->GetNumeroObjetos(moControl), 2);
    // The four steps are the drag, the drawing, the arrow key and the deletion.
    QCOMPARE(pila->count(), 4);
    pila->setIndex(0);
    QCOMPARE(Contenido(formulario), antes);
}

void TestDisenadorFormularios::aGroupBoxGoesBelowItsContents()
{
    ZCMapObjeto* formulario = NuevoFormulario(m_solucion.aplicacion, "AGRUPADO");
    const Mesa mesa(formulario);
    mesa.Accion(GetDescripcionTipoControl(ctCajaDeGrupo))->trigger();
    // The box is drawn around both controls, and so it has to enter the list before them.
    mesa.Arrastra({10, 10}, {200, 200});
    // Index 0 is the lowest place, and the controls that were there move up by one. Making the box
    // and putting it in its place count as a single step.
    QCOMPARE(GetTipoControl(GetControl(formulario, 0)), ctCajaDeGrupo);
    QCOMPARE(mesa.Elegidos(), QList<ZCMapObjeto*>{GetControl(formulario, 0)});
    QCOMPARE(mesa.vista->GetUndoStack()->count(), 1);
    const QByteArray despues = Contenido(formulario);
    mesa.vista->GetUndoStack()->undo();
    mesa.vista->GetUndoStack()->redo();
    // Redo has to restore the order of the controls as well, which the bytes include.
    QCOMPARE(Contenido(formulario), despues);
    // What stands in the box can still be reached.
    mesa.Clic({50, 30});
    // The field, once at index 0, now stands at 1.
    QCOMPARE(mesa.Elegidos(), QList<ZCMapObjeto*>{GetControl(formulario, 1)});

    // The same for one that is pasted.
    mesa.vista->GetTracker()->SeleccionaMapControl(GetControl(formulario, 0), true, true);
    mesa.vista->Cortar();
    mesa.vista->Pegar(false);
    QCOMPARE(GetTipoControl(GetControl(formulario, 0)), ctCajaDeGrupo);
}

void TestDisenadorFormularios::layoutMarks()
{
    ZCMapObjeto* formulario = NuevoFormulario(m_solucion.aplicacion, "MARCADO");
    const Mesa mesa(formulario);
    mesa.Accion(GetDescripcionTipoLayout(tlGrid))->trigger();
    mesa.Arrastra({10, 10}, {200, 120});
    // The line between the two rows, which the field above ends.
    const QRgb claro = QColor(Qt::blue).lighter(170).rgb();
    const auto linea = [&] {
        const QImage marcas = mesa.vista->GetFormulario()->GetControles().at(0)->GetWidget()->grab().toImage();
        // Looks for the colour of the marks in two columns to the right of the field and the
        // button, leaving out 5 pixels at the top and the bottom. The result is a row within the
        // widget, or -1 if there is none.
        for (int y = 5; y < marcas.height() - 5; ++y)
            if (marcas.pixel(150, y) == claro || marcas.pixel(153, y) == claro) // it is dashed
                return y;
        return -1;
    };
    // The field ends at 20 + 24 = 44 on the form and the layout begins at 10, so the line is at 34
    // within it. Moving the field down by one pixel must take the line along.
    QCOMPARE(linea(), 34);
    mesa.Clic({50, 30});
    mesa.Tecla(Qt::Key_Down);
    QCOMPARE(linea(), 35);
}

void TestDisenadorFormularios::copies()
{
    ZCMapObjeto* formulario = NuevoFormulario(m_solucion.aplicacion, "COPIADO");
    const Mesa mesa(formulario);
    QUndoStack* pila = mesa.vista->GetUndoStack();
    mesa.Clic({50, 30});
    QVERIFY(mesa.vista->IsCopiarEnabled());
    mesa.vista->Copiar();
    // Each copy is seen, and stands beside what was copied.
    mesa.vista->Pegar(false);
    QCOMPARE(GetRectControl(GetControl(formulario, 1)), QRect(30, 30, 100, 24));
    QCOMPARE(mesa.Elegidos(), QList<ZCMapObjeto*>{GetControl(formulario, 1)});
    mesa.vista->Pegar(false);
    // The shift grows with each paste: 10 for the first copy and 20 for the second, measured from
    // the original at 20,20.
    QCOMPARE(GetRectControl(GetControl(formulario, 2)), QRect(40, 40, 100, 24));
    QCOMPARE(pila->count(), 2);
    // Cuts the second copy, which is still chosen, and so leaves three of the four controls.
    mesa.vista->Cortar();
    QCOMPARE(formulario->GetNumeroObjetos(moControl), 3);
    QCOMPARE(pila->count(), 3);
    pila->setIndex(0);
    QCOMPARE(formulario->GetNumeroObjetos(moControl), 2);
    QCOMPARE(mesa.Desviado(), QString());

    ZCMapObjeto* mayor = NuevoFormulario(m_solucion.aplicacion, "MAYOR");
    // Controls from another form are pasted into one of 400 by 300, and both move by the same
    // step, so their distance stays. In the first case the pair ends at 970,770 and moves by
    // -570,-470 to end at 400,300. In the second it is 590 wide and cannot fit, so it goes to the
    // left edge, 780 - 780 = 0. In the last two the pair already begins within the form and stays,
    // even where it reaches beyond it.
    const struct
    {
        QRect uno, otro;
        QPoint paso;
    } casos[] = {
        {{780, 740, 80, 30}, {880, 740, 90, 30}, {-570, -470}}, // side by side, as they were
        {{780, 10, 80, 30}, {1280, 10, 90, 30}, {-780, 0}},     // together they have no room
        {{10, 10, 80, 30}, {880, 740, 90, 30}, {}},             // a whole form, which this one may grow to
        {{10, 10, 80, 30}, {350, 290, 90, 30}, {}},             // each is seen
    };
    for (const auto& caso : casos) {
        SetRectControl(GetControl(mayor, 0), caso.uno);
        SetRectControl(GetControl(mayor, 1), caso.otro);
        ZCPortaPapelesMap().CopiarFrom({GetControl(mayor, 0), GetControl(mayor, 1)});
        mesa.vista->Pegar(false);
        const QList<ZCMapObjeto*> pegados = mesa.Elegidos();
        QCOMPARE(pegados.size(), 2);
        QCOMPARE(GetRectControl(pegados.at(0)), caso.uno.translated(caso.paso));
        QCOMPARE(GetRectControl(pegados.at(1)), caso.otro.translated(caso.paso));
        // Takes the pasted pair away, so each case begins with the same form.
        pila->undo();
    }
}

void TestDisenadorFormularios::keysStayWhereTheyAreTyped()
{
    ZCMapObjeto* formulario = NuevoFormulario(m_solucion.aplicacion, "TECLEADO");
    // The ampersand gives the button the shortcut Alt+A, which is tried further down.
    SetContenidoControl(GetControl(formulario, 1), ZCFormula(QStringLiteral("\"&Aceptar\"")));
    const Mesa mesa(formulario);
    const QByteArray antes = Contenido(formulario);
    mesa.vista->SelectMapObjeto(GetControl(formulario, 0));
    // The field outside has the focus while the selection changes and a modification is announced.
    // Neither may draw the focus back to the designer.
    mesa.fuera->setFocus();
    mesa.vista->SelectMapObjeto(GetControl(formulario, 1));
    int propiedad = Control_Tipo, comun = -1;
    mesa.vista->OnUpdateView(nullptr, NotificacionModificado, GetControl(formulario, 1), &propiedad, &comun, nullptr,
                             nullptr, nullptr);
    mesa.fuera->setText(QStringLiteral("abc"));
    mesa.fuera->setCursorPosition(0);
    mesa.Tecla(Qt::Key_Delete);
    mesa.Tecla(Qt::Key_Right);
    // Delete took the letter after the cursor in the outside field, and the unchanged bytes show
    // that the chosen control was neither deleted nor moved.
    QCOMPARE(mesa.fuera->text(), QStringLiteral("bc"));
    QCOMPARE(Contenido(formulario), antes);

    // No key reaches a live control.
    mesa.Clic({300, 250});
    auto* boton = mesa.vista->GetFormulario()->GetControles().at(1)->GetWidget();
    // Only a QWidget pointer is at hand, which has no clicked signal, so the signal is given by
    // name.
    QSignalSpy pulsado(boton, SIGNAL(clicked()));
    mesa.Tecla(Qt::Key_A, Qt::AltModifier);
    mesa.Clic({40, 70});
    mesa.Tecla(Qt::Key_Space);
    QCOMPARE(pulsado.count(), 0);
    QCOMPARE(boton->property("text").toString(), QStringLiteral("&Aceptar"));
    // The ghosts are the exception, as they belong to the designer. A live widget that accepted
    // focus could take the keys meant for the selection.
    for (const QWidget* widget : boton->parentWidget()->findChildren<QWidget*>())
        if (!qobject_cast<const ZCControlFantasma*>(widget))
            QCOMPARE(widget->focusPolicy(), Qt::NoFocus);
}

void TestDisenadorFormularios::changesByOthers()
{
    ZCMapObjeto* formulario = NuevoFormulario(m_solucion.aplicacion, "AJENO");
    const Mesa mesa(formulario);
    ZCMapObjeto* edicion = GetControl(formulario, 0);
    mesa.Clic({50, 30});
    mesa.Clic({50, 70}, Qt::ShiftModifier);
    QCOMPARE(mesa.Elegidos().size(), 2);
    {
        // The object is changed while the Anuncio lives, and the braces end its life before
        // anything is checked. The other tests use the same pattern for changes that do not come
        // from the designer's own tools.
        const Anuncio anuncio = Anuncio::Modificacion(edicion, Control_Ancho);
        SetAnchoControl(edicion, 150);
    }
    // Both are chosen: both change, and it is one step.
    QCOMPARE(GetAnchoControl(GetControl(formulario, 1)), 150);
    QCOMPARE(mesa.Desviado(), QString());
    QCOMPARE(mesa.vista->GetUndoStack()->count(), 1);
    mesa.vista->GetUndoStack()->undo();
    // Only the field was given the width of 150. The designer carried it over to the button, and
    // one undo has to return the button to its 80.
    QCOMPARE(GetAnchoControl(GetControl(formulario, 1)), 80);
    QCOMPARE(mesa.Desviado(), QString());
}

static ZCMapObjeto* ConPagina(ZCMapCaja* caja, const char* id, ZCMapObjeto* dentro)
{
    ZCMapObjeto* formulario = NuevoFormulario(caja, id);
    ZCMapObjeto* tabs = formulario->NewObjeto(moControl);
    SetTipoControl(tabs, ctSeparadorDeFormularios);
    SetRectControl(tabs, 130, 10, 250, 250);
    // The third control, at index 2, gets a single page, which refers to the other form by its
    // full identifier.
    SetFormularioSubcontrol(tabs->NewObjeto(moSubcontrol), dentro->GetFullID());
    return formulario;
}

void TestDisenadorFormularios::formsWithinForms()
{
    ZCMapObjeto* dentro = NuevoFormulario(m_solucion.aplicacion, "DENTRO");
    ZCMapObjeto* medio = ConPagina(m_solucion.aplicacion, "MEDIO", dentro);
    const Mesa mesa(ConPagina(m_solucion.aplicacion, "FUERA", medio));
    const auto botones = [&mesa] {
        QStringList textos;
        for (const QPushButton* boton : mesa.vista->GetFormulario()->findChildren<QPushButton*>())
            textos.append(boton->text());
        return textos;
    };
    // One button from each of the three forms, since findChildren also looks into the nested
    // pages.
    QCOMPARE(botones().size(), 3);
    // Somebody changes the innermost one in its own window, and takes it back.
    const Mesa otra(dentro);
    ZCMapObjeto* boton = GetControl(dentro, 1);
    {
        const Anuncio anuncio = Anuncio::Modificacion(boton, Control_Contenido);
        SetContenidoControl(boton, ZCFormula(QStringLiteral("\"Dentro\"")));
    }
    // Outer forms may follow a change only once events are processed, so the condition is tried
    // repeatedly instead of being checked once.
    QTRY_VERIFY(botones().contains(QStringLiteral("Dentro")));
    otra.vista->GetUndoStack()->undo();
    QTRY_VERIFY(botones().size() == 3 && !botones().contains(QStringLiteral("Dentro")));

    otra.Clic({40, 70});
    otra.Tecla(Qt::Key_Delete);
    QTRY_COMPARE(botones().size(), 2);

    // A form that comes back to itself says so.
    SetFormularioSubcontrol(GetSubObjeto(GetControl(medio, 2), moSubcontrol, 0), mesa.formulario->GetFullID());
    mesa.vista->Reset();
    bool dicho = false;
    for (const QLabel* texto : mesa.vista->GetFormulario()->findChildren<QLabel*>())
        dicho = dicho || texto->text().startsWith(QLatin1String("Error. Formulario incluido"));
    QVERIFY(dicho);
}

void TestDisenadorFormularios::inABoxOfSomebodyElse()
{
    ZCMapObjeto* formulario = NuevoFormulario(m_solucion.aplicacion, "OCUPADO");
    // A layout is set so that applying layouts has something to do later on. This has to precede
    // the lock and the bytes taken for comparison.
    SetTipoLayoutFormulario(formulario, tlVertical);
    const QByteArray antes = Contenido(formulario);
    // From here on the application counts as held by another user, so changes have to be refused.
    m_solucion.aplicacion->SetBloqueada(false);
    m_solucion.aplicacion->SetQuienBloquea(QStringLiteral("Luisa"));
    const Mesa mesa(formulario);
    // An attempt has to yield exactly one message, and it must name the holder. Canvas, ghosts and
    // stored bytes have to be as before, so a drag that was drawn on the way must also have been
    // taken back.
    const auto rechaza = [&](const char* que, const std::function<void()>& intenta) {
        m_mensajes.clear();
        intenta();
        QCoreApplication::processEvents();
        QVERIFY2(m_mensajes.size() == 1 && m_mensajes.first().contains(QLatin1String("Luisa")),
                 (que + QByteArrayLiteral(": ") + m_mensajes.join(QLatin1Char('|')).toUtf8()).constData());
        QCOMPARE(mesa.Desviado(), QString());
        QCOMPARE(Contenido(formulario), antes);
    };
    mesa.Clic({50, 30});
    QCOMPARE(mesa.Elegidos().size(), 1);
    rechaza("drag", [&] { mesa.Arrastra({50, 30}, {90, 90}); });
    rechaza("arrow", [&] { mesa.Tecla(Qt::Key_Right); });
    rechaza("delete", [&] { mesa.Tecla(Qt::Key_Delete); });
    rechaza("cut", [&] { mesa.vista->Cortar(); });
    rechaza("draw", [&] {
        mesa.Accion(GetDescripcionTipoControl(ctBoton))->trigger();
        mesa.Clic({200, 100});
    });
    // Chooses the field again after the attempt to draw, so that centring has something to act on.
    mesa.Clic({50, 30});
    rechaza("centre", [&] { mesa.Accion(QStringLiteral("Centrar vertical"))->trigger(); });
    // With a click on the empty canvas no control is left for the key to resize, and the attempt
    // is on the form itself.
    mesa.Clic({300, 250});
    rechaza("size", [&] { mesa.Tecla(Qt::Key_Right, Qt::ShiftModifier); });
    rechaza("layouts", [&] { mesa.vista->OnAplicarLayouts(); });
    // Copying and previewing only read, so they have to work under the lock without any message.
    m_mensajes.clear();
    mesa.vista->Copiar();
    bool visto = false;
    QTimer::singleShot(0, this, [&visto] {
        auto* dialogo = qobject_cast<QDialog*>(QApplication::activeModalWidget());
        visto = dialogo;
        if (dialogo)
            dialogo->reject();
    });
    mesa.vista->OnPrevisualizar();
    QVERIFY(visto);
    QCOMPARE(m_mensajes, QStringList());
    // The application is shared, and the tests that follow need to be able to change it.
    m_solucion.aplicacion->SetBloqueada(true);
}

void TestDisenadorFormularios::appliedLayouts()
{
    ZCMapObjeto* formulario = NuevoFormulario(m_solucion.aplicacion, "DISPUESTO");
    SetTipoLayoutFormulario(formulario, tlVertical);
    const Mesa mesa(formulario);
    mesa.Clic({50, 30});
    mesa.vista->OnAplicarLayouts();
    QCOMPARE(mesa.vista->GetUndoStack()->count(), 1);
    QCOMPARE(mesa.Desviado(), QString());
    QCOMPARE(mesa.Elegidos().size(), 1);
    // The vertical layout stretches the field from 100 to nearly the width of the form, which is
    // 400.
    QVERIFY(GetAnchoControl(GetControl(formulario, 0)) > 350);
    const QByteArray antes = Contenido(formulario);
    // Applying layouts that already hold must change nothing and add no empty step to the stack.
    mesa.vista->OnAplicarLayouts(); // they have been
    QCOMPARE(Contenido(formulario), antes);
    QCOMPARE(mesa.vista->GetUndoStack()->count(), 1);

    // A form that has become too small grows: what stands in a row stays there.
    ZCMapObjeto* fila = formulario->NewObjeto(moControl);
    SetTipoControl(fila, ctLayout);
    SetTipoLayoutControl(fila, tlHorizontal);
    // The row encloses the field by one pixel on each side, which makes the field its content.
    SetRectControl(fila, GetRectControl(GetControl(formulario, 0)).adjusted(-1, -1, 1, 1));
    SetAltoEnLayoutControl(GetControl(formulario, 0), layFijo);
    SetAltoFormulario(formulario, 40);
    // Maps each layout to what lies in it. It is worked out from the form before and after, so
    // equality means that no control has left its row or entered another.
    ZCMapFormularioControles::Jerarquia filas, despues;
    ZCMapFormularioControles().CalculaJerarquiaLayoutsMOFormulario(formulario, filas);
    QCOMPARE(filas.value(fila).size(), 1);
    mesa.vista->OnAplicarLayouts();
    ZCMapFormularioControles().CalculaJerarquiaLayoutsMOFormulario(formulario, despues);
    QCOMPARE(despues, filas);
    QVERIFY(GetAltoFormulario(formulario) > 60);
}

void TestDisenadorFormularios::randomActions_data() { PonSemillas(1); }

void TestDisenadorFormularios::randomActions()
{
    QFETCH(uint, semilla);
    // All the choices below come from this generator, so a seed that fails can be run again.
    QRandomGenerator azar(semilla);
    // A second window stands on a form that this one shows in a page.
    ZCMapObjeto* pagina = NuevoFormulario(m_solucion.aplicacion, "PAGINA");
    const Mesa otra(pagina);
    ZCMapObjeto* formulario = ConPagina(m_solucion.aplicacion, "AZAR", pagina);
    // Odd seeds use a grid and even ones a vertical layout. The bytes to which everything must
    // return are taken after this.
    SetTipoLayoutFormulario(formulario, semilla % 2 ? tlGrid : tlVertical);
    const QByteArray primero = Contenido(formulario);
    const Mesa mesa(formulario);
    ZCMapFormularioEditView* vista = mesa.vista;
    QUndoStack* pila = vista->GetUndoStack();
    // Points lie from 0,0 to 399,299, within the form's first size.
    const auto punto = [&] { return QPoint(azar.bounded(400), azar.bounded(300)); };
    const auto enControl = [&] {
        const int cuantos = formulario->GetNumeroObjetos(moControl);
        // A form without controls gives a random point instead, as bounded needs a positive limit.
        return cuantos ? GetRectControl(GetControl(formulario, azar.bounded(cuantos))).center() : punto();
    };
    static const int tipos[] = {ctTextoEstatico, ctEdicionNumerica, ctCajaDeGrupo, ctDibujo, ctBoton, ctReloj};
    static const char* const acciones[] = {"Alinea izquierda", "Alinea abajo",      "Reparto horizontal",
                                           "Centrar vertical", "Adjuntar vertical", "Mismo tamaño",
                                           "Cuadrícula"};
    for (int paso = 0; paso < 150; ++paso) {
        const int antes = pila->index();
        const int accion = azar.bounded(16);
        switch (accion) {
        case 0:
            // Keeps the form small: with more than 12 controls nothing further is drawn, though
            // pasting may still add some.
            if (formulario->GetNumeroObjetos(moControl) > 12)
                break;
            mesa.Accion(GetDescripcionTipoControl(EMITipoControl(tipos[azar.bounded(int(std::size(tipos)))])))
                ->trigger();
            azar.bounded(2) ? mesa.Clic(punto()) : mesa.Arrastra(punto(), punto());
            // A tool that was not used up would stay chosen and turn the drags of later steps into
            // drawing.
            vista->GetTracker()->SetOperacionNinguna();
            break;
        case 1:
        case 2: mesa.Arrastra(enControl(), punto()); break;
        case 3: {
            const auto elegidos = mesa.Elegidos();
            // The frame reaches 6 pixels beyond the control, so 3 pixels past the corner is within
            // its margin and not on the control. With nothing chosen there is no frame to pull.
            if (!elegidos.isEmpty())
                mesa.Arrastra(GetRectControl(elegidos.last()).bottomRight() + QPoint(3, 3), punto());
            break;
        }
        case 4: mesa.Clic(enControl(), azar.bounded(2) ? Qt::ShiftModifier : Qt::NoModifier); break;
        case 5: mesa.Accion(QString::fromUtf8(acciones[azar.bounded(int(std::size(acciones)))]))->trigger(); break;
        case 6:
            // Left, Up, Right and Down have consecutive key codes, so adding 0 to 3 gives each of
            // them.
            mesa.Tecla(Qt::Key_Left + azar.bounded(4), azar.bounded(2) ? Qt::ShiftModifier : Qt::ControlModifier);
            break;
        case 7: vista->Copiar(); break;
        case 8: vista->Pegar(true); break;
        case 9: azar.bounded(3) ? mesa.Tecla(Qt::Key_Tab) : vista->Cortar(); break;
        case 10: pila->undo(); break;
        case 11: pila->redo(); break;
        case 12: {
            mesa.Pulsa(enControl());
            mesa.Mueve(punto());
            // Escape comes in the middle of the drag, and the release that follows must not
            // complete it.
            mesa.Tecla(Qt::Key_Escape);
            mesa.Suelta(punto());
            break;
        }
        case 13:
            // There may be no control left at this point, and then the step does nothing.
            if (ZCMapObjeto* control = GetControl(formulario, 0)) {
                const Anuncio anuncio = Anuncio::Modificacion(control, Control_PosicionX);
                SetXControl(control, azar.bounded(200));
            }
            break;
        case 14:
            if (azar.bounded(3) == 0)
                vista->OnAplicarLayouts();
            break;
        case 15:
            switch (azar.bounded(5)) {
            case 0: otra.vista->GetUndoStack()->undo(); break;
            case 1: otra.vista->Cortar(); break;
            case 2:
                if (pagina->GetNumeroObjetos(moControl) < 8)
                    otra.vista->Pegar(true);
                break;
            // Covers 3 and 4, so two in five of these steps drag in the window of the page.
            default: otra.Arrastra(punto(), punto()); break;
            }
            break;
        }
        // The form that contains the page has to catch up with changes made in the other window
        // before both are measured.
        QCoreApplication::processEvents();
        const QByteArray donde =
            QByteArrayLiteral("step ") + QByteArray::number(paso) + " action " + QByteArray::number(accion);
        QVERIFY2(mesa.Desviado().isEmpty(), (donde + ": " + mesa.Desviado().toUtf8()).constData());
        QVERIFY2(otra.Desviado().isEmpty(), (donde + ", page: " + otra.Desviado().toUtf8()).constData());
        // An action may add one step at most, however many controls it touches. Undo lowers the
        // index and passes as well.
        QVERIFY2(pila->index() <= antes + 1, donde.constData());
    }
    const QByteArray ultimo = Contenido(formulario);
    // The index may lie below the top of the stack after undos, so it is kept to return to exactly
    // this state.
    const int indice = pila->index();
    pila->setIndex(0);
    QCOMPARE(Contenido(formulario), primero);
    pila->setIndex(indice);
    QCOMPARE(Contenido(formulario), ultimo);
    // The next seed uses the same identifiers, so both forms have to go. The one with the page
    // goes first, as it refers to the other. Both windows are still open here and have to bear
    // losing their form.
    m_solucion.aplicacion->DeleteObjeto(formulario);
    m_solucion.aplicacion->DeleteObjeto(pagina);
}

QTEST_MAIN(TestDisenadorFormularios)
#include "tst_disenador_formularios.moc"
