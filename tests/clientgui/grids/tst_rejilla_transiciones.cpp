/*
 * Puts one editable grid into a start state, lets something interfere, makes one gesture, and then
 * checks the state, the number of messages and what a second session reads from the database. A
 * case runs through Prepara, Provoca and Haz in that order, so that the interference meets the
 * gesture and not the preparation. The connections made by Provoca and the lock of its Ocupada
 * case last until cleanup, and a killed server lasts until the next init, which m_muerto tells. A
 * second table lets a handler misbehave at five edit signals, and a last test types a code that
 * another record has.
 */
#include "clientgui/grids/ZCRejillaModel.h"
#include "core/model/ZCMapCaja.h"
#include "devgui/widgets/RetiraVista.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/grids/BancoRejillas.h"

#include <QDialog>
#include <QLineEdit>

/// What becomes of a row under edit, whatever somebody does and whatever meets it: nothing typed is lost but by Escape,
/// each reason is told once, and no value gets into another record.
class tst_rejilla_transiciones : public QObject, private BancoRejillas
{
    Q_OBJECT
public:
    // Llena is a start state only. Prepara makes it by filling a new row, and Estado calls such a
    // row Nueva, so no case can expect Llena at its end.
    enum EEstado { Quieta, Editando, Nueva, Llena };
    enum EGesto {
        AbreEditor,
        OtraCelda,
        OtraFila,
        Alta,
        Enter,
        TabFinal,
        Escape,
        Fuera,
        CeldaFija,
        OtraLista,
        Cierra,
        FilaAnterior
    };
    // What meets the gesture. The numbered values refuse one signal each: Rechaza1 sgPierdeFoco,
    // Rechaza19 sgEdicionIniciada, Rechaza34 sgPreEdicionAceptada and Rechaza35
    // sgPreEdicionCancelada.
    enum EPasa {
        Nada,
        NoExiste,
        Ocupada,
        Regla,
        Rechaza1,
        Rechaza19,
        Rechaza34,
        Rechaza35,
        RechazaFocoDeEditor,
        OtraListaAlAceptar,
        DialogoAlAceptar,
        VistaCerradaAlAceptar,
        Deshecha,
        Muerto
    };
    // Lets QCOMPARE print the name of a state instead of a bare number when a case fails.
    Q_ENUM(EEstado)

private slots:
    void initTestCase();
    void cleanupTestCase();
    void init();
    void cleanup();
    void nadaSePierde_data();
    void nadaSePierde();
    void losManejadoresHacenLoQueQuieran_data();
    void losManejadoresHacenLoQueQuieran();
    void unCodigoQueYaExiste();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    // Column numbers as model()->index takes them, counted from 0: Cantidad is 3 and Importe is 7.
    // They have to keep the order in which the grid shows its columns, or keys and clicks land in
    // another field.
    enum { Linea, Articulo, Concepto, Cantidad, Precio, Descuento, Iva, Importe };

    // An editor that exists but is hidden counts as none, so a test sees only what a person could
    // type into.
    QWidget* Editor() const
    {
        QWidget* editor = m_tabla->indexWidget(m_tabla->currentIndex());
        return editor && editor->isVisible() ? editor : nullptr;
    }
    // Keys go to the open editor, or to the table when there is none. It is asked again for each
    // key, since the key before may have closed the editor.
    QWidget* Donde() const { return Editor() ? Editor() : m_tabla; }
    void AbreEn(int fila, int columna)
    {
        m_tabla->setCurrentIndex(m_tabla->model()->index(fila, columna));
        QTest::keyClick(m_tabla, Qt::Key_F2);
    }
    // visualRect answers in coordinates of the viewport, so the click is sent there and not to the
    // table itself.
    void Pulsa(int fila, int columna)
    {
        QTest::mouseClick(m_tabla->viewport(), Qt::LeftButton, {},
                          m_tabla->visualRect(m_tabla->model()->index(fila, columna)).center());
    }
    void Prepara(EEstado);
    void Provoca(EPasa);
    void Haz(EGesto);
    // A row that is being added is in the model but not yet among the records. With two stored
    // lines and one new row, rowCount is 3 against 2 records, which gives Nueva; with 2 against 2
    // it is Editando. A view that a handler has closed counts as Quieta.
    EEstado Estado() const
    {
        if (!m_rejilla || !m_rejilla->EstaEditando())
            return Quieta;
        return m_tabla->model()->rowCount() > int(m_rejilla->GetNumeroFichas()) ? Nueva : Editando;
    }
    // Read through the second session, so a value that only the grid holds does not show up here.
    QList<Ficha> Lineas() const { return m_otro->Lee("LINEAS", "ID", m_factura); }

