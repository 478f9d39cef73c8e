/*
 * Carries out the script methods on the QUrl inside the calling object. Readers work on a copy
 * from Url, while writers go through Cambia, which hands them the stored address itself and does
 * nothing when `this` is no ZUrl.
 */
#include "core/script/types/ZUrlPrototype.h"

#include "core/script/types/ZUrlClass.h"

QUrl ZUrlPrototype::Url() const
{
    const QUrl* url = ZUrlClass::Url(thisObject());
    return url ? *url : QUrl();
}

template<class F>
void ZUrlPrototype::Cambia(F cambia)
{
    if (QUrl* url = ZUrlClass::Url(thisObject()))
        cambia(*url);
}

QT_WARNING_PUSH
QT_WARNING_DISABLE_DEPRECATED
QString ZUrlPrototype::topLevelDomain() const { return Url().topLevelDomain(QUrl::FullyDecoded); }
QT_WARNING_POP

QByteArray ZUrlPrototype::toEncoded(int nFormattingOptions) const
{
    // Drops bits that are not listed: 2049 becomes 1, RemoveScheme. RemovePassword and RemovePort
    // pass as parts of RemoveAuthority.
    constexpr int conocidas =
        RemoveAuthority | RemoveScheme | RemovePath | RemoveQuery | RemoveFragment | StripTrailingSlash;
    return Url().toEncoded(QUrl::FormattingOptions(QFlag(nFormattingOptions & conocidas)));
}

void ZUrlPrototype::setUrl(const QString& szUrl, int nParsingMode)
{
    // Anything but 1 is read as tolerant, so no other number reaches QUrl as a mode.
    Cambia([&](QUrl& u) { u.setUrl(szUrl, nParsingMode == StrictMode ? QUrl::StrictMode : QUrl::TolerantMode); });
}

void ZUrlPrototype::setAuthority(const QString& szAuthority)
{
    Cambia([&](QUrl& u) { u.setAuthority(szAuthority); });
}

void ZUrlPrototype::setUserInfo(const QString& szUserInfo)
{
    Cambia([&](QUrl& u) { u.setUserInfo(szUserInfo); });
}

void ZUrlPrototype::setUserName(const QString& szUserName)
{
    // DecodedMode keeps a percent sign literal: "%41" stays three characters and does not become
    // "A".
    Cambia([&](QUrl& u) { u.setUserName(szUserName, QUrl::DecodedMode); });
}

void ZUrlPrototype::clear()
{
    Cambia([](QUrl& u) { u.clear(); });
}

#include "moc_ZUrlPrototype.cpp"
