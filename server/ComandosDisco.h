#pragma once

#include "server/FicheroRecibido.h"

// The files of the shared folders. Paths begin with the name of their folder.

void GetCarpetas(ZCPeticion&);
void GetNombresCarpetas(ZCPeticion&);
void GetDir(ZCPeticion&, const QString& path);
void ReadFile(ZCPeticion&, const QString& path);
/// Only who may write there has his file received.
struct FicheroConPath
{
    QString path;
    FicheroRecibido fichero;
};
void LeeValor(ZCPeticion&, FicheroConPath&);
void WriteFile(ZCPeticion&, const FicheroConPath&);
void DelFile(ZCPeticion&, const QString& path);
void DelFileList(ZCPeticion&, const QStringList& paths);
/// Files and directories.
void Rename(ZCPeticion&, const QString& path, const QString& nuevo);
void CreaDir(ZCPeticion&, const QString& path);
void DelDir(ZCPeticion&, const QString& path);
void GetAtributosFile(ZCPeticion&, const QString& path);
