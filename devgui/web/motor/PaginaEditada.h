#pragma once

#include <QWebPage>

/// A page that is being written: nothing in it runs, and nothing leads away from it.
class PaginaEditada : public QWebPage
{
    Q_OBJECT
public:
    explicit PaginaEditada(QObject* parent);

    void SetHtml(const QString& html);

protected:
    bool acceptNavigationRequest(QWebFrame* frame, const QNetworkRequest& request, NavigationType type) override;
    QWebPage* createWindow(WebWindowType) override { return nullptr; }

private:
    bool m_poniendo = false;
};
