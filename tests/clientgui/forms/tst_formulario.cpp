/*
 * Works the forms of the sample solution with simulated keys and clicks against a running server,
 * and checks what the controls show, what the user is told and what ends up stored. Abre or
 * AbreEnVentana puts the form into m_formulario, Teclea and Pulsa act on its controls, and a
 * second session, m_otro, changes records meanwhile or reads them back. An answer has to be
 * arranged with Responde or CuandoPregunte before the step that asks, since a modal dialog holds
 * the call until it closes. Reading m_ribera->Peticiones() also empties it, so a bare call marks a
 * beginning. Stored records outlive the test that made them.
 */
#include "basegui/editors/ZCTecleado.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/script/ZRegister.h"
#include "core/values/Textos.h"
#include "devgui/widgets/ZCMapRejillaTableView.h"
#include "examples/ribera/Jornada.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/forms/BancoFormularios.h"

#include <QAccessible>
#include <QClipboard>
#include <QComboBox>
#include <QScopeGuard>
#include <QTabWidget>
#include <QTableView>

/// People at work in the forms of the sample solution, with a real server.
class tst_formulario : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase();
    void init();
    void cleanup();
    void seEditaYSeGuarda();
    void unaFichaNuevaRecibeSuCodigo();
    void loRechazadoSigueEscrito_data();
    void loRechazadoSigueEscrito();
    void unPrecioIlegibleNoSeGuardaComoCero_data();
    void unPrecioIlegibleNoSeGuardaComoCero();
    void losDecimalesSonLosDeLaFicha();
    void loQueElServidorNoAdmiteSeDiceUnaVez();
    void unTextoQueNadieTieneSeCorrige();
    void unEnlaceObligadoSeElige();
    void loQueOtroHaCambiadoNoSePierde();
    void loMarcadoSeSustituyeAunqueOtroLoCambie();
    void irseConAlgoEscritoPreguntaUnaVez_data();
    void irseConAlgoEscritoPreguntaUnaVez();
    void unaFichaEnlazadaSeEligeTecleando_data();
    void unaFichaEnlazadaSeEligeTecleando();
    void cadaArticuloSeEligePorSuNombre_data();
    void cadaArticuloSeEligePorSuNombre();
    void unaFichaEnlazadaSeEligeDeLaLista();
    void quienHaLlegadoDespuesTambienSeElige();
    void loQueSoloTienenAlgunosSeCreaAlEscribirlo();
    void dosEscribenLoMismoPorPrimeraVez();
    void quienAbreUnaFacturaTrabajaSolo();
    void susLineasCambianEnLoMismo();
    void insertarEsDeLaListaConElFoco();
    void mirarNoCambiaNada_data();
    void mirarNoCambiaNada();
    void unEnlacePerdidoSeBuscaUnaVez();
    void sePreguntaSoloLoNecesario();
    void seElimina();
    void deshacerDiceLaQueSeQueda();
    void loQueNoSeEliminaSeDiceEncima();
    void noEliminarLaDejaComoEstaba();
    void todoSeHaceConElTeclado();
    void enLaVentanaEnterTambienGuarda();
    void pasarAOtraFichaPregunta_data();
    void pasarAOtraFichaPregunta();
    void lasListasDeSusPaginasVanConLaFicha();
    void susPaginasVanConLaFicha();
    void susListasVanConLoQueSuman();
    void laUltimaFacturaPuedeSerOtra();
    void loQueOtroHaCobradoSeDice();
    void unCobroDevueltoQuedaEnNada();
    void loQueSeDisparaEnUnDialogoSeAbreEncima();
    void sinServidorNoSePierdeNada();
    void unLectorSabeQueCampoEs_data();
    void unLectorSabeQueCampoEs();

    // Notes with each message whether the form had a transaction open at that moment, which
    // unaFichaNuevaRecibeSuCodigo checks at its end. A message may also come before there is a
    // form, hence the first test for null.
    void onMensaje(const QString& texto, int)
    {
        m_mensajes << texto;
        m_enTransaccion = m_formulario && m_formulario->GetTransaccionEnCurso();
    }

private:
    bool m_enTransaccion = false; ///< when the last message came
    /// A form without a dialog around it.
    std::unique_ptr<QWidget> AbreEnVentana(zdir cliente);
    /// An invoice that may still be changed.
    Ficha Borrador()
    {
        // ESTADO P keeps the invoice open to changes; with E its lines can no longer be altered,
        // as loQueElServidorNoAdmiteSeDiceUnaVez shows.
        Ficha factura = m_otro->Nueva("FACTURAS");
        factura.Pon("CLIENTE", "1").Pon("FECHA", QDate(2026, 3, 1)).Pon("ESTADO", "P");
        m_otro->Agrega(factura);
        // Confirmed at once, otherwise the client would find the invoice held by this session when
        // it opens it.
        m_otro->Confirma();
        return factura;
    }
};

void tst_formulario::initTestCase()
{
    // Gives back the reason why the server or the client could not be started, and an empty text
    // when all went well.
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
}

void tst_formulario::cleanupTestCase() { Termina(); }

void tst_formulario::init()
{
    m_mensajes.clear();
    m_preguntas.clear();
}

// A dialog left open would take the keys and clicks meant for the form of the next test.
void tst_formulario::cleanup() { QVERIFY(!qApp->activeModalWidget()); }

// Types into two fields, watches a third that is computed from one of them, and stores with Return
// from within a field instead of the button.
void tst_formulario::seEditaYSeGuarda()
{
    const auto dialogo = Abre("CLIENTE", "CLIENTES", 1);
    QVERIFY(dialogo);
    QCOMPARE(Control<QComboBox>("TIPO")->currentText(), QString("Cafetería"));
    Teclea("POBLACION", "Haro");
    Teclea("CP", "28001");
    // What is computed from it follows while typing.
    QCOMPARE(Control<QLineEdit>("PROVINCIA")->text(), QString("Madrid"));
    Foto(dialogo.get(), "cliente");
    // Throws away the requests made by opening and typing, so that the first one read after Return
    // is the write.
    m_ribera->Peticiones();
    QTest::keyClick(Control<QWidget>("CP"), Qt::Key_Return);
    QTRY_COMPARE(dialogo->result(), int(QDialog::Accepted));
    // One write. Another thread asks what has changed for others.
    QCOMPARE(m_ribera->Peticiones().value(0), QString("R10 CLIENTES"));
    QCOMPARE(m_otro->LeeUna("CLIENTES", "ID", "1").Texto("POBLACION"), QString("Haro"));
    QCOMPARE(m_mensajes, QStringList());
}

// A new customer goes through four situations: without a usable name, accepted with a code from
// the server, with a code that is already taken, and, for an invoice, with the transaction that
// its form keeps open.
void tst_formulario::unaFichaNuevaRecibeSuCodigo()
{
    const QDate hoy = QDate::currentDate(); // until midnight
    const auto dialogo = Abre("CLIENTE", "CLIENTES", 0);
    QVERIFY(dialogo);
    QSignalSpy aceptado(m_formulario, &ZCPVControlFormulario::signalAceptado);
    // Thirteen digits do not pass for a name: the form answers as it would to an empty field and
    // stores nothing.
    Teclea("NAME", "8400026000053"); // by a scanner
    Pulsa("ACEPTAR");
    QCOMPARE(m_mensajes, QStringList("Escriba el nombre."));
    m_mensajes.clear();
    Teclea("NAME", "Bar Cantabria");
    Teclea("NIF", "12345678Z");
    Pulsa("ACEPTAR");
    QCOMPARE(m_mensajes, QStringList());
    QCOMPARE(aceptado.size(), 1);
    const Ficha guardada = m_otro->LeeUna("CLIENTES", "NIF", "12345678Z");
    QCOMPARE(guardada.Texto("NAME"), QString("Bar Cantabria"));
    QVERIFY(!guardada.Texto("ID").isEmpty());
    // The date is given while storing, which may fall on either side of midnight, so the day noted
    // at the start and the present one are both accepted.
    QVERIFY(guardada.Fecha("ALTA") == hoy || guardada.Fecha("ALTA") == QDate::currentDate());

    // One that somebody types may be taken.
    const auto otro = Abre("CLIENTE", "CLIENTES", 0);
    QVERIFY(otro);
    Teclea("NAME", "Bar Santander");
    // Field 0 is the code. Customer 1 exists, so the server gives another code, and the message
    // has to tell both.
    m_formulario->GetFicha()->SetCampo(0, QString("1"));
    Pulsa("ACEPTAR");
    const QString dado = m_otro->LeeUna("CLIENTES", "NAME", "Bar Santander").Texto("ID");
    QCOMPARE(m_mensajes,
             QStringList{QString("La ficha de Clientes se ha guardado con el código %1, y no con 1.").arg(dado)});

    // Nobody waits for what he has written until he has read that.
    const auto factura = Abre("FACTURA", "FACTURAS", 0);
    QVERIFY(factura && m_formulario->GetTransaccionEnCurso());
    // The new record gets the contents of a draft that is already stored, its code included.
    // Accepting therefore leads to another code and to the second message of this test.
    m_formulario->GetFicha()->GetRegistro()->SetBufferOnlyNew(Borrador().GetRegistro().GetBuffer());
    m_formulario->FichaToControles();
    Pulsa("ACEPTAR");
    QCOMPARE(m_mensajes.size(), 2);
    // The transaction was over when the message appeared, so no lock was held while the user was
    // still reading.
    QVERIFY(!m_enTransaccion);
}

// Each row gives a control, a text it must refuse and the whole message expected. The first
// refusal comes from the server, which finds the NIF of customer 2 a second time; the others
// concern the form of the text.
void tst_formulario::loRechazadoSigueEscrito_data()
{
    QTest::addColumn<QByteArray>("control");
    QTest::addColumn<QString>("texto");
    QTest::addColumn<QString>("mensaje");
    QTest::newRow("clave repetida") << QByteArray("NIF") << m_otro->LeeUna("CLIENTES", "ID", "2").Texto("NIF")
                                    << "Error al modificar ficha de: Clientes\n\nYa hay otra ficha con lo mismo en "
                                       "\"NIF\", y no se puede repetir.";
    QTest::newRow("día que no existe") << QByteArray("ALTA") << "31/02/2026"
                                       << "\"31/02/2026\" no es un valor para \"Cliente desde\". No hay tal fecha. Se "
                                          "escriben así: 31/12/" +
                                              QString::number(QDate::currentDate().year());
    QTest::newRow("una letra que no tiene") << QByteArray("NIF") << "B26@"
                                            << "\"B26@\" no es un valor para \"NIF\". No se puede guardar: @";
    // One letter more than the 48 that fit, and the message has to give both numbers.
    const QString largo(49, 'x');
    QTest::newRow("un nombre nuevo que no cabe")
        << QByteArray("NAME") << largo
        << QString("\"%1\" no es un valor para \"Nombre\". Caben 48 letras, y hay 49.").arg(largo);
}

void tst_formulario::loRechazadoSigueEscrito()
{
    QFETCH(QByteArray, control);
    const char* id = control.constData();
    QFETCH(QString, texto);
    QFETCH(QString, mensaje);
    // The long name is tried on a new customer, the other texts on customer 3, whose NIF differs
    // from the one the first row repeats.
    const auto dialogo = Abre("CLIENTE", "CLIENTES", control == "NAME" ? 0 : 3);
    QVERIFY(dialogo);
    // A good value beside the refused one, to see that a refusal leaves it standing too.
    Teclea("MOVIL", "600000000");
    Teclea(id, texto);
    // Moves the focus away on purpose; when the refused control has it again afterwards, the
    // refusal must have brought it there.
    Control<QWidget>("MOVIL")->setFocus();
    Pulsa("ACEPTAR");
    QCOMPARE(m_mensajes, QStringList{mensaje});
    QVERIFY(dialogo->isVisible());
    QVERIFY(Control<QWidget>(id)->hasFocus());
    QCOMPARE(Control<QWidget>(id)->property("text").toString(), texto);
    QCOMPARE(Control<QLineEdit>("MOVIL")->text(), QString("600000000"));
    // Something typed is still in the form, so closing asks, and without an answer the dialog
    // would stay.
    Responde(QMessageBox::No);
    dialogo->close();
    QTRY_VERIFY(!dialogo->isVisible());
}

