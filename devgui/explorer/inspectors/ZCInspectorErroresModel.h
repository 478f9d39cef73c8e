#pragma once

#include "basegui/app/ZCView.h"
#include "basegui/models/ZCTreeModel.h"

#include <QPointer>

class ZCMapCaja;
class ZCMapErrorInfo;
class ZCMapObjeto;

/// The objects of a box that fail validation, with what is wrong in each. The box is analysed when somebody asks for
/// it, and again when the last object with errors has been deleted.
class ZCInspectorErroresModel : public ZCTreeModel, public ZCView
{
    Q_OBJECT
public:
    explicit ZCInspectorErroresModel(QObject* parent = nullptr);
    ~ZCInspectorErroresModel() override;

    /// Shows a box without analysing it.
    void Init(ZCMapCaja*);
    /// Analyses it as its server has it, with all that it inherits and whoever inherits it.
    void SetCaja(ZCMapCaja*);

    ZCMapObjeto* GetMapObjeto(const QModelIndex&);
    ZCMapObjeto* GetMapObjetoDelItem(const ZCTreeItem*) const;
    /// Whether the row only invites to analyse the box.
    bool EsNodoPulseBotonParaAnalizar(const QModelIndex&);
    /// The first row of an object at or below `item`, or the root.
    ZCTreeItem* FindMapObjeto(const ZCMapObjeto*, ZCTreeItem* item = nullptr) const;

    QVariant data(const QModelIndex&, int role) const override;
    void OnUpdateView(ZCView* sender, int code, void* a1, void* a2, void* a3, void* a4, void* a5, void* a6) override;

protected:
    void CargarNodo(ZCTreeItem*) const override;

private:
    enum Tipo { Objeto = 0, SubObjeto = 1, Propiedad = 2, SinErrores = 3, Analizar = 4, SinServidor = 5 };

    void Pon(ZCMapCaja*, bool analiza);
    QVariant DatoObjetoConErrores(const ZCTreeItem*, int columna, int role) const;

    QPointer<ZCMapCaja> m_caja;
    bool m_alDia = true; ///< the server has said what others have saved
    QList<ZCMapErrorInfo*> m_errores;
};
