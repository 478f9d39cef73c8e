#pragma once

#include "basegui/app/ZCComplexWizard.h"
#include "basegui/app/ZCWizardPage.h"
#include "core/values/ZCIdentificadorPrimario.h"
#include "devgui/wizards/table/DatosTabla.h"

class QLabel;
class ZCEditBrowserIdiomas;
class ZCNuevaTablaCamposPage;
class ZCNuevaTablaClavePage;
class ZCNuevaTablaDescripcionPage;
class ZCNuevaTablaEnlacesPage;
class ZCNuevaTablaFinPage;
class ZCNuevaTablaInicioPage;
class ZCNuevaTablaMaestroExtensionPage;

/// Asks for a new table: its names and kind, its key, and what goes with it. It makes nothing by itself; `CreateTabla`
/// does once it has been accepted.
class ZCNuevaTablaWizard : public ZCComplexWizard
{
    Q_OBJECT
public:
    ZCNuevaTablaWizard(ZCMapCaja*, QWidget* parent);

    /// Adds to `otros` what else it makes in the box. Null, and nothing made, when the parent table has gone meanwhile.
    ZCMapObjeto* CreateTabla(QList<ZCMapObjeto*>& otros) const;
    DatosTabla GetDatos() const;

    ZCMapCaja* GetCaja() const { return m_caja; }
    /// DatosTabla::EClase; -1 while none is chosen.
    int GetTipoAsistente() const;
    QString GetNombreAsistente() const;
    ZCIdentificadorPrimario GetIdentificadorTabla() const;
    ZCIdentificadorRef GetIdTablaPadre() const;

    ZCNuevaTablaInicioPage* GetInicioPage() const { return m_inicio; }
    /// That of the chosen kind; null for a kind without a key, and without a kind.
    ZCNuevaTablaClavePage* GetClavePage() const;
    ZCNuevaTablaDescripcionPage* GetDescripcionPage() const { return m_descripcion; }
    ZCNuevaTablaCamposPage* GetCamposPage() const { return m_campos; }
    ZCNuevaTablaEnlacesPage* GetEnlacesPage() const { return m_enlaces; }
    ZCNuevaTablaFinPage* GetFinPage() const { return m_fin; }

private:
    ZCMapCaja* m_caja;
    ZCNuevaTablaInicioPage* m_inicio;
    ZCNuevaTablaClavePage* m_claveMaestro;
    ZCNuevaTablaClavePage* m_claveSubmaestro;
    ZCNuevaTablaClavePage* m_claveArbol;
    ZCNuevaTablaMaestroExtensionPage* m_extension;
    ZCNuevaTablaDescripcionPage* m_descripcion;
    ZCNuevaTablaCamposPage* m_campos;
    ZCNuevaTablaEnlacesPage* m_enlaces;
    ZCNuevaTablaFinPage* m_fin;
};

class ZCNuevaTablaWizardPage : public ZCWizardPage
{
    Q_OBJECT
public:
    explicit ZCNuevaTablaWizardPage(ZCNuevaTablaWizard* wizard) : ZCWizardPage(wizard), m_wizard(wizard) {}

protected:
    /// For a text in the languages of the box. Each change asks whether the page is complete.
    ZCEditBrowserIdiomas* NuevoEditor(QLabel* etiqueta, const QString& texto = QString());
    /// Whether there is a text in the current language, or one that stands for it.
    static bool EstaRelleno(ZCEditBrowserIdiomas*);

    ZCNuevaTablaWizard* m_wizard;
};
