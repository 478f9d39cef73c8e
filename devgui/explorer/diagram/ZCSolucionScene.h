#pragma once

#include <QGraphicsScene>
#include <QHash>
#include <QList>
#include <QSet>

class ZCMapCaja;
class ZCSitio;
class ZCSolucionProyectoNode;

/// The solution diagram: a card for each box, heirs above what they inherit, and on request the boxes of shared
/// solutions in blocks below. Cards and arrows are thrown away and made anew at each change. Headers that were read
/// from disk or server belong to the scene, boxes of the store never do.
class ZCSolucionScene : public QGraphicsScene
{
    Q_OBJECT
public:
    enum EModo { Edicion = 0, Ver = 1, CrearHerencia = 2, SoloCompartidas = 3 };

    explicit ZCSolucionScene(QObject* parent);
    ~ZCSolucionScene() override;

    // What is shown: 0 all boxes, 1 data boxes, 2 application boxes
    void InitFromEstibadorEnDisco(int);
    void InitFromSitioEnDisco(ZCSitio*, int);
    void InitFromEstibadorEnMemoria(int);
    void InitFromSitioEnMemoria(ZCSitio*, int);
    void InitFromServerSharedOnly(const QString& servidor);
    void Limpiar();
    void RemoveAllCajas();
    void RemoveCajasShared();

    void SetModo(int);
    int GetModo() const { return Modo; }
    void SetFiltrarHerenciaRedundante(bool);
    bool GetVerBloqueos() const { return m_verBloqueos; }
    const QList<ZCMapCaja*>& GetCajas() const { return m_cajas; }
    /// Those that could be shown, also when they are switched off.
    const QList<ZCSitio*>& GetSitiosShared() const { return m_sitiosShared; }
    bool TienesElSitio(ZCSitio*) const;
    ZCMapCaja* GetCaja(const QString& id) const;
    ZCSolucionProyectoNode* GetItemProyecto(const ZCMapCaja*) const;

    // An inheritance is redundant when another inherited box brings it along.
    bool EsHerenciaRedundante(const ZCMapCaja*, int i) const;
    bool HeredasDeLaCaja_Recursivo(const ZCMapCaja*, const ZCMapCaja*) const;
    /// Of boxes that the caller has locked. Those that the diagram does not know stay.
    void EliminarHerenciaRedundante();

    // The steps of a build
    void ConstruyeEscena();
    QRectF ConstruyeEscena(const QList<ZCMapCaja*>& cajas, QPointF& posicion, bool shared,
                           QList<ZCSolucionProyectoNode*>& nodos);
    void PartirCajasEnGrupos(const QList<ZCMapCaja*>& cajas, QList<QList<ZCMapCaja*>>& grupos) const;
    void OrdenarCajas(QList<ZCMapCaja*>& grupo) const;
    void ResetAllEnlaces();
    void AjustaItemsSegunModo();

    struct Medidas
    {
        int icono, fila, columna;
    };
    static const Medidas& GetMedidas(int sizeIcono);

    // Written by whoever shows the scene, read at the next build
    int SizeIcono = 2;
    QSize SizeVista;

    // Navigation: the nearest card on one side, or the outermost one
    ZCSolucionProyectoNode* GetItemAtRight(ZCSolucionProyectoNode*) const;
    ZCSolucionProyectoNode* GetItemAtLeft(ZCSolucionProyectoNode*) const;
    ZCSolucionProyectoNode* GetItemAtUp(ZCSolucionProyectoNode*) const;
    ZCSolucionProyectoNode* GetItemAtDown(ZCSolucionProyectoNode*) const;
    ZCSolucionProyectoNode* GetItemMoreUp() const;
    ZCSolucionProyectoNode* GetItemMoreDown() const;
    ZCSolucionProyectoNode* GetItemMoreLeft() const;
    ZCSolucionProyectoNode* GetItemMoreRight() const;

public slots:
    /// Reads the shared solutions anew, too.
    void Reinit();
    void AddCaja(ZCMapCaja*);
    void ReinitOnCajaDeleted(const ZCMapCaja* pCajaDeleted);
    void ReinitOnCajaModified(const ZCMapCaja* pCajaModified);
    /// With the headers of shared solutions that are there.
    void Reconstruye();

signals:
    void signalProyectoActivado(const ZCMapCaja* pCaja);

protected:
    void mousePressEvent(QGraphicsSceneMouseEvent*) override;
    void mouseMoveEvent(QGraphicsSceneMouseEvent*) override;
    void mouseReleaseEvent(QGraphicsSceneMouseEvent*) override;
    void mouseDoubleClickEvent(QGraphicsSceneMouseEvent*) override;
    void keyPressEvent(QKeyEvent*) override;

private:
    void Muestra(ZCSitio*, bool enDisco, const QList<ZCMapCaja*>& cajas, int tipo);
    void Vacia();
    void Olvida() const;
    void AjustaRectangulo();
    QRectF ConstruyeSubEscena(const QList<ZCMapCaja*>& grupo, QPointF& posicion, bool shared,
                              QList<ZCSolucionProyectoNode*>& nodos);
    void CentraCadaFila(const QList<ZCSolucionProyectoNode*>& nodos) const;
    static QRectF CalculaRectItems(const QList<ZCSolucionProyectoNode*>& nodos);
    void ConstruyeAllSolucionesShared();
    void ConstruyeSolucionesSharedDelServer(const QString& servidor);
    void ConstruyeSolucionShared(ZCSitio*, double& x, double& y);
    const QSet<const ZCMapCaja*>& GetHeredadas(const ZCMapCaja*) const;
    QList<ZCSolucionProyectoNode*> GetNodos() const;
    ZCSolucionProyectoNode* GetNodoEn(const QPointF&) const;
    template<class F>
    ZCSolucionProyectoNode* GetPrimero(F valor) const;
    template<class F>
    ZCSolucionProyectoNode* GetVecino(const ZCSolucionProyectoNode*, F sirve) const;
    bool Hereda(const QString& destino, const QString& id, const ZCSitio* sitio, int tipo);

    ZCSitio* m_sitio = nullptr;
    QString m_servidor;
    bool m_enDisco = false;
    QList<ZCMapCaja*> m_cajas;
    bool m_filtrar = true;
    int Modo = Edicion;
    ZCSolucionProyectoNode* m_arrastrado = nullptr;
    QList<ZCSitio*> m_sitiosShared;
    QList<ZCMapCaja*> m_cajasShared;               ///< on display
    QHash<QString, QList<ZCMapCaja*>> m_cabeceras; ///< by solution, all that were read
    bool m_verBloqueos = false;

    // Made when they are asked for, forgotten at each change
    mutable QHash<QString, ZCMapCaja*> m_porId;
    mutable QHash<const ZCMapCaja*, QSet<const ZCMapCaja*>> m_heredadas;
};
