/*
 * Drives locator dialogs with simulated keys and clicks, and checks which record they hand over or
 * what they say when they stay open. The setup adds clients through m_otro and builds a locator in
 * m_caja. Each test then goes through Localiza, which queues the person's actions before it opens
 * the dialog, because opening it blocks until it closes. The clients are shared and never removed,
 * so a test also meets those added by the tests before it. The expected results depend on which
 * names and numbers begin others, and on the order in which they were added.
 */
#include "clientgui/runner/LanzarObjeto.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/IndiceLocalizador.h"
#include "core/kinds/Localizador.h"
#include "core/kinds/TablaEstructura.h"
#include "core/records/ZCFicha.h"
#include "core/store/ZCMapEstibador.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"
#include "tests/clientgui/BancoVistas.h"

#include <QComboBox>
#include <QDialog>
#include <QLabel>
#include <QPushButton>
#include <QTableView>

/// Somebody types what he looks for into a locator, and it takes that record or none.
class tst_localizador : public QObject, private BancoVistas
{
    Q_OBJECT
public slots:
    // Nothing in this class empties the list, and unaFichaPorSuNombre wants it empty, so one
    // unexpected message also fails the rows that follow.
    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void unaFichaPorSuNombre_data();
    void unaFichaPorSuNombre();
    void unaEntreMuchas();
    void porUnaFecha_data();
    void porUnaFecha();
    void porUnIndiceComplejo();
    void conFormulario_data();
    void conFormulario();

private:
    /// When Return is pressed, or what before; or a row and the button.
    enum EModo { EnSeguida, TrasVerla, Abajo, VistaYAbajo, DesdeLaRejilla, ConElRaton };

    // Only adds the record. The caller confirms afterwards, once for a whole batch.
    void Cliente(const QString& nombre, const char* telefono = "");
    /// For all indexes of the table.
    ZCMapObjeto* Localizador(const char* id, const char* tabla);
    /// Opens it, does this with it, and answers a field of the record that it hands over; else what the dialog says
    /// while it stays open.
    QString Localiza(const ZCMapObjeto* localizador, const QString& indice, const char* campo,
                     const std::function<void(QDialog&)>& usuario);
    static void Teclea(QDialog& dialogo, const QString& texto);
    static void Pulsa(QDialog& dialogo, const QString& boton);
    /// What it says, and that nobody has looked elsewhere.
    static QString Nadie(const QString& indice)
    {
        return "No está en \"" + indice + "\". En los demás índices no se ha buscado.";
    }
    static void Tecla(QDialog& dialogo, Qt::Key tecla) { QTest::keyClick(dialogo.windowHandle(), tecla); }

    // Set by initTestCase. Localizador and conFormulario_data create their objects in it, so
    // neither can be called before.
    ZCMapCaja* m_caja = nullptr;
    ZCMapObjeto* m_clientes = nullptr; ///< their locator
    // Built by conFormulario_data, which Qt Test calls before the rows of conFormulario.
    ZCMapObjeto* m_conFormulario = nullptr;
};

void tst_localizador::Cliente(const QString& nombre, const char* telefono)
{
    Ficha ficha = m_otro->Nueva("CLIENTES");
    ficha.Pon("NAME", nombre).Pon("TELEFONO", telefono);
    m_otro->Agrega(ficha);
}

