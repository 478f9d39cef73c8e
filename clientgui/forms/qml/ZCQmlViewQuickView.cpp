/*
 * Hosts a page in a ZCQuickView and passes nearly every call straight on to it. The constructor
 * prepares the engine before any page can be loaded, and a failed load comes back through the
 * status signal as error().
 */
#include "clientgui/forms/qml/ZCQmlViewQuickView.h"

#include "clientgui/forms/qml/ZCQuickView.h"
#include "clientgui/forms/qml/ZCZintraQuickImageProvider.h"

#include <QQmlEngine>
#include <QQuickItem>

ZCQmlViewQuickView::ZCQmlViewQuickView(QWidget* padre) : m_widget(new ZCQuickView(padre))
{
    // The engine owns the provider from here on and deletes it.
    m_widget->engine()->addImageProvider(ZCZintraQuickImageProvider::nombre, new ZCZintraQuickImageProvider);
    connect(m_widget, &ZCQuickView::statusChanged, this, &ZCQmlViewQuickView::onQuickViewStatusChanged);
}

// The parent may have deleted the widget already; the QPointer is null then, and the delete does
// nothing.
ZCQmlViewQuickView::~ZCQmlViewQuickView() { delete m_widget; }

void ZCQmlViewQuickView::onQuickViewStatusChanged(QQuickView::Status status)
{
    // Other states, such as loading or ready, are not passed on.
    if (status == QQuickView::Error)
        emit error();
}

QWidget* ZCQmlViewQuickView::GetWidget() const { return m_widget; }

void ZCQmlViewQuickView::setRootContextProperty(const QString& szNombre, QObject* pObjeto)
{
    m_widget->setRootContextProperty(szNombre, pObjeto);
}

void ZCQmlViewQuickView::setSource(const QUrl& url) { m_widget->setSource(url); }
QSize ZCQmlViewQuickView::initialSize() const { return m_widget->initialSize(); }
void ZCQmlViewQuickView::SetSizeHint(const QSize& tamano) { m_widget->m_sizeHint = tamano; }

void ZCQmlViewQuickView::SetResizeModeSizeViewToRootObject()
{
    m_widget->setResizeMode(QQuickView::SizeViewToRootObject);
}

void ZCQmlViewQuickView::SetResizeModeSizeRootObjectToView()
{
    m_widget->setResizeMode(QQuickView::SizeRootObjectToView);
}

QObject* ZCQmlViewQuickView::rootObject() const { return m_widget->rootObject(); }

// Appends, so text already in szTexto is kept.
void ZCQmlViewQuickView::GetErrors(QString& szTexto) const { szTexto += TextoDeErrores(m_widget->errors()); }

#include "moc_ZCQmlViewQuickView.cpp"
