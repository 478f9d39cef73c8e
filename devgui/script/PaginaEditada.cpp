/*
 * Sets up a web page whose contents can be edited in place, with scripts, plugins and Java off.
 * Text comes in through SetHtml, which raises m_poniendo so that acceptNavigationRequest lets its
 * load through; at other times the main frame stays where it is.
 */
#include "devgui/script/PaginaEditada.h"

#include "devgui/web/ZCWebPage.h"
#include "devgui/web/ZCWebView.h"

#include <QPalette>
#include <QScopedValueRollback>
#include <QWebFrame>
#include <QWebSettings>
#include <QWidget>

PaginaEditada::PaginaEditada(QObject* parent) : QWebPage(parent)
{
    for (QWebSettings::WebAttribute cual : {QWebSettings::JavascriptEnabled, QWebSettings::PluginsEnabled,
                                            QWebSettings::JavaEnabled, QWebSettings::LocalContentCanAccessRemoteUrls})
        settings()->setAttribute(cual, false);
    settings()->setAttribute(QWebSettings::DeveloperExtrasEnabled, true);
    setNetworkAccessManager(ZCWebView::GetNetworkAccessManager());
    setLinkDelegationPolicy(DelegateAllLinks);
    setContentEditable(true);
    PonTextosDeMenu(this);
}

// Only the base and text colours change, so that a page without colours of its own stays black on
// white on a dark desktop too.
void PonPapelBlanco(QWidget* web)
{
    QPalette papel = web->palette();
    papel.setColor(QPalette::Base, Qt::white);
    papel.setColor(QPalette::Text, Qt::black);
    web->setPalette(papel);
}

void PaginaEditada::SetHtml(const QString& html)
{
    // Restores the former value on leaving, whichever way the method ends.
    const QScopedValueRollback<bool> poniendo(m_poniendo, true);
    mainFrame()->setHtml(html);
}

bool PaginaEditada::acceptNavigationRequest(QWebFrame* frame, const QNetworkRequest&, NavigationType)
{
    // Frames inside the page may load their contents. A null frame asks for a new window and is
    // refused.
    return m_poniendo || (frame && frame != mainFrame());
}

#include "moc_PaginaEditada.cpp"
