/*
 * Builds the tab that lists the buttons of a new form and lets the user add, remove and order
 * them. The table botonesPosibles drives the adding: each menu entry carries its place in the
 * table, and OnAddBoton looks up command and text there. The menu is filled afresh at each opening
 * from what the list lacks. The list starts with an accept and a cancel button, and reset() shows
 * the alignment box that suits the wizard's button position.
 */
#include "devgui/wizards/form/ZCNuevoFormularioWizardBloqueBotones.h"

#include "basegui/app/ZCAction.h"
#include "basegui/models/ZCTreeView.h"
#include "core/kinds/Control.h"
#include "devgui/editors/BarraEditor.h"
#include "devgui/wizards/form/ZCBotonesModel.h"
#include "devgui/wizards/form/ZCNuevoFormularioWizard.h"

#include <QComboBox>
#include <QGridLayout>
#include <QGroupBox>
#include <QLabel>
#include <QMainWindow>
#include <QMenu>
#include <QToolButton>

namespace {

/// What can be added. Those whose text is null are called like their command.
struct BotonPosible
{
    // The value -1 means a button without a command.
    int comando;
    const char* texto = nullptr;
};
// Places in this table are used as numbers: the menu treats 0 apart, and the constructor adds 1
// and 2. New entries belong at the end. The translation context is the class name, because tr()
// looks the texts up there.
const BotonPosible botonesPosibles[] = {
    {-1, ""},
    {cmdAceptar},
    {cmdCancelar},
    {cmdEliminar},
    {cmdAceptarControlado, QT_TRANSLATE_NOOP("ZCNuevoFormularioWizardBloqueBotones", "Aceptar")},
    {cmdCancelarControlado, QT_TRANSLATE_NOOP("ZCNuevoFormularioWizardBloqueBotones", "Cancelar")},
    {cmdEliminarControlado, QT_TRANSLATE_NOOP("ZCNuevoFormularioWizardBloqueBotones", "Eliminar")},
};

QIcon IconoBoton()
{
    QString ruta;
    GetMimeSourceIcosTipoControl(ctBoton, ruta);
    return GetGestorRecursos()->GetIconoDeRuta(ruta);
}

} // namespace

ZCNuevoFormularioWizardBloqueBotones::ZCNuevoFormularioWizardBloqueBotones(ZCNuevoFormularioWizard* wizard,
                                                                           QWidget* parent)
    : QWidget(parent), m_wizard(wizard), m_menu(new QMenu)
{
    m_modelo = new ZCBotonesModel(this);
    m_vista = new ZCTreeView;
    m_vista->setRootIsDecorated(false);
    m_vista->setModel(m_modelo);
    // Connected before the actions exist, so the constructor must not make a row current until the
    // toolbar is complete.
    connect(m_vista->selectionModel(), &QItemSelectionModel::currentChanged, this,
            &ZCNuevoFormularioWizardBloqueBotones::UpdateUserInterface);

    m_etiquetaV = new QLabel(tr("Alineación vertical:"));
    m_alineacionV = new QComboBox;
    // The item data is the enum value itself, which the getters hand back as an int.
    for (int i = 0; i < 3; ++i)
        m_alineacionV->addItem(GetDescripcionAlineacionVertical(EMIAlineacionVerticalGeneric(i)), i);
    m_etiquetaV->setBuddy(m_alineacionV);
    m_etiquetaH = new QLabel(tr("Alineación horizontal:"));
    m_alineacionH = new QComboBox;
    for (int i = 0; i < 4; ++i)
        m_alineacionH->addItem(GetDescripcionAlineacionHorizontal(EMIAlineacionHorizontalGeneric(i)), i);
    m_etiquetaH->setBuddy(m_alineacionH);
    m_dibujo = new QLabel;

    auto* ventana = new QMainWindow;
    ventana->setWindowFlags(Qt::Widget);
    ventana->setCentralWidget(m_vista);
    auto* barra = new BarraEditor(tr("Botones"), QStringLiteral("TbarBotones"), ventana, m_vista);
    barra->setMovable(false);
    // The action does nothing of its own, since its menu does the work.
    m_anadir = barra->Anade(tr("Añadir botón"), IconoBoton(), {}, true, [] {});
    m_anadir->setMenu(m_menu);
    // InstantPopup opens the menu at the first press. With Qt's default mode a short click would
    // only run the empty action, and the menu would need a long press.
    if (auto* boton = qobject_cast<QToolButton*>(barra->widgetForAction(m_anadir)))
        boton->setPopupMode(QToolButton::InstantPopup);
    m_borrar =
        barra->Anade(tr("Borrar"), ZCGestorRecursos::tg_delete, {QKeySequence::Delete}, false, [this] { OnBorrar(); });
    m_subir = barra->Anade(tr("Subir"), ZCGestorRecursos::tg_arrow_up, {}, false, [this] { OnSubir(); });
    m_bajar = barra->Anade(tr("Bajar"), ZCGestorRecursos::tg_arrow_down, {}, false, [this] { OnBajar(); });
    connect(m_menu, &QMenu::aboutToShow, this, &ZCNuevoFormularioWizardBloqueBotones::OnCreaMenuBotones);
    // OnAddBoton has two overloads, so its bare address would be ambiguous; the lambda picks the
    // one that takes an action.
    connect(m_menu, &QMenu::triggered, this, [this](QAction* accion) { OnAddBoton(accion); });

    auto* grupo = new QGroupBox(tr("Botones"));
    grupo->setFlat(true);
    auto* dentro = new QVBoxLayout(grupo);
    dentro->setContentsMargins(0, 0, 0, 0);
    dentro->addWidget(ventana);
    auto* arriba = new QGridLayout;
    arriba->setContentsMargins(0, 0, 0, 0);
    // Both pairs of label and box share the same two cells. One pair has to be hidden by reset(),
    // or they lie on top of each other.
    arriba->addWidget(m_etiquetaV, 0, 0);
    arriba->addWidget(m_alineacionV, 0, 1);
    arriba->addWidget(m_etiquetaH, 0, 0);
    arriba->addWidget(m_alineacionH, 0, 1);
    arriba->addWidget(m_dibujo, 0, 2, 2, 1);
    arriba->setColumnStretch(1, 100);
    auto* layout = new QVBoxLayout(this);
    layout->addLayout(arriba);
    layout->addWidget(grupo, 1);

    // These come last because OnAddBoton ends in UpdateUserInterface, which needs the three
    // actions. The numbers stand for cmdAceptar and cmdCancelar in the table.
    OnAddBoton(1);
    OnAddBoton(2);
}

