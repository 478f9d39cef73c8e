#pragma once

#include "server/FicheroRecibido.h"

// The files of the shared folders. Paths begin with the name of their folder.

void GetCarpetas(ZCPeticion&);
void GetNombresCarpetas(ZCPeticion&);
void GetDir(ZCPeticion&, const QString& path);
void ReadFile(ZCPeticion&, const QString& path);
void WriteFile(ZCPeticion&, const QString& path, const FicheroRecibido&);
void DelFile(ZCPeticion&, const QString& path);
void DelFileList(ZCPeticion&, const QStringList& paths);
/// Files and directories.
void Rename(ZCPeticion&, const QString& path, const QString& nuevo);
void CreaDir(ZCPeticion&, const QString& path);
void DelDir(ZCPeticion&, const QString& path);
void GetAtributosFile(ZCPeticion&, const QString& path);
