#pragma once

class QString;
class QWidget;

/// Where to save a file; empty when the user leaves it. A name without one of the endings in `filtros` gets `sufijo`
/// ("pdf") before he is asked whether a file of that name may be replaced.
QString PideFicheroNuevo(QWidget* padre, const QString& titulo, const QString& propuesto, const QString& filtros,
                         const QString& sufijo);
/// False when there is such a file, and the user wants to keep it.
bool PuedeReemplazarse(QWidget* padre, const QString& titulo, const QString& ruta);
