#pragma once

#include "clientgui/runner/script/ZCZintraRootClientObjectForScript.h"

class ZCPVControl;

/// A run that belongs to a view, which its script commands.
class ZCZintraRootPVCObjectForScript : public ZCZintraRootClientObjectForScript
{
    Q_OBJECT
public:
    using ZCZintraRootClientObjectForScript::ZCZintraRootClientObjectForScript;

public slots:
    /// As ZAbstractDataView numbers them; -1 when the view has gone.
    int viewType();
    void accept();
    void acceptNoClose();
    void cancel();
    // Views of QML, and their models besides the main one
    void LoadAuxModel(const QString& szNameModel);
    QObject* GetAuxModelFromArray(const QString& szNameModel, int nIndex);

private:
    ZCPVControl* Vista() const;
};
