#pragma once

#include "core/script/net/XMLHttpRequestClass.h"

/// The same for pages in QML, with types that these know.
class XMLHttpRequestClassForQml : public XMLHttpRequestClass
{
    Q_OBJECT
    Q_PROPERTY(QByteArray response READ GetRecibido)
    Q_PROPERTY(QString responseText READ responseText)
    Q_PROPERTY(int status READ status)
    Q_PROPERTY(int readyState READ readyState)
    Q_PROPERTY(int errorCode READ errorCode)
public:
    XMLHttpRequestClassForQml() : XMLHttpRequestClass(nullptr) {}

public slots:
    void send() { Empieza({}); }
    /// A text or an array of bytes
    void send(const QVariant& data)
    {
        Empieza(data.type() == QVariant::ByteArray ? data.toByteArray() : data.toString().toUtf8());
    }
};
