#pragma once

#include <QObject>

class QDataStream;

/// Base of every class that writes itself to a stream. A subclass streams its base first, then its own fields, and
/// stops reading as soon as its base answers false. Being a QObject, an object keeps its identity, name and parent:
/// copying takes over none of them.
class ZCObjeto : public QObject
{
public:
    ZCObjeto() = default;
    ZCObjeto(const ZCObjeto&) : QObject() {}

    virtual ZCObjeto& operator=(const ZCObjeto&) { return *this; }
    /// True when everything was read and is valid.
    virtual bool LoadBinary(QDataStream&) { return true; }
    virtual void SaveBinary(QDataStream&) const {}
};
