/*
 * Leads the user through the making of a table and gathers the answers into one DatosTabla. All
 * pages are made at once and kept; the kind chosen on the first page decides which key page is
 * used, and each page names its successor through the wizard's getters. The pages hold the answers
 * themselves, so GetDatos reads them afresh at each call, and CreateTabla passes the result to
 * DatosTabla::Crea. The helpers that pages share for editors of names stand at the end.
 */
#include "devgui/wizards/table/ZCNuevaTablaWizard.h"

#include "devgui/editors/values/ZCEditBrowserIdiomas.h"
#include "devgui/wizards/table/ZCNuevaTablaCamposPage.h"
#include "devgui/wizards/table/ZCNuevaTablaClaveArbolPage.h"
#include "devgui/wizards/table/ZCNuevaTablaClaveMaestroPage.h"
#include "devgui/wizards/table/ZCNuevaTablaClaveSubmaestroPage.h"
#include "devgui/wizards/table/ZCNuevaTablaDescripcionPage.h"
#include "devgui/wizards/table/ZCNuevaTablaEnlacesPage.h"
#include "devgui/wizards/table/ZCNuevaTablaFinPage.h"
#include "devgui/wizards/table/ZCNuevaTablaInicioPage.h"
#include "devgui/wizards/table/ZCNuevaTablaMaestroExtensionPage.h"

#include <QLabel>

// m_caja must be set before the pages are made, because their constructors already ask for it to
// fill lists and set languages.
ZCNuevaTablaWizard::ZCNuevaTablaWizard(ZCMapCaja* caja, QWidget* parent) : ZCComplexWizard(parent), m_caja(caja)
{
    m_inicio = new ZCNuevaTablaInicioPage(this);
    m_claveMaestro = new ZCNuevaTablaClaveMaestroPage(this);
    m_claveSubmaestro = new ZCNuevaTablaClaveSubmaestroPage(this);
    m_claveArbol = new ZCNuevaTablaClaveArbolPage(this);
    m_extension = new ZCNuevaTablaMaestroExtensionPage(this);
    m_descripcion = new ZCNuevaTablaDescripcionPage(this);
    m_campos = new ZCNuevaTablaCamposPage(this);
    m_enlaces = new ZCNuevaTablaEnlacesPage(this);
    m_fin = new ZCNuevaTablaFinPage(this);
    setFirstPage(m_inicio);
    SetTextoHeaderBox(tr("Asistente de nueva tabla"));
    setWindowTitle(tr("Asistente de nueva tabla"));
    const QSize natural = sizeHint();
    // A quarter wider than the natural size: 400 becomes 400 * 10 / 8 = 500.
    resize(natural.width() * 10 / 8, natural.height());
}

// The box must be locked for editing, as Crea demands; its null result is passed on to the caller.
ZCMapObjeto* ZCNuevaTablaWizard::CreateTabla(QList<ZCMapObjeto*>& otros) const
{
    return GetDatos().Crea(m_caja, otros);
}

// Pages are read whether or not the user has been to them. For a history the description page
// still gives its preset names, and Crea is left to pass over what the kind does not have.
DatosTabla ZCNuevaTablaWizard::GetDatos() const
{
    DatosTabla datos;
    datos.clase = GetTipoAsistente();
    datos.plural = m_inicio->GetPlural();
    datos.singular = m_inicio->GetSingular();
    datos.padre = GetIdTablaPadre();
    // Null for a history, whose key data then keep the defaults of DatosTabla.
    if (const ZCNuevaTablaClavePage* clave = GetClavePage()) {
        datos.nombresCodigo = clave->GetNombresCampo();
        datos.nombresIndiceCodigo = clave->GetNombresIndice();
        datos.numeracion = clave->EsNumeracionAutomatica();
        datos.longitudClave = clave->GetLongitud();
    }
    // Both pages write to the same three indexes, so only the one that belongs to the kind may be
    // read.
    if (datos.clase == DatosTabla::claseExtension)
        m_extension->GetDatos(datos);
    else
        m_descripcion->GetDatos(datos);
    m_campos->GetDatos(datos);
    datos.maestras = m_enlaces->GetMarcadas();
    return datos;
}

int ZCNuevaTablaWizard::GetTipoAsistente() const { return m_inicio->GetTipo(); }
QString ZCNuevaTablaWizard::GetNombreAsistente() const { return m_inicio->GetNombreAsistente(); }

ZCIdentificadorPrimario ZCNuevaTablaWizard::GetIdentificadorTabla() const
{
    return ZCIdentificadorPrimario(m_inicio->GetPlural().GetCurrentString(true));
}

// Empty for a history, which has no key page, and for plain and tree masters, whose key pages have
// no parent box.
ZCIdentificadorRef ZCNuevaTablaWizard::GetIdTablaPadre() const
{
    const ZCNuevaTablaClavePage* clave = GetClavePage();
    return clave ? clave->GetIdTablaPadre() : ZCIdentificadorRef();
}

ZCNuevaTablaClavePage* ZCNuevaTablaWizard::GetClavePage() const
{
    switch (GetTipoAsistente()) {
    case DatosTabla::claseMaestro: return m_claveMaestro;
    case DatosTabla::claseSubmaestro: return m_claveSubmaestro;
    case DatosTabla::claseArbol: return m_claveArbol;
    case DatosTabla::claseExtension: return m_extension;
    // Both claseHistorico and the -1 of an empty choice end here, so callers must test for null.
    default: return nullptr;
    }
}

// The new editor has no parent yet; the caller has to put it in a layout, which gives it one.
ZCEditBrowserIdiomas* ZCNuevaTablaWizardPage::NuevoEditor(QLabel* etiqueta, const QString& texto)
{
    auto* editor = new ZCEditBrowserIdiomas;
    editor->setIdiomas(m_wizard->GetCaja());
    editor->setText(texto);
    etiqueta->setBuddy(editor->lineEdit());
    // Connected after the preset text, so only later changes make the wizard ask again whether the
    // page is complete.
    connect(editor, &ZCEditBrowserIdiomas::textChanged, this, [this] { emit completeStateChanged(); });
    return editor;
}

// Looks at the string that GetCurrentString gives, not at each language, so a name need not be
// filled in for all of them.
bool ZCNuevaTablaWizardPage::EstaRelleno(ZCEditBrowserIdiomas* editor)
{
    return !editor->getStringsMapIdiomas().GetCurrentString(true).isEmpty();
}

#include "moc_ZCNuevaTablaWizard.cpp"
