#pragma once

#include <QString>
#include <QStringList>

/// What has gone from a solution keeps its place in the database, under a name that begins as no identifier does. It
/// tells the mark by which it is found again, what it was called, and `clase`: what a field must share besides.
struct Aparcado
{
    /// The class of a field whose content lies beside the record.
    static inline const QString deObjeto = QStringLiteral("o");

    static bool Es(const QString& nombre) { return nombre.startsWith(QLatin1Char('*')); }
    explicit Aparcado(const QString& guardado)
    {
        const QStringList partes = guardado.split(QLatin1Char('*'));
        marca = partes.value(1);
        nombre = partes.value(2);
        clase = partes.value(3);
    }
    Aparcado(const QString& m, const QString& n, const QString& c = {}) : marca(m), nombre(n), clase(c) {}
    QString GetTexto() const { return QStringList{QString(), marca, nombre, clase}.join(QLatin1Char('*')); }

    QString marca, nombre, clase;
};
