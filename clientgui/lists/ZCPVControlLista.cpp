/*
 * Base of the views that show a list of records. It keeps the widget, the processor with its list
 * and the current record in step: choices in the widget come in through Elegida, and choices of
 * the program go out through PonActual and MuestraActual. While the program changes the widget,
 * m_mostrando is up, so that its signals are not taken for choices. Changes of the list go through
 * Aplica, which finds a new current record, or through AplicaEnSuSitio, which also keeps the rows
 * in their place on the screen. Changes by timed runs wait while somebody works.
 */
#include "clientgui/lists/ZCPVControlLista.h"

#include "basegui/editors/ZCTecleado.h"
#include "clientgui/lists/Posiciones.h"
#include "clientgui/runner/FilaTecleada.h"
#include "clientgui/runner/OrdenesDeLista.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/TurnoDeReloj.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/script/ClasesVista.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/shell/ZCEsperaServidor.h"
#include "devgui/widgets/AccionesEnStock.h"
#include "devgui/widgets/MenusDeObjetos.h"
#include "devgui/widgets/ZCMenuListas.h"

#include <QAbstractItemView>
#include <QApplication>
#include <QKeyEvent>
#include <QScopedValueRollback>
#include <QScrollBar>
#include <QSet>
#include <QShortcut>
#include <QToolBar>
#include <QVBoxLayout>

#include <algorithm>
#include <numeric>
#include <utility>

// The start of a list view, its list and its current record.

static const RegistraClaseVista<ZCPVControlLista> claseLista("ZAbstractListDataView");

ZCPVControlLista::ZCPVControlLista(Tipo tipo, QWidget* padre)
    : ZCPVControl(tipo, padre), m_layout(new QVBoxLayout(this))
{
    m_layout->setContentsMargins(0, 0, 0, 0);
    m_layout->setSpacing(0);
}

ZCPVControlLista::~ZCPVControlLista()
{
    m_mostrando = true; // what the widget says from now on is its end
    blockSignals(true);
    // The widget's model works on the processor until the end.
    delete m_main;
    SueltaRaiz();
    LiberaProcesador(m_procesador);
}

bool ZCPVControlLista::InitProcesador(ZCProcesador* procesador)
{
    // A processor of another kind is refused here, before anything has been built.
    m_procesador = qobject_cast<ZCProcesadorListaClient*>(procesador);
    if (!m_procesador)
        return false;
    m_procesador->m_pPlano = this;
    initObjectName();
    // Each step runs only if the one before it has succeeded. All that follows works on the widget
    // that CreaVista has set up, so it must stay below.
    if (!PreparaVista() || !runPreInitPVC() || !CreaVista())
        return false;
    // For screen readers: what has the keyboard is called like the list.
    for (QWidget* w = m_main; w; w = w->focusProxy())
        if (w->accessibleName().isEmpty())
            w->setAccessibleName(GetObjetoMain()->GetNombre());
    if (auto* fichas = qobject_cast<QAbstractItemView*>(m_main))
        fichas->setDragEnabled(!EsSelector() && (GetObjetoMain()->TieneEstilo(eoArrastrableCopiar) ||
                                                 GetObjetoMain()->TieneEstilo(eoArrastrableMover)));
    const RasgosVista rasgos = GetRasgos();
    PonMenu(rasgos);
    if (const ZCMapObjeto* toolbar = GetEstibador()->GetObjeto(moToolbar, rasgos.toolbar))
        CreateToolBar(toolbar, rasgos.posicionToolbar == pgArriba);
    ConnectActions();
    InitEventoConnect();
    // A position that the processor brings along wins over the one the view starts with, which for
    // a combo box is 0.
    const int posicion = m_procesador->GetPosicion();
    PonActual(posicion >= 0 ? posicion : GetPosicionInicial());
    emitSignalInitPVC();
    InitTimer(rasgos.timer);
    return true;
}

ZCProcesador* ZCPVControlLista::GetProcesadorInterno() { return m_procesador; }

// An active view inside this one answers first, and asks its own inner views in turn. Without one,
// the processor of this list is the answer.
ZCProcesador* ZCPVControlLista::GetProcesadorActivo()
{
    ZCPVControl* activa = GetVistaActiva();
    return activa ? activa->GetProcesadorActivo() : m_procesador;
}

ZCPVControl* ZCPVControlLista::GetListaActiva()
{
    ZCPVControl* activa = GetVistaActiva();
    ZCPVControl* lista = activa ? activa->GetListaActiva() : nullptr;
    return lista ? lista : this;
}

const ZCMapObjeto* ZCPVControlLista::GetTabla() const { return m_procesador ? m_procesador->GetTabla() : nullptr; }

unsigned int ZCPVControlLista::GetNumeroFichas() const
{
    return m_procesador ? m_procesador->GetTabladir().count() : 0;
}

// The current record

unsigned int ZCPVControlLista::GetPundir(const QModelIndex& indice) const
{
    // In a flat list the row is the position. Views whose rows count anew under each parent, such
    // as the tree, override this.
    return indice.isValid() ? unsigned(indice.row()) : sinPundir;
}

unsigned int ZCPVControlLista::GetPundirEn(const QPoint& punto) const
{
    // The point comes in the coordinates of this view, while indexAt counts from the viewport,
    // which leaves out frame and headers.
    const auto* fichas = qobject_cast<const QAbstractItemView*>(m_main);
    return fichas ? GetPundir(fichas->indexAt(fichas->viewport()->mapFrom(this, punto))) : sinPundir;
}

ZCFicha* ZCPVControlLista::GetFichaAtPoint(const QPoint& punto)
{
    // The record is read into the processor, and what comes back is the processor's own GetFicha.
    // It is null where no record lies under the point or where reading fails.
    const zdir dir = m_procesador->GetTabladir().at(GetPundirEn(punto));
    bool leida = false;
    Puerta([&] { leida = dir && m_procesador->LeerFicha(dir); });
    return leida ? m_procesador->GetFicha() : nullptr;
}

