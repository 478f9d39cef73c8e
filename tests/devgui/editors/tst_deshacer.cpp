/*
 * Checks that undo and redo give objects and boxes back exactly, that nothing changes in a box
 * without its lock, and that edit windows follow what is changed elsewhere. The tests share one
 * sample solution and mostly compare saved streams from before and after a step. A change is made
 * inside a block: a PasoEdicion or a ZCUndoStacker puts it on a stack, an Anuncio lets open
 * windows hear of it, and both end with the block. Between tests cleanup undoes what m_pila holds;
 * changes on other stacks, or on none, are left to the test itself.
 */
#include "core/kinds/Instruccion.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/Edicion.h"
#include "devgui/editors/Editores.h"
#include "devgui/editors/ZCMapObjetoEditView.h"
#include "devgui/editors/undo/ZCUndoCommandMO.h"
#include "devgui/editors/undo/ZCUndoCommandProyecto.h"
#include "devgui/editors/undo/ZCUndoStacker.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"
#include "tests/devgui/editors/EstadoCajas.h"
#include "tests/devgui/editors/Teclado.h"

#include <QAbstractItemView>
#include <QtTest>

/// Undo steps of objects and boxes, and the windows that hear of them, over the sample solution.
class TestDeshacer : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase();
    void cleanup();

    void undoGivesBackTheStream();
    void withoutTheLockNothingChanges();
    void noWindowChangesALockedBox_data();
    void noWindowChangesALockedBox();
    void aRenameIsUndoneInOtherBoxes();
    void olderStepsFollowARename();
    void partsThatExchangeTheirNames();
    void stepsWithinAStep();
    void aStepThatChangedNothingKeepsWhatCanBeRedone();
    void objectsOfABox();
    void aWindowRecordsWhatOthersChange();
    void aWindowTakesBackNothingThatOthersChange();
    void aWindowGoesWithItsObject();
    void undoingADeletionInAWindowOfItsOwn();
    void theTablesUndoLeavesTheTriggersWindowAlone();

    void Anota(const QString& mensaje, int) { m_mensajes.append(mensaje); }

private:
    // Gives null when the box has no such object, which objectsOfABox relies on after a deletion.
    ZCMapObjeto* Objeto(ZCMapCaja* caja, EMITipoMapObjeto kind, const char* id)
    {
        return caja->GetObjeto(kind, Id(id));
    }

    Solucion m_solucion;
    QStringList m_errores; ///< of the solution as it is
    QStringList m_mensajes;
    QUndoStack m_pila;
};

// The stream version is fixed here, so two results differ only when the object does. Comparing
// bytes also finds changes in parts and properties that a test does not name.
static QByteArray DatosDe(const ZCMapObjeto* objeto)
{
    QByteArray datos;
    QDataStream s(&datos, QIODevice::WriteOnly);
    s.setVersion(QDataStream::Qt_5_4);
    objeto->SaveBinary(s);
    return datos;
}

/// Takes away the first part that people may delete.
static void BorraUnaParte(ZCMapObjeto* objeto)
{
    // Kinds are tried in the order of the object, without those that are made automatically. An
    // object with no other parts is left as it is.
    for (EMITipoMapObjeto kind : objeto->GetTiposSubcajas())
        if (!ZCMapObjeto::EsObjetoAuto(kind) && objeto->GetNumeroObjetos(kind) > 0) {
            objeto->DeleteObjeto(objeto->GetObjetoEn(kind, 0));
            return;
        }
}

void TestDeshacer::initTestCase()
{
    m_solucion = CreaSolucion();
    // What the sample reports by itself is kept as the measure, so later checks ask for the same
    // errors and not for none.
    m_errores = ErroresSolucion(m_solucion);
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(Anota(QString, int)));
}

void TestDeshacer::cleanup()
{
    // A refused undo leaves its step in place, as withoutTheLockNothingChanges shows, and this
    // loop would then never end. A test that takes a lock away therefore has to give it back.
    while (m_pila.canUndo())
        m_pila.undo();
    // Undone steps can still be redone, so the stack is emptied for the tests that count its steps
    // from zero.
    m_pila.clear();
    m_mensajes.clear();
}

