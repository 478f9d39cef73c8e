/*
 * Tests a view that shares a list out among panels, either by the value of a field or with one
 * panel for each record. init() shows a new view of the articles before each test, and the tests
 * look into its panels while m_otro plays the colleague who reads and changes the same data on the
 * server. A colleague's change goes Bloquea, Modifica, Confirma, and Refresca() then brings it to
 * the view. Tests that put another kind of panel in the view's definition change the object from
 * which later views are made, so they set the old one again. Messages gather in m_mensajes, and
 * one left over fails the test in cleanup().
 */
#include "basegui/grid/Grid.h"
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/grids/ZCPVControlTitanGrid.h"
#include "clientgui/lists/containers/ZCGraphicsView.h"
#include "clientgui/lists/containers/ZCPVControlMultiPanel.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Casillero.h"
#include "core/kinds/Multipanel.h"
#include "core/kinds/TitanCol.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/lists/BancoListas.h"

#include <QAction>
#include <QComboBox>
#include <QGraphicsView>
#include <QMenu>
#include <QScopeGuard>
#include <QSet>

/// Articles in a panel for each family, and customers with their invoices, with a real server.
class tst_multipanel : public QObject, private BancoListas
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void init();
    void cleanup() { QCOMPARE(m_mensajes, QStringList()); }
    void unPanelPorValor();
    void sePasaDePanelEnPanel();
    void elZoomDecideLaLupa();
    void unPanelPorFicha();
    void cambiarLaListaRehaceLosPaneles();
    void loQueOtroCambiaSeVeEnSuPanel_data();
    void loQueOtroCambiaSeVeEnSuPanel();
    void unaFichaSeEditaConElTeclado();
    void cadaFichaEstaBajoSuValor();
    void otroCambiaSuValor();
    void cadaSubmaestroTieneElSuyo();
    void elPunteroNoSeLlevaElTeclado();
    void elDobleClicAbreLoQueSeVeia();

    // Qt Test runs private slots without parameters as tests; this one has two, so it is not taken
    // for a test.
    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    /// Where something in a panel is seen in the scene's window.
    static QPoint EnEscena(const QGraphicsView* escena, const QWidget* widget, const QPoint& lugar)
    {
        // A panel is a top-level widget embedded in the scene, so the way goes from the widget to
        // its window, through the proxy into the scene, and from there to the viewport. The result
        // holds for the zoom and the panel size of this moment; work it out again after either has
        // changed.
        const QWidget* marco = widget->window();
        return escena->mapFromScene(marco->graphicsProxyWidget()->mapToScene(widget->mapTo(marco, lugar)));
    }
    static void PonCosechas(const Solucion&);
    // Null if the panel is not a list, so a test that depends on a panel being there checks it
    // first.
    ZCPVControlLista* Panel(int n) const { return qobject_cast<ZCPVControlLista*>(m_vista->GetPVCPanel(n)); }
    void Pulsa(const char* texto)
    {
        // The text must match in full. Where no action has it nothing is triggered, and the checks
        // after the call are what tells.
        for (QAction* accion : m_vista->findChildren<QAction*>())
            if (accion->text() == texto)
                accion->trigger();
    }

    /// What a colleague has done is shown.
    void Refresca()
    {
        // The order matters: first the changes are fetched, then the view is told. Events are
        // handled after each half, so that what one has queued is done before the next step or the
        // caller's checks.
        GetGestorSucursalesRun()->RunControlRefrescoSucursalesDatos(true);
        QCoreApplication::processEvents();
        m_vista->Refrescar();
        QCoreApplication::processEvents();
    }

    // Goes null by itself when the view is destroyed, so a test can replace the view without
    // keeping a dangling pointer.
    QPointer<ZCPVControlMultiPanel> m_vista;
};

