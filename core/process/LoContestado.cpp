#include "core/process/LoContestado.h"

#include "core/kinds/Campo.h"
#include "core/kinds/FichaExtension.h"
#include "core/process/ZCProcesador.h"
#include "core/records/Mezcla.h"
#include "core/records/ZCFichaEnlaces.h"

#include <QSet>

#include <algorithm>
#include <memory>

thread_local LoContestado* LoContestado::enMarcha = nullptr;

LoContestado::LoContestado()
    : m_fuera(enMarcha), m_respuestas(m_fuera ? m_fuera->m_respuestas : m_propias), m_desde(m_respuestas.size())
{
    enMarcha = this;
}
LoContestado::~LoContestado() { enMarcha = m_fuera; }

void LoContestado::Empieza()
{
    const auto suyas = m_respuestas.begin() + std::ptrdiff_t(m_desde);
    m_respuestas.erase(std::remove_if(suyas, m_respuestas.end(), [](const Respuesta& una) { return una.tomada; }),
                       m_respuestas.end());
    // Those that an attempt has not come to again are of later questions than those that it has brought.
    std::stable_partition(m_respuestas.begin() + std::ptrdiff_t(m_desde), m_respuestas.end(),
                          [](const Respuesta& una) { return !una.deAntes; });
    for (std::size_t i = m_desde; i < m_respuestas.size(); ++i)
        m_respuestas[i].deAntes = true;
}

/// The stored records on which a line works. What the run has in memory gets another number each time.
static QVector<zdir> GetFichas(ZCProcesador& quien)
{
    QVector<zdir> fichas;
    for (const ZCProcesador* p = &quien; p; p = p->m_pProcesadorPadre ? p->m_pProcesadorPadre : p->m_llamador) {
        const ZCFicha* ficha = p->m_eOrigen == odFicha ? p->GetFicha() : nullptr;
        bool guardada = ficha && ficha->GetRegistro();
        for (auto i = p->GetIteratorFichasMemoria(); guardada && i.hasNext();)
            guardada = i.next().value() != ficha;
        if (guardada)
            fichas.append(ficha->GetRegistro()->GetDir());
    }
    return fichas;
}

const LoContestado::Respuesta* LoContestado::Busca(ZCProcesador& quien, const ZCMapObjeto* tabla)
{
    if (!enMarcha || enMarcha->m_respuestas.empty() || !quien.m_pMOInstruccionActual)
        return nullptr;
    const QVector<zdir> fichas = GetFichas(quien);
    for (Respuesta& una : enMarcha->m_respuestas) {
        if (!una.deAntes || una.tomada || una.linea != quien.m_pMOInstruccionActual || una.fichas != fichas ||
            (una.ficha ? una.ficha->GetTabla() : nullptr) != tabla)
            continue;
        una.tomada = true;
        return &una;
    }
    return nullptr;
}

void LoContestado::Anota(ZCProcesador& quien, const std::optional<ZCDato>& dato, const std::optional<ZCRegistro>& ficha,
                         const Extensiones& extensiones)
{
    if (enMarcha && quien.m_pMOInstruccionActual)
        enMarcha->m_respuestas.push_back({quien.m_pMOInstruccionActual, GetFichas(quien), dato, ficha, extensiones});
}

void LoContestado::Anota(ZCProcesador& quien, const std::optional<ZCDato>& dato)
{
    Anota(quien, dato, std::nullopt, {});
}

void LoContestado::Toma(ZCProcesador& quien, ZCDato& dato)
{
    const Respuesta* respuesta = Busca(quien, nullptr);
    if (respuesta && respuesta->dato)
        dato = *respuesta->dato;
}

// Records

LoContestado::Extensiones LoContestado::GetExtensiones(ZCFicha& ficha, const ZCMapObjeto* formulario)
{
    QSet<ZCIdentificadorPrimario> enlaces;
    const ZCSubcaja* suyas = formulario->GetSubcaja(moFichaExtension);
    for (const ZCMapObjeto* extension : suyas ? suyas->values() : QList<ZCMapObjeto*>())
        if (GetModoFichaExtension(extension) == extCampoPuntero)
            enlaces.insert(GetCampoPunteroFichaExtension(extension));
    Extensiones todas;
    const ZCDisenoTabla::Puntero diseno = ficha.GetRegistro()->GetPunteroDiseno();
    for (int i = 0; i < diseno->NumeroCampos(); ++i) {
        const ZCDisenoTabla::Campo& campo = diseno->GetCampo(i);
        const ZCFicha* extension = campo.enlace == cpMaestroExtension || enlaces.contains(campo.id)
                                       ? ficha.TicarMaestroOrInitContenidosMaestro(campo.id)
                                       : nullptr;
        if (extension)
            todas.emplace_back(campo.id, *extension->GetRegistro());
    }
    return todas;
}

