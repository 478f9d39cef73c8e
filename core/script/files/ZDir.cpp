/*
 * Gives scripts a folder whose operations first ask whether the run may touch the path, then act,
 * and note a change when it succeeded. A refusal looks like a failure: both answer false. Listing
 * works on a snapshot: load() fills it, count() and entryAt() read it, and cd() leaves it as it is
 * until the next load() or refresh().
 */
#include "core/script/files/ZDir.h"

#include "core/script/RegistraClaseScript.h"
#include "core/script/files/FicherosScript.h"
#include "core/script/files/ZFileInfo.h"

/// Scripts know the number that an older Qt gave to one of them.
static QDir::Filters FiltrosDeQt(int filtros)
{
    // FilterNone is -1, with all bits set, so it must pass unchanged. Otherwise 4098, files
    // without dot entries, becomes 2 | 24576.
    const bool sinPuntos = filtros != ZDir::FilterNone && (filtros & ZDir::FilterNoDotAndDotDot);
    return QDir::Filters(sinPuntos ? (filtros & ~ZDir::FilterNoDotAndDotDot) | QDir::NoDotAndDotDot : filtros);
}

ZDir::~ZDir() = default;

bool ZDir::Toca(const QString& nombre) const { return PuedeTocar(m_carpeta.absoluteFilePath(nombre)); }

bool ZDir::exists() const { return PuedeTocar(m_carpeta.absolutePath()) && m_carpeta.exists(); }
bool ZDir::exists(const QString& szFileName) const { return Toca(szFileName) && m_carpeta.exists(szFileName); }

bool ZDir::mkdir(const QString& szDirName) { return AnotaSi(Toca(szDirName) && m_carpeta.mkdir(szDirName)); }
bool ZDir::mkpath(const QString& szDirPath) { return AnotaSi(Toca(szDirPath) && m_carpeta.mkpath(szDirPath)); }
bool ZDir::rmdir(const QString& szDirName) { return AnotaSi(Toca(szDirName) && m_carpeta.rmdir(szDirName)); }
bool ZDir::rmpath(const QString& szDirPath) { return AnotaSi(Toca(szDirPath) && m_carpeta.rmpath(szDirPath)); }
bool ZDir::remove(const QString& szFileName) { return AnotaSi(Toca(szFileName) && m_carpeta.remove(szFileName)); }

bool ZDir::rename(const QString& szOldName, const QString& szNewName)
{
    return AnotaSi(Toca(szOldName) && Toca(szNewName) && m_carpeta.rename(szOldName, szNewName));
}

bool ZDir::load(const QStringList& aszNameFilters, int nFilters, int nSortFlags)
{
    m_patrones = aszNameFilters;
    m_filtros = nFilters;
    m_orden = nSortFlags;
    // Destroys the entries handed out so far, so pointers from entryAt() end here.
    m_entregadas.clear();
    m_entradas.clear();
    if (PuedeTocar(m_carpeta.absolutePath()))
        m_entradas = m_carpeta.entryInfoList(m_patrones, FiltrosDeQt(m_filtros), QDir::SortFlags(m_orden));
    // Empty slots, one for each entry, because entryAt() uses one index for both lists.
    m_entregadas.resize(std::size_t(m_entradas.size()));
    return !m_entradas.isEmpty();
}

bool ZDir::load(int nFilters, int nSortFlags) { return load(QStringList(), nFilters, nSortFlags); }

ZFileInfo* ZDir::entryAt(int nIndex)
{
    if (nIndex < 0 || nIndex >= m_entradas.size())
        return nullptr;
    // The folder keeps ownership; asking again gives the same object.
    std::unique_ptr<ZFileInfo>& entrada = m_entregadas[std::size_t(nIndex)];
    if (!entrada)
        entrada = std::make_unique<ZFileInfo>(m_entradas.at(nIndex));
    return entrada.get();
}

void ZDir::refresh()
{
    m_carpeta.refresh();
    load(QStringList(m_patrones), m_filtros, m_orden);
}

void registerZDirClass(QScriptEngine* motor)
{
    ZFileInfo::registra(motor);
    RegistraClaseScript<ZDir>(motor, "ZDir", NuevoConRuta<ZDir>);
}

#include "moc_ZDir.cpp"
