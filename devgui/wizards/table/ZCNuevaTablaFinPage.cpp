/*
 * Shows a summary of the table before the user finishes: its identifier, both names and its kind.
 * The labels are made empty, and resetPage fills them from the wizard and its first page.
 */
#include "devgui/wizards/table/ZCNuevaTablaFinPage.h"

#include "basegui/editors/ZCLabelTextIcon.h"
#include "devgui/widgets/ZCGestorRecursos.h"
#include "devgui/wizards/table/ZCNuevaTablaInicioPage.h"

#include <QLabel>
#include <QVBoxLayout>

ZCNuevaTablaFinPage::ZCNuevaTablaFinPage(ZCNuevaTablaWizard* wizard) : ZCNuevaTablaWizardPage(wizard)
{
    m_id = new ZCLabelTextIcon;
    m_id->setIcono(GetGestorRecursos()->GetIcono(moTabla, 1).pixmap(24));
    auto* layout = new QVBoxLayout(this);
    layout->addWidget(new QLabel(tr("Pulse finalizar para crear la tabla:")));
    layout->addWidget(m_id);
    // Names come from the user, so plain text keeps a QLabel from reading anything in them as
    // markup.
    for (QLabel** etiqueta : {&m_plural, &m_singular, &m_tipo}) {
        *etiqueta = new QLabel;
        (*etiqueta)->setTextFormat(Qt::PlainText);
        layout->addWidget(*etiqueta);
    }
    layout->addStretch();
}

// The constructor runs before anything has been typed, so the texts can only be fetched here, anew
// at each call.
void ZCNuevaTablaFinPage::resetPage()
{
    m_id->setTexto(m_wizard->GetIdentificadorTabla().GetTexto());
    m_plural->setText(m_wizard->GetInicioPage()->GetPlural().GetCurrentString(true));
    m_singular->setText(m_wizard->GetInicioPage()->GetSingular().GetCurrentString(true));
    m_tipo->setText(m_wizard->GetNombreAsistente());
}

#include "moc_ZCNuevaTablaFinPage.cpp"
