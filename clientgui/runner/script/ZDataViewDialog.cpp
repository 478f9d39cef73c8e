/*
 * Lets a script edit a record or list through a view object in a dialog, and copies the outcome
 * back once the user accepts. setDataView has to come before setRegister or setRegisterList,
 * because it forgets which object is to be given the result. When Ejecuta fails, nothing is copied
 * back.
 */
#include "clientgui/runner/script/ZDataViewDialog.h"

#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/script/ZCZintraRegisterListObjectForScript.h"
#include "core/script/ZCZintraRootObjectForScript.h"
#include "core/script/ZRegister.h"

void ZDataViewDialog::setDataView(int nTypeObj, const QString& szIdRefObj)
{
    m_ficha = nullptr;
    m_lista = nullptr;
    SetObjeto(EMITipoMapObjeto(nTypeObj), szIdRefObj);
}

bool ZDataViewDialog::setRegister(ZRegister* pZRegister)
{
    const bool bien = SetEntrada(pZRegister);
    m_lista = nullptr;
    m_ficha = bien ? pZRegister : nullptr;
    return bien;
}

bool ZDataViewDialog::setRegisterList(ZCZintraRegisterListObjectForScript* pZRegisterList)
{
    const bool bien = SetEntrada(pZRegisterList);
    m_ficha = nullptr;
    m_lista = bien ? pZRegisterList : nullptr;
    return bien;
}

bool ZDataViewDialog::exec()
{
    if (!Ejecuta())
        return false;
    if (m_ficha) {
        // The cast holds because m_ficha is set only after SetEntrada has accepted a record.
        ZRegister editada(static_cast<ZCProcesadorFicha*>(m_entrada.get()));
        m_ficha->copyFrom(&editada);
    }
    if (m_lista && m_lista->GetProcesador())
        m_lista->GetProcesador()->SetTabladir(static_cast<ZCProcesadorLista&>(*m_entrada).GetTabladir());
    return true;
}

#include "moc_ZDataViewDialog.cpp"
