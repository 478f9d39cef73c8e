/*
 * Drives the editor windows as a user would, with keys, clicks and triggered actions, and checks
 * the edited object, the undo stack and the messages shown. Most tests make an object in a box,
 * open its editor, act on it and then walk the undo stack back and forth. The box, an action and a
 * second menu are made once and shared, so a test that changes the state of the box has to put it
 * back. Error messages arrive through Anota in m_mensajes, which is emptied after each test, so
 * their number can be checked exactly.
 */
#include "basegui/app/ZCMainWindow.h"
#include "basegui/models/ZCTreeView.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Dibujo.h"
#include "core/kinds/LanzadorAction.h"
#include "core/kinds/Menu.h"
#include "core/kinds/Svg.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/TuboFicha.h"
#include "core/kinds/TuboLista.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/Editores.h"
#include "devgui/editors/GuardaLoTecleado.h"
#include "devgui/editors/LugarArbol.h"
#include "devgui/editors/windows/ZCMapDibujoEditView.h"
#include "devgui/editors/windows/ZCMapLanzadoresActionEditor.h"
#include "devgui/editors/windows/ZCMapSvgEditView.h"
#include "devgui/editors/windows/ZCMapToolbar.h"
#include "devgui/editors/windows/ZCMenu.h"
#include "devgui/image/ZCImageEditor.h"
#include "devgui/process/ZCOrdenFisicoView.h"
#include "examples/ribera/Piezas.h"

#include <QLineEdit>
#include <QMessageBox>
#include <QPushButton>
#include <QStandardItemModel>
#include <QTemporaryDir>
#include <QToolButton>
#include <QTreeWidget>
#include <QtTest>

/// The windows of menus, toolbars and pictures, worked with by mouse and keyboard.
class TestVentanasEdicion : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase();
    // Qt Test calls this after each test and after each row of data, so both kinds of pipe start
    // without messages.
    void cleanup() { m_mensajes.clear(); }

    void aMenuIsMadeByHand();
    void aSearchIsMadeByHand();
    void aPipeIsMadeByHand_data();
    void aPipeIsMadeByHand();
    void previews();
    void svgFiles();
    void aDrawingIsStoredWhenTheKeyboardLeavesIt();
    void thePlaceInATree();

    // It has to be a slot to be connected by name. Qt Test doesn't run it as a test, because it
    // takes arguments.
    void Anota(const QString& mensaje, int) { m_mensajes.append(mensaje); }

private:
    ZCMapCaja* m_caja = nullptr;
    ZCMapObjeto* m_accion = nullptr;
    ZCMapObjeto* m_otroMenu = nullptr;
    QStringList m_mensajes;
};

void TestVentanasEdicion::initTestCase()
{
    m_caja = GetEstibador()->NewCajaAplicacion();
    m_caja->SetNombre(QStringLiteral("Gestión"));
    m_accion = Nuevo(m_caja, moAction, "ABRIR", "Abrir");
    m_otroMenu = Nuevo(m_caja, moMenu, "OTRO", "Otro");
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(Anota(QString, int)));
}

/// The row of the available items with a text.
static QTreeWidgetItem* Disponible(const QWidget* ventana, const QString& texto)
{
    const auto* lista = ventana->findChild<QTreeWidget*>();
    // Null when no item has exactly this text; the tests use that to check that something isn't
    // offered.
    return lista->findItems(texto, Qt::MatchExactly).value(0);
}

// The texts of the launchers in the order of the view's model, so both contents and order can be
// compared at once.
static QStringList Lanzados(const QWidget* ventana)
{
    QStringList textos;
    const QAbstractItemModel* model = ventana->findChild<ZCOrdenFisicoView*>()->model();
    for (int i = 0; i < model->rowCount(); ++i)
        textos.append(model->index(i, 0).data().toString());
    return textos;
}

