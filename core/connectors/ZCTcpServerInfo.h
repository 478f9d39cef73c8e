#pragma once

#include "core/connectors/ZCTcpServer.h"

/// A service as it was when somebody looked.
class ZCTcpServerInfo : public QObject
{
public:
    explicit ZCTcpServerInfo(const ZCTcpServer* servidor)
        : m_puerto(servidor->GetPuerto()), m_protocolo(servidor->GetProtocolo()),
          m_aceptando(servidor->EstaAceptando()), m_conexiones(servidor->GetNumeroConexiones())
    {
    }

    const quint16 m_puerto;
    const ZCMapObjeto* const m_protocolo;
    const bool m_aceptando;
    const int m_conexiones; ///< since it began
};
