#pragma once

#include "core/records/Parecido.h"
#include "core/records/ZCDisenoTabla.h"
#include "core/records/ZCTabladir.h"
#include "core/values/ZCDato.h"

class ZCFicha;
class ZCMainSucursalRunData;
class ZCProcesador;
class ZCProcesadorFicha;

/// What answers best to what was typed.
struct FichaBuscada
{
    zdir n = 0;                  ///< 0 for none
    int parecido = parecidoNada; ///< an EParecido; for `parecidoNada` it is merely the nearest one
};

/// One way to find a record of a table: an index of it, also a complex one, and the formulas that fix the first parts
/// of its keys. What is left is typed, as a text or into a record.
class IndiceBuscado
{
public:
    /// An index of a locator, or an index itself, which fixes nothing.
    IndiceBuscado(const ZCMapObjeto* objeto, const ZCMapObjeto* tabla);

    /// Null when there is no such index.
    const ZCMapObjeto* GetIndice() const { return m_indice; }
    /// Null when a text is typed.
    const ZCMapObjeto* GetFormulario() const;
    bool EsDePalabras() const { return m_diseno.EsDePalabras(); }

    // `calcula` computes the formulas, and the error of one that fails is thrown. The fixed beginning of all keys, and
    // its values with what was typed.
    QByteArray Comienzo(ZCProcesador& calcula) const;
    /// None when the text is no value that a record could have there.
    QList<ZCDato> Valores(ZCProcesador& calcula, const QString& tecleado) const;
    QList<ZCDato> Valores(ZCProcesador& calcula, ZCProcesadorFicha& tecleado) const;
    /// For an index of words: all that was typed.
    QString Palabras(ZCProcesador& calcula, ZCProcesadorFicha& tecleado) const;
    /// Writes the fixed parts into a record of the table.
    void PonFijas(ZCProcesador& calcula, ZCProcesadorFicha&) const;

    // False when the search could not be made.
    bool Lista(ZCMainSucursalRunData&, const QByteArray& comienzo, ZCTabladir&) const;
    bool ListaPalabras(ZCMainSucursalRunData&, QString palabras, ZCTabladir&) const;
    // The one that has all of it, else the first that begins so; and whether another one answers as well. For an index
    // of words `lista` is what these have found.
    FichaBuscada Busca(ZCMainSucursalRunData&, const QList<ZCDato>& valores) const;
    bool HayOtra(ZCMainSucursalRunData&, const QList<ZCDato>& valores, const FichaBuscada&) const;
    /// A number that is called, which nobody has as it was typed, gets the groups of digits in which somebody has it;
    /// false when there is none.
    bool AgrupaComoGuardado(ZCMainSucursalRunData&, QList<ZCDato>& valores) const;
    FichaBuscada BuscaEn(const ZCTabladir& lista, ZCMainSucursalRunData&, const QString& palabras) const;
    bool HayOtraEn(const ZCTabladir& lista, ZCMainSucursalRunData&, const QString& palabras, const FichaBuscada&) const;

private:
    zdir BusKey(ZCMainSucursalRunData&, int posicion, const QByteArray& clave, QByteArray* hallada) const;
    int ParecidoA(ZCFicha&, const QString& palabras) const;
    QList<ZCDato> Fijas(ZCProcesador& calcula) const;
    /// Of the record, by the j-th value of a key to search with.
    bool LeeParte(ZCProcesadorFicha&, int j, ZCDato&) const;

    const ZCMapObjeto* m_localizador = nullptr; ///< the locator's index
    const ZCMapObjeto* m_tabla;
    const ZCMapObjeto* m_indice = nullptr;
    bool m_complejo = false;
    ZCDisenoIndice m_diseno;
    QList<ZCFormula> m_resolucion;
};
