/*
 * Types into fields that show a linked record, mostly where a text fits several or none, and
 * checks whom the form takes and what it tells the user. PonTablas() makes tables with ambiguous
 * names, and initTestCase() gives three orders steps of the same names. A test adds what else it
 * needs with Pon(), opens a form made on the spot by AbreCon(), types, moves the focus so that the
 * entry is settled, and reads the record with Valor(). Records pile up in one database, so some
 * numbers and counts hold only in the declared order, and the last test ends the server.
 */
#include "clientgui/forms/lookup/ZBoundFieldComboBox.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/TitanCol.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/forms/BancoFormularios.h"

#include <QClipboard>
#include <QLabel>

/// Whom people mean by what they type into a link, where several answer to it.
class tst_enlaces_tecleados : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void cleanup();
    void elPasoEsDeSuOrden_data();
    void elPasoEsDeSuOrden();
    void elPasoEsDeLaOrdenElegidaAlLado();
    void elPasoQueTocaSigueEnOtraOrden();
    void lasListasOfrecenLosDeSuOrden_data();
    void lasListasOfrecenLosDeSuOrden();
    void loQueSoloSeLeeNoLimita();
    void lasFlechasSiguenEnSuOrden();
    void quienSeLlamaIgualSeQueda();
    void quienNoTieneNombreSeQueda();
    void elNumeroEscritoEsElQueSeMuestra();
    void loTecleadoSustituyeAlValor();
    void dondeSeVeElCodigoValeElNombre();
    void medioCodigoNoEsDeNadie_data();
    void medioCodigoNoEsDeNadie();
    void mayusculasYAcentosNoCuentan_data();
    void mayusculasYAcentosNoCuentan();
    void loPegadoEsLoTecleado_data() { mayusculasYAcentosNoCuentan_data(); }
    void loPegadoEsLoTecleado();
    void seDiceQueHayOtro();
    void elAvisoDejaSitio();
    void entreMuchosTambienPorSuNombre();
    void sinLineaNadiePierdeSuEnlace();

    void onMensaje(const QString&, int) {}

private:
    static void PonTablas(const Solucion&);
    bool AbreCon(const char* tabla, zdir n, const std::vector<const char*>& contenidos,
                 EMITipoControl primero = ctEdicionAlfabetica);
    /// Adds a record, and gives its number.
    zdir Pon(const char* tabla, const std::vector<std::pair<const char*, const char*>>& valores);
    // Moves what the controls hold into the record before reading it, so asking for a value also
    // settles what has been typed so far. To see only what is shown, the tests read the text
    // property instead.
    QString Valor(const char* campo)
    {
        m_formulario->ControlesToFicha();
        ZCDato valor;
        m_formulario->GetFicha()->GetCampo(QString(campo), valor);
        return valor.GetTexto();
    }

    ZCMapCaja* m_caja = nullptr;
    std::unique_ptr<ZCFormularioDlg> m_dialogo;
};

void tst_enlaces_tecleados::PonTablas(const Solucion& solucion)
{
    Tabla ordenes(solucion.datos, "ORDENES", "Órdenes", "Orden");
    ordenes.Codigo("Número", gclSiguiente, 4);
    ordenes.Texto("NAME", "Nombre", 32);
    ordenes.Indice("ID", "Número", tiClaveUnica, {"ID"});
    Tabla pasos(solucion.datos, "PASOS", "Pasos", "Paso", "ORDENES");
    pasos.Codigo("Número", gclSiguiente, 4);
    pasos.Texto("NAME", "Nombre", 32);
    pasos.Indice("ID", "Número", tiClaveUnica, {"ID"});
    // Holds the name without the order, so a search for "Cortar" comes upon the steps of several
    // orders. Which of them is meant has to be decided from the order in the record.
    pasos.Indice("NAME", "Nombre", tiAceptaRepetidas, {"NAME"});
    Tabla personas(solucion.datos, "PERSONAS", "Personas", "Persona");
    personas.Codigo("Número", gclSiguiente, 4);
    personas.Texto("NAME", "Nombre", 32);
    personas.Indice("ID", "Número", tiClaveUnica, {"ID"});
    personas.Indice("NAME", "Nombre", tiAceptaRepetidas, {"NAME"});
    Tabla piezas(solucion.datos, "PIEZAS", "Piezas", "Pieza");
    piezas.Codigo("Número", gclSiguiente, 4);
    piezas.Texto("REF", "Referencia", 16, tcAlfa40);
    piezas.Texto("OTRA", "Otra referencia", 16, tcAlfa40);
    piezas.Indice("ID", "Número", tiClaveUnica, {"ID"});
    // One index with two keys for each piece, so a number is found whether it is the reference or
    // the other one.
    piezas.Indice("REF", "Referencias", tiMultiplesClaves, {"REF", "OTRA"});
    // Each with the index that "Nuevo índice del campo" makes.
    Tabla plantas(solucion.datos, "PLANTAS", "Plantas", "Planta");
    plantas.Codigo("Número", gclSiguiente, 4);
    plantas.Indice("ID", "Número", tiClaveUnica, {"ID"});
    for (const auto& [id, tipo] : {std::pair("N256", tcAlfa256),
                                   {"N128", tcAlfa128},
                                   {"NLATIN", tcAlfaLatin1},
                                   {"NUTF", tcAlfaUtf16},
                                   {"N64", tcAlfa64},
                                   {"N40", tcAlfa40}}) {
        plantas.Texto(id, id, 64, tipo);
        CrearParteIndiceCampoCompleto(plantas.Indice(id, id, tiAceptaRepetidas, {}),
                                      GetCampoByIDPrimario(plantas.Objeto(), Id(id)));
    }
    // This one has fewer letters in its index.
    plantas.Texto("NUTF64", "NUTF64", 64);
    plantas.Indice("NUTF64", "NUTF64", tiAceptaRepetidas, {"NUTF64"});
    Tabla horas(solucion.datos, "HORAS", "Horas", "Hora");
    horas.Codigo("Número", gclSiguiente, 4);
    // A step belongs to an order, so this link also brings the field ORDENES. The tests set and
    // read the two separately, as in order 7 with step 1.
    horas.Enlace("PASO", "Paso", "PASOS");
    horas.Enlace("TUTOR", "Tutor", "PERSONAS");
    horas.Enlace("PIEZA", "Pieza", "PIEZAS");
    horas.Enlace("PLANTA", "Planta", "PLANTAS");
    horas.Enlace("PAGO", "Pago", "FORMAS_PAGO");
    horas.Enlace("FACTURA", "Factura", "FACTURAS");
    horas.Estatico("MEDIO", "Medio", "MEDIOS_COBRO");
    horas.Indice("ID", "Número", tiClaveUnica, {"ID"});
    Tabla jornadas(solucion.datos, "JORNADAS", "Jornadas", "Jornada");
    jornadas.Codigo("Número", gclSiguiente, 4);
    jornadas.Numero("TOCA", "Toca el paso", 4);
    // The step starts from TOCA and goes on following it while the order changes.
    jornadas.Enlace("PASO", "Paso", "PASOS").Inicial("#TOCA");
    jornadas.Indice("ID", "Número", tiClaveUnica, {"ID"});
}

