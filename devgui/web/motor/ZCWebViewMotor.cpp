/*
 * Wraps the WebKit view with an optional tool bar, address box and inspector, and offers scripts
 * calls for loading, printing and reading pages. An address passes through load, which gives local
 * PDF files to the desktop and the rest to the engine; the engine's signals then drive the status
 * text, progress and the state of the print actions. Replies it cannot show become downloads or an
 * error page. Pages are children of this object and not of the inner view, so SetPagina and the
 * destructor must dispose of them. Tool bar, actions, address box and inspector may be null.
 */
#include "devgui/web/motor/ZCWebViewMotor.h"

#include "basegui/reports/ZCTrabajoImpresion.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/web/motor/PaginaEditada.h"
#include "devgui/web/motor/ZCDownloadManagerDlg.h"
#include "devgui/web/motor/ZCProgressLineEdit.h"
#include "devgui/web/motor/ZCWebConfigDlg.h"
#include "devgui/web/motor/ZCWebNetworkAccessManager.h"
#include "devgui/web/motor/ZCWebPage.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QAction>
#include <QBuffer>
#include <QComboBox>
#include <QContextMenuEvent>
#include <QCoreApplication>
#include <QDesktopServices>
#include <QDir>
#include <QFile>
#include <QFileInfo>
#include <QMenu>
#include <QNetworkReply>
#include <QPaintEngine>
#include <QPointer>
#include <QPrintDialog>
#include <QPrintPreviewDialog>
#include <QPrinter>
#include <QPrinterInfo>
#include <QSplitter>
#include <QStandardPaths>
#include <QStyle>
#include <QTemporaryFile>
#include <QTimer>
#include <QToolBar>
#include <QVBoxLayout>
#include <QWebFrame>
#include <QWebInspector>
#include <QWebSettings>

#include <memory>
#include <utility>

static void DiEnEstado(const QString& texto)
{
    GetGestorMensajes()->Send(ZCGestorMensajes::Salida2, texto, ZCGestorMensajes::Informacion, 0);
}

namespace {

/// The engine tells an inspector in the next turn of the event loop that it has collected garbage, and crashes when
/// that has gone by then. What it has put off goes to an object of its own, which this learns from the first time.
class AplazadoDelMotor : public QObject
{
public:
    // The filter sees the events of the whole application, so it stays only until the engine's
    // object has turned up. Once that is known, further calls install nothing.
    static void Aprende()
    {
        if (!s_suyo)
            qApp->installEventFilter(new AplazadoDelMotor);
    }
    /// Nothing else that waits for its turn is touched.
    static void Haz()
    {
        // Limited to one receiver and one kind of event, so that no unrelated code runs in the
        // middle of a destructor.
        if (s_suyo)
            QCoreApplication::sendPostedEvents(s_suyo, QEvent::MetaCall);
    }

protected:
    bool eventFilter(QObject* quien, QEvent* suceso) override
    {
        // The class is private to the engine and can be recognised only by its name. The cheap
        // test of the type comes first, as this runs for every event until the object is found.
        if (suceso->type() == QEvent::MetaCall &&
            !qstrcmp(quien->metaObject()->className(), "WTF::RunLoop::TimerObject")) {
            s_suyo = quien;
            qApp->removeEventFilter(this);
            deleteLater();
        }
        // The event still has to reach its receiver.
        return false;
    }

private:
    AplazadoDelMotor() : QObject(qApp) {}

    // Becomes null if the engine destroys the object, and Aprende then starts looking again.
    static QPointer<QObject> s_suyo;
};
QPointer<QObject> AplazadoDelMotor::s_suyo;

/// The engine writes its menu in English each time.
class VistaWeb : public QWebView
{
protected:
    void contextMenuEvent(QContextMenuEvent* suceso) override
    {
        // The menu stays open in an event loop of its own, in which the view may be destroyed and
        // the menu with it. The pointer is then null, and deleting null does nothing.
        const QPointer<QMenu> menu = page()->createStandardContextMenu();
        if (!menu)
            return;
        PonTextosDeMenu(page());
        for (const QAction* accion : menu->actions())
            if (accion->menu())
                PonTituloDeMenu(accion->menu());
        menu->exec(suceso->globalPos());
        delete menu; // unless the page has gone with it
        suceso->accept();
    }
};

} // namespace

