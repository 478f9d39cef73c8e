/*
 * Turns mouse and key events into changes of the report document. A press chooses the gesture in
 * m_gesto, moves keep m_desplazamiento and m_destino up to date, and the release reads them, ends
 * the gesture with AcabaGesto and only then changes the document. Arrow keys on items borrow the
 * same state and go through the same steps within one call. Positions of items are relative to
 * their band, so they are translated by the band's corner wherever they meet a point of the page.
 */
#include "basegui/reports/designer/ZCNCReportLienzo.h"

#include <QApplication>
#include <QKeyEvent>
#include <QMouseEvent>
#include <QWheelEvent>

#include <algorithm>
#include <cmath>

// What mouse and keys do on the page.

static constexpr double rejillaNCReport = 1; ///< millimetres

// An empty name means no tool. Otherwise the name is kept until DibujaNuevo makes an element of
// it, and PonCursor leaves the cross alone meanwhile.
void ZCNCReportLienzo::SetHerramienta(const QString& elemento)
{
    m_herramienta = elemento;
    viewport()->setCursor(elemento.isEmpty() ? Qt::ArrowCursor : Qt::CrossCursor);
}

// The strip of a band counts as the band. The pointer leads into m_bandas, so it must not be kept
// from one event to the next; m_borde and m_destino hold indexes instead.
const ZCNCReportLienzo::Banda* ZCNCReportLienzo::BandaEn(const QPointF& punto) const
{
    for (const Banda& banda : m_bandas)
        if (banda.lugar.contains(punto) || banda.franja.contains(punto))
            return &banda;
    return nullptr;
}

// Within a band the search runs backwards, so where items overlap the later one is found. The
// caller's suya is written only when there is a hit.
const ZCNCReportLienzo::Item* ZCNCReportLienzo::ItemEn(const QPointF& punto, const Banda** suya) const
{
    const double margen = 2 * GetPixel(); // lines are thin
    for (const Banda& banda : m_bandas)
        for (int i = banda.items.size(); i-- > 0;) {
            const Item& item = banda.items.at(i);
            if (!item.def->lugar.translated(banda.lugar.topLeft())
                     .adjusted(-margen, -margen, margen, margen)
                     .contains(punto))
                continue;
            if (suya)
                *suya = &banda;
            return &item;
        }
    return nullptr;
}

// Returns the sides that the handle under the point would move, as bits, or 0 when there is none.
// Only selected items have handles.
int ZCNCReportLienzo::AsaEn(const QPointF& punto) const
{
    const double lado = 9 * GetPixel();
    for (const Banda& banda : m_bandas)
        for (const Item& item : banda.items) {
            if (!EstaSeleccionado(item.camino))
                continue;
            const QRectF lugar = item.def->lugar.translated(banda.lugar.topLeft());
            // Counts down through the combinations of sides and skips those that hold two opposite
            // ones, since no handle moves left and right, or top and bottom, at once.
            for (int lados = Derecha | Abajo; lados > 0; --lados)
                if ((lados & 3) != 3 && (lados & 12) != 12 && GetRectAsa(lugar, lados, lado).contains(punto))
                    return lados;
        }
    return 0;
}

// Only the lower edge of a band can be grabbed, a little above or below the line. -1 means none,
// because 0 is the first band.
int ZCNCReportLienzo::BordeEn(const QPointF& punto) const
{
    const double margen = 3 * GetPixel();
    for (int i = 0; i < m_bandas.size(); ++i) {
        const QRectF& lugar = m_bandas.at(i).lugar;
        if (qAbs(punto.y() - lugar.bottom()) <= margen && punto.x() >= lugar.left() && punto.x() <= lugar.right())
            return i;
    }
    return -1;
}

int ZCNCReportLienzo::FranjaEn(const QPointF& punto) const
{
    for (int i = 0; i < m_bandas.size(); ++i)
        if (m_bandas.at(i).franja.contains(punto))
            return i;
    return -1;
}

// True when the document accepts at least one band as the place for this one, so the open hand is
// not shown where a drag could lead nowhere.
bool ZCNCReportLienzo::PuedeOrdenar(int banda) const
{
    return std::any_of(m_bandas.cbegin(), m_bandas.cend(), [&](const Banda& otra) {
        return m_documento->PuedeOrdenar(m_bandas.at(banda).banda.camino, otra.banda.camino);
    });
}