// Handed to Arranca to extend the sample solution. The invoices get the same date under three
// formulas, each with another conversion of its key: a date, a moment and a number. What is typed
// for a day has to be understood under each of them, which porUnaFecha tries.
static void PonIndices(const Solucion& solucion)
{
    ZCMapObjeto* facturas = solucion.datos->GetObjeto(moTabla, Id("FACTURAS"));
    const struct
    {
        const char *nombre, *formula;
        EMIConversionParteIndice como;
    } indices[] = {{"Día", "#FECHA", cpiFecha},
                   {"Momento", "dateTime(#FECHA,time(9,30))", cpiTiempo},
                   {"Mes", "month(#FECHA)", cpiNumero}};
    for (const auto& uno : indices) {
        // Repeated keys have to be accepted, as invoices of one day, and still more those of one
        // month, share a key.
        ZCMapObjeto* indice = CrearIndice(facturas, tiAceptaRepetidas);
        indice->SetNombres(Textos(uno.nombre));
        ZCMapObjeto* parte = CrearParteIndice(indice, mpiFormula, uno.como);
        SetFormulaParte(parte, Formula(uno.formula));
        if (uno.como == cpiNumero)
            SetLongitudPorcionParte(parte, 1);
    }
    ZCMapObjeto* clientes = solucion.datos->GetObjeto(moTabla, Id("CLIENTES"));
    // Takes the field itself without a formula, so that a name typed in small letters differs from
    // the stored key.
    ZCMapObjeto* talCual = CrearIndice(clientes, tiAceptaRepetidas);
    talCual->SetNombres(Textos("Nombre tal cual"));
    CrearParteIndiceCampoCompleto(talCual, GetCampoByIDPrimario(clientes, Id("NAME")));
}

void tst_localizador::initTestCase()
{
    // An empty text means that it started. Otherwise it is the reason, and QVERIFY2 leaves before
    // m_otro is used.
    const QString motivo = Arranca(this, PonIndices);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    // The longer name goes in first here, while "Tostadora" goes in before "Tostadora grande", so
    // that the order of entry cannot decide which one is found. The telephones are paired
    // likewise: 948000111 begins 9480001112, and 948000222 begins 9480002223.
    Cliente("Molinillo manual de viaje");
    Cliente("Molinillo manual", "9480001112");
    Cliente("Tostadora", "948000111");
    Cliente("Tostadora grande", "948000222");
    Cliente("Distribuciones del Norte Uno", "9480002223");
    Cliente("Distribuciones del Norte Dos");
    // Twice the same name, so that not even a whole match tells them apart.
    Cliente("Gemelos Ruiz");
    Cliente("Gemelos Ruiz");
    // These three are stored in groups with different separators, and are looked for as plain
    // digits or in other groups.
    Cliente("De tres en tres", "947 100 200");
    Cliente("De dos en dos", "947-30-04-00");
    Cliente("Por prefijo", "94.755.66.77");
    m_otro->Confirma();
    m_caja = GetEstibador()->GetCaja("ribera.zca");
    // Locked before Localizador and the tests add their objects to it.
    m_caja->SetBloqueada(true);
    m_clientes = Localizador("DE_CLIENTES", "CLIENTES");
}

ZCMapObjeto* tst_localizador::Localizador(const char* id, const char* tabla)
{
    // The grid is referred to by the identifier of the table, so a table can be used here only if
    // the solution has a grid of the same name.
    ZCMapObjeto* localizador = Nuevo(m_caja, moLocalizador, id, "", Busca(m_caja, moTabla, tabla));
    SetRejillaLocalizador(localizador, Ref(m_caja, moRejilla, tabla));
    SetTodosLosIndicesLocalizador(localizador, true);
    return localizador;
}

void tst_localizador::Teclea(QDialog& dialogo, const QString& texto)
{
    // The keys go to the window and not to a certain widget, so they land wherever the focus is,
    // as they would for a person. Every character must be in Latin-1, since others become a null
    // character.
    for (const QChar letra : texto)
        QTest::keyClick(dialogo.windowHandle(), letra.toLatin1());
}

void tst_localizador::Pulsa(QDialog& dialogo, const QString& boton)
{
    // Looks for the caption among the visible buttons and clicks in the middle of the first match.
    // The return also ends the loop, because the click may close the dialog and its buttons with
    // it. Without a match nothing is clicked, and the dialog stays as it was.
    for (const QPushButton* uno : dialogo.findChildren<QPushButton*>())
        if (uno->isVisible() && uno->text() == boton)
            return QTest::mouseClick(dialogo.windowHandle(), Qt::LeftButton, {},
                                     uno->mapTo(&dialogo, uno->rect().center()));
}

