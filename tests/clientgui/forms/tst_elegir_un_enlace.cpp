/*
 * Chooses the province of a shipment by typing, from the list, with buttons, scripts and an
 * action, and checks that the record, the screen and the town that depends on it agree afterwards.
 * initTestCase() builds the tables, provinces, towns and forms that the tests share. AbreUno()
 * then stores a fresh shipment and opens it, small helpers send keys or read back, and a handler
 * counts in VECES how often it has run. cleanup() drops the edits before the dialog goes. The rows
 * of the first test depend on their order, as one needs a province that earlier ones create.
 */
#include "core/kinds/Action.h"
#include "core/kinds/EventoSlot.h"
#include "core/kinds/IndiceLocalizador.h"
#include "core/kinds/Localizador.h"
#include "core/kinds/Subindexador.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/Poblaciones.h"
#include "tests/clientgui/forms/BancoFormularios.h"

/// Whichever way people choose a linked record, the same follows from it.
class tst_elegir_un_enlace : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void cleanup();
    void cadaCaminoLlevaALoMismo_data();
    void cadaCaminoLlevaALoMismo();
    void loDeDebajoEsperaAQueSeDejeElCampo();
    void suUnidadLoSigue();
    void escapeDejaLoQueHabia_data();
    void escapeDejaLoQueHabia();
    void trasUnNombreQueNoEstaSeTecleaOtro();

    // Keeps the messages so that a test can demand that there were none. Qt Test takes slots
    // without parameters for tests, so the parameters also keep this one from being run as one.
    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    static void PonTablas(const Solucion&);
    /// A parcel to a town in a province, which counts how often a handler has heard of another province.
    Formulario Envio(const char* id, const char* encima = "PROVINCIA");
    void Busca(Formulario&);
    /// To Calahorra, in Rioja.
    bool AbreUno(const char* formulario);
    QString Visto(const char* control) { return Control<QWidget>(control)->property("text").toString(); }
    // Reads the record as it stands and moves nothing into it from the controls first. Comparing
    // this with Visto() therefore tells whether what the line shows has already reached the
    // record.
    QString Valor(const char* campo)
    {
        ZCDato valor;
        m_formulario->GetFicha()->GetCampo(QString(campo), valor);
        return valor.GetTexto();
    }
    // Sent to the window and not to a widget, so that Qt delivers it where a user's key would go:
    // to the open list, or else to whatever has the focus in the dialog.
    void Tecla(int tecla)
    {
        QWidget* lista = QApplication::activePopupWidget();
        QTest::keyClick(lista ? lista->windowHandle() : m_dialogo->windowHandle(), Qt::Key(tecla));
    }
    // Types on from where the user is, without selecting or clearing anything first: "oja" after
    // "Ri" makes Rioja, even when Ribera has been offered meanwhile. The letter travels as the
    // text of the event, so no key code is needed.
    void Sigue(const QString& texto)
    {
        QWidget* lista = QApplication::activePopupWidget();
        for (const QChar letra : texto)
            QTest::sendKeyEvent(QTest::Click, lista ? lista : QApplication::focusWidget(), Qt::Key_unknown, letra, {});
    }

    ZCMapCaja* m_caja = nullptr;
    const ZCMapObjeto* m_accion = nullptr;
    std::unique_ptr<ZCFormularioDlg> m_dialogo;
};

void tst_elegir_un_enlace::PonTablas(const Solucion& solucion)
{
    Tabla poblaciones = PonPoblaciones(solucion);
    poblaciones.Texto("CP", "Código postal", 8);
    poblaciones.Indice("CP", "Código postal", tiAceptaRepetidas, {"CP", "NAME"});
    Tabla envios = TablaConNombre(solucion, "ENVIOS", "Envío");
    envios.Numero("VECES", "Veces", 4);
    envios.Texto("CP", "Código postal", 8);
    envios.Enlace("PROVINCIA", "Provincia", "PROVINCIAS");
    envios.Enlace("POBLACION", "Población", "POBLACIONES");
}

