#pragma once

#include "examples/ribera/Piezas.h"

#include "core/kinds/EventoConnect.h"

#include <QRect>

// What people see: forms, grids and reports, and the actions that open them.

/// A form under construction. Its fields stand in columns, from top to bottom, each with its name before it; who walks
/// through it with the Tab key meets them in the order in which they are made.
///
/// A small form keeps the size that is drawn. One that `Crece` begins with it and fills its window: lists, long texts
/// and fields without a width of their own take the room, the rest stays as it is.
class Formulario
{
public:
    static constexpr int fila = 30; ///< from one row to the next
    static constexpr int alto = 24; ///< of a control of one line
    static constexpr int hueco = 8; ///< between what stands beside or below each other
    /// Of a small form, from the first of its fields to its buttons.
    static constexpr int Alto(int campos) { return 70 + campos * fila; }

    Formulario(ZCMapCaja*, const char* id, const char* titulo, const char* tabla, const char* icono, int ancho,
               int alto);
    ZCMapObjeto* Objeto() const { return m_formulario; }

    /// The parts of the form stand one below the other, and grow with the window. Before any of them is made.
    void Crece(int margen = 16);
    /// A few fields in a column, which keep their width, and the buttons at the edge.
    void Pequeno();
    /// What is drawn in this place stands in a row, a column or a grid, which itself takes room in some directions.
    ZCMapObjeto* Zona(const QByteArray& id, EMITipoLayout, const QRect&, Qt::Orientations crece = {});
    /// The room that is left in a row or a column, between what is drawn before and behind this place.
    void Hueco(const QByteArray& id, const QRect&);

    /// The fields that follow stand here. `etiqueta` is the width of their names, `ancho` that of their editors.
    void Columna(int x, int y, int etiqueta, int ancho);
    /// The field that a formula leads to, in the editor that suits it: "#NAME", "#CLIENTE.NAME". What a table computes
    /// or keeps by itself is shown, not edited.
    ZCMapObjeto* Campo(const char* formula, int ancho = 0);
    ZCMapObjeto* SoloLectura(const char* formula, int ancho = 0);
    /// What counts most is larger. For the last field.
    void Destaca(ZCMapObjeto* campo);
    /// Its tab says whether the record is new, or which one it is. Texts of `cual` and of that with "_NUEVO".
    void DiceCual(const char* cual);
    /// The name of a field, or any text, before what stands at a place of its own.
    ZCMapObjeto* Nombre(const char* formula, const QRect&);
    ZCMapObjeto* Rotulo(const char* id, const char* texto, const QRect&);
    /// Text, picture or formatted text, at a place of its own.
    ZCMapObjeto* Contenido(const char* formula, const QRect&);
    ZCMapObjeto* Titulo(const char* formula, const QRect&, double puntos);
    ZCMapObjeto* Dibujo(const char* dibujo, const QRect&);
    /// A gauge from 0 to `maximo` for a local variable of the same name, without its decimals.
    ZCMapObjeto* Medidor(const char* variable, const char* nombre, const QRect&, int maximo, const char* color);
    /// The commands of a menu as a tree, which grows with the form.
    ZCMapObjeto* Arbol(const char* id, const ZCIdentificadorTotal& menu, const QRect&);
    /// Opens the objects one from the other, beginning with the record of the form, and shows the last one.
    ZCMapObjeto* Vista(const char* id, const QRect&, const QList<ZCIdentificadorTotal>& cadena);
    /// Tabs, each with a form without buttons, on the record or on one that extends it.
    ZCMapObjeto* Pestanas(const char* id, const QRect&, const std::vector<const char*>& formularios);
    ZCMapObjeto* Boton(const char* id, const char* texto, const QRect&, EMIComandosControl,
                       const ZCIdentificadorTotal& objeto = {}, const char* icono = nullptr);
    /// Runs instructions for the form, and stores it afterwards if that is asked for. Without the condition it cannot
    /// be pressed.
    ZCMapObjeto* Manejador(const char* id, const char* texto, const QRect&, const std::vector<Paso>&,
                           const char* condicion, bool guarda = false);
    /// What follows when something happens to a control. Several may lead to the same instructions, which are those of
    /// the first.
    void Al(const char* control, EMISignalEventoConnect, const char* id, const char* nombre, const std::vector<Paso>&);
    struct Falta
    {
        const char* si; ///< a formula
        const char* mensaje;
        const char* control; ///< that has to be seen to
    };
    /// "Aceptar" says what is wrong, and where, instead of storing it. After `Botones`.
    void Comprueba(const std::vector<Falta>&);
    /// "Aceptar" and "Cancelar" in the lower right corner, behind others that take `mas`; a form for records has
    /// "Eliminar" at the left.
    void Botones(bool deFicha = true, int mas = 0);

protected:
    ZCMapObjeto* Pon(EMITipoControl, const QByteArray& id, const char* nombre, const QRect&);

private:
    bool HaDeCrecer() const;
    /// The row of a field. Without a width the editor takes what there is.
    void PonFila(const QByteArray& id, int ancho, bool conNombre);

