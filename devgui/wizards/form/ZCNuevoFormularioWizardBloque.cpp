/*
 * Builds the tab in which the fields of one block are picked and put in order. The tree of fields
 * to pick from belongs to the wizard's controls page and is shared by the tabs of all blocks,
 * while the picked fields live in a model of the tab's own. A click, a set of ticks and the whole
 * table are three ways in, and they meet in AddCampo, which makes the new row current. The state
 * of the buttons is worked out from the current row after each change. SetNumero has to come
 * before reset(), which picks the drawing by that number.
 */
#include "devgui/wizards/form/ZCNuevoFormularioWizardBloque.h"

#include "basegui/app/ZCAction.h"
#include "basegui/editors/ZCEditorPopup.h"
#include "basegui/models/ZCTreeView.h"
#include "devgui/editors/BarraEditor.h"
#include "devgui/pickers/ZCCamposTreeModel.h"
#include "devgui/wizards/form/ZCCamposControlesModel.h"
#include "devgui/wizards/form/ZCNuevoFormularioControlesPage.h"

#include <QCheckBox>
#include <QComboBox>
#include <QGridLayout>
#include <QGroupBox>
#include <QHeaderView>
#include <QLabel>
#include <QMainWindow>

// The initialiser already asks the wizard for its controls page, so that page has to exist before
// a block is made.
ZCNuevoFormularioWizardBloque::ZCNuevoFormularioWizardBloque(ZCNuevoFormularioWizard* wizard, QWidget* parent)
    : QWidget(parent), m_wizard(wizard), m_campos(wizard->GetControlesPage()->GetModeloCampos())
{
    using Catalogo = ZCNuevoFormularioWizard;
    m_modelo = new ZCCamposControlesModel(this);
    // The shared model tells every tab of a tick, so OnCampoChecked has to find out whether its
    // own popup is meant.
    connect(m_campos, &QAbstractItemModel::dataChanged, this, &ZCNuevoFormularioWizardBloque::OnCampoChecked);
    m_arbol = new ZCTreeView(this);
    m_arbol->setModel(m_campos);
    m_arbol->setHeaderHidden(true);
    m_arbol->header()->setSectionResizeMode(0, QHeaderView::ResizeToContents);
    m_arbol->setMinimumSize(320, 280);
    // On most platforms activated also comes from the Enter key, so a field can be added without
    // the mouse.
    connect(m_arbol, &QTreeView::activated, this, &ZCNuevoFormularioWizardBloque::OnAddCampo);
    // On desktops where one click activates, a click is told twice.
    if (!m_arbol->style()->styleHint(QStyle::SH_ItemView_ActivateItemOnSingleClick, nullptr, m_arbol))
        connect(m_arbol, &QTreeView::clicked, this, &ZCNuevoFormularioWizardBloque::OnAddCampo);

    auto* etiqueta = new QLabel(tr("Distribución"));
    m_distribucion = new QComboBox;
    m_distribucion->setIconSize({32, 16});
    etiqueta->setBuddy(m_distribucion);
    // The item data holds the place in the catalogue's list of distributions, and
    // GetDistribucion() reads it back. The first item added becomes current, so the answer is 0
    // until the user chooses.
    for (int i = 0; i < 3; ++i) {
        QString ruta;
        Catalogo::GetMimeSourceDistribucion(i, ruta);
        m_distribucion->addItem(QIcon(ruta), Catalogo::GetDescripcionDistribucion(i), i);
    }
    m_estirar = new QCheckBox(tr("Estirar controles"));
    m_dibujo = new QLabel;

    m_vista = new ZCTreeView;
    m_vista->setRootIsDecorated(false);
    m_vista->setModel(m_modelo);
    m_vista->header()->setSectionResizeMode(0, QHeaderView::ResizeToContents);
    // This is connected before the delete, up and down actions exist, and UpdateUserInterface uses
    // all three. No row may become current before they are made below.
    connect(m_vista->selectionModel(), &QItemSelectionModel::currentChanged, this,
            &ZCNuevoFormularioWizardBloque::UpdateUserInterface);

    // As a plain Qt::Widget the main window sits inside the tab, and it gives the toolbar a place
    // next to the list.
    auto* ventana = new QMainWindow;
    ventana->setWindowFlags(Qt::Widget);
    ventana->setCentralWidget(m_vista);
    auto* barra = new BarraEditor(tr("Campos y controles"), QStringLiteral("TbarCampos"), ventana, m_vista);
    barra->setMovable(false);
    QAction* anadir = barra->Anade(tr("Añadir campo"), GetGestorRecursos()->GetIcono(moCampo), {Qt::Key_Insert}, true,
                                   [this] { OnMostrarCampos(); });
    barra->Anade(tr("Añadir toda la tabla"), GetGestorRecursos()->GetIcono(moTabla), {}, true,
                 [this] { OnAddTabla(); });
    m_borrar =
        barra->Anade(tr("Borrar"), ZCGestorRecursos::tg_delete, {QKeySequence::Delete}, false, [this] { OnBorrar(); });
    m_subir = barra->Anade(tr("Subir"), ZCGestorRecursos::tg_arrow_up, {}, false, [this] { OnSubir(); });
    m_bajar = barra->Anade(tr("Bajar"), ZCGestorRecursos::tg_arrow_down, {}, false, [this] { OnBajar(); });
    // The popup hangs on the button that the toolbar made for this action, so the action has to be
    // added first.
    m_popup = new ZCEditorPopup(barra->widgetForAction(anadir));
    m_popup->setEditor(m_arbol);
    m_popup->SetSizeGripEnabled(true);
    connect(m_popup, &ZCEditorPopup::accepted, this, &ZCNuevoFormularioWizardBloque::OnAddCamposChecked);

    auto* grupo = new QGroupBox(tr("Campos y controles"));
    grupo->setFlat(true);
    auto* dentro = new QVBoxLayout(grupo);
    dentro->setContentsMargins(0, 0, 0, 0);
    dentro->addWidget(ventana);
    auto* arriba = new QGridLayout;
    arriba->setContentsMargins(0, 0, 0, 0);
    arriba->addWidget(etiqueta, 0, 0);
    arriba->addWidget(m_distribucion, 1, 0);
    arriba->addWidget(m_estirar, 2, 0);
    // The drawing spans the three rows on the left, and its column takes the spare width.
    arriba->addWidget(m_dibujo, 0, 1, 3, 1);
    arriba->setColumnStretch(1, 100);
    auto* layout = new QVBoxLayout(this);
    layout->addLayout(arriba);
    layout->addWidget(grupo, 1);
}

