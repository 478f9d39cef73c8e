/*
 * Drives an ordinary and an advanced grid with simulated keys and clicks and compares what ends up
 * stored. PonVisitas defines a table and the views over it, and initTestCase hands it to Arranca.
 * The tests open a view through Muestra or MuestraUna, which set m_vista and m_celdas, send input
 * to the window, store the row with Guarda and read the record back through m_otro, so text that
 * merely looks right in a cell does not pass. Records outlive a test, so those that need known
 * rows delete the old ones first. The last test pastes into a text editor without a grid.
 */
#include "basegui/editors/ZCEditBrowserTexto.h"
#include "basegui/editors/ZCTextEdit.h"
#include "basegui/grid/Grid.h"
#include "basegui/grid/GridTableView.h"
#include "clientgui/forms/lookup/ZEditorMaestro.h"
#include "clientgui/grids/ZCPVControlCeldas.h"
#include "clientgui/lists/EditorCampo.h"
#include "core/kinds/TitanCol.h"
#include "examples/ribera/Vistas.h"
#include "tests/basegui/RuedaDelRaton.h"
#include "tests/clientgui/lists/BancoListas.h"

#include <QClipboard>
#include <QLabel>
#include <QLineEdit>
#include <QMimeData>
#include <QStyledItemDelegate>

/// A column of each kind in both grids, written with the keys and clicks that a window gets: what is typed takes the
/// place of what was there, however somebody has come into the cell.
class tst_celdas_escritas : public QObject, private BancoListas
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void loEscritoSustituye_data();
    void loEscritoSustituye();
    void elSiguienteClicPoneElCursor_data() { loEscritoSustituye_data(); }
    void elSiguienteClicPoneElCursor();
    void laRuedaNoCambiaNada_data() { loEscritoSustituye_data(); }
    void laRuedaNoCambiaNada();
    void loTecleadoDeprisaSeGuarda_data();
    void loTecleadoDeprisaSeGuarda();
    void unaNuevaSoloSeGuardaSiSeAcepta_data() { loEscritoSustituye_data(); }
    void unaNuevaSoloSeGuardaSiSeAcepta();
    void loTecleadoEnUnEnlace_data() { loEscritoSustituye_data(); }
    void loTecleadoEnUnEnlace();
    void seDiceQueHayOtro_data() { loEscritoSustituye_data(); }
    void seDiceQueHayOtro();
    void seDiceElSigloQueNoSeHaEscrito_data() { loEscritoSustituye_data(); }
    void seDiceElSigloQueNoSeHaEscrito();
    void loCalculadoSeRedondeaComoRound_data() { loEscritoSustituye_data(); }
    void loCalculadoSeRedondeaComoRound();
    void loPegadoConservaSuForma();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    static void PonVisitas(const Solucion&);
    void Muestra(bool titan, const char* vista = "VISITAS");
    /// One alone, with a value in each column.
    void MuestraUna(bool titan);
    // indexWidget also gives the editor that a delegate has opened at that index. Null stands for
    // a closed cell, even if a hidden editor still exists, and the tests use it to decide whether
    // F2 is needed.
    QWidget* Editor() const
    {
        QWidget* editor = m_celdas->indexWidget(m_celdas->currentIndex());
        return editor && editor->isVisible() ? editor : nullptr;
    }
    // Keys sent to the QWindow reach whichever widget has the focus, as real ones do. Sent
    // straight to the editor, they would arrive even where the focus was wrong.
    QWindow* Ventana() const { return m_ventana->windowHandle(); }
    void Teclea(const QString& texto, int ms = -1) const
    {
        for (const QChar letra : texto)
            QTest::keyClick(Ventana(), letra.toLatin1(), {}, ms);
    }
    QPoint Centro(int fila, int columna) const
    {
        const QPoint lugar = m_celdas->visualRect(m_celdas->model()->index(fila, columna)).center();
        return m_celdas->viewport()->mapTo(m_ventana.get(), lugar);
    }
    /// Stores the row. The first Return may only close a list.
    void Guarda()
    {
        // Stops once the row is no longer being edited, and after three Returns at most, so a
        // refused row cannot keep the loop going.
        for (int i = 0; i < 3 && m_vista->EstaEditando(); ++i) {
            QTest::keyClick(Ventana(), Qt::Key_Return);
            QCoreApplication::processEvents();
        }
        m_vista->AceptaEdicion();
    }

    QPointer<ZCPVControlCeldas> m_vista;
    QPointer<QAbstractItemView> m_celdas;
};

