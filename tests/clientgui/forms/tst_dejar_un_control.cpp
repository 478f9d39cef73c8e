/*
 * Builds small forms in code, opens them on records, types into one control and leaves it in
 * different ways. Records are added and read back through m_otro, beside the form under test, so
 * what is compared is what was really stored. CreaFormulario makes the form, Abre opens it into
 * m_dialogo, Estado reads the control before and after, and cleanup drops whatever a row leaves
 * open. Further tests cover a form that goes inactive, a stopped server and records begun inside a
 * new one.
 */
#include "basegui/editors/ZCTecleado.h"
#include "core/kinds/BlocFormularios.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/MultiVista.h"
#include "core/kinds/Proceso.h"
#include "core/values/Espera.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/forms/BancoFormularios.h"

#include <QTextEdit>

/// Whatever people type or choose in a control, and however they leave it: it is stored, it stands there with its
/// reason, it could not be typed, or somebody was asked.
class tst_dejar_un_control : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void cleanup();
    void nadaSePierde_data();
    void nadaSePierde();
    void quienCierraUnaFichaLoGuarda();
    void sinServidorLoBuscadoEspera_data();
    void sinServidorLoBuscadoEspera();
    void loEmpezadoEnUnaNuevaEsSuyo_data();
    void loEmpezadoEnUnaNuevaEsSuyo();

    // Stands among the test slots, but Qt Test does not run it because it takes arguments.
    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    // The values index the row names in nadaSePierde_data, so both have to keep the same order.
    // The last one is just the count.
    enum ESalida { Retorno, Tabulador, Aceptar, Cruz, NumeroDeSalidas };
    // An entry is driven either by text or by one key: where valor is null, tecla is pressed. A
    // null imposible means that there are no rows with a wrong value.
    struct Editor
    {
        EMITipoControl tipo;
        const char* campo;     ///< as it is called in the record, behind its link, and, with "_C" behind it, calculated
        const char* valor;     ///< letters, or a key of the window
        const char* imposible; ///< a text that nobody has, or that is no value
        int tecla = 0;
    };
    static const std::vector<Editor> editores;

    static void PonTablas(const Solucion&);
    QByteArray CreaFormulario(const Editor&, const QByteArray& contenido, bool conLista);
    /// What people see in the control.
    QVariant Estado() const
    {
        const ControlDeFormulario& c = m_formulario->GetControles().front();
        // The plain text is asked for first, so a rich text box gives its words without markup.
        // Buttons are left out because their text is a caption and not a value; they and the rest
        // are read through the type of the control.
        for (const char* propiedad : {"plainText", "text"})
            if (!qobject_cast<QAbstractButton*>(c.editor) && c.editor->property(propiedad).isValid())
                return c.editor->property(propiedad);
        return c.tipo->muestra(c);
    }

    // Not owned here; the forms and grids of the tests are added to it and stay until the end.
    ZCMapCaja* m_caja = nullptr;
    std::unique_ptr<ZCFormularioDlg> m_dialogo;
};

