#pragma once

#include <QImage>

class QString;

/// Reads a picture upright, as the camera was held, whatever the file is called. False when it is none.
bool LeeImagen(const QString& fichero, QImage& imagen);
/// From bytes that came from elsewhere. A few of them may stand for a picture that fills the memory: above 256 MB it is
/// not decoded. Who only shows it asks for `grande`, which then receives its size, and may get a smaller one. A
/// photograph comes no larger than `lado` on each side, and so much sooner.
QImage ImagenDeBytes(const QByteArray& bytes, QSize* grande = nullptr, const char* formato = nullptr, int lado = 0);
/// Whether what `qCompress` has packed would fill the memory, whatever it is.
bool LlenaLaMemoria(const QByteArray& comprimido);
/// The same picture for bytes that `qCompress` has packed.
QImage ImagenComprimida(const QByteArray& bytes, QSize* grande = nullptr, int lado = 0);
/// For formats without transparency: what is see-through becomes white.
QImage SobreBlanco(const QImage& imagen);
/// As a file format can hold it: SobreBlanco for those without transparency.
QImage ParaFormato(const QImage& imagen, const QByteArray& formato);
/// Into a file whose suffix names the format. The old file stays unless all of it could be written.
bool EscribeImagen(const QString& fichero, const QImage& imagen);
