#pragma once

#include "core/model/emi.h"

#include <QString>

class ZCFormula;
class ZCIdentificadorRef;
class ZCIdentificadorTotal;
class ZCMapCaja;
class ZCMapErrorInfo;
class ZCMapObjeto;
enum EMIComandoInstruccion : int;

// What is valid, but does nothing for the people who use it, or not what they expect. All of it is an error for the
// developer.

/// A form that only accepts or cancels shows a record, but cannot delete it.
bool PuedeEliminarFicha(const ZCMapObjeto* vista);
/// For lists.
void ControlaFormularioBaja(int propiedad, const ZCIdentificadorTotal& formulario, ZCMapErrorInfo*);

/// Whether a frame's menus, toolbars and docks open anything of the application's own.
bool AbreAlgoMarco(const ZCMapObjeto*);
/// Whether another application is built on this one, which then need not be opened by itself.
bool EsHeredadaPorOtra(const ZCMapCaja*);
/// A line or a pipe gives a value to a field that is computed: nothing comes of it.
void ControlaValorParaCalculado(const ZCMapObjeto* campo, int propiedad, ZCMapErrorInfo*);
/// A picture or file is to come from a variable or a calculation: it does not. `tabla` is that of the formula,
/// `proceso` knows its variables.
void ControlaDibujoCopiado(const ZCMapObjeto* campo, const ZCFormula&, const ZCMapObjeto* tabla,
                           const ZCMapObjeto* proceso, int propiedad, ZCMapErrorInfo*);
/// "Modificar campo solamente" on what lies beside the record.
void ControlaCampoSolamente(const ZCMapObjeto* campo, ZCMapErrorInfo*);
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

/// A link by which a record does not find those that name it.
void ControlaEnlaceSinIndice(const ZCMapObjeto* campo, ZCMapErrorInfo*);

/// A field that holds numbers by now, and begins with a date.
void ControlaContenidoInicial(const ZCMapObjeto* campo, ZCMapErrorInfo*);
/// What a formula over records of the table gives to a stored field is cut to its decimals, while a computed field with
/// the same formula shows it rounded.
void ControlaRedondeo(const ZCMapObjeto* campo, const ZCFormula&, const ZCMapObjeto* tabla, int propiedad,
                      ZCMapErrorInfo*);
/// A calculated text that is a number: it stays one, and whoever joins it with others adds it up.
void ControlaCalculado(const ZCMapObjeto* campo, ZCMapErrorInfo*);

/// Text variables of a process in which this line counts.
void ControlaContadores(const ZCMapObjeto* linea, ZCMapErrorInfo*);
/// A line that stores in each record what a variable has gathered from the plurals of all before it, too.
void ControlaArrastre(const ZCMapObjeto* linea, ZCMapErrorInfo*);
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
/// What only clients have, and more than decoration: what the run goes on with would be missing.
bool FaltaEnServidor(EMIComandoInstruccion);
/// A line that the server leaves out, or that works on records of which only clients know, where it is the server that
/// runs it.
void ControlaLineaEnServidor(const ZCMapObjeto* linea, ZCMapErrorInfo*);

/// Hours that are added up in a field or variable of that type, which begins again at midnight.
void AvisaHorasSumadas(const ZCMapObjeto* total, int propiedad, ZCMapErrorInfo*);

/// An index with a condition that changes as time goes by, when nobody stores the record.
void ControlaReloj(const ZCMapObjeto* tabla, int propiedad, const ZCFormula& condicion, ZCMapErrorInfo*);
/// Parts of an index, also of a complex one, that take nothing in its keys.
void ControlaLongitudPartes(const ZCMapObjeto* indice, int propiedad, ZCMapErrorInfo*);

/// Where a formula gives a field the name of an item, or compares it with that, while the field holds its code.
QString GetNombrePorCodigo(const ZCFormula&, const ZCMapObjeto* tabla, const ZCMapObjeto* objeto);
/// What a correct formula of a property does not do as its maker means it; empty when all is well. `tabla` is that of
/// the property.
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