// The values fit the two musicians of initTestCase: behind the link, Luis and 12 find the second
// one, while Zoe and 77 find nobody. In a field of the record itself Zoe is just another name and
// may be stored, which nadaSePierde accepts too.
const std::vector<tst_dejar_un_control::Editor> tst_dejar_un_control::editores = {
    {ctEdicionAlfabetica, "NAME", "Luis", "Zoe"},
    {ctEdicionNumerica, "NUMERO", "12", "77"},
    {ctEdicionFecha, "DIA", "05/03/2026", "31/02/2026"},
    {ctEdicionHora, "HORA", "18:30", "12:5x"},
    {ctEdicionFechaHora, "MOMENTO", "05/03/2026 18:30", "05/03/2026 a las"},
    {ctCajaDeTexto, "NOTAS", "Llamar antes", nullptr},
    {ctCajaDeTextoEnriquecido, "NOTAS", "Llamar antes", nullptr},
    {ctEdicionSendaDeFichero, "NAME", "Luis", nullptr},
    {ctEdicionFormula, "NAME", "Luis", nullptr},
    {ctCalendario, "DIA", nullptr, nullptr, Qt::Key_Right},
    {ctBotonDeCheck, "SI", nullptr, nullptr, Qt::Key_Space},
    {ctBotonDeRadio, "ESTADO", nullptr, nullptr, Qt::Key_Space},
    {ctComboBox, "ESTADO", nullptr, nullptr, Qt::Key_End},
    {ctListBox, "ESTADO", nullptr, nullptr, Qt::Key_Down},
    {ctDeslizador, "NUMERO", nullptr, nullptr, Qt::Key_Right},
    {ctDial, "NUMERO", nullptr, nullptr, Qt::Key_Right},
    {ctRueda, "NUMERO", nullptr, nullptr, Qt::Key_Right},
    {ctInterruptorSvg, "SI", nullptr, nullptr, Qt::Key_Space},
    {ctSwitchSvg, "SI", nullptr, nullptr, Qt::Key_Space},
    {ctDataCatcherEdit, "MUSICO", "Luis", "Zoe"},
};

void tst_dejar_un_control::PonTablas(const Solucion& solucion)
{
    // Both tables get the same fields, so one field name works in the record itself and behind the
    // link to MUSICOS.
    const auto pon = [&](const char* id, const char* nombre) {
        Tabla tabla(solucion.datos, id, id, nombre);
        tabla.Codigo("Número", gclSiguiente, 4);
        tabla.Texto("NAME", "Nombre", 32);
        tabla.Numero("NUMERO", "Número de cosas", 4);
        tabla.Simple("DIA", "Día", tcFecha);
        tabla.Simple("HORA", "Hora", tcHora);
        tabla.Simple("MOMENTO", "Momento", tcTiempo);
        tabla.Simple("SI", "Sí", tcBooleano);
        tabla.Contenido("NOTAS", "Notas", coTexto);
        tabla.Estatico("ESTADO", "Estado", "TIPOS_CLIENTE");
        // The calculated twins carry _C behind the name of their source, by which
        // nadaSePierde_data finds them. DIA_C, for example, is one day after DIA.
        tabla.Calculado("NAME_C", "Nombre calculado", tcFormulaAlfabetica, "#NAME+\"!\"");
        tabla.Calculado("NUMERO_C", "Número calculado", tcFormulaNumerica, "#NUMERO*2");
        tabla.Calculado("DIA_C", "Día calculado", tcFormulaFecha, "#DIA+1");
        tabla.Calculado("MOMENTO_C", "Momento calculado", tcFormulaTiempo, "#MOMENTO");
        tabla.Indice("ID", "Número", tiClaveUnica, {"ID"});
        // Has to accept repeats, since many rows store an act with the name Antes.
        tabla.Indice("NAME", "Nombre", tiAceptaRepetidas, {"NAME"});
        tabla.Indice("NUMERO", "Número de cosas", tiAceptaRepetidas, {"NUMERO"});
        return tabla;
    };
    pon("MUSICOS", "Músico");
    // The link is added only to ACTOS, and after MUSICOS, to which it points.
    Tabla actos = pon("ACTOS", "Acto");
    actos.Enlace("MUSICO", "Músico", "MUSICOS");
    actos.Indice("MUSICO", "Músico", tiAceptaRepetidas, {"MUSICO"});
}