// The answer is a field of the record if the dialog hands one over, the text of its label if it
// was still open after the person's actions, and empty if it closed without a record.
QString tst_localizador::Localiza(const ZCMapObjeto* localizador, const QString& indice, const char* campo,
                                  const std::function<void(QDialog&)>& usuario)
{
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), localizador);
    QString dicho;
    // Has to be queued before EjecutarObjeto, which does not return while the dialog is open. The
    // timer then fires in the event loop of the dialog, when this is already the active modal
    // widget.
    QTimer::singleShot(0, this, [&] {
        // The actions may close and destroy the dialog, and a QPointer then turns null instead of
        // dangling.
        const QPointer<QDialog> dialogo(qobject_cast<QDialog*>(QApplication::activeModalWidget()));
        QVERIFY(dialogo && QTest::qWaitForWindowActive(dialogo));
        auto* indices = dialogo->findChild<QComboBox*>();
        // An index that is not offered gives -1, which clears the selection. The texts then
        // differ, the person does nothing, and the answer is whatever the dialog says, so the
        // comparison fails.
        indices->setCurrentIndex(indices->findText(indice));
        if (indices->currentText() == indice)
            usuario(*dialogo);
        // It has closed by itself, so there is no message to read and dicho stays empty.
        if (!dialogo || !dialogo->isVisible())
            return;
        // Labels deeper inside, such as those of a form, are passed over. Among the direct
        // children the last one wins.
        for (const QLabel* texto : dialogo->findChildren<QLabel*>(QString(), Qt::FindDirectChildrenOnly))
            dicho = texto->text();
        // Ends the dialog that the person left open, as EjecutarObjeto would otherwise go on
        // waiting.
        dialogo->reject();
    });
    bool ok = false;
    // The processor found belongs to this method and is freed on return, so its field is copied
    // out as text first.
    const std::unique_ptr<ZCProcesador> hallado(EjecutarObjeto(localizador, &procesador, ok, nullptr));
    if (!ok || !hallado)
        return dicho;
    ZCDato valor;
    hallado->GetFicha()->GetCampo(QString(campo), valor);
    return valor.GetTexto();
}