/// What `ZCWebView::Crea` calls.
extern "C" ZCWebView* CreaPaginaWeb(bool toolbar, bool inspector, QWidget* padre)
{
    return new ZCWebViewMotor(toolbar, inspector, padre);
}

ZCWebViewMotor::ZCWebViewMotor(bool toolbar, bool inspector, QWidget* padre) : ZCWebView(padre)
{
    // A static local runs its initialiser once per process, here before the first view creates its
    // page, so later views find the global settings in place.
    static const bool inicializado = [] {
        LoadGlobalSettings();
        QWebSettings::setIconDatabasePath(QStandardPaths::writableLocation(QStandardPaths::AppDataLocation));
        return true;
    }();
    Q_UNUSED(inicializado)

    auto* caja = new QVBoxLayout(this);
    caja->setContentsMargins(0, 0, 0, 0);
    caja->setSpacing(0);
    if (toolbar) {
        m_pToolBar = new QToolBar;
        caja->addWidget(m_pToolBar);
    }
    m_pWebView = new VistaWeb;
    // The parent is this object, not the inner view. QWebView deletes a replaced page only if it
    // is its own child, so ownership stays here.
    m_pWebView->setPage(new ZCWebPage(this));
    QWebPage* pagina = m_pWebView->page();
    // Pages rely on dark letters on white, also on a dark desktop.
    pagina->setPalette(QPalette(QColor(0xef, 0xef, 0xef)));
    if (inspector) {
        // Has to listen before the inspector exists, so as not to miss the first event that the
        // engine puts off.
        AplazadoDelMotor::Aprende();
        m_pSplitter = new QSplitter;
        // An editable page also gets no new windows, as ZCWebPage::createWindow returns null for
        // it.
        pagina->setContentEditable(true);
        m_pWebView->settings()->setAttribute(QWebSettings::DeveloperExtrasEnabled, true);
        m_pInspector = new QWebInspector(this);
        m_pInspector->setPage(pagina);
        m_pSplitter->addWidget(m_pWebView);
        m_pSplitter->addWidget(m_pInspector);
        caja->addWidget(m_pSplitter, 1);
    } else {
        caja->addWidget(m_pWebView, 1);
    }
    setFocusProxy(m_pWebView);
    PopulateToolBar();

    connect(m_pWebView, &QWebView::loadStarted, this, &ZCWebViewMotor::onLoadStarted);
    connect(m_pWebView, &QWebView::loadProgress, this, &ZCWebViewMotor::onLoadProgress);
    connect(m_pWebView, &QWebView::loadFinished, this, &ZCWebViewMotor::onLoadFinished);
    connect(m_pWebView, &QWebView::statusBarMessage, this, &ZCWebViewMotor::onStatusBarMessage);
    connect(pagina, &QWebPage::linkHovered, this, [this](const QString& enlace) {
        const QUrl url(enlace);
        onStatusBarMessage(url.password().isEmpty() ? enlace : url.toDisplayString());
    });
    connect(pagina, &QWebPage::downloadRequested, this, &ZCWebViewMotor::onDownloadRequested);
    connect(m_pWebView, &QWebView::linkClicked, this, &ZCWebViewMotor::linkClicked);
    // Qt calls receivers in the order of connection. These signals are passed on after the slots
    // above, so listeners find the print actions and the address box already up to date.
    connect(m_pWebView, &QWebView::loadStarted, this, &ZCWebViewMotor::loadStarted);
    connect(m_pWebView, &QWebView::loadProgress, this, &ZCWebViewMotor::loadProgress);
    connect(m_pWebView, &QWebView::loadFinished, this, &ZCWebViewMotor::loadFinished);
    connect(m_pWebView, &QWebView::urlChanged, this, &ZCWebViewMotor::urlChanged);
    pagina->setNetworkAccessManager(GetNetworkAccessManager());
    connect(pagina, &QWebPage::unsupportedContent, this, &ZCWebViewMotor::onHandleUnsupportedContent);
    connect(pagina, &QWebPage::contentsChanged, this, &ZCWebViewMotor::contentsChanged);
    // Off by default in the engine; without it unsupportedContent is not emitted, and neither
    // downloads nor the error page would come about.
    pagina->setForwardUnsupportedContent(true);
}

