/*
 * Keeps the state and bookkeeping of one box: identity, header fields, icons, edit lock, recent
 * objects and the folder tree that files its objects. Setters for texts and icons ask for the edit
 * lock, change the field and mark the box through SetModified, which also raises a process-wide
 * counter so that object lists kept elsewhere count as old. The base class creates objects, which
 * are then filed in the current folder by type and identifier; the onPre hooks carry renames and
 * deletions over to that tree. Whole-box assignment suspends the deletion updates and replaces
 * folders and recent objects together.
 */
#include "core/model/ZCMapCaja.h"

#include "core/model/ZCMapObjeto.h"
#include "core/protocol/ZCSitio.h"
#include "core/script/VistaScript.h"
#include "core/script/ZCInfoProjectForScript.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/RutaSegura.h"

#include <QCoreApplication>
#include <QScopedValueRollback>
#include <QSet>

#include <algorithm>
#include <atomic>

namespace {

struct TipoCaja
{
    const char* singular;
    const char* plural;
    const char* icono;
    const char* extension;
};

// Indexed directly by ECajaTipo, so the rows must stay in the order of its values: 0 is cajaDatos,
// 1 is cajaAplicacion. The extensions carry no dot; NuevoID adds it.
const TipoCaja tiposCaja[] = {
    {QT_TRANSLATE_NOOP("ZCMapCaja", "Database"), QT_TRANSLATE_NOOP("ZCMapCaja", "Databases"), "mc_db", "zcd"},
    {QT_TRANSLATE_NOOP("ZCMapCaja", "Aplicacion"), QT_TRANSLATE_NOOP("ZCMapCaja", "Aplicaciones"), "mc_app", "zca"}};

const TipoCaja* DatosTipo(ZCMapCaja::ECajaTipo tipo)
{
    // The enum's storage can hold values that have no row. Those give null, and the text getters
    // then return an empty string instead of reading past the table.
    return tipo == ZCMapCaja::cajaDatos || tipo == ZCMapCaja::cajaAplicacion ? &tiposCaja[tipo] : nullptr;
}

QString RecursoIcono(const char* base, const char* estado, int tamano)
{
    // Base "mc_db" with state "_on" and size 2 gives ":/Resources/mc_db_on_g.png"; sizes other
    // than 1 and 2 get no suffix.
    const char* sufijo = tamano == 2 ? "_g" : tamano == 1 ? "_m" : "";
    return QStringLiteral(":/Resources/%1%2%3.png")
        .arg(QLatin1String(base), QLatin1String(estado), QLatin1String(sufijo));
}

constexpr int maximoRecientes = 25;

using ClaveItem = QPair<int, ZCIdentificadorPrimario>;

// The key pairs type with identifier, so objects of different types that share an identifier stay
// apart.
void ReuneItems(const ZCProyectoCarpeta& carpeta, QSet<ClaveItem>& claves)
{
    for (int i = 0; i < carpeta.count(); ++i) {
        const ZCProyectoItem* item = carpeta.GetItem(i);
        if (item->EsCarpeta())
            ReuneItems(*static_cast<const ZCProyectoCarpeta*>(item), claves);
        else
            claves.insert(ClaveItem(item->GetTipo(), item->GetIdentificador()));
    }
}

} // namespace

ZCMapCaja::ZCMapCaja() : ZCContenedorMapObjetos(tipoCaja), m_password(EncriptaPassword(QString()))
{
    m_bank.SetCaja(this);
}

ZCMapCaja::ZCMapCaja(ECajaTipo tipo) : ZCMapCaja()
{
    // The type must be in place before NuevoID runs, because the identifier ends in the extension
    // of m_tipo.
    m_tipo = tipo;
    PonID(NuevoID());
    m_bank.SetFechaHora(QDateTime::currentDateTime());
}

ZCMapCaja::ZCMapCaja(const ZCMapCaja& otra) : ZCContenedorMapObjetos(otra)
{
    CopiaDe(otra);
    m_bank.SetCaja(this);
}

