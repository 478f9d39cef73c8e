#include "core/values/ZCGestorMensajes.h"

#include "core/values/ErroresZatp.h"
#include "core/values/ZCIdentificadorPrimario.h"
#include "core/values/ZCMessageBox.h"

#include <QApplication>
#include <QDate>
#include <QFile>
#include <QRegularExpression>
#include <QThread>

#include <algorithm>
#include <cstdio>

namespace {

constexpr int nSalidasConSenal = ZCGestorMensajes::Salida1 | ZCGestorMensajes::Salida2 |
                                 ZCGestorMensajes::SalidaErrores | ZCGestorMensajes::SalidaDebug |
                                 ZCGestorMensajes::SalidaDebugErrores;
constexpr int nSalidasReencaminables =
    ZCGestorMensajes::Salida1 | ZCGestorMensajes::Salida2 | ZCGestorMensajes::SalidaErrores;

struct Senal
{
    int nSalida;
    const char* pszSenal;
};
const Senal aSenales[] = {
    {ZCGestorMensajes::Salida1, SIGNAL(sigOutput1(QString, int))},
    {ZCGestorMensajes::Salida2, SIGNAL(sigOutput2(QString, int))},
    {ZCGestorMensajes::SalidaErrores, SIGNAL(sigOutput3(QString, int))},
    {ZCGestorMensajes::SalidaDebug, SIGNAL(sigOutputDebug(QString, int))},
    {ZCGestorMensajes::SalidaDebugErrores, SIGNAL(sigOutputDebugErrorLog(QString, int))},
};

/// More of a day's log is not read.
constexpr qint64 nMaxBytesLeidos = 5 * 1024 * 1024;

QString LeeTodo(const QString& szPath)
{
    QFile fichero(szPath);
    return fichero.open(QIODevice::ReadOnly) ? QString::fromUtf8(fichero.readAll()) : QString();
}

} // namespace

ZCGestorMensajes* GetGestorMensajes()
{
    // Never destroyed: threads and static objects may still have something to say while the program ends.
    static auto* const pGestor = new ZCGestorMensajes;
    return pGestor;
}

void ZCGestorMensajes::Init(int nMascara, const QString& szRemitente)
{
    const std::lock_guard cerrojo(m_mutex);
    m_nMascara = nMascara;
    m_szRemitente = szRemitente;
}

void ZCGestorMensajes::InitSalidaFichero(const QString& szPath, bool bPorDia, const QString& szRemitente)
{
    const std::lock_guard cerrojo(m_mutex);
    m_nMascara = SalidaFichero;
    m_szRemitente = szRemitente;
    m_szPathFichero = szPath;
    m_bFicheroPorDia = bPorDia;
    m_bFalloDicho = m_bLineaCortada = false;
}

void ZCGestorMensajes::SetMascarasSinReceptor(int nSalida1, int nSalida2, int nSalida3)
{
    const std::lock_guard cerrojo(m_mutex);
    m_anMascaraSinReceptor[0] = nSalida1;
    m_anMascaraSinReceptor[1] = nSalida2;
    m_anMascaraSinReceptor[2] = nSalida3;
}

void ZCGestorMensajes::Send(const QString& szMsg, ETipoMensaje nTipo, unsigned int nSegundos)
{
    std::unique_lock cerrojo(m_mutex);
    const int nMascara = m_nMascara;
    const QString szRemitente = m_szRemitente;
    cerrojo.unlock();
    EnviaMsg(nMascara, szMsg, szRemitente, nTipo, nSegundos);
}

void ZCGestorMensajes::Send(const QString& szMsg, const QString& szRemitente, ETipoMensaje nTipo,
                            unsigned int nSegundos)
{
    std::unique_lock cerrojo(m_mutex);
    const int nMascara = m_nMascara;
    cerrojo.unlock();
    EnviaMsg(nMascara, szMsg, szRemitente, nTipo, nSegundos);
}

void ZCGestorMensajes::Send(int nMascara, const QString& szMsg, ETipoMensaje nTipo, unsigned int nSegundos)
{
    std::unique_lock cerrojo(m_mutex);
    const QString szRemitente = m_szRemitente;
    cerrojo.unlock();
    EnviaMsg(nMascara, szMsg, szRemitente, nTipo, nSegundos);
}

