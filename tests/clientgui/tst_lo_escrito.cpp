/*
 * Opens fields of a sample application in real views, types or pastes text as a user would, and
 * compares what is stored with what was shown. Edita builds and opens the view, Escribe writes and
 * leaves the field, and EscribeEn adds the ways that go through modal dialogs and reads the result
 * back. The rows come as bit masks of places, so one case runs in several views. The shared state
 * is the box that receives the new forms and grids, the open dialog, and a widget inside it that
 * is clicked to leave the field. initTestCase has to come first, because the tables CITAS and
 * VISITAS exist only after it.
 */
#include "basegui/display/ZCCalendar.h"
#include "basegui/editors/ZCTecleado.h"
#include "basegui/grid/Grid.h"
#include "clientgui/grids/ZCPVControlCeldas.h"
#include "clientgui/lists/ListaComandos.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/runner/dialogs/ZCLocalizadorDlg.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/TextoVisible.h"
#include "core/kinds/Control.h"
#include "core/kinds/Localizador.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TitanCol.h"
#include "devgui/pickers/ZCDlgSubObjetos.h"
#include "devgui/widgets/ZCMapRejillaTableView.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/forms/BancoFormularios.h"

#include <QClipboard>
#include <QComboBox>
#include <QLabel>
#include <QTreeView>
#include <QVBoxLayout>

/// Whatever is typed or pasted into a field, in a form and in both grids: it is stored as the field shows it, or it
/// stays there with a reason, and nothing is stored.
class tst_lo_escrito : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    // Runs after each row, also a failed one, so that no dialog of one row stays open to take the
    // keys of the next.
    void cleanup() { m_dialogo.reset(); }
    void loQueSeVeSeGuarda_data();
    void loQueSeVeSeGuarda();
    void valeLoMismoEnTodasPartes_data();
    void valeLoMismoEnTodasPartes();
    void quienSeParaSigueEscribiendo();
    void laOtraMitadDeUnMomentoQueda();
    void sinNadaEscritoNoHayFicha();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    /// The last two: in an editor of text, whatever it is, and in one for a variable of the form.
    enum EVista { EnFormulario, EnRejilla, EnAvanzada, EnLinea, EnVariable };
    // These are bits: 3 in a case means that the text is typed in one row and pasted in another.
    enum EManera { Tecleado = 1, Pegado = 2 };
    // Where else people write: for a link that shows the field, in front of all records, and in dialogs.
    enum EOtraParte {
        // Goes on counting where EVista ends, so that one int names either: 0 to 4 are views that
        // Edita opens, 5 to 9 are these, and NumeroDePartes is 10.
        EnEnlace = EnVariable + 1,
        EnTodaLaLista,
        EnLocalizador,
        EnPregunta,
        EnPreguntaDeTexto,
        NumeroDePartes
    };
    /// A record to write in.
    zdir CreaFicha(const QByteArray& tabla);
    // The keys go to the window and not to a widget, so whatever has the focus gets them, as with
    // a real keyboard. The key code is that of the capital letter, while the text keeps the letter
    // as written.
    static void PulsaLetras(QWindow* ventana, const QString& letras)
    {
        for (const QChar letra : letras)
            QTest::sendKeyEvent(QTest::Click, ventana, Qt::Key(letra.toUpper().unicode()), QString(letra), {});
    }
    /// Types or pastes over what stands there, and leaves the field. False when it did not show that.
    bool Escribe(QWidget* editor, const QString& escrito, bool pega);
    /// Writes into that field of "CITAS", or for it. What has become of it; empty when it is refused.
    ZCDato EscribeEn(int parte, const QByteArray& campo, const QString& escrito);
    /// A variable that takes what the field does.
    static ZCMapObjeto* PonVariableComo(const QByteArray& campo, ZCMapObjeto* en);
    /// The field of the record in a view of that kind, ready to be written in. It has the keyboard.
    QWidget* Edita(EVista, const char* tabla, const char* formula, zdir);
    // Takes the first property that the widget has: plainText for an editor of several lines,
    // currentText for a combo box, text for a plain line. A widget with none of them gives an
    // empty text.
    static QString Texto(const QWidget* editor)
    {
        for (const char* propiedad : {"plainText", "currentText", "text"})
            if (editor->property(propiedad).isValid())
                return editor->property(propiedad).toString();
        return {};
    }

    // The box "ribera.zca", set in initTestCase. Forms and grids made here stay in it until the
    // end, so later rows find them again.
    ZCMapCaja* m_caja = nullptr;
    // Made along with the rows of valeLoMismoEnTodasPartes, and written afresh at the start of
    // each of them.
    zdir m_cita = 0; ///< the only one
    // Owns the open view. Editors and m_fuera lie inside it and are gone once it is reset.
    std::unique_ptr<QDialog> m_dialogo;
    // The button ACEPTAR in a form, an extra line of text above the cells in a grid. Edita sets it
    // anew for each view.
    QWidget* m_fuera = nullptr; ///< a click there leaves the field, and stores
};

