#pragma once

#include <QFrame>
#include <QIcon>

/// Coloured band at the head of a dialog: a title, a second text at the other end, an icon.
class ZCHeaderBox : public QFrame
{
    Q_OBJECT
public:
    /// The title is `factor` times as large as the widget's font. `adorno` adds the rings at the band's end.
    ZCHeaderBox(const QColor& colorTexto, const QColor& colorFondo, const QString& texto, double factor,
                const QString& texto2, bool adorno, QWidget* parent = nullptr);

    void SetTexto(const QString& texto);
    QString GetTexto() const { return m_texto; }
    void SetIcono(const QIcon& icono);

    QSize sizeHint() const override;
    QSize minimumSizeHint() const override;

protected:
    void paintEvent(QPaintEvent* event) override;

private:
    QFont FuenteTitulo() const;
    int Margen() const;
    int AnchoIcono() const;

    QColor m_colorTexto;
    QColor m_colorFondo;
    QString m_texto;
    QString m_texto2;
    QIcon m_icono;
    double m_factor;
    bool m_adorno;
};
