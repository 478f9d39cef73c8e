#pragma once

#include <QWidget>

class QLabel;

/// An icon with a text beside it.
class ZCLabelTextIcon : public QWidget
{
    Q_OBJECT
public:
    explicit ZCLabelTextIcon(QWidget* parent = nullptr);

    void setIcono(const QPixmap& icono);
    void setTexto(const QString& texto);
    QString texto() const;

private:
    QLabel* m_icono;
    QLabel* m_texto;
};