// Starts the sessions and then defines two more tables. They have to be complete before the last
// two calls, which prepare the running client for them.
void tst_lo_escrito::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_caja = GetEstibador()->GetCaja("ribera.zca");
    m_caja->SetBloqueada(true);
    // Only this client knows it: its records live in memory.
    ZCMapCaja* datos = GetEstibador()->GetCaja("ribera.zcd");
    datos->SetBloqueada(true);
    // One field for each kind of value that is written differently: an hour, a moment, a day, a
    // yes or no, and numbers with one, two and three decimals. PESO has three because "1.234" can
    // then be a weight with decimals as well as a thousand and more.
    Tabla citas(datos, "CITAS", "Citas", "Cita");
    citas.Codigo("Código", gclSiguiente, 5);
    citas.Simple("HORA", "Hora", tcHora);
    citas.Simple("AVISO", "Aviso", tcTiempo);
    citas.Simple("DIA", "Día", tcFecha);
    citas.Numero("HORAS", "Horas", 3, 1);
    citas.Numero("PRECIO", "Precio", 8, 2);
    citas.Numero("PESO", "Peso", 8, 3);
    citas.Simple("HECHA", "Hecha", tcBooleano);
    // Each index has the name of its field, and EscribeEn relies on that to pick it in the
    // locator. Only ID must be unique. HECHA has no index, so its rows leave out the places that
    // look a record up.
    for (const char* campo : {"ID", "DIA", "AVISO", "PRECIO", "PESO"})
        citas.Indice(campo, campo, strcmp(campo, "ID") ? tiAceptaRepetidas : tiClaveUnica, {campo});
    SetResidenciaTabla(citas.Objeto(), rtMemoria);
    // Needed for the link alone: a visit shows the fields of its CITA, and writing there looks for
    // the record instead of changing it.
    Tabla visitas(datos, "VISITAS", "Visitas", "Visita");
    visitas.Codigo("Código", gclSiguiente, 5);
    visitas.Enlace("CITA", "Cita", "CITAS");
    visitas.Indice("ID", "Código", tiClaveUnica, {"ID"});
    SetResidenciaTabla(visitas.Objeto(), rtMemoria);
    // The client was started before these tables existed, so its caches and the tables in memory
    // are made by hand here.
    auto* sucursal = static_cast<ZCMainSucursalRunData*>(m_cliente->GetRaiz()->GetSucursalHija("ribera.zcd"));
    sucursal->CreaCachesRegistros();
    sucursal->CreaTablasEnMemoria();
}

// Multiplies each case by the views and manners whose bits it has set. A case with the defaults
// gives three views by two manners, six rows; "#HORA" with 15 gives eight.
void tst_lo_escrito::loQueSeVeSeGuarda_data()
{
    QTest::addColumn<int>("vista");
    QTest::addColumn<QByteArray>("tabla");
    QTest::addColumn<QByteArray>("formula");
    QTest::addColumn<QString>("escrito");
    QTest::addColumn<bool>("vale");
    QTest::addColumn<bool>("pega");
    const struct
    {
        const char *tabla, *formula, *escrito;
        bool vale;
        // Bit n stands for the view with value n: 7 is form, grid and advanced grid, and 15 adds
        // the line of text. The 3 is Tecleado and Pegado together.
        int vistas = 7, maneras = 3; ///< bits
    } casos[] = {{"CLIENTES", "#CP", "26001", true},
                 {"CLIENTES", "#CP", "26@01", false},
                 {"CLIENTES", "#CP", "26001-1234-567", false},
                 {"CLIENTES", "#NAME", "Peña y Cía.", true},
                 {"CLIENTES", "#NAME", "Uno de cuyo nombre no cabe todo en el campo que hay", false},
                 {"CLIENTES", "#TELEFONO", "+34 600 123 456", true},
                 {"CLIENTES", "#TELEFONO", "+34 600 Ω", false},
                 {"CLIENTES", "#ALTA", "05/03/2026", true},
                 {"CLIENTES", "#ALTA", "31/02/2026", false},
                 {"CLIENTES", "#ALTA", "05/03/2026 no", false},
                 {"CITAS", "#HORA", "18:30", true, 15},
                 {"CITAS", "#HORA", "12:5x", false, 15},
                 {"CITAS", "#HORA", "6:30 PM", false, 15},
                 {"CITAS", "#AVISO", "05/03/2026 18:30", true},
                 {"CITAS", "#AVISO", "05/03/2026 a las 18", false, 15},
                 {"CITAS", "#AVISO", "12/05/1958 09:00", false, 15},
                 {"CITAS", "#DIA", "12/05/1925", true, 15},
                 {"CITAS", "#DIA", "05/03/2026", true, 1 << EnLinea},
                 {"CITAS", "#DIA", "31/02/26", false, 1 << EnLinea},
                 {"CITAS", "#HORAS", "2,5", true, 1 << EnLinea},
                 {"CITAS", "#HORAS", "2,5 h", false, 1 << EnLinea},
                 {"CITAS", "#HORAS", "2,000", false, 1 << EnLinea},
                 {"CLIENTES", "#NOTAS", "Llamar antes, 10 € de «porte»", true, 1 << EnFormulario},
                 {"CLIENTES", "#TIPO", "Hotel", true, 7, Tecleado},
                 {"LINEAS", "#SERVIDA", "Sí", true, 1 << EnRejilla, Tecleado},
                 {"LINEAS", "#CANTIDAD", "-12", true},
                 {"LINEAS", "#CANTIDAD", "2,5", false},
                 {"LINEAS", "#PRECIO", "12,50", true},
                 {"LINEAS", "#PRECIO", "1,250", false},
                 {"LINEAS", "#PRECIO", "12,505", false},
                 {"LINEAS", "#PRECIO", "8400026000014", false},
                 {"LINEAS", "#DESCUENTO", "100,00", true},
                 {"LINEAS", "#DESCUENTO", "101,00", false},
                 {"LINEAS", "#ARTICULO.NAME", "Molinillo manual", true},
                 {"LINEAS", "#ARTICULO.NAME", "Molinillo que no hay", false},
                 {"LINEAS", "#ARTICULO.ID", "GRA002", true},
                 {"LINEAS", "#ARTICULO.ID", "GRA0029", false}};
    // Indexed by EVista. EnVariable has no name here, because the loop below stops at EnLinea.
    const char* const vistas[] = {"form", "grid", "advanced grid", "line"};
    // The shift binds tighter than the &, so the condition tests a single bit of vistas. "#TIPO"
    // with 7 and Tecleado gives three rows, and none of them pastes.
    for (const auto& caso : casos)
        for (const int vista : {EnFormulario, EnRejilla, EnAvanzada, EnLinea})
            for (const int manera : {Tecleado, Pegado})
                if (caso.vistas & 1 << vista && caso.maneras & manera)
                    QTest::addRow("%s, %s, %s %s", vistas[vista], caso.formula, caso.escrito,
                                  manera == Pegado ? "pasted" : "typed")
                        << vista << QByteArray(caso.tabla) << QByteArray(caso.formula) << QString(caso.escrito)
                        << caso.vale << (manera == Pegado);
}