unsigned int ZCPVControlLista::GetCurrentPundir() const
{
    // A position past the end of the list counts as no current record.
    const int posicion = m_procesador ? m_procesador->GetPosicion() : -1;
    return posicion >= 0 && unsigned(posicion) < GetNumeroFichas() ? unsigned(posicion) : sinPundir;
}

zdir ZCPVControlLista::GetDirActual() const { return m_procesador ? m_procesador->GetDirSeleccionado() : 0; }

void ZCPVControlLista::SetCurrentPundir(unsigned int posicion)
{
    // A number past the end, sinPundir among them, takes away the current record. SelectDir
    // differs: a record that is not in the list changes nothing there.
    if (m_procesador)
        PonActual(posicion < GetNumeroFichas() ? int(posicion) : -1);
}

void ZCPVControlLista::SelectDir(unsigned int n)
{
    const int posicion = m_procesador ? m_procesador->GetTabladir().LocalizarDir(n) : -1;
    if (posicion >= 0)
        PonActual(posicion);
}

void ZCPVControlLista::PonActual(int posicion)
{
    // Where another view shows this list, that one does the whole work, signals included.
    if (ZCPVControlLista* vista = GetVistaDeLaLista())
        return vista->PonActual(posicion);
    const int anterior = m_procesador->GetPosicion();
    // The record is kept by dir, since positions may shift before the turn ends. It is captured
    // before SetPosicion moves on. Neither the widget nor the signals hear of this loan.
    if (EsperaAPersonas()) {
        // The run gets its record; who works here finds his own again.
        TurnoDeReloj::AlAcabar(this, [this, ficha = GetDirActual()] {
            m_procesador->SetPosicion(m_procesador->GetTabladir().LocalizarDir(ficha));
        });
        return m_procesador->SetPosicion(posicion);
    }
    m_procesador->SetPosicion(posicion);
    {
        // Keeps the answer of the widget from coming back through Elegida as if somebody had
        // chosen.
        const QScopedValueRollback<bool> guarda(m_mostrando, true);
        MuestraActual(m_procesador->GetPosicion());
    }
    // What the processor holds now is compared, not the number asked for, and nothing is told if
    // it is the same as before.
    if (m_procesador->GetPosicion() != anterior)
        AvisaActual(m_procesador->GetPosicion(), anterior);
}

void ZCPVControlLista::AvisaActual(int posicion, int anterior)
{
    const QModelIndex actual = GetIndice(posicion);
    const QModelIndex previa = GetIndice(anterior);
    emitSignalCurrentChanged(GetWidgetMain(), actual, previa);
    emit currentChanged(actual, previa);
}

void ZCPVControlLista::Mueve(int filas)
{
    const int numero = int(GetNumeroFichas());
    const int posicion = int(GetCurrentPundir());
    // With 10 records and the current one at 8, a step of 1 goes to 9 and the next one, to 10,
    // does nothing. A step of 5 from 8 gives 13 and is held at 9. Without a current record it goes
    // to 0, and an empty list fails the last test.
    int destino = posicion < 0 ? 0 : posicion + filas;
    if (qAbs(filas) > 1)
        destino = qBound(0, destino, numero - 1);
    if (destino >= 0 && destino < numero)
        SelectPundir(unsigned(destino));
}

// What the widget tells

void ZCPVControlLista::Elegida(int posicion)
{
    // A position that is already current is dropped, so the two signals that SigueFilas connects
    // may both report the same row.
    if (m_mostrando || !m_procesador || posicion == m_procesador->GetPosicion())
        return;
    // AplicaEnSuSitio reads this to tell who has done something here since the view was last shown
    // from who has just come back to it.
    m_tocada = true;
    const int anterior = m_procesador->GetPosicion();
    m_procesador->SetPosicion(posicion);
    AvisaActual(m_procesador->GetPosicion(), anterior);
}

QVector<quint32> ZCPVControlLista::PorCercania(const ZCTabladir& marcadas) const
{
    const ZCTabladir& lista = m_procesador->GetTabladir();
    // Distances are taken between the places that GetLugar gives, not between positions in the
    // list.
    const int aqui = GetLugar(m_procesador->GetPosicion());
    QVector<std::pair<int, quint32>> distancias;
    distancias.reserve(int(marcadas.count()));
    for (const int posicion : GetPosiciones(lista, marcadas)) {
        // Places after the current one get even numbers and those before it odd ones. From place
        // 5, place 6 gives 2, place 4 gives 3, place 7 gives 4 and place 3 gives 5.
        const int lejos = GetLugar(posicion) - aqui;
        // The next one before the one above.
        distancias.append({lejos < 0 ? -2 * lejos + 1 : 2 * lejos, lista.at(unsigned(posicion))});
    }
    std::sort(distancias.begin(), distancias.end());
    QVector<quint32> cercanas;
    cercanas.reserve(distancias.size());
    for (const auto& marcada : qAsConst(distancias))
        cercanas.append(marcada.second);
    return cercanas;
}

void ZCPVControlLista::MarcadasCambiadas(int enMarco)
{
    if (m_mostrando || !m_procesador)
        return;
    // The row with the keyboard becomes current if it is marked, or if there is no multiple
    // selection. Otherwise the current record stays while it is still marked; if not, the nearest
    // marked one takes over, and with no marks at all the row with the keyboard.
    ZCTabladir marcadas;
    if (!EsMultiSeleccion() || EstaMarcada(enMarco))
        Elegida(enMarco);
    else if (!EstaMarcada(m_procesador->GetPosicion()))
        Elegida(GetMultiSeleccion(marcadas)
                    ? m_procesador->GetTabladir().LocalizarDir(PorCercania(marcadas).constFirst())
                    : enMarco);
}

