#include "core/process/Ejecutores.h"

#include "core/formula/TextosFormula.h"

#include <QDir>
#include <QDirIterator>
#include <QMap>

#include <algorithm>

// Folders of the computer on which the run takes place. What fails shows in the result variables alone.

namespace {

/// The path in a parameter; empty when the run may not go there.
QString CarpetaDe(const ZCPaso& paso, int n)
{
    const QString ruta = paso.valor(n).GetTexto();
    return paso.procesador.PuedeSalir(ruta) ? ruta : QString();
}

bool EsCarpeta(const QString& ruta) { return !ruta.isEmpty() && QFileInfo(ruta).isDir(); }

void EscribeHecho(ZCPaso& paso, int n, bool bien)
{
    if (bien)
        ZCProcesador::AnotaHecho();
    paso.escribe(n, bien);
}

/// On a server the folder belongs to everybody who works there.
void CambiarDirectorioPorDefecto(ZCPaso& paso)
{
    const QString ruta = CarpetaDe(paso, 1);
    paso.escribe(2, !paso.principal().m_bServidor && !ruta.isEmpty() && QDir::setCurrent(ruta));
}

void CrearDirectorio(ZCPaso& paso)
{
    const QString ruta = CarpetaDe(paso, 1);
    const bool nueva = !ruta.isEmpty() && !EsCarpeta(ruta);
    EscribeHecho(paso, 3, nueva && (paso.eleccion(2) == 1 ? QDir().mkpath(ruta) : QDir().mkdir(ruta)));
}

void EliminarDirectorio(ZCPaso& paso)
{
    const QString ruta = CarpetaDe(paso, 1);
    EscribeHecho(paso, 3, EsCarpeta(ruta) && (paso.eleccion(2) == 1 ? QDir().rmpath(ruta) : QDir().rmdir(ruta)));
}

void RenombrarDirectorio(ZCPaso& paso)
{
    const QString origen = CarpetaDe(paso, 1), destino = CarpetaDe(paso, 2);
    EscribeHecho(paso, 3, EsCarpeta(origen) && !destino.isEmpty() && QDir().rename(origen, destino));
}

/// In the order of their names, and what is in a folder behind it. All of it before the first entry is handed out: what
/// the block puts there is not met.
QStringList Entradas(const ZCPaso& paso, const QString& ruta, const QStringList& patrones, bool recursivo)
{
    QMap<QString, QString> entradas;
    QDirIterator it(ruta, patrones, recursivo ? QDir::AllDirs | QDir::Files : QDir::Filters(QDir::NoFilter),
                    recursivo ? QDirIterator::Subdirectories : QDirIterator::NoIteratorFlags);
    while (it.hasNext() && !paso.hayQueFinalizar()) {
        it.next();
        // Folders are listed whatever their name, as there may be something in them.
        if (!recursivo || !it.fileInfo().isDir() || QDir::match(patrones, it.fileName()))
            entradas.insert(ClaveDeOrden(it.filePath()).replace(QLatin1Char('/'), QChar(1)) + QChar(0) + it.filePath(),
                            it.filePath());
    }
    return entradas.values();
}

void RecorrerDirectorio(ZCPaso& paso)
{
    const QString ruta = CarpetaDe(paso, 1);
    QStringList patrones = paso.valor(2).GetTexto().split(QLatin1Char(','));
    std::transform(patrones.cbegin(), patrones.cend(), patrones.begin(), [](const QString& p) { return p.trimmed(); });
    if (ruta.isEmpty())
        return;
    for (const QString& entrada : Entradas(paso, ruta, patrones, paso.eleccion(3) == 1)) {
        if (!paso.procesador.PuedeSalir(entrada))
            continue;
        const QFileInfo info(entrada);
        paso.escribe(4, entrada);
        paso.escribe(5, info.isDir());
        paso.escribe(6, !info.isWritable());
        paso.ejecutaBloque();
        paso.procesador.EntretenerZatpSocket();
        if (paso.hayQueFinalizar())
            return;
    }
}

} // namespace

QVector<FilaEjecutor> EjecutoresDirectorios()
{
    return {{ejBasico, ciCambiarDirectorioPorDefecto, CambiarDirectorioPorDefecto, true},
            {ejBasico, ciCrearDirectorio, CrearDirectorio, true},
            {ejBasico, ciEliminarDirectorio, EliminarDirectorio, true},
            {ejBasico, ciRenombrarDirectorio, RenombrarDirectorio, true},
            {ejBasico, ciRecorrerDirectorio, RecorrerDirectorio, true}};
}
