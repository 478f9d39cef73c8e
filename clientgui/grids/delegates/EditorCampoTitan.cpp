#include "clientgui/grids/delegates/EditorCampoTitan.h"

#include "clientgui/grids/ZCPVControlTitanGrid.h"
#include "clientgui/grids/ZCTitanGridModel.h"
#include "clientgui/lists/EditorCampo.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/records/ZCClientFicha.h"

#include <QApplication>

QWidget* EditorCampoTitan::createEditor(QWidget* padre, const QStyleOptionViewItem&, const QModelIndex& indice) const
{
    const QPersistentModelIndex sigue(indice);
    const ZCMapObjeto* campo = m_vista.GetModelo()->GetCampoEditado(indice.column());
    // Without a record that takes it, nobody may type.
    if (!campo || !m_vista.PreparaEdicion(indice.row()) || !sigue.isValid())
        return nullptr;
    QWidget* editor = CreaEditorCampo(campo, campo, m_vista.GetLista(), padre);
    if (editor)
        editor->setAutoFillBackground(true);
    return editor;
}

void EditorCampoTitan::setEditorData(QWidget* editor, const QModelIndex& indice) const
{
    if (ZCClientFicha* ficha = m_vista.GetFichaCliente())
        Puerta([&] { MuestraEnEditorCampo(editor, *ficha, m_vista.GetModelo()->GetCampoEditado(indice.column())); });
}

void EditorCampoTitan::setModelData(QWidget* editor, QAbstractItemModel*, const QModelIndex& indice) const
{
    ZCClientFicha* ficha = m_vista.GetFichaCliente();
    if (!ficha || !indice.isValid())
        return;
    bool cambiada = false;
    Puerta([&] {
        cambiada = EscribeDeEditorCampo(editor, *ficha, m_vista.GetModelo()->GetCampoEditado(indice.column()), true);
    });
    if (cambiada)
        m_vista.FichaEnEdicionCambiada();
}

void EditorCampoTitan::updateEditorGeometry(QWidget* editor, const QStyleOptionViewItem& opcion,
                                            const QModelIndex&) const
{
    editor->setGeometry(opcion.rect);
}

#include "moc_EditorCampoTitan.cpp"