    QString m_factura;
    QLineEdit* m_fuera = nullptr;
    bool m_muerto = false;
    // The transaction that the grid borrows in the Deshecha cases. nadaSePierde starts it before
    // the edit, and Provoca aborts it under the grid.
    unsigned int m_transaccion = 0;
};

void tst_rejilla_transiciones::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
}

void tst_rejilla_transiciones::cleanupTestCase()
{
    // Needed when the last case that ran has killed the server, since no further init comes to
    // start it again.
    if (m_muerto)
        m_ribera->Reinicia();
    Termina();
}

void tst_rejilla_transiciones::init()
{
    // The order matters: the window goes before the client session that its grid works with, both
    // sessions go before the restart, and new ones are opened only after it.
    if (m_muerto) {
        m_ventana.reset();
        m_otro.reset();
        m_cliente.reset();
        m_ribera->Reinicia();
        m_cliente = m_ribera->Entra();
        m_otro = std::make_unique<Sesion>(m_ribera->GetAcceso());
        m_muerto = false;
    }
    ZCTabladir lineas;
    // A new invoice with two lines for each case, so nothing that an earlier case stored can
    // disturb the counts. The checks rely on both lines starting with a quantity of 2.
    m_factura = NuevaFactura({"GRA001", "TES004"}, lineas);
    Abre("LINEAS", "LINEAS", lineas);
    m_fuera = new QLineEdit(m_ventana.get());
    m_ventana->layout()->addWidget(m_fuera);
    QTRY_VERIFY(EstaCompleta());
    // Emptied last, so that only messages from the case itself are counted.
    m_mensajes.clear();
}

void tst_rejilla_transiciones::cleanup()
{
    // Handlers go first. One that refuses sgPreEdicionCancelada, as Rechaza35 does, would
    // otherwise refuse CancelaEdicion below as well.
    if (m_rejilla)
        m_rejilla->disconnect(this);
    if (m_rejilla && m_rejilla->EstaEditando())
        m_rejilla->CancelaEdicion();
    // Ocupada leaves a line locked by this session without a Confirma, so the lock is ended here.
    // After Muerto there is no server to ask.
    if (!m_muerto)
        m_otro->Confirma();
}

// Editando leaves the 9 in the open editor of the first line, with nothing stored yet. Nueva stops
// at an empty new row, and Llena goes on to fill that row.
void tst_rejilla_transiciones::Prepara(EEstado estado)
{
    if (estado == Editando) {
        AbreEn(0, Cantidad);
        QVERIFY(Editor());
        // Selects the old 2, so that the 9 replaces it instead of standing beside it.
        QTest::keyClick(Editor(), Qt::Key_A, Qt::ControlModifier);
        QTest::keyClicks(Editor(), "9");
    } else if (estado != Quieta) {
        m_rejilla->OnEnLineaAlta();
        QTRY_VERIFY(Editor());
    }
    if (estado != Llena)
        return;
    // The invoice would come from the view that holds this one.
    ZCFicha* ficha = m_rejilla->GetFichaEnEdicion();
    const ZCDisenoTabla& diseno = ficha->GetRegistro()->GetDiseno();
    ficha->SetCampo(diseno.PosicionCampo(ZCIdentificadorPrimario("FACTURA")), m_factura);
    ficha->SetCampo(diseno.PosicionCampo(ZCIdentificadorPrimario("ARTICULO")), QString("GRA001"));
    // The 7 differs from the 2 of the stored lines and from the typed 9, so the final check can
    // tell which row a quantity came from.
    ficha->SetCampo(diseno.PosicionCampo(ZCIdentificadorPrimario("CANTIDAD")), 7);
    // The fields were set in the record and not through an editor, so the grid has to be told.
    m_rejilla->FichaEnEdicionCambiada();
}

