/*
 * Fits a ZCQuickWidget to the interface of ZCQmlView. Calls go on to the widget, while its load
 * status and the warnings of its engine come back as the signals error and fallos. The widget is
 * made under the given parent and yet deleted here, so either side may go first, and the QPointer
 * tells whether it is still there.
 */
#include "clientgui/forms/qml/ZCQmlViewQuickWidget.h"

#include "clientgui/forms/qml/ZCZintraQuickImageProvider.h"
#include "devgui/widgets/ZCQuickWidget.h"

#include <QQmlEngine>
#include <QQuickItem>

ZCQmlViewQuickWidget::ZCQmlViewQuickWidget(QWidget* padre) : m_widget(new ZCQuickWidget(padre))
{
    // Registered before setSource can run, so that even the first picture of a page finds its
    // provider.
    m_widget->engine()->addImageProvider(ZCZintraQuickImageProvider::nombre, new ZCZintraQuickImageProvider);
    connect(m_widget, &QQuickWidget::statusChanged, this, &ZCQmlViewQuickWidget::onQuickWidgetStatusChanged);
    connect(m_widget->engine(), &QQmlEngine::warnings, this, &ZCQmlView::fallos);
}

ZCQmlViewQuickWidget::~ZCQmlViewQuickWidget()
{
    // When the parent has deleted the widget already, the QPointer is null and the delete below
    // does nothing.
    if (m_widget) // what a page says while it goes is nobody's matter
        m_widget->engine()->disconnect(this);
    delete m_widget;
}

void ZCQmlViewQuickWidget::onQuickWidgetStatusChanged(QQuickWidget::Status status)
{
    if (status == QQuickWidget::Error)
        emit error();
}

QWidget* ZCQmlViewQuickWidget::GetWidget() const { return m_widget; }

void ZCQmlViewQuickWidget::setRootContextProperty(const QString& szNombre, QObject* pObjeto)
{
    m_widget->setRootContextProperty(szNombre, pObjeto);
}

void ZCQmlViewQuickWidget::setSource(const QUrl& url) { m_widget->Carga(url); }
QSize ZCQmlViewQuickWidget::initialSize() const { return m_widget->initialSize(); }
void ZCQmlViewQuickWidget::SetSizeHint(const QSize& tamano) { m_widget->m_sizeHint = tamano; }

void ZCQmlViewQuickWidget::SetResizeModeSizeViewToRootObject()
{
    m_widget->setResizeMode(QQuickWidget::SizeViewToRootObject);
}

void ZCQmlViewQuickWidget::SetResizeModeSizeRootObjectToView()
{
    m_widget->setResizeMode(QQuickWidget::SizeRootObjectToView);
}

QObject* ZCQmlViewQuickWidget::rootObject() const { return m_widget->rootObject(); }

// Answers false once the widget has gone, where the calls that go straight through m_widget need
// it alive.
bool ZCQmlViewQuickWidget::EstaAtendiendo() const { return m_widget && m_widget->EstaAtendiendo(); }

void ZCQmlViewQuickWidget::GetErrors(QString& szTexto) const { szTexto += TextoDeErrores(m_widget->errors()); }

#include "moc_ZCQmlViewQuickWidget.cpp"