void tst_localizador::unaFichaPorSuNombre_data()
{
    QTest::addColumn<QString>("indice");
    QTest::addColumn<QString>("texto");
    QTest::addColumn<int>("modo");
    QTest::addColumn<QString>("esperado");
    // "nobody" is a marker and not a message. As the message quotes the index, caso replaces it by
    // Nadie(indice): for "Número" the row expects the text that begins with No está en "Número".
    const QString nadie = "nobody", varios = "Hay más de uno.";
    const auto caso = [&nadie](const char* indice, const QString& texto, int modo, const QString& esperado) {
        // Indexed by EModo, so the suffixes must keep the order of its values: TrasVerla is 1 and
        // gives ", seen". A new mode needs its suffix in the same place.
        static const char* const modos[] = {"", ", seen", ", down", ", seen, down", ", from the grid", ", by mouse"};
        QTest::addRow("%s: %s%s", indice, qPrintable(texto), modos[modo])
            << indice << texto << modo << (esperado == nadie ? Nadie(indice) : esperado);
    };
    for (const char* indice : {"Nombre", "Palabras del nombre", "Trozos de palabras del nombre"}) {
        // One begins the other, whichever was there before; their keys are the same; nobody is called so.
        for (const char* nombre : {"Molinillo manual", "Molinillo manual de viaje", "Tostadora", "Tostadora grande",
                                   "Distribuciones del Norte Dos"})
            caso(indice, QString(nombre).toLower(), EnSeguida, nombre);
        caso(indice, "molinillo manual", TrasVerla, "Molinillo manual");
        for (const EModo modo : {EnSeguida, TrasVerla})
            caso(indice, "distribuciones del norte tres", modo, nadie);
        caso(indice, "cafeteria lx", EnSeguida, nadie);
        // Which of several is for the person to say, who sees them.
        caso(indice, "gemelos ruiz", EnSeguida, varios);
        // Once the person has had time to see the rows, Return takes the current one, even if
        // another has the same name.
        caso(indice, "gemelos ruiz", TrasVerla, "Gemelos Ruiz");
        caso(indice, "distribuciones", EnSeguida, varios);
    }
    // Its keys differ in capitals.
    caso("Nombre tal cual", "tostadora", EnSeguida, "Tostadora");
    caso("Nombre tal cual", "gemelos ruiz", EnSeguida, varios);
    caso("Nombre tal cual", "distribuciones del norte tres", EnSeguida, nadie);
    // The same keys lead to different records. By name, "Dos" stands before "Uno", so one step
    // down reaches "Uno". By words both share the key typed, and "Dos" comes second, as it was
    // added second.
    caso("Nombre", "distribuciones", Abajo, "Distribuciones del Norte Uno");
    caso("Palabras del nombre", "distribuciones", Abajo, "Distribuciones del Norte Dos");
    caso("Trozos de palabras del nombre", "distribuciones", Abajo, "Distribuciones del Norte Dos");
    // Pressed at once, Down does not turn an absent name into a choice. After a look it does: the
    // name would stand just before "Distribuciones del Norte Uno", and one step down from there is
    // "Gemelos Ruiz".
    caso("Nombre", "distribuciones del norte tres", Abajo, nadie);
    caso("Nombre", "distribuciones del norte tres", VistaYAbajo, "Gemelos Ruiz");
    caso("Nombre", "distribuciones", ConElRaton, "Distribuciones del Norte Uno");
    caso("Nombre", "cafeteria lx", TrasVerla, nadie);
    caso("Nombre", "cafeteria lx", DesdeLaRejilla, nadie);
    caso("Nombre", "tostadora g", EnSeguida, "Tostadora grande");
    caso("Nombre", "tostadora", DesdeLaRejilla, "Tostadora");
    // Read from the sample data, so that the rows for telephones and numbers hold whatever this
    // client is called.
    const QString tercero = m_otro->LeeUna("CLIENTES", "ID", "3").Texto("NAME");
    // Also the beginning of 9480001112, but a whole match wins over a longer one.
    caso("Teléfono o móvil", "948000111", EnSeguida, "Tostadora");
    caso("Teléfono o móvil", "9480001112", EnSeguida, "Molinillo manual");
    caso("Teléfono o móvil", "600555003", EnSeguida, tercero); // the second of his numbers
    caso("Teléfono o móvil", "948000333", TrasVerla, nadie);
    // In the groups in which it is called, which need not be those in which it is stored.
    for (const char* llamado : {"600 555 003", "600-555-003", "600.55.50.03", "+34 600 555 003"})
        caso("Teléfono o móvil", llamado, EnSeguida, tercero);
    caso("Teléfono o móvil", "947100200", EnSeguida, "De tres en tres");
    caso("Teléfono o móvil", "947 300 400", EnSeguida, "De dos en dos");
    // Begins 947556677, which is stored as 94.755.66.77. Nobody else has a number that begins so,
    // and one match is enough.
    caso("Teléfono o móvil", "9475566", EnSeguida, "Por prefijo");
    caso("Teléfono o móvil", "948 000 333", TrasVerla, nadie);
    caso("Número", "3", EnSeguida, tercero);
    caso("Número", "3000", EnSeguida, nadie);
    caso("Número", "tres", TrasVerla, nadie);
    // Must not be read as the number 3, which exists.
    caso("Número", "3x", EnSeguida, nadie);
    // Begins both 948000222 and 9480002223 and is neither of them whole, so the person has to
    // choose.
    caso("Teléfono o móvil", "9480002", EnSeguida, varios);
}

