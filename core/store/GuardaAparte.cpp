/*
 * Puts copies of boxes aside in the solution's local folder, and finds them again by name alone:
 * box, perhaps the encoded server, then the moment. A CopiaViva adds a lock file beside its copy,
 * held for as long as the object has it. That lock tells a copy in use from one left behind by a
 * program that ended, which Huerfanas can take over. Everything that reads names here depends on
 * the form that RutaAparte and FinDeCierre give them.
 */
#include "core/store/GuardaAparte.h"

#include "core/model/Marcas.h"
#include "core/model/ZCMapCaja.h"
#include "core/protocol/ZCSitio.h"
#include "core/values/Reemplaza.h"
#include "core/values/RutaSegura.h"

#include <QDataStream>
#include <QDir>
#include <QLockFile>
#include <QRegularExpression>
#include <QSaveFile>
#include <QUrl>

#include <algorithm>
#include <csignal>

// Always 14 digits, largest unit first, so text order is time order. GetApartadas counts on this
// length in its pattern and its sorting.
static const auto formatoMomento = QStringLiteral("yyyyMMddHHmmss");

/// `que` is the box, with its server behind it perhaps.
static bool RutaAparte(const ZCSitio* sitio, const QString& que, QString& ruta)
{
    QString carpeta;
    if (!sitio || !sitio->GetPathLocal(carpeta) || !QDir().mkpath(carpeta))
        return false;
    QDateTime momento = QDateTime::currentDateTime();
    // If a name is taken, the moment moves on by one second until one is free, so it may run
    // slightly ahead of the clock.
    do {
        const QString nombre = que + QLatin1Char('.') + momento.toString(formatoMomento);
        if (!RutaSegura(carpeta, nombre, ruta))
            return false;
        momento = momento.addSecs(1);
    } while (QFile::exists(ruta)); // another one of this second
    return true;
}

static bool EscribeAparte(const QString& ruta, const std::function<void(QDataStream&)>& escribe)
{
    QSaveFile fichero(ruta);
    // Access is limited to the owner before any content is written.
    if (!fichero.open(QIODevice::WriteOnly) || !fichero.setPermissions(QFile::ReadOwner | QFile::WriteOwner))
        return false;
    QDataStream s(&fichero);
    escribe(s);
    return s.status() == QDataStream::Ok && Reemplaza(fichero);
}

static bool EscribeCaja(const ZCMapCaja& caja, const QString& ruta)
{
    AseguraMarcas(caja);
    return EscribeAparte(ruta, [&caja](QDataStream& s) { caja.SaveBinary(s); });
}

bool GuardaAparte(const ZCMapCaja& caja, QString& ruta)
{
    return RutaAparte(caja.GetSitio(), caja.GetIdentificador(), ruta) && EscribeCaja(caja, ruta);
}

bool GuardaAparte(const ZCSitio& sitio, const QString& idCaja, const QByteArray& datos, QString& ruta)
{
    // Dots are encoded as well: "a.b" becomes "a%2Eb" and stays one section when the name is split
    // at its dots.
    const QString servidor = QString::fromLatin1(QUrl::toPercentEncoding(sitio.servidor, {}, "."));
    return RutaAparte(&sitio, idCaja + QLatin1Char('.') + servidor, ruta) &&
           EscribeAparte(ruta, [&datos](QDataStream& s) { s.writeRawData(datos.constData(), datos.size()); });
}

QDateTime GetMomentoAparte(const QString& ruta)
{
    // Invalid when the last section is not such a moment; the search for orphans uses this to pass
    // over foreign files.
    return QDateTime::fromString(ruta.section(QLatin1Char('.'), -1), formatoMomento);
}

QString GetServidorAparte(const QString& ruta)
{
    const QString servidor = ruta.section(QLatin1Char('.'), -2, -2);
    // In "x.zca.<moment>" this section is "zca", part of the box's name. The percent sign marks a
    // server.
    return servidor.contains(QLatin1Char('%')) ? QUrl::fromPercentEncoding(servidor.toLatin1()) : QString();
}

QStringList GetApartadas(const ZCSitio& sitio, const QString& idCaja)
{
    QString carpeta;
    if (!sitio.GetPathLocal(carpeta))
        return {};
    // Matches what follows the identifier: a server with a percent sign, if any, then the moment.
    // For box "x", the file "x2.<moment>" is left out, as its rest starts with "2".
    static const QRegularExpression fin(QStringLiteral("^(\\.[^.]*%[^.]*)?\\.\\d{14}$"));
    QStringList ficheros;
    for (const QString& nombre : QDir(carpeta).entryList(QDir::Files))
        if (nombre.startsWith(idCaja) && fin.match(nombre.mid(idCaja.size())).hasMatch() &&
            !CopiaViva::EsViva(carpeta + nombre))
            ficheros.append(carpeta + nombre);
    // Newest first, compared by the 14 digits so that the server part has no say.
    std::sort(ficheros.begin(), ficheros.end(),
              [](const QString& a, const QString& b) { return a.right(14) > b.right(14); });
    return ficheros;
}

// Copies that follow the work

