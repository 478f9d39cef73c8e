/*
 * Drives the explorer's panel and models over the sample solution and checks that trees, boxes and
 * undo stack agree. The solution, the application and the main window are made once and shared, so
 * what a test leaves in a box is there for the next, and some tests undo or restore for that
 * reason. Changes made through the panel land on the undo stack of the main window, where the
 * tests take them back. Modal questions are answered by a timer set just before the call that
 * opens them.
 */
#include "basegui/app/ZCApplication.h"
#include "basegui/app/ZCMainWindow.h"
#include "basegui/models/ZCDragTreeView.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "devgui/explorer/inspectors/ZCInspectorErroresModel.h"
#include "devgui/explorer/inspectors/ZCInspectorUsosDeModel.h"
#include "devgui/explorer/objects/ZCMapCajaModel.h"
#include "devgui/explorer/objects/ZCPanelProyecto.h"
#include "devgui/explorer/objects/ZCProyectoModel.h"
#include "devgui/pickers/ZCDlgGaleriaObjetos.h"
#include "examples/ribera/Solucion.h"

#include <QAbstractItemModelTester>
#include <QMessageBox>
#include <QPushButton>
#include <QTest>
#include <QTimer>
#include <QTreeView>
#include <QUndoStack>

class tst_explorador : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void bothTreesFollowWhatTheBoxHolds();
    void whoUsesItIsNamedBeforeItGoes();
    void aNameIsChangedInItsOwnLanguageAlone();
    void withoutTheLockNothingCanBeTyped();
    void movedEntriesKeepTheirColourAndOrder();
    void aCopiedFolderComesBesideTheOriginal();
    void anOpenFolderIsDraggedWhole();
    void anObjectWithTwoEntriesIsCutOnce();
    void whoUsesATable();
    void theGalleryGivesTheKindOfANewObject();

private:
    /// All rows of a tree as text, by depth.
    static QStringList Filas(const QAbstractItemModel&, const QModelIndex& padre = QModelIndex(), int nivel = 0);

    std::unique_ptr<ZCApplication> m_aplicacion;
    // Has to exist before any panel is used, as its undo stack takes the changes. Declared after
    // the application, it is destroyed before it.
    std::unique_ptr<ZCMainWindow> m_ventana;
    Solucion m_solucion{};
};

// Goes down depth first, each row followed by its children and indented by one space per level, so
// two lists are equal only if order and nesting are equal too. Only column 0 is read.
QStringList tst_explorador::Filas(const QAbstractItemModel& modelo, const QModelIndex& padre, int nivel)
{
    QStringList filas;
    for (int row = 0; row < modelo.rowCount(padre); ++row) {
        const QModelIndex index = modelo.index(row, 0, padre);
        filas += QString(nivel, QLatin1Char(' ')) + index.data().toString();
        filas += Filas(modelo, index, nivel + 1);
    }
    return filas;
}

void tst_explorador::initTestCase()
{
    m_aplicacion = std::make_unique<ZCApplication>(QStringLiteral("prueba"));
    m_ventana = std::make_unique<ZCMainWindow>(QStringLiteral("prueba"));
    m_solucion = CreaSolucion();
    // The data box has to be locked for its entries to be editable, which later tests count on.
    QVERIFY(m_solucion.datos->EstaBloqueada());
}