// Nothing here is kept up to date by signals, so it has to run again when the table, the template
// or the number changes. Template plb_2h_1 with number 3 shows :/Resources/plb_2h_1-3.png.
void ZCNuevoFormularioWizardBloque::reset()
{
    m_vista->expand(m_modelo->SetMapTabla(m_wizard->GetMapTabla()));
    m_arbol->expand(m_campos->index(0, 0));
    QString nombre;
    ZCNuevoFormularioWizard::GetNombreIconoPlantillaBloques(m_wizard->GetPlantillaBloques(), nombre);
    m_dibujo->setPixmap(QPixmap(QStringLiteral(":/Resources/%1-%2.png").arg(nombre).arg(m_numero)));
    UpdateUserInterface();
}

int ZCNuevoFormularioWizardBloque::GetDistribucion() const { return m_distribucion->currentData().toInt(); }
bool ZCNuevoFormularioWizardBloque::GetEstirar() const { return m_estirar->isChecked(); }
void ZCNuevoFormularioWizardBloque::SetEstirar(bool estirar) { m_estirar->setChecked(estirar); }

// A null field, an empty id or an invalid index from the model leaves everything as it was. The
// last call is not spare: if the returned row was current already, no currentChanged comes.
void ZCNuevoFormularioWizardBloque::AddCampo(const ZCMapObjeto* campo, const QByteArray& idCampo)
{
    const QModelIndex nuevo = campo && !idCampo.isEmpty() ? m_modelo->AddCampo(campo, idCampo) : QModelIndex();
    if (!nuevo.isValid())
        return;
    m_vista->expand(nuevo.parent());
    m_vista->setCurrentIndex(nuevo);
    UpdateUserInterface();
}

