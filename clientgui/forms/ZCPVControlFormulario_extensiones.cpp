#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/runner/PreguntaSobreFicha.h"
#include "clientgui/runner/TransaccionVista.h"
#include "clientgui/session/records/ZCClientCalculador.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Comun.h"
#include "core/kinds/FichaExtension.h"
#include "core/kinds/Tabla.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/records/ZCFichaEnlaces.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QAction>
#include <QActionGroup>
#include <QMenu>
#include <QTabBar>
#include <QTabWidget>
#include <QToolBox>
#include <QToolButton>

// Records that extend the one of the form: masters behind a link, what a process delivers, and records of extension
// tables, which share its code.

namespace {

/// The operations of EMIFichaExtensionOpFlags, on the main record and on those that extend it.
enum Operacion { Alta = 0, Baja = 1, Modificacion = 2 };

bool HaCambiado(const ZCFicha& ficha)
{
    const ZCRegistro& registro = *ficha.GetRegistro();
    return registro.GetBuffer() != registro.GetOldBuffer() || registro.IsModifiedAlgunCampoObjeto();
}

bool EsNueva(const ZCFicha& ficha) { return !ficha.GetRegistro()->GetDir(); }

/// A new record in which nobody has written. The code that it shares with the main one does not count.
bool EstaVacia(const ZCFicha& ficha)
{
    ZCRegistro registro(*ficha.GetRegistro());
    if (GetTipoTabla(ficha.GetTabla()) == ttExtension)
        registro.SetCampoCodigo(QString());
    return registro.IsEmpty();
}

QString SingularDe(const ZCFicha& ficha) { return GetNombreSingularTabla(ficha.GetTabla()).GetCurrentString(true); }

} // namespace

// Finding them

std::unique_ptr<ZCFicha> ZCPVControlFormulario::EjecutaExtension(const ZCMapObjeto* extension)
{
    const ZCMapObjeto* proceso = GetEstibador()->GetObjeto(moProceso, GetIdProcesoFichaExtension(extension));
    if (!proceso)
        return nullptr;
    auto* deFicha = qobject_cast<ZCProcesadorFicha*>(m_procesador);
    const std::unique_ptr<ZCProcesador> procesador(deFicha ? deFicha->DuplicarProcesadorConMismaFicha()
                                                           : m_procesador->CrearProcesadorSinOrigen(proceso));
    procesador->InitObjetoMain(proceso);
    PrestaTransaccion(*procesador, GetTransaccionEnCurso());
    procesador->EjecutarProceso(proceso, this, nullptr);
    const std::unique_ptr<ZCProcesador> salida(std::exchange(procesador->m_pProcesadorSalida, nullptr));
    if (!salida || !salida->GetFicha() || salida->m_eOrigen != odFicha)
        return nullptr;
    // A record of its own: the processor goes.
    const std::unique_ptr<ZCProcesadorFicha> otro(m_procesador->CrearProcesadorFicha(salida->GetFicha()));
    otro->GetFicha()->CopyFrom(salida->GetFicha());
    otro->m_fichaExterna = true;
    return std::unique_ptr<ZCFicha>(std::exchange(otro->m_ficha, nullptr));
}

void ZCPVControlFormulario::AtiendeExtension(const ZCIdentificadorPrimario& id, ZCFicha* ficha)
{
    auto* deCliente = qobject_cast<ZCClientFicha*>(ficha);
    if (!deCliente)
        return;
    auto* calculador = qobject_cast<ZCClientCalculador*>(m_procesador->m_pCalculador);
    if (calculador && !id.IsEmpty())
        calculador->AddFichaExtension(id, deCliente);
    connect(deCliente, &ZCClientFicha::dirChanged, this, &ZCPVControlFormulario::onDirChangedFichaExtension,
            Qt::UniqueConnection);
}

void ZCPVControlFormulario::InitFichasExtension()
{
    for (const ZCMapObjeto* extension : GetObjetosPorID(GetFormulario(), moFichaExtension)) {
        const ZCIdentificadorPrimario& id = extension->GetIdentificador();
        if (GetModoFichaExtension(extension) == extProceso)
            m_fichasProceso[id] = EjecutaExtension(extension);
        AtiendeExtension(id, GetFichaExtension(extension));
    }
}

