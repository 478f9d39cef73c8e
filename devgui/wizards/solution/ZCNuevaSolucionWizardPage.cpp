/*
 * Gives the pages their wizard and a common frame for the picture of the template. A page makes
 * the frame once in its constructor and calls `PonDibujo` later, when the template is known.
 */
#include "devgui/wizards/solution/ZCNuevaSolucionWizardPage.h"

#include "devgui/wizards/solution/ZCNuevaSolucionPlantillasPage.h"
#include "devgui/wizards/solution/ZCNuevaSolucionWizard.h"

#include <QGroupBox>
#include <QLabel>
#include <QVBoxLayout>

ZCNuevaSolucionWizardPage::ZCNuevaSolucionWizardPage(ZCNuevaSolucionWizard* wizard)
    : ZCWizardPage(wizard), m_wizard(wizard)
{
}

QGroupBox* ZCNuevaSolucionWizardPage::CreaCuadro(QLabel*& dibujo)
{
    // Without a parent at first: the layout to which the caller adds the frame gives it one.
    auto* cuadro = new QGroupBox;
    cuadro->setSizePolicy(QSizePolicy::Fixed, QSizePolicy::Preferred);
    dibujo = new QLabel;
    dibujo->setAlignment(Qt::AlignCenter);
    (new QVBoxLayout(cuadro))->addWidget(dibujo);
    return cuadro;
}

void ZCNuevaSolucionWizardPage::PonDibujo(QLabel* dibujo) const
{
    QString ruta;
    // Asked anew on each call, as the user can go back and choose another template.
    ZCNuevaSolucionPlantillasPage::GetMimeSourceIcos(m_wizard->GetPlantilla(), ruta);
    dibujo->setPixmap(QPixmap(ruta));
}

#include "moc_ZCNuevaSolucionWizardPage.cpp"
