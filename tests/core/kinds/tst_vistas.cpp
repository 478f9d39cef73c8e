/*
 * Checks which properties a list view shows, which objects it offers for them, and what setting
 * one property does to the others. Before a test, init makes a data box with the tables CLIENTES
 * and PEDIDOS and an application box that inherits it; cleanup closes them again. A test adds
 * views, forms and processes to the application box, changes a property and reads the effect back
 * through Items, Visibles, IsVisiblePropiedad or a getter. Objects of the other table are often
 * added as decoys that must stay out of the lists.
 */
#include "ObjetosDePrueba.h"
#include "core/kinds/AlternadorLista.h"
#include "core/kinds/Arbol.h"
#include "core/kinds/AuxModel.h"
#include "core/kinds/Casillero.h"
#include "core/kinds/ComboBox.h"
#include "core/kinds/CoverFlow.h"
#include "core/kinds/Dibujo.h"
#include "core/kinds/ListView.h"
#include "core/kinds/MultiVista.h"
#include "core/kinds/Multipanel.h"
#include "core/kinds/PVCListaQML.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/UserRole.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"

#include <QTest>

using Id = ZCIdentificadorPrimario;

/// The views of a list other than grids.
class TestVistas : public QObject
{
    Q_OBJECT

private slots:
    // Qt Test runs init and cleanup around each test function and each data row, so no object
    // passes from one case to the next.
    void init();
    void cleanup() { GetEstibador()->CerrarAllCajas(); }

    void menuAndToolbar_data();
    void menuAndToolbar();
    void newViews();
    void processOfAPigeonHole();
    void iconsOfEmptyItems();
    void modesOfACoverFlow();
    void viewsOfAnAlternator();
    void viewsOfAMultiView();
    void processesOfAMultiView();
    void objectOfAMultiPanel();
    void auxiliaryModels();

private:
    // Makes a process in the application box that starts from `suya` and delivers `entregada`.
    // `suya` may be null for a process without an origin; `entregada` is dereferenced and must
    // exist.
    ZCMapObjeto* Proceso(const char* id, EMIOrigenDeDatos origen, const ZCMapObjeto* suya, EMIOrigenDeDatos destino,
                         const ZCMapObjeto* entregada);
    // A view can be of several kinds, so the places that hold one want its kind next to its full
    // ID.
    static ZCIdentificadorTotal Total(const ZCMapObjeto* o) { return {o->GetTipo(), o->GetFullID()}; }

    // The application box. This pointer and the two tables dangle after cleanup until the next
    // init sets them.
    ZCMapCaja* caja = nullptr;
    ZCMapObjeto* clientes = nullptr;
    ZCMapObjeto* pedidos = nullptr;
};

void TestVistas::init()
{
    ZCMapCaja* datos = GetEstibador()->NewCajaDatos();
    caja = GetEstibador()->NewCajaAplicacion();
    // The inheritance comes before any view is made, as the views in this box name tables that lie
    // in the other one.
    caja->AddCajaHeredada(datos);
    clientes = Nuevo(datos, moTabla, "CLIENTES");
    pedidos = Nuevo(datos, moTabla, "PEDIDOS");
}

ZCMapObjeto* TestVistas::Proceso(const char* id, EMIOrigenDeDatos origen, const ZCMapObjeto* suya,
                                 EMIOrigenDeDatos destino, const ZCMapObjeto* entregada)
{
    ZCMapObjeto* proceso = Nuevo(caja, moProceso, id, suya);
    SetTipoOrigenProceso(proceso, origen);
    SetTablaDestinoProceso(proceso, entregada->GetFullID());
    SetTipoDestinoProceso(proceso, destino);
    return proceso;
}

