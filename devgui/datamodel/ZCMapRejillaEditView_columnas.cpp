/*
 * Changes the columns of a grid: adds, deletes and swaps them, and sizes them by command or by
 * mouse. A command opens a PasoEdicion, gives up if it tests false, and holds an Anuncio while the
 * object changes. A drag sends many resize signals instead, so EmpiezaArrastre keeps one
 * ZCUndoCommandMO in m_arrastre until TerminaArrastre stacks or drops it. m_reatando is raised
 * while the code itself alters the preview, and the resize handlers ignore what the headers report
 * meanwhile.
 */
#include "devgui/datamodel/ZCMapRejillaEditView.h"

#include "core/kinds/Columna.h"
#include "core/kinds/Rejilla.h"
#include "devgui/datamodel/ZCMapRejillaEdicionModel.h"
#include "devgui/datamodel/ZCMapRejillaEdicionTableView.h"
#include "devgui/editors/undo/ZCUndoCommandMO.h"
#include "devgui/editors/undo/ZCUndoStacker.h"

#include <QAction>
#include <QApplication>
#include <QHeaderView>
#include <QMouseEvent>
#include <QScopedValueRollback>
#include <QStyleOptionHeader>

// What people do with the columns.

void ZCMapRejillaEditView::OnNuevaColumna(int nNumNewCol)
{
    if (!m_objeto)
        return;
    // Declared outside the block, so that the announcement, the flag and the undo step are closed,
    // in that order, before the new column is selected.
    ZCMapObjeto* nueva = nullptr;
    {
        const PasoEdicion paso(m_undoStack, m_objeto, tr("Añadir columna"));
        if (!paso)
            return;
        const QScopedValueRollback<bool> reatando(m_reatando, true);
        Anuncio anuncio = Anuncio::Insercion(m_objeto, moColumna, this);
        nueva = m_modelo->NuevaColumna(nNumNewCol);
        // The announcement opens before the column exists and learns of it only here. The model
        // may give null; then no width is set and the selection is called with null.
        anuncio.SetNuevo(nueva);
        if (nueva)
            m_vista->setColumnWidth(GetNumeroColumnaRejilla(nueva), GetAnchoColumna(nueva));
    }
    SelectMapObjeto(nueva);
}

int ZCMapRejillaEditView::GetNumeroActual() const { return m_vista->currentIndex().column(); }

void ZCMapRejillaEditView::OnDeleteObjetoSelect()
{
    const QPointer<ZCMapObjeto> columna = GetColumnaActual();
    if (!columna || !SePuedeEditar(m_objeto, true))
        return;
    if (!PreguntaSiBorra(this, columna) || !m_objeto)
        return;
    // Taken before the deletion, while the column still has a number.
    const int n = GetNumeroColumnaRejilla(columna);
    {
        const PasoEdicion paso(m_undoStack, columna, ZCUndoCommandMO::cambioBorrar);
        if (!paso)
            return;
        const QScopedValueRollback<bool> reatando(m_reatando, true);
        const Anuncio anuncio = Anuncio::Borrado(columna, this);
        m_modelo->DeleteMapObjeto(m_modelo->index(0, n));
    }
    // After the deletion, n belongs to the column that followed. Of three columns, deleting number
    // 1 selects the former number 2; deleting number 2 leaves two columns, so n is past the end
    // and the grid itself is shown.
    if (n < m_modelo->columnCount())
        Select(n);
    else
        OnPropiedadesRejilla();
}

void ZCMapRejillaEditView::CambiaColumnas(int una, int otra, const QString& texto)
{
    // A position without a column, or two equal positions, end the call before an undo step is
    // opened.
    if (!m_objeto || !GetColumnaRejilla(m_objeto, una) || !GetColumnaRejilla(m_objeto, otra) || una == otra)
        return;
    {
        // The pointer lets either constructor be chosen while the step still lives to the end of
        // the block. OnColumnMoved passes an empty text and so gets cambioOrdenFisico.
        const auto paso = texto.isEmpty() ? std::make_unique<PasoEdicion>(m_undoStack, m_objeto,
                                                                          int(ZCUndoCommandMO::cambioOrdenFisico))
                                          : std::make_unique<PasoEdicion>(m_undoStack, m_objeto, texto);
        if (!*paso)
            return;
        const Anuncio anuncio = Anuncio::Orden(m_objeto, this);
        // Two moves make a swap. With A B C D and positions 0 and 3, the first move gives D A B C
        // and the second, from 1 to 3, gives D B C A. For neighbours the second move starts and
        // ends at the same place.
        const int primera = qMin(una, otra), ultima = qMax(una, otra);
        m_objeto->MoverObjeto(moColumna, ultima, primera);
        m_objeto->MoverObjeto(moColumna, primera + 1, ultima);
    }
    Reset();
    // The column that stood at una is now at otra, so the selection follows it.
    Select(otra);
}

