/*
 * Asks for the name field of a table and for three indexes over it, each with a check box and a
 * name of its own. Everything starts filled in and ticked, so the page can be passed without
 * changes. GetDatos copies the answers into the DatosTabla, and the next page is that of the
 * optional fields.
 */
#include "devgui/wizards/table/ZCNuevaTablaDescripcionPage.h"

#include "devgui/editors/values/ZCEditBrowserIdiomas.h"
#include "devgui/wizards/table/ZCNuevaTablaCamposPage.h"

#include <QCheckBox>
#include <QGroupBox>
#include <QLabel>
#include <QVBoxLayout>

ZCNuevaTablaDescripcionPage::ZCNuevaTablaDescripcionPage(ZCNuevaTablaWizard* wizard) : ZCNuevaTablaWizardPage(wizard)
{
    auto* grupo = new QGroupBox(tr("Datos de la descripción"));
    auto* dentro = new QVBoxLayout(grupo);
    auto* etiqueta = new QLabel(tr("Nombre del campo:"));
    m_campo = NuevoEditor(etiqueta, tr("Nombre"));
    dentro->addWidget(etiqueta);
    dentro->addWidget(m_campo);
    const QString textos[][2] = {{tr("Índice alfabético"), tr("Alfabético")},
                                 {tr("Índice de palabras"), tr("Palabras")},
                                 {tr("Índice de trozos de palabras"), tr("Trozos de palabras")}};
    // Row i of the texts belongs to m_indices[i], and GetDatos relies on the same order: 0
    // alphabetic, 1 words, 2 parts of words.
    for (int i = 0; i < 3; ++i) {
        Indice& indice = m_indices[i];
        indice.crear = new QCheckBox(textos[i][0]);
        indice.crear->setChecked(true);
        etiqueta = new QLabel(tr("Nombre del indice:"));
        indice.nombre = NuevoEditor(etiqueta, textos[i][1]);
        dentro->addWidget(indice.crear);
        dentro->addWidget(etiqueta);
        dentro->addWidget(indice.nombre);
    }
    auto* layout = new QVBoxLayout(this);
    layout->addWidget(grupo);
    layout->addStretch();
}

// The names are copied even for an index whose box is not ticked; `crear` tells whether it is
// wanted.
void ZCNuevaTablaDescripcionPage::GetDatos(DatosTabla& datos) const
{
    datos.nombresNombre = m_campo->getStringsMapIdiomas();
    // Must stay in the order of m_indices, or the answers for one index would land in another.
    DatosTabla::Indice* const destinos[] = {&datos.alfabetico, &datos.palabras, &datos.trozos};
    for (int i = 0; i < 3; ++i)
        *destinos[i] = {m_indices[i].crear->isChecked(), m_indices[i].nombre->getStringsMapIdiomas()};
}

ZCWizardPage* ZCNuevaTablaDescripcionPage::nextPage() { return m_wizard->GetCamposPage(); }

#include "moc_ZCNuevaTablaDescripcionPage.cpp"