void TestVistas::menuAndToolbar_data()
{
    QTest::addColumn<int>("kind");
    QTest::addColumn<int>("menu"); // its kind stands before it; the toolbar and its position mostly follow
    QTest::addColumn<int>("toolbar");
    QTest::addColumn<int>("alta");
    // The columns are declared as int, so the kind is converted for its column; its number also
    // serves as the name of the row.
    const auto caso = [](EMITipoMapObjeto kind, int menu, int toolbar, int alta) {
        QTest::addRow("%d", kind) << int(kind) << menu << toolbar << alta;
    };
    caso(moArbol, Arbol_MenuContexto, Arbol_Toolbar, Arbol_FormularioAlta);
    caso(moCasillero, Casillero_MenuContexto, Casillero_Toolbar, Casillero_FormularioAlta);
    caso(moComboBox, ComboBox_MenuContexto, ComboBox_Toolbar, ComboBox_FormularioAlta);
    caso(moListView, ListView_MenuContexto, ListView_Toolbar, ListView_FormularioAlta);
    caso(moCoverFlow, CoverFlow_MenuContexto, CoverFlow_Toolbar, CoverFlow_FormularioAlta);
    caso(moPVCListaQML, PVCListaQML_MenuContexto, PVCListaQML_Toolbar, PVCListaQML_FormularioAlta);
}

// Relies on how these kinds number their properties: `menu - 1` is the kind of menu, `toolbar + 1`
// the position of the bar, and three forms follow one another from `alta`. A kind that breaks this
// order cannot be a row here.
void TestVistas::menuAndToolbar()
{
    QFETCH(int, kind);
    QFETCH(int, menu);
    QFETCH(int, toolbar);
    QFETCH(int, alta);
    const ZCIdentificadorRef suMenu = Nuevo(caja, moMenu, "MENU")->GetFullID();
    const ZCIdentificadorRef suBarra = Nuevo(caja, moToolbar, "BARRA")->GetFullID();
    Nuevo(caja, moFormulario, "PEDIDO", pedidos);
    Nuevo(caja, moFormulario, "CLIENTE", clientes);
    ZCMapObjeto* vista = Nuevo(caja, EMITipoMapObjeto(kind), "VISTA", pedidos);

    vista->SetDataPropiedad(menu - 1, qint8(mpPersonalizado));
    vista->SetDataPropiedad(menu, suMenu);
    QVERIFY(vista->IsVisiblePropiedad(menu));
    // Going back to the default menu must also empty the reference, not just hide it, or the view
    // would go on naming a menu that it does not use.
    vista->SetDataPropiedad(menu - 1, qint8(mpPorDefecto));
    QVERIFY(!vista->IsVisiblePropiedad(menu));
    QVERIFY(vista->Propiedad<ZCIdentificadorRef>(menu).IsEmpty());

    QVERIFY(!vista->IsVisiblePropiedad(toolbar + 1));
    vista->SetDataPropiedad(toolbar, suBarra);
    QVERIFY(vista->IsVisiblePropiedad(toolbar + 1));

    // A menu has no ".Ninguno" because its kind already says whether there is one; the toolbar and
    // the forms do offer it. The form CLIENTE is missing from the three lists since the view is of
    // PEDIDOS.
    QCOMPARE(Items(vista, menu), QStringList{"MENU@"});
    QCOMPARE(Items(vista, toolbar), (QStringList{".Ninguno", "BARRA@"}));
    for (int i = alta; i < alta + 3; ++i)
        QCOMPARE(Items(vista, i), (QStringList{".Ninguno", "PEDIDO@"}));
}

void TestVistas::newViews()
{
    QCOMPARE(GetTipoDeMenupopupArbol(Nuevo(caja, moArbol, "A", pedidos)), mpPorDefecto);
    const ZCMapObjeto* flow = Nuevo(caja, moCoverFlow, "F", pedidos);
    QCOMPARE(QSize(GetAnchoCoverFlow(flow), GetAltoCoverFlow(flow)), QSize(300, 300));
    QCOMPARE(GetColorTextCoverFlow(flow), ZCColor(QColor(Qt::white)));
    QCOMPARE(GetTipoDeMenupopupCoverFlow(flow), mpNinguno);
    const ZCMapObjeto* lista = Nuevo(caja, moListView, "L", pedidos);
    QVERIFY(GetViewModeListView(lista) == visIconos && GetWrappingListView(lista));
    const ZCMapObjeto* panel = Nuevo(caja, moMultipanel, "P", pedidos);
    QCOMPARE(GetColorFondoMultipanel(panel), ZCColor(QColor(Qt::white)));
    QVERIFY(GetAltoItemMultipanel(panel) == 280 && GetZoomMultipanel(panel) == 50);
}

