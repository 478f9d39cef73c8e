#include "clientgui/forms/ExtensionesFicha.h"

#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/runner/TransaccionVista.h"
#include "clientgui/session/records/ZCClientCalculador.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Comun.h"
#include "core/kinds/FichaExtension.h"
#include "core/kinds/Tabla.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/store/ZCMapEstibador.h"

static bool HaCambiado(const ZCFicha& ficha)
{
    const ZCRegistro& registro = *ficha.GetRegistro();
    return registro.GetBuffer() != registro.GetOldBuffer() || registro.IsModifiedAlgunCampoObjeto();
}

/// A new record in which nobody has written. The code that it shares with the main one does not count.
static bool EstaVacia(const ZCFicha& ficha)
{
    ZCRegistro registro(*ficha.GetRegistro());
    if (GetTipoTabla(ficha.GetTabla()) == ttExtension)
        registro.SetCampoCodigo(QString());
    return registro.IsEmpty();
}

ExtensionesFicha::ExtensionesFicha(ZCPVControlFormulario& formulario) : m_formulario(formulario) {}
ExtensionesFicha::~ExtensionesFicha() = default;

bool ExtensionesFicha::EsNueva(const ZCFicha& ficha) { return !ficha.GetRegistro()->GetDir(); }

// Finding them

std::unique_ptr<ZCFicha> ExtensionesFicha::Ejecuta(const ZCMapObjeto* extension) const
{
    const ZCMapObjeto* proceso = GetEstibador()->GetObjeto(moProceso, GetIdProcesoFichaExtension(extension));
    if (!proceso)
        return nullptr;
    ZCProcesador* suyo = m_formulario.GetProcesadorInterno();
    auto* deFicha = qobject_cast<ZCProcesadorFicha*>(suyo);
    const std::unique_ptr<ZCProcesador> procesador(deFicha ? deFicha->DuplicarProcesadorConMismaFicha()
                                                           : suyo->CrearProcesadorSinOrigen(proceso));
    procesador->InitObjetoMain(proceso);
    PrestaTransaccion(*procesador, m_formulario.GetTransaccionEnCurso());
    procesador->EjecutarProceso(proceso, &m_formulario, nullptr);
    const std::unique_ptr<ZCProcesador> salida(std::exchange(procesador->m_pProcesadorSalida, nullptr));
    if (!salida || !salida->GetFicha() || salida->m_eOrigen != odFicha)
        return nullptr;
    // A record of its own: the processor goes.
    const std::unique_ptr<ZCProcesadorFicha> otro(suyo->CrearProcesadorFicha(salida->GetFicha()));
    otro->GetFicha()->CopyFrom(salida->GetFicha());
    otro->m_fichaExterna = true;
    return std::unique_ptr<ZCFicha>(std::exchange(otro->m_ficha, nullptr));
}

void ExtensionesFicha::Atiende(const ZCIdentificadorPrimario& id, ZCFicha* ficha)
{
    auto* deCliente = qobject_cast<ZCClientFicha*>(ficha);
    if (!deCliente)
        return;
    auto* calculador = qobject_cast<ZCClientCalculador*>(m_formulario.GetProcesadorInterno()->m_pCalculador);
    if (calculador && !id.IsEmpty())
        calculador->AddFichaExtension(id, deCliente);
    QObject::connect(deCliente, SIGNAL(dirChanged()), &m_formulario, SLOT(onDirChangedFichaExtension()),
                     Qt::UniqueConnection);
}

void ExtensionesFicha::Inicia()
{
    for (const ZCMapObjeto* extension : GetObjetosPorID(m_formulario.GetFormulario(), moFichaExtension)) {
        const ZCIdentificadorPrimario& id = extension->GetIdentificador();
        if (GetModoFichaExtension(extension) == extProceso)
            m_deProceso[id] = Ejecuta(extension);
        Atiende(id, GetFicha(extension));
    }
}

void ExtensionesFicha::Renueva()
{
    for (const ZCMapObjeto* extension : GetObjetosPorID(m_formulario.GetFormulario(), moFichaExtension)) {
        // The record stays, with other contents: controls and formulas know it.
        ZCFicha* ficha = GetModoFichaExtension(extension) == extProceso ? GetFicha(extension) : nullptr;
        const std::unique_ptr<ZCFicha> nueva(ficha ? Ejecuta(extension) : nullptr);
        if (nueva)
            ficha->CopyFrom(nueva.get());
    }
}

