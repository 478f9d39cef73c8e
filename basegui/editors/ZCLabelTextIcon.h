#pragma once

#include <QWidget>

class QLabel;

/// An icon with a text beside it.
class ZCLabelTextIcon : public QWidget
{
    Q_OBJECT
public:
    explicit ZCLabelTextIcon(QWidget* pParent = nullptr);

    void setIcono(const QPixmap& icono);
    void setTexto(const QString& szTexto);
    QString texto() const;

private:
    QLabel* m_pIcono;
    QLabel* m_pTexto;
};