void TestVentanasEdicion::aMenuIsMadeByHand()
{
    ZCMapObjeto* menu = Nuevo(m_caja, moMenu, "PRINCIPAL", "Principal");
    const std::unique_ptr<ZCMapObjetoEditView> ventana(CreaEditor(menu, nullptr));
    ventana->OnViewCreated();
    ventana->show();
    // Without an active window the keyboard focus isn't given, and the keys that follow depend on
    // it.
    QVERIFY(QTest::qWaitForWindowActive(ventana.get()));
    auto* disponibles = ventana->findChild<QTreeWidget*>();
    auto* lanzadores = ventana->findChild<ZCOrdenFisicoView*>();
    QVERIFY(!Disponible(ventana.get(), QStringLiteral("PRINCIPAL@Gestión"))); // itself
    QUndoStack* pila = ventana->GetUndoStack();

    // Two at once are one step.
    Disponible(ventana.get(), QStringLiteral("ABRIR@Gestión"))->setSelected(true);
    Disponible(ventana.get(), QStringLiteral("OTRO@Gestión"))->setSelected(true);
    disponibles->setFocus();
    QTest::keyClick(disponibles, Qt::Key_Insert);
    QTRY_COMPARE(Lanzados(ventana.get()), (QStringList{"ABRIR@Gestión", "OTRO@Gestión"}));
    // The steps to come are 1 for both items, 2 for the separator, 3 for the move and 4 for the
    // removal. The indexes set on the stack further down refer to this count.
    QCOMPARE(pila->count(), 1);
    // An item that is already in the menu is shown in another colour.
    QCOMPARE(Disponible(ventana.get(), QStringLiteral("ABRIR@Gestión"))->foreground(0).color(), QColor(Qt::darkCyan));

    disponibles->clearSelection();
    Disponible(ventana.get(), QStringLiteral("Separador"))->setSelected(true);
    QTest::keyClick(disponibles, Qt::Key_Insert);
    QTRY_COMPARE(Lanzados(ventana.get()).size(), 3);
    // The separator was added as the third row and is the chosen one, so Ctrl+Up takes it to the
    // second, before OTRO.
    QTest::keyClick(lanzadores, Qt::Key_Up, Qt::ControlModifier);
    QTRY_COMPARE(Lanzados(ventana.get()), (QStringList{"ABRIR@Gestión", "Separador", "OTRO@Gestión"}));
    QCOMPARE(pila->count(), 3);
    // Updates that are still pending are let through first, since the choice has to outlive them
    // too.
    QCoreApplication::processEvents();
    QCOMPARE(lanzadores->selectionModel()->selectedRows().value(0).row(), 1); // still chosen

    QTest::keyClick(lanzadores, Qt::Key_Delete);
    QTRY_COMPARE(Lanzados(ventana.get()), (QStringList{"ABRIR@Gestión", "OTRO@Gestión"}));
    pila->undo();
    QTRY_COMPARE(Lanzados(ventana.get()), (QStringList{"ABRIR@Gestión", "Separador", "OTRO@Gestión"}));
    // All the way back leaves an empty menu, and all the way forward has to end in the same two
    // launchers as the removal did.
    pila->setIndex(0);
    QVERIFY(Lanzados(ventana.get()).isEmpty());
    pila->setIndex(4);
    QTRY_COMPARE(Lanzados(ventana.get()), (QStringList{"ABRIR@Gestión", "OTRO@Gestión"}));

    // What others add to the solution is offered.
    {
        // The announcement ends with this block, before the events are processed and the list is
        // looked at.
        Anuncio anuncio = Anuncio::Insercion(nullptr, moAction);
        anuncio.SetNuevo(Nuevo(m_caja, moAction, "CERRAR", "Cerrar"));
    }
    QCoreApplication::processEvents();
    QVERIFY(Disponible(ventana.get(), QStringLiteral("CERRAR@Gestión")));

    // With the box in this state the key must give one message and leave the two launchers alone.
    // It is set back afterwards, because the tests that follow use the same box.
    m_caja->SetBloqueada(false);
    QTest::keyClick(disponibles, Qt::Key_Insert);
    QTRY_COMPARE(m_mensajes.size(), 1);
    QCOMPARE(Lanzados(ventana.get()).size(), 2);
    m_caja->SetBloqueada(true);
}

