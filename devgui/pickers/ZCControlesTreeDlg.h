#pragma once

#include "basegui/app/ZCDialog.h"

class ZCMapObjeto;

/// Chooses an element that a view shows (a control, a column, a dock) and gives the dotted text that names it. There is
/// nothing to choose from yet: whoever offers it hides its button while `Disponible` is false.
class ZCControlesTreeDlg : public ZCDialog
{
    Q_OBJECT
public:
    static constexpr bool Disponible = false;

    ZCControlesTreeDlg(const ZCMapObjeto* objeto, bool soloContenedores, bool columnas, QWidget* parent);

    QString GetControlSelect() const;
    void SetControlSelect(const QString& control);

private:
    QString m_control;
};
