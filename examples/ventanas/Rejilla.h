#pragma once

class QWidget;
class ZCMapObjeto;

/// A table with rows that suit the columns of a Rejilla object.
QWidget* TablaDeRejilla(const ZCMapObjeto* rejilla);