// The menu has no parent, and setMenu does not take it over, so it is deleted by hand.
ZCNuevoFormularioWizardBloqueBotones::~ZCNuevoFormularioWizardBloqueBotones() { delete m_menu; }

// Positions 1 and 2 are right and left, where the buttons form a column and only the vertical
// alignment matters. For 0 and 3, below and above, it is the horizontal one. The hidden box keeps
// its value, and its getter still returns it.
void ZCNuevoFormularioWizardBloqueBotones::reset()
{
    const int posicion = m_wizard->GetPosicionBotones();
    const bool columna = posicion == 1 || posicion == 2;
    m_etiquetaV->setVisible(columna);
    m_alineacionV->setVisible(columna);
    m_etiquetaH->setVisible(!columna);
    m_alineacionH->setVisible(!columna);
    QString ruta;
    ZCNuevoFormularioWizard::GetMimeSourcePosicionBotones(posicion, ruta);
    m_dibujo->setPixmap(QPixmap(ruta));
    UpdateUserInterface();
}

int ZCNuevoFormularioWizardBloqueBotones::GetAlineacionH() const { return m_alineacionH->currentData().toInt(); }
int ZCNuevoFormularioWizardBloqueBotones::GetAlineacionV() const { return m_alineacionV->currentData().toInt(); }

QString ZCNuevoFormularioWizardBloqueBotones::GetTextoComando(int nComando)
{
    return nComando == -1 ? tr("Sin especificar") : GetDescripcionComando(EMIComandosControl(nComando));
}

// The number is not checked, so it has to be a place in the table.
int ZCNuevoFormularioWizardBloqueBotones::GetComandoBoton(int nBoton) { return botonesPosibles[nBoton].comando; }

// A command already in the list is left out, while the button without a command can be added again
// and again. With just accept and cancel listed, the menu offers the one without a command and the
// three controlled ones.
void ZCNuevoFormularioWizardBloqueBotones::OnCreaMenuBotones()
{
    m_menu->clear();
    for (int i = 0; i < int(std::size(botonesPosibles)); ++i) {
        const int comando = GetComandoBoton(i);
        const auto esSuyo = [comando](const ZCBotonesItem& boton) { return boton.nComando == comando; };
        // Entries that are left out shift the menu, so the data holds the place in the table and
        // not the one in the menu.
        const QList<ZCBotonesItem>& botones = m_modelo->GetBotones();
        // A record that is deleted without a question is gone by one wrong click.
        if (i == 0 || (comando != cmdEliminar && std::none_of(botones.begin(), botones.end(), esSuyo)))
            m_menu->addAction(IconoBoton(), GetTextoComando(comando))->setData(i);
    }
}

void ZCNuevoFormularioWizardBloqueBotones::OnAddBoton(QAction* accion) { OnAddBoton(accion->data().toInt()); }

void ZCNuevoFormularioWizardBloqueBotones::OnAddBoton(int nBoton)
{
    const BotonPosible& boton = botonesPosibles[nBoton];
    // There are three cases: a null text takes the name of the command, an empty one leaves the
    // button blank, and any other is translated. The first entry is thus called "Sin especificar"
    // in the menu but makes a button without text, and cmdAceptarControlado makes one that reads
    // "Aceptar".
    const QString texto = !boton.texto ? GetTextoComando(boton.comando) : *boton.texto ? tr(boton.texto) : QString();
    m_vista->setCurrentIndex(m_modelo->AddBoton(boton.comando, texto));
    UpdateUserInterface();
}

void ZCNuevoFormularioWizardBloqueBotones::OnBorrar()
{
    m_modelo->BorraBoton(m_vista->currentIndex());
    UpdateUserInterface();
}

// The new index is used without a test. The action is enabled from the second row on, so there is
// a row above to change places with.
void ZCNuevoFormularioWizardBloqueBotones::OnSubir()
{
    m_vista->setCurrentIndex(m_modelo->SubeBoton(m_vista->currentIndex()));
    UpdateUserInterface();
}

void ZCNuevoFormularioWizardBloqueBotones::OnBajar()
{
    m_vista->setCurrentIndex(m_modelo->BajaBoton(m_vista->currentIndex()));
    UpdateUserInterface();
}

// An invalid index has row -1. That fails the test for going up by itself, but with two buttons -1
// < 1 would pass the one for going down, hence the isValid() there.
void ZCNuevoFormularioWizardBloqueBotones::UpdateUserInterface()
{
    const QModelIndex actual = m_vista->currentIndex();
    m_borrar->setEnabled(actual.isValid());
    m_subir->setEnabled(actual.row() > 0);
    m_bajar->setEnabled(actual.isValid() && actual.row() < m_modelo->rowCount() - 1);
}

#include "moc_ZCNuevoFormularioWizardBloqueBotones.cpp"
