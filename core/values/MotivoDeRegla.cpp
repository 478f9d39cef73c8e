/*
 * Remembers for each thread the last refusal and how deep in nested changes it happened. Each
 * living Cambio adds one level, Niega stores the level with the reason, and GetFraseUltimo
 * compares it with the level of whoever asks, to decide whether the record must be named.
 * Listeners form a chain through m_fuera, so they must end in the reverse order of their making.
 */
#include "core/values/MotivoDeRegla.h"

#include "core/values/FraseErrorZatp.h"

#include <QCoreApplication>

static thread_local int cambiosEnCurso = 0;
static thread_local MotivoDeRegla ultimoMotivo;
static thread_local OyenteDeMensajes* oyenteDelHilo = nullptr;
static thread_local bool soloOyente = false;

MotivoDeRegla::Cambio::Cambio() { ++cambiosEnCurso; }
MotivoDeRegla::Cambio::~Cambio() { --cambiosEnCurso; }

void MotivoDeRegla::Niega(const QString& ficha, const QString& dicho, quint16 error)
{
    ultimoMotivo = {cambiosEnCurso, ficha, dicho, error};
}
void MotivoDeRegla::NiegaPor(const MotivoDeRegla& motivo) { ultimoMotivo = motivo; }
void MotivoDeRegla::Deshace()
{
    // The phrase has to be taken from the old code before the next line overwrites it.
    if (ultimoMotivo.dicho.isEmpty())
        ultimoMotivo.dicho = GetFraseErrorZatp(ultimoMotivo.error);
    ultimoMotivo.error = ErrorZatp::errorTransaccionDeshechaPorOrdenExpresa;
}
MotivoDeRegla MotivoDeRegla::DeOtra(const QString& ficha, const QString& porque)
{
    return {cambiosEnCurso + 1, ficha, porque};
}
MotivoDeRegla MotivoDeRegla::GetUltimo() { return ultimoMotivo; }

QString MotivoDeRegla::GetFraseUltimo()
{
    const auto& [nivel, ficha, dicho, error] = ultimoMotivo;
    const bool quedan = error != ErrorZatp::errorTransaccionDeshechaPorOrdenExpresa;
    // A change started from here has one level more than those under way. With none under way, a
    // refusal at level 1 is the asker's own, while one at level 2 gets its record in front. After
    // an undone transaction the changes still open no longer count.
    if (ficha.isEmpty() || nivel <= (quedan ? cambiosEnCurso : 0) + 1)
        return dicho;
    return dicho.isEmpty() ? QCoreApplication::translate("ErroresZatp", "%1 no cumple una regla.").arg(ficha)
                           : ficha + QLatin1String(": ") + dicho;
}

OyenteDeMensajes::OyenteDeMensajes() : m_fuera(oyenteDelHilo) { oyenteDelHilo = this; }
OyenteDeMensajes::~OyenteDeMensajes() { oyenteDelHilo = m_fuera; }

bool OyenteDeMensajes::Oye(const QString& mensaje)
{
    if (oyenteDelHilo)
        oyenteDelHilo->m_ultimo = mensaje;
    return !oyenteDelHilo || !soloOyente;
}

// An inner Solo with false does not lift an outer one.
OyenteDeMensajes::Solo::Solo(bool activo) : m_antes(soloOyente) { soloOyente |= activo; }
OyenteDeMensajes::Solo::~Solo() { soloOyente = m_antes; }
