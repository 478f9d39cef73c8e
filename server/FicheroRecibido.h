#pragma once

#include "server/ZCPeticion.h"

#include <QTemporaryFile>

/// A file that came with a request. It lies in the data folder until somebody moves it or the request ends.
struct FicheroRecibido
{
    std::shared_ptr<QTemporaryFile> fichero;
    bool entero = false; ///< the disk has taken it

    /// Refuses the request without the whole file.
    QString GetPath() const
    {
        if (!entero)
            throw Rechazo{ErrorZatp::errorDiscoEscritura};
        return fichero->fileName();
    }
};
void LeeValor(ZCPeticion&, FicheroRecibido&);