/// Each customer has vineyards no. 1, 2...
void tst_multipanel::PonCosechas(const Solucion& solucion)
{
    // Vineyards hang from CLIENTES, which is why a number such as 1 can occur once under every
    // customer and says nothing without its owner.
    Tabla vinas(solucion.datos, "VINAS", "Viñas", "Viña", "CLIENTES");
    vinas.Codigo("Número", gclSiguiente, 4);
    vinas.Indice("ID", "Número", tiClaveUnica, {"ID"});
    Tabla cosechas(solucion.datos, "COSECHAS", "Cosechas", "Cosecha");
    cosechas.Codigo("Número", gclSiguiente, 4);
    cosechas.Enlace("DUENO", "Dueño", "CLIENTES");
    // The vineyard's owner is taken from the harvest's own DUENO. Without this parent field, VINA
    // = 1 would not tell whose vineyard no. 1 is meant; cadaSubmaestroTieneElSuyo() rests on that.
    SetIDCampoPadre(cosechas.Enlace("VINA", "Viña", "VINAS").Objeto(), Id("DUENO"));
    cosechas.Indice("ID", "Número", tiClaveUnica, {"ID"});
}

void tst_multipanel::initTestCase()
{
    // Arranca gives back the reason why it could not start, empty when all went well, so the
    // failure is shown with its cause.
    const QString motivo = Arranca(this, &PonCosechas);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    GetEstibador()->GetCaja("ribera.zca")->SetBloqueada(true); // a test changes the view
}

void tst_multipanel::init()
{
    // Cleared before the view is made, so that messages from its opening count for the coming
    // test. Two tests also call init() themselves, to have the view made again from a changed
    // definition.
    m_mensajes.clear();
    m_vista = Muestra<ZCPVControlMultiPanel>(moMultipanel, "REPONER", "ARTICULOS", "ID");
    QVERIFY(m_vista);
}

void tst_multipanel::unPanelPorValor()
{
    // The expected number of panels comes from the server's data and not from the view. Three
    // articles of families A, A and B must give two panels, and their sizes 2 + 1 must add up to
    // the 3 of the whole list.
    QSet<QString> familias;
    for (const Ficha& articulo : m_otro->Lee("ARTICULOS", "ID"))
        familias.insert(articulo.Texto("FAMILIA"));
    QCOMPARE(m_vista->GetNumeroPaneles(), familias.size());
    int fichas = 0;
    for (int i = 0; i < m_vista->GetNumeroPaneles(); ++i)
        fichas += Panel(i)->listSize();
    QCOMPARE(fichas, m_vista->listSize());
    Foto(m_ventana.get(), "multipanel");
}

void tst_multipanel::sePasaDePanelEnPanel()
{
    // The panels form a ring: after the last comes the first, and before the first comes the last.
    // Starting at the last one tries both ends with two steps.
    const int ultimo = m_vista->GetNumeroPaneles() - 1;
    Pulsa("Ultimo panel");
    QCOMPARE(m_vista->GetPVCPanelActivo(), Panel(ultimo));
    // Going to a panel also makes its first record the current one of the whole view.
    QCOMPARE(m_vista->GetDirActual(), Panel(ultimo)->GetLista()->GetTabladir().at(0));
    // QApplication::focusWidget() is null while no window is active, as may happen on a test
    // machine. The panel's own focusWidget() still tells which child was given the focus, so it is
    // accepted too.
    QVERIFY(Panel(ultimo)->isAncestorOf(QApplication::focusWidget()) || Panel(ultimo)->hasFocus() ||
            Panel(ultimo)->focusWidget());
    Pulsa("Panel siguiente");
    QCOMPARE(m_vista->GetPVCPanelActivo(), Panel(0));
    Pulsa("Panel anterior");
    QCOMPARE(m_vista->GetPVCPanelActivo(), Panel(ultimo));
    // Commands go to the panel.
    const zdir primera = Panel(ultimo)->GetLista()->GetTabladir().at(0);
    // Kept to show that the order of the whole list stays as it was while that of the active panel
    // is turned round. In a panel of n records the one at 0 must end at n - 1.
    const zdir primeraDeTodas = m_vista->GetLista()->GetTabladir().at(0);
    m_vista->onInvertirOrden();
    QCOMPARE(int(Panel(ultimo)->GetLista()->GetTabladir().LocalizarDir(primera)), Panel(ultimo)->listSize() - 1);
    QCOMPARE(m_vista->GetLista()->GetTabladir().at(0), primeraDeTodas);
}

