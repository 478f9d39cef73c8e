#pragma once

#include "core/model/ZCIdentificadorTotal.h"
#include "core/model/emi.h"
#include "core/values/ZCIdentificadorPrimario.h"

#include <QList>
#include <QPointer>
#include <QVector>

#include <initializer_list>
#include <memory>

class QMenu;
class QWidget;
class ZCFicha;
class ZCMapObjeto;
class ZCPVControl;
class ZCProcesador;
class ZCTabladir;

// The classes of views by kind of object, and what only some views can do. Who needs such a thing asks with
// dynamic_cast whether the view can, and knows no class.

using CreadorVista = ZCPVControl* (*)(const ZCMapObjeto* objeto, QWidget* padre);

/// A row of the register: a static object in the source of the view's class. A later row replaces an earlier one.
class RegistraVista
{
public:
    RegistraVista(std::initializer_list<EMITipoMapObjeto> tipos, CreadorVista crea);
};
/// Null for a kind that no view shows.
CreadorVista GetCreadorVista(EMITipoMapObjeto);

/// The sub-objects of a kind that the user does not order.
QList<ZCMapObjeto*> GetObjetosPorID(const ZCMapObjeto*, EMITipoMapObjeto);

/// The view from which a run was started; null without one.
ZCPVControl* GetVistaDelProcesador(ZCProcesador*);
/// A copy of what a view works on, for commands and for what is launched from there: of a list only the records that
/// the view shows, in that order. The view's own processor keeps them all.
std::unique_ptr<ZCProcesador> CopiaMostrada(ZCProcesador&);
// What a path means in a view. An empty one is the view's main widget, or the view. Null when it leads nowhere; a view
// that holds no others is itself the answer for any path to a view.
QWidget* BuscaWidget(ZCPVControl*, const QString& senda);
ZCPVControl* BuscaPVC(ZCPVControl*, const QString& senda);

/// Both record forms.
class VistaDeFicha
{
public:
    virtual ~VistaDeFicha() = default;
    /// Who opened the form stores the record: accepting only writes into it what was typed.
    virtual void SetSoloEdicion(bool solo) = 0;
    virtual bool EsSoloEdicion() const = 0;
    /// Nor does he take what would be written beside it: nobody can write there.
    virtual void SetSoloSuFicha() {}
    /// When the form came to its record, nobody had stored it yet.
    virtual bool EraNueva() const = 0;
    /// Something in the record is not stored yet.
    virtual bool HaCambiadoFicha() const = 0;
    /// The record was deleted in the form.
    virtual bool SeHaEliminado() const = 0;
    /// The last save stored something.
    virtual bool SeHaModificado() const = 0;
    /// Accepted to go on with another record; clears the mark.
    virtual bool TomaAceptadoSinCerrar() = 0;
    /// Stores the record; true also when there was nothing to store.
    virtual bool doAltaModificacion() = 0;
    /// The same before others are added that point to it, so that it has to be there afterwards.
    virtual bool GuardaParaOtras() { return doAltaModificacion(); }
    /// The record that it keeps from everybody else, and those that extend it; none without a lock.
    virtual QList<QPointer<ZCFicha>> GetBloqueadas() = 0;
    /// The transaction that held them has been committed, and the view goes on: it locks its own among them anew.
    virtual void BloqueaOtraVez(const QList<QPointer<ZCFicha>>& bloqueadas) = 0;
    /// Goes to another record; 0 stands for a new one.
    virtual void SetDir(unsigned int n) = 0;

    // Pages of a control that holds forms; false without such a page.
    virtual void ActivateSubFormulario(const ZCIdentificadorPrimario& control, const ZCIdentificadorPrimario& sub) = 0;
    virtual bool IsActivatedSubFormulario(const ZCIdentificadorPrimario& control,
                                          const ZCIdentificadorPrimario& sub) const = 0;
    virtual void SetEnabledSubFormulario(const ZCIdentificadorPrimario& control, const ZCIdentificadorPrimario& sub,
                                         bool activo) = 0;
    virtual bool IsEnabledSubFormulario(const ZCIdentificadorPrimario& control,
                                        const ZCIdentificadorPrimario& sub) const = 0;
};

