/*
 * Files project objects by kind in a list of Tipo entries, and creates, copies, deletes, moves and
 * streams them. Creating, copying, deleting and moving ordinary objects asks AseguraEditable
 * first, since it may throw, and ends in SetModified; automatic objects need no lock and are not
 * saved. Bulk deletion takes the entries out of m_tipos before it deletes the objects, because
 * their destructors call back into the container. On the stream a section is the number of kinds,
 * then for each the kind, a count and its objects, which may hold sections of their own.
 */
#include "core/model/ZCContenedorMapObjetos.h"

#include "core/model/ZCContenedorMapObjetos_tipo.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/IndiceObjetos.h"

#include <QScopedValueRollback>

#include <algorithm>
#include <limits>

namespace {

/// How deep objects may lie in each other on a stream. Nothing is written that could not be read again.
constexpr int ProfundidadMaxima = 256;

ZCMapObjeto* Construye(ZCContenedorMapObjetos* contenedor, EMITipoMapObjeto kind, const ZCIdentificadorPrimario& id)
{
    if (ZCMapObjeto::EsObjetoAsociadoTabla(kind))
        return new ZCMapObjDeTabla(contenedor, kind, id);
    return new ZCMapObjeto(contenedor, kind, id);
}

/// One of the objects has gone, or has another identifier.
void OlvidaReferencias(const ZCContenedorMapObjetos* contenedor)
{
    // Only the objects of a box make the index forget; changes among sub-objects leave it alone.
    if (contenedor->GetTipoContenedor() == ZCContenedorMapObjetos::tipoCaja)
        GetIndiceObjetos().Olvida();
}

} // namespace

ZCContenedorMapObjetos::ZCContenedorMapObjetos(ETipo tipo) : m_tipo(tipo) {}

ZCContenedorMapObjetos::ZCContenedorMapObjetos(const ZCContenedorMapObjetos& otro) : ZCObjeto(otro), m_tipo(otro.m_tipo)
{
    CopiaObjetos(otro);
}

ZCContenedorMapObjetos::~ZCContenedorMapObjetos()
{
    for (const auto& tipo : m_tipos)
        for (ZCMapObjeto* objeto : qAsConst(tipo->subcaja))
            objeto->m_contenedor = nullptr; // nothing above them is alive any more
    BorraObjetos();
}

ZCContenedorMapObjetos& ZCContenedorMapObjetos::operator=(const ZCContenedorMapObjetos& otro)
{
    if (this == &otro)
        return *this;
    // Asked before anything is swapped out, so a refusal leaves the old objects in place.
    AseguraEditable();
    Tipos viejos;
    viejos.swap(m_tipos); // `otro` may lie in there
    OlvidaReferencias(this);
    m_tipo = otro.m_tipo;
    m_modificado = false;
    CopiaObjetos(otro);
    // CopiaObjetos marks the container only for ordinary objects that came in. This covers the
    // other case, where ordinary objects went and none replaced them.
    if (Borra(std::move(viejos)))
        SetModified();
    return *this;
}

ZCContenedorMapObjetos::Tipo* ZCContenedorMapObjetos::BuscaTipo(EMITipoMapObjeto kind) const
{
    // Kinds ascend, so the first one not below `kind` decides. With kinds 3, 5 and 9, a search for
    // 5 stops at 5 and finds it; a search for 4 stops there too and gives null.
    for (const auto& tipo : m_tipos)
        if (tipo->kind >= kind)
            return tipo->kind == kind ? tipo.get() : nullptr;
    return nullptr;
}

ZCContenedorMapObjetos::Tipo& ZCContenedorMapObjetos::CreaTipo(EMITipoMapObjeto kind)
{
    // The first kind not below `kind` is also the place to insert a new one, which keeps the list
    // ascending as BuscaTipo needs.
    auto it = std::find_if(m_tipos.begin(), m_tipos.end(), [kind](const auto& tipo) { return tipo->kind >= kind; });
    if (it == m_tipos.end() || (*it)->kind != kind)
        it = m_tipos.insert(it, std::make_unique<Tipo>(kind));
    // The entry lives on the heap behind its pointer, so the reference stays valid when later
    // insertions move the list.
    return **it;
}

// Creating and copying

