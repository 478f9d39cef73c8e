/*
 * Rebuilds objects of a sample solution by sending key presses, clicks and cell edits to their
 * editors, then checks that each copy serialises to the same bytes as its original. The setup
 * opens the solution through a test server and adds an empty application box that inherits the
 * sample's box. The building tests share one path: an empty object, its editor window, the
 * inspector for the properties, then a comparison. The copies stay in the new box, and the last
 * test runs them in a client window, so it needs the earlier tests to have run in declared order.
 */
#include "basegui/app/ZCMainWindow.h"
#include "basegui/models/ZCTreeView.h"
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/runner/LanzarObjeto.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/ComponenteBusqueda.h"
#include "core/kinds/Dock.h"
#include "core/kinds/Marco.h"
#include "core/kinds/TuboFicha.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/records/ZCTabladir.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Flujo.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/Editores.h"
#include "devgui/editors/ZCMapObjetoEditView.h"
#include "devgui/editors/ZCMapObjetoModel.h"
#include "devgui/formula/ZCEditFormulaIdentificadorListTubos.h"
#include "devgui/process/ZCOrdenFisicoView.h"
#include "examples/ribera/Piezas.h"
#include "programs/zclient/ZCClientApplication.h"
#include "programs/zclient/ZCClientWindow.h"
#include "tests/clientgui/ClienteRibera.h"
#include "tests/devgui/editors/InspectorAMano.h"
#include "tests/devgui/editors/UnIdioma.h"

#include <QAbstractButton>
#include <QMenuBar>
#include <QToolBar>
#include <QTreeWidget>

/// A search, two menus, a toolbar and a pipe of the sample solution are made anew by hand, in their windows and the
/// inspector. They are like the originals, and the client works with them.
class TestHechoAMano : public QObject
{
    Q_OBJECT
public slots:
    // Receives the output of the message manager connected in initTestCase. Texts pile up across
    // tests and are not cleared between them, so a later comparison with an empty list covers
    // everything since the connection was made.
    void Anota(const QString& texto, int) { m_mensajes += texto; }

private slots:
    void initTestCase();
    void cleanupTestCase();
    void aSearch();
    void menusAndAToolbar_data();
    void menusAndAToolbar();
    void aPipe();
    void theClientWorksWithThem();

private:
    const ZCMapObjeto* Original(EMITipoMapObjeto kind, const char* id) const { return Busca(m_suya, kind, id); }
    /// An empty object in its window, and what the inspector can say of it.
    ZCMapObjeto* Empieza(const ZCMapObjeto* original);
    // Makes the first object equal to the second through the inspector. A failed check inside
    // returns only from this helper, so a caller that must stop has to ask
    // QTest::currentTestFailed().
    void Iguala(ZCMapObjeto*, const ZCMapObjeto* como);
    void Teclea(EPropiedadComun, const QString& antes, const QString& texto);

    std::unique_ptr<ZCClientApplication> m_aplicacion;
    std::unique_ptr<ClienteRibera> m_servidor;
    std::unique_ptr<ClienteRun> m_cliente;
    std::unique_ptr<ZCMainWindow> m_principal;
    std::unique_ptr<ZCMapObjetoEditView> m_ventana;
    // Owned by m_principal once it is the central widget, so the pointer dangles after m_principal
    // is reset.
    InspectorAMano* m_inspector = nullptr;
    // The sample's box, where the originals are looked up; m_caja below receives the copies. Being
    // two boxes, they can hold objects of the same kind and identifier.
    ZCMapCaja* m_suya = nullptr;
    ZCMapCaja* m_caja = nullptr;
    QStringList m_mensajes;
};

// The bytes stand for the object's whole saved state. The stream version is fixed so that two
// results can be compared byte for byte.
static QByteArray FlujoAMano(const ZCMapObjeto* objeto)
{
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    s.setVersion(VersionFlujo);
    objeto->SaveBinary(s);
    return bytes;
}