void TestVentanasEdicion::aSearchIsMadeByHand()
{
    ZCMapObjeto* busqueda = Nuevo(m_caja, moBusqueda, "B", "B");
    const std::unique_ptr<ZCMapObjetoEditView> ventana(CreaEditor(busqueda, nullptr));
    ventana->OnViewCreated();
    ventana->show();
    QVERIFY(QTest::qWaitForWindowActive(ventana.get()));
    auto* arbol = ventana->findChild<ZCTreeView*>();
    arbol->setFocus();
    QTest::keyClick(arbol, Qt::Key_N, Qt::ControlModifier);
    QCOMPARE(busqueda->GetNumeroObjetos(moComponenteBusqueda), 1);
    // Asked for anew each time instead of keeping a pointer, as undoing and redoing take the
    // component away and bring it back. It gives null when there is none.
    const auto componente = [busqueda] { return busqueda->GetObjetoEn(moComponenteBusqueda, 0); };

    arbol->edit(arbol->currentIndex());
    // The keys go to whatever has the focus, which is the editor that edit() has just opened in
    // the tree. GuardaLoTecleado then stores the text without Return being pressed.
    QTest::keyClicks(QApplication::focusWidget(), QStringLiteral("PRIMERO"));
    GuardaLoTecleado(ventana.get());
    QCOMPARE(componente()->GetIdentificador().GetTexto(), QStringLiteral("PRIMERO"));
    QUndoStack* pila = ventana->GetUndoStack();
    // One step for the new component and one for its name, so index 0 has no component and index 2
    // has it with its name.
    QCOMPARE(pila->count(), 2);
    pila->setIndex(0);
    QVERIFY(!componente());
    pila->setIndex(2);
    QCOMPARE(componente()->GetIdentificador().GetTexto(), QStringLiteral("PRIMERO"));

    ventana->SelectMapObjeto(componente());
    // Deleting asks first, and the question keeps keyClick from returning. The answer is therefore
    // queued beforehand and runs in the event loop of the question.
    QTimer::singleShot(0, [] {
        const auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
        QTest::mouseClick(pregunta->button(QMessageBox::Yes), Qt::LeftButton);
    });
    QTest::keyClick(arbol, Qt::Key_Delete);
    QVERIFY(!componente());
    const QAbstractItemModel* model = arbol->model();
    // The first row of the tree stands for the search, and its children are the components.
    QCOMPARE(model->rowCount(model->index(0, 0)), 0);
    pila->undo();
    QCOMPARE(model->rowCount(model->index(0, 0)), 1);
    // Removed directly in the object, without a step on the stack, and yet the model must not go
    // on counting it.
    busqueda->DeleteObjeto(componente()); // by somebody who tells nobody
    QCOMPARE(model->rowCount(model->index(0, 0)), 0);
}

void TestVentanasEdicion::aPipeIsMadeByHand_data()
{
    QTest::addColumn<int>("kind");
    QTest::newRow("of a record") << int(moTuboFicha);
    QTest::newRow("of a list") << int(moTuboLista);
}