ZCMapObjeto* ZCContenedorMapObjetos::Crea(EMITipoMapObjeto kind, int posicion, bool init, bool automatico)
{
    if (!EsTipoMapObjeto(kind))
        return nullptr;
    // The lock comes before CreaTipo, so a refusal does not leave an empty entry behind.
    if (!automatico && !ZCMapObjeto::EsObjetoAuto(kind))
        AseguraEditable();

    QString texto;
    ZCMapObjeto::GetMapInfoDefaultID(kind, texto);
    ZCIdentificadorPrimario id(texto);
    Tipo& tipo = CreaTipo(kind);
    // Numbered before the object is built and filed, because the sub-box is a map and holds one
    // object for each identifier.
    tipo.Numera(id);
    ZCMapObjeto* objeto = Construye(this, kind, id);
    tipo.Anade(objeto, posicion);
    if (automatico)
        objeto->m_estilos = qint32(eoAuto); // before the hook, whose changes then need no lock
    // The hook runs when the object is already filed, so it can find it through the container.
    if (init)
        objeto->OnInitObjeto();
    OlvidaDerivado();
    return objeto;
}

ZCMapObjeto* ZCContenedorMapObjetos::Private_NewObjeto(EMITipoMapObjeto kind, int posicion, bool init)
{
    ZCMapObjeto* objeto = Crea(kind, posicion, init, false);
    if (objeto && !ZCMapObjeto::EsObjetoAuto(kind))
        SetModified();
    return objeto;
}

ZCMapObjeto* ZCContenedorMapObjetos::NewObjeto(EMITipoMapObjeto kind) { return Private_NewObjeto(kind, -1, true); }

ZCMapObjeto* ZCContenedorMapObjetos::InsertNewObjeto(EMITipoMapObjeto kind, int posicion)
{
    return Private_NewObjeto(kind, posicion, true);
}

ZCMapObjeto* ZCContenedorMapObjetos::NewObjetoAuto(EMITipoMapObjeto kind)
{
    ZCMapObjeto* objeto = Crea(kind, -1, true, true);
    if (objeto)
        objeto->SetModified();
    return objeto;
}

void ZCContenedorMapObjetos::CopiaObjetos(const ZCContenedorMapObjetos& otro)
{
    bool modifica = false;
    for (const auto& origen : otro.m_tipos) {
        const QList<ZCMapObjeto*> objetos = origen->EnOrden();
        if (objetos.isEmpty()) {
            CreaTipo(origen->kind); // the stream tells of it, too
            continue;
        }
        // The lock is asked for once, at the first ordinary kind that has objects. A source with
        // nothing but automatic or empty kinds is copied without a lock and without a mark.
        if (!modifica && !ZCMapObjeto::EsObjetoAuto(origen->kind)) {
            AseguraEditable();
            modifica = true;
        }
        Tipo& tipo = CreaTipo(origen->kind);
        for (const ZCMapObjeto* objeto : objetos) {
            ZCMapObjeto* copia = objeto->Copia();
            copia->m_contenedor = this;
            // The copy brings the identifier of its original, which an object here may already
            // have, so it is numbered before it is filed.
            tipo.Numera(copia->m_id);
            tipo.Anade(copia, -1);
        }
    }
    if (modifica)
        SetModified();
}

// Deleting

bool ZCContenedorMapObjetos::Borra(Tipos tipos)
{
    bool modifica = false;
    for (const auto& tipo : tipos) {
        for (ZCMapObjeto* objeto : qAsConst(tipo->subcaja)) {
            // The object must be asked before it is deleted. Its entry has left m_tipos by now, so
            // the call to onPreDestroyObjeto finds nothing to take out and the map being walked
            // does not change.
            modifica = modifica || !objeto->EsObjetoAuto();
            delete objeto;
        }
    }
    return modifica;
}

void ZCContenedorMapObjetos::BorraObjetos()
{
    Tipos viejos;
    viejos.swap(m_tipos);
    OlvidaReferencias(this);
    Borra(std::move(viejos));
}

bool ZCContenedorMapObjetos::DeleteObjeto(ZCMapObjeto* objeto)
{
    // Kept in a variable because the object no longer exists when the container is to be marked.
    const bool automatico = objeto->EsObjetoAuto();
    if (!automatico)
        AseguraEditable();
    // The hook can refuse the deletion; the object then stays filed and nothing is marked.
    if (!objeto->OnDeleteObjeto())
        return false;
    delete objeto;
    if (!automatico)
        SetModified();
    return true;
}

