/*
 * Keeps a list of SHA-256 sums in the folder of a copy, in the format of `sha256sum`, and later
 * finds by it whether a listed file has changed or is gone. EscribeSumas reads the files again and
 * writes a line for each; CompruebaSumas reads the lines back and stops at the first file that
 * differs. Linea and LeeLinea are counterparts and must change together. Where QuitaSumas has
 * removed the list, there is nothing to compare and the check returns at once.
 */
#include "server/SumasCopia.h"

#include "core/values/ErroresZatp.h"
#include "core/values/Fallo.h"
#include "core/values/ZCGestorMensajes.h"

#include <QCoreApplication>
#include <QCryptographicHash>
#include <QDirIterator>
#include <QSaveFile>

static const QString sumas = QStringLiteral("SHA256SUMS");

/// In hexadecimal; empty for what cannot be read.
static QByteArray SumaDe(const QString& path, const std::function<void()>& sigue)
{
    constexpr int pieza = 4 << 20;
    QFile fichero(path);
    if (!fichero.open(QIODevice::ReadOnly | QIODevice::Unbuffered))
        return {};
    QCryptographicHash suma(QCryptographicHash::Sha256);
    QByteArray bytes(pieza, Qt::Uninitialized);
    for (;;) {
        const qint64 n = fichero.read(bytes.data(), pieza);
        if (n < 0)
            return {};
        // An empty file has a sum as well, so an empty result means only that opening or reading
        // failed.
        if (n == 0)
            return suma.result().toHex();
        suma.addData(bytes.constData(), int(n));
        sigue();
    }
}

/// `sha256sum` writes such a name with a mark before its line.
static QByteArray Linea(const QByteArray& suma, const QString& nombre)
{
    const QByteArray tal = QFile::encodeName(nombre);
    QByteArray escrito = tal;
    // Backslashes come first, or those that stand for line breaks would be doubled, too. The name
    // a\b gives a\\b, with one more backslash before the sum.
    escrito.replace('\\', "\\\\").replace('\n', "\\n").replace('\r', "\\r");
    return (escrito == tal ? QByteArray() : "\\") + suma + "  " + escrito + '\n';
}

static bool LeeLinea(QByteArray linea, QByteArray& suma, QString& nombre)
{
    const bool marcada = linea.startsWith('\\');
    linea = linea.mid(marcada ? 1 : 0);
    if (linea.endsWith('\n'))
        linea.chop(1);
    // The sum has 64 hexadecimal digits; two characters part it from the name, which so begins at
    // 66.
    suma = linea.left(64);
    QByteArray escrito = linea.mid(66);
    // The step beyond the character just put in keeps a decoded backslash from starting another
    // pair: a\\nb becomes a, one backslash, n and b, not a line break.
    if (marcada)
        for (int i = 0; (i = escrito.indexOf('\\', i)) >= 0; ++i) {
            const char que = i + 1 < escrito.size() ? escrito.at(i + 1) : '\\';
            escrito.replace(i, 2, QByteArray(1, que == 'n' ? '\n' : que == 'r' ? '\r' : que));
        }
    nombre = QFile::decodeName(escrito);
    return suma.size() == 64 && !nombre.isEmpty();
}

void EscribeSumas(const QString& copia, const std::function<void()>& sigue)
{
    const QDir carpeta(copia);
    // Takes its final name only with commit(), so a failure before that leaves no list cut short.
    QSaveFile fichero(carpeta.filePath(sumas));
    bool bien = fichero.open(QIODevice::WriteOnly);
    QDirIterator ficheros(copia, QDir::Files | QDir::Hidden, QDirIterator::Subdirectories);
    while (bien && ficheros.hasNext()) {
        const QString nombre = carpeta.relativeFilePath(ficheros.next());
        // The beginning is compared because the list is still under a temporary name, which is its
        // own with something behind it.
        if (nombre == QLatin1String("zserver.ini") || ficheros.filePath().startsWith(fichero.fileName()))
            continue;
        const QByteArray suma = SumaDe(ficheros.filePath(), sigue);
        if (suma.isEmpty())
            throw Fallo(
                QCoreApplication::translate(
                    "zserver", "No se puede volver a leer %1, que se acaba de copiar. Compruebe el disco de las copias")
                    .arg(ficheros.filePath()),
                ErrorZatp::errorDiscoLectura);
        const QByteArray linea = Linea(suma, nombre);
        bien = fichero.write(linea) == linea.size();
    }
    if (!bien || !fichero.commit())
        throw Fallo(
            QCoreApplication::translate("zserver", "No se puede escribir %1: %2. Compruebe que el disco tiene sitio")
                .arg(fichero.fileName(), fichero.errorString()),
            ErrorZatp::errorDiscoEscritura);
}

void CompruebaSumas(const QString& copia)
{
    const QDir carpeta(copia);
    QFile fichero(carpeta.filePath(sumas));
    if (!fichero.exists() || carpeta.exists(QStringLiteral("zserver.lock")))
        return;
    constexpr qint64 muchos = 1 << 30;
    const qint64 bytes = QFileInfo(carpeta.filePath(QStringLiteral("zserver.db"))).size();
    if (bytes > muchos)
        SendMensajeError(
            QCoreApplication::translate(
                "zserver", "Se comprueba que la copia está entera. Son más de %1 GB, y puede tardar unos minutos")
                .arg(bytes >> 30));
    const auto danado = [&fichero](const QString& cual) {
        return Fallo(
            QCoreApplication::translate(
                "zserver",
                "La copia está dañada: %1 no es como cuando se hizo. Use otra copia. Quien quiera estos datos a "
                "pesar de ello, borre antes %2")
                .arg(cual, fichero.fileName()),
            ErrorZatp::errorDiscoLectura);
    };
    if (!fichero.open(QIODevice::ReadOnly))
        throw danado(fichero.fileName());
    while (!fichero.atEnd()) {
        QByteArray suma;
        QString nombre;
        if (!LeeLinea(fichero.readLine(), suma, nombre))
            throw danado(fichero.fileName());
        // A file that is missing gives an empty sum, which never equals the 64 digits that
        // LeeLinea demands. Files that are not in the list are not looked at.
        if (SumaDe(carpeta.filePath(nombre), [] {}) != suma)
            throw danado(carpeta.filePath(nombre));
    }
}

void QuitaSumas(const QString& carpeta) { QFile::remove(QDir(carpeta).filePath(sumas)); }
