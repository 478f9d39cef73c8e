#pragma once

#include "devgui/designers/controls/ZCCtrlBase.h"

class QStackedWidget;
class QTabWidget;
class QToolBox;

/// A control of a form with the widget that it will have at run time, filled as far as that can be without a record.
class ZCCtrlBaseFormulario : public ZCCtrlBase
{
public:
    using ZCCtrlBase::ZCCtrlBase;

    void MapControlToWidget() override;
    QSize GetSizeHint() const override;
    void SetX(int) override;
    void SetY(int) override;
    void SetAncho(int) override;
    void SetAlto(int) override;

    /// The content formula as people read it, or the name. A formula that is one quoted text is that text.
    QString GetTextoControl() const;
    // One page each; they answer its index.
    int AddSubFormularioTab(QTabWidget*, const ZCMapObjeto* subcontrol, bool& primerIcono);
    int AddSubFormularioToolBox(QToolBox*, const ZCMapObjeto* subcontrol);
    int AddSubFormularioStacked(QStackedWidget*, const ZCMapObjeto* subcontrol);

private:
    /// Answers the widget to fill: the one inside, when there is a button with a menu around it.
    QWidget* PonMenuBoton();
    void PonMenuContexto();
    void PonContenido(QWidget*);
    void PonPaginas(QWidget*);
};
