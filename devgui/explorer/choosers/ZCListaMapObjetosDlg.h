#pragma once

#include "devgui/explorer/choosers/DialogoArbol.h"

class ZCListaMapObjetosModel;
class ZCMapObjeto;

/// One object out of a list.
class ZCListaMapObjetosDlg : public DialogoArbol
{
    Q_OBJECT
public:
    ZCListaMapObjetosDlg(const QList<const ZCMapObjeto*>&, QWidget* parent);

    ZCListaMapObjetosModel* GetModelo() const { return m_modelo; }
    /// Null until one is chosen.
    const ZCMapObjeto* GetObjeto() const { return m_objeto; }

    /// Stays open without a choice.
    void accept() override;

public slots:
    void OnObjetoSelected(const QModelIndex& index);

private:
    ZCListaMapObjetosModel* m_modelo;
    const ZCMapObjeto* m_objeto = nullptr;
};
