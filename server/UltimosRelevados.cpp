/*
 * Gives a starting value to fields that are new in the next version and that records write into
 * their masters. The constructor compares both versions and keeps, by table id, the names of the
 * fields that nothing else fills. Pon works later on the loaded next version: it finds the
 * summands that write those fields, drops the fields without a clear last writer, and takes the
 * tables in order of dependence to store what AportesDeRegistros computes. Just ids and names pass
 * between the two steps, so no pointer into a loaded map has to outlive it.
 */
#include "server/UltimosRelevados.h"

#include "core/formula/ResultadoFormula.h"
#include "core/records/AportesPorClave.h"
#include "core/store/ZCMapEstibador.h"
#include "server/AportesDeRegistros.h"
#include "server/CalculadosRelevados.h"
#include "server/ZCAccesoDatos.h"
#include "server/ZCServerTabla.h"
#include "server/ZCServidor.h"

#include <algorithm>

/// No record of the table has had it.
static bool EsNuevo(const ZCRelevo::Tabla& tabla, const QString& campo)
{
    return !tabla.conservados.values().contains(campo) &&
           std::none_of(tabla.disenoAhora.cbegin(), tabla.disenoAhora.cend(),
                        [&campo](const CampoGuardado& guardado) { return guardado.nombre == campo; });
}

UltimosRelevados::UltimosRelevados(const ZCRelevo& relevo, const VersionSiguiente& version,
                                   const CalculadosRelevados& calculados)
{
    for (const ZCRelevo::Tabla& tabla : relevo.GetTablas())
        for (const Sumando& suyo :
             tabla.nueva ? version.GetSumandos(tabla.nueva, actValorAbsoluto) : QVector<Sumando>()) {
            const ZCRelevo::Tabla* maestra = relevo.GetTabla(suyo.total->GetObjetoPadre());
            const QString campo = suyo.total->GetIdentificador().GetTexto();
            // A field listed in estrenan or with an origin among the calculated ones has content
            // from elsewhere, which Pon would overwrite.
            if (maestra && EsNuevo(*maestra, campo) && !maestra->estrenan.contains(campo) &&
                calculados.GetOrigen(maestra->id, campo).isEmpty())
                m_campos[maestra->id].insert(campo);
        }
}

QSet<const ZCMapObjeto*> UltimosRelevados::Pon(ZCAccesoDatos& acceso) const
{
    const ZCInstancias& instancias = acceso.GetServidor().instancias;
    QVector<QVector<Sumando>> porTabla;
    QSet<const ZCMapObjeto*> campos, sinUltimo;
    QHash<const ZCMapObjeto*, const ZCMapObjeto*> losPone; // by field: the table
    QList<const ZCMapObjeto*> tablas;
    for (const ZCMapCaja* caja : m_campos.isEmpty() ? QList<ZCMapCaja*>() : GetEstibador()->GetCajasDatos())
        caja->GetObjetos(moTabla, tablas);
    for (const ZCMapObjeto* tabla : qAsConst(tablas)) {
        QVector<Sumando> suyos;
        for (const Sumando& suyo : GetSumandos(tabla, {}, actValorAbsoluto)) {
            const ZCMapObjeto* maestra = suyo.total->GetObjetoPadre();
            const TablaGuardada* guardada = instancias.GetTabla(maestra);
            if (!guardada || !m_campos.value(guardada->id).contains(suyo.total->GetIdentificador().GetTexto()) ||
                EsTotal(maestra, suyo.total->GetIdentificador()))
                continue;
            suyos.append(suyo);
            // Numbers of two tables do not tell who came last, nor does the clock what it said then.
            const ZCFormula& valor = GetFormulaValorComponenteActualizacion(suyo.componente);
            // The default is the table itself, so the first table passes. If table A sets the
            // field and then table B, the lookup at B gives A and the field is struck out.
            if (losPone.value(suyo.total, tabla) != tabla ||
                BuscaLecturaAjena(tabla, valor.GetCompilada(), LecturaAjena::reloj).clase)
                sinUltimo.insert(suyo.total);
            losPone.insert(suyo.total, tabla);
        }
        if (!suyos.isEmpty())
            porTabla.append(suyos);
    }
    // Done after the full pass, because a second table is found when the summands of the first are
    // already in porTabla.
    for (QVector<Sumando>& suyos : porTabla)
        suyos.erase(std::remove_if(suyos.begin(), suyos.end(),
                                   [&](const Sumando& suyo) { return sinUltimo.contains(suyo.total); }),
                    suyos.end());
    while (!porTabla.isEmpty()) {
        // Whoever says what others set in him comes behind them.
        QSet<const ZCMapObjeto*> faltan;
        for (const QVector<Sumando>& suyos : qAsConst(porTabla))
            for (const Sumando& suyo : suyos)
                faltan.insert(suyo.total);
        const auto espera = [&faltan](const QVector<Sumando>& suyos) {
            return std::any_of(suyos.cbegin(), suyos.cend(),
                               [&faltan](const Sumando& suyo) { return LeeAlguno(suyo, faltan); });
        };
        // If A reads a field that B sets, A waits and B is taken; in the next round that field is
        // gone from faltan and A can go. When all of them wait, as in a circle, the first in the
        // list is taken, so each round shortens porTabla and the loop ends.
        const auto primera = std::find_if_not(porTabla.cbegin(), porTabla.cend(), espera);
        const QVector<Sumando> suyos =
            porTabla.takeAt(primera == porTabla.cend() ? 0 : int(primera - porTabla.cbegin()));
        AportesDeRegistros aportes(acceso, suyos);
        aportes.SumaTodos();
        for (const Sumando& suyo : suyos) {
            const QHash<zdir, ZCDato> puestos = aportes.GetPuestos(suyo.total);
            ZCRegistro maestro(suyo.total->GetObjetoPadre());
            const int i = maestro.GetDiseno().PosicionCampo(suyo.total->GetIdentificador());
            for (auto puesto = puestos.cbegin(); puesto != puestos.cend(); ++puesto) {
                // The record is read again for each value, so that a field stored in the same
                // master earlier in this loop is kept.
                acceso.Tabla(maestro.GetTabla()).LeeAlmacenado(puesto.key(), maestro);
                maestro.SetCampo(i, *puesto);
                acceso.Tabla(maestro.GetTabla()).GuardaSinReglas(maestro);
                campos.insert(suyo.total);
            }
        }
    }
    return campos;
}
