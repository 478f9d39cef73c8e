#pragma once

#include "core/values/ZCIdentificadorPrimario.h"

#include <QAbstractTableModel>

class ContenidoDeFichas;
class ZCMapObjeto;
class ZCProcesadorListaClient;

/// The records of a list in rows of so many columns, each with one of its pictures or texts.
class ZCCasilleroModel : public QAbstractTableModel
{
    Q_OBJECT
public:
    /// Whether the text of a cell is HTML.
    enum { RolEnriquecido = Qt::UserRole };

    explicit ZCCasilleroModel(QObject* padre);

    void Init(ZCProcesadorListaClient*, const ZCIdentificadorPrimario& campo, int columnas);
    void Reinit();
    /// The field that the cells show; null for none.
    const ZCMapObjeto* GetMapCampo() const { return m_campo; }

    /// -1 for an empty cell.
    int GetPosicion(const QModelIndex&) const;
    QModelIndex GetIndex(int posicion) const;

    int rowCount(const QModelIndex& padre = {}) const override;
    int columnCount(const QModelIndex& padre = {}) const override;
    QVariant data(const QModelIndex&, int rol = Qt::DisplayRole) const override;
    Qt::ItemFlags flags(const QModelIndex&) const override;

signals:
    /// The record of the row may have got a picture.
    void resizeRow(int nRow);

private:
    enum { Campo, Nombre };

    ZCProcesadorListaClient* m_procesador = nullptr;
    ContenidoDeFichas* m_contenido = nullptr;
    const ZCMapObjeto* m_campo = nullptr;
    int m_columnas = 1;
};
