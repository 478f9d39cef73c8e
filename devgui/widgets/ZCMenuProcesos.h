#pragma once

#include "core/values/ZCIdentificadorRef.h"

#include <QMenu>

class ZCMapCaja;
class ZCMapObjeto;
enum EMIOrigenDeDatos : int;

/// The processes of a box that work on nothing, on a record or on a list of a table. They are looked up when the menu
/// is shown. It runs nothing: it says what was chosen.
class ZCMenuProcesos : public QMenu
{
    Q_OBJECT
public:
    explicit ZCMenuProcesos(QWidget* padre = nullptr) : ZCMenuProcesos(QString(), padre) {}
    ZCMenuProcesos(const QString& titulo, QWidget* padre);

    // The box stays loaded as long as the menu can be shown. A menu without a title gets one.
    void SetOrigenNinguno(const ZCMapCaja* caja);
    void SetOrigenFicha(const ZCMapCaja* caja, const ZCMapObjeto* tabla);
    void SetOrigenFicha(const ZCMapCaja* caja, const ZCIdentificadorRef& tabla);
    void SetOrigenLista(const ZCMapCaja* caja, const ZCMapObjeto* tabla);
    void SetOrigenLista(const ZCMapCaja* caja, const ZCIdentificadorRef& tabla);

signals:
    void EjecutaProceso(const ZCMapObjeto* pMapProceso);

protected slots:
    void CreateActions();
    void OnEjecutaProceso(QAction* pAction);

private:
    void SetOrigen(EMIOrigenDeDatos origen, const ZCMapCaja* caja, const ZCIdentificadorRef& tabla,
                   const QString& titulo);

    EMIOrigenDeDatos m_origen;
    const ZCMapCaja* m_caja = nullptr;
    ZCIdentificadorRef m_tabla;
    bool m_rehacer = true;
};
