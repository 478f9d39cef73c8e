#pragma once

#include "tests/programs/Escritorio.h"

#include <QFile>
#include <QLocalSocket>
#include <QTemporaryDir>

/// For tests: a display that people touch. It takes the X server itself, which makes clicks of touches, and its drivers
/// for a screen and a device that are not there.
class EscritorioTactil : public Escritorio
{
public:
    /// False without them.
    bool EmpiezaTactil()
    {
        QFile ajustes(m_carpeta.filePath("xorg.conf"));
        if (!ajustes.open(QIODevice::WriteOnly))
            return false;
        ajustes.write(R"(
Section "ServerFlags"
    Option "AutoAddDevices" "false"
    Option "AutoAddGPU" "false"
EndSection
Section "Monitor"
    Identifier "pantalla"
    HorizSync 5-1000
    VertRefresh 5-1000
EndSection
Section "Device"
    Identifier "pantalla"
    Driver "dummy"
    VideoRam 16384
EndSection
Section "Screen"
    Identifier "pantalla"
    Device "pantalla"
    Monitor "pantalla"
    DefaultDepth 24
    SubSection "Display"
        Modes "1280x1024"
    EndSubSection
EndSection
Section "ServerLayout"
    Identifier "todo"
    Screen "pantalla"
    InputDevice "Keyboard" "CoreKeyboard"
    InputDevice "Pointer" "CorePointer"
    InputDevice "Touch"
EndSection
)");
        for (const QString aparato : {"Keyboard", "Pointer", "Touch"})
            ajustes.write(QStringLiteral("Section \"InputDevice\"\nIdentifier \"%1\"\nDriver \"inputtest\"\n"
                                         "Option \"DeviceType\" \"%1\"\nOption \"SocketPath\" \"%2\"\nEndSection\n")
                              .arg(aparato, m_carpeta.filePath(aparato))
                              .toUtf8());
        ajustes.close();
        // At a seat of its own it leaves the console and the graphics card to whoever works there.
        if (!Empieza("Xorg", {"-seat", "prueba", "-config", ajustes.fileName(), "-logfile", m_carpeta.filePath("log"),
                              "-noreset"}))
            return false;
        m_dedo.connectToServer(m_carpeta.filePath("Touch"));
        const struct
        {
            quint32 largo = sizeof(*this), clase = 0;
            quint16 version[2] = {1, 1};
        } saludo;
        return m_dedo.waitForConnected() && Envia(saludo);
    }

    bool Toca(int x, int y)
    {
        ++m_toques;
        constexpr quint32 baja = 18, sube = 20;
        for (const quint32 que : {baja, sube}) {
            Toque toque;
            toque.cual = m_toques;
            toque.que = que;
            toque.ejes[0] = x * 65535. / 1280;
            toque.ejes[1] = y * 65535. / 1024;
            m_dedo.write(reinterpret_cast<const char*>(&toque), sizeof toque);
            if (!Envia(Espera()))
                return false;
            QThread::msleep(40);
        }
        return true;
    }

private:
    // As the driver "inputtest" reads them.
    struct Toque
    {
        quint32 largo = sizeof(Toque), clase = 6, cual = 0, que = 0, sinAcelerar = 0;
        quint8 cuales[8] = {3};
        double ejes[64] = {}, sinAcelerarEjes[64] = {};
    };
    struct Espera
    {
        quint32 largo = sizeof(Espera), clase = 1;
    };
    /// What has an answer.
    template<class T>
    bool Envia(const T& mensaje)
    {
        m_dedo.write(reinterpret_cast<const char*>(&mensaje), sizeof mensaje);
        const bool contesta = m_dedo.waitForReadyRead(30000);
        m_dedo.readAll();
        return contesta;
    }

    QTemporaryDir m_carpeta;
    QLocalSocket m_dedo;
    quint32 m_toques = 0;
};