/// The names of what tells two objects apart.
static QString EnQueSeDistinguen(const ZCMapObjeto* uno, const ZCMapObjeto* otro)
{
    // Equal bytes settle the matter and give an empty string, which the tests take as success. The
    // rest runs only to explain a difference.
    if (FlujoAMano(uno) == FlujoAMano(otro))
        return {};
    QStringList distintas;
    // The copy begins as the first object and takes over the second's properties one by one. Since
    // the bytes are compared just before and after each step, a property is named only when its
    // own transfer changes something: if 0 and 3 differ, steps 1 and 2 add no name.
    const std::unique_ptr<ZCMapObjeto> copia(uno->Copia());
    for (int i = 0; i < uno->GetNumeroPropiedades(); ++i) {
        const QByteArray antes = FlujoAMano(copia.get());
        copia->SetDataPropiedadFrom(i, otro);
        QString nombre;
        uno->GetNombrePropiedad(i, nombre);
        if (FlujoAMano(copia.get()) != antes)
            distintas.append(nombre);
    }
    if (uno->GetIdentificador() != otro->GetIdentificador())
        distintas.append(uno->GetIdentificador().GetTexto() + QStringLiteral(" -> ") +
                         otro->GetIdentificador().GetTexto());
    if (uno->GetNombres() != otro->GetNombres())
        distintas.append(uno->GetNombre() + QStringLiteral(" -> ") + otro->GetNombre());
    // Children are paired by position up to the shorter count: with three against two, two pairs
    // are compared and the third child is not named.
    for (const EMITipoMapObjeto kind : otro->GetTiposSubcajas())
        for (int i = 0; i < otro->GetNumeroObjetos(kind) && i < uno->GetNumeroObjetos(kind); ++i)
            distintas.append(EnQueSeDistinguen(uno->GetObjetoEn(kind, i), otro->GetObjetoEn(kind, i)));
    // Pairs of equal children have returned empty strings, which are dropped here.
    distintas.removeAll(QString());
    // The question mark keeps the result from being empty when the bytes differ but no step above
    // could name the cause; an empty result would pass for equality.
    return distintas.isEmpty() ? QStringLiteral("?") : distintas.join(QStringLiteral(", "));
}

void TestHechoAMano::initTestCase()
{
    m_aplicacion = std::make_unique<ZCClientApplication>();
    ZCStringsMapIdiomas::m_localeCurrent = QLocale(QLocale::Spanish, QLocale::Spain); // names are typed in it
    m_servidor = std::make_unique<ClienteRibera>();
    QString motivo;
    m_cliente = m_servidor->Entra(&motivo);
    QVERIFY2(m_cliente, qPrintable(motivo));
    // Stays on while the copies are built; the last test turns it off before the client uses them.
    GetEstibador()->SetModoEdicion(true);
    GetEstibador()->SetBloqueoAllCajas(); // in memory only
    m_suya = GetEstibador()->GetCaja(QStringLiteral("ribera.zca"));
    DejaUnIdioma(m_suya);
    m_caja = GetEstibador()->NewCajaAplicacion();
    m_caja->SetIdentificador(QStringLiteral("prueba.zca"));
    // With the sample's box inherited, the copies can refer to the sample's objects, as the new
    // main menu does with its sales menu.
    m_caja->AddCajaHeredada(m_suya);
    // The string form of connect matches normalised signatures, so QString here fits the const
    // reference in the slot's declaration.
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(Anota(QString, int)));

    m_principal = std::make_unique<ZCMainWindow>(QStringLiteral("tst_hecho_a_mano"));
    m_inspector = new InspectorAMano;
    m_principal->setCentralWidget(m_inspector);
    m_principal->resize(600, 800);
    m_principal->show();
}

// Windows go before the client, and the client before its server. After a complete run the last
// test has already emptied the two window pointers, and resetting them again does nothing; after a
// run of fewer tests they are closed here.
void TestHechoAMano::cleanupTestCase()
{
    m_ventana.reset();
    m_principal.reset();
    m_cliente.reset();
    m_servidor.reset();
}

void TestHechoAMano::Teclea(EPropiedadComun propiedad, const QString& antes, const QString& texto)
{
    // A value that already matches is left alone, so no editor is opened for it. Column 1 of the
    // inspector's model is the cell that gets edited.
    if (antes != texto)
        QVERIFY2(m_inspector->Edita(m_inspector->GetModelo()->GetIndex(propiedad, 1), InspectorAMano::Teclea(texto)),
                 qPrintable(texto));
}

