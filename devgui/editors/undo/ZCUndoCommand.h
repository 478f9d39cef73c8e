#pragma once

#include "core/store/AvisosRenombre.h"
#include "devgui/editors/Edicion.h"
#include "devgui/editors/undo/NombresUsados.h"

#include <QPointer>
#include <QSet>
#include <QUndoCommand>
#include <QUndoStack>
#include <QVector>

#include <memory>
#include <vector>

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
    /// A second box of which the same holds; null for most.
    virtual const ZCMapCaja* GetOtraCaja() const { return nullptr; }
    /// Asked before the push: whether what it pictures differs by now.
    virtual bool HaCambiadoAlgo() const { return true; }
    /// Whether it would do something now: it has not ended, and what it changed is there.
    virtual bool Sirve() const { return !isObsolete(); }
    /// What it would take away now, undone or redone, although somebody has worked on it since the step has brought it.
    virtual QList<ZCMapObjeto*> GetTrabajados(bool deshacer) const = 0;
    /// Counts what is done, undone and redone, on all stacks: the greater, the later.
    quint64 GetMomento() const { return m_momento; }
    /// The same for when it was done first, which tells it from all others.
    quint64 GetNumero() const { return m_numero; }
    static quint64 GetUltimoMomento();

    static const QSet<ZCUndoCommand*>& GetPasos();
    /// Whether the step is still that one.
    static bool Existe(ZCUndoCommand* paso, quint64 numero);
    /// The pictures that it keeps, always in the same order.
    virtual QVector<QByteArray*> GetFotos() = 0;
    /// Whether they bring the object's values back.
    virtual bool EstaEnFotos(const ZCMapObjeto*) const { return false; }

    /// Whether a step of this stack is being undone or redone: it must not be cleared now.
    static bool EnMarcha(const QUndoStack*);
    /// The history of a window whose object goes with the step that is under way. It waits there for the object.
    static void GuardaHistoria(const CaminoObjeto&, QUndoStack*);
    /// For the next window of that object, when it is there again. Null when there is none.
    static QUndoStack* TomaHistoria(const ZCMapObjeto*);
    /// The object is being changed without its window: what waits there no longer fits.
    static void OlvidaHistoria(const ZCMapObjeto*);

protected:
    enum EResultado { resultadoHecho, resultadoRechazado, resultadoCaducado };

    virtual void FotografiaDespues() = 0;
    /// Brings the state before or after the change back. `resultadoCaducado`: there is nothing left to bring it to.
    virtual EResultado Restaura(bool antes) = 0;
    /// Called by Restaura once the objects are in place, before the views hear of them.
    static void Restaurado();
    /// As the box store tells it: for what is kept outside of the boxes.
    virtual void OnRenombrando(const ZCMapObjeto*, const QByteArray& viejo, const AvisosRenombre::Cambia& cambia) = 0;
    virtual void OnRenombrado(ZCMapObjeto*, const ZCIdentificadorPrimario& viejo) { Q_UNUSED(viejo) }

    /// In the streams of objects that follow one another, each with its marks. `padre` is what holds them; null for
    /// main objects. True when they named the thing.
    static bool Renombra(QByteArray& datos, const QList<EMITipoMapObjeto>& kinds, ZCMapObjeto* padre,
                         const QByteArray& viejo, const AvisosRenombre::Cambia& cambia);

private:
    struct Historia
    {
        CaminoObjeto camino;
        std::unique_ptr<QUndoStack> pila;
    };

    static ZCUndoCommand* GetQuienCambia();
    void Deshaz(bool antes);

    QPointer<QUndoStack> m_pila;
    std::vector<Historia> m_historias;
    NombresUsados m_usados;
    NombresUsados m_vuelven; ///< those of the last turn, during the next
    quint64 m_momento = 0;
    quint64 m_numero = 0;
    bool m_hecha = false;
    bool m_vuelve = false; ///< its stack is only being put back
};