void TestDeshacer::undoGivesBackTheStream()
{
    int objetos = 0;
    for (ZCMapCaja* caja : {m_solucion.datos, m_solucion.aplicacion}) {
        for (EMITipoMapObjeto kind : caja->GetTiposSubcajas()) {
            // A copy, so that the loop does not depend on what deleting and undoing do to the list
            // in the box. The objects are the same ones: undo has to restore an object in place,
            // as its pointer is used again afterwards.
            const ZCSubcaja subcaja = *caja->GetSubcaja(kind);
            for (ZCMapObjeto* objeto : subcaja) {
                const QByteArray antes = DatosDe(objeto);
                {
                    const PasoEdicion paso(&m_pila, objeto, ZCUndoCommandMO::cambioModificar);
                    QVERIFY(paso);
                    // Changes the stream of every object, even of one from which BorraUnaParte can
                    // take nothing.
                    objeto->SetComentarios(QStringLiteral("otra cosa"));
                    BorraUnaParte(objeto);
                }
                const QByteArray despues = DatosDe(objeto);
                QVERIFY(despues != antes);
                m_pila.undo();
                QCOMPARE(DatosDe(objeto), antes);
                m_pila.redo();
                QCOMPARE(DatosDe(objeto), despues);
                // Leaves the object as it was before the next one is tried, so that the errors at
                // the end can be compared with those of the start.
                m_pila.undo();
                ++objetos;
            }
        }
    }
    // Without this the test would also pass if the loops found nothing to do.
    QVERIFY(objetos > 100);
    QCoreApplication::processEvents(); // plural links are derived then
    QCOMPARE(ErroresSolucion(m_solucion), m_errores);
}

void TestDeshacer::withoutTheLockNothingChanges()
{
    ZCMapObjeto* tabla = Objeto(m_solucion.datos, moTabla, "CLIENTES");
    const QByteArray antes = DatosDe(tabla);
    {
        const PasoEdicion paso(&m_pila, tabla, QStringLiteral("Comentario"));
        tabla->SetComentarios(QStringLiteral("nuevo"));
    }
    const QByteArray despues = DatosDe(tabla);

    // In these tests a box that is bloqueada is one whose lock is held, and that is when it may be
    // changed. With false the lock is missing: a new step turns out false and is not stacked, and
    // undo does nothing. Each refusal gives one message.
    m_solucion.datos->SetBloqueada(false);
    {
        const PasoEdicion paso(&m_pila, tabla, QStringLiteral("Otro"));
        QVERIFY(!paso);
    }
    QCOMPARE(m_pila.count(), 1);
    QCOMPARE(m_mensajes.size(), 1);
    m_pila.undo();
    QCOMPARE(DatosDe(tabla), despues);
    QCOMPARE(m_pila.index(), 1); // the step is still there
    QCOMPARE(m_mensajes.size(), 2);

    m_solucion.datos->SetBloqueada(true);
    m_pila.undo();
    QCOMPARE(DatosDe(tabla), antes);
    QCOMPARE(m_pila.index(), 0);
}

void TestDeshacer::noWindowChangesALockedBox_data()
{
    QTest::addColumn<int>("kind");
    for (const ZCMapCaja* caja : {m_solucion.datos, m_solucion.aplicacion})
        for (EMITipoMapObjeto kind : caja->GetTiposSubcajas()) {
            // The row's name begins with the identifier of the box, from which
            // noWindowChangesALockedBox tells which of the two boxes it has to open.
            QString nombre;
            ZCMapObjeto::GetMapInfoNombreSingular(kind, nombre);
            if (HayEditor(kind) && caja->GetNumeroObjetos(kind) > 0)
                QTest::addRow("%s: %s", qPrintable(caja->GetIdentificador()), qPrintable(nombre)) << int(kind);
        }
}

