/*
 * Routes a message to the outputs named in a bit mask: a box, standard output, the log file or Qt
 * signals. The `Send` overloads fill in a missing mask or sender from the defaults, `EnviaMsg`
 * asks the listener whether to go on, and `Encamina` hands the message out. Outputs 1 to 3 without
 * a receiver are sent on once through a substitute mask. One mutex guards the shared state; it is
 * not recursive, so it is released before boxes, signals or another pass through `Encamina`. The
 * free functions at the end word errors and choose their outputs.
 */
#include "core/values/ZCGestorMensajes.h"

#include "core/values/ErroresZatp.h"
#include "core/values/FraseErrorZatp.h"
#include "core/values/MotivoDeRegla.h"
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

constexpr int salidasConSenal = ZCGestorMensajes::Salida1 | ZCGestorMensajes::Salida2 |
                                ZCGestorMensajes::SalidaErrores | ZCGestorMensajes::SalidaDebug |
                                ZCGestorMensajes::SalidaDebugErrores;
// The debug outputs are missing here, which is why `Encamina` finds no substitute for them.
constexpr int salidasReencaminables =
    ZCGestorMensajes::Salida1 | ZCGestorMensajes::Salida2 | ZCGestorMensajes::SalidaErrores;

struct Senal
{
    int salida;
    const char* senal;
};
// Connecting and disconnecting walk this same table. Qt normalises `const QString&` to `QString`,
// so these texts match the declared signals.
const Senal senales[] = {
    {ZCGestorMensajes::Salida1, SIGNAL(sigOutput1(QString, int))},
    {ZCGestorMensajes::Salida2, SIGNAL(sigOutput2(QString, int))},
    {ZCGestorMensajes::SalidaErrores, SIGNAL(sigOutput3(QString, int))},
    {ZCGestorMensajes::SalidaDebug, SIGNAL(sigOutputDebug(QString, int))},
    {ZCGestorMensajes::SalidaDebugErrores, SIGNAL(sigOutputDebugErrorLog(QString, int))},
};

/// More of a day's log is not read.
constexpr qint64 maxBytesLeidos = 5 * 1024 * 1024;

QString LeeTodo(const QString& path)
{
    QFile fichero(path);
    return fichero.open(QIODevice::ReadOnly) ? QString::fromUtf8(fichero.readAll()) : QString();
}

} // namespace

ZCGestorMensajes* GetGestorMensajes()
{
    // Never destroyed: threads and static objects may still have something to say while the program ends.
    static auto* const gestor = new ZCGestorMensajes;
    return gestor;
}

void ZCGestorMensajes::Init(int mascara, const QString& remitente)
{
    const std::lock_guard cerrojo(m_mutex);
    m_mascara = mascara;
    m_remitente = remitente;
}

void ZCGestorMensajes::InitSalidaFichero(const QString& path, bool porDia, const QString& remitente)
{
    const std::lock_guard cerrojo(m_mutex);
    m_mascara = SalidaFichero;
    m_remitente = remitente;
    m_pathFichero = path;
    m_ficheroPorDia = porDia;
    // Both flags speak of the previous file: the new one has no torn line, and its first failure
    // must be told again.
    m_falloDicho = m_lineaCortada = false;
}

void ZCGestorMensajes::SetMascarasSinReceptor(int salida1, int salida2, int salida3)
{
    const std::lock_guard cerrojo(m_mutex);
    m_mascaraSinReceptor[0] = salida1;
    m_mascaraSinReceptor[1] = salida2;
    m_mascaraSinReceptor[2] = salida3;
}

void ZCGestorMensajes::Send(const QString& msg, ETipoMensaje tipo, unsigned int segundos)
{
    // The default mask and sender are copied under one lock, so they belong together even if
    // `Init` runs meanwhile. It must be released before `EnviaMsg`, which leads to methods that
    // take it again.
    std::unique_lock cerrojo(m_mutex);
    const int mascara = m_mascara;
    const QString remitente = m_remitente;
    cerrojo.unlock();
    EnviaMsg(mascara, msg, remitente, tipo, segundos);
}