void TestVentanasEdicion::aPipeIsMadeByHand()
{
    QFETCH(int, kind);
    const bool deFicha = kind == moTuboFicha;
    ZCMapCaja* datos = GetEstibador()->NewCajaDatos();
    // Makes a table whose fields stand in the given order; the order in DESTINO decides which
    // field gets the first capillary.
    const auto tabla = [datos](const char* id, const QList<const char*>& campos) {
        ZCMapObjeto* nueva = Nuevo(datos, moTabla, id, id);
        for (const char* campo : campos)
            nueva->NewObjeto(moCampo)->SetIdentificador(Id(campo), false);
        return nueva;
    };
    // Four names are in both tables. COLOR and FECHA are in one only, ID is numbered by DESTINO
    // and TOTAL is added up from SUMANDOS, so PRECIO and NOMBRE are what can be filled
    // automatically.
    const ZCMapObjeto* origen = tabla("ORIGEN", {"ID", "NOMBRE", "PRECIO", "COLOR", "TOTAL"});
    ZCMapObjeto* destino = tabla("DESTINO", {"PRECIO", "ID", "NOMBRE", "FECHA", "TOTAL"});
    SetModoGenerarClave(GetCampoCodigo(destino), gclSiguiente); // it numbers its records, and others add up in them
    SetTipoCampo(GetCampoByIDPrimario(destino, Id("TOTAL")), tcNumerico);
    Tabla sumandos(datos, "SUMANDOS", "Sumandos", "Sumando");
    sumandos.Enlace("DESTINO", "Destino", "DESTINO");
    sumandos.Actualiza("DESTINO", {{"TOTAL", "1"}});
    ZCMapObjeto* tubo = Nuevo(datos, EMITipoMapObjeto(kind), "TUBO", "Tubo", origen);
    deFicha ? SetTablaDestinoTuboFicha(tubo, destino->GetFullID())
            : SetTablaDestinoTuboLista(tubo, destino->GetFullID());
    // Reads the formulas from the pipe itself and not from the window, as texts such as
    // "PRECIO=1+1".
    const auto capilares = [&] {
        QStringList textos;
        for (const auto& par : deFicha ? GetFormulasResolucionCamposEnDestinoTuboFicha(tubo)
                                       : GetFormulasResolucionCamposEnDestinoTuboLista(tubo))
            textos.append(par.first.GetTexto() + QLatin1Char('=') + par.second.GetTexto());
        return textos;
    };
    const std::unique_ptr<ZCMapObjetoEditView> ventana(CreaEditor(tubo, nullptr));
    ventana->OnViewCreated();
    ventana->show();
    QVERIFY(QTest::qWaitForWindowActive(ventana.get()));
    QUndoStack* pila = ventana->GetUndoStack();
    auto* arbol = ventana->findChild<QTreeWidget*>();
    arbol->setFocus();

    // The first field that has none yet; its formula is written beside it.
    QTest::keyClick(arbol, Qt::Key_N, Qt::ControlModifier);
    QCOMPARE(capilares().size(), 1);
    // Column 1 holds the formula. Making it current opens its editor, which then has the focus and
    // gets the keys.
    arbol->setCurrentItem(arbol->currentItem(), 1);
    QTest::keyClicks(QApplication::focusWidget(), QStringLiteral("1+1"));
    GuardaLoTecleado(ventana.get());
    QCOMPARE(capilares(), QStringList{QStringLiteral("PRECIO=1+1")});
    // One step for the new capillary and one for its formula.
    QCOMPARE(pila->count(), 2);

    // What both tables have and is not there yet.
    const auto accion = [&](const char* texto) {
        for (QAction* a : ventana->findChildren<QAction*>())
            if (a->text().startsWith(QString::fromUtf8(texto)))
                return a;
        return static_cast<QAction*>(nullptr);
    };
    const QStringList todos{QStringLiteral("PRECIO=1+1"), QStringLiteral("NOMBRE=#NOMBRE")};
    accion("Capilares")->trigger();
    QCOMPARE(capilares(), todos);
    accion("Capilares")->trigger(); // there is nothing to add, and so no step
    QCOMPARE(capilares(), todos);
    // This also proves that the second trigger left no step: had it left an empty one, this undo
    // would have taken that back and both capillaries would still be there.
    pila->undo();
    QCOMPARE(capilares().size(), 1);
    pila->redo();
    QCOMPARE(capilares(), todos);

    arbol->setCurrentItem(arbol->topLevelItem(0)->child(0));
    QVERIFY(!accion("Subir")->isEnabled());
    // The capillary that was moved down stays current, so Borrar removes PRECIO and NOMBRE is
    // left.
    accion("Bajar")->trigger();
    QCOMPARE(capilares(), (QStringList{todos.at(1), todos.at(0)}));
    accion("Borrar")->trigger();
    QCOMPARE(capilares(), todos.mid(1));

    // The pipe still names a table that is gone, and its formulas must remain editable. The undo
    // below brings back #NOMBRE, which the last check expects.
    datos->DeleteObjeto(destino); // as an undo in another window does
    arbol->setCurrentItem(arbol->topLevelItem(0)->child(0), 1);
    QTest::keyClicks(QApplication::focusWidget(), QStringLiteral("2"));
    GuardaLoTecleado(ventana.get());
    QCOMPARE(capilares(), QStringList{QStringLiteral("NOMBRE=2")});
    pila->undo();

    datos->SetBloqueada(false);
    // The window hears of the change through this signal. After it, Nuevo gives a message, no line
    // editor opens and the formulas stay as they are.
    emit GetEstibador()->signalCajaModified(datos);
    accion("Nuevo")->trigger();
    arbol->setCurrentItem(arbol->topLevelItem(0)->child(0), 1);
    QVERIFY(!qobject_cast<QLineEdit*>(QApplication::focusWidget()));
    QCOMPARE(capilares(), todos.mid(1));
    QCOMPARE(m_mensajes.size(), 1);
    datos->SetBloqueada(true);
}

