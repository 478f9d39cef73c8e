/*
 * Makes a copy of the server's data in a new folder while work goes on, and puts the copy of one
 * solution back. `Haz` checks the destination, fills a hidden folder there with the database,
 * attached files, sums and settings, and renames it as its last change. `Restaura` changes the
 * database in one transaction and exchanges the attached files only after the commit. Both hold
 * `m_mutex` from start to end, as both use the folder `copiando` of the server. Whatever ends the
 * work early, the destructors of `CarpetaDePaso` remove what was half done.
 */
#include "server/ZCCopias.h"

#include "core/values/RutaSegura.h"
#include "core/values/SitioEnDisco.h"
#include "server/EnlacesRestaurados.h"
#include "server/Esquema.h"
#include "server/Rechazo.h"
#include "server/RestauraSolucion.h"
#include "server/SumasCopia.h"
#include "server/ZCServidor.h"

#include <QCryptographicHash>
#include <QDirIterator>
#include <QSettings>

#include <algorithm>
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

static QString tr(const char* texto) { return QCoreApplication::translate("zserver", texto); }

static const QString fichero = QStringLiteral("zserver.db"), ajustes = QStringLiteral("zserver.ini"),
                     adjuntos = QStringLiteral("adjuntos");

// Callers pass the reason as text, so `errno` has to be turned into it before another call can
// change it.
[[noreturn]] static void NoEscrita(const QString& carpeta, const QString& motivo)
{
    throw Fallo(tr("No se ha podido escribir en %1 (%2). Compruebe que el disco tiene sitio y que el servidor puede "
                   "escribir en esa carpeta")
                    .arg(carpeta, motivo),
                ErrorZatp::errorDiscoEscritura);
}

static QString ErrorSistema() { return QString::fromLocal8Bit(strerror(errno)); }

/// Text in a statement.
static QString Entre(QChar comilla, QString texto)
{
    // A quote inside the text is doubled, as SQL wants it: O'Neil between single quotes becomes
    // 'O''Neil'. Paths and names of solutions go through here before they enter a statement.
    return comilla + texto.replace(comilla, QString(2, comilla)) + comilla;
}

namespace {
/// A folder that does not outlive the work for which it is there, and may be left from one that was cut off.
struct CarpetaDePaso
{
    // The mode 0700 keeps a copy that is being filled to the server's own account; `Haz` sets the
    // final permissions shortly before the rename. `mkdir` makes one level only, so the parent
    // must exist, and it fails too if an old folder could not be removed.
    explicit CarpetaDePaso(const QString& p) : path(p)
    {
        QDir(path).removeRecursively();
        if (::mkdir(QFile::encodeName(path).constData(), 0700) != 0)
            NoEscrita(QFileInfo(path).path(), ErrorSistema());
    }
    // After `Haz` has renamed the folder nothing lies at this path any more, and the removal does
    // nothing.
    ~CarpetaDePaso() { QDir(path).removeRecursively(); }
    const QString path;
};
} // namespace

/// Does something with each file below a folder and its place below another one.
static void CadaFichero(const QString& de, const QString& a,
                        const std::function<bool(const QString&, const QString&)>& haz)
{
    // Only files are visited, so an empty folder has no counterpart in the destination, and a
    // source that does not exist gives no files and no error.
    QDirIterator ficheros(de, QDir::Files | QDir::Hidden, QDirIterator::Subdirectories);
    while (ficheros.hasNext()) {
        const QString origen = ficheros.next();
        // What is left of the path begins with its slash, so `de` must not end in one: from
        // /d/adjuntos, the file /d/adjuntos/s/1 goes to `a` + /s/1.
        const QString destino = a + origen.mid(de.size());
        if (!QDir().mkpath(QFileInfo(destino).path()) || !haz(origen, destino))
            NoEscrita(a, ErrorSistema());
    }
}

static bool Copia(const QString& de, const QString& a) { return QFile::copy(de, a); }

