#pragma once

#include <QObject>
#include <QString>

#include <deque>
#include <mutex>
#include <vector>

class ZCIdentificadorPrimario;

/// The one way by which the system tells something to a user, a log or a developer. The caller names the outputs by a
/// bit mask; without one the program's default outputs are taken (standard output until `Init` or
/// `InitSalidaFichero`). Any thread may send: message boxes are always shown by the GUI thread.
class ZCGestorMensajes : public QObject
{
    Q_OBJECT
public:
    /// Chooses the icon of a message box. Types above `Critico` are shown like information.
    enum ETipoMensaje : int { Informacion = 0, Aviso = 1, Critico = 2, Tipo3, Tipo4, Tipo5, Tipo6 };

    /// The bits of an output mask.
    enum ESalida {
        SalidaCaja = 1,
        SalidaEstandar = 2,
        SalidaFichero = 4,
        Salida1 = 16,
        Salida2 = 32,
        SalidaErrores = 64,      ///< output 3
        SalidaDebug = 128,       ///< dropped when nobody listens
        SalidaDebugErrores = 256 ///< dropped when nobody listens
    };

    void Init(int mascara, const QString& remitente);
    /// From now on messages go to a log file by default. With `porDia` the path holds a "%1" for the date (yyMMdd).
    void InitSalidaFichero(const QString& path, bool porDia, const QString& remitente);
    /// Where messages for the outputs 1, 2 and 3 go while nobody listens there; 0 means the default outputs.
    void SetMascarasSinReceptor(int salida1, int salida2, int salida3);

    /// `segundos` is the time after which a message box closes itself; with 0 it stays.
    void EnviaMsg(int mascara, const QString& msg, const QString& remitente, ETipoMensaje tipo, unsigned int segundos);
    void Send(const QString& msg, ETipoMensaje tipo = Informacion, unsigned int segundos = 0);
    void Send(const QString& msg, const QString& remitente, ETipoMensaje tipo = Informacion, unsigned int segundos = 0);
    void Send(int mascara, const QString& msg, ETipoMensaje tipo = Informacion, unsigned int segundos = 0);
    void Send(int mascara, const QString& msg, const QString& remitente, ETipoMensaje tipo = Informacion,
              unsigned int segundos = 0);

    /// Connects the signals of the outputs 16 to 256 in the mask to a slot `(const QString&, int)` given as
    /// `SLOT(...)`. Only outputs connected here count as heard.
    void ConnectOutput(int mascara, QObject* receptor, const char* slot,
                       Qt::ConnectionType conexion = Qt::AutoConnection);
    void DisconnectOutput(int mascara, QObject* receptor, const char* slot);

    /// Shows a message box and returns when it closes. Off the GUI thread it is handed over and the call returns at
    /// once; without a GUI the text goes to standard output.
    void MensajeBox(const QString& msg, const QString& titulo, ETipoMensaje tipo, unsigned int segundos);

    QString GetPathFileHoy() const;
    /// The log file of the day that many days from today, negative for the past.
    QString GetPathFileDia(int dias) const;
    /// The whole log, today's with one file a day.
    QString ReadFile() const;
    /// The last 5 MiB of a day's log.
    QString ReadFileDia(int dias) const;

signals:
    void sigOutput1(const QString& msg, int tipoMsg);
    void sigOutput2(const QString& msg, int tipoMsg);
    void sigOutput3(const QString& msg, int tipoMsg);
    void sigOutputDebug(const QString& msg, int tipoMsg);
    void sigOutputDebugErrorLog(const QString& msg, int tipoMsg);

private:
    friend ZCGestorMensajes* GetGestorMensajes();
    ZCGestorMensajes() = default;

    struct Receptor
    {
        int salida;
        const QObject* objeto;
        QByteArray slot;
    };
    struct Caja
    {
        QString msg, szTitulo;
        ETipoMensaje tipo;
        unsigned int segundos;
    };

    void Encamina(int mascara, const QString& msg, const QString& remitente, ETipoMensaje tipo, unsigned int segundos,
                  bool reenviado);
    void EscribeSalidaEstandar(const QString& msg);
    void EscribeFichero(const QString& msg, const QString& remitente, ETipoMensaje tipo);
    void MuestraCajasPendientes();
    int SalidasConReceptor() const;
    void OlvidaReceptor(QObject* receptor);
    QString PathDia(int dias, bool siempre) const;

    /// Guards everything below, standard output and the log file. Never held while a box is shown or a signal sent.
    mutable std::mutex m_mutex;
    int m_mascara = SalidaEstandar;
    int m_mascaraSinReceptor[3] = {0, 0, 0};
    QString m_remitente;
    QString m_pathFichero;
    bool m_ficheroPorDia = false;
    bool m_falloDicho = false;   ///< the log cannot be written and this has been said
    bool m_lineaCortada = false; ///< the disk took only a part of the last line
    std::vector<Receptor> m_receptores;
    std::deque<Caja> m_cajas; ///< boxes that other threads have asked for
    bool m_mostrandoCajas = false;
};

ZCGestorMensajes* GetGestorMensajes();

/// An error for the user: output 3, with the sender "Error".
void SendMensajeError(const QString& msg, ZCGestorMensajes::ETipoMensaje tipo = ZCGestorMensajes::Aviso);
/// A failed exchange with a server, or with another peer: output 3 and the debug error log.
void SendMensajeErrorSocket(const QString& servidor, const QString& operacion);
/// An error code that a server has answered: the debug error log.
void SendMensajeErrorZatp(const QString& funcion, unsigned short error,
                          ZCGestorMensajes::ETipoMensaje tipo = ZCGestorMensajes::Aviso);
/// The same for a call about one object. A session that is no longer valid is also told on output 3.
void SendMensajeErrorZatp(const ZCIdentificadorPrimario& idObjeto, const QString& funcion, unsigned short error,
                          ZCGestorMensajes::ETipoMensaje tipo = ZCGestorMensajes::Aviso);
