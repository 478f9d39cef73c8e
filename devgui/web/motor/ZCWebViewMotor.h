#pragma once

#include "devgui/web/ZCWebView.h"

#include <QWebView>

class PaginaEditada;
class QComboBox;
class QMenu;
class QNetworkAccessManager;
class QPrinter;
class QSplitter;
class QToolBar;
class QWebInspector;
class ZCDownloadManagerDlg;
class ZCProgressLineEdit;

/// The page with its engine. It is no class of its own to Qt and to scripts, for which it is a ZCWebView. All views
/// share one network access manager and the settings of the engine. What it has to tell while it loads goes to the
/// status line.
class ZCWebViewMotor : public ZCWebView
{
public:
    ZCWebViewMotor(bool toolbar, bool inspector, QWidget* padre);
    ~ZCWebViewMotor() override;

    /// Takes over the browser's settings.
    static void LoadGlobalSettings();
    static QNetworkAccessManager* GetNetworkAccessManager();
    /// The one window of downloads; made at the first call, and again when it went with its main window.
    static ZCDownloadManagerDlg* GetDownloadManager();
    /// What the engine leaves to other programs.
    static bool EsPdfLocal(const QUrl&);
    /// What was declined before is asked anew.
    static void OlvidaRespuestas();

    void load(const QUrl&) override;
    void MuestraOEnlaza(const QUrl&) override;
    void EditaHtml(const QString& html) override;
    void SetEditable(bool) override;
    QList<QAction*> GetAtrasYAdelante() override;
    bool hasPageFocus() const override;
    QWebView* GetWebView() override { return m_pWebView; }
    /// In place of its own, which goes.
    void SetPagina(QWebPage*);

    int linkDelegationPolicy() override;
    void setLinkDelegationPolicy(int nDelega) override;
    bool isToolBarVisible() override;
    void showToolBar() override;
    void hideToolBar() override;
    void back() override;
    void forward() override;
    void reload() override;
    void stop() override;
    void print(QString szPrinterName, bool bHighResolution) override;
    QString sourceCode() override;
    void setSourceCode(QString szHtml, QString szUrlBase = QString()) override;
    QString selectedText() override;
    QString title() override;
    QString url() override;
    double zoomFactor() override;
    void setZoomFactor(double dFactor) override;
    double textSizeMultiplier() override;
    void setTextSizeMultiplier(double dMult) override;

protected:
    void onUrlFromCombo(QString szUrl) override;
    void onComboEditTextChanged(QString szText) override;
    void onLoadStarted() override;
    void onLoadProgress(int nProgress) override;
    void onLoadFinished(bool bOK) override;
    void onStatusBarMessage(QString szText) override;
    void onDownloadRequested(QNetworkRequest request) override;
    void onHandleUnsupportedContent(QNetworkReply* pReply) override;
    void onGo() override;
    void onGoHome() override;
    void onGoFirst() override;
    void onPrint() override;
    void onPrintPreview() override;
    void onConfig() override;
    void onVerDescargas() override;

private:
    void PopulateToolBar();
    void SetEnabledPrinting(bool activo);
    void PonProgreso(int progreso);
    void MuestraError(QNetworkReply* respuesta);
    void Imprime(QPrinter*);

    static QUrl m_urlHome;

    QUrl m_urlFirst;      ///< the first page of this view
    bool m_yendo = false; ///< to the address that has just been typed
    QAction* m_pActionGo = nullptr;
    QAction* m_pActionPrint = nullptr;
    QAction* m_pActionPrintPreview = nullptr;
    QMenu* m_pMenuHerramientas = nullptr;
    QToolBar* m_pToolBar = nullptr;
    QComboBox* m_pComboUrl = nullptr;
    ZCProgressLineEdit* m_pLineEdit = nullptr;
    QWebView* m_pWebView = nullptr;
    PaginaEditada* m_editada = nullptr; ///< since somebody writes here
    QSplitter* m_pSplitter = nullptr;
    QWebInspector* m_pInspector = nullptr;
};
