#pragma once

#include <QVector>
#include <QWidget>

class QString;

/// A page of the program: a name for its entry and its picture, and what makes it.
struct Pagina
{
    const char* fichero;
    const char* titulo;
    QWidget* (*crea)();
};

QWidget* PaginaEditores();
QWidget* PaginaEleccion();
QWidget* PaginaTexto();
QWidget* PaginaMedidores();
QWidget* PaginaInterruptores();
QWidget* PaginaCalendario();
QWidget* PaginaImagenes();
QWidget* PaginaCodigosBarras();
QWidget* PaginaCoverFlow();
QWidget* PaginaListas();
QWidget* PaginaDiseno();
QWidget* PaginaControles();
QWidget* PaginaVentanas();
QWidget* PaginaRejilla();
QWidget* VentanaMenu();

const QVector<Pagina>& Paginas();
/// Windows that open from the pages, for the pictures.
const QVector<Pagina>& Ventanas();

/// A heading above a part of a page.
QWidget* Titulo(const QString& texto);
/// A small caption.
QWidget* Leyenda(const QString& texto);
/// A landscape, drawn to a size, that serves as photograph.
class QImage Paisaje(int ancho, int alto, int tono = 210);
