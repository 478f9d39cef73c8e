/*
 * Carries out file and folder operations on the disk of a server and tells the user itself when
 * one fails. The functions hand session, command and values to Haz, which makes the call, reduces
 * its outcome to true or false and shows the text through mensajeBoxErrorDisco. Calls are made
 * with the policy Repite, so senders and readers have to work when they are run again from the
 * start. Transfers also keep a local error code, which their lambdas set and Haz reads through a
 * pointer if the call was interrupted.
 */
#include "core/protocol/RemotoDisco.h"

#include "core/protocol/BloquesFichero.h"
#include "core/protocol/LlamadaZatp.h"
#include "core/protocol/ZCCarpetaCompartida.h"
#include "core/protocol/ZCDosDir.h"
#include "core/values/FraseErrorZatp.h"
#include "core/values/Reemplaza.h"
#include "core/values/ZCGestorMensajes.h"

#include <QFileInfo>
#include <QSaveFile>

#include <vector>

namespace {

/// What goes wrong on this side. The server's codes are smaller.
enum EErrorLocal : unsigned short { localIlegible = 0xff00, localNoSeAbre = 0xff01, localNoSeEscribe = 0xff02 };

// The texts are only marked for translation here and are translated when shown, because the table
// is filled before a translator can be installed. Their context must stay "QObject" to match
// QObject::tr.
const struct
{
    unsigned short error;
    const char* texto;
} textosDisco[] = {
    {ErrorZatp::errorSocket, QT_TRANSLATE_NOOP("QObject", "Error en la comunicación con el servidor")},
    {ErrorZatp::errorUsuarioPassword, QT_TRANSLATE_NOOP("QObject", "Usuario/contraseña no válidos")},
    {ErrorZatp::errorYaExiste, QT_TRANSLATE_NOOP("QObject", "Ya existe el fichero o directorio")},
    {ErrorZatp::errorNoExiste, QT_TRANSLATE_NOOP("QObject", "Fichero o directorio inexistente")},
    {ErrorZatp::errorNoAutorizado, QT_TRANSLATE_NOOP("QObject", "Usuario no autorizado")},
    {ErrorZatp::errorOperacion, QT_TRANSLATE_NOOP("QObject", "El servidor no ha podido realizar la operación")},
    {ErrorZatp::errorCarpetaConDatosDeInstancias,
     QT_TRANSLATE_NOOP("QObject", "Error: el directorio tiene instancias de datos en ejecución")},
    {ErrorZatp::errorFicheroConDatosDeInstancias,
     QT_TRANSLATE_NOOP("QObject", "Error: el fichero tiene instancias de datos en ejecución")},
    {localIlegible, QT_TRANSLATE_NOOP("QObject", "No se puede leer el fichero")},
    {localNoSeAbre, QT_TRANSLATE_NOOP("QObject", "Imposible abrir el fichero")},
    {localNoSeEscribe, QT_TRANSLATE_NOOP("QObject", "No se puede escribir el fichero")},
};

// Holds references only, so it must not outlive the strings of the caller. It is built in the
// argument list of Haz and is gone when that returns.
struct Sesion
{
    const QString& servidor;
    const QString& enganche;
};

/// Makes the call and tells its failure. `errorLocal` is why it was interrupted, if it was.
bool Haz(const Sesion& sesion, int comando, const char* nombre, const QList<QByteArray>& parametros,
         const LlamadaZatp::Valores& envia, const LlamadaZatp::Valores& recibe = {},
         const unsigned short* errorLocal = nullptr)
{
    LlamadaZatp llamada(LlamadaZatp::Repite, GrupoDisco, comando, sesion.servidor, sesion.enganche, parametros);
    // One int carries two things: the named outcomes of LlamadaZatp and, in the default branch,
    // the code with which the server refused.
    const int resultado = llamada.Haz(envia, recibe);
    switch (resultado) {
    case LlamadaZatp::Hecha: return true;
    case LlamadaZatp::SinEnlace:
        // Without a link there is a message from here only if one had existed and was lost;
        // otherwise the function just returns false.
        if (llamada.SePerdioEnlace())
            mensajeBoxErrorDisco(ErrorZatp::errorSocket);
        return false;
    case LlamadaZatp::EnlacePerdido:
        // `nombre` is the __func__ of the calling function, so this report tells which operation
        // lost the link. The box after it gives the general text.
        SendMensajeErrorSocket(sesion.servidor, QLatin1String(nombre));
        mensajeBoxErrorDisco(ErrorZatp::errorSocket);
        return false;
    case LlamadaZatp::Interrumpida:
        // Read only after the call has ended, so it holds the reason that the lambda set last.
        if (errorLocal)
            mensajeBoxErrorDisco(*errorLocal);
        return false;
    default: mensajeBoxErrorDisco(resultado); return false;
    }
}

} // namespace