void ZCPVControlLista::SigueFilas(QItemSelectionModel* seleccion, QItemSelectionModel::SelectionFlags fila)
{
    // Qt tells separately that the current index moves and that the marks change, and either can
    // come alone, so both are followed.
    connect(seleccion, &QItemSelectionModel::currentChanged, this, [this, seleccion, fila](const QModelIndex& actual) {
        // The first one becomes current when the keyboard comes, without being marked.
        if (actual.isValid() && !seleccion->hasSelection())
            seleccion->select(actual, fila);
        MarcadasCambiadas(int(GetPundir(actual)));
    });
    connect(seleccion, &QItemSelectionModel::selectionChanged, this, [this, seleccion, fila] {
        const QModelIndex actual = seleccion->currentIndex();
        // When the last mark goes, the row with the keyboard is marked again. That select() fires
        // this signal once more, now with a selection, and so ends in the other branch. Desmarca
        // raises m_sinMarcas to leave the list without marks.
        if (actual.isValid() && !seleccion->hasSelection() && !m_sinMarcas && !m_mostrando)
            seleccion->select(actual, fila);
        else
            MarcadasCambiadas(int(GetPundir(actual)));
    });
}

void ZCPVControlLista::SigueManos(QAbstractItemView* fichas, bool dispara, QItemSelectionModel::SelectionFlags fila)
{
    // The selection model belongs to the model the widget has now. A later setModel brings a new
    // one, and these connections would stay with the old one.
    SigueFilas(fichas->selectionModel(), fila);
    connect(fichas, &QAbstractItemView::pressed, this, [this] { m_pulsada.start(); });
    connect(fichas, &QAbstractItemView::activated, this, &ZCPVControlLista::Activada);
    connect(fichas, &QAbstractItemView::clicked, this, &ZCPVControlLista::Pulsada);
    connect(fichas, &QAbstractItemView::doubleClicked, this, &ZCPVControlLista::DoblePulsada);
    if (dispara) {
        SetDisparaAlPulsar(!EsSelector());
        connect(fichas, &QAbstractItemView::pressed, this, &ZCPVControlLista::PulsadaDispara);
    }
}

void ZCPVControlLista::PonTeclasDeMenu(QWidget* donde)
{
    const EMITipoDeMenupopupGeneric menu = GetRasgos().tipoMenu;
    if (menu == mpPorDefecto || menu == mpPorDefectoExtendido)
        return;
    // The context limits the keys to the widget and its children, so another list in the same
    // window does not react to them.
    auto* ins = new QShortcut(QKeySequence(tr("Ins")), donde, nullptr, nullptr, Qt::WidgetWithChildrenShortcut);
    auto* del = new QShortcut(QKeySequence(tr("Del")), donde, nullptr, nullptr, Qt::WidgetWithChildrenShortcut);
    connect(ins, &QShortcut::activated, this, [this] { onFormularioAlta(); });
    connect(del, &QShortcut::activated, this, [this] { onFormularioBaja(); });
}

void ZCPVControlLista::Desmarca(const std::function<void()>& desmarca)
{
    // While this is up, SigueFilas does not mark the row with the keyboard again. The former value
    // comes back however the function is left.
    const QScopedValueRollback<bool> guarda(m_sinMarcas, true);
    desmarca();
}

void ZCPVControlLista::Activada(const QModelIndex& indice)
{
    emitSignalItemActivated(GetWidgetMain(), indice);
    // Where one click opens the form, it has done so. A process runs with each, as behind a button.
    const bool porRaton = m_disparaAlPulsar && QGuiApplication::mouseButtons() != Qt::NoButton;
    // With the mouse in a list that works by one click, a form has been opened by the press and
    // nothing more is done, while a process runs again. In other cases the record is opened,
    // except in a selector, which just emits the signal. An index that is not valid, as the combo
    // box passes, stands for the current record.
    if (porRaton && !DisparaFormulario())
        PulsadaDispara(indice);
    else if (!EsSelector() && !porRaton)
        Dispara(indice.isValid() ? GetPundir(indice) : GetCurrentPundir());
    emit activated(indice);
}

bool ZCPVControlLista::eventFilter(QObject* objeto, QEvent* evento)
{
    if (ZCPVControl::eventFilter(objeto, evento))
        return true;
    // Returning true below keeps Return from reaching the rows, so it does not open the marked
    // record by mistake.
    if (!EsRetornoEnVano(objeto, *evento))
        return false;
    DiQueFalta(tr("Lo que ha escrito no lleva a ninguna ficha. Intro lleva ahora a la marcada."));
    return true;
}

void ZCPVControlLista::showEvent(QShowEvent* evento)
{
    ZCPVControl::showEvent(evento);
    m_tocada = false;
}

bool ZCPVControlLista::SeHaPulsado() const
{
    // True for the length of a double click after a press. Refrescar waits that long, so that the
    // second click still finds the same rows.
    return m_pulsada.isValid() && !m_pulsada.hasExpired(QApplication::doubleClickInterval());
}

bool ZCPVControlLista::EsRetornoEnVano(const QObject* donde, const QEvent& evento)
{
    if (evento.type() == QEvent::FocusIn)
        m_trasLetra = -1;
    const auto* filas = qobject_cast<const QAbstractItemView*>(donde);
    // Counts only for keys that go to the rows themselves, not to an editor within them, and not
    // where another view shows the list.
    if (evento.type() != QEvent::KeyPress || !filas || filas != QApplication::focusWidget() || GetVistaDeLaLista())
        return false;
    const auto* rejilla = dynamic_cast<const VistaDeRejilla*>(this);
    const auto& tecla = static_cast<const QKeyEvent&>(evento);
    // A blank marks, or belongs to the name, and so do the signs that open and close branches; where people write in
    // rows, letters are for the cells.
    static const QSet<int> ordenes{Qt::Key_Space, Qt::Key_Plus, Qt::Key_Minus, Qt::Key_Asterisk};
    if (ordenes.contains(tecla.key()) || (rejilla && rejilla->SeEscribeEnLinea()))
        return false;
    // The filter runs before the widget, so the count kept with a letter is the one from before
    // its search. If it was 3 and is still 3 when Return comes, the letter has led to no row.
    // Return itself leaves -1 behind, so a second Return goes through.
    const int antes = std::exchange(m_trasLetra, EscribeAlgo(&tecla) ? GetFilasHalladas() : -1);
    return (tecla.key() == Qt::Key_Return || tecla.key() == Qt::Key_Enter) && antes == GetFilasHalladas() &&
           filas->currentIndex().isValid();
}

