#pragma once

#include "examples/ribera/Vistas.h"

// A catalogue of all that people can see of a solution: a page for each kind of view and of control, which says when to
// use it and can be tried out. It is an application of its own over the records of the sample solution.

/// "catalogo.zca", which inherits from the sample's application, and "catalogo.zcd" with the values that controls show.
/// `pelicula` is the path of an animated picture.
QList<ZCMapCaja*> CreaCatalogo(ZCMapCaja* ribera, const QString& pelicula);
/// The picture: a ball that goes from one side to the other.
QByteArray PeliculaDeMuestra();

/// A page under construction: a form whose name and purpose stand above what it shows. Its action stands in `menu`.
class Pagina : public Formulario
{
public:
    static constexpr int ancho = 760, alto = 500;
    static constexpr int izquierda = 24, arriba = 110; ///< where there is room

    /// On an article or a customer, if it names their table.
    Pagina(ZCMapObjeto* menu, const char* id, const char* nombre, const char* cuando, const char* tabla = nullptr);

    using Formulario::Pon;
    /// A control with its own value, which the other controls of this value follow.
    ZCMapObjeto* Con(EMITipoControl, const char* id, const char* contenido, const QRect&);
    /// What follows gets its place from the window, below the texts.
    void Crece();
    /// A view as large as the window allows.
    void Llena(const QList<ZCIdentificadorTotal>& cadena);
    ZCMapCaja* Caja() const { return Objeto()->GetCaja(); }
};

// The pages, by subject: each fills a menu.
void PaginasDeListas(ZCMapObjeto* menu);
void PaginasDeVistas(ZCMapObjeto* menu);
void PaginasDeTextos(ZCMapObjeto* menu);
void PaginasDeNumeros(ZCMapObjeto* menu);
void PaginasDeEleccion(ZCMapObjeto* menu);
void PaginasDeMedidores(ZCMapObjeto* menu);
void PaginasDeImagenes(ZCMapObjeto* menu, const QString& pelicula);
void PaginasDeContenedores(ZCMapObjeto* menu);
