/*
 * Drives the controls of small forms with simulated keys and mouse and checks what reaches the
 * record, the widget or the stored tables. A typical test builds its form with CreaFormulario
 * inside m_caja, opens it with AbreEste, acts on the widgets and then compares Valor, which reads
 * the record behind the form, not the screen. Rows are added and read back through m_otro,
 * separately from the open form. initTestCase has to succeed first because it fills m_caja, and
 * cleanup drops unsaved edits and the dialog after every test and data row. Messages arrive in
 * m_mensajes through onMensaje.
 */
#include "basegui/display/ZImageWidget.h"
#include "clientgui/forms/lookup/ZBoundFieldComboBox.h"
#include "clientgui/forms/lookup/ZBoundFieldListBox.h"
#include "clientgui/forms/widgets/ZSplitter.h"
#include "clientgui/forms/widgets/ZStackedWidget.h"
#include "clientgui/session/ZCMainSucursalRunApp.h"
#include "core/kinds/EventoConnect.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/Proceso.h"
#include "devgui/web/ZCWebView.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/forms/BancoFormularios.h"

#include <QContextMenuEvent>
#include <QMenu>
#include <QShortcut>

/// What people do with the controls of a form, on forms that are made for it.
class tst_controles_en_uso : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void cleanup();
    void unaMascaraNoCortaLoGuardado();
    void unCampoDeTextoNoTieneFormato();
    void unaListaDeEnlacesLasTieneTodas();
    void loElegidoSePuedeQuitar_data();
    void loElegidoSePuedeQuitar();
    void loQueDevuelveUnManejadorQueda();
    void enUnaListaDeEnlacesSeTecleaElNombre();
    void unNumeroNoSeCompleta_data();
    void unNumeroNoSeCompleta();
    void mirarUnaListaNoEligeNada();
    void lasFlechasBuscanLoTecleado_data();
    void lasFlechasBuscanLoTecleado();
    void elMaestroEditadoSeMuestraComoEs();
    void unMandoNoSeMueveSolo();
    void cadaManejadorSabeQuienLoLlama_data();
    void cadaManejadorSabeQuienLoLlama();
    void unDibujoTieneElMenuQueSeLeDa_data();
    void unDibujoTieneElMenuQueSeLeDa();
    void losFormulariosDeUnContenedorSeHallanYSeQuitan();
    void elProcesoDeUnaPaginaSeVeFueraDeElla();
    void elProcesoQueFallaNoDejaNada();
    void unTotalDemasiadoGrandeSeDice();

    // Keeps the messages that tests compare. Empty texts and those that begin with "Cargando" are
    // dropped, since tests look at the first message or at the exact number of them. It stands
    // among the private slots, but Qt Test does not run it as a test because it takes parameters.
    void onMensaje(const QString& texto, int)
    {
        if (!texto.isEmpty() && !texto.startsWith("Cargando"))
            m_mensajes << texto;
    }

private:
    // One control of a form: its type, its identifier and the source text of its content formula,
    // such as "#NAME" for a field or "\"Haz\"" for a literal. The pointers are borrowed, so the
    // strings must live until CreaFormulario returns; a temporary in the same call expression
    // lives long enough.
    struct Parte
    {
        EMITipoControl tipo;
        const char* id;
        const char* contenido;
    };
    ZCMapObjeto* CreaFormulario(const char* tabla, const std::vector<Parte>& partes);
    // Opens the form by its identifier, which is why CreaFormulario gives out a different one each
    // time. n is a record position as GetDir() returns it; 0 is passed where the test needs no
    // stored record. The previous dialog is destroyed only after the new one has been made,
    // because that is how the assignment to the unique_ptr works.
    bool AbreEste(const ZCMapObjeto* formulario, const char* tabla, zdir n)
    {
        m_dialogo = Abre(formulario->GetIdentificador().GetID().constData(), tabla, n);
        return bool(m_dialogo);
    }

    /// What the record of the form has.
    QString Valor(const char* campo)
    {
        // Reads the record and not the widget, so text that is still only in a control is not seen
        // here. Tests call ControlesToFicha first where that matters. The name may go through a
        // link, as in "ARTICULO.EAN".
        ZCDato valor;
        m_formulario->GetFicha()->GetCampo(QString(campo), valor);
        return valor.GetTexto();
    }

    // Borrowed from GetEstibador(), and shared by all tests: the forms and processes that they
    // create go into this one box.
    ZCMapCaja* m_caja = nullptr;
    // The dialog of the form under test, owned here. AbreEste replaces it and cleanup destroys it.
    std::unique_ptr<ZCFormularioDlg> m_dialogo;
};

void tst_controles_en_uso::initTestCase()
{
    // Arranca returns the reason why it could not start, or an empty text. A failure here makes Qt
    // Test skip all the tests, so none of them has to check m_caja.
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_caja = GetEstibador()->GetCaja("ribera.zca");
    m_caja->SetBloqueada(true);
}

// Qt Test calls this after each test and each data row, also when a check failed halfway. Edits
// are discarded while the dialog still exists, and only then is it destroyed.
void tst_controles_en_uso::cleanup()
{
    if (m_formulario)
        m_formulario->DescartaCambios();
    m_dialogo.reset();
    m_mensajes.clear();
}

