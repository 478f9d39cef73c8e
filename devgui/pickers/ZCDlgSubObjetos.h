#pragma once

#include "core/model/emi.h"
#include "core/values/ZCIdentificadorPrimario.h"

#include <QDialog>

class QModelIndex;
class ZCMapObjeto;
class ZCSubObjetosModel;
class ZCTreeView;

/// One sub-object of an object is chosen.
class ZCDlgSubObjetos : public QDialog
{
    Q_OBJECT
public:
    /// The masks are those of FiltroObjetos, `columnas` ZCSubObjetosModel::EColumnas.
    ZCDlgSubObjetos(const ZCMapObjeto* objeto, EMITipoMapObjeto tipo, unsigned int camposOn, unsigned int camposOff,
                    unsigned int estilosOn, unsigned int estilosOff, int columnas, QWidget* padre);

    /// With the object's name in front, if asked for.
    void SetTitulo(const QString& titulo, bool conObjeto);

    ZCIdentificadorPrimario IdSubObjetoSeleccionado; ///< of the accepted dialog

public slots:
    void OnSubObjetoSelected(const QModelIndex& index);
    void accept() override;

private:
    /// Null for a row that cannot be chosen.
    const ZCMapObjeto* GetSubObjeto(const QModelIndex&) const;

    const ZCMapObjeto* m_objeto;
    const EMITipoMapObjeto m_tipo;
    ZCTreeView* m_arbol;
    ZCSubObjetosModel* m_modelo;
};
