#pragma once

#include "basegui/app/ZCView.h"
#include "core/model/ZCMapObjeto.h" // its pointer goes through a slot
#include "core/records/ZCTabladir.h"

#include <QMainWindow>

#include <functional>

class ZCMenuListas;
class ZCMenuProcesos;
class ZCPVControl;
class ZCPVControlLista;
class ZCProcesador;
class ZCProcesadorLista;
class ZCProcesadorListaClient;

/// Base of the windows that programs open to look at the records of a table without any view object. The commands of
/// their lists stand here once, and the processes of the solution that can be run on them.
class ZCRunView : public QMainWindow, public ZCView
{
    Q_OBJECT
public:
    explicit ZCRunView(QWidget* padre, Qt::WindowFlags flags = {});
    ~ZCRunView() override;

    /// Whoever may have changed the records calls it.
    virtual void Refrescar() = 0;
    void OnUpdateView(ZCView*, int, void*, void*, void*, void*, void*, void*) override {}

signals:
    void focusIn();
    /// What a process has handed over, for who takes it; deleted when nobody does.
    void onProcesadorDeSalida(ZCProcesador* pProcesador);

public slots:
    void onInvertirOrden();
    void onFiltrar();
    void onOrdenar();
    void onQuitar();
    /// The records from a position on, which leave the window; the caller's. Null without a list.
    ZCProcesadorListaClient* onPartir(unsigned int posicion);
    void onModificarCampo() { ModificaCampo(false); }
    void onModificarCampoSi() { ModificaCampo(true); }
    void OnEjecutaProcesoDeFicha(const ZCMapObjeto* pMapProceso);
    void OnEjecutaProcesoDeLista(const ZCMapObjeto* pMapProceso);

protected:
    void focusInEvent(QFocusEvent*) override;

    // For windows that show a list
    /// Takes the list over, unless somebody keeps it.
    void SetLista(ZCProcesadorListaClient*);
    ZCProcesadorListaClient* GetLista() const { return m_lista; }
    /// The view that has the list, where the window only holds it: it carries out the commands. Null for none.
    virtual ZCPVControlLista* GetVistaDeLista() const { return nullptr; }
    /// Commands and processes, as the widget's context menu.
    ZCMenuListas* CreaMenuContexto(QWidget* widget, int tipoMenu);
    /// The processes for a table, added to the widget's context menu.
    void PonMenusDeProcesos(QWidget* widget, const ZCMapObjeto* tabla);
    /// The list is another one.
    virtual void Reinit() {}
    /// Puts the widget on a row; -1: on none.
    virtual void MuestraActual(int /*posicion*/) {}
    /// The records on which a process for records runs.
    virtual ZCTabladir GetFichasDeProceso() { return {}; }
    /// The list on which a process for lists runs.
    virtual ZCProcesadorListaClient* GetListaDeProceso() { return m_lista; }

private:
    void CreaMenusDeProcesos(QWidget* widget);
    void PonOrigen(const ZCMapObjeto* tabla);
    /// The current record stays, or else its place.
    void Cambia(const std::function<bool(ZCProcesadorLista&)>&);
    bool EnLaVista(void (ZCPVControl::*orden)());
    void ModificaCampo(bool conCondicion);
    void Entrega(ZCProcesador&);

    ZCProcesadorListaClient* m_lista = nullptr;
    ZCMenuProcesos* m_deFicha = nullptr;
    ZCMenuProcesos* m_deLista = nullptr;
};