void tst_elegir_un_enlace::initTestCase()
{
    const QString motivo = Arranca(this, &PonTablas);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_caja = GetEstibador()->GetCaja("ribera.zca");
    m_caja->SetBloqueada(true);
    // This order gives the numbers that the tests expect: Rioja 1, Navarra 2, Ribera 3. Rioja and
    // Ribera both begin with "Ri", which makes half a name ambiguous, and Ribera is left without a
    // town.
    for (const char* nombre : {"Rioja", "Navarra", "Ribera"}) {
        Ficha provincia = m_otro->Nueva("PROVINCIAS");
        m_otro->Agrega(provincia.Pon("NAME", nombre));
    }
    for (const auto& [nombre, provincia, cp] : {std::tuple("Calahorra", "1", "26500"), {"Tudela", "2", "31500"}}) {
        Ficha poblacion = m_otro->Nueva("POBLACIONES");
        m_otro->Agrega(poblacion.Pon("NAME", nombre).Pon("PROVINCIA", provincia).Pon("CP", cp));
    }
    m_otro->Confirma();

    const ZCMapObjeto* provincias = ::Busca(m_caja, moTabla, "PROVINCIAS");
    Rejilla(m_caja, "PROVINCIAS", "Provincias", "PROVINCIAS", nullptr, {{"#NAME", "Nombre", 200}});
    ZCMapObjeto* localizador = Nuevo(m_caja, moLocalizador, "PROVINCIAS", "Busca una provincia", provincias);
    SetRejillaLocalizador(localizador, Ref(m_caja, moRejilla, "PROVINCIAS"));
    SetIndiceIndiceLocalizador(Nuevo(localizador, moIndiceLocalizador, "NAME", ""), Id("NAME"));
    Formulario provincia(m_caja, "PROVINCIA", "Provincia", "PROVINCIAS", "CLIENTE", 300, 100);
    provincia.Columna(16, 16, 60, 200);
    provincia.Campo("#NAME");
    provincia.Botones(false);
    ZCMapObjeto* accion =
        Nuevo(m_caja, moAction, "BUSCA_PROVINCIA", "Busca la provincia", ::Busca(m_caja, moTabla, "ENVIOS"));
    SetComandoAction(accion, accLocalizarMaestro);
    SetIDCampoComandoAction(accion, Id("PROVINCIA"));
    SetIDObjetoComandoAction(accion, Total(localizador));
    m_accion = accion;

    Formulario envio = Envio("ENVIO");
    Busca(envio);
    // Below the fields of the same form, in a page, and around one.
    Envio("SIN_BOTON");
    // Has the buttons but no control for the province, so its commands work on a link that this
    // page does not show. BOTON_DENTRO takes it in as a page below.
    Formulario soloBoton(m_caja, "SOLO_BOTON", "Envío", "ENVIOS", "CLIENTE", 500, 100);
    Busca(soloBoton);
    Formulario botonDentro = Envio("BOTON_DENTRO");
    botonDentro.Pestanas("PAGINAS", {0, 250, 500, 140}, {"SOLO_BOTON"});
    Formulario botonFuera(m_caja, "BOTON_FUERA", "Envío", "ENVIOS", "CLIENTE", 500, 420);
    Busca(botonFuera);
    botonFuera.Pestanas("PAGINAS", {0, 60, 500, 300}, {"SIN_BOTON"});
    Formulario combo = Envio("COMBO");
    SetTipoControl(combo.Objeto()->GetObjeto(moControl, Id("PROVINCIA_NAME")), ctComboBox);
    Busca(combo);
    Envio("CON_CP", "CP").Campo("#CP");
    Formulario conSufijo(m_caja, "CON_SUFIJO", "Envío", "ENVIOS", "CLIENTE", 500, 200);
    conSufijo.Columna(16, 16, 100, 200);
    conSufijo.Campo("#NAME");
    // Joins a field of the linked record with one of the shipment itself. For province 1 and the
    // name Uno the control reads "1 Rioja Uno", so a change of either one has to refresh it.
    SetSufijoControl(conSufijo.Campo("#PROVINCIA"), Formula("\" \"+#PROVINCIA.NAME+\" \"+#NAME"));
    Busca(conSufijo);
}

