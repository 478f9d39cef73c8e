#pragma once

#include "core/kinds/Control.h"
#include "core/kinds/Formulario.h"

#include <QLayout>
#include <QMap>
#include <QPalette>

class QAbstractButton;
class ZFormulaEditBrowser;

/// Makes Qt widgets and layouts of a form's Control objects. It keeps nothing: callers make one for each use.
class ZCMapFormularioControles
{
public:
    /// The children of a layout in its order, by what holds it: the form, or a control.
    using Jerarquia = QMap<const ZCMapObjeto*, QList<const ZCMapObjeto*>>;

    /// The widget of a control, inside a `ZAbstractBrowser` when the control has a button with a menu. Null for the
    /// types without a widget of their own: data view, layout, spacer, splitter and tree.
    QWidget* CreaControl(QWidget* padre, const ZCMapObjeto* control, bool aplicarAtributos);
    /// The field that the control shows; null when it shows anything else.
    const ZCMapObjeto* GetMapCampoControl(const ZCMapObjeto* control) const;
    /// A formula that is written in a control is one of the table that its field points to.
    void PonContextoFormula(const ZCMapObjeto* control, ZFormulaEditBrowser* editor) const;

    // Attributes. The settings of a type and the global ones go to the widget inside a browser, the common ones to the
    // widget given.
    void AplicaAtributosControl(const ZCMapObjeto* control, QWidget* widget);
    /// Font, palette, background and tooltip.
    void AplicaAtributosGlobales(const ZCMapObjeto* control, QWidget* widget);
    /// Tab focus and geometry.
    void AplicaAtributosComunes(const ZCMapObjeto* control, QWidget* widget);
    void SetBordeQtControl(const ZCMapObjeto* control, QFrame* marco);
    void SetIconoControlBoton(const ZCMapObjeto* control, QAbstractButton* boton);
    void SetColorPalControl(QPalette& paleta, const ZCMapObjeto* control, QPalette::ColorRole rol,
                            const ZCColor& color) const;
    /// (0, 0) without a widget or an image.
    void CalculaSizeIconoControl(QWidget* widget, const QImage* imagen, EMISizeIconoGeneric tamano, QSize& size) const;

    // Layouts. No object stores them: they follow from which rectangle encloses which. `widgets` has the widget of the
    // i-th control of the form at place i, null for none; `layouts` receives what was made, by the holder's identifier.

    /// The layout to install on the form; null when its controls stay where they were drawn.
    QLayout* CreaLayoutMOFormulario(const ZCMapObjeto* formulario, const QList<QWidget*>& widgets,
                                    QMap<ZCIdentificadorPrimario, QLayout*>& layouts);
    /// False, with nothing changed, for a form without controls.
    bool CalculaJerarquiaLayoutsMOFormulario(const ZCMapObjeto* formulario, Jerarquia& jerarquia);
    /// `contenedor` is the form or a control.
    QLayout* CreaLayoutMO(const ZCMapObjeto* contenedor, const Jerarquia& jerarquia, const QList<QWidget*>& widgets,
                          QMap<ZCIdentificadorPrimario, QLayout*>& layouts);
    /// Adds to what `ordenados` has.
    void OrdenaMOControlesPorX(const QList<const ZCMapObjeto*>& controles, QList<const ZCMapObjeto*>& ordenados);
    int CalculaColumnaControlEnGrid(const ZCMapObjeto* control, const QList<const ZCMapObjeto*>& porX);
};
