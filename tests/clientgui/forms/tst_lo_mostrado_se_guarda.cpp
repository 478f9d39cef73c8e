/*
 * Types into purchase forms as a user would, saves them and compares what the controls show with
 * what is stored afterwards. A test builds its form in the shared box m_caja, stores a purchase
 * with Nueva() and opens it as m_dialogo. m_otro works on the same tables from outside the form:
 * it plays the colleague and reads the result back. Shown amounts have a decimal comma ("40,00"),
 * those read from records a point ("40.00"). The provinces and towns with the codes 1 and 2 have
 * to exist first, and unsaved changes are dropped before a dialog is destroyed.
 */
#include "clientgui/forms/lookup/ZBoundFieldComboBox.h"
#include "clientgui/forms/lookup/ZBoundFieldListBox.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "core/kinds/EventoConnect.h"
#include "core/kinds/EventoSlot.h"
#include "core/kinds/Subindexador.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/Poblaciones.h"
#include "tests/clientgui/forms/BancoFormularios.h"

/// What a form shows is stored, and nothing else, also when a colleague, a handler or a choice has changed something.
class tst_lo_mostrado_se_guarda : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void cleanup();
    void elTotalEsDeTodos_data();
    void elTotalEsDeTodos();
    void loCalculadoNoPisaLoTecleado();
    void loDeOtroNoSeRepite_data();
    void loDeOtroNoSeRepite();
    void cadaEleccionCuenta();
    void loElegidoEstaDondeSeHaElegido();
    void loAnadidoSeOfreceEnSuLista();
    void loRehusadoNoSeGuarda_data();
    void loRehusadoNoSeGuarda();
    void tambienSeDejaUnaCasilla();
    void loDelGuionSeVe();

    // Collects the messages so that a test can require none, or exactly one. Qt Test runs only
    // private slots without parameters, so this one is not taken for a test.
    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    static void PonTablas(const Solucion&);
    /// A purchase with its price, quantity and total, and its town in a province.
    Formulario Compra(const char* id);
    void Calcula(Formulario&, const char* control, bool guion, EMISignalEventoConnect cuando = sgValueChanged);
    zdir Nueva(const char* nombre = "Antes");
    // Looks up the field ID with the number that Nueva() returned, so it relies on the code of a
    // purchase being equal to that number.
    Ficha Guardada(zdir n) const { return m_otro->LeeUna("COMPRAS", "ID", QString::number(n)); }
    // Reads the Qt property "text", so it serves different kinds of controls; a widget without
    // that property would give an empty string.
    QString Visto(const char* control) { return Control<QWidget>(control)->property("text").toString(); }
    // Typing alone does not finish a choice: the Tab takes the focus away. It is sent to the
    // window, and Qt passes it on to whichever widget has the focus.
    void Elige(const char* control, const QString& texto)
    {
        Teclea(control, texto);
        QTest::keyClick(m_dialogo->windowHandle(), Qt::Key_Tab);
    }

    ZCMapCaja* m_caja = nullptr;
    // A member and not a local variable, so that cleanup() can still drop the changes when a
    // failed check has left the test early.
    std::unique_ptr<ZCFormularioDlg> m_dialogo;
};

// ORIGEN is a second link to PROVINCIAS. No town depends on it, so it can be tried without
// disturbing PROVINCIA and POBLACION.
void tst_lo_mostrado_se_guarda::PonTablas(const Solucion& solucion)
{
    PonPoblaciones(solucion);
    Tabla compras = TablaConNombre(solucion, "COMPRAS", "Compra");
    compras.Dinero("PRECIO", "Precio");
    compras.Numero("CANTIDAD", "Cantidad", 4);
    compras.Dinero("TOTAL", "Total");
    compras.Enlace("PROVINCIA", "Provincia", "PROVINCIAS");
    compras.Enlace("POBLACION", "Población", "POBLACIONES");
    compras.Enlace("ORIGEN", "Origen", "PROVINCIAS");
    compras.Indice("PROVINCIA", "Provincia", tiAceptaRepetidas, {"PROVINCIA"});
    compras.Indice("POBLACION", "Población", tiAceptaRepetidas, {"POBLACION"});
}

