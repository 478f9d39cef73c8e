#pragma once

#include "basegui/drawing/ZCEstilo.h"
#include "core/values/ZCGestorMensajes.h"
#include "examples/ribera/Sesion.h"
#include "tests/clientgui/BancoRibera.h"

#include <QApplication>
#include <QtTest>

/// For tests of views: they look as in the programs, and somebody else works on the same server.
class BancoVistas : protected BancoRibera
{
protected:
    /// `prueba` gets the messages in its slot onMensaje(QString, int); `prepara` is that of ClienteRibera. The reason
    /// when it cannot be.
    QString Arranca(QObject* prueba, void (*prepara)(const Solucion&) = nullptr, const QStringList& opciones = {})
    {
        qApp->setStyle(new ZCEstilo);
        if (qEnvironmentVariableIntValue("OSCURO")) {
            QPalette oscura(QColor(0x35, 0x38, 0x3d), QColor(0x2b, 0x2d, 0x31));
            oscura.setColor(QPalette::Base, QColor(0x22, 0x24, 0x27));
            QApplication::setPalette(oscura);
        }
        QLocale::setDefault(QLocale(QLocale::Spanish, QLocale::Spain));
        const QString motivo = ArrancaRibera(opciones, prepara);
        if (!motivo.isEmpty())
            return motivo;
        try {
            m_otro = std::make_unique<Sesion>(m_ribera->GetAcceso());
        } catch (const Aviso& aviso) {
            return aviso.texto;
        }
        ZCGestorMensajes* mensajes = GetGestorMensajes();
        mensajes->Init(ZCGestorMensajes::Salida1, QString());
        mensajes->ConnectOutput(ZCGestorMensajes::Salida1 | ZCGestorMensajes::SalidaErrores, prueba,
                                SLOT(onMensaje(QString, int)));
        return {};
    }
    void Termina()
    {
        m_otro.reset();
        BancoRibera::Termina();
    }
    /// Into the folder that FOTOS names, once the window has settled.
    static void Foto(QWidget* widget, const QString& nombre)
    {
        if (qEnvironmentVariableIsEmpty("FOTOS"))
            return;
        QTest::qWait(600);
        widget->grab().save(qEnvironmentVariable("FOTOS") + '/' + nombre + ".png");
    }

    std::unique_ptr<Sesion> m_otro;
    QStringList m_mensajes;
};
