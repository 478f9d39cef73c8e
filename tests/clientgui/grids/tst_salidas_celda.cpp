/*
 * Opens a grid in a dialog, types into a cell, leaves it in some way, and checks who was asked,
 * what was stored and where the cursor is. Most tests run AbreRejilla, Teclea and Haz in turn, for
 * the plain and the advanced grid alike. The handler connected by AbreRejilla notes in m_preguntas
 * what it sees and answers with m_deja. Dialogs that open on the way run event loops of their own,
 * so the timer m_persona answers them and counts them. The second session m_otro tells what has
 * really been stored.
 */
#include "basegui/grid/Grid.h"
#include "basegui/grid/GridModelController.h"
#include "basegui/grid/GridTableView.h"
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/grids/ZCPVControlTitanGrid.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/dialogs/ZCFormularioDlg.h"
#include "core/kinds/EventoConnect.h"
#include "core/kinds/TitanCol.h"
#include "core/kinds/TitanGrid.h"
#include "core/model/ZCMapCaja.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/grids/BancoRejillas.h"

#include <QAction>
#include <QLineEdit>
#include <QMenu>
#include <QMessageBox>
#include <QPushButton>

/// Every way out of a cell, in both grids, with the keys and clicks that a window gets: the column's handlers are
/// asked, and see what was typed; then the row is stored, if it is left, and only then a command begins. Who says no
/// keeps cursor and text.
class tst_salidas_celda : public QObject, private BancoRejillas
{
    Q_OBJECT
public:
    enum EGesto { Tab, Enter, Abajo, OtraCelda, OtraFila, Fuera, TeclaAlta, Modifica, Baja, OrdenaPorTitulo, Cierra };

private slots:
    void initTestCase();
    void cleanupTestCase();
    void init();
    void cleanup();
    void unaSalida_data();
    void unaSalida();
    void laFilaPulsadaEsLaElegida_data();
    void laFilaPulsadaEsLaElegida();
    void elEspacioMarca_data() { AmbasRejillas(); }
    void elEspacioMarca();
    void unDobleClicSeOye_data() { AmbasRejillas(); }
    void unDobleClicSeOye();
    void loBorradoSeVa_data() { AmbasRejillas(); }
    void loBorradoSeVa();
    void escapeQuitaAntesLoErroneo_data() { AmbasRejillas(); }
    void escapeQuitaAntesLoErroneo();
    void trasUnClicRechazadoSigueLoEscrito_data() { AmbasRejillas(); }
    void trasUnClicRechazadoSigueLoEscrito();
    void unaFilaRechazadaNoSeEsconde_data();
    void unaFilaRechazadaNoSeEsconde();
    void unaFilaRechazadaNoCierraElPaso_data() { AmbasRejillas(); }
    void unaFilaRechazadaNoCierraElPaso();
    void elegirUnaFilaAceptaElDialogo_data();
    void elegirUnaFilaAceptaElDialogo();
    void cerrarNoEligeNada();
    void cancelarSueltaLaFila_data();
    void cancelarSueltaLaFila();
    void loCalculadoSigueAlPrecioDeOtro_data();
    void loCalculadoSigueAlPrecioDeOtro();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    // The data for tests that differ only in the grid they open.
    static void AmbasRejillas()
    {
        QTest::addColumn<bool>("titan");
        QTest::newRow("grid") << false;
        QTest::newRow("advanced grid") << true;
    }
    void AbreRejilla(bool titan);
    /// Types a quantity into the first line, without leaving the cell.
    void Teclea(const char* cantidad);
    void Haz(EGesto);
    void Emite();
    void CierraVentana()
    {
        // Returns only when a question that it raises has been answered, which m_persona does from
        // within that question's event loop.
        m_dialogo->close();
        m_dialogo->activateWindow(); // as a window system does after a question
    }
    QWidget* Editor() const
    {
        QWidget* editor = m_celdas->indexWidget(m_celdas->currentIndex());
        return editor && editor->isVisible() ? editor : nullptr;
    }
    // Events go to the native window and not to a widget, so Qt itself finds the receiver by focus
    // and position. Changes of focus and shortcuts then come about as they do for a person.
    QWindow* Ventana() const { return m_celdas->window()->windowHandle(); }
    void Pulsa(QWidget* widget, const QPoint& donde, Qt::MouseButton boton = Qt::LeftButton) const
    {
        QTest::mouseClick(Ventana(), boton, {}, widget->mapTo(widget->window(), donde));
    }
    void PulsaCelda(int fila, int columna, Qt::MouseButton boton = Qt::LeftButton) const
    {
        Pulsa(m_celdas->viewport(), m_celdas->visualRect(m_celdas->model()->index(fila, columna)).center(), boton);
    }
    // Compares the beginning of the text, after the mark for the access key is removed: "&Baja" is
    // found as "Baja". The text is a copy, so the action keeps its own. If no entry fits, the test
    // fails with the text it looked for.
    void PulsaOrden(const QString& texto) const
    {
        for (QAction* accion : m_vista->GetWidgetMain()->actions())
            if (accion->text().remove('&').startsWith(texto))
                return accion->trigger();
        QFAIL(qPrintable(texto));
    }
    ZCDecimal Guardada() const { return m_otro->Lee("LINEAS", "ID", m_factura).at(0).Numero("CANTIDAD"); }

