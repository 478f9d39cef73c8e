/*
 * First page of the grid wizard: asks for the table, the name and the forms for adding, changing
 * and deleting. The table drives the rest: choosing another refills the three form combos, and its
 * name is proposed for a grid that has none. The name in turn decides whether the wizard's button
 * is enabled. Nothing reaches the grid until the wizard calls ModificaMapInfo().
 */
#include "devgui/wizards/grid/ZCNuevaRejillaInicioPage.h"

#include "core/kinds/Rejilla.h"
#include "core/kinds/SinEfecto.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/values/ZCEditBrowserIdiomas.h"
#include "devgui/wizards/NombrePropuesto.h"
#include "devgui/wizards/TablasParaElegir.h"

#include <QComboBox>
#include <QEvent>
#include <QGroupBox>
#include <QLabel>
#include <QVBoxLayout>

static ZCIdentificadorTotal GetFormulario(const QComboBox* combo)
{
    // An empty combo has no current data, so value() yields a default ZCIdentificadorRef: that is
    // how "no form" is written to the grid.
    return ZCIdentificadorTotal(moFormulario, combo->currentData().value<ZCIdentificadorRef>());
}

ZCNuevaRejillaInicioPage::ZCNuevaRejillaInicioPage(ZCNuevaRejillaWizard* wizard) : ZCNuevaRejillaWizardPage(wizard)
{
    auto* todo = new QVBoxLayout(this);
    // The buddy is passed apart from the field because they differ for the name, where the line
    // edit inside the editor takes the focus.
    const auto anade = [](QVBoxLayout* layout, const QString& texto, QWidget* campo, QWidget* foco) {
        auto* etiqueta = new QLabel(texto);
        etiqueta->setBuddy(foco);
        layout->addWidget(etiqueta);
        layout->addWidget(campo);
    };
    m_tabla = new QComboBox;
    LlenaTablas(m_tabla, GetTablasParaElegir(wizard->GetCaja()));
    anade(todo, tr("Tabla:"), m_tabla, m_tabla);
    if (QLabel* aviso = AvisoSinTablas(wizard->GetCaja()))
        todo->addWidget(aviso);
    m_nombre = new ZCEditBrowserIdiomas;
    m_nombre->setIdiomas(wizard->GetCaja());
    m_nombre->lineEdit()->installEventFilter(this);
    anade(todo, tr("Nombre:"), m_nombre, m_nombre->lineEdit());

    auto* grupo = new QGroupBox(tr("Formularios"));
    auto* dentro = new QVBoxLayout(grupo);
    m_alta = new QComboBox;
    anade(dentro, tr("Alta:"), m_alta, m_alta);
    m_modificacion = new QComboBox;
    anade(dentro, tr("Modificación:"), m_modificacion, m_modificacion);
    m_baja = new QComboBox;
    anade(dentro, tr("Baja:"), m_baja, m_baja);
    m_noElimina = new QLabel;
    m_noElimina->setWordWrap(true);
    m_noElimina->hide();
    dentro->addWidget(m_noElimina);
    todo->addWidget(grupo);
    todo->addStretch();

    // Connected before the first FillComboForms(), so that the form preselected there is already
    // checked for whether it can delete.
    connect(m_baja, QOverload<int>::of(&QComboBox::currentIndexChanged), this, [this] {
        m_noElimina->setText(PorqueNoElimina(GetFormulario(m_baja).GetMapObjeto()));
        // The label may still be hidden and without a width of its own, so the height of its
        // wrapped text is worked out for the width of the combo above it.
        m_noElimina->setMinimumHeight(m_noElimina->heightForWidth(m_baja->width()));
        m_noElimina->setVisible(!m_noElimina->text().isEmpty());
    });
    // The tables were filled in before the connection below existed, so the first fill has to be
    // called by hand.
    FillComboForms();
    connect(m_tabla, QOverload<int>::of(&QComboBox::currentIndexChanged), this,
            &ZCNuevaRejillaInicioPage::FillComboForms);
    connect(m_nombre, &ZCEditBrowserIdiomas::textChanged, this, &ZCNuevaRejillaInicioPage::OnChangeName);
}

void ZCNuevaRejillaInicioPage::SetIdTabla(const ZCIdentificadorRef& id) { EligeTabla(m_tabla, id); }
void ZCNuevaRejillaInicioPage::SetCanChancheTabla(bool puede) { m_tabla->setEnabled(puede); }
ZCIdentificadorRef ZCNuevaRejillaInicioPage::GetIdTabla() const { return GetTablaElegida(m_tabla); }
const ZCStringsMapIdiomas& ZCNuevaRejillaInicioPage::GetNombres() const { return m_nombre->getStringsMapIdiomas(); }

void ZCNuevaRejillaInicioPage::OnChangeName()
{
    m_wizard->setButtonEnabled(!GetNombres().GetCurrentString(true).isEmpty());
}

void ZCNuevaRejillaInicioPage::FillComboForms()
{
    ZCEnumList formularios;
    m_wizard->GetCaja()->GetAllObjetos(moFormulario, GetIdTabla(), formularios, true);
    for (QComboBox* combo : {m_alta, m_modificacion, m_baja}) {
        // Clearing drops the earlier choice, and the first item added becomes the current one.
        // With forms A and B all three combos therefore start at A; with none they stay empty.
        // Both steps make m_baja emit currentIndexChanged, so its handler can also run with
        // nothing selected.
        combo->clear();
        for (int i = 0; i < formularios.textos.size(); ++i)
            combo->addItem(formularios.textos.at(i), formularios.valores.at(i));
    }
}

void ZCNuevaRejillaInicioPage::FillEditNombre()
{
    // A name that is already there is kept, also when the table changes later.
    if (!GetNombres().GetCurrentString(true).isEmpty())
        return;
    if (const ZCMapObjeto* tabla = GetEstibador()->GetObjeto(moTabla, GetIdTabla()))
        ProponNombre(m_nombre, tabla->GetNombre());
}

bool ZCNuevaRejillaInicioPage::eventFilter(QObject* objeto, QEvent* event)
{
    // The name is proposed only when the user enters the field, by which time the table has
    // usually been chosen.
    if (objeto == m_nombre->lineEdit() && event->type() == QEvent::FocusIn)
        FillEditNombre();
    // The event is passed on, so the line edit still handles its own focus.
    return ZCNuevaRejillaWizardPage::eventFilter(objeto, event);
}

void ZCNuevaRejillaInicioPage::ModificaMapInfo()
{
    ZCMapObjeto* rejilla = m_wizard->GetNewRejilla();
    rejilla->SetNombres(GetNombres());
    // The cast is unchecked and relies on the wizard having created the object as moRejilla.
    static_cast<ZCMapObjDeTabla*>(rejilla)->SetIdTabla(GetIdTabla());
    SetFormularioAltaRejilla(rejilla, GetFormulario(m_alta));
    SetFormularioBajaRejilla(rejilla, GetFormulario(m_baja));
    SetFormularioModificacionRejilla(rejilla, GetFormulario(m_modificacion));
}

#include "moc_ZCNuevaRejillaInicioPage.cpp"