void tst_rejilla_transiciones::Provoca(EPasa pasa)
{
    // Runs haz whenever the view emits that one signal. Both values are captured by copy, because
    // the connection outlives this call. The receiver is the test object, which is how cleanup can
    // remove all of them with a single disconnect.
    const auto alSenal = [this](EMISignalEventoConnect senal, const std::function<void(bool*)>& haz) {
        connect(m_rejilla, QOverload<EMISignalEventoConnect, QWidget*, bool*>::of(&ZCPVControl::signalPVC), this,
                [senal, haz](EMISignalEventoConnect esta, QWidget*, bool* acepta) {
                    if (esta == senal)
                        haz(acepta);
                });
    };
    const auto rechaza = [](bool* acepta) { *acepta = false; };
    switch (pasa) {
    case Nada: return;
    // The second session takes the lock and keeps it, so storing the row fails until cleanup.
    case Ocupada: {
        Ficha linea = Lineas().at(0);
        m_otro->Bloquea(linea);
        return;
    }
    case Regla: {
        // Lines of an issued invoice cannot be changed.
        Ficha factura = m_otro->LeeUna("FACTURAS", "ID", m_factura);
        m_otro->Bloquea(factura);
        factura.Pon("ESTADO", "E").Pon("NUMERO", "T-" + m_factura);
        m_otro->Modifica(factura);
        // Without this the change of state would stay within the second session's transaction, and
        // the rule would not meet the edit in the grid.
        m_otro->Confirma();
        return;
    }
    // Gives the grid a third row for a record that does not exist. AbreEditor then picks row 2,
    // because the model has more than two rows.
    case NoExiste: {
        ZCTabladir lista = m_rejilla->GetLista()->GetTabladir();
        lista.Add(999999);
        m_rejilla->SetTabladir(lista);
        return;
    }
    // Refuses that the view as a whole loses the focus. RechazaFocoDeEditor refuses the same
    // signal in the overload that names a control, and ends differently: here the row is stored
    // all the same, there it stays under edit.
    case Rechaza1:
        connect(m_rejilla, QOverload<EMISignalEventoConnect, QWidget*, QEvent*, bool*>::of(&ZCPVControl::signalPVC),
                this, [](EMISignalEventoConnect senal, QWidget*, QEvent*, bool* acepta) {
                    *acepta = *acepta && senal != sgPierdeFoco;
                });
        return;
    // A refusal here means that no edit comes about. The next two act on an edit that has begun:
    // the first keeps Enter or a change of row from storing it, and the second keeps Escape from
    // dropping it.
    case Rechaza19: alSenal(sgEdicionIniciada, rechaza); return;
    case Rechaza34: alSenal(sgPreEdicionAceptada, rechaza); return;
    case Rechaza35: alSenal(sgPreEdicionCancelada, rechaza); return;
    case RechazaFocoDeEditor:
        connect(m_rejilla,
                QOverload<EMISignalEventoConnect, QWidget*, const ZCIdentificadorPrimario&, QEvent*, bool*>::of(
                    &ZCPVControl::signalPVC),
                this,
                [](EMISignalEventoConnect senal, QWidget*, const ZCIdentificadorPrimario&, QEvent*, bool* acepta) {
                    *acepta = *acepta && senal != sgPierdeFoco;
                });
        return;
    // The list is exchanged for an empty one while the row is on its way to be stored. The 9 has
    // to reach its own record although the grid no longer shows it.
    case OtraListaAlAceptar:
        alSenal(sgPreEdicionAceptada, [this](bool*) { m_rejilla->SetTabladir(ZCTabladir()); });
        return;
    case DialogoAlAceptar:
        // exec runs an event loop of its own in the middle of storing. The timer accepts the
        // dialog after 20 ms, without which exec would not return.
        alSenal(sgPreEdicionAceptada, [this](bool*) {
            QDialog dialogo(m_rejilla);
            QTimer::singleShot(20, &dialogo, &QDialog::accept);
            dialogo.exec();
        });
        return;
    case VistaCerradaAlAceptar: alSenal(sgPreEdicionAceptada, [this](bool*) { RetiraVista(m_rejilla); }); return;
    case Deshecha: QVERIFY(m_cliente->GetRaiz()->AbortarTransaccion(m_transaccion)); return;
    case Muerto:
        m_ribera->Mata();
        m_muerto = true;
        return;
    }
}

