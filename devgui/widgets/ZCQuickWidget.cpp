#include "devgui/widgets/ZCQuickWidget.h"

#include <QFile>
#include <QOpenGLContext>
#include <QQmlComponent>
#include <QQmlContext>
#include <QQmlEngine>
#include <QQmlFile>
#include <QQuickItem>
#include <QQuickWindow>
#include <QRegularExpression>

#include <memory>

namespace {

/// Without OpenGL Qt would end the program. It has to be known before the first page.
QWidget* ConRenderizador(QWidget* parent)
{
    static const bool elegido = [] {
        if (!QOpenGLContext().create())
            QQuickWindow::setSceneGraphBackend(QSGRendererInterface::Software);
        return true;
    }();
    Q_UNUSED(elegido)
    return parent;
}

/// True when there was something to change.
bool ActualizaImports(QByteArray& pagina)
{
    static const QRegularExpression antiguo(QStringLiteral("^(\\s*import\\s+)(QtQuick\\s+1\\.\\d+|Qt\\s+4\\.\\d+)"),
                                            QRegularExpression::MultilineOption);
    QString texto = QString::fromUtf8(pagina);
    if (!texto.contains(antiguo))
        return false;
    pagina = texto.replace(antiguo, QStringLiteral("\\1QtQuick 2.0")).toUtf8();
    return true;
}

} // namespace

ZCQuickWidget::ZCQuickWidget(QWidget* parent) : QQuickWidget(ConRenderizador(parent)) {}

void ZCQuickWidget::setRootContextProperty(const QString& szNombre, QObject* pObjeto)
{
    rootContext()->setContextProperty(szNombre, pObjeto);
}

bool ZCQuickWidget::Carga(const QUrl& url)
{
    QFile fichero(QQmlFile::urlToLocalFileOrQrc(url));
    QByteArray pagina;
    if (!fichero.fileName().isEmpty() && fichero.open(QIODevice::ReadOnly))
        pagina = fichero.readAll();
    if (!ActualizaImports(pagina)) {
        setSource(url);
        return status() != Error;
    }
    auto* componente = new QQmlComponent(engine(), this);
    componente->setData(pagina, url);
    std::unique_ptr<QObject> objeto(componente->create(rootContext()));
    if (!qobject_cast<QQuickItem*>(objeto.get())) {
        for (const QQmlError& error : componente->errors())
            qWarning("%s", qPrintable(error.toString()));
        return false;
    }
    setContent(url, componente, objeto.release());
    return true;
}

QSize ZCQuickWidget::sizeHint() const { return m_sizeHint.isEmpty() ? QQuickWidget::sizeHint() : m_sizeHint; }

#include "moc_ZCQuickWidget.cpp"
