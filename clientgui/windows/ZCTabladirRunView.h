#pragma once

#include "clientgui/windows/ZCRunView.h"
#include "core/values/ZCIdentificadorPrimario.h"

#include <QPointer>

class ZCMainSucursalRunData;
class ZCPVControlRejilla;

/// The records of a table with all their fields, which are edited in place: a grid that no solution has to define.
class ZCTabladirRunView : public ZCRunView
{
    Q_OBJECT
public:
    explicit ZCTabladirRunView(QWidget* padre, Qt::WindowFlags flags = {});
    ~ZCTabladirRunView() override;

    void Init(ZCMainSucursalRunData*, const ZCIdentificadorPrimario& tabla, const ZCTabladir&);
    /// Takes the list over, unless somebody keeps it.
    void Init(ZCProcesadorListaClient*);
    void Refrescar() override;

    /// The view inside; null before Init.
    ZCPVControlRejilla* GetVista() const { return m_vista; }
    /// 0xFFFFFFFF for none.
    unsigned int GetCurrentIndex() const;
    bool GetMultiSeleccion(ZCTabladir&) const;

signals:
    /// -1 for none.
    void currentRowChanged(int nRow);

public slots:
    void SelectRow(int nRow);
    void SelectRowFirst() { SelectRow(0); }
    void SelectRowLast();
    void OnFichaAnadir();
    void OnFichaModificar();
    /// Asks first.
    bool OnFichaEliminar();

protected:
    void closeEvent(QCloseEvent*) override;
    ZCTabladir GetFichasDeProceso() override;
    ZCProcesadorListaClient* GetListaDeProceso() override;
    ZCPVControlLista* GetVistaDeLista() const override;

private:
    /// How many records there are stands in the first title.
    void PonCuenta();

    ZCMapObjeto* m_rejilla = nullptr; ///< the view's, and goes with it
    QPointer<ZCPVControlRejilla> m_vista;
};
