#pragma once

#include "devgui/process/LineasModel.h"

#include <QHash>
#include <QTimer>

class QUndoStack;
class ZCView;

/// The instructions of a process, or of whatever else has some, as the tree of their blocks. Here they are changed: a
/// command or parameter is one undo step and is told to the other views. Adding, deleting and enabling lines is part of
/// a step of the caller.
class ZCMapInstruccionesModel : public LineasModel
{
    Q_OBJECT
public:
    enum EColumna { colDescripcion = 0, colComando = 1, colParametro1 = 2, colPunto = 8 };

    explicit ZCMapInstruccionesModel(QObject* parent = nullptr);

    /// Where steps of undo go, and the window that makes the changes and so is not told of them. From now on lines with
    /// errors are marked.
    void SetVentana(QUndoStack* pila, ZCView* vista);

    QVariant data(const QModelIndex&, int role = Qt::DisplayRole) const override;
    bool setData(const QModelIndex&, const QVariant&, int role = Qt::EditRole) override;
    Qt::ItemFlags flags(const QModelIndex&) const override;
    int GetTipoDato(const QModelIndex&) const override { return 1; }
    int GetPropiedadMapInfo(const QModelIndex&) const override;

    /// At the end of the list.
    ZCMapObjeto* NewInstruccion();
    /// In the block of the given line; -1 is its end.
    ZCMapObjeto* NewInstruccionHermana(const QModelIndex&, int posicion);
    /// With all lines below it.
    void ActivaInstruccion(const QModelIndex&, bool activa);
    /// False when it stays, emptied, as the only line of its block.
    bool DeleteMapObjeto(const QModelIndex&);

signals:
    /// Marks have come or gone.
    void revisado();

private:
    void Revisa();
    bool CambiaComando(ZCMapObjeto*, const QVariant&);
    bool CambiaParametro(ZCMapObjeto*, int n, const QString&);
    /// Makes the rows of lines that the core has added below this one.
    void PonBloque(const ZCMapObjeto*);
    void AvisaFila(const ZCMapObjeto*, bool conBloque);

    QUndoStack* m_pila = nullptr;
    ZCView* m_vista = nullptr;
    QTimer m_porRevisar;
    QHash<const ZCMapObjeto*, QString> m_errores; ///< of the lines that have some
};