void tst_multipanel::elZoomDecideLaLupa()
{
    auto* zoom = m_vista->findChild<QComboBox*>();
    const auto* escena = m_vista->findChild<QGraphicsView*>();
    QAction* lupa = nullptr;
    for (QAction* accion : m_vista->findChildren<QAction*>())
        if (accion->text() == "Lupa automática")
            lupa = accion;
    // It must be there and enabled before any zoom is typed; otherwise the loop could not tell a
    // zoom's effect from the initial state.
    QVERIFY(lupa && lupa->isEnabled());
    // The percent sign may be left out: "250" gives 2.5. The scale stays within limits, so
    // "10050%" ends at 10 and not at 100.5, and a text without a number ends at 0.01. The
    // magnifier is offered below a scale of 1, where the panels are seen reduced, and not at 1
    // itself.
    const struct
    {
        const char* texto;
        double escala;
        bool conLupa;
    } casos[] = {{"250", 2.5, false}, {"25%", 0.25, true},   {"nada", 0.01, true},
                 {"100%", 1, false},  {"10050%", 10, false}, {"50%", 0.5, true}};
    for (const auto& caso : casos) {
        zoom->setEditText(caso.texto);
        // m11 is the horizontal factor. QCOMPARE allows for rounding in doubles, so 0.01 need not
        // match to the last bit.
        QCOMPARE(escena->transform().m11(), caso.escala);
        QCOMPARE(lupa->isEnabled(), caso.conLupa);
    }
}

void tst_multipanel::unPanelPorFicha()
{
    // Customers, with their invoices.
    auto* objeto = const_cast<ZCMapObjeto*>(m_vista->GetObjetoMain());
    ZCIdentificadorRef proceso, rejilla;
    proceso.Componer("ribera.zca", ZCIdentificadorPrimario("VER_FACTURAS_DEL_CLIENTE"));
    rejilla.Componer("ribera.zca", ZCIdentificadorPrimario("FACTURAS_DEL_CLIENTE"));
    // Kept to be set again at the end, together with the mode: the next init() makes its view from
    // this same object.
    const ZCIdentificadorTotal antes = GetIdObjetoMultipanel(objeto);
    // In this mode each record has a panel of its own, filled by the process with the invoices of
    // that customer, instead of a panel holding the records that share a value.
    SetModoMultipanel(objeto, mpaNormal);
    SetProcesoMultipanel(objeto, proceso);
    SetIdObjetoPVCMultipanel(objeto, {moRejilla, rejilla});
    m_vista = Muestra<ZCPVControlMultiPanel>(moMultipanel, "REPONER", "CLIENTES", "NAME");
    QVERIFY(m_vista);
    const int clientes = m_vista->listSize();
    // The number counts every customer, even those whose panel has not been made yet.
    QCOMPARE(m_vista->GetNumeroPaneles(), clientes);
    QVERIFY(Panel(0));
    // Selecting a record is what asks for its panel and makes it the active one, so this must come
    // before the check that it exists.
    m_vista->setCurrentSelect(clientes - 1);
    QVERIFY(Panel(clientes - 1)); // made when it is wanted
    QCOMPARE(m_vista->GetPVCPanelActivo(), Panel(clientes - 1));
    Foto(m_ventana.get(), "multipanel_fichas");
    // They stay when somebody changes one of the customers.
    const ZCTabladir suyas = Panel(clientes - 1)->GetLista()->GetTabladir();
    // Both this list and the view go by NAME, so the last customer read here is the one whose
    // panel is active.
    Ficha cliente = m_otro->Lee("CLIENTES", "NAME").last();
    m_otro->Bloquea(cliente);
    m_otro->Modifica(cliente.Pon("MOVIL", "600 000 000"));
    m_otro->Confirma();
    Refresca();
    // Nothing is expected to change, so there is nothing to wait for: the pause gives a late
    // rebuilding of the panels time to happen, and to be caught by the checks below.
    QTest::qWait(50);
    QCOMPARE(m_vista->GetNumeroPaneles(), clientes);
    QCOMPARE(Panel(clientes - 1)->GetLista()->GetTabladir().GetDirs(), suyas.GetDirs());
    SetIdObjetoPVCMultipanel(objeto, antes);
    SetModoMultipanel(objeto, mpaMultipartir);
}