void tst_dejar_un_control::initTestCase()
{
    // An empty reason means that everything has started; otherwise its text is shown and no test
    // runs.
    const QString motivo = Arranca(this, &PonTablas);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_caja = GetEstibador()->GetCaja("ribera.zca");
    m_caja->SetBloqueada(true);
    Rejilla(m_caja, "MUSICOS", "Músicos", "MUSICOS", nullptr, {{"#NAME", "Nombre", 200}});
    // Ana gets 11 and Luis 12, the number that the list of editors types into NUMERO.
    int numero = 11;
    for (const char* nombre : {"Ana", "Luis"}) {
        Ficha musico = m_otro->Nueva("MUSICOS");
        m_otro->Agrega(musico.Pon("NAME", nombre).Pon("NUMERO", numero++).Pon("DIA", QDate(2020, 1, 2)));
    }
    m_otro->Confirma();
}

// Runs after each row, also after a failed one. The changes are dropped while the form still
// exists, then the dialog goes, so nothing half typed reaches the next row; the messages start
// empty again.
void tst_dejar_un_control::cleanup()
{
    if (m_formulario)
        m_formulario->DescartaCambios();
    m_dialogo.reset();
    m_mensajes.clear();
}

QByteArray tst_dejar_un_control::CreaFormulario(const Editor& editor, const QByteArray& contenido, bool conLista)
{
    // The box keeps the earlier forms, so each call needs an identifier of its own: DEJAR1, DEJAR2
    // and so on.
    static int numero = 0;
    const QByteArray id = "DEJAR" + QByteArray::number(++numero);
    Formulario formulario(m_caja, id.constData(), "Control", "ACTOS", "CLIENTE", 900,
                          300); // a list leaves its buttons free
    // Added before the buttons; the tests take it as the front of the form's controls.
    ZCMapObjeto* control = Nuevo(formulario.Objeto(), moControl, "ESTE", "Este");
    SetTipoControl(control, editor.tipo);
    SetContenidoControl(control, ZCFormula(contenido));
    // What is typed into gets a height of 30; what is moved by a key, such as a calendar or a
    // list, gets 200.
    SetRectControl(control, {10, 10, 300, qstrlen(editor.campo) && editor.valor ? 30 : 200});
    // Differs from the C with which nadaSePierde creates its act, so there is something to change.
    control->SetDataPropiedad(Control_Valor, QStringLiteral("H"));
    // The name is searched in MUSICOS. Bound to the link itself, the control gives back the code
    // of the musician found; bound to #MUSICO.NAME or #NAME_C it gives back the name.
    if (editor.tipo == ctDataCatcherEdit) {
        SetTablaApuntadaControl(control, Busca(m_caja, moTabla, "MUSICOS")->GetFullID());
        SetIDCampoDeLaTablaApuntadaControl(control, Id("NAME"));
        SetContenidoInicialControl(control, Formula("#MUSICO"));
        SetFormulaResultTablaApuntadaControl(control, Formula(contenido == "#MUSICO" ? "#ID" : "#NAME"));
    }
    // Leaves room for the sliders and dials, whose NUMERO starts at 5 and goes up by a key.
    SetMaximoControl(control, 100);
    if (conLista)
        SetIDObjetoPVCListaControl(control, Total(m_caja, moRejilla, "MUSICOS"));
    formulario.Botones();
    return id;
}

