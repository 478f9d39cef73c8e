/*
 * Drives the dialogs in which a developer picks controls, objects, tables, commands, object types
 * and enumeration values, mostly through the keys, filters and buttons a person would use. A table
 * of maker functions lets two tests run the same checks on each kind of dialog; the other tests
 * look into one dialog or its model. The tests share one sample solution, made once before the
 * first of them, with forms and processes in an application box and tables in a data box. Tests
 * that need other data create it and remove it again. Last choices kept in static members or
 * settings outlive a dialog, so tests that depend on them set them before building one.
 */
#include "basegui/app/ZCApplication.h"
#include "basegui/app/ZCSettings.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/MultiVista.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCMapCaja.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"
#include "devgui/editors/values/ZCEditBrowserControles.h"
#include "devgui/pickers/ZCComandosDlg.h"
#include "devgui/pickers/ZCComandosModel.h"
#include "devgui/pickers/ZCControlesTreeDlg.h"
#include "devgui/pickers/ZCControlesTreeModel.h"
#include "devgui/pickers/ZCDlgEnumSelect.h"
#include "devgui/pickers/ZCDlgGaleriaObjetos.h"
#include "devgui/pickers/ZCEditBrowserComandos.h"
#include "devgui/pickers/ZCGaleriaObjetos.h"
#include "devgui/pickers/ZCGaleriaObjetosModel.h"
#include "devgui/pickers/ZCSelectMapObjetoDlg.h"
#include "devgui/pickers/ZCSelectMapTablaDlg.h"
#include "devgui/pickers/ZCTablaCamposModel.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"
#include "tests/core/values/Plazos.h"

#include <QAbstractProxyModel>
#include <QComboBox>
#include <QLineEdit>
#include <QListWidget>
#include <QPushButton>
#include <QScopeGuard>
#include <QSignalSpy>
#include <QTest>
#include <QTimer>
#include <QToolButton>
#include <QTreeView>
#include <QWheelEvent>

#include <memory>

/// A dialog, and what it gives back.
struct Selector
{
    // Owns the dialog. The function below holds a plain pointer to the same dialog, so it may be
    // called only while this member is alive.
    std::unique_ptr<QDialog> dialogo;
    std::function<QString()> elegido;
};
using HazSelector = std::function<Selector(const QString& marcado)>;
// Lets a maker function travel through a QVariant, which the data columns and QFETCH of Qt Test
// need.
Q_DECLARE_METATYPE(HazSelector)

/// The dialogs in which a developer chooses something.
class tst_selectores : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();

    void byKeysAlone_data();
    void byKeysAlone();
    // Takes over the same rows, but the test fetches only the maker and the marked value; the keys
    // and the other result are left unread.
    void lookingChangesNothing_data() { byKeysAlone_data(); }
    void lookingChangesNothing();

    void controlsOfAForm();
    void aViewThatContainsItselfEnds();
    void theFilterOfCommands_data();
    void theFilterOfCommands();
    void commandsUnderOtherNames();
    void wordsLeadToTheRecord_data();
    void wordsLeadToTheRecord();
    void commandsThatAreNotAllowed();
    void theChosenCommandGoesToTheComboBox();
    void thePickerOfControlsWritesThePath();
    void tablesAsScriptsNameThem();
    void aRememberedObjectOfAnotherBoxIsNotTaken();
    void theGalleryOffersWhatTheBoxCanHold();
    void theMouseOnlyShowsHelp();
    void theGalleryCreatesWhatIsMarked();
    void choicesOfAnEnumeration();
    void fieldsInTheirOrder();

private:
    // Forms are looked up in the application box and tables in the data box, by their exact
    // identifier.
    ZCMapObjeto* Formulario(const char* id) const { return sol.aplicacion->GetObjeto(moFormulario, QLatin1String(id)); }
    ZCMapObjeto* Tabla(const char* id) const { return sol.datos->GetObjeto(moTabla, QLatin1String(id)); }
    ZCMapObjeto* Instruccion() const
    {
        // The first step of a process in the sample. The process has to exist there, since the
        // result of the lookup is used at once.
        return sol.aplicacion->GetObjeto(moProceso, QLatin1String("VER_FACTURA"))->GetObjetoEn(moInstruccion, 0);
    }
    static void Muestra(QDialog& dialogo)
    {
        // Keys are sent to the widget that has the focus, so this waits until the window is
        // exposed and some child has taken it. Without the wait focusWidget() could still be null.
        dialogo.show();
        QVERIFY(QTest::qWaitForWindowExposed(&dialogo));
        dialogo.activateWindow();
        QTRY_VERIFY(dialogo.focusWidget());
    }

    // Declared before the solution and therefore destroyed after it.
    std::unique_ptr<ZCApplication> aplicacion;
    Solucion sol;
};

void tst_selectores::initTestCase()
{
    aplicacion = std::make_unique<ZCApplication>(QStringLiteral("prueba"));
    sol = CreaSolucion();
}

