#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCModelXmlWriter.h"
#include "clientgui/runner/ZCPVControl.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/protocol/ZCProgressModalDialog.h"
#include "core/values/Reemplaza.h"

#include <QAbstractItemModel>
#include <QFileDialog>
#include <QMessageBox>

// What a grid shows, as an XML file.

void ZCPVControl::onExportarXml()
{
    QAbstractItemModel* modelo = GetModeloExportable();
    if (!modelo)
        return;
    const QPointer<ZCPVControl> vive(this);
    const QString titulo = tr("Exportar a xml");
    const QString nombre = QFileDialog::getSaveFileName(this, titulo, QString(), tr("Ficheros xml (*.xml)"));
    if (nombre.isEmpty() || !vive)
        return;
    QSaveFile fichero(nombre);
    bool bien = fichero.open(QIODevice::WriteOnly);
    ZCProgressModalDialog progreso(titulo, tr("Cancelar"), modelo->rowCount(), this);
    progreso.presentar();
    auto* lista = dynamic_cast<ZCProcesadorLista*>(GetProcesadorInterno());
    int leidas = 0;
    ZCModelXmlWriter escritor(modelo);
    escritor.m_antesDeFila = [&](int fila) {
        // Many records with each request.
        if (lista && fila >= leidas)
            leidas = qMax(fila + 1, int(lista->OptimizaLecturas(unsigned(fila))));
        progreso.setValue(fila);
        return vive && !progreso.wasCanceled();
    };
    if (bien)
        Puerta([&] { bien = escritor.writeFile(&fichero, 0); });
    if (!vive || progreso.wasCanceled())
        return; // the old file stays
    progreso.reset();
    if (bien && Reemplaza(fichero))
        QMessageBox::information(this, titulo, tr("Fichero xml guardado correctamente:\n%1").arg(nombre));
    else
        QMessageBox::warning(this, titulo, tr("Error al abrir el fichero %1:\n%2.").arg(nombre, fichero.errorString()));
}
