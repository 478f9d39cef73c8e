/*
 * Checks what forms, actions, menus, toolbars, docks and frames answer about their values, the
 * choices they offer and the properties they show. Before a test runs, init() builds a data box
 * with the tables CLIENTES and PEDIDOS and an application box that inherits it; cleanup() closes
 * them, so a test starts from that fixture and nothing else. A test adds objects with Nuevo,
 * changes them through their setters, and reads them back through getters or through Items,
 * Visibles and TablaDe. Order matters inside a test, since many checks are about what an earlier
 * setter has shown, hidden or emptied.
 */
#include "ObjetosDePrueba.h"
#include "core/kinds/Action.h"
#include "core/kinds/BlocFormularios.h"
#include "core/kinds/Dibujo.h"
#include "core/kinds/Dock.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/InsertarEn.h"
#include "core/kinds/LanzadorAction.h"
#include "core/kinds/Marco.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/Subcontrol.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/Toolbar.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"

#include <QTest>

using Id = ZCIdentificadorPrimario;

/// Forms, and what people reach them by: actions, menus, toolbars, frames.
class TestFormularios : public QObject
{
    Q_OBJECT

private slots:
    // Qt Test calls this before a test function and again before each row of a data-driven one, so
    // rows do not see each other's objects.
    void init();
    void cleanup() { GetEstibador()->CerrarAllCajas(); }

    void aNewForm();
    void formsInAControl();
    void formsInAnInsertionPoint();
    void menuOfANotebook();

    void commandsOfAnAction();
    void aCommandSettlesWhatAnActionNames();
    void aChainOfObjectsHasNoGaps();
    void objectsOfACommand_data();
    void objectsOfACommand();
    void originOfAnAction();

    void launchers();
    void buttonsOfAToolbar();
    void objectsOfADock();
    void standardFrame();

private:
    // Actions and docks can point to objects of several kinds, so the kind has to travel with the
    // full identifier.
    static ZCIdentificadorTotal Total(const ZCMapObjeto* o) { return {o->GetTipo(), o->GetFullID()}; }

    // Tables and constants go in datos, and what is built on them goes in caja. All four pointers
    // belong to the boxes that cleanup() closes, and init() gives them new values for the next
    // test.
    ZCMapCaja* datos = nullptr;
    ZCMapCaja* caja = nullptr;
    ZCMapObjeto* clientes = nullptr;
    ZCMapObjeto* pedidos = nullptr;
};

void TestFormularios::init()
{
    datos = GetEstibador()->NewCajaDatos();
    caja = GetEstibador()->NewCajaAplicacion();
    // The link comes before anything is created, because the tests build forms and actions in caja
    // on tables that live in datos.
    caja->AddCajaHeredada(datos);
    clientes = Nuevo(datos, moTabla, "CLIENTES");
    CrearCampoCodigo(clientes, gclNo);
    pedidos = Nuevo(datos, moTabla, "PEDIDOS");
    CrearCampoCodigo(pedidos, gclNo);
    // PEDIDOS points to CLIENTES through this field. It gets the fixed name CLIENTE because the
    // tests on actions ask for the master by that identifier.
    CrearCampoPuntero(pedidos, clientes, -1)->SetIdentificadorOnly(Id("CLIENTE"), false);
}

