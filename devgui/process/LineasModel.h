#pragma once

#include "devgui/editors/ZCMapObjetoModel.h"

/// The tree of the instructions of an object, blocks and all, with their breakpoints. Derived models add the columns.
class LineasModel : public ZCMapObjetoModel
{
    Q_OBJECT
public:
    /// The line that a row of any view over this model shows; null for none.
    ZCMapObjeto* GetInstruccion(const QModelIndex&) const;
    QModelIndex GetIndexInstruccion(const ZCMapObjeto*, int columna = 0) const;

    // Breakpoints. They belong to no undo step.
    void toggleBreakPoint(const QModelIndex&);
    void removeAllBreakPoint();
    bool hasBreakPoints() const;
    void removeAllBreakPointChilds(ZCTreeItem*);
    static bool hasBreakPointsChilds(const ZCTreeItem*);

protected:
    LineasModel(int columnaPunto, QObject* parent) : ZCMapObjetoModel(parent), m_columnaPunto(columnaPunto) {}

    void CargarNodo(ZCTreeItem*) const override;
    /// Whether marks may be changed now. Says why not.
    virtual bool PuedeMarcar() const;

private:
    const int m_columnaPunto;
};