void ZCPVControlLista::Pulsada(const QModelIndex& indice)
{
    // A click chooses a row of its own, so letters typed before it no longer matter.
    m_trasLetra = -1;
    m_tocada = true;
    emitSignalItemClicked(GetWidgetMain(), indice);
    emit itemClicked(indice);
}

void ZCPVControlLista::DoblePulsada(const QModelIndex& indice)
{
    emitSignalItemDoubleClicked(GetWidgetMain(), indice);
    emit itemDoubleClicked(indice);
}

void ZCPVControlLista::PulsadaDispara(const QModelIndex& indice)
{
    // The left button must be the only one held down, so a press with the right one, for the menu,
    // opens nothing.
    if (!m_disparaAlPulsar || QGuiApplication::mouseButtons() != Qt::LeftButton)
        return;
    // A form inside the press would keep the widget waiting for the release.
    const unsigned int pulsada = GetPundir(indice);
    if (pulsada >= GetNumeroFichas())
        return;
    // The call below runs later, when the list may have changed. The record is therefore kept by
    // dir and its position looked up then; if it has gone, nothing opens.
    const zdir ficha = m_procesador->GetTabladir().at(pulsada);
    ZCEsperaServidor::Despues(this, [this, ficha] {
        const int posicion = m_procesador->GetTabladir().LocalizarDir(ficha);
        if (posicion >= 0)
            Dispara(unsigned(posicion));
    });
}

void ZCPVControlLista::Dispara(unsigned int posicion)
{
    m_soloPulsada = true;
    if (posicion == GetCurrentPundir())
        onFormularioModificacion();
    else
        onFormularioModificacionAtIndex(posicion);
    m_soloPulsada = false;
}

// Changes of the list

bool ZCPVControlLista::Cambia(EQueda queda, const std::function<bool(ZCProcesadorLista&)>& cambio)
{
    // When a timed run meets somebody at work this returns false and the change is lost.
    // SetTabladir and CambiaSueltas keep theirs for later instead.
    return !EsperaAPersonas() && Aplica(queda, cambio, [this] { ResetModel(); });
}

// Runs the change, finds a new current record, has the widget updated by muestra and then sends
// the signals. If the change returns false, the method ends there: the widget is not touched and
// nothing is told. The flag cambiada decides whether tabladirChanged is sent too.
bool ZCPVControlLista::Aplica(EQueda queda, const std::function<bool(ZCProcesadorLista&)>& cambio,
                              const std::function<void()>& muestra, bool cambiada)
{
    // The view that shows the list gets a full ResetModel in place of muestra, which was written
    // for the rows of this one.
    if (ZCPVControlLista* vista = GetVistaDeLaLista())
        return vista->Aplica(
            queda, cambio, [vista] { vista->ResetModel(); }, cambiada);
    if (!m_procesador || !AceptaEdicion())
        return false;
    const zdir ficha = GetDirActual();
    const int posicion = m_procesador->GetPosicion();
    ZCTabladir seleccion;
    const bool varias = queda == Ficha && EsMultiSeleccion() && GetMultiSeleccion(seleccion);
    // Has to be worked out before the change, as it measures from the current position in the old
    // list.
    const QVector<quint32> cercanas = varias ? PorCercania(seleccion) : QVector<quint32>();

    bool hecho = false;
    Puerta([&] { hecho = cambio(*m_procesador); });
    if (!hecho)
        return false;
    ListaCambiada();
    // The candidates in order: the same record, the nearest marked one that is still in the list,
    // a substitute for the lost one, and at last the starting position. The latter is held at the
    // number of records less one, which is -1 in an empty list.
    int actual = queda == Ficha && ficha ? m_procesador->GetTabladir().LocalizarDir(ficha) : -1;
    for (auto marcada = cercanas.cbegin(); actual < 0 && marcada != cercanas.cend(); ++marcada)
        actual = m_procesador->GetTabladir().LocalizarDir(*marcada);
    if (queda == Ficha && actual < 0 && posicion >= 0)
        actual = GetSustituta(ficha, posicion);
    if (actual < 0)
        actual = qMin(GetPosicionInicial(), int(GetNumeroFichas()) - 1);
    {
        // The widget loses and regains rows in here, and what it signals meanwhile is no choice of
        // anybody.
        const QScopedValueRollback<bool> guarda(m_mostrando, true);
        muestra();
        if (actual >= 0 && GetLugar(actual) < 0)
            actual = -1; // a form beside the list would show what nobody sees there
        m_procesador->SetPosicion(actual);
        MuestraActual(actual);
        if (varias)
            SetMultiSeleccion(seleccion);
    }
    // Records are compared, not positions: one that has merely moved because rows above it came or
    // went is not announced.
    if (GetDirActual() != ficha)
        AvisaActual(actual, posicion);
    if (cambiada)
        emit tabladirChanged();
    return true;
}

// The same position now holds the record that came after the lost one. Where the last was lost,
// such as position 4 of 5, four are left and min(4, 3) gives 3. An empty list gives -1.
int ZCPVControlLista::GetSustituta(zdir, int posicion) const { return qMin(posicion, int(GetNumeroFichas()) - 1); }

void ZCPVControlLista::Refrescar()
{
    // A refresh that nobody has asked for must not move the rows between the two clicks of a
    // double click.
    if (SinPedir::EnEsteHilo() && SeHaPulsado())
        return CuandoNadieTrabaje("refresca", [this] { Refrescar(); });
    // Nothing in the list changes, but true lets Aplica go on and show the rows again. With false
    // at the end, tabladirChanged is not sent.
    AplicaEnSuSitio([](ZCProcesadorLista&) { return true; }, false);
}

void ZCPVControlLista::Renueva(const ZCTabladir& lista)
{
    AplicaEnSuSitio([&](ZCProcesadorLista& p) { return p.SetTabladir(lista), true; }, false);
}

ZCTabladir ZCPVControlLista::EnSuOrden(const ZCTabladir& lista)
{
    ZCPVControlLista* vista = GetVistaDeLaLista();
    return vista ? vista->EnSuOrden(lista) : lista;
}

