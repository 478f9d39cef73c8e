/*
 * Counts failures for each thread and each depth of nested event loops. A Lectura copies the
 * counters of its own depth when it is made and compares them with the present ones when asked.
 * They are not reset, so several readers can overlap.
 */
#include "core/values/Lectura.h"

#include <QCoreApplication>
#include <QThread>

#include <vector>

static thread_local int nivelesSinContar = 0;

int NivelDeSucesos() { return QThread::currentThread()->loopLevel() + nivelesSinContar; }

Lectura::Notas& Lectura::En(int nivel)
{
    static thread_local std::vector<Notas> notas;
    // Growing may move the notes, so a reference from En holds only until a deeper level is asked
    // for.
    if (nivel >= int(notas.size()))
        notas.resize(size_t(nivel) + 1);
    return notas[size_t(nivel)];
}

Lectura::Lectura() : m_nivel(NivelDeSucesos()), m_antes(En(m_nivel)) {}

bool Lectura::Completa() const { return En(m_nivel).sinLeer == m_antes.sinLeer; }
unsigned short Lectura::GetMotivo() const { return Completa() ? 0 : En(m_nivel).motivo; }
bool Lectura::FaltaServidor() const { return En(m_nivel).sinContestar != m_antes.sinContestar; }
bool Lectura::Abandonada() const { return En(m_nivel).abandonos != m_antes.abandonos; }

void Lectura::AnotaSinLeer(unsigned short codigo)
{
    Notas& notas = En(NivelDeSucesos());
    ++notas.sinLeer;
    notas.motivo = codigo;
}

void Lectura::AnotaSinContestar() { ++En(NivelDeSucesos()).sinContestar; }
void Lectura::AnotaAbandono() { ++En(NivelDeSucesos()).abandonos; }

EntreSucesos::EntreSucesos() { ++nivelesSinContar; }
EntreSucesos::~EntreSucesos() { --nivelesSinContar; }

void DejaPasarSucesos(QEventLoop::ProcessEventsFlags sucesos)
{
    // Qt does not raise loopLevel for processEvents; without this, failures in the events handled
    // would count for the caller's reading.
    const EntreSucesos otros;
    QCoreApplication::processEvents(sucesos);
}
