/*
 * Works out where columns, bands and rows stand, and answers from that for painting, mouse and
 * scrolling. Recoloca() marks the geometry as stale; updateGeometries() later has Coloca() rebuild
 * m_lugares and m_lugaresBanda, and PonAlturas() the row tops in m_ys. A column has its x within
 * one of three parts, left, loose and right, and GetPartes() puts the parts on the screen, so
 * horizontal scrolling changes no stored place. With rowAutoHeight, records are measured when they
 * come into sight, their heights are kept in m_altos, and m_ys is summed up again.
 */
#include "basegui/grid/GridTableView.h"

#include <QHeaderView>
#include <QScrollBar>

#include <algorithm>

namespace Qtitan {

// Where everything stands.

static constexpr int margenFicha = 6; // around the columns in the group box

// Marks and schedules; the work itself waits for the delayed layout, so many changes in a row cost
// one Coloca().
void GridTableView::Recoloca()
{
    m_porColocar = true;
    scheduleDelayedItemsLayout();
    viewport()->update();
    m_titulos->update();
    m_pie->update();
    AvisaLector();
}

int GridTableView::AltoLinea() const
{
    return m_opciones.cellHeight > 0 ? m_opciones.cellHeight : fontMetrics().height() + 10;
}

int GridTableView::AltoTitulo() const { return fontMetrics().height() + 12; }
int GridTableView::AltoGrupos() const { return m_opciones.groupsHeader ? AltoTitulo() + 2 * margenFicha : 0; }

int GridTableView::AltoFila(const GridRow& fila) const
{
    if (fila.tipo == GridRow::Registro)
        return m_altos.isEmpty() ? AltoLinea() * m_lineas : m_altos.value(fila.n, AltoLinea() * m_lineas);
    return fila.tipo == GridRow::Grupo && m_opciones.groupRowHeight > 0 ? m_opciones.groupRowHeight : AltoLinea();
}

int GridTableView::ColocaColumnas(const QVector<int>& columnas, ELado lado, int x, int ancho)
{
    // A column of several lines keeps the lines below it from its place.
    QVector<int> ordenadas = columnas;
    std::stable_sort(ordenadas.begin(), ordenadas.end(),
                     [this](int a, int b) { return getColumn(a)->rowIndex() < getColumn(b)->rowIndex(); });
    // By line of the record: how far it is filled, and the last column in it as an index of
    // m_lugares; -1 while a line is empty.
    QVector<int> hasta, ultima;
    for (int n : qAsConst(ordenadas)) {
        const GridTableColumn& columna = *getColumn(n);
        const int linea = m_bandas.empty() ? 0 : columna.rowIndex(), lineas = m_bandas.empty() ? 1 : columna.rowSpan();
        while (hasta.size() < linea + lineas) {
            hasta << x;
            ultima << -1;
        }
        const int desde = *std::max_element(hasta.begin() + linea, hasta.begin() + linea + lineas);
        for (int i = linea; i < linea + lineas; ++i) {
            hasta[i] = desde + columna.width();
            ultima[i] = m_lugares.size();
        }
        m_lugares.append({n, lado, desde, columna.width(), linea, lineas});
        m_lineas = qMax(m_lineas, linea + lineas);
    }
    const int fin = qMax(x + ancho, hasta.isEmpty() ? x : *std::max_element(hasta.cbegin(), hasta.cend()));
    for (int i : qAsConst(ultima))
        if (i >= 0)
            m_lugares[i].ancho = fin - m_lugares.at(i).x;
    return fin - x;
}

int GridTableView::ColocaBanda(int banda, ELado lado, int x, int nivel)
{
    // Its own entry goes in first and gets its width at the end, through the index, since the
    // entries added between may move the vector's memory.
    const int propia = m_lugaresBanda.size();
    m_lugaresBanda.append({banda, lado, x, 0, nivel, 1});
    m_nivelesBanda = qMax(m_nivelesBanda, nivel + 1);
    int ancho = 0;
    for (int i = 0; i < int(m_bandas.size()); ++i)
        if (m_bandas[size_t(i)]->bandIndex() == banda)
            ancho += ColocaBanda(i, lado, x + ancho, nivel + 1);
    QVector<int> columnas;
    for (int n : qAsConst(m_ordenColumnas))
        if (getColumn(n)->bandIndex() == banda && getColumn(n)->groupIndex() < 0)
            columnas << n;
    // A band 300 wide whose inner bands take 120 gives its columns at least 180; without columns
    // of its own its width is not used.
    if (!columnas.isEmpty())
        ancho += ColocaColumnas(columnas, lado, x + ancho, qMax(0, GetBanda(banda)->width() - ancho));
    m_lugaresBanda[propia].ancho = ancho;
    return ancho;
}

void GridTableView::Coloca()
{
    m_porColocar = false;
    m_lugares.clear();
    m_lugaresBanda.clear();
    m_lineas = 1;
    m_nivelesBanda = 0;
    std::fill(m_ancho, m_ancho + 3, 0);
    const auto ladoDe = [](const GridTableColumn& columna) { return ELado(columna.fixedKind()); };
    // A band goes where its first column is fixed.
    for (int i = 0; i < int(m_bandas.size()); ++i) {
        if (m_bandas[size_t(i)]->bandIndex() >= 0)
            continue;
        ELado lado = Suelto;
        // Each column climbs from band to band until it meets i or runs out. The first fixed
        // column found settles the side, so loose, right, left gives right. The bands must form no
        // ring, or the climb does not end.
        for (int n : qAsConst(m_ordenColumnas)) {
            int banda = getColumn(n)->bandIndex();
            while (GetBanda(banda) && banda != i)
                banda = GetBanda(banda)->bandIndex();
            if (banda == i && lado == Suelto)
                lado = ladoDe(*getColumn(n));
        }
        m_ancho[lado] += ColocaBanda(i, lado, m_ancho[lado], 0);
    }
    for (ELado lado : {Suelto, Izquierda, Derecha}) {
        QVector<int> columnas;
        for (int n : qAsConst(m_ordenColumnas)) {
            const GridTableColumn& columna = *getColumn(n);
            if (!GetBanda(columna.bandIndex()) && columna.groupIndex() < 0 && ladoDe(columna) == lado)
                columnas << n;
        }
        if (!columnas.isEmpty())
            m_ancho[lado] += ColocaColumnas(columnas, lado, m_ancho[lado], 0);
    }
    // Outside the bands a column takes all lines of the record.
    for (Lugar& lugar : m_lugares)
        if (!GetBanda(getColumn(lugar.n)->bandIndex()))
            lugar.lineas = m_lineas;
    const int libre = viewport()->width() - m_ancho[Izquierda] - m_ancho[Derecha];
    if (m_opciones.columnAutoWidth && m_ancho[Suelto] > 0 && libre > 0) {
        const double factor = double(libre) / m_ancho[Suelto];
        for (QVector<Lugar>* lugares : {&m_lugares, &m_lugaresBanda})
            for (Lugar& lugar : *lugares)
                if (lugar.lado == Suelto) {
                    // Both edges are rounded, not the width, so neighbours still meet: two columns
                    // of 33 at a factor of 1.5 run from 0 to 50 and from 50 to 99.
                    const int x = qRound(lugar.x * factor);
                    lugar.ancho = qRound((lugar.x + lugar.ancho) * factor) - x;
                    lugar.x = x;
                }
        m_ancho[Suelto] = libre;
    }
    // The measured heights depend on the widths of the columns, so they are dropped with them.
    m_altos.clear();
    PonAlturas();
}

// One entry more than there are rows: heights 24, 24 and 48 give 0, 24, 48, 96, so the bottom of
// row i is entry i + 1, and FilaEn() can search by halves.
void GridTableView::PonAlturas()
{
    const QVector<GridRow>& filas = m_control->GetFilas();
    m_ys.resize(filas.size() + 1);
    m_ys[0] = 0;
    for (int i = 0; i < filas.size(); ++i)
        m_ys[i + 1] = m_ys.at(i) + AltoFila(filas.at(i));
}

int GridTableView::MideFila(int filaModelo) const
{
    constexpr int masLineas = 20, margen = 10;
    int alto = AltoLinea() * m_lineas;
    for (const Lugar& lugar : m_lugares) {
        const QModelIndex indice = model()->index(filaModelo, lugar.n, rootIndex());
        const QVariant valor = indice.data();
        if (valor.type() != QVariant::String)
            continue;
        const QVariant fuente = indice.data(Qt::FontRole);
        const QFontMetrics medidas(fuente.isValid() ? fuente.value<QFont>().resolve(font()) : font());
        const QRect sitio(0, 0, qMax(1, lugar.ancho - margen), masLineas * medidas.height());
        const int texto = medidas.boundingRect(sitio, Qt::TextWordWrap, valor.toString().left(3000)).height();
        // One line has its place already.
        if (texto > medidas.height())
            alto = qMax(alto, lugar.linea * AltoLinea() + qMin(texto, sitio.height()) + margen);
    }
    return alto;
}

void GridTableView::MideVisibles()
{
    if (!m_opciones.rowAutoHeight || !model() || m_control->HayTrabajo())
        return;
    const QVector<GridRow>& filas = m_control->GetFilas();
    bool cambian = false;
    const int y = verticalScrollBar()->value();
    // A record already in m_altos is not measured again. A measured height is never below the one
    // assumed before, so rows only grow, and none from below comes into sight unmeasured.
    for (int i = qMax(0, FilaEn(y)); i < filas.size() && GetY(i) < y + viewport()->height(); ++i) {
        const int n = filas.at(i).modelRowIndex();
        if (n < 0 || m_altos.contains(n))
            continue;
        m_altos.insert(n, MideFila(n));
        cambian = cambian || m_altos.value(n) != GetY(i + 1) - GetY(i);
    }
    if (!cambian)
        return;
    PonAlturas();
    verticalScrollBar()->setRange(0, qMax(0, GetTamano().height() - viewport()->height()));
    viewport()->update();
}

int GridTableView::AltoCelda(int fila, const Lugar& lugar) const
{
    return lugar.linea + lugar.lineas >= m_lineas ? GetY(fila + 1) - GetY(fila) - lugar.linea * AltoLinea()
                                                  : lugar.lineas * AltoLinea();
}

QSize GridTableView::GetTamano() const
{
    return {m_ancho[0] + m_ancho[1] + m_ancho[2], m_ys.isEmpty() ? 0 : m_ys.last()};
}

// With a viewport of 500, a table of 800, 100 fixed left, 80 right and a scroll of 50, the parts
// begin at 0, 50 and 420, and the loose one is clipped to 320 from 100 on.
GridTableView::Partes GridTableView::GetPartes(int alto) const
{
    Partes partes;
    const int ancho = qMin(viewport()->width(), GetTamano().width());
    partes.ancho = qMax(viewport()->width(), GetTamano().width());
    partes.x[Izquierda] = 0;
    partes.x[Suelto] = m_ancho[Izquierda] - horizontalOffset();
    partes.x[Derecha] = ancho - m_ancho[Derecha];
    partes.recorte[Izquierda] = QRect(0, 0, m_ancho[Izquierda], alto);
    partes.recorte[Suelto] = QRect(m_ancho[Izquierda], 0, ancho - m_ancho[Izquierda] - m_ancho[Derecha], alto);
    partes.recorte[Derecha] = QRect(partes.x[Derecha], 0, m_ancho[Derecha], alto);
    return partes;
}

void GridTableView::updateGeometries()
{
    if (m_porColocar)
        Coloca();
    const int marco = frameWidth();
    const int arriba = AltoGrupos() + (m_opciones.columnsHeader ? AltoTitulo() * (m_nivelesBanda + m_lineas) : 0);
    const int abajo = m_opciones.footerSummaryVisible ? AltoLinea() + 4 : 0;
    // New margins resize the viewport, and the columns may share its width, so Coloca() runs
    // again. The comparison keeps the resizing from coming back here without end.
    if (viewportMargins() != QMargins(0, arriba, 0, abajo)) {
        setViewportMargins(0, arriba, 0, abajo);
        Coloca();
    }
    const QRect dentro = viewport()->geometry();
    m_titulos->setGeometry(dentro.x(), marco, dentro.width(), arriba);
    m_pie->setGeometry(dentro.x(), dentro.bottom() + 1, dentro.width(), abajo);
    m_titulos->setVisible(arriba > 0);
    m_pie->setVisible(abajo > 0);
    const QSize tamano = GetTamano();
    verticalScrollBar()->setRange(0, qMax(0, tamano.height() - viewport()->height()));
    verticalScrollBar()->setPageStep(viewport()->height());
    verticalScrollBar()->setSingleStep(AltoLinea());
    horizontalScrollBar()->setRange(0, qMax(0, tamano.width() - viewport()->width()));
    horizontalScrollBar()->setPageStep(viewport()->width());
    horizontalScrollBar()->setSingleStep(AltoLinea());
    MideVisibles();
    QAbstractItemView::updateGeometries();
}

void GridTableView::resizeEvent(QResizeEvent* evento)
{
    // Must come before the base class, which updates the geometries: the width of the viewport
    // matters to the columns when they share it.
    m_porColocar = m_porColocar || m_opciones.columnAutoWidth;
    QAbstractItemView::resizeEvent(evento);
}

void GridTableView::scrollContentsBy(int dx, int dy)
{
    MideVisibles();
    // Moving the painted pixels is right while rows move by as much as the scroll bar. With
    // fastScrollEffect verticalOffset() jumps from row to row, so all is painted again.
    if (dx == 0 && !m_opciones.fastScrollEffect)
        viewport()->scroll(0, dy);
    else
        viewport()->update();
    if (dx) {
        m_titulos->update();
        m_pie->update();
    }
    updateEditorGeometries();
}

int GridTableView::horizontalOffset() const { return horizontalScrollBar()->value(); }

int GridTableView::verticalOffset() const
{
    const int y = verticalScrollBar()->value();
    // With rows of 24 a value of 60 gives 48, the top of row 2. At the end of the range the value
    // itself counts, or the last row could stay cut off.
    return m_opciones.fastScrollEffect && y < verticalScrollBar()->maximum() ? GetY(FilaEn(y)) : y;
}

int GridTableView::FilaEn(int y) const
{
    if (m_ys.isEmpty() || y < 0 || y >= m_ys.last())
        return -1;
    // The first top beyond y, less one: with 0, 24, 48 and y 24 that is 48, so row 1.
    return int(std::upper_bound(m_ys.cbegin(), m_ys.cend(), y) - m_ys.cbegin()) - 1;
}

const GridTableView::Lugar* GridTableView::GetLugar(int columna) const
{
    const auto lugar =
        std::find_if(m_lugares.cbegin(), m_lugares.cend(), [columna](const Lugar& l) { return l.n == columna; });
    return lugar == m_lugares.cend() ? nullptr : &*lugar;
}

// The clip of each part is applied, so a loose column scrolled behind a fixed one is not found
// there.
int GridTableView::ColumnaEn(int x, int linea) const
{
    const Partes partes = GetPartes(1);
    for (const Lugar& lugar : m_lugares) {
        const QRect sitio(partes.x[lugar.lado] + lugar.x, 0, lugar.ancho, 1);
        if (linea >= lugar.linea && linea < lugar.linea + lugar.lineas &&
            (sitio & partes.recorte[lugar.lado]).contains(x, 0))
            return lugar.n;
    }
    return -1;
}

QRect GridTableView::RectCelda(int fila, int columna) const
{
    const Lugar* lugar = fila >= 0 && fila + 1 < m_ys.size() ? GetLugar(columna) : nullptr;
    return lugar ? QRect(GetPartes(1).x[lugar->lado] + lugar->x,
                         GetY(fila) - verticalOffset() + lugar->linea * AltoLinea(), lugar->ancho,
                         AltoCelda(fila, *lugar))
                 : QRect();
}

QRect GridTableView::visualRect(const QModelIndex& indice) const
{
    return indice.isValid() ? RectCelda(m_control->FilaDeModelo(indice.row()), indice.column()) : QRect();
}

bool GridTableView::isIndexHidden(const QModelIndex& indice) const
{
    return m_control->FilaDeModelo(indice.row()) < 0 || !GetLugar(indice.column());
}

QModelIndex GridTableView::indexAt(const QPoint& punto) const
{
    const int n = FilaEn(punto.y() + verticalOffset());
    const GridRow* fila = n < 0 ? nullptr : getRow(n);
    if (!fila || fila->modelRowIndex() < 0)
        return {};
    // The last line may be higher than the others: at 55 in a record of 60 with two lines of 24,
    // 55 / 24 is 2 and is brought back to 1.
    const int linea = qMin((punto.y() + verticalOffset() - GetY(n)) / AltoLinea(), m_lineas - 1);
    const int columna = ColumnaEn(punto.x(), linea);
    return columna < 0 ? QModelIndex() : model()->index(fila->modelRowIndex(), columna, rootIndex());
}

void GridTableView::scrollTo(const QModelIndex& indice, ScrollHint donde)
{
    if (m_porColocar)
        updateGeometries();
    const int fila = indice.isValid() ? FilaDeModelo(indice.row()) : -1;
    if (fila < 0)
        return;
    // With the first record of a group its title is shown.
    int primera = fila;
    while (primera > 0 && getRow(primera - 1)->tipo == GridRow::Grupo)
        --primera;
    // When the view moves down to a block higher than the viewport, it shows the block's top: from
    // 100 to 400 in 200, the smaller of 100 and 200 is taken.
    const int arriba = GetY(primera), abajo = m_ys.value(fila + 1), alto = viewport()->height();
    QScrollBar* barra = verticalScrollBar();
    if (donde == PositionAtTop || (donde == EnsureVisible && arriba < barra->value()))
        barra->setValue(arriba);
    else if (donde == PositionAtBottom || (donde == EnsureVisible && abajo > barra->value() + alto))
        barra->setValue(qMin(arriba, abajo - alto));
    else if (donde == PositionAtCenter)
        barra->setValue((arriba + abajo - alto) / 2);
    // Fixed columns do not scroll. The x of a loose one counts from the start of its part, as does
    // the horizontal offset, so the two can be compared.
    const Lugar* lugar = GetLugar(indice.column());
    if (!lugar || lugar->lado != Suelto)
        return;
    const int libre = viewport()->width() - m_ancho[Izquierda] - m_ancho[Derecha];
    if (lugar->x < horizontalOffset())
        horizontalScrollBar()->setValue(lugar->x);
    else if (lugar->x + lugar->ancho > horizontalOffset() + libre)
        horizontalScrollBar()->setValue(qMin(lugar->x, lugar->x + lugar->ancho - libre));
}

int GridTableView::LineasPorPagina() const { return qMax(1, viewport()->height() / (AltoLinea() * m_lineas)); }

// Each one begins where the one before ends, so the titles before n are measured; an n that is not
// there gives a null rectangle.
QRect GridTableView::RectFicha(int n) const
{
    const QList<GridTableColumn*> columnas = GetColumnasDeGrupo();
    int x = margenFicha;
    for (int i = 0; i < columnas.size(); ++i) {
        const QString titulo = GetTextoTitulo(columnas.at(i)->index());
        const QRect ficha(x, margenFicha, fontMetrics().horizontalAdvance(titulo) + 44, AltoTitulo());
        if (i == n)
            return ficha;
        x = ficha.right() + margenFicha;
    }
    return {};
}

// Wide enough for the title and the texts of up to 200 rows from the first in sight, groups
// counted but not measured, and at most 600.
void GridTableView::bestFit(int n)
{
    GridTableColumn* columna = getColumn(n);
    if (!columna || !model())
        return;
    int ancho = fontMetrics().horizontalAdvance(model()->headerData(n, Qt::Horizontal).toString()) + 36;
    const int primera = qMax(0, FilaEn(verticalOffset()));
    for (int i = primera; i < primera + 200; ++i) {
        const GridRow* fila = getRow(i);
        if (!fila)
            break;
        if (fila->modelRowIndex() < 0)
            continue;
        const QModelIndex indice = model()->index(fila->modelRowIndex(), n, rootIndex());
        const QVariant fuente = indice.data(Qt::FontRole);
        const QFontMetrics medidas(fuente.isValid() ? fuente.value<QFont>() : font());
        ancho = qMax(ancho, medidas.horizontalAdvance(GetTexto(n, indice.data())) + 14);
    }
    columna->setWidth(qMin(ancho, 600));
}

// columnsUpdated goes out once at the end; bestFit(int) does not emit it itself.
void GridTableView::bestFit()
{
    for (int i = 0; getColumn(i); ++i)
        bestFit(i);
    emit columnsUpdated();
}

} // namespace Qtitan
