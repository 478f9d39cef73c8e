/*
 * Lists the masters to which the new table can point and returns the ones that are ticked. The
 * list depends on the parent chosen on an earlier page, so it is not filled in the constructor but
 * by LlenaListMaestros, which the page of optional fields calls before it decides whether to come
 * here.
 */
#include "devgui/wizards/table/ZCNuevaTablaEnlacesPage.h"

#include "basegui/editors/ZCListBoxCheck.h"
#include "core/kinds/Tabla.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/widgets/ZCGestorRecursos.h"
#include "devgui/wizards/TablasParaElegir.h"
#include "devgui/wizards/table/ZCNuevaTablaFinPage.h"

#include <QLabel>
#include <QVBoxLayout>

ZCNuevaTablaEnlacesPage::ZCNuevaTablaEnlacesPage(ZCNuevaTablaWizard* wizard) : ZCNuevaTablaWizardPage(wizard)
{
    auto* etiqueta = new QLabel(tr("Tablas maestras:"));
    m_maestras = new ZCListBoxCheck;
    etiqueta->setBuddy(m_maestras);
    auto* layout = new QVBoxLayout(this);
    layout->addWidget(etiqueta);
    layout->addWidget(m_maestras, 1);
}

bool ZCNuevaTablaEnlacesPage::LlenaListMaestros()
{
    QList<const ZCMapObjeto*> ascendientes;
    // Without a parent object the list of ascendants stays empty, and no master is left out on
    // that account.
    if (const ZCMapObjeto* padre = GetEstibador()->GetObjeto(moTabla, m_wizard->GetIdTablaPadre())) {
        GetAllAscendientesTabla(padre, ascendientes);
        // The parent itself is left out as well: under a parent B that hangs from A, neither is
        // offered.
        ascendientes.append(padre);
    }
    const ZCEnumList maestras = GetTablasParaElegir(m_wizard->GetCaja(), [&](const ZCMapObjeto* tabla) {
        return EsTablaMaestra(tabla) && !ascendientes.contains(tabla);
    });
    m_maestras->clear();
    const QIcon icono = GetGestorRecursos()->GetIcono(moTabla);
    for (int i = 0; i < maestras.textos.size(); ++i)
        m_maestras->addItem(icono, maestras.textos.at(i), false, maestras.valores.at(i));
    // The count becomes the answer: 0 is false, and the page is then skipped.
    return m_maestras->count();
}

QList<ZCIdentificadorRef> ZCNuevaTablaEnlacesPage::GetMarcadas() const
{
    QList<ZCIdentificadorRef> marcadas;
    // Takes each reference from the item data, where the filling has put it, so the texts shown
    // play no part.
    for (int i = 0; i < m_maestras->count(); ++i)
        if (m_maestras->isChecked(i))
            marcadas.append(m_maestras->item(i)->data(Qt::UserRole).value<ZCIdentificadorRef>());
    return marcadas;
}

ZCWizardPage* ZCNuevaTablaEnlacesPage::nextPage() { return m_wizard->GetFinPage(); }

#include "moc_ZCNuevaTablaEnlacesPage.cpp"
