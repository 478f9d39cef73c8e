/*
 * Keeps nested turns in a chain through one static pointer, gives each its number, and runs at its
 * end the work that was put off until then.
 */
#include "clientgui/runner/TurnoDeReloj.h"

#include <QPointer>

static TurnoDeReloj* turno = nullptr;
static unsigned int turnos = 0;

TurnoDeReloj::TurnoDeReloj(bool vuelve) : m_antes(turno), m_numero(++turnos), m_vuelve(vuelve) { turno = this; }

TurnoDeReloj::~TurnoDeReloj()
{
    // What was lent last comes back first.
    for (auto haz = m_alAcabar.crbegin(); haz != m_alAcabar.crend(); ++haz)
        (*haz)();
    turno = m_antes;
}

unsigned int TurnoDeReloj::Este() { return turno && SinPedir::EnEsteHilo() ? turno->m_numero : 0; }
bool TurnoDeReloj::Vuelve() { return Este() && turno->m_vuelve; }

void TurnoDeReloj::AlAcabar(QObject* quien, const std::function<void()>& haz)
{
    if (!Este())
        return haz();
    // The QPointer becomes null when `quien` is destroyed, and his work is then dropped.
    turno->m_alAcabar.push_back([vive = QPointer<QObject>(quien), haz] {
        if (vive)
            haz();
    });
}
