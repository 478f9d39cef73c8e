/*
 * Presses each key of a fixed list in controls of a form and in cells of two kinds of grid, and
 * compares the value that results with the one that comes out when no key is pressed. The tables
 * controles and celdas say which keys may make a difference, both on arrival and after something
 * has been typed. Records are written through m_otro, while forms and grids are built in m_caja as
 * the tests need them. Each data row rebuilds its starting point, since a key that changes a value
 * would spoil the comparison for the next.
 */
#include "basegui/grid/Grid.h"
#include "basegui/grid/GridTableView.h"
#include "clientgui/grids/ZCPVControlCeldas.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/TitanCol.h"
#include "core/kinds/TitanGrid.h"
#include "devgui/widgets/ZCMapRejillaTableView.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/forms/BancoFormularios.h"

#include <QAbstractItemView>
#include <QKeySequence>

/// Each key that people press on their way, in each kind of control and cell, as found and while something is half
/// typed: which of them change the value that is stored.
class tst_teclas_que_cambian : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void cleanup();
    void enUnControl_data();
    void enUnControl();
    void lasFlechasVanDeCampoEnCampo();
    void enUnaCelda_data();
    void enUnaCelda();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    static void PonTablas(const Solucion&);
    // Only builds the record; the caller adds and confirms it. The values leave room for a change
    // in both directions, such as 5 for a NUMERO whose controls go up to 100.
    Ficha NuevoActo(const QString& musico) const
    {
        Ficha acto = m_otro->Nueva("ACTOS");
        acto.Pon("NAME", "Antes").Pon("NUMERO", 5).Pon("DIA", QDate(2020, 5, 15)).Pon("HORA", QTime(10, 30));
        acto.Pon("MOMENTO", QDateTime(QDate(2020, 5, 15), QTime(10, 30))).Pon("ESTADO", "H").Pon("OTRO", "2");
        return acto.Pon("MUSICO", musico);
    }
    // The keys go to the window, not to a widget, so they reach whatever has the focus, as with a
    // real keyboard. Qt names letter keys by their capital: for 'a' the key is Qt::Key_A while the
    // text stays "a". The text is read byte by byte and has to be ASCII.
    void Teclea(const char* texto) const
    {
        for (const char* letra = texto; *letra; ++letra)
            QTest::sendKeyEvent(QTest::Click, m_dialogo->windowHandle(), Qt::Key(QChar(*letra).toUpper().unicode()),
                                QString(*letra), {});
    }
    /// But for that of a link, in which the field keeps the keyboard.
    static void CierraLista()
    {
        // A list may open only with the deferred work, so that runs first. Escape is then sent
        // only if the focus lies inside the popup.
        HazLoAplazado();
        QWidget* lista = qApp->activePopupWidget();
        if (lista && lista->isAncestorOf(qApp->focusWidget()))
            QTest::keyClick(qApp->focusWidget(), Qt::Key_Escape);
    }
    // Reads the record and not the widget, so ControlesToFicha has to come first. Only the leading
    // # is cut off: "#OTRO.NAME" asks for OTRO.NAME.
    QString Valor(const QString& contenido) const
    {
        ZCDato valor;
        m_formulario->GetFicha()->GetCampo(contenido.mid(1), valor);
        return valor.GetTexto();
    }

    ZCMapCaja* m_caja = nullptr;
    // A member and not a local, so that a failed check, which returns at once, still leaves it to
    // cleanup().
    std::unique_ptr<ZCFormularioDlg> m_dialogo;
};

// Letters that follow each other within this interval count as one search in Qt's lists. Kept
// short, so that a wait of twice as long, 10 ms, is enough to begin a new one.
static constexpr int msEntreNombres = 5;

// The keys that made a difference are joined in this order and compared as one string, so the
// expected strings have to name them in the same order. Modifiers are added to the key code and
// separated again when the key is sent.
static const int teclas[] = {Qt::Key_Up,
                             Qt::Key_Down,
                             Qt::Key_PageUp,
                             Qt::Key_PageDown,
                             Qt::Key_Left,
                             Qt::Key_Right,
                             Qt::Key_Home,
                             Qt::Key_End,
                             Qt::Key_Insert,
                             Qt::Key_F4,
                             Qt::Key_Space,
                             Qt::Key_Return,
                             Qt::SHIFT + Qt::Key_Down,
                             Qt::ALT + Qt::Key_Down,
                             Qt::CTRL + Qt::Key_Up,
                             Qt::CTRL + Qt::Key_Down};

