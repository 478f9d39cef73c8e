#pragma once

#include "core/model/ZCIdentificadorTotal.h"

#include <QList>
#include <QPointer>
#include <QWidget>

#include <memory>
#include <vector>

class ZCMainSucursalRun;
class ZCMapObjeto;
class ZCPVControl;
class ZCProcesador;

/// Whether what the processor holds is what the object works on.
bool EncajaEnProcesador(const ZCMapObjeto*, const ZCProcesador&);

/// Fires a list of objects one after the other, as actions and controls name them: each works on what the one before
/// has handed over. The first that finds nothing, is cancelled or does not fit ends the list. How views are shown is
/// the matter of the subclass. GUI thread.
class ZCMetralleta
{
public:
    ZCMetralleta(QWidget* widget, ZCMainSucursalRun* sucursal) : m_widget(widget), m_sucursal(sucursal) {}
    ZCMetralleta(const ZCMetralleta&) = delete;
    ZCMetralleta& operator=(const ZCMetralleta&) = delete;
    virtual ~ZCMetralleta() = default;

    /// The caller's transaction, in which all objects work.
    void SetTransaccionPrestada(unsigned int trn) { m_transaccion = trn; }
    /// On a copy of what the caller's processor holds; null for a list that begins with nothing.
    void DispararObjetos(const QList<ZCIdentificadorTotal>&, ZCProcesador* origen);
    /// Passes over what would need a widget. What is left in the end, a copy if nothing has run; the caller's. Any
    /// thread, for objects that ask nothing.
    ZCProcesador* DispararObjetosSinWidgets(const QList<ZCIdentificadorTotal>&, ZCProcesador* origen);

protected:
    /// Shows the main object of a processor, which goes on to the next object afterwards. False for a wizard that the
    /// user has left: what follows is what he did not want.
    virtual bool LanzarPVC(ZCProcesador&) = 0;

    QPointer<QWidget> m_widget;
    ZCMainSucursalRun* const m_sucursal;

private:
    std::unique_ptr<ZCProcesador> Dispara(const QList<ZCIdentificadorTotal>&, ZCProcesador* origen, bool conVistas);

    unsigned int m_transaccion = 0;
};

/// Shows each view in a dialog of its own.
class ZCMetralletaLanzaDialogos : public ZCMetralleta
{
public:
    using ZCMetralleta::ZCMetralleta;

protected:
    bool LanzarPVC(ZCProcesador&) override;
};

/// Makes the views inside another one, which takes those that it wants.
class ZCMetralletaPegaControles : public ZCMetralleta
{
public:
    ZCMetralletaPegaControles(ZCPVControl* anfitriona, ZCMainSucursalRun* sucursal);
    /// The rest goes.
    ~ZCMetralletaPegaControles() override;

    /// The first one that nobody has taken; null when there is none.
    ZCPVControl* CapturarControl();

protected:
    bool LanzarPVC(ZCProcesador&) override;

private:
    const QPointer<ZCPVControl> m_anfitriona;
    QList<QPointer<ZCPVControl>> m_vistas;
};
