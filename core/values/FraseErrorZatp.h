#pragma once

#include <QString>

/// What an error code of the protocol means for people, and what they can do. Logs have its name
/// (GetDescripcionErrorZatp).
QString GetFraseErrorZatp(int error);
/// Why a server has refused a login.
QString GetFraseEntrada(int error, const QString& servidor);