    QString m_factura;
    ZCTabladir m_lineas;
    // Owns the window and the view in it. The two pointers below are guarded, because they become
    // null when this one is reset.
    std::unique_ptr<ZCPVCDlg> m_dialogo;
    QPointer<ZCPVControlCeldas> m_vista;
    // Both grids are handled through this common base, so clicks and checks need no second
    // version.
    QPointer<QAbstractItemView> m_celdas;
    QLineEdit* m_fuera = nullptr;
    // Column numbers, which differ by grid: 3 and 4 in the plain one, 5 and 6 in the advanced one.
    int m_cantidad = 0, m_precio = 0;
    QStringList m_preguntas; ///< what the handler of the column saw each time
    bool m_deja = true;      ///< what it answers

    QTimer m_persona; ///< answers what opens
    QMessageBox::StandardButton m_respuesta = QMessageBox::No;
    // Whether m_persona deletes the record in the form that opens or just leaves the form.
    bool m_borra = false;
    QStringList m_formularios; ///< the quantity in each form that has opened
    int m_cuestiones = 0;
};

void tst_salidas_celda::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    ZCMapObjeto* ventas = caja->GetObjeto(moTitanGrid, ZCIdentificadorPrimario("VENTAS"));
    for (int i = 0; i < NumeroColumnasTitanGrid(ventas); ++i) {
        ZCMapObjeto* columna = GetColumnaTitanGrid(ventas, i);
        // The columns are found by what they show and not by their position. Only these two become
        // writable.
        const QString cuerpo = GetContenidoCuerpoTitanCol(columna).GetTextoCompacto();
        if (cuerpo != "#CANTIDAD" && cuerpo != "#PRECIO")
            continue;
        SetEditorTitanCol(columna, edtAuto);
        SetEditorFocusPolicyTitanCol(columna, Qtitan::DefaultActivation);
    }
    SetFormularioModificacionTitanGrid(ventas, Total(caja, moFormulario, "LINEA"));
    SetFormularioBajaTitanGrid(ventas, Total(caja, moFormulario, "LINEA"));
    ZCMapObjeto* lineas = caja->GetObjeto(moRejilla, ZCIdentificadorPrimario("LINEAS"));
    SetTipoDeMenupopupRejilla(lineas, mpPorDefecto);

    // This also runs while a dialog or menu has its own event loop, and without it such a call
    // would not return. A tick deals with what is open at that moment; the next one looks again.
    connect(&m_persona, &QTimer::timeout, this, [this] {
        if (auto* menu = qobject_cast<QMenu*>(QApplication::activePopupWidget()))
            menu->close();
        QWidget* modal = QApplication::activeModalWidget();
        if (auto* cuestion = qobject_cast<QMessageBox*>(modal)) {
            ++m_cuestiones;
            cuestion->button(m_respuesta)->click();
        } else if (auto* dialogo = qobject_cast<ZCFormularioDlg*>(modal)) {
            auto* forma = qobject_cast<ZCPVControlFormulario*>(dialogo->GetPVC());
            // A dialog without a form, or one that is not shown yet, is left for a later tick.
            if (!forma || !dialogo->isVisible())
                return;
            QObject* cantidad = forma->GetControl("CANTIDAD");
            // Noted before the form closes, and thus what a command found when it began. A form
            // without such a field adds an empty text, so the number of entries still tells how
            // many forms opened.
            m_formularios << (cantidad ? cantidad->property("text").toString() : QString());
            if (m_borra)
                forma->eliminate();
            else
                dialogo->reject();
        }
    });
}

void tst_salidas_celda::cleanupTestCase()
{
    m_persona.stop();
    Termina();
}

void tst_salidas_celda::init()
{
    // Fills m_lineas with the two new lines that AbreRejilla shows. Both start with a quantity of
    // 2, on which the later checks rely.
    m_factura = NuevaFactura({"GRA001", "GRA002"}, m_lineas);
    m_mensajes.clear();
    m_preguntas.clear();
    m_formularios.clear();
    m_deja = true;
    m_respuesta = QMessageBox::No;
    m_borra = false;
    m_cuestiones = 0;
    m_persona.start(5);
}

void tst_salidas_celda::cleanup()
{
    // The order matters: handlers must agree and questions must be answered with Yes before the
    // dialog goes, and the timer must still run while it does, since an open edit may raise a
    // question.
    m_deja = true;
    m_respuesta = QMessageBox::Yes;
    m_dialogo.reset();
    m_persona.stop();
}