void tst_selectores::byKeysAlone_data()
{
    // Each row gives a function that builds a fresh dialog with a given mark. The marked value
    // must be written just as the dialog gives it back, because byKeysAlone compares the two as
    // text.
    QTest::addColumn<HazSelector>("haz");
    QTest::addColumn<QString>("marcado");   // empty: nothing that the dialog has
    QTest::addColumn<QList<int>>("teclas"); // which lead to another one
    QTest::addColumn<QString>("otro");

    const HazSelector controles = [this](const QString& marcado) {
        auto* d = new ZCControlesTreeDlg(Formulario("FACTURA"), false, true, nullptr);
        // A path that leads to no control leaves the tree without a mark, which is the state that
        // an empty value asks for.
        d->SetControlSelect(marcado.isEmpty() ? QStringLiteral("NO.HAY") : marcado);
        return Selector{std::unique_ptr<QDialog>(d), [d] { return d->GetControlSelect(); }};
    };
    // Home goes to the first row, the form itself, whose path is the empty string. Here an empty
    // result is thus a real choice and not a missing one.
    QTest::newRow("controls") << controles << "FECHA" << QList<int>{Qt::Key_Home} << "";
    const HazSelector objetos = [this](const QString& marcado) {
        // The last choice is static and would be marked in the next dialog. It is cleared so that
        // an empty value really means no mark.
        ZCSelectMapObjetoDlg::m_pMOLastSelect.clear();
        auto* d = new ZCSelectMapObjetoDlg(sol.aplicacion, false, nullptr);
        if (!marcado.isEmpty())
            d->SetMapObjetoSelect(Formulario(marcado.toLatin1().constData()));
        return Selector{std::unique_ptr<QDialog>(d), [d] {
                            const ZCMapObjeto* o = d->GetMapObjetoSelect();
                            return o ? o->GetIdentificador().GetTexto() : QString();
                        }};
    };
    QTest::newRow("objects") << objetos << "ARTICULO" << QList<int>{Qt::Key_Down} << "AVISO";
    const HazSelector tablas = [this](const QString& marcado) {
        ZCSelectMapTablaDlg::m_pMOLastSelect.clear();
        auto* d = new ZCSelectMapTablaDlg(sol.aplicacion, nullptr);
        if (!marcado.isEmpty())
            d->SetMapObjetoSelect(Tabla("FACTURAS")->GetObjeto(moCampo, ZCIdentificadorPrimario(marcado)));
        return Selector{std::unique_ptr<QDialog>(d), [d] { return d->GetIdObjetoSelect(); }};
    };
    // CLIENTE is a field that links to another table. The first Right opens it and the second
    // steps to its first child, so the answer becomes the dotted path CLIENTE.ID.
    QTest::newRow("tables") << tablas << "CLIENTE" << QList<int>{Qt::Key_Right, Qt::Key_Right} << "CLIENTE.ID";
    const HazSelector comandos = [this](const QString& marcado) {
        auto* d = new ZCComandosDlg(Instruccion(), nullptr);
        if (!marcado.isEmpty())
            d->SetCurrentCmd(marcado.toInt());
        return Selector{std::unique_ptr<QDialog>(d), [d] { return QString::number(d->GetCmdSelected()); }};
    };
    // Four letters of a word are enough to choose a command. The incomplete "mens" gives
    // ciCestaMensaje, whereas commandsUnderOtherNames expects ciMensaje for the whole word.
    QTest::newRow("commands") << comandos << "0" << QList<int>{Qt::Key_M, Qt::Key_E, Qt::Key_N, Qt::Key_S}
                              << QString::number(ciCestaMensaje);
    const HazSelector galeria = [this](const QString& marcado) {
        // The gallery takes its first mark and its view from the settings, so both are written
        // before the dialog is built. A last object of -1 marks nothing.
        ZCSettings ajustes(QStringLiteral("GaleriaObjetos"));
        ajustes.setValue(QStringLiteral("UltimoObjApp"), marcado.isEmpty() ? -1 : marcado.toInt());
        ajustes.setValue(QStringLiteral("ViewMode"), 1);
        ajustes.sync();
        auto* d = new ZCDlgGaleriaObjetos(sol.aplicacion);
        // The result code of this dialog is the chosen object type itself, not QDialog::Accepted.
        return Selector{std::unique_ptr<QDialog>(d), [d] { return QString::number(d->result()); }};
    };
    QTest::newRow("gallery") << galeria << QString::number(moFormulario) << QList<int>{Qt::Key_Down}
                             << QString::number(moFormularioQML);
    // The same choices are offered once as a list and once as a drop-down box, and both must
    // answer alike to the keys.
    for (bool desplegable : {false, true}) {
        const HazSelector enumeracion = [desplegable](const QString& marcado) {
            auto* d = new ZCDlgEnumSelect(nullptr, "Título", "Rótulo", moNinguno, desplegable);
            ZCEnumList lista;
            // Fills in entries 0, 1 and 2, or none when nothing is to be marked. The value is not
            // handed to the dialog: "0" fits because the first entry starts out marked, and one
            // Down leads to "1".
            for (int i = 0; i < 3 && !marcado.isEmpty(); ++i)
                lista.addItem(QStringLiteral("Entrada %1").arg(i), i);
            d->SetEnumList(lista);
            return Selector{std::unique_ptr<QDialog>(d), [d] { return d->GetSelectedEnum().toString(); }};
        };
        QTest::newRow(desplegable ? "drop-down box" : "list") << enumeracion << "0" << QList<int>{Qt::Key_Down} << "1";
    }
}

