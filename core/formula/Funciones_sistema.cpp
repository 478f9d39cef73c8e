/*
 * Formula functions about the machine, its folders and its files. Some ask the calculator or Qt
 * for facts about the system, some only cut or build path texts without touching the disk, and the
 * last group looks at real files. The path functions share InicioDelNombre, so they agree on where
 * folder and name part. Unusable arguments throw ErrorParametro with their index, whereas a
 * missing file gives a size of 0 or an empty date.
 */
#include "core/formula/Argumentos.h"
#include "core/formula/TextosFormula.h"
#include "core/formula/ZCCalculador.h"
#include "core/values/NombrePath.h"
#include "core/values/RutaSegura.h"
#include "core/values/ZCStringsMapIdiomas.h"

#include <QDir>
#include <QFile>
#include <QFileInfo>
#include <QHostInfo>
#include <QStandardPaths>

namespace {

ZCDato ServerIp(const Argumentos& a) { return a.calculador.GetIPServidor(); }
ZCDato ClientIp(const Argumentos& a) { return a.calculador.GetIPCliente(); }
ZCDato MachineName(const Argumentos&) { return QHostInfo::localHostName(); }

ZCDato LanguageCode(const Argumentos&)
{
    // Keeps what stands before the first underscore: "es_ES" gives "es". A name without one is
    // returned whole.
    return ZCStringsMapIdiomas::m_localeCurrent.name().section(QLatin1Char('_'), 0, 0);
}

ZCDato SystemPath(const Argumentos& a)
{
    // The words are fixed and not translated; case and outer blanks do not matter. Any other word
    // is an error on the first argument.
    const QString lugar = a.Texto(0).trimmed().toLower();
    if (lugar == QLatin1String("escritorio"))
        return QStandardPaths::writableLocation(QStandardPaths::DesktopLocation);
    if (lugar == QLatin1String("documentos"))
        return QStandardPaths::writableLocation(QStandardPaths::DocumentsLocation);
    if (lugar == QLatin1String("descargas"))
        return QStandardPaths::writableLocation(QStandardPaths::DownloadLocation);
    if (lugar == QLatin1String("temporal"))
        return QDir::tempPath();
    if (lugar == QLatin1String("inicio"))
        return QDir::homePath();
    throw ErrorParametro{0};
}

/// Where the name begins. Paths of every system may stand in a record.
int InicioDelNombre(const QString& ruta)
{
    // With neither separator both searches give -1, so the name begins at 0 and the whole text is
    // the name. In "C:\a/b.txt" they give 4 and 2, so it begins at 5.
    return qMax(ruta.lastIndexOf(QLatin1Char('/')), ruta.lastIndexOf(QLatin1Char('\\'))) + 1;
}

ZCDato FileName(const Argumentos& a) { return a.Texto(0).mid(InicioDelNombre(a.Texto(0))); }

ZCDato FileExtension(const Argumentos& a)
{
    const QString nombre = a.Texto(0).mid(InicioDelNombre(a.Texto(0)));
    // Only the name is searched, so a dot in a folder does not count: "a.b/c" has no extension.
    // The last dot decides: "x.tar.GZ" gives "gz".
    const int punto = nombre.lastIndexOf(QLatin1Char('.'));
    return punto < 0 ? QString() : nombre.mid(punto + 1).toLower();
}

ZCDato FileFolder(const Argumentos& a)
{
    const QString carpeta = a.Texto(0).left(InicioDelNombre(a.Texto(0)));
    // A root keeps its separator: "/" and "C:/".
    const bool esRaiz = carpeta.size() == 1 || (carpeta.size() == 3 && carpeta.at(1) == QLatin1Char(':'));
    // The folder still ends in its separator here, and all but a root lose it: "/home/a" gives
    // "/home", "C:/a" gives "C:/". Without a folder the text is empty, and qMax keeps the length
    // from becoming -1.
    return esRaiz ? carpeta : carpeta.left(qMax(carpeta.size() - 1, 0));
}

ZCDato JoinPath(const Argumentos& a)
{
    QString ruta;
    // A refusal is reported on the name, not on the folder.
    if (!RutaSegura(a.Texto(0), a.Texto(1), ruta))
        throw ErrorParametro{1};
    return ruta;
}

ZCDato SafeFileName(const Argumentos& a)
{
    const QString relleno = a.Texto(1, "_");
    // The filler takes the place of characters that may not stay, so it must itself be allowed in
    // a name. The length test also guarantees that at(0) below exists.
    if (relleno.size() != 1 || relleno == QLatin1String("\\") || !EsNombrePathValido(relleno))
        throw ErrorParametro{1};
    QString nombre = a.Compuesto(0).replace(QLatin1Char('\\'), relleno);
    ValidaNombrePath(nombre, relleno.at(0));
    return nombre;
}

ZCDato ExistsFile(const Argumentos& a) { return QFile::exists(a.Texto(0)); }

ZCDato FileSize(const Argumentos& a)
{
    const QFileInfo fichero(a.Texto(0));
    // A folder or a missing file gives 0 as well, so 0 does not prove that an empty file is there.
    return fichero.isFile() ? fichero.size() : 0;
}

ZCDato FileDate(const Argumentos& a)
{
    const QFileInfo fichero(a.Texto(0));
    if (!fichero.exists())
        return QDateTime();
    const QDateTime fecha = fichero.lastModified();
    // Cuts the time to whole seconds: 12:30:15.678 becomes 12:30:15.000.
    return fecha.addMSecs(-fecha.time().msec());
}

ZCDato ReadText(const Argumentos& a)
{
    QFile fichero(a.Texto(0));
    // A device or a pipe might never end.
    if (!QFileInfo(fichero).isFile() || !fichero.open(QIODevice::ReadOnly))
        throw ErrorParametro{0};
    // One byte more than the limit is enough to tell a file that is too long from one that just
    // fits, without reading the rest. The limit counts bytes, before decoding.
    const QByteArray bytes = fichero.read(MaximoTextoFormula + 1);
    // A failed read can also return no bytes; only the error state tells it from an empty file.
    if (bytes.size() > MaximoTextoFormula || fichero.error() != QFileDevice::NoError)
        throw ErrorParametro{0};
    QString texto;
    // When decoding fails, the encoding is blamed if one was given; with the default UTF-8 it can
    // only be the file.
    if (!Descodifica(bytes, a.Texto(1, "UTF-8"), texto))
        throw ErrorParametro{a.Hay(1) ? 1 : 0};
    return texto;
}

} // namespace