ZCWebViewMotor::~ZCWebViewMotor()
{
    // Nothing that the page says while it goes comes here any more.
    m_pWebView->disconnect(this);
    // Taken before anything is deleted. The pages are direct children because they were created
    // with this object as parent.
    const QList<QWebPage*> paginas = findChildren<QWebPage*>(QString(), Qt::FindDirectChildrenOnly);
    for (QWebPage* pagina : paginas)
        pagina->disconnect(this);
    if (m_pInspector) {
        // All at once: the engine crashes when a page lives on, however short, that has lost its inspector or its
        // window.
        AplazadoDelMotor::Haz();
        // Deleting the splitter takes its children along. Without the new parent, the pages would
        // outlive view and inspector until this object's own children are deleted.
        for (QWebPage* pagina : paginas)
            pagina->setParent(m_pSplitter);
        delete m_pSplitter;
    }
    DiEnEstado(QString());
}

void ZCWebViewMotor::SetPagina(QWebPage* pagina)
{
    // Holds the old page until view and inspector have the new one, then deletes it at the end of
    // the scope. `pagina` must therefore not be the page already in use. Connections to the view
    // survive the change, while those to the old page end with it.
    const std::unique_ptr<QWebPage> anterior(m_pWebView->page());
    m_pWebView->setPage(pagina);
    if (m_pInspector)
        m_pInspector->setPage(pagina);
}

bool ZCWebViewMotor::hasPageFocus() const { return m_pWebView->hasFocus(); }

void ZCWebViewMotor::load(const QUrl& url)
{
    // The first address stays for onGoFirst, even if it is a PDF that never appears in the view.
    if (m_urlFirst.isEmpty())
        m_urlFirst = url;
    if (m_pComboUrl && m_pComboUrl->findText(url.toString(), Qt::MatchExactly | Qt::MatchCaseSensitive) < 0)
        m_pComboUrl->addItem(url.toString());
    if (EsPdfLocal(url)) { // whoever reads them on this desktop shows it
        QDesktopServices::openUrl(url);
        return;
    }
    // Called by hand as well as through the engine's signal, so that the answers for the last page
    // are dropped before the engine gets the new address.
    onLoadStarted();
    m_pWebView->load(url);
}

bool ZCWebViewMotor::EsPdfLocal(const QUrl& url)
{
    return url.isLocalFile() && url.path().endsWith(QLatin1String(".pdf"));
}

void ZCWebViewMotor::MuestraOEnlaza(const QUrl& url)
{
    if (!EsPdfLocal(url)) {
        load(url);
        return;
    }
    // Shows a link instead of starting the PDF reader unasked; a click on it comes back to load
    // through ZCWebPage. Both texts go in with one call of arg, so that an escape such as %2B in
    // the address is not taken for the second marker. The base address is local, since a page
    // without one may not link to local files.
    m_pWebView->setHtml(QStringLiteral("<a href=\"%1\">%2</a>")
                            .arg(QString::fromLatin1(url.toEncoded()).toHtmlEscaped(), url.fileName().toHtmlEscaped()),
                        url);
}

void ZCWebViewMotor::EditaHtml(const QString& html)
{
    // The page is exchanged on the first call only; later calls just replace its text.
    if (!m_editada) {
        m_editada = new PaginaEditada(this);
        SetPagina(m_editada);
        // The connection made in the constructor went with the old page.
        connect(m_editada, &QWebPage::contentsChanged, this, &ZCWebView::contentsChanged);
    }
    m_editada->SetHtml(html);
}

void ZCWebViewMotor::SetEditable(bool editable) { m_pWebView->page()->setContentEditable(editable); }

void ZCWebViewMotor::OlvidaRespuestas()
{
    // With a network manager of another class there are no answers to forget.
    if (auto* red = qobject_cast<ZCWebNetworkAccessManager*>(GetNetworkAccessManager()))
        red->OlvidaRespuestas();
}

