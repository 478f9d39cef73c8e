#pragma once

#include <QImage>
#include <QVariant>

class ZCCampoObjeto;
class ZCFicha;
class ZCImagen;

/// The stored picture as a view shows it. In place of one that would fill the memory stands a smaller one, or a note
/// that says so: `entera` tells whether it may be taken for the picture itself. Who keeps many of them says how many
/// points a side needs at most.
QImage ImagenVisible(const ZCCampoObjeto&, int lado = 0, bool* entera = nullptr);
/// The same for the bytes of a picture that a text brings along.
QImage ImagenVisible(const QByteArray&);
/// What a field has of the chosen item of its fixed list: its name or, else, its picture; invalid without one.
QVariant LeeItem(ZCFicha&, int campo, bool nombre);
/// The picture of an item of a fixed list, to which a path such as "PRUEBA.GRUPO.ICON" leads; null for any other path.
const ZCImagen* ImagenDeItem(ZCFicha&, const QString& ruta);