// Gives the owner a variable called V with the type and decimals of the field. Callers read it
// back by that name, so an owner takes one of them.
ZCMapObjeto* tst_lo_escrito::PonVariableComo(const QByteArray& campo, ZCMapObjeto* en)
{
    const ZCMapObjeto* suyo =
        Busca(GetEstibador()->GetCaja("ribera.zcd"), moTabla, "CITAS")->GetObjeto(moCampo, Id(campo.constData()));
    // Stays for whatever the switch does not name: texts, and also tcHora.
    EMITipoVariable tipo = tvAlfabetico;
    switch (GetTipoCampo(suyo)) {
    case tcNumerico: tipo = tvNumerico; break;
    case tcFecha: tipo = tvFecha; break;
    case tcTiempo: tipo = tvTiempo; break;
    case tcBooleano: tipo = tvBooleano; break;
    default: break;
    }
    return PonVariable(en, "V", tipo, GetDecimalesCampo(suyo));
}

// Makes the form or grid for this field the first time, opens it on the record, and brings the
// editor to the point where keys reach it. Null when any of this fails, which the callers have to
// check. On success m_dialogo and m_fuera belong to the new view.
QWidget* tst_lo_escrito::Edita(EVista vista, const char* tabla, const char* formula, zdir n)
{
    // Drops the # and makes an identifier of a path: "#ARTICULO.NAME" becomes ARTICULO_NAME, and
    // the form for it ESCRITO_ARTICULO_NAME.
    const QByteArray campo = QByteArray(formula + 1).replace('.', '_');
    // Form, line and variable are all forms, and so need different prefixes for the same field.
    // The two grids are objects of other kinds and can share ESCRITO_.
    const QByteArray nombre = (vista == EnLinea ? "LINEA_" : vista == EnVariable ? "VARIABLE_" : "ESCRITO_") + campo;
    const char* const control = campo.constData();
    const char* const id = nombre.constData();
    // EnLinea and EnVariable, the last two of EVista, are forms as well and differ only in what
    // their editor is.
    const bool formulario = vista == EnFormulario || vista >= EnLinea;
    const EMITipoMapObjeto kind = formulario ? moFormulario : vista == EnRejilla ? moRejilla : moTitanGrid;
    // Made once and then found again. loQueSeVeSeGuarda depends on it, as it opens the same view
    // twice in a row.
    if (!m_caja->GetObjeto(kind, Id(id))) {
        if (formulario) {
            // Hides the flag of the same name up to the end of this block.
            Formulario formulario(m_caja, id, "Escrito", tabla, "CLIENTE", 600, 200);
            formulario.Columna(16, 16, 100, 300);
            ZCMapObjeto* editor = formulario.Campo(formula);
            if (vista != EnFormulario)
                SetTipoControl(editor, ctEdicionAlfabetica);
            if (vista == EnVariable) {
                // The editor then shows V in place of the field. What is written goes to the
                // variable of the form, and the record stays as it was.
                PonVariableComo(campo, formulario.Objeto());
                SetContenidoControl(editor, Formula("V"));
            }
            formulario.Botones();
        } else if (vista == EnRejilla) {
            HazEditable(Rejilla(m_caja, id, "Escrito", tabla, nullptr, {{formula, "Escrito", 400}}), {formula});
        } else {
            // Its only column needs both an editor and a way to activate it, and they are set
            // here, since HazEditable is used for the plain grid alone.
            ZCMapObjeto* rejilla = Nuevo(m_caja, moTitanGrid, id, "Escrito", Busca(m_caja, moTabla, tabla));
            ZCMapObjeto* columna = Nuevo(rejilla, moTitanCol, control, "Escrito");
            SetContenidoCuerpoTitanCol(columna, Formula(formula));
            SetAnchoTitanCol(columna, 400);
            SetEditorTitanCol(columna, edtAuto);
            SetEditorFocusPolicyTitanCol(columna, Qtitan::DefaultActivation);
        }
    }
    // A form needs no more than the focus in its control. If it did not open, m_fuera is null as
    // well and nothing may be written.
    if (formulario) {
        m_dialogo = Abre(id, tabla, n);
        m_fuera = m_dialogo ? Control<QWidget>("ACEPTAR") : nullptr;
        auto* editor = m_dialogo ? Control<QWidget>(control) : nullptr;
        if (editor)
            editor->setFocus();
        return editor;
    }
    auto* procesador = new ZCProcesadorListaClient(m_cliente->NuevaFicha(tabla).release());
    procesador->InitObjetoMain(Busca(m_caja, kind, id));
    ZCTabladir lista;
    // A list with just this record, so that it is found in row 0 further down.
    lista.Add(n);
    procesador->SetTabladir(lista);
    auto dialogo = std::make_unique<ZCPVCDlg>(nullptr, false);
    if (!dialogo->InitProcesador(procesador))
        return nullptr;
    // Both kinds of grid are handled as a QAbstractItemView from here on; they differ only in
    // where that view is found.
    QAbstractItemView* celdas = dialogo->findChild<ZCMapRejillaTableView*>();
    if (vista == EnAvanzada)
        celdas = dialogo->findChild<Qtitan::Grid*>()->rootView();
    m_fuera = new QLineEdit(dialogo.get());
    // A list that drops down covers what is below.
    static_cast<QBoxLayout*>(dialogo->layout())->insertWidget(0, m_fuera);
    dialogo->resize(700, 300);
    dialogo->show();
    // Handed over before the waiting, so that cleanup also closes a dialog that did not become
    // active.
    m_dialogo = std::move(dialogo);
    // A cell that reads "..." has no value yet. An editor opened on it could not show what was
    // there before.
    const QModelIndex celda = celdas->model()->index(0, 0);
    if (!QTest::qWaitForWindowActive(m_dialogo.get()) ||
        !QTest::qWaitFor([&] { return celda.data().toString() != QLatin1String("..."); }))
        return nullptr;
    // The click goes to the window at the middle of the cell, in coordinates of the dialog, and so
    // takes the same path as that of a mouse.
    QTest::mouseClick(m_dialogo->windowHandle(), Qt::LeftButton, {},
                      celdas->viewport()->mapTo(m_dialogo.get(), celdas->visualRect(celda).center()));
    // An editor may exist and be hidden; that counts as none.
    const auto editor = [&] {
        QWidget* widget = celdas->indexWidget(celda);
        return widget && widget->isVisible() ? widget : nullptr;
    };
    // Depending on the grid the click alone may have opened the editor, and F2 would then go to
    // the editor itself.
    if (!editor())
        QTest::keyClick(m_dialogo->windowHandle(), Qt::Key_F2);
    QTest::qWaitFor([&] { return editor(); });
    return editor();
}

