#pragma once

#include "devgui/process/LineasModel.h"

/// The lines of the process at which the debugger stands, with the current one. Marks are changed here without the edit
/// lock: they hold as long as the box is loaded, and runs see them at once.
class ZCDebugInstruccionesModel : public LineasModel
{
    Q_OBJECT
public:
    enum EColumna { colDescripcion = 0, colEstado = 1, colStop = 2 };

    explicit ZCDebugInstruccionesModel(QObject* parent = nullptr);

    ZCMapObjeto* GetObjeto() const { return m_objeto; }
    void SetInstruccionActual(const ZCMapObjeto* instruccion);
    const ZCMapObjeto* GetInstruccionActual() const { return m_actual; }
    /// Where a step over the current line ends: the next one at its level or outside. Null at the end.
    const ZCMapObjeto* getNextOverInstruccion() const;

    void toggleBreakPoint(const QModelIndex&);
    void removeAllBreakPoint();
    /// Switches the line on or off, with all lines below it.
    void toggleActivaInstruccion(const QModelIndex&);

    QVariant data(const QModelIndex&, int role = Qt::DisplayRole) const override;

protected:
    bool PuedeMarcar() const override { return true; }

private:
    void AvisaBloque(const QModelIndex&);

    const ZCMapObjeto* m_actual = nullptr;
};
