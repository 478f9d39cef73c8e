#pragma once

#include "core/model/ZCIdentificadorTotal.h"
#include "core/model/ZCMapCaja.h"
#include "devgui/editors/undo/ZCUndoCommand.h"

#include <QByteArray>
#include <QList>
#include <QPointer>

#include <memory>

class QAction;

/// A change of a box as a whole: its main objects come, go or change folder, or the folders themselves change. The
/// folders are pictured by the constructor and by the push, and follow renames. Views hear of an undo with the codes 10
/// and 11.
class ZCUndoCommandProyecto : public ZCUndoCommand
{
public:
    enum ECambio {
        cambioCrear = 0,
        cambioBorrar = 1,
        cambioMover = 2,
        cambioCarpeta = 3,
        cambioMoverCarpeta = 4,
        cambioCortar = 5,
        cambioPegar = 6
    };

    ZCUndoCommandProyecto(ZCMapCaja* caja, const QString& texto, QUndoCommand* parent = nullptr);
    ZCUndoCommandProyecto(ZCMapCaja* caja, const QAction* accion, QUndoCommand* parent = nullptr);
    ZCUndoCommandProyecto(ZCMapCaja* caja, int cambio, QUndoCommand* parent = nullptr);
    ~ZCUndoCommandProyecto() override;

    const ZCMapCaja* GetCaja() const override { return m_caja; }
    bool HaCambiadoAlgo() const override;
    bool Sirve() const override { return ZCUndoCommand::Sirve() && m_caja; }
    QList<ZCMapObjeto*> GetTrabajados(bool deshacer) const override;
    /// Main objects of the box, before they are deleted.
    void AddMOBorrado(ZCMapObjeto* objeto) { AddMOBorrados({objeto}); }
    void AddMOBorrados(const QList<ZCMapObjeto*>&);
    /// Main objects of the box, once they exist.
    void AddMOCreado(ZCMapObjeto* objeto) { AddMOCreados({objeto}); }
    void AddMOCreados(const QList<ZCMapObjeto*>&);
    /// A main object of the box, once it has been moved into another one. The way back is refused when somebody has
    /// begun to use it who does not see this box. `antes` is what it was called here.
    void SetMOMovido(ZCMapObjeto* objeto, const ZCIdentificadorPrimario& antes);
    const ZCMapCaja* GetOtraCaja() const override { return m_heredada; }
    QVector<QByteArray*> GetFotos() override;

protected:
    void FotografiaDespues() override;
    EResultado Restaura(bool antes) override;
    void OnRenombrando(const ZCMapObjeto*, const QByteArray& viejo, const AvisosRenombre::Cambia& cambia) override;
    void OnRenombrado(ZCMapObjeto*, const ZCIdentificadorPrimario& viejo) override;

private:
    struct Objetos;

    void Init(ZCMapCaja*);
    void PonCarpetas(const QByteArray&);
    EResultado Mueve(bool antes);

    QPointer<ZCMapCaja> m_caja;
    QByteArray m_antes, m_despues;       ///< the folders
    std::unique_ptr<Objetos> m_borrados; ///< empty when none were told
    std::unique_ptr<Objetos> m_creados;
    ObjetoSeguido m_movido; ///< where it is now
    QPointer<ZCMapCaja> m_heredada;
    ZCIdentificadorPrimario m_idAntes; ///< of that, in this box
    QStringList m_sinVerlo;            ///< who named it there before, without seeing it
};