void TestVistas::processOfAPigeonHole()
{
    // OTRO differs from ABRIR only in its origin, CLIENTES, and that keeps it out of the list of a
    // view of PEDIDOS.
    const ZCMapObjeto* proceso = Proceso("ABRIR", odFicha, pedidos, odFicha, pedidos);
    Proceso("OTRO", odFicha, clientes, odFicha, pedidos);
    ZCMapObjeto* casillero = Nuevo(caja, moCasillero, "CASILLERO", pedidos);
    QVERIFY(!casillero->IsVisiblePropiedad(Casillero_Proceso));
    SetComandoCasillero(casillero, casEjecutarProceso);
    QVERIFY(casillero->IsVisiblePropiedad(Casillero_Proceso));
    QCOMPARE(Items(casillero, Casillero_Proceso), QStringList{"ABRIR@"});
    SetProcesoCasillero(casillero, proceso->GetFullID());
    // Another command hides the process and has to forget it as well.
    SetComandoCasillero(casillero, casEditar);
    QVERIFY(GetProcesoCasillero(casillero).IsEmpty());
}

void TestVistas::iconsOfEmptyItems()
{
    ZCMapObjeto* combo = Nuevo(caja, moComboBox, "COMBO", pedidos);
    ZCMapObjeto* dibujo = Nuevo(caja, moDibujo, "ICONO");
    // The size falls back to 32 x 32 twice: without an icon, and with a drawing that has no image
    // yet. Once the drawing holds 20 x 10 pixels, that is the answer.
    QCOMPARE(GetQtSizeIconoComboBox(combo), QSize(32, 32));
    SetIconoVacioComboBox(combo, dibujo->GetFullID());
    QCOMPARE(GetMapDibujoIconoVacioComboBox(combo), dibujo);
    QCOMPARE(GetQtSizeIconoComboBox(combo), QSize(32, 32));
    dibujo->SetDataPropiedad(Dibujo_Imagen, ZCImagen(QImage(20, 10, QImage::Format_RGB32)));
    QCOMPARE(GetQtSizeIconoComboBox(combo), QSize(20, 10));
}

void TestVistas::modesOfACoverFlow()
{
    ZCMapObjeto* foto = CrearCampo(pedidos, tcObjeto);
    foto->SetIdentificadorOnly(Id("FOTO"), false);
    // A numeric field cannot hold a picture; it is here to be left out of the list below.
    CrearCampo(pedidos, tcNumerico);
    ZCMapObjeto* flow = Nuevo(caja, moCoverFlow, "FLOW", pedidos);
    QVERIFY(flow->IsVisiblePropiedad(CoverFlow_CampoObjetoDibujo) && !flow->IsVisiblePropiedad(CoverFlow_Formulario));
    QCOMPARE(Items(flow, CoverFlow_CampoObjetoDibujo), QStringList{"FOTO"});
    SetIDCampoObjetoDibujoCoverFlow(flow, Id("FOTO"));
    QCOMPARE(flow->GetObjetoPropiedad(CoverFlow_CampoObjetoDibujo), foto);
    // The two modes exclude each other: a picture comes from a field or is drawn by a form, and
    // the property of the other mode disappears.
    SetModoCoverFlow(flow, flowFormulario);
    QVERIFY(!flow->IsVisiblePropiedad(CoverFlow_CampoObjetoDibujo) && flow->IsVisiblePropiedad(CoverFlow_Formulario));
}

