#include "core/connectors/ZCGestorTcpServer.h"

#include "core/connectors/ZCTcpServerInfo.h"
#include "core/connectors/ZCTcpServerThread.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/ProtocoloTCP.h"
#include "core/process/ZCProcesador.h"
#include "core/values/Hilos.h"
#include "core/values/ZCGestorMensajes.h"

#include <atomic>

static std::atomic<ZCGestorTcpServer*> gestorTcp{nullptr};

void SetGestorTcpServer(ZCGestorTcpServer* gestor)
{
    ZCGestorTcpServer* ninguno = nullptr;
    gestorTcp.compare_exchange_strong(ninguno, gestor);
}

ZCGestorTcpServer* CreateGestorTcpServer()
{
    if (!gestorTcp)
        SetGestorTcpServer(new ZCGestorTcpServer);
    return gestorTcp;
}

ZCGestorTcpServer* GetGestorTcpServer() { return gestorTcp; }

ZCGestorTcpServer::~ZCGestorTcpServer()
{
    Para([](const ZCTcpServer*) { return true; });
}

void ZCGestorTcpServer::SetPuertosPermitidos(quint16 minimo, quint16 maximo)
{
    m_puertoMinimo = minimo;
    m_puertoMaximo = maximo;
}

/// Now, or when that thread gets to it: then true.
template<class F>
bool ZCGestorTcpServer::EnSuHilo(F haz)
{
    if (isGuiThread())
        return haz();
    return m_app && QMetaObject::invokeMethod(
                        this, [haz] { haz(); }, Qt::QueuedConnection);
}

// Starting

bool ZCGestorTcpServer::StartProtocolo(ZCProcesador* pProcesador)
{
    // It goes with the question when nobody comes to answer that.
    const std::shared_ptr<std::unique_ptr<ZCProcesador>> procesador =
        std::make_shared<std::unique_ptr<ZCProcesador>>(pProcesador);
    if (!m_app || !pProcesador)
        return false;
    if (!isGuiThread())
        pProcesador->moveToThread(thread());
    return EnSuHilo([this, procesador] { return SlotStartProtocolo(procesador->release()); });
}

bool ZCGestorTcpServer::SlotStartProtocolo(ZCProcesador* pProcesador)
{
    std::unique_ptr<ZCProcesador> procesador(pProcesador);
    const ZCMapObjeto* const protocolo = procesador->m_pMOMain;
    if (!protocolo || protocolo->GetTipo() != moProtocoloTCP)
        return false;
    const ZCDato valor = procesador->CalcularFormula(GetFormulaPuertoProtocoloTCP(protocolo));
    if (procesador->m_pCalculador && !procesador->m_pCalculador->GetUltimoError().isEmpty())
        return false; // and told; an empty value would serve any port
    const auto puerto = quint16(valor.GetValor().toInt32());
    const QString nombre = protocolo->GetNombres().GetCurrentString(true);
    if (m_puertoMaximo && (puerto < m_puertoMinimo || puerto > m_puertoMaximo)) {
        SendMensajeError(QObject::tr("Protocolo %1: puerto %2 fuera de rango").arg(nombre).arg(puerto));
        return false;
    }
    if (m_servidores.contains(puerto)) {
        SendMensajeError(QObject::tr("Protocolo %1: puerto %2 ya ocupado").arg(nombre).arg(puerto));
        return false;
    }
    std::unique_ptr<ZCTcpServer> servidor(CrearTcpServer(puerto, procesador.release()));
    if (!servidor->listen(QHostAddress::AnyIPv4, puerto)) {
        SendMensajeError(
            QObject::tr("No se puede arrancar el servidor %1: %2").arg(servidor->GetNombre(), servidor->errorString()));
        return false;
    }
    {
        const std::lock_guard<std::mutex> guarda(m_mutex);
        m_servidores.insert(puerto, servidor.release());
    }
    emit signalUpdate();
    return true;
}

ZCTcpServer* ZCGestorTcpServer::CrearTcpServer(int nPort, ZCProcesador* pProcesador) const
{
    return new ZCTcpServer(quint16(nPort), pProcesador, nullptr);
}

// Stopping

/// Those services for which `es` says so; whether there were any.
template<class F>
bool ZCGestorTcpServer::Para(F es)
{
    QList<ZCTcpServer*> parados;
    {
        const std::lock_guard<std::mutex> guarda(m_mutex);
        for (auto it = m_servidores.begin(); it != m_servidores.end();) {
            if (es(it.value())) {
                parados += it.value();
                it = m_servidores.erase(it);
            } else {
                ++it;
            }
        }
    }
    qDeleteAll(parados);
    return !parados.isEmpty();
}

bool ZCGestorTcpServer::StopProtocolo(quint16 nListenPort)
{
    return EnSuHilo([=] {
        const bool habia = Para([=](const ZCTcpServer* s) { return s->GetPuerto() == nListenPort; });
        if (habia)
            emit signalUpdate();
        return habia;
    });
}

bool ZCGestorTcpServer::ParaProtocolo(const ZCIdentificadorRef& protocolo)
{
    const bool habia = Para([&](const ZCTcpServer* s) { return s->GetProtocolo()->GetFullID() == protocolo; });
    if (habia)
        emit signalUpdate();
    return habia;
}

bool ZCGestorTcpServer::StopProtocolo(const ZCMapObjeto* pMOTCP)
{
    return pMOTCP &&
           EnSuHilo([this, protocolo = ZCIdentificadorRef(pMOTCP->GetFullID())] { return ParaProtocolo(protocolo); });
}

void ZCGestorTcpServer::StopAllProtocolos()
{
    EnSuHilo([this] {
        Para([](const ZCTcpServer*) { return true; });
        emit signalUpdate();
        return true;
    });
}

void ZCGestorTcpServer::Acaba()
{
    StopAllProtocolos();
    ZCTcpServerThread::EsperaTodos();
}

// What runs

bool ZCGestorTcpServer::IsRunningProtocolo(const ZCMapObjeto* pMOTCP, QList<quint16>& ports) const
{
    ports.clear();
    const std::lock_guard<std::mutex> guarda(m_mutex);
    for (const ZCTcpServer* servidor : m_servidores)
        if (pMOTCP && servidor->GetProtocolo()->GetFullID() == pMOTCP->GetFullID())
            ports += servidor->GetPuerto();
    return !ports.isEmpty();
}

void ZCGestorTcpServer::GetInfo(QList<ZCTcpServerInfo*>& infos) const
{
    const std::lock_guard<std::mutex> guarda(m_mutex);
    for (const ZCTcpServer* servidor : m_servidores)
        infos += new ZCTcpServerInfo(servidor);
}

#include "moc_ZCGestorTcpServer.cpp"
