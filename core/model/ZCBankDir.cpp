/*
 * Keeps the tree of a bank's folders and files, and carries it to and from disk folders and binary
 * streams, mostly by recursion. Changes meant for the user ask for the edit lock before they touch
 * the list of children and stamp the folder afterwards. Loading and assigning build their children
 * with the unnamed `NewItemDir` and `NewItemFile`, which do neither. Lookups compare names
 * exactly, while the search for a free name disregards case. An export for clients first gathers
 * the chosen files in a set, then walks the tree and writes only those.
 */
#include "core/model/ZCBankDir.h"

#include "core/model/AvisosBanco.h"
#include "core/values/Flujo.h"
#include "core/values/RutaSegura.h"

#include <QFile>
#include <QFileInfo>
#include <QRegularExpression>
#include <QScopedValueRollback>
#include <QSet>

#include <algorithm>
#include <memory>

namespace {

// Levels of folders that a stream may hold, the outermost included. It bounds the recursion of
// `LoadBinary`, and `SaveBinary` counts by the same limit.
constexpr int profundidadMaximaBanco = 256;
/// A child on a stream: its kind, two format bytes, empty name, date (at least its 9 oldest bytes), flags and contents.
constexpr int bytesMinimosBanco = 1 + 2 + 4 + 9 + 4 + 4;

/// The name as a path below the folder, where no link stands.
bool RutaSinEnlace(const QString& carpeta, const QString& nombre, QString& ruta)
{
    // Only the last step of the path is tested for a link. The folders above it were tested one
    // level up, as the import and the export go down.
    return RutaSegura(carpeta, nombre, ruta) && !QFileInfo(ruta).isSymLink();
}

using Ficheros = QSet<const ZCBankItem*>;

/// The file, and what a page or script names by the way from its folder: without what it imports no page opens.
void JuntaConLoSuyo(const ZCBankItem* fichero, Ficheros& juntos)
{
    // The set is the result and also the record of visits: the file goes in before its contents
    // are searched, so two scripts that import each other do not recurse forever.
    if (juntos.contains(fichero))
        return;
    juntos.insert(fichero);
    if (fichero->GetExtension() != QLatin1String("qml") && fichero->GetExtension() != QLatin1String("js"))
        return;
    // The quotes are looked at but not consumed, so the text between two strings matches as well:
    // `"a.js" as A; x: "b.png"` gives `a.js`, ` as A; x: ` and `b.png`. That does no harm, since a
    // match counts only if a file is found under it.
    static const QRegularExpression entreComillas(QStringLiteral("(?<=[\"'])[^\"'\\n]+(?=[\"'])"));
    // Names are relative to the file's folder but looked up from the root: `../comun/a.js`, named
    // in `paginas`, becomes `comun/a.js` once `cleanPath` has folded the dots.
    const auto* raiz = static_cast<const ZCBankDir*>(fichero->GetPadre()->GetItemRaiz());
    const QDir carpeta(fichero->GetPadre()->GetFullPathSinProyecto());
    const QString texto = QString::fromUtf8(static_cast<const ZCBankFile*>(fichero)->GetContenido());
    for (auto i = entreComillas.globalMatch(texto); i.hasNext();) {
        const ZCBankItem* item = raiz->GetItemFromPath(QDir::cleanPath(carpeta.filePath(i.next().captured())));
        if (item && !item->EsCarpeta())
            JuntaConLoSuyo(item, juntos);
    }
}

/// What goes to a client's disk, where everybody can read it: what is marked, what that needs, and the pictures beside
/// pages, which may put their names together.
void JuntaParaCliente(const ZCBankDir& carpeta, bool entera, Ficheros& juntos)
{
    static const QStringList dibujos{"gif", "jpeg", "jpg", "png", "svg", "webp"};
    const QList<ZCBankItem*>& hijos = carpeta.GetItems();
    // Only marked files directly in this folder count. Beside a marked page, `logo.png` goes along
    // unasked, but `notas.txt` only if a gathered page or script names it.
    const bool hayPagina = std::any_of(hijos.begin(), hijos.end(), [](const ZCBankItem* hijo) {
        return !hijo->EsCarpeta() && hijo->EsParaDiscoCliente();
    });
    for (const ZCBankItem* hijo : hijos) {
        // The mark of a folder holds for everything below it, so it is passed down as `entera`. An
        // unmarked folder is entered too, because single files in it may be marked.
        const bool marcado = entera || hijo->EsParaDiscoCliente();
        if (hijo->EsCarpeta())
            JuntaParaCliente(*static_cast<const ZCBankDir*>(hijo), marcado, juntos);
        else if (marcado || (hayPagina && dibujos.contains(hijo->GetExtension())))
            JuntaConLoSuyo(hijo, juntos);
    }
}

/// Those files, or all.
bool Exporta(const ZCBankDir& banco, const QDir& carpeta, const Ficheros* ficheros)
{
    QString senda;
    // The folder is made before its children are looked at, even if none of them is chosen. If
    // that fails, the whole branch is given up, as there is nowhere to write it.
    if (!RutaSinEnlace(carpeta.path(), banco.GetNombre(), senda) || !QDir().mkpath(senda))
        return false;
    // Results are joined with `&=`, which evaluates its right side even after a failure; with `&&`
    // the first bad file would stop the rest.
    bool bien = true;
    for (const ZCBankItem* hijo : banco.GetItems()) {
        QString ruta;
        if (hijo->EsCarpeta())
            bien &= Exporta(*static_cast<const ZCBankDir*>(hijo), QDir(senda), ficheros);
        else if (!ficheros || ficheros->contains(hijo))
            bien &= RutaSinEnlace(senda, hijo->GetNombre(), ruta) &&
                    static_cast<const ZCBankFile*>(hijo)->ExportToDisco(ruta);
    }
    return bien;
}

} // namespace

