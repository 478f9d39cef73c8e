#pragma once

#include "devgui/editors/ZCMapObjetoEditView.h"

class BarraEditor;
class QAction;

/// The editor of a grid of either kind: the commands for its columns.
class EditorDeColumnas : public ZCMapObjetoEditView
{
    Q_OBJECT
public:
    using ZCMapObjetoEditView::ZCMapObjetoEditView;

public slots:
    virtual void OnPropiedadesRejilla() = 0;
    /// -1 is the end.
    virtual void OnNuevaColumna(int nNumNewCol = -1) = 0;
    void OnInsertarColumna() { OnNuevaColumna(GetNumeroActual()); }
    virtual void OnDeleteObjetoSelect() = 0;
    void OnMoverIzquierda();
    void OnMoverDerecha();

protected:
    /// The toolbar of `vista` as far as both kinds begin alike, and the commands with which both end.
    void CreaBarra(EMITipoMapObjeto, QWidget* vista);
    void AnadeMovimientos();
    /// -1 without any.
    virtual int GetNumeroActual() const = 0;
    /// The two change places.
    virtual void CambiaColumnas(int una, int otra, const QString& texto) = 0;

    BarraEditor* m_barra = nullptr;
    QAction* m_insertar = nullptr;
    QAction* m_borrar = nullptr;
    QAction* m_izquierda = nullptr;
    QAction* m_derecha = nullptr;
    QPointer<ZCMapObjeto> m_elegida; ///< the column that was chosen last
    ZCIdentificadorPrimario m_idElegida;
};