void tst_multipanel::cambiarLaListaRehaceLosPaneles()
{
    // Watches the old panel, which need not be gone as soon as the list changes; below,
    // QTRY_VERIFY runs the event loop until it is.
    const QPointer<ZCPVControl> panel(Panel(0));
    // All these records come from one panel and share their family, so the new list must give
    // exactly one.
    m_vista->SetTabladir(Panel(0)->GetLista()->GetTabladir());
    QCOMPARE(m_vista->GetNumeroPaneles(), 1);
    // What is left to scroll is that of one panel, at once.
    const auto* escena = m_vista->findChild<QGraphicsView*>()->scene();
    // Taken at once, while old panels may still be waiting to be deleted. It is compared later,
    // when the first one has gone and the model has been reset: had they still counted, the two
    // rectangles would differ.
    const QRectF uno = escena->sceneRect();
    QTRY_VERIFY(!panel);
    m_vista->ResetModel();
    QCOMPARE(uno, escena->sceneRect());
    m_vista->clear();
    QCOMPARE(m_vista->GetNumeroPaneles(), 0);
    // With no panels there is no next one to go to; the command has to bear that.
    Pulsa("Panel siguiente");
}

void tst_multipanel::loQueOtroCambiaSeVeEnSuPanel_data()
{
    // The same steps are run with both kinds of panel, since each draws its contents in its own
    // way.
    QTest::addColumn<bool>("fichas");
    QTest::newRow("grids with sums") << false;
    QTest::newRow("cards") << true;
}

/// Not only in the first one, and without a click.
void tst_multipanel::loQueOtroCambiaSeVeEnSuPanel()
{
    QFETCH(bool, fichas);
    auto* objeto = const_cast<ZCMapObjeto*>(m_vista->GetObjetoMain());
    const ZCIdentificadorTotal rejilla = GetIdObjetoMultipanel(objeto);
    // A failing QVERIFY returns from the test at once. The guard sets the grid again on that way
    // out too, so the following tests find the usual view.
    const auto repon = qScopeGuard([&] { SetIdObjetoPVCMultipanel(objeto, rejilla); });
    if (fichas) {
        SetIdObjetoPVCMultipanel(objeto, Total(objeto->GetCaja(), moCasillero, "FICHAS"));
        // The view on screen was made with the grid; it has to be made again to have cards in its
        // panels.
        init();
    }
    const auto foto = [this] { return m_vista->findChild<QGraphicsView*>()->grab().toImage(); };
    QImage antes;
    // Keeps the new picture in antes and compares it with the one before. It is true when two
    // pictures in a row are the same; the first call compares with an empty image and so gives
    // false. QTRY_VERIFY repeats it until the drawing has settled.
    const auto quieta = [&] {
        const QImage vista = std::exchange(antes, foto());
        return vista == antes;
    };
    QTRY_VERIFY(quieta());
    // Two equal pictures may also fall in a pause before something delayed is drawn. After half a
    // second it is looked at again, so that late drawing is not taken for the colleague's change.
    QTest::qWait(500);
    QTRY_VERIFY(quieta());
    Foto(m_ventana.get(), fichas ? "multipanel_casillas" : "multipanel_sumas");
    // A record of the second panel, because refreshing only the first one would go unnoticed
    // otherwise.
    Ficha articulo = m_otro->LeeUna("ARTICULOS", "ID", Codigo(Panel(1), 0));
    const QString nombre = articulo.Texto("NAME");
    // The second round writes the old name again, so the change is seen in both directions and the
    // article ends as it was.
    for (const QString& otro : {QString("Otro nombre"), nombre}) {
        m_otro->Bloquea(articulo);
        m_otro->Modifica(articulo.Pon("NAME", otro));
        m_otro->Confirma();
        Refresca();
        // antes holds the last settled picture, so a difference means that the new name has been
        // drawn. The quiet check that follows takes the picture for the next round.
        QTRY_VERIFY(foto() != antes);
        QTRY_VERIFY(quieta());
    }
}

