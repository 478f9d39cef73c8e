#include "programs/zclient/VistaDatos.h"

#include "clientgui/runner/AreaFormulario.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/script/ZMdiView.h"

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

#include "moc_VistaDatos.cpp"