// Six texts are pasted and two of them also typed, each with and without emptying the field first.
// That gives 2 times 8, or 16 rows, named for instance Delete, -5, pasted.
void tst_formulario::unPrecioIlegibleNoSeGuardaComoCero_data()
{
    QTest::addColumn<QString>("escrito");
    QTest::addColumn<bool>("pegado");
    QTest::addColumn<bool>("borraAntes");
    for (const bool borraAntes : {false, true}) {
        const auto fila = [borraAntes](const char* escrito, bool pegado) {
            QTest::addRow("%s%s%s", borraAntes ? "Delete, " : "", escrito, pegado ? ", pasted" : "")
                << escrito << pegado << borraAntes;
        };
        for (const char* escrito : {"1,250.00", "1 250,00", "12,5 EUR", "12 %", "(5,00)", "-5"})
            fila(escrito, true);
        for (const char* escrito : {"(5,00)", "-5"})
            fila(escrito, false);
    }
}

// A price that cannot be read must neither vanish nor become zero: the text stays in the field
// after Tab and after accept, one message comes, and the stored price is the same before and
// after.
void tst_formulario::unPrecioIlegibleNoSeGuardaComoCero()
{
    QFETCH(QString, escrito);
    QFETCH(bool, pegado);
    QFETCH(bool, borraAntes);
    const auto dialogo = Abre("ARTICULO", "ARTICULOS", 1);
    QVERIFY(dialogo);
    ZCDato id;
    m_formulario->GetFicha()->GetCampo(QString("ID"), id);
    // Reads through the other session every time, so it tells what the server has and not what the
    // form holds.
    const auto guardado = [&] { return m_otro->LeeUna("ARTICULOS", "ID", id.GetTexto()).Texto("PRECIO"); };
    const QString antes = guardado();
    auto* precio = Control<QWidget>("PRECIO");
    precio->setFocus();
    // Everything is marked, so what follows replaces the old price; the rows with Delete empty the
    // field first and reach the same point by another way.
    QTest::keyClick(precio, Qt::Key_A, Qt::ControlModifier);
    if (borraAntes)
        QTest::keyClick(precio, Qt::Key_Delete);
    if (pegado) {
        QApplication::clipboard()->setText(escrito);
        QTest::keyClick(precio, Qt::Key_V, Qt::ControlModifier);
    } else {
        QTest::keyClicks(precio, escrito);
    }
    QTest::keyClick(precio, Qt::Key_Tab);
    QCOMPARE(precio->property("text").toString(), escrito);
    // The field itself keeps the reason why its text is no value, already on leaving it and before
    // anybody accepts.
    QVERIFY(!ZCTecleado::MotivoDe(precio).isEmpty());
    m_formulario->accept();
    QVERIFY(dialogo->isVisible());
    QCOMPARE(m_mensajes.size(), 1);
    QCOMPARE(precio->property("text").toString(), escrito);
    QCOMPARE(guardado(), antes);
    // Who empties it now sees what is stored of that.
    QTest::keyClick(precio, Qt::Key_A, Qt::ControlModifier);
    QTest::keyClick(precio, Qt::Key_Delete);
    QTest::keyClick(precio, Qt::Key_Tab);
    QCOMPARE(precio->property("text").toString(), QString("0,00"));
    // Gives up what was typed, so that the dialog can go without a question.
    m_formulario->DescartaCambios();
}

/// As where boxes have none, and kilos two.
void tst_formulario::losDecimalesSonLosDeLaFicha()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    ZCMapObjeto* control = caja->GetObjeto(moFormulario, Id("ARTICULO"))->GetObjeto(moControl, Id("PRECIO"));
    // The number of decimals depends on another field of the same record: two while MINIMO is 3,
    // none for any other value.
    SetDecimalesControl(control, Formula("if(#MINIMO=3,2,0)"));
    // The box is shared, so the formula is emptied again however the test ends, also when a check
    // returns early.
    const auto luego = qScopeGuard([control] { SetDecimalesControl(control, {}); });
    const auto dialogo = Abre("ARTICULO", "ARTICULOS", 1);
    QVERIFY(dialogo);
    const auto* precio = Control<QWidget>("PRECIO");
    const auto guarda = [this] {
        ZCDato valor;
        m_formulario->GetFicha()->GetCampo(QString("PRECIO"), valor);
        return valor.GetTexto();
    };
    // With MINIMO at 4 no decimals are allowed, so 1,5 is kept as typed and gets a reason. Once
    // MINIMO is 3 the same text becomes a value: 1,50 on the screen and 1.5 in the record.
    Teclea("PRECIO", "1,5");
    Teclea("MINIMO", "4");
    QVERIFY(!ZCTecleado::MotivoDe(precio).isEmpty());
    Teclea("MINIMO", "3");
    QTRY_COMPARE(precio->property("text").toString(), QString("1,50"));
    QCOMPARE(guarda(), QString("1.5"));
    // What is stored stays in sight.
    Teclea("MINIMO", "4");
    QCOMPARE(precio->property("text").toString(), QString("1,5"));
    // A whole number fits where there are no decimals, and shows as 2 and not as 2,00.
    Teclea("PRECIO", "2");
    Teclea("MINIMO", "5");
    QCOMPARE(precio->property("text").toString(), QString("2"));
    m_formulario->DescartaCambios();
}

// Makes two changes that only the server can refuse: one to a customer deleted from a second form,
// and one to the line of an invoice that is issued while the line's form is open.
void tst_formulario::loQueElServidorNoAdmiteSeDiceUnaVez()
{
    Ficha efimera = m_otro->Nueva("CLIENTES");
    efimera.Pon("NAME", "Bar Breve").Pon("NIF", "B26999999");
    m_otro->Agrega(efimera);
    Ficha factura = m_otro->Nueva("FACTURAS");
    factura.Pon("CLIENTE", "2").Pon("FECHA", QDate(2026, 3, 1)).Pon("ESTADO", "P");
    m_otro->Agrega(factura);
    Ficha linea = m_otro->Nueva("LINEAS");
    linea.Pon("FACTURA", factura.Texto("ID")).Pon("CONCEPTO", "Cata").Pon("CANTIDAD", 1).Pon("PRECIO", 100);
    m_otro->Agrega(linea);
    m_otro->Confirma();

    // Types, accepts and expects exactly one message that ends in the given reason after an empty
    // line; the heading before it is not compared. The form has to stay open with the text still
    // in it. Then it drops the text and empties the messages for the next use.
    const auto seRechaza = [this](const char* control, const char* escrito, const QString& motivo) {
        QVERIFY(m_formulario);
        Teclea(control, escrito);
        m_formulario->accept();
        QCOMPARE(m_mensajes.size(), 1);
        QVERIFY2(m_mensajes.first().endsWith("\n\n" + motivo), qPrintable(m_mensajes.first()));
        QVERIFY(m_formulario->isVisible());
        QVERIFY(Control<QWidget>(control)->property("text").toString().startsWith(escrito));
        m_formulario->DescartaCambios();
        m_mensajes.clear();
    };
    {
        const zdir n = efimera.GetRegistro().GetDir();
        const auto dialogo = Abre("CLIENTE", "CLIENTES", n);
        // The second Abre moves m_formulario to the form that deletes the customer. This pointer
        // brings the first form back, which still shows him.
        const QPointer<ZCPVControlFormulario> abierto = m_formulario;
        const auto otro = Abre("CLIENTE", "CLIENTES", n);
        m_formulario->eliminate();
        m_formulario = abierto;
        seRechaza("POBLACION", "Haro", "La ficha ya no existe: alguien la ha eliminado.");
    }
    // Nobody changes the lines of an invoice that has been issued.
    const auto dialogo = Abre("LINEA", "LINEAS", linea.GetRegistro().GetDir());
    factura = m_otro->LeeUna("FACTURAS", "ID", factura.Texto("ID"));
    m_otro->Bloquea(factura);
    // Issues the invoice behind the back of the open line: ESTADO goes from P to E and the number
    // becomes P- and its code.
    factura.Pon("ESTADO", "E").Pon("NUMERO", "P-" + factura.Texto("ID"));
    m_otro->Modifica(factura);
    m_otro->Confirma();
    // Two lines are expected: the rule that was broken, and the invoice that changed meanwhile and
    // so caused it.
    seRechaza(
        "CONCEPTO", "Otra cata",
        QString("La factura está emitida. Sus líneas ya no cambian.\nLa ficha P-%1 de Facturas ha cambiado mientras "
                "tanto. Compruebe lo que ha escrito y acepte otra vez.")
            .arg(factura.Texto("ID")));
}

// Builds a form whose field FAMILIA shows the name of a linked record. A text that matches no
// family may not be stored, nor may the focus leave the field with it.
void tst_formulario::unTextoQueNadieTieneSeCorrige()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    ZCMapObjeto* formulario = Nuevo(caja, moFormulario, "VALIDADO", "Validado", Busca(caja, moTabla, "ARTICULOS"));
    // The character after the # tells the two formulas apart: F stands for the family, which gets
    // its own identifier and the upper place at height 10, while NAME goes to 50.
    for (const char* contenido : {"#FAMILIA.NAME", "#NAME"}) {
        ZCMapObjeto* control = formulario->NewObjeto(moControl);
        SetTipoControl(control, ctEdicionAlfabetica);
        control->SetIdentificadorOnly(Id(contenido[1] == 'F' ? "FAMILIA" : "NAME"), true);
        SetContenidoControl(control, Formula(contenido));
        SetModoValidarEnlazadoControl(control, EMIModoValidarEnlazado(1));
        SetRectControl(control, {10, contenido[1] == 'F' ? 10 : 50, 200, 26});
    }
    const auto dialogo = Abre("VALIDADO", "ARTICULOS", 1);
    QVERIFY(dialogo);
    m_ribera->Peticiones();
    Teclea("FAMILIA", "zzz");
    // Accepts straight from the field, so its text has to be checked even though nobody has left
    // it.
    m_formulario->accept();
    QCOMPARE(m_mensajes.size(), 1);
    QVERIFY2(m_mensajes.first().startsWith("\"zzz\" no es un valor para \"Familia\""), qPrintable(m_mensajes.first()));
    QVERIFY(dialogo->isVisible() && Control<QWidget>("FAMILIA")->hasFocus());
    QCOMPARE(Control<QWidget>("FAMILIA")->property("text").toString(), QString("zzz"));
    // The whole text is marked, so the next key replaces it.
    QCOMPARE(Control<QWidget>("FAMILIA")->findChild<QLineEdit*>()->selectedText(), QString("zzz"));
    // The pattern picks the requests that write. None may appear, as the refusal has to come
    // before anything is sent to be stored.
    QCOMPARE(m_ribera->Peticiones().filter(QRegularExpression("^R(0d|0e|0f|10) ")), QStringList());
    // Nobody leaves the field with it either, but for an empty one.
    Control<QWidget>("NAME")->setFocus();
    QTRY_VERIFY(Control<QWidget>("FAMILIA")->hasFocus());
    QTest::keyClick(Control<QWidget>("FAMILIA"), Qt::Key_A, Qt::ControlModifier);
    QTest::keyClick(Control<QWidget>("FAMILIA"), Qt::Key_Delete);
    Control<QWidget>("NAME")->setFocus();
    // What happens on leaving a field is partly put off, and the focus could still jump back. Only
    // after this is its place final.
    HazLoAplazado();
    QVERIFY(Control<QWidget>("NAME")->hasFocus());
    m_formulario->DescartaCambios();
}

