/*
 * Shows the records of a list as a table and keeps its columns, order and selection in step with
 * that list. The constructor makes table and model; CreaVista joins them to the list and must run
 * before anything that uses the table's selection model. A click on a column title ends in Ordena,
 * which sorts the list itself and keeps the result in m_ordenada. ResetModel compares that copy
 * with the list after a reload, and EnSuOrden uses it to put new records in their place. The list
 * knows records by key and the table by row, so the selection methods translate between the two.
 */
#include "clientgui/grids/ZCPVControlRejilla.h"

#include "clientgui/grids/CopiaFilas.h"
#include "clientgui/grids/PieDeRejilla.h"
#include "clientgui/grids/ZCRejillaDelegate.h"
#include "clientgui/grids/ZCRejillaModel.h"
#include "clientgui/lists/Posiciones.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/ZCThreadLectorClientLista.h"
#include "clientgui/runner/script/ClasesVista.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Columna.h"
#include "core/kinds/Rejilla.h"
#include "devgui/widgets/ZCMapRejillaTableView.h"

#include <QApplication>
#include <QEvent>
#include <QHeaderView>
#include <QScopedValueRollback>
#include <QVBoxLayout>

static const RegistraVista registraRejilla({moRejilla}, [](const ZCMapObjeto*, QWidget* padre) -> ZCPVControl* {
    return new ZCPVControlRejilla(padre);
});
static const RegistraClaseVista<ZCPVControlRejilla> claseRejilla("ZGridListDataView");

ZCPVControlRejilla::ZCPVControlRejilla(QWidget* padre)
    : ZCPVControlCeldas(DataViewGrid, padre), m_tabla(new ZCMapRejillaTableView(this)),
      m_modelo(new ZCRejillaModel(m_tabla))
{
    SetMainWidget(m_tabla, 1);
    m_tabla->setTabKeyNavigation(false);
    m_tabla->horizontalHeader()->setHighlightSections(false); // all columns of a row are selected
    m_tabla->setItemDelegate(new ZCRejillaDelegate(this));
}

bool ZCPVControlRejilla::CreaVista()
{
    const ZCMapObjeto* rejilla = GetObjetoMain();
    // The model gets its list before the table reads it, and m_visibles takes its size from the
    // model's columns before PonColumnas runs.
    m_modelo->SetProcesador(GetLista());
    m_tabla->setModel(m_modelo);
    m_tabla->Init(rejilla);
    m_tabla->RedimensionaColumnas(true);
    m_visibles.fill(SegunCondicion, m_modelo->columnCount());
    PonColumnas();
    // Nothing is sorted until somebody sorts it.
    QuitaMarcaDeOrden();
    m_tabla->setSortingEnabled(true);
    // Qt sorts at once when sorting is enabled. Connected only afterwards, Ordena hears nothing of
    // that, and the list keeps the order it came in.
    connect(m_modelo, &ZCRejillaModel::pideOrden, this, &ZCPVControlRejilla::Ordena);

    if (EsPieActivoRejilla(rejilla)) {
        m_pie = new PieDeRejilla(m_tabla, m_modelo, rejilla, this);
        layout()->addWidget(m_pie);
        connect(GetLista()->GetLector(), &ZCThreadLectorClientLista::pieChanged, m_pie, &PieDeRejilla::Actualiza);
        connect(this, &ZCPVControl::tabladirChanged, m_pie, &PieDeRejilla::Actualiza);
        connect(this, &ZCPVControl::currentChanged, m_pie, &PieDeRejilla::Actualiza);
    }
    // Columns in the order people see them, without the hidden ones. With column 2 dragged to the
    // front of three, this gives 2, 0, 1.
    const auto mostradas = [this](bool) {
        const QHeaderView* titulos = m_tabla->horizontalHeader();
        QVector<int> columnas;
        for (int i = 0; i < titulos->count(); ++i)
            if (!titulos->isSectionHidden(titulos->logicalIndex(i)))
                columnas << titulos->logicalIndex(i);
        return columnas;
    };
    new CopiaFilas(*this, *m_tabla, mostradas,
                   [this](int fila, int columna) { return m_modelo->ComoSeLee(data(fila, columna), columna); });
    connect(m_tabla, &ZCDragTableView::iniciarDrag, this, &ZCPVControl::startDrag);
    if (SeEscribeEnLinea()) {
        SigueFilas(m_tabla->selectionModel());
        connect(m_tabla, &QAbstractItemView::clicked, this, &ZCPVControlRejilla::Pulsada);
        connect(m_tabla, &QAbstractItemView::doubleClicked, this, &ZCPVControlRejilla::DoblePulsada);
        PonEdicion();
    } else {
        m_tabla->setEditTriggers(QAbstractItemView::NoEditTriggers);
        PonGestos();
    }
    // A press on a row's header adds the row to the selection or takes it out. Qt's own
    // connections would select that row alone, so they go first. With rows 2 and 5 marked, a press
    // on 5 leaves only 2.
    if (IsVisibleCabeceraVertical(rejilla) && EsMultiseleccionRejilla(rejilla) && IsToggleCabeceraVertical(rejilla)) {
        disconnect(m_tabla->verticalHeader(), &QHeaderView::sectionPressed, nullptr, nullptr);
        connect(m_tabla->verticalHeader(), &QHeaderView::sectionPressed, this, [this](int fila) {
            if (!AceptaEdicion()) // or its next cell would open in the row that is marked
                return;
            const QModelIndex indice = m_modelo->index(fila, 0);
            m_tabla->selectionModel()->setCurrentIndex(indice, QItemSelectionModel::NoUpdate);
            m_tabla->selectionModel()->select(indice, QItemSelectionModel::Toggle | QItemSelectionModel::Rows);
        });
    }
    return true;
}

