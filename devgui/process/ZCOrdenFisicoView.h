#pragma once

#include "basegui/models/ZCTreeView.h"

class ZCOrdenFisicoModel;

/// Shows one list of sub-objects and moves or deletes what is selected. Its model is a ZCOrdenFisicoModel.
class ZCOrdenFisicoView : public ZCTreeView
{
    Q_OBJECT
public:
    enum EDireccionDesplazamiento { direccionArriba = 0, direccionAbajo = 1 };

    explicit ZCOrdenFisicoView(QWidget* parent = nullptr);

    /// Whether the whole selection can go one step.
    bool PermiteDesplazar(int direccion) const;
    void DesplazaSubobjetosSelect(int desplazamiento);
    bool BorraSubobjetosSelect();

signals:
    void selectionHasChanged();

protected:
    void selectionChanged(const QItemSelection&, const QItemSelection&) override;

private:
    ZCOrdenFisicoModel* GetModel() const;
};