// Gives the place of a new record with values that differ from those the cases write. CITAS has to
// go through m_cliente, the only session that knows it. The others are stored by m_otro, so the
// client opens what somebody else has written. For CITAS, 0 means that it could not be added.
zdir tst_lo_escrito::CreaFicha(const QByteArray& tabla)
{
    if (tabla == "CITAS") {
        const auto cita = m_cliente->NuevaFicha(tabla.constData());
        cita->InitContenidos();
        return cita->Agregar(0) ? cita->GetDir() : 0;
    }
    Ficha ficha = m_otro->Nueva(tabla.constData());
    // A line cannot stand alone, so an invoice is added first, and its ID is known only after
    // that.
    if (tabla == "LINEAS") {
        Ficha factura = m_otro->Nueva("FACTURAS");
        factura.Pon("CLIENTE", "00001").Pon("FECHA", QDate::currentDate()).Pon("ESTADO", "P");
        m_otro->Agrega(factura);
        ficha.Pon("FACTURA", factura.Texto("ID")).Pon("ARTICULO", "GRA001").Pon("CANTIDAD", 2);
    } else {
        ficha.Pon("NAME", "Antes").Pon("ALTA", QDate(2020, 1, 2));
    }
    m_otro->Agrega(ficha);
    // The record has to be confirmed before another session opens it.
    m_otro->Confirma();
    return ficha.GetRegistro().GetDir();
}