void tst_selectores::byKeysAlone()
{
    // Three dialogs are built from each row: one accepted untouched, one accepted after the keys
    // have moved the mark, and one with nothing marked, which Return must not accept.
    QFETCH(HazSelector, haz);
    QFETCH(QString, marcado);
    QFETCH(QList<int>, teclas);
    QFETCH(QString, otro);
    Selector igual = haz(marcado);
    Muestra(*igual.dialogo);
    QTest::keyClick(igual.dialogo->focusWidget(), Qt::Key_Return);
    QVERIFY(!igual.dialogo->isVisible());
    QCOMPARE(igual.elegido(), marcado); // what was marked comes back

    Selector cambiado = haz(marcado);
    Muestra(*cambiado.dialogo);
    // The focus is asked for again before each key, because a key may have moved it to another
    // widget.
    for (int tecla : teclas)
        QTest::keyClick(cambiado.dialogo->focusWidget(), Qt::Key(tecla));
    // The keys that move the mark must not close the dialog by themselves; only Return does.
    QVERIFY(cambiado.dialogo->isVisible());
    QTest::keyClick(cambiado.dialogo->focusWidget(), Qt::Key_Return);
    QVERIFY(!cambiado.dialogo->isVisible());
    QCOMPARE(cambiado.elegido(), otro);

    Selector nada = haz(QString());
    Muestra(*nada.dialogo);
    // Watches the signal and not the window, since what matters is that no acceptance is announced
    // without a choice.
    QSignalSpy aceptado(nada.dialogo.get(), &QDialog::accepted);
    QTest::keyClick(nada.dialogo->focusWidget(), Qt::Key_Return);
    QVERIFY(aceptado.isEmpty());
}

void tst_selectores::lookingChangesNothing()
{
    QFETCH(HazSelector, haz);
    QFETCH(QString, marcado);
    // Other tests work on the same solution, so both boxes start from a known unmodified state.
    // Whatever is modified at the end then comes from this dialog.
    sol.datos->SetUnModified();
    sol.aplicacion->SetUnModified();
    Selector s = haz(marcado);
    Muestra(*s.dialogo);
    // finished() is emitted for acceptance and for rejection alike, so this catches the dialog
    // closing in either way.
    QSignalSpy cerrado(s.dialogo.get(), &QDialog::finished);
    for (int tecla : {Qt::Key_Down, Qt::Key_Down, Qt::Key_Right, Qt::Key_Up, Qt::Key_Left, Qt::Key_PageDown})
        QTest::keyClick(s.dialogo->focusWidget(), Qt::Key(tecla));
    for (auto* vista : s.dialogo->findChildren<QAbstractItemView*>()) {
        // A dialog may hold views that are not on display at the moment, and a user could not
        // reach those with the mouse.
        if (!vista->isVisible())
            continue;
        const QPoint centro = vista->viewport()->rect().center();
        QTest::mouseMove(vista->viewport(), centro);
        // An angle of -120 is one notch of a common mouse wheel, turned towards the user. The
        // event is sent straight to the viewport and has been handled when sendEvent returns.
        QWheelEvent rueda(centro, vista->viewport()->mapToGlobal(centro), {}, {0, -120}, Qt::NoButton, Qt::NoModifier,
                          Qt::NoScrollPhase, false);
        QCoreApplication::sendEvent(vista->viewport(), &rueda);
        QTest::mouseClick(vista->viewport(), Qt::LeftButton, Qt::NoModifier, centro);
    }
    // Has to come before reject(), which emits finished() itself.
    QVERIFY(cerrado.isEmpty());
    s.dialogo->reject();
    QVERIFY(!sol.datos->IsModified() && !sol.aplicacion->IsModified());
}

// Controls

static QStringList Sendas(const ZCControlesTreeModel& modelo, const QModelIndex& desde = QModelIndex(), int fondo = 9)
{
    // Walks the tree depth first and puts each path before those of its children. The depth counts
    // down from 9 and the loop stops at 0, so nine levels are listed at most and a model that
    // nests without end cannot hang the test.
    QStringList sendas;
    for (int fila = 0; fondo && fila < modelo.rowCount(desde); ++fila) {
        const QModelIndex indice = modelo.index(fila, 0, desde);
        QString senda;
        modelo.GetIDCompuesoAt(indice, senda);
        sendas << senda << Sendas(modelo, indice, fondo - 1);
    }
    return sendas;
}

