/*
 * Keeps one root view filling the frame and replaces it when the type changes. The view itself
 * writes and reads its arrangement as XML, and the file methods go through the device methods, so
 * both share one format.
 */
#include "basegui/grid/Grid.h"

#include <QFile>
#include <QSaveFile>
#include <QVBoxLayout>
#include <QXmlStreamReader>
#include <QXmlStreamWriter>

namespace Qtitan {

Grid::Grid(QWidget* padre) : QFrame(padre)
{
    auto* dentro = new QVBoxLayout(this);
    dentro->setContentsMargins(0, 0, 0, 0);
    setViewType(TableView);
}

void Grid::setViewType(int tipo)
{
    // `m_tipo` starts at 0, so the constructor's call passes this test and makes the first view.
    if (tipo == m_tipo || (tipo != TableView && tipo != BandedTableView))
        return;
    m_tipo = tipo;
    // Pointers taken from `rootView()` before this are dead afterwards.
    delete m_vista;
    m_vista = tipo == BandedTableView ? new GridBandedTableView(this) : new GridTableView(this);
    layout()->addWidget(m_vista);
    setFocusProxy(m_vista);
}

bool Grid::saveLayoutToDevice(QIODevice* donde) const
{
    QXmlStreamWriter xml(donde);
    xml.setAutoFormatting(true);
    xml.writeStartDocument();
    m_vista->EscribeDisposicion(xml);
    xml.writeEndDocument();
    return !xml.hasError();
}

bool Grid::loadLayoutFromDevice(QIODevice* donde)
{
    QXmlStreamReader xml(donde);
    return m_vista->LeeDisposicion(xml);
}

bool Grid::saveLayoutToFile(const QString& ruta) const
{
    QSaveFile fichero(ruta);
    // QSaveFile replaces the old file only in `commit()`, so a failure before it leaves the
    // earlier arrangement intact.
    return fichero.open(QIODevice::WriteOnly) && saveLayoutToDevice(&fichero) && fichero.flush() && fichero.commit();
}

bool Grid::loadLayoutFromFile(const QString& ruta)
{
    QFile fichero(ruta);
    return fichero.open(QIODevice::ReadOnly) && loadLayoutFromDevice(&fichero);
}

} // namespace Qtitan

#include "moc_Grid.cpp"