ZCBankDir::ZCBankDir(ZCBankItem* padre) : ZCBankItem(true, padre) {}

ZCBankDir::~ZCBankDir() { DeleteAllItems(); }

ZCBankDir& ZCBankDir::operator=(const ZCBankDir& otra)
{
    // Without this test the next steps would delete the very children that are to be copied. For
    // the same reason `otra` must not lie below this folder.
    if (this == &otra)
        return *this;
    ZCBankItem::operator=(otra);
    DeleteAllItems();
    for (const ZCBankItem* hijo : otra.m_hijos) {
        if (hijo->EsCarpeta())
            *NewItemDir() = *static_cast<const ZCBankDir*>(hijo);
        else
            *NewItemFile() = *static_cast<const ZCBankFile*>(hijo);
    }
    return *this;
}

ZCBankItem* ZCBankDir::GetItem(const QString& nombre) const
{
    const auto it =
        std::find_if(m_hijos.begin(), m_hijos.end(), [&](const ZCBankItem* i) { return i->GetNombre() == nombre; });
    return it == m_hijos.end() ? nullptr : *it;
}

ZCBankItem* ZCBankDir::GetItemFromPath(const QString& senda) const
{
    const ZCBankDir* carpeta = this;
    ZCBankItem* item = nullptr;
    for (const QString& nombre : senda.split(QLatin1Char('/'))) {
        if (!carpeta)
            return nullptr;
        item = carpeta->GetItem(nombre);
        // A file ends the walk: as the last name it is the answer, but with another name after it
        // the next round gives null. So `img/logo.png` is found and `img/logo.png/x` is not.
        carpeta = item && item->EsCarpeta() ? static_cast<const ZCBankDir*>(item) : nullptr;
    }
    return item;
}

int ZCBankDir::GetIndexItem(const ZCBankItem* item) const { return m_hijos.indexOf(const_cast<ZCBankItem*>(item)); }

