/*
 * Keeps a page that is edited from running scripts and plugins and from being left. SetHtml raises
 * m_poniendo while the new text goes in, and acceptNavigationRequest reads it to tell that from a
 * followed link.
 */
#include "devgui/web/motor/PaginaEditada.h"

#include "devgui/web/motor/ZCWebPage.h"
#include "devgui/web/motor/ZCWebViewMotor.h"

#include <QScopedValueRollback>
#include <QWebFrame>
#include <QWebSettings>

PaginaEditada::PaginaEditada(QObject* parent) : QWebPage(parent)
{
    for (QWebSettings::WebAttribute cual : {QWebSettings::JavascriptEnabled, QWebSettings::PluginsEnabled,
                                            QWebSettings::JavaEnabled, QWebSettings::LocalContentCanAccessRemoteUrls})
        settings()->setAttribute(cual, false);
    settings()->setAttribute(QWebSettings::DeveloperExtrasEnabled, true);
    setNetworkAccessManager(ZCWebViewMotor::GetNetworkAccessManager());
    setLinkDelegationPolicy(DelegateAllLinks);
    setContentEditable(true);
    PonTextosDeMenu(this);
}

void PaginaEditada::SetHtml(const QString& html)
{
    const QScopedValueRollback<bool> poniendo(m_poniendo, true);
    mainFrame()->setHtml(html);
}

bool PaginaEditada::acceptNavigationRequest(QWebFrame* frame, const QNetworkRequest&, NavigationType)
{
    // Frames inside the page may load; a null frame stands for a new window and is refused, unless
    // SetHtml is at work.
    return m_poniendo || (frame && frame != mainFrame());
}

#include "moc_PaginaEditada.cpp"