void ZCPVControlFormulario::ReinitFichasExtension()
{
    for (const ZCMapObjeto* extension : GetObjetosPorID(GetFormulario(), moFichaExtension)) {
        // The record stays, with other contents: controls and formulas know it.
        ZCFicha* ficha = GetModoFichaExtension(extension) == extProceso ? GetFichaExtension(extension) : nullptr;
        const std::unique_ptr<ZCFicha> nueva(ficha ? EjecutaExtension(extension) : nullptr);
        if (nueva)
            ficha->CopyFrom(nueva.get());
    }
    LeeFichasExtension();
}

void ZCPVControlFormulario::LeeFichasExtension()
{
    for (const QPointer<ZCFicha>& ficha : qAsConst(m_fichasTabla)) {
        QString codigo;
        auto* extension = qobject_cast<ZCFichaEnlaces*>(ficha);
        if (!extension || !GetFicha()->GetRegistro()->GetCampoCodigo(codigo) || !GetDir() ||
            !extension->BuscaLeeCodigo(codigo.toLatin1().constData(), clIgual)) {
            if (ficha)
                ficha->Init();
        }
    }
    GetFichasExtension(); // those behind a link are read when somebody asks for them
    populateMenuTablasExtension();
    EnDisabledSubFormulariosTablasExtension();
}

bool ZCPVControlFormulario::TomaExtensionesNuevas()
{
    bool alguna = false;
    for (ZCFicha* ficha : GetFichasExtension()) {
        const auto* extension = qobject_cast<ZCClientFicha*>(ficha);
        if (!extension || !EsNueva(*extension) || !EstaVacia(*extension))
            continue;
        ZCClientFicha escrita(*extension);
        QByteArray clave;
        if (escrita.BuscaLeeCodigoFromCache(clave)) {
            ficha->CopyFrom(&escrita);
            alguna = true;
        }
    }
    return alguna;
}

ZCFicha* ZCPVControlFormulario::GetFichaExtension(const ZCMapObjeto* extension) const
{
    if (GetModoFichaExtension(extension) == extProceso) {
        const auto i = m_fichasProceso.find(extension->GetIdentificador());
        return i == m_fichasProceso.end() ? nullptr : i->second.get();
    }
    return GetFicha() ? GetFicha()->TicarMaestroOrInitContenidosMaestro(GetCampoPunteroFichaExtension(extension))
                      : nullptr;
}

ZCFicha* ZCPVControlFormulario::GetFichaExtensionParaTablaExtension(const ZCIdentificadorRef& tabla)
{
    if (m_fichasTabla.contains(tabla))
        return m_fichasTabla.value(tabla);
    const ZCIdentificadorPrimario campo =
        GetFicha() ? GetFicha()->GetIdCampoPunteroParaTablaExtension(tabla) : ZCIdentificadorPrimario();
    ZCFicha* ficha = campo.IsEmpty() ? nullptr : GetFicha()->TicarMaestroOrInitContenidosMaestro(campo);
    if (ficha) {
        ficha->InitFichaMaestroExterna(ZCIdentificadorPrimario("ID"), GetFicha());
        m_fichasTabla.insert(tabla, ficha);
        AtiendeExtension({}, ficha);
    }
    return ficha;
}

QList<ZCFicha*> ZCPVControlFormulario::GetFichasExtension() const
{
    QList<ZCFicha*> fichas;
    for (const ZCMapObjeto* extension : GetObjetosPorID(GetFormulario(), moFichaExtension))
        fichas.append(GetFichaExtension(extension));
    for (const QPointer<ZCFicha>& ficha : m_fichasTabla)
        fichas.append(ficha);
    RecorreFormularios([&fichas](ZCPVControlFormulario* hijo) { fichas += hijo->GetFichasExtension(); });
    fichas.removeAll(nullptr);
    return fichas;
}

