#pragma once

#include "core/model/emi.h"
#include "core/records/ZCTabladir.h"

#include <QList>
#include <QString>

#include <initializer_list>
#include <memory>

class QWidget;
class ZCFicha;
class ZCIdentificadorRef;
class ZCMapObjeto;
class ZCProcesador;
class ZCProcesadorFicha;
class ZCProcesadorLista;
class ZCProcesadorListaClient;

// Running an object of the solution, whatever its kind: a search asks and finds, a pipe makes records, a process runs,
// and what has a view is shown in a dialog. The processor is the caller's, also afterwards; its main object is the
// object itself, or it holds the record or list on which the object works. What a launch hands over is the caller's,
// too; null when there is nothing.
//
// `ok` tells whether the launch came to its end: nobody has cancelled, nothing was refused. Who launches inside a run,
// or in a transaction of his own, gets the exception when that has been undone; else the user has been told.

ZCProcesador* EjecutarObjeto(const ZCMapObjeto* objeto, ZCProcesador*, bool& ok, QWidget* padre);
/// Shows the main object of a processor in a dialog; whether that was accepted.
bool LanzarObjetoPVC(ZCProcesador*, QWidget* padre);
/// Has a new record filled in by the form that is its processor's main object, which stores it with all that is written
/// beside it, in the transaction of the run that launches it. Whether it is there afterwards.
bool DaDeAltaEnFormulario(ZCProcesadorFicha& nueva, ZCProcesador& lanzador, QWidget* padre);
/// The same for a list from which one record is chosen: its number, 0 when the user leaves it.
zdir EligeEnVista(ZCProcesadorLista&, QWidget* padre);
/// A new record with its initial contents, for a form in which it is written. Null when the form has no table.
std::unique_ptr<ZCProcesadorFicha> CreaFichaPara(const ZCIdentificadorRef& formulario, ZCProcesador& origen);
/// Whether the object is shown page by page, in a dialog of its own.
bool EsWizard(const ZCMapObjeto*);

ZCProcesador* EjecutarObjetoBusqueda(const ZCMapObjeto* busqueda, ZCProcesador*, bool& ok, QWidget* padre);
ZCProcesador* EjecutarObjetoLupa(const ZCMapObjeto* lupa, ZCProcesador*, bool& ok, QWidget* padre);
ZCProcesador* EjecutarObjetoTuboFicha(const ZCMapObjeto* tubo, ZCProcesador*, bool& ok, QWidget* padre);
ZCProcesador* EjecutarObjetoTuboLista(const ZCMapObjeto* tubo, ZCProcesador*, bool& ok, QWidget* padre);
/// What the user selects in baskets of one table. A double click takes the record out of its basket only with `mueve`:
/// for whoever works it off.
ZCProcesador* EjecutarObjetoCesta(const QList<const ZCMapObjeto*>& cestas, bool& ok, QWidget* padre, bool mueve);
/// Links the new records to a master that is there already, or to none.
ZCProcesador* EjecutarObjetoTuboListaInducido(const ZCMapObjeto* tubo, ZCProcesador*, ZCFicha* maestro);

using Lanzador = ZCProcesador* (*)(const ZCMapObjeto* objeto, ZCProcesador*, bool& ok, QWidget* padre);

/// How objects of some kinds are run: a static object in the source of whoever runs them. A later row replaces an
/// earlier one; null shows the object as a view, as for kinds without a row.
class RegistraLanzador
{
public:
    RegistraLanzador(std::initializer_list<EMITipoMapObjeto> tipos, Lanzador);
};
Lanzador GetLanzador(EMITipoMapObjeto);

/// Where a report goes: where it says itself (to another logical printer, if one is given), to a system printer, into a
/// file.
struct DestinoInforme
{
    enum EQue { SegunInforme, Impresora, Fichero } que = SegunInforme;
    const ZCMapObjeto* impresoraLogica = nullptr;
    QString nombre; ///< of the printer or file
    bool altaResolucion = false;
    QString* error = nullptr; ///< gets what goes wrong, of which the user is then not told
};
/// Prints a copy of the processor's list. Null in a program without reports.
extern bool (*ImprimeInforme)(ZCProcesadorListaClient*, const ZCMapObjeto* informe, const DestinoInforme&,
                              QWidget* padre);
