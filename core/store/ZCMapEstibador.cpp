/*
 * Holds the loaded boxes in two lists, data and application, and finds boxes, objects and script
 * files by identifier, alias or readable path. Look-ups go through indexes by identifier and
 * alias, and through a memory of objects already found. Whatever changes the lists must call
 * `Reindexa` afterwards, which rebuilds the indexes and empties that memory. New boxes enter
 * through `Archiva`; closing announces a box, takes it out of the lists and only then deletes it.
 * The mutex is recursive because the methods that hold it call others that lock it again.
 */
#include "core/store/ZCMapEstibador.h"

#include "core/model/ZCIdentificadorTotalConUsos.h"
#include "core/model/ZCMapObjeto.h"
#include "core/protocol/ZCSitio.h"
#include "core/store/DesdeCaja.h"
#include "core/store/IndiceObjetos.h"
#include "core/values/ZCIdentificadorPrimario.h"

#include <QFile>

#include <algorithm>
#include <cstring>
#include <utility>

ZCMapEstibador* GetEstibador()
{
    // Created at the first call and not deleted, so it can still be used while other static
    // objects are destroyed at exit.
    static ZCMapEstibador* const estibador = new ZCMapEstibador;
    return estibador;
}

// Look-up

static IndiceObjetos objetos;
IndiceObjetos& GetIndiceObjetos() { return objetos; }

ZCMapCaja* ZCMapEstibador::GetCaja(const QString& id) const { return m_porId.Busca(id); }

// Each thread has its own, so a box set in one does not alter how aliases resolve in another.
static thread_local const ZCMapCaja* cajaDelHilo = nullptr;

// The former box is kept and put back on destruction, so scopes can be nested. They have to end in
// reverse order, on the thread that began them.
DesdeCaja::DesdeCaja(const ZCMapCaja* caja) : m_fuera(std::exchange(cajaDelHilo, caja)) {}
DesdeCaja::~DesdeCaja() { cajaDelHilo = m_fuera; }
const ZCMapCaja* DesdeCaja::Esta() { return cajaDelHilo; }

// Several loaded boxes may share an alias. Seen from a box set by `DesdeCaja`, one that it is or
// inherits goes before the first in the index; without such a box the index decides.
ZCMapCaja* ZCMapEstibador::GetCajaByAlias(const QString& alias) const
{
    ZCMapCaja* const primera = m_porAlias.Busca(alias);
    const ZCMapCaja* const desde = cajaDelHilo;
    if (!primera || !desde || primera == desde)
        return primera;
    QList<const ZCMapCaja*> familia{desde};
    desde->GetAllCajasHeredadas(familia);
    // The choice of the index stands if it belongs to the family, even when another member has the
    // same alias.
    if (familia.contains(primera))
        return primera;
    const ZCMapCaja* suya = nullptr;
    for (const ZCMapCaja* caja : qAsConst(familia)) // as in the index, data boxes go first
        if (caja->GetAlias() == alias && (!suya || caja->GetTipo() < suya->GetTipo()))
            suya = caja;
    // When nobody in the family has the alias, the box from outside is still given.
    return suya ? const_cast<ZCMapCaja*>(suya) : primera;
}

/// Where `c` stands, or -1.
static int Donde(char c, QLatin1String texto)
{
    const void* lugar = std::memchr(texto.data(), c, size_t(texto.size()));
    return lugar ? int(static_cast<const char*>(lugar) - texto.data()) : -1;
}

/// An object of the container, or below it at the end of a path whose owners are of any kind.
static ZCMapObjeto* SigueSenda(const ZCContenedorMapObjetos* contenedor, EMITipoMapObjeto kind, QLatin1String senda)
{
    // The whole text is tried as one identifier before it is split at its first dot. For "a.b.c"
    // an owner "a" is sought among all kinds, and "b.c" is then followed inside it. If that leads
    // nowhere, an owner "a" of the next kind is tried.
    if (ZCMapObjeto* objeto = contenedor->GetObjeto(kind, senda))
        return objeto;
    const int punto = Donde('.', senda);
    if (punto < 0)
        return nullptr;
    for (EMITipoMapObjeto owner : contenedor->GetTiposSubcajas())
        if (const ZCMapObjeto* objeto = contenedor->GetObjeto(owner, senda.left(punto)))
            if (ZCMapObjeto* hallado = SigueSenda(objeto, kind, senda.mid(punto + 1)))
                return hallado;
    return nullptr;
}