/// Also when nobody has passed through it.
void tst_formulario::unEnlaceObligadoSeElige()
{
    // The same two fields as in VALIDADO, but in the mode that allows no empty link, and on a new
    // record where only NAME is typed.
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    ZCMapObjeto* formulario = Nuevo(caja, moFormulario, "OBLIGADO", "Obligado", Busca(caja, moTabla, "ARTICULOS"));
    for (const char* contenido : {"#NAME", "#FAMILIA.NAME"}) {
        ZCMapObjeto* control = formulario->NewObjeto(moControl);
        SetTipoControl(control, ctEdicionAlfabetica);
        control->SetIdentificadorOnly(Id(contenido[1] == 'F' ? "FAMILIA" : "NAME"), true);
        SetContenidoControl(control, Formula(contenido));
        SetModoValidarEnlazadoControl(control, veNoPermitiendoVacio);
        SetRectControl(control, {10, contenido[1] == 'F' ? 10 : 50, 200, 26});
    }
    const auto dialogo = Abre("OBLIGADO", "ARTICULOS", 0);
    QVERIFY(dialogo);
    Teclea("NAME", "Sin familia");
    m_ribera->Peticiones();
    // The focus was never in FAMILIA, so the check cannot rest on leaving a field; accept has to
    // go through the controls itself and put the focus on the empty one.
    m_formulario->accept();
    QVERIFY2(m_mensajes.join('/').contains("no puede quedar vacío"), qPrintable(m_mensajes.join('/')));
    QVERIFY(dialogo->isVisible() && Control<QWidget>("FAMILIA")->hasFocus());
    QCOMPARE(m_ribera->Peticiones().filter(QRegularExpression("^R(0d|0e|0f|10) ")), QStringList());
    // Nobody can choose there.
    m_mensajes.clear();
    // A disabled field is not asked for a value that the user could not give. Only the absence of
    // that message is checked, whatever else comes of the accept.
    Control<QWidget>("FAMILIA")->setEnabled(false);
    m_formulario->accept();
    QVERIFY2(!m_mensajes.join('/').contains("no puede quedar vacío"), qPrintable(m_mensajes.join('/')));
    m_formulario->DescartaCambios();
}

// Both change the same customer. The colleague alone writes POBLACION, the user alone DIRECCION,
// and both write MOVIL, TIPO, FORMA_PAGO and NOTAS. The first accept is refused with the
// colleague's values, the second stores the user's.
void tst_formulario::loQueOtroHaCambiadoNoSePierde()
{
    const auto dialogo = Abre("CLIENTE", "CLIENTES", 4);
    QVERIFY(dialogo);
    Ficha suya = m_otro->LeeUna("CLIENTES", "ID", "4");
    m_otro->Bloquea(suya);
    // H and R60 are codes; the message must name them as the user knows them, Hotel and Recibo a
    // 60 días.
    suya.Pon("POBLACION", "Nájera").Pon("MOVIL", "611111111").Pon("TIPO", "H").Pon("FORMA_PAGO", "R60");
    suya.PonTexto("NOTAS", "Cierra los martes");
    m_otro->Modifica(suya);
    m_otro->Confirma();

    Teclea("MOVIL", "622222222");
    Teclea("DIRECCION", "Plaza, 1");
    // End picks the last entry of the list, which changes the type without knowing what it is
    // called.
    QTest::keyClick(Control<QWidget>("TIPO"), Qt::Key_End);
    const ZCDisenoTabla& diseno = m_formulario->GetFicha()->GetRegistro()->GetDiseno();
    m_formulario->GetFicha()->SetCampo(diseno.PosicionCampo(ZCIdentificadorPrimario("FORMA_PAGO")), QString("CON"));
    // The control for the notes passes its focus on to a widget inside it, and the keys have to go
    // to that one.
    QTest::keyClicks(Control<QWidget>("MAS.CLIENTE_NOTAS.NOTAS")->focusProxy(), "Cierra los lunes");
    Pulsa("ACEPTAR");
    // One message covers all four clashes, so the user does not have to accept once for each
    // field.
    QCOMPARE(m_mensajes.size(), 1);
    for (const char* dicho :
         {"En \"Móvil\" ha escrito: 611111111", "En \"Notas\" ha escrito: Cierra los martes",
          "En \"Tipo de cliente\" ha escrito: Hotel", "En \"Forma de pago\" ha escrito: Recibo a 60 días"})
        QVERIFY2(m_mensajes.first().contains(dicho), qPrintable(m_mensajes.first()));
    QVERIFY(dialogo->isVisible());
    // The field he left alone has taken the colleague's town, while his own mobile number stands.
    QCOMPARE(Control<QLineEdit>("POBLACION")->text(), QString("Nájera"));
    QCOMPARE(Control<QLineEdit>("MOVIL")->text(), QString("622222222"));
    // He has now read what the other wrote, so accepting again means that his own values are to
    // replace it.
    Pulsa("ACEPTAR");
    QTRY_VERIFY(!dialogo->isVisible());
    const Ficha guardada = m_otro->LeeUna("CLIENTES", "ID", "4");
    QCOMPARE(guardada.Texto("MOVIL"), QString("622222222"));
    QCOMPARE(guardada.Texto("POBLACION"), QString("Nájera"));
    QCOMPARE(guardada.Texto("DIRECCION"), QString("Plaza, 1"));
}

// The address is marked for overwriting when a colleague's change arrives and replaces the text.
// The mark has to survive that, or the typing would be added to the new address instead of taking
// its place.
void tst_formulario::loMarcadoSeSustituyeAunqueOtroLoCambie()
{
    const auto dialogo = Abre("CLIENTE", "CLIENTES", 5);
    QVERIFY(dialogo);
    auto* direccion = Control<QLineEdit>("DIRECCION");
    direccion->setFocus();
    direccion->selectAll();
    Ficha suya = m_otro->LeeUna("CLIENTES", "ID", "5");
    m_otro->Bloquea(suya);
    m_otro->Modifica(suya.Pon("DIRECCION", "Calle del otro, 12"));
    m_otro->Confirma();
    // Fetches what others have changed now, instead of waiting for the regular round.
    GetGestorSucursalesRun()->RunControlRefrescoSucursalesDatos(true);
    QTRY_COMPARE(direccion->text(), QString("Calle del otro, 12"));
    QTest::keyClicks(direccion, "Plaza, 1");
    QCOMPARE(direccion->text(), QString("Plaza, 1"));
    m_formulario->DescartaCambios();
}

// The columns say whether the dialog stays open, whether the address is stored, and whether the
// user leaves with Escape or by closing the window. Cancel alone keeps it open, and Yes alone
// stores.
void tst_formulario::irseConAlgoEscritoPreguntaUnaVez_data()
{
    QTest::addColumn<int>("respuesta");
    QTest::addColumn<bool>("abierto");
    QTest::addColumn<bool>("guardado");
    QTest::addColumn<bool>("conTecla");
    QTest::newRow("guardar") << int(QMessageBox::Yes) << false << true << true;
    QTest::newRow("dejarlo") << int(QMessageBox::No) << false << false << true;
    QTest::newRow("seguir") << int(QMessageBox::Cancel) << true << false << true;
    QTest::newRow("cerrar la ventana y seguir") << int(QMessageBox::Cancel) << true << false << false;
    QTest::newRow("cerrar la ventana y guardar") << int(QMessageBox::Yes) << false << true << false;
}

void tst_formulario::irseConAlgoEscritoPreguntaUnaVez()
{
    QFETCH(int, respuesta);
    QFETCH(bool, abierto);
    QFETCH(bool, guardado);
    QFETCH(bool, conTecla);
    const QString antes = m_otro->LeeUna("CLIENTES", "ID", "5").Texto("DIRECCION");
    // Built on what is stored at the moment, so it is a change in every row, even after an earlier
    // row has stored its own.
    const QString nueva = antes + " bis";
    const auto dialogo = Abre("CLIENTE", "CLIENTES", 5);
    QVERIFY(dialogo);
    Teclea("DIRECCION", nueva);
    Responde(QMessageBox::StandardButton(respuesta));
    if (conTecla)
        QTest::keyClick(Control<QWidget>("DIRECCION"), Qt::Key_Escape);
    else
        dialogo->close();
    QTRY_COMPARE(dialogo->isVisible(), abierto);
    // One question, although closing passes through both the form and the dialog, and it names the
    // customer by code and name.
    QCOMPARE(m_preguntas, QStringList{"La ficha de Cliente 5 (Cafetería La Vega) ha cambiado. ¿Guardar los cambios?"});
    QCOMPARE(m_otro->LeeUna("CLIENTES", "ID", "5").Texto("DIRECCION"), guardado ? nueva : antes);
    // The dialog may say accepted only when something was stored; whoever opened it relies on that
    // result.
    if (!abierto)
        QCOMPARE(dialogo->result() == QDialog::Accepted, guardado);
}

// Three things can be typed into a link: the beginning of a name, which completes it; nothing,
// which sets the link to 0; and a text that fits nobody, which leaves the link as it was.
void tst_formulario::unaFichaEnlazadaSeEligeTecleando_data()
{
    QTest::addColumn<QString>("texto");
    QTest::addColumn<QString>("mostrado");
    QTest::addColumn<QString>("enlace");
    const QString cliente = m_otro->LeeUna("CLIENTES", "ID", "2").Texto("NAME");
    // Neither capitals nor accents matter.
    QString comienzo = cliente.left(cliente.size() - 3).toLower();
    // The name without its last three letters, in small letters and without accents, still has to
    // find customer 2.
    QuitarAcentos(comienzo);
    QTest::newRow("el comienzo") << comienzo << cliente << "2";
    QTest::newRow("vacío") << ""
                           << ""
                           << "0";
    const QString antes = "1";
    QTest::newRow("ninguna") << "zzz"
                             << "zzz" << antes;
}

void tst_formulario::unaFichaEnlazadaSeEligeTecleando()
{
    QFETCH(QString, texto);
    QFETCH(QString, mostrado);
    QFETCH(QString, enlace);
    // A fresh draft for each row, linked to customer 1, so the row that finds nobody can expect
    // the link 1 to be unchanged.
    const auto dialogo = Abre("FACTURA", "FACTURAS", Borrador().GetRegistro().GetDir());
    QVERIFY(dialogo);
    auto* editor = Control<QWidget>("CLIENTE_NAME");
    QVERIFY(!editor->property("text").toString().isEmpty());
    editor->setFocus();
    QTest::keyClick(editor, Qt::Key_A, Qt::ControlModifier);
    QTest::keyClick(editor, Qt::Key_Delete);
    QTest::keyClicks(editor, texto);
    QTest::keyClick(editor, Qt::Key_Tab);
    QCOMPARE(editor->property("text").toString(), mostrado);
    QString codigo;
    ZCFicha* ficha = m_formulario->GetFicha();
    ficha->GetCampo(ficha->GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario("CLIENTE")), codigo);
    QCOMPARE(codigo, enlace);
    // A reason is due only where the text was left as typed and is not empty, and that is the row
    // zzz. A completed name differs from what was typed, and an empty link is allowed here.
    QCOMPARE(ZCTecleado::MotivoDe(editor), mostrado != texto || texto.isEmpty()
                                               ? QString()
                                               : "Ningún nombre de \"Clientes\" empieza así. Pulse \"Buscar\" para "
                                                 "buscar dentro de los nombres.");
    m_formulario->DescartaCambios();
}