// Address box

void ZCWebViewMotor::onComboEditTextChanged(QString szText)
{
    m_pActionGo->setEnabled(GeneraUrlOk(szText) != m_pWebView->url());
}

void ZCWebViewMotor::onGo()
{
    const QUrl url = m_pComboUrl ? GeneraUrlOk(m_pComboUrl->currentText()) : QUrl();
    if (m_pComboUrl && url != m_pWebView->url())
        load(url);
}

void ZCWebViewMotor::onUrlFromCombo(QString szText)
{
    // Qt tells a new address twice, when Return adds it to the list and when that ends the editing.
    if (std::exchange(m_yendo, true))
        return;
    // The mark holds for the rest of this turn of the event loop, which covers the second signal,
    // and a later choice of the same address works again.
    QTimer::singleShot(0, this, [this] { m_yendo = false; });
    m_pWebView->load(GeneraUrlOk(szText));
    m_pWebView->setFocus();
}

static void MuestraUrl(QComboBox* combo, const QUrl& url)
{
    if (combo)
        combo->setEditText(url.toString());
}

void ZCWebViewMotor::onGoHome()
{
    MuestraUrl(m_pComboUrl, m_urlHome);
    // Goes straight to the view: load would add the home page to the list and, if nothing had been
    // loaded yet, make it the first page too.
    m_pWebView->load(m_urlHome);
}

void ZCWebViewMotor::onGoFirst()
{
    MuestraUrl(m_pComboUrl, m_urlFirst);
    m_pWebView->load(m_urlFirst);
}

// Loading

void ZCWebViewMotor::PonProgreso(int progreso)
{
    if (!m_pLineEdit)
        return;
    m_pLineEdit->m_nProgress = progreso;
    m_pLineEdit->update();
}

void ZCWebViewMotor::onLoadStarted()
{
    // Another page asks anew for what was declined for the last one.
    OlvidaRespuestas();
    DiEnEstado(ZCWebView::tr("Cargando..."));
    PonProgreso(0);
    if (m_pActionGo)
        m_pActionGo->setEnabled(false);
    SetEnabledPrinting(false);
}

void ZCWebViewMotor::onLoadProgress(int nProgress)
{
    PonProgreso(nProgress);
    DiEnEstado(ZCWebView::tr("Cargando: %1").arg(m_pWebView->url().toDisplayString()));
}

void ZCWebViewMotor::onLoadFinished(bool bOK)
{
    PonProgreso(0);
    const auto* pagina = qobject_cast<ZCWebPage*>(m_pWebView->page());
    // The engine reports a load that became a download as failed, though the page before it is
    // still in sight. Counting it as good puts that page's address back into the box and lets it
    // be printed again. A page of another class gives null here, and bOK stands alone.
    bOK = bOK || (pagina && pagina->EsDescarga());
    if (bOK)
        MuestraUrl(m_pComboUrl, m_pWebView->url());
    DiEnEstado(bOK ? QString() : ZCWebView::tr("Error al cargar: %1").arg(m_pWebView->url().toDisplayString()));
    SetEnabledPrinting(bOK);
}

void ZCWebViewMotor::onStatusBarMessage(QString szText) { DiEnEstado(szText); }

void ZCWebViewMotor::onDownloadRequested(QNetworkRequest request) { GetDownloadManager()->download(request); }
void ZCWebViewMotor::onVerDescargas() { GetDownloadManager()->show(); }

void ZCWebViewMotor::onConfig() { ZCWebConfigDlg(m_pWebView->url(), this).exec(); }

/// Such as a 404 whose text is no page: it has no error yet at this moment.
static bool HaFallado(const QNetworkReply* respuesta)
{
    // A 404 counts as failed and a 200 does not. A reply without an HTTP status gives 0 and is
    // judged by its error alone.
    constexpr int PrimerError = 400;
    return respuesta->error() != QNetworkReply::NoError ||
           respuesta->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt() >= PrimerError;
}