void ZCNCReportLienzo::PonCursor(const QPointF& punto)
{
    if (!m_herramienta.isEmpty())
        return;
    // The tests come in the same order as in mousePressEvent, so the cursor shows what a press
    // without modifiers would start: handle, item, lower edge, strip.
    const int lados = AsaEn(punto);
    Qt::CursorShape forma = Qt::ArrowCursor;
    if (lados == (Izquierda | Arriba) || lados == (Derecha | Abajo))
        forma = Qt::SizeFDiagCursor;
    else if (lados == (Derecha | Arriba) || lados == (Izquierda | Abajo))
        forma = Qt::SizeBDiagCursor;
    else if (lados)
        forma = lados & (Izquierda | Derecha) ? Qt::SizeHorCursor : Qt::SizeVerCursor;
    else if (ItemEn(punto))
        forma = Qt::SizeAllCursor;
    else if (BordeEn(punto) >= 0)
        forma = Qt::SplitVCursor;
    else if (FranjaEn(punto) >= 0 && PuedeOrdenar(FranjaEn(punto)))
        forma = Qt::OpenHandCursor;
    viewport()->setCursor(forma);
}

// With anade the item is toggled, and only items are carried over: a selected band or the report
// itself drops out as soon as an item is added.
void ZCNCReportLienzo::Selecciona(const Camino& camino, bool anade)
{
    // Items are selected together, anything else alone.
    QVector<Camino> seleccion;
    if (anade) {
        for (const Banda& banda : qAsConst(m_bandas))
            for (const Item& item : banda.items)
                if (EstaSeleccionado(item.camino))
                    seleccion.append(item.camino);
        // Taking away an item is enough while others remain. The last one falls through and is
        // appended again, so the selection never becomes empty here.
        if (seleccion.removeAll(camino) && !seleccion.isEmpty())
            return m_documento->SetSeleccion(seleccion);
    }
    seleccion.append(camino);
    m_documento->SetSeleccion(seleccion);
}

void ZCNCReportLienzo::SeleccionaTodo()
{
    QVector<Camino> todos;
    for (const Banda& banda : qAsConst(m_bandas))
        for (const Item& item : banda.items)
            todos.append(item.camino);
    if (!todos.isEmpty())
        m_documento->SetSeleccion(todos);
}

void ZCNCReportLienzo::mousePressEvent(QMouseEvent* event)
{
    const QPointF punto = mapToScene(event->pos());
    // Looked up before the button is known, because the right button needs it as well as the left.
    const Item* item = ItemEn(punto);
    if (event->button() == Qt::RightButton && !m_gesto && item && !EstaSeleccionado(item->camino))
        Selecciona(item->camino, false); // what the menu is for
    if (event->button() != Qt::LeftButton || m_gesto)
        return;
    m_origen = m_ahora = punto;
    m_desplazamiento = {};
    m_arrastra = false;
    const bool anade = event->modifiers() & (Qt::ShiftModifier | Qt::ControlModifier);
    // With a tool in hand nothing is selected or moved, even when the press falls on an item; the
    // new element is made at the release.
    if (!m_herramienta.isEmpty()) {
        m_gesto = Nuevo;
        return;
    }
    // With Shift or Control the handles are passed over, so that a click near the border of a
    // selected item still toggles it.
    m_lados = anade ? 0 : AsaEn(punto);
    m_borde = BordeEn(punto);
    if (m_lados) {
        m_gesto = Dimensiona;
    } else if (item) {
        // Copied, so that nothing after the change of selection depends on the item pointer.
        const Camino camino = item->camino;
        if (anade || !EstaSeleccionado(camino)) {
            Selecciona(camino, anade);
        } else {
            // Pressing an item that is already selected keeps the others, so that all can be
            // dragged together; it only moves to the end of the list.
            QVector<Camino> seleccion = m_documento->GetSeleccion();
            seleccion.removeAll(camino);
            m_documento->SetSeleccion(seleccion + QVector<Camino>{camino});
        }
        // A click that has just taken the item out of the selection leaves nothing to move.
        m_gesto = EstaSeleccionado(camino) ? Mueve : SinGesto;
    } else if (m_borde >= 0) {
        Selecciona(m_bandas.at(m_borde).banda.camino, false);
        m_gesto = AltoBanda;
    } else if (FranjaEn(punto) >= 0 && !anade) {
        // From here on m_borde is the band being dragged by its strip, not one whose edge was hit.
        m_borde = FranjaEn(punto);
        Selecciona(m_bandas.at(m_borde).banda.camino, false);
        m_gesto = OrdenaBanda;
    } else {
        // On empty ground the band is selected, or the report outside all bands. With a modifier
        // the selection stays until the frame is released.
        const Banda* banda = BandaEn(punto);
        if (!anade)
            Selecciona(banda ? banda->banda.camino : m_documento->GetInforme(), false);
        m_gesto = Marco;
    }
}

