/*
 * Asks for the parent of an extension table, the names of its key and the indexes wanted over the
 * parent's name. It takes no numbering and no lengths from its base class, so those getters give
 * false and 0. Choosing a parent renames the key field, and the page of the name field is passed
 * over.
 */
#include "devgui/wizards/table/ZCNuevaTablaMaestroExtensionPage.h"

#include "core/kinds/Tabla.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/values/ZCEditBrowserIdiomas.h"
#include "devgui/wizards/table/ZCNuevaTablaCamposPage.h"

#include <QCheckBox>
#include <QComboBox>
#include <QGroupBox>
#include <QVBoxLayout>

ZCNuevaTablaMaestroExtensionPage::ZCNuevaTablaMaestroExtensionPage(ZCNuevaTablaWizard* wizard)
    : ZCNuevaTablaClavePage(wizard)
{
    PonTablaPadre();
    PonNombres();
    auto* grupo = new QGroupBox(tr("Otros índices"));
    auto* dentro = new QVBoxLayout(grupo);
    const QString textos[] = {tr("Índice alfabético"), tr("Índice de palabras"), tr("Índice de trozos de palabras")};
    for (int i = 0; i < 3; ++i) {
        m_indices[i] = new QCheckBox(textos[i]);
        m_indices[i]->setChecked(true);
        dentro->addWidget(m_indices[i]);
    }
    // The cast holds because the base constructor gives the page a QVBoxLayout; another layout
    // there would break it.
    auto* todo = static_cast<QVBoxLayout*>(layout());
    todo->addWidget(grupo);
    todo->addStretch();

    // The box was filled before the connection below exists, so the first parent has to be handled
    // by hand.
    if (m_padre->count())
        onTablaPadreChanged(0);
    connect(m_padre, QOverload<int>::of(&QComboBox::currentIndexChanged), this,
            &ZCNuevaTablaMaestroExtensionPage::onTablaPadreChanged);
}

// Replaces whatever the key field was called, also a name typed by hand. Without a parent object
// the names become empty and the page is incomplete. The name of the key's index stays as it is.
void ZCNuevaTablaMaestroExtensionPage::onTablaPadreChanged(int nIndex)
{
    const ZCMapObjeto* padre =
        GetEstibador()->GetObjeto(moTabla, m_padre->itemData(nIndex).value<ZCIdentificadorRef>());
    m_campo->setStringsMapIdiomas(padre ? GetNombreSingularTabla(padre) : ZCStringsMapIdiomas());
    emit completeStateChanged();
}

// Sets only the marks; the names of these indexes are not asked for here and stay as they are in
// `datos`.
void ZCNuevaTablaMaestroExtensionPage::GetDatos(DatosTabla& datos) const
{
    datos.alfabetico.crear = m_indices[0]->isChecked();
    datos.palabras.crear = m_indices[1]->isChecked();
    datos.trozos.crear = m_indices[2]->isChecked();
}

ZCWizardPage* ZCNuevaTablaMaestroExtensionPage::nextPage() { return m_wizard->GetCamposPage(); }

#include "moc_ZCNuevaTablaMaestroExtensionPage.cpp"
