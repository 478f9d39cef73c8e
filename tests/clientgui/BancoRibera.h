#pragma once

#include "tests/clientgui/ClienteRibera.h"

#include <QEventLoop>
#include <QTimer>

/// For tests: inside a loop of events, as everything happens in the program.
template<class Haz>
void EnElPrograma(const Haz& haz)
{
    QEventLoop programa;
    QTimer::singleShot(0, &programa, [&] {
        haz();
        programa.quit();
    });
    programa.exec();
}

/// For tests: a server with the sample solution, and a client that works with it.
class BancoRibera
{
protected:
    /// The reason when it cannot be.
    QString ArrancaRibera(const QStringList& opciones = {}, void (*prepara)(const Solucion&) = nullptr)
    {
        QString motivo;
        try {
            m_ribera = std::make_unique<ClienteRibera>(opciones, prepara);
            m_cliente = m_ribera->Entra(&motivo);
        } catch (const Aviso& aviso) {
            motivo = aviso.texto;
        }
        return m_cliente ? QString() : motivo;
    }
    void Termina()
    {
        m_cliente.reset();
        m_ribera.reset();
    }

    std::unique_ptr<ClienteRibera> m_ribera;
    std::unique_ptr<ClienteRun> m_cliente;
};
