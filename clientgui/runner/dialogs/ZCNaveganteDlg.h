#pragma once

#include "core/values/ZCIdentificadorPrimario.h"

#include <QDialog>

class QPushButton;
class QTreeWidget;
class ZCMapCaja;
class ZCMapObjeto;

/// Asks where to go from the records of a table, to masters or to plural records, and in which view to see them.
class ZCNaveganteDlg : public QDialog
{
    Q_OBJECT
public:
    enum EModo : int { Maestros = 0, PluralesDeUno, PluralesDeTodos };

    /// With the views of the box and of those that it inherits.
    ZCNaveganteDlg(int modo, const ZCMapCaja* caja, const ZCMapObjeto* tabla, QWidget* padre);

    /// The link field, or the plural link.
    ZCIdentificadorPrimario GetEnlace() const;
    /// Null without one.
    const ZCMapObjeto* GetVista() const;
    /// There is nothing to ask: one link, and one view for it.
    bool HayUnSoloCamino() const;

private:
    void OnEnlaceChanged();

    const int m_modo;
    const ZCMapCaja* const m_caja;
    QTreeWidget* m_enlaces;
    QTreeWidget* m_vistas;
    QPushButton* m_aceptar;
};
