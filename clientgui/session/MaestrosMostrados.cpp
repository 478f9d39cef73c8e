/*
 * Remembers which stored records were behind the new or changed links of a record, by field
 * position and record number, and later points the links to what those records are now. Because
 * Enlaza reads them by number, it finds a master whose code has changed. The record given to it
 * must have the same table design as the one given to the constructor, since the positions are
 * used again.
 */
#include "clientgui/session/MaestrosMostrados.h"

#include "clientgui/session/FichasRepetidas.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/values/Lectura.h"

MaestrosMostrados::MaestrosMostrados(ZCFicha& ficha)
{
    const ZCRegistro& registro = *ficha.GetRegistro();
    const ZCDisenoTabla::Puntero diseno = registro.GetPunteroDiseno();
    for (int i = 0; i < diseno->NumeroCampos(); ++i) {
        const ZCDisenoTabla::Campo& campo = diseno->GetCampo(i);
        // A new record, with number 0, has all its filled links looked at, a stored one only those
        // that were changed.
        if (campo.enlace != cpMaestro || registro.IsEmpty(i) || (registro.GetDir() && !registro.HaCambiado(i)))
            continue;
        ZCFicha* maestro = ficha.GetFichaMaestro(campo.id);
        const zdir n = maestro && maestro->GetRegistro() ? maestro->GetRegistro()->GetDir() : 0;
        if (n && ficha.EsFichaMaestroDelCampo(i, maestro))
            m_maestros.append({i, n});
    }
}

QList<ZCIdentificadorPrimario> MaestrosMostrados::Enlaza(ZCFicha& ficha, const FichasRepetidas* repetidas)
{
    QList<ZCIdentificadorPrimario> faltan;
    const auto* suya = qobject_cast<ZCClientFicha*>(&ficha);
    if (!suya || !suya->GetSucursal())
        return faltan;
    const ZCDisenoTabla::Puntero diseno = ficha.GetRegistro()->GetPunteroDiseno();
    for (Maestro& mostrado : m_maestros) {
        const ZCDisenoTabla::Campo& campo = diseno->GetCampo(mostrado.campo);
        ZCMainSucursalRun* sucursal = suya->GetSucursal();
        ZCClientFicha maestro(sucursal, campo.tablaEnlazada);
        // The new number is kept, so that a later call starts from it.
        if (repetidas)
            mostrado.n = repetidas->Ahora(maestro.GetTabla(), mostrado.n);
        // A master counts as gone only if the reading was complete. If it was not, nobody knows,
        // and the link stays as it is without being answered.
        const Lectura lectura;
        if (!maestro.Leer(mostrado.n)) {
            if (lectura.Completa())
                faltan.append(campo.id);
        } else if (!ficha.EsFichaMaestroDelCampo(mostrado.campo, &maestro)) {
            ficha.SetPropagaCambios(false); // all else is as it was typed
            ficha.SetMaestro(mostrado.campo, &maestro);
            ficha.SetPropagaCambios(true);
        }
    }
    return faltan;
}
