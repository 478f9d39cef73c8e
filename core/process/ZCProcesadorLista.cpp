/*
 * Keeps the numbers of a list, the position in it and the links between processors that share it.
 * Changes to the numbers go to the outermost list under a Cambio or Recolocacion, which stops the
 * reader thread, marks the list as modified and starts the reader again on leaving. Recolocacion
 * also looks up the selected record at its new place.
 */
#include "core/process/ZCProcesadorLista.h"

#include "core/formula/ZCCalculador.h"
#include "core/model/ZCMapObjeto.h"
#include "core/process/Ejecutores.h"
#include "core/process/ZCGestorProcesadores.h"

ZCProcesadorLista::~ZCProcesadorLista()
{
    GetGestorProcesadores()->SaleProcesador(this);
    // Each call takes the child out of m_listHijos through desRegistrarHijo, which is what ends
    // the loop. The children then work on their own lists.
    while (!m_listHijos.isEmpty())
        m_listHijos.first()->SetProcesadorExterno(nullptr);
    SetProcesadorExterno(nullptr);
}

void ZCProcesadorLista::SetProcesadorExterno(ZCProcesadorLista* externo)
{
    // The old parent is left before the new one is entered, so no former parent keeps a pointer to
    // this processor.
    if (m_externo)
        m_externo->desRegistrarHijo(this);
    m_externo = externo;
    if (externo)
        externo->registrarHijo(this);
}

ZCProcesadorLista* ZCProcesadorLista::GetListaExterna()
{
    ZCProcesadorLista* lista = this;
    // The chain must not close in a ring, or this walk would not end.
    while (lista->m_externo)
        lista = lista->m_externo;
    return lista;
}

const ZCProcesadorLista* ZCProcesadorLista::GetListaExterna() const
{
    return const_cast<ZCProcesadorLista*>(this)->GetListaExterna();
}

void ZCProcesadorLista::registrarHijo(ZCProcesadorLista* hijo)
{
    if (!m_listHijos.contains(hijo))
        m_listHijos.append(hijo);
}

void ZCProcesadorLista::desRegistrarHijo(ZCProcesadorLista* hijo) { m_listHijos.removeOne(hijo); }

void ZCProcesadorLista::SetPosicion(int posicion)
{
    ZCProcesadorLista* lista = GetListaExterna();
    // With 3 records the positions 0 to 2 are taken; 3 and -1 both give -1.
    lista->m_posicion = posicion >= 0 && unsigned(posicion) < lista->m_tabladir.count() ? posicion : -1;
    lista->m_esLugar = false;
}

void ZCProcesadorLista::SetLugar(int posicion)
{
    SetPosicion(posicion);
    // This has to follow SetPosicion, which clears the mark.
    GetListaExterna()->m_esLugar = true;
}

zdir ZCProcesadorLista::GetDirSeleccionado() const
{
    const ZCProcesadorLista* lista = GetListaExterna();
    return lista->m_posicion >= 0 ? lista->m_tabladir.at(unsigned(lista->m_posicion)) : 0;
}

const ZCMapObjeto* ZCProcesadorLista::GetTabla() const { return m_pCalculador ? m_pCalculador->m_pMOTabla : nullptr; }

bool ZCProcesadorLista::EsTuTablaOrigen(const ZCIdentificadorRef& tabla) const
{
    return GetTabla() && GetTabla()->GetFullID() == tabla;
}

bool ZCProcesadorLista::EjecutarInstruccion(const ZCMapObjeto* instruccion) { return Ejecuta(ejLista, instruccion); }

void ZCProcesadorLista::NotificacionRefresco(const ZCTabladir& cambiadas)
{
    // A copy, so that the walk keeps its numbers even if a slot of fichaChanged changes the list.
    const ZCTabladir lista = GetTabladir();
    for (unsigned int i = 0; i < lista.count(); ++i) {
        if (cambiadas.Contiene(lista.at(i)))
            emit fichaChanged(lista.at(i));
    }
}

std::function<void()> ZCProcesadorLista::GuardaOrigen()
{
    return [this, lista = GetTabladir(), posicion = GetPosicion()] {
        // The position comes second because SetTabladir sets it to -1.
        SetTabladir(lista);
        SetPosicion(posicion);
    };
}

