/*
 * Reads, writes and removes single QSettings values, addressed by organization, program and key in
 * parameters 1 to 3. ConAjustes collects the three names, then LeeAjuste or CambiaAjuste opens the
 * store and asks PuedeSalir about its file. Only after that does the small function of each
 * instruction run, with parameter 4 as the value read or written.
 */
#include "core/process/Ejecutores.h"

#include <QSettings>

// Small values that a solution keeps between its runs, in the settings of the user on this computer.

namespace {

/// Opens the store and hands it over with the key. Nothing happens when one of the three names is empty.
template<class F>
void ConAjustes(ZCPaso& paso, F haz)
{
    QString nombres[3];
    for (int n = 0; n < 3; ++n) {
        nombres[n] = paso.valor(n + 1).GetTexto();
        if (nombres[n].isEmpty())
            return;
    }
    haz(nombres[0], nombres[1], nombres[2]);
}

template<class F>
void LeeAjuste(ZCPaso& paso, F convierte)
{
    ConAjustes(paso, [&](const QString& organizacion, const QString& programa, const QString& clave) {
        const QSettings ajustes(organizacion, programa);
        // When the run may not use the file, parameter 4 is not written and keeps its earlier
        // value.
        if (paso.procesador.PuedeSalir(ajustes.fileName()))
            paso.escribe(4, convierte(ajustes.value(clave)));
    });
}

template<class F>
void CambiaAjuste(ZCPaso& paso, F cambia)
{
    ConAjustes(paso, [&](const QString& organizacion, const QString& programa, const QString& clave) {
        // Changes reach the permanent store at the latest when this object is destroyed, at the
        // end of the lambda.
        QSettings ajustes(organizacion, programa);
        if (paso.procesador.PuedeSalir(ajustes.fileName()))
            cambia(ajustes, clave);
    });
}

void SettingsDeleteKey(ZCPaso& paso)
{
    // QSettings also removes what lies below the key: "red" takes "red/puerto" with it.
    CambiaAjuste(paso, [](QSettings& ajustes, const QString& clave) { ajustes.remove(clave); });
}

void SettingsGetInt(ZCPaso& paso)
{
    // A missing key or text that is no number gives 0, while a stored "12" gives 12.
    LeeAjuste(paso, [](const QVariant& valor) { return valor.toInt(); });
}

void SettingsGetString(ZCPaso& paso)
{
    LeeAjuste(paso, [](const QVariant& valor) { return valor.toString(); });
}

void SettingsSetInt(ZCPaso& paso)
{
    // Parameter 4 is worked out only here, after the names and the file have been accepted.
    CambiaAjuste(paso, [&](QSettings& ajustes, const QString& clave) { ajustes.setValue(clave, paso.entero(4)); });
}

void SettingsSetString(ZCPaso& paso)
{
    CambiaAjuste(paso,
                 [&](QSettings& ajustes, const QString& clave) { ajustes.setValue(clave, paso.valor(4).GetTexto()); });
}

} // namespace

QVector<FilaEjecutor> EjecutoresConfiguracion()
{
    return {{ejBasico, ciSettingsDeleteKey, SettingsDeleteKey, true},
            {ejBasico, ciSettingsGetInt, SettingsGetInt, true},
            {ejBasico, ciSettingsGetString, SettingsGetString, true},
            {ejBasico, ciSettingsSetInt, SettingsSetInt, true},
            {ejBasico, ciSettingsSetString, SettingsSetString, true}};
}