void ZCNCReportLienzo::mouseMoveEvent(QMouseEvent* event)
{
    const QPointF punto = mapToScene(event->pos());
    if (!m_gesto)
        return PonCursor(punto);
    // Another window has swallowed the release.
    if (!(event->buttons() & Qt::LeftButton))
        return AcabaGesto();
    // Kept for the release, which builds the frame from m_origen and m_ahora.
    m_ahora = punto;
    // Who only chooses an item moves nothing; sides are sized by little.
    const int clic = m_gesto == Mueve ? QApplication::startDragDistance() : 2;
    // Once the threshold is passed the drag stays on, even if the mouse comes back to its start.
    // The distance is taken in pixels of the view, so the zoom does not change it.
    m_arrastra = m_arrastra || (event->pos() - mapFromScene(m_origen)).manhattanLength() > clic;
    if (!m_arrastra)
        return;
    if (m_gesto == AltoBanda) {
        const Banda& banda = m_bandas.at(m_borde);
        double minimo = 0;
        for (const Item& item : banda.items)
            minimo = qMax(minimo, item.def->lugar.bottom());
        const double alto = std::round((banda.lugar.height() + punto.y() - m_origen.y()) / rejillaNCReport);
        // The height goes by the grid but not above the lowest item, unless the band was already
        // shorter than that. A band of 20 with an item down to 12.4, dragged up by 9.7, would
        // round to 10 and stops at 12.4, so the displacement is -7.6.
        m_desplazamiento.setY(qMax(qMin(minimo, banda.lugar.height()), alto * rejillaNCReport) - banda.lugar.height());
    } else if (m_gesto == OrdenaBanda) {
        const Banda* banda = BandaEn(punto);
        const bool puede = banda && m_documento->PuedeOrdenar(m_bandas.at(m_borde).banda.camino, banda->banda.camino);
        // The index is the distance from the start of the list. -1 tells the release that the band
        // stays where it was.
        m_destino = puede ? int(banda - m_bandas.constData()) : -1;
        viewport()->setCursor(puede ? Qt::ClosedHandCursor : Qt::ForbiddenCursor);
    } else if (m_gesto == Dimensiona || (m_gesto == Mueve && !SetDestino(punto))) {
        // Reached when resizing, and when moving within the same band or with items of several
        // bands. For a move into another band SetDestino has already set the displacement.
        SetDesplazamiento(punto - m_origen, true);
    }
    viewport()->update();
}

// Null has two meanings, nothing selected or items in more than one band. In both cases the
// selection cannot be carried to another band.
const ZCNCReportLienzo::Banda* ZCNCReportLienzo::GetBandaDeSeleccion() const
{
    const Banda* suya = nullptr;
    for (const Banda& banda : m_bandas)
        for (const Item& item : banda.items) {
            if (!EstaSeleccionado(item.camino) || suya == &banda)
                continue;
            if (suya)
                return nullptr;
            suya = &banda;
        }
    return suya;
}

