/*
 * Walks at random through several open editors and checks them after each step carried out. A step
 * picks a window, then undoes, redoes, selects, writes or triggers an action; it may add at most
 * one command over all undo stacks. Every window is then compared with freshly filled models or a
 * fresh scene. Two lists of stacks keep the order of steps across windows, so that the walk can be
 * undone backwards at the end and the state of both boxes compared with that at the start.
 */
#include "basegui/app/ZCMainWindow.h"
#include "core/kinds/Columna.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCIdentificadorTotalConUsos.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/datamodel/ZCMapRejillaEdicionModel.h"
#include "devgui/datamodel/ZCMapTablaEstaticaModel.h"
#include "devgui/datamodel/ZCMapTablaModel.h"
#include "devgui/datamodel/ZCTitanGridEditViewModel.h"
#include "devgui/datamodel/schema/ZCMapEsquemaEditView.h"
#include "devgui/editors/Editores.h"
#include "devgui/editors/GuardaLoTecleado.h"
#include "devgui/editors/ZCMapObjetoEditView.h"
#include "devgui/pickers/ZCDlgEnumSelect.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"
#include "tests/core/values/Semillas.h"
#include "tests/devgui/datamodel/EsquemaALaVista.h"
#include "tests/devgui/editors/EstadoCajas.h"

#include <QHeaderView>
#include <QMessageBox>
#include <QPushButton>
#include <QRandomGenerator>
#include <QTableView>
#include <QToolBar>
#include <QTreeView>
#include <QTreeWidget>
#include <QtTest>

/// Commands at random in windows of tables, static tables, grids and a diagram, several open at once. Each window
/// always shows what one opened anew would show; undone to the start, both boxes are as they were.
class TestDatosAzar : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase();
    void aWalk_data();
    void aWalk();
    void cleanupTestCase() { m_principal.reset(); }

private:
    // Bytes by name, for both boxes. The names are those that GetNombreEnEstado gives, which is
    // how the objects set aside in JuntaCaducos are matched with them.
    QMap<QString, QByteArray> GetEstado() const { return GetEstadoCajas({m_solucion.datos, m_solucion.aplicacion}); }
    // From 0 to hasta - 1: Azar(3) gives 0, 1 or 2. For an empty list Azar(0) gives 0 too, so
    // callers must cope with an index that has nothing behind it.
    int Azar(int hasta) { return int(m_azar.bounded(quint32(qMax(1, hasta)))); }
    QString Ordena(ZCMapObjetoEditView*);
    QString Escribe(ZCMapObjetoEditView*);
    QString Enlaza(ZCMapEsquemaEditView*);

    Solucion m_solucion{};
    std::unique_ptr<ZCMainWindow> m_principal;
    // Seeded at the start of each walk, so that a seed that fails draws the same numbers again.
    QRandomGenerator m_azar;
    // Goes on counting from one seed to the next, so that the names made from it in Escribe do not
    // repeat.
    int m_paso = 0;
};

/// Whatever asks gets an answer: the questions yes, the choices their first. An answer may bring the next question.
static void Contesta()
{
    // Set again before answering: if the click opens another dialog that blocks, click() does not
    // return, and it is this timer that answers from within the loop of the new dialog.
    QTimer::singleShot(1, qApp, &Contesta);
    QWidget* modal = QApplication::activeModalWidget();
    if (auto* pregunta = qobject_cast<QMessageBox*>(modal))
        (pregunta->button(QMessageBox::Yes) ? pregunta->button(QMessageBox::Yes) : pregunta->button(QMessageBox::Ok))
            ->click();
    else if (auto* lista = qobject_cast<ZCDlgEnumSelect*>(modal))
        lista->accept();
}

void TestDatosAzar::initTestCase()
{
    m_solucion = CreaSolucion();
    GetEstibador()->SetModoEdicion(true);
    m_principal = std::make_unique<ZCMainWindow>(QStringLiteral("tst_datos_azar"));
    // One call is enough for all walks, as each round sets the timer for the next.
    Contesta();
}

