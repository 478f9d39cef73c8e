#pragma once

#include <QImage>

class ZCCampoObjeto;

/// The stored picture as a view shows it. In place of one that would fill the memory stands a note that says so.
QImage ImagenVisible(const ZCCampoObjeto&);
/// The same for the bytes of a picture that a text brings along.
QImage ImagenVisible(const QByteArray&);
