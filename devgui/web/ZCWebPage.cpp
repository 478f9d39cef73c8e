#include "devgui/web/ZCWebPage.h"

#include "devgui/web/ZCWebView.h"

#include <QNetworkRequest>
#include <QPointer>

namespace {

/// Lives as long as it takes to learn where a link leads.
class PaginaDePaso : public QWebPage
{
public:
    explicit PaginaDePaso(ZCWebView* vista) : m_vista(vista) {}

protected:
    bool acceptNavigationRequest(QWebFrame*, const QNetworkRequest& peticion, NavigationType) override
    {
        if (m_vista && !m_hecho)
            m_vista->load(peticion.url());
        m_hecho = true;
        deleteLater();
        return false;
    }

private:
    QPointer<ZCWebView> m_vista;
    bool m_hecho = false;
};

} // namespace

ZCWebPage::ZCWebPage(ZCWebView* view) : QWebPage(view), m_vista(view) {}

// Whether scripts may open windows is the engine's setting, and has been asked.
QWebPage* ZCWebPage::createWindow(WebWindowType) { return isContentEditable() ? nullptr : new PaginaDePaso(m_vista); }

#include "moc_ZCWebPage.cpp"