// Combines editor, content, list, value and way of leaving, without the combinations that make no
// sense. The alphabetic edit gives 32 rows: three contents with two values and four exits make 24,
// and the list adds 8.
void tst_dejar_un_control::nadaSePierde_data()
{
    QTest::addColumn<int>("editor");
    QTest::addColumn<QByteArray>("contenido");
    QTest::addColumn<bool>("conLista");
    QTest::addColumn<bool>("vale");
    QTest::addColumn<int>("salida");
    const char* const salidas[] = {"Return", "Tab", "Aceptar", "cross"};
    const ZCMapObjeto* tabla = Busca(m_caja, moTabla, "ACTOS");
    for (int i = 0; i < int(editores.size()); ++i) {
        const Editor& editor = editores.at(size_t(i));
        const QByteArray campo = editor.campo;
        QList<QByteArray> contenidos{"#" + campo, "#MUSICO." + campo};
        // Only some fields have a calculated twin: NAME has NAME_C, but HORA has none and keeps
        // two contents.
        if (tabla->GetObjeto(moCampo, Id((campo + "_C").constData())))
            contenidos << "#" + campo + "_C";
        // Replaces the general contents, because MUSICOS has no field MUSICO that could stand
        // behind the link.
        if (editor.tipo == ctDataCatcherEdit)
            contenidos = QList<QByteArray>{"#MUSICO", "#MUSICO.NAME", "#NAME_C"};
        for (const QByteArray& contenido : qAsConst(contenidos))
            for (const bool conLista : {false, true})
                for (const bool vale : {true, false})
                    for (int salida = 0; salida < NumeroDeSalidas; ++salida)
                        if ((!conLista || (contenido == "#MUSICO.NAME" && editor.tipo == ctEdicionAlfabetica)) &&
                            (vale || editor.imposible))
                            QTest::addRow("%s, %s%s, %s, %s",
                                          qPrintable(GetDescripcionTipoControl(EMITipoControl(editor.tipo))),
                                          contenido.constData(), conLista ? " with a list" : "",
                                          vale ? "a value" : editor.imposible, salidas[salida])
                                << i << contenido << conLista << vale << salida;
    }
}

// A row may end in three ways: the control did not take the input, the dialog stays open with a
// reason, or it closes and the record shows the same when opened again.
void tst_dejar_un_control::nadaSePierde()
{
    QFETCH(int, editor);
    QFETCH(QByteArray, contenido);
    QFETCH(bool, conLista);
    QFETCH(bool, vale);
    QFETCH(int, salida);
    const Editor& este = editores.at(size_t(editor));
    Ficha acto = m_otro->Nueva("ACTOS");
    acto.Pon("NAME", "Antes").Pon("NUMERO", 5).Pon("DIA", QDate(2020, 1, 2)).Pon("ESTADO", "C").Pon("MUSICO", "1");
    m_otro->Agrega(acto);
    m_otro->Confirma();
    // Read after the record has been added; it is opened by this number now and again at the end.
    const zdir n = acto.GetRegistro().GetDir();
    const QByteArray id = CreaFormulario(este, contenido, conLista);
    m_dialogo = Abre(id.constData(), "ACTOS", n);
    QVERIFY(m_dialogo);
    // Keys go to the window and not to the widget, so they reach whatever has the focus, as with a
    // real keyboard.
    QWindow* ventana = m_dialogo->windowHandle();
    // Turns null if the control is destroyed on the way, which is checked below before it is used.
    const QPointer<QWidget> widget(m_formulario->GetControles().front().editor);
    const QVariant antes = Estado();
    widget->setFocus();
    // A control that refuses the focus gets no text. Entries with text have no key either, so it
    // stays unchanged and the row ends at the comparison below.
    if (este.valor && widget->hasFocus()) {
        if (este.tipo != ctCajaDeTextoEnriquecido)
            QTest::keyClick(ventana, Qt::Key_A, Qt::ControlModifier);
        // Emptying comes first in these rows, so the wrong text follows a stored nothing. With
        // Return and Aceptar it replaces the old value directly.
        if (!vale && (salida == Tabulador || salida == Cruz)) // which has written "nothing" into the record
            QTest::keyClick(ventana, Qt::Key_Delete);
        // Each character is sent with its key code and its own text: u goes as the key of U with
        // the text u. So small letters, slashes and colons arrive as written.
        for (const char* letra = vale ? este.valor : este.imposible; *letra; ++letra)
            QTest::sendKeyEvent(QTest::Click, ventana, Qt::Key(QChar(*letra).toUpper().unicode()), QString(*letra), {});
    } else if (este.tecla) {
        QTest::keyClick(ventana, Qt::Key(este.tecla));
    }
    QVariant escrito = Estado();
    // A field of the record itself has to take the input; only contents behind the link or
    // calculated ones may refuse it.
    if (escrito == antes) { // it could not be typed
        QVERIFY(contenido != '#' + QByteArray(este.campo));
        return;
    }

    int preguntas = 0;
    QTimer contesta;
    // A question runs its own event loop inside close(), so the test cannot answer it in line. The
    // timer still fires there, presses Yes and counts.
    connect(&contesta, &QTimer::timeout, this, [&preguntas] {
        if (auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget())) {
            ++preguntas;
            pregunta->button(QMessageBox::Yes)->click();
        }
    });
    contesta.start(5);
    const auto pulsaAceptar = [&] {
        // The first click only closes a list that has dropped down.
        for (int i = 0; i < 2 && m_dialogo->isVisible(); ++i) {
            // The button is looked up for each click and its centre is mapped to the dialog,
            // because the click goes to the window. The loop ends as soon as the dialog has
            // closed.
            auto* boton = Control<QWidget>("ACEPTAR");
            QTest::mouseClick(ventana, Qt::LeftButton, {}, boton->mapTo(m_dialogo.get(), boton->rect().center()));
            HazLoAplazado();
        }
    };
    switch (salida) {
    case Retorno:
        QTest::keyClick(ventana, Qt::Key_Return);
        // Return adds a line here instead of leaving the control, so the expected text is read
        // again.
        if (qobject_cast<QTextEdit*>(widget))
            escrito = Estado(); // another line
        break;
    case Tabulador: QTest::keyClick(ventana, Qt::Key_Tab); break;
    case Aceptar: break;
    // Returns only after the question has been answered by the timer.
    default: m_dialogo->close(); break;
    }
    HazLoAplazado();
    // After Return or Tab this presses Aceptar as well, unless the dialog is already closed. After
    // the cross nothing more is pressed.
    if (salida != Cruz)
        pulsaAceptar();
    // Staying open is right only for a wrong value: the text has to stand there unchanged with its
    // reason, and a good value must not end here.
    if (m_dialogo->isVisible()) {
        QVERIFY(widget);
        QCOMPARE(Estado(), escrito);
        QVERIFY(!ZCTecleado::MotivoDe(widget).isEmpty());
        QVERIFY(!vale);
        return;
    }
    // The cross has to ask exactly once, the other ways not at all.
    QCOMPARE(preguntas, int(salida == Cruz));
    // A new dialog on the same record shows what was stored and not what the old control still
    // held.
    m_dialogo = Abre(id.constData(), "ACTOS", n);
    QVERIFY(m_dialogo);
    QCOMPARE(Estado(), escrito);
}