bool ZCNCReportLienzo::SetDestino(const QPointF& punto)
{
    // Cleared at each move, so that coming back to the first band forgets the other one.
    m_destino = -1;
    const Banda* desde = GetBandaDeSeleccion();
    const Banda* hasta = BandaEn(punto);
    if (!desde || !hasta || hasta == desde)
        return false;
    QRectF todos;
    for (const Item& item : desde->items)
        if (EstaSeleccionado(item.camino))
            todos |= item.def->lugar;
    // On the grid of the other band, and within it; it grows downwards.
    const auto enRejilla = [](double mm) { return std::round(mm / rejillaNCReport) * rejillaNCReport; };
    const QPointF entreBandas = hasta->lugar.topLeft() - desde->lugar.topLeft();
    // Where the group would lie, measured in the other band. With the bands at 30 and 80, a group
    // at 5 dragged down by 48 comes to 5 + 48 - 50 = 3.
    const QPointF libre = todos.topLeft() + punto - m_origen - entreBandas;
    // The upper limit is kept at 0 or more, as qBound needs; a group wider than the band starts at
    // its left edge.
    const double x = qBound(0.0, enRejilla(libre.x()), qMax(0.0, hasta->lugar.width() - todos.width()));
    const double y = qBound(0.0, enRejilla(libre.y()), qMax(0.0, hasta->lugar.height() - todos.height()));
    m_destino = int(hasta - m_bandas.constData());
    // Turned back into a distance on the page, seen from the first band: 3 - 5 + 50 = 48 in the
    // same case. Aplica undoes this step.
    m_desplazamiento = QPointF(x, y) - todos.topLeft() + entreBandas;
    return true;
}

void ZCNCReportLienzo::SetDesplazamiento(const QPointF& cuanto, bool rejilla)
{
    QPointF d = cuanto;
    // A move counts as all four sides moving at once, so the limits below serve both gestures.
    const bool izquierda = m_gesto == Mueve || m_lados & Izquierda;
    const bool derecha = m_gesto == Mueve || m_lados & Derecha;
    const bool arriba = m_gesto == Mueve || m_lados & Arriba;
    const bool abajo = m_gesto == Mueve || m_lados & Abajo;
    // A handle on one side ignores the mouse along the other axis.
    if (m_gesto == Dimensiona)
        d = {izquierda || derecha ? d.x() : 0, arriba || abajo ? d.y() : 0};
    for (const Banda& banda : qAsConst(m_bandas))
        for (const Item& item : banda.items) {
            // Only the leader is fitted to the grid. The others get the same displacement, so the
            // distances between them do not change.
            if (!rejilla || item.camino != m_documento->GetLider())
                continue;
            // The side that is moved comes to lie on the grid.
            const QRectF& lugar = item.def->lugar;
            const double x = izquierda ? lugar.left() : lugar.right();
            const double y = arriba ? lugar.top() : lugar.bottom();
            // A left of 10.3 moved by 2.4 goes to 13, so the displacement becomes 2.7. An axis
            // without movement is left out, or an item off the grid would jump sideways in a
            // vertical drag.
            if (d.x() != 0)
                d.setX(std::round((x + d.x()) / rejillaNCReport) * rejillaNCReport - x);
            if (d.y() != 0)
                d.setY(std::round((y + d.y()) / rejillaNCReport) * rejillaNCReport - y);
        }
    // What lies outside already may stay there.
    for (const Banda& banda : qAsConst(m_bandas))
        for (const Item& item : banda.items) {
            if (!EstaSeleccionado(item.camino))
                continue;
            const QRectF& lugar = item.def->lugar;
            // The limits of all selected items add up, so the tightest one holds for the whole
            // selection. A left of 5 allows -5 at most; a left of -2 allows no further step to the
            // left. They come after the grid and so win over it.
            if (izquierda)
                d.setX(qMax(d.x(), qMin(0.0, -lugar.left())));
            if (derecha)
                d.setX(qMin(d.x(), qMax(0.0, banda.lugar.width() - lugar.right())));
            if (arriba)
                d.setY(qMax(d.y(), qMin(0.0, -lugar.top())));
            if (abajo)
                d.setY(qMin(d.y(), qMax(0.0, banda.lugar.height() - lugar.bottom())));
        }
    m_desplazamiento = d;
}

// Must run before the gesture is cleared: it reads m_destino and m_desplazamiento, and calls
// AcabaGesto itself before the document changes.
void ZCNCReportLienzo::Aplica(const QString& titulo, int serie)
{
    if (m_destino >= 0) {
        const Banda* desde = GetBandaDeSeleccion();
        const Banda& hasta = m_bandas.at(m_destino);
        // From a distance on the page to one between positions inside the two bands: 48 + 30 - 80
        // = -2 takes an item from 5 to 3.
        const QPointF cuanto = m_desplazamiento + desde->lugar.topLeft() - hasta.lugar.topLeft();
        const Camino camino = hasta.banda.camino;
        AcabaGesto();
        m_documento->LlevaItems(camino, cuanto);
        return;
    }
    // Old and new rectangles are both taken while the gesture is still set, since the new ones
    // come from it.
    QVector<Lugar> lugares;
    for (const Banda& banda : qAsConst(m_bandas))
        for (const Item& item : banda.items)
            if (EstaSeleccionado(item.camino))
                lugares.append({item.camino, item.def->lugar, GetRect(item)});
    AcabaGesto();
    PonLugares(titulo, lugares, serie);
}

