/*
 * Leads through four pages that fill in one loose grid, and hands it to the box at the end. Going
 * forward first lets the current page write its choices, then moves on, so a later page can read
 * them from the grid as it is built. The name and table are read from the first page itself, which
 * must therefore exist whenever they are asked for.
 */
#include "devgui/wizards/grid/ZCNuevaRejillaWizard.h"

#include "core/model/Acoge.h"
#include "core/model/ZCMapCaja.h"
#include "devgui/editors/Edicion.h"
#include "devgui/wizards/grid/ZCNuevaRejillaCamposPage.h"
#include "devgui/wizards/grid/ZCNuevaRejillaEstilosPage.h"
#include "devgui/wizards/grid/ZCNuevaRejillaFinPage.h"
#include "devgui/wizards/grid/ZCNuevaRejillaInicioPage.h"

ZCNuevaRejillaWizard::ZCNuevaRejillaWizard(ZCMapCaja* caja, const ZCIdentificadorRef& idTabla, bool puedeCambiarTabla,
                                           QWidget* parent)
    : ZCSimpleWizard(parent), m_caja(caja), m_suelta(ZCMapObjeto::NuevoSuelto(moRejilla)), m_idTabla(idTabla),
      m_puedeCambiarTabla(puedeCambiarTabla)
{
    // A plain pointer beside the owning one: pages use GetNewRejilla() without caring who owns the
    // grid.
    m_rejilla = m_suelta.get();
    // Has to match the cases 0 to 3 in createPage().
    setNumPages(4);
    // Stays disabled until the first page reports a name.
    setButtonEnabled(false);
    SetTextoHeaderBox(tr("Asistente de nueva rejilla"));
    setWindowTitle(tr("Asistente de nueva rejilla"));
    const QSize natural = sizeHint();
    resize(natural.width() * 10 / 8, natural.height());
}

// The pages show the grid and have to go first.
ZCNuevaRejillaWizard::~ZCNuevaRejillaWizard()
{
    qDeleteAll(m_paginas);
    // Deletes the columns page if it was not among the pages. If it was, the QPointer is null by
    // now and this does nothing.
    delete m_campos;
}

ZCIdentificadorPrimario ZCNuevaRejillaWizard::GetIdentificadorRejilla() const
{
    return ZCIdentificadorPrimario(GetNombresRejilla().GetCurrentString(true));
}

const ZCStringsMapIdiomas& ZCNuevaRejillaWizard::GetNombresRejilla() const { return m_inicio->GetNombres(); }
ZCIdentificadorRef ZCNuevaRejillaWizard::GetIdTablaRejilla() const { return m_inicio->GetIdTabla(); }
const ZCMapObjeto* ZCNuevaRejillaWizard::GetMapObjetoCampo(int row) const { return m_campos->GetMapObjetoCampo(row); }

QWidget* ZCNuevaRejillaWizard::createPage(int pagina)
{
    switch (pagina) {
    case 0:
        m_inicio = new ZCNuevaRejillaInicioPage(this);
        m_inicio->SetIdTabla(m_idTabla);
        m_inicio->SetCanChancheTabla(m_puedeCambiarTabla);
        return m_inicio;
    case 1:
        // Back and forward with the same table returns the same page with its columns; another
        // table discards it, as its columns belong to the old one.
        if (!m_campos || m_idTablaCampos != GetIdTablaRejilla()) {
            delete m_campos;
            m_idTablaCampos = GetIdTablaRejilla();
            m_campos = new ZCNuevaRejillaCamposPage(this);
        }
        return m_campos;
    case 2: return new ZCNuevaRejillaEstilosPage(this);
    case 3: return new ZCNuevaRejillaFinPage(this);
    default: return nullptr;
    }
}

void ZCNuevaRejillaWizard::DejaPagina(QWidget* pagina)
{
    if (pagina != m_campos)
        ZCSimpleWizard::DejaPagina(pagina);
}

void ZCNuevaRejillaWizard::nextButtonClicked()
{
    // Must come before the base call, which may build the next page: the last one reads the grid
    // in its constructor.
    if (!m_paginas.isEmpty())
        static_cast<ZCNuevaRejillaWizardPage*>(m_paginas.last())->ModificaMapInfo();
    ZCSimpleWizard::nextButtonClicked();
}

void ZCNuevaRejillaWizard::accept()
{
    // A grid already handed over leaves m_suelta null, so a second call does nothing.
    if (!m_suelta || !SePuedeEditar(m_caja, true))
        return;
    // Ownership passes on here, and m_rejilla is set to what the box now holds, which may be null.
    m_rejilla = Acoge(m_caja, std::move(m_suelta));
    // Only now: without a box an object has no name that could be taken.
    if (m_rejilla)
        m_rejilla->SetIdentificadorOnly(GetIdentificadorRejilla(), true);
    ZCSimpleWizard::accept();
}

#include "moc_ZCNuevaRejillaWizard.cpp"
