#pragma once

#include <QString>

class QWidget;

/// The file into which the user wants something saved; empty when he gives up. One without an ending gets this one,
/// before he is asked whether an older file may be replaced.
QString PideFicheroParaGuardar(QWidget* padre, const QString& titulo, const QString& propuesto, const QString& filtro,
                               const QString& sufijo);
