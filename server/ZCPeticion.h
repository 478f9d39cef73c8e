#pragma once

#include "core/protocol/ComandosZatp.h"
#include "core/protocol/ZCZatpBlockingSocket.h"
#include "server/Rechazo.h"
#include "server/ZCSesiones.h"

#include <functional>
#include <tuple>

class ZCServidor;

/// A request on its way through the server: who asks, what for, and what the answer will be.
///
/// Its values have been read when the command runs, and the answer leaves when the command is done. So nobody waits for
/// a slow client while he holds a lock or a connection to the database.
class ZCPeticion
{
public:
    using Respuesta = std::function<void(ZCZatpBlockingSocket&)>;

    ZCPeticion(ZCServidor& s, ZCZatpBlockingSocket& e) : servidor(s), enlace(e) {}

    ZCServidor& servidor;
    ZCZatpBlockingSocket& enlace;
    int grupo = -1;
    int comando = 0;
    /// Those behind the session's identifier. One that is missing is empty.
    QStringList parametros;
    QString enganche;
    /// Null in the commands that need none.
    Sesion sesion;

    QString Parametro(int i) const { return parametros.value(i); }
    /// A number in hexadecimal, or in decimal; a text that is none refuses the request.
    quint32 Numero(int i, int base = 16) const;
    bool SiNo(int i) const { return Parametro(i) == QLatin1String("1"); }

    /// The values of the answer. It has none without this call.
    template<class... T>
    void Responde(const T&... valores)
    {
        m_respuesta = [copia = std::make_tuple(valores...)](ZCZatpBlockingSocket& s) {
            std::apply([&s](const auto&... v) { (s.AddToEnvio(v), ...); }, copia);
        };
    }
    /// Writes them itself, one after the other if they are many. It holds no lock of the command any more.
    void RespondeCon(Respuesta respuesta) { m_respuesta = std::move(respuesta); }

    /// Only the commands that may send it do. It is left out for a client who does not read, since others may be
    /// waiting for the end of the command.
    void Progreso(int porCiento, const QString& texto);

private:
    friend class ZCEnlace;
    Respuesta m_respuesta;
};

/// Reads a value of a request. What has no form of its own in the protocol brings a function of this name.
template<class T>
void LeeValor(ZCPeticion& peticion, T& valor)
{
    peticion.enlace.ReadResponse(valor);
}