void tst_rejilla_transiciones::Haz(EGesto gesto)
{
    switch (gesto) {
    // Row 2 exists at this point only if NoExiste has added it; otherwise the first line is
    // opened.
    case AbreEditor: AbreEn(m_tabla->model()->rowCount() > 2 ? 2 : 0, Cantidad); break;
    case OtraCelda: Pulsa(0, Precio); break;
    case OtraFila: QTest::keyClick(Donde(), Qt::Key_Down); break;
    case FilaAnterior: QTest::keyClick(Donde(), Qt::Key_Up); break;
    case Alta: m_rejilla->OnEnLineaAlta(); break;
    case Enter: QTest::keyClick(Donde(), Qt::Key_Return); break;
    // Tabs on until something ends the row: the editor is gone, a message has come, or the number
    // of rows has changed. From a filled new row the count goes from 3 to 4 when the next one
    // begins. The limit of 12 exceeds the eight columns and keeps a failing case from looping for
    // ever.
    case TabFinal:
        for (int i = 0, filas = m_tabla->model()->rowCount();
             i < 12 && Editor() && m_mensajes.isEmpty() && m_tabla->model()->rowCount() == filas; ++i) {
            QTest::keyClick(Editor(), Qt::Key_Tab);
            QCoreApplication::processEvents();
        }
        break;
    case Escape: QTest::keyClick(Donde(), Qt::Key_Escape); break;
    case Fuera: m_fuera->setFocus(Qt::MouseFocusReason); break;
    case CeldaFija: Pulsa(1, Importe); break;
    case OtraLista: m_rejilla->invert(); break;
    case Cierra:
        // The answer has to be arranged before PuedeCerrarse, which returns only when its question
        // is answered.
        RespondeNo();
        m_rejilla->PuedeCerrarse();
        break;
    }
    HazLoAplazado();
}

