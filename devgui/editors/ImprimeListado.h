#pragma once

#include <QHash>
#include <QString>

#include <functional>

class QPainter;
class QPrinter;
class QWidget;

/// Prints a listing on the page of that printer, on paper or into its file. The icons are pictures by the name under
/// which the text shows them. When it fails, false, and one sentence says why.
bool ImprimeListado(QPrinter*, const QString& html, const QString& titulo, const QHash<QString, QString>& iconos);

// What the commands of an editor do. False also when the user gives up.

/// Asks for the printer first.
bool ImprimeListadoEnPapel(QWidget* ventana, const QString& html, const QString& titulo,
                           const QHash<QString, QString>& iconos);
/// Asks for the file first, and proposes one called like the title.
bool ExportaListadoAPdf(QWidget* ventana, const QString& html, const QString& titulo,
                        const QHash<QString, QString>& iconos);
/// Asks for the printer first, or for the file. `pinta` has a page for the diagram.
void ImprimeDiagrama(QWidget* ventana, const QString& titulo, bool enFichero,
                     const std::function<void(QPainter*)>& pinta);
