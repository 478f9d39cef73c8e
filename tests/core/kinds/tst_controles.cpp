/*
 * Checks how a form control decides which properties it shows, which choices it offers, which
 * objects it refers to and what size it suggests. Before each run init() builds a fresh pair of
 * boxes with clients, orders and a form on orders; cleanup() closes them, so nothing passes from
 * one run to the next. Most tests create a control through Control(), change its type, command or
 * content, and compare the model's answers with literal lists. Two tables of rows feed the
 * visibility checks, and a third the names of field labels.
 */
#include "core/kinds/Control.h"
#include "core/kinds/Dibujo.h"
#include "core/kinds/FichaExtension.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/Subcontrol.h"
#include "core/kinds/TablaEstatica.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/Variable.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"
#include "tests/core/kinds/ObjetosDePrueba.h"

#include <QFontMetrics>
#include <QTest>

using Id = ZCIdentificadorPrimario;

/// Controls of a form on orders, which point to their client and to an item of a static table.
class TestControles : public QObject
{
    Q_OBJECT

private slots:
    // Qt Test calls this before every test function and again before every data row, so a row may
    // change the form or the tables freely.
    void init();
    void cleanup() { GetEstibador()->CerrarAllCajas(); }

    void aNewControl();
    void typesThatShowAProperty_data();
    void typesThatShowAProperty();
    void aContentOfALinkedRecord_data();
    void aContentOfALinkedRecord();
    void propertiesOfALayout();
    void aCommandSettlesWhatAButtonNames();
    void theTypeSettlesTheSubObjects();
    void aChainOfObjectsHasNoGaps();
    void menusOfTheirOwn();
    void whatTheTypesDo();
    void bordersAndBars();

    void nameOfAFieldLabel_data();
    void nameOfAFieldLabel();
    void rangeOfANumericContent();
    void objectsOfProperties();
    void aControlOfTheExtensionRecord();

    void choicesByType();
    void choicesOfACommand();
    void choicesOfAChain();
    void choicesOfAList();

    void aControlForAField();
    void sizes();

private:
    // Adds a control to `formulario`, so init() must have run. The default content is an empty
    // formula.
    ZCMapObjeto* Control(EMITipoControl tipo, const QByteArray& contenido = {});
    // Joins the kind and the full reference, the form in which controls store the objects they
    // name.
    static ZCIdentificadorTotal Total(const ZCMapObjeto* o) { return {o->GetTipo(), o->GetFullID()}; }

    // Filled again by init() for each run. Do not keep these pointers past cleanup(), which closes
    // the boxes.
    ZCMapCaja* datos = nullptr;
    ZCMapCaja* caja = nullptr;
    ZCMapObjeto* clientes = nullptr;
    ZCMapObjeto* pedidos = nullptr;
    ZCMapObjeto* formulario = nullptr;
};

void TestControles::init()
{
    const Ventas ventas = NuevasVentas();
    datos = ventas.datos;
    caja = ventas.caja;
    clientes = ventas.clientes;
    pedidos = ventas.pedidos;
    // Tests further down rely on these values: the two decimals come back in
    // rangeOfANumericContent(), and the two names in nameOfAFieldLabel().
    SetDecimalesCampo(pedidos->GetObjeto(moCampo, Id("IMPORTE")), 2);
    pedidos->GetObjeto(moCampo, Id("CLIENTE"))->SetNombres(ZCStringsMapIdiomas(QStringLiteral("Cliente")));
    clientes->GetObjeto(moCampo, Id("CIUDAD"))->SetNombres(ZCStringsMapIdiomas(QStringLiteral("Ciudad")));

    // The form belongs to the inheriting box but works on a table of the inherited one, so lookups
    // from its controls have to cross that inheritance.
    formulario = Nuevo(caja, moFormulario, "PEDIDO", pedidos);
}

ZCMapObjeto* TestControles::Control(EMITipoControl tipo, const QByteArray& contenido)
{
    // The type goes in before the content, because changing the type can drop what the control
    // already holds, as theTypeSettlesTheSubObjects() shows for subcontrols.
    ZCMapObjeto* control = formulario->NewObjeto(moControl);
    SetTipoControl(control, tipo);
    SetContenidoControl(control, ZCFormula(QString::fromLatin1(contenido)));
    return control;
}

void TestControles::aNewControl()
{
    const ZCMapObjeto* control = formulario->NewObjeto(moControl);
    QCOMPARE(GetTipoControl(control), ctDibujo);
    QCOMPARE(GetColorBackgroundControl(control), ZCColor(QPalette::Window));
    QCOMPARE(GetColorButtonTextControl(control), ZCColor(QPalette::ButtonText));
    QCOMPARE(GetEspaciadoControl(control), -1);
    QCOMPARE(GetMargenInferiorControl(control), -1);
    QVERIFY(GetMenuContextoCajaTextoControl(control) && GetAutocompletarControl(control));
    QCOMPARE(GetTipoMenuContextoControl(control), mcPorDefecto);
}