void tst_salidas_celda::AbreRejilla(bool titan)
{
    ZCIdentificadorRef id;
    id.Componer("ribera.zca", ZCIdentificadorPrimario(titan ? "VENTAS" : "LINEAS"));
    auto* procesador = new ZCProcesadorListaClient(m_cliente->NuevaFicha("LINEAS").release());
    procesador->InitObjetoMain(GetEstibador()->GetObjeto(titan ? moTitanGrid : moRejilla, id));
    procesador->SetTabladir(m_lineas);
    m_dialogo = std::make_unique<ZCPVCDlg>(nullptr, false);
    QVERIFY(m_dialogo->InitProcesador(procesador));
    m_vista = qobject_cast<ZCPVControlCeldas*>(m_dialogo->GetPVC());
    m_fuera = new QLineEdit(m_dialogo.get());
    m_dialogo->layout()->addWidget(m_fuera);
    if (titan)
        m_celdas = m_vista->findChild<Qtitan::Grid*>()->rootView();
    else
        m_celdas = m_vista->findChild<ZCMapRejillaTableView*>();
    // The same field stands at another place in each grid; the price follows directly in both.
    m_cantidad = titan ? 5 : 3;
    m_precio = m_cantidad + 1;
    m_dialogo->resize(1100, 460);
    m_dialogo->show();
    // Keys sent to a window that is not active would not reach the focused cell.
    QVERIFY(QTest::qWaitForWindowActive(m_dialogo.get()));
    // Waits until the first line is really shown, so that the following click hits a row.
    QTRY_COMPARE(m_celdas->model()->index(0, m_cantidad).data().toString(), QString("2"));
    // Stands in for a handler of the column. It answers only when the cell is really left, as
    // HaSalido tells, and not when just the window changes.
    connect(m_vista,
            QOverload<EMISignalEventoConnect, QWidget*, const ZCIdentificadorPrimario&, QEvent*, bool*>::of(
                &ZCPVControl::signalPVC),
            this,
            [this](EMISignalEventoConnect senal, QWidget*, const ZCIdentificadorPrimario&, QEvent* evento, bool* ok) {
                // Who goes to another window comes back.
                if (senal != sgPierdeFoco || !HaSalido(evento))
                    return;
                QString valor;
                // The value is taken from the record and not from the editor, which proves that
                // what was typed is already there when the handler is asked.
                ZCFicha* ficha = m_vista->GetFichaEnEdicion();
                ficha->GetCampo(ficha->GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario("CANTIDAD")),
                                valor);
                m_preguntas << valor.trimmed();
                *ok = m_deja;
            });
}

void tst_salidas_celda::Teclea(const char* cantidad)
{
    PulsaCelda(0, m_cantidad);
    // Depending on the grid, the click may have opened the editor already; F2 is sent only if it
    // has not.
    if (!Editor())
        QTest::keyClick(Ventana(), Qt::Key_F2);
    QTRY_VERIFY(Editor());
    QTest::keyClick(Ventana(), Qt::Key_A, Qt::ControlModifier);
    // Only the first character is typed, while the check below compares the whole text, so this
    // takes quantities of a single digit.
    QTest::keyClick(Ventana(), cantidad[0]);
    QCOMPARE(Editor()->property("text").toString(), QString(cantidad));
    // Typing alone must not ask the handler, or the later count of one question would mean
    // nothing.
    QCOMPARE(m_preguntas, QStringList());
}

// From here on the line cannot be stored. It is called after Teclea, so that the edit begins while
// the invoice is still open.
void tst_salidas_celda::Emite()
{
    // Lines of an issued invoice cannot be changed.
    Ficha factura = m_otro->LeeUna("FACTURAS", "ID", m_factura);
    m_otro->Bloquea(factura);
    factura.Pon("ESTADO", "E").Pon("NUMERO", "S-" + m_factura);
    m_otro->Modifica(factura);
    m_otro->Confirma();
}

void tst_salidas_celda::Haz(EGesto gesto)
{
    switch (gesto) {
    case Tab: QTest::keyClick(Ventana(), Qt::Key_Tab); break;
    case Enter: QTest::keyClick(Ventana(), Qt::Key_Return); break;
    case Abajo: QTest::keyClick(Ventana(), Qt::Key_Down); break;
    case OtraCelda: PulsaCelda(0, m_precio); break;
    case OtraFila: PulsaCelda(1, m_precio); break;
    case Fuera: Pulsa(m_fuera, m_fuera->rect().center()); break;
    case TeclaAlta: QTest::keyClick(Ventana(), Qt::Key_Insert); break;
    case Modifica: PulsaOrden("Modificación"); break;
    case Baja: PulsaOrden("Baja"); break;
    // Stands for the commands that give the grid another order, and with it another list, while a
    // row is under edit.
    case OrdenaPorTitulo: PulsaOrden("Invertir"); break;
    case Cierra: CierraVentana(); break;
    }
    HazLoAplazado();
}

void tst_salidas_celda::unaSalida_data()
{
    QTest::addColumn<bool>("titan");
    QTest::addColumn<int>("gesto");
    QTest::addColumn<bool>("guarda"); // the row is left as well
    QTest::addColumn<bool>("deja");
    // The two flags tell whether the row is stored, for the plain and for the advanced grid. They
    // differ only for Return, which leaves the row in the plain grid and stays in it in the
    // advanced one. Eleven ways out, two grids and two answers give 44 cases.
    const struct
    {
        const char* nombre;
        EGesto gesto;
        bool guarda, guardaTitan;
    } salidas[] = {{"tab", Tab, false, false},
                   {"return", Enter, true, false},
                   {"down", Abajo, true, true},
                   {"a click on another cell", OtraCelda, false, false},
                   {"a click on another row", OtraFila, true, true},
                   {"a click outside", Fuera, true, true},
                   {"the key for adding", TeclaAlta, true, true},
                   {"the entry for changing", Modifica, true, true},
                   {"the entry for deleting", Baja, true, true},
                   {"an entry that changes the list", OrdenaPorTitulo, true, true},
                   {"the end of the window", Cierra, true, true}};
    for (const auto& salida : salidas)
        for (const bool titan : {false, true})
            for (const bool deja : {true, false})
                QTest::addRow("%s, %s%s", titan ? "advanced grid" : "grid", salida.nombre, deja ? "" : ", refused")
                    << titan << int(salida.gesto) << (titan ? salida.guardaTitan : salida.guarda) << deja;
}

