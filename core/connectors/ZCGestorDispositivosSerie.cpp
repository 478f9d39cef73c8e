#include "core/connectors/ZCGestorDispositivosSerie.h"

#include "core/connectors/ZCRunDispositivoSerie.h"
#include "core/kinds/DispositivoSerie.h"
#include "core/model/ZCMapCaja.h"

ZCGestorDispositivosSerie* GetGestorDispositivosSerie()
{
    static ZCGestorDispositivosSerie gestor;
    return &gestor;
}

void ZCGestorDispositivosSerie::ConstruirDispositivos(const ZCMapCaja* caja)
{
    QList<const ZCMapObjeto*> objetos;
    caja->GetAllObjetos(moDispositivoSerie, objetos);
    for (const ZCMapObjeto* objeto : qAsConst(objetos)) {
        const Dispositivo dispositivo = NewDispositivoSerie(objeto);
        const QString& ajustes = GetConfiguracionPOSIXDispositivoSerie(objeto);
        if (!ajustes.isEmpty())
            dispositivo->setStringConfig(ajustes);
        dispositivo->LoadSettings();
    }
}

ZCGestorDispositivosSerie::Dispositivo ZCGestorDispositivosSerie::NewDispositivoSerie(const ZCMapObjeto* objeto)
{
    const auto nuevo = std::make_shared<ZCRunDispositivoSerie>(objeto);
    const std::lock_guard<std::mutex> guarda(m_mutex);
    m_dispositivos[objeto->GetFullID()] = nuevo;
    return nuevo;
}

ZCGestorDispositivosSerie::Dispositivo ZCGestorDispositivosSerie::GetDispositivo(const ZCIdentificadorRef& ref) const
{
    const std::lock_guard<std::mutex> guarda(m_mutex);
    return m_dispositivos.value(ref);
}

void ZCGestorDispositivosSerie::DeleteDispositivoSerie(const ZCIdentificadorRef& ref)
{
    const std::lock_guard<std::mutex> guarda(m_mutex);
    m_dispositivos.remove(ref);
}

void ZCGestorDispositivosSerie::DeleteAllDispositivosSerie()
{
    const std::lock_guard<std::mutex> guarda(m_mutex);
    m_dispositivos.clear();
}

static void AgregaPuertos(QStringList& puertos, const QString& nombre, int desde, int hasta)
{
    for (int n = desde; n <= hasta; ++n)
        puertos += nombre.arg(n);
}

void ZCGestorDispositivosSerie::GetPortsPosix(QStringList& puertos)
{
    puertos.clear();
    for (const char* nombre : {"/dev/ttyS%1", "/dev/ttyUSB%1", "/dev/ttys%1"})
        AgregaPuertos(puertos, QLatin1String(nombre), 0, 3);
    puertos += QStringLiteral("/dev/tty.usbserial");
}

void ZCGestorDispositivosSerie::GetPortsWindows(QStringList& puertos)
{
    puertos.clear();
    for (const char* nombre : {"COM%1", "\\\\.\\COM%1"})
        AgregaPuertos(puertos, QLatin1String(nombre), 1, 256);
}

int ZCGestorDispositivosSerie::GetBaudRatesPosix(QList<int>& indices)
{
    indices = {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 14, 15, 17, 18, 19};
    return 12;
}

int ZCGestorDispositivosSerie::GetBaudRatesWindows(QList<int>& indices)
{
    indices = {2, 6, 7, 8, 10, 11, 12, 13, 14, 15, 16, 17, 19, 20, 21};
    return 6;
}

int ZCGestorDispositivosSerie::GetDataBits(QList<int>& indices)
{
    indices = {0, 1, 2, 3};
    return 3;
}

int ZCGestorDispositivosSerie::GetParitys(QList<int>& indices)
{
    indices = {0, 2, 1, 4};
    return 0;
}

int ZCGestorDispositivosSerie::GetStopBits(QList<int>& indices)
{
    indices = {0, 2};
    return 0;
}

int ZCGestorDispositivosSerie::GetFlowControls(QList<int>& indices)
{
    indices = {0, 2, 1};
    return 0;
}

QString ZCGestorDispositivosSerie::GetDescripcionBaudRate(int indice)
{
    const int baudios = ZCSerialPort::GetBaudios(indice);
    return baudios ? QString::number(baudios) : QString();
}

QString ZCGestorDispositivosSerie::GetDescripcionDataBits(int indice)
{
    return indice >= 0 && indice < 4 ? QString::number(5 + indice) : QString();
}

QString ZCGestorDispositivosSerie::GetDescripcionParity(int indice)
{
    return QStringList{tr("None"), tr("Odd"), tr("Even"), tr("Mark"), tr("Space")}.value(indice);
}

QString ZCGestorDispositivosSerie::GetDescripcionStopBits(int indice)
{
    return QStringList{QStringLiteral("1"), QStringLiteral("1.5"), QStringLiteral("2")}.value(indice);
}

QString ZCGestorDispositivosSerie::GetDescripcionFlowControl(int indice)
{
    return QStringList{tr("None"), tr("Hardware"), tr("Xon/Xoff")}.value(indice);
}
