#pragma once

#include "basegui/editors/ZLineEditBrowser.h"

class ZCMapObjeto;

/// A control of a form, or what else of the interface an object names, by the path to it.
class ZCEditBrowserControles : public ZLineEditBrowser
{
    Q_OBJECT
public:
    explicit ZCEditBrowserControles(QWidget* parent = nullptr);

    void SetID(const QString&);

    const ZCMapObjeto* m_mapaPrincipal = nullptr; ///< from which the path begins
    bool m_soloVistas = false;                    ///< only controls that hold forms or views are offered
    bool m_porColumnas = false;                   ///< the columns of grids are offered, too

protected:
    void onPressBrowser() override;
};
