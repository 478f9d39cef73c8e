/*
 * Gives scripts access to the columns, rows and cells of the grid, mostly by passing the call on
 * to the table widget. Column visibility has a state of its own in m_visibles: a script can force
 * a column to be shown or hidden, or leave it to the condition in its definition, and PonColumnas
 * carries the result to the table. Hidden rows are remembered by record. Cells are read through
 * the model, and dataType decides in which form they are handed out.
 */
#include "clientgui/grids/ZCPVControlRejilla.h"
#include "clientgui/grids/ZCRejillaModel.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "core/formula/FormulaCompilada.h"
#include "core/kinds/Columna.h"
#include "core/kinds/Rejilla.h"
#include "core/model/ZCImagen.h"
#include "devgui/widgets/ZCMapRejillaTableView.h"

#include <QHeaderView>

#include <algorithm>

// Columns, rows and cells, as scripts see them.

void ZCPVControlRejilla::PonColumnas()
{
    // A forced state wins and the condition is then not calculated. Otherwise the formula decides:
    // a result of 0 hides the column, and another value shows it.
    for (int i = 0; i < m_visibles.size(); ++i) {
        const ZCMapObjeto* columna = GetColumnaRejilla(GetObjetoMain(), i);
        if (m_visibles.at(i) != SegunCondicion)
            m_tabla->setColumnHidden(i, m_visibles.at(i) == Oculta);
        else if (columna && TieneCondicionDeVisibleColumna(columna))
            Puerta([&] {
                const ZCDato visible = GetLista()->CalcularFormula(GetCondicionDeVisibleColumna(columna));
                m_tabla->setColumnHidden(i, visible.GetValor().IsZero());
            });
    }
}

/// Other programs may read a column that is there for them alone: its condition is the same for everybody.
static bool EsParaTodosIgual(const ZCFormula& condicion)
{
    const FormulaCompilada& compilada = condicion.GetCompilada();
    // An empty condition, a script or a formula that does not compile is refused at once. What
    // remains must pass step by step.
    return !condicion.isEmpty() && condicion.GetTipo() != ZCFormula::javaScript && !compilada.error &&
           std::all_of(compilada.pasos.cbegin(), compilada.pasos.cend(), [](const FormulaCompilada::Paso& paso) {
               // This depends on the order of the enumeration: a step code placed after
               // funcionRemota is accepted without being named here, and one placed before it is
               // refused.
               return paso.codigo == FormulaCompilada::literal || paso.codigo == FormulaCompilada::constante ||
                      paso.codigo > FormulaCompilada::funcionRemota;
           });
}

bool ZCPVControlRejilla::EsColumnaExportable(int i)
{
    const ZCMapObjeto* columna = GetColumnaRejilla(GetObjetoMain(), i);
    // A column on view can be exported. A hidden one can be only if its condition hides it and
    // that condition passes the test above; a column that a script has hidden stays out.
    return !m_tabla->isColumnHidden(i) || (columna && m_visibles.value(i) == SegunCondicion &&
                                           EsParaTodosIgual(GetCondicionDeVisibleColumna(columna)));
}

void ZCPVControlRejilla::setColumnVisible(int nCol, bool bVisible)
{
    const EVisible visible = bVisible ? Visible : Oculta;
    // Numbers out of range are ignored. An unchanged state returns early too, since PonColumnas
    // goes through all the columns and calculates their conditions again.
    if (nCol < 0 || nCol >= m_visibles.size() || m_visibles.at(nCol) == visible)
        return;
    m_visibles[nCol] = visible;
    PonColumnas();
}

void ZCPVControlRejilla::resetColumnVisibility(int nCol)
{
    if (nCol < 0 || nCol >= m_visibles.size() || m_visibles.at(nCol) == SegunCondicion)
        return;
    // The forced state is dropped, and the condition, where there is one, is calculated anew.
    m_visibles[nCol] = SegunCondicion;
    PonColumnas();
}

