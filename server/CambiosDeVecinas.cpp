/*
 * Finds where boxes that an installation leaves alone lean on tables, indexes or fields that it
 * takes away or renames, and returns one change for each such place. GetPerdidos first compares
 * the old and new tables and lists what is lost; when that list is empty, no box is looked at.
 * GetCambiosDeVecinas then walks the objects of the unchanged boxes and tests them against the
 * list, while GetEnSuSitio helps it to spare links that still fit a table whose code has changed.
 */
#include "server/CambiosDeVecinas.h"

#include "core/kinds/Actualizacion.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "server/CambiosDeRegistros.h"
#include "server/TablaGuardada.h"
#include "server/ZCBaseDatos.h"

#include <algorithm>

// Counts one part for the code itself and one for each parent, so a table with two parents gives
// 3. Without a code field or its index the result is 0, which no table with a code can give; one
// comparison in GetPerdidos thus notices a code gained, lost or made of more parts.
static int PartesDelCodigo(const ZCMapObjeto* tabla)
{
    const ZCDisenoTabla::Puntero diseno = ZCDisenoTabla::De(tabla);
    const bool tiene = diseno->GetCampoCodigo() >= 0 && diseno->GetIndiceCodigo() >= 0;
    return tiene ? 1 + diseno->GetPadresCodigo().size() : 0;
}

/// The installed tables, fields and indexes that others will not find by their names.
static QList<const ZCMapObjeto*> GetPerdidos(const ZCRelevo& relevo)
{
    QList<const ZCMapObjeto*> perdidos;
    for (const ZCRelevo::Tabla& tabla : relevo.GetTablas()) {
        // Without an old side the table is new and nobody can miss it; the same pointer on both
        // sides means that it is not replaced.
        if (!tabla.vieja || tabla.vieja == tabla.nueva)
            continue;
        // Nor does a link lead to a table without a code, or to one that has got or lost a parent.
        if (!tabla.nueva || tabla.nueva->GetFullID() != tabla.vieja->GetFullID() ||
            PartesDelCodigo(tabla.nueva) != PartesDelCodigo(tabla.vieja))
            perdidos.append(tabla.vieja);
        if (!tabla.nueva)
            continue;
        for (int i = 0; i < tabla.vieja->GetNumeroObjetos(moIndice); ++i) {
            const ZCMapObjeto* indice = tabla.vieja->GetObjetoEn(moIndice, i);
            if (!tabla.nueva->GetObjeto(moIndice, indice->GetIdentificador()))
                perdidos.append(indice);
        }
        QMap<QString, QString> nombres; // of what is stored
        // Both lists are read in step: the same position must stand for the same stored field
        // before and after.
        for (int i = 0; i < tabla.diseno.size(); ++i)
            nombres.insert(tabla.diseno.at(i).nombre, tabla.disenoAhora.at(i).nombre);
        for (int i = 0; i < NumeroCampos(tabla.vieja); ++i) {
            const ZCMapObjeto* campo = GetCampo(tabla.vieja, i);
            const QString nombre = campo->GetIdentificador().GetTexto();
            if (GetTipoCampoPuntero(campo) == cpMaestroExtension)
                continue; // made anew whenever boxes are loaded
            // That the name still exists is not enough. If A has become B and a new field is now
            // called A, the map gives B for A, so the old A counts as lost. Names that are not
            // stored fall back to themselves and only have to exist.
            if (nombres.value(nombre, nombre) != nombre || !tabla.nueva->GetObjeto(moCampo, campo->GetIdentificador()))
                perdidos.append(campo);
        }
    }
    return perdidos;
}

/// Of one that has only got another code: it holds up links alone.
static const ZCMapObjeto* GetEnSuSitio(const ZCRelevo& relevo, const ZCMapObjeto* tabla)
{
    const auto suya =
        std::find_if(relevo.GetTablas().cbegin(), relevo.GetTablas().cend(), [tabla](const ZCRelevo::Tabla& t) {
            return t.vieja == tabla && t.nueva && t.nueva->GetFullID() == tabla->GetFullID();
        });
    return suya == relevo.GetTablas().cend() ? nullptr : suya->nueva;
}

