#pragma once

#include "core/model/ZCMapObjeto.h"

#include <QPointer>
#include <QWidget>

class QPushButton;
class QTreeWidget;
class QUndoStack;
class ZCOrdenFisicoLanzadoresActionModel;
class ZCOrdenFisicoView;

/// Everything that a menu or toolbar can launch beside what it launches, with buttons to add, remove and reorder.
class ZCMapLanzadoresActionEditor : public QWidget
{
    Q_OBJECT
public:
    explicit ZCMapLanzadoresActionEditor(ZCMapObjeto* menuOToolbar, QWidget* parent = nullptr);

    void SetUndoStack(QUndoStack* pila) { m_pila = pila; }
    void SetMapObjeto(ZCMapObjeto* menuOToolbar);
    /// Shows both lists anew. What can be launched is collected again only after OlvidaDisponibles().
    void FillActions();
    /// An action or menu of the solution has come, gone or changed.
    void OlvidaDisponibles() { m_disponiblesAlDia = false; }
    void SelectMapObjeto(ZCMapObjeto* lanzador);

signals:
    void SeleccionChanged(ZCMapObjeto* pMapObjeto);
    void MapObjetoModified();

public slots:
    void AddSelectedItem();
    void DelSelectedItem();
    void OnSubirAccion();
    void OnBajarAccion();
    void OnLanzadorChanged();
    void UpdateUserInterface();

private:
    void ReuneDisponibles();
    void PintaYaLanzados();

    QPointer<ZCMapObjeto> m_objeto;
    QPointer<QUndoStack> m_pila;
    ZCOrdenFisicoLanzadoresActionModel* m_model;
    ZCOrdenFisicoView* m_lanzadores;
    QTreeWidget* m_disponibles;
    QPushButton* m_anadir;
    QPushButton* m_quitar;
    QPushButton* m_subir;
    QPushButton* m_bajar;
    bool m_disponiblesAlDia = false;
};
