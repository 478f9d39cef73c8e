#pragma once

#include "basegui/editors/ZLineEditBrowser.h"
#include "core/model/ZCFont.h"

class QAction;
class QActionGroup;
class QLabel;
class ZCMapCaja;

/// A font of the project: the desktop's with a style of its own, one that a box defines, or any other. It is chosen in
/// the menu of the button, and shown beside its name.
class ZCEditBrowserRefFont : public ZLineEditBrowser
{
    Q_OBJECT
public:
    /// Without a box no defined fonts are offered.
    ZCEditBrowserRefFont(QWidget* parent, const ZCMapCaja* caja);

    void SetFont(const ZCFont&);
    const ZCFont& GetFont() const { return m_font; }

public slots:
    void OnFuentePersonalizada(bool bChecked);
    void OnMenu(QAction* pAction);
    void OnSubmenuSistema(QAction* pAction);

protected:
    void onPressBrowser() override;

private:
    enum EEstilo { Normal = 0, Negrita, Cursiva, NegritaCursiva, Tachado, Subrayado, TamNormal, TamMas, TamMenos, Num };

    void CreateActionsAndMenu();
    void Elige(const ZCFont&);

    ZCFont m_font;
    const ZCMapCaja* m_caja;
    QLabel* m_muestra;
    QActionGroup* m_grupo;
    QAction* m_sistema = nullptr;
    QAction* m_personalizada = nullptr;
    QAction* m_estilos[Num] = {};
};
