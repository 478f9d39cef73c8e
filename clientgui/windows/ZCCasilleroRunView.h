#pragma once

#include "clientgui/windows/ZCRunView.h"
#include "core/values/ZCIdentificadorPrimario.h"

class ZCCasilleroModel;
class ZCTableView;

/// The records of a list in cells, each with one of its pictures or texts.
class ZCCasilleroRunView : public ZCRunView
{
    Q_OBJECT
public:
    explicit ZCCasilleroRunView(QWidget* padre, Qt::WindowFlags flags = {});

    /// `campo` is the one that the cells show.
    void Init(ZCProcesadorListaClient*, const ZCIdentificadorPrimario& campo, int columnas);
    void Refrescar() override;
    /// 0xFFFFFFFF for none.
    unsigned int GetCurrentIndex() const;
    bool GetMultiSeleccion(ZCTabladir&) const;

public slots:
    void SelectFicha(unsigned int nPundir);
    void SelectFichaFirst() { SelectFicha(0); }
    void SelectFichaLast();

protected slots:
    void OnResizeRow(int nRow);

protected:
    void Reinit() override;
    void MuestraActual(int posicion) override;
    /// The selected records.
    ZCTabladir GetFichasDeProceso() override;

private:
    ZCTableView* m_tabla;
    ZCCasilleroModel* m_modelo;
};
