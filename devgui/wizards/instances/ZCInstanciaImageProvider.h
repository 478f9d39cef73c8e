#pragma once

#include <QImage>
#include <QList>
#include <QQuickImageProvider>

#include <mutex>

class ZCInstanciasSelectModel;

/// Gives a page the logos of instances, by row. Pages load them on a thread of their own: these are copies.
class ZCInstanciaImageProvider : public QQuickImageProvider
{
public:
    ZCInstanciaImageProvider() : QQuickImageProvider(Image) {}

    void CopiaLogos(const ZCInstanciasSelectModel&);
    QImage requestImage(const QString& fila, QSize*, const QSize&) override;

private:
    std::mutex m_mutex;
    QList<QImage> m_logos;
};