QVector<std::pair<zdir, int>> ZCPVControlLista::GetALaVista(const QAbstractItemView& filas) const
{
    constexpr int px = 8; // titles of groups and spaces are no records
    const int alto = filas.viewport()->height();
    QVector<std::pair<zdir, int>> alaVista;
    const auto seVe = [&](unsigned int posicion, bool arriba = false) {
        const QRect fila = posicion < GetNumeroFichas() ? filas.visualRect(GetIndice(int(posicion))) : QRect();
        const bool dentro = fila.height() > 0 && (arriba || fila.bottom() >= 0) && fila.top() < alto;
        if (dentro)
            alaVista.append({m_procesador->GetTabladir().at(posicion), fila.top()});
        return dentro;
    };
    // The current record goes in first if it is in sight. It is thus the first choice for holding
    // the rows in place, and AplicaEnSuSitio can tell from the first entry whether it was in
    // sight.
    seVe(GetCurrentPundir());
    // Looks down the left edge until it meets a record. Under a title 20 high the points 0, 8 and
    // 16 miss and 24 hits. From there the loop below goes on by position until a row is out of
    // sight.
    unsigned int primera = sinPundir;
    for (int y = 0; y < alto && primera == sinPundir; y += px)
        primera = GetPundir(filas.indexAt({px, y}));
    // Of that one, only what hangs under it may be in sight.
    for (bool arriba = true; seVe(primera, arriba); arriba = false)
        ++primera;
    return alaVista;
}

// Does what Aplica does, but holds the view still. It notes the records in sight with their
// heights, makes the change, puts the scroll bars back and then corrects them until the first
// noted record that is still in the list stands where it stood.
bool ZCPVControlLista::AplicaEnSuSitio(const std::function<bool(ZCProcesadorLista&)>& cambio, bool cambiada)
{
    if (ZCPVControlLista* vista = GetVistaDeLaLista())
        return vista->AplicaEnSuSitio(cambio, cambiada);
    // Nobody has asked for it: who has scrolled away from the current record stays where he is.
    QWidget* conTeclado = GetWidgetMain(); // an advanced grid has its rows in a view of its own
    // The rows belong to the widget at the end of the chain of focus proxies, and so do the scroll
    // bars.
    while (conTeclado && conTeclado->focusProxy())
        conTeclado = conTeclado->focusProxy();
    const auto* area = qobject_cast<const QAbstractScrollArea*>(conTeclado);
    // Guarded pointers, because the bars may be deleted while the rows are rebuilt; they are
    // tested again before their values are put back.
    const QPointer<QScrollBar> barras[] = {area ? area->horizontalScrollBar() : nullptr,
                                           area ? area->verticalScrollBar() : nullptr};
    const int lugar[] = {barras[0] ? barras[0]->value() : 0, barras[1] ? barras[1]->value() : 0};
    auto* filas = qobject_cast<QAbstractItemView*>(conTeclado);
    // Out of sight there are no rows to hold, so nothing is noted and just the values of the bars
    // are restored.
    auto alaVista = filas && filas->isVisible() ? GetALaVista(*filas) : QVector<std::pair<zdir, int>>();
    // Who is at the very top or end, and has gone to no row in between, sees what is new there.
    const bool enOtroSitio = alaVista.value(0).first != GetDirActual();
    // Where all rows fit, 0 is both start and end; the first test makes that count as the start.
    // At the end the view moves on to the new end if the last record is current or the current one
    // is out of sight.
    const bool alFinal =
        lugar[1] && lugar[1] == barras[1]->maximum() && (enOtroSitio || GetCurrentPundir() + 1 == GetNumeroFichas());
    // Without noted rows just the bars are set: from the top the view stays at 0, and from the end
    // it goes to the new maximum.
    if ((alFinal && enOtroSitio) || (!lugar[1] && (enOtroSitio || !GetCurrentPundir())))
        alaVista.clear();
    // And so does who has gone to another one without marking it.
    const auto* fichas = qobject_cast<QAbstractItemView*>(GetWidgetMain());
    const int columna = fichas ? fichas->currentIndex().column() : -1;
    // With several marks the row that has the keyboard may be another than the current record, so
    // it is noted on its own, by dir.
    const unsigned int enMarco = fichas && EsMultiSeleccion() ? GetPundir(fichas->currentIndex()) : sinPundir;
    const zdir marco = enMarco < GetNumeroFichas() ? m_procesador->GetTabladir().at(enMarco) : 0;
    const bool hecho = Aplica(
        Ficha, cambio, [this] { ResetModel(); }, cambiada);
    if (columna >= 0) {
        const QScopedValueRollback<bool> guarda(m_mostrando, true);
        // The rebuilt rows need their current index set again, in the same column. NoUpdate moves
        // the keyboard there without touching the marks.
        const QModelIndex donde = marco && marco != GetDirActual()
                                      ? GetIndice(m_procesador->GetTabladir().LocalizarDir(marco))
                                      : fichas->currentIndex();
        if (donde.isValid())
            fichas->selectionModel()->setCurrentIndex(donde.siblingAtColumn(columna), QItemSelectionModel::NoUpdate);
    }
    // Qt may put the layout off until later. Done now, the maximum of the bar and the heights of
    // the rows below are those of the new list.
    if (filas && (alFinal || !alaVista.isEmpty()))
        filas->doItemsLayout();
    // Index 1 is the vertical bar, the one that may go to the new end; the horizontal one gets its
    // old value.
    for (int i : {0, 1})
        if (barras[i])
            barras[i]->setValue(i && alFinal ? barras[i]->maximum() : lugar[i]);
    // The first noted record that has survived holds the place. If none has, the restored bars are
    // all there is to do.
    const auto sigue = std::find_if(alaVista.cbegin(), alaVista.cend(), [this](const std::pair<zdir, int>& fila) {
        return m_procesador->GetTabladir().Contiene(fila.first);
    });
    if (!filas || sigue == alaVista.cend())
        return hecho;
    const QModelIndex suya = GetIndice(m_procesador->GetTabladir().LocalizarDir(sigue->first));
    // And so does who has just come back, while his row is in sight. The last one may belong elsewhere by now.
    if ((alFinal || (!lugar[1] && !m_tocada)) && filas->viewport()->rect().contains(filas->visualRect(suya)))
        return hecho;
    constexpr int veces = 5; // rows differ in height: each time it comes nearer
    for (int i = 0, antes = -1; i < veces && antes != barras[1]->value(); ++i) {
        const QRect fila = filas->visualRect(suya);
        // A bar may count rows instead of pixels. If a row was at 40 and stands at 100, the bar
        // moves on by 60 in pixels, or by 60 / 20 = 3 with rows 20 high. The loop ends early once
        // the bar no longer moves.
        const int paso = filas->verticalScrollMode() == QAbstractItemView::ScrollPerItem ? qMax(1, fila.height()) : 1;
        antes = barras[1]->value();
        barras[1]->setValue(antes + qRound(double(fila.top() - sigue->second) / paso));
    }
    return hecho;
}