void mensajeBoxErrorDisco(unsigned short error)
{
    // Codes without a row of their own fall through to the general phrases. For example, 0xff01
    // finds localNoSeAbre and returns from the loop with its text.
    for (const auto& t : textosDisco)
        if (t.error == error)
            return SendMensajeError(QObject::tr(t.texto));
    SendMensajeError(GetFraseErrorZatp(error));
}

bool RemotoDiscoLoadCarpetas(const QString& servidor, const QString& enganche, unsigned char mascara,
                             QList<ZCCarpetaCompartida*>& carpetas)
{
    // Values are collected first and copied to the heap only after success, so a failure adds
    // nothing to the caller's list. The caller owns the new objects.
    QList<ZCCarpetaCompartida> llegadas;
    const bool bien = Haz({servidor, enganche}, ComDisco::GetCarpetas, __func__, {ParametroHex(mascara)}, {},
                          [&](ZCZatpBlockingSocket& socket) {
                              llegadas.clear();
                              socket.ReadResponse(llegadas);
                              return true;
                          });
    if (bien)
        for (const ZCCarpetaCompartida& carpeta : llegadas)
            carpetas << new ZCCarpetaCompartida(carpeta);
    return bien;
}

bool RemotoDiscoLoadCarpetas(const QString& servidor, const QString& enganche, unsigned char mascara,
                             QStringList& nombres)
{
    nombres.clear();
    return Haz({servidor, enganche}, ComDisco::GetNombresCarpetas, __func__, {ParametroHex(mascara)}, {},
               RecibeValores(nombres));
}

// `dir` is both question and answer: its m_sPath says which folder to list, and the result is read
// into the same object. With QDir::NoFilter the int is -1 and is sent as 0xffffffffffffffff;
// QDir::Dirs | QDir::Files is 1 + 2 and is sent as 3.
bool RemotoDiscoLoadDir(const QString& servidor, const QString& enganche, ZCDosDir& dir, QDir::Filters filtro,
                        QDir::SortFlags orden)
{
    // The empty sets of flags are -1 and travel as 64 bits.
    return Haz({servidor, enganche}, ComDisco::GetDir, __func__,
               {ParametroHex(quint64(qint64(int(filtro)))), ParametroHex(quint64(qint64(int(orden))))},
               EnviaValores(dir.m_sPath), RecibeValores(dir));
}

bool RemotoDiscoReadFile(const QString& servidor, const QString& enganche, const QString& path, const QString& local)
{
    unsigned short error = 0;
    return Haz(
        {servidor, enganche}, ComDisco::ReadFile, __func__, {}, EnviaValores(path),
        [&](ZCZatpBlockingSocket& socket) {
            QSaveFile fichero(local);
            // The reason is set before the step that may fail, so that each `return false` finds
            // it in place. After a successful open it changes to the one for writing.
            error = localNoSeAbre;
            if (!fichero.open(QIODevice::WriteOnly))
                return false;
            error = localNoSeEscribe;
            return RecibeBloques(socket, &fichero) && Reemplaza(fichero);
        },
        &error);
}