void tst_localizador::unaFichaPorSuNombre()
{
    QFETCH(QString, indice);
    QFETCH(QString, texto);
    QFETCH(int, modo);
    QFETCH(QString, esperado);
    QCOMPARE(Localiza(m_clientes, indice, "NAME",
                      [&](QDialog& dialogo) {
                          // Tab moves the focus away before anything is typed, so the letters
                          // reach the grid. The rows for this mode expect the same answers as from
                          // the text box.
                          if (modo == DesdeLaRejilla)
                              Tecla(dialogo, Qt::Key_Tab);
                          Teclea(dialogo, texto);
                          if (modo == TrasVerla || modo == VistaYAbajo || modo == ConElRaton)
                              QTest::qWait(1000); // the pause after the last key, and a look
                          if (modo == ConElRaton) {
                              auto* filas = dialogo.findChild<QTableView*>();
                              // The row below the current one, so that the click has to change the
                              // choice before the button takes it.
                              const QModelIndex otra = filas->model()->index(filas->currentIndex().row() + 1, 1);
                              // A row out of view has its rectangle outside the viewport, and the
                              // click would miss it.
                              filas->scrollTo(otra);
                              QTest::mouseClick(dialogo.windowHandle(), Qt::LeftButton, {},
                                                filas->viewport()->mapTo(&dialogo, filas->visualRect(otra).center()));
                              return Pulsa(dialogo, "Aceptar");
                          }
                          if (modo == Abajo || modo == VistaYAbajo)
                              Tecla(dialogo, Qt::Key_Down);
                          Tecla(dialogo, Qt::Key_Return);
                      }),
             esperado);
    QCOMPARE(m_mensajes, QStringList());
}

void tst_localizador::unaEntreMuchas()
{
    // All 250 begin with the name looked for, and the exact one is added last. Where keys are
    // equal and the order of entry counts, it stands behind all the others, so looking at the
    // first few matches would not find it. Return follows at once, without a look at the rows.
    for (int i = 0; i < 250; ++i)
        Cliente(QStringLiteral("Farmacia Central %1").arg(i));
    Cliente("Farmacia Central");
    m_otro->Confirma();
    for (const char* indice : {"Nombre", "Palabras del nombre", "Trozos de palabras del nombre"})
        QCOMPARE(Localiza(m_clientes, indice, "NAME",
                          [](QDialog& dialogo) {
                              Teclea(dialogo, "farmacia central");
                              Tecla(dialogo, Qt::Key_Return);
                          }),
                 QString("Farmacia Central"));
}

void tst_localizador::porUnaFecha_data()
{
    QTest::addColumn<QString>("indice");
    QTest::addColumn<QString>("formato");
    QTest::newRow("a field") << "Fecha"
                             << "dd/MM/yyyy";
    QTest::newRow("a day by formula") << "Día"
                                      << "dd/MM/yyyy";
    QTest::newRow("the day of a moment by formula") << "Momento"
                                                    << "dd/MM/yyyy";
    // This index keeps only the month, so a date in March is typed as 3.
    QTest::newRow("a number by formula") << "Mes"
                                         << "M";
}

void tst_localizador::porUnaFecha()
{
    QFETCH(QString, indice);
    QFETCH(QString, formato);
    // Every row makes a locator of its own for the invoices.
    const ZCMapObjeto* localizador = Localizador("DE_FACTURAS", "FACTURAS");
    // Taken from an invoice that exists, so that there is something to find whatever dates the
    // sample has.
    const QDate fecha = m_otro->Lee("FACTURAS", "ID").first().Fecha("FECHA");
    const auto facturaDe = [&](const QString& escrita) {
        return Localiza(localizador, indice, "FECHA", [&](QDialog& dialogo) {
            Teclea(dialogo, escrita);
            QTest::qWait(1000); // there are several
            Tecla(dialogo, Qt::Key_Return);
        });
    };
    // Localiza answers with text, and goes back to a date through ZCDato. Both dates are compared
    // in the format typed, because several invoices may match: by month, the one taken may be of
    // another day.
    ZCDato hallada;
    hallada.SetTexto(facturaDe(fecha.toString(formato)));
    QCOMPARE(hallada.GetFecha().toString(formato), fecha.toString(formato));
    // There is no such day, nor is it a number for the index by month, so each of the indexes has
    // to answer that nobody is there.
    QCOMPARE(facturaDe("31/02/2026"), Nadie(indice));
}

