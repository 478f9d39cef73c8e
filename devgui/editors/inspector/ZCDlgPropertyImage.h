#pragma once

#include <QDialog>

class ZCImagen;
class ZCPropertyImageModel;

/// Asks for another size or format of a picture.
class ZCDlgPropertyImage : public QDialog
{
    Q_OBJECT
public:
    ZCDlgPropertyImage(ZCImagen* image, QWidget* parent);

    bool IsModified() const;
    /// Crops or extends at the right and below, then converts. A size for which there is no memory leaves the picture
    /// as it is, and says so.
    void AplicaPropiedades();

private:
    void ConstruyeControles();

    ZCImagen* m_imagen;
    ZCPropertyImageModel* m_modelo;
};