void ZCGestorMensajes::Send(const QString& msg, const QString& remitente, ETipoMensaje tipo, unsigned int segundos)
{
    std::unique_lock cerrojo(m_mutex);
    const int mascara = m_mascara;
    cerrojo.unlock();
    EnviaMsg(mascara, msg, remitente, tipo, segundos);
}

void ZCGestorMensajes::Send(int mascara, const QString& msg, ETipoMensaje tipo, unsigned int segundos)
{
    std::unique_lock cerrojo(m_mutex);
    const QString remitente = m_remitente;
    cerrojo.unlock();
    EnviaMsg(mascara, msg, remitente, tipo, segundos);
}

void ZCGestorMensajes::Send(int mascara, const QString& msg, const QString& remitente, ETipoMensaje tipo,
                            unsigned int segundos)
{
    EnviaMsg(mascara, msg, remitente, tipo, segundos);
}

void ZCGestorMensajes::EnviaMsg(int mascara, const QString& msg, const QString& remitente, ETipoMensaje tipo,
                                unsigned int segundos)
{
    // The listener is asked as soon as the mask holds anything besides the debug outputs, and its
    // refusal drops the whole message. With 64 | 256 a refusal keeps it out of the debug error log
    // too; with 256 alone nobody is asked.
    if (mascara & ~(SalidaDebug | SalidaDebugErrores) && !OyenteDeMensajes::Oye(msg))
        return;
    Encamina(mascara, msg, remitente, tipo, segundos, false);
}

// `reenviado` marks the second pass and keeps unheard outputs from sending a message to each other
// without end. If output 1 is replaced by 32, output 2 by 16, and neither is heard, a message for
// 16 comes back here with 32 and ends on standard output.
void ZCGestorMensajes::Encamina(int mascara, const QString& msg, const QString& remitente, ETipoMensaje tipo,
                                unsigned int segundos, bool reenviado)
{
    // With mask 208 (16 + 64 + 128) and a receiver only on 16, `oidas` is 16 and `noOidas` is 64;
    // the 128 is in neither and is dropped.
    const int oidas = mascara & SalidasConReceptor();
    const int noOidas = mascara & salidasReencaminables & ~oidas;

    // On the GUI thread this returns when the box closes, so the remaining outputs get the message
    // only then.
    if (mascara & SalidaCaja)
        MensajeBox(msg, remitente, tipo, segundos);
    // A message that has been sent on already goes no further, but it is not lost either.
    if (mascara & SalidaEstandar || (reenviado && noOidas && noOidas == mascara))
        EscribeSalidaEstandar(msg);
    if (mascara & SalidaFichero)
        EscribeFichero(msg, remitente, tipo);

    // Takes an index into `m_mascaraSinReceptor`, where 0 or less means the default mask. The time
    // limit is not passed on, so a box reached this way stays until it is closed.
    const auto PorOtraSalida = [&](int i) {
        if (reenviado)
            return;
        std::unique_lock cerrojo(m_mutex);
        const int otra = m_mascaraSinReceptor[i] > 0 ? m_mascaraSinReceptor[i] : m_mascara;
        cerrojo.unlock();
        Encamina(otra, msg, remitente, tipo, 0, true);
    };
    // Each unheard output is sent on by itself: a message for 16 and 32, both unheard and both
    // without a substitute mask, goes through the default outputs twice.
    if (oidas & Salida1)
        emit sigOutput1(msg, tipo);
    else if (noOidas & Salida1)
        PorOtraSalida(0);
    if (oidas & Salida2)
        emit sigOutput2(msg, tipo);
    else if (noOidas & Salida2)
        PorOtraSalida(1);
    if (oidas & SalidaErrores)
        emit sigOutput3(msg, tipo);
    else if (noOidas & SalidaErrores)
        PorOtraSalida(2);

    if (oidas & SalidaDebug)
        emit sigOutputDebug(msg, tipo);
    // The signal has no parameter for the sender, so it goes into the text, on a line of its own
    // before the message.
    if (oidas & SalidaDebugErrores)
        emit sigOutputDebugErrorLog(remitente.isEmpty() ? msg : remitente + QLatin1String("\n\t") + msg, tipo);
}

