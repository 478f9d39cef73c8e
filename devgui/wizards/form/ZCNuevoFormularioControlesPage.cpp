/*
 * Builds the tabs in which fields are chosen for the blocks and commands for the buttons, and
 * answers the wizard's questions about them. Each activation adapts the tabs to the table,
 * template and button choice of the first page. The choices stay in the widgets and models of the
 * tabs, and the getters read them from there. All counting rests on one rule: the tab of the
 * buttons, if there is one, comes last.
 */
#include "devgui/wizards/form/ZCNuevoFormularioControlesPage.h"

#include "devgui/pickers/ZCCamposTreeModel.h"
#include "devgui/wizards/form/ZCBotonesModel.h"
#include "devgui/wizards/form/ZCCamposControlesModel.h"
#include "devgui/wizards/form/ZCNuevoFormularioFinPage.h"
#include "devgui/wizards/form/ZCNuevoFormularioWizardBloque.h"
#include "devgui/wizards/form/ZCNuevoFormularioWizardBloqueBotones.h"

#include <QHBoxLayout>
#include <QTabWidget>

ZCNuevoFormularioControlesPage::ZCNuevoFormularioControlesPage(ZCNuevoFormularioWizard* wizard)
    : ZCNuevoFormularioWizardPage(wizard), m_tabs(new QTabWidget), m_campos(new ZCCamposTreeSelectorModel(this))
{
    auto* layout = new QHBoxLayout(this);
    layout->addWidget(m_tabs);
}

void ZCNuevoFormularioControlesPage::onActivatedPage()
{
    const int actual = m_tabs->currentIndex();
    const ZCMapObjeto* tabla = m_wizard->GetMapTabla();
    m_campos->setMapTabla(tabla, true, false, 0, 0, 0, 0);
    // Comes before the blocks, because the number of block tabs is worked out from whether the
    // last tab is that of the buttons.
    PonTabBotones();

    const int plantilla = m_wizard->GetPlantillaBloques();
    // Without a table there are no blocks to fill, so their tabs go, and the fields chosen in them
    // too.
    const int bloques = tabla ? ZCNuevoFormularioWizard::GetNumBloquesPlantillaBloques(plantilla) : 0;
    // Deleting a page also takes its tab away, so the count falls with each round. Going from
    // three blocks to two deletes the third and leaves the first two as they are.
    while (GetNumTabsBloques() > bloques)
        delete m_tabs->widget(GetNumTabsBloques() - 1);
    for (int b = 0; b < bloques; ++b) {
        // Inserted at its own position, which pushes the tab of the buttons to the right and keeps
        // it last. From no block tabs to two, b = 0 adds the first and b = 1 the second.
        if (b == GetNumTabsBloques())
            m_tabs->insertTab(b, new ZCNuevoFormularioWizardBloque(m_wizard, nullptr), tr("Bloque %1").arg(b + 1));
        ZCNuevoFormularioWizardBloque* bloque = GetBloque(b);
        bloque->SetNumero(b + 1);
        bloque->reset();
        // The catalogue counts blocks from 1 and answers 0 for none, which matches no block here.
        bloque->SetEstirar(ZCNuevoFormularioWizard::GetNumBloqueEstirar(plantilla) == b + 1);
    }
    // The tab shown before is kept if that position still exists; otherwise the first one is
    // shown.
    m_tabs->setCurrentIndex(actual >= 0 && actual < m_tabs->count() ? actual : 0);
}

void ZCNuevoFormularioControlesPage::PonTabBotones()
{
    ZCNuevoFormularioWizardBloqueBotones* botones = GetBloqueBotones();
    if (!m_wizard->TieneBotones()) {
        // May be null, which delete accepts. Otherwise the tab disappears with its widget, and its
        // buttons are lost.
        delete botones;
        return;
    }
    if (!botones) {
        botones = new ZCNuevoFormularioWizardBloqueBotones(m_wizard, nullptr);
        m_tabs->addTab(botones, tr("Botones"));
    }
    botones->reset();
}

