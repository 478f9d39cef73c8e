/*
 * Remembers which system printer each logical printer of a project is connected to, in memory and
 * in one .zil file per server and project. GetPrinter and GetProyectos first register the open
 * sessions, which loads their files. Connections are stored and found under the key that ClaveDe
 * gives. Changes only mark the project; SaveAll writes the marked ones, at once from
 * ConectaPrinter or when the application quits. The mutex is recursive because methods that hold
 * it call others that lock it again.
 */
#include "clientgui/reports/ZCGestorImpresorasLogicas.h"

#include "basegui/reports/ZCTrabajoImpresion.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/ZCMainSucursalRunApp.h"
#include "core/model/Marcas.h"
#include "core/model/ZCIdentificadorTotal.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "core/process/LoContestado.h"
#include "core/values/Flujo.h"
#include "core/values/NombrePath.h"
#include "core/values/Reemplaza.h"
#include "core/values/RutaSegura.h"
#include "core/values/ZCIdentificadorPrimario.h"

#include <QCoreApplication>
#include <QDir>
#include <QMessageBox>
#include <QPrinter>

// Stands where the older layout has its count, which cannot be negative, and so tells the two
// layouts apart.
constexpr qint32 marcaZil = -1;

ZCGestorImpresorasLogicas* GetGestorImpresorasLogicas()
{
    // The connection to aboutToQuit is made once, on the first call, and needs the application
    // object to exist by then.
    static ZCGestorImpresorasLogicas* const gestor = [] {
        static ZCGestorImpresorasLogicas unico;
        if (qApp)
            QObject::connect(qApp, &QCoreApplication::aboutToQuit, qApp, [] { unico.SaveAll(); });
        return &unico;
    }();
    return gestor;
}

void ZCGestorImpresorasLogicas::RegistraSesiones()
{
    for (auto i = GetGestorSucursalesRun()->GetIteratorSucursalesApp(); i.hasNext();) {
        const ZCMainSucursalRunApp* sesion = i.next().value();
        if (sesion->GetInstancia()->m_caja)
            RegistrarProyecto(sesion->GetServidor(), sesion->GetInstancia()->m_caja);
    }
}

void ZCGestorImpresorasLogicas::RegistrarProyecto(const QString& servidor, const ZCMapCaja* caja)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    for (const Registro& registro : qAsConst(m_registros)) {
        if (registro.servidor == servidor && registro.proyecto == caja->GetIdentificador())
            return;
    }
    // A project without logical printers is not registered, so no file is read for it and it is
    // examined again on the next call.
    QList<const ZCMapObjeto*> impresoras;
    caja->GetObjetos(moImpresoraLogica, impresoras);
    if (impresoras.isEmpty())
        return;
    m_registros.append({servidor, caja->GetIdentificador()});
    LoadPrintersProyecto(servidor, caja->GetIdentificador());
}

QStringList ZCGestorImpresorasLogicas::GetProyectos()
{
    RegistraSesiones();
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    QStringList proyectos;
    for (const Registro& registro : qAsConst(m_registros))
        proyectos << registro.proyecto;
    return proyectos;
}

void ZCGestorImpresorasLogicas::GetPathDir(const QString& servidor, QString& carpeta) const
{
    QString base;
    GetPathDirZintra(base);
    // Callers take an empty carpeta as failure. The colon before a port becomes an underscore:
    // host:8080 gives host_8080.
    carpeta.clear();
    if (RutaSegura(base + QStringLiteral("printers/"),
                   GetServidorSinProtocolo(servidor).replace(QLatin1Char(':'), QLatin1Char('_')), carpeta))
        carpeta += QLatin1Char('/');
}

QString ZCGestorImpresorasLogicas::GetZil(const QString& proyecto) const
{
    // Counts the dot, so ventas.abc becomes ventas.zil.
    constexpr int extension = 4;
    return proyecto.left(proyecto.size() - extension) + QStringLiteral(".zil");
}

