#pragma once

#include "core/values/ErroresZatp.h"

#include <QString>

/// Why a rule of the solution has refused a change. A change may set off others, and the rule of any of them may be the
/// one that says no: people search their own record for it unless the other one is named.
struct MotivoDeRegla
{
    int nivel = 0;   ///< of the refused change, 1 for one that no other has set off; 0 when there is none
    QString ficha{}; ///< its record, as people call it
    QString dicho{}; ///< what the rule has told; empty when it says nothing
    quint16 error = ErrorZatp::errorFichaRechazadoPorTrigger;

    /// Lives as long as a change of a record.
    class Cambio
    {
    public:
        Cambio();
        ~Cambio();
        Cambio(const Cambio&) = delete;
        Cambio& operator=(const Cambio&) = delete;
    };
    /// The change under way is refused. With `errorProceso` a rule has failed on the server.
    static void Niega(const QString& ficha, const QString& dicho,
                      quint16 error = ErrorZatp::errorFichaRechazadoPorTrigger);
    /// The same, because of another one inside of it.
    static void NiegaPor(const MotivoDeRegla& motivo);

    /// With the one refused last goes the transaction, and so whatever has set it off.
    static void Deshace();

    /// For another one inside of it, which something else than a rule refuses.
    static MotivoDeRegla DeOtra(const QString& ficha, const QString& porque);

    /// Of the last refusal on this thread.
    static MotivoDeRegla GetUltimo();
    /// The same for who has wanted that change, or another one; empty when nobody has said anything.
    static QString GetFraseUltimo();
};

/// Hears what its thread tells people while it lives. Inside of another one it hears alone.
class OyenteDeMensajes
{
public:
    OyenteDeMensajes();
    ~OyenteDeMensajes();
    OyenteDeMensajes(const OyenteDeMensajes&) = delete;
    OyenteDeMensajes& operator=(const OyenteDeMensajes&) = delete;

    const QString& GetUltimo() const { return m_ultimo; }

    /// For who passes messages on. False when nobody else is to have it.
    static bool Oye(const QString& mensaje);

    /// While it lives, what its thread tells is for the listener alone: a rule that refuses, and whoever is refused
    /// tells why.
    class Solo
    {
    public:
        explicit Solo(bool activo);
        ~Solo();
        Solo(const Solo&) = delete;
        Solo& operator=(const Solo&) = delete;

    private:
        const bool m_antes;
    };

private:
    OyenteDeMensajes* const m_fuera;
    QString m_ultimo;
};