void tst_selectores::controlsOfAForm()
{
    const ZCMapObjeto* articulo = Formulario("ARTICULO");
    ZCControlesTreeModel modelo(articulo, false, true, nullptr);
    QCOMPARE(modelo.rowCount(), 2); // the form and the frame
    const QStringList sendas = Sendas(modelo);
    QVERIFY(sendas.contains("MOVIMIENTOS.FECHA"));
    QVERIFY(sendas.contains(".AUTOEXEC.STATUS_BAR"));
    // Path to index and back to path must give the same text for each row, the empty path of the
    // form included.
    for (const QString& senda : sendas) {
        QString otra;
        modelo.GetIDCompuesoAt(modelo.GetIndexIDCompuesto(senda), otra);
        QCOMPARE(otra, senda);
    }
    // An unknown part at the front is skipped and MOVIMIENTOS is still found, while an unknown
    // part at the end, as in MOVIMIENTOS.NO_HAY below, gives no index. Letter case counts:
    // "movimientos" is not found either.
    QVERIFY(modelo.GetIndexIDCompuesto("NO_HAY.MOVIMIENTOS").isValid()); // passed over
    for (const char* senda : {"MOVIMIENTOS.NO_HAY", "movimientos", ".", ".OTRO", ".autoexec"})
        QVERIFY2(!modelo.GetIndexIDCompuesto(senda).isValid(), senda);

    // With the second argument true only the controls that contain others are listed: MOVIMIENTOS
    // stays, but its column FECHA and the plain control NOMBRE go.
    const QStringList contenedores = Sendas(ZCControlesTreeModel(articulo, true, false, nullptr));
    QVERIFY(contenedores.contains("MOVIMIENTOS"));
    QVERIFY(!contenedores.contains("MOVIMIENTOS.FECHA") && !contenedores.contains("NOMBRE"));

    const ZCMapObjeto* marco = sol.aplicacion->GetObjeto(moMarco, QLatin1String("AUTOEXEC"));
    ZCControlesTreeModel delMarco(marco, false, false, nullptr);
    QCOMPARE(delMarco.rowCount(), 1);
    QVERIFY(Sendas(delMarco).contains("STATUS_BAR"));
    // Seen from the frame itself, the long path with the leading dot and the short one must name
    // the same row.
    QCOMPARE(delMarco.GetIndexIDCompuesto(".AUTOEXEC.STATUS_BAR"), delMarco.GetIndexIDCompuesto("STATUS_BAR"));
}

void tst_selectores::aViewThatContainsItselfEnds()
{
    ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
    ZCMapObjeto* una = caja->NewObjeto(moMultiVista);
    ZCMapObjeto* otra = caja->NewObjeto(moMultiVista);
    // Each of the two views gets both una and otra, so each contains itself and the other, and
    // following the links blindly would never end.
    for (ZCMapObjeto* contenida : {una, otra}) {
        SetIdObjetoMultiVista(una, contenida == una, {moMultiVista, contenida->GetFullID()});
        SetIdObjetoMultiVista(otra, contenida == una, {moMultiVista, contenida->GetFullID()});
    }
    // Only the root and the other view are listed. Neither appears again below itself, although
    // both are linked there.
    QCOMPARE(Sendas(ZCControlesTreeModel(una, false, false, nullptr)),
             (QStringList{"", otra->GetIdentificador().GetTexto()}));
    // The box was made for this test alone and is closed so that it does not stay open for the
    // next ones.
    GetEstibador()->CerrarCaja(caja);
}

void tst_selectores::thePickerOfControlsWritesThePath()
{
    ZCEditBrowserControles editor;
    editor.m_mapaPrincipal = Formulario("ARTICULO");
    editor.m_porColumnas = true;
    editor.SetID("MOVIMIENTOS");
    QVERIFY(!editor.m_boton->isHidden());
    // The click further down does not return until the modal dialog closes. The timer is therefore
    // set first and fires inside the event loop of that dialog, where it checks the path it opened
    // with, changes it and accepts.
    QTimer::singleShot(0, &editor, [] {
        auto* dialogo = qobject_cast<ZCControlesTreeDlg*>(QApplication::activeModalWidget());
        QCOMPARE(dialogo->GetControlSelect(), QString("MOVIMIENTOS"));
        dialogo->SetControlSelect("MOVIMIENTOS.FECHA");
        dialogo->accept();
    });
    editor.m_boton->click();
    QCOMPARE(editor.text(), QString("MOVIMIENTOS.FECHA"));
    // QLineEdit::setText clears the modified flag, so the editor has to set it again for a picked
    // path to count as an edit by the user.
    QVERIFY(editor.m_pLineEdit->isModified());
}

// Commands

void tst_selectores::theFilterOfCommands_data()
{
    QTest::addColumn<QString>("filtro");
    QTest::addColumn<QString>("conserva"); // a command that stays
    // This one must be gone as a complete text, while the text that stays need only be part of
    // some row.
    QTest::addColumn<QString>("quita");
    // The word is typed without its accent and must still find "acción".
    QTest::newRow("accents") << "accion"
                             << "Interfaz: Ejecutar acción"
                             << "Libre";
    // The filter is read as a regular expression that ignores case: "^lib.e$" fits the whole of
    // "Libre" and nothing longer.
    QTest::newRow("expression") << "^lib.e$"
                                << "Libre"
                                << "Interfaz: Ejecutar acción";
    // A lone question mark is no valid expression, and neither is the open bracket in the next
    // row. Such text has to be searched for literally instead of emptying the list or matching
    // everything.
    QTest::newRow("question mark") << "?"
                                   << "?"
                                   << "Libre";
    QTest::newRow("bracket") << "("
                             << "("
                             << "Libre";
}