/// What was changed since `antes`. A new record gets another code, unless people give it.
static ZCRegistro Cambios(const ZCRegistro& antes, const ZCRegistro& ahora, bool conCodigo)
{
    ZCRegistro cambios(ahora);
    cambios.SetBufferOnlyVie(antes.GetBuffer());
    cambios.SetDir(antes.GetDir());
    const ZCDisenoTabla& diseno = ahora.GetDiseno();
    const int codigo = diseno.GetCampoCodigo();
    QByteArray suyo;
    if (!conCodigo && codigo >= 0) {
        antes.GetCampoBuffer(codigo, suyo);
        cambios.SetCampoFromBuffer(codigo, suyo);
    }
    return cambios;
}

/// Writes them over what the record holds now.
static void PonCambios(const ZCRegistro& cambios, ZCRegistro& registro)
{
    const ZCRegistro ahora(registro);
    registro = cambios;
    MezclaCambios(registro, ahora);
    registro.SetBufferOnlyVie(ahora.GetOldBuffer());
    registro.SetDir(ahora.GetDir());
}

LoContestado::EnFormulario::EnFormulario(ZCProcesador& quien, ZCFicha& ficha, const ZCMapObjeto* guarda)
    : m_quien(quien), m_ficha(ficha), m_antes(*ficha.GetRegistro()),
      m_extensiones(guarda && enMarcha ? GetExtensiones(ficha, guarda) : Extensiones())
{
    const Respuesta* respuesta = Busca(quien, ficha.GetTabla());
    if (!respuesta)
        return;
    ZCRegistro& registro = *ficha.GetRegistro();
    PonCambios(*respuesta->ficha, registro);
    // A master that was made in the form has been undone with the run.
    auto* enlazada = qobject_cast<ZCFichaEnlaces*>(&ficha);
    const std::unique_ptr<ZCFicha> otra(enlazada ? enlazada->CrearFicha(ficha.GetTabla()->GetFullID()) : nullptr);
    if (otra)
        otra->CopyFrom(&ficha);
    for (int i = 0; otra && i < registro.GetDiseno().NumeroCampos(); ++i) {
        QByteArray antes;
        m_antes.GetCampoBuffer(i, antes);
        if (registro.GetDiseno().GetCampo(i).enlace == cpMaestro && !registro.IsEmpty(i) &&
            !otra->TicarMaestro(registro.GetDiseno().GetCampo(i).id))
            registro.SetCampoFromBuffer(i, antes);
    }
    ficha.CheckAllFichasMaestros();
    for (const auto& [campo, cambios] : respuesta->extensiones) {
        ZCFicha* extension = ficha.TicarMaestroOrInitContenidosMaestro(campo);
        if (extension && extension->GetRegistro()->GetDir() == cambios.GetDir())
            PonCambios(cambios, *extension->GetRegistro());
    }
}

LoContestado::EnFormulario::~EnFormulario()
{
    try {
        if (m_vale)
            Recuerda();
        else
            Anota(m_quien, {}, Cambios(m_antes, m_antes, true), {});
    } catch (...) { // a formula of a record beside it: the run may be ending already
    }
}

void LoContestado::EnFormulario::Recuerda() const
{
    const ZCRegistro ahora(*m_ficha.GetRegistro());
    const int codigo = ahora.GetDiseno().GetCampoCodigo();
    const ZCMapObjeto* campo =
        codigo < 0 ? nullptr : ahora.GetTabla()->GetObjeto(moCampo, ahora.GetDiseno().GetCampo(codigo).id);
    const bool seLoDan = ahora.GetDir() != m_antes.GetDir() && campo && GetModoGenerarClave(campo) != gclNo;
    Extensiones extensiones;
    for (const auto& [enlace, antes] : m_extensiones) {
        // Not of another one that has been chosen or made in its place.
        const ZCFicha* extension = m_ficha.TicarMaestroOrInitContenidosMaestro(enlace);
        if (extension && (!antes.GetDir() || extension->GetRegistro()->GetDir() == antes.GetDir()))
            extensiones.emplace_back(enlace, Cambios(antes, *extension->GetRegistro(), false));
    }
    Anota(m_quien, {}, Cambios(m_antes, ahora, !seLoDan), extensiones);
}