// The position here is the column number in both VISITAS grids, which are filled from this table.
// Tests count on HORAS at 1, DIA at 3 and PAGO at the end.
static const struct
{
    const char *campo, *formula;
    // What is stored beforehand, the keys, and what must be stored after them. Where antes is
    // null, MuestraUna sets the value. A single space in tecleado is also how the tests recognise
    // the tick column, so no other column may use it.
    const char *antes, *tecleado, *guardado;
} columnasVisitas[] = {
    {"NAME", "#NAME", "Revisar", "Montar", "Montar"},
    {"HORAS", "#HORAS", "10.50", "7,25", "7.25"},
    {"PERSONAS", "#PERSONAS", "4", "12", "12"},
    {"DIA", "#DIA", nullptr, "3/2/2027", "2027-02-03"},
    {"HORA", "#HORA", nullptr, "8:15", "08:15:00"},
    {"AVISO", "#AVISO", nullptr, "3/2/2027 8:15", "2027-02-03T08:15:00"},
    {"HECHA", "#HECHA", "0", " ", "1"},
    {"MEDIO", "#MEDIO.NAME", "T", "Efe", "E"},
    {"CLIENTE", "#CLIENTE", "1", "3", "3"},
    {"PAGO", "#PAGO.NAME", "T30", "Al con", "CON"},
};

/// What is typed into a cell that shows the code of a link, and what is stored then; null: it is refused.
static const struct
{
    // An empty tecleado means that Delete is pressed. A cleared CLIENTE is stored as 0, while PAGO
    // and MEDIO become empty.
    const char *campo, *antes, *tecleado, *guardado;
} enlaces[] = {
    {"CLIENTE", "1", "3", "3"},     {"CLIENTE", "1", "9999", nullptr},
    {"CLIENTE", "1", "", "0"},      {"PAGO", "T30", "CON", "CON"},
    {"PAGO", "T30", "co", nullptr}, {"PAGO", "T30", "XX", nullptr},
    {"PAGO", "T30", "", ""},        {"MEDIO", "E", "T", "T"},
    {"MEDIO", "E", "tarj", "D"},    {"MEDIO", "E", "XX", nullptr},
    {"MEDIO", "E", "", ""},
};

