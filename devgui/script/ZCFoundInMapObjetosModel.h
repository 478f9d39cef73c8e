#pragma once

#include "basegui/models/ZCTreeModel.h"
#include "core/model/ZCFoundMapObjetos.h"

#include <QPointer>

class ZCContenedorMapObjetos;
class ZCMapCaja;
class ZCMapObjeto;

/// Where a text stands in the properties of a box's objects. A node for each object, and below it one for each
/// property.
class ZCFoundInMapObjetosModel : public ZCTreeModel
{
    Q_OBJECT
public:
    enum ETipoNodo { nodoResultado = 0, nodoLugar = 1 };

    explicit ZCFoundInMapObjetosModel(QObject* parent = nullptr);

    void SetCaja(const ZCMapCaja*);
    void Limpiar();
    /// In the box when the container is null; `heredadas` counts for boxes alone. True when anything was found.
    bool Buscar(const ZCContenedorMapObjetos*, bool heredadas, const QString& texto, Qt::CaseSensitivity);

    /// That of a place, too; null for an invalid index.
    const ZCMapObjeto* GetObjetoAt(const QModelIndex&) const;
    QModelIndex CalculaIndex(int resultado, int lugar);
    bool HayResultados() const { return !m_resultados.GetItems().isEmpty(); }
    bool HayMasDeUnResultado() const;
    const QString& GetBuscado() const { return m_buscado; }

    void onObjetoDeleted(ZCMapObjeto*);

    QVariant data(const QModelIndex&, int role = Qt::DisplayRole) const override;

protected:
    void CargarNodo(ZCTreeItem*) const override;

private:
    void Reinicia();
    QVariant GetDatoResultado(const ZCMapObjeto*, int columna, int role) const;
    QString GetCadenaDuenos(const ZCMapObjeto*) const;
    QVariant GetValor(const ZCMapObjeto*, int sitio) const;
    /// Of a text with several lines, that which holds what was searched.
    QString Extracto(const QString& texto) const;

    QPointer<const ZCMapCaja> m_caja;
    bool m_heredadas = false;
    ZCFoundMapObjetos m_resultados;
    QString m_buscado;
    Qt::CaseSensitivity m_mayusculas = Qt::CaseInsensitive;
};