Formulario tst_elegir_un_enlace::Envio(const char* id, const char* encima)
{
    Formulario envio(m_caja, id, "Envío", "ENVIOS", "CLIENTE", 500, 420);
    envio.Columna(16, 16, 100, 200);
    ZCMapObjeto* provincia = envio.Campo("#PROVINCIA.NAME");
    SetIDObjetoPVCListaControl(provincia, Total(m_caja, moRejilla, "PROVINCIAS"));
    // Limits the towns to those that an index finds for the field named by encima. With PROVINCIA
    // that is the index PROVINCIA and the formula "#PROVINCIA", with CP it is CP and "#CP"; index
    // and field must therefore have the same name.
    ZCMapObjeto* sub = envio.Campo("#POBLACION.NAME")->NewObjeto(moSubindexador);
    SetIndiceSubindexador(sub, Id(encima));
    SetFormulasDeResolucionSubindexador(sub, {Formula(('#' + QByteArray(encima)).constData())});
    envio.Campo("#NAME");
    // Both signals lead to the same handler, which adds one to VECES. If one choice set off both,
    // the count would be 2 where the rows expect 1.
    for (const EMISignalEventoConnect cuando : {sgValueChanged, sgItemActivado})
        envio.Al("PROVINCIA_NAME", cuando, "CUENTA", "Cuenta", {{ciModificarCampo, {"VECES", "#VECES+1"}, {}}});
    return envio;
}

/// Every command that leads to another province.
void tst_elegir_un_enlace::Busca(Formulario& formulario)
{
    // Puts the row of buttons near the lower edge: at 380 in a form 420 high. They stand 90 apart
    // from 10 to 370, and GUION and PONE fill the gap between NUEVO and EDITAR.
    const int y = GetAltoFormulario(formulario.Objeto()) - 40;
    for (const auto& [id, comando, objeto] :
         {std::tuple("BUSCAR", cmdLocalizarMaestro, Total(m_caja, moLocalizador, "PROVINCIAS")),
          {"NUEVO", cmdAltaDeMaestro, Total(m_caja, moFormulario, "PROVINCIA")},
          {"EDITAR", cmdEdicionDeMaestro, Total(m_caja, moFormulario, "PROVINCIA")}})
        SetIDCampoComandoControl(formulario.Boton(id, id,
                                                  {id[0] == 'B'   ? 10
                                                   : id[0] == 'N' ? 100
                                                                  : 370,
                                                   y, 80, 28},
                                                  comando, objeto),
                                 Id("PROVINCIA"));
    // GUION opens the locator, so it has to be answered like BUSCAR. PONE asks nothing: it reads
    // province 2 and hands it to the control, which is why its rows expect Navarra. The second
    // control path is for BOTON_FUERA, where the province is inside a page.
    const char* const guiones[][2] = {
        {"GUION", "theRoot.dataView().execFindMaster('PROVINCIA', 'ribera.zca/PROVINCIAS');"},
        {"PONE",
         "var p = new ZRegister(theRoot); p.setTable('ribera.zcd/PROVINCIAS');"
         "p.readRegister('ID', [2], 0); var f = theRoot.dataView();"
         "(f.control('PROVINCIA_NAME') || f.control('PAGINAS.SIN_BOTON.PROVINCIA_NAME')).setMasterRegister(p);"}};
    for (const auto& [id, texto] : guiones) {
        ZCMapObjeto* manejador = Nuevo(formulario.Objeto(), moEventoSlot, id, id);
        SetLenguajeEventoSlot(manejador, 1);
        SetFileScriptEventoSlot(manejador, texto);
        ZCMapObjeto* boton = formulario.Boton(id, id, {id[0] == 'G' ? 190 : 280, y, 80, 28}, cmdEjecutarManejador);
        SetIDEventoComandoControl(boton, Id(id));
    }
}

// The form has to drop its edits while it still exists, so this comes before the dialog is
// destroyed. A test may also call it halfway, to go on with another form.
void tst_elegir_un_enlace::cleanup()
{
    if (m_formulario)
        m_formulario->DescartaCambios();
    m_dialogo.reset();
    m_mensajes.clear();
}

// Stores and confirms a new shipment on each call, so VECES starts at 0 whatever earlier tests
// did. It begins in Rioja with Calahorra and the postal code of that town.
bool tst_elegir_un_enlace::AbreUno(const char* formulario)
{
    Ficha envio = m_otro->Nueva("ENVIOS");
    m_otro->Agrega(envio.Pon("NAME", "Uno").Pon("PROVINCIA", "1").Pon("POBLACION", "1").Pon("CP", "26500"));
    m_otro->Confirma();
    m_dialogo = Abre(formulario, "ENVIOS", envio.GetRegistro().GetDir());
    return bool(m_dialogo);
}

