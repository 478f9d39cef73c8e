#pragma once

#include <QNetworkRequest>
#include <QUrl>
#include <QWidget>

class QNetworkReply;
class QToolButton;

/// A page of the web, as forms, tabs, editors and scripts know it. The engine that shows it takes long to load, so it
/// stands in a library of its own (`motor`), which comes with the first page. Scripts use the slots.
class ZCWebView : public QWidget
{
    Q_OBJECT
    Q_PROPERTY(bool focus READ hasPageFocus)
public:
    enum LinkDelegationPolicy { DontDelegateLinks = 0, DelegateExternalLinks = 1, DelegateAllLinks = 2 };
    Q_ENUM(LinkDelegationPolicy)

    /// With its address box and menus, and the inspector beside it, when wanted. Where the engine is missing the page
    /// says so, and its slots do nothing.
    static ZCWebView* Crea(bool toolbar, bool inspector, QWidget* padre);
    /// The address that somebody means who types this.
    static QUrl GeneraUrlOk(const QString& texto);

    virtual void load(const QUrl&) {}
    /// The same, but for what another program would show: that opens when somebody clicks its name.
    virtual void MuestraOEnlaza(const QUrl&) {}
    /// Shows this to somebody who writes in it: nothing in it runs, and nothing leads away from it.
    virtual void EditaHtml(const QString&) {}
    virtual void SetEditable(bool) {}
    virtual QList<QAction*> GetAtrasYAdelante() { return {}; }
    /// Pages that say nothing of colours count on it, also on dark desktops.
    void PonPapelBlanco();
    QToolButton* createToolButtonMenuZoom(const QString& texto);
    virtual bool hasPageFocus() const { return hasFocus(); }
    /// What gets the keys and the mouse.
    virtual QWidget* GetWebView() { return this; }

signals:
    void linkClicked(QUrl url);
    void loadStarted();
    void loadProgress(int nProgress);
    void loadFinished(bool bOK);
    void urlChanged(QUrl url);
    void fontSizeChanged(double dSize);
    void contentsChanged();

protected slots:
    virtual void onUrlFromCombo(QString) {}
    virtual void onComboEditTextChanged(QString) {}
    virtual void onLoadStarted() {}
    virtual void onLoadProgress(int) {}
    virtual void onLoadFinished(bool) {}
    virtual void onStatusBarMessage(QString) {}
    virtual void onDownloadRequested(QNetworkRequest) {}
    virtual void onHandleUnsupportedContent(QNetworkReply*) {}
    virtual void onGo() {}
    virtual void onGoHome() {}
    virtual void onGoFirst() {}
    virtual void onPrint() {}
    virtual void onPrintPreview() {}
    virtual void onConfig() {}
    void onFontSizeAumentar();
    void onFontSizeNormal();
    void onFontSizeReducir();
    virtual void onVerDescargas() {}
    void onVerCodigoFuente();

public slots:
    virtual int linkDelegationPolicy() { return DontDelegateLinks; }
    virtual void setLinkDelegationPolicy(int) {}
    virtual bool isToolBarVisible() { return false; }
    virtual void showToolBar() {}
    virtual void hideToolBar() {}
    void load(QString szUrl);
    virtual void back() {}
    virtual void forward() {}
    virtual void reload() {}
    virtual void stop() {}
    void print();
    /// On the printer of that name, without a dialog.
    virtual void print(QString, bool = false) {}
    void printPreview();
    virtual QString sourceCode() { return {}; }
    virtual void setSourceCode(QString, QString = QString()) {}
    virtual QString selectedText() { return {}; }
    virtual QString title() { return {}; }
    virtual QString url() { return {}; }
    virtual double zoomFactor() { return 1; }
    virtual void setZoomFactor(double) {}
    virtual double textSizeMultiplier() { return 1; }
    virtual void setTextSizeMultiplier(double) {}

protected:
    explicit ZCWebView(QWidget* padre) : QWidget(padre) {}

private:
    void PonFuente(double factor);
};