// What a person asks for does not wait; this holds back just the work that comes by itself.
bool ZCPVControlLista::EsperaAPersonas() const { return SinPedir::EnEsteHilo() && SeTrabaja(); }

void ZCPVControlLista::SetTabladir(const ZCTabladir& lista)
{
    const auto pon = [&](ZCProcesadorLista& p) { return p.SetTabladir(lista), true; };
    const bool espera = EsperaAPersonas();
    // The list is kept as that of this turn, so that GetListaDelTurno answers with it, but it does
    // not reach the processor. Through m_sinLista, CambiaSueltas knows that single changes in the
    // same turn need not be kept either.
    if (espera && TurnoDeReloj::Vuelve()) {
        m_sinLista = TurnoDeReloj::Este(); // the next one brings it
        return PonListaDelTurno(lista);
    }
    // A whole new list takes the place of what was still waiting, so single changes meant for the
    // old one go too.
    if (OlvidaLoQueEspera())
        m_sueltas.clear();
    if (espera) {
        // The run sees its list at once, while the widget gets it when this method is called again
        // later with a copy.
        PonListaDelTurno(lista);
        return CuandoNadieTrabaje("lista", [this, lista] { SetTabladir(lista); });
    }
    if (!SinPedir::EnEsteHilo()) {
        // Somebody has asked for a new list, so it opens at its starting position instead of
        // looking for the former record.
        Cambia(Ninguna, pon);
        return;
    }
    // AddDir reads both: if the turn that has just filled the list goes on adding records, they do
    // not take the place of the record that was current before.
    m_rellenando = TurnoDeReloj::Este();
    m_marcada = GetDirActual();
    AplicaEnSuSitio(pon, true);
}

const ZCTabladir& ZCPVControlLista::GetListaDelTurno()
{
    const unsigned int turno = TurnoDeReloj::Este();
    // Outside a turn, or in one that has set nothing while nothing waits, the list of the
    // processor is the right one. Otherwise the answer is the list as it will be once the waiting
    // changes are made.
    if (!turno || (m_turno != turno && m_sueltas.empty()))
        return m_procesador->GetTabladir();
    if (m_turno != turno) {
        // The first question in a new turn: the waiting changes are run in their order on a copy,
        // and the processor stays as it is.
        ZCTabladir lista = m_procesador->GetTabladir();
        for (const auto& cambio : m_sueltas)
            cambio(lista);
        PonListaDelTurno(lista);
    }
    return m_delTurno;
}

void ZCPVControlLista::PonListaDelTurno(const ZCTabladir& lista)
{
    m_delTurno = lista;
    m_turno = TurnoDeReloj::Este();
}

// Also true while earlier changes wait although nobody works any more; a later one would otherwise
// overtake them.
bool ZCPVControlLista::EsperanSueltas() const { return SinPedir::EnEsteHilo() && (!m_sueltas.empty() || SeTrabaja()); }

void ZCPVControlLista::CambiaSueltas(const std::function<void(ZCTabladir&)>& cambio)
{
    // The change is made on a copy that is then set as a whole.
    const auto cambia = [&cambio](ZCProcesadorLista& p) {
        ZCTabladir lista = p.GetTabladir();
        cambio(lista);
        p.SetTabladir(lista);
        return true;
    };
    if (!SinPedir::EnEsteHilo())
        return void(Cambia(Ficha, cambia));
    if (!EsperanSueltas())
        return void(AplicaEnSuSitio(cambia, true));
    // The change is made at once on the list of the turn, so that the run finds its own work
    // there, and is kept to be made again on the real list.
    ZCTabladir lista = GetListaDelTurno();
    cambio(lista);
    PonListaDelTurno(lista);
    if (m_sinLista && m_sinLista == TurnoDeReloj::Este())
        return; // they belong to a list that has not come
    // It runs long after the caller has returned, so it must hold what it needs by value, as those
    // of AddTabladir and its like do.
    m_sueltas.push_back(cambio);
    CuandoNadieTrabaje("sueltas", [this] { PonSueltas(); });
}

void ZCPVControlLista::PonSueltas()
{
    // The list of the turn ends here; from now on the processor has the changes itself.
    m_turno = 0;
    // The changes are moved out before any of them runs, so those that arrive meanwhile start a
    // new batch.
    AplicaEnSuSitio(
        [sueltas = std::exchange(m_sueltas, {})](ZCProcesadorLista& p) {
            ZCTabladir lista = p.GetTabladir();
            for (const auto& cambio : sueltas)
                cambio(lista);
            p.SetTabladir(lista);
            return true;
        },
        true);
}

void ZCPVControlLista::AddTabladir(const ZCTabladir& lista)
{
    CambiaSueltas([lista](ZCTabladir& suya) { suya.Anadir(lista, false); });
}

void ZCPVControlLista::RemoveTabladir(const ZCTabladir& lista)
{
    CambiaSueltas([lista](ZCTabladir& suya) { suya.Quitar(lista); });
}

void ZCPVControlLista::cruzarTabladir(const ZCTabladir& lista)
{
    CambiaSueltas([lista](ZCTabladir& suya) { suya.Cruzar(lista); });
}