// Adds no line break: a message that needs one must bring it.
void ZCGestorMensajes::EscribeSalidaEstandar(const QString& msg)
{
    const QByteArray texto = msg.toLocal8Bit();
    const std::lock_guard cerrojo(m_mutex);
    std::fwrite(texto.constData(), 1, size_t(texto.size()), stdout);
    std::fflush(stdout);
}

// Appends a record of type, time, sender and text, separated by tabs. The lock is held from
// choosing the path to the last flag, so records from different threads do not mix.
void ZCGestorMensajes::EscribeFichero(const QString& msg, const QString& remitente, ETipoMensaje tipo)
{
    const std::lock_guard cerrojo(m_mutex);
    const QString hora = QDateTime::currentDateTime().toString(Qt::ISODate);
    QByteArray linea = (QString::number(tipo) + QLatin1Char('\t') + hora + QLatin1Char('\t') + remitente +
                        QLatin1Char('\t') + msg + QLatin1Char('\n'))
                           .toUtf8();
    // The file still ends in half a record; the line break closes it, so that this record starts
    // on its own line.
    if (m_lineaCortada)
        linea.prepend('\n');

    // One write for each line, past any buffer: whoever else writes to the file cannot tear it.
    QFile fichero(PathDia(0, false));
    qint64 escritos = 0;
    if (!fichero.fileName().isEmpty() &&
        fichero.open(QIODevice::WriteOnly | QIODevice::Append | QIODevice::Unbuffered)) {
        // `n` starts at 1 only to enter the loop, which ends on a write of 0 or -1; `qMax` keeps
        // the -1 out of the sum. If 60 of 100 bytes are taken and the next write fails, `escritos`
        // stays at 60 and the line counts as torn.
        for (qint64 n = 1; n > 0 && escritos < linea.size(); escritos += qMax<qint64>(n, 0))
            n = fichero.write(linea.constData() + escritos, linea.size() - escritos);
    }
    // The line holds at least its tabs and line break, so a file that did not open, with 0 bytes
    // written, cannot pass for success.
    if (escritos == linea.size()) {
        m_lineaCortada = m_falloDicho = false;
        return;
    }
    // Stays set when a later attempt writes nothing, because the torn line is still the last in
    // the file.
    m_lineaCortada = m_lineaCortada || escritos > 0;
    // Told once until a write succeeds again. It goes straight to stderr: `Send` would wait for
    // the mutex held here.
    if (!m_falloDicho) {
        m_falloDicho = true;
        const QString aviso =
            tr("No se puede escribir en el fichero de mensajes %1: %2").arg(fichero.fileName(), fichero.errorString());
        std::fprintf(stderr, "%s\n", aviso.toLocal8Bit().constData());
    }
}

int ZCGestorMensajes::SalidasConReceptor() const
{
    const std::lock_guard cerrojo(m_mutex);
    int salidas = 0;
    for (const Receptor& receptor : m_receptores)
        salidas |= receptor.salida;
    return salidas;
}

// An output is noted as heard only when Qt has made the connection. Connecting the same slot twice
// gives two entries and two deliveries, unless `conexion` asks for unique ones. The slot is stored
// normalised, so that `DisconnectOutput` finds it however its text is spaced.
void ZCGestorMensajes::ConnectOutput(int mascara, QObject* receptor, const char* slot, Qt::ConnectionType conexion)
{
    for (const Senal& senal : senales) {
        if (!(mascara & senal.salida) || !connect(this, senal.senal, receptor, slot, conexion))
            continue;
        const std::lock_guard cerrojo(m_mutex);
        m_receptores.push_back({senal.salida, receptor, QMetaObject::normalizedSignature(slot)});
    }
    // Direct, so that the entries are gone before the receiver is, whichever thread destroys it;
    // unique, because this runs again for each call with the same receiver.
    if (mascara & salidasConSenal && receptor)
        connect(receptor, &QObject::destroyed, this, &ZCGestorMensajes::OlvidaReceptor,
                Qt::ConnectionType(Qt::DirectConnection | Qt::UniqueConnection));
}

