#pragma once

#include "basegui/models/ZCTreeModel.h"

class ZCMapCaja;
class ZCSitio;

/// The boxes that a solution has on its disk or server, with what each inherits. It owns their headers.
class ZCDirSitioModel : public ZCTreeModel
{
    Q_OBJECT
public:
    enum Filtro { Todas = 0, Datos = 1, Aplicacion = 2 };

    explicit ZCDirSitioModel(QObject* parent = nullptr);
    ~ZCDirSitioModel() override;

    // What rows show: call before SetSitio.
    void SetIconosBloqueo(bool b) { m_iconosBloqueo = b; }
    /// Tells boxes that are loaded from the others.
    void SetMarcaCargadas(bool b) { m_marcaCargadas = b; }

    void SetSitio(ZCSitio*, int filtro);
    /// The header of a box; null for an inherited one.
    ZCMapCaja* GetCaja(const QModelIndex&) const;
    /// Without a reset: the model is given another solution, or discarded, before anybody reads it again.
    void RemoveAllCajas();

    QVariant data(const QModelIndex&, int role) const override;

protected:
    void CargarNodo(ZCTreeItem*) const override;

private:
    enum Tipo { Caja = 0, Heredada = 1 };

    QList<ZCMapCaja*> m_cajas;
    int m_filtro = Todas;
    bool m_iconosBloqueo = false;
    bool m_marcaCargadas = false;
};
