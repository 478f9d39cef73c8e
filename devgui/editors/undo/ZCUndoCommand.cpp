/*
 * Drives the undo steps, while the derived class takes the pictures and brings them back. Live
 * steps stand in one static set, through which renames and boxes read anew reach them; a second
 * list holds those that are running, so that a change can be put down to the step that causes it.
 * A turn compares the noted mentions first, then runs Restaura, which calls Restaurado when its
 * objects are in place. Steps also own the histories of windows whose object has gone, until
 * somebody takes them.
 */
#include "devgui/editors/undo/ZCUndoCommand.h"

#include "core/formula/FormulaNombres.h"
#include "core/model/Marcas.h"
#include "core/store/AvisosRenombre.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/undo/ZCUndoStacker.h"

#include <QDataStream>
#include <QList>
#include <QScopeGuard>
#include <QSet>

#include <algorithm>
#include <utility>

namespace {
/// Steps that are running, the innermost last.
QList<ZCUndoCommand*>& PasosEnMarcha()
{
    static QList<ZCUndoCommand*> pasos;
    return pasos;
}

QSet<ZCUndoCommand*>& Pasos()
{
    static QSet<ZCUndoCommand*> pasos;
    return pasos;
}

quint64 ultimoMomento = 0;
} // namespace

static void CaducaPasos(const ZCMapCaja* caja)
{
    for (ZCUndoCommand* paso : qAsConst(Pasos()))
        if (paso->GetCaja() == caja || paso->GetOtraCaja() == caja)
            paso->setObsolete(true);
}

ZCUndoCommand::ZCUndoCommand(const QString& texto, QUndoCommand* parent) : QUndoCommand(texto, parent)
{
    // Connected once, with the first step; the handlers reach later ones through Pasos().
    static const bool atento = [] {
        QObject::connect(GetEstibador(), &ZCMapEstibador::signalCajaReleida, &CaducaPasos);
        QObject::connect(GetAvisosRenombre(), &AvisosRenombre::renombrando,
                         [](const ZCMapObjeto* objeto, const AvisosRenombre::Nombres& nombres,
                            const AvisosRenombre::Cambia& cambia) {
                             // Has to come before the loop: that rewrites the pictures of other
                             // steps, and Anota needs them as they were.
                             if (ZCUndoCommand* paso = GetQuienCambia())
                                 paso->m_usados.Anota(paso, nombres);
                             for (ZCUndoCommand* paso : qAsConst(Pasos()))
                                 try {
                                     // A running step is left out, since the rename may come from
                                     // its own Restaura, which is working with those pictures.
                                     if (!paso->isObsolete() && !PasosEnMarcha().contains(paso))
                                         paso->OnRenombrando(objeto, nombres.viejo, cambia);
                                 } catch (const char*) {
                                     paso->setObsolete(true); // its box is not locked any more
                                 }
                         });
        QObject::connect(GetAvisosRenombre(), &AvisosRenombre::renombrado,
                         [](ZCMapObjeto* objeto, const ZCIdentificadorPrimario& viejo) {
                             for (ZCUndoCommand* paso : qAsConst(Pasos()))
                                 paso->OnRenombrado(objeto, viejo);
                         });
        return true;
    }();
    Q_UNUSED(atento)
    Pasos().insert(this);
}

ZCUndoCommand::~ZCUndoCommand()
{
    Pasos().remove(this);
    // Whoever hears of a stack that empties looks at all of them, and this one's own is just being cleared.
    for (const Historia& historia : m_historias)
        if (historia.pila)
            QObject::disconnect(historia.pila.get(), &QUndoStack::indexChanged, nullptr, nullptr);
}

quint64 ZCUndoCommand::GetUltimoMomento() { return ultimoMomento; }

const QSet<ZCUndoCommand*>& ZCUndoCommand::GetPasos() { return Pasos(); }

bool ZCUndoCommand::Existe(ZCUndoCommand* paso, quint64 numero)
{
    // The set is asked first, as the pointer may dangle. The number is needed too: a newer step
    // may have got the address of a deleted one.
    return Pasos().contains(paso) && paso->GetNumero() == numero;
}

/// The step that is under way: one that is undone or redone, or else the one that somebody's command makes.
ZCUndoCommand* ZCUndoCommand::GetQuienCambia()
{
    if (!PasosEnMarcha().isEmpty())
        return PasosEnMarcha().last();
    for (QUndoCommand* abierto : ZCUndoStacker::GetAbiertos())
        if (auto* paso = dynamic_cast<ZCUndoCommand*>(abierto))
            return paso;
    return nullptr;
}

bool ZCUndoCommand::EnMarcha(const QUndoStack* pila)
{
    return pila && std::any_of(PasosEnMarcha().cbegin(), PasosEnMarcha().cend(),
                               [pila](const ZCUndoCommand* paso) { return paso->GetPila() == pila; });
}

