#include "core/protocol/LlamadaZatp.h"

#include "core/protocol/ServidorAusente.h"
#include "core/values/Espera.h"
#include "core/values/Hilos.h"
#include "core/values/Lectura.h"
#include "core/values/SinPedir.h"
#include "core/values/ZCGestorMensajes.h"

#include <QElapsedTimer>
#include <QHash>
#include <QThread>
#include <QUrl>

#include <memory>
#include <mutex>
#include <utility>

namespace {

thread_local unsigned int hechas = 0;
thread_local unsigned short motivoSinLeer = 0;
thread_local bool abandonada = false;

/// Whether the command only asks for what the solution keeps.
bool EsLectura(int grupo, int comando)
{
    if (grupo != GrupoRun)
        return false;
    switch (comando) {
    case ComRun::FichaLee:
    case ComRun::FichaMultiLee:
    case ComRun::ContGetObjeto:
    case ComRun::ContMultiGetObjeto:
    case ComRun::VariableGet:
    case ComRun::BuscaAll:
    case ComRun::BuscaCampoIgual:
    case ComRun::BuscaCampoLimites:
    case ComRun::KeyBusca:
    case ComRun::KeyBuscaLeeFicha:
    case ComRun::KeyBuscaMultiFicha:
    case ComRun::KeyBuscaMultiLeeFicha:
    case ComRun::KeyBuscaEntreLimites:
    case ComRun::KeyBuscaTkEntreLimites:
    case ComRun::ExisteEnIndicesClaveUnica:
    case ComRun::KeyBuscaPorPalabras:
    case ComRun::KeyBuscaPorTrozos:
    case ComRun::KeyBuscaIC:
    case ComRun::KeyBuscaLeeFichaIC:
    case ComRun::KeyBuscaEntreLimitesIC:
    case ComRun::KeyBuscaPorPalabrasIC:
    case ComRun::KeyBuscaPorTrozosIC: return true;
    default: return false;
    }
}

/// Whether others wait for what the command commits, undoes or unlocks.
bool EsFinal(int grupo, int comando)
{
    return grupo == GrupoRun ? comando == ComRun::TrnFin || comando == ComRun::TrnAbort || comando == ComRun::TrnVuelve
                             : grupo == GrupoDev && comando == ComDev::CajaUnlock;
}

/// When servers have answered anybody, and which of them have kept people waiting since for what nobody had ordered.
/// Such work does not wait for them again before they answer.
class Contestaciones
{
public:
    static Contestaciones& Todas()
    {
        static auto* const todas = new Contestaciones; // threads may outlive what ends with the program
        return *todas;
    }

    void Contesta(const QString& servidor)
    {
        const std::lock_guard<std::mutex> guarda(m_mutex);
        m_contestan[servidor].start();
        m_callan.remove(servidor);
    }
    void Calla(const QString& servidor)
    {
        const std::lock_guard<std::mutex> guarda(m_mutex);
        m_callan[servidor].start();
    }
    bool EstaCallado(const QString& servidor) const
    {
        const std::lock_guard<std::mutex> guarda(m_mutex);
        return m_callan.contains(servidor);
    }
    /// Whether nobody has tried a silent one for so long. Who asks does it now.
    bool TocaProbar(const QString& servidor, int ms)
    {
        const std::lock_guard<std::mutex> guarda(m_mutex);
        const auto desde = m_callan.find(servidor);
        const bool toca = desde == m_callan.end() || desde->hasExpired(ms);
        if (toca && desde != m_callan.end())
            desde->start();
        return toca;
    }
    bool HaContestado(const QString& servidor, int hace) const
    {
        const std::lock_guard<std::mutex> guarda(m_mutex);
        const auto desde = m_contestan.constFind(servidor);
        return desde != m_contestan.constEnd() && !desde->hasExpired(hace);
    }

private:
    mutable std::mutex m_mutex;
    QHash<QString, QElapsedTimer> m_contestan; ///< since the last answer
    QHash<QString, QElapsedTimer> m_callan;    ///< since the last trial
};

} // namespace