/// Somebody presses the keys that add, delete, edit, cut and paste, wherever the keyboard can be.
void TestDeshacer::noWindowChangesALockedBox()
{
    QFETCH(int, kind);
    ZCMapCaja* caja = QByteArray(QTest::currentDataTag()).contains(".zcd") ? m_solucion.datos : m_solucion.aplicacion;
    ZCMapObjeto* objeto = nullptr; // a process that is a script has no such window
    // Each editor made here is only a trial and is gone again before the next object is tried. The
    // first object for which there is one is taken.
    for (int i = 0; !objeto && i < caja->GetNumeroObjetos(EMITipoMapObjeto(kind)); ++i)
        if (std::unique_ptr<ZCMapObjetoEditView>(CreaEditor(caja->GetObjetoEn(EMITipoMapObjeto(kind), i), nullptr)))
            objeto = caja->GetObjetoEn(EMITipoMapObjeto(kind), i);
    QVERIFY(objeto);
    const QByteArray antes = DatosDe(objeto);
    // Takes the lock away, so that the keys below meet windows which must not change anything.
    caja->SetBloqueada(false);
    {
        const std::unique_ptr<ZCMapObjetoEditView> ventana(CreaEditor(objeto, nullptr));
        QVERIFY(ventana);
        ventana->OnViewCreated();
        ventana->show();
        ventana->activateWindow();
        QVERIFY(QTest::qWaitForWindowActive(ventana.get()));
        // The list is made once, but keys pressed in one view may destroy another, which its
        // QPointer then shows as null. Views that are hidden or lie in a window of their own are
        // passed over.
        for (const QPointer<QAbstractItemView> vista : ventana->findChildren<QAbstractItemView*>()) {
            if (!vista || !vista->isVisible() || vista->window() != ventana.get())
                continue;
            vista->setFocus();
            if (vista->model())
                vista->setCurrentIndex(vista->model()->index(0, 0));
            Teclado teclado(QStringLiteral("F2 'x' Return Ins Ctrl+Return Ctrl+N Ctrl+X Ctrl+V Del Escape"));
            // Teclado goes on after its last key and closes popups and dialogs that have stayed
            // open. Waiting for both conditions keeps a dialog of this view from taking the keys
            // meant for the next one.
            QTRY_VERIFY_WITH_TIMEOUT(teclado.HaTerminado() && !QApplication::activeModalWidget(), 60000);
        }
        QCOMPARE(ventana->GetUndoStack()->count(), 0);
    }
    // Given back before the last comparison, so that the following rows and tests have the lock
    // even if that one fails.
    caja->SetBloqueada(true);
    QVERIFY(DatosDe(objeto) == antes);
}

void TestDeshacer::aRenameIsUndoneInOtherBoxes()
{
    ZCMapObjeto* tabla = Objeto(m_solucion.datos, moTabla, "CLIENTES");
    // The form lies in the other box and refers to the table by its identifier. The step below is
    // made for the table alone, yet its undo has to bring back this reference, too.
    auto* formulario = static_cast<ZCMapObjDeTabla*>(Objeto(m_solucion.aplicacion, moFormulario, "CLIENTE"));
    QVERIFY(formulario);
    const ZCIdentificadorRef viejo = tabla->GetFullID();
    const QByteArray antes = DatosDe(formulario);
    QVERIFY(SePuedeRenombrar(tabla));
    {
        const PasoEdicion paso(&m_pila, tabla, QStringLiteral("Otro nombre"));
        tabla->SetIdentificador(Id("COMPRADORES"), false);
    }
    QCOMPARE(formulario->GetIdTabla(), tabla->GetFullID());
    QVERIFY(formulario->GetIdTabla() != viejo);
    m_pila.undo();
    QCOMPARE(tabla->GetFullID(), viejo);
    QCOMPARE(DatosDe(formulario), antes);
    m_pila.redo();
    QCOMPARE(formulario->GetIdTabla(), tabla->GetFullID());

    // A part that has got another identifier takes it back in all references, too.
    ZCMapObjeto* campo = tabla->GetObjetoEn(moCampo, 1);
    const ZCIdentificadorPrimario id = campo->GetIdentificador();
    // Taken after the redo, so here the form refers to COMPRADORES. Undoing the step of the field
    // must lead back to this state and not to the one before the table was renamed.
    const QByteArray conCampo = DatosDe(formulario);
    {
        const PasoEdicion paso(&m_pila, campo, QStringLiteral("Otro campo"));
        campo->SetIdentificador(Id("ESTE_CAMPO"), false);
    }
    m_pila.undo();
    QCOMPARE(tabla->GetObjetoEn(moCampo, 1)->GetIdentificador(), id);
    QCOMPARE(DatosDe(formulario), conCampo);
    QCoreApplication::processEvents(); // plural links are derived then
    QCOMPARE(ErroresSolucion(m_solucion), m_errores);
}

