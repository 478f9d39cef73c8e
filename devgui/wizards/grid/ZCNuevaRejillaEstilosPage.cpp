/*
 * Lets the user choose a palette and shows the new grid in its colours. The preview has no grid of
 * its own: its model shows the very one the wizard is making, so a choice is written straight into
 * it and the view is then reset. One combo box holds the system palettes first and those of the
 * box after them, and the position alone tells the two kinds apart. The chosen index is kept in
 * the wizard.
 */
#include "devgui/wizards/grid/ZCNuevaRejillaEstilosPage.h"

#include "core/kinds/Columna.h"
#include "core/kinds/Rejilla.h"
#include "core/model/ZCMapCaja.h"
#include "devgui/datamodel/ZCMapRejillaEdicionModel.h"
#include "devgui/datamodel/ZCMapRejillaEdicionTableView.h"

#include <QComboBox>
#include <QGroupBox>
#include <QHeaderView>
#include <QLabel>
#include <QVBoxLayout>

ZCNuevaRejillaEstilosPage::ZCNuevaRejillaEstilosPage(ZCNuevaRejillaWizard* wizard) : ZCNuevaRejillaWizardPage(wizard)
{
    auto* etiqueta = new QLabel(tr("Colores"));
    m_paletas = new QComboBox;
    etiqueta->setBuddy(m_paletas);
    auto* estilos = new QGroupBox(tr("Estilos"));
    auto* dentro = new QVBoxLayout(estilos);
    dentro->addWidget(etiqueta);
    dentro->addWidget(m_paletas);

    m_modelo = new ZCMapRejillaEdicionModel(this);
    m_vista = new ZCMapRejillaEdicionTableView;
    m_vista->setModel(m_modelo);
    m_modelo->SetMapRejilla(wizard->GetNewRejilla());
    m_vista->horizontalHeader()->setSectionResizeMode(QHeaderView::Fixed);
    auto* previa = new QGroupBox(tr("Vista previa"));
    (new QVBoxLayout(previa))->addWidget(m_vista);
    auto* layout = new QVBoxLayout(this);
    layout->addWidget(estilos);
    layout->addWidget(previa, 1);

    // Has to be filled before the combo box, which takes its entries from it.
    wizard->GetCaja()->CargaGestorAllPaletasUid(m_paletasCaja);
    rellenaComboPaletas();
    // The signal is connected only after this. Filling an empty combo box selects its first entry,
    // which would otherwise overwrite the index kept in the wizard before it is read here.
    m_paletas->setCurrentIndex(wizard->m_paleta);
    SetPaletaColores(m_paletas->currentIndex());
    connect(m_paletas, QOverload<int>::of(&QComboBox::currentIndexChanged), this,
            &ZCNuevaRejillaEstilosPage::OnChangePaletaColores);
}

void ZCNuevaRejillaEstilosPage::rellenaComboPaletas()
{
    const std::pair<QString, QPalette::ColorGroup> grupos[] = {
        {tr("Paleta del sistema (colores activos)"), QPalette::Active},
        {tr("Paleta del sistema (colores inactivos)"), QPalette::Inactive},
        {tr("Paleta del sistema (colores deshabilitados)"), QPalette::Disabled}};
    // The three entries are the same default palette and differ only in the current colour group,
    // which SetPaletaColores reads back.
    for (const auto& [nombre, grupo] : grupos) {
        QPalette paleta;
        paleta.setCurrentColorGroup(grupo);
        m_paletasSistema.paletas.insert(nombre, paleta);
    }
    // The system palettes have to go in first, as SetPaletaColores relies on it.
    addPaletasToCombo(m_paletasSistema);
    addPaletasToCombo(m_paletasCaja);
}

void ZCNuevaRejillaEstilosPage::addPaletasToCombo(const ZCGestorPaletas& gestor)
{
    // The name is stored as data, too, and serves as the key when the palette is looked up.
    for (auto it = gestor.paletas.begin(); it != gestor.paletas.end(); ++it)
        m_paletas->addItem(it.key(), it.key());
}

void ZCNuevaRejillaEstilosPage::OnChangePaletaColores(int indice)
{
    m_wizard->m_paleta = indice;
    SetPaletaColores(indice);
}

void ZCNuevaRejillaEstilosPage::SetPaletaColores(int indice)
{
    const QString clave = m_paletas->itemData(indice).toString();
    // With three system palettes, 0 to 2 are theirs and 3 is the first of the box. Going by the
    // index keeps a palette of the box apart even if it has the same name as one of the system.
    const QPalette* sistema = indice < m_paletasSistema.paletas.size() ? m_paletasSistema.getPaleta(clave) : nullptr;
    const auto color = [&](QPalette::ColorRole rol) {
        // Stored as a reference and not as a fixed colour: role and group for the system, name and
        // role for the box.
        return sistema ? ZCColor(rol, sistema->currentColorGroup()) : ZCColor(clave, rol);
    };
    ZCMapObjeto* rejilla = m_wizard->GetNewRejilla();
    SetColorCaraCabeceraRejilla(rejilla, color(QPalette::Window));
    SetColorLuzCabeceraRejilla(rejilla, color(QPalette::Light));
    SetColorSombraCabeceraRejilla(rejilla, color(QPalette::Shadow));
    SetColorFondoCuerpoRejilla(rejilla, color(QPalette::Base));
    SetColorFondoParCuerpoRejilla(rejilla, color(QPalette::AlternateBase));
    SetColorLineasRejilla(rejilla, color(QPalette::WindowText));
    SetColorFondoPieRejilla(rejilla, color(QPalette::Base));
    // Text colours belong to the columns, so only those that the grid has by now get them.
    for (int i = 0; i < NumeroColumnasRejilla(rejilla); ++i) {
        SetColorTextoCabeceraColumna(GetColumnaRejilla(rejilla, i), color(QPalette::Text));
        SetColorCuerpoColumna(GetColumnaRejilla(rejilla, i), color(QPalette::Text));
    }
    // Makes the preview read the grid again, as the setters work on the grid and not through the
    // model.
    m_vista->reset();
}

#include "moc_ZCNuevaRejillaEstilosPage.cpp"
