/*
 * Keeps a tree of folders and entries, in memory and on a stream. Children enter through Pon,
 * which sets their parent and clamps their position, and a folder deletes its children when it
 * dies. Work by identity starts at the folder it is called on and goes down through the
 * sub-folders, so a call on the root covers the whole tree. Copying and loading both build the
 * children anew with NewItem and NewCarpeta.
 */
#include "core/model/ZCProyectoCarpeta.h"

#include "core/values/Flujo.h"

#include <QScopedValueRollback>

#include <algorithm>
#include <iterator>

namespace {

// Loading and saving recurse once per level, so this also bounds the stack they use. Both must
// keep to the same limit.
constexpr int profundidadMaxima = 256;
/// A child on a stream: the folder flag, kind, empty identifier and colour.
constexpr int bytesMinimosHijo = 1 + 2 + 4 + 11;

// By icon number; used as they stand.
const char* const _apszTituloIconos[] = {
    "General",          "Varios",         "Papelera",    "Atención",      "Dudosos",   "Marcados",  "Visuales",
    "Inicio",           "Comunicaciones", "Utilidades",  "Archivo",       "Entrada",   "Salida",    "Recursos",
    "Procesos",         "Búsquedas",      "Lupas",       "Localizadores", "Dibujos",   "Menús",     "Rejillas",
    "Casilleros",       "Árboles",        "Formularios", "Web",           "Informes",  "Marco",     "Interfaz",
    "Acciones y menús", "Objetos 1",      "Objetos 2",   "Objetos 3",     "Objetos 4", "Objetos 5", "Objetos 6",
    "Objetos 7",        "Objetos 8",      "Objetos 9",   "Objetos 10"};

// Folders sort by their title, entries by the text of their identifier.
QString TextoDeOrden(const ZCProyectoItem* item)
{
    return item->EsCarpeta() ? static_cast<const ZCProyectoCarpeta*>(item)->GetTitulo()
                             : item->GetIdentificador().GetTexto();
}

} // namespace

ZCProyectoCarpeta::ZCProyectoCarpeta(const ZCProyectoCarpeta& otra)
    : ZCProyectoItem(otra), m_titulo(otra.m_titulo), m_icono(otra.m_icono)
{
    CopiaHijos(otra);
}

ZCProyectoCarpeta::~ZCProyectoCarpeta() { DeleteAllItems(); }

ZCProyectoCarpeta& ZCProyectoCarpeta::operator=(const ZCProyectoCarpeta& otra)
{
    if (this == &otra)
        return *this;
    ZCProyectoItem::operator=(otra);
    m_titulo = otra.m_titulo;
    m_icono = otra.m_icono;
    // The old children go before the new ones are copied in; CopiaHijos only appends.
    DeleteAllItems();
    CopiaHijos(otra);
    return *this;
}

void ZCProyectoCarpeta::CopiaHijos(const ZCProyectoCarpeta& otra)
{
    // Assigning to a new folder copies its own children in turn, which makes the copy deep. The
    // parent is not part of an assignment, so each copy keeps the one Pon gave it.
    for (const ZCProyectoItem* hijo : otra.m_hijos) {
        if (hijo->EsCarpeta())
            *NewCarpeta() = *static_cast<const ZCProyectoCarpeta*>(hijo);
        else
            *NewItem() = *hijo;
    }
}

template<class T>
T* ZCProyectoCarpeta::Pon(T* hijo, int posicion)
{
    // With three children, position 7 becomes 3, the end, and -1 becomes 0, the front. The meaning
    // of -1 as the end is made by the Move methods, not here.
    hijo->m_padre = this;
    m_hijos.insert(std::clamp(posicion, 0, m_hijos.count()), hijo);
    return hijo;
}

ZCProyectoItem* ZCProyectoCarpeta::GetItem(int i) const { return m_hijos.value(i); }

int ZCProyectoCarpeta::GetIndex(const ZCProyectoItem* item) const
{
    return m_hijos.indexOf(const_cast<ZCProyectoItem*>(item));
}

ZCProyectoItem* ZCProyectoCarpeta::GetItem(EMITipoMapObjeto kind, const ZCIdentificadorPrimario& id) const
{
    for (ZCProyectoItem* hijo : m_hijos) {
        if (hijo->GetTipo() == kind && hijo->GetIdentificador() == id)
            return hijo;
        if (hijo->EsCarpeta())
            if (ZCProyectoItem* hallado = static_cast<ZCProyectoCarpeta*>(hijo)->GetItem(kind, id))
                return hallado;
    }
    return nullptr;
}