void ZCWebViewMotor::onHandleUnsupportedContent(QNetworkReply* pReply)
{
    if (!HaFallado(pReply)) {
        // From here on the reply is left to the download manager; only a failed one is deleted in
        // this method.
        GetDownloadManager()->handleUnsupportedContent(pReply);
        return;
    }
    MuestraError(pReply);
    pReply->deleteLater(); // what still comes of it goes, too
}

/// The frame that asked for a page, else the main one.
static QWebFrame* MarcoDe(QWebFrame* principal, const QUrl& url)
{
    QList<QWebFrame*> marcos{principal};
    // The list grows during the loop, which is why it runs by index. Frames are searched level by
    // level: the main one, its children, then theirs.
    for (int i = 0; i < marcos.size(); ++i) {
        // A frame within a page has no other URL before it shows something.
        if (marcos.at(i)->url() == url || marcos.at(i)->requestedUrl() == url)
            return marcos.at(i);
        marcos += marcos.at(i)->childFrames();
    }
    return principal;
}

void ZCWebViewMotor::MuestraError(QNetworkReply* respuesta)
{
    QFile plantilla(QStringLiteral(":/notfound.html"));
    if (!plantilla.open(QIODevice::ReadOnly))
        return;
    const QString url = respuesta->url().toDisplayString().toHtmlEscaped();
    const QString titulo = ZCWebView::tr("Error al cargar página: %1").arg(url);
    // Without a network error the reason is made up from the status, for example "404 Not Found".
    const QString motivo =
        respuesta->error() != QNetworkReply::NoError
            ? respuesta->errorString()
            : QStringLiteral("%1 %2").arg(respuesta->attribute(QNetworkRequest::HttpStatusCodeAttribute).toString(),
                                          respuesta->attribute(QNetworkRequest::HttpReasonPhraseAttribute).toString());
    // The title already holds the escaped address, so only the reason is escaped here. One call of
    // arg keeps a percent sign in the address from being taken for a marker.
    QString html = QString::fromUtf8(plantilla.readAll()).arg(titulo, motivo.toHtmlEscaped(), url);

    QByteArray png;
    QBuffer buffer(&png);
    const QPixmap aviso = style()->standardIcon(QStyle::SP_MessageBoxWarning).pixmap(QSize(32, 32));
    // The icon is written into the page as text, so the page needs no further request for it. If
    // it cannot be saved, the page is shown without it.
    if (buffer.open(QIODevice::WriteOnly) && aviso.save(&buffer, "PNG"))
        html.replace(QLatin1String("IMAGE_BINARY_DATA_HERE"), QString::fromLatin1(png.toBase64()));
    // With the failed address as base, the frame keeps that address.
    MarcoDe(m_pWebView->page()->mainFrame(), respuesta->url())->setHtml(html, respuesta->url());
}

// Printing

void ZCWebViewMotor::SetEnabledPrinting(bool activo)
{
    for (QAction* accion : {m_pActionPrint, m_pActionPrintPreview})
        if (accion)
            accion->setEnabled(activo);
}

/// The view paints on its own. A file takes the place of an older one only when it is complete.
void ZCWebViewMotor::Imprime(QPrinter* impresora)
{
    const QString destino = impresora->outputFileName();
    // The preview dialog records pages with an engine of type Picture. Nothing goes to the file
    // then, even if the printer has a file name.
    const bool preliminar = impresora->paintEngine() && impresora->paintEngine()->type() == QPaintEngine::Picture;
    if (destino.isEmpty() || preliminar) {
        m_pWebView->print(impresora);
        return;
    }
    // Lies in the folder of the target, so that putting it in place does not cross file systems.
    // The X's are replaced to give a free name.
    QTemporaryFile temporal(QFileInfo(destino).absolutePath() + QStringLiteral("/.XXXXXX.pdf"));
    QString error;
    if (temporal.open()) {
        impresora->setOutputFileName(temporal.fileName());
        m_pWebView->print(impresora);
        // The printer belongs to the caller, so it gets its own file name back whatever happens
        // next.
        impresora->setOutputFileName(destino);
        if (ZCTrabajoImpresion::GuardaFichero(temporal.fileName(), destino, error))
            return;
    } else {
        error = ZCTrabajoImpresion::tr("No se puede escribir %1: %2")
                    .arg(QDir::toNativeSeparators(destino), temporal.errorString());
    }
    // Reached when the temporary file could not be opened or could not be put in place; both cases
    // have filled in `error`.
    SendMensajeError(error);
}

