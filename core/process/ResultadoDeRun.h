#pragma once

#include "core/values/Fallo.h"
#include "core/values/ZCDato.h"

class ZCMapObjeto;

/// What a run comes to. Another run that takes place in the midst of it, on the same processor, puts it aside whole.
struct ResultadoDeRun
{
    bool m_bRetorno = true;
    ZCDato m_datoRetorno{QString()};
    /// What has ended the run in the middle of its work; empty when it has come to its end. Its code is the server's,
    /// when it was that of a transaction.
    Fallo m_fallo;
    /// Why a script has broken off, and where: this run's, which then has undone its own transaction, or one of those
    /// that it has called.
    QString m_errorScript;
    /// What it could not do, and what an import has lost. It has been told, on a server in the log alone.
    QString m_perdidas;
    bool m_haImportado = false; ///< and has lost something by that
    bool m_haSaltado = false;   ///< the server has left out lines

    /// Something has been stored for good, or may have been: it is not tried again.
    bool m_bTransaccionFinalizada = false;
    /// It certainly has.
    bool m_haGuardado = false;
    int m_nOperacionesTransaccion = 0;
    /// The run has shown a dialog.
    bool m_haPreguntado = false;
    /// It has taken the records as they are now.
    bool m_refrescado = false;
    /// The report that somebody did not want to print when the run asked. Whoever goes through many records is not
    /// asked once more for each of them.
    const ZCMapObjeto* m_informeRenunciado = nullptr;
    int m_impresos = 0; ///< reports that it has sent to printers

    /// What another run hands on to this one, in whose midst it has taken place. `llamado`: this one has waited for it.
    void Recoge(const ResultadoDeRun& otro, bool llamado)
    {
        m_bTransaccionFinalizada |= otro.m_bTransaccionFinalizada;
        m_haGuardado |= otro.m_haGuardado;
        m_nOperacionesTransaccion += otro.m_nOperacionesTransaccion;
        m_haPreguntado |= otro.m_haPreguntado;
        if (llamado && m_errorScript.isEmpty())
            m_errorScript = otro.m_errorScript;
    }
};
