#pragma once

#include <QList>
#include <QStringList>

#include <memory>

class Administracion;
class QTextStream;
class ZCMapCaja;

// What zadmin does with solutions, and with the rights of groups to use and to change them. Each throws a FalloAdmin.

/// The rights that there are, and what each is for.
QList<QStringList> GetAyudaPermisos();
void EnumeraPermisos(Administracion&, const QStringList&, QTextStream&);
void DaPermiso(Administracion&, const QStringList&, QTextStream&);
void RetiraPermiso(Administracion&, const QStringList&, QTextStream&);

/// A project as people work with it now, such as "ribera.zca".
std::unique_ptr<ZCMapCaja> LeeInstalado(Administracion&, const QString& idCaja);
void EnumeraSoluciones(Administracion&, const QStringList&, QTextStream&);
void InstalaSolucion(Administracion&, const QStringList&, QTextStream&);
void DesinstalaSolucion(Administracion&, const QStringList&, QTextStream&);
