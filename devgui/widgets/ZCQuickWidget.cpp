/*
 * Hosts QML pages in a widget, picks software drawing where no OpenGL context can be made, and
 * turns old imports into QtQuick 2.0. Carga converts the page itself in memory, while the local
 * files that it pulls in pass through a URL interceptor, which writes converted copies to disk.
 * The choice of renderer must come before the first Qt Quick window, so it is made while the base
 * class is being constructed.
 */
#include "devgui/widgets/ZCQuickWidget.h"

#include "core/values/Reemplaza.h"

#include <QFile>
#include <QOpenGLContext>
#include <QPointer>
#include <QQmlAbstractUrlInterceptor>
#include <QQmlComponent>
#include <QQmlContext>
#include <QQmlEngine>
#include <QQmlFile>
#include <QQuickItem>
#include <QQuickWindow>
#include <QRegularExpression>
#include <QSaveFile>

#include <memory>

void DibujaSinOpenGL()
{
    static const char* const variable = "QT_XCB_GL_INTEGRATION";
    // A value that the user has set keeps this whole function from acting, the choice of backend
    // included.
    if (qEnvironmentVariableIsSet(variable))
        return;
    qputenv(variable, "none");
    QWindow primera; // the first one reads it
    // A surface that may carry OpenGL makes the platform look for its GL integration while the
    // variable is still set.
    primera.setSurfaceType(QSurface::RasterGLSurface);
    primera.create();
    qunsetenv(variable); // programs that are started from here choose for themselves
    QQuickWindow::setSceneGraphBackend(QSGRendererInterface::Software);
}

namespace {

/// Without OpenGL Qt would end the program. It has to be known before the first page.
QWidget* ConRenderizador(QWidget* parent)
{
    // A static initialiser, so the trial runs once for all widgets.
    static const bool elegido = [] {
        if (QQuickWindow::sceneGraphBackend() != QLatin1String("software") && !QOpenGLContext().create())
            QQuickWindow::setSceneGraphBackend(QSGRendererInterface::Software);
        return true;
    }();
    Q_UNUSED(elegido)
    return parent;
}

/// True when there was something to change.
bool ActualizaImports(QByteArray& pagina)
{
    // The first group keeps indentation and keyword, and what follows the version is not touched:
    // "import Qt 4.7" becomes "import QtQuick 2.0", while "import QtQuick 2.3" does not match.
    static const QRegularExpression antiguo(QStringLiteral("^(\\s*import\\s+)(QtQuick\\s+1\\.\\d+|Qt\\s+4\\.\\d+)"),
                                            QRegularExpression::MultilineOption);
    QString texto = QString::fromUtf8(pagina);
    if (!texto.contains(antiguo))
        return false;
    pagina = texto.replace(antiguo, QStringLiteral("\\1QtQuick 2.0")).toUtf8();
    return true;
}

/// The pieces that a page takes from the files beside it come without asking the widget. Old ones are read from a copy
/// that stands there, too, so that they find their own pieces.
class PiezasAntiguas : public QQmlAbstractUrlInterceptor
{
public:
    QUrl intercept(const QUrl& url, DataType tipo) override
    {
        QFile pieza(url.toLocalFile());
        QByteArray texto;
        // The assignment must come last, after the file is open; ActualizaImports then leaves the
        // converted text in `texto`.
        if (tipo != QmlFile || !url.isLocalFile() || !pieza.open(QIODevice::ReadOnly) ||
            !ActualizaImports(texto = pieza.readAll()))
            return url;
        // Takes off ".qml", so "Boton.qml" gives "Boton.quick2.qml".
        const QString nueva = pieza.fileName().chopped(4) + QStringLiteral(".quick2.qml");
        QFile hecha(nueva);
        // An equal copy is used again without writing; one made from an earlier state of the piece
        // differs and is replaced.
        if (hecha.open(QIODevice::ReadOnly) && hecha.readAll() == texto)
            return QUrl::fromLocalFile(nueva);
        QSaveFile copia(nueva);
        const bool bien = copia.open(QIODevice::WriteOnly) && copia.write(texto) == texto.size() && Reemplaza(copia);
        // If the copy cannot be written, the engine gets the original.
        return bien ? QUrl::fromLocalFile(nueva) : url;
    }
};

} // namespace

ZCQuickWidget::ZCQuickWidget(QWidget* parent) : QQuickWidget(ConRenderizador(parent))
{
    // The engine does not own its interceptor, so one static object serves all widgets and
    // outlives them.
    static PiezasAntiguas piezas;
    engine()->setUrlInterceptor(&piezas);
}

void ZCQuickWidget::setRootContextProperty(const QString& nombre, QObject* pObjeto)
{
    rootContext()->setContextProperty(nombre, pObjeto);
}

bool ZCQuickWidget::Carga(const QUrl& url)
{
    QFile fichero(QQmlFile::urlToLocalFileOrQrc(url));
    QByteArray pagina;
    if (!fichero.fileName().isEmpty() && fichero.open(QIODevice::ReadOnly))
        pagina = fichero.readAll();
    // A remote page has no local file name, so `pagina` is empty and it goes this way; true then
    // means only that there is no error yet.
    if (!ActualizaImports(pagina)) {
        setSource(url);
        return status() != Error;
    }
    auto* componente = new QQmlComponent(engine(), this);
    // With the original address, relative names in the page still resolve beside it.
    componente->setData(pagina, url);
    // Owned here until it proves to be a visual item; any other object is destroyed on return.
    std::unique_ptr<QObject> objeto(componente->create(rootContext()));
    if (!qobject_cast<QQuickItem*>(objeto.get())) {
        setContent(url, componente, nullptr); // with its errors
        return false;
    }
    setContent(url, componente, objeto.release());
    return true;
}

bool ZCQuickWidget::event(QEvent* suceso)
{
    switch (suceso->type()) {
    case QEvent::MouseButtonPress:
    case QEvent::MouseButtonRelease:
    case QEvent::MouseButtonDblClick:
    case QEvent::KeyPress:
    case QEvent::KeyRelease:
    case QEvent::InputMethod:
    case QEvent::TouchBegin:
    case QEvent::TouchUpdate:
    case QEvent::TouchEnd: break;
    default: return QQuickWidget::event(suceso);
    }
    const QPointer<ZCQuickWidget> vive(this); // a handler may close it
    // A counter and not a flag, because a handler can run its own event loop and receive more
    // input: 1, 2, then back to 1.
    ++m_atendiendo;
    const bool bien = QQuickWidget::event(suceso);
    if (vive)
        --m_atendiendo;
    return bien;
}

QSize ZCQuickWidget::sizeHint() const { return m_sizeHint.isEmpty() ? QQuickWidget::sizeHint() : m_sizeHint; }

#include "moc_ZCQuickWidget.cpp"
