#pragma once

#include "clientgui/lists/ZCPVControlLista.h"

#include <QHash>
#include <QMap>

#include <memory>

class PaginaQml;
class ZQmlListModel;

/// A list of records that a page in QML shows, as theListModel. Its object "theListView" says which row is current, and
/// is told. Auxiliary models are lists that processes fill: one for the view, or one for each record.
class ZCPVControlListaQML : public ZCPVControlLista, public VistaQml
{
    Q_OBJECT
public:
    explicit ZCPVControlListaQML(QWidget* padre);
    ~ZCPVControlListaQML() override;

    /// Fills the list of that name for the current record.
    Q_INVOKABLE void LoadAuxModel(QString szNameModel);
    /// Of a record, filled when it is asked for; null without it.
    Q_INVOKABLE QObject* GetAuxModelFromArray(QString szNameModel, int nIndex);

    QSize sizeHint() const override;
    void ResetModel() override;

    bool SetTabladirModeloAuxiliar(const ZCIdentificadorPrimario& modelo, const ZCTabladir&) override;
    void CargaModeloAuxiliar(const QString& modelo) override { LoadAuxModel(modelo); }
    QObject* GetModeloAuxiliar(const QString& modelo, int indice) override
    {
        return GetAuxModelFromArray(modelo, indice);
    }

protected:
    bool PreparaVista() override;
    bool CreaVista() override;
    void MuestraActual(int posicion) override;
    QModelIndex GetIndice(int posicion) const override;
    int GetPosicionInicial() const override { return 0; }
    void AvisaActual(int posicion, int anterior) override;
    /// The context menu works on the row from which it was opened.
    bool eventFilter(QObject*, QEvent*) override;

protected slots:
    // What the page tells.
    void onSelectChanged(int nCurrent);
    void onItemActivated(int nSelect);

private:
    void InitAuxModels();
    /// By its process, for the record at a position.
    void Carga(ZQmlListModel&, int posicion);
    /// The page has changed the list.
    void SigueALaPagina();
    void CargaLosDelSeleccionado();

    std::unique_ptr<PaginaQml> m_pagina;
    ZQmlListModel* m_modelo = nullptr;
    QPointer<QObject> m_listView;
    zdir m_avisada = 0;                                  ///< the current record that has been told last
    QMap<QString, ZQmlListModel*> m_modelos;             ///< by their names in QML
    QMap<QString, const ZCMapObjeto*> m_objetosPorFicha; ///< of those that each record has
    QHash<QPair<QString, zdir>, ZQmlListModel*> m_porFicha;
};