/// As everywhere else: F2 opens a card, Escape leaves it.
void tst_multipanel::unaFichaSeEditaConElTeclado()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    Formulario nombre(caja, "NOMBRE", "Nombre", "ARTICULOS", "ARTICULO", 280, 40);
    // The form has the article's name as its one field, enough for F2 to have something to open.
    nombre.Columna(4, 4, 60, 200);
    nombre.Campo("#NAME");
    ZCMapObjeto* fichas = Nuevo(caja, moCasillero, "EN_PANEL", "Fichas", Busca(caja, moTabla, "ARTICULOS"));
    SetFormularioCasillero(fichas, nombre.Objeto()->GetFullID());
    // The command of a card is to edit it; the grid that the panels normally hold is set again by
    // the guard below.
    SetComandoCasillero(fichas, casEditar);
    auto* objeto = const_cast<ZCMapObjeto*>(m_vista->GetObjetoMain());
    const ZCIdentificadorTotal rejilla = GetIdObjetoMultipanel(objeto);
    const auto repon = qScopeGuard([&] { SetIdObjetoPVCMultipanel(objeto, rejilla); });
    SetIdObjetoPVCMultipanel(objeto, Total(fichas));
    init();
    // The last record of the whole list lies in the last panel, so this makes that panel active
    // and the keyboard is tried away from the first one.
    m_vista->setCurrentSelect(m_vista->listSize() - 1);
    ZCPVControlLista* panel = Panel(m_vista->GetNumeroPaneles() - 1);
    QCOMPARE(m_vista->GetPVCPanelActivo(), panel);
    panel->setCurrentSelect(0);
    const auto teclea = [this](Qt::Key tecla) {
        // The key is sent to the window and not to a widget, so it takes the same way as a real
        // one and reaches whatever has the focus. Sent straight to the panel, it would not show
        // whether the focus is right.
        QTest::keyClick(m_ventana->windowHandle(), tecla);
        QTest::qWait(20);
    };
    teclea(Qt::Key_F2);
    QVERIFY(panel->findChild<ZCPVControlFormulario*>());
    teclea(Qt::Key_Escape);
    // The form may be deleted a little after Escape, so its absence is waited for.
    QTRY_VERIFY(!panel->findChild<ZCPVControlFormulario*>());
}

/// A new record in a panel belongs there, and one whose family has changed goes to the panel of the other one.
void tst_multipanel::cadaFichaEstaBajoSuValor()
{
    ZCPVControlLista* una = Panel(0);
    ZCPVControlLista* otra = Panel(1);
    const zdir dir = una->GetLista()->GetTabladir().at(0);
    // Reads the panel's first record and gives its family. One is enough, since all the records of
    // a panel share it.
    const auto familia = [](ZCPVControlLista* panel) {
        panel->GetLista()->LeerFicha(panel->GetLista()->GetTabladir().at(0));
        QString texto;
        const ZCRegistro* registro = panel->GetLista()->GetClientFicha()->GetRegistro();
        registro->GetCampo(registro->GetDiseno().PosicionCampo(ZCIdentificadorPrimario("FAMILIA")), texto);
        return texto;
    };
    const QString suya = familia(una), nueva = familia(otra);
    // With an empty family, or the same in both panels, the checks below would pass without
    // proving anything.
    QVERIFY(!suya.isEmpty() && suya != nueva);
    const auto ficha = m_cliente->NuevaFicha("ARTICULOS");
    // The new record has no family yet; the panel fills in the value for which it stands.
    QVERIFY(una->InducirMaestrosTo(ficha.get(), false));
    QString inducida;
    ficha->GetCampo(ficha->GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario("FAMILIA")), inducida);
    QCOMPARE(inducida, suya);

    m_vista->setCurrentSelect(0);
    QVERIFY(ficha->Leer(dir));
    ficha->SetCampo(ficha->GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario("FAMILIA")), nueva);
    QVERIFY(ficha->ModificarNoAsegurada());
    // Stands for what a view does after its record has been edited: the record is the current one
    // and the signal tells that the contents have changed.
    una->SelectDir(dir);
    emit una->contenidoChanged();
    // One's own change is followed: the record, its panel and the keyboard's place go together to
    // the other family. otroCambiaSuValor() checks the opposite for a colleague's change.
    QTRY_COMPARE(m_vista->GetPVCPanelActivo(), otra);
    QCOMPARE(Panel(0), una);
    QVERIFY(otra->GetLista()->GetTabladir().Contiene(dir) && !una->GetLista()->GetTabladir().Contiene(dir));
    QCOMPARE(otra->GetDirActual(), dir);

    // A process of one's own, of which no view tells.
    ficha->SetCampo(ficha->GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario("FAMILIA")), suya);
    // No signal is emitted this time, so the panels must learn of the change by themselves; QTRY
    // gives them time.
    QVERIFY(ficha->ModificarNoAsegurada());
    QTRY_VERIFY(una->GetLista()->GetTabladir().Contiene(dir) && !otra->GetLista()->GetTabladir().Contiene(dir));
}

