#pragma once

#include <QString>

class QAbstractItemModel;
class QModelIndex;

// A list of instructions as text for the printer: one line each, as deep as it lies. They read the first column of the
// model, and know disabled and debugging lines by their colours. The title may hold markup.
QString printModelProceso(QAbstractItemModel* model, const QString& title);
void printModelIndexProceso(QAbstractItemModel* model, const QModelIndex& index, int level, QString& html);