bool ZCContenedorMapObjetos::DeleteObjeto(EMITipoMapObjeto kind, const ZCIdentificadorPrimario& id)
{
    ZCMapObjeto* objeto = GetObjeto(kind, id);
    return objeto && DeleteObjeto(objeto);
}

void ZCContenedorMapObjetos::onPreDestroyObjeto(ZCMapObjeto* objeto)
{
    Tipo* tipo = BuscaTipo(objeto->GetTipo());
    // Objects that are not filed here, such as those of a bulk deletion, end at this test, so a
    // bulk deletion marks the container at most once, when it is over.
    if (!tipo || !tipo->Quita(objeto))
        return;
    OlvidaReferencias(this);
    OlvidaDerivado();
    if (objeto->EsObjetoAuto())
        return;
    // An exception that leaves a destructor ends the program, so the refusal stops here.
    try {
        SetModified();
    } catch (const char*) {
        // Destructors call this: whoever deletes has asked for the lock.
    }
}

void ZCContenedorMapObjetos::DeleteAllObjetos()
{
    const auto ajeno = [](const ZCMapObjeto* objeto) { return !objeto->EsObjetoAuto(); };
    for (const auto& tipo : m_tipos) {
        // One ordinary object is enough to need the lock. A container with automatic objects alone
        // is emptied without it.
        if (std::any_of(tipo->subcaja.cbegin(), tipo->subcaja.cend(), ajeno)) {
            AseguraEditable();
            break;
        }
    }
    Tipos viejos;
    viejos.swap(m_tipos);
    OlvidaReferencias(this);
    const bool modifica = Borra(std::move(viejos));
    OlvidaDerivado();
    if (modifica)
        SetModified();
}

void ZCContenedorMapObjetos::DeleteAllObjetos(EMITipoMapObjeto kind)
{
    const auto it =
        std::find_if(m_tipos.begin(), m_tipos.end(), [kind](const auto& tipo) { return tipo->kind == kind; });
    if (it == m_tipos.end())
        return;
    // Decided by the kind and not by its objects, so an ordinary kind asks for the lock and marks
    // the container even when its sub-box is empty.
    const bool modifica = !ZCMapObjeto::EsObjetoAuto(kind);
    if (modifica)
        AseguraEditable();
    Tipos viejos;
    viejos.push_back(std::move(*it));
    // The whole entry goes, so afterwards GetSubcaja gives null for the kind and GetTiposSubcajas
    // does not list it.
    m_tipos.erase(it);
    OlvidaReferencias(this);
    Borra(std::move(viejos));
    OlvidaDerivado();
    if (modifica)
        SetModified();
}

// Identifiers and order

bool ZCContenedorMapObjetos::onAseguraNewID(ZCMapObjeto* objeto, ZCIdentificadorPrimario& id, bool renumerar)
{
    Tipo* tipo = BuscaTipo(objeto->GetTipo());
    // A free identifier is accepted as it is. A taken one is replaced in `id` when `renumerar` is
    // set, and otherwise refused with false and left unchanged.
    if (!tipo || !tipo->Busca(Bytes(id)))
        return true;
    if (renumerar)
        tipo->Numera(id);
    return renumerar;
}

bool ZCContenedorMapObjetos::onPreChangeID(ZCMapObjeto* objeto, const ZCIdentificadorPrimario& nuevo)
{
    Tipo* tipo = BuscaTipo(objeto->GetTipo());
    if (!tipo || !tipo->Renombra(objeto, nuevo))
        return false;
    OlvidaReferencias(this);
    return true;
}

void ZCContenedorMapObjetos::MoverObjeto(EMITipoMapObjeto kind, int desde, int hasta)
{
    Tipo* tipo = BuscaTipo(kind);
    const int n = tipo ? tipo->sublista.size() : 0;
    // Positions outside the list do nothing and ask for no lock. That includes the -1 that
    // LocalizaObjeto gives for an object without a position.
    if (desde < 0 || desde >= n || hasta < 0 || hasta >= n)
        return;
    AseguraEditable();
    tipo->Mueve(desde, hasta);
    SetModified();
}

void ZCContenedorMapObjetos::MoverObjeto(const ZCMapObjeto* objeto, int hasta)
{
    MoverObjeto(objeto->GetTipo(), LocalizaObjeto(objeto), hasta);
}

