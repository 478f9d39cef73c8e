#include "core/kinds/Campo.h"
#include "core/kinds/Comun.h"
#include "core/kinds/SinEfecto.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/records/ZCDisenoTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"

#include <QDataStream>

#include <algorithm>

// Hooks

/// Links may name it already.
void OnInitTabla(ZCMapObjeto* tabla)
{
    if (ZCMapCaja* caja = tabla->GetCaja())
        emit caja->signalMapHistoricoAfectado();
}

bool IsEnablePropiedadTabla(int i, ZCMapObjeto* tabla)
{
    const EMITipoTabla tipo = GetTipoTabla(tabla);
    switch (i) {
    case Tabla_Tipo: return false; // fixed when the table is made
    case Tabla_TablaDatosPadre: return tipo == ttSubMaestro || tipo == ttExtension;
    default: return true;
    }
}

void PostSetPropiedadTabla(int i, ZCMapObjeto* tabla)
{
    // Also for an extension: who makes one sets the type before the parent.
    if (i == Tabla_Tipo && GetTipoTabla(tabla) != ttSubMaestro)
        tabla->ClearDataPropiedad(Tabla_TablaDatosPadre);
    // An extension has the plural links of its parent, and the parent a link to it.
    ZCMapCaja* caja = tabla->GetNumeroObjetos(moIndice) > 0 ? tabla->GetCaja() : nullptr;
    if (caja && (i == Tabla_Tipo || i == Tabla_TablaDatosPadre))
        emit caja->signalMapHistoricoAfectado();
}

void GetItemsPropiedadTabla(int i, ZCMapObjeto* tabla, ZCEnumList& items)
{
    if (i != Tabla_TablaDatosPadre)
        return;
    for (const ZCMapObjeto* padre : GetObjetosVisibles(tabla, moTabla))
        if (EsTablaMaestra(padre))
            AddItemRef(padre, items);
    items.Sort();
}

void AutoCalculaPropiedadTabla(int i, ZCMapObjeto* tabla)
{
    switch (i) {
    case Tabla_LongitudRegistro: tabla->SetDataPropiedad(i, GetLongitudRegistro(tabla)); break;
    case Tabla_NumeroCampos: tabla->SetDataPropiedad(i, quint16(tabla->GetNumeroObjetos(moCampo))); break;
    case Tabla_NumeroIndices: tabla->SetDataPropiedad(i, quint16(tabla->GetNumeroObjetos(moIndice))); break;
    }
}

// Parents

ZCMapObjeto* GetMapTablaDatosPadre(const ZCMapObjeto* tabla)
{
    return GetEstibador()->GetObjeto(moTabla, GetIDTablaDatosPadre(tabla));
}

void GetAllAscendientesTabla(const ZCMapObjeto* tabla, QList<const ZCMapObjeto*>& ascendientes)
{
    ascendientes.clear();
    for (const ZCMapObjeto* padre : GetCadena(tabla, GetMapTablaDatosPadre))
        ascendientes.append(padre);
}

// Records

unsigned int GetLongitudRegistro(const ZCMapObjeto* tabla) { return ZCDisenoTabla::De(tabla)->Longitud(); }

const QPalette* GetPaletaTabla(const ZCMapObjeto* tabla)
{
    const ZCMapCaja* caja = tabla->GetCaja();
    return caja ? caja->GetPaletas().getPaleta(tabla->GetIdentificador().GetTexto()) : nullptr;
}

// The structure block

void CalculaPostCabeceraTabla(const ZCMapObjeto* tabla, QByteArray& bloque)
{
    bloque.clear();
    QDataStream s(&bloque, QIODevice::WriteOnly);
    s.setVersion(QDataStream::Qt_5_4);
    tabla->SaveBinaryEspecial(s, {moCampo, moIndice});
    DecodificaPostCabeceraTabla(bloque);
}

QByteArray& DecodificaPostCabeceraTabla(QByteArray& bloque)
{
    std::transform(bloque.begin(), bloque.end(), bloque.begin(), [](char c) { return char(~c); });
    return bloque;
}

void GetErroresTabla(const ZCMapObjeto* tabla, ZCMapErrorInfo* info)
{
    if (!tabla->GetNumeroObjetos(moCampo))
        info->AddErrorPropiedad(Tabla_NumeroCampos, ZCMapObjeto::tr("Ninguno"));
    ControlaIndiceCodigo(tabla, info);
    // Which record is above another one is part of its code since the table was made.
    const ZCMapObjeto* padre = GetTipoTabla(tabla) == ttSubMaestro ? GetTablaPadreCodigo(tabla) : nullptr;
    if (padre && padre->GetFullID() != GetIDTablaDatosPadre(tabla))
        info->AddErrorPropiedad(Tabla_TablaDatosPadre,
                                ZCMapObjeto::tr("No cambia nada: el código sigue siendo el de una ficha de %1. Vuelva "
                                                "a elegir %1 o, si ha de ser otra, cree una tabla nueva")
                                    .arg(padre->GetIdentificador().GetTexto()));
}
