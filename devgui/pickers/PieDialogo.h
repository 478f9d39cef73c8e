#pragma once

#include <functional>

class QAbstractButton;
class QAbstractItemView;
class QDialog;
class QModelIndex;
class QString;
class QWidget;

/// Lays a picker out: the list, and below it an option, which may be null, and the two buttons.
QAbstractButton* PonPieDialogo(QDialog*, QWidget* lista, QWidget* opcion, const QString& aceptar,
                               const QString& cancelar);

/// The button takes what is marked in the list, so it is grey while that is nothing, or cannot be taken. A single
/// choice is marked from the start. Called once the list has its model.
void AceptaLoMarcado(QAbstractButton* aceptar, QAbstractItemView* lista,
                     const std::function<bool(const QModelIndex&)>& vale);
