#pragma once

#include "basegui/editors/ZAbstractBrowser.h"

class ZCMapObjeto;

/// A combo box with the commands of processes, each with its number as `Qt::UserRole`, and a button to look for one in
/// the tree. The owner sets the combo box (`SetWidget`), and the instruction whenever another one is edited.
class ZCEditBrowserComandos : public ZAbstractBrowser
{
    Q_OBJECT
public:
    explicit ZCEditBrowserComandos(QWidget* parent = nullptr);

    ZCMapObjeto* m_pMapInstruccion = nullptr; ///< without it the button does nothing

signals:
    /// Another command was chosen in the tree. `hCmd` is its row in the combo box, as in `QComboBox::activated`.
    void ComandoActivated(int hCmd);

protected:
    void onPressBrowser() override;
};