// Selects what is there, writes over it and clicks on m_fuera. The result tells only whether the
// text appeared as written, not whether it was accepted. Edita must have come before, for
// m_dialogo and m_fuera.
bool tst_lo_escrito::Escribe(QWidget* editor, const QString& escrito, bool pega)
{
    QWindow* ventana = m_dialogo->windowHandle();
    // Ctrl+A makes the new text replace the old one. A combo box does without it.
    if (!qobject_cast<QComboBox*>(editor))
        QTest::keyClick(ventana, Qt::Key_A, Qt::ControlModifier);
    // Goes through the clipboard and Ctrl+V, so that the editor treats it as pasted and not as a
    // series of keys.
    if (pega) {
        QApplication::clipboard()->setText(escrito);
        QTest::keyClick(ventana, Qt::Key_V, Qt::ControlModifier);
    } else {
        PulsaLetras(ventana, escrito);
    }
    // Read before the field is left: afterwards the text may have been put in another form, or the
    // editor may be gone with its dialog.
    const bool mostrado = Texto(editor) == escrito;
    const QPoint fuera = m_fuera->mapTo(m_dialogo.get(), m_fuera->rect().center());
    // An open list takes the first click for itself and only closes. The one after it reaches
    // m_fuera.
    if (QApplication::activePopupWidget())
        QTest::mouseClick(ventana, Qt::LeftButton, {}, fuera); // closes the list
    QTest::mouseClick(ventana, Qt::LeftButton, {}, fuera);
    // What the click has left in the queue is done before the caller looks at the result.
    QCoreApplication::processEvents();
    return mostrado;
}

// Writes, checks on the spot what a refusal looks like, and then opens the record again to see
// what was stored. An accepted text must come back exactly as written, a refused one must leave
// the former value.
void tst_lo_escrito::loQueSeVeSeGuarda()
{
    QFETCH(int, vista);
    QFETCH(QByteArray, tabla);
    QFETCH(QByteArray, formula);
    QFETCH(QString, escrito);
    QFETCH(bool, vale);
    QFETCH(bool, pega);
    const zdir n = CreaFicha(tabla);
    QVERIFY(n);

    // Becomes null by itself if storing closes the view and destroys the editor.
    QPointer<QWidget> editor = Edita(EVista(vista), tabla.constData(), formula.constData(), n);
    QVERIFY(editor);
    const QString antes = Texto(editor);
    // If both were equal, the comparison at the end would hold even when nothing had been stored.
    QVERIFY(antes != escrito);
    // Also a text that is refused has to appear as typed: "26@01" may not turn into "2601" on the
    // way.
    QVERIFY(Escribe(editor, escrito, pega));
    // The editor stays open with the text, and one of the visible labels has to say exactly the
    // reason that ZCTecleado keeps for it.
    if (!vale) {
        QVERIFY(editor && editor->isVisible());
        QCOMPARE(Texto(editor), escrito);
        const QString motivo = ZCTecleado::MotivoDe(editor);
        const auto rotulos = m_dialogo->findChildren<QLabel*>();
        QVERIFY(!motivo.isEmpty());
        QVERIFY(std::any_of(rotulos.begin(), rotulos.end(),
                            [&](const QLabel* r) { return r->isVisible() && r->text() == motivo; }));
    }
    // Somebody else sees it, or what was there before.
    m_dialogo.reset();
    editor = Edita(EVista(vista), tabla.constData(), formula.constData(), n);
    QVERIFY(editor);
    // For "31/02/2026" in ALTA this is again the second of January 2020 that CreaFicha had put
    // there.
    QCOMPARE(Texto(editor), vale ? escrito : antes);
}

