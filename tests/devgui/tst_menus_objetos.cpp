/*
 * Builds menus, toolbars and trees from stored objects and checks their entries, their shared
 * actions and how they answer to keys and clicks. The tests that need stored objects put them into
 * one box made at the start and not emptied in between, so identifiers and counts must not
 * collide. Menu and PonStock write launchers into an object; createMenu and createToolbar turn
 * these into Qt widgets, and the ZCMapaAcciones handed along lets an object met before use its
 * existing QAction. Stock menus are not stored but lent through SetMenuEnStock.
 */
#include "basegui/app/ZCMainWindow.h"
#include "core/kinds/LanzadorAction.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/widgets/AccionesEnStock.h"
#include "devgui/widgets/MenusDeObjetos.h"
#include "devgui/widgets/ZCMenuListas.h"
#include "devgui/widgets/ZCMenuProcesos.h"
#include "devgui/widgets/ZCTreeMenuModel.h"
#include "devgui/widgets/ZTreeMenu.h"
#include "examples/ribera/Piezas.h"

#include <QLineEdit>
#include <QMenu>
#include <QToolBar>
#include <QToolButton>
#include <QVBoxLayout>
#include <QtTest>

/// Menus, toolbars and trees of a solution's objects, and the client's own menus.
class TestMenusObjetos : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase();
    void menusShareTheirActions();
    void menusInsideEachOther();
    void stockMenusAreLent();
    void actionsFollowTheirObject();
    void keysMeanTheCommandAroundTheKeyboard();
    void catalogueOfStockActions();
    void menusOfLists();
    void menuOfProcesses();
    void treeOfAMenu();
    void treeByMouseAndKeyboard();

private:
    ZCMapObjeto* Menu(const char* id, const std::vector<const ZCMapObjeto*>& entradas);

    ZCMapCaja* m_caja = nullptr;
    ZCMapObjeto* m_accion = nullptr;
};

void TestMenusObjetos::initTestCase()
{
    m_caja = GetEstibador()->NewCajaAplicacion();
    m_accion = Nuevo(m_caja, moAction, "ABRIR", "Abrir");
}

/// A null entry is a separator, the menu's own object a stock menu.
ZCMapObjeto* TestMenusObjetos::Menu(const char* id, const std::vector<const ZCMapObjeto*>& entradas)
{
    ZCMapObjeto* menu = Nuevo(m_caja, moMenu, id, id);
    for (const ZCMapObjeto* entrada : entradas) {
        ZCMapObjeto* lanzador = menu->NewObjeto(moLanzadorAction);
        SetEstiloLanzadorAction(lanzador, !entrada                         ? lanSeparador
                                          : entrada->GetTipo() == moAction ? lanAccion
                                                                           : lanMenu);
        // Targets are stored by full identifier, not by pointer, so a launcher may name an object
        // that is deleted later, or a menu that leads back to this one. A separator gets no
        // target.
        if (entrada && entrada->GetTipo() == moAction)
            SetActionLanzadorAction(lanzador, entrada->GetFullID());
        else if (entrada)
            SetMenuLanzadorAction(lanzador, entrada->GetFullID());
    }
    return menu;
}

static void PonStock(ZCMapObjeto* en, EMIMenuStockLanzadorAction stock)
{
    ZCMapObjeto* lanzador = en->NewObjeto(moLanzadorAction);
    SetEstiloLanzadorAction(lanzador, lanMenuEnStock);
    SetMenuEnStockLanzadorAction(lanzador, stock);
}

void TestMenusObjetos::menusShareTheirActions()
{
    QWidget propietario;
    ZCMapaAcciones acciones;
    const ZCMapObjeto* objeto = Menu("COMPARTE", {m_accion, nullptr});
    QMenu* menu = createMenu(objeto, &propietario, acciones);
    QMenu* otro = createMenu(objeto, &propietario, acciones);
    // Four launchers have been built, yet the map holds one action: the separators add none, and
    // the second menu takes the action that the first one made.
    QCOMPARE(acciones.size(), 1);
    QCOMPARE(menu->actions().first(), otro->actions().first());
    QCOMPARE(menu->title(), QStringLiteral("COMPARTE"));
    QCOMPARE(acciones.first()->data().value<const ZCMapObjeto*>(), m_accion);

    // What is not loaded is left out.
    ZCMapObjeto* perdida = Nuevo(m_caja, moAction, "PERDIDA", "Perdida");
    const ZCMapObjeto* huerfano = Menu("HUERFANO", {perdida, m_accion});
    // Deleted after the launcher took its identifier, so the reference now leads nowhere and only
    // Abrir gets an entry.
    m_caja->DeleteObjeto(perdida);
    QCOMPARE(createMenu(huerfano, &propietario, acciones)->actions().size(), 1);
}