// The common end of Maqueta, mouse moves and arrow keys: all items are written within a single
// Cambia. The paths must fit the document as it is now, because the indexes are not checked.
void ZCNCReportLienzo::PonLugares(const QString& titulo, const QVector<Lugar>& lugares, int serie)
{
    m_documento->Cambia(
        titulo,
        [&](NodoNCReport& documento, QVector<Camino>&) {
            for (const Lugar& uno : lugares) {
                NodoNCReport* nodo = &documento;
                // Goes down from the root, one child index per level. Only attributes are changed
                // here, so the paths of the remaining items stay right.
                for (const int i : uno.camino)
                    nodo = &nodo->hijos[i];
                const struct
                {
                    const char* nombre;
                    double antes;
                    double despues;
                } valores[] = {{"x", uno.antes.x(), uno.despues.x()},
                               {"y", uno.antes.y(), uno.despues.y()},
                               {"w", uno.antes.width(), uno.despues.width()},
                               {"h", uno.antes.height(), uno.despues.height()}};
                // Values that differ by no more than 0.001 mm are not written, so rounding does
                // not touch attributes the user left alone.
                for (const auto& valor : valores)
                    if (qAbs(valor.antes - valor.despues) > 0.001)
                        nodo->SetAtributo(QLatin1String(valor.nombre), MilimetrosNCReport(valor.despues));
            }
        },
        serie);
}

void ZCNCReportLienzo::mouseReleaseEvent(QMouseEvent* event)
{
    if (event->button() != Qt::LeftButton || !m_gesto)
        return;
    // Normalized, because the mouse may have gone up or to the left.
    const QRectF marco = QRectF(m_origen, m_ahora).normalized();
    switch (m_gesto) {
    case Mueve: Aplica(tr("Mover")); break;
    case Dimensiona: Aplica(tr("Dimensionar")); break;
    case AltoBanda: {
        const Banda& banda = m_bandas.at(m_borde);
        // Height, change and path are taken first, because AcabaGesto sets the displacement to
        // zero. A click on the edge without a drag only selects the band.
        const double alto = banda.lugar.height() + m_desplazamiento.y();
        const bool cambia = m_desplazamiento.y() != 0;
        const Camino camino = banda.banda.camino;
        AcabaGesto();
        if (cambia)
            m_documento->CambiaAtributos({camino}, {QStringLiteral("height")}, {MilimetrosNCReport(alto)});
        break;
    }
    case OrdenaBanda: {
        const Camino desde = m_bandas.at(m_borde).banda.camino;
        // Without an allowed target the band is given itself as its place.
        const Camino hasta = m_destino >= 0 ? m_bandas.at(m_destino).banda.camino : desde;
        AcabaGesto();
        // Replaces the closed or forbidden cursor; it works only after the gesture has ended and
        // before the bands change under the point.
        PonCursor(m_ahora);
        m_documento->OrdenaBanda(desde, hasta);
        break;
    }
    case Marco: {
        // Touching the frame is enough, an item need not lie wholly inside. A click without a drag
        // gathers nothing and leaves the selection made by the press.
        QVector<Camino> dentro;
        for (const Banda& banda : qAsConst(m_bandas))
            for (const Item& item : banda.items)
                if (m_arrastra && item.def->lugar.translated(banda.lugar.topLeft()).intersects(marco))
                    dentro.append(item.camino);
        AcabaGesto();
        if (!dentro.isEmpty())
            m_documento->SetSeleccion(dentro);
        break;
    }
    // A mere click passes a rectangle without size, for which DibujaNuevo uses a default.
    case Nuevo: DibujaNuevo(m_arrastra ? marco : QRectF(m_origen, QSizeF())); break;
    case SinGesto: break;
    }
}

