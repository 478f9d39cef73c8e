/*
 * Edits the connection and paper source columns with a combo box and leaves other columns to the
 * base class. createEditor fills the list, setEditorData selects the present text in it, and
 * setModelData hands the choice to the model's own setters instead of setData.
 */
#include "clientgui/reports/ZCImpresorasLogicasTreeDelegate.h"

#include "basegui/reports/ZCTrabajoImpresion.h"
#include "clientgui/reports/ZCImpresorasLogicasTreeModel.h"

#include <QComboBox>
#include <QPrinterInfo>

using ModeloDeImpresoras = ZCImpresorasLogicasTreeModel;

static bool EsDeConexion(const QModelIndex& indice)
{
    return indice.column() == ModeloDeImpresoras::Conexion || indice.column() == ModeloDeImpresoras::Origen;
}

QWidget* ZCImpresorasLogicasTreeDelegate::createEditor(QWidget* padre, const QStyleOptionViewItem& opcion,
                                                       const QModelIndex& indice) const
{
    if (!EsDeConexion(indice))
        return QItemDelegate::createEditor(padre, opcion, indice);
    auto* combo = new QComboBox(padre);
    if (indice.column() == ModeloDeImpresoras::Conexion) {
        combo->addItem(ModeloDeImpresoras::GetTextoSinConexion());
        ZCTrabajoImpresion::BuscaServidor();
        combo->addItems(QPrinterInfo::availablePrinterNames());
        // A printer that is away for a moment stays connected unless another one is chosen.
        if (combo->findText(indice.data().toString()) < 0)
            combo->addItem(indice.data().toString());
    } else {
        // The entries must keep the order of the model's table, because setModelData passes the
        // chosen index on as the paper source.
        combo->addItems(ModeloDeImpresoras::GetOrigenesPapel());
    }
    return combo;
}

void ZCImpresorasLogicasTreeDelegate::setEditorData(QWidget* editor, const QModelIndex& indice) const
{
    auto* combo = qobject_cast<QComboBox*>(editor);
    // An editor that is no combo box was made by the base class, which then also has to fill it.
    if (!combo)
        return QItemDelegate::setEditorData(editor, indice);
    const int i = combo->findText(indice.data().toString(), Qt::MatchExactly | Qt::MatchCaseSensitive);
    if (i >= 0)
        combo->setCurrentIndex(i);
}

void ZCImpresorasLogicasTreeDelegate::setModelData(QWidget* editor, QAbstractItemModel* modelo,
                                                   const QModelIndex& indice) const
{
    auto* combo = qobject_cast<QComboBox*>(editor);
    auto* impresoras = qobject_cast<ModeloDeImpresoras*>(modelo);
    if (!combo || !impresoras)
        return QItemDelegate::setModelData(editor, modelo, indice);
    // An index of -1, when nothing is selected, becomes source 0.
    if (indice.column() == ModeloDeImpresoras::Origen)
        impresoras->setPaperSource(indice, qMax(0, combo->currentIndex()));
    else
        impresoras->setDataConexion(indice, combo->currentText() == ModeloDeImpresoras::GetTextoSinConexion()
                                                ? QString()
                                                : combo->currentText());
}