// Builds a form over the given table with its controls stacked in one column, in the order of
// partes. The result can still be changed, for instance with a mask or a command, until AbreEste
// opens it.
ZCMapObjeto* tst_controles_en_uso::CreaFormulario(const char* tabla, const std::vector<Parte>& partes)
{
    // Static, so that it goes on counting through tests and data rows: EN_USO1, EN_USO2 and so on.
    // Starting again for each test would repeat identifiers within the same box.
    static int numero = 0;
    ZCMapObjeto* formulario = Nuevo(m_caja, moFormulario, ("EN_USO" + QByteArray::number(++numero)).constData(),
                                    "Controles", Busca(m_caja, moTabla, tabla));
    SetAnchoFormulario(formulario, 300);
    // Each control takes 110 and the margin on top 10. Two controls start at 10 and 120, and the
    // form is 230 high.
    SetAltoFormulario(formulario, int(partes.size()) * 110 + 10);
    int y = 10;
    for (const Parte& parte : partes) {
        ZCMapObjeto* control = formulario->NewObjeto(moControl);
        SetTipoControl(control, parte.tipo);
        control->SetIdentificadorOnly(Id(parte.id), true);
        SetContenidoControl(control, Formula(parte.contenido));
        // Only buttons and alphabetic edits are 28 high; everything else gets 100, numeric edits
        // too. The step of 110 is the same for both, so nothing overlaps.
        SetRectControl(control, {10, y, 280, parte.tipo == ctBoton || parte.tipo == ctEdicionAlfabetica ? 28 : 100});
        y += 110;
    }
    return formulario;
}

/// What was there before the mask is corrected as it is. Points between the digits are nothing that it would lack.
void tst_controles_en_uso::unaMascaraNoCortaLoGuardado()
{
    ZCMapObjeto* formulario = CreaFormulario("CLIENTES", {{ctEdicionAlfabetica, "TELEFONO", "#TELEFONO"}});
    formulario->GetObjeto(moControl, Id("TELEFONO"))->SetDataPropiedad(Control_Mascara, QString("999 999 999"));
    QVERIFY(AbreEste(formulario, "CLIENTES", 0));
    auto* linea = Control<QLineEdit>("TELEFONO");
    linea->setFocus();
    // The first number has more digits than the mask has places, and must lose only its last one.
    // The second has nine digits, so it fits and comes out with the spaces of the mask. The empty
    // one shows that typing can start from nothing.
    for (const auto& [antes, despues] : {std::pair("+34 941 555 028", "+34 941 555 029"),
                                         std::pair("941.555.028", "941 555 029"), std::pair("", "9")}) {
        ZCFicha* ficha = m_formulario->GetFicha();
        // Written straight into the record, as if it had been stored earlier. Typing it would
        // already pass it through the mask. FichaToControles then brings it to the screen.
        ficha->SetCampo(ficha->GetRegistro()->GetDiseno().PosicionCampo(Id("TELEFONO")), QString(antes));
        m_formulario->FichaToControles();
        QTest::keyClick(linea, Qt::Key_End);
        QTest::keyClick(linea, Qt::Key_Backspace);
        QTest::keyClick(linea, Qt::Key_9);
        QCOMPARE(Valor("TELEFONO").trimmed(), QString(despues));
    }
}

/// In whatever box people write there.
void tst_controles_en_uso::unCampoDeTextoNoTieneFormato()
{
    QVERIFY(AbreEste(CreaFormulario("CLIENTES", {{ctCajaDeTextoEnriquecido, "NAME", "#NAME"}}), "CLIENTES", 0));
    // The editor may hand the focus to a child of its own, so the keys go to whichever widget
    // really has it.
    m_formulario->GetControles().front().editor->setFocus();
    QTest::keyClicks(qApp->focusWidget(), "Bar Uno");
    // Moves the typed text into the record, where it has to be plain and without the markup of a
    // rich text box.
    m_formulario->ControlesToFicha();
    QCOMPARE(Valor("NAME"), QString("Bar Uno"));
}

// Both lists show a field of the linked table that may be empty. A list filled by walking the
// index of that field would lack the article added here.
void tst_controles_en_uso::unaListaDeEnlacesLasTieneTodas()
{
    // The index of the bar codes holds only those articles that have one.
    Ficha sinCodigo = m_otro->Nueva("ARTICULOS");
    sinCodigo.Pon("ID", "ZZSIN").Pon("NAME", "Sin código de barras");
    m_otro->Agrega(sinCodigo);
    m_otro->Confirma();
    // Counted by ID after the new article has been confirmed, so that it is included in the number
    // both lists must reach.
    const int cuantos = m_otro->Lee("ARTICULOS", "ID").size();
    ZCMapObjeto* formulario =
        CreaFormulario("LINEAS", {{ctComboBox, "COMBO", "#ARTICULO.EAN"}, {ctListBox, "LISTA", "#ARTICULO.EAN"}});
    QVERIFY(AbreEste(formulario, "LINEAS", 0));
    auto* combo = Control<ZBoundFieldComboBox>("COMBO");
    auto* lista = Control<ZBoundFieldListBox>("LISTA");
    QVERIFY(combo && lista);
    QCOMPARE(combo->count(), cuantos);
    QCOMPARE(lista->model()->rowCount(), cuantos);
    combo->setFocus();
    QTest::keyClick(combo, Qt::Key_Home); // in the order of the field: without one comes first
    // An empty code alone could also mean that nothing is chosen. That the link ARTICULO itself
    // has a value proves that the article without a code was picked.
    QCOMPARE(Valor("ARTICULO.EAN"), QString());
    QVERIFY(!Valor("ARTICULO").isEmpty());
}