ZCMapObjeto* ZCMapEstibador::GetObjeto(EMITipoMapObjeto kind, const ZCIdentificadorRef& ref) const
{
    const auto busqueda = objetos.Empieza(kind, ref.GetID());
    if (ZCMapObjeto* conocido = objetos.Busca(busqueda))
        return conocido;
    const QLatin1String texto(ref.GetID().constData(), ref.GetID().size());
    // The identifier of the box stands before the at sign. Without one, or with nothing before it,
    // the reference finds no object.
    const int arroba = Donde('@', texto);
    const ZCMapCaja* caja = arroba > 0 ? m_porId.Busca(texto.left(arroba)) : nullptr;
    ZCMapObjeto* objeto = caja ? SigueSenda(caja, kind, texto.mid(arroba + 1)) : nullptr;
    // Only objects that lie directly in the box are remembered; deeper ones, and references that
    // lead nowhere, are searched for again each time.
    if (objeto && objeto->GetContenedor() == caja)
        objetos.Recuerda(busqueda, objeto);
    return objeto;
}

ZCMapObjeto* ZCMapEstibador::GetObjeto(EMITipoMapObjeto kind, const QString& senda) const
{
    // Empty parts count here: "Ventas//12" has three and finds nothing.
    const QStringList partes = senda.split(QLatin1Char('/'));
    return partes.size() == 2 ? GetObjeto(kind, partes.at(0), partes.at(1)) : nullptr;
}

ZCMapObjeto* ZCMapEstibador::GetObjeto(EMITipoMapObjeto kind, const QString& caja, const QString& id) const
{
    const ZCIdentificadorPrimario primario(id);
    // The alias goes before the identifier, but if the box with that alias lacks the object, the
    // one with that identifier is still tried.
    for (const ZCMapCaja* c : {GetCajaByAlias(caja), GetCaja(caja)})
        if (ZCMapObjeto* objeto = c ? c->GetObjeto(kind, primario) : nullptr)
            return objeto;
    return nullptr;
}

bool ZCMapEstibador::ConvertStringToIdRef(const QString& senda, ZCIdentificadorRef& ref) const
{
    // Empty parts are dropped, so "/Ventas//12" is taken like "Ventas/12".
    const QStringList partes = senda.split(QLatin1Char('/'), Qt::SkipEmptyParts);
    if (partes.size() != 2)
        return false;
    const ZCMapCaja* caja = GetCajaByAlias(partes.at(0));
    // The identifier is tried only when no box has the alias. Whether the object exists is not
    // looked up; the reference is merely composed.
    if (!caja)
        caja = GetCaja(partes.at(0));
    return caja && ref.Componer(caja->GetIdentificador(), ZCIdentificadorPrimario(partes.at(1)));
}

ZCMapObjeto* ZCMapEstibador::GetControl(ZCMapObjeto* principal, const QString& senda) const
{
    QList<const ZCMapObjeto*> hallados;
    return principal ? const_cast<ZCMapObjeto*>(principal->ObtenerObjetosFromIdCompuestoControl(senda, hallados))
                     : nullptr;
}

QString ZCMapEstibador::ObtenerIDLegible(const QString& ref) const
{
    const int arroba = ref.indexOf(QLatin1Char('@'));
    if (arroba < 0)
        return ref;
    // Box and object change places for the reader: "k7@12" becomes "12@Ventas" when k7 is called
    // Ventas, and "12@?" when it is not loaded.
    const ZCMapCaja* caja = GetCaja(ref.left(arroba).simplified());
    return ref.mid(arroba + 1).simplified() + QLatin1Char('@') + (caja ? caja->GetNombre() : QStringLiteral("?"));
}

QString ZCMapEstibador::ObtenerIDLegible(const ZCIdentificadorRef& ref) const
{
    return ObtenerIDLegible(ref.GetTexto());
}

QString ZCIdentificadorRef::ObtenerIDLegible() const { return GetEstibador()->ObtenerIDLegible(*this); }

ZCBankItem* ZCMapEstibador::GetFileScript(const QString& senda, ZCMapCaja** caja) const
{
    const int barra = senda.indexOf(QLatin1Char('/'));
    ZCMapCaja* suya = barra > 0 ? GetCaja(senda.left(barra)) : nullptr;
    // The caller gets the box even if the file is not in its bank, and null if there is no such
    // box.
    if (caja)
        *caja = suya;
    return suya ? suya->GetBank().GetItemFromPath(senda.mid(barra + 1)) : nullptr;
}