/// It is the same file, until one of them is replaced.
static bool Enlaza(const QString& de, const QString& a)
{
    // A hard link needs both names on one file system; where the system refuses it, a real copy
    // takes its place, slower but with the same content.
    return ::link(QFile::encodeName(de).constData(), QFile::encodeName(a).constData()) == 0 || Copia(de, a);
}

// An empty request takes the first shared folder that has `AtributoCopias`; a folder that is named
// need not have it. The result is the real path on the disk, and it is a directory that exists.
QString ZCCopias::GetDestino(const QString& pedido) const
{
    QString carpeta = pedido;
    for (const ZCCarpetaCompartida& compartida : m_servidor.carpetas.GetTodas())
        if (carpeta.isEmpty() && compartida.m_nAtributos & ZCCarpetaCompartida::AtributoCopias)
            carpeta = compartida.m_sNombre;
    if (carpeta.isEmpty())
        throw Fallo(
            tr("No hay ninguna carpeta para las copias. Ponga una en zserver.ini, con copias=true, o diga en la "
               "tarea cuál es"),
            ErrorZatp::errorNoExiste);
    // A path that `GetRuta` refuses and one that is no directory end in the same message below, so
    // the `Rechazo` is caught here and goes no further.
    try {
        QString nombre;
        const QString ruta = m_servidor.carpetas.GetRuta(carpeta, nombre);
        if (QFileInfo(ruta).isDir())
            return ruta;
    } catch (const Rechazo&) {
    }
    throw Fallo(tr("No se encuentra la carpeta %1. Compruebe que está entre las compartidas de "
                   "zserver.ini y que su disco está montado, o elija otra")
                    .arg(carpeta),
                ErrorZatp::errorNoExiste);
}

// Only counts when the copy goes to the disk of the database, since filling that one would stop
// the server. `Haz` leaves this test out for a copy of the system, which takes no attached files.
void ZCCopias::CompruebaSitio(const QString& destino) const
{
    const QString base = m_servidor.base.GetAcceso().nombre;
    if (!EstanEnUnDisco(destino, QFileInfo(base).path()))
        return;
    // The size of the whole database and of all attached files is added up, even for a copy of a
    // single solution, so the figure for that one is on the high side.
    qint64 falta = QFileInfo(base).size();
    QDirIterator ficheros(m_servidor.cajas.GetCarpetaAdjuntos(), QDir::Files | QDir::Hidden,
                          QDirIterator::Subdirectories);
    while (ficheros.hasNext()) {
        ficheros.next();
        falta += ficheros.fileInfo().size();
    }
    const qint64 queda = GetSitioEnDisco(destino);
    // The comparison is in bytes, while the message shifts by 20 bits and so rounds down to whole
    // MB: with 10.2 left and 10.9 needed it shows 10 for both.
    if (queda < falta)
        throw Fallo(
            tr("En el disco de %1 quedan %2 MB, y con la copia podría llenarse (%3 MB) y parar el trabajo de todos. "
               "Libere sitio o elija una carpeta de otro disco")
                .arg(destino)
                .arg(queda >> 20)
                .arg(falta >> 20),
            ErrorZatp::errorDiscoEscritura);
}

// Asked again before each table, before each attached file and from within `EscribeSumas`, so that
// a long copy does not hold up the end of the server. The exception unwinds `Haz`, which removes
// the unfinished folders.
void ZCCopias::CompruebaMarcha() const
{
    if (m_servidor.marchas.EstanCerradas())
        throw Fallo(tr("El servidor termina"), ErrorZatp::errorOperacion);
}

// The object of the task is split into the id of its box and the rest; only the box matters here,
// and its `sitio` is the solution. The result serves as a value in SQL, as a folder below the
// attached files and as part of the copy's name.
QString ZCCopias::GetSolucion(const ZTarea& tarea) const
{
    QString id;
    ZCIdentificadorPrimario objeto;
    tarea.m_objeto.Partir(id, objeto);
    const std::optional<ZCAlmacenCajas::Caja> caja = m_servidor.cajas.BuscaCaja(id);
    if (!caja)
        throw Fallo(tr("El servidor no tiene la solución que hay que copiar. Elija en la "
                       "tarea un objeto de una que tenga"),
                    ErrorZatp::errorSitioDesconocido);
    return caja->sitio;
}