void tst_lo_mostrado_se_guarda::initTestCase()
{
    const QString motivo = Arranca(this, &PonTablas);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_caja = GetEstibador()->GetCaja("ribera.zca");
    m_caja->SetBloqueada(true);
    // The order counts: Rioja has to become province 1 and Navarra province 2, since the towns
    // below and the purchases of Nueva() refer to them by these codes.
    for (const char* nombre : {"Rioja", "Navarra"}) {
        Ficha provincia = m_otro->Nueva("PROVINCIAS");
        m_otro->Agrega(provincia.Pon("NAME", nombre));
    }
    // Calahorra becomes town 1, in Rioja, and Tudela town 2, in Navarra. Only the first element
    // names std::pair; the braces of the second are converted to the type deduced from it.
    for (const auto& [nombre, provincia] : {std::pair("Calahorra", "1"), {"Tudela", "2"}}) {
        Ficha poblacion = m_otro->Nueva("POBLACIONES");
        m_otro->Agrega(poblacion.Pon("NAME", nombre).Pon("PROVINCIA", provincia));
    }
    m_otro->Confirma();
}

void tst_lo_mostrado_se_guarda::cleanup()
{
    // The changes are dropped while the form still exists; some tests end with a text that was
    // typed and not saved.
    if (m_formulario)
        m_formulario->DescartaCambios();
    m_dialogo.reset();
    m_mensajes.clear();
    m_preguntas.clear();
}

// Stores a purchase that agrees with itself, 10 x 1 = 10, in province 1 and its town 1. The tests
// count from these values, and "Antes" is the name they expect where nothing may have been stored.
zdir tst_lo_mostrado_se_guarda::Nueva(const char* nombre)
{
    Ficha compra = m_otro->Nueva("COMPRAS");
    compra.Pon("NAME", nombre).Pon("PRECIO", 10).Pon("CANTIDAD", 1).Pon("TOTAL", 10);
    m_otro->Agrega(compra.Pon("PROVINCIA", "1").Pon("POBLACION", "1"));
    m_otro->Confirma();
    return compra.GetRegistro().GetDir();
}

// The caller gets the form before it is opened and can still add handlers and controls. A field
// such as #PROVINCIA.NAME shows the name behind the link, and its control is then addressed as
// PROVINCIA_NAME.
Formulario tst_lo_mostrado_se_guarda::Compra(const char* id)
{
    Formulario compra(m_caja, id, "Compra", "COMPRAS", "CLIENTE", 460, 300);
    compra.Columna(16, 16, 100, 200);
    for (const char* campo : {"#NAME", "#PRECIO", "#CANTIDAD", "#TOTAL", "#PROVINCIA.NAME"})
        compra.Campo(campo);
    // Ties the town to the province of the same purchase: the index PROVINCIA is resolved with the
    // current #PROVINCIA. That is why the town is emptied once another province is chosen.
    ZCMapObjeto* sub = compra.Campo("#POBLACION.NAME")->NewObjeto(moSubindexador);
    SetIndiceSubindexador(sub, Id("PROVINCIA"));
    SetFormulasDeResolucionSubindexador(sub, {Formula("#PROVINCIA")});
    compra.Botones(false);
    return compra;
}