void tst_elegir_un_enlace::cadaCaminoLlevaALoMismo_data()
{
    QTest::addColumn<QByteArray>("formulario");
    QTest::addColumn<QString>("camino");
    QTest::addColumn<QString>("provincia");
    QTest::addColumn<QString>("sigue"); ///< how often the handler has run, and the town
    const auto fila = [](const char* formulario, const char* camino, const char* provincia, const char* sigue) {
        QTest::addRow("%s, %s, %s", formulario, camino, provincia)
            << QByteArray(formulario) << QString(camino) << QString(provincia) << QString(sigue);
    };
    for (const char* camino : {"typed", "completed", "to its end", "list", "BUSCAR", "action", "GUION"}) {
        // Going from Rioja to Navarra is one change, and Calahorra is not there, so the town is
        // emptied: "1|". Rioja again is no change, so nothing is counted and the town stays.
        fila("ENVIO", camino, "Navarra", "1|");
        fila("ENVIO", camino, "Rioja", "0|Calahorra");
    }
    fila("ENVIO", "PONE", "Navarra", "1|");
    fila("BOTON_FUERA", "PONE", "Navarra", "1|");
    // Each of these rows leaves a Soria behind in the shared tables. The row further down that
    // deletes a province begins by typing Soria, so it must come after them.
    for (const char* formulario : {"ENVIO", "BOTON_DENTRO", "BOTON_FUERA", "COMBO"})
        fila(formulario, "NUEVO", "Soria", "1|");
    for (const char* formulario : {"BOTON_DENTRO", "BOTON_FUERA", "COMBO"}) {
        fila(formulario, "BUSCAR", "Navarra", "1|");
        fila(formulario, "BUSCAR", "Rioja", "0|Calahorra");
    }
    fila("BOTON_FUERA", "action", "Navarra", "1|");
    fila("ENVIO", "EDITAR", "Rioja", "0|Calahorra");
    // Typing Soria over Rioja counts once, and deleting it from its own form empties the link and
    // counts again.
    fila("ENVIO", "EDITAR", "", "2|"); // another one, which is deleted
    for (const char* formulario : {"BOTON_DENTRO", "BOTON_FUERA"})
        fila(formulario, "GUION", "Navarra", "1|");
}

void tst_elegir_un_enlace::cadaCaminoLlevaALoMismo()
{
    QFETCH(QByteArray, formulario);
    QFETCH(QString, camino);
    QFETCH(QString, provincia);
    QVERIFY(AbreUno(formulario.constData()));
    const QByteArray dentro = formulario == "BOTON_FUERA" ? "PAGINAS.SIN_BOTON." : "";
    const QByteArray control = dentro + "PROVINCIA_NAME", poblacion = dentro + "POBLACION_NAME";
    auto* enlace = Control<QWidget>(control.constData());
    QVERIFY(enlace);
    const bool combo = formulario == "COMBO";
    const auto aMano = [&](const QString& tecleado) { Teclea(control.constData(), tecleado); };
    if (camino == "typed") {
        aMano(provincia);
    } else if (camino == "completed" || camino == "to its end") {
        // Three letters tell the provinces apart here, "Nav" or "Rio". The rest appears after a
        // moment, hence the comparison that waits; typing "arra" or "ja" over it must not count as
        // another change.
        aMano(provincia.left(3));
        QTRY_COMPARE(Visto(control.constData()), provincia);
        if (camino != "completed")
            Sigue(provincia.mid(3));
    } else if (camino == "list") {
        enlace->setFocus();
        Tecla(Qt::Key_F4);
        // The list begins on Rioja, and two steps up, past Ribera, lead to Navarra. The limit ends
        // the search if Navarra does not turn up.
        for (int i = 0; i < 3 && Visto(control.constData()) != "Navarra"; ++i)
            Tecla(Qt::Key_Up);
        QCOMPARE(Visto(control.constData()), QString("Navarra"));
        while (Visto(control.constData()) != provincia)
            Tecla(Qt::Key_Down);
        QCOMPARE(Valor("VECES"), QString("0"));
        Tecla(Qt::Key_Return);
    } else {
        if (!combo) {
            // Leaves something in the field that the command has to replace. Nobody is called
            // "Riojx", so it gets a reason, which must be gone at the end; "Soria" exists and gets
            // none.
            aMano(provincia.isEmpty() ? "Soria" : "Riojx");
            Control<QWidget>((dentro + "NAME").constData())->setFocus();
            QCOMPARE(ZCTecleado::MotivoDe(enlace).isEmpty(), provincia.isEmpty());
        }
        // One answer for both kinds of window. With a ZCPVControlFormulario inside, it is the
        // province's own form, which is accepted or, when no name is expected, deleted; without
        // one it is the locator, where Return chooses.
        const auto responde = [&](QWidget* modal) {
            auto* linea = modal->findChild<QLineEdit*>();
            QVERIFY(linea);
            linea->setFocus();
            linea->selectAll();
            QTest::keyClicks(linea, provincia);
            auto* nueva = modal->findChild<ZCPVControlFormulario*>();
            if (!nueva)
                QTest::keyClick(linea, Qt::Key_Return);
            else if (provincia.isEmpty())
                nueva->eliminate();
            else
                nueva->accept();
        };
        // Must be set before the command runs, because a modal window does not let that call
        // return until it is answered.
        if (camino != "PONE")
            CuandoPregunte(responde);
        if (camino == "action")
            m_formulario->RunAction(m_accion);
        else
            Pulsa((formulario == "BOTON_DENTRO" ? "PAGINAS.SOLO_BOTON." + camino : camino).toLatin1().constData());
    }
    Control<QWidget>((dentro + "NAME").constData())->setFocus();
    QCOMPARE(Visto(combo ? poblacion.constData() : control.constData()), combo ? Valor("POBLACION.NAME") : provincia);
    QCOMPARE(ZCTecleado::MotivoDe(enlace), QString());
    QCOMPARE(Valor("PROVINCIA.NAME"), provincia);
    QTEST(Valor("VECES") + '|' + Visto(poblacion.constData()), "sigue");
    m_formulario->acceptNoClose();
    QVERIFY(!m_formulario->SeHaTecleado());
    QCOMPARE(m_mensajes, QStringList());
}

