/*
 * A scripted view that stands where a launcher would put a real form or grid, so that a test can
 * decide what its user does. InitProcesador hands it the processor, showing it queues one call of
 * the function that the test has set, and what that function answers goes out as aceptado or
 * cancelado. The function, the chosen record and the count of living views are static: every
 * instance shares them, and they keep their values from one test to the next until somebody sets
 * them again.
 */
#pragma once

#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCPVControl.h"
#include "core/process/ZCProcesador.h"

#include <QTimer>

/// Stands in for a form or a grid: as soon as it is shown, it does what the test says, and is accepted or cancelled.
class VistaDePrueba : public ZCPVControl, public VistaDeFicha
{
public:
    /// Does something with the processor; true accepts.
    static std::function<bool(ZCProcesador&)> usuario;
    // Up in the constructor and down in the destructor: after two launches and one deletion it
    // stands at 1, so a test can tell whether a view was left behind.
    static int vivas;

    explicit VistaDePrueba(QWidget* padre, bool lista)
        : ZCPVControl(lista ? DataViewGrid : DataViewForm, padre), m_lista(lista)
    {
        ++vivas;
    }
    ~VistaDePrueba() override
    {
        --vivas;
        LiberaProcesador(m_procesador);
    }

    bool InitProcesador(ZCProcesador* procesador) override
    {
        m_procesador = procesador;
        return true;
    }
    bool EsTipoLista() const override { return m_lista; }
    ZCProcesador* GetProcesadorInterno() override { return m_procesador; }
    ZCProcesador* GetProcesadorActivo() override { return m_procesador; }
    void ResetModel() override {}
    void Refrescar() override {}
    QWidget* GetWidgetMain() override { return this; }
    unsigned int GetCurrentPundir() const override { return elegida; }
    void onInvertirOrden() override {}
    void onFiltrar() override {}
    void onOrdenar() override {}
    void onQuitar() override {}
    void onModificarCampo() override {}
    void onModificarCampoSi() override {}

    void SetSoloEdicion(bool) override {}
    QList<QPointer<ZCFicha>> GetBloqueadas() override { return {}; }
    void BloqueaOtraVez(const QList<QPointer<ZCFicha>>&) override {}
    bool EsSoloEdicion() const override { return true; }
    bool EraNueva() const override { return false; }
    bool HaCambiadoFicha() const override { return false; }
    bool SeHaEliminado() const override { return false; }
    bool SeHaModificado() const override { return false; }
    bool TomaAceptadoSinCerrar() override { return false; }
    bool doAltaModificacion() override { return true; }
    void SetDir(unsigned int) override {}
    void ActivateSubFormulario(const ZCIdentificadorPrimario&, const ZCIdentificadorPrimario&) override {}
    bool IsActivatedSubFormulario(const ZCIdentificadorPrimario&, const ZCIdentificadorPrimario&) const override
    {
        return false;
    }
    void SetEnabledSubFormulario(const ZCIdentificadorPrimario&, const ZCIdentificadorPrimario&, bool) override {}
    bool IsEnabledSubFormulario(const ZCIdentificadorPrimario&, const ZCIdentificadorPrimario&) const override
    {
        return false;
    }

    // What GetCurrentPundir answers for every view; 0 until a test sets it.
    static unsigned int elegida;

protected:
    void showEvent(QShowEvent* evento) override
    {
        ZCPVControl::showEvent(evento);
        // The zero timer puts the answer off until control is back in the event loop, so whoever
        // shows the view can first begin to wait for its signals. With the view as context, the
        // call is dropped if the view dies before. Without a function the answer is a cancel; with
        // one, InitProcesador must have run, as the pointer is dereferenced.
        QTimer::singleShot(0, this, [this] {
            if (usuario && usuario(*m_procesador))
                emit aceptado();
            else
                emit cancelado();
        });
    }

private:
    const bool m_lista;
    ZCProcesador* m_procesador = nullptr;
};

// Defined here without inline, so only one source file of a program may include this header.
std::function<bool(ZCProcesador&)> VistaDePrueba::usuario;
int VistaDePrueba::vivas = 0;
unsigned int VistaDePrueba::elegida = 0;
