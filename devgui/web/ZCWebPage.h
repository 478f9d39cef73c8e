#pragma once

#include <QPointer>
#include <QWebPage>

class ZCWebView;

/// A page whose links into a window of their own open in the same view.
class ZCWebPage : public QWebPage
{
    Q_OBJECT
public:
    explicit ZCWebPage(ZCWebView* view);

protected:
    QWebPage* createWindow(WebWindowType) override;

private:
    QPointer<ZCWebView> m_vista;
};