ZCMapCaja& ZCMapCaja::operator=(const ZCMapCaja& otra)
{
    if (this == &otra)
        return *this;
    AseguraEditable();
    {
        // While this is set, onPreDestroyObjeto leaves folders and recent objects alone, as both
        // are replaced below. The rollback restores the flag even when the base assignment throws.
        const QScopedValueRollback<bool> vaciando(m_vaciando, true);
        ZCContenedorMapObjetos::operator=(otra);
    }
    // Plain pointers to the objects held before the assignment; left in place they would dangle.
    m_recientes.clear();
    CopiaDe(otra);
    m_carpetaActual = nullptr;
    m_nivelDiagrama = 0;
    SetBloqueada(false);
    return *this;
}

// Copies what belongs to the box's content. Lock, holder's name, recent objects, current folder
// and the pointers to loaded inherited boxes are left out; of the inheritance it takes the
// identifiers, names and versions.
void ZCMapCaja::CopiaDe(const ZCMapCaja& otra)
{
    m_tipo = otra.m_tipo;
    m_id = otra.m_id;
    m_alias = otra.m_alias;
    m_build = otra.m_build;
    m_fechaBuild = otra.m_fechaBuild;
    m_nombre = otra.m_nombre;
    m_version = otra.m_version;
    m_reservado = otra.m_reservado;
    m_comentarios = otra.m_comentarios;
    m_icono32 = otra.m_icono32;
    m_icono64 = otra.m_icono64;
    m_idHeredadas = otra.m_idHeredadas;
    m_nombreHeredadas = otra.m_nombreHeredadas;
    m_versionHeredadas = otra.m_versionHeredadas;
    m_paletas = otra.m_paletas;
    m_fuentes = otra.m_fuentes;
    m_idiomas = otra.m_idiomas;
    m_password = otra.m_password;
    m_proyecto = otra.m_proyecto;
    m_bank = otra.m_bank;
    m_sitio = otra.m_sitio;
    GetEstibador()->OnCajaIdentificada(this);
}

ZCMapCaja::~ZCMapCaja()
{
    delete m_info.exchange(nullptr);
    // Lists kept elsewhere may still point to objects of this box; the new number makes them old.
    OlvidaDerivado();
}

void ZCMapCaja::SetCompleta(ECajaTipo tipo)
{
    m_tipo = tipo;
    m_completa = true;
}

// Identity and header

void ZCMapCaja::PonID(const QString& id)
{
    m_id = id;
    GetEstibador()->OnCajaIdentificada(this);
    m_bank.SetNombre(id);
}

// Joins seconds since 2006 and a remainder, both in base 36, then the extension. With ahora =
// 1234567 and language plus country making 200, 1234 gives "ya" and 200 + 567 = 767 gives "lb", so
// a data box gets "yalb.zcd".
QString ZCMapCaja::NuevoID() const
{
    constexpr int base = 36;
    static std::atomic<qint64> ultimo{-1}; // the clock says the same to two that are made at once
    qint64 antes = ultimo, ahora;
    // Takes the clock, or one more than the last value if the clock has not passed it: after 5000,
    // a clock at 5000 or set back gives 5001. A failed exchange reloads `antes`, so the next round
    // starts from the other thread's value.
    do
        ahora = std::max(antes + 1, QDateTime(QDate(2006, 1, 1), QTime(0, 0)).msecsTo(QDateTime::currentDateTime()));
    while (!ultimo.compare_exchange_weak(antes, ahora));
    const QLocale sistema = QLocale::system();
    const qint64 resto = sistema.language() + sistema.country() + ahora % 1000;
    QString extension;
    GetFileExtCajaTipo(extension);
    return QString::number(ahora / 1000, base) + QString::number(resto, base) + QLatin1Char('.') + extension;
}

void ZCMapCaja::SetIdentificador(const QString& id) { PonID(id); }

void ZCMapCaja::GenerarID()
{
    AseguraEditable();
    PonID(NuevoID());
    m_bank.SetModified();
}

