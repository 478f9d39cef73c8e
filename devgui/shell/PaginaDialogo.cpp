/*
 * Puts a QML page into a dialog in place of its title bar, and undoes that when the page does not
 * load, so that the caller can go on with the plain dialog. The page gets the dialog and a key for
 * stored passwords as context properties.
 */
#include "devgui/shell/PaginaDialogo.h"

#include "core/values/AlmacenSecretos.h"
#include "devgui/widgets/ZCQuickWidget.h"

#include <QDialog>
#include <QDir>
#include <QFile>
#include <QQmlContext>
#include <QRandomGenerator>
#include <QStandardPaths>
#include <QWindow>

#include <sys/stat.h>

namespace {

/// With which the built-in page makes stored passwords unreadable: 62 characters that this user alone has. Where no
/// credential store runs, they are in a file that nobody else can read.
QString ClaveConexiones()
{
    static const QString nombre = QStringLiteral("conexiones");
    static QString clave;
    // Sought in this order: what this run already has, the credential store, the file. Any other
    // length than 62 counts as not found, and a new key is made.
    if (clave.size() == 62 || (LeeSecreto(nombre, clave) && clave.size() == 62))
        return clave;
    const QDir carpeta(QStandardPaths::writableLocation(QStandardPaths::AppDataLocation));
    QFile fichero(carpeta.filePath(nombre));
    if (fichero.open(QIODevice::ReadOnly))
        clave = QString::fromLatin1(fichero.readAll());
    fichero.close();
    if (clave.size() == 62)
        return clave;

    clave.clear();
    // The upper bound is exclusive, hence the + 1: characters 33 to 126, each one byte in Latin-1,
    // so that 62 characters are 62 bytes in the file.
    while (clave.size() < 62)
        clave += QChar(QRandomGenerator::system()->bounded(int('!'), int('~') + 1));
    if (GuardaSecreto(nombre, clave))
        return clave;
    carpeta.mkpath(QStringLiteral("."));
    // A new file gets its mode when it is created, here 0666 without 077, which is 0600. The mask
    // belongs to the whole process, so it is put back at once.
    const mode_t antes = umask(077);
    if (!fichero.open(QIODevice::WriteOnly) || fichero.write(clave.toLatin1()) != clave.size())
        qWarning("%s: %s", qPrintable(fichero.fileName()), qPrintable(fichero.errorString()));
    umask(antes);
    return clave;
}

} // namespace

ZCQuickWidget* AbrePaginaDialogo(QDialog* dialogo, const QString& nombre, const QUrl& pagina,
                                 const std::function<void(ZCQuickWidget*)>& prepara)
{
    const QString titulo = dialogo->windowTitle();
    PonBarraTitulo(dialogo, false);
    qputenv("QML_XHR_ALLOW_FILE_READ", "1"); // pages read what lies beside the program
    auto* vista = new ZCQuickWidget(dialogo);
    vista->setRootContextProperty(nombre, dialogo);
    vista->rootContext()->setContextProperty(QStringLiteral("claveConexiones"), ClaveConexiones());
    vista->setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Expanding);
    vista->setResizeMode(QQuickWidget::SizeRootObjectToView);
    // Before Carga, since the page's bindings look for their context properties while it loads.
    prepara(vista);
    if (vista->Carga(pagina)) {
        vista->setMinimumSize(vista->initialSize());
        return vista;
    }
    delete vista;
    PonBarraTitulo(dialogo, true);
    dialogo->setWindowTitle(titulo);
    return nullptr;
}

void PonBarraTitulo(QDialog* dialogo, bool visible)
{
    Qt::WindowFlags flags = dialogo->windowFlags();
    flags.setFlag(Qt::WindowTitleHint, visible);
    flags.setFlag(Qt::FramelessWindowHint, !visible);
    if (flags == dialogo->windowFlags())
        return;
    // On a visible dialog setWindowFlags would hide it. There the flags are only recorded in the
    // widget, and its native window is changed directly.
    if (!dialogo->isVisible()) {
        dialogo->setWindowFlags(flags);
        return;
    }
    dialogo->overrideWindowFlags(flags);
    if (dialogo->windowHandle())
        dialogo->windowHandle()->setFlags(flags);
}
