/*
 * Makes random edits in two projects through keys, menus and the inspector, then undoes and redoes
 * them across all windows and compares the projects with how they were. Haz picks the steps of
 * anAfternoon, and ConNombresLibres those of namesUsedAgain, which lets objects take over names of
 * others. Each window has its own undo stack, so Delante looks for the step whose turn it is among
 * all of them, and DeshazTodo and Rehaz repeat that one step at a time. Windows that close along
 * with their objects are noted as paths and opened again when the objects return, since Delante
 * looks at open windows only.
 */
#include "basegui/models/ZCTreeView.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/ZCMapObjetoEditView.h"
#include "devgui/editors/ZCMapObjetoModel.h"
#include "devgui/editors/undo/ZCUndoCommandProyecto.h"
#include "devgui/editors/undo/ZCUndoStacker.h"
#include "devgui/explorer/objects/ZCPanelProyecto.h"
#include "devgui/explorer/objects/ZCProyectoModel.h"
#include "devgui/process/ZCInstruccionesTreeView.h"
#include "devgui/script/ZCEditScript.h"
#include "tests/core/values/Semillas.h"
#include "tests/devgui/editors/EstadoCajas.h"
#include "tests/programs/zdevelop/Taller.h"

#include <QAction>
#include <QApplication>
#include <QMessageBox>
#include <QPushButton>
#include <QRandomGenerator>
#include <QTest>
#include <QTimer>

/// An afternoon at random in several windows. Then everything is undone, the last first, and done again: nothing
/// differs. With renames among it there is no new error and no entry without an object.
class tst_tarde_azar : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    // Runs after each data row, also when a check has failed and returned early, so the next row
    // does not find the projects of this one still open.
    void cleanup() { taller.reset(); }
    void anAfternoon_data();
    void anAfternoon();
    void namesUsedAgain();

    // Qt Test runs private slots without parameters as tests; this one has parameters and is left
    // alone.
    void Calla(const QString&, int) {}

private:
    // A number from 0 to hasta - 1, and 0 when hasta is 0 or less. Callers with an empty list
    // therefore ask for its first element and have to cope with getting nothing.
    int Azar(int hasta) { return int(azar.bounded(quint32(qMax(1, hasta)))); }
    ZCMapObjeto* UnPrincipal(std::initializer_list<EMITipoMapObjeto> kinds = {});
    QString Haz(bool conNombres);
    QString EnLaVentana(bool conNombres);
    QString DeshazEnUna(bool conNombres);
    QString ConNombresLibres();
    void PonNombre(ZCMapObjeto*);
    int DeshazTodo();
    int Rehaz(int hasta);
    QString DeshazAlgo();
    QString Mueve(const ZCMapObjeto*);
    /// The stack whose next step comes first, and its window in front. False when there is none.
    bool Delante(bool deshacer);
    void Anota();
    void AnotaCerradas();
    void Reabre();

    QMap<QString, QByteArray> GetEstado() const
    {
        return GetEstadoCajas({taller->GetDatos(), taller->GetAplicacion()});
    }
    QStringList GetErrores() const { return ErroresSolucion({taller->GetDatos(), taller->GetAplicacion()}); }
    QString GetCarpetas() const;

    std::unique_ptr<Taller> taller;
    QRandomGenerator azar;
    QList<CaminoObjeto> abiertas;  ///< before an undo
    QList<CaminoObjeto> cerradas;  ///< windows that have gone with their objects
    QList<CaminoObjeto> pocos;     ///< on which everything happens
    QMap<int, QStringList> libres; ///< identifiers that something had, by kind
    // Besides counting, it goes into the names and comments that are written, such as N7 or c7, so
    // that texts of different steps differ.
    int paso = 0;
    QString m_perdido;       ///< by an undo in another window
    bool m_acabados = false; ///< a window opened on the way has ended older steps
};

void tst_tarde_azar::initTestCase()
{
    qSetGlobalQHashSeed(0); // a seed leads the same way each time
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(Calla(QString, int)));
}

void tst_tarde_azar::anAfternoon_data()
{
    QTest::addColumn<uint>("semilla");
    QTest::addColumn<bool>("conNombres");
    // Each seed gives two rows. The one without renames is checked strictly; with renames,
    // references may follow the names, and fewer things are compared.
    for (const uint semilla : Semillas(1)) {
        QTest::addRow("%u", semilla) << semilla << false;
        QTest::addRow("%u with renames", semilla) << semilla << true;
    }
}

