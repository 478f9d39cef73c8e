#pragma once

#include <QString>

#include <exception>
#include <functional>

class QObject;
class ZCDato;
class ZCFicha;
class ZCMapObjeto;

// Pages in QML use the objects that scripts see. They call them without a script engine, and would delete what they
// are given unless they are told that it belongs to somebody.

/// Set by who shows such pages, before the first object is made.
extern void (*ConservaParaQml)(QObject*);
/// Each object that C++ owns says so when it is made.
inline void EsDeCpp(QObject* objeto)
{
    if (ConservaParaQml)
        ConservaParaQml(objeto);
}

/// While it lives, nothing that the objects of a run throw reaches QML: it goes to `alFallar`, which finds it as in a
/// handler, and the caller gets the neutral value. The run is known by where it keeps its exceptions.
///
/// What pages write into records has been typed there: `revisa` says why a field cannot hold it, and makes it what the
/// field has for it; an empty text when it can. `alOperar` hears what has become of each record that pages lock or
/// write, as they themselves learn no more than that it was refused.
class LlamadasDeQml
{
public:
    using Revisa = std::function<QString(const ZCMapObjeto* campo, ZCDato& valor)>;
    static constexpr unsigned int deOtra = ~0u;
    struct Operacion
    {
        ZCFicha& ficha;
        unsigned int dir;     ///< of the record before; `deOtra` when one that belongs to it was to be locked
        unsigned short error; ///< a code of the protocol; 0 when it is stored
    };
    using AlOperar = std::function<void(const Operacion&)>;

    LlamadasDeQml(const std::exception_ptr& delRun, std::function<void()> alFallar, Revisa revisa, AlOperar alOperar);
    /// The same for another run, whose objects the same page has.
    LlamadasDeQml(const std::exception_ptr& delRun, const std::exception_ptr& deLaPagina);
    LlamadasDeQml(const LlamadasDeQml&) = delete;
    LlamadasDeQml& operator=(const LlamadasDeQml&) = delete;
    ~LlamadasDeQml();

    /// Within a handler: false when the exception has to go on.
    static bool Recoge(const std::exception_ptr& delRun);
    /// Empty for a run that shows no page, too.
    static QString MotivoDe(const std::exception_ptr& delRun, const ZCMapObjeto* campo, ZCDato& valor);
    static void Anota(const std::exception_ptr& delRun, const Operacion&);

private:
    const std::exception_ptr* const m_delRun;
};