// Makes the handler CALCULA, which sets TOTAL to price times quantity. With `guion` the handler
// just made is looked up again and gets a script for the same sum.
void tst_lo_mostrado_se_guarda::Calcula(Formulario& formulario, const char* control, bool guion,
                                        EMISignalEventoConnect cuando)
{
    formulario.Al(control, cuando, "CALCULA", "Calcula", {{ciModificarCampo, {"TOTAL", "#PRECIO*#CANTIDAD"}, {}}});
    ZCMapObjeto* manejador = formulario.Objeto()->GetObjeto(moEventoSlot, Id("CALCULA"));
    if (guion) {
        SetLenguajeEventoSlot(manejador, 1);
        // The quantity comes from the record and the price from the text of its control, so both
        // ways of reading are tried. parseFloat() stops at the first character that is no part of
        // a number: "20,00" gives 20.
        SetFileScriptEventoSlot(manejador, "theRegisterIn.setField('TOTAL', theRegisterIn.fieldToString('CANTIDAD') * "
                                           "parseFloat(theRoot.dataView().control('PRECIO').text));");
    }
}

void tst_lo_mostrado_se_guarda::elTotalEsDeTodos_data()
{
    QTest::addColumn<bool>("suTotal"); // the colleague's has changed, too
    QTest::addColumn<bool>("guion");
    QTest::addColumn<bool>("seEntera");  // before he accepts
    QTest::addColumn<bool>("comprueba"); // "Aceptar" is a handler itself
    QTest::addColumn<bool>("enPagina");
    QTest::addColumn<bool>("alSalir"); // it is calculated when he leaves the field
    // The three low bits of i are the first three columns, and i >> 3 chooses the way: 0 command,
    // 1 handler, 2 page, 3 leaving the field. So 13 is "price and total, instructions, seen,
    // handler". The loop ends at 28, hence the rows for leaving have bit 4 clear and are all
    // "unseen". In the name i >= 24 is asked first, as such numbers have the bits 8 and 16 set,
    // too.
    for (int i = 0; i < 28; ++i)
        QTest::addRow("%s, %s, %s, %s", i & 1 ? "price and total" : "price", i & 2 ? "script" : "instructions",
                      i & 4 ? "seen" : "unseen",
                      i >= 24  ? "left"
                      : i & 8  ? "handler"
                      : i & 16 ? "command, in a page"
                               : "command")
            << bool(i & 1) << bool(i & 2) << bool(i & 4) << (i >> 3 == 1) << (i >> 3 == 2) << (i >> 3 == 3);
}

void tst_lo_mostrado_se_guarda::elTotalEsDeTodos()
{
    QFETCH(bool, suTotal);
    QFETCH(bool, guion);
    QFETCH(bool, seEntera);
    QFETCH(bool, comprueba);
    QFETCH(bool, enPagina);
    QFETCH(bool, alSalir);
    // The forms stay in the box from row to row, so each row needs an id of its own.
    static int numero = 0;
    const QByteArray id = "TOTAL" + QByteArray::number(++numero);
    Formulario compra = Compra(id.constData());
    Calcula(compra, "CANTIDAD", guion, alSalir ? sgPierdeFoco : sgValueChanged);
    if (comprueba)
        compra.Comprueba({{"#CANTIDAD>99", "\"Demasiadas\"", "CANTIDAD"}});
    // Controls in a page are reached through the tab control and the page, as in
    // "PAGINAS.TOTAL17.CANTIDAD"; without a page the prefix is empty.
    const QByteArray fuera = id + "_FUERA", dentro = enPagina ? "PAGINAS." + id + '.' : QByteArray();
    if (enPagina) {
        Formulario conPaginas(m_caja, fuera.constData(), "Compra", "COMPRAS", "CLIENTE", 500, 400);
        conPaginas.Pestanas("PAGINAS", {0, 0, 500, 350}, {id.constData()});
        conPaginas.Botones(false);
    }
    const zdir n = Nueva();
    m_dialogo = Abre((enPagina ? fuera : id).constData(), "COMPRAS", n);
    QVERIFY(m_dialogo);
    // The form now counts 10 x 2 = 20, with the price it read on opening. With `alSalir` that
    // happens only at the Tab that follows.
    Teclea((dentro + "CANTIDAD").constData(), "2");
    if (alSalir)
        QTest::keyClick(m_dialogo->windowHandle(), Qt::Key_Tab);
    Ficha suya = Guardada(n);
    m_otro->Bloquea(suya);
    // He stores the price 20 for his quantity 1, with the total 20 or with the old 10. Neither may
    // survive: the new price and the typed quantity give 20 x 2 = 40.
    m_otro->Modifica(suya.Pon("PRECIO", 20).Pon("TOTAL", suTotal ? 20 : 10));
    m_otro->Confirma();
    if (seEntera) {
        GetGestorSucursalesRun()->RunControlRefrescoSucursalesDatos(true);
        // The comma operator refreshes the form again at each try, before its total is read.
        QTRY_COMPARE((m_formulario->Refrescar(), Visto((dentro + "TOTAL").constData())), QString("40,00"));
    }
    Pulsa("ACEPTAR");
    QTRY_VERIFY2(!m_dialogo->isVisible(), qPrintable(m_mensajes.join('|')));
    QCOMPARE(m_mensajes, QStringList());
    const Ficha guardada = Guardada(n);
    QCOMPARE(guardada.Texto("PRECIO") + '|' + guardada.Texto("CANTIDAD") + '|' + guardada.Texto("TOTAL"),
             QString("20.00|2|40.00"));
}