/// Each entry below its folders.
static void EscribeCarpeta(const ZCProyectoCarpeta& carpeta, const ZCMapCaja* caja, const QString& donde, QString& todo)
{
    // One line for each entry, in their order, so that a changed position shows as well. A folder
    // A in the project p gives «p/A», and an object X of kind 3 inside it gives «p/A/3 X».
    for (int i = 0; i < carpeta.count(); ++i) {
        const ZCProyectoItem* item = carpeta.GetItem(i);
        if (item->EsCarpeta()) {
            const auto* suya = static_cast<const ZCProyectoCarpeta*>(item);
            todo += donde + suya->GetTitulo() + QLatin1Char('\n');
            EscribeCarpeta(*suya, caja, donde + suya->GetTitulo() + QLatin1Char('/'), todo);
            continue;
        }
        todo += donde + QString::number(item->GetTipo()) + QLatin1Char(' ') + item->GetIdentificador().GetTexto();
        // An entry whose object is not in the project gets a mark, which anAfternoon looks for
        // after undoing and redoing with renames.
        if (!caja->GetObjeto(item->GetTipo(), item->GetIdentificador()))
            todo += QLatin1String(" (nothing)");
        todo += QLatin1Char('\n');
    }
}

QString tst_tarde_azar::GetCarpetas() const
{
    QString todo;
    for (ZCMapCaja* caja : {taller->GetDatos(), taller->GetAplicacion()})
        EscribeCarpeta(caja->GetProyecto(), caja, caja->GetIdentificador() + QLatin1Char('/'), todo);
    return todo;
}

// What people do

ZCMapObjeto* tst_tarde_azar::UnPrincipal(std::initializer_list<EMITipoMapObjeto> kinds)
{
    // Gathers the main objects of both projects, of the given kinds or of any kind if none is
    // given, and draws one of them. Kinds with many objects come up more often. Without candidates
    // the result is null.
    QList<ZCMapObjeto*> todos;
    for (const ZCMapCaja* caja : {taller->GetDatos(), taller->GetAplicacion()})
        for (const EMITipoMapObjeto kind : caja->GetTiposSubcajas())
            if (kinds.size() == 0 || std::find(kinds.begin(), kinds.end(), kind) != kinds.end())
                todos += caja->GetSubcaja(kind)->values();
    return todos.value(Azar(todos.size()));
}

QString tst_tarde_azar::Mueve(const ZCMapObjeto* objeto)
{
    ZCMapCaja* caja = objeto->GetCaja();
    taller->Senala(objeto);
    auto* carpetas = taller->GetVentana().findChild<ZCProyectoModel*>();
    // It exists before the move and until the end of the function, so the move falls within its
    // life. Its command goes to the stack of the main window, not to that of an object.
    const ZCUndoStacker apila(taller->GetVentana().GetUndoStack(),
                              new ZCUndoCommandProyecto(caja, ZCUndoCommandProyecto::cambioMover));
    // Draws among the entries at the top level of the project. When that is an object and not a
    // folder, the target is null.
    ZCProyectoItem* folder = caja->GetProyecto().GetItem(Azar(caja->GetProyecto().count()));
    carpetas->MoveItemTo(objeto->GetTipo(), objeto->GetIdentificador(),
                         folder->EsCarpeta() ? static_cast<ZCProyectoCarpeta*>(folder) : nullptr, -1);
    return QStringLiteral("move ") + objeto->GetIdentificador().GetTexto();
}