void ZCNCReportLienzo::DibujaNuevo(const QRectF& marco)
{
    // The band where the drag began gets the element, even if the frame reaches into another one.
    const Banda* banda = BandaEn(m_origen);
    // Copied before the signal, whose receiver may put the tool away. The signal goes out even
    // when no band was hit.
    const QString elemento = m_herramienta;
    AcabaGesto();
    emit herramientaUsada();
    if (!banda)
        return;
    const auto enRejilla = [](double mm) { return std::round(mm / rejillaNCReport) * rejillaNCReport; };
    const QRectF dentro = marco.translated(-banda->lugar.topLeft());
    // A frame without width or height, such as a straight line, also gets the default size.
    const QSizeF tamano = marco.isEmpty() ? QSizeF(40, elemento == QLatin1String("text") ? 5 : 15) : marco.size();
    // The size is settled before the place, because the place depends on it. It is at least 1 mm,
    // even in a band that is smaller.
    const double w = qBound(1.0, enRejilla(tamano.width()), qMax(1.0, std::floor(banda->lugar.width())));
    const double h = qBound(1.0, enRejilla(tamano.height()), qMax(1.0, banda->lugar.height()));
    // Moved back to fit: a text of 40 clicked at 170 in a band 190 wide begins at 150.
    const double x = qBound(0.0, enRejilla(dentro.x()), qMax(0.0, banda->lugar.width() - w));
    const double y = qBound(0.0, enRejilla(dentro.y()), qMax(0.0, banda->lugar.height() - h));
    NodoNCReport nodo{NodoNCReport::Elemento,
                      elemento,
                      {{QStringLiteral("x"), MilimetrosNCReport(x)},
                       {QStringLiteral("y"), MilimetrosNCReport(y)},
                       {QStringLiteral("w"), MilimetrosNCReport(w)},
                       {QStringLiteral("h"), MilimetrosNCReport(h)}},
                      {}};
    // These kinds start with one attribute more than their place and size.
    if (elemento == QLatin1String("shape"))
        nodo.SetAtributo(QStringLiteral("kind"), QStringLiteral("box"));
    else if (elemento == QLatin1String("picture"))
        nodo.SetAtributo(QStringLiteral("of"), QStringLiteral("\"\"")); // no picture yet
    else if (elemento == QLatin1String("barcode"))
        nodo.SetAtributo(QStringLiteral("kind"), QStringLiteral("Code128"));
    if (elemento == QLatin1String("text") || elemento == QLatin1String("barcode"))
        nodo.hijos.append(
            {NodoNCReport::Texto, elemento == QLatin1String("text") ? tr("Texto") : tr("ABC-123"), {}, {}});
    m_documento->Anade(banda->banda.camino, nodo);
}

// Ends a gesture without touching the document, so it serves to cancel as well as to finish.
// m_lados and m_borde keep their old values, which count only while a gesture is set.
void ZCNCReportLienzo::AcabaGesto()
{
    m_gesto = SinGesto;
    m_desplazamiento = {};
    m_destino = -1;
    m_arrastra = false;
    viewport()->update();
}

// Keys

void ZCNCReportLienzo::SiguienteItem(int sentido)
{
    QVector<Camino> todos;
    for (const Banda& banda : qAsConst(m_bandas))
        for (const Item& item : banda.items)
            todos.append(item.camino);
    if (todos.isEmpty())
        return;
    const int actual = todos.indexOf(m_documento->GetLider());
    const int n = todos.size();
    // When the leader is no item, the walk starts at the first or the last one. Adding n keeps the
    // remainder from going negative: from 0 backwards among 5 gives 4.
    const int cual = actual < 0 ? (sentido > 0 ? 0 : n - 1) : (actual + sentido + n) % n;
    m_documento->SetSeleccion({todos.at(cual)});
    const QRect lugar = GetLugar(todos.at(cual));
    ensureVisible(mapToScene(lugar).boundingRect(), 10, 10);
}

