#pragma once

#include <QList>
#include <QStringList>

class Administracion;
class QTextStream;

// What zadmin does with solutions, and with the rights of groups to use and to change them. Each throws a FalloAdmin.

/// The rights that there are, and what each is for.
QList<QStringList> GetAyudaPermisos();
void EnumeraPermisos(Administracion&, const QStringList&, QTextStream&);
void DaPermiso(Administracion&, const QStringList&, QTextStream&);
void RetiraPermiso(Administracion&, const QStringList&, QTextStream&);

void EnumeraSoluciones(Administracion&, const QStringList&, QTextStream&);
void InstalaSolucion(Administracion&, const QStringList&, QTextStream&);
void DesinstalaSolucion(Administracion&, const QStringList&, QTextStream&);