/// With what is in front: parts are selected, written in, deleted, copied and pasted.
QString tst_tarde_azar::EnLaVentana(bool conNombres)
{
    // The cast gives null for a diagram or a script, in which there are no parts to choose.
    auto* editor = qobject_cast<ZCMapObjetoEditView*>(taller->GetVentana().GetCurrentVistaMDI());
    if (!editor || !editor->GetMapObjeto())
        return QStringLiteral("no window");
    const QString nombre = editor->GetMapObjeto()->GetIdentificador().GetTexto();
    // A window with a list of instructions is worked on by rows: one is clicked, if there is any,
    // and one of three keys is pressed. The key is sent to an empty list too.
    if (auto* lineas = editor->findChild<ZCInstruccionesTreeView*>()) {
        if (lineas->model()->rowCount() > 0)
            Taller::Pulsa(lineas, lineas->model()->index(Azar(lineas->model()->rowCount()), 0));
        static const int teclas[] = {Qt::CTRL + Qt::Key_Return, Qt::SHIFT + Qt::Key_F6, Qt::Key_Delete};
        const int cual = Azar(3);
        Taller::Tecla(teclas[cual]);
        return QStringLiteral("line %1 in %2").arg(cual).arg(nombre);
    }
    QList<ZCMapObjeto*> partes;
    for (const EMITipoMapObjeto kind : editor->GetMapObjeto()->GetTiposSubcajas())
        for (ZCMapObjeto* parte : *editor->GetMapObjeto()->GetSubcaja(kind))
            if (!parte->EsObjetoAuto())
                partes.append(parte);
    if (partes.isEmpty())
        return QStringLiteral("nothing in ") + nombre;
    ZCMapObjeto* parte = partes.at(Azar(partes.size()));
    const QString suya = nombre + QLatin1Char('.') + parte->GetIdentificador().GetTexto();
    taller->GetVentana().EligeEnArbol(parte);
    // Choosing in the tree leaves the focus elsewhere, and the keys for deleting and copying are
    // meant for the editor.
    editor->setFocus();
    QCoreApplication::processEvents();
    // The rename has the highest number, so drawing from 4 instead of 5 leaves it out without
    // moving the other cases. The numbers 2 and 3 both write a comment.
    switch (Azar(conNombres ? 5 : 4)) {
    case 0: Taller::Tecla(Qt::Key_Delete); return QStringLiteral("delete ") + suya;
    case 4: taller->Escribe(pcIdentificador, QStringLiteral("F%1").arg(paso)); return QStringLiteral("rename ") + suya;
    case 1:
        Taller::Tecla(Qt::CTRL + Qt::Key_C);
        Taller::Tecla(Qt::CTRL + Qt::Key_V);
        return QStringLiteral("paste ") + suya;
    default: taller->Escribe(pcComentarios, QStringLiteral("c%1").arg(paso)); return QStringLiteral("write in ") + suya;
    }
}

/// In whatever window is in front, and more often than there is something to undo there. What else there is stays as it
/// was, but for what follows from names and from tables.
QString tst_tarde_azar::DeshazEnUna(bool conNombres)
{
    ZCMainWindowDevelop& ventana = taller->GetVentana();
    taller->VeAInicio();
    // Any window may come up, also one where nothing has been done, and then the undo has nothing
    // to do or finds no object.
    ventana.SetCurrentVistaMDI(ventana.GetVistaMDI(Azar(ventana.GetNumeroVistasMDI())));
    const auto* editor = qobject_cast<ZCMapObjetoEditView*>(ventana.GetCurrentVistaMDI());
    const auto* script = qobject_cast<ZCEditScript*>(ventana.GetCurrentVistaMDI());
    const ZCMapObjeto* suyo = editor ? editor->GetMapObjeto() : script ? script->GetEvento() : nullptr;
    if (!suyo)
        return QStringLiteral("no window");
    // A part or a handler counts for the main object that it belongs to, as the state is kept by
    // main objects.
    suyo = suyo->GetObjetoPrincipal();
    const QString nombre = GetNombreEnEstado(suyo);
    const bool esTabla = suyo->GetTipo() == moTabla;
    const auto antes = GetEstado();
    // From 1 to 5 times, without looking at how many steps the stack has.
    const int veces = 1 + Azar(5);
    for (int i = 0; i < veces; ++i)
        Taller::Tecla(Qt::CTRL + Qt::Key_Z);
    // GetCambiados() gives the names of what differs, joined by commas. Without the object whose
    // window was used, the rest is what the undo has changed elsewhere.
    QStringList cambiados = GetCambiados(antes, GetEstado()).split(QLatin1String(", "), Qt::SkipEmptyParts);
    cambiados.removeAll(nombre);
    // Undoing in one window must not take away work done in another. Renames and tables are
    // excepted, since other objects change along with them. The first case is kept with its step,
    // and anAfternoon fails with it at the end.
    if (!conNombres && !esTabla && m_perdido.isEmpty() && !cambiados.isEmpty())
        m_perdido = QStringLiteral("%1, undone in %2: %3").arg(paso).arg(nombre, cambiados.join(QLatin1String(", ")));
    return QStringLiteral("undo %1 in %2").arg(veces).arg(nombre);
}