/// Both have typed another price: he reads that, and nothing of the total; what he insists on is stored, with its
/// total.
void tst_lo_mostrado_se_guarda::loCalculadoNoPisaLoTecleado()
{
    Formulario compra = Compra("INSISTE");
    Calcula(compra, "CANTIDAD", false);
    Calcula(compra, "PRECIO", false);
    const zdir n = Nueva();
    m_dialogo = Abre("INSISTE", "COMPRAS", n);
    QVERIFY(m_dialogo);
    // The handler of the price makes the total 15 x 1 = 15. Nobody has typed that total, so it may
    // not be reported as a conflict.
    Teclea("PRECIO", "15");
    Ficha suya = Guardada(n);
    m_otro->Bloquea(suya);
    m_otro->Modifica(suya.Pon("PRECIO", 20).Pon("CANTIDAD", 3).Pon("TOTAL", 60));
    m_otro->Confirma();
    Pulsa("ACEPTAR");
    QCOMPARE(m_mensajes.size(), 1);
    QVERIFY2(m_mensajes.first().contains("En \"Precio\" ha escrito: 20,00") && !m_mensajes.first().contains("Total"),
             qPrintable(m_mensajes.first()));
    QVERIFY(m_dialogo->isVisible());
    // The quantity 3 of the colleague has been taken over, as the user did not touch it, and his
    // own price stays: 15 x 3 = 45.
    QCOMPARE(Visto("TOTAL"), QString("45,00"));
    // Accepting again after the message means insisting on the price 15.
    Pulsa("ACEPTAR");
    QTRY_VERIFY2(!m_dialogo->isVisible(), qPrintable(m_mensajes.join('|')));
    QCOMPARE(Guardada(n).Texto("PRECIO") + '|' + Guardada(n).Texto("TOTAL"), QString("15.00|45.00"));
}

void tst_lo_mostrado_se_guarda::loDeOtroNoSeRepite_data()
{
    QTest::addColumn<QString>("campo"); // that the colleague changes
    QTest::addColumn<QString>("queda");
    // The colleague writes 7 into one field while the user types the quantity 3. The handler has
    // not read the name, so it does not run again: one note, one message.
    QTest::newRow("name") << "NAME"
                          << "7|10.00|3|30.00, 1 notes, 1 messages";
    // The handler has read the price, so it runs again and gives 7 x 3 = 21, with a second note
    // and a second message.
    QTest::newRow("price") << "PRECIO"
                           << "Antes|7.00|3|21.00, 2 notes, 2 messages";
    // The handler has written the total, so it runs again and puts 10 x 3 = 30 over the 7.
    QTest::newRow("total") << "TOTAL"
                           << "Antes|10.00|3|30.00, 2 notes, 2 messages";
}