// Works out which tables to copy, and which of their rows, from the kind of task. It runs inside
// the transaction of `CopiaBase`, so the list belongs to the same moment as the rows. An empty
// condition means the whole table.
ZCCopias::Partes ZCCopias::GetPartes(ZCConexion& conexion, int tipo, const QString& solucion)
{
    Partes partes;
    const auto anade = [&](const QString& nombres) {
        ZCConsulta filas(conexion, nombres);
        while (filas.Siguiente())
            partes.append({filas.Texto(0), QString()});
    };
    if (tipo == ZTarea::CopiaDelSistema) {
        for (const TablaServidor& tabla : tablasServidor)
            if (tabla.copia == TablaServidor::DelSistema)
                partes.append({QLatin1String(tabla.nombre), QString()});
    } else if (tipo == ZTarea::CopiaSinHerencia) {
        const QString sitio = Entre('\'', solucion);
        // Each selection builds on the one before: boxes of the solution, instances of those
        // boxes, tables of those instances. The ids at the end give the names of the record
        // tables, 'r' with the id of the table and 'k' with that of the index, such as r12 and k7.
        const QString cajas = QStringLiteral("(SELECT id FROM main.cajas WHERE sitio=%1)").arg(sitio);
        const QString instancias = QStringLiteral("(SELECT numero FROM main.instancias WHERE caja IN %1)").arg(cajas);
        const QString tablas = QStringLiteral("(SELECT id FROM main.tablas WHERE instancia IN %1)").arg(instancias);
        anade(QStringLiteral("SELECT 'r' || id FROM main.tablas WHERE id IN ") + tablas);
        anade(QStringLiteral("SELECT 'k' || id FROM main.indices WHERE tabla IN ") + tablas);
        const QPair<const char*, QString> suyos[] = {
            {"{sitio}", sitio}, {"{cajas}", cajas}, {"{instancias}", instancias}, {"{tablas}", tablas}};
        for (const TablaServidor& tabla : tablasServidor) {
            if (tabla.copia != TablaServidor::DeSolucion)
                continue;
            // `suyas` is a condition with a placeholder, so that `caja IN {cajas}` would become
            // `caja IN (SELECT id ...)`. Only the first of the four that is found gets replaced,
            // wherever it occurs, and the result of the search is used without a test: the
            // condition of a `DeSolucion` table must contain one of them.
            QString filas = QString::fromLatin1(tabla.suyas);
            const auto suyo = std::find_if(std::begin(suyos), std::end(suyos),
                                           [&](const auto& s) { return filas.contains(QLatin1String(s.first)); });
            partes.append({QLatin1String(tabla.nombre), filas.replace(QLatin1String(suyo->first), suyo->second)});
        }
    } else {
        // SQLite keeps tables of its own under names that begin with sqlite and does not let
        // anybody create them, so they stay out of the list.
        anade(QStringLiteral("SELECT name FROM main.sqlite_master WHERE type='table' AND name NOT LIKE 'sqlite%'"));
    }
    return partes;
}

/// Copies a part from one database to the other, with the tables and indexes that are not there.
static void Pasa(ZCConexion& conexion, const QPair<QString, QString>& parte, const QString& de, const QString& a)
{
    // Descending order puts 'table' before 'index', as an index can only be made once its table is
    // there. Indexes that SQLite makes by itself for a constraint have no statement; they come
    // with the table.
    const QString laTablaYSusIndices =
        QStringLiteral("SELECT sql FROM %1.sqlite_master WHERE tbl_name=? AND sql IS NOT NULL ORDER BY type DESC");
    for (QString& sql : LeeTextos(conexion, laTablaYSusIndices.arg(de), parte.first))
        for (const char* que : {"CREATE TABLE ", "CREATE INDEX "})
            if (sql.startsWith(QLatin1String(que)))
                conexion.Haz(sql.insert(int(qstrlen(que)), QStringLiteral("IF NOT EXISTS %1.").arg(a)));
    // `SELECT *` goes by the position of the columns, which agrees because the table was made from
    // the statement of the source. All four values go into one call of `arg`, so a percent sign
    // within a condition is not taken for another placeholder.
    conexion.Haz(QStringLiteral("INSERT INTO %1.%3 SELECT * FROM %2.%3%4")
                     .arg(a, de, parte.first, parte.second.isEmpty() ? QString() : " WHERE " + parte.second));
}