/// The form is not active for records that are closed: not before that is stored.
void tst_dejar_un_control::quienCierraUnaFichaLoGuarda()
{
    Formulario formulario(m_caja, "CERRAR", "Cerrar", "ACTOS", "CLIENTE", 400, 300);
    formulario.Columna(16, 16, 100, 200);
    formulario.Campo("#NAME");
    formulario.Campo("#ESTADO");
    formulario.Botones();
    // T in ESTADO is what closes a record; the two records start with H and are therefore active.
    SetCondicionActivoFormulario(formulario.Objeto(), Formula("#ESTADO!\"T\""));
    zdir fichas[2] = {};
    for (zdir& n : fichas) {
        Ficha acto = m_otro->Nueva("ACTOS");
        m_otro->Agrega(acto.Pon("NAME", "Antes").Pon("ESTADO", "H"));
        n = acto.GetRegistro().GetDir();
    }
    m_otro->Confirma();
    // An enabled Aceptar stands for an active form.
    const auto activo = [this] { return Control<QWidget>("ACEPTAR")->isEnabled(); };
    const auto cierra = [this] {
        Teclea("NAME", "Cerrado");
        // Leaves ESTADO at T, as the record read back below shows. The name is typed first, so
        // there are two changes to be stored together.
        QTest::keyClick(Control<QWidget>("ESTADO"), Qt::Key_Down, Qt::ControlModifier);
    };
    m_dialogo = Abre("CERRAR", "ACTOS", fichas[0]);
    QVERIFY(m_dialogo && activo());
    cierra();
    // The chosen T is not stored yet, so the form must stay active; otherwise Aceptar could not be
    // pressed to store it.
    QVERIFY(activo());
    // What has been taken back leaves nothing behind, nor does one record to the next.
    m_formulario->DescartaCambios();
    QVERIFY(activo());
    cierra();
    Pulsa("ACEPTAR");
    QTRY_VERIFY(!m_dialogo->isVisible());
    // Records are numbered from 1 and the list starts at 0, so record 1 stands at index 0. This
    // needs the order of ID to follow that of the records, with none deleted.
    QCOMPARE(m_otro->Lee("ACTOS", "ID").at(int(fichas[0]) - 1).Texto("ESTADO"), QString("T"));
    m_dialogo = Abre("CERRAR", "ACTOS", fichas[1]);
    QVERIFY(activo());
    // Moves the open form from an active record to the closed one, so the condition has to be
    // worked out again for each record.
    m_formulario->SetDir(fichas[0]);
    QVERIFY(!activo());
}

