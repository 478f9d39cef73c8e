#pragma once

#include "basegui/reports/designer/ZCNCReportDocumento.h"

#include <QGraphicsView>

/// The page of a report with its bands in the order of printing, each under a strip with its name. Items are painted by
/// the engine, with their formulas as text, and drawn, moved and sized with mouse and keys. The scene is in
/// millimetres.
class ZCNCReportLienzo : public QGraphicsView
{
    Q_OBJECT
public:
    explicit ZCNCReportLienzo(ZCNCReportDocumento*, QWidget* padre = nullptr);

    /// The element that the mouse draws next; empty to select.
    void SetHerramienta(const QString& elemento);
    /// 1 is the size on paper.
    void SetZoom(double);
    double GetZoom() const { return m_zoom; }
    void SeleccionaTodo();
    /// How the selected items come to stand to the leader, or in their band.
    enum EMaqueta {
        AlineaIzquierda,
        AlineaDerecha,
        AlineaArriba,
        AlineaAbajo,
        RepartoHorizontal,
        RepartoVertical,
        AdjuntarHorizontal,
        AdjuntarVertical,
        CentrarHorizontal,
        CentrarVertical,
        MismoAncho,
        MismoAlto,
        MismoTamano
    };
    void Maqueta(EMaqueta, const QString& titulo);
    /// Where a band or item is in the viewport.
    QRect GetLugar(const ZCNCReportDocumento::Camino&) const;

signals:
    /// What was to be drawn is drawn, or not wanted any more.
    void herramientaUsada();
    void zoomCambiado();

protected:
    void drawBackground(QPainter*, const QRectF&) override;
    void mousePressEvent(QMouseEvent*) override;
    void mouseMoveEvent(QMouseEvent*) override;
    void mouseReleaseEvent(QMouseEvent*) override;
    void keyPressEvent(QKeyEvent*) override;
    void keyReleaseEvent(QKeyEvent*) override;
    void focusOutEvent(QFocusEvent*) override;
    void wheelEvent(QWheelEvent*) override;
    bool event(QEvent*) override;
    bool focusNextPrevChild(bool siguiente) override;

private:
    using Camino = ZCNCReportDocumento::Camino;
    enum EGesto { SinGesto, Marco, Mueve, Dimensiona, AltoBanda, OrdenaBanda, Nuevo };
    enum ELado { Izquierda = 1, Derecha = 2, Arriba = 4, Abajo = 8 };
    struct Item
    {
        Camino camino;
        const NCReportDef::Item* def;
        QString texto;
    };
    struct Banda
    {
        ZCNCReportDocumento::Banda banda;
        QRectF franja;
        QRectF lugar;
        QVector<Item> items;
    };

    void Compone();
    void PintaBanda(QPainter*, const Banda&) const;
    void PintaItem(QPainter*, const Banda&, const Item&) const;
    void PintaMarcas(QPainter*) const;
    void PintaLugarBanda(QPainter*) const;
    /// Where the item lies in its band, as the gesture has it now.
    QRectF GetRect(const Item&) const;
    static QRectF GetRectAsa(const QRectF&, int lados, double lado);
    double GetPixel() const { return 1 / transform().m11(); }

    bool EstaSeleccionado(const Camino& camino) const { return m_documento->GetSeleccion().contains(camino); }
    const Banda* BandaEn(const QPointF&) const;
    const Item* ItemEn(const QPointF&, const Banda** suya = nullptr) const;
    /// The sides that a press there would move; 0 for none.
    int AsaEn(const QPointF&) const;
    /// The band whose lower edge is there; -1 for none.
    int BordeEn(const QPointF&) const;
    /// The one whose strip is there; -1 for none.
    int FranjaEn(const QPointF&) const;
    bool PuedeOrdenar(int banda) const;
    /// The band that has the selected items; null when several have them.
    const Banda* GetBandaDeSeleccion() const;

    void PonCursor(const QPointF&);
    void Selecciona(const Camino&, bool anade);
    /// How far the selected items go: on the grid, and within their bands.
    void SetDesplazamiento(const QPointF&, bool rejilla);
    /// Whether the mouse has taken them to another band; then they stand there as it has them.
    bool SetDestino(const QPointF&);
    void Aplica(const QString& titulo, int serie = 0);
    struct Lugar
    {
        Camino camino;
        QRectF antes;
        QRectF despues;
    };
    void PonLugares(const QString& titulo, const QVector<Lugar>&, int serie = 0);
    void DibujaNuevo(const QRectF&);
    void AcabaGesto();
    void SiguienteItem(int sentido);

    ZCNCReportDocumento* m_documento;
    QVector<Banda> m_bandas;
    QRectF m_hoja;
    double m_zoom = 1;
    QString m_herramienta;

    EGesto m_gesto = SinGesto;
    int m_lados = 0;
    int m_borde = -1;   ///< the band whose height or place changes
    int m_destino = -1; ///< the band to which items or a band are taken; -1 when they stay
    QPointF m_origen;
    QPointF m_ahora;
    QPointF m_desplazamiento;
    bool m_arrastra = false; ///< far enough to be no click
    int m_serie = 1;         ///< a held key is one step
};
