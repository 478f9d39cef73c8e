#pragma once

#include <QHostAddress>
#include <QString>

/// A network from which a server lets its users in.
class ZCSubred
{
public:
    explicit ZCSubred(unsigned int codigo = 0) : m_codigo(codigo) {}

    bool LoadBinary(QDataStream&);
    void SaveBinary(QDataStream&) const;

    quint32 m_codigo;
    QString m_nombre;
    QHostAddress m_direccion;
    QHostAddress m_mascara;
};
