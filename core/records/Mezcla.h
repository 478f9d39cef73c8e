#pragma once

#include <QVector>

class ZCRegistro;

// Two people change one record. What the first one has changed since he read it is told by the record's old bytes and
// by the marks of its contents; `almacenado` is the record as it is now.

/// The positions of the fields that both have changed, numbers but for links also to the same value: both may have
/// added to it. Whoever holds no lock on the record writes nothing then: it would undo the other's work.
QVector<int> CamposQueChocan(const ZCRegistro& registro, const ZCRegistro& almacenado);

/// The record keeps its own changes, also where they collide, and takes all else from the stored one, of which it
/// counts as read now.
void MezclaCambios(ZCRegistro& registro, const ZCRegistro& almacenado);
/// The same while somebody is still writing: where they collide, the record counts as read before, or he would not be
/// told when he stores it.
void MezclaAlEscribir(ZCRegistro& registro, const ZCRegistro& almacenado);