unsigned int LlamadaZatp::GetHechas() { return hechas; }
unsigned short LlamadaZatp::GetMotivoSinLeer() { return motivoSinLeer; }
bool LlamadaZatp::SeHaAbandonado() { return abandonada; }
bool LlamadaZatp::EstaCallado(const QString& servidor) { return Contestaciones::Todas().EstaCallado(servidor); }
void LlamadaZatp::Calla(const QString& servidor) { Contestaciones::Todas().Calla(servidor); }

void LlamadaZatp::Adelanta(const Valores& envia)
{
    if (m_politica != SocketPropio && m_conexion.Aparta(QUrl(m_servidor))) {
        m_adelantada = Envia(*m_conexion.m_pSocket, envia) == Hecha;
        if (!m_adelantada)
            m_conexion.Cierra();
    }
}

int LlamadaZatp::Haz(const Valores& envia, const Valores& recibe)
{
    if (isGuiThread() && EsFinal(m_grupo, m_comando))
        SigueEsperando(m_servidor, msDeNuevo);
    const Lectura lectura;
    // Who has set a limit has thought of it.
    const bool sinPedir = m_politica != SocketPropio && isGuiThread() && SinPedir::EnEsteHilo() && !HayPlazoDeEspera();
    const int resultado = sinPedir ? LlamaSinPedir(envia, recibe) : Llama(envia, recibe);
    ++hechas;
    abandonada = lectura.Abandonada();
    if (resultado < Hecha || resultado == ErrorZatp::errorTestigoEnganche)
        Lectura::AnotaSinContestar();
    motivoSinLeer = 0;
    if (resultado != Hecha && resultado != ErrorZatp::errorNoExiste && resultado != ErrorZatp::errorFichaInexistente &&
        EsLectura(m_grupo, m_comando)) {
        // Servers have one code for whatever their database fails at.
        motivoSinLeer =
            resultado == ErrorZatp::errorDiscoEscritura ? quint16(ErrorZatp::errorDiscoLectura) : Codigo(resultado);
        Lectura::AnotaSinLeer(motivoSinLeer);
    }
    return resultado;
}

bool LlamadaZatp::Contesta() const
{
    return LlamadaZatp(Repite, GrupoRun, ComRun::IsEngancheActivo, m_servidor, m_enganche).Haz() >= Hecha;
}

int LlamadaZatp::LlamaSinPedir(const Valores& envia, const Valores& recibe)
{
    constexpr int msPrueba = 200, msEntrePruebas = 1000, msReciente = 2000;
    constexpr int msSilencio = 1000; // for a new link to a server that is far away
    Contestaciones& todas = Contestaciones::Todas();
    const bool callado = todas.EstaCallado(m_servidor);
    if (callado && !todas.TocaProbar(m_servidor, msEntrePruebas))
        return SinEnlace;
    // What is done once goes only to a server that answers, and is given up only when it has fallen silent since.
    if (callado || (m_politica == UnaVez && !m_adelantada && !todas.HaContestado(m_servidor, msReciente))) {
        const auto plazo = callado ? std::make_unique<PlazoDeEspera>(msPrueba) : nullptr;
        if (!Contesta())
            return SinEnlace;
    }
    QElapsedTimer probado;
    const auto calla = [&] {
        if (probado.isValid() && !probado.hasExpired(msEntrePruebas))
            return false;
        const PlazoDeEspera plazo(msSilencio);
        const bool contesta = Contesta();
        probado.start();
        return !contesta;
    };
    const Lectura lectura;
    const bool enSeguida = m_politica == Repite && !SinPedir::Entero::EnEsteHilo();
    const EsperaDejable dejable(enSeguida ? std::function<bool()>() : calla);
    const int resultado = Llama(envia, recibe);
    if (lectura.Abandonada())
        todas.Calla(m_servidor);
    return resultado;
}