QString ZCMapEstibador::ObtenerPathLegibleFileScript(const QString& senda) const
{
    const QString id = senda.section(QLatin1Char('/'), 0, 0);
    const ZCMapCaja* caja = GetCaja(id);
    // Only the identifier is replaced and the rest keeps its slash: "k7/lib/a.js" becomes
    // "Ventas/lib/a.js". The path of a box that is not loaded is returned as it came.
    return caja ? caja->GetNombre() + senda.mid(id.size()) : senda;
}

QList<ZCMapCaja*> ZCMapEstibador::GetCajasDatos() const
{
    // Callers get a copy of the list and can go through it while boxes are added or removed. It
    // does not keep the boxes themselves alive.
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    return m_cajasDatos;
}

QList<ZCMapCaja*> ZCMapEstibador::GetCajasAplicacion() const
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    return m_cajasAplicacion;
}

// Data boxes come first, and the indexes rely on this order when two boxes share an alias.
QList<ZCMapCaja*> ZCMapEstibador::GetCajas() const { return GetCajasDatos() + GetCajasAplicacion(); }

// Boxes

void ZCMapEstibador::Reindexa()
{
    // The new tables are built aside and then put in place whole.
    QHash<QString, ZCMapCaja*> porId;
    QHash<QString, ZCMapCaja*> porAlias;
    const QList<ZCMapCaja*> cajas = GetCajas();
    for (auto it = cajas.crbegin(); it != cajas.crend(); ++it) { // of equal texts the first box counts
        porId.insert((*it)->GetIdentificador(), *it);
        porAlias.insert((*it)->GetAlias(), *it);
    }
    porId.remove(QString()); // an empty text names no box
    porAlias.remove(QString());
    m_porId.Pon(porId);
    m_porAlias.Pon(porAlias);
    // Remembered objects may belong to a box that has just left.
    objetos.Olvida();
    for (ZCSitio* sitio : qAsConst(m_sitios))
        sitio->cargado = std::any_of(cajas.cbegin(), cajas.cend(),
                                     [sitio](const ZCMapCaja* caja) { return caja->GetSitio() == sitio; });
}

void ZCMapEstibador::OnCajaIdentificada(const ZCMapCaja* caja)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    // A box that is not in the lists yet needs no new index; `Archiva` will make one.
    if (GetCajas().contains(const_cast<ZCMapCaja*>(caja)))
        Reindexa();
}

// Takes over the box. If its identifier is loaded already, the box is deleted and the caller must
// not use the pointer again.
bool ZCMapEstibador::Archiva(ZCMapCaja* caja)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    if (GetCaja(caja->GetIdentificador())) {
        delete caja;
        return false;
    }
    const bool deDatos = caja->GetTipo() == ZCMapCaja::cajaDatos;
    (deDatos ? m_cajasDatos : m_cajasAplicacion).append(caja);
    Reindexa();
    // A direct connection runs the slot at once, on the thread that has changed the bank.
    connect(&caja->GetBank(), &ZCBankItem::signalModified, this, &ZCMapEstibador::OlvidaScripts, Qt::DirectConnection);
    if (deDatos)
        connect(caja, &ZCMapCaja::signalMapHistoricoAfectado, this, &ZCMapEstibador::OnHistoricoAfectado,
                Qt::DirectConnection);
    OlvidaScripts();
    return true;
}

// Takes the box out of all that the store keeps, but does not delete it; that is left to the
// caller.
void ZCMapEstibador::Desarchiva(ZCMapCaja* caja)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    caja->disconnect(this);
    caja->GetBank().disconnect(this);
    OlvidaCambiada(caja);
    m_dePaso.remove(caja);
    m_cajasDatos.removeOne(caja);
    m_cajasAplicacion.removeOne(caja);
    Reindexa();
    for (ZCMapCaja* otra : GetCajas()) {
        QList<ZCMapCaja*> heredadas = otra->GetCajasHeredadas();
        if (!heredadas.contains(caja))
            continue; // others may be reading it
        // The place of the box is set to null and not removed, so the other inherited boxes keep
        // their positions.
        std::replace(heredadas.begin(), heredadas.end(), caja, static_cast<ZCMapCaja*>(nullptr));
        otra->SetCajasHeredadas(heredadas);
    }
    OlvidaScripts();
}

