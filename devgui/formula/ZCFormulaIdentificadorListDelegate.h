#pragma once

#include "basegui/models/ZCItemDelegate.h"

#include <QPointer>
#include <QVariant>

class ZCFormula;
class ZCMapObjeto;

/// Edits pairs of an identifier, in the first column, and a formula in the second. No identifier is offered twice.
/// `Qt::UserRole` of a formula's cell holds it as it is stored.
class ZCFormulaIdentificadorListDelegate : public ZCItemDelegate
{
    Q_OBJECT
public:
    explicit ZCFormulaIdentificadorListDelegate(QObject* parent = nullptr) : ZCItemDelegate(parent) {}
    ZCFormulaIdentificadorListDelegate(const ZCMapObjeto* origen, const ZCMapObjeto* destino,
                                       const QList<QVariant>& valores, QObject* parent = nullptr);

    bool eventFilter(QObject*, QEvent*) override;
    QWidget* createEditor(QWidget* parent, const QStyleOptionViewItem&, const QModelIndex&) const override;
    void setEditorData(QWidget*, const QModelIndex&) const override;
    void setModelData(QWidget*, QAbstractItemModel*, const QModelIndex&) const override;

    QPointer<const ZCMapObjeto> m_pMapOrigen; ///< whose formulas they are
    QPointer<const ZCMapObjeto> m_pMapTabla;  ///< whose fields are offered
    QList<QVariant> Valores;                  ///< the identifiers to choose from
    bool ConVacio = true;                     ///< none may be chosen, too

public slots:
    void commitDataEditor();
};
