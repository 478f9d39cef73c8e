#pragma once

#include <QByteArray>
#include <QString>

class QDir;
class ZCMapCaja;
class ZCMapCajaAplicacion;
class ZCMapCajaDatos;

// The copies of a server's boxes on this computer, so that who connects again to an unchanged solution fetches none. A
// copy that cannot be read, or is of another box, counts as none.

/// A box goes by its identifier. False, and an empty path, when server or box cannot name a file.
bool GetPathFileCajaEnCache(const QString& servidor, const QString& caja, QString& path);

/// The stream of a box; empty when there is no good copy.
QByteArray LeeCajaDeCache(const QString& servidor, const QString& caja);
void BorraCajaDeCache(const QString& servidor, const QString& caja);

/// Only the header
bool LoadInfoDirCajaFromCache(const QString& servidor, const QString& caja, ZCMapCaja*);
bool LoadCajaDatosFromCache(const QString& servidor, const QString& caja, ZCMapCajaDatos*);
bool LoadCajaAppFromCache(const QString& servidor, const QString& caja, ZCMapCajaAplicacion*);

// Besides the copy, these write the files of the box's bank that belong on the client's disk into the folder of the
// server's scripts, in place of what was there for the box. With the stream in which it has just come, nothing is put
// together anew.
bool SaveCajaDatosToCache(const QString& servidor, const ZCMapCajaDatos*, const QByteArray& recibida = {});
bool SaveCajaAppToCache(const QString& servidor, const ZCMapCajaAplicacion*, const QByteArray& recibida = {});
/// Writes these files again when somebody has deleted the folder of the box.
void ReponBancoEnDisco(const QString& servidor, const ZCMapCaja*);

/// A project as its server sends it to developers, apart from the copies of the client.
QByteArray LeeProyectoDeCache(const QString& servidor, const QString& caja);
bool GuardaProyectoEnCache(const QString& servidor, const QString& caja, const QByteArray& datos);

/// The folder itself stays. Links are deleted, never followed.
void DeleteAllContenidoDir(QDir&);