// Each view exists as an ordinary and as an advanced grid. VISITAS shows the names behind PAGO and
// MEDIO, CODIGOS the codes themselves, so that typing is tried against both.
void tst_celdas_escritas::PonVisitas(const Solucion& solucion)
{
    Tabla visitas(solucion.datos, "VISITAS", "Visitas", "Visita");
    visitas.Codigo("Número", gclSiguiente, 4);
    visitas.Texto("NAME", "Qué", 32);
    visitas.Numero("HORAS", "Horas", 6, 2);
    visitas.Numero("PERSONAS", "Personas", 3);
    visitas.Simple("DIA", "Día", tcFecha);
    visitas.Simple("HORA", "Hora", tcHora);
    visitas.Simple("AVISO", "Aviso", tcTiempo);
    visitas.Simple("HECHA", "Hecha", tcBooleano);
    visitas.Estatico("MEDIO", "Medio", "MEDIOS_COBRO");
    visitas.Enlace("CLIENTE", "Cliente", "CLIENTES");
    visitas.Enlace("PAGO", "Pago", "FORMAS_PAGO");
    visitas.Calculado("MITAD", "Mitad", tcFormulaNumerica, "#HORAS*0.50", 2);
    visitas.Indice("ID", "Número", tiClaveUnica, {"ID"});

    ZCMapCaja* caja = solucion.aplicacion;
    std::vector<ColumnaRejilla> columnas;
    std::vector<const char*> formulas;
    ZCMapObjeto* titan = Nuevo(caja, moTitanGrid, "VISITAS", "Visitas", Busca(caja, moTabla, "VISITAS"));
    for (const auto& c : columnasVisitas) {
        columnas.push_back({c.formula, c.campo, 85});
        formulas.push_back(c.formula);
        ZCMapObjeto* columna = Nuevo(titan, moTitanCol, c.campo, c.campo);
        SetContenidoCuerpoTitanCol(columna, Formula(c.formula));
        SetAnchoTitanCol(columna, 85);
        SetEditorTitanCol(columna, edtAuto);
        SetEditorFocusPolicyTitanCol(columna,
                                     Qtitan::DefaultActivation | Qtitan::ClickFocused | Qtitan::ClickNoFocused);
    }
    HazEditable(Rejilla(caja, "VISITAS", "Visitas", "VISITAS", nullptr, columnas), formulas);

    titan = Nuevo(caja, moTitanGrid, "CODIGOS", "Códigos", Busca(caja, moTabla, "VISITAS"));
    for (const char* formula : {"#CLIENTE", "#PAGO", "#MEDIO", "#MITAD"}) {
        ZCMapObjeto* columna = Nuevo(titan, moTitanCol, formula + 1, formula + 1);
        SetContenidoCuerpoTitanCol(columna, Formula(formula));
        SetEditorTitanCol(columna, edtAuto);
        SetEditorFocusPolicyTitanCol(columna, Qtitan::DefaultActivation);
    }
    // MITAD is shown but left out of the editable formulas, since it is calculated from HORAS.
    HazEditable(
        Rejilla(caja, "CODIGOS", "Códigos", "VISITAS", nullptr,
                {{"#CLIENTE", "Cliente", 85}, {"#PAGO", "Pago", 85}, {"#MEDIO", "Medio", 85}, {"#MITAD", "Mitad", 85}}),
        {"#CLIENTE", "#PAGO", "#MEDIO"});
}

void tst_celdas_escritas::initTestCase()
{
    const QString motivo = Arranca(this, &PonVisitas);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
}

void tst_celdas_escritas::Muestra(bool titan, const char* vista)
{
    m_vista = BancoListas::Muestra<ZCPVControlCeldas>(titan ? moTitanGrid : moRejilla, vista, "VISITAS", "ID");
    QVERIFY(m_vista);
    // Both kinds end in a QAbstractItemView, so the tests can ask for indexes, rectangles and
    // editors without knowing which grid they have.
    m_celdas = titan ? static_cast<QAbstractItemView*>(m_vista->findChild<Qtitan::Grid*>()->rootView())
                     : m_vista->findChild<ZCMapRejillaTableView*>();
    // A row may show "..." before its data has come, and keys must not reach a cell that is not
    // yet filled. An empty table has nothing to wait for and passes at once.
    QTRY_VERIFY(!m_celdas->model()->rowCount() || m_celdas->model()->index(0, 0).data().toString() != "...");
    // Emptied after the load, so the messages that a test finds belong to what it did itself.
    m_mensajes.clear();
}

void tst_celdas_escritas::MuestraUna(bool titan)
{
    for (Ficha& una : m_otro->Lee("VISITAS", "ID")) {
        m_otro->Bloquea(una);
        m_otro->Elimina(una);
    }
    Ficha visita = m_otro->Nueva("VISITAS");
    // DIA, HORA and AVISO have no text in the table; the loop passes over them and the lines below
    // give them fixed values.
    for (const auto& campo : columnasVisitas)
        if (campo.antes)
            visita.Pon(campo.campo, campo.antes);
    visita.Pon("DIA", QDate(2026, 1, 15)).Pon("HORA", QTime(10, 30));
    visita.Pon("AVISO", QDateTime(QDate(2026, 1, 15), QTime(10, 30)));
    m_otro->Agrega(visita);
    m_otro->Confirma();
    Muestra(titan);
}

// Several data functions of the class call this one, so a row added here also runs in their tests.
void tst_celdas_escritas::loEscritoSustituye_data()
{
    QTest::addColumn<bool>("titan");
    QTest::newRow("grid") << false;
    QTest::newRow("advanced grid") << true;
}