void tst_selectores::theFilterOfCommands()
{
    QFETCH(QString, filtro);
    QFETCH(QString, conserva);
    QFETCH(QString, quita);
    ZCComandosDlg dialogo(Instruccion(), nullptr);
    auto* linea = dialogo.findChild<QLineEdit*>();
    const QAbstractItemModel* lista = dialogo.findChild<QTreeView*>()->model();
    // Without a filter the top rows are the groups. With one, the matching commands themselves
    // stand at the top level, so the loop below reads only that level.
    const int grupos = lista->rowCount();
    linea->setText(filtro);
    QStringList textos;
    for (int fila = 0; fila < lista->rowCount(); ++fila)
        textos << lista->index(fila, 0).data().toString();
    QVERIFY2(!textos.filter(conserva).isEmpty(), qPrintable(textos.join('\n')));
    QVERIFY(!textos.contains(quita));
    const int comando = dialogo.GetCmdSelected();
    QVERIFY(comando >= 0); // the first that is allowed
    // Clearing the filter brings the groups back and must keep the chosen command, so the user can
    // see where it belongs.
    linea->clear();
    QCOMPARE(lista->rowCount(), grupos);
    QCOMPARE(dialogo.GetCmdSelected(), comando);
}

/// People look for a command under the word that they know.
void tst_selectores::commandsUnderOtherNames()
{
    ZCComandosDlg dialogo(Instruccion(), nullptr);
    auto* filtro = dialogo.findChild<QLineEdit*>();
    const QAbstractItemModel* lista = dialogo.findChild<QTreeView*>()->model();
    // Setting the text is enough to filter and mark anew; the answer is the command that Return
    // would take at that point.
    const auto primero = [&](const char* palabra) {
        filtro->setText(QString::fromUtf8(palabra));
        return dialogo.GetCmdSelected();
    };
    // Spanish words, the names used in code and short phrases lead to the same commands: both "si"
    // and "if" give ciIf. "condicion" again works without its accent.
    for (const auto& [palabra, comando] : {std::pair{"variable", ciSetVariableLocal},
                                           {"asignar", ciSetVariableLocal},
                                           {"si", ciIf},
                                           {"condicion", ciIf},
                                           {"bucle", ciFor},
                                           {"for", ciFor},
                                           {"if", ciIf},
                                           {"mensaje", ciMensaje},
                                           {"cambiar el campo", ciModificarCampo},
                                           {"get campo", ciGetCampo}}) // and no obsolete one
        QCOMPARE(primero(palabra), int(comando));
    QVERIFY(primero("flujo") >= 0); // of the group
    // One word of the group is not enough once others are added that fit nothing: the list must
    // end up empty.
    primero("flujo que no hay");
    QCOMPARE(lista->rowCount(), 0);
}

void tst_selectores::wordsLeadToTheRecord_data()
{
    QTest::addColumn<int>("origen");
    QTest::addColumn<int>("comando");
    // The row is named after the search word itself, and the test reads the word back from the
    // tag. Two rows must therefore not share a word.
    const auto caso = [](const char* palabra, EMIOrigenDeDatos origen, EMIComandoInstruccion comando) {
        QTest::newRow(palabra) << int(origen) << int(comando);
    };
    caso("guardar", odLista, ciModificarFichaSeleccionada);
    caso("grabar", odLista, ciModificarFichaSeleccionada);
    caso("marcar", odLista, ciModificarFichaSeleccionada);
    caso("borrar", odLista, ciEliminarFichaSeleccionada);
    caso("buscar", odLista, ciBusqueda);
    caso("rechazar", odFicha, ciSetRetornoProcesoNo);
    caso("impedir", odFicha, ciSetRetornoProcesoNo);
    caso("error", odFicha, ciSetRetornoProcesoNo);
    caso("avisar", odFicha, ciMensaje);
}