void tst_enlaces_tecleados::initTestCase()
{
    const QString motivo = Arranca(this, &PonTablas);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_caja = GetEstibador()->GetCaja("ribera.zca");
    m_caja->SetBloqueada(true);
    for (const char* orden : {"1", "7", "8"}) {
        // The name of an order is its number, so "8" can be typed wherever either is shown. Steps
        // are numbered anew below each order: Medir 1, Cortar 2, Coser 3.
        Pon("ORDENES", {{"ID", orden}, {"NAME", orden}});
        for (const char* paso : {"Medir", "Cortar", "Coser"})
            Pon("PASOS", {{"ORDEN", orden}, {"NAME", paso}});
    }
    Pon("PASOS", {{"ORDEN", "1"}, {"NAME", "Planchar"}});
}

void tst_enlaces_tecleados::cleanup()
{
    if (m_formulario)
        m_formulario->DescartaCambios();
    m_dialogo.reset();
}

// Confirms each record by itself, so that it is stored before a form asks for it. The result is
// the position of the record and not its code; who needs the code reads it back from the table.
zdir tst_enlaces_tecleados::Pon(const char* tabla, const std::vector<std::pair<const char*, const char*>>& valores)
{
    Ficha ficha = m_otro->Nueva(tabla);
    for (const auto& [campo, valor] : valores)
        ficha.Pon(campo, valor);
    m_otro->Agrega(ficha);
    m_otro->Confirma();
    return ficha.GetRegistro().GetDir();
}

/// The controls are called "0", "1"...
bool tst_enlaces_tecleados::AbreCon(const char* tabla, zdir n, const std::vector<const char*>& contenidos,
                                    EMITipoControl primero)
{
    // The forms stay in the box, so each one needs an identifier of its own.
    static int numero = 0;
    const QByteArray id = "TECLEADOS" + QByteArray::number(++numero);
    ZCMapObjeto* formulario = Nuevo(m_caja, moFormulario, id.constData(), "Enlaces", Busca(m_caja, moTabla, tabla));
    SetAnchoFormulario(formulario, 300);
    SetAltoFormulario(formulario, int(contenidos.size()) * 30 + 10);
    int i = 0;
    for (const char* contenido : contenidos) {
        ZCMapObjeto* control = formulario->NewObjeto(moControl);
        SetTipoControl(control, i ? ctEdicionAlfabetica : primero);
        control->SetIdentificadorOnly(Id(("C" + QByteArray::number(i)).constData()), true);
        SetContenidoControl(control, Formula(contenido));
        // The controls stand 30 apart, at 0, 30 and 60 for three of them in a form 100 high. The
        // counter goes up here, so it must be the last use of it for this control.
        SetRectControl(control, {10, 30 * i++, 280, 28});
    }
    m_dialogo = Abre(id.constData(), tabla, n);
    return bool(m_dialogo);
}

void tst_enlaces_tecleados::elPasoEsDeSuOrden_data()
{
    QTest::addColumn<QString>("orden"); ///< what the form shows of it
    QTest::addColumn<QString>("tecleado");
    QTest::addColumn<QString>("elegido"); ///< order and step
    for (const char* orden : {"", "#ORDENES", "#ORDENES.NAME"}) {
        // True when the form shows the order, by number or by name, so that people could choose it
        // themselves.
        const bool aMano = *orden;
        const auto fila = [&](const char* tecleado, const char* elegido) {
            QTest::addRow("%s, %s", orden, tecleado) << QString(orden) << QString(tecleado) << QString(elegido);
        };
        fila("Cortar", "7 Cortar");
        fila("cor", "7 Cortar");
        // Order 1 alone has a Planchar. Where the order is shown it is binding, so the name is
        // refused and 7 Medir stays; where it is not, the order follows the step and becomes 1.
        fila("Planchar", aMano ? "7 Medir" : "1 Planchar"); // which this order has not
    }
}

