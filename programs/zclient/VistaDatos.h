#pragma once

#include "clientgui/runner/VistaDelDia.h"
#include "clientgui/runner/script/ZCViewPVC.h"
#include "core/model/ZCIdentificadorTotal.h"
#include "core/records/ZCTabladir.h"

#include <QPointer>

#include <memory>

/// A tab or window of the program with a view of the solution in it.
class VistaDatos : public ZCViewPVC, public VistaDelDia
{
    Q_OBJECT
public:
    /// The view becomes this one's.
    VistaDatos(ZCPVControl* pvc, QWidget* padre);
    ~VistaDatos() override;

    ZCPVControl* GetPVControl() override { return m_pvc; }
    ZCProcesador* GetProcesadorActivo() override;
    ZCProcesador* GetProcesadorInterno() override;

    /// What has found its list does so again when its table or the day has changed: at once where people look at it,
    /// else when they come back.
    void SigueLoGuardado(const QList<ZCIdentificadorTotal>& objetos, const ZCTabladir& hallada);
    bool EmpiezaHoy() override;

    QString m_tituloPropio; ///< that of its object, which may tell the state of the record

protected:
    void showEvent(QShowEvent*) override;

private:
    struct Hallazgo;
    class Buscador;

    bool EsInforme() const;
    /// Of the record at which somebody is.
    zdir GetDirActual() const;
    void Envejece();
    void BuscaLuego();
    void Busca();
    void Muestra(const Hallazgo&);

    QPointer<ZCPVControl> m_pvc;
    QList<ZCIdentificadorTotal> m_objetos;
    ZCTabladir m_hallada;
    bool m_vieja = false;
    zdir m_queda = 0; ///< belongs there no longer, but somebody is at it
    std::unique_ptr<Buscador> m_buscador;
};
