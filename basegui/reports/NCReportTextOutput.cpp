/*
 * Fills a template through ComponeTexto and writes the result as UTF-8. QSaveFile replaces the old
 * file only at commit, so a failure before that leaves it as it was.
 */
#include "basegui/reports/NCReportTextOutput.h"

#include "basegui/reports/ZCNCReportPaginas.h"

#include <QDir>
#include <QSaveFile>

bool NCReportTextOutput::Escribe(ZCNCReportPaginas& paginas, QString& error)
{
    QString texto;
    error = paginas.ComponeTexto(m_plantilla, texto);
    // After cancelling, error is empty.
    if (!error.isEmpty() || paginas.EstaCancelado())
        return false;
    const QByteArray bytes = texto.toUtf8();
    QSaveFile fichero(m_fichero);
    if (fichero.open(QIODevice::WriteOnly) && fichero.write(bytes) == bytes.size() && fichero.flush() &&
        fichero.flush() && fichero.commit())
        return true;
    error = tr("No se ha podido escribir %1: %2").arg(QDir::toNativeSeparators(m_fichero), fichero.errorString());
    return false;
}

#include "moc_NCReportTextOutput.cpp"
