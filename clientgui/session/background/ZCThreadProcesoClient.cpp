/*
 * Runs a single process on its own thread and reports on it. `Init` prepares the process and must
 * have succeeded before the thread starts or `GetInfo` is called, since both use it without a
 * test.
 */
#include "clientgui/session/background/ZCThreadProcesoClient.h"

#include "clientgui/session/background/ProcesoAparte.h"
#include "core/model/ZCMapObjeto.h"
#include "core/process/ZCProcesador.h"

ZCThreadProcesoClientInfo ZCThreadProcesoClientInfo::De(const ZCProcesador* procesador, bool enMarcha)
{
    ZCThreadProcesoClientInfo info;
    info.id = procesador->m_nCodigo;
    info.enMarcha = enMarcha;
    info.acaba = procesador->m_bFinalizar;
    info.titulo = procesador->GetTitulo();
    // A process without a title of its own goes by the name of its main object.
    if (info.titulo.isEmpty())
        info.titulo = procesador->m_pMOMain->GetNombre();
    info.porcentaje = procesador->m_nPorcentaje;
    return info;
}

QList<unsigned int> GetIds(const QList<ZCThreadProcesoClientInfo>& procesos)
{
    QList<unsigned int> ids;
    for (const ZCThreadProcesoClientInfo& proceso : procesos)
        ids.append(proceso.id);
    return ids;
}

ZCThreadProcesoClient::ZCThreadProcesoClient(QObject* padre) : HiloCliente(padre) {}
ZCThreadProcesoClient::~ZCThreadProcesoClient() { Acaba(); }

bool ZCThreadProcesoClient::Init(const ZCProcesador* lanzador, const ZCMapObjeto* proceso)
{
    m_proceso = ProcesoAparte::Prepara(lanzador, proceso, this);
    // Copied after preparing, because the processor that receives the variables exists only then.
    if (m_proceso)
        m_proceso->GetProcesador()->SetDatosVariablesFrom(lanzador);
    return m_proceso != nullptr;
}

void ZCThreadProcesoClient::stop()
{
    // The thread is told first, then the process, if `Init` has made one.
    HiloCliente::stop();
    if (m_proceso)
        m_proceso->Finaliza();
}

ZCThreadProcesoClientInfo ZCThreadProcesoClient::GetInfo() const
{
    return ZCThreadProcesoClientInfo::De(m_proceso->GetProcesador(), EstaEnMarcha());
}

void ZCThreadProcesoClient::Trabaja() { m_proceso->Ejecuta(); }