void TestMenusObjetos::menusInsideEachOther()
{
    // A has to exist before B can name it, so the link from A to B that closes the circle is added
    // by hand afterwards.
    ZCMapObjeto* a = Menu("A", {});
    const ZCMapObjeto* b = Menu("B", {a, m_accion});
    ZCMapObjeto* lanzador = a->NewObjeto(moLanzadorAction);
    SetEstiloLanzadorAction(lanzador, lanMenu);
    SetMenuLanzadorAction(lanzador, b->GetFullID());

    QWidget propietario;
    ZCMapaAcciones acciones;
    const QMenu* menu = createMenu(a, &propietario, acciones);
    QCOMPARE(menu->actions().size(), 1);
    QCOMPARE(menu->actions().first()->menu()->title(), QStringLiteral("B"));
    // B holds A and the action, but inside A's own menu the entry for A is left out; without that
    // the building would never end.
    QCOMPARE(menu->actions().first()->menu()->actions().size(), 1);
}

void TestMenusObjetos::stockMenusAreLent()
{
    QWidget propietario;
    ZCMapaAcciones acciones;
    ZCMapObjeto* barra = Nuevo(m_caja, moToolbar, "BARRA", "Barra");
    PonStock(barra, stkLista);
    PonStock(barra, stkCestas);
    QCOMPARE(GetMenuEnStock(stkListaExtendida), nullptr);
    auto* prestado = new QMenu(QStringLiteral("&Lista"));
    SetMenuEnStock(stkLista, prestado);
    const QToolBar* hecha = createToolbar(barra, &propietario, acciones);
    const auto botones = hecha->findChildren<QToolButton*>();
    int conMenu = 0;
    // A QToolBar has tool buttons of its own, such as the one for overflow, so the buttons are
    // told apart by their menu.
    for (const QToolButton* boton : botones) {
        if (boton->menu() != prestado)
            continue;
        ++conMenu;
        QCOMPARE(boton->text(), QStringLiteral("&Lista"));
        // The button keeps the mnemonic mark, the tooltip shows the text without it.
        QCOMPARE(boton->toolTip(), QStringLiteral("Lista"));
    }
    QCOMPARE(conMenu, 1);
    QCOMPARE(hecha->objectName(), QStringLiteral("TOOL_BARRA"));

    // A view takes its menus with it; whoever builds next finds none.
    delete prestado;
    // The registered pointer has to be forgotten with the menu, or the next toolbar would be given
    // a deleted one.
    QCOMPARE(GetMenuEnStock(stkLista), nullptr);
    QVERIFY(createToolbar(barra, &propietario, acciones));
}

void TestMenusObjetos::actionsFollowTheirObject()
{
    ZCMapObjeto* objeto = Nuevo(m_caja, moAction, "SIGUE", "Sigue");
    // Hidden before its QAction exists, so the first check is about the state taken over on
    // creation and the later ones about changes that reach an existing action.
    objeto->SetActionVisible(false);
    QWidget propietario;
    ZCMapaAcciones acciones;
    createMenu(Menu("SEGUIDOR", {objeto}), &propietario, acciones);
    QAction* accion = acciones.first();
    QVERIFY(!accion->isVisible());
    objeto->SetActionVisible(true);
    objeto->SetActionEnabled(false);
    QVERIFY(accion->isVisible() && !accion->isEnabled());
}

/// The window has it, and two of the views in it.
void TestMenusObjetos::keysMeanTheCommandAroundTheKeyboard()
{
    ZCMapObjeto* barra = Nuevo(m_caja, moToolbar, "CON_TECLA", "Con tecla");
    ZCMapObjeto* objeto = Nuevo(m_caja, moAction, "CON_TECLA", "Con tecla");
    SetTeclaAceleradoraAction(objeto, taF7);
    ZCMapObjeto* lanzador = barra->NewObjeto(moLanzadorAction);
    SetEstiloLanzadorAction(lanzador, lanAccion);
    SetActionLanzadorAction(lanzador, objeto->GetFullID());
    QWidget ventana;
    auto* colocadas = new QVBoxLayout(&ventana);
    QList<QLineEdit*> campos;
    QString hecho;
    const auto pon = [&](QWidget* propietario, const char* nombre) {
        // A map of its own for each place gives three separate actions with the same key; one
        // shared map would yield a single action everywhere.
        ZCMapaAcciones acciones;
        propietario->layout()->addWidget(createToolbar(barra, propietario, acciones));
        connect(acciones.first(), &QAction::triggered, [&hecho, nombre] { hecho += nombre; });
    };
    for (const char* vista : {"a", "b", ""}) {
        auto* una = new QWidget(&ventana);
        colocadas->addWidget(una);
        campos << new QLineEdit(una);
        (new QVBoxLayout(una))->addWidget(campos.last());
        if (*vista)
            pon(una, vista);
    }
    pon(&ventana, "v");
    ventana.show();
    QVERIFY(QTest::qWaitForWindowActive(&ventana));
    for (QLineEdit* campo : campos + campos) {
        campo->setFocus();
        QTest::keyClick(ventana.windowHandle(), Qt::Key_F7);
    }
    // Three fields, gone through twice: the views a and b answer for themselves, and the third,
    // without a toolbar, leaves it to the window. A shortcut that Qt found ambiguous would trigger
    // none of them.
    QCOMPARE(hecho, QStringLiteral("abvabv"));
}