// Three articles begin with the same words, and each has to be reachable by typing: by its full
// name, by its name in small letters, or by the first letters that set it apart.
void tst_formulario::cadaArticuloSeEligePorSuNombre_data()
{
    QTest::addColumn<QString>("texto");
    QTest::addColumn<QString>("mostrado");
    QTest::addColumn<QString>("articulo");
    // The index has the beginning that all share, and the longest was made first.
    const QString antes = m_otro->Lee("ARTICULOS", "ID").first().Texto("ID");
    // The text is a whole name and also the start of two others; the exact one has to win.
    QTest::newRow("el que es el comienzo de otro") << "Cafetera italiana"
                                                   << "Cafetera italiana"
                                                   << "LARGO2";
    QTest::newRow("el más largo") << "cafetera italiana de viaje"
                                  << "Cafetera italiana de viaje"
                                  << "LARGO1";
    QTest::newRow("a medias") << "Cafetera italiana p"
                              << "Cafetera italiana para seis"
                              << "LARGO3";
    // Shares the beginning but fits none, so the line must keep the article it had.
    QTest::newRow("ninguno") << "Cafetera italiana roja"
                             << "Cafetera italiana roja" << antes;
    // The three articles are stored once. If they are there already, adding LARGO1 again would be
    // refused for its code.
    if (!m_otro->Lee("ARTICULOS", "ID", "LARGO1").isEmpty())
        return;
    int n = 0;
    // Stored in this order, the codes are LARGO1 for de viaje, LARGO2 for the plain name and
    // LARGO3 for para seis.
    for (const char* nombre : {"Cafetera italiana de viaje", "Cafetera italiana", "Cafetera italiana para seis"})
        m_otro->Agrega(m_otro->Nueva("ARTICULOS").Pon("ID", "LARGO" + QString::number(++n)).Pon("NAME", nombre));
    m_otro->Confirma();
}

// Makes a draft with one line on the first article, chooses another by name, stores with accept
// and reads the link back from the server.
void tst_formulario::cadaArticuloSeEligePorSuNombre()
{
    QFETCH(QString, texto);
    QFETCH(QString, mostrado);
    QFETCH(QString, articulo);
    const Ficha factura = Borrador();
    Ficha linea = m_otro->Nueva("LINEAS");
    linea.Pon("FACTURA", factura.Texto("ID")).Pon("ARTICULO", m_otro->Lee("ARTICULOS", "ID").first().Texto("ID"));
    linea.Pon("CANTIDAD", 1);
    m_otro->Agrega(linea);
    m_otro->Confirma();
    const auto dialogo = Abre("LINEA", "LINEAS", linea.GetRegistro().GetDir());
    QVERIFY(dialogo);
    Teclea("ARTICULO_NAME", texto);
    QTest::keyClick(qApp->focusWidget(), Qt::Key_Tab);
    QCOMPARE(Control<QWidget>("ARTICULO_NAME")->property("text").toString(), mostrado);
    Foto(dialogo.get(), "articulo_por_su_nombre");
    m_formulario->accept();
    // Only the articles made for this test have codes that begin so; in the row without a match
    // accept is refused with one message and the text still counts as typed.
    const bool hallado = articulo.startsWith("LARGO");
    QCOMPARE(m_mensajes.size(), hallado ? 0 : 1);
    QCOMPARE(m_otro->Lee("LINEAS", "ID", factura.Texto("ID")).first().Texto("ARTICULO"), articulo);
    // Nothing typed is lost without a question.
    QCOMPARE(m_formulario->SeHaTecleado(), !hallado);
    m_formulario->DescartaCambios();
    // Dropping the change brings back the name of the linked article in place of the text that
    // fitted none.
    if (!hallado)
        QVERIFY(Control<QWidget>("ARTICULO_NAME")->property("text").toString() != mostrado);
}

// Chooses a customer from the drop-down list, first with the keys and then with the mouse. Between
// the two the change is dropped, so both start from the same name.
void tst_formulario::unaFichaEnlazadaSeEligeDeLaLista()
{
    const auto dialogo = Abre("FACTURA", "FACTURAS", Borrador().GetRegistro().GetDir());
    QVERIFY(dialogo);
    auto* editor = Control<QWidget>("CLIENTE_NAME");
    const QString antes = editor->property("text").toString();
    editor->setFocus();
    QTest::keyClick(editor, Qt::Key_F4);
    QWidget* lista = qApp->activePopupWidget();
    QVERIFY(lista);
    Foto(dialogo.get(), "factura");
    Foto(lista, "lista");
    QTest::keyClick(lista, Qt::Key_Down);
    QTest::keyClick(lista, Qt::Key_Return);
    QVERIFY(!qApp->activePopupWidget());
    QVERIFY(!editor->property("text").toString().isEmpty());
    QVERIFY(editor->property("text").toString() != antes);
    QVERIFY(m_formulario->isRegisterModified());
    // Dropping has to bring back the name in the field as well as the link in the record.
    m_formulario->DescartaCambios();
    QCOMPARE(editor->property("text").toString(), antes);

    // Opens the same popup again: lista, taken before, is still used to find the rows.
    QTest::keyClick(editor, Qt::Key_F4);
    const auto* filas = lista->findChild<QTableView*>();
    QVERIFY(filas);
    // Clicks the fifth row in its middle, in the coordinates of the viewport, where the view takes
    // its clicks.
    QTest::mouseClick(filas->viewport(), Qt::LeftButton, {}, filas->visualRect(filas->model()->index(4, 0)).center());
    QVERIFY(!qApp->activePopupWidget());
    QVERIFY(editor->property("text").toString() != antes);
    m_formulario->DescartaCambios();
}

// The list is read before the new customer exists. What is typed must find him all the same, and
// Return must then take what the field shows and not the row where the old list stands.
void tst_formulario::quienHaLlegadoDespuesTambienSeElige()
{
    const auto dialogo = Abre("FACTURA", "FACTURAS", Borrador().GetRegistro().GetDir());
    QVERIFY(dialogo);
    auto* editor = Control<QWidget>("CLIENTE_NAME");
    editor->setFocus();
    QTest::keyClick(editor, Qt::Key_F4);
    QVERIFY(qApp->activePopupWidget());
    Ficha nuevo = m_otro->Nueva("CLIENTES").Pon("NAME", "Zumos Aurora");
    m_otro->Agrega(nuevo);
    m_otro->Confirma();
    QTest::keyClick(editor, Qt::Key_A, Qt::ControlModifier);
    QTest::keyClicks(editor, "zumos");
    // The name may need a moment to be completed, so the check is repeated for a while.
    QTRY_COMPARE(editor->property("text").toString(), QString("Zumos Aurora"));
    // The list was read before, and still stands on somebody else.
    QTest::keyClick(editor, Qt::Key_Return);
    QCOMPARE(editor->property("text").toString(), QString("Zumos Aurora"));
    m_formulario->DescartaCambios();
}

// The customer's form holds a page on a record of REPARTOS that not every customer has. Three
// rounds follow: nothing typed creates none, the first text creates one, and the next text changes
// that one, so the number goes 0, 1, 1.
void tst_formulario::loQueSoloTienenAlgunosSeCreaAlEscribirlo()
{
    const auto guardados = [this] { return m_otro->Lee("REPARTOS", "ID", "7"); };
    for (const char* horario : {"", "De 7 a 9", "De 8 a 10"}) {
        const auto dialogo = Abre("CLIENTE", "CLIENTES", 7);
        QVERIFY(dialogo);
        // The delivery record is on the second page, and its control has to be visible to be typed
        // into.
        Control<QTabWidget>("MAS")->setCurrentIndex(1);
        Teclea("MAS.CLIENTE_REPARTO.HORARIO", horario);
        Foto(dialogo.get(), "reparto");
        Pulsa("ACEPTAR");
        QTRY_VERIFY(!dialogo->isVisible());
        // What a thread has missed meanwhile may be told now.
        QCOMPARE(m_mensajes.filter("Error al modificar"), QStringList());
        QCOMPARE(guardados().size(), *horario ? 1 : 0);
        if (*horario)
            QCOMPARE(guardados().first().Texto("HORARIO"), QString(horario));
    }
}

/// There is one record for what both have written.
void tst_formulario::dosEscribenLoMismoPorPrimeraVez()
{
    // A new customer has no delivery record when his form opens. The colleague adds one with
    // HORARIO, and the user then types ENTRADA as if there were none.
    Ficha cliente = m_otro->Nueva("CLIENTES").Pon("NAME", "Bar Doñana");
    m_otro->Agrega(cliente);
    m_otro->Confirma();
    const QString codigo = cliente.Texto("ID");
    const auto dialogo = Abre("CLIENTE", "CLIENTES", cliente.GetRegistro().GetDir());
    QVERIFY(dialogo);
    Control<QTabWidget>("MAS")->setCurrentIndex(1);
    Ficha reparto = m_otro->Nueva("REPARTOS").Pon("ID", codigo).Pon("HORARIO", "De 7 a 9");
    m_otro->Agrega(reparto);
    m_otro->Confirma();
    Teclea("POBLACION", "Arnedo");
    Teclea("MAS.CLIENTE_REPARTO.ENTRADA", "Por la cocina");
    Pulsa("ACEPTAR");
    // The first accept stores nothing for good but tells him about the other user, and the
    // colleague's hours appear beside his own text.
    QCOMPARE(m_mensajes.filter("Otro usuario").size(), 1);
    QVERIFY(dialogo->isVisible());
    QCOMPARE(Control<QLineEdit>("MAS.CLIENTE_REPARTO.HORARIO")->text(), QString("De 7 a 9"));
    Pulsa("ACEPTAR");
    QTRY_VERIFY(!dialogo->isVisible());
    QCOMPARE(m_otro->LeeUna("CLIENTES", "ID", codigo).Texto("POBLACION"), QString("Arnedo"));
    // A second record with the same code would be the failure here; the single one has the hours
    // of one and the entrance of the other.
    const QList<Ficha> repartos = m_otro->Lee("REPARTOS", "ID", codigo);
    QCOMPARE(repartos.size(), 1);
    QCOMPARE(repartos.first().Texto("HORARIO"), QString("De 7 a 9"));
    QCOMPARE(repartos.first().Texto("ENTRADA"), QString("Por la cocina"));
}

// Opening an invoice locks it for others until the form closes. The lock is tried from the other
// session before and after, and then the roles are exchanged.
void tst_formulario::quienAbreUnaFacturaTrabajaSolo()
{
    const Ficha suya = Borrador();
    // Tries the lock on a copy, so suya keeps the values it was stored with, and gives it back at
    // once by confirming.
    const auto seBloquea = [&] {
        try {
            Ficha ficha(suya);
            m_otro->Bloquea(ficha);
            m_otro->Confirma();
            return true;
        } catch (const Aviso&) {
            return false;
        }
    };
    const auto dialogo = Abre("FACTURA", "FACTURAS", Ficha(suya).GetRegistro().GetDir());
    QVERIFY(dialogo);
    QVERIFY(m_formulario->isHardLocked());
    QVERIFY(!seBloquea());
    Teclea("FECHA", "01/02/2026");
    Pulsa("ACEPTAR");
    QTRY_VERIFY(!dialogo->isVisible());
    QVERIFY(seBloquea());
    QCOMPARE(m_otro->LeeUna("FACTURAS", "ID", suya.Texto("ID")).Fecha("FECHA"), QDate(2026, 2, 1));
    QCOMPARE(m_mensajes, QStringList());

    // The second one is told so at once.
    Ficha ocupada = m_otro->LeeUna("FACTURAS", "ID", suya.Texto("ID"));
    m_otro->Bloquea(ocupada);
    // The refusal has to come without the wait that a busy record may otherwise cause, so the time
    // taken by Abre is measured.
    QElapsedTimer reloj;
    reloj.start();
    QVERIFY(!Abre("FACTURA", "FACTURAS", ocupada.GetRegistro().GetDir()));
    QVERIFY2(reloj.elapsed() < msSinEsperar, qPrintable(QString::number(reloj.elapsed())));
    m_otro->Confirma();
    QCOMPARE(m_mensajes.size(), 1);
    QVERIFY2(m_mensajes.first().startsWith("No se ha podido bloquear la ficha de Facturas\n\nLa ficha " +
                                           suya.Texto("ID") + " de Facturas está ocupada"),
             qPrintable(m_mensajes.first()));
}