int LlamadaZatp::Llama(const Valores& envia, const Valores& recibe)
{
    const QUrl url(m_servidor);
    // Nobody waits for this thread any more: not a step for each request that it still thinks of.
    if (QThread::currentThread()->isInterruptionRequested() && !SigueEsperando(m_servidor, 0))
        return Interrumpida;
    if (m_politica == SocketPropio) {
        ZCZatpBlockingSocket socket;
        if (!socket.Conecta(url, m_barra))
            return SinEnlace;
        const int resultado = Intercambia(socket, envia, recibe);
        socket.Cierra();
        return resultado;
    }
    for (bool repetible = m_politica == Repite;; repetible = false) {
        QElapsedTimer desde;
        desde.start();
        const bool enviada = std::exchange(m_adelantada, false);
        if (!enviada && !m_conexion.Conecta(url, m_enganche, m_avisaSinEnlace))
            return SinEnlace;
        ZCZatpBlockingSocket& socket = *m_conexion.m_pSocket;
        const int resultado = enviada ? Recibe(socket, recibe) : Intercambia(socket, envia, recibe);
        m_conexion.Cierra();
        if (resultado >= Hecha)
            Contestaciones::Todas().Contesta(m_servidor);
        // A server that has been started anew knows no session: the user cannot go on yet.
        if (resultado >= Hecha && resultado != ErrorZatp::errorTestigoEnganche)
            ServidorContesta(m_servidor, desde);
        if (resultado != EnlacePerdido || !repetible)
            return resultado;
    }
}

unsigned short LlamadaZatp::Codigo(int resultado)
{
    switch (resultado) {
    case SinEnlace: return ErrorZatp::errorConexionConServer;
    case EnlacePerdido: return ErrorZatp::errorSocket;
    case Interrumpida: return ErrorZatp::errorCierreComando;
    default: return resultado;
    }
}

int LlamadaZatp::Intercambia(ZCZatpBlockingSocket& socket, const Valores& envia, const Valores& recibe)
{
    const int enviada = Envia(socket, envia);
    return enviada == Hecha ? Recibe(socket, recibe) : enviada;
}

int LlamadaZatp::Envia(ZCZatpBlockingSocket& socket, const Valores& envia)
{
    QList<QByteArray> parametros = m_parametros;
    if (m_politica != SocketPropio)
        parametros.prepend(m_enganche.toLatin1());
    try {
        socket.EnviaComando(m_grupo, m_comando, parametros);
    } catch (const ZCSocketException& e) {
        socket.IniciarEnvio(); // the line is only put together here: the link is as good as before
        if (m_avisaSinEnlace && m_politica != SocketPropio)
            SendMensajeError(e.GetTexto(), ZCGestorMensajes::Aviso);
        return ErrorZatp::errorComando;
    }
    return ConEnlace(socket, [&]() -> int {
        if (envia && !envia(socket))
            return Interrumpida;
        socket.FinalizarEnvio();
        return Hecha;
    });
}

int LlamadaZatp::Recibe(ZCZatpBlockingSocket& socket, const Valores& recibe)
{
    return ConEnlace(socket, [&]() -> int {
        socket.SetMaximo(m_maximo);
        const int resultado = EsperaEstado(socket);
        if (resultado == ErrorZatp::errorComando || resultado == ErrorZatp::errorComandoDesconocido)
            socket.Cleanup(); // behind that the server ends the link: the next request would be lost
        return resultado == Hecha && recibe && !recibe(socket) ? int(Interrumpida) : resultado;
    });
}

/// What `f` answers, which uses the link. It ends with an interruption, and with an exception.
int LlamadaZatp::ConEnlace(ZCZatpBlockingSocket& socket, const std::function<int()>& f)
{
    try {
        const int resultado = f();
        if (resultado == Interrumpida)
            socket.Cleanup();
        return resultado;
    } catch (const ZCSocketException& e) {
        socket.Cleanup();
        if (e.GetError() == QAbstractSocket::UnfinishedSocketOperationError)
            return Interrumpida; // by the user, in the progress dialog
        m_perdido = true;
        return EnlacePerdido;
    }
}

/// Hecha, Interrumpida or the code of a refusal.
int LlamadaZatp::EsperaEstado(ZCZatpBlockingSocket& socket)
{
    constexpr int enCurso = 1, terminado = 2;
    unsigned short error = 0;
    bool hecha;
    if (m_progreso) {
        unsigned short porCiento = 0;
        QString texto;
        int paso;
        while ((paso = socket.EsperarEntretenedor(m_comando, &error, &porCiento, texto)) == enCurso)
            if (!m_progreso(porCiento, texto))
                return Interrumpida;
        hecha = paso == terminado;
    } else {
        hecha = socket.IsOKRespuesta(m_comando, &error, m_segundos);
    }
    if (hecha)
        return Hecha;
    return error ? error : int(ErrorZatp::errorDesconocido); // a refusal has to name its reason
}
