/*
 * Builds the menus of a web view and, when it has a toolbar, fills that in. PopulateToolBar makes
 * the font and tools menus first; then come the page's own actions, the address box and two
 * buttons that open the menus. The zoom button is made by createToolButtonMenuZoom, which takes
 * its menu from m_pMenuFuente, so the menu must exist before the button. With a toolbar,
 * m_pWebView must be set beforehand.
 */
#include "devgui/web/ZCWebView.h"

#include "basegui/app/ZCAction.h"
#include "devgui/web/ZCProgressLineEdit.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QComboBox>
#include <QMenu>
#include <QToolBar>
#include <QToolButton>
#include <QWebView>

using RecursosWeb = ZCGestorRecursos;

QToolButton* ZCWebView::createToolButtonMenuZoom(const QString& texto)
{
    auto* boton = new QToolButton;
    boton->setPopupMode(QToolButton::InstantPopup);
    boton->setIcon(GetGestorRecursos()->GetIcono(RecursosWeb::tg_fuente));
    boton->setText(texto);
    boton->setToolTip(texto);
    // The buttons share one menu, which stays the view's. A button made before PopulateToolBar has
    // none.
    if (m_pMenuFuente)
        boton->setMenu(m_pMenuFuente);
    return boton;
}

void ZCWebView::PopulateToolBar()
{
    const auto icono = [](RecursosWeb::EIdIcono id) { return GetGestorRecursos()->GetIcono(id); };
    m_pMenuFuente = new QMenu(this);
    m_pMenuFuente->addAction(icono(RecursosWeb::tg_ampliar), tr("Aumentar fuente"), this,
                             &ZCWebView::onFontSizeAumentar);
    m_pMenuFuente->addAction(icono(RecursosWeb::tg_reducir), tr("Reducir fuente"), this, &ZCWebView::onFontSizeReducir);
    m_pMenuFuente->addAction(tr("Fuente normal"), this, &ZCWebView::onFontSizeNormal);

    m_pMenuHerramientas = new QMenu(this);
    m_pMenuHerramientas->addAction(icono(RecursosWeb::a_web_home), tr("Página de inicio"), this, &ZCWebView::onGoHome);
    m_pMenuHerramientas->addAction(tr("Página primera de esta sesión"), this, &ZCWebView::onGoFirst);
    m_pMenuHerramientas->addSeparator();
    m_pActionPrint = m_pMenuHerramientas->addAction(tr("Imprimir"), this, &ZCWebView::onPrint);
    setupActionIconQtPrintPreview(m_pActionPrint, QLatin1String("print"));
    m_pActionPrintPreview =
        m_pMenuHerramientas->addAction(tr("Presentación preliminar"), this, &ZCWebView::onPrintPreview);
    setupActionIconQtPrintPreview(m_pActionPrintPreview, QLatin1String("view-page-one"));
    m_pMenuHerramientas->addSeparator();
    m_pMenuHerramientas->addAction(tr("Ver descargas"), this, &ZCWebView::onVerDescargas);
    m_pMenuHerramientas->addAction(tr("Ver código fuente"), this, &ZCWebView::onVerCodigoFuente);
    m_pMenuHerramientas->addSeparator();
    m_pMenuHerramientas->addAction(icono(RecursosWeb::tg_propiedades), tr("Configuración"), this, &ZCWebView::onConfig);

    // Without a toolbar the menus and print actions still exist, but the address box and Go action
    // are not made here.
    if (!m_pToolBar)
        return;
    const auto deLaPagina = [&](QWebPage::WebAction cual, RecursosWeb::EIdIcono id) {
        // The page's own action, so the button is grey when the page cannot do it, such as Back on
        // the first page.
        m_pWebView->pageAction(cual)->setIcon(icono(id));
        m_pToolBar->addAction(m_pWebView->pageAction(cual));
    };
    deLaPagina(QWebPage::Back, RecursosWeb::tg_arrow_left);
    deLaPagina(QWebPage::Forward, RecursosWeb::tg_arrow_right);
    m_pComboUrl = new QComboBox(this);
    m_pComboUrl->setEditable(true);
    m_pLineEdit = new ZCProgressLineEdit;
    m_pComboUrl->setLineEdit(m_pLineEdit);
    // Comes after setLineEdit, since the completer is set on the line edit in use.
    m_pComboUrl->setCompleter(nullptr); // it would lead to a longer address of the list than was typed
    m_pComboUrl->setMinimumWidth(200);
    m_pComboUrl->setSizePolicy(QSizePolicy::MinimumExpanding, QSizePolicy::Fixed);
    // Comes when the user chooses an entry or presses Enter, whereas editTextChanged below also
    // comes when the program changes the text.
    connect(m_pComboUrl, &QComboBox::textActivated, this, &ZCWebView::onUrlFromCombo);
    m_pToolBar->addWidget(m_pComboUrl);
    m_pActionGo = m_pToolBar->addAction(icono(RecursosWeb::tr_ledon), tr("Cargar página"), this, &ZCWebView::onGo);
    // Connected only now, so that the slot finds m_pActionGo made.
    connect(m_pComboUrl, &QComboBox::editTextChanged, this, &ZCWebView::onComboEditTextChanged);
    deLaPagina(QWebPage::Reload, RecursosWeb::tg_refrescar);
    deLaPagina(QWebPage::Stop, RecursosWeb::tg_delete);
    m_pToolBar->addWidget(createToolButtonMenuZoom(tr("Tamaño fuente")));

    const QString herramientas = tr("Herramientas");
    auto* boton = new QToolButton;
    boton->setPopupMode(QToolButton::InstantPopup);
    boton->setIcon(GetGestorRecursos()->GetIcono(moFuncion));
    boton->setText(herramientas);
    boton->setToolTip(herramientas);
    // The button only shows the menu; it is the view that owns and deletes it.
    boton->setMenu(m_pMenuHerramientas);
    m_pToolBar->addWidget(boton);
}
