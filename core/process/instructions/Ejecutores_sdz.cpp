/*
 * Works on files and folders of a remote disk for the instructions of a process. SDZConectar opens
 * a connection, and a ConexionDisco keeps its server and handle in the processor while the block
 * runs; each instruction inside finds them through a SesionDisco and passes them to the
 * RemotoDisco calls. The walks load their whole list first, then write the variables of an entry
 * and run the block for it. Parameters are evaluated before the connection is looked up.
 */
#include "core/process/Ejecutores.h"

#include "core/protocol/RemotoDisco.h"
#include "core/protocol/ZCDosDir.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCZatpBlockingSocket.h"

#include <utility>

// Files that a server shares. They are those of the connection that is open around the instruction, else of the server
// on which the run works. What fails shows in the result variables alone.

namespace {

// Looks up the connection once for an instruction. Where hay is false the callers stop before any
// remote call, so the two strings are not used.
struct SesionDisco
{
    explicit SesionDisco(const ZCPaso& paso) : hay(paso.procesador.GetEngancheSDZ(servidor, enganche)) {}

    // These must stay declared before hay: members are built in order of declaration, and the call
    // that initialises hay fills both strings.
    QString servidor, enganche;
    const bool hay;
};

/// Puts a connection in place of the one around it, until its block has ended.
class ConexionDisco
{
public:
    // std::exchange stores the new value and yields the old one in a single step, so the members
    // keep the outer connection while the processor already shows the new one.
    ConexionDisco(ZCProcesador& procesador, const QString& servidor, const QString& enganche)
        : m_procesador(procesador), m_servidor(std::exchange(procesador.m_szServidorSDZ, servidor)),
          m_enganche(std::exchange(procesador.m_szEngancheSDZ, enganche))
    {
    }
    // A copy would restore the fields and disconnect a second time.
    ConexionDisco(const ConexionDisco&) = delete;
    ConexionDisco& operator=(const ConexionDisco&) = delete;
    ~ConexionDisco()
    {
        // The outer connection is back in place before the inner one is closed. With B opened
        // inside the block of A, the end of B's block leaves A in the processor and disconnects B.
        // This also happens when the block is left by an exception.
        const QString servidor = std::exchange(m_procesador.m_szServidorSDZ, m_servidor);
        const QString enganche = std::exchange(m_procesador.m_szEngancheSDZ, m_enganche);
        GetGestorEnganchesClient()->RemotoDiscoDesconectar(servidor, enganche, false);
    }

private:
    ZCProcesador& m_procesador;
    const QString m_servidor, m_enganche;
};

void SDZConectar(ZCPaso& paso)
{
    QString servidor = paso.valor(1).GetTexto(), enganche;
    const QString usuario = paso.valor(2).GetTexto(), password = paso.valor(3).GetTexto();
    if (!ZCZatpBlockingSocket::IsServerConProtocolo(servidor))
        servidor.prepend(QLatin1String("zatp://"));
    // Zero means connected. Otherwise the block is skipped, which is the only sign of the failure,
    // as no variable is written.
    if (GetGestorEnganchesClient()->RemotoDiscoConectar(servidor, usuario, password, enganche) != 0)
        return;
    const ConexionDisco conexion(paso.procesador, servidor, enganche);
    // conexion has to live through this call, because the instructions of the block find their
    // connection in the processor.
    paso.ejecutaBloque();
}

void SDZEliminarFichero(ZCPaso& paso)
{
    const QString ruta = paso.valor(1).GetTexto();
    const SesionDisco disco(paso);
    const bool bien = disco.hay && RemotoDiscoDeleteFile(disco.servidor, disco.enganche, ruta);
    // Noted only once the server has confirmed the deletion; a failed attempt leaves no mark.
    if (bien)
        ZCProcesador::AnotaHecho();
    paso.escribe(2, bien);
}

void SDZExportarFichero(ZCPaso& paso)
{
    const QString local = paso.valor(1).GetTexto(), destino = paso.valor(2).GetTexto();
    const SesionDisco disco(paso);
    // The local path has to pass PuedeSalir before anything is sent. The checks run from left to
    // right, so a refused path never reaches the remote call.
    paso.escribe(3, disco.hay && paso.procesador.PuedeSalir(local) &&
                        RemotoDiscoWriteFile(disco.servidor, disco.enganche, local, destino, true));
}

void SDZImportarFichero(ZCPaso& paso)
{
    const QString origen = paso.valor(1).GetTexto(), local = paso.valor(2).GetTexto();
    const SesionDisco disco(paso);
    // Here the local path is the destination, and it is checked before the remote file is read
    // into it.
    paso.escribe(3, disco.hay && paso.procesador.PuedeSalir(local) &&
                        RemotoDiscoReadFile(disco.servidor, disco.enganche, origen, local));
}

void SDZRenombrarFichero(ZCPaso& paso)
{
    const QString origen = paso.valor(1).GetTexto(), destino = paso.valor(2).GetTexto();
    const SesionDisco disco(paso);
    const bool bien = disco.hay && RemotoDiscoRenameFile(disco.servidor, disco.enganche, origen, destino);
    if (bien)
        ZCProcesador::AnotaHecho();
    paso.escribe(3, bien);
}

/// Older solutions have it. It has never compared anything, and says that nothing has been updated.
void SDZActualizarFichero(ZCPaso& paso)
{
    // The results are dropped, but both formulas are still evaluated, with whatever they run or
    // raise.
    paso.valor(1);
    paso.valor(2);
    paso.escribe(3, false);
    paso.escribe(4, false);
}

void SDZGetAtributosFichero(ZCPaso& paso)
{
    const QString ruta = paso.valor(1).GetTexto();
    ZCDosFileInfoMini info;
    const SesionDisco disco(paso);
    const bool bien = disco.hay && RemotoDiscoGetAtributosFile(disco.servidor, disco.enganche, ruta, info);
    // Parameters 2 to 5 are written even after a failure, from info as it then stands. Only
    // parameter 6 tells whether they mean anything.
    paso.escribe(2, info.m_dtModificacion.date());
    paso.escribe(3, info.m_dtModificacion.time());
    paso.escribe(4, info.m_nSize);
    paso.escribe(5, bool(info.m_nAtributos & ZCDosFileInfoMini::Directorio));
    paso.escribe(6, bien);
}

/// Runs the block for an entry of a walk, and answers whether the walk goes on.
bool EjecutaParaEntrada(ZCPaso& paso)
{
    paso.ejecutaBloque();
    paso.procesador.EntretenerZatpSocket();
    return !paso.hayQueFinalizar();
}

void SDZRecorrerCarpetas(ZCPaso& paso)
{
    // Only the low 8 bits count: 257 is taken as 1.
    const auto clase = static_cast<unsigned char>(paso.entero(1));
    const SesionDisco disco(paso);
    QStringList nombres;
    if (!disco.hay || !RemotoDiscoLoadCarpetas(disco.servidor, disco.enganche, clase, nombres))
        return;
    // The names are already all here, so what the block does to the folders does not change the
    // course of the walk.
    for (const QString& nombre : qAsConst(nombres)) {
        paso.escribe(2, nombre);
        if (!EjecutaParaEntrada(paso))
            return;
    }
}

void SDZRecorrerDirectorio(ZCPaso& paso)
{
    ZCDosDir dir;
    dir.m_sPath = paso.valor(1).GetTexto();
    const SesionDisco disco(paso);
    // The entries come without a filter and are asked for in order of name. On failure the block
    // does not run at all.
    if (!disco.hay || !RemotoDiscoLoadDir(disco.servidor, disco.enganche, dir, QDir::NoFilter, QDir::Name))
        return;
    for (const ZCDosFileInfo* entrada : qAsConst(dir.m_listaFileInfo)) {
        paso.escribe(2, entrada->m_sNombre);
        paso.escribe(3, bool(entrada->m_nAtributos & ZCDosFileInfoMini::Directorio));
        // The attribute says writable and the variable says the opposite: true for an entry that
        // cannot be written.
        paso.escribe(4, !(entrada->m_nAtributos & ZCDosFileInfoMini::Escribible));
        if (!EjecutaParaEntrada(paso))
            return;
    }
}

} // namespace

QVector<FilaEjecutor> EjecutoresSdz()
{
    return {{ejBasico, ciSDZConectar, SDZConectar, true},
            {ejBasico, ciSDZActualizarFichero, SDZActualizarFichero, true},
            {ejBasico, ciSDZEliminarFichero, SDZEliminarFichero, true},
            {ejBasico, ciSDZExportarFichero, SDZExportarFichero, true},
            {ejBasico, ciSDZImportarFichero, SDZImportarFichero, true},
            {ejBasico, ciSDZRenombrarFichero, SDZRenombrarFichero, true},
            {ejBasico, ciSDZGetAtributosFichero, SDZGetAtributosFichero, true},
            {ejBasico, ciSDZRecorrerCarpetas, SDZRecorrerCarpetas, true},
            {ejBasico, ciSDZRecorrerDirectorio, SDZRecorrerDirectorio, true}};
}