// Besides the rows it makes what they share: a grid, a locator that shows it, and the record. Qt
// calls it once before the first row, so none of them is made twice.
void tst_lo_escrito::valeLoMismoEnTodasPartes_data()
{
    Rejilla(m_caja, "DE_CITAS", "Citas", "CITAS", nullptr, {{"#DIA", "Día", 400}});
    ZCMapObjeto* localizador = Nuevo(m_caja, moLocalizador, "DE_CITAS", "", Busca(m_caja, moTabla, "CITAS"));
    SetRejillaLocalizador(localizador, Ref(m_caja, moRejilla, "DE_CITAS"));
    // The locator then offers an index for each of the fields, and EscribeEn chooses among them.
    SetTodosLosIndicesLocalizador(localizador, true);
    m_cita = CreaFicha("CITAS");
    QTest::addColumn<int>("parte");
    QTest::addColumn<QByteArray>("campo");
    QTest::addColumn<QString>("escrito");
    QTest::addColumn<QString>("queda");
    QTest::addColumn<QLocale>("idioma");
    QTest::addColumn<QString>("antes");
    // Places whose editor takes any text, whatever the type of the field.
    constexpr int deTextos = 1 << EnLinea | 1 << EnVariable | 1 << EnTodaLaLista | 1 << EnPreguntaDeTexto;
    // Places that write into a record which already has a value, so that half a moment can be
    // completed from the other half.
    constexpr int deFichas = 1 << EnFormulario | 1 << EnRejilla | 1 << EnAvanzada | 1 << EnLinea | 1 << EnTodaLaLista;
    // Places with an editor of numbers. Its complement, used for PESO, is everywhere else.
    constexpr int deNumeros = 1 << EnFormulario | 1 << EnRejilla | 1 << EnAvanzada | 1 << EnPregunta;
    // Digits are no pattern for a date and are copied as they stand. Only yyyy is replaced, which
    // gives the third of April of the current year, the one that "3/4" should mean.
    const QString este = QDate::currentDate().toString("03/04/yyyy");
    const struct
    {
        const char *campo, *escrito;
        QString queda;   ///< empty when it is refused
        // With ~0 the case runs in all ten places; the bits above them are not looked at.
        int partes = ~0; ///< bits
        QLocale idioma{QLocale::Spanish};
        // What the field holds beforehand. With "30/12/2026 12:00" there, "17:45" changes the hour
        // and keeps the day, and "5/3/27" changes the day and keeps 12:00.
        const char* antes = "";
    } casos[] = {{"DIA", "3/4/75", "03/04/1975"},
                 {"DIA", "3/4", este},
                 {"DIA", "030427", "03/04/2027"},
                 {"DIA", "3 abril", este},
                 {"DIA", "2027-04-03", "03/04/2027", 1 << EnTodaLaLista},
                 {"DIA", "31/02/2027", ""},
                 {"AVISO", "3/4/75 9:5", "03/04/1975 9:05", ~(1 << EnPregunta)},
                 {"AVISO", "17:45", "30/12/2026 17:45", deFichas, QLocale::Spanish, "30/12/2026 12:00"},
                 {"AVISO", "5/3/27", "05/03/2027 12:00", deFichas, QLocale::Spanish, "30/12/2026 12:00"},
                 {"PRECIO", "1.234,5", "1234.5"},
                 {"PRECIO", "1.000", "1000"},
                 {"PRECIO", "12.5", "12.5"},
                 {"PRECIO", "1,000", ""},
                 {"PESO", "1,234", "1.234"},
                 // It could be either. An editor of numbers writes the decimal point at once, for whatever key.
                 {"PESO", "1.234", "1.234", deNumeros},
                 {"PESO", "1.234", "", ~deNumeros},
                 {"HECHA", "sí", "1", deTextos},
                 {"HECHA", "quizá", "", deTextos},
                 {"DIA", "4/3/75", "04/03/1975", ~0, QLocale::English},
                 {"PRECIO", "1,234.5", "1234.5", ~0, QLocale::English},
                 {"PRECIO", "1,000", "1000", ~0, QLocale::English},
                 {"PRECIO", "1.000", "", ~0, QLocale::English}};
    // In the order of EVista followed by EOtraParte, since parte is the index.
    const char* const partes[] = {"form", "grid",       "advanced grid", "line",     "variable",
                                  "link", "whole list", "locator",       "question", "question of text"};
    for (const auto& caso : casos)
        for (int parte = 0; parte < NumeroDePartes; ++parte)
            if (caso.partes & 1 << parte)
                QTest::addRow("%s, %s, %s", caso.escrito, qPrintable(caso.idioma.name()), partes[parte])
                    << parte << QByteArray(caso.campo) << QString(caso.escrito) << caso.queda << caso.idioma
                    << QString(caso.antes);
}

