/*
 * Dresses a table view as its Rejilla object says and refines how cells are opened for editing.
 * `Init()` sets colours, headers and selection; `RedimensionaColumnas()` then sets widths and
 * decides whether `EstiraColumnas()` shares out spare room, also on later resizes. The mouse
 * handlers note what was pressed and with which keys, and `edit()` uses these notes to open an
 * editor at once, pass on a typed key or refuse. `eventFilter()` then catches a double click whose
 * second press lands in the new editor.
 */
#include "devgui/widgets/ZCMapRejillaTableView.h"

#include "basegui/editors/ZCCampoTecleado.h"
#include "core/kinds/Columna.h"
#include "core/kinds/Rejilla.h"
#include "devgui/widgets/ZCMapRejillaHeader.h"

#include <QCoreApplication>
#include <QMap>
#include <QMouseEvent>
#include <QPointer>

#include <utility>

ZCMapRejillaTableView::ZCMapRejillaTableView(QWidget* padre) : ZCDragTableView(padre)
{
    setSelectionBehavior(QAbstractItemView::SelectRows);
    setDragEnabled(false); // the mouse chooses rows, unless whoever shows records wants it otherwise
    auto* cabecera = new ZCMapRejillaHeader(Qt::Horizontal, this);
    cabecera->setSectionsClickable(true);
    cabecera->setHighlightSections(true);
    setHorizontalHeader(cabecera);
    cabecera->setStretchLastSection(false);
}

void ZCMapRejillaTableView::Init(const ZCMapObjeto* rejilla)
{
    auto* cabecera = static_cast<ZCMapRejillaHeader*>(horizontalHeader());
    // The header needs the object before `adjustSize()`, because its size hint reads the height
    // from there. A null object is stored as well and leaves the looks as they were.
    m_mapaRejilla = cabecera->m_mapaRejilla = rejilla;
    if (!rejilla)
        return;
    cabecera->adjustSize();
    updateGeometries();
    cabecera->setVisible(IsVisibleCabeceraHorizontal(rejilla));
    verticalHeader()->setVisible(IsVisibleCabeceraVertical(rejilla));

    const QColor fondo = GetColorFondoCuerpoRejilla(rejilla).getColor();
    const QColor fondoPar = GetColorFondoParCuerpoRejilla(rejilla).getColor();
    QPalette colores = cabecera->palette();
    colores.setColor(QPalette::Button, GetColorCaraCabeceraRejilla(rejilla).getColor());
    colores.setColor(QPalette::Light, GetColorLuzCabeceraRejilla(rejilla).getColor());
    colores.setColor(QPalette::Shadow, GetColorSombraCabeceraRejilla(rejilla).getColor());
    colores.setColor(QPalette::Window, fondo);
    cabecera->setPalette(colores);

    colores = palette();
    colores.setColor(QPalette::Base, fondo);
    colores.setColor(QPalette::AlternateBase, fondoPar);
    colores.setColor(QPalette::Mid, GetColorLineasRejilla(rejilla).getColor());
    setPalette(colores);
    setShowGrid(MostrarLineasRejilla(rejilla));
    // Equal colours need no alternation.
    setAlternatingRowColors(fondo != fondoPar);

    // A height of 0 keeps the default of the view.
    if (const int alto = GetAltoCuerpoRejilla(rejilla))
        verticalHeader()->setDefaultSectionSize(alto);
    // Word wrap applies to the whole view, so one column with several lines turns it on for all.
    bool variasLineas = false;
    for (const ZCMapObjeto* columna : GetSubObjetos(rejilla, moColumna))
        variasLineas = variasLineas || EsMultilineasCuerpoColumna(columna);
    setWordWrap(variasLineas);
    setSelectionMode(EsMultiseleccionRejilla(rejilla) ? QAbstractItemView::ExtendedSelection
                                                      : QAbstractItemView::SingleSelection);
}

void ZCMapRejillaTableView::RedimensionaColumnas(bool modos)
{
    const int columnas = m_mapaRejilla && model() ? model()->columnCount() : 0;
    for (int i = 0; i < columnas; ++i) {
        const ZCMapObjeto* columna = GetColumnaRejilla(m_mapaRejilla, i);
        if (!columna)
            continue;
        setColumnWidth(i, GetAnchoColumna(columna));
        if (modos)
            horizontalHeader()->setSectionResizeMode(i, QHeaderView::ResizeMode(GetResizeModeQtColumna(columna)));
    }
    // Without modes the widths stay exactly as the map gives them: the next call then sees no
    // columns, and neither do later resizes.
    m_estira = modos;
    EstiraColumnas();
}