void tst_enlaces_tecleados::elPasoEsDeSuOrden()
{
    QFETCH(QString, orden);
    QFETCH(QString, tecleado);
    const zdir n = Pon("HORAS", {{"ORDENES", "7"}, {"PASO", "1"}});
    const QByteArray contenido = orden.toLatin1();
    QVERIFY(AbreCon("HORAS", n,
                    orden.isEmpty() ? std::vector<const char*>{"#PASO.NAME", "#ID"}
                                    : std::vector<const char*>{"#PASO.NAME", contenido.constData()}));
    // What half a name finds elsewhere is not where the whole one is looked for.
    Teclea("C0", "Pl");
    // Time enough for "Pl" to be completed, which leads to order 1 when the order is not shown.
    // The name typed next must still be looked for in order 7, the one in the record.
    QTest::qWait(700);
    Teclea("C0", tecleado);
    Control<QWidget>("C1")->setFocus();
    const QString paso = Valor("PASO.NAME");
    QTEST(Valor("ORDENES") + ' ' + paso, "elegido");
}

/// Also before there is a step: nothing of it changes with the order.
void tst_enlaces_tecleados::elPasoEsDeLaOrdenElegidaAlLado()
{
    for (const auto& [orden, paso] : {std::pair{"", ""}, {"7", "1"}})
        for (const auto& [contenido, tecleado] : {std::pair{"#PASO", "2"}, {"#PASO.NAME", "Cortar"}}) {
            cleanup();
            QVERIFY(
                AbreCon("HORAS", Pon("HORAS", {{"ORDENES", orden}, {"PASO", paso}}), {"#ORDENES", contenido, "#ID"}));
            // The order goes from nothing or from 7 to 8, and leaving the field settles it before
            // the step is typed. Both the number 2 and the name "Cortar" must then mean the second
            // step of order 8.
            Teclea("C0", "8");
            Control<QWidget>("C1")->setFocus();
            Teclea("C1", tecleado);
            Control<QWidget>("C2")->setFocus();
            QCOMPARE(Valor("ORDENES") + ' ' + Valor("PASO"), QString("8 2"));
        }
}

/// One that follows from another field does so for whatever order is chosen, also in a stored record.
void tst_enlaces_tecleados::elPasoQueTocaSigueEnOtraOrden()
{
    QVERIFY(AbreCon("JORNADAS", 0, {"#TOCA", "#ORDENES", "#PASO.NAME"}));
    Teclea("C0", "2");
    for (const char* orden : {"7", "8"}) {
        Teclea("C1", orden);
        Control<QWidget>("C2")->setFocus();
        QCOMPARE(Valor("ORDENES") + ' ' + Valor("PASO"), QString(orden) + " 2");
        QTRY_COMPARE(Control<QWidget>("C2")->property("text").toString(), QString("Cortar"));
        // Stores the record but keeps the form open, so the second round changes the order of a
        // record that already exists. Step 2 has to follow there as well.
        m_formulario->acceptNoClose();
    }
}

void tst_enlaces_tecleados::lasListasOfrecenLosDeSuOrden_data()
{
    QTest::addColumn<int>("tipo");
    QTest::newRow("combo box") << int(ctComboBox);
    QTest::newRow("list") << int(ctListBox);
}

/// Where each order has a "Cortar", nobody could tell them apart.
void tst_enlaces_tecleados::lasListasOfrecenLosDeSuOrden()
{
    QFETCH(int, tipo);
    // The two widgets have different names for the chosen row: the combo box has an index, the
    // list a current row.
    const char* const fila = tipo == ctComboBox ? "currentIndex" : "currentRow";
    const zdir n = Pon("HORAS", {{"ORDENES", "7"}, {"PASO", "3"}});
    QVERIFY(AbreCon("HORAS", n, {"#PASO.NAME", "#ORDENES", "#ID"}, EMITipoControl(tipo)));
    auto* pasos = Control<QWidget>("C0");
    QCOMPARE(pasos->property("count").toInt(), 3);
    QCOMPARE(pasos->property(fila).toInt(), 1); // "Coser" among "Cortar", "Coser" and "Medir"
    Teclea("C1", "8");
    Control<QWidget>("C2")->setFocus();
    QCOMPARE(pasos->property("count").toInt(), 3);
    // Order 8 offers three steps of its own, but none has been chosen there. Step 3 of order 7
    // must not pass for step 3 of order 8.
    QCOMPARE(pasos->property(fila).toInt(), -1);
    pasos->setFocus();
    QTest::keyClicks(pasos, "cort");
    QCOMPARE(Valor("ORDENES") + ' ' + Valor("PASO.NAME"), QString("8 Cortar"));
    cleanup();
    // Who cannot choose the order does so by its step.
    QVERIFY(AbreCon("HORAS", n, {"#PASO.NAME", "#ID"}, EMITipoControl(tipo)));
    // Without the order in the form, the steps of all orders are on offer: three times three, and
    // Planchar. The edits above were dropped by cleanup(), so the record still has 7 and 3.
    QCOMPARE(Control<QWidget>("C0")->property("count").toInt(), 10);
    QCOMPARE(Valor("ORDENES") + ' ' + Valor("PASO"), QString("7 3"));
}