void tst_salidas_celda::unaSalida()
{
    QFETCH(bool, titan);
    QFETCH(int, gesto);
    QFETCH(bool, guarda);
    QFETCH(bool, deja);
    AbreRejilla(titan);
    Teclea("9");
    // Set only after typing, since the handler's answer matters for the gesture alone.
    m_deja = deja;
    // Keeps hold of this very editor. After a refusal the test wants the same one, still alive,
    // and not a new one with the same text.
    const QPointer<QWidget> editor(Editor());
    Haz(EGesto(gesto));
    // Asked once, and with what was typed.
    QCOMPARE(m_preguntas, QStringList("9"));
    QCOMPARE(m_mensajes, QStringList());
    if (deja) {
        // A way out that stays in the row asks the handler but stores nothing, so others still see
        // 2.
        QCOMPARE(Guardada(), ZCDecimal(guarda ? 9 : 2));
        // A command begins on what is stored.
        QCOMPARE(m_formularios, gesto == Modifica || gesto == Baja ? QStringList("9") : QStringList());
        QCOMPARE(m_dialogo->isVisible(), gesto != Cierra);
        QCOMPARE(m_cuestiones, 0);
        return;
    }
    QCOMPARE(Guardada(), ZCDecimal(2));
    QCOMPARE(m_formularios, QStringList());
    QVERIFY(m_dialogo->isVisible());
    // Closing with a refused cell asks one question. m_persona answers No, and the window stays.
    QCOMPARE(m_cuestiones, gesto == Cierra ? 1 : 0);
    // A refused gesture must not add a row either, as the key for adding would.
    QCOMPARE(m_celdas->model()->rowCount(), 2);
    QVERIFY(editor);
    QCOMPARE(Editor(), editor.data());
    QCOMPARE(editor->property("text").toString(), QString("9"));
    // The focus may come back a little later than the gesture, so this waits for it.
    QTRY_VERIFY(editor->isAncestorOf(QApplication::focusWidget()));
    // Escape stays open.
    QTest::keyClick(Ventana(), Qt::Key_Escape);
    QTRY_VERIFY(!m_vista->EstaEditando());
    QCOMPARE(m_celdas->model()->index(0, m_cantidad).data().toString(), QString("2"));
    // Still the one question from before: Escape drops the row without asking the handler again.
    QCOMPARE(m_preguntas.size(), 1);
}

void tst_salidas_celda::laFilaPulsadaEsLaElegida_data()
{
    QTest::addColumn<bool>("titan");
    QTest::addColumn<bool>("nueva"); // and empty: it goes, and the list moves below the mouse
    QTest::addColumn<bool>("fija");  // the cell that is clicked cannot be written
    QTest::addColumn<int>("boton");
    QTest::addColumn<bool>("marcas"); // beside the rows instead of numbers
    // The marks belong to the plain grid alone, so they get one case of their own beside the 16
    // combinations below.
    QTest::newRow("grid with marks") << false << false << false << int(Qt::LeftButton) << true;
    for (const bool titan : {false, true})
        for (const bool nueva : {false, true})
            for (const bool fija : {false, true})
                for (const Qt::MouseButton boton : {Qt::LeftButton, Qt::RightButton})
                    QTest::addRow("%s, from %s row to a cell %s, %s button", titan ? "advanced grid" : "grid",
                                  nueva ? "an empty" : "another", fija ? "that is fixed" : "to write in",
                                  boton == Qt::LeftButton ? "left" : "right")
                        << titan << nueva << fija << int(boton) << false;
}

