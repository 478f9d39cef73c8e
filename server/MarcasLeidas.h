#pragma once

#include "core/protocol/ZCCambioInstalacion.h"
#include "server/ZCSesiones.h"

class ZCServidor;

// What somebody has said of a table or field, "this one was called so", is its mark from then on.

/// Writes it into a compressed data box, as its next version if `otraVersion`. False when it says nothing of this box.
bool PonMarcasLeidas(const QString& idCaja, QByteArray& comprimida, const CambiosInstalacion& leidos,
                     bool otraVersion = false);
/// Writes it into the stored projects that he may edit and nobody is editing, so that no other server asks again.
void PonMarcasEnProyectos(ZCServidor&, const Sesion&, const CambiosInstalacion& leidos);
