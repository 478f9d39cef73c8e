#pragma once

#include "tests/core/values/PuertoReservado.h"

#include <QProcess>
#include <QStringList>
#include <QTemporaryDir>

/// A server of its own for a test: the real program, with an empty folder and a free port.
class ServidorReal
{
public:
    ~ServidorReal() { Para(); }

    /// Also again after `Mata`, with the same data.
    bool Arranca(const QStringList& opciones = {});
    /// In good order; false when it did not end so.
    bool Para();
    /// Without a chance to do anything more.
    void Mata();

    /// Before anybody has connected.
    void LimitaFicheros(int cuantos);

    qint64 GetProceso() const { return m_proceso.processId(); }
    QString GetUrl() const { return QStringLiteral("zatp://127.0.0.1:%1").arg(m_puerto); }
    quint16 GetPuerto() const { return m_puerto; }
    QString GetPath(const QString& nombre) const { return m_carpeta.filePath(nombre); }
    /// What it said until it was ready.
    QString GetInicio() const { return QString::fromLocal8Bit(m_inicio); }
    QString GetSalida() { return QString::fromLocal8Bit(m_proceso.readAll()); }

private:
    QTemporaryDir m_carpeta;
    QProcess m_proceso;
    QByteArray m_inicio;
    const PuertoReservado m_puerto;
};
