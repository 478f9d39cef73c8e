#pragma once

#include "core/protocol/ZCZatpBlockingSocket.h"

#include <atomic>
#include <functional>

class ZCPeticion;
class ZCServidor;
struct ComandoServidor;
struct Rechazo;

/// What a test wants the server to do wrong.
struct FalloDePrueba
{
    enum EMomento { Rechaza, Antes, Durante, Despues, Muere };

    int grupo;
    int comando;
    EMomento momento; ///< refuse with the code, or drop the link before, in the middle of or after the answer
    quint16 error = 0;
    int veces = -1;   ///< for ever
    int peticion = 0; ///< in place of the command: the how manieth of the group Run, without those for changes

    /// "R0d=20", "R0d=antes", "durante" or "despues"; "*3" at the end for the first three times. "muere" ends the
    /// server before the answer, and "17=muere" at the 17th request.
    static bool Lee(const QString& texto, FalloDePrueba&);
};

/// One link with a client, served by its own thread: request after request until the client goes or breaks the rules of
/// the protocol.
class ZCEnlace
{
public:
    /// `cuenta` receives the code of whoever asks through it with a session.
    ZCEnlace(ZCServidor& servidor, qintptr descriptor, std::atomic<quint32>& cuenta);
    ~ZCEnlace();

    /// `alTerminar` is called before the descriptor is given back.
    void Atiende(const std::function<void()>& alTerminar);

private:
    class Socket;

    bool Saluda();
    /// False when the link has to end.
    bool AtiendePeticion();
    /// Finds the session of the request. The code with which it will be refused, whatever its values are, or 0.
    quint16 Identifica(ZCPeticion&, const ComandoServidor&);
    /// A password that others on the way can read, although there is a certificate.
    bool EnsenaPassword(const ZCPeticion&, const ComandoServidor&) const;
    /// With a code it only reads the values, and refuses the rest.
    void Ejecuta(ZCPeticion&, const ComandoServidor&, quint16 rechaza);
    void Responde(ZCPeticion&, const Rechazo&);
    /// Ends the link so that the answer still reaches the client, who may be sending.
    void Despide();
    const FalloDePrueba* BuscaFallo(const ZCPeticion&);

    ZCServidor& m_servidor;
    const qintptr m_descriptor;
    std::atomic<quint32>& m_cuenta;
    std::unique_ptr<Socket> m_socket;
    bool m_multi = false;
};
