#pragma once

#include "devgui/datamodel/ZCArbolEditView.h"

class QTreeWidget;
class ZCAction;
class ZCMapTablaModel;

/// The editor of a table: its fields, links, indexes, updates and triggers. Links to other tables are chosen from lists
/// that open at their buttons. The definition can be printed.
class ZCMapTablaEditView : public ZCArbolEditView
{
    Q_OBJECT
public:
    explicit ZCMapTablaEditView(ZCMapObjeto* tabla, QWidget* parent = nullptr,
                                Qt::WindowFlags flags = Qt::WindowFlags());

    void Cortar() override;
    void Copiar() const override;
    bool IsCopiarEnabled() const override;

public slots:
    void onItemActivado(const QModelIndex& index);
    void onNuevoCampo();
    void onNuevoEnlaceMaestro();
    void onNuevoEnlaceEstatica();
    void onInsertaCampoPunteroMaestro(const QModelIndex& index);
    void onInsertaCampoPunteroEstatica(const QModelIndex& index);
    void onNuevoIndice();
    void onNuevoIndiceDelCampo();
    void onNuevoActualizacion();
    void onNuevoTrigger();
    void onPrint();
    void onExportToPDF();

protected:
    void SetActual(ZCMapObjeto*) override;
    void SelectPegados(const QList<ZCMapObjeto*>&) override;

private:
    void createActionsAndToolbar();
    /// The list of tables that an action opens.
    QTreeWidget* CreaListaTablas(ZCAction*);
    void LlenaListaTablas(QTreeWidget*, EMITipoMapObjeto);
    void InsertaEnlace(const ZCAction*, const QModelIndex&, EMITipoMapObjeto,
                       const std::function<ZCMapObjeto*(ZCMapObjeto*)>& crea);
    /// Triggers are never copied.
    void GetMOSeleccionadosParaCopiar(QList<ZCMapObjeto*>&) const;

    ZCMapTablaModel* m_tabla;
    ZCAction* m_nuevoMaestro = nullptr;
    ZCAction* m_nuevaEstatica = nullptr;
    ZCAction* m_nuevoIndiceCampo = nullptr;
    ZCAction* m_nuevaActualizacion = nullptr;
    ZCAction* m_nuevoTrigger = nullptr;
    QTreeWidget* m_maestras = nullptr;
    QTreeWidget* m_estaticas = nullptr;
};