// These strings spell the keys as QKeySequence::toString() does, PgUp for Qt::Key_PageUp for
// instance.
static const char* const pasos = "Ctrl+Up Ctrl+Down";
static const char* const escribe = "Space Ctrl+Up Ctrl+Down"; ///< a space in place of what was there
static const char* const deslizador = "Up Down PgUp PgDown Left Right Home End Shift+Down Alt+Down Ctrl+Up Ctrl+Down";
static const char* const enCombo = "Home End Ctrl+Up Ctrl+Down";
static const char* const enLista = "Up Down PgUp PgDown Home End Shift+Down Alt+Down Ctrl+Up Ctrl+Down";

/// Those of them that change a value: as found, and behind `medio`.
static const struct
{
    EMITipoControl tipo;
    // The field under test with a leading #, and the keys that change it when the control has just
    // been entered.
    const char *contenido, *hallado;
    // What is typed before the key, and the keys that then still make a difference. The comparison
    // is with the typed text alone, so an empty string means that no key alters what the typing
    // led to. Without `medio` there is no typed case, and the control is made taller.
    const char *medio = nullptr, *tecleado = nullptr;
    // Gives the control the grid LISTA as its list.
    bool conLista = false;
} controles[] = {
    {ctEdicionAlfabetica, "#NAME", "Space", "Ma", ""},
    {ctEdicionNumerica, "#NUMERO", escribe, "12", pasos},
    {ctEdicionFecha, "#DIA", escribe, "5/3", pasos},
    {ctEdicionHora, "#HORA", escribe, "8", pasos},
    {ctEdicionFechaHora, "#MOMENTO", escribe, "5/3/2026 8", pasos},
    {ctCalendario, "#DIA", "Up Down PgUp PgDown Left Right Home Shift+Down Alt+Down Ctrl+Up Ctrl+Down"},
    {ctCajaDeTexto, "#NOTAS", "Space Return", "Ma", "Space Return"},
    {ctBotonDeCheck, "#SI", "Space"},
    {ctBotonDeRadio, "#ESTADO", "Space"},
    {ctComboBox, "#ESTADO", enCombo, "t", enCombo},
    {ctComboBox, "#OTRO.NAME", enCombo, "l", enCombo},
    {ctListBox, "#ESTADO", enLista, "t", enLista},
    {ctDeslizador, "#NUMERO", deslizador},
    {ctDial, "#NUMERO", deslizador},
    {ctRueda, "#NUMERO", deslizador},
    {ctInterruptorSvg, "#SI", "Right Space"},
    {ctEdicionAlfabetica, "#OTRO", escribe, "3", ""},
    {ctEdicionAlfabetica, "#OTRO.NAME", escribe, "Lu", "Ctrl+Up"},
    {ctEdicionAlfabetica, "#OTRO.NAME", escribe, "Lu", "Up PgUp Ctrl+Up", true}, // in its list
    {ctDataCatcherEdit, "#OTRO", escribe, "Lu", "Ctrl+Up"},
};

/// In a cell, in both grids, in the middle one of three rows.
static const struct
{
    // As in the table above: a null `medio` leaves out the typed case. The position of a row here
    // is also the number of its column in both grids.
    const char *contenido, *hallado, *medio, *tecleado;
} celdas[] = {
    {"#NAME", "Space", "Ma", ""},
    {"#NUMERO", escribe, "12", pasos},
    {"#DIA", escribe, "5/3", pasos},
    {"#HORA", escribe, "8", pasos},
    {"#MOMENTO", escribe, "5/3/2026 8", pasos},
    {"#SI", "End Space Ctrl+Down", nullptr, nullptr},
    {"#ESTADO.NAME", escribe, "t", ""},
    {"#OTRO", escribe, "3", ""},
    {"#OTRO.NAME", escribe, "Lu", "Ctrl+Up"},
};