// Crosses the ways into a cell with the columns, with a fresh record for each pair. Mismatches are
// gathered in mal and reported together, so one failing column does not hide the others.
void tst_celdas_escritas::loEscritoSustituye()
{
    QFETCH(bool, titan);
    // The values index the list of names in the failure text below, so both must keep the same
    // order.
    enum { Clic, Tab, F2, DobleClic, SinTeclado };
    QStringList mal;
    for (const int entra : {Clic, Tab, F2, DobleClic, SinTeclado})
        for (int c = 0; c < int(std::size(columnasVisitas)); ++c) {
            // In the advanced grid a click on a tick changes it.
            const auto esMarca = [&](int n) { return titan && columnasVisitas[n].tecleado == QString(" "); };
            // Tab needs a column to its left, so it leaves out the first. The other ways click on
            // the cell itself and leave out the tick of the advanced grid, which Tab still
            // reaches.
            if (entra == Tab ? !c : esMarca(c))
                continue;
            MuestraUna(titan);
            const auto pulsa = [&](int columna) {
                QTest::mouseClick(Ventana(), Qt::LeftButton, {}, Centro(0, columna));
                QCoreApplication::processEvents();
            };
            // Tab starts one column to the left, or two where that one is a tick in the advanced
            // grid. For MEDIO, column 7, the neighbour is HECHA at 6, so the click falls on AVISO
            // at 5 and the loop below sends two Tabs.
            int desde = entra == Tab ? c - 1 : c;
            desde -= esMarca(desde);
            if (entra == DobleClic)
                QTest::mouseDClick(Ventana(), Qt::LeftButton, {}, Centro(0, c));
            else
                pulsa(desde); // marks the row, or opens the cell
            if (entra == Clic && !Editor())
                pulsa(c);
            // The click may already have opened the cell. Escape closes it, so that F2 or the
            // first letter is what opens it in these two cases.
            if ((entra == F2 || entra == SinTeclado) && Editor())
                QTest::keyClick(Ventana(), Qt::Key_Escape);
            // As when the wait for a server has just gone.
            QWidget otra;
            // Another window becomes active while the keys still go to the one with the grid.
            if (entra == SinTeclado) {
                otra.show();
                otra.activateWindow();
                QVERIFY(QTest::qWaitForWindowActive(&otra));
            }
            if (!Editor() && (entra != SinTeclado || titan)) // in the grid the first letter opens it
                QTest::keyClick(Ventana(), Qt::Key_F2);
            for (; desde < c; ++desde)
                QTest::keyClick(Ventana(), Qt::Key_Tab);
            QCoreApplication::processEvents();
            // Noted before typing, for the failure text alone.
            const bool abierta = Editor();
            Teclea(columnasVisitas[c].tecleado);
            if (entra == SinTeclado) {
                m_ventana->activateWindow();
                QVERIFY(QTest::qWaitForWindowActive(m_ventana.get()));
            }
            Guarda();
            const QString guardado = m_otro->Lee("VISITAS", "ID").first().Texto(columnasVisitas[c].campo);
            if (guardado != columnasVisitas[c].guardado || !m_mensajes.isEmpty())
                mal << QString("%1 %2 (%3): %4 %5")
                           .arg(QStringList{"click", "Tab", "F2", "double click", "no keyboard"}.at(entra),
                                columnasVisitas[c].campo, abierta ? "open" : "closed", guardado, m_mensajes.join('/'));
        }
    QVERIFY2(mal.isEmpty(), qPrintable(mal.join('\n')));
}

