/*
 * Declares the host that shows a page through a ZCQuickView, whose status changes it turns into
 * the error signal of its base.
 */
#pragma once

#include "clientgui/forms/qml/ZCQmlView.h"

#include <QQuickView>

class ZCQuickView;

/// For pages of Qt Quick 2, in a window of their own.
class ZCQmlViewQuickView : public ZCQmlView
{
    Q_OBJECT
public:
    explicit ZCQmlViewQuickView(QWidget* padre);
    ~ZCQmlViewQuickView() override;

    QWidget* GetWidget() const override;
    void setRootContextProperty(const QString& szNombre, QObject* pObjeto) override;
    void setSource(const QUrl& url) override;
    QSize initialSize() const override;
    void SetSizeHint(const QSize&) override;
    void SetResizeModeSizeViewToRootObject() override;
    void SetResizeModeSizeRootObjectToView() override;
    QObject* rootObject() const override;
    void GetErrors(QString& szTexto) const override;

private slots:
    void onQuickViewStatusChanged(QQuickView::Status);

private:
    // The pointer is fixed for the life of the host, but becomes null by itself if the widget is
    // deleted first.
    const QPointer<ZCQuickView> m_widget;
};