template<class T>
static T* NuevaCaja(const ZCMapEstibador* estibador, const ZCSitio* sitio)
{
    T* caja = new T;
    caja->SetSitio(sitio);
    caja->SetBloqueada(true);
    QString ruta;
    // Draws identifiers until no loaded box has it and no file lies at the local path that it
    // would give. Where there is no local path, only the loaded boxes count.
    while (estibador->GetCaja(caja->GetIdentificador()) || (caja->GetPathLocal(ruta) && QFile::exists(ruta)))
        caja->GenerarID();
    caja->AddIdiomasDefault();
    return caja;
}

ZCMapCajaDatos* ZCMapEstibador::NewCajaDatos(const ZCSitio* sitio)
{
    auto* caja = NuevaCaja<ZCMapCajaDatos>(this, sitio);
    // The box is already deleted when this fails.
    if (!Archiva(caja))
        return nullptr;
    emit signalCajaAdded(caja);
    return caja;
}

ZCMapCajaAplicacion* ZCMapEstibador::NewCajaAplicacion(const ZCSitio* sitio)
{
    auto* caja = NuevaCaja<ZCMapCajaAplicacion>(this, sitio);
    if (!Archiva(caja))
        return nullptr;
    emit signalCajaAdded(caja);
    return caja;
}

// A box with unsaved changes is not closed. The signal goes out while the box is still whole and
// in the lists, so its receivers can use it.
bool ZCMapEstibador::CerrarCaja(ZCMapCaja* caja)
{
    if (caja->IsModified())
        return false;
    DesbloquearCaja(caja);
    emit signalCajaDeleted(caja);
    Desarchiva(caja);
    // Has to be asked before the box is deleted, while the histories are set up again only after
    // it has gone.
    const bool deDatos = caja->GetTipo() == ZCMapCaja::cajaDatos;
    delete caja;
    if (deDatos)
        ReinitHistoricos();
    return true;
}

// Drops unsaved changes without asking, unlike `CerrarCaja`. Inherited lists need no mending here,
// because all the boxes go together.
void ZCMapEstibador::CerrarAllCajas()
{
    const QList<ZCMapCaja*> cajas = GetCajas();
    for (ZCMapCaja* caja : cajas) {
        caja->SetUnModified();
        DesbloquearCaja(caja);
        emit signalCajaDeleted(caja);
    }
    {
        const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
        for (ZCMapCaja* caja : cajas) {
            caja->disconnect(this);
            caja->GetBank().disconnect(this);
        }
        m_cambiadas.clear();
        m_dePaso.clear();
        m_cajasDatos.clear();
        m_cajasAplicacion.clear();
        Reindexa();
    }
    OlvidaScripts();
    // The boxes are deleted last, when neither lists nor indexes point to them, and with the mutex
    // released.
    qDeleteAll(cajas);
}

void ZCMapEstibador::SetBloqueoAllCajas()
{
    for (ZCMapCaja* caja : GetCajas()) {
        // Receivers are told only of boxes whose state really changes.
        if (caja->EstaBloqueada())
            continue;
        caja->SetBloqueada(true);
        emit signalCajaModified(caja);
    }
}

void ZCMapEstibador::RefreshNombreAndVersionHerenciasAllCajasModificadas()
{
    for (ZCMapCaja* caja : GetCajas())
        if (caja->IsModified())
            caja->RefreshNombreAndVersionCajasHeredadas();
}

// Uses

void ZCMapEstibador::GetObjetosQueLoUsan(const ZCIdentificadorTotal& objeto,
                                         QList<ZCIdentificadorTotalConUsos>& usuarios) const
{
    // The same list is handed to each box in turn and is not emptied first.
    for (const ZCMapCaja* caja : GetCajas())
        caja->GetObjetosQueLoUsan(objeto, usuarios);
}

void ZCMapEstibador::GetObjetosQueLoUsan(const ZCMapObjeto* objeto, QList<ZCIdentificadorTotalConUsos>& usuarios) const
{
    for (const ZCMapCaja* caja : GetCajas())
        caja->GetObjetosQueLoUsan(objeto, usuarios);
}

void ZCMapEstibador::GetObjetosQueUsanElScript(const QString& senda, QList<ZCIdentificadorTotal>& usuarios) const
{
    for (const ZCMapCaja* caja : GetCajas())
        caja->GetObjetosQueUsanElScript(senda, usuarios);
}