// A form's starting values, and then what a layout, a table and a background drawing change in it.
void TestFormularios::aNewForm()
{
    ZCMapObjeto* formulario = Nuevo(caja, moFormulario, "PEDIDO", pedidos);
    QCOMPARE(QSize(GetAnchoFormulario(formulario), GetAltoFormulario(formulario)), QSize(500, 300));
    QCOMPARE(GetColorFondoFormulario(formulario), ZCColor(QPalette::Window));
    QCOMPARE(GetEspaciadoFormulario(formulario), -1);
    QCOMPARE(GetMargenInferiorFormulario(formulario), -1);
    // Spacing already has a value, -1, but it is a property to show only when there is a layout to
    // space out. Setting the grid is what brings it into view.
    QVERIFY(!formulario->IsVisiblePropiedad(Formulario_Espaciado));
    SetTipoLayoutFormulario(formulario, tlGrid);
    QVERIFY(formulario->IsVisiblePropiedad(Formulario_Espaciado));
    // Asked while the form has its grid: it offers to add variables but not controls.
    QVERIFY(!formulario->IsEnableAltaTipoSubObjeto(moControl) && formulario->IsEnableAltaTipoSubObjeto(moVariable));

    ZCIdentificadorRef tabla;
    // GetOrigen answers in two ways: it returns the kind of origin and writes the table into its
    // argument. A form on a table works on one record, odFicha; a form without one has no origin,
    // odNinguno.
    QCOMPARE(formulario->GetOrigen(tabla), odFicha);
    QCOMPARE(tabla, pedidos->GetFullID());
    QCOMPARE(Nuevo(caja, moFormulario, "INICIO")->GetOrigen(tabla), odNinguno);

    ZCMapObjeto* dibujo = Nuevo(caja, moDibujo, "LOGO");
    QVERIFY(!GetImagenFondoFormulario(formulario));
    // The form is given only the identifier of the drawing, and the getter then has to answer with
    // the image that the drawing itself holds.
    SetImagenFondoFormulario(formulario, dibujo->GetFullID());
    QCOMPARE(GetImagenFondoFormulario(formulario), GetImagenDibujo(dibujo));
}

// A page of a control may hold another form. Which ones are offered depends on the table of the
// form around it, and a form is not offered inside itself.
void TestFormularios::formsInAControl()
{
    ZCMapObjeto* inicio = Nuevo(caja, moFormulario, "INICIO");
    Nuevo(caja, moFormulario, "NOTAS");
    ZCMapObjeto* pedido = Nuevo(caja, moFormulario, "PEDIDO", pedidos);
    Nuevo(caja, moFormulario, "LINEAS", pedidos);
    Nuevo(caja, moFormulario, "CLIENTE", clientes);

    // INICIO has no table, so only other forms without one fit. INICIO is left out as the host,
    // and the three forms on a table are left out too, which leaves NOTAS.
    const ZCMapObjeto* suelto = inicio->NewObjeto(moControl)->NewObjeto(moSubcontrol);
    QCOMPARE(Items(suelto, Subcontrol_Formulario), QStringList{"NOTAS@"});
    ZCMapObjeto* pagina = pedido->NewObjeto(moControl)->NewObjeto(moSubcontrol);
    // With PEDIDOS behind the host, forms without a table still fit and those on PEDIDOS join
    // them. PEDIDO is missing as the host, and CLIENTE because its table is another one.
    QCOMPARE(Items(pagina, Subcontrol_Formulario), (QStringList{"INICIO@", "LINEAS@", "NOTAS@"}));
    // The condition is written on the page, two levels below the form, yet it has to find the
    // form's table.
    QCOMPARE(TablaDe(pagina, Subcontrol_CondicionVisible), pedidos->GetFullID());
    QCOMPARE(GetMapTablaDelSubcontrol(pagina), pedidos);
    // It shows the record itself, or one that extends it.
    ZCMapObjeto* envios = Nuevo(datos, moTabla, "ENVIOS");
    // ENVIOS has to be an extension and have PEDIDOS as its parent before the form ENVIO can count
    // as showing the same record.
    SetTipoTabla(envios, ttExtension);
    SetIDTablaDatosPadre(envios, pedidos->GetFullID());
    Nuevo(caja, moFormulario, "ENVIO", envios);
    for (const char* id : {"LINEAS", "ENVIO", "CLIENTE"}) {
        SetFormularioSubcontrol(pagina, caja->GetObjeto(moFormulario, Id(id))->GetFullID());
        // A new collector on each pass keeps the errors of one form from being counted against the
        // next.
        ZCMapErrorInfo errores(moSubcontrol, pagina->GetIdentificador(), nullptr);
        GetErroresSubcontrol(pagina, &errores);
        // The expected value comes from the name: LINEAS is on PEDIDOS and ENVIO on its extension,
        // so both must pass, and only CLIENTE, on an unrelated table, must give errors. The setter
        // itself takes all three; the mismatch shows up when errors are asked for.
        QCOMPARE(errores.TieneErrores(), QByteArray(id) == "CLIENTE");
    }
    SetFormularioSubcontrol(pagina, {});

    const ZCMapObjeto* extension = pedido->NewObjeto(moFichaExtension);
    // The extension was created without a name, so its generated identifier is read back for the
    // comparison. The entry that starts with a dot is no object but the choice of having none.
    QCOMPARE(Items(pagina, Subcontrol_FichaExtension),
             (QStringList{".Ninguna", extension->GetIdentificador().GetTexto()}));
    SetIDFichaExtensionSubcontrol(pagina, extension->GetIdentificador());
    QCOMPARE(pagina->GetObjetoPropiedad(Subcontrol_FichaExtension), extension);
}