int ZCPVControlRejilla::columnCount() { return m_modelo->columnCount(); }

int ZCPVControlRejilla::visibleColumnCount()
{
    int visibles = 0;
    // Each visible column adds 1 and each hidden one 0, so 5 columns with 2 hidden give 3.
    for (int i = 0; i < columnCount(); ++i)
        visibles += !m_tabla->isColumnHidden(i);
    return visibles;
}

bool ZCPVControlRejilla::showGrid() { return m_tabla->showGrid(); }
void ZCPVControlRejilla::setShowGrid(bool bShow) { m_tabla->setShowGrid(bShow); }
bool ZCPVControlRejilla::isSortingEnabled() { return m_tabla->isSortingEnabled(); }
void ZCPVControlRejilla::setSortingEnabled(bool bEnable) { m_tabla->setSortingEnabled(bEnable); }
bool ZCPVControlRejilla::isColumnHidden(int nCol) { return m_tabla->isColumnHidden(nCol); }
int ZCPVControlRejilla::columnWidth(int nCol) { return m_tabla->columnWidth(nCol); }
void ZCPVControlRejilla::setColumnWidth(int nCol, int nWidth) { m_tabla->setColumnWidth(nCol, nWidth); }
void ZCPVControlRejilla::resizeColumnToContents(int nCol) { m_tabla->resizeColumnToContents(nCol); }
void ZCPVControlRejilla::resizeColumnsToContents() { m_tabla->resizeColumnsToContents(); }
bool ZCPVControlRejilla::isRowHidden(int nRow) { return m_tabla->isRowHidden(nRow); }

void ZCPVControlRejilla::setRowVisible(int nRow, bool bVisible)
{
    if (nRow < 0 || nRow >= int(GetNumeroFichas()))
        return;
    m_tabla->setRowHidden(nRow, !bVisible);
    // m_escondidas holds the record and not the row number, which may belong to another record
    // once the list changes order.
    const zdir n = GetLista()->GetTabladir().at(unsigned(nRow));
    if (bVisible)
        m_escondidas.remove(n);
    else
        m_escondidas.insert(n);
}

void ZCPVControlRejilla::resizeRowToContents(int nRow) { m_tabla->resizeRowToContents(nRow); }
void ZCPVControlRejilla::resizeRowsToContents() { m_tabla->resizeRowsToContents(); }

int ZCPVControlRejilla::dataType(int nCol)
{
    // The type comes from the default editor of the column, not from the value in a cell, so an
    // empty cell has a type as well. Without a list or a column there is none, and editors not
    // named below count as text.
    const ZCMapObjeto* columna = GetLista() ? GetColumnaRejilla(GetObjetoMain(), nCol) : nullptr;
    if (!columna)
        return TypeNone;
    switch (CalculaTipoEditorDefaultCuerpoColumna(columna)) {
    case edcNumerico: return TypeNumber;
    case edcFechaHora: return TypeDateTime;
    case edcFecha: return TypeDate;
    case edcHora: return TypeTime;
    case edcImageEdit: return TypeImage;
    default: return TypeString;
    }
}

QString ZCPVControlRejilla::data(int nRow, int nCol)
{
    const int tipo = dataType(nCol);
    // Images have no text form here and give an empty string, as does a column that does not
    // exist; dataImage is the way to them.
    return tipo == TypeNone || tipo == TypeImage ? QString() : m_modelo->LeeCelda(nRow, nCol).toString();
}

void ZCPVControlRejilla::dataImage(int nRow, int nCol, ZCImagen* pImage)
{
    if (!pImage)
        return;
    const QVariant valor = m_modelo->LeeCelda(nRow, nCol, dataType(nCol) != TypeImage);
    // An icon is drawn at a requested size of 256 pixels. A value that cannot be converted to an
    // image gives a null QImage, which replaces what pImage held.
    pImage->SetImage(valor.type() == QVariant::Icon ? valor.value<QIcon>().pixmap(256).toImage()
                                                    : valor.value<QImage>());
}
