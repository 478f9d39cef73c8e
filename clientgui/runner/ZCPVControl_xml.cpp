/*
 * Writes what a view shows to an XML file that the user picks, behind a progress dialog that can
 * cancel it. The writer calls back twice: to ask whether a column goes out, and before a row,
 * where records are read ahead and the dialog moves on. Output goes to a QSaveFile, so the chosen
 * file is touched only at the end, if writing and reading both went well.
 */
#include "basegui/editors/PideFicheroNuevo.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCModelXmlWriter.h"
#include "clientgui/runner/ZCPVControl.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/protocol/ZCProgressModalDialog.h"
#include "core/values/FraseErrorZatp.h"
#include "core/values/Lectura.h"
#include "core/values/Reemplaza.h"

#include <QAbstractItemModel>
#include <QMessageBox>

// What a grid shows, as an XML file.

void ZCPVControl::onExportarXml()
{
    QAbstractItemModel* modelo = GetModeloExportable();
    if (!modelo)
        return;
    const QString titulo = tr("Exportar a xml");
    const QString nombre = PideFicheroNuevo(this, titulo, QString(), tr("Ficheros xml (*.xml)"), QStringLiteral("xml"));
    if (nombre.isEmpty())
        return;
    QSaveFile fichero(nombre);
    bool bien = fichero.open(QIODevice::WriteOnly);
    ZCModelXmlWriter escritor(modelo);
    escritor.m_seEscribe = [this](int columna) { return EsColumnaExportable(columna); };
    std::unique_ptr<ZCProcesador> mostrada;
    // A list view limits the export to its shown rows and supplies a processor copy for reading
    // ahead. For other views m_filas stays unset, and the dialog counts the rows of the model.
    if (auto* deLista = dynamic_cast<VistaDeLista*>(this)) {
        escritor.m_filas = deLista->GetMostradas();
        mostrada = CopiaMostrada(*GetProcesadorInterno());
    }
    auto* lista = qobject_cast<ZCProcesadorLista*>(mostrada.get());
    ZCProgressModalDialog progreso(titulo, tr("Cancelar"),
                                   escritor.m_filas ? escritor.m_filas->size() : modelo->rowCount(), this);
    progreso.presentar();
    int leidas = 0;
    const Lectura lectura;
    // With leidas at 0, row 0 asks for a batch; if that returns 200, rows 1 to 199 ask for nothing
    // and row 200 asks again. The qMax moves the mark at least one row on, even when the batch
    // brings no advance.
    escritor.m_antesDeFila = [&](int hechas) {
        // Many records with each request.
        if (lista && hechas >= leidas)
            leidas = qMax(hechas + 1, int(lista->OptimizaLecturas(unsigned(hechas))));
        progreso.setValue(hechas);
        return !progreso.wasCanceled() && lectura.Completa();
    };
    if (bien)
        Puerta([&] { bien = escritor.writeFile(&fichero, 0); });
    const bool faltan = !lectura.Completa();
    if (progreso.wasCanceled())
        return; // the old file stays
    progreso.reset();
    // The order matters: the file is replaced only after a good write with no records missing. On
    // failure, a reading error is told before any file error.
    if (bien && !faltan && Reemplaza(fichero))
        QMessageBox::information(this, titulo, tr("Fichero xml guardado correctamente:\n%1").arg(nombre));
    else
        QMessageBox::warning(this, titulo,
                             tr("No se ha podido guardar el fichero %1:\n%2.")
                                 .arg(nombre, faltan ? GetFraseErrorZatp(lectura.GetMotivo()) : fichero.errorString()));
}