void ZCGestorImpresorasLogicas::LoadPrintersProyecto(const QString& servidor, const QString& proyecto)
{
    QString carpeta;
    QString ruta;
    GetPathDir(servidor, carpeta);
    if (carpeta.isEmpty() || !RutaSegura(carpeta, GetZil(proyecto), ruta))
        return;
    QFile fichero(ruta);
    if (!fichero.open(QIODevice::ReadOnly))
        return;
    QDataStream entrada(&fichero);
    entrada.setVersion(VersionFlujo);
    qint32 cuantas = 0;
    entrada >> cuantas;
    const bool antiguo = cuantas != marcaZil;
    if (!antiguo)
        entrada >> cuantas;
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    QList<ZCIdentificadorRef> leidas;
    for (quint32 i = 0; i < quint32(cuantas); ++i) {
        ZCIdentificadorPrimario id;
        Conexion conexion;
        entrada >> id >> conexion.impresora;
        // The older layout keeps the paper source in one byte, the newer one in four; reading the
        // wrong width would shift the records that follow.
        if (antiguo) {
            quint8 origen = 0;
            entrada >> origen;
            conexion.origenPapel = origen;
        } else {
            entrada >> conexion.origenPapel;
        }
        ZCIdentificadorRef ref;
        // Checked before the insert, so a record cut short is dropped and a count larger than the
        // file ends the loop.
        if (entrada.status() != QDataStream::Ok)
            break;
        if (!id.IsEmpty() && !conexion.impresora.isEmpty() && ref.Componer(proyecto, id))
            m_conexiones.insert(ref, conexion);
        // Done for records that were not inserted too: each has its tray further on, and leaving
        // one out would give later trays to the wrong printers.
        leidas << ref;
    }
    // Behind the last one, where older programs do not look.
    QString bandeja;
    for (const ZCIdentificadorRef& ref : qAsConst(leidas)) {
        // In a file without trays the stream fails here and the connections keep their bandeja as
        // it was.
        entrada >> bandeja;
        const auto suya = m_conexiones.find(ref);
        if (entrada.status() == QDataStream::Ok && suya != m_conexiones.end())
            suya->bandeja = bandeja;
    }
}

bool ZCGestorImpresorasLogicas::SavePrintersProyecto(const QString& servidor, const QString& proyecto)
{
    QString carpeta;
    QString ruta;
    GetPathDir(servidor, carpeta);
    if (carpeta.isEmpty() || !RutaSegura(carpeta, GetZil(proyecto), ruta) || !QDir().mkpath(carpeta))
        return false;
    // QSaveFile leaves the old file in place until the new one is committed, so a failed stream
    // does not cost the connections already on disk.
    QSaveFile fichero(ruta);
    if (!fichero.open(QIODevice::WriteOnly))
        return false;
    QDataStream salida(&fichero);
    salida.setVersion(VersionFlujo);
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    // The count must match the records written below; both apply the same test on the project
    // under one lock. For printers A and B the file holds -1, 2, A, B, tray of A, tray of B.
    salida << marcaZil << qint32(GetNumeroPrintersProyecto(proyecto));
    QStringList bandejas;
    for (auto i = m_conexiones.cbegin(); i != m_conexiones.cend(); ++i) {
        QString caja;
        ZCIdentificadorPrimario id;
        i.key().Partir(caja, id);
        if (caja == proyecto)
            salida << id << i->impresora << qint32(i->origenPapel);
        if (caja == proyecto)
            bandejas << i->bandeja;
    }
    for (const QString& bandeja : qAsConst(bandejas))
        salida << bandeja;
    return salida.status() == QDataStream::Ok && Reemplaza(fichero);
}

bool ZCGestorImpresorasLogicas::SaveAll()
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    QStringList fallidos;
    for (const Registro& registro : qAsConst(m_registros)) {
        if (m_cambiados.contains(registro.proyecto) && !SavePrintersProyecto(registro.servidor, registro.proyecto))
            fallidos << registro.proyecto;
    }
    // What could not be written stays marked, so the next SaveAll tries it again.
    m_cambiados = fallidos;
    return fallidos.isEmpty();
}

bool ZCGestorImpresorasLogicas::SystemBuscarPrinter(const QString& nombre, QPrinterInfo& info)
{
    ZCTrabajoImpresion::BuscaServidor();
    // An empty name is not looked up, and info is left untouched when nothing is found.
    const QPrinterInfo hallada = nombre.isEmpty() ? QPrinterInfo() : QPrinterInfo::printerInfo(nombre);
    if (hallada.isNull())
        return false;
    info = hallada;
    return true;
}