/// Half a name may lead to another province for a moment, and half a postal code to none.
void tst_elegir_un_enlace::loDeDebajoEsperaAQueSeDejeElCampo()
{
    QVERIFY(AbreUno("ENVIO"));
    // Ribera is number 3 and has no town. The record follows at once, but the town waits until the
    // field is left; by then the name is Rioja again, number 1, and Calahorra has survived the
    // detour.
    Teclea("PROVINCIA_NAME", "Ri");
    QTRY_COMPARE(Visto("PROVINCIA_NAME"), QString("Ribera"));
    QCOMPARE(Valor("PROVINCIA"), QString("3"));
    Sigue("oja");
    Tecla(Qt::Key_Tab);
    QCOMPARE(Valor("PROVINCIA") + '|' + Visto("POBLACION_NAME"), QString("1|Calahorra"));

    cleanup();
    QVERIFY(AbreUno("CON_CP"));
    // Calahorra belongs to 26500 and not to 31500. Both times it is still shown while the user is
    // in the field, and Tab empties it only for the second code.
    for (const auto& [cp, poblacion] : {std::pair("26500", "Calahorra"), {"31500", ""}}) {
        Teclea("CP", cp);
        QCOMPARE(Visto("POBLACION_NAME"), QString("Calahorra"));
        Tecla(Qt::Key_Tab);
        QCOMPARE(Visto("POBLACION_NAME"), QString(poblacion));
    }
    // Nobody asks them when the form goes with the keyboard there.
    for (const char* formulario : {"ENVIO", "BOTON_FUERA"}) {
        QVERIFY(AbreUno(formulario));
        const QByteArray dentro = formulario[0] == 'B' ? "PAGINAS.SIN_BOTON." : "";
        Teclea((dentro + "PROVINCIA_NAME").constData(), "Nav");
        QTRY_COMPARE(Valor("PROVINCIA"), QString("2"));
        if (dentro.isEmpty())
            Control<QWidget>("POBLACION_NAME")->setFocus();
        // Destroyed at once, without dropping the edits as cleanup() does. Nothing is compared
        // afterwards; the test is that the form can go with a field unfinished.
        m_dialogo.reset();
    }
}

/// What a formula puts behind a number of the linked record, also when that stays and something else changes.
void tst_elegir_un_enlace::suUnidadLoSigue()
{
    QVERIFY(AbreUno("CON_SUFIJO"));
    QCOMPARE(Visto("PROVINCIA"), QString("1 Rioja Uno"));
    CuandoPregunte([](QWidget* modal) {
        auto* linea = modal->findChild<QLineEdit*>();
        QTest::keyClicks(linea, "Navarra");
        QTest::keyClick(linea, Qt::Key_Return);
    });
    Pulsa("BUSCAR");
    QCOMPARE(Visto("PROVINCIA"), QString("2 Navarra Uno"));
    Teclea("NAME", "Dos");
    QCOMPARE(Visto("PROVINCIA"), QString("2 Navarra Dos"));
}

