#pragma once

#include <QString>

/// What an error code of the protocol means, translated; "Desconocido" for a code that it does not have.
QString GetDescripcionErrorZatp(int nError);
