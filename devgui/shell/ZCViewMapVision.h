#pragma once

#include "basegui/app/ZCView.h"

#include <QIcon>
#include <QMainWindow>
#include <QPointer>

class ZCProcesador;
class ZMdiView;

/// One view of the main window's frame: a form, a list, a web page. It may have toolbars and docks of its own.
class ZCViewMapVision : public QMainWindow, public ZCView
{
    Q_OBJECT
public:
    explicit ZCViewMapVision(QWidget* pParent = nullptr, Qt::WindowFlags flags = Qt::WindowFlags());
    ~ZCViewMapVision() override;

    /// Null for a view without one.
    virtual ZCProcesador* GetProcesadorActivo() = 0;
    virtual ZCProcesador* GetProcesadorInterno() = 0;
    /// Makes the view's object for scripts, a child of the view, in `m_pMdiView`.
    virtual void Create_JS_ZMdiView() = 0;
    /// Called when the view has just got a sub-window, which it may adjust.
    virtual void SetStyleHints();

    /// Gives the keyboard to what had it when the view went out of sight. False when that is gone.
    bool TomaTeclado();

    /// The view's object for scripts, made on the first call.
    ZMdiView* Get_JS_ZMdiView();

    int m_nTipo = 0; ///< not 0 when the view shows data of a run
    QString m_szTitulo;
    QIcon m_icono;
    ZMdiView* m_pMdiView = nullptr;

public slots:
    int type() const { return m_nTipo; }

protected:
    void hideEvent(QHideEvent*) override;

private:
    QList<QPointer<QWidget>> m_conTeclado; ///< that, and what lies around it: the editor of a cell may go meanwhile
};