void tst_rejilla_transiciones::nadaSePierde_data()
{
    QTest::addColumn<int>("de");
    QTest::addColumn<int>("gesto");
    QTest::addColumn<int>("pasa");
    QTest::addColumn<int>("a");
    QTest::addColumn<int>("mensajes");
    QTest::addColumn<int>("guardada"); // the quantity that others see; 3: there is a third line
    // The defaults stand for a case in which nobody is told anything and nothing is stored. For
    // guardada, 9 means that the first line got the typed value, and 3 that both old lines kept
    // their 2 and a third one with 7 has come.
    const auto fila = [](const char* nombre, EEstado de, EGesto gesto, EPasa pasa, EEstado a, int mensajes = 0,
                         int guardada = 2) {
        QTest::newRow(nombre) << int(de) << int(gesto) << int(pasa) << int(a) << mensajes << guardada;
    };
    fila("1 open", Quieta, AbreEditor, Nada, Editando);
    fila("2 open what is gone", Quieta, AbreEditor, NoExiste, Quieta, 1);
    fila("3 another cell of the row", Editando, OtraCelda, Nada, Editando);
    fila("4 another row", Editando, OtraFila, Nada, Editando, 0, 9);
    // A handler that refuses is expected to cause no message, whereas a lock or a rule, as in the
    // next case, gives exactly one.
    fila("5 another row, refused by a handler", Editando, OtraFila, Rechaza34, Editando);
    fila("6 another row, somebody holds this one", Editando, OtraFila, Ocupada, Editando, 1);
    fila("7 add", Quieta, Alta, Nada, Nueva);
    fila("8 add while editing", Editando, Alta, Nada, Nueva, 0, 9);
    fila("9 add, refused by a handler", Editando, Alta, Rechaza34, Editando);
    fila("9 add, refused by a rule", Editando, Alta, Regla, Editando, 1);
    fila("10 add while adding", Nueva, Alta, Nada, Nueva);
    fila("11 enter", Editando, Enter, Nada, Quieta, 0, 9);
    fila("11 focus leaves", Editando, Fuera, Nada, Quieta, 0, 9);
    fila("11 focus leaves, and is called back", Editando, Fuera, Rechaza1, Quieta, 0, 9);
    fila("11 a cell that is fixed", Editando, CeldaFija, Nada, Quieta, 0, 9);
    fila("12 enter, refused by a handler", Editando, Enter, Rechaza34, Editando);
    fila("12 focus leaves, refused by a handler", Editando, Fuera, Rechaza34, Editando);
    fila("13 enter, refused by a rule", Editando, Enter, Regla, Editando, 1);
    fila("13 enter, somebody holds it", Editando, Enter, Ocupada, Editando, 1);
    // An empty new row is dropped without a word when it is left; it neither becomes a line nor
    // gives a message.
    fila("13 enter in an empty row", Nueva, Enter, Nada, Quieta);
    fila("14 tab through an empty row", Nueva, TabFinal, Nada, Quieta);
    fila("15 escape", Editando, Escape, Nada, Quieta);
    fila("15 escape in a new row", Nueva, Escape, Nada, Quieta);
    fila("16 escape, refused by a handler", Editando, Escape, Rechaza35, Editando);
    fila("17 open, refused by a handler", Quieta, AbreEditor, Rechaza19, Quieta);
    fila("18 add, refused by a handler", Quieta, Alta, Rechaza19, Quieta);
    fila("19 focus leaves, the editor keeps it", Editando, Fuera, RechazaFocoDeEditor, Editando);
    fila("20 another list", Editando, OtraLista, Nada, Quieta, 0, 9);
    fila("20 the form closes", Editando, Cierra, Nada, Quieta, 0, 9);
    fila("20 the form closes, refused by a rule", Editando, Cierra, Regla, Editando, 1);
    fila("a handler opens a dialog", Editando, Enter, DialogoAlAceptar, Quieta, 0, 9);
    fila("a handler replaces the list", Editando, Enter, OtraListaAlAceptar, Quieta, 0, 9);
    fila("a handler closes the view", Editando, Enter, VistaCerradaAlAceptar, Quieta, 0, 9);

    constexpr int tercera = 3;
    fila("4 another row, from a new one", Llena, FilaAnterior, Nada, Editando, 0, tercera);
    fila("5 another row, from a new one, refused by a handler", Llena, FilaAnterior, Rechaza34, Nueva);
    fila("6 another row, from a new one, refused by a rule", Llena, FilaAnterior, Regla, Nueva, 1);
    fila("9 add while adding, refused by a handler", Llena, Alta, Rechaza34, Nueva);
    fila("11 enter in a new row", Llena, Enter, Nada, Quieta, 0, tercera);
    fila("11 focus leaves a new row", Llena, Fuera, Nada, Quieta, 0, tercera);
    fila("11 a cell that is fixed, from a new row", Llena, CeldaFija, Nada, Quieta, 0, tercera);
    fila("12 enter in a new row, refused by a handler", Llena, Enter, Rechaza34, Nueva);
    fila("13 enter in a new row, refused by a rule", Llena, Enter, Regla, Nueva, 1);
    // Ends in Nueva although the row was stored: three records stand against four rows in the
    // model.
    fila("14 tab stores a new row, and begins another", Llena, TabFinal, Nada, Nueva, 0, tercera);
    fila("14 tab, refused by a rule", Llena, TabFinal, Regla, Nueva, 1);
    fila("15 escape in a new row with values", Llena, Escape, Nada, Quieta);
    fila("16 escape in a new row, refused by a handler", Llena, Escape, Rechaza35, Nueva);
    fila("20 another list, from a new row", Llena, OtraLista, Nada, Quieta, 0, tercera);
    fila("20 the form closes, from a new row", Llena, Cierra, Nada, Quieta, 0, tercera);
    fila("20 the form closes, from a new row, refused by a rule", Llena, Cierra, Regla, Nueva, 1);
    fila("the transaction is undone", Editando, Enter, Deshecha, Editando, 1);
    fila("the transaction is undone, in a new row", Llena, Enter, Deshecha, Nueva, 1);
    // The stored quantity cannot be read in these cases, but guardada still has to be 2, because
    // only then does the test check that the 9 is still in the cell.
    fila("the server is gone", Editando, Enter, Muerto, Editando, 1);
    fila("the server is gone, another row", Editando, OtraFila, Muerto, Editando, 1);
    fila("the server is gone, focus leaves", Editando, Fuera, Muerto, Editando, 1);
    fila("the server is gone, from a new row", Llena, Enter, Muerto, Nueva, 1);
    fila("the server is gone, the form closes", Editando, Cierra, Muerto, Editando, 1);
}