QString tst_tarde_azar::Haz(bool conNombres)
{
    ZCMapObjeto* objeto = UnPrincipal();
    const QString nombre = objeto->GetIdentificador().GetTexto();
    // Without renames the numbers go from 0 to 12, with them up to 13. Opening has two numbers, 5
    // and 6, and work in the front window has four, 8 to 11, so these come up more often than the
    // rest.
    switch (Azar(conNombres ? 14 : 13)) {
    case 0:
        taller->Senala(objeto);
        Taller::Tecla(Qt::Key_Delete);
        return QStringLiteral("delete ") + nombre;
    case 1:
        taller->Senala(objeto);
        Taller::Tecla(Qt::CTRL + Qt::Key_C);
        Taller::Tecla(Qt::CTRL + Qt::Key_V);
        return QStringLiteral("paste ") + nombre;
    case 2:
        taller->Senala(objeto);
        taller->Escribe(pcComentarios, QStringLiteral("p%1").arg(paso));
        return QStringLiteral("write in ") + nombre;
    case 3: return Mueve(objeto);
    case 4: {
        const EMITipoMapObjeto kinds[] = {moProceso, moFormulario, moMenu};
        taller->Crea(taller->GetAplicacion(), kinds[Azar(3)]);
        return QStringLiteral("new object");
    }
    case 5:
    case 6: {
        // Drawn anew among kinds that are wanted here, so the text below names this object and not
        // the one drawn at the beginning.
        objeto = UnPrincipal({moTabla, moFormulario, moProceso, moBusqueda, moRejilla});
        taller->Abre(objeto);
        return QStringLiteral("open ") + objeto->GetIdentificador().GetTexto();
    }
    case 7: { // a handler, in the window of its own
        const ZCMapObjeto* formulario = UnPrincipal({moFormulario});
        // A form without handlers asks for the first of none and gets null, which is told in the
        // next lines.
        ZCMapObjeto* manejador =
            formulario->GetObjetoEn(moEventoSlot, Azar(formulario->GetNumeroObjetos(moEventoSlot)));
        if (!manejador)
            return QStringLiteral("no handler");
        taller->GetVentana().Abre(manejador);
        // A handler can open as a script or as an ordinary object window. Text is typed only in
        // the first case.
        if (!qobject_cast<ZCMapObjetoEditView*>(taller->GetVentana().GetCurrentVistaMDI()))
            Taller::Teclea(QStringLiteral("//%1 ").arg(paso));
        return QStringLiteral("handler of ") + formulario->GetIdentificador().GetTexto();
    }
    case 12: return DeshazEnUna(conNombres);
    case 13: {
        taller->Senala(objeto);
        taller->Escribe(pcIdentificador, QStringLiteral("N%1").arg(paso));
        return QStringLiteral("rename ") + nombre;
    }
    default: return EnLaVentana(conNombres);
    }
}

/// Often one that something else has had.
void tst_tarde_azar::PonNombre(ZCMapObjeto* objeto)
{
    // Each kind has its own list of names, and an empty one is made when the kind comes up for the
    // first time.
    QStringList& suyos = libres[objeto->GetTipo()];
    const QString viejo = objeto->GetIdentificador().GetTexto();
    // While there are free names, three times out of four one of them is taken, and taken off the
    // list; otherwise it is a fresh one.
    const QString nuevo =
        suyos.isEmpty() || Azar(4) == 0 ? QStringLiteral("N%1").arg(paso) : suyos.takeAt(Azar(suyos.size()));
    taller->Escribe(pcIdentificador, nuevo);
    // Added after the choice, so that an object is not given the name that it already has. If A
    // takes the free name B, then B leaves the list and A enters it.
    suyos.append(viejo);
}

