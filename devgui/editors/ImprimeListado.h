#pragma once

#include <QHash>
#include <QString>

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