void tst_rejilla_transiciones::nadaSePierde()
{
    QFETCH(int, de);
    QFETCH(int, gesto);
    QFETCH(int, pasa);
    QFETCH(int, a);
    QFETCH(int, mensajes);
    QFETCH(int, guardada);
    // The transaction has to be lent before Prepara, so that the edit begins inside it and the
    // later abort takes it away.
    if (pasa == Deshecha) {
        m_transaccion = 0;
        QVERIFY(m_cliente->GetRaiz()->IniciarTransaccion("Prueba", &m_transaccion));
        m_rejilla->SetTransaccionPrestada(m_transaccion);
    }
    Prepara(EEstado(de));
    Provoca(EPasa(pasa));
    Haz(EGesto(gesto));
    QCOMPARE(Estado(), EEstado(a));
    QVERIFY2(m_mensajes.size() == mensajes, qPrintable(m_mensajes.join(" / ")));
    // What was typed and not stored must still be in the cell. Moving to another row also ends in
    // Editando, but with guardada 9 and the cursor in the second line, so it is left out here.
    if (de == Editando && a == Editando && guardada == 2)
        QCOMPARE(Texto(0, Cantidad), QString("9"));
    if (pasa == Muerto)
        return;
    const QList<Ficha> lineas = Lineas();
    const bool tercera = guardada == 3;
    QCOMPARE(lineas.size(), tercera ? 3 : 2);
    // With guardada 9 this expects 9; with 3 it expects the old 2, since the new quantity belongs
    // to the third line.
    QCOMPARE(lineas.at(0).Numero("CANTIDAD"), ZCDecimal(tercera ? 2 : guardada));
    // No case writes to the second line, so any other value here means that an edit got into the
    // wrong record.
    QCOMPARE(lineas.at(1).Numero("CANTIDAD"), ZCDecimal(2));
    if (tercera)
        QCOMPARE(lineas.at(2).Numero("CANTIDAD"), ZCDecimal(7));
}

void tst_rejilla_transiciones::losManejadoresHacenLoQueQuieran_data()
{
    QTest::addColumn<int>("senal");
    QTest::addColumn<int>("gesto");
    QTest::addColumn<int>("hace");
    // Pairs each signal with the gesture that brings it about. With the four things a handler may
    // do, this gives 20 cases.
    const struct
    {
        const char* nombre;
        EMISignalEventoConnect senal;
        EGesto gesto;
    } senales[] = {{"edit begins", sgEdicionIniciada, AbreEditor},
                   {"before it is stored", sgPreEdicionAceptada, Enter},
                   {"stored", sgEdicionAceptada, Enter},
                   {"before it is dropped", sgPreEdicionCancelada, Escape},
                   {"dropped", sgEdicionCancelada, Escape}};
    // The position in this list is the number that the test gets as hace, so the order has to
    // match its branches.
    const char* const cosas[] = {"refuses", "replaces the list", "opens a dialog", "closes the view"};
    for (const auto& senal : senales)
        for (int hace = 0; hace < 4; ++hace)
            QTest::addRow("%s: %s", senal.nombre, cosas[hace]) << int(senal.senal) << int(senal.gesto) << hace;
}

