#pragma once

#include "core/protocol/RemotoAdmin.h"

#include <QCoreApplication>

#include <functional>

/// Makes a server run the stored version of a solution, after somebody has read what that takes from its records. A
/// server that does not tell installs it as it always did.
class InstalacionConsultada
{
    Q_DECLARE_TR_FUNCTIONS(InstalacionConsultada)
public:
    InstalacionConsultada(const QString& servidor, const QString& enganche, const QString& solucion)
        : m_servidor(servidor), m_enganche(enganche), m_solucion(solucion)
    {
    }

    /// Asked before any record changes, when something goes or may have been renamed: which guesses are right, and
    /// whether the server keeps what goes. False ends the installation. Without it no guess counts, fields get back
    /// what people had written before they were computed, and all is kept.
    std::function<bool(CambiosInstalacion& cambios, bool& conserva)> m_pregunta;
    /// Asked when somebody works with what changes; an older server does not tell who. True tries again.
    std::function<bool(const QList<ZCEngancheInfo>& trabajan)> m_espera;
    LlamadaZatp::Progreso m_progreso;

    /// A code of the protocol; 2 when somebody has said no.
    unsigned short Instala();

    // After it
    /// Somebody has said no.
    bool SeHaRenunciado() const { return m_renunciado; }
    /// It has ended before the server was told to install anything.
    bool EstaComoEstaba() const { return !m_pedida; }
    /// Why the server cannot, where it tells more than a code; else empty.
    const QString& GetMotivo() const { return m_motivo; }
    /// What has gone from the records, or changed without a question, a line for each.
    const QStringList& GetQuitado() const { return m_quitado; }
    /// Guesses that were right, each with the mark by which the next server need not ask.
    const CambiosInstalacion& GetRenombrados() const { return m_renombrados; }
    const QList<ZCInstanciaDatos>& GetDatos() const { return m_respuesta.datos; }
    const QList<ZCInstanciaApp>& GetApps() const { return m_respuesta.apps; }

private:
    bool Reintenta();

    const QString m_servidor, m_enganche, m_solucion;
    RespuestaInstalacion m_respuesta;
    bool m_renunciado = false;
    bool m_pedida = false;
    QString m_motivo;
    QStringList m_quitado;
    CambiosInstalacion m_renombrados;
};