/// While somebody writes in another one, too; and though a handler wants a new one behind that.
void tst_salidas_celda::laFilaPulsadaEsLaElegida()
{
    QFETCH(bool, titan);
    QFETCH(bool, nueva);
    QFETCH(bool, fija);
    QFETCH(int, boton);
    QFETCH(bool, marcas);
    constexpr int lineas = 24;
    m_factura = NuevaFactura(QVector<QString>(lineas, "GRA001").toList(), m_lineas);
    // Set in every case, with false as well, because the definition of the grid outlasts the
    // window and would keep the marks.
    SetToggleCabeceraVertical(GetEstibador()->GetCaja("ribera.zca")->GetObjeto(moRejilla, Id("LINEAS")), marcas);
    AbreRejilla(titan);
    // As soon as the row is stored this asks for a new one, which competes with the click for the
    // cursor. The clicked row has to win.
    connect(m_vista, QOverload<EMISignalEventoConnect, QWidget*, bool*>::of(&ZCPVControl::signalPVC), m_vista,
            [this](EMISignalEventoConnect senal) {
                if (senal == sgEdicionAceptada)
                    m_vista->onFormularioAlta();
            });
    if (nueva) {
        QTest::keyClick(Ventana(), Qt::Key_Insert);
        QTRY_VERIFY(Editor());
    } else {
        Teclea("9");
    }
    // With 24 lines this is row 21 if the edit is in a new row of the plain grid, and row 2
    // otherwise.
    const int fila = nueva && !titan ? lineas - 3 : 2; // there the new one is above all others
    // The record is noted before the click, since its row number can change when the edited row is
    // stored or goes away.
    const zdir pulsada = m_lineas.at(unsigned(fila));
    // The fixed cell is column 6 in the plain grid, which is 4 + 1 + 1, and column 7 in the
    // advanced one, which is 6 + 1 + 0.
    const int columna = fija ? m_precio + 1 + !titan : m_precio;
    PulsaCelda(fila, columna, Qt::MouseButton(boton));
    HazLoAplazado();
    QCOMPARE(m_vista->GetDirActual(), pulsada);
    QCOMPARE(m_celdas->currentIndex().column(), columna);
    // Who takes back what he has begun there goes on.
    if (!titan && !nueva && !fija && boton == Qt::LeftButton) {
        // A key typed straight after Escape has to open the same cell again, the second time even
        // though the view has been refreshed in between.
        for (const bool refrescada : {false, true}) {
            QTest::keyClick(Ventana(), Qt::Key_Escape);
            QVERIFY(!m_vista->EstaEditando());
            if (refrescada)
                m_vista->Refrescar();
            QTest::keyClick(Ventana(), Qt::Key_7);
            QVERIFY(Editor());
            QCOMPARE(Editor()->property("text").toString(), QString("7"));
        }
        QTest::keyClick(Ventana(), Qt::Key_Escape);
    }
    // Exactly the clicked row is selected; the one that was left must not stay in the selection.
    ZCTabladir marcadas;
    QVERIFY(m_vista->GetMultiSeleccion(marcadas));
    QCOMPARE(marcadas.count(), 1U);
    QCOMPARE(marcadas.at(0), pulsada);
    QCOMPARE(m_celdas->model()->rowCount(), lineas);
    // The 9 was typed into the first line and is stored by the click. If the edit was in a new
    // row, that line was never touched.
    QCOMPARE(Guardada(), ZCDecimal(nueva ? 2 : 9));
    // Deleting shows which record a command takes: the one that was clicked, and not one that has
    // moved into its place.
    m_borra = true;
    Haz(Baja);
    QCOMPARE(m_celdas->model()->rowCount(), lineas - 1);
    QVERIFY(!m_vista->GetLista()->GetTabladir().Contiene(pulsada));
    if (!titan && !fija) { // what a scanner sends now is not for the row that has taken its place
        m_celdas->setCurrentIndex(m_celdas->model()->index(fila, columna));
        m_celdas->setFocus();
        QTest::keyClick(Ventana(), Qt::Key_7);
        // After an edit of an existing line the key opens nothing, and 23 rows stay. If the case
        // began in a new row, an editor opens and the count is 24, one more than the lines left.
        QCOMPARE(Editor() != nullptr, nueva);
        QCOMPARE(m_celdas->model()->rowCount(), lineas - !nueva);
    }
}

/// Three times, faster than anybody looks.
void tst_salidas_celda::elEspacioMarca()
{
    QFETCH(bool, titan);
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    // Exchanges what the price column shows and returns the formula from before, so the same call
    // can put it back.
    const auto pon = [&](const ZCFormula& formula) {
        ZCMapObjeto* columna = titan ? GetColumnaTitanGrid(caja->GetObjeto(moTitanGrid, Id("VENTAS")), 6)
                                     : GetSubObjetos(caja->GetObjeto(moRejilla, Id("LINEAS")), moColumna).at(4);
        const ZCFormula antes = titan ? GetContenidoCuerpoTitanCol(columna) : GetContenidoCuerpoColumna(columna);
        titan ? SetContenidoCuerpoTitanCol(columna, formula) : SetContenidoCuerpoColumna(columna, formula);
        return antes;
    };
    const ZCFormula precio = pon(Formula("#SERVIDA"));
    const auto servida = [this] { return !m_otro->Lee("LINEAS", "ID", m_factura).at(0).Numero("SERVIDA").IsZero(); };
    AbreRejilla(titan);
    PulsaCelda(0, m_precio);
    if (titan) // there the click has ticked already, and the next one goes on in that row
        PulsaCelda(0, m_precio);
    const bool antes = servida();
    // An odd number of presses, so a box that was empty ends ticked: on, off, on. A single press
    // that got lost would leave it empty.
    for (int i = 0; i < 3; ++i) {
        QTest::keyClick(Ventana(), Qt::Key_Space);
        QTest::qWait(15);
    }
    // Leaving the row is what stores it; until then the second session sees nothing of the ticks.
    QTest::keyClick(Ventana(), Qt::Key_Down);
    // The result is kept and checked at the end. A check that failed here would leave the test
    // before the column is put back.
    const bool marcada = QTest::qWaitFor(servida, 3000);
    // The window goes before the definition of its column changes under it.
    m_dialogo.reset();
    pon(precio);
    QVERIFY(!antes);
    QVERIFY(marcada);
}

/// The first half opens the editor, and the second one falls into it: handlers are told all the same.
void tst_salidas_celda::unDobleClicSeOye()
{
    QFETCH(bool, titan);
    AbreRejilla(titan);
    // Makes the first click on the focused cell open the editor in the advanced grid too, so the
    // second half of the double click meets an open editor in both.
    if (titan)
        static_cast<Qtitan::GridTableView*>(m_celdas.data())
            ->getColumn(m_cantidad)
            ->editorRepository()
            ->setEditorActivationPolicy(Qtitan::ClickFocused);
    m_celdas->setFocus();
    // The row has to be current beforehand, so that the click falls on a cell that has the focus
    // already.
    m_vista->SetCurrentPundir(0);
    QSignalSpy dobles(m_vista, &ZCPVControl::itemDoubleClicked);
    const QPoint celda = m_celdas->visualRect(m_celdas->model()->index(0, m_cantidad)).center();
    QTest::mouseDClick(Ventana(), Qt::LeftButton, {}, m_celdas->viewport()->mapTo(m_dialogo.get(), celda));
    QVERIFY(Editor());
    QCOMPARE(dobles.count(), 1);
}

