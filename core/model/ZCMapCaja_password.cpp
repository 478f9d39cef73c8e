#include "core/model/ZCMapCaja.h"

#include <QCryptographicHash>

namespace {

// Part of the stored format: a box without password holds the digest of this text.
const char* const sinPassword = "~^*[];{}=+";

// Every program of the system marks and recognises its cached copies by this one.
const char* const autoProteccion = "%wuk!64q";

} // namespace

QByteArray ZCMapCaja::EncriptaPassword(const QString& texto)
{
    return QCryptographicHash::hash(texto.isEmpty() ? QByteArray(sinPassword) : texto.toLatin1(),
                                    QCryptographicHash::Sha1);
}

bool ZCMapCaja::TienePassword() const { return !IsPassword(QString()); }

bool ZCMapCaja::IsPassword(const QString& texto) const { return m_password == EncriptaPassword(texto); }

void ZCMapCaja::SetPassword(const QString& texto)
{
    AseguraEditable();
    m_password = m_passwordIntroducida = EncriptaPassword(texto);
    SetModified();
}

QString ZCMapCaja::GetPassword() const { return QString::fromLatin1(m_password.constData(), m_password.size()); }

bool ZCMapCaja::ComparaPasswordEncriptada(const QString& digest) const { return m_password == digest.toLatin1(); }

void ZCMapCaja::SetIntroPassword(const QString& texto) { m_passwordIntroducida = EncriptaPassword(texto); }

bool ZCMapCaja::IsOKIntroPassword() const { return m_passwordIntroducida == m_password; }

void ZCMapCaja::AutoProteger() const { m_password = EncriptaPassword(QLatin1String(autoProteccion)); }

void ZCMapCaja::QuitarAutoProteger() const { m_password = EncriptaPassword(QString()); }

bool ZCMapCaja::EsAutoProtegida() const { return IsPassword(QLatin1String(autoProteccion)); }
