#pragma once

#include <QStringList>
#include <QVector>

// What the definition of a report can say. Its reader refuses everything else, and whoever changes definitions offers
// this: a new attribute is a row of the table.

struct AtributoNCReport
{
    enum ETipo {
        Texto,
        Formula, ///< wholly one, without braces
        Datos,   ///< the identifier of a <data>
        Grupo,   ///< that of a <group>
        Modelo,
        Letra,
        Numero,
        Milimetros,
        Color,
        SiNo,
        Uno, ///< of `valores`
        Papel,
        Margenes
    };

    const char* elementos; ///< that have it, with a blank between them
    const char* nombre;
    ETipo tipo;
    double minimo = 0;
    double maximo = 0;
    const char* valores = ""; ///< the first one holds without the attribute

    QStringList GetValores() const;
};

/// In the order in which people look for them.
QVector<const AtributoNCReport*> GetAtributosNCReport(const QString& elemento);
/// Null when the element has none of that name.
const AtributoNCReport* BuscaAtributoNCReport(const QString& elemento, const QString& nombre);
/// The elements that may stand in another one.
QStringList GetHijosNCReport(const QString& elemento);
