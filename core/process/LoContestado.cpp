/*
 * Remembers on each thread what people have answered to the lines of a run, so that another
 * attempt can give it back. The outermost run owns the list, and the called ones append to it
 * behind m_desde. Empieza makes the answers of the last attempt ready, Toma and EnFormulario take
 * each of them once through Busca, and Anota adds the new ones.
 */
#include "core/process/LoContestado.h"

#include "core/process/ZCProcesador.h"
#include "core/records/Mezcla.h"
#include "core/records/ZCFichaEnlaces.h"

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
    // After A, B and C, an attempt that takes A, notes it again and stops before B leaves A, B, C,
    // A. The taken A goes, and the new one moves to the front: A, B, C.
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
    // Goes outwards through the parents, and to the caller where no parent is left.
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
    // The first that fits and is still untaken: a line that asks several times on the same records
    // finds its answers in the order in which they were given.
    for (Respuesta& una : enMarcha->m_respuestas) {
        if (!una.deAntes || una.tomada || una.linea != quien.m_pMOInstruccionActual || una.fichas != fichas ||
            (una.ficha ? una.ficha->GetTabla() : nullptr) != tabla)
            continue;
        una.tomada = true;
        return &una;
    }
    return nullptr;
}

void LoContestado::Anota(ZCProcesador& quien, const std::optional<ZCDato>& dato, const std::optional<ZCRegistro>& ficha)
{
    if (enMarcha && quien.m_pMOInstruccionActual)
        enMarcha->m_respuestas.push_back({quien.m_pMOInstruccionActual, GetFichas(quien), dato, ficha});
}

void LoContestado::Anota(ZCProcesador& quien, const std::optional<ZCDato>& dato) { Anota(quien, dato, std::nullopt); }

void LoContestado::Toma(ZCProcesador& quien, ZCDato& dato)
{
    // Busca marks it as taken even when it holds no value, so the passes of a loop keep in step
    // with their answers.
    const Respuesta* respuesta = Busca(quien, nullptr);
    if (respuesta && respuesta->dato)
        dato = *respuesta->dato;
}

QVariantList* LoContestado::ParaImprimir(const ZCIdentificadorRef& impresora)
{
    LoContestado* run = enMarcha;
    while (run && run->m_fuera)
        run = run->m_fuera;
    // The entry is made when it is missing, so a run does not get null.
    return run ? &run->m_paraImprimir[impresora] : nullptr;
}

// Records

LoContestado::EnFormulario::EnFormulario(ZCProcesador& quien, ZCFicha& ficha)
    : m_quien(quien), m_ficha(ficha), m_antes(*ficha.GetRegistro())
{
    const Respuesta* respuesta = Busca(quien, ficha.GetTabla());
    if (!respuesta)
        return;
    ZCRegistro& registro = *ficha.GetRegistro();
    registro = *respuesta->ficha;
    MezclaCambios(registro, m_antes);
    // Its old contents and its place are those of the record as it is now, not those of the
    // attempt before.
    registro.SetBufferOnlyVie(m_antes.GetOldBuffer());
    registro.SetDir(m_antes.GetDir());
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
}

LoContestado::EnFormulario::~EnFormulario()
{
    ZCRegistro ahora(m_vale ? *m_ficha.GetRegistro() : m_antes);
    // The contents before the form become the old ones, from which the next attempt sees what was
    // changed. After Olvida both are the same, so no change is remembered.
    ahora.SetBufferOnlyVie(m_antes.GetBuffer());
    Anota(m_quien, {}, ahora);
}