/// From the third letter on a word lists what does that, and the whole word puts it first.
void tst_selectores::wordsLeadToTheRecord()
{
    QFETCH(int, origen);
    QFETCH(int, comando);
    const QString palabra = QLatin1String(QTest::currentDataTag());
    // A process of its own on CLIENTES, so that its origin can be changed without touching the
    // sample. The guard deletes it even when a check returns early. The dialog is declared later
    // and so goes first, while its instruction still exists.
    ZCMapObjeto* proceso = Nuevo(sol.aplicacion, moProceso, "PALABRAS", "Palabras", Tabla("CLIENTES"));
    const auto fin = qScopeGuard([proceso] { delete proceso; });
    SetTipoOrigenProceso(proceso, EMIOrigenDeDatos(origen));
    // One step is needed, because the dialog is opened on instruction 0 of the process.
    PonPasos(proceso, {{ciRem, {}, {}}});
    ZCComandosDlg dialogo(proceso->GetObjetoEn(moInstruccion, 0), nullptr);
    auto* filtro = dialogo.findChild<QLineEdit*>();
    const QAbstractItemModel* lista = dialogo.findChild<QTreeView*>()->model();
    // Types the word letter by letter: "guardar" is tried as gua, guar, guard, guarda and guardar.
    // The command must be listed at each stage, but it need not be first until the word is
    // complete.
    for (int letras = 3; letras <= palabra.size(); ++letras) {
        filtro->setText(palabra.left(letras));
        QVERIFY2(!lista->match(lista->index(0, 0), Qt::EditRole, comando, 1, Qt::MatchExactly).isEmpty(),
                 qPrintable(filtro->text()));
        const int elegido = dialogo.GetCmdSelected(); // which Return takes
        // The commands between these two values may be listed, but must not be what is marked
        // while someone is still typing, as Return would take them.
        QVERIFY(elegido < ciRecorrerListaEliminandoFichas || elegido > ciRecorrerListaLecturaEscritura);
    }
    QCOMPARE(lista->index(0, 0).data(Qt::EditRole).toInt(), comando);
    QCOMPARE(dialogo.GetCmdSelected(), comando);

    // Swaps the origin while the dialog is open, and the row must follow. If the command does not
    // accept the new origin, the tooltip and the accessible description both give the reason;
    // otherwise both are empty.
    SetTipoOrigenProceso(proceso, origen == odLista ? odFicha : odLista);
    const bool gris = !AceptaOrigenComandoInstruccion(EMIComandoInstruccion(comando), GetTipoOrigenProceso(proceso));
    for (const Qt::ItemDataRole rol : {Qt::ToolTipRole, Qt::AccessibleDescriptionRole})
        QCOMPARE(lista->index(0, 0).data(rol).toString(),
                 QString(gris ? "Trabaja con una lista, y aquí hay una sola ficha" : ""));
}

void tst_selectores::commandsThatAreNotAllowed()
{
    ZCMapObjeto* instruccion = Instruccion();
    ZCComandosModel modelo(instruccion, nullptr);
    // Each command number has a row in the model unless its group is giPendientes.
    for (int comando = 0; comando < ciNumeroDeComandos; ++comando)
        QCOMPARE(modelo.GetIndiceComando(comando).isValid(),
                 GetGrupoInstrucciones(EMIComandoInstruccion(comando)) != giPendientes);

    ZCComandosDlg dialogo(instruccion, nullptr);
    dialogo.SetCurrentCmd(155); // of a TCP protocol only
    // -1 stands for no choice. accept() must then do nothing, so the result keeps its initial
    // value, Rejected.
    QCOMPARE(dialogo.GetCmdSelected(), -1);
    dialogo.accept();
    QCOMPARE(dialogo.result(), int(QDialog::Rejected));
}

void tst_selectores::theChosenCommandGoesToTheComboBox()
{
    ZCEditBrowserComandos browser;
    auto* combo = new QComboBox;
    browser.SetWidget(combo, false);
    ZCComandosDlg otro(Instruccion(), nullptr);
    otro.findChild<QLineEdit*>()->setText("mensaje");
    const int permitido = otro.GetCmdSelected();
    // The entries get the indexes 0, 1 and 2, in that order, and carry the command number as their
    // data. The permitted command is thus at index 2.
    for (int comando : {0, 155, permitido})
        combo->addItem(GetDescripcionComandoInstruccion(EMIComandoInstruccion(comando)), comando);
    QSignalSpy activado(&browser, &ZCEditBrowserComandos::ComandoActivated);
    // No timer is waiting to close a dialog here, so the button must not open one as long as there
    // is no instruction.
    browser.m_boton->click(); // without an instruction
    QVERIFY(activado.isEmpty());
    browser.m_pMapInstruccion = Instruccion();
    const auto elige = [&](int comando) {
        QTimer::singleShot(0, &browser, [comando] {
            auto* dialogo = qobject_cast<ZCComandosDlg*>(QApplication::activeModalWidget());
            dialogo->SetCurrentCmd(comando);
            dialogo->accept();
            // accept() leaves the dialog open for a command that is not allowed. It is then
            // rejected, as otherwise the click would never return.
            if (dialogo->isVisible())
                dialogo->reject();
        });
        browser.m_boton->click();
    };
    elige(permitido);
    // The signal carries the index in the combo box, not the number of the command.
    QCOMPARE(activado.value(0).value(0).toInt(), 2);
    QCOMPARE(combo->currentIndex(), 2);
    // Takes out command 0 and moves the permitted one from index 2 to 1. That is why the last
    // check compares its data and not the index.
    combo->removeItem(0);
    elige(0);   // the combo box lacks it
    elige(155); // not allowed

    // Still the one signal from the first choice: neither a command missing from the combo box nor
    // a forbidden one adds another.
    QCOMPARE(activado.size(), 1);
    QCOMPARE(combo->currentData().toInt(), permitido);
}

// Objects and tables