// Handed to Arranca, which gets the tables from it. ACTOS has a field for each kind of value under
// test and two links to MUSICOS: MUSICO ties an act to the musician whose form lists it, and OTRO
// is the link that the keys act upon.
void tst_teclas_que_cambian::PonTablas(const Solucion& solucion)
{
    Tabla musicos(solucion.datos, "MUSICOS", "Músicos", "Músico");
    musicos.Codigo("Número", gclSiguiente, 4);
    musicos.Texto("NAME", "Nombre", 32);
    musicos.Indice("ID", "Número", tiClaveUnica, {"ID"});
    musicos.Indice("NAME", "Nombre", tiAceptaRepetidas, {"NAME"});
    Tabla actos(solucion.datos, "ACTOS", "Actos", "Acto");
    actos.Codigo("Número", gclSiguiente, 4);
    actos.Texto("NAME", "Nombre", 32);
    actos.Numero("NUMERO", "Número de cosas", 4);
    actos.Simple("DIA", "Día", tcFecha);
    actos.Simple("HORA", "Hora", tcHora);
    actos.Simple("MOMENTO", "Momento", tcTiempo);
    actos.Simple("SI", "Sí", tcBooleano);
    actos.Contenido("NOTAS", "Notas", coTexto);
    actos.Estatico("ESTADO", "Estado", "TIPOS_CLIENTE");
    actos.Enlace("MUSICO", "Músico", "MUSICOS");
    actos.Enlace("OTRO", "Otro músico", "MUSICOS");
    actos.Indice("ID", "Número", tiClaveUnica, {"ID"});
    actos.Indice("MUSICO", "Músico", tiAceptaRepetidas, {"MUSICO"});
}

void tst_teclas_que_cambian::initTestCase()
{
    const QString motivo = Arranca(this, &PonTablas);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    qApp->setKeyboardInputInterval(msEntreNombres);
    m_caja = GetEstibador()->GetCaja("ribera.zca");
    m_caja->SetBloqueada(true);
    Rejilla(m_caja, "LISTA", "Músicos", "MUSICOS", nullptr, {{"#NAME", "Nombre", 200}});
    // Luis and Luz share their first two letters, so that "Lu" leaves open which of them is meant.
    for (const char* nombre : {"Ana", "Eva", "Luis", "Luz", "Zoe"})
        m_otro->Agrega(m_otro->Nueva("MUSICOS").Pon("NAME", nombre));
    m_otro->Confirma();
}

// QtTest calls this after each row of data, also after one that failed. The changes are dropped
// while the form still exists, and only then the dialog goes.
void tst_teclas_que_cambian::cleanup()
{
    if (m_formulario)
        m_formulario->DescartaCambios();
    m_dialogo.reset();
}

void tst_teclas_que_cambian::enUnControl_data()
{
    QTest::addColumn<int>("fila");
    QTest::addColumn<bool>("teclea");
    for (const auto& c : controles)
        for (const bool teclea : {false, true})
            if (!teclea || c.medio)
                QTest::addRow("%s, %s%s, %s", qPrintable(GetDescripcionTipoControl(c.tipo)), c.contenido,
                              c.conLista ? " with a list" : "", teclea ? c.medio : "as found")
                    << int(&c - controles) << teclea;
}