void TestHechoAMano::Iguala(ZCMapObjeto* objeto, const ZCMapObjeto* como)
{
    ZCMapObjetoPropertyModel* modelo = m_inspector->GetModelo();
    // The inspector is pointed at the object explicitly, so the edits below do not depend on what
    // is selected in the editor window.
    modelo->setMapObjeto(objeto);
    Teclea(pcIdentificador, objeto->GetIdentificador().GetTexto(), como->GetIdentificador().GetTexto());
    Teclea(pcNombre, objeto->GetNombre(), como->GetNombre());
    // Only the model object is checked for belonging to a table; the static_cast relies on both
    // objects being of the same kind, which the callers ensure. The table is set before the
    // remaining properties are compared.
    const auto* deTabla = dynamic_cast<const ZCMapObjDeTabla*>(como);
    if (deTabla && static_cast<ZCMapObjDeTabla*>(objeto)->GetIdTabla() != deTabla->GetIdTabla())
        QVERIFY(m_inspector->Edita(modelo->GetIndex(pcTablaAsociada, 1),
                                   InspectorAMano::Escoge(deTabla->GetIdTabla().ObtenerIDLegible())));
    // Walks the remaining properties and returns an empty string on success, otherwise a text that
    // becomes the failure message.
    const QString falla = m_inspector->Iguala(objeto, const_cast<ZCMapObjeto*>(como),
                                              [](int, const ZCMapObjeto*) { return QStringList(); });
    QVERIFY2(falla.isEmpty(), qPrintable(falla));
}

// Returns null when the window does not become active. A failed edit in Iguala still returns the
// object but marks the test as failed, hence the double check in the callers.
ZCMapObjeto* TestHechoAMano::Empieza(const ZCMapObjeto* original)
{
    ZCMapObjeto* nuevo = m_caja->NewObjeto(original->GetTipo());
    // The new editor is created before reset destroys the previous one, so for a moment both
    // exist.
    m_ventana.reset(CreaEditor(nuevo, nullptr));
    // Connected before OnViewCreated, so a selection announced while the view is being set up
    // already reaches the inspector.
    connect(m_ventana.get(), &ZCMapObjetoEditView::onMapObjetoSelectChange, m_inspector->GetModelo(),
            &ZCMapObjetoPropertyModel::setMapObjeto);
    m_ventana->resize(900, 600);
    m_ventana->show();
    m_ventana->OnViewCreated();
    if (!QTest::qWaitForWindowActive(m_ventana.get()))
        return nullptr;
    Iguala(nuevo, original);
    return nuevo;
}

void TestHechoAMano::aSearch()
{
    const ZCMapObjeto* original = Original(moBusqueda, "CLIENTES");
    ZCMapObjeto* nueva = Empieza(original);
    QVERIFY(nueva && !QTest::currentTestFailed());
    auto* arbol = m_ventana->findChild<ZCTreeView*>();
    const auto* modelo = qobject_cast<const ZCMapObjetoModel*>(arbol->model());
    for (const ZCMapObjeto* suyo : GetSubObjetos(const_cast<ZCMapObjeto*>(original), moComponenteBusqueda)) {
        // Iguala works in the inspector, which sits in another top-level window, so the editor
        // must be made active again before it can take keys.
        m_ventana->activateWindow();
        QVERIFY(QTest::qWaitForWindowActive(m_ventana.get()));
        arbol->setFocus();
        QTest::keyClick(arbol, Qt::Key_N, Qt::ControlModifier);
        // Ctrl+N is expected to append, so the new component is the last one: with three after the
        // key press, it is at index 2.
        const int hay = nueva->GetNumeroObjetos(moComponenteBusqueda);
        ZCMapObjeto* componente = nueva->GetObjetoEn(moComponenteBusqueda, hay - 1);
        QVERIFY(componente);
        // The index is looked up again at each use rather than kept, because an edit may change
        // the model and leave an old index invalid.
        const auto celda = [&](int columna) { return modelo->GetIndex(modelo->GetItem(componente), columna); };
        QVERIFY(InspectorAMano::EditaEn(arbol, celda(0), InspectorAMano::Teclea(suyo->GetIdentificador().GetTexto())));
        QVERIFY(InspectorAMano::EditaEn(arbol, celda(1), InspectorAMano::Teclea(suyo->GetNombre())));
        QVERIFY(InspectorAMano::EditaEn(arbol, celda(2),
                                        InspectorAMano::Escoge(GetIndiceComponenteBusqueda(suyo).GetTexto())));
        // The mode is chosen only where it differs from the one the new component already has
        // after the earlier cells were filled.
        if (GetModoComponenteBusqueda(componente) != GetModoComponenteBusqueda(suyo))
            QVERIFY(InspectorAMano::EditaEn(arbol, celda(4),
                                            InspectorAMano::Escoge(GetDescripcionModoComponenteBusqueda(suyo))));
        Iguala(componente, suyo); // its conditions
    }
    QCOMPARE(EnQueSeDistinguen(nueva, original), QString());
}

