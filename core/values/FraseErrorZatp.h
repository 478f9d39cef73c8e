#pragma once

#include <QString>

/// What an error code of the protocol means for people, and what they can do. Logs have its name
/// (GetDescripcionErrorZatp).
QString GetFraseErrorZatp(int error);
/// The same for a busy record, from whoever knows which one it was and who has it; empty when nobody does.
QString GetFraseFichaOcupada();
bool PonFraseFichaOcupada(QString (*)());
/// Why a server has refused a login.
QString GetFraseEntrada(int error, const QString& servidor);