void TestDeshacer::olderStepsFollowARename()
{
    ZCMapObjeto* tabla = Objeto(m_solucion.datos, moTabla, "CLIENTES");
    auto* formulario = static_cast<ZCMapObjDeTabla*>(Objeto(m_solucion.aplicacion, moFormulario, "CLIENTE"));
    // A stack of its own for the form, so that its older step can be undone while the newer rename
    // of the table stays in force.
    QUndoStack suya;
    {
        const PasoEdicion paso(&suya, formulario, QStringLiteral("Comentario"));
        formulario->SetComentarios(QStringLiteral("nuevo"));
    }
    QVERIFY(SePuedeRenombrar(tabla));
    {
        const PasoEdicion paso(&m_pila, tabla, QStringLiteral("Otro nombre"));
        tabla->SetIdentificador(Id("COMPRADORES"), false);
    }
    suya.undo(); // and does not bring the former name of the table back
    QCOMPARE(formulario->GetComentarios(), QString());
    QCOMPARE(formulario->GetIdTabla(), tabla->GetFullID());
    // Now the other way round: the comment is redone under the new name, then the rename is
    // undone, and the reference has to follow the table back to its former name.
    suya.redo();
    m_pila.undo();
    QCOMPARE(formulario->GetIdTabla(), tabla->GetFullID());
}

void TestDeshacer::partsThatExchangeTheirNames()
{
    ZCMapObjeto* tabla = Objeto(m_solucion.datos, moTabla, "CLIENTES");
    // Both boxes are compared, since references to the fields may lie outside the table.
    const auto estado = [&] { return GetEstadoCajas({m_solucion.datos, m_solucion.aplicacion}); };
    const auto antes = estado();
    {
        const PasoEdicion paso(&m_pila, tabla, QStringLiteral("Cambio"));
        // NIF becomes PASO, MOVIL becomes NIF, and PASO becomes MOVIL. The name in between keeps
        // two fields from having the same identifier at any moment. Undo has to exchange them back
        // without taking one for the other.
        ZCMapObjeto* nif = tabla->GetObjeto(moCampo, Id("NIF"));
        nif->SetIdentificador(Id("PASO"), false);
        tabla->GetObjeto(moCampo, Id("MOVIL"))->SetIdentificador(Id("NIF"), false);
        nif->SetIdentificador(Id("MOVIL"), false);
    }
    const auto despues = estado();
    QVERIFY(despues != antes);
    // The second round starts from what a redo has left and not from the first change, and has to
    // give the same two states.
    for (int vez = 0; vez < 2; ++vez) {
        m_pila.undo();
        QCOMPARE(GetCambiados(antes, estado()), QString());
        m_pila.redo();
        QCOMPARE(GetCambiados(despues, estado()), QString());
    }
}

void TestDeshacer::stepsWithinAStep()
{
    ZCMapObjeto* tabla = Objeto(m_solucion.datos, moTabla, "CLIENTES");
    const QByteArray antes = DatosDe(tabla);
    {
        const PasoEdicion fuera(&m_pila, tabla, QStringLiteral("Todo"));
        // Destroyed before the outer step, as C++ ends locals in reverse order. It is accepted but
        // adds nothing to the stack: the change of the field belongs to the step of the table.
        const PasoEdicion dentro(&m_pila, tabla->GetObjetoEn(moCampo, 0), QStringLiteral("Una parte"));
        QVERIFY(dentro);
        tabla->GetObjetoEn(moCampo, 0)->SetComentarios(QStringLiteral("nuevo"));
    }
    QCOMPARE(m_pila.count(), 1);
    m_pila.undo();
    QCOMPARE(DatosDe(tabla), antes);
}

void TestDeshacer::aStepThatChangedNothingKeepsWhatCanBeRedone()
{
    ZCMapObjeto* tabla = Objeto(m_solucion.datos, moTabla, "CLIENTES");
    const auto cambia = [&](const QString& comentarios) {
        const PasoEdicion paso(&m_pila, tabla, QStringLiteral("Comentar"));
        tabla->SetComentarios(comentarios);
    };
    cambia(QStringLiteral("uno"));
    cambia(QStringLiteral("dos"));
    m_pila.undo();
    // After the undo the comment is already uno, so this step changes nothing. The stack keeps its
    // two steps, and dos can still be redone; only tres, a real change, drops it.
    cambia(QStringLiteral("uno"));
    QCOMPARE(m_pila.count(), 2);
    QVERIFY(m_pila.canRedo());
    cambia(QStringLiteral("tres"));
    QVERIFY(!m_pila.canRedo());
}

