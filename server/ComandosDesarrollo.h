#pragma once

#include "core/protocol/ZCSitio.h"
#include "server/FicheroRecibido.h"

#include <QMap>

// Solutions and their boxes, for those who build them.

/// The boxes whose locks a refresh asks for; only some do.
struct CajasPedidas
{
    QStringList cajas;
};
void LeeValor(ZCPeticion&, CajasPedidas&);

/// A solution that comes from another server.
struct SolucionRecibida
{
    ZCSitio sitio;
    QMap<QString, QByteArray> cajas;
    QMap<QString, FicheroRecibido> ficheros;
};
void LeeValor(ZCPeticion&, SolucionRecibida&);

// The rights to what brings many bytes
void ExigeCrearSoluciones(ZCPeticion&);
void ExigeEditarSolucion(ZCPeticion&);
void ExigeGuardarCaja(ZCPeticion&);

void SitiosCrear(ZCPeticion&, const ZCSitio&);
void SitiosCargar(ZCPeticion&);
void SitioLoadDir(ZCPeticion&);
void SitioDel(ZCPeticion&);
void SitioMod(ZCPeticion&, const ZCSitio&);
void SitioImportarPaso1(ZCPeticion&);
void SitioImportarPaso2(ZCPeticion&, const SolucionRecibida&);
void CajaLockAbrir(ZCPeticion&);
void CajaAbrir(ZCPeticion&);
void CajaGuardar(ZCPeticion&, const QByteArray& comprimida);
void CajaUnlock(ZCPeticion&);
void CajaDel(ZCPeticion&);
void SitioAdjuntarFile(ZCPeticion&, const QString& nombre, const FicheroRecibido&);
void LoadFicheroAdjunto(ZCPeticion&);
void RefreshDesarrollo(ZCPeticion&, const CajasPedidas&);

/// The solutions that the session's user may see.
QList<ZCSitio> GetSitiosVisibles(ZCPeticion&);
