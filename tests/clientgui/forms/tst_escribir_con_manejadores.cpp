/*
 * Drives real key presses into forms built on the fly and checks that handlers firing meanwhile
 * neither lose, reorder nor misplace what was typed. The tests add a form with controls and
 * handlers to one shared box of objects, open it on a CLIENTES record, type, and then compare the
 * control's text, the open record and the stored row. Handlers run on value changes, on key
 * release or on a timer, and some controls delay their value-change signal. Messages raised by
 * handlers reach onMensaje, which either acts on two agreed words or collects the text, so a test
 * can demand that nothing else was said.
 */
#include "core/kinds/EventoConnect.h"
#include "core/kinds/EventoSlot.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/Subcontrol.h"
#include "examples/ribera/Piezas.h"
#include "tests/clientgui/forms/BancoFormularios.h"

/// Somebody types in a form whose maker has written handlers: what he types stays, and each handler runs for its
/// record.
class tst_escribir_con_manejadores : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    // Qt Test calls this before every data row too, so messages of one row can't fail the next.
    void init() { m_mensajes.clear(); }
    void loTecleadoQuedaEnteroYEnSuOrden_data();
    void loTecleadoQuedaEnteroYEnSuOrden();
    void unRelojQueDiceAlgoNoMolesta();
    void unoQueEsperaCorrePorSuCampo_data();
    void unoQueEsperaCorrePorSuCampo();

    // Two texts are cues that forms in this file send on purpose. Other non-empty texts pile up in
    // m_mensajes, which two of the tests compare with an empty list at their end, so an unexpected
    // message fails them.
    void onMensaje(const QString& texto, int)
    {
        // qWait keeps the event loop turning, so timers and delayed signals still fire while the
        // handler that sent the message has not returned.
        if (texto == "PREGUNTA")
            QTest::qWait(800); // until somebody has answered
        else if (texto == "AVISO")
            Contesta();
        else if (!texto.isEmpty())
            m_mensajes << texto;
    }

private:
    /// A message takes the keyboard, and gives it back.
    void Contesta()
    {
        // Stopped first because the box below runs its own event loop, in which the timer would
        // fire again and its handler could send the same message on top. Whoever wants the clock
        // afterwards has to start it again.
        m_formulario->stopTimer();
        QMessageBox aviso;
        // Scheduled before exec(), which blocks until the box closes. With the box as context, the
        // call is dropped if the box is gone by then.
        QTimer::singleShot(100, &aviso, &QDialog::accept);
        aviso.exec();
        m_avisado = true;
    }
    ZCMapObjeto* Formulario(const char* id);
    static ZCMapObjeto* Pon(ZCMapObjeto* formulario, EMITipoControl, const char* id, const char* contenido, int y);
    /// `hace` is a script, or the formula that becomes the value of `campo`.
    static ZCMapObjeto* Maneja(ZCMapObjeto* formulario, const char* control, EMISignalEventoConnect, const char* campo,
                               const QString& hace);
    /// At the speed of a hand, wherever the keyboard is.
    static void Escribe(const char* texto, int ms = 20)
    {
        // The focus widget is looked up again for every character, so when a handler moves the
        // focus halfway, the remaining characters go to the new control. The wait of `ms` comes
        // before each key and processes events, which is when timers and handlers get their turn;
        // nothing is waited for after the last key.
        for (; *texto; ++texto)
            QTest::keyClick(QApplication::focusWidget(), *texto, Qt::NoModifier, ms);
    }
    QString Valor(const char* campo)
    {
        // Reads the record held by the open form, saved or not, whereas m_otro->LeeUna is used to
        // look at the table.
        ZCDato valor;
        m_formulario->GetFicha()->GetCampo(QString(campo), valor);
        return valor.GetTexto();
    }

    // Filled by initTestCase and shared by all tests and rows. Forms added to it are not removed
    // here, hence the distinct identifiers.
    ZCMapCaja* m_caja = nullptr;
    // Set once the message box has closed; the waiting test clears it before the next round.
    bool m_avisado = false;
};

void tst_escribir_con_manejadores::initTestCase()
{
    // Arranca gives back a reason when it can't start, and an empty text when all went well.
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_caja = GetEstibador()->GetCaja("ribera.zca");
    m_caja->SetBloqueada(true);
}

ZCMapObjeto* tst_escribir_con_manejadores::Formulario(const char* id)
{
    ZCMapObjeto* formulario = Nuevo(m_caja, moFormulario, id, id, Busca(m_caja, moTabla, "CLIENTES"));
    SetAnchoFormulario(formulario, 500);
    SetAltoFormulario(formulario, 400);
    return formulario;
}

