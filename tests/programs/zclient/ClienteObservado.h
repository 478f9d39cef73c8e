#pragma once

#include "tests/clientgui/ClienteRibera.h"
#include "tests/programs/Escritorio.h"
#include "tests/programs/LineaLenta.h"

#include <QCoreApplication>
#include <QUrl>

/// For tests: the program with which people work, in a process and on a display of its own. It is worked with by real
/// keys and a real mouse, and only asked where things are. `Atiende` is its side: the same test program, started with
/// an address.
class ClienteObservado
{
public:
    ClienteObservado(const Escritorio& escritorio, const QString& casa) : m_escritorio(escritorio), m_casa(casa) {}
    ~ClienteObservado() { Mata(); }

    bool Empieza(const Acceso& acceso, quint16 puerto, const QProcessEnvironment& ademas = {})
    {
        QUrl url(acceso.url);
        url.setPort(puerto);
        url.setUserName(acceso.usuario);
        url.setPassword(acceso.password, QUrl::DecodedMode);
        QProcessEnvironment entorno = m_escritorio.GetEntorno();
        entorno.insert("ZCLIENT_DIRECCION", url.toString(QUrl::FullyEncoded));
        entorno.insert("HOME", m_casa);
        entorno.insert("XDG_CONFIG_HOME", m_casa + "/config");
        entorno.insert(ademas);
        m_proceso.setProcessEnvironment(entorno);
        m_proceso.setProcessChannelMode(QProcess::ForwardedErrorChannel);
        m_proceso.start(QCoreApplication::applicationFilePath(), {"/loginLocale=es_ES"});
        return EsperaA("ventana", [](const QString& clase) { return clase == "ZCClientWindow"; });
    }
    void Mata()
    {
        m_proceso.kill();
        m_proceso.waitForFinished();
    }
    qint64 GetProceso() const { return m_proceso.processId(); }

    /// "ventana": the class of the one that has the keyboard. "titulo": of the view. "columna": of the cell that is
    /// being edited. "estado": what the status bar says. "boton TEXT", "pestana TEXT", "campo ID", "fila N",
    /// "celda N ID", "texto ID", "vista", "cabecera", "menu TEXT": where it is, or what it shows; empty when there is
    /// none. "fondo ID": the ground of the form around a control. A cell is one of the table in a form, "cabecera" that
    /// of the first column of an advanced grid. "escrito": what stands where the keyboard is, but for what the program
    /// has added. "filas": the first column of a grid, but for the row in which an editor is open.
    QString Pregunta(const QString& que)
    {
        m_proceso.write(que.toUtf8() + '\n');
        while (m_proceso.state() != QProcess::NotRunning) {
            while (m_proceso.canReadLine())
                if (const QByteArray linea = m_proceso.readLine(); linea.startsWith('='))
                    return QString::fromUtf8(linea.mid(1, linea.size() - 2));
            m_proceso.waitForReadyRead(1000);
        }
        return {};
    }
    template<class F>
    bool EsperaA(const QString& que, F cumple, int ms = 120000)
    {
        QElapsedTimer reloj;
        reloj.start();
        do {
            if (cumple(Pregunta(que)))
                return true;
            QThread::msleep(50);
        } while (reloj.elapsed() < ms && m_proceso.state() != QProcess::NotRunning);
        return false;
    }
    /// A click on what `que` tells, as soon as it is there.
    bool Clic(const QString& que, int veces = 1, int boton = 1)
    {
        QString lugar;
        return EsperaA(que, [&](const QString& dicho) { return !(lugar = dicho).isEmpty(); }) &&
               m_escritorio.Clic(lugar, veces, boton);
    }

    static int Atiende(int argc, char** argv);

private:
    const Escritorio& m_escritorio;
    const QString m_casa;
    QProcess m_proceso;
};