void tst_salidas_celda::loBorradoSeVa()
{
    QFETCH(bool, titan);
    AbreRejilla(titan);
    Teclea("9");
    // Set before the command, because the form is answered while Haz is still running.
    m_borra = true;
    QSignalSpy pedida(m_vista, &ZCPVControl::doDelete);
    Haz(Baja);
    QCOMPARE(pedida.size(), 1);
    // The form shows 9 and not 2, so the typed value was stored before the deletion began.
    QCOMPARE(m_formularios, QStringList("9"));
    QCOMPARE(m_celdas->model()->rowCount(), 1);
    QCOMPARE(m_otro->Lee("LINEAS", "ID", m_factura).size(), 1);
    QCOMPARE(m_mensajes, QStringList());
}

/// What is no value goes first, and the rest of the row with the next Escape.
void tst_salidas_celda::escapeQuitaAntesLoErroneo()
{
    QFETCH(bool, titan);
    AbreRejilla(titan);
    Teclea("9");
    QTest::keyClick(Ventana(), Qt::Key_X);
    QTest::keyClick(Ventana(), Qt::Key_Escape);
    QTRY_VERIFY(Editor() && Editor()->isAncestorOf(QApplication::focusWidget()));
    QVERIFY(m_vista->EstaEditando());
    // The first Escape brings back the 2 that was there before typing and not the 9, which had
    // never left the editor. The row stays under edit until the next one.
    QCOMPARE(Editor()->property("text").toString(), QString("2"));
    QTest::keyClick(Ventana(), Qt::Key_Escape);
    QTRY_VERIFY(!m_vista->EstaEditando());
    QCOMPARE(m_celdas->model()->index(0, m_cantidad).data().toString(), QString("2"));
    QCOMPARE(m_preguntas, QStringList());
}

/// Who believes that he is in the cell that he has clicked does not write over the wrong one.
void tst_salidas_celda::trasUnClicRechazadoSigueLoEscrito()
{
    QFETCH(bool, titan);
    AbreRejilla(titan);
    Teclea("9");
    QTest::keyClick(Ventana(), Qt::Key_X);
    const auto texto = [this] { return Editor() ? Editor()->property("text").toString() : QString(); };
    // Read from the editor instead of assumed, because the check below wants exactly this text
    // with one more character.
    const QString erroneo = texto();
    // Scanners end with Return, and send the next code over what was refused.
    QTest::keyClick(Ventana(), Qt::Key_Return);
    // After Return the next key would replace the text. The refused click has to undo that, so the
    // 1 is added at the end and nothing is overwritten.
    PulsaCelda(0, m_precio);
    QTRY_VERIFY(Editor() && Editor()->isAncestorOf(QApplication::focusWidget()));
    HazLoAplazado();
    QTest::keyClick(Ventana(), Qt::Key_1);
    QCOMPARE(texto(), erroneo + '1');
    QTest::keyClick(Ventana(), Qt::Key_Return);
    // After a Return that was refused, with no click in between, the next key replaces everything,
    // so only the x is left.
    QTest::keyClick(Ventana(), Qt::Key_X);
    QCOMPARE(texto(), QString("x"));
    // Nor does a column's handler refuse one code and take both.
    QTest::keyClick(Ventana(), Qt::Key_Backspace);
    QTest::keyClick(Ventana(), Qt::Key_8);
    // The 8 is a proper quantity, so here it is the handler that refuses. The next key still
    // replaces it, and the text is 7 and not 87.
    m_deja = false;
    QTest::keyClick(Ventana(), Qt::Key_Return);
    HazLoAplazado();
    QTest::keyClick(Ventana(), Qt::Key_7);
    QCOMPARE(texto(), QString("7"));
}

void tst_salidas_celda::unaFilaRechazadaNoSeEsconde_data()
{
    QTest::addColumn<bool>("filtra");
    QTest::newRow("by a filter") << true;
    QTest::newRow("by closing its group") << false;
}

void tst_salidas_celda::unaFilaRechazadaNoSeEsconde()
{
    QFETCH(bool, filtra);
    AbreRejilla(true);
    // The cast holds because AbreRejilla(true) has put the root view of the advanced grid into
    // m_celdas.
    auto* vista = static_cast<Qtitan::GridTableView*>(m_celdas.data());
    Teclea("9");
    Emite();
    // A filter on quantity 2 would hide the row with its typed 9, and closing the groups would
    // fold it away. Either one has to store the row first, which the issued invoice refuses.
    if (filtra)
        vista->filter()->Pon({m_cantidad, Qtitan::GridFilterValueCondition::Igual, 2});
    else
        vista->modelController()->AbreGrupos(false);
    QTRY_COMPARE(m_mensajes.size(), 1);
    QTRY_VERIFY(Editor() && Editor()->isAncestorOf(QApplication::focusWidget()));
    QCOMPARE(Editor()->property("text").toString(), QString("9"));
    // The first line still has a place among the rows that are shown, so it was not hidden with
    // its edit.
    QVERIFY(vista->FilaDeModelo(0) >= 0);
    QTest::keyClick(Ventana(), Qt::Key_Escape);
    QVERIFY(!m_vista->EstaEditando());
}

