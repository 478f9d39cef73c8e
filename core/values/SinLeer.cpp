/*
 * Keeps two counters and the last code for each thread, so no lock is needed. EntreSucesos copies
 * them when it is built and puts them back when it goes; DejaPasarSucesos relies on this, so that
 * what event handlers note meanwhile does not reach its caller.
 */
#include "core/values/SinLeer.h"

#include <QCoreApplication>

static thread_local unsigned int sinLeer = 0, sinContestar = 0;
static thread_local unsigned short motivoSinLeer = 0;

unsigned int GetSinLeer() { return sinLeer; }
unsigned short GetMotivoSinLeer() { return motivoSinLeer; }

void AnotaSinLeer(unsigned short codigo)
{
    ++sinLeer;
    motivoSinLeer = codigo;
}

unsigned int GetSinContestar() { return sinContestar; }
void AnotaSinContestar() { ++sinContestar; }

EntreSucesos::EntreSucesos() : m_sinLeer(sinLeer), m_sinContestar(sinContestar), m_motivo(motivoSinLeer) {}

EntreSucesos::~EntreSucesos()
{
    sinLeer = m_sinLeer;
    sinContestar = m_sinContestar;
    motivoSinLeer = m_motivo;
}

void DejaPasarSucesos(QEventLoop::ProcessEventsFlags sucesos)
{
    const EntreSucesos otros;
    QCoreApplication::processEvents(sucesos);
}
