/*
 * Keeps, for each new record that was written again, how it was sent, how it was stored before and
 * how it is now, and brings other holders of it up to date. Actualiza finds the present number
 * through Ahora, merges the stored record into the one in hand and then lets Enlaza move the links
 * to the new codes. EnlazaEnMemoria does the same linking for detail records whose table lives in
 * memory, and writes them back. Numbers and links are translated by the list that Anade fills, so
 * Anade has to come first.
 */
#include "clientgui/session/FichasRepetidas.h"

#include "clientgui/session/MotivoRechazo.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Historico.h"
#include "core/kinds/Tabla.h"
#include "core/model/ZCMapObjeto.h"
#include "core/records/Mezcla.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"

#include <algorithm>

/// But for values that both have written alike.
static bool Chocan(const ZCRegistro& registro, const ZCRegistro& almacenado)
{
    // CamposQueChocan gives the candidates. The raw bytes of each are then compared, so a field in
    // which both buffers hold the same value does not count.
    const QVector<int> campos = CamposQueChocan(registro, almacenado);
    return std::any_of(campos.cbegin(), campos.cend(), [&](int i) {
        const ZCDisenoTabla::Campo& campo = registro.GetDiseno().GetCampo(i);
        return registro.GetBuffer().mid(campo.posicion, campo.longitud) !=
               almacenado.GetBuffer().mid(campo.posicion, campo.longitud);
    });
}

void FichasRepetidas::Anade(const ZCRegistro& enviada, const ZCRegistro& antes, const ZCRegistro& ahora, ZCFicha* ficha)
{
    m_nuevas.push_back({enviada, antes, ahora, ficha});
}

zdir FichasRepetidas::Ahora(const ZCMapObjeto* tabla, zdir n) const
{
    // A number is matched together with its table, since two tables may use the same one. If a
    // record went from 7 to 12, asking for 7 gives 12 and asking for 9 gives 9. Zero, which is no
    // stored record, stays zero.
    for (const Nueva& nueva : m_nuevas)
        if (n && nueva.antes.GetDir() == n && nueva.antes.GetTabla() == tabla)
            return nueva.ahora.GetDir();
    return n;
}

void FichasRepetidas::Enlaza(ZCFicha& ficha) const
{
    auto* suya = qobject_cast<ZCClientFicha*>(&ficha);
    for (int i = 0; suya && suya->GetSucursal() && i < ficha.GetRegistro()->GetDiseno().NumeroCampos(); ++i) {
        const ZCDisenoTabla::Campo& campo = ficha.GetRegistro()->GetDiseno().GetCampo(i);
        for (const Nueva& nueva : m_nuevas) {
            if (campo.enlace != cpMaestro || campo.tablaEnlazada != nueva.antes.GetTabla()->GetFullID())
                continue;
            ZCMainSucursalRun* sucursal = suya->GetSucursal();
            // A scratch master first takes the earlier state, to ask whether the link still points
            // to it. Only then does it take the present state and become the master of the field.
            ZCClientFicha maestro(sucursal, campo.tablaEnlazada);
            *maestro.GetRegistro() = nueva.antes;
            if (!ficha.EsFichaMaestroDelCampo(i, &maestro))
                continue;
            *maestro.GetRegistro() = nueva.ahora;
            // What was computed from the link has not changed with its code.
            ficha.SetPropagaCambios(false);
            ficha.SetMaestro(i, &maestro);
            ficha.SetPropagaCambios(true);
            // Going on could move the link twice. If one new record went from code 5 to 6 and
            // another from 6 to 7, a link to 5 must end at 6.
            break;
        }
    }
}

void FichasRepetidas::EnlazaEnMemoria(ZCMainSucursalRun& sucursal, unsigned int trn) const
{
    for (const Nueva& nueva : m_nuevas) {
        QList<const ZCMapObjeto*> plurales;
        nueva.antes.GetTabla()->GetObjetos(moHistorico, plurales);
        for (const ZCMapObjeto* plural : qAsConst(plurales)) {
            const ZCMapObjeto* detalles = GetEstibador()->GetObjeto(moTabla, GetIDTablaHistorico(plural));
            if (!detalles || GetResidenciaTabla(detalles) != rtMemoria)
                continue;
            ZCClientFicha maestro(&sucursal, nueva.antes.GetTabla()->GetFullID());
            if (!maestro.GetRegistro())
                continue;
            *maestro.GetRegistro() = nueva.antes;
            // The details are looked for with the earlier state of the master, because their links
            // still hold its old code. Enlaza moves them afterwards, and before Modificar, so that
            // what is written has the new one.
            ZCTabladir lista;
            const std::unique_ptr<ZCFicha> detalle(maestro.CargarHistorico(plural->GetIdentificador(), lista, true));
            for (unsigned int i = 0; detalle && i < lista.count(); ++i) {
                if (!detalle->Leer(lista.at(i)))
                    continue;
                Enlaza(*detalle);
                detalle->Modificar(trn);
            }
        }
    }
}

QString FichasRepetidas::Actualiza(ZCFicha& ficha) const
{
    auto* suya = qobject_cast<ZCClientFicha*>(&ficha);
    QString choque;
    if (!suya || !suya->GetRegistro())
        return choque;
    ZCRegistro& registro = *ficha.GetRegistro();
    for (const Nueva& nueva : m_nuevas) {
        // It counted as not stored, and is.
        if (!registro.GetDir() && nueva.ficha == &ficha) {
            // What was sent becomes the old buffer, so that only what has been typed since then
            // counts as changed in the merge below. The earlier number is set as well, because
            // Ahora starts from it.
            registro.SetBufferOnlyVie(nueva.enviada.GetBuffer());
            registro.SetDir(nueva.antes.GetDir());
        }
    }
    if (registro.GetDir()) {
        const zdir n = Ahora(registro.GetTabla(), registro.GetDir());
        ZCClientFicha ahora(suya->GetSucursal(), suya->GetIDTabla());
        if (ahora.Leer(n)) {
            // The clash has to be worked out before the merge, which alters the very record that
            // is compared.
            if (Chocan(registro, *ahora.GetRegistro()))
                choque = MotivoRechazo(ErrorZatp::errorFichaColisionCampo, ficha, &ahora).frase;
            MezclaCambios(registro, *ahora.GetRegistro());
        }
        registro.SetDir(n); // also when no server answers: the old number may be that of another record
    }
    Enlaza(ficha);
    ficha.CheckAllFichasMaestros();
    return choque;
}