void tst_controles_en_uso::loElegidoSePuedeQuitar_data()
{
    QTest::addColumn<int>("tipo");
    QTest::addColumn<QByteArray>("contenido");
    // Four rows: both kinds of list, each over a field reached through a link and over a field of
    // the table itself.
    for (const EMITipoControl tipo : {ctComboBox, ctListBox})
        for (const char* contenido : {"#FORMA_PAGO.NAME", "#TIPO"})
            QTest::addRow("%s %s", tipo == ctComboBox ? "combo box" : "list", contenido)
                << int(tipo) << QByteArray(contenido);
}

/// Also where Delete has a meaning for the form around it.
void tst_controles_en_uso::loElegidoSePuedeQuitar()
{
    QFETCH(int, tipo);
    QFETCH(QByteArray, contenido);
    QVERIFY(
        AbreEste(CreaFormulario("CLIENTES", {{EMITipoControl(tipo), "ESTE", contenido.constData()}}), "CLIENTES", 0));
    // Skips the '#', so "#TIPO" gives "TIPO". It points into contenido, which lives until the end
    // of the test.
    const char* campo = contenido.constData() + 1;
    auto* control = Control<QWidget>("ESTE");
    // A shortcut of the window gets the key before the focused widget unless that widget claims
    // it. With this one in place, the test fails if the control leaves Delete to the form. The
    // dialog owns it.
    new QShortcut(Qt::Key_Delete, m_dialogo.get());
    control->setFocus();
    // There must be a value to begin with, or finding it empty after Delete would prove nothing.
    QVERIFY(!Valor(campo).isEmpty());
    QTest::keyClick(control, Qt::Key_Delete);
    QCOMPARE(Valor(campo), QString());
    // Chooses an entry again, both to show that the control still works and to give the click
    // below something to take away.
    QTest::keyClick(control, Qt::Key_Down, Qt::ControlModifier);
    QVERIFY(!Valor(campo).isEmpty());
    // Only a list view can also drop its choice with Ctrl and a click on the chosen row; for a
    // combo box the cast gives null and this part is skipped.
    if (auto* lista = qobject_cast<QListView*>(control)) {
        const QPoint elegida = lista->visualRect(lista->currentIndex()).center();
        QTest::mouseClick(lista->viewport(), Qt::LeftButton, Qt::ControlModifier, elegida);
        QCOMPARE(Valor(campo), QString());
    }
}

// The click makes the list write its own value into TIPO and also runs a handler that writes "C"
// there. What the handler wrote has to be what stays, whatever the list does with the same click.
void tst_controles_en_uso::loQueDevuelveUnManejadorQueda()
{
    ZCMapObjeto* formulario = CreaFormulario("CLIENTES", {{ctListBox, "ESTE", "#TIPO"}});
    PonPasos(Nuevo(formulario, moEventoSlot, "DEVUELVE", "Devuelve"), {{ciModificarCampo, {"TIPO", "\"C\""}, {}}});
    ZCMapObjeto* conexion = formulario->NewObjeto(moEventoConnect);
    SetIDCompuestoControlEventoConnect(conexion, "ESTE");
    SetSignalEventoConnect(conexion, sgItemSimpleClick);
    SetIDSlotEventoConnect(conexion, Id("DEVUELVE"));
    QVERIFY(AbreEste(formulario, "CLIENTES", 1));
    // The record already has "C" before the click, so the handler puts back the value that was
    // there.
    QCOMPARE(Valor("TIPO"), QString("C"));
    auto* lista = Control<QListView>("ESTE");
    const QPoint otra = lista->visualRect(lista->model()->index(1, 0)).center();
    QTest::mouseClick(lista->viewport(), Qt::LeftButton, {}, otra);
    QCOMPARE(Valor("TIPO"), QString("C"));
}

/// Also when it begins another one, and when nobody has read its row yet.
void tst_controles_en_uso::enUnaListaDeEnlacesSeTecleaElNombre()
{
    for (const char* nombre : {"Zzmolde redondo grande", "Zzmolde redondo"}) {
        Ficha articulo = m_otro->Nueva("ARTICULOS");
        // The longer name gets the lower ID, ZZMOLDE1, and is also added first. A search that
        // takes the first row beginning with the typed text, in order of ID, would therefore find
        // the wrong one for "Zzmolde redondo", which has exactly 15 characters.
        articulo.Pon("ID", strlen(nombre) > 15 ? "ZZMOLDE1" : "ZZMOLDE2").Pon("NAME", nombre);
        m_otro->Agrega(articulo);
    }
    m_otro->Confirma();
    ZCMapObjeto* formulario =
        CreaFormulario("LINEAS", {{ctComboBox, "COMBO", "#ARTICULO.NAME"}, {ctListBox, "LISTA", "#ARTICULO.NAME"}});
    for (const char* control : {"COMBO", "LISTA"}) {
        QVERIFY(AbreEste(formulario, "LINEAS", 0));
        Control<QWidget>(control)->setFocus();
        // Typed in lower case, and the stored spelling is expected back. The shorter name comes
        // first, because it must be found although the longer one begins with it.
        for (const char* nombre : {"Zzmolde redondo", "Zzmolde redondo grande"}) {
            QTest::keyClicks(Control<QWidget>(control), QString(nombre).toLower());
            QCOMPARE(Valor("ARTICULO.NAME"), QString(nombre));
            QTest::qWait(QApplication::keyboardInputInterval() + 100); // the next one is another name
        }
        QVERIFY(!qApp->activePopupWidget());
        // Closes this form before the same one is opened again for the other control, so that the
        // second starts without the choice made in the first.
        cleanup();
    }
}