void tst_explorador::bothTreesFollowWhatTheBoxHolds()
{
    ZCPanelProyecto panel;
    panel.SetCaja(m_solucion.aplicacion);
    const QList<QTreeView*> arboles = panel.findChildren<QTreeView*>();
    QCOMPARE(arboles.size(), 2);
    // Both trees in one list, so that a single comparison covers them.
    const auto filas = [&] {
        QStringList todas = Filas(*arboles.at(0)->model()) + Filas(*arboles.at(1)->model());
        todas.sort(); // what is new comes last, and in its place once the tree is made anew
        return todas;
    };
    const QStringList antes = filas();
    const QByteArray caja = DatosDeCaja(m_solucion.aplicacion);

    ZCMapObjeto* nuevo = panel.NuevoObjeto(moProceso);
    QVERIFY(nuevo);
    // The id is kept as text because undo takes the object out of the box; from here on it is
    // looked up again instead of going through nuevo.
    const QString id = nuevo->GetIdentificador().GetTexto();
    const QStringList con = filas();
    // One entry in each tree and nothing else: a group or folder row that came along would make it
    // three.
    QCOMPARE(con.size(), antes.size() + 2);
    QCOMPARE(con.filter(QRegularExpression(QStringLiteral("^ *%1$").arg(id))).size(), 2);

    m_ventana->GetUndoStack()->undo();
    QCOMPARE(filas(), antes);
    m_ventana->GetUndoStack()->redo();
    QCOMPARE(filas(), con);

    // Deleted by its user, who is asked.
    panel.Muestra(m_solucion.aplicacion->GetObjeto(moProceso, ZCIdentificadorPrimario(id)));
    QVERIFY(panel.GetObjeto());
    // Borra does not return until the question is answered, so the answer has to be queued first;
    // the event loop of the message box then runs it.
    QTimer::singleShot(0, [] {
        auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
        QVERIFY(pregunta);
        pregunta->button(QMessageBox::Yes)->click();
    });
    panel.Borra();
    QVERIFY(!m_solucion.aplicacion->GetObjeto(moProceso, ZCIdentificadorPrimario(id)));
    QCOMPARE(filas(), antes);
    m_ventana->GetUndoStack()->undo();
    QCOMPARE(filas(), con);
    m_ventana->GetUndoStack()->redo();
    QCOMPARE(filas(), antes);
}

/// Also forms and grids that merely work on a table, and scripts, in which nothing else finds it.
void tst_explorador::whoUsesItIsNamedBeforeItGoes()
{
    // The constant lives in the data box and the script that names it in the application box, so
    // its user has to be found across boxes and inside the text of a file.
    ZCMapObjeto* constante = m_solucion.datos->NewObjeto(moConstante);
    constante->SetIdentificadorOnly(ZCIdentificadorPrimario("RECARGO"), true);
    m_solucion.aplicacion->GetBank()
        .NewItemFile(QStringLiteral("recargo.js"))
        ->SetContenido("theApp.constant('" + constante->GetIdRefForJavaScript().toUtf8() + "')");
    ZCPanelProyecto panel;
    panel.SetCaja(m_solucion.datos);
    // Asks to delete the object, answers No so that it stays, and returns what follows "Lo usan:
    // ", or an empty text if the question names no user. texto can be captured by reference, as
    // Borra returns only after the box is closed.
    const auto pregunta = [&panel](const ZCMapObjeto* objeto) {
        panel.Muestra(objeto);
        QString texto;
        QTimer::singleShot(0, [&texto] {
            auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
            QVERIFY(pregunta);
            texto = pregunta->text();
            pregunta->button(QMessageBox::No)->click();
        });
        panel.Borra();
        return texto.section(QStringLiteral("Lo usan: "), 1);
    };
    const QString deTabla = pregunta(m_solucion.datos->GetObjeto(moTabla, ZCIdentificadorPrimario("FACTURAS")));
    // Two commas separate three users, so at least three have to be named.
    QVERIFY2(deTabla.count(QLatin1Char(',')) >= 2, qPrintable(deTabla));
    // The full stop belongs to the question, the slash to the path under which the file is named.
    QVERIFY(pregunta(constante).endsWith(QStringLiteral("/recargo.js.")));
}

