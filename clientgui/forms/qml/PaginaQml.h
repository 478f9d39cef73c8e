#pragma once

#include "core/kinds/Enumeraciones.h"
#include "core/script/ParaQml.h"

#include <QString>

#include <memory>

class ZCMainSucursalRun;
class ZCPVControl;
class ZCProcesador;
class ZCQmlView;

/// The page of a view in QML, form or list: its host, the objects that every page knows, and its place in the view.
/// The view makes it anew when it begins anew.
class PaginaQml
{
public:
    /// `fichero` is that of the view object, in the server's folder of QML files. One that would lead out of it is as
    /// one that is missing.
    PaginaQml(ZCPVControl& vista, ZCProcesador&, const ZCMainSucursalRun&, const QString& fichero);
    PaginaQml(const PaginaQml&) = delete;
    PaginaQml& operator=(const PaginaQml&) = delete;
    ~PaginaQml();

    ZCQmlView& GetHost() const { return *m_host; }
    /// theApp, theMainWindow and theRoot. What only some views have comes before and after it.
    void PonObjetos();
    /// Loads the page and shows it in the view's layout.
    void Carga(EMIResizeModeQML);

private:
    void DiErrores() const;

    ZCPVControl& m_vista;
    QString m_fichero;
    std::unique_ptr<LlamadasDeQml> m_llamadas;
    std::unique_ptr<ZCQmlView> m_host; ///< goes first, while the others are there
};