void tst_controles_en_uso::unNumeroNoSeCompleta_data()
{
    QTest::addColumn<QString>("contenido");
    // The number can be shown by the link itself or by the ID field behind it, and both must leave
    // it alone.
    for (const char* contenido : {"#CLIENTE", "#CLIENTE.ID"})
        QTest::newRow(contenido) << contenido;
}

/// Nobody has the number 77; the next one is 7701.
void tst_controles_en_uso::unNumeroNoSeCompleta()
{
    QFETCH(QString, contenido);
    // The first data row leaves 7701 stored, so the second finds it and does not add it twice.
    if (m_otro->Lee("CLIENTES", "ID", "7701").isEmpty()) {
        Ficha cliente = m_otro->Nueva("CLIENTES");
        m_otro->Agrega(cliente.Pon("ID", "7701").Pon("NAME", "Otro"));
        m_otro->Confirma();
    }
    // The second edit only serves to receive the focus: the number is checked after its control
    // has been left.
    ZCMapObjeto* formulario = CreaFormulario("FACTURAS", {{ctEdicionAlfabetica, "CLIENTE", qPrintable(contenido)},
                                                          {ctEdicionAlfabetica, "OTRO", "#NUMERO"}});
    QVERIFY(AbreEste(formulario, "FACTURAS", 0));
    // 7701 exists and stays as typed. 77 is the beginning of it and must still read "77" after the
    // focus has gone.
    for (const char* numero : {"7701", "77"}) {
        Teclea("CLIENTE", numero);
        Control<QWidget>("OTRO")->setFocus();
        QCOMPARE(Control<QWidget>("CLIENTE")->property("text").toString(), QString(numero));
    }
}

void tst_controles_en_uso::lasFlechasBuscanLoTecleado_data()
{
    QTest::addColumn<QString>("tecleado");
    QTest::addColumn<int>("tecla");
    QTest::addColumn<QString>("elegido");
    QTest::addColumn<bool>("conLista"); // which drops down meanwhile
    const auto fila = [](const char* tecleado, int tecla, const char* elegido, bool conLista = false) {
        QTest::addRow("%s, %s%s", tecleado, qPrintable(QKeySequence(tecla).toString()), conLista ? " in the list" : "")
            << tecleado << tecla << elegido << conLista;
    };
    // The names in order are Zzabeto, Zzacacia, Zzalamo. Without Ctrl, either arrow goes to the
    // name that begins with the typed text, and the text stays as it is if there is none.
    fila("zzab", Qt::Key_Down, "Zzabeto");
    fila("zzac", Qt::Key_Up, "Zzacacia");
    fila("zzad", Qt::Key_Down, "zzad"); // nobody begins so
    // With Ctrl the arrows go by order from where the text would stand. "zzac" falls between
    // Zzabeto and Zzacacia, so Down gives Zzacacia and Up gives Zzabeto, even though the latter
    // does not begin so.
    fila("zzac", Qt::CTRL + Qt::Key_Down, "Zzacacia");
    fila("zzac", Qt::CTRL + Qt::Key_Up, "Zzabeto");
    fila("zzad", Qt::CTRL + Qt::Key_Down, "Zzalamo"); // the next one
    fila("zzad", Qt::CTRL + Qt::Key_Up, "Zzacacia");
    fila("zzacacia", Qt::CTRL + Qt::Key_Up, "Zzacacia"); // just so
    fila("zzac", Qt::Key_Down, "Zzacacia", true);
    // "zzad" falls between Zzacacia and Zzalamo, so Up in the open list lands on Zzacacia.
    fila("zzad", Qt::Key_Up, "Zzacacia", true);
}

void tst_controles_en_uso::lasFlechasBuscanLoTecleado()
{
    QFETCH(QString, tecleado);
    QFETCH(int, tecla);
    // Static, so the three customers are added for the first data row only. Adding them again for
    // each row would give several customers of the same name, and stepping between neighbours
    // would no longer lead to the expected one.
    static bool hay = false;
    for (const char* nombre : {"Zzabeto", "Zzacacia", "Zzalamo"}) {
        if (hay)
            break;
        Ficha cliente = m_otro->Nueva("CLIENTES");
        cliente.Pon("NAME", nombre);
        m_otro->Agrega(cliente);
        m_otro->Confirma();
    }
    hay = true;
    QFETCH(bool, conLista);
    ZCMapObjeto* formulario = CreaFormulario("FACTURAS", {{ctEdicionAlfabetica, "CLIENTE", "#CLIENTE.NAME"}});
    // Gives the control a grid of customers as its list, which is then expected to drop down while
    // typing.
    if (conLista)
        SetIDObjetoPVCListaControl(formulario->GetObjeto(moControl, Id("CLIENTE")),
                                   Total(m_caja, moRejilla, "CLIENTES"));
    QVERIFY(AbreEste(formulario, "FACTURAS", 0));
    Teclea("CLIENTE", tecleado);
    // Makes sure before the key is pressed that the list is open in just those rows that are about
    // it.
    QCOMPARE(qApp->activePopupWidget() != nullptr, conLista);
    // tecla holds the key and the modifier in one number, as in Qt::CTRL + Qt::Key_Down, and is
    // split here into the two that keyClick takes.
    QTest::keyClick(Control<QWidget>("CLIENTE"), Qt::Key(tecla & ~Qt::CTRL), Qt::KeyboardModifiers(tecla & Qt::CTRL));
    QTEST(Control<QWidget>("CLIENTE")->property("text").toString(), "elegido");
    m_formulario->ControlesToFicha();
    QFETCH(QString, elegido);
    // Where the text stayed as typed, no customer was found, and the record must have no name
    // instead of the loose text: "zzad" with Down leaves it empty.
    QCOMPARE(Valor("CLIENTE.NAME"), elegido == tecleado ? QString() : elegido);
}