void ZCGestorMensajes::Send(int nMascara, const QString& szMsg, const QString& szRemitente, ETipoMensaje nTipo,
                            unsigned int nSegundos)
{
    EnviaMsg(nMascara, szMsg, szRemitente, nTipo, nSegundos);
}

void ZCGestorMensajes::EnviaMsg(int nMascara, const QString& szMsg, const QString& szRemitente, ETipoMensaje nTipo,
                                unsigned int nSegundos)
{
    Encamina(nMascara, szMsg, szRemitente, nTipo, nSegundos, false);
}

void ZCGestorMensajes::Encamina(int nMascara, const QString& szMsg, const QString& szRemitente, ETipoMensaje nTipo,
                                unsigned int nSegundos, bool bReenviado)
{
    const int nOidas = nMascara & SalidasConReceptor();
    const int nNoOidas = nMascara & nSalidasReencaminables & ~nOidas;

    if (nMascara & SalidaCaja)
        MensajeBox(szMsg, szRemitente, nTipo, nSegundos);
    // A message that has been sent on already goes no further, but it is not lost either.
    if (nMascara & SalidaEstandar || (bReenviado && nNoOidas && nNoOidas == nMascara))
        EscribeSalidaEstandar(szMsg);
    if (nMascara & SalidaFichero)
        EscribeFichero(szMsg, szRemitente, nTipo);

    const auto PorOtraSalida = [&](int i) {
        if (bReenviado)
            return;
        std::unique_lock cerrojo(m_mutex);
        const int nOtra = m_anMascaraSinReceptor[i] > 0 ? m_anMascaraSinReceptor[i] : m_nMascara;
        cerrojo.unlock();
        Encamina(nOtra, szMsg, szRemitente, nTipo, 0, true);
    };
    if (nOidas & Salida1)
        emit sigOutput1(szMsg, nTipo);
    else if (nNoOidas & Salida1)
        PorOtraSalida(0);
    if (nOidas & Salida2)
        emit sigOutput2(szMsg, nTipo);
    else if (nNoOidas & Salida2)
        PorOtraSalida(1);
    if (nOidas & SalidaErrores)
        emit sigOutput3(szMsg, nTipo);
    else if (nNoOidas & SalidaErrores)
        PorOtraSalida(2);

    if (nOidas & SalidaDebug)
        emit sigOutputDebug(szMsg, nTipo);
    if (nOidas & SalidaDebugErrores)
        emit sigOutputDebugErrorLog(szRemitente.isEmpty() ? szMsg : szRemitente + QLatin1String("\n\t") + szMsg, nTipo);
}

void ZCGestorMensajes::EscribeSalidaEstandar(const QString& szMsg)
{
    const QByteArray texto = szMsg.toLocal8Bit();
    const std::lock_guard cerrojo(m_mutex);
    std::fwrite(texto.constData(), 1, size_t(texto.size()), stdout);
    std::fflush(stdout);
}

void ZCGestorMensajes::EscribeFichero(const QString& szMsg, const QString& szRemitente, ETipoMensaje nTipo)
{
    const std::lock_guard cerrojo(m_mutex);
    const QString szHora = QDateTime::currentDateTime().toString(Qt::ISODate);
    QByteArray linea = (QString::number(nTipo) + QLatin1Char('\t') + szHora + QLatin1Char('\t') + szRemitente +
                        QLatin1Char('\t') + szMsg + QLatin1Char('\n'))
                           .toUtf8();
    if (m_bLineaCortada)
        linea.prepend('\n');

    // One write for each line, past any buffer: whoever else writes to the file cannot tear it.
    QFile fichero(PathDia(0, false));
    qint64 nEscritos = 0;
    if (!fichero.fileName().isEmpty() &&
        fichero.open(QIODevice::WriteOnly | QIODevice::Append | QIODevice::Unbuffered)) {
        for (qint64 n = 1; n > 0 && nEscritos < linea.size(); nEscritos += qMax<qint64>(n, 0))
            n = fichero.write(linea.constData() + nEscritos, linea.size() - nEscritos);
    }
    if (nEscritos == linea.size()) {
        m_bLineaCortada = m_bFalloDicho = false;
        return;
    }
    m_bLineaCortada = m_bLineaCortada || nEscritos > 0;
    if (!m_bFalloDicho) {
        m_bFalloDicho = true;
        const QString szAviso =
            tr("No se puede escribir en el fichero de mensajes %1: %2").arg(fichero.fileName(), fichero.errorString());
        std::fprintf(stderr, "%s\n", szAviso.toLocal8Bit().constData());
    }
}

