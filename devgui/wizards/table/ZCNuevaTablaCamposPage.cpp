/*
 * Offers check boxes for the optional fields of a new table and hands the marks to a DatosTabla.
 * The index boxes for date and telephone follow their field: each can be used only while its field
 * is ticked. From here the wizard goes to the page of links if that finds masters to offer, and
 * otherwise straight to the last page.
 */
#include "devgui/wizards/table/ZCNuevaTablaCamposPage.h"

#include "devgui/wizards/table/ZCNuevaTablaEnlacesPage.h"
#include "devgui/wizards/table/ZCNuevaTablaFinPage.h"

#include <QCheckBox>
#include <QGridLayout>
#include <QGroupBox>

ZCNuevaTablaCamposPage::ZCNuevaTablaCamposPage(ZCNuevaTablaWizard* wizard) : ZCNuevaTablaWizardPage(wizard)
{
    auto* grupo = new QGroupBox(tr("Campos a crear"));
    auto* dentro = new QGridLayout(grupo);
    const auto anade = [&](const QString& texto, int fila, int columna) {
        auto* casilla = new QCheckBox(texto);
        dentro->addWidget(casilla, fila, columna);
        return casilla;
    };
    m_fecha = anade(tr("Fecha"), 0, 0);
    m_indiceFecha = anade(tr("Índice"), 0, 1);
    m_observaciones = anade(tr("Observaciones"), 1, 0);
    m_foto = anade(tr("Foto"), 2, 0);
    m_telefono = anade(tr("Teléfono"), 3, 0);
    m_indiceTelefono = anade(tr("Índice"), 3, 1);
    for (QCheckBox* casilla : {m_fecha, m_telefono})
        connect(casilla, &QCheckBox::stateChanged, this, &ZCNuevaTablaCamposPage::EnDisableControles);
    // No box has changed state yet, so the index boxes are set by hand to begin disabled.
    EnDisableControles();
    auto* layout = new QVBoxLayout(this);
    layout->addWidget(grupo);
    layout->addStretch();
}

// Disabling a box leaves its mark alone, so ticking the field again brings back the earlier choice
// for its index.
void ZCNuevaTablaCamposPage::EnDisableControles()
{
    m_indiceFecha->setEnabled(m_fecha->isChecked());
    m_indiceTelefono->setEnabled(m_telefono->isChecked());
}

void ZCNuevaTablaCamposPage::GetDatos(DatosTabla& datos) const
{
    datos.fecha = m_fecha->isChecked();
    datos.indiceFecha = m_indiceFecha->isChecked();
    datos.observaciones = m_observaciones->isChecked();
    datos.foto = m_foto->isChecked();
    datos.telefono = m_telefono->isChecked();
    datos.indiceTelefono = m_indiceTelefono->isChecked();
}

ZCWizardPage* ZCNuevaTablaCamposPage::nextPage()
{
    // The question also refills the list of the links page, so this call has to come before that
    // page is shown.
    if (m_wizard->GetEnlacesPage()->LlenaListMaestros())
        return m_wizard->GetEnlacesPage();
    return m_wizard->GetFinPage();
}

#include "moc_ZCNuevaTablaCamposPage.cpp"