const ZCSubcaja* ZCContenedorMapObjetos::GetSubcaja(EMITipoMapObjeto kind) const
{
    const Tipo* tipo = BuscaTipo(kind);
    return tipo ? &tipo->subcaja : nullptr;
}

const ZCSublista* ZCContenedorMapObjetos::GetSublista(EMITipoMapObjeto kind) const
{
    const Tipo* tipo = BuscaTipo(kind);
    return tipo && tipo->hayLista ? &tipo->sublista : nullptr;
}

QList<EMITipoMapObjeto> ZCContenedorMapObjetos::GetTiposSubcajas() const
{
    QList<EMITipoMapObjeto> kinds;
    for (const auto& tipo : m_tipos)
        kinds.append(tipo->kind);
    return kinds;
}

ZCMapObjeto* ZCContenedorMapObjetos::GetObjeto(EMITipoMapObjeto kind, const ZCIdentificadorPrimario& id) const
{
    return GetObjeto(kind, Bytes(id));
}

ZCMapObjeto* ZCContenedorMapObjetos::GetObjeto(EMITipoMapObjeto kind, QLatin1String id) const
{
    const Tipo* tipo = BuscaTipo(kind);
    return tipo ? tipo->Busca(id) : nullptr;
}

int ZCContenedorMapObjetos::GetNumeroObjetos(EMITipoMapObjeto kind) const
{
    const Tipo* tipo = BuscaTipo(kind);
    return tipo ? tipo->subcaja.size() : 0;
}

ZCMapObjeto* ZCContenedorMapObjetos::GetObjetoEn(EMITipoMapObjeto kind, int posicion) const
{
    const Tipo* tipo = BuscaTipo(kind);
    if (!tipo || posicion < 0 || posicion >= tipo->subcaja.size())
        return nullptr;
    return tipo->hayLista ? tipo->sublista.value(posicion) : *std::next(tipo->subcaja.begin(), posicion);
}

int ZCContenedorMapObjetos::LocalizaIdObjeto(EMITipoMapObjeto kind, const ZCIdentificadorPrimario& id) const
{
    const Tipo* tipo = BuscaTipo(kind);
    const ZCMapObjeto* objeto = tipo ? tipo->Busca(Bytes(id)) : nullptr;
    return objeto ? tipo->Posicion(objeto) : -1;
}

int ZCContenedorMapObjetos::LocalizaObjeto(const ZCMapObjeto* objeto) const
{
    return LocalizaIdObjeto(objeto->GetTipo(), objeto->GetIdentificador());
}

// State

void ZCContenedorMapObjetos::SetModified() const
{
    // The signal goes out on every call, also when the container was marked already, so listeners
    // must bear repeats.
    m_modificado = true;
    emit modifiedStateChanged();
}

void ZCContenedorMapObjetos::SetUnModified() const
{
    m_modificado = false;
    // The objects are cleared before the signal, so a listener finds the container and its objects
    // in the same state.
    for (const auto& tipo : m_tipos)
        for (const ZCMapObjeto* objeto : qAsConst(tipo->subcaja))
            objeto->SetUnModified();
    emit modifiedStateChanged();
}

// By itself a container has no lock and refuses nothing; a class that lies under a lock overrides
// this.
void ZCContenedorMapObjetos::AseguraEditable() const {}

void ZCContenedorMapObjetos::OlvidaDerivado() const {}

bool ZCContenedorMapObjetos::HayBreakPoints() const
{
    for (const auto& tipo : m_tipos)
        for (const ZCMapObjeto* objeto : qAsConst(tipo->subcaja))
            if (objeto->HayBreakPoints())
                return true;
    return false;
}

bool ZCContenedorMapObjetos::RemoveAllBreakPoints()
{
    bool quitado = false;
    for (const auto& tipo : m_tipos)
        for (ZCMapObjeto* objeto : qAsConst(tipo->subcaja))
            quitado |= objeto->RemoveAllBreakPoints();
    // The result is gathered with |=, which does not stop at the first hit as HayBreakPoints does:
    // each object has to be visited to lose its break points.
    return quitado;
}

// The container section: the kinds that are there, and of each its objects

void ZCContenedorMapObjetos::SaveBinary(QDataStream& s) const { SaveSeccion(s, nullptr); }

