#pragma once

#include <QString>

class QDataStream;

/// The address of a user of the internal mail. Ordered by user, then by server.
class ZCMailZrl
{
public:
    bool LoadBinary(QDataStream&);
    void SaveBinary(QDataStream&) const;

    QString m_usuario;
    QString m_servidor;
};

bool operator==(const ZCMailZrl&, const ZCMailZrl&);
bool operator<(const ZCMailZrl&, const ZCMailZrl&);
inline bool operator!=(const ZCMailZrl& a, const ZCMailZrl& b) { return !(a == b); }
inline bool operator>(const ZCMailZrl& a, const ZCMailZrl& b) { return b < a; }
inline bool operator<=(const ZCMailZrl& a, const ZCMailZrl& b) { return !(b < a); }
inline bool operator>=(const ZCMailZrl& a, const ZCMailZrl& b) { return !(a < b); }

QDataStream& operator<<(QDataStream&, const ZCMailZrl&);
QDataStream& operator>>(QDataStream&, ZCMailZrl&);
