#pragma once

#include "core/kinds/Marco.h"
#include "devgui/shell/ZCMainWindowMap.h"
#include "devgui/shell/ZCViewMapVision.h"

class QMdiArea;
class QMdiSubWindow;
class QStackedWidget;
class QTabWidget;
class QVBoxLayout;
class ZCPVControl;
class ZCProcesadorFichaClient;

/// The main window of the client: a list of views that stand as tabs, as windows, or one at a time. The user may change
/// that at any moment. `modoMarco` tells others the current mode.
class ZCMainWindowMapVision : public ZCMainWindowMap
{
    Q_OBJECT
    Q_PROPERTY(int modoMarco READ GetModoMarco)
public:
    explicit ZCMainWindowMapVision(const QString& nombre, QWidget* pParent = nullptr,
                                   Qt::WindowFlags flags = Qt::WindowFlags());
    ~ZCMainWindowMapVision() override;

    // What the program does when views come and go
    virtual void OnCurrentViewChanged(ZCViewMapVision* pView) = 0;
    virtual void OnViewAdded(ZCViewMapVision* pView) = 0;
    virtual bool CanCloseView(ZCViewMapVision* pView) = 0;
    virtual void OnViewClosed() = 0;
    // Record forms as views, to add, delete and modify
    virtual void addNewViewFichaAlta(ZCProcesadorFichaClient* pProcesador, ZCPVControl* pOrigen) = 0;
    virtual void addNewViewFichaBaja(ZCProcesadorFichaClient* pProcesador, ZCPVControl* pOrigen) = 0;
    virtual void addNewViewFichaModificacion(ZCProcesadorFichaClient* pProcesador, ZCPVControl* pOrigen) = 0;

    /// Makes the container of a mode and moves the views into it. Before the first call there is none, and nothing
    /// below does anything.
    void Init(EMIModoArranqueMarco nModo);
    int GetModoMarco() const { return m_nModo; }

    /// Puts a view into the frame, which owns it from then on, and makes it current.
    void AddView(ZCViewMapVision* pView);
    /// The same, with the object's name and icon; a text follows the name.
    void AddView(ZCViewMapVision* pView, const ZCMapObjeto* pObjeto, const QString* texto);
    /// Takes a view out, hidden; nobody is asked and it is not deleted.
    void RemoveView(ZCViewMapVision* pView);

    void GetAllViews(QList<ZCViewMapVision*>& vistas) const;
    int GetNumeroViews() const;
    ZCViewMapVision* GetView(int nIndex) const;
    ZCViewMapVision* GetCurrentView() const;
    void SetCurrentView(ZCViewMapVision* pView);
    void setCurrentView(QWidget* pView) override;
    /// Null when the views do not stand as windows.
    QMdiSubWindow* GetMdiFrame(const ZCViewMapVision* pView) const;
    void SetTituloView(ZCViewMapVision* pView);
    void SetTituloView(ZCViewMapVision* pView, const QString& szTitulo);

    /// The window menu, made once.
    QMenu* createMenuVentana();

public slots:
    void onUpdateMenuVentana();
    void nextView();
    void prevView();
    // A view that refuses stays.
    void closeView();
    void closeView(ZCViewMapVision* pView);
    void closeView(int nIndex);
    virtual void closeAllViews();
    void arreglarMdiCascada();
    void arreglarMdiMosaico();
    void changeModoMarcoToTAB();
    void changeModoMarcoToMDI();
    void changeModoMarcoToSDI();
    void changeModoMarcoTo(EMIModoArranqueMarco nModo);

protected:
    bool eventFilter(QObject* objeto, QEvent* evento) override;

private slots:
    void currentChangedTabCentral(int nIndexNewCurrent);
    void currentChangedMdiCentral(QMdiSubWindow* pNewSubWindowActive);

private:
    // Null unless it is the container of the current mode
    QTabWidget* Pestanas() const;
    QMdiArea* Area() const;
    QStackedWidget* Pila() const;

    bool EstaEnMarco(const ZCViewMapVision* pView) const;
    void Avanza(int pasos);
    void CierraView(ZCViewMapVision* pView);
    void VuelveAViewAnterior();

    EMIModoArranqueMarco m_nModo = arrTab;
    bool m_iniciado = false;
    bool m_anadiendo = false;
    QList<QPointer<ZCViewMapVision>> m_anteriores; ///< from each the next one was opened, and the current one last
    QList<const ZCViewMapVision*> m_preguntando;   ///< are being asked whether they may close
    QVBoxLayout* m_layoutCentral;
    QWidget* m_contenedor = nullptr;
    QMenu* m_menuVentana = nullptr;
    QActionGroup* m_grupoVentana = nullptr;
};
