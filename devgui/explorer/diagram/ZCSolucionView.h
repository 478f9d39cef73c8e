#pragma once

#include <QWidget>

class QAction;
class QActionGroup;
class QButtonGroup;
class QComboBox;
class QLabel;
class QGraphicsView;
class QToolBar;
class QToolButton;
class ZCMapCaja;
class ZCSitio;
class ZCSolucionScene;

/// The solution diagram with its toolbars: modes, zoom, which boxes to show, and the shared solutions that can be
/// switched on. Whoever shows it says what, and tells it of boxes that come, go or change.
class ZCSolucionView : public QWidget
{
    Q_OBJECT
public:
    /// Actions of the program for the head of the toolbar; each may be null, and stays its maker's.
    ZCSolucionView(QAction*, QAction*, QAction*, QWidget* parent);

    // 0 all boxes, 1 data boxes, 2 application boxes
    void InitFromEstibadorEnDisco(int);
    void InitFromEstibadorEnMemoria(int);
    void InitFromSitioEnDisco(ZCSitio*, int);
    void InitFromSitioEnMemoria(ZCSitio*, int);
    /// Without a size, that of the view.
    void InitFromServerSharedOnly(const QString& server, QSize size);

    void SetSizeIcono(int);
    /// 1.0 is 100 %.
    void SetSceneScale(double);
    void ReinitOnCajaDeleted(const ZCMapCaja*);
    void ReinitOnCajaModified(const ZCMapCaja*);
    bool TienesElSitio(ZCSitio*) const;
    void EnDisableActions();
    ZCSolucionScene* GetScene() const { return m_escena; }

signals:
    void signalProyectoActivado(const ZCMapCaja* pCaja);

public slots:
    void onAddCaja(ZCMapCaja*);

protected slots:
    void onProyectoActivado(const ZCMapCaja*);
    void onPointerGroupClicked(int nPointerType);
    void onFiltrarHerenciaRedundante(bool bChecked);
    void onSceneScaleChanged(const QString& szScale);
    void onPrint();
    void onPrintToFile();
    void onModoCargaChanged(int nModoCarga);
    void onShowHideShared(QAction* pAction);

private:
    enum EFuente { SinFuente = -1, EstibadorEnDisco, EstibadorEnMemoria, SitioEnDisco, SitioEnMemoria, Compartidas };

    void Llena(int fuente, ZCSitio*, int filtro);
    void createActionsAndToolbar(const QList<QAction*>& externas);
    void createActionsShared();
    void Imprime(bool enFichero);

    int m_fuente = SinFuente;
    ZCSitio* m_sitio = nullptr;
    QGraphicsView* m_vista;
    ZCSolucionScene* m_escena;
    QToolBar* m_barra;
    QToolBar* m_barraShared;
    QButtonGroup* m_modos;
    QToolButton* m_editar = nullptr;
    QAction* m_recalcular = nullptr;
    QAction* m_imprimir = nullptr;
    QAction* m_imprimirFichero = nullptr;
    QComboBox* m_zoom = nullptr;
    QComboBox* m_filtro = nullptr;
    QActionGroup* m_shared = nullptr;
    QLabel* m_vacia; ///< what to do when there is no project yet
};