// Functions that work on path text alone are Pura, those that look at the disk Externa, and those
// that depend on the machine, session or language Impura. A body that starts to use another source
// needs its mark checked.
static const FuncionFormula filasSistema[] = {
    {"serverIp", 0, ":t", Impura, Cuerpo<ServerIp>, "", QT_TRANSLATE_NOOP("ZCCalculador", "Dirección IP del servidor")},
    {"clientIp", 0, ":t", Impura, Cuerpo<ClientIp>, "",
     QT_TRANSLATE_NOOP("ZCCalculador", "Dirección IP de este equipo")},
    {"machineName", 0, ":t", Impura, Cuerpo<MachineName>, "",
     QT_TRANSLATE_NOOP("ZCCalculador", "Nombre de este equipo")},
    {"languageCode", 0, ":t", Impura, Cuerpo<LanguageCode>, "",
     QT_TRANSLATE_NOOP("ZCCalculador", "Código del idioma en uso")},
    {"systemPath", 1, "t:t", Impura, Cuerpo<SystemPath>, QT_TRANSLATE_NOOP("ZCCalculador", "lugar"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Carpeta del sistema")},
    {"fileName", 1, "t:t", Pura, Cuerpo<FileName>, QT_TRANSLATE_NOOP("ZCCalculador", "ruta"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Nombre de un fichero")},
    {"fileExtension", 1, "t:t", Pura, Cuerpo<FileExtension>, QT_TRANSLATE_NOOP("ZCCalculador", "ruta"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Extensión de un fichero")},
    {"fileFolder", 1, "t:t", Pura, Cuerpo<FileFolder>, QT_TRANSLATE_NOOP("ZCCalculador", "ruta"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Carpeta de un fichero")},
    {"joinPath", 2, "tt:t", Pura, Cuerpo<JoinPath>, QT_TRANSLATE_NOOP("ZCCalculador", "carpeta, nombre"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Ruta de un nombre en una carpeta")},
    {"safeFileName", 1, "tt:t", Pura, Cuerpo<SafeFileName>, QT_TRANSLATE_NOOP("ZCCalculador", "texto, relleno"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Nombre de fichero válido")},
    {"existsFile", 1, "t:n", Externa, Cuerpo<ExistsFile>, QT_TRANSLATE_NOOP("ZCCalculador", "ruta"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Indica si existe un fichero")},
    {"fileSize", 1, "t:n", Externa, Cuerpo<FileSize>, QT_TRANSLATE_NOOP("ZCCalculador", "ruta"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Tamaño de un fichero en bytes")},
    {"fileDate", 1, "t:m", Externa, Cuerpo<FileDate>, QT_TRANSLATE_NOOP("ZCCalculador", "ruta"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Fecha y hora de un fichero")},
    {"readText", 1, "tt:t", Externa, Cuerpo<ReadText>, QT_TRANSLATE_NOOP("ZCCalculador", "ruta, codificación"),
     QT_TRANSLATE_NOOP("ZCCalculador", "Contenido de un fichero de texto")},
};

extern const CarpetaFunciones FuncionesSistema = {QT_TRANSLATE_NOOP("ZCCalculador", "Sistema y ficheros"),
                                                  filasSistema};
