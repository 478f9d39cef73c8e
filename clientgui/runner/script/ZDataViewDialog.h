#pragma once

#include "core/script/ZObjectInstance.h"

/// Shows a view object to the user in a dialog, on a record or list of the script, which gets back what he accepts.
class ZDataViewDialog : public ZObjectInstance
{
    Q_OBJECT
public:
    using ZObjectInstance::ZObjectInstance;

public slots:
    void setDataView(int nTypeObj, const QString& szIdRefObj);
    bool setRegister(ZRegister* pZRegister);
    bool setRegisterList(ZCZintraRegisterListObjectForScript* pZRegisterList);
    bool exec();

private:
    // At most one of them.
    QPointer<ZRegister> m_ficha;
    QPointer<ZCZintraRegisterListObjectForScript> m_lista;
};