void TestControles::typesThatShowAProperty_data()
{
    QTest::addColumn<int>("propiedad");
    QTest::addColumn<QString>("tipos");
    // The second argument lists type numbers and inclusive ranges, separated by spaces and in
    // rising order. The property number becomes the row's name, so a failure tells which property
    // broke.
    const auto caso = [](int propiedad, const char* tipos) {
        QTest::addRow("%d", propiedad) << propiedad << QString::fromLatin1(tipos);
    };
    caso(Control_ToolTip, "0-44");
    caso(Control_SeleccionableConTab, "4-9 11-21 24-28 32 34-36 38-44");
    caso(Control_CondicionVisible, "0-21 24-44");
    caso(Control_CondicionActivo, "1-9 11-21 24-28 32 34-44");
    caso(Control_SoloLectura, "4 8 18 21 24-27 39-41 43");
    caso(Control_Borde, "0 2 3 9 16 17 19-21 24-26 28 42 44");
    caso(Control_FichaExtension, "1-4 6-12 14-16 18-21 24-27 29-32 34-37 39-41 43");
    caso(Control_Contenido, "1 2 4-12 14 15 18-20 24-27 29-32 35-37 39-41 43");
    caso(Control_ColorFondo, "0-3 9-13 32 42");
    caso(Control_ColorPrimerPlano, "0-3 6 7 9 10 13 15 17 18 21 27 28 38");
    caso(Control_ColorBase, "4 6-9 14 15 17 18 21 24-30 38-41 43");
    caso(Control_ColorTexto, "4 8 9 14 15 18 24-27 29 38-41 43");
    caso(Control_ColorBoton, "5-9 11-15 17 18 27 28 38");
    caso(Control_ColorTextoBoton, "5 8 9 13-15 17 28 38");
    caso(Control_Fuente, "1-10 13-15 17 18 24-28 38-41 43");
    caso(Control_AlineamientoVertical, "1-4 8 10 22-26 39-41 43");
    caso(Control_AspectoDibujo, "0 9 21");
    caso(Control_TeclaAceleradora, "5 34-37");
    caso(Control_Opciones, "9 13 20 24 25 42");
    // An empty list means that no type shows the property while the control has no content,
    // command or layout set.
    caso(Control_EstilosAvanzados, "");
    caso(Control_TamanoIcono, "5-7 13");
    caso(Control_Minimo, "10-12 30-32 37");
    caso(Control_Contrasena, "4");
    caso(Control_Mascara, "4 24-26");
    caso(Control_Comando, "5 34");
    // Empty here because a command has to ask for the field: aCommandSettlesWhatAButtonNames()
    // sees it appear with cmdAltaDeMaestro.
    caso(Control_CampoComando, "");
    caso(Control_ObjetoComando, "33 38");
    caso(Control_Objeto1, "16");
    caso(Control_Objeto2, "");
    caso(Control_TipoLayout, "0 1 21 22");
    // This and the next row are empty because they depend on a layout: a grid in the control
    // brings out the spacing, and a layout in the form brings out the width. propertiesOfALayout()
    // covers both.
    caso(Control_Espaciado, "");
    caso(Control_AnchoEnLayout, "");
    caso(Control_TipoMenuBoton, "4 8 24-26 43");
    caso(Control_ValorNominal, "30 31");
    caso(Control_ValorIncremento, "8 11 12 32");
    caso(Control_Autocompletar, "43");
    caso(Control_TipoBotones, "8 43");
    caso(Control_Prefijo, "8");
    caso(Control_TablaApuntada, "43");
}

void TestControles::typesThatShowAProperty()
{
    QFETCH(int, propiedad);
    QFETCH(QString, tipos);
    QList<int> esperados, visibles;
    // A lone number is its own first and last section, so "4" runs from 4 to 4 and adds one type,
    // while "4-9" adds six. Skipping empty parts makes the empty text give an empty list rather
    // than type 0.
    for (const QString& parte : tipos.split(QLatin1Char(' '), Qt::SkipEmptyParts))
        for (int t = parte.section('-', 0, 0).toInt(); t <= parte.section('-', -1).toInt(); ++t)
            esperados.append(t);
    // One control goes through all the types in turn, so this also requires that nothing left by
    // an earlier type changes what a later one shows.
    ZCMapObjeto* control = formulario->NewObjeto(moControl);
    for (int t = ctDibujo; t <= ctTreeWidget; ++t) {
        SetTipoControl(control, EMITipoControl(t));
        if (control->IsVisiblePropiedad(propiedad))
            visibles.append(t);
    }
    QCOMPARE(visibles, esperados);
}

