#pragma once

#include "core/model/ZCMapCajaAplicacion.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/values/ZCIdentificadorRef.h"

#include <QHash>
#include <QList>
#include <QObject>

#include <mutex>

class ZCBankItem;
class ZCIdentificadorTotal;
class ZCIdentificadorTotalConUsos;
class ZCProgressModalDialog;
class ZCSitio;
class ZCZatpClientSocket;

/// The store of loaded boxes and known sites. Objects name each other by text; the store turns that text into objects.
/// There is one box object for each identifier, and everybody holds plain pointers into it. Look-ups and scripts run on
/// any thread; what loads, locks, saves, renames or closes runs on the thread that edits or connects.
class ZCMapEstibador : public QObject
{
    Q_OBJECT
public:
    // Look-up. Nothing here touches disk or network.
    ZCMapCaja* GetCaja(const QString& id) const;
    ZCMapCaja* GetCajaByAlias(const QString& alias) const;
    ZCMapObjeto* GetObjeto(EMITipoMapObjeto, const ZCIdentificadorRef&) const;
    ZCMapObjeto* GetObjeto(EMITipoMapObjeto, const QString& senda) const;
    ZCMapObjeto* GetObjeto(EMITipoMapObjeto, const QString& caja, const QString& id) const;
    bool ConvertStringToIdRef(const QString& senda, ZCIdentificadorRef&) const;
    ZCMapObjeto* GetControl(ZCMapObjeto* principal, const QString& senda) const;
    QString ObtenerIDLegible(const QString& ref) const;
    QString ObtenerIDLegible(const ZCIdentificadorRef&) const;
    ZCBankItem* GetFileScript(const QString& senda, ZCMapCaja** caja = nullptr) const;
    QString ObtenerPathLegibleFileScript(const QString& senda) const;
    QList<ZCMapCaja*> GetCajasDatos() const;
    QList<ZCMapCaja*> GetCajasAplicacion() const;
    std::recursive_mutex& GetMutex() const { return m_mutex; }

    void OnObjetoDeleted(ZCMapObjeto*);

signals:
    /// Listeners compare the pointer and never follow it.
    void signalObjetoDeleted(ZCMapObjeto*);
    void signalCajaAdded(ZCMapCaja*);
    void signalCajaDeleted(const ZCMapCaja*);
    void signalCajaModified(const ZCMapCaja*);

private:
    friend ZCMapEstibador* GetEstibador();
    ZCMapEstibador() = default;

    mutable std::recursive_mutex m_mutex;
    QList<ZCMapCaja*> m_cajasDatos;
    QList<ZCMapCaja*> m_cajasAplicacion;
};

/// Never null, never destroyed: every project object's destructor calls it.
ZCMapEstibador* GetEstibador();