void TestVentanasEdicion::previews()
{
    ZCMapObjeto* toolbar = Nuevo(m_caja, moToolbar, "BARRA", "Barra");
    // Adds a launcher to a menu or toolbar and points it at que; for a separator que isn't used.
    const auto lanza = [](ZCMapObjeto* en, EMIEstiloLanzadorAction modo, const ZCMapObjeto* que) {
        ZCMapObjeto* lanzador = en->NewObjeto(moLanzadorAction);
        SetEstiloLanzadorAction(lanzador, modo);
        if (modo == lanAccion)
            SetActionLanzadorAction(lanzador, que->GetFullID());
        else if (modo == lanMenu)
            SetMenuLanzadorAction(lanzador, que->GetFullID());
    };
    lanza(m_otroMenu, lanAccion, m_accion);
    lanza(m_otroMenu, lanMenu, m_otroMenu); // opens itself, without end
    for (EMIEstiloLanzadorAction modo : {lanAccion, lanMenu, lanSeparador})
        lanza(toolbar, modo, modo == lanAccion ? m_accion : m_otroMenu);

    ZCMapToolbar barra;
    // Setting the same toolbar again must replace its contents. No events are processed in
    // between, so the menu of the first time has to be gone at once and not later.
    for (int vez = 0; vez < 2; ++vez) {
        barra.SetMapToolbar(toolbar);
        QCOMPARE(barra.actions().size(), 3);
        QCOMPARE(barra.actions().at(0)->text(), QStringLiteral("Abrir"));
        QCOMPARE(barra.findChildren<ZCMenu*>().size(), 1);
    }
    auto* menu = barra.findChild<ZCMenu*>();
    for (int vez = 0; vez < 2; ++vez) {
        menu->SetMapMenu(m_otroMenu);
        // Sent by hand, since the menu isn't really opened. findChildren looks at all depths, so
        // finding one ZCMenu shows that the inner menu, which is the same one again, hasn't been
        // filled in its turn.
        emit menu->aboutToShow();
        QCOMPARE(menu->actions().size(), 2);
        QCOMPARE(menu->findChildren<ZCMenu*>().size(), 1);
    }
}

void TestVentanasEdicion::svgFiles()
{
    const QTemporaryDir carpeta;
    // The file is closed when the lambda returns, so its contents are on disk before they are
    // imported.
    const auto escribe = [&carpeta](const char* nombre, const QByteArray& datos) {
        QFile fichero(carpeta.filePath(QLatin1String(nombre)));
        if (fichero.open(QIODevice::WriteOnly))
            fichero.write(datos);
        return fichero.fileName();
    };
    const QByteArray svg =
        "<svg xmlns='http://www.w3.org/2000/svg' width='40' height='20'><rect width='9' height='9'/></svg>";
    ZCMapObjeto* objeto = Nuevo(m_caja, moSvg, "LOGO", "Logo");
    ZCMapSvgEditView ventana(objeto);
    QVERIFY(ventana.Importa(escribe("bueno.svg", svg)));
    QCOMPARE(GetImagenSvg(objeto), svg);
    QVERIFY(ventana.Exporta(carpeta.filePath(QStringLiteral("copia.svg"))));
    QFile copia(carpeta.filePath(QStringLiteral("copia.svg")));
    QVERIFY(copia.open(QIODevice::ReadOnly));
    QCOMPARE(copia.readAll(), svg);

    const QString texto = QString::fromLatin1(svg);
    // The same picture in UTF-16, with its byte order mark in front. size() counts units of two
    // bytes, hence the doubling.
    const QByteArray deDosBytes("\xff\xfe" +
                                QByteArray(reinterpret_cast<const char*>(texto.utf16()), texto.size() * 2));
    QVERIFY(!ventana.Importa(escribe("utf16.svg", deDosBytes)));
    QVERIFY(!ventana.Importa(carpeta.filePath(QStringLiteral("no_esta.svg"))));
    // There is no folder "no", so the file can't be created. Each of the three refusals gives one
    // message.
    QVERIFY(!ventana.Exporta(carpeta.filePath(QStringLiteral("no/esta.svg"))));
    QCOMPARE(m_mensajes.size(), 3);
    QCOMPARE(GetImagenSvg(objeto), svg);
    // One undo empties the picture, so the refused imports have left no steps.
    ventana.GetUndoStack()->undo();
    QVERIFY(GetImagenSvg(objeto).isEmpty());
}

