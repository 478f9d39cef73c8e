#pragma once

#include "devgui/editors/inspector/ZCPropertyModel.h"

class ZCImagen;

/// The characteristics of a picture, and the size and format that somebody wants it to have.
class ZCPropertyImageModel : public ZCPropertyModel
{
    Q_OBJECT
public:
    ZCPropertyImageModel(const ZCImagen* imagen, QObject* parent = nullptr);

    QVariant data(const QModelIndex&, int role = Qt::DisplayRole) const override;
    bool setData(const QModelIndex&, const QVariant&, int role = Qt::EditRole) override;
    Qt::ItemFlags flags(const QModelIndex&) const override;

public slots:
    /// What was edited stays.
    void setImage(const ZCImagen* pImage);

protected:
    void CargarNodo(ZCTreeItem*) const override;

private:
    enum EFila { FilaAncho = 0, FilaAlto, FilaColores, FilaFormato, FilaTamano, NumeroFilas };

    const ZCImagen* m_imagen; ///< never changed here

public:
    int Ancho;
    int Alto;
    int Formato; ///< ZCImagen::EFormatoImagen
};
