/*
 * Sums up the choices before the form is made. The constructor builds a grid of labels and values
 * once; resetPage fills it from the wizard, which in turn asks the other pages, so nothing chosen
 * is stored here. Rows for the table and the position of the buttons are hidden when they do not
 * apply.
 */
#include "devgui/wizards/form/ZCNuevoFormularioFinPage.h"

#include "basegui/editors/ZCLabelTextIcon.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QGridLayout>
#include <QLabel>

ZCNuevoFormularioFinPage::ZCNuevoFormularioFinPage(ZCNuevoFormularioWizard* wizard)
    : ZCNuevoFormularioWizardPage(wizard)
{
    m_id = new ZCLabelTextIcon;
    m_id->setIcono(GetGestorRecursos()->GetIcono(moFormulario, 2).pixmap(32));
    m_nombre = new QLabel;
    // The name is typed by the user; as plain text, something like "<b>" in it is shown and not
    // taken as formatting.
    m_nombre->setTextFormat(Qt::PlainText);
    m_tabla = new ZCLabelTextIcon;
    m_tabla->setIcono(GetGestorRecursos()->GetIcono(moTabla).pixmap(16));
    m_plantilla = new ZCLabelTextIcon;
    m_posicion = new ZCLabelTextIcon;

    auto* datos = new QGridLayout;
    // Returns the label so that the rows that can be hidden keep a pointer to it; label and value
    // must be hidden together.
    const auto anade = [&](int fila, const QString& texto, QWidget* valor) {
        auto* etiqueta = new QLabel(texto);
        datos->addWidget(etiqueta, fila, 0, Qt::AlignRight | Qt::AlignVCenter);
        datos->addWidget(valor, fila, 1);
        return etiqueta;
    };
    anade(0, tr("Nombre del formulario:"), m_nombre);
    m_etiquetaTabla = anade(1, tr("Tabla:"), m_tabla);
    anade(2, tr("Plantilla:"), m_plantilla);
    m_etiquetaPosicion = anade(3, tr("Posición botones:"), m_posicion);
    datos->setColumnStretch(1, 1);

    auto* layout = new QVBoxLayout(this);
    layout->addWidget(new QLabel(tr("Pulse finalizar para crear el formulario:")));
    layout->addWidget(m_id);
    // Gives the widgets of the grid, made without a parent, to the page, which then owns them.
    layout->addLayout(datos);
    layout->addStretch(1);
}

void ZCNuevoFormularioFinPage::resetPage()
{
    using Catalogo = ZCNuevoFormularioWizard;
    m_id->setTexto(m_wizard->GetIdentificadorFormulario().GetTexto());
    m_nombre->setText(m_wizard->GetNombres().GetCurrentString(true));

    const bool hayTabla = m_wizard->GetMapTabla();
    m_etiquetaTabla->setVisible(hayTabla);
    m_tabla->setVisible(hayTabla);
    // Set even when the row is hidden; the visibility alone decides what is seen.
    m_tabla->setTexto(m_wizard->GetIdTabla().ObtenerIDLegible());

    QString ruta;
    Catalogo::GetMimeSourceIcosPlantillaBloques(m_wizard->GetPlantillaBloques(), ruta);
    m_plantilla->setIcono(QPixmap(ruta));
    m_plantilla->setTexto(Catalogo::GetDescripcionPlantillaBloques(m_wizard->GetPlantillaBloques()));

    m_etiquetaPosicion->setVisible(m_wizard->TieneBotones());
    m_posicion->setVisible(m_wizard->TieneBotones());
    Catalogo::GetMimeSourcePosicionBotones(m_wizard->GetPosicionBotones(), ruta);
    m_posicion->setIcono(QPixmap(ruta));
    m_posicion->setTexto(Catalogo::GetDescripcionPosicionBotones(m_wizard->GetPosicionBotones()));
}

#include "moc_ZCNuevoFormularioFinPage.cpp"