void tst_dejar_un_control::sinServidorLoBuscadoEspera_data()
{
    QTest::addColumn<int>("editor");
    QTest::addColumn<bool>("conLista");
    QTest::addColumn<int>("tecla");
    // Two kinds of control, with and without a list, left by Return or by Tab, give eight rows.
    for (int i = 0; i < int(editores.size()); ++i) {
        const EMITipoControl tipo = editores.at(size_t(i)).tipo;
        if (tipo != ctEdicionAlfabetica && tipo != ctDataCatcherEdit)
            continue;
        for (const bool conLista : {false, true})
            for (const int tecla : {Qt::Key_Return, Qt::Key_Tab})
                QTest::addRow("%s%s, %s", qPrintable(GetDescripcionTipoControl(tipo)), conLista ? " with a list" : "",
                              qPrintable(QKeySequence(tecla).toString()))
                    << i << conLista << tecla;
    }
}

/// A name that somebody has, while nobody can say so.
void tst_dejar_un_control::sinServidorLoBuscadoEspera()
{
    QFETCH(int, editor);
    QFETCH(bool, conLista);
    QFETCH(int, tecla);
    static int numero = 0;
    // The counter gives each row a name that no earlier row has stored, so just one musician has
    // it.
    const QString nombre = QString("Quien %1").arg(++numero);
    Ficha musico = m_otro->Nueva("MUSICOS"), acto = m_otro->Nueva("ACTOS");
    m_otro->Agrega(musico.Pon("NAME", nombre));
    m_otro->Agrega(acto.Pon("NAME", "Antes").Pon("MUSICO", "1"));
    m_otro->Confirma();
    const Editor& este = editores.at(size_t(editor));
    const QByteArray id = CreaFormulario(este, este.tipo == ctDataCatcherEdit ? "#MUSICO" : "#MUSICO.NAME", conLista);
    m_dialogo = Abre(id.constData(), "ACTOS", acto.GetRegistro().GetDir());
    QVERIFY(m_dialogo);
    QWindow* ventana = m_dialogo->windowHandle();
    m_formulario->GetControles().front().editor->setFocus();
    // Stopped only after the form is open, so that just the search for the name meets no answer.
    m_ribera->Detiene();
    {
        // Ends with the block, so the limit of 200 holds just for the typing and the leaving.
        const PlazoDeEspera plazo(200);
        QTest::keyClick(ventana, Qt::Key_A, Qt::ControlModifier);
        for (const QChar letra : nombre)
            QTest::sendKeyEvent(QTest::Click, ventana, Qt::Key(letra.toUpper().unicode()), letra, {});
        QTest::keyClick(ventana, Qt::Key(tecla));
        HazLoAplazado();
    }
    // Comes before the next check, because a failed check returns at once and would leave the
    // server stopped for later rows.
    m_ribera->Sigue();
    QVERIFY(m_dialogo->isVisible());
    // The name could not be looked up, but it has to stand there as typed.
    QCOMPARE(Estado(), QVariant(nombre));
    // Now the server answers, so accepting can find the musician; the act read back below must
    // hold his code in place of the 1 it began with.
    m_formulario->accept();
    QTRY_VERIFY2(!m_dialogo->isVisible(), qPrintable(m_mensajes.join('|')));
    QCOMPARE(m_otro->Lee("ACTOS", "ID").at(int(acto.GetRegistro().GetDir()) - 1).Texto("MUSICO"), musico.Texto("ID"));
}