int ZCGestorMensajes::SalidasConReceptor() const
{
    const std::lock_guard cerrojo(m_mutex);
    int nSalidas = 0;
    for (const Receptor& receptor : m_aReceptores)
        nSalidas |= receptor.nSalida;
    return nSalidas;
}

void ZCGestorMensajes::ConnectOutput(int nMascara, QObject* pReceptor, const char* pszSlot,
                                     Qt::ConnectionType nConexion)
{
    for (const Senal& senal : aSenales) {
        if (!(nMascara & senal.nSalida) || !connect(this, senal.pszSenal, pReceptor, pszSlot, nConexion))
            continue;
        const std::lock_guard cerrojo(m_mutex);
        m_aReceptores.push_back({senal.nSalida, pReceptor, QMetaObject::normalizedSignature(pszSlot)});
    }
    if (nMascara & nSalidasConSenal && pReceptor)
        connect(pReceptor, &QObject::destroyed, this, &ZCGestorMensajes::OlvidaReceptor,
                Qt::ConnectionType(Qt::DirectConnection | Qt::UniqueConnection));
}

void ZCGestorMensajes::DisconnectOutput(int nMascara, QObject* pReceptor, const char* pszSlot)
{
    const QByteArray szSlot = QMetaObject::normalizedSignature(pszSlot);
    for (const Senal& senal : aSenales) {
        // This undoes every connection to the slot, however often it was made.
        if (!(nMascara & senal.nSalida) || !disconnect(this, senal.pszSenal, pReceptor, pszSlot))
            continue;
        const std::lock_guard cerrojo(m_mutex);
        m_aReceptores.erase(std::remove_if(m_aReceptores.begin(), m_aReceptores.end(),
                                           [&](const Receptor& receptor) {
                                               return receptor.nSalida == senal.nSalida &&
                                                      receptor.pObjeto == pReceptor && receptor.szSlot == szSlot;
                                           }),
                            m_aReceptores.end());
    }
}

void ZCGestorMensajes::OlvidaReceptor(QObject* pReceptor)
{
    const std::lock_guard cerrojo(m_mutex);
    m_aReceptores.erase(std::remove_if(m_aReceptores.begin(), m_aReceptores.end(),
                                       [&](const Receptor& receptor) { return receptor.pObjeto == pReceptor; }),
                        m_aReceptores.end());
}

void ZCGestorMensajes::MensajeBox(const QString& szMsg, const QString& szTitulo, ETipoMensaje nTipo,
                                  unsigned int nSegundos)
{
    if (nTipo < Informacion || nTipo > Tipo6)
        return;
    auto* const pAplicacion = qobject_cast<QApplication*>(QCoreApplication::instance());
    if (!pAplicacion) {
        EscribeSalidaEstandar(szMsg);
    } else if (QThread::currentThread() != pAplicacion->thread()) {
        std::unique_lock cerrojo(m_mutex);
        m_aCajas.push_back({szMsg, szTitulo, nTipo, nSegundos});
        cerrojo.unlock();
        QMetaObject::invokeMethod(
            pAplicacion, [this] { MuestraCajasPendientes(); }, Qt::QueuedConnection);
    } else {
        QWidget* const pPadre = QApplication::activeWindow();
        const auto pMuestra = nTipo == Aviso     ? &ZCMessageBox::warning
                              : nTipo == Critico ? &ZCMessageBox::critical
                                                 : &ZCMessageBox::information;
        pMuestra(pPadre, szTitulo, szMsg, nSegundos, QMessageBox::Ok, QMessageBox::Ok);
    }
}

/// Shows what other threads have asked for one after the other, however many they are: a box runs an event loop, and
/// without this each would open inside the one before.
void ZCGestorMensajes::MuestraCajasPendientes()
{
    std::unique_lock cerrojo(m_mutex);
    if (m_bMostrandoCajas)
        return;
    m_bMostrandoCajas = true;
    while (!m_aCajas.empty()) {
        const Caja caja = m_aCajas.front();
        m_aCajas.pop_front();
        cerrojo.unlock();
        MensajeBox(caja.szMsg, caja.szTitulo, caja.nTipo, caja.nSegundos);
        cerrojo.lock();
    }
    m_bMostrandoCajas = false;
}

