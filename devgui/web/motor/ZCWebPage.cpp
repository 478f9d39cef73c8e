/*
 * Keeps what a page opens within its one view and words its context menu in the user's language. A
 * link that wants a window of its own gets a PaginaDePaso from createWindow, which catches the
 * address, hands it to the view and goes away; an editable page gets no window. Clicked links to
 * local PDF files also go to the view, which opens them outside the engine. The page further notes
 * when a load has turned into a download, a mark that holds until the next load starts.
 */
#include "devgui/web/motor/ZCWebPage.h"

#include "devgui/web/motor/ZCWebViewMotor.h"

#include <QAction>
#include <QMenu>
#include <QNetworkRequest>
#include <QPointer>

#include <utility>

namespace {

/// Lives as long as it takes to learn where a link leads.
class PaginaDePaso : public QWebPage
{
public:
    explicit PaginaDePaso(ZCWebView* vista) : m_vista(vista) {}

protected:
    // Refuses the navigation in each case, since this page is never shown and only the address
    // matters.
    bool acceptNavigationRequest(QWebFrame*, const QNetworkRequest& peticion, NavigationType) override
    {
        // Deletion waits for the event loop, so a second request may still arrive; m_hecho keeps
        // it from loading the view again. The view itself may be gone by then, which the QPointer
        // shows.
        if (m_vista && !m_hecho)
            m_vista->load(peticion.url());
        m_hecho = true;
        // Not a plain delete, because the engine is still inside a call to this object.
        deleteLater();
        return false;
    }

private:
    QPointer<ZCWebView> m_vista;
    bool m_hecho = false;
};

} // namespace

// Sets the text on the page's own actions, which the engine words again for each menu, so this has
// to run after the menu is created. The result of action() is not tested: list only commands for
// which the page has an action.
void PonTextosDeMenu(QWebPage* pagina)
{
    const std::pair<QWebPage::WebAction, QString> textos[] = {
        {QWebPage::OpenLink, ZCWebPage::tr("Abrir enlace")},
        {QWebPage::OpenLinkInNewWindow, ZCWebPage::tr("Abrir enlace en otra ventana")},
        {QWebPage::OpenLinkInThisWindow, ZCWebPage::tr("Abrir enlace en esta ventana")},
        {QWebPage::OpenFrameInNewWindow, ZCWebPage::tr("Abrir marco en otra ventana")},
        {QWebPage::DownloadLinkToDisk, ZCWebPage::tr("Guardar enlace...")},
        {QWebPage::CopyLinkToClipboard, ZCWebPage::tr("Copiar enlace")},
        {QWebPage::OpenImageInNewWindow, ZCWebPage::tr("Abrir imagen en otra ventana")},
        {QWebPage::DownloadImageToDisk, ZCWebPage::tr("Guardar imagen...")},
        {QWebPage::CopyImageToClipboard, ZCWebPage::tr("Copiar imagen")},
        {QWebPage::CopyImageUrlToClipboard, ZCWebPage::tr("Copiar dirección de la imagen")},
        {QWebPage::DownloadMediaToDisk, ZCWebPage::tr("Guardar grabación...")},
        {QWebPage::CopyMediaUrlToClipboard, ZCWebPage::tr("Copiar dirección de la grabación")},
        {QWebPage::Back, ZCWebPage::tr("Atrás")},
        {QWebPage::Forward, ZCWebPage::tr("Adelante")},
        {QWebPage::Stop, ZCWebPage::tr("Detener")},
        {QWebPage::Reload, ZCWebPage::tr("Recargar")},
        {QWebPage::Cut, ZCWebPage::tr("Cortar")},
        {QWebPage::Copy, ZCWebPage::tr("Copiar")},
        {QWebPage::Paste, ZCWebPage::tr("Pegar")},
        {QWebPage::SelectAll, ZCWebPage::tr("Seleccionar todo")},
        {QWebPage::ToggleBold, ZCWebPage::tr("Negrita")},
        {QWebPage::ToggleItalic, ZCWebPage::tr("Cursiva")},
        {QWebPage::ToggleUnderline, ZCWebPage::tr("Subrayado")},
        {QWebPage::SetTextDirectionDefault, ZCWebPage::tr("La de la página")},
        {QWebPage::SetTextDirectionLeftToRight, ZCWebPage::tr("De izquierda a derecha")},
        {QWebPage::SetTextDirectionRightToLeft, ZCWebPage::tr("De derecha a izquierda")},
        {QWebPage::InspectElement, ZCWebPage::tr("Inspeccionar")}};
    for (const auto& [accion, texto] : textos)
        pagina->action(accion)->setText(texto);
}

// Submenus are not among the page's actions and can only be told by their English title. It is
// compared whole, and a menu with another title stays as it is.
void PonTituloDeMenu(QMenu* menu)
{
    const std::pair<const char*, QString> titulos[] = {{"Fonts", ZCWebPage::tr("Tipo de letra")},
                                                       {"Direction", ZCWebPage::tr("Dirección")},
                                                       {"Text Direction", ZCWebPage::tr("Dirección del texto")}};
    for (const auto& [ingles, titulo] : titulos)
        if (menu->title() == QLatin1String(ingles))
            menu->setTitle(titulo);
}

ZCWebPage::ZCWebPage(ZCWebView* view) : QWebPage(view), m_vista(view)
{
    PonTextosDeMenu(this);
    // Cleared at the start and not at the end, so that whoever handles loadFinished can still read
    // the mark.
    connect(this, &QWebPage::loadStarted, this, [this] { m_descarga = false; });
}

bool ZCWebPage::extension(Extension extension, const ExtensionOption* opcion, ExtensionReturn* respuesta)
{
    constexpr int PorSuContenido = 102; // the engine has given the load away, as this page wants
    if (extension == ErrorPageExtension) {
        const auto* error = static_cast<const ErrorPageExtensionOption*>(opcion);
        // The number has this meaning only within the WebKit domain; network and HTTP errors have
        // numbers of their own.
        if (error->domain == WebKit && error->error == PorSuContenido) {
            // Only the main frame counts. A download started in an inner frame leaves the mark as
            // it was, whether false or already true.
            m_descarga = m_descarga || error->frame == mainFrame();
            return false;
        }
    }
    return QWebPage::extension(extension, opcion, respuesta);
}

bool ZCWebPage::acceptNavigationRequest(QWebFrame* marco, const QNetworkRequest& peticion, NavigationType tipo)
{
    // Only a click is diverted, not a load begun by the program. With DelegateAllLinks the base
    // class has to see the click, because it emits linkClicked and leaves the decision to the
    // listener.
    if (tipo == NavigationTypeLinkClicked && m_vista && linkDelegationPolicy() != DelegateAllLinks &&
        ZCWebViewMotor::EsPdfLocal(peticion.url())) {
        m_vista->load(peticion.url());
        // The view has taken over the address, so the engine must not follow it too.
        return false;
    }
    return QWebPage::acceptNavigationRequest(marco, peticion, tipo);
}

// Whether scripts may open windows is the engine's setting, and has been asked.
QWebPage* ZCWebPage::createWindow(WebWindowType) { return isContentEditable() ? nullptr : new PaginaDePaso(m_vista); }

#include "moc_ZCWebPage.cpp"
