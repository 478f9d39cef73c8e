#pragma once

#include <QMap>
#include <QObject>
#include <QStringList>

#include <mutex>

class ZCIdentificadorPrimario;
class ZCMapObjeto;
class ZCMultiTabladir;
class ZCProcesador;

/// All living processors, under codes that begin at 1. Any thread.
class ZCGestorProcesadores : public QObject
{
    Q_OBJECT
public:
    unsigned int GetNextCodigo();
    void EntraProcesador(ZCProcesador*);
    void SaleProcesador(ZCProcesador*);

    /// Whether somebody works on a list of that table of that instance.
    bool HayProcesadoresLista(unsigned int instancia, const ZCIdentificadorPrimario& tabla) const;
    /// Tells the processors of those tables that records have changed.
    void NotificacionRefresco(unsigned int instancia, const ZCMultiTabladir& cambios) const;

    /// The run stands still until the signal has been answered.
    void Debug_PrevInstruccion(ZCProcesador*, const ZCMapObjeto* instruccion);
    void Debug_FinEjecutarProceso(ZCProcesador*);

signals:
    void signalStopDebug(ZCProcesador* pProcesador, const ZCMapObjeto* pMOInstruccion);
    void signalEndProcesoDebug(ZCProcesador* pProcesador);
    /// Records of these tables have changed, and may be on show as masters of others. From any thread.
    void fichasCambiadas(const QStringList& tablas) const;

private:
    mutable std::recursive_mutex m_mutex;
    unsigned int m_nUltimoCodigo = 0;
    QMap<unsigned int, ZCProcesador*> m_mapProcesadores;
};

/// Never null, never destroyed.
ZCGestorProcesadores* GetGestorProcesadores();