/// The first one marks all, be it the one that opens the cell or one behind Tab.
void tst_celdas_escritas::elSiguienteClicPoneElCursor()
{
    QFETCH(bool, titan);
    constexpr int horas = 1;
    for (const bool tab : {false, true}) {
        MuestraUna(titan);
        const auto pulsa = [&](QWidget* donde, const QPoint& lugar) {
            QTest::mouseClick(Ventana(), Qt::LeftButton, {}, donde->mapTo(m_ventana.get(), lugar));
            // Waits out the double click interval, or two clicks on one spot would count as a
            // double click.
            QTest::qWait(QApplication::doubleClickInterval() + 20);
        };
        // tab counts as 0 or 1: the click falls on HORAS, or on NAME to its left, from where Tab
        // leads to HORAS. The first click may only mark the row, hence up to two.
        for (int i = 0; i < 2 && !Editor(); ++i)
            pulsa(m_celdas->viewport(), m_celdas->visualRect(m_celdas->model()->index(0, horas - tab)).center());
        QVERIFY(Editor());
        if (tab)
            QTest::keyClick(Ventana(), Qt::Key_Tab);
        QCoreApplication::processEvents();
        auto* linea = Editor()->findChild<QLineEdit*>();
        QVERIFY(linea);
        QCOMPARE(linea->selectedText(), linea->text());
        // Moves right pixel by pixel until a click would put the cursor before the last character:
        // in 10.50 that is position 4, between the 5 and the 0.
        QPoint ultima(linea->rect().center());
        while (linea->cursorPositionAt(ultima) < linea->text().size() - 1)
            ++ultima.rx();
        // Without Tab, the click that opened the cell was the first, so the next one drops the
        // selection. Behind Tab, the first click must leave all selected and the second sets the
        // cursor. In both cases i == tab holds at the last click alone.
        for (int i = 0; i < 1 + tab; ++i) {
            pulsa(linea, ultima);
            QCOMPARE(linea->selectedText().isEmpty(), i == tab);
        }
        // Backspace removes the 5 and the 7 takes its place, so 10.50 becomes 10.70. Were all
        // still selected, the 7 alone would remain.
        QTest::keyClick(Ventana(), Qt::Key_Backspace);
        Teclea("7");
        Guarda();
        QCOMPARE(m_otro->Lee("VISITAS", "ID").first().Texto("HORAS"), QString("10.70"));
    }
}

/// Over an open cell, before and after something is typed there.
void tst_celdas_escritas::laRuedaNoCambiaNada()
{
    QFETCH(bool, titan);
    QStringList mal;
    for (const auto& columna : columnasVisitas)
        for (const bool teclea : {false, true}) {
            const int c = int(&columna - columnasVisitas);
            if (titan && columna.tecleado == QString(" "))
                continue; // a click changes it
            MuestraUna(titan);
            // Read back rather than taken from the table, where antes is null for dates and times.
            const QString antes = m_otro->Lee("VISITAS", "ID").first().Texto(columna.campo);
            QTest::mouseClick(Ventana(), Qt::LeftButton, {}, Centro(0, c));
            QCoreApplication::processEvents();
            if (!Editor())
                QTest::keyClick(Ventana(), Qt::Key_F2);
            QVERIFY(Editor());
            if (teclea)
                Teclea(columna.tecleado);
            // Two turns one way and one back do not cancel out, so a value that followed the wheel
            // would end up different.
            for (const int vueltas : {2, -1})
                GiraRueda(Editor(), vueltas);
            Guarda();
            const QString guardado = m_otro->Lee("VISITAS", "ID").first().Texto(columna.campo);
            if (guardado != (teclea ? columna.guardado : antes))
                mal << QString("%1 %2: %3").arg(columna.campo, teclea ? "typed" : "open", guardado);
        }
    QVERIFY2(mal.isEmpty(), qPrintable(mal.join('\n')));
}

void tst_celdas_escritas::loTecleadoDeprisaSeGuarda_data()
{
    QTest::addColumn<bool>("titan");
    QTest::addColumn<bool>("retorno"); // Return ends a row, and Insert begins the next one
    for (const bool titan : {false, true})
        for (const bool retorno : {false, true})
            QTest::addRow("%s%s", titan ? "advanced grid" : "grid", retorno ? ", by Return and Insert" : "")
                << titan << retorno;
}

