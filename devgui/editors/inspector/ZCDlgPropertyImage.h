#pragma once

#include <QDialog>

#include <functional>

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
    /// as it is, and says so; otherwise `antes` is called first.
    void AplicaPropiedades(const std::function<void()>& antes);

private:
    void ConstruyeControles();

    ZCImagen* m_imagen;
    ZCPropertyImageModel* m_modelo;
};