void ZCPVControlFormulario::DescartaExtensiones()
{
    for (ZCFicha* ficha : GetFichasExtension()) {
        if (!EsNueva(*ficha)) {
            VuelveALoGuardado(*ficha->GetRegistro());
        } else if (!EstaVacia(*ficha)) {
            ficha->Init();
            ficha->InitContenidos();
        }
    }
}

// Writing them with the main record

QList<ZCFicha*> ZCPVControlFormulario::GetExtensionesPorEscribir(int operacion) const
{
    QList<ZCFicha*> fichas;
    for (const ZCMapObjeto* extension : GetObjetosPorID(GetFormulario(), moFichaExtension)) {
        ZCFicha* ficha = GetFichaExtension(extension);
        if (ficha &&
            (EsNueva(*ficha)
                 ? hayPermisoOperacionFichaExtension(extension, operacion, Alta) && !EstaVacia(*ficha)
                 : hayPermisoOperacionFichaExtension(extension, operacion, Modificacion) && HaCambiado(*ficha)))
            fichas.append(ficha);
    }
    for (const QPointer<ZCFicha>& ficha : m_fichasTabla) {
        if (ficha && !EsNueva(*ficha) && HaCambiado(*ficha))
            fichas.append(ficha);
    }
    RecorreFormularios([&](ZCPVControlFormulario* hijo) { fichas += hijo->GetExtensionesPorEscribir(operacion); });
    return fichas;
}

bool ZCPVControlFormulario::EscribeExtension(int operacion, ZCFicha& ficha, const ZCIdentificadorPrimario& enlace)
{
    const bool nueva = EsNueva(ficha);
    QString codigo;
    const ZCMapObjeto* campoCodigo = ficha.GetTabla()->GetObjeto(moCampo, ZCIdentificadorPrimario("ID"));
    if (nueva && GetFicha() && GetTipoTabla(ficha.GetTabla()) == ttExtension && campoCodigo &&
        GetIDTablaEnlazada(campoCodigo) == GetFicha()->GetTabla()->GetFullID() &&
        GetFicha()->GetRegistro()->GetCampoCodigo(codigo)) {
        const int i = ficha.GetRegistro()->SetCampoCodigo(codigo);
        if (i >= 0)
            ficha.OnChangeCampo(i);
    }
    const QString error = nueva ? tr("Error al dar alta de ficha de: %1") : tr("Error al modificar ficha de: %1");
    if (!GuardaFicha(operacion, ficha, error.arg(ficha.GetTabla()->GetNombre()),
                     [&](unsigned int trn) { return nueva ? ficha.Agregar(trn) : ficha.Modificar(trn); }))
        return false;
    const int i = enlace.IsEmpty() ? -1 : GetFicha()->GetRegistro()->GetDiseno().PosicionCampo(enlace);
    if (i >= 0)
        GetFicha()->SetMaestro(i, &ficha);
    return true;
}

bool ZCPVControlFormulario::doAltaModificacionFichasExtension(int operacion, bool antes)
{
    for (const ZCMapObjeto* extension : GetObjetosPorID(GetFormulario(), moFichaExtension)) {
        const bool puntero = GetModoFichaExtension(extension) == extCampoPuntero;
        const ZCIdentificadorPrimario enlace =
            puntero ? GetCampoPunteroFichaExtension(extension) : ZCIdentificadorPrimario();
        if ((m_deTablaExtension && enlace == ZCIdentificadorPrimario("ID")) ||
            EsPreFichaExtensionOnOperacion(extension, operacion) != antes)
            continue;
        ZCFicha* ficha = GetFichaExtension(extension);
        const bool escribe =
            ficha &&
            (EsNueva(*ficha)
                 ? hayPermisoOperacionFichaExtension(extension, operacion, Alta) && !EstaVacia(*ficha)
                 : hayPermisoOperacionFichaExtension(extension, operacion, Modificacion) && HaCambiado(*ficha));
        if (escribe && !EscribeExtension(operacion, *ficha, enlace))
            return false;
    }
    if (!antes) {
        for (const QPointer<ZCFicha>& ficha : qAsConst(m_fichasTabla)) {
            if (ficha && !EsNueva(*ficha) && HaCambiado(*ficha) && !EscribeExtension(operacion, *ficha, {}))
                return false;
        }
    }
    bool bien = true;
    RecorreFormularios(
        [&](ZCPVControlFormulario* hijo) { bien = bien && hijo->doAltaModificacionFichasExtension(operacion, antes); });
    return bien;
}