// A form on an extension table can be inserted into a form on the parent table, provided that form
// is marked as an insertion point.
void TestFormularios::formsInAnInsertionPoint()
{
    ZCMapObjeto* masDatos = Nuevo(datos, moTabla, "MAS_DATOS");
    SetTipoTabla(masDatos, ttExtension);
    SetIDTablaDatosPadre(masDatos, clientes->GetFullID());
    ZCMapObjeto* cliente = Nuevo(caja, moFormulario, "CLIENTE", clientes);
    // This style is the only thing that sets CLIENTE apart from OTRO, which has the same table and
    // must not be offered.
    cliente->SetEstilos(eoPuntoDeInsercion);
    Nuevo(caja, moFormulario, "OTRO", clientes);
    ZCMapObjeto* insercion = Nuevo(caja, moFormulario, "EXTRA", masDatos)->NewObjeto(moInsertarEn);

    QCOMPARE(Items(insercion, InsertarEn_PuntoInsercion), QStringList{"CLIENTE@"});
    QCOMPARE(Visibles(insercion), (QList<int>{0, 1}));
    // Choosing the form is what brings the third property into view. An insertion point under an
    // action, checked next, shows the first property alone.
    insercion->SetDataPropiedad(InsertarEn_PuntoInsercion, Total(cliente));
    QCOMPARE(Visibles(insercion), (QList<int>{0, 1, 2}));
    QCOMPARE(Visibles(Nuevo(caja, moAction, "ACCION", clientes)->NewObjeto(moInsertarEn)), QList<int>{0});
    QCOMPARE(Items(insercion, InsertarEn_IconoBotonAlta), QStringList{".Por defecto"});

    // The last argument counts bits from 0 and is not a mask. The value 3 has bits 0 and 1 set, so
    // asking for 1 finds it and asking for 2 does not; taken as a mask, 2 would have been found.
    SetFlagsTablasExtensionInsertarEn(insercion, 3);
    QVERIFY(estaActivoFlagsTablasExtensionInsertarEn(insercion, 1));
    QVERIFY(!estaActivoFlagsTablasExtensionInsertarEn(insercion, 2));
}

// The menu of a notebook counts only while its type is mpPersonalizado. Going back to mpPorDefecto
// makes the getter answer an empty identifier, so callers need not look at the type first.
void TestFormularios::menuOfANotebook()
{
    ZCMapObjeto* bloc = Nuevo(caja, moBlocFormularios, "BLOC", pedidos);
    const ZCIdentificadorRef menu = Nuevo(caja, moMenu, "MENU")->GetFullID();
    SetTipoDeMenupopupBlocFormularios(bloc, mpPersonalizado);
    SetMenupopupBlocFormularios(bloc, menu);
    QCOMPARE(GetMenupopupBlocFormularios(bloc), menu);
    SetTipoDeMenupopupBlocFormularios(bloc, mpPorDefecto);
    QVERIFY(GetMenupopupBlocFormularios(bloc).IsEmpty());
    Nuevo(caja, moFormulario, "PEDIDO", pedidos);
    Nuevo(caja, moFormulario, "CLIENTE", clientes);
    QCOMPARE(Items(bloc, BlocFormularios_Formulario), QStringList{"PEDIDO@"});
}

