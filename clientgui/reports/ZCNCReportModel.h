#pragma once

#include "basegui/models/ZCModel.h"
#include "core/model/ZCFormula.h"

#include <vector>

class ZCMapObjeto;
class ZCProcesadorListaClient;
class ZCTabladir;

/// The records of a list as an external report reads them. Its columns are those that the report asks for: formulas,
/// each computed for the record of its row. "dwDir" is the number of the record.
class ZCNCReportModel : public ZCModel
{
    Q_OBJECT
public:
    explicit ZCNCReportModel(QObject* padre);
    ~ZCNCReportModel() override;

    /// With `suyo` the model frees the list when it lets it go.
    bool Init(ZCProcesadorListaClient* lista, bool suyo);
    void SetTabladir(const ZCTabladir&);
    /// Null before Init.
    ZCProcesadorListaClient* GetLista() const { return m_lista; }

    int rowCount(const QModelIndex& padre = {}) const override;
    int columnCount(const QModelIndex& padre = {}) const override;
    /// None for a record that is gone.
    Qt::ItemFlags flags(const QModelIndex&) const override;
    QVariant data(const QModelIndex&, int papel) const override;
    QVariant headerData(int seccion, Qt::Orientation, int papel = Qt::DisplayRole) const override;
    /// Asks for a column. One that is there is not added again.
    bool setHeaderData(int seccion, Qt::Orientation, const QVariant& formula, int papel = Qt::EditRole) override;

private:
    bool LeeFila(int fila) const;
    /// A formula, resolved for the table once.
    struct Columna
    {
        QString nombre;
        ZCFormula formula;
        QString ruta; ///< empty unless it is a field or a path
        int especial = 0;
    };

    void Suelta();
    void Resuelve(Columna&) const;
    QVariant Lee(const Columna&) const;
    QVariant CodigoEntero(const Columna&) const;

    ZCProcesadorListaClient* m_lista = nullptr;
    bool m_suya = false;
    std::vector<Columna> m_columnas;
    mutable int m_leida = -1; ///< the row whose record the list has read
    mutable unsigned int m_preparadas = 0;
};