void TestHechoAMano::menusAndAToolbar_data()
{
    QTest::addColumn<int>("kind");
    QTest::addColumn<QString>("id");
    // Two rows share the identifier PRINCIPAL; the kind tells the menu from the toolbar. It
    // travels as an int and is cast back in the test.
    QTest::newRow("the menu bar") << int(moMenu) << "PRINCIPAL";
    QTest::newRow("a menu") << int(moMenu) << "VENTAS";
    QTest::newRow("a toolbar") << int(moToolbar) << "PRINCIPAL";
}

void TestHechoAMano::menusAndAToolbar()
{
    QFETCH(int, kind);
    QFETCH(QString, id);
    const ZCMapObjeto* original = Original(EMITipoMapObjeto(kind), id.toLatin1().constData());
    ZCMapObjeto* nuevo = Empieza(original);
    QVERIFY(nuevo && !QTest::currentTestFailed());
    auto* disponibles = m_ventana->findChild<QTreeWidget*>();
    for (const ZCMapObjeto* suyo : GetSubObjetos(const_cast<ZCMapObjeto*>(original), moLanzadorAction)) {
        const EMIEstiloLanzadorAction modo = GetEstiloLanzadorAction(suyo);
        // The text to look for in the list of available items. It depends on the launcher's style,
        // and any style not handled below counts as a separator.
        QString texto = QStringLiteral("Separador");
        if (modo == lanAccion)
            texto = GetActionLanzadorAction(suyo).ObtenerIDLegible();
        else if (modo == lanMenu)
            texto = GetMenuLanzadorAction(suyo).ObtenerIDLegible();
        else if (modo == lanMenuEnStock)
            texto = GetDescripcionMenuEnStockLanzadorAction(suyo);
        m_ventana->activateWindow();
        QVERIFY(QTest::qWaitForWindowActive(m_ventana.get()));
        QCoreApplication::processEvents(); // the list is made anew after each notice
        const QList<QTreeWidgetItem*> hallados = disponibles->findItems(texto, Qt::MatchExactly);
        QVERIFY2(!hallados.isEmpty(), qPrintable(texto));
        QTreeWidgetItem* item = modo == lanMenu ? hallados.last() : hallados.first(); // actions come before menus
        // The click needs a position inside the viewport, and visualItemRect gives a usable one
        // only for an item that is in view.
        disponibles->scrollToItem(item);
        QTest::mouseClick(disponibles->viewport(), Qt::LeftButton, {}, disponibles->visualItemRect(item).center());
        // Serves as the old count and as the index of the new launcher: with four before, the test
        // waits for five and takes number 4.
        const int antes = nuevo->GetNumeroObjetos(moLanzadorAction);
        QTest::keyClick(disponibles, Qt::Key_Insert); // which presses a button
        // The launcher may appear only after the key event has returned, so the count is polled,
        // with events processed meanwhile, for up to a minute.
        QTRY_COMPARE_WITH_TIMEOUT(nuevo->GetNumeroObjetos(moLanzadorAction), antes + 1, 60000);
        ZCMapObjeto* lanzador = nuevo->GetObjetoEn(moLanzadorAction, antes);
        Iguala(lanzador, suyo);
        // Stops at the first launcher that could not be matched and names it; without this the
        // loop would go on after a failure inside Iguala.
        QVERIFY2(!QTest::currentTestFailed(), qPrintable(texto));
    }
    QCOMPARE(EnQueSeDistinguen(nuevo, original), QString());
}

