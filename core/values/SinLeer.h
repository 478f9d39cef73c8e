#pragma once

#include <QEventLoop>

// Searches and readings of the calling thread that have failed, be it that no server answered or that it refused. What
// they should have brought is not nothing: who computes with it looks here whether something is missing. That there is
// none is no failure.

/// How many so far.
unsigned int GetSinLeer();
/// The code of the last one, of the protocol (ErrorZatp).
unsigned short GetMotivoSinLeer();
void AnotaSinLeer(unsigned short codigo);

/// How many calls to servers had no answer.
unsigned int GetSinContestar();
void AnotaSinContestar();

/// Stands around whatever lets events through in the middle of some work. What fails meanwhile is other work, and is
/// told there: afterwards the notes above are as they were. Not around what prepares a dialog, which is the same work.
class EntreSucesos
{
public:
    EntreSucesos();
    ~EntreSucesos();
    EntreSucesos(const EntreSucesos&) = delete;
    EntreSucesos& operator=(const EntreSucesos&) = delete;

private:
    const unsigned int m_sinLeer, m_sinContestar;
    const unsigned short m_motivo;
};

/// Lets them through, as `QCoreApplication::processEvents` does.
void DejaPasarSucesos(QEventLoop::ProcessEventsFlags = QEventLoop::AllEvents);