/// Handlers run again only for what they have read, or written: that may come from lines which have changed, too.
void tst_lo_mostrado_se_guarda::loDeOtroNoSeRepite()
{
    QFETCH(QString, campo);
    const QByteArray id = "NOTA_" + campo.toLatin1(), texto = '"' + id + '"';
    Formulario compra = Compra(id.constData());
    // Besides the total, each run stores a record in PROVINCIAS named after this form and shows a
    // message. Counting both tells how often the handler ran, and the id keeps the rows apart.
    compra.Al(
        "CANTIDAD", sgValueChanged, "CALCULA", "Calcula",
        {{ciModificarCampo, {"TOTAL", "#PRECIO*#CANTIDAD"}, {}},
         {ciCrearNuevaFichaMemoria, {"nota", "PROVINCIAS"}, {{ciModificarCampo, {"NAME", texto.constData()}, {}}}},
         {ciAltaFicha, {"nota"}, {}},
         {ciMensaje, {"\"Anotado\"", "0"}, {}}});
    const zdir n = Nueva();
    m_dialogo = Abre(id.constData(), "COMPRAS", n);
    QVERIFY(m_dialogo);
    Teclea("CANTIDAD", "3");
    Ficha suya = Guardada(n);
    m_otro->Bloquea(suya);
    m_otro->Modifica(suya.Pon(campo.toLatin1().constData(), 7));
    m_otro->Confirma();
    Pulsa("ACEPTAR");
    QTRY_VERIFY2(!m_dialogo->isVisible(), qPrintable(m_mensajes.join('|')));
    const Ficha guardada = Guardada(n);
    QStringList queda;
    for (const char* suyo : {"NAME", "PRECIO", "CANTIDAD", "TOTAL"})
        queda << guardada.Texto(suyo);
    QTEST(QString("%1, %2 notes, %3 messages")
              .arg(queda.join('|'))
              .arg(m_otro->Lee("PROVINCIAS", "NAME", id).size())
              .arg(m_mensajes.count("Anotado")),
          "queda");
}

void tst_lo_mostrado_se_guarda::cadaEleccionCuenta()
{
    Formulario compra = Compra("BUSCA");
    ZCMapObjeto* control = Nuevo(compra.Objeto(), moControl, "ARTICULO", "Artículo");
    SetTipoControl(control, ctDataCatcherEdit);
    SetRectControl(control, {10, 210, 300, 30});
    SetContenidoControl(control, Formula("#PRECIO"));
    SetTablaApuntadaControl(control, Busca(m_caja, moTabla, "COMPRAS")->GetFullID());
    SetIDCampoDeLaTablaApuntadaControl(control, Id("NAME"));
    // Choosing a purchase by its name writes twice its price into #PRECIO: "Cafe" costs 10, which
    // gives 20.
    SetFormulaResultTablaApuntadaControl(control, Formula("#PRECIO*2"));
    // Both are from the same town, which such a control shows, too.
    control = Nuevo(compra.Objeto(), moControl, "DONDE", "Dónde");
    SetTipoControl(control, ctDataCatcherEdit);
    SetRectControl(control, {10, 250, 300, 30});
    SetContenidoControl(control, Formula("#POBLACION"));
    SetContenidoInicialControl(control, Formula("#POBLACION"));
    SetTablaApuntadaControl(control, Busca(m_caja, moTabla, "POBLACIONES")->GetFullID());
    SetIDCampoDeLaTablaApuntadaControl(control, Id("NAME"));
    SetFormulaResultTablaApuntadaControl(control, Formula("#ID"));
    Nueva("Cafe");
    const zdir fichas[] = {Nueva(), Nueva()};
    m_dialogo = Abre("BUSCA", "COMPRAS", fichas[0]);
    QVERIFY(m_dialogo);
    // In each purchase the same article is chosen twice with another price typed in between. The
    // second choice has the same text as the first and must count all the same: 20, then 5, then
    // 20 again.
    for (const zdir n : fichas) {
        QCOMPARE(m_formulario->GetDir(), n);
        // What was searched for in the purchase before must not stay in the control.
        QCOMPARE(Visto("ARTICULO"), QString());
        Elige("ARTICULO", "Cafe");
        QCOMPARE(Visto("PRECIO"), QString("20,00"));
        Elige("PRECIO", "5");
        Elige("ARTICULO", "Cafe");
        QCOMPARE(Visto("PRECIO"), QString("20,00"));
        Responde(QMessageBox::Yes);
        // The index is 1 while n is the first purchase and 0 for the second, so this goes to the
        // other one. Leaving with changes asks, and the answer has been prepared above.
        m_formulario->SetDir(fichas[n == fichas[0]]);
        QApplication::setActiveWindow(m_dialogo.get()); // as window managers do
        QCOMPARE(Guardada(n).Texto("PRECIO") + '|' + Guardada(n).Texto("POBLACION"), QString("20.00|1"));
    }
    QCOMPARE(m_mensajes, QStringList());
}

