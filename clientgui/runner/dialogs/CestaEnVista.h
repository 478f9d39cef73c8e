#pragma once

#include "core/records/ZCTabladir.h"
#include "core/values/ZCIdentificadorPrimario.h"

#include <QObject>
#include <QPointer>

class ZCMainSucursalRunApp;
class ZCMapObjeto;
class ZCPVControl;
class ZCProcesadorListaClient;

/// The grid of a basket. What the user takes out of it leaves the basket, and what others put there appears in it.
class CestaEnVista : public QObject
{
    Q_OBJECT
public:
    /// `cesta` is a basket of that session's box.
    CestaEnVista(const ZCMapObjeto* cesta, ZCMainSucursalRunApp*, QWidget* padre);

    const ZCMapObjeto* GetCesta() const { return m_cesta; }
    /// Null when the basket cannot be shown.
    ZCPVControl* GetVista() const;
    ZCTabladir GetSeleccion() const;
    void SeleccionaTodos();
    /// Out of the grid and of the basket.
    void Quita(const ZCTabladir&);
    /// A new processor on the selected records; null when there are none.
    ZCProcesadorListaClient* CrearProcesadorListaSelect() const;

signals:
    /// Somebody has something to say about this basket.
    void mensaje(const QString& texto);

private:
    void OnTabladirChanged();
    void OnCestaChanged(const ZCIdentificadorPrimario& cesta);

    const ZCMapObjeto* const m_cesta;
    ZCMainSucursalRunApp* const m_aplicacion;
    QPointer<ZCPVControl> m_vista;
    QPointer<ZCProcesadorListaClient> m_lista; ///< the view's
    ZCTabladir m_vistas;                       ///< as grid and basket agreed last
    bool m_poniendo = false;
};
