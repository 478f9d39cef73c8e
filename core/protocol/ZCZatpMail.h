#pragma once

#include "core/protocol/ZCMailZrl.h"

#include <QDateTime>
#include <QMetaType>

/// A message of the internal mail, from one user of a server to another.
class ZCZatpMail
{
public:
    enum ETipo : quint8 { Normal, Atencion, Alerta };

    bool LoadBinary(QDataStream&);
    void SaveBinary(QDataStream&) const;

    ZCMailZrl m_remitente;
    ZCMailZrl m_destinatario;
    QDateTime m_fecha = QDateTime::currentDateTime();
    quint8 m_tipo = Normal;
    QString m_asunto;
    QString m_texto;
};
Q_DECLARE_METATYPE(ZCZatpMail*)

QDataStream& operator<<(QDataStream&, const ZCZatpMail&);
QDataStream& operator>>(QDataStream&, ZCZatpMail&);