void tst_lo_mostrado_se_guarda::loElegidoEstaDondeSeHaElegido()
{
    Compra("PROVINCIA");
    const zdir n = Nueva(), vieja = Nueva();
    Ficha asi = Guardada(vieja);
    m_otro->Bloquea(asi);
    // Town 2 is in Navarra while the purchase stays in province 1: a pair that the form itself
    // would not offer.
    m_otro->Modifica(asi.Pon("POBLACION", "2")); // for years
    m_otro->Confirma();
    m_dialogo = Abre("PROVINCIA", "COMPRAS", n);
    QVERIFY(m_dialogo);
    // Rioja is the province already, so choosing it again keeps the town.
    Elige("PROVINCIA_NAME", "Rioja");
    QCOMPARE(Visto("POBLACION_NAME"), QString("Calahorra"));
    Elige("PROVINCIA_NAME", "Navarra");
    QCOMPARE(Visto("POBLACION_NAME"), QString());
    m_formulario->acceptNoClose();
    QCOMPARE(Guardada(n).Texto("PROVINCIA") + '|' + Guardada(n).Texto("POBLACION"), QString("2|0"));
    m_dialogo = Abre("PROVINCIA", "COMPRAS", vieja);
    QVERIFY(m_dialogo);
    // Only the name is touched, so the town that does not fit its province has to survive the
    // save.
    Elige("NAME", "Otro");
    Pulsa("ACEPTAR");
    QCOMPARE(Guardada(vieja).Texto("NAME") + '|' + Guardada(vieja).Texto("POBLACION"), QString("Otro|2"));
    QCOMPARE(m_mensajes, QStringList());
}

