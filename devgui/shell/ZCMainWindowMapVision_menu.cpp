/*
 * Builds the window menu once and fills it anew each time it is about to open, so its marks and
 * its list of views match the frame at that moment. The entries call the slots of the main window,
 * which do the work in whatever mode is current.
 */
#include "devgui/shell/ZCMainWindowMapVision.h"

#include "devgui/widgets/ZCGestorRecursos.h"

#include <QActionGroup>
#include <QMenu>

// The window menu: how the views stand, the ways through them, and the views themselves.

QMenu* ZCMainWindowMapVision::createMenuVentana()
{
    // The pointer must be set before the menu is filled, because onUpdateMenuVentana comes back
    // here for it and would otherwise recurse without end.
    if (!m_menuVentana) {
        m_menuVentana = new QMenu(tr("&Ventana"), this);
        onUpdateMenuVentana();
        connect(m_menuVentana, &QMenu::aboutToShow, this, &ZCMainWindowMapVision::onUpdateMenuVentana);
    }
    return m_menuVentana;
}

void ZCMainWindowMapVision::onUpdateMenuVentana()
{
    using Ranura = void (ZCMainWindowMapVision::*)();
    QMenu* menu = createMenuVentana();
    // Deleting the group only releases its actions; the menu owns them and deletes them in
    // clear().
    delete m_grupoVentana;
    m_grupoVentana = new QActionGroup(this);
    menu->clear();

    // These entries belong to no group. Choosing the current mode takes its mark away and changes
    // nothing else; the next filling sets it again.
    const auto modo = [&](const QString& texto, int valor, Ranura ranura) {
        QAction* accion = menu->addAction(texto, this, ranura);
        accion->setCheckable(true);
        accion->setChecked(m_nModo == valor);
    };
    modo(tr("&TAB"), arrTab, &ZCMainWindowMapVision::changeModoMarcoToTAB);
    modo(tr("&MDI"), arrMDI, &ZCMainWindowMapVision::changeModoMarcoToMDI);
    modo(tr("&SDI"), arrSDI, &ZCMainWindowMapVision::changeModoMarcoToSDI);

    const auto orden = [&](const QString& texto, ZCGestorRecursos::EIdIcono icono, Ranura ranura) {
        return menu->addAction(GetGestorRecursos()->GetIcono(icono), texto, this, ranura);
    };
    menu->addSeparator();
    orden(tr("&Cascada"), ZCGestorRecursos::tw_cascada, &ZCMainWindowMapVision::arreglarMdiCascada);
    orden(tr("&Mosaico"), ZCGestorRecursos::tw_mosaico, &ZCMainWindowMapVision::arreglarMdiMosaico);
    menu->addSeparator();
    orden(tr("&Siguiente"), ZCGestorRecursos::tw_panelsiguiente, &ZCMainWindowMapVision::nextView);
    orden(tr("&Anterior"), ZCGestorRecursos::tw_panelanterior, &ZCMainWindowMapVision::prevView);
    menu->addSeparator();
    // The type Ranura picks the closeView without arguments from its overloads.
    orden(tr("&Cerrar"), ZCGestorRecursos::tw_cerrar, &ZCMainWindowMapVision::closeView);
    orden(tr("&Cerrar todas"), ZCGestorRecursos::tw_cerrartodas, &ZCMainWindowMapVision::closeAllViews);

    QList<ZCViewMapVision*> views;
    GetAllViews(views);
    if (!views.isEmpty())
        menu->addSeparator();
    for (int i = 0; i < views.size(); ++i) {
        QString titulo = views[i]->m_szTitulo;
        titulo.replace(QLatin1Char('&'), QLatin1String("&&"));
        // The first nine views get their digit as a key: "A & B" in first place becomes "&1 A &&
        // B", while the tenth begins with a plain 10.
        QAction* accion = menu->addAction(views[i]->m_icono,
                                          (i < 9 ? tr("&%1 %2") : tr("%1 %2")).arg(QString::number(i + 1), titulo));
        accion->setCheckable(true);
        accion->setChecked(views[i] == GetCurrentView());
        m_grupoVentana->addAction(accion);
        // A view may go while the menu is open.
        connect(accion, &QAction::triggered, views[i], [this, view = views[i]] {
            // The connection ends if the view is deleted; this test covers one that was taken out
            // but still exists.
            if (EstaEnMarco(view))
                SetCurrentView(view);
        });
    }
}