ZCProyectoCarpeta* ZCProyectoCarpeta::GetCarpetaDelItem(EMITipoMapObjeto kind, const ZCIdentificadorPrimario& id)
{
    const ZCProyectoItem* item = GetItem(kind, id);
    return item ? item->GetPadre() : nullptr;
}

bool ZCProyectoCarpeta::TienesObjetos() const
{
    // Folders count for what is in them: a folder holding nothing but empty folders answers false.
    return std::any_of(m_hijos.begin(), m_hijos.end(), [](const ZCProyectoItem* hijo) {
        return !hijo->EsCarpeta() || static_cast<const ZCProyectoCarpeta*>(hijo)->TienesObjetos();
    });
}

ZCProyectoItem* ZCProyectoCarpeta::NewItem() { return Pon(new ZCProyectoItem, count()); }

ZCProyectoItem* ZCProyectoCarpeta::NewItem(EMITipoMapObjeto kind, const ZCIdentificadorPrimario& id)
{
    return Pon(new ZCProyectoItem(kind, id), count());
}

ZCProyectoItem* ZCProyectoCarpeta::InsertNewItem(int posicion) { return Pon(new ZCProyectoItem, posicion); }

ZCProyectoItem* ZCProyectoCarpeta::InsertNewItem(int posicion, EMITipoMapObjeto kind, const ZCIdentificadorPrimario& id)
{
    return Pon(new ZCProyectoItem(kind, id), posicion);
}

ZCProyectoCarpeta* ZCProyectoCarpeta::NewCarpeta() { return Pon(new ZCProyectoCarpeta, count()); }

bool ZCProyectoCarpeta::DeleteItem(EMITipoMapObjeto kind, const ZCIdentificadorPrimario& id)
{
    for (int i = 0; i < m_hijos.count(); ++i) {
        ZCProyectoItem* hijo = m_hijos.at(i);
        if (hijo->EsCarpeta()) {
            if (static_cast<ZCProyectoCarpeta*>(hijo)->DeleteItem(kind, id))
                return true;
        } else if (hijo->GetTipo() == kind && hijo->GetIdentificador() == id) {
            // The folder that holds the entry deletes it by index. Returning at once matters,
            // because the list has changed under the loop.
            return DeleteItem(i);
        }
    }
    return false;
}

bool ZCProyectoCarpeta::DeleteItem(int i)
{
    if (i < 0 || i >= m_hijos.count())
        return false;
    delete m_hijos.takeAt(i);
    return true;
}

bool ZCProyectoCarpeta::RemoveCarpeta(ZCProyectoCarpeta* carpeta)
{
    for (int i = 0; i < m_hijos.count(); ++i) {
        ZCProyectoItem* hijo = m_hijos.at(i);
        if (!hijo->EsCarpeta())
            continue;
        if (hijo == carpeta) {
            m_hijos.removeAt(i);
            return true;
        }
        if (static_cast<ZCProyectoCarpeta*>(hijo)->RemoveCarpeta(carpeta))
            return true;
    }
    return false;
}

bool ZCProyectoCarpeta::DeleteCarpeta(ZCProyectoCarpeta* carpeta)
{
    // A folder not found below this one is left alone, not deleted.
    if (!RemoveCarpeta(carpeta))
        return false;
    delete carpeta;
    return true;
}

void ZCProyectoCarpeta::DeleteAllItems()
{
    qDeleteAll(m_hijos);
    m_hijos.clear();
}

void ZCProyectoCarpeta::MoveCarpetaTo(ZCProyectoCarpeta* carpeta, ZCProyectoCarpeta* destino, int posicion)
{
    if (!destino)
        destino = this;
    // The walk up starts at `destino` itself, so this also catches a folder moved into itself.
    // Going on would cut the branch off the tree and close it into a ring.
    if (destino->EresDescendienteDe(carpeta))
        return;
    if (carpeta->m_padre)
        carpeta->m_padre->RemoveCarpeta(carpeta);
    // The position counts after the removal: in A, B, C, moving A to 2 first leaves B, C and then
    // gives B, C, A.
    destino->Pon(carpeta, posicion == -1 ? destino->count() : posicion);
}

