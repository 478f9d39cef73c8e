#pragma once

#include "bench/Banco.h"
#include "tests/clientgui/ClienteRibera.h"

/// The `main` of benchmarks of a client that works with the sample solution, on a server of its own. `mide` makes what
/// they need besides, and runs them.
inline int EjecutaBancos(int argc, char** argv, const std::function<void(ClienteRibera&, ClienteRun&)>& mide)
{
    try {
        return EjecutaBancos(argc, argv, [&mide] {
            ClienteRibera ribera;
            QString motivo;
            const std::unique_ptr<ClienteRun> cliente = ribera.Entra(&motivo);
            if (!cliente)
                throw Aviso{motivo};
            mide(ribera, *cliente);
        });
    } catch (const Aviso& aviso) {
        QTextStream(stderr) << aviso.texto << '\n';
        return 1;
    }
}
