#pragma once

#include <QDialog>

class QCheckBox;
class QModelIndex;
class ZCCamposTreeModel;
class ZCMapObjeto;
class ZCTreeView;

/// One field of a table is chosen, also one behind its links.
class ZCDlgCamposTree : public QDialog
{
    Q_OBJECT
public:
    /// `conInvertir` offers the reverse order; the others go to ZCCamposTreeModel::setMapTabla.
    ZCDlgCamposTree(bool conInvertir, const ZCMapObjeto* tabla, bool enlaces, bool ninguno, unsigned int camposOn,
                    unsigned int camposOff, unsigned int estilosOn, unsigned int estilosOff, QWidget* padre);

    /// With the table's name in front, if asked for.
    void SetTitulo(const QString& titulo, bool conTabla);

    // Of the accepted dialog
    QString IdCampoSeleccionado; ///< as a path, "CLIENTE.NAME"
    bool InvertirOrden = false;

public slots:
    void OnCampoSelected(const QModelIndex& index);
    void accept() override;

private:
    bool EsCampo(const QModelIndex&) const;

    const ZCMapObjeto* m_tabla;
    ZCTreeView* m_arbol;
    ZCCamposTreeModel* m_modelo;
    QCheckBox* m_invertir = nullptr;
};
