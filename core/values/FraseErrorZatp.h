#pragma once

#include <QString>

/// What an error code of the protocol means for people, and what they can do. Logs have its name
/// (GetDescripcionErrorZatp).
QString GetFraseErrorZatp(int error);
/// Which record this thread has last met busy, and who has it, from whoever knows; empty when nobody does.
QString GetFraseFichaOcupada();
/// For who has just got the code: of a busy record it tells which one.
QString GetFraseRechazo(int error);
bool PonFraseFichaOcupada(QString (*)());
/// Why a server has refused a login.
QString GetFraseEntrada(int error, const QString& servidor);
