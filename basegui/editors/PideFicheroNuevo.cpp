/*
 * Asks for a file to write, completes its ending and only then asks about replacing, so that the
 * question is about the name that is really returned. A refusal leads back to the dialog, which
 * still shows what was chosen.
 */
#include "basegui/editors/PideFicheroNuevo.h"

#include <QFileDialog>
#include <QFileInfo>
#include <QMessageBox>
#include <QMimeDatabase>
#include <QPointer>
#include <QRegularExpression>
#include <QScopeGuard>

/// For Qt every name with a dot has its ending, also "Saldos a 11.01.2027" and "Gómez, S.A".
static bool TieneFinal(const QString& ruta, const QString& filtros, const QString& sufijo)
{
    const QString final = QFileInfo(ruta).suffix();
    // The `\b` keeps `xls` from being found in `*.xlsx`. With the filter `*.pdf`, the ending
    // `2027` of a date is not found, and the name gets `.pdf` behind it.
    const QRegularExpression patron(QStringLiteral("\\*\\.%1\\b").arg(QRegularExpression::escape(final)),
                                    QRegularExpression::CaseInsensitiveOption);
    // `sufijo` joins the filters, so a name that has it already does not get it twice. Without
    // filters, an ending counts if the MIME database knows it.
    return !final.isEmpty() && ((filtros + QLatin1String("*.") + sufijo).contains(patron) ||
                                (filtros.isEmpty() && !QMimeDatabase().suffixForFileName(ruta).isEmpty()));
}

bool PuedeReemplazarse(QWidget* padre, const QString& titulo, const QString& ruta)
{
    const QString pregunta = QFileDialog::tr("%1 already exists.\nDo you want to replace it?");
    // No is the default, so a hasty Return keeps the file.
    return !QFileInfo::exists(ruta) ||
           QMessageBox::warning(padre, titulo, pregunta.arg(QFileInfo(ruta).fileName()),
                                QMessageBox::Yes | QMessageBox::No, QMessageBox::No) == QMessageBox::Yes;
}

QString PideFicheroNuevo(QWidget* padre, const QString& titulo, const QString& propuesto, const QString& filtros,
                         const QString& sufijo)
{
    // It may go with its parent while it is open.
    const QPointer<QFileDialog> dialogo = new QFileDialog(padre, titulo, QFileInfo(propuesto).path(), filtros);
    // Covers both ways out; if the parent has deleted the dialog already, the pointer is null and
    // the deletion does nothing.
    const auto borra = qScopeGuard([&] { delete dialogo; });
    dialogo->setAcceptMode(QFileDialog::AcceptSave);
    dialogo->setOption(QFileDialog::DontConfirmOverwrite); // it would ask about the name without its ending
    if (!QFileInfo(propuesto).isDir())
        dialogo->selectFile(QFileInfo(propuesto).fileName());
    // Checked again at each round, since the dialog may have gone while the question about
    // replacing was open.
    while (dialogo && dialogo->exec() == QDialog::Accepted) {
        QString ruta = dialogo->selectedFiles().value(0);
        if (!sufijo.isEmpty() && !TieneFinal(ruta, filtros, sufijo))
            ruta += QLatin1Char('.') + sufijo;
        if (PuedeReemplazarse(padre, titulo, ruta))
            return ruta;
    }
    return {};
}