// `Logo.png` counts as taken beside `logo.png`; on a disk that ignores case, both would be
// exported to one file.
bool ZCBankDir::ExisteItemName(const QString& nombre) const
{
    return std::any_of(m_hijos.begin(), m_hijos.end(), [&](const ZCBankItem* hijo) {
        return hijo->GetNombre().compare(nombre, Qt::CaseInsensitive) == 0;
    });
}

bool ZCBankDir::EsDescendiente(const ZCBankDir* carpeta) const
{
    // Climbs from the given folder until its parent is this one. Null, or a folder elsewhere, ends
    // in null and so in false; a folder is not its own descendant.
    while (carpeta && carpeta->GetPadre() != this)
        carpeta = static_cast<const ZCBankDir*>(carpeta->GetPadre());
    return carpeta;
}

QString ZCBankDir::NombreLibreDir(const QString& nombre) const
{
    // If `Fotos` is taken, `Fotos 1` is tried, then `Fotos 2`, and so on.
    QString libre = nombre;
    for (int n = 1; ExisteItemName(libre); ++n)
        libre = nombre + QLatin1Char(' ') + QString::number(n);
    return libre;
}

QString ZCBankDir::NombreLibreFile(const QString& nombre) const
{
    // The number goes before the extension: if `Foto.PNG` is taken, `Foto1.png` is tried. Only a
    // numbered name gets its extension in lower case. Without a dot, `left(-1)` is the whole name,
    // so `LEEME` leads to `LEEME1`.
    const int punto = nombre.lastIndexOf(QLatin1Char('.'));
    const QString base = nombre.left(punto);
    const QString extension = punto < 0 ? QString() : nombre.mid(punto).toLower();
    QString libre = nombre;
    for (int n = 1; ExisteItemName(libre); ++n)
        libre = base + QString::number(n) + extension;
    return libre;
}

ZCBankDir* ZCBankDir::NewItemDir()
{
    auto* item = new ZCBankDir(this);
    m_hijos.append(item);
    return item;
}

ZCBankFile* ZCBankDir::NewItemFile()
{
    auto* item = new ZCBankFile(this);
    m_hijos.append(item);
    return item;
}

ZCBankDir* ZCBankDir::NewItemDir(const QString& nombre)
{
    AseguraEditable();
    const QString libre = NombreLibreDir(nombre);
    ZCBankDir* item = NewItemDir();
    item->SetNombre(libre);
    item->SetModified();
    SetModified();
    return item;
}

ZCBankFile* ZCBankDir::NewItemFile(const QString& nombre)
{
    AseguraEditable();
    const QString libre = NombreLibreFile(nombre);
    ZCBankFile* item = NewItemFile();
    item->SetNombre(libre);
    // A new page goes to the client's disk from the start; other files must be marked for it.
    item->SetParaDiscoCliente(item->GetExtension() == QLatin1String("qml"));
    item->SetModified();
    SetModified();
    return item;
}

void ZCBankDir::DeleteItem(unsigned int i)
{
    // The index is unsigned, so a -1 from `GetIndexItem` arrives as a huge number and is ignored
    // here.
    if (i >= unsigned(m_hijos.count()))
        return;
    AseguraEditable();
    // Announced while the item still lives and stands in its folder, so that receivers can ask it
    // for its data.
    emit GetAvisosBanco()->borrado(m_hijos.at(int(i)));
    delete m_hijos.takeAt(int(i));
    SetModified();
}

void ZCBankDir::DeleteAllItems()
{
    // All children are announced before the first one is deleted. Sub-folders announce theirs from
    // their own destructor, so the signal comes for files at any depth. No lock is asked for and
    // nothing is stamped.
    for (ZCBankItem* hijo : qAsConst(m_hijos))
        emit GetAvisosBanco()->borrado(hijo);
    qDeleteAll(m_hijos);
    m_hijos.clear();
}