void TestFormularios::commandsOfAnAction()
{
    const QStringList comandos = Items(Nuevo(caja, moAction, "ACCION"), Action_Comando);
    // The count, the first entries and the last one pin down the list as it is offered. Adding a
    // command to it or taking one out means changing the 42.
    QCOMPARE(comandos.size(), 42);
    QCOMPARE(comandos.mid(0, 3), (QStringList{"Disparar objetos", "Disparar señal", "Ejecutar proceso 2º Plano"}));
    QCOMPARE(comandos.last(), QStringLiteral("Ayuda: Acerca de..."));
    // This command has a description like the others but must stay out of the choices.
    QVERIFY(!comandos.contains(GetDescripcionComandoAction(accListaRebuscar)));
}

// Changing the command decides which of the things named by the action still make sense: those the
// new command can use stay, and the rest are emptied.
void TestFormularios::aCommandSettlesWhatAnActionNames()
{
    ZCMapObjeto* accion = Nuevo(caja, moAction, "ACCION", pedidos);
    SetIdObjetoAction(accion, 0, Total(Nuevo(caja, moRejilla, "REJILLA", pedidos)));
    SetComandoAction(accion, accEjecutarProceso);
    QVERIFY(GetIDColaComandoAction(accion).IsEmpty());
    // The whole list is compared, so a property that appears for this command without being
    // expected fails as much as one that goes missing.
    QCOMPARE(Visibles(accion), (QList<int>{0, 1, 2, 3, 4, 5, 6, 7, 8, Action_Objeto, Action_Objeto1}));

    // The field names the pointer to the master, and the object is a form on the master's table.
    // Both are set after the command because a change of command can empty them.
    SetComandoAction(accion, accAltaDeMaestro);
    SetIDCampoComandoAction(accion, Id("CLIENTE"));
    SetIDObjetoComandoAction(accion, Total(Nuevo(caja, moFormulario, "CLIENTE", clientes)));
    // Adding and editing a master both open a form, so the one already chosen survives the change.
    SetComandoAction(accion, accEdicionDeMaestro);
    QVERIFY(!GetIDObjetoComandoAction(accion).IsEmpty());
    // Locating a master needs a locator and not a form, so the object goes, while the field that
    // leads to the master is still needed and stays.
    SetComandoAction(accion, accLocalizarMaestro);
    QVERIFY(GetIDObjetoComandoAction(accion).IsEmpty());
    QCOMPARE(accion->GetObjetoPropiedad(Action_Campo), pedidos->GetObjeto(moCampo, Id("CLIENTE")));
    // Leaving needs no master at all, so now the field goes as well.
    SetComandoAction(accion, accSalir);
    QVERIFY(GetIDCampoComandoAction(accion).IsEmpty());
}

