#pragma once

#include <QDateTime>
#include <QHostAddress>
#include <QStringList>

/// What a server tells about one of its sessions. All but the type means what the server wants it to mean.
class ZCEngancheInfo
{
public:
    /// Empty for a type that is none. The types are numbered otherwise than the groups of commands.
    static QString GetDescripcionTipoEnganche(unsigned char tipo);
    static void GetMimeSourceIcos(unsigned char tipo, QString& icono);

    /// Of one for whom an installation has to wait: the account, what it works with, and since when.
    QStringList GetQuienTrabaja() const;

    bool LoadBinary(QDataStream&);
    void SaveBinary(QDataStream&) const;

    quint8 m_nTipo = 0;
    qint32 m_nNumero = 0;
    QHostAddress m_hostAddress;
    QString m_sTexto;
    QString m_sTexto2;
    QDateTime m_dtFecha1;
    QDateTime m_dtFecha2;
    qint8 m_nByte1 = 0;
    qint32 m_nEntero = 0;
    qint8 m_nByte2 = 0;
    bool m_bIndicador = false;
};
