#pragma once

#include "core/values/ZCIdentificadorPrimario.h"

#include <QAbstractListModel>
#include <QHash>
#include <QTimer>

#include <memory>

class ZCProcesadorListaClient;
class ZCTabladir;

/// The records of a list by one of their fields. Rows are read when they are in sight, many at a time; until then they
/// show dots.
class ZCListProModel : public QAbstractListModel
{
    Q_OBJECT
public:
    explicit ZCListProModel(QObject* padre);
    ~ZCListProModel() override;

    void Init(std::unique_ptr<ZCProcesadorListaClient> procesador, const ZCIdentificadorPrimario& campo);
    /// Nothing happens when it is the same list.
    void SetTabladir(const ZCTabladir&);
    /// 0 outside the list.
    unsigned int GetDir(int fila) const;
    /// -1 when it is not there.
    int GetFila(unsigned int dir) const;
    ZCProcesadorListaClient* GetProcesador() const { return m_procesador.get(); }
    const ZCIdentificadorPrimario& GetCampo() const { return m_idCampo; }

    int rowCount(const QModelIndex& padre = {}) const override;
    QVariant data(const QModelIndex& indice, int rol = Qt::DisplayRole) const override;
    /// Whoever types into a list finds rows that nobody has read yet, and a whole name before a longer one.
    QModelIndexList match(const QModelIndex& desde, int rol, const QVariant& valor, int cuantas,
                          Qt::MatchFlags) const override;

private:
    void LeePedidas();

    std::unique_ptr<ZCProcesadorListaClient> m_procesador;
    ZCIdentificadorPrimario m_idCampo;
    int m_campo = -1;
    mutable QHash<unsigned int, QString> m_textos; ///< by record
    mutable int m_primera = -1, m_ultima = -1;     ///< rows that were asked for
    mutable QTimer m_lee;
};