// The objects of an action form a chain without holes: a link can be chosen only when the one
// before it is filled, and emptying one empties those behind it.
void TestFormularios::aChainOfObjectsHasNoGaps()
{
    ZCMapObjeto* accion = Nuevo(caja, moAction, "ACCION", pedidos);
    SetOrigenAction(accion, odLista);
    const ZCIdentificadorTotal rejilla = Total(Nuevo(caja, moRejilla, "REJILLA", pedidos));
    Nuevo(caja, moRejilla, "CLIENTES", clientes);
    // The grid on CLIENTES is not offered, since the action works on a list of PEDIDOS.
    QCOMPARE(Items(accion, Action_Objeto1), QStringList{"REJILLA@"});
    QVERIFY(Items(accion, Action_Objeto2).isEmpty());
    // The same grid three times over is accepted; the chain does not ask for different objects.
    SetIdObjetosAction(accion, {rejilla, rejilla, rejilla});
    QCOMPARE(Items(accion, Action_Objeto2), (QStringList{".Ninguno", "REJILLA@"}));
    // Three links are filled, so the fourth is shown as the next free one and the fifth stays
    // hidden.
    QVERIFY(accion->IsVisiblePropiedad(Action_Objeto4) && !accion->IsVisiblePropiedad(Action_Objeto5));

    QList<ZCIdentificadorTotal> objetos;
    GetIdObjetosAction(accion, objetos);
    QCOMPARE(objetos.size(), 3);
    // Positions count from 0, so this empties Action_Objeto2. The third link falls with it, and
    // the size drops from 3 to 1, not to 2.
    SetIdObjetoAction(accion, 1, {});
    GetIdObjetosAction(accion, objetos);
    QCOMPARE(objetos.size(), 1);
    // Asking for a position far past the filled ones gives an empty identifier, so a caller may
    // read on without checking the size.
    QVERIFY(GetIdObjetoAction(accion, 2).IsEmpty() && GetIdObjetoAction(accion, 16).IsEmpty());
}

// Pairs a command with the objects it must offer when the action is on PEDIDOS and its field
// points to CLIENTES. The commands are cast to int because Qt Test demands that a value has
// exactly the type of its column.
void TestFormularios::objectsOfACommand_data()
{
    QTest::addColumn<int>("comando");
    QTest::addColumn<QStringList>("objetos");
    QTest::newRow("form of a master") << int(accAltaDeMaestro) << QStringList{"CLIENTE@"};
    QTest::newRow("locator of a master") << int(accLocalizarMaestro) << QStringList{"BUSCA_CLIENTE@"};
    QTest::newRow("web page") << int(accPaginaWeb) << QStringList{"URL"};
    // DE_CLIENTES exists too, but an action on PEDIDOS is offered only processes on that table or
    // on none.
    QTest::newRow("process") << int(accEjecutarProceso) << QStringList{"DE_PEDIDOS", "SUELTO"};
    QTest::newRow("none") << int(accSalir) << QStringList();
}

// All the objects are there for all the rows, so a command has to pick its own out of the full set
// and not just find what was made for it.
void TestFormularios::objectsOfACommand()
{
    Nuevo(caja, moFormulario, "CLIENTE", clientes);
    Nuevo(caja, moFormulario, "PEDIDO", pedidos);
    Nuevo(caja, moLocalizador, "BUSCA_CLIENTE", clientes);
    Nuevo(datos, moConstante, "URL");
    Nuevo(caja, moProceso, "SUELTO");
    for (ZCMapObjeto* tabla : {pedidos, clientes})
        SetTipoOrigenProceso(Nuevo(caja, moProceso, "DE_" + tabla->GetIdentificador().GetTexto().toLatin1(), tabla),
                             odLista);
    ZCMapObjeto* accion = Nuevo(caja, moAction, "ACCION", pedidos);

    QFETCH(int, comando);
    SetComandoAction(accion, EMIComandoAction(comando));
    // The field goes in after the command, which could otherwise empty it. It is set even for
    // commands that take no master, whose choices must not change because of it.
    SetIDCampoComandoAction(accion, Id("CLIENTE"));
    QTEST(Items(accion, Action_Objeto), "objetos");
}