void tst_selectores::tablesAsScriptsNameThem()
{
    ZCSelectMapTablaDlg dialogo(sol.aplicacion, nullptr);
    dialogo.SetMapObjetoSelect(Tabla("CLIENTES"));
    // A table comes back as the reference that scripts use, whereas its fields and indexes come
    // back as their bare identifier.
    QCOMPARE(dialogo.GetIdObjetoSelect(), Tabla("CLIENTES")->GetIdRefForJavaScript());
    const ZCMapObjeto* campo = Tabla("CLIENTES")->GetObjetoEn(moCampo, 1);
    dialogo.SetMapObjetoSelect(campo);
    QCOMPARE(dialogo.GetIdObjetoSelect(), campo->GetIdentificador().GetTexto());
    const ZCMapObjeto* indice = Tabla("CLIENTES")->GetObjetoEn(moIndice, 0);
    dialogo.SetMapObjetoSelect(indice);
    QCOMPARE(dialogo.GetIdObjetoSelect(), indice->GetIdentificador().GetTexto());
    // The tree is made anew when plural links are.
    GetEstibador()->ReinitHistoricos();
    // The mark must survive the rebuilding of the tree, and the button must stay usable with it.
    QCOMPARE(dialogo.GetMapObjetoSelect(), indice);
    QVERIFY(dialogo.findChild<QPushButton*>()->isEnabled());
}

void tst_selectores::aRememberedObjectOfAnotherBoxIsNotTaken()
{
    // The remembered object is shared by all dialogs of this class. The first one works on the
    // data box, cannot show a form and so has nothing to accept. It must also leave the memory
    // alone, since the second dialog is to start from it.
    ZCSelectMapObjetoDlg::m_pMOLastSelect = Formulario("FACTURA");
    ZCSelectMapObjetoDlg ajeno(sol.datos, false, nullptr); // which does not see the forms
    ajeno.accept();
    QCOMPARE(ajeno.result(), int(QDialog::Rejected));
    ZCSelectMapObjetoDlg propio(sol.aplicacion, false, nullptr);
    propio.accept();
    QCOMPARE(propio.result(), int(QDialog::Accepted));
    QCOMPARE(propio.GetMapObjetoSelect(), Formulario("FACTURA"));
}

// The gallery

void tst_selectores::theGalleryOffersWhatTheBoxCanHold()
{
    // Writes each group as one line, "group: class, class", so that a whole gallery can be
    // compared at once and in order.
    const auto grupos = [](ZCMapCaja* caja) {
        const ZCGaleriaObjetosModel modelo(caja, nullptr);
        QStringList lineas;
        for (int i = 0; i < modelo.rowCount(); ++i) {
            const QModelIndex grupo = modelo.index(i, 0);
            QStringList clases;
            for (int j = 0; j < modelo.rowCount(grupo); ++j)
                clases << modelo.index(j, 0, grupo).data().toString();
            lineas << grupo.data().toString() + ": " + clases.join(", ");
        }
        return lineas;
    };
    QCOMPARE(grupos(sol.datos),
             QStringList{"Principal: Búsqueda, Cola, Constante, Dibujo, Esquema, Función, Índice "
                         "complejo, Librería externa, Proceso, Tabla, Tabla estática, Tubo de ficha, Tubo de lista, "
                         "Variable"});
    const QStringList con = {
        "Datos: Constante",
        "Interfaz: Acción, Control Svg, Dibujo, Imagen Svg, Marco, Menú, Toolbar",
        "Vistas de datos: Alternador de lista, Árbol visor de tablas, Bloc de formularios, Casillero, ComboView, "
        "Formulario, Formulario QML, Informe, ListView, Lista QML, MultiVista, Rejilla, Rejilla avanzada, ViewFlow",
        "Búsquedas: Búsqueda, Cesta, Localizador, Lupa",
        "Ejecución: Cola, Función, Proceso, Tubo de ficha, Tubo de lista",
        "Otros objetos: Dispositivo serie, Esquema, Impresora lógica, Librería externa, Protocolo "
        "TCP/IP"};
    QCOMPARE(grupos(sol.aplicacion), con);
    // A new application box on its own offers fewer classes: views and processes shrink to what is
    // listed below. A group left without classes keeps its heading, hence "Búsquedas: " with
    // nothing after it.
    ZCMapCaja* sola = GetEstibador()->NewCajaAplicacion();
    QStringList sin = con;
    sin[2] = "Vistas de datos: Formulario, Formulario QML";
    sin[3] = "Búsquedas: ";
    sin[4] = "Ejecución: Cola, Función, Proceso";
    QCOMPARE(grupos(sola), sin);
    GetEstibador()->CerrarCaja(sola);
}

void tst_selectores::theMouseOnlyShowsHelp()
{
    ZCSettings(QStringLiteral("GaleriaObjetos")).setValue(QStringLiteral("UltimoObjApp"), int(moFormulario));
    ZCSettings(QStringLiteral("GaleriaObjetos")).setValue(QStringLiteral("ViewMode"), 1);
    ZCDlgGaleriaObjetos dialogo(sol.aplicacion);
    Muestra(dialogo);
    auto* vista = qobject_cast<QAbstractItemView*>(dialogo.focusWidget());
    QVERIFY(vista);
    // Hovers over the first entry while the one from the settings is marked. Accepting must return
    // the marked type, so the pointer may not move the mark.
    QTest::mouseMove(vista->viewport(), vista->visualRect(vista->model()->index(0, 0)).center());
    HazLoAplazado();
    dialogo.accept();
    QCOMPARE(dialogo.result(), int(moFormulario));
}