void TestControles::aContentOfALinkedRecord_data()
{
    QTest::addColumn<int>("tipo");
    QTest::addColumn<QByteArray>("contenido");
    QTest::addColumn<QList<int>>("visibles");
    // The expected properties must follow the order in which the test asks for them, since the
    // comparison of lists depends on order.
    const auto caso = [](const char* nombre, int tipo, const char* contenido, const QList<int>& visibles) {
        QTest::newRow(nombre) << tipo << QByteArray(contenido) << visibles;
    };
    caso("its own field", ctEdicionAlfabetica, "#IMPORTE", {Control_Contrasena, Control_Mascara});
    // The path goes through the pointer CLIENTE to a field of another record. The password and the
    // mask that a field of the orders allows give way to the properties for choosing a linked
    // record.
    caso("a field of the master", ctEdicionAlfabetica, "#CLIENTE.CIUDAD",
         {Control_Autocompletar, Control_TipoBotones, Control_VistaDatosLista, Control_ModoValidarEnlazado});
    // Like a field of the master but without Control_VistaDatosLista: an item of a static table
    // has no data view to choose from.
    caso("an item of a static table", ctEdicionAlfabetica, "#ESTADO.NAME",
         {Control_Autocompletar, Control_TipoBotones, Control_ModoValidarEnlazado});
    caso("a number", ctEdicionNumerica, "#IMPORTE", {Control_ValorIncremento, Control_TipoBotones});
    caso("a number of the master", ctEdicionNumerica, "#CLIENTE.ID",
         {Control_Autocompletar, Control_TipoBotones, Control_VistaDatosLista, Control_ModoValidarEnlazado});
}

void TestControles::aContentOfALinkedRecord()
{
    QFETCH(int, tipo);
    QFETCH(QByteArray, contenido);
    QFETCH(QList<int>, visibles);
    ZCMapObjeto* control = Control(EMITipoControl(tipo), contenido);
    QList<int> hallados;
    for (int i : {Control_Contrasena, Control_Mascara, Control_ValorIncremento, Control_Autocompletar,
                  Control_TipoBotones, Control_VistaDatosLista, Control_ModoValidarEnlazado})
        if (control->IsVisiblePropiedad(i))
            hallados.append(i);
    QCOMPARE(hallados, visibles);
    // Subindexers may be added exactly when the list can have a data view, so both answers must
    // change together.
    QCOMPARE(control->IsEnableAltaTipoSubObjeto(moSubindexador), visibles.contains(Control_VistaDatosLista));
}

void TestControles::propertiesOfALayout()
{
    ZCMapObjeto* control = Control(ctDibujo);
    // The layout of the control itself governs its spacing and alignment; the layout of the form,
    // set below, governs the width that the control takes within it.
    SetTipoLayoutControl(control, tlGrid);
    QVERIFY(control->IsVisiblePropiedad(Control_Espaciado));
    QVERIFY(control->IsVisiblePropiedad(Control_AlineamientoHorizontal));
    SetTipoLayoutFormulario(formulario, tlVertical);
    QVERIFY(control->IsVisiblePropiedad(Control_AnchoEnLayout));
    QVERIFY(!Control(ctEspaciador)->IsVisiblePropiedad(Control_AnchoEnLayout));
    // The copy is a temporary that was not created through the form, and it must not show the
    // property even though its original does.
    QVERIFY(!ZCMapObjeto(*control).IsVisiblePropiedad(Control_AnchoEnLayout));
}

void TestControles::aCommandSettlesWhatAButtonNames()
{
    ZCMapObjeto* boton = Control(ctBoton);
    // Captures the button by reference, so each call answers for the command set last.
    const auto muestra = [&](int propiedad) { return boton->IsVisiblePropiedad(propiedad); };
    SetComandoControl(boton, cmdAltaDeMaestro);
    QVERIFY(muestra(Control_CampoComando) && muestra(Control_ObjetoComando) && muestra(Control_FichaExtension));
    SetComandoControl(boton, cmdEjecutarManejador);
    QVERIFY(muestra(Control_Evento));
    QVERIFY(!muestra(Control_CampoComando) && !muestra(Control_ObjetoComando) && !muestra(Control_FichaExtension));
    SetComandoControl(boton, cmdMenu);
    QVERIFY(muestra(Control_ObjetoComando) && !muestra(Control_FichaExtension));

    // The object is kept or dropped according to the new command: moving to a sibling leaves the
    // process in place, while editing the master clears it.
    const ZCIdentificadorTotal proceso = Total(Nuevo(caja, moProceso, "P"));
    SetComandoControl(boton, cmdEjecutarProceso);
    SetIdObjetoComandoControl(boton, proceso);
    SetComandoControl(boton, cmdMoverseAHermano);
    QCOMPARE(GetIdObjetoComandoControl(boton), proceso);
    SetComandoControl(boton, cmdEdicionDeMaestro);
    QVERIFY(GetIdObjetoComandoControl(boton).IsEmpty());

    // This reference names a process in a box that the test never creates. It must survive the
    // change of command unaltered, even though it leads to no object here.
    ZCIdentificadorTotal ausente(moProceso, ZCIdentificadorRef());
    ausente.SetID("otra.zca@P");
    SetIdObjetoComandoControl(boton, ausente);
    SetComandoControl(boton, cmdAceptar);
    QCOMPARE(GetIdObjetoComandoControl(boton), ausente);
}

