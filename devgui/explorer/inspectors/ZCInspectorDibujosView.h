/*
 * Declares the widget that lists the drawings of a box and rebuilds that list when the project
 * changes.
 */
#pragma once

#include "basegui/app/ZCView.h"

#include <QPointer>
#include <QWidget>

class QListView;
class QModelIndex;
class ZCInspectorDibujosModel;
class ZCMapCaja;
class ZCMapObjeto;

/// The drawings of a box side by side; tells which one somebody opens.
class ZCInspectorDibujosView : public QWidget, public ZCView
{
    Q_OBJECT
public:
    ZCInspectorDibujosView(ZCMapCaja*, bool conHerencia, QWidget* parent = nullptr);

    bool EsConHerencia() const;
    void SetCaja(ZCMapCaja*);
    void OnUpdateView(ZCView* sender, int code, void* a1, void* a2, void* a3, void* a4, void* a5, void* a6) override;

signals:
    void objetoActivated(ZCMapObjeto* pMapObjeto);

public slots:
    void onActivatedItem(const QModelIndex& index);

private:
    void Rehaz();

    // Guarded, as the box can be destroyed between the emptying of the list and its queued refill.
    QPointer<ZCMapCaja> m_caja;
    ZCInspectorDibujosModel* m_modelo;
    QListView* m_lista;
    // True while a refill waits in the event loop.
    bool m_rehacer = false;
};
