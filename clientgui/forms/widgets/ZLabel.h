#pragma once

#include <QLabel>

class ZCImagen;

/// A label whose picture scripts can take and set.
class ZLabel : public QLabel
{
    Q_OBJECT
public:
    explicit ZLabel(QWidget* padre = nullptr) : QLabel(padre) {}

public slots:
    /// A copy that the label owns; empty without a picture.
    QObject* image();
    /// Null takes the picture away.
    void setImage(ZCImagen* pImage);
};
