#pragma once

#include "core/protocol/ZTarea.h"

#include <QStringList>

class Administracion;
class QTextStream;

// What zadmin does with copies of the data and scheduled tasks. Each throws a FalloAdmin.

void EnumeraCopias(Administracion&, const QStringList&, QTextStream&);
void HazCopia(Administracion&, const QStringList&, QTextStream&);
/// Every day, by the account that asks for it.
void PlaneaProceso(Administracion&, const QStringList&, QTextStream&);

QList<ZTarea> LeeTareas(Administracion&);
void EnumeraTareas(Administracion&, const QStringList&, QTextStream&);
void BorraTarea(Administracion&, const QStringList&, QTextStream&);
