#pragma once

#include "core/model/ZCFormula.h"

#include <QString>
#include <QVector>

class FormulaCompilada;
class ZCDato;
class ZCIdentificadorRef;
class ZCIdentificadorTotal;
class ZCMapCaja;
class ZCMapErrorInfo;
class ZCMapObjeto;
struct OperacionFormula;

// What is valid, but does nothing for the people who use it, or not what they expect. All of it is an error for the
// developer.

/// What to do about a form that only accepts or cancels, and so cannot delete its record; empty for others.
QString PorqueNoElimina(const ZCMapObjeto* vista);
/// For lists.
void ControlaFormularioBaja(int propiedad, const ZCIdentificadorTotal& formulario, ZCMapErrorInfo*);

/// Whether a frame's menus, toolbars and docks open anything of the application's own.
bool AbreAlgoMarco(const ZCMapObjeto*);
/// Whether another application is built on this one, which then need not be opened by itself.
bool EsHeredadaPorOtra(const ZCMapCaja*);
/// For people: what it takes to open a list from the menu.
QString ComoSeAbreUnaLista();
/// What a view in a form on a record needs to show others that belong to that; empty where there are none.
QString ComoSeVeUnaLista(const ZCMapObjeto* control);

/// A process that is run for a record of that table, or without one.
void ControlaProcesoDeFicha(const ZCMapObjeto* proceso, int propiedad, const ZCIdentificadorRef& tabla,
                            ZCMapErrorInfo*);
/// The chain of objects in a view within a form, or in that of a column. `primera` is the property of its first.
void ControlaCadenaVista(const ZCMapObjeto*, int primera, ZCMapErrorInfo*);
/// "Ejecutar proceso" with a process for something else than what the line works on. True when it is.
bool ControlaProcesoAjeno(const ZCMapObjeto* linea, ZCMapErrorInfo*);

/// The index by which links find the records of the table.
void ControlaIndiceCodigo(const ZCMapObjeto* tabla, ZCMapErrorInfo*);
/// A link by which a record does not find those that name it.
void ControlaEnlaceSinIndice(const ZCMapObjeto* campo, ZCMapErrorInfo*);

/// A formula whose value a field is to keep: that of a line, a pipe, an initial content, an update or a transfer.
struct ValorParaCampo
{
    const ZCMapObjeto* campo; ///< may be null
    ZCFormula formula;
    const ZCMapObjeto* tabla; ///< over whose records
    const ZCMapObjeto* quien; ///< has the formula
};
/// What the field makes of it, where that is something else.
void ControlaValor(const ValorParaCampo&, int propiedad, ZCMapErrorInfo*);
/// For people: the code to write, where a text is the name of an item in the field's fixed list, or none of its codes.
QString GetNombrePorCodigo(const ZCMapObjeto* campo, const ZCDato& texto);

/// The same where a formula over records of the table adds days to a moment, of which the day alone is kept.
QString GetDiasComoSegundos(const FormulaCompilada&, const ZCMapObjeto* tabla, const ZCMapObjeto* objeto);

/// Text variables of a process in which this line counts.
void ControlaContadores(const ZCMapObjeto* linea, ZCMapErrorInfo*);
/// A loop that counts nothing, and never ends.
void ControlaBucleSinFin(const ZCMapObjeto* linea, ZCMapErrorInfo*);
/// A line that changes a record or a list, or makes a record, when nobody reads or stores that afterwards.
void ControlaCambioPerdido(const ZCMapObjeto* linea, ZCMapErrorInfo*);
/// A line that copies a record with its totals, in a process that copies the records behind them, too.
void ControlaTotalCopiado(const ZCMapObjeto* linea, ZCMapErrorInfo*);
/// The first line that changes what the process is given, when nothing in the process reads or stores that: it is up to
/// whoever has started it. Null for a script. `sinSalida`: nor does anybody take what the process hands over.
const ZCMapObjeto* GetCambioSinGuardar(const ZCMapObjeto* proceso, bool sinSalida);
/// For whoever starts a process on a copy of the record or list, and does not look at it afterwards. `conLista`: he can
/// give it the list instead, in which the record is chosen.
void ControlaTrabajoEnCopia(const ZCMapObjeto* proceso, bool conLista, int propiedad, ZCMapErrorInfo*);
/// Whether the server runs what stands there, also somewhere else. `nadie`: what counts for a process that nothing in
/// the solution runs, and that may be a task.
bool CorreEnServidor(const ZCMapObjeto*, bool nadie);
/// For people, when the formula reads a global variable in the memory of clients where the server computes it.
QString GetVariableQueNoVe(const FormulaCompilada&, const ZCMapObjeto* objeto, ZCMapErrorInfo*);
/// A line that the server leaves out, or that works on records of which only clients know, where it is the server that
/// runs it.
void ControlaLineaEnServidor(const ZCMapObjeto* linea, ZCMapErrorInfo*);

/// Hours that are added up in a field or variable of that type, which begins again at midnight.
void AvisaHorasSumadas(const ZCMapObjeto* total, int propiedad, ZCMapErrorInfo*);

/// An index with a condition that changes as time goes by, when nobody stores the record.
void ControlaReloj(const ZCMapObjeto* tabla, int propiedad, const ZCFormula& condicion, ZCMapErrorInfo*);
/// Parts of an index, also of a complex one, that take nothing in its keys.
void ControlaLongitudPartes(const ZCMapObjeto* indice, int propiedad, ZCMapErrorInfo*);

/// Whether formulas of the object are computed on the records of before, whose fields may have had another type. What
/// is compared there is no mistake only because the field keeps something else from now on.
bool LeeLoDeAntes(const ZCMapObjeto*);
/// For people: what a formula over records of the table means by itself, when its maker means something else, and what
/// to write instead; empty when all is well. A wrong formula may have an answer, too. `objeto` has its variables,
/// `recibe` is the field that takes its value, or in which that is looked for.
QString GetMalEntendida(const ZCFormula&, const ZCMapObjeto* tabla, const ZCMapObjeto* objeto,
                        const ZCMapObjeto* recibe = nullptr);
/// The same for what is written as on paper or in a spreadsheet.
QString GetComoEnPapel(const FormulaCompilada&, const ZCMapObjeto* tabla, const QVector<OperacionFormula>&,
                       const ZCMapObjeto* recibe);
/// What a formula that is right by itself does not do where it stands; empty when all is well. `tabla` is that of the
/// property.
QString GetSinEfectoFormula(const ZCFormula&, const ZCMapObjeto* tabla, const ZCMapObjeto* objeto, ZCMapErrorInfo*);

// Hooks, called by the object itself
void GetErroresAction(const ZCMapObjeto*, ZCMapErrorInfo*);
void GetErroresLanzadorAction(const ZCMapObjeto*, ZCMapErrorInfo*);
void GetErroresActualizacion(const ZCMapObjeto*, ZCMapErrorInfo*);
void GetErroresControlInforme(const ZCMapObjeto*, ZCMapErrorInfo*);
void GetErroresControl(const ZCMapObjeto*, ZCMapErrorInfo*);
void GetErroresColumna(const ZCMapObjeto*, ZCMapErrorInfo*);
void GetErroresTitanCol(const ZCMapObjeto*, ZCMapErrorInfo*);
void GetErroresMarco(const ZCMapObjeto*, ZCMapErrorInfo*);
void GetErroresProceso(const ZCMapObjeto*, ZCMapErrorInfo*);
void GetErroresEventoSlot(const ZCMapObjeto*, ZCMapErrorInfo*);
void GetErroresEventoConnect(const ZCMapObjeto*, ZCMapErrorInfo*);
