#pragma once

#include <QByteArray>
#include <QString>

class ZCMapCaja;

// The sample solution: what a small wholesaler of coffee and tea needs to run its day. "ribera.zcd" holds its tables
// and their rules, "ribera.zca" what people work with. One source tells one area of the business; begin with
// datos_clientes.cpp and app_clientes.cpp.

struct Solucion
{
    ZCMapCaja* datos;
    ZCMapCaja* aplicacion;
};

/// Makes both boxes in the box store, which must not hold them yet.
Solucion CreaSolucion();
/// What validation finds in the two boxes, one line for each error.
QStringList ErroresSolucion(const Solucion&);
/// The stream of a box, as it is stored and sent.
QByteArray DatosDeCaja(const ZCMapCaja*);

// The areas, in the order in which they build on each other.
void DatosComunes(ZCMapCaja*);
void DatosClientes(ZCMapCaja*);
void DatosArticulos(ZCMapCaja*);
void DatosFacturas(ZCMapCaja*);
void DatosAlmacen(ZCMapCaja*);
void DatosPedidos(ZCMapCaja*);

void AplicacionTextos(ZCMapCaja*);
void AplicacionProcesos(ZCMapCaja*);
void AplicacionExterior(ZCMapCaja*);
void AplicacionScripts(ZCMapCaja*);
void AplicacionComun(ZCMapCaja*);
void AplicacionClientes(ZCMapCaja*);
void AplicacionArticulos(ZCMapCaja*);
void AplicacionImpresos(ZCMapCaja*);
void AplicacionFacturas(ZCMapCaja*);
void AplicacionVentas(ZCMapCaja*);
void AplicacionAlmacen(ZCMapCaja*);
void AplicacionPedidos(ZCMapCaja*);
void AplicacionInformes(ZCMapCaja*);
void AplicacionModelo(ZCMapCaja*);
void AplicacionMarco(ZCMapCaja*);
