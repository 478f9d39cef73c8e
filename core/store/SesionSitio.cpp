/*
 * Runs a call under the current session and at most once more after a renewal, reading the
 * session's identifier afresh each time.
 */
#include "core/store/SesionSitio.h"

#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"

unsigned short ConSesion(const QString& servidor, const std::function<unsigned short(const QString& enganche)>& llamada)
{
    const auto llama = [&] { return llamada(GetGestorEnganchesClient()->GetEnganche(servidor).m_sEnganche); };
    const unsigned short error = llama();
    return error == ErrorZatp::errorTestigoEnganche && GetEstibador()->RenuevaSesion(servidor) ? llama() : error;
}
