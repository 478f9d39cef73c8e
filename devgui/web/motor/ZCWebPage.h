#pragma once

#include <QPointer>
#include <QWebPage>

class QMenu;
class ZCWebView;

/// The engine knows the commands of its context menu in English only.
void PonTextosDeMenu(QWebPage*);
/// For a menu inside that.
void PonTituloDeMenu(QMenu*);

/// A page whose links into a window of their own open in the same view.
class ZCWebPage : public QWebPage
{
    Q_OBJECT
public:
    explicit ZCWebPage(ZCWebView* view);

    bool extension(Extension, const ExtensionOption*, ExtensionReturn*) override;
    /// Whether the last load has become a download, so that the page before it is still there.
    bool EsDescarga() const { return m_descarga; }

protected:
    bool acceptNavigationRequest(QWebFrame*, const QNetworkRequest&, NavigationType) override;
    QWebPage* createWindow(WebWindowType) override;

private:
    QPointer<ZCWebView> m_vista;
    bool m_descarga = false;
};
