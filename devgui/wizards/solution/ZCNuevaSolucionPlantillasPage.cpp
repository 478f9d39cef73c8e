/*
 * Lists the templates and shows the picture of the current one. A single table holds descriptions
 * and pictures, and its index is the number of the template throughout the wizard. The number
 * travels as the type of the list's item, from which `GetPlantilla` reads it back. Other pages get
 * text and picture by number through the static functions.
 */
#include "devgui/wizards/solution/ZCNuevaSolucionPlantillasPage.h"

#include "devgui/wizards/solution/ZCNuevaSolucionCajasPage.h"
#include "devgui/wizards/solution/ZCNuevaSolucionFinPage.h"
#include "devgui/wizards/solution/ZCNuevaSolucionWizard.h"

#include <QGroupBox>
#include <QLabel>
#include <QTreeWidget>
#include <QVBoxLayout>

// The order must be that of `ZCNuevaSolucionWizard::EPlantilla`, because the position of a row is
// its value. The texts are only marked for translation here and translated by `tr` when asked for,
// as no translator may be loaded during static initialization.
static const struct
{
    const char *descripcion, *dibujo;
} plantillasSolucion[] = {
    {QT_TRANSLATE_NOOP("ZCNuevaSolucionPlantillasPage", "Solución vacía"), "pls_vacia"},
    {QT_TRANSLATE_NOOP("ZCNuevaSolucionPlantillasPage", "Un proyecto de datos"), "pls_datos"},
    {QT_TRANSLATE_NOOP("ZCNuevaSolucionPlantillasPage", "Un proyecto de aplicación"), "pls_app"},
    {QT_TRANSLATE_NOOP("ZCNuevaSolucionPlantillasPage", "Un proyecto de datos y otro de aplicación"), "pls_datosapp"},
};
constexpr int numeroPlantillas = sizeof plantillasSolucion / sizeof *plantillasSolucion;

static const auto& BuscaPlantilla(int plantilla)
{
    // A number outside the table falls back to the empty solution: 3 gives data with application,
    // 4 or -1 gives row 0.
    return plantillasSolucion[plantilla >= 0 && plantilla < numeroPlantillas ? plantilla : 0];
}

ZCNuevaSolucionPlantillasPage::ZCNuevaSolucionPlantillasPage(ZCNuevaSolucionWizard* wizard)
    : ZCNuevaSolucionWizardPage(wizard), m_lista(new QTreeWidget)
{
    m_lista->setColumnCount(1);
    m_lista->setHeaderHidden(true);
    m_lista->setRootIsDecorated(false);
    for (int i = 0; i < numeroPlantillas; ++i)
        new QTreeWidgetItem(m_lista, {GetPlantillaDescripcion(i)}, i);
    auto* fila = new QHBoxLayout;
    fila->addWidget(m_lista);
    fila->addWidget(CreaCuadro(m_dibujo));
    auto* todo = new QVBoxLayout(this);
    todo->addWidget(new QLabel(tr("Plantillas:")));
    todo->addLayout(fila);
    connect(m_lista, &QTreeWidget::currentItemChanged, this, &ZCNuevaSolucionPlantillasPage::onChangePlantillaSelect);
    // After the connection, so that the slot draws the first picture; its label must exist by now,
    // and `CreaCuadro` has made it.
    m_lista->setCurrentItem(m_lista->topLevelItem(0));
}

int ZCNuevaSolucionPlantillasPage::GetPlantilla() const
{
    // Without a current row it is 0, the empty solution.
    return m_lista->currentItem() ? m_lista->currentItem()->type() : 0;
}

QString ZCNuevaSolucionPlantillasPage::GetPlantillaDescripcion(int plantilla)
{
    return tr(BuscaPlantilla(plantilla).descripcion);
}

void ZCNuevaSolucionPlantillasPage::GetMimeSourceIcos(int plantilla, QString& ruta)
{
    // Template 1 gives :/Resources/pls_datos.png.
    ruta = QStringLiteral(":/Resources/%1.png").arg(QLatin1String(BuscaPlantilla(plantilla).dibujo));
}

ZCWizardPage* ZCNuevaSolucionPlantillasPage::nextPage()
{
    // Without boxes there are no names to give, nothing to inherit and no languages, so the end
    // comes next.
    if (GetPlantilla() == ZCNuevaSolucionWizard::Vacia)
        return m_wizard->m_fin;
    return m_wizard->m_cajas;
}

void ZCNuevaSolucionPlantillasPage::onChangePlantillaSelect(QTreeWidgetItem* fila)
{
    QString ruta;
    // Without a row the path stays empty, and the null pixmap made from it clears the picture.
    if (fila)
        GetMimeSourceIcos(fila->type(), ruta);
    m_dibujo->setPixmap(QPixmap(ruta));
}

#include "moc_ZCNuevaSolucionPlantillasPage.cpp"