// The lines of an invoice are stored in the transaction of its form. One line is raised from 1 to
// 50 in three rounds, left by the undo button, by Escape and by accepting, and only the last may
// change the stored total.
void tst_formulario::susLineasCambianEnLoMismo()
{
    // One that has been issued is left alone.
    Ficha abierta = m_otro->Nueva("FACTURAS");
    abierta.Pon("CLIENTE", "1").Pon("FECHA", QDate(2026, 3, 1)).Pon("ESTADO", "P");
    m_otro->Agrega(abierta);
    const QString codigo = abierta.Texto("ID");
    Ficha nueva = m_otro->Nueva("LINEAS");
    nueva.Pon("FACTURA", codigo).Pon("CONCEPTO", "Curso de cata").Pon("CANTIDAD", 1).Pon("PRECIO", 100);
    m_otro->Agrega(nueva);
    m_otro->Confirma();
    // Read by another session, so it gives the confirmed total and not the one inside the open
    // transaction.
    const auto guardado = [&] { return m_otro->LeeUna("FACTURAS", "ID", codigo).Numero("TOTAL"); };
    const ZCDecimal total = guardado();
    // The button undoes it all, and so does "No" to who leaves in another way.
    for (const QString como : {"DESHACER", "Escape", "ACEPTAR"}) {
        const auto dialogo = Abre("FACTURA", "FACTURAS", abierta.GetRegistro().GetDir());
        QVERIFY(dialogo);
        ZCPVControl* lineas = m_formulario->GetControlPVC(QString("LINEAS"));
        QVERIFY(lineas);
        // The first line has to be selected, since the form that opens for changing is that of the
        // current one.
        lineas->SetCurrentPundir(0);
        // Runs once the line's dialog is up, and so has to be set before onFormularioModificacion,
        // which returns only after that dialog has closed.
        CuandoPregunte([this](QWidget* modal) {
            auto* linea = qobject_cast<ZCPVControlFormulario*>(qobject_cast<ZCFormularioDlg*>(modal)->GetPVC());
            QWidget* cantidad = linea->GetControl(QString("CANTIDAD"));
            cantidad->setFocus();
            QTest::keyClick(cantidad, Qt::Key_A, Qt::ControlModifier);
            QTest::keyClicks(cantidad, "50");
            linea->accept();
        });
        QVERIFY(lineas->onFormularioModificacion());
        // The sum shows it at once.
        ZCDecimal nuevo;
        ZCFicha* ficha = m_formulario->GetFicha();
        ficha->GetCampo(ficha->GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario("TOTAL")), nuevo);
        QVERIFY(nuevo > total);
        QCOMPARE(Control<QWidget>("TOTAL")->property("valueText").toString(), nuevo.toString());
        // The undo button asks whether to undo, so it gets Yes; Escape asks whether to store, so
        // it gets No. Accepting asks nothing, and the two questions are counted after the loop.
        if (como != "ACEPTAR")
            Responde(como == "Escape" ? QMessageBox::No : QMessageBox::Yes);
        if (como == "Escape")
            QTest::keyClick(Control<QWidget>("OBSERVACIONES"), Qt::Key_Escape);
        else
            Pulsa(qPrintable(como));
        QTRY_VERIFY(!dialogo->isVisible());
        // After accepting, the server must have the very total that the form showed while the
        // transaction was open; in the other rounds it must have the old one.
        QVERIFY2(guardado() == (como == "ACEPTAR" ? nuevo : total), qPrintable(como));
    }
    QCOMPARE(m_preguntas.size(), 2);
    QVERIFY2(m_preguntas.first().contains("\nHay 1 operación en la transacción."), qPrintable(m_preguntas.first()));
    // What a thread has missed meanwhile may be told now.
    QCOMPARE(m_mensajes.filter("Error al modificar"), QStringList());
}

void tst_formulario::insertarEsDeLaListaConElFoco()
{
    // The lines of the invoice know the same key, and take it from everywhere else in the form.
    const auto dialogo = Abre("FACTURA", "FACTURAS", 1);
    QVERIFY(dialogo);
    // The focus goes to the table inside the list, as it would after a click of the user, and the
    // key is sent there.
    auto* cobros = m_formulario->GetControlPVC(QString("COBROS"))->findChild<ZCMapRejillaTableView*>();
    QVERIFY(cobros);
    cobros->setFocus();
    QString abierto;
    // Notes which form the key has opened and closes it again. COBRO shows that the payments took
    // the key and not the lines; a dialog of another kind is noted as a question mark.
    CuandoPregunte([&abierto](QWidget* modal) {
        auto* formulario = qobject_cast<ZCFormularioDlg*>(modal);
        abierto = formulario ? formulario->GetPVC()->GetObjetoMain()->GetIdentificador().GetTexto() : QString("?");
        modal->close();
    });
    QTest::keyClick(cobros, Qt::Key_Insert);
    QTRY_COMPARE(abierto, QString("COBRO"));
    m_formulario->DescartaCambios();
}

// The number goes to PonValoresRaros, and 0 leaves the record as it is stored.
void tst_formulario::mirarNoCambiaNada_data()
{
    QTest::addColumn<int>("valores");
    QTest::newRow("guardados") << 0;
    QTest::newRow("los mayores, enlaces perdidos") << 1;
    QTest::newRow("los menores, textos con marcas") << 2;
}

void tst_formulario::mirarNoCambiaNada()
{
    // Every form of the solution on the first record of its table, with Tab through all its fields.
    QFETCH(int, valores);
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    QVERIFY(caja);
    for (const ZCMapObjeto* formulario : *caja->GetSubcaja(moFormulario)) {
        ZCIdentificadorRef tabla;
        // Only forms that start from a single record can be opened on one.
        if (formulario->GetOrigen(tabla) != odFicha)
            continue;
        if (valores && formulario->GetNumeroObjetos(moEventoSlot) > 0)
            continue; // its handlers mend odd values
        const ZCMapObjeto* objeto = GetEstibador()->GetObjeto(moTabla, tabla);
        const QByteArray id = formulario->GetIdentificador().GetID();
        const auto dialogo = Abre(id.constData(), objeto->GetIdentificador().GetID().constData(), 1);
        // Abre also fails for forms that do not stand alone, and those without the button are
        // pages inside another form.
        if (!dialogo || !Control<QWidget>("ACEPTAR")) // a page of another one
            continue;
        ZCRegistro& registro = *m_formulario->GetFicha()->GetRegistro();
        if (valores) {
            PonValoresRaros(registro, valores);
            // The odd values include links, so the linked records are looked up again before the
            // controls show them.
            m_formulario->GetFicha()->CheckAllFichasMaestros();
            m_formulario->FichaToControles();
        }
        Foto(dialogo.get(), QString::fromLatin1(id).toLower() + (valores ? QString::number(valores) : QString()));
        m_ribera->Peticiones();
        // A copy of the record's bytes before the walk; a control that wrote back a rounded,
        // shortened or otherwise altered value on leaving would show up against it.
        const QByteArray antes = registro.GetBuffer();
        // As many steps as there are controls, which is enough to pass through every field that
        // takes the focus.
        for (size_t i = 0; i < m_formulario->GetControles().size(); ++i)
            QTest::keyClick(qApp->focusWidget(), Qt::Key_Tab);
        // Compared in hexadecimal so that a difference can be read in the report.
        QCOMPARE(registro.GetBuffer().toHex(), antes.toHex());
        m_formulario->accept();
        QTRY_VERIFY2(!dialogo->isVisible(), id.constData());
        QVERIFY2(m_mensajes.isEmpty(), qPrintable(m_mensajes.join('\n')));
        // Accepting an unchanged record must close the form without sending a write.
        const QStringList escrituras = m_ribera->Peticiones().filter(QRegularExpression("^R(0d|0e|0f|10) "));
        QVERIFY2(escrituras.isEmpty(), qPrintable(id + ": " + escrituras.join('\n')));
    }
}

// Three controls show fields of the same linked record, which does not exist. Looking for it once
// has to be enough for all three.
void tst_formulario::unEnlacePerdidoSeBuscaUnaVez()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    ZCMapObjeto* formulario = Nuevo(caja, moFormulario, "PERDIDO", "Perdido", Busca(caja, moTabla, "CLIENTES"));
    for (const char* contenido : {"#NAME", "#FORMA_PAGO.NAME", "#FORMA_PAGO.DIAS", "#FORMA_PAGO.ID"}) {
        ZCMapObjeto* control = formulario->NewObjeto(moControl);
        SetTipoControl(control, strchr(contenido, '.') ? ctTextoEstatico : ctEdicionAlfabetica);
        // Makes an identifier from the formula: #FORMA_PAGO.NAME loses its first character and
        // gets an underscore for the point, FORMA_PAGO_NAME.
        control->SetIdentificadorOnly(Id(QByteArray(contenido).mid(1).replace('.', '_').constData()), true);
        SetContenidoControl(control, Formula(contenido));
    }
    const auto dialogo = Abre("PERDIDO", "CLIENTES", 0);
    QVERIFY(dialogo);
    ZCFicha* ficha = m_formulario->GetFicha();
    // A code that no way of payment has, set in the record without passing through a control.
    ficha->SetCampo(ficha->GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario("FORMA_PAGO")),
                    QString("NADA"));
    m_ribera->Peticiones();
    m_formulario->FichaToControles();
    QVERIFY2(m_ribera->Peticiones().size() <= 1, "a request for each control");
    m_formulario->DescartaCambios();
}

// Counts the requests that everyday steps cost: opening and typing, leaving without a change,
// storing a change, adding a record and finding a customer by the first letters.
void tst_formulario::sePreguntaSoloLoNecesario()
{
    // Beside what others have changed since, and one more link on a busy machine.
    const auto peticiones = [this] {
        // Lets pending events send their requests first. Then the lines R25 and S00 are left out
        // and only the first two words of the others are kept, such as R10 CLIENTES.
        QCoreApplication::processEvents();
        QStringList lineas;
        for (const QString& linea : m_ribera->Peticiones())
            if (!linea.startsWith("R25") && !linea.startsWith("S00"))
                lineas << linea.section(' ', 0, 1);
        return lineas.join('|');
    };
    peticiones();
    {
        const auto dialogo = Abre("CLIENTE", "CLIENTES", 11);
        QVERIFY(dialogo);
        const QString alAbrir = peticiones();
        // No request at all is fine too, as the client may still have the record from before.
        QVERIFY2(alAbrir.count("CLIENTES") <= 1, qPrintable(alAbrir));
        Teclea("DIRECCION", "Calle Mayor, 12");
        QCOMPARE(peticiones(), QString());
        m_formulario->DescartaCambios();
        // After the change is dropped, Return still closes the dialog, but it has nothing to store
        // and so nothing may be sent.
        QTest::keyClick(Control<QWidget>("DIRECCION"), Qt::Key_Return);
        QTRY_VERIFY(!dialogo->isVisible());
        QCOMPARE(peticiones(), QString());
    }
    {
        const auto dialogo = Abre("CLIENTE", "CLIENTES", 11);
        QVERIFY(dialogo);
        Teclea("DIRECCION", "Calle Mayor, 12");
        peticiones();
        Pulsa("ACEPTAR");
        QTRY_VERIFY(!dialogo->isVisible());
        QCOMPARE(peticiones(), QString("R10 CLIENTES"));
    }
    {
        // A new article takes three requests, to start a transaction, to add and to end it. The
        // hexadecimal word after each code is cut away before the comparison.
        const auto dialogo = Abre("ARTICULO", "ARTICULOS", 0);
        QVERIFY(dialogo);
        Teclea("ID", "PRE001");
        Teclea("NAME", "Pregunta");
        peticiones();
        Pulsa("ACEPTAR");
        QTRY_VERIFY(!dialogo->isVisible());
        // A transaction around it.
        QCOMPARE(peticiones().remove(QRegularExpression(" [0-9a-f]+")), QString("R19|R0d|R1a"));
    }
    const auto dialogo = Abre("FACTURA", "FACTURAS", 0);
    QVERIFY(dialogo);
    auto* cliente = Control<QWidget>("CLIENTE_NAME");
    cliente->setFocus();
    QTest::keyClick(cliente, Qt::Key_F4);
    // What is typed finds its record in the list, once that has been read.
    const auto leida = [] {
        // The popup is either the list itself or holds it. It counts as read once it has a row and
        // no row still shows three points in place of a name.
        const QWidget* abierta = qApp->activePopupWidget();
        const auto* lista = qobject_cast<const QAbstractItemView*>(abierta);
        if (abierta && !lista)
            lista = abierta->findChild<QAbstractItemView*>();
        const int filas = lista ? lista->model()->rowCount() : 0;
        for (int fila = 0; fila < filas; ++fila)
            if (lista->model()->index(fila, 0).data().toString() == "...")
                return false;
        return filas > 0;
    };
    QTRY_VERIFY(leida());
    QTest::keyClick(cliente, Qt::Key_Escape);
    peticiones();
    // The list is closed but stays in memory, so the letters are matched there without a request.
    QTest::keyClicks(cliente, "bar");
    QCOMPARE(peticiones(), QString());
    // More than the three typed letters means that the name has been completed.
    QTRY_VERIFY(cliente->property("text").toString().size() > 3);
    // The customer, whether another one is called so, and how he pays unless somebody has read that already.
    QStringList necesarias{"R13 CLIENTES", "R16 CLIENTES", "R13 FORMAS_PAGO"};
    // Each request found is struck off, so one that comes twice or is not expected fails; one that
    // does not come at all is accepted.
    for (const QString& una : peticiones().split('|', Qt::SkipEmptyParts))
        QVERIFY2(necesarias.removeOne(una), qPrintable(una));
    m_formulario->DescartaCambios();
}