/// What the lock beside a file of this solution ends in.
static QString FinDeCierre(const ZCSitio& sitio)
{
    const QString servidor = sitio.EsLocal() ? QStringLiteral("local") : sitio.servidor;
    return QLatin1Char('.') + QString::fromLatin1(QUrl::toPercentEncoding(servidor)) + QLatin1String(".lock");
}

CopiaViva::CopiaViva() = default;
CopiaViva::~CopiaViva() = default;
CopiaViva::CopiaViva(CopiaViva&&) noexcept = default;
CopiaViva& CopiaViva::operator=(CopiaViva&&) noexcept = default;

bool CopiaViva::Guarda(const ZCMapCaja& caja)
{
    // Built apart from the present copy: if a path, the lock or the writing fails, the older copy
    // and its lock remain.
    CopiaViva nueva;
    if (!RutaAparte(caja.GetSitio(), caja.GetIdentificador(), nueva.m_ruta))
        return false;
    nueva.m_cierre = std::make_unique<QLockFile>(nueva.m_ruta + FinDeCierre(*caja.GetSitio()));
    // With 0, age alone does not make a lock stale. One whose process has ended can still be
    // taken, and Huerfanas needs that.
    nueva.m_cierre->setStaleLockTime(0); // it is held for days
    if (!nueva.m_cierre->tryLock() || !EscribeCaja(caja, nueva.m_ruta))
        return false;
    // Only now, with the new copy written, may the old one go.
    Borra();
    *this = std::move(nueva);
    return true;
}

void CopiaViva::Borra()
{
    // The file goes before the lock: the other way round, it would stand for a moment as a copy
    // that nobody holds.
    if (!m_ruta.isEmpty())
        QFile::remove(m_ruta);
    Suelta();
}

void CopiaViva::Suelta()
{
    // Leaves the file on disk. Without its lock it is no longer an orphan, but GetApartadas lists
    // it.
    m_cierre.reset();
    m_ruta.clear();
}

QDateTime CopiaViva::GetMomento() const { return GetMomentoAparte(m_ruta); }

// "/d/x.zca.<moment>" gives "x.zca".
QString CopiaViva::GetIdCaja() const { return m_ruta.section('/', -1).section('.', 0, -2); }

bool CopiaViva::HayHuerfanas(const ZCSitio& sitio, const QString& idCaja)
{
    QString carpeta;
    if (!sitio.GetPathLocal(carpeta))
        return false;
    const QString fin = FinDeCierre(sitio);
    const QStringList cierres = QDir(carpeta).entryList({idCaja + QLatin1String(".*.lock")}, QDir::Files);
    // Only looks and takes no lock, so another program may claim the copy before the caller does.
    return std::any_of(cierres.begin(), cierres.end(), [&](const QString& nombre) {
        const QString copia = carpeta + nombre.left(nombre.size() - fin.size());
        return nombre.endsWith(fin) && GetMomentoAparte(copia).isValid() && QFile::exists(copia) && !EsViva(copia);
    });
}

QList<std::shared_ptr<CopiaViva>> CopiaViva::Huerfanas(const ZCSitio& sitio,
                                                       const std::function<bool(const QString&)>& id)
{
    QString carpeta;
    if (!sitio.GetPathLocal(carpeta))
        return {};
    const QString fin = FinDeCierre(sitio);
    QList<std::shared_ptr<CopiaViva>> copias;
    for (const QString& nombre : QDir(carpeta).entryList({QStringLiteral("*.lock")}, QDir::Files)) {
        if (!nombre.endsWith(fin))
            continue;
        auto copia = std::make_shared<CopiaViva>();
        copia->m_ruta = carpeta + nombre.left(nombre.size() - fin.size());
        if (!copia->GetMomento().isValid() || !id(copia->GetIdCaja()))
            continue;
        copia->m_cierre = std::make_unique<QLockFile>(carpeta + nombre);
        copia->m_cierre->setStaleLockTime(0);
        // Locks first and looks for the file afterwards, as a former holder may have deleted it. A
        // candidate that fails is destroyed with `copia`, which also gives back its lock.
        if (copia->m_cierre->tryLock() && QFile::exists(copia->m_ruta))
            copias.append(copia);
    }
    std::sort(copias.begin(), copias.end(),
              [](const auto& a, const auto& b) { return a->GetMomento() > b->GetMomento(); });
    return copias;
}

bool CopiaViva::EsViva(const QString& ruta)
{
    const QFileInfo fichero(ruta);
    const QFileInfoList cierres =
        fichero.dir().entryInfoList({fichero.fileName() + QStringLiteral(".*.lock")}, QDir::Files);
    return std::any_of(cierres.begin(), cierres.end(), [](const QFileInfo& cierre) {
        qint64 pid = 0;
        QString ordenador, programa;
        // Signal 0 sends nothing and only tests whether the process can be reached. A lock file
        // left by a process that ended therefore does not make a copy live.
        return QLockFile(cierre.filePath()).getLockInfo(&pid, &ordenador, &programa) && ::kill(pid_t(pid), 0) == 0;
    });
}
