/*
 * Makes the editors of the cells and carries values between them and the record under edit.
 * createEditor first has the view put the row under edit, and setEditorData fills the editor from
 * that record. What people type goes back through EscribeCelda of the view, not through the model
 * that Qt hands over. eventFilter settles which keys and losses of focus Qt gets to see.
 */
#include "basegui/editors/ZAbstractBrowser.h"
#include "clientgui/grids/ZCPVControlRejilla.h"
#include "clientgui/grids/ZCRejillaDelegate.h"
#include "clientgui/grids/ZCRejillaModel.h"
#include "clientgui/lists/EditorCampo.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Columna.h"

#include <QKeyEvent>

// The editors of cells. What is typed goes into the record under edit at once.

ZCRejillaDelegate::ZCRejillaDelegate(ZCPVControlRejilla* vista) : QStyledItemDelegate(vista), m_vista(vista) {}

QWidget* ZCRejillaDelegate::createEditor(QWidget* padre, const QStyleOptionViewItem&, const QModelIndex& indice) const
{
    const auto* modelo = qobject_cast<const ZCRejillaModel*>(indice.model());
    const ZCMapObjeto* columna = modelo ? modelo->GetObjetoColumna(indice.column()) : nullptr;
    if (!columna || CalculaTipoEditorCuerpoColumna(columna) == edcNinguno)
        return nullptr;
    // Without a record that takes it, nobody may type.
    const QPersistentModelIndex sigue(indice);
    // Putting the row under edit may move or remove rows, so from here on the persistent index is
    // read instead of indice.
    if (!m_vista->PreparaEdicion(indice) || !sigue.isValid())
        return nullptr;
    QWidget* editor = CreaEditorCampo(columna, modelo->GetCampoEditado(sigue.column()), m_vista->GetLista(), padre);
    if (!editor)
        return nullptr;
    if (ZCClientFicha* ficha = m_vista->GetModelo()->GetFichaAt(sigue.row()))
        AjustaEditorCampo(editor, columna, *ficha);
    const EMITipoMenuEdicionCuerpoColumna menu = GetTipoMenuEdicionCuerpoColumna(columna);
    // The result may be another widget than the one passed in. Name, font and background go on
    // what is returned to Qt, so they are set after this.
    editor = ConMenuEditorCampo(editor, m_vista->GetMenuDeColumna(columna), menu != mecOculto,
                                menu == mecIzquierda ? Qt::AlignLeft : Qt::AlignRight);
    editor->setObjectName(columna->GetIdentificador().GetTexto());
    editor->setFont(sigue.data(Qt::FontRole).value<QFont>());
    editor->setAutoFillBackground(true);
    AlCambiarEditorCampo(editor, editor, [this, editor] { Tecleado(editor); });
    return editor;
}

void ZCRejillaDelegate::setEditorData(QWidget* editor, const QModelIndex& indice) const
{
    const auto* modelo = static_cast<const ZCRejillaModel*>(indice.model());
    // Other rows have no record under edit to show, and their editor is left as it is.
    if (indice.row() == modelo->GetFilaEnEdicion())
        Puerta([&] {
            MuestraEnEditorCampo(editor, *modelo->GetFichaAt(indice.row()), modelo->GetCampoEditado(indice.column()));
        });
}

// The true tells EscribeCelda that Qt hands over the finished value; Tecleado passes false at each
// change. The index may have become invalid by then, and nothing is written.
void ZCRejillaDelegate::setModelData(QWidget* editor, QAbstractItemModel*, const QModelIndex& indice) const
{
    if (indice.isValid())
        m_vista->EscribeCelda(editor, true);
}

void ZCRejillaDelegate::Tecleado(QWidget* editor) const { m_vista->EscribeCelda(editor, false); }

void ZCRejillaDelegate::updateEditorGeometry(QWidget* editor, const QStyleOptionViewItem& opcion,
                                             const QModelIndex&) const
{
    editor->setGeometry(opcion.rect);
}

bool ZCRejillaDelegate::eventFilter(QObject* objeto, QEvent* evento)
{
    auto* editor = qobject_cast<QWidget*>(objeto);
    if (!editor)
        return QStyledItemDelegate::eventFilter(objeto, evento);
    // The event by which a browser tells that its frame lost the focus is shown to Qt as an
    // ordinary FocusOut, so the editor closes like the others.
    QFocusEvent sale(QEvent::FocusOut, Qt::OtherFocusReason);
    const bool deMarco = evento->type() == QEvent::Type(ZAbstractBrowser::EventoFocoSale);
    QEvent* visto = deMarco ? &sale : evento;
    if (evento->type() == QEvent::KeyPress) {
        auto* tecla = static_cast<QKeyEvent*>(evento);
        const ETeclaEditor destino = TeclaEnEditorCampo(editor, tecla);
        // TeclaHecha stops the key here, and other answers let the editor itself have it. Keys
        // marked TeclaParaQt go on to the handling below.
        if (destino != TeclaParaQt)
            return destino == TeclaHecha;
        // The view has dealt with this Tab, so Qt must not move on to a further cell as well.
        if (tecla->key() == Qt::Key_Tab && m_vista->TabEnUltimaCelda())
            return true;
    }
    // The editor still gets the event, but the delegate of Qt does not, and so neither stores the
    // value nor closes the editor.
    if (visto->type() == QEvent::FocusOut && !DejaEditorCampo(editor, visto))
        return false;
    return QStyledItemDelegate::eventFilter(objeto, visto);
}