void tst_elegir_un_enlace::escapeDejaLoQueHabia_data()
{
    QTest::addColumn<QString>("tecleado");
    QTest::addColumn<int>("cierra"); ///< a key, or a click beside the list
    QTest::addColumn<QString>("enLaLinea");
    QTest::addColumn<QString>("elegida");
    const auto fila = [](const char* tecleado, int cierra, const char* enLaLinea, const char* elegida) {
        QTest::addRow("%s, %x", tecleado, unsigned(cierra)) << tecleado << cierra << enLaLinea << elegida;
    };
    // With nothing typed F4 opens the list, and one step up from Rioja is Ribera. Escape brings
    // Rioja back, while a click beside the list, Return, Tab or F4 again keeps Ribera.
    fila("", Qt::Key_Escape, "Rioja", "Rioja");
    fila("", 0, "Ribera", "Ribera");
    fila("", Qt::Key_Return, "Ribera", "Ribera");
    fila("", Qt::Key_Tab, "Ribera", "Ribera");
    fila("", Qt::Key_F4, "Ribera", "Ribera");
    fila("Na", Qt::Key_Escape, "Na", "Navarra"); // what is typed counts when the field is left
    fila("Na", Qt::Key_Return, "Navarra", "Navarra");
}

void tst_elegir_un_enlace::escapeDejaLoQueHabia()
{
    QFETCH(QString, tecleado);
    QFETCH(int, cierra);
    QFETCH(QString, elegida);
    QVERIFY(AbreUno("ENVIO"));
    auto* provincia = Control<QWidget>("PROVINCIA_NAME");
    provincia->setFocus();
    if (tecleado.isEmpty())
        Tecla(Qt::Key_F4);
    else
        Teclea("PROVINCIA_NAME", tecleado);
    QVERIFY(QApplication::activePopupWidget());
    Tecla(tecleado.isEmpty() ? Qt::Key_Up : Qt::Key_Down);
    QVERIFY(Visto("PROVINCIA_NAME") != "Rioja" && Visto("PROVINCIA_NAME") != tecleado);
    // Name and count in one string: the record still has Rioja and the handler has run 0 times,
    // although the line already shows another province.
    QCOMPARE(Valor("PROVINCIA.NAME") + Valor("VECES"), QString("Rioja0"));
    if (cierra)
        Tecla(cierra);
    else
        QTest::mouseClick(m_dialogo->windowHandle(), Qt::LeftButton, {}, {1, 1});
    QVERIFY(!QApplication::activePopupWidget());
    QTEST(Visto("PROVINCIA_NAME"), "enLaLinea");
    Control<QWidget>("NAME")->setFocus();
    QCOMPARE(Valor("PROVINCIA.NAME"), elegida);
    QCOMPARE(Valor("VECES"), QString(elegida == "Rioja" ? "0" : "1"));
    QCOMPARE(Visto("POBLACION_NAME"), QString(elegida == "Rioja" ? "Calahorra" : ""));
}

void tst_elegir_un_enlace::trasUnNombreQueNoEstaSeTecleaOtro()
{
    QVERIFY(AbreUno("ENVIO"));
    Control<QWidget>("PROVINCIA_NAME")->setFocus(Qt::TabFocusReason);
    for (const int tecla : {Qt::Key_F4, Qt::Key_Delete, Qt::Key_Down})
        Tecla(tecla);
    QCOMPARE(Visto("PROVINCIA_NAME"), QString("Navarra")); // the first one
    // Nobody has this name, yet the list must stay open. What is typed after the step down has to
    // replace the line, so that it reads Navarra with nothing left in front.
    Teclea("PROVINCIA_NAME", "Zavarra");
    QVERIFY(QApplication::activePopupWidget());
    Tecla(Qt::Key_Down);
    Sigue("Navarra");
    QCOMPARE(Visto("PROVINCIA_NAME"), QString("Navarra"));
}

QTEST_MAIN(tst_elegir_un_enlace)
#include "tst_elegir_un_enlace.moc"
