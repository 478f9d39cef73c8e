#pragma once

#include "basegui/app/ZCView.h"
#include "basegui/models/ZCModel.h"
#include "core/model/ZCMapObjeto.h"

#include <QItemSelection>
#include <QPointer>

/// One list of sub-objects of an object, in the order that people gave it, or by identifier where the kind has none.
/// Rows can be moved and deleted. What changes elsewhere it is told by its editor, with SetMapObjeto.
class ZCOrdenFisicoModel : public ZCModel, public ZCView
{
    Q_OBJECT
public:
    explicit ZCOrdenFisicoModel(QObject* parent = nullptr);

    void SetMapObjeto(ZCMapObjeto* dueno, EMITipoMapObjeto kind);
    ZCMapObjeto* GetMapObjeto() const { return m_dueno; }
    EMITipoMapObjeto GetTipo() const { return m_kind; }
    /// Null for a kind without order.
    const QList<ZCMapObjeto*>* GetSublista() const;
    ZCMapObjeto* GetSubobjeto(const QModelIndex&) const;
    QModelIndex GetIndex(const ZCMapObjeto*) const;

    int rowCount(const QModelIndex& parent = QModelIndex()) const override;
    QVariant data(const QModelIndex&, int role) const override;

    /// Whoever calls these has made the undo step. `seleccion` gets the rows where the moved objects are now.
    void DesplazaSubobjetosEnLista(const QList<QModelIndex>&, int desplazamiento, QItemSelection& seleccion);
    /// False when there was nothing to delete.
    bool DeleteSubobjetosEnLista(const QList<QModelIndex>&);

    void OnUpdateView(ZCView* sender, int code, void* a1, void* a2, void* a3, void* a4, void* a5, void* a6) override;

private:
    QPointer<ZCMapObjeto> m_dueno;
    EMITipoMapObjeto m_kind = moNinguno;
};