QString TestDatosAzar::Ordena(ZCMapObjetoEditView* ventana)
{
    // Separators have no text and drop out here along with disabled actions and printing. At least
    // one action has to remain, as at() takes no index outside the list.
    QList<QAction*> acciones;
    for (QAction* accion : ventana->findChild<QToolBar*>()->actions())
        if (accion->isEnabled() && !accion->text().isEmpty() && !accion->text().startsWith(QLatin1String("Imprimir")))
            acciones.append(accion);
    QAction* accion = acciones.at(Azar(acciones.size()));
    // Read before the trigger, which may change the action.
    const QString texto = accion->text();
    accion->trigger();
    // Some actions leave a list open instead of acting at once. One of its top entries is taken
    // with Return, so that the command is carried through and no popup stays over the next step.
    QWidget* popup = QApplication::activePopupWidget();
    if (auto* lista = popup ? popup->findChild<QTreeWidget*>() : nullptr) {
        lista->setCurrentItem(lista->topLevelItem(Azar(lista->topLevelItemCount())));
        QTest::keyClick(lista, Qt::Key_Return);
    }
    return texto;
}

QString TestDatosAzar::Escribe(ZCMapObjetoEditView* ventana)
{
    // Only windows with a tree in the middle are written in; for others the step does nothing and
    // has no name.
    auto* arbol = qobject_cast<QTreeView*>(ventana->centralWidget());
    if (!arbol)
        return QString();
    QAbstractItemModel* modelo = arbol->model();
    // The tree has folders at the top and the objects to edit below them. An empty folder gives no
    // valid cell, and the step ends without writing.
    const QModelIndex carpeta = modelo->index(Azar(modelo->rowCount()), 0);
    const int filas = modelo->rowCount(carpeta), columna = Azar(modelo->columnCount());
    const QModelIndex celda = modelo->index(Azar(filas), columna, carpeta);
    if (!celda.isValid() || !(celda.flags() & Qt::ItemIsEditable))
        return QString();
    // The name is taken before writing, since writing in column 0 changes it.
    const QString texto =
        QStringLiteral("%1, columna %2").arg(celda.sibling(celda.row(), 0).data().toString()).arg(columna);
    // Column 0 gets a name not yet used, such as N17 at step 17. Any other column gets the value
    // of a random row of the same folder and column, so its type fits; if that is the same row,
    // nothing changes.
    modelo->setData(celda, columna == 0
                               ? QVariant::fromValue(ZCIdentificadorPrimario(QStringLiteral("N%1").arg(m_paso)))
                               : modelo->index(Azar(filas), columna, carpeta).data(Qt::EditRole));
    return texto;
}

/// Draws a link between two tables, or moves one of them.
QString TestDatosAzar::Enlaza(ZCMapEsquemaEditView* ventana)
{
    QList<const QGraphicsItem*> nodos;
    for (const QGraphicsItem* item : ventana->GetScene()->items())
        if (item->type() == ZCEsquemaTablaNode::Type)
            nodos.append(item);
    if (nodos.isEmpty())
        return QString();
    // Both ends are turned from scene to viewport coordinates, which the drag needs. The same
    // table may be drawn twice, and then the pointer does not travel.
    const QGraphicsView* vista = ventana->GetView();
    const QPoint desde = vista->mapFromScene(nodos.at(Azar(nodos.size()))->pos()),
                 hasta = vista->mapFromScene(nodos.at(Azar(nodos.size()))->pos());
    const int modo = Azar(3);
    // The draws 0, 1 and 2 become the modes 0, 2 and 3; mode 1 is not used here.
    ventana->onPointerGroupClicked(modo ? modo + 1 : 0);
    ArrastraEnEsquema(ventana->GetView(), desde, hasta);
    // Back to mode 0, so that the next step does not start in a drawing mode.
    ventana->onPointerGroupClicked(0);
    return QStringLiteral("arrastra en modo %1").arg(modo);
}

static void JuntaCeldas(const QAbstractItemModel* modelo, const QModelIndex& padre, QStringList& textos)
{
    // At most 200 rows under each parent are read, to keep the comparison after every step
    // affordable. Children hang from column 0.
    for (int i = 0; i < qMin(modelo->rowCount(padre), 200); ++i) {
        for (int c = 0; c < modelo->columnCount(padre); ++c)
            textos.append(modelo->index(i, c, padre).data().toString());
        JuntaCeldas(modelo, modelo->index(i, 0, padre), textos);
    }
}