// The button opens the customer of the invoice in a form of its own. After that is accepted, the
// invoice must show the new name, although nobody typed in its control.
void tst_controles_en_uso::elMaestroEditadoSeMuestraComoEs()
{
    ZCMapObjeto* formulario = CreaFormulario(
        "FACTURAS", {{ctEdicionAlfabetica, "CLIENTE", "#CLIENTE.NAME"}, {ctBoton, "EDITA", "\"Edita\""}});
    ZCMapObjeto* boton = formulario->GetObjeto(moControl, Id("EDITA"));
    SetComandoControl(boton, cmdEdicionDeMaestro);
    SetIDCampoComandoControl(boton, Id("CLIENTE"));
    SetIdObjetoComandoControl(boton, Total(CreaFormulario("CLIENTES", {{ctEdicionAlfabetica, "NAME", "#NAME"}})));
    QVERIFY(AbreEste(formulario, "FACTURAS", m_otro->Lee("FACTURAS", "ID").first().GetRegistro().GetDir()));
    // Set up before the button is pressed, since the dialog appears during Pulsa. A QVERIFY in
    // here returns only from the lambda: the failure is recorded, but the test goes on after
    // Pulsa.
    CuandoPregunte([](QWidget* dialogo) {
        auto* nombre = dialogo->findChild<QLineEdit*>();
        QVERIFY(nombre);
        nombre->setFocus();
        nombre->selectAll();
        QTest::keyClicks(nombre, "Nombre nuevo");
        auto* vista = dialogo->findChild<ZCPVControlFormulario*>();
        QVERIFY(vista);
        vista->accept();
    });
    Pulsa("EDITA");
    QCOMPARE(Control<QWidget>("CLIENTE")->property("text").toString(), QString("Nombre nuevo"));
}

/// It moves into its range when it is made, and shows its least value for a record with less.
void tst_controles_en_uso::unMandoNoSeMueveSolo()
{
    ZCMapObjeto* formulario = CreaFormulario(
        "ARTICULOS",
        {{ctDial, "DIAL", "#MINIMO"}, {ctDeslizador, "DESLIZADOR", "#MINIMO"}, {ctRueda, "RUEDA", "#MINIMO"}});
    for (ZCMapObjeto* control : GetSubObjetos(formulario, moControl)) {
        SetMinimoControl(control, 1);
        SetMaximoControl(control, 5);
    }
    // 4 lies within the range of 1 to 5 and is shown as it is. 0 lies below, so the controls show
    // qMax(1, 0) = 1 while the record has to keep 0.
    for (const int guardado : {4, 0}) {
        Ficha articulo = m_otro->Nueva("ARTICULOS");
        m_otro->Agrega(articulo.Pon("ID", "MANDO" + QString::number(guardado)).Pon("MINIMO", guardado));
        m_otro->Confirma();
        QVERIFY(AbreEste(formulario, "ARTICULOS", articulo.GetRegistro().GetDir()));
        for (const char* mando : {"DIAL", "DESLIZADOR", "RUEDA"})
            QCOMPARE(Control<QWidget>(mando)->property("value").toInt(), qMax(1, guardado));
        // Setting the range and the first value can move a control by itself. That must neither
        // count as typing nor reach the record, or just opening a form would change the article.
        QVERIFY(!m_formulario->SeHaTecleado());
        QCOMPARE(Valor("MINIMO").toInt(), guardado);
    }
    // The form of the last round, with 0 stored, is still open. The dial stands at 1, so one step
    // to the right writes 2.
    QTest::keyClick(Control<QWidget>("DIAL"), Qt::Key_Right);
    QCOMPARE(Valor("MINIMO"), QString("2"));
}

void tst_controles_en_uso::cadaManejadorSabeQuienLoLlama_data()
{
    QTest::addColumn<int>("tipo");
    QTest::addColumn<QString>("contenido");
    QTest::addColumn<int>("signal"); // -1: the command of a button
    QTest::newRow("button") << int(ctBoton) << "\"Haz\"" << -1;
    QTest::newRow("picture") << int(ctObjetoDibujo) << "#FOTO" << int(sgRatonPulsado);
    QTest::newRow("picture, key") << int(ctObjetoDibujo) << "#FOTO" << int(sgTeclaPulsada);
    QTest::newRow("picture, mouse over it") << int(ctObjetoDibujo) << "#FOTO" << int(sgRatonMovimiento);
    QTest::newRow("text box, mouse over it") << int(ctCajaDeTexto) << "#DESCRIPCION" << int(sgRatonMovimiento);
    QTest::newRow("page") << int(ctVisorHtml) << "\"<p>Hola</p>\"" << int(sgRatonPulsado);
    QTest::newRow("page, key") << int(ctVisorHtml) << "\"<p>Hola</p>\"" << int(sgTeclaPulsada);
    QTest::newRow("combo over a link") << int(ctComboBox) << "#IMPUESTO.NAME" << int(sgItemActivado);
}

