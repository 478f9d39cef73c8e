/*
 * Lets a callback write settings and keeps the way back: the key is copied before and after the
 * change, and both copies go into a step handed to `VariablesDeRun::Anota`, which restores the
 * first only while the second still matches.
 */
#include "core/process/AjustesDeRun.h"

#include "core/process/VariablesDeRun.h"
#include "core/process/ZCDatosProceso.h"
#include "core/process/ZCProcesador.h"

#include <QSettings>

/// What a key holds, and what is below it: both go when it is removed.
static QVariantMap ClaveEntera(QSettings& ajustes, const QString& clave)
{
    QVariantMap todo;
    if (ajustes.contains(clave))
        todo[clave] = ajustes.value(clave);
    ajustes.beginGroup(clave);
    // `allKeys` gives names relative to the group, at any depth, so the key is put before them
    // again: below `a`, `b/c` becomes `a/b/c`.
    for (const QString& otra : ajustes.allKeys())
        todo[clave + QLatin1Char('/') + otra] = ajustes.value(otra);
    ajustes.endGroup();
    return todo;
}

/// Between two transactions: what it keeps there is how far it has come.
static bool HaGuardadoElRun()
{
    const ZCProcesador* const run = GetRunDelHilo();
    const ZCProcesador* const raiz = run ? run->GetProcesadorPrincipal() : nullptr;
    return raiz && !raiz->m_nTransaccion && raiz->m_bTransaccionFinalizada;
}

void AjustesDeRun::Cambia(QSettings& ajustes, const QString& clave, const std::function<void()>& cambia)
{
    const QVariantMap antes = ClaveEntera(ajustes, clave);
    cambia();
    if (HaGuardadoElRun())
        return;
    VariablesDeRun::Anota([organizacion = ajustes.organizationName(), programa = ajustes.applicationName(), clave,
                           antes, puesto = ClaveEntera(ajustes, clave), hechos = VariablesDeRun::HechosAlComienzo()] {
        // Opened anew by its names, as the caller's object may be gone by then.
        QSettings suyos(organizacion, programa);
        if (ZCProcesador::GetHechos() != hechos || ClaveEntera(suyos, clave) != puesto)
            return;
        // Removed first, or keys that the change has added would stay: after a=1 became a=2 and
        // a/b=3, only a=1 is left.
        suyos.remove(clave);
        for (auto uno = antes.begin(); uno != antes.end(); ++uno)
            suyos.setValue(uno.key(), uno.value());
    });
}
