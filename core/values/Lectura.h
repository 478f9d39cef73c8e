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
/// Several may stand one inside the other: each knows at once what has failed since it was made. Another thread has its
/// own, and hands the answer over with its result.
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
    friend class EntreSucesos;
    struct Notas
    {
        unsigned int sinLeer = 0, sinContestar = 0, abandonos = 0;
        unsigned short motivo = 0;
    };
    static Notas& DelHilo();
    Notas m_antes;
};

/// Stands around whatever lets events through in the middle of some work. What fails meanwhile is other work, and is
/// told there: afterwards no `Lectura` from before knows of it. Not around what prepares a dialog, which is the same
/// work.
class EntreSucesos
{
public:
    EntreSucesos() = default;
    ~EntreSucesos();
    EntreSucesos(const EntreSucesos&) = delete;
    EntreSucesos& operator=(const EntreSucesos&) = delete;

private:
    const Lectura m_lectura;
};

/// Lets them through, as `QCoreApplication::processEvents` does.
void DejaPasarSucesos(QEventLoop::ProcessEventsFlags = QEventLoop::AllEvents);
