/*
 * Carries a new identifier into what refers to the old one, box by box, and moves objects between
 * boxes as a copy followed by such a rename. The OnChangeID methods build a change that
 * AvisaRenombre first shows to listeners and Propaga then applies. A box gets locked only when the
 * change proves to need it. MoverMapObjeto relies on m_renombrada, which it sets beforehand and
 * Propaga then records as the box where the rename began.
 */
#include "core/kinds/TablaEnlaces.h"
#include "core/model/Marcas.h"
#include "core/model/ZCMapObjeto.h"
#include "core/store/AvisosRenombre.h"
#include "core/store/ZCMapEstibador.h"

#include <QScopedValueRollback>

#include <cstring>

// Renames and moves, carried through the loaded boxes. One in which nothing refers to the object is never locked.

bool ZCMapEstibador::Propaga(const ZCMapCaja* origen, const std::function<bool(ZCMapCaja*)>& cambia)
{
    // A counter, so nested renames add up; the old value comes back on each way out, the rethrow
    // below included.
    const QScopedValueRollback<int> renombrando(m_renombrando, m_renombrando + 1);
    if (origen)
        m_renombrada = const_cast<ZCMapCaja*>(origen);
    // The box of the rename leads the list. Without `origen` it is the one m_renombrada already
    // held.
    QList<ZCMapCaja*> cambiadas{m_renombrada};
    QList<ZCMapCaja*> cajas = GetCajas();
    // By index, because the list can grow inside the loop, which would invalidate iterators.
    for (int i = 0; i < cajas.size(); ++i) {
        ZCMapCaja* caja = cajas.at(i);
        // With an origin only that box and those that inherit from it, directly or through others,
        // can refer to the object.
        if (origen && caja != origen && !caja->HeredasDeLaCaja_Recursivo(origen->GetIdentificador()))
            continue;
        // The first call is a trial: a box that has something to change but is not locked breaks
        // off with the text "not locked".
        try {
            if (cambia(caja))
                cambiadas.append(caja);
            continue;
        } catch (const char* error) {
            // Compared by content, since equal literals need not share an address. Any other text
            // belongs to somebody else.
            if (std::strcmp(error, "not locked") != 0)
                throw;
        }
        bool releida = false;
        // A box that cannot be locked is told and left as it was; the remaining ones still get the
        // change.
        if (!BloquearDePaso(caja, false, releida)) {
            SendMensajeErrorBloqueoCaja(caja, tr("Proyecto no modificado"));
            continue;
        }
        // The change starts again from the beginning, so it must bear a call that broke off. Its
        // answer is not needed: the exception already showed there was something to do.
        caja->SetModified();
        cambia(caja);
        cambiadas.append(caja);
        for (ZCMapCaja* nueva : GetCajas()) // what it inherits in its newer form
            if (!cajas.contains(nueva))
                cajas.append(nueva);
    }
    AnotaCambiadas(cambiadas);
    // The list began with one entry, so a second means that some box took the change.
    return cambiadas.size() > 1;
}

/// First in the objects that somebody keeps outside of the boxes. `cambia` takes a box or an object.
template<class F>
static std::function<bool(ZCMapCaja*)> AvisaRenombre(const ZCMapObjeto* objeto, const AvisosRenombre::Nombres& nombres,
                                                     F cambia)
{
    // The listeners get the change itself and run it on their own objects. As an argument of
    // Propaga this is evaluated before its body, so the signal goes out before any box is visited.
    emit GetAvisosRenombre()->renombrando(objeto, nombres, cambia);
    return cambia;
}

static QByteArray IdentificadorDe(const ZCIdentificadorRef& ref)
{
    const QByteArray& texto = ref.GetID();
    return texto.mid(qMax(texto.lastIndexOf('.'), texto.lastIndexOf('@')) + 1);
}

bool ZCMapEstibador::OnChangeIDMapObjeto(EMITipoMapObjeto kind, const ZCIdentificadorRef& viejo,
                                         const ZCIdentificadorRef& nuevo)
{
    return Propaga(nullptr, AvisaRenombre(nullptr, {kind, IdentificadorDe(viejo), IdentificadorDe(nuevo)},
                                          [&](auto* donde) { return donde->OnChangeIDMapObjeto(kind, viejo, nuevo); }));
}