QByteArray ZCBankDir::SacaFichero(const QString& nombre)
{
    ZCBankItem* item = GetItem(nombre);
    if (!item || item->EsCarpeta())
        return {};
    // Takes over ownership, so the item is deleted on return, after its contents have been read.
    // `borrado` is not emitted for it.
    const std::unique_ptr<ZCBankFile> fichero(static_cast<ZCBankFile*>(item));
    m_hijos.removeOne(item);
    return fichero->GetContenido();
}

bool ZCBankDir::MoverItem(int i, ZCBankDir* destino)
{
    ZCBankItem* item = m_hijos.value(i);
    if (!item || destino == this)
        return false;
    // A folder moved into itself or below itself would hang from its own branch, out of reach of
    // the root. `EsDescendiente` does not count the folder itself, hence the first comparison.
    if (item == destino || (item->EsCarpeta() && static_cast<ZCBankDir*>(item)->EsDescendiente(destino)))
        return false;
    AseguraEditable();
    m_hijos.removeAt(i);
    const QString& nombre = item->GetNombre();
    // The name is sought before the item joins `destino`; afterwards it would clash with itself
    // and always get a number.
    item->SetNombre(item->EsCarpeta() ? destino->NombreLibreDir(nombre) : destino->NombreLibreFile(nombre));
    item->m_padre = destino;
    destino->m_hijos.append(item);
    SetModified();
    return true;
}

void ZCBankDir::sort()
{
    // Indexes taken before the sort no longer fit. The sub-folders are sorted as well, but nothing
    // is stamped.
    std::sort(m_hijos.begin(), m_hijos.end(), casepBankItemMenorQue);
    for (ZCBankItem* hijo : qAsConst(m_hijos))
        if (hijo->EsCarpeta())
            static_cast<ZCBankDir*>(hijo)->sort();
}

bool ZCBankDir::ImportFile(const QString& ruta, const QString& nombre)
{
    QFile fichero(ruta);
    if (!fichero.open(QIODevice::ReadOnly))
        return false;
    const QByteArray datos = fichero.readAll();
    // `readAll` gives what it got before an error, so only this test keeps out a truncated file.
    // The item is made afterwards, and a failed read leaves no empty one behind.
    if (fichero.error() != QFileDevice::NoError)
        return false;
    // Plain `SetContenido` is enough: `NewItemFile` has just asked for the lock and stamped the
    // file.
    NewItemFile(nombre)->SetContenido(datos);
    return true;
}

bool ZCBankDir::ImportDirFromDisco(const QDir& origen)
{
    ZCBankDir* carpeta = NewItemDir(origen.dirName());
    bool hay = false;
    for (const QFileInfo& entrada :
         origen.entryInfoList(QDir::Dirs | QDir::Files | QDir::NoSymLinks | QDir::NoDotAndDotDot, QDir::Unsorted)) {
        QString ruta;
        if (!RutaSinEnlace(origen.path(), entrada.fileName(), ruta))
            continue;
        // The import runs for every entry, even once `hay` is true. A sub-folder without files is
        // still created, but does not make the answer true.
        hay |=
            entrada.isDir() ? carpeta->ImportDirFromDisco(QDir(ruta)) : carpeta->ImportFile(ruta, entrada.fileName());
    }
    carpeta->sort();
    SetModified();
    return hay;
}

bool ZCBankDir::ImportFileFromDisco(const QString& ruta)
{
    const QFileInfo info(ruta);
    QString segura;
    return info.isFile() && RutaSinEnlace(info.path(), info.fileName(), segura) && ImportFile(segura, info.fileName());
}

bool ZCBankDir::ExportToDisco(const QDir& carpeta, bool soloDiscoCliente) const
{
    // A null set means every file. An empty set, when nothing is marked, still makes the folders
    // but writes no file.
    Ficheros ficheros;
    if (soloDiscoCliente)
        JuntaParaCliente(*this, false, ficheros);
    return Exporta(*this, carpeta, soloDiscoCliente ? &ficheros : nullptr);
}

