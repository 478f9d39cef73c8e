#pragma once

#include "basegui/app/ZCDialog.h"

class ZCGaleriaObjetos;
class ZCMapCaja;

/// Asks for the kind of a new object. `exec` gives it, or -1; 0 is a table, so `accepted` and `rejected` say nothing.
class ZCDlgGaleriaObjetos : public ZCDialog
{
    Q_OBJECT
public:
    explicit ZCDlgGaleriaObjetos(ZCMapCaja*, QWidget* parent = nullptr, Qt::WindowFlags flags = Qt::WindowFlags());

public slots:
    void onObjetoNuevoGaleria(int nTipoObjeto) { done(nTipoObjeto); }
    void accept() override;
    void reject() override { done(-1); }

private:
    ZCGaleriaObjetos* m_galeria;
};