// Removes entries only for outputs where Qt really undid something. The connection to `destroyed`
// stays, as the object may still receive other outputs.
void ZCGestorMensajes::DisconnectOutput(int mascara, QObject* quien, const char* slot)
{
    const QByteArray firma = QMetaObject::normalizedSignature(slot);
    for (const Senal& senal : senales) {
        // This undoes every connection to the slot, however often it was made.
        if (!(mascara & senal.salida) || !disconnect(this, senal.senal, quien, slot))
            continue;
        const std::lock_guard cerrojo(m_mutex);
        m_receptores.erase(std::remove_if(m_receptores.begin(), m_receptores.end(),
                                          [&](const Receptor& receptor) {
                                              return receptor.salida == senal.salida && receptor.objeto == quien &&
                                                     receptor.slot == firma;
                                          }),
                           m_receptores.end());
    }
}

// Without this an output would still count as heard after its receiver's end, and its messages
// would vanish instead of taking the substitute. Only the address is compared, since by now the
// object is being destroyed.
void ZCGestorMensajes::OlvidaReceptor(QObject* quien)
{
    const std::lock_guard cerrojo(m_mutex);
    m_receptores.erase(std::remove_if(m_receptores.begin(), m_receptores.end(),
                                      [&](const Receptor& receptor) { return receptor.objeto == quien; }),
                       m_receptores.end());
}

void ZCGestorMensajes::MensajeBox(const QString& msg, const QString& titulo, ETipoMensaje tipo, unsigned int segundos)
{
    if (tipo < Informacion || tipo > Tipo6)
        return;
    // Null without an application object and also with one that has no widgets; both cases end on
    // standard output.
    auto* const aplicacion = qobject_cast<QApplication*>(QCoreApplication::instance());
    if (!aplicacion) {
        EscribeSalidaEstandar(msg);
    } else if (QThread::currentThread() != aplicacion->thread()) {
        // Queued before the call is posted, so the call finds it. When several are posted, the
        // first may empty the queue and the others then have nothing to do.
        std::unique_lock cerrojo(m_mutex);
        m_cajas.push_back({msg, titulo, tipo, segundos});
        cerrojo.unlock();
        QMetaObject::invokeMethod(
            aplicacion, [this] { MuestraCajasPendientes(); }, Qt::QueuedConnection);
    } else {
        QWidget* const padre = QApplication::activeWindow();
        const auto muestra = tipo == Aviso     ? &ZCMessageBox::warning
                             : tipo == Critico ? &ZCMessageBox::critical
                                               : &ZCMessageBox::information;
        muestra(padre, titulo, msg, segundos, QMessageBox::Ok, QMessageBox::Ok);
    }
}

/// Shows what other threads have asked for one after the other, however many they are: a box runs an event loop, and
/// without this each would open inside the one before.
void ZCGestorMensajes::MuestraCajasPendientes()
{
    std::unique_lock cerrojo(m_mutex);
    // An open box runs an event loop, which can deliver another posted call here. That call
    // leaves, and the loop already running takes the new box.
    if (m_mostrandoCajas)
        return;
    m_mostrandoCajas = true;
    while (!m_cajas.empty()) {
        // Copied and removed before unlocking, because other threads may add to the queue while
        // the box is open.
        const Caja caja = m_cajas.front();
        m_cajas.pop_front();
        cerrojo.unlock();
        MensajeBox(caja.msg, caja.szTitulo, caja.tipo, caja.segundos);
        cerrojo.lock();
    }
    // The lock is held since the queue was found empty. A box added later comes with its own
    // posted call, which finds the flag cleared.
    m_mostrandoCajas = false;
}

/// The path of a day's log. The marker for the date is replaced with one file a day, or always.
QString ZCGestorMensajes::PathDia(int dias, bool siempre) const
{
    // The caller must hold `m_mutex`. A path without the marker comes back unchanged, whatever the
    // day.
    return siempre || m_ficheroPorDia
               ? QString(m_pathFichero)
                     .replace(QLatin1String("%1"),
                              QDate::currentDate().addDays(dias).toString(QStringLiteral("yyMMdd")))
               : m_pathFichero;
}

QString ZCGestorMensajes::GetPathFileHoy() const { return GetPathFileDia(0); }

QString ZCGestorMensajes::GetPathFileDia(int dias) const
{
    const std::lock_guard cerrojo(m_mutex);
    // For today this is the very file that `EscribeFichero` writes; for other days the marker is
    // filled in even without one file a day.
    return PathDia(dias, dias != 0);
}