/// Some steps back, and sometimes one of them again.
QString tst_tarde_azar::DeshazAlgo()
{
    int deshechos = 0;
    // One to three steps, or fewer when Delante finds nothing more to undo. The windows are noted
    // before each key, because the undo can take an object and its window away.
    for (int pasos = 1 + Azar(3); deshechos < pasos && Delante(true); ++deshechos) {
        Anota();
        Taller::Tecla(Qt::CTRL + Qt::Key_Z);
        Reabre();
    }
    // The second draw happens only if something was undone, so the sequence of random numbers
    // depends on what the program did before.
    const int rehechos = deshechos > 0 && Azar(2) == 0 ? Rehaz(1) : 0;
    return QStringLiteral("undo %1, redo %2").arg(deshechos).arg(rehechos);
}

/// Few main objects and their parts come and go, and others get their names.
QString tst_tarde_azar::ConNombresLibres()
{
    // 0 deletes a main object, 1 and 5 rename it, 2 deletes a part, 3 writes in it and 4 renames
    // it, 6 moves an object to an inherited project, 7 makes a new one, and 8 and 9 undo.
    const int que = Azar(10);
    if (que >= 8)
        return DeshazAlgo();
    QList<ZCMapObjeto*> vivos;
    // The objects are kept as paths, since deleting and undoing make pointers useless. A path that
    // leads nowhere now is skipped, but stays in the list and may lead to an object again later.
    for (const CaminoObjeto& camino : qAsConst(pocos))
        if (ZCMapObjeto* objeto = camino.GetObjeto())
            vivos.append(objeto);
    // With none of the few left, a new one is made whatever was drawn, so the steps below have an
    // object to work on.
    if (que == 7 || vivos.isEmpty()) {
        static const EMITipoMapObjeto kinds[] = {moTabla, moFormulario, moProceso, moAction};
        const EMITipoMapObjeto kind = kinds[Azar(4)];
        // Tables go to the data project, the other kinds to the application. The new object joins
        // the few, so later steps can choose it.
        pocos.append(CaminoObjeto(taller->Crea(kind == moTabla ? taller->GetDatos() : taller->GetAplicacion(), kind)));
        return QStringLiteral("new object of kind %1").arg(kind);
    }
    ZCMapObjeto* objeto =
        que == 6 ? UnPrincipal({moConstante, moVariable, moProceso, moBusqueda}) : vivos.at(Azar(vivos.size()));
    const QString nombre = objeto->GetIdentificador().GetTexto();
    taller->Senala(objeto);
    if (que == 6) {
        // The command may ask something; the timer of Asiente accepts that dialog, so this
        // returns.
        taller->GetOrden("Mover a un proyecto heredado...")->trigger();
        return QStringLiteral("move %1 to an inherited project").arg(nombre);
    }
    if (que == 0) {
        // The name is noted before the key, since the object may be gone afterwards.
        libres[objeto->GetTipo()].append(nombre);
        Taller::Tecla(Qt::Key_Delete);
        return QStringLiteral("delete ") + nombre;
    }
    if (que == 1 || que == 5) {
        PonNombre(objeto);
        return QStringLiteral("%1 is called %2").arg(nombre, objeto->GetIdentificador().GetTexto());
    }
    QList<ZCMapObjeto*> partes;
    // An object may lack some of these kinds altogether, and then GetSubcaja gives null.
    for (const EMITipoMapObjeto kind : {moCampo, moControl, moVariable})
        if (const ZCSubcaja* suyas = objeto->GetSubcaja(kind))
            for (ZCMapObjeto* parte : *suyas)
                if (!parte->EsObjetoAuto())
                    partes.append(parte);
    taller->Abre(objeto);
    auto* editor = qobject_cast<ZCMapObjetoEditView*>(taller->GetVentana().GetCurrentVistaMDI());
    // Without parts, or with a window that is not one of objects, opening it is the whole step.
    if (partes.isEmpty() || !editor)
        return QStringLiteral("open ") + nombre;
    ZCMapObjeto* parte = partes.at(Azar(partes.size()));
    const QString suya = nombre + QLatin1Char('.') + parte->GetIdentificador().GetTexto();
    taller->GetVentana().EligeEnArbol(parte);
    editor->setFocus();
    QCoreApplication::processEvents();
    if (que == 2) {
        libres[parte->GetTipo()].append(parte->GetIdentificador().GetTexto());
        Taller::Tecla(Qt::Key_Delete);
        return QStringLiteral("delete ") + suya;
    }
    if (que == 3) {
        taller->Escribe(pcComentarios, QStringLiteral("c%1").arg(paso));
        return QStringLiteral("write in ") + suya;
    }
    // What remains here is number 4, a rename of the part.
    PonNombre(parte);
    return QStringLiteral("%1 is called %2").arg(suya, parte->GetIdentificador().GetTexto());
}