void tst_explorador::aNameIsChangedInItsOwnLanguageAlone()
{
    ZCMapCajaModel modelo;
    modelo.SetEditable(true);
    modelo.SetCaja(m_solucion.datos);
    ZCMapObjeto* tabla = m_solucion.datos->GetObjetoEn(moTabla, 0);
    // The language in use has to be another one than this, or typing the new name would overwrite
    // the very text that has to survive.
    const qint32 ingles = ZCStringsMapIdiomas::GetKeyLocale(QLocale(QLocale::English, QLocale::UnitedStates));
    ZCStringsMapIdiomas nombres = tabla->GetNombres();
    nombres.textos.insert(ingles, QStringLiteral("Something"));
    tabla->SetNombres(nombres);
    // The English text was put in directly; the mark is taken off so that the next check sees only
    // what setData does.
    m_solucion.datos->SetUnModified();

    const QModelIndex nombre = modelo.GetIndex(modelo.GetItemObjeto(tabla), 1);
    QVERIFY(modelo.flags(nombre) & Qt::ItemIsEditable);
    // Typing the same text again counts as no change and must not mark the box.
    modelo.setData(nombre, nombre.data(Qt::EditRole));
    QVERIFY(!m_solucion.datos->IsModified());
    QVERIFY(modelo.setData(nombre, QStringLiteral("Otro nombre")));
    QCOMPARE(tabla->GetNombre(), QStringLiteral("Otro nombre"));
    QCOMPARE(tabla->GetNombres().textos.value(ingles), QStringLiteral("Something"));
    m_ventana->GetUndoStack()->undo();
    // The object is fetched from the box again, as undo may have put another in its place. The
    // whole map is compared, English text included.
    QCOMPARE(m_solucion.datos->GetObjetoEn(moTabla, 0)->GetNombres(), nombres);
}

void tst_explorador::withoutTheLockNothingCanBeTyped()
{
    ZCMapCajaModel modelo;
    modelo.SetEditable(true);
    modelo.SetCaja(m_solucion.datos);
    ZCMapObjeto* tabla = m_solucion.datos->GetObjetoEn(moTabla, 0);
    const QModelIndex id = modelo.GetIndex(modelo.GetItemObjeto(tabla));
    // Without the lock the entry can still be chosen and read, but not edited. The model is not
    // told: it has to ask the box each time. The lock is put back because the later tests share
    // this box.
    m_solucion.datos->SetBloqueada(false);
    QVERIFY(!(modelo.flags(id) & Qt::ItemIsEditable));
    QVERIFY(modelo.flags(id) & Qt::ItemIsEnabled);
    m_solucion.datos->SetBloqueada(true);
}

void tst_explorador::movedEntriesKeepTheirColourAndOrder()
{
    ZCMapCaja* caja = m_solucion.datos;
    ZCProyectoModel modelo;
    // Watches every signal of the model and aborts at the first one that does not fit its rows.
    const QAbstractItemModelTester comprueba(&modelo, QAbstractItemModelTester::FailureReportingMode::Fatal);
    modelo.SetCaja(caja);
    ZCProyectoCarpeta* carpeta = caja->GetProyecto().NewCarpeta();
    carpeta->SetTitulo(QStringLiteral("Destino"));
    QVERIFY(modelo.AddCarpeta(carpeta).isValid());
    // 0 is the head of a folder still empty, -1 names no row, and 1 lies inside a folder that by
    // then holds two entries.
    const QList<int> posiciones{0, -1, 1};
    for (int i = 0; i < posiciones.size(); ++i) {
        const ZCMapObjeto* tabla = caja->GetObjetoEn(moTabla, i);
        // The colour belongs to the entry and not to the object, so it would be lost if the move
        // made a new entry without copying it.
        caja->GetProyecto().GetItem(moTabla, tabla->GetIdentificador())->SetColor(Qt::red);
        const QModelIndex nuevo = modelo.MoveItemTo(moTabla, tabla->GetIdentificador(), carpeta, posiciones.at(i));
        QCOMPARE(modelo.GetObjeto(nuevo), tabla);
        QCOMPARE(modelo.GetItem(nuevo)->GetColor(), QColor(Qt::red));
    }
    // A model made anew reads the rows straight from the box. If both agree, the moves have
    // changed the model and the box alike.
    ZCProyectoModel nuevo;
    nuevo.SetCaja(caja);
    QCOMPARE(Filas(modelo), Filas(nuevo));
    // A folder cannot go into itself; the refusal is an invalid index.
    QVERIFY(!modelo.MoveCarpetaTo(carpeta, carpeta, 0).isValid());
}

