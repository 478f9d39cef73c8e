#pragma once

class QDialog;
class QString;
class QWidget;

/// Lays a picker out: the list, and below it an option, which may be null, and the two buttons.
void PonPieDialogo(QDialog*, QWidget* lista, QWidget* opcion, const QString& aceptar, const QString& cancelar);