bool ZCBankDir::BuscarEnContenidoFiles(const QString& texto, QList<ZCFoundInFile*>& hallados,
                                       Qt::CaseSensitivity cs) const
{
    // The list may already hold earlier results, so only growth counts. It also shows what the
    // recursive calls found, whose answers are not needed.
    const int antes = hallados.count();
    for (const ZCBankItem* hijo : m_hijos) {
        if (hijo->EsCarpeta())
            static_cast<const ZCBankDir*>(hijo)->BuscarEnContenidoFiles(texto, hallados, cs);
        else if (ZCFoundInFile* hallado = static_cast<const ZCBankFile*>(hijo)->BuscarEnContenido(texto, cs))
            hallados.append(hallado);
    }
    return hallados.count() > antes;
}

bool ZCBankDir::ReemplazarEnContenidoFiles(const QString& texto, QList<ZCFoundInFile*>& hallados,
                                           Qt::CaseSensitivity cs, const QString& nuevo)
{
    const int antes = hallados.count();
    for (ZCBankItem* hijo : qAsConst(m_hijos)) {
        if (hijo->EsCarpeta())
            static_cast<ZCBankDir*>(hijo)->ReemplazarEnContenidoFiles(texto, hallados, cs, nuevo);
        else if (ZCFoundInFile* hallado = static_cast<ZCBankFile*>(hijo)->ReemplazarEnContenido(texto, cs, nuevo))
            hallados.append(hallado);
    }
    return hallados.count() > antes;
}

void ZCBankDir::MigracionFormato8_MarcarItemsSalvablesOnDiskClient()
{
    // Direct children suffice, because `JuntaParaCliente` extends a folder's mark to all that it
    // holds.
    for (ZCBankItem* hijo : qAsConst(m_hijos))
        hijo->SetParaDiscoCliente(true);
}

bool ZCBankDir::LoadBinary(QDataStream& s) { return LoadBinary(s, profundidadMaximaBanco); }

bool ZCBankDir::LoadBinary(QDataStream& s, int profundidad)
{
    const bool bien = ZCBankItem::LoadBinary(s);
    // The old children go even if the header was bad. After a false answer the folder is empty or
    // holds only what was read so far.
    DeleteAllItems();
    if (!bien || profundidad == 0)
        return false;
    qint8 formato = 0;
    qint32 n = 0;
    s >> formato;
    if (formato != 0)
        return false;
    s >> n;
    // A damaged count is refused before any item is made: 1000 children need at least 24000 more
    // bytes. A negative count passes and is read as no children.
    if (s.status() != QDataStream::Ok || (n > 0 && !CabeEnFlujo(s, n, bytesMinimosBanco)))
        return false;
    for (; n > 0; --n) {
        qint8 esCarpeta = 0;
        s >> esCarpeta;
        if (esCarpeta ? !NewItemDir()->LoadBinary(s, profundidad - 1) : !NewItemFile()->LoadBinary(s))
            return false;
    }
    return true;
}

void ZCBankDir::SaveBinary(QDataStream& s, const ZCBankFile* otro) const
{
    // Counts the nested calls, since the virtual `SaveBinary` that leads back here has no
    // parameter for the depth. Each thread has its own count, and the rollback restores it on
    // every way out.
    thread_local int profundidad = 0;
    const QScopedValueRollback<int> nivel(profundidad, profundidad + 1);
    if (profundidad > profundidadMaximaBanco) // it could not be read again
        s.setStatus(QDataStream::WriteFailed);
    ZCBankItem::SaveBinary(s);
    // The count must match the children that follow, `otro` included. Each is preceded by the byte
    // from which `LoadBinary` decides what to create, and `otro` is written like a last child
    // without joining the tree.
    s << qint8(0) << qint32(m_hijos.count() + (otro ? 1 : 0));
    for (const ZCBankItem* hijo : m_hijos) {
        s << qint8(hijo->EsCarpeta());
        hijo->SaveBinary(s);
    }
    if (otro) {
        s << qint8(false);
        otro->SaveBinary(s);
    }
}
