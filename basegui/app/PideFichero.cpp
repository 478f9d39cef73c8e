/*
 * Runs a modal save dialog that starts at a proposed path and returns the path chosen.
 */
#include "basegui/app/PideFichero.h"

#include <QFileDialog>
#include <QFileInfo>

QString PideFicheroParaGuardar(QWidget* padre, const QString& titulo, const QString& propuesto, const QString& filtro,
                               const QString& sufijo)
{
    // A folder only sets where the dialog opens; "/a/b.txt" opens "/a" with "b.txt" filled in.
    const QFileInfo fichero(propuesto);
    QFileDialog dialogo(padre, titulo, fichero.isDir() ? propuesto : fichero.path(), filtro);
    dialogo.setAcceptMode(QFileDialog::AcceptSave);
    dialogo.setDefaultSuffix(sufijo);
    if (!fichero.isDir())
        dialogo.selectFile(fichero.fileName());
    return dialogo.exec() == QDialog::Accepted ? dialogo.selectedFiles().value(0) : QString();
}
