/*
 * Builds the toolbar that the editors of both kinds of grid have in common, and turns its two move
 * commands into swaps of neighbouring columns. CreaBarra has to run first: AnadeMovimientos
 * appends to the bar made there. Between the two calls a derived editor can add buttons of its
 * own.
 */
#include "devgui/datamodel/EditorDeColumnas.h"

#include "basegui/app/ZCAction.h"
#include "basegui/app/ZCKeySequence.h"
#include "devgui/editors/BarraEditor.h"

void EditorDeColumnas::CreaBarra(EMITipoMapObjeto kind, QWidget* vista)
{
    m_barra = new BarraEditor(tr("Rejillas"), QStringLiteral("TbarRejillas"), this, vista);
    m_barra->Anade(tr("Mostrar las propiedades de la rejilla"), GetGestorRecursos()->GetIcono(kind),
                   {ZCKeySequence(ZCKeySequence::Propiedades)}, true, [this] { OnPropiedadesRejilla(); });
    m_barra->Separa();
    m_barra->Anade(tr("Añadir columna"), ZCGestorRecursos::tr_addcolumna, {QKeySequence::New}, true,
                   [this] { OnNuevaColumna(); });
    // Starts disabled, like deletion and the moves below, because it needs a current column. The
    // derived editor enables it through the stored pointer.
    m_insertar = m_barra->Anade(tr("Insertar columna"), ZCGestorRecursos::tr_insertcolumna, {QKeySequence(tr("Ins"))},
                                false, [this] { OnInsertarColumna(); });
    m_borrar = m_barra->Anade(tr("Borrar columna"), ZCGestorRecursos::tr_delcolumna, {QKeySequence::Delete}, false,
                              [this] { OnDeleteObjetoSelect(); });
    m_barra->Separa();
}

void EditorDeColumnas::AnadeMovimientos()
{
    m_izquierda = m_barra->Anade(tr("Mover a la izquierda"), ZCGestorRecursos::tr_movcolumnaleft,
                                 {QKeySequence(tr("Alt+Left"))}, false, [this] { OnMoverIzquierda(); });
    m_derecha = m_barra->Anade(tr("Mover a la derecha"), ZCGestorRecursos::tr_movcolumnaright,
                               {QKeySequence(tr("Alt+Right"))}, false, [this] { OnMoverDerecha(); });
}

void EditorDeColumnas::OnMoverIzquierda()
{
    // The range is not tested here. At column 0 the target would be -1, so the command has to be
    // disabled there.
    const int n = GetNumeroActual();
    CambiaColumnas(n, n - 1, m_izquierda->text());
}

void EditorDeColumnas::OnMoverDerecha()
{
    const int n = GetNumeroActual();
    CambiaColumnas(n, n + 1, m_derecha->text());
}

#include "moc_EditorDeColumnas.cpp"