void ZCMapRejillaEditView::OnColumnMoved(int, int nOldIndex, int nNewIndex)
{
    {
        // The header shows the order of the columns, and nothing else.
        const QScopedValueRollback<bool> reatando(m_reatando, true);
        m_vista->horizontalHeader()->moveSection(nNewIndex, nOldIndex);
    }
    // With the section put back, visual and logical order agree again, and the header's positions
    // serve as column numbers.
    CambiaColumnas(nOldIndex, nNewIndex, QString());
}

// Sizes by command

void ZCMapRejillaEditView::OnAltoTituloSegunFonts()
{
    if (!m_objeto)
        return;
    {
        const PasoEdicion paso(m_undoStack, m_objeto, tr("Alto de título"));
        if (!paso)
            return;
        const Anuncio anuncio = Anuncio::Modificacion(m_objeto, Rejilla_AltoCabecera, this);
        m_modelo->SetAlturaHeader(m_vista->CalculaAltoHeaderSegunFonts());
    }
    Reset();
    OnPropiedadesRejilla();
}

void ZCMapRejillaEditView::PonAncho(ZCMapObjeto* columna, int ancho, const QString& texto)
{
    ancho = qMax(ancho, m_vista->horizontalHeader()->minimumSectionSize()); // no column is narrower
    // Compared after the minimum is applied, so that no empty undo step is made. With a minimum of
    // 30, a wish for 12 becomes 30, and a column already 30 wide is left alone.
    if (!columna || ancho == GetAnchoColumna(columna))
        return;
    const PasoEdicion paso(m_undoStack, columna, texto);
    if (!paso)
        return;
    const Anuncio anuncio = Anuncio::Modificacion(columna, Columna_Ancho, this);
    SetAnchoColumna(columna, ancho);
    // Without the flag, the resize that setColumnWidth causes would reach
    // OnHorizontalSectionResized as if it were a drag and open a second command for the same
    // change.
    const QScopedValueRollback<bool> reatando(m_reatando, true);
    m_vista->setColumnWidth(GetNumeroColumnaRejilla(columna), ancho);
    m_vista->viewport()->update(); // the width stands in a cell
}

void ZCMapRejillaEditView::OnAnchoTitulo()
{
    if (ZCMapObjeto* columna = GetColumnaActual())
        PonAncho(columna, CalculaAnchoTituloColumna(columna), m_anchoTitulo->text());
}

void ZCMapRejillaEditView::OnAnchoContenido()
{
    if (ZCMapObjeto* columna = GetColumnaActual())
        PonAncho(columna, int(CalculaAnchoContenidoColumna(columna)), m_anchoContenido->text());
}

// Works on the column whose edge was clicked, which need not be the selected one.
void ZCMapRejillaEditView::OnHorizontalSectionHandleDoubleClicked(int nLogicalIndex)
{
    ZCMapObjeto* columna = m_objeto ? GetColumnaRejilla(m_objeto, nLogicalIndex) : nullptr;
    if (columna)
        PonAncho(columna, CalculaAnchoTituloColumna(columna),
                 tr("Redimensionar ancho %1").arg(columna->GetIdentificador().GetTexto()));
}

// Asks the style for the size of a whole header section instead of measuring the bare text. Bold
// type and a sort arrow are assumed, so the result has room for both. initFrom has to come first,
// because it fills in the state and font metrics that later lines replace.
int ZCMapRejillaEditView::CalculaAnchoTituloColumna(const ZCMapObjeto* columna) const
{
    const QHeaderView* titulos = m_vista->horizontalHeader();
    QFont fuente = GetFuenteCabeceraColumna(columna).getFont();
    fuente.setBold(true);
    QStyleOptionHeader opcion;
    opcion.initFrom(titulos);
    opcion.state = QStyle::State_Enabled | QStyle::State_Horizontal | QStyle::State_Active;
    opcion.orientation = titulos->orientation();
    opcion.section = GetNumeroColumnaRejilla(columna);
    opcion.sortIndicator = QStyleOptionHeader::SortUp;
    opcion.text = columna->GetNombre();
    opcion.fontMetrics = QFontMetrics(fuente);
    return style()->pixelMetric(QStyle::PM_HeaderMargin, &opcion) +
           style()->sizeFromContents(QStyle::CT_HeaderSection, &opcion, QSize(), nullptr).width();
}