void TestDeshacer::objectsOfABox()
{
    ZCMapCaja* caja = m_solucion.aplicacion;
    // The data of the project itself, outside its objects, which adding and deleting must give
    // back as well.
    const auto carpetas = [caja] {
        QByteArray datos;
        QDataStream s(&datos, QIODevice::WriteOnly);
        caja->GetProyecto().SaveBinary(s);
        return datos;
    };
    const QByteArray antes = carpetas();
    ZCMapObjeto* formulario = Objeto(caja, moFormulario, "CLIENTE");
    const QByteArray datos = DatosDe(formulario);
    {
        auto* paso = new ZCUndoCommandProyecto(caja, ZCUndoCommandProyecto::cambioBorrar);
        const ZCUndoStacker apila(&m_pila, paso);
        // The step is told of the form while it still exists; after the deletion the pointer may
        // no longer be used, and the tests below look the form up again by name.
        paso->AddMOBorrado(formulario);
        caja->DeleteObjeto(formulario);
    }
    QVERIFY(!Objeto(caja, moFormulario, "CLIENTE"));
    m_pila.undo();
    QCOMPARE(DatosDe(Objeto(caja, moFormulario, "CLIENTE")), datos);
    QCOMPARE(carpetas(), antes);

    // What has been done to a new object since comes back with it.
    {
        auto* paso = new ZCUndoCommandProyecto(caja, ZCUndoCommandProyecto::cambioCrear);
        const ZCUndoStacker apila(&m_pila, paso);
        ZCMapObjeto* accion = caja->NewObjeto(moAction);
        accion->SetIdentificadorOnly(Id("NUEVA"), false);
        paso->AddMOCreado(accion);
        accion->SetComentarios(QStringLiteral("uno"));
    }
    // Changed outside any step, so the comment can come back only if undoing the creation keeps
    // the object as it is then, with dos, and not as it was made, with uno.
    Objeto(caja, moAction, "NUEVA")->SetComentarios(QStringLiteral("dos"));
    m_pila.undo();
    QVERIFY(!Objeto(caja, moAction, "NUEVA"));
    QCOMPARE(carpetas(), antes);
    m_pila.redo();
    QCOMPARE(Objeto(caja, moAction, "NUEVA")->GetComentarios(), QStringLiteral("dos"));
}

void TestDeshacer::aWindowRecordsWhatOthersChange()
{
    ZCMapObjeto* tabla = Objeto(m_solucion.datos, moTabla, "CLIENTES");
    ZCMapObjetoEditView ventana(tabla);
    QUndoStack* pila = ventana.GetUndoStack();
    const QByteArray antes = DatosDe(tabla);
    {
        // Announced before the change and ended after it, so that the window can compare both
        // states and make a step of it. Nothing here touches the stack of the window directly.
        const Anuncio anuncio = Anuncio::Modificacion(tabla, pcNombre);
        tabla->SetNombres(Textos("Compradores"));
    }
    QCOMPARE(pila->undoText(), QStringLiteral("Modificar nombre de Tabla CLIENTES"));
    // A part of the object shares the stack of the window in which the object is open.
    QCOMPARE(ZCMapObjetoEditView::GetPila(tabla->GetObjetoEn(moCampo, 0)), pila);
    { // one that makes a step of its own
        const PasoEdicion paso(pila, tabla, QStringLiteral("Comentario"));
        const Anuncio anuncio = Anuncio::Modificacion(tabla, pcComentarios);
        tabla->SetComentarios(QStringLiteral("nuevo"));
    }
    // Three would mean that the announcement inside the step had been recorded a second time.
    QCOMPARE(pila->count(), 2);
    {
        ZCMapObjeto* campo = tabla->GetObjetoEn(moCampo, 2);
        const Anuncio anuncio = Anuncio::Borrado(campo);
        tabla->DeleteObjeto(campo);
    }
    QCOMPARE(pila->count(), 3);
    // Undoes all three steps, the latest first: the deleted field, the comment and the name.
    pila->setIndex(0);
    QCOMPARE(DatosDe(tabla), antes);
}

void TestDeshacer::aWindowTakesBackNothingThatOthersChange()
{
    ZCMapObjeto* proceso = Objeto(m_solucion.datos, moProceso, "AVISA_REPOSICION");
    const std::unique_ptr<ZCMapObjetoEditView> ventana(CreaEditor(proceso, nullptr));
    ventana->show();
    ZCMapObjeto* linea = proceso->GetObjetoEn(moInstruccion, 0); // which the window has in its panel
    // The change below must be a real one, or the test would show nothing.
    QVERIFY(GetComandoInstruccion(linea) != ciIf);
    {
        const Anuncio anuncio = Anuncio::Modificacion(linea, Instruccion_Comando);
        SetComandoInstruccion(linea, ciIf);
    }
    // Lets the window do what it has put off until now; its panel must not write the former
    // command back.
    QCoreApplication::processEvents();
    QCOMPARE(GetComandoInstruccion(linea), ciIf);
    QCOMPARE(ventana->GetUndoStack()->count(), 1);
}