// An equal value returns before the lock is asked for, so setting what is already there never
// throws. The check precedes the assignment, so a throw leaves the field as it was.
template<class T>
void ZCMapCaja::Cambia(T& campo, const T& valor)
{
    if (campo == valor)
        return;
    AseguraEditable();
    campo = valor;
    SetModified();
}

void ZCMapCaja::SetAlias(const QString& alias)
{
    Cambia(m_alias, alias);
    GetEstibador()->OnCajaIdentificada(this);
}
void ZCMapCaja::SetNombre(const QString& nombre) { Cambia(m_nombre, nombre); }
void ZCMapCaja::SetVersion(const QString& version) { Cambia(m_version, version); }
void ZCMapCaja::SetComentarios(const QString& comentarios) { Cambia(m_comentarios, comentarios); }

void ZCMapCaja::SetBuild(quint32 build, const QDateTime& fecha)
{
    m_build = build;
    m_fechaBuild = fecha;
}

void ZCMapCaja::GetNombreAndVersion(QString& s) const
{
    s = m_version.isEmpty() ? m_nombre : m_nombre + QLatin1Char(' ') + m_version;
}

const ZCImagen* ZCMapCaja::GetMainIco(int tamano) const
{
    // The result points into the box itself: it must not be deleted or outlive the box, and
    // SetMainIco changes the image behind it.
    const ZCImagen* icono = tamano == 32 ? &m_icono32 : tamano == 64 ? &m_icono64 : nullptr;
    return icono && !icono->isNull() ? icono : nullptr;
}

void ZCMapCaja::SetMainIco(int tamano, const ZCImagen& icono)
{
    if (tamano != 32 && tamano != 64)
        return;
    AseguraEditable();
    (tamano == 32 ? m_icono32 : m_icono64) = icono;
    SetModified();
}

bool ZCMapCaja::GetPathLocal(QString& ruta) const
{
    QString carpeta;
    return m_sitio && m_sitio->EsLocal() && m_sitio->GetPathLocal(carpeta) && RutaSegura(carpeta, m_id, ruta);
}

ZCInfoProjectForScript* ZCMapCaja::GetProjectInfo() const { return VistaScript<ZCInfoProjectForScript>(m_info, this); }

// Of all boxes together, since a box shows the objects of those that it inherits.
static std::atomic<quint64> versionObjetos{1};

// Keep this number beside a derived list and compare it before reuse. Counting starts at 1, which
// leaves 0 free for "not yet built".
quint64 ZCMapCaja::GetVersionObjetos() { return versionObjetos.load(std::memory_order_acquire); }
void ZCMapCaja::OlvidaDerivado() const { versionObjetos.fetch_add(1, std::memory_order_acq_rel); }

// Texts and icons of the two box types

void ZCMapCaja::GetNombreCajaTipo(ECajaTipo tipo, QString& s)
{
    const TipoCaja* datos = DatosTipo(tipo);
    s = datos ? tr(datos->singular) : QString();
}

void ZCMapCaja::GetNombreCajaTipos(ECajaTipo tipo, QString& s)
{
    const TipoCaja* datos = DatosTipo(tipo);
    s = datos ? tr(datos->plural) : QString();
}

void ZCMapCaja::GetFileExtCajaTipo(ECajaTipo tipo, QString& s)
{
    const TipoCaja* datos = DatosTipo(tipo);
    s = datos ? QString::fromLatin1(datos->extension) : QString();
}

void ZCMapCaja::GetNameMimeSourceCajaTipo(ECajaTipo tipo, QString& s, int tamano)
{
    const TipoCaja* datos = DatosTipo(tipo);
    s = datos ? RecursoIcono(datos->icono, "", tamano) : QString();
}

// The suffix depends on flag and holder's name, and the flag reads differently in a complete box.
// Unset flag with a name gives "_user" in a complete box but "_off" in a header; set flag with a
// name gives "_on" and "_user" respectively. Boxes of a local site, or of none, get no suffix.
void ZCMapCaja::GetNameMimeSourceCajaTipoConLocks(QString& s, int tamano) const
{
    const TipoCaja* datos = DatosTipo(m_tipo);
    const char* estado = "";
    if (m_sitio && !m_sitio->EsLocal()) {
        // In a mere header the flag tells that anybody holds the lock, with an empty name for this session.
        const bool deOtro = !GetQuienBloquea().isEmpty();
        if (m_completa)
            estado = EstaBloqueada() ? "_on" : deOtro ? "_user" : "_off";
        else
            estado = !EstaBloqueada() ? "_off" : deOtro ? "_user" : "_on";
    }
    s = datos ? RecursoIcono(datos->icono, estado, tamano) : QString();
}

