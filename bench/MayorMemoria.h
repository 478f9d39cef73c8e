#pragma once

#include <QFile>

/// How much more memory this program has held at once since the object was made, in MB.
class MayorMemoria
{
public:
    /// What it has now, or as `cual` says, a line of the system's account of it.
    static double Ahora(const char* cual = "VmRSS")
    {
        QFile estado(QStringLiteral("/proc/self/status"));
        estado.open(QIODevice::ReadOnly);
        for (const QByteArray& linea : estado.readAll().split('\n'))
            if (linea.startsWith(cual))
                return linea.simplified().split(' ').value(1).toDouble() / 1024;
        return 0;
    }
    MayorMemoria()
    {
        QFile olvida(QStringLiteral("/proc/self/clear_refs"));
        if (olvida.open(QIODevice::WriteOnly))
            olvida.write("5");
        m_antes = Ahora();
    }
    double Crecida() const { return Ahora("VmHWM") - m_antes; }

private:
    double m_antes;
};
