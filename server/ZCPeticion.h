#pragma once

#include "core/protocol/ComandosZatp.h"
#include "core/protocol/ZCZatpBlockingSocket.h"
#include "server/Rechazo.h"
#include "server/ZCSesiones.h"

#include <functional>
#include <limits>
#include <optional>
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
    ~ZCPeticion();
    ZCPeticion(const ZCPeticion&) = delete;
    ZCPeticion& operator=(const ZCPeticion&) = delete;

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

    /// The code with which it will be refused whatever its values are, or 0. They are read all the same, so that the
    /// link stays in step, but nothing of them is kept.
    quint16 GetNegado() const { return m_negado; }
    void Niega(quint16 error);
    /// How many bytes its values may have from now on. None are counted for what goes to the disk piece by piece.
    static constexpr qint64 sinMaximo = std::numeric_limits<qint64>::max();
    void SetMaximo(qint64 maximo) { m_quedan = maximo; }
    /// Counts them. Refuses the request, and throws what a broken link throws, when they are too many: for the request,
    /// or together with those of all others of the login.
    void Recibe(qint64 bytes);
    /// For a command that keeps the values when it has answered: they count as long as somebody holds this.
    std::shared_ptr<const void> Retiene();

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

    /// Is done once the answer has been sent; not when the link breaks before.
    void AlResponder(std::function<void()> hecho) { m_respondida.append(std::move(hecho)); }

    /// Only the commands that may send it do. It is left out for a client who does not read, since others may be
    /// waiting for the end of the command.
    void Progreso(int porCiento, const QString& texto);

private:
    friend class ZCEnlace;
    Respuesta m_respuesta;
    QList<std::function<void()>> m_respondida;
    quint16 m_negado = 0;
    qint64 m_quedan = 0;
    qint64 m_recibidos = 0;
    Sesion m_login; ///< where they are counted
    std::optional<BusquedaEnMano> m_busqueda;
};

/// Reads a value of a request. What has no form of its own in the protocol brings a function of this name.
template<class T>
void LeeValor(ZCPeticion& peticion, T& valor)
{
    peticion.enlace.ReadResponse(valor);
}
