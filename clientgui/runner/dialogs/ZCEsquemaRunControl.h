#pragma once

#include <QFrame>

class QGraphicsView;
class ZCEsquemaScene;
class ZCMapObjeto;
class ZCProcesadorLista;

/// A diagram of the data model as the client shows it: nothing in it moves, and the table of the list at hand is
/// marked.
class ZCEsquemaRunControl : public QFrame
{
    Q_OBJECT
public:
    /// The list stays its owner's.
    ZCEsquemaRunControl(const ZCMapObjeto* esquema, ZCProcesadorLista* desde, QWidget* padre);

    const ZCMapObjeto* GetEsquema() const { return m_esquema; }
    ZCProcesadorLista* GetProcesador() const { return m_desde; }
    const ZCMapObjeto* GetTablaInicio() const;
    ZCEsquemaScene* GetScene() const { return m_escena; }
    QGraphicsView* GetView() const { return m_vista; }
    /// The height of the whole diagram.
    int GetAltoPreferido() const { return m_alto; }

signals:
    void tablaActivada(ZCMapObjeto* pMOTabla);

private:
    const ZCMapObjeto* const m_esquema;
    ZCProcesadorLista* const m_desde;
    ZCEsquemaScene* m_escena;
    QGraphicsView* m_vista;
    int m_alto;
};