/// 15 ms from key to key, from cell to cell and from row to row.
void tst_celdas_escritas::loTecleadoDeprisaSeGuarda()
{
    QFETCH(bool, titan);
    QFETCH(bool, retorno);
    for (Ficha& una : m_otro->Lee("VISITAS", "ID")) {
        m_otro->Bloquea(una);
        m_otro->Elimina(una);
    }
    m_otro->Confirma();
    Muestra(titan);
    QTest::keyClick(Ventana(), Qt::Key_Insert);
    QTRY_VERIFY(Editor());
    constexpr int filas = 4, ms = 15;
    int teclas = 0;
    for (int i = 0; i < filas; ++i)
        for (const auto& columna : columnasVisitas) {
            Teclea(columna.tecleado, ms);
            const bool ultima = &columna == std::end(columnasVisitas) - 1;
            // Without retorno, Tab is pressed after the last column too and has to lead into a new
            // row.
            QTest::keyClick(Ventana(), retorno && ultima ? Qt::Key_Return : Qt::Key_Tab, {}, ms);
            if (retorno && ultima && Editor()) // it has taken a record from the list that drops down
                QTest::keyClick(Ventana(), Qt::Key_Return, {}, ms);
            if (retorno && ultima && i < filas - 1)
                QTest::keyClick(Ventana(), Qt::Key_Insert, {}, ms);
            // Counts the letters and the key that leaves the cell, not the extra Return or Insert:
            // 48 and 10 for a row, 232 for four rows. The check against 200 below fails if the
            // table shrinks so far that the burst of keys becomes short.
            teclas += int(qstrlen(columna.tecleado)) + 1;
        }
    // By Tab a fifth row has been begun, which CancelaEdicion then drops. By Return no Insert
    // follows the fourth row, so there are just four.
    QTRY_COMPARE(m_celdas->model()->rowCount(), retorno ? filas : filas + 1);
    if (retorno)
        QVERIFY(m_vista->AceptaEdicion());
    else
        m_vista->CancelaEdicion();
    QVERIFY(teclas >= 200);
    const QList<Ficha> visitas = m_otro->Lee("VISITAS", "ID");
    QCOMPARE(visitas.size(), filas);
    for (const Ficha& visita : visitas)
        for (const auto& columna : columnasVisitas)
            QCOMPARE(visita.Texto(columna.campo), QString(columna.guardado));
    QCOMPARE(m_mensajes, QStringList());
}

/// A handler has filled the row. Insert that is held comes again before the first cell is open, and Escape gives it up.
void tst_celdas_escritas::unaNuevaSoloSeGuardaSiSeAcepta()
{
    QFETCH(bool, titan);
    Muestra(titan);
    const int filas = m_celdas->model()->rowCount();
    // The lambda takes the first of the signal's three arguments, which Qt allows. HORAS gets its
    // 1 as the edition begins, without a key pressed in any cell.
    connect(m_vista, QOverload<EMISignalEventoConnect, QWidget*, bool*>::of(&ZCPVControl::signalPVC), this,
            [this](EMISignalEventoConnect signal) {
                ZCFicha* ficha = m_vista->GetFichaEnEdicion();
                if (signal == sgEdicionIniciada)
                    ficha->SetCampo(ficha->GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario("HORAS")),
                                    QString("1"));
            });
    // One press and two marked as automatic repeats, with no release between them, which keyClick
    // would add.
    for (int i = 0; i < 3; ++i)
        qt_handleKeyEvent(Ventana(), QEvent::KeyPress, Qt::Key_Insert, {}, {}, i > 0);
    QTRY_VERIFY(Editor());
    // The three presses must make one row, not three.
    QCOMPARE(m_celdas->model()->rowCount(), filas + 1);
    QTest::keyClick(Ventana(), Qt::Key_Escape);
    QTRY_VERIFY(!m_vista->EstaEditando());
    QCOMPARE(m_otro->Lee("VISITAS", "ID").size(), filas);
}

