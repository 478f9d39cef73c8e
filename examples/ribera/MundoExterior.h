#pragma once

#include "examples/ribera/Sesion.h"

#include <QTextStream>

/// What the web shop and the bank have for the company today, as files in a folder: two more orders in tienda.db, and
/// in extracto.csv what customers have paid. The client's commands fetch both. Throws an Aviso.
void PonMundoExterior(const QString& carpeta, const Acceso&, QTextStream& salida);