// Takes one of three ways: a dialog that a timer answers, a view from Edita, or the change of a
// whole list. Then it reads the value from where it was meant to go. The caller must have prepared
// m_cita before, with the value to be found or an earlier one.
ZCDato tst_lo_escrito::EscribeEn(int parte, const QByteArray& campo, const QString& escrito)
{
    const ZCMapObjeto* suyo = Busca(m_caja, moTabla, "CITAS")->GetObjeto(moCampo, Id(campo.constData()));
    // In a dialog. What is asked again was refused.
    bool hecho = false;
    // The dialogs run their own event loop, and the call that opens them does not return until
    // they close. So the answers have to come from a timer that is started first.
    QTimer usuario;
    connect(&usuario, &QTimer::timeout, this, [&] {
        // Nothing to answer yet, or just a dialog on its way: the next tick looks again.
        auto* dialogo = qobject_cast<QDialog*>(QApplication::activeModalWidget());
        if (!dialogo || !dialogo->isVisible())
            return;
        // This one only asks which field is meant. It is looked for in the whole tree by its name,
        // and answered without setting hecho, as the real question is still to come.
        if (qobject_cast<ZCDlgSubObjetos*>(dialogo)) {
            auto* arbol = dialogo->findChild<QTreeView*>();
            const QModelIndex primero = arbol->model()->index(0, 0);
            const auto filas = arbol->model()->match(primero, Qt::DisplayRole, suyo->GetNombre(), 1,
                                                     Qt::MatchExactly | Qt::MatchRecursive);
            arbol->setCurrentIndex(filas.value(0));
            return dialogo->accept();
        }
        // The first visit types the answer. If a dialog is still there at a later tick, the text
        // was not accepted, and it is cancelled so that the test goes on with an empty value.
        if (std::exchange(hecho, true))
            return dialogo->reject();
        if (auto* indices = parte == EnLocalizador ? dialogo->findChild<QComboBox*>() : nullptr)
            indices->setCurrentIndex(indices->findText(campo));
        QTest::keyClick(dialogo->focusWidget(), Qt::Key_A, Qt::ControlModifier);
        PulsaLetras(dialogo->windowHandle(), escrito);
        // A message that comes of it keeps the key, and not this timer.
        QTimer::singleShot(0, dialogo, [dialogo] { QTest::keyClick(dialogo->focusWidget(), Qt::Key_Return); });
    });
    usuario.start(20);

    std::unique_ptr<ZCClientFicha> ficha = m_cliente->NuevaFicha("CITAS");
    // The path of the value in the record that is read at the end; for a link it starts in the
    // visit.
    QString ruta = campo;
    zdir n = m_cita;
    ZCDato valor;
    if (parte == EnPregunta || parte == EnPreguntaDeTexto) {
        // The kind of question: "1" for text, "0" for a number, "2" for the rest. Among the rows
        // only DIA gets to the last one.
        const char* tipo = parte == EnPreguntaDeTexto ? "1" : GetTipoCampo(suyo) == tcNumerico ? "0" : "2";
        ZCMapObjeto* proceso = Nuevo(m_caja, moProceso, "PREGUNTA", "Pregunta");
        PonVariableComo(campo, proceso);
        PonPasos(proceso, {{ciPedirDato, {"\"¿Qué?\"", "V", tipo}, {}}});
        ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), proceso);
        procesador.EjecutarProceso(proceso, nullptr, nullptr);
        // Copied before the process is deleted. When the question was cancelled, V has no value
        // and the result is empty.
        valor = *procesador.m_pRunVariables->GetDato(Id("V"));
        // The next row makes a process of the same name.
        m_caja->DeleteObjeto(proceso);
        return valor;
    }
    if (parte == EnLocalizador) {
        const ZCMapObjeto* localizador = Busca(m_caja, moLocalizador, "DE_CITAS");
        ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), localizador);
        ZCLocalizadorDlg dialogo(nullptr);
        // The typed text has to find the record; the value is then read from what was found, not
        // from what was typed. Without a hit the dialog is cancelled and valor stays empty.
        if (dialogo.Init(&procesador, localizador) && dialogo.exec() == QDialog::Accepted) {
            const std::unique_ptr<ZCProcesador> hallado(dialogo.CrearProcesadorFichaSalida());
            hallado->GetFicha()->GetCampo(ruta, valor);
        }
        return valor;
    }
    if (parte == EnTodaLaLista) {
        // The list takes over the record, so another one is made below to read the result.
        ZCProcesadorListaClient lista(ficha.release());
        ZCTabladir todas;
        todas.Add(n);
        lista.SetTabladir(todas);
        PideYModificaCampo(lista, nullptr, false);
        ficha = m_cliente->NuevaFicha("CITAS");
    } else {
        if (parte == EnEnlace) {
            // A visit without a link yet. Writing the day of its CITA must find m_cita and link to
            // it, and "CITA.DIA" then reads through that link.
            ficha = m_cliente->NuevaFicha("VISITAS");
            n = ficha->Agregar(0) ? ficha->GetDir() : 0;
            ruta.prepend("CITA.");
        }
        QWidget* editor = Edita(parte == EnEnlace ? EnFormulario : EVista(parte),
                                parte == EnEnlace ? "VISITAS" : "CITAS", qPrintable('#' + ruta), n);
        if (editor)
            Escribe(editor, escrito, false);
        // Read while the form still exists, because the variable dies with it. A refused text goes
        // on to the record instead, whose field is empty in the rows for this place.
        if (editor && parte == EnVariable && ZCTecleado::MotivoDe(editor).isEmpty())
            return *m_formulario->GetProcesadorInterno()->m_pRunVariables->GetDato(Id("V"));
        m_dialogo.reset();
    }
    // Read again from the store, so that only what has really been saved counts.
    if (ficha->Leer(n))
        ficha->GetCampo(ruta, valor);
    return valor;
}

/// Dates and numbers, also in a hurry.
void tst_lo_escrito::valeLoMismoEnTodasPartes()
{
    QFETCH(int, parte);
    QFETCH(QByteArray, campo);
    QFETCH(QString, escrito);
    QFETCH(QString, queda);
    QFETCH(QLocale, idioma);
    QFETCH(QString, antes);
    // Decides which sign is the decimal point and which of day and month comes first. It has to be
    // set before any editor is made.
    QLocale::setDefault(idioma);
    // Puts Spanish back also when a check below leaves the function early.
    const auto vuelve = qScopeGuard([] { QLocale::setDefault(QLocale(QLocale::Spanish)); });
    // It is there to be found, or still has to be written.
    const bool busca = parte == EnEnlace || parte == EnLocalizador;
    const auto cita = m_cliente->NuevaFicha("CITAS");
    QVERIFY(cita->Leer(m_cita));
    // All five are written for every row, so nothing remains from the one before. For a link or
    // the locator the field already has the expected value: "3/4/75" must find 03/04/1975. A text
    // to be refused finds it empty.
    for (const char* otro : {"DIA", "AVISO", "PRECIO", "PESO", "HECHA"})
        cita->SetCampo(cita->GetRegistro()->GetDiseno().PosicionCampo(Id(otro)), ZCDato(campo != otro ? QString()
                                                                                        : busca       ? queda
                                                                                                      : antes));
    QVERIFY(cita->Modificar(0));
    const ZCDato valor = EscribeEn(parte, campo, escrito);
    QCOMPARE(valor.IsEmpty() ? QString() : TextoVisible(valor), queda);
}