void TestControles::theTypeSettlesTheSubObjects()
{
    ZCMapObjeto* control = Control(ctSeparadorDeFormularios);
    // The subcontrol outlives the change to a splitter, which also takes subcontrols, and goes
    // with the change to a button, which does not. Changing the type can therefore lose data.
    control->NewObjeto(moSubcontrol);
    SetTipoControl(control, ctSplitter);
    QCOMPARE(control->GetNumeroObjetos(moSubcontrol), 1);
    SetTipoControl(control, ctBoton);
    QCOMPARE(control->GetNumeroObjetos(moSubcontrol), 0);
    // Choosing this type also sets a base colour of its own, without any call to a colour setter.
    SetTipoControl(control, ctReloj);
    QCOMPARE(GetColorBaseControl(control).getColor(), QColor(48, 88, 80));
}

void TestControles::aChainOfObjectsHasNoGaps()
{
    ZCMapObjeto* control = Control(ctVistaDeDatos);
    const ZCIdentificadorTotal busqueda = Total(Nuevo(caja, moBusqueda, "B"));
    const ZCIdentificadorTotal rejilla = Total(Nuevo(caja, moRejilla, "R"));
    // Three objects fill positions 0 to 2, so Control_Objeto4 shows as the next free place and
    // Control_Objeto5 stays hidden. The final view is the grid in the middle, not the search that
    // ends the list.
    SetIdObjetosControl(control, {busqueda, rejilla, busqueda});
    QVERIFY(control->IsVisiblePropiedad(Control_Objeto4) && !control->IsVisiblePropiedad(Control_Objeto5));
    QCOMPARE(GetMapObjetoPVCFinalControl(control), rejilla.GetMapObjeto());
    QList<ZCIdentificadorTotal> ids;
    GetIdObjetosControl(control, ids);
    QCOMPARE(ids.size(), 3);
    // Positions outside the chain are harmless: writing at -1 must not reach the command's object,
    // and reading at 10 gives an empty identifier.
    SetIdObjetoControl(control, -1, rejilla);
    QVERIFY(GetIdObjetoComandoControl(control).IsEmpty() && GetIdObjetoControl(control, 10).IsEmpty());
    // Emptying the first position also empties those after it, since a later object cannot stand
    // without the one before. With 0 cleared, 1 and 2 go too and there is no final view left.
    SetIdObjetoControl(control, 0, ZCIdentificadorTotal());
    QVERIFY(GetIdObjetoControl(control, 1).IsEmpty() && GetIdObjetoControl(control, 2).IsEmpty());
    QVERIFY(!GetMapObjetoPVCFinalControl(control));
}

void TestControles::menusOfTheirOwn()
{
    ZCMapObjeto* control = Control(ctEdicionAlfabetica);
    const ZCIdentificadorRef menu = Nuevo(caja, moMenu, "M")->GetFullID();
    QVERIFY(!control->IsVisiblePropiedad(Control_MenuContexto) && !control->IsVisiblePropiedad(Control_MenuBoton));
    // The menu properties appear only once the control is told to use them: a custom context menu,
    // and a button type other than none.
    SetTipoMenuContextoControl(control, mcPersonalizado);
    SetTipoMenuBotonControl(control, btnOculto);
    QVERIFY(control->IsVisiblePropiedad(Control_MenuContexto) && control->IsVisiblePropiedad(Control_MenuBoton));
    SetMenuContextoControl(control, menu);
    SetMenuBotonControl(control, menu);
    // Moving from a hidden button to one on the right keeps its menu. The change to none just
    // below is what clears it, and mcNinguno does the same for the context menu.
    SetTipoMenuBotonControl(control, btnDerecha);
    QCOMPARE(GetMenuBotonControl(control), menu);
    SetTipoMenuContextoControl(control, mcNinguno);
    SetTipoMenuBotonControl(control, btnNinguno);
    QVERIFY(GetMenuContextoControl(control).IsEmpty() && GetMenuBotonControl(control).IsEmpty());
}

void TestControles::whatTheTypesDo()
{
    // Both questions take a type and need no control, so the loop covers the whole range and the
    // lists below hold the type numbers that answer yes, in rising order.
    QList<int> editan, contienen;
    for (int t = ctDibujo; t <= ctTreeWidget; ++t) {
        if (PuedeEditarCampoOrVariableControl(EMITipoControl(t)))
            editan.append(t);
        if (ContieneSubformulariosControl(EMITipoControl(t)))
            contienen.append(t);
    }
    QCOMPARE(editan, (QList<int>{4, 6, 7, 9, 11, 12, 14, 15, 18, 21, 24, 25, 26, 27, 32, 35, 36, 39, 40, 41, 43}));
    QCOMPARE(contienen, (QList<int>{13, 17, 28, 42}));
    QVERIFY(EsLayoutControl(Control(ctObjetoDibujo)) && !EsLayoutControl(Control(ctEspaciador)));
    QVERIFY(!EsSeleccionableTabControl(Control(ctBarraDeProgreso)) && EsSeleccionableTabControl(Control(ctTreeWidget)));
}

