/*
 * Lets the user choose the table, name, template, layouts and buttons of a form, and decides from
 * them which page comes next. The widgets themselves hold the choices, and the getters read them
 * on demand for the wizard and its other pages. Template 0 has a special role: it has no blocks,
 * so it switches off the options for layouts and buttons and lets the wizard end here. Changes of
 * name or template are announced, since both affect whether the user may go on or finish.
 */
#include "devgui/wizards/form/ZCNuevoFormularioInicioPage.h"

#include "core/kinds/Tabla.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/values/ZCEditBrowserIdiomas.h"
#include "devgui/widgets/ZCGestorRecursos.h"
#include "devgui/wizards/NombrePropuesto.h"
#include "devgui/wizards/TablasParaElegir.h"
#include "devgui/wizards/form/ZCNuevoFormularioControlesPage.h"
#include "devgui/wizards/form/ZCNuevoFormularioFinPage.h"

#include <QCheckBox>
#include <QComboBox>
#include <QEvent>
#include <QGroupBox>
#include <QLabel>
#include <QListWidget>
#include <QVBoxLayout>

ZCNuevoFormularioInicioPage::ZCNuevoFormularioInicioPage(ZCNuevoFormularioWizard* wizard)
    : ZCNuevoFormularioWizardPage(wizard)
{
    using Catalogo = ZCNuevoFormularioWizard;
    auto* etiquetaTabla = new QLabel(tr("Tabla:"));
    auto* icono = new QLabel;
    icono->setPixmap(GetGestorRecursos()->GetIcono(moTabla).pixmap(16));
    m_tabla = new QComboBox;
    etiquetaTabla->setBuddy(m_tabla);
    ZCEnumList tablas = GetTablasParaElegir(wizard->GetCaja());
    // The entry for no table carries a default ZCIdentificadorRef as its value. It is added before
    // sorting, so it takes its place among the tables.
    tablas.addItemNinguna(QVariant::fromValue(ZCIdentificadorRef()));
    tablas.Sort();
    for (int i = 0; i < tablas.textos.size(); ++i)
        m_tabla->addItem(tablas.textos.at(i), tablas.valores.at(i));

    auto* etiquetaNombre = new QLabel(tr("Nombre (requerido):"));
    m_nombre = new ZCEditBrowserIdiomas;
    m_nombre->setIdiomas(wizard->GetCaja());
    etiquetaNombre->setBuddy(m_nombre->lineEdit());
    // The focus goes to the inner line edit and not to the composed widget, so the filter has to
    // sit there to see it arrive.
    m_nombre->lineEdit()->installEventFilter(this);
    connect(m_nombre, &ZCEditBrowserIdiomas::textChanged, this, [this] { emit completeStateChanged(); });

    m_plantillas = new QListWidget;
    m_plantillas->setViewMode(QListView::IconMode);
    m_plantillas->setIconSize({64, 64});
    m_plantillas->setSpacing(5);
    m_plantillas->setResizeMode(QListView::Adjust);
    m_plantillas->setMovement(QListView::Static);
    m_plantillas->setAccessibleName(tr("Plantilla:"));
    for (int i = 0; i < Catalogo::GetNumPlantillasBloques(); ++i) {
        QString ruta;
        Catalogo::GetMimeSourceIcosPlantillaBloques(i, ruta);
        m_plantillas->addItem(new QListWidgetItem(QIcon(ruta), Catalogo::GetDescripcionPlantillaBloques(i)));
    }
    // Connected before a row is chosen at the end of the constructor, so that choice already runs
    // the slot.
    connect(m_plantillas->selectionModel(), &QItemSelectionModel::currentChanged, this,
            &ZCNuevoFormularioInicioPage::OnPlantillaChanged);

    m_layouts = new QCheckBox(tr("Generar layouts"));
    auto* grupo = new QGroupBox(tr("Botones"));
    grupo->setFlat(true);
    m_botones = new QCheckBox(tr("Bloque de botones"));
    connect(m_botones, &QCheckBox::stateChanged, this, &ZCNuevoFormularioInicioPage::OnStateChangedCheckBotones);
    auto* etiquetaPosicion = new QLabel(tr("Posición:"));
    m_posicion = new QComboBox;
    etiquetaPosicion->setBuddy(m_posicion);
    for (int i = 0; i < 4; ++i) {
        QString ruta;
        Catalogo::GetMimeSourcePosicionBotones(i, ruta);
        // The number of the position is stored as the item's data, from which GetPosicionBotones
        // reads it back.
        m_posicion->addItem(QIcon(ruta), Catalogo::GetDescripcionPosicionBotones(i), i);
    }

    auto* filaTabla = new QHBoxLayout;
    filaTabla->addWidget(icono);
    filaTabla->addWidget(m_tabla, 1);
    auto* filaBotones = new QHBoxLayout(grupo);
    filaBotones->setContentsMargins(0, 0, 0, 0);
    filaBotones->addWidget(m_botones);
    filaBotones->addSpacing(8);
    filaBotones->addWidget(etiquetaPosicion);
    filaBotones->addWidget(m_posicion, 100);
    auto* layout = new QVBoxLayout(this);
    layout->addWidget(etiquetaTabla);
    layout->addLayout(filaTabla);
    // Null when there is nothing to warn about; only a real label goes into the layout.
    if (QLabel* aviso = AvisoSinTablas(wizard->GetCaja()))
        layout->addWidget(aviso);
    layout->addSpacing(8);
    layout->addWidget(etiquetaNombre);
    layout->addWidget(m_nombre);
    layout->addSpacing(8);
    layout->addWidget(m_plantillas, 1);
    layout->addWidget(m_layouts);
    layout->addSpacing(8);
    layout->addWidget(grupo);

    // The starting values come last, because their signals reach slots that use the check boxes
    // and the list of positions. Choosing row 0 then disables layouts, buttons and position,
    // though both boxes stay checked and apply as soon as another template is chosen.
    m_layouts->setChecked(true);
    m_botones->setChecked(true);
    m_plantillas->setCurrentRow(0);
}