void ZCContenedorMapObjetos::SaveBinaryEspecial(QDataStream& s, const QList<EMITipoMapObjeto>& kinds) const
{
    SaveSeccion(s, &kinds);
}

void ZCContenedorMapObjetos::SaveSeccion(QDataStream& s, const QList<EMITipoMapObjeto>* kinds) const
{
    thread_local int profundidad = 0;
    // Counts the sections open on this thread, one inside another, and steps back on every way
    // out. The outermost is 1, the 256th is still written and the 257th fails the stream. One
    // counter for each thread keeps parallel saves from adding up.
    const QScopedValueRollback<int> nivel(profundidad, profundidad + 1);
    if (profundidad > ProfundidadMaxima) {
        s.setStatus(QDataStream::WriteFailed);
        return;
    }
    std::vector<const Tipo*> tipos;
    for (const auto& tipo : m_tipos)
        if (!ZCMapObjeto::EsObjetoAuto(tipo->kind) && (!kinds || kinds->contains(tipo->kind)))
            tipos.push_back(tipo.get());

    s << quint16(tipos.size());
    for (const Tipo* tipo : tipos) {
        QList<ZCMapObjeto*> objetos = tipo->EnOrden();
        // Ordinary kinds can hold single automatic objects, too. They are taken out before the
        // count is written, or the reader would expect more objects than follow. The order of the
        // rest is kept.
        const auto fin = std::remove_if(objetos.begin(), objetos.end(), [](auto* o) { return o->EsObjetoAuto(); });
        objetos.erase(fin, objetos.end());
        // The count has 16 bits: 65535 objects fit, but 65536 would be written as 0 and the reader
        // would take the first object for the next kind.
        if (objetos.size() > std::numeric_limits<quint16>::max()) {
            s.setStatus(QDataStream::WriteFailed);
            return;
        }
        s << tipo->kind << quint16(objetos.size());
        for (const ZCMapObjeto* objeto : qAsConst(objetos))
            objeto->SaveBinary(s);
    }
}

bool ZCContenedorMapObjetos::LoadBinary(QDataStream& s)
{
    thread_local int profundidad = 0;
    const QScopedValueRollback<int> nivel(profundidad, profundidad + 1);
    // The old objects go before the depth is tested, so a load that fails still leaves the
    // container without them. The deletion may throw when the lock is missing.
    DeleteAllObjetos();
    return profundidad <= ProfundidadMaxima && LoadSeccion(s);
}

bool ZCContenedorMapObjetos::LoadSeccion(QDataStream& s)
{
    quint16 tipos = 0;
    s >> tipos;
    for (; tipos && s.status() == QDataStream::Ok; --tipos) {
        EMITipoMapObjeto kind = moNinguno;
        quint16 n = 0;
        s >> kind >> n;
        // The stream holds no length for a kind, so an unknown one cannot be skipped and the load
        // ends here. Objects read before it stay filed.
        if (!EsTipoMapObjeto(kind))
            return false;
        Tipo& tipo = CreaTipo(kind);
        for (; n; --n) {
            // Built with an empty identifier, since its own comes from the stream. No creation
            // hook runs, and filing it does not mark the container.
            std::unique_ptr<ZCMapObjeto> objeto(Construye(this, kind, {}));
            if (!objeto->LoadBinary(s)) {
                objeto->m_contenedor = nullptr; // it was never filed
                return false;
            }
            // Only now is the identifier known. Numbering it keeps two objects with the same one
            // on the stream from sharing a place in the map.
            tipo.Numera(objeto->m_id);
            tipo.Anade(objeto.release(), -1);
        }
    }
    return s.status() == QDataStream::Ok;
}

ZCMapObjeto* ZCContenedorMapObjetos::LoadBinaryNewObjeto(EMITipoMapObjeto kind, QDataStream& s)
{
    if (!EsTipoMapObjeto(kind) || !EsTipoValidoParaContenerlo(kind))
        return nullptr;
    // Asked before the first byte is read, so a refusal leaves the stream where it was.
    AseguraEditable();
    // Read while it belongs to no container and filed only on success, so a failed read deletes it
    // and leaves this container as it was. The -1 puts it last.
    std::unique_ptr<ZCMapObjeto> objeto(ZCMapObjeto::NuevoSuelto(kind));
    return objeto->LoadBinary(s) ? Tipo::Incorpora(this, std::move(objeto), -1) : nullptr;
}