// Puts the control under test between two plain ones, so that the focus can arrive from one and
// leave to the other. Each key gets a round of its own from the stored record, and its result is
// held against that of the first round, in which no key is pressed.
void tst_teclas_que_cambian::enUnControl()
{
    QFETCH(int, fila);
    QFETCH(bool, teclea);
    const auto& este = controles[fila];
    Ficha acto = NuevoActo("1");
    m_otro->Agrega(acto);
    m_otro->Confirma();

    // The forms stay in m_caja for the whole run, so each data row needs a name of its own: row 3
    // gives TECLAS3H as found and TECLAS3T when typed.
    const QByteArray id = "TECLAS" + QByteArray::number(fila) + (teclea ? 'T' : 'H');
    Formulario formulario(m_caja, id.constData(), "Control", "ACTOS", "CLIENTE", 400, 400);
    int y = 10;
    for (const char* control : {"ANTES", "ESTE", "DESPUES"}) {
        // Compares the text; between two char pointers == would compare addresses.
        const bool suyo = control == QByteArray("ESTE");
        ZCMapObjeto* objeto = Nuevo(formulario.Objeto(), moControl, control, control);
        SetTipoControl(objeto, suyo ? este.tipo : ctEdicionAlfabetica);
        SetContenidoControl(objeto, ZCFormula(QByteArray(suyo ? este.contenido : "#ID")));
        // ANTES lies at 10 and ESTE at 50. DESPUES follows at 90, or at 210 if ESTE has no `medio`
        // and takes the height of 150.
        SetRectControl(objeto, {10, y, 300, suyo && !este.medio ? 150 : 30});
        y += suyo && !este.medio ? 160 : 40;
        if (!suyo)
            continue;
        // Other than the H that NuevoActo stores, so that ticking a radio button shows in the
        // value.
        objeto->SetDataPropiedad(Control_Valor, QString("C"));
        SetMaximoControl(objeto, 100);
        // This kind is set to look in MUSICOS by NAME and to give the ID as its result, which is
        // why "Lu" can be typed although #OTRO is a link.
        if (este.tipo == ctDataCatcherEdit) {
            SetTablaApuntadaControl(objeto, Busca(m_caja, moTabla, "MUSICOS")->GetFullID());
            SetIDCampoDeLaTablaApuntadaControl(objeto, Id("NAME"));
            SetContenidoInicialControl(objeto, Formula("#OTRO"));
            SetFormulaResultTablaApuntadaControl(objeto, Formula("#ID"));
        }
        if (este.conLista)
            SetIDObjetoPVCListaControl(objeto, Total(m_caja, moRejilla, "LISTA"));
    }
    m_dialogo = Abre(id.constData(), "ACTOS", acto.GetRegistro().GetDir());
    QVERIFY(m_dialogo);

    QStringList cambian;
    QString sinTecla;
    // The 0 stands for no key and has to come first, since it sets sinTecla for all the others. In
    // the typed case that value already includes what the typing did.
    for (const int tecla : QVector<int>{0} + QVector<int>(std::begin(teclas), std::end(teclas))) {
        m_formulario->DescartaCambios();
        QVERIFY(m_formulario->OpenBloqueoDuro());
        // ESTE may still have the focus from the round before, so it goes elsewhere first. The
        // reason Tab matters: line edits select their whole text on it, and a space then replaces
        // the content.
        Control<QWidget>("ANTES")->setFocus();
        Control<QWidget>("ESTE")->setFocus(Qt::TabFocusReason);
        if (teclea) {
            QTest::qWait(2 * msEntreNombres); // or a list takes it for more of the last one
            Teclea(este.medio);
        }
        // The mask takes the sum apart again: Qt::CTRL + Qt::Key_Up yields Key_Up as the key and
        // Ctrl as the modifier.
        if (tecla)
            QTest::keyClick(m_dialogo->windowHandle(), Qt::Key(tecla & ~Qt::KeyboardModifierMask),
                            Qt::KeyboardModifiers(tecla & int(Qt::KeyboardModifierMask)));
        CierraLista();
        // Leaving the control ends its edit before the form copies its controls to the record.
        Control<QWidget>("DESPUES")->setFocus(Qt::TabFocusReason);
        m_formulario->ControlesToFicha();
        const QString valor = Valor(este.contenido);
        if (!tecla)
            sinTecla = valor;
        else if (valor != sinTecla)
            cambian << QKeySequence(tecla).toString();
    }
    QCOMPARE(cambian.join(' '), QString(teclea ? este.tecleado : este.hallado));
    if (teclea)
        return;
    // Who goes through the form with the arrows, and closes the lists that open on his way.
    m_formulario->DescartaCambios();
    // Here Escape goes to any open popup, whether or not it holds the focus. Only the untyped case
    // gets this far, so sinTecla is the value after merely passing through.
    Control<QWidget>("ANTES")->setFocus();
    for (const Qt::Key flecha : {Qt::Key_Down, Qt::Key_Up})
        for (int i = 0; i < 3; ++i) {
            QTest::keyClick(m_dialogo->windowHandle(), flecha);
            HazLoAplazado();
            if (qApp->activePopupWidget())
                QTest::keyClick(qApp->focusWidget(), Qt::Key_Escape);
        }
    m_formulario->ControlesToFicha();
    QCOMPARE(Valor(este.contenido), sinTecla);
}

