#pragma once

#include "devgui/editors/ZCMapObjetoEditView.h"

#include <QColor>

#include <functional>

class QAction;
class QActionGroup;
class QButtonGroup;
class QComboBox;
class QFontComboBox;
class QGraphicsItem;
class QGraphicsView;
class QMenu;
class QToolButton;
class QTreeWidget;
class QTreeWidgetItem;
class BarraEditor;
class ZCAction;
class ZCEsquemaScene;

/// The window of a schema: a diagram of tables, processes, texts and pictures, in which links are drawn from table to
/// table. Its two toolbars add and format items, and change the data model itself.
class ZCMapEsquemaEditView : public ZCMapObjetoEditView
{
    Q_OBJECT
public:
    explicit ZCMapEsquemaEditView(ZCMapObjeto* pMO, QWidget* parent = nullptr,
                                  Qt::WindowFlags flags = Qt::WindowFlags());

    void SelectMapObjeto(ZCMapObjeto*) override;
    ZCMapObjeto* GetMapObjetoElegido() const override;
    void OnViewCreated() override;
    void Reset() override;
    void OnUpdateView(ZCView* sender, int code, void* a1, void* a2, void* a3, void* a4, void* a5, void* a6) override;
    void OnUpdateViewMOModificado(const ZCMapObjeto*, int propiedad, EPropiedadComun) override;

    ZCEsquemaScene* GetScene() const { return m_escena; }
    QGraphicsView* GetView() const { return m_vista; }

    /// Where new tables go: the box of the schema, or else the first data box that this one inherits.
    void SetCajaDatosDestino(ZCMapCaja*);

    // Formats, of what is selected and of what will be added
    void SetFontInToolBar(const QFont&);
    QFont GetFontInToolBar() const;
    void SetSceneScale(double);

    /// Puts a table that exists into the diagram.
    void AddItemTabla(ZCMapObjeto* pMOTabla);

public slots:
    void onShowContextMenu(const QPoint& point);
    void onUpdateMenuAddItemTabla();
    void onUpdateMenuAddItemDibujo();
    void onUpdateMenuAddItemSvg();
    void onUpdateMenuAddItemProceso();
    void onSceneSelectionChanged();
    void onTablaActivada(ZCMapObjeto* pMOTabla);
    void onAddItemTabla(QAction* pAction);
    void onAddItemTabla_ItemSel(QTreeWidgetItem* pItem, int nColumn);
    void onAddItemTabla();
    void onAddItemTexto();
    void onAddItemDibujo(QAction* pAction);
    void onAddItemSvg(QAction* pAction);
    void onAddItemProceso(QAction* pAction);
    void onDeleteItemSel();
    void onZMoveToFront();
    void onZMoveToBack();
    void onCurrentFontChanged(const QFont& font);
    void onFontSizeChanged(const QString& szText);
    void handleFontChange();
    void onColorFuente();
    void onColorFondo();
    void onSceneScaleChanged(const QString& szScale);
    void onAplicarEfectosOnPrint();
    void onPrint();
    void onPrintToFile();
    void onCrearTabla();
    void onPointerGroupClicked(int nPointerType);

protected:
    void changeEvent(QEvent*) override;

private:
    QList<ZCIdentificadorPrimario> GetIdsElegidos() const;
    /// A menu of objects that can be added.
    struct MenuAltas
    {
        QMenu* menu = nullptr;
        QActionGroup* acciones = nullptr;
    };

    void createActionsAndToolbar();
    void createToolbarTablas();
    void createControlesFuente(BarraEditor*);
    void ActualizaBarraTablas();
    void Refresca();
    QList<QGraphicsItem*> GetElegidos() const;
    /// One step of the user, after storing the text that is being written.
    void Cambia(const QString& texto, const std::function<void()>& cambia);
    void Avisa(QGraphicsItem*, int propiedad);

    // Adding
    MenuAltas CreaMenu(const QString& titulo, void (ZCMapEsquemaEditView::*llena)());
    QList<const ZCMapObjeto*> GetObjetosQueAnadir(EMITipoMapObjeto) const;
    void LlenaMenu(MenuAltas&, EMITipoMapObjeto, void (ZCMapEsquemaEditView::*anade)(QAction*));
    QPointF GetNextPointNuevoItem();
    ZCMapObjeto* NuevoItem(int tipo, const ZCIdentificadorPrimario& id);
    void Muestra(QGraphicsItem*);
    void AnadeImagen(QAction*, EMITipoMapObjeto, const QString& texto);

    // Formats
    template<class F>
    void CambiaColor(const QString& texto, QColor& color, QToolButton*, int icono, F aplica);
    QIcon createColorToolButtonIcon(const QString& path, QColor color) const;
    void Imprime(bool enFichero);

    ZCMapCaja* m_cajaDatos = nullptr;
    QGraphicsView* m_vista;
    ZCEsquemaScene* m_escena;
    QPointF m_ultimoPunto;                          ///< of the last new item
    QList<ZCIdentificadorPrimario> m_elegidosAntes; ///< of an undo, which takes all items away
    int m_columna = 0;
    bool m_aplicarEfectos = false; ///< paper shows what the window does, and no more
    bool m_mostrandoFuente = false;
    bool m_refrescoPendiente = false;
    bool m_menusAlDia = false; ///< while the context menu is open
    QColor m_colorFuente{Qt::black};
    QColor m_colorFondo{255, 255, 232};

    MenuAltas m_menuTablas, m_menuDibujos, m_menuSvgs, m_menuProcesos;
    QTreeWidget* m_popupTablas = nullptr;
    BarraEditor* m_barra = nullptr;
    BarraEditor* m_barraTablas = nullptr;
    QButtonGroup* m_punteros = nullptr;
    ZCAction* m_crearTabla = nullptr;
    ZCAction* m_anadirTexto = nullptr;
    ZCAction* m_eliminar = nullptr;
    ZCAction* m_alFrente = nullptr;
    ZCAction* m_alFondo = nullptr;
    ZCAction* m_negrita = nullptr;
    ZCAction* m_subrayado = nullptr;
    ZCAction* m_italica = nullptr;
    ZCAction* m_efectos = nullptr;
    QFontComboBox* m_fuente = nullptr;
    QString m_familia;      ///< of the text shown, also when this computer lacks it
    QFont m_fuenteMostrada; ///< by the toolbar: only what changes there reaches the texts
    QComboBox* m_tamano = nullptr;
    QToolButton* m_botonFuente = nullptr;
    QToolButton* m_botonFondo = nullptr;
    QAction* m_accionFuente = nullptr;
    QAction* m_accionFondo = nullptr;
};