// And take back

void tst_tarde_azar::Anota()
{
    // Notes the objects with an open window as paths, because AnotaCerradas has to look them up
    // after they may have been deleted. It has to run before the step.
    abiertas.clear();
    for (int i = 0; i < taller->GetVentana().GetNumeroVistasMDI(); ++i)
        if (const auto* editor = qobject_cast<ZCMapObjetoEditView*>(taller->GetVentana().GetVistaMDI(i)))
            abiertas.append(CaminoObjeto(editor->GetMapObjeto()));
}

void tst_tarde_azar::AnotaCerradas()
{
    // A window noted by Anota whose object cannot be found any more has closed with it. The path
    // is added once, however often this happens.
    for (const CaminoObjeto& camino : qAsConst(abiertas))
        if (!camino.GetObjeto() && !cerradas.contains(camino))
            cerradas.append(camino);
}

void tst_tarde_azar::Reabre()
{
    // Windows and objects that wait for their deletion have to be really gone before anybody looks
    // which ones are left.
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    QCoreApplication::processEvents();
    AnotaCerradas();
    // When an undo brings an object back, its window is opened again, unless it has one. Otherwise
    // Delante would not see the steps made there, and undoing would stop too early.
    for (const CaminoObjeto& camino : qAsConst(cerradas))
        if (ZCMapObjeto* objeto = camino.GetObjeto(); objeto && !ZCMapObjetoEditView::GetVentana(objeto))
            taller->GetVentana().Abre(objeto);
}

bool tst_tarde_azar::Delante(bool deshacer)
{
    ZCMainWindowDevelop& ventana = taller->GetVentana();
    quint64 ultimo = 0;
    QWidget* suya = nullptr;
    for (int i = 0; i < ventana.GetNumeroVistasMDI(); ++i) {
        const auto* editor = qobject_cast<ZCMapObjetoEditView*>(ventana.GetVistaMDI(i));
        const auto* script = qobject_cast<ZCEditScript*>(ventana.GetVistaMDI(i));
        // Windows of objects and of scripts have a stack each. The first window, which is neither,
        // stands for the stack of the main window; others without a stack are passed over.
        const QUndoStack* pila = editor   ? editor->GetUndoStack()
                                 : script ? script->GetUndoStack()
                                 : i == 0 ? ventana.GetUndoStack()
                                          : nullptr;
        // Starts at the step next to be undone or redone and goes on past those that are no longer
        // of use. With index 3 of 5 steps, undoing looks at 2, 1 and 0, and redoing at 3 and 4.
        // Without a stack the start is -1 and the loop does not run.
        for (int n = pila ? pila->index() - (deshacer ? 1 : 0) : -1; n >= 0 && n < pila->count();
             n += deshacer ? -1 : 1) {
            const auto* uno = dynamic_cast<const ZCUndoCommand*>(pila->command(n));
            if (!uno->Sirve())
                continue;
            // Of the candidates, one for each stack, that with the latest moment wins, in both
            // directions.
            if (uno->GetMomento() > ultimo) {
                ultimo = uno->GetMomento();
                suya = ventana.GetVistaMDI(i);
            }
            break;
        }
    }
    if (!suya)
        return false;
    // The caller sends the key to whatever is in front, so the window of the step has to be there.
    ventana.SetCurrentVistaMDI(suya);
    ventana.findChild<ZCPanelProyecto*>()->setFocus(); // a script has an undo of its own for its keys
    return true;
}

// Redoes at most so many steps and gives how many there were. Callers compare it with what was
// undone, because a smaller number means that steps have been lost.
int tst_tarde_azar::Rehaz(int hasta)
{
    int rehechos = 0;
    for (; rehechos < hasta && Delante(false); ++rehechos) {
        Anota();
        Taller::Tecla(Qt::CTRL + Qt::Key_Y);
        Reabre();
    }
    return rehechos;
}

