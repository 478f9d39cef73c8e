#pragma once

#include "clientgui/session/ZCMainSucursalRun.h"
#include "core/store/ZCInstanciaApp.h"

class ZCMapObjeto;
class ZCProcesadorListaClient;

/// The session with an application instance. That of the root exchanges the user's internal mail with the server. It
/// also holds the baskets of its box: lists of records that live as long as the session.
class ZCMainSucursalRunApp : public ZCMainSucursalRun
{
    Q_OBJECT
public:
    explicit ZCMainSucursalRunApp(ZCMainSucursalRun* raiz) : ZCMainSucursalRun(raiz) {}
    ~ZCMainSucursalRunApp() override;

    const ZCInstanciaApp* GetInstancia() const override { return &m_instancia; }

    /// Connects this session and, after it, one for each instance that it inherits. `error` is the code of the last
    /// exchange with the server. With `nuevoEnganche` the session asks for an identifier of its own.
    bool Conectar(const QString& url, const QString& enganche, unsigned int instancia, const QString& caja,
                  unsigned short* error, bool nuevoEnganche, ZCProgressModalDialog*);
    /// Exchanges the internal mail.
    bool RunControlRefresco();

    // Baskets, by their identifier in this box. A change is told by `cestaChanged`; an unknown basket changes nothing.
    /// Also those of the applications that this one inherits.
    void CreaCestas();
    /// Works on the list while nobody else does. The function answers whether it has changed it. False when there is no
    /// such basket.
    bool UsaCesta(const ZCIdentificadorPrimario& cesta, const std::function<bool(ZCTabladir&)>&);
    const ZCMapObjeto* GetMapTablaCesta(const ZCIdentificadorPrimario& cesta);
    ZCIdentificadorRef GetIDTablaCesta(const ZCIdentificadorPrimario& cesta);
    /// The caller's, as the next; null when there is no such basket.
    ZCProcesadorListaClient* CreaCopiaProcesadorCesta(const ZCIdentificadorPrimario& cesta);
    ZCTabladir* CreaCopiaTabladirCesta(const ZCIdentificadorPrimario& cesta);
    void SetTabladirCesta(const ZCIdentificadorPrimario& cesta, const ZCTabladir* lista);
    void AddTabladirToCesta(const ZCIdentificadorPrimario& cesta, ZCTabladir& lista);
    void AddDirToCesta(const ZCIdentificadorPrimario& cesta, unsigned int n);
    void QuitarTabladirDeCesta(const ZCIdentificadorPrimario& cesta, ZCTabladir& lista);
    void QuitarDirDeCesta(const ZCIdentificadorPrimario& cesta, unsigned int n);
    void CruzarTabladirConCesta(const ZCIdentificadorPrimario& cesta, ZCTabladir& lista);
    void ClearTabladirCesta(const ZCIdentificadorPrimario& cesta);
    /// -1 when it is not there.
    int LocalizarDirEnCesta(const ZCIdentificadorPrimario& cesta, unsigned int n);
    void EnviarMensajeToCesta(const ZCIdentificadorPrimario& cesta, const QString& texto);

signals:
    void cestaChanged(ZCIdentificadorPrimario idCesta);
    /// From a process, for the views of a basket.
    void cestaMensaje(ZCIdentificadorPrimario idCesta, QString szMensaje);

private:
    friend class ClienteRun;

    struct Cesta
    {
        const ZCMapObjeto* tabla = nullptr;
        const ZCMapObjeto* rejilla = nullptr;
        ZCTabladir lista;
    };

    void CreaCestas(QSet<ZCMainSucursalRunApp*>& hechas);

    ZCInstanciaApp m_instancia;
    std::mutex m_mutexCestas; ///< for the lists
    QMap<ZCIdentificadorPrimario, Cesta> m_cestas;
};

// The baskets of a table that the user's application sees, and the one that is meant when none is named. Any thread.
/// Appended; private ones are left out.
void GetCestasDeLaTabla(const ZCMapObjeto* tabla, QList<const ZCMapObjeto*>&);
/// The first one until another has been set; null when the table has none.
const ZCMapObjeto* GetCestaCurrentDeLaTabla(const ZCMapObjeto* tabla);
void SetCestaCurrentDeLaTabla(const ZCMapObjeto* tabla, const ZCMapObjeto* cesta);