/// Columns that take the room which the others leave keep at least the width that they were given, and share it as they
/// share those: where there is less, people scroll.
void ZCMapRejillaTableView::EstiraColumnas()
{
    const int columnas = m_estira && m_mapaRejilla && model() ? model()->columnCount() : 0;
    // First what the other columns leave, then, less the own widths of the stretched ones, the
    // true surplus. With 500 pixels, another column of 200 and stretched ones of 50 and 100, it is
    // 500 - 200 - 150 = 150.
    int sobra = viewport()->width(), suma = 0;
    QMap<int, int> estiradas;
    for (int i = 0; i < columnas; ++i) {
        const ZCMapObjeto* columna = GetColumnaRejilla(m_mapaRejilla, i);
        if (columna && GetTipoAnchoColumna(columna) == ancMaximoDisponible && !isColumnHidden(i))
            suma += *estiradas.insert(i, GetAnchoColumna(columna));
        else
            sobra -= columnWidth(i);
    }
    sobra -= suma;
    QHeaderView& cabecera = *horizontalHeader();
    for (auto i = estiradas.cbegin(); i != estiradas.cend(); ++i) {
        const bool cabe = sobra >= 0;
        // When space is short, people may drag the columns. A single stretched column is left to
        // Qt, while several get computed widths, since Qt would make them equal.
        const auto modo = !cabe                   ? QHeaderView::Interactive
                          : estiradas.size() == 1 ? QHeaderView::Stretch
                                                  : QHeaderView::Fixed;
        const bool cambia = cabecera.sectionResizeMode(i.key()) != modo;
        if (cambia)
            cabecera.setSectionResizeMode(i.key(), modo);
        // The surplus is shared in proportion: of 150, the column of 50 gets 50 and that of 100
        // gets 100, making 100 and 200. `qMax` avoids dividing by zero when all widths are 0. In
        // the branch below, the own width returns only when the mode changes, so that a width
        // dragged by hand survives further resizes.
        if (modo == QHeaderView::Fixed)
            setColumnWidth(i.key(), i.value() + sobra * i.value() / qMax(1, suma));
        else if (cambia && !cabe)
            setColumnWidth(i.key(), i.value());
    }
}

void ZCMapRejillaTableView::resizeEvent(QResizeEvent* evento)
{
    EstiraColumnas();
    ZCDragTableView::resizeEvent(evento);
}

int ZCMapRejillaTableView::CalculaAnchoOriginalMap() const
{
    int ancho = 0;
    // Adds the widths in the map, whatever is hidden or resized on screen.
    if (m_mapaRejilla)
        for (const ZCMapObjeto* columna : GetSubObjetos(m_mapaRejilla, moColumna))
            ancho += GetAnchoColumna(columna);
    return ancho;
}

int ZCMapRejillaTableView::CalculaAltoHeaderSegunFonts() const
{
    return static_cast<ZCMapRejillaHeader*>(horizontalHeader())->CalculaAltoSegunFonts();
}

void ZCMapRejillaTableView::SetSiempreColoresActivos()
{
    // The selection keeps its active colours when the window loses the focus.
    QPalette colores = palette();
    for (QPalette::ColorRole rol : {QPalette::Highlight, QPalette::HighlightedText})
        colores.setColor(QPalette::Inactive, rol, colores.color(QPalette::Active, rol));
    setPalette(colores);
}

void ZCMapRejillaTableView::MiraTeclas(const QMouseEvent* evento)
{
    // With Ctrl or Shift the click is meant to extend the selection, and `edit()` must not open
    // the cell because of it.
    m_soloMarca = selectionMode() == ExtendedSelection && evento->button() == Qt::LeftButton &&
                  evento->modifiers() & (Qt::ControlModifier | Qt::ShiftModifier);
}

static QPair<int, QVariant> NombreDe(const QModelIndex& celda)
{
    // Names a cell by its column and the row's `UserRole` header, so that it can be recognised
    // when its index has become invalid.
    return {celda.column(),
            celda.isValid() ? celda.model()->headerData(celda.row(), Qt::Vertical, Qt::UserRole) : QVariant()};
}

void ZCMapRejillaTableView::mousePressEvent(QMouseEvent* evento)
{
    MiraTeclas(evento);
    if (evento->buttons() == Qt::LeftButton && !m_dobleClick && !indexAt(evento->pos()).isValid())
        emit signalSimpleClickNoIndex();
    // Noted before the base class runs, as that may already call `edit()`, which compares with it.
    m_pulsada = indexAt(evento->pos());
    m_nombrePulsada = NombreDe(m_pulsada);
    ZCDragTableView::mousePressEvent(evento);
}