/// By which a printer is kept. It stays connected when the next version of its project calls it otherwise.
static ZCIdentificadorRef ClaveDe(const ZCIdentificadorRef& ref)
{
    // The key joins the project that holds the printer object with the object's first name, in
    // which an apostrophe becomes an underscore: L'una gives L_una. If the object is not found or
    // the key cannot be composed, ref itself is the key.
    const ZCMapObjeto* impresora = ZCIdentificadorTotal(moImpresoraLogica, ref).GetMapObjeto();
    ZCIdentificadorRef clave;
    return impresora && clave.Componer(impresora->GetCaja()->GetIdentificador(),
                                       ZCIdentificadorPrimario(PrimerNombre(impresora).second.replace('\'', '_')))
               ? clave
               : ref;
}

void ZCGestorImpresorasLogicas::MarcaCambio(const ZCIdentificadorRef& ref)
{
    // Callers hold m_mutex; a project is listed once, however often it changes.
    QString caja;
    ZCIdentificadorPrimario id;
    ref.Partir(caja, id);
    if (!m_cambiados.contains(caja))
        m_cambiados << caja;
}

void ZCGestorImpresorasLogicas::AddPrinter(const ZCIdentificadorRef& ref, const QString& impresora, int origenPapel,
                                           const QString& bandeja)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    m_conexiones.insert(ClaveDe(ref), {impresora, origenPapel, bandeja});
    MarcaCambio(ref);
}

void ZCGestorImpresorasLogicas::ConectaPrinter(const ZCIdentificadorRef& ref, const QPrinter& impresora)
{
    QPrinterInfo info;
    // Output to a file, or to a printer the system does not know, leaves the connection as it was.
    if (!impresora.outputFileName().isEmpty() || !SystemBuscarPrinter(impresora.printerName(), info))
        return;
    AddPrinter(ref, info.printerName(), impresora.paperSource(), ZCTrabajoImpresion::GetBandeja(impresora));
    // When ParaImprimir gives null the detailed choice is not kept, only the printer, paper source
    // and tray.
    if (QVariantList* elegido = LoContestado::ParaImprimir(ref))
        *elegido = ZCTrabajoImpresion::GetElegido(impresora);
    SaveAll();
}

bool PreguntaPorOtraImpresora(QWidget* padre, const QString& impresora)
{
    return QMessageBox::question(padre, QCoreApplication::translate("ZCImpresorInformes", "Imprimir"),
                                 QCoreApplication::translate("ZCImpresorInformes",
                                                             "Este ordenador ya no tiene la impresora %1. ¿Elegir "
                                                             "otra de ahora en adelante?")
                                     .arg(impresora)) == QMessageBox::Yes;
}

void ZCGestorImpresorasLogicas::RemovePrinter(const ZCIdentificadorRef& ref)
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    // Removing what was not connected marks nothing, so it causes no file to be rewritten.
    if (m_conexiones.remove(ClaveDe(ref)))
        MarcaCambio(ref);
}

bool ZCGestorImpresorasLogicas::GetPrinter(const ZCIdentificadorRef& ref, Conexion& conexion)
{
    // Loads the files of sessions opened since the last call; without it their stored connections
    // would be missed.
    RegistraSesiones();
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    const auto i = m_conexiones.constFind(ClaveDe(ref));
    if (i == m_conexiones.cend())
        return false;
    conexion = *i;
    // The detailed choice is not part of the .zil file; it comes from LoContestado, if there is
    // one.
    if (const QVariantList* elegido = LoContestado::ParaImprimir(ref))
        conexion.elegido = *elegido;
    return true;
}

int ZCGestorImpresorasLogicas::GetNumeroPrintersProyecto(const QString& proyecto) const
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    int n = 0;
    for (auto i = m_conexiones.cbegin(); i != m_conexiones.cend(); ++i) {
        QString caja;
        ZCIdentificadorPrimario id;
        i.key().Partir(caja, id);
        n += caja == proyecto;
    }
    return n;
}

void ZCGestorImpresorasLogicas::CalculaListaProyectos(QStringList& lista) const
{
    const std::lock_guard<std::recursive_mutex> cierre(m_mutex);
    // Adds to what lista already holds, without duplicates. Unlike GetProyectos it goes by
    // connections, so a registered project that has none is left out.
    for (auto i = m_conexiones.cbegin(); i != m_conexiones.cend(); ++i) {
        QString caja;
        ZCIdentificadorPrimario id;
        i.key().Partir(caja, id);
        if (!caja.isEmpty() && !lista.contains(caja))
            lista << caja;
    }
}
