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

/// Somebody may have chosen another month since.
static bool LeeVariables(const QList<ZCIdentificadorTotal>& objetos)
{
    return std::any_of(objetos.cbegin(), objetos.cend(), [](const ZCIdentificadorTotal& id) {
        QList<ZCIdentificadorRef> variables;
        if (!ZCMapObjeto::EsAparcable(id.GetTipo()))
            id.GetMapObjeto()->GetObjetosQueUsas(moVariable, variables);
        return !variables.isEmpty();
    });
}

void VistaDatos::BuscaCadaDia(const QList<ZCIdentificadorTotal>& objetos, const ZCTabladir& hallada)
{
    if (!GetLista(m_pvc) || !SeBuscaSinPreguntar(objetos) || LeeVariables(objetos))
        return;
    m_objetos = objetos;
    m_hallada = hallada;
    connect(m_pvc, &ZCPVControl::signalSeLleva, this, &VistaDatos::Busca);
}

bool VistaDatos::EmpiezaHoy()
{
    if (m_objetos.isEmpty() || !GetLista(m_pvc))
        return true;
    // Who has just clicked means what was there.
    return TurnoDeReloj::Este() && m_sinServidor.hasExpired() && Busca();
}

bool VistaDatos::Busca()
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
    if (lista && lectura.Completa() && GetLista(m_pvc))
        RenuevaHallada(*m_pvc, m_hallada, lista->GetTabladir());
    return !lectura.FaltaServidor();
}

#include "moc_VistaDatos.cpp"