void ZCProcesadorLista::SetTabladir(const ZCTabladir& nueva)
{
    ZCProcesadorLista& lista = *GetListaExterna();
    // On leaving, the guard resets the reader first; its member Pausa goes after that and starts
    // the thread again.
    const Cambio cambio(lista);
    lista.m_tabladir = nueva;
    lista.m_posicion = -1;
}

ZCTabladir ZCProcesadorLista::CapturaTabladir()
{
    // It must be a copy: GetTabladir answers a reference to the very list that is emptied next.
    const ZCTabladir anterior = GetTabladir();
    ClearTabladir();
    return anterior;
}

int ZCProcesadorLista::AddDir(zdir n)
{
    ZCProcesadorLista& lista = *GetListaExterna();
    // Tested before the guard is made, so a number that is there already neither stops the reader
    // nor marks the list as modified.
    if (lista.m_tabladir.Contiene(n))
        return -1;
    const Cambio cambio(lista);
    return lista.m_tabladir.Add(n);
}

void ZCProcesadorLista::RemoveDirAt(unsigned int pos, unsigned int cuantos)
{
    ZCProcesadorLista& lista = *GetListaExterna();
    const Cambio cambio(lista);
    lista.m_tabladir.RemoveAt(pos, cuantos);
}

void ZCProcesadorLista::SetDirAt(unsigned int pos, zdir n)
{
    ZCProcesadorLista& lista = *GetListaExterna();
    const Cambio cambio(lista);
    lista.m_tabladir.SetAt(pos, n);
}

void ZCProcesadorLista::Recortar(unsigned int pos, unsigned int cuantos)
{
    ZCProcesadorLista& lista = *GetListaExterna();
    const Cambio cambio(lista);
    lista.m_tabladir.Recortar(pos, cuantos);
}

void ZCProcesadorLista::InvertirOrden()
{
    ZCProcesadorLista& lista = *GetListaExterna();
    // The records stay the same and only change places, so the reader is not reset.
    const Recolocacion cambio(lista, false);
    lista.m_tabladir.Invertir();
}

ZCTabladir ZCProcesadorLista::Partir(unsigned int n)
{
    ZCProcesadorLista& lista = *GetListaExterna();
    const Cambio cambio(lista);
    ZCTabladir resto;
    // With 5 records and n = 2 the list keeps positions 0 and 1, and resto gets 2 to 4. With n = 5
    // or more the list stays whole and resto is empty.
    if (n < lista.m_tabladir.count()) {
        resto = lista.m_tabladir;
        resto.Recortar(n, resto.count() - n);
        lista.m_tabladir.RemoveAt(n, lista.m_tabladir.count() - n);
    }
    return resto;
}

void ZCProcesadorLista::Recoloca(const std::function<void(ZCTabladir&)>& f)
{
    ZCProcesadorLista& lista = *GetListaExterna();
    // The guard notes the selected number before f moves anything and looks for it when f is done.
    const Recolocacion cambio(lista);
    f(lista.m_tabladir);
}

unsigned int ZCProcesadorLista::Cruzar(const ZCTabladir& otra)
{
    ZCProcesadorLista& lista = *GetListaExterna();
    const Recolocacion cambio(lista);
    return lista.m_tabladir.Cruzar(otra);
}

unsigned int ZCProcesadorLista::Anadir(const ZCTabladir& otra, bool comunesDelante)
{
    ZCProcesadorLista& lista = *GetListaExterna();
    const Recolocacion cambio(lista);
    return lista.m_tabladir.Anadir(otra, comunesDelante);
}

void ZCProcesadorLista::AnadirDetras(const ZCTabladir& otra)
{
    ZCProcesadorLista& lista = *GetListaExterna();
    const Recolocacion cambio(lista);
    // The missing numbers are worked out in a list apart, so those already there keep their
    // places: 3, 5 with 5, 8, 2 becomes 3, 5, 8, 2.
    ZCTabladir nuevas;
    nuevas.Anadir(otra, false);
    nuevas.Quitar(lista.m_tabladir);
    lista.m_tabladir.SetDirs(lista.m_tabladir.GetDirs() + nuevas.GetDirs());
}

unsigned int ZCProcesadorLista::Quitar(const ZCTabladir& otra)
{
    ZCProcesadorLista& lista = *GetListaExterna();
    const Recolocacion cambio(lista);
    return lista.m_tabladir.Quitar(otra);
}
