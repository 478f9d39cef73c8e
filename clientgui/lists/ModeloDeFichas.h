#pragma once

#include <QAbstractListModel>
#include <QIcon>
#include <QSize>

class ContenidoDeFichas;
class ZCFormula;
class ZCMapObjeto;
class ZCProcesadorListaClient;

/// The records of a list as items: each with a text and maybe a picture, by formulas.
class ModeloDeFichas : public QAbstractListModel
{
    Q_OBJECT
public:
    /// The picture as it is, null without one; the item's icon is made from it.
    enum { RolImagen = Qt::UserRole };

    explicit ModeloDeFichas(QObject* padre);

    /// Without a formula for pictures, or with one that is no field, the items have none. `dibujoVacio` stands for
    /// those that are empty or on their way.
    void Init(ZCProcesadorListaClient*, const ZCFormula& texto, const ZCFormula& icono, const ZCMapObjeto* dibujoVacio,
              const QSize& tamano);
    void Recarga();
    /// Of all items; without it, each is as large as its text.
    void SetTamanoItem(const QSize& tamano) { m_tamanoItem = tamano; }

    int rowCount(const QModelIndex& padre = {}) const override;
    QVariant data(const QModelIndex& indice, int rol = Qt::DisplayRole) const override;
    QModelIndexList match(const QModelIndex& desde, int rol, const QVariant& valor, int cuantas,
                          Qt::MatchFlags) const override;

private:
    enum { Texto, Icono };

    ZCProcesadorListaClient* m_procesador = nullptr;
    ContenidoDeFichas* m_contenido;
    QString m_campo; ///< that the texts are; empty when they are more
    bool m_conIconos = false;
    QIcon m_vacio;
    QSize m_tamano; ///< of the pictures
    QSize m_tamanoItem;
};
