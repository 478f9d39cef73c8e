/*
 * Wraps one QNetworkRequest in a QObject, so that scripts reach it through slots while native code
 * takes the finished request from GetPeticion. The enums give scripts names for the int codes that
 * those slots take. The codes are cast straight to Qt's enums, so both must keep the same values.
 */
#pragma once

#include <QNetworkRequest>
#include <QObject>
#include <QUrl>
#include <QVariant>

class QScriptEngine;

/// A request that a script sends through theNetAccessManager.
class ZNetRequest : public QObject
{
    Q_OBJECT
public:
    /// As Qt numbers them.
    enum Attribute : int {
        // Counts from 0 up to 13 for CookieSaveControlAttribute. A line put in between would shift
        // those after it away from Qt's numbers.
        HttpStatusCodeAttribute,
        HttpReasonPhraseAttribute,
        RedirectionTargetAttribute,
        ConnectionEncryptedAttribute,
        CacheLoadControlAttribute,
        CacheSaveControlAttribute,
        SourceIsFromCacheAttribute,
        DoNotBufferUploadDataAttribute,
        HttpPipeliningAllowedAttribute,
        HttpPipeliningWasUsedAttribute,
        CustomVerbAttribute,
        CookieLoadControlAttribute,
        AuthenticationReuseAttribute,
        CookieSaveControlAttribute,
        User = 1000,
        UserMax = 32767
    };
    Q_ENUM(Attribute)
    enum KnownHeaders : int {
        ContentTypeHeader,
        ContentLengthHeader,
        LocationHeader,
        LastModifiedHeader,
        CookieHeader,
        // The upper end that EsCabeceraConocida tests against, 5; a header added behind it would
        // be refused.
        SetCookieHeader
    };
    Q_ENUM(KnownHeaders)
    enum Priority : int { HighPriority = 1, NormalPriority = 3, LowPriority = 5 };
    Q_ENUM(Priority)

    explicit ZNetRequest(const QUrl& url) : m_peticion(url) {}

    // Refers to the member: copy it when it has to outlive this object, which belongs to the
    // script engine if a script made it.
    const QNetworkRequest& GetPeticion() const { return m_peticion; }

public slots:
    QVariant attribute(int attributeCode, const QVariant& defaultValue = QVariant()) const;
    void setAttribute(int attributeCode, const QVariant& value);
    QVariant header(int knowHeaderNumber) const;
    void setHeader(int knowHeaderNumber, const QVariant& value);
    // Converts the name to Latin-1 as setRawHeader does, so both look for the same bytes.
    bool hasRawHeader(const QString& szHeaderName) const { return m_peticion.hasRawHeader(szHeaderName.toLatin1()); }
    QByteArray rawHeader(const QString& szHeaderName) const { return m_peticion.rawHeader(szHeaderName.toLatin1()); }
    void setRawHeader(const QString& szHeaderName, const QByteArray& baHeaderValue);
    int priority() const { return m_peticion.priority(); }
    void setPriority(int priority);
    QUrl url() const { return m_peticion.url(); }
    void setUrl(const QUrl& url) { m_peticion.setUrl(url); }

private:
    QNetworkRequest m_peticion;
};

void registerZNetRequestClass(QScriptEngine*);