static bool HaAcabadoAlgunPaso()
{
    // Looks at all steps that GetPasos() knows, whichever window they belong to. An obsolete one
    // cannot be undone any more, so the state before it is out of reach.
    const QSet<ZCUndoCommand*>& pasos = ZCUndoCommand::GetPasos();
    return std::any_of(pasos.begin(), pasos.end(), [](const ZCUndoCommand* uno) { return uno->isObsolete(); });
}

int tst_tarde_azar::DeshazTodo()
{
    taller->VeAInicio();
    taller->GetVentana().setFocus();
    QCoreApplication::processEvents();
    int deshechos = 0;
    // The limit keeps a step that comes back again and again from going on without end;
    // anAfternoon takes reaching it for a failure.
    for (; Delante(true) && deshechos < 2000; ++deshechos) {
        Anota();
        Taller::Tecla(Qt::CTRL + Qt::Key_Z);
        m_acabados |= HaAcabadoAlgunPaso(); // it may go with its window
        Reabre();
    }
    return deshechos;
}

/// Says yes to every question.
static void Asiente(QTimer& persona)
{
    QObject::connect(&persona, &QTimer::timeout, [] {
        // Runs inside the event loop of the dialog. A box with a Yes gets it, the dialog for
        // inheritance is accepted, recognised by the name of its class, and any other dialog is
        // closed, so that no key or command waits for ever. The timer belongs to the caller and
        // stops when it goes.
        QWidget* dialogo = QApplication::activeModalWidget();
        auto* pregunta = qobject_cast<QMessageBox*>(dialogo);
        if (pregunta && pregunta->button(QMessageBox::Yes))
            pregunta->button(QMessageBox::Yes)->click();
        else if (dialogo && dialogo->inherits("ZCMapCajaHerenciaDlg"))
            static_cast<QDialog*>(dialogo)->accept();
        else if (dialogo)
            dialogo->close();
    });
    persona.start(1);
}

/// A few edits of few objects at a time, among which names change their owner. Undone, all is as it was, and done again
/// as it was at the end; but where a window opened on the way has ended a step.
void tst_tarde_azar::namesUsedAgain()
{
    constexpr int normales = 15;
    const QVector<uint> semillas = Semillas(normales);
    QTimer persona;
    Asiente(persona);
    int comparadas = 0;
    for (const uint semilla : semillas) {
        azar.seed(semilla);
        cerradas.clear();
        libres.clear();
        taller.reset(); // two solutions of one name do not go together
        taller = std::make_unique<Taller>();
        // The state to which undoing everything must lead back, with the folders, which are
        // compared apart.
        const auto estado = GetEstado();
        const QString carpetas = GetCarpetas();
        QStringList hecho{QString::number(semilla)};
        m_acabados = false;
        pocos.clear();
        // Two draws for each of four kinds, eight paths in all. The same object can be drawn
        // twice, which makes it come up more often.
        for (const EMITipoMapObjeto kind : {moTabla, moFormulario, moProceso, moAction})
            for (int i = 0; i < 2; ++i)
                pocos.append(CaminoObjeto(UnPrincipal({kind})));
        for (paso = 0; paso < 10; ++paso) {
            // Noted before the step and compared after it, so windows that close during the edits
            // are known to Reabre later, when everything is undone.
            Anota();
            hecho.append(ConNombresLibres());
            AnotaCerradas();
            m_acabados |= HaAcabadoAlgunPaso();
            QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
            QCoreApplication::processEvents();
        }
        const QString que = hecho.join(QLatin1String("; "));
        // Prints the steps when the variable is set, also for seeds that pass.
        if (qEnvironmentVariableIsSet("ZCL_CUENTA"))
            qWarning("%s", qPrintable(que));
        const auto despues = GetEstado();
        const QString carpetasDespues = GetCarpetas();
        const int deshechos = DeshazTodo();
        // If a step has been ended, during the edits or on the way back, not everything can be
        // undone, and this seed is not compared.
        if (m_acabados)
            continue;
        QVERIFY2(GetEstado() == estado, qPrintable(que + QLatin1String(" -> ") + GetCambiados(estado, GetEstado())));
        QVERIFY2(GetCarpetas() == carpetas, qPrintable(que));
        // As many steps must be redone as were undone; fewer would mean that some got lost between
        // the stacks.
        QVERIFY2(Rehaz(deshechos) == deshechos, qPrintable(que));
        m_acabados |= HaAcabadoAlgunPaso();
        if (m_acabados)
            continue;
        ++comparadas;
        QVERIFY2(GetEstado() == despues, qPrintable(que + QLatin1String(" => ") + GetCambiados(despues, GetEstado())));
        QVERIFY2(GetCarpetas() == carpetasDespues,
                 qPrintable(que + QLatin1Char('\n') + carpetasDespues + QLatin1String("=>\n") + GetCarpetas()));
    }
    // Makes sure that the seeds passed over are not nearly all of them: of 15, at least 15 / 4 = 3
    // must have been compared to the end. With fewer seeds than usual there is no such minimum.
    QVERIFY2(comparadas >= semillas.size() / 4 || semillas.size() < normales, qPrintable(QString::number(comparadas)));
}