/// Where the order is only shown, people choose it by its step.
void tst_enlaces_tecleados::loQueSoloSeLeeNoLimita()
{
    const ZCMapObjeto* tabla = Busca(m_caja, moTabla, "HORAS");
    const std::unique_ptr<ZCClientFicha> ficha = m_cliente->NuevaFicha("HORAS");
    QVERIFY(ficha->Leer(Pon("HORAS", {{"ORDENES", "7"}, {"PASO", "3"}})));
    // Asks directly whether something beside the step decides its order, without opening a form.
    // An empty answer means that no order has been chosen there, and so the steps are not limited.
    const auto limita = [&](const ZCMapObjeto* paso) { return !GetPadreElegido(*ficha, Id("PASO"), paso).isEmpty(); };

    ZCMapObjeto* formulario = Nuevo(m_caja, moFormulario, "SE_LEE", "Horas", tabla);
    ZCMapObjeto* control = Nuevo(formulario, moControl, "ORDEN", "Orden");
    SetTipoControl(control, ctEdicionAlfabetica);
    SetContenidoControl(control, Formula("#ORDENES"));
    const ZCMapObjeto* paso = Nuevo(formulario, moControl, "PASO", "Paso");
    QVERIFY(limita(paso));
    SetSoloLecturaControl(control, Formula("1"));
    QVERIFY(!limita(paso));

    // The same for the columns of a grid, where the editor of the column decides it: with edtAuto
    // the order limits the steps, and with edtNinguno, where nobody can change it, it does not.
    ZCMapObjeto* rejilla = Nuevo(m_caja, moTitanGrid, "SE_LEE", "Horas", tabla);
    ZCMapObjeto* columna = Nuevo(rejilla, moTitanCol, "ORDEN", "Orden");
    SetContenidoCuerpoTitanCol(columna, Formula("#ORDENES"));
    paso = Nuevo(rejilla, moTitanCol, "PASO", "Paso");
    SetEditorTitanCol(columna, edtAuto);
    QVERIFY(limita(paso));
    SetEditorTitanCol(columna, edtNinguno);
    QVERIFY(!limita(paso));
}

void tst_enlaces_tecleados::lasFlechasSiguenEnSuOrden()
{
    const zdir n = Pon("HORAS", {{"ORDENES", "7"}, {"PASO", "3"}});
    QVERIFY(AbreCon("HORAS", n, {"#PASO.NAME", "#ORDENES"}));
    Control<QWidget>("C0")->setFocus();
    QStringList vistos;
    // From step 3, the last of the order, down stays at 3; up leads to 2 and 1, and the third time
    // stays at 1. The way goes by number and does not cross into order 8 or 1.
    for (const Qt::Key tecla : {Qt::Key_Down, Qt::Key_Up, Qt::Key_Up, Qt::Key_Up}) {
        QTest::keyClick(Control<QWidget>("C0"), tecla, Qt::ControlModifier);
        vistos += Valor("ORDENES") + Valor("PASO");
    }
    QCOMPARE(vistos.join(' '), QString("73 72 71 71"));
    // From nothing to the first one there.
    Teclea("C0", " ");
    QTest::keyClick(Control<QWidget>("C0"), Qt::Key_Down, Qt::ControlModifier);
    QCOMPARE(Valor("ORDENES") + Valor("PASO"), QString("71"));
}

void tst_enlaces_tecleados::quienSeLlamaIgualSeQueda()
{
    // These are the first persons in the table, so they get the numbers 1 to 3 and Jose Aguado
    // gets 4. The checks below count on that.
    for (int i = 0; i < 3; ++i)
        Pon("PERSONAS", {{"NAME", "Jose Perez"}});
    Pon("PERSONAS", {{"NAME", "Jose Aguado"}});
    const zdir n = Pon("HORAS", {{"TUTOR", "2"}});
    QVERIFY(AbreCon("HORAS", n, {"#TUTOR.NAME", "#ID"}));
    auto* tutor = Control<QWidget>("C0");
    tutor->setFocus();
    // Takes the last letter away and writes it again. The name is the same as before, so person 2
    // must stay and not give way to person 1, the first of that name.
    QTest::keyClick(tutor, Qt::Key_End);
    QTest::keyClick(tutor, Qt::Key_Backspace);
    QTest::keyClicks(tutor, "z");
    Control<QWidget>("C1")->setFocus();
    QCOMPARE(Valor("TUTOR"), QString("2"));
    Teclea("C0", "Jose");
    QTest::qWait(700); // completed: "Jose Aguado"
    QCOMPARE(Valor("TUTOR.NAME"), QString("Jose Aguado"));
    // On the way the field has belonged to Jose Aguado. Once the whole name is that of person 2
    // again, the link goes back to 2 and not to the first Jose Perez.
    QTest::keyClicks(tutor, " Perez");
    Control<QWidget>("C1")->setFocus();
    QCOMPARE(Valor("TUTOR"), QString("2"));
    Teclea("C0", "Jose Aguado");
    Control<QWidget>("C1")->setFocus();
    QCOMPARE(Valor("TUTOR"), QString("4"));
}