void ZCMapRejillaTableView::mouseDoubleClickEvent(QMouseEvent* evento)
{
    MiraTeclas(evento);
    m_dobleClick = true;
    if (!indexAt(evento->pos()).isValid())
        emit signalDoubleClickNoIndex();
    ZCDragTableView::mouseDoubleClickEvent(evento);
}

void ZCMapRejillaTableView::mouseReleaseEvent(QMouseEvent* evento)
{
    // Slots called during the release may delete the view; members are touched afterwards only if
    // it still exists.
    const QPointer<ZCMapRejillaTableView> vive(this);
    // Stays true while the base class handles the release that ends a double click, so that
    // `edit()` does not take it for a single one.
    m_sueltaDoble = std::exchange(m_dobleClick, false);
    ZCDragTableView::mouseReleaseEvent(evento);
    if (vive)
        m_sueltaDoble = m_soloMarca = false;
}

bool ZCMapRejillaTableView::edit(const QModelIndex& celda, EditTrigger porque, QEvent* evento)
{
    if (m_soloMarca && (porque == CurrentChanged || porque == DoubleClicked))
        return false;
    const QPointer<ZCMapRejillaTableView> vive(this);
    // Opening an editor may move rows or invalidate the reference, so the cell is followed by a
    // persistent index.
    const QPersistentModelIndex sigue(celda);
    const bool porClic = porque == SelectedClicked && editTriggers() & SelectedClicked && !m_sueltaDoble;
    // If the pressed index is gone, the names decide, provided the row has one.
    const bool pulsada = m_pulsada.isValid() ? celda == m_pulsada
                                             : m_nombrePulsada.second.isValid() && NombreDe(celda) == m_nombrePulsada;
    const auto* tecla = porque == AnyKeyPressed ? dynamic_cast<QKeyEvent*>(evento) : nullptr;
    // Only a printable character on the cell last pressed counts; control keys keep their usual
    // treatment. The event is withheld from the base class and sent once the editor is ready.
    const bool tecleada = tecla && editTriggers() & SelectedClicked && pulsada && !tecla->text().isEmpty() &&
                          tecla->text().at(0).isPrint();
    // Qt would wait as long as a double click may take, and what is typed meanwhile would go nowhere.
    const bool abierto =
        ZCDragTableView::edit(celda, porClic || tecleada ? EditKeyPressed : porque, tecleada ? nullptr : evento);
    QWidget* editor = abierto && vive ? indexWidget(sigue) : nullptr;
    if (!editor)
        return abierto;
    if (pulsada)
        ZCCampoTecleado::CuentaClic(editor);
    if (porClic) {
        // Remembers the cell and watches the editor with its children, because a second press may
        // hit any of them.
        m_abierta = sigue;
        editor->installEventFilter(this);
        for (QWidget* dentro : editor->findChildren<QWidget*>())
            dentro->installEventFilter(this);
    }
    // A slot of `editorAbierto` may delete the editor. The key is sent after the signal, so that
    // the slots can prepare the editor before the first character arrives, and goes to the focus
    // proxy where there is one.
    const QPointer<QWidget> abre(editor);
    emit editorAbierto(editor, sigue);
    if (tecleada && abre)
        QCoreApplication::sendEvent(abre->focusProxy() ? abre->focusProxy() : abre.data(), evento);
    return true;
}

bool ZCMapRejillaTableView::eventFilter(QObject* objeto, QEvent* evento)
{
    // The second half of a double click falls into the editor that the first one has opened.
    const bool pulsa = evento->type() == QEvent::MouseButtonPress || evento->type() == QEvent::MouseButtonDblClick;
    if (pulsa && objeto != viewport() && m_abierta.isValid()) {
        // Emptied at the first press, so later double clicks inside the editor belong to the
        // editor alone.
        const QPersistentModelIndex celda = std::exchange(m_abierta, {});
        const QPointer<QObject> sigue(objeto);
        if (evento->type() == QEvent::MouseButtonDblClick)
            emit doubleClicked(celda);
        // If a slot has deleted the receiver, the event ends here and neither it nor the view is
        // used again.
        if (!sigue)
            return true;
    }
    return ZCDragTableView::eventFilter(objeto, evento);
}

void ZCMapRejillaTableView::closeEditor(QWidget* pEditor, QAbstractItemDelegate::EndEditHint hint)
{
    // The flag swallows a single request and clears itself; the editor stays open and no signal is
    // sent.
    if (m_bIgnoraCloseEditor) {
        m_bIgnoraCloseEditor = false;
        return;
    }
    // Sent before the base class acts, while the editor is still in place.
    emit signalCloseEditor(pEditor, hint);
    ZCDragTableView::closeEditor(pEditor, hint);
}

#include "moc_ZCMapRejillaTableView.cpp"
