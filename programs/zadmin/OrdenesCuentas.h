/*
 * Declares the zadmin orders on accounts, groups and sessions, which share one signature: the
 * connection, the typed arguments and the stream for the output. LeeGrupo and GuardaGrupo differ,
 * as they are the two steps that other orders build on.
 */
#pragma once

#include "core/protocol/ZUserGroup.h"

class Administracion;
class QTextStream;

// What zadmin does with accounts, groups and sessions. Each throws a FalloAdmin.

void EnumeraUsuarios(Administracion&, const QStringList&, QTextStream&);
void CreaUsuario(Administracion&, const QStringList&, QTextStream&);
void BorraUsuario(Administracion&, const QStringList&, QTextStream&);
void CambiaClave(Administracion&, const QStringList&, QTextStream&);
void DesactivaUsuario(Administracion&, const QStringList&, QTextStream&);
void ActivaUsuario(Administracion&, const QStringList&, QTextStream&);
void PonAdministrador(Administracion&, const QStringList&, QTextStream&);

// Returns the group by value. CambiaPermiso alters that copy and passes it to GuardaGrupo, without
// which the change stays local.
ZUserGroup LeeGrupo(Administracion&, const QString& nombre);
void GuardaGrupo(Administracion&, const ZUserGroup&);
void EnumeraGrupos(Administracion&, const QStringList&, QTextStream&);
void CreaGrupo(Administracion&, const QStringList&, QTextStream&);
void BorraGrupo(Administracion&, const QStringList&, QTextStream&);
void MeteEnGrupo(Administracion&, const QStringList&, QTextStream&);
void SacaDeGrupo(Administracion&, const QStringList&, QTextStream&);

void EnumeraSesiones(Administracion&, const QStringList&, QTextStream&);
void Expulsa(Administracion&, const QStringList&, QTextStream&);
