#pragma once

#include <functional>
#include <vector>

class ZCFormula;
class ZCProcesador;

/// What a run has to tell its user while its own transaction is open. A box would keep colleagues from its records
/// until somebody closes it; so it waits until the run does something else or, when nothing follows, until its work is
/// stored. One lives with each attempt of a run. When that is undone, only its errors are told.
class MensajesAlFinal
{
public:
    /// `previa`: the attempt works in somebody else's transaction. `regla`: it may refuse what somebody has
    /// changed by hand, and what it says last is why.
    MensajesAlFinal(ZCProcesador& raiz, bool previa, bool regla);
    ~MensajesAlFinal();
    MensajesAlFinal(const MensajesAlFinal&) = delete;
    MensajesAlFinal& operator=(const MensajesAlFinal&) = delete;

    /// Now or later, on the thread of the run that says it.
    static void Di(ZCProcesador& raiz, const std::function<void()>& muestra, bool esError = false);
    /// The run that is at work goes on: first comes what it has said.
    static void Muestra();
    /// The same before a condition that may have another value when the user has read it.
    static void MuestraAntesDe(const ZCFormula& condicion);
    /// Behind the commit. False when there is nothing.
    bool MuestraSuyos();
    /// Behind what has undone it.
    void MuestraErrores();
    /// Of a rule, but for why it refuses: that is told with what has been refused.
    void MuestraDeRegla(bool rehusa);
    /// The same for the rule that is at work, and refuses at once.
    static void DiPorque();

private:
    struct Mensaje
    {
        std::function<void()> muestra;
        bool esError;
    };

    static bool Guarda(const ZCProcesador& raiz);
    static void Muestra(MensajesAlFinal* hasta);
    static void Muestra(ZCProcesador& raiz, const std::vector<Mensaje>&);

    ZCProcesador& m_raiz;
    const bool m_previa;
    const bool m_regla;
    const int m_nivel; ///< of the loop of events: who works in a dialog of the run reads at once what that says
    MensajesAlFinal* const m_fuera;
    std::vector<Mensaje> m_porDecir;
};
