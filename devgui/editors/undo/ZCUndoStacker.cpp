/*
 * Keeps one list of the steps under way on all stacks and pushes each step when its scope ends.
 * The constructor enters the step; the destructor takes it out before handing it to Apila, so
 * HayAbierto no longer counts it during the push.
 */
#include "devgui/editors/undo/ZCUndoStacker.h"

#include "devgui/editors/undo/ZCUndoCommand.h"

#include <QVector>

#include <algorithm>

namespace {
struct PasoAbierto
{
    const QUndoStack* pila;
    QUndoCommand* paso;
};

QVector<PasoAbierto>& PasosAbiertos()
{
    static QVector<PasoAbierto> pasos;
    return pasos;
}
} // namespace

// `m_abierto` keeps the address as a key, so the destructor finds the entry even after Descarta
// has emptied `m_paso`.
ZCUndoStacker::ZCUndoStacker(QUndoStack* pila, QUndoCommand* paso) : m_pila(pila), m_paso(paso), m_abierto(paso)
{
    PasosAbiertos().append({pila, paso});
}

ZCUndoStacker::~ZCUndoStacker()
{
    // Not always the last: a step can stay open as long as a key is held.
    QVector<PasoAbierto>& abiertos = PasosAbiertos();
    abiertos.erase(std::find_if(abiertos.begin(), abiertos.end(),
                                [this](const PasoAbierto& abierto) { return abierto.paso == m_abierto; }));
    if (m_pila && m_paso)
        Apila(m_pila, m_paso.release());
}

bool ZCUndoStacker::HayAbierto(const QUndoStack* pila)
{
    return std::any_of(PasosAbiertos().cbegin(), PasosAbiertos().cend(),
                       [pila](const PasoAbierto& abierto) { return abierto.pila == pila; });
}

QList<QUndoCommand*> ZCUndoStacker::GetAbiertos()
{
    QList<QUndoCommand*> pasos;
    for (const PasoAbierto& abierto : qAsConst(PasosAbiertos()))
        pasos.append(abierto.paso);
    return pasos;
}

void ZCUndoStacker::Apila(QUndoStack* pila, QUndoCommand* paso)
{
    if (auto* nuestro = dynamic_cast<ZCUndoCommand*>(paso)) {
        // Asked before the push, which runs redo() and takes ownership; a step without changes is
        // deleted here.
        if (!nuestro->HaCambiadoAlgo()) {
            delete nuestro;
            return;
        }
        nuestro->SetPila(pila);
    }
    pila->push(paso);
}
