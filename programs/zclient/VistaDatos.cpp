#include "programs/zclient/VistaDatos.h"

#include "clientgui/runner/AreaFormulario.h"
#include "clientgui/runner/ListaHallada.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/TurnoDeReloj.h"
#include "clientgui/runner/ZCMetralleta.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/script/ZMdiView.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/values/Lectura.h"

#include <algorithm>

/// How scripts count the kinds of views.
static int TipoParaScripts(ZCPVControl::Tipo tipo)
{
    switch (tipo) {
    case ZCPVControl::DataViewGrid: return ZMdiView::TypeGrid;
    case ZCPVControl::DataViewForm: return ZMdiView::TypeForm;
    case ZCPVControl::DataViewSlot: return ZMdiView::TypeCasillero;
    default: return tipo + 1; // from the tree on both go the same way
    }
}

VistaDatos::VistaDatos(ZCPVControl* pvc, QWidget* padre) : ZCViewPVC(padre), m_pvc(pvc)
{
    m_nTipo = TipoParaScripts(pvc->GetTipo());
    if (pvc->GetTipo() == ZCPVControl::DataViewForm)
        setCentralWidget(new AreaFormulario(pvc, this));
    else
        setCentralWidget(pvc);
}

ZCProcesador* VistaDatos::GetProcesadorActivo() { return m_pvc ? m_pvc->GetProcesadorActivo() : nullptr; }
ZCProcesador* VistaDatos::GetProcesadorInterno() { return m_pvc ? m_pvc->GetProcesadorInterno() : nullptr; }

void VistaDatos::BuscaCadaDia(const QList<ZCIdentificadorTotal>& objetos)
{
    const ZCProcesadorLista* lista = GetLista(m_pvc);
    if (!lista || !SeBuscaSinPreguntar(objetos))
        return;
    m_objetos = objetos;
    m_hallada = lista->GetTabladir();
    connect(m_pvc, &ZCPVControl::seLleva, this, [this] { Busca(true); });
}

bool VistaDatos::EmpiezaHoy()
{
    if (m_objetos.isEmpty() || !GetLista(m_pvc))
        return true;
    // Who has just clicked means what was there.
    return TurnoDeReloj::Este() && m_sinServidor.hasExpired() && Busca(false);
}

bool VistaDatos::Busca(bool soloMas)
{
    if (m_pvc->SeTrabaja())
        return false;
    const Lectura lectura;
    ZCMetralletaPegaControles metralleta(m_pvc, ProcesadorClient_GetSucursal(GetProcesadorInterno()));
    const std::unique_ptr<ZCProcesador> salida(metralleta.DispararObjetosSinWidgets(m_objetos, nullptr));
    constexpr int ms = 15000;
    if (lectura.FaltaServidor())
        m_sinServidor.setRemainingTime(ms);
    const auto* lista = qobject_cast<const ZCProcesadorLista*>(salida.get());
    const auto esta = [&](quint32 n) { return lista->GetTabladir().Contiene(n); };
    if (lista && lectura.Completa() && GetLista(m_pvc) &&
        (!soloMas || std::all_of(m_hallada.GetDirs().cbegin(), m_hallada.GetDirs().cend(), esta)))
        RenuevaHallada(*m_pvc, m_hallada, lista->GetTabladir());
    return !lectura.FaltaServidor();
}

#include "moc_VistaDatos.cpp"
