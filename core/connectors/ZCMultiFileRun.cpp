#include "core/connectors/ZCMultiFileRun.h"

#include "core/values/Empaqueta.h"
#include "core/values/Flujo.h"
#include "core/values/Reemplaza.h"

#include <QDir>
#include <QFileInfo>
#include <QProgressBar>

#include <limits>
#include <memory>

namespace {

constexpr int bytesCabecera = 24;
constexpr int bytesLongitudBloque = 4;
constexpr int bloqueArchivo = 16 * 1024 * 1024;
constexpr int trozoArchivo = 64 * 1024;
/// A smaller file is stored as it is.
constexpr int minimoComprimible = 16;

bool EscribeExacto(QIODevice& destino, const QByteArray& datos) { return destino.write(datos) == datos.size(); }

bool EscribeBloque(QIODevice& destino, const QByteArray& datos, int nivel)
{
    const QByteArray comprimido = qCompress(datos, nivel);
    char longitud[bytesLongitudBloque];
    EmpaquetaNumero(unsigned(comprimido.size()), longitud, sizeof longitud);
    return !comprimido.isEmpty() && destino.write(longitud, sizeof longitud) == sizeof longitud &&
           EscribeExacto(destino, comprimido);
}

/// The next bytes of a file. One that ends before is no longer what it was.
bool LeeExacto(QIODevice& origen, qint64 n, QByteArray& datos)
{
    datos = origen.read(n);
    return datos.size() == n;
}

bool ComprimeFichero(QFile& origen, QFile& destino, qint64 tamano, int nivel)
{
    QByteArray datos;
    for (; tamano > 0; tamano -= datos.size())
        if (!LeeExacto(origen, qMin<qint64>(tamano, bloqueArchivo), datos) || !EscribeBloque(destino, datos, nivel))
            return false;
    return true;
}

bool CopiaBytes(QFile& origen, QFile& destino, qint64 tamano)
{
    QByteArray datos;
    for (; tamano > 0; tamano -= datos.size())
        if (!LeeExacto(origen, qMin<qint64>(tamano, trozoArchivo), datos) || !EscribeExacto(destino, datos))
            return false;
    return true;
}

} // namespace

bool GeneraFileComprimidoAuxiliar(QFile& origen, QFile& destino, int nivel)
{
    return ComprimeFichero(origen, destino, origen.size() - origen.pos(), nivel);
}

bool ZCMultiFileRun::EsCopiaSeguridad() const
{
    return m_fichero.fileName().endsWith(QLatin1String(".zcs"), Qt::CaseInsensitive);
}

// Adding

bool ZCMultiFileRun::Agrega(const QString& ruta, Cabecera cabecera, const std::function<bool()>& datos)
{
    const QByteArray nombre = ruta.toLatin1();
    if (nombre.size() > std::numeric_limits<qint16>::max())
        return false;
    // Behind an item that was left half written nothing could be found any more.
    if (m_fichero.size() != m_fin && m_fichero.size() > 0 && !Recorre({}))
        return false;
    if (!m_fichero.open(QIODevice::ReadWrite))
        return false;
    const qint64 inicio = m_fichero.size();
    cabecera.ruta = qint16(nombre.size());
    // Until the data are complete the item reaches beyond the end of the file, and nobody takes it for a whole one.
    const qint64 posicion = inicio + bytesCabecera + nombre.size();
    const qint64 guardado = cabecera.guardado;
    if (guardado < 0)
        cabecera.guardado = std::numeric_limits<qint64>::max() - posicion;
    bool bien = m_fichero.seek(inicio) && EscribeExacto(m_fichero, PackItemHeader(cabecera) + nombre) && datos();
    if (bien && guardado < 0) {
        cabecera.guardado = m_fichero.pos() - posicion;
        bien = m_fichero.flush() && m_fichero.seek(inicio) && EscribeExacto(m_fichero, PackItemHeader(cabecera));
    }
    bien = m_fichero.flush() && bien;
    if (!bien)
        m_fichero.resize(inicio);
    m_fichero.close();
    m_fin = bien ? posicion + cabecera.guardado : inicio;
    if (bien)
        m_raiz.NewItemFile(ruta, cabecera.estilos, posicion, cabecera.guardado, cabecera.tamano, cabecera.fecha);
    return bien;
}

