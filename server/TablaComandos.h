#pragma once

#include "server/ZCPeticion.h"

/// A row of the table of commands.
struct ComandoServidor
{
    enum ENecesita {
        Nada = 0,                 ///< checks user and digest itself
        Sesion = ZCSesion::Todas, ///< any session
        Run = ZCSesion::Run,
        Desarrollo = ZCSesion::Desarrollo,
        Disco = ZCSesion::Disco,
        Administrador = 0x100 | Sesion, ///< any session of an administrator
        Datos = 0x200 | Run             ///< a session with a data instance, whose boxes stay as they are meanwhile
    };

    /// How many bytes its values may have, but for files.
    enum EMaximo : qint64 {
        Breve = 1 << 20,    ///< names, keys, settings
        Mediano = 16 << 20, ///< with pictures, or many of them
        Largo = 256 << 20   ///< records with their documents, lists of records, boxes
    };

    int grupo;
    int comando;
    int necesita;
    /// Reads the values, calls `autoriza`, which may refuse, and runs the command.
    void (*atiende)(ZCPeticion&, const std::function<void()>& autoriza);
    EMaximo maximo = Breve;
    /// Refuses who lacks a right that the request line tells: before his values are received, and again behind them.
    void (*exige)(ZCPeticion&) = nullptr;
    /// It looks for a list: of these a login has only a few in hand at a time.
    bool busca = false;
};

/// Null for a command that the server does not know.
const ComandoServidor* GetComandoServidor(int grupo, int comando);

/// Makes a row's function from one that has the values of the request as its parameters.
template<auto F>
struct Atiende;
template<class... V, void (*F)(ZCPeticion&, V...)>
struct Atiende<F>
{
    static void Llama(ZCPeticion& peticion, const std::function<void()>& autoriza)
    {
        std::tuple<std::decay_t<V>...> valores;
        std::apply([&](auto&... v) { (LeeValor(peticion, v), ...); }, valores);
        autoriza();
        std::apply([&](auto&... v) { F(peticion, v...); }, valores);
    }
};