// Sizes by hand

bool ZCMapRejillaEditView::EmpiezaArrastre(ZCMapObjeto* objeto, const QString& texto)
{
    // Later signals of the same drag join the open command, which is how many small changes become
    // one undo step.
    if (m_arrastre)
        return true;
    // A refusal is only noted here; TerminaArrastre asks again with true once the drag is over.
    m_rechazado = !SePuedeEditar(objeto);
    if (!m_rechazado)
        m_arrastre = std::make_unique<ZCUndoCommandMO>(objeto, texto);
    // Queued because the caller changes the object only after this method returns; ended at once,
    // the command would have no change to keep.
    if (!(QApplication::mouseButtons() & Qt::LeftButton)) // by a program: there is no release to wait for
        QMetaObject::invokeMethod(this, &ZCMapRejillaEditView::TerminaArrastre, Qt::QueuedConnection);
    return !m_rechazado;
}

void ZCMapRejillaEditView::TerminaArrastre()
{
    // release hands the command over and leaves m_arrastre null, so the reset below destroys only
    // a command that changed nothing. A second queued call finds no command and no refusal, and
    // does nothing.
    if (m_arrastre && m_arrastre->HaCambiadoAlgo())
        ZCUndoStacker::Apila(m_undoStack, m_arrastre.release());
    m_arrastre.reset();
    if (m_rechazado) {
        // Cleared before the calls below, so that an event handled during them does not end the
        // same refused drag again.
        m_rechazado = false;
        Reset();
        SePuedeEditar(m_objeto, true);
    }
}

bool ZCMapRejillaEditView::eventFilter(QObject* objeto, QEvent* event)
{
    // After the header, which has still to end its own part of the drag.
    if (event->type() == QEvent::MouseButtonRelease && (m_arrastre || m_rechazado))
        QMetaObject::invokeMethod(this, &ZCMapRejillaEditView::TerminaArrastre, Qt::QueuedConnection);
    return ZCMapObjetoEditView::eventFilter(objeto, event);
}

void ZCMapRejillaEditView::OnHorizontalSectionResized(int nLogicalIndex, int, int nNewSize)
{
    // A null column stands for three cases: no grid, a change made by the code itself, or an index
    // without a column. If the drag is refused, the object keeps its width while the header shows
    // the new one, until TerminaArrastre calls Reset.
    ZCMapObjeto* columna = m_objeto && !m_reatando ? GetColumnaRejilla(m_objeto, nLogicalIndex) : nullptr;
    if (!columna || !EmpiezaArrastre(columna, tr("Redimensionar ancho %1").arg(columna->GetIdentificador().GetTexto())))
        return;
    const Anuncio anuncio = Anuncio::Modificacion(columna, Columna_Ancho, this);
    SetAnchoColumna(columna, nNewSize);
    m_vista->viewport()->update();
}

void ZCMapRejillaEditView::OnVerticalSectionResized(int, int, int nNewSize)
{
    // The height belongs to the grid and not to a row, so the command is opened on m_objeto
    // whichever row edge is dragged.
    if (!m_objeto || m_reatando ||
        !EmpiezaArrastre(m_objeto, tr("Redimensionar alto %1").arg(m_objeto->GetIdentificador().GetTexto())))
        return;
    {
        const Anuncio anuncio = Anuncio::Modificacion(m_objeto, Rejilla_AltoCuerpo, this);
        SetAltoCuerpoRejilla(m_objeto, nNewSize);
    }
    // Giving all rows the new height can make the header report resizes, which must not come back
    // here as further drags.
    const QScopedValueRollback<bool> reatando(m_reatando, true);
    m_vista->verticalHeader()->setDefaultSectionSize(nNewSize); // all rows are as high
    if (m_vista->currentIndex().isValid())
        OnPropiedadesRejilla();
}