void TestMenusObjetos::catalogueOfStockActions()
{
    // Written as numbers, so a change in the order of an enumeration shows up here. -1 is the
    // answer both for a menu out of range and for a position that has no code.
    const struct
    {
        int menu;
        int posicion;
        int codigo;
    } casos[] = {{4, 0, 25}, {4, 1, -1}, {11, 10, 26}, {7, 0, -1}, {12, 0, -1}, {-1, 0, -1}, {3, 8, 24}};
    for (const auto& caso : casos)
        QCOMPARE(GetStockActionCode(EMIMenuStockLanzadorAction(caso.menu), caso.posicion), caso.codigo);
    QCOMPARE(GetStockActionDescripcion(26), QStringLiteral("Generar vista con otro visor"));
    QCOMPARE(GetStockActionDescripcion(27), QString());
    // Codes and commands are numbered apart: code 16 gives command 48. Code 27 lies outside the
    // catalogue and yields an empty text and accNumeroDeComandos.
    QCOMPARE(int(GetStockActionComando(16)), 48);
    QCOMPARE(GetStockActionComando(26), accListaOtroVisor);
    QCOMPARE(GetStockActionComando(27), accNumeroDeComandos);
    QVERIFY(GetStockActionIcon(17).isNull());
    QVERIFY(!GetStockActionIcon(-1).isNull());
}

void TestMenusObjetos::menusOfLists()
{
    // Writes a menu as numbers, with -1 for a separator. key() returns a default key, 0, for an
    // action the map does not hold, so a foreign entry would read like action 0.
    const auto ids = [](const ZCMenuListas& menu) {
        QList<int> lista;
        for (QAction* accion : menu.actions())
            lista << (accion->isSeparator() ? -1 : menu.m_mpActions.key(accion));
        return lista;
    };
    const struct
    {
        int tipo;
        uchar opciones;
        QList<int> entradas;
    } casos[] = {
        {3, 0, {0, 1, 2, -1, 3, 4, 5, 8}},
        {1, 4, {3, 4, 5, 6, 7, 8, 9, -1, 12, -1, 19, -1, 21, 22}},
        {4, 1, {0, 1, 2, -1, 3, 4, 5, 8, -1, 10, 11, -1, 16, 17, 18}},
        {5, 31, {3, 4, 5, 8, -1, 10, 11}},
        {12, 31, {16, 17, 18}},
        {13, 31, {}},
    };
    for (const auto& caso : casos)
        QCOMPARE(ids(ZCMenuListas(ZCMenuListas::ETipoMenu(caso.tipo), caso.opciones, nullptr)), caso.entradas);
    ZCMenuListas menu(ZCMenuListas::ContextoLista, 1, nullptr);
    menu.addAction(QStringLiteral("De otro"));
    menu.RemoveActionsExtra();
    QCOMPARE(ids(menu), (QList<int>{0, 1, 2, 3, 4, 5, 8, 10, 11}));
    QCOMPARE(menu.CreateAction(ZCMenuListas::NumeroDeAcciones), nullptr);
}

void TestMenusObjetos::menuOfProcesses()
{
    ZCMapObjeto* visible = Nuevo(m_caja, moProceso, "VISIBLE", "Visible");
    Nuevo(m_caja, moProceso, "PRIVADO", "Privado")->SetEstilos(eoPrivado);
    ZCMenuProcesos menu;
    QSignalSpy elegido(&menu, &ZCMenuProcesos::EjecutaProceso);
    // The entries are made when the menu is about to open, so the signal stands in for opening it;
    // without an origin there are none.
    emit menu.aboutToShow();
    QVERIFY(menu.isEmpty());
    menu.SetOrigenNinguno(m_caja);
    emit menu.aboutToShow();
    // One entry, since the private process is left out. Another process put into the shared box by
    // an earlier test would change this count.
    QCOMPARE(menu.actions().size(), 1);
    menu.actions().first()->trigger();
    QCOMPARE(elegido.takeFirst().first().value<const ZCMapObjeto*>(), visible);

    // The same origin again keeps the entries, another one does not.
    const QAction* entrada = menu.actions().first();
    menu.SetOrigenNinguno(m_caja);
    emit menu.aboutToShow();
    QCOMPARE(menu.actions().first(), entrada);
    menu.SetOrigenLista(m_caja, nullptr);
    emit menu.aboutToShow();
    QVERIFY(menu.isEmpty());
}