/// All lists.
class VistaDeLista
{
public:
    virtual ~VistaDeLista() = default;
    virtual void SetTabladir(const ZCTabladir&) = 0;
    /// The same list as it is by now: who looks at a record stays there.
    virtual void Renueva(const ZCTabladir&) = 0;
    /// Where people have sorted the list by a column, what is new in it goes where it belongs.
    virtual ZCTabladir EnSuOrden(const ZCTabladir& lista) = 0;
    virtual void AddDir(unsigned int n) = 0;
    virtual void RemoveTabladir(const ZCTabladir&) = 0;
    /// A form has added a record.
    virtual void onFichaAgregada(unsigned int n) = 0;
    virtual void SelectDir(unsigned int n) = 0;
    virtual void selectAll() = 0;
    /// The positions of the records that people see, in the order shown: without those that a filter of the view hides,
    /// and with those in closed groups.
    virtual QVector<int> GetMostradas() = 0;
    /// The records that leave the list just now are only hidden, or shown elsewhere: nobody has done with them.
    virtual bool EstaApartando() const = 0;
    /// True bars the commands for baskets.
    virtual void setBasketEnabled(bool bloqueadas) = 0;

    /// False when nothing is selected.
    virtual bool GetMultiSeleccion(ZCTabladir&) = 0;
    virtual void ClearMultiSeleccion() = 0;
    virtual void AddToMultiSeleccion(unsigned int n) = 0;
    virtual void RemoveFromMultiSeleccion(unsigned int n) = 0;
};

/// Forms, multi-views and form blocks. A path names controls and children, with dots between.
class VistaContenedora
{
public:
    virtual ~VistaContenedora() = default;
    virtual QWidget* GetControl(const QString& senda) const = 0;
    virtual ZCPVControl* GetControlPVC(const QString& senda) const = 0;
    /// Computes anew what a child shows.
    virtual void RecalculaHijo(ZCPVControl*) = 0;
    /// Whether a record that somebody has accepted there belongs into a child that shows a list. One that could point
    /// to the record around the list, and does not, is looked for in what the child would show now.
    virtual bool EsDelHijo(ZCPVControl*, ZCFicha&) { return true; }
    /// The child whose records another child shows in detail; null for none.
    virtual ZCPVControl* GetHijoAnterior(ZCPVControl*) const { return nullptr; }
    /// The objects that lead from the record around a child, or from that of the child before it, to what it shows.
    virtual QList<ZCIdentificadorTotal> GetCadenaDelHijo(ZCPVControl*) const { return {}; }
};

/// Whether a record could point to another one, and points elsewhere.
bool ApuntaAOtra(ZCFicha&, const ZCFicha& maestro);
/// Links a new record to the one whose list a chain of objects loads, by the link that the index of that list begins
/// with; where it could be one of several, by none. False when the list is not loaded by a link.
bool EnlazaPorLista(ZCFicha& nueva, ZCFicha& maestro, const QList<ZCIdentificadorTotal>& cadena);

class VistaAlternador
{
public:
    virtual ~VistaAlternador() = default;
    virtual void ChangeToPVCHijo(const ZCIdentificadorTotal&) = 0;
    /// Adds an entry for each of its views.
    virtual void AddVistasToMenu(QMenu*) = 0;
};

/// Both grids.
class VistaDeRejilla
{
public:
    virtual ~VistaDeRejilla() = default;
    virtual void EditaColumna(const ZCIdentificadorPrimario& columna) = 0;
    /// The record of the row that is being edited; null when there is none.
    virtual ZCFicha* GetFichaEnEdicion() { return nullptr; }
    /// Somebody else has changed it.
    virtual void FichaEnEdicionCambiada() {}
    /// Whether people write in its rows.
    virtual bool SeEscribeEnLinea() const = 0;
    /// Whether a row is being edited, and stores or drops it.
    virtual bool EstaEditando() const = 0;
    /// Whether somebody has typed in that row.
    virtual bool HaCambiadoFila() const = 0;
    virtual bool AceptaEdicion() = 0;
    /// Why a command does not begin: in a cell stands what cannot be taken.
    virtual void DiQueFaltaEnFila() = 0;
};

class VistaQml
{
public:
    virtual ~VistaQml() = default;
    /// Shows the records of an auxiliary model; false without such a model.
    virtual bool SetTabladirModeloAuxiliar(const ZCIdentificadorPrimario& modelo, const ZCTabladir&) = 0;
    virtual void CargaModeloAuxiliar(const QString& modelo) = 0;
    /// Of an array of them; null without it.
    virtual QObject* GetModeloAuxiliar(const QString& /*modelo*/, int /*indice*/) { return nullptr; }
};