void TestDeshacer::aWindowGoesWithItsObject()
{
    ZCMapObjeto* tabla = Objeto(m_solucion.datos, moTabla, "ARTICULOS");
    ZCMapObjeto* trigger = tabla->GetObjeto(moTrigger, GetIDTrigger(trgModificacionPosterior));
    // Made with new and never deleted here: the window has to delete itself when its object goes.
    // The QPointer turns null when it has done so.
    QPointer<ZCMapObjetoEditView> ventana(new ZCMapObjetoEditView(trigger));
    {
        const PasoEdicion paso(&m_pila, tabla, QStringLiteral("Sin trigger"));
        const Anuncio anuncio = Anuncio::Borrado(trigger);
        tabla->DeleteObjeto(trigger);
    }
    QVERIFY(!ventana->GetMapObjeto());
    // The window lets go of its object at once but is deleted later. Such deletions wait for a
    // return to the event loop, so they are delivered by hand.
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    QVERIFY(!ventana);
}

void TestDeshacer::undoingADeletionInAWindowOfItsOwn()
{
    ZCMapObjeto* tabla = Objeto(m_solucion.datos, moTabla, "ARTICULOS");
    ZCMapObjeto* trigger = tabla->GetObjeto(moTrigger, GetIDTrigger(trgModificacionPosterior));
    // The trigger is a part of the table, so both windows could record its change. Only the one
    // that shows the trigger itself may do so, as the two counts below check.
    ZCMapObjetoEditView deTrigger(trigger), deTabla(tabla);
    const QByteArray antes = DatosDe(trigger);
    {
        ZCMapObjeto* linea = trigger->GetObjetoEn(moInstruccion, 0);
        const Anuncio anuncio = Anuncio::Borrado(linea);
        trigger->DeleteObjeto(linea);
    }
    QCOMPARE(deTrigger.GetUndoStack()->count(), 1);
    QCOMPARE(deTabla.GetUndoStack()->count(), 0);
    // Neither announced nor put in a step, so no window knows of it. Undoing in the trigger's
    // window must restore the trigger alone and leave this comment in place.
    tabla->SetComentarios(QStringLiteral("de otra persona"));
    deTrigger.GetUndoStack()->undo();
    QCOMPARE(DatosDe(trigger), antes);
    QCOMPARE(tabla->GetComentarios(), QStringLiteral("de otra persona"));
    QVERIFY(deTrigger.GetUndoStack()->canRedo());
    // No stack can take this comment back, and theTablesUndoLeavesTheTriggersWindowAlone expects
    // the table to end up without one.
    tabla->SetComentarios(QString());
}

void TestDeshacer::theTablesUndoLeavesTheTriggersWindowAlone()
{
    ZCMapObjeto* tabla = Objeto(m_solucion.datos, moTabla, "ARTICULOS");
    ZCMapObjetoEditView deTabla(tabla);
    {
        const Anuncio anuncio = Anuncio::Modificacion(tabla, pcComentarios);
        tabla->SetComentarios(QStringLiteral("nuevo"));
    }
    ZCMapObjeto* trigger = tabla->GetObjeto(moTrigger, GetIDTrigger(trgModificacionPosterior));
    // Opened after the table's step was recorded, so that step knows only the trigger without its
    // comment. Undoing it must not put this former state over what is done here.
    ZCMapObjetoEditView deTrigger(trigger);
    {
        const Anuncio anuncio = Anuncio::Modificacion(trigger, pcComentarios);
        trigger->SetComentarios(QStringLiteral("hecho en su ventana"));
    }
    deTabla.GetUndoStack()->undo();
    QVERIFY(tabla->GetComentarios().isEmpty());
    // Looked up again, as the undo may have put another object in its place; the window has to
    // show the one that the table has now.
    trigger = tabla->GetObjeto(moTrigger, GetIDTrigger(trgModificacionPosterior));
    QCOMPARE(deTrigger.GetMapObjeto(), trigger);
    QCOMPARE(trigger->GetComentarios(), QStringLiteral("hecho en su ventana"));
    // The trigger's own step must still work after the undo in the other window.
    deTrigger.GetUndoStack()->undo();
    QVERIFY(trigger->GetComentarios().isEmpty());
}

QTEST_MAIN(TestDeshacer)
#include "tst_deshacer.moc"
