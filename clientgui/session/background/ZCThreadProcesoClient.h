#pragma once

#include "clientgui/session/background/HiloCliente.h"

#include <QList>
#include <QString>

#include <memory>

class ProcesoAparte;
class ZCMapObjeto;
class ZCProcesador;

/// What the monitor shows of a process.
struct ZCThreadProcesoClientInfo
{
    static ZCThreadProcesoClientInfo De(const ZCProcesador*, bool enMarcha);

    unsigned int id = 0;
    bool enMarcha = false; ///< else it waits in its queue
    bool acaba = false;    ///< at its next instruction
    QString titulo;
    int porcentaje = 0;
};

QList<unsigned int> GetIds(const QList<ZCThreadProcesoClientInfo>&);

/// Runs one process beside everything else.
class ZCThreadProcesoClient : public HiloCliente
{
public:
    explicit ZCThreadProcesoClient(QObject* padre = nullptr);
    ~ZCThreadProcesoClient() override;

    /// With the variables of the processor that launches it. False when the process works on something else.
    bool Init(const ZCProcesador* lanzador, const ZCMapObjeto* proceso);
    /// The process ends at its next instruction.
    void stop() override;
    ZCThreadProcesoClientInfo GetInfo() const;

private:
    void Trabaja() override;

    std::unique_ptr<ProcesoAparte> m_proceso;
};
