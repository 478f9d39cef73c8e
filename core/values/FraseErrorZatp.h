#pragma once

#include "core/values/Fallo.h"

/// What an error code of the protocol means for people, and what they can do. Logs have its name
/// (GetDescripcionErrorZatp).
QString GetFraseErrorZatp(int error);
/// For who has just got the code, and tells it now or later: it remembers which record was busy, and what a rule has
/// told that refuses. Of a missing link or session the user has been told.
Fallo FalloDe(int error);
/// The same in words.
QString GetFraseRechazo(const Fallo&);
QString GetFraseRechazo(int error);
/// What gives `Fallo::ocupada` for the record that the calling thread has last met busy.
bool PonFichaOcupada(std::function<QString()> (*)());
/// Why a server has refused a login.
QString GetFraseEntrada(int error, const QString& servidor);
