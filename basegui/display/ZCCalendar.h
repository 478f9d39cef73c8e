#pragma once

#include "basegui/app/ZCAccesible.h"

#include <QDate>
#include <QFrame>
#include <QPixmap>

/// A month to choose a day from. The arrow keys move the day, Page Up and Page Down the month (with Ctrl the year),
/// Home goes to today, Enter chooses.
class ZCCalendar : public QFrame, public ZCAccesible
{
    Q_OBJECT
    Q_PROPERTY(QDate fecha READ getFecha WRITE setFecha NOTIFY fechaChanged USER true)
    Q_PROPERTY(bool domingoFirst READ getDomingoFirst WRITE setDomingoFirst)
public:
    /// A null date marks no day. `semanas` shows the numbers of the weeks.
    explicit ZCCalendar(QWidget* parent = nullptr, const QDate& fecha = QDate::currentDate(), bool semanas = false);

    QDate getFecha() const { return m_fecha; }
    bool getDomingoFirst() const { return m_domingoFirst; }
    /// The aspect is a `ZCDrawer::EAspecto`.
    void SetImagenFondo(const QPixmap& pixmap, int aspecto);
    /// Null dates for no limit.
    void setRango(const QDate& minimo, const QDate& maximo);

    QAccessible::Role RolAccesible() const override { return QAccessible::Table; }
    QString ValorAccesible() const override;
    QSize sizeHint() const override;
    QSize minimumSizeHint() const override;

public slots:
    void setFecha(const QDate& fecha);
    void setDomingoFirst(bool domingo);

signals:
    /// A day was chosen by a click or by Enter.
    void fechaSelected(const QDate& fecha);
    /// For scripts: another day is current.
    void fechaChanged(const QDate& fecha);

protected:
    void paintEvent(QPaintEvent* event) override;
    void keyPressEvent(QKeyEvent* event) override;
    void mousePressEvent(QMouseEvent* event) override;
    void mouseMoveEvent(QMouseEvent* event) override;
    void wheelEvent(QWheelEvent* event) override;
    void leaveEvent(QEvent* event) override;

private:
    /// Things that answer to the mouse: days by their place, then these.
    enum EZona { Ninguna = -1, AnoAnterior = 100, MesAnterior, MesSiguiente, AnoSiguiente, Hoy };

    QRectF Zona(int zona) const;
    int ZonaEn(const QPoint& punto) const;
    QDate Dia(int lugar) const;
    bool EsValida(const QDate& fecha) const;
    void MuestraMes(const QDate& mes);
    void MueveA(const QDate& fecha);
    qreal AltoFila() const;
    QRectF Area() const;

    QDate m_fecha;
    QDate m_mes; ///< first day of the month that is shown
    QDate m_minimo;
    QDate m_maximo;
    QPixmap m_fondo;
    int m_aspecto = 0;
    bool m_semanas;
    bool m_domingoFirst = false;
    int m_zonaRaton = Ninguna;
};