/// People see an empty field before and after. Another one can still be chosen, and taken away.
void tst_enlaces_tecleados::quienNoTieneNombreSeQueda()
{
    const zdir sinNombre = Pon("PERSONAS", {});
    // Pon() returns the position, and the link needs the code. The newest person has the highest
    // number, so it is the last one in the index.
    const QString codigo = m_otro->Lee("PERSONAS", "ID").last().Texto("ID");
    Pon("PERSONAS", {{"NAME", "Quintin"}});
    QVERIFY(sinNombre);
    const zdir n = Pon("HORAS", {{"TUTOR", codigo.toLatin1().constData()}});
    QVERIFY(AbreCon("HORAS", n, {"#TUTOR.NAME", "#ID"}));
    auto* tutor = Control<QWidget>("C0");
    // Both times the field ends up as empty as it was. The link must then still lead to the person
    // without a name, even after "q" has been completed to Quintin.
    for (const char* letra : {"x", "q"}) { // nobody, somebody
        tutor->setFocus();
        QTest::keyClicks(tutor, letra);
        QTest::qWait(700);
        QTest::keyClick(tutor, Qt::Key_A, Qt::ControlModifier);
        QTest::keyClick(tutor, Qt::Key_Backspace);
        Control<QWidget>("C1")->setFocus();
        QCOMPARE(Valor("TUTOR"), codigo);
    }
    Teclea("C0", "Quintin");
    Control<QWidget>("C1")->setFocus();
    QCOMPARE(Valor("TUTOR.NAME"), QString("Quintin"));
    // Now the record has somebody with a name, so an empty field no longer fits him and means that
    // the link is taken away: 0.
    tutor->setFocus();
    QTest::keyClick(tutor, Qt::Key_A, Qt::ControlModifier);
    QTest::keyClick(tutor, Qt::Key_Backspace);
    Control<QWidget>("C1")->setFocus();
    QCOMPARE(Valor("TUTOR"), QString("0"));
}

void tst_enlaces_tecleados::elNumeroEscritoEsElQueSeMuestra()
{
    // "100" is the reference of piece 2 and the other reference of piece 1. The field shows REF,
    // so piece 2 must win although piece 1 was stored first; "300" is found as the other reference
    // of piece 2.
    Pon("PIEZAS", {{"REF", "200"}, {"OTRA", "100"}});
    Pon("PIEZAS", {{"REF", "100"}, {"OTRA", "300"}});
    QVERIFY(AbreCon("HORAS", 0, {"#PIEZA.REF", "#ID"}));
    for (const auto& [tecleado, pieza] : {std::pair{"100", "2"}, {"200", "1"}, {"300", "2"}}) {
        Teclea("C0", tecleado);
        Control<QWidget>("C1")->setFocus();
        QCOMPARE(Valor("PIEZA"), QString(pieza));
    }
}

/// As in fields with numbers and dates; what is half typed stays.
void tst_enlaces_tecleados::loTecleadoSustituyeAlValor()
{
    const zdir n = Pon("HORAS", {{"TUTOR", "1"}});
    QVERIFY(AbreCon("HORAS", n, {"#TUTOR", "#ID"}));
    auto* tutor = Control<QWidget>("C0");
    tutor->setFocus();
    // Coming into the field and typing replaces the 1, so the result is 3 and not 13.
    QTest::keyClicks(tutor, "3");
    tutor->clearFocus();
    QCOMPARE(Valor("TUTOR"), QString("3"));
    tutor->setFocus();
    QTest::keyClicks(tutor, "4");
    // Another window takes the keyboard and gives it back while a 4 stands half typed. The next 4
    // has to go behind it: 44, where replacing would leave a single 4.
    QWidget otra;
    otra.show();
    otra.activateWindow();
    QVERIFY(QTest::qWaitForWindowActive(&otra));
    m_dialogo->activateWindow();
    QVERIFY(QTest::qWaitForWindowActive(m_dialogo.get()));
    QTest::keyClicks(tutor, "4");
    QCOMPARE(tutor->property("text").toString(), QString("44"));
}

/// As people wrote it there when the field was a text.
void tst_enlaces_tecleados::dondeSeVeElCodigoValeElNombre()
{
    Pon("PERSONAS", {{"NAME", "Imperio"}});
    const QString imperio = m_otro->Lee("PERSONAS", "ID").last().Texto("ID");
    QVERIFY(AbreCon("HORAS", Pon("HORAS", {{"TUTOR", "1"}, {"MEDIO", "T"}}), {"#TUTOR", "#MEDIO", "#ID"}));
    // In a field that shows the code, a whole name is turned into its code, whatever its capitals,
    // but "Imper" is not completed and is refused. The one for MEDIO shows the name, so there the
    // code "T" becomes "Transferencia". What is refused stays in the line, with its reason.
    const struct
    {
        const char *control, *tecleado, *campo;
        QString valor, visto, motivo;
    } casos[] = {{"C0", "Imper", "TUTOR", "1", "Imper", "En \"Personas\" no hay \"Número\" así."},
                 {"C0", "imperio", "TUTOR", imperio, imperio, ""},
                 {"C0", "2", "TUTOR", "2", "2", ""},
                 {"C1", "Trueque", "MEDIO", "T", "Trueque", "No está en la lista."},
                 {"C1", "Efectivo", "MEDIO", "E", "Efectivo", ""},
                 {"C1", "T", "MEDIO", "T", "Transferencia", ""}};
    // The cases share one form, so each starts from the value that the one before has left. That
    // is why a refused entry expects the older value: "Imper" leaves 1.
    for (const auto& caso : casos) {
        auto* control = Control<QWidget>(caso.control);
        Teclea(caso.control, caso.tecleado);
        QTest::qWait(700);
        Control<QWidget>("C2")->setFocus();
        QCOMPARE(ZCTecleado::MotivoDe(control), caso.motivo);
        QCOMPARE(control->property("text").toString(), caso.visto);
        QCOMPARE(Valor(caso.campo), caso.valor);
    }
}

