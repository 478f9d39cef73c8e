/*
 * Connects the editors of grid cells with the record under edit in the model. createEditor first
 * asks the model to put the row under edit, then has CreaEditor, which subclasses override, choose
 * the widget. From then on each change runs through Escribe with termina false, and setModelData
 * calls it once more with true. Reading and writing both stop when the model has another row under
 * edit.
 */
#include "clientgui/grids/delegates/EditorCampoTitan.h"

#include "basegui/editors/ZAbstractBrowser.h"
#include "basegui/grid/GridModelController.h"
#include "clientgui/grids/ZCTitanGridModel.h"
#include "clientgui/lists/EditorCampo.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Campo.h"

#include <QKeyEvent>
#include <QPainter>

QString EditorCampoTitan::displayText(const QVariant& valor, const QLocale&) const
{
    return Qtitan::GridModelController::TextoDe(valor);
}

void EditorCampoTitan::paint(QPainter* pintor, const QStyleOptionViewItem& opcion, const QModelIndex& indice) const
{
    constexpr int margen = 5;
    // A cell of 100 by 20 leaves 90 by 19 for the text, which is cut to 1000 characters before it
    // is measured and elided.
    const QRect sitio = opcion.rect.adjusted(margen, 0, -margen, -1);
    const QString texto = displayText(indice.data(), opcion.locale);
    // Font and pen are those of the cell.
    pintor->drawText(sitio, int(opcion.displayAlignment) | Qt::TextSingleLine,
                     pintor->fontMetrics().elidedText(texto.left(1000), opcion.textElideMode, sitio.width()));
}

QWidget* EditorCampoTitan::createEditor(QWidget* padre, const QStyleOptionViewItem&, const QModelIndex& indice) const
{
    // PideEdicion may store another row and so move this one; the persistent index follows, which
    // is why indice is not used after that call.
    const QPersistentModelIndex sigue(indice);
    auto* modelo = ZCTitanGridModel::De(indice);
    const ZCMapObjeto* campo = modelo ? modelo->GetCampoEditado(indice.column()) : nullptr;
    // Without a record that takes it, nobody may type.
    if (!campo || !modelo->PideEdicion(indice))
        return nullptr;
    QWidget* editor = CreaEditor(modelo->GetResuelta(sigue.column())->objeto, campo, padre);
    if (!editor)
        return nullptr;
    editor->setFont(sigue.data(Qt::FontRole).value<QFont>());
    editor->setAutoFillBackground(true);
    AlCambiarEditorCampo(editor, editor, [this, editor, sigue] { Escribe(editor, sigue, false); });
    return editor;
}

QWidget* EditorCampoTitan::CreaEditor(const ZCMapObjeto* columna, const ZCMapObjeto* campo, QWidget* padre) const
{
    // A link takes what its column shows, which is a code.
    return CreaEditorCampo(GetTipoCampoPuntero(campo) != cpNinguno ? columna : campo, campo, nullptr, padre);
}

void EditorCampoTitan::setEditorData(QWidget* editor, const QModelIndex& indice) const
{
    const auto* modelo = ZCTitanGridModel::De(indice);
    // The record under edit belongs to one row only, so for other rows the editor is left as it
    // is.
    if (modelo && modelo->GetFilaEnEdicion() == indice.row())
        Puerta([&] {
            MuestraEnEditorCampo(editor, *modelo->GetFichaEnEdicion(), modelo->GetCampoEditado(indice.column()));
        });
}

void EditorCampoTitan::setModelData(QWidget* editor, QAbstractItemModel*, const QModelIndex& indice) const
{
    Escribe(editor, indice, true);
}

void EditorCampoTitan::Escribe(QWidget* editor, const QModelIndex& indice, bool termina) const
{
    auto* modelo = ZCTitanGridModel::De(indice);
    if (!modelo || modelo->GetFilaEnEdicion() != indice.row())
        return;
    bool cambiada = false;
    Puerta([&] {
        cambiada = EscribeDeEditorCampo(editor, *modelo->GetFichaEnEdicion(), modelo->GetCampoEditado(indice.column()),
                                        termina);
    });
    // Told after the gate has been left, and only when the record really took a new value.
    if (cambiada)
        modelo->ValorEscrito();
}

void EditorCampoTitan::updateEditorGeometry(QWidget* editor, const QStyleOptionViewItem& opcion,
                                            const QModelIndex&) const
{
    editor->setGeometry(opcion.rect);
}

bool EditorCampoTitan::eventFilter(QObject* objeto, QEvent* evento)
{
    auto* editor = qobject_cast<QWidget*>(objeto);
    // Stands in for the browser's own focus event, so that the code below treats both alike. It is
    // declared out here because evento may point to it until the function returns.
    QFocusEvent sale(QEvent::FocusOut, Qt::OtherFocusReason);
    if (evento->type() == QEvent::Type(ZAbstractBrowser::EventoFocoSale))
        evento = &sale;
    if (editor && evento->type() == QEvent::KeyPress) {
        const ETeclaEditor destino = TeclaEnEditorCampo(editor, static_cast<QKeyEvent*>(evento));
        // True swallows a key that has been dealt with; false lets it go on to the editor. In both
        // cases the delegate's own key handling is skipped.
        if (destino != TeclaParaQt)
            return destino == TeclaHecha;
    }
    // When the editor is not to be left yet, the base class does not see the focus go and so does
    // not close it.
    if (editor && evento->type() == QEvent::FocusOut && !DejaEditorCampo(editor, evento))
        return false;
    return QStyledItemDelegate::eventFilter(objeto, evento);
}

#include "moc_EditorCampoTitan.cpp"