ZCMapObjeto* tst_escribir_con_manejadores::Pon(ZCMapObjeto* formulario, EMITipoControl tipo, const char* id,
                                               const char* contenido, int y)
{
    ZCMapObjeto* control = Nuevo(formulario, moControl, id, id);
    SetTipoControl(control, tipo);
    // One-line edits and buttons are 26 high and the rest 80, so callers choose `y` accordingly: a
    // text box at 10 ends at 90, and the next control can go at 100.
    SetRectControl(control, {10, y, 300, tipo == ctEdicionAlfabetica || tipo == ctBoton ? 26 : 80});
    // The content is a formula: #NAME binds to a field, while a fixed caption needs quotes of its
    // own inside the string, as in "\"Aceptar\"".
    SetContenidoControl(control, Formula(contenido));
    return control;
}

ZCMapObjeto* tst_escribir_con_manejadores::Maneja(ZCMapObjeto* formulario, const char* control,
                                                  EMISignalEventoConnect signal, const char* campo, const QString& hace)
{
    // Numbered by the handlers the form already has: the first is M0, the second M1.
    const QByteArray id = "M" + QByteArray::number(formulario->GetNumeroObjetos(moEventoSlot));
    ZCMapObjeto* manejador = Nuevo(formulario, moEventoSlot, id.constData(), "Manejador");
    // With a field the handler is one instruction that stores the formula's result there; a null
    // `campo` means that `hace` is a script, which must do its own storing.
    if (campo) {
        PonPasos(manejador, {{ciModificarCampo, {campo, hace.toUtf8().constData()}, {}}});
    } else {
        SetLenguajeEventoSlot(manejador, 1);
        SetFileScriptEventoSlot(manejador, hace);
    }
    // The handler does nothing until this connection ties it to a control and a signal. An empty
    // control name is used for the form's own timer.
    ZCMapObjeto* conexion = formulario->NewObjeto(moEventoConnect);
    SetIDCompuestoControlEventoConnect(conexion, control);
    SetSignalEventoConnect(conexion, signal);
    SetIDSlotEventoConnect(conexion, Id(id.constData()));
    return manejador;
}

void tst_escribir_con_manejadores::loTecleadoQuedaEnteroYEnSuOrden_data()
{
    QTest::addColumn<int>("tipo");
    QTest::addColumn<bool>("guion");
    QTest::addColumn<bool>("espera");
    QTest::addColumn<int>("signal");
    QTest::addColumn<bool>("mayusculas");
    for (const EMITipoControl tipo : {ctEdicionAlfabetica, ctCajaDeTexto})
        for (const bool guion : {false, true})
            for (const bool espera : {false, true})
                for (const EMISignalEventoConnect signal : {sgValueChanged, sgTeclaSoltada})
                    for (const bool mayusculas : {false, true}) {
                        // The delay is a style for the value-changed signal, so pairing it with
                        // key release adds nothing. That leaves three timings for two controls,
                        // two kinds of handler and two targets: 24 rows.
                        if (espera && signal != sgValueChanged)
                            continue;
                        const QStringList nombre = {tipo == ctCajaDeTexto ? "caja" : "línea",
                                                    guion ? "guion" : "instrucciones",
                                                    espera                     ? "tras una pausa"
                                                    : signal == sgValueChanged ? "en seguida"
                                                                               : "por cada tecla",
                                                    mayusculas ? "cambia el campo" : "cambia otro"};
                        QTest::newRow(nombre.join(", ").toUtf8().constData())
                            << int(tipo) << guion << espera << int(signal) << mayusculas;
                    }
}