void TestVistas::viewsOfAnAlternator()
{
    ZCMapObjeto* alternador = Nuevo(caja, moAlternadorLista, "ALTERNADOR");
    QList<ZCIdentificadorTotal> vistas;
    for (const char* id : {"A", "B", "C", "D"})
        vistas.append(Total(Nuevo(caja, moRejilla, id, pedidos)));
    // Without a table there is nothing to choose from, not even ".Ninguno".
    QVERIFY(Items(alternador, AlternadorLista_Objeto1).isEmpty());
    static_cast<ZCMapObjDeTabla*>(alternador)->SetIdTabla(pedidos->GetFullID());
    QCOMPARE(Items(alternador, AlternadorLista_Objeto1), (QStringList{".Ninguno", "A@", "B@", "C@", "D@"}));

    for (int i = 0; i < 4; ++i)
        SetIdObjetoAlternadorLista(alternador, i, vistas.at(i));
    // One place more than those in use is shown: with four views the fifth place opens.
    QVERIFY(alternador->IsVisiblePropiedad(AlternadorLista_Objeto5));
    // Emptying a place closes the gap. From A, B, C, D the second goes, C and D move up to places
    // 1 and 2, place 3 is empty, and so Objeto4 is the last one shown.
    SetIdObjetoAlternadorLista(alternador, 1, {});
    vistas.removeAt(1);
    QList<ZCIdentificadorTotal> quedan;
    GetIdObjetosAlternadorLista(alternador, quedan);
    QCOMPARE(quedan, vistas);
    QVERIFY(GetIdObjetoAlternadorLista(alternador, 3).IsEmpty());
    QVERIFY(alternador->IsVisiblePropiedad(AlternadorLista_Objeto4));
    QVERIFY(!alternador->IsVisiblePropiedad(AlternadorLista_Objeto5));
    QVERIFY(GetIdObjetoAlternadorLista(alternador, 10).IsEmpty());
}

void TestVistas::viewsOfAMultiView()
{
    // The views form a chain: the first is of the own table, a process leads from there to another
    // table, and the next view must be of the table which that process delivers.
    ZCMapObjeto* multi = Nuevo(caja, moMultiVista, "MULTI", clientes);
    const ZCIdentificadorTotal rejilla = Total(Nuevo(caja, moRejilla, "REJILLA", clientes));
    const ZCIdentificadorRef proceso = Proceso("PLURALES", odFicha, clientes, odLista, pedidos)->GetFullID();
    const ZCIdentificadorTotal lista = Total(Nuevo(caja, moRejilla, "LISTA", pedidos));
    QCOMPARE(Items(multi, MultiVista_Objeto1), QStringList{"REJILLA@"});
    SetIdObjetoMultiVista(multi, 0, rejilla);
    QCOMPARE(Visibles(multi), (QList<int>{0, 1, 2, 10}));
    QCOMPARE(Items(multi, MultiVista_Proceso1), (QStringList{".Ninguno", "PLURALES@"}));
    SetIdProcesoMultiVista(multi, 0, proceso);
    // The chosen process opens the place of the next view, property 3, whose list now holds the
    // views of PEDIDOS.
    QCOMPARE(Visibles(multi), (QList<int>{0, 1, 2, 3, 10}));
    QCOMPARE(Items(multi, MultiVista_Objeto2), (QStringList{".Ninguno", "LISTA@"}));

    SetIdObjetoMultiVista(multi, 1, lista);
    SetIdProcesoMultiVista(multi, 1, proceso);
    SetIdObjetoMultiVista(multi, 2, lista);
    // Unlike in the alternator nothing moves up. Without view 1 its process is cleared, while view
    // 2 keeps its value but is hidden, as the chain no longer reaches it.
    SetIdObjetoMultiVista(multi, 1, {});
    QVERIFY(GetIdProcesoMultiVista(multi, 1).IsEmpty());
    QCOMPARE(GetIdObjetoMultiVista(multi, 2), lista);
    QVERIFY(!multi->IsVisiblePropiedad(MultiVista_Objeto3));
    QVERIFY(GetIdObjetoMultiVista(multi, 5).IsEmpty() && GetIdProcesoMultiVista(multi, 4).IsEmpty());
}

void TestVistas::processesOfAMultiView()
{
    ZCMapObjeto* multi = Nuevo(caja, moMultiVista, "MULTI", clientes);
    const ZCIdentificadorTotal lista = Total(Nuevo(caja, moRejilla, "LISTA", pedidos));
    // The view is set before there is a process, so that each process set below is judged against
    // a view of PEDIDOS: UNO delivers that table and the view stays, DOS delivers CLIENTES and the
    // view is dropped.
    SetIdObjetoMultiVista(multi, 1, lista);
    // One record or a list: only the table counts.
    SetIdProcesoMultiVista(multi, 0, Proceso("UNO", odFicha, clientes, odFicha, pedidos)->GetFullID());
    QCOMPARE(GetIdObjetoMultiVista(multi, 1), lista);
    SetIdProcesoMultiVista(multi, 0, Proceso("DOS", odFicha, clientes, odLista, clientes)->GetFullID());
    QVERIFY(GetIdObjetoMultiVista(multi, 1).IsEmpty());
}

