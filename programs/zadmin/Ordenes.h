#pragma once

#include <QStringList>

class Administracion;
class QTextStream;

/// Asks for a line.
QString Pregunta(const QString& pregunta);
/// Asks for a password without showing it. Empty when there is none.
QString PidePassword(const QString& pregunta);
/// Asks for a new one, on a terminal twice. Throws a FalloAdmin when they differ, or there is none.
QString PidePasswordNueva(const QString& deQuien);

/// One thing that zadmin does.
struct Orden
{
    const char* nombre;     ///< one or two words
    const char* argumentos; ///< those in brackets may be left out
    const char* descripcion;
    /// Throws a FalloAdmin.
    void (*haz)(Administracion&, const QStringList& argumentos, QTextStream& salida);
};

/// A line for each order.
QString GetAyudaOrdenes();
/// Finds the order that the words begin with, and leaves its arguments. Throws a FalloAdmin when there is none, or they
/// are too few or too many.
const Orden& BuscaOrden(QStringList& palabras);

/// Prints rows with their columns under each other.
void EscribeTabla(QTextStream& salida, const QList<QStringList>& filas);