/// Also when it is still the chosen one, and once more after that.
void tst_explorador::aCopiedFolderComesBesideTheOriginal()
{
    ZCMapCaja* caja = m_solucion.aplicacion;
    ZCProyectoCarpeta& proyecto = caja->GetProyecto();
    const int entradas = proyecto.count();
    ZCPanelProyecto panel;
    panel.SetCaja(caja);
    auto* arbol = panel.findChild<ZCDragTreeView*>();
    // Row 1 at the top has to be a folder, which the check on original confirms.
    arbol->setCurrentIndex(arbol->model()->index(1, 0));
    const ZCProyectoCarpeta* original = panel.GetCarpetaActual();
    QVERIFY(original);
    const int dentro = original->count();
    panel.Copiar();
    // In the first round the original is the chosen folder, in the second the copy just pasted.
    // With n entries at the top there must be n + 1 and then n + 2, while the original keeps its
    // content: no copy may end up inside it.
    for (int copias = 1; copias < 3; ++copias) {
        panel.Pegar(false);
        QCOMPARE(proyecto.count(), entradas + copias);
        QCOMPARE(original->count(), dentro);
        QVERIFY(panel.GetCarpetaActual() != original);
        QCOMPARE(panel.GetCarpetaActual()->GetTitulo(), original->GetTitulo());
        QCOMPARE(panel.GetCarpetaActual()->count(), dentro);
    }
    // Another one that is chosen gets it.
    arbol->setCurrentIndex(arbol->model()->index(2, 0));
    panel.Pegar(false);
    // The copy went into the chosen folder, so the top level has not grown.
    QCOMPARE(proyecto.count(), entradas + 2);
    // The stack is shared by the tests, so this goes back beyond the pastes, over whatever earlier
    // ones have left on it.
    while (m_ventana->GetUndoStack()->canUndo())
        m_ventana->GetUndoStack()->undo();
    QCOMPARE(proyecto.count(), entradas);
}

void tst_explorador::anOpenFolderIsDraggedWhole()
{
    ZCPanelProyecto panel;
    panel.SetCaja(m_solucion.aplicacion);
    panel.resize(500, 900);
    panel.show();
    auto* arbol = panel.findChild<ZCDragTreeView*>();
    const QAbstractItemModel* modelo = arbol->model();
    const QModelIndex carpeta = modelo->index(1, 0);
    const int ya = modelo->rowCount(modelo->index(0, 0)), dentro = modelo->rowCount(carpeta);
    QVERIFY(dentro > 1);
    arbol->setCurrentIndex(carpeta);
    // Selects the first to the last child along with the folder itself, as with an open folder
    // marked together with all it shows.
    arbol->selectionModel()->select({modelo->index(0, 0, carpeta), modelo->index(dentro - 1, 0, carpeta)},
                                    QItemSelectionModel::Select | QItemSelectionModel::Rows);
    // Dropped on the middle of row 0. With 3 entries there and 4 in the dragged folder, row 0 must
    // end with 4 and not 8: the children travel inside their folder and are not moved once more on
    // their own.
    panel.Suelta(arbol->visualRect(modelo->index(0, 0)).center());
    // Indexes are asked for again after the drop, since an ordinary QModelIndex does not outlast a
    // change of the rows.
    const QModelIndex destino = modelo->index(0, 0);
    QCOMPARE(modelo->rowCount(destino), ya + 1);
    QCOMPARE(modelo->rowCount(modelo->index(ya, 0, destino)), dentro);
    m_ventana->GetUndoStack()->undo();
    QCOMPARE(modelo->rowCount(modelo->index(0, 0)), ya);
}