// An action on a table can work on a record or on a list. One without a table has no origin,
// whatever is set in it.
void TestFormularios::originOfAnAction()
{
    ZCMapObjeto* accion = Nuevo(caja, moAction, "ACCION", pedidos);
    SetOrigenAction(accion, odLista);
    ZCIdentificadorRef tabla;
    QCOMPARE(GetOrigenAction(accion, tabla), odLista);
    QCOMPARE(tabla, pedidos->GetFullID());
    QCOMPARE(Items(accion, Action_Origen), (QStringList{"Ficha", "Lista"}));
    // PEDIDOS does have a pointer field, but no command that needs one has been chosen, so there
    // is nothing to offer.
    QCOMPARE(Items(accion, Action_Campo), QStringList());

    ZCMapObjeto* suelta = Nuevo(caja, moAction, "SUELTA");
    SetOrigenAction(suelta, odLista);
    // The setter was given odLista, yet the getter answers odNinguno because there is no table to
    // list.
    QCOMPARE(GetOrigenAction(suelta, tabla), odNinguno);
    QVERIFY(Items(suelta, Action_Origen).isEmpty() && !suelta->IsVisiblePropiedad(Action_Origen));

    SetTeclaAceleradoraAction(suelta, taSuprimir);
    SetCombinacionTeclaAceleradoraAction(suelta, caControl);
    // The key and its modifier are kept as two properties and joined only here, into Ctrl+Delete.
    QCOMPARE(GetKeySequenceQtAction(suelta), QKeySequence(Qt::CTRL + Qt::Key_Delete));
}

// A new launcher is a separator, and it stays one until its style is changed, even when an action
// has been put in it.
void TestFormularios::launchers()
{
    ZCMapObjeto* menu = Nuevo(caja, moMenu, "MENU");
    ZCMapObjeto* lanzador = menu->NewObjeto(moLanzadorAction);
    QVERIFY(EsSeparadorLanzadorAction(lanzador));
    QCOMPARE(Visibles(lanzador), QList<int>{0});
    const ZCMapObjeto* accion = Nuevo(caja, moAction, "ACCION");
    SetActionLanzadorAction(lanzador, accion->GetFullID());
    // The search goes by the style first: the action is already stored, but a separator launches
    // nothing, so it must not be found.
    QVERIFY(!TienesMapObjetoEnAlgunLanzadorAction(menu, accion));
    SetEstiloLanzadorAction(lanzador, lanAccion);
    QVERIFY(TienesMapObjetoEnAlgunLanzadorAction(menu, accion) && !TienesMapObjetoEnAlgunLanzadorAction(menu, menu));
    QVERIFY(!TienesMenuStockEnAlgunLanzadorAction(menu, stkFicha));
}

void TestFormularios::buttonsOfAToolbar()
{
    ZCMapObjeto* toolbar = Nuevo(caja, moToolbar, "TOOLBAR");
    // A new toolbar answers 3, which is not the 0 that an unknown style falls back to further
    // down.
    QCOMPARE(int(GetQtStyleToolbar(toolbar)), 3);
    QCOMPARE(GetQtSizeIconoToolbar(toolbar), QSize(16, 16));
    SetSizeIconoToolbar(toolbar, tbiGrande);
    SetEstiloToolbar(toolbar, tbrTexto);
    // Buttons with text alone have no use for an icon size, so the property is hidden, but the
    // size chosen before is kept and still answered as 64.
    QVERIFY(!toolbar->IsVisiblePropiedad(Toolbar_TamanoIcono));
    QCOMPARE(GetQtSizeIconoToolbar(toolbar), QSize(64, 64));
    // Numbers are cast straight into the enumerations here. The getters must turn such values into
    // something usable, 0 and 16 by 16, and not pass them on.
    SetEstiloToolbar(toolbar, EMIEstiloToolbar(7));
    SetSizeIconoToolbar(toolbar, EMISizeIconoToolbar(5));
    QCOMPARE(int(GetQtStyleToolbar(toolbar)), 0);
    QCOMPARE(GetQtSizeIconoToolbar(toolbar), QSize(16, 16));
}

