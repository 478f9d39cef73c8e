#pragma once

#include "core/values/ZCIdentificadorPrimario.h"

#include <QDialog>
#include <QList>
#include <QPointer>

class ZCMapObjeto;
class ZCPVControl;
class ZCProcesador;

/// Shows one view in a dialog: any list, grid or preview. With `selector`, and always for a combo box, choosing a
/// record accepts. Initialise it, show it only if that went well, and read from the view or its processor what was
/// chosen.
class ZCPVCDlg : public QDialog
{
    Q_OBJECT
public:
    explicit ZCPVCDlg(QWidget* padre, bool selector = true);
    ~ZCPVCDlg() override;

    /// The view takes the processor over as in any place; a launcher lends its own.
    bool InitProcesador(ZCProcesador*);
    /// Null before the start, and for an object that no view shows.
    ZCPVControl* GetPVC() const;

    /// Title bar and buttons as the object asks for; null stands for that of the view.
    void SetStyleHints(const ZCMapObjeto*);

    /// A form opens in full, as far as the screen has room for it.
    void setVisible(bool visible) override;

public slots:
    int exec() override;
    /// Escape and the window's X ask the view first.
    void reject() override;
    /// The view hears of it while it is still there.
    void done(int resultado) override;

protected:
    /// The view is there, and has not begun.
    virtual void PreparaVista(ZCPVControl*) {}

private:
    QPointer<ZCPVControl> m_pvc;
    const bool m_selector;
    bool m_aceptada = false;
    bool m_cerrando = false;
};

/// The open dialogs, in the order in which they were opened. GUI thread.
class ZCGestorPVCDlg
{
public:
    void Add(ZCPVCDlg*);
    void Remove(ZCPVCDlg*);
    void RefrescarAll();
    void RefrescarVariableGlobal(const ZCIdentificadorPrimario&);

private:
    template<class F>
    void Recorre(F vista);

    QList<ZCPVCDlg*> m_dialogos;
};
ZCGestorPVCDlg* GetGestorPVCDlg();