// The handler shows EVENT_SENDER_ID as a message, which onMensaje collects; it must be "ESTE" and
// not the other control. The same handler is reached in two ways, through the command of a button
// or through a connection to a signal.
void tst_controles_en_uso::cadaManejadorSabeQuienLoLlama()
{
    QFETCH(int, tipo);
    QFETCH(int, signal);
    QFETCH(QString, contenido);
    ZCMapObjeto* formulario =
        CreaFormulario("ARTICULOS", {{ctEdicionAlfabetica, "OTRO", "#EAN"},
                                     {EMITipoControl(tipo), "ESTE", contenido.toUtf8().constData()}});
    ZCMapObjeto* control = formulario->GetObjeto(moControl, Id("ESTE"));
    if (tipo == ctVisorHtml)
        control->SetDataPropiedad(Control_Opciones, qint8(1));
    // Creates the event variables in the form before the handler uses them; EVENT_PARAMS is read
    // at the end. The list itself is not needed here.
    QList<ZCMapObjeto*> variables;
    formulario->CreaVariablesEventParam(variables);
    PonPasos(Nuevo(formulario, moEventoSlot, "MANEJADOR", "Manejador"), {{ciMensaje, {"EVENT_SENDER_ID"}, {}}});
    if (signal < 0) {
        SetComandoControl(control, cmdEjecutarManejador);
        SetIDEventoComandoControl(control, Id("MANEJADOR"));
    } else {
        ZCMapObjeto* conexion = formulario->NewObjeto(moEventoConnect);
        SetIDCompuestoControlEventoConnect(conexion, "ESTE");
        SetSignalEventoConnect(conexion, EMISignalEventoConnect(signal));
        SetIDSlotEventoConnect(conexion, Id("MANEJADOR"));
    }
    QVERIFY(AbreEste(formulario, "ARTICULOS", 1));
    auto* widget = Control<QWidget>("ESTE");
    QVERIFY(widget);
    if (auto* pagina = qobject_cast<ZCWebView*>(widget)) // there may be a toolbar above
        widget = pagina->GetWebView();
    // Input goes to the window and not to the widget, so that Qt finds the receiver itself, as
    // with a real mouse or keyboard. The point therefore has to be in coordinates of the dialog.
    QWindow* ventana = m_dialogo->windowHandle();
    const QPoint punto = widget->mapTo(m_dialogo.get(), widget->rect().center());
    if (signal == sgItemActivado) {
        widget->setFocus();
        QTest::keyClick(ventana, Qt::Key_Down, Qt::ControlModifier);
    } else if (signal == sgRatonMovimiento) {
        // Several moves, one pixel apart, so that the pointer really changes place while it is
        // over the control.
        for (const int x : {0, 1, 2})
            QTest::mouseMove(ventana, punto + QPoint(x, 0), 5);
    } else {
        // Also done for the key signal: the click puts the focus on the control, and the key sent
        // to the window below then arrives there.
        QTest::mouseClick(ventana, Qt::LeftButton, {}, punto);
    }
    if (signal == sgTeclaPulsada)
        QTest::keyClick(ventana, Qt::Key_A);
    // Waits for the message instead of expecting it at once, as a web view handles its input
    // asynchronously.
    QTRY_VERIFY(!m_mensajes.isEmpty());
    QCOMPARE(m_mensajes.first(), QString("ESTE"));
    // The variables left by the handler are read after it has run. The first parameter is the
    // number of the signal; for the command of a button, the -1 of the test data stands for
    // sgBotonPulsado.
    ZCRunVariables* locales = m_formulario->GetProcesadorInterno()->m_pRunVariables;
    QCOMPARE(locales->GetDato(Id("EVENT_PARAMS"), 0)->GetTexto(),
             QString::number(signal < 0 ? sgBotonPulsado : signal));
}

void tst_controles_en_uso::unDibujoTieneElMenuQueSeLeDa_data()
{
    QTest::addColumn<int>("menu");
    QTest::addColumn<bool>("sale");
    QTest::newRow("none") << int(mcNinguno) << false;
    QTest::newRow("its own") << int(mcPorDefecto) << true;
}

void tst_controles_en_uso::unDibujoTieneElMenuQueSeLeDa()
{
    QFETCH(int, menu);
    ZCMapObjeto* formulario = CreaFormulario("ARTICULOS", {{ctObjetoDibujo, "DIBUJO", "#FOTO"}});
    SetTipoMenuContextoControl(formulario->GetObjeto(moControl, Id("DIBUJO")), EMITipoMenuContexto(menu));
    QVERIFY(AbreEste(formulario, "ARTICULOS", 1));
    auto* dibujo = m_dialogo->findChild<ZImageWidget*>();
    QVERIFY(dibujo);
    bool salio = false;
    // A menu run with exec() keeps sendEvent from returning until it closes. The timer still fires
    // inside that loop, notes the menu and closes it, so the test cannot hang there. It is
    // declared after salio and so destroyed before it, and its lambda refers to no dead variable.
    QTimer mira;
    connect(&mira, &QTimer::timeout, this, [&] {
        if (auto* abierto = qobject_cast<QMenu*>(qApp->activePopupWidget())) {
            salio = true;
            abierto->close();
        }
    });
    mira.start(5);
    const QPoint punto = dibujo->rect().center();
    QContextMenuEvent evento(QContextMenuEvent::Mouse, punto, dibujo->mapToGlobal(punto));
    QApplication::sendEvent(dibujo, &evento);
    HazLoAplazado();
    // A menu may also be merely shown and still be open at this point, so both cases count.
    QTEST(salio || qApp->activePopupWidget(), "sale");
}