bool ZCPVControlFormulario::EliminaExtension(ZCFicha& ficha)
{
    const zdir dir = ficha.GetRegistro()->GetDir();
    return Opera(ficha, tr("Error al eliminar ficha de: %1").arg(ficha.GetTabla()->GetNombre()),
                 [&](unsigned int trn) { return ficha.LockLeer(dir, trn) && ficha.Eliminar(trn); });
}

bool ZCPVControlFormulario::doEliminateFichasExtension(bool antes)
{
    for (const ZCMapObjeto* extension : GetObjetosPorID(GetFormulario(), moFichaExtension)) {
        ZCFicha* ficha =
            EsPreFichaExtensionOnOperacion(extension, Baja) == antes ? GetFichaExtension(extension) : nullptr;
        if (ficha && !EsNueva(*ficha) && hayPermisoOperacionFichaExtension(extension, Baja, Baja) &&
            !EliminaExtension(*ficha))
            return false;
    }
    if (!antes) {
        for (const QPointer<ZCFicha>& ficha : qAsConst(m_fichasTabla)) {
            if (ficha && !EsNueva(*ficha) && !EliminaExtension(*ficha))
                return false;
        }
    }
    bool bien = true;
    RecorreFormularios([&](ZCPVControlFormulario* hijo) { bien = bien && hijo->doEliminateFichasExtension(antes); });
    return bien;
}

// Creating and deleting them by themselves

ZCFicha* ZCPVControlFormulario::AltaFichaExtensionParaTablaExtension(const ZCIdentificadorRef& tabla)
{
    ZCFicha* ficha = GetFichaExtensionParaTablaExtension(tabla);
    if (!ficha)
        return nullptr;
    if (!EsNueva(*ficha)) {
        GetGestorMensajes()->Send(tr("Ya existe en %1").arg(ficha->GetTabla()->GetNombre()), tr("Alta ficha"),
                                  ZCGestorMensajes::Aviso);
        return ficha;
    }
    // The extension has the code of the main record, which a new one gets when it is stored.
    if (!GetDir() && !doAltaModificacion())
        return nullptr;
    if (!OperaTodo(tr("Alta ficha %1").arg(ficha->GetTabla()->GetNombre()),
                   [&] { return EscribeExtension(Modificacion, *ficha, {}); }))
        return nullptr;
    FichaExtensionCambiada(ficha);
    return ficha;
}

bool ZCPVControlFormulario::BajaFichaExtensionParaTablaExtension(const ZCIdentificadorRef& tabla)
{
    ZCFicha* ficha = GetDir() ? GetFichaExtensionParaTablaExtension(tabla) : nullptr;
    if (!ficha || EsNueva(*ficha) ||
        !OperaTodo(tr("Baja ficha %1").arg(ficha->GetTabla()->GetNombre()), [&] { return EliminaExtension(*ficha); }))
        return false;
    ficha->Init();
    FichaExtensionCambiada(ficha);
    return true;
}

void ZCPVControlFormulario::FichaExtensionCambiada(ZCFicha* ficha)
{
    populateMenuTablasExtension();
    EnDisabledSubFormulariosTablasExtension();
    onDirChangedFichaExtension_Aux(ficha);
    FichaToControles(-1);
}

void ZCPVControlFormulario::onDirChangedFichaExtension()
{
    auto* ficha = qobject_cast<ZCFicha*>(sender());
    if (ficha && !m_extensionesPendientes.contains(ficha))
        m_extensionesPendientes.append(ficha);
}

