/*
 * Shows the walk through a list in a dialog and turns its cancel button into an answer for the
 * loop. The loop hands its position to Sigue and stops when that is false; the dialog lives as
 * long as the object.
 */
#include "core/process/ProgresoDeLista.h"

#include "core/model/ZCMapObjeto.h"
#include "core/process/ProgramaProceso.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/protocol/ZCProgressModalDialog.h"
#include "core/values/Lectura.h"

#include <QApplication>

std::unique_ptr<ZCProgressModalDialog> DialogoDeLista(const ZCProcesadorLista& lista, const QString& que,
                                                      QWidget* padre)
{
    const int n = int(lista.GetTabladir().count());
    return std::make_unique<ZCProgressModalDialog>(
        que.arg(QString::number(n), lista.GetTabla() ? lista.GetTabla()->GetNombre() : QString()),
        ZCProcesadorLista::tr("Cancelar"), n, padre);
}

ProgresoDeLista::ProgresoDeLista(const ZCProcesadorLista& lista, const QString& que)
{
    // Without a dialog Sigue answers true each time, so a loop runs through unhindered inside a
    // process or where there is no interface.
    if (lista.HayInterfaz() && !ProgramaProceso::Este().GetProcesos())
        m_dialogo = DialogoDeLista(lista, que, QApplication::activeWindow());
}

ProgresoDeLista::~ProgresoDeLista() = default;

bool ProgresoDeLista::Sigue(unsigned int pos)
{
    if (!m_dialogo)
        return true;
    m_dialogo->setValue(int(pos)); // which handles events
    if (m_dialogo->wasCanceled())
        Lectura::AnotaAbandono();
    return !m_dialogo->wasCanceled();
}
