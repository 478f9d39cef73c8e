#pragma once

#include <QObject>
#include <QVariant>

// A form that is only drawn, for pictures of records: it locks nothing, asks nobody and says nothing. Set before it
// begins.

inline void SetSoloFoto(QObject& formulario) { formulario.setProperty("soloFoto", true); }
inline bool EsSoloFoto(const QObject& formulario) { return formulario.property("soloFoto").toBool(); }
