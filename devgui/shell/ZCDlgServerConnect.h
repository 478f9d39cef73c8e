#pragma once

#include "core/script/ZSysInfo.h"

#include <QDialog>
#include <QStringList>

class QComboBox;
class QLabel;
class QLineEdit;
class QNetworkReply;
class QProgressBar;
class QPushButton;
class QStatusBar;
class ZCQuickWidget;
class ZCSitio;

/// Asks for a server, a user and a password until a session is open or the user gives up. Instead of the form it shows
/// a QML page when the application object names one; pages see the dialog as `theLogin`. A program derives its own and
/// connects in `doConectar`.
class ZCDlgServerConnect : public QDialog
{
    Q_OBJECT
public:
    /// What pages compare `errorConnect()` with.
    enum ConnectError {
        ErrorSocket = 1,
        ErrorUserPassword = 5,
        ErrorAlreadyExists = 8,
        ErrorOutdatedBrowser = 42,
        ErrorDifferentBrowserVersion = 43,
        ErrorUserBlocked = 46
    };
    Q_ENUM(ConnectError)

    ZCDlgServerConnect(const QString& szAplicacion, const QString& szServidor, const QString& szUsuario,
                       QWidget* parent);
    /// For the registration of the QML type only.
    ZCDlgServerConnect();
    ~ZCDlgServerConnect() override;

    // What was entered, without surrounding blanks. The server has a protocol.
    QString& GetServer();
    QString& GetUser();
    QString& GetPassword();

    void SetMensaje(const QString& szMensaje);
    void setControlesEnabled(bool bEnabled);
    void SetServidores(const QStringList& servidores);

    /// Opens the session and notes it in `m_szSesion`. 0, or a code of the protocol. Events may run meanwhile.
    virtual quint16 doConectar();

    QString m_szSesion;

public slots:
    /// Tries to sign in; the dialog closes when that succeeds.
    void accept() override;
    /// During an attempt it is given up first.
    void reject() override;

    // For pages
    QString setServer(QString szServer);
    QString server() const { return m_szServidor; }
    void setUser(QString szUser) { m_szUsuario = szUser; }
    QString user() const { return m_szUsuario; }
    void setPassword(QString szPassword) { m_szPassword = szPassword; }
    int errorConnect() const { return m_nErrorConnect; }
    QString errorText() const { return m_szErrorConnect; }
    QStringList servers() const { return m_listServidores; }
    void setWindowTitle(QString szTitle);
    void setWindowIcon(QString szIcon);
    void setLocale(QString szLocale);
    QObject* sslInfo(QString szServer);
    bool addSslException(QString szServer);
    bool isSslException(QString szServer);
    QObject* sysInfo();
    QString applicationDirPath() const;

protected slots:
    void onLinkActivated(QString szLink);
    void OnDownloadFinishedImage(QNetworkReply* pReply);

protected:
    // Null while a page is shown
    QComboBox* m_pComboServidor = nullptr;
    QLineEdit* m_pEditUsuario = nullptr;
    QLineEdit* m_pEditPassword = nullptr;
    QLabel* m_pLabelMensaje = nullptr;
    QProgressBar* m_pProgressBar = nullptr;
    QStatusBar* m_pStatusBar = nullptr;
    QPushButton* m_pButtonConectar = nullptr;
    QPushButton* m_pButtonCancelar = nullptr;
    QLabel* m_pLabelImagen = nullptr;

    bool m_abandonado = false;    ///< the user gave up during the attempt: nobody is signed in
    bool m_bServidorFijo = false; ///< the server cannot be chosen
    QStringList m_listServidores;
    QString m_szAplicacion;
    QString m_szServidor;
    QString m_szUsuario;
    QString m_szPassword;
    QList<ZCSitio*> m_listSitios; ///< owned
    ZCQuickWidget* m_pQmlView = nullptr;
    quint16 m_nErrorConnect = 0;
    QString m_szErrorConnect;
    ZSysInfo m_sysInfo;

private:
    void InitControles();
    void AseguraBarra();
    /// "Conectar" needs a server.
    void ActualizaConectar();
    /// False when the page is no good.
    bool InitPagina(const QString& pagina);
    void DescargarImage(const QString& szPath);
    void SetOcupado(bool ocupado);
    QString TextoError(quint16 nError) const;

    bool m_conectando = false;
};