/// A colleague gives articles another family while somebody works in the panels: they stay, with their order, and only
/// what has come or gone does. A value that nobody has had gets a panel behind them, an empty one is out of sight.
void tst_multipanel::otroCambiaSuValor()
{
    // Looks for the article by its record number, since its place in a panel may change, and does
    // all that the colleague and the refresh have to do.
    const auto cambia = [this](zdir n, const QString& familia) {
        for (Ficha& articulo : m_otro->Lee("ARTICULOS", "ID"))
            if (articulo.GetRegistro().GetDir() == n) {
                m_otro->Bloquea(articulo);
                m_otro->Modifica(articulo.Pon("FAMILIA", familia));
            }
        m_otro->Confirma();
        Refresca();
    };
    const auto familia = [this](zdir n) {
        for (Ficha& articulo : m_otro->Lee("ARTICULOS", "ID"))
            if (articulo.GetRegistro().GetDir() == n)
                return articulo.Texto("FAMILIA");
        return QString();
    };
    // Counts the top-level items of the scene that can be seen. It may be less than
    // GetNumeroPaneles(), as a panel left empty is hidden.
    const auto visibles = [this] {
        int cuantos = 0;
        for (const QGraphicsItem* item : m_vista->findChild<QGraphicsView*>()->scene()->items())
            cuantos += !item->parentItem() && item->isVisible();
        return cuantos;
    };
    const int paneles = m_vista->GetNumeroPaneles();
    const QPointer<ZCPVControlLista> una(Panel(0)), otra(Panel(1));
    m_vista->setCurrentSelect(0);
    // Gives the first panel an order of its own, which a rebuilt panel would lose. What follows is
    // read after this, so dir is the first record in the new order.
    una->onInvertirOrden();
    const zdir dir = una->GetLista()->GetTabladir().at(0), ultima = otra->GetLista()->GetTabladir().at(0);
    const QString suya = familia(dir), ajena = familia(ultima);
    // What must remain, in the same order: from 7, 5, 2 the article 7 leaves, and 5, 2 is
    // expected.
    QVector<quint32> quedan = una->GetLista()->GetTabladir().GetDirs();
    quedan.removeFirst();
    cambia(dir, ajena);
    QTRY_VERIFY(otra && otra->GetLista()->GetTabladir().Contiene(dir));
    QCOMPARE(una->GetLista()->GetTabladir().GetDirs(), quedan);
    QCOMPARE(m_vista->GetPVCPanelActivo(), una); // nobody follows somebody else
    // A new family has no articles and so no panel; the panel appears when dir is moved to it.
    Ficha nueva = m_otro->Nueva("FAMILIAS");
    m_otro->Agrega(nueva.Pon("ID", "NADIE").Pon("NAME", "De nadie"));
    m_otro->Confirma();
    cambia(dir, nueva.Texto("ID"));
    QTRY_COMPARE(m_vista->GetNumeroPaneles(), paneles + 1);
    QCOMPARE(visibles(), paneles + 1);
    // The new family is left without articles, so one panel less is seen, while the pointers to
    // the first two must still hold.
    cambia(dir, suya);
    QTRY_COMPARE(visibles(), paneles);
    QVERIFY(una && otra && una->GetLista()->GetTabladir().Contiene(dir));

    // Who has a menu open there finds what it is for, and what has changed when he has closed it.
    QMenu menu;
    menu.addAction("Abrir");
    menu.popup(m_vista->mapToGlobal({}));
    cambia(dir, ajena);
    // Long enough for the refresh to reach the panels if the open menu did not hold it back. Only
    // after it closes may the article move.
    QTest::qWait(700);
    QVERIFY(una->GetLista()->GetTabladir().Contiene(dir));
    menu.close();
    QTRY_VERIFY(otra->GetLista()->GetTabladir().Contiene(dir));
}

