/*
 * Joins three pages into a wizard and turns their choices into the arguments for making a form. It
 * keeps no copy of those choices: its getters ask the first page or the page of controls each
 * time, and the pages reach each other's data through it. CreateFormulario collects the blocks and
 * buttons into plain records and hands them, with the rest, to mapwizard_CreateFormulario.
 */
#include "devgui/wizards/form/ZCNuevoFormularioWizard.h"

#include "core/store/ZCMapEstibador.h"
#include "devgui/wizards/form/ZCNuevoFormularioControlesPage.h"
#include "devgui/wizards/form/ZCNuevoFormularioFinPage.h"
#include "devgui/wizards/form/ZCNuevoFormularioInicioPage.h"

ZCNuevoFormularioWizard::ZCNuevoFormularioWizard(ZCMapCaja* caja, const ZCIdentificadorRef& idTabla,
                                                 bool bCanChangeTabla, QWidget* parent)
    : ZCComplexWizard(parent), m_caja(caja)
{
    m_inicio = new ZCNuevoFormularioInicioPage(this);
    m_inicio->SetIdTabla(idTabla);
    m_inicio->SetCanChancheTabla(bCanChangeTabla);
    m_controles = new ZCNuevoFormularioControlesPage(this);
    m_fin = new ZCNuevoFormularioFinPage(this);
    setFirstPage(m_inicio);
    SetTextoHeaderBox(tr("Asistente de nuevo formulario"));
    setWindowTitle(tr("Asistente de nuevo formulario"));
    const QSize natural = sizeHint();
    // A quarter wider than the pages ask for: 400 becomes 500. Multiplying first keeps the integer
    // division from losing the fraction.
    resize(natural.width() * 10 / 8, natural.height());
}

ZCMapObjeto* ZCNuevoFormularioWizard::CreateFormulario() const
{
    QList<tagInfoBloque> bloques;
    GetInfoBloques(bloques);
    QList<tagInfoBotones> botones;
    // With template 0 the check box for buttons is disabled but may still be checked, so the list
    // is left empty here.
    if (GetPlantillaBloques())
        GetInfoBotones(botones);
    return mapwizard_CreateFormulario(GetIdentificadorFormulario(), m_caja, GetNombres(), GetIdTabla(),
                                      GetPlantillaBloques(), GetGenerarLayouts(), GetPosicionBotones(), bloques,
                                      GetAlineacionHBotones(), GetAlineacionVBotones(), botones);
}

ZCIdentificadorPrimario ZCNuevoFormularioWizard::GetIdentificadorFormulario() const
{
    // Made from the name in the current language, so it changes as the user edits the name.
    return ZCIdentificadorPrimario(GetNombres().GetCurrentString(true));
}

const ZCStringsMapIdiomas& ZCNuevoFormularioWizard::GetNombres() const { return m_inicio->GetNombres(); }
ZCIdentificadorRef ZCNuevoFormularioWizard::GetIdTabla() const { return m_inicio->GetIdTabla(); }
const ZCMapObjeto* ZCNuevoFormularioWizard::GetMapTabla() const { return m_inicio->GetMapTabla(); }
int ZCNuevoFormularioWizard::GetPlantillaBloques() const { return m_inicio->GetPlantillaBloques(); }
bool ZCNuevoFormularioWizard::GetGenerarLayouts() const { return m_inicio->GetGenerarLayouts(); }
int ZCNuevoFormularioWizard::GetPosicionBotones() const { return m_inicio->GetPosicionBotones(); }
bool ZCNuevoFormularioWizard::TieneBotones() const { return m_inicio->TieneBotones(); }
int ZCNuevoFormularioWizard::GetAlineacionHBotones() const { return m_controles->GetAlineacionHBotones(); }
int ZCNuevoFormularioWizard::GetAlineacionVBotones() const { return m_controles->GetAlineacionVBotones(); }

void ZCNuevoFormularioWizard::GetInfoBloques(QList<tagInfoBloque>& bloques) const
{
    bloques.clear();
    const bool conTabla = GetMapTabla();
    // Adds a record for each block of the template even without a table, since
    // mapwizard_CreateFormulario expects that number; such records keep their defaults and have no
    // fields.
    for (int b = 0; b < GetNumBloquesPlantillaBloques(GetPlantillaBloques()); ++b) {
        tagInfoBloque bloque;
        if (conTabla) { // without one the page shows no blocks, and may not have been seen since there was one
            bloque.nDistribucion = m_controles->GetDistribucionBloque(b);
            bloque.bEstirarControles = m_controles->GetEstirarControlesBloques(b);
            for (int i = 0; i < m_controles->GetNumCamposBloque(b); ++i)
                bloque.aCampos.append({m_controles->GetMapCampo(b, i), m_controles->GetIdCampo(b, i),
                                       m_controles->GetPlantillaControles(b, i)});
        }
        bloques.append(bloque);
    }
}

void ZCNuevoFormularioWizard::GetInfoBotones(QList<tagInfoBotones>& botones) const
{
    botones.clear();
    // The page of controls adapts its tabs only when activated. Whoever goes back and unchecks the
    // buttons may leave the old tab there, so the check box decides and not the tab.
    if (!TieneBotones())
        return;
    for (int i = 0; i < m_controles->GetNumBotones(); ++i)
        botones.append({m_controles->GetComandoBoton(i), m_controles->GetTextoBoton(i)});
}

#include "moc_ZCNuevoFormularioWizard.cpp"
