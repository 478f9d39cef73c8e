#include "basegui/editors/PideFicheroNuevo.h"

#include <QFileDialog>
#include <QFileInfo>
#include <QPointer>
#include <QScopeGuard>

QString PideFicheroNuevo(QWidget* padre, const QString& titulo, const QString& propuesto, const QString& filtros,
                         const QString& sufijo)
{
    // It may go with its parent while it is open.
    const QPointer<QFileDialog> dialogo = new QFileDialog(padre, titulo, QFileInfo(propuesto).path(), filtros);
    const auto borra = qScopeGuard([&] { delete dialogo; });
    dialogo->setAcceptMode(QFileDialog::AcceptSave);
    dialogo->setDefaultSuffix(sufijo);
    if (!QFileInfo(propuesto).isDir())
        dialogo->selectFile(QFileInfo(propuesto).fileName());
    return dialogo->exec() == QDialog::Accepted && dialogo ? dialogo->selectedFiles().value(0) : QString();
}