void ZCPVControlRejilla::PonGestos()
{
    const ZCMapObjeto* rejilla = GetObjetoMain();
    // One style decides both what SigueManos is told and which click opens the form for a new
    // record: the simple one with it, the double one without.
    const bool dispara = rejilla->TieneEstilo(eoSimpleClickDispara);
    SigueManos(m_tabla, dispara);
    connect(m_tabla,
            dispara ? &ZCMapRejillaTableView::signalSimpleClickNoIndex
                    : &ZCMapRejillaTableView::signalDoubleClickNoIndex,
            this, [this] { onFormularioAlta(); });
    PonTeclasDeMenu(m_tabla);
}

QAbstractItemModel* ZCPVControlRejilla::GetModeloExportable() { return m_modelo; }

void ZCPVControlRejilla::ResetModel()
{
    m_modelo->Recarga();
    PonColumnas();
    // The table hides by row number, but m_escondidas holds keys. So every row is set again, also
    // to visible: when a hidden record moves from row 3 to row 5, row 3 must show again.
    for (int i = 0; !m_escondidas.isEmpty() && i < int(GetNumeroFichas()); ++i)
        m_tabla->setRowHidden(i, m_escondidas.contains(GetLista()->GetTabladir().at(unsigned(i))));
    // While Ordena is at work the list is already sorted and m_ordenada is still the old one, so
    // the mark would be lost. Otherwise it stays as long as the order does: sorted as 5, 3, 9, a
    // list of 5, 9 keeps it and one of 9, 5 loses it.
    if (!m_ordenando && GetLista()) {
        const ZCTabladir& lista = GetLista()->GetTabladir();
        if (m_ordenada.count() > lista.count())
            m_ordenada.Cruzar(lista); // without some of them it is sorted all the same
        if (m_ordenada != lista)
            QuitaMarcaDeOrden();
    }
    if (m_pie)
        m_pie->Actualiza();
}

QModelIndex ZCPVControlRejilla::GetIndice(int posicion) const
{
    // The cursor stays in its column when the record changes; without a current cell the column is
    // -1, and 0 is taken.
    return m_modelo->index(posicion, qMax(0, m_tabla->currentIndex().column()));
}

void ZCPVControlRejilla::MuestraActual(int posicion)
{
    if (posicion < 0)
        m_tabla->selectionModel()->clear();
    else
        m_tabla->selectionModel()->setCurrentIndex(GetIndice(posicion),
                                                   QItemSelectionModel::ClearAndSelect | QItemSelectionModel::Rows);
}

ZCFicha* ZCPVControlRejilla::GetFichaAtPoint(const QPoint& punto)
{
    ZCFicha* ficha = nullptr;
    const QModelIndex indice = m_tabla->indexAt(m_tabla->viewport()->mapFrom(this, punto));
    Puerta([&] { ficha = indice.isValid() ? m_modelo->GetFichaAt(indice.row()) : nullptr; });
    return ficha;
}

