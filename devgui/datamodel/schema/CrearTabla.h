#pragma once

#include <QList>

class QWidget;
class ZCMapCaja;
class ZCMapObjeto;

/// What the wizard for new tables has made: a table, or null when the user gave up, and what came with it.
struct TablaCreada
{
    ZCMapObjeto* tabla = nullptr;
    QList<ZCMapObjeto*> otros;
};

/// Set by the source of the wizard. While it is null, diagrams offer no new tables.
extern TablaCreada (*CrearTablaConAsistente)(ZCMapCaja*, QWidget* parent);