void tst_controles_en_uso::losFormulariosDeUnContenedorSeHallanYSeQuitan()
{
    ZCMapObjeto* formulario =
        CreaFormulario("ARTICULOS", {{ctSplitter, "PARTE", ""}, {ctPilaDeFormularios, "PILA", ""}});
    const ZCMapObjeto* pagina = CreaFormulario("ARTICULOS", {{ctEdicionAlfabetica, "NAME", "#NAME"}});
    const QString nombre = pagina->GetIdentificador().GetTexto();
    const QString alias = m_caja->GetAlias();
    // With an alias, the box can be named in two ways, "ribera.zca/" and "otra/". Whichever is
    // used to insert a form, both must find it. The old alias is put back before the pages are
    // removed.
    m_caja->SetAlias("otra");
    QVERIFY(AbreEste(formulario, "ARTICULOS", 1));
    auto* partido = m_dialogo->findChild<ZSplitter*>();
    auto* pila = m_dialogo->findChild<ZStackedWidget*>();
    QVERIFY(partido && pila);
    for (const char* caja : {"ribera.zca/", "otra/"}) {
        QVERIFY(partido->insertForm(0, caja + nombre));
        QCOMPARE(partido->findForm("ribera.zca/" + nombre), 0);
        QCOMPARE(partido->findForm("otra/" + nombre), 0);
    }
    // The stack got no form, and -1 says so: what is in the splitter must not be found through
    // another container.
    QCOMPARE(pila->findForm("otra/" + nombre), -1);
    m_caja->SetAlias(alias);
    // Two insertions leave at most two pages. The limit makes the test fail, instead of looping
    // for ever, if removeForm takes nothing away.
    for (int veces = 0; partido->count(); ++veces) {
        QVERIFY(veces < 2);
        partido->removeForm(0);
    }
}

// The button is on a page inside the tabs, while the EAN it changes is shown by the outer form.
// The process works on the record, and the control outside the page has to follow.
void tst_controles_en_uso::elProcesoDeUnaPaginaSeVeFueraDeElla()
{
    ZCMapObjeto* cambia = Nuevo(m_caja, moProceso, "CAMBIA_EAN", "Cambia", Busca(m_caja, moTabla, "ARTICULOS"));
    SetTipoOrigenProceso(cambia, odFicha);
    PonPasos(cambia, {{ciModificarCampo, {"EAN", "\"123\""}, {}}});
    ZCMapObjeto* pagina = CreaFormulario("ARTICULOS", {{ctBoton, "HAZ", "\"Haz\""}});
    ZCMapObjeto* boton = pagina->GetObjeto(moControl, Id("HAZ"));
    SetComandoControl(boton, cmdEjecutarProceso);
    SetIdObjetoComandoControl(boton, Total(cambia));
    Formulario fuera(m_caja, "CON_PAGINA", "Con página", "ARTICULOS", "ARTICULO", 400, 300);
    fuera.Columna(10, 10, 80, 200);
    fuera.Campo("#EAN");
    fuera.Pestanas("PAGINAS", {10, 50, 380, 240}, {pagina->GetIdentificador().GetID().constData()});
    QVERIFY(AbreEste(fuera.Objeto(), "ARTICULOS", 1));
    // Searched by object name through the whole dialog, because the button belongs to the form of
    // the page and not to the outer one.
    auto* haz = m_dialogo->findChild<QAbstractButton*>("HAZ");
    QVERIFY(haz);
    QTest::mouseClick(haz, Qt::LeftButton);
    QCOMPARE(Control<QWidget>("EAN")->property("text").toString(), QString("123"));
}

