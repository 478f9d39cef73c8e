#pragma once

#include "examples/ribera/Piezas.h"

#include "core/kinds/ControlInforme.h"
#include "core/kinds/Informe.h"

// The words with which a report is told. Measures are hundredths of an inch; a page is 740 wide between its margins.

/// The company's letters, which the application box defines.
enum class Letra { Normal, Negrita, Pequena, Titulo };
void PonLetras(ZCMapCaja*);

/// A section under construction.
class Seccion
{
public:
    Seccion(ZCMapObjeto* informe, EMITipoSeccionInforme, int alto, const char* condicion = "",
            const char* agrupamiento = "");
    ZCMapObjeto* Objeto() const { return m_seccion; }

    /// One line, as high as its letter needs.
    ZCMapObjeto* Texto(const QByteArray& formula, int x, int y, int ancho, Letra = Letra::Normal,
                       EMIAlineacionHorizontalGeneric = ahIzquierda);
    ZCMapObjeto* Numero(const QByteArray& formula, int x, int y, int ancho, Letra letra = Letra::Normal)
    {
        return Texto(formula, x, y, ancho, letra, ahDerecha);
    }
    /// As many lines as it needs; a page may end between two of them.
    ZCMapObjeto* Parrafo(const QByteArray& formula, int x, int y, int ancho, Letra = Letra::Normal);
    ZCMapObjeto* Dibujo(const char* dibujo, const QRect&);
    ZCMapObjeto* Foto(const char* campo, const QRect&);
    ZCMapObjeto* Codigo(const char* formula, EMITipoBarCode, const QRect&);
    /// Across the page.
    void Raya(int y, int grosor = 1, int x = 0, int ancho = 740);

private:
    ZCMapObjeto* Pon(EMITipoControlInforme, const QRect&);

    ZCMapObjeto* m_seccion;
};

/// On A4, with the margins of the company. It shows itself before it is printed.
ZCMapObjeto* NuevoInforme(ZCMapCaja*, const char* id, const char* nombre, const char* tabla);
/// Sums a formula up, all through the report or in each group.
void Suma(ZCMapObjeto* informe, const QByteArray& variable, const QByteArray& formula, const char* agrupamiento = "");
/// A variable that is computed anew for each record.
void Calcula(ZCMapObjeto* informe, const QByteArray& variable, const QByteArray& formula);
/// "Página 1 de 2" at the foot of each page.
void NumeraPaginas(ZCMapObjeto* informe);
