/*
 * Puts a QQuickView, which is a window and no widget, into a layout by way of
 * createWindowContainer, and passes its status on as a signal of its own.
 */
#include "clientgui/forms/qml/ZCQuickView.h"

#include <QQmlContext>
#include <QVBoxLayout>

ZCQuickView::ZCQuickView(QWidget* parent) : QWidget(parent), m_vista(new QQuickView)
{
    connect(m_vista, &QQuickView::statusChanged, this, &ZCQuickView::statusChanged);
    QWidget* contenedor = createWindowContainer(m_vista);
    contenedor->setFocusPolicy(Qt::StrongFocus);
    auto* layout = new QVBoxLayout(this);
    layout->setContentsMargins(0, 0, 0, 0);
    layout->addWidget(contenedor);
}

void ZCQuickView::setRootContextProperty(const QString& szNombre, QObject* pObjeto)
{
    m_vista->rootContext()->setContextProperty(szNombre, pObjeto);
}

// A size with either side at zero counts as none: 300 x 0 gives the widget's own hint.
QSize ZCQuickView::sizeHint() const { return m_sizeHint.isEmpty() ? QWidget::sizeHint() : m_sizeHint; }

#include "moc_ZCQuickView.cpp"