/// What a window shows, and what one opened anew would show.
static QStringList Muestra(const ZCMapObjetoEditView* ventana, bool deNuevo)
{
    if (const auto* diagrama = qobject_cast<const ZCMapEsquemaEditView*>(ventana)) {
        if (!deNuevo)
            return LoQueMuestra(diagrama->GetScene());
        // A second scene over the same object, filled from what is stored now. Whatever the open
        // scene has failed to follow shows as a difference.
        ZCEsquemaScene escena(nullptr);
        escena.Init(ventana->GetMapObjeto());
        escena.m_bEditable = false; // leaves everything as it is
        return LoQueMuestra(&escena);
    }
    // Declared outside the switch because modelo may point to one of them until the end of the
    // function.
    ZCMapTablaModel tabla;
    ZCMapTablaEstaticaModel estatica;
    ZCMapRejillaEdicionModel rejilla;
    ZCTitanGridEditViewModel titan;
    const QAbstractItemModel* modelo = ventana->findChild<QAbstractItemView*>()->model();
    ZCMapObjeto* objeto = ventana->GetMapObjeto();
    if (deNuevo) {
        switch (objeto->GetTipo()) {
        case moTabla: tabla.SetMapObjeto(objeto), modelo = &tabla; break;
        case moTablaEstatica: estatica.SetMapObjeto(objeto), modelo = &estatica; break;
        case moRejilla: rejilla.SetMapRejilla(objeto), modelo = &rejilla; break;
        default: titan.SetTitanGrid(objeto), modelo = &titan; break;
        }
    }
    QStringList textos;
    const bool plano = objeto->GetTipo() == moRejilla || objeto->GetTipo() == moTitanGrid;
    if (!plano)
        JuntaCeldas(modelo, QModelIndex(), textos);
    // For both kinds of grid, the titles and one row far down stand for the whole. The topmost row
    // in sight of a plain grid can show widths instead of contents, so it would depend on the
    // scrolling.
    for (int c = 0; plano && c < modelo->columnCount(); ++c)
        textos.append(modelo->headerData(c, Qt::Horizontal).toString() + modelo->index(199, c).data().toString());
    // Widths belong to the view and not to the model. The open window gives those on screen, the
    // new one those stored in the columns, so a view left behind by a change is caught.
    const auto* vista = qobject_cast<const QTableView*>(ventana->centralWidget());
    for (int c = 0; vista && c < modelo->columnCount(); ++c)
        textos.append(
            QString::number(deNuevo ? GetAnchoColumna(objeto->GetObjetoEn(moColumna, c)) : vista->columnWidth(c)));
    return textos;
}

// The first place where the lists part. Past the end value() gives an empty text, so "a", "b"
// against "a" reads "b -> ".
static QString Distinto(const QStringList& visto, const QStringList& nuevo)
{
    int i = 0;
    while (i < visto.size() && i < nuevo.size() && visto.at(i) == nuevo.at(i))
        ++i;
    return visto.value(i) + " -> " + nuevo.value(i);
}

/// An object whose steps have ended is not as it was, and so are those that name it or something in it, and the tables
/// to which it is linked.
static void JuntaCaducos(const ZCMapObjeto* objeto, QSet<QString>& caducos)
{
    // Names are gathered by main object, the unit in which the state is compared. Users of the
    // object are looked up through the object itself and, for a main object, through its type and
    // full identifier as well.
    QList<ZCIdentificadorTotalConUsos> usuarios;
    GetEstibador()->GetObjetosQueLoUsan(objeto, usuarios);
    if (objeto->EsMainObjeto())
        GetEstibador()->GetObjetosQueLoUsan(ZCIdentificadorTotal(objeto->GetTipo(), objeto->GetFullID()), usuarios);
    for (const ZCIdentificadorTotalConUsos& usuario : qAsConst(usuarios))
        if (const ZCMapObjeto* suyo = usuario.GetMapObjeto())
            caducos.insert(GetNombreEnEstado(suyo->GetObjetoPrincipal()));
    // The table at the other end of a field's link may show that link too, so it is set aside; a
    // field without a table found adds nothing.
    if (objeto->GetTipo() == moCampo)
        if (const ZCMapObjeto* maestra = GetEstibador()->GetObjeto(moTabla, GetIDTablaEnlazada(objeto)))
            caducos.insert(GetNombreEnEstado(maestra));
    caducos.insert(GetNombreEnEstado(objeto->GetObjetoPrincipal()));
    for (EMITipoMapObjeto kind : objeto->GetTiposSubcajas())
        for (int i = 0; i < objeto->GetNumeroObjetos(kind); ++i)
            JuntaCaducos(objeto->GetObjetoEn(kind, i), caducos);
}

