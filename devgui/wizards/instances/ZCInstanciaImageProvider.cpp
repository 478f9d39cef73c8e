/*
 * Copies the logos out of the model under a mutex, so that requestImage can answer on another
 * thread without touching the model.
 */
#include "devgui/wizards/instances/ZCInstanciaImageProvider.h"

#include "core/store/ZCInstancia.h"
#include "devgui/wizards/instances/ZCInstanciasSelectModel.h"

void ZCInstanciaImageProvider::CopiaLogos(const ZCInstanciasSelectModel& modelo)
{
    QList<QImage> logos;
    for (int fila = 0; fila < modelo.rowCount(); ++fila)
        logos.append(modelo.GetInstancia(modelo.index(fila, 0))->m_logo.GetImage());
    const std::lock_guard<std::mutex> cierre(m_mutex);
    m_logos = logos;
}

QImage ZCInstanciaImageProvider::requestImage(const QString& fila, QSize*, const QSize&)
{
    const std::lock_guard<std::mutex> cierre(m_mutex);
    // A row out of range gives a null image; text that is no number counts as row 0.
    return m_logos.value(fila.toInt());
}