QString ZCGestorMensajes::ReadFile() const
{
    // Held while reading, so that no record of this process is caught half written.
    const std::lock_guard cerrojo(m_mutex);
    return LeeTodo(PathDia(0, false));
}

QString ZCGestorMensajes::ReadFileDia(int dias) const
{
    const std::lock_guard cerrojo(m_mutex);
    QFile fichero(PathDia(dias, dias != 0));
    if (!fichero.open(QIODevice::ReadOnly))
        return QString();
    // A file of 6 MiB has 1 MiB too much: reading starts there and takes the last 5 MiB.
    const qint64 sobran = fichero.size() - maxBytesLeidos;
    if (sobran <= 0)
        return QString::fromUtf8(fichero.readAll());

    fichero.seek(sobran);
    const QByteArray final = fichero.read(maxBytesLeidos);
    // Reading probably began inside a record, so the text up to the first line break is dropped.
    // The break itself is kept, as it ends the warning put in front.
    const int lf = final.indexOf('\n');
    if (lf < 0)
        return QString::fromUtf8(final);
    const QString aviso = tr("Error cargando mensajes del servidor. Tamaño excesivo, no se han descargado todos.");
    // Has the same four fields as a record from `EscribeFichero`, so whoever splits the log by
    // tabs can treat it alike.
    return QStringLiteral("0\t%1\t%2\t%3")
               .arg(QDate::currentDate().addDays(dias).toString(Qt::ISODate), tr("Error"), aviso) +
           QString::fromUtf8(final.mid(lf));
}

void SendMensajeError(const QString& msg, ZCGestorMensajes::ETipoMensaje tipo)
{
    GetGestorMensajes()->Send(ZCGestorMensajes::SalidaErrores, msg, QObject::tr("Error"), tipo);
}

void SendMensajeErrorSocket(const QString& servidor, const QString& operacion)
{
    // Turns `//ana:abc@host:80` into `//ana@host:80`, for both the user's message and the log.
    static const QRegularExpression reglaPassword(QStringLiteral("(//[^/@:]*):[^/@]*@"));
    const QString sinPassword = QString(servidor).replace(reglaPassword, QStringLiteral("\\1@"));
    GetGestorMensajes()->Send(ZCGestorMensajes::SalidaErrores,
                              QObject::tr("Error de comunicación con %1. Inténtelo otra vez.").arg(sinPassword),
                              ZCGestorMensajes::Aviso);
    // The empty sender is given on purpose: the overload without one would put the program's
    // default sender before the text.
    GetGestorMensajes()->Send(ZCGestorMensajes::SalidaDebugErrores,
                              QObject::tr("Error de comunicación con %1. Operación: %2").arg(sinPassword, operacion),
                              QString(), ZCGestorMensajes::Aviso);
}

void SendMensajeErrorZatp(const QString& funcion, unsigned short error, ZCGestorMensajes::ETipoMensaje tipo)
{
    // All three texts go into one `arg` call, so a "%2" inside the function's name is not taken
    // for a place to fill.
    const QString msg =
        QObject::tr("Función: %1. Error %2: %3").arg(funcion, QString::number(error), GetDescripcionErrorZatp(error));
    GetGestorMensajes()->Send(ZCGestorMensajes::SalidaDebugErrores, msg, QString(), tipo);
}

void SendMensajeErrorZatp(const ZCIdentificadorPrimario& idObjeto, const QString& funcion, unsigned short error,
                          ZCGestorMensajes::ETipoMensaje tipo)
{
    // The user gets just the phrase; object, function and code go to the debug error log below,
    // for this error as for the others.
    if (error == ErrorZatp::errorTestigoEnganche)
        GetGestorMensajes()->Send(ZCGestorMensajes::SalidaErrores, GetFraseErrorZatp(error));
    const QString msg = QObject::tr("%1. Función: %2. Error %3: %4")
                            .arg(idObjeto.GetTexto(), funcion, QString::number(error), GetDescripcionErrorZatp(error));
    GetGestorMensajes()->Send(ZCGestorMensajes::SalidaDebugErrores, msg, QString(), tipo);
}
