#pragma once

#include <QDateTime>
#include <QString>

/// What a server tells about a transaction that runs or has run. Texts, dates and value mean what the server wants them
/// to mean.
class ZCTransaccionInfo
{
public:
    enum EEstado : quint8 { Normal, Reiniciada, Finalizada, Abortada, Deshaciendo };

    void SetInfo(unsigned int id, const QString& texto1, const QString& texto2, const QDateTime& fecha1,
                 const QDateTime& fecha2, unsigned char estado, unsigned int valor);

    /// Empty for a state that is none.
    static QString GetDescripcionEstado(unsigned char estado);
    static void GetMimeSourceIcos(unsigned char estado, QString& icono);

    bool LoadBinary(QDataStream&);
    void SaveBinary(QDataStream&) const;

    quint32 m_id = 0;
    QString m_texto1;
    QString m_texto2;
    QDateTime m_fecha1;
    QDateTime m_fecha2;
    quint8 m_estado = Normal;
    quint32 m_valor = 0;
};