// A case passes when both the refusal and the stored value agree with the table of links.
void tst_celdas_escritas::loTecleadoEnUnEnlace()
{
    QFETCH(bool, titan);
    QStringList mal;
    for (const auto& caso : enlaces) {
        for (Ficha& una : m_otro->Lee("VISITAS", "ID")) {
            m_otro->Bloquea(una);
            m_otro->Elimina(una);
        }
        m_otro->Agrega(m_otro->Nueva("VISITAS").Pon(caso.campo, caso.antes));
        m_otro->Confirma();
        Muestra(titan, "CODIGOS");
        // The list follows the column order of the CODIGOS grids.
        const int columna = QStringList{"CLIENTE", "PAGO", "MEDIO"}.indexOf(caso.campo);
        QTest::mouseClick(Ventana(), Qt::LeftButton, {}, Centro(0, columna));
        QCoreApplication::processEvents();
        if (!Editor())
            QTest::keyClick(Ventana(), Qt::Key_F2);
        if (*caso.tecleado)
            Teclea(caso.tecleado);
        else
            QTest::keyClick(Ventana(), Qt::Key_Delete);
        Guarda();
        // A refused cell is still open after Guarda, and its editor gives a reason through
        // GetMotivo. With the cell closed the cast gives null, which counts as accepted.
        const auto* editor = qobject_cast<ZEditorMaestro*>(Editor());
        const bool rehusado = editor && !editor->GetMotivo().isEmpty();
        const QString guardado = m_otro->Lee("VISITAS", "ID").first().Texto(caso.campo);
        // With "co" typed over T30 the table has null: the cell must refuse it and T30 must still
        // be stored. Fails when refused and guardado are both set, or neither is.
        if (rehusado == bool(caso.guardado) || guardado != (caso.guardado ? caso.guardado : caso.antes))
            mal << QString("%1 '%2': %3 %4").arg(caso.campo, caso.tecleado, guardado, m_mensajes.join('/'));
        // Gives up a row that a refusal has kept open, before the next case deletes its record.
        m_vista->CancelaEdicion();
    }
    QVERIFY2(mal.isEmpty(), qPrintable(mal.join('\n')));
}

/// At the cell that was left, as long as its row is being written. Back there, an arrow leads to the other one.
void tst_celdas_escritas::seDiceQueHayOtro()
{
    QFETCH(bool, titan);
    // These records are not deleted afterwards, so each run has its own codes and its own name.
    // With a shared name the second run would find four records instead of two.
    for (const char* codigo : {titan ? "R3" : "R1", titan ? "R4" : "R2"})
        m_otro->Agrega(m_otro->Nueva("FORMAS_PAGO").Pon("ID", codigo).Pon("NAME", titan ? "Giro" : "Talón"));
    for (Ficha& una : m_otro->Lee("VISITAS", "ID")) {
        m_otro->Bloquea(una);
        m_otro->Elimina(una);
    }
    m_otro->Agrega(m_otro->Nueva("VISITAS").Pon("PAGO", "T30"));
    m_otro->Confirma();
    Muestra(titan);
    // Gives the visible notices, joined by a slash. Label and editor are compared in global
    // coordinates, as they may have different parents. If they overlap, the added words make the
    // comparisons below fail.
    const auto dicho = [this] {
        QStringList avisos;
        for (const QLabel* cartel : m_ventana->findChildren<QLabel*>())
            if (cartel->isVisible() && cartel->text().startsWith("Hay más de uno"))
                avisos += cartel->text() + (Editor() && QRect(cartel->mapToGlobal({}), cartel->size())
                                                            .intersects({Editor()->mapToGlobal({}), Editor()->size()})
                                                ? " (where people write)"
                                                : "");
        return avisos.join('/');
    };
    const int pago = int(std::size(columnasVisitas)) - 1;
    QTest::mouseClick(Ventana(), Qt::LeftButton, {}, Centro(0, pago));
    QCoreApplication::processEvents();
    if (!Editor())
        QTest::keyClick(Ventana(), Qt::Key_F2);
    // Typed without the capital, and without the accent of Talón, yet it must find the name.
    Teclea(titan ? "giro" : "talon");
    // Goes left to CLIENTE while the row is still being edited. Of the two records, the one with
    // the lower code must have been taken.
    QTest::keyClick(Ventana(), Qt::Key_Backtab, Qt::ShiftModifier);
    const QString aviso = "Hay más de uno: este es el %1.";
    QTRY_COMPARE(m_celdas->currentIndex().column(), pago - 1);
    QTRY_COMPARE(dicho(), aviso.arg(titan ? "R3" : "R1"));
    Teclea("3");
    QTest::keyClick(Ventana(), Qt::Key_Tab);
    QTRY_COMPARE(m_celdas->currentIndex().column(), pago);
    QTRY_COMPARE(dicho(), aviso.arg(titan ? "R3" : "R1"));
    QTest::keyClick(Ventana(), Qt::Key_Down);
    QTRY_COMPARE(dicho(), aviso.arg(titan ? "R4" : "R2"));
    Guarda();
    QTRY_COMPARE(dicho(), QString());
    QCOMPARE(m_otro->Lee("VISITAS", "ID").first().Texto("PAGO"), QString(titan ? "R4" : "R2"));
}