void tst_selectores::theGalleryCreatesWhatIsMarked()
{
    ZCSettings(QStringLiteral("GaleriaObjetos")).setValue(QStringLiteral("UltimoObjApp"), -1);
    ZCSettings(QStringLiteral("GaleriaObjetos")).setValue(QStringLiteral("ViewMode"), 0);
    ZCDlgGaleriaObjetos dialogo(sol.aplicacion);
    Muestra(dialogo);
    const QToolButton* crear = dialogo.findChild<ZCGaleriaObjetos*>()->m_botonCrear;
    // Nothing is marked at first, so there is nothing to create. A class enables the button, and
    // going back to its group, which is only a heading, must disable it again.
    QVERIFY(!crear->isEnabled());
    auto* arbol = dialogo.findChild<QTreeView*>();
    const QModelIndex grupo = arbol->model()->index(0, 0);
    arbol->setCurrentIndex(arbol->model()->index(0, 0, grupo));
    QVERIFY(crear->isEnabled());
    arbol->setCurrentIndex(grupo);
    QVERIFY(!crear->isEnabled());
}

// Choices and fields

void tst_selectores::choicesOfAnEnumeration()
{
    ZCDlgEnumSelect dialogo(nullptr, "Título", QString(), moTrigger, false);
    ZCEnumList lista;
    // Accepting with an empty list must leave an invalid value and not some default entry.
    dialogo.SetEnumList(lista);
    dialogo.accept();
    QVERIFY(!dialogo.GetSelectedEnum().isValid());
    lista.addItem("Uno", 7);
    dialogo.SetEnumList(lista);
    // The second call shows that a list replaces the one before: one entry must remain, not two.
    dialogo.SetEnumList(lista);
    QCOMPARE(dialogo.findChild<QListWidget*>()->count(), 1);
    dialogo.accept();
    QCOMPARE(dialogo.GetSelectedEnum().toInt(), 7);
}

void tst_selectores::fieldsInTheirOrder()
{
    ZCTablaCamposModel modelo(nullptr);
    const ZCMapObjeto* tabla = Tabla("CLIENTES");
    // The index returned is valid only if the table was already the current one. The first call
    // therefore gives none, and the repeated call further down does.
    QVERIFY(!modelo.SetMapTabla(tabla).isValid());
    for (const char* texto : {"A", "B", "C"})
        modelo.AddCampo(tabla->GetObjetoEn(moCampo, *texto - 'A'), texto);
    // Taken after the fields are added, because a table without fields has no row, as the final
    // check shows.
    const QModelIndex nodo = modelo.index(0, 0);
    const auto textos = [&] {
        QString todos;
        for (int fila = 0; fila < modelo.rowCount(nodo); ++fila)
            todos += modelo.index(fila, 0, nodo).data().toString();
        return todos;
    };
    QCOMPARE(textos(), QString("ABC"));
    // The first field cannot go up nor the last one down, and an invalid index says so. A move
    // that works returns the new place, row 1 for the first field.
    QVERIFY(!modelo.SubeCampo(modelo.index(0, 0, nodo)).isValid());
    QVERIFY(!modelo.BajaCampo(modelo.index(2, 0, nodo)).isValid());
    QCOMPARE(modelo.BajaCampo(modelo.index(0, 0, nodo)).row(), 1);
    QCOMPARE(textos(), QString("BAC"));
    // The field object has to move along with its text: row 0 now shows B and must hold field 1.
    QCOMPARE(modelo.GetMapCampo(modelo.index(0, 0, nodo)), tabla->GetObjetoEn(moCampo, 1));
    // The row of the table itself cannot be removed. Removing row 1 of "BAC" takes out A and
    // leaves "BC".
    QVERIFY(!modelo.BorraCampo(nodo));
    QVERIFY(modelo.BorraCampo(modelo.index(1, 0, nodo)));
    QCOMPARE(textos(), QString("BC"));
    QVERIFY(modelo.SetMapTabla(tabla).isValid()); // the same keeps them
    QCOMPARE(modelo.rowCount(modelo.index(0, 0)), 2);
    // The byte \xD1 is Ñ in Latin-1. The escape ends before the O, which is no hexadecimal digit,
    // so the text is #AÑO. It becomes row 2, after the two fields that were left.
    modelo.AddCampo(tabla->GetObjetoEn(moCampo, 0), "#A\xD1O"); // identifiers are Latin-1
    QCOMPARE(modelo.index(2, 0, modelo.index(0, 0)).data().toString(), QString("#AÑO"));
    // Another table drops the fields gathered so far, unlike setting the same one again.
    modelo.SetMapTabla(Tabla("FACTURAS"));
    QCOMPARE(modelo.rowCount(), 0);
}

// The class with Q_OBJECT is defined in this source file, so the moc file has to be included after
// it.
QTEST_MAIN(tst_selectores)
#include "tst_selectores.moc"
