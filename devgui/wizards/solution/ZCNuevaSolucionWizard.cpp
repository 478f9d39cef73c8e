/*
 * Builds the six pages and answers for them, so that neither the caller nor one page needs to know
 * the widgets of another. The way goes from name and server to the template; an empty one leads
 * straight to the end, the others through names, shared boxes if there are any, and languages.
 * Each page names its successor through the wizard's pointers. The answers are read from the pages
 * at each call and not stored here.
 */
#include "devgui/wizards/solution/ZCNuevaSolucionWizard.h"

#include "devgui/wizards/solution/ZCNuevaSolucionCajasPage.h"
#include "devgui/wizards/solution/ZCNuevaSolucionCajasSharedPage.h"
#include "devgui/wizards/solution/ZCNuevaSolucionFinPage.h"
#include "devgui/wizards/solution/ZCNuevaSolucionIdiomasPage.h"
#include "devgui/wizards/solution/ZCNuevaSolucionInicioPage.h"
#include "devgui/wizards/solution/ZCNuevaSolucionPlantillasPage.h"

// The pages receive a wizard that is still being built, with the pointers to later pages unset.
// Their constructors may keep it but must not ask it about the template or other pages.
ZCNuevaSolucionWizard::ZCNuevaSolucionWizard(QWidget* parent)
    : ZCComplexWizard(parent), m_inicio(new ZCNuevaSolucionInicioPage(this)),
      m_plantillas(new ZCNuevaSolucionPlantillasPage(this)), m_cajas(new ZCNuevaSolucionCajasPage(this)),
      m_cajasShared(new ZCNuevaSolucionCajasSharedPage(this)), m_idiomas(new ZCNuevaSolucionIdiomasPage(this)),
      m_fin(new ZCNuevaSolucionFinPage(this))
{
    setFirstPage(m_inicio);
    SetTextoHeaderBox(tr("Asistente de nueva solución"));
    setWindowTitle(tr("Asistente de nueva solución"));
    // A quarter wider than the pages ask for: 400 becomes 500.
    resize(sizeHint().width() * 10 / 8, sizeHint().height());
}

void ZCNuevaSolucionWizard::AddServidores(const QStringList& servidores) { m_inicio->AddServidores(servidores); }
void ZCNuevaSolucionWizard::SetServidor(const QString& servidor) { m_inicio->SetServidor(servidor); }

QString ZCNuevaSolucionWizard::GetNombre() const { return m_inicio->GetNombre(); }
bool ZCNuevaSolucionWizard::EsLocal() const { return m_inicio->EsLocal(); }
bool ZCNuevaSolucionWizard::EsShared() const { return m_inicio->EsShared(); }
QString ZCNuevaSolucionWizard::GetServidor() const { return m_inicio->GetServidor(); }

int ZCNuevaSolucionWizard::GetPlantilla() const { return m_plantillas->GetPlantilla(); }

QString ZCNuevaSolucionWizard::GetPlantillaDescripcion() const
{
    // By the number and not from the list's row, so the text is the one from the table of
    // templates.
    return ZCNuevaSolucionPlantillasPage::GetPlantillaDescripcion(GetPlantilla());
}

bool ZCNuevaSolucionWizard::TienePlantillaConCajasDatos() const
{
    // `DatosAplicacion` counts here and in the next function, so both are true for it; the page of
    // names relies on that to count its boxes.
    return GetPlantilla() == Datos || GetPlantilla() == DatosAplicacion;
}

bool ZCNuevaSolucionWizard::TienePlantillaConCajasAplicacion() const
{
    return GetPlantilla() == Aplicacion || GetPlantilla() == DatosAplicacion;
}

// The data box for `Datos` and `DatosAplicacion`, the application box for `Aplicacion`.
QString ZCNuevaSolucionWizard::GetNombreCaja1() const { return m_cajas->GetNombre(0); }
// Means something only with `DatosAplicacion`. Going back to a smaller template hides the field
// but does not clear it, so check the template first.
QString ZCNuevaSolucionWizard::GetNombreCaja2() const { return m_cajas->GetNombre(1); }
QString ZCNuevaSolucionWizard::GetNombreCaja3() const { return m_cajas->GetNombre(2); }

void ZCNuevaSolucionWizard::GetIdiomasToCaja(ZCMapCaja* caja) const { m_idiomas->GetIdiomasToCaja(caja); }
bool ZCNuevaSolucionWizard::HayCajasShared() const { return m_cajasShared->HayCajas(); }
void ZCNuevaSolucionWizard::GetCajasShared(QList<ZCMapCaja*>& cajas) const { m_cajasShared->GetCajasSelect(cajas); }

#include "moc_ZCNuevaSolucionWizard.cpp"
