#pragma once

#include <QByteArray>

class QWidget;

/// Prints a definition on the screen over some rows whose cells show their formulas.
void PrevisualizaNCReport(const QByteArray& definicion, QWidget* padre);
