/*
 * Keeps the mail of one account as files in four folders, one for each list, and moves a message
 * between lists by renaming its file. The name is a hash of the serialised message, so Guarda,
 * Mueve and Hay agree on it without an index. Programs share the folders without locking single
 * files; only the turn, a lock file next to them, has to be taken before sending and given back
 * afterwards.
 */
#include "core/protocol/AlmacenZMail.h"

#include "core/values/Flujo.h"
#include "core/values/Reemplaza.h"

#include <QCoreApplication>
#include <QCryptographicHash>
#include <QDataStream>
#include <QDir>
#include <QStandardPaths>
#include <QUrl>

// The underscore keeps an empty user from giving an empty folder name. Host pc1 with port 8080
// becomes _pc1%3A8080; without a port the number is -1.
static QString CarpetaDeCorreo(const QString& servidor, const QString& usuario)
{
    const QUrl url(servidor);
    // No name is a path: dots are written as numbers, too.
    const auto nombre = [](const QString& texto) {
        return QLatin1Char('_') + QString::fromLatin1(QUrl::toPercentEncoding(texto, {}, "."));
    };
    return QStandardPaths::writableLocation(QStandardPaths::GenericDataLocation) + QLatin1String("/zintra/correo/") +
           nombre(QStringLiteral("%1:%2").arg(url.host().toLower()).arg(url.port())) + QLatin1Char('/') +
           nombre(usuario) + QLatin1Char('/');
}

static QByteArray EnBytes(const ZCZatpMail& mensaje)
{
    // Name and content both come from these bytes: another stream version or field order would
    // give stored messages new names.
    QByteArray datos;
    QDataStream s(&datos, QIODevice::WriteOnly);
    s.setVersion(VersionFlujo);
    mensaje.SaveBinary(s);
    return datos;
}

AlmacenZMail::AlmacenZMail(const QString& servidor, const QString& usuario)
    : m_carpeta(CarpetaDeCorreo(servidor, usuario)), m_turno(m_carpeta + QStringLiteral("turno"))
{
    constexpr int maximo = 500;
    // With 0 a lock does not expire by age; the default is 30 seconds.
    m_turno.setStaleLockTime(0); // however long an exchange takes
    for (const ELista lista : {Enviar, Enviados, Recibidos, Leidos})
        QDir().mkpath(GetRuta(lista));
    QFile::setPermissions(m_carpeta, QFile::ReadOwner | QFile::WriteOwner | QFile::ExeOwner);
    // The list is newest first: of 503 files, 500 to 502 go. Enviar and Recibidos are not trimmed,
    // as their messages still wait.
    for (const ELista lista : {Enviados, Leidos}) {
        const QStringList nombres = QDir(GetRuta(lista)).entryList(QDir::Files, QDir::Time);
        for (int i = maximo; i < nombres.size(); ++i)
            QFile::remove(GetRuta(lista, nombres.at(i)));
    }
}

QString AlmacenZMail::GetRuta(ELista lista) const
{
    static const char* const carpetas[NumListas] = {"enviar/", "enviados/", "recibidos/", "leidos/"};
    return m_carpeta + QLatin1String(carpetas[lista]);
}

QString AlmacenZMail::GetNombre(const ZCZatpMail& mensaje)
{
    return QString::fromLatin1(QCryptographicHash::hash(EnBytes(mensaje), QCryptographicHash::Sha256).toHex());
}

QString AlmacenZMail::Guarda(ELista lista, const ZCZatpMail& mensaje) const
{
    // QSaveFile writes to a temporary file, so no other program reads half a message under the
    // final name.
    QSaveFile fichero(GetRuta(lista, GetNombre(mensaje)));
    const QByteArray datos = EnBytes(mensaje);
    if (fichero.open(QIODevice::WriteOnly) && fichero.write(datos) == datos.size() && Reemplaza(fichero))
        return {};
    // Both values go into one call of arg: the folder contains sequences such as %3A, which a
    // second call would take for a place to fill.
    return QCoreApplication::translate("ZCGestorZMailClient",
                                       "No se puede guardar un mensaje en este ordenador, y se perderá al cerrar el "
                                       "programa: %1 (%2)")
        .arg(fichero.errorString(), m_carpeta);
}

void AlmacenZMail::Mueve(ELista de, ELista a, const QString& nombre) const
{
    // A rename does not overwrite. If the target exists, it has the same content, and the source
    // can go; otherwise the source stays.
    if (!QFile::rename(GetRuta(de, nombre), GetRuta(a, nombre)) && Hay(a, nombre))
        QFile::remove(GetRuta(de, nombre));
}

bool AlmacenZMail::Hay(ELista lista, const QString& nombre) const { return QFile::exists(GetRuta(lista, nombre)); }

bool AlmacenZMail::Lee(ELista lista, const QString& nombre, ZCZatpMail& mensaje) const
{
    QFile fichero(GetRuta(lista, nombre));
    // Also happens when another program moves the file after GetNombres has listed it.
    if (!fichero.open(QIODevice::ReadOnly))
        return false;
    QDataStream s(&fichero);
    s.setVersion(VersionFlujo);
    return mensaje.LoadBinary(s);
}

QStringList AlmacenZMail::GetNombres(ELista lista) const
{
    // Time puts the newest first, and Reversed turns that round: the oldest message comes first.
    return QDir(GetRuta(lista)).entryList(QDir::Files, QDir::Time | QDir::Reversed);
}
