#pragma once

#include <QString>

#include <functional>

/// A copy of the data has the SHA-256 sums of its files beside them, in `SHA256SUMS` and in the form of `sha256sum`: a
/// damaged disk or a broken transfer would give back wrong records, and nobody would notice. The settings are not among
/// them, as people edit them.

/// Throws a `Fallo` when something cannot be read or written. `sigue` is asked again and again, and may throw.
void EscribeSumas(const QString& copia, const std::function<void()>& sigue);
/// Throws a `Fallo` that names the file that is not as it was. Copies without sums pass, and so does a folder in which
/// a server has worked since: its files have changed for good reasons.
void CompruebaSumas(const QString& copia);
/// For whoever is going to change the data.
void QuitaSumas(const QString& carpeta);
