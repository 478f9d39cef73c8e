#pragma once

#include <QFrame>
#include <QIcon>

/// Coloured band at the head of a dialog: a title, a second text at the other end, an icon.
class ZCHeaderBox : public QFrame
{
    Q_OBJECT
public:
    /// The title is `dFactor` times as large as the widget's font. `bAdorno` adds the rings at the band's end.
    ZCHeaderBox(const QColor& colorTexto, const QColor& colorFondo, const QString& szTexto, double dFactor,
                const QString& szTexto2, bool bAdorno, QWidget* pParent = nullptr);

    void SetTexto(const QString& szTexto);
    QString GetTexto() const { return m_szTexto; }
    void SetIcono(const QIcon& icono);

    QSize sizeHint() const override;
    QSize minimumSizeHint() const override;

protected:
    void paintEvent(QPaintEvent* pEvent) override;

private:
    QFont FuenteTitulo() const;
    int Margen() const;
    int AnchoIcono() const;

    QColor m_colorTexto;
    QColor m_colorFondo;
    QString m_szTexto;
    QString m_szTexto2;
    QIcon m_icono;
    double m_dFactor;
    bool m_bAdorno;
};
