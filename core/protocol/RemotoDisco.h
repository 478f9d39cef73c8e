#pragma once

#include <QDir>
#include <QList>
#include <QString>
#include <QStringList>

class ZCCarpetaCompartida;
class ZCDosDir;
class ZCDosFileInfoMini;

// The files that a server shares, for a disk session. A call whose link fails is made once more on a new one; every
// failure is told to the user. Paths are the server's, except where they are called local.

/// Appends the folders that are of any of the kinds in the mask (ZCCarpetaCompartida). The caller owns them.
bool RemotoDiscoLoadCarpetas(const QString& servidor, const QString& enganche, unsigned char mascara,
                             QList<ZCCarpetaCompartida*>&);
/// Their names alone, in place of what the list holds. The number goes to the server as it is.
bool RemotoDiscoLoadCarpetas(const QString& servidor, const QString& enganche, unsigned char mascara, QStringList&);
/// Lists the directory that `dir` names. The entries are added to those that it has.
bool RemotoDiscoLoadDir(const QString& servidor, const QString& enganche, ZCDosDir& dir, QDir::Filters filtro,
                        QDir::SortFlags orden);

/// A local file that is there is replaced when the whole new one has arrived.
bool RemotoDiscoReadFile(const QString& servidor, const QString& enganche, const QString& path, const QString& local);
bool RemotoDiscoWriteFile(const QString& servidor, const QString& enganche, const QString& local, const QString& path,
                          bool indicador);

bool RemotoDiscoDeleteFile(const QString& servidor, const QString& enganche, const QString& path);
/// True also when the server could not delete each of them.
bool RemotoDiscoDeleteFileList(const QString& servidor, const QString& enganche, const QStringList& paths);
bool RemotoDiscoRenameFile(const QString& servidor, const QString& enganche, const QString& path, const QString& nuevo);
bool RemotoDiscoGetAtributosFile(const QString& servidor, const QString& enganche, const QString& path,
                                 ZCDosFileInfoMini&);

bool RemotoDiscoCreateDir(const QString& servidor, const QString& enganche, const QString& path, bool indicador,
                          QString& respuesta);
bool RemotoDiscoDeleteDir(const QString& servidor, const QString& enganche, const QString& path);
bool RemotoDiscoRenameDir(const QString& servidor, const QString& enganche, const QString& path, const QString& nuevo);

/// Tells the user what a code of the protocol means for files.
void mensajeBoxErrorDisco(unsigned short error);