void tst_salidas_celda::unaFilaRechazadaNoCierraElPaso()
{
    QFETCH(bool, titan);
    AbreRejilla(titan);
    Teclea("9");
    Emite();
    CierraVentana();
    QVERIFY(m_dialogo->isVisible());
    // The rule gives its message first, then the window asks whether to close all the same;
    // m_persona says No.
    QCOMPARE(m_cuestiones, 1);
    QCOMPARE(m_mensajes.size(), 1);
    // Back in the cell.
    QTRY_VERIFY(Editor() && Editor()->isAncestorOf(QApplication::focusWidget()));
    QCOMPARE(Editor()->property("text").toString(), QString("9"));
    // The second attempt tries to store again and gets a second message. With Yes the window
    // closes, and the line keeps its 2.
    m_respuesta = QMessageBox::Yes;
    m_dialogo->close();
    QVERIFY(!m_dialogo->isVisible());
    QCOMPARE(m_mensajes.size(), 2);
    QCOMPARE(Guardada(), ZCDecimal(2));
}

void tst_salidas_celda::elegirUnaFilaAceptaElDialogo_data()
{
    QTest::addColumn<QByteArray>("rejilla");
    QTest::addColumn<bool>("acepta");
    QTest::newRow("to look at") << QByteArray("ARTICULOS") << true;
    QTest::newRow("to write in") << QByteArray("LINEAS") << false;
}

/// And the button of a dialog in which a record is chosen leaves without one.
void tst_salidas_celda::cerrarNoEligeNada()
{
    auto* procesador = new ZCProcesadorListaClient(m_cliente->NuevaFicha("LINEAS").release());
    procesador->InitObjetoMain(Busca(GetEstibador()->GetCaja("ribera.zca"), moRejilla, "LINEAS"));
    procesador->SetTabladir(m_lineas);
    // The second argument differs from that of the other dialogs here: this one is opened to
    // choose a record.
    m_dialogo = std::make_unique<ZCPVCDlg>(nullptr, true);
    QVERIFY(m_dialogo->InitProcesador(procesador));
    m_celdas = m_dialogo->findChild<ZCMapRejillaTableView*>();
    m_dialogo->show();
    QVERIFY(QTest::qWaitForWindowActive(m_dialogo.get()));
    Foto(m_dialogo.get(), "elige");
    auto* cierra = m_dialogo->findChild<QPushButton*>();
    // The search takes the first button that it finds, so the text shows that it is the right one.
    QCOMPARE(cierra->text(), QString("Cerrar"));
    Pulsa(cierra, cierra->rect().center());
    QTRY_VERIFY(!m_dialogo->isVisible());
    QCOMPARE(m_dialogo->result(), int(QDialog::Rejected));
}

/// After the form that the row opens; in a grid to write in it begins an edit.
void tst_salidas_celda::elegirUnaFilaAceptaElDialogo()
{
    QFETCH(QByteArray, rejilla);
    QFETCH(bool, acepta);
    ZCTabladir lista;
    // A single record, so the Return below can only mean that one.
    lista.Add(m_otro->Lee(rejilla.constData(), "ID").first().GetRegistro().GetDir());
    auto* procesador = new ZCProcesadorListaClient(m_cliente->NuevaFicha(rejilla.constData()).release());
    procesador->InitObjetoMain(Busca(GetEstibador()->GetCaja("ribera.zca"), moRejilla, rejilla.constData()));
    procesador->SetTabladir(lista);
    m_dialogo = std::make_unique<ZCPVCDlg>(nullptr, false);
    QVERIFY(m_dialogo->InitProcesador(procesador));
    m_vista = qobject_cast<ZCPVControlCeldas*>(m_dialogo->GetPVC());
    m_celdas = m_vista->findChild<ZCMapRejillaTableView*>();
    m_dialogo->show();
    QVERIFY(QTest::qWaitForWindowActive(m_dialogo.get()));
    m_celdas->setFocus();
    QTest::keyClick(Ventana(), Qt::Key_Return);
    QTRY_COMPARE(m_vista->EstaEditando(), !acepta);
    QTRY_COMPARE(m_dialogo->isVisible(), !acepta);
    // QDialog starts with a result of Rejected, so this also holds for the dialog that is still
    // open with its edit.
    QCOMPARE(m_dialogo->result(), int(acepta ? QDialog::Accepted : QDialog::Rejected));
    // The form opens only in the grid to look at; m_persona closes it again, after which the
    // dialog is accepted.
    QCOMPARE(m_formularios.size(), acepta ? 1 : 0);
}

void tst_salidas_celda::cancelarSueltaLaFila_data()
{
    QTest::addColumn<bool>("deja");
    QTest::newRow("allowed") << true;
    QTest::newRow("refused") << false;
}