// Edit lock

void ZCMapCaja::SetBloqueada(bool b) { m_bloqueada.store(b, std::memory_order_release); }

QString ZCMapCaja::GetQuienBloquea() const
{
    const std::lock_guard<std::mutex> cerrojo(m_mutex);
    return m_quienBloquea;
}

void ZCMapCaja::SetQuienBloquea(const QString& quien)
{
    const std::lock_guard<std::mutex> cerrojo(m_mutex);
    m_quienBloquea = quien;
}

void ZCMapCaja::CancelBloqueoEdicion()
{
    // The mutex is not recursive, so calling SetQuienBloquea from here would deadlock.
    // EstaBloqueada reads the flag without the mutex and may see it change before the name does.
    const std::lock_guard<std::mutex> cerrojo(m_mutex);
    SetBloqueada(false);
    m_quienBloquea.clear();
}

void ZCMapCaja::AseguraEditable() const
{
    if (!EstaBloqueada())
        throw "not locked";
}

void ZCMapCaja::SetModified() const
{
    AseguraEditable();
    OlvidaDerivado();
    ZCContenedorMapObjetos::SetModified();
}

// Objects

bool ZCMapCaja::EsTipoValidoParaContenerlo(EMITipoMapObjeto kind) const
{
    if (!EsTipoMapObjeto(kind) || !ZCMapObjeto::EsMainObjeto(kind))
        return false;
    switch (m_tipo) {
    case cajaDatos: return ZCMapObjeto::EsParaCajaDeDatos(kind);
    case cajaAplicacion: return ZCMapObjeto::EsParaCajaDeObjetos(kind);
    }
    // A type value outside the enum accepts no objects.
    return false;
}

// Null, from a creation that failed, passes through without an entry.
ZCMapObjeto* ZCMapCaja::Archiva(ZCMapObjeto* objeto)
{
    if (objeto)
        GetCarpetaActual()->NewItem(objeto->GetTipo(), objeto->GetIdentificador());
    return objeto;
}

ZCMapObjeto* ZCMapCaja::NewObjeto(EMITipoMapObjeto kind) { return Archiva(ZCContenedorMapObjetos::NewObjeto(kind)); }

ZCMapObjeto* ZCMapCaja::InsertNewObjeto(EMITipoMapObjeto kind, int posicion)
{
    return Archiva(ZCContenedorMapObjetos::InsertNewObjeto(kind, posicion));
}

ZCMapObjeto* ZCMapCaja::LoadBinaryNewObjeto(EMITipoMapObjeto kind, QDataStream& s)
{
    return Archiva(ZCContenedorMapObjetos::LoadBinaryNewObjeto(kind, s));
}

bool ZCMapCaja::onPreChangeID(ZCMapObjeto* objeto, const ZCIdentificadorPrimario& nuevo)
{
    // Copied before the base class runs, since the tree needs the old identifier to find its
    // entry. A refused change leaves the tree untouched.
    const ZCIdentificadorPrimario viejo = objeto->GetIdentificador();
    if (!ZCContenedorMapObjetos::onPreChangeID(objeto, nuevo))
        return false;
    m_proyecto.OnChangeIDMapObjeto(objeto->GetTipo(), viejo, nuevo);
    OlvidaDerivado(); // lists are in the order of the identifiers
    return true;
}

void ZCMapCaja::onPreDestroyObjeto(ZCMapObjeto* objeto)
{
    ZCContenedorMapObjetos::onPreDestroyObjeto(objeto);
    if (m_vaciando)
        return;
    m_proyecto.DeleteItem(objeto->GetTipo(), objeto->GetIdentificador());
    m_recientes.removeOne(objeto);
}

