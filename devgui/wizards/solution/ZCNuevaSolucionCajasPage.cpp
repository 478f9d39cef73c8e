/*
 * Asks for a name for each box of the chosen template. The fields are built once, and each
 * activation shows as many as the template needs and labels them with the type of box. Their
 * number is worked out from the wizard whenever it is needed, so going back to choose another
 * template leaves nothing here to update.
 */
#include "devgui/wizards/solution/ZCNuevaSolucionCajasPage.h"

#include "core/model/ZCMapCaja.h"
#include "devgui/wizards/solution/ZCNuevaSolucionCajasSharedPage.h"
#include "devgui/wizards/solution/ZCNuevaSolucionIdiomasPage.h"
#include "devgui/wizards/solution/ZCNuevaSolucionWizard.h"

#include <QGroupBox>
#include <QLabel>
#include <QLineEdit>
#include <QVBoxLayout>

ZCNuevaSolucionCajasPage::ZCNuevaSolucionCajasPage(ZCNuevaSolucionWizard* wizard) : ZCNuevaSolucionWizardPage(wizard)
{
    auto* columna = new QVBoxLayout;
    // Backwards, so that the last box is on top: with two boxes the application (1) stands above
    // the data (0).
    for (int i = int(m_cajas.size()) - 1; i >= 0; --i) {
        Caja& caja = m_cajas[size_t(i)];
        columna->addWidget(caja.etiqueta = new QLabel);
        columna->addWidget(caja.nombre = new QLineEdit);
        caja.etiqueta->setBuddy(caja.nombre);
        connect(caja.nombre, &QLineEdit::textChanged, this, &ZCWizardPage::completeStateChanged);
    }
    columna->addStretch();
    auto* todo = new QHBoxLayout(this);
    todo->addLayout(columna);
    todo->addWidget(CreaCuadro(m_dibujo));
}

QString ZCNuevaSolucionCajasPage::GetNombre(int caja) const { return m_cajas.at(size_t(caja)).nombre->text(); }

int ZCNuevaSolucionCajasPage::GetNumeroCajas() const
{
    // Adds two bools: 0 for the empty template, 1 for a single box, 2 for data and application.
    return m_wizard->TienePlantillaConCajasDatos() + m_wizard->TienePlantillaConCajasAplicacion();
}

ZCWizardPage* ZCNuevaSolucionCajasPage::nextPage()
{
    // The first question may load the boxes of the shared solutions, which the page for them then
    // lists without asking again.
    if (m_wizard->HayCajasShared())
        return m_wizard->m_cajasShared;
    return m_wizard->m_idiomas;
}

bool ZCNuevaSolucionCajasPage::isComplete()
{
    // Looks only at the fields in use, as an empty hidden one would block the wizard for good.
    for (int i = 0; i < GetNumeroCajas(); ++i)
        if (GetNombre(i).isEmpty())
            return false;
    return true;
}

void ZCNuevaSolucionCajasPage::onActivatedPage()
{
    const int numero = GetNumeroCajas();
    for (int i = 0; i < int(m_cajas.size()); ++i) {
        QString tipo;
        // Box 0 is the data box if the template has one. With the application alone box 0 is the
        // application, and with both it is box 1.
        if (i < numero)
            ZCMapCaja::GetNombreCajaTipo(i == 0 && m_wizard->TienePlantillaConCajasDatos() ? ZCMapCaja::cajaDatos
                                                                                           : ZCMapCaja::cajaAplicacion,
                                         tipo);
        const Caja& caja = m_cajas[size_t(i)];
        caja.etiqueta->setText(tr("Nombre del proyecto: %1").arg(tipo));
        caja.etiqueta->setVisible(i < numero);
        caja.nombre->setVisible(i < numero);
    }
    PonDibujo(m_dibujo);
}

#include "moc_ZCNuevaSolucionCajasPage.cpp"
