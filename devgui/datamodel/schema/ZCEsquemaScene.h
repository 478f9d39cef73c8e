#pragma once

#include <QGraphicsScene>
#include <QHash>
#include <QList>
#include <QPointer>
#include <QSet>

#include <functional>
#include <memory>

class PasoEdicion;
class QUndoStack;
class ZCEsquemaDibujoItem;
class ZCEsquemaProcesoItem;
class ZCEsquemaSvgItem;
class ZCEsquemaTablaNode;
class ZCEsquemaTextItem;
class ZCMapObjeto;
class ZCStringsMapIdiomas;
class ZCView;

/// The diagram of a schema object, in its editor and in the client. Each of the schema's items has an item here. Links
/// are not stored: they follow from the tables. Whatever is written into the schema passes through Escribe().
class ZCEsquemaScene : public QGraphicsScene
{
    Q_OBJECT
public:
    enum EModo { Normal = 0, Mano = 1, CrearPlural = 2, CrearSingular = 3 };

    explicit ZCEsquemaScene(QObject* parent);
    /// Stores places and size when something was moved here.
    ~ZCEsquemaScene() override;

    /// Where its steps go, and who sends its notices. The client has neither.
    void SetEditor(QUndoStack*, ZCView*);
    /// Once, when m_bEditable has its value.
    void Init(ZCMapObjeto* pMOEsquema);
    void Reset();
    void Limpiar();
    void createSceneFromMapObjeto();
    /// A table has changed, come or gone: names, sizes and links follow.
    void Refresca();

    // An item for a schema item that exists
    ZCEsquemaTablaNode* NewItemTabla(ZCMapObjeto* pItem);
    ZCEsquemaTextItem* NewItemTexto(ZCMapObjeto* pItem);
    ZCEsquemaDibujoItem* NewItemDibujo(ZCMapObjeto* pItem);
    ZCEsquemaSvgItem* NewItemSvg(ZCMapObjeto* pItem);
    ZCEsquemaProcesoItem* NewItemProceso(ZCMapObjeto* pItem, ZCEsquemaTablaNode* pOrigen, ZCEsquemaTablaNode* pDestino);

    void SetModo(int nModo);
    ZCEsquemaTablaNode* GetNodoTabla(const ZCMapObjeto* pMOTabla) const;
    bool HayNodoTabla(const ZCMapObjeto* pMOTabla) const { return GetNodoTabla(pMOTabla); }
    ZCEsquemaProcesoItem* GetItemProceso(const ZCMapObjeto* pMOProceso) const;
    bool HayItemProceso(const ZCMapObjeto* pMOProceso) const { return GetItemProceso(pMOProceso); }
    void SelectAllNodosTabla(bool b);
    /// Of the selected ones, the one that was pressed last, else the one in front. Null without a selection.
    QGraphicsItem* GetElegido() const;
    /// The schema item that an item shows; null for a link.
    static ZCMapObjeto* GetMOItem(const QGraphicsItem*);
    /// The item that shows a schema item.
    QGraphicsItem* GetItem(const ZCMapObjeto* pMOItem) const { return m_items.value(pMOItem); }
    /// Somebody is writing in a text.
    bool SeEscribe() const;
    void ResetAllEnlaces();

    // Layers: tables over lines over texts over pictures. Each item stays in its own.
    double GetNextZMax(int nType);
    void ZMoveToFront(QGraphicsItem*);
    void ZMoveToBack(QGraphicsItem*);
    void AjustarZMinMax(QGraphicsItem*);

    /// Grows the scene to hold all items.
    void AjustaRectFromItems();
    /// Moves everything out of negative places.
    void AjustaRectOrigenCero();
    /// Makes the schema's items anew from what is shown.
    void setMapObjetoFromScene();

    // For the items
    bool PuedeCambiar(bool avisa = false) const;
    /// False, and nothing done, in the client and in a box that is not locked. Its own changes are not read back.
    bool Escribe(const std::function<void()>&);
    bool CambiaTexto(ZCMapObjeto* pItem, const ZCStringsMapIdiomas&);
    void SeHaMovido(QGraphicsItem*);
    void SeHaAnadido() { m_tocado = true; }

    ZCMapObjeto* m_pMOEsquema = nullptr;
    bool m_bEditable = true;
    int m_nModo = Normal;
    QGraphicsLineItem* m_pLineaEnlace = nullptr; ///< while a link is being drawn
    ZCEsquemaTablaNode* m_pNodoInicioEnlace = nullptr;
    // What each layer holds, from its own zero
    int m_nZMinImagenes = 0;
    int m_nZMaxImagenes = 0;
    int m_nZMinTextos = 0;
    int m_nZMaxTextos = 0;
    int m_nZMinTablas = 0;
    int m_nZMaxTablas = 0;

signals:
    void tablaActivada(ZCMapObjeto* pMOTabla);

protected:
    void mousePressEvent(QGraphicsSceneMouseEvent*) override;
    void mouseMoveEvent(QGraphicsSceneMouseEvent*) override;
    void mouseReleaseEvent(QGraphicsSceneMouseEvent*) override;
    void mouseDoubleClickEvent(QGraphicsSceneMouseEvent*) override;
    void focusOutEvent(QFocusEvent*) override;

private slots:
    void onMapObjetoModified();
    void onMapObjetoItemModified();

private:
    template<class T>
    T* Pon(ZCMapObjeto* pItem, T* item);
    QList<ZCEsquemaTablaNode*> GetNodos() const;
    ZCEsquemaTablaNode* GetNodoEn(const QPointF&) const;
    void PonFondo();
    void OnObjetoDeleted(ZCMapObjeto*);
    void ColocaMovidos();
    void Enlaza(ZCEsquemaTablaNode*, int tipo, const ZCMapObjeto* enlace, ZCEsquemaTablaNode* destino);
    void TerminaArrastre();
    void TerminaEnlace();
    void CreaEnlace(ZCMapObjeto* desde, ZCMapObjeto* hasta);

    QHash<const ZCMapObjeto*, QGraphicsItem*> m_items; ///< by schema item
    QPointer<QUndoStack> m_pila;
    ZCView* m_vista = nullptr;
    QGraphicsItem* m_pulsado = nullptr; ///< last; only compared
    bool m_escribiendo = false;
    bool m_tocado = false; ///< moved or added, and not undone

    // A drag
    enum EArrastre { Quieto, Pulsado, Arrastrando, Rechazado };
    EArrastre m_arrastre = Quieto;
    std::unique_ptr<PasoEdicion> m_paso;
    QList<QGraphicsItem*> m_movidos; ///< by the mouse event that is being handled
    QSet<ZCMapObjeto*> m_arrastrados;
    bool m_moviendo = false;
};

/// How the items of a diagram write into their schema items.
void EscribeItemEsquema(const QGraphicsItem*, const std::function<void()>&);
