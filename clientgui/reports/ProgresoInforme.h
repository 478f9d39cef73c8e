#pragma once

#include <QElapsedTimer>
#include <QPointer>
#include <QString>

class ZCProcesador;
class ZCProgressModalDialog;

/// Shows how far a report is when it takes longer than a second, in a run that has a window, and asks whether it is to
/// go on.
class ProgresoInforme
{
public:
    ProgresoInforme(ZCProcesador&, const QString& titulo);
    ProgresoInforme(const ProgresoInforme&) = delete;
    ProgresoInforme& operator=(const ProgresoInforme&) = delete;
    ~ProgresoInforme();

    /// False when the user has cancelled or the run is to end.
    bool Sigue(const QString& paso, int hecho, int total);

private:
    ZCProcesador& m_procesador;
    const QString m_titulo;
    const bool m_hayVentana;
    QElapsedTimer m_reloj;
    qint64 m_ultima = 0;
    QPointer<ZCProgressModalDialog> m_dialogo;
};
