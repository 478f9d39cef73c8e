#pragma once

#include <QList>
#include <QString>

#include <functional>

class QWidget;
struct Solucion;

/// Something that the program shows: the name of its picture, its title, and what makes it.
struct Ventana
{
    QString fichero;
    QString titulo;
    std::function<QWidget*()> crea;
};
using ListaVentanas = QList<Ventana>;

// One source for each kind of window; each puts its own into the list.
void VentanasFormularios(const Solucion&, ListaVentanas&);
void VentanasRejillas(const Solucion&, ListaVentanas&);
void VentanasMenus(const Solucion&, ListaVentanas&);
void VentanasBuscar(const Solucion&, ListaVentanas&);
void VentanasInspector(const Solucion&, ListaVentanas&);
void VentanasEdicion(const Solucion&, ListaVentanas&);
void VentanasDesarrollo(const Solucion&, ListaVentanas&);
void VentanasSelectores(const Solucion&, ListaVentanas&);
void VentanasGuiones(const Solucion&, ListaVentanas&);
void VentanasFormulas(const Solucion&, ListaVentanas&);
void VentanasAsistentes(const Solucion&, ListaVentanas&);
void VentanasSoluciones(ListaVentanas&);
/// The frame shows what the list has so far.
void VentanasMarco(const Solucion&, ListaVentanas&);
void VentanasInformesExternos(ListaVentanas&);
void VentanasWidgets(ListaVentanas&);
void VentanasNavegador(ListaVentanas& ventanas);
void VentanasIconos(ListaVentanas&);