// Deletes a customer just added, with the signal and the closing that follow, and then one who has
// invoices, where the server refuses and the form has to stay on him.
void tst_formulario::seElimina()
{
    const auto dialogo = Abre("CLIENTE", "CLIENTES", 0);
    QVERIFY(dialogo);
    Teclea("NAME", "Para borrar");
    Teclea("NIF", "99999999R");
    // Stores without closing, so that the same form has a record to delete.
    QVERIFY(m_formulario->doAltaModificacion());
    QSignalSpy eliminado(m_formulario, &ZCPVControl::signalEliminado);
    // Taken before the deletion, to compare it with the number that the signal carries.
    const zdir dir = m_formulario->GetDir();
    QVERIFY(dir);
    m_formulario->eliminate();
    QCOMPARE(m_mensajes, QStringList());
    QCOMPARE(eliminado.size(), 1);
    QCOMPARE(eliminado.first().first().toUInt(), dir);
    QCOMPARE(m_otro->Lee("CLIENTES", "NIF", "99999999R").size(), 0);
    QTRY_VERIFY(!dialogo->isVisible());
    m_mensajes.clear();

    // One with invoices stays, and the form with it.
    const auto otro = Abre("CLIENTE", "CLIENTES", 1);
    QVERIFY(otro);
    // Customer 1 has invoices that point to him. The refusal leaves the dialog open and its record
    // number as it was.
    m_formulario->eliminate();
    QCOMPARE(m_mensajes, QStringList{"Error al eliminar ficha de: Clientes\n\nHay otras fichas que dependen de ella."});
    QVERIFY(otro->isVisible());
    QCOMPARE(m_formulario->GetDir(), 1u);
}

/// Its list has to show it.
void tst_formulario::deshacerDiceLaQueSeQueda()
{
    // The new customer is stored by doAltaModificacion, and undo does not take him back. So the
    // form has to announce him when it moves on.
    const auto dialogo = Abre("CLIENTE", "CLIENTES", 0);
    QVERIFY(dialogo);
    Teclea("NAME", "Para quedarse");
    Teclea("NIF", "88888888Y");
    QVERIFY(m_formulario->doAltaModificacion());
    // The spy starts after the storing, so the one signal it counts comes from undo.
    const QSignalSpy queda(m_formulario, &ZCPVControlFormulario::signalGuardadaAlPasar);
    const zdir dir = m_formulario->GetDir();
    m_formulario->undo();
    QCOMPARE(m_otro->Lee("CLIENTES", "NIF", "88888888Y").size(), 1);
    QCOMPARE(queda.size(), 1);
    // The second value is true here, for a customer added in this form; in pasarAOtraFichaPregunta
    // it is false, for one that was there before.
    QCOMPARE(queda.first(), (QVariantList{dir, true}));
}

/// The line of an issued invoice opens over it, and would hide what stands behind.
void tst_formulario::loQueNoSeEliminaSeDiceEncima()
{
    const auto dialogo = Abre("FACTURA", "FACTURAS", 1);
    QVERIFY(dialogo);
    ZCPVControl* lineas = m_formulario->GetControlPVC(QString("LINEAS"));
    lineas->SetCurrentPundir(0);
    CuandoPregunte([this](QWidget* linea) {
        // Waits up to a second for the message while the line's dialog is still open, and closes
        // it only then. A message held back until the dialog was gone would come too late for this
        // wait.
        QTest::qWaitFor([this] { return !m_mensajes.isEmpty(); }, 1000);
        linea->close();
    });
    lineas->onFormularioBaja();
    QCOMPARE(m_mensajes, QStringList{"Esta ficha no se puede eliminar."});
}

// Answers the question about deleting with Return alone, which takes the default button, and that
// one does not delete. What was typed has to be there still and be stored by the next accept.
void tst_formulario::noEliminarLaDejaComoEstaba()
{
    const auto dialogo = Abre("CLIENTE", "CLIENTES", 10);
    QVERIFY(dialogo);
    Teclea("DIRECCION", "Calle Corta, 1");
    CuandoPregunte([](QWidget* pregunta) { QTest::keyClick(pregunta, Qt::Key_Return); });
    Pulsa("ELIMINAR");
    QCoreApplication::processEvents();
    QVERIFY(dialogo->isVisible());
    QCOMPARE(Control<QLineEdit>("DIRECCION")->text(), QString("Calle Corta, 1"));
    Pulsa("ACEPTAR");
    QTRY_VERIFY(!dialogo->isVisible());
    QCOMPARE(m_otro->LeeUna("CLIENTES", "ID", "10").Texto("DIRECCION"), QString("Calle Corta, 1"));
}

// Adds a customer, writes him an invoice and deletes it, all without the mouse. Each dialog is
// reached from the focus it sets itself, so a field that Tab cannot reach fails here.
void tst_formulario::todoSeHaceConElTeclado()
{
    // Presses Tab until the control has the focus and gives up after twice the number of controls,
    // which is more than one full round from any starting point.
    const auto hasta = [this](const char* control) {
        const auto* widget = Control<QWidget>(control);
        QVERIFY2(widget, control);
        for (size_t i = 0; i < 2 * m_formulario->GetControles().size() && !widget->hasFocus(); ++i)
            QTest::keyClick(qApp->focusWidget(), Qt::Key_Tab);
        QVERIFY2(widget->hasFocus(), control);
    };
    const auto pulsa = [](int tecla) { QTest::keyClick(qApp->focusWidget(), Qt::Key(tecla)); };
    {
        // Tab goes from field to field as they stand.
        const auto dialogo = Abre("CLIENTE", "CLIENTES", 0);
        QVERIFY(dialogo && qApp->focusWidget());
        int anterior = -1;
        const QVector<QPair<const char*, QString>> campos = {
            {"NAME", "Zumos Arga"}, {"NIF", "B31000001"}, {"POBLACION", "Tudela"}, {"TELEFONO", "948000001"}};
        for (const auto& campo : campos) {
            hasta(campo.first);
            // The number of the focused control has to grow from field to field, which shows that
            // Tab does not jump backwards on the way.
            QVERIFY(m_formulario->GetControlNumber(qApp->focusWidget()) > anterior);
            anterior = m_formulario->GetControlNumber(qApp->focusWidget());
            QTest::keyClicks(qApp->focusWidget(), campo.second);
        }
        pulsa(Qt::Key_Return);
        QTRY_COMPARE(dialogo->result(), int(QDialog::Accepted));
    }
    const Ficha cliente = m_otro->LeeUna("CLIENTES", "NIF", "B31000001");
    QCOMPARE(cliente.Texto("NAME") + '|' + cliente.Texto("POBLACION") + '|' + cliente.Texto("TELEFONO"),
             QString("Zumos Arga|Tudela|948000001"));

    zdir factura = 0;
    {
        // Three letters are enough to find him again.
        const auto dialogo = Abre("FACTURA", "FACTURAS", 0);
        QVERIFY(dialogo);
        hasta("CLIENTE_NAME");
        // Zumos Aurora, stored by quienHaLlegadoDespuesTambienSeElige, begins with the same
        // letters; Zumos Arga comes first in the alphabet and is the one completed.
        QTest::keyClicks(qApp->focusWidget(), "zum");
        QTRY_COMPARE(Control<QWidget>("CLIENTE_NAME")->property("text").toString(), QString("Zumos Arga"));
        hasta("VENCIMIENTO");
        // Marks the date that may already stand there, so that the typed one replaces it.
        QTest::keyClick(qApp->focusWidget(), Qt::Key_A, Qt::ControlModifier);
        QTest::keyClicks(qApp->focusWidget(), "24/12/2027");
        pulsa(Qt::Key_Return);
        QTRY_COMPARE(dialogo->result(), int(QDialog::Accepted));
        // Read before the block ends, as the form goes with its dialog.
        factura = m_formulario->GetDir();
    }
    const auto suyas = [&] { return m_otro->Lee("FACTURAS", "CLIENTE", cliente.Texto("ID")); };
    QCOMPARE(suyas().size(), 1);
    QCOMPARE(suyas().first().Fecha("VENCIMIENTO"), QDate(2027, 12, 24));
    {
        const auto dialogo = Abre("FACTURA", "FACTURAS", factura);
        QVERIFY(dialogo);
        hasta("ELIMINAR");
        CuandoPregunte([](QWidget* modal) {
            QTest::keyClick(modal->focusWidget(), Qt::Key_Tab); // a Return alone deletes nothing
            QTest::keyClick(modal->focusWidget(), Qt::Key_Space);
        });
        pulsa(Qt::Key_Space);
        QTRY_VERIFY(!dialogo->isVisible());
    }
    QCOMPARE(suyas().size(), 0);
    QCOMPARE(m_mensajes, QStringList());
}

// Builds the form directly in a plain widget, where no dialog turns Return and Escape into an
// answer. It gives null when the record cannot be read or the form cannot be set up, and the
// window then goes at once.
std::unique_ptr<QWidget> tst_formulario::AbreEnVentana(zdir cliente)
{
    std::unique_ptr<ZCClientFicha> ficha = m_cliente->NuevaFicha("CLIENTES");
    if (!ficha->Leer(cliente))
        return nullptr;
    auto* procesador = new ZCProcesadorFichaClient(std::move(ficha));
    ZCIdentificadorRef id;
    id.Componer("ribera.zca", ZCIdentificadorPrimario("CLIENTE"));
    procesador->InitObjetoMain(GetEstibador()->GetObjeto(moFormulario, id));
    auto ventana = std::make_unique<QWidget>();
    // The window is the parent and deletes the form with it, so m_formulario is good only while
    // the caller keeps what this returns.
    m_formulario = new ZCPVControlFormulario(ventana.get());
    const bool bien = m_formulario->InitProcesador(procesador);
    ventana->show();
    // Waits until the window is really on the screen, since keys and focus have little use before
    // that.
    return bien && QTest::qWaitForWindowExposed(ventana.get()) ? std::move(ventana) : nullptr;
}