/// An invoice whose line is being changed. Its cancel button stays open to everybody, and drops the line.
void tst_salidas_celda::cancelarSueltaLaFila()
{
    QFETCH(bool, deja);
    auto ficha = m_cliente->NuevaFicha("FACTURAS");
    QVERIFY(ficha->Leer(m_otro->LeeUna("FACTURAS", "ID", m_factura).GetRegistro().GetDir()));
    auto* procesador = new ZCProcesadorFichaClient(std::move(ficha));
    procesador->InitObjetoMain(Busca(GetEstibador()->GetCaja("ribera.zca"), moFormulario, "FACTURA"));
    m_dialogo = std::make_unique<ZCFormularioDlg>(nullptr);
    QVERIFY(m_dialogo->InitProcesador(procesador));
    m_dialogo->show();
    QVERIFY(QTest::qWaitForWindowActive(m_dialogo.get()));
    auto* forma = qobject_cast<ZCPVControlFormulario*>(m_dialogo->GetPVC());
    m_vista = qobject_cast<ZCPVControlCeldas*>(forma->GetControlPVC("LINEAS"));
    m_celdas = m_vista->findChild<ZCMapRejillaTableView*>();
    // Within the form the quantity stands one column further than in the grid that AbreRejilla
    // opens.
    m_cantidad = 4;
    QTRY_COMPARE(m_celdas->model()->index(0, m_cantidad).data().toString(), QString("2"));
    Teclea("9");
    connect(m_vista,
            QOverload<EMISignalEventoConnect, QWidget*, const ZCIdentificadorPrimario&, QEvent*, bool*>::of(
                &ZCPVControl::signalPVC),
            this, [deja](EMISignalEventoConnect senal, QWidget*, const ZCIdentificadorPrimario&, QEvent*, bool* ok) {
                *ok = *ok && (deja || senal != sgPierdeFoco);
            });
    auto* cancela = qobject_cast<QWidget*>(forma->GetControl("CANCELAR"));
    QVERIFY(cancela);
    m_respuesta = QMessageBox::Yes;
    Pulsa(cancela, cancela->rect().center());
    QTRY_VERIFY(!m_dialogo->isVisible());
    // The typed 9 is dropped with the form, and nobody is told of an error.
    QCOMPARE(Guardada(), ZCDecimal(2));
    QCOMPARE(m_mensajes, QStringList());
}

void tst_salidas_celda::loCalculadoSigueAlPrecioDeOtro_data()
{
    QTest::addColumn<bool>("titan");
    QTest::addColumn<int>("cuando");
    QTest::addColumn<bool>("suDescuento"); // the colleague's has changed, too
    // Two grids, three moments and two changes by the colleague give 12 cases. For the moment of
    // storing, the advanced grid uses the signal after it and the plain grid the one before it.
    for (const bool titan : {false, true})
        for (const auto& [nombre, cuando] : {std::pair("typed", sgValueChanged),
                                             {"left", sgPierdeFoco},
                                             {"stored", titan ? sgEdicionAceptada : sgPreEdicionAceptada}})
            for (const bool suDescuento : {false, true})
                QTest::addRow("%s, %s, %s", titan ? "advanced grid" : "grid", nombre, suDescuento ? "both" : "price")
                    << titan << int(cuando) << suDescuento;
}

/// The discount of a line goes by its amount, which a handler works out.
void tst_salidas_celda::loCalculadoSigueAlPrecioDeOtro()
{
    QFETCH(bool, titan);
    QFETCH(int, cuando);
    QFETCH(bool, suDescuento);
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    ZCMapObjeto* rejilla = caja->GetObjeto(titan ? moTitanGrid : moRejilla, Id(titan ? "VENTAS" : "LINEAS"));
    // Signals of a column need its identifier in the connection; those of the whole view are
    // connected with an empty one.
    const bool deColumna = cuando == sgValueChanged || cuando == sgPierdeFoco;
    const QString cantidad = titan ? GetColumnaTitanGrid(rejilla, 5)->GetIdentificador().GetTexto() : "CANTIDAD";
    ZCMapObjeto* manejador = Nuevo(rejilla, moEventoSlot, "CALCULA", "Calcula");
    // The handler sets the discount to price times quantity divided by 10 in the record under
    // edit.
    PonPasos(manejador,
             {{ciInterfazPVCGetFichaEdicion, {""}, {{ciModificarCampo, {"DESCUENTO", "#PRECIO*#CANTIDAD/10"}, {}}}}});
    ZCMapObjeto* conexion = rejilla->NewObjeto(moEventoConnect);
    SetIDCompuestoControlEventoConnect(conexion, deColumna ? cantidad : QString());
    SetSignalEventoConnect(conexion, EMISignalEventoConnect(cuando));
    SetIDSlotEventoConnect(conexion, Id("CALCULA"));
    // Runs at the end even if a check fails. The window goes first, then the connection, then the
    // handler that it names, so nothing in use loses what it refers to.
    const auto quita = qScopeGuard([&] {
        m_dialogo.reset();
        rejilla->DeleteObjeto(conexion);
        rejilla->DeleteObjeto(manejador);
    });
    AbreRejilla(titan);
    Teclea("4");
    Ficha suya = m_otro->Lee("LINEAS", "ID", m_factura).at(0);
    m_otro->Bloquea(suya);
    // The colleague stores another price while the 4 is still only in the editor. In half of the
    // cases the discount changes as well, and that value must not win over the calculated one.
    m_otro->Modifica(suya.Pon("PRECIO", 20).Pon("DESCUENTO", suDescuento ? 5 : 0));
    m_otro->Confirma();
    QVERIFY2(m_vista->AceptaEdicion(), qPrintable(m_mensajes.join('|')));
    const Ficha guardada = m_otro->Lee("LINEAS", "ID", m_factura).at(0);
    // The price is the colleague's 20 and the quantity the typed 4, so the discount has to be 20 *
    // 4 / 10 = 8. The handler's result must follow the new price, whichever moment it is connected
    // to.
    QCOMPARE(guardada.Texto("PRECIO") + '|' + guardada.Texto("CANTIDAD").trimmed() + '|' + guardada.Texto("DESCUENTO"),
             QString("20.00|4|8.00"));
    QCOMPARE(m_mensajes, QStringList());
}

QTEST_MAIN(tst_salidas_celda)
#include "tst_salidas_celda.moc"
