#pragma once

#include <QPointer>
#include <QUndoStack>

#include <memory>

/// Records a change: made with a step that has seen the state before, it pushes that step when the scope is left,
/// however that happens. A step whose stack has gone meanwhile is dropped, and so is one that has changed nothing.
class ZCUndoStacker
{
public:
    ZCUndoStacker(QUndoStack* pila, QUndoCommand* paso);
    ~ZCUndoStacker();
    ZCUndoStacker(const ZCUndoStacker&) = delete;
    ZCUndoStacker& operator=(const ZCUndoStacker&) = delete;

    void Descarta() { m_paso.reset(); }

    /// While a step is under way on a stack, the stack's window makes none from what it hears.
    static bool HayAbierto(const QUndoStack*);
    /// The steps under way on all stacks.
    static QList<QUndoCommand*> GetAbiertos();
    /// Pushes a step that was not made in a scope, if anything has changed.
    static void Apila(QUndoStack* pila, QUndoCommand* paso);

private:
    QPointer<QUndoStack> m_pila;
    std::unique_ptr<QUndoCommand> m_paso;
    const QUndoCommand* m_abierto; ///< its place among the steps under way
};