void ZCNuevoFormularioInicioPage::SetIdTabla(const ZCIdentificadorRef& id) { EligeTabla(m_tabla, id); }
void ZCNuevoFormularioInicioPage::SetCanChancheTabla(bool puede) { m_tabla->setEnabled(puede); }
ZCIdentificadorRef ZCNuevoFormularioInicioPage::GetIdTabla() const { return GetTablaElegida(m_tabla); }

const ZCMapObjeto* ZCNuevoFormularioInicioPage::GetMapTabla() const
{
    return GetEstibador()->GetObjeto(moTabla, GetIdTabla());
}

const ZCStringsMapIdiomas& ZCNuevoFormularioInicioPage::GetNombres() const { return m_nombre->getStringsMapIdiomas(); }
// The list answers -1 while no row is current; that counts as template 0.
int ZCNuevoFormularioInicioPage::GetPlantillaBloques() const { return qMax(0, m_plantillas->currentRow()); }
bool ZCNuevoFormularioInicioPage::GetGenerarLayouts() const { return m_layouts->isChecked(); }
bool ZCNuevoFormularioInicioPage::TieneBotones() const { return m_botones->isChecked(); }
int ZCNuevoFormularioInicioPage::GetPosicionBotones() const { return m_posicion->currentData().toInt(); }

ZCWizardPage* ZCNuevoFormularioInicioPage::nextPage()
{
    // The page of controls is skipped when it would have no tabs: for template 0, or when there is
    // neither a table nor a block of buttons. A form without a table but with buttons still goes
    // there.
    if (!isLastPage() && (GetMapTabla() || TieneBotones()))
        return m_wizard->GetControlesPage();
    return m_wizard->GetFinPage();
}

bool ZCNuevoFormularioInicioPage::isLastPage() { return GetPlantillaBloques() == 0; }
// Tests the name in the current language, from which the identifier of the form is made too.
bool ZCNuevoFormularioInicioPage::isComplete() { return !GetNombres().GetCurrentString(true).isEmpty(); }

// Qt gives 0 for an unchecked box; without buttons their position cannot be chosen.
void ZCNuevoFormularioInicioPage::OnStateChangedCheckBotones(int nState) { m_posicion->setEnabled(nState != 0); }

void ZCNuevoFormularioInicioPage::OnPlantillaChanged()
{
    const bool hayBloques = GetPlantillaBloques() != 0;
    m_layouts->setEnabled(hayBloques);
    m_botones->setEnabled(hayBloques);
    // Needs both conditions: a box that is checked but disabled by template 0 must not leave the
    // position open to choice.
    m_posicion->setEnabled(hayBloques && TieneBotones());
    // isLastPage depends on the template, so the wizard has to ask again.
    emit completeStateChanged();
}

/// Whoever comes to the empty name finds that of a record of the table.
bool ZCNuevoFormularioInicioPage::eventFilter(QObject* objeto, QEvent* event)
{
    // Only an empty name gets a proposal, so what the user has typed is not overwritten when the
    // focus returns.
    if (objeto == m_nombre->lineEdit() && event->type() == QEvent::FocusIn &&
        GetNombres().GetCurrentString(true).isEmpty()) {
        const ZCMapObjeto* tabla = GetMapTabla();
        ProponNombre(m_nombre, tabla ? GetNombreSingularTabla(tabla).GetCurrentString(true) : QString());
    }
    // The event goes on to the base class in every case, so the line edit still gets its focus.
    return ZCNuevoFormularioWizardPage::eventFilter(objeto, event);
}

#include "moc_ZCNuevoFormularioInicioPage.cpp"
