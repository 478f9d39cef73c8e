#pragma once

#include "devgui/explorer/choosers/DialogoArbol.h"

class ZCMapCaja;
class ZCMapCajaHerenciaModel;
class ZCProyectoCarpeta;

/// One of the boxes that a box inherits, or one of their folders.
class ZCMapCajaHerenciaDlg : public DialogoArbol
{
    Q_OBJECT
public:
    ZCMapCajaHerenciaDlg(const ZCMapCaja*, bool soloDirectas, bool conCarpetas, QWidget* parent);
    /// Mode 1: the box itself with its first folders.
    ZCMapCajaHerenciaDlg(int modo, const ZCMapCaja*, QWidget* parent);

    // Null without a choice
    ZCMapCaja* GetCaja() const { return m_caja; }
    ZCProyectoCarpeta* GetCarpeta() const { return m_carpeta; }

    void SetInfoSelect(const QModelIndex&);
    void accept() override;

public slots:
    void OnItemSelected(const QModelIndex& index);

private:
    void Init(const ZCMapCaja*);

    ZCMapCajaHerenciaModel* m_modelo;
    ZCMapCaja* m_caja = nullptr;
    ZCProyectoCarpeta* m_carpeta = nullptr;
};
