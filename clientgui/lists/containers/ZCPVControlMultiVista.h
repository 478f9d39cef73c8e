#pragma once

#include "clientgui/lists/ZCPVControlLista.h"
#include "clientgui/runner/VistaDePaginas.h"

#include <QTimer>

#include <functional>

class QSplitter;
class QStackedWidget;

/// Up to five views side by side. The first one shows the list; each of the others shows what a process makes of the
/// record that is current in the view before it: customers, their invoices, the lines. As a wizard it has a page for
/// each, and choosing a record leads to the next.
class ZCPVControlMultiVista : public ZCPVControlLista, public VistaContenedora, public VistaDePaginas
{
    Q_OBJECT
public:
    explicit ZCPVControlMultiVista(QWidget* padre);

    // A path names a child by its object.
    QWidget* GetControl(const QString& senda) const override;
    ZCPVControl* GetControlPVC(const QString& senda) const override;
    void RecalculaHijo(ZCPVControl*) override;
    bool EsDelHijo(ZCPVControl*, ZCFicha&) override;
    QList<ZCIdentificadorTotal> GetCadenaDelHijo(ZCPVControl*) const override;
    ZCPVControl* GetHijoAnterior(ZCPVControl*) const override;

    bool PreguntaSiCierra(RespuestasAlCerrar& respuestas) override { return PuedenCambiar(0, respuestas); }
    QWidget* GetWidgetMain() override { return this; }
    ZCPVControl* BuscarPVCListaHijo(const ZCMapObjeto* tabla) override;
    unsigned int GetPundir(const QModelIndex&) const override;
    ZCFicha* GetFichaAtPoint(const QPoint&) override;
    void ResetModel() override;
    void Refrescar() override;
    void RefrescarVariableGlobal(const ZCIdentificadorPrimario&) override;

    // False without pages.
    bool isFirstPage() const override;
    bool isLastPage() const override;
    bool hayItemSelectEnCurrentPage() const override;

    // Those of the child that has the keyboard.
    bool GetMultiSeleccion(ZCTabladir&) override;

public slots:
    // Nothing beyond the last and the first.
    void nextPage() override;
    void prevPage() override;

    void selectAll() override;
    bool onFormularioAlta() override;
    bool onFormularioBaja() override;
    bool onFormularioModificacion() override;

    QObject* dataViewActive() { return GetVistaActiva(); }
    int viewCount() { return m_hijos.size(); }
    /// Null outside the children.
    QObject* viewAt(int nIndex) { return m_hijos.value(nIndex); }

protected:
    ZCPVControlLista* GetVistaDeLaLista() const override;
    ZCPVControlLista* GetVistaDeMarcas() const override;
    /// The first one before the keyboard has come.
    ZCPVControl* GetVistaActiva() const override;
    /// Without any view nobody sees what would change.
    bool Manda(void (ZCPVControl::*orden)()) const override { return ZCPVControlLista::Manda(orden), true; }
    bool CreaVista() override;
    void MuestraActual(int) override {}
    int GetPosicionInicial() const override { return 0; }

private:
    ZCPVControl* CreaHijo(int n);
    void ConectaHijo(ZCPVControl*, int n);
    /// Whether what is typed in the children from one on is stored, or may go.
    bool PuedenCambiar(int desde, RespuestasAlCerrar&);
    /// From the event loop, once for all children that have moved.
    void PideSincronizar(int desde);
    /// Fills the children after one.
    void Sincroniza(int desde);
    void Llena(int n);
    /// What the child's process makes of the record before it, if that is wanted; null for nothing.
    std::unique_ptr<ZCProcesador> CalculaHijo(int n, const std::function<bool(ZCFicha&)>& quiere);

    void PonPagina(int);
    void AvisaPagina();

    QSplitter* m_marco;
    QStackedWidget* m_paginas = nullptr; ///< of a wizard, in the splitter
    QList<QPointer<ZCPVControl>> m_hijos;
    QVector<zdir> m_fuentes; ///< for each child the record of the one before whose records it shows
    int m_sinLeer = 0;       ///< the first child of which something could not be read; 0 for none
    QTimer m_sincroniza;
    int m_desde = -1;
    bool m_pedida = true; ///< somebody has gone to another record, or changed a list
    bool m_sincronizando = false;
};