// Return stores here as well, and Escape is announced with a signal that the surroundings can act
// on.
void tst_formulario::enLaVentanaEnterTambienGuarda()
{
    const auto ventana = AbreEnVentana(7);
    QVERIFY(ventana);
    QSignalSpy cancelado(m_formulario, &ZCPVControl::cancelado);
    // Once a button has had the focus it could remain the one that Return presses. Typing in
    // another field afterwards must make Return act for the form again.
    Control<QWidget>("ACEPTAR")->setFocus(); // and away again
    Teclea("POBLACION", "Estella");
    QTest::keyClick(qApp->focusWidget(), Qt::Key_Return);
    QCOMPARE(m_otro->LeeUna("CLIENTES", "ID", "7").Texto("POBLACION"), QString("Estella"));
    QTest::keyClick(Control<QWidget>("POBLACION"), Qt::Key_Escape);
    QCOMPARE(cancelado.size(), 1);
}

// The second column is the record that the form must stand on afterwards: 9 when it was allowed to
// pass, 8 when the user chose to stay.
void tst_formulario::pasarAOtraFichaPregunta_data()
{
    QTest::addColumn<int>("respuesta");
    QTest::addColumn<int>("ficha");
    QTest::addColumn<bool>("guardado");
    QTest::newRow("guardar") << int(QMessageBox::Yes) << 9 << true;
    QTest::newRow("dejarlo") << int(QMessageBox::No) << 9 << false;
    QTest::newRow("seguir") << int(QMessageBox::Cancel) << 8 << false;
}

// SetDir takes an open form to another record. If something was typed it asks once, and Yes
// stores, No drops and Cancel stays on record 8.
void tst_formulario::pasarAOtraFichaPregunta()
{
    QFETCH(int, respuesta);
    QFETCH(int, ficha);
    QFETCH(bool, guardado);
    const auto ventana = AbreEnVentana(8);
    QVERIFY(ventana);
    QSignalSpy aceptado(m_formulario, &ZCPVControl::aceptado);
    QSignalSpy alPasar(m_formulario, &ZCPVControlFormulario::signalGuardadaAlPasar);
    const QString antes = Control<QLineEdit>("DIRECCION")->text();
    const QString nueva = antes + " bis";
    Teclea("DIRECCION", nueva);
    // Filled anew with the same one, it keeps what is typed.
    m_formulario->SetDir(8);
    QCOMPARE(Control<QLineEdit>("DIRECCION")->text(), nueva);
    Responde(QMessageBox::StandardButton(respuesta));
    m_formulario->SetDir(9);
    // Only the passage to 9 has asked; setting record 8 again did not.
    QCOMPARE(m_preguntas.size(), 1);
    QCOMPARE(int(m_formulario->GetDir()), ficha);
    // The typed address may stand only where the form has stayed on record 8.
    QCOMPARE(Control<QLineEdit>("DIRECCION")->text() == nueva, ficha == 8);
    QCOMPARE(m_otro->LeeUna("CLIENTES", "ID", "8").Texto("DIRECCION"), guardado ? nueva : antes);
    QCOMPARE(aceptado.size(), 0); // it would close
    // Storing on the way to another record has a signal of its own, with the number of the record
    // that was left.
    QCOMPARE(alPasar.size(), int(guardado));
    if (guardado)
        QCOMPARE(alPasar.first(), (QVariantList{8u, false}));
}

// The list of invoices on a page has to follow when the form goes from customer to customer. Its
// length is compared with a count made by the other session.
void tst_formulario::lasListasDeSusPaginasVanConLaFicha()
{
    // Counts on record n being the nth customer in the order of ID.
    const auto facturas = [this](zdir n) {
        return m_otro->Lee("FACTURAS", "CLIENTE", m_otro->Lee("CLIENTES", "ID")[int(n) - 1].Texto("ID")).size();
    };
    const auto ventana = AbreEnVentana(1);
    QVERIFY(ventana);
    const auto* lista = qobject_cast<ZCProcesadorLista*>(
        m_formulario->BuscarPVCListaHijo(Busca(GetEstibador()->GetCaja("ribera.zca"), moTabla, "FACTURAS"))
            ->GetProcesadorInterno());
    QVERIFY(lista);
    // Counts the customers whose number of invoices differs from that of the one before. If all
    // had the same, a list that never changed would pass too, so at least one difference is
    // required.
    int distintas = 0;
    for (zdir n = 1; n <= 6; ++n) {
        m_formulario->SetDir(n);
        QCOMPARE(int(lista->GetTabladir().count()), facturas(n));
        distintas += n > 1 && facturas(n) != facturas(n - 1);
    }
    QVERIFY(distintas);
}

// The delivery page holds a form of its own on another table. It has to follow the customer
// through SetDir, through dropped and stored changes, and when a script puts in another record.
void tst_formulario::susPaginasVanConLaFicha()
{
    // Customers 12 and 13 get texts that name them, A las 12 and A las 13, so the page tells by
    // itself whose record it shows.
    for (const char* cliente : {"12", "13"}) {
        Ficha reparto = m_otro->Nueva("REPARTOS");
        reparto.Pon("ID", cliente).Pon("HORARIO", QString("A las ") + cliente);
        m_otro->Agrega(reparto);
    }
    m_otro->Confirma();
    const auto horario = [this] { return Control<QLineEdit>("MAS.CLIENTE_REPARTO.HORARIO")->text(); };
    const auto guardado = [this](const char* id) { return m_otro->LeeUna("REPARTOS", "ID", id).Texto("HORARIO"); };
    const zdir doce = m_otro->LeeUna("CLIENTES", "ID", "12").GetRegistro().GetDir();
    const zdir trece = m_otro->LeeUna("CLIENTES", "ID", "13").GetRegistro().GetDir();
    const auto ventana = AbreEnVentana(doce);
    QVERIFY(ventana);
    Control<QTabWidget>("MAS")->setCurrentIndex(1);
    QCOMPARE(horario(), QString("A las 12"));
    m_formulario->SetDir(trece);
    QCOMPARE(horario(), QString("A las 13"));

    // Dropped, it does not come back, and one question is enough.
    Teclea("MAS.CLIENTE_REPARTO.HORARIO", "Nunca");
    Responde(QMessageBox::No);
    m_formulario->SetDir(doce);
    // The outer form and the one on the page both know of the change, but the user is asked once.
    QCOMPARE(m_preguntas.size(), 1);
    QCOMPARE(horario(), QString("A las 12"));
    Teclea("MAS.CLIENTE_REPARTO.HORARIO", "Nunca");
    // Called on the outer form, it has to reach the page as well, which then shows the stored
    // hours and no longer counts as typed in.
    m_formulario->DescartaCambios();
    QVERIFY(!m_formulario->SeHaTecleado());
    QCOMPARE(horario(), QString("A las 12"));

    // It is still there after the record has been stored, and can be changed again.
    for (const char* nuevo : {"De 9 a 10", "De 10 a 11"}) {
        // Each round first stores only the customer and then only the delivery record. After the
        // first store the page must not be empty and must still take a change.
        Teclea("NAME", QString("Bar ") + nuevo);
        m_formulario->acceptNoClose();
        QVERIFY(!horario().isEmpty());
        Teclea("MAS.CLIENTE_REPARTO.HORARIO", nuevo);
        m_formulario->acceptNoClose();
        QCOMPARE(horario(), QString(nuevo));
        QCOMPARE(guardado("12"), QString(nuevo));
    }

    // A script brings another one.
    std::unique_ptr<ZCClientFicha> otra = m_cliente->NuevaFicha("CLIENTES");
    // From here the form gets customer 13 by way of a register, as a script would give it, and not
    // through SetDir.
    QVERIFY(otra->Leer(trece));
    ZCProcesadorFichaClient procesador(std::move(otra));
    ZRegister registro(&procesador);
    QVERIFY(m_formulario->setRegister(&registro));
    QCOMPARE(horario(), QString("A las 13"));
    Teclea("MAS.CLIENTE_REPARTO.HORARIO", "Por la tarde");
    m_formulario->acceptNoClose();
    // What was typed after the change went to customer 13; the record of 12 keeps the hours from
    // the last round.
    QCOMPARE(guardado("12"), QString("De 10 a 11"));
    QCOMPARE(guardado("13"), QString("Por la tarde"));
    QCOMPARE(m_mensajes.join('|'), QString());
}

/// A colleague issues an invoice for the customer whose form is open.
void tst_formulario::susListasVanConLoQueSuman()
{
    // Sells one unit to customer 3 and issues the invoices of today, in a session of its own and
    // not through the open form. Called twice before the form opens, it makes sure that the list
    // has more than one entry.
    const auto factura = [this] {
        Ejecuta(m_ribera->GetAcceso(), "VENDER", {ZCDato(3), ZCDato(QString("GRA001")), ZCDato(1)});
        Ejecuta(m_ribera->GetAcceso(), "EMITIR_FACTURAS", {ZCDato(QDate::currentDate())});
    };
    factura();
    factura();
    // A formula in JavaScript asks nothing.
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    ZCMapObjeto* halla = caja->GetObjeto(moProceso, Id("VER_FACTURAS_DEL_CLIENTE"));
    // Adds a step with a JavaScript formula to the process that finds the invoices, to see that
    // the list is still renewed with such a formula in it.
    PonPasos(halla, {{ciIf, {"/*JAVASCRIPT*/1"}, {}}});
    // Takes out the last instruction, the one just added, so that later tests find the process as
    // it was.
    const auto repon = qScopeGuard([halla] { halla->DeleteObjeto(GetSubObjetos(halla, moInstruccion).last()); });
    Ficha cliente = m_otro->LeeUna("CLIENTES", "ID", "3");
    const auto dialogo = Abre("CLIENTE", "CLIENTES", cliente.GetRegistro().GetDir());
    QVERIFY(dialogo);
    ZCPVControl* vista =
        m_formulario->BuscarPVCListaHijo(Busca(GetEstibador()->GetCaja("ribera.zcd"), moTabla, "FACTURAS"));
    QVERIFY(vista);
    const auto* lista = dynamic_cast<ZCProcesadorLista*>(vista->GetProcesadorInterno());
    QVERIFY(lista->GetTabladir().count() > 1);
    // The second entry is marked, so that the check after the refresh shows that the mark stays
    // with its invoice and not merely with the first place.
    const zdir marcada = lista->GetTabladir().at(1);
    dynamic_cast<VistaDeLista*>(vista)->SelectDir(marcada);
    const unsigned antes = lista->GetTabladir().count();
    factura();
    GetGestorSucursalesRun()->RunControlRefrescoSucursalesDatos(true);
    QTRY_COMPARE(lista->GetTabladir().count(), antes + 1);
    QCOMPARE(lista->GetDirSeleccionado(), marcada);

    // Who has sorted it keeps his order.
    dynamic_cast<VistaDeLista*>(vista)->SetTabladir(ZCTabladir());
    // The list was just emptied by hand, which counts as an order of the user's own. A change of
    // town does not concern his invoices, so the refresh may bring the customer but must not fill
    // the list again.
    cliente = m_otro->LeeUna("CLIENTES", "ID", "3");
    m_otro->Bloquea(cliente);
    m_otro->Modifica(cliente.Pon("POBLACION", "Soria"));
    m_otro->Confirma();
    GetGestorSucursalesRun()->RunControlRefrescoSucursalesDatos(true);
    // Waits for the customer's new bytes in the form. Only then does the empty list mean
    // something, since the refresh has certainly arrived.
    QTRY_COMPARE(m_formulario->GetFicha()->GetRegistro()->GetBuffer(), cliente.GetRegistro().GetBuffer());
    QCOMPARE(lista->GetTabladir().count(), 0U);
}