void tst_escribir_con_manejadores::loTecleadoQuedaEnteroYEnSuOrden()
{
    QFETCH(int, tipo);
    QFETCH(bool, guion);
    QFETCH(bool, espera);
    QFETCH(int, signal);
    QFETCH(bool, mayusculas);
    static int numero = 0;
    // A new identifier per row, ESCRITO1, ESCRITO2 and so on, since the earlier forms are still in
    // the box.
    const QByteArray id = "ESCRITO" + QByteArray::number(++numero);
    ZCMapObjeto* formulario = Formulario(id.constData());
    ZCMapObjeto* campo = Pon(formulario, EMITipoControl(tipo), "A", "#NAME", 10);
    if (espera)
        campo->SetEstilos(eoRetardoValueChanged);
    Pon(formulario, ctEdicionAlfabetica, "B", "#DIRECCION", 100);
    SetComandoControl(Pon(formulario, ctBoton, "ACEPTAR", "\"Aceptar\"", 140), cmdAceptar);
    // Writing to NAME is the harder case: the handler changes the very field being typed in, so
    // the control is refreshed under the cursor.
    const char* const destino = mayusculas ? "NAME" : "DIRECCION";
    QString hace = "upper(#NAME)";
    // The script stores the capitals itself and, when the target is NAME, also rewrites the
    // control's text. The formula handler touches just the field.
    if (guion)
        hace = QString("var t = theSender.text.toUpperCase(); theRegisterIn.setField(\"%1\", t);").arg(destino) +
               (mayusculas ? "theSender.text = t;" : "");
    Maneja(formulario, "A", EMISignalEventoConnect(signal), guion ? nullptr : destino, hace);

    const auto dialogo = Abre(id.constData(), "CLIENTES", 3);
    QVERIFY(dialogo);
    Control<QWidget>("A")->setFocus();
    // Selects the old content, so the first key typed replaces it.
    QTest::keyClick(QApplication::focusWidget(), Qt::Key_A, Qt::ControlModifier);
    Escribe("uno ");
    // Long enough for the delayed handler to run in the middle of the sentence, with "uno " ending
    // in a space that must survive.
    if (espera)
        QTest::qWait(700); // whoever thinks about the next word
    Escribe("cuatro");
    // Six steps left put the cursor before "cuatro", so "dos tres " lands in the middle and gives
    // "uno dos tres cuatro". A handler that sent the cursor to the end would break the order.
    for (int i = 0; i < 6; ++i)
        QTest::keyClick(QApplication::focusWidget(), Qt::Key_Left);
    Escribe("dos tres ", espera ? 200 : 20);
    const QString entero = "uno dos tres cuatro";
    const auto visto = [this] { return Control<QWidget>("A")->property("text").toString(); };
    // A delayed handler may still be pending after the last key, so this retries; without delay
    // the text has to be right at once.
    if (espera)
        QTRY_COMPARE(visto(), mayusculas ? entero.toUpper() : entero);
    QCOMPARE(visto(), mayusculas ? entero.toUpper() : entero);
    Pulsa("ACEPTAR");
    QTRY_VERIFY(!dialogo->isVisible());
    const Ficha guardada = m_otro->LeeUna("CLIENTES", "ID", "3");
    QCOMPARE(guardada.Texto("NAME"), mayusculas ? entero.toUpper() : entero);
    if (!mayusculas)
        QCOMPARE(guardada.Texto("DIRECCION"), entero.toUpper());
    QCOMPARE(m_mensajes, QStringList());
}

void tst_escribir_con_manejadores::unRelojQueDiceAlgoNoMolesta()
{
    ZCMapObjeto* formulario = Formulario("RELOJ");
    Pon(formulario, ctEdicionAlfabetica, "A", "#NAME", 10);
    Pon(formulario, ctCajaDeTexto, "B", "#POBLACION", 50);
    // On every tick EMAIL is recalculated, and the message is sent while either field equals
    // "Uno". In the second round NAME is already "Uno dos tres", so POBLACION is what triggers it.
    PonPasos(Maneja(formulario, "", sgTimer, "EMAIL", "lower(#NAME)"),
             {{ciIf, {"#NAME=\"Uno\"|#POBLACION=\"Uno\""}, {{ciMensaje, {"\"AVISO\""}, {}}}}});
    const auto dialogo = Abre("RELOJ", "CLIENTES", 6);
    QVERIFY(dialogo);
    for (const char* control : {"A", "B"}) {
        Control<QWidget>(control)->setFocus();
        QTest::keyClick(QApplication::focusWidget(), Qt::Key_A, Qt::ControlModifier);
        Escribe("Uno ");
        // Started after "Uno " is typed, so the message arrives between two words. The comparison
        // has to hold with the trailing space typed, and yet the control must keep that space.
        m_formulario->startTimer(20);
        QTRY_VERIFY(m_avisado);
        m_avisado = false;
        QApplication::setActiveWindow(dialogo.get()); // as window managers do
        // Contesta stopped the clock, so it is started again to tick among the keys of the second
        // half.
        m_formulario->startTimer(20);
        Escribe("dos tres");
        m_formulario->stopTimer();
        QCOMPARE(Control<QWidget>(control)->property("text").toString(), QString("Uno dos tres"));
    }
    QCOMPARE(Valor("NAME") + '|' + Valor("POBLACION"), QString("Uno dos tres|Uno dos tres"));
    QCOMPARE(Valor("EMAIL"), QString("uno dos tres"));
    m_formulario->DescartaCambios();
}

void tst_escribir_con_manejadores::unoQueEsperaCorrePorSuCampo_data()
{
    QTest::addColumn<QString>("donde");
    QTest::addColumn<QString>("despues");
    QTest::newRow("otro campo que espera") << "A"
                                           << "otro campo";
    QTest::newRow("una tecla lleva al siguiente") << "A"
                                                  << "salta";
    QTest::newRow("se acepta") << "A"
                               << "acepta";
    QTest::newRow("se acepta desde una página") << "TABS.UNA.A"
                                                << "acepta";
    QTest::newRow("otra ficha") << "A"
                                << "otra ficha";
    QTest::newRow("otra ficha, desde una página") << "TABS.UNA.A"
                                                  << "otra ficha";
    QTest::newRow("se deja todo") << "A"
                                  << "nada";
    QTest::newRow("mientras otro pregunta") << "A"
                                            << "pregunta";
}

