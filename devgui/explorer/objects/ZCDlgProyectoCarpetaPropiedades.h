#pragma once

#include "basegui/app/ZCDialog.h"
#include "core/model/ZCColor.h"

class QLineEdit;
class QListWidget;
class ZCEditBrowserColor;
class ZCMapCaja;
class ZCProyectoCarpeta;

/// Name, colour and icon of a folder of a box. What was changed is written as one undo step.
class ZCDlgProyectoCarpetaPropiedades : public ZCDialog
{
    Q_OBJECT
public:
    ZCDlgProyectoCarpetaPropiedades(QWidget* parent, ZCProyectoCarpeta*, ZCMapCaja*);

    void accept() override;

public slots:
    void OnCambiaColor(const ZCColor& color) { m_color = color; }
    /// Back to black.
    void OnCambiaColor();

private:
    void InitControls();
    void InitView();

    ZCProyectoCarpeta* m_carpeta;
    ZCMapCaja* m_caja;
    ZCColor m_color;
    QLineEdit* m_nombre;
    ZCEditBrowserColor* m_editorColor;
    QListWidget* m_iconos;
};
