#pragma once

#include "clientgui/runner/VistaDelDia.h"
#include "clientgui/runner/script/ZCViewPVC.h"
#include "core/model/ZCIdentificadorTotal.h"
#include "core/records/ZCTabladir.h"

#include <QDeadlineTimer>
#include <QPointer>

/// A tab or window of the program with a view of the solution in it.
class VistaDatos : public ZCViewPVC, public VistaDelDia
{
    Q_OBJECT
public:
    /// The view becomes this one's.
    VistaDatos(ZCPVControl* pvc, QWidget* padre);

    ZCPVControl* GetPVControl() override { return m_pvc; }
    ZCProcesador* GetProcesadorActivo() override;
    ZCProcesador* GetProcesadorInterno() override;

    /// What has found its list does so again each day, and before it is printed.
    void BuscaCadaDia(const QList<ZCIdentificadorTotal>& objetos, const ZCTabladir& hallada);
    bool EmpiezaHoy() override;

private:
    bool Busca();

    QPointer<ZCPVControl> m_pvc;
    QList<ZCIdentificadorTotal> m_objetos;
    ZCTabladir m_hallada;
    QDeadlineTimer m_sinServidor;
};