void tst_dejar_un_control::loEmpezadoEnUnaNuevaEsSuyo_data()
{
    QTest::addColumn<int>("vista");
    QTest::addColumn<int>("cambio");
    QTest::addColumn<int>("respuesta");
    // Zero stands for leaving with Aceptar; another value is the button pressed when the cross
    // asks. Three answers with three views give nine rows.
    const std::pair<const char*, int> respuestas[] = {
        {"Aceptar", 0}, {"cross, yes", QMessageBox::Yes}, {"cross, no", QMessageBox::No}};
    for (const auto& [nombre, respuesta] : respuestas) {
        QTest::addRow("block that stores, %s", nombre) << int(moBlocFormularios) << int(blocAcepta) << respuesta;
        QTest::addRow("block that asks, %s", nombre) << int(moBlocFormularios) << int(blocPregunta) << respuesta;
        QTest::addRow("form beside a list, %s", nombre) << int(moMultiVista) << 0 << respuesta;
    }
}

/// Who is not stored yet has an empty list, in which people begin its first record.
void tst_dejar_un_control::loEmpezadoEnUnaNuevaEsSuyo()
{
    QFETCH(int, vista);
    QFETCH(int, cambio);
    QFETCH(int, respuesta);
    const ZCMapObjeto* actos = Busca(m_caja, moTabla, "ACTOS");
    const QByteArray id = "NUEVA_" + QByteArray::number(vista) + '_' + QByteArray::number(cambio);
    // The three answers to one view share its form, so it is made in the first row and found again
    // in the next ones. Making it twice would repeat identifiers in the box.
    if (!m_caja->GetObjeto(moFormulario, Id(id.constData()))) {
        const QByteArray idActo = id + "_ACTO";
        Formulario acto(m_caja, idActo.constData(), "Acto", "ACTOS", "CLIENTE", 400, 60);
        acto.Columna(16, 16, 100, 200);
        acto.Campo("#NAME");
        ZCMapObjeto* dentro = Nuevo(m_caja, EMITipoMapObjeto(vista), id.constData(), "Actos", actos);
        if (vista == moBlocFormularios) {
            // The block shows the form of the act directly; cambio sets what it does with a
            // changed record, to store it or to ask.
            SetFormularioBlocFormularios(dentro, acto.Objeto()->GetFullID());
            SetCambioEnFichaBlocFormularios(dentro, EMICambioEnFichaBlocFormularios(cambio));
        } else {
            // Takes a record of ACTOS and hands on that same record. It is set at position 0, the
            // list, and so leads to the form at position 1.
            ZCMapObjeto* este = Nuevo(m_caja, moProceso, "ESTE_ACTO", "Este", actos);
            SetTipoOrigenProceso(este, odFicha);
            SetTablaDestinoProceso(este, actos->GetFullID());
            SetTipoDestinoProceso(este, odFicha);
            PonPasos(este, {{ciAddFichaSalida, {}, {}}});
            SetIdObjetoMultiVista(
                dentro, 0, Total(Rejilla(m_caja, "ACTOS", "Actos", "ACTOS", nullptr, {{"#NAME", "Nombre", 90}})));
            SetIdProcesoMultiVista(dentro, 0, este->GetFullID());
            SetIdObjetoMultiVista(dentro, 1, Total(acto.Objeto()));
        }
        Formulario musico(m_caja, id.constData(), "Músico", "MUSICOS", "CLIENTE", 500, 400);
        musico.Columna(16, 16, 100, 200);
        musico.Campo("#NAME");
        const QByteArray suyos = "SUYOS_" + id;
        // The first entry leads from the musician through ACTOS_MUSICO to his acts, the second is
        // what shows them. The view sits below the name.
        musico.Vista(
            "ACTOS", {0, 60, 500, 280},
            {Total(Plurales(m_caja, suyos.constData(), "Suyos", "MUSICOS", "ACTOS_MUSICO", odFicha)), Total(dentro)});
        musico.Botones(false);
    }
    // Earlier rows leave their records behind, so the checks count from here and not from zero.
    const int antes = m_otro->Lee("MUSICOS", "ID").size(), actosAntes = m_otro->Lee("ACTOS", "ID").size();
    // Number 0 opens the form on a new record instead of a stored one.
    m_dialogo = Abre(id.constData(), "MUSICOS", 0);
    QVERIFY(m_dialogo);
    HazLoAplazado();
    // Gives delayed work time to happen, so that a record stored too early or a late message shows
    // up in the next two checks.
    QTest::qWait(20);
    QVERIFY2(m_mensajes.isEmpty(), qPrintable(m_mensajes.join('|')));
    QCOMPARE(m_otro->Lee("MUSICOS", "ID").size(), antes); // nobody has accepted it
    Teclea("NAME", "Nuevo");
    // Finds the form inside the view, which is a child of the musician's form; the last one found
    // is taken.
    ZCPVControlFormulario* acto = nullptr;
    for (auto* formulario : m_formulario->findChildren<ZCPVControlFormulario*>())
        acto = formulario;
    QVERIFY(acto && acto->isVisible());
    auto* nombre = acto->GetControl(QString("NAME"));
    nombre->setFocus();
    // The inner form is neither accepted nor left, so storing this text depends on what closes the
    // outer one.
    QTest::keyClicks(nombre, "Suyo");
    QTimer contesta;
    connect(&contesta, &QTimer::timeout, this, [respuesta] {
        // Answers with the button of the row; a question that comes up after Aceptar gets Yes.
        if (auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget()))
            pregunta->button(respuesta ? QMessageBox::StandardButton(respuesta) : QMessageBox::Yes)->click();
    });
    contesta.start(5);
    if (respuesta)
        m_dialogo->close();
    else
        Pulsa("ACEPTAR");
    QTRY_VERIFY2(!m_dialogo->isVisible(), qPrintable(m_mensajes.join('|')));
    QVERIFY2(m_mensajes.isEmpty(), qPrintable(m_mensajes.join('|')));
    // Counts as 1 or 0 in the sums below: musician and act are both stored or, after No, neither
    // is.
    const bool queda = respuesta != QMessageBox::No;
    QList<Ficha> musicos = m_otro->Lee("MUSICOS", "ID"), suyos = m_otro->Lee("ACTOS", "ID");
    QCOMPARE(musicos.size(), antes + queda);
    QCOMPARE(suyos.size(), actosAntes + queda);
    if (queda) {
        // Read in the order of ID, the newest record is the last. The act has to carry the code
        // that the musician received when stored, which ties the two together.
        QCOMPARE(musicos.last().Texto("NAME"), QString("Nuevo"));
        QCOMPARE(suyos.last().Texto("NAME"), QString("Suyo"));
        QCOMPARE(suyos.last().Texto("MUSICO"), musicos.last().Texto("ID"));
    }
}

QTEST_MAIN(tst_dejar_un_control)
#include "tst_dejar_un_control.moc"