void tst_enlaces_tecleados::medioCodigoNoEsDeNadie_data()
{
    QTest::addColumn<QString>("contenido");
    QTest::addColumn<QString>("tecleado");
    QTest::addColumn<bool>("deInmediato");
    // A real number without its last character, so that it is the beginning of a number but not a
    // whole one.
    const QString numero = m_otro->Lee("FACTURAS", "NUMERO").first().Texto("NUMERO");
    QTest::newRow("a code") << "#PAGO"
                            << "co" << false;
    QTest::newRow("a text that only one has") << "#FACTURA.NUMERO" << numero.chopped(1) << false;
    QTest::newRow("a name") << "#PAGO.NAME"
                            << "al con" << true;
}

/// Nobody has seen yet to whom it is completed.
void tst_enlaces_tecleados::medioCodigoNoEsDeNadie()
{
    QFETCH(QString, contenido);
    QFETCH(QString, tecleado);
    QFETCH(bool, deInmediato);
    const QByteArray campo = contenido.toLatin1();
    // Once the field is left at once, and once after the completion has had time to appear.
    // Without the pause, half a code or half a number is not taken; half a name is taken both
    // times.
    for (const bool pausa : {false, true}) {
        QVERIFY(AbreCon("HORAS", Pon("HORAS", {}), {campo.constData(), "#ID"}));
        Teclea("C0", tecleado);
        if (pausa)
            QTest::qWait(700);
        Control<QWidget>("C1")->setFocus();
        // Skips the '#' of the content, since Valor() wants the path of the field.
        QCOMPARE(Valor(campo.constData() + 1).startsWith(tecleado, Qt::CaseInsensitive), pausa || deInmediato);
        cleanup();
    }
}

void tst_enlaces_tecleados::mayusculasYAcentosNoCuentan_data()
{
    QTest::addColumn<QByteArray>("campo");
    for (const char* campo : {"N256", "N128", "NLATIN", "NUTF", "N64", "N40", "NUTF64"})
        QTest::newRow(campo) << QByteArray(campo);
}

/// Also where the keys of the index differ in them. Who has a name that nobody has is told so after one search.
void tst_enlaces_tecleados::mayusculasYAcentosNoCuentan()
{
    QFETCH(QByteArray, campo);
    QStringList codigos;
    // The codes are kept in this order, and the numbers below point into it: 1 is José García, 2
    // Álamo blanco and 4 Иван. Josefina begins like José, so a search that stops after a few
    // letters would show.
    for (const char* nombre : {"Josefina", "José García", "Álamo blanco", "Møller", "Иван"}) {
        Pon("PLANTAS", {{campo.constData(), nombre}});
        codigos += m_otro->Lee("PLANTAS", "ID").last().Texto("ID");
    }
    QVERIFY(AbreCon("HORAS", 0, {("#PLANTA." + campo).constData(), "#ID"}));
    for (const auto& [tecleado, cual] :
         {std::pair("josé garcía", 1), {"JOSE GARCIA", 1}, {"alamo Blanco", 2}, {"Møller", 3}}) {
        Teclea("C0", " ");
        QTest::sendKeyEvent(QTest::Click, Control<QWidget>("C0"), Qt::Key_unknown, tecleado, {}); // with its accents
        Control<QWidget>("C1")->setFocus();
        QCOMPARE(Valor("PLANTA"), codigos.at(cual));
    }
    m_ribera->Peticiones();
    Teclea("C0", "josue");
    Control<QWidget>("C1")->setFocus();
    const QStringList peticiones = m_ribera->Peticiones().filter("PLANTAS");
    QVERIFY(ZCTecleado::MotivoDe(Control<QWidget>("C0")).contains(" no hay "));
    // A name that is not there must be refused after three requests about this table at most, and
    // not by trying one spelling after another.
    QVERIFY2(peticiones.size() <= 3, qPrintable(peticiones.join('\n')));
    // Of a name in another script an index may know no letter.
    for (const char* nombre : {"Анна", "иван"}) {
        // Nobody is called Анна, so that is refused in each field. The other name differs from the
        // stored one in its capital and has to be found in NUTF and NUTF64 alone.
        const bool esta = nombre == QString("иван") && campo.startsWith("NUTF");
        Teclea("C0", " ");
        QTest::sendKeyEvent(QTest::Click, Control<QWidget>("C0"), Qt::Key_unknown, nombre, {});
        Control<QWidget>("C1")->setFocus();
        QCOMPARE(ZCTecleado::MotivoDe(Control<QWidget>("C0")).contains(" no hay "), !esta);
        QVERIFY(!esta || Valor("PLANTA") == codigos.at(4));
    }
}