bool RemotoDiscoWriteFile(const QString& servidor, const QString& enganche, const QString& local, const QString& path,
                          bool indicador)
{
    unsigned short error = 0;
    QFile fichero(local);
    const QFileInfo info(local);
    // Checked before any call, so a missing file, a folder or an unreadable file is reported
    // without troubling the server. Opening can still fail afterwards and has its own text.
    if (!info.isFile() || !info.isReadable())
        error = localIlegible;
    else if (!fichero.open(QIODevice::ReadOnly))
        error = localNoSeAbre;
    if (error) {
        mensajeBoxErrorDisco(error);
        return false;
    }
    // The file is open by now, so what can still interrupt the call on this side is reading it.
    error = localIlegible;
    return Haz(
        {servidor, enganche}, ComDisco::WriteFile, __func__, {ParametroSiNo(indicador)},
        [&](ZCZatpBlockingSocket& socket) {
            socket.AddToEnvio(path);
            // The file is opened once, outside the lambda. Without the seek a repeated attempt
            // would go on where the first one stopped and send only the rest.
            return fichero.seek(0) && EnviaBloques(socket, fichero);
        },
        {}, &error);
}

bool RemotoDiscoDeleteFile(const QString& servidor, const QString& enganche, const QString& path)
{
    return Haz({servidor, enganche}, ComDisco::DelFile, __func__, {}, EnviaValores(path));
}

bool RemotoDiscoDeleteFileList(const QString& servidor, const QString& enganche, const QStringList& paths)
{
    return Haz({servidor, enganche}, ComDisco::DelFileList, __func__, {}, EnviaValores(paths),
               [&](ZCZatpBlockingSocket& socket) {
                   constexpr int segundos = 60;
                   // The answer carries no count: its length follows from the request, one byte
                   // for each path. Three paths mean that exactly 3 bytes are read.
                   std::vector<char> resultados(size_t(paths.size()));
                   socket.ReadResponse(resultados.data(), paths.size(), segundos);
                   return true;
               });
}

bool RemotoDiscoRenameFile(const QString& servidor, const QString& enganche, const QString& path, const QString& nuevo)
{
    // Both paths are plain strings in the body and only their order tells them apart: the present
    // one first, then the new one.
    return Haz({servidor, enganche}, ComDisco::RenameFile, __func__, {}, EnviaValores(path, nuevo));
}

bool RemotoDiscoGetAtributosFile(const QString& servidor, const QString& enganche, const QString& path,
                                 ZCDosFileInfoMini& atributos)
{
    return Haz({servidor, enganche}, ComDisco::GetAtributosFile, __func__, {}, EnviaValores(path),
               RecibeValores(atributos));
}

bool RemotoDiscoCreateDir(const QString& servidor, const QString& enganche, const QString& path, bool indicador,
                          QString& respuesta)
{
    // The flag goes as a parameter and the path in the body. `respuesta` is filled from the
    // answer, so it means something only when the result is true.
    return Haz({servidor, enganche}, ComDisco::CreaDir, __func__, {ParametroSiNo(indicador)}, EnviaValores(path),
               RecibeValores(respuesta));
}

bool RemotoDiscoDeleteDir(const QString& servidor, const QString& enganche, const QString& path)
{
    return Haz({servidor, enganche}, ComDisco::DelDir, __func__, {}, EnviaValores(path));
}

bool RemotoDiscoRenameDir(const QString& servidor, const QString& enganche, const QString& path, const QString& nuevo)
{
    // Folders have a command of their own, so the caller must know which kind `path` is and choose
    // between this and RemotoDiscoRenameFile.
    return Haz({servidor, enganche}, ComDisco::RenameDir, __func__, {}, EnviaValores(path, nuevo));
}
