/*
 * Declares the methods that a script finds on its addresses. One object of this class serves as
 * the prototype of all instances in an engine, so it holds no address of its own: QScriptable's
 * thisObject tells whose turn it is, which works only during a call from a script. QUrl arguments
 * and results pass through the conversions of ZUrlClass.
 */
#pragma once

#include <QObject>
#include <QScriptable>
#include <QStringList>
#include <QUrl>
#include <QVariantList>

/// The methods of a script's ZUrl, each on the address of `this`; on another object they answer for an empty one.
/// Texts are decoded, unless told.
class ZUrlPrototype : public QObject, protected QScriptable
{
    Q_OBJECT
public:
    // Bits with the values of QUrl's own options, since toEncoded casts them without translating.
    enum FormattingOptions : int {
        None = 0,
        RemoveScheme = 1,
        RemovePassword = 2,
        // 2 + 4: includes RemovePassword, as an address cannot keep a password without its user.
        RemoveUserInfo = 6,
        RemovePort = 8,
        // 2 + 4 + 8 + 16: user, password and port go together with the host.
        RemoveAuthority = 30,
        RemovePath = 32,
        RemoveQuery = 64,
        RemoveFragment = 128,
        StripTrailingSlash = 1024
    };
    Q_ENUM(FormattingOptions)
    enum ParsingMode : int { TolerantMode, StrictMode };
    Q_ENUM(ParsingMode)

    using QObject::QObject;

public slots:
    QString scheme() const { return Url().scheme(); }
    QString errorString() const { return Url().errorString(); }
    QString toLocalFile() const { return Url().toLocalFile(); }
    // As people read them
    QString authority() const { return Url().authority(); }
    // Uses QUrl's default form, which leaves some characters percent-encoded; the calls with
    // FullyDecoded below leave none.
    QString fragment() const { return Url().fragment(); }
    QString userInfo() const { return Url().userInfo(); }

    QString host() const { return Url().host(QUrl::FullyDecoded); }
    QString password() const { return Url().password(QUrl::FullyDecoded); }
    // Not fit for building an address again: "/a%2Fb" comes out as "/a/b", with one more level.
    QString path() const { return Url().path(QUrl::FullyDecoded); }
    QString userName() const { return Url().userName(QUrl::FullyDecoded); }
    QString topLevelDomain() const;
    QString toString() const { return Url().toString(); }
    QByteArray toEncoded(int nFormattingOptions = None) const;
    int port(int nDefaultPort = -1) const { return Url().port(nDefaultPort); }

    void setUrl(const QString& szUrl, int nParsingMode = TolerantMode);
    void setAuthority(const QString& szAuthority);
    void setUserInfo(const QString& szUserInfo);
    /// Taken as it is
    void setUserName(const QString& szUserName);
    void clear();

    bool hasFragment() const { return Url().hasFragment(); }
    bool hasQuery() const { return Url().hasQuery(); }
    bool isEmpty() const { return Url().isEmpty(); }
    bool isLocalFile() const { return Url().isLocalFile(); }
    bool isRelative() const { return Url().isRelative(); }
    bool isValid() const { return Url().isValid(); }
    // An argument that is no ZUrl arrives as an empty address, even if it is a text.
    bool isParentOf(const QUrl& childUrl) const { return Url().isParentOf(childUrl); }
    QUrl resolved(const QUrl& relative) const { return Url().resolved(relative); }

    // Older scripts call these. They change nothing and find nothing.
    void addEncodedQueryItem(const QByteArray& /*baKey*/, const QByteArray& /*baValue*/) {}
    // The slots have to exist with these parameters, or a script that calls one would stop with an
    // error.
    void addQueryItem(const QString& /*szKey*/, const QString& /*szValue*/) {}
    void removeAllEncodedQueryItems(const QByteArray& /*baKey*/) {}
    void removeAllQueryItems(const QString& /*szKey*/) {}
    void setEncodedFragment(const QByteArray&) {}
    void setEncodedHost(const QByteArray&) {}
    void setEncodedPassword(const QByteArray&) {}
    void setEncodedPath(const QByteArray&) {}
    void setEncodedQuery(const QByteArray&) {}
    void setEncodedUserName(const QByteArray&) {}
    void setEncodedUrl(const QByteArray&, int /*nParsingMode*/ = TolerantMode) {}
    QByteArray encodedFragment() const { return {}; }
    QByteArray encodedHost() const { return {}; }
    QByteArray encodedPassword() const { return {}; }
    QByteArray encodedPath() const { return {}; }
    QByteArray encodedQuery() const { return {}; }
    QByteArray encodedUserName() const { return {}; }
    QByteArray encodedQueryItemValue(const QByteArray& /*baKey*/) const { return {}; }
    QString queryItemValue(const QString& /*szKey*/) const { return {}; }
    QVariantList allEncodedQueryItemValues(const QByteArray& /*baKey*/) const { return {}; }
    QStringList allQueryItemValues(const QString& /*szKey*/) const { return {}; }
    bool hasEncodedQueryItem(const QByteArray& /*baKey*/) const { return false; }
    bool hasQueryItem(const QString& /*szKey*/) const { return false; }

private:
    QUrl Url() const;
    // Its body is in the .cpp, so only code there can use it.
    template<class F>
    void Cambia(F cambia);
};