void ZCUndoCommand::redo()
{
    if (m_hecha) {
        Deshaz(false);
        return;
    }
    m_hecha = true;
    // Equal only here: later turns move m_momento on, while m_numero stays and identifies the
    // step.
    m_numero = m_momento = ++ultimoMomento;
    FotografiaDespues();
    m_usados.Termina();
}

void ZCUndoCommand::Deshaz(bool antes)
{
    m_momento = ++ultimoMomento;
    // This is the call that puts the stack back. After a refused undo the index has gone from 3 to
    // 2; the handler below calls redo, which ends here and leaves the objects alone while the
    // index returns to 3.
    if (m_vuelve) {
        m_vuelve = false;
        return;
    }
    // m_usados starts empty, so that the renames within Restaura note what the opposite turn will
    // need. Compara must look before Restaura changes any value.
    m_vuelven = std::exchange(m_usados, {});
    m_vuelven.Compara();
    // While it is listed, GetQuienCambia answers with this step and Restaurado finds its
    // m_vuelven.
    PasosEnMarcha().append(this);
    const EResultado resultado = Restaura(antes);
    PasosEnMarcha().removeLast();
    // When nothing was restored, the former notes still hold and are kept for the next try.
    if (resultado == resultadoHecho)
        m_usados.Termina();
    else
        m_usados = m_vuelven;
    m_vuelven = {};
    if (resultado == resultadoCaducado)
        setObsolete(true);
    if (resultado != resultadoRechazado || !m_pila)
        return;
    // The stack counts the step as undone all the same. It says so when it has, and then goes back.
    m_vuelve = true;
    // The handler has to disconnect itself, but the connection exists only once connect has
    // returned; both therefore share it.
    auto conexion = std::make_shared<QMetaObject::Connection>();
    QUndoStack* pila = m_pila;
    *conexion = QObject::connect(pila, &QUndoStack::indexChanged, pila, [pila, antes, conexion] {
        // Before the call below, which emits indexChanged again and would come back here.
        QObject::disconnect(*conexion);
        antes ? pila->redo() : pila->undo();
    });
}

// Needs a running step, so it may be called only from within Restaura.
void ZCUndoCommand::Restaurado() { PasosEnMarcha().last()->m_vuelven.Devuelve(); }

// Histories of windows

void ZCUndoCommand::GuardaHistoria(const CaminoObjeto& camino, QUndoStack* pila)
{
    ZCUndoCommand* paso = GetQuienCambia();
    // The stack belongs to this function from the call on: without a step to keep it, or when it
    // is empty, it is deleted at once.
    if (!paso || pila->count() == 0) {
        delete pila;
        return;
    }
    // The step owns it now; a parent would delete it as well.
    pila->setParent(nullptr);
    paso->m_historias.push_back({camino, std::unique_ptr<QUndoStack>(pila)});
}

// The caller becomes the owner of the stack that it gets.
QUndoStack* ZCUndoCommand::TomaHistoria(const ZCMapObjeto* objeto)
{
    for (ZCUndoCommand* paso : qAsConst(Pasos())) {
        std::vector<Historia>& historias = paso->m_historias;
        const auto suya = std::find_if(historias.begin(), historias.end(), [objeto](const Historia& historia) {
            return historia.camino.GetObjeto() == objeto;
        });
        if (suya == historias.end())
            continue;
        QUndoStack* pila = suya->pila.release();
        historias.erase(suya);
        return pila;
    }
    return nullptr;
}

void ZCUndoCommand::OlvidaHistoria(const ZCMapObjeto* objeto) { delete TomaHistoria(objeto); }

// Renames

bool ZCUndoCommand::Renombra(QByteArray& datos, const QList<EMITipoMapObjeto>& kinds, ZCMapObjeto* padre,
                             const QByteArray& viejo, const AvisosRenombre::Cambia& cambia)
{
    // Spares reading the whole stream when the name cannot occur in it.
    if (!FormulaNombres::PuedeNombrar(datos, viejo))
        return false;
    QDataStream lee(datos);
    // The same stream version as in Fotografia, or the picture would be read wrongly.
    lee.setVersion(QDataStream::Qt_5_4);
    QByteArray nuevos;
    QDataStream escribe(&nuevos, QIODevice::WriteOnly);
    escribe.setVersion(QDataStream::Qt_5_4);
    bool cambiado = false;
    for (const EMITipoMapObjeto kind : kinds) {
        const std::unique_ptr<ZCMapObjeto> copia(ZCMapObjeto::NuevoSuelto(kind));
        // `datos` is replaced only at the end, so a failure half way leaves it whole.
        if (!copia || !copia->LoadBinary(lee))
            return false;
        LeeMarcas(lee, copia.get());
        {
            // The copy has a container only while `cambia` works on it. The guard takes it out
            // again even when `cambia` throws, before the copy is destroyed.
            copia->SetContenedor(padre);
            const auto suelta = qScopeGuard([&copia] { copia->SetContenedor(nullptr); });
            cambiado |= cambia(copia.get());
        }
        copia->SaveBinary(escribe);
        GuardaMarcas(escribe, copia.get());
    }
    if (cambiado)
        datos = nuevos;
    return cambiado;
}
