#pragma once

#include "core/kinds/Campo.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Trigger.h"

#include <functional>

// What ties a table to others and acts on its records: plural links, updates and triggers.
//
// Plural links follow from the indexes of the detail tables. They are derived when boxes are loaded and never stored.

/// A new pointer field of the detail table to the master, with its index and, if wanted, the plural links.
ZCMapObjeto* CrearEnlace(ZCMapObjeto* maestra, ZCMapObjeto* detalle, bool plural);
/// Makes the plural links that an index calls for in the tables that its parts point to: in all, or in those of its own
/// box.
void CrearHistoricosAlIndice(const ZCMapObjeto* indice, bool soloPropios = false);
void CrearHistoricosEnLosMaestrosDe(const ZCMapObjeto* tabla, bool soloPropios = false);
/// How the automatic field is called that leads from a table to its extension.
ZCIdentificadorPrimario ComponerIDCampoExtension(const ZCMapObjeto* tablaExtension);
/// An extension table takes over the plural links of its parent.
void HeredarHistoricosTablaExtension(ZCMapObjeto* tablaExtension);
/// What the system derives is called after the tables and indexes that it follows. One of these has got another name:
/// so do the derived objects, and everything that names them. `viejo` is its former reference.
void RenombrarDerivados(const ZCMapObjeto* tablaOIndice, const ZCIdentificadorRef& viejo);
/// Removes what the system derived for a table: its plural links and the fields that lead to its extensions.
void LimpiarHistoricos(ZCMapObjeto* tabla);
/// Finds a table of the version that is meant.
using BuscaTabla = std::function<const ZCMapObjeto*(const ZCIdentificadorRef&)>;
/// How a field is stored.
struct FormaCampo
{
    EMITipoCampo tipo;
    int longitud, decimales;
    bool signo;

    bool operator==(const FormaCampo& o) const
    {
        return tipo == o.tipo && longitud == o.longitud && decimales == o.decimales && signo == o.signo;
    }
};
/// A link has the form of the code or key that it holds, whatever it says itself.
FormaCampo GetFormaCampo(const ZCMapObjeto* campo, const BuscaTabla&);
/// Gives the links of these tables their form, which may follow from other boxes. Marks nothing.
void DaFormaALosEnlaces(const QList<const ZCMapObjeto*>& tablas, const BuscaTabla&);
/// A change of the part of an index can change the plural links.
bool AfectaMapHistorico(const ZCMapObjeto* parteIndice);
inline int NumeroHistoricos(const ZCMapObjeto* tabla) { return tabla->GetNumeroObjetos(moHistorico); }
int GetNumeroHistoricosEntreLasTablas(const ZCMapObjeto* maestra, const ZCMapObjeto* detalle);
bool HayHistoricosEntreLasTablas(const ZCMapObjeto* maestra, const ZCMapObjeto* detalle);
bool BuscaHistoricoTabla(const ZCMapObjeto* maestra, const ZCIdentificadorRef& detalle,
                         const ZCIdentificadorPrimario& indice, ZCIdentificadorPrimario& historico);
void GetAllHistoricosTabla(const ZCMapObjeto* tabla, ZCEnumList&);
/// The links by which an index finds the records that belong to one of another table: several when each of them gives a
/// key of its own.
QList<const ZCMapObjeto*> GetEnlacesDelIndice(const ZCMapObjeto* indice, const ZCMapObjeto* maestra);
/// By the index a record finds all that name it in that link. A condition may leave out those without the link, as a
/// unique key has to.
bool HallaTodas(const ZCMapObjeto* indice, const ZCIdentificadorPrimario& enlace);

inline int NumeroActualizaciones(const ZCMapObjeto* tabla) { return tabla->GetNumeroObjetos(moActualizacion); }
inline ZCMapObjeto* GetActualizacion(const ZCMapObjeto* tabla, int i)
{
    return GetSubObjeto(tabla, moActualizacion, i);
}
ZCMapObjeto* GetActualizacionDelCampo(const ZCMapObjeto* tabla, const ZCMapObjeto* campo);

ZCMapObjeto* GetTriggerTabla(const ZCMapObjeto* tabla, EMITipoTrigger);
/// The trigger of the type: the table has one at most.
ZCMapObjeto* CrearTriggerTabla(ZCMapObjeto* tabla, EMITipoTrigger);
void GetTriggersSinUsarTabla(const ZCMapObjeto* tabla, ZCEnumList&);