/// So that two numbers are two values. They stay in the form.
void tst_teclas_que_cambian::lasFlechasVanDeCampoEnCampo()
{
    Formulario formulario(m_caja, "SEGUIDOS", "Seguidos", "ACTOS", "CLIENTE", 400, 300);
    formulario.Columna(16, 16, 100, 200);
    for (const char* campo : {"#NAME", "#NUMERO", "#OTRO", "#DIA", "#HORA"})
        formulario.Campo(campo);
    formulario.Boton("ULTIMO", "Último", {16, 200, 100, 30}, cmdAceptarSinCerrar);
    m_dialogo = Abre("SEGUIDOS", "ACTOS", 0);
    QVERIFY(m_dialogo);
    Control<QWidget>("NAME")->setFocus(Qt::TabFocusReason);
    // Each Down has to move exactly one field on, so that Ana goes to NAME, 17 to NUMERO, 3 to
    // OTRO, the date to DIA and the time to HORA.
    for (const char* texto : {"Ana", "17", "3", "5/3/2026", "8:30"}) {
        Teclea(texto);
        QTest::keyClick(m_dialogo->windowHandle(), Qt::Key_Down);
    }
    // The last Down has left HORA, so the way back starts by returning to it.
    Control<QWidget>("HORA")->setFocus(Qt::TabFocusReason);
    // An empty text sends no key: HORA, DIA and OTRO are passed untouched and 45 reaches NUMERO.
    // It has to replace the 17 there, not to join it, for the 45 expected below.
    for (const char* texto : {"", "", "", "45"}) {
        Teclea(texto);
        QTest::keyClick(m_dialogo->windowHandle(), Qt::Key_Up);
    }
    m_formulario->ControlesToFicha();
    QCOMPARE(Valor("#NAME") + ' ' + Valor("#NUMERO") + ' ' + Valor("#OTRO") + ' ' + Valor("#DIA") + ' ' +
                 Valor("#HORA"),
             QString("Ana 45 3 5/3/26 8:30"));
    // There are six stops, five fields and the button. Eight presses are more than enough to reach
    // either end, and if the focus went round it would not stay there.
    for (const auto& [flecha, extremo] : {std::pair(Qt::Key_Up, "NAME"), std::pair(Qt::Key_Down, "ULTIMO")}) {
        for (int i = 0; i < 8; ++i)
            QTest::keyClick(m_dialogo->windowHandle(), flecha);
        QCOMPARE(qApp->focusWidget(), Control<QWidget>(extremo));
    }
}

void tst_teclas_que_cambian::enUnaCelda_data()
{
    QTest::addColumn<bool>("titan");
    QTest::addColumn<int>("columna");
    QTest::addColumn<bool>("teclea");
    // A row without `medio`, that of #SI, is tested only as found and only in the plain grid.
    for (const bool titan : {false, true})
        for (const auto& c : celdas)
            for (const bool teclea : {false, true})
                if (c.medio || !(teclea || titan)) // there a tick has no editor
                    QTest::addRow("%s, %s, %s", titan ? "advanced grid" : "grid", c.contenido,
                                  teclea ? c.medio : "as found")
                        << titan << int(&c - celdas) << teclea;
    // QtTest calls this function once before the rows, so the grids and forms made from here on
    // serve all of them.
    std::vector<ColumnaRejilla> columnas;
    std::vector<const char*> formulas;
    ZCMapObjeto* titan = Nuevo(m_caja, moTitanGrid, "ACTOS", "Actos", Busca(m_caja, moTabla, "ACTOS"));
    // Both grids get their columns in the order of celdas, and enUnaCelda uses the index as the
    // column.
    for (const auto& c : celdas) {
        columnas.push_back({c.contenido, c.contenido, 70});
        formulas.push_back(c.contenido);
        // The # is skipped and a dot replaced, so "#OTRO.NAME" gives OTRO_NAME, which is distinct
        // from the column OTRO.
        ZCMapObjeto* columna = Nuevo(titan, moTitanCol, QByteArray(c.contenido + 1).replace('.', '_').constData(), "");
        SetContenidoCuerpoTitanCol(columna, Formula(c.contenido));
        SetAnchoTitanCol(columna, 70);
        SetEditorTitanCol(columna, edtAuto);
        SetEditorFocusPolicyTitanCol(columna, Qtitan::DefaultActivation);
    }
    HazEditable(Rejilla(m_caja, "ACTOS", "Actos", "ACTOS", nullptr, columnas), formulas);
    // Ties the grid in each form to the acts of the musician on show, by way of ACTOS_MUSICO.
    const ZCIdentificadorTotal suyos = Total(Plurales(m_caja, "SUYOS", "Suyos", "MUSICOS", "ACTOS_MUSICO", odFicha));
    for (const EMITipoMapObjeto tipo : {moRejilla, moTitanGrid}) {
        Formulario musico(m_caja, tipo == moRejilla ? "EN_REJILLA" : "EN_TITAN", "Músico", "MUSICOS", "CLIENTE", 800,
                          300);
        musico.Columna(16, 16, 100, 200);
        musico.Campo("#NAME");
        musico.Vista("ACTOS", {0, 60, 800, 200}, {suyos, Total(m_caja, tipo, "ACTOS")});
    }
}