/// The last parts of their codes are the same.
void tst_multipanel::cadaSubmaestroTieneElSuyo()
{
    const QStringList duenos{"00001", "00002"};
    for (const QString& dueno : duenos) {
        Ficha vina = m_otro->Nueva("VINAS");
        // Both vineyards get number 1, so their owner is all that tells them apart.
        m_otro->Agrega(vina.Pon("CLIENTE", dueno).Pon("ID", "1"));
    }
    // The list is gone through twice, 00001, 00002, 00001, 00002, which gives each owner two
    // harvests that do not lie together.
    for (const QString& dueno : duenos + duenos) {
        Ficha cosecha = m_otro->Nueva("COSECHAS");
        m_otro->Agrega(cosecha.Pon("DUENO", dueno).Pon("VINA", "1"));
    }
    m_otro->Confirma();
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    ZCMapObjeto* paneles = Nuevo(caja, moMultipanel, "COSECHAS", "Cosechas", Busca(caja, moTabla, "COSECHAS"));
    SetModoMultipanel(paneles, mpaMultipartir);
    // The panels go by VINA. Had just the number 1 counted, there would be one panel of four
    // harvests instead of two panels of two.
    SetFormulaCampoMultipanel(paneles, Formula("#VINA"));
    SetIdObjetoPVCMultipanel(
        paneles, Total(Rejilla(caja, "COSECHAS", "Cosechas", "COSECHAS", nullptr, {{"#ID", "Número", 80}})));
    m_vista = Muestra<ZCPVControlMultiPanel>(moMultipanel, "COSECHAS", "COSECHAS", "ID");
    QVERIFY(m_vista);
    const auto mira = [&] {
        QCOMPARE(m_vista->GetNumeroPaneles(), duenos.size());
        for (int i = 0; i < duenos.size(); ++i) {
            QCOMPARE(Panel(i)->listSize(), 2);
            const auto nueva = m_cliente->NuevaFicha("COSECHAS");
            // A panel has to hand on both parts of its value: the vineyard's number is of no use
            // without the owner.
            QVERIFY(Panel(i)->InducirMaestrosTo(nueva.get(), false));
            for (const auto& [campo, valor] : {std::pair("DUENO", duenos.at(i)), std::pair("VINA", QString("1"))}) {
                QString suyo;
                nueva->GetCampo(nueva->GetRegistro()->GetDiseno().PosicionCampo(Id(campo)), suyo);
                // The stored code may be padded: "00001" and "1" both give 1.
                QCOMPARE(suyo.toInt(), valor.toInt()); // without its zeros
            }
        }
    };
    mira();
    emit Panel(0)->contenidoChanged(); // they are shared out again
    QTest::qWait(50);
    mira();

    // Nor do groups of an advanced grid put them together. A filter goes by what the cells say.
    ZCMapObjeto* avanzada = Nuevo(caja, moTitanGrid, "COSECHAS", "Cosechas", Busca(caja, moTabla, "COSECHAS"));
    SetContenidoCuerpoTitanCol(Nuevo(avanzada, moTitanCol, "VINA", "Viña"), Formula("#VINA"));
    auto* vista = Muestra<ZCPVControlTitanGrid>(moTitanGrid, "COSECHAS", "COSECHAS", "ID");
    QVERIFY(vista);
    Qtitan::GridTableView* tabla = vista->findChild<Qtitan::Grid*>()->rootView();
    tabla->getColumn(0)->setGroupIndex(0);
    // Equal to 1 lets the vineyards of both customers through, as their cells show the same
    // number, yet the groups must stay apart.
    tabla->filter()->Pon({0, Qtitan::GridFilterValueCondition::Igual, 1.0});
    QStringList grupos;
    // getRow gives null past the last row, which ends the loop. Rows that are not group headings
    // are passed over.
    for (int i = 0; const Qtitan::GridRow* fila = tabla->getRow(i); ++i)
        if (fila->tipo == Qtitan::GridRow::Grupo) {
            const auto& grupo = tabla->modelController()->GetGrupo(fila->n);
            grupos << QString("%1: %2").arg(Qtitan::GridModelController::TextoDe(grupo.valor)).arg(grupo.cuantas);
        }
    QCOMPARE(grupos, QStringList({"1-1: 2", "2-1: 2"}));
}

