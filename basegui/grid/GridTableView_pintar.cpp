/*
 * Draws the grid: rows, cells, grid lines, group rows, summaries, column titles and the grouping
 * box. paintEvent turns each exposed rectangle into a range of rows, and PintaFilas draws that
 * range in two passes, first what spans the whole width and then the cells, one side at a time.
 * Horizontal places come from m_lugares, which gives a column's side, line, x and width, and from
 * Partes, which gives each side's origin and clip rectangle. The layout must therefore be up to
 * date before painting starts. Painter font, pen and clip are shared by these methods, so each
 * sets what it needs before drawing text.
 */
#include "basegui/grid/GridTableView.h"

#include "basegui/drawing/ZCTonos.h"

#include <QApplication>
#include <QImage>
#include <QPaintEvent>
#include <QPainter>
#include <QPixmapCache>
#include <QStyleOptionHeader>
#include <QStyledItemDelegate>

namespace Qtitan {

// Painting, on the screen and on paper.

static constexpr int margenTexto = 5;

QStyleOptionViewItem GridTableView::viewOptions() const
{
    QStyleOptionViewItem opcion = QAbstractItemView::viewOptions();
    // Asks styles and delegates to extend the selection over the decoration too, so a selected
    // cell is highlighted as a whole.
    opcion.showDecorationSelected = true;
    return opcion;
}

void GridTableView::paintEvent(QPaintEvent* evento)
{
    QPainter pintor(viewport());
    // The rows are on their way: nothing of the old ones may be asked for.
    if (!model() || m_control->HayTrabajo())
        return;
    // Must come before GetPartes and FilaEn, which would otherwise work with places that are out
    // of date.
    if (m_porColocar)
        Coloca();
    const Partes partes = GetPartes(viewport()->height());
    // Their common rectangle would be the whole table after a step of one row.
    for (const QRect& zona : evento->region()) {
        const int y = verticalOffset();
        // A negative row means the rectangle starts below the last row, where there is nothing to
        // draw.
        const int primera = FilaEn(qMax(0, zona.top() + y));
        if (primera < 0)
            continue;
        const int ultima = FilaEn(zona.bottom() + y);
        // m_ys has one entry more than there are rows, the end of the last one: 10 rows give 11
        // entries, and 11 - 2 is row 9. That is the last row to draw when the rectangle reaches
        // past the content. Passing -y turns content positions into viewport ones.
        PintaFilas(pintor, zona, primera, ultima < 0 ? m_ys.size() - 2 : ultima, -y, partes);
    }
}

// Here y is what is added to a row's content position to get its place on the painter, so the
// caller decides where the content starts. Both primera and ultima are drawn.
void GridTableView::PintaFilas(QPainter& pintor, const QRect& zona, int primera, int ultima, int y,
                               const Partes& partes)
{
    const int ancho = GetTamano().width();
    QStyleOptionViewItem fondo = viewOptions();
    const auto rectDe = [&](int i) { return QRect(0, y + GetY(i), ancho, GetY(i + 1) - GetY(i)); };
    // m_elegidas is indexed by model row, not by the row on display. The bounds are tested because
    // group and summary rows may have no model row and the bit array may be shorter than the
    // model.
    const auto elegida = [this](const GridRow& fila) {
        return fila.modelRowIndex() >= 0 && fila.modelRowIndex() < m_elegidas.size() &&
               m_elegidas.testBit(fila.modelRowIndex());
    };
    pintor.setClipRect(zona);
    const QVector<GridRow>& filas = m_control->GetFilas();
    for (int i = primera; i <= ultima; ++i) {
        const GridRow& fila = filas.at(i);
        if (fila.tipo == GridRow::Grupo) {
            PintaGrupo(pintor, {0, rectDe(i).y(), partes.ancho, AltoFila(fila)}, fila, i == m_fila);
        } else if (fila.tipo == GridRow::Sumas) {
            PintaSumas(pintor, rectDe(i).top(), AltoFila(fila), partes, fila.n);
            // PintaSumas changes the clip for each column, so the clip of this pass is set again
            // for the rows that follow.
            pintor.setClipRect(zona);
        } else if (m_opciones.alternatingRowColors && i % 2) {
            // The stripe follows the position on display, so it keeps alternating after sorting or
            // filtering; group and summary rows count as positions too.
            pintor.fillRect(rectDe(i), palette().alternateBase());
        }
    }
    // Each side is clipped to its own rectangle, so loose cells that are scrolled sideways cannot
    // run over the fixed columns. A side with no width or outside the exposed zone is skipped
    // whole.
    for (int lado : {Suelto, Izquierda, Derecha}) {
        const QRect recorte = partes.recorte[lado] & zona;
        if (m_ancho[lado] == 0 || recorte.isEmpty())
            continue;
        pintor.setClipRect(recorte);
        for (int i = primera; i <= ultima; ++i) {
            const GridRow& fila = filas.at(i);
            if (fila.tipo != GridRow::Registro)
                continue;
            for (const Lugar& lugar : qAsConst(m_lugares)) {
                const int x = partes.x[lugar.lado] + lugar.x;
                // Cells wholly outside the clip are not even asked for their data. With a clip
                // from 100 to 299, a cell at 300 is skipped, and so is one at 20 that is 60 wide,
                // as it ends at 80.
                if (lugar.lado != lado || x > recorte.right() || x + lugar.ancho < recorte.left())
                    continue;
                // A record may take several lines, so the cell is moved down by its line within
                // the row; its height comes from AltoCelda, not from the row.
                const QRect celda(x, y + GetY(i) + lugar.linea * AltoLinea(), lugar.ancho, AltoCelda(i, lugar));
                PintaCelda(pintor, celda, fila.n, *getColumn(lugar.n), elegida(fila) && CeldaElegida(fila.n, lugar.n),
                           i == m_fila && lugar.n == m_columna && hasFocus());
                // After the cell, whose background would otherwise cover the lines.
                PintaLineas(pintor, celda);
            }
        }
    }
    pintor.setClipping(false);
}

// Lines are drawn inside the rectangle, on its bottom and right edges, so neighbours never draw
// the same one twice. A cell at y 0 and 20 high gets a line of width 2 on pixels 18 and 19. An
// invalid or fully transparent colour gives way to one derived from the palette.
void GridTableView::PintaLineas(QPainter& pintor, const QRect& celda) const
{
    if (m_opciones.gridLines == LinesNone || m_opciones.gridLineWidth <= 0)
        return;
    const QColor color = m_opciones.gridLineColor.isValid() && m_opciones.gridLineColor.alpha()
                             ? m_opciones.gridLineColor
                             : ZCTonos::Linea(palette());
    const int grueso = m_opciones.gridLineWidth;
    if (m_opciones.gridLines != LinesVertical)
        pintor.fillRect(celda.x(), celda.bottom() + 1 - grueso, celda.width(), grueso, color);
    if (m_opciones.gridLines != LinesHorizontal)
        pintor.fillRect(celda.right() + 1 - grueso, celda.y(), grueso, celda.height(), color);
}

// Images are shrunk to fit but never enlarged, and centred. The work is done in device pixels: at
// a ratio of 2, a 200x100 image in a 40x40 place is scaled to fit 80x80, becomes 80x40 and is
// drawn as 40x20, 10 below the top. Icons choose their own size.
static void PintaDibujo(QPainter& pintor, const QRect& sitio, const QVariant& valor)
{
    if (valor.type() == QVariant::Icon) {
        valor.value<QIcon>().paint(&pintor, sitio);
        return;
    }
    const QImage imagen = valor.type() == QVariant::Pixmap ? valor.value<QPixmap>().toImage() : valor.value<QImage>();
    if (imagen.isNull() || sitio.isEmpty())
        return;
    const double densidad = pintor.device()->devicePixelRatioF();
    const QSize cabe = sitio.size() * densidad;
    // The target size is part of the key, as the same image may be shown in columns of different
    // width or on screens of different density. cacheKey changes when the image does, so an old
    // copy is not found again.
    const QString clave = QStringLiteral("rejilla%1/%2x%3").arg(imagen.cacheKey()).arg(cabe.width()).arg(cabe.height());
    QPixmap escalada;
    if (!QPixmapCache::find(clave, &escalada)) {
        const bool grande = imagen.width() > cabe.width() || imagen.height() > cabe.height();
        escalada =
            QPixmap::fromImage(grande ? imagen.scaled(cabe, Qt::KeepAspectRatio, Qt::SmoothTransformation) : imagen);
        QPixmapCache::insert(clave, escalada);
    }
    escalada.setDevicePixelRatio(densidad);
    const QRect centro = QStyle::alignedRect(Qt::LeftToRight, Qt::AlignCenter, escalada.size() / densidad, sitio);
    pintor.drawPixmap(centro.topLeft(), escalada);
}

// The layers go from bottom to top: the model's colour, the selection, the content and the focus
// frame. Each may cover the one before, so their order matters.
void GridTableView::PintaCelda(QPainter& pintor, const QRect& celda, int fila, const GridTableColumn& columna,
                               bool elegida, bool actual)
{
    const QModelIndex indice = model()->index(fila, columna.index(), rootIndex());
    const QVariant adorno = m_opciones.modelDecoration ? indice.data(Qt::DecorationRole) : QVariant();
    // A colour given as decoration fills the whole cell as its background instead of being drawn
    // as a small swatch.
    if (adorno.type() == QVariant::Color && adorno.value<QColor>().alpha())
        pintor.fillRect(celda, adorno.value<QColor>());
    const QPalette::ColorGroup grupo = isActiveWindow() ? QPalette::Active : QPalette::Inactive;
    if (elegida)
        pintor.fillRect(celda, palette().color(grupo, QPalette::Highlight));
    const QVariant fuente = indice.data(Qt::FontRole), color = indice.data(Qt::ForegroundRole);
    // resolve completes the model's font with the view's: a font that only sets bold keeps the
    // family and size of the grid.
    const QFont letra = fuente.isValid() ? fuente.value<QFont>().resolve(font()) : font();
    if (pintor.font() != letra)
        pintor.setFont(letra);
    // The selection wins over the model's colour, which might not be readable on the highlight.
    const QColor pluma = elegida                           ? palette().color(grupo, QPalette::HighlightedText)
                         : color.value<QColor>().isValid() ? color.value<QColor>()
                                                           : palette().color(QPalette::Text);
    pintor.setPen(pluma);
    // The last row of pixels is left out of the content because a horizontal grid line goes there.
    const QRect dentro = celda.adjusted(margenTexto, 0, -margenTexto, -1);
    auto* delegado = columna.editorType() == EditorDelegate ? itemDelegateForColumn(columna.index()) : nullptr;
    // A delegate reads the index by itself, so the value is not fetched twice.
    const QVariant valor = delegado ? QVariant() : indice.data();
    if (delegado) {
        QStyleOptionViewItem opcion = viewOptions();
        opcion.rect = celda;
        opcion.font = letra;
        opcion.fontMetrics = QFontMetrics(letra);
        opcion.displayAlignment = columna.textAlignment();
        opcion.palette.setColor(QPalette::Text, pluma);
        opcion.state.setFlag(QStyle::State_Selected, elegida);
        opcion.state.setFlag(QStyle::State_Enabled, isEnabled());
        // A delegate may leave the painter with another pen, font or clip; the next cells must not
        // inherit them.
        pintor.save();
        delegado->paint(&pintor, opcion, indice);
        pintor.restore();
    } else if (valor.type() == QVariant::Bool) {
        QStyleOptionViewItem marca = viewOptions();
        const int lado = style()->pixelMetric(QStyle::PM_IndicatorWidth, &marca, this);
        marca.rect = QStyle::alignedRect(layoutDirection(), columna.textAlignment(), QSize(lado, lado), dentro);
        marca.state = QStyle::State_Enabled | (valor.toBool() ? QStyle::State_On : QStyle::State_Off);
        style()->drawPrimitive(QStyle::PE_IndicatorItemViewItemCheck, &marca, &pintor, this);
    } else if (valor.type() == QVariant::Image || valor.type() == QVariant::Pixmap || valor.type() == QVariant::Icon) {
        PintaDibujo(pintor, dentro.adjusted(0, 2, 0, -2), valor);
    } else {
        QString texto = GridModelController::TextoDe(valor);
        const QFontMetrics medidas = pintor.fontMetrics();
        // What has no place to break is shortened, however high the cell is.
        const bool varias = celda.height() > 2 * medidas.height() && texto.contains(QLatin1Char(' '));
        // Wrapping needs both a space and a cell higher than two lines of text: with a font height
        // of 15, more than 30. Otherwise the text is elided, and at most 1000 characters are
        // passed on to bound that work for very long values.
        if (!varias && medidas.horizontalAdvance(texto) > dentro.width())
            texto = medidas.elidedText(texto.left(1000), columna.textElideMode(), dentro.width());
        pintor.drawText(dentro, int(columna.textAlignment()) | (varias ? Qt::TextWordWrap : Qt::TextSingleLine), texto);
    }
    if (actual) {
        QStyleOptionFocusRect foco;
        foco.initFrom(this);
        // One pixel more is taken off at the bottom, so the focus frame stays clear of the line
        // drawn there afterwards.
        foco.rect = celda.adjusted(1, 1, -1, -2);
        foco.backgroundColor = palette().color(grupo, elegida ? QPalette::Highlight : QPalette::Base);
        style()->drawPrimitive(QStyle::PE_FrameFocusRect, &foco, &pintor, this);
    }
}

// Gives a value as the cell would show it. A column with a delegate uses displayText, but only a
// QStyledItemDelegate has it; other delegates and unknown columns fall back to the common format.
QString GridTableView::GetTexto(int n, const QVariant& valor) const
{
    const GridTableColumn* columna = getColumn(n);
    const auto* delegado = columna && columna->editorType() == EditorDelegate
                               ? qobject_cast<QStyledItemDelegate*>(itemDelegateForColumn(n))
                               : nullptr;
    return delegado ? delegado->displayText(valor, locale()) : GridModelController::TextoDe(valor);
}

// Gives, for example, "Ciudad: Lugo (12)", where 12 is the group's cuantas. A value without text
// reads "sin valor", so the group still has a visible name.
QString GridTableView::GetTextoGrupo(int n) const
{
    const GridModelController::DatosGrupo& grupo = m_control->GetGrupo(n);
    const QString titulo = model()->headerData(grupo.columna, Qt::Horizontal).toString();
    const QString valor = GridModelController::TextoDe(grupo.valor);
    return QStringLiteral("%1: %2 (%3)").arg(titulo, valor.isEmpty() ? tr("sin valor") : valor).arg(grupo.cuantas);
}

void GridTableView::PintaGrupo(QPainter& pintor, const QRect& sitio, const GridRow& fila, bool actual)
{
    const GridModelController::DatosGrupo& grupo = m_control->GetGrupo(fila.n);
    const QPalette::ColorGroup estado = isActiveWindow() ? QPalette::Active : QPalette::Inactive;
    pintor.fillRect(sitio, actual                                      ? palette().color(estado, QPalette::Highlight)
                           : m_opciones.groupRowStyle == StripGroupRow ? palette().color(QPalette::Window)
                                                                       : palette().color(QPalette::Base));
    PintaLineas(pintor, sitio);
    const int lado = fontMetrics().height();
    QStyleOption rama;
    rama.initFrom(this);
    // Each level indents by the height of the font. With a height of 16, level 2 puts the arrow at
    // 5 + 2 * 16 = 37; it ends at 52 and the text starts at 57.
    rama.rect = QRect(sitio.x() + margenTexto + grupo.nivel * lado, sitio.center().y() - lado / 2, lado, lado);
    style()->drawPrimitive(grupo.cerrado ? QStyle::PE_IndicatorArrowRight : QStyle::PE_IndicatorArrowDown, &rama,
                           &pintor, this);
    QFont letra = font();
    letra.setBold(true);
    pintor.setFont(letra);
    pintor.setPen(palette().color(estado, actual ? QPalette::HighlightedText : QPalette::Text));
    pintor.drawText(sitio.adjusted(rama.rect.right() + margenTexto - sitio.x(), 0, -margenTexto, -1),
                    Qt::AlignVCenter | Qt::TextSingleLine, GetTextoGrupo(fila.n));
}

// A negative grupo asks for the footer's summary, and that also decides which signal is sent.
// Receivers may replace the text, and the returned one is theirs. As PintaSumas calls this for
// each figure, the signals are sent while painting and should be answered quickly.
QString GridTableView::GetTextoSuma(int columna, int tipo, int grupo)
{
    const QVariant valor = m_control->GetSuma(columna, tipo, grupo);
    QString texto = GridModelController::TextoDe(valor);
    const QString nombre = GridSummary::NombreDe(tipo);
    // Named types read name=figure, and without a valid value they give no text rather than a name
    // with nothing after it.
    if (!nombre.isEmpty())
        texto = valor.isValid() ? nombre + '=' + texto : QString();
    if (grupo < 0) {
        SummaryTextEventArgs suma(columna, tipo, valor, texto);
        emit summaryFooterTextChanging(&suma);
        return suma.text();
    }
    SummaryGroupTextEventArgs suma(columna, tipo, valor, texto);
    emit summaryGroupTextChanging(&suma);
    return suma.text();
}

void GridTableView::PintaSumas(QPainter& pintor, int y, int alto, const Partes& partes, int grupo)
{
    pintor.setFont(font());
    const QRect todo(0, y, partes.ancho, alto);
    pintor.fillRect(todo, palette().color(grupo < 0 ? QPalette::Window : QPalette::AlternateBase));
    // The caller's clip is kept as a rectangle, narrowed to each column below and set again at the
    // end. Without one, the strip itself serves.
    const QRect antes = pintor.hasClipping() ? pintor.clipBoundingRect().toRect() : todo;
    for (const Lugar& lugar : qAsConst(m_lugares)) {
        const GridTableColumn& columna = *getColumn(lugar.n);
        // The footer and the group rows have separate settings, so a column may show a figure in
        // one and none in the other.
        const int tipo = grupo < 0 ? columna.footerSummary() : columna.defaultGroupSummary();
        if (tipo == SummaryNone)
            continue;
        QRect recorte = partes.recorte[lugar.lado];
        recorte.setTop(y);
        recorte.setHeight(alto);
        pintor.setClipRect(recorte & antes);
        const QRect sitio(partes.x[lugar.lado] + lugar.x + margenTexto, y, lugar.ancho - 2 * margenTexto, alto);
        pintor.setPen(palette().color(QPalette::Text));
        QString texto = GetTextoSuma(lugar.n, tipo, grupo);
        const auto cabe = [&] { return pintor.fontMetrics().elidedText(texto, Qt::ElideRight, sitio.width()); };
        // A figure without its first digits would be another one.
        if (cabe() != texto)
            texto = texto.section(QLatin1Char('='), -1);
        pintor.drawText(sitio, int(columna.textAlignment() & Qt::AlignHorizontal_Mask) | Qt::AlignVCenter, cabe());
    }
    pintor.setClipRect(antes);
}

QString GridTableView::GetTextoTitulo(int columna) const
{
    QString texto = model()->headerData(columna, Qt::Horizontal).toString();
    for (int i = 0; i < m_control->filter()->conditionCount(); ++i)
        if (m_control->filter()->condition(i).column() == columna)
            texto += QStringLiteral(" (%1)").arg(tr("filtrada"));
    return texto;
}

// The rectangle is relative to the top of the titles; PintaTitulos moves it to where it draws.
QRect GridTableView::RectTitulo(const Lugar& lugar, const Partes& partes) const
{
    // Without a band it takes the place of the bands as well.
    const int encima = GetBanda(getColumn(lugar.n)->bandIndex()) ? m_nivelesBanda : 0;
    // With one band level, one line of columns and titles 20 high, a column in a band starts at 20
    // and is 20 high, while one without a band starts at 0 and is 40 high. With no band levels at
    // all, the column's own line and count of lines are used.
    const int lineas = encima || m_nivelesBanda == 0 ? lugar.lineas : m_nivelesBanda + m_lineas;
    return {partes.x[lugar.lado] + lugar.x, (encima + (m_nivelesBanda && !encima ? 0 : lugar.linea)) * AltoTitulo(),
            lugar.ancho, lineas * AltoTitulo()};
}

void GridTableView::PintaTitulos(QPainter& pintor, int y, const Partes& partes)
{
    QStyleOptionHeader opcion;
    // The same option serves all titles: pinta replaces its rectangle, texts and icon each time,
    // and what it does not touch carries over from one title to the next.
    opcion.initFrom(this);
    opcion.state |= QStyle::State_Raised | QStyle::State_Enabled | QStyle::State_Horizontal;
    opcion.orientation = Qt::Horizontal;
    opcion.position = QStyleOptionHeader::Middle;
    const int alto = AltoTitulo(), total = alto * (m_nivelesBanda + m_lineas);
    opcion.rect = QRect(0, y, partes.ancho, total);
    style()->drawControl(QStyle::CE_HeaderEmptyArea, &opcion, &pintor, this);
    const auto pinta = [&](const GridColumnBase& titulo, const QRect& sitio, const QString& texto, int lado) {
        // As with the cells, the clip of the side keeps scrolled titles from covering the fixed
        // ones.
        pintor.setClipRect(QRect(partes.recorte[lado].x(), y, partes.recorte[lado].width(), total));
        opcion.rect = sitio;
        opcion.text = titulo.iconApperance() == IconOnly ? QString() : texto;
        opcion.icon = titulo.iconApperance() == IconNone ? QIcon() : titulo.icon();
        opcion.iconAlignment = Qt::AlignVCenter;
        opcion.textAlignment = (titulo.textAlignment() & Qt::AlignHorizontal_Mask) | Qt::AlignVCenter;
        style()->drawControl(QStyle::CE_Header, &opcion, &pintor, this);
    };
    const GridSortColumnRules reglas = m_control->sortRules();
    // Bands are drawn first, while the option still has no sort arrow, as a band cannot be sorted.
    for (const Lugar& lugar : qAsConst(m_lugaresBanda)) {
        const GridTableBand& banda = *GetBanda(lugar.n);
        if (lugar.ancho > 0) // no column is in it
            pinta(banda, {partes.x[lugar.lado] + lugar.x, y + lugar.linea * alto, lugar.ancho, alto}, banda.title(),
                  lugar.lado);
    }
    for (const Lugar& lugar : qAsConst(m_lugares)) {
        const GridTableColumn& columna = *getColumn(lugar.n);
        // Cleared for each column, or a title would show the arrow of the one before. Qt's header
        // views also use SortDown for ascending order.
        opcion.sortIndicator = QStyleOptionHeader::None;
        for (int i = 0; i < reglas.count(); ++i)
            if (reglas.rule(i).column() == lugar.n)
                opcion.sortIndicator = reglas.rule(i).order() == Qt::AscendingOrder ? QStyleOptionHeader::SortDown
                                                                                    : QStyleOptionHeader::SortUp;
        pinta(columna, RectTitulo(lugar, partes).translated(0, y), GetTextoTitulo(lugar.n), lugar.lado);
    }
    pintor.setClipping(false);
}

void GridTableView::PintaCajaDeGrupos(QPainter& pintor)
{
    pintor.fillRect(0, 0, m_titulos->width(), AltoGrupos(), palette().color(QPalette::Window));
    const QList<GridTableColumn*> columnas = GetColumnasDeGrupo();
    pintor.setPen(ZCTonos::TextoTenue(palette()));
    if (columnas.isEmpty())
        pintor.drawText(QRect(12, 0, m_titulos->width() - 24, AltoGrupos()), Qt::AlignVCenter | Qt::TextSingleLine,
                        tr("Arrastre aquí el título de una columna para agrupar por ella"));
    const GridSortColumnRules reglas = m_control->sortRules();
    for (int i = 0; i < columnas.size(); ++i) {
        QStyleOptionHeader ficha;
        ficha.initFrom(this);
        ficha.state |= QStyle::State_Raised | QStyle::State_Enabled | QStyle::State_Horizontal;
        ficha.rect = RectFicha(i);
        ficha.position = QStyleOptionHeader::OnlyOneSection;
        // Shares its text with the titles, so a grouping column that is filtered is marked here
        // too.
        ficha.text = GetTextoTitulo(columnas.at(i)->index());
        ficha.textAlignment = Qt::AlignVCenter | Qt::AlignLeft;
        // Without a rule of its own a grouping column is shown as ascending; only a descending
        // rule turns the arrow.
        ficha.sortIndicator = QStyleOptionHeader::SortDown;
        for (int r = 0; r < reglas.count(); ++r)
            if (reglas.rule(r).column() == columnas.at(i)->index() && reglas.rule(r).order() == Qt::DescendingOrder)
                ficha.sortIndicator = QStyleOptionHeader::SortUp;
        style()->drawControl(QStyle::CE_Header, &ficha, &pintor, this);
    }
}

} // namespace Qtitan