void ZCPVControlLista::AddDir(unsigned int n)
{
    if (n && EsperanSueltas())
        return CambiaSueltas([n](ZCTabladir& suya) {
            // Tested when the change is made, not when it is asked for, because the record may
            // have come into the list by then.
            if (!suya.Contiene(n))
                suya.Add(n);
        });
    int fila = -1;
    // FilaPuesta puts in the one new row instead of a full ResetModel. The record then becomes
    // current, unless this same turn has filled the list and another record was current before.
    if (n &&
        Aplica(
            Ficha, [&](ZCProcesadorLista& p) { return (fila = p.AddDir(n)) >= 0; }, [&] { FilaPuesta(fila); }) &&
        (!m_marcada || m_marcada == n || m_rellenando != TurnoDeReloj::Este()))
        SelectDir(n);
}

void ZCPVControlLista::RemoveDir(unsigned int n)
{
    // The position comes from the list of the turn, which is the one RemoveAt looks in as well.
    const int posicion = m_procesador ? GetListaDelTurno().LocalizarDir(n) : -1;
    if (posicion >= 0)
        RemoveAt(unsigned(posicion));
}

void ZCPVControlLista::RemoveAt(unsigned int posicion)
{
    const zdir n = m_procesador ? GetListaDelTurno().at(posicion) : 0;
    if (!n)
        return;
    // While changes wait, the position may not be that of the real list, so the removal is kept by
    // record.
    if (EsperanSueltas()) {
        ZCTabladir una;
        una.Add(n);
        return RemoveTabladir(una);
    }
    Aplica(
        Ficha, [&](ZCProcesadorLista& p) { return p.RemoveDirAt(posicion, 1), true; },
        [&] { FilaQuitada(int(posicion)); });
}

bool ZCPVControlLista::GetMultiSeleccion(ZCTabladir& lista)
{
    if (ZCPVControlLista* vista = GetVistaDeMarcas())
        return vista->GetMultiSeleccion(lista);
    // The list of the caller is emptied first. Without a view that has marks, the current record
    // is the whole selection, and false means that there is none.
    lista.LiberarAllBloques();
    if (GetDirActual())
        lista.Add(GetDirActual());
    return lista.count() > 0;
}

void ZCPVControlLista::ClearMultiSeleccion()
{
    if (ZCPVControlLista* vista = GetVistaDeMarcas())
        vista->ClearMultiSeleccion();
}

void ZCPVControlLista::AddToMultiSeleccion(unsigned int n)
{
    if (ZCPVControlLista* vista = GetVistaDeMarcas())
        vista->AddToMultiSeleccion(n);
}

void ZCPVControlLista::RemoveFromMultiSeleccion(unsigned int n)
{
    if (ZCPVControlLista* vista = GetVistaDeMarcas())
        vista->RemoveFromMultiSeleccion(n);
}

QVector<int> ZCPVControlLista::GetMostradas()
{
    ZCPVControlLista* vista = GetVistaDeLaLista();
    // Positions of the inner view fit this list only while both have the same number of records;
    // otherwise all are given in their own order, 0 to count - 1.
    if (vista && vista->GetNumeroFichas() == GetNumeroFichas())
        return vista->GetMostradas();
    QVector<int> todas;
    todas.resize(int(GetNumeroFichas()));
    std::iota(todas.begin(), todas.end(), 0);
    return todas;
}

ZCProcesadorLista* ZCPVControlLista::CreateProcesadorMultiseleccion()
{
    ZCTabladir seleccion;
    if (!m_procesador || !GetMultiSeleccion(seleccion))
        return nullptr;
    return CreaProcesador(seleccion);
}

ZCProcesadorLista* ZCPVControlLista::CreaProcesador(const ZCTabladir& lista)
{
    ZCProcesadorLista* nuevo = m_procesador->CrearProcesadorLista(GetTabla()->GetFullID());
    if (nuevo) {
        nuevo->InitObjetoMain(GetObjetoMain());
        nuevo->SetTabladir(lista);
    }
    return nuevo;
}

ZCProcesadorLista* ZCPVControlLista::CreateProcesador_Partir(unsigned int n)
{
    ZCTabladir resto;
    const auto parte = [&](ZCProcesadorLista& p) {
        ZCTabladir quedan = p.GetTabladir();
        QVector<quint32> dirs = quedan.GetDirs(), fuera;
        // Splits by the order shown. With records 11, 12, 13, 14 shown as positions 3, 0, 2, 1 and
        // n = 2, positions 2 and 1 leave: 13 and 12 go out in that order, 11 and 14 stay. Zeros
        // mark the gaps, so that positions do not shift within the loop.
        for (const int posicion : GetMostradas().mid(int(n)))
            fuera.append(std::exchange(dirs[posicion], 0));
        dirs.removeAll(0);
        quedan.SetDirs(dirs);
        p.SetTabladir(quedan);
        resto.SetDirs(fuera);
        return true;
    };
    const QScopedValueRollback<bool> aparta(m_apartando, true);
    return n != sinPundir && Cambia(Ficha, parte) ? CreaProcesador(resto) : nullptr;
}

// Widget, toolbar and menus

void ZCPVControlLista::SetMainWidget(QWidget* widget, int estira, Qt::Alignment alineamiento)
{
    m_main = widget;
    // A toolbar that belongs below and is already there makes the widget go in before it;
    // otherwise the widget goes last. SetToolBar does the counterpart, so either may be called
    // first.
    m_layout->insertWidget(m_toolbar && !m_toolbarArriba ? 0 : -1, widget, estira, alineamiento);
    setFocusProxy(widget);
}

QToolBar* ZCPVControlLista::CreateToolBar(bool arriba)
{
    // A second call goes on with the same toolbar behind a separator, and the side it asks for has
    // no effect.
    if (m_toolbar) {
        m_toolbar->addSeparator();
        return m_toolbar;
    }
    SetToolBar(new QToolBar(this), arriba);
    return m_toolbar;
}

void ZCPVControlLista::SetToolBar(QToolBar* toolbar, bool arriba)
{
    m_toolbarArriba = arriba;
    m_toolbar = toolbar;
    m_layout->insertWidget(m_main && arriba ? 0 : -1, m_toolbar);
}

