#pragma once

#include <QEventLoop>

/// Tells whoever reads, with whatever function, whether that brought all that it should. It stands on the stack before
/// the reading and knows of everything that this thread asks of servers from then on:
///
///     const Lectura lectura;
///     const bool leida = ficha.Leer(n);
///     if (!lectura.Completa())
///         return; // nobody knows what is there; the session has told why
///
/// Several may stand one inside the other: each knows at once what has failed since it was made. What happens meanwhile
/// in a dialog or menu, or while events are let through, is other work, and is told there. Another thread has its own,
/// and hands the answer over with its result.
class Lectura
{
public:
    Lectura();

    /// Whether no search and no reading has failed, be it that no server answered or that it refused. That there is
    /// nothing to be found is no failure: a record that could not be read is gone when this is true.
    bool Completa() const;
    /// Why the last one has failed: a code of the protocol (ErrorZatp), or 0.
    unsigned short GetMotivo() const;
    /// Whether a call had no answer, also one that locks or writes.
    bool FaltaServidor() const;
    /// Whether the user has given up a wait or a walk through a list.
    bool Abandonada() const;

    // For who calls servers, and who waits for them.
    static void AnotaSinLeer(unsigned short codigo);
    static void AnotaSinContestar();
    static void AnotaAbandono();

private:
    struct Notas
    {
        unsigned int sinLeer = 0, sinContestar = 0, abandonos = 0;
        unsigned short motivo = 0;
    };
    static Notas& En(int nivel);
    int m_nivel; ///< of the loop of events in which it was made
    Notas m_antes;
};

/// How many loops of events are at work one inside the other on this thread.
int NivelDeSucesos();

/// One more, while it stands, where events are handled and Qt counts no loop.
class EntreSucesos
{
public:
    EntreSucesos();
    ~EntreSucesos();
    EntreSucesos(const EntreSucesos&) = delete;
    EntreSucesos& operator=(const EntreSucesos&) = delete;
};

/// Lets events through in the midst of some work, as `QCoreApplication::processEvents` does.
void DejaPasarSucesos(QEventLoop::ProcessEventsFlags = QEventLoop::AllEvents);
