/*
 * Gives scripts their calls on a list view: reading and replacing its list, adding, crossing and
 * removing records, the multiple selection and the baskets. Calls that change the list first check
 * with EsDeLaTabla that the script's record or list belongs to the view's table, and otherwise do
 * nothing. What passes goes on as record numbers to the view's own methods.
 */
#include "clientgui/lists/ZCPVControlLista.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/ZCMainSucursalRunApp.h"
#include "core/script/ZCInfoObjectForScript.h"
#include "core/script/ZCZintraRegisterListObjectForScript.h"
#include "core/script/ZRegister.h"

// What scripts call on a list view.

bool ZCPVControlLista::EsDeLaTabla(ZRegister* registro) const
{
    // Null, an object without a processor or a view without a table all give false, so callers
    // need no checks of their own.
    return registro && registro->GetProcesador() && GetTabla() &&
           registro->GetProcesador()->EsTuTablaOrigen(GetTabla()->GetFullID());
}

bool ZCPVControlLista::EsDeLaTabla(ZCZintraRegisterListObjectForScript* lista) const
{
    return lista && lista->GetProcesador() && GetTabla() && lista->GetProcesador()->GetTabla() == GetTabla();
}

bool ZCPVControlLista::PreparaLista(ZCZintraRegisterListObjectForScript* lista)
{
    // A list that has no table yet takes that of this view. One that already has another keeps it
    // and is refused.
    if (lista && !lista->GetProcesador() && GetTabla())
        lista->setTable(GetTabla()->GetFullID());
    return EsDeLaTabla(lista);
}

bool ZCPVControlLista::getList(ZCZintraRegisterListObjectForScript* pZRL)
{
    if (!PreparaLista(pZRL))
        return false;
    pZRL->GetProcesador()->SetTabladir(GetListaDelTurno());
    return true;
}

void ZCPVControlLista::setList(ZCZintraRegisterListObjectForScript* pZRL)
{
    // Unlike getList, this gives the list no table: one that has none is ignored and does not
    // empty the view.
    if (EsDeLaTabla(pZRL))
        SetTabladir(pZRL->GetProcesador()->GetTabladir());
}

void ZCPVControlLista::append(ZRegister* pZR)
{
    if (EsDeLaTabla(pZR))
        AddDir(pZR->GetDir());
}

void ZCPVControlLista::append(ZCZintraRegisterListObjectForScript* pZRL)
{
    if (EsDeLaTabla(pZRL))
        AddTabladir(pZRL->GetProcesador()->GetTabladir());
}

void ZCPVControlLista::cross(ZCZintraRegisterListObjectForScript* pZRL)
{
    if (EsDeLaTabla(pZRL))
        cruzarTabladir(pZRL->GetProcesador()->GetTabladir());
}

void ZCPVControlLista::remove(ZRegister* pZR)
{
    if (EsDeLaTabla(pZR))
        RemoveDir(pZR->GetDir());
}

void ZCPVControlLista::remove(ZCZintraRegisterListObjectForScript* pZRL)
{
    if (EsDeLaTabla(pZRL))
        RemoveTabladir(pZRL->GetProcesador()->GetTabladir());
}

void ZCPVControlLista::setCurrentSelect(QObject* pZR)
{
    // An object of another class becomes null here, which EsDeLaTabla refuses.
    auto* registro = qobject_cast<ZRegister*>(pZR);
    if (EsDeLaTabla(registro))
        SelectDir(registro->GetDir());
}

bool ZCPVControlLista::getMultiSelection(ZCZintraRegisterListObjectForScript* pZRL)
{
    ZCTabladir seleccion;
    // The list is prepared first, so it may have received its table even when there is no
    // selection and the answer is false.
    if (!PreparaLista(pZRL) || !GetMultiSeleccion(seleccion))
        return false;
    pZRL->GetProcesador()->SetTabladir(seleccion);
    return true;
}

void ZCPVControlLista::addToMultiSelection(ZRegister* pZR)
{
    if (EsDeLaTabla(pZR))
        AddToMultiSeleccion(pZR->GetDir());
}

void ZCPVControlLista::addToMultiSelection(ZCZintraRegisterListObjectForScript* pZRL)
{
    // Without a list or a processor this is empty and the loop does nothing.
    const ZCTabladir lista = pZRL && pZRL->GetProcesador() ? pZRL->GetProcesador()->GetTabladir() : ZCTabladir();
    for (unsigned int i = 0; i < lista.count(); ++i)
        AddToMultiSeleccion(lista.at(i));
}

void ZCPVControlLista::removeFromMultiSelection(ZRegister* pZR)
{
    if (EsDeLaTabla(pZR))
        RemoveFromMultiSeleccion(pZR->GetDir());
}

void ZCPVControlLista::removeFromMultiSelection(ZCZintraRegisterListObjectForScript* pZRL)
{
    const ZCTabladir lista = pZRL && pZRL->GetProcesador() ? pZRL->GetProcesador()->GetTabladir() : ZCTabladir();
    for (unsigned int i = 0; i < lista.count(); ++i)
        RemoveFromMultiSeleccion(lista.at(i));
}

int ZCPVControlLista::basketCount()
{
    QList<const ZCMapObjeto*> cestas;
    GetCestas(cestas);
    // Counts the baskets even while they are locked, unlike HayCestas.
    return cestas.size();
}

QObject* ZCPVControlLista::basketObjectInfo(int nIndex)
{
    QList<const ZCMapObjeto*> cestas;
    GetCestas(cestas);
    // The index follows the order of GetCestas, as in setDefaultBasket: with 3 baskets, 0 to 2 are
    // valid and 3 gives null.
    return nIndex >= 0 && nIndex < cestas.size() ? cestas[nIndex]->GetObjectInfo() : nullptr;
}

QObject* ZCPVControlLista::defaultBasketObjectInfo()
{
    return GetCestaDefault() ? GetCestaDefault()->GetObjectInfo() : nullptr;
}

void ZCPVControlLista::setDefaultBasket(int nIndex)
{
    QList<const ZCMapObjeto*> cestas;
    GetCestas(cestas);
    // The default belongs to the table, not to this view, and GetCestaDefault reads it from there.
    // An index out of range leaves it as it was.
    if (nIndex >= 0 && nIndex < cestas.size())
        SetCestaCurrentDeLaTabla(GetTabla(), cestas[nIndex]);
}