void tst_celdas_escritas::seDiceElSigloQueNoSeHaEscrito()
{
    QFETCH(bool, titan);
    MuestraUna(titan);
    // The expected year moves with the clock: run in 2026, the test types 12/5/30 and the notice
    // must name 2030.
    const int dia = 3, ano = QDate::currentDate().year() + 4;
    QTest::mouseClick(Ventana(), Qt::LeftButton, {}, Centro(0, dia));
    QCoreApplication::processEvents();
    if (!Editor())
        QTest::keyClick(Ventana(), Qt::Key_F2);
    Teclea("12/5/" + QString::number(ano).right(2));
    QTest::keyClick(Ventana(), Qt::Key_Tab);
    const auto dicho = [&] {
        const QList<QLabel*> carteles = m_ventana->findChildren<QLabel*>();
        return std::any_of(carteles.cbegin(), carteles.cend(), [&](const QLabel* cartel) {
            return cartel->isVisible() && cartel->text().startsWith(QString("Es el año %1.").arg(ano));
        });
    };
    QTRY_VERIFY(dicho());
    Guarda();
    QTRY_VERIFY(!dicho());
    // The day is typed before the month, so 12/5 has to be stored as 12 May.
    QCOMPARE(m_otro->Lee("VISITAS", "ID").first().Texto("DIA"), QDate(ano, 5, 12).toString(Qt::ISODate));
}

void tst_celdas_escritas::loCalculadoSeRedondeaComoRound()
{
    QFETCH(bool, titan);
    // Each half ends in a 5 at the third decimal: 50.01 gives 25.005 and must show 25.01. As a
    // double, 1.005 lies slightly below its decimal value, so rounding it as it stands would give
    // 1.00.
    const char* const casos[][2] = {{"50.01", "25.01"}, {"150.05", "75.03"}, {"2.01", "1.01"}};
    for (const auto& [horas, mitad] : casos) {
        for (Ficha& una : m_otro->Lee("VISITAS", "ID")) {
            m_otro->Bloquea(una);
            m_otro->Elimina(una);
        }
        m_otro->Agrega(m_otro->Nueva("VISITAS").Pon("HORAS", horas));
        m_otro->Confirma();
        Muestra(titan, "CODIGOS");
        const QModelIndex celda = m_celdas->model()->index(0, 3);
        const auto* delegado = qobject_cast<QStyledItemDelegate*>(m_celdas->itemDelegate(celda));
        // The delegate's text is what the cell paints, while the model's data may carry more
        // decimals. The comma becomes a point so that either separator passes.
        QCOMPARE(delegado->displayText(celda.data(), QLocale::c()).replace(',', '.'), QString(mitad));
    }
}

/// In a field that holds a layout.
void tst_celdas_escritas::loPegadoConservaSuForma()
{
    const ZCMapObjeto* articulos = Busca(GetEstibador()->GetCaja("ribera.zca"), moTabla, "ARTICULOS");
    const ZCMapObjeto* campo = articulos->GetObjeto(moCampo, Id("DESCRIPCION"));
    QWidget padre;
    auto* editor = qobject_cast<ZCEditBrowserTexto*>(CreaEditorCampo(campo, campo, nullptr, &padre));
    QVERIFY(editor);
    auto* copiado = new QMimeData;
    // Both forms are offered, and pasting the plain one would pass the first check below but lose
    // the bold that the second looks for. The clipboard takes ownership of copiado, so nothing
    // deletes it here.
    copiado->setText("Tostado");
    copiado->setHtml("<b>Tostado</b>");
    QApplication::clipboard()->setMimeData(copiado);
    editor->m_textEdit->paste();
    QCOMPARE(editor->m_textEdit->toPlainText(), QString("Tostado"));
    QCOMPARE(editor->m_textEdit->fontWeight(), int(QFont::Bold));
}

QTEST_MAIN(tst_celdas_escritas)
#include "tst_celdas_escritas.moc"
