/*
 * Creates and deletes the records that extend the record of a form, and keeps menus, tabs, toolbox
 * items and splitter panes in step with whether those records exist. The actions carry their table
 * as data, and their slots pass it through Puerta to AltaFichaExtensionParaTablaExtension or
 * BajaFichaExtensionParaTablaExtension, which write inside OperaTodo. Once something has changed,
 * the action groups are rebuilt before the pages are visited, because the tab buttons take their
 * default action from those groups. Changes that extension records signal are gathered in
 * m_extensionesPendientes and shown later in one pass.
 */
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/runner/PreguntaSobreFicha.h"
#include "core/kinds/Tabla.h"
#include "core/process/ZCProcesador.h"
#include "core/records/ZCFicha.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QAction>
#include <QActionGroup>
#include <QMenu>
#include <QSplitter>
#include <QTabBar>
#include <QTabWidget>
#include <QToolBox>
#include <QToolButton>

// What people do with the records of extension tables, and the views that show them.

static QString SingularDe(const ZCFicha& ficha)
{
    return GetNombreSingularTabla(ficha.GetTabla()).GetCurrentString(true);
}

void ZCPVControlFormulario::LeeExtensiones()
{
    m_extensiones.Lee();
    populateMenuTablasExtension();
    EnDisabledSubFormulariosTablasExtension();
}

// Creating and deleting them by themselves

ZCFicha* ZCPVControlFormulario::AltaFichaExtensionParaTablaExtension(const ZCIdentificadorRef& tabla)
{
    ZCFicha* ficha = GetFichaExtensionParaTablaExtension(tabla);
    if (!ficha)
        return nullptr;
    // To find it there already is no failure: the user is told, the views are refreshed in case
    // they still show it as absent, and the caller gets the record.
    if (!ExtensionesFicha::EsNueva(*ficha)) {
        GetGestorMensajes()->Send(tr("Ya existe en %1").arg(ficha->GetTabla()->GetNombre()), tr("Alta ficha"),
                                  ZCGestorMensajes::Aviso);
        FichaExtensionCambiada(ficha);
        return ficha;
    }
    return CreaExtension(*ficha) ? ficha : nullptr;
}

bool ZCPVControlFormulario::CreaExtension(ZCFicha& ficha)
{
    // The extension has the code of the main record, which a new one gets when it is stored.
    if (GetDir() ? !SigueEstando() : !doAltaModificacion())
        return false;
    if (!GetDir()) { // who has opened the form stores it later
        DiSinGuardar();
        return false;
    }
    // Asked here because storing the main record above may have written this extension along with
    // it. Then there is nothing more to write.
    const bool bien =
        !ExtensionesFicha::EsNueva(ficha) || OperaTodo(tr("Alta ficha %1").arg(ficha.GetTabla()->GetNombre()), [&] {
            return m_extensiones.Escribe(ficha, GetEscritor(ExtensionesFicha::Modificacion));
        });
    // The record is looked at again instead of bien: after a refusal DiRechazo may have given it
    // the dir of the one that is already stored. The views must show that one although the result
    // is false.
    if (!ExtensionesFicha::EsNueva(ficha)) // a colleague may have been faster
        FichaExtensionCambiada(&ficha);
    return bien;
}

// Stores the form so that other records can hang from what it shows. An extension that still has
// no dir after that, and that PuedeTeclearse does not let through, is created by the form it
// extends.
bool ZCPVControlFormulario::GuardaParaOtras()
{
    ZCPVControlFormulario* extendido = GetExtendido();
    if (!doAltaModificacion())
        return false;
    return !extendido || GetDir() || !GetFormularioPrincipal()->m_extensiones.PuedeTeclearse(*GetFicha()) ||
           extendido->CreaExtension(*GetFicha());
}

bool ZCPVControlFormulario::BajaFichaExtensionParaTablaExtension(const ZCIdentificadorRef& tabla)
{
    // While the main record has no dir there is no stored extension to look for, so the result is
    // false without a message.
    ZCFicha* ficha = GetDir() ? GetFichaExtensionParaTablaExtension(tabla) : nullptr;
    return ficha && EliminaExtension(*ficha);
}

bool ZCPVControlFormulario::EliminaExtension(ZCFicha& ficha)
{
    if (ExtensionesFicha::EsNueva(ficha) || !OperaTodo(tr("Baja ficha %1").arg(ficha.GetTabla()->GetNombre()), [&] {
            return ExtensionesFicha::Elimina(ficha, GetEscritor(ExtensionesFicha::Baja));
        }))
        return false;
    // Emptied after the transaction is committed. Had the deletion been refused, OperaTodo would
    // have put the contents back and they would still be needed.
    ficha.Init();
    FichaExtensionCambiada(&ficha);
    return true;
}

