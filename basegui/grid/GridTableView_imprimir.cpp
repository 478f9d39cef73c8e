/*
 * Prints the table page by page with the painting routines and the geometry of the screen, scaled
 * to the paper. Titles, where shown, stand on each printed page, the sums below the last row. The
 * current row and the chosen ones are taken out of the members while pages are painted, and put
 * back before the result is reported.
 */
#include "basegui/grid/GridTableView.h"
#include "basegui/reports/ZCTrabajoImpresion.h"

#include <QPrinter>
#include <QProgressDialog>

namespace Qtitan {

bool GridTableView::print(QPrinter* impresora, QString* error)
{
    getRow(0);
    if (m_porColocar)
        Coloca();
    const QSize tamano = GetTamano();
    if (tamano.width() <= 0) {
        if (error)
            *error = tr("No hay ninguna columna que imprimir.");
        return false;
    }
    ZCTrabajoImpresion trabajo(*impresora, impresora->docName());
    QPainter* const enPapel = trabajo.Empieza();
    if (!enPapel) {
        if (error)
            *error = trabajo.GetError();
        return false;
    }
    QPainter& pintor = *enPapel;
    const QRect pagina = impresora->pageLayout().paintRectPixels(impresora->resolution());
    // As on the screen, and smaller when it is too wide.
    const double densidad = double(impresora->logicalDpiX()) / logicalDpiX();
    // With a printer of 1200 dpi, a screen of 96, a page 9000 pixels wide and a table of 1000, the
    // density of 12.5 gives way to 9, and the table just fits. `hoja` is then the page in the
    // table's own pixels.
    const double escala = qMin(densidad, double(pagina.width()) / tamano.width());
    const QSize hoja = (QSizeF(pagina.size()) / escala).toSize();
    const int titulos = m_opciones.columnsHeader ? AltoTitulo() * (m_nivelesBanda + m_lineas) : 0;
    Partes partes;
    partes.ancho = tamano.width();
    int x = 0;
    for (int lado : {Izquierda, Suelto, Derecha}) {
        partes.x[lado] = x;
        partes.recorte[lado] = QRect(x, 0, m_ancho[lado], hoja.height());
        x += m_ancho[lado];
    }
    const int filas = m_ys.size() - 1, pie = m_opciones.footerSummaryVisible ? AltoLinea() + 4 : 0;
    const int actual = std::exchange(m_fila, -1);
    const QBitArray elegidas = m_elegidas;
    m_elegidas.fill(false);
    QProgressDialog progreso(tr("Imprimiendo"), tr("Cancelar"), 0, filas, this);
    progreso.setWindowModality(Qt::WindowModal);
    progreso.setMinimumDuration(1000);
    progreso.setAutoReset(false); // it would forget that it was cancelled during the last page
    const QPointer<GridTableView> vive(this);
    bool bien = true, sigue = true;
    const bool todas = impresora->printRange() != QPrinter::PageRange;
    int numero = 0;
    // An empty table still gets one page, with its titles and sums.
    for (int fila = 0; bien && (fila < filas || fila == 0);) {
        int ultima = fila;
        // Room for the sums is kept on each page: a sheet 1000 high, less 40 for titles and 28 for
        // sums, takes 38 rows of 24.
        while (ultima < filas && m_ys.at(ultima + 1) - m_ys.at(fila) <= hoja.height() - titulos - pie)
            ++ultima;
        ultima = qMin(filas, qMax(ultima, fila + 1)); // a row higher than the paper is cut
        // Pages before the range are counted, not painted. The last is never passed over, so a
        // range that starts behind the end prints the last page.
        if (++numero < impresora->fromPage() && !todas && ultima < filas) {
            fila = ultima;
            continue;
        }
        pintor.resetTransform();
        pintor.scale(escala, escala);
        if (titulos)
            PintaTitulos(pintor, 0, partes);
        if (fila < ultima)
            PintaFilas(pintor, {0, titulos, tamano.width(), hoja.height() - titulos}, fila, ultima - 1,
                       titulos - m_ys.at(fila), partes);
        if (ultima >= filas && pie) {
            PintaSumas(pintor, titulos + m_ys.at(qMax(0, ultima)) - m_ys.at(fila), pie, partes, -1);
            pintor.setClipping(false);
        }
        fila = ultima;
        // setValue() of a modal dialog lets events run, in which the table can be destroyed; no
        // member may be used before the check.
        progreso.setValue(fila);
        if (!vive)
            return false;
        sigue = !progreso.wasCanceled();
        if (!sigue) {
            impresora->abort();
            break;
        }
        if (fila >= filas || (!todas && numero >= impresora->toPage()))
            break;
        bien = impresora->newPage();
    }
    m_elegidas = elegidas;
    m_fila = actual;
    // After a cancellation `error` stays as it was, which tells it from a failure.
    if (!sigue)
        return false;
    const QString corte = bien ? QString() : trabajo.GetCorte();
    bien = bien && trabajo.Termina();
    if (!bien && error)
        *error = corte.isEmpty() ? trabajo.GetError() : corte;
    return bien;
}

} // namespace Qtitan
