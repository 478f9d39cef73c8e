/*
 * Declares the view that shows a page in a QQuickWidget and is driven through the virtual methods
 * of ZCQmlView.
 */
#pragma once

#include "clientgui/forms/qml/ZCQmlView.h"

#include <QQuickWidget>

class ZCQuickWidget;

/// For pages of Qt Quick 2, inside a widget.
class ZCQmlViewQuickWidget : public ZCQmlView
{
    Q_OBJECT
public:
    explicit ZCQmlViewQuickWidget(QWidget* padre);
    ~ZCQmlViewQuickWidget() override;

    QWidget* GetWidget() const override;
    void setRootContextProperty(const QString& szNombre, QObject* pObjeto) override;
    void setSource(const QUrl& url) override;
    QSize initialSize() const override;
    void SetSizeHint(const QSize&) override;
    void SetResizeModeSizeViewToRootObject() override;
    void SetResizeModeSizeRootObjectToView() override;
    QObject* rootObject() const override;
    void GetErrors(QString& szTexto) const override;
    bool EstaAtendiendo() const override;

private slots:
    void onQuickWidgetStatusChanged(QQuickWidget::Status);

private:
    // The const fixes which widget is meant, yet the pointer still turns null by itself when the
    // parent deletes that widget first.
    const QPointer<ZCQuickWidget> m_widget;
};
