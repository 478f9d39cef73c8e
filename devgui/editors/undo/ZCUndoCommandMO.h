#pragma once

#include "core/values/ZCIdentificadorPrimario.h"
#include "devgui/editors/undo/ObjetoSeguido.h"
#include "devgui/editors/undo/ZCUndoCommand.h"

#include <QByteArray>
#include <QPointer>
#include <QSet>
#include <QVector>

class QAction;

/// A change inside one object, as two pictures of the nearest object with a window of its own: the first is taken by
/// the constructor, before the change, the second when the step is pushed. Undoing keeps the address of that object;
/// all its sub-objects are new. Those with a window of their own come and go with it, but keep what they hold: that is
/// the business of their steps. Views hear of it with the codes 8 and 9. Local variables that the change has declared
/// go and come with it, also when they belong to the main object.
class ZCUndoCommandMO : public ZCUndoCommand
{
public:
    enum ECambio {
        cambioCrear = 0,
        cambioModificar = 1,
        cambioBorrar = 2,
        cambioPegar = 3,
        cambioOrdenFisico = 4,
        cambioTexto = 5
    };

    ZCUndoCommandMO(ZCMapObjeto* objeto, const QString& texto, QUndoCommand* parent = nullptr);
    ZCUndoCommandMO(ZCMapObjeto* objeto, const QAction* accion, QUndoCommand* parent = nullptr);
    /// The text names `kind`, or the object itself when that is moNinguno. Who deletes gives either the object that
    /// goes, or its owner with the kind of what goes.
    ZCUndoCommandMO(ZCMapObjeto* objeto, int cambio, EMITipoMapObjeto kind, QUndoCommand* parent = nullptr);
    ~ZCUndoCommandMO() override;

    const ZCMapCaja* GetCaja() const override { return m_dueno.GetCaja(); }
    bool HaCambiadoAlgo() const override;
    bool Sirve() const override { return ZCUndoCommand::Sirve() && GetDueno(); }
    /// Parts with a window of their own.
    QList<ZCMapObjeto*> GetTrabajados(bool deshacer) const override;
    /// The object in the pictures; null when it has gone.
    ZCMapObjeto* GetDueno() const { return m_dueno.GetObjeto(); }
    QVector<QByteArray*> GetFotos() override { return {&m_antes, &m_despues}; }
    bool EstaEnFotos(const ZCMapObjeto*) const override;
    /// Whether a step under way, on whatever stack, covers the object.
    static bool HayPasoAbierto(const ZCMapObjeto*);
    /// Ends all steps whose pictures show one of the objects, but for those of `salvo` itself: undone later, they would
    /// bring back what no longer holds.
    static void Caduca(const QList<const ZCMapObjeto*>& objetos, const ZCMapObjeto* salvo = nullptr);
    /// Ends the steps of an object on one stack.
    static void Caduca(const ZCMapObjeto* dueno, const QUndoStack* pila);

protected:
    void FotografiaDespues() override;
    EResultado Restaura(bool antes) override;
    void OnRenombrando(const ZCMapObjeto*, const QByteArray& viejo, const AvisosRenombre::Cambia& cambia) override;

private:
    void Init(ZCMapObjeto* objeto, ZCMapObjeto* cambia);
    /// The local variables, where they lie outside the pictures.
    const ZCSubcaja* GetVariablesFuera() const;
    void QuitaVariables() const;
    void PonVariables() const;

    ObjetoSeguido m_editado;
    ZCIdentificadorPrimario m_idAntes, m_idDespues; ///< of that
    ObjetoSeguido m_dueno;
    QByteArray m_antes;
    QByteArray m_despues;
    mutable QByteArray m_comprobada; ///< what has been found at the end of the step
    bool m_habiaVariables = false;
    QSet<quint32> m_variablesAntes;        ///< their numbers
    QVector<QByteArray> m_variablesNuevas; ///< that the change has declared, by naming them
};