void ExtensionesFicha::Lee()
{
    for (const QPointer<ZCFicha>& ficha : qAsConst(m_deTabla)) {
        QString codigo;
        auto* extension = qobject_cast<ZCFichaEnlaces*>(ficha);
        if (!extension || !m_formulario.GetFicha()->GetRegistro()->GetCampoCodigo(codigo) || !m_formulario.GetDir() ||
            !extension->BuscaLeeCodigo(codigo.toLatin1().constData(), clIgual)) {
            if (ficha)
                ficha->Init();
        }
    }
    GetTodas(); // those behind a link are read when somebody asks for them
}

bool ExtensionesFicha::TomaNuevas()
{
    bool alguna = false;
    for (ZCFicha* ficha : GetTodas()) {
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

void ExtensionesFicha::Descarta()
{
    for (ZCFicha* ficha : GetTodas()) {
        if (!EsNueva(*ficha)) {
            ZCPVControlFormulario::VuelveALoGuardado(*ficha->GetRegistro());
        } else if (!EstaVacia(*ficha)) {
            ficha->Init();
            ficha->InitContenidos();
        }
    }
}

ZCFicha* ExtensionesFicha::GetFicha(const ZCMapObjeto* extension) const
{
    if (GetModoFichaExtension(extension) == extProceso) {
        const auto i = m_deProceso.find(extension->GetIdentificador());
        return i == m_deProceso.end() ? nullptr : i->second.get();
    }
    ZCFicha* ficha = m_formulario.GetFicha();
    return ficha ? ficha->TicarMaestroOrInitContenidosMaestro(GetCampoPunteroFichaExtension(extension)) : nullptr;
}

ZCFicha* ExtensionesFicha::GetFichaDeTabla(const ZCIdentificadorRef& tabla)
{
    if (m_deTabla.contains(tabla))
        return m_deTabla.value(tabla);
    ZCFicha* principal = m_formulario.GetFicha();
    const ZCIdentificadorPrimario campo =
        principal ? principal->GetIdCampoPunteroParaTablaExtension(tabla) : ZCIdentificadorPrimario();
    ZCFicha* ficha = campo.IsEmpty() ? nullptr : principal->TicarMaestroOrInitContenidosMaestro(campo);
    if (ficha) {
        ficha->InitFichaMaestroExterna(ZCIdentificadorPrimario("ID"), principal);
        m_deTabla.insert(tabla, ficha);
        Atiende({}, ficha);
    }
    return ficha;
}

QList<ZCFicha*> ExtensionesFicha::GetDeTablas() const
{
    QList<ZCFicha*> fichas;
    for (const QPointer<ZCFicha>& ficha : m_deTabla)
        if (ficha)
            fichas.append(ficha);
    return fichas;
}

QList<ZCFicha*> ExtensionesFicha::GetSuyas() const
{
    QList<ZCFicha*> fichas;
    for (const ZCMapObjeto* extension : GetObjetosPorID(m_formulario.GetFormulario(), moFichaExtension))
        if (ZCFicha* ficha = GetFicha(extension))
            fichas.append(ficha);
    return fichas + GetDeTablas();
}

QList<ZCFicha*> ExtensionesFicha::GetTodas() const
{
    QList<ZCFicha*> fichas = GetSuyas();
    m_formulario.RecorreFormularios(
        [&fichas](ZCPVControlFormulario* pagina) { fichas += pagina->GetExtensiones().GetTodas(); });
    return fichas;
}

// Writing them with the main record

ZCFicha* ExtensionesFicha::PorEscribir(const ZCMapObjeto* extension, Operacion operacion) const
{
    ZCFicha* ficha = GetFicha(extension);
    if (!ficha)
        return nullptr;
    const bool nueva = EsNueva(*ficha);
    const bool hay = nueva ? !EstaVacia(*ficha) : HaCambiado(*ficha);
    return hay && hayPermisoOperacionFichaExtension(extension, operacion, nueva ? Alta : Modificacion) ? ficha
                                                                                                       : nullptr;
}

QList<ZCFicha*> ExtensionesFicha::GetPorEscribir() const
{
    return GetPorEscribir(m_formulario.GetDir() ? Modificacion : Alta);
}

QList<ZCFicha*> ExtensionesFicha::GetPorEscribir(Operacion operacion) const
{
    QList<ZCFicha*> fichas;
    for (const ZCMapObjeto* extension : GetObjetosPorID(m_formulario.GetFormulario(), moFichaExtension))
        if (ZCFicha* ficha = PorEscribir(extension, operacion))
            fichas.append(ficha);
    for (ZCFicha* ficha : GetDeTablas())
        if (!EsNueva(*ficha) && HaCambiado(*ficha))
            fichas.append(ficha);
    m_formulario.RecorreFormularios(
        [&](ZCPVControlFormulario* pagina) { fichas += pagina->GetExtensiones().GetPorEscribir(operacion); });
    return fichas;
}

bool ExtensionesFicha::Escribe(ZCFicha& ficha, const Escritor& escribe, const ZCIdentificadorPrimario& enlace)
{
    const bool nueva = EsNueva(ficha);
    ZCFicha* principal = m_formulario.GetFicha();
    QString codigo;
    const ZCMapObjeto* campoCodigo = ficha.GetTabla()->GetObjeto(moCampo, ZCIdentificadorPrimario("ID"));
    if (nueva && principal && GetTipoTabla(ficha.GetTabla()) == ttExtension && campoCodigo &&
        GetIDTablaEnlazada(campoCodigo) == principal->GetTabla()->GetFullID() &&
        principal->GetRegistro()->GetCampoCodigo(codigo)) {
        const int i = ficha.GetRegistro()->SetCampoCodigo(codigo);
        if (i >= 0)
            ficha.OnChangeCampo(i);
    }
    const QString error = nueva ? tr("Error al dar alta de ficha de: %1") : tr("Error al modificar ficha de: %1");
    if (!escribe(ficha, error.arg(ficha.GetTabla()->GetNombre()),
                 [&](unsigned int trn) { return nueva ? ficha.Agregar(trn) : ficha.Modificar(trn); }))
        return false;
    const int i = enlace.IsEmpty() ? -1 : principal->GetRegistro()->GetDiseno().PosicionCampo(enlace);
    if (i >= 0)
        principal->SetMaestro(i, &ficha);
    return true;
}

bool ExtensionesFicha::Escribe(Operacion operacion, const Escritor& escribe, const std::function<bool()>& principal)
{
    return EscribeParte(operacion, true, escribe) && principal() && EscribeParte(operacion, false, escribe);
}

bool ExtensionesFicha::EscribeParte(Operacion operacion, bool antes, const Escritor& escribe)
{
    for (const ZCMapObjeto* extension : GetObjetosPorID(m_formulario.GetFormulario(), moFichaExtension)) {
        const bool puntero = GetModoFichaExtension(extension) == extCampoPuntero;
        const ZCIdentificadorPrimario enlace =
            puntero ? GetCampoPunteroFichaExtension(extension) : ZCIdentificadorPrimario();
        if ((m_formulario.EsDeTablaExtension() && enlace == ZCIdentificadorPrimario("ID")) ||
            EsPreFichaExtensionOnOperacion(extension, operacion) != antes)
            continue;
        ZCFicha* ficha = PorEscribir(extension, operacion);
        if (ficha && !Escribe(*ficha, escribe, enlace))
            return false;
    }
    if (!antes) {
        for (ZCFicha* ficha : GetDeTablas())
            if (!EsNueva(*ficha) && HaCambiado(*ficha) && !Escribe(*ficha, escribe))
                return false;
    }
    bool bien = true;
    m_formulario.RecorreFormularios([&](ZCPVControlFormulario* pagina) {
        bien = bien && pagina->GetExtensiones().EscribeParte(operacion, antes, escribe);
    });
    return bien;
}

bool ExtensionesFicha::Elimina(ZCFicha& ficha, const Escritor& escribe)
{
    const zdir dir = ficha.GetRegistro()->GetDir();
    return escribe(ficha, tr("Error al eliminar ficha de: %1").arg(ficha.GetTabla()->GetNombre()),
                   [&](unsigned int trn) { return ficha.LockLeer(dir, trn) && ficha.Eliminar(trn); });
}

bool ExtensionesFicha::Elimina(const Escritor& escribe, const std::function<bool()>& principal)
{
    return EliminaParte(true, escribe) && principal() && EliminaParte(false, escribe);
}

bool ExtensionesFicha::EliminaParte(bool antes, const Escritor& escribe)
{
    for (const ZCMapObjeto* extension : GetObjetosPorID(m_formulario.GetFormulario(), moFichaExtension)) {
        ZCFicha* ficha = EsPreFichaExtensionOnOperacion(extension, Baja) == antes ? GetFicha(extension) : nullptr;
        if (ficha && !EsNueva(*ficha) && hayPermisoOperacionFichaExtension(extension, Baja, Baja) &&
            !Elimina(*ficha, escribe))
            return false;
    }
    if (!antes) {
        for (ZCFicha* ficha : GetDeTablas())
            if (!EsNueva(*ficha) && !Elimina(*ficha, escribe))
                return false;
    }
    bool bien = true;
    m_formulario.RecorreFormularios(
        [&](ZCPVControlFormulario* pagina) { bien = bien && pagina->GetExtensiones().EliminaParte(antes, escribe); });
    return bien;
}
