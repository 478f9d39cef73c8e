#pragma once

#include "devgui/shell/ZCApplicationMap.h"

#include "core/store/ZCInstanciaApp.h"

/// The application object of the end-user client. Only a program that has it compares its version with the server's.
class ZCClientApplication : public ZCApplicationMap
{
    Q_OBJECT
public:
    ZCClientApplication();

    /// A session with a server, and the application to work with.
    struct Entrada
    {
        QString servidor, usuario, enganche;
        ZCInstanciaApp aplicacion;
    };
    /// By the address on the command line, or by the login dialog. Of several applications the user chooses one. False
    /// when there is nothing to work with; the user knows why.
    bool Entra(Entrada& entrada);
    /// Keeps the server for the next login.
    void Recuerda(const Entrada& entrada);

private:
    bool EligeAplicacion(const QList<ZCInstanciaApp>&, Entrada&) const;
};
