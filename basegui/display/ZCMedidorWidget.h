#pragma once

#include "basegui/app/ZCAccesible.h"

#include <QColor>
#include <QWidget>

/// Base of the meters: a value in a range, with a value up to which all is well (nominal) and one from which it is not
/// (critical). Either counts only when it lies inside the range.
class ZCMedidorWidget : public QWidget, public ZCAccesible
{
    Q_OBJECT
    Q_PROPERTY(double minimum READ minimum WRITE setMinimum)
    Q_PROPERTY(double maximum READ maximum WRITE setMaximum)
    Q_PROPERTY(double value READ value WRITE setValue USER true)
    Q_PROPERTY(double nominal READ nominal WRITE setNominal)
    Q_PROPERTY(double critico READ critico WRITE setCritico)
    Q_PROPERTY(QString titulo READ titulo WRITE setTitulo)
    Q_PROPERTY(QColor colorBase READ colorBase WRITE setColorBase)
public:
    explicit ZCMedidorWidget(QWidget* parent = nullptr);

    double minimum() const { return m_minimo; }
    double maximum() const { return m_maximo; }
    double value() const { return m_valor; }
    double nominal() const { return m_nominal; }
    double critico() const { return m_critico; }
    QString titulo() const { return m_szTitulo; }
    /// Invalid for the colour of the palette.
    QColor colorBase() const { return m_colorBase; }

    QAccessible::Role RolAccesible() const override { return QAccessible::Indicator; }
    QString ValorAccesible() const override { return TextoValor(); }

public slots:
    void setMinimum(double minimo);
    void setMaximum(double maximo);
    void setValue(double valor);
    void setNominal(double nominal);
    void setCritico(double critico);
    void setTitulo(const QString& titulo);
    void setColorBase(const QColor& color);

protected:
    struct Marca
    {
        qreal parte; ///< place in the range, from 0 to 1
        QString texto;
    };

    /// Place of a value in the range, from 0 to 1.
    qreal Parte(double valor) const;
    /// Round values for a scale with at most so many of them; thousands and millions are shortened.
    QVector<Marca> Escala(int marcas) const;
    QString TextoValor() const;
    /// Colour of a value by its zone.
    QColor ColorZona(double valor) const;
    bool HayNominal() const { return HayLimites() && m_nominal > m_minimo && m_nominal < m_maximo; }
    bool HayCritico() const { return HayLimites() && m_critico > m_minimo && m_critico < m_maximo; }

private:
    bool HayLimites() const { return m_nominal != 0 || m_critico != 0; }

    double m_minimo = 0;
    double m_maximo = 100;
    double m_valor = 0;
    double m_nominal = 0;
    double m_critico = 0;
    QString m_szTitulo;
    QColor m_colorBase;
};