void tst_explorador::anObjectWithTwoEntriesIsCutOnce()
{
    // The cast is not checked: the first entry of the sample project has to be a folder, and its
    // last entry an object.
    auto* carpeta = static_cast<ZCProyectoCarpeta*>(m_solucion.aplicacion->GetProyecto().GetItem(0));
    const ZCProyectoItem* ultima = carpeta->GetItem(carpeta->count() - 1);
    const ZCMapObjeto* objeto = m_solucion.aplicacion->GetObjeto(ultima->GetTipo(), ultima->GetIdentificador());
    QVERIFY(objeto);
    // Copied, because the object is gone after the cut and could not be asked any more.
    const EMITipoMapObjeto kind = objeto->GetTipo();
    const ZCIdentificadorPrimario id = objeto->GetIdentificador();
    // Added before the panel is made, so that its trees read both entries. Cutting the folder then
    // meets the same object twice and may delete it only once.
    carpeta->NewItem(kind, id);
    ZCPanelProyecto panel;
    panel.SetCaja(m_solucion.aplicacion);
    auto* arbol = panel.findChild<ZCDragTreeView*>();
    arbol->setCurrentIndex(arbol->model()->index(0, 0));
    panel.Cortar();
    QVERIFY(!m_solucion.aplicacion->GetObjeto(kind, id));
    m_ventana->GetUndoStack()->undo();
    QVERIFY(m_solucion.aplicacion->GetObjeto(kind, id));
}

void tst_explorador::whoUsesATable()
{
    const ZCMapObjeto* clientes = m_solucion.datos->GetObjeto(moTabla, QLatin1String("CLIENTES"));
    QVERIFY(clientes);
    ZCInspectorUsosDeModel modelo;
    const QModelIndex raiz = modelo.setMapObjeto(clientes);
    const int usuarios = modelo.rowCount(raiz);
    QVERIFY(usuarios > 3);
    // Each user leads to its object and has at least one row below it.
    for (int row = 0; row < usuarios; ++row) {
        const QModelIndex usuario = modelo.index(row, 0, raiz);
        QVERIFY(modelo.getMapObjeto(usuario));
        QVERIFY(modelo.rowCount(usuario) > 0);
    }

    ZCInspectorErroresModel errores;
    errores.SetCaja(m_solucion.datos);
    // A box without errors shows the single row OK. Earlier tests have changed this same box, so
    // what they leave in it must be free of errors too.
    QCOMPARE(Filas(errores), QStringList{QStringLiteral("OK")});
}

void tst_explorador::theGalleryGivesTheKindOfANewObject()
{
    ZCPanelProyecto panel;
    panel.SetCaja(m_solucion.aplicacion);
    panel.show();
    QVERIFY(QTest::qWaitForWindowActive(&panel));
    const int antes = m_solucion.aplicacion->GetNumeroObjetos(moMenu);
    // The gallery returns the chosen kind as its result: -1 is a cancelled dialog and adds
    // nothing, moMenu adds one menu.
    for (int elegido : {-1, int(moMenu)}) {
        QTimer::singleShot(0, &panel, [elegido] {
            auto* galeria = qobject_cast<ZCDlgGaleriaObjetos*>(QApplication::activeModalWidget());
            QVERIFY(galeria);
            galeria->done(elegido);
        });
        panel.CreaObjeto();
        QCOMPARE(m_solucion.aplicacion->GetNumeroObjetos(moMenu), antes + (elegido == moMenu));
    }
    QCOMPARE(panel.GetObjeto()->GetTipo(), moMenu);
    // What is typed next is its name.
    QTest::keyClicks(panel.focusWidget(), "CARTA");
    // The widget with the focus is asked for again, as typing may have moved it.
    QTest::keyClick(panel.focusWidget(), Qt::Key_Return);
    // Waits, since the new name may arrive only through the event loop.
    QTRY_COMPARE(panel.GetObjeto()->GetIdentificador().GetTexto(), QString("CARTA"));
}

QTEST_MAIN(tst_explorador)
#include "tst_explorador.moc"
