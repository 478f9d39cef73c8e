#pragma once

#include "core/model/ZCMapCajaAplicacion.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/store/IndiceCajas.h"
#include "core/values/ZCIdentificadorRef.h"

#include <QList>
#include <QObject>

#include <functional>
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
    // Look-up. Nothing here touches disk or network, waits for a lock, or searches inherited boxes.
    ZCMapCaja* GetCaja(const QString& id) const;
    ZCMapCaja* GetCajaByAlias(const QString& alias) const;
    /// The box part is an identifier, never an alias. A dotted path is followed from owner to owner.
    ZCMapObjeto* GetObjeto(EMITipoMapObjeto, const ZCIdentificadorRef&) const;
    /// By "box/identifier", as scripts write it; the box by alias or identifier.
    ZCMapObjeto* GetObjeto(EMITipoMapObjeto, const QString& senda) const;
    ZCMapObjeto* GetObjeto(EMITipoMapObjeto, const QString& caja, const QString& id) const;
    /// The full reference of "box/identifier". The object need not exist.
    bool ConvertStringToIdRef(const QString& senda, ZCIdentificadorRef&) const;
    ZCMapObjeto* GetControl(ZCMapObjeto* principal, const QString& senda) const;
    /// "identifier@name of the box", with "?" for a box that is not loaded.
    QString ObtenerIDLegible(const QString& ref) const;
    QString ObtenerIDLegible(const ZCIdentificadorRef&) const;
    /// A file or folder of a bank, by box identifier, "/" and its path there.
    ZCBankItem* GetFileScript(const QString& senda, ZCMapCaja** caja = nullptr) const;
    QString ObtenerPathLegibleFileScript(const QString& senda) const;
    QList<ZCMapCaja*> GetCajasDatos() const;
    QList<ZCMapCaja*> GetCajasAplicacion() const;
    std::recursive_mutex& GetMutex() const { return m_mutex; }

    // Boxes
    ZCMapCajaDatos* NewCajaDatos(const ZCSitio* sitio = nullptr);
    ZCMapCajaAplicacion* NewCajaAplicacion(const ZCSitio* sitio = nullptr);
    /// Takes over a box from its uncompressed stream; null when that is bad or the box is loaded already.
    ZCMapCaja* LoadCajaFromData(const QByteArray& datos);
    /// False for a modified box.
    bool CerrarCaja(ZCMapCaja*);
    /// Closes all boxes, modified or not.
    void CerrarAllCajas();
    /// Obtains the edit lock. `releida`: the box was read anew, and all its objects are others.
    bool BloquearCaja(ZCMapCaja*, bool mensaje, bool& releida);

    // Renames, carried through the loaded boxes. A box that has to change is locked first. True when one changed.
    bool OnChangeIDMapObjeto(EMITipoMapObjeto, const ZCIdentificadorRef& viejo, const ZCIdentificadorRef& nuevo);
    bool OnChangeIDMapObjeto(ZCMapObjeto*, const ZCIdentificadorPrimario& nuevo);
    bool OnChangeIDCampo(const ZCIdentificadorRef&, const ZCIdentificadorPrimario& nuevo);
    bool OnChangeIDIndice(const ZCIdentificadorRef&, const ZCIdentificadorPrimario& nuevo);
    bool OnChangeIDHistorico(const ZCIdentificadorRef&, const ZCIdentificadorPrimario& nuevo);
    bool OnChangeIDFuncionDll(const ZCIdentificadorRef&, const ZCIdentificadorPrimario& nuevo);

    /// Called by a box that has got another identifier or alias.
    void OnCajaIdentificada(const ZCMapCaja*);
    void OnObjetoDeleted(ZCMapObjeto* objeto) { emit signalObjetoDeleted(objeto); }

signals:
    /// Listeners compare the pointer and never follow it.
    void signalObjetoDeleted(ZCMapObjeto*);
    void signalCajaAdded(ZCMapCaja*);
    void signalCajaDeleted(const ZCMapCaja*);
    void signalCajaModified(const ZCMapCaja*);

private:
    friend ZCMapEstibador* GetEstibador();

    ZCMapEstibador() = default;

    QList<ZCMapCaja*> GetCajas() const; ///< data boxes first
    void Reindexa();
    /// False, and the box deleted, when one of its identifier is there.
    bool Archiva(ZCMapCaja*);
    bool Propaga(const ZCMapCaja* origen, const std::function<bool(ZCMapCaja*)>& cambia);

    mutable std::recursive_mutex m_mutex; ///< for the lists, not for look-ups
    QList<ZCMapCaja*> m_cajasDatos;
    QList<ZCMapCaja*> m_cajasAplicacion;
    IndiceCajas m_porId;
    IndiceCajas m_porAlias;
};

/// Never null, never destroyed: every project object's destructor calls it.
ZCMapEstibador* GetEstibador();