void TestHechoAMano::aPipe()
{
    const ZCMapObjeto* original = Original(moTuboFicha, "OTRA_FACTURA");
    ZCMapObjeto* nuevo = Empieza(original);
    QVERIFY(nuevo && !QTest::currentTestFailed());
    auto* arbol = m_ventana->findChild<QTreeWidget*>();
    // Each pair holds a destination field and the formula that fills it; they become columns 0 and
    // 1 of one row.
    for (const auto& capilar : GetFormulasResolucionCamposEnDestinoTuboFicha(original)) {
        m_ventana->activateWindow();
        QVERIFY(QTest::qWaitForWindowActive(m_ventana.get()));
        arbol->setFocus();
        QTest::keyClick(arbol, Qt::Key_N, Qt::ControlModifier);
        // Finds the last child row under the first top-level item, which is where Ctrl+N has put
        // the new entry. With three children that is row 2.
        const auto celda = [&](int columna) {
            const QModelIndex raiz = arbol->model()->index(0, 0);
            return arbol->model()->index(arbol->model()->rowCount(raiz) - 1, columna, raiz);
        };
        // The new row may already show the wanted field, and then there is nothing to choose.
        if (celda(0).data().toString() != capilar.first.GetTexto())
            QVERIFY(InspectorAMano::EditaEn(arbol, celda(0), InspectorAMano::Escoge(capilar.first.GetTexto())));
        QVERIFY(InspectorAMano::EditaEn(arbol, celda(1), InspectorAMano::Teclea(capilar.second.GetTexto())));
    }
    QCOMPARE(EnQueSeDistinguen(nuevo, original), QString());
    QCOMPARE(m_mensajes, QStringList());
}