void ZCPVControlFormulario::FichaExtensionCambiada(ZCFicha* ficha)
{
    populateMenuTablasExtension();
    EnDisabledSubFormulariosTablasExtension();
    onDirChangedFichaExtension_Aux(ficha);
    FichaToControles();
}

void ZCPVControlFormulario::onDirChangedFichaExtension()
{
    auto* ficha = qobject_cast<ZCFicha*>(sender());
    // The change is noted and not shown yet. A record that signals several times stands in the
    // list once, and QPointer lets it be destroyed before its turn comes.
    if (ficha && !m_extensionesPendientes.contains(ficha))
        m_extensionesPendientes.append(ficha);
}

void ZCPVControlFormulario::RefrescarFichasExtensionPendientes()
{
    // The list is emptied before the loop, so whatever is signalled during a recalculation goes
    // into a new list and waits for the next call instead of changing the one that is being
    // walked.
    const QList<QPointer<ZCFicha>> pendientes = std::exchange(m_extensionesPendientes, {});
    for (const QPointer<ZCFicha>& ficha : pendientes) {
        if (ficha)
            onDirChangedFichaExtension_Aux(ficha);
    }
}

// Records are compared by address: a control is recalculated when it shows this very object. The
// call goes down through the child forms, whose controls may show it as well.
void ZCPVControlFormulario::onDirChangedFichaExtension_Aux(ZCFicha* ficha)
{
    for (size_t n = 0; n < m_controles.size(); ++n) {
        if (GetControlPVC(int(n)) && GetFichaDelControl(int(n)) == ficha)
            RecalculaControlPVC(int(n));
    }
    RecorreFormularios([ficha](ZCPVControlFormulario* hijo) { hijo->onDirChangedFichaExtension_Aux(ficha); });
}

// Menus and pages

void ZCPVControlFormulario::populateMenuTablasExtension()
{
    // The actions are children of their group, so they go with it, and Qt takes a destroyed action
    // out of its menu. The menus themselves stay.
    for (QActionGroup*& grupo : m_gruposExtension) {
        delete grupo;
        grupo = nullptr;
    }
    const QList<ZCFicha*> fichas = m_extensiones.GetDeTablas();
    if (fichas.isEmpty())
        return;
    using Ranura = void (ZCPVControlFormulario::*)(QAction*);
    // Place 0 creates at once, 1 asks before it creates and 2 asks before it deletes.
    // m_gruposExtension and the index g below keep this same order.
    const Ranura ranuras[] = {&ZCPVControlFormulario::onAltaTablaExtension,
                              &ZCPVControlFormulario::onAltaTablaExtensionControlada,
                              &ZCPVControlFormulario::onEliminarTablaExtensionControlada};
    for (int g = 0; g < 3; ++g) {
        auto* grupo = new QActionGroup(this);
        m_gruposExtension[g] = grupo;
        const bool baja = g == 2;
        for (const ZCFicha* ficha : fichas) {
            const QString nombre = SingularDe(*ficha);
            auto* accion = new QAction(nombre, grupo);
            accion->setIcon(GetGestorRecursos()->GetIcono(baja ? ZCGestorRecursos::fe_eliminarextension
                                                               : ZCGestorRecursos::fe_crearextension));
            accion->setData(QVariant::fromValue(ficha->GetTabla()));
            const bool existe = !ExtensionesFicha::EsNueva(*ficha);
            // With an existing record the two creating actions are off (true against false) and
            // the deleting one is on (true against true). Without a record it is the other way
            // round.
            accion->setEnabled(existe == baja);
            if (existe && baja) {
                accion->setToolTip(tr("Eliminar extensión: %1").arg(nombre));
                accion->setStatusTip(tr("Elimina la ficha de extensión: %1").arg(nombre));
            } else if (existe) {
                accion->setStatusTip(tr("Ya existe como %1").arg(nombre));
            } else if (!baja) {
                accion->setToolTip(tr("Crear extensión: %1").arg(nombre));
                accion->setStatusTip(tr("Crea la ficha de extensión: %1").arg(nombre));
            }
            // Group 0 fills the plain menu and group 1 the one that asks. Those of group 2 are in
            // neither, and serve as default actions of the tab buttons.
            if (!baja)
                GetMenuExtension(g == 1)->addAction(accion);
        }
        // The menu closes first.
        connect(grupo, &QActionGroup::triggered, this, ranuras[g], Qt::QueuedConnection);
    }
}

