/*
 * Makes a call while keeping its latest progress text, and hands that text to MotivoDeRegla with
 * the record and the code when the call fails.
 */
#include "core/protocol/PideConMotivo.h"

#include "core/values/MotivoDeRegla.h"

unsigned short PideConMotivo(LlamadaZatp& llamada, const std::function<QString()>& ficha,
                             const LlamadaZatp::Valores& envia, const LlamadaZatp::Valores& recibe)
{
    const MotivoDeRegla::Cambio cambio;
    QString dicho;
    llamada.m_progreso = [&dicho](int, const QString& texto) {
        dicho = texto;
        return true;
    };
    const unsigned short error = llamada.Pide(envia, recibe);
    // Link failures and interruptions come here too, as Pide gives them a code.
    if (error)
        MotivoDeRegla::Niega(ficha ? ficha() : QString(), dicho, error);
    return error;
}