bool ZCMultiFileRun::AgregarFile(const QString& fichero, const QString& ruta, int nivel)
{
    QFile origen(fichero);
    return origen.open(QIODevice::ReadOnly) && AgregarFile(origen, ruta, nivel);
}

bool ZCMultiFileRun::AgregarFile(QFile& fichero, const QString& ruta, int nivel)
{
    const QFileInfo info(fichero);
    Cabecera cabecera;
    cabecera.estilos = ZCMultiFileDirItem::GetEstilosFromFileInfo(info);
    cabecera.tamano = cabecera.guardado = fichero.size() - fichero.pos();
    cabecera.fecha = info.lastModified();
    if (nivel == 0 || cabecera.tamano < minimoComprimible)
        return Agrega(ruta, cabecera, [&] { return CopiaBytes(fichero, m_fichero, cabecera.tamano); });
    cabecera.estilos |= ZCMultiFileDirItem::esComprimido;
    cabecera.guardado = -1;
    return Agrega(ruta, cabecera, [&] { return ComprimeFichero(fichero, m_fichero, cabecera.tamano, nivel); });
}

bool ZCMultiFileRun::AgregarFile(const QByteArray& datos, const QString& ruta, int nivel)
{
    Cabecera cabecera;
    cabecera.tamano = cabecera.guardado = datos.size();
    cabecera.fecha = QDateTime::currentDateTime();
    if (nivel == 0)
        return Agrega(ruta, cabecera, [&] { return EscribeExacto(m_fichero, datos); });
    cabecera.estilos = ZCMultiFileDirItem::esComprimido;
    cabecera.guardado = -1;
    return Agrega(ruta, cabecera, [&] { return EscribeBloque(m_fichero, datos, nivel); });
}

bool ZCMultiFileRun::AgregarDir(const QString& carpeta, const QString& prefijo, int nivel)
{
    const QDir dir(carpeta);
    if (!dir.exists())
        return false;
    constexpr QDir::Filters comunes = QDir::NoSymLinks | QDir::NoDotAndDotDot;
    const auto ruta = [&](const QString& nombre) { return QStringLiteral("%1/%2").arg(prefijo, nombre); };
    bool bien = true;
    for (const QString& nombre : dir.entryList(QDir::Files | comunes, QDir::Name))
        bien = AgregarFile(dir.filePath(nombre), ruta(nombre), nivel) && bien;
    for (const QString& nombre : dir.entryList(QDir::Dirs | comunes, QDir::Name))
        bien = AgregarDir(dir.filePath(nombre), ruta(nombre), nivel) && bien;
    return bien;
}

// Reading

QByteArray ZCMultiFileRun::PackItemHeader(const Cabecera& cabecera)
{
    QByteArray bytes(bytesCabecera, Qt::Uninitialized);
    char* b = bytes.data();
    EmpaquetaNumero(unsigned(cabecera.ruta), b, 2);
    EmpaquetaNumero(unsigned(cabecera.estilos), b + 2, 2);
    EmpaquetaNumero(quint64(cabecera.guardado), b + 4, 8);
    EmpaquetaNumero(quint64(cabecera.tamano), b + 12, 8);
    EmpaquetaDateTime(cabecera.fecha, b + 20);
    return bytes;
}

bool ZCMultiFileRun::ReadItemHeader(Cabecera& cabecera)
{
    char b[bytesCabecera];
    if (m_fichero.read(b, sizeof b) != sizeof b)
        return false;
    unsigned ruta = 0, estilos = 0;
    quint64 guardado = 0, tamano = 0;
    DesempaquetaNumero(ruta, b, 2);
    DesempaquetaNumero(estilos, b + 2, 2);
    DesempaquetaNumero(guardado, b + 4, 8);
    DesempaquetaNumero(tamano, b + 12, 8);
    DesempaquetaDateTime(cabecera.fecha, b + 20);
    cabecera.ruta = qint16(ruta);
    cabecera.estilos = quint16(estilos);
    cabecera.guardado = qint64(guardado);
    cabecera.tamano = qint64(tamano);
    return cabecera.ruta >= 0 && cabecera.guardado >= 0 && cabecera.tamano >= 0;
}

bool ZCMultiFileRun::ReadItemPath(qint16 bytes, QString& ruta)
{
    const QByteArray nombre = m_fichero.read(bytes);
    ruta = QString::fromLatin1(nombre);
    return nombre.size() == bytes;
}

