#pragma once

#include <QList>
#include <QMap>
#include <QObject>

#include <mutex>

class QCoreApplication;
class ZCIdentificadorRef;
class ZCMapObjeto;
class ZCProcesador;
class ZCTcpServer;
class ZCTcpServerInfo;

/// The TCP services of a program by their ports. They live on the thread of the user interface. Whoever asks from
/// another one hears true at once, and a service that cannot start tells it in a message.
class ZCGestorTcpServer : public QObject
{
    Q_OBJECT
public:
    ZCGestorTcpServer() = default;
    ~ZCGestorTcpServer() override;

    /// Until then nothing can start. Services end with the application object.
    void SetApp(QCoreApplication* app) { m_app = app; }
    /// 0 for the highest one permits all.
    void SetPuertosPermitidos(quint16 minimo, quint16 maximo);

    /// Serves the protocol that is the processor's main object. The processor is taken over in any case.
    bool StartProtocolo(ZCProcesador* pProcesador);
    /// False when nothing served there.
    bool StopProtocolo(quint16 nListenPort);
    /// Stops the protocol on all its ports.
    bool StopProtocolo(const ZCMapObjeto* pMOTCP);
    void StopAllProtocolos();
    /// Also waits for the conversations at work. Before the boxes are closed, on the thread of the user interface.
    void Acaba();

    /// The ports in ascending order
    bool IsRunningProtocolo(const ZCMapObjeto* pMOTCP, QList<quint16>& ports) const;
    /// Appends one for each service, by port; they are the caller's.
    void GetInfo(QList<ZCTcpServerInfo*>& infos) const;

signals:
    /// For other programs: a service has begun or ended.
    void signalUpdate();

protected:
    virtual ZCTcpServer* CrearTcpServer(int nPort, ZCProcesador* pProcesador) const;

private:
    bool SlotStartProtocolo(ZCProcesador*);
    template<class F>
    bool Para(F es);
    bool ParaProtocolo(const ZCIdentificadorRef&);
    template<class F>
    bool EnSuHilo(F haz);

    mutable std::mutex m_mutex; ///< for the map alone, which only its own thread changes
    QMap<quint16, ZCTcpServer*> m_servidores;
    quint16 m_puertoMinimo = 0, m_puertoMaximo = 0;
    QCoreApplication* m_app = nullptr;
};

/// The one of the program, made when there is none.
ZCGestorTcpServer* CreateGestorTcpServer();
/// Counts before the first call of the other one.
void SetGestorTcpServer(ZCGestorTcpServer*);
/// Null in a program without services, as a server is.
ZCGestorTcpServer* GetGestorTcpServer();