/// With hard spaces, accents that are letters of their own, and others that nobody sees.
void tst_enlaces_tecleados::loPegadoEsLoTecleado()
{
    QFETCH(QByteArray, campo);
    const auto texto = [&] { return m_otro->Lee("PLANTAS", "ID").last().Texto(campo.constData()); };
    // Pastes into a new record and accepts the form. The dialog has to be gone before texto()
    // reads the last record, which is otherwise still the one before.
    const auto guarda = [&](const QString& pegado) {
        QVERIFY(AbreCon("PLANTAS", 0, {("#" + campo).constData()}));
        Control<QWidget>("C0")->setFocus();
        QApplication::clipboard()->setText(pegado);
        QTest::keyClick(Control<QWidget>("C0"), Qt::Key_V, Qt::ControlModifier);
        m_formulario->accept();
        QTRY_VERIFY(!m_dialogo->isVisible());
    };
    guarda(QStringLiteral("Acebo del río"));
    const QString tecleado = texto();
    // The same name with a hard space, an invisible space and a tab, with the accent as a
    // character of its own, and with spaces at both ends. It is compared with what the plain text
    // has left in the table, so both have passed through the same field type.
    guarda(QStringLiteral(" Acebo\u00a0del\u200b\tri\u0301o\u00a0"));
    QCOMPARE(texto(), tecleado);
    // Two spaces stay, and are found by one; so is what others have stored with a hard one.
    QStringList codigos;
    const auto anota = [&] { codigos += m_otro->Lee("PLANTAS", "ID").last().Texto("ID"); };
    guarda(QStringLiteral("Olmo de  ribera"));
    QVERIFY(texto().contains("  "));
    anota();
    // Stored past the form, so that the hard space of the next one gets into the table as it is.
    Pon("PLANTAS", {{campo.constData(), "Pino d'Alep"}});
    anota();
    Pon("PLANTAS", {{campo.constData(), "Sauce\u00a0gris"}});
    anota();
    QVERIFY(AbreCon("HORAS", 0, {("#PLANTA." + campo).constData(), "#ID"}));
    for (const auto& [buscado, cual] :
         {std::pair("olmo de ribera", 0), {"olmo  de ribera", 0}, {"pino d\u2019alep", 1}, {"sauce gris", 2}}) {
        Teclea("C0", " ");
        QTest::sendKeyEvent(QTest::Click, Control<QWidget>("C0"), Qt::Key_unknown, buscado, {});
        Control<QWidget>("C1")->setFocus();
        QCOMPARE(Valor("PLANTA"), codigos.at(cual));
    }
}

/// Of two with the same name the first one is taken, and whoever accepts the form from there reads which one that is.
void tst_enlaces_tecleados::seDiceQueHayOtro()
{
    QStringList codigos;
    for (const char* nombre : {"Ana Ruiz", "Ana Ruiz", "Berta Sanz"}) {
        Pon("PERSONAS", {{"NAME", nombre}});
        codigos += m_otro->Lee("PERSONAS", "ID").last().Texto("ID");
    }
    const auto aviso = [this] { return ZCTecleado::AvisoDe(Control<QWidget>("C0")); };
    const QString este = "Hay más de uno: este es el %1.";
    enum { EnSeguida, Flecha, Luego }; // the last one when it has come by itself
    // Accepting from within the field is held up once, so that the notice can be read, and goes
    // through the second time. That holds whether the notice is new or has already come by itself;
    // with the arrows people have chosen, so nothing is held up.
    for (const int acepta : {EnSeguida, Flecha, Luego}) {
        const bool flecha = acepta == Flecha;
        QVERIFY(AbreCon("HORAS", 0, {"#TUTOR.NAME", "#ID"}));
        Teclea("C0", "ana ruiz");
        if (flecha) {
            // The first name is taken to begin with, and going down leads to the second one. As
            // there are just two, the further keys must leave it there, so codigos.at(1) is
            // expected.
            for (int i = 0; i < 3; ++i) // the last one goes on, and takes nobody else
                QTest::keyClick(Control<QWidget>("C0"), Qt::Key_Down);
        } else {
            if (acepta == Luego)
                QTRY_COMPARE(aviso(), este.arg(codigos.at(0)));
            QVERIFY(!m_formulario->doAltaModificacion());
            QVERIFY(Control<QWidget>("C0")->hasFocus());
        }
        QCOMPARE(aviso(), este.arg(codigos.at(flecha)));
        QVERIFY(m_formulario->doAltaModificacion());
        QCOMPARE(m_otro->Lee("HORAS", "ID").last().Texto("TUTOR"), codigos.at(flecha));
    }
    // Who is on his way elsewhere has it beside him, and a name that only one has is nothing to tell.
    for (const auto& [nombre, sigue] : {std::pair("ana ruiz", true), {"berta sanz", false}}) {
        // Leaving the field counts as having had the chance to read the notice, so the form is
        // accepted at the first attempt.
        QVERIFY(AbreCon("HORAS", 0, {"#TUTOR.NAME", "#ID"}));
        Teclea("C0", nombre);
        if (sigue)
            Control<QWidget>("C1")->setFocus();
        QVERIFY(m_formulario->doAltaModificacion());
        QCOMPARE(aviso(), sigue ? este.arg(codigos.at(0)) : QString());
    }
    // A list has covered it: who closes that is held no second time.
    Nuevo(m_caja, moRejilla, "PERSONAS", "Personas", Busca(m_caja, moTabla, "PERSONAS"));
    QVERIFY(AbreCon("HORAS", 0, {"#TUTOR.NAME", "#ID"}));
    ListasDeEnlaces(m_caja);
    const QByteArray conLista = m_formulario->GetFormulario()->GetIdentificador().GetID();
    enum { Clic, Tecla, ClicAntes }; // the last one before it has come
    // Whether the list is closed by a click or by Return, and whether the notice was there before
    // or not, it must be seen afterwards and the form accepted at once. The form is opened anew
    // each time, now that the link has a list.
    for (const int cierra : {Clic, Tecla, ClicAntes}) {
        m_dialogo.reset();
        m_dialogo = Abre(conLista.constData(), "HORAS", 0);
        Teclea("C0", "ana ruiz");
        if (cierra != ClicAntes)
            QTRY_COMPARE(aviso(), este.arg(codigos.at(0)));
        QVERIFY(QApplication::activePopupWidget());
        if (cierra == Tecla)
            QTest::keyClick(Control<QWidget>("C0"), Qt::Key_Return);
        else
            QTest::mouseClick(m_dialogo->windowHandle(), Qt::LeftButton, {}, {1, 1});
        QVERIFY(!QApplication::activePopupWidget());
        QTRY_COMPARE(aviso(), este.arg(codigos.at(0)));
        QVERIFY(m_formulario->doAltaModificacion());
    }
}

