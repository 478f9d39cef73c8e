#pragma once

#include <QUrl>
#include <QWidget>

class QAction;
class QComboBox;
class QMenu;
class QNetworkAccessManager;
class QNetworkReply;
class QNetworkRequest;
class QPrinter;
class QSplitter;
class QToolBar;
class QToolButton;
class QWebInspector;
class QWebPage;
class QWebView;
class ZCDownloadManagerDlg;
class ZCProgressLineEdit;

/// A page of the web with an address box, its menus and, when wanted, the inspector. All views share one network access
/// manager and the settings of the engine. What it has to tell while it loads goes to the status line. Linking the
/// engine is cheap, the first view is not: make one only to show it. Scripts use its slots.
class ZCWebView : public QWidget
{
    Q_OBJECT
    Q_PROPERTY(bool focus READ hasPageFocus)
public:
    enum LinkDelegationPolicy { DontDelegateLinks = 0, DelegateExternalLinks = 1, DelegateAllLinks = 2 };
    Q_ENUM(LinkDelegationPolicy)

    ZCWebView(bool toolbar, bool inspector, QWidget* padre);
    ~ZCWebView() override;

    /// Takes over the browser's settings.
    static void LoadGlobalSettings();
    static QNetworkAccessManager* GetNetworkAccessManager();
    /// The one window of downloads; made at the first call, and again when it went with its main window.
    static ZCDownloadManagerDlg* GetDownloadManager();
    /// The address that somebody means who types this.
    static QUrl GeneraUrlOk(const QString& texto);

    void load(const QUrl& url);
    /// The same, but for what another program would show: that opens when somebody clicks its name.
    void MuestraOEnlaza(const QUrl& url);
    /// What the engine leaves to other programs.
    static bool EsPdfLocal(const QUrl&);
    /// What was declined before is asked anew.
    static void OlvidaRespuestas();
    QToolButton* createToolButtonMenuZoom(const QString& texto);
    void SetEnabledPrinting(bool activo);
    bool hasPageFocus() const;
    QWebView* GetWebView() const { return m_pWebView; }
    /// In place of its own, which goes.
    void SetPagina(QWebPage*);

    QUrl m_urlFirst; ///< the first page of this view

signals:
    void linkClicked(QUrl url);
    void loadStarted();
    void loadProgress(int nProgress);
    void loadFinished(bool bOK);
    void urlChanged(QUrl url);
    void fontSizeChanged(double dSize);
    void contentsChanged();

protected slots:
    void onUrlFromCombo(QString szUrl);
    void onComboEditTextChanged(QString szText);
    void onLoadStarted();
    void onLoadProgress(int nProgress);
    void onLoadFinished(bool bOK);
    void onStatusBarMessage(QString szText);
    void onDownloadRequested(QNetworkRequest request);
    void onHandleUnsupportedContent(QNetworkReply* pReply);
    void onGo();
    void onGoHome();
    void onGoFirst();
    void onPrint();
    void onPrintPreview();
    void onConfig();
    void onFontSizeAumentar();
    void onFontSizeNormal();
    void onFontSizeReducir();
    void onVerDescargas();
    void onVerCodigoFuente();

public slots:
    int linkDelegationPolicy();
    void setLinkDelegationPolicy(int nDelega);
    bool isToolBarVisible();
    void showToolBar();
    void hideToolBar();
    void load(QString szUrl);
    void back();
    void forward();
    void reload();
    void stop();
    void print();
    /// On the printer of that name, without a dialog.
    void print(QString szPrinterName, bool bHighResolution = false);
    void printPreview();
    QString sourceCode();
    void setSourceCode(QString szHtml, QString szUrlBase = QString());
    QString selectedText();
    QString title();
    QString url();
    double zoomFactor();
    void setZoomFactor(double dFactor);
    double textSizeMultiplier();
    void setTextSizeMultiplier(double dMult);

private:
    void PopulateToolBar();
    void PonFuente(double factor);
    void PonProgreso(int progreso);
    void MuestraError(QNetworkReply* respuesta);
    void Imprime(QPrinter*);

    static QUrl m_urlHome;

    bool m_yendo = false; ///< to the address that has just been typed
    QAction* m_pActionGo = nullptr;
    QAction* m_pActionPrint = nullptr;
    QAction* m_pActionPrintPreview = nullptr;
    QMenu* m_pMenuFuente = nullptr;
    QMenu* m_pMenuHerramientas = nullptr;
    QToolBar* m_pToolBar = nullptr;
    QComboBox* m_pComboUrl = nullptr;
    ZCProgressLineEdit* m_pLineEdit = nullptr;
    QWebView* m_pWebView = nullptr;
    QSplitter* m_pSplitter = nullptr;
    QWebInspector* m_pInspector = nullptr;
};