void tst_tarde_azar::anAfternoon()
{
    QFETCH(uint, semilla);
    QFETCH(bool, conNombres);
    const int pasos = EsPruebaLarga() ? 200 : 60;
    azar.seed(semilla);
    cerradas.clear();
    taller = std::make_unique<Taller>();
    QTimer persona;
    Asiente(persona);
    for (paso = 0; paso < pasos; ++paso) {
        const QString que = Haz(conNombres);
        if (qEnvironmentVariableIsSet("ZCL_CUENTA"))
            qWarning("%d %s", paso, qPrintable(que));
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
        QCoreApplication::processEvents();
    }
    // Filled by DeshazEnUna when an undo in one window has changed something in another.
    QCOMPARE(m_perdido, QString());

    const auto estado = GetEstado();
    const QString carpetas = GetCarpetas();
    const QStringList errores = GetErrores();
    const int deshechos = DeshazTodo();
    // Makes sure that the afternoon left enough to undo: with 60 steps more than 15 are needed. At
    // 2000 DeshazTodo has given up.
    QVERIFY2(deshechos > pasos / 4 && deshechos < 2000, qPrintable(QString::number(deshechos)));
    const int rehechos = Rehaz(deshechos); // and not what had been undone before
    if (conNombres) {
        QStringList nuevos = GetErrores();
        // Takes away one error for each that was there before, so an error that now appears twice
        // remains once and is noticed.
        for (const QString& error : errores)
            nuevos.removeOne(error);
        QCOMPARE(nuevos, QStringList());
        QVERIFY(!GetCarpetas().contains(QLatin1String("(nothing)")));
    } else {
        // Without renames all must come back: the same number of steps, the same content, folders
        // and errors.
        QCOMPARE(rehechos, deshechos);
        QCOMPARE(GetCambiados(estado, GetEstado()), QString());
        QCOMPARE(GetCarpetas(), carpetas);
        QCOMPARE(GetErrores(), errores);
    }

    // What follows from the rest has followed: a project that is read anew has the same errors.
    const QStringList suyos = GetErrores();
    // The bytes have to be taken while the projects are open; the next line lets them go before
    // the same ones are loaded again.
    const QByteArray datos = DatosDeCaja(taller->GetDatos()), aplicacion = DatosDeCaja(taller->GetAplicacion());
    taller.reset();
    // Elements in braces are evaluated from left to right, so the data project is there before the
    // application that inherits it.
    const Solucion leida{GetEstibador()->LoadCajaFromData(datos), GetEstibador()->LoadCajaFromData(aplicacion)};
    QVERIFY(leida.datos && leida.aplicacion && GetEstibador()->LoadCajasHeredadas(leida.aplicacion, nullptr));
    GetEstibador()->ReinitHistoricos();
    // The errors are gathered as texts before the projects are closed, and leida is not used after
    // that.
    QStringList leidos = ErroresSolucion(leida);
    GetEstibador()->CerrarAllCajas();
    // Leaves what differs in either direction. With A and B in memory and B and C after reading, B
    // cancels out and «C» and «(gone) A» remain. An empty text means that both agree, however
    // often each error occurs.
    for (const QString& suyo : qAsConst(suyos))
        if (!leidos.removeOne(suyo))
            leidos.append(QStringLiteral("(gone) ") + suyo);
    QCOMPARE(leidos.join(QLatin1Char('\n')), QString());
}

QTEST_MAIN(tst_tarde_azar)
#include "tst_tarde_azar.moc"
