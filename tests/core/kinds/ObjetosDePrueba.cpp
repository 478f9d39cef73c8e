/*
 * Builds model objects for tests and turns their answers into Qt lists and values that QCOMPARE
 * can check. NuevasVentas() fills the shared store through Nuevo() and the field creators, so its
 * boxes stay there until the caller closes them. The readers take const objects and keep the order
 * in which the model answers.
 */
#include "ObjetosDePrueba.h"

#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"

ZCMapObjeto* Nuevo(ZCContenedorMapObjetos* contenedor, EMITipoMapObjeto kind, const QByteArray& id,
                   const ZCMapObjeto* tabla)
{
    ZCMapObjeto* nuevo = contenedor->NewObjeto(kind);
    nuevo->SetIdentificadorOnly(ZCIdentificadorPrimario(id), false);
    // The parent of a table has its own setter. For other kinds the cast is unchecked, so pass
    // `tabla` only with a kind whose class derives from ZCMapObjDeTabla.
    if (tabla && kind == moTabla)
        SetIDTablaDatosPadre(nuevo, tabla->GetFullID());
    else if (tabla)
        static_cast<ZCMapObjDeTabla*>(nuevo)->SetIdTabla(tabla->GetFullID());
    return nuevo;
}

QStringList Ids(const ZCMapObjeto* o, EMITipoMapObjeto kind)
{
    QList<const ZCMapObjeto*> objetos;
    o->GetObjetos(kind, objetos);
    QStringList ids;
    for (const ZCMapObjeto* sub : qAsConst(objetos))
        ids.append(sub->GetIdentificador().GetTexto());
    return ids;
}

QStringList Items(const ZCMapObjeto* o, int propiedad)
{
    ZCEnumList items;
    o->GetItemsPropiedad(propiedad, items);
    return items.textos;
}

QList<int> Visibles(const ZCMapObjeto* o)
{
    QList<int> visibles;
    for (int i = 0; i < o->GetNumeroPropiedades(); ++i)
        if (o->IsVisiblePropiedad(i))
            visibles.append(i);
    return visibles;
}

ZCIdentificadorRef TablaDe(const ZCMapObjeto* o, int propiedad)
{
    ZCIdentificadorRef ref;
    o->GetTablaPropiedad(propiedad, ref);
    return ref;
}

Ventas NuevasVentas()
{
    const auto conNombre = [](ZCMapObjeto* campo, const char* id) {
        campo->SetIdentificadorOnly(ZCIdentificadorPrimario(id), false);
    };
    // Both tables stay null until their box has its name and inheritance.
    Ventas v{GetEstibador()->NewCajaDatos(), GetEstibador()->NewCajaAplicacion(), nullptr, nullptr};
    v.datos->SetNombre(QStringLiteral("Datos"));
    v.caja->SetNombre(QStringLiteral("Ventas"));
    v.caja->AddCajaHeredada(v.datos);

    v.clientes = Nuevo(v.datos, moTabla, "CLIENTES");
    CrearCampoCodigo(v.clientes, gclNo);
    CrearCampoNombre(v.clientes);
    conNombre(CrearCampo(v.clientes, tcAlfa40), "CIUDAD");
    v.pedidos = Nuevo(v.datos, moTabla, "PEDIDOS");
    CrearCampoCodigo(v.pedidos, gclNo);
    // CLIENTES must exist by now, since the pointer field takes the table itself; likewise ESTADOS
    // is created inside the next call, just before its field.
    conNombre(CrearCampoPuntero(v.pedidos, v.clientes, -1), "CLIENTE");
    conNombre(CrearCampoPunteroEstatica(v.pedidos, Nuevo(v.datos, moTablaEstatica, "ESTADOS")), "ESTADO");
    conNombre(CrearCampo(v.pedidos, tcNumerico), "IMPORTE");
    return v;
}