QSize ZCPVControlRejilla::sizeHint() const
{
    constexpr int filas = 16;
    // Room for 16 rows and the titles: with rows of 24 pixels and titles of 30, that is 414.
    return {qMax(m_tabla->CalculaAnchoOriginalMap() + 24, 240),
            m_tabla->verticalHeader()->defaultSectionSize() * filas + m_tabla->horizontalHeader()->sizeHint().height()};
}

void ZCPVControlRejilla::changeEvent(QEvent* evento)
{
    ZCPVControlLista::changeEvent(evento);
    // Such events may come before CreaVista, when the table has no model yet.
    if ((evento->type() == QEvent::PaletteChange || evento->type() == QEvent::LanguageChange) && m_tabla->model()) {
        m_modelo->PonAspecto();
        m_tabla->viewport()->update();
    }
}

// Order

void ZCPVControlRejilla::QuitaMarcaDeOrden()
{
    // An empty m_ordenada means that nothing is sorted; EnSuOrden relies on it.
    m_ordenada = ZCTabladir();
    m_tabla->horizontalHeader()->setSortIndicator(-1, Qt::AscendingOrder);
}

bool ZCPVControlRejilla::OrdenaPor(ZCProcesadorLista& lista, int columna, Qt::SortOrder orden, bool dialogo)
{
    const ZCMapObjeto* objeto = GetColumnaRejilla(GetObjetoMain(), columna);
    if (!objeto || !lista.Ordenar(GetContenidoCuerpoColumna(objeto), dialogo, this))
        return false;
    // The list is sorted upwards first and then turned round. Coloca counts on these two steps.
    if (orden == Qt::DescendingOrder)
        lista.InvertirOrden();
    return true;
}

void ZCPVControlRejilla::Ordena(int columna, Qt::SortOrder orden)
{
    if (m_ordenando)
        return;
    bool hecho = false;
    {
        // Stops a second sort from within this one, and tells ResetModel to leave the mark alone.
        // It ends before m_ordenada is taken from the list.
        const QScopedValueRollback<bool> ordenando(m_ordenando, true);
        hecho = Cambia(Ficha, [&](ZCProcesadorLista& lista) { return OrdenaPor(lista, columna, orden, true); });
    }
    if (hecho)
        m_ordenada = GetLista()->GetTabladir();
    else
        QuitaMarcaDeOrden();
}

/// The others stay as they are, also with another value: people go from one to the next.
ZCTabladir ZCPVControlRejilla::EnSuOrden(const ZCTabladir& lista)
{
    if (!m_ordenada.count())
        return lista;
    // With 1, 2, 3 sorted and 2, 3, 4 given, nuevas becomes 4, fuera 1 and m_ordenada 2, 3. Then
    // only 4 has to find its place.
    ZCTabladir nuevas = lista, fuera = m_ordenada;
    nuevas.Quitar(m_ordenada);
    fuera.Quitar(lista);
    m_ordenada.Quitar(fuera);
    // On a copy: people see the list while its records are being read.
    const std::unique_ptr<ZCProcesador> copia(GetLista()->DuplicarProcesador());
    copia->SetDatosVariablesFrom(GetLista());
    QVector<quint32> dirs;
    bool hecho = false;
    Puerta(
        [&] { hecho = Coloca(static_cast<ZCProcesadorLista&>(*copia), m_ordenada.GetDirs(), nuevas.GetDirs(), dirs); });
    if (!hecho)
        return lista;
    m_ordenada.SetDirs(dirs);
    return m_ordenada;
}