// The prefixes A, B and C run against the expected order, which shows that a dock lists its
// objects by kind, forms first, then toolbars, then baskets, and not by name or by creation.
void TestFormularios::objectsOfADock()
{
    Nuevo(caja, moCesta, "A_CESTA", clientes);
    const ZCMapObjeto* toolbar = Nuevo(caja, moToolbar, "B_BARRA");
    const ZCMapObjeto* formulario = Nuevo(caja, moFormulario, "C_INICIO");
    // This form has a table, so neither the frame nor the dock may offer it. A basket on the same
    // table is offered all the same.
    Nuevo(caja, moFormulario, "CLIENTE", clientes);
    ZCMapObjeto* marco = Nuevo(caja, moMarco, "MARCO");
    QCOMPARE(Items(marco, Marco_FormularioPrincipal), (QStringList{".Ninguno", "C_INICIO@"}));
    ZCMapObjeto* dock = marco->NewObjeto(moDock);
    ZCEnumList items;
    dock->GetItemsPropiedad(Dock_Objeto, items);
    QCOMPARE(items.textos, (QStringList{"C_INICIO@", "B_BARRA@", "A_CESTA@"}));
    // Texts and values are parallel lists, so the second value must be the object named by the
    // second text.
    QCOMPARE(items.valores.at(1).value<ZCIdentificadorTotal>(), Total(toolbar));

    SetIdObjetoDock(dock, Total(toolbar));
    // Only a form can choose its kind of window, so the property comes and goes with the object in
    // the dock.
    QVERIFY(!dock->IsVisiblePropiedad(Dock_TipoVentana));
    SetIdObjetoDock(dock, Total(formulario));
    QVERIFY(dock->IsVisiblePropiedad(Dock_TipoVentana));
    SetPosicionDock(dock, pdkDerecha);
    QCOMPARE(GetDescripcionPosicionDock(dock), QStringLiteral("Derecha"));
}

// The wizard builds a whole frame in one call: the frame, its main menu and a dock with an empty
// toolbar, already linked to each other.
void TestFormularios::standardFrame()
{
    const ZCMapObjeto* marco = mapwizard_createMarcoEstandar(caja, QStringLiteral("Ventas"));
    QCOMPARE(marco->GetIdentificador(), Id("AUTOEXEC"));
    QCOMPARE(marco->GetNombre(), QStringLiteral("Ventas"));
    // The frame holds only the identifier of its menu, so the object has to be looked up through
    // the store.
    const ZCMapObjeto* menu = GetEstibador()->GetObjeto(moMenu, GetMenuMarco(marco));
    QVERIFY(menu);
    QCOMPARE(menu->GetIdentificador(), Id("PRINCIPAL"));
    // Five launchers and five stock menus found among them leave no room for a repeated one or for
    // a separator.
    QCOMPARE(menu->GetNumeroObjetos(moLanzadorAction), 5);
    for (EMIMenuStockLanzadorAction stock : {stkFicha, stkLista, stkNavegante, stkVentana, stkVer})
        QVERIFY(TienesMenuStockEnAlgunLanzadorAction(menu, stock));
    QCOMPARE(marco->GetNumeroObjetos(moDock), 1);
    const ZCMapObjeto* toolbar = GetIdObjetoDock(GetSubObjeto(marco, moDock, 0)).GetMapObjeto();
    QVERIFY(toolbar && toolbar->GetTipo() == moToolbar);
    QCOMPARE(toolbar->GetNumeroObjetos(moLanzadorAction), 0);

    const QString otro = mapwizard_createMarcoEstandar(caja, QStringLiteral("Ventas"))->GetIdentificador().GetTexto();
    // AUTOEXEC is taken by now, and an identifier must be unique. The second frame keeps those 8
    // letters and adds something to them, hence a size over 8.
    QVERIFY(otro.startsWith("AUTOEXEC") && otro.size() > 8);
}

// The class is declared in a source file, so its moc output has to be included after it or the
// test does not link.
QTEST_MAIN(TestFormularios)
#include "tst_formularios.moc"
