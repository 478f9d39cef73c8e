#pragma once

#include <QByteArray>
#include <QPair>
#include <QString>
#include <QVector>

/// The definition of a report as it is written: elements, texts and comments with everything in its order, so that what
/// nobody changes comes back as it was.
struct NodoNCReport
{
    enum ETipo { Documento, Elemento, Texto, Comentario };

    ETipo tipo = Documento;
    QString texto; ///< the name of an element
    QVector<QPair<QString, QString>> atributos;
    QVector<NodoNCReport> hijos;

    /// Empty without it.
    QString GetAtributo(const QString& nombre) const;
    /// In its place, or behind the others. An empty value takes it away.
    void SetAtributo(const QString& nombre, const QString& valor);
    /// The <report>; null in an empty document.
    NodoNCReport* GetInforme();

    /// An empty document when it is not well formed.
    static NodoNCReport De(const QByteArray& xml);
    QByteArray GetXml() const;
};