/// Of a long list it reads only those among which the new ones belong.
bool ZCPVControlRejilla::Coloca(ZCProcesadorLista& copia, const QVector<quint32>& entre, const QVector<quint32>& nuevas,
                                QVector<quint32>& dirs)
{
    constexpr int aLaVez = 500;
    // At most 500 of the old ones are looked at in each round. Of 1200, paso is 3: rows 0, 3, 6
    // and so on are sorted with the new ones, 400 in all.
    const int paso = entre.size() / aLaVez + 1;
    // Ends the recursion: a stretch in which nothing new belongs is copied without reading its
    // records.
    if (nuevas.isEmpty()) {
        dirs += entre;
        return true;
    }
    ZCTabladir miradas, todas;
    for (int i = 0; i < entre.size(); i += paso)
        miradas.Add(entre.at(i));
    // The old ones come first, so that a new one with the same value lands behind them.
    todas.SetDirs(miradas.GetDirs() + nuevas);
    copia.SetTabladir(todas);
    const QHeaderView* titulos = m_tabla->horizontalHeader();
    // OrdenaPor turns the list round at the end, so it is turned here beforehand. A, B and new N
    // with one value become N, B, A, stay so in the sort, and come out as A, B, N.
    if (titulos->sortIndicatorOrder() == Qt::DescendingOrder)
        copia.InvertirOrden(); // those with the same value stay as they are, too
    if (!OrdenaPor(copia, titulos->sortIndicatorSection(), titulos->sortIndicatorOrder(), false))
        return false;
    // New ones by the old one they follow, with 0 for those ahead of all. A sorted 7, N, 9, M puts
    // N under 7 and M under 9.
    QHash<zdir, QVector<quint32>> detras;
    zdir anterior = 0;
    for (const zdir n : copia.GetTabladir().GetDirs())
        if (miradas.Contiene(n))
            anterior = n;
        else
            detras[anterior].append(n);
    dirs += detras.value(0);
    // The old ones are taken from entre and not from the sorted copy, so none of them moves, even
    // if its value has changed.
    for (int i = 0; i < entre.size(); i += paso) {
        const QVector<quint32> suyas = detras.take(entre.at(i)); // a list may have it twice
        dirs << entre.at(i);
        // With paso 1 there is nothing between two old ones. Otherwise the paso - 1 rows that were
        // skipped may go before or after the new ones, and the next round decides it for that
        // stretch alone.
        if (paso == 1)
            dirs += suyas;
        else if (!Coloca(copia, entre.mid(i + 1, paso - 1), suyas, dirs))
            return false;
    }
    return true;
}

// Selected records

bool ZCPVControlRejilla::EsMultiSeleccion() const
{
    return m_tabla->selectionMode() == QAbstractItemView::ExtendedSelection;
}

bool ZCPVControlRejilla::GetMultiSeleccion(ZCTabladir& lista)
{
    lista.LiberarAllBloques();
    if (m_tabla->selectionModel())
        for (const QItemSelectionRange& rango : m_tabla->selectionModel()->selection())
            for (int fila = rango.top(); fila <= rango.bottom(); ++fila)
                if (m_modelo->GetDir(fila))
                    lista.Add(m_modelo->GetDir(fila));
    return lista.count() > 0;
}

void ZCPVControlRejilla::SetMultiSeleccion(const ZCTabladir& lista)
{
    // Whole rows, given at once: one by one takes seconds for some thousands.
    QItemSelection seleccion;
    const int ultima = m_modelo->columnCount() - 1;
    int primera = -1, anterior = -1;
    // Rows that follow each other share one range, which is replaced by a longer one each time: 2,
    // 3, 4, 8 end as 2 to 4 and 8 alone.
    for (const int fila : GetPosiciones(GetLista()->GetTabladir(), lista)) {
        const bool sigue = anterior >= 0 && fila == anterior + 1;
        if (sigue)
            seleccion.removeLast();
        else
            primera = fila;
        seleccion.append(QItemSelectionRange(m_modelo->index(primera, 0), m_modelo->index(fila, ultima)));
        anterior = fila;
    }
    // If none of the records is in the list, the present selection stays.
    if (!seleccion.isEmpty())
        m_tabla->selectionModel()->select(seleccion, QItemSelectionModel::ClearAndSelect);
}

bool ZCPVControlRejilla::EstaMarcada(int posicion) const
{
    return m_tabla->selectionModel()->isSelected(m_modelo->index(posicion, 0));
}

void ZCPVControlRejilla::ClearMultiSeleccion()
{
    Desmarca([this] { m_tabla->clearSelection(); });
}

void ZCPVControlRejilla::AddToMultiSeleccion(unsigned int n) { Selecciona(n, true); }
void ZCPVControlRejilla::RemoveFromMultiSeleccion(unsigned int n)
{
    Desmarca([&] { Selecciona(n, false); });
}

void ZCPVControlRejilla::selectAll() { m_tabla->selectAll(); }

void ZCPVControlRejilla::Selecciona(unsigned int n, bool si)
{
    const int fila = GetLista()->GetTabladir().LocalizarDir(n);
    // A record outside the list changes nothing. The other marks and the cursor stay as they are.
    if (fila >= 0)
        m_tabla->selectionModel()->select(m_modelo->index(fila, 0),
                                          QItemSelectionModel::Rows |
                                              (si ? QItemSelectionModel::Select : QItemSelectionModel::Deselect));
}

#include "moc_ZCPVControlRejilla.cpp"