QMenu* ZCPVControlFormulario::GetMenuExtension(bool controlada)
{
    // The reference lets the new menu be kept in its place of the array, false being 0 and true 1.
    // It is made on first use and outlives the actions that are rebuilt in it.
    QMenu*& menu = m_menusExtension[controlada];
    if (!menu)
        menu = new QMenu(tr("Extender ficha"), this);
    return menu;
}

// Gives the extension record that a page shows, or null if the page belongs to something else. A
// form knows it by its own flag; another view is judged by whether its record is among those of
// m_extensiones.
const ZCFicha* ZCPVControlFormulario::GetDeTablaExtension(QWidget* pagina) const
{
    const auto* formulario = qobject_cast<ZCPVControlFormulario*>(pagina);
    auto* vista = qobject_cast<ZCPVControl*>(pagina);
    ZCFicha* ficha = vista && vista->GetProcesadorInterno() ? vista->GetProcesadorInterno()->GetFicha() : nullptr;
    const bool esSuya = formulario ? formulario->m_deTablaExtension
                                   : ficha && m_extensiones.GetDeTablas().contains(ficha); // a page in QML
    return esSuya ? ficha : nullptr;
}

void ZCPVControlFormulario::EnDisabledSubFormulariosTablasExtension()
{
    for (size_t n = 0; n < m_controles.size(); ++n) {
        QWidget* control = m_controles[n].widget;
        for (int i = 0; QWidget* pagina = GetSubFormulario(int(n), i); ++i) {
            // Child forms look after their own pages first, so nested extensions are updated even
            // below a page that is itself no extension.
            if (auto* hijo = qobject_cast<ZCPVControlFormulario*>(pagina))
                hijo->EnDisabledSubFormulariosTablasExtension();
            const ZCFicha* ficha = GetDeTablaExtension(pagina);
            if (!ficha)
                continue;
            const bool existe = !ExtensionesFicha::EsNueva(*ficha);
            if (auto* tabs = qobject_cast<QTabWidget*>(control)) {
                tabs->setTabEnabled(i, existe);
                auto* boton = qobject_cast<QToolButton*>(tabs->tabBar()->tabButton(i, QTabBar::RightSide));
                if (boton) {
                    // The button's properties say in which state it is wanted. With an existing
                    // record it shows if bBaja is set and takes its action from group 2, which
                    // asks first; without one, bAlta and group 0 decide.
                    boton->setVisible(boton->property(existe ? "bBaja" : "bAlta").toBool());
                    for (QAction* accion : m_gruposExtension[existe ? 2 : 0]->actions()) {
                        if (accion->data().value<const ZCMapObjeto*>() == ficha->GetTabla())
                            boton->setDefaultAction(accion);
                    }
                }
            } else if (auto* caja = qobject_cast<QToolBox*>(control)) {
                caja->setItemEnabled(i, existe);
            } else if (qobject_cast<QSplitter*>(control)) {
                pagina->setVisible(existe);
            }
            pagina->setEnabled(existe); // also where it stays in sight
        }
    }
}

void ZCPVControlFormulario::onAltaTablaExtension(QAction* accion)
{
    if (const auto* tabla = accion->data().value<const ZCMapObjeto*>())
        Puerta([&] { AltaFichaExtensionParaTablaExtension(tabla->GetFullID()); });
}

// Both the title and the button that Enter presses come from the caller: creating proposes Yes,
// deleting proposes No. Closing the question in another way than with Yes counts as a refusal.
bool ZCPVControlFormulario::PreguntaExtension(const QString& titulo, const QString& texto, const ZCMapObjeto* tabla,
                                              QMessageBox::StandardButton defecto)
{
    return PreguntaSobreFicha(*this, GetFicha(), texto.arg(GetNombreSingularTabla(tabla).GetCurrentString(true)),
                              QMessageBox::Yes | QMessageBox::No, defecto, titulo) == QMessageBox::Yes;
}

void ZCPVControlFormulario::onAltaTablaExtensionControlada(QAction* accion)
{
    const auto* tabla = accion->data().value<const ZCMapObjeto*>();
    if (tabla && PreguntaExtension(tr("Extensión de ficha"), tr("¿Está seguro de crear la extensión %1?"), tabla,
                                   QMessageBox::Yes))
        Puerta([&] { AltaFichaExtensionParaTablaExtension(tabla->GetFullID()); });
}

void ZCPVControlFormulario::onEliminarTablaExtensionControlada(QAction* accion)
{
    const auto* tabla = accion->data().value<const ZCMapObjeto*>();
    if (tabla && PreguntaExtension(tr("Eliminar ficha de extensión"), tr("¿Está seguro de eliminar la extensión %1?"),
                                   tabla, QMessageBox::No))
        Puerta([&] { BajaFichaExtensionParaTablaExtension(tabla->GetFullID()); });
}
