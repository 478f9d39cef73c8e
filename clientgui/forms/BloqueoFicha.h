#pragma once

#include "core/values/Fallo.h"

#include <QCoreApplication>
#include <QList>

#include <memory>

class TransaccionVista;
class ZCFicha;
class ZCPVControl;

/// Keeps the record of a form from everybody else, in a transaction in which the form then works. The records that
/// extend it are kept, too, unless somebody else has them.
class BloqueoFicha
{
    Q_DECLARE_TR_FUNCTIONS(ZCPVControlFormulario)
public:
    explicit BloqueoFicha(ZCPVControl& formulario);
    ~BloqueoFicha();

    /// Where the form object asks for it, or the form works in a transaction, locks the records and reads them anew;
    /// what was typed stays. False when it could not, which has been told.
    bool Toma(ZCFicha&, QList<ZCFicha*> extensiones = {});
    /// The same after a commit, in the transaction to which the locks have gone over, if there is one.
    bool Sigue(ZCFicha&, QList<ZCFicha*> extensiones);
    /// The server was away: who shows the record has to try again.
    bool EstaPendiente() const { return m_pendiente; }
    /// Reads one of them anew.
    bool Relee(ZCFicha&);
    /// Whether no server has been asked for anything since they were read.
    bool EsReciente() const;
    /// Commits what was written in its transaction, and ends it.
    void Suelta();
    /// Ends it. What has not been committed is undone.
    void Termina();

    /// Its transaction, while there is one.
    explicit operator bool() const { return bool(m_transaccion); }
    TransaccionVista* operator->() const { return m_transaccion.get(); }
    TransaccionVista& operator*() const { return *m_transaccion; }

private:
    bool HaceFalta() const;
    bool Bloquea(ZCFicha&, QList<ZCFicha*> extensiones, QString& motivo);

    ZCPVControl& m_formulario;
    std::unique_ptr<TransaccionVista> m_transaccion;
    Fallo m_fallo; ///< why the last one could not be read
    bool m_pendiente = false;
    unsigned int m_leidaTras = 0; ///< calls to servers
};