void TestControles::bordersAndBars()
{
    ZCMapObjeto* control = Control(ctVistaDeDatos);
    // These starting values differ from what border 5 gives, so the test can tell a border that
    // writes them from one that leaves them alone.
    QFrame::Shape forma = QFrame::HLine;
    QFrame::Shadow sombra = QFrame::Raised;
    control->SetDataPropiedad(Control_TamanoBorde, quint8(3));
    // Border 10 matches no frame, so shape and shadow keep the caller's values, while the width of
    // 3 is still returned. Callers must therefore set both before the call.
    control->SetDataPropiedad(Control_Borde, qint8(10));
    QCOMPARE(GetQtBordeControl(control, forma, sombra), 3);
    QVERIFY(forma == QFrame::HLine && sombra == QFrame::Raised);
    control->SetDataPropiedad(Control_Borde, qint8(5));
    GetQtBordeControl(control, forma, sombra);
    QVERIFY(forma == QFrame::Panel && sombra == QFrame::Sunken);

    // Qt numbers its scroll bar policies 0 to 2, so a stored 3 must fall back to
    // ScrollBarAsNeeded. In the same way an option of 7 gives tab position 0.
    control->SetDataPropiedad(Control_BarrasScroll, qint8(3));
    QCOMPARE(GetBarrasScrollQtControl(control), Qt::ScrollBarAsNeeded);
    control->SetDataPropiedad(Control_Opciones, qint8(7));
    QCOMPARE(GetPosicionTabsQtControl(control), 0);
    // A QRect built from two points includes both corners: 109 - 10 + 1 is 100 wide and 39 - 20 +
    // 1 is 20 high.
    SetRectControl(control, QRect(QPoint(10, 20), QPoint(109, 39)));
    QCOMPARE(GetRectControl(control), QRect(10, 20, 100, 20));
}

void TestControles::nameOfAFieldLabel_data()
{
    QTest::addColumn<QString>("campo");
    QTest::addColumn<QString>("nombre");
    QTest::newRow("own") << "#CLIENTE"
                         << "Cliente";
    QTest::newRow("linked") << "#CLIENTE.CIUDAD"
                            << "Ciudad";
    // The expected names of the two item columns come from the functions that supply them, not
    // from literals, so the rows hold whatever those texts are.
    QTest::newRow("name of an item") << "#ESTADO.NAME" << GetNombreCampoNombreTablaEstatica();
    QTest::newRow("icon of an item") << "#ESTADO.ICON" << GetNombreCampoIconoTablaEstatica();
    // From here on the label has no single existing field behind it: an unknown name, a
    // calculation and an empty formula all give an empty name.
    QTest::newRow("missing") << "#PAIS"
                             << "";
    QTest::newRow("calculated") << "#IMPORTE*2"
                                << "";
    QTest::newRow("nothing") << ""
                             << "";
}

void TestControles::nameOfAFieldLabel()
{
    QFETCH(QString, campo);
    QFETCH(QString, nombre);
    ZCMapObjeto* control = Control(ctNombreDeCampo);
    SetCampoControl(control, ZCFormula(campo));
    QCOMPARE(GetNombreCampoControl(control), nombre);
}

void TestControles::rangeOfANumericContent()
{
    // The values of -1 mark "not written". The lambda passes the same three variables each time,
    // so they keep whatever the last successful call left in them.
    int decimales = -1;
    double minimo = -1, maximo = -1;
    const auto lee = [&](const QByteArray& contenido) {
        GetInfoNumericoContenidoControl(Control(ctEdicionNumerica, contenido), decimales, minimo, maximo);
    };
    // A text field, a constant and a name that no variable bears have no numeric range, so these
    // three calls must leave the variables untouched. One check after them covers them all.
    lee("#CLIENTE.CIUDAD");
    lee("7");
    lee("TEXTO");
    QVERIFY(decimales == -1 && minimo == -1 && maximo == -1);
    lee("#IMPORTE");
    QCOMPARE(decimales, 2);
    QVERIFY(maximo > minimo);

    // A variable of the form is named in a formula by its bare identifier, and one of a box by "$"
    // and its full reference. The different maxima, 10 and 20, prove which of the two was found.
    ZCMapObjeto* local = Nuevo(formulario, moVariable, "N");
    ZCMapObjeto* global = Nuevo(datos, moVariable, "CAMBIO");
    for (ZCMapObjeto* variable : {local, global}) {
        SetTipoVariable(variable, tvNumerico);
        SetMaximoVariable(variable, variable == local ? 10 : 20);
    }
    lee("N");
    QCOMPARE(maximo, 10.0);
    lee("$" + global->GetFullID().GetID());
    QCOMPARE(maximo, 20.0);
}

