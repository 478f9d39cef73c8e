/*
 * Installs a solution in rounds with the server: the first only asks what would change, the later
 * ones send back the changes that were read and ask for the installation itself. After each answer
 * the loop ends, waits for whoever is working, or settles which changes are accepted before it
 * goes round again. m_respuesta holds the latest answer, from which Reintenta takes the names and
 * the getters the instances.
 */
#include "core/store/InstalacionConsultada.h"

unsigned short InstalacionConsultada::Instala()
{
    CambiosInstalacion leidos;
    bool conserva = true;
    m_renunciado = m_pedida = false;
    m_motivo.clear();
    m_quitado.clear();
    for (bool instala = false;;) {
        m_respuesta = {};
        m_pedida = instala;
        const unsigned short error = RemotoAdminPreparaInstalacion(m_servidor, m_enganche, m_solucion, instala,
                                                                   conserva, leidos, m_progreso, m_respuesta);
        // A server that rejects the first round's command gets the plain installation command
        // instead, with no question about changes. Only the error for people still working is
        // tried again; any other result, OK included, is final.
        if (!instala && (error == ErrorZatp::errorComando || error == ErrorZatp::errorComandoDesconocido)) {
            m_pedida = true;
            for (;;) {
                LlamadaZatp llamada(LlamadaZatp::UnaVez, GrupoAdmin, ComAdmin::InstalarSolucion, m_servidor, m_enganche,
                                    {m_solucion.toLatin1()});
                const unsigned short suyo = llamada.Pide({}, RecibeValores(m_respuesta.datos, m_respuesta.apps));
                if (suyo != ErrorZatp::errorInstanciaConEnganches || !Reintenta())
                    return suyo;
            }
        }
        if (error != ErrorZatp::OK || m_respuesta.instalada)
            return error;
        for (const ZCCambioInstalacion& cambio : qAsConst(m_respuesta.cambios))
            if (cambio.Impide())
                m_motivo += (m_motivo.isEmpty() ? QString() : QStringLiteral("\n")) + cambio.GetTexto();
        if (!m_motivo.isEmpty())
            return ErrorZatp::errorOperacion;
        // Nobody is asked to leave for what may not be wanted. Who was in the way may just have gone.
        const bool porLeer = !instala && !m_respuesta.cambios.isEmpty();
        // From the second round on, an answer with neither changes nor an installation counts as
        // somebody in the way, even when it names nobody. The retry keeps instala and leidos.
        if (!porLeer && (!m_respuesta.trabajan.isEmpty() || (instala && m_respuesta.cambios.isEmpty()))) {
            if (!Reintenta())
                return ErrorZatp::errorInstanciaConEnganches;
            continue;
        }
        leidos = m_respuesta.cambios;
        if (!m_pregunta)
            for (ZCCambioInstalacion& cambio : leidos)
                cambio.aceptado = cambio.EsSuyo();
        else if (!leidos.isEmpty() && !m_pregunta(leidos, conserva)) {
            m_renunciado = true;
            return ErrorZatp::errorCierreComando;
        }
        // An installing round may bring changes again, and then the lists must tell of the latest
        // answers alone.
        m_quitado.clear();
        m_renombrados.clear();
        for (const ZCCambioInstalacion& cambio : qAsConst(leidos))
            if (!cambio.aceptado)
                m_quitado.append(cambio.GetPerdida().GetTexto());
            else if (!m_pregunta)
                m_quitado.append(cambio.GetTexto());
            else if (!cambio.marca.isEmpty())
                m_renombrados.append(cambio);
        instala = true;
    }
}

bool InstalacionConsultada::Reintenta()
{
    if (m_espera) {
        m_renunciado = !m_espera(m_respuesta.trabajan);
        return !m_renunciado;
    }
    // When the server names nobody the reason stays empty, and the caller has just the code.
    if (!m_respuesta.trabajan.isEmpty())
        m_motivo = tr("Hay que esperar a que terminen:");
    for (const ZCEngancheInfo& quien : qAsConst(m_respuesta.trabajan))
        m_motivo += QStringLiteral("\n  ") + quien.GetQuienTrabaja().join(QStringLiteral(", "));
    return false;
}