/// The path of a day's log. The marker for the date is replaced with one file a day, or always.
QString ZCGestorMensajes::PathDia(int nDias, bool bSiempre) const
{
    return bSiempre || m_bFicheroPorDia
               ? QString(m_szPathFichero)
                     .replace(QLatin1String("%1"),
                              QDate::currentDate().addDays(nDias).toString(QStringLiteral("yyMMdd")))
               : m_szPathFichero;
}

QString ZCGestorMensajes::GetPathFileHoy() const { return GetPathFileDia(0); }

QString ZCGestorMensajes::GetPathFileDia(int nDias) const
{
    const std::lock_guard cerrojo(m_mutex);
    return PathDia(nDias, nDias != 0);
}

QString ZCGestorMensajes::ReadFile() const
{
    const std::lock_guard cerrojo(m_mutex);
    return LeeTodo(PathDia(0, false));
}

QString ZCGestorMensajes::ReadFileDia(int nDias) const
{
    const std::lock_guard cerrojo(m_mutex);
    QFile fichero(PathDia(nDias, nDias != 0));
    if (!fichero.open(QIODevice::ReadOnly))
        return QString();
    const qint64 nSobran = fichero.size() - nMaxBytesLeidos;
    if (nSobran <= 0)
        return QString::fromUtf8(fichero.readAll());

    fichero.seek(nSobran);
    const QByteArray final = fichero.read(nMaxBytesLeidos);
    const int nLF = final.indexOf('\n');
    if (nLF < 0)
        return QString::fromUtf8(final);
    const QString szAviso = tr("Error cargando mensajes del servidor. Tamaño excesivo, no se han descargado todos.");
    return QStringLiteral("0\t%1\t%2\t%3")
               .arg(QDate::currentDate().addDays(nDias).toString(Qt::ISODate), tr("Error"), szAviso) +
           QString::fromUtf8(final.mid(nLF));
}

void SendMensajeError(const QString& szMsg, ZCGestorMensajes::ETipoMensaje nTipo)
{
    GetGestorMensajes()->Send(ZCGestorMensajes::SalidaErrores, szMsg, QObject::tr("Error"), nTipo);
}

void SendMensajeErrorSocket(const QString& szServidor, const QString& szOperacion)
{
    static const QRegularExpression reglaPassword(QStringLiteral("(//[^/@:]*):[^/@]*@"));
    const QString szSinPassword = QString(szServidor).replace(reglaPassword, QStringLiteral("\\1@"));
    const QString szMsg = QObject::tr("Error de comunicación con %1. Operación: %2").arg(szSinPassword, szOperacion);
    GetGestorMensajes()->Send(ZCGestorMensajes::SalidaErrores, szMsg, ZCGestorMensajes::Aviso);
    GetGestorMensajes()->Send(ZCGestorMensajes::SalidaDebugErrores, szMsg, QString(), ZCGestorMensajes::Aviso);
}

void SendMensajeErrorZatp(const QString& szFuncion, unsigned short nError, ZCGestorMensajes::ETipoMensaje nTipo)
{
    const QString szMsg = QObject::tr("Función: %1. Error %2: %3")
                              .arg(szFuncion, QString::number(nError), GetDescripcionErrorZatp(nError));
    GetGestorMensajes()->Send(ZCGestorMensajes::SalidaDebugErrores, szMsg, QString(), nTipo);
}

void SendMensajeErrorZatp(const ZCIdentificadorPrimario& idObjeto, const QString& szFuncion, unsigned short nError,
                          ZCGestorMensajes::ETipoMensaje nTipo)
{
    if (nError == ErrorZatp::errorTestigoEnganche)
        GetGestorMensajes()->Send(ZCGestorMensajes::SalidaErrores,
                                  QObject::tr("¡Atención! El enganche con el servidor ya no es válido"));
    const QString szMsg =
        QObject::tr("%1. Función: %2. Error %3: %4")
            .arg(idObjeto.GetTexto(), szFuncion, QString::number(nError), GetDescripcionErrorZatp(nError));
    GetGestorMensajes()->Send(ZCGestorMensajes::SalidaDebugErrores, szMsg, QString(), nTipo);
}