void TestDatosAzar::aWalk_data() { PonSemillas(2); }

void TestDatosAzar::aWalk()
{
    QFETCH(uint, semilla);
    m_azar.seed(semilla);
    std::vector<std::unique_ptr<ZCMapObjetoEditView>> ventanas;
    // Seven draws in each of two boxes open at most 14 windows. Kinds that a box lacks, and
    // objects that already have a window, are passed over.
    for (EMITipoMapObjeto kind : {moTabla, moTabla, moTabla, moTablaEstatica, moRejilla, moTitanGrid, moEsquema})
        for (ZCMapCaja* caja : {m_solucion.datos, m_solucion.aplicacion}) {
            ZCMapObjeto* objeto = caja->GetObjetoEn(kind, Azar(caja->GetNumeroObjetos(kind)));
            if (!objeto || ZCMapObjetoEditView::GetVentana(objeto))
                continue;
            ventanas.emplace_back(CreaEditor(objeto, nullptr));
            ventanas.back()->resize(1150, 900);
            ventanas.back()->show();
            ventanas.back()->OnViewCreated();
        }
    // Taken with the windows already open, so that anything opening them might change belongs to
    // the start.
    const auto inicio = GetEstado();
    // The stack of the main window comes first, then one for each editor. hechos and deshechos
    // hold a stack once for each step: after steps in A and B, hechos is A, B; an undo leaves A
    // there and puts B in deshechos.
    QList<QUndoStack*> pilas{m_principal->GetUndoStack()}, hechos, deshechos;
    // The main window outlives a walk, and its stack may still hold commands of the previous one.
    pilas.first()->clear();
    for (const auto& ventana : ventanas)
        pilas.append(ventana->GetUndoStack());
    QSet<const QUndoStack*> caducos; ///< a rename elsewhere has ended steps of theirs
    // Looked for after each step, because QUndoStack deletes an obsolete command when it comes to
    // be undone or redone, and the mark is lost with it.
    const auto caduca = [&] {
        for (const auto& ventana : ventanas)
            for (int i = 0; i < ventana->GetUndoStack()->count(); ++i)
                if (ventana->GetUndoStack()->command(i)->isObsolete())
                    caducos.insert(ventana->GetUndoStack());
    };
    const int cuantos = EsPruebaLarga() ? 500 : 60;
    // A draw that finds nothing to undo or redo still counts as a turn, for n and for m_paso.
    for (int n = 0; n < cuantos; ++n, ++m_paso) {
        ZCMapObjetoEditView* ventana = ventanas.at(size_t(Azar(int(ventanas.size())))).get();
        QVector<int> antes;
        for (const QUndoStack* pila : qAsConst(pilas))
            antes.append(pila->index());
        bool esNuevo = true;
        QString que;
        // Of eight draws, one undoes, one redoes, two select, two write and two trigger an action
        // or, half of the time in a diagram, drag.
        switch (Azar(8)) {
        case 0:
            if (hechos.isEmpty())
                continue;
            que = QStringLiteral("deshace ") + hechos.last()->undoText();
            esNuevo = false;
            // The stack of the latest step, whichever window was drawn: undoing in another order
            // could meet objects that a later step has changed.
            hechos.last()->undo();
            deshechos.append(hechos.takeLast());
            break;
        case 1:
            // A stack may have lost the command it was to redo; the draw is then passed over.
            if (deshechos.isEmpty() || !deshechos.last()->canRedo())
                continue;
            que = QStringLiteral("rehace ") + deshechos.last()->redoText();
            esNuevo = false;
            deshechos.last()->redo();
            hechos.append(deshechos.takeLast());
            break;
        case 2:
        case 3: {
            const ZCMapObjeto* objeto = ventana->GetMapObjeto();
            const QList<EMITipoMapObjeto> kinds = objeto->GetTiposSubcajas();
            // An object without kinds of parts gives moNinguno, and nothing is selected.
            const EMITipoMapObjeto kind = kinds.value(Azar(kinds.size()), moNinguno);
            if (kind != moNinguno)
                ventana->SelectMapObjeto(objeto->GetObjetoEn(kind, Azar(objeto->GetNumeroObjetos(kind))));
            que = QStringLiteral("elige");
            break;
        }
        case 4:
        case 5: que = Escribe(ventana); break;
        default:
            if (auto* diagrama = qobject_cast<ZCMapEsquemaEditView*>(ventana); diagrama && Azar(2))
                que = Enlaza(diagrama);
            else
                que = Ordena(ventana);
            // Comes before the stacks are counted, so a command it may add belongs to this same
            // step.
            GuardaLoTecleado(ventana);
            break;
        }
        int pasos = 0;
        // Indices that went from 3, 0 to 3, 1 mean one step, on the second stack. Undo and redo
        // are left out, as they have already moved their stack between the lists.
        for (int i = 0; esNuevo && i < pilas.size(); ++i)
            for (int j = antes.at(i); j < pilas.at(i)->index(); ++j, ++pasos)
                hechos.append(pilas.at(i));
        QVERIFY2(pasos <= 1, qPrintable(que + " makes several steps"));
        // As in a single QUndoStack, a new step ends what could be redone, here across all
        // windows.
        if (pasos)
            deshechos.clear();
        caduca();
        for (int i = 0; i < 3; ++i) // plural links are derived, and then shown
            QCoreApplication::processEvents();
        // processEvents() alone does not carry out deleteLater() at this level, and objects about
        // to go would still be found in the windows.
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
        const QString nombre =
            QStringLiteral("%1, %2: %3").arg(n).arg(ventana->GetMapObjeto()->GetFullID().GetTexto(), que);
        if (qEnvironmentVariableIsSet("ZCL_CUENTA"))
            qInfo("%s", qPrintable(nombre));
        // All windows are compared, not only the one worked in, since a change in one object may
        // show in others.
        for (const auto& una : ventanas)
            if (const QStringList visto = Muestra(una.get(), false), nuevo = Muestra(una.get(), true); visto != nuevo)
                QFAIL(qPrintable(nombre + " is not seen in " + una->GetMapObjeto()->GetFullID().GetTexto() + ": " +
                                 Distinto(visto, nuevo)));
    }
    // Strictly backwards over all stacks, so that each command finds things as it left them.
    while (!hechos.isEmpty())
        hechos.takeLast()->undo();
    QCoreApplication::processEvents();
    const auto fin = GetEstado();
    // What lost steps may have touched, which cannot be asked to be as at the start.
    QSet<QString> otros;
    for (const auto& ventana : ventanas)
        if (caducos.contains(ventana->GetUndoStack()))
            JuntaCaducos(ventana->GetMapObjeto(), otros);
    // A lost step may leave an object added, removed or renamed, so the names are compared only
    // when none was lost.
    if (otros.isEmpty())
        QCOMPARE(fin.keys(), inicio.keys());
    int iguales = 0;
    // An object absent at the start compares as empty bytes. Each one must be equal or set aside;
    // the count of equal ones tells how much was really compared.
    for (auto i = fin.begin(); i != fin.end(); ++i) {
        const bool igual = inicio.value(i.key()) == *i;
        iguales += igual;
        QVERIFY2(igual || otros.contains(i.key()), qPrintable(i.key()));
    }
    if (qEnvironmentVariableIsSet("ZCL_CUENTA"))
        qInfo("%d of %d", iguales, fin.size());
}

QTEST_MAIN(TestDatosAzar)
#include "tst_datos_azar.moc"