/// Whatever a handler does, what was typed is stored as it was, or is still there, or has been dropped by Escape.
void tst_rejilla_transiciones::losManejadoresHacenLoQueQuieran()
{
    QFETCH(int, senal);
    QFETCH(int, gesto);
    QFETCH(int, hace);
    if (gesto != AbreEditor)
        Prepara(Editando);
    int veces = 0;
    connect(m_rejilla, QOverload<EMISignalEventoConnect, QWidget*, bool*>::of(&ZCPVControl::signalPVC), this,
            [&, senal, hace](EMISignalEventoConnect esta, QWidget*, bool* acepta) {
                // Acts on the first time only. Replacing the list or closing the view can bring
                // the same signal again, and the handler would then run within itself.
                if (esta != senal || ++veces > 1)
                    return;
                if (hace == 0) {
                    *acepta = false;
                } else if (hace == 1) {
                    m_rejilla->SetTabladir(ZCTabladir());
                } else if (hace == 2) {
                    QDialog dialogo(m_rejilla);
                    QTimer::singleShot(20, &dialogo, &QDialog::accept);
                    dialogo.exec();
                } else {
                    RetiraVista(m_rejilla);
                }
            });
    Haz(EGesto(gesto));
    // Without this a case would pass even if the signal never came.
    QVERIFY(veces > 0);
    QCOMPARE(m_mensajes, QStringList());
    const bool sigue = m_rejilla && m_rejilla->EstaEditando();
    const QList<Ficha> lineas = Lineas();
    QCOMPARE(lineas.size(), 2);
    QCOMPARE(lineas.at(1).Numero("CANTIDAD"), ZCDecimal(2));
    const ZCDecimal cantidad = lineas.at(0).Numero("CANTIDAD");
    // Only an Enter that went through leaves 9. If the handler refused it, the edit goes on and
    // others still see 2; opening and Escape leave 2 as well.
    QVERIFY(cantidad == ZCDecimal(gesto == Enter && !sigue ? 9 : 2));
}

/// An article that gets the code of another one.
void tst_rejilla_transiciones::unCodigoQueYaExiste()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    ZCMapObjeto* rejilla = caja->GetObjeto(moRejilla, ZCIdentificadorPrimario("ARTICULOS"));
    HazEditable(rejilla, {"#ID", "#NAME"});
    Abre("ARTICULOS", "ARTICULOS", "ID");
    QTRY_VERIFY(EstaCompleta());
    const int codigo = 1;
    // Both codes are read before the edit, the first to check that cancelling brings it back and
    // the second to type it.
    const QString suyo = Texto(0, codigo), deOtro = Texto(1, codigo);
    AbreEn(0, codigo);
    QVERIFY(Editor());
    QTest::keyClick(Editor(), Qt::Key_A, Qt::ControlModifier);
    QTest::keyClicks(Editor(), deOtro);
    QTest::keyClick(Donde(), Qt::Key_Return);
    QTRY_COMPARE(m_mensajes.size(), 1);
    QVERIFY(m_rejilla->EstaEditando());
    QCOMPARE(Texto(0, codigo), deOtro);
    // Still exactly one article has that code, so the refused value did not reach the table.
    QCOMPARE(m_otro->Lee("ARTICULOS", "ID", deOtro).size(), 1);
    m_rejilla->CancelaEdicion();
    QCOMPARE(Texto(0, codigo), suyo);
    // The definition of the grid outlives this window, so it is set back for whatever opens the
    // grid next.
    SetEditableRejilla(rejilla, false);
}

QTEST_MAIN(tst_rejilla_transiciones)
#include "tst_rejilla_transiciones.moc"