/// Also where the day alone is shown, or the hour.
void tst_lo_escrito::laOtraMitadDeUnMomentoQueda()
{
    // Three editors show the same field AVISO: one its day, one its hour, one its day in a
    // calendar. Changing one half must leave the other half alone.
    Formulario mitades(m_caja, "MITADES", "Mitades", "CITAS", "CLIENTE", 600, 500);
    mitades.Columna(16, 16, 100, 300);
    const QPair<const char*, EMITipoControl> controles[] = {
        {"DIA", ctEdicionFecha}, {"HORA", ctEdicionHora}, {"CALENDARIO", ctCalendario}};
    for (const auto& control : controles) {
        ZCMapObjeto* editor = mitades.Campo("#AVISO");
        SetTipoControl(editor, control.second);
        // All three are made from the same formula, and need names of their own for Teclea and
        // Control to tell them apart.
        QVERIFY(editor->SetIdentificadorOnly(Id(control.first), true));
    }
    mitades.Botones();
    const auto cita = m_cliente->NuevaFicha("CITAS");
    const int aviso = cita->GetRegistro()->GetDiseno().PosicionCampo(Id("AVISO"));
    const QDate dia(2026, 11, 20); // not the day of the test
    QVERIFY(cita->Leer(CreaFicha("CITAS")));
    // The hour starts at noon, so a half that got lost would show up as 0:00.
    cita->SetCampo(aviso, QDateTime(dia, QTime(12, 0)));
    QVERIFY(cita->Modificar(0));
    m_dialogo = Abre("MITADES", "CITAS", cita->GetDir());
    QVERIFY(m_dialogo);
    // Looks at the record that the form is working on. It is not accepted in this test, so each
    // step builds on the one before.
    const auto queda = [&] { return m_formulario->GetFicha()->GetValorCampo(aviso).GetTiempo(); };
    Teclea("HORA", "17:45");
    // Moving the focus away is what hands the typed text over to the record.
    Control<QWidget>("DIA")->setFocus();
    QCOMPARE(queda(), QDateTime(dia, QTime(17, 45)));
    Teclea("DIA", "5/3/27");
    Control<QWidget>("HORA")->setFocus();
    QCOMPARE(queda(), QDateTime(QDate(2027, 3, 5), QTime(17, 45)));
    auto* calendario = Control<ZCCalendar>("CALENDARIO");
    // From the calendar comes a day alone, 19 November; the 17:45 written before has to remain.
    calendario->setFecha(dia.addDays(-1));
    QCOMPARE(queda(), QDateTime(dia.addDays(-1), QTime(17, 45)));
    // By the arrow keys alone, before something else is written.
    QTest::keyClick(calendario, Qt::Key_Right);
    Teclea("HORA", "8:05");
    Control<QWidget>("DIA")->setFocus();
    // The arrow key moved the calendar from the 19th to the 20th, and that day has to be in the
    // record together with the new hour.
    QCOMPARE(queda(), QDateTime(dia, QTime(8, 5)));
    Teclea("HORA", "");
    QTest::keyClick(Control<QWidget>("HORA"), Qt::Key_Delete);
    Control<QWidget>("DIA")->setFocus();
    // Without an hour the moment falls back to the start of its day, but the day itself is kept.
    QCOMPARE(queda(), QDateTime(dia, QTime(0, 0)));
}

/// Nobody has filled in its hours: they are no 0:00.
void tst_lo_escrito::sinNadaEscritoNoHayFicha()
{
    // With 0 in place of a record the form opens on a new one.
    const QWidget* hora = Edita(EnFormulario, "CITAS", "#HORA", 0);
    QVERIFY(hora);
    QCOMPARE(Texto(hora), QString());
    // Only what ACEPTAR gives rise to may count.
    m_mensajes.clear();
    Pulsa("ACEPTAR");
    QVERIFY2(m_mensajes.join(' ').contains("vacía"), qPrintable(m_mensajes.join(' ')));
}

/// A look-up completes what has been typed so far, but not a date that may go on.
void tst_lo_escrito::quienSeParaSigueEscribiendo()
{
    const auto cita = m_cliente->NuevaFicha("CITAS"), visita = m_cliente->NuevaFicha("VISITAS");
    QVERIFY(cita->Leer(CreaFicha("CITAS")) && visita->Agregar(0));
    // A day that "3/1" would already mean in the current year, so the look-up does have a record
    // with which it could complete the text.
    const QDate enero(QDate::currentDate().year(), 1, 3);
    cita->SetCampo(cita->GetRegistro()->GetDiseno().PosicionCampo(Id("DIA")), ZCDato(enero));
    QVERIFY(cita->Modificar(0));
    QWidget* editor = Edita(EnFormulario, "VISITAS", "#CITA.DIA", visita->GetDir());
    QVERIFY(editor);
    QTest::keyClicks(editor, "3/1");
    // The pause of somebody who thinks, long enough for a look-up to start. Had it completed the
    // date, the 2 would end up behind or inside that text instead of giving "3/12".
    QTest::qWait(700);
    QTest::keyClicks(editor, "2");
    QCOMPARE(Texto(editor), QString("3/12"));
}

QTEST_MAIN(tst_lo_escrito)
#include "tst_lo_escrito.moc"