void ZCPVControlFormulario::RefrescarFichasExtensionPendientes()
{
    const QList<QPointer<ZCFicha>> pendientes = std::exchange(m_extensionesPendientes, {});
    for (const QPointer<ZCFicha>& ficha : pendientes) {
        if (ficha)
            onDirChangedFichaExtension_Aux(ficha);
    }
}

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
    for (QActionGroup*& grupo : m_gruposExtension) {
        delete grupo;
        grupo = nullptr;
    }
    if (m_fichasTabla.isEmpty())
        return;
    using Ranura = void (ZCPVControlFormulario::*)(QAction*);
    const Ranura ranuras[] = {&ZCPVControlFormulario::onAltaTablaExtension,
                              &ZCPVControlFormulario::onAltaTablaExtensionControlada,
                              &ZCPVControlFormulario::onEliminarTablaExtensionControlada};
    for (int g = 0; g < 3; ++g) {
        auto* grupo = new QActionGroup(this);
        m_gruposExtension[g] = grupo;
        const bool baja = g == 2;
        for (const QPointer<ZCFicha>& ficha : qAsConst(m_fichasTabla)) {
            if (!ficha)
                continue;
            const QString nombre = SingularDe(*ficha);
            auto* accion = new QAction(nombre, grupo);
            accion->setIcon(GetGestorRecursos()->GetIcono(baja ? ZCGestorRecursos::fe_eliminarextension
                                                               : ZCGestorRecursos::fe_crearextension));
            accion->setData(QVariant::fromValue(ficha->GetTabla()));
            const bool existe = !EsNueva(*ficha);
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
            if (!baja)
                GetMenuExtension(g == 1)->addAction(accion);
        }
        // The menu closes first.
        connect(grupo, &QActionGroup::triggered, this, ranuras[g], Qt::QueuedConnection);
    }
}

QMenu* ZCPVControlFormulario::GetMenuExtension(bool controlada)
{
    QMenu*& menu = m_menusExtension[controlada];
    if (!menu)
        menu = new QMenu(tr("Extender ficha"), this);
    return menu;
}

void ZCPVControlFormulario::EnDisabledSubFormulariosTablasExtension()
{
    for (size_t n = 0; n < m_controles.size(); ++n) {
        QWidget* control = m_controles[n].widget;
        for (int i = 0; QWidget* pagina = GetSubFormulario(int(n), i); ++i) {
            auto* hijo = qobject_cast<ZCPVControlFormulario*>(pagina);
            if (!hijo)
                continue;
            hijo->EnDisabledSubFormulariosTablasExtension();
            if (!hijo->m_deTablaExtension)
                continue;
            const bool existe = hijo->GetDir();
            if (auto* tabs = qobject_cast<QTabWidget*>(control)) {
                tabs->setTabEnabled(i, existe);
                auto* boton = qobject_cast<QToolButton*>(tabs->tabBar()->tabButton(i, QTabBar::RightSide));
                if (!boton)
                    continue;
                boton->setVisible(boton->property(existe ? "bBaja" : "bAlta").toBool());
                for (QAction* accion : m_gruposExtension[existe ? 2 : 0]->actions()) {
                    if (accion->data().value<const ZCMapObjeto*>() == hijo->GetFicha()->GetTabla())
                        boton->setDefaultAction(accion);
                }
            } else if (auto* caja = qobject_cast<QToolBox*>(control)) {
                caja->setItemEnabled(i, existe);
            } else {
                pagina->setVisible(existe);
            }
        }
    }
}

void ZCPVControlFormulario::onAltaTablaExtension(QAction* accion)
{
    if (const auto* tabla = accion->data().value<const ZCMapObjeto*>())
        Puerta([&] { AltaFichaExtensionParaTablaExtension(tabla->GetFullID()); });
}

bool ZCPVControlFormulario::PreguntaExtension(const QString& titulo, const QString& texto, const ZCMapObjeto* tabla,
                                              QMessageBox::StandardButton defecto)
{
    const QPointer<ZCPVControlFormulario> vive(this);
    return PreguntaSobreFicha(*this, GetFicha(), texto.arg(GetNombreSingularTabla(tabla).GetCurrentString(true)),
                              QMessageBox::Yes | QMessageBox::No, defecto, titulo) == QMessageBox::Yes &&
           vive;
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