/// Who misses one adds it, and comes back. That rows move is no change of the record, nor that what is chosen has gone.
void tst_lo_mostrado_se_guarda::loAnadidoSeOfreceEnSuLista()
{
    const auto agrega = [this](const char* nombre) {
        Ficha provincia = m_otro->Nueva("PROVINCIAS");
        m_otro->Agrega(provincia.Pon("NAME", nombre));
        m_otro->Confirma();
        return provincia;
    };
    const QString origen = agrega("Soria").Texto("ID");
    const zdir n = Nueva();
    Ficha compra = Guardada(n);
    m_otro->Bloquea(compra);
    m_otro->Modifica(compra.Pon("ORIGEN", origen));
    m_otro->Confirma();
    Formulario formulario(m_caja, "ORIGEN", "Compra", "COMPRAS", "CLIENTE", 460, 300);
    formulario.Columna(16, 16, 100, 200);
    SetTipoControl(formulario.Campo("#ORIGEN.NAME"), ctComboBox);
    ZCMapObjeto* control = Nuevo(formulario.Objeto(), moControl, "LISTA", "Lista");
    SetTipoControl(control, ctListBox);
    // Shows the same link as the combo box, so both have to follow when rows are added.
    SetContenidoControl(control, Formula("#ORIGEN.NAME"));
    SetRectControl(control, {16, 100, 200, 100});
    m_dialogo = Abre("ORIGEN", "COMPRAS", n);
    QVERIFY(m_dialogo);
    auto* combo = Control<ZBoundFieldComboBox>("ORIGEN_NAME");
    auto* lista = Control<ZBoundFieldListBox>("LISTA");
    // Opening the popup is what makes the combo box take in new provinces; it is closed again at
    // once.
    const auto abreLista = [combo] {
        combo->showPopup();
        combo->hidePopup();
    };
    const int fila = combo->currentIndex();
    agrega("Alicante");
    abreLista();
    // "Alicante" sorts before "Soria", so the chosen one moves down a row. "Almería" moves it once
    // more, which the list shows after being hidden and shown.
    QCOMPARE(combo->currentIndex(), fila + 1);
    agrega("Almería");
    m_dialogo->hide();
    m_dialogo->show();
    QCOMPARE(lista->currentRow(), fila + 2);
    QVERIFY(!m_formulario->SeEscribe());

    Ficha elegida = m_otro->LeeUna("PROVINCIAS", "ID", origen);
    m_otro->Bloquea(elegida);
    m_otro->Elimina(elegida);
    m_otro->Confirma();
    abreLista();
    QCOMPARE(combo->currentIndex(), -1);
    QVERIFY(!m_formulario->SeEscribe());
    m_formulario->acceptNoClose();
    // The province has been deleted and the combo box has no row for it, yet nobody chose anything
    // else: the link is stored as it was.
    QCOMPARE(Guardada(n).Texto("ORIGEN"), origen);
}

void tst_lo_mostrado_se_guarda::loRehusadoNoSeGuarda_data()
{
    QTest::addColumn<bool>("boton"); // the handler of "Aceptar" says no, not that of the field
    QTest::addColumn<QString>("camino");
    // Gives eleven rows. "button, command" is left out because accept() is called directly there,
    // without the button whose handler would refuse.
    for (const bool boton : {false, true})
        for (const char* camino : {"Aceptar", "Return", "Alt", "command", "next", "close"})
            if (!boton || strcmp(camino, "command") != 0)
                QTest::addRow("%s, %s", boton ? "button" : "field", camino) << boton << QString(camino);
}

void tst_lo_mostrado_se_guarda::loRehusadoNoSeGuarda()
{
    QFETCH(bool, boton);
    QFETCH(QString, camino);
    const char* const id = boton ? "REHUSA_BOTON" : "REHUSA_CAMPO";
    std::vector<Paso> pasos = {{ciIf, {"#NAME=\"Mal\""}, {{ciSetRetornoProcesoNo, {}, {}}}}};
    // Counts the runs of the field's handler; the check of the name comes first and says no to
    // "Mal".
    if (!boton)
        pasos.push_back({ciModificarCampo, {"CANTIDAD", "#CANTIDAD+1"}, {}});
    // The first row of each kind builds the form, and the later ones find it in the box.
    if (!m_caja->GetObjeto(moFormulario, Id(id)))
        Compra(id).Al(boton ? "ACEPTAR" : "NAME", boton ? sgBotonPulsado : sgPierdeFoco, "REHUSA", "Rehúsa", pasos);
    const zdir n = Nueva(), otra = Nueva();
    m_dialogo = Abre(id, "COMPRAS", n);
    QVERIFY(m_dialogo);
    QWindow* ventana = m_dialogo->windowHandle();
    const auto sale = [&] {
        // These two ways ask whether to save, so the answer must be ready before the question
        // blocks the test.
        if (camino == "next" || camino == "close")
            Responde(QMessageBox::Yes);
        if (camino == "Aceptar")
            Pulsa("ACEPTAR");
        else if (camino == "Return")
            QTest::keyClick(ventana, Qt::Key_Return);
        else if (camino == "Alt")
            QTest::keyClick(ventana, Qt::Key_R, Qt::AltModifier);
        else if (camino == "command")
            m_formulario->accept();
        else if (camino == "next")
            m_formulario->SetDir(otra);
        else
            m_dialogo->close();
        HazLoAplazado();
    };
    // Tried twice, since a refusal must not let the same text through the next time.
    for (int vez = 0; vez < 2; ++vez) {
        Teclea("NAME", "Mal");
        sale();
        QVERIFY(m_dialogo->isVisible());
        QCOMPARE(m_formulario->GetDir(), n);
        QCOMPARE(Visto("NAME"), QString("Mal"));
        QCOMPARE(Guardada(n).Texto("NAME"), QString("Antes"));
    }
    Teclea("NAME", "Bien");
    sale();
    QCOMPARE(Guardada(n).Texto("NAME"), QString("Bien"));
    // The quantity starts at 1 and grows with each departure from the field: two refused and one
    // accepted make 4. The handler of the button adds nothing.
    QCOMPARE(Guardada(n).Texto("CANTIDAD"), QString(boton ? "1" : "4")); // he has left the field three times
    QCOMPARE(m_mensajes, QStringList());
}

