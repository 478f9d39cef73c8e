#pragma once

#include "basegui/models/ZCModel.h"
#include "core/records/ZCTabladir.h"

#include <QMimeData>

class ZCProcesadorListaClient;

/// Records that are dragged out of a list, as their numbers.
class ZCMimeDataOrigenLista : public QMimeData
{
    Q_OBJECT
public:
    explicit ZCMimeDataOrigenLista(const ZCProcesadorListaClient* origen) : m_origen(origen) {}

    static QString GetMimeType() { return QStringLiteral("zintra/origenLista"); }
    /// From which they come; only as long as that lives.
    const ZCProcesadorListaClient* GetOrigen() const { return m_origen; }

    QStringList formats() const override { return {GetMimeType()}; }
    bool hasFormat(const QString& formato) const override { return formato == GetMimeType(); }

private:
    const ZCProcesadorListaClient* m_origen;
};

/// Base of models that programs make over a list, whose records can be dragged elsewhere. A drop changes nothing.
class ZCProcesadorListaModel : public ZCModel
{
    Q_OBJECT
public:
    explicit ZCProcesadorListaModel(QObject* padre) : ZCModel(padre) {}
    ~ZCProcesadorListaModel() override;

    void SetTabladir(const ZCTabladir&);

    Qt::ItemFlags flags(const QModelIndex&) const override;
    Qt::DropActions supportedDropActions() const override { return Qt::CopyAction | Qt::MoveAction; }
    QStringList mimeTypes() const override { return {ZCMimeDataOrigenLista::GetMimeType()}; }
    QMimeData* mimeData(const QModelIndexList&) const override;
    bool dropMimeData(const QMimeData*, Qt::DropAction accion, int, int, const QModelIndex&) override
    {
        return accion == Qt::IgnoreAction;
    }

    /// The position in the list for which an index stands.
    virtual unsigned int GetPundir(const QModelIndex&) const = 0;

protected:
    ZCProcesadorListaClient* m_procesador = nullptr; ///< owned
};
