#pragma once

#include <QString>

/// Whether a name can be given to a file or folder on every platform. If not, `mensaje` receives the reason for the
/// user. A name that comes from outside the program goes through RutaSegura besides.
bool EsNombrePathValido(const QString& nombre, QString* mensaje = nullptr);
/// Makes such a name of any text: `c` takes the place of what is not allowed, accents go.
void ValidaNombrePath(QString& nombre, QChar c);

/// The folder in which the system keeps its data for this user, with a final "/" like all folders here.
void GetPathDirZintra(QString& path);
/// A server's address without "zatp://" or "zatps://".
QString GetServidorSinProtocolo(const QString& servidor);
/// The folder with the QML files of a server's solutions. False, and an empty path, when the address cannot name one.
bool GetPathDirQML(const QString& servidor, QString& path);
/// Creates that folder.
void AseguraDirQML(const QString& servidor);
/// The folder in which the client keeps the boxes of a server's solutions and the files attached to them; as above.
bool GetPathDirCacheCajasServer(const QString& servidor, QString& path);
/// Those of all servers are in here.
void GetPathDirCacheCajas(QString& path);
void AseguraDirCacheCajas(const QString& servidor);
/// That of the projects which a developer has opened on a server.
bool GetPathDirCacheProyectos(const QString& servidor, QString& path);
void AseguraDirCacheProyectos(const QString& servidor);
