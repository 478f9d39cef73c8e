/*
 * Last look at a new grid before it is made: shows its icon and name, then a sentence for each
 * thing it lacks. All of it is read once, in the constructor, from the grid that the earlier pages
 * have already written to, and nothing is written back.
 */
#include "devgui/wizards/grid/ZCNuevaRejillaFinPage.h"

#include "basegui/editors/ZCLabelTextIcon.h"
#include "core/kinds/Rejilla.h"
#include "core/kinds/SinEfecto.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QLabel>
#include <QVBoxLayout>

#include <utility>

/// What people will miss in the grid, a sentence each.
static QStringList GetLoQueFalta(const ZCMapObjeto* rejilla)
{
    QStringList frases;
    if (rejilla->GetNumeroObjetos(moColumna) == 0)
        frases += ZCNuevaRejillaFinPage::tr("Esta rejilla no tiene columnas: elíjalas con «Atrás», o no se verá "
                                            "nada en ella.");
    // Each entry pairs the name of an action with whether its form is missing, so a further form
    // needs only one more line here.
    const std::pair<QString, bool> formularios[] = {
        {ZCNuevaRejillaFinPage::tr("alta"), GetFormularioAltaRejilla(rejilla).IsEmpty()},
        {ZCNuevaRejillaFinPage::tr("modificación"), GetFormularioModificacionRejilla(rejilla).IsEmpty()},
        {ZCNuevaRejillaFinPage::tr("baja"), GetFormularioBajaRejilla(rejilla).IsEmpty()},
    };
    QStringList faltan;
    for (const auto& [nombre, falta] : formularios)
        if (falta)
            faltan += nombre;
    // The missing forms share one sentence: without those for alta and baja, %1 becomes "alta,
    // baja". With none missing the sentence is left out.
    if (!faltan.isEmpty())
        frases += ZCNuevaRejillaFinPage::tr("Le falta el formulario de: %1. Cree uno con el asistente de formularios, "
                                            "y elíjalo en «Propiedades» de la rejilla.")
                      .arg(faltan.join(QLatin1String(", ")));
    return frases;
}

ZCNuevaRejillaFinPage::ZCNuevaRejillaFinPage(ZCNuevaRejillaWizard* wizard) : ZCNuevaRejillaWizardPage(wizard)
{
    auto* id = new ZCLabelTextIcon;
    id->setIcono(GetGestorRecursos()->GetIcono(moRejilla, 1).pixmap(24));
    // The name is asked of the wizard, because the grid gets its identifier only when the wizard
    // is accepted.
    id->setTexto(wizard->GetIdentificadorRejilla().GetTexto());
    auto* layout = new QVBoxLayout(this);
    layout->addWidget(new QLabel(tr("Pulse finalizar para crear la rejilla:")));
    layout->addWidget(id);
    // The hint on opening a list is appended to what is missing, so at least one sentence appears
    // even for a complete grid.
    for (const QString& frase : GetLoQueFalta(wizard->GetNewRejilla()) + QStringList{ComoSeAbreUnaLista()}) {
        auto* etiqueta = new QLabel(frase);
        etiqueta->setWordWrap(true);
        layout->addWidget(etiqueta);
    }
    layout->addStretch();
}

#include "moc_ZCNuevaRejillaFinPage.cpp"