void TestHechoAMano::theClientWorksWithThem()
{
    m_ventana.reset();
    // The inspector lets go of its object while it still exists; the next line destroys it
    // together with its window.
    m_inspector->GetModelo()->setMapObjeto(nullptr);
    m_principal.reset();
    GetEstibador()->SetModoEdicion(false);
    // Looks in the box of copies, so it finds only what the earlier tests have left there.
    const auto suyo = [this](EMITipoMapObjeto kind, const char* id) { return m_caja->GetObjeto(kind, Id(id)); };

    // The window of the client has the new menus and the new toolbar.
    ZCMapObjeto* marco = m_suya->GetObjeto(moMarco, Id("AUTOEXEC"));
    const ZCIdentificadorRef ventas =
        GetMenuLanzadorAction(suyo(moMenu, "PRINCIPAL")->GetObjetoEn(moLanzadorAction, 0));
    // A faithful copy still points to the sales menu of the sample. That is checked first, then
    // the reference is turned to the copied menu, so that the client really goes through the new
    // one.
    QCOMPARE(ventas, m_suya->GetObjeto(moMenu, Id("VENTAS"))->GetFullID());
    SetMenuLanzadorAction(suyo(moMenu, "PRINCIPAL")->GetObjetoEn(moLanzadorAction, 0),
                          suyo(moMenu, "VENTAS")->GetFullID());
    // The frame belongs to the sample's box and is changed in memory, before the client window is
    // built on it.
    SetMenuMarco(marco, suyo(moMenu, "PRINCIPAL")->GetFullID());
    SetIdObjetoDock(marco->GetObjeto(moDock, Id("PRINCIPAL")), Total(suyo(moToolbar, "PRINCIPAL")));
    ZCClientWindow ventana(m_cliente.get());
    ventana.show();
    QVERIFY(QTest::qWaitForWindowActive(&ventana));
    // Triggers the action with the given text, ignoring the mnemonic mark, so "&Facturas" matches
    // "Facturas". Returns the title of the view then current, an empty string if there is none, or
    // "no Facturas" when no such action exists, which makes a failed comparison readable.
    const auto pulsa = [&](const QList<QAction*>& acciones, const QString& texto) {
        for (QAction* accion : acciones)
            if (accion->text().remove('&') == texto) {
                accion->trigger();
                return ventana.GetCurrentView() ? ventana.GetCurrentView()->m_szTitulo : QString();
            }
        return QStringLiteral("no ") + texto;
    };
    QCOMPARE(pulsa(ventana.menuBar()->actions().at(0)->menu()->actions(), QStringLiteral("Facturas")),
             QStringLiteral("Facturas"));
    QCOMPARE(pulsa(ventana.findChild<QToolBar*>()->actions(), QStringLiteral("Clientes")), QStringLiteral("Clientes"));

    // The search finds what the original finds.
    const auto busca = [this](const ZCMapObjeto* busqueda) {
        QTimer persona;
        // Plays the user. The search form is modal and holds up the call that opens it, so the
        // typing has to come from a timer that fires inside the dialog's own event loop. A tick
        // that finds no form or no field just waits for the next.
        connect(&persona, &QTimer::timeout, [] {
            QWidget* dialogo = QApplication::activeModalWidget();
            auto* formulario = dialogo ? dialogo->findChild<ZCPVControlFormulario*>() : nullptr;
            auto* campo = formulario ? formulario->GetControl(Id("POBLACION")) : nullptr;
            if (!campo)
                return;
            dialogo->activateWindow();
            campo->setFocus();
            // The focus may rest on the field itself or on a widget inside it; both are accepted.
            // With no focus widget at all the tick also gives up and tries again 50 ms later.
            if (!campo->isAncestorOf(QApplication::focusWidget()) && campo != QApplication::focusWidget())
                return; // the window is on its way
            QTest::keyClicks(QApplication::focusWidget(), QStringLiteral("Haro"));
            QTest::mouseClick(formulario->GetControl(Id("ACEPTAR")), Qt::LeftButton);
        });
        // Must be running before EjecutarObjeto, which does not return until the form has been
        // answered.
        persona.start(50);
        ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), busqueda);
        bool ok = false;
        const std::unique_ptr<ZCProcesador> hallados(EjecutarObjeto(busqueda, &procesador, ok, nullptr));
        // A failed run, a null result or a result that is not a list all end as an empty vector.
        const auto* lista = dynamic_cast<const ZCProcesadorLista*>(hallados.get());
        return ok && lista ? lista->GetTabladir().GetDirs() : QVector<quint32>();
    };
    const auto hallados = busca(suyo(moBusqueda, "CLIENTES"));
    // Without this, two searches that both failed would compare as equal.
    QVERIFY(!hallados.isEmpty());
    QCOMPARE(hallados, busca(Original(moBusqueda, "CLIENTES")));

    // The pipe makes another invoice for the same customer.
    auto factura = m_cliente->NuevaFicha("FACTURAS");
    QVERIFY(factura->Leer(1));
    ZCDato cliente, otro;
    // Read before the record is moved into the processor below, after which factura is null.
    factura->GetCampo(QStringLiteral("CLIENTE"), cliente);
    ZCProcesadorFichaClient origen(std::move(factura));
    bool ok = false;
    const std::unique_ptr<ZCProcesador> nueva(EjecutarObjeto(suyo(moTuboFicha, "OTRA_FACTURA"), &origen, ok, nullptr));
    QVERIFY(ok && nueva && nueva->GetFicha());
    nueva->GetFicha()->GetCampo(QStringLiteral("CLIENTE"), otro);
    // Guards the comparison that follows, which two empty customers would also satisfy.
    QVERIFY(!otro.IsEmpty());
    QCOMPARE(otro.GetTexto(), cliente.GetTexto());
    // Also covers the messages of the earlier tests, since the list is not emptied in between.
    QCOMPARE(m_mensajes, QStringList());
}

// The class with Q_OBJECT is declared in a source and not in a header, so its generated moc code
// has to be included after it.
QTEST_MAIN(TestHechoAMano)
#include "tst_hecho_a_mano.moc"