void ZCNCReportLienzo::keyPressEvent(QKeyEvent* event)
{
    const int tecla = event->key();
    // Each Escape undoes one thing: first the gesture, then the tool, then the selection.
    if (tecla == Qt::Key_Escape) {
        if (m_gesto) {
            AcabaGesto();
        } else if (!m_herramienta.isEmpty()) {
            emit herramientaUsada();
        } else if (m_documento->GetLider() != m_documento->GetInforme()) {
            Selecciona(m_documento->GetInforme(), false);
        } else {
            event->ignore(); // nothing is left but to close the window
        }
        return;
    }
    // While the mouse holds a gesture the other keys do nothing, as they would overwrite its
    // state.
    if (m_gesto)
        return;
    if (tecla == Qt::Key_Tab || tecla == Qt::Key_Backtab)
        return SiguienteItem(tecla == Qt::Key_Tab ? 1 : -1);
    // Left, Up, Right and Down have consecutive codes in Qt.
    const bool flecha = tecla >= Qt::Key_Left && tecla <= Qt::Key_Down;
    if (!flecha || event->modifiers() & (Qt::AltModifier | Qt::MetaModifier))
        return QGraphicsView::keyPressEvent(event);
    const double paso = tecla == Qt::Key_Left || tecla == Qt::Key_Up ? -rejillaNCReport : rejillaNCReport;
    const bool horizontal = tecla == Qt::Key_Left || tecla == Qt::Key_Right;
    const bool dimensiona = event->modifiers() & Qt::ShiftModifier;
    // A key held down keeps its number through the repeats, so Cambia receives the same serie for
    // all of them.
    if (!event->isAutoRepeat())
        ++m_serie;
    // A selected band answers only to up and down: it changes places with its neighbour, or with
    // Shift its height changes by one step.
    for (int i = 0; i < m_bandas.size(); ++i) {
        const Banda& banda = m_bandas.at(i);
        if (banda.banda.camino != m_documento->GetLider() || horizontal)
            continue;
        if (!dimensiona) {
            const int otra = i + (paso < 0 ? -1 : 1);
            if (otra >= 0 && otra < m_bandas.size())
                m_documento->OrdenaBanda(banda.banda.camino, m_bandas.at(otra).banda.camino);
            return;
        }
        double minimo = 0;
        for (const Item& item : banda.items)
            minimo = qMax(minimo, item.def->lugar.bottom());
        const double alto = banda.lugar.height() + paso;
        // Growing is always allowed, shrinking only down to the lowest item.
        if (alto >= minimo || paso > 0)
            m_documento->CambiaAtributos({banda.banda.camino}, {QStringLiteral("height")}, {MilimetrosNCReport(alto)});
        return;
    }
    // Sets up a gesture as the mouse would; Aplica ends it again. Without the grid, an item at
    // 10.3 goes to 11.3. With Shift only the right or lower side moves, so the left arrow makes an
    // item narrower.
    m_gesto = dimensiona ? Dimensiona : Mueve;
    m_lados = horizontal ? Derecha : Abajo;
    SetDesplazamiento(horizontal ? QPointF(paso, 0) : QPointF(0, paso), false);
    Aplica(dimensiona ? tr("Dimensionar") : tr("Mover"), m_serie);
}

void ZCNCReportLienzo::keyReleaseEvent(QKeyEvent* event)
{
    // A held key also sends releases, marked as repeats; only the real one closes the series.
    if (!event->isAutoRepeat())
        ++m_serie;
    QGraphicsView::keyReleaseEvent(event);
}

void ZCNCReportLienzo::focusOutEvent(QFocusEvent* event)
{
    // Without the focus the end of the gesture might not arrive here, so it is dropped and nothing
    // is written.
    AcabaGesto();
    QGraphicsView::focusOutEvent(event);
}

/// Tab goes from item to item until none is selected.
bool ZCNCReportLienzo::focusNextPrevChild(bool siguiente)
{
    // False makes Qt pass Tab on to keyPressEvent, which goes to the next item instead of the next
    // widget.
    return m_documento->GetLider() == m_documento->GetInforme() && QGraphicsView::focusNextPrevChild(siguiente);
}

bool ZCNCReportLienzo::event(QEvent* event)
{
    if (event->type() == QEvent::WindowDeactivate)
        AcabaGesto();
    return QGraphicsView::event(event);
}

void ZCNCReportLienzo::wheelEvent(QWheelEvent* event)
{
    if (!(event->modifiers() & Qt::ControlModifier))
        return QGraphicsView::wheelEvent(event);
    // The factors are reciprocal, so a step in and a step out cancel each other.
    SetZoom(m_zoom * (event->angleDelta().y() > 0 ? 1.25 : 0.8));
}
