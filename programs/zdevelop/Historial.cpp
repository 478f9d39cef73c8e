/*
 * Picks, among several undo stacks, the one whose step is next to be undone or redone, and runs
 * it. GetPaso finds the candidate of one stack, GetPila ranks the candidates, SePuede asks where
 * later work would be lost, and Haz carries the step out. A change of index, front window or panel
 * state emits cambiado, on which the actions given to Muestra work out their text and state again.
 * Stacks are held by QPointer, so one that is deleted reads as null.
 */
#include "programs/zdevelop/Historial.h"

#include "basegui/app/ZCMainWindow.h"
#include "devgui/editors/undo/ZCUndoCommand.h"

#include <QAction>
#include <QMessageBox>

#include <utility>

// Null for a command of another class; such a step counts as having an effect and gets moment 0.
static const ZCUndoCommand* Nuestro(const QUndoCommand* paso) { return dynamic_cast<const ZCUndoCommand*>(paso); }

Historial::Historial(QUndoStack* paneles, QObject* parent) : QObject(parent) { Sigue(paneles); }

void Historial::Sigue(QUndoStack* pila)
{
    if (m_pilas.contains(pila))
        return;
    m_pilas.append(pila);
    connect(pila, &QUndoStack::indexChanged, this, [this, pila] { OnCambiada(pila); });
    // Later: it may go with a step of another one, which is being cleared.
    connect(
        pila, &QObject::destroyed, this,
        [this] {
            m_pilas.removeAll(nullptr);
            emit cambiado();
        },
        Qt::QueuedConnection);
}

void Historial::SetDelante(QUndoStack* pila, bool esPagina, bool elegida)
{
    m_delante = pila;
    m_esPagina = esPagina;
    // Moving the mark makes earlier panel steps rank as old. If a window comes to the front by
    // itself while somebody works in a panel, the mark stays.
    if (elegida || !m_enPanel) {
        m_desde = ZCUndoCommand::GetUltimoMomento();
        m_enPanel = false;
    }
    emit cambiado();
}

void Historial::SetEnPanel(bool enPanel)
{
    if (std::exchange(m_enPanel, enPanel) != enPanel)
        emit cambiado();
}

void Historial::OnCambiada(const QUndoStack* pila)
{
    const ZCUndoCommand* paso = pila->index() > 0 ? Nuestro(pila->command(pila->index() - 1)) : nullptr;
    // Only a step carrying the latest moment is new; undoing or redoing an older one must not mark
    // it as coming from a panel.
    if (paso && pila != m_delante && paso->GetNumero() == ZCUndoCommand::GetUltimoMomento())
        m_desdePanel.insert(paso->GetNumero());
    emit cambiado();
}

const QUndoCommand* Historial::GetPaso(const QUndoStack* pila, bool deshacer) const
{
    for (int i = deshacer ? pila->index() - 1 : pila->index(); i >= 0 && i < pila->count(); i += deshacer ? -1 : 1) {
        const ZCUndoCommand* paso = Nuestro(pila->command(i));
        if (paso && !paso->Sirve())
            continue;
        const bool suya = pila == m_delante || pila == m_pilas.first() || !paso;
        // The first effective step decides for the whole stack: if it was made in that window
        // itself, nothing beneath it is offered.
        return suya || m_desdePanel.contains(paso->GetNumero()) ? pila->command(i) : nullptr;
    }
    return nullptr;
}

QUndoStack* Historial::GetPila(bool deshacer) const
{
    QUndoStack* elegida = nullptr;
    QPair<bool, quint64> mejor;
    for (const QPointer<QUndoStack>& pila : m_pilas) {
        const QUndoCommand* paso = pila ? GetPaso(pila, deshacer) : nullptr;
        if (!paso)
            continue;
        const quint64 momento = Nuestro(paso) ? Nuestro(paso)->GetMomento() : 0;
        // Pairs compare by the flag, then by the moment. With m_desde 10, a front step of 7 gives
        // (true, 7): a panel step of 9 gives (false, 9) and loses, one of 12 gives (true, 12) and
        // wins.
        const auto esta = qMakePair(pila == m_delante || momento > m_desde, momento);
        if ((esta.first || m_enPanel || m_esPagina) && (!elegida || mejor < esta)) {
            elegida = pila;
            mejor = esta;
        }
    }
    return elegida;
}

bool Historial::SePuede(bool deshacer)
{
    const auto getPaso = [this, deshacer] {
        const QUndoStack* pila = GetPila(deshacer);
        return pila ? Nuestro(GetPaso(pila, deshacer)) : nullptr;
    };
    const ZCUndoCommand* paso = getPaso();
    QStringList nombres;
    for (const ZCMapObjeto* objeto : paso ? paso->GetTrabajados(deshacer) : QList<ZCMapObjeto*>())
        nombres.append(objeto->GetIdentificador().GetTexto());
    if (nombres.isEmpty())
        return true;
    // Copied now, because the step may be gone once the dialog has let other events run.
    const quint64 numero = paso->GetNumero();
    const auto respuesta = QMessageBox::question(
        GetMainWindow(), deshacer ? tr("Deshacer") : tr("Rehacer"),
        tr("¿Eliminar %1? Se ha trabajado ahí desde entonces.").arg(nombres.join(QLatin1String(", "))),
        QMessageBox::Yes | QMessageBox::No, QMessageBox::No);
    paso = getPaso(); // a newer version may have come in
    return respuesta == QMessageBox::Yes && paso && paso->GetNumero() == numero;
}

void Historial::Haz(bool deshacer)
{
    if (!SePuede(deshacer))
        return;
    const QPointer<QUndoStack> pila = GetPila(deshacer);
    // Steps without effect are run too, to get past them: at index 5, if steps 4 and 3 do nothing
    // and 2 does, three undos leave the index at 2.
    for (bool hecho = !pila; !hecho && pila && (deshacer ? pila->canUndo() : pila->canRedo());) {
        const ZCUndoCommand* paso = Nuestro(pila->command(deshacer ? pila->index() - 1 : pila->index()));
        hecho = !paso || paso->Sirve();
        deshacer ? pila->undo() : pila->redo();
    }
    emit cambiado();
}

void Historial::Muestra(QAction* accion, bool deshacer)
{
    // The plain name is captured once, so that step texts don't pile up behind it.
    const auto actualiza = [this, accion, deshacer, nombre = accion->text()] {
        const QUndoStack* pila = GetPila(deshacer);
        accion->setEnabled(pila);
        accion->setText(pila ? nombre + QLatin1Char(' ') + GetPaso(pila, deshacer)->actionText() : nombre);
    };
    connect(this, &Historial::cambiado, accion, actualiza);
    actualiza();
}

#include "moc_Historial.cpp"