void tst_escribir_con_manejadores::unoQueEsperaCorrePorSuCampo()
{
    QFETCH(QString, donde);
    QFETCH(QString, despues);
    static int numero = 0;
    const QByteArray id = "ESPERA" + QByteArray::number(++numero);
    // The page is a form of its own, with the same delayed A, and is shown inside the TABS
    // control. Its copy is reached as TABS.UNA.A.
    ZCMapObjeto* pagina = Formulario((id + "P").constData());
    ZCMapObjeto* formulario = Formulario(id.constData());
    for (ZCMapObjeto* en : {pagina, formulario}) {
        Pon(en, ctEdicionAlfabetica, "A", "#NAME", 10)->SetEstilos(eoRetardoValueChanged);
        Maneja(en, "A", sgValueChanged, "DIRECCION", "upper(#NAME)");
    }
    Pon(formulario, ctEdicionAlfabetica, "B", "#POBLACION", 50)->SetEstilos(eoRetardoValueChanged);
    Maneja(formulario, "B", sgValueChanged, "EMAIL", "lower(#POBLACION)");
    SetFormularioSubcontrol(
        Nuevo(Pon(formulario, ctSeparadorDeFormularios, "TABS", "", 90), moSubcontrol, "UNA", "Una"),
        pagina->GetFullID());
    // Assigning CLASE to itself leaves the record as it is; the step that matters is the
    // condition, which holds at the last letter of "Bar Uno" and moves the focus to B from within
    // the key's own handler.
    if (despues == "salta")
        PonPasos(Maneja(formulario, "A", sgTeclaSoltada, "CLASE", "#CLASE"),
                 {{ciIf, {"#NAME=\"Bar Uno\""}, {{ciInterfazSetFocus, {"B"}, {}}}}});
    // The question is sent on the last key, and its 800 ms wait lets A's delay run out while that
    // handler is still busy.
    if (despues == "pregunta")
        PonPasos(Maneja(formulario, "A", sgTeclaSoltada, "CLASE", "#CLASE"),
                 {{ciIf, {"#NAME=\"Bar Uno\""}, {{ciMensaje, {"\"PREGUNTA\""}, {}}}}});

    const auto dialogo = Abre(id.constData(), "CLIENTES", 4);
    QVERIFY(dialogo);
    // Taken from record 5, the one the "otra ficha" rows move to, to prove that the handler
    // pending for record 4 doesn't write there.
    const QString antes = m_otro->LeeUna("CLIENTES", "ID", "5").Texto("DIRECCION");
    Teclea(donde.toLatin1().constData(), "Bar Uno");
    if (despues == "otro campo" || despues == "salta") {
        if (despues == "otro campo")
            Control<QWidget>("B")->setFocus();
        QVERIFY(Control<QWidget>("B")->hasFocus());
        Escribe("X");
        // Compared without retrying: A's handler must have run by the time B receives a key, not
        // when its delay ends. B's own handler may still be waiting, so EMAIL is retried.
        QCOMPARE(Valor("DIRECCION"), QString("BAR UNO"));
        QTRY_COMPARE(Valor("EMAIL"), Valor("POBLACION").toLower());
    } else if (despues == "acepta") {
        // Accepted straight after typing, so the stored row has the capitals only if the pending
        // handler runs before saving.
        m_formulario->accept();
        QCOMPARE(m_otro->LeeUna("CLIENTES", "ID", "4").Texto("DIRECCION"), QString("BAR UNO"));
    } else if (despues == "otra ficha") {
        // The answer is prepared beforehand, as changing record with unsaved changes asks a
        // question. The wait afterwards gives a leftover handler time to show itself.
        Responde(QMessageBox::No);
        m_formulario->SetDir(5);
        QTest::qWait(700);
        QCOMPARE(Valor("DIRECCION"), antes);
    } else if (despues == "pregunta") {
        QTRY_COMPARE(Valor("DIRECCION"), QString("BAR UNO"));
    } else if (despues == "nada") {
        m_formulario->DescartaCambios();
        // A handler that outlived the discarded changes would write DIRECCION during this wait and
        // mark the record as changed again.
        QTest::qWait(700);
        QVERIFY(!m_formulario->HaCambiadoFicha());
    }
    m_formulario->DescartaCambios();
    QCOMPARE(m_mensajes, QStringList());
}

// The class is declared in this .cpp with Q_OBJECT, so the generated .moc has to be included after
// it for the program to link.
QTEST_MAIN(tst_escribir_con_manejadores)
#include "tst_escribir_con_manejadores.moc"