CambiosInstalacion GetCambiosDeVecinas(ZCConexion& conexion, const ZCRelevo& relevo, const ZCRelevo::Cajas& cajas,
                                       const QMap<QString, QString>& soluciones)
{
    const QList<const ZCMapObjeto*> perdidos = GetPerdidos(relevo);
    CambiosInstalacion cambios;
    if (perdidos.isEmpty())
        return cambios;
    QString solucion;
    const auto mira = [&](const ZCMapObjeto* principal, const ZCMapObjeto* objeto, int lugar) {
        // The first lost thing that matches ends the search, so an object gives one change at
        // most, even if it uses several.
        const auto usado = std::find_if(perdidos.cbegin(), perdidos.cend(), [&](const ZCMapObjeto* perdido) {
            if (perdido->GetTipo() != moTabla)
                return objeto->UsasElObjeto(perdido);
            const ZCMapObjeto* sigue = GetEnSuSitio(relevo, perdido);
            // A link still fits when its chain of parents has the length that the new code asks
            // for: 3 parts need 2 parents. Objects that are not fields do not depend on the number
            // of parts, so a table that keeps its identifier is no loss to them.
            const bool lleva = sigue && (objeto->GetTipo() != moCampo ||
                                         PartesDelCodigo(sigue) == 1 + GetCadena(objeto, GetMapCampoPadre).size());
            return !lleva && (objeto->UsasElObjeto(perdido) || GetIdTablaAsociada(objeto) == perdido->GetFullID());
        });
        if (usado == perdidos.cend())
            return false;
        const EMITipoMapObjeto kind = objeto->GetTipo();
        // An update is known by the link that it follows.
        const ZCMapObjeto* enlace = kind == moActualizacion ? GetMapCampoEnlazadoActualizacion(objeto) : nullptr;
        ZCCambioInstalacion cambio;
        cambio.tipo = kind == moCampo && (*usado)->GetTipo() == moTabla ? ZCCambioInstalacion::EnlaceCambiado
                                                                        : ZCCambioInstalacion::CampoQuitado;
        // Never what is lost: that would count as gone, with all that it holds.
        cambio.antes = QStringLiteral("%1 %2 %3").arg(principal->GetFullID().GetTexto()).arg(int(kind)).arg(lugar);
        cambio.tabla = NombreVisible(principal);
        cambio.campo = NombreVisible(enlace ? enlace : objeto == principal ? *usado : objeto);
        cambio.texto = solucion;
        if (const ZCRelevo::Tabla* tabla = relevo.GetTabla(principal))
            cambio.registros = CuentaFichas(conexion, tabla->id);
        cambios.append(cambio);
        return true;
    };
    for (const auto& caja : cajas) {
        if (caja.second.antes != caja.second.ahora)
            continue;
        // The lambda reads this by reference, so it has to be set before the first object of the
        // box is looked at.
        solucion = soluciones.value(caja.first);
        for (const EMITipoMapObjeto kind : caja.second.antes->GetTiposSubcajas()) {
            QList<const ZCMapObjeto*> principales;
            caja.second.antes->GetObjetos(kind, principales);
            for (const ZCMapObjeto* principal : qAsConst(principales)) {
                bool enPartes = false;
                // Only tables are taken apart. The |= still calls mira after a hit, so every
                // affected part is reported; the table as a whole is tried only if no part was, or
                // the same loss would be told twice.
                for (const EMITipoMapObjeto parte : {moCampo, moIndice, moActualizacion, moTrigger})
                    for (int i = 0; kind == moTabla && i < principal->GetNumeroObjetos(parte); ++i)
                        enPartes |= mira(principal, principal->GetObjetoEn(parte, i), i);
                if (!enPartes)
                    mira(principal, principal, 0);
            }
        }
    }
    return cambios;
}
