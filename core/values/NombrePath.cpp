/*
 * Checks and repairs names for files, and builds the folders below the user's home in which data
 * of each server is kept. EsNombrePathValido only reports the first reason against a name, while
 * ValidaNombrePath changes the name in place, both with the same character test and patterns. The
 * folder functions all go through CarpetaDeServidor, which turns a server's address into one
 * folder name; the Get functions only compute a path, and the Asegura functions create it.
 */
#include "core/values/NombrePath.h"

#include "core/values/RutaSegura.h"
#include "core/values/Textos.h"

#include <QCoreApplication>
#include <QDir>
#include <QRegularExpression>

#include <algorithm>

namespace {

bool EsCaracterEspecial(QChar c) { return c < QLatin1Char(' ') || QStringLiteral("<>:\"/|?*").contains(c); }

/// Without the accent of a vowel; letters with a tilde or a ring are no such vowels.
QChar SinAcento(QChar c) { return c.unicode() < 256 ? QChar::fromLatin1(QuitarAcentos(c.toLatin1())) : c; }

/// Names that a platform keeps for its devices, alone or one after the other.
const QRegularExpression& NombreReservado()
{
    // The whole name must consist of such words: CONAUX matches, CONTO does not.
    static const QRegularExpression r(QStringLiteral("\\A(?:CON|PRN|AUX|CLOCK\\$|NUL|COM[1-9]|LPT[1-9])+\\z"),
                                      QRegularExpression::CaseInsensitiveOption);
    return r;
}

const QRegularExpression& ComienzoReservado()
{
    // Here the start is enough, whatever follows: con.txt and COM10 both match.
    static const QRegularExpression r(QStringLiteral("\\A(?:(?:CON|PRN|AUX|NUL)\\.|(?:COM|LPT)[1-9,.])"),
                                      QRegularExpression::CaseInsensitiveOption);
    return r;
}

/// The reason why a name is not valid, or null.
const char* Motivo(const QString& nombre)
{
    // Comes first because the next test needs a first and a last character.
    if (nombre.isEmpty())
        return QT_TRANSLATE_NOOP("EsNombrePathValido", "El nombre no puede estar vacío");
    if (QStringLiteral(".- ").contains(nombre.at(0)) || QStringLiteral(" .").contains(nombre.back()))
        return QT_TRANSLATE_NOOP("EsNombrePathValido",
                                 "El nombre no puede contener los caracteres .,-,' ' al principio ni .,' ' al final");
    if (std::any_of(nombre.begin(), nombre.end(), EsCaracterEspecial))
        return QT_TRANSLATE_NOOP("EsNombrePathValido",
                                 "El nombre no puede contener caracteres especiales (<>:\"/\\|?]*)");
    // A character counts as accented when SinAcento would change it.
    if (std::any_of(nombre.begin(), nombre.end(), [](QChar c) { return SinAcento(c) != c; }))
        return QT_TRANSLATE_NOOP("EsNombrePathValido", "El nombre no puede contener acentos");
    if (nombre.contains(NombreReservado()) || nombre.contains(ComienzoReservado()))
        return QT_TRANSLATE_NOOP("EsNombrePathValido",
                                 "El nombre esta reservado(CON,PRN,AUX,CLOCK,NUL,COM[1-9],LPT[1-9]))");
    return nullptr;
}

} // namespace

bool EsNombrePathValido(const QString& nombre, QString* mensaje)
{
    const char* motivo = Motivo(nombre);
    // On success the caller's message stays as it was. The context must be the one given to
    // QT_TRANSLATE_NOOP, or no translation is found.
    if (motivo && mensaje)
        *mensaje = QCoreApplication::translate("EsNombrePathValido", motivo);
    return !motivo;
}

// Replaces what offends by c, which is not checked itself and so has to be acceptable anywhere in
// a name. With an underscore, "-a:b." becomes "_a_b_". A name that is empty after trimming stays
// empty.
void ValidaNombrePath(QString& nombre, QChar c)
{
    nombre = nombre.trimmed();
    if (nombre.isEmpty())
        return;
    if (QStringLiteral(".-").contains(nombre.at(0)))
        nombre[0] = c;
    if (nombre.endsWith(QLatin1Char('.')))
        nombre.back() = c;
    std::transform(nombre.begin(), nombre.end(), nombre.begin(),
                   [c](QChar n) { return EsCaracterEspecial(n) ? c : SinAcento(n); });
    // Reserved names are looked for after the accents have gone, since "cón" only then becomes
    // one. A name made of reserved words shrinks to a single c; of "con.txt" only the matched
    // start is replaced, which leaves "_txt".
    nombre.replace(NombreReservado(), c);
    nombre.replace(ComienzoReservado(), c);
}

// The path ends in a slash, and callers append to it directly.
void GetPathDirZintra(QString& path) { path = QDir::homePath() + QLatin1String("/Zintra/"); }

QString GetServidorSinProtocolo(const QString& servidor)
{
    // Neither prefix begins the other, as they differ at the fifth character, so their order does
    // not matter.
    for (const QLatin1String esquema : {QLatin1String("zatp://"), QLatin1String("zatps://")})
        if (servidor.startsWith(esquema, Qt::CaseInsensitive))
            return servidor.mid(esquema.size());
    return servidor;
}

namespace {

/// The folder of a server below `carpeta`.
bool CarpetaDeServidor(const QString& carpeta, const QString& servidor, QString& path)
{
    path.clear();
    if (!RutaSegura(carpeta, GetServidorSinProtocolo(servidor).replace(QLatin1Char(':'), QLatin1Char('_')), path))
        return false;
    path += QLatin1Char('/');
    return true;
}

} // namespace

bool GetPathDirQML(const QString& servidor, QString& path)
{
    QString scripts;
    GetPathDirZintra(scripts);
    return CarpetaDeServidor(scripts + QLatin1String("scripts/"), servidor, path);
}

void AseguraDirQML(const QString& servidor)
{
    QString path;
    if (GetPathDirQML(servidor, path))
        QDir().mkpath(path);
}

void GetPathDirCacheCajas(QString& path)
{
    GetPathDirZintra(path);
    path += QLatin1String("cacherun/");
}

bool GetPathDirCacheCajasServer(const QString& servidor, QString& path)
{
    QString todas;
    GetPathDirCacheCajas(todas);
    return CarpetaDeServidor(todas, servidor, path);
}

/// Libraries of a solution are loaded from there: nobody else may put one in.
static void CreaSoloDelUsuario(const QString& path)
{
    // The permissions are set at each call, also on a folder that already existed. The owner needs
    // the execute right to enter it.
    if (QDir().mkpath(path))
        QFile::setPermissions(path, QFile::ReadOwner | QFile::WriteOwner | QFile::ExeOwner);
}

void AseguraDirCacheCajas(const QString& servidor)
{
    QString path;
    if (GetPathDirCacheCajasServer(servidor, path))
        CreaSoloDelUsuario(path);
}

// Differs from GetPathDirCacheCajasServer only in the parent folder, so the two caches of one
// server stay apart.
bool GetPathDirCacheProyectos(const QString& servidor, QString& path)
{
    QString zintra;
    GetPathDirZintra(zintra);
    return CarpetaDeServidor(zintra + QLatin1String("cachedev/"), servidor, path);
}

void AseguraDirCacheProyectos(const QString& servidor)
{
    QString path;
    if (GetPathDirCacheProyectos(servidor, path))
        CreaSoloDelUsuario(path);
}
