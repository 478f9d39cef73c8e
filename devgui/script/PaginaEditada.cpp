#include "devgui/script/PaginaEditada.h"

#include "devgui/web/ZCWebView.h"

#include <QPalette>
#include <QScopedValueRollback>
#include <QWebFrame>
#include <QWebSettings>

PaginaEditada::PaginaEditada(QObject* parent) : QWebPage(parent)
{
    for (QWebSettings::WebAttribute cual : {QWebSettings::JavascriptEnabled, QWebSettings::PluginsEnabled,
                                            QWebSettings::JavaEnabled, QWebSettings::LocalContentCanAccessRemoteUrls})
        settings()->setAttribute(cual, false);
    settings()->setAttribute(QWebSettings::DeveloperExtrasEnabled, true);
    // A page that says nothing of colours counts on white paper.
    QPalette papel;
    papel.setColor(QPalette::Base, Qt::white);
    papel.setColor(QPalette::Text, Qt::black);
    setPalette(papel);
    setNetworkAccessManager(ZCWebView::GetNetworkAccessManager());
    setLinkDelegationPolicy(DelegateAllLinks);
    setContentEditable(true);
}

void PaginaEditada::SetHtml(const QString& html)
{
    const QScopedValueRollback<bool> poniendo(m_poniendo, true);
    mainFrame()->setHtml(html);
}

bool PaginaEditada::acceptNavigationRequest(QWebFrame* frame, const QNetworkRequest&, NavigationType)
{
    return m_poniendo || (frame && frame != mainFrame());
}

#include "moc_PaginaEditada.cpp"
