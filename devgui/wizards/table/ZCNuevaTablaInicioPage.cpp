/*
 * Asks for the plural and singular names and the kind of the new table, and so sets the path
 * through the other pages. The chosen row is the kind itself, which the wizard reads to find the
 * key page. Until both names are filled and a row is chosen the page is not complete, and each
 * change to them makes the wizard ask again.
 */
#include "devgui/wizards/table/ZCNuevaTablaInicioPage.h"

#include "devgui/editors/values/ZCEditBrowserIdiomas.h"
#include "devgui/wizards/table/ZCNuevaTablaCamposPage.h"
#include "devgui/wizards/table/ZCNuevaTablaClavePage.h"
#include "devgui/wizards/table/ZCNuevaTablaFinPage.h"

#include <QGridLayout>
#include <QLabel>
#include <QListWidget>

ZCNuevaTablaInicioPage::ZCNuevaTablaInicioPage(ZCNuevaTablaWizard* wizard) : ZCNuevaTablaWizardPage(wizard)
{
    auto* etiquetaPlural = new QLabel(tr("Nombre plural:"));
    m_plural = NuevoEditor(etiquetaPlural);
    auto* etiquetaSingular = new QLabel(tr("Nombre singular:"));
    m_singular = NuevoEditor(etiquetaSingular);
    auto* etiquetaTipo = new QLabel(tr("Tipo de tabla:"));
    m_tipos = new QListWidget;
    etiquetaTipo->setBuddy(m_tipos);
    // The rows must follow DatosTabla::EClase, since GetTipo returns the row as the kind: row 0 is
    // claseMaestro, row 3 claseHistorico and row 4 claseExtension.
    m_tipos->addItems({tr("Maestro normal con clave numérica"), tr("Submaestro"), tr("Maestro con clave arbolada"),
                       tr("Histórico"), tr("Maestro de extensión")});
    connect(m_tipos, &QListWidget::currentRowChanged, this, [this] { emit completeStateChanged(); });

    auto* nombres = new QGridLayout;
    nombres->addWidget(etiquetaPlural, 0, 0);
    nombres->addWidget(m_plural, 1, 0);
    nombres->addWidget(etiquetaSingular, 0, 1);
    nombres->addWidget(m_singular, 1, 1);
    auto* layout = new QVBoxLayout(this);
    layout->addLayout(nombres);
    layout->addWidget(etiquetaTipo);
    layout->addWidget(m_tipos, 1);
}

const ZCStringsMapIdiomas& ZCNuevaTablaInicioPage::GetPlural() const { return m_plural->getStringsMapIdiomas(); }
const ZCStringsMapIdiomas& ZCNuevaTablaInicioPage::GetSingular() const { return m_singular->getStringsMapIdiomas(); }
// Gives -1 while no row is chosen; isComplete tests for that.
int ZCNuevaTablaInicioPage::GetTipo() const { return m_tipos->currentRow(); }

QString ZCNuevaTablaInicioPage::GetNombreAsistente() const
{
    const QListWidgetItem* tipo = m_tipos->currentItem();
    return tipo ? tr("Tipo de tabla:") + QLatin1Char(' ') + tipo->text() : tr("Tipo de tabla:");
}

ZCWizardPage* ZCNuevaTablaInicioPage::nextPage()
{
    // Four of the five kinds have a key page. A history has none and goes on to the optional
    // fields.
    if (ZCNuevaTablaClavePage* clave = m_wizard->GetClavePage())
        return clave;
    if (GetTipo() == DatosTabla::claseHistorico)
        return m_wizard->GetCamposPage();
    // Reached only while no kind is chosen, when there is no key page either.
    return m_wizard->GetFinPage();
}

bool ZCNuevaTablaInicioPage::isComplete() { return EstaRelleno(m_plural) && EstaRelleno(m_singular) && GetTipo() >= 0; }

#include "moc_ZCNuevaTablaInicioPage.cpp"
