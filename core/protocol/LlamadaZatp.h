#pragma once

#include "core/protocol/ComandosZatp.h"
#include "core/protocol/ZCZatpBlockingSocket.h"
#include "core/protocol/ZCZatpClientSocket.h"
#include "core/values/ErroresZatp.h"

#include <functional>
#include <limits>

class QProgressBar;

/// One request to a server and its reply. Every remote call of the system is one of these: link, request line, values,
/// status, values of the reply, end. A ZCSocketException never leaves it.
///
///     unsigned short RemotoRunFichaLee(const QString& servidor, const QString& enganche, ZCRegistro& registro)
///     {
///         return LlamadaZatp(LlamadaZatp::Repite, GrupoRun, ComRun::FichaLee, servidor, enganche, {Tabla(registro)})
///             .Pide(EnviaValores(registro.GetDir()), RecibeValores(registro));
///     }
class LlamadaZatp
{
public:
    enum EPolitica {
        UnaVez,      ///< for what changes something: when the link fails, nobody knows whether the server has done it
        Repite,      ///< for what may be done twice: a lost link is made anew once, and nobody is told
        SocketPropio ///< once, without a session, on a link of its own; who cannot connect is told nothing
    };
    /// What `Haz` answers. Numbers above 0 are codes of the protocol (ErrorZatp) that the server has given. A call that
    /// the user cancels is interrupted: it is never repeated, and the next one gets a fresh link.
    enum EResultado { Hecha = 0, SinEnlace = -1, EnlacePerdido = -2, Interrumpida = -3 };

    /// Writes the values of the request or reads those of the reply. False interrupts the call, which then drops the
    /// link.
    using Valores = std::function<bool(ZCZatpBlockingSocket&)>;
    /// Is told the per cent done and a text. False interrupts the call.
    using Progreso = std::function<bool(int porCiento, const QString& texto)>;
    static bool SigueSinMirar(int, const QString&) { return true; }

    /// The session's identifier is the first parameter of the line and not among `parametros`.
    LlamadaZatp(EPolitica politica, int grupo, int comando, const QString& servidor, const QString& enganche,
                const QList<QByteArray>& parametros = {})
        : m_maximo(politica == SocketPropio ? maximoEntrada : std::numeric_limits<qint64>::max()), m_politica(politica),
          m_grupo(grupo), m_comando(comando), m_servidor(servidor), m_enganche(enganche), m_parametros(parametros)
    {
    }

    /// How long it may take to send the next value, once it has begun to answer.
    static constexpr int segundosByte = 60;
    /// What anything may have that people get before they work with a server.
    static constexpr qint64 maximoEntrada = 64 << 20;
    /// How many bytes of an answer are read. More of them end the link.
    qint64 m_maximo;
    /// How long the server may think.
    int m_segundos = 120;
    /// Whether the user is told that there is no link.
    bool m_avisaSinEnlace = true;
    /// Shown while a SocketPropio connects.
    QProgressBar* m_barra = nullptr;
    /// Set for the commands that may send progress.
    Progreso m_progreso;

    /// Sends the request ahead, over an idle link, so that the server works while this thread does something else.
    /// `Haz`, with the same values, then takes the reply, or does it all when that has come to nothing. The link
    /// carries nothing else meanwhile, and ends with a reply that nobody takes.
    void Adelanta(const Valores& envia = {});
    int Haz(const Valores& envia = {}, const Valores& recibe = {});
    /// A result as a code of the protocol: 31 without a link, 1 for one that is lost, 2 for an interruption.
    static unsigned short Codigo(int resultado);
    unsigned short Pide(const Valores& envia = {}, const Valores& recibe = {}) { return Codigo(Haz(envia, recibe)); }
    /// After `Haz`: whether a link was lost on the way, even if the call came to its end.
    bool SePerdioEnlace() const { return m_perdido; }

    /// How many calls this thread has made: between two of them nothing that it has read and locked changes.
    static unsigned int GetHechas();
    /// Why the last call of this thread could not read or search, as `Lectura` knows it; 0 when it could, or did
    /// something else.
    static unsigned short GetMotivoSinLeer();
    /// Whether the user has given up the last call of this thread, and need not be told that it has failed.
    static bool SeHaAbandonado();
    /// Whether what nobody has ordered does not wait for the server, which has kept people from typing. Its next answer
    /// to anybody ends that.
    static bool EstaCallado(const QString& servidor);
    /// It has kept them from going on.
    static void Calla(const QString& servidor);

    int GetComando() const { return m_comando; }
    const QString& GetServidor() const { return m_servidor; }

private:
    int Llama(const Valores& envia, const Valores& recibe);
    /// The same for the thread of the interface when nobody has ordered it: it must not keep people from typing.
    int LlamaSinPedir(const Valores& envia, const Valores& recibe);
    /// Whether the server answers at all, by another link if need be.
    bool Contesta() const;
    int Envia(ZCZatpBlockingSocket&, const Valores& envia);
    int Recibe(ZCZatpBlockingSocket&, const Valores& recibe);
    int Intercambia(ZCZatpBlockingSocket&, const Valores& envia, const Valores& recibe);
    int ConEnlace(ZCZatpBlockingSocket&, const std::function<int()>& f);
    int EsperaEstado(ZCZatpBlockingSocket&);

    const EPolitica m_politica;
    const int m_grupo, m_comando;
    const QString m_servidor, m_enganche;
    const QList<QByteArray> m_parametros;
    bool m_perdido = false;
    ZCZatpClientSocket m_conexion;
    bool m_adelantada = false;
};

/// Writes values one after the other.
template<class... T>
LlamadaZatp::Valores EnviaValores(const T&... valores)
{
    return [&](ZCZatpBlockingSocket& s) { return (s.AddToEnvio(valores), ..., true); };
}

/// Reads values one after the other.
template<class... T>
LlamadaZatp::Valores RecibeValores(T&... valores)
{
    return [&](ZCZatpBlockingSocket& s) { return (s.ReadResponse(valores), ..., true); };
}

/// A number as request lines carry it: lower-case hexadecimal.
inline QByteArray ParametroHex(quint64 n) { return QByteArray::number(n, 16); }
inline QByteArray ParametroSiNo(bool si) { return si ? "1" : "0"; }
