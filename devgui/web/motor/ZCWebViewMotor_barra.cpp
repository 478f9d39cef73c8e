/*
 * Builds the browser's tools menu and, where there is a toolbar, the row of buttons around the
 * address box. Back, forward, reload and stop are the page's own actions: this code only gives
 * them icons and places them, and a click goes straight to the engine. The other entries call the
 * handlers of the view. The web view must exist before either method runs, as both ask it for its
 * actions.
 */
#include "devgui/web/motor/ZCWebViewMotor.h"

#include "basegui/app/ZCAction.h"
#include "devgui/web/motor/ZCProgressLineEdit.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QComboBox>
#include <QMenu>
#include <QToolBar>
#include <QToolButton>

using RecursosWeb = ZCGestorRecursos;

// Gives the page's own two actions, not copies, so their enabled state is the one that the engine
// keeps. The icons are set again at each call, so it works without a toolbar too.
QList<QAction*> ZCWebViewMotor::GetAtrasYAdelante()
{
    QAction* atras = m_pWebView->pageAction(QWebPage::Back);
    QAction* adelante = m_pWebView->pageAction(QWebPage::Forward);
    atras->setIcon(GetGestorRecursos()->GetIcono(RecursosWeb::tg_arrow_left, 0));
    adelante->setIcon(GetGestorRecursos()->GetIcono(RecursosWeb::tg_arrow_right, 0));
    return {atras, adelante};
}

void ZCWebViewMotor::PopulateToolBar()
{
    const auto icono = [](RecursosWeb::EIdIcono id) { return GetGestorRecursos()->GetIcono(id); };
    // Built even when there is no toolbar. The view owns the menu; the button further down only
    // shows it.
    m_pMenuHerramientas = new QMenu(this);
    m_pMenuHerramientas->addAction(icono(RecursosWeb::a_web_home), ZCWebView::tr("Página de inicio"), this,
                                   &ZCWebViewMotor::onGoHome);
    m_pMenuHerramientas->addAction(ZCWebView::tr("Página primera de esta sesión"), this, &ZCWebViewMotor::onGoFirst);
    m_pMenuHerramientas->addSeparator();
    m_pActionPrint = m_pMenuHerramientas->addAction(ZCWebView::tr("Imprimir"), this, &ZCWebViewMotor::onPrint);
    setupActionIconQtPrintPreview(m_pActionPrint, QLatin1String("print"));
    m_pActionPrintPreview =
        m_pMenuHerramientas->addAction(ZCWebView::tr("Presentación preliminar"), this, &ZCWebViewMotor::onPrintPreview);
    setupActionIconQtPrintPreview(m_pActionPrintPreview, QLatin1String("view-page-one"));
    m_pMenuHerramientas->addSeparator();
    m_pMenuHerramientas->addAction(ZCWebView::tr("Ver descargas"), this, &ZCWebViewMotor::onVerDescargas);
    m_pMenuHerramientas->addAction(ZCWebView::tr("Ver código fuente"), this, &ZCWebViewMotor::onVerCodigoFuente);
    m_pMenuHerramientas->addSeparator();
    m_pMenuHerramientas->addAction(icono(RecursosWeb::tg_propiedades), ZCWebView::tr("Configuración"), this,
                                   &ZCWebViewMotor::onConfig);

    // Without a toolbar the address box, its line edit and the action to go are not made here, so
    // their pointers stay as they were, null from the start.
    if (!m_pToolBar)
        return;
    const auto deLaPagina = [&](QWebPage::WebAction cual, RecursosWeb::EIdIcono id) {
        m_pWebView->pageAction(cual)->setIcon(icono(id));
        m_pToolBar->addAction(m_pWebView->pageAction(cual));
    };
    deLaPagina(QWebPage::Back, RecursosWeb::tg_arrow_left);
    deLaPagina(QWebPage::Forward, RecursosWeb::tg_arrow_right);
    m_pComboUrl = new QComboBox(this);
    m_pComboUrl->setEditable(true);
    m_pLineEdit = new ZCProgressLineEdit;
    // The box takes over this line edit in place of the plain one that setEditable made. Both
    // steps come before the completer is removed, since a box that is not editable has none to
    // remove.
    m_pComboUrl->setLineEdit(m_pLineEdit);
    m_pComboUrl->setCompleter(nullptr); // it would lead to a longer address of the list than was typed
    m_pComboUrl->setMinimumWidth(200);
    m_pComboUrl->setSizePolicy(QSizePolicy::MinimumExpanding, QSizePolicy::Fixed);
    // Sent when the user picks an address or confirms a typed one, not when the program changes
    // the text.
    connect(m_pComboUrl, &QComboBox::textActivated, this, &ZCWebViewMotor::onUrlFromCombo);
    m_pToolBar->addWidget(m_pComboUrl);
    m_pActionGo = m_pToolBar->addAction(icono(RecursosWeb::tr_ledon), ZCWebView::tr("Cargar página"), this,
                                        &ZCWebViewMotor::onGo);
    // Connected only after m_pActionGo is set, so the handler cannot run while that is still null.
    connect(m_pComboUrl, &QComboBox::editTextChanged, this, &ZCWebViewMotor::onComboEditTextChanged);
    deLaPagina(QWebPage::Reload, RecursosWeb::tg_refrescar);
    deLaPagina(QWebPage::Stop, RecursosWeb::tg_delete);
    m_pToolBar->addWidget(createToolButtonMenuZoom(ZCWebView::tr("Tamaño fuente")));

    const QString herramientas = ZCWebView::tr("Herramientas");
    // Made without a parent; the toolbar becomes its owner in addWidget.
    auto* boton = new QToolButton;
    boton->setPopupMode(QToolButton::InstantPopup);
    boton->setIcon(GetGestorRecursos()->GetIcono(moFuncion));
    boton->setText(herramientas);
    boton->setToolTip(herramientas);
    boton->setMenu(m_pMenuHerramientas);
    m_pToolBar->addWidget(boton);
}