bool ZCMapEstibador::OnChangeIDMapObjeto(ZCMapObjeto* objeto, const ZCIdentificadorPrimario& nuevo)
{
    // Locking the object's own box could read it anew and free the object.
    const ZCMapCaja* suya = objeto->GetCaja();
    // The checks come first, so a refusal sends no signal either.
    return suya && suya->EstaBloqueada() &&
           Propaga(suya, AvisaRenombre(objeto, {objeto->GetTipo(), objeto->GetIdentificador().GetID(), nuevo.GetID()},
                                       [&](auto* donde) { return donde->OnChangeIDMapObjeto(objeto, nuevo); }));
}

bool ZCMapEstibador::OnChangeIDCampo(const ZCIdentificadorRef& campo, const ZCIdentificadorPrimario& nuevo)
{
    return Propaga(nullptr, AvisaRenombre(nullptr, {moCampo, IdentificadorDe(campo), nuevo.GetID()},
                                          [&](auto* donde) { return donde->OnChangeIDCampo(campo, nuevo); }));
}

bool ZCMapEstibador::OnChangeIDIndice(const ZCIdentificadorRef& indice, const ZCIdentificadorPrimario& nuevo)
{
    return Propaga(nullptr, AvisaRenombre(nullptr, {moIndice, IdentificadorDe(indice), nuevo.GetID()},
                                          [&](auto* donde) { return donde->OnChangeIDIndice(indice, nuevo); }));
}

bool ZCMapEstibador::OnChangeIDHistorico(const ZCIdentificadorRef& historico, const ZCIdentificadorPrimario& nuevo)
{
    return Propaga(nullptr, AvisaRenombre(nullptr, {moHistorico, IdentificadorDe(historico), nuevo.GetID()},
                                          [&](auto* donde) { return donde->OnChangeIDHistorico(historico, nuevo); }));
}

bool ZCMapEstibador::OnChangeIDFuncionDll(const ZCIdentificadorRef& funcion, const ZCIdentificadorPrimario& nuevo)
{
    return Propaga(nullptr, AvisaRenombre(nullptr, {moDllFuncion, IdentificadorDe(funcion), nuevo.GetID()},
                                          [&](auto* donde) { return donde->OnChangeIDFuncionDll(funcion, nuevo); }));
}

// Returns the successor in `destino`, or null with nothing changed when the move is refused. After
// a success the pointer `objeto` is dead.
ZCMapObjeto* ZCMapEstibador::MoverMapObjeto(ZCMapObjeto* objeto, ZCMapCaja* destino)
{
    ZCMapCaja* origen = objeto->GetCaja();
    const EMITipoMapObjeto kind = objeto->GetTipo();
    // Only an object directly in its box can move, not one held by another object, and both boxes
    // must be locked beforehand.
    if (!origen || objeto->GetContenedor() != origen || origen == destino || !origen->EstaBloqueada() ||
        !destino->EstaBloqueada() || !destino->EsTipoValidoParaContenerlo(kind))
        return nullptr;
    AnotaCambiadas({destino, origen}); // if only one can be saved, both have it
    m_renombrada = destino;
    // Taken now, as a copy: the rename needs the old full name after the item has left its
    // project.
    const ZCIdentificadorRef viejo = objeto->GetFullID();
    ZCMapObjeto* nuevo = destino->NewObjeto(kind);
    nuevo->SetIgualA_Especial(*objeto);
    if (!objeto->GetMarca().isEmpty())
        nuevo->SetMarca(MarcaCompleta(objeto));
    PasaMatriculas(objeto, nuevo);
    origen->GetProyecto().DeleteItem(kind, objeto->GetIdentificador()); // or the rename would keep it there
    OnChangeIDMapObjeto(kind, viejo, nuevo->GetFullID());
    if (kind == moTabla)
        RenombrarDerivados(nuevo, viejo); // it may have got a number
    delete objeto;                        // without the hook that could refuse: its successor stands
    if (kind == moTabla)
        ReinitHistoricos();
    return nuevo;
}