    ZCMapCaja* m_caja;
    ZCMapObjeto* m_formulario;
    QPoint m_lugar;
    int m_etiqueta = 0;
    int m_ancho = 0;
    bool m_pequeno = false;
    ZCMapObjeto* m_columna = nullptr; ///< the zones of the current column and of its last field, in a form that grows
    ZCMapObjeto* m_fila = nullptr;
};

/// What is said of a record's date that has not come yet.
extern const char* const aunNo;
/// Whether an invoice would be due before its own date.
extern const char* const venceAntes;

/// Wherever a form names another record, it can be chosen from the grid that is called like its table, or from one that
/// is made for that.
void ListasDeEnlaces(ZCMapCaja*);

struct ColumnaRejilla
{
    const char* formula;
    const char* cabecera;
    int ancho;
    bool suma = false; ///< in the footer
};
/// `formulario` edits a record of the list. The widest column takes the room that is left; several of its width share
/// it.
ZCMapObjeto* Rejilla(ZCMapCaja*, const char* id, const char* titulo, const char* tabla, const char* formulario,
                     const std::vector<ColumnaRejilla>&);
/// What drops down below the name of a record, wherever one is chosen: no more than everybody may see.
void ParaElegir(ZCMapCaja*, const char* titulo, const char* tabla, const char* formulario,
                const std::vector<ColumnaRejilla>&);
/// For a form that is made after the list.
void ConFormulario(ZCMapObjeto* rejilla, const char* formulario);
/// These columns can be written in the list itself; a linked record is chosen as in forms.
void HazEditable(ZCMapObjeto* rejilla, const std::vector<const char*>& formulas);
/// A column stands out in the records for which the condition holds.
void Resalta(ZCMapObjeto* rejilla, const char* formula, const char* condicion);

/// A process that hands over the plural records of a record, or of all records of a list: the lines of an invoice.
ZCMapObjeto* Plurales(ZCMapCaja*, const char* id, const char* nombre, const char* tabla, const char* plural,
                      EMIOrigenDeDatos origen = odFicha);
/// A process that hands over the records of an index, in its order or the last one first.
ZCMapObjeto* Todos(ZCMapCaja*, const char* id, const char* nombre, const char* tabla, const char* indice,
                   bool invertida = false);

/// A search that asks for any part of some texts, each with its index, and finds the records that have all of them. It
/// goes by the name of the table.
ZCMapObjeto* PorPartes(ZCMapCaja*, const char* formulario, const char* titulo, const char* tabla,
                       const std::vector<std::pair<const char*, const char*>>& campos);

/// Opens objects, one from the other.
ZCMapObjeto* Accion(ZCMapCaja*, const char* id, const char* texto, const char* icono,
                    const QList<ZCIdentificadorTotal>& cadena, const char* ayuda = "");
/// Opens the form for a new record, which belongs to the one that somebody is looking at, if there is one.
ZCMapObjeto* AccionAlta(ZCMapCaja*, const char* id, const char* texto, const char* icono, const char* formulario,
                        const char* ayuda);
/// An entry of a menu or a toolbar; without an action a line between entries.
void Lanzador(ZCMapObjeto* en, const char* accion = nullptr);
