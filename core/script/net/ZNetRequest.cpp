/*
 * Puts range and content checks between scripts and a QNetworkRequest. Codes arrive as plain ints,
 * so each setter tests its number or text first and leaves the request as it was when the test
 * fails; the getters answer the default or an empty QVariant. The constructor that scripts call is
 * registered once per engine.
 */
#include "core/script/net/ZNetRequest.h"

#include "core/script/RegistraClaseScript.h"
#include "core/script/net/CabecerasHttp.h"
#include "core/script/types/ZUrlClass.h"

static bool EsCabeceraConocida(int n)
{
    return n >= QNetworkRequest::ContentTypeHeader && n <= ZNetRequest::SetCookieHeader;
}
// User codes count too: 1000 and 32767 pass, -1 and 32768 do not.
static bool EsAtributo(int n) { return n >= 0 && n <= ZNetRequest::UserMax; }

QVariant ZNetRequest::attribute(int attributeCode, const QVariant& defaultValue) const
{
    return EsAtributo(attributeCode) ? m_peticion.attribute(QNetworkRequest::Attribute(attributeCode), defaultValue)
                                     : defaultValue;
}

void ZNetRequest::setAttribute(int attributeCode, const QVariant& value)
{
    if (EsAtributo(attributeCode))
        m_peticion.setAttribute(QNetworkRequest::Attribute(attributeCode), value);
}

QVariant ZNetRequest::header(int knowHeaderNumber) const
{
    return EsCabeceraConocida(knowHeaderNumber) ? m_peticion.header(QNetworkRequest::KnownHeaders(knowHeaderNumber))
                                                : QVariant();
}

void ZNetRequest::setHeader(int knowHeaderNumber, const QVariant& value)
{
    // The value is tested in its byte form, but handed on as the QVariant that came.
    if (EsCabeceraConocida(knowHeaderNumber) && CabeEnCabecera(value.toByteArray()))
        m_peticion.setHeader(QNetworkRequest::KnownHeaders(knowHeaderNumber), value);
}

void ZNetRequest::setRawHeader(const QString& szHeaderName, const QByteArray& baHeaderValue)
{
    const QByteArray nombre = szHeaderName.toLatin1();
    if (!nombre.isEmpty() && CabeEnCabecera(nombre) && CabeEnCabecera(baHeaderValue))
        m_peticion.setRawHeader(nombre, baHeaderValue);
}

void ZNetRequest::setPriority(int priority)
{
    // The numbers have gaps, so a range test would let 2 or 4 through to the cast.
    if (priority == HighPriority || priority == NormalPriority || priority == LowPriority)
        m_peticion.setPriority(QNetworkRequest::Priority(priority));
}

static QScriptValue mySpecialZNetRequestConstructor(QScriptContext* contexto, QScriptEngine* motor)
{
    // Without the count test, a missing argument would be undefined, and De would make the address
    // "undefined" of its text.
    const QUrl url = contexto->argumentCount() ? ZUrlClass::De(contexto->argument(0)) : QUrl();
    return motor->newQObject(new ZNetRequest(url), QScriptEngine::ScriptOwnership);
}

void registerZNetRequestClass(QScriptEngine* motor)
{
    RegistraClaseScript<ZNetRequest>(motor, "ZNetRequest", mySpecialZNetRequestConstructor);
}

#include "moc_ZNetRequest.cpp"