/// The customer's own record tells nothing of a draft.
void tst_formulario::laUltimaFacturaPuedeSerOtra()
{
    // A form with one field that leads from the customer to his last invoice. A new draft changes
    // which one that is without the customer himself being written.
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    ZCMapObjeto* formulario = Nuevo(caja, moFormulario, "ULTIMA", "Última", Busca(caja, moTabla, "CLIENTES"));
    ZCMapObjeto* control = formulario->NewObjeto(moControl);
    SetTipoControl(control, ctEdicionAlfabetica);
    control->SetIdentificadorOnly(Id("FACTURA"), true);
    SetContenidoControl(control, Formula("#ULTIMA_FACTURA.ID"));
    SetRectControl(control, {10, 10, 200, 26});
    Ficha cliente = m_otro->LeeUna("CLIENTES", "ID", "5");
    const auto dialogo = Abre("ULTIMA", "CLIENTES", cliente.GetRegistro().GetDir());
    QVERIFY(dialogo);
    Ficha factura = m_otro->Nueva("FACTURAS");
    // Pon gives back the same record, so factura has the code that Agrega brings and can be
    // compared with the field.
    m_otro->Agrega(factura.Pon("CLIENTE", "5").Pon("ESTADO", "P").Pon("FECHA", QDate::currentDate()));
    m_otro->Confirma();
    GetGestorSucursalesRun()->RunControlRefrescoSucursalesDatos(true);
    QTRY_COMPARE(Control<QWidget>("FACTURA")->property("text").toString(), factura.Texto("ID"));
}

/// Two take the same payment: the second one reads why his is refused.
void tst_formulario::loQueOtroHaCobradoSeDice()
{
    // Makes a fresh invoice with the whole amount still to be paid; being the newest, it is the
    // last in the order of ID.
    Ejecuta(m_ribera->GetAcceso(), "VENDER", {ZCDato(3), ZCDato(QString("GRA001")), ZCDato(1)});
    Ejecuta(m_ribera->GetAcceso(), "EMITIR_FACTURAS", {ZCDato(QDate::currentDate())});
    const Ficha factura = m_otro->Lee("FACTURAS", "ID").last();
    const auto dialogo = Abre("COBRO", "COBROS", 0);
    QVERIFY(dialogo);
    ZCFicha& ficha = *m_formulario->GetFicha();
    const auto pon = [&ficha](const char* campo, const auto& valor) {
        ficha.SetCampo(ficha.GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario(campo)), valor);
    };
    pon("FACTURA", factura.Texto("ID"));
    // Both payments are for the full total, so after the colleague's there is nothing left for
    // this one to settle.
    pon("IMPORTE", factura.Numero("TOTAL"));
    m_formulario->FichaToControles();
    // Stored and confirmed after the user's form was filled and before he stores it, which is the
    // moment that makes his payment too late.
    Ficha suyo = m_otro->Nueva("COBROS");
    suyo.Pon("FACTURA", factura.Texto("ID")).Pon("IMPORTE", factura.Numero("TOTAL")).Pon("FECHA", QDate::currentDate());
    m_otro->Agrega(suyo);
    m_otro->Confirma();
    QVERIFY(!m_formulario->doAltaModificacion());
    QCOMPARE(m_mensajes.size(), 1);
    QVERIFY2(m_mensajes.first().contains("de Facturas ha cambiado"), qPrintable(m_mensajes.first()));
    m_formulario->DescartaCambios();
}

/// Also what had been paid back to a customer. A new payment is always of something.
void tst_formulario::unCobroDevueltoQuedaEnNada()
{
    // One unit sold gives a positive total, one taken back a negative one, and the payment has to
    // behave alike in both.
    for (const int unidades : {1, -1}) {
        Ejecuta(m_ribera->GetAcceso(), "VENDER", {ZCDato(3), ZCDato(QString("GRA001")), ZCDato(unidades)});
        Ejecuta(m_ribera->GetAcceso(), "EMITIR_FACTURAS", {ZCDato(QDate::currentDate())});
        const Ficha factura = m_otro->Lee("FACTURAS", "ID").last();
        const auto pendiente = [&] {
            return m_otro->LeeUna("FACTURAS", "ID", factura.Texto("ID")).Numero("PENDIENTE");
        };
        const auto nuevo = Abre("COBRO", "COBROS", 0);
        QVERIFY(nuevo);
        Teclea("FACTURA_NUMERO", factura.Texto("NUMERO"));
        // Nothing is refused as the amount of a new payment, with one message, while the same 0 is
        // accepted further down for a payment already stored.
        Teclea("IMPORTE", "0");
        Pulsa("ACEPTAR");
        QCOMPARE(m_mensajes.size(), 1);
        m_mensajes.clear();
        // The text of a number has a point for the decimals, while the field expects a comma: 12.5
        // is typed as 12,5.
        Teclea("IMPORTE", factura.Texto("TOTAL").replace('.', ','));
        Pulsa("ACEPTAR");
        QCOMPARE(pendiente(), ZCDecimal(0));
        // The payment just stored is the last in the order of ID.
        const auto devuelto = Abre("COBRO", "COBROS", m_otro->Lee("COBROS", "ID").last().GetRegistro().GetDir());
        QVERIFY(devuelto);
        Teclea("IMPORTE", "0");
        Pulsa("ACEPTAR");
        QCOMPARE(m_mensajes, QStringList());
        // With the payment at nothing, the invoice has its full total pending again.
        QCOMPARE(pendiente(), factura.Numero("TOTAL"));
    }
}

// An action started from a form inside a dialog has to open its view in a dialog above, because
// the user could not reach a window behind a modal one.
void tst_formulario::loQueSeDisparaEnUnDialogoSeAbreEncima()
{
    const ZCMapObjeto* accion = GetEstibador()->GetCaja("ribera.zca")->GetObjeto(moAction, QLatin1String("CLIENTES"));
    QVERIFY(accion);
    const auto dialogo = Abre("CLIENTE", "CLIENTES", 1);
    QVERIFY(dialogo);
    // This signal would hand the view over to the surroundings; none may be sent here.
    QSignalSpy aparcados(m_formulario, &ZCPVControl::signalDispararObjetos);
    QString vista;
    // Has to be set before RunAction, which waits for the dialog. It notes the name of the first
    // view found inside and closes it.
    CuandoPregunte([&vista](QWidget* modal) {
        if (const auto* pvc = modal->findChild<ZCPVControl*>())
            vista = pvc->objectName();
        modal->close();
    });
    m_formulario->RunAction(accion);
    QCOMPARE(vista, QString("CLIENTES"));
    QCOMPARE(aparcados.size(), 0);
}

// Three forms are open when the server goes down: an invoice with a typed date, another that is
// only looked at, and a customer with a typed address. After the restart the typed ones must still
// be stored from the same forms.
void tst_formulario::sinServidorNoSePierdeNada()
{
    // An invoice is locked while it is open.
    Ficha suya = Borrador();
    const auto conBloqueo = Abre("FACTURA", "FACTURAS", suya.GetRegistro().GetDir());
    QVERIFY(conBloqueo);
    // Each Abre moves m_formulario on, so the two invoices are kept here to be used again after
    // the restart.
    const QPointer<ZCPVControlFormulario> factura = m_formulario;
    Teclea("VENCIMIENTO", "02/03/2027");
    auto soloMirada = Abre("FACTURA", "FACTURAS", m_otro->Lee("FACTURAS", "ID")[1].GetRegistro().GetDir());
    QVERIFY(soloMirada);
    const QPointer<ZCPVControlFormulario> mirada = m_formulario;
    const auto dialogo = Abre("CLIENTE", "CLIENTES", 6);
    QVERIFY(dialogo);
    Teclea("DIRECCION", "Otra calle");
    m_ribera->Mata();
    Pulsa("ACEPTAR");
    // Accepting without a server fails but leaves the dialog and the text alone. Only one message
    // may come, whichever thread finds out, and up to a minute is allowed for it.
    QVERIFY(dialogo->isVisible());
    QCOMPARE(Control<QLineEdit>("DIRECCION")->text(), QString("Otra calle"));
    QTRY_COMPARE_WITH_TIMEOUT(m_mensajes.size(), 1, 60000); // whoever notices first says it

    // When it is back, work goes on where it was.
    m_ribera->Reinicia();
    const Acceso& acceso = m_ribera->GetAcceso();
    QString enganche;
    // Zero is the answer that the connection was made; it leaves in enganche what Renueva needs.
    QCOMPARE(GetGestorEnganchesClient()->RemotoRunConectar(acceso.url, acceso.usuario, acceso.password, enganche),
             ushort(0));
    // Gives the running client the new connection, so the open forms go on with it and need not be
    // opened again.
    QVERIFY(m_cliente->Renueva(enganche));
    // Nothing was typed there: its lock is missed by nobody.
    m_mensajes.clear();
    // Leaves the invoice where nothing was typed, without a question and without an error about
    // the lock that ended with the server.
    mirada->cancel();
    QTRY_VERIFY(!soloMirada->isVisible());
    soloMirada.reset();
    // What a thread has missed meanwhile may be told now.
    QCOMPARE(m_mensajes.filter("Error al modificar"), QStringList());
    Pulsa("ACEPTAR");
    QTRY_VERIFY(!dialogo->isVisible());
    // The customer was stored first, being the form opened last; now the invoice with the typed
    // date gets its turn.
    m_formulario = factura;
    Pulsa("ACEPTAR");
    QTRY_VERIFY2(!conBloqueo->isVisible(), qPrintable(m_mensajes.join('|')));
    // The second session belonged to the server that was stopped, so a new one reads what has been
    // stored.
    m_otro = std::make_unique<Sesion>(acceso);
    QCOMPARE(m_otro->LeeUna("CLIENTES", "ID", "6").Texto("DIRECCION"), QString("Otra calle"));
    QCOMPARE(m_otro->LeeUna("FACTURAS", "ID", suya.Texto("ID")).Fecha("VENCIMIENTO"), QDate(2027, 3, 2));
}

// One row for each sort of control: a plain field, a choice from a list and a link to another
// record.
void tst_formulario::unLectorSabeQueCampoEs_data()
{
    QTest::addColumn<QByteArray>("tabla");
    QTest::addColumn<QByteArray>("control");
    QTest::addColumn<QString>("nombre");
    QTest::newRow("field") << QByteArray("CLIENTES") << QByteArray("POBLACION") << "Población";
    QTest::newRow("choice") << QByteArray("CLIENTES") << QByteArray("TIPO") << "Tipo de cliente";
    QTest::newRow("link") << QByteArray("FACTURAS") << QByteArray("CLIENTE_NAME") << "Cliente";
}

/// The labels of a form are controls of their own: a screen reader asks the field itself.
void tst_formulario::unLectorSabeQueCampoEs()
{
    QFETCH(QByteArray, tabla);
    QFETCH(QByteArray, control);
    // The name of the form is that of the table without its last letter: CLIENTES gives CLIENTE,
    // FACTURAS gives FACTURA.
    const auto dialogo = Abre(tabla.chopped(1).constData(), tabla.constData(), 1);
    QVERIFY(dialogo);
    // A choice is called like what is chosen.
    const auto nombre = [](QWidget* widget) {
        // For a combo box the name is taken up by the chosen entry, so its label is looked for in
        // the description.
        return QAccessible::queryAccessibleInterface(widget)->text(
            qobject_cast<QComboBox*>(widget) ? QAccessible::Description : QAccessible::Name);
    };
    QTEST(nombre(Control<QWidget>(control.constData())), "nombre");
    // Goes through all visible widgets that Tab can reach. One that passes its focus on to another
    // is left out, since a reader meets the other one.
    for (QWidget* widget : dialogo->findChildren<QWidget*>())
        if (widget->isVisible() && widget->focusPolicy() & Qt::TabFocus && !widget->focusProxy())
            QVERIFY2(!nombre(widget).isEmpty(), qPrintable(widget->metaObject()->className() + widget->objectName()));
}

// Supplies the main function. The moc output is included after it because the class with Q_OBJECT
// stands in a .cpp file.
QTEST_MAIN(tst_formulario)
#include "tst_formulario.moc"