void tst_lo_mostrado_se_guarda::tambienSeDejaUnaCasilla()
{
    Formulario compra = Compra("CASILLA");
    ZCMapObjeto* casilla = Nuevo(compra.Objeto(), moControl, "URGENTE", "Urgente");
    SetTipoControl(casilla, ctBotonDeCheck);
    SetRectControl(casilla, {16, 210, 200, 30});
    compra.Al("URGENTE", sgPierdeFoco, "SUMA", "Suma", {{ciModificarCampo, {"CANTIDAD", "#CANTIDAD+1"}, {}}});
    const zdir n = Nueva();
    m_dialogo = Abre("CASILLA", "COMPRAS", n);
    QVERIFY(m_dialogo);
    Teclea("NAME", "Otro");
    Control<QWidget>("URGENTE")->setFocus();
    Responde(QMessageBox::Yes);
    m_dialogo->close();
    // Closing the dialog counts as leaving the check box that has the focus, and just once: 1 + 1
    // = 2.
    QCOMPARE(Guardada(n).Texto("NAME") + '|' + Guardada(n).Texto("CANTIDAD"), QString("Otro|2"));
}

void tst_lo_mostrado_se_guarda::loDelGuionSeVe()
{
    Formulario compra = Compra("GUION");
    Calcula(compra, "CANTIDAD", true);
    // Made without steps, as the script set below does the work.
    compra.Al("NAME", sgValueChanged, "RECORTA", "Recorta", {});
    ZCMapObjeto* manejador = compra.Objeto()->GetObjeto(moEventoSlot, Id("RECORTA"));
    SetLenguajeEventoSlot(manejador, 1);
    SetFileScriptEventoSlot(manejador, "theRegisterIn.setField('NAME', "
                                       "theRegisterIn.fieldToString('NAME').toUpperCase());");
    m_dialogo = Abre("GUION", "COMPRAS", Nueva());
    QVERIFY(m_dialogo);
    Teclea("CANTIDAD", "3");
    QCOMPARE(Visto("TOTAL"), QString("30,00"));
    Teclea("NAME", "Uno");
    QCOMPARE(Visto("NAME"), QString("Uno")); // he is still typing
    QTest::keyClick(m_dialogo->windowHandle(), Qt::Key_Tab);
    QCOMPARE(Visto("NAME"), QString("UNO"));
}

// The class with Q_OBJECT is defined in this source file, so its moc output has to be included
// below it.
QTEST_MAIN(tst_lo_mostrado_se_guarda)
#include "tst_lo_mostrado_se_guarda.moc"
