#pragma once

#include <QFrame>
#include <QImage>

/// Shows a picture in one of the aspects of `ZCDrawer::EAspecto`.
class ZImageWidget : public QFrame
{
    Q_OBJECT
    Q_PROPERTY(QImage image READ image WRITE setImage)
    Q_PROPERTY(int aspecto READ GetAspecto WRITE SetAspecto)
public:
    explicit ZImageWidget(QWidget* parent = nullptr);

    /// Shows a picture that stays its owner's and must outlive its stay here; null for none. Call `update` after
    /// changing it.
    void SetImagen(const QImage* imagen);
    const QImage* GetImagen() const { return m_imagenActual; }
    int GetAspecto() const { return m_aspecto; }
    QImage image() const { return m_imagenActual ? *m_imagenActual : QImage(); }

    QSize sizeHint() const override;

public slots:
    /// Keeps a copy.
    void setImage(const QImage& imagen);
    void SetAspecto(int aspecto);

protected:
    void paintEvent(QPaintEvent* event) override;

private:
    const QImage* m_imagenActual = nullptr;
    QImage m_imagen;
    int m_aspecto = 2;
};
