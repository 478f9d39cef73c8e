#pragma once

#include "basegui/models/ZCModel.h"
#include "core/records/ZCTabladir.h"

#include <QSize>

class ZCMapObjeto;
class ZCProcesadorListaClient;

/// The places of a pigeon-hole view: the records of a list in rows, or in columns where the view scrolls sideways. It
/// only says which record stands where.
class ZCCasilleroProModel : public ZCModel
{
    Q_OBJECT
public:
    explicit ZCCasilleroProModel(QObject* padre) : ZCModel(padre) {}

    void Init(ZCProcesadorListaClient*);
    void Reinit();

    bool EsHorizontal() const { return m_horizontal; }
    void SetHorizontal(bool horizontal, const QSize& sitio);
    /// Whether there are as many cells as there is room for.
    bool EsAutomatico() const { return m_automatico; }
    /// Of columns, or of rows in a view that scrolls sideways.
    int GetNumero() const { return m_numero; }
    /// 0 stands for as many as there is room for. Nothing for negative ones.
    void SetNumeroColsOrRows(int numero);
    /// False when it stays as it is.
    bool RecalcularFilasColumnas(const QSize& sitio);

    /// -1 for an empty place.
    int GetPosicion(const QModelIndex&) const;
    QModelIndex GetIndex(int posicion) const;

    int rowCount(const QModelIndex& padre = {}) const override;
    int columnCount(const QModelIndex& padre = {}) const override;
    /// For screen readers, the name of the record as far as it is known.
    QVariant data(const QModelIndex& indice, int rol = Qt::DisplayRole) const override;

public slots:
    /// The records from a place on, which leave the list; the caller's. Null for an empty place.
    ZCProcesadorListaClient* onPartir(unsigned int posicion);
    ZCProcesadorListaClient* onPartir(const QModelIndex& indice) { return onPartir(unsigned(GetPosicion(indice))); }

private:
    int GetLineas() const;
    int Caben(const QSize& sitio) const;

    ZCProcesadorListaClient* m_procesador = nullptr;
    const ZCMapObjeto* m_casillero = nullptr;
    int m_numero = 1;
    bool m_automatico = true;
    bool m_horizontal = false;
};