// Rows without an object or an id are dropped by AddCampo, so callers may pass any index of the
// tree.
void ZCNuevoFormularioWizardBloque::AddDelArbol(const QModelIndex& indice)
{
    AddCampo(m_campos->getMapObjeto(indice), m_campos->getIdCampo(indice, true));
}

// Gathers the fields of all blocks, not just this one, so a field used in block 1 is also marked
// when the popup opens from block 2.
void ZCNuevoFormularioWizardBloque::OnMostrarCampos()
{
    m_campos->LimpiaChecks();
    m_campos->LimpiaYaSeleccionados();
    QList<ZCNuevoFormularioWizard::tagInfoBloque> bloques;
    m_wizard->GetInfoBloques(bloques);
    for (const auto& bloque : qAsConst(bloques))
        for (const auto& campo : bloque.aCampos)
            m_campos->AddYaSeleccionado(campo.baIdCampo);
    // Each opening starts in the mode where one click adds a field and closes the popup.
    m_botonesPopup = false;
    m_popup->SetVerBotones(false);
    m_popup->show();
}

// A click on a check box changes the model before the view emits clicked. The flag is therefore
// set by the time the first tick gets here, and the popup stays open.
void ZCNuevoFormularioWizardBloque::OnAddCampo(const QModelIndex& indice)
{
    if (m_botonesPopup)
        return;
    AddDelArbol(indice);
    m_popup->hide();
}

// Taking the last tick away does not lead back: the flag stays set until OnMostrarCampos clears
// it.
void ZCNuevoFormularioWizardBloque::OnCampoChecked()
{
    if (!m_campos->HayChecks() || !m_popup->isVisible())
        return;
    m_botonesPopup = true;
    m_popup->SetVerBotones(true);
}

// The ticks stay in the shared model afterwards, and the next OnMostrarCampos wipes them.
void ZCNuevoFormularioWizardBloque::OnAddCamposChecked()
{
    for (int i = 0; i < m_campos->GetNumIndicesChecked(); ++i)
        AddDelArbol(m_campos->GetIndexChecked(i));
}

// Takes the direct children of the table's row and nothing deeper. The last field that gets in
// ends up current.
void ZCNuevoFormularioWizardBloque::OnAddTabla()
{
    const QModelIndex tabla = m_campos->index(0, 0);
    for (int i = 0; i < m_campos->rowCount(tabla); ++i)
        AddDelArbol(m_campos->index(i, 0, tabla));
}

void ZCNuevoFormularioWizardBloque::OnBorrar()
{
    m_modelo->BorraCampo(m_vista->currentIndex());
    UpdateUserInterface();
}

// An invalid index means that nothing moved, and the current row is kept. The buttons are worked
// out again in any case, because the row number can change without a currentChanged if the current
// index travels with the row.
void ZCNuevoFormularioWizardBloque::OnSubir()
{
    const QModelIndex nuevo = m_modelo->SubeCampo(m_vista->currentIndex());
    if (nuevo.isValid())
        m_vista->setCurrentIndex(nuevo);
    UpdateUserInterface();
}

void ZCNuevoFormularioWizardBloque::OnBajar()
{
    const QModelIndex nuevo = m_modelo->BajaCampo(m_vista->currentIndex());
    if (nuevo.isValid())
        m_vista->setCurrentIndex(nuevo);
    UpdateUserInterface();
}

// With three fields, row 0 can only go down, row 1 both ways and row 2 only up. A current row that
// is no field row turns all three actions off.
void ZCNuevoFormularioWizardBloque::UpdateUserInterface()
{
    const QModelIndex actual = m_vista->currentIndex();
    const bool esCampo = m_modelo->EsFilaDeCampo(actual);
    m_borrar->setEnabled(esCampo);
    m_subir->setEnabled(esCampo && actual.row() > 0);
    m_bajar->setEnabled(esCampo && actual.row() < m_modelo->GetNumCampos() - 1);
}

#include "moc_ZCNuevoFormularioWizardBloque.cpp"
