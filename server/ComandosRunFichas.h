#pragma once

#include "core/records/ZCTabladir.h"
#include "server/ZCBaseDatos.h"
#include "server/ZCPeticion.h"

class ZCMapObjeto;
class ZCRegistro;
struct TablaGuardada;

// The records of a data session.

/// A record as it comes, whose table tells what it means, with its old buffer behind it.
struct RegistroConViejo
{
    QByteArray bytes;
    QByteArray viejo;
};
void LeeValor(ZCPeticion&, RegistroConViejo&);

void FichaLee(ZCPeticion&, quint32 n);
void FichaDeQuien(ZCPeticion&, quint32 n);
void FichaMultiLee(ZCPeticion&, const ZCTabladir&);
void FichaBloqueaLee(ZCPeticion&, quint32 n);
void FichaAlta(ZCPeticion&, const QByteArray& registro);
void FichaBaja(ZCPeticion&, quint32 n);
void FichaModificacion(ZCPeticion&, const QByteArray& registro);
void FichaModificacionNoSegura(ZCPeticion&, const RegistroConViejo&);
void ExisteEnIndicesClaveUnica(ZCPeticion&, const QByteArray& registro);
void ContGetObjeto(ZCPeticion&);
void ContMultiGetObjeto(ZCPeticion&, const QStringList& claves);
void UtilGetInfoTabla(ZCPeticion&);
void UtilRegenIndicesTabla(ZCPeticion&);
void UtilRegenAreaDatosTabla(ZCPeticion&);

// For the searches
/// The table of the session's box that a parameter names.
const ZCMapObjeto* TablaDe(const ZCPeticion&, int parametro);
/// A record as an answer carries it, without object values.
QByteArray ImagenFicha(quint32 n, const QByteArray& bytes);
/// Reads a record, or refuses.
QByteArray LeeFicha(ZCConexion&, const TablaGuardada&, quint32 n);
/// Calls `f` for the records with those numbers that there are.
void LeeFichas(ZCConexion&, const QString& sqlLee, const QString& sqlLeeEntre, const quint32* desde,
               const quint32* hasta, const std::function<void(quint32 n, const QByteArray& bytes)>& f);
/// Sends the records with those numbers that there are, a byte 1 before each and a byte 0 behind the last.
void EnviaFichas(ZCServidor&, ZCZatpBlockingSocket&, const QString& sqlLee, const QString& sqlLeeEntre,
                 const ZCTabladir&);
/// Locks, waiting for a moment if need be, and reads; refuses when there is no such record.
QByteArray BloqueaYLee(ZCPeticion&, quint32 trn, const TablaGuardada&, quint32 n);