/// Goes from item to item. False for an archive that does not end with one.
bool ZCMultiFileRun::Recorre(const std::function<void(const Cabecera&, const QString&, qint64)>& entra)
{
    if (!m_fichero.open(QIODevice::ReadOnly))
        return false;
    const qint64 fin = m_fichero.size();
    qint64 posicion = 0;
    while (posicion < fin) {
        Cabecera cabecera;
        QString ruta;
        if (!m_fichero.seek(posicion) || !ReadItemHeader(cabecera) || !ReadItemPath(cabecera.ruta, ruta))
            break;
        const qint64 datos = posicion + bytesCabecera + cabecera.ruta;
        if (cabecera.guardado > fin - datos)
            break;
        if (entra)
            entra(cabecera, ruta, datos);
        posicion = datos + cabecera.guardado;
    }
    m_fichero.close();
    if (posicion != fin)
        return false;
    m_fin = fin;
    return true;
}

bool ZCMultiFileRun::LoadDir()
{
    return Recorre([this](const Cabecera& cabecera, const QString& ruta, qint64 posicion) {
        m_raiz.NewItemFile(ruta, cabecera.estilos, posicion, cabecera.guardado, cabecera.tamano, cabecera.fecha);
    });
}

bool ZCMultiFileRun::Extrae(const ZCMultiFileDirItem& item, const Escribe& escribe, QProgressBar* barra)
{
    if (!m_fichero.open(QIODevice::ReadOnly))
        return false;
    const bool comprimido = item.m_estilos & ZCMultiFileDirItem::esComprimido;
    qint64 quedan = item.m_guardado, salidos = 0;
    bool bien = quedan >= 0 && quedan <= m_fichero.size() - item.m_posicion && m_fichero.seek(item.m_posicion);
    while (bien && quedan > 0) {
        QByteArray datos;
        if (comprimido) {
            char longitud[bytesLongitudBloque];
            unsigned n = 0;
            bien = quedan >= bytesLongitudBloque && m_fichero.read(longitud, sizeof longitud) == sizeof longitud;
            if (!bien)
                break;
            DesempaquetaNumero(n, longitud, sizeof longitud);
            quedan -= bytesLongitudBloque;
            QByteArray bloque;
            bien = n <= quedan && n <= unsigned(std::numeric_limits<int>::max()) && LeeExacto(m_fichero, n, bloque) &&
                   Descomprime(bloque, datos);
            quedan -= n;
        } else {
            bien = LeeExacto(m_fichero, qMin<qint64>(quedan, trozoArchivo), datos);
            quedan -= datos.size();
        }
        salidos += datos.size();
        bien = bien && salidos <= item.m_tamano && escribe(datos);
        if (bien && barra)
            barra->setValue(int(double(quedan) * 100 / item.m_guardado));
    }
    m_fichero.close();
    return bien && salidos == item.m_tamano;
}

bool ZCMultiFileRun::ExtractFile(const ZCMultiFileDirItem* item, const QString& destino, QProgressBar* barra)
{
    QSaveFile fichero(destino);
    fichero.setDirectWriteFallback(true);
    return item && fichero.open(QIODevice::WriteOnly) &&
           Extrae(
               *item,
               [&](const QByteArray& datos) {
                   return EscribeExacto(fichero, datos) && (!m_avanza || m_avanza(datos.size()));
               },
               barra) &&
           Reemplaza(fichero);
}

bool ZCMultiFileRun::ExtractFile(const ZCMultiFileDirItem* item, QByteArray& datos, QProgressBar* barra)
{
    const int antes = datos.size();
    const bool bien = item && Extrae(
                                  *item,
                                  [&](const QByteArray& trozo) {
                                      if (trozo.size() > std::numeric_limits<int>::max() - 64 - datos.size())
                                          return false;
                                      datos += trozo;
                                      return true;
                                  },
                                  barra);
    if (!bien)
        datos.truncate(antes);
    return bien;
}

bool ZCMultiFileRun::ExtractFile(const QString& ruta, const QString& destino)
{
    return ExtractFile(m_raiz.GetItemFromPath(ruta), destino);
}

bool ZCMultiFileRun::ExtractFile(const QString& ruta, QByteArray& datos)
{
    return ExtractFile(m_raiz.GetItemFromPath(ruta), datos);
}