void TestControles::objectsOfProperties()
{
    ZCMapObjeto* boton = Control(ctBoton);
    // The field is stored at once, but the property gives no object until the command is one that
    // uses a field. The same identifier then resolves against the table of the form.
    SetIDCampoComandoControl(boton, Id("CLIENTE"));
    QVERIFY(!boton->GetObjetoPropiedad(Control_CampoComando));
    SetComandoControl(boton, cmdLocalizarMaestro);
    QCOMPARE(boton->GetObjetoPropiedad(Control_CampoComando), pedidos->GetObjeto(moCampo, Id("CLIENTE")));
    const ZCMapObjeto* manejador = Nuevo(formulario, moEventoSlot, "E");
    SetIDEventoComandoControl(boton, Id("E"));
    QCOMPARE(boton->GetObjetoPropiedad(Control_Evento), manejador);

    ZCMapObjeto* catcher = Control(ctDataCatcherEdit);
    // The visible field is looked up in the table pointed to, so that table has to be known for
    // CIUDAD to be found; the orders have no such field.
    SetTablaApuntadaControl(catcher, clientes->GetFullID());
    SetIDCampoDeLaTablaApuntadaControl(catcher, Id("CIUDAD"));
    QCOMPARE(catcher->GetObjetoPropiedad(Control_CampoVisible), clientes->GetObjeto(moCampo, Id("CIUDAD")));

    // Formulas of one control can work on different tables: the assignment to the content reads
    // the record chosen in the pointed table, while the visibility condition and the value read
    // the record of the form.
    ZCIdentificadorRef tabla;
    catcher->GetTablaPropiedad(Control_AsignarAContenido, tabla);
    QCOMPARE(tabla, clientes->GetFullID());
    catcher->GetTablaPropiedad(Control_CondicionVisible, tabla);
    QCOMPARE(tabla, pedidos->GetFullID());
    catcher->GetTablaPropiedad(Control_Valor, tabla);
    QCOMPARE(tabla, pedidos->GetFullID());
}

void TestControles::aControlOfTheExtensionRecord()
{
    ZCMapObjeto* extension = Nuevo(formulario, moFichaExtension, "X");
    // The extension follows the pointer CLIENTE of the orders, so controls assigned to it work on
    // the client's record.
    SetCampoPunteroFichaExtension(extension, Id("CLIENTE"));
    ZCMapObjeto* control = Control(ctVistaDeDatos, "#CIUDAD");
    QCOMPARE(GetMapTablaDelControl(control), pedidos);
    SetIDFichaExtensionControl(control, extension->GetIdentificador());
    QCOMPARE(GetMapTablaDelControl(control), clientes);
    // Only the content moves to the clients here. The condition for being active still works on
    // the orders, so a formula must be written for the table of its own property.
    QCOMPARE(TablaDe(control, Control_Contenido), clientes->GetFullID());
    QCOMPARE(TablaDe(control, Control_CondicionActivo), pedidos->GetFullID());
    QCOMPARE(control->GetObjetoPropiedad(Control_FichaExtension), extension);

    // Two processes that differ in their table show the filter: with the extension set, the view
    // offers the one that starts from a client's record and leaves out the one for orders.
    SetTipoOrigenProceso(Nuevo(caja, moProceso, "DE_CLIENTE", clientes), odFicha);
    SetTipoOrigenProceso(Nuevo(caja, moProceso, "DE_PEDIDO", pedidos), odFicha);
    QCOMPARE(Items(control, Control_Objeto1), QStringList{"DE_CLIENTE@Ventas"});
}

void TestControles::choicesByType()
{
    ZCMapObjeto* control = Control(ctVisorHtml);
    // The rows above number the types 0 to 44, which makes 45, yet 44 are offered: "Pelicula" is
    // not among them.
    QCOMPARE(Items(control, Control_Tipo).size(), 44);
    QVERIFY(!Items(control, Control_Tipo).contains("Pelicula"));
    QCOMPARE(Items(control, Control_BarraHerramientas), (QStringList{"Ninguna", "Iconos"}));
    QCOMPARE(Items(control, Control_Opciones), (QStringList{"Contenido=Url", "Contenido=Texto Html"}));
    QCOMPARE(Items(control, Control_TipoLayout).size(), 4);
    // The entry for none is always offered first here, so an empty form still gives one choice.
    QCOMPARE(Items(control, Control_FichaExtension), QStringList{".Ninguna"});
    Nuevo(formulario, moFichaExtension, "X");
    QCOMPARE(Items(control, Control_FichaExtension), (QStringList{".Ninguna", "X"}));
    // The same properties are asked again after each change of type: ctLayout offers one layout
    // fewer, having no entry for going without, and its options are empty.
    SetTipoControl(control, ctLayout);
    QCOMPARE(Items(control, Control_TipoLayout).size(), 3);
    QCOMPARE(Items(control, Control_Opciones), QStringList());
    SetTipoControl(control, ctSplitter);
    QCOMPARE(Items(control, Control_Opciones), (QStringList{"Horizontal", "Vertical"}));
}