/// Writes to the database of a copy. Not as the server writes to its own, since it ends when that disk fails.
static void Completa(const QString& carpeta, const std::function<void(ZCBaseDatos&, ZCConexion&)>& escribe)
{
    // Opens the file through a connection of its own, so whoever had it attached must have let go
    // of it first. If `escribe` throws, the `COMMIT` is not reached and its changes do not stay.
    ZCBaseDatos copia;
    copia.Abre({QStringLiteral("QSQLITE"), {}, carpeta + '/' + fichero, {}, {}, {}});
    const std::unique_ptr<ZCConexion> conexion = copia.Conecta();
    conexion->Haz(QStringLiteral("BEGIN"));
    escribe(copia, *conexion);
    conexion->Haz(QStringLiteral("COMMIT"));
}

/// The database as it is at one moment, and links to the files of that moment.
void ZCCopias::CopiaBase(const ZTarea& tarea, const QString& solucion, const QString& carpeta,
                         const QString& enlaces) const
{
    const std::unique_ptr<ZCConexion> conexion = m_servidor.base.Conecta();
    // `ATTACH` creates the file, as the folder is new and empty. The settings that follow must
    // come before `BEGIN`: the page size only takes effect while the database has no content, and
    // SQLite does not change the other two within a transaction.
    conexion->Haz(QStringLiteral("ATTACH %1 AS copia").arg(Entre('\'', carpeta + '/' + fichero)));
    // Nobody sees it before it is whole, and it is brought to the disk at the end.
    for (const char* ajuste : {"page_size=4096", "journal_mode=OFF", "synchronous=OFF"})
        conexion->Haz(QLatin1String("PRAGMA copia.") + QLatin1String(ajuste));
    {
        // The start of the read and the linking of the files both lie within the life of this
        // guard, so that rows and files belong to one moment. The slow part, copying the rows,
        // comes after it has been released.
        const auto quietas = m_servidor.cajas.Detiene();
        conexion->Haz(QStringLiteral("BEGIN"));
        // A plain `BEGIN` in SQLite does not read yet; the view of the data is fixed by the first
        // `SELECT`. Without this one it would be fixed later, outside the guard, and could differ
        // from the files.
        ZCConsulta(*conexion, QStringLiteral("SELECT 1 FROM main.sqlite_master")).Siguiente();
        // Attached files lie in a subfolder for each solution, and the links keep that level,
        // which `Restaura` relies on to find them.
        const QString parte = solucion.isEmpty() ? QString() : '/' + solucion;
        if (tarea.m_tipo != ZTarea::CopiaDelSistema)
            CadaFichero(m_servidor.cajas.GetCarpetaAdjuntos() + parte, enlaces + parte, Enlaza);
    }
    Partes partes = GetPartes(*conexion, tarea.m_tipo, solucion);
    // `deshacer` goes along whole because the undoing below works from it, and `esquema` because
    // `Restaura` compares its version.
    if (tarea.m_tipo == ZTarea::CopiaSinHerencia)
        partes.append({{QStringLiteral("deshacer"), QString()}, {QStringLiteral("esquema"), QString()}});
    for (const auto& parte : qAsConst(partes)) {
        CompruebaMarcha();
        Pasa(*conexion, parte, QStringLiteral("main"), QStringLiteral("copia"));
    }
    QStringList ajenas;
    if (tarea.m_tipo == ZTarea::CopiaSinHerencia) {
        // What is open is undone there, and may have touched the tables of others as well.
        ZCConsulta filas(*conexion,
                         QStringLiteral("SELECT name, sql FROM main.sqlite_master WHERE type='table' AND name "
                                        "GLOB '[rk][0-9]*' AND name NOT IN (SELECT name FROM copia.sqlite_master)"));
        // The statements are run once all rows have been read, since they change the very list of
        // tables that the query looks at. They make the tables of others empty, just so that the
        // undoing finds them.
        QStringList sentencias;
        while (filas.Siguiente()) {
            ajenas.append(filas.Texto(0));
            sentencias.append(filas.Texto(1).insert(int(qstrlen("CREATE TABLE ")), QStringLiteral("copia.")));
        }
        for (const QString& sql : qAsConst(sentencias))
            conexion->Haz(sql);
    }
    // Ends the long read on the server's database. SQLite does not detach within a transaction, so
    // this has to come before `DETACH`.
    conexion->Haz(QStringLiteral("COMMIT"));
    if (tarea.m_tipo != ZTarea::CopiaSinHerencia)
        return;
    conexion->Haz(QStringLiteral("DETACH copia"));
    Completa(carpeta, [&](ZCBaseDatos& base, ZCConexion& copia) {
        ZCTransacciones(base).Carga(copia);
        // These tables were only there for the undoing and hold nothing of this solution; they go
        // in the same transaction.
        for (const QString& tabla : qAsConst(ajenas))
            copia.Haz(QStringLiteral("DROP TABLE ") + tabla);
    });
}

