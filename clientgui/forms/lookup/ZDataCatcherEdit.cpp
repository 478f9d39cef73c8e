#include "clientgui/forms/lookup/ZDataCatcherEdit.h"

#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Columna.h"
#include "core/kinds/Control.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/script/ZRegister.h"

ZDataCatcherEdit::ZDataCatcherEdit(QWidget* padre) : ZEditorMaestro(padre, false) {}

ZDataCatcherEdit::~ZDataCatcherEdit() = default;

void ZDataCatcherEdit::Init(const ZCMapObjeto* objeto, ZCProcesador* procesador)
{
    const bool control = objeto->GetTipo() == moControl;
    const ZCIdentificadorRef& tabla = control ? GetTablaApuntadaControl(objeto) : GetTablaApuntadaColumna(objeto);
    m_maestro = std::make_unique<ZCClientFicha>(ProcesadorClient_GetSucursal(procesador), tabla);
    if (!m_maestro->GetRegistro())
        m_maestro.reset();
    Configura(objeto, procesador,
              control ? GetIDCampoDeLaTablaApuntadaControl(objeto) : GetIDCampoDeLaTablaApuntadaColumna(objeto));
}

void ZDataCatcherEdit::SetFicha(ZCFicha* ficha)
{
    if (m_maestro && ficha)
        m_maestro->CopyFrom(ficha);
    else if (m_maestro)
        m_maestro->Init();
    UpdateControl();
}

bool ZDataCatcherEdit::getRegister(ZRegister* pRegister)
{
    if (!pRegister || !m_maestro)
        return false;
    if (!pRegister->GetProcesador())
        pRegister->InitTable(m_maestro->GetTabla()->GetFullID());
    ZCFicha* suya = pRegister->GetProcesador() ? pRegister->GetProcesador()->GetFicha() : nullptr;
    if (!suya || suya->GetTabla() != m_maestro->GetTabla())
        return false;
    suya->CopyFrom(m_maestro.get());
    return true;
}

bool ZDataCatcherEdit::setRegister(ZRegister* pRegister)
{
    ZCFicha* suya = pRegister && pRegister->GetProcesador() ? pRegister->GetProcesador()->GetFicha() : nullptr;
    if (!suya || !m_maestro || suya->GetTabla() != m_maestro->GetTabla())
        return false;
    SetFicha(suya);
    emit valueChanged();
    return true;
}

#include "moc_ZDataCatcherEdit.cpp"
