#pragma once

#include <QFont>
#include <QGraphicsItem>
#include <QList>
#include <QPixmap>

class ZCEsquemaEnlace;
class ZCEsquemaProcesoItem;
class ZCMapObjeto;

/// The box of a table in a diagram: its picture and its name. Its origin is its centre. It shows a schema item, writes
/// its place there when it is moved, and takes its lines along. What it has measured it keeps until Reinit().
class ZCEsquemaTablaNode : public QGraphicsItem
{
public:
    enum { Type = UserType + 15 };

    ZCEsquemaTablaNode(ZCMapObjeto* pItem, bool bEditable);
    /// Its links go with it.
    ~ZCEsquemaTablaNode() override;

    /// Null when it has gone.
    ZCMapObjeto* GetTabla() const;
    QString GetTexto() const;
    /// Reads schema item and table again.
    void Reinit();

    void SetFont(const QFont&);
    // These are stored, too.
    void ChangeFont(const QFont&);
    void ChangeColorTexto(QColor);
    void ChangeColorFondo(QColor);

    void updatePositionsFlechas();
    /// The caller puts it into the scene.
    ZCEsquemaEnlace* AddEnlace(int nTipo, ZCEsquemaTablaNode* pDestino);
    ZCEsquemaEnlace* GetEnlace(int nTipo, ZCEsquemaTablaNode* pDestino) const;
    void RemoveAllEnlaces();

    QRectF outlineRect() const;
    static int roundness(double size);

    int type() const override { return Type; }
    QRectF boundingRect() const override;
    QPainterPath shape() const override;
    void paint(QPainter*, const QStyleOptionGraphicsItem*, QWidget*) override;

    ZCMapObjeto* m_pMOItem;
    QFont m_font;
    QColor m_colorTexto;
    QColor m_colorFondo;
    QColor m_colorLinea;
    double m_dGrosorLinea = 1;
    QList<ZCEsquemaEnlace*> m_listEnlacesSalida; ///< its own
    QList<ZCEsquemaEnlace*> m_listEnlacesEntrada;
    QList<ZCEsquemaProcesoItem*> m_listProcesosSalida;
    QList<ZCEsquemaProcesoItem*> m_listProcesosEntrada;
    bool m_bTablaInicio = false; ///< marked as where people set out

protected:
    void mousePressEvent(QGraphicsSceneMouseEvent*) override;
    QVariant itemChange(GraphicsItemChange, const QVariant&) override;

private:
    void Lee();
    void Mide() const;

    mutable bool m_medido = false;
    mutable QString m_texto;
    mutable QPixmap m_icono;
    mutable QRectF m_caja;
};