void TestVistas::objectOfAMultiPanel()
{
    ZCMapObjeto* panel = Nuevo(caja, moMultipanel, "PANEL", clientes);
    Nuevo(caja, moRejilla, "LISTA", pedidos);
    Nuevo(caja, moRejilla, "REJILLA", clientes);
    QVERIFY(panel->IsVisiblePropiedad(Multipanel_Proceso) && !panel->IsVisiblePropiedad(Multipanel_Campo));
    QVERIFY(Items(panel, Multipanel_Objeto).isEmpty());
    // The process delivers PEDIDOS, so LISTA is offered and REJILLA, of the panel's own table, is
    // not.
    SetProcesoMultipanel(panel, Proceso("PLURALES", odFicha, clientes, odLista, pedidos)->GetFullID());
    QCOMPARE(Items(panel, Multipanel_Objeto), QStringList{"LISTA@"});
    // Without a process the panel divides its own records: the field is sought in CLIENTES and the
    // views of that table are offered.
    SetModoMultipanel(panel, mpaMultipartir);
    QVERIFY(!panel->IsVisiblePropiedad(Multipanel_Proceso) && panel->IsVisiblePropiedad(Multipanel_Campo));
    QVERIFY(Items(panel, Multipanel_Objeto).contains("REJILLA@"));
    QCOMPARE(TablaDe(panel, Multipanel_Campo), clientes->GetFullID());
}

void TestVistas::auxiliaryModels()
{
    ZCMapObjeto* lista = Nuevo(caja, moPVCListaQML, "LISTA", clientes);
    ZCMapObjeto* modelo = lista->NewObjeto(moAuxModel);
    const ZCMapObjeto* papel = modelo->NewObjeto(moUserRole);
    const ZCMapObjeto* delFormulario = Nuevo(caja, moFormularioQML, "FORM", clientes)->NewObjeto(moAuxModel);
    // The same kind of model has four ways to synchronise under a list and two under a form, so
    // the choice depends on the parent.
    QCOMPARE(Items(modelo, AuxModel_ModoSincronizacion).size(), 4);
    QCOMPARE(Items(delFormulario, AuxModel_ModoSincronizacion).size(), 2);

    // A loader must deliver a list, which rules out UNO, and start from the own table or from
    // nothing, which rules out AJENO. DE_LISTA needs a list as its origin, so it is offered under
    // the list but not under the form.
    const ZCMapObjeto* plurales = Proceso("PLURALES", odFicha, clientes, odLista, pedidos);
    Proceso("DE_LISTA", odLista, clientes, odLista, pedidos);
    Proceso("SUELTO", odNinguno, nullptr, odLista, pedidos);
    Proceso("UNO", odFicha, clientes, odFicha, pedidos);
    Proceso("AJENO", odFicha, pedidos, odLista, pedidos);
    QCOMPARE(Items(modelo, AuxModel_ProcesoCargadorLista), (QStringList{"PLURALES@", "DE_LISTA@", "SUELTO@"}));
    QCOMPARE(Items(delFormulario, AuxModel_ProcesoCargadorLista), (QStringList{"PLURALES@", "SUELTO@"}));

    QCOMPARE(TablaDe(papel, UserRole_Formula), clientes->GetFullID());
    QVERIFY(!modelo->IsVisiblePropiedad(AuxModel_Contenido));
    // With a loader the model holds records of the table that this one delivers. The formulas of
    // its roles change from CLIENTES to PEDIDOS, while a role placed directly under the list stays
    // with CLIENTES.
    SetIdProcesoAuxModel(modelo, plurales->GetFullID());
    QVERIFY(modelo->IsVisiblePropiedad(AuxModel_Contenido));
    QCOMPARE(TablaDe(modelo, AuxModel_Contenido), pedidos->GetFullID());
    QCOMPARE(TablaDe(papel, UserRole_Formula), pedidos->GetFullID());
    QCOMPARE(TablaDe(lista->NewObjeto(moUserRole), UserRole_Formula), clientes->GetFullID());
}

// This main starts a QCoreApplication without a GUI, so the tests have to keep to classes such as
// QImage that work without one; a QPixmap would not.
QTEST_GUILESS_MAIN(TestVistas)
#include "tst_vistas.moc"
