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

    void Init(int nMascara, const QString& szRemitente);
    /// From now on messages go to a log file by default. With `bPorDia` the path holds a "%1" for the date (yyMMdd).
    void InitSalidaFichero(const QString& szPath, bool bPorDia, const QString& szRemitente);
    /// Where messages for the outputs 1, 2 and 3 go while nobody listens there; 0 means the default outputs.
    void SetMascarasSinReceptor(int nSalida1, int nSalida2, int nSalida3);

    /// `nSegundos` is the time after which a message box closes itself; with 0 it stays.
    void EnviaMsg(int nMascara, const QString& szMsg, const QString& szRemitente, ETipoMensaje nTipo,
                  unsigned int nSegundos);
    void Send(const QString& szMsg, ETipoMensaje nTipo = Informacion, unsigned int nSegundos = 0);
    void Send(const QString& szMsg, const QString& szRemitente, ETipoMensaje nTipo = Informacion,
              unsigned int nSegundos = 0);
    void Send(int nMascara, const QString& szMsg, ETipoMensaje nTipo = Informacion, unsigned int nSegundos = 0);
    void Send(int nMascara, const QString& szMsg, const QString& szRemitente, ETipoMensaje nTipo = Informacion,
              unsigned int nSegundos = 0);

    /// Connects the signals of the outputs 16 to 256 in the mask to a slot `(const QString&, int)` given as
    /// `SLOT(...)`. Only outputs connected here count as heard.
    void ConnectOutput(int nMascara, QObject* pReceptor, const char* pszSlot,
                       Qt::ConnectionType nConexion = Qt::AutoConnection);
    void DisconnectOutput(int nMascara, QObject* pReceptor, const char* pszSlot);

    /// Shows a message box and returns when it closes. Off the GUI thread it is handed over and the call returns at
    /// once; without a GUI the text goes to standard output.
    void MensajeBox(const QString& szMsg, const QString& szTitulo, ETipoMensaje nTipo, unsigned int nSegundos);

    QString GetPathFileHoy() const;
    /// The log file of the day that many days from today, negative for the past.
    QString GetPathFileDia(int nDias) const;
    /// The whole log, today's with one file a day.
    QString ReadFile() const;
    /// The last 5 MiB of a day's log.
    QString ReadFileDia(int nDias) const;

signals:
    void sigOutput1(const QString& szMsg, int nTipoMsg);
    void sigOutput2(const QString& szMsg, int nTipoMsg);
    void sigOutput3(const QString& szMsg, int nTipoMsg);
    void sigOutputDebug(const QString& szMsg, int nTipoMsg);
    void sigOutputDebugErrorLog(const QString& szMsg, int nTipoMsg);

private:
    friend ZCGestorMensajes* GetGestorMensajes();
    ZCGestorMensajes() = default;

    struct Receptor
    {
        int nSalida;
        const QObject* pObjeto;
        QByteArray szSlot;
    };
    struct Caja
    {
        QString szMsg, szTitulo;
        ETipoMensaje nTipo;
        unsigned int nSegundos;
    };

    void Encamina(int nMascara, const QString& szMsg, const QString& szRemitente, ETipoMensaje nTipo,
                  unsigned int nSegundos, bool bReenviado);
    void EscribeSalidaEstandar(const QString& szMsg);
    void EscribeFichero(const QString& szMsg, const QString& szRemitente, ETipoMensaje nTipo);
    void MuestraCajasPendientes();
    int SalidasConReceptor() const;
    void OlvidaReceptor(QObject* pReceptor);
    QString PathDia(int nDias, bool bSiempre) const;

    /// Guards everything below, standard output and the log file. Never held while a box is shown or a signal sent.
    mutable std::mutex m_mutex;
    int m_nMascara = SalidaEstandar;
    int m_anMascaraSinReceptor[3] = {0, 0, 0};
    QString m_szRemitente;
    QString m_szPathFichero;
    bool m_bFicheroPorDia = false;
    bool m_bFalloDicho = false;   ///< the log cannot be written and this has been said
    bool m_bLineaCortada = false; ///< the disk took only a part of the last line
    std::vector<Receptor> m_aReceptores;
    std::deque<Caja> m_aCajas; ///< boxes that other threads have asked for
    bool m_bMostrandoCajas = false;
};

ZCGestorMensajes* GetGestorMensajes();

/// An error for the user: output 3, with the sender "Error".
void SendMensajeError(const QString& szMsg, ZCGestorMensajes::ETipoMensaje nTipo = ZCGestorMensajes::Aviso);
/// A failed exchange with a server, or with another peer: output 3 and the debug error log.
void SendMensajeErrorSocket(const QString& szServidor, const QString& szOperacion);
/// An error code that a server has answered: the debug error log.
void SendMensajeErrorZatp(const QString& szFuncion, unsigned short nError,
                          ZCGestorMensajes::ETipoMensaje nTipo = ZCGestorMensajes::Aviso);
/// The same for a call about one object. A session that is no longer valid is also told on output 3.
void SendMensajeErrorZatp(const ZCIdentificadorPrimario& idObjeto, const QString& szFuncion, unsigned short nError,
                          ZCGestorMensajes::ETipoMensaje nTipo = ZCGestorMensajes::Aviso);
