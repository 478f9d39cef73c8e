#pragma once

#include <QtGlobal>

#include <functional>

class QString;

/// Asked again and again while the thread of the user interface waits: for what, and for how many milliseconds already.
/// False gives the wait up, as a cancel by the user does. The program sets it, once, before it waits; without one the
/// wait goes on until its time is over.
using FuncionEspera = bool (*)(const QString& que, int ms);
void SetFuncionEspera(FuncionEspera);
/// The same for all other threads: whether what the thread does has been stopped. Set while the program starts.
using FuncionParada = bool (*)();
void SetFuncionParada(FuncionParada);

/// Whether who waits on this thread goes on: not when the thread or what it does has been told to end, and not when the
/// user, asked on the thread of the interface, gives up, of which a `Lectura` then knows. To be asked about every
/// `msPasoEspera`, and not for waits shorter than that.
bool SigueEsperando(const QString& que, int ms);
constexpr int msPasoEspera = 100;
/// In place of the time: what begins now has not been given up with what came before it.
constexpr int msDeNuevo = -1;

/// While it lives, the waits of this thread end after so many milliseconds in all, whatever the user says.
class PlazoDeEspera
{
public:
    explicit PlazoDeEspera(int ms);
    ~PlazoDeEspera();
    PlazoDeEspera(const PlazoDeEspera&) = delete;
    PlazoDeEspera& operator=(const PlazoDeEspera&) = delete;

private:
    const qint64 m_anterior;
};

/// Whether one lives on this thread.
bool HayPlazoDeEspera();

/// While it lives, nobody has ordered what this thread waits for: the program gives it up for the user when he wants to
/// go on, and `calla` says, if there is one, that nothing will come.
class EsperaDejable
{
public:
    explicit EsperaDejable(std::function<bool()> calla = {});
    ~EsperaDejable();
    EsperaDejable(const EsperaDejable&) = delete;
    EsperaDejable& operator=(const EsperaDejable&) = delete;

    static bool EnEsteHilo();
    /// Asked by who shows the wait, when the user wants to go on.
    static bool SeDeja();

private:
    const std::function<bool()> m_calla;
    EsperaDejable* const m_fuera;
};

/// What a handler lets through while it is at work reaches no window but those that show its progress, and those with
/// this property: people work in them meanwhile.
constexpr const char* propiedadSeAtiende = "seAtiendeDuranteTrabajo";

/// The window of a wait has this property. While it is up, only the wait lets events through: whoever else does would
/// take away what the user does there.
constexpr const char* propiedadEspera = "esVentanaDeEspera";

/// A dialog with this property asks for a text, and opens while somebody may be typing another one. It takes no keys
/// until he has seen it.
constexpr const char* propiedadIrrumpe = "irrumpeMientrasSeEscribe";
