/*
 * Loads the web engine from its own library and holds what a view does without it. Crea opens the
 * engine and lets it make the view; if the library does not load, it returns a plain ZCWebView
 * that shows the reason. The font slots, the zoom menu and the script slots are written here once
 * and reach the engine through virtual methods, which do nothing in the plain view.
 */
#include "devgui/web/ZCWebView.h"

#include "devgui/widgets/ZCGestorRecursos.h"

#include <QLabel>
#include <QMenu>
#include <QPlainTextEdit>
#include <QToolButton>
#include <QVBoxLayout>

#include <dlfcn.h>
#include <fcntl.h>
#include <unistd.h>

#include <string>

/// It lies beside this library.
static std::string RutaDelMotor()
{
    Dl_info esta{};
    dladdr(reinterpret_cast<void*>(&RutaDelMotor), &esta);
    const std::string ruta = esta.dli_fname;
    // "/a/b/libX.so" gives "/a/b/" plus the engine's name. Without a slash rfind gives npos, npos
    // + 1 is 0, and the bare name remains.
    return ruta.substr(0, ruta.rfind('/') + 1) + "libZCLGuiWeb.so";
}

/// Open from the start on: an update may put the engine of another version there while the program runs.
static const int ficheroDelMotor = open(RutaDelMotor().c_str(), O_RDONLY | O_CLOEXEC);

ZCWebView* ZCWebView::Crea(bool toolbar, bool inspector, QWidget* padre)
{
    // This path leads to the file that was opened at the start, even if another now has its name.
    // Without a descriptor the name must do.
    const std::string ruta = ficheroDelMotor < 0
                                 ? RutaDelMotor()
                                 : "/proc/" + std::to_string(getpid()) + "/fd/" + std::to_string(ficheroDelMotor);
    if (void* motor = dlopen(ruta.c_str(), RTLD_NOW)) { // for good: the engine cannot be unloaded
        // The engine must export this name unmangled and with just these parameters; the cast
        // checks nothing.
        const auto crea = reinterpret_cast<ZCWebView* (*)(bool, bool, QWidget*)>(dlsym(motor, "CreaPaginaWeb"));
        return crea(toolbar, inspector, padre);
    }
    auto* vacia = new ZCWebView(padre);
    // dlerror tells of the latest failure, so no other dl call may come between.
    auto* motivo =
        new QLabel(tr("No se pueden mostrar páginas web en este equipo: %1").arg(QString::fromLocal8Bit(dlerror())));
    motivo->setTextFormat(Qt::PlainText);
    motivo->setWordWrap(true);
    motivo->setAlignment(Qt::AlignCenter);
    (new QVBoxLayout(vacia))->addWidget(motivo);
    return vacia;
}

QUrl ZCWebView::GeneraUrlOk(const QString& escrito)
{
    const QString texto = escrito.trimmed();
    QUrl url(texto, QUrl::TolerantMode);
    // "servidor:8080/x" reads as a scheme, which no address of ours has.
    const QString trasDosPuntos = texto.section(QLatin1Char(':'), 1).section(QLatin1Char('/'), 0, 0);
    bool esPuerto = false;
    // "servidor:8080/x" leaves "8080", which fits a port's 16 bits, and so gets http put in front.
    trasDosPuntos.toUShort(&esPuerto);
    if (esPuerto && !texto.contains(QLatin1String("://")))
        return QUrl(QLatin1String("http://") + texto, QUrl::TolerantMode);
    if (url.scheme().isEmpty())
        return QUrl(QLatin1String("http://") + texto, QUrl::TolerantMode);
    static const QStringList sinAnfitrion = {QStringLiteral("file"), QStringLiteral("qrc"), QStringLiteral("about"),
                                             QStringLiteral("data"), QStringLiteral("javascript")};
    if (!url.host().isEmpty() || sinAnfitrion.contains(url.scheme()))
        return url;
    // A scheme without a host, as in "http:servidor/x": without the scheme it is "servidor/x",
    // with two slashes in front "servidor" reads as the host, and then the scheme is put back.
    const QString esquema = url.scheme();
    url.setScheme(QString());
    url = QUrl(QStringLiteral("//") + url.toString(), QUrl::TolerantMode);
    url.setScheme(esquema);
    return url;
}

void ZCWebView::PonPapelBlanco()
{
    QPalette papel = GetWebView()->palette();
    papel.setColor(QPalette::Base, Qt::white);
    // Set along with the paper, or the light text of a dark desktop would be lost on white.
    papel.setColor(QPalette::Text, Qt::black);
    GetWebView()->setPalette(papel);
}

// Text size

void ZCWebView::PonFuente(double factor)
{
    setTextSizeMultiplier(factor);
    emit fontSizeChanged(factor);
}

void ZCWebView::onFontSizeAumentar() { PonFuente(textSizeMultiplier() + 0.1); }
void ZCWebView::onFontSizeReducir() { PonFuente(textSizeMultiplier() - 0.1); }
void ZCWebView::onFontSizeNormal() { PonFuente(1); }

QToolButton* ZCWebView::createToolButtonMenuZoom(const QString& texto)
{
    using R = ZCGestorRecursos;
    auto* boton = new QToolButton;
    boton->setPopupMode(QToolButton::InstantPopup);
    boton->setIcon(GetGestorRecursos()->GetIcono(R::tg_fuente));
    boton->setText(texto);
    boton->setToolTip(texto);
    // A child of the button, which has no parent itself yet: the caller must place it.
    auto* menu = new QMenu(boton);
    menu->addAction(GetGestorRecursos()->GetIcono(R::tg_ampliar), tr("Aumentar fuente"), this,
                    &ZCWebView::onFontSizeAumentar);
    menu->addAction(GetGestorRecursos()->GetIcono(R::tg_reducir), tr("Reducir fuente"), this,
                    &ZCWebView::onFontSizeReducir);
    menu->addAction(tr("Fuente normal"), this, &ZCWebView::onFontSizeNormal);
    boton->setMenu(menu);
    return boton;
}

// What scripts call

void ZCWebView::load(QString szUrl) { load(QUrl(szUrl, QUrl::TolerantMode)); }
void ZCWebView::print() { onPrint(); }
void ZCWebView::printPreview() { onPrintPreview(); }

void ZCWebView::onVerCodigoFuente()
{
    auto* texto = new QPlainTextEdit(sourceCode());
    texto->setWindowTitle(tr("Código fuente de %1").arg(title()));
    texto->setMinimumWidth(640);
    // The window has no parent, so closing it is what frees it.
    texto->setAttribute(Qt::WA_DeleteOnClose);
    texto->show();
}

#include "moc_ZCWebView.cpp"
