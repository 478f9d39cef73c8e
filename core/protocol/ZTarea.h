#pragma once

#include "core/model/ZCIdentificadorTotal.h"

#include <QCoreApplication>
#include <QDateTime>
#include <QList>
#include <QString>

/// A task that a server runs by itself, and its plan. All times are UTC. What numbers, texts and switch mean depends on
/// the type and is the server's matter.
class ZTarea
{
    Q_DECLARE_TR_FUNCTIONS(ZTarea)
public:
    enum ETipo : int { CopiaCompleta, CopiaSinHerencia, CopiaDelSistema, EjecutarProceso };
    /// What has come of its last run. Older servers do not know, and older programs take what was done in part for
    /// done.
    enum EUltimaVez { NoSeSabe, Hecha, Fallada, Interrumpida, HechaEnParte = Hecha | 1 << 30 };
    enum EPlan : quint8 { UnaSolaVez, Semanal, Mensual, Periodico };

    explicit ZTarea(unsigned int codigo = 0);

    /// Both are kept in the second number; the day is that of the last letter about a failure.
    EUltimaVez GetUltimaVez() const { return EUltimaVez(m_numero2 & (Interrumpida | HechaEnParte)); }
    QDate GetDiaDeAviso() const { return QDate::fromJulianDay((m_numero2 & ~HechaEnParte) >> 2); }
    void SetUltimaVez(EUltimaVez como, const QDate& diaDeAviso)
    {
        m_numero2 = qint32(diaDeAviso.isValid() ? diaDeAviso.toJulianDay() << 2 : 0) | como;
    }
    /// Everything but what the server alone keeps.
    void CogerDatosModificables(const ZTarea& otra);
    /// To be called after every change of the plan and every run. A plan that finds no day gives none.
    void CalcularNextStart(const QDateTime& ahora = QDateTime::currentDateTimeUtc());

    // "?" for what is none
    static QString GetDescripcionTipoTarea(int tipo);
    static QString GetDescripcionPlanEjecucion(int plan);
    /// The bit of a day from 1, Monday, to 7 in `m_diasSemana`; 0 for any other.
    static uchar GetFlagFor_dayOfWeek(int dia) { return dia >= 1 && dia <= 7 ? uchar(1 << (dia - 1)) : 0; }

    bool LoadBinary(QDataStream&);
    void SaveBinary(QDataStream&) const;

    quint32 m_codigo;
    QString m_nombre;
    qint32 m_tipo = CopiaCompleta;
    quint8 m_opcion = 0;
    qint32 m_numero1 = 0;
    QString m_texto2;
    ZCIdentificadorTotal m_objeto;
    QDateTime m_siguiente;
    qint32 m_numeroServidor = 0;
    bool m_indicador = false;
    qint32 m_numero2 = 0;
    /// When it starts; in a periodic plan how long it waits.
    QTime m_hora;
    quint8 m_plan = Semanal;
    QDate m_fecha;              ///< of a plan that runs once
    quint8 m_diasSemana = 0x1f; ///< bit 0 is Monday
    bool m_ultimoDiaMes = false;
    QList<quint8> m_diasMes;
};