void tst_localizador::porUnIndiceComplejo()
{
    const ZCMapObjeto* localizador = Localizador("DE_LINEAS", "LINEAS");
    const auto compra = [&](const char* cliente) {
        // The key of a line comes from its invoice. The field is therefore a path from the line
        // through FACTURA to the client, which shows that the line found is one of his.
        return Localiza(localizador, "Compras de un cliente", "FACTURA.CLIENTE", [cliente](QDialog& dialogo) {
            Teclea(dialogo, cliente);
            QTest::qWait(1000); // there are several lines
            Tecla(dialogo, Qt::Key_Return);
        });
    };
    QCOMPARE(compra("3"), QString("3"));
    // No line of the sample belongs to this client, so the message has to come even after the
    // pause.
    QCOMPARE(compra("2"), Nadie("Compras de un cliente"));
}

void tst_localizador::conFormulario_data()
{
    // The form and its locator are built here and not in the test, because this runs once and the
    // test runs for each row.
    ZCMapObjeto* formulario =
        Nuevo(m_caja, moFormulario, "POR_NOMBRE", "Por nombre", Busca(m_caja, moTabla, "CLIENTES"));
    SetAnchoFormulario(formulario, 400);
    SetAltoFormulario(formulario, 40);
    // Answers the control, so that the caller can still give it a command.
    const auto pon = [&](EMITipoControl tipo, const char* contenido, const QRect& sitio) {
        ZCMapObjeto* control = formulario->NewObjeto(moControl);
        SetTipoControl(control, tipo);
        SetContenidoControl(control, Formula(contenido));
        SetRectControl(control, sitio);
        return control;
    };
    // The edit field ends at 4 + 280 = 284 and the button begins at 290 and ends at 390, within
    // the width of 400. Both end at 32, within the height of 40.
    pon(ctEdicionAlfabetica, "#NAME", {4, 4, 280, 28});
    SetComandoControl(pon(ctBoton, "\"Aceptar\"", {290, 4, 100, 28}), cmdAceptar);
    m_conFormulario = Localizador("CON_FORMULARIO", "CLIENTES");
    // Takes back what Localizador has just set, so that only the index added below is offered.
    // With no other index to mention, the message for nobody is shorter than that of Nadie.
    SetTodosLosIndicesLocalizador(m_conFormulario, false);
    ZCMapObjeto* indice = Nuevo(m_conFormulario, moIndiceLocalizador, "NAME", "");
    SetIndiceIndiceLocalizador(indice, Id("NAME"));
    SetFormularioIndiceLocalizador(indice, formulario->GetFullID());
    QTest::addColumn<QString>("texto");
    QTest::addColumn<bool>("boton");
    QTest::addColumn<QString>("esperado");
    for (const bool boton : {false, true}) {
        QTest::addRow("whole, button %d", boton) << "molinillo manual" << boton << "Molinillo manual";
        QTest::addRow("nobody, button %d", boton) << "cafeteria lx" << boton << "No está en \"Nombre\".";
    }
}

/// What is looked for is typed into a form with a button of its own.
void tst_localizador::conFormulario()
{
    QFETCH(QString, texto);
    QFETCH(bool, boton);
    QFETCH(QString, esperado);
    QCOMPARE(Localiza(m_conFormulario, "Nombre", "NAME",
                      [&](QDialog& dialogo) {
                          Teclea(dialogo, texto);
                          if (!boton)
                              return Tecla(dialogo, Qt::Key_Return);
                          Pulsa(dialogo, "Aceptar");
                          QTest::qWait(100); // it has its own way to the dialog
                      }),
             esperado);
}

QTEST_MAIN(tst_localizador)
#include "tst_localizador.moc"