QToolBar* ZCPVControlLista::CreateToolBar(const ZCMapObjeto* toolbar, bool arriba)
{
    CreateToolBar(arriba);
    PueblaToolbar(m_toolbar, toolbar);
    return m_toolbar;
}

ZCMenuListas* ZCPVControlLista::CreaMenuPorDefecto(bool extendido)
{
    const bool rejilla = GetTipo() == DataViewGrid, arbol = GetTipo() == DataViewTree;
    auto* menu = new ZCMenuListas(
        HayCestas() ? (arbol ? ZCMenuListas::ContextoArbolConCestas : ZCMenuListas::ContextoListaConCestas)
                    : (arbol ? ZCMenuListas::ContextoArbol : ZCMenuListas::ContextoLista),
        extendido ? ZCMenuListas::ModificarCampo | (rejilla ? ZCMenuListas::ExportarXml : 0) : 0, GetWidgetMain());
    ConectSignalsMenuFicha(menu);
    ConectSignalsMenuLista(menu);
    if (extendido)
        ConectSignalsMenuModCampo(menu);
    ConectSignalCestas(menu);
    if (QAction* xml = menu->m_mpActions.value(ZCMenuListas::Xml))
        connect(xml, &QAction::triggered, this, &ZCPVControl::onExportarXml);
    return menu;
}

bool ZCPVControlLista::EsDeUnaFicha() const
{
    // Goes up through all enclosing views, so it also holds for a list deeper inside the view of a
    // record.
    for (ZCPVControl* vista = GetParentPVC(); vista; vista = vista->GetParentPVC())
        if (dynamic_cast<VistaDeFicha*>(vista) && vista->GetProcesadorInterno()->m_eOrigen == odFicha)
            return true;
    return false;
}

void ZCPVControlLista::PonMenu(const RasgosVista& rasgos)
{
    QMenu* menu = nullptr;
    if (rasgos.tipoMenu == mpPorDefecto || rasgos.tipoMenu == mpPorDefectoExtendido) {
        ZCMenuListas* suyo = CreaMenuPorDefecto(rasgos.tipoMenu == mpPorDefectoExtendido);
        // What a record has stays its own, though it were out of sight.
        if (QAction* quitar = suyo->m_mpActions.value(ZCMenuListas::Quitar))
            quitar->setVisible(!EsDeUnaFicha());
        menu = suyo;
        AddOpcionesAlternadorToMenu(menu);
    } else if (rasgos.tipoMenu == mpPersonalizado) {
        if (const ZCMapObjeto* objeto = GetEstibador()->GetObjeto(moMenu, rasgos.menu))
            menu = CreateMenu(objeto);
        if (menu)
            ConectSignalCestas(qobject_cast<ZCMenuListas*>(CreateMenuCestas()));
    }
    if (!menu)
        return;
    // Qt builds the context menu from the actions of the widget. Being its actions, they also
    // answer to their shortcuts without the menu being open.
    GetWidgetMain()->addActions(menu->actions());
    GetWidgetMain()->setContextMenuPolicy(Qt::ActionsContextMenu);
}

static void ConectaOrden(const ZCMenuListas* menu, int orden, ZCPVControlLista* vista,
                         void (ZCPVControlLista::*ranura)())
{
    // Without a menu, or where it lacks the order, nothing is connected; callers need not know
    // which orders a menu has.
    if (QAction* accion = menu ? menu->m_mpActions.value(orden) : nullptr)
        QObject::connect(accion, &QAction::triggered, vista, ranura);
}

void ZCPVControlLista::ConectSignalsMenuFicha(const ZCMenuListas* menu)
{
    if (!menu)
        return;
    // The lambda drops the bool that triggered brings, so the method runs without arguments, as it
    // does from the keys.
    if (QAction* accion = menu->m_mpActions.value(ZCMenuListas::Alta))
        connect(accion, &QAction::triggered, this, [this] { onFormularioAlta(); });
    if (QAction* accion = menu->m_mpActions.value(ZCMenuListas::Modificacion))
        connect(accion, &QAction::triggered, this, [this] { onFormularioModificacion(); });
    if (QAction* accion = menu->m_mpActions.value(ZCMenuListas::Baja))
        connect(accion, &QAction::triggered, this, [this] { onFormularioBaja(); });
}

void ZCPVControlLista::ConectSignalsMenuLista(const ZCMenuListas* menu)
{
    ConectaOrden(menu, ZCMenuListas::Invertir, this, &ZCPVControlLista::onInvertirOrden);
    ConectaOrden(menu, ZCMenuListas::Ordenar, this, &ZCPVControlLista::onOrdenar);
    // Filtering and removing are kept apart from the two orders above, so they can be connected
    // for a menu without those.
    ConectSignalsMenuArbol(menu);
}

void ZCPVControlLista::ConectSignalsMenuArbol(const ZCMenuListas* menu)
{
    ConectaOrden(menu, ZCMenuListas::Filtrar, this, &ZCPVControlLista::onFiltrar);
    ConectaOrden(menu, ZCMenuListas::Quitar, this, &ZCPVControlLista::onQuitar);
}

void ZCPVControlLista::ConectSignalsMenuModCampo(const ZCMenuListas* menu)
{
    ConectaOrden(menu, ZCMenuListas::ModificaCampo, this, &ZCPVControlLista::onModificarCampo);
    ConectaOrden(menu, ZCMenuListas::ModificaCampoSi, this, &ZCPVControlLista::onModificarCampoSi);
}

void ZCPVControlLista::ConectSignalCestas(const ZCMenuListas* menu)
{
    if (!HayCestas())
        return;
    ConectaOrden(menu, ZCMenuListas::SeleccionadasACesta, this, &ZCPVControlLista::selectedToBasket);
    ConectaOrden(menu, ZCMenuListas::TodasACesta, this, &ZCPVControlLista::allToBasket);
    ConectaOrden(menu, ZCMenuListas::AbrirCestas, this, &ZCPVControlLista::openBasket);
}

#include "moc_ZCPVControlLista.cpp"