/// Neither in the basket that it has emptied nor among the work of the form, which can still be accepted.
void tst_controles_en_uso::elProcesoQueFallaNoDejaNada()
{
    ZCMapObjeto* trabajo = Nuevo(m_caja, moProceso, "PIDE_Y_FALLA", "Pide", Busca(m_caja, moTabla, "ARTICULOS"));
    SetTipoOrigenProceso(trabajo, odNinguno);
    const Paso cambia{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"MINIMO", "777"}, {}}}};
    // The order matters: the articles of the basket are changed and the basket is emptied before
    // the last step fails, on a filter by NADIE. So there is something of both kinds to undo.
    PonPasos(trabajo, {{ciCestaProcesar, {"ribera.zca@POR_PEDIR"}, {cambia}},
                       {ciCestaLimpiar, {"ribera.zca@POR_PEDIR"}, {}},
                       {ciCargarLista, {"ARTICULOS", "ID"}, {{ciFiltrarLista, {"#NADIE>1"}, {}}}}});
    ZCMapObjeto* formulario =
        CreaFormulario("ARTICULOS", {{ctEdicionAlfabetica, "NAME", "#NAME"}, {ctBoton, "HAZ", "\"Haz\""}});
    ZCMapObjeto* boton = formulario->GetObjeto(moControl, Id("HAZ"));
    SetComandoControl(boton, cmdEjecutarProceso);
    SetIdObjetoComandoControl(boton, Total(trabajo));
    ZCMainSucursalRunApp* raiz = m_cliente->GetRaiz();
    ZCTabladir tres;
    tres.SetDirs({2, 3, 4});
    raiz->SetTabladirCesta(Id("POR_PEDIR"), &tres);

    QVERIFY(AbreEste(formulario, "ARTICULOS", 1));
    // An edit that is still pending when the process fails. It must survive the failure and be
    // saved later.
    Teclea("NAME", "Otro nombre");
    // From here on only the messages of the process count.
    m_mensajes.clear();
    Pulsa("HAZ");
    QVERIFY2(m_mensajes.join('|').contains("NADIE"), qPrintable(m_mensajes.join('|')));
    // The copy belongs to the caller, hence the unique_ptr. The basket must again have the
    // positions 2, 3 and 4.
    const std::unique_ptr<ZCTabladir> cesta(raiz->CreaCopiaTabladirCesta(Id("POR_PEDIR")));
    QCOMPARE(cesta->GetDirs(), tres.GetDirs());
    QVERIFY(m_formulario->doAltaModificacion());
    m_dialogo.reset();
    // Saving the form must store its own edit without the 777 of the failed process, so all the
    // articles are read again to look for it.
    for (const Ficha& articulo : m_otro->Lee("ARTICULOS", "ID"))
        QVERIFY(articulo.Numero("MINIMO") != ZCDecimal(777));
    QVERIFY(!m_otro->Lee("ARTICULOS", "NAME", "Otro nombre").isEmpty());
}

/// Whoever types one digit too many reads which sum it spoils, and the sum stays as it was.
void tst_controles_en_uso::unTotalDemasiadoGrandeSeDice()
{
    Ficha factura = m_otro->Nueva("FACTURAS");
    factura.Pon("CLIENTE", "1").Pon("ESTADO", "P");
    m_otro->Agrega(factura);
    Ficha linea = m_otro->Nueva("LINEAS");
    // The ID of the invoice was not set here, so it is read back to link the line to it. 2 times
    // 10 gives the base of 20 that is checked below.
    linea.Pon("FACTURA", factura.Texto("ID")).Pon("CONCEPTO", "Café").Pon("CANTIDAD", 2).Pon("PRECIO", 10);
    m_otro->Agrega(linea);
    m_otro->Confirma();
    QVERIFY(AbreEste(CreaFormulario("LINEAS", {{ctEdicionNumerica, "CANTIDAD", "#CANTIDAD"},
                                               {ctEdicionNumerica, "PRECIO", "#PRECIO"}}),
                     "LINEAS", linea.GetRegistro().GetDir()));
    Teclea("CANTIDAD", "999999");
    Teclea("PRECIO", "12000000");
    // 999999 times 12000000 is almost twelve million millions, too much for the sum in the
    // invoice, so accepting the line has to fail, with a single message that names the sum.
    QVERIFY(!m_formulario->doAltaModificacion());
    QCOMPARE(m_mensajes.size(), 1);
    QVERIFY2(m_mensajes.first().contains("\"Base imponible\" de Factura sería un número demasiado grande"),
             qPrintable(m_mensajes.first()));
    // Reads the invoice anew at every call, so it shows what is stored and not what the form
    // holds.
    const auto base = [&] { return m_otro->LeeUna("FACTURAS", "ID", factura.Texto("ID")).Numero("BASE"); };
    QVERIFY(base() == ZCDecimal(20));
    // The form stays usable after the refusal. With a price of 1, the line gives 999999 times 1,
    // which fits and replaces the old 20.
    Teclea("PRECIO", "1");
    QVERIFY2(m_formulario->doAltaModificacion(), qPrintable(m_mensajes.join('|')));
    QVERIFY(base() == ZCDecimal(999999));
}

/// The record has a value that is not offered any more: whoever opens the list and presses Return keeps it.
void tst_controles_en_uso::mirarUnaListaNoEligeNada()
{
    ZComboBox lista;
    lista.addItem(QStringLiteral("Uno"), 1);
    lista.addItem(QStringLiteral("Dos"), 2);
    // No entry is current, as happens when the value of a record is missing from the list.
    lista.setCurrentIndex(-1);
    lista.show();
    QVERIFY(QTest::qWaitForWindowActive(&lista));
    // Sends the key to the widget that has the focus inside the open popup, so it needs one to be
    // open.
    const auto pulsa = [](Qt::Key tecla) {
        QWidget* abierta = QApplication::activePopupWidget();
        QVERIFY(abierta);
        QTest::keyClick(abierta->focusWidget(), tecla);
    };
    lista.showPopup();
    pulsa(Qt::Key_Return);
    QCOMPARE(lista.currentIndex(), -1);
    // showPopup is not called again, so the list has to be still open after a Return that chose
    // nothing. Down then goes to the first entry, and the second Return takes it: index 0.
    pulsa(Qt::Key_Down);
    pulsa(Qt::Key_Return);
    QCOMPARE(lista.currentIndex(), 0);
}

// The class with Q_OBJECT is declared in a source file, so the output of moc is included at the
// end, where the class is already known.
QTEST_MAIN(tst_controles_en_uso)
#include "tst_controles_en_uso.moc"