/// It passes over other panels while somebody types, or on its way to a menu.
void tst_multipanel::elPunteroNoSeLlevaElTeclado()
{
    auto* escena = m_vista->findChild<QGraphicsView*>();
    // Worked out at each call, because panels grow and the place of their centre in the window may
    // change.
    const auto lugar = [&](int n) { return EnEscena(escena, Panel(n), Panel(n)->rect().center()); };
    m_vista->setCurrentSelect(0);
    // Several marked records show more than the current one would: a panel that lost its place
    // would lose these marks too.
    Panel(0)->findChild<QTableView*>()->selectAll();
    ZCTabladir antes, marcadas;
    QVERIFY(m_vista->GetMultiSeleccion(antes));
    // Takes the pointer away from the panels first, and waits, so that the next move really enters
    // one.
    QTest::mouseMove(escena->viewport(), {1, 1});
    QTest::qWait(300);
    // Taken before the panel grows and used again for the click, as with a hand that stays still.
    const QPoint otro = lugar(1);
    QTest::mouseMove(escena->viewport(), otro);
    QTRY_COMPARE(Panel(1)->window()->graphicsProxyWidget()->transform().m11(), 2.5);
    // The enlarged panel must not lie over the middle of the active one.
    QCOMPARE(escena->itemAt(lugar(0)), Panel(1)->window()->graphicsProxyWidget());
    QCOMPARE(m_vista->GetPVCPanelActivo(), Panel(0));
    QVERIFY(m_vista->GetMultiSeleccion(marcadas));
    QCOMPARE(marcadas.GetDirs(), antes.GetDirs());
    // Pointing enlarges a panel; a click is what makes it the active one.
    QTest::mouseClick(escena->viewport(), Qt::LeftButton, {}, otro);
    QCOMPARE(m_vista->GetPVCPanelActivo(), Panel(1));
}

/// The panel grows under the pointer, and something else lies there when the click comes.
void tst_multipanel::elDobleClicAbreLoQueSeVeia()
{
    auto* escena = m_vista->findChild<QGraphicsView*>();
    auto* tabla = Panel(0)->findChild<QTableView*>();
    m_vista->setCurrentSelect(0);
    const QModelIndex primera = tabla->model()->index(0, 0);
    // Where the cell is seen before the panel grows. Afterwards the same point may lie over
    // another cell.
    const QPoint lugar = EnEscena(escena, tabla->viewport(), tabla->visualRect(primera).center());
    QString abierta;
    QTimer mira;
    // A modal window keeps its own event loop, so the test may not get control back until it
    // closes. The timer still runs in there, notes the title and closes the window.
    connect(&mira, &QTimer::timeout, [&abierta] {
        if (QWidget* ficha = QApplication::activeModalWidget()) {
            abierta = ficha->windowTitle();
            ficha->close();
        }
    });
    mira.start(20);
    constexpr int crece = 300;
    // With 0 the click comes as soon as the pointer has arrived, with 300 after that pause. The
    // double click follows 150 ms later, and in both rounds it must open the record first seen
    // there.
    for (const int antes : {0, crece}) {
        abierta.clear();
        QTest::mouseMove(escena->viewport(), {1, 1});
        QTest::qWait(crece);
        QTest::mouseMove(escena->viewport(), lugar);
        QTest::qWait(antes);
        QTest::mouseClick(escena->viewport(), Qt::LeftButton, {}, lugar);
        QTest::qWait(crece / 2);
        QTest::mouseDClick(escena->viewport(), Qt::LeftButton, {}, lugar);
        QTRY_COMPARE(abierta, Texto(primera));
    }
}

QTEST_MAIN(tst_multipanel)
#include "tst_multipanel.moc"