// Edits a cell in the middle of three acts of a musician, once for each key, and reads the result
// from the stored act. The dialog serves for further keys as long as the value stays as it was;
// after a change, new records and a new dialog take its place.
void tst_teclas_que_cambian::enUnaCelda()
{
    QFETCH(bool, titan);
    QFETCH(int, columna);
    QFETCH(bool, teclea);
    const auto& este = celdas[columna];
    QStringList cambian;
    QString sinTecla;
    // Turns null when the dialog is destroyed, which tells the loop to write new records and open
    // them.
    QPointer<ZCPVControlCeldas> vista;
    QAbstractItemView* tabla = nullptr;
    // The act in the middle row. Kept outside the loop because later rounds may reuse the same
    // dialog.
    zdir dir = 0;
    for (const int tecla : QVector<int>{0} + QVector<int>(std::begin(teclas), std::end(teclas))) {
        if (!vista) {
            Ficha musico = m_otro->Nueva("MUSICOS");
            m_otro->Agrega(musico.Pon("NAME", "Quien"));
            for (int i = 0; i < 3; ++i) {
                Ficha acto = NuevoActo(musico.Texto("ID"));
                m_otro->Agrega(acto);
                dir = i == 1 ? acto.GetRegistro().GetDir() : dir;
            }
            m_otro->Confirma();
            m_dialogo = Abre(titan ? "EN_TITAN" : "EN_REJILLA", "MUSICOS", musico.GetRegistro().GetDir());
            QVERIFY(m_dialogo);
            vista = m_formulario->findChild<ZCPVControlCeldas*>();
            QVERIFY(vista);
            tabla = titan ? static_cast<QAbstractItemView*>(vista->findChild<Qtitan::Grid*>()->rootView())
                          : vista->findChild<ZCMapRejillaTableView*>();
            // The rows arrive after the form has opened, and a cell shows "..." until its value is
            // there.
            QTRY_VERIFY(tabla->model()->rowCount() == 3 && tabla->model()->index(1, 0).data().toString() != "...");
        }
        const QModelIndex celda = tabla->model()->index(1, columna);
        // The click is sent to the window of the dialog, so the centre of the cell is translated
        // from the viewport to the dialog.
        const QPoint lugar = tabla->viewport()->mapTo(m_dialogo.get(), tabla->visualRect(celda).center());
        QTest::mouseClick(m_dialogo->windowHandle(), Qt::LeftButton, {}, lugar);
        QCoreApplication::processEvents();
        // The click may have opened the editor already; F2 is pressed only if it has not.
        if (!tabla->indexWidget(celda))
            QTest::keyClick(m_dialogo->windowHandle(), Qt::Key_F2);
        QCoreApplication::processEvents();
        QVERIFY(tabla->indexWidget(celda));
        if (teclea) {
            QTest::qWait(2 * msEntreNombres);
            Teclea(este.medio);
        }
        if (tecla)
            QTest::keyClick(m_dialogo->windowHandle(), Qt::Key(tecla & ~Qt::KeyboardModifierMask),
                            Qt::KeyboardModifiers(tecla & int(Qt::KeyboardModifierMask)));
        CierraLista();
        QVERIFY(vista->AceptaEdicion());
        // Read through m_otro, so this is what was stored and not what the form holds. The acts
        // come in the order of ID and dir counts from 1, so act 5 is at position 4. Of
        // "#OTRO.NAME" only OTRO is read, the link itself.
        const QString valor = m_otro->Lee("ACTOS", "ID")
                                  .at(int(dir) - 1)
                                  .Texto(QByteArray(este.contenido + 1).split('.').first().constData());
        if (!tecla)
            sinTecla = valor;
        else if (valor != sinTecla)
            cambian << QKeySequence(tecla).toString();
        // Typing alters the act even without a key, so there each round needs fresh records. As
        // found, the dialog is kept until a key makes a difference.
        if (teclea || valor != sinTecla)
            m_dialogo.reset();
    }
    QCOMPARE(cambian.join(' '), QString(teclea ? este.tecleado : este.hallado));
}

QTEST_MAIN(tst_teclas_que_cambian)
#include "tst_teclas_que_cambian.moc"