void ZCCopias::CopiaAjustes(const QString& carpeta) const
{
    const QString origen = m_servidor.carpeta + '/' + ajustes, copia = carpeta + '/' + ajustes;
    if (!QFile::exists(origen))
        return;
    if (!Copia(origen, copia))
        NoEscrita(carpeta, ErrorSistema());
    // The copy has its database beside it, and must never work with this one.
    QSettings suyos(copia, QSettings::IniFormat);
    suyos.setIniCodec("UTF-8");
    // Without that group the file stays exactly as copied, since QSettings only writes it anew
    // when something has changed.
    if (!suyos.childGroups().contains(QStringLiteral("base")))
        return;
    suyos.remove(QStringLiteral("base"));
    // Writes at once. Left to the destructor, an error in writing would come too late for the test
    // of `status`.
    suyos.sync();
    if (suyos.status() != QSettings::NoError)
        NoEscrita(carpeta, ErrorSistema());
}

// Returns the full path of the finished copy. The tests that need no writing come first, then the
// work in folders that vanish on failure, and the rename after everything has reached the disk.
QString ZCCopias::Haz(const ZTarea& tarea, const std::function<void(ZCConexion&)>& anota)
{
    const std::lock_guard<std::mutex> una(m_mutex);
    if (!m_servidor.base.EsEmbebida())
        throw Fallo(tr("El servidor no copia una base de datos externa (%1). Haga la copia con las herramientas de esa "
                       "base de datos, y copie también la carpeta %2")
                        .arg(m_servidor.base.GetAcceso().controlador, m_servidor.carpeta),
                    ErrorZatp::errorOperacion);
    const QString destino = GetDestino(tarea.m_texto2);
    if (tarea.m_tipo != ZTarea::CopiaDelSistema)
        CompruebaSitio(destino);
    const bool deSolucion = tarea.m_tipo == ZTarea::CopiaSinHerencia;
    const QString solucion = deSolucion ? GetSolucion(tarea) : QString();
    const QString nombre = QStringLiteral("%1/%2 %3")
                               .arg(destino,
                                    deSolucion                              ? solucion
                                    : tarea.m_tipo == ZTarea::CopiaCompleta ? QStringLiteral("completa")
                                                                            : QStringLiteral("sistema"),
                                    QDateTime::currentDateTime().toString(QStringLiteral("yyyy-MM-dd HH.mm.ss")));
    // Other servers may use the same folder.
    const QByteArray quien = QSysInfo::machineUniqueId() + QFileInfo(m_servidor.carpeta).canonicalFilePath().toUtf8();
    // Twelve digits of the hash make a name that stays the same for this server, so that the next
    // copy finds and clears what a cut-off one left, and that differs from the names of other
    // servers. It lies in the destination itself because `rename` cannot move a folder to another
    // file system.
    const CarpetaDePaso parcial(destino + "/.copia-" +
                                QCryptographicHash::hash(quien, QCryptographicHash::Sha256).toHex().left(12));
    // Lies in the server's own folder and not in the destination, which may be on another disk
    // where no link could reach.
    const CarpetaDePaso enlaces(m_servidor.carpeta + QStringLiteral("/copiando"));
    try {
        CopiaBase(tarea, solucion, parcial.path, enlaces.path);
        if (!deSolucion)
            Completa(parcial.path, [&](ZCBaseDatos&, ZCConexion& copia) { anota(copia); });
    } catch (const ErrorBase& error) {
        NoEscrita(destino, error.texto);
    }
    // Reads from the links and not from the attached files themselves: one that is replaced or
    // deleted meanwhile keeps its old content under its link.
    CadaFichero(enlaces.path, parcial.path + '/' + adjuntos, [this](const QString& de, const QString& a) {
        CompruebaMarcha();
        return Copia(de, a);
    });
    // Comes after the last change to the database and the files, for `Restaura` checks the sums
    // before it reads either. The settings are added later and have no part in them.
    EscribeSumas(parcial.path, [this] { CompruebaMarcha(); });
    if (!deSolucion)
        CopiaAjustes(parcial.path);
    // The copy takes over the permissions of the original database and folder, in place of those
    // with which it was made.
    QFile::setPermissions(parcial.path + '/' + fichero, QFile::permissions(m_servidor.base.GetAcceso().nombre));
    QFile::setPermissions(parcial.path, QFile::permissions(m_servidor.carpeta));

    const int carpeta = ::open(QFile::encodeName(destino).constData(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    // The copy was written with `synchronous=OFF`, so nothing is sure to be on the disk before
    // this. It has to precede the rename, or a power cut could leave a complete name with
    // incomplete content.
    bool bien = carpeta >= 0 && ::syncfs(carpeta) == 0;
    QString entera = nombre;
    // The first round tries the plain name. If a folder with content has it already, the next
    // names are "(2)", "(3)" and so on; any other error ends the loop with `bien` false.
    for (int i = 2;
         bien && ::rename(QFile::encodeName(parcial.path).constData(), QFile::encodeName(entera).constData()) != 0;
         ++i) {
        bien = errno == ENOTEMPTY || errno == EEXIST; // by another copy that was begun in the same second
        entera = QStringLiteral("%1 (%2)").arg(nombre).arg(i);
    }
    // The new name is an entry of the destination folder, which needs to be brought to the disk
    // itself.
    bien = bien && ::fsync(carpeta) == 0;
    // Taken before `close`, which may change `errno`.
    const QString motivo = ErrorSistema();
    ::close(carpeta);
    if (!bien)
        NoEscrita(destino, motivo);
    return entera;
}

// Everything that can be refused is refused before the commit, and until then neither the database
// nor the attached files of the server have changed. `sigue` is asked last, when the restored rows
// can already be seen within the transaction.
void ZCCopias::Restaura(const QString& copia, const std::function<bool(const EnlacesRestaurados&)>& sigue)
{
    const std::lock_guard<std::mutex> una(m_mutex);
    if (!m_servidor.base.EsEmbebida())
        throw Fallo(tr("Este servidor tiene sus datos en una base externa (%1), y a esa no vuelve la copia de una "
                       "solución. Restáurela con las herramientas de esa base de datos")
                        .arg(m_servidor.base.GetAcceso().controlador),
                    ErrorZatp::errorOperacion);
    const QString path = copia + '/' + fichero;
    if (!QFile::exists(path))
        throw Fallo(tr("En %1 no hay ninguna copia que este servidor pueda leer").arg(copia), ErrorZatp::errorNoExiste);
    CompruebaSumas(copia);
    // The files are brought over before the database is locked, so that a copy that cannot be read
    // fails early and only a rename is left for the end.
    const CarpetaDePaso nuevos(m_servidor.carpeta + QStringLiteral("/copiando"));
    CadaFichero(copia + '/' + adjuntos, nuevos.path, Copia);
    QString solucion, suyos;
    try {
        const std::unique_ptr<ZCConexion> conexion = m_servidor.base.Conecta();
        conexion->Haz(QStringLiteral("ATTACH %1 AS copia").arg(Entre('\'', path)));
        // Takes the write lock at once and not with the first change, so nobody else can write
        // between the tests and the restoration.
        conexion->Haz(QStringLiteral("BEGIN IMMEDIATE"));
        // A copy may be as old as it likes but not newer: with version 6 here, one of 6 or 5
        // passes and one of 7 is refused.
        if (ZCConsulta(*conexion, QStringLiteral("SELECT 1 FROM copia.esquema WHERE version > (SELECT max(version) "
                                                 "FROM main.esquema)"))
                .Siguiente())
            throw Fallo(
                tr("%1 es la copia de un servidor más nuevo. Ponga al día este antes de restaurarla").arg(copia),
                ErrorZatp::errorOperacion);
        // One that somebody has tried to start has the table, and nobody in it.
        if (ZCConsulta(*conexion, QStringLiteral("SELECT 1 FROM copia.sqlite_master WHERE name='usuarios'"))
                .Siguiente() &&
            ZCConsulta(*conexion, QStringLiteral("SELECT 1 FROM copia.usuarios")).Siguiente())
            throw Fallo(
                tr("%1 no es la copia de una solución, sino la de un servidor: arránquelo con --data").arg(copia),
                ErrorZatp::errorOperacion);
        {
            // The block ends the query before the restoration begins. Without a row `solucion`
            // stays empty.
            ZCConsulta sitio(*conexion, QStringLiteral("SELECT nombre FROM copia.sitios"));
            if (sitio.Siguiente())
                solucion = sitio.Texto(0);
        }
        // The name comes from the copy and decides which folder is emptied and replaced at the
        // end; `suyos` receives its path.
        if (!RutaSegura(m_servidor.cajas.GetCarpetaAdjuntos(), solucion, suyos))
            throw Fallo(tr("En %1 no hay ninguna solución").arg(copia), ErrorZatp::errorSitioDesconocido);
        RestauraSolucion(m_servidor, *conexion, solucion);
        ZCInstancias::CompruebaHerencias(*conexion);
        // Neither of these two statements has a condition, so they also reach the rows of the
        // other solutions.
        conexion->Haz(QStringLiteral("DELETE FROM main.cambiadas"));
        conexion->Haz(QStringLiteral("UPDATE main.complejos SET diseno=NULL"));
        // A refusal throws before the `COMMIT`, and so nothing of the restoration stays.
        if (!sigue(EnlacesRestaurados(*conexion, solucion)))
            throw Fallo(tr("No se ha restaurado nada"), ErrorZatp::errorCierreComando);
        conexion->Haz(QStringLiteral("COMMIT"));
    } catch (const BaseDanada& danada) {
        throw Fallo(
            tr("No se ha restaurado nada: la copia está dañada (%1). Pruebe con otra").arg(danada.texto.simplified()),
            ErrorZatp::errorOperacion);
    } catch (const ErrorBase& error) {
        throw Fallo(tr("No se ha restaurado nada (%1). Una solución vuelve al servidor del que "
                       "es la copia, y este tiene que tener las que ella hereda")
                        .arg(error.texto),
                    ErrorZatp::errorOperacion);
    }
    // The old folder has to go first, as the rename does not replace one that exists. If the copy
    // brings no files for the solution, it is left without any, just as it was when copied.
    QDir(suyos).removeRecursively();
    const QString ahora = nuevos.path + '/' + solucion;
    if (QFile::exists(ahora) && !(QDir().mkpath(m_servidor.cajas.GetCarpetaAdjuntos()) && QDir().rename(ahora, suyos)))
        NoEscrita(suyos, ErrorSistema());
}