void ZCProyectoCarpeta::MoveItemTo(EMITipoMapObjeto kind, ZCIdentificadorPrimario id, ZCProyectoCarpeta* destino,
                                   int posicion)
{
    if (!destino)
        destino = this;
    // `id` is taken by value because it may come from the very entry that is deleted here.
    DeleteItem(kind, id);
    destino->InsertNewItem(posicion == -1 ? destino->count() : posicion, kind, id);
}

void ZCProyectoCarpeta::OnChangeIDMapObjeto(EMITipoMapObjeto kind, const ZCIdentificadorPrimario& viejo,
                                            const ZCIdentificadorPrimario& nuevo)
{
    // The entry is renamed in place and so keeps its position and colour; an unknown ID changes
    // nothing.
    if (ZCProyectoItem* item = GetItem(kind, viejo))
        item->SetIdentificador(nuevo);
}

void ZCProyectoCarpeta::sort(bool carpetasPrimero)
{
    // Orders the direct children alone, not those of sub-folders. Children with equal texts may
    // end up in either order.
    std::sort(m_hijos.begin(), m_hijos.end(),
              carpetasPrimero ? proyectoItemLessThanCarpetasFirst : proyectoItemLessThan);
}

void ZCProyectoCarpeta::GetTituloIcono(unsigned short icono, QString& titulo)
{
    // The table has 39 titles: icon 38 gives "Objetos 10", and icon 39 gives its number, "39".
    titulo =
        icono < std::size(_apszTituloIconos) ? QString::fromUtf8(_apszTituloIconos[icono]) : QString::number(icono);
}

void ZCProyectoCarpeta::GetMimeSourceIcos(unsigned short icono, QString& recurso)
{
    recurso = QStringLiteral(":/Resources/cp_%1.png").arg(icono);
}

bool ZCProyectoCarpeta::LoadBinary(QDataStream& s) { return LoadBinary(s, profundidadMaxima); }

bool ZCProyectoCarpeta::LoadBinary(QDataStream& s, int profundidad)
{
    if (!ZCProyectoItem::LoadBinary(s))
        return false;
    s >> m_titulo >> m_icono;
    DeleteAllItems();
    qint32 n = 0;
    s >> n;
    // The count comes from the stream, so it is tested against the smallest size of a child before
    // anything is made. A count of zero or below gives an empty folder.
    if (s.status() != QDataStream::Ok || profundidad == 0 || (n > 0 && !CabeEnFlujo(s, n, bytesMinimosHijo)))
        return false;
    for (; n > 0; --n) {
        qint8 esCarpeta = 0;
        s >> esCarpeta;
        // Each level passes on one less, and a folder that gets 0 fails: 256 nested levels load,
        // the 257th does not. After a failure the children read so far stay in the folder.
        if (esCarpeta ? !NewCarpeta()->LoadBinary(s, profundidad - 1) : !NewItem()->LoadBinary(s))
            return false;
    }
    return true;
}

void ZCProyectoCarpeta::SaveBinary(QDataStream& s) const
{
    // The overridden signature has no room for a depth, so it is counted per thread. The rollback
    // restores it on leaving, however the function ends.
    thread_local int profundidad = 0;
    const QScopedValueRollback<int> nivel(profundidad, profundidad + 1);
    // The outermost folder counts as 1, so the 257th level is the first to fail. The caller learns
    // of it from the stream's status.
    if (profundidad > profundidadMaxima) // it could not be read again
        s.setStatus(QDataStream::WriteFailed);
    ZCProyectoItem::SaveBinary(s);
    s << m_titulo << m_icono << qint32(m_hijos.count());
    for (const ZCProyectoItem* hijo : m_hijos) {
        s << qint8(hijo->EsCarpeta());
        hijo->SaveBinary(s);
    }
}

bool proyectoItemLessThan(const ZCProyectoItem* a, const ZCProyectoItem* b)
{
    return TextoDeOrden(a).compare(TextoDeOrden(b), Qt::CaseInsensitive) < 0;
}

bool proyectoItemLessThanCarpetasFirst(const ZCProyectoItem* a, const ZCProyectoItem* b)
{
    // Text decides between two folders or two entries; in a mixed pair the folder comes first.
    return a->EsCarpeta() != b->EsCarpeta() ? a->EsCarpeta() : proyectoItemLessThan(a, b);
}