/// In a row of narrow fields it stands nowhere that people write, and goes when they have written in another one.
void tst_enlaces_tecleados::elAvisoDejaSitio()
{
    for (int i = 0; i < 2; ++i)
        Pon("PERSONAS", {{"NAME", "Eva Lara"}});
    QVERIFY(AbreCon("HORAS", 0, {"#TUTOR.NAME", "#PASO.NAME", "#PIEZA.REF", "#ID"}));
    int x = 5;
    // Four fields of 70 with gaps of 2, at 5, 77, 149 and 221. std::exchange hands out the old
    // position while x moves on to the next.
    for (const char* campo : {"C0", "C1", "C2", "C3"})
        Control<QWidget>(campo)->setGeometry(std::exchange(x, x + 72), 50, 70, 28);
    const auto aviso = [this]() -> QLabel* {
        for (QLabel* cartel : m_dialogo->findChildren<QLabel*>())
            if (cartel->isVisible() && cartel->text().startsWith("Hay más de uno"))
                return cartel;
        return nullptr;
    };
    // In screen coordinates, because label and field need not have the same parent.
    const auto enPantalla = [](const QWidget* w) { return QRect(w->mapToGlobal({}), w->size()); };
    Teclea("C0", "eva lara");
    for (const char* campo : {"C1", "C2", "C3", "C2"}) {
        auto* control = Control<QWidget>(campo);
        control->setFocus();
        QTest::qWait(50);
        QVERIFY(aviso());
        QVERIFY2(!enPantalla(aviso()).intersects(enPantalla(control)), campo);
    }
    // One with room has it inside, and the button beside it can be seen.
    auto* ancho = Control<QWidget>("C0");
    m_dialogo->resize(900, 300);
    ancho->setGeometry(5, 90, 500, 28);
    // With 500 to itself, the field can hold the notice; two pixels above and below are tolerated.
    QTRY_VERIFY(enPantalla(ancho).adjusted(0, -2, 0, 2).contains(enPantalla(aviso())));
    // The loop above ends in C2, so this is typed in the field with the focus. The notice outlasts
    // the typing and goes when that field is left.
    QTest::keyClicks(Control<QWidget>("C2"), "1");
    QVERIFY(aviso());
    Control<QWidget>("C3")->setFocus();
    QVERIFY(!aviso());
}

/// More than anybody reads one by one, of whom the first of that name stands below another order.
void tst_enlaces_tecleados::entreMuchosTambienPorSuNombre()
{
    Pon("ORDENES", {{"ID", "9"}});
    // The first step is Cortar and the other thousand are called Mirar with a number. They are
    // confirmed together after the loop, which spares a confirmation for each, as Pon() would
    // make.
    for (int i = 0; i < 1001; ++i) {
        Ficha paso = m_otro->Nueva("PASOS");
        m_otro->Agrega(paso.Pon("ORDEN", "9").Pon("NAME", i ? QString("Mirar %1").arg(i) : QString("Cortar")));
    }
    m_otro->Confirma();
    QVERIFY(AbreCon("HORAS", Pon("HORAS", {{"ORDENES", "9"}}), {"#PASO.NAME", "#ORDENES"}, ctComboBox));
    Control<QWidget>("C0")->setFocus();
    QTest::keyClicks(Control<QWidget>("C0"), "cort");
    QCOMPARE(Valor("ORDENES") + ' ' + Valor("PASO.NAME"), QString("9 Cortar"));
}

/// The last one: the server does not come back.
void tst_enlaces_tecleados::sinLineaNadiePierdeSuEnlace()
{
    Pon("PERSONAS", {{"NAME", "Zoe"}});
    const zdir n = Pon("HORAS", {{"TUTOR", "2"}});
    QVERIFY(AbreCon("HORAS", n, {"#ID"}));
    // Made without a form around it, but on the record of the open one, so the test can set it up
    // before and after the server is gone.
    ZBoundFieldComboBox abierta(nullptr, Id("TUTOR"), Id("NAME"));
    abierta.SetFicha(m_formulario->GetFicha());
    const int fila = abierta.currentIndex();
    QVERIFY(fila >= 0);
    // What a colleague has changed has to be read anew.
    Ficha otro = m_otro->LeeUna("PERSONAS", "NAME", "Zoe");
    m_otro->Bloquea(otro);
    m_otro->Modifica(otro.Pon("NAME", "Zulema"));
    m_otro->Confirma();
    // Makes the client aware that the persons have changed, so it cannot rely on what it has read
    // before. The server is ended right after this, before anything can be read again.
    GetGestorSucursalesRun()->RunControlRefrescoSucursalesDatos(true);
    m_ribera->Mata();
    ZBoundFieldComboBox otra(nullptr, Id("TUTOR"), Id("NAME"));
    otra.SetFicha(m_formulario->GetFicha());
    QCOMPARE(abierta.currentIndex(), fila);
    // Asks for the last row when its person can no longer be read. The record must keep 2, and
    // neither this nor filling a second combo box without a server may empty the link.
    abierta.GetFicha(m_formulario->GetFicha(), abierta.count() - 1);
    QCOMPARE(Valor("TUTOR"), QString("2"));
}

QTEST_MAIN(tst_enlaces_tecleados)
#include "tst_enlaces_tecleados.moc"