// Null entries separate groups of objects; none stays at the end or beside another. Modifying B in
// [A, null, B, null, C] leaves [A, null, null, C], then [B, A, null, null, C], and finally [B, A,
// null, C].
void ZCMapCaja::SetLastObjetoModificado(const ZCMapObjeto* objeto) const
{
    if (objeto)
        m_recientes.removeOne(objeto);
    // Tested after the object's own old entry is gone, so modifying one again in a full list of 25
    // pushes nothing out.
    if (m_recientes.count() >= maximoRecientes)
        m_recientes.removeLast();
    if (objeto || (!m_recientes.isEmpty() && m_recientes.first()))
        m_recientes.prepend(objeto);
    while (!m_recientes.isEmpty() && !m_recientes.last())
        m_recientes.removeLast();
    m_recientes.erase(std::unique(m_recientes.begin(), m_recientes.end(),
                                  [](const ZCMapObjeto* a, const ZCMapObjeto* b) { return !a && !b; }),
                      m_recientes.end());
}

// Project folders

ZCProyectoCarpeta* ZCMapCaja::GetCarpetaActual() { return m_carpetaActual ? m_carpetaActual.data() : &m_proyecto; }

void ZCMapCaja::SetCarpetaActual(ZCProyectoCarpeta* carpeta, bool alLado)
{
    m_carpetaActual = carpeta;
    m_carpetaAlLado = alLado;
}

ZCProyectoCarpeta* ZCMapCaja::NewCarpetaProyecto()
{
    // Comes first because it throws without the lock, before the tree has changed.
    SetModified();
    ZCProyectoCarpeta* carpeta = GetCarpetaActual();
    // A current folder without a parent, such as the root, takes the new folder inside even when
    // beside was asked for.
    return (m_carpetaAlLado && carpeta->GetPadre() ? carpeta->GetPadre() : carpeta)->NewCarpeta();
}

ZCProyectoCarpeta* ZCMapCaja::NewSubCarpetaProyecto()
{
    SetModified();
    return GetCarpetaActual()->NewCarpeta();
}

ZCProyectoCarpeta* ZCMapCaja::AseguraAllObjetosEnProyecto()
{
    QSet<ClaveItem> archivados;
    ReuneItems(m_proyecto, archivados);

    // Runs backwards so that deleting entry i does not shift the entries still to be visited.
    for (int i = m_proyecto.count() - 1; i >= 0; --i) {
        const ZCProyectoItem* item = m_proyecto.GetItem(i);
        if (!item->EsCarpeta() && !GetObjeto(item->GetTipo(), item->GetIdentificador()))
            m_proyecto.DeleteItem(i);
    }

    ZCProyectoCarpeta* nueva = nullptr;
    CadaObjeto([&](ZCMapObjeto* objeto) {
        const ZCIdentificadorPrimario& id = objeto->GetIdentificador();
        if (id.IsEmpty() || archivados.contains(ClaveItem(objeto->GetTipo(), id)))
            return;
        // Created at the first unfiled object, so a box with everything filed gains no empty
        // folder and null is returned.
        if (!nueva) {
            SetModified();
            nueva = m_proyecto.NewCarpeta();
            nueva->SetTitulo(tr("Objetos añadidos"));
        }
        nueva->NewItem(objeto->GetTipo(), id);
    });
    return nueva;
}

// Appends depth first, in folder order; entries whose object is not found are passed over.
void ZCMapCaja::GetAllObjetosCarpetaProyecto(const ZCProyectoCarpeta* carpeta, QList<ZCMapObjeto*>& objetos) const
{
    for (int i = 0; i < carpeta->count(); ++i) {
        const ZCProyectoItem* item = carpeta->GetItem(i);
        if (item->EsCarpeta())
            GetAllObjetosCarpetaProyecto(static_cast<const ZCProyectoCarpeta*>(item), objetos);
        else if (ZCMapObjeto* objeto = GetObjeto(item->GetTipo(), item->GetIdentificador()))
            objetos.append(objeto);
    }
}
