#pragma once

#include <QPointer>
#include <QUndoCommand>
#include <QUndoStack>

class ZCMapCaja;

/// What the undo steps of objects and of boxes share. The push that ends an edit only takes a picture of the state
/// after it. A step that is refused, since its box is not locked, stays on its stack as it was: done or undone.
class ZCUndoCommand : public QUndoCommand
{
public:
    explicit ZCUndoCommand(const QString& texto, QUndoCommand* parent = nullptr);
    ~ZCUndoCommand() override;

    void undo() final { Deshaz(true); }
    void redo() final;
    /// The stack that it is pushed onto; without it a refusal cannot be taken back.
    void SetPila(QUndoStack* pila) { m_pila = pila; }
    const QUndoStack* GetPila() const { return m_pila; }

    /// When the store reads it anew, with what somebody else has saved, all steps in it end.
    virtual const ZCMapCaja* GetCaja() const = 0;
    /// Asked before the push: whether what it pictures differs by now.
    virtual bool HaCambiadoAlgo() const { return true; }

    /// Whether a step of this stack is being undone or redone: it must not be cleared now.
    static bool EnMarcha(const QUndoStack*);

protected:
    enum EResultado { resultadoHecho, resultadoRechazado, resultadoCaducado };

    virtual void FotografiaDespues() = 0;
    /// Brings the state before or after the change back. `resultadoCaducado`: there is nothing left to bring it to.
    virtual EResultado Restaura(bool antes) = 0;

private:
    void Deshaz(bool antes);

    QPointer<QUndoStack> m_pila;
    bool m_hecha = false;
    bool m_vuelve = false; ///< its stack is only being put back
};
