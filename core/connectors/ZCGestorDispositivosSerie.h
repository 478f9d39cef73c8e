#pragma once

#include "core/values/ZCIdentificadorRef.h"

#include <QCoreApplication>
#include <QMap>

#include <memory>
#include <mutex>

class ZCMapCaja;
class ZCMapObjeto;
class ZCRunDispositivoSerie;

/// The serial devices of a program by the references of their objects, and the settings that can be chosen. Whoever
/// uses a device holds it, since another may take its place meanwhile.
class ZCGestorDispositivosSerie
{
    Q_DECLARE_TR_FUNCTIONS(ZCGestorDispositivosSerie)
public:
    using Dispositivo = std::shared_ptr<ZCRunDispositivoSerie>;

    /// Those of a box and of all that it inherits from, with the settings of the solution and over them the user's.
    void ConstruirDispositivos(const ZCMapCaja*);
    /// With the settings of a new one; it takes the place of an older one.
    Dispositivo NewDispositivoSerie(const ZCMapObjeto*);
    /// Null when there is none.
    Dispositivo GetDispositivo(const ZCIdentificadorRef&) const;
    void DeleteDispositivoSerie(const ZCIdentificadorRef&);
    void DeleteAllDispositivosSerie();

    // What can be chosen. Lists of indexes answer the position of the usual one.
    static void GetPorts(QStringList& puertos) { GetPortsPosix(puertos); }
    static void GetPortsPosix(QStringList&);
    static void GetPortsWindows(QStringList&);
    static int GetBaudRates(QList<int>& indices) { return GetBaudRatesPosix(indices); }
    static int GetBaudRatesPosix(QList<int>&);
    static int GetBaudRatesWindows(QList<int>&);
    static int GetDataBits(QList<int>&);
    static int GetParitys(QList<int>&);
    static int GetStopBits(QList<int>&);
    static int GetFlowControls(QList<int>&);

    // Empty for an index that stands for nothing.
    static QString GetDescripcionBaudRate(int);
    static QString GetDescripcionDataBits(int);
    static QString GetDescripcionParity(int);
    static QString GetDescripcionStopBits(int);
    static QString GetDescripcionFlowControl(int);

private:
    mutable std::mutex m_mutex;
    QMap<ZCIdentificadorRef, Dispositivo> m_dispositivos;
};

ZCGestorDispositivosSerie* GetGestorDispositivosSerie();
