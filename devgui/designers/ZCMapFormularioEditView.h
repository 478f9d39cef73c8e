#pragma once

#include "devgui/designers/canvas/ZCContenedorControles.h"
#include "devgui/editors/ZCMapObjetoEditView.h"

class AccionesMaquetar;
class QActionGroup;
class QMenu;
class QToolButton;
class ZCFormulario;
class ZCToolBar;
class ZCTrackerContenedor;

/// The window in which a form is drawn.
class ZCMapFormularioEditView : public ZCMapObjetoEditView
{
    Q_OBJECT
public:
    explicit ZCMapFormularioEditView(ZCMapObjeto* formulario, QWidget* parent = nullptr,
                                     Qt::WindowFlags flags = Qt::WindowFlags());
    ~ZCMapFormularioEditView() override;

    ZCTrackerContenedor* GetTracker() const { return m_tracker; }
    ZCFormulario* GetFormulario() const { return m_formulario; }

    void SelectMapObjeto(ZCMapObjeto*) override;
    ZCMapObjeto* GetMapObjetoElegido() const override;
    void OnViewCreated() override;
    void Reset() override;
    void Cortar() override;
    void Copiar() const override;
    void Pegar(bool adaptar) override;
    bool IsCopiarEnabled() const override;
    void OnUpdateView(ZCView* sender, int code, void* a1, void* a2, void* a3, void* a4, void* a5, void* a6) override;
    void OnUpdateViewMOInsertado(const ZCMapObjeto*) override;
    void OnUpdateViewMOModificado(const ZCMapObjeto*, int propiedad, EPropiedadComun) override;

public slots:
    void OnAplicarLayouts();
    void OnPrevisualizar();
    void OnControlNuevo(QAction*);
    void populateMenuNuevoControlSvg();
    void onNewControlSvg(QAction*);

protected slots:
    void OnOperacionChanged(int);
    void OnMapControlPosicionChanged(ZCMapObjeto*);
    void OnMapControlGeometriaChanged(ZCMapObjeto*);
    void OnMapControlAdded(ZCMapObjeto*);
    void OnMapControlPreDeleted(const ZCMapObjeto*);
    void OnMapControlDeleted(const ZCMapObjeto*);
    void OnMapContenedorGeometryChanged(ZCMapObjeto*, QRect);

protected:
    void keyPressEvent(QKeyEvent*) override;
    void focusInEvent(QFocusEvent*) override;

private:
    void CreateActions();
    void CreateToolbarNuevoControl();
    void CreaGrupoNuevoControl(const QString& titulo, const QIcon&, QMenu*);
    QAction* CreaAccionNuevoControl(const QIcon&, const QString& texto, int tipo, int subtipo);

    /// The control that an object is, or is a part of.
    const ZCMapObjeto* GetControlDe(const ZCMapObjeto*) const;
    /// A form that holds other forms shows them, too, at any depth.
    bool SeVeEnPaginas(const ZCMapObjeto*) const;
    void Modificadas(ZCMapObjeto*, std::initializer_list<int> propiedades);
    void PonDebajo(ZCMapObjeto* contenedor);
    void Suelta();

    ZCTrackerContenedor* m_tracker;
    ZCFormulario* m_formulario;
    AccionesMaquetar* m_maquetar;
    ZCToolBar* m_paleta = nullptr;
    QActionGroup* m_nuevoControl = nullptr;
    QAction* m_ninguno = nullptr;
    QMenu* m_menuSvg = nullptr;
    QActionGroup* m_accionesSvg = nullptr;
    bool m_reconstruye = false; ///< what the canvas tells now is nothing new
    bool m_recarga = false;     ///< an undo is being shown
    bool m_suelto = false;      ///< the canvas is empty until what it shows has been reloaded
};
