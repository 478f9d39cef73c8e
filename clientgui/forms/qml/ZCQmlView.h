#pragma once

#include <QObject>
#include <QPointer>
#include <QSize>

#include <functional>
#include <memory>

class QQmlError;
class QUrl;
class QWidget;

/// Shows a page in QML for a view: it makes the widget, which is the view's child, and deletes it. Pages find pictures
/// of the solution under "image://zintra/". There is a host for each way in which Qt shows such pages.
class ZCQmlView : public QObject
{
    Q_OBJECT
public:
    ~ZCQmlView() override;
    /// The host for which a file has been written; for one that cannot be read, too, which it reports.
    static std::unique_ptr<ZCQmlView> Crea(const QString& fichero, QWidget* padre);

    virtual QWidget* GetWidget() const = 0;
    /// Before the page is loaded.
    virtual void setRootContextProperty(const QString& szNombre, QObject* pObjeto) = 0;
    virtual void setSource(const QUrl& url) = 0;
    virtual QSize initialSize() const = 0;
    virtual void SetSizeHint(const QSize&) = 0;
    virtual void SetResizeModeSizeViewToRootObject() = 0;
    virtual void SetResizeModeSizeRootObjectToView() = 0;
    /// Null when the page is no good.
    virtual QObject* rootObject() const = 0;
    /// Appends the errors of the last page.
    virtual void GetErrors(QString& szTexto) const = 0;
    /// Whether what runs now was set off by a click or a key in the page.
    virtual bool EstaAtendiendo() const { return false; }
    /// Does something once the page's handler has returned.
    void TrasManejador(const std::function<void()>& haz, int ms = 0);

protected:
    /// A line for each.
    static QString TextoDeErrores(const QList<QQmlError>&);

signals:
    /// While a page of this machine is being loaded.
    void error();
    /// What the page does not get done once it is there.
    void fallos(const QList<QQmlError>&);
};