void TestControles::choicesOfACommand()
{
    ZCMapObjeto* boton = Control(ctBoton);
    // Fields are offered according to the command: none for moving to a sibling, and just CLIENTE
    // for locating the master. ESTADO also points elsewhere, but to a static table, and is left
    // out.
    SetComandoControl(boton, cmdMoverseAHermano);
    QCOMPARE(Items(boton, Control_CampoComando), QStringList());
    SetComandoControl(boton, cmdLocalizarMaestro);
    QCOMPARE(Items(boton, Control_CampoComando), QStringList{"CLIENTE"});
    QCOMPARE(Items(boton, Control_ObjetoComando), QStringList());
    SetIDCampoComandoControl(boton, Id("CLIENTE"));
    // One locator for each table, so that the filter has something to reject: CLIENTE points to
    // the clients, and L_PEDIDOS must not appear.
    for (const ZCMapObjeto* tabla : {clientes, pedidos})
        Nuevo(caja, moLocalizador, "L_" + tabla->GetIdentificador().GetID(), tabla);
    ZCEnumList items;
    boton->GetItemsPropiedad(Control_ObjetoComando, items);
    QCOMPARE(items.textos, QStringList{"L_CLIENTES@Ventas"});
    // The text is for display; the value beside it carries the full identifier, which is what gets
    // stored as the command's object.
    QCOMPARE(items.valores.at(0).value<ZCIdentificadorTotal>(),
             Total(caja->GetObjeto(moLocalizador, Id("L_CLIENTES"))));

    // SUELTO needs no record and is offered in any form. DE_FICHA starts from an order, so it
    // disappears once the form loses its table.
    Nuevo(caja, moProceso, "SUELTO");
    ZCMapObjeto* deFicha = Nuevo(caja, moProceso, "DE_FICHA", pedidos);
    SetTipoOrigenProceso(deFicha, odFicha);
    SetComandoControl(boton, cmdEjecutarProceso);
    QCOMPARE(Items(boton, Control_ObjetoComando), (QStringList{"SUELTO@Ventas", "DE_FICHA@Ventas"}));
    // The cast is valid because Nuevo() treated the form as the same class when it set its table.
    static_cast<ZCMapObjDeTabla*>(formulario)->SetIdTabla(ZCIdentificadorRef());
    QCOMPARE(Items(boton, Control_ObjetoComando), QStringList{"SUELTO@Ventas"});

    Nuevo(formulario, moEventoSlot, "E");
    // The handler already exists, but it is offered only once the command is the one that runs
    // handlers.
    QCOMPARE(Items(boton, Control_Evento), QStringList());
    SetComandoControl(boton, cmdEjecutarManejador);
    QCOMPARE(Items(boton, Control_Evento), QStringList{"E"});
}

void TestControles::choicesOfAChain()
{
    ZCMapObjeto* control = Control(ctVistaDeDatos);
    const ZCMapObjeto* busqueda = Nuevo(caja, moBusqueda, "B", clientes);
    Nuevo(caja, moRejilla, "R", clientes);
    // The second place offers nothing, not even the entry for none, until the first is filled; the
    // third then waits for the second in the same way.
    QCOMPARE(Items(control, Control_Objeto2), QStringList());
    SetIdObjetoControl(control, 0, Total(busqueda));
    QCOMPARE(Items(control, Control_Objeto2), (QStringList{".Ninguno", "R@Ventas"}));
    QCOMPARE(Items(control, Control_Objeto3), QStringList());
}

void TestControles::choicesOfAList()
{
    Nuevo(caja, moRejilla, "R", clientes);
    const QStringList rejillas{".Ninguno", "R@Ventas"};
    // The grid works on the clients, so it is offered where the content passes through CLIENTE and
    // not where it passes through ESTADO, whose table is static.
    QCOMPARE(Items(Control(ctEdicionAlfabetica, "#CLIENTE.NAME"), Control_VistaDatosLista), rejillas);
    QCOMPARE(Items(Control(ctEdicionAlfabetica, "#ESTADO.NAME"), Control_VistaDatosLista), QStringList());
    ZCMapObjeto* catcher = Control(ctDataCatcherEdit);
    // The tables come from the inherited box, as the suffix shows, and the static table ESTADOS is
    // not among them.
    QCOMPARE(Items(catcher, Control_TablaApuntada), (QStringList{"CLIENTES@Datos", "PEDIDOS@Datos"}));
    SetTablaApuntadaControl(catcher, clientes->GetFullID());
    QCOMPARE(Items(catcher, Control_VistaDatosLista), rejillas);
    QCOMPARE(Items(catcher, Control_CampoVisible), (QStringList{"ID", "NAME", "CIUDAD"}));
}