void ZCWebViewMotor::onPrint()
{
    ZCTrabajoImpresion::BuscaServidor();
    QPrinter impresora(QPrinter::ScreenResolution);
    const auto titula = [](QPrintDialog& dialogo) { dialogo.setWindowTitle(ZCWebView::tr("Impresión de documento")); };
    if (ZCTrabajoImpresion::Pregunta(impresora, this, m_pWebView->title(), {}, titula))
        Imprime(&impresora);
}

void ZCWebViewMotor::onPrintPreview()
{
    ZCTrabajoImpresion::BuscaServidor();
    QPrintPreviewDialog dialogo(this);
    // The dialog emits this for each new preview and again for the real printing, so Imprime has
    // to tell the two apart by the paint engine.
    connect(&dialogo, &QPrintPreviewDialog::paintRequested, this, &ZCWebViewMotor::Imprime);
    dialogo.exec();
}

void ZCWebViewMotor::print(QString szPrinterName, bool bHighResolution)
{
    ZCTrabajoImpresion::BuscaServidor();
    for (const QPrinterInfo& info : QPrinterInfo::availablePrinters()) {
        // The name has to match exactly. If no printer bears it, nothing is printed.
        if (info.printerName() != szPrinterName)
            continue;
        QPrinter impresora(info, bHighResolution ? QPrinter::HighResolution : QPrinter::ScreenResolution);
        ZCTrabajoImpresion::PonPagina(impresora, {});
        Imprime(&impresora);
    }
}

// What scripts call

int ZCWebViewMotor::linkDelegationPolicy() { return m_pWebView->page()->linkDelegationPolicy(); }

void ZCWebViewMotor::setLinkDelegationPolicy(int nDelega)
{
    // The number is not checked. The engine knows 0 for no delegation, 1 for external links and 2
    // for all links.
    m_pWebView->page()->setLinkDelegationPolicy(QWebPage::LinkDelegationPolicy(nDelega));
}

// Also false while the view itself is hidden, because isVisible takes the parents into account.
bool ZCWebViewMotor::isToolBarVisible() { return m_pToolBar && m_pToolBar->isVisible(); }

void ZCWebViewMotor::showToolBar()
{
    if (m_pToolBar)
        m_pToolBar->show();
}

void ZCWebViewMotor::hideToolBar()
{
    if (m_pToolBar)
        m_pToolBar->hide();
}

void ZCWebViewMotor::back() { m_pWebView->back(); }
void ZCWebViewMotor::forward() { m_pWebView->forward(); }
void ZCWebViewMotor::reload() { m_pWebView->reload(); }
void ZCWebViewMotor::stop() { m_pWebView->stop(); }
// The main frame as it stands now, with what scripts have changed, not the text that was received.
QString ZCWebViewMotor::sourceCode() { return m_pWebView->page()->mainFrame()->toHtml(); }

void ZCWebViewMotor::setSourceCode(QString szHtml, QString szUrlBase)
{
    // Relative addresses in the text are resolved against szUrlBase. The current page stays in
    // use, unlike the first call of EditaHtml.
    m_pWebView->page()->mainFrame()->setHtml(szHtml, QUrl(szUrlBase));
}

QString ZCWebViewMotor::selectedText() { return m_pWebView->selectedText(); }
QString ZCWebViewMotor::title() { return m_pWebView->title(); }
QString ZCWebViewMotor::url() { return m_pWebView->url().toString(); }
double ZCWebViewMotor::zoomFactor() { return m_pWebView->zoomFactor(); }
void ZCWebViewMotor::setZoomFactor(double dFactor) { m_pWebView->setZoomFactor(dFactor); }
double ZCWebViewMotor::textSizeMultiplier() { return m_pWebView->textSizeMultiplier(); }
void ZCWebViewMotor::setTextSizeMultiplier(double dMult) { m_pWebView->setTextSizeMultiplier(dMult); }
