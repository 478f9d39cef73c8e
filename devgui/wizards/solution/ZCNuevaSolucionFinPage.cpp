/*
 * Sums up the answers before the solution is made. `resetPage` reads them all from the wizard and
 * writes them into three labels, beside the picture of the template. Nothing is kept between
 * calls, so the text is as fresh as the last reset.
 */
#include "devgui/wizards/solution/ZCNuevaSolucionFinPage.h"

#include "devgui/wizards/solution/ZCNuevaSolucionWizard.h"

#include <QGroupBox>
#include <QLabel>
#include <QVBoxLayout>

static const QString saltoSolucion = QStringLiteral("\r\n");

ZCNuevaSolucionFinPage::ZCNuevaSolucionFinPage(ZCNuevaSolucionWizard* wizard)
    : ZCNuevaSolucionWizardPage(wizard), m_solucion(new QLabel), m_plantilla(new QLabel), m_cajas(new QLabel)
{
    auto* columna = new QVBoxLayout;
    columna->addSpacing(10);
    for (QLabel* texto : {m_solucion, m_plantilla, m_cajas}) {
        // The name of the solution is typed by the user, and a QLabel left to itself would show
        // text that looks like markup as rich text.
        texto->setTextFormat(Qt::PlainText);
        texto->setWordWrap(true);
        texto->setAlignment(Qt::AlignLeft | Qt::AlignTop);
        columna->addWidget(texto);
    }
    columna->addStretch();
    auto* todo = new QHBoxLayout(this);
    todo->addLayout(columna);
    todo->addWidget(CreaCuadro(m_dibujo));
}

void ZCNuevaSolucionFinPage::resetPage()
{
    m_solucion->setText(tr("Pulse finalizar para crear la solución:") + saltoSolucion + m_wizard->GetNombre() +
                        saltoSolucion);
    m_plantilla->setText(tr("Generada con la plantilla: ") + saltoSolucion + m_wizard->GetPlantillaDescripcion() +
                         saltoSolucion);
    PonDibujo(m_dibujo);
    const QString deDatos = tr("Nombre del proyecto de datos:") + saltoSolucion;
    const QString deAplicacion = tr("Nombre del proyecto de aplicación:") + saltoSolucion;
    QString cajas;
    // The first name belongs to the data box if there is one, otherwise to the application. With
    // both, the application is put first, in the order of the fields on the page of names.
    switch (m_wizard->GetPlantilla()) {
    case ZCNuevaSolucionWizard::Datos: cajas = deDatos + m_wizard->GetNombreCaja1(); break;
    case ZCNuevaSolucionWizard::Aplicacion: cajas = deAplicacion + m_wizard->GetNombreCaja1(); break;
    case ZCNuevaSolucionWizard::DatosAplicacion:
        cajas = deAplicacion + m_wizard->GetNombreCaja2() + saltoSolucion + saltoSolucion + deDatos +
                m_wizard->GetNombreCaja1();
        break;
    // The empty template has no boxes, and the label is cleared of what an earlier choice wrote.
    default: break;
    }
    m_cajas->setText(cajas);
}

#include "moc_ZCNuevaSolucionFinPage.cpp"