void TestVentanasEdicion::aDrawingIsStoredWhenTheKeyboardLeavesIt()
{
    // The step of the drawing goes to the undo stack of this window. Declared first, it also
    // outlives the view.
    ZCMainWindow principal(QStringLiteral("pruebas"));
    ZCMapObjeto* dibujo = Nuevo(m_caja, moDibujo, "FOTO", "Foto");
    const ZCMapObjeto* otro = Nuevo(m_caja, moDibujo, "OTRA", "Otra");
    ZCMapDibujoEditView ventana(dibujo);
    ventana.Guarda();
    QVERIFY(GetImagenDibujo(dibujo)->isNull()); // looking changes nothing

    // Painted straight into the image of the editor; the object has nothing of it until Guarda is
    // called.
    ventana.findChild<ZCImageEditor*>()->GetImagen()->GetImage().fill(Qt::red);
    ventana.Guarda();
    QCOMPARE(GetImagenDibujo(dibujo)->GetImage().pixelColor(5, 5), QColor(Qt::red));
    QVERIFY(GetImagenDibujo(otro)->isNull());
    QCOMPARE(principal.GetUndoStack()->count(), 1);
    principal.GetUndoStack()->undo();
    QVERIFY(GetImagenDibujo(dibujo)->isNull());
    // The undo reaches the editor too: the pixel that was red is transparent again.
    QCOMPARE(ventana.findChild<ZCImageEditor*>()->GetImagen()->GetImage().pixelColor(5, 5), QColor(Qt::transparent));
}

void TestVentanasEdicion::thePlaceInATree()
{
    QStandardItemModel model;
    // Fills the model with folders from -antes to 29, each with five children. With 0, c3 is in
    // row 3; with 2, c-2 and c-1 come before it and it is in row 5.
    const auto llena = [&model](int antes) {
        for (int i = -antes; i < 30; ++i) {
            auto* carpeta = new QStandardItem(QStringLiteral("c%1").arg(i));
            for (int j = 0; j < 5; ++j)
                carpeta->appendRow(new QStandardItem(QStringLiteral("h%1").arg(j)));
            model.appendRow(carpeta);
        }
    };
    llena(0);
    QTreeView arbol;
    arbol.setModel(&model);
    arbol.resize(200, 100);
    arbol.show();
    LugarArbol lugar(&arbol);
    lugar.Repone(); // of nothing
    arbol.expand(model.index(3, 0));
    arbol.setCurrentIndex(model.index(2, 0, model.index(3, 0)));
    lugar.Guarda();
    // From here on a change of the current item opens an editor by itself, so restoring the place
    // has to avoid that.
    arbol.setEditTriggers(QAbstractItemView::CurrentChanged);
    model.clear();
    llena(2);
    // The place is found by the texts, as row 3 is now c1. The folder c3 must be open in row 5 and
    // the child h2 current in it.
    lugar.Repone();
    QCOMPARE(arbol.currentIndex().data().toString(), QStringLiteral("h2"));
    QCOMPARE(arbol.currentIndex().parent().data().toString(), QStringLiteral("c3"));
    QVERIFY(arbol.isExpanded(model.index(5, 0)) && !arbol.isExpanded(model.index(3, 0)));
    QVERIFY(!arbol.findChild<QLineEdit*>()); // no editor has opened

    // What is being typed is stored, and the tree has the keyboard.
    QVERIFY(QTest::qWaitForWindowActive(&arbol));
    arbol.edit(arbol.currentIndex());
    QTest::keyClicks(QApplication::focusWidget(), QStringLiteral("nuevo"));
    GuardaLoTecleado(&arbol);
    QCOMPARE(arbol.currentIndex().data().toString(), QStringLiteral("nuevo"));
    // With the editor closed the focus is back on the tree, so further keys would reach it.
    QCOMPARE(QApplication::focusWidget(), &arbol);
}

QTEST_MAIN(TestVentanasEdicion)
#include "tst_ventanas_edicion.moc"