void TestControles::aControlForAField()
{
    const ZCMapObjeto* importe = pedidos->GetObjeto(moCampo, Id("IMPORTE"));
    int ancho = 0, alto = 0;
    // A width of 300 is asked for, but this control takes one of its own, returned through
    // `ancho`. The rectangle must agree with the sizes returned, so callers can place the next
    // control from them.
    const ZCMapObjeto* edicion =
        NewMapControlDeCampo(formulario, ctEdicionNumerica, importe, "#IMPORTE", 5, 6, 300, &ancho, &alto);
    QCOMPARE(edicion->GetIdentificador(), Id("ED_IMPORTE"));
    QCOMPARE(GetContenidoControl(edicion), ZCFormula("#IMPORTE"));
    QCOMPARE(GetAlineamientoHorizontalControl(edicion), ahDerecha);
    QCOMPARE(GetAnchoEnLayoutControl(edicion), layFijo);
    QCOMPARE(GetRectControl(edicion), QRect(5, 6, ancho, alto));
    QVERIFY(ancho != 300 && ancho > 22);
    // The name ED_IMPORTE is taken, so a 1 is added to keep identifiers apart. The size pointers
    // may be null when the caller does not need them.
    const ZCMapObjeto* otra =
        NewMapControlDeCampo(formulario, ctEdicionNumerica, importe, "#IMPORTE", 0, 0, -1, nullptr, nullptr);
    QCOMPARE(otra->GetIdentificador(), Id("ED_IMPORTE1"));

    const auto etiqueta = [&](const char* campo, int pedido) {
        return NewMapControlDeCampo(formulario, ctNombreDeCampo, clientes->GetObjeto(moCampo, Id(campo)),
                                    QByteArray("#CLIENTE.") + campo, 0, 0, pedido, &ancho, nullptr);
    };
    // A label for the client's name stands for the pointer itself, so "#CLIENTE.NAME" is shortened
    // to "#CLIENTE"; CIUDAD keeps its whole path. Labels respect the width asked for, and -1 gives
    // the width of their text.
    QCOMPARE(GetCampoControl(etiqueta("NAME", 150)), ZCFormula("#CLIENTE"));
    QCOMPARE(ancho, 150);
    const ZCMapObjeto* ciudad = etiqueta("CIUDAD", -1);
    QCOMPARE(ciudad->GetIdentificador(), Id("NF_CIUDAD"));
    QCOMPARE(GetCampoControl(ciudad), ZCFormula("#CLIENTE.CIUDAD"));
    QCOMPARE(ancho, GetSizeHintNombreControl(ciudad).width());
}

void TestControles::sizes()
{
    // Starts from a proposed size that GetSizeHintControl() may replace or leave alone, so getting
    // 100 by 20 back means the control had no size to suggest.
    const auto size = [](const ZCMapObjeto* control) {
        QSize s(100, 20);
        GetSizeHintControl(control, s);
        return s;
    };
    const QSize propuesto(100, 20);
    QCOMPARE(size(Control(ctCajaDeTexto, "#IMPORTE")), QSize(256, 169));
    QCOMPARE(size(Control(ctTermometro)), QSize(32, 124));
    for (EMITipoControl tipo :
         {ctDibujo, ctTextoEstatico, ctCalendario, ctSeparadorDeFormularios, ctImagenSvg, ctBotonSvg})
        QCOMPARE(size(Control(tipo)), propuesto);

    // A drawing without an image leaves the proposal as it is; once it has one, the control takes
    // the image's size in pixels.
    ZCMapObjeto* dibujo = Nuevo(datos, moDibujo, "D");
    ZCMapObjeto* control = Control(ctDibujo);
    SetDibujoControl(control, dibujo->GetFullID());
    QCOMPARE(size(control), propuesto);
    dibujo->SetDataPropiedad(Dibujo_Imagen, ZCImagen(QImage(40, 30, QImage::Format_RGB32)));
    QCOMPARE(size(control), QSize(40, 30));

    const ZCMapObjeto* ciudad = Control(ctEdicionAlfabetica, "#CLIENTE.CIUDAD");
    const QFontMetrics letra(GetFuenteControl(ciudad).getFont());
    const int caracteres = GetContenidoControl(ciudad).GetLenResultado(pedidos);
    QVERIFY(caracteres > 0);
    // The width allows one digit's advance for every character of the result, plus 2, and the
    // height is one line plus 6. With 40 characters, digits 8 wide and a line of 16, that is 322
    // by 22.
    QCOMPARE(size(ciudad), QSize(caracteres * letra.horizontalAdvance('0') + 2, letra.height() + 6));

    // Unlike the empty ctImagenSvg in the loop above, this one names a picture, and its size comes
    // from the width and height in the picture's source.
    ZCMapObjeto* svg = Nuevo(caja, moSvg, "S");
    svg->SetDataPropiedad(0, QStringLiteral("<svg xmlns='http://www.w3.org/2000/svg' width='64' height='48'/>"));
    ZCMapObjeto* imagen = Control(ctImagenSvg);
    SetSvgControl(imagen, svg->GetFullID());
    QCOMPARE(size(imagen), QSize(64, 48));
}

// Supplies main() with the application object that fonts and palettes need. The class is declared
// in a .cpp file, so its generated moc code has to be included after it.
QTEST_MAIN(TestControles)
#include "tst_controles.moc"
