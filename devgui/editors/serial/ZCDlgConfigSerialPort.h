#pragma once

#include "core/connectors/ZCGestorDispositivosSerie.h"

#include <QDialog>

class QComboBox;
class QDoubleSpinBox;
class QGridLayout;

/// The settings of the device that the manager keeps for an object. Accepting writes them into that device; in a
/// program that uses it, they are also kept for this user.
class ZCDlgConfigSerialPort : public QDialog
{
    Q_OBJECT
public:
    /// To use the device on this computer.
    ZCDlgConfigSerialPort(const ZCMapObjeto* objeto, QWidget* parent);
    /// To choose what is stored in the solution: 1 Windows, 2 POSIX.
    ZCDlgConfigSerialPort(int plataforma, const ZCMapObjeto* objeto, QWidget* parent);

    void accept() override;

public slots:
    void testSerialPort();

private:
    void Init();
    QComboBox* PonLista(QGridLayout*, const QString& titulo, const QList<int>& indices, int posicion,
                        QString (*descripcion)(int));
    void DispositivoToControles();
    void ControlesToDispositivo();

    const int m_plataforma;
    const ZCMapObjeto* m_objeto;
    ZCGestorDispositivosSerie::Dispositivo m_dispositivo;
    QComboBox *m_puerto, *m_baudios, *m_bits, *m_paridad, *m_parada, *m_flujo;
    QDoubleSpinBox* m_timeout;
    double m_timeoutMostrado = -1; ///< at first, of a device that has its settings
};