void TestMenusObjetos::treeOfAMenu()
{
    ZCMapObjeto* objeto = Nuevo(m_caja, moAction, "DEL_ARBOL", "Del á&rbol");
    // Five launchers with the two stock ones added below, but four rows: the separator gets none,
    // so the stock menus stand at 2 and 3.
    ZCMapObjeto* menu = Menu("ARBOL", {objeto, nullptr, Menu("RAMA", {m_accion})});
    PonStock(menu, stkFicha);
    PonStock(menu, stkVentana);
    ZCMainWindow ventana(QStringLiteral("prueba"));
    // The tree takes the current mode from this property of the main window and gives row 1 a mark
    // unlike that of rows 0 and 2.
    ventana.setProperty("modoMarco", 1);
    ZTreeMenu arbol;
    arbol.SetMenu(menu);
    const QAbstractItemModel* modelo = arbol.model();
    QCOMPARE(modelo->rowCount(), 4);
    QCOMPARE(modelo->index(0, 0).data().toString(), QStringLiteral("Del árbol"));
    const QModelIndex ficha = modelo->index(2, 0);
    QVERIFY(ficha.data(Qt::FontRole).value<QFont>().bold());
    QCOMPARE(modelo->index(0, 0, ficha).data().toString(), QStringLiteral("Alta de ficha"));
    const QModelIndex modos = modelo->index(3, 0);
    const auto marca = [&](int fila) {
        return modelo->index(fila, 0, modos).data(Qt::DecorationRole).value<QIcon>().pixmap(16).toImage();
    };
    QCOMPARE(marca(0), marca(2));
    QVERIFY(marca(0) != marca(1));

    objeto->SetActionEnabled(false);
    QVERIFY(!(modelo->index(0, 0).flags() & Qt::ItemIsEnabled));
    // Disabling kept the row and took only its flag; hiding takes the row out, and the count falls
    // from 4 to 3.
    objeto->SetActionVisible(false);
    QCOMPARE(modelo->rowCount(), 3);
    QVERIFY(!arbol.setMenu(QStringLiteral("ARBOL")));
    QVERIFY(!arbol.setMenu(QStringLiteral("a/b/c")));
}

void TestMenusObjetos::treeByMouseAndKeyboard()
{
    ZTreeMenu arbol;
    arbol.SetMenu(Menu("PULSADO", {m_accion, Menu("OTRA_RAMA", {m_accion})}));
    arbol.resize(300, 300);
    arbol.show();
    QVERIFY(QTest::qWaitForWindowExposed(&arbol));
    QSignalSpy elegidos(&arbol, &ZTreeMenu::objetoActivated);
    const auto punto = [&](int fila) { return arbol.visualRect(arbol.model()->index(fila, 0)).center(); };
    const auto dobleClick = [&] {
        // A real double click begins with a single one, so both are sent, and together they may
        // activate only once.
        QTest::mouseClick(arbol.viewport(), Qt::LeftButton, Qt::NoModifier, punto(0));
        QTest::mouseDClick(arbol.viewport(), Qt::LeftButton, Qt::NoModifier, punto(0));
    };
    dobleClick();
    QCOMPARE(elegidos.size(), 1);

    // A press is enough, and what follows it does not run the action again.
    elegidos.clear();
    arbol.SetActivarOnClick(true);
    QTest::mouseClick(arbol.viewport(), Qt::LeftButton, Qt::NoModifier, punto(0));
    QCOMPARE(elegidos.size(), 1);
    // What was launched does not look as if it were in front, but the keyboard goes on from there.
    QVERIFY(!arbol.selectionModel()->hasSelection());
    QCOMPARE(arbol.currentIndex().row(), 0);
    QTest::mouseClick(arbol.viewport(), Qt::RightButton, Qt::NoModifier, punto(0));
    QCOMPARE(elegidos.size(), 1);
    QTest::keyClick(&arbol, Qt::Key_Return);
    QCOMPARE(elegidos.size(), 2);

    const QModelIndex rama = arbol.model()->index(1, 0);
    // Whether a branch starts open is left to the tree, so only the change is checked: the click
    // toggles it, and the double click that follows must not toggle it back.
    const bool abierta = arbol.isExpanded(rama);
    QTest::mouseClick(arbol.viewport(), Qt::LeftButton, Qt::NoModifier, punto(1));
    QCOMPARE(arbol.isExpanded(rama), !abierta);
    QTest::mouseDClick(arbol.viewport(), Qt::LeftButton, Qt::NoModifier, punto(1));
    QCOMPARE(arbol.isExpanded(rama), !abierta);
}

QTEST_MAIN(TestMenusObjetos)
#include "tst_menus_objetos.moc"
