#pragma once

#include <QProcess>
#include <QStringList>

/// For tests: a developer at a `zdevelop` of his own, in another process and with a home of his own. He does what he is
/// told, by mouse and keyboard, one thing after the other. `Atiende` is his side: the same test program, started with
/// the argument "desarrolla".
class Desarrollador
{
public:
    Desarrollador(const QString& casa, const QString& usuario) : m_casa(casa), m_usuario(usuario) {}
    ~Desarrollador();

    /// False when his window has not opened the solution.
    bool Empieza(const QString& url, const QString& password);
    /// Says what to do, and waits for the answer; "ya no contesta" when none comes any more.
    QString Pide(const QString& orden);
    /// Without a chance to do anything more.
    void Mata();
    const QString& GetUsuario() const { return m_usuario; }

    static int Atiende(int argc, char** argv);

private:
    const QString m_casa, m_usuario;
    QProcess m_proceso;
};
