#pragma once

#include "clientgui/windows/ZCRunView.h"
#include "core/values/ZCIdentificadorPrimario.h"

class QSplitter;
class ZCMainSucursalRunData;
class ZCTabladirRunView;

/// The records of a table, and beside them those that point to the current one by a plural link.
class ZCDobleTabladirMaesHistRunView : public ZCRunView
{
    Q_OBJECT
public:
    explicit ZCDobleTabladirMaesHistRunView(QWidget* padre, Qt::WindowFlags flags = {});
    ~ZCDobleTabladirMaesHistRunView() override;

    /// The right side stays empty when the link leads to no table that can be reached.
    void Init(ZCMainSucursalRunData*, const ZCIdentificadorPrimario& tabla, const ZCTabladir&,
              const ZCIdentificadorPrimario& historico);
    void Init(ZCProcesadorListaClient*, const ZCIdentificadorPrimario& historico);
    void Refrescar() override;

    ZCTabladirRunView* GetMaestros() const { return m_maestros; }
    ZCTabladirRunView* GetHistoricos() const { return m_historicos; }

protected:
    void focusInEvent(QFocusEvent*) override;
    void closeEvent(QCloseEvent*) override;

private:
    void Llena();

    ZCIdentificadorPrimario m_historico;
    QSplitter* m_marco;
    ZCTabladirRunView* m_maestros;
    ZCTabladirRunView* m_historicos;
    ZCTabladirRunView* m_conFoco; ///< the side that had the keyboard last
};
