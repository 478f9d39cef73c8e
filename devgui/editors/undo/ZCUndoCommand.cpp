#include "devgui/editors/undo/ZCUndoCommand.h"

#include "core/store/ZCMapEstibador.h"

#include <QList>
#include <QSet>

#include <memory>

namespace {
/// Stacks whose steps are running, the innermost last.
QList<const QUndoStack*>& PilasEnMarcha()
{
    static QList<const QUndoStack*> pilas;
    return pilas;
}

QSet<ZCUndoCommand*>& Pasos()
{
    static QSet<ZCUndoCommand*> pasos;
    return pasos;
}
} // namespace

static void CaducaPasos(const ZCMapCaja* caja)
{
    for (ZCUndoCommand* paso : qAsConst(Pasos()))
        if (paso->GetCaja() == caja)
            paso->setObsolete(true);
}

ZCUndoCommand::ZCUndoCommand(const QString& texto, QUndoCommand* parent) : QUndoCommand(texto, parent)
{
    static const QMetaObject::Connection releida =
        QObject::connect(GetEstibador(), &ZCMapEstibador::signalCajaReleida, &CaducaPasos);
    Pasos().insert(this);
}

ZCUndoCommand::~ZCUndoCommand() { Pasos().remove(this); }

bool ZCUndoCommand::EnMarcha(const QUndoStack* pila) { return pila && PilasEnMarcha().contains(pila); }

void ZCUndoCommand::redo()
{
    if (m_hecha) {
        Deshaz(false);
        return;
    }
    m_hecha = true;
    FotografiaDespues();
}

void ZCUndoCommand::Deshaz(bool antes)
{
    if (m_vuelve) {
        m_vuelve = false;
        return;
    }
    PilasEnMarcha().append(m_pila);
    const EResultado resultado = Restaura(antes);
    PilasEnMarcha().removeLast();
    if (resultado == resultadoCaducado)
        setObsolete(true);
    if (resultado != resultadoRechazado || !m_pila)
        return;
    // The stack counts the step as undone all the same. It says so when it has, and then goes back.
    m_vuelve = true;
    auto conexion = std::make_shared<QMetaObject::Connection>();
    QUndoStack* pila = m_pila;
    *conexion = QObject::connect(pila, &QUndoStack::indexChanged, pila, [pila, antes, conexion] {
        QObject::disconnect(*conexion);
        antes ? pila->redo() : pila->undo();
    });
}