/// The tabs did not exist when the window got its size.
void ZCNuevoFormularioControlesPage::onPostActivatedPage()
{
    m_wizard->resize(m_wizard->size().expandedTo(m_wizard->sizeHint()));
}

ZCWizardPage* ZCNuevoFormularioControlesPage::nextPage() { return m_wizard->GetFinPage(); }

int ZCNuevoFormularioControlesPage::GetTabBotones() const { return m_tabs->indexOf(GetBloqueBotones()); }
int ZCNuevoFormularioControlesPage::GetNumTabsBloques() const { return m_tabs->count() - (GetBloqueBotones() ? 1 : 0); }

ZCNuevoFormularioWizardBloque* ZCNuevoFormularioControlesPage::GetBloque(int b) const
{
    return qobject_cast<ZCNuevoFormularioWizardBloque*>(m_tabs->widget(b));
}

ZCNuevoFormularioWizardBloqueBotones* ZCNuevoFormularioControlesPage::GetBloqueBotones() const
{
    // Null when there are no tabs or the last one is a block: the cast tells them apart.
    return qobject_cast<ZCNuevoFormularioWizardBloqueBotones*>(m_tabs->widget(m_tabs->count() - 1));
}

int ZCNuevoFormularioControlesPage::GetNumCamposBloque(int b) const
{
    const ZCNuevoFormularioWizardBloque* bloque = GetBloque(b);
    return bloque ? bloque->GetModelo()->GetNumCampos() : 0;
}

// Needs a block that has a tab, since GetBloque is not checked here; callers stay below
// GetNumCamposBloque, which is 0 without one.
const ZCMapObjeto* ZCNuevoFormularioControlesPage::GetMapCampo(int b, int i) const
{
    const ZCCamposControlesModel* campos = GetBloque(b)->GetModelo();
    return campos->GetMapCampo(campos->GetIndexCampo(i));
}

QByteArray ZCNuevoFormularioControlesPage::GetIdCampo(int b, int i) const
{
    return GetBloque(b)->GetModelo()->GetIdCampo(i);
}

int ZCNuevoFormularioControlesPage::GetPlantillaControles(int b, int i) const
{
    return GetBloque(b)->GetModelo()->GetPlantillaControles(i);
}

int ZCNuevoFormularioControlesPage::GetDistribucionBloque(int b) const
{
    const ZCNuevoFormularioWizardBloque* bloque = GetBloque(b);
    return bloque ? bloque->GetDistribucion() : 0;
}

bool ZCNuevoFormularioControlesPage::GetEstirarControlesBloques(int b) const
{
    const ZCNuevoFormularioWizardBloque* bloque = GetBloque(b);
    return bloque && bloque->GetEstirar();
}

int ZCNuevoFormularioControlesPage::GetAlineacionHBotones() const
{
    const ZCNuevoFormularioWizardBloqueBotones* botones = GetBloqueBotones();
    return botones ? botones->GetAlineacionH() : -1;
}

int ZCNuevoFormularioControlesPage::GetAlineacionVBotones() const
{
    const ZCNuevoFormularioWizardBloqueBotones* botones = GetBloqueBotones();
    return botones ? botones->GetAlineacionV() : -1;
}

int ZCNuevoFormularioControlesPage::GetNumBotones() const
{
    const ZCNuevoFormularioWizardBloqueBotones* botones = GetBloqueBotones();
    return botones ? botones->GetModelo()->rowCount() : 0;
}

int ZCNuevoFormularioControlesPage::GetComandoBoton(int i) const
{
    // Without a tab the number of buttons is 0, so the comparison also guards the use of
    // GetBloqueBotones.
    return i < GetNumBotones() ? GetBloqueBotones()->GetModelo()->GetBotones().at(i).nComando : -1;
}

QString ZCNuevoFormularioControlesPage::GetTextoBoton(int i) const
{
    return i < GetNumBotones() ? GetBloqueBotones()->GetModelo()->GetBotones().at(i).szTexto : QString();
}

#include "moc_ZCNuevoFormularioControlesPage.cpp"
